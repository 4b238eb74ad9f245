#include "sims/light/common/mirror.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/circles.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double osaY = RayDiagram::osaY;
constexpr double tloustka = 19;     // px: of the glass behind the surface
constexpr double sirkaKarty = 134;  // px: of the card with the errors

// Of a line, 0 .. pi.
double uhelPrimky(Point smer) {
    const double a = std::atan(smer.y / smer.x);
    return a < 0 ? a + stage::pi : a;
}

}  // namespace

std::string zaokrouhliChybu(double chyba) {
    const double p = 100 * chyba, kolik = p < 1 ? 1000 : p < 10 ? 100 : 10;
    return stage::text(stage::rounded(p * kolik) / kolik);
}

void kresliSklo(stage::Drawing& d, Point stred, double polomer1, double polomer2, double od,
                double po) {
    constexpr int dilku = 90;
    constexpr stage::Colour sklo = 0xCFEDF3;
    std::vector<Point> pas;
    for (int i = 0; i <= 2 * dilku + 1; ++i) {
        const bool tam = i <= dilku;
        const double a = stage::radians(od + (po - od) * (tam ? i : 2 * dilku + 1 - i) / dilku),
                     r = tam ? polomer1 : polomer2;
        pas.push_back(stred + stage::polar(r, a));
    }
    d.fill(sklo).polygon(pas).endFill();
    for (const double konec : {od, po}) {  // its ends are round
        const double a = stage::radians(konec), r = (polomer1 + polomer2) / 2;
        d.fill(sklo).circle(stred + stage::polar(r, a), std::abs(polomer2 - polomer1) / 2);
        d.endFill();
    }
    d.line(3, 0x7F9DAE).arc(stred.x, stred.y, polomer2, od, po).noLine();  // its dark back
}

void kresliStin(stage::Drawing& d, Point stred, double polomer, double od, double po) {
    constexpr int dilku = 60;
    std::vector<Point> obrys;
    for (int i = 0; i <= dilku; ++i)
        obrys.push_back(stred + stage::polar(polomer, stage::radians(od + (po - od) * i / dilku)));
    const double delka = std::min(330.0, 1.2 * polomer);  // px: farther on it is light
    // Of a hollow one little is seen behind its rim: there it is still as dark as it gets.
    const double kraj = obrys.front().x, vrchol = obrys[dilku / 2].x;
    const double predek = vrchol < kraj ? vrchol : (kraj + vrchol) / 2;
    const double y1 = obrys.front().y, y2 = obrys.back().y;
    obrys.insert(obrys.end(), {{predek + delka, y2}, {predek + delka, y1}});
    d.fill(stage::Gradient{.stops = {{0, palette::ink, 0.12}, {1, palette::ink, 0}},
                           .box = {predek, 0, delka, 1}});
    d.polygon(obrys).endFill();
}

Zrcadlo::Zrcadlo(stage::Module& scene, const Optika& optika)
    : diagram(scene, optika,
              {.znacky = [this] { znacky(); },
               .cesty = [this] { return cesty(); },
               .ukazovatko = [this](stage::Drawing& d, Point u) { ukazovatko(d, u); },
               .omezVysku = optika.omezVysku}),
      Bparabola(scene.add<stage::Button>("Bparabola", "", 120.0, 30.0)),
      duty(optika.spojna),
      strana(duty ? -1 : 1),
      MCparabola(scene.add("MCparabola")),
      MCzrcadlo(scene.add("MCzrcadlo")),
      MC_V(diagram.znacka("MC_V", "V", 1)),
      MC_F1(diagram.znacka("MC_F1", "F")),
      MC_C1(diagram.znacka("MC_C1", "C", duty ? 0 : 1)),
      paraText(scene.add<stage::Text>(
          "paraText", "", stage::TextFormat{.size = 12, .colour = palette::softInk}, 128.0, 32.0)),
      chybaText(scene.add<stage::Text>(
          "chybaText", "", stage::TextFormat{.size = 13, .colour = palette::ink}, 128.0, 17.0)),
      Puhel2Text(scene.add<stage::Text>(
          "Puhel2Text", "", stage::TextFormat{.size = 14, .colour = 0xFF0000, .bold = true}, 62.0,
          18.0)),
      Puhel3Text(scene.add<stage::Text>(
          "Puhel3Text", "", stage::TextFormat{.size = 14, .colour = 0xFF00FF, .bold = true}, 62.0,
          18.0)) {
    MC_V.child("pismeno")->filters.clear();  // it stands on the glass, where no light comes
    // The curve of a hollow mirror would be hidden by the glass.
    scene.setIndex(duty ? MCparabola : MCzrcadlo, 0);
    scene.setIndex(duty ? MCzrcadlo : MCparabola, 0);
    stage::Item& karta3 = scene.add("karta3");
    // In the corner where no image stands; a hollow mirror has its controls on the right.
    const Point roh{duty ? 6.0 : 486.0, 288};
    solidCard(karta3.art, {roh.x, roh.y, sirkaKarty, 108});
    if (duty) diagram.kartyDo = roh.x + sirkaKarty;
    // Below the handles; the button stays above them.
    for (stage::Item* item : std::initializer_list<stage::Item*>{&karta3, &paraText, &chybaText,
                                                                 &Puhel2Text, &Puhel3Text})
        scene.setIndex(*item, scene.indexOf(diagram.MCukazovatkoH));
    for (stage::Text* text : {&paraText, &chybaText, &Puhel2Text}) text->x = roh.x + 4;
    Puhel3Text.x = roh.x + 70;
    Bparabola.moveTo(roh.x + 7, roh.y + 74);
    Bparabola.setFormat({.size = 14});
    Bparabola.onTap = [this](auto&) {
        parabola = !parabola;
        parabola ? vytvorit_parabolu() : MCparabola.pen.clear();
    };
    scene.raise(diagram.MCpanel);  // no mark lies on its formulas
}

