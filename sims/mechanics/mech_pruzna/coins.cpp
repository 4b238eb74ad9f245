#include "sims/mechanics/mech_pruzna/coins.h"

#include "common/art.h"
#include "stage/numbers.h"

namespace collision {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

// px: from the diameter in percent of the largest coin, and from a third of the radius.
constexpr double purseRadius(double percent) { return 1.5 * percent / 2; }
constexpr double discRadius(double third) { return 3 * third; }

constexpr CoinKind purseKinds[] = {
    {2.3, purseRadius(63.1), CoinKind::copper, "1"},
    {3.06, purseRadius(72.8), CoinKind::copper, "2"},
    {3.92, purseRadius(82.5), CoinKind::copper, "5"},
    {4.1, purseRadius(76.7), CoinKind::gold, "10"},
    {5.74, purseRadius(86.4), CoinKind::gold, "20"},
    {7.8, purseRadius(94.2), CoinKind::gold, "50"},
    {7.5, purseRadius(90.3), CoinKind::goldSilver, "1"},
    {8.5, purseRadius(100), CoinKind::silverGold, "2"},
};
constexpr CoinKind discKinds[] = {
    {1, discRadius(15), CoinKind::silver, "1"},     {2, discRadius(15.5), CoinKind::silver, "2"},
    {3, discRadius(16), CoinKind::silver, "3"},     {5, discRadius(17.1), CoinKind::gold, "5"},
    {10, discRadius(19.7), CoinKind::gold, "10"},   {15, discRadius(22.2), CoinKind::gold, "15"},
    {20, discRadius(24.8), CoinKind::copper, "20"}, {30, discRadius(30), CoinKind::copper, "30"},
};

constexpr Colour copper = 0xCB8257, gold = 0xDDB65A, silver = 0xC3CAD1;

struct Metals {
    Colour ring, middle;
};
constexpr Metals metals[] = {
    // in the order of CoinKind::Metal
    {copper, copper}, {gold, gold}, {silver, silver}, {gold, silver}, {silver, gold},
};

// A disc in the light from the upper left; a sunken one is lit the other way round.
void drawDisc(Drawing& art, double r, Colour metal, bool isSunken) {
    const kit::Tone t = kit::tone(metal);
    const Colour bright = mix(t.lit, t.shine, 0.6), dark = mix(t.lit, t.shaded, 0.7);
    Gradient light{.box = {-r, -r, 2 * r, 2 * r}, .turn = 50};
    light.stops = {{0, isSunken ? dark : bright}, {0.5, t.lit}, {1, isSunken ? bright : dark}};
    art.fill(light).circle(0, 0, r).endFill();
}

// A raised inscription: bright where it faces the light, dark where it turns away.
void drawRelief(Drawing& art, const std::string& inscription, double height, Colour metal) {
    const kit::Tone t = kit::tone(metal);
    const stage::TextSize size = stage::measure(inscription, {.size = height, .bold = true});
    const struct {
        double offset;
        Colour colour;
    } layers[] = {{height / 28, mix(t.shaded, t.edge, 0.75)},
                  {-height / 36, t.shine},
                  {0, mix(t.shaded, t.edge, 0.2)}};
    for (const auto& [offset, colour] : layers) {
        art.add(stage::outlines(inscription, {.size = height, .colour = colour, .bold = true}),
                stage::at(offset - size.width / 2, offset - size.height / 2));
    }
}

}  // namespace

const CoinSet purseCoins{purseKinds}, discs{discKinds};

