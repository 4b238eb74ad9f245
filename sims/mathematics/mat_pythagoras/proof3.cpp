// Third proof. Four triangles frame the square on c; with the small square between them they are
// also the squares on a and b, side by side.
#include <algorithm>
#include <array>

#include "common/dashes.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "common/steps.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::Rect;

constexpr int mezera = 2;             // px between a letter and its side
constexpr int otocit90 = 90;          // degrees
constexpr double mezeraObrazcu = 15;  // px between the two figures

class Cpytagoras3 : public Item {
public:
    Cpytagoras3();

private:
    struct Popis {
        Item* item;
        double w, h;  // px
    };
    Popis popis(const char* jmeno, const char* zapis, double pismo = 24);
    static void poloz(const Popis&, Point stred);
    void pripojUchyt(Item& uchyt, Rect& kudy, void (Cpytagoras3::*zmena)());
    void nastavDrahy(double od, double po);

    void nastaveni();
    void nakresliTrojuhelnik1();
    void nakresliCil();  // the outlines that the copies will fill
    void presun();

    void pripravDukaz();
    void faze(std::function<bool()> prace);  // frame by frame, until it says that it is done
    bool posunuti(Item&, Point oKolik, bool (*dorazil)(Point ted, Point cil), Point cil);
    bool otoceni(Item&);
    void rozdelit();
    bool posunPravy();
    void popisPravy();
    void carkyDilu();

    // The triangle with its right angle at the origin, its side a up and b to the right; and the
    // same turned, so that the next copy can turn about the origin.
    enum Tvar { S1, S2, S3, S4, S5 };
    void nakresli(Item&, Tvar) const;

    double a = 0, b = 0;  // px: upright, lying
    double d = 0;         // px: the side of the small square
    int odstup = 0;       // px from the left figure to the right one
    kit::Steps dukaz;
    bool kreslit = false;
    bool ukoncit = false;  // it halts when the present phase ends
    bool tahnout = false;
    Rect rectV, rectH, rect2{30, 30, scena.width / 2 - 60, scena.height - 60};

    Item& cil = add("cil");
    Item& nazevC2 = cil.add("nazevC2");  // only before a start: the copies would cut it
    // T[0] is the triangle that the user shapes; then its three copies.
    std::array<Item*, 4> T{&add("MCtrojuhelnik1"), &add("MCtrojuhelnik2"), &add("MCtrojuhelnik3"),
                           &add("MCtrojuhelnik4")};
    std::array<Item*, 4> P{&add("MCtrojuhelnik11"), &add("MCtrojuhelnik22"),
                           &add("MCtrojuhelnik33"), &add("MCtrojuhelnik44")};  // the right figure's
    Item &MCstred = add("MCstred"), &MCctverecA = add("MCctverecA"),
         &MCctverecB = add("MCctverecB");

    Popis MCa1 = popis("MCa1", "a"), MCb1 = popis("MCb1", "b"), MCc1 = popis("MCc1", "c");
    Popis MCc2 = popis("MCc2", "c"), MCc3 = popis("MCc3", "c"), MCc4 = popis("MCc4", "c");
    Popis MCa11 = popis("MCa11", "a"), MCa22 = popis("MCa22", "a");
    Popis MCb11 = popis("MCb11", "b"), MCb22 = popis("MCb22", "b");
    Popis MCba = popis("MCba", "b - a", 16), MCba2 = popis("MCba2", "b - a", 16);
    Popis MCab = popis("MCab", "a - b", 16), MCab2 = popis("MCab2", "a - b", 16);
    std::vector<Popis> popisy;

    kit::RunButtons tlacitka{*this, vlevoDole, behoveTlacitko};
    Rychlost rychlost{*this, vedleTlacitek};
    Item& MCukazovatko2 = pridejUchyt(*this, "MCukazovatko2", kit::Ways::everywhere);
    Item& MCukazovatkoV = pridejUchyt(*this, "MCukazovatkoV", kit::Ways::upright);
    Item& MCukazovatkoH = pridejUchyt(*this, "MCukazovatkoH", kit::Ways::aside);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) dukaz.frame();
                                   }};
};

Cpytagoras3::Popis Cpytagoras3::popis(const char* jmeno, const char* zapis, double pismo) {
    constexpr double okraj = 4;  // px: so much is free around its letters
    Item& item = pridejPopis(*this, jmeno, zapis, pismo);
    kit::softGround(item, stage::palette::paper);
    const stage::Rect r = item.art.bounds();
    item.art.fill(0, 0);
    item.art.rect(r.x - okraj, r.y - okraj, r.width + 2 * okraj, r.height + 2 * okraj).endFill();
    return {&item, item.width(), item.height()};
}

