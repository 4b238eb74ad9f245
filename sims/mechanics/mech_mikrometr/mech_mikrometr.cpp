// A micrometer with a range of 25 mm: the user turns its thimble, sets its opening or lets it
// measure a nut, and reads it to a hundredth of a millimetre.
#include <array>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/store.h"
#include "sims/mechanics/mech_mikrometr/art.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_mikrometr {
namespace {

using stage::Item;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr double axisY = 100;   // px: of the spindle
constexpr double startX = 262;  // px: the thimble's edge when the jaws are closed
constexpr double pxPerMillimetre = 5;
constexpr double degreesPerMillimetre = 720;  // of the thimble
constexpr double scaleZero = 12;              // px on the sleeve's scale
constexpr double fullRange = 25;              // mm
constexpr double longMark = 13;               // px: each fifth one, up beside its number's foot
// Degrees: the thimble's turns from closed to wide open. Added to an angle they keep it positive.
constexpr double allTurns = fullRange * degreesPerMillimetre;
constexpr double pitch = 360.0 / 50;  // degrees from one line of the thimble to the next: 0.01 mm
// mm: widths of the nuts.
constexpr std::array<double, 7> MATKY{2.87, 5.46, 8.78, 11.43, 14.3, 18, 20.01};

struct View {  // where the instrument stands, and how large
    Point place;
    double scale;
};
constexpr View zacatek{{8, -16}, 1}, konec{{-384, -42}, 1.9};  // as a whole, and magnified

constexpr stage::Colour scaleColour = 0xFF00FF, thimbleColour = 0xFF0000;

class Micrometer : public stage::Module {
public:
    Micrometer();

private:
    void buildInstrument();  // frame, spindle, sleeve, thimble
    void buildScales();      // the sleeve's and the thimble's
    void drawCards();
    void addNuts();  // the nuts to choose from, and the way back without one
    void addControls();

    void posunMikro();              // the parts stand as the slider says
    void tocitDrzak(double angle);  // turns the thimble with its grips
    void knurl(Item& grip, double length, double radius, double angle);
    void vysledky();  // the reading
    void sliderChanged();
    void stepperChanged();
    void matkaKlik(int nut);  // this nut is to be measured
    void matkaNEKlik();       // no nut is to be measured any more
    void showTaken(std::optional<int> nut);
    void stepNut();
    void stepZoom();
    Item& addMark(const char* name, double length);
    Text& addTerm(const char* name, std::initializer_list<const char*> before, stage::Colour);

    enum Phase { opening, closing, finishing };
    double DELKA = 0;             // mm: the opening
    std::optional<int> MATKA;     // the nut that is being brought in
    Phase poziceMATKA = opening;  // what the jaws do for it
    bool ZVETSIT = false;         // magnified, or on the way to it
    bool animaceLUPA = false;     // the instrument grows or shrinks

    Item& MCmikrometr = add("MCmikrometr");
    Item& MCtelo2 = MCmikrometr.add("MCtelo2");    // the spindle
    Item& MCmatice = MCmikrometr.add("MCmatice");  // the nut in the jaws
    Item& frame = MCmikrometr.add("frame");
    Item& MCtelo = MCmikrometr.add("MCtelo");  // the thimble with its grips
    Item& MCdrzak1 = MCtelo.add("MCdrzak1");   // the grips
    Item& MCdrzak2 = MCtelo.add("MCdrzak2");
    Item& MCjezdec = MCtelo.add("MCjezdec");  // the thimble alone
    // What is read on the sleeve: numbers and marks, above the thimble, whose edge would hide the
    // mark on which it stands.
    Item& MCstupnice = MCmikrometr.add("MCstupnice");
    // A long mark or a short one, and a half's, below the line.
    Item& MCdilekVelky = addMark("MCdilekVelky", -longMark);
    Item& MCdilekMaly = addMark("MCdilekMaly", -5);
    Item& MCdilekMalyDolu = addMark("MCdilekMalyDolu", 5);

