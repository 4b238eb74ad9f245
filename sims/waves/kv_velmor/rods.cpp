#include "sims/waves/kv_velmor/rods.h"

#include <algorithm>
#include <cmath>

#include "common/colours.h"

namespace kv_velmor {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double rKoule = 4, polomerRozjezd = 2;  // px
constexpr double uchyt = 30;                      // px: how far before the axis the handle stands
constexpr stage::Colour barvaTycky = 0x000000, barvaKoule = 0x666666;

Drawing vzhledKoule(int odstin) {
    Drawing art;
    const stage::Gradient lesk{
        .kind = stage::Gradient::radial,
        .stops = {{0, kit::HSB2RGB(odstin, 40, 100)}, {1, kit::HSB2RGB(odstin, 100, 100)}},
        .box = {-2 - rKoule, -2 - rKoule, 2 * rKoule, 2 * rKoule}};
    art.fill(barvaKoule).circle(0, 0, rKoule + 0.25).endFill();
    art.fill(lesk).circle(0, 0, rKoule - 0.25).endFill();
    return art;
}

// Every fifth rod is marked, in two colours by turns.
int odstin(int poradi, int obycejny) {
    if (poradi % 10 == 0) return 45;
    return poradi % 10 == 5 ? 310 : obycejny;
}

}  // namespace

CkyvadloVelmor::CkyvadloVelmor(const globalniVelmor& stav, int poradi, double poloha, int odstinA,
                               int odstinB)
    : poradi(poradi),
      poloha(poloha),
      stav(stav),
      vzhledA(vzhledKoule(odstinA)),
      vzhledB(vzhledKoule(odstinB)) {}

kit::Point3 CkyvadloVelmor::bod(double y) const {
    return {0, y * std::cos(uhel), y * std::sin(uhel)};
}

void CkyvadloVelmor::koule(Drawing& art, const Drawing& vzhled, double y) const {
    const Point stred = stav.pohled.image(bod(y));
    art.add(vzhled, stage::at(stred));
}

void CkyvadloVelmor::kouleA(Drawing& art) const {
    if (stav.VIDITELNOST < 3) koule(art, vzhledA, -rozpeti);
}

void CkyvadloVelmor::kouleB(Drawing& art) const { koule(art, vzhledB, rozpeti); }

void CkyvadloVelmor::tycka(Drawing& art) const {
    if (stav.viditelnost2 == 0) return;
    const Point konec = stav.pohled.image(bod(rozpeti - rKoule));
    art.line(1, barvaTycky).moveTo(-konec.x, -konec.y).lineTo(konec).noLine();
}

// --- A plain rod

CkyvadloVelmorExterni::CkyvadloVelmorExterni(const globalniVelmor& stav, int poradi, double poloha)
    : CkyvadloVelmor(stav, poradi, poloha, odstin(poradi, 0), odstin(poradi, 230)) {}

void CkyvadloVelmorExterni::nakresliKyvadlo() {
    zamerSilon();
    pen.clear();
    kouleA(pen);
    tycka(pen);
    kouleB(pen);
}

// --- An end rod

CkyvadloVelmorZasun::CkyvadloVelmorZasun(const globalniVelmor& stav, Pohon& pohon, int poradi,
                                         double poloha)
    : CkyvadloVelmor(stav, poradi, poloha, 45, 45), pohon(pohon) {}

void CkyvadloVelmorZasun::nakresliKyvadlo() {
    zamerSilon();
    const Krouzek ted = krouzek();
    const stage::LineStyle cara{.width = 1,
                                .colour = stav.viditelnost1 == 0 ? 0x000000u : 0xFF0000u,
                                .alpha = stav.viditelnost2};
    pen.clear();
    kouleA(pen);
    nakresliKrouzek(ted, cara);

    // The handle stands on its post and ends at the ring's lower side.
    const Point pata = stav.pohled.image({0, uchyt, vyska - vyskaRozjezd}),
                konec = stav.pohled.image({0, uchyt, ted.h + polomerRozjezd});
    rukojet.pen.clear();
    rukojet.pen.line(cara).moveTo(pata).lineTo(konec).noLine();
    tycka(rukojet.pen);

    koule.pen.clear();
    kouleB(koule.pen);
}

CkyvadloVelmorZasun::Krouzek CkyvadloVelmorZasun::krouzek() {
    double& h = pohon.rozjezdVyska;
    if (stav.cas == 0) {  // it rises to the rod
        h = std::max(0.9 * h - 1, 0.0);
        return {h, h == 0};
    }
    if (stav.cas < pohon.rozjezd) return {uchyt * std::tan(uhel), true};  // and moves it
    if (poradi == 0 ? stav.PEVNYzacatek : stav.PEVNYkonec) return {0, true};
    // A free end is let go.
    if (h < vyska - vyskaRozjezd - presahRozjezd) h = 1.1 * (h + 0.1);
    return {h, false};
}

// Two halves, one over the bar and one under it. Open at its top until it has the rod.
void CkyvadloVelmorZasun::nakresliKrouzek(const Krouzek& ted, const stage::LineStyle& cara) {
    const double cosZ = std::cos(stage::radians(stav.pohled.otoceniZ));
    const double sirka = std::max(polomerRozjezd * cosZ * cosZ, 1.0);  // px: of a half
    const Point dole = stav.pohled.image({0, 0, ted.h + polomerRozjezd}),
                nahore = stav.pohled.image({0, 0, ted.h - polomerRozjezd});
    for (const int strana : {-1, 1}) {
        stage::Item& polovina = strana < 0 ? krouzekL : krouzekR;
        const Point bok = stav.pohled.image({strana * polomerRozjezd, 0, ted.h});
        polovina.moveTo(stav.pohled.image({0, uchyt, 0}));
        polovina.pen.clear();
        polovina.pen.line(cara).moveTo(dole).lineTo(strana * sirka, bok.y);
        if (ted.zavreny) polovina.pen.lineTo(nahore);
        polovina.pen.noLine();
    }
}

}  // namespace kv_velmor
