#include "sims/electricity/elkap_rozkladne/picture.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/handle.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace elkap_rozkladne {

using stage::Drawing;
using stage::Point;
using stage::smooth;
namespace palette = stage::palette;

namespace {

void napis(Drawing& art, const char* zapis, double velikost, stage::Colour barva, Point stredem) {
    const double sirka = stage::formulaWidth(zapis, velikost);
    art.add(stage::formula(zapis, velikost, barva),
            stage::at(stredem.x - sirka / 2, stredem.y - 0.6 * velikost));
}

}  // namespace

// --- Rheostat

void kresliReostat(Drawing& art) {
    const double sklon = std::tan(stage::radians(uhelJezdec));
    const auto y = [sklon](double x, double nad) { return sklon * (x - 20) + nad; };
    const auto pas = [&](double od, double po, double horni, double dolni) {
        art.polygon(
            {{od, y(od, horni)}, {po, y(po, horni)}, {po, y(po, dolni)}, {od, y(od, dolni)}});
    };
    // The winding on its tube, between two ends that carry the rail.
    art.fill(stage::Gradient{.stops = {{0, 0xE2965C}, {0.35, 0xC9773F}, {1, 0x6E3B1C}},
                             .box = {0, 0, 140, 30},
                             .turn = 90});
    pas(8, 132, -1, 23);
    art.endFill();
    art.line(0.8, 0x5A2F16, 0.75);
    for (double x = 10; x <= 131; x += 3) art.moveTo(x, y(x, -1)).lineTo(x, y(x, 23));
    art.noLine();
    for (const double x : {2.0, 130.0}) kit::plate(art, {x, y(x, -19), 8, 49}, 2, 0x55616E);
    art.line(4, 0x6D7985).moveTo(8, y(8, -13.1)).lineTo(132, y(132, -13.1));
    art.line(1.5, 0xE9EEF2).moveTo(8, y(8, -14)).lineTo(132, y(132, -14)).noLine();
    for (const Point p : {svorkaKolejnice, svorkaVinuti})
        kit::ball(art, p.x, p.y, 4, palette::brass);
}

void kresliJezdec(Drawing& art) {
    kit::plate(art, {-7, -5, 14, 10}, 2, palette::brass);
    art.line(0.75, 0x7A5A1E).fill(palette::brass).polygon({{-4, 5}, {4, 5}, {1.5, 13}, {-1.5, 13}});
    art.endFill().noLine();
}

void kresliUchop(Drawing& art, int snimek) {
    kit::handle(art, kit::Ways::aside, {.middle = {0, -9}, .size = snimek == 1 ? 28 : 31.0});
}

// --- Ammeter

namespace {

constexpr double krajni = 48;  // degrees of the needle to either side

// It rests until a current flows.
double vychylka(int stav) {
    const double podil = double(stav - prvniProud) / (stavu - prvniProud);
    return -krajni + 2 * krajni * std::max(0.0, podil);
}

void otoceny(Drawing& art, const Drawing& kus, double stupne) {
    art.add(kus, stage::turnedAt({}, stage::radians(stupne)));
}

}  // namespace

void kresliAmpermetr(Drawing& art) {
    const stage::Rect r = ampermetr;
    kit::plate(art, r, 9, 0x4A5A6B);
    art.fill(0xFDFDFB).roundRect(r.x + 5, r.y + 5, r.width - 10, r.height - 10, 5).endFill();
    art.line(1.25, palette::ink);
    for (int i = 0; i <= 8; ++i) {
        const double a = stage::radians(-krajni + krajni * i / 4), od = i % 4 ? 47 : 43;
        art.moveTo(od * std::sin(a), -od * std::cos(a)).lineTo(51 * std::sin(a), -51 * std::cos(a));
    }
    art.noLine();
    napis(art, "[A]", 15, palette::ink, {44, -8});
}

void kresliMagnet(Drawing& art, int vzhled) {
    const char* const vlevo = "M-34-14H-17V4A17 17 0 0 0 0 21V38A34 34 0 0 1-34 4Z";
    const char* const vpravo = "M34-14H17V4A17 17 0 0 1 0 21V38A34 34 0 0 0 34 4Z";
    if (vzhled == 1) {
        art.line(1, 0x7A1F1B).fill(0xD8403A).path(vlevo).endFill();
        art.line(1, 0x1C3F7A).fill(0x3F7FDD).path(vpravo).endFill().noLine();
        napis(art, "[N]", 13, 0xFFFFFF, {-25.5, -2});
        napis(art, "[S]", 13, 0xFFFFFF, {25.5, -2});
        return;
    }
    art.line(1, 0xD8403A).fill(0xD8403A, 0.12).path(vlevo).endFill();
    art.line(1, 0x3F7FDD).fill(0x3F7FDD, 0.12).path(vpravo).endFill().noLine();
    for (const double y : {-9.0, 0.0, 9.0}) kit::arrow(art, {-17, y}, {17, y}, palette::field, 1);
}