void Zrcadlo::nastavTexty(const std::string& napis, const std::string& paraxial,
                          const std::string& error) {
    Bparabola.setLabel(napis + " ");
    paraText.setText(paraxial + ":");
    const stage::TextFormat pismo{.size = 12};
    const bool dvaRadky = stage::measure(paraText.text(), pismo).width > 126;
    // One line leaves room: all of them move apart.
    const double tlacitko = Bparabola.y;
    paraText.y = tlacitko - (dvaRadky ? 70 : 65);
    chybaText.y = tlacitko - (dvaRadky ? 38 : 45);
    Puhel2Text.y = Puhel3Text.y = tlacitko - (dvaRadky ? 20 : 24);
    chybaText.setText(error + ":");
}

void Zrcadlo::posun(double vrchol) { diagram.osaX = std::floor(vrchol); }

void Zrcadlo::znacky() {
    MC_V.x = diagram.osaX;
    diagram.umistiOhnisko(MC_F1, diagram.osaX + strana * diagram.ohnisko);
    MC_C1.x = diagram.osaX + strana * diagram.polomer;
    vytvorit_zrcadlo();
    if (parabola) vytvorit_parabolu();
}

void Zrcadlo::vytvorit_zrcadlo() {
    const double R = diagram.polomer;
    stage::Drawing& d = MCzrcadlo.pen;
    d.clear();
    // Half a circle; its back lies on the side that light does not reach.
    const double od = duty ? -90 : 90,
                 zada = duty ? R + tloustka + 1 : std::max(R - tloustka - 1, 1.0),
                 predek = duty ? R + 1 : R - 1;
    kresliStin(d, C(), R, od, od + 180);
    kresliSklo(d, C(), predek, zada, od, od + 180);
    d.line(1.5, 0x0000FF).arc(C().x, osaY, R, od, od + 180).noLine();
}

// x = d^2 / 2R from the vertex
void Zrcadlo::vytvorit_parabolu() {
    const double R = diagram.polomer;
    const auto krivka = [&](double parametr, double posun) {
        std::vector<Point> body;
        const double vyska = std::sqrt(2 * parametr * parametr);
        for (int i = -60; i <= 60; ++i) {
            const double y = vyska * i / 60;
            body.push_back({diagram.osaX + posun + strana * y * y / (2 * parametr), osaY + y});
        }
        return body;
    };
    stage::Drawing& d = MCparabola.pen;
    d.clear();
    std::vector<Point> pas = krivka(duty ? R + 1 : R - 1, 1),
                       zada = krivka(duty ? R + 20 : std::max(R - 20, 1.0), 20);
    pas.insert(pas.end(), zada.rbegin(), zada.rend());
    d.fill(0xFFCCFF).polygon(pas).endFill().line(1.5, 0xFF0000).polyline(krivka(R, 0)).noLine();
}

// What light does that comes from the left through a point.
Zrcadlo::Odraz Zrcadlo::odraz(Point kudy, Point smer) const {
    smer = doprava(smer);
    const Point vstup = naKraj(kudy, smer * -1),
                bod = najdiPrusecik(C(), diagram.polomer, kudy, smer, !duty);
    const bool trefil = !(bod == kudy) && (duty ? bod.x >= C().x : bod.x <= C().x);
    // The normal points to C; the part of the way along it turns round.
    const Point n = (C() - bod) * (1.0 / diagram.polomer);
    const double podel = smer.x * n.x + smer.y * n.y;
    return {vstup, bod, smer - n * (2 * podel), trefil};
}

