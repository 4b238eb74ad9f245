// A wave in the stands: each column of spectators does what its neighbour did a moment before.
#include <algorithm>
#include <cmath>
#include <random>

#include "common/art.h"
#include "common/colours.h"
#include "common/language_route.h"
#include "common/noise.h"
#include "common/run_buttons.h"
#include "sims/waves/kv_vlneni/fan.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace kv_vlneni {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 10};  // slow enough to follow one spectator
// px: the spectators stand between (Gx, Gy) and (MaxX, MaxY).
constexpr unsigned MaxX = 620, MaxY = 300, Gx = 20, Gy = 30;
constexpr int mostColumns = 20, mostRows = 6;  // more would be a heap without a wave
constexpr double far = 3000;                   // px
constexpr double pitchY = 306;                 // y at which the pitch begins
constexpr stage::Colour concrete = 0xCCD5DE;
constexpr int period = 8;  // ticks of a standing wave

struct Hodiny : stage::Item {  // counts ticks
    int cas = 0;
};

// What a spectator does in a standing wave on each tick, by the start of its column. m: it takes
// the middle pose, b: the one before, a: the one after; < and >: a frame back or on; .: nothing.
constexpr const char* standingSteps[period] = {"mmmmm", "..b.a", ".<<>>", ".>><<",
                                               "mmmmm", "..a.b", ".>><<", ".<<>>"};
constexpr int columnStarts[period] = {4, 1, 2, 3, 2, 1, 4, 5};  // by the column's number modulo 8

class StadiumWave : public stage::Module {
public:
    StadiumWave();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void setUp();
    void drawStand();
    void addControls();
    void Nastaveni();    // begins anew
    void vytvor();       // makes the spectators
    void zrus();         // removes them
    void barva();        // colours them
    void rozestupy_x();  // how far apart they can be
    void rozestupy_y();
    void rozestupy();  // places them
    void drawSeats();
    void spustit();    // lets the wave run from its beginning
    void kresleni();   // a step of it
    void fandeni();    // of a travelling one
    void stojate();    // of a standing one
    void ZapniZvuk();  // as its box says
    unsigned Gpocetx() const { return unsigned(PocetX.value()); }  // columns
    unsigned Gpocety() const { return unsigned(PocetY.value()); }  // rows
    double Grozestupx() const { return faderH.value(); }           // px
    double Grozestupy() const { return faderV.value(); }
    const char* restLabel() const { return Typ_vlneni.selected() == 1 ? "po1" : "pr1"; }

    bool Gstav = false;              // the wave runs
    double pGx = 0, pGy = 0;         // px: where the upper left spectator stands
    std::vector<CFan*> poleObjektu;  // column by column

    Hodiny& clock = add<Hodiny>("Hodiny");  // since the wave began
    Item &seats = add("seats"), &panel = add("panel");
    stage::Stepper& PocetX = add<stage::Stepper>("PocetX", 100, 32);  // how many columns
    stage::Stepper& PocetY = add<stage::Stepper>("PocetY", 100, 32);  // how many rows
    stage::Slider& faderH = add<stage::Slider>("faderH", 78);      // how far apart the columns are
    stage::Slider& faderV = add<stage::Slider>("faderV", 78);      // how far apart the rows are
    stage::CheckBox& Cstojate = add<stage::CheckBox>("Cstojate");  // it is a standing wave
    stage::CheckBox& Czvuk = add<stage::CheckBox>("Czvuk");        // the crowd is heard
    // Transverse or longitudinal.
    stage::ComboBox& Typ_vlneni = add<stage::ComboBox>("Typ_vlneni", 224, 32);
    stage::Button& Bplay = kit::addRunButton(*this, "Bplay", kit::Run::go, 8, 338, 38);
    stage::Button& Bpause = kit::addRunButton(*this, "Bpause", kit::Run::step, 50, 338, 38);
    stage::Button& Bstop = kit::addRunButton(*this, "Bstop", kit::Run::reset, 92, 338, 38);
    stage::Sound zvuk;  // the crowd
    kit::LanguageRoute language{
        *this, {"sound", "standing_waves", "longitudinal_wave", "transverse_wave"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (Gstav) kresleni();
                                   }};
};

StadiumWave::StadiumWave() : Module(sceneSize, 2), zvuk("zvuk", kit::noiseSound(kit::crowd)) {
    drawStand();
    addControls();
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

// Concrete, and the pitch in front.
void StadiumWave::drawStand() {
    const auto fillStrip = [&](double y, double height) {
        backdrop.rect(-far, y, 2 * far, height).endFill();
    };
    backdrop.fill(concrete);
    fillStrip(-far, far + pitchY);
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x6FA84F}, {1, 0x55903B}}, .box = {0, pitchY, 640, 94}, .turn = 90});
    fillStrip(pitchY, far);
    backdrop.fill(0xFFFFFF, 0.8);
    fillStrip(310, 2);
}