void Cpytagoras3::poloz(const Popis& p, Point stred) {
    p.item->moveTo(stred);
    p.item->visible = true;
}

Cpytagoras3::Cpytagoras3() {
    popisy = {MCa1,  MCb1,  MCc1,  MCc2, MCc3,  MCc4, MCa11,
              MCa22, MCb11, MCb22, MCba, MCba2, MCab, MCab2};
    const Point pravyUhel{370, 178};  // so its copies stay on the scene on their whole way
    MCukazovatko2.moveTo(pravyUhel);
    MCukazovatkoV.moveTo(pravyUhel - Point{0, 126});
    MCukazovatkoH.moveTo(pravyUhel + Point{168, 0});
    T[0]->moveTo(pravyUhel);
    nastavDrahy(60, 260);
    pripojUchyt(MCukazovatkoV, rectV, &Cpytagoras3::nakresliTrojuhelnik1);
    pripojUchyt(MCukazovatkoH, rectH, &Cpytagoras3::nakresliTrojuhelnik1);
    pripojUchyt(MCukazovatko2, rect2, &Cpytagoras3::presun);

    const auto spust = [this](bool jenFaze) {
        if (dukaz.over()) nastaveni();
        MCukazovatkoV.visible = MCukazovatkoH.visible = MCukazovatko2.visible = false;
        nazevC2.visible = false;
        ukoncit = jenFaze;
        kreslit = true;
    };
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [spust](auto&) { spust(false); };
    tlacitka.tlacitkoY.onTap = [spust](auto&) { spust(true); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { nastaveni(); };
    nastaveni();
    akceKresleni.start();
}

void Cpytagoras3::pripojUchyt(Item& uchyt, Rect& kudy, void (Cpytagoras3::*zmena)()) {
    uchyt.onPress = [this, &uchyt, &kudy](auto&) {
        tahnout = true;
        uchyt.startDrag(kudy);
    };
    uchyt.onMove = [this, &uchyt, zmena](auto&) {
        if (tahnout && uchyt.isDragged()) (this->*zmena)();
    };
    uchyt.onRelease = [this, &uchyt, zmena](auto&) {
        if (!tahnout) return;
        tahnout = false;
        uchyt.stopDrag();
        (this->*zmena)();
    };
}

// Where the handles of the legs go: as far as this from the right angle.
void Cpytagoras3::nastavDrahy(double od, double po) {
    const Point p = T[0]->place();
    rectH = {p.x + od, p.y, po - od, 0};
    rectV = {p.x, p.y - po, 0, po - od};
}

void Cpytagoras3::nastaveni() {
    kreslit = false;
    MCukazovatkoV.visible = MCukazovatkoH.visible = MCukazovatko2.visible = true;
    nazevC2.visible = true;
    for (Item* item :
         {T[0], T[1], T[2], T[3], P[0], P[1], P[2], P[3], &MCstred, &MCctverecA, &MCctverecB}) {
        item->pen.clear();
        item->rotation = 0;
    }
    for (std::size_t i = 1; i < T.size(); ++i) T[i]->moveTo(T[0]->place());
    for (const Popis& p : popisy) p.item->visible = false;
    pripravDukaz();
    nakresliTrojuhelnik1();
}

void Cpytagoras3::nakresliTrojuhelnik1() {
    const Point p = T[0]->place();
    a = p.y - MCukazovatkoV.y;
    b = MCukazovatkoH.x - p.x;
    d = std::max(a, b) - std::min(a, b);
    odstup = int(a + b + mezeraObrazcu);
    nakresli(*T[0], S1);
    poloz(MCa1, p + Point{MCa1.w / 2 + mezera, -a / 2});
    poloz(MCb1, p + Point{b / 2 - MCb1.w / 2, -MCb1.h / 2 - mezera});
    poloz(MCc1, p + Point{b / 2 + MCc1.w / 2, -a / 2 - MCc1.h / 2});
    nakresli(*T[1], S1);
    nakresliCil();
    kreslit = false;
}

void Cpytagoras3::nakresliCil() {
    const Point o{double(odstup), 0};
    const struct {
        std::array<Point, 4> rohy;
        stage::Colour barva;
        const char* nazev;
        double stranou;  // its name's way from the middle towards the third side
    } obrysy[] = {{{{{0, -a}, {b, 0}, {b - a, b}, {-a, b - a}}}, zelenaT, "c^2", 0.6},
                  {{{o + Point{-a, b - a}, o + Point{0, b - a}, o + Point{0, b}, o + Point{-a, b}}},
                   modra,
                   "a^2",
                   0},
                  {{{o, o + Point{b, 0}, o + Point{b, b}, o + Point{0, b}}}, cervena, "b^2", 0}};
    cil.moveTo(T[0]->place());
    cil.pen.clear();
    nazevC2.pen.clear();
    for (const auto& [rohy, barva, nazev, stranou] : obrysy) {
        cil.pen.noLine().fill(barva, 0.12).polygon({rohy.begin(), rohy.end()}).endFill();
        // Its name; that of c^2 where the first triangle leaves room.
        const Point misto =
            (rohy[0] + rohy[1]) * ((1 - stranou) / 4) + (rohy[2] + rohy[3]) * ((1 + stranou) / 4);
        const double pismo = 0.28 * distance(rohy[0], rohy[1]);
        Item& kam = stranou > 0 ? nazevC2 : cil;
        kam.pen.add(vzorec(nazev, pismo, stage::mix(barva, bila, 0.45)), stage::at(misto));
        for (std::size_t i = 0; i < rohy.size(); ++i)
            kit::dashed(cil.pen, rohy[i], rohy[(i + 1) % rohy.size()],
                        {.width = 2, .colour = barva, .alpha = 0.45}, {.dash = 8, .fits = true});
    }
}

// The whole triangle goes with its handle.
void Cpytagoras3::presun() {
    const Point p = MCukazovatko2.place();
    T[0]->moveTo(p);
    T[1]->moveTo(p);
    MCukazovatkoV.moveTo(p.x, p.y - a);
    MCukazovatkoH.moveTo(p.x + b, p.y);
    nastavDrahy(10, 210);
    nakresliTrojuhelnik1();
}

void Cpytagoras3::nakresli(Item& item, Tvar tvar) const {
    const std::vector<Point> rohy[] = {{{0, 0}, {0, -a}, {b, 0}},
                                       {{0, 0}, {0, a}, {b, a}},
                                       {{0, 0}, {-a, 0}, {-a, b}},
                                       {{0, 0}, {0, -a}, {-b, -a}},
                                       {{0, 0}, {a, 0}, {a, -b}}};
    item.pen.clear();
    mnohouhelnik(item.pen, rohy[tvar], zelena, zelenaT);
}

// --- The proof

// A step of a slide; true: it is there. `dorazil` says when.
bool Cpytagoras3::posunuti(Item& item, Point oKolik, bool (*dorazil)(Point, Point), Point cil) {
    item.x += oKolik.x / rychlost.pomer;
    item.y += oKolik.y / rychlost.pomer;
    if (!dorazil(item.place(), cil)) return false;
    item.moveTo(cil);
    return true;
}

// A step of a quarter turn.
bool Cpytagoras3::otoceni(Item& item) {
    item.rotation += otocit90 / rychlost.pomer;
    if (item.rotation < otocit90) return false;
    item.rotation = otocit90;
    return true;
}

void Cpytagoras3::faze(std::function<bool()> prace) {
    dukaz.until([this, prace = std::move(prace)] {
        if (!prace()) return false;
        if (ukoncit) kreslit = false;
        return true;
    });
}

void Cpytagoras3::pripravDukaz() {
    constexpr auto vpravo = [](Point ted, Point cil) { return ted.x >= cil.x; };
    constexpr auto dolu = [](Point ted, Point cil) { return ted.y >= cil.y; };
    constexpr auto vlevo = [](Point ted, Point cil) { return ted.x <= cil.x; };
    const auto hned = [this](auto prace) {
        faze([prace] {
            prace();
            return true;
        });
    };
    dukaz = {};
    // A copy slides along c; then its origin is the corner that it turns about.
    faze([=, this] {
        if (!posunuti(*T[1], {b, a}, vpravo, T[0]->place() + Point{b, 0})) return false;
        nakresli(*T[1], S2);
        return true;
    });
    faze([this] {
        if (!otoceni(*T[1])) return false;
        T[2]->moveTo(T[1]->place());
        nakresli(*T[2], S3);
        poloz(MCc2, T[1]->place() + Point{-a / 2 + MCc2.w / 2, b / 2 + MCc2.h / 2});
        return true;
    });
    // The next one goes on from there, and the last.
    faze([=, this] { return posunuti(*T[2], {-a, b}, dolu, T[1]->place() + Point{-a, b}); });
    faze([this] {
        if (!otoceni(*T[2])) return false;
        T[3]->moveTo(T[2]->place());
        nakresli(*T[3], S4);
        poloz(MCc3, T[2]->place() + Point{-b / 2 - MCc3.w / 2, -a / 2 + MCc3.h / 2});
        return true;
    });
    faze([=, this] { return posunuti(*T[3], {-b, -a}, vlevo, T[2]->place() + Point{-b, -a}); });
    faze([this] {
        if (!otoceni(*T[3])) return false;
        for (std::size_t i = 0; i < T.size(); ++i) P[i]->moveTo(T[i]->place());
        return true;
    });
    hned([this] { rozdelit(); });
    faze([this] { return posunPravy(); });
    dukaz.wait(12);
    hned([this] { mnohouhelnik(MCstred.pen, ctverec(d), zelena, zelenaT); });
    dukaz.wait(9);
    // Two triangles of the right figure go to the other two.
    faze([=, this] { return posunuti(*P[3], {b, a}, dolu, T[3]->place() + Point{odstup + b, a}); });
    faze([=, this] {
        if (!posunuti(*P[0], {-a, b}, dolu, T[0]->place() + Point{odstup - a, b})) return false;
        popisPravy();
        return true;
    });
    dukaz.wait(18);
    hned([this] { mnohouhelnik(MCctverecA.pen, ctverec(a), modra, 0x999999); });
    dukaz.wait(9);
    hned([this] { mnohouhelnik(MCctverecB.pen, ctverec(b), cervena, 0x999999); });
    dukaz.wait(9);
    hned([this] { carkyDilu(); });
    dukaz.once([this] { kreslit = false; });
}

// An exact copy of the figure lies on it.
void Cpytagoras3::rozdelit() {
    const Tvar tvary[] = {S1, S3, S4, S5};
    for (std::size_t i = 0; i < P.size(); ++i) nakresli(*P[i], tvary[i]);
    MCc1.item->visible = true;
    poloz(MCc4, T[3]->place() + Point{a / 2 - MCc4.w / 2, -b / 2 - MCc4.h / 2});
}

bool Cpytagoras3::posunPravy() {
    const int snimku = std::max(int(rychlost.pomer / 2), 1);
    for (Item* t : P) t->x += double(odstup) / snimku;
    if (P[0]->x < T[0]->x + odstup) return false;
    for (std::size_t i = 0; i < P.size(); ++i) P[i]->x = T[i]->x + odstup;
    MCstred.moveTo(b > a ? P[0]->place() : Point{P[2]->x, P[3]->y});
    return true;
}

void Cpytagoras3::popisPravy() {
    const Point p = T[0]->place();
    const Point o = p + Point{double(odstup), 0};
    poloz(MCa11, o + Point{-a - MCa11.w / 2 - mezera, b - a / 2});
    poloz(MCa22, o + Point{-a / 2, b - a - MCa22.h / 2 - mezera});
    poloz(MCb11, o + Point{b + MCb11.w / 2 + mezera, b / 2});
    poloz(MCb22, o + Point{b / 2, -MCb22.h / 2 - mezera});
    const Popis& rozdil = b > a ? MCba : MCab;
    const Popis& rozdil2 = b > a ? MCba2 : MCab2;
    const Point misto{(b - a) / 2, (b - a) - rozdil.h / 2 - mezera};
    poloz(rozdil, p + misto);
    poloz(rozdil2, o + misto);
    MCctverecA.moveTo(o + Point{-a, b - a});
    MCctverecB.moveTo(o);
}

// The five pieces, inside the squares on a and b.
void Cpytagoras3::carkyDilu() {
    const double r = b - a;
    Drawing& pen = MCctverecB.pen;
    pen.line(1, bila);
    pen.moveTo(-a, r).lineTo(r, b);
    if (b > a) {
        pen.lineTo(b, 0);
        pen.moveTo(r, 0).lineTo(r, b);
        pen.moveTo(0, r).lineTo(r, r);
    } else {
        pen.lineTo(r, r);
        pen.moveTo(r, 0).lineTo(0, 0);
        pen.moveTo(r, b).lineTo(b, 0);
    }
    pen.noLine();
}

}  // namespace

stage::Owned dukaz3() { return std::make_unique<Cpytagoras3>(); }

}  // namespace mat_pythagoras