void drawCoin(Drawing& art, const CoinKind& kind) {
    const double r = kind.polomer;
    const auto [ring, middle] = metals[kind.metal];
    const kit::Tone t = kit::tone(ring);
    art.noLine();
    for (const double extra : {3.0, 1.5, 0.0})
        art.fill(palette::ink, 0.1).circle(2.5, 3.5, r + extra).endFill();
    art.line(kit::edge, t.edge);
    drawDisc(art, r - 0.5, ring, false);
    art.line(kit::thin, t.edge, 0.45);
    drawDisc(art, r * 0.89, ring, true);
    if (ring != middle) {
        art.line(kit::thin, t.edge, 0.7);
        drawDisc(art, r * 0.68, middle, true);
    }
    art.noLine().fill(mix(t.lit, t.shaded, 0.9));
    for (int i = 0; i < 24; ++i) {  // a ring of beads
        const double a = 2 * stage::pi * i / 24;
        art.circle(stage::polar(r * 0.8, a), r * 0.02);
    }
    art.endFill();
}

void drawInscription(Drawing& art, const CoinKind& kind) {
    drawRelief(art, kind.inscription, kind.polomer * 0.86, metals[kind.metal].middle);
}

void drawKinds(Drawing& art, CoinSet set) {
    constexpr double cellWidth = 92, cellHeight = 106, scale = 0.42;  // px
    for (int i = 0; i < kindCount; ++i) {
        const double x = (i % 4 + 0.5) * cellWidth, y = (i / 4 + 0.5) * cellHeight;
        Drawing coin;
        drawCoin(coin, set[i]);
        drawInscription(coin, set[i]);
        art.add(coin, {scale, 0, 0, scale, x, y - 10});
        const std::string mass = stage::text(set[i].hmotnost) + " g";
        const stage::TextFormat format{.size = 18, .colour = palette::ink, .bold = true};
        art.add(stage::outlines(mass, format),
                stage::at(x - stage::measure(mass, format).width / 2, y + 30));
    }
}

namespace {

const stage::TextFormat readoutFormat{
    .size = 17, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre};

// A text on a small white label, its middle at a place.
void showTag(stage::Text& text, const std::string& content, stage::Point place) {
    text.setText(content);
    const stage::TextSize size = text.textSize();
    const double w = size.width + 12, h = size.height;
    text.pen.clear();
    text.pen.line(kit::thin, palette::ink, 0.35)
        .fill(palette::card, 0.92)
        .roundRect(-w / 2, 0, w, h, h / 2)
        .endFill();
    text.moveTo(place.x, place.y - h / 2);
}

}  // namespace

TableCoin::TableCoin(std::span<const CoinSet> sets, bool showsMass)
    : Film(
          int(sets.size()) * kindCount,
          [sets](Drawing& art, int frame) {
              drawCoin(art, sets[(frame - 1) / kindCount][(frame - 1) % kindCount]);
          },
          false),
      sets(sets),
      MCmince(add<stage::Film>("MCmince", 2, Draw{}, false)),
      MCpopis(showsMass ? MCmince.add("MCpopis") : MCmince),
      rychlost(MCpopis.add<stage::Text>("rychlost", "", readoutFormat)),
      hmotnost(showsMass ? &MCpopis.add<stage::Text>("hmotnost", "", readoutFormat) : nullptr) {
    MCmince.hold(MCmince.child(0), 2, 2);
}

void TableCoin::showKind(int set, int kind) {
    goTo(set * kindCount + kind + 1);
    MCmince.draw([&coin = sets[set][kind]](Drawing& art, int frame) {
        if (frame == 1) drawInscription(art, coin);
    });
}

void TableCoin::cover() {
    MCmince.goTo(2);
    MCpopis.visible = false;
}

// The labels lie on both sides of the arrow, which leaves the coin's middle at an angle in rad.
void TableCoin::showReadout(const std::string& v, const std::string& m, double angle) {
    // px; far down the scales would cover a speed that stands below.
    const double fromArrow = !hmotnost && y > 480 ? -26 : 26;
    const stage::Point aside{-fromArrow * std::sin(angle), fromArrow * std::cos(angle)};
    MCmince.goTo(2);
    MCpopis.visible = true;
    showTag(rychlost, v, aside);
    if (hmotnost) showTag(*hmotnost, m, aside * -1);
}

}  // namespace collision
