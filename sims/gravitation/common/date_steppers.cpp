#include "sims/gravitation/common/date_steppers.h"

#include <algorithm>

#include "common/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::TextFormat;
namespace palette = stage::palette;

const std::vector<std::string> weekdayKeys{"sunday",   "monday", "tuesday", "wednesday",
                                           "thursday", "friday", "saturday"};

namespace {

const TextFormat tfW{.size = 16, .colour = palette::rule};

// A leaf of a calendar, on which one day is marked.
void kresliDnes(Drawing& art, stage::ButtonState stav) {
    constexpr double vyska = 51;  // px
    const bool dole = stav == stage::ButtonState::pressed;
    art.fill(dole ? palette::ink : palette::accent).roundRect(0, 0, vyska, vyska, 10).endFill();
    art.fill(palette::card).roundRect(11, 13, 29, 27, 4).endFill();
    art.fill(palette::halt).roundRect(11, 13, 29, 8, 3).endFill();
    art.line(3, palette::card);
    for (const double x : {18.0, 33.0}) {
        art.moveTo(x, 10);
        art.lineTo(x, 15);
    }
    art.noLine().fill(palette::rule);
    for (int i = 0; i < 8; ++i) {
        if (i != 5) art.rect(15 + 6 * (i % 4), 25 + 7 * (i / 4), 4, 4);
    }
    art.endFill().fill(palette::halt).circle(23, 34, 4).endFill();
}

}  // namespace

double presentTime() { return stage::Stage::now().device().now().sinceEpoch / 1000; }

int yearOf(double instant) { return stage::Stage::now().device().moment(instant * 1000).year; }

DateSteppers::DateSteppers(stage::Item& scene, const stage::Rect& row,
                           std::function<void()> stepperChanged)
    : posledniRok(std::max(2037, yearOf(presentTime()) + 1)),
      buttonDnes(scene.add<stage::Button>("buttonDnes", "", row.height, row.height)),
      denTydnuText(scene.add<stage::Text>("denTydnuText", "", tfW)) {
    const struct {
        stage::Stepper*& ciselnik;
        const char* jmeno;
        int nejmin, nejvic, hodnota;
        double sirka, mezera;  // in heights of the row; the gap follows it
    } ciselniky[] = {{MCciselnikY, "MCciselnikY", prvniRok, posledniRok, 2014, 2.8, 0.16},
                     {MCciselnikM, "MCciselnikM", 0, 13, 12, 2.6, 0.16},
                     {MCciselnikD, "MCciselnikD", 0, 32, 30, 2.6, 0.4},
                     {MCciselnikh, "MCciselnikh", -1, 60, 13, 2.6, 0.3},
                     {MCciselnikm, "MCciselnikm", -1, 60, 18, 2.6, 0.3}};
    const double vyska = row.height;
    double x = row.x;
    for (const auto& c : ciselniky) {
        c.ciselnik = &scene.add<stage::Stepper>(c.jmeno, c.sirka * vyska, vyska);
        c.ciselnik->setFormat({.size = 16});
        c.ciselnik->setRange(c.nejmin, c.nejvic, 1, c.hodnota);
        c.ciselnik->onChange = [stepperChanged](double) { stepperChanged(); };
        c.ciselnik->moveTo(x, row.y);
        x += (c.sirka + c.mezera) * vyska;
    }
    // Hours and minutes are told by what stands between them.
    Drawing& dvojtecka = scene.add("dvojtecka").art;
    dvojtecka.fill(palette::card);
    for (const double y : {0.36, 0.64}) {
        dvojtecka.circle(MCciselnikm->x - 0.15 * vyska, row.y + y * vyska, 0.06 * vyska);
    }
    dvojtecka.endFill();
    denTydnuText.moveTo(x, row.y + vyska / 2 - 9);
    buttonDnes.moveTo(row.right() - vyska, row.y);
    buttonDnes.setLook([vyska](Drawing& art, stage::ButtonState stav) {
        Drawing list;
        kresliDnes(list, stav);
        art.add(list, {vyska / 51, 0, 0, vyska / 51, 0, 0});
    });
}

void DateSteppers::nastavJazyk(const LanguageRoute& jazyk) {
    for (std::size_t i = 0; i < dny.size(); ++i) dny[i] = jazyk[weekdayKeys[i]];
}

void DateSteppers::napisCas(double casRazitko) {
    const stage::Moment m = stage::Stage::now().device().moment(casRazitko * 1000);
    const auto napis = [](stage::Stepper& ciselnik, double hodnota) {
        if (ciselnik.value() != hodnota) ciselnik.setValue(hodnota);
    };
    napis(*MCciselnikY, m.year);
    napis(*MCciselnikM, m.month);
    napis(*MCciselnikD, m.day);
    napis(*MCciselnikh, m.hour);
    napis(*MCciselnikm, stage::rounded(m.minute + m.second / 60.0));  // at last 60
    denTydnuText.setText(dny[m.weekday]);
}

double DateSteppers::cas() const {
    const auto cislo = [](const stage::Stepper* ciselnik) { return int(ciselnik->value()); };
    return stage::Stage::now().device().instant(cislo(MCciselnikY), cislo(MCciselnikM),
                                                cislo(MCciselnikD), cislo(MCciselnikh),
                                                cislo(MCciselnikm)) /
           1000;
}

double DateSteppers::zacatek() const {
    return stage::Stage::now().device().instant(prvniRok, 1, 1) / 1000;
}

stage::Slider& addSpeedSlider(stage::Item& scene, const stage::Rect& place, double value) {
    constexpr double okraj = 72;  // px: room for a sign at each end
    const double osa = place.height / 2;
    stage::Item& karta = scene.add("rychlost");
    karta.moveTo(place.x, place.y);
    card(karta.art, {0, 0, place.width, place.height});
    // Slow and fast, as a player shows them.
    const auto sipky = [&](double x, int kolik) {
        karta.art.fill(palette::softInk);
        for (int i = 0; i < kolik; ++i) {
            const double levy = x + 11 * i;
            karta.art.polygon({{levy, osa - 8}, {levy + 11, osa}, {levy, osa + 8}});
        }
        karta.art.endFill();
    };
    sipky(16, 1);
    sipky(place.width - 49, 3);

    auto& slider = scene.add<stage::Slider>("MCscroll", place.width - 2 * okraj);
    slider.moveTo(place.x + okraj, place.y + osa - 3);  // its track is 6 px high
    slider.setThumb(29);
    slider.setRange(0, 100, value);
    slider.live = false;
    return slider;
}

}  // namespace kit
