// Two oscillations as phasors, the parallelogram that adds them, and the curves that they draw.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_faze_kmitaveho_pohybu {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double amplituda = 37.5;          // px: a phasor's length
constexpr double posun = 150, delka = 390;  // px: where the curves begin, and their length
constexpr Point C{80, 104};                 // the phasors' common tail
constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000, fialova = 0xFF00FF;

class Fazory : public stage::Module {
public:
    Fazory();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void nastavS0();
    Item& fazor(const char* name, stage::Colour, double sytost = 1);
    Item& vodici(const char* name, stage::Colour);
    Film& prepinac(const char* name, stage::Colour, double y);
    void sinusoida();
    void kresli();

    int fi1 = 0, fi2 = 0;       // degrees on the screen, clockwise
    double nova_amplituda = 0;  // px: of the sum

    Item &MCcara1 = vodici("MCcara1", modra), &MCcara2 = vodici("MCcara2", cervena),
         &MCcara = vodici("MCcara", fialova);
    Item &MCkota01 = fazor("MCkota01", cervena, 0.4), &MCkota02 = fazor("MCkota02", modra, 0.4);
    Item &MCkota1 = fazor("MCkota1", modra), &MCkota2 = fazor("MCkota2", cervena);
    Item &MCkota0 = add("MCkota0"), &MCsipka0 = add("MCsipka0");
    Item &MCsinusoida1 = add("MCsinusoida1"), &MCsinusoida2 = add("MCsinusoida2"),
         &MCsinusoida = add("MCsinusoida");
    Film &bModry = prepinac("bModry", modra, 62), &bCerveny = prepinac("bCerveny", cervena, 106),
         &bFialovy = prepinac("bFialovy", fialova, 150);
    stage::Text& obecne = add<stage::Text>(
        "obecne", "", stage::TextFormat{.size = 12, .colour = fialova, .face = "Times New Roman"});
    stage::Text *textFI1, *textFI2, *textFI, *textYM;
    kit::Pair prvni{
        *this,
        "1",
        {0, 360, 15},
        {.x = 16, .y = 366, .width = 292, .symbol = "phi_1", .unit = "°", .colour = 0x0000C8},
        [this] { kresli(); }};
    kit::Pair druhy{
        *this,
        "2",
        {0, 360, 75},
        {.x = 332, .y = 366, .width = 292, .symbol = "phi_2", .unit = "°", .colour = 0xC80000},
        [this] { kresli(); }};
    kit::LanguageRoute jazyk{*this, {"general_solutions"}, "s0"};
};

