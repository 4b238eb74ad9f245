// The photoelectric effect: light knocks electrons out of a cathode only if its frequency is high
// enough for the metal, h f = h f0 + e Ub; more light makes more of them, not faster ones.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/digits.h"
#include "common/magnet.h"
#include "common/pair.h"
#include "common/photon.h"
#include "common/run_buttons.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace opt_fotoefekt {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr kit::Photon::Wave packet{.amplitude = 4, .speed = 15};
constexpr double rychlostX = 5;               // px a frame: of a photon, along its way
constexpr double uhelR = 0.8203047484373349;  // radians: of the light, from upright
constexpr double electronBraking = 0.1;       // px a frame^2: by 1 V between the electrodes
constexpr double creep = 0.5;                 // px a frame: slower electrons make no current
// Places for photons, each with its electron. Even in full light the slowest electron is across, or
// back, before its place is needed.
constexpr int maxVln = 210;
constexpr int minVychylka = 31, maxVychylka = 62;  // the needle's frames: at rest, at its end
constexpr double cathodeX = 210;                   // px: there photons land
constexpr double backX = 206;                      // px: there electrons fall back
constexpr double anodeX = 433;                     // px: there they arrive
constexpr Point start{345, 49};                    // of the photons, before the lamp
constexpr double svetlo = 380, paletteX = 46;      // px: the visible band
constexpr double sliderWidth = 458;                // px
constexpr double c = 299792458, h = 6.62607004e-34, e = 1.6021766208e-19;  // m/s, J s, C

// nm: of the light at a place of the palette, which goes on at both ends.
int wavelengthAt(double v) {
    return int(v < 0         ? stage::onLine(v, {-15, 800}, {0, 760})
               : v <= svetlo ? stage::onLine(v, {0, 760}, {svetlo, 400})
                             : stage::onLine(v, {svetlo, 400}, {435, 200}));
}

// V: the voltage that just holds back the electrons, h c / lambda = h c / limit + e Ub, with both
// wavelengths in nm.
double stoppingVoltage(int lambda, int limit) {
    return stage::rounded(h / e * (c / (lambda * 1e-9) - c / (limit * 1e-9)), 2);
}

struct Cathode {
    const char* label;
    int limit;  // nm: light with a longer wave frees no electron
};
constexpr std::array<Cathode, 36> seznamKatod{
    {{"Cs 642 nm", 642}, {"Rb 582 nm", 582}, {"K  554 nm", 554}, {"Na 544 nm", 544},
     {"Li 525 nm", 525}, {"Ba 492 nm", 492}, {"Ce 437 nm", 437}, {"Ca 419 nm", 419},
     {"Th 370 nm", 370}, {"Tl 337 nm", 337}, {"Mg 336 nm", 336}, {"Zr 323 nm", 323},
     {"Mn 314 nm", 314}, {"Ti 314 nm", 314}, {"Nb 311 nm", 311}, {"Pb 308 nm", 308},
     {"Sb 306 nm", 306}, {"Ga 301 nm", 301}, {"Ta 301 nm", 301}, {"Co 297 nm", 297},
     {"Mo 292 nm", 292}, {"Sn 283 nm", 283}, {"Bi 279 nm", 279}, {"Cr 279 nm", 279},
     {"Cu 277 nm", 277}, {"Hg 274 nm", 274}, {"W  273 nm", 273}, {"Ag 264 nm", 264},
     {"Se 263 nm", 263}, {"Te 263 nm", 263}, {"Au 260 nm", 260}, {"Fe 260 nm", 260},
     {"Pd 250 nm", 250}, {"Ni 248 nm", 248}, {"As 243 nm", 243}, {"Pt 231 nm", 231}}};

// The voltage display: its colour tells the sign, as that of the wires does. These are frames of
// its segments; the second one isn't used.
enum Segment { dark = 1, negative = 3, positive };
constexpr double digitHeight = 20;  // px
const std::vector<stage::Colour> segmentColours{0x352A2F, kit::litRed, 0x7DB4FF, kit::litRed};

void drawPoint(Drawing& art, int frame) {
    art.fill(segmentColours[frame - 1]).circle(0, 0, 0.075 * digitHeight).endFill();
}