void StadiumWave::addControls() {
    kit::card(panel.art, {136, 316, 498, 80});
    // For how many columns or rows there are, or for how far apart they are.
    const auto addSign = [this](double x, double y, bool ofColumns, bool isSpacing) {
        stage::Drawing sign;
        sign.fill(palette::softInk);
        for (double k : isSpacing ? std::vector<double>{-9, 6} : std::vector<double>{-8, -1.5, 5})
            ofColumns ? sign.roundRect(k, -8, 3, 16, 1) : sign.roundRect(-8, k, 16, 3, 1);
        sign.endFill();
        if (isSpacing) {
            sign.line(1.5, palette::accent);
            ofColumns ? sign.moveTo(-4, 0).lineTo(4, 0) : sign.moveTo(0, -4).lineTo(0, 4);
        }
        panel.art.add(sign, stage::at(x, y));
    };
    addSign(152, 337, true, false);
    addSign(152, 375, false, false);
    addSign(280, 337, true, true);
    addSign(280, 375, false, true);
    PocetX.moveTo(166, 321);
    PocetY.moveTo(166, 359);
    faderH.moveTo(306, 337);
    faderV.moveTo(306, 375);
    Typ_vlneni.moveTo(402, 321);
    Cstojate.moveTo(402, 362);
    panel.art.fill(0x3D4A58).roundRect(541, 358, 88, 34, 7).endFill();
    Czvuk.moveTo(545, 362);
}

void StadiumWave::setUp() {
    akceKresleni.start();
    kit::ringWhile(Bplay, [this] { return Gstav; });
    Bplay.onTap = [this](auto&) { spustit(); };
    Bstop.onTap = [this](auto&) { Gstav = false; };
    Bpause.onTap = [this](auto&) {
        Gstav = false;
        kresleni();
    };

    constexpr double labelWidth = 100;  // px, beside a box
    stage::TextFormat format =
        stage::fitting({language["standing_waves"]}, {.size = 15}, labelWidth);
    for (stage::Stepper* count : {&PocetX, &PocetY}) count->setFormat(format);
    PocetX.setRange(1, mostColumns, 1, 10);
    PocetY.setRange(1, mostRows, 1, 4);
    PocetX.onChange = PocetY.onChange = [this](double) {
        zrus();
        Nastaveni();
    };
    for (stage::Slider* fader : {&faderH, &faderV}) {
        fader->setRange(1, 100, 60);
        fader->setThumb(24);
    }
    faderH.onChange = [this](double) {
        rozestupy_x();
        rozestupy();
    };
    faderV.onChange = [this](double) {
        rozestupy_y();
        rozestupy();
    };

    Typ_vlneni.setFormat(format);
    Typ_vlneni.setRowHeight(24);
    Typ_vlneni.setRows(
        {{language["transverse_wave"], "pr1"}, {language["longitudinal_wave"], "po1"}});
    Typ_vlneni.onChosen = [this](int) { spustit(); };
    Cstojate.setFormat(format);
    Cstojate.setLabel(language["standing_waves"]);
    Cstojate.setWidth(132);
    Cstojate.onChange = [this](bool) { spustit(); };
    format.colour = 0xFFFFFF;
    Czvuk.setFormat(format);
    Czvuk.setLabel(language["sound"]);
    Czvuk.setWidth(77);
    Czvuk.onChange = [this](bool) { ZapniZvuk(); };
    Nastaveni();
}

// --- The spectators and their places.

void StadiumWave::Nastaveni() {
    vytvor();
    rozestupy_x();
    rozestupy_y();
    rozestupy();
    spustit();
}

void StadiumWave::vytvor() {
    std::minstd_rand chance{148};  // the same crowd each time: few are like their neighbours
    std::size_t who = 0;
    for (unsigned i = 1; i <= Gpocetx(); ++i) {
        for (unsigned j = 1; j <= mostRows; ++j) {
            who = (who + 1 + chance() % (kit::people.size() - 1)) % kit::people.size();
            if (j > Gpocety()) continue;  // in another row everybody else stays who they are
            poleObjektu.push_back(&add<CFan>("fan_" + std::to_string(i) + "_" + std::to_string(j),
                                             columnStarts[i % period], kit::people[who]));
        }
    }
    barva();
}

void StadiumWave::zrus() {
    while (!poleObjektu.empty()) {
        remove(*poleObjektu.back());
        poleObjektu.pop_back();
    }
}

void StadiumWave::barva() {
    constexpr double lastHue = 320;  // degrees
    for (std::size_t k = 0; k < poleObjektu.size(); ++k)
        poleObjektu[k]->paint(kit::HSB2RGB(lastHue * double(k / Gpocety()) / Gpocetx(), 100, 100));
}

