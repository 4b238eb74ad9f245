// Light of one colour passes two slits and makes bright bands on a screen, where its ways from both
// differ by whole wavelengths.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/light/opt_interference/art.h"
#include "sims/light/opt_interference/fringes.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_interference {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{800, 500};
constexpr int highestOrder = 8, modeCount = 4;
constexpr double offScene = 800;                     // y of the marks while they are not used
constexpr stage::Rect fader{612, 230, 0, 201.64};    // where the knob goes
constexpr double rayLength = 720, waveHeight = 7.5;  // px
constexpr double waveSpeed = 1.5;  // px a frame: at twice as much the crossing waves flicker
constexpr double turnStep = 0.5, markReach = 1;  // degrees: a ray's turn a frame, a mark's reach

class Interference : public stage::Module {
public:
    Interference();

private:
    void drawBackground();
    void addScreen();
    void addButtons();
    void addReadouts();  // of the light
    void addModes();
    void addSlits();      // the slider of their distance
    void udelatPaletu();  // the spectrum
    // The colour and its maxima.
    void obarvit(double x);  // takes the colour at this place of the spectrum
    void obarvit_bilou();    // the middle band
    void show(int nanometres);
    void mezery();  // the barrier with its slits; the maxima of all colours go
    void maxima();
    double bandWidth() const;
    void lightBands();
    void forgetColours();
    void tlacitkoKlikPaleta(double x);  // another colour
    void tlacitkoKlikObr();             // another picture
    void mouseUP_Fader();               // the slits' knob is let go
    // The waves.
    void kresleni();
    void draw();
    void kresliRovneCary();   // plane ones
    void kresliVlnoplochy();  // round ones
    void kresliVlny();        // along the rays
    void kresliMereni();      // turns the rays that measure
    void nakresliMereni();    // draws them
    void swing(Item& ray);
    void pohybvln(double angle);  // the marks, by the angle of the upper ray
    void chooseMode(Mode);
    bool hasWavefronts() const { return CoUkazat == wavefronts || CoUkazat == both; }
    bool hasRays() const { return CoUkazat == rays || CoUkazat == both; }
    Item& addLayer(const char* name) { return waves.add(name); }

    Slits slits;
    Light light = lightAt(0);
    std::array<int, 3> middleColour{};  // red, green, blue of the middle band
    struct Maximum {
        double angle;  // degrees: of the ray to it from the upper slit
        double s;      // px: from the axis up to it, and down to its mirror image
    };
    std::vector<Maximum> UHLY;   // the middle and all others on the screen
    int cislo_obrazku = 1;       // the picture on the screen
    Mode CoUkazat = wavefronts;  // what is shown
    bool ZASTAVIT = false;       // the waves stand still
    bool DOLU = false;           // the ray that swings goes down
    double posunVlnoplochy = 0;  // px: from the barrier to the newest wave
    std::vector<Item*> colouredLines;

    Item& bands = add("bands");  // where the waves add up, behind them
    Item& waves = add("vlny");
    // The plane waves, and the round ones of either slit.
    Item &MCrovnaPlocha = addLayer("MCrovnaPlocha"), &MCvlnoplocha1 = addLayer("MCvlnoplocha1"),
         &MCvlnoplocha2 = addLayer("MCvlnoplocha2");
    // The rays from the upper slit, 1, and the lower one, 2; with a doubled digit their mirror
    // images.
    Item &MCvlna1 = addLayer("MCvlna1"), &MCvlna11 = addLayer("MCvlna11"),
         &MCvlna2 = addLayer("MCvlna2"), &MCvlna22 = addLayer("MCvlna22");
    // What is measured: the rays, their waves, the line across them.
    Item &MCcara1 = addLayer("MCcara1"), &MCcara2 = addLayer("MCcara2"),
         &MCmereni1 = addLayer("MCmereni1"), &MCmereni2 = addLayer("MCmereni2");
    Item &MCcarka1 = addLayer("MCcarka1"), &MCcarka2 = addLayer("MCcarka2");
    // The barrier's pieces.
    Item &MCotvor1 = add("MCotvor1"), &MCotvor2 = add("MCotvor2"), &MCotvor3 = add("MCotvor3");
    Item& MCstinitko = add("MCstinitko");  // the screen, its picture in two halves
    Item &MCobr1 = MCstinitko.add("MCobr1"), &MCobr2 = MCstinitko.add("MCobr2");
    Item& MCmaska = add("MCmaska");  // where light falls on it
    // The strips of the middle band, above the axis and below it.
    Item &MCmaskat = MCmaska.add("MCmaskat"), &MCmaskad = MCmaska.add("MCmaskad");
    Item& MCbila = add("MCbila");                               // the middle band
    Item &MCblik1 = add("MCblik1"), &MCblik2 = add("MCblik2");  // the marks on the maxima
    Item& MCpaleta = add("MCpaleta");                           // the spectrum
    stage::Text *textlambda, *textfrekvence;
    std::array<Film*, modeCount> modeButtons;
    Item& vertFader = add("vertFader");  // the knob of the slits' distance
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!ZASTAVIT) kresleni();
                                   }};
};