struct Quantum {  // a photon, its electron, and the mark of one that has no energy left
    kit::Photon* photon;
    Item *electron, *zero;
    int vlnovaDELKA = 0;  // nm: the photon's
    int cas = 0;          // frames since the electron left
    // px, px a frame: where it left, and how fast; its speed now, towards the anode.
    double zacatek = 0, startSpeed = 0, rychlost = 0;
};

constexpr stage::Colour negativeColour = 0x2F6FD0, positiveColour = 0xD8322B;
// The colour of the left pole or the right one. In the second look they are exchanged.
stage::Colour poleColour(bool left, int look) {
    return left == (look == 1) ? negativeColour : positiveColour;
}

// Its mark goes round by 30 degrees from state to state.
void drawKnob(Drawing& art, int frame) {
    const double a = stage::radians(30.0 * (frame - 5) - 90);
    kit::ball(art, 0, 0, 15, 0xC9D2DA);
    art.line(3, palette::halt).moveTo(stage::polar(5, a));
    art.lineTo(stage::polar(13, a)).noLine();
}

void drawHorseshoe(Drawing& art, int frame) {
    constexpr double r = 22, width = 11;  // px
    const stage::Colour south = frame == 1 ? kit::southPole : kit::greenSouthPole;
    for (const bool left : {true, false}) {
        art.line(
            {.width = width, .colour = left ? south : kit::northPole, .cap = stage::Cap::flat});
        art.arc(0, 0, r, left ? 180 : 270, left ? 270 : 360);
        art.moveTo(left ? -r : r, 0).lineTo(left ? -r : r, 12);
    }
    art.noLine();
}

void drawMagnetButton(Drawing& art, int frame) {
    stage::drawPlainButton(art, 38, 34);
    Drawing horseshoe;
    drawHorseshoe(horseshoe, frame);
    art.add(horseshoe, {0.5, 0, 0, 0.5, 19, 17});
}

// From the source to the tube. A negative voltage draws the electrons across.
void drawWires(Drawing& art, int frame) {
    art.line(3, poleColour(true, frame)).path("M66 238V263H203V256");
    art.line(3, poleColour(false, frame)).path("M112 238V271H580V236M436 214V258H520V236").noLine();
}

void drawPlug(Drawing& art, stage::Colour colour) {
    kit::plate(art, {-5, 0, 10, 15}, 3, colour);
    art.fill(0xFFFFFF, 0.4).rect(-3, 2, 2, 10).endFill();
}

class PhotoelectricEffect : public stage::Module {
public:
    PhotoelectricEffect();

private:
    void addLamp();
    void drawTube();
    void addSource();  // of the voltage
    void addDisplay();
    void addGalvanometer();
    void addPlugs();
    void addMagnet();
    void addControls();
    void barvaCepicky(double v);   // the light's colour, as its slider says
    void vypocitejBrzdneNapeti();  // the stopping voltage
    void nastavIntenzitu();
    void startVlny();     // a photon leaves
    void akceKresleni();  // a frame
    void movePhoton(Quantum&);
    void moveElectron(Quantum&);
    // No electron comes across: those without energy stay where they are if nothing draws them.
    bool holdsBack() const { return napeti > brzdneNapeti || (napeti == 0 && brzdneNapeti == 0); }
    int currentFrame() const;  // the needle's, with the present current
    void turnNeedle(double frame);
    void zmenaNapeti();  // as the display shows it

    double cas = 0;                   // s: for the ripple
    double tvorit = 0;                // s since the last photon
    double tvoritVlnu = 0;            // s between photons
    std::size_t poradiVlny = 0;       // of the next photon
    double delkaVlny = 0;             // px between a photon's dots: it grows with the wavelength
    stage::Colour BARVA = 0;          // the light's
    int vlnovaDELKA = 0,              // nm: the light's
        mezniVlnovaDELKA = 642;       // nm: longer waves free no electron
    double brzdneNapeti = 0,          // V: that just holds the electrons back
        napeti = -2.5,                // V: that is chosen
        napetiPrubezne = 0;           // V: on the display, which counts towards that
    double deflection = minVychylka;  // the needle's frame, with its fraction
    std::array<Quantum, maxVln> poleVln;

