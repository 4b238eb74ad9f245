#include "sims/magnetism/mag_lenz/ring.h"

#include <cmath>

#include "common/art.h"
#include "common/circuit.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "stage/device.h"
#include "stage/geometry.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mag_lenz {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- The jump

void Skok::zacni(Pozice pozice) {
    POZICE = pozice;
    pozicePohyb = 0;
}

void Skok::hod(double od, double po) {
    odkud = od;
    rychlost0 = std::sqrt(2 * (od - po) * g);
}

void Skok::odstartuj(double vznaseni) {
    if (POZICE == NAHORU) {
        const double vyskok = (poziceYmin - vznaseni) / 5;
        poziceY = vznaseni;
        poziceNahore = poziceY - vyskok;
        poziceDole = poziceYmin - vyskok;
        hod(poziceYmin, poziceNahore);
    } else if (POZICE == NAHORU2) {
        hod(poziceNahore, poziceNahore);
    } else if (POZICE == NAHORU3) {
        hod(poziceDole, poziceY);
    } else {
        hod(y, y);
    }
}

// The first frame of a leg only starts it.
bool Skok::krok(double vznaseni) {
    if (POZICE == klid) return false;
    const double n = pozicePohyb++;
    if (n == 0) {
        odstartuj(vznaseni);
        return false;
    }
    const auto konec = [this](double kde, Pozice dalsi) {
        y = kde;
        zacni(dalsi);
        return true;
    };
    const double dalsiY = odkud - rychlost0 * n + g / 2 * n * n;
    const bool klesa = g * (n - 0.5) > rychlost0;  // it is lower than a frame ago
    if (POZICE == NAHORU && klesa) return konec(poziceNahore, NAHORU2);
    if (POZICE == NAHORU2 && dalsiY > poziceDole) return konec(poziceDole, NAHORU3);
    if (POZICE == NAHORU3 && klesa) return konec(poziceY, klid);
    if (POZICE == DOLU && dalsiY > poziceYmin - 1) return konec(poziceYmin, klid);
    y = dalsiY;
    return false;
}

// --- What the knob's way of so many degrees does

namespace {

constexpr double nejvyse = 68;        // px: the y of the ring in the strongest current
constexpr double minUhel = 20;        // degrees: less current does not lift the ring
constexpr double maxUhel = 293;       // degrees: the whole way
constexpr int dilkuJezdce = 31;       // steps of the wiper on it
constexpr double zacatekUhlu = 112;   // degrees from the right, clockwise: where the way begins
constexpr double nejvetsiKrok = 60;   // degrees: a knob that turns by more at once is not followed
constexpr double chveni = 4;          // degrees: the hovering ring's tremble
constexpr Point MCstred{444, 140.7};  // px: the knob's middle
constexpr double uKnofliku = 50;      // px from there: a handle beside the dial

double vypocitejPolohu(double uhel) {
    return stage::onLine(uhel, {0, Skok::poziceYmin}, {292, nejvyse});
}
// The higher the ring, the more it vibrates.
double kmitani(double y) {
    return std::floor(stage::onLine(y, {Skok::poziceYmin, 0}, {nejvyse, 8}));
}

// --- Pictures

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
    const double dole = Skok::poziceYmin + 8 + zavitu * vyska;
    kotouc(dole);
    const stage::Gradient med{.stops = {{0, 0x8A4B22}, {0.35, 0xE9A670}, {1, 0x7A3F1B}},
                              .box = {-navin, 0, 2 * navin, 1}};
    for (int i = zavitu - 1; i >= 0; --i) {
        art.line(kit::thin, 0x6B3515).fill(med);
        art.path("M0 0V9A72 17 0 0 0 144 9V0A72 17 0 0 1 0 0Z", -navin,
                 Skok::poziceYmin + 8 + vyska * i);
        art.endFill();
    }
    kotouc(Skok::poziceYmin);
}

