#include "sims/mechanics/mech_maxwell/energy_panel.h"

#include "common/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_maxwell {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double fullBar = 377;  // px: all the energy
constexpr double barFootY = -26;
constexpr double barWidth = 24, pitch = 30;
constexpr Point pieMiddle{65, -312};
constexpr double pieRadius = 60;

double barX(int i) { return 8 + pitch * i; }

void drawCentred(Drawing& art, const char* formula, double size, stage::Colour colour,
                 Point middle) {
    const Drawing caption = stage::formula(formula, size, colour);
    art.add(caption, stage::at(middle.x - caption.bounds().width / 2, middle.y));
}

void drawPanel(Drawing& art, int frame) {
    art.line(1, palette::rule)
        .fill(palette::card)
        .roundRect(0, -MCgraf_2::panelHeight, MCgraf_2::panelWidth, MCgraf_2::panelHeight, 4)
        .endFill()
        .noLine();
    int i = 0;
    for (const Share& share : shares) {
        if (frame == 1) {
            art.fill(palette::shade, 0.6)
                .rect(barX(i), barFootY - fullBar, barWidth, fullBar)
                .endFill();
            drawCentred(art, share.symbol, 18, palette::ink,
                        {barX(i) + barWidth / 2, barFootY + 1});
        } else {
            const double y = -226 + 54 * i;
            art.fill(share.colour).roundRect(8, y, 14, 14, 3).endFill();
            art.add(stage::formula(share.symbol, 21, palette::ink), stage::at(27, y - 5));
            art.add(stage::formula(share.formula, 21, palette::softInk), stage::at(62, y - 5));
        }
        ++i;
    }
}

}  // namespace

MCgraf_2::MCgraf_2()
    : Film(2, drawPanel, false), MCkoloEp(add("MCkoloEp")), MCkolac(add("MCkolac")) {
    int i = 0;
    for (const char* name : {"MCEp", "MCEkt", "MCEkr", "MCEt"}) {
        Item& bar = add(name);
        const kit::Tone t = kit::tone(shares[i].colour);
        bar.art.fill(stage::Gradient{.stops = {{0, t.lit},
                                               {0.35, stage::mix(t.lit, t.shine, 0.4)},
                                               {1, stage::mix(t.lit, t.shaded, 0.5)}},
                                     .box = {0, -fullBar, barWidth, fullBar}});
        bar.art.rect(0, -fullBar, barWidth, fullBar).endFill();
        bar.moveTo(barX(i++), barFootY);
        hold(bar, 1, 1);
        bars.push_back(&bar);
    }
    hold(MCkoloEp, 2, 2);
    hold(MCkolac, 2, 2);
    MCkoloEp.art.fill(shares[0].colour).circle(pieMiddle, pieRadius).endFill();
}

void MCgraf_2::nastavGraf(const Energy& energy) {
    if (frame() == 2) return drawPie(energy);
    for (std::size_t i = 0; i < bars.size(); ++i) {
        bars[i]->setHeight(fullBar * energy.*shares[i].amount / EnergieCelkem);
    }
}

// Rotation, translation and loss from the top on; what they leave free is potential energy.
void MCgraf_2::drawPie(const Energy& energy) {
    MCkolac.pen.clear();
    int begin = -90;  // degrees
    for (const int i : {2, 1, 3}) {
        const double share = energy.*shares[i].amount / EnergieCelkem;
        if (share <= 0) continue;
        const int end = begin + int(stage::rounded(360 * share));
        MCkolac.pen.line(1, shares[i].colour).fill(shares[i].colour);
        MCkolac.pen.sector(pieMiddle, pieRadius, begin, end).endFill();
        begin = end + 1;
    }
}

}  // namespace mech_maxwell
