#include "sims/electricity/elkap_disociace/crystal.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "stage/device.h"

namespace elkap_disociace {

using kit::Point3;
using stage::Drawing;
using stage::Point;

namespace {

constexpr Point3 pohled{20, -55, 0};  // degrees
constexpr int radek = 4;              // ions along an edge
constexpr double posun = 1.5;         // steps from a corner to the middle
constexpr double mezera = rNa + rCl;  // px from ion to ion
constexpr int pocetH2O = 37;
constexpr double uhelVazby = stage::radians(90);  // between the hydrogens, as they are drawn

// From the corner that is nearest to the viewer, layer by layer.
constexpr int seznamOdebranych[] = {0,  1,  16, 4,  8,  32, 2,  5,  17, 20, 3,  48, 12, 6,  9,  24,
                                    18, 33, 36, 21, 19, 7,  13, 28, 49, 52, 40, 34, 10, 25, 22, 37,
                                    50, 14, 35, 11, 44, 56, 29, 23, 53, 38, 41, 26, 51, 15, 60, 27,
                                    45, 39, 30, 54, 57, 42, 31, 55, 61, 46, 58, 43, 47, 62, 59, 63};

bool padne() { return stage::random() < 0.5; }

void znamenko(Drawing& art, Point p, double delka, double sila, bool plus) {
    art.fill(0).rect(p.x - delka / 2, p.y - sila / 2, delka, sila).endFill();
    if (plus) art.fill(0).rect(p.x - sila / 2, p.y - delka / 2, sila, delka).endFill();
}

// Its light lies to the upper left.
void koule(Drawing& art, double polomer, stage::Colour svetla, stage::Colour barva) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, svetla}, {1, barva}},
                             .box = {-polomer, -polomer, 2 * polomer, 2 * polomer},
                             .turn = 225,
                             .focus = 0.65});
    art.circle(0, 0, polomer).endFill();
}

void molekulaVody(Drawing& art, double uhelVodik) {
    koule(art, rO, 0xFFC4C4, 0xFF0000);
    znamenko(art, {}, 5, 1, false);
    for (const double uhel : {uhelVodik, uhelVodik + uhelVazby}) {
        const Point p = stage::polar(rO + rH, uhel);
        art.line(0.1, 0xDDDDDD).fill(0xFFFFFF).circle(p.x, p.y, rH).endFill().noLine();
        znamenko(art, p, 5, 1, true);
    }
}

}  // namespace

void kresliIont(Drawing& art, bool sodik, double polomer) {
    sodik ? koule(art, polomer, 0xB1EFFF, 0x0033FF) : koule(art, polomer, 0xC4FFC4, 0x006600);
    const double k = polomer / (sodik ? rNa : rCl);
    znamenko(art, {}, 10 * k, 2 * k, sodik);
}

// --- Items

CmolekulaDisociace::CmolekulaDisociace(int poradi)
    : poradi(poradi),
      misto{poradi / radek % radek - posun, poradi / (radek * radek) - posun,
            poradi % radek - posun},
      sodik((poradi / radek % radek + poradi / (radek * radek) + poradi % radek) % 2 == 1) {
    kresliIont(art, sodik, sodik ? rNa : rCl);
}

CvodaDisociace::CvodaDisociace(Point3 misto)
    : misto(misto),
      rychlost(stage::random() * 4 - 2),
      smerX(padne() ? 1 : -1),
      smerY(padne() ? 1 : -1),
      poloha(stage::random() * 2 * stage::pi),
      uhelVodik(stage::random() * 2 * stage::pi) {
    nastav();
}

void CvodaDisociace::kresleni() {
    uhelVodik += stage::radians(rychlost);
    poloha += 0.1;
    if (poloha > 2 * stage::pi) poloha -= 2 * stage::pi;
    nastav();
}

void CvodaDisociace::nastav() {
    constexpr double kruh = 10;           // px
    constexpr Point3 mezery{30, 44, 30};  // px
    const Point3 p = kit::dejSouradniceZYX(
        pohled, {misto.x * mezery.x + smerX * kruh * std::cos(poloha),
                 misto.y * mezery.y + smerY * kruh * std::sin(poloha), misto.z * mezery.z});
    moveTo(p.x, p.y);
    viditelnost = p.z;
    pen.clear();
    molekulaVody(pen, uhelVodik);
}

void CiontDisociace::nakresliVodiky(double uhelVodik) {
    pen.clear();
    molekulaVody(pen, uhelVodik);
}

// --- The crystal in its water

Krystal::Krystal(stage::Item& MCmolekuly) : MCmolekuly(MCmolekuly) {
    for (int n = 0; n < radek * radek * radek; ++n)
        ionty.push_back(&MCmolekuly.add<CmolekulaDisociace>("poleMolekul" + std::to_string(n), n));

    // Around the crystal, at every third place.
    const auto uvnitr = [](int i) { return i >= 1 && i <= 4; };
    for (int p = 0; p <= 5; ++p)
        for (int q = 0; q <= 4; ++q)
            for (int r = 0; r <= 5; ++r) {
                if ((uvnitr(p) && uvnitr(q) && uvnitr(r)) || (p + q + r) % 3) continue;
                if (int(voda.size()) == pocetH2O) break;
                const Point3 misto{1.5 * (p - 2.5), 1.5 * (q - 2.5), 1.5 * (r - 2.5)};
                voda.push_back(&MCmolekuly.add<CvodaDisociace>("", misto));
            }
    for (auto*& molekula : obal) molekula = &MCmolekuly.add<CiontDisociace>("");
    znovuNastav();
    dalsiIont(1);
}

