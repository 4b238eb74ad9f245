// A map of the electric field of many charges: arrows along the field, colours for the potential,
// and lines drawn through any point.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "common/backdrop.h"
#include "common/computer.h"
#include "common/store.h"
#include "sims/electricity/elpole_pole/field.h"
#include "sims/electricity/elpole_pole/items.h"
#include "sims/electricity/elpole_pole/map.h"
#include "sims/electricity/elpole_pole/picture.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elpole_pole {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
using stage::rounded;

constexpr stage::SceneSize sceneSize{640, 400};
// Where things may be dragged.
constexpr stage::Rect rect{polomer, polomer, sceneSize.width - 2 * polomer,
                           sceneSize.height - 2 * polomer};

// Where a tool is seen on a touch screen until the first touch brings it along.
constexpr Point waitingPlace{252, 60};

// The two places of the presets.
constexpr double x1 = 120, x2 = 384, y0 = 192;  // px

struct Preset {
    int left, right;  // the signs of the charges
    bool hasRows;     // two charged rows in place of two charges
};
constexpr std::array<Preset, 6> presets{
    {{1, -1, false}, {-1, 1, false}, {1, 1, false}, {-1, -1, false}, {1, -1, true}, {-1, 1, true}}};

// `scale`: of a charge's size on the field.
void drawChargeIcon(stage::Drawing& icon, int sign, double scale, Point place = {}) {
    stage::Drawing charge;
    drawCharge(charge, sign, false);
    drawSign(charge, sign, 1);
    icon.add(charge, {scale, 0, 0, scale, place.x, place.y});
}

void drawPresetIcon(stage::Drawing& icon, const Preset& preset) {
    const double scale = preset.hasRows ? 0.42 : 0.62;
    for (const double y : {-11.0, 0.0, 11.0}) {
        if (!preset.hasRows && y != 0) continue;
        drawChargeIcon(icon, preset.left, scale, {-9, y});
        drawChargeIcon(icon, preset.right, scale, {9, y});
    }
}

Point toLattice(Point p) { return Point{rounded(p.x / krokE), rounded(p.y / krokE)} * krokE; }

enum Tool { none, fieldLines, equipotentials };

class ElectricField : public stage::Module {
public:
    ElectricField();

private:
    // Electrons or protons: the ones that are hidden wait to be used again.
    struct Kind {
        int sign;
        const char* itemName;
        Film& button;
        std::vector<Particle*> particles = {};
    };

    void prepareButtons();
    void addPresets();
    void choosePreset(std::size_t);
    Film& addButton(const char* name, const stage::Rect&, void (*icon)(stage::Drawing&));
    void nastaveni();  // as at the start

    Charges charges() const;  // with the one in the hand, without those that wait on the panel
    void recompute();
    Particle& takeUnused(Kind&);
    Particle& create(Kind&, Point);
    void pickUp(Particle&);
    void takeUpTool(Point);  // it goes on from this place
    void drag(Particle&);
    void putDown(Kind&, Particle&);
    void takeAway(Particle&);
    void hold(Particle&);
    void letGo();
    void prepocitejCastice(Point);  // counts the charges in this place
    void ukliditNaboje();           // takes away what hangs beside the field
    Kind& opposite(const Kind& kind) { return &kind == &protons ? electrons : protons; }

    // Remove what was drawn of the potential, of the field.
    void odstranitStitkyFI();
    void odstranitVektory();
    // Draws a line of the field, or of equal potential.
    void udelejIndukci(Point);
    void vytvoritEkvipotencial(Point, bool withLabel);
    void tlacitkoE2Klik();  // the tool for lines of the field
    void addArrow(Point place);
    void indukceMove();  // the arrow is led, and let go
    void indukceUp();
    void tlacitkoFI2Klik();  // the tool for lines of equal potential
    void ekviUp();           // the ring is let go
    void endTools();

    Tool funkce = none;                         // what is in use
    bool RYCHLOST = false;                      // the field is computed while a charge is dragged
    Particle* inHand = nullptr;                 // it follows the finger
    CvektorEpole2* aktualniVektor = nullptr;    // an arrow that follows the finger
    int pocetVektoruE2 = 0, pocetStitkuFI = 0;  // arrows and labels so far

