// A map of the electric field of many charges: arrows along the field, colours for the potential,
// and lines drawn through any point.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "common/backdrop.h"
#include "common/computer.h"
#include "common/store.h"
#include "sims/electricity/elpole_pole/field.h"
#include "sims/electricity/elpole_pole/items.h"
#include "sims/electricity/elpole_pole/map.h"
#include "sims/electricity/elpole_pole/picture.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace elpole_pole {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
using stage::rounded;

constexpr stage::SceneSize scena{640, 400};
constexpr int krokE = 24;  // px: charges lie on a lattice
// Where things may be dragged.
constexpr stage::Rect rect{polomer, polomer, scena.width - 2 * polomer, scena.height - 2 * polomer};

// Where a tool is seen on a touch screen until the first touch brings it along.
constexpr Point cekarna{252, 60};

// The two places of the presets.
constexpr double x1 = 120, x2 = 384, y0 = 192;  // px

struct Usporadani {
    int vlevo, vpravo;  // the signs of the charges
    bool rady;          // two charged rows in place of two charges
};
constexpr std::array<Usporadani, 6> usporadani{
    {{1, -1, false}, {-1, 1, false}, {1, 1, false}, {-1, -1, false}, {1, -1, true}, {-1, 1, true}}};

// `meritko`: of a charge's size on the field.
void znakNaboj(stage::Drawing& znak, int znamenko, double meritko, Point kde = {}) {
    stage::Drawing castice;
    kresliNaboj(castice, znamenko, false);
    kresliZnamenko(castice, znamenko, 1);
    znak.add(castice, {meritko, 0, 0, meritko, kde.x, kde.y});
}

void znakPriklad(stage::Drawing& znak, const Usporadani& u) {
    const double meritko = u.rady ? 0.42 : 0.62;
    for (const double y : {-11.0, 0.0, 11.0}) {
        if (!u.rady && y != 0) continue;
        znakNaboj(znak, u.vlevo, meritko, {-9, y});
        znakNaboj(znak, u.vpravo, meritko, {9, y});
    }
}

Point naMriz(Point p) { return Point{rounded(p.x / krokE), rounded(p.y / krokE)} * krokE; }

enum Funkce { zadna, novyNaboj, kresliSilocary, kresliEkvipotencialy };

class ElpolePole : public stage::Module {
public:
    ElpolePole();

private:
    // Electrons or protons: the ones that are hidden wait to be used again.
    struct Druh {
        int znamenko;
        const char* trida;
        Film& tlacitko;
        std::vector<Castice*> pole = {};
        int aktualni = 0;
    };

    void postavTlacitka();
    void postavPriklady();
    void priklad(std::size_t);
    Film& tlacitko(const char* jmeno, const stage::Rect&, void (*znak)(stage::Drawing&));
    void nastaveni();

    Naboje naboje() const;
    void prepocitej();
    void vytvorit(Druh&, Point, bool fixed);
    void zvedni(Druh&, Castice&);
    void tahni(Castice&);
    void poloz(Druh&, Castice&);
    void uber(Castice&);
    void vezmi(Castice&);
    void pust();
    void prepocitejCastice(Point);
    void ukliditNaboje();
    Druh& opacny(const Druh& d) { return &d == &protony ? elektrony : protony; }

    bool naPlose(Point) const;
    void odstranitStitkyFI();
    void odstranitVektory();
    void udelejIndukci(Point, double smer);
    void vytvoritEkvipotencial(Point, bool stitek);
    void tlacitkoE2Klik();
    void novyVektor(Point kde);
    void odlozVektor();
    void indukceMove();
    void indukceUp();
    void tlacitkoFI2Klik();
    void ekviUp();
    void skonciNastroje();

    Funkce funkce = zadna;
    int POCET_NABOJU = 0;                     // on the field, with the one in the hand
    bool RYCHLOST = false;                    // the field is computed while a charge is dragged
    Castice* vRuce = nullptr;                 // it follows the finger, maybe over several touches
    CvektorEpole2* aktualniVektor = nullptr;  // the same
    int pocetVektoruE2 = 0, pocetStitkuFI = 0;

