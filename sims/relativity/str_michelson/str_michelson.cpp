// The Michelson experiment: a pulse of light becomes two, each goes to its mirror and back, and
// where they meet there are stripes. If the Earth flew through an aether, they would move with its
// direction. They don't.
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/stars.h"
#include "sims/relativity/str_michelson/table.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace str_michelson {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustekCasu = 1.0 / 12;            // s: a step
constexpr double rychlostZeme = 20;                   // px a step: of the nearest stars
constexpr double skyReach = 322;                      // px: the stars' square reaches so far
constexpr double betweenStreaks = 104;                // px: in the wind
constexpr double almost = 0.01;                       // px: what rounding may leave
constexpr stage::Rect pictureBox{452, 286, 176, 98};  // the stripes, enlarged

// A pulse and its two halves.
struct Pulse {
    // `photon22` is the second half on its way from the splitter to the screen.
    Item *photon, *photon1, *photon2, *photon22;
    bool zpet1 = false, zpet2 = false;      // the halves have been at their mirrors
    bool zpet11 = false, zpet22 = false;    // and are back at the splitter
    bool hotovo1 = false, hotovo2 = false;  // and at the screen
};

void drawPulse(Drawing& art) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 1}, {0.3, 0xFF8A80, 0.95}, {1, 0xFF3B30, 0}},
                             .box = {-12, -12, 24, 24}});
    art.circle(0, 0, 12).endFill();
}

class Michelson : public stage::Module {
public:
    Michelson();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addSky();
    void addApparatus();
    void addControls();
    void setUp();

    void kresleniAkce();    // a step
    void kresleni(Pulse&);  // a step of one pulse
    void moveOn(const Pulse&, Item& photon, Point step);
    void moveHalf1(Pulse&);
    void moveHalf2(Pulse&);
    void arrive(bool& isThere);
    void nastaveni(Pulse&);    // back into the laser
    void delejInterferenci();  // the stripes of this direction
    void showStripes(int look);

    double novyUhelS() const { return 90 + MCscroll1->value(); }  // degrees: where the Earth flies
    void pohybNebe();                                             // the Earth's direction changes
    void pohybHvezd();                                            // a step of the stars
    void nastaveniHvezd();                                        // new stars

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    bool kreslit = false;       // it runs
    double cas = 0;             // s
    unsigned interference = 0;  // halves that have reached the screen

    // From back to front: the sky, the aether with its wind.
    Item &MCnebe = add("MCnebe"), &MCeter = add("MCeter"), &wind = MCeter.add("wind");
    kit::StarField stars{rychlostZeme};
    Item &table = add("table"), &beam = add("beam");
    Item &MCzrcadlo2 = add("MCzrcadlo2"), &MCzrcadlo1 = add("MCzrcadlo1");  // mirrors
    std::array<Pulse, 3> pulses;
    Item *MCdelic, *MCstinitko, *MClaser;  // splitter, screen, laser
    Film *MCinterference, *onScreen;       // the stripes, enlarged and as they are
    Item* enlarged;                        // the frame of the former
    Item *MCpodstupnice, *earth;           // the scale's ground; the Earth
    Film* MCstupnice;                      // the slider's scale, which moves
    stage::Slider* MCscroll1;
    stage::CheckBox* CBeter;  // the aether
    kit::LanguageRoute language{*this, {"ether"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleniAkce();
                                   }};
};

