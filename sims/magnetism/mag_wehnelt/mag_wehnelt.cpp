// The fine-beam tube: a magnetic field bends a beam of electrons into a circle, wider with a higher
// voltage, narrower with a stronger field, and into a helix when the gun is turned.
#include <algorithm>
#include <array>
#include <cmath>
#include <memory>
#include <utility>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/magnetism/mag_wehnelt/apparatus.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/pixels.h"

namespace mag_wehnelt {
namespace {

using kit::Point3;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};

constexpr double tryska = 80;              // px from the bulb's middle to the gun's nozzle
constexpr stage::Colour modra = 0x0000FF;  // the beam

// --- The beam: a circle through the nozzle, drawn out along the field when the gun is turned. Its
// points lie in a frame of its own, which turns with the gun.

constexpr double rychlost = 1000 * stage::pi / 180;  // px of arc that are drawn in a frame
constexpr double prirustek = stage::pi / 1800;       // rad from one point to the next

struct Beam {
    double voltage = 0;   // U
    double indukce = 0;   // B: the field, towards the viewer when it is negative
    double gunAngle = 0;  // degrees: how far it is turned
    double POZICE = 0;    // px along the field that the helix has come

    // px: a rule of thumb, wider with U, narrower with B; in nature it goes with sqrt(U) / B.
    double polomer() const { return std::abs(voltage * (15 - std::abs(indukce))); }
    // rad drawn in a frame. A straight beam is short: it grows slowly enough to be seen.
    double prirustekUhel() const { return indukce == 0 ? 0.2 : rychlost / polomer(); }
    double firstAngle() const {  // rad: a little beside the nozzle
        return indukce == 0 ? stage::pi : stage::pi + std::atan2(4, polomer());
    }
    Point3 start() const { return indukce == 0 ? Point3{-tryska, 4, 0} : point(firstAngle()); }

    Point3 point(double theta) const {
        if (indukce == 0) return {-tryska, -10 * theta, 0};
        const double r = polomer(), side = indukce < 0 ? -1 : 1;
        const double a = stage::radians(gunAngle);
        return {side * r * std::cos(theta) - (tryska - side * r),
                r * std::sin(theta) + POZICE * std::sin(a), POZICE * std::cos(a)};
    }
    void moveAlongField() {
        if (indukce != 0) POZICE -= gunAngle / 1000;
    }
};

// --- Scene

// Gas glows where electrons hit it, brightest in the middle of their beam.
constexpr struct Layer {
    double width;  // px
    stage::Colour colour;
    double opacity;
} layers[] = {{16, 0x3F7DFF, 0.16}, {8, 0x5B9BFF, 0.4}, {3.5, 0xBFE0FF, 0.9}};

void drawFlash(stage::Drawing& art) {
    art.fill(0x9DB8FF, 0.5).circle(0, 0, 9).endFill();
    art.line(0.75, 0x2A50E0).fill(0xFFFFFF).star(0, 0, 8, 9, 3.5).endFill().noLine();
}

class Wehnelt : public stage::Module {
public:
    Wehnelt();

private:
    void addTube();
    void vytvoritKrizky();  // the field's marks
    void addControls();
    stage::Slider& addSlider(const char* name, double x, double width);
    void drawSigns(double voltageX, double angleX, double fieldX);
    void addZero(const char* name, double x, void (Wehnelt::*toZero)());

    void sliderChangedIndukce();  // the field
    void sliderChangedNapeti();   // the voltage
    void sliderChangedUhel();     // the gun's angle
    void tlacitkoIndukce0();      // no field
    void tlacitkoUhel0();         // the gun upright
    void tlacitkoKlikY();         // the next stretch
    void showValues();

    void znovuNastav();  // the beam starts at the gun
    void nakresli();     // its next stretch
    void takePicture();
    Point3 dejSouradniceX(Point3 p) const {  // a point of the beam as it is seen
        return View{view.otoceniX + 90 + model.gunAngle, view.otoceniY, view.otoceniZ}
            .dejSouradnice(p);
    }