    // From bottom to top.
    Item &okoliFI = add("okoliFI"), &MCpotencialy = add("MCpotencialy");
    Item &okoliE = add("okoliE"), &MCvektoryE = add("MCvektoryE");
    Item &MCkrivkaFI1 = add("MCkrivkaFI1"), &MCkrivkaFI2 = add("MCkrivkaFI2");
    Item &MCkrivkaE1 = add("MCkrivkaE1"), &MCkrivkaE2 = add("MCkrivkaE2");
    Item& MCsenzor = add("MCsenzor");  // below the labels that it leaves behind
    Item& MCefi = add("MCefi");        // arrows that were felt out, and labels
    Item &MCramecek = add("MCramecek"), &MCkos = add("MCkos");
    Item& MCcastice = add("MCcastice");
    const int podTlacitky = indexOf(MCcastice);  // where the charges lie while none is in the hand
    Mapa mapa{okoliFI, okoliE, MCpotencialy, MCvektoryE};
    Film &tlacitkoElektron, &tlacitkoProton, &tlacitkoE, &tlacitkoFI, &tlacitkoE2, &tlacitkoFI2,
        &MCrychlost;
    Druh elektrony{-1, "CelektronPole", tlacitkoElektron},
        protony{1, "CprotonPole", tlacitkoProton};
    std::array<stage::Button*, 6> priklady{};
};

ElpolePole::ElpolePole()
    : Module(scena),
      tlacitkoElektron(tlacitko("tlacitkoElektron", {508, 8, 52, 46},
                                [](stage::Drawing& znak) { znakNaboj(znak, -1, 1.3); })),
      tlacitkoProton(tlacitko("tlacitkoProton", {565, 8, 52, 46},
                              [](stage::Drawing& znak) { znakNaboj(znak, 1, 1.3); })),
      tlacitkoE(tlacitko("tlacitkoE", {508, 62, 59, 42}, znakVektory)),
      tlacitkoFI(tlacitko("tlacitkoFI", {573, 62, 59, 42}, znakMapa)),
      tlacitkoE2(tlacitko("tlacitkoE2", {508, 112, 59, 46}, znakSilocara)),
      tlacitkoFI2(tlacitko("tlacitkoFI2", {573, 112, 59, 46}, znakEkvipotenciala)),
      MCrychlost(tlacitko("MCrychlost", {508, 216, 124, 42}, znakTazeni)) {
    kit::paper(*this);
    for (Item* mapaFI : {&okoliFI, &MCpotencialy}) mapaFI->alpha = 0.7;  // behind what lies on it
    MCramecek.x = sirka;
    kresliPanel(MCramecek.art);
    kresliKos(MCkos.art, {537, 276, 66, 112});
    for (Item* vrstva : {&MCkrivkaE1, &MCkrivkaE2, &MCkrivkaFI1, &MCkrivkaFI2}) {
        vrstva->clip =
            stage::Rect{-kit::beyond, -kit::beyond, kit::beyond + sirka, 2 * kit::beyond};
        vrstva->finger = stage::Finger::through;
    }
    kresliSenzor(MCsenzor.art, barvaEkvipotencialy);
    MCsenzor.handCursor = true;
    MCsenzor.moveTo(cekarna);
    MCsenzor.visible = false;
    MCsenzor.onRelease = [this](auto&) { ekviUp(); };
    RYCHLOST = kit::onComputer();
    postavTlacitka();
    postavPriklady();
    nastaveni();
    kit::addLogoButton(*this, 583, 348, 40);
}

// --- The panel

Film& ElpolePole::tlacitko(const char* jmeno, const stage::Rect& r, void (*znak)(stage::Drawing&)) {
    Film& t = add<Film>(
        jmeno, 2,
        [r, znak](stage::Drawing& art, int snimek) {
            kresliTlacitko(art, r.width, r.height, snimek == 2, znak);
        },
        false);
    t.moveTo(r.x, r.y);
    t.handCursor = true;
    return t;
}

