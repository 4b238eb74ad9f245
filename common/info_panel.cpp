#include "common/info_panel.h"

#include <algorithm>

#include "common/run_buttons.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

namespace palette = stage::palette;

constexpr double tab = 38;  // px: the button's square, all that shows while the panel is closed
constexpr double rim = 3;   // px of the card around it

InfoPanel::InfoPanel(double width, double height, const std::string& contentsName)
    : MCpanel2(add("MCpanel2")),
      inner(add(contentsName)),
      Bstop(add<stage::Button>("Bstop", "", tab, tab)) {
    MCpanel2.art.line(1, palette::rule)
        .fill(palette::card)
        .roundRect(0, 0, width, height, 10)
        .endFill();
    MCpanel2.handCursor = true;
    Bstop.moveTo(width - tab - rim, rim);
    Bstop.setLook([this](stage::Drawing& art, stage::ButtonState state) {
        drawRoundButton(art, tab, palette::accent, isOpen() ? closeSign : theorySign,
                        state == stage::ButtonState::pressed);
    });
    onPress = [this](const stage::Touch&) { startDrag(rectPanel); };
    onRelease = [this](const stage::Touch&) {
        stopDrag();
        freeFromStrip(*this, Bstop);
    };
    Bstop.onTap = [this](const stage::Touch&) {
        tlacitkoBstop();
        stage::Stage::now().skipSecondClick();  // it would shut the panel again
    };
    MCpanel2.visible = inner.visible = false;
    Bstop.redraw();
}

void InfoPanel::settle(double sceneWidth, double sceneHeight) {
    rectPanel = {0, 0, sceneWidth - width(), sceneHeight - height()};
}

void InfoPanel::tlacitkoBstop() {
    inner.visible = MCpanel2.visible = !MCpanel2.visible;
    Bstop.redraw();
    if (onSwitch) onSwitch(isOpen());
}

void freeFromStrip(stage::Item& panel, const stage::Item& button) {
    const stage::Rect strip = panel.toScreen().inverse().mapBounds(stage::Stage::now().stripBox());
    if (strip.width > 0 && strip.bottom() > button.y)
        panel.x -= std::max(0.0, button.x + button.width() - strip.x);
}

}  // namespace kit
