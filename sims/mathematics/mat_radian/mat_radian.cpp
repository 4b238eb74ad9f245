// The radian: an arc as long as its radius. A film of the circle, then a pointer to turn.
#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/steps.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mat_radian {
namespace {

using stage::Drawing;
using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{960, 600};
constexpr Point stred{300, 300};
constexpr double polomer = 270;                  // px
constexpr Point vpravo{polomer, 0};              // where the circle begins
constexpr stage::Rect rect{30, 30, 540, 540};    // where the pointer goes
constexpr stage::Rect tabule{14, 14, 572, 572};  // what the circle is drawn on
constexpr double vysecR = polomer * 2 / 5;       // px: a shaded sector
constexpr stage::Colour modra = 0x0000FF, cerna = 0x000000, fialova = 0xFF00FF, cervena = 0xFF0000,
                        seda = 0x999999, vypln = 0x00DDFF;
constexpr int pocetRad = 5;
constexpr Point rady{606, 14};                 // the first of the rows beside the board
constexpr double sirka = 306, vyskaRady = 52;  // px: of the cards there
constexpr double roztecRad = 61;               // px
constexpr double podRadami = rady.y + pocetRad * roztecRad;
constexpr stage::Rect udaj{rady.x, podRadami, sirka, 168};  // the angle itself
constexpr double xRadianu = 132;                            // px: "rad" behind a fraction
constexpr const char* zapisRadianu = "1 [rad] ~= 57.30 °";
constexpr int vterina = 25;  // frames: a pause

Point naKruznici(double a, double r = polomer) { return stage::polar(r, -a); }

void nakresliRadu(Drawing& art, const char* zapis, Point kde = {}) {
    const Drawing vzorec = stage::formula(zapis, 24, palette::ink);
    const stage::Rect b = vzorec.bounds();
    kit::card(art, {kde.x, kde.y, sirka, vyskaRady});
    art.add(vzorec, stage::at(kde.x + 22, kde.y + vyskaRady / 2 - b.y - b.height / 2));
}

// An angle that goes by tenths of a degree, more of them in every frame.
struct Otaceni {
    double uhel, cil;  // degrees
    int zrychleni;     // tenths that a frame has more than the one before
    int kolikrat = 1;

    bool snimek() {  // true: it is there
        kolikrat += zrychleni;
        const double krok = cil > uhel ? 0.1 : -0.1;
        for (int i = 0; i < kolikrat; ++i) {
            uhel += krok;
            if (krok > 0 ? uhel >= cil : uhel <= cil) return true;
        }
        return false;
    }
};

class Radian : public stage::Module {
public:
    Radian();

private:
    void nakresliTabuli();
    void nakresliVyznam();
    void nakresliPocet();
    void vytvorGraf();
    void postavPopisy();
    Item& popis(const char* name, const char* zapis, Point posun,
                stage::Colour barva = palette::ink, double pismo = 26);
    void postavUkazovatko();
    void nastaveni();

    // The film, part by part.
    void nakresliKruznici();
    void polozPolomerNaKruznici();
    void ukazRadian();
    void dalsiUhel(double od, double cil, double krok);
    void ukazKonecUhlu(double cil);
    void ukazUkazovatko();

    void cara(Item& vrstva, stage::Colour, double sirka, Point od, Point po, bool znovu = true);
    void vysec(double uhel);
    void ukazOblouk(double uhel);  // the angle as what it is: an arc on the circle
    void presun();

    bool kreslit = true;  // the film runs
    bool tahnout = false;
    int ukazatPred = 0;  // px: how far below the middle the pointer last was
    kit::Steps film;

    // What the film is about to draw, until it has drawn it.
    Item &budouciRadian = add("budouciRadian"), &budouciPocet = add("budouciPocet"),
         &budouciKruznice = add("budouciKruznice");
    Item &MCgraf = add("MCgraf"), &MCkruznice = add("MCkruznice"), &MCradian = add("MCradian"),
         &MCradius = add("MCradius"), &MCradius2 = add("MCradius2"), &MCukaz = add("MCukaz");
    Item& MCbod = add("MCbod");
    // Their letters stand beside the lines that run through their places.
    Item &MCr = popis("MCr", "r", {8, 0}, modra), &MCr1 = popis("MCr1", "r", {8, 0}, modra),
         &MCr2 = popis("MCr2", "r", {14, 8}, modra),
         &MCrad = popis("MCrad", "1 [rad]", {14, 4}, palette::ink, 17);
    Item &MCpi2 = popis("MCpi2", "{pi}/{2}", {}), &MCpi = popis("MCpi", "pi", {-24, 0}),
         &MC3pi2 = popis("MC3pi2", "{3 pi}/{2}", {}), &MC2pi = popis("MC2pi", "2 pi", {-36, 34});
    std::array<Item*, pocetRad> MCradN;
    Item &MCuhly = add("MCuhly"), &MCuhly2 = add("MCuhly2"), &MCzlomek = MCuhly2.add("MCzlomek");
    Item& MCukazovatko = add("MCukazovatko");
    kit::RunButtons tlacitka{*this, {rady.x, 520}, 0, kit::Run::pause};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) film.frame();
                                   }};
};

