// How a fluorescent lamp comes on: the starter lets a current heat the filaments, breaks it, and
// the choke's surge of voltage fires the tube. From then on the mains alone keeps it burning.
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/electricity/common/ion.h"
#include "sims/electricity/elplyn_zarivka/circuit.h"
#include "sims/electricity/elplyn_zarivka/mercury.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/text.h"

namespace elplyn_zarivka {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr kit::Sizes sizes{sceneSize};

constexpr int restFrame = 5;  // the frame in which fields are seen best, shown while all is paused

// --- Buttons like those of a player. A key's sign is black, and red while it is chosen.

struct Key : Film {
    explicit Key(stage::Colour = palette::accentSoft);

    Item& MCcislo = add("MCcislo");  // its sign: the text in it, or what is drawn on it
    stage::Text& cislo = MCcislo.add<stage::Text>(
        "cislo", "",
        stage::TextFormat{.size = 26, .bold = true, .align = stage::TextFormat::centre});
    Item& MCklik = add("MCklik");  // what a finger finds
};

constexpr double keySize = sizes.runButton;  // px

void drawKey(Drawing& art, bool isChosen, stage::Colour colour) {
    const double r = keySize / 2;
    art.fill(stage::mix(colour, palette::ink, 0.45)).circle(0, 1.2, r - 0.5).endFill();
    art.fill(colour).circle(0, -1, r - 1.5).endFill();
    if (isChosen) art.fill(palette::card).circle(0, -1, r - 5).endFill();
}

Key::Key(stage::Colour colour)
    : Film(
          2, [=](Drawing& art, int frame) { drawKey(art, frame == 2, colour); }, false) {
    cislo.y = -15;
    MCklik.art.fill(0, 0).circle(0, 0, keySize / 2).endFill();
    MCklik.handCursor = true;
    pose([this](int frame) {
        MCcislo.setScale(frame == 2 ? 0.8 : 1);
        MCcislo.colour = stage::ColourChange::tint(frame == 2 ? 0xFF0000 : 0x000000);
    });
}

// Two arrows that go round.
void drawLoop(Drawing& art, int frame) {
    drawKey(art, frame == 2, palette::accent);
    const stage::Colour colour = frame == 2 ? palette::accent : palette::card;
    for (const double s : {1.0, -1.0}) {
        Drawing half;
        half.line(3, colour).arc(0, 0, 11, 195, 325).noLine();
        half.fill(colour).polygon({{14, 1}, {13, -11}, {4.5, -3}}).endFill();
        art.add(half, {s, 0, 0, s, 0, -1});
    }
}

// --- What moves

// An electron on a wire goes there and back from its place, as the mains does: fastest when the
// choke's field is strongest.
auto onWire(const kit::Lead& way, double place) {
    return [&way, place](Drawing& art, int frame) {
        constexpr double reach = 10;  // px
        const double s = place + reach * (1 - std::cos(2 * stage::pi * (frame - 1) / period));
        const Point p = way.at(s);
        kit::freeElectron(art, p.x, p.y);
    };
}

// In the burning tube electrons go to and fro between the filaments: to the left while those on the
// wire come to the tube's right end.
void drawDischarge(Drawing& art, int frame) {
    constexpr int count = 9;
    for (int i = 0; i < count; ++i) {
        const double swing = 0.05 * std::cos(2 * stage::pi * (frame - 1) / period);
        const Point p = inTube((i + 0.5) / count + swing);
        kit::freeElectron(art, p.x, p.y + (i % 3 - 1) * 8);
    }
}

// The arrow comes up to what matters and draws back.
void drawArrow(Drawing& art, int frame) {
    const double y = 3 + 3 * std::cos(2 * stage::pi * frame / 12);
    art.line(1.25, 0x7A4A08).fill(0xFFC02E);
    art.polygon({{0, y},
                 {13, y + 17},
                 {6, y + 17},
                 {6, y + 38},
                 {-6, y + 38},
                 {-6, y + 17},
                 {-13, y + 17}});
    art.endFill().noLine();
}

constexpr int gapElectron = 12;  // of the starter's electrons the one between its contacts

enum Phase { starting, heating, surging, burning };
const char* const phaseLabels[] = {"start", "heat", "surge", "burn"};

class FluorescentLamp : public stage::Module {
public:
    FluorescentLamp();

private:
    using Group = std::vector<Film*>;
    static void halt(const Group& films) {
        for (Film* film : films) film->goTo(1);
    }
    static void rest(const Group& fields) {
        for (Film* field : fields) field->goTo(restFrame);
    }
    static void start(const Group& films) {
        for (Film* film : films) film->goPlay(1);
    }
    static void setVisible(const Group& films, bool on) {
        for (Film* film : films) film->visible = on;
    }
    static void hide(const Group& films) {
        halt(films);
        setVisible(films, false);
    }
    static void setPlaying(const Group& films, bool on) {
        for (Film* film : films) on ? film->play() : film->stop();
    }