void kresliRucicku(Drawing& art, int stav) {
    Drawing rucicka;
    rucicka.line(2, palette::halt).moveTo(0, 6).lineTo(0, -46).noLine();
    otoceny(art, rucicka, vychylka(stav));
    kit::ball(art, 0, 0, 3, palette::steel);
}

void kresliCivku(Drawing& art, int stav) {
    Drawing civka;
    for (const double r : {0.0, 1.8, 3.6}) {
        civka.line(1.1, r == 1.8 ? 0xE5A070 : palette::copper)
            .roundRect(-10 + r, -13 + r, 20 - 2 * r, 26 - 2 * r, 2)
            .noLine();
    }
    otoceny(art, civka, vychylka(stav));
}

// The spring's outer end is held, its inner one turns with the axle: it winds itself up.
void kresliSpiralu(Drawing& art, int stav) {
    const double konec = stage::radians(vychylka(stav) + krajni) + 4 * stage::pi;
    art.line(0.9, 0x3B6EA5);
    for (int i = 0; i <= 60; ++i) {
        const double podil = i / 60.0;
        const double a = podil * konec;
        const double r = 9 - 6 * podil;
        const Point p = stage::polar(r, a);
        i ? art.lineTo(p) : art.moveTo(p);
    }
    art.noLine();
}

// --- Graph

namespace {

constexpr stage::Colour barvaU = palette::halt, barvaI = palette::accent;
constexpr Point pocatek{26, 158};
constexpr double sirkaGrafu = 104, vyskaGrafu = 118;  // px at the last state

Point bodGrafu(double stav) {
    const double proud = std::max(0.0, (stav - prvniProud) / (stavu - prvniProud));
    return pocatek + Point{sirkaGrafu * stav / stavu, -vyskaGrafu * proud};
}

}  // namespace

void kresliOsy(Drawing& art) {
    kit::card(art, graf);
    kit::axis(art, pocatek, {142, pocatek.y}, "U [(V)]", 13, barvaU);
    kit::axis(art, pocatek, {pocatek.x, 14}, "I [(A)]", 13, barvaI);
    const Point koleno = bodGrafu(prvniProud), konec = bodGrafu(stavu);
    art.line(2, palette::rule).polyline({pocatek, koleno, konec}).noLine();
    napis(art, "U_r", 13, barvaU, {koleno.x, pocatek.y + 14});
    art.line(1, palette::ink)
        .moveTo(koleno.x, pocatek.y - 3)
        .lineTo(koleno.x, pocatek.y + 3)
        .noLine();
}

void kresliGraf(Drawing& art, int stav) {
    const double dosud = stav == 1 ? 0 : stav;
    const Point bod = bodGrafu(dosud);
    art.line(2.5, barvaI).moveTo(pocatek);
    if (dosud > prvniProud) {
        const Point koleno = bodGrafu(prvniProud);
        art.lineTo(koleno);
    }
    art.lineTo(bod).noLine();
    kit::ball(art, bod.x, bod.y, 4.5, barvaI);
}

// --- Reactions

namespace {

constexpr stage::Colour kyslik = 0xE2483F, vodik = 0xDCE6EE;
constexpr double polomerO = 10, polomerH = 6.5;
constexpr double deska = 20;  // px: how wide an electrode is
constexpr double uprostred = lupa.width / 2;

Point mezi(Point a, Point b, double podil) { return a + (b - a) * podil; }

void iontVodiku(Drawing& art, Point p) {
    kit::ball(art, p.x, p.y, polomerH, vodik);
    art.line(1.4, palette::halt).moveTo(p.x - 3, p.y).lineTo(p.x + 3, p.y);
    art.moveTo(p.x, p.y - 3).lineTo(p.x, p.y + 3).noLine();
}

void elektron(Drawing& art, Point p) {
    kit::ball(art, p.x, p.y, 3.8, palette::accent);
    art.line(1, 0xFFFFFF).moveTo(p.x - 2, p.y).lineTo(p.x + 2, p.y).noLine();
}

void molekula(Drawing& art, Point p, double r, stage::Colour barva) {
    kit::ball(art, p.x - 0.75 * r, p.y, r, barva);
    kit::ball(art, p.x + 0.75 * r, p.y, r, barva);
}

}  // namespace

void kresliMolekuluVody(Drawing& art, Point p, double turn) {
    for (const double uhel : {turn - 52, turn + 52}) {
        const double a = stage::radians(uhel);
        kit::ball(art, p.x + 11 * std::cos(a), p.y + 11 * std::sin(a), polomerH, vodik);
    }
    kit::ball(art, p.x, p.y, polomerO, kyslik);
}

void kresliVodu(Drawing& art) {
    const stage::Rect r = lupa;
    art.line(1, palette::rule).fill(0xD9EEFB).roundRect(r.x, r.y, r.width, r.height, 10).endFill();
    art.noLine();
}