void drawStrip(Item& strip) { strip.art.fill(0xFFFFFF).rect(0, -0.5, pictureWidth, 3).endFill(); }

Interference::Interference() : Module(sceneSize) {
    drawBackground();
    addScreen();
    addButtons();
    addReadouts();
    addModes();
    addSlits();
    udelatPaletu();

    MCpaleta.handCursor = true;
    // It is narrower than a finger, which may come down beside it.
    const auto column = [](stage::Point p) { return std::clamp(p.x, 0.0, spectrumLength); };
    MCpaleta.onTap = [this, column](auto& finger) { tlacitkoKlikPaleta(column(finger.at)); };
    MCpaleta.onMove = [this, column](auto& finger) { show(wavelengthAt(column(finger.at))); };
    MCpaleta.onLeave = [this](auto&) { show(light.LAMBDA); };
    drawPicture(MCobr1.art, cislo_obrazku);
    drawPicture(MCobr2.art, cislo_obrazku);
    obarvit(0);
    mezery();
    maxima();
    akceKresleni.start();
}

void Interference::drawBackground() {
    constexpr stage::Colour dark = 0x12171D;
    kit::darkRoom(*this, bottomEdge);
    // The light comes from beyond the screen's edge.
    backdrop.fill(dark);
    backdrop.rect(-kit::beyond, topEdge, kit::beyond + screenX, bottomEdge - topEdge);
    backdrop.endFill();
    art.fill(0x05070A).rect(screenX, topEdge, pictureWidth, bottomEdge - topEdge).endFill();
    art.line(1.5, palette::steel).moveTo(screenX, topEdge).lineTo(screenX, bottomEdge).noLine();
    // The wall that the screen ends at, as high as the colours above it.
    constexpr double screenEnd = screenX + pictureWidth + 2;
    backdrop.line(4, palette::steel).moveTo(screenEnd, -kit::beyond);
    backdrop.lineTo(screenEnd, bottomEdge).noLine();
    bands.clip = waves.clip =
        stage::Rect{-kit::beyond, topEdge, kit::beyond + screenX, bottomEdge - topEdge};
}

// Its picture shows only where light falls.
void Interference::addScreen() {
    MCstinitko.moveTo(screenX, 0);
    MCobr2.y = axisY;
    MCmaska.moveTo(screenX, 0);
    MCmaskat.y = axisY - 6.5;
    MCmaskad.y = axisY + 4.5;
    drawStrip(MCmaskat);
    drawStrip(MCmaskad);
    MCstinitko.setMask(&MCmaska);
    MCbila.moveTo(screenX, axisY - 2.5);  // the marks stand so much lower
    MCbila.art.fill(0xFFFFFF).rect(0, -4.5, pictureWidth, 14).endFill();
    for (Item* mark : {&MCblik1, &MCblik2}) {
        mark->moveTo(screenX, offScene);
        mark->art.fill(0xFFFFFF, 0.22)
            .rect(0, -9, pictureWidth, 20)
            .endFill()
            .fill(0xFFFFFF, 0.35)
            .rect(0, -5, pictureWidth, 12)
            .endFill();
        mark->art.fill(0xFFFFFF)
            .rect(0, -1.5, pictureWidth, 5)
            .endFill()
            .fill(0xFFFFFF)
            .circle(0, 1, 7)
            .endFill();
        mark->visible = false;
    }
}