// The iron core comes out of the coil's board.
void kresliJadro(Drawing& art) {
    const stage::Gradient zelezo{.stops = {{0, 0x5D6873}, {0.35, 0xC9D2DA}, {1, 0x4A5560}},
                                 .box = {-26, 0, 52, 1}};
    art.line(1, 0x39434D).fill(zelezo);
    art.path("M-26 14V216A26 7 0 0 0 26 216V14Z").endFill();
    art.fill(0xA9B4BE).ellipse(0, 14, 26, 7).endFill();
}

}  // namespace

Krouzek::Krouzek(stage::Module& scena) : scena(scena) {
    postavCivku();
    postavObvod();
    postavVyberKrouzku();
    nakresliRameno();
}

void Krouzek::postavCivku() {
    Item& civka = scena.add("civka");
    civka.x = osaJadra;
    kresliCivku(civka.art);
    const auto kmitajici = [](bool vpredu) {
        return [vpredu](Drawing& d, int obrazek) {
            pulKrouzku(d, vpredu, false, obrazek == 1 ? 0 : 0.45 * (obrazek - 10));
        };
    };
    MCkrouzekZa = &scena.add<Film>("MCkrouzekZa", 19, kmitajici(false), false);
    MCkrouzek2ZA = &scena.add("MCkrouzek2ZA");
    Item& jadro = scena.add("jadro");
    jadro.x = osaJadra;
    kresliJadro(jadro.art);
    MCkrouzekPred = &scena.add<Film>("MCkrouzekPred", 19, kmitajici(true), false);
    MCkrouzek2PRED = &scena.add("MCkrouzek2PRED");
    pulKrouzku(MCkrouzek2ZA->art, false, true);
    pulKrouzku(MCkrouzek2PRED->art, true, true);
    for (Item* pul :
         std::initializer_list<Item*>{MCkrouzekZa, MCkrouzekPred, MCkrouzek2ZA, MCkrouzek2PRED})
        pul->moveTo(osaJadra, Skok::poziceYmin);
}

