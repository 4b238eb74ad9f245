// Lenz's law on two screens: a ring jumps from a coil when its current is switched on, and a ring
// that hangs as a pendulum flees from a moving magnet.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mag_lenz {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Stav { nacteni = 1, krouzek, kyvadlo };
enum Pozice {
    DOLU = -1,
    klid,
    NAHORU,
    NAHORU2,
    NAHORU3
};  // falling; hovering; the three legs of a jump

constexpr double poziceYmin = 216;    // y of the ring on the coil
constexpr double g = 8;               // px a frame^2
constexpr double amplituda2 = 4;      // degrees: the hovering ring's tremble
constexpr double nejvyse = 68;        // y of the ring in the strongest current
constexpr double minUhel = 20;        // of the knob: less current does not lift the ring
constexpr double maxUhel = 293;       // degrees of its way, which has 31 steps
constexpr Point MCstred{444, 140.7};  // the knob's middle
constexpr double osaJadra = 190;      // x of the coil
constexpr double lavice = 322;        // px: the bench's far edge

constexpr double perioda = 0.6283185307179586;  // s: of the pendulum, 2 pi sqrt(l / g)
constexpr double sklon = 0.11554079648202462;   // radians: of the magnet's way
constexpr double pomer = 3;                     // px of the handle for one of the magnet
constexpr Point MCstred2{300, 356};             // the middle of its track
constexpr Point zaves{404, 34};                 // of the pendulum

// Half a ring around (0, 0), seen from above its side. `strih`: it is cut open.
void pulKrouzku(Drawing& d, bool vpredu, bool strih, double posun = 0) {
    const double rx = 62, ry = 15, h = 15;
    const stage::Gradient kov{.stops = {{0, 0x8B98A5}, {0.35, 0xF2F6F9}, {1, 0x7A8794}},
                              .box = {-rx, 0, 2 * rx, 1}};
    std::vector<Point> obrys;
    for (int i = 0; i <= 48; ++i) {
        const double a = stage::pi * (i <= 24 ? i : 48 - i) / 24 + (vpredu ? 0 : stage::pi);
        obrys.push_back({rx * std::cos(a), ry * std::sin(a) + (i <= 24 ? -h : 0) + posun});
    }
    d.line(1, 0x4E5A66).fill(kov).polygon(obrys).endFill();
    if (strih && vpredu)
        d.line(5, 0x2A333D).moveTo(14, ry - h - 1 + posun).lineTo(12, ry + posun).noLine();
}

class Lenz : public stage::Module {
public:
    Lenz();

private:
    void postavCivku();  // with the core and both rings
    void postavObvod();  // source, switch and knob
    void postavVyberKrouzku();
    void postavKyvadlo();
    Film& poly(const std::string& name, Item& kam, bool vlevo);
    // The jumping ring.
    void zapnout();
    void zmenaKrouzku();
    void otocitJezdce();
    void poloz();
    void umisti(double y);
    void akceKresleni();
    double osetriUhel();
    // The pendulum.
    void posunMagnet();
    void zmenaMagnet();
    void akceKresleni2();

    bool zapnuto = true, typKrouzku = false,
         kreslit = true;                 // current on; the cut ring chosen; the ring moves
    double uhelPred = 246;               // degrees: of the knob
    int POZICE = klid, pozicePohyb = 0;  // and frames in it
    double pozicePred = 0, poziceY = poziceYmin, poziceNahore = 0, poziceDole = 0, rychlost0 = 0;
    double amplituda = 8, cas = 0;

    bool magnetModry = true;
    double magnetPred = 0, impulsPred = 0;  // px: the handle's offset a frame ago; the last push
    Point magnet1{246, 190}, magnet2{309.6, 197.4};

    Film *MCkrouzekPred, *MCkrouzekZa, *MCkrouzekKlik, *MCvypinac, *MCjezdec;
    Item *MCkrouzek2PRED, *MCkrouzek2ZA, *MCukazovatko, *MCukazovatko2, *MCmagnet1, *MCmagnet2;
    Film *MCkyvadloPRED, *MCkyvadloZA, *bMagnet;
    std::array<Film*, 2> MCmodry;
    stage::EveryFrame kazdySnimek{
        *this, [this] { frame() == kyvadlo ? akceKresleni2() : akceKresleni(); }};
};

