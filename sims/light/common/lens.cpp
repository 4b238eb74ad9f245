#include "sims/light/common/lens.h"

namespace kit {

using stage::Point;

namespace {

const std::vector<PopisPaprsku> svazek{{"1", "bZeleny", "MCsipkaZ", 0x009900},
                                       {"2", "bCerveny", "MCsipkaC", 0xFF0000},
                                       {"3", "bFialovy", "MCsipkaF", 0xFF00FF}};
constexpr double osaY = RayDiagram::osaY;

}  // namespace

Cocka::Cocka(stage::Module& scene, bool spojna, double okraj)
    : diagram(scene,
              {.spojna = spojna,
               .zrcadlo = false,
               .ohnisko = 91,
               .a1 = 272,
               .vyska = 152.1,
               .paprsky = svazek},
              {.znacky = [this] { znacky(); },
               .cesty = [this] { return cesty(); },
               .ukazovatko = [this](stage::Drawing& d, Point u) { ukazovatko(d, u); }}),
      spojna(spojna),
      okraj(okraj),
      MC_F1(diagram.znacka("MC_F1", "F", spojna ? -1 : 1)),
      MC_F2(diagram.znacka("MC_F2", "F'", spojna ? -1 : 1)),
      MC_C1(diagram.znacka("MC_C1", "2F", spojna ? -1 : 1)),
      MC_C2(diagram.znacka("MC_C2", "2F'", spojna ? 1 : -1)) {
    stage::Drawing cocka;
    kresliCocku(cocka, RayDiagram::maxY - 2 * okraj, spojna);
    scene.art.add(cocka, stage::at(diagram.osaX, osaY));
    scene.raise(diagram.MCpanel);  // no mark lies on its formulas
}

// The first focus is the one that rays are aimed at to leave the lens parallel.
void Cocka::znacky() {
    const double smer = spojna ? -1 : 1, x = diagram.osaX;
    diagram.umistiOhnisko(MC_F1, x + smer * diagram.ohnisko);
    diagram.umistiOhnisko(MC_F2, x - smer * diagram.ohnisko);
    MC_C1.x = x + smer * diagram.polomer;
    MC_C2.x = x - smer * diagram.polomer;
}

std::vector<CestaPaprsku> Cocka::cesty() {
    const Point T = diagram.vrchol(), O{diagram.osaX, osaY}, F1 = MC_F1.place(), F2 = MC_F2.place();
    const bool zdanlivy = diagram.vrcholObrazu().x < O.x;
    // From the lens on, and backwards where the image is only seen.
    const auto zaCockou = [zdanlivy](Point vstup, Point L, Point smer) {
        CestaPaprsku cesta{{vstup, L, naKraj(L, smer)}, {}, {}};
        if (zdanlivy) cesta.carky = {L, naKraj(L, smer * -1)};
        return cesta;
    };
    const CestaPaprsku stredem{{naKraj(T, T - O), naKraj(T, O - T)}, {}, {}};
    const Point L2{O.x, T.y};
    const CestaPaprsku rovnobezny = zaCockou({0, T.y}, L2, spojna ? F2 - L2 : L2 - F2);
    const Point smer = doprava(F1 - T), L3 = T + smer * ((O.x - T.x) / smer.x),
                vstup = naKraj(T, smer * -1);
    CestaPaprsku ohniskem = zaCockou(vstup, L3, {1, 0});
    if (L3.y < okraj || L3.y > RayDiagram::maxY - okraj)
        ohniskem = {{vstup, naKraj(T, smer)}, {}, {}, false};  // past the lens
    if (!spojna) ohniskem.normala = {L3, F1};                  // where it was aimed at
    return {stredem, rovnobezny, ohniskem};
}

void Cocka::ukazovatko(stage::Drawing& d, Point U) {
    const Point T = diagram.vrchol(), smer = doprava(T - U),
                L = U + smer * ((diagram.osaX - U.x) / smer.x), vstup = naKraj(U, smer * -1);
    if (L.y < okraj || L.y > RayDiagram::maxY - okraj) {
        d.polyline({zaKraj(U, vstup), zaKraj(U, naKraj(U, smer))});
        return;
    }
    const Point I = diagram.vrcholObrazu(), dal = doprava(I - L);
    d.polyline({zaKraj(L, vstup), L, zaKraj(L, naKraj(L, dal))});
    if (I.x < diagram.osaX) {
        d.line(1.25, 0xE0A800);
        carkovanaUsecka(d, L, zaKraj(L, naKraj(L, dal * -1)));
    }
}

void kresliCocku(stage::Drawing& d, double vyska, bool spojna) {
    const double h = vyska / 2, kraj = spojna ? 0.5 : 9, stred = spojna ? 11 : 2;
    const stage::Gradient sklo{
        .stops = {{0, 0x9CCBEA, 0.55}, {0.5, 0xE8F5FD, 0.55}, {1, 0x9CCBEA, 0.55}},
        .box = {-11, -h, 22, vyska}};
    d.line(1.25, 0x4E8DB8)
        .fill(sklo)
        .moveTo(-kraj, -h)
        .curveTo(-2 * stred + kraj, 0, -kraj, h)
        .lineTo(kraj, h)
        .curveTo(2 * stred - kraj, 0, kraj, -h)
        .lineTo(-kraj, -h)
        .endFill()
        .noLine();
}

}  // namespace kit
