#include "sims/electricity/elkap_disociace/crystal.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "stage/device.h"
#include "stage/stage.h"

namespace elkap_disociace {

using kit::Point3;
using stage::Drawing;
using stage::Point;

namespace {

constexpr Point3 view{20, -55, 0};                // degrees
constexpr int radek = 4;                          // ions along an edge
constexpr double posun = 1.5;                     // steps from a corner to the middle
constexpr double mezera = rNa + rCl;              // px from ion to ion
constexpr int pocetH2O = 37;                      // free molecules
constexpr double uhelVazby = stage::radians(90);  // between the hydrogens, as they are drawn

// The order in which the ions are taken: from the corner that is nearest to the viewer.
constexpr int seznamOdebranych[] = {0,  1,  16, 4,  8,  32, 2,  5,  17, 20, 3,  48, 12, 6,  9,  24,
                                    18, 33, 36, 21, 19, 7,  13, 28, 49, 52, 40, 34, 10, 25, 22, 37,
                                    50, 14, 35, 11, 44, 56, 29, 23, 53, 38, 41, 26, 51, 15, 60, 27,
                                    45, 39, 30, 54, 57, 42, 31, 55, 61, 46, 58, 43, 47, 62, 59, 63};

bool heads() { return stage::random() < 0.5; }

void drawSign(Drawing& art, Point p, double length, double thickness, bool plus) {
    art.fill(0).rect(p.x - length / 2, p.y - thickness / 2, length, thickness).endFill();
    if (plus) art.fill(0).rect(p.x - thickness / 2, p.y - length / 2, thickness, length).endFill();
}

// Its light lies to the upper left.
void drawBall(Drawing& art, double radius, stage::Colour lit, stage::Colour colour) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, lit}, {1, colour}},
                             .box = {-radius, -radius, 2 * radius, 2 * radius},
                             .turn = 225,
                             .focus = 0.65});
    art.circle(0, 0, radius).endFill();
}

void drawWaterMolecule(Drawing& art, double uhelVodik) {
    drawBall(art, rO, 0xFFC4C4, 0xFF0000);
    drawSign(art, {}, 5, 1, false);
    for (const double angle : {uhelVodik, uhelVodik + uhelVazby}) {
        const Point p = stage::polar(rO + rH, angle);
        art.line(0.1, 0xDDDDDD).fill(0xFFFFFF).circle(p.x, p.y, rH).endFill().noLine();
        drawSign(art, p, 5, 1, true);
    }
}

}  // namespace

void drawIon(Drawing& art, bool isSodium, double radius) {
    isSodium ? drawBall(art, radius, 0xB1EFFF, 0x0033FF)
             : drawBall(art, radius, 0xC4FFC4, 0x006600);
    const double k = radius / (isSodium ? rNa : rCl);
    drawSign(art, {}, 10 * k, 2 * k, isSodium);
}

// --- Items

CmolekulaDisociace::CmolekulaDisociace(int i, int j, int k)
    : site{i - posun, j - posun, k - posun}, isSodium((i + j + k) % 2 == 1) {
    drawIon(art, isSodium, isSodium ? rNa : rCl);
}

CvodaDisociace::CvodaDisociace(Point3 site)
    : site(site),
      rychlost(stage::random() * 4 - 2),
      smerX(heads() ? 1 : -1),
      smerY(heads() ? 1 : -1),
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
    constexpr double circle = 10;          // px
    constexpr Point3 spacing{30, 44, 30};  // px
    const Point3 p = kit::dejSouradniceZYX(
        view, {site.x * spacing.x + smerX * circle * std::cos(poloha),
               site.y * spacing.y + smerY * circle * std::sin(poloha), site.z * spacing.z});
    moveTo(p.x, p.y);
    viditelnost = p.z;
    pen.clear();
    drawWaterMolecule(pen, uhelVodik);
}

void CiontDisociace::nakresliVodiky(bool atSodium) {
    const double betweenHydrogens = atSodium ? uhelIont : uhelIont + stage::pi;
    pen.clear();
    drawWaterMolecule(pen, betweenHydrogens - uhelVazby / 2);
}

// --- The crystal in its water

Crystal::Crystal(stage::Item& MCmolekuly) : MCmolekuly(MCmolekuly) {
    for (int j = 0; j < radek; ++j)
        for (int i = 0; i < radek; ++i)
            for (int k = 0; k < radek; ++k) {
                const std::string name = "poleMolekul" + std::to_string(ions.size());
                ions.push_back(&MCmolekuly.add<CmolekulaDisociace>(name, i, j, k));
            }

    // Around the crystal, at every third place.
    const auto isInside = [](int i) { return i >= 1 && i <= 4; };
    for (int p = 0; p <= 5; ++p)
        for (int q = 0; q <= 4; ++q)
            for (int r = 0; r <= 5; ++r) {
                if ((isInside(p) && isInside(q) && isInside(r)) || (p + q + r) % 3) continue;
                if (int(water.size()) == pocetH2O) break;
                const Point3 site{1.5 * (p - 2.5), 1.5 * (q - 2.5), 1.5 * (r - 2.5)};
                water.push_back(&MCmolekuly.add<CvodaDisociace>("", site));
            }
    for (auto*& molecule : pullers) molecule = &MCmolekuly.add<CiontDisociace>("");
    znovuNastav();
    dalsiIont(1);
}

