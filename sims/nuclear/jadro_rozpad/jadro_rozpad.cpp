// The law of radioactive decay: which nucleus decays next is chance, how many do is not.
#include <algorithm>
#include <array>
#include <cmath>
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/digits.h"
#include "common/run_buttons.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/controls/slider.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"
#include "stage/time.h"

namespace jadro_rozpad {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustek = 1.0 / 24;  // s

// What is expected of N0 nuclei with the half-life T: N = N0 e^(-lambda t), lambda = ln 2 / T.
struct Model {
    double N0 = 100;
    double polocasRozpadu = 5;  // s: T
    double cas = 0;             // s: t

    double lambda() const { return std::log(2) / polocasRozpadu; }  // 1/s
    double N() const { return N0 * std::exp(-lambda() * cas); }
    void step() { cas += prirustek; }
};

// The chance that due decays wait for another frame: 0 with 400 nuclei left, 0.9 with the last one.
double waitingChance(double left) { return stage::onLine(left, {400, 0}, {1, 0.9}); }

constexpr stage::SceneSize sceneSize{668, 400};  // free at the right: there lies the app's strip

// The graph.
constexpr int sirkaGrafu = 176, vyskaGrafu = 150;  // px: its width and height
constexpr double curveHeight = vyskaGrafu - 10;    // px of all nuclei
constexpr double span = 7.1;                       // half-lives that it spans
constexpr Point origin{446, 166};

// The clock's digits from the right: what each is worth in s, and how many signs it runs through.
struct Digit {
    int worth, signs;
};
constexpr std::array<Digit, 6> digits{
    {{1, 10}, {10, 6}, {60, 10}, {600, 6}, {3600, 10}, {36000, 10}}};

constexpr int decayFrames = 10;
constexpr stage::Colour ground = 0xE6EDF4;  // what the nuclei lie on
constexpr stage::Colour decayed = 0xBFCAD4;

// Three protons and three neutrons around a fourth, in a circle of radius 15. When it decays, a
// particle flies off and leaves a pale nucleus: it isn't gone. Small ones have no outlines.
void drawNucleus(stage::Drawing& d, int frame, bool hasOutline = true) {
    const double progress = (frame - 1.0) / (decayFrames - 1);
    const bool isWhole = frame == 1;
    d.fill(0, 0).rect(-15, -15, 30, 30).endFill();
    if (!isWhole && progress < 1)
        d.fill(0xFFD34D, 0.8 * (1 - progress)).circle(0, 0, 10 + 14 * progress).endFill();
    // An outline is a darker disc below: one that is stroked takes twice the time.
    const auto drawNucleons = [&](stage::Colour colour, std::initializer_list<Point> places) {
        constexpr double r = 5.4;  // px
        const kit::Tone t = kit::tone(colour);
        constexpr double half = 0.375;  // px: half an outline
        if (hasOutline) {
            d.fill(isWhole ? t.edge : 0x97A4B1);
            for (const Point p : places) d.circle(p, r + half);
        }
        d.fill(isWhole ? colour : decayed);
        for (const Point p : places) {
            if (isWhole && hasOutline) {
                d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                       .stops = {{0, t.shine}, {0.45, t.lit}, {1, t.shaded}},
                                       .box = {p.x - r, p.y - r, 2 * r, 2 * r},
                                       .turn = -130,
                                       .focus = 0.45});
            }
            d.circle(p, hasOutline ? r - half : r);
        }
        d.endFill();
    };
    drawNucleons(kit::protonColour, {{9, 0}, {-4.5, 7.8}, {-4.5, -7.8}});
    drawNucleons(kit::neutronColour, {{-9, 0}, {4.5, 7.8}, {4.5, -7.8}});
    drawNucleons(kit::neutronColour, {{0, 0}});
    if (!isWhole && progress < 1)
        d.fill(0xE0483E, 1 - progress).circle(12 + 34 * progress, -12 - 34 * progress, 4).endFill();
}

