// A tone generator with an oscilloscope: four waveforms to hear and to see, and a microphone whose
// sound is recorded and played again.
#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "sims/waves/common/tone.h"
#include "sims/waves/kv_zvuk/art.h"
#include "sims/waves/kv_zvuk/graph.h"
#include "sims/waves/kv_zvuk/recording.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_zvuk {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double fps = 24;
constexpr stage::SceneSize sceneSize{720, 450, fps};
constexpr stage::Rect housing{18, 14, 536, 304};         // of the oscilloscope
constexpr stage::Rect canvas{36, 30, sirkaPlatna, 256};  // inside it
constexpr stage::Rect controls{18, 330, 536, 106};       // their card
constexpr double A = (canvas.height - 10) / 2;           // px: a crest of the trace

constexpr unsigned lowest = 20, highest = 20000;    // Hz
constexpr double sliderX = 50, sliderLength = 472;  // px: of the frequency's slider
constexpr double prirustek = 1 / fps;               // s a frame
constexpr double rychlost = 8;                      // rad/s: how fast the trace's phase runs
constexpr double recordingTick = 20;                // ms
constexpr double prirustekMikrofon = 1;             // px a tick: the trace of a recording

constexpr stage::Colour chosenColour = 0xFF0000, otherColour = 0x666666;  // icons of the waveforms
constexpr stage::Colour onColour = 0xFF6699, offColour = 0xFFFFFF;        // the microphone's head
constexpr stage::Colour voiceColour = 0x0000FF;

// The choices: an icon beside a radio button, each pair on a card, left of the app's strip.
constexpr const char* iconNames[] = {"MCsinus", "MCobdelnik", "MCpuls", "MCpila", "MCmikrofon"};
constexpr stage::Rect column{564, 14, 122, 422};
constexpr stage::Rect microphoneCard{564, 294, 122, 142};
constexpr double gap = 8;  // px between cards

class ToneGenerator : public stage::Module {
public:
    ToneGenerator();

private:
    void addChoices();
    void addFrequency();
    void kresleni();
    void followFrequency();
    void showStrength();

    void klik_rb(Source);  // it is chosen
    void startTone();
    void spustitMikrofon();  // waits for a recording
    void showChoice();
    void obarviMikrofon(stage::Colour colour) {  // its head
        MCbarva->colour = stage::ColourChange::tint(colour);
    }
    void zmenaFrekvence();  // another frequency

    void klik_nahravani();                                         // a new recording
    bool spustitNahravani() const { return myTimer.isRunning(); }  // it is under way
    void beginCurve();
    void timerHandler();
    void klik_play();  // plays the recording

    // Where there is no microphone, the waveforms have all the room.
    const bool hasMicrophone = stage::Microphone::exists();
    const double cardHeight =
        ((hasMicrophone ? microphoneCard.y : column.bottom() + gap) - column.y) / 4 - gap;

    Source vlna = sinus;        // chosen
    unsigned frekvence = A440;  // Hz
    double phase = 0;           // rad: of the tone, at the canvas's left edge
    double shownFrequency = frekvence;
    double strongWidth = canvas.width;  // px: beyond it the trace is pale
    bool prehravani = false;            // the cursor follows the playback
    double cas = 0;                     // s: of the playback

    // From bottom to top.
    Item& MCplatno = add("MCplatno");  // the canvas
    Item& timeScale = add("timeScale");
    Item& MCkresleni = add("MCkresleni");  // the curve
    Item& strength = add("strength");      // its mask while the frequency changes
    Item &canvasWindow = add("canvasWindow"), &MCcara = add("MCcara");  // the cursor in its window
    Item& frequencyLabels = add("frequencyLabels");  // symbol, unit and scale of the frequency
    stage::Slider& MCscrollFrekvence = add<stage::Slider>("MCscrollFrekvence", sliderLength);
    stage::Stepper& MCciselnikFrekvence = add<stage::Stepper>("MCciselnikFrekvence", 150, 38);
    stage::Button &MCrecord, &MCplay;
    stage::RadioGroup radioGroup;
    struct Choice {
        Item *card, *icon;
        stage::RadioButton* radio;
    };
    std::array<Choice, std::size(iconNames)> choices;
    Item *MCbarva,  // the microphone's head
        *MCrepro;   // the loudspeaker