void Interference::addButtons() {
    const auto addRun = [this](const char* name, kit::Run kind, double x) -> stage::Button& {
        return kit::addRunButton(*this, name, kind, x, 454, 42);
    };
    stage::Button& MCtlacitkoPlay = addRun("MCtlacitkoPlay", kit::Run::go, 12);
    kit::ringWhile(MCtlacitkoPlay, [this] { return !ZASTAVIT; });
    MCtlacitkoPlay.onTap = [this](auto&) { ZASTAVIT = false; };
    addRun("MCtlacitkoPause", kit::Run::step, 66).onTap = [this](auto&) {
        ZASTAVIT = true;
        kresleni();
    };
    addRun("MCtlacitkoStop", kit::Run::reset, 120).onTap = [this](auto&) { ZASTAVIT = true; };

    const auto addButton = [this](const char* name, void (*drawSign)(stage::Drawing&),
                                  double x) -> stage::Button& {
        auto& b = add<stage::Button>(name, "", 66, 40);
        b.moveTo(x, 455);
        b.setLook([drawSign](stage::Drawing& look, stage::ButtonState state) {
            stage::drawPlainButton(look, 66, 40, state);
            stage::Drawing drawing;
            drawSign(drawing);
            look.add(drawing, stage::at(33, 20));
        });
        return b;
    };
    addButton("MCtlacitkoGuma", drawRubber, 416).onTap = [this](auto&) { forgetColours(); };
    addButton("MCtlacitkoObr", drawExchange, 488).onTap = [this](auto&) { tlacitkoKlikObr(); };
}

void Interference::addReadouts() {
    kit::card(art, {576, 8, 196, 66});
    const auto addReadout = [this](const char* holder, const char* name, const char* letters,
                                   const char* unit, double y) {
        Item& row = add(holder);
        row.moveTo(590, y);
        row.art.add(stage::formula(letters, 19, palette::ink));
        auto& text = row.add<stage::Text>(
            name, "", stage::TextFormat{.size = 19, .colour = palette::ink, .bold = true});
        text.moveTo(38, -2);
        row.add<stage::Text>("", unit, stage::TextFormat{.size = 17, .colour = palette::ink})
            .moveTo(76, 0);
        return &text;
    };
    textlambda = addReadout("MClambda", "textlambda", "lambda =", "nm", 16);
    textfrekvence = addReadout("MCfrekvence", "textfrekvence", "f =", "THz", 44);
}

void Interference::addModes() {
    for (const Mode mode : {wavefronts, rays, both, measuring}) {
        const auto draw = [mode](stage::Drawing& look, int frame) {
            look.fill(frame == 2 ? palette::accent : 0x55616E).roundRect(0, 0, 94, 54, 9).endFill();
            stage::Drawing sign;
            drawMode(sign, mode, palette::card);
            look.add(sign, stage::at(47, 27));
        };
        Film& button = add<Film>("MCtlacitko" + std::to_string(mode), 2, draw, false);
        modeButtons[mode - 1] = &button;
        button.label(1, "off");
        button.label(2, "on");
        button.moveTo(576 + 102 * ((mode - 1) % 2), 84 + 62 * ((mode - 1) / 2));
        button.handCursor = true;
        button.onTap = [this, mode](auto&) { chooseMode(mode); };
    }
    modeButtons[0]->goTo("on");
}