class RadioactiveDecay : public stage::Module {
public:
    RadioactiveDecay();

private:
    struct Nucleus {
        Film* film;
        bool rozpad = false;  // it has decayed
    };
    void drawCards();
    void labelGraph();
    void addClock();
    void addControls();
    stage::Text& addReadout(const char* name, double x, double y);

    void zapisPolocasRozpadu();      // onto the clock
    void vypocitejPolocasRozpadu();  // from the clock
    void vytvoritJadra(int side);    // a square of them
    void showStart();
    void nakresliGraf();  // what is expected
    void kresleni();      // one step
    void decayOne(Point point);
    void zastavit();  // back to the start
    void goOn(bool runs);
    void enableButtons(bool);
    void sliderChanged1(double);
    void tlacitkoKlikZmena();  // the digit goes on

    Model model;
    bool kreslit = true;                               // it runs
    std::array<stage::Drawing, decayFrames> pictures;  // of a nucleus's frames, shared by all
    std::vector<Nucleus> poleJader;                    // all nuclei
    int pocetRozpadu = 0;                              // nuclei that have decayed
    std::size_t volba = 0;                             // the digit that is being set

    Item &nuclei = add("nuclei"), &cards = add("cards"), &MCgraf = add("MCgraf");
    // The expected curve, how far the run has followed it, a dot for each decay.
    Item &MCpaprsek = MCgraf.add("MCpaprsek"), &MCpaprsekKrivka = MCgraf.add("MCpaprsekKrivka");
    Item& MCpaprsekBod = MCgraf.add("MCpaprsekBod");
    Item& MChodiny = add("MChodiny");        // the clock
    std::array<Film*, digits.size()> cislo;  // its digits
    Film* MCukazovatko;                      // below one of them
    stage::Text& textPolocasRozpadu = addReadout("textPolocasRozpadu", 434, 242);  // the half-life
    stage::Text& textCas = addReadout("textCas", 546, 242);                        // the time
    stage::Text& textN0 = addReadout("textN0", 434, 264);  // nuclei at first
    stage::Text& textNt = addReadout("textNt", 546, 264);  // and expected now
    stage::Text& textPocetNeRozpadlych = addReadout("textPocetNeRozpadlych", 434, 286);  // left
    stage::Text& textPocetRozpadlych = addReadout("textPocetRozpadlych", 546, 286);      // decayed
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 150.0);  // how many nuclei
    kit::RunButtons buttons{*this, {406, 351}, 44};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

RadioactiveDecay::RadioactiveDecay() : Module(sceneSize) {
    kit::paper(*this, ground);
    drawCards();
    labelGraph();
    addClock();
    addControls();

    model.polocasRozpadu = 5 * std::floor(6 * stage::random()) + 5;
    vytvoritJadra(10);
    zapisPolocasRozpadu();
    vypocitejPolocasRozpadu();
    nakresliGraf();
    zastavit();
    kreslit = true;
    akceKresleni.start();
}

void RadioactiveDecay::drawCards() {
    kit::card(cards.art, {404, 4, 232, 188});
    kit::card(cards.art, {404, 238, 232, 108});
    const auto addFormula = [this](const char* formula, double x, double y) {
        cards.art.add(stage::formula(formula, 16, palette::ink), stage::at(x, y));
    };
    addFormula("T", 414, 242);
    addFormula("t", 530, 242);
    addFormula("N_0", 410, 264);
    addFormula("N", 526, 264);
    // The pictures of an intact and of a decayed nucleus stand before their counts.
    for (const auto& [x, frame] : {std::pair{419.0, 1}, std::pair{532.0, decayFrames}}) {
        stage::Drawing nucleus;
        drawNucleus(nucleus, frame);
        cards.art.add(nucleus, {0.6, 0, 0, 0.6, x, 296});
    }
    addFormula("N_0", 412, 316);
}

