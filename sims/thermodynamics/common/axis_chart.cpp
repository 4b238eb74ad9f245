#include "sims/thermodynamics/common/axis_chart.h"

#include "common/axis.h"
#include "common/glyph_row.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;

namespace {

constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000;
constexpr double mrizka = 1.5;  // px: the grid's lines

// Runs with each multiple of a step that lies in the scale.
void kazdy(const ChartScale& s, double krok, const std::function<void(double px)>& kresli) {
    if (krok <= 0) return;
    for (int i = 0; s.od + i * krok <= s.po + 1e-9; ++i) kresli(i * krok * s.px);
}

}  // namespace

void drawCursor(Drawing& art, bool left) {
    const double k = left ? -1 : 1;
    art.line(2.5, 0xFFFFFF).fill(cervena);
    art.polygon({{0, 0},
                 {k * 16, -10},
                 {k * 16, -4.5},
                 {k * 34, -4.5},
                 {k * 34, 4.5},
                 {k * 16, 4.5},
                 {k * 16, 10}});
    art.endFill().noLine();
}

AxisChart::AxisChart(Item& scene, Point origin, const ChartScale& dole, const ChartScale& vlevo,
                     const Looks& looks)
    : MCpozadi(scene.add("MCpozadi")),
      MCgraf(scene.add("MCgraf")),
      MCx(scene.add("MCx")),
      MCy(scene.add("MCy")),
      nazvy(scene.add("nazvyOs")),
      MCkurzor(scene.add("MCkurzor")),
      hrotY(MCy.add("hrot")),
      vedleKurzoru(looks.left ? 46 : 22),
      dole(dole),
      vlevo(vlevo) {
    for (Item* item : {&MCpozadi, &MCgraf, &MCx, &MCy, &nazvy}) item->moveTo(origin);
    const double sirka = (dole.po - dole.od) * dole.px, vyska = (vlevo.po - vlevo.od) * vlevo.px;

    Drawing& art = MCpozadi.art;
    chartField(art, {0, -vyska, sirka, vyska}, looks.pozadi);
    art.line(mrizka, stage::palette::rule);
    kazdy(dole, dole.sit, [&](double x) { art.moveTo(x, dole.zaOsu).lineTo(x, -vyska); });
    kazdy(vlevo, vlevo.sit, [&](double y) { art.moveTo(-vlevo.zaOsu, -y).lineTo(sirka, -y); });
    art.line(mrizka, stage::palette::softInk);
    const auto podOsou = [&](double pul) {
        return [&art, pul](double x) { art.moveTo(x, -pul).lineTo(x, pul); };
    };
    const auto uOsy = [&](double pul) {
        return [&art, pul](double y) { art.moveTo(-pul, -y).lineTo(pul, -y); };
    };
    kazdy(dole, dole.delsi, podOsou(dole.delsiPul));
    kazdy(dole, dole.kratsi, podOsou(dole.kratsiPul));
    kazdy(vlevo, vlevo.delsi, uOsy(vlevo.delsiPul));
    kazdy(vlevo, vlevo.kratsi, uOsy(vlevo.kratsiPul));
    art.noLine();
    MCgraf.art.line(mrizka, stage::palette::ink).moveTo(-20, 0).lineTo(sirka, 0);
    MCgraf.art.moveTo(0, 20).lineTo(0, -vyska).noLine();

    constexpr double letters = 24;  // px
    const double nazev = stage::formulaWidth(dole.velicina, letters);
    // A light plate keeps the cross-hair off the letters.
    nazvy.art.fill(0xFAFBFC, 0.9).roundRect(sirka - nazev - 12, -84, nazev + 8, 30, 5).endFill();
    nazvy.art.add(stage::formula(dole.velicina, letters, modra), stage::at(sirka - nazev - 8, -84));
    // Above its axis: the curve and the cross-hair lie below, and the cursor has room before it.
    nazvy.art.add(stage::formula(vlevo.velicina, letters, cervena), stage::at(40, -vyska - 28));
    // Drawn letters stand so close that the axes' ends would run through the first numbers.
    if (looks.drawnLetters)
        nazvy.art.fill(0xFEFEFE).rect(-24, -3, 18, 6).rect(-3, 6, 6, 18).endFill();
    cisla(scene, looks);
    drawCursor(MCkurzor.art, looks.left);

    // They point at the axes from within, clear of the numbers.
    MCx.art.line(2, modra, 0.5).moveTo(0, 0).lineTo(0, -vyska).noLine();
    MCx.art.fill(modra).polygon({{0, 0}, {-7, -13}, {7, -13}}).endFill();
    MCy.art.line(2, cervena, 0.5).moveTo(0, 0).lineTo(sirka, 0).noLine();
    hrotY.art.fill(cervena).polygon({{0, 0}, {13, -7}, {13, 7}}).endFill();
}

