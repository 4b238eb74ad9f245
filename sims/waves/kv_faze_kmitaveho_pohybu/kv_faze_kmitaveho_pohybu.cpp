// Two oscillations of one amplitude and period as phasors, the parallelogram that adds them, and
// the curves that they draw: y = ym sin(omega t + fi1) + ym sin(omega t + fi2).
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_faze_kmitaveho_pohybu {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{560, 350};
constexpr kit::Sizes velikosti{scena};
constexpr double amplituda = 37.5;  // px: ym, a phasor's length

// Angles are those on the screen, in degrees clockwise: the phases turned round.
struct Model {
    int fi1 = -15, fi2 = -75;

    int rozdil() const { return std::abs(fi2 - fi1); }
    // Of the sum, px: 2 ym cos(half the difference).
    double nova_amplituda() const {
        const double soucet = 2 + 2 * std::cos(stage::radians(rozdil()));
        return amplituda * std::sqrt(std::max(soucet, 0.0));
    }
    // The sum halves the smaller angle between the two.
    double uhelSouctu() const {
        if (rozdil() <= 180) return fi1 + (fi2 - fi1) / 2.0;
        return fi2 + (fi1 - fi2) / 2.0 - 180;
    }
    bool zrusiSe() const { return rozdil() >= 179 && rozdil() <= 181; }
};

// --- Places, px

constexpr Point C{76, 86};                        // the phasors' common tail
constexpr double posun = 150, delkaKrivek = 390;  // where the curves begin, and their length
constexpr double delkaHrotu = 14;                 // of the sum's arrow
constexpr double karta2 = 182;                    // y of the formulas

constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000, fialova = 0xFF00FF;
constexpr stage::Colour pismoFialove = 0xC400C4;

class Fazory : public stage::Module {
public:
    Fazory();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavGraf();
    void postavVzorce();
    void postavUdaje();
    void nastavS0();

    Item& fazor(const char* name, stage::Colour, double sytost = 1);
    Item& vodici(const char* name, stage::Colour);
    Film& prepinac(const char* name, stage::Colour, double y);
    kit::PairPlace radek(double x, const char* znak, stage::Colour) const;

    void kresli();
    void sinusoida();
    void ukazFazory();
    void ukazUhly();
    void ukazUdaje();

    Model model;

    Item& uhly = add("uhly");  // the phases, as angles

    // Level lines from the tips to where the curves begin.
    Item &MCcara1 = vodici("MCcara1", modra), &MCcara2 = vodici("MCcara2", cervena);
    Item& MCcara = vodici("MCcara", fialova);
    Item &MCkota01 = fazor("MCkota01", cervena, 0.4), &MCkota02 = fazor("MCkota02", modra, 0.4);
    Item &MCkota1 = fazor("MCkota1", modra), &MCkota2 = fazor("MCkota2", cervena);
    Item &MCkota0 = add("MCkota0"), &MCsipka0 = add("MCsipka0");  // the sum
    Item &MCsinusoida1 = add("MCsinusoida1"), &MCsinusoida2 = add("MCsinusoida2");
    Item& MCsinusoida = add("MCsinusoida");

    Film& bModry = prepinac("bModry", modra, karta2 + 19);
    Film& bCerveny = prepinac("bCerveny", cervena, karta2 + 53);
    Film& bFialovy = prepinac("bFialovy", fialova, karta2 + 87);
    stage::Text& obecne =
        add<stage::Text>("obecne", "", stage::TextFormat{.size = 12, .colour = fialova});
    stage::Text *textFI1, *textFI2, *textFI, *textYM;
    kit::Pair prvni{
        *this, "1", {.minimum = 0, .maximum = 360, .value = 15}, radek(16, "phi_1", modra), [this] {
            kresli();
        }};
    kit::Pair druhy{*this,
                    "2",
                    {.minimum = 0, .maximum = 360, .value = 75},
                    radek(293, "phi_2", cervena),
                    [this] { kresli(); }};
    kit::LanguageRoute jazyk{*this, {"general_solutions"}, "s0"};
};

Fazory::Fazory() : Module(scena, 2) {
    kit::paper(*this);
    postavGraf();
    postavVzorce();
    postavUdaje();
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

void Fazory::postavGraf() {
    kit::card(art, {6, 6, 548, 170}, velikosti.corner);
    art.line(1.25, palette::rule).circle(C, amplituda).noLine();
    art.line(1, palette::softInk);
    art.moveTo(C.x, C.y - 76).lineTo(C.x, C.y + 76);
    art.moveTo(12, C.y).lineTo(posun + delkaKrivek + 6, C.y);
    art.moveTo(posun, C.y - 76).lineTo(posun, C.y + 76).noLine();
    art.add(stage::formula("y", 13, palette::softInk), stage::at(posun - 11, C.y - 78));
    // What the phasors show now stands at the left: time runs back to them.
    kit::arrow(art, {posun + 62, 169}, {posun + 2, 169}, palette::softInk, 1.25);
    art.add(stage::formula("omega t", 13, palette::softInk), stage::at(posun + 67, 161));

    // The shaft ends in a point below the head, whose tip so stays sharp.
    MCkota0.art.fill(fialova);
    MCkota0.art.polygon({{0, -1.75}, {85, -1.75}, {100, 0}, {85, 1.75}, {0, 1.75}}).endFill();
    kit::arrowHead(MCsipka0.art, fialova, 0, delkaHrotu);
    for (Item* kota : {&MCkota0, &MCkota1, &MCkota2}) kota->moveTo(C);
    for (Item* vrstva : {&MCsinusoida1, &MCsinusoida2, &MCsinusoida}) vrstva->moveTo(posun, C.y);
}

Item& Fazory::fazor(const char* name, stage::Colour barva, double sytost) {
    Item& item = add(name);
    kit::arrow(item.art, {0, 0}, {amplituda, 0}, barva, 2.5);
    item.alpha = sytost;
    return item;
}

Item& Fazory::vodici(const char* name, stage::Colour barva) {
    Item& item = add(name);
    item.art.line({.width = 1, .colour = barva, .alpha = 0.6, .scales = false});
    item.art.moveTo(0, 0).lineTo(100, 0).noLine();
    return item;
}

// It shows its curve (1) or hides it (2).
Film& Fazory::prepinac(const char* name, stage::Colour barva, double y) {
    const auto kresliVzhled = [barva](stage::Drawing& look, int vzhled) {
        const bool ukazana = vzhled == 1;
        look.line(1.5, barva).fill(ukazana ? barva : 0xFFFFFF).roundRect(0, 0, 42, 28, 7).endFill();
        look.line(2.5, ukazana ? 0xFFFFFF : barva, ukazana ? 1 : 0.45);
        look.moveTo(7, 14).cubicTo(12, 1, 16, 1, 21, 14).cubicTo(26, 27, 30, 27, 35, 14).noLine();
    };
    Film& film = add<Film>(name, 2, kresliVzhled, false);
    film.moveTo(14, y);
    film.handCursor = true;
    film.onTap = [this, &film](auto&) {
        film.goTo(3 - film.frame());
        kresli();
    };
    return film;
}

// Each beside the button of its curve.
void Fazory::postavVzorce() {
    kit::card(art, {6, karta2, 410, 120}, velikosti.corner);
    obecne.moveTo(14, karta2 + 3);
    const struct {
        const char* zapis;
        stage::Colour barva;
        double y;
    } vzorce[] = {{"y_1 = y_m sin(omega t + phi_1)", modra, 25},
                  {"y_2 = y_m sin(omega t + phi_2)", cervena, 59},
                  {"y = y_1 + y_2 = 2 y_m cos {phi_2 - phi_1}/{2} sin(omega t + "
                   "{phi_1 + phi_2}/{2})",
                   pismoFialove, 93}};
    for (const auto& v : vzorce) {
        art.add(stage::formula(v.zapis, 13.5, v.barva), stage::at(66, karta2 + v.y));
    }
}

void Fazory::postavUdaje() {
    kit::card(art, {422, karta2, 132, 120}, velikosti.corner);
    kit::card(art, {6, 308, 271, 38}, velikosti.corner);
    kit::card(art, {283, 308, 271, 38}, velikosti.corner);
    const auto udaj = [this](const char* jmeno, const char* znak, const char* jednotka, double y,
                             stage::Colour barva) {
        return &kit::addValue(*this, jmeno, znak, jednotka, 432, karta2 + y,
                              {.size = velikosti.readout, .colour = barva});
    };
    textFI1 = udaj("textFI1", "phi_1", "°", 8, modra);
    textFI2 = udaj("textFI2", "phi_2", "°", 35, cervena);
    textFI = udaj("textFI", "phi", "°", 62, pismoFialove);
    textYM = udaj("textYM", "y'_m", "y_m", 89, pismoFialove);
}

kit::PairPlace Fazory::radek(double x, const char* znak, stage::Colour barva) const {
    return {.x = x, .y = 327, .width = 250, .symbol = znak, .unit = "°", .colour = barva};
}

void Fazory::nastavS0() {
    obecne.setText(jazyk["general_solutions"] + ":");
    bCerveny.goTo(2);
    bModry.goTo(2);
    kresli();
}

void Fazory::kresli() {
    model = {.fi1 = -int(prvni.value()), .fi2 = -int(druhy.value())};
    sinusoida();
    ukazFazory();
    ukazUhly();
    ukazUdaje();
}

void Fazory::sinusoida() {
    const auto vychylka = [](double fi, int i) {  // px, downward; 100 px are half a period
        return amplituda * std::sin(stage::radians(fi) + stage::pi * i / 100);
    };
    const struct {
        Item& vrstva;
        Film& prepinac;
        stage::Colour barva;
        double prvni, druha;  // how much of each oscillation it holds
    } krivky[] = {{MCsinusoida1, bModry, modra, 1, 0},
                  {MCsinusoida2, bCerveny, cervena, 0, 1},
                  {MCsinusoida, bFialovy, fialova, 1, 1}};
    for (const auto& k : krivky) {
        stage::Drawing& pen = k.vrstva.pen;
        pen.clear();
        if (k.prepinac.frame() != 1) continue;
        pen.line(2, k.barva);
        for (int i = 0; i <= int(delkaKrivek); ++i) {
            const double y = k.prvni * vychylka(model.fi1, i) + k.druha * vychylka(model.fi2, i);
            i ? pen.lineTo(i, y) : pen.moveTo(i, y);
        }
    }
}

void Fazory::ukazFazory() {
    const auto hrot = [](double uhel, double r) {
        return C + stage::polar(r, stage::radians(uhel));
    };
    MCkota1.rotation = MCkota02.rotation = model.fi1;
    MCkota2.rotation = MCkota01.rotation = model.fi2;
    MCkota01.moveTo(hrot(model.fi1, amplituda));
    MCkota02.moveTo(hrot(model.fi2, amplituda));

    const double r = model.nova_amplituda(), m = model.uhelSouctu();
    MCkota0.rotation = 0;
    MCkota0.setWidth(r);
    MCkota0.rotation = MCsipka0.rotation = m;
    MCsipka0.moveTo(hrot(m, r));
    MCsipka0.setScale(std::min(1.0, r / delkaHrotu));
    MCsipka0.visible = !model.zrusiSe();

    const std::pair<Item&, Point> cary[] = {
        {MCcara1, MCkota01.place()}, {MCcara2, MCkota02.place()}, {MCcara, MCsipka0.place()}};
    for (const auto& [cara, odkud] : cary) {
        cara.moveTo(odkud);
        cara.setWidth(posun - odkud.x);
    }
}

// From the level axis to each phasor, inside the arrowheads; the smaller one reaches farther.
void Fazory::ukazUhly() {
    struct Uhel {
        int fi;
        stage::Colour barva;
    };
    Uhel uhly[] = {{model.fi1, modra}, {model.fi2, cervena}};
    if (model.fi1 < model.fi2) std::swap(uhly[0], uhly[1]);
    stage::Drawing& pen = this->uhly.pen;
    pen.clear();
    double r = 0.64 * amplituda;
    for (const Uhel& u : uhly) {
        pen.fill(u.barva, 0.2).sector(C, r, 0, u.fi).endFill();
        pen.line(1.5, u.barva, 0.7).arc(C.x, C.y, r, 0, u.fi).noLine();
        r = 0.4 * amplituda;
    }
}

void Fazory::ukazUdaje() {
    textFI1->setText(std::to_string(-model.fi1));
    textFI2->setText(std::to_string(-model.fi2));
    const double fi = std::fmod(-model.uhelSouctu(), 360);
    textFI->setText(kit::desetiny1(stage::rounded(fi, 1)));
    const double setin = stage::rounded(100 * model.nova_amplituda() / amplituda);
    textYM->setText(kit::desetiny2(setin / 100));
}

const stage::Registration here = stage::simulation<Fazory>("kv_faze_kmitaveho_pohybu");

}  // namespace
}  // namespace kv_faze_kmitaveho_pohybu
