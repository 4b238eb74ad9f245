#include "sims/electricity/ele_obvod/leads.h"

#include <algorithm>
#include <cmath>

#include "sims/electricity/ele_obvod/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Point;

namespace {

// Degrees from upright in which a lead leaves the jacks 0, 1 and 2, by the panel's column.
constexpr double uhly[sloupcu][3]{{-18, -9, -13}, {-2, -2.6, -1}, {1, 13, 9.5}};

}  // namespace

KonecDratu zeZdirky(const PanelDesky& panel, int zdirka, double vyska) {
    const Point bod = panel.bodNaScene(zdirka);
    const double uhel = stage::radians(uhly[panel.sloupec][zdirka]);
    return {bod, bod + Point{vyska * std::sin(uhel), -vyska}};
}

KonecDratu zMeraku(const Merak& merak, int bananek) {
    constexpr double vyska = 30, uhel = stage::radians(59);  // to the upper left
    const Point bod = merak.bodNaScene(bananek);
    return {bod, bod - Point{vyska * std::sin(uhel), vyska * std::cos(uhel)}};
}

KonecDratu zVolneho(Point bananek) { return {bananek, bananek - Point{0, 30}}; }

Point stredDratu(const KonecDratu& a, const KonecDratu& b) { return (a.rizeni + b.rizeni) * 0.5; }

Point bodDratu(const KonecDratu& a, const KonecDratu& b, double cast) {
    const KonecDratu& blizsi = cast < 0.5 ? a : b;
    const double t = 2 * std::min(cast, 1 - cast);  // of its half of the way
    return blizsi.bod * ((1 - t) * (1 - t)) + blizsi.rizeni * (2 * t * (1 - t)) +
           stredDratu(a, b) * (t * t);
}

void kresliDrat(stage::Drawing& art, const KonecDratu& a, const KonecDratu& b, BarvyDratu barvy,
                double sirkaJadra) {
    const Point stred = stredDratu(a, b);
    const auto tah = [&](double sirka, stage::Colour barva) {
        art.line(sirka, barva).moveTo(a.bod).curveTo(a.rizeni, stred).curveTo(b.rizeni, b.bod);
    };
    tah(4, barvy.vnejsi);
    tah(sirkaJadra, barvy.vnitrni);
    art.noLine();
}

ZnackyDratu::ZnackyDratu(stage::Item& pole, int poradi, std::function<void()> klikAmpermetr,
                         std::function<void()> klikOdstranit)
    : ampermetr(pole.add("ampermetr" + std::to_string(poradi))),
      odstranit(pole.add("odstranit" + std::to_string(poradi))),
      proudy(pole.add("proudy" + std::to_string(poradi))),
      pocet(proudy.add<stage::Text>("pocet", "",
                                    stage::TextFormat{.size = 12,
                                                      .colour = barvaProudu,
                                                      .bold = true,
                                                      .align = stage::TextFormat::centre})) {
    kresliPismeno(ampermetr.art, "A", barvaProudu);
    kresliKrizek(odstranit.art);
    ampermetr.onTap = [klikAmpermetr](auto&) { klikAmpermetr(); };
    odstranit.onTap = [klikOdstranit](auto&) { klikOdstranit(); };
    ampermetr.handCursor = odstranit.handCursor = true;
    for (stage::Item* znacka : {&ampermetr, &odstranit, &proudy}) znacka->visible = false;
}

void ZnackyDratu::umisti(Point p) {
    const double y = std::max(p.y, 10.0);
    ampermetr.moveTo(p.x, y);
    odstranit.moveTo(p.x, y);
    proudy.moveTo(p.x, std::max(p.y - 3, 0.0));
}

void ZnackyDratu::ukazProud(double A) {
    const double velikost = std::abs(A);
    pocet.setText(velikost > PROUDMAX ? "∞" : stage::text(stage::rounded(velikost * 1000)) + " mA");
    const stage::TextSize s = pocet.textSize();
    proudy.art.clear();
    proudy.art.fill(stage::palette::card, 0.92)
        .roundRect(-s.width / 2 - 3, 0, s.width + 6, s.height, 4);
    proudy.art.endFill();
    proudy.visible = true;
}

}  // namespace ele_obvod