void Crystal::znovuNastav() {
    for (auto* ion : ions) {
        const Point3 p = kit::dejSouradniceZYX(view, ion->site * mezera);
        ion->moveTo(p.x, p.y);
        ion->viditelnost = p.z;
    }
}

// What lies deepest comes first. The molecules around an ion lie as deep as it does, before it.
void Crystal::sortArrays() {
    std::vector<std::pair<double, stage::Item*>> poleMolekul;
    for (auto* ion : ions) poleMolekul.push_back({ion->viditelnost, ion});
    for (auto* molecule : water) poleMolekul.push_back({molecule->viditelnost, molecule});
    for (auto* molecule : pullers) poleMolekul.push_back({vybranyIont->viditelnost, molecule});
    std::stable_sort(poleMolekul.begin(), poleMolekul.end(),
                     [](const auto& a, const auto& b) { return a.first > b.first; });
    std::vector<stage::Item*> fromBack;
    for (const auto& [viditelnost, item] : poleMolekul) fromBack.push_back(item);
    MCmolekuly.setOrder(fromBack);
}

void Crystal::dalsiIont(int n) {
    for (int i = 0; i < int(ions.size()); ++i) ions[seznamOdebranych[i]]->visible = i >= n - 1;
    vybranyIont = ions[seznamOdebranych[n - 1]];
    const bool isSodium = vybranyIont->isSodium;

    // Oxygen touches sodium; both hydrogens touch chlorine. The molecules stand side by side with
    // some degrees between them.
    const double h = rO + rH;
    const double s = h * std::cos(uhelVazby / 2);
    const double t = h * std::sin(uhelVazby / 2);
    odstupIont = isSodium ? rNa + rO : s + std::sqrt((rCl + rH) * (rCl + rH) - t * t);
    const double apart = isSodium ? 2 * std::asin(rO / (rNa + rO)) + stage::radians(8)
                                  : 2 * std::asin(t / (rCl + rH)) + 2 * std::asin(rH / (rCl + rH)) +
                                        stage::radians(5);

    // The two in the middle come first, each 20 px behind the one before.
    const int first = heads() ? 1 : 2, third = heads() ? 0 : 3;
    const int arrival[] = {first, 3 - first, third, 3 - third};
    for (int k = 0; k < 4; ++k) pullers[arrival[k]]->vzdalenost = 10 + 20 * k;

    // The ion leaves upwards, and away from the side on which the crystal lies.
    const Point3 site = vybranyIont->site;
    const double middle = site.x == site.z ? 270 : site.x < site.z ? 225 : 315;  // degrees
    zacatekIontu = stage::radians(middle + stage::random() * 90 - 45);

    for (int j = 0; j < 4; ++j) {
        CiontDisociace& molecule = *pullers[j];
        molecule.uhelIont =
            zacatekIontu - stage::radians(90) + stage::radians(isSodium ? 17 : 2) + j * apart;
        molecule.nakresliVodiky(isSodium);
    }
    sortArrays();
}

void Crystal::kresleni() {
    for (int j = 0; j < 4; ++j) pull(j);
}

// A molecule comes nearer, or pulls the ion out by 2 px and is drawn aside by it.
void Crystal::pull(int j) {
    constexpr double tug = 2;  // px
    CiontDisociace& molecule = *pullers[j];
    const double r = molecule.vzdalenost + odstupIont;
    molecule.moveTo(vybranyIont->place() + stage::polar(r, molecule.uhelIont));
    if (molecule.vzdalenost > 1) {
        molecule.vzdalenost -= 3;
        return;
    }
    molecule.vzdalenost = 0;
    vybranyIont->x += tug * std::cos(zacatekIontu);
    vybranyIont->y += tug * std::sin(zacatekIontu);

    const bool isOuter = j == 0 || j == 3;
    const double limit = stage::radians(isOuter ? 135 : 45);
    const double turn = (isOuter ? 0.04 : 0.02) * (j < 2 ? -1 : 1);  // rad
    if (std::abs(molecule.uhelIont - zacatekIontu) < limit) molecule.uhelIont += turn;
    molecule.nakresliVodiky(vybranyIont->isSodium);

    // 50 px beyond the view's edges it is gone, and the next one is taken. The view reaches to the
    // screen's upper right corner.
    const Point corner = MCmolekuly.parent()->fromScreen({stage::Stage::now().width, 0});
    const Point p = MCmolekuly.place() + vybranyIont->place();
    if (p.y >= corner.y - 50 && p.x >= 190 && p.x <= corner.x + 50) return;
    if (++ordinal > int(ions.size())) {
        znovuNastav();
        ordinal = 1;
    }
    dalsiIont(ordinal);
}

void Crystal::pohybVody() {
    for (auto* molecule : water) molecule->kresleni();
}

}  // namespace elkap_disociace
