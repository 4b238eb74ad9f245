#include "sims/mechanics/mech_zze/graph.h"

#include "common/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_zze {

using stage::Drawing;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

namespace {

constexpr struct {
    const char *bar, *disc, *symbol;
    stage::Colour colour;
} energies[] = {{"MCEp", "MCkoloEp", "E_p", potentialColour},
                {"MCEk", "MCkoloEk", "E_k", kineticColour},
                {"MCEt", "MCkoloEt", "Q", heatColour}};

constexpr double cardWidth = 130, cardHeight = 152;       // px
constexpr double baseY = 127, barWidth = 26, pitch = 38;  // px
constexpr Point pieCentre{65, 65};
constexpr double pieRadius = 60;

double barMiddle(int i) { return cardWidth / 2 + (i - 1) * pitch; }

void drawCard(Drawing& art, int frame) {
    kit::card(art, {0, 0, cardWidth, cardHeight});
    for (int i = 0; i < 3; ++i) {
        const double x = barMiddle(i);
        if (frame == 1)
            art.fill(palette::shade, 0.6)
                .rect(x - barWidth / 2, baseY - 100, barWidth, 100)
                .endFill();
        const Drawing symbol = stage::formula(energies[i].symbol, 16, energies[i].colour);
        art.add(symbol, stage::at(x - symbol.bounds().width / 2, baseY + 1));
    }
    if (frame == 1)
        art.line(1, palette::softInk).moveTo(10, baseY).lineTo(cardWidth - 10, baseY).noLine();
}

}  // namespace

MCgraf_5::MCgraf_5() : Film(2, drawCard, false), MCkolac(add("MCkolac")) {
    for (int i = 0; i < 3; ++i) {
        const auto& e = energies[i];
        const kit::Tone t = kit::tone(e.colour);
        bars[i] = &add(e.bar);
        bars[i]->moveTo(barMiddle(i), baseY);
        bars[i]->art.fill(stage::Gradient{
            .stops = {{0, e.colour}, {0.35, stage::mix(e.colour, t.shine, 0.35)}, {1, e.colour}},
            .box = {-barWidth / 2, -100, barWidth, 100}});
        bars[i]->art.rect(-barWidth / 2, -100, barWidth, 100).endFill();
        discs[i] = &add(e.disc);
        discs[i]->art.fill(e.colour).circle(pieCentre, pieRadius).endFill();
        hold(*bars[i], 1, 1);
        hold(*discs[i], 2, 2);
    }
    hold(MCkolac, 2, 2);
    raise(MCkolac);
    nastavGraf({});
}

void MCgraf_5::nastavGraf(const Shares& shares) {
    const double heights[] = {shares.Ep, double(shares.Ek), double(shares.Et)};
    for (int i = 0; i < 3; ++i) bars[i]->setHeight(heights[i]);
    drawPie(shares);
}

// Heat around the top, kinetic energy on from it clockwise; what they leave free is potential
// energy.
void MCgraf_5::drawPie(const Shares& shares) {
    MCkolac.pen.clear();
    discs[0]->visible = shares.Ek < 100 && shares.Et < 100;
    discs[1]->visible = shares.Ek == 100;
    discs[2]->visible = shares.Et == 100;
    const int from = int(rounded(shares.Et * 3.6 / 2 - 90));  // degrees
    const auto drawSector = [this, from](int percent, int direction, stage::Colour colour) {
        if (percent <= 0 || percent == 100) return;
        MCkolac.pen.line(1, colour).fill(colour);
        MCkolac.pen.sector(pieCentre, pieRadius, from, from + direction * rounded(percent * 3.6))
            .endFill();
    };
    drawSector(shares.Et, -1, heatColour);
    drawSector(shares.Ek, 1, kineticColour);
}

}  // namespace mech_zze
