#include "common/info_panel.h"

#include "common/run_buttons.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

constexpr double tab = 38;  // px: the button's square, all that shows while the panel is closed
constexpr double rim = 3;   // px of the card around it

InfoPanel::InfoPanel(double width, double height, const std::string& contentsName)
    : MCpanel2(add("MCpanel2")),
      inner(add(contentsName)),
      Bstop(add<stage::Button>("Bstop", "", tab, tab)) {
    MCpanel2.art.line(1, palette::rule)
        .fill(palette::card, 0.97)
        .roundRect(0, 0, width, height, 10)
        .endFill();
    MCpanel2.handCursor = true;
    Bstop.moveTo(width - tab - rim, rim);
    Bstop.setLook([this](stage::Drawing& art, stage::ButtonState state) {
        drawRoundButton(art, tab, palette::accent, isOpen() ? closeSign : theorySign,
                        state == stage::ButtonState::pressed);
    });
    onPress = [this](const stage::Touch&) { startDrag(rectPanel); };
    onRelease = [this](const stage::Touch&) { stopDrag(); };
    Bstop.onTap = [this](const stage::Touch&) { tlacitkoBstop(); };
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

}  // namespace kit