Radian::Radian() : Module(scena) {
    nakresliTabuli();
    nakresliVyznam();
    nakresliPocet();
    for (Item* vrstva : {&MCgraf, &MCkruznice, &MCradian, &MCradius, &MCradius2, &MCukaz})
        vrstva->moveTo(stred);
    vytvorGraf();
    postavPopisy();
    postavUkazovatko();
    kit::ball(MCbod.art, 0, 0, 8, palette::step);
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit && !film.over(); });
    tlacitka.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    tlacitka.tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

// Squared paper, and on it what the film is about to draw: the circle and its first radian.
void Radian::nakresliTabuli() {
    constexpr double ctverecek = polomer / 10;
    kit::paper(*this);
    kit::card(backdrop, tabule);
    backdrop.line(1, palette::rule, 0.6);
    for (double d = -polomer; d <= polomer; d += ctverecek) {
        backdrop.moveTo(stred.x + d, tabule.y).lineTo(stred.x + d, tabule.bottom());
        backdrop.moveTo(tabule.x, stred.y + d).lineTo(tabule.right(), stred.y + d);
    }
    backdrop.noLine();

    Drawing& radian = budouciRadian.art;
    radian.fill(vypln, 0.22).sector(stred, polomer, -stage::degrees(1), 0).endFill();

    constexpr int carek = 72;
    Drawing& carkovana = budouciKruznice.art;
    carkovana.line({.width = 3,
                    .colour = stage::mix(palette::rule, palette::softInk, 0.4),
                    .cap = stage::Cap::flat});
    for (int i = 0; i < carek; ++i) {
        constexpr int useku = 4;
        for (int k = 0; k <= useku; ++k) {
            const Point p = stred + naKruznici(2 * pi / carek * (i + 0.5 * k / useku));
            k == 0 ? carkovana.moveTo(p) : carkovana.lineTo(p);
        }
    }
    carkovana.noLine();
}

// What a radian is: three times the same length. It stands where the film's rows will come.
void Radian::nakresliVyznam() {
    constexpr double r = 206;  // px
    constexpr stage::Rect karta{rady.x, rady.y + roztecRad, sirka, 4 * roztecRad - 9};
    constexpr Point vrchol{karta.x + 46, karta.y + karta.height - 38};
    Drawing& art = budouciRadian.art;
    nakresliRadu(art, zapisRadianu, rady);
    kit::card(art, karta);
    art.line(5, modra).fill(vypln, 0.3);
    art.sector(vrchol, r, 0, -stage::degrees(1)).endFill().noLine();

    const auto napis = [&art](const char* zapis, Point stred, stage::Colour barva) {
        art.addCentred(stage::formula(zapis, 30, barva), stred);
    };
    napis("r", vrchol + Point{r / 2, 18}, modra);
    napis("r", vrchol + naKruznici(1, r / 2) + Point{-18, -8}, modra);
    napis("r", vrchol + naKruznici(0.5, r + 18), modra);
    napis("1 [rad]", vrchol + naKruznici(0.45, 0.56 * r), palette::ink);
}

// How many of them there are in a circle: six and a bit. Here the film's angle will be read.
void Radian::nakresliPocet() {
    constexpr double r = 70;  // px
    constexpr Point S{udaj.x + 92, udaj.y + udaj.height / 2};
    Drawing& art = budouciPocet.art;
    kit::card(art, udaj);
    art.line(2, modra);
    for (int i = 0; i <= 6; ++i) {
        const double konec = std::min(i + 1.0, 2 * pi);
        const double sytost = i == 6 ? 0 : i % 2 ? 0.14 : 0.32;
        art.fill(vypln, sytost).sector(S, r, -stage::degrees(i), -stage::degrees(konec)).endFill();
    }
    art.noLine();
    for (int i = 0; i < 6; ++i) {
        art.addCentred(stage::formula(std::to_string(i + 1), 20, palette::ink),
                       S + naKruznici(i + 0.5, 0.66 * r));
    }
    const Drawing kolik = stage::formula("2 pi ~= 6.28", 24, palette::ink);
    const stage::Rect b = kolik.bounds();
    art.add(kolik, stage::at(udaj.right() - 16 - b.right(), S.y - b.y - b.height / 2));
}

