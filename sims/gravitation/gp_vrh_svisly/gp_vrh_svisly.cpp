#include "sims/gravitation/gp_vrh_svisly/gp_vrh_svisly.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/gravitation/common/hills.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace gp_vrh_svisly {

using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double pruzina = 69.65;                    // px: the released spring
constexpr double vyska = 358.15;                     // y of the throw's start
constexpr double bedY = vyska + pruzina - 6;         // y of the truck, just above its bed
constexpr double targetY = 110, targetHeight = 125;  // y of the target and its height in m
constexpr double footY = vyska + pruzina;            // y of the spring's foot, on the truck's bed
constexpr double groundY = 476;
constexpr double platformEnd = 18, towerX = 142;  // px right of the spring
constexpr double platformY = targetY + 24;        // the target is at the gorilla's hand
constexpr double bananaWidth = 30;
constexpr double gorillaScale = 1.5;

// The gorilla's platform: it reaches from a tower beside the truck to the banana's way.
void drawTower(stage::Drawing& art, double x) {
    constexpr stage::Colour steel = 0x8A97A5;
    constexpr double brace = (groundY - platformY) / 8;  // px from brace to brace
    const auto halfWidth = [](double y) {
        return stage::onLine(y, {platformY, 12}, {groundY, 22});
    };
    const double middle = x + towerX;
    art.line(3, steel);
    for (const double s : {-1.0, 1.0})
        art.moveTo(middle + s * halfWidth(groundY), groundY)
            .lineTo(middle + s * halfWidth(platformY), platformY + 4);
    art.moveTo(middle - halfWidth(platformY + brace), platformY + brace)
        .lineTo(x + platformEnd + 40, platformY + 5);
    art.line(1.5, steel);
    for (double y = platformY; y < groundY - brace / 2; y += brace)
        for (const double s : {-1.0, 1.0})
            art.moveTo(middle + s * halfWidth(y), y)
                .lineTo(middle - s * halfWidth(y + brace), y + brace);
    art.noLine();
    kit::plate(art, {x + platformEnd, platformY, towerX - platformEnd + 20, 7}, 2, palette::wood);
}

}  // namespace

VerticalThrow::VerticalThrow(const Layout& given) : Module(given.size), layout(given) {
    MCcil.moveTo(layout.truckX, targetY);
    MCcil.art.fill(0, 0).rect(-30, -60, 60, 60).endFill();
    pomer = (vyska - MCcil.y) / targetHeight;
    drawLandscape();
    MCgorila.moveTo(layout.truckX + platformEnd + 26 * gorillaScale, platformY - 35 * gorillaScale);
    MCgorila.setScale(gorillaScale);
    drawTruck();
    addReadouts();
    launch.buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    nastaveni();
}

void VerticalThrow::drawLandscape() {
    const double x = layout.truckX;
    kit::outdoors(*this, groundY);
    kit::hills(*this, groundY);
    if (x > 220) kit::cloud(art, x - 175, 70, 90);
    kit::cloud(art, x + 190, 40, 70);
    kit::cloud(art, x + 215, 210, 60);
    for (const stage::Point palm : {stage::Point{206, 50}, {310, 62}})  // px: where, how high
        if (x + palm.x + palm.y < size.width) kit::palm(art, x + palm.x, groundY + 2, palm.y);
    drawTower(art, x);

    // A scale of the height, beside the banana's way.
    art.line(1.25, palette::ink).moveTo(x - 66, vyska).lineTo(x - 66, 20).noLine();
    for (int m = 0; m <= 150; m += 25) {
        const double y = vyska - m * pomer;
        art.line(1.25, palette::ink).moveTo(x - 72, y).lineTo(x - 60, y).noLine();
        const std::string metres = std::to_string(m) + (m == 150 ? " m" : "");
        const stage::TextFormat numberFormat{.size = 14, .colour = palette::ink};
        art.add(stage::outlines(metres, numberFormat),
                stage::at(x - 76 - stage::measure(metres, numberFormat).width, y - 9));
    }
}