void ElpolePole::postavTlacitka() {
    for (Druh* druh : {&elektrony, &protony}) {
        druh->tlacitko.onPress = [this, druh](const stage::Touch& prst) {
            ukliditNaboje();
            skonciNastroje();
            druh->tlacitko.goTo(2);
            vytvorit(*druh, prst.scene, false);
        };
    }
    tlacitkoE.onTap = [this](auto&) {
        mapa.ukazovatIntenzitu = !mapa.ukazovatIntenzitu;
        mapa.vypocitejIntenzitu(naboje(), mapa.ukazovatIntenzitu);
        tlacitkoE.goTo(mapa.ukazovatIntenzitu ? 2 : 1);
    };
    tlacitkoFI.onTap = [this](auto&) {
        mapa.ukazovatPotencial = !mapa.ukazovatPotencial;
        mapa.vypocitejPotencial(naboje(), mapa.ukazovatPotencial);
        tlacitkoFI.goTo(mapa.ukazovatPotencial ? 2 : 1);
    };
    MCrychlost.onTap = [this](auto&) {
        RYCHLOST = !RYCHLOST;
        MCrychlost.goTo(RYCHLOST ? 2 : 1);
    };
    tlacitkoE.goTo(2);
    tlacitkoFI.goTo(2);
    MCrychlost.goTo(RYCHLOST ? 2 : 1);
    tlacitkoE2.onTap = [this](auto&) { tlacitkoE2Klik(); };
    tlacitkoFI2.onTap = [this](auto&) { tlacitkoFI2Klik(); };
}

// Three buttons, each with a partner that takes its place and sets up the mirror image.
void ElpolePole::postavPriklady() {
    constexpr double w = 38, h = 42;  // px
    for (std::size_t i = 0; i < usporadani.size(); ++i) {
        const Usporadani& u = usporadani[i];
        auto& b = add<stage::Button>("priklad" + std::to_string(i + 1), "", w, h);
        priklady[i] = &b;
        b.moveTo(508 + double(i / 2) * (w + 5), 166);
        b.visible = i % 2 == 0;
        b.setLook([&u](stage::Drawing& art, stage::ButtonState stav) {
            kresliTlacitko(art, w, h, stav == stage::ButtonState::pressed,
                           [&u](stage::Drawing& znak) { znakPriklad(znak, u); });
        });
        b.onTap = [this, i](auto&) { priklad(i); };
    }
}

void ElpolePole::priklad(std::size_t i) {
    skonciNastroje();
    for (const Druh* druh : {&protony, &elektrony}) {
        for (Castice* c : druh->pole) uber(*c);
    }
    POCET_NABOJU = 0;
    const Usporadani& u = usporadani[i];
    for (int y = u.rady ? krokE : int(y0); y < vyska; y += krokE) {
        vytvorit(u.vlevo > 0 ? protony : elektrony, {x1, double(y)}, true);
        vytvorit(u.vpravo > 0 ? protony : elektrony, {x2, double(y)}, true);
        if (!u.rady) break;
    }
    prepocitej();
    priklady[i]->visible = false;
    priklady[i ^ 1]->visible = true;
}

// A proton and an electron, and the lines between them.
void ElpolePole::nastaveni() {
    vytvorit(protony, {x2, y0}, true);
    vytvorit(elektrony, {x1, y0}, true);
    prepocitej();
    constexpr double odstup = 50;  // px around the electron, where its lines begin
    for (double x = x1 + polomer; x < x2; x += 20) vytvoritEkvipotencial({x, y0}, false);
    for (int uhel = 0; uhel < 360; uhel += 20) {
        const double a = stage::radians(uhel);
        const Point s = Point{x1, y0} + stage::polar(odstup, a);
        const Point f = zjistiIntenzitu(naboje(), s);
        udelejIndukci(s, std::atan2(f.y, f.x));
    }
    udelejIndukci({x2 + odstup, y0}, 0);
}

// --- The charges

