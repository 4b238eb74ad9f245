// Defects of the eye and the lenses that correct them: far-sighted, short-sighted, astigmatic.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/light/common/eye.h"
#include "stage/controls/button.h"
#include "stage/controls/slider.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_vady {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Stav { cekani = 1, hyperopia, myopia, astigmatism };

// The correcting lens by the radius R of its faces, in px. The slider makes R shorter and the lens
// stronger; at its start there is none.
constexpr double kk = -0.8375, qq = 800;  // R = kk * slider + qq
constexpr double ostre = 465;             // px: with this R the eye sees sharp
constexpr double vyska = 120;             // px: half the lens's height

// So far a face has bent away at the height y.
double prohnuti(double R, double y) { return R - std::sqrt(R * R - y * y); }
// Of the chart, for this eye.
double rozmazani(double R) { return std::abs(stage::onLine(R, {ostre, 0}, {qq, 15})); }
// The x at which a far-sighted eye has its image, and a short-sighted one.
double xDalekozraky(double R) { return stage::onLine(R, {463, 604}, {qq, 639}); }
double xKratkozraky(double R) { return stage::onLine(R, {463, 604}, {qq, 569}); }
// Half the beam's height: as the light comes, at the lens, and where it enters the eye.
constexpr double pul = 23;
double uCocky(double R) { return stage::onLine(R, {ostre, 16.5}, {qq, pul}); }
double uOka(double R) { return stage::onLine(R, {ostre, 18.5}, {qq, pul}); }

// The scene.
constexpr stage::SceneSize scena{704, 440};
constexpr kit::Sizes velikosti{scena};
constexpr double lavice = 368;                 // px: the y of the bench
constexpr double osa = 200;                    // px: the y of the axis
constexpr double xCocky = 350;                 // px
constexpr double xModelu = 455;                // px: of the eye on its foot
constexpr double xOka = xModelu + 35;          // where the beam enters the eye
constexpr double obrazW = 18, obrazH = 52;     // px: of the chart's image
constexpr double xSitnice = 604 - obrazW / 2;  // a sharp image's left edge lies there
constexpr double polomerOka = (xSitnice - xOka) / (1 - kit::eyeLensX);
constexpr double xStreduOka = xSitnice - polomerOka;
constexpr stage::Colour oranzova = 0xFF9900, modra = 0x0000FF, zelena = 0x00CC00;

constexpr double tabulkaW = 158, tabulkaH = 232;

void kresliTabulku(Drawing& d) {
    kit::plate(d, {0, 0, tabulkaW, tabulkaH}, 5, 0xFDFDFB);
    constexpr std::pair<const char*, double> radky[] = {
        {"E", 62}, {"F P", 40}, {"T O Z", 27}, {"L P E D", 19}, {"P E C F D", 14}};
    double y = 8;
    for (const auto& [text, velikost] : radky) {
        const stage::TextFormat format{.size = velikost, .colour = palette::ink, .bold = true};
        d.add(stage::outlines(text, format),
              stage::at(tabulkaW / 2 - stage::measure(text, format).width / 2, y));
        y += velikost * 1.22;
    }
}

// The chart's image, upside down, around (0, 0): a sheet across the light, seen at a slant.
void kresliObraz(Drawing& d) {
    Drawing tabulka;
    kresliTabulku(tabulka);
    const double sx = obrazW / tabulkaW, sy = 0.8 * obrazH / tabulkaH, sklon = 0.2 * obrazH;
    d.add(tabulka, {-sx, sklon / tabulkaW, 0, -sy, obrazW / 2, 0.4 * obrazH - sklon / 2});
}

// A model on its foot, the retina behind the place where the light enters.
void kresliOko(Drawing& d) {
    const double x = xStreduOka - xModelu, pod = lavice + 10 - osa;
    kit::plate(d, {x - 5, polomerOka, 10, pod - polomerOka}, 2, palette::brass);
    kit::plate(d, {x - 42, pod - 10, 84, 14}, 5, palette::wood);
    Drawing oko;
    kit::wholeEye(oko, polomerOka, 0.3);
    d.add(oko, stage::at(x, 0));
}

// It waits for a lens, whose lower edge stands in it.
void kresliDrzak(Drawing& d) {
    const double pod = lavice + 10 - osa;
    kit::plate(d, {-5, vyska + 8, 10, pod - vyska - 8}, 2, palette::brass);
    kit::plate(d, {-34, pod - 10, 68, 14}, 5, palette::wood);
    kit::plate(d, {-16, vyska - 2, 32, 12}, 4, palette::brass);
}