    Item& voltageNeedle = add("voltageNeedle");
    Item& currentNeedle = add("currentNeedle");
    Item& MCplochaIndukce = add("MCplochaIndukce");      // the field
    Item& MCplochaElektroda = add("MCplochaElektroda");  // the gun
    Item& glow = add("glow");                            // the gas that glows along the beam
    std::array<Item*, 3> glowLayers{&glow.add("glow0"), &glow.add("glow1"), &glow.add("glow2")};
    Item& finished = add("finished");      // finished stretches of a long beam, as a picture
    Item& MCpaprsek = add("MCpaprsek");    // the rest of the beam
    Item& MCelektron = add("MCelektron");  // an electron at its end
    Item& frontCoil = add("frontCoil");    // before the tube and all that is in it
    Item& MCzablesk = add("MCzablesk");    // where the beam meets the glass
    CmagWehneltIndukce* sipka = nullptr;   // the field's arrow and its marks
    std::vector<CmagWehneltKrizky*> krizky;
    CmagWehneltElektroda* elektroda = nullptr;  // the gun's picture

    // Voltage, field, the gun's angle.
    stage::Slider *MCscrollNapeti = nullptr, *MCscrollIndukce = nullptr, *MCscrollUhel = nullptr;

    Beam model;
    double uhel = 0;        // rad: where the next stretch begins
    bool kreslit = true;    // the beam is being drawn
    bool STOPOVAT = false;  // it goes on by steps
    int stretches = 0;      // drawn since the gun
    int segments = 0;       // lines drawn on MCpaprsek
    std::shared_ptr<stage::Pixels> picture;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) nakresli();
                                   }};
};

Wehnelt::Wehnelt() : Module(sceneSize) {
    kit::darkRoom(*this, benchY);
    drawLight(backdrop);
    kit::shadow(*this, {328, benchY + 5}, 156);
    for (const Source& source : {voltageSource, currentSource})
        kit::shadow(*this, {source.needleAxis().x, source.casing.bottom()}, source.casing.width);
    akceKresleni.start();
    addControls();
    addTube();
    znovuNastav();
    showValues();
}

void Wehnelt::addTube() {
    drawApparatus(art);
    drawFrontCoil(frontCoil.art);
    for (const auto& [needle, source] :
         {std::pair{&voltageNeedle, &voltageSource}, {&currentNeedle, &currentSource}}) {
        kit::needle(needle->art, 0.78 * Source::radius);
        needle->moveTo(source->needleAxis());
    }

    const int B = stage::cut(MCscrollIndukce->value());
    sipka = &MCplochaIndukce.add<CmagWehneltIndukce>("sipka", view, B);
    sipka->moveTo(stred);
    vytvoritKrizky();
    MCplochaElektroda.moveTo(stred);
    elektroda = &MCplochaElektroda.add<CmagWehneltElektroda>("elektroda", gunView);
    MCpaprsek.moveTo(stred);
    finished.moveTo(stred);
    glow.moveTo(stred);
    MCelektron.art.fill(0xFFFFFF).circle(0, 0, 4).endFill();
    MCelektron.art.fill(modra).circle(0, 0, 3).endFill();
    drawFlash(MCzablesk.art);
}

// Eight around the bulb's middle, in a plane that the field crosses upright.
void Wehnelt::vytvoritKrizky() {
    constexpr double spacing = 50;  // px
    for (int i = -1; i <= 1; ++i)
        for (int j = -1; j <= 1; ++j) {
            if (i == 0 && j == 0) continue;
            auto& cross =
                MCplochaIndukce.add<CmagWehneltKrizky>("krizky" + std::to_string(krizky.size()),
                                                       view, stage::cut(MCscrollIndukce->value()));
            cross.moveTo(stred + view.onScene({i * spacing, 0, j * spacing}));
            krizky.push_back(&cross);
        }
}

// --- Controls

constexpr double cardsY = 310, cardHeight = 80;  // px: their y, their height
constexpr double cardMargin = 22;                // px from a card's edge to its track
constexpr double trackY = 59;                    // px from a card's top to its track
constexpr double fieldWidth = 182;               // px: of the field's card

stage::Slider& Wehnelt::addSlider(const char* name, double x, double width) {
    kit::card(art, {x, cardsY, width, cardHeight}, sizes.corner);
    auto& slider = add<stage::Slider>(name, width - 2 * cardMargin);
    slider.moveTo(x + cardMargin, cardsY + trackY);
    return slider;
}