    Item& cards = add("cards");
    std::array<Item*, MATKY.size()> nuts;
    Item& MCMatkaNE = add("MCMatkaNE");  // takes the nut back
    kit::Equation sum{*this, 354, 248, {.size = 19}};
    Text& vysledek1 = addTerm("vysledek1", {}, scaleColour);             // whole millimetres
    Text& vysledek2 = addTerm("vysledek2", {"+"}, scaleColour);          // a half, or none
    Text& vysledek3 = addTerm("vysledek3", {"+", "0."}, thimbleColour);  // hundredths
    Text& vysledek = addTerm("vysledek", {"="}, palette::ink);           // their sum
    // Both set the opening.
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll", 240);
    stage::Stepper& MCciselnik = add<stage::Stepper>("MCciselnik", 126, 36);
    Item& MClupa = add("MClupa");  // magnifies the instrument
    stage::EveryFrame akceKresleni{*this, [this] {
                                       // The thumb doesn't run away from a finger on it.
                                       if (MATKA && !MCscroll.isPressed()) stepNut();
                                       if (animaceLUPA) stepZoom();
                                   }};
};

Item& Micrometer::addMark(const char* name, double length) {
    Item& item = MCstupnice.add(name);
    item.art.line(1.2, scaleColour).moveTo(0, 0).lineTo(0, length);
    return item;
}

Text& Micrometer::addTerm(const char* name, std::initializer_list<const char*> before,
                          stage::Colour colour) {
    sum.style.colour = palette::softInk;
    for (const char* sign : before) sum.write(sign);
    sum.style.colour = colour;
    return sum.field(name);
}

Micrometer::Micrometer() : Module(sceneSize) {
    kit::room(*this);
    buildInstrument();
    buildScales();
    drawCards();
    addNuts();
    addControls();
    kit::addLogoButton(*this, {.higher = 160});

    MCmatice.visible = false;
    posunMikro();
    akceKresleni.start();
}

void Micrometer::buildInstrument() {
    for (Item* part : {&MCtelo2, &frame, &MCstupnice, &MCtelo, &MCmatice}) part->y = axisY;
    art::drawSpindle(MCtelo2.art);
    art::drawSleeve(frame.art);
    art::drawFrame(frame.art);
    art::drawThimble(MCjezdec.art);
    art::drawGrip(MCdrzak1.art, art::grip1Length, art::grip1Radius);
    art::drawGrip(MCdrzak2.art, art::grip2Length, art::grip2Radius);
    MCdrzak1.x = art::thimbleLength;
    MCdrzak2.x = MCdrzak1.x + art::grip1Length;
    for (Item* part : {&MCjezdec, &MCdrzak1, &MCdrzak2}) part->add("MCpaprsek");
    MCtelo.x = startX;
    MCmikrometr.moveTo(zacatek.place);
}

void Micrometer::buildScales() {
    MCstupnice.x = startX - scaleZero;
    for (int mm = 0; mm <= fullRange; ++mm) {
        const double x = scaleZero + pxPerMillimetre * mm;
        const double sleeveX = MCstupnice.x + x;
        frame.art.line(0.6, palette::ink).moveTo(sleeveX, 0);
        frame.art.lineTo(sleeveX, mm % 5 ? -5 : -longMark);
        if (mm < fullRange) frame.art.moveTo(sleeveX + 2.5, 0).lineTo(sleeveX + 2.5, 5);
        if (mm % 5) continue;
        // A number stands left of its line: it is read just when the thimble's edge is there.
        const TextFormat format{.size = 11, .align = TextFormat::right};
        MCstupnice.add<Text>("MCcislo_" + std::to_string(mm), std::to_string(mm), format)
            .moveTo(x - 1, -21);
    }
    for (int k = 0; k < 50; k += 5) {
        const TextFormat format{.size = 13, .align = TextFormat::centre};
        Item& holder = MCjezdec.add("MCcislo_" + std::to_string(k));
        holder.x = 38;
        holder.add<Text>("number", std::to_string(k), format).y = -7.7;
    }
}

void Micrometer::drawCards() {
    stage::Drawing& ground = cards.art;
    ground.fill(palette::paper);
    ground.rect(-kit::beyond, 228, sceneSize.width + 2 * kit::beyond, kit::beyond).endFill();
    kit::card(ground, {8, 236, 322, 156});    // the nuts
    kit::card(ground, {338, 236, 294, 156});  // the reading and the controls
}

void Micrometer::addNuts() {
    constexpr double reduction = 0.55;  // of the nuts to choose from
    double x = 22;
    for (int i = 0; i < int(MATKY.size()); ++i) {
        const double width = pxPerMillimetre * MATKY[i] * reduction;
        if (i < 2) {  // the smallest ones have a pad for the finger
            Item& pad = add("tlacitko" + std::to_string(i));
            pad.art.fill(0, 0).rect(-13, -18, 26, 36).endFill();
            pad.moveTo(x + 13, 285);
            pad.handCursor = true;
            pad.onTap = [this, i](auto&) { matkaKlik(i); };
        }
        Item& nut = *(nuts[i] = &add("MCmatka" + std::to_string(i)));
        art::drawNut(nut.art, width);
        nut.moveTo(x + std::max(width, 26.0) / 2, 285);
        nut.handCursor = true;
        nut.onTap = [this, i](auto&) { matkaKlik(i); };
        x += std::max(width, 26.0) + 7;
    }

    // The button's sign: a nut goes back from the jaws to the others.
    stage::Drawing& back = MCMatkaNE.art;
    back.line(1, palette::rule).fill(palette::accentSoft).roundRect(0, 0, 78, 34, 8).endFill();
    stage::Drawing smallNut;
    art::drawNut(smallNut, 17);
    back.add(smallNut, stage::at(22, 17));
    back.line(2, palette::accent)
        .moveTo(42, 17)
        .lineTo(64, 17)
        .moveTo(58, 11)
        .lineTo(64, 17)
        .lineTo(58, 23)
        .noLine();
    MCMatkaNE.moveTo(130, 346);
    MCMatkaNE.handCursor = true;
    MCMatkaNE.onTap = [this](auto&) { matkaNEKlik(); };
    showTaken({});
}

void Micrometer::addControls() {
    MCciselnik.moveTo(354, 338);
    MCciselnik.setFormat({.size = 18});
    MCciselnik.setRange(0, fullRange, 0.01, 0);
    MCciselnik.onChange = [this](double) { stepperChanged(); };
    MCscroll.moveTo(365, 301);
    MCscroll.setRange(0, fullRange * degreesPerMillimetre, 0);
    MCscroll.onChange = [this](double) { sliderChanged(); };

    stage::Drawing& magnifier = MClupa.art;
    magnifier.fill(palette::accentSoft).roundRect(0, 0, 78, 36, 8).endFill();
    magnifier.line(4, palette::accent)
        .moveTo(43, 22)
        .lineTo(51, 29)
        .line(2, palette::accent)
        .fill(palette::card)
        .circle(37, 16, 9)
        .endFill()
        .noLine();
    MClupa.moveTo(538, 338);
    MClupa.handCursor = true;
    MClupa.onTap = [this](auto&) {
        ZVETSIT = !ZVETSIT;
        animaceLUPA = true;
    };
}

// --- The instrument

void Micrometer::posunMikro() {
    tocitDrzak(DELKA * degreesPerMillimetre);
    MCtelo.x = startX + pxPerMillimetre * DELKA;
    MCtelo2.x = pxPerMillimetre * DELKA;
    vysledky();
}

// A line at angle t of a cylinder's visible half lies at R cos t from its axis.
void Micrometer::knurl(Item& grip, double length, double radius, double angle) {
    constexpr double margin = 3;  // px: at both ends
    stage::Drawing& pen = grip.find("MCpaprsek")->pen;
    pen.clear();
    for (int k = 0; k <= 180; k += 20) {
        const double t = stage::radians(std::fmod(k + allTurns - angle, 180));
        pen.line({.width = 6 * std::sin(t),
                  .colour = 0x444444,
                  .alpha = 0.75,
                  .cap = stage::Cap::flat})
            .moveTo(margin, radius * std::cos(t))
            .lineTo(length - margin, radius * std::cos(t));
    }
}

void Micrometer::tocitDrzak(double angle) {
    knurl(MCdrzak1, art::grip1Length, art::grip1Radius, angle);
    knurl(MCdrzak2, art::grip2Length, art::grip2Radius, angle);

    for (int k = 0; k < 50; k += 5) {
        const double t = std::fmod(90 + pitch * k + allTurns - angle, 360);
        Item& number = *MCjezdec.find("MCcislo_" + std::to_string(k));
        number.visible = t >= 0 && t <= 180;
        number.y = art::thimbleRadius * std::cos(stage::radians(t));
        number.scaleY = std::sin(stage::radians(t));
        number.alpha = stage::share(number.scaleY, 0.4, 0.6);  // at the rim it is not to be read
    }

    stage::Drawing& pen = MCjezdec.find("MCpaprsek")->pen;
    pen.clear();
    for (int k = -12; k <= 12; ++k) {  // those in sight: half of all
        const double t = std::fmod(90 + pitch * k + allTurns - angle, 180),
                     c = std::cos(stage::radians(t));
        const bool atLine = t > 90 - pitch / 2 && t <= 90 + pitch / 2, isLong = k % 5 == 0;
        pen.line(1, atLine ? thimbleColour : 0x999999).moveTo(1, art::rimRadius * c);
        isLong ? pen.lineTo(26, art::thimbleRadius * c) : pen.lineTo(13, 35.5 * c);
    }
}

void Micrometer::vysledky() {
    const double v = MCciselnik.value();
    const int whole = int(std::floor(v));
    const bool isHalf = v - whole >= 0.5;  // the half millimetre's mark is seen
    const int hundredths = int(stage::rounded((v - whole) * 100)) - (isHalf ? 50 : 0);

    MCdilekVelky.visible = whole % 5 == 0;
    MCdilekMaly.visible = whole % 5 != 0;
    MCdilekVelky.x = MCdilekMaly.x = scaleZero + pxPerMillimetre * whole;
    MCdilekMalyDolu.visible = isHalf;
    MCdilekMalyDolu.x = scaleZero + pxPerMillimetre * (whole + 0.5);

    const auto tint = [](Item& number, bool isRead, stage::Colour colour) {
        number.colour = stage::ColourChange::tint(isRead ? colour : 0);
    };
    for (int k = 0; k <= 25; k += 5) {
        Item& number = *MCstupnice.find("MCcislo_" + std::to_string(k));
        number.visible = k <= whole;  // before its line is seen, it would stand at another one
        tint(number, k == whole, scaleColour);
    }
    for (int k = 0; k < 50; k += 5)
        tint(*MCjezdec.find("MCcislo_" + std::to_string(k)), k == hundredths, thimbleColour);

    vysledek1.setText(std::to_string(whole));
    vysledek2.setText(isHalf ? "0.5" : "0.0");
    vysledek3.setText((hundredths < 10 ? "0" : "") + std::to_string(hundredths));
    vysledek.setText(kit::dveDesetiny(v) + " mm");
    sum.lineUp();
}

// --- Controls

void Micrometer::sliderChanged() {
    // With a nut in them the jaws close on that.
    const double MINIMUM = MCciselnik.minimum() * degreesPerMillimetre;
    if (MCscroll.value() < MINIMUM) MCscroll.setValue(MINIMUM);
    DELKA = MCscroll.value() / degreesPerMillimetre;
    MCciselnik.setValue(DELKA);
    posunMikro();
}

void Micrometer::stepperChanged() {
    DELKA = MCciselnik.value();
    MCscroll.setValue(DELKA * degreesPerMillimetre);
    posunMikro();
}

void Micrometer::matkaKlik(int nut) {
    MATKA = nut;
    poziceMATKA = opening;
}

// A nut that is measured leaves its place pale; without one there is none to take back.
void Micrometer::showTaken(std::optional<int> nut) {
    constexpr double pale = 0.3;
    for (int i = 0; i < int(MATKY.size()); ++i) nuts[i]->alpha = nut == i ? pale : 1;
    MCMatkaNE.alpha = nut ? 1 : pale;
}

void Micrometer::matkaNEKlik() {
    showTaken({});
    MATKA.reset();
    MCciselnik.setMinimum(0);
    MCmatice.visible = false;
}

// --- Animations

// The jaws open, take the nut, and close on it in ever smaller steps.
void Micrometer::stepNut() {
    const double N = MATKY[*MATKA];
    double v = MCciselnik.value();
    switch (poziceMATKA) {
        case opening:
            v = std::min(v + 1, fullRange);
            if (v >= N + 1) {
                poziceMATKA = closing;
                MCmatice.art.clear();
                art::drawNut(MCmatice.art, pxPerMillimetre * N);
                MCmatice.x = art::anvilX + pxPerMillimetre * N / 2;
                MCmatice.visible = true;
                showTaken(MATKA);
                MCciselnik.setMinimum(N);
            }
            break;
        case closing:
            if (v > N + 1)
                v -= 1;
            else if (v > N + 0.2)
                v -= 0.1;
            else if (v > N)
                v -= 0.01;
            else
                poziceMATKA = finishing;
            break;
        case finishing:
            v = N;
            MATKA.reset();
            break;
    }
    MCciselnik.setValue(v);
    stepperChanged();
}

// A tenth of the way with each frame, and the rest at once when it is short.
void Micrometer::stepZoom() {
    constexpr double shortestStep = 2;  // px
    const View& target = ZVETSIT ? konec : zacatek;
    const Point remaining = target.place - MCmikrometr.place();
    if (std::abs(remaining.x) / 10 > shortestStep) {
        MCmikrometr.moveTo(MCmikrometr.place() + remaining * 0.1);
        MCmikrometr.setScale(MCmikrometr.scaleX + (target.scale - MCmikrometr.scaleX) / 10);
    } else {
        MCmikrometr.moveTo(target.place);
        MCmikrometr.setScale(target.scale);
        animaceLUPA = false;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Micrometer>("mech_mikrometr");

}  // namespace mech_mikrometr