    // From bottom to top.
    Item &MCpotencialy = add("MCpotencialy"), &MCvektoryE = add("MCvektoryE");  // map, arrows
    // Lines of equal potential, lines of the field, each in two halves.
    Item &MCkrivkaFI1 = add("MCkrivkaFI1"), &MCkrivkaFI2 = add("MCkrivkaFI2");
    Item &MCkrivkaE1 = add("MCkrivkaE1"), &MCkrivkaE2 = add("MCkrivkaE2");
    Item& MCsenzor = add("MCsenzor");  // below the labels that it leaves behind
    Item& MCefi = add("MCefi");        // arrows that were felt out, and labels
    Item &MCramecek = add("MCramecek"), &MCkos = add("MCkos");  // the panel, the bin
    Item& MCcastice = add("MCcastice");                         // the charges
    const int belowButtons = indexOf(MCcastice);  // where the charges lie while none is in the hand
    Map map{MCpotencialy, MCvektoryE};
    Film &tlacitkoElektron, &tlacitkoProton,  // a new charge
        &tlacitkoE, &tlacitkoFI,              // the arrows and the map, on or off
        &tlacitkoE2, &tlacitkoFI2,            // the tools for lines: of the field, of the potential
        &MCrychlost;                          // `RYCHLOST`
    Kind electrons{-1, "CelektronPole", tlacitkoElektron},
        protons{1, "CprotonPole", tlacitkoProton};
    std::array<stage::Button*, 6> presetButtons{};
};

ElectricField::ElectricField()
    : Module(sceneSize),
      tlacitkoElektron(addButton("tlacitkoElektron", {508, 8, 48, 46},
                                 [](stage::Drawing& icon) { drawChargeIcon(icon, -1, 1.3); })),
      tlacitkoProton(addButton("tlacitkoProton", {561, 8, 48, 46},
                               [](stage::Drawing& icon) { drawChargeIcon(icon, 1, 1.3); })),
      tlacitkoE(addButton("tlacitkoE", {508, 62, 59, 42}, drawArrowsIcon)),
      tlacitkoFI(addButton("tlacitkoFI", {573, 62, 59, 42}, drawMapIcon)),
      tlacitkoE2(addButton("tlacitkoE2", {508, 112, 59, 46}, drawFieldLineIcon)),
      tlacitkoFI2(addButton("tlacitkoFI2", {573, 112, 59, 46}, drawEquipotentialIcon)),
      MCrychlost(addButton("MCrychlost", {508, 166, 124, 42}, drawDragIcon)) {
    kit::paper(*this);
    // Larger screens show where the field ends, and with it the lines.
    art.line(1.5, stage::palette::rule).rect(-0.75, -0.75, sirka + 1.5, vyska + 1.5).noLine();
    MCpotencialy.alpha = 0.7;  // behind what lies on it
    MCramecek.x = sirka;
    drawPanel(MCramecek.art);
    drawBin(MCkos.art, {537, 276, 66, 112});
    for (Item* layer : {&MCpotencialy, &MCkrivkaE1, &MCkrivkaE2, &MCkrivkaFI1, &MCkrivkaFI2}) {
        layer->clip = stage::Rect{0, 0, sirka, vyska};
        layer->finger = stage::Finger::through;
    }
    drawSensor(MCsenzor.art, equipotentialColour);
    MCsenzor.handCursor = true;
    MCsenzor.visible = false;
    MCsenzor.onRelease = [this](auto&) { ekviUp(); };
    RYCHLOST = kit::onComputer();
    prepareButtons();
    addPresets();
    nastaveni();
    kit::addLogoButton(*this, 583, 348, 40);
}

// --- The panel

Film& ElectricField::addButton(const char* name, const stage::Rect& r,
                               void (*icon)(stage::Drawing&)) {
    Film& button = add<Film>(
        name, 2,
        [r, icon](stage::Drawing& art, int frame) {
            drawButton(art, r.width, r.height, frame == 2, icon);
        },
        false);
    button.moveTo(r.x, r.y);
    button.handCursor = true;
    return button;
}

void ElectricField::prepareButtons() {
    for (Kind* kind : {&electrons, &protons}) {
        kind->button.onPress = [this, kind](const stage::Touch& touch) {
            ukliditNaboje();
            endTools();
            kind->button.goTo(2);
            hold(create(*kind, touch.scene));
        };
    }
    tlacitkoE.onTap = [this](auto&) {
        map.ukazovatIntenzitu = !map.ukazovatIntenzitu;
        map.vypocitejIntenzitu(charges());
        tlacitkoE.goTo(map.ukazovatIntenzitu ? 2 : 1);
    };
    tlacitkoFI.onTap = [this](auto&) {
        map.ukazovatPotencial = !map.ukazovatPotencial;
        map.vypocitejPotencial(charges());
        tlacitkoFI.goTo(map.ukazovatPotencial ? 2 : 1);
    };
    MCrychlost.onTap = [this](auto&) {
        RYCHLOST = !RYCHLOST;
        MCrychlost.goTo(RYCHLOST ? 2 : 1);
    };
    tlacitkoE.goTo(2);
    tlacitkoFI.goTo(2);
    MCrychlost.goTo(RYCHLOST ? 2 : 1);
    tlacitkoE2.onTap = [this](auto&) { tlacitkoE2Klik(); };
    tlacitkoFI2.onTap = [this](auto&) { tlacitkoFI2Klik(); };
}

