// How strong the Earth's field of gravity is, from its middle to far above it. Inside, in a body of
// one density, g grows with r; outside it falls with 1 / r^2.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "stage/controls/button.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace gp_intenzita {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr unsigned polomer = 6371000;            // m: the Earth's radius R
constexpr double kapa = 6.67e-11, Mz = 5.98e24;  // m^3 / (kg s^2); kg
constexpr stage::Point C{132, 176};              // the Earth's middle
constexpr double polomerPx = 118;                // px: R on the scene
constexpr double pomer = polomer / polomerPx;    // m in a px
constexpr double meritkoG = 15;                  // px of 1 m/s^2
constexpr double delkaOsy = 484;                 // px
constexpr unsigned nejdal = 4 * polomer / 1000;  // km
constexpr stage::Colour uvnitr = 0x0000FF, venku = 0xFF0000;

double vnitrni(double r) { return r * kapa * Mz / std::pow(double(polomer), 3); }
double vnejsi(double r) { return kapa * Mz / (r * r); }

class Intenzita : public stage::Module {
public:
    Intenzita();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliZemi();
    void nakresliGraf();
    void zmena(unsigned r);
    void nastaveni();

    kit::LanguageRoute jazyk{*this, {"earth"}, "s0"};
    Item &MCzeme = add("MCzeme"), &grafFunkce = add("grafFunkce"), &MCukazatel = add("MCukazatel");
    stage::Film& MCpero = add<stage::Film>(
        "MCpero", 2,
        [](stage::Drawing& d, int f) {  // a pencil, its tip at (0, 0)
            const stage::Colour barva = f == 1 ? venku : uvnitr;
            d.line(0.75, 0x5B4630)
                .fill(0xF0D2A4)
                .polygon({{0, 0}, {-4.5, -12}, {4.5, -12}})
                .endFill()
                .fill(stage::mix(barva, 0xFFFFFF, 0.15))
                .rect(-4.5, -58, 9, 46)
                .endFill()
                .noLine();
            d.fill(barva)
                .polygon({{0, 0}, {-1.6, -4}, {1.6, -4}})
                .endFill()
                .fill(0xFFFFFF, 0.4)
                .rect(-2.6, -58, 2, 46)
                .endFill();
        },
        false);
    stage::Button& MCtlacitko = add<stage::Button>("MCtlacitko", "", 120.0, 38.0);
    stage::Text *textr, *texth, *textK0;
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 250.0);
    stage::Stepper& MCciselnik1 = add<stage::Stepper>("MCciselnik1", 130.0, 38.0);
};