void StadiumWave::rozestupy_x() {
    const double gaps = Gpocetx() - 1.0;
    if (Gx + fanWidth + gaps * Grozestupx() > MaxX) {
        faderH.setValue((MaxX - Gx - fanWidth) / gaps);
        pGx = Gx;
    } else {
        pGx = Gx + (MaxX - fanWidth - gaps * Grozestupx()) / 2;
    }
}

void StadiumWave::rozestupy_y() {
    const double gaps = Gpocety() - 1.0;
    if (Gy + fanHeight + gaps * Grozestupy() > MaxY) {
        faderV.setValue((MaxY - Gy - fanHeight) / gaps);
        pGy = Gy;
    } else {
        pGy = (MaxY - fanHeight - gaps * Grozestupy()) / 2;
    }
}

void StadiumWave::rozestupy() {
    for (std::size_t k = 0; k < poleObjektu.size(); ++k)
        poleObjektu[k]->moveTo(pGx + double(k / Gpocety()) * Grozestupx(),
                               pGy + double(k % Gpocety()) * Grozestupy());
    drawSeats();
}

// A step under each row's feet, a seat behind each spectator, and empty ones up to the screen's
// edges. Where they stand closer than seats can, each second or third place has one.
void StadiumWave::drawSeats() {
    constexpr double seatWidth = 44, seatHeight = 30, seatDepth = 36, soles = 73;  // px
    constexpr double top = -110, side = 420;  // px: what screens show beyond the scene
    const double dx = Grozestupx() * std::ceil(seatWidth / Grozestupx());
    const double dy = Grozestupy() * std::ceil(seatDepth / Grozestupy());
    const auto first = [](double place, double step, double from) {
        return place - step * std::floor((place - from) / step);
    };
    stage::Drawing row;  // all rows share one drawing: hundreds of seats take long to prepare
    row.fill(0xE6EBF0).rect(-far, -7, 2 * far, 10).endFill();
    row.fill(0x8896A5, 0.5).rect(-far, 3, 2 * far, 2).endFill();
    const auto addSeatParts = [&](stage::Colour colour, double y, double height, double corner) {
        row.line(0.75, 0x7E93AA).fill(colour);
        for (double x = first(pGx + fanWidth / 2, dx, -side); x < sceneSize.width + side; x += dx)
            row.roundRect(x - seatWidth / 2, y, seatWidth, height, corner);
        row.endFill().noLine();
    };
    addSeatParts(0xA3B5C9, -8 - seatHeight, seatHeight, 6);
    addSeatParts(0xBCCADA, -15, 8, 3);

    seats.removeAll();
    const double lowestY = pGy + (Gpocety() - 1) * Grozestupy() + soles;  // the lowest row's feet
    for (double y = first(lowestY, dy, top); y < pitchY; y += dy) {
        Item& step = seats.add("");
        step.y = y;
        step.art = row;
    }
}

// --- The wave.

void StadiumWave::spustit() {
    Gstav = true;
    clock.cas = 0;
    for (CFan* fan : poleObjektu) fan->goTo(restLabel());
}

void StadiumWave::kresleni() { Cstojate.isOn() ? stojate() : fandeni(); }

// Each column begins a tick after its left neighbour.
void StadiumWave::fandeni() {
    for (std::size_t k = 0; k < poleObjektu.size(); ++k) {
        CFan& fan = *poleObjektu[k];
        const int ticks = std::max(clock.cas - int(k / Gpocety()), 0);  // since it began
        fan.goTo(fan.frameOf(restLabel()) + ticks % cheerFrames);
    }
    ++clock.cas;
}

void StadiumWave::stojate() {
    const char* steps = standingSteps[clock.cas++ % period];
    const bool isLengthwise = Typ_vlneni.selected() == 1;
    for (CFan* fan : poleObjektu) {
        switch (steps[fan->start - 1]) {
            case 'm':
                fan->goTo(isLengthwise ? "po5" : "pr3");
                break;
            case 'b':
                fan->goTo(isLengthwise ? "po4" : "pr2");
                break;
            case 'a':
                fan->goTo(isLengthwise ? "po6" : "pr4");
                break;
            case '<':
                fan->previous();
                break;
            case '>':
                fan->next();
                break;
        }
    }
}

void StadiumWave::ZapniZvuk() {
    if (Czvuk.isOn())
        zvuk.play(double(Gpocetx() + Gpocety()) / (PocetX.maximum() + PocetY.maximum()),
                  stage::endlessly);
    else
        zvuk.stop();
}

}  // namespace

const stage::Registration here = stage::simulation<StadiumWave>("kv_vlneni");

}  // namespace kv_vlneni