// There are no units here: signs above the tracks say what more voltage or field is.
void Wehnelt::drawSigns(double voltageX, double angleX, double fieldX) {
    constexpr double letters = 20, topY = cardsY + 10;  // px
    art.add(stage::formula("U", letters, palette::ink), stage::at(voltageX + 12, topY));
    art.add(stage::formula("alpha", letters, palette::ink), stage::at(angleX + 12, topY));
    art.add(stage::formula("B", letters, palette::ink), stage::at(fieldX + 12, topY));

    // Voltage grows to the right.
    const double from = voltageX + 42, to = voltageX + 118, y = cardsY + 34;
    art.fill(palette::rule).polygon({{from, y}, {to, y - 18}, {to, y}}).endFill();

    // The field comes out of the picture at the left, and goes into it at the right.
    constexpr double r = 9;  // px
    for (const int side : {-1, 1}) {
        const Point p{fieldX + fieldWidth / 2 + 42 * side, cardsY + 23};
        art.line(1.5, fieldColour).circle(p, r).noLine();
        if (side < 0) {
            art.fill(fieldColour).circle(p, 3).endFill();
            continue;
        }
        const double k = r / std::sqrt(2);
        art.line(1.5, fieldColour).moveTo(p.x - k, p.y - k).lineTo(p.x + k, p.y + k);
        art.moveTo(p.x - k, p.y + k).lineTo(p.x + k, p.y - k).noLine();
    }
}

// A blue button with a stroke down to the middle of the track, where it brings the thumb.
void Wehnelt::addZero(const char* name, double x, void (Wehnelt::*toZero)()) {
    const double side = sizes.button, y = cardsY + 5;
    art.line(2, palette::accent).moveTo(x, y + side).lineTo(x, cardsY + trackY).noLine();
    auto& zero = add<stage::Button>(name, "", side, side);
    zero.moveTo(x - side / 2, y);
    zero.setLook([side](stage::Drawing& look, stage::ButtonState state) {
        look.fill(state == stage::ButtonState::pressed ? palette::ink : palette::accent);
        look.roundRect(0, 0, side, side, sizes.corner).endFill();
        const stage::TextFormat format{.size = 18, .colour = palette::card, .bold = true};
        const stage::TextSize s = stage::measure("0", format);
        look.add(stage::outlines("0", format),
                 stage::at((side - s.width) / 2, (side - s.height) / 2));
    });
    zero.onTap = [this, toZero](auto&) { (this->*toZero)(); };
}

void Wehnelt::addControls() {
    // Each card lies below what it changes.
    constexpr double voltageX = 70, angleX = 218, angleWidth = 218, fieldX = 444;  // px
    MCscrollNapeti = &addSlider("MCscrollNapeti", voltageX, 140);
    MCscrollNapeti->setRange(2, voltageSource.highest, 8, 1);
    MCscrollNapeti->onChange = [this](double) { sliderChangedNapeti(); };
    MCscrollIndukce = &addSlider("MCscrollIndukce", fieldX, fieldWidth);
    MCscrollIndukce->setRange(currentSource.lowest, currentSource.highest, 5, 1);
    MCscrollIndukce->onChange = [this](double) { sliderChangedIndukce(); };
    MCscrollUhel = &addSlider("MCscrollUhel", angleX, angleWidth);
    MCscrollUhel->setRange(-90, 90, 0);
    MCscrollUhel->onChange = [this](double) { sliderChangedUhel(); };
    drawSigns(voltageX, angleX, fieldX);
    addZero("bIndukce0", fieldX + fieldWidth / 2, &Wehnelt::tlacitkoIndukce0);
    addZero("bUhel0", angleX + angleWidth / 2, &Wehnelt::tlacitkoUhel0);

    const Point corner = kit::lowerLeft(*this);
    stage::Button& tlacitkoY =
        kit::addRunButton(*this, "tlacitkoY", kit::Run::step, corner.x, corner.y);
    tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    // A beam of a single stretch has no steps.
    kit::paleWhile({&tlacitkoY}, [this] { return stretches == 1 && !MCelektron.visible; });
    kit::addLogoButton(*this, {.higher = 250});  // above the source
}

void Wehnelt::showValues() {
    voltageNeedle.rotation = voltageSource.angle(MCscrollNapeti->value());
    currentNeedle.rotation = currentSource.angle(MCscrollIndukce->value());
}

void Wehnelt::sliderChangedIndukce() {
    const int B = stage::cut(MCscrollIndukce->value());
    sipka->zmena(view, B);
    for (auto* cross : krizky) cross->zmena(view, B);
    sliderChangedNapeti();
}

// Every other change calls this at its end, too.
void Wehnelt::sliderChangedNapeti() {
    STOPOVAT = false;
    znovuNastav();
    showValues();
}

