// A vernier caliper: the user drags its slide and reads it, the parts of the reading shown in red.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/mechanics/mech_posuvka/art.h"
#include "sims/mechanics/mech_posuvka/reading.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_posuvka {
namespace {

using stage::Item;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 1280, .height = 800};
constexpr int numberCount = 16;  // on the main scale: 0, 10, ... 150
// A number of the main scale, and the one that is read.
const TextFormat formatFalse{.size = 42, .colour = 0, .align = TextFormat::centre};
const TextFormat formatTrue{
    .size = 42, .colour = 0xFF0000, .bold = true, .align = TextFormat::centre};

class Caliper : public stage::Module {
public:
    Caliper();

private:
    Item& addLine(const char* name, double length);
    Item& addPointer(const char* name, bool pointsUp);
    Text& addTerm(const char* name, const char* sign, stage::Colour);
    void zmena();             // slide, red lines and readout follow its displacement
    void sliderChanged1();    // the zoom
    double caliperX() const;  // px: where the whole vernier can be seen
    void glide();             // a step of the way there

    double POSUNUTO = 0;  // px: the slide's displacement

    Item& MCposuvka = add("MCposuvka");  // the caliper
    Item& beam = MCposuvka.add("beam");
    std::array<Text*, numberCount> numbers;
    // The line that is read on the main scale, in red: a long, a medium or a short one.
    Item& MC_velky_dilek_red = addLine("MC_velky_dilek_red", -art::longLine);
    Item& MC_stredni_dilek_red = addLine("MC_stredni_dilek_red", -art::mediumLine);
    Item& MC_maly_dilek_red = addLine("MC_maly_dilek_red", -art::shortLine);
    Item& MCnonius_nad = MCposuvka.add("MCnonius_nad");  // the slide above the scale,
    Item& MCnonius_pod = MCposuvka.add("MCnonius_pod");  // and below it, with the vernier
    // The line that is read on the vernier: a long or a short one.
    Item& MC_velky_nonius = addLine("MC_velky_nonius", art::longVernierLine);
    Item& MC_maly_nonius = addLine("MC_maly_nonius", art::shortVernierLine);
    // Pointers to the lines that are read.
    Item& MCukazovatko1 = addPointer("MCukazovatko1", false);
    Item& MCukazovatko2 = addPointer("MCukazovatko2", true);
    Item& MCvoditko = MCposuvka.add("MCvoditko");  // the slide's handle

    Item& card = add("card");
    kit::Equation sum{*this, 566, 36, {.size = 40}};
    // Tens, units, hundredths, and their sum.
    Text& vysledek1 = addTerm("vysledek1", "", palette::halt);
    Text& vysledek2 = addTerm("vysledek2", "+", palette::halt);
    Text& vysledek3 = addTerm("vysledek3", "+", palette::halt);
    Text& vysledek = addTerm("vysledek", "=", palette::ink);
    Item& magnifier = add("lupa");
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 250);  // the zoom
    stage::EveryFrame gliding{*this, [this] { glide(); }};
};

constexpr stage::Point handlePlace{62, 210};  // on the moving jaw

Item& Caliper::addLine(const char* name, double length) {
    Item& item = MCposuvka.add(name);
    item.art.line(5, 0xFF0000).moveTo(0, 0).lineTo(0, length);
    return item;
}

Item& Caliper::addPointer(const char* name, bool pointsUp) {
    Item& item = MCposuvka.add(name);
    item.y = pointsUp ? 62 : -84;
    art::drawPointer(item.art, pointsUp);
    item.add<Text>(
            "vysledek", "",
            TextFormat{
                .size = 38, .colour = palette::halt, .bold = true, .align = TextFormat::centre})
        .y = pointsUp ? 96 : -140;
    return item;
}

Text& Caliper::addTerm(const char* name, const char* sign, stage::Colour colour) {
    sum.style.colour = palette::softInk;
    if (*sign) sum.write(sign);
    sum.style.colour = colour;
    return sum.field(name);
}