    void addCaptions();
    Group addFields(bool isStrong);
    Group addMainsElectrons();
    Group addStarterElectrons();
    Group addTubeElectrons();
    Film& addElectron(int number, Film::Draw);
    void setUpMercury();
    void setUpSwitch();
    void addButtons();

    // Each begins a phase.
    void startuj();  // starting
    void zapni();    // heating
    void indukce();  // surging
    void svetlo();   // burning
    void showPhase(Phase);
    void tlacitka(int n);  // key n alone is lit

    void choosePhase(Phase);
    void tlacitkoKlikPause();
    void tlacitkoKlikSmycka();  // repeats the phase, or no longer

    void zastavMGpole();  // no field is seen
    void spustMGpole();   // the weak ones run
    void zapniIndukci();  // the strong ones too
    void vypniIndukci();  // the strong ones no longer
    // Of the two atoms of mercury one is seen.
    void playAtom(Film&, int from);
    void restAtom();    // the first one, at rest
    void chooseAtom();  // either, by chance

    Phase phase = starting;
    bool pauza = false;
    bool je_smycka = false;  // the phase repeats
    // What moves in this phase. With mainsElectrons the capacitor does, too.
    bool je_elektrony1() const { return phase >= heating; }  // mainsElectrons, weakFields
    bool je_elektrony2() const { return phase == heating; }  // starterElectrons
    bool je_indukce() const { return phase == surging; }     // tubeElectrons, strongFields
    bool je_rtut() const { return phase >= surging; }        // atoms of mercury, which are struck

    Item& circuit = add("circuit");
    // The choke's fields: weak ones while a current flows, and strong ones besides in the surge.
    const Group weakFields = addFields(false), strongFields = addFields(true);
    Group mainsElectrons = addMainsElectrons();
    const Group starterElectrons = addStarterElectrons();
    Item& choke = add("choke");
    Film& MCstarter = add<Film>("MCstarter", switchFrames, drawStarter, false);
    Film& MCkondenzator = add<Film>("MCkondenzator", period, drawCapacitor, false);
    Item& tube = add("tube");
    Film& MCvlakno = add<Film>("MCvlakno", hotFrame, drawFilaments, false);
    Film& MCsvetlo = add<Film>("MCsvetlo", fullLight, drawLight, false);
    Film& discharge =
        add<Film>("discharge", period, drawDischarge, false);  // electrons in its light
    const Group tubeElectrons = addTubeElectrons();
    Film& MCvypinac = add<Film>("MCvypinac", switchFrames, drawSwitch);
    Item& spectroscope = add("spectroscope");
    Item& MCspektrum = add("MCspektrum");
    Item& magnifier = add("magnifier");
    Film& MCrtut = add<Film>(
        "MCrtut", collision1.end, [](Drawing& art, int frame) { drawAtom(art, collision1, frame); },
        false);
    Film& MCrtut2 = add<Film>(
        "MCrtut2", collision2.end,
        [](Drawing& art, int frame) { drawAtom(art, collision2, frame); }, false);
    Film& MCsipka = add<Film>("MCsipka", 12, drawArrow);

    // Voltages, as they read: 230 V is written at the tube and at the starter.
    stage::Text *text2301, *text2302, *text170, *text400, *text500, *text110;
    stage::Text *textStarter, *textZarivka;  // > or < between two of them