double vypocitejPolohu(double uhel) { return stage::onLine(uhel, {0, poziceYmin}, {292, nejvyse}); }
double kmitani(double y) { return std::floor(stage::onLine(y, {poziceYmin, 0}, {nejvyse, 8})); }

Lenz::Lenz() : Module({640, 400}, 3) {
    kit::room(*this, lavice);
    Item& stiny = add("stiny");
    kit::shadow(stiny.art, {192, 340}, 166, 28);  // the coil's foot is round
    kit::shadow(stiny.art, {341, lavice}, 74);
    kit::shadow(stiny.art, {470, lavice}, 120);
    postavCivku();
    postavObvod();
    postavVyberKrouzku();
    for (int i = 0; i < count(); ++i) hold(child(i), krouzek, krouzek);
    const int prvni = count();
    postavKyvadlo();
    for (int i = prvni; i < count(); ++i) hold(child(i), kyvadlo, kyvadlo);
    kit::addArrowButton(*this, "MCnext", true, 584, 350).onTap = [this](auto&) {
        goTo(frame() == krouzek ? kyvadlo : krouzek);
    };
    kit::addLogoButton(*this, {.higher = 52});

    rule(nacteni, [this] { goTo(krouzek); });
    rule(krouzek, [this] {
        kreslit = true;
        amplituda = 8;
        cas = 0;
        zmenaKrouzku();
        otocitJezdce();
        zapnout();
    });
    rule(kyvadlo, [this] {
        amplituda = 0;
        cas = 0;
        MCkyvadloPRED->goTo(21);
        MCkyvadloZA->goTo(21);
        MCukazovatko2->moveTo(MCstred2.x + magnetPred, MCstred2.y);
        zmenaMagnet();
        posunMagnet();
    });
    kazdySnimek.start();
}

// A copper coil that is seen a little from above, around an axis at x = 0. Its upper board is where
// the ring lies.
void kresliCivku(Drawing& art) {
    constexpr double deska = 84, navin = 72;  // px: radii of the boards and of the turns
    constexpr double sklon = 0.24;            // of a circle's width is its height
    constexpr int zavitu = 12;
    constexpr double vyska = 9;  // px of a turn
    const auto kotouc = [&art](double y) {
        const stage::Gradient hrana{.stops = {{0, 0x3A4653}, {0.35, 0x7E8C99}, {1, 0x2C3640}},
                                    .box = {-deska, 0, 2 * deska, 1}};
        art.line(kit::thin, 0x222B33).fill(hrana);
        art.moveTo(-deska, y).lineTo(-deska, y + 8);
        art.path("M0 0A84 20 0 0 0 168 0V-8H0Z", -deska, y + 8).endFill();
        art.fill(0x5C6975).ellipse(0, y, deska, deska * sklon).endFill();
    };
    const double dole = poziceYmin + 8 + zavitu * vyska;
    kotouc(dole);
    const stage::Gradient med{.stops = {{0, 0x8A4B22}, {0.35, 0xE9A670}, {1, 0x7A3F1B}},
                              .box = {-navin, 0, 2 * navin, 1}};
    for (int i = zavitu - 1; i >= 0; --i) {
        art.line(kit::thin, 0x6B3515).fill(med);
        art.path("M0 0V9A72 17 0 0 0 144 9V0A72 17 0 0 1 0 0Z", -navin, poziceYmin + 8 + vyska * i);
        art.endFill();
    }
    kotouc(poziceYmin);
}

// The iron core comes out of the coil's board.
void kresliJadro(Drawing& art) {
    const stage::Gradient zelezo{.stops = {{0, 0x5D6873}, {0.35, 0xC9D2DA}, {1, 0x4A5560}},
                                 .box = {-26, 0, 52, 1}};
    art.line(1, 0x39434D).fill(zelezo);
    art.path("M-26 14V216A26 7 0 0 0 26 216V14Z").endFill();
    art.fill(0xA9B4BE).ellipse(0, 14, 26, 7).endFill();
}

