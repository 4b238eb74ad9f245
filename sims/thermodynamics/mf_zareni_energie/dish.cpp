#include "sims/thermodynamics/mf_zareni_energie/dish.h"

#include <algorithm>
#include <cmath>

namespace mf_zareni_energie {

using stage::Drawing;
using stage::Point;

namespace {

constexpr int prstencu = 4;
constexpr double posuny[] = {-50, -44, -25, 5, 48};  // px along the axis: where the rings end
constexpr stage::Colour vyplne[] = {0x000000, 0x333333, 0x555555, 0x777777}, cary = 0x999999;

// The parabola's point at t lies (p t^2 / 2 - p / 2, p t) from the focus.
double naOkraji(int prstenec) {
    return std::sqrt(2 * (parametr / 2 + posuny[prstenec]) / parametr);
}

// By day the rim's near panels lie over everything: on which rings, from which angle, how many.
struct Prekryt {
    double cas;              // rad: up to there
    int prvni[3], pocet[3];  // of the outermost ring, the next one, the one after
};
constexpr Prekryt denni[] = {{3.4, {0, 15, 30}, {11, 10, 8}},
                             {3.6, {0, 15, 30}, {11, 10, 7}},
                             {3.7, {0, 15, 45}, {10, 8, 5}},
                             {3.8, {0, 30}, {9, 6}},
                             {4.0, {0, 30}, {8, 5}},
                             {4.1, {0, 45}, {7, 3}},
                             {4.2, {0}, {6}},
                             {4.3, {0}, {5}},
                             {4.4, {0}, {4}},
                             {4.5, {0}, {4}},
                             {4.6, {0}, {3}},
                             {4.7, {345}, {3}},
                             {4.8, {345}, {3}},
                             {4.9, {330}, {3}},
                             {5.0, {315}, {4}},
                             {5.1, {300}, {4}},
                             {5.2, {285}, {5}},
                             {5.3, {270}, {6}},
                             {5.4, {270}, {6}},
                             {5.5, {255}, {6}},
                             {5.6, {255, 270}, {6, 4}},
                             {5.7, {240, 255}, {7, 5}},
                             {5.8, {225, 240}, {8, 6}},
                             {5.9, {210, 225, 255}, {9, 8, 4}},
                             {6.0, {210, 210, 240}, {9, 9, 5}},
                             {6.1, {195, 210, 210}, {10, 9, 8}},
                             {6.2, {195, 195, 210}, {11, 10, 8}},
                             {6.3, {180, 195, 210}, {12, 10, 8}}};

}  // namespace

Zrcadlo::Zrcadlo(stage::Item& scene, stage::Item& svetlo) : svetlo(svetlo) {
    const auto vrstva = [&](const std::string& jmeno) {
        stage::Item& nova = scene.add(jmeno);
        nova.moveTo(ohnisko);
        return &nova;
    };
    svetlo.moveTo(ohnisko);
    MCohniskoPod = vrstva("MCohniskoPod");
    MCohniskoNad = vrstva("MCohniskoNad");
    for (int i = 0; i < prstencu; ++i) MCpaprsek[i] = vrstva("MCpaprsek" + std::to_string(i));
}

void Zrcadlo::postavPredek(stage::Item& scene) {
    for (const auto& [vrstva, jmeno] : {std::pair{&MCohniskoPrekrytR, "MCohniskoPrekrytR"},
                                        {&MCohniskoPrekrytL, "MCohniskoPrekrytL"}}) {
        *vrstva = &scene.add(jmeno);
        (*vrstva)->moveTo(ohnisko);
    }
}

// --- Where its points are seen: turned about its own axis, tilted, and turned to the sun

void Zrcadlo::natoc(const Pohled& pohled) {
    cas = pohled.cas;
    const auto videt = [&](kit::Point3 p) {
        const kit::Point3 q =
            kit::turnedY(kit::turnedZ(p, stage::degrees(pohled.naklon)), pohled.uhelY);
        return Point{q.x, q.y};
    };
    osa = videt({1, 0, 0});
    dolu = videt({0, 1, 0});
    hloubka = videt({0, 0, 1});
}

Point Zrcadlo::bod(double t, double uhel) const {
    const double a = stage::radians(uhel), r = parametr * t;
    return osa * (parametr / 2 * (t * t - 1)) + dolu * (r * std::cos(a)) +
           hloubka * (r * std::sin(a));
}

// From the focus a parabola lies p / (1 - cos a) away, a being the angle to its axis.
double Zrcadlo::kudyHridel(double strana, double nejvice) const {
    const double kOse = strana * osa.x, r = parametr / (1 - kOse + 1e-9);
    return r * kOse > posuny[prstencu] ? nejvice : std::min(r, nejvice);
}

// --- The mirror

// Polished metal shines in two opposite sectors, where it sends the sky to the viewer.
stage::Colour Zrcadlo::lesk(int prstenec, double uhel) const {
    const double a = stage::radians(uhel);
    const Point ven = dolu * std::cos(a) + hloubka * std::sin(a);
    const double kuSvetlu = (ven.x + ven.y) / (std::sqrt(2) * std::hypot(ven.x, ven.y) + 1e-9);
    return stage::mix(vyplne[prstenec], 0xDCEBFA, 0.24 + 0.62 * std::pow(kuSvetlu, 4));
}

// Two of a panel's edges are drawn, the other two by its neighbours.
void Zrcadlo::nakresliClanek(Drawing& kresba, int prstenec, int od) const {
    const double vnitrni = naOkraji(prstenec), vnejsi = naOkraji(prstenec + 1);
    const int po = od + clanek;
    const auto k = [&](double t, double uhel) {
        const Point p = bod(t, uhel);
        kresba.lineTo(p);
    };
    kresba.line({.width = 1, .colour = cary, .join = stage::Join::bevel})
        .fill(lesk(prstenec, od + clanek / 2.0));
    const Point zacatek = bod(vnitrni, od);
    kresba.moveTo(zacatek);
    for (double t = vnitrni; t <= vnejsi; t += 0.1) k(t, od);
    k(vnejsi, od);
    for (int a = od; a <= po; a += 5) k(vnejsi, a);
    kresba.noLine();
    for (double t = vnejsi; t >= vnitrni; t -= 0.1) k(t, po);
    k(vnitrni, po);
    for (int a = po; a >= od; a -= 5) k(vnitrni, a);
    kresba.endFill();
}

void Zrcadlo::nakresliParabolu(stage::Item& vrstva, int od, int po) {
    vrstva.pen.clear();
    for (int prstenec = 0; prstenec < prstencu; ++prstenec) {
        for (int a = od; a < po; a += clanek) nakresliClanek(vrstva.pen, prstenec, a);
    }
}

// The halves change their places at noon.
void Zrcadlo::nakresliPoloviny() {
    const bool dopoledne = cas < poledne;
    nakresliParabolu(dopoledne ? *MCohniskoNad : *MCohniskoPod, 0, 180);
    nakresliParabolu(dopoledne ? *MCohniskoPod : *MCohniskoNad, 180, 360);
}

void Zrcadlo::denniPrekryt() {
    zakryjStred(false);
    MCohniskoPrekrytR->pen.clear();
    MCohniskoPrekrytL->pen.clear();
    const auto radek = std::find_if(std::begin(denni), std::end(denni),
                                    [&](const Prekryt& p) { return cas <= p.cas; });
    if (radek == std::end(denni)) return;
    for (int i = 0; i < 3; ++i) {
        for (int k = 0; k < radek->pocet[i]; ++k)
            nakresliClanek(MCohniskoPrekrytR->pen, 3 - i, radek->prvni[i] + clanek * k);
    }
}

void Zrcadlo::nocniPrekryt() {
    const auto clanky = [this](Drawing& kresba, int prstenec, int od, int po) {
        for (int a = od; a <= po; a += clanek) nakresliClanek(kresba, prstenec, a);
    };
    Drawing &vpravo = MCohniskoPrekrytR->pen, &vlevo = MCohniskoPrekrytL->pen;
    vpravo.clear();
    vlevo.clear();
    zakryjStred(cas < 3.77 || cas > 5.65);
    if (cas < 3.77) clanky(vpravo, 3, 60, 105);
    if (cas < 3.51) {
        clanky(vpravo, 2, 75, 120);
        clanky(vpravo, 1, 75, 120);
    }
    if (cas > 5.65) clanky(vlevo, 3, 225, 285);
    if (cas > 5.87) {
        clanky(vlevo, 2, 210, 270);
        clanky(vlevo, 1, 210, 270);
    }
}

// Seen from its side, the mirror's near half hides what is in it.
void Zrcadlo::zakryjStred(bool ano) {
    stage::Item& scene = *MCohniskoNad->parent();
    const int misto =
        ano ? scene.indexOf(*MCohniskoPrekrytR) - 1 : scene.indexOf(*MCohniskoPod) + 1;
    if (scene.indexOf(*MCohniskoNad) != misto) scene.setIndex(*MCohniskoNad, misto);
}

// --- The rays: every second one in turn, from the focus to the mirror and on to the sun

void Zrcadlo::nakresliPaprsky(Point slunce) {
    const double smernice = (slunce.y - ohnisko.y) / (slunce.x - ohnisko.x);
    // Towards noon the sky gets white: there darker rims set them off.
    const double vysoko = stage::share(std::abs(smernice), 1.5, 3);
    paprsky = !paprsky;
    const int prvni = paprsky ? 0 : clanek;
    nakresliSvetlo(slunce - ohnisko);
    for (int i = 0; i < prstencu; ++i) {
        Drawing& kresba = MCpaprsek[i]->pen;
        kresba.clear();
        const auto nakresli = [&](double sirka, stage::Colour barva, double kryti) {
            kresba.line({.width = sirka, .colour = barva, .alpha = kryti, .cap = stage::Cap::flat});
            for (int a = prvni; a < 360; a += 2 * clanek)
                nakresliPaprsek(kresba, bod(naOkraji(i + 1), a), smernice);
        };
        if (vysoko > 0) nakresli(2, 0xB88600, 0.16 * vysoko);
        nakresli(1, 0xFFFF00, 0.5);
        for (int a = prvni; a < 360; a += 2 * clanek)
            kresba.moveTo(0, 0).lineTo(bod(naOkraji(i + 1), a));
    }
}

// A shaft as wide as the mirror is seen, out to the edge of the screen.
void Zrcadlo::nakresliSvetlo(Point keSlunci) {
    const Point smer = keSlunci * (1 / std::hypot(keSlunci.x, keSlunci.y)), napric{-smer.y, smer.x};
    Point vlevo, vpravo;
    double nejmene = 0, nejvice = 0;
    for (int a = 0; a < 360; a += 5) {
        const Point p = bod(naOkraji(prstencu), a);
        const double stranou = p.x * napric.x + p.y * napric.y;
        if (stranou < nejmene) nejmene = stranou, vlevo = p;
        if (stranou > nejvice) nejvice = stranou, vpravo = p;
    }
    const Point daleko = smer * 1200;
    svetlo.pen.clear();
    svetlo.pen.fill(0xFFF4BC, 0.42);
    svetlo.pen.polygon({vlevo, vlevo + daleko, vpravo + daleko, vpravo}).endFill();
}

void Zrcadlo::nakresliPaprsek(Drawing& kresba, Point odraz, double smernice) const {
    constexpr double nahore = -300, stranou = 620;  // px from the focus: out of the picture
    Point konec{odraz.x + (nahore - odraz.y) / smernice, nahore};
    // When the sun is low that is far away.
    if (std::abs(konec.x) > stranou) {
        const double x = std::copysign(stranou, konec.x);
        konec = {x, odraz.y + (x - odraz.x) * smernice};
    }
    // Long slanting lines cost less in pieces.
    constexpr int kusu = 12;
    for (int i = 0; i < kusu; ++i) {
        const Point od = odraz + (konec - odraz) * (double(i) / kusu),
                    po = odraz + (konec - odraz) * (double(i + 1) / kusu);
        kresba.moveTo(od).lineTo(po);
    }
}

void Zrcadlo::smazPaprsky() {
    svetlo.pen.clear();
    for (stage::Item* vrstva : MCpaprsek) vrstva->pen.clear();
}

}  // namespace mf_zareni_energie