void Radian::postavUkazovatko() {
    MCukazovatko.moveTo(400, 200);
    kit::handle(MCukazovatko.art, kit::Ways::round,
                {.size = kit::Sizes{scena}.thumb, .finger = 56});
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatko.startDrag(rect);
    };
    MCukazovatko.onMove = [this](auto&) {
        if (tahnout) presun();
    };
    MCukazovatko.onRelease = [this](auto&) {
        if (!tahnout) return;
        tahnout = false;
        presun();
        MCukazovatko.stopDrag();
    };
}

void Radian::vytvorGraf() {
    MCgraf.art.line(1, seda)
        .moveTo(-286, 0)
        .lineTo(286, 0)
        .moveTo(0, -286)
        .lineTo(0, 278)
        .noLine()
        .fill(seda)
        .polygon({{286, 0}, {275, -4}, {275, 4}})
        .polygon({{0, -286}, {-4, -275}, {4, -275}})
        .endFill();
}

Item& Radian::popis(const char* name, const char* zapis, Point posun, stage::Colour barva,
                    double pismo) {
    Item& item = add(name);
    item.art.addCentred(stage::formula(zapis, pismo, barva), posun);
    kit::softGround(item, palette::card);
    return item;
}

void Radian::postavPopisy() {
    for (Item* vKruhu : {&MCrad, &MCpi2, &MCpi, &MC3pi2, &MC2pi}) kit::softGround(*vKruhu, vypln);
    const char* zapisy[pocetRad] = {zapisRadianu, "{pi}/{2} [rad] = 90 °", "pi [rad] = 180 °",
                                    "{3 pi}/{2} [rad] = 270 °", "2 pi [rad] = 360 °"};
    for (int i = 0; i < pocetRad; ++i) {
        Item& rada = *(MCradN[i] = &add("MCrad" + std::to_string(i + 1)));
        rada.moveTo(rady.x, rady.y + roztecRad * i);
        nakresliRadu(rada.art, zapisy[i]);
    }
    const stage::TextFormat velke{.size = 42, .colour = palette::accent, .bold = true},
        male{.size = 30, .colour = palette::ink};
    for (Item* uhly : {&MCuhly, &MCuhly2}) {
        uhly->moveTo(udaj.x, udaj.y);
        kit::card(uhly->art, {0, 0, udaj.width, udaj.height});
    }
    const auto text = [](Item& kam, const char* name, const stage::TextFormat& format, double x,
                         double y) { kam.add<stage::Text>(name, "", format).moveTo(x, y); };
    text(MCuhly, "radText1", velke, 22, 30);
    text(MCuhly, "radText2", male, 22, 96);
    text(MCuhly2, "radText1", velke, xRadianu, 30);
    text(MCuhly2, "radText2", male, 22, 112);
    text(MCuhly2, "radText3", male, 138, 112);
    stage::TextFormat zlomek = velke;
    zlomek.size = 34;
    zlomek.align = stage::TextFormat::centre;
    text(MCzlomek, "radText1a", zlomek, 70, 10);
    text(MCzlomek, "radText1b", zlomek, 70, 55);
    MCzlomek.art.fill(palette::accent).rect(22, 53, 96, 3).endFill();
}

void Radian::nastaveni() {
    for (Item* vrstva : {&MCradius, &MCradius2, &MCradian, &MCkruznice, &MCukaz})
        vrstva->pen.clear();
    MCkruznice.pen.line(1, fialova);
    MCbod.moveTo(stred);
    for (Item* item : {&MCbod, &MCr, &MCr1, &MCr2, &MCrad, &MCpi, &MC2pi, &MC3pi2, &MCpi2, &MCuhly,
                       &MCuhly2, &MCukazovatko})
        item->visible = false;
    for (Item* rada : MCradN) rada->visible = false;
    budouciRadian.visible = budouciPocet.visible = budouciKruznice.visible = true;

    film = {};
    film.wait(vterina / 2);
    film.once([this] { MCbod.visible = true; });
    nakresliKruznici();
    film.wait(vterina);
    polozPolomerNaKruznici();
    film.wait(vterina);
    ukazRadian();
    dalsiUhel(1, pi / 2, 0.01);
    film.wait(vterina);
    dalsiUhel(pi / 2, pi, 0.02);
    film.wait(vterina);
    dalsiUhel(pi, 3 * pi / 2, 0.04);
    film.wait(vterina);
    dalsiUhel(3 * pi / 2, 2 * pi, 0.08);
    film.wait(vterina);
    ukazUkazovatko();
}