    std::optional<sound::Tone> zvuk;
    Recording recording;
    stage::Timer myTimer{*this, recordingTick, [this] { timerHandler(); }, int(sirkaPlatna)};
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

ToneGenerator::ToneGenerator()
    : Module(sceneSize),
      MCrecord(kit::addRoundButton(
          *this, "MCrecord", palette::halt,
          [](stage::Drawing& white) { white.fill(palette::card).circle(0, 0, 0.36).endFill(); }, 46,
          353, 60)),
      MCplay(kit::addRunButton(*this, "MCplay", kit::Run::go, 122, 353, 60)) {
    kit::paper(*this);
    drawOscilloscope(art, housing, canvas);
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(controls.x, controls.y, controls.width, controls.height, 10).endFill().noLine();

    drawCanvas(MCplatno.art, canvas.width, canvas.height);
    MCplatno.moveTo(canvas.x, canvas.y);
    timeScale.moveTo(canvas.x, canvas.y);
    MCkresleni.moveTo(canvas.x, canvas.y + canvas.height / 2);
    MCkresleni.clip = {0, -canvas.height / 2, canvas.width, canvas.height};
    strength.moveTo(canvas.x, canvas.y);
    canvasWindow.art.fill(0).rect(canvas.x, canvas.y, canvas.width, canvas.height).endFill();
    MCcara.art.line(kit::strong, palette::energy).lineTo(0, canvas.height);
    MCcara.moveTo(canvas.x, canvas.y);
    MCcara.setMask(&canvasWindow);

    addChoices();
    addFrequency();
    MCrecord.onTap = [this](auto&) { klik_nahravani(); };
    MCplay.onTap = [this](auto&) { klik_play(); };
    kit::ringWhile(MCrecord, [this] { return spustitNahravani(); });
    kit::ringWhile(MCplay, [this] {
        return prehravani && recording.length() > 0 && MCcara.x < canvas.x + canvas.width;
    });
    akceKresleni.start();
    klik_rb(sinus);
}

void ToneGenerator::addChoices() {
    for (unsigned k = 0; k < choices.size(); ++k) {
        const std::string number = std::to_string(k);
        choices[k] = {&add("card" + number), &add(iconNames[k]),
                      &add<stage::RadioButton>("MCradio" + number, radioGroup)};
        const auto [card, icon, radio] = choices[k];
        card->moveTo(column.x, column.y + k * (cardHeight + gap));
        radio->moveTo(card->place() + stage::Point{6, (cardHeight - 26) / 2});
        icon->moveTo(card->place() + stage::Point{38, cardHeight / 2 + (k == sinus ? 0 : 10)});
        if (k != microphone) icon->setScale(0.9);
        card->handCursor = true;
        card->onTap = [this, k](auto&) { klik_rb(Source(k)); };
    }
    radioGroup.onChosen = [this](auto&) { klik_rb(Source(radioGroup.index())); };

    Item& MCmikrofon = *choices[microphone].icon;
    MCmikrofon.moveTo(column.x + 80, 422);
    MCbarva = &MCmikrofon.add("MCbarva");
    drawMicrophoneHead(MCbarva->art);
    drawMicrophone(MCmikrofon.add("body").art);
    MCrepro = &add("MCrepro");
    drawLoudspeaker(MCrepro->art);
    MCrepro->moveTo(column.x + 66, 420);
}

void ToneGenerator::addFrequency() {
    MCscrollFrekvence.setRange(lowest, highest, frekvence, 1);
    MCscrollFrekvence.moveTo(sliderX, 393);
    MCciselnikFrekvence.setRange(lowest, highest, 1, frekvence);
    MCciselnikFrekvence.setFormat({.size = 18});
    MCciselnikFrekvence.moveTo(211, 338);
    MCscrollFrekvence.onChange = [this](double hertz) {
        MCciselnikFrekvence.setValue(hertz);
        zmenaFrekvence();
    };
    MCciselnikFrekvence.onChange = [this](double hertz) {
        MCscrollFrekvence.setValue(hertz);
        zmenaFrekvence();
    };

    stage::Drawing& labels = frequencyLabels.art;
    labels.add(stage::formula("f =", 18, palette::ink), stage::at(178, 346));
    labels.add(stage::formula("[Hz]", 18, palette::ink), stage::at(370, 346));
    for (int kHz = 0; kHz <= 20; kHz += 5) {
        const double x = sliderX + sliderLength * (kHz * 1000.0 - lowest) / (highest - lowest);
        const stage::Drawing label = stage::formula(
            kHz == 0 ? "20 [Hz]" : std::to_string(kHz) + " [kHz]", 12, palette::softInk);
        labels.add(label, stage::at(x - label.bounds().width / 2, 414));
    }
}

void ToneGenerator::kresleni() {
    if (vlna != microphone) {
        followFrequency();
        nakresliGraf(MCkresleni.pen, vlna, frekvence, phase, A);
    } else if (prehravani && recording.length() > 0) {
        cas += prirustek;
        MCcara.x = canvas.x + canvas.width * cas / recording.length();
    }
}

// The waves run to the left. For another frequency they stand still at the left edge and crowd
// there, or spread: the farther to the right, the faster they move. Where the trace comes by more
// than three times a second it is pale, or much of the screen would flash.
void ToneGenerator::followFrequency() {
    constexpr double calm = A440 / (4 * fps);  // Hz a frame: a trembling finger makes no flashes
    constexpr double growth = 30;              // px a frame
    const double change = std::abs(double(frekvence) - shownFrequency);
    shownFrequency = frekvence;
    strongWidth = std::min(strongWidth + growth, canvas.width * calm / std::max(change, calm));
    showStrength();
    if (change > 0 || strongWidth < canvas.width) return;
    phase += rychlost * prirustek;
    if (phase > 2 * stage::pi) phase = 0;
}

void ToneGenerator::showStrength() {
    const bool isStrong = strongWidth >= canvas.width;
    strength.visible = !isStrong;
    MCkresleni.setMask(isStrong ? nullptr : &strength);
    const double pale = std::clamp(2.0 * A440 / frekvence, 0.13, 1.0);  // few waves flash little
    strength.pen.clear();
    strength.pen.fill({.stops = {{0, 0, 1}, {1, 0, pale}},
                       .box = {strongWidth, 0, 0.15 * strongWidth, canvas.height}});
    strength.pen.rect(0, 0, canvas.width, canvas.height).endFill();
}

// --- Choosing

void ToneGenerator::klik_rb(Source source) {
    if (source == microphone && vlna == microphone) return;  // its recording stays
    recording.stop();
    myTimer.reset();
    prehravani = false;
    phase = 0;
    vlna = source;
    showChoice();
    if (vlna == microphone)
        spustitMikrofon();
    else
        startTone();
}

void ToneGenerator::showChoice() {
    const bool isTone = vlna != microphone;
    MCscrollFrekvence.visible = MCciselnikFrekvence.visible = frequencyLabels.visible = isTone;
    MCcara.visible = MCrecord.visible = !isTone;
    MCplay.visible = MCrepro->visible = false;
    const auto [card, icon, radio] = choices[microphone];
    card->visible = icon->visible = radio->visible = hasMicrophone;

    choices[vlna].radio->setOn(true);
    for (unsigned k = 0; k < choices.size(); ++k) {
        const bool isThis = k == vlna;
        drawCard(choices[k].card->art, column.width,
                 k == microphone ? microphoneCard.height : cardHeight, isThis);
        if (k != microphone)
            drawIcon(choices[k].icon->art, Source(k), isThis ? chosenColour : otherColour);
    }
    obarviMikrofon(isTone ? offColour : onColour);
    drawTimeScale(timeScale.art, canvas.height, isTone);
}

void ToneGenerator::startTone() {
    zvuk.emplace(frekvence, sound::Tone::shortBlock, sound::Waveform(vlna));
    zvuk->spust();
    zvuk->play();
    nakresliGraf(MCkresleni.pen, vlna, frekvence, phase, A);
}

void ToneGenerator::spustitMikrofon() {
    zvuk.reset();
    // A phone asks its user now whether the app may listen, not during the first recording.
    recording.start();
    recording.stop();
    strongWidth = canvas.width;
    showStrength();
    MCcara.x = canvas.x;
    beginCurve();
}

void ToneGenerator::zmenaFrekvence() {
    frekvence = unsigned(MCciselnikFrekvence.value());
    if (zvuk) zvuk->setFrequency(frekvence);
}

// --- Recording: how loud it is, tick by tick

void ToneGenerator::klik_nahravani() {
    recording.start();
    myTimer.reset();
    myTimer.start();
    choices[microphone].icon->visible = true;
    MCrepro->visible = MCplay.visible = false;
    prehravani = false;
    beginCurve();
}

void ToneGenerator::beginCurve() {
    MCkresleni.pen.clear();
    MCkresleni.pen.line(kit::strong, voiceColour).moveTo(0, A);
}

void ToneGenerator::timerHandler() {
    const double x = prirustekMikrofon * myTimer.runs();
    if (x >= sirkaPlatna) {
        recording.stop();
        myTimer.reset();
        MCplay.visible = true;
        return;
    }
    MCcara.x = canvas.x + x;
    MCkresleni.pen.lineTo(x, A - 2 * A * recording.activity() / 100);
}

// --- Playing it again

void ToneGenerator::klik_play() {
    choices[microphone].icon->visible = choices[microphone].radio->visible = false;
    MCrepro->visible = true;
    prehravani = true;
    cas = 0;
    recording.play();
}

}  // namespace

const stage::Registration here = stage::simulation<ToneGenerator>("kv_zvuk");

}  // namespace kv_zvuk
