// Weightlessness: a spring balance that falls together with its load shows nothing.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"

namespace gp_beztizny {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double hakY = 44, zem = 352;  // px
constexpr double natazeni = 50,
                 delkaSilomeru = 96;  // px: of the spring by the load; of the balance
constexpr int snimkuPadu = 34;

class Beztizny : public stage::Module {
public:
    Beztizny();

private:
    void kresliMistnost();
    void postavSilomer();

    Item &MCkrouzek1 = add("MCkrouzek1"), &MCkrouzek2 = add("MCkrouzek2");
    stage::Film& SILOMER = add<stage::Film>("SILOMER", 1 + snimkuPadu, stage::Film::Draw{}, false);
    kit::Spring& pruzina = SILOMER.add<kit::Spring>("pruzina", 18.0, 7, 1.8);
    Item &MCzavazi1 = SILOMER.add("MCzavazi1"), &MCobal1 = SILOMER.add("MCobal1"),
         &MCsilomet1 = SILOMER.add("MCsilomet1");
    // What the balance reads; the load's weight stays 5 N.
    stage::Text& textG =
        kit::addValue(*this, "textG", "F", "[N]", 432, 138, {.size = 40, .colour = palette::force});
    kit::GoReset tlacitka{*this};
};

Beztizny::Beztizny() : Module(scena) {
    kresliMistnost();
    postavSilomer();
    kit::card(art, {410, 120, 176, 84});
    textG.setText("5");
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        SILOMER.goPlay("s1");
        textG.setText("0");
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        SILOMER.goTo("s0");
        textG.setText("5");
    };
}

void Beztizny::kresliMistnost() {
    kit::room(*this, zem);
    // The stand, and a cushion to fall on.
    kit::shadow(*this, {160, zem + 4}, 60);
    kit::shadow(*this, {256, zem}, 108);
    kit::plate(art, {130, zem - 10, 60, 14}, 4, palette::rubber);
    kit::plate(art, {154, 20, 11, zem - 28}, 4, palette::steel);
    kit::plate(art, {150, 22, 122, 10}, 4, palette::steel);
    MCkrouzek1.moveTo(256, 32);
    MCkrouzek1.art.line(3, 0x5F6B77).arc(0, 6, 6, -90, 150).noLine();
    MCkrouzek2.moveTo(256, zem - 4);
    const stage::Gradient polstar{
        .stops = {{0, 0x6FA8E8}, {1, 0x2F62B0}}, .box = {-56, -24, 112, 30}, .turn = 90};
    MCkrouzek2.art.line(1.25, 0x234A86)
        .fill(polstar)
        .path("M-54 4C-60-10-52-22-40-20C-14-24 14-24 40-20C52-22 60-10 54 4C40 8-40 8-54 4Z")
        .endFill()
        .line(1, 0x234A86, 0.5)
        .moveTo(-44, -8)
        .curveTo(0, -2, 44, -8)
        .noLine();
}

void Beztizny::postavSilomer() {
    SILOMER.moveTo(256, hakY);
    MCsilomet1.art.line(2.5, 0x5F6B77).circle(0, 2, 5).noLine();
    // The housing is clear, with a scale from 0 to 10 N beside the spring.
    stage::Drawing& obal = MCobal1.art;
    obal.line(1.25, 0x6E97AF)
        .fill(palette::glass, 0.35)
        .roundRect(-17, 8, 34, delkaSilomeru + 22, 8)
        .endFill();
    for (int n = 0; n <= 10; ++n) {
        const double y = 40 + n * natazeni / 5 * 0.7;
        obal.line(1, palette::ink).moveTo(17, y).lineTo(n % 5 ? 11 : 7, y).noLine();
        if (n % 5 == 0)
            obal.add(stage::outlines(std::to_string(n), {.size = 12, .colour = palette::ink}),
                     stage::at(22, y - 8));
    }
    MCzavazi1.art.line(2.5, 0x8A3B36)
        .moveTo(-9, 0)
        .lineTo(13, 0)
        .line(2, 0x5F6B77)
        .moveTo(0, 0)
        .lineTo(0, 102)
        .noLine();
    kit::weight(MCzavazi1.art, 0, 98, 46, palette::brass);
    pruzina.y = 8;

    SILOMER.label(1, "s0");
    SILOMER.label(2, "s1");
    SILOMER.rule(1 + snimkuPadu, [this] { SILOMER.stop(); });
    SILOMER.pose([this](int snimek) {
        // Let go, the spring draws the load up at once, and both fall: y = g t^2 / 2.
        constexpr double polstar = zem - 19;  // its top, pressed in
        const double dopad = polstar - hakY - 40 - MCzavazi1.ownBounds().bottom();
        const double t = (snimek - 1.0) / (snimkuPadu - 6), stlaceni = snimek == 1 ? 1 : 0;
        SILOMER.y = hakY + dopad * std::min(t * t, 1.0);
        MCkrouzek2.scaleY = t < 1 ? 1 : 0.75;
        const double delka = 32 + stlaceni * natazeni * 0.7;
        pruzina.setHeight(delka);
        MCzavazi1.y = 8 + delka;
    });
}

}  // namespace

const stage::Registration here = stage::simulation<Beztizny>("gp_beztizny");

}  // namespace gp_beztizny