// Three buttons, each with a partner that takes its place and sets up the mirror image.
void ElectricField::addPresets() {
    constexpr double w = 38, h = 42;  // px
    for (std::size_t i = 0; i < presets.size(); ++i) {
        const Preset& preset = presets[i];
        auto& b = add<stage::Button>("priklad" + std::to_string(i + 1), "", w, h);
        presetButtons[i] = &b;
        b.moveTo(508 + double(i / 2) * (w + 5), 226);
        b.visible = i % 2 == 0;
        b.setLook([&preset](stage::Drawing& art, stage::ButtonState state) {
            drawButton(art, w, h, state == stage::ButtonState::pressed,
                       [&preset](stage::Drawing& icon) { drawPresetIcon(icon, preset); });
        });
        b.onTap = [this, i](auto&) { choosePreset(i); };
    }
}

void ElectricField::choosePreset(std::size_t i) {
    endTools();
    for (const Kind* kind : {&protons, &electrons}) {
        for (Particle* c : kind->particles) takeAway(*c);
    }
    const Preset& preset = presets[i];
    const double first = preset.hasRows ? krokE : y0, last = preset.hasRows ? vyska : y0;
    for (double y = first; y <= last; y += krokE) {
        create(preset.left > 0 ? protons : electrons, {x1, y});
        create(preset.right > 0 ? protons : electrons, {x2, y});
    }
    recompute();
    const std::size_t partner = i % 2 == 0 ? i + 1 : i - 1;
    presetButtons[i]->visible = false;
    presetButtons[partner]->visible = true;
}

// A proton and an electron, and the lines between them.
void ElectricField::nastaveni() {
    create(protons, {x2, y0});
    create(electrons, {x1, y0});
    recompute();
    constexpr double startRadius = 50;  // px around the electron, where its lines begin
    for (double x = x1 + polomer; x < x2; x += 20) vytvoritEkvipotencial({x, y0}, false);
    for (int angle = 0; angle < 360; angle += 20)
        udelejIndukci(Point{x1, y0} + stage::polar(startRadius, stage::radians(angle)));
    udelejIndukci({x2 + startRadius, y0});
}

// --- The charges

Charges ElectricField::charges() const {
    Charges all;
    for (const Kind* kind : {&electrons, &protons}) {
        for (const Particle* c : kind->particles) {
            if (c->visible && (c->x < sirka || c == inHand))
                all.push_back({c->place(), kind->sign});
        }
    }
    return all;
}

void ElectricField::recompute() {
    map.vypocitejIntenzitu(charges());
    map.vypocitejPotencial(charges());
}

// The first one that is hidden, or else a new one.
Particle& ElectricField::takeUnused(Kind& kind) {
    for (Particle* c : kind.particles) {
        if (!c->visible) return *c;
    }
    const int number = int(kind.particles.size());
    auto& c = MCcastice.add<Particle>(kind.itemName + std::to_string(number), kind.sign);
    c.handCursor = true;
    c.onPress = [this, &c](const stage::Touch& touch) {
        // A thumb's room lies around a small charge: there a tool in use goes on.
        const bool isBeside = distance(touch.at, {}) > polomer;
        if (isBeside && funkce != none)
            takeUpTool(touch.scene);
        else
            pickUp(c);
    };
    c.onMove = [this, &c](auto&) { drag(c); };
    c.onRelease = [this, &kind, &c](auto&) { putDown(kind, c); };
    kind.particles.push_back(&c);
    return c;
}

Particle& ElectricField::create(Kind& kind, Point place) {
    Particle& c = takeUnused(kind);
    c.moveTo(toLattice(place));
    c.visible = true;
    c.goTo(1);
    c.showCount(1);
    MCcastice.raise(c);
    odstranitStitkyFI();
    odstranitVektory();
    return c;
}

// It follows the finger, above everything else.
void ElectricField::hold(Particle& c) {
    inHand = &c;
    c.startDrag(rect, true);
    raise(MCcastice);
}