    // The cone of light, the lamp (MCcepicka) and its mouth (MCbarva), all photons and electrons,
    // the tube.
    Item &MCsvetlo = add("MCsvetlo"), &MCcepicka = add("MCcepicka"),
         &MCbarva = MCcepicka.add("MCbarva"), &MCfotony = add("MCfotony"), &tube = add("tube");
    Film &MCgalvanometr = add<Film>("MCgalvanometr", maxVychylka, Film::Draw{}, false),
         &wires = add<Film>("MCvodice", 2, drawWires, false);
    // The plugs have the colours of their wires; the last one is the anode's.
    std::array<Film*, 6> plugs;
    // The source of the voltage, with its knob and its display.
    Film& MCzmenaNapeti = add<Film>("MCzmenaNapeti", 21, Film::Draw{}, false);
    Item& source = add("MCzdroj");
    Item& MCnapeti = source.add("MCnapeti");  // the sign, the volts, the tenths
    std::array<kit::SegmentDigit*, 3> digits;
    // The decimal point.
    Film& MCsegmentTecka = MCnapeti.add<Film>("MCsegmentTecka", positive, drawPoint, false);
    Item& MCbrzdneNapeti = add("MCbrzdneNapeti");  // the stopping voltage
    stage::Text& tNapeti = MCbrzdneNapeti.add<stage::Text>(
        "tNapeti", "", stage::TextFormat{.size = 18, .colour = palette::halt, .bold = true}, 110.0,
        24.0);
    // The lamp's own source, the current on its display, and its knob.
    Item &lampSource = add("lampSource"), &MCproud = add("MCproud");
    Film& MCzmenaProudu = add<Film>("MCzmenaProudu", 10, drawKnob, false);
    // The magnet in the galvanometer, and the button that changes its colours, not its poles.
    Film& MCpodkovaBarva = add<Film>("MCpodkovaBarva", 2, drawHorseshoe, false);
    Film& bMagnet = add<Film>("bMagnet", 2, drawMagnetButton, false);
    Item& frequencyGround = add("frequencyGround");
    // What is read of the light, and its spectrum.
    Item &MCfrekvence = add("MCfrekvence"), &MCpaprsek = add("MCpaprsek");
    stage::Text &tDelka = MCfrekvence.add<stage::Text>(
                    "tDelka", "", stage::TextFormat{.size = 16, .bold = true}, 100.0, 21.0),
                &tFrekvence = MCfrekvence.add<stage::Text>(
                    "tFrekvence", "", stage::TextFormat{.size = 16, .bold = true}, 110.0, 21.0);
    // Of the light's colour, and of the voltage.
    stage::Slider &MCscroll_F = add<stage::Slider>("MCscroll_F", sliderWidth),
                  &MCscroll_U = add<stage::Slider>("MCscroll_U", 130.0);
    kit::Pair intenzita{*this,
                        {"MCscroll_I", "MCciselnik_I"},
                        {.minimum = 0, .maximum = 100, .value = 80},
                        {.x = 18, .y = 360, .width = 264, .symbol = "I", .unit = "[%]"},
                        [this] { nastavIntenzitu(); }};
    stage::ComboBox& CBkatoda =
        add<stage::ComboBox>("CBkatoda", 128.0, 34.0);  // the cathode's metal
    stage::EveryFrame tick{*this, [this] { akceKresleni(); }};
};

PhotoelectricEffect::PhotoelectricEffect() : Module(sceneSize) {
    kit::room(*this, 220);
    kit::shadow(*this, {85, 234}, 138);   // of the source,
    kit::shadow(*this, {319, 248}, 190);  // the tube
    kit::shadow(*this, {550, 224}, 156);  // and the galvanometer
    addLamp();
    drawTube();
    addSource();
    addGalvanometer();
    addPlugs();
    for (Quantum& quantum : poleVln) {
        quantum.photon = &MCfotony.add<kit::Photon>("Cvlna", packet);
        quantum.electron = &MCfotony.add("CelektronFotoefekt");
        quantum.zero = &MCfotony.add("CelektronFotoefekt0");
        kit::ball(quantum.electron->art, 0, 0, 4.5, negativeColour);
        quantum.zero->art.fill(negativeColour, 0.5).circle(0, 0, 4.5).endFill();
        quantum.photon->rotation = -47;
        quantum.photon->visible = quantum.electron->visible = quantum.zero->visible = false;
    }
    MCfotony.finger = MCsvetlo.finger = tube.finger = stage::Finger::through;
    addControls();
    barvaCepicky(221);
    nastavIntenzitu();
    vypocitejBrzdneNapeti();
    tick.start();
}

