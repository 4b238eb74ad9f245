#include "sims/relativity/str_dilatace/speed_handle.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace str_dilatace {

namespace palette = stage::palette;

namespace {

constexpr double pocatek = 40, yc = 26, yv = 56, vyska = 8;  // px: the bars
constexpr stage::Colour barvaC = palette::energy, barvaV = palette::velocity;

}  // namespace

RychlostniTahlo::RychlostniTahlo(stage::Item& scena, double delka, double nejvyssi, double svetlo)
    : delka(delka),
      nejvyssi(nejvyssi),
      svetlo(svetlo),
      MCdelkac(scena.add("MCdelkac")),
      MCdelkav(scena.add("MCdelkav")),
      MCsipkav(scena.add("MCsipkav")),
      voditko(scena.add("voditko")) {
    kit::card(MCdelkac.art, {-32, -18, delka + 190, 84});
    MCdelkac.art.fill(barvaC).rect(0, -vyska / 2, delka - 10, vyska).endFill();
    stage::Drawing hrot;
    kit::arrowHead(hrot, barvaC, 0, 18);
    MCdelkac.art.add(hrot, stage::at(delka, 0));
    MCdelkac.art.add(stage::formula("c", 18, barvaC), stage::at(-22, -12));
    MCdelkac.art.add(stage::formula("v", 18, barvaV), stage::at(-22, yv - yc - 12));
    const stage::TextFormat cislo{.size = 16, .colour = barvaC, .bold = true};
    MCdelkac.art.add(stage::outlines("299 792 458 m/s", cislo), stage::at(delka + 14, -11));
    MCdelkac.moveTo(pocatek, yc);

    MCdelkav.art.fill(barvaV).rect(0, -vyska / 2, 100, vyska).endFill();
    MCdelkav.moveTo(pocatek, yv);
    kit::arrowHead(MCsipkav.art, barvaV, 0, 18);
    MCsipkav.y = yv;

    const auto pole = [&scena](const char* jmeno, double x) {
        auto& text = scena.add<stage::Text>(
            jmeno, "",
            stage::TextFormat{
                .size = 16, .colour = barvaV, .bold = true, .align = stage::TextFormat::right},
            44.0, 24.0);
        text.moveTo(x, yv - 11);
        return &text;
    };
    const double x = pocatek + delka + 1;
    rychlostv1 = pole("rychlostv1", x);
    rychlostv2 = pole("rychlostv2", x + 31);
    rychlostv3 = pole("rychlostv3", x + 62);
    MCdelkac.art.add(stage::outlines("m/s", {.size = 16, .colour = barvaV, .bold = true}),
                     stage::at(delka + 112, yv - yc - 11));

    voditko.moveTo(pocatek + 0.8 * delka, yv + 20);
    kit::ball(voditko.art, 0, 0, 14, palette::accent);
    voditko.art.fill(0xFFFFFF)
        .polygon({{-10, 0}, {-4, -5}, {-4, 5}})
        .polygon({{10, 0}, {4, -5}, {4, 5}})
        .endFill();
    voditko.handCursor = true;
    voditko.onPress = [this](auto&) {
        voditko.startDrag(stage::Rect{20, voditko.y, 30 + this->delka, 0});
    };
    voditko.onMove = [this](auto&) { nastaveniRychlosti(); };
    voditko.onRelease = [this](auto&) {
        voditko.stopDrag();
        nastaveniRychlosti();
        if (poPusteni) poPusteni();
    };
    nastaveniRychlosti();
}

void RychlostniTahlo::nastaveniRychlosti() {
    const double w = std::clamp(voditko.x - pocatek, 0.0, delka * nejvyssi / rychlostSvetla);
    MCdelkav.setWidth(std::max(0.0, w - 10));
    MCsipkav.x = pocatek + w;

    double v = stage::rounded(w * rychlostSvetla / delka);
    const int k = v == 0 ? 0 : int(std::floor(std::log10(v)));
    if (k > 2) {
        const double rad = std::pow(10, k - 2);
        v = rad * stage::rounded(v / rad);
    }
    rychlostv = v;
    POSUN = svetlo * v / rychlostSvetla;

    const long cele = long(v), miliony = k < 6 ? 0 : cele / 1'000'000,
               tisice = cele / 1000 - 1000 * miliony;
    const auto triMista = [](long n) { return std::to_string(1000 + n).substr(1); };
    rychlostv1->setText(k < 6 ? "" : std::to_string(miliony));
    rychlostv2->setText(k < 3 ? "" : k < 6 ? std::to_string(tisice) : triMista(tisice));
    rychlostv3->setText(k < 3 ? std::to_string(cele) : triMista(cele % 1000));
}

}  // namespace str_dilatace