Fazory::Fazory() : Module(scena, 2) {
    art.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    kit::card(art, {8, 14, 624, 182});
    kit::card(art, {8, 204, 368, 130});
    kit::card(art, {384, 204, 248, 130});
    art.line(1, palette::rule).circle(C.x, C.y, amplituda).noLine();
    kit::arrow(art, {C.x, C.y + 84}, {C.x, C.y - 86}, palette::softInk, 1);
    kit::arrow(art, {C.x - 66, C.y}, {posun + delka + 14, C.y}, palette::softInk, 1);
    art.line(1, palette::softInk).moveTo(posun, C.y - 80).lineTo(posun, C.y + 80).noLine();
    art.add(stage::formula("omega t", 14, palette::softInk), stage::at(posun + delka - 8, C.y + 4));

    MCkota0.art.fill(fialova).rect(0, -1.25, 100, 2.5).endFill();
    kit::arrowHead(MCsipka0.art, fialova, 0, 12);
    for (Item* kota : {&MCkota0, &MCkota1, &MCkota2}) kota->moveTo(C);
    for (Item* vrstva : {&MCsinusoida1, &MCsinusoida2, &MCsinusoida}) vrstva->moveTo(posun, C.y);

    obecne.moveTo(22, 212);
    art.add(stage::formula("y_1 = y_m sin(omega t + phi_1)", 15, 0x0000C8), stage::at(22, 232));
    art.add(stage::formula("y_2 = y_m sin(omega t + phi_2)", 15, 0xC80000), stage::at(192, 232));
    art.add(stage::formula(
                "y = y_1 + y_2 = 2 y_m cos {phi_2 - phi_1}/{2} sin(omega t + {phi_1 + phi_2}/{2})",
                15, 0xB000B0),
            stage::at(22, 278));
    const auto udaj = [this](const char* name, const char* znak, const char* jednotka, double x,
                             double y, stage::Colour barva) {
        return &kit::addValue(*this, name, znak, jednotka, x, y, {.size = 18, .colour = barva});
    };
    textFI1 = udaj("textFI1", "phi_1", "°", 398, 220, 0x0000C8);
    textFI2 = udaj("textFI2", "phi_2", "°", 514, 220, 0xC80000);
    textFI = udaj("textFI", "phi", "°", 398, 260, 0xB000B0);
    textYM = udaj("textYM", "y'_m", "", 398, 296, 0xB000B0);
    art.add(stage::formula("y_m", 18, 0xB000B0), stage::at(488, 296));
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

Item& Fazory::fazor(const char* name, stage::Colour barva, double sytost) {
    Item& item = add(name);
    kit::arrow(item.art, {0, 0}, {amplituda, 0}, barva, 2);
    item.alpha = sytost;
    return item;
}

Item& Fazory::vodici(const char* name, stage::Colour barva) {
    Item& item = add(name);
    item.art.line({.width = 0.75, .colour = barva, .alpha = 0.6, .scales = false})
        .moveTo(0, 0)
        .lineTo(100, 0)
        .noLine();
    return item;
}

Film& Fazory::prepinac(const char* name, stage::Colour barva, double y) {
    Film& film = add<Film>(
        name, 2,
        [barva](stage::Drawing& look, int stav) {
            const bool kresli = stav == 1;
            look.line(1.5, barva)
                .fill(kresli ? barva : 0xFFFFFF)
                .roundRect(0, 0, 52, 36, 8)
                .endFill();
            look.line(2.5, kresli ? 0xFFFFFF : barva, kresli ? 1 : 0.45)
                .moveTo(9, 18)
                .cubicTo(15, 2, 20, 2, 26, 18)
                .cubicTo(32, 34, 37, 34, 43, 18)
                .noLine();
        },
        false);
    film.moveTo(570, y);
    film.handCursor = true;
    film.onTap = [this, &film](auto&) {
        film.goTo(3 - film.frame());
        kresli();
    };
    return film;
}

void Fazory::nastavS0() {
    obecne.setText(jazyk["general_solutions"] + ":");
    bCerveny.goTo(2);
    bModry.goTo(2);
    kresli();
}

void Fazory::sinusoida() {
    const auto vychylka = [](double fi, int i) {
        return amplituda * std::sin(stage::radians(fi) + stage::pi * i / 100);
    };
    const struct {
        Item& vrstva;
        Film& ukazat;
        stage::Colour barva;
        double prvni, druha;  // how much of each oscillation it holds
    } krivky[] = {{MCsinusoida1, bModry, modra, 1, 0},
                  {MCsinusoida2, bCerveny, cervena, 0, 1},
                  {MCsinusoida, bFialovy, fialova, 1, 1}};
    for (const auto& k : krivky) {
        k.vrstva.pen.clear();
        k.vrstva.pen.line(1, k.barva);
        if (k.ukazat.frame() != 1) continue;
        for (int i = 0; i <= int(delka); ++i) {
            const double y = k.prvni * vychylka(fi1, i) + k.druha * vychylka(fi2, i);
            i ? k.vrstva.pen.lineTo(i, y) : k.vrstva.pen.moveTo(i, y);
        }
    }
}

void Fazory::kresli() {
    fi1 = -int(prvni.value());
    fi2 = -int(druhy.value());
    sinusoida();
    const auto hrot = [](double uhel, double r) {
        return C + Point{r * std::cos(stage::radians(uhel)), r * std::sin(stage::radians(uhel))};
    };
    const Point P1 = hrot(fi1, amplituda), P2 = hrot(fi2, amplituda);
    MCkota1.rotation = MCkota02.rotation = fi1;
    MCkota2.rotation = MCkota01.rotation = fi2;
    MCkota01.moveTo(P1);
    MCkota02.moveTo(P2);

    nova_amplituda =
        amplituda * std::sqrt(std::max(2 + 2 * std::cos(stage::radians(fi1 - fi2)), 0.0));
    // The sum halves the smaller angle between the two.
    const double m =
        std::abs(fi2 - fi1) <= 180 ? fi1 + (fi2 - fi1) / 2.0 : fi2 + (fi1 - fi2) / 2.0 - 180;
    const int rozdil = std::abs(fi2 - fi1);
    MCsipka0.visible = rozdil < 179 || rozdil > 181;
    MCkota0.rotation = 0;
    MCkota0.setWidth(nova_amplituda);
    MCsipka0.moveTo(hrot(m, nova_amplituda));
    MCkota0.rotation = MCsipka0.rotation = m;

    for (const auto& [cara, misto] :
         {std::pair{&MCcara1, P1}, std::pair{&MCcara2, P2}, std::pair{&MCcara, MCsipka0.place()}}) {
        cara->moveTo(misto);
        cara->setWidth(posun - misto.x);
    }
    textFI1->setText(std::to_string(-fi1));
    textFI2->setText(std::to_string(-fi2));
    textFI->setText(kit::desetiny1(stage::rounded(10 * std::fmod(-m, 360)) / 10));
    textYM->setText(kit::desetiny2(stage::rounded(100 * nova_amplituda / amplituda) / 100));
}

}  // namespace

const stage::Registration here = stage::simulation<Fazory>("kv_faze_kmitaveho_pohybu");

}  // namespace kv_faze_kmitaveho_pohybu
