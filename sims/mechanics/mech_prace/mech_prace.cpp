// Work: a hand pulls a loaded truck through a spring balance. The balance holds a pen, so the truck
// itself draws the force over its way, and the area under that line is the work.
#include <algorithm>
#include <optional>

#include "common/arrow.h"
#include "common/art.h"
#include "common/readout.h"
#include "sims/mechanics/mech_prace/picture.h"
#include "stage/numbers.h"

namespace mech_prace {
namespace {

using stage::Item;
using stage::rounded;
namespace palette = stage::palette;

constexpr double VLEVO = 214, VPRAVO = 980;  // px: the hand's way
constexpr double letGoX = VLEVO + 100;       // px: a hand that halts to the right of it lets go
constexpr double ROZDIL_TRUCK_PERO = 69;     // px from the pen to the truck's origin
constexpr double fromRuler = 44.15;          // px from the ruler to the truck's origin
constexpr double cordLength = 127;           // px: the truck is never farther behind the hand
constexpr unsigned movesPerStep = 6;         // moves of the finger in a step of the pull
constexpr double longestStep = 30;           // px: of a quick finger
constexpr double headLength = 20;            // px: of the force's arrow

constexpr double logScale = sizes.smallest / 12;  // the log is shown larger than it is written

class Work : public stage::Module {
public:
    Work();

private:
    void addGraph();
    void addReadouts();
    struct Control {
        Item *thumb, *track;
        double share() const { return (thumb->x - track->x) / track->width(); }  // 0 to 1
    };
    Control addControl(const char* thumb, const char* track, double x, double share,
                       void (Work::*change)());
    void addHand();

    void zmenaMCG();                  // the load's slider has moved,
    void zmenaMCf();                  // or the friction's
    void zmena_hmotnosti(double kg);  // loads the truck
    void start_tahu();                // the pull: back to its start,
    void tahneme();                   // a step of it,
    void stop_tahu();                 // its end
    void pocitej_praci();             // adds up the work so far
    void mouseDOWN_Ruka();            // the finger on the hand
    void mouseMOVE_Ruka();
    void mouseUP_Ruka();
    void showForce();
    void showPull();  // who pulls, and the cord up to his hands
    void placeRuler() { MCpravitko.x = MCtruck.x - fromRuler; }

    Settings settings;
    std::optional<Settings> pulledWith;  // at the last start of a pull
    Measurement measurement;
    double NATAZENI = 0;      // px: the spring's extension
    double POZICE_X = VLEVO;  // px: the hand, a step before
    bool POPRVE = true;       // the truck has not started yet
    unsigned pocitadlo = 0;   // moves of the finger since that step