void Lenz::postavCivku() {
    Item& civka = add("civka");
    civka.x = osaJadra;
    kresliCivku(civka.art);
    const auto kmitajici = [](bool vpredu) {
        return [vpredu](Drawing& d, int obrazek) {
            pulKrouzku(d, vpredu, false, obrazek == 1 ? 0 : 0.45 * (obrazek - 10));
        };
    };
    MCkrouzekZa = &add<Film>("MCkrouzekZa", 19, kmitajici(false), false);
    MCkrouzek2ZA = &add("MCkrouzek2ZA");
    Item& jadro = add("jadro");
    jadro.x = osaJadra;
    kresliJadro(jadro.art);
    MCkrouzekPred = &add<Film>("MCkrouzekPred", 19, kmitajici(true), false);
    MCkrouzek2PRED = &add("MCkrouzek2PRED");
    pulKrouzku(MCkrouzek2ZA->art, false, true);
    pulKrouzku(MCkrouzek2PRED->art, true, true);
    for (Item* pul :
         std::initializer_list<Item*>{MCkrouzekZa, MCkrouzekPred, MCkrouzek2ZA, MCkrouzek2PRED})
        pul->moveTo(osaJadra, poziceYmin);
}

// One circuit: from the coil through the switch, the source and the knob, and back to the coil.
void Lenz::postavObvod() {
    constexpr double dole = 297;  // px: the y of switch and source
    constexpr stage::Rect vypinac{306, dole - 21, 74, 42}, zdroj{412, dole - 26, 120, 52};
    constexpr stage::Rect reostat{372, 68, 144, 146};
    Item& draty = add("draty");
    const kit::Ends svorky = kit::source(draty.art, zdroj, true);
    const kit::Ends konce = kit::endsOf(vypinac), knoflik = kit::endsOf(reostat);
    const kit::Terminal nahore{{osaJadra + 68, 240}, {1, 0}}, uPaty{{osaJadra + 68, dole}, {1, 0}};
    kit::Lead(uPaty, konce.left).draw(draty.art, kit::toMinus);
    kit::Lead(konce.right, svorky.left).draw(draty.art, kit::toMinus);
    kit::Lead(svorky.right, {560}, knoflik.right).draw(draty.art, kit::toPlus);
    kit::Lead(knoflik.left, {330}, nahore).draw(draty.art, kit::toPlus);
    kit::plate(draty.art, reostat, 10, 0x55616E);

    MCjezdec = &add<Film>(
        "MCjezdec", 32,
        [](Drawing& d, int obrazek) {
            d.line(1, 0x4E5A66).fill(0xE4E9EF).circle(36, 36, 36).endFill();
            d.line(7, palette::rule).arc(36, 36, 30, 112, 112 + maxUhel).noLine();
            const double uhel = 112 + maxUhel * (obrazek - 1) / 31;
            d.line(7, palette::flame).arc(36, 36, 30, 112, uhel).noLine();
            const double a = stage::radians(uhel);
            d.line(5, palette::ink)
                .moveTo(36, 36)
                .lineTo(36 + 28 * std::cos(a), 36 + 28 * std::sin(a))
                .noLine();
            kit::ball(d, 36, 36, 9, palette::steel);
        },
        false);
    MCjezdec->moveTo(MCstred.x - 36, MCstred.y - 36);
    MCukazovatko = &add("MCukazovatko");
    MCukazovatko->moveTo(494, 139);
    kit::handle(MCukazovatko->art, kit::Ways::round);
    MCukazovatko->handCursor = true;
    MCukazovatko->onPress = [this](auto&) {
        MCukazovatko->startDrag(stage::Rect{MCjezdec->x - 72, MCjezdec->y - 72, 216, 216});
    };
    MCukazovatko->onMove = [this](auto&) {
        if (MCukazovatko->isDragged()) {
            POZICE = klid;
            otocitJezdce();
        }
    };
    MCukazovatko->onRelease = [this](auto&) { MCukazovatko->stopDrag(); };

    MCvypinac = &add<Film>(
        "MCvypinac", 2,
        [](Drawing& d, int obrazek) {
            kit::plate(d, {0, 0, 74, 42}, 8, 0x3A4653);
            const bool zapnuto = obrazek == 1;
            d.fill(zapnuto ? palette::go : palette::softInk).roundRect(6, 6, 62, 30, 15).endFill();
            kit::ball(d, zapnuto ? 53 : 21, 21, 13, 0xF4F6F8);
        },
        false);
    MCvypinac->moveTo(vypinac.x, vypinac.y);
    MCvypinac->handCursor = true;
    MCvypinac->onTap = [this](auto&) {
        zapnuto = !zapnuto;
        zapnout();
    };
}