void kresliElektrodu(Drawing& art, bool anoda) {
    const double x = anoda ? 4 : lupa.width - 4 - deska;
    kit::plate(art, {x, 8, deska, lupa.height - 16}, 4, 0x9AA5AF);
    napis(art, anoda ? "[+]" : "[-]", 24, anoda ? palette::halt : palette::ink,
          {x + deska / 2, lupa.height / 2 - 3});
}

// 2 H2O -> O2 + 4 H+ + 4 e-: the electrons go into the anode, the ions across to the cathode.
void kresliAnodu(Drawing& art, int snimek, double y) {
    const double t = double(snimek - 1) / celkemLupa;
    const Point uDesky[] = {{deska + 18, y - 11}, {deska + 18, y + 11}};
    constexpr double rozpad = 0.35;
    if (t < rozpad) {
        for (int i : {0, 1}) {
            const Point odkud{uprostred - 14, y + (i ? 46.0 : -46.0)};
            kresliMolekuluVody(art, mezi(odkud, uDesky[i], smooth(t, 0, rozpad)),
                               (i ? 60 : -60) * (1 - smooth(t, 0, rozpad)));
        }
        return;
    }
    for (int i = 0; i < 4; ++i) {
        const double a = stage::radians(i % 2 ? 52 : -52);
        const Point odkud = uDesky[i / 2] + stage::polar(11, a);
        const double kousek = smooth(t, rozpad, 0.5);
        if (kousek < 1) elektron(art, mezi(odkud, {deska / 2, odkud.y}, kousek));
        iontVodiku(art, mezi(odkud, {uprostred, y - 19.5 + 13.0 * i}, smooth(t, rozpad, 1)));
    }
    const double spojeni = smooth(t, rozpad, 0.5), vzhuru = (y + 30) * smooth(t, 0.5, 1.05);
    const Point stred{deska + 26, y - vzhuru};
    for (int i : {0, 1}) {
        const Point atom = mezi(uDesky[i], stred + Point{i ? 7.5 : -7.5, 0}, spojeni);
        kit::ball(art, atom.x, spojeni < 1 ? atom.y : stred.y, polomerO, kyslik);
    }
}

// 2 H+ + 2 e- -> H2: a half of what the equation says, and twice as often.
void kresliKatodu(Drawing& art, int snimek, double y) {
    const double t = double(snimek - 1) / celkemLupa;
    constexpr double spojeni = 0.5;
    const double kraj = lupa.width - deska - 4;
    const Point cil{kraj - 14, y};
    if (t < spojeni) {
        for (int i : {0, 1}) {
            const double strana = i ? 1 : -1;
            const Point uDesky = cil + Point{0, 6.5 * strana};
            iontVodiku(art, mezi({uprostred, y + 8 * strana}, uDesky, smooth(t, 0, 0.45)));
            if (t > 0.3)
                elektron(art, mezi({kraj + deska / 2, y + 14 * strana}, uDesky + Point{4, 0},
                                   smooth(t, 0.3, spojeni)));
        }
        return;
    }
    molekula(art, {cil.x - 2, y - (y + 20) * smooth(t, spojeni, 1.05)}, polomerH, vodik);
}

void kresliRozklad(Drawing& art) {
    art.fill(0xFFFFFF).roundRect(lupa.x, lupa.y, lupa.width, lupa.height, 10).endFill();
    kit::card(art, lupa);
    const double y = 66;
    kresliMolekuluVody(art, {34, y - 22}, 90);
    kresliMolekuluVody(art, {34, y + 22}, 90);
    kit::arrow(art, {66, y}, {108, y}, palette::ink, 2.5);
    molekula(art, {140, y - 18}, polomerH, vodik);
    molekula(art, {140, y + 18}, polomerH, vodik);
    napis(art, "[+]", 20, palette::ink, {172, y});
    molekula(art, {209, y}, polomerO, kyslik);
    napis(art, "2 [H_2O] -> 2 [H_2] + [O_2]", 20, palette::ink, {lupa.width / 2, 146});
}

void kresliRovnice(Drawing& art, const stage::Rect& r) {
    kit::card(art, r);
    const double y = r.y + r.height / 2;
    const auto rovnice = [&](const char* pol, stage::Colour barva, const char* zapis, double x) {
        art.fill(barva).circle(x, y, 9).endFill();
        napis(art, pol, 16, 0xFFFFFF, {x, y - 1});
        art.add(stage::formula(zapis, 15, palette::ink), stage::at(x + 16, y - 9));
    };
    rovnice("[+]", palette::halt, "2 [H_2O] -> [O_2] + 4 [H^+] + 4 [e^-]", r.x + 18);
    rovnice("[-]", palette::ink, "4 [H^+] + 4 [e^-] -> 2 [H_2]", r.x + 0.57 * r.width);
}

}  // namespace elkap_rozkladne