// A lens that bulges sideways only: a slice of a drum.
void kresliAstigmatickou(Drawing& d, int obrazek) {
    const double t = 5 + 0.9 * obrazek, ohyb = 8 + 0.6 * obrazek;
    const stage::Gradient sklo{
        .stops = {{0, 0x7FD6EE, 0.65}, {0.5, 0xE8FAFF, 0.55}, {1, 0x7FD6EE, 0.65}},
        .box = {-t, 0, 2 * t, 1}};
    d.line(1, 0x00AADD).fill(sklo).moveTo(-t, -vyska).curveTo(0, -vyska + ohyb, t, -vyska);
    const double dole = vyska - ohyb / 2;  // its lower edge, round too, stands on the holder
    d.lineTo(t, dole).curveTo(0, dole + ohyb, -t, dole).lineTo(-t, -vyska).endFill();
    d.fill(0xD5F4FC, 0.9).moveTo(-t, -vyska).curveTo(0, -vyska - ohyb, t, -vyska);
    d.curveTo(0, -vyska + ohyb, -t, -vyska).endFill().noLine();
}

// Half a lens's outline, from its upper end to the lower one.
std::vector<Point> plocha(double R, bool spojka) {
    constexpr int dilku = 40;
    std::vector<Point> body;
    for (int i = 0; i <= dilku; ++i) {
        const double y = vyska * (2.0 * i / dilku - 1);
        body.push_back({spojka ? prohnuti(R, vyska) - prohnuti(R, y) : 5 + prohnuti(R, y), y});
    }
    return body;
}

std::vector<Point> obrysCocky(double R, bool spojka) {
    std::vector<Point> obrys = plocha(R, spojka);
    for (std::size_t i = obrys.size(); i-- > 0;) obrys.push_back({-obrys[i].x, obrys[i].y});
    return obrys;
}

void kresliCocku(Drawing& d, double R, bool spojka) {
    d.line(1, 0x00CCFF).fill(0x00FFFF, 0.5).polygon(obrysCocky(R, spojka)).endFill().noLine();
}

// Light on it: clear glass, tinted at its rims.
void kresliLesk(Drawing& d, double R, bool spojka) {
    const double pul = prohnuti(R, vyska) + (spojka ? 0 : 5);
    d.fill(stage::Gradient{.stops = {{0, 0xFFFFFF, 0.35},
                                     {0.3, 0xFFFFFF, 0.85},
                                     {0.7, 0xFFFFFF, 0.75},
                                     {1, 0xFFFFFF, 0.25}},
                           .box = {-pul, -vyska, 2 * pul, 2 * vyska}});
    d.polygon(obrysCocky(R, spojka)).endFill();
}

// A beam of light: its outline without the edge that closes it.
void svazek(Item& vrstva, const std::vector<Point>& body, stage::Colour barva) {
    vrstva.pen.fill(0xFFFF00, 0.5).polygon(body).endFill();
    vrstva.pen.line(kit::edge, barva).polyline(body).noLine();
}

class Vady : public stage::Module {
public:
    Vady();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavPristroj();
    void postavOvladani();
    void nakresliOvladani();  // what the slider's ends mean for this defect
    void vstup(int stav);
    void zmena(double R);
    void paprsky(double R);
    void astigmatickeBezCocky(double xI, double xI2);

    double R() const { return kk * MCscroll1.value() + qq; }

    kit::LanguageRoute jazyk{
        *this, {"hyperopia", "myopia", "astigmatism", "next", "previous"}, "hyperopia"};
    Item& MCtabulka1 = add("MCtabulka1");  // the chart as the eye sees it
    Item& MCoko = add("MCoko");
    Item& MCcocka = add("MCcocka");  // the light is seen in it
    Item& MCpaprsky = add("MCpaprsky");
    Item& MCpaprsky2 = add("MCpaprsky2");
    // The chart's image, of an astigmatic eye the second...
    Item& MCtabulka22 = add("MCtabulka22");
    Item& MCtabulka2 = add("MCtabulka2");  // ... and the first one
    stage::Film& MCastigmaticka =
        add<stage::Film>("MCastigmaticka", 40, kresliAstigmatickou, false);
    stage::Text& VadaText = add<stage::Text>(
        "VadaText", "", stage::TextFormat{.size = 22, .colour = 0x0000FF}, 640.0, 30.0);
    Item& konce = add("konce");  // the lens at either end of the slider
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 250.0);
    stage::Button& tlacitkoPred = add<stage::Button>("tlacitkoPred", "", 138.0, velikosti.button);
    stage::Button& tlacitkoNext = add<stage::Button>("tlacitkoNext", "", 138.0, velikosti.button);
};