void Lenz::postavVyberKrouzku() {
    MCkrouzekKlik = &add<Film>(
        "MCkrouzekKlik", 2,
        [](Drawing& d, int obrazek) {
            kit::card(d, {0, 0, 92, 54});
            Drawing prsten;
            pulKrouzku(prsten, false, false);
            pulKrouzku(prsten, true, obrazek == 2);
            d.add(prsten, {0.58, 0, 0, 0.58, 46, 32});
        },
        false);
    MCkrouzekKlik->moveTo(360, 338);
    stage::Button& tlacitkoKrouzek = kit::addRoundButton(
        *this, "tlacitkoKrouzek", palette::accent,
        [](Drawing& d) {
            d.line(0.16, palette::card)
                .arc(0, 0, 0.46, 200, 340)
                .arc(0, 0, 0.46, 20, 160)
                .noLine()
                .fill(palette::card)
                .polygon({{0.62, -0.2}, {0.16, -0.14}, {0.5, 0.14}})
                .polygon({{-0.62, 0.2}, {-0.16, 0.14}, {-0.5, -0.14}})
                .endFill();
        },
        462, 343);
    MCkrouzekKlik->handCursor = true;
    MCkrouzekKlik->onTap = tlacitkoKrouzek.onTap = [this](auto&) {
        typKrouzku = !typKrouzku;
        zmenaKrouzku();
    };
}

Film& Lenz::poly(const std::string& name, Item& kam, bool vlevo) {
    return kam.add<Film>(
        name, 2,
        [vlevo](Drawing& d, int obrazek) {
            const bool modry = vlevo == (obrazek == 1);
            d.fill(modry ? kit::southPole : kit::northPole)
                .rect(0, 0, 64, 34)
                .endFill()
                .fill(0xFFFFFF, 0.25)
                .rect(0, 3, 64, 7)
                .endFill()
                .fill(0, 0.18)
                .rect(0, 26, 64, 8)
                .endFill();
            d.add(
                stage::outlines(modry ? "S" : "N", {.size = 22, .colour = 0xFFFFFF, .bold = true}),
                stage::at(24, 4));
        },
        false);
}