    std::array<Key*, 4> keys{};
    Key* MCtlacitkoPause = nullptr;
    Film* MCtlacitkoSmycka = nullptr;
};

FluorescentLamp::FluorescentLamp() : Module(sceneSize) {
    kit::darkRoom(*this, 340);
    drawCircuit(circuit.art);
    drawChoke(choke.art);
    drawTube(tube.art);
    drawSpectroscope(spectroscope.art);
    drawSpectrum(MCspektrum.art);
    mainsElectrons.push_back(&discharge);  // the tube's and the wires' are one current
    setUpMercury();
    addCaptions();
    addButtons();
    setUpSwitch();
}

// Two comparisons: what the starter gets with what it needs, and the same for the tube.
void FluorescentLamp::addCaptions() {
    const auto addCaption = [this](const char* name, Point middle, stage::Colour colour) {
        auto& text = add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = 19, .colour = colour, .bold = true, .align = stage::TextFormat::centre});
        text.moveTo(middle);
        return &text;
    };
    constexpr stage::Colour voltageColour = 0xFFD45A, limitColour = 0xDCE6EE;
    constexpr Point atStarter{490, 200}, atTube{196, 76};
    constexpr Point left{-44, 0}, right{44, 0};
    text2302 = addCaption("text2302", atStarter + left, voltageColour);
    textStarter = addCaption("textStarter", atStarter, limitColour);
    text170 = addCaption("text170", atStarter + right, limitColour);
    text2301 = addCaption("text2301", atTube + left, voltageColour);
    text500 = addCaption("text500", atTube + left, voltageColour);
    text110 = addCaption("text110", atTube + left, voltageColour);
    textZarivka = addCaption("textZarivka", atTube, limitColour);
    text400 = addCaption("text400", atTube + right, limitColour);
}

Film& FluorescentLamp::addElectron(int number, Film::Draw draw) {
    return add<Film>("elektron" + std::to_string(number), period, std::move(draw), false);
}

FluorescentLamp::Group FluorescentLamp::addMainsElectrons() {
    constexpr int supplyCount = 11, returnCount = 2;
    Group films;
    const auto addOn = [&](const kit::Lead& way, int i, int count) {
        films.push_back(
            &addElectron(int(films.size()) + 1, onWire(way, way.length() * (i + 0.5) / count)));
    };
    for (int i = 0; i < supplyCount; ++i) addOn(supply(), i, supplyCount);
    for (int i = 0; i < returnCount; ++i) addOn(returnWay(), i, returnCount);
    return films;
}

FluorescentLamp::Group FluorescentLamp::addStarterElectrons() {
    // Their places on the wire, counted from its right end.
    constexpr std::array places{0, 1, 2, 3, 4, 5, 7, 8, 9, 10, 11, 12, 6, 13};
    Group films;
    for (const int place : places) {
        const double way = branch().length() * (place + 0.5) / places.size();
        films.push_back(&addElectron(101 + int(films.size()), onWire(branch(), way)));
    }
    return films;
}

// The surge drives them towards the left filament, and back as the current on the wires turns.
FluorescentLamp::Group FluorescentLamp::addTubeElectrons() {
    constexpr int count = 8;
    Group films;
    for (int i = 0; i < count; ++i) {
        const auto draw = [i](Drawing& art, int frame) {
            const double swing = 0.25 * (1 - std::cos(2 * stage::pi * (frame - 1) / period));
            const double way = std::fmod((i + 0.5) / count + swing, 1);
            const Point p = inTube(1 - way);
            kit::freeElectron(art, p.x, p.y + (i % 3 - 1) * 7);
        };
        films.push_back(&addElectron(21 + i, draw));
    }
    return films;
}

FluorescentLamp::Group FluorescentLamp::addFields(bool isStrong) {
    Group films;
    for (const bool isAbove : {true, false}) {
        const auto draw = [=](Drawing& art, int frame) {
            drawField(art, frame, isAbove, isStrong);
        };
        const int number = (isStrong ? 3 : 1) + (isAbove ? 0 : 1);
        films.push_back(&add<Film>("MGpole" + std::to_string(number), period, draw, false));
    }
    return films;
}

// --- Mercury: two films take turns.

void FluorescentLamp::setUpMercury() {
    // The view magnifies a spot in the tube.
    constexpr Point place{210, 138};
    constexpr double r = 6;  // px
    magnifier.art.fill(0xFFFFFF, 0.08);
    magnifier.art.polygon({{place.x - r, place.y},
                           {place.x + r, place.y},
                           {view.right() - 6, view.y},
                           {view.x + 6, view.y}});
    magnifier.art.endFill().line(1.5, 0xFFC02E).circle(place, r).noLine();
    kit::card(magnifier.art, view);
    magnifier.art.fill(0x18222D).roundRect(view.x + 3, view.y + 3, view.width - 6, view.height - 6,
                                           8);
    magnifier.art.endFill();
    const auto setUp = [this](Film& film, const Collision& collision, Film& other) {
        film.moveTo(view.x, view.y);
        film.clip = stage::Rect{4, 4, view.width - 8, view.height - 8};
        for (const int frame : {collision.strike, collision.fall})
            film.rule(frame, [&film, frame] { film.goPlay(frame + 1); });
        film.rule(collision.dark, [this, &other] { playAtom(other, 1); });
    };
    setUp(MCrtut, collision1, MCrtut2);
    setUp(MCrtut2, collision2, MCrtut);
    MCrtut.rule(collision1.end, [this] { MCrtut.goPlay(je_rtut() ? 1 : collision1.dark + 1); });
    MCrtut2.rule(collision2.end, [this] { MCrtut2.goPlay(collision2.dark + 1); });
}