void AxisChart::cisla(Item& scene, const Looks& looks) {
    const Point o = MCgraf.place();
    const bool dlouha = dole.posledniCislo > 1000;  // then they stand in two rows
    const auto pridej = [&](const std::string& jmeno, double cislo, Point misto, bool podOsou,
                            bool niz) {
        const std::string text = tisice(cislo);
        const stage::Colour barva = podOsou ? modra : cervena;
        if (looks.drawnLetters) {
            auto& rada = scene.add<CvertikalniText>(jmeno);
            rada.barva = barva;
            rada.zarovnani = podOsou ? 2 : 1;
            rada.ukazString(text);
            // The longest one stays on its card.
            const double odKraje = dlouha && cislo == dole.posledniCislo ? 8 : 0;
            rada.moveTo(misto.x - (podOsou ? odKraje : 4),
                        misto.y - (podOsou ? 0 : looks.vys) + (niz ? 22 : 0));
            if (dlouha) rada.setScale(podOsou ? 0.91 : 1);
            return;
        }
        const stage::TextFormat pismo{
            .size = dlouha ? 22.0 : 25.0,
            .colour = barva,
            .align = podOsou ? stage::TextFormat::centre : stage::TextFormat::right};
        Item& drzak = scene.add(jmeno);
        drzak.moveTo(misto);
        auto& pole = drzak.add<stage::Text>("cislo", text, pismo);
        pole.y = podOsou ? (niz ? 20 : 0) : -pole.textSize().height / 2;
        // The lowest one stands on the axis, which goes on to its left.
        if (!podOsou && misto.y > o.y - 20)
            pole.y = std::min(pole.y, o.y - misto.y - 0.9 * pole.textSize().height);
    };
    int i = 0;
    for (double k = dole.od; k <= dole.posledniCislo; k += dole.cislo, ++i)
        pridej("MCmodreCisloDole" + std::to_string(int(k)), k,
               {o.x + (i == 0 ? dole.prvniVedle : i * dole.cislo * dole.px), o.y + 4}, true,
               dlouha && i % 2);
    i = 0;
    for (double k = vlevo.od; k <= vlevo.posledniCislo; k += vlevo.cislo, ++i)
        pridej("MCcerveneCisloVlevo" + std::to_string(int(k)), k,
               {o.x - 8, o.y - (i == 0 ? vlevo.prvniVedle : i * vlevo.cislo * vlevo.px)}, false,
               false);
}

Point AxisChart::place(double x, double y) const {
    return {(x - dole.od) * dole.px, -(y - vlevo.od) * vlevo.px};
}

void AxisChart::krivka(Point odkud, int prvni, int posledni, double krok,
                       const std::function<double(double x)>& y) {
    const Point start = place(odkud.x, odkud.y);
    MCgraf.art.line(Sizes::of(MCgraf).curve, cervena).moveTo(start);
    for (int i = prvni; i <= posledni; ++i) {
        const Point p = place(i * krok, y(i * krok));
        MCgraf.art.lineTo(p);
    }
    MCgraf.art.noLine();
}

void AxisChart::showCursor(double x, double y, double turn) {
    MCkurzor.moveTo(MCgraf.place() + place(x, y));
    MCkurzor.rotation = turn;
    MCx.moveTo(MCkurzor.x, MCgraf.y);
    MCy.moveTo(MCgraf.x, MCkurzor.y);
    hrotY.visible = MCkurzor.x - MCgraf.x > vedleKurzoru;  // else they are one red spot
}

}  // namespace kit