Naboje ElpolePole::naboje() const {
    Naboje vsechny;
    for (const Druh* druh : {&elektrony, &protony}) {
        for (const Castice* c : druh->pole) {
            if (c->visible) vsechny.push_back({c->place(), druh->znamenko});
        }
    }
    return vsechny;
}

void ElpolePole::prepocitej() {
    mapa.vypocitejIntenzitu(naboje(), true);
    mapa.vypocitejPotencial(naboje(), true);
}

void ElpolePole::vytvorit(Druh& druh, Point kde, bool fixed) {
    const auto volna = std::find_if(druh.pole.begin(), druh.pole.end(),
                                    [](const Castice* c) { return !c->visible; });
    if (volna == druh.pole.end()) {
        const int cislo = int(druh.pole.size());
        auto& nova =
            MCcastice.add<Castice>(druh.trida + std::to_string(cislo), druh.znamenko, cislo);
        nova.handCursor = true;
        nova.onPress = [this, &druh, &nova](auto&) { zvedni(druh, nova); };
        nova.onMove = [this, &nova](auto&) { tahni(nova); };
        nova.onRelease = [this, &druh, &nova](auto&) { poloz(druh, nova); };
        druh.aktualni = cislo;
        druh.pole.push_back(&nova);
    } else {
        druh.aktualni = (*volna)->cislo;
    }
    Castice& c = *druh.pole[druh.aktualni];
    c.moveTo(naMriz(kde));
    c.visible = true;
    c.goTo(1);
    c.ukazPocet(1);
    MCcastice.raise(c);
    odstranitStitkyFI();
    odstranitVektory();
    funkce = novyNaboj;
    ++POCET_NABOJU;
    if (!fixed) vezmi(c);
}

// It follows the finger, above everything else.
void ElpolePole::vezmi(Castice& c) {
    vRuce = &c;
    c.startDrag(rect, true);
    raise(MCcastice);
}

void ElpolePole::pust() {
    if (vRuce) vRuce->stopDrag();
    vRuce = nullptr;
    setIndex(MCcastice, podTlacitky);
}

// A placed charge is picked up again; those that lay with it stay.
void ElpolePole::zvedni(Druh& druh, Castice& c) {
    if (&c == vRuce) return raise(MCcastice);  // it was left hanging, and is taken again
    skonciNastroje();
    odstranitStitkyFI();
    odstranitVektory();
    const Point odkud = c.place();
    druh.aktualni = c.cislo;
    c.visible = false;
    prepocitejCastice(odkud);
    c.visible = true;
    c.ukazPocet(1);
    MCcastice.raise(c);
    vezmi(c);
}

void ElpolePole::tahni(Castice& c) {
    if (&c != vRuce) return;
    if (RYCHLOST) prepocitej();
    const stage::Rect kos = MCkos.bounds();
    const bool nadKosem = c.x > kos.x && c.x < kos.right() && c.y > kos.y && c.y < kos.bottom();
    c.goTo(nadKosem ? 2 : 1);
}

// On the field it snaps to the lattice, and a charge of the other sign takes it away; over the bin
// it is gone. Elsewhere it stays in the hand, for the next touch.
void ElpolePole::poloz(Druh& druh, Castice& c) {
    if (&c != vRuce) return;
    odstranitStitkyFI();
    odstranitVektory();
    funkce = zadna;
    if (naPlose(c.place())) {
        pust();
        c.goTo(1);
        c.moveTo(naMriz(c.place()));
        for (Castice* jina : opacny(druh).pole) {
            if (!jina->visible || jina->place() != c.place()) continue;
            uber(*jina);
            uber(c);
            POCET_NABOJU -= 2;
            break;
        }
        prepocitejCastice(c.place());
    } else if (c.frame() == 2) {
        uber(c);
        --POCET_NABOJU;
    } else {
        // Below the panel's buttons it couldn't be seen: it waits beside the bin.
        if (c.x > MCramecek.x && c.y < MCkos.bounds().y) c.moveTo(621, 310);
        return setIndex(MCcastice, podTlacitky);
    }
    druh.tlacitko.goTo(1);
    prepocitej();
}