void RadioactiveDecay::labelGraph() {
    const stage::TextFormat format{.size = 11, .colour = palette::softInk};
    MCgraf.moveTo(origin);
    // Late in the run the curve leaves the graph.
    for (Item* curve : {&MCpaprsekKrivka, &MCpaprsekBod})
        curve->clip = stage::Rect{-2, -vyskaGrafu, sirkaGrafu + 8, vyskaGrafu + 4};
    for (int k = 0; k < 7; ++k) {
        const std::string number = std::to_string(k);
        stage::TextFormat centred = format;
        centred.align = stage::TextFormat::centre;
        Item& halfLife = MCgraf.add("MCcislaPoocas" + number);
        halfLife.x = (k + 1) * sirkaGrafu / span;
        halfLife.add<stage::Text>("pocet", std::to_string(k + 1), centred).y = 4;

        // The low ones lie closer together than letters are high: their texts stand one below the
        // other, each with a line to its place.
        constexpr double lowest = 16;     // px below the axis
        constexpr double spacing = 11.5;  // px between two texts
        const double percent = stage::rounded(100 / std::pow(2, k), 1);
        const double y = -percent * curveHeight / 100;
        const double shift = k < 3 ? 0 : lowest - spacing * (6 - k) - y;
        stage::TextFormat rightAligned = format;
        rightAligned.align = stage::TextFormat::right;
        Item& share = MCgraf.add("MCcislaProcenta" + number);
        share.y = y;
        share.add<stage::Text>("pocet", stage::text(percent), rightAligned).moveTo(-9, shift - 7);
        share.art.line(kit::thin, palette::softInk).moveTo(-1, 0).lineTo(-7, shift).noLine();
    }
    MCgraf.art.add(stage::formula("{t}/{T}", 13, palette::ink), stage::at(sirkaGrafu - 12, -30));
    MCgraf.art.add(stage::formula("N [(%)]", 14, palette::ink), stage::at(8, -vyskaGrafu - 6));
}

// It shows the half-life and stands still: its digits are white, those of a running clock are red.
void RadioactiveDecay::addClock() {
    constexpr stage::Colour lit = 0xF4F7FA;
    cards.art.add(stage::formula("T", 20, palette::ink), stage::at(409, 202));
    MChodiny.moveTo(426, 195);
    MChodiny.art.line(1.5, 0x11181F).fill(0x2A333D).roundRect(0, 0, 120, 40, 6).endFill().noLine();
    MChodiny.art.fill(lit);
    for (double x : {40.5, 79.5}) MChodiny.art.circle(x, 14, 1.8).circle(x, 23, 1.8);
    MChodiny.art.endFill();
    const Film::Draw drawDigit = kit::digitLooks("0123456789", 24, lit);
    for (std::size_t i = 0; i < cislo.size(); ++i) {
        cislo[i] = &MChodiny.add<Film>("cislo" + std::to_string(i), 10, drawDigit, false);
        const std::size_t fromLeft = 5 - i;
        cislo[i]->moveTo(7 + 16 * double(fromLeft) + 7 * double(fromLeft / 2), 6);
    }
    // A line under the digit that is being set.
    const auto underline = [this](stage::Drawing& d, int frame) {
        d.fill(0xFFC93C).rect(cislo[frame - 1]->x - 1, 33, 14, 3).endFill();
    };
    MCukazovatko = &MChodiny.add<Film>("MCukazovatko", 6, underline, false);

    const auto addButton = [this](const char* name, double x,
                                  void (*sign)(stage::Drawing&)) -> stage::Button& {
        return kit::addRoundButton(*this, name, palette::accent, sign, x, 195, 40);
    };
    const auto leftwards = [](stage::Drawing& d) {
        d.fill(palette::card).polygon({{-0.5, 0}, {0.2, -0.4}, {0.2, 0.4}}).endFill();
    };
    const auto plus = [](stage::Drawing& d) {
        d.fill(palette::card).rect(-0.45, -0.1, 0.9, 0.2);
        d.rect(-0.1, -0.45, 0.2, 0.35).rect(-0.1, 0.1, 0.2, 0.35).endFill();
    };
    addButton("bVolba", 550, leftwards).onTap = [this](auto&) {
        volba = (volba + 1) % digits.size();
        MCukazovatko->goTo(int(volba) + 1);
    };
    addButton("bZmena", 595, plus).onTap = [this](auto&) { tlacitkoKlikZmena(); };
}