void Lenz::postavKyvadlo() {
    Item& stojan = add("stojan");
    kit::shadow(stojan.art, {zaves.x + 124, 332}, 128);
    kit::plate(stojan.art, {zaves.x - 60, 16, 190, 12}, 4, palette::steel);
    kit::plate(stojan.art, {zaves.x + 118, 16, 12, 310}, 4, palette::steel);
    kit::plate(stojan.art, {zaves.x + 60, 320, 128, 12}, 4, 0x3A4653);
    kit::ball(stojan.art, zaves.x, zaves.y - 4, 5, palette::brass);
    // The ring hangs upright; the magnet goes in between its halves.
    const auto pulka = [](bool vpredu) {
        return [vpredu](Drawing& d, int) {
            if (vpredu) d.line(1.5, palette::softInk).moveTo(0, 0).lineTo(0, 122).noLine();
            const stage::Gradient kov{
                .stops = {{0, 0xF2F6F9}, {1, 0x7A8794}}, .box = {-20, 120, 40, 110}, .turn = 60};
            std::vector<Point> obrys;
            for (int i = 0; i <= 48; ++i) {
                const double a = stage::pi * (i <= 24 ? i : 48 - i) / 24 +
                                 (vpredu ? stage::pi / 2 : -stage::pi / 2),
                             r = i <= 24 ? 1 : 0.8;
                obrys.push_back({18 * r * std::cos(a), 174 + 52 * r * std::sin(a)});
            }
            d.line(1, 0x4E5A66).fill(kov).polygon(obrys).endFill().noLine();
        };
    };
    const auto houpej = [](Film& film) {
        film.moveTo(zaves);
        film.pose([&film](int obrazek) { film.rotation = 1.3 * (obrazek - 21); });
        film.goTo(21);
    };
    MCkyvadloZA = &add<Film>("MCkyvadloZA", 41, pulka(false), false);
    MCmagnet2 = &add("MCmagnet2");
    MCmagnet1 = &add("MCmagnet1");
    MCkyvadloPRED = &add<Film>("MCkyvadloPRED", 41, pulka(true), false);
    houpej(*MCkyvadloZA);
    houpej(*MCkyvadloPRED);
    MCmodry = {&poly("MCmodry", *MCmagnet1, true), &poly("MCmodry", *MCmagnet2, false)};
    MCmagnet1->rotation = MCmagnet2->rotation = stage::degrees(sklon);

    Item& ruka = MCmagnet1->add("ruka");
    ruka.moveTo(0, 17);
    ruka.scaleX = -1;
    kit::plate(ruka.art, {52, -14, 900, 28}, 3, palette::accent);  // the arm comes from the left
    kit::hand(ruka.art, 66);

    Item& draha = add("draha");
    draha.art.fill(palette::shade)
        .roundRect(MCstred2.x - 104, MCstred2.y - 5, 208, 10, 5)
        .endFill();
    MCukazovatko2 = &add("MCukazovatko2");
    kit::ball(MCukazovatko2->art, 0, 0, 16, palette::accent);
    MCukazovatko2->art.fill(palette::card)
        .polygon({{11, 0}, {5, -5}, {5, 5}})
        .polygon({{-11, 0}, {-5, -5}, {-5, 5}})
        .endFill();
    MCukazovatko2->handCursor = true;
    MCukazovatko2->onPress = [this](auto&) {
        MCukazovatko2->startDrag(stage::Rect{MCstred2.x - 90, MCstred2.y, 180, 0}, true);
    };
    MCukazovatko2->onMove = [this](auto&) {
        if (MCukazovatko2->isDragged()) posunMagnet();
    };
    MCukazovatko2->onRelease = [this](auto&) { MCukazovatko2->stopDrag(); };

    bMagnet = &add<Film>(
        "bMagnet", 2,
        [](Drawing& d, int obrazek) {
            kit::card(d, {0, 0, 84, 40});
            d.fill(obrazek == 1 ? kit::southPole : kit::northPole)
                .rect(12, 12, 30, 16)
                .endFill()
                .fill(obrazek == 1 ? kit::northPole : kit::southPole)
                .rect(42, 12, 30, 16)
                .endFill();
        },
        false);
    bMagnet->moveTo(24, 336);
    bMagnet->handCursor = true;
    bMagnet->onTap = [this](auto&) {
        magnetModry = !magnetModry;
        zmenaMagnet();
    };
}

// --- The jumping ring.

// A knob turned into its dead zone, or by a jump, stays where it was.
double Lenz::osetriUhel() {
    const Point p = MCukazovatko->place() - MCstred;
    const double uhel = std::fmod(stage::degrees(std::atan2(p.y, p.x)) - 112 + 720, 360);
    if (uhel <= 293 && std::abs(uhel - uhelPred) < 60) uhelPred = uhel;
    return uhelPred;
}

void Lenz::umisti(double y) { MCkrouzekPred->y = MCkrouzekZa->y = y; }

void Lenz::poloz() {
    cas = 0;
    pozicePohyb = 0;
    POZICE = klid;
    kreslit = false;
    for (Film* pul : {MCkrouzekPred, MCkrouzekZa}) {
        pul->goTo(1);
        pul->rotation = 0;
    }
    umisti(poziceYmin);
}

void Lenz::otocitJezdce() {
    const double uhel = osetriUhel(), y = vypocitejPolohu(uhel);
    MCjezdec->goTo(int(stage::rounded(31 * uhel / maxUhel)) + 1);
    if (uhel < minUhel) return poloz();
    amplituda = kmitani(y);
    if (zapnuto) {
        umisti(y);
        kreslit = true;
    }
}

void Lenz::zapnout() {
    pozicePohyb = 0;
    MCvypinac->goTo(zapnuto ? 1 : 2);
    if (!zapnuto) {
        POZICE = DOLU;
    } else if (osetriUhel() >= minUhel) {
        POZICE = NAHORU;
        otocitJezdce();
        kreslit = true;
    }
}

void Lenz::zmenaKrouzku() {
    MCkrouzekKlik->goTo(typKrouzku ? 2 : 1);
    if (!typKrouzku) {
        zapnuto ? void(kreslit = true) : poloz();
        POZICE = klid;
    }
    MCkrouzekPred->visible = MCkrouzekZa->visible = !typKrouzku;
    MCkrouzek2PRED->visible = MCkrouzek2ZA->visible = typKrouzku;
}