// The tube with its electrodes.
void PhotoelectricEffect::drawTube() {
    stage::Drawing& d = tube.art;
    d.line(2, 0x7FA6BD)
        .fill(0xD6ECF8, 0.25)
        .roundRect(180, 126, 278, 122, 46)
        .endFill()
        .line(4, 0xFFFFFF, 0.7)
        .moveTo(226, 134)
        .lineTo(410, 134)
        .noLine();
    d.line(3, palette::steel).moveTo(203, 230).lineTo(203, 248);
    d.moveTo(436, 212).lineTo(436, 248).noLine();
    kit::plate(d, {200, 142, 7, 90}, 2, 0xC9A24A);
    kit::plate(d, {433, 160, 6, 54}, 2, palette::steel);
    setIndex(wires, 0);
}

void PhotoelectricEffect::addSource() {
    source.moveTo(16, 138);
    kit::plate(source.art, {0, 0, 138, 96}, 9, 0x55616E);
    source.art.add(stage::outlines("V", {.size = 17, .colour = 0xFFFFFF, .bold = true}),
                   stage::at(78, 16));
    for (double x : {50.0, 96.0}) kit::ball(source.art, x, 84, 6, 0x2A333D);
    addDisplay();
    MCzmenaNapeti.moveTo(126, 174);
    Item& knob = MCzmenaNapeti.add("knob");
    kit::ball(knob.art, 0, 0, 15, 0xC9D2DA);
    knob.art.line(3, palette::halt).moveTo(0, -5).lineTo(0, -13).noLine();
    MCzmenaNapeti.pose([&knob](int f) { knob.rotation = (f - 11) * 13.0; });
    raise(MCzmenaNapeti);
}

// Its needle stands in the middle without a current.
void PhotoelectricEffect::addGalvanometer() {
    MCgalvanometr.moveTo(550, 196);
    Item& meterCase = add("meterCase");
    meterCase.moveTo(550, 196);
    kit::plate(meterCase.art, {-78, -102, 156, 130}, 10, 0x4A5A6B);
    meterCase.art.fill(0xFDFCF6).roundRect(-70, -94, 140, 94, 6).endFill().line(1.25, palette::ink);
    for (int i = -10; i <= 10; ++i) {
        const double a = stage::radians(i * 4.8 - 90), r = i % 5 ? 74 : 68;
        meterCase.art.moveTo(stage::polar(r, a)).lineTo(stage::polar(80, a));
    }
    meterCase.art.noLine().add(
        stage::outlines("μA", {.size = 13, .colour = palette::ink, .bold = true}),
        stage::at(-62, -90));
    addMagnet();
    raise(MCgalvanometr);
    Item& needle = MCgalvanometr.add("needle");
    needle.art.line(2.5, palette::halt).moveTo(0, 0).lineTo(0, -76).noLine();
    kit::ball(needle.art, 0, 0, 7, 0x3A4653);
    MCgalvanometr.pose([&needle](int f) { needle.rotation = (f - minVychylka) * 1.55; });
    MCgalvanometr.goTo(minVychylka);
}

void PhotoelectricEffect::addDisplay() {
    constexpr double spacing = 0.78 * digitHeight;  // px
    MCnapeti.moveTo(16, 10);
    MCnapeti.art.line(1, 0x0C1116).fill(kit::displayBlack);
    MCnapeti.art.roundRect(0, 0, 3 * spacing + 10, digitHeight + 12, 4).endFill().noLine();
    for (std::size_t i = 0; i < digits.size(); ++i) {
        digits[i] =
            &MCnapeti.add<kit::SegmentDigit>("MCsegment_" + std::to_string(i + 1), digitHeight,
                                             kit::SegmentDigit::Frames{segmentColours, dark});
        digits[i]->moveTo(8 + double(i) * spacing, 6);
    }
    MCsegmentTecka.moveTo(8 + spacing + 0.64 * digitHeight, 6 + 0.925 * digitHeight);
}