void RadioactiveDecay::addControls() {
    MCscroll1.moveTo(456, 326);
    MCscroll1.live = false;
    MCscroll1.handCursor = false;
    MCscroll1.setRange(20, 200, 100, 10);
    MCscroll1.onChange = [this](double v) { sliderChanged1(v); };
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { goOn(true); };
    buttons.tlacitkoY.onTap = [this](auto&) { goOn(false); };
    buttons.tlacitkoR.onTap = [this](auto&) { zastavit(); };
}

stage::Text& RadioactiveDecay::addReadout(const char* name, double x, double y) {
    auto& text = add<stage::Text>(
        name, "", stage::TextFormat{.size = 16, .colour = palette::ink, .bold = true}, 96.0, 21.0);
    text.moveTo(x, y);
    return text;
}

// --- The half-life on the clock

void RadioactiveDecay::zapisPolocasRozpadu() {
    const int s = int(model.polocasRozpadu);
    const int values[] = {s % 60, s / 60 % 60, s / 3600};
    for (std::size_t i = 0; i < cislo.size(); ++i) {
        const int value = values[i / 2];
        cislo[i]->goTo((i % 2 ? value / 10 : value % 10) + 1);
    }
}

void RadioactiveDecay::vypocitejPolocasRozpadu() {
    double T = 0;
    for (std::size_t i = 0; i < cislo.size(); ++i) T += (cislo[i]->frame() - 1) * digits[i].worth;
    model.polocasRozpadu = std::max(T, 1.0);
    if (T == 0) zapisPolocasRozpadu();
    textPolocasRozpadu.setText("= " + stage::text(model.polocasRozpadu) + " s");
}

void RadioactiveDecay::tlacitkoKlikZmena() {
    cislo[volba]->goTo(cislo[volba]->frame() % digits[volba].signs + 1);
    vypocitejPolocasRozpadu();
    zastavit();
}

// --- Nuclei and graph

void RadioactiveDecay::sliderChanged1(double v) {
    zastavit();
    vytvoritJadra(int(stage::rounded(v / 10)));
}

void RadioactiveDecay::vytvoritJadra(int side) {
    nuclei.removeAll();
    poleJader.clear();
    constexpr double field = 395, gap = 10;           // px: of all nuclei, and between two
    const double w = std::trunc(field / side - gap);  // of a nucleus
    for (int frame = 1; frame <= decayFrames; ++frame) {
        stage::Drawing& d = pictures[frame - 1];
        d.clear();
        drawNucleus(d, frame, w > 20);
    }
    const auto picture = [this](stage::Drawing& d, int frame) { d = pictures[frame - 1]; };
    for (int i = 0; i < side * side; ++i) {
        Film& nucleus =
            nuclei.add<Film>("CjadroRozpad" + std::to_string(i), decayFrames, picture, false);
        nucleus.rule(decayFrames, [&nucleus] { nucleus.stop(); });
        nucleus.moveTo(gap + w / 2 + i % side * (w + gap), gap + w / 2 + i / side * (w + gap));
        nucleus.setSize(w, w);
        if (stage::random() > 0.5) nucleus.scaleY *= -1;
        if (stage::random() > 0.5) nucleus.scaleX *= -1;
        nucleus.rotation = std::floor(360 * stage::random());
        poleJader.push_back({&nucleus});
    }
    model.N0 = double(poleJader.size());
    textN0.setText("= " + std::to_string(poleJader.size()));
    showStart();
}