Intenzita::Intenzita() : Module({640, 400}, 2) {
    label(2, "s0");
    rule(2, [this] { MCtlacitko.setLabel(jazyk["earth"]); });
    art.fill(stage::Gradient{
                 .stops = {{0, 0xEAF1F8}, {1, 0xFFFFFF}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    kresliZemi();
    nakresliGraf();
    kit::card(art, {430, 12, 198, 92});
    int radek = 0;
    for (const auto& [text, name, velicina] :
         {std::tuple{&textr, "textr", "r"}, std::tuple{&texth, "texth", "h"},
          std::tuple{&textK0, "textK0", "g"}}) {
        const double y = 20 + 27 * radek++;
        art.add(stage::formula(std::string(velicina) + " =", 17, palette::ink), stage::at(444, y));
        const bool g = text == &textK0;
        *text = &add<stage::Text>(name, "",
                                  stage::TextFormat{.size = 17,
                                                    .colour = palette::ink,
                                                    .bold = true,
                                                    .align = stage::TextFormat::right},
                                  g ? 92.0 : 142.0, 24.0);
        (*text)->moveTo(474, y);
        if (g) art.add(stage::formula("[m.s^-2]", 16, palette::softInk), stage::at(572, y));
    }
    MCukazatel.art.fill(palette::accent).polygon({{0, 3}, {-7, 15}, {7, 15}}).endFill();
    art.add(stage::formula("r", 20, palette::ink), stage::at(24, 346));

    MCtlacitko.moveTo(506, 342);
    MCscroll1.moveTo(48, 361);
    MCciselnik1.moveTo(324, 342);
    MCtlacitko.onTap = [this](auto&) { nastaveni(); };
    MCscroll1.setThumb(29);
    MCscroll1.onChange = [this](double v) {
        MCciselnik1.setStep(1);
        MCciselnik1.setValue(stage::rounded(v));
        zmena(unsigned(MCciselnik1.value()));
    };
    MCciselnik1.onChange = [this](double v) {
        MCscroll1.setValue(stage::rounded(v));
        MCciselnik1.setStep(100);
        zmena(unsigned(v));
    };
    MCscroll1.setRange(0, nejdal, polomer / 1000);
    MCciselnik1.setRange(0, nejdal, 1, polomer / 1000);
    nastaveni();
    MCciselnik1.setStep(100);
}

void Intenzita::kresliZemi() {
    MCzeme.moveTo(C.x - polomerPx, C.y - polomerPx);
    stage::Drawing& z = MCzeme.art;
    const stage::Rect box{0, 0, 2 * polomerPx, 2 * polomerPx};
    z.line(3, 0x3B8E5A)
        .fill(stage::Gradient{
            .kind = stage::Gradient::radial,
            .stops = {{0, 0xFFE2A0}, {0.45, 0xF0A45C}, {0.9, 0xC9774A}, {1, 0x8E5B3E}},
            .box = box})
        .circle(polomerPx, polomerPx, polomerPx)
        .endFill()
        .noLine();
    z.fill(palette::ink).circle(polomerPx, polomerPx, 3).endFill();
}

void Intenzita::nakresliGraf() {
    Item& MCosaX = add("MCosaX");
    MCosaX.moveTo(C);
    kit::arrow(MCosaX.art, {0, 0}, {delkaOsy + 14, 0}, palette::ink, 1.5);
    for (int i = 1; i <= 4; ++i) {
        const std::string popis = i == 1 ? "R" : std::to_string(i) + " R";
        MCosaX.art.line(1.5, palette::ink)
            .moveTo(i * polomerPx, -4)
            .lineTo(i * polomerPx, 4)
            .noLine()
            .add(stage::formula(popis, 15, palette::ink),
                 stage::at(i * polomerPx - stage::formulaWidth(popis, 15) / 2, 18));
    }
    grafFunkce.moveTo(C);
    raise(grafFunkce);
    raise(MCukazatel);
    raise(MCpero);
    for (int i = 0; i <= delkaOsy; ++i) {
        const bool jeUvnitr = i < polomerPx;
        grafFunkce.pen.line(3, jeUvnitr ? uvnitr : venku)
            .lineTo(i, -meritkoG * (jeUvnitr ? vnitrni(i * pomer) : vnejsi(i * pomer)));
    }
}

void Intenzita::zmena(unsigned r) {
    const double metry = 1000.0 * r;
    const bool jeUvnitr = metry < polomer;
    const double intenzita = jeUvnitr ? vnitrni(metry) : vnejsi(metry);
    MCpero.goTo(jeUvnitr ? 2 : 1);
    MCpero.rotation = jeUvnitr ? 280 : 36 - 0.192 * metry / pomer;
    MCpero.moveTo(C.x + metry / pomer, C.y - meritkoG * intenzita);
    MCukazatel.moveTo(MCpero.x, C.y);
    MCciselnik1.setFormat(
        {.size = 18, .colour = jeUvnitr ? uvnitr : venku, .align = stage::TextFormat::right});
    textr->setText(kit::tisice(r) + " km");
    texth->setText(jeUvnitr ? "0 km" : kit::tisice(r - polomer / 1000) + " km");
    textK0->setText(kit::desetinyG(intenzita));
}

// Back to the surface, where g is 9.83 by the schoolbooks.
void Intenzita::nastaveni() {
    MCciselnik1.setStep(1);
    MCscroll1.setValue(polomer / 1000);
    MCciselnik1.setValue(polomer / 1000);
    MCpero.moveTo(C.x + polomerPx, C.y - meritkoG * vnitrni(polomer));
    MCpero.rotation = 280;
    MCukazatel.moveTo(MCpero.x, C.y);
    MCciselnik1.setFormat({.size = 18, .colour = uvnitr, .align = stage::TextFormat::right});
    textr->setText("6 371 km");
    texth->setText("0 km");
    textK0->setText("9.83");
}

}  // namespace

const stage::Registration here = stage::simulation<Intenzita>("gp_intenzita");

}  // namespace gp_intenzita