void ElectricField::letGo() {
    inHand->stopDrag();
    inHand = nullptr;
    setIndex(MCcastice, belowButtons);
}

// A placed charge is picked up again; those that lay with it stay.
void ElectricField::pickUp(Particle& c) {
    endTools();
    odstranitStitkyFI();
    odstranitVektory();
    const Point from = c.place();
    c.visible = false;
    prepocitejCastice(from);
    c.visible = true;
    c.showCount(1);
    MCcastice.raise(c);
    hold(c);
}

void ElectricField::drag(Particle& c) {
    if (&c != inHand) return;
    if (RYCHLOST) recompute();
    const stage::Rect bin = MCkos.bounds();
    const bool isOverBin = c.x > bin.x && c.x < bin.right() && c.y > bin.y && c.y < bin.bottom();
    c.goTo(isOverBin ? 2 : 1);
}

// On the field, at its edges too, it snaps to the lattice, and a charge of the other sign takes it
// away; over the bin it is gone. On the panel it waits for the next touch.
void ElectricField::putDown(Kind& kind, Particle& c) {
    if (&c != inHand) return;
    odstranitStitkyFI();
    odstranitVektory();
    if (c.x < sirka) {
        letGo();
        c.goTo(1);
        c.moveTo(toLattice({std::min(c.x, sirka - polomer), c.y}));
        for (Particle* other : opposite(kind).particles) {
            if (!other->visible || other->place() != c.place()) continue;
            takeAway(*other);
            takeAway(c);
            break;
        }
        prepocitejCastice(c.place());
    } else if (c.frame() == 2) {
        takeAway(c);
    } else {
        letGo();
        // Below the panel's buttons it couldn't be seen: it waits beside the bin.
        if (c.y < MCkos.bounds().y) c.moveTo(621, 310);
    }
    kind.button.goTo(1);
    recompute();
}

void ElectricField::takeAway(Particle& c) {
    if (&c == inHand) letGo();
    c.visible = false;
}

// Charges in one place show how many they are.
void ElectricField::prepocitejCastice(Point place) {
    for (const Kind* kind : {&protons, &electrons}) {
        std::vector<Particle*> together;
        for (Particle* c : kind->particles) {
            if (c->visible && c->place() == place) together.push_back(c);
        }
        for (Particle* c : together) c->showCount(int(together.size()));
    }
}

// Removes charges left hanging on the panel.
void ElectricField::ukliditNaboje() {
    for (const Kind* kind : {&electrons, &protons}) {
        for (Particle* c : kind->particles) {
            if (!c->visible || c->x < sirka) continue;
            takeAway(*c);
            recompute();
        }
    }
}

// --- Lines through any point

template <class Mark>
void removeEach(Item& parent) {
    for (int i = parent.count() - 1; i >= 0; --i) {
        if (dynamic_cast<Mark*>(&parent.child(i))) parent.remove(parent.child(i));
    }
}

void ElectricField::odstranitStitkyFI() {
    removeEach<CstitekFIpole>(MCefi);
    pocetStitkuFI = 0;
    MCkrivkaFI1.pen.clear();
    MCkrivkaFI2.pen.clear();
}

void ElectricField::odstranitVektory() {
    removeEach<CvektorEpole2>(MCefi);
    aktualniVektor = nullptr;
    pocetVektoruE2 = 0;
    MCkrivkaE1.pen.clear();
    MCkrivkaE2.pen.clear();
}

// Draws a line as far as it is near the field, and no finer than can be seen.
void drawLine(stage::Drawing& pen, const Line& line, stage::Colour colour) {
    constexpr double leastStep = 1.5;  // px
    pen.line(0.9, colour).moveTo(line.front());
    Point previous = line.front();
    for (const Point& p : line) {
        const bool isLast = &p == &line.back();
        if (stage::distance(previous, p) < leastStep && !isLast) continue;
        if (isNearField(p) || isNearField(previous))
            pen.lineTo(p);
        else
            pen.moveTo(p);
        previous = p;
    }
}

void ElectricField::udelejIndukci(Point from) {
    const Halves line = fieldLine(charges(), from);
    drawLine(MCkrivkaE1.pen, line.first, fieldLineColour);
    drawLine(MCkrivkaE2.pen, line.second, fieldLineColour);
}