Vady::Vady() : Module(scena, 4) {
    kit::room(*this, lavice);
    kit::shadow(*this, {130, lavice + 12}, 84);
    kit::shadow(*this, {349, lavice + 12}, 68);
    kit::shadow(*this, {529, lavice + 12}, 84);
    postavPristroj();
    postavOvladani();
    label(hyperopia, "hyperopia");
    label(myopia, "myopia");
    label(astigmatism, "astigmatism");
    for (int stav = hyperopia; stav <= astigmatism; ++stav)
        rule(stav, [this, stav] { vstup(stav); });
}

void Vady::postavPristroj() {
    backdrop.line(1, palette::softInk, 0.5).moveTo(210, osa).lineTo(kit::beyond, osa).noLine();
    MCtabulka1.moveTo(51, 84);                            // the light comes from its edge
    constexpr double noha = lavice + 10 - 84 - tabulkaH;  // px: from the chart down to the bench
    kit::plate(MCtabulka1.art, {tabulkaW / 2 - 5, tabulkaH, 10, noha}, 2, palette::brass);
    kit::plate(MCtabulka1.art, {tabulkaW / 2 - 42, tabulkaH + noha - 10, 84, 14}, 5, palette::wood);
    kresliTabulku(MCtabulka1.art);
    Drawing nerv;
    kit::eyeNerve(nerv, polomerOka, kit::beyond);
    backdrop.add(nerv, stage::at(xStreduOka, osa));
    MCoko.moveTo(xModelu, osa);
    kresliOko(MCoko.art);
    Drawing drzak;
    kresliDrzak(drzak);
    art.add(drzak, stage::at(xCocky, osa));
    for (Item* obraz : {&MCtabulka2, &MCtabulka22}) {
        obraz->y = osa;
        kresliObraz(obraz->art);
    }
    MCpaprsky.y = MCpaprsky2.y = osa;
    MCcocka.moveTo(xCocky, osa);
    MCastigmaticka.moveTo(xCocky, osa);
    for (Item* vrstva : {&MCpaprsky, &MCpaprsky2, &MCcocka, static_cast<Item*>(&MCastigmaticka)})
        vrstva->finger = stage::Finger::through;
}

void Vady::postavOvladani() {
    const double y = scena.height - velikosti.gap - velikosti.button;
    VadaText.moveTo(14, 12);
    for (stage::Button* b : {&tlacitkoPred, &tlacitkoNext}) kit::likeArrow(*b);
    tlacitkoPred.moveTo(14, y);
    tlacitkoNext.moveTo(scena.width - 14 - tlacitkoNext.width(), y);
    kit::card(art, {162, y, scena.width - 324, velikosti.button}, velikosti.corner);
    MCscroll1.moveTo(227, y + velikosti.button / 2);
    konce.moveTo(0, y + velikosti.button / 2);
    MCscroll1.setThumb(29);
    MCscroll1.setRange(0, 800, 0);
    MCscroll1.onChange = [this](double) { zmena(R()); };
    tlacitkoNext.onTap = [this](auto&) {
        if (frame() > cekani) goTo(frame() == astigmatism ? hyperopia : frame() + 1);
    };
    tlacitkoPred.onTap = [this](auto&) {
        if (frame() > cekani) goTo(frame() == hyperopia ? astigmatism : frame() - 1);
    };
}

void Vady::nakresliOvladani() {
    konce.pen.clear();
    const double meritko = 0.11;
    for (const auto& [x, sila] : {std::pair{187.0, 0.1}, {scena.width - 187.0, 0.75}}) {
        Drawing cocka;
        if (frame() == astigmatism)
            kresliAstigmatickou(cocka, int(1 + 39 * sila));
        else
            kresliCocku(cocka, qq * (1 + kk * sila), frame() == hyperopia);
        konce.pen.add(cocka, {meritko, 0, 0, meritko, x, 0});
    }
}