void Lenz::akceKresleni() {
    if (frame() != krouzek || !kreslit || typKrouzku) return;
    cas += 0.5;
    const int obrazek = 10 + int(std::floor(amplituda * std::sin(cas)));
    const double n = pozicePohyb;
    for (Film* pul : {MCkrouzekPred, MCkrouzekZa}) pul->goTo(obrazek);
    // At a turning point the ring begins to vibrate anew.
    const auto obrat = [this](double y, Pozice dalsi) {
        cas = 0;
        amplituda = kmitani(y);
        umisti(y);
        POZICE = dalsi;
        pozicePohyb = 0;
    };
    const auto vrh = [&](double odkud, double kam,
                         Pozice dalsi) {  // thrown up, until it would turn
        const double y = odkud - rychlost0 * n + g / 2 * n * n;
        if (y > pozicePred) return obrat(kam, dalsi);
        umisti(pozicePred = y);
        ++pozicePohyb;
    };
    const auto hod = [this](double odkud, double kam) {
        pozicePred = odkud;
        rychlost0 = std::sqrt(2 * (odkud - kam) * g);
    };
    if (POZICE == klid) {
        const double naklon = std::trunc(amplituda2 * stage::random() - amplituda2);
        MCkrouzekPred->rotation = MCkrouzekZa->rotation = naklon;
    } else if (pozicePohyb == 0) {
        if (POZICE == NAHORU) {
            poziceY = vypocitejPolohu(osetriUhel());
            poziceNahore = poziceY - (poziceYmin - poziceY) / 5;
            hod(poziceYmin, poziceNahore);
        } else if (POZICE == NAHORU2) {
            poziceDole = poziceY + 4 * (poziceYmin - poziceY) / 5;
        } else if (POZICE == NAHORU3) {
            hod(poziceDole, poziceY);
        } else {
            MCkrouzekPred->rotation = MCkrouzekZa->rotation = 0;
            pozicePred = MCkrouzekPred->y;
        }
        pozicePohyb = 1;
    } else if (POZICE == NAHORU) {
        vrh(poziceYmin, poziceNahore, NAHORU2);
    } else if (POZICE == NAHORU2) {
        const double y = poziceNahore + g / 2 * n * n;
        if (y > poziceDole)
            obrat(poziceDole, NAHORU3);
        else {
            umisti(y);
            ++pozicePohyb;
        }
    } else if (POZICE == NAHORU3) {
        vrh(poziceDole, poziceY, klid);
    } else {
        const double y = pozicePred + g / 2 * n * n;
        if (y >= poziceYmin - 1)
            poloz();
        else {
            umisti(y);
            ++pozicePohyb;
        }
    }
}

// --- The pendulum.

void Lenz::posunMagnet() {
    const double o = (MCukazovatko2->x - MCstred2.x) / pomer;
    const Point posun{o * std::cos(sklon), o * std::sin(sklon)};
    MCmagnet1->moveTo(magnet1 + posun);
    MCmagnet2->moveTo(magnet2 + posun);
}

void Lenz::zmenaMagnet() {
    for (Film* film : {MCmodry[0], MCmodry[1], bMagnet}) film->goTo(magnetModry ? 1 : 2);
}

void Lenz::akceKresleni2() {
    constexpr double prirustek = 1.0 / 24, maxAmplituda = 20;  // s; pictures
    cas += prirustek;
    double A = amplituda * std::exp(-cas / 2);
    if (A < 3) A = amplituda = impulsPred = 0;  // it has died away
    const int obrazek = 21 + int(std::floor(A * std::sin(2 * stage::pi * cas / perioda)));
    const double o = MCukazovatko2->x - MCstred2.x, impuls = std::trunc((o - magnetPred) / pomer);
    if (std::abs(impuls) > 5 && std::abs(impuls) > std::abs(impulsPred) / 2) {
        impulsPred = impuls;
        cas = amplituda == 0 ? (impuls > 0 ? perioda / 2 : 0) : std::fmod(cas, perioda);
        amplituda = maxAmplituda;
    }
    magnetPred = o;
    MCkyvadloPRED->goTo(obrazek);
    MCkyvadloZA->goTo(obrazek);
}

}  // namespace

const stage::Registration here = stage::simulation<Lenz>("mag_lenz");

}  // namespace mag_lenz
