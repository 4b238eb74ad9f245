// A square wave put together from its odd harmonics: 4/pi (sin x + 1/3 sin 3x + 1/5 sin 5x + ...).
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/colours.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace kv_obdelnikovy_kmit {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Point O{44, 228};                // the graph's origin
constexpr double amplituda = 100, perioda = 480;  // px
constexpr int clenu = 5, prvniOdstin = 216;       // terms written out; degrees

stage::Colour odstin(double stupne) { return kit::HSB2RGB(std::fmod(stupne, 360), 100, 100); }
stage::Colour barvaKrivky(int clen) { return odstin(prvniOdstin + 72 * (clen - 1)); }

class Obdelnik : public stage::Module {
public:
    Obdelnik();

private:
    void postavVzorec();
    void obdelnik();
    void sinus(int n);
    void krivka(double sirka, stage::Colour, const std::function<double(double)>& f);
    void vzorec(int n);

    Item& MCgraf = add("MCgraf");
    Item& MC0 = add("MC0");
    std::array<Item*, clenu> MC;  // MC1 to MC5
    Item &MCtecky = add("MCtecky"), &MC10 = add("MC10"), &MCkonec1 = add("MCkonec1"),
         &MCkonec2 = add("MCkonec2");
    stage::Text *textCislo1, *textCislo2;
    stage::Stepper& tlacitko10 = add<stage::Stepper>("tlacitko10", 92, 38);
    Item &MCcara0 = add("MCcara0"), &MCcara1 = add("MCcara1");
};

Obdelnik::Obdelnik() : Module(scena) {
    art.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    kit::card(art, {8, 8, 526, 56});
    kit::card(art, {8, 72, 526, 320});
    MCgraf.moveTo(O);
    stage::Drawing& osy = MCgraf.art;
    osy.line(0.75, palette::shade);
    for (int i = 1; i <= 4; ++i) osy.moveTo(i * perioda / 4, -140).lineTo(i * perioda / 4, 140);
    for (double y : {-100.0, 100.0}) osy.moveTo(0, y).lineTo(perioda, y);
    osy.noLine();
    kit::arrow(osy, {0, 146}, {0, -150}, palette::softInk, 1);
    kit::arrow(osy, {0, 0}, {perioda + 8, 0}, palette::softInk, 1);
    osy.add(stage::formula("1", 14, palette::softInk), stage::at(-14, -109));
    osy.add(stage::formula("-1", 14, palette::softInk), stage::at(-20, 91));
    osy.add(stage::formula("pi", 14, palette::softInk), stage::at(perioda / 2 + 5, 122));
    osy.add(stage::formula("2 pi", 14, palette::softInk), stage::at(perioda - 20, 122));
    postavVzorec();

    const stage::TextFormat pismo{.size = 18};
    for (int n = 1; n <= clenu; ++n) {
        auto& tlacitko =
            add<stage::Button>("tlacitko" + std::to_string(n), std::to_string(n), 56, 42);
        tlacitko.moveTo(562, 78 + 50 * (n - 1));
        tlacitko.setFormat(pismo);
        tlacitko.onTap = [this, n](auto&) { sinus(n); };
    }
    tlacitko10.moveTo(542, 340);
    tlacitko10.setFormat(pismo);
    tlacitko10.setRange(1, 99, 1, 1);
    tlacitko10.onChange = [this](double n) { sinus(int(n)); };
    obdelnik();
}

void Obdelnik::postavVzorec() {
    constexpr double velikost = 14, prvni = 78, clen = 54, y = 26;
    const auto kus = [&](Item& item, const std::string& zapis, double x) {
        item.moveTo(x, y);
        item.art.add(stage::formula(zapis, velikost, palette::ink));
        item.visible = false;
    };
    kus(MC0, "y = {4}/{pi}", 20);
    MC0.art.add(stage::outlines("(", {.size = 20, .colour = palette::ink}), stage::at(47, -4));
    for (int i = 0; i < clenu; ++i) {
        const std::string m = std::to_string(2 * i + 1);
        MC[std::size_t(i)] = &add("MC" + std::to_string(i + 1));
        kus(*MC[std::size_t(i)], i ? "+{1}/{" + m + "}sin " + m + "x" : "sin x",
            prvni + (i ? 34 + (clen + 6) * (i - 1) : 0));
    }
    kus(MCtecky, "+ ...", 356);
    kus(MC10, "+", 386);
    kus(MCkonec1, ")", 0);
    kus(MCkonec2, ")", 466);
    // The last term, whose number changes.
    stage::Drawing& posledni = MC10.art;
    posledni.add(stage::formula("1", 13), stage::at(18, -7))
        .line(1)
        .moveTo(13, 9.5)
        .lineTo(31, 9.5)
        .noLine()
        .add(stage::formula("sin", velikost), stage::at(34, 0))
        .add(stage::formula("x", velikost), stage::at(71, 0));
    textCislo1 = &MC10.add<stage::Text>(
        "textCislo1", "", stage::TextFormat{.size = 13, .align = stage::TextFormat::centre});
    textCislo2 = &MC10.add<stage::Text>(
        "textCislo2", "", stage::TextFormat{.size = velikost, .align = stage::TextFormat::right});
    textCislo1->moveTo(22, 9);
    textCislo2->moveTo(71, 0);
}

void Obdelnik::obdelnik() {
    MCcara0.moveTo(O);
    MCcara0.pen.line(1, 0)
        .polyline({{0, 0},
                   {0, -amplituda},
                   {perioda / 2, -amplituda},
                   {perioda / 2, amplituda},
                   {perioda, amplituda},
                   {perioda, 0}})
        .moveTo(0, 0);
}

void Obdelnik::krivka(double sirka, stage::Colour barva, const std::function<double(double)>& f) {
    stage::Drawing& pen = MCcara1.pen;
    pen.line(sirka, barva).moveTo(0, 0);
    for (int i = 0; i * 0.01 <= 2 * stage::pi; ++i)
        pen.lineTo(i * 0.01 * perioda / (2 * stage::pi), -amplituda * f(i * 0.01));
    pen.lineTo(perioda, 0);
}

void Obdelnik::sinus(int n) {
    const auto harmonicka = [](int clen, double x) {
        return 4 / stage::pi * std::sin((2 * clen - 1) * x) / (2 * clen - 1);
    };
    MCcara1.moveTo(O);
    MCcara1.pen.clear();
    for (int k = 1; k <= n; ++k)
        krivka(1, barvaKrivky(k), [&](double x) { return harmonicka(k, x); });
    if (n >= 2) {
        krivka(2, 0, [&](double x) {
            double soucet = 0;
            for (int k = 1; k <= n; ++k) soucet += harmonicka(k, x);
            return soucet;
        });
    }
    vzorec(n);
}

// The formula, each term in its own colour. From six terms on the colours run once round the
// circle.
void Obdelnik::vzorec(int n) {
    const bool dlouhy = n > clenu;
    MC0.visible = true;
    for (int i = 1; i <= clenu; ++i) {
        Item& clen = *MC[std::size_t(i - 1)];
        clen.visible = i <= n;
        if (i <= n)
            clen.colour = stage::ColourChange::tint(
                dlouhy ? odstin(prvniOdstin + (i - 1) * 360.0 / n) : barvaKrivky(i));
    }
    MCtecky.visible = n > clenu + 1;
    MC10.visible = MCkonec2.visible = dlouhy;
    MCkonec1.visible = !dlouhy;
    if (dlouhy) {
        MC10.colour = stage::ColourChange::tint(odstin(prvniOdstin + (n - 1) * 360.0 / n));
        for (stage::Text* cislo : {textCislo1, textCislo2})
            cislo->setText(std::to_string(2 * n - 1));
    } else {
        MCkonec1.x = MC[std::size_t(n - 1)]->x + (n == 1 ? 30 : 54);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Obdelnik>("kv_obdelnikovy_kmit");

}  // namespace kv_obdelnikovy_kmit