void Wehnelt::sliderChangedUhel() {
    View turned = gunView;
    turned.otoceniX += MCscrollUhel->value();
    elektroda->zmena(turned);
    sliderChangedNapeti();
}

void Wehnelt::tlacitkoIndukce0() {
    MCscrollIndukce->setValue(0);
    sliderChangedIndukce();
}

void Wehnelt::tlacitkoUhel0() {
    MCscrollUhel->setValue(0);
    sliderChangedUhel();
}

// A straight beam runs by itself: it is too short for steps. One that has come to its end begins
// anew.
void Wehnelt::tlacitkoKlikY() {
    if (!STOPOVAT || !MCelektron.visible) znovuNastav();
    STOPOVAT = true;
    kreslit = model.indukce == 0;
    if (!kreslit) nakresli();
}

// --- Beam

void Wehnelt::znovuNastav() {
    MCzablesk.visible = false;
    MCelektron.visible = true;
    model.voltage = MCscrollNapeti->value();
    model.indukce = MCscrollIndukce->value();
    model.gunAngle = MCscrollUhel->value();
    model.POZICE = 0;
    uhel = model.firstAngle();

    const Point3 start = dejSouradniceX(model.start());
    MCelektron.moveTo(stred + Point{start.x, start.y});
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, modra).moveTo(start.x, start.y);
    for (std::size_t i = 0; i < glowLayers.size(); ++i) {
        const Layer& layer = layers[i];
        glowLayers[i]->pen.clear();
        glowLayers[i]->pen.line(layer.width, layer.colour, layer.opacity).moveTo(start.x, start.y);
    }
    finished.art.clear();
    picture.reset();
    stretches = segments = 0;
    kreslit = true;
}

// Points closer than half a px add nothing to the picture; a stretch's last one is always drawn.
// The beam ends where it meets the glass.
void Wehnelt::nakresli() {
    constexpr double smallestStep = 0.5;  // px
    if (MCzablesk.visible) return;
    ++stretches;
    stage::Drawing& pen = MCpaprsek.pen;
    const auto drawTo = [&](Point p) {
        if (p.x == pen.pen().x && p.y == pen.pen().y) return;
        pen.lineTo(p);
        if (!picture)  // a long helix is bright enough without it
            for (Item* layer : glowLayers) layer->pen.lineTo(p);
        ++segments;
    };
    const double end = uhel + model.prirustekUhel();
    double theta = uhel;
    Point last = pen.pen();
    for (; theta < end; theta += prirustek) {
        model.moveAlongField();
        const Point3 p = dejSouradniceX(model.point(theta));
        if (std::hypot(p.x, p.y, p.z) > banka) {
            MCzablesk.visible = true;
            MCelektron.visible = false;
            kreslit = false;
            break;
        }
        last = {p.x, p.y};
        if (stage::distance(last, pen.pen()) > smallestStep) drawTo(last);
    }
    drawTo(last);
    MCelektron.moveTo(stred + last);
    MCzablesk.moveTo(stred + last);
    if (MCzablesk.visible) return;

    if (model.gunAngle == 0 && theta > 3 * stage::pi) {  // the circle is closed
        MCelektron.visible = false;
        kreslit = false;
    }
    uhel = theta + prirustek;
    if (segments > 3000) takePicture();
}

// A helix with hardly any slope winds on for minutes. What is drawn of it becomes a picture, so
// that a frame costs no more at the end than at the start.
void Wehnelt::takePicture() {
    constexpr int density = 3;              // pixels for a px
    constexpr int side = 2 * 96 * density;  // pixels
    const double edge = -side / 2.0 / density;
    const stage::Pixels fresh = MCpaprsek.snapshot(side, side, edge, edge, density);
    auto together = std::make_shared<stage::Pixels>(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const std::uint32_t before = picture ? picture->row(y)[x] : 0, now = fresh.row(y)[x];
            // One colour: the denser of the two stands for both.
            together->row(y)[x] = std::max(before, now);
        }
    picture = together;
    finished.art.clear();
    finished.art.image(picture, {edge, edge, -2 * edge, -2 * edge});
    const Point end = MCpaprsek.pen.pen();
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, modra).moveTo(end);
    segments = 0;
}

const stage::Registration here = stage::simulation<Wehnelt>("mag_wehnelt");

}  // namespace
}  // namespace mag_wehnelt