// The lamp looks down at the cathode, and so does its cone of light. Its source always gives the
// same current.
void PhotoelectricEffect::addLamp() {
    MCsvetlo.art.fill(0xFFFFFF, 0.55);
    MCsvetlo.art.polygon({{338, 35}, {366, 65}, {207, 214}, {207, 158}}).endFill();
    MCcepicka.moveTo(352, 50);
    MCcepicka.rotation = stage::degrees(uhelR);
    kit::plate(MCcepicka.art, {-12, -48, 24, 18}, 4, 0x2A333D);
    kit::plate(MCcepicka.art, {-21, -34, 42, 30}, 8, 0x55616E);
    MCbarva.art.line(1, 0x55616E).fill(0xFFFFFF).roundRect(-21, -7, 42, 8, 3).endFill().noLine();

    // The lamp hangs on a rod, and its source stands on a shelf.
    backdrop.line(5, 0x8E9AA6).moveTo(375, -kit::beyond).lineTo(375, 30).noLine();
    kit::plate(backdrop, {8, 82, 154, 7}, 2, palette::wood);
    lampSource.moveTo(16, 22);
    lampSource.art.line(3, palette::rubber).path("M138 30H220C300 30 330 -8 364 -6").noLine();
    kit::plate(lampSource.art, {0, 0, 138, 60}, 9, 0x55616E);
    lampSource.art.fill(kit::displayBlack).roundRect(14, 13, 58, 34, 4).endFill();
    lampSource.art.add(stage::outlines("mA", {.size = 13, .colour = 0xFFFFFF, .bold = true}),
                       stage::at(75.5, 22));
    MCproud.moveTo(36, 42);
    const kit::SegmentDigit::Frames darkAndLit{{0x352A2F, kit::litRed}, 1};
    const std::string current = "200";
    for (std::size_t i = 0; i < current.size(); ++i) {
        auto& segment =
            MCproud.add<kit::SegmentDigit>("MCsegment_" + std::to_string(i + 1), 20.0, darkAndLit);
        segment.x = 17.0 * double(i);
        segment.show(current[i], 2);
    }
    MCzmenaProudu.moveTo(132, 52);
    MCzmenaProudu.goTo(5);
    raise(MCcepicka);  // photons come out from inside it
}

void PhotoelectricEffect::addPlugs() {
    constexpr std::array<Point, 6> places{
        {{66, 224}, {112, 224}, {520, 222}, {580, 222}, {203, 245}, {436, 245}}};
    for (std::size_t i = 0; i < places.size(); ++i) {
        const bool left = i == 0 || i == 4;  // on the wire to the cathode
        plugs[i] = &add<Film>(
            "MCbananek" + std::to_string(i + 1), 2,
            [left](Drawing& art, int frame) { drawPlug(art, poleColour(left, frame)); }, false);
        plugs[i]->moveTo(places[i]);
    }
}

void PhotoelectricEffect::addMagnet() {
    MCpodkovaBarva.moveTo(550, 188);
    raise(MCpodkovaBarva);
    bMagnet.moveTo(578, 56);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {
        for (Film* film : {&MCpodkovaBarva, &bMagnet}) film->next();
    };
}

void PhotoelectricEffect::addControls() {
    kit::card(art, {6, 276, 628, 120});
    MCpaprsek.moveTo(paletteX, 286);
    MCpaprsek.art.line(1, 0x73B2DF).fill(0xE9EEF3).rect(-22, 0, sliderWidth, 16).endFill();
    for (int i = 0; i < svetlo; ++i)
        MCpaprsek.art
            .line({.width = 2,
                   .colour = kit::getColorFromWaveLength(wavelengthAt(i)),
                   .cap = stage::Cap::flat})
            .moveTo(i, 1)
            .lineTo(i, 15);
    MCpaprsek.art.noLine();
    raise(MCpaprsek);
    frequencyGround.art.fill(0x1A2129).roundRect(496, 282, 132, 44, 7).endFill();
    raise(frequencyGround);
    MCfrekvence.moveTo(504, 284);
    MCfrekvence.art.add(stage::formula("lambda", 16), stage::at(0, 0))
        .add(stage::formula("f", 16), stage::at(0, 22));
    tDelka.moveTo(14, 0);
    tFrekvence.moveTo(14, 22);
    raise(MCfrekvence);
    MCbrzdneNapeti.moveTo(440, 58);
    MCbrzdneNapeti.art.add(stage::formula("U_b", 18, palette::halt), stage::at(0, 0));
    tNapeti.x = 20;

    art.add(stage::formula("U", 18, palette::ink), stage::at(446, 348));
    MCscroll_F.moveTo(paletteX - 22, 294);
    CBkatoda.moveTo(298, 343);
    MCscroll_U.moveTo(482, 357);
    for (Item* control :
         std::initializer_list<Item*>{&MCscroll_F, &intenzita.label, &intenzita.slider,
                                      &intenzita.stepper, &CBkatoda, &MCscroll_U})
        raise(*control);
    MCscroll_F.setTrack([](Drawing&, double) {});  // the palette is its track
    MCscroll_F.setRange(-22, sliderWidth - 22, 221);
    MCscroll_F.onChange = [this](double v) {
        barvaCepicky(v);
        vypocitejBrzdneNapeti();
    };
    intenzita.slider.live = false;
    MCscroll_U.setRange(-50, 50, napeti * 10);
    MCscroll_U.onChange = [this](double v) { napeti = stage::rounded(v) / 10; };
    std::vector<stage::Choice> rows;
    for (const Cathode& cathode : seznamKatod) rows.push_back({cathode.label});
    CBkatoda.setRows(rows);
    CBkatoda.onChanged = [this](int i) {
        mezniVlnovaDELKA = seznamKatod[i].limit;
        vypocitejBrzdneNapeti();
    };
}