void ElpolePole::uber(Castice& c) {
    if (&c == vRuce) pust();
    c.visible = false;
}

// Charges in one place show how many they are.
void ElpolePole::prepocitejCastice(Point kde) {
    for (const Druh* druh : {&protony, &elektrony}) {
        std::vector<Castice*> tady;
        for (Castice* c : druh->pole) {
            if (c->visible && c->place() == kde) tady.push_back(c);
        }
        for (Castice* c : tady) c->ukazPocet(int(tady.size()));
    }
}

// Takes away what was left hanging beside the field. Just at its edge it rests, and can be taken.
void ElpolePole::ukliditNaboje() {
    for (const Druh* druh : {&elektrony, &protony}) {
        for (Castice* c : druh->pole) {
            const bool uvnitr = c->x >= polomer && c->x <= sirka - polomer && c->y >= polomer &&
                                c->y <= vyska - polomer;
            if (!c->visible || uvnitr) continue;
            uber(*c);
            --POCET_NABOJU;
            prepocitej();
        }
    }
    if (vRuce) pust();
}

// --- Lines through any point

bool ElpolePole::naPlose(Point p) const {
    return p.x > polomer && p.x < MCramecek.x - polomer && p.y > polomer && p.y < vyska - polomer;
}

void ElpolePole::odstranitStitkyFI() {
    for (int i = MCefi.count() - 1; i >= 0; --i) {
        if (dynamic_cast<CstitekFIpole*>(&MCefi.child(i))) MCefi.remove(MCefi.child(i));
    }
    pocetStitkuFI = 0;
    MCkrivkaFI1.pen.clear();
    MCkrivkaFI2.pen.clear();
}

void ElpolePole::odstranitVektory() {
    for (int i = MCefi.count() - 1; i >= 0; --i) {
        if (dynamic_cast<CvektorEpole2*>(&MCefi.child(i))) MCefi.remove(MCefi.child(i));
    }
    aktualniVektor = nullptr;
    pocetVektoruE2 = 0;
    MCkrivkaE1.pen.clear();
    MCkrivkaE2.pen.clear();
}

// As far as it is on a screen, and no finer than can be seen.
void nakresliCaru(stage::Drawing& pen, const Cara& cara, stage::Colour barva) {
    constexpr double nejmene = 1.5;  // px
    pen.line(0.9, barva).moveTo(cara.front());
    Point pred = cara.front();
    for (const Point& p : cara) {
        const bool posledni = &p == &cara.back();
        if (stage::distance(pred, p) < nejmene && !posledni) continue;
        if (naObrazovce(p) || naObrazovce(pred))
            pen.lineTo(p);
        else
            pen.moveTo(p);
        pred = p;
    }
}

void ElpolePole::udelejIndukci(Point odkud, double smer) {
    const Pulky cara = silocara(naboje(), odkud, smer);
    nakresliCaru(MCkrivkaE1.pen, cara.prvni, barvaSilocary);
    nakresliCaru(MCkrivkaE2.pen, cara.druha, barvaSilocary);
}

void ElpolePole::vytvoritEkvipotencial(Point odkud, bool stitek) {
    const Pulky cara = ekvipotenciala(naboje(), odkud);
    nakresliCaru(MCkrivkaFI1.pen, cara.prvni, barvaEkvipotencialy);
    nakresliCaru(MCkrivkaFI2.pen, cara.druha, barvaEkvipotencialy);
    if (!stitek) return;
    const Point s = cara.prvni.front();
    const double meritko = (mapa.FI100.po - mapa.FI100.od) / (mapa.FI.po - mapa.FI.od);
    const double v = rounded(zjistiPotencial(naboje(), s) * meritko, 1);
    // The charges lie above the labels.
    const auto podNabojem = [s, vse = naboje()](double smer) {
        return std::any_of(vse.begin(), vse.end(), [&](const Naboj& n) {
            const Point od = n.kde - s;
            return std::abs(od.x - smer * delkaStitku / 2) < delkaStitku / 2 + polomer &&
                   std::abs(od.y) < vyskaStitku / 2 + polomer;
        });
    };
    const bool vlevo =
        s.x > sirka - delkaStitku || (s.x > delkaStitku && podNabojem(1) && !podNabojem(-1));
    MCefi.add<CstitekFIpole>("CstitekFIpole" + std::to_string(pocetStitkuFI++), v, vlevo)
        .moveTo(s.x - (vlevo ? delkaStitku : 0), s.y);
}