// The knob's track, and the slits as either end sets them.
void Interference::addSlits() {
    art.fill(0x1A2027, 0.6).roundRect(576, 210, 196, 240, 10).endFill();
    Item& MCfader = add("MCfader");
    MCfader.moveTo(fader.x, fader.y);
    MCfader.art.line(8, 0x8FA0B2).moveTo(0, 0).lineTo(0, fader.height).noLine();
    const auto drawExample = [this](double y, double d) {
        art.line(5, palette::steel)
            .moveTo(690, y - 34)
            .lineTo(690, y - d / 2 - 4)
            .moveTo(690, y - d / 2 + 4)
            .lineTo(690, y + d / 2 - 4)
            .moveTo(690, y + d / 2 + 4)
            .lineTo(690, y + 34);
        art.line(1.25, palette::card)
            .moveTo(708, y - d / 2)
            .lineTo(720, y - d / 2)
            .moveTo(708, y + d / 2)
            .lineTo(720, y + d / 2)
            .moveTo(714, y - d / 2)
            .lineTo(714, y + d / 2)
            .noLine();
        art.add(stage::formula("d", 17, palette::card), stage::at(726, y - 10));
    };
    drawExample(264, 46);
    drawExample(398, 16);
    vertFader.moveTo(fader.x, 393.3);
    kit::handle(vertFader.art, kit::Ways::upright,
                {.size = kit::Sizes{sceneSize}.thumb, .finger = 55});
    vertFader.handCursor = true;
    vertFader.onPress = [this](auto&) { vertFader.startDrag(fader); };
    vertFader.onRelease = [this](auto&) { mouseUP_Fader(); };
    raise(vertFader);
}