    Item& graph = add("graph");
    Item& MCcaraFt = add("MCcaraFt");  // the friction force
    Truck& MCtruck = add<Truck>("MCtruck");
    Item& steps = add("steps");            // the steps' strips and numbers
    Item& MCmereni = add("MCmereni");      // never shown
    Item& MCruka = add("MCruka");          // who pulls
    Item& MCpravitko = add("MCpravitko");  // the ruler; it may be put down where he stands
    stage::Text& text_Fmax = MCpravitko.add<stage::Text>("text_Fmax");
    stage::Text& text_Fmax2 = MCpravitko.add<stage::Text>("text_Fmax2");
    Item& pullArrow = add("pullArrow");  // where to pull, until it is first taken
    stage::Text *text_m, *text_FNG, *text_f, *text_Ft, *text_Sila, *text_W;
    // The force as an arrow: its shaft and its head.
    Item& MCfrovny = add("MCfrovny");
    Item& MCcara = MCfrovny.add("MCcara");
    Item& MCsipka = MCfrovny.add("MCsipka");
    Log& MCtabule = add<Log>("MCtabule", 696 / logScale, 244 / logScale);
    Item& law = add("law");  // stands in the log's place until that has its first step
    Control load, friction;
};

Work::Work() : Module(sceneSize) {
    kit::room(*this, roadY);
    addGraph();
    addReadouts();
    friction = addControl("MCf", "MCposuvnikf", 586, 0.5, &Work::zmenaMCf);
    load = addControl("MCG", "MCposuvnikG", 44, 0.09, &Work::zmenaMCG);
    addHand();
    zmenaMCf();
}

void Work::addGraph() {
    drawGraph(graph.art);
    for (int i = 0; i <= 9; ++i) {
        Item& axis = graph.add(i < 9 ? "MCosaY" + std::to_string(i) : "MCposledniY");
        axis.moveTo(PERO_X + metre * i, PERO_Y);
        axis.art.line(i == 0 ? sizes.outline : kit::thin, i == 0 ? palette::ink : palette::rule);
        axis.art.moveTo(0, 0).lineTo(0, -MAXIMUM);
    }
    drawFrictionLine(MCcaraFt.art);

    drawRuler(MCpravitko.art);
    MCpravitko.y = PERO_Y;
    for (auto [text, y] : {std::pair{&text_Fmax, -MAXIMUM}, {&text_Fmax2, -MAXIMUM / 2}}) {
        text->setFormat({.size = sizes.smallest, .colour = palette::ink, .bold = true});
        text->moveTo(25, y - 11);
    }
    MCpravitko.handCursor = true;
    MCpravitko.onPress = [this](auto&) {
        const Item &first = *graph.child("MCosaY0"), &last = *graph.child("MCposledniY");
        MCpravitko.startDrag(
            stage::Rect{first.x - MCpravitko.width(), MCpravitko.y, last.x - first.x, 0});
    };
    MCpravitko.onRelease = [this](auto&) { MCpravitko.stopDrag(); };
}

void Work::addReadouts() {
    kit::card(art, {20, 16, 330, 196}, sizes.corner);
    kit::card(art, {20, 584, 530, 48}, sizes.corner);
    kit::card(art, {562, 584, 538, 48}, sizes.corner);

    // The fields hold "= 30.0 N"; the quantity's symbol stands before them.
    const struct {
        stage::Text*& text;
        const char *name, *symbol;
        stage::Colour colour;
        double x, y;  // px
    } readouts[] = {{text_m, "text_m", "m", palette::ink, 388, 592},
                    {text_f, "text_f", "f =", palette::ink, 950, 592},
                    {text_FNG, "text_FNG", "F_G", palette::ink, 40, 24},
                    {text_Ft, "text_Ft", "F_t", frictionColour, 40, 61},
                    {text_Sila, "text_Sila", "F", palette::force, 40, 98},
                    {text_W, "text_W", "W", workColour, 40, 167}};
    for (const auto& r : readouts) {
        const double width = stage::formulaWidth(r.symbol, sizes.readout);
        art.add(stage::formula(r.symbol, sizes.readout, r.colour), stage::at(r.x, r.y));
        r.text = &add<stage::Text>(r.name);
        r.text->setFormat({.size = sizes.readout, .colour = r.colour});
        r.text->moveTo(r.x + width + 6, r.y);
    }
    MCfrovny.moveTo(40, 150);
    kit::arrowHead(MCsipka.art, palette::force, 0, headLength);

    MCtabule.moveTo(366, 16);
    MCtabule.setScale(logScale);
    MCtabule.setFormat({.size = 12, .colour = 0x0000FF, .face = "Courier New"});
    MCtabule.visible = false;
    drawLaw(law.art);
    law.moveTo(500, 180);
    law.setScale(0.88);
    law.finger = stage::Finger::through;
}

// A thumb on its track, at this share of it from 0 to 1.
Work::Control Work::addControl(const char* thumbName, const char* trackName, double x, double share,
                               void (Work::*change)()) {
    Item& track = add(trackName);
    track.moveTo(x, 608 - sizes.thumb / 4);
    drawTrack(track.art);
    Item& thumb = add(thumbName);
    drawThumb(thumb.art);
    const double y = track.y + thumb.height() / 4;
    thumb.moveTo(x + share * track.width(), y);
    thumb.handCursor = true;
    thumb.onPress = [&thumb, &track, y](auto&) {
        thumb.startDrag(stage::Rect{track.x, y, track.width(), 0});
    };
    thumb.onMove = [this, &thumb, change](auto&) {
        if (thumb.isDragged()) (this->*change)();
    };
    thumb.onRelease = [&thumb](auto&) { thumb.stopDrag(); };
    return {&thumb, &track};
}

void Work::addHand() {
    MCruka.moveTo(VLEVO, roadY + fistsY);
    MCruka.handCursor = true;
    // It is no force, so not red.
    kit::arrow(pullArrow.art, {0, 0}, {84, 0}, palette::softInk, sizes.curve * 2);
    pullArrow.moveTo(VLEVO + 188, PERO_Y - 15);  // between the graph's two lines
    pullArrow.finger = stage::Finger::through;
    MCruka.onPress = [this](auto&) { mouseDOWN_Ruka(); };
    MCruka.onMove = [this](auto&) {
        if (MCruka.isDragged()) mouseMOVE_Ruka();
    };
    MCruka.onRelease = [this](auto&) {
        if (MCruka.isDragged()) mouseUP_Ruka();
    };
    MCruka.onLeave = [this](const stage::Touch& touch) {
        // Sent back to the start, he follows the finger from afar.
        if (MCruka.isDragged() && touch.down && !POPRVE) mouseUP_Ruka();
    };
}

// --- Settings

void Work::zmenaMCG() { zmena_hmotnosti(99 * load.share() + 1); }

void Work::zmenaMCf() {
    const double p = friction.share();
    MCtruck.MChranol.alpha = 0.6 * p + 0.4;
    settings.f = rounded(0.4 * p + 0.1, 1);
    kit::setReadout(*text_f, zaokrouhlit(settings.f, 2));
    zmenaMCG();
}

void Work::zmena_hmotnosti(double kg) {
    settings.setMass(kg);
    MCtruck.load(kg);
    if (settings == pulledWith) return;  // a touch that changes nothing leaves the last pull
    pulledWith = settings;
    const Settings& s = settings;
    kit::setReadout(*text_m, "= " + stage::text(s.m) + " kg");
    kit::setReadout(*text_FNG, "= " + zaokrouhlit(s.weight(), 0) + " N");
    kit::setReadout(*text_Ft, "= " + zaokrouhlit(s.Ft, 1) + " N");
    const int decimals = s.Ft < 10 ? 1 : 0;
    text_Fmax.setText(zaokrouhlit(s.Fmax, decimals) + " N");
    text_Fmax2.setText(zaokrouhlit(s.Fmax / 2, decimals) + " N");
    MCcaraFt.y = PERO_Y - s.ROZJEDE;
    MCtruck.MCsilomer.setRange(s.Fmax);
    start_tahu();
}

// --- The pull

void Work::start_tahu() {
    MCruka.x = MCtruck.x = POZICE_X = VLEVO;
    POPRVE = true;
    NATAZENI = 0;
    pocitadlo = 0;
    measurement.start();
    steps.removeAll();
    MCmereni.visible = false;
    kit::setReadout(*text_W, "= 0.0 J");
    kit::setReadout(*text_Sila, "= 0 N");
    MCfrovny.visible = false;
    placeRuler();
    showPull();
}

void Work::tahneme() {
    pocitadlo = 0;
    if (!POPRVE && MCruka.x <= POZICE_X) {
        if (MCruka.x > letGoX) mouseUP_Ruka();  // the step ends with a slack spring
        MCruka.x = POZICE_X;
    }
    const double before = NATAZENI;
    NATAZENI = settings.pulled(before, MCruka.x - POZICE_X);
    POZICE_X = MCruka.x;

    if (POPRVE && NATAZENI > settings.ROZJEDE) {
        POPRVE = false;  // the truck starts with the next step
    } else {
        if (POPRVE)
            MCtruck.turnReels(NATAZENI - before);
        else
            MCtruck.roll(MCruka.x - NATAZENI);
        MCtruck.MCsilomer.extend(NATAZENI);
        pocitej_praci();
    }
    showForce();
    placeRuler();
}

void Work::showForce() {
    const double tenths = rounded(settings.Fmax * NATAZENI * 10 / MAXIMUM);
    kit::setReadout(*text_Sila, "= " + oddelit_tisice(tenths / 10) + " N");
    const double length = 2 * NATAZENI;
    MCfrovny.visible = true;
    MCcara.pen.clear();
    kit::arrowLine(MCcara.pen, {}, {length, 0}, palette::force, 5, headLength);
    MCsipka.x = length;
    MCsipka.setScale(std::min(length / headLength, 1.0));
}

void Work::showPull() {
    MCtruck.drawCord(MCruka.x);
    MCruka.pen.clear();
    // A finger that strays above his head or below his feet still holds him.
    if (MCruka.isDragged()) MCruka.pen.fill(0, 0).rect(90, -220, 120, 400).endFill();
    // Where the scene ends he stands upright: there is no room behind him.
    drawPuller(MCruka.pen, 13 * stage::share(MCruka.x, VPRAVO, VPRAVO - 50));
}

// The spring relaxes and draws the truck on.
void Work::stop_tahu() {
    MCruka.x = MCtruck.x = MCtruck.x + NATAZENI;
    NATAZENI = 0;
    MCtruck.MCsilomer.extend(0);
    pocitej_praci();
    placeRuler();
    kit::setReadout(*text_Sila, "= 0 N");
    MCfrovny.visible = false;
    MCtabule.setMarkup(measurement.text());
    MCtabule.showLast(measurement.lastStep().number);  // its total is what stands beside the log
    law.visible = measurement.text().empty();
    MCtabule.visible = !law.visible;
}

void Work::pocitej_praci() {
    const double x = MCtruck.x - ROZDIL_TRUCK_PERO, y = PERO_Y - NATAZENI;
    if (!measurement.measure(settings, x, y, settings.force(NATAZENI), !POPRVE)) return;
    drawStep(steps, measurement.lastStep());
    kit::setReadout(*text_W, "= " + oddelit_tisice(measurement.work()) + " J");
}

void Work::mouseDOWN_Ruka() {
    pullArrow.visible = false;
    start_tahu();
    MCruka.startDrag(stage::Rect{VLEVO, MCruka.y, VPRAVO - VLEVO, 0});
}

void Work::mouseMOVE_Ruka() {
    // However few moves tell of a quick pull, its steps are the same.
    const double finger = MCruka.x;
    ++pocitadlo;
    while (finger - POZICE_X >= longestStep) {
        MCruka.x = POZICE_X + longestStep;
        tahneme();
    }
    MCruka.x = finger;
    if (pocitadlo == movesPerStep) tahneme();
    MCtruck.x = std::max(MCtruck.x, MCruka.x - cordLength);
    showPull();
    placeRuler();
}

void Work::mouseUP_Ruka() {
    MCruka.stopDrag();
    stop_tahu();
    showPull();
}

const stage::Registration here = stage::simulation<Work>("mech_prace");

}  // namespace
}  // namespace mech_prace