// The palette, a charge or a preset ends what is in use.
void ElpolePole::skonciNastroje() {
    for (Film* t : {&tlacitkoE2, &tlacitkoFI2, &tlacitkoProton, &tlacitkoElektron}) t->goTo(1);
    MCsenzor.stopDrag();
    MCsenzor.visible = false;
}

// The tool for lines of the field: an arrow follows the finger, stays where it is let go, and the
// next one follows.
void ElpolePole::tlacitkoE2Klik() {
    const bool bezi = funkce == kresliSilocary;
    ukliditNaboje();
    skonciNastroje();
    if (funkce == kresliEkvipotencialy) funkce = zadna;
    if (POCET_NABOJU == 0) return;
    if (bezi) return odlozVektor();
    tlacitkoE2.goTo(2);
    funkce = kresliSilocary;
    novyVektor(cekarna);
}

void ElpolePole::novyVektor(Point kde) {
    aktualniVektor = &MCefi.add<CvektorEpole2>("CvektorEpole2" + std::to_string(pocetVektoruE2++));
    aktualniVektor->moveTo(kde);
    MCefi.setIndex(*aktualniVektor, 0);  // its ring hides none of those that lie there
    aktualniVektor->handCursor = true;
    aktualniVektor->onMove = [this](auto&) { indukceMove(); };
    aktualniVektor->onRelease = [this](auto&) { indukceUp(); };
    aktualniVektor->startDrag(rect, true);
}

// The tool has ended, and the arrow that followed the finger goes with it.
void ElpolePole::odlozVektor() {
    funkce = zadna;
    MCefi.remove(*std::exchange(aktualniVektor, nullptr));
}

void ElpolePole::indukceMove() {
    if (!aktualniVektor || !naPlose(aktualniVektor->place())) return;
    const Point f = zjistiIntenzitu(naboje(), aktualniVektor->place());
    const double cast = (std::hypot(f.x, f.y) - mapa.E.od) / (mapa.E.po - mapa.E.od);
    aktualniVektor->ukaz(4 + 96 * cast, stage::degrees(std::atan2(f.y, f.x)) + 180);
}

void ElpolePole::indukceUp() {
    CvektorEpole2& v = *aktualniVektor;
    if (naPlose(v.place()) && uNaboje(naboje(), v.place(), polomer + 1)) return;
    v.stopDrag();
    v.onMove = v.onRelease = nullptr;
    v.handCursor = v.MCsenzor.visible = false;
    udelejIndukci(v.place(), stage::radians(v.rotation));
    novyVektor(v.place());
}

// The tool for lines of equal potential: a ring follows the finger.
void ElpolePole::tlacitkoFI2Klik() {
    const bool bezi = funkce == kresliEkvipotencialy;
    ukliditNaboje();
    skonciNastroje();
    if (funkce == kresliSilocary) odlozVektor();
    if (POCET_NABOJU == 0) return;
    if (bezi) {
        funkce = zadna;
        return;
    }
    tlacitkoFI2.goTo(2);
    funkce = kresliEkvipotencialy;
    MCsenzor.visible = true;
    MCsenzor.startDrag(rect, true);
}

void ElpolePole::ekviUp() {
    const Point kde = MCsenzor.place();
    if (naPlose(kde) && uNaboje(naboje(), kde, polomer + 1)) return;
    vytvoritEkvipotencial(kde, true);
}

const stage::Registration here = stage::simulation<ElpolePole>("elpole_pole");

}  // namespace
}  // namespace elpole_pole