// Plays one atom's film; the other atom waits for its turn.
void FluorescentLamp::playAtom(Film& atom, int from) {
    Film& other = &atom == &MCrtut ? MCrtut2 : MCrtut;
    other.visible = false;
    other.goTo(1);
    atom.visible = true;
    atom.goPlay(from);
}

void FluorescentLamp::restAtom() { playAtom(MCrtut, collision1.dark + 1); }
void FluorescentLamp::chooseAtom() { playAtom(stage::random() > 0.5 ? MCrtut : MCrtut2, 1); }

// --- The switch leads through the phases, and the starter keeps step with it.

void FluorescentLamp::setUpSwitch() {
    for (Film* film : {&MCvypinac, &MCstarter}) {
        const int frames[] = {startFrame, heatFrame, surgeFrame, burnFrame};
        for (int i = 0; i < 4; ++i) film->label(frames[i], phaseLabels[i]);
        const auto repeat = [this, film](int frame, const char* label) {
            film->rule(frame, [this, film, label] {
                if (je_smycka) film->goPlay(label);
            });
        };
        repeat(surgeFrame - 1, "heat");
        repeat(burnFrame - 1, "surge");
        repeat(offFrame - 1, "burn");
    }
    MCvypinac.rule(startFrame, [this] { startuj(); });
    MCvypinac.rule(heatFrame, [this] { zapni(); });
    MCvypinac.rule(surgeFrame, [this] { indukce(); });
    MCvypinac.rule(burnFrame, [this] { svetlo(); });
    MCvypinac.rule(offFrame, [this] { startuj(); });
    MCvlakno.label(hotFrame, "hot");
    MCvlakno.rule(hotFrame, [this] { MCvlakno.stop(); });
    MCsvetlo.rule(fullLight, [this] { MCsvetlo.stop(); });
    MCstarter.play();
}

// --- The phases. Each later one begins with what the earlier ones do.

void FluorescentLamp::startuj() {
    showPhase(starting);
    halt(mainsElectrons);
    halt(starterElectrons);
    starterElectrons[gapElectron]->visible = true;
    zastavMGpole();
    MCvlakno.goTo(1);
    MCsvetlo.goTo(1);
    MCspektrum.visible = discharge.visible = false;
    if (pauza) {
        MCrtut.stop();
        MCrtut2.stop();
        return;
    }
    restAtom();
}

void FluorescentLamp::zapni() {
    startuj();
    showPhase(heating);
    MCvlakno.goPlay(1);
    if (!pauza) {
        start(mainsElectrons);
        start(starterElectrons);
    }
    spustMGpole();
}

void FluorescentLamp::indukce() {
    zapni();
    showPhase(surging);
    halt(starterElectrons);
    starterElectrons[gapElectron]->visible = false;
    zapniIndukci();
    MCvlakno.goTo("hot");
    if (pauza) return;
    MCsvetlo.goPlay(1);
    chooseAtom();
}

void FluorescentLamp::svetlo() {
    indukce();
    showPhase(burning);
    vypniIndukci();
    MCsvetlo.goTo(fullLight);
    MCspektrum.visible = discharge.visible = true;
    if (!pauza) chooseAtom();
}

// The phase's key, its arrow and its voltages.
void FluorescentLamp::showPhase(Phase shown) {
    phase = shown;
    const struct {
        Point arrow;
        double turn;  // degrees
        const char *t2301, *t2302, *starter, *t170, *t500, *t110, *lamp, *t400;
    } looks[] = {
        {{66, 37}, -5, "", "", "", "170 V", "", "", "", "400 V"},
        {{354, 225}, -30, "230 V", "230 V", ">", "170 V", "", "", "<", "400 V"},
        {{334, 48}, -10, "", "", "", "170 V", "500 V", "", ">", "400 V"},
        {{263, 150}, -45, "", "110 V", "<", "170 V", "", "110 V", "", ""},
    };
    const auto& look = looks[phase];
    tlacitka(phase + 1);
    MCsipka.moveTo(look.arrow);
    MCsipka.rotation = look.turn;
    MCsipka.visible = !pauza;
    if (!pauza) MCsipka.play();
    text2301->setText(look.t2301);
    text2302->setText(look.t2302);
    textStarter->setText(look.starter);
    text170->setText(look.t170);
    text500->setText(look.t500);
    text110->setText(look.t110);
    textZarivka->setText(look.lamp);
    text400->setText(look.t400);
}