void PhotoelectricEffect::barvaCepicky(double v) {
    const bool isVisible = v >= 0 && v <= svetlo;
    delkaVlny = stage::onLine(v, {-15, 6}, {435, 0.2});  // from 800 nm to 200
    v = std::trunc(v);
    vlnovaDELKA = wavelengthAt(v);
    const stage::Colour colour = isVisible ? kit::getColorFromWaveLength(vlnovaDELKA) : 0;
    BARVA = isVisible ? colour : 0xA0C3DE;
    MCbarva.colour = stage::ColourChange::tint(colour);
    MCsvetlo.colour = stage::ColourChange::tint(BARVA);
    // The reading has the light's own colour; a pale one stands on a dark ground.
    MCfrekvence.colour = stage::ColourChange::tint(colour);
    frequencyGround.visible = kit::lightness(colour) > 100;
    tDelka.setText("= " + std::to_string(vlnovaDELKA) + " nm");
    // With c = 300 000 km/s: 200 nm are 1 500 THz.
    std::string f = stage::text(stage::rounded(3e8 / (vlnovaDELKA * 1e-9) / 1e12));
    if (f.size() > 3) f.insert(1, " ");
    tFrekvence.setText("= " + f + " THz");
}

void PhotoelectricEffect::vypocitejBrzdneNapeti() {
    brzdneNapeti = stoppingVoltage(vlnovaDELKA, mezniVlnovaDELKA);
    MCbrzdneNapeti.visible = brzdneNapeti > 0;
    tNapeti.setText(brzdneNapeti > 0 ? " = " + stage::text(brzdneNapeti) + " V" : "");
}

void PhotoelectricEffect::nastavIntenzitu() {
    const double I = intenzita.value();
    MCsvetlo.alpha = 0.0095 * I + 0.05;
    // In full light just over a frame's time, so that a photon leaves every other frame.
    tvoritVlnu = stage::onLine(I, {0, 1}, {100, 0.0417});
    cas = 0;
}

void PhotoelectricEffect::startVlny() {
    Quantum& quantum = poleVln[poradiVlny];
    poradiVlny = (poradiVlny + 1) % maxVln;
    constexpr double mouth = 20;  // px: the width of the lamp's mouth
    const double down = mouth * stage::random() * std::sin(uhelR);
    quantum.photon->moveTo(start.x + mouth * stage::random() * std::cos(uhelR), start.y + down);
    quantum.photon->visible = true;
    constexpr double inLamp = 25;  // px: so much of it is hidden there
    quantum.photon->unrolled = inLamp;
    quantum.photon->zmenaVlny(BARVA, delkaVlny);
    quantum.vlnovaDELKA = vlnovaDELKA;
}

void PhotoelectricEffect::akceKresleni() {
    cas += prirustek;
    tvorit += prirustek;
    if (intenzita.value() > 0 && tvorit > tvoritVlnu) {
        tvorit = 0;
        startVlny();
    }
    for (Quantum& quantum : poleVln) {
        quantum.zero->visible = false;
        if (quantum.photon->visible) movePhoton(quantum);
        if (quantum.electron->visible) moveElectron(quantum);
    }
    const bool electronsFly = std::any_of(poleVln.begin(), poleVln.end(), [](const Quantum& q) {
        return q.electron->visible && std::abs(q.rychlost) > creep;
    });
    if (!electronsFly && deflection > currentFrame()) turnNeedle(std::floor(deflection - 1));
    zmenaNapeti();
}