void Radian::cara(Item& vrstva, stage::Colour barva, double sirka, Point od, Point po, bool znovu) {
    if (znovu) vrstva.pen.clear();
    vrstva.pen.line(sirka, barva).moveTo(od).lineTo(po);
}

// A shaded sector from 0 to an angle.
void Radian::vysec(double uhel) {
    MCradian.pen.clear();
    MCradian.pen.fill(vypln).sector({}, vysecR, 0, -stage::degrees(uhel)).endFill();
}

// --- The film

// The radius grows, is named, and turns round once.
void Radian::nakresliKruznici() {
    film.until([this, r = 0.0]() mutable {  // px
        r = std::min(1.1 * r + 1, polomer);
        MCbod.moveTo(stred + Point{r, 0});
        cara(MCradius, modra, 2, {}, {r, 0});
        return r == polomer;
    });
    film.wait(vterina / 2);
    film.once([this] {
        MCr.visible = MCr1.visible = true;
        MCr.moveTo(stred + Point{145, 16});
        MCr1.moveTo(MCr.place());
        MCkruznice.pen.moveTo(polomer, 0);
    });
    film.wait(vterina / 2);
    film.until([this, o = Otaceni{0, 360, 20}]() mutable {
        double kresleno = o.uhel;
        const bool hotovo = o.snimek();
        while (kresleno < o.uhel) {
            kresleno = std::min(kresleno + 0.5, o.uhel);
            const Point p = naKruznici(stage::radians(kresleno));
            MCkruznice.pen.lineTo(p);
        }
        const Point p = naKruznici(stage::radians(std::min(o.uhel, 360.0)));
        MCbod.moveTo(stred + p);
        cara(MCradius, cerna, 1, {}, p);
        cara(MCradius, modra, 2, {}, vpravo, false);
        if (hotovo) {
            budouciKruznice.visible = false;
            MCradius.pen.clear();
            cara(MCkruznice, modra, 2, {}, vpravo, false);
        }
        return hotovo;
    });
}

// A copy of the radius stands up at the circle's right and bends on to it.
void Radian::polozPolomerNaKruznici() {
    film.until([this, o = Otaceni{360, 270, 5}]() mutable {
        const bool hotovo = o.snimek();
        const Point p = vpravo - naKruznici(stage::radians(o.uhel));
        cara(MCradius, modra, 2, vpravo, hotovo ? Point{polomer, -polomer} : p);
        MCr1.moveTo(stred + (vpravo + p) * 0.5 + Point{10, 0});
        return hotovo;
    });
    film.wait(vterina);
    film.until([this, r = 3000.0]() mutable {  // px: the radius that it is bent with
        r = std::max(0.95 * r, polomer);
        const auto oblouk = [&r](double t) { return Point{polomer - r, 0} + naKruznici(t, r); };
        MCradius.pen.clear();
        MCradius.pen.line(2, modra).moveTo(polomer, 0);
        for (double t = 0; t < polomer / r; t += 0.001) MCradius.pen.lineTo(oblouk(t));
        MCr1.moveTo(stred + oblouk(polomer / 2 / r) + Point{10, 0});
        return r == polomer;
    });
}

// A second radius goes to the arc's end: between the two lies one radian.
void Radian::ukazRadian() {
    film.until([this, o = Otaceni{0, 180 / pi, 20}]() mutable {
        const bool hotovo = o.snimek();
        const Point p = naKruznici(stage::radians(o.uhel));
        MCbod.moveTo(stred + p);
        cara(MCradius2, modra, 2, {}, p);
        if (hotovo) {
            MCr2.visible = true;
            MCr2.moveTo(stred + naKruznici(1.05, 135) + Point{10, -5});
        }
        return hotovo;
    });
    film.wait(vterina - 1);
    film.once([this] {
        vysec(1);
        MCrad.visible = MCradN[0]->visible = true;
        MCrad.moveTo(stred + naKruznici(0.5, 54));
    });
    film.wait(vterina - 1);
    film.once([this] { cara(MCradius, modra, 2, {}, naKruznici(1), false); });
}