void VerticalThrow::drawTruck() {
    const double x = layout.truckX;
    MCtruck.moveTo(x, bedY);
    Item& body = MCtruck.add("body");
    const auto paint = [](stage::Colour colour, const stage::Rect& r) {
        return stage::Gradient{.stops = {{0, stage::mix(colour, 0xFFFFFF, 0.3)},
                                         {1, stage::mix(colour, palette::ink, 0.25)}},
                               .box = r,
                               .turn = 90};
    };
    stage::Drawing& d = body.art;
    d.line(1.25, 0x5A1D1A)
        .fill(paint(0xD64541, {38, -44, 60, 60}))
        .path("M40 22V-40C40-43 42-45 45-45H72C76-45 78-43 80-40L92-14H98C101-14 103-12 103-9V22Z")
        .endFill();
    d.line(1, 0x5A1D1A).fill(0xD3EAF5).path("M54-38H70C72-38 73-37 74-35L83-14H54Z").endFill();
    d.line(1.25, 0x4C3B2A)
        .fill(paint(palette::wood, {-80, 0, 120, 22}))
        .roundRect(-80, 0, 120, 20, 2)
        .endFill()
        .noLine();
    d.fill(0x2F3944).rect(-74, 20, 176, 6).endFill().fill(0xFFE48A).circle(100, 0, 4).endFill();
    for (double wheelX : {-50.0, 74.0}) {
        Item& item = MCtruck.add("");
        item.moveTo(wheelX, 38);
        kit::ball(item.art, 0, 0, 16, palette::rubber);
        kit::ball(item.art, 0, 0, 7.5, palette::steel);
    }
    // The throw presses the truck down for a moment; at a reset it rocks once more.
    MCtruck.label(1, "s0");
    MCtruck.label(2, "s1");
    MCtruck.label(14, "s2");
    for (int last : {13, 24}) MCtruck.rule(last, [this] { MCtruck.stop(); });
    MCtruck.pose([&body](int frame) {
        const double t = frame < 2 ? 0 : frame < 14 ? (frame - 1) / 12.0 : (frame - 13) / 11.0;
        body.y = 10 + (frame < 2 ? 0
                                 : (frame < 14 ? 5 : -3) * std::exp(-3 * t) *
                                       std::sin(3 * stage::pi * t));
    });

    MCpodnos.moveTo(x, footY + 4);
    kit::plate(MCpodnos.art, {-22, -4, 44, 5}, 2, palette::steel);
    MCpruzina.moveTo(x, footY);
    MCpruzina.rotation = 180;
    MCcastPr.x = x;
    kit::plate(MCcastPr.art, {-18, 0, 36, 4}, 1.5, palette::steel);
    MCbanan.x = x;
    kit::banana(MCbanan.art, -bananaWidth / 2, -bananaWidth / 3 - 1, bananaWidth);
}

void VerticalThrow::addReadouts() {
    kit::card(art, layout.readouts);
    if (layout.controls.width > 0) kit::card(art, layout.controls);
    const struct {
        stage::Text*& text;
        const char *name, *symbol, *unit;
    } readouts[] = {{textV0, "textV0", "v_0", "[m/s]"},
                    {textHmax, "textHmax", "h_[max]", "[m]"},
                    {textT, "textT", "t", "[s]"},
                    {textY, "textY", "y", "[m]"},
                    {textv, "textv", "v", "[m/s]"}};
    int i = 0;
    for (const auto& readout : readouts) {
        const double x = layout.readouts.x + 18 +
                         layout.readouts.width / layout.columns * (i % layout.columns),
                     y = layout.readouts.y + 12 + 33 * (i / layout.columns);
        readout.text =
            &kit::addValue(*this, readout.name, readout.symbol, readout.unit, x, y, {.size = 21});
        ++i;
    }
}

void VerticalThrow::nastaveni() {
    launch.state = kit::Launch::ready;
    MCtruck.goTo("s0");
    flight = {.v0 = speed.value()};
    wayOut.visible = false;
    textV0->setText(stage::text(flight.v0));
    textT->setText("0.0");
    setSpring(56 - 0.41 * flight.v0);  // the faster, the more it is pressed
    textY->setText("0.0");
    textv->setText("0");
    textHmax->setText(kit::desetiny1(stage::rounded(flight.hmax(), 1)));
}

void VerticalThrow::setSpring(double length) {
    MCpruzina.setHeight(length);
    MCcastPr.y = MCpruzina.y - length;
    MCbanan.y = MCtruck.y - length + 6;
}

void VerticalThrow::fire() {
    nastaveni();
    setSpring(pruzina);
    MCtruck.goPlay("s1");
}

void VerticalThrow::kresleni() {
    flight.step();
    banany();
}

void VerticalThrow::banany() {
    MCbanan.y = vyska - flight.y() * pomer;
    if (MCbanan.y >= MCcastPr.y) {
        MCbanan.y = MCcastPr.y;
        textT->setText(kit::desetiny1(stage::rounded(flight.duration(), 1)));
        textv->setText(stage::text(-flight.v0));
        textY->setText("0.0");
        launch.state = kit::Launch::over;
    } else {
        textT->setText(kit::desetiny1(stage::rounded(flight.cas, 1)));
        textv->setText(stage::text(stage::rounded(flight.v())));
        // At the top just as h_max.
        textY->setText(kit::desetiny1(stage::rounded(stage::withoutDust(flight.y()), 1)));
    }
    wayOut.pointTo(MCbanan.place());
    if (MCbanan.y - MCbanan.height() / 3 < MCcil.y && MCbanan.y > MCcil.y - MCcil.height())
        MCgorila.play();
}

void VerticalThrow::tlacitkoKlikR() {
    if (launch.state == kit::Launch::ready) return;
    nastaveni();
    MCtruck.goPlay("s2");
}

const stage::Registration here = stage::simulation<VerticalThrow>("gp_vrh_svisly");

}  // namespace gp_vrh_svisly