void Interference::udelatPaletu() {
    constexpr double glowHeight = 44;  // px: the glow above the palette, on screens that show it
    for (int x = 0; x < int(spectrumLength); ++x) {
        const stage::Colour column = lightAt(x).BARVA;
        MCpaleta.art.line(2, column).moveTo(x, 0).lineTo(x, 19);
        backdrop.line(2, column).moveTo(x, -glowHeight).lineTo(x, 0).noLine();
    }
    // Beyond red there is light that nobody sees.
    constexpr double infrared = 110;  // px
    backdrop.fill(stage::Gradient{.stops = {{0, 0xFF0000, 0}, {1, 0xFF0000}},
                                  .box = {-infrared, 0, infrared, 20}});
    backdrop.rect(-infrared, -glowHeight, infrared, glowHeight + 20).endFill();
    backdrop.fill(stage::Gradient{.stops = {{0, 0x2B3542}, {1, 0x2B3542, 0.4}},
                                  .box = {0, -glowHeight, 1, glowHeight},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -glowHeight - 1, kit::beyond + spectrumLength + 1, glowHeight + 1)
        .endFill();
    backdrop.line(1, 0xFFFFFF).moveTo(-kit::beyond, 20).lineTo(0, 20).noLine();
    MCpaleta.art.line(1, 0xFFFFFF).moveTo(0, 20).lineTo(spectrumLength, 20).noLine();
    Item& CrychlostC = MCpaleta.add("CrychlostC");
    auto& c =
        CrychlostC.add<stage::Text>("", "", stage::TextFormat{.size = 13, .colour = 0xFFFFFF});
    c.setMarkup("<i>c</i> = <b>299 792 458</b> m/s");
    c.moveTo(0, 8);
    CrychlostC.moveTo(spectrumLength - CrychlostC.width() - 5, -6);
    raise(MCpaleta);
}

// --- The colour and its maxima.

void Interference::show(int nanometres) {
    textlambda->setText(std::to_string(nanometres));
    textfrekvence->setText(std::to_string(frequency(nanometres)));
}

void Interference::obarvit(double x) {
    light = lightAt(x);
    show(light.LAMBDA);
    MCblik1.colour = MCblik2.colour = stage::ColourChange::tint(light.BARVA);
    obarvit_bilou();
}

// Where all colours meet they add up: each primary colour is as bright as in the brightest of them.
void Interference::obarvit_bilou() {
    const int channels[] = {stage::red(light.BARVA), stage::green(light.BARVA),
                            stage::blue(light.BARVA)};
    for (std::size_t i = 0; i < 3; ++i) middleColour[i] = std::max(middleColour[i], channels[i]);
    MCbila.colour =
        stage::ColourChange::tint(stage::rgb(middleColour[0], middleColour[1], middleColour[2]));
}

void Interference::mezery() {
    for (Item* layer : colouredLines) remove(*layer);
    colouredLines.clear();
    while (MCmaska.count() > 2) MCmaska.remove(MCmaska.child(MCmaska.count() - 1));

    const auto drawPlate = [](Item& piece, double y, double height) {
        piece.moveTo(slitsX, y);
        piece.art.clear();
        piece.art
            .fill(stage::Gradient{.stops = {{0, 0xE4EAF0}, {0.5, 0xB4C0CB}, {1, 0x717D89}},
                                  .box = {-8, 0, 8, height}})
            .rect(-8, 0, 8, height)
            .endFill();
    };
    drawPlate(MCotvor1, topEdge, slits.outerHeight());
    drawPlate(MCotvor2, slits.middleTop(), slits.middleHeight);
    drawPlate(MCotvor3, slits.lowerTop(), slits.outerHeight());
    for (Item* layer : {&MCvlnoplocha1, &MCvlna1, &MCvlna11, &MCcara1, &MCmereni1, &MCcarka1})
        layer->moveTo(slitsX, slits.y1());
    for (Item* layer : {&MCvlnoplocha2, &MCvlna2, &MCvlna22, &MCcara2, &MCmereni2, &MCcarka2})
        layer->moveTo(slitsX, slits.y2());
}

void Interference::maxima() {
    const auto layerBelow = [this](const Item& above) -> Item& {
        Item& layer = add("");
        layer.finger = stage::Finger::through;
        layer.clip = stage::Rect{screenX, topEdge, pictureWidth, bottomEdge - topEdge};
        setIndex(layer, indexOf(above));
        colouredLines.push_back(&layer);
        return layer;
    };
    // Where all colours meet, only their sum is seen. The glow of many would hide a picture.
    stage::Drawing &lines = layerBelow(MCbila).pen, &glow = layerBelow(MCstinitko).pen;
    lines.line({.width = 3, .colour = light.BARVA, .alpha = 0.3, .cap = stage::Cap::flat});
    const double half = std::min(15.0, bandWidth() / 2);  // px: light fades above and below
    const auto drawBand = [&, this](double y) {
        lines.moveTo(screenX + 1, y + 1).lineTo(screenX + pictureWidth - 1, y + 1);
        glow.fill(stage::Gradient{.stops = {{0, light.BARVA, 0},
                                            {0.4, light.BARVA, 0.4},
                                            {0.5, light.BARVA},
                                            {0.6, light.BARVA, 0.4},
                                            {1, light.BARVA, 0}},
                                  .box = {screenX, y + 1 - half, pictureWidth, 2 * half},
                                  .turn = 90});
        glow.rect(screenX + 1, y + 1 - half, pictureWidth - 2, 2 * half).endFill();
    };
    drawBand(MCmaskat.y);
    drawBand(MCmaskad.y);
    lightBands();
    UHLY = {{slits.UHELMIN2(), 0}};
    for (int order = 1; order <= highestOrder; ++order) {
        const auto s = maximum(order, light.wavelength, slits.spacing());
        if (!s) continue;
        for (const double y : {axisY - *s, axisY + *s}) {
            Item& strip = MCmaska.add("CmaskaBarva");
            strip.y = y;
            drawStrip(strip);
            drawBand(y);
        }
        UHLY.push_back(
            {-stage::degrees(std::atan((slits.y1() - (axisY - *s)) / screenDistance)), *s});
    }
}

// Half the way from one maximum to the next, on the screen.
double Interference::bandWidth() const {
    return 0.5 * screenDistance * light.wavelength / slits.spacing();
}

// Light of both slits adds up along hyperbolas.
void Interference::lightBands() {
    constexpr int layers = 8, pieces = 24;
    stage::Drawing& d = bands.pen;
    d.clear();
    const double width = std::min(bandWidth(), 46.0);  // px: of a band at the screen
    for (int order = -highestOrder; order <= highestOrder; ++order) {
        const double difference = order * light.wavelength;
        if (std::abs(difference) >= slits.spacing()) continue;
        for (int layer = 1; layer <= layers; ++layer) {  // brightest in its middle
            std::vector<stage::Point> upper, lower;
            for (int i = 0; i <= pieces; ++i) {
                const double x = screenDistance * i / pieces,
                             y = axisY + hyperbola(difference, slits.spacing(), x),
                             half = (0.15 + 0.85 * i / pieces) * width / 2 * layer / layers;
                upper.push_back({slitsX + x, y - half});
                lower.push_back({slitsX + x, y + half});
            }
            upper.insert(upper.end(), lower.rbegin(), lower.rend());
            d.fill(light.BARVA, 0.05).polygon(upper).endFill();
        }
    }
}

// Only the maxima of the present colour stay.
void Interference::forgetColours() {
    mezery();
    maxima();
    middleColour = {};
    obarvit_bilou();
}

void Interference::tlacitkoKlikPaleta(double x) {
    MCblik1.y = MCblik2.y = offScene;
    obarvit(x);
    maxima();
    if (CoUkazat == measuring) nakresliMereni();
    draw();
}

void Interference::tlacitkoKlikObr() {
    forgetColours();
    cislo_obrazku = cislo_obrazku % pictureCount + 1;
    for (Item* picture : {&MCobr1, &MCobr2}) {
        picture->art.clear();
        drawPicture(picture->art, cislo_obrazku);
    }
    // The first light, red, falls on each picture, too, and none is cut off above.
    MCobr1.y = topEdge - std::min(45.0, MCobr1.ownBounds().y);
}

void Interference::mouseUP_Fader() {
    if (!vertFader.isDragged()) return;
    vertFader.stopDrag();
    const double height = stage::onLine(vertFader.y, {fader.y, 285.2531}, {fader.bottom(), 9.7625});
    if (std::abs(height - slits.middleHeight) < 0.01) return;  // the knob was only touched
    slits.middleHeight = height;
    for (Item* ray : {&MCvlna1, &MCcara1})  // it still ends on the screen
        ray->rotation = std::clamp(double(ray->rotation), slits.UHELMIN1(), slits.UHELMIN2());
    MCblik1.y = MCblik2.y = offScene;
    forgetColours();
    draw();
}

// --- The waves.

void Interference::kresleni() {
    posunVlnoplochy += waveSpeed;
    if (hasRays()) swing(MCvlna1);
    if (CoUkazat == measuring) swing(MCcara1);
    draw();
}

// The waves as they stand. Halted, they show at once what was chosen.
void Interference::draw() {
    posunVlnoplochy = std::fmod(posunVlnoplochy, light.wavelength);
    kresliRovneCary();
    if (hasWavefronts()) kresliVlnoplochy();
    if (hasRays()) {
        kresliVlny();
        pohybvln(MCvlna1.rotation);
    }
    if (CoUkazat == measuring) kresliMereni();
}

// As a plane wave reaches the barrier, a round one leaves each slit.
void Interference::kresliRovneCary() {
    MCrovnaPlocha.pen.clear();
    MCrovnaPlocha.pen.line(1, light.CARA);
    constexpr double offScreen = -400;  // px: the x that no screen shows any more
    for (double x = slitsX + posunVlnoplochy - light.wavelength; x > offScreen;
         x -= light.wavelength)
        MCrovnaPlocha.pen.moveTo(x, 0).lineTo(x, bottomEdge);
}

void Interference::kresliVlnoplochy() {
    MCvlnoplocha1.pen.clear();
    MCvlnoplocha1.pen.line(1, light.CARA);
    for (int k = 0; k < 20; ++k) {
        const double r = k * light.wavelength + posunVlnoplochy;
        MCvlnoplocha1.pen.moveTo(0, -r);
        for (int angle = -89; angle <= 90; ++angle)
            MCvlnoplocha1.pen.lineTo(stage::polar(r, stage::radians(angle)));
    }
    MCvlnoplocha2.pen = MCvlnoplocha1.pen;
}

// The ray of the upper slit swings over the upper half of the screen.
void Interference::swing(Item& ray) {
    if (ray.rotation < slits.UHELMIN1()) DOLU = true;
    if (ray.rotation > slits.UHELMIN2()) DOLU = false;
    ray.rotation += DOLU ? turnStep : -turnStep;
}

void drawWave(stage::Drawing& pen, double wavelength, double offset, double phase) {
    pen.moveTo(0, waveHeight * std::sin(-2 * stage::pi * offset / wavelength + phase));
    for (double x = 1; x < rayLength; ++x)
        pen.lineTo(x, waveHeight * std::sin(2 * stage::pi * (x - offset) / wavelength + phase));
}

void Interference::kresliVlny() {
    stage::Drawing ray;
    ray.line(1, light.CARA);
    drawWave(ray, light.wavelength, posunVlnoplochy, -stage::pi / 2);
    for (Item* layer : {&MCvlna1, &MCvlna11, &MCvlna2, &MCvlna22}) layer->pen = ray;
    // The other slit's ray meets it on the screen; the other two are their mirror image.
    MCvlna2.rotation = stage::degrees(
        std::atan(std::tan(stage::radians(MCvlna1.rotation)) - slits.spacing() / screenDistance));
    MCvlna11.rotation = -MCvlna2.rotation;
    MCvlna22.rotation = -MCvlna1.rotation;
}

// The marks light up the maximum that the ray passes.
void Interference::pohybvln(double angle) {
    MCblik1.y = MCblik2.y = offScene;
    for (const Maximum& maximum : UHLY) {
        if (std::abs(angle - maximum.angle) > markReach) continue;
        MCblik1.y = axisY - maximum.s;
        MCblik2.y = axisY + maximum.s;
    }
    // An upright tablet shows what lies below the scene, too.
    MCblik1.alpha = MCblik2.alpha = MCblik1.y == offScene ? 0 : 1;
}

void Interference::nakresliMereni() {
    stage::Drawing line;
    line.line(1, light.CARA).moveTo(0, 0).lineTo(rayLength, 0);
    MCcara1.pen = MCcara2.pen = line;
    drawWave(line, light.wavelength, 0, stage::pi);
    MCmereni1.pen = MCmereni2.pen = line;
}

void Interference::kresliMereni() {
    pohybvln(MCcara1.rotation);
    // P: where the ray meets the screen. E: as far from P as the upper slit, on the lower slit's
    // ray.
    const double l = screenDistance, d = slits.spacing();
    const double yP = l * std::tan(stage::radians(MCcara1.rotation)), yP2 = yP - d;
    const double r1 = std::hypot(l, yP), r2 = std::hypot(l, yP2), difference = (r2 - r1) / r2;
    const stage::Point E{l * difference, d + yP2 * difference};
    MCmereni2.rotation = stage::degrees(std::atan(yP2 / l));
    MCcarka1.pen.clear();
    MCcarka1.pen.line(1, 0xFFFFFF).moveTo(0, 0).lineTo(std::hypot(E.x, E.y), 0);
    MCcarka1.rotation = stage::degrees(std::atan2(E.y, E.x));
    MCcarka2.pen = MCcarka1.pen;
    MCcara2.rotation = -MCcara1.rotation;
    MCmereni1.rotation = -MCmereni2.rotation;
    MCcarka2.rotation = -MCcarka1.rotation;
}

void Interference::chooseMode(Mode mode) {
    CoUkazat = mode;
    for (int i = 1; i <= modeCount; ++i) modeButtons[i - 1]->goTo(i == mode ? "on" : "off");
    if (!hasWavefronts()) {
        MCvlnoplocha1.pen.clear();
        MCvlnoplocha2.pen.clear();
    }
    if (!hasRays())
        for (Item* layer : {&MCvlna1, &MCvlna11, &MCvlna2, &MCvlna22}) layer->pen.clear();
    for (Item* layer : {&MCcara1, &MCcara2, &MCmereni1, &MCmereni2, &MCcarka1, &MCcarka2})
        layer->pen.clear();
    bands.visible = hasWavefronts();
    MCblik1.visible = MCblik2.visible = mode != wavefronts;
    if (mode == measuring) nakresliMereni();
    draw();
}

}  // namespace

const stage::Registration here = stage::simulation<Interference>("opt_interference");

}  // namespace opt_interference
