// The luminous flux of four lamps: photons stream out of the lamp, coloured as its spectrum is.
#include <algorithm>
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/light/opt_svtok/lamps.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace opt_svtok {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr double rychlost = 150;                             // px/s
constexpr double polomer = 600;      // px from the lamp, where a photon comes back to it
constexpr double fadeStart = 500;    // px from the lamp: from there on it fades
constexpr double hiddenRadius = 34;  // px: nearer none is seen, not even between tubes

struct Fitting {
    kit::Lamp kind;
    const char *lamp, *light, *spectrum;  // the items' names
    int flux;                             // lm
    int skupina, pocet;                   // rays, rings of photons
};
constexpr std::array<Fitting, 4> fittings{{
    {kit::Lamp::incandescent, "MCzarovka", "MCsvetloZarovka", "MCspektrumZarovka", 1370, 22, 20},
    {kit::Lamp::fluorescent, "MCzarivka", "MCsvetloZarivka", "MCspektrumZarivka", 1300, 22, 20},
    {kit::Lamp::led, "MCled", "MCsvetloLED", "MCspektrumLED", 600, 11, 20},
    {kit::Lamp::halogen, "MChalogen", "MCsvetloHalogen", "MCspektrumHalogen", 1540, 20, 24},
}};
constexpr int firstFrame = 2, lastFrame = firstFrame + int(fittings.size()) - 1;

class Cfoton : public stage::Item {
public:
    void paint(stage::Colour colour) {
        pen.clear();
        pen.fill(colour).circle(0, 0, 3.2).endFill();
    }
    double vzdalenost = 0, uhel = 0;  // px from the lamp, in radians around it
};

class LuminousFlux : public stage::Module {
public:
    LuminousFlux();

private:
    void addFittings();
    void addClock();
    void nastaveni(const Fitting&);
    void tvorba(double r);   // a ring of photons
    void odstranitFotony();  // removes them all
    void novySnimek();       // all begins anew
    void showSwitch();
    void kresleni();
    void movePhoton(Cfoton&);
    void showFlux(int lumens);
    stage::Colour dejBarvu() const;

    bool zapnuto = true;               // the lamp is on
    double cas = 0;                    // s
    std::vector<Cfoton*> poleObjektu;  // all photons
    stage::Pixels myBitmapData;        // the lamp's spectrum, for the photons' colours
    const Fitting* fitting = &fittings[0];
    Film* lamp = nullptr;
    Item* MCsvetlo = nullptr;  // its glow

    Item& glow = add("glow");
    Item& MCbod1 = add("MCbod1");  // where photons start
    Item& MCfotony = add("MCfotony");
    Item& lamps = add("lampy");
    Item& board = add("board");
    Item& card = add("card");
    Item& MChodiny = add("MChodiny");  // the clock
    Item* secondsObj;
    stage::Text *hodinyText, *svetelnyTok1, *svetelnyTok2;  // the time, the flux and its shadow
    // The lamp's switch.
    Film& vypinac = add<Film>(
        "vypinac", 2,
        [](stage::Drawing& art, int frame) {
            const bool isOn = frame == 2;
            const stage::Colour top = isOn ? 0xC9D2DB : 0xFFFFFF,
                                bottom = isOn ? 0xFFFFFF : 0xC9D2DB;
            art.fill(0x0A0E12, 0.6).roundRect(1, 3, 46, 62, 8).endFill();
            kit::plate(art, {0, 0, 46, 62}, 8, 0xF1F4F7);
            art.line(0.75, 0x9AA6B2)
                .fill(stage::Gradient{
                    .stops = {{0, top}, {1, bottom}}, .box = {11, 10, 24, 42}, .turn = 90})
                .roundRect(11, 10, 24, 42, 4)
                .endFill()
                .noLine();
            art.fill(isOn ? palette::go : 0x8995A1).circle(23, isOn ? 43 : 19, 3).endFill();
        },
        false);
    stage::Button& MCprevious = kit::addArrowButton(*this, "MCprevious", false, 14, 342);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 66, 342);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

LuminousFlux::LuminousFlux() : Module(sceneSize, lastFrame) {
    kit::darkRoom(*this);
    for (Item* item : {&glow, &MCbod1, &lamps}) item->moveTo(320, 165);
    MCfotony.add<Cfoton>("MCfoton").visible = false;  // a sample, never seen
    lamps.art.line(4, 0x4C5865).moveTo(0, -kit::beyond).lineTo(0, -160).noLine();  // their cord
    addFittings();
    addClock();

    vypinac.moveTo(20, 20);
    vypinac.handCursor = true;
    vypinac.onTap = [this](auto&) {
        zapnuto = !zapnuto;
        showSwitch();
    };
    const auto turnTo = [this](int frame) {
        novySnimek();
        goTo(frame > lastFrame ? firstFrame : frame < firstFrame ? lastFrame : frame);
    };
    MCnext.onTap = [this, turnTo](auto&) { turnTo(frame() + 1); };
    MCprevious.onTap = [this, turnTo](auto&) { turnTo(frame() - 1); };
    rule(1, [this] { goTo(firstFrame); });
}

void LuminousFlux::addFittings() {
    // The card of the spectrum, with its scale below.
    constexpr double scale = 0.36, width = spectrumWidth * scale, height = spectrumHeight * scale;
    card.moveTo(384, 246);
    const stage::Rect outline{0, 0, width + 16, height + 32};
    kit::solidCard(card.art, outline);  // no photon shines through
    const stage::TextFormat number{
        .size = 11.5, .colour = palette::softInk, .align = stage::TextFormat::centre};
    for (int nm = 400; nm <= 700; nm += 100) {
        const double x = 8 + scale * spectrumX(nm);
        card.art.line(1, palette::softInk).moveTo(x, height + 9).lineTo(x, height + 13).noLine();
        card.add<stage::Text>("", std::to_string(nm) + (nm == 700 ? " nm" : ""), number)
            .moveTo(x, height + 14);
    }
    for (int i = 0; i < int(fittings.size()); ++i) {
        const Fitting& f = fittings[i];
        Item& light = glow.add(f.light);
        drawGlow(light.art, f.kind);
        light.blend = stage::Blend::add;  // black while the lamp is off: then it adds nothing
        lamps.add<Film>(
            f.lamp, 2,
            [kind = f.kind](stage::Drawing& art, int frame) { kit::lamp(art, kind, frame == 2); },
            false);
        Item& spectrum = card.add(f.spectrum);
        spectrum.moveTo(8, 8);
        spectrum.setScale(scale);
        drawSpectrum(spectrum.art, f.kind);
        rule(firstFrame + i, [this, &f] { nastaveni(f); });
    }
}

void LuminousFlux::addClock() {
    MChodiny.moveTo(196, 356);
    kit::ball(MChodiny.art, 0, 0, 31, palette::steel);
    MChodiny.art.fill(palette::card).circle(0, 0, 26).endFill();
    MChodiny.art.line(0.75, palette::ink).rays({}, 22.5, 25, 20);
    MChodiny.art.line(1.5, palette::ink).rays({}, 19, 25, 4).noLine();
    secondsObj = &MChodiny.add("secondsObj");
    secondsObj->art.line(2, palette::halt)
        .moveTo(0, 6)
        .lineTo(0, -21)
        .noLine()
        .fill(palette::halt)
        .circle(0, 0, 3)
        .endFill();
    hodinyText = &MChodiny.add<stage::Text>(
        "hodinyText", "0.0 s",
        stage::TextFormat{.size = 15, .colour = 0xDCE4EB, .align = stage::TextFormat::right});
    hodinyText->moveTo(78, -9);

    board.art.fill(0x11171E, 0.86).roundRect(8, 282, 286, 110, 10).endFill();

    // The reading and its shadow.
    const auto addFlux = [this](const char* name, stage::Colour colour, double offset) {
        add("").art.add(stage::formula("Phi", 30, colour), stage::at(20 + offset, 288 + offset));
        auto& text =
            add<stage::Text>(name, "=0 lm", stage::TextFormat{.size = 30, .colour = colour});
        text.moveTo(44 + offset, 288 + offset);
        return &text;
    };
    svetelnyTok2 = addFlux("svetelnyTok2", 0x000000, 1.5);
    svetelnyTok1 = addFlux("svetelnyTok1", 0xFFFFFF, 0);
}

void LuminousFlux::nastaveni(const Fitting& f) {
    akceKresleni.start();
    fitting = &f;
    for (const Fitting& other : fittings) {
        for (Item* item :
             {lamps.child(other.lamp), glow.child(other.light), card.child(other.spectrum)})
            item->visible = &other == &f;
    }
    lamp = &lamps.get<Film>(f.lamp);
    MCsvetlo = glow.child(f.light);
    myBitmapData = card.child(f.spectrum)->snapshot(int(spectrumWidth), int(spectrumHeight));
    MCsvetlo->colour = stage::ColourChange::brightness(-1);
    for (int k = 0; k < f.pocet; ++k) tvorba((k + 1) * polomer / f.pocet);
    showFlux(0);
    showSwitch();
}

void LuminousFlux::tvorba(double r) {
    for (int j = 0; j < fitting->skupina; ++j) {
        auto& photon = MCfotony.add<Cfoton>("");
        photon.visible = false;
        photon.vzdalenost = r;
        photon.uhel = 2 * stage::pi * j / fitting->skupina;
        photon.paint(dejBarvu());
        movePhoton(photon);
        poleObjektu.push_back(&photon);
    }
}

void LuminousFlux::odstranitFotony() {
    for (Cfoton* photon : poleObjektu) MCfotony.remove(*photon);
    poleObjektu.clear();
}

void LuminousFlux::novySnimek() {
    cas = 0;
    secondsObj->rotation = 0;
    hodinyText->setText("0.0 s");
    odstranitFotony();
}

void LuminousFlux::showSwitch() {
    lamp->goTo(zapnuto ? 2 : 1);
    vypinac.goTo(zapnuto ? 2 : 1);
}

// A pixel of the spectrum drawn at random; where the picture is empty, another one.
stage::Colour LuminousFlux::dejBarvu() const {
    constexpr int mostAttempts = 1000;
    for (int i = 0; i < mostAttempts; ++i) {
        const int x = int(stage::rounded(stage::random() * spectrumWidth)),
                  y = int(stage::rounded(stage::random() * spectrumHeight));
        if (myBitmapData.alpha(x, y) < 1) continue;
        const stage::Colour colour = myBitmapData.colour(x, y);
        if (colour != 0x000000 && colour != 0xFFFFFF) return colour;
    }
    return 0xFFFFFF;
}

void LuminousFlux::movePhoton(Cfoton& photon) {
    photon.moveTo(MCbod1.place() + stage::polar(photon.vzdalenost, photon.uhel));
    photon.alpha =
        photon.vzdalenost < hiddenRadius ? 0 : stage::share(photon.vzdalenost, polomer, fadeStart);
}

void LuminousFlux::kresleni() {
    if (zapnuto) {
        cas += prirustek;
        secondsObj->rotation = cas * 360;
        hodinyText->setText(kit::jednaDesetina(cas) + " s");
        if (cas >= 1) cas = 0;
    }
    for (Cfoton* photon : poleObjektu) {
        photon->vzdalenost += rychlost * prirustek;
        movePhoton(*photon);
        if (photon->vzdalenost <= polomer) continue;
        photon->vzdalenost = 0;
        photon->visible = zapnuto;
        photon->paint(dejBarvu());
    }
    const auto pocetViditelnych =
        std::count_if(poleObjektu.begin(), poleObjektu.end(),
                      [](const Cfoton* photon) { return photon->visible; });
    // The share of photons in sight is that of the lamp's light: without any the glow is black.
    const double share = double(pocetViditelnych) / double(poleObjektu.size());
    MCsvetlo->colour = stage::ColourChange::brightness(share * 1.8 - 1);
    showFlux(zapnuto ? int(stage::rounded(fitting->flux * share / 10)) * 10 : 0);
}

void LuminousFlux::showFlux(int lumens) {
    for (stage::Text* text : {svetelnyTok1, svetelnyTok2})
        kit::setReadout(*text, "=" + std::to_string(lumens) + " lm");
}

}  // namespace

const stage::Registration here = stage::simulation<LuminousFlux>("opt_svtok");

}  // namespace opt_svtok