void Krystal::znovuNastav() {
    for (auto* iont : ionty) {
        const Point3 p = kit::dejSouradniceZYX(pohled, iont->misto * mezera);
        iont->moveTo(p.x, p.y);
        iont->viditelnost = p.z;
    }
}

// What lies deepest comes first. The molecules around an ion lie as deep as it does, before it.
void Krystal::sortArrays() {
    std::vector<std::pair<double, stage::Item*>> poleMolekul;
    for (auto* iont : ionty) poleMolekul.push_back({iont->viditelnost, iont});
    for (auto* molekula : voda) poleMolekul.push_back({molekula->viditelnost, molekula});
    for (auto* molekula : obal) poleMolekul.push_back({vybranyIont->viditelnost, molekula});
    std::stable_sort(poleMolekul.begin(), poleMolekul.end(),
                     [](const auto& a, const auto& b) { return a.first > b.first; });
    std::vector<stage::Item*> odzadu;
    for (const auto& [viditelnost, item] : poleMolekul) odzadu.push_back(item);
    MCmolekuly.setOrder(odzadu);
}

void Krystal::dalsiIont(int n) {
    for (int i = 0; i < int(ionty.size()); ++i) ionty[seznamOdebranych[i]]->visible = i >= n - 1;
    vybranyIont = ionty[seznamOdebranych[n - 1]];
    const bool sodik = vybranyIont->sodik;

    // Oxygen touches sodium; both hydrogens touch chlorine.
    const double h = rO + rH;
    const double s = h * std::cos(uhelVazby / 2);
    const double t = h * std::sin(uhelVazby / 2);
    odstupIont = sodik ? rNa + rO : s + std::sqrt((rCl + rH) * (rCl + rH) - t * t);
    const double krok =
        sodik ? 2 * std::asin(rO / (rNa + rO)) + stage::radians(8)
              : 2 * std::asin(t / (rCl + rH)) + 2 * std::asin(rH / (rCl + rH)) + stage::radians(5);

    // The two in the middle come first.
    const int prvni = padne() ? 1 : 2, treti = padne() ? 0 : 3;
    const int poradiPrichodu[] = {prvni, 3 - prvni, treti, 3 - treti};
    for (int k = 0; k < 4; ++k) obal[poradiPrichodu[k]]->vzdalenost = 10 + 20 * k;

    // Up, and away from the side on which the crystal lies.
    const double ii = vybranyIont->misto.x, kk = vybranyIont->misto.z;
    const double stred = ii == kk ? 270 : ii < kk ? 225 : 315;
    zacatekIontu = stage::radians(stred + stage::random() * 90 - 45);
    for (int j = 0; j < 4; ++j) {
        CiontDisociace& molekula = *obal[j];
        molekula.uhelIont =
            zacatekIontu - stage::radians(90) + stage::radians(sodik ? 17 : 2) + j * krok;
        molekula.nakresliVodiky(molekula.uhelIont + stage::radians(sodik ? 315 : 135));
    }
    sortArrays();
}

void Krystal::kresleni() {
    for (int j = 0; j < 4; ++j) tahni(j);
}

// A molecule comes nearer, or pulls the ion out by 2 px and is drawn aside by it.
void Krystal::tahni(int j) {
    constexpr double tah = 2;  // px
    CiontDisociace& molekula = *obal[j];
    const double r = molekula.vzdalenost + odstupIont;
    molekula.moveTo(vybranyIont->place() + stage::polar(r, molekula.uhelIont));
    molekula.vzdalenost -= 1;
    if (molekula.vzdalenost > 0) {
        molekula.vzdalenost -= 2;
        return;
    }
    molekula.vzdalenost = 0;
    vybranyIont->x += tah * std::cos(zacatekIontu);
    vybranyIont->y += tah * std::sin(zacatekIontu);

    const bool krajni = j == 0 || j == 3;
    const double mez = stage::radians(krajni ? 135 : 45);
    const double otoceni = (krajni ? 0.04 : 0.02) * (j < 2 ? -1 : 1);
    if (std::abs(molekula.uhelIont - zacatekIontu) < mez) molekula.uhelIont += otoceni;
    molekula.nakresliVodiky(molekula.uhelIont + stage::radians(vybranyIont->sodik ? 315 : 135));

    const Point p = MCmolekuly.place() + vybranyIont->place();
    if (p.y >= -50 && p.x >= 190 && p.x <= 690) return;
    if (++poradi > int(ionty.size())) {
        znovuNastav();
        poradi = 1;
    }
    dalsiIont(poradi);
}

void Krystal::pohybVody(bool on) {
    vodaTece = on;
    for (auto* molekula : voda) molekula->kresleni();
}

void Krystal::vodaKresli() {
    if (!vodaTece) return;
    for (auto* molekula : voda) molekula->kresleni();
}

}  // namespace elkap_disociace