// Light doesn't pass a mirror: a hollow one may stand in the reflected ray's way once more.
Point Zrcadlo::konec(Point bod, Point smer) const {
    const Point kraj = naKraj(bod, smer), n = bod - C();
    if (!duty) return kraj;
    const double tetiva = -2 * (smer.x * n.x + smer.y * n.y) / (smer.x * smer.x + smer.y * smer.y);
    const Point znovu = bod + smer * tetiva;
    return znovu.x > C().x && distance(znovu, bod) < distance(kraj, bod) ? znovu : kraj;
}

bool Zrcadlo::zdanlivy() const {
    return !duty || (diagram.maMisto && diagram.vrchol().x > MC_F1.x);
}

std::vector<CestaPaprsku> Zrcadlo::cesty() {
    const Point T = diagram.vrchol(), stred = C(), F = MC_F1.place(), V = MC_V.place();
    const double R = diagram.polomer;
    const auto normala = [&](Point bod) {
        return std::vector<Point>{stred, stred + (bod - stred) * ((R + 20) / R)};
    };
    const auto carky = [&](const Odraz& o) {
        return zdanlivy() ? std::vector<Point>{o.bod, naKraj(o.bod, o.smer * -1)}
                          : std::vector<Point>{};
    };

    // Through C: it comes back on itself.
    const Odraz zelena = odraz(T, stred - T);
    const Point zpet = (zelena.vstup - zelena.bod) * (1 / distance(zelena.vstup, zelena.bod));
    const CestaPaprsku stredem{{zelena.vstup, zelena.bod, zelena.vstup + zpet * 50},
                               duty ? carky(zelena) : std::vector<Point>{zelena.bod, stred},
                               {}};

    // Parallel to the axis.
    const Odraz cervena = odraz(T, {1, 0});
    CestaPaprsku rovnobezny{{cervena.vstup, {RayDiagram::maxX, T.y}}, {}, {}, false};
    if (cervena.trefil && T.y > osaY - R) {
        rovnobezny = {{cervena.vstup, cervena.bod, konec(cervena.bod, cervena.smer)},
                      carky(cervena),
                      normala(cervena.bod)};
        if (!duty)
            rovnobezny.carky = {cervena.bod,
                                cervena.bod - cervena.smer * ((cervena.bod.y - osaY) /
                                                              cervena.smer.y)};  // to the axis
        Puhel2Text.setText(
            zaokrouhliChybu(std::abs(uhelPrimky(cervena.smer) - uhelPrimky(cervena.bod - F)) /
                            (stage::pi / 2)) +
            "%");
    }

    // Through F: back almost parallel to the axis.
    const Odraz fialova = odraz(T, F - T);
    const CestaPaprsku ohniskem{{fialova.vstup, fialova.bod, konec(fialova.bod, fialova.smer)},
                                carky(fialova),
                                normala(fialova.bod)};
    Puhel3Text.setText(
        zaokrouhliChybu(std::abs(std::atan(fialova.smer.y / fialova.smer.x)) / (stage::pi / 2)) +
        "%");

    // To the vertex, where the axis is the normal.
    const Point naV = doprava(V - T), vstup = naKraj(T, naV * -1), zV{-naV.x, naV.y};
    CestaPaprsku vrcholem{{vstup, V, konec(V, zV)}, {}, {}};
    if (zdanlivy()) vrcholem.carky = {V, naKraj(V, zV * -1)};
    return {stredem, rovnobezny, ohniskem, vrcholem};
}

void Zrcadlo::ukazovatko(stage::Drawing& d, Point U) {
    const Point T = diagram.vrchol();
    if (distance(U, T) < 1) return;
    const Odraz o = odraz(T, T - U);
    if (!o.trefil) {
        d.polyline({o.vstup, zaKraj(o.vstup, naKraj(o.vstup, doprava(T - U)))});
        return;
    }
    const Point dozadu = naKraj(o.bod, o.smer * -1);
    d.polyline({zaKraj(o.bod, o.vstup), o.bod, zaKraj(o.bod, konec(o.bod, o.smer))});
    if (duty) {
        if (zdanlivy()) carkovanaUsecka(d, o.bod, zaKraj(o.bod, dozadu));
        return;
    }
    // From a bulging one it seems to come from within.
    const double R = diagram.polomer;
    Point znovu = najdiPrusecik(C(), R, o.bod, o.smer, true);
    if (distance(znovu, o.bod) < 2) znovu = najdiPrusecik(C(), R, o.bod, o.smer, false);
    const bool uvnitr = distance(znovu, o.bod) < distance(dozadu, o.bod) && znovu.x < C().x + R;
    carkovanaUsecka(d, o.bod, uvnitr ? znovu : zaKraj(o.bod, dozadu));
}

}  // namespace kit