void ElectricField::vytvoritEkvipotencial(Point from, bool withLabel) {
    const Halves line = equipotential(charges(), from);
    drawLine(MCkrivkaFI1.pen, line.first, equipotentialColour);
    drawLine(MCkrivkaFI2.pen, line.second, equipotentialColour);
    if (!withLabel) return;
    const Point place = line.first.front();
    const double v = rounded(zjistiPotencial(charges(), place) * map.labelScale(), 1);
    // The charges lie above the labels.
    const auto isUnderCharge = [place, all = charges()](double direction) {
        return std::any_of(all.begin(), all.end(), [&](const Charge& c) {
            const Point offset = c.place - place;
            return std::abs(offset.x - direction * labelLength / 2) < labelLength / 2 + polomer &&
                   std::abs(offset.y) < labelHeight / 2 + polomer;
        });
    };
    const bool toLeft = place.x > sirka - labelLength ||
                        (place.x > labelLength && isUnderCharge(1) && !isUnderCharge(-1));
    MCefi.add<CstitekFIpole>("CstitekFIpole" + std::to_string(pocetStitkuFI++), v, toLeft)
        .moveTo(place.x - (toLeft ? labelLength : 0), place.y);
}

// A charge, a preset or a tool that is taken ends what is in use. What followed the finger goes.
void ElectricField::endTools() {
    funkce = none;
    for (Film* button : {&tlacitkoE2, &tlacitkoFI2, &tlacitkoProton, &tlacitkoElektron})
        button->goTo(1);
    MCsenzor.stopDrag();
    MCsenzor.visible = false;
    if (aktualniVektor) MCefi.remove(*std::exchange(aktualniVektor, nullptr));
}

void ElectricField::takeUpTool(Point place) {
    Item& tool = funkce == fieldLines ? *aktualniVektor : MCsenzor;
    tool.moveTo(place);
    tool.startDrag(rect, true);
    indukceMove();
}

// The tool for lines of the field: an arrow follows the finger, stays where it is let go, and the
// next one follows.
void ElectricField::tlacitkoE2Klik() {
    const bool wasOn = funkce == fieldLines;
    ukliditNaboje();
    endTools();
    if (wasOn || charges().empty()) return;
    tlacitkoE2.goTo(2);
    funkce = fieldLines;
    addArrow(waitingPlace);
}

void ElectricField::addArrow(Point place) {
    aktualniVektor = &MCefi.add<CvektorEpole2>("CvektorEpole2" + std::to_string(pocetVektoruE2++));
    aktualniVektor->moveTo(place);
    MCefi.setIndex(*aktualniVektor, 0);  // below the others, so that its ring hides none of them
    aktualniVektor->handCursor = true;
    aktualniVektor->onMove = [this](auto&) { indukceMove(); };
    aktualniVektor->onRelease = [this](auto&) { indukceUp(); };
    aktualniVektor->startDrag(rect, true);
}

void ElectricField::indukceMove() {
    if (!aktualniVektor || aktualniVektor->x >= sirka) return;
    const Point f = zjistiIntenzitu(charges(), aktualniVektor->place());
    const double share =
        (std::hypot(f.x, f.y) - map.fieldRange.from) / (map.fieldRange.to - map.fieldRange.from);
    aktualniVektor->ukaz(4 + 96 * share, stage::degrees(std::atan2(f.y, f.x)) + 180);
    // Where there is no field it has no direction.
    aktualniVektor->MCcara.visible = aktualniVektor->MCsipka.visible = f != Point{};
}

void ElectricField::indukceUp() {
    CvektorEpole2& v = *aktualniVektor;
    const bool hasLine = zjistiIntenzitu(charges(), v.place()) != Point{} &&
                         !isNearCharge(charges(), v.place(), polomer + 1);
    if (v.x < sirka && !hasLine) return;
    v.stopDrag();
    v.onMove = v.onRelease = nullptr;
    v.handCursor = v.MCsenzor.visible = false;
    udelejIndukci(v.place());
    addArrow(v.place());
}

// The tool for lines of equal potential: a ring follows the finger.
void ElectricField::tlacitkoFI2Klik() {
    const bool wasOn = funkce == equipotentials;
    ukliditNaboje();
    endTools();
    if (wasOn || charges().empty()) return;
    tlacitkoFI2.goTo(2);
    funkce = equipotentials;
    MCsenzor.visible = true;
    MCsenzor.moveTo(waitingPlace);
    MCsenzor.startDrag(rect, true);
}

void ElectricField::ekviUp() {
    const Point place = MCsenzor.place();
    if (place.x < sirka && isNearCharge(charges(), place, polomer + 1)) return;
    vytvoritEkvipotencial(place, place.x < sirka);  // no label that the panel would cut
}

const stage::Registration here = stage::simulation<ElectricField>("elpole_pole");

}  // namespace
}  // namespace elpole_pole