// --- Magnetic fields

void FluorescentLamp::zastavMGpole() {
    for (const Group& group : {weakFields, strongFields, tubeElectrons}) hide(group);
    MCkondenzator.goTo(restFrame);
}

void FluorescentLamp::spustMGpole() {
    setVisible(weakFields, true);
    if (pauza) return rest(weakFields);
    setPlaying(weakFields, true);
    MCkondenzator.goPlay(1);
}

void FluorescentLamp::zapniIndukci() {
    for (const Group& fields : {weakFields, strongFields}) {
        setVisible(fields, true);
        pauza ? rest(fields) : start(fields);
    }
    if (pauza) return;
    MCkondenzator.goPlay(1);
    start(mainsElectrons);
    setVisible(tubeElectrons, true);
    setPlaying(tubeElectrons, true);
}

void FluorescentLamp::vypniIndukci() {
    hide(strongFields);
    hide(tubeElectrons);
}

// --- Buttons

void FluorescentLamp::addButtons() {
    const double step = keySize + sizes.gap, y = sceneSize.height - sizes.gap / 2 - keySize / 2 - 1;
    const auto place = [&](int i) { return Point{13 + keySize / 2 + i * step, y}; };
    for (int i = 0; i < 4; ++i) {
        Key& k = add<Key>("MCtlacitko" + std::to_string(i + 1));
        keys[i] = &k;
        k.moveTo(place(i));
        k.cislo.setText(std::to_string(i + 1));
        k.handCursor = true;
        k.onTap = [this, i](auto&) { choosePhase(Phase(i)); };
    }
    MCtlacitkoPause = &add<Key>("MCtlacitkoPause", palette::step);
    MCtlacitkoPause->moveTo(place(4));
    // As thick as the bars of every other pause button.
    MCtlacitkoPause->MCcislo.art.fill(palette::ink).rect(-8, -9, 6, 18).rect(2, -9, 6, 18);
    MCtlacitkoPause->MCcislo.art.endFill();
    MCtlacitkoPause->handCursor = true;
    MCtlacitkoPause->onTap = [this](auto&) { tlacitkoKlikPause(); };

    MCtlacitkoSmycka = &add<Film>("MCtlacitkoSmycka", 2, drawLoop, false);
    MCtlacitkoSmycka->moveTo(place(5));
    Item& MCklik = MCtlacitkoSmycka->add("MCklik");
    MCklik.art.fill(0, 0).circle(0, 0, keySize / 2).endFill();
    MCklik.handCursor = true;
    MCtlacitkoSmycka->onTap = [this](auto&) { tlacitkoKlikSmycka(); };
}

void FluorescentLamp::tlacitka(int n) {
    for (int i = 0; i < 4; ++i) keys[i]->goTo(i + 1 == n ? 2 : 1);
}

void FluorescentLamp::choosePhase(Phase chosen) {
    for (Film* film : {&MCvypinac, &MCstarter}) {
        film->goTo(phaseLabels[chosen]);
        if (!pauza) film->play();
    }
}

void FluorescentLamp::tlacitkoKlikPause() {
    pauza = !pauza;
    MCtlacitkoPause->goTo(pauza ? 2 : 1);
    if (pauza) {
        for (Film* film : {&MCvypinac, &MCstarter, &MCrtut, &MCrtut2, &MCkondenzator}) film->stop();
        for (const Group& group :
             {weakFields, strongFields, mainsElectrons, starterElectrons, tubeElectrons})
            setPlaying(group, false);
        return;
    }
    if (je_elektrony1()) {
        setPlaying(mainsElectrons, true);
        setPlaying(weakFields, true);
        MCkondenzator.play();
    }
    if (je_elektrony2()) setPlaying(starterElectrons, true);
    if (je_indukce()) {
        setPlaying(tubeElectrons, true);
        setPlaying(strongFields, true);
    }
    if (je_rtut())
        (MCrtut.visible ? MCrtut : MCrtut2).play();
    else
        restAtom();
    MCvypinac.play();
    MCstarter.play();
}

void FluorescentLamp::tlacitkoKlikSmycka() {
    je_smycka = !je_smycka;
    MCtlacitkoSmycka->goTo(je_smycka ? 2 : 1);
}

const stage::Registration here = stage::simulation<FluorescentLamp>("elplyn_zarivka");

}  // namespace
}  // namespace elplyn_zarivka
