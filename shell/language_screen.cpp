#include "shell/language_screen.h"

#include "stage/numbers.h"
#include "stage/palette.h"

namespace shell {

namespace palette = stage::palette;

constexpr int slots = 7;         // buttons that fill the screen's height
constexpr int shown = 5;         // languages
constexpr double border = 2;     // px left and right of the buttons
constexpr double pause = 150;    // ms from one language to the next while an arrow is held
constexpr int pausesBefore = 2;  // before an arrow repeats, so that a slow tap moves by one
constexpr double notch = 80;     // px of a wheel for a language

// A chevron in the middle of a wide button.
static void arrow(stage::Button& button, int direction) {
    button.setLook([&button, direction](stage::Drawing& art, stage::ButtonState state) {
        const double w = button.ownWidth(), h = button.ownHeight(), arm = h * 0.17;
        art.fill(state == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, w, h, h / 5)
            .endFill();
        art.line(h * 0.07, palette::card);
        art.moveTo(w / 2 - 1.7 * arm, h / 2 - direction * arm / 2)
            .lineTo(w / 2, h / 2 + direction * arm / 2)
            .lineTo(w / 2 + 1.7 * arm, h / 2 - direction * arm / 2);
    });
}

LanguageScreen::LanguageScreen(std::function<void(const std::string&)> vyberJazyka)
    : tlacitkoZpet(add<stage::Button>("tlacitkoZpet")),
      tlacitkoVpred(add<stage::Button>("tlacitkoVpred")),
      repeating(*this, pause, [this] {
          if (repeating.runs() > pausesBefore) posunJazyku(heldDirection);
      }) {
    repeatWhileHeld(tlacitkoZpet, -1);
    repeatWhileHeld(tlacitkoVpred, 1);
    onWheel = [this](double px) {
        wheelTurn += px / notch;
        const int notches = int(wheelTurn);
        wheelTurn -= notches;
        posunJazyku(notches);
    };
    onKey = [this](const stage::Key& key) {
        if (key.pressed && key.code == stage::Key::up) posunJazyku(-1);
        if (key.pressed && key.code == stage::Key::down) posunJazyku(1);
    };
    for (std::size_t n = 0; n < languages.size(); ++n) {
        buttons[n] =
            &add<stage::Button>("tlacitko" + std::to_string(n), std::string(languages[n].name));
        buttons[n]->onTap = [vyberJazyka, n](auto&) {
            vyberJazyka(std::string(languages[n].code));
        };
    }
}

void LanguageScreen::layOut(double width, double height) {
    vyskaTlacitka = stage::rounded(height / slots - 4);
    mezeraTlacitka = (height - slots * vyskaTlacitka) / (slots + 1);
    const stage::TextFormat jazykyTf{.size = stage::rounded(height / 12), .colour = palette::ink};
    const auto size = [&](stage::Button& button) {
        button.setSize(stage::rounded(width) - 2 * border, vyskaTlacitka);
    };
    size(tlacitkoZpet);
    size(tlacitkoVpred);
    for (stage::Button* button : buttons) {
        size(*button);
        button->setFormat(jazykyTf);
    }
    naplnJazyky();
}

void LanguageScreen::naplnJazyky() {
    const auto place = [&](stage::Item& item, int slot) {
        item.moveTo(border, mezeraTlacitka + slot * (vyskaTlacitka + mezeraTlacitka));
    };
    place(tlacitkoZpet, 0);
    place(tlacitkoVpred, slots - 1);
    for (stage::Button* button : buttons) button->visible = false;
    for (int k = 0; k < shown; ++k) {
        stage::Button& button = *buttons[std::size_t(poziceJazyku + k) % languages.size()];
        button.visible = true;
        place(button, k + 1);
    }
}

void LanguageScreen::repeatWhileHeld(stage::Button& arrowButton, int towards) {
    arrow(arrowButton, towards);
    arrowButton.onPress = [this, towards](auto&) {
        heldDirection = towards;
        repeating.reset();
        repeating.start();
    };
    arrowButton.onRelease = arrowButton.onLeave = [this](auto&) { repeating.stop(); };
    arrowButton.onTap = [this, towards](auto&) {
        if (repeating.runs() <= pausesBefore) posunJazyku(towards);
    };
}

void LanguageScreen::posunJazyku(int by) {
    const int count = int(languages.size());
    poziceJazyku = (poziceJazyku + by % count + count) % count;
    naplnJazyky();
}

}  // namespace shell