// The current grows with the light. A voltage above Ub holds it back altogether.
int PhotoelectricEffect::currentFrame() const {
    if (vlnovaDELKA >= mezniVlnovaDELKA || holdsBack()) return minVychylka;
    return minVychylka + int(intenzita.value() * (maxVychylka - minVychylka) / 100);
}

void PhotoelectricEffect::turnNeedle(double frame) {
    deflection = std::max(frame, double(minVychylka));  // below it a current would flow backwards
    MCgalvanometr.goTo(int(deflection));
}

void PhotoelectricEffect::movePhoton(Quantum& quantum) {
    kit::Photon& photon = *quantum.photon;
    photon.moveTo(photon.place() + Point{-std::sin(uhelR), std::cos(uhelR)} * rychlostX);
    photon.unrolled += rychlostX;
    photon.vlnit(cas);
    if (photon.x >= cathodeX) return;
    photon.visible = false;
    quantum.electron->visible = quantum.vlnovaDELKA < mezniVlnovaDELKA;
    if (quantum.electron->visible) {
        quantum.electron->moveTo(photon.place());
        // At Ub it just comes across: so v^2 = 2 a d.
        const double Ub = stoppingVoltage(quantum.vlnovaDELKA, mezniVlnovaDELKA);
        // px: from where it starts, and 0.1 more, as it may turn between two frames.
        const double across = anodeX + 0.1 - photon.x;
        quantum.startSpeed = std::sqrt(2 * electronBraking * Ub * across);
        quantum.zacatek = photon.x;
        quantum.cas = 0;
    } else if (quantum.vlnovaDELKA == mezniVlnovaDELKA) {
        quantum.zero->moveTo(photon.place());
        quantum.zero->visible = true;
    }
}

// v t - a t^2 / 2 from the cathode, slowed down all the way by the voltage that there is now: one
// above Ub turns back those that fly, too.
void PhotoelectricEffect::moveElectron(Quantum& quantum) {
    const int target = currentFrame();
    const double a = electronBraking * napeti;
    const double t = ++quantum.cas;  // frames
    quantum.electron->x = quantum.zacatek + quantum.startSpeed * t - a * t * t / 2;
    quantum.rychlost = quantum.startSpeed - a * t;
    if (quantum.electron->x > anodeX) {
        quantum.electron->visible = false;
        if (deflection < target)
            turnNeedle(std::min(std::floor(deflection + 2), double(target)));
        else if (deflection > target)
            turnNeedle(std::floor(deflection - 1));
    } else if (quantum.electron->x < backX || (quantum.rychlost == 0 && brzdneNapeti != 0)) {
        quantum.electron->visible = false;  // also one at rest, as soon as the light changes
    }
    if (holdsBack() && deflection > target) turnNeedle(std::max(deflection - 0.1, double(target)));
}

// The knob turns to the new voltage at once, the display counts towards it, a volt a frame.
void PhotoelectricEffect::zmenaNapeti() {
    MCzmenaNapeti.goTo(int(std::floor(2 * napeti + 11)));
    if (napetiPrubezne == napeti) return;
    napetiPrubezne = std::abs(napeti - napetiPrubezne) > 1
                         ? napetiPrubezne + (napeti > napetiPrubezne ? 1 : -1)
                         : napeti;
    const int tenths = int(std::floor(std::abs(napetiPrubezne) * 10 + 1e-9));
    const int lit = napetiPrubezne < 0 ? negative : positive;
    const char characters[] = {napetiPrubezne < 0 ? '-' : ' ', char('0' + tenths / 10),
                               char('0' + tenths % 10)};
    for (std::size_t i = 0; i < digits.size(); ++i) digits[i]->show(characters[i], lit);
    MCsegmentTecka.goTo(lit);
    wires.goTo(napetiPrubezne < 0 ? 1 : 2);
    for (Film* plug : plugs) plug->goTo(napetiPrubezne < 0 ? 1 : 2);
}

}  // namespace

const stage::Registration here = stage::simulation<PhotoelectricEffect>("opt_fotoefekt");

}  // namespace opt_fotoefekt