// One circuit: from the coil through the switch, the source and the knob, and back to the coil.
void Krouzek::postavObvod() {
    constexpr double dole = 297;  // px: the y of switch and source
    constexpr stage::Rect vypinac{306, dole - 21, 74, 42}, zdroj{412, dole - 26, 120, 52};
    constexpr stage::Rect reostat{372, 68, 144, 146};
    Item& draty = scena.add("draty");
    // The knob's box stands behind the source.
    const double stredReostatu = reostat.x + reostat.width / 2;
    kit::plate(draty.art, {stredReostatu - 8, 205, 16, dole - 205}, 3, palette::steel);
    const kit::Ends svorky = kit::source(draty.art, zdroj, true);
    const kit::Ends konce = kit::endsOf(vypinac), knoflik = kit::endsOf(reostat);
    const kit::Terminal nahore{{osaJadra + 68, 240}, {1, 0}}, uPaty{{osaJadra + 68, dole}, {1, 0}};
    kit::Lead(uPaty, konce.left).draw(draty.art, kit::toEither);
    kit::Lead(konce.right, svorky.left).draw(draty.art, kit::toEither);
    kit::Lead(svorky.right, {560}, knoflik.right).draw(draty.art, kit::toEither);
    kit::Lead(knoflik.left, {330}, nahore).draw(draty.art, kit::toEither);
    kit::plate(draty.art, reostat, 10, 0x55616E);

    rameno = &scena.add("rameno");
    MCjezdec = &scena.add<Film>(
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
    MCukazovatko = &scena.add("MCukazovatko");
    MCukazovatko->moveTo(494, 139);
    kit::handle(MCukazovatko->art, kit::Ways::round);
    MCukazovatko->handCursor = true;
    MCukazovatko->onPress = [this](auto&) {
        MCukazovatko->startDrag(stage::Rect{MCjezdec->x - 72, MCjezdec->y - 72, 216, 216});
    };
    MCukazovatko->onMove = [this](auto&) {
        if (MCukazovatko->isDragged()) {
            skok.zacni(klid);
            otocitJezdce();
        }
    };
    MCukazovatko->onRelease = [this](auto&) {
        MCukazovatko->stopDrag();
        if (uhelUkazovatka() == uhelPred) return;
        // Where the knob did not follow it, it comes back to the dial's hand.
        MCukazovatko->moveTo(MCstred +
                             stage::polar(uKnofliku, stage::radians(zacatekUhlu + uhelPred)));
        nakresliRameno();
    };

    MCvypinac = &scena.add<Film>(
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

void Krouzek::postavVyberKrouzku() {
    MCkrouzekKlik = &scena.add<Film>(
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
        scena, "tlacitkoKrouzek", palette::accent,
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

// --- Controls

void Krouzek::nastaveni() {
    kreslit = true;
    amplituda = 8;
    cas = 0;
    zmenaKrouzku();
    otocitJezdce();
    zapnout();
}

double Krouzek::uhelUkazovatka() const {
    const Point p = MCukazovatko->place() - MCstred;
    return std::fmod(stage::degrees(std::atan2(p.y, p.x)) - zacatekUhlu + 720, 360);
}

// A knob turned into its dead zone, or by a jump, stays where it was.
double Krouzek::osetriUhel() {
    const double uhel = uhelUkazovatka();
    if (uhel <= maxUhel && std::abs(uhel - uhelPred) < nejvetsiKrok) uhelPred = uhel;
    return uhelPred;
}

// However far out the handle is, an arm joins it to the dial.
void Krouzek::nakresliRameno() {
    const Point konec = MCukazovatko->place();
    rameno->art.clear();
    for (const auto& [sirka, barva] :
         {std::pair{7.0, kit::tone(palette::steel).edge}, {5.0, palette::steel}})
        rameno->art.line(sirka, barva).moveTo(MCstred.x, MCstred.y).lineTo(konec);
    rameno->art.noLine();
}

void Krouzek::otocitJezdce() {
    const double uhel = osetriUhel(), y = vypocitejPolohu(uhel);
    nakresliRameno();
    MCjezdec->goTo(int(stage::rounded(dilkuJezdce * uhel / maxUhel)) + 1);
    if (uhel < minUhel) return poloz();
    amplituda = kmitani(y);
    if (zapnuto) {
        umisti(y);
        kreslit = true;
    }
}

void Krouzek::zapnout() {
    MCvypinac->goTo(zapnuto ? 1 : 2);
    if (!zapnuto) return skok.zacni(DOLU);
    if (osetriUhel() < minUhel) return;
    skok.zacni(NAHORU);
    otocitJezdce();
}

void Krouzek::zmenaKrouzku() {
    MCkrouzekKlik->goTo(typKrouzku ? 2 : 1);
    if (!typKrouzku) {
        if (!zapnuto) poloz();
        skok.zacni(klid);
    }
    MCkrouzekPred->visible = MCkrouzekZa->visible = !typKrouzku;
    MCkrouzek2PRED->visible = MCkrouzek2ZA->visible = typKrouzku;
}

// --- The ring

void Krouzek::umisti(double y) { skok.y = MCkrouzekPred->y = MCkrouzekZa->y = y; }

void Krouzek::nakloni(double stupne) { MCkrouzekPred->rotation = MCkrouzekZa->rotation = stupne; }

void Krouzek::poloz() {
    cas = 0;
    kreslit = false;
    skok.zacni(klid);
    for (Film* pul : {MCkrouzekPred, MCkrouzekZa}) pul->goTo(1);
    nakloni(0);
    umisti(Skok::poziceYmin);
}

void Krouzek::akceKresleni() {
    if (!kreslit || typKrouzku) return;
    cas += 0.5;
    const int obrazek = 10 + int(std::floor(amplituda * std::sin(cas)));
    for (Film* pul : {MCkrouzekPred, MCkrouzekZa}) pul->goTo(obrazek);
    if (skok.POZICE == klid) return nakloni(std::trunc(chveni * stage::random() - chveni));
    if (skok.POZICE == DOLU) nakloni(0);

    const bool obrat = skok.krok(vypocitejPolohu(uhelPred));
    if (obrat && skok.lezi()) return poloz();
    if (obrat) {  // it begins to vibrate anew
        cas = 0;
        amplituda = kmitani(skok.y);
    }
    umisti(skok.y);
}

}  // namespace mag_lenz