Caliper::Caliper() : Module(sceneSize) {
    kit::room(*this);
    art::drawBeam(beam.art);
    art::drawUpperSlide(MCnonius_nad.art);
    art::drawLowerSlide(MCnonius_pod.art);
    kit::handle(MCvoditko.art, kit::Ways::aside);
    for (int i = 0; i < numberCount; ++i) {
        numbers[i] = &MCposuvka.add<Text>("stupnice_" + std::to_string(10 * i),
                                          std::to_string(10 * i), formatFalse);
        numbers[i]->moveTo(art::zeroX + 10 * i * pomer, -136);
    }
    for (Text* number : numbers) MCposuvka.setIndex(*number, 1);  // under the slide
    MCposuvka.y = 400;

    kit::card(card.art, {540, 20, 630, 80});
    sum.write("[mm]");
    kit::card(magnifier.art, {0, 0, 460, 90});
    for (const double x : {32.0, 416.0}) {  // a small and a large magnifying glass
        const double r = x < 100 ? 9 : 14;
        magnifier.art.line(r * 0.45, palette::accent)
            .moveTo(x + r * 0.6, 45 + r * 0.6)
            .lineTo(x + r * 1.5, 45 + r * 1.5);
        magnifier.art.line(r * 0.22, palette::accent)
            .fill(palette::accentSoft)
            .circle(x, 45, r)
            .endFill();
    }
    magnifier.moveTo(780, 690);

    MCscroll1.moveTo(870, 732);
    MCscroll1.setRange(400, 1000, 1000);
    MCscroll1.setThumb(60);
    MCscroll1.onChange = [this](double) { sliderChanged1(); };

    MCvoditko.moveTo(handlePlace);
    for (Item* item : {&MCvoditko, &MCnonius_nad, &MCnonius_pod}) {  // the slide itself, too
        item->handCursor = true;
        item->onPress = [this](auto&) {
            MCvoditko.startDrag(stage::Rect{handlePlace.x, handlePlace.y, travel, 0});
            gliding.stop();
        };
    }
    MCvoditko.onMove = [this](auto&) {
        if (!MCvoditko.isDragged()) return;
        POSUNUTO = MCvoditko.x - handlePlace.x;
        zmena();
    };
    MCvoditko.onRelease = [this](auto&) {
        MCvoditko.stopDrag();
        MCvoditko.x = handlePlace.x + POSUNUTO;
        zmena();
        gliding.start();
    };
    sliderChanged1();
    zmena();
}

void Caliper::zmena() {
    const Reading reading = read(POSUNUTO);
    const int mm = reading.millimetres, hundredths = reading.hundredths;
    MCnonius_pod.x = MCnonius_nad.x = POSUNUTO;

    for (int i = 0; i < numberCount; ++i) {
        const bool isRead = i == std::min(mm / 10, numberCount - 1);
        numbers[i]->setFormat(isRead ? formatTrue : formatFalse);
    }
    MC_velky_dilek_red.visible = mm % 10 == 0;
    MC_stredni_dilek_red.visible = mm % 10 == 5;
    MC_maly_dilek_red.visible = mm % 5 != 0;
    MC_velky_nonius.visible = hundredths % 10 == 0;
    MC_maly_nonius.visible = hundredths % 10 != 0;

    const double onScale = art::zeroX + pomer * mm,
                 onVernier = art::zeroX + POSUNUTO + pomer * vernierStep * hundredths / 5;
    for (Item* item :
         {&MC_velky_dilek_red, &MC_stredni_dilek_red, &MC_maly_dilek_red, &MCukazovatko1})
        item->x = onScale;
    for (Item* item : {&MC_velky_nonius, &MC_maly_nonius, &MCukazovatko2}) item->x = onVernier;
    MCukazovatko2.pen.clear();  // a line without a number is joined to its pointer
    if (hundredths % 10) MCukazovatko2.pen.line(3, palette::halt).moveTo(0, -22).lineTo(0, 36);

    const std::string fraction = kit::dveDesetiny(hundredths / 100.0),
                      units = std::to_string(reading.units());
    MCukazovatko1.get<Text>("vysledek").setText(units);
    MCukazovatko2.get<Text>("vysledek").setText(fraction);
    vysledek1.setText(std::to_string(reading.tens()));
    vysledek2.setText(units);
    vysledek3.setText(fraction);
    vysledek.setText(kit::dveDesetiny((100 * mm + hundredths) / 100.0));
    sum.lineUp();
}

void Caliper::sliderChanged1() {
    constexpr double handleSize = 3;  // on the screen, at any zoom
    const double scale = stage::rounded(MCscroll1.value() / 1000, 5);
    MCposuvka.setScale(scale);
    MCvoditko.setScale(handleSize / scale);
    MCposuvka.x = caliperX();
}

// The caliper stands at the left until its slide would leave the picture at the right.
double Caliper::caliperX() const {
    constexpr double leftX = 12, rightX = 1256;  // px: of the beam's start; the slide's limit
    const double scale = MCposuvka.scaleX;
    return std::min(leftX - scale * art::beamStart, rightX - scale * (art::slideEnd + POSUNUTO));
}

void Caliper::glide() {
    const double left = caliperX() - MCposuvka.x;
    if (std::abs(left) > 1) {
        MCposuvka.x += 0.25 * left;
    } else {
        MCposuvka.x = caliperX();
        gliding.stop();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Caliper>("mech_posuvka");

}  // namespace mech_posuvka