// At t = 0 all are left.
void RadioactiveDecay::showStart() {
    const std::string all = std::to_string(poleJader.size());
    textCas.setText("= 0 s");
    textNt.setText("= " + all);
    textPocetRozpadlych.setText("0");
    textPocetNeRozpadlych.setText(all);
}

void RadioactiveDecay::nakresliGraf() {
    stage::Drawing& d = MCpaprsek.pen;
    kit::arrow(d, {0, 0}, {sirkaGrafu, 0}, palette::ink, 1);
    kit::arrow(d, {0, 10}, {0, -vyskaGrafu}, palette::ink, 1);
    for (int k = 1; k < 7; ++k) {  // halved after every half-life
        const Point onCurve{k * sirkaGrafu / span, -curveHeight / std::pow(2, k)};
        for (const Point onAxis : {Point{onCurve.x, 0}, Point{0, onCurve.y}})
            kit::dashed(d, onAxis, onCurve, {.width = 0.75, .colour = 0xB9C2CB},
                        {.dash = 5, .gap = 5});
    }
    constexpr int parts = 240;
    d.line(1.25, 0xA9B3BD).moveTo(0, -curveHeight);
    for (int i = 1; i < parts; ++i)
        d.lineTo(double(sirkaGrafu) * i / parts, -std::exp2(-span * i / parts) * curveHeight);
}

// --- The run

void RadioactiveDecay::kresleni() {
    model.step();
    const double expected = model.N();
    const Point point{model.cas * sirkaGrafu / (span * model.polocasRozpadu),
                      -expected * curveHeight / model.N0};
    const auto oneDecimal = [](double x) { return stage::text(stage::rounded(x, 1)); };
    textCas.setText("= " + oneDecimal(model.cas) + " s");
    textNt.setText("= " + oneDecimal(expected));
    MCpaprsekKrivka.pen.lineTo(point);

    const int due = int(stage::rounded(model.N0 - expected));  // as many should have decayed
    if (stage::random() <= waitingChance(model.N0 - due)) return;
    while (pocetRozpadu < due) decayOne(point);
    textPocetRozpadlych.setText(std::to_string(due));
    textPocetNeRozpadlych.setText(stage::text(model.N0 - due));
}

// One of the nuclei that are left decays, and leaves a dot on the curve.
void RadioactiveDecay::decayOne(Point point) {
    std::size_t i = std::size_t(stage::random() * model.N0);
    while (poleJader[i].rozpad) i = (i + 1) % poleJader.size();
    poleJader[i].rozpad = true;
    poleJader[i].film->play();
    if (++pocetRozpadu == int(poleJader.size())) {
        kreslit = false;
        enableButtons(false);
    }
    MCpaprsekBod.pen.fill(0x0000FF).circle(point, 1.4).endFill();
}

// Green lets it run on, yellow halts it and goes one step on.
void RadioactiveDecay::goOn(bool runs) {
    kreslit = runs;
    if (!runs) kresleni();
}

// With all nuclei decayed only red leads on.
void RadioactiveDecay::enableButtons(bool on) {
    buttons.tlacitkoG.setEnabled(on);
    buttons.tlacitkoY.setEnabled(on);
}

void RadioactiveDecay::zastavit() {
    kreslit = false;
    enableButtons(true);
    for (Nucleus& nucleus : poleJader) {
        nucleus.film->goTo(1);
        nucleus.rozpad = false;
    }
    model.cas = 0;
    pocetRozpadu = 0;
    MCpaprsekBod.pen.clear();
    MCpaprsekKrivka.pen.clear();
    MCpaprsekKrivka.pen.line(2, 0x0000FF).moveTo(0, -curveHeight);
    showStart();
}

}  // namespace

const stage::Registration here = stage::simulation<RadioactiveDecay>("jadro_rozpad");

}  // namespace jadro_rozpad