// On to the next quarter; angles in rad, `krok` a frame.
void Radian::dalsiUhel(double od, double cil, double krok) {
    film.until([=, this, uhel = od]() mutable {
        uhel = std::min(uhel + krok, cil);
        const Point p = naKruznici(uhel);
        MCbod.moveTo(stred + p);
        cara(MCradius2, cerna, 1, {}, p);
        ukazOblouk(uhel);
        budouciPocet.visible = false;
        MCuhly.visible = true;
        MCuhly.get<stage::Text>("radText1").setText(kit::fixed(2, uhel) + " rad");
        MCuhly.get<stage::Text>("radText2").setText(kit::fixed(2, stage::degrees(uhel)) + "˚");
        if (uhel == cil) ukazKonecUhlu(cil);
        return uhel == cil;
    });
}

void Radian::ukazKonecUhlu(double cil) {
    vysec(cil);
    MCradius2.pen.clear();
    cara(MCradius, modra, 2, {polomer, 0}, {});
    MCradius.pen.lineTo(0, -polomer);
    budouciRadian.visible = MCr1.visible = MCr2.visible = MCrad.visible = false;
    const struct {
        Item& popis;
        Point kde;
    } ctvrtky[] = {{MCpi2, {45, -50}}, {MCpi, {0, -50}}, {MC3pi2, {-45, -50}}, {MC2pi, {0, 0}}};
    const int i = int(stage::rounded(cil / (pi / 2))) - 1;
    for (int k = 0; k < 4; ++k) ctvrtky[k].popis.visible = k == i;
    ctvrtky[i].popis.moveTo(stred + ctvrtky[i].kde);
    MCradN[i + 1]->visible = true;
}

// Now the pointer can be turned.
void Radian::ukazUkazovatko() {
    film.once([this] {
        MCradian.pen.clear();
        MCradius.pen.clear();
        MC2pi.visible = false;
        MCukazovatko.visible = true;
        cara(MCukaz, cervena, 2, {}, MCukazovatko.place() - stred, false);
        kreslit = false;
    });
}

// --- The pointer

void Radian::ukazOblouk(double uhel) {
    const double stupne = stage::degrees(uhel);
    MCukaz.pen.clear();
    MCukaz.pen.fill(vypln, 0.2).sector({}, polomer, -stupne, 0).endFill();
    MCukaz.pen.line(5, modra).arc(0, 0, polomer, -stupne, 0).noLine();
}

void Radian::presun() {
    const Point p = MCukazovatko.place() - stred;
    const double smer = std::atan2(-p.y, p.x);
    int a = int(stage::rounded(stage::degrees(smer)));
    if (a < 0) a += 360;
    // The horizontal is no angle from above, a full one from below.
    const bool nula = ukazatPred < 0;
    ukazOblouk(a == 0 ? (nula ? 0 : 2 * pi) : smer < 0 ? smer + 2 * pi : smer);
    cara(MCukaz, cervena, 2, {}, p, false);
    const int g = std::gcd(180, a), citatel = a / g, jmenovatel = 180 / g;
    MCuhly.visible = false;
    MCuhly2.visible = true;
    MCzlomek.visible = a != 0 && jmenovatel != 1;
    const auto napis = [this](const char* pole, const std::string& text) {
        MCuhly2.get<stage::Text>(pole).setText(text);
    };
    if (a == 0) {
        napis("radText1", nula ? "0 rad" : "2π rad");
        napis("radText2", nula ? "0˚" : "360˚");
        napis("radText3", nula ? "0 rad" : "6.28 rad");
    } else {
        napis("radText1", jmenovatel == 1 ? "π rad" : "rad");
        napis("radText2", std::to_string(a) + "˚");
        napis("radText3", kit::fixed(2, stage::radians(a)) + " rad");
        MCzlomek.get<stage::Text>("radText1a")
            .setText((citatel == 1 ? "" : std::to_string(citatel)) + "π");
        MCzlomek.get<stage::Text>("radText1b").setText(std::to_string(jmenovatel));
    }
    MCuhly2.child("radText1")->x = MCzlomek.visible ? xRadianu : 22;
    if (p.y != 0) ukazatPred = int(p.y);
}

}  // namespace

const stage::Registration here = stage::simulation<Radian>("mat_radian");

}  // namespace mat_radian