void Vady::vstup(int stav) {
    tlacitkoNext.setLabel(jazyk["next"]);
    tlacitkoPred.setLabel(jazyk["previous"]);
    VadaText.setText(jazyk[std::string(label())]);
    MCtabulka22.visible = stav == astigmatism;
    MCastigmaticka.visible = false;
    nakresliOvladani();
    zmena(R());
}

void Vady::zmena(double R) {
    const double neostrost = rozmazani(R);
    MCtabulka1.filters.clear();
    if (neostrost > 0.01)
        MCtabulka1.filters = {
            {.kind = stage::Filter::blur, .blurX = neostrost, .blurY = neostrost}};
    MCcocka.pen.clear();
    if (R < qq && frame() != astigmatism) {
        kresliCocku(MCcocka.pen, R, frame() == hyperopia);
        kresliLesk(MCcocka.pen, R, frame() == hyperopia);
    }
    MCastigmaticka.visible = frame() == astigmatism && R < qq;
    if (MCastigmaticka.visible)
        MCastigmaticka.goTo(int(stage::rounded(stage::onLine(R, {qq, 1}, {ostre, 20.5}))));
    paprsky(R);
}

// Parallel light comes from the left.
void Vady::paprsky(double R) {
    const bool bezCocky = R >= qq;
    MCtabulka2.x = frame() == myopia ? xKratkozraky(R) : xDalekozraky(R);
    MCtabulka22.x = xKratkozraky(R);
    // The rays meet at the images' left edges.
    const double xI = MCtabulka2.x - obrazW / 2, xI2 = MCtabulka22.x - obrazW / 2;
    MCpaprsky.pen.clear();
    MCpaprsky2.pen.clear();
    if (frame() == astigmatism && bezCocky) return astigmatickeBezCocky(xI, xI2);

    const double a = uCocky(R), c = uOka(R);
    if (frame() == astigmatism) {
        const double b = pul * 2 / 3, d = c * 2 / 3;
        svazek(MCpaprsky, {{xCocky, -b}, {xOka, -d}, {xI, 0}, {xOka, d}, {xCocky, b}}, zelena);
        svazek(MCpaprsky, {{xCocky, -a}, {xOka, -pul}, {xI2, 0}, {xOka, pul}, {xCocky, a}}, modra);
        return;
    }
    const double predni = bezCocky || frame() == hyperopia ? pul : a;
    const double zadni = bezCocky || frame() == myopia ? pul : c;
    svazek(MCpaprsky,
           {{210, -predni},
            {xCocky, -predni},
            {xOka, -zadni},
            {xI, 0},
            {xOka, zadni},
            {xCocky, predni},
            {210, predni}},
           oranzova);
}

// Light in two planes at right angles: what lies in the one meets before the retina, what lies in
// the other one behind it.
void Vady::astigmatickeBezCocky(double xI, double xI2) {
    const double b = pul * 2 / 3;
    stage::Drawing& rovnobezny = MCpaprsky2.pen;
    rovnobezny.fill(0xFFFF00, 0.5).rect(210, -pul, xOka - 210, 2 * pul).endFill();
    rovnobezny.line(kit::edge, modra);
    for (const double y : {-pul, pul}) rovnobezny.moveTo(210, y).lineTo(xOka, y);
    rovnobezny.noLine();
    svazek(MCpaprsky2, {{230, -b}, {xOka + 20, -b}, {xI, 0}, {xOka - 20, b}, {190, b}}, zelena);
    // Where a lens would stand nothing happens to the light: its colour grows softly.
    const std::vector<Point> zaCockou{
        {xCocky, -pul}, {xOka, -pul}, {xI2, 0}, {xOka, pul}, {xCocky, pul}};
    const stage::Gradient prechod{.stops = {{0, 0xFFFF00, 0}, {1, 0xFFFF00, 0.2}},
                                  .box = {xCocky, -pul, xOka - xCocky, 2 * pul}};
    MCpaprsky.pen.fill(prechod).polygon(zaCockou).endFill();
    MCpaprsky.pen.line(kit::edge, oranzova).polyline(zaCockou).noLine();
    MCpaprsky.pen.line(kit::edge, modra).polyline({{xOka, -pul}, {xI2, 0}, {xOka, pul}}).noLine();
}

}  // namespace

const stage::Registration here = stage::simulation<Vady>("opt_vady");

}  // namespace opt_vady