Michelson::Michelson() : Module({.width = 640, .height = 400}, 2) {
    kit::space(*this);
    addSky();
    addApparatus();
    addControls();
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Michelson::addSky() {
    for (Item* item : {&MCnebe, &MCeter}) {
        item->moveTo(320, 200);
        item->setScale(1.2);  // so that the square's circle reaches the scene's corners
        item->finger = stage::Finger::through;
    }
    // The wind: long streaks that grow towards their heads.
    wind.art.fill(0x8FD8FF, 0.45);
    for (int row = -8; row <= 8; ++row) {
        const double y = 58 * row;
        for (int i = -5; i <= 4; ++i) {
            const double x = betweenStreaks * (i + 0.5 * (row & 1));
            wind.art.polygon({{x, y},
                              {x + 60, y - 1.4},
                              {x + 60, y - 5},
                              {x + 71, y},
                              {x + 60, y + 5},
                              {x + 60, y + 1.4}});
        }
    }
    wind.art.endFill();
}

void Michelson::addApparatus() {
    const Point e1 = armStep1(), e2 = armStep2();
    drawTable(table.art);
    MCzrcadlo1.moveTo(splitter + e1 * steps);
    drawPlate(MCzrcadlo1.art, e2, 6, palette::steel);
    MCzrcadlo2.moveTo(splitter + e2 * steps);
    drawPlate(MCzrcadlo2.art, e1, 5, palette::steel);

    const auto addPhoton = [this](const std::string& name) {
        Item& item = add(name);
        item.finger = stage::Finger::through;
        drawPulse(item.art);
        return &item;
    };
    for (std::size_t i = 0; i < pulses.size(); ++i) {
        const std::string number = "_" + std::to_string(i + 1);
        pulses[i].photon = addPhoton("MCfoton" + number);
        pulses[i].photon1 = addPhoton("MCfoton1" + number);
        pulses[i].photon2 = addPhoton("MCfoton2" + number);
        pulses[i].photon22 = addPhoton("MCfoton22" + number);
    }
    MCdelic = &add("MCdelic");
    MCdelic->moveTo(splitter);
    drawPlate(MCdelic->art, e1 + e2, 4.5, palette::glass, 0.45);

    MCstinitko = &add("MCstinitko");
    MCstinitko->moveTo(splitter - e2 * steps);
    drawPlate(MCstinitko->art, e1, 6, 0xEDF1F5);
    onScreen = &MCstinitko->add<Film>(
        "onScreen", lastStripes,
        [e1](Drawing& art, int look) {
            Drawing straight;
            drawStripes(straight, {-5, -17, 10, 22}, look);
            art.add(straight, {e1.x, e1.y, 0, 1, 0, 0});
        },
        false);
    // The same, enlarged.
    enlarged = &MCstinitko->add("enlarged");
    const Point to = Point{pictureBox.x, pictureBox.y} - MCstinitko->place();
    enlarged->art.line(1.25, 0xFFFFFF, 0.5);
    enlarged->art.moveTo(33, -27).lineTo(to).moveTo(33, 0);
    enlarged->art.lineTo(to.x, to.y + pictureBox.height).noLine();
    enlarged->art.fill(0xEDF1F5);
    enlarged->art.roundRect(to.x - 4, to.y - 4, pictureBox.width + 8, pictureBox.height + 8, 8)
        .endFill();
    MCinterference = &MCstinitko->add<Film>(
        "MCinterference", lastStripes,
        [](Drawing& art, int look) {
            drawStripes(art, {0, 0, pictureBox.width, pictureBox.height}, look);
        },
        false);
    MCinterference->moveTo(to);

    MClaser = &add("MClaser");
    MClaser->moveTo(splitter - beamStep() * 27);
    drawLaser(MClaser->art);
}

void Michelson::addControls() {
    const kit::RunButtons buttons{*this, {12, 344}};
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    Item& card = add("card");
    kit::solidCard(card.art, {178, 336, 254, 54});
    MCpodstupnice = &add("MCpodstupnice");
    MCpodstupnice->moveTo(230, 341);
    MCpodstupnice->art.fill(palette::shade).rect(0, 0, 184, 14).endFill();
    MCstupnice = &add<Film>(
        "MCstupnice", 6,
        [](Drawing& art, int look) {
            constexpr double spacing = 10;  // px: of its marks
            art.fill(0, 0).rect(0, 0, 184, 14).endFill();
            art.line({.width = 1.25, .colour = palette::softInk, .cap = stage::Cap::flat});
            for (double x = spacing * (look - 2) / 5; x <= 184; x += spacing)
                art.moveTo(x, 2).lineTo(x, 12);
            art.noLine();
        },
        false);
    MCscroll1 = &add<stage::Slider>("MCscroll1", 184);
    MCscroll1->moveTo(230, 372);

    // The Earth, and where it flies.
    earth = &add("earth");
    earth->moveTo(204, 363);
    kit::arrow(earth->art, {0, 0}, {-25, 0}, palette::accent, 2.5);
    kit::ball(earth->art, 0, 0, 7, 0x4C8FD6);

    Item& aetherCard = add("ground");
    kit::solidCard(aetherCard.art, {10, 10, 236, 38});
    CBeter = &add<stage::CheckBox>("CBeter", "");
    CBeter->setFormat({.size = 16, .colour = 0x666666});
    CBeter->moveTo(16, 16);
}

void Michelson::setUp() {
    CBeter->setLabel(language["ether"]);
    CBeter->setWidth(224);
    kreslit = true;
    cas = 0;
    MCscroll1->setRange(-uhelS, 90 - uhelS, 90 - uhelS);
    MCscroll1->onChange = [this](double) {
        pohybNebe();
        delejInterferenci();
    };
    showStripes(dark);
    MCeter.visible = false;
    MCstupnice->moveTo(MCpodstupnice->place());
    MCstupnice->setHeight(MCpodstupnice->height());
    for (Pulse& pulse : pulses) nastaveni(pulse);
    pohybNebe();
    nastaveniHvezd();
    akceKresleni.start();
}

// --- The light

void Michelson::kresleniAkce() {
    pohybHvezd();
    MCeter.visible = CBeter->isOn();
    cas += prirustekCasu;
    for (int i = 0; i < int(pulses.size()); ++i)  // each sets out 3 s after the one before
        if (cas > 3 * i) kresleni(pulses[i]);
    if (cas > 100) cas = 10;  // by then all are under way
}

void Michelson::nastaveni(Pulse& p) {
    p.zpet1 = p.zpet11 = p.zpet2 = p.zpet22 = p.hotovo1 = p.hotovo2 = false;
    p.photon->moveTo(MClaser->place() - beamStep() * 12);  // 60 px behind its mouth
    for (Item* half : {p.photon1, p.photon2, p.photon22}) half->moveTo(MCdelic->place());
    for (Item* item : {p.photon, p.photon1, p.photon2, p.photon22}) {
        item->rotation = uhelS;
        item->visible = false;
    }
}

void Michelson::kresleni(Pulse& p) {
    if (p.photon->x < MCdelic->x - almost) {
        p.photon->visible = true;
        moveOn(p, *p.photon, beamStep());
        return;
    }
    p.photon->visible = false;
    moveHalf1(p);
    moveHalf2(p);
    if (!p.hotovo1 || !p.hotovo2) return;
    delejInterferenci();
    nastaveni(p);
}

// To where the light hasn't been yet: the first pulse draws the beam as far as it has come.
void Michelson::moveOn(const Pulse& p, Item& photon, Point step) {
    const Point from = photon.place();
    photon.moveTo(from + step);
    if (interference == 0 && &p == &pulses[0]) drawBeam(beam.pen, from, photon.place());
}

void Michelson::moveHalf1(Pulse& p) {
    Item& photon = *p.photon1;
    if (!p.zpet1 && photon.x <= MCzrcadlo1.x) {
        photon.visible = true;
        moveOn(p, photon, armStep1());
        return;
    }
    p.zpet1 = true;
    if (!p.zpet11 && photon.x > MCdelic->x + almost) {
        photon.moveTo(photon.place() - armStep1());
        return;
    }
    if (!p.zpet11) photon.moveTo(MCdelic->place());
    p.zpet11 = true;
    if (photon.y < MCstinitko->y)
        photon.moveTo(photon.place() - armStep2());
    else
        arrive(p.hotovo1);
}

void Michelson::moveHalf2(Pulse& p) {
    Item& photon = *p.photon2;
    if (!p.zpet2 && photon.y >= MCzrcadlo2.y) {
        photon.visible = true;
        moveOn(p, photon, armStep2());
        return;
    }
    p.zpet2 = true;
    if (!p.zpet22 && photon.y < MCdelic->y - almost) {
        photon.moveTo(photon.place() - armStep2());
        return;
    }
    p.zpet22 = true;
    photon.visible = false;
    Item& onward = *p.photon22;
    onward.visible = true;
    if (onward.y < MCstinitko->y)
        moveOn(p, onward, armStep2() * -1);
    else
        arrive(p.hotovo2);
}

void Michelson::arrive(bool& isThere) {
    if (!isThere) ++interference;
    isThere = true;
}

void Michelson::delejInterferenci() {
    if (interference <= 1) return;
    if (!CBeter->isOn()) {
        // Halted, the aether is seen until the next step, and its stripes stay as long.
        if (!MCeter.visible) showStripes(firstStripes);
        return;
    }
    const double d = std::floor(novyUhelS()) - 101;  // 0 to 90
    showStripes(lastStripes - int(stage::rounded(d * (lastStripes - firstStripes) / 91)));
}

void Michelson::showStripes(int look) {
    MCinterference->goTo(look);
    onScreen->goTo(look);
    MCinterference->visible = enlarged->visible = look != dark;
}

// --- The Earth's way through the stars

void Michelson::pohybNebe() {
    MCnebe.rotation = MCeter.rotation = earth->rotation = -novyUhelS();
    MCstupnice->goTo(6 - int(stage::rounded(novyUhelS())) % 5);
}

void Michelson::nastaveniHvezd() {
    MCnebe.removeAll();
    stars = kit::StarField(rychlostZeme);
    for (kit::StarLayer layer : kit::starLayers) {
        if (layer.speedModifier < 1) layer.picture = "star3";
        const double side = 2 * skyReach + layer.size;  // their corners fill the square
        stars.createField(layer, MCnebe, {-skyReach, -skyReach, side, side});
    }
}

void Michelson::pohybHvezd() {
    stars.updateStars();
    // The streaks move until each lies where the next one was, then begin anew.
    wind.x = std::fmod(wind.x + 0.5 * rychlostZeme, betweenStreaks);
}

// --- The buttons

void Michelson::tlacitkoKlikG() { kreslit = true; }

void Michelson::tlacitkoKlikY() {
    kreslit = false;
    kresleniAkce();
}

void Michelson::tlacitkoKlikR() {
    interference = 0;
    beam.pen.clear();
    showStripes(dark);
    for (Pulse& pulse : pulses) nastaveni(pulse);
    cas = 0;
    kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Michelson>("str_michelson");

}  // namespace str_michelson
