// The speed of sound: thunder comes later, the farther away the lightning has struck.
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/handle.h"
#include "common/person.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/stopwatch.h"
#include "sims/waves/common/burst.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kv_rychlost_zvuku {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{400, 250, 10};  // the stopwatch counts a tenth of a second a frame
constexpr kit::Sizes velikosti{scena};

constexpr unsigned volek = 36;          // x at which the listener is farthest away
constexpr unsigned dum = 310;           // x of the house
constexpr double delka = dum - volek;   // px: 5 s of sound
constexpr double rychlostZvuku = 340;   // m/s
constexpr double narust = delka / 50;   // px: how far sound comes in 0.1 s
constexpr stage::Point uder{dum, 133};  // where the lightning strikes
constexpr double obzor = 180;           // y: sky and grass meet
constexpr double yVolka = 188;          // y: where the listener and the house stand
constexpr double cesta = 193;           // y of the path that the distance is written on

class Hrom : public stage::Module {
public:
    Hrom();

private:
    void kresliKrajinu();
    void posun_volka(bool nahodne);
    void kresliChyceni();
    void tlacitkoKlikF();
    void kresleni();
    void kresliUkazku();

    unsigned doba = 5;     // s: until the thunder
    unsigned cas = 0;      // tenths of a second since the strike
    bool muzeme = true;    // ready for a strike
    bool kreslit = false;  // a strike is under way
    unsigned pocet = 0;    // rings
    std::vector<Item*> poleObjektu;
    stage::Sound rana{"rana", kit::bangSound()};

    Item& ukazka = add("ukazka");  // what a tap will do, pale, until the first touch
    Item &vlny = add("vlny"), &MCdum = add("MCdum"), &MCkota = add("MCkota"),
         &MCdraha = add("MCdraha"), &MCsipka = add("MCsipka");
    Item &MCvolek2 = add("MCvolek2"), &MCvolek = add("MCvolek"), &lightning = add("lightning");
    Item& nasloucha = MCvolek2.add("");   // he who waits for the thunder
    Item& slysi = MCvolek2.add("slysi");  // that it has come
    Item& karta = add("karta");
    kit::Stopwatch MCTimer{*this, "MCTimer", {332, 214}, 29};
    stage::Text &textS, &textCAS, &textDRAHA;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// His feet at (0, 0). Who listens holds a hand behind his ear.
void kresliVolka(stage::Drawing& d, bool nasloucha) {
    kit::Person volek{.height = 42, .faces = kit::Faces::right, .shirt = 0xD64541};
    if (nasloucha) volek.right = stage::Point{-3, -37};
    d.noLine().fill(palette::ink, 0.18).ellipse(2, 0, 9, 1.8).endFill();
    kit::person(d, volek);
}

// The distance ends below its lightning rod, which stands on the chimney. A wire leads from the rod
// into the ground.
void kresliDum(stage::Drawing& d) {
    const stage::Colour kov = kit::tone(palette::steel).edge;
    constexpr double stred = dum - 13.5, okap = stred + 25, zed = okap - 2.5;
    d.line(1.5, kov).moveTo(uder).lineTo(uder.x, 146);
    kit::house(d, stred, yVolka, 45);
    d.line(0.5, kov).moveTo(uder.x, 142).lineTo(uder.x, 152);
    d.lineTo(okap, 159.5).lineTo(zed, 161).lineTo(zed, yVolka).noLine();
}

Hrom::Hrom()
    : Module(scena),
      textS(MCdraha.add<stage::Text>("textS", "",
                                     stage::TextFormat{.size = velikosti.readout,
                                                       .colour = palette::ink,
                                                       .bold = true,
                                                       .align = stage::TextFormat::right},
                                     32.0, 14.0)),
      textCAS(kit::addValue(*this, "textCAS", "t", "[s]", 80, 222, {.size = 14})),
      textDRAHA(kit::addValue(*this, "textDRAHA", "s", "[m]", 180, 222, {.size = 14})) {
    kresliKrajinu();
    vlny.clip = stage::Rect{-kit::beyond, -60, 2 * kit::beyond, obzor + 60};
    vlny.finger = stage::Finger::through;
    MCkota.y = cesta + 2;
    MCdraha.y = cesta + 3;
    MCdraha.art.add(stage::outlines("m", {.size = velikosti.readout, .colour = palette::ink}),
                    stage::at(35, 0));
    MCsipka.y = cesta;
    MCsipka.art.line(1, palette::ink).moveTo(0, 0).lineTo(0, 8).noLine();

    MCvolek.y = MCvolek2.y = yVolka;
    kresliVolka(nasloucha.art, true);
    nasloucha.visible = false;
    stage::Drawing rana;
    kit::burst(rana, 14);
    slysi.art.add(rana, stage::at(-0.5, -37));
    MCvolek.handCursor = true;
    MCvolek.onPress = [this](auto&) {
        if (!muzeme) return;
        ukazka.visible = false;
        MCvolek.startDrag(stage::Rect{volek, yVolka, delka - delka / 5, 0});
        slysi.visible = false;
    };
    MCvolek.onRelease = [this](auto&) {
        MCvolek.stopDrag();
        if (muzeme) posun_volka(false);
    };
    lightning.clip = stage::Rect{-100, 86, 200, 200};  // it comes out of the cloud's middle
    lightning.filters = {{.kind = stage::Filter::glowOutside,
                          .blurX = 4,
                          .blurY = 4,
                          .colour = 0x852CCA,
                          .strength = 2}};

    kit::card(karta.art, {68, 214, 210, 29}, velikosti.corner);
    kit::addRoundButton(
        *this, "tlacitkoF", 0x6B4BC0,
        [](stage::Drawing& d) {
            d.fill(0xFFE25A).path("M.12-.62L-.36.1H-.04L-.16.62L.38-.14H.06Z").endFill();
        },
        12, 211, 35)
        .onTap = [this](auto&) { tlacitkoKlikF(); };
    posun_volka(true);
    kresliUkazku();
    akceKresleni.start();
}

// Lightning has struck the rod, and its thunder is on the way to the listener.
void Hrom::kresliUkazku() {
    ukazka.clip = vlny.clip;
    ukazka.finger = stage::Finger::through;
    ukazka.alpha = 0.5;
    stage::Drawing& d = ukazka.art;
    constexpr const char* blesk = "M10-92L-3-74L9-69L-5-50L7-45L-11-26L3-21L0 0";
    const struct {
        double sirka, sila;
        stage::Colour barva;
    } tahy[] = {{9, 0.12, 0xC9A8F0}, {5, 0.25, 0xD9C2F5}, {1.8, 0.8, 0xFFFFFF}};
    for (const auto& t : tahy) d.line(t.sirka, t.barva, t.sila).path(blesk, uder.x, uder.y);
    const double dosel = 0.6 * (dum - MCvolek.x);  // px
    for (int i = 0; i < 6; ++i)
        d.line(1.5, 0xFFFFFF, 0.6 - 0.1 * i).circle(uder, dosel - narust * i);
    d.noLine();
}

// Before the storm: a dark sky, pale hills, and a path from the listener to the house.
void Hrom::kresliKrajinu() {
    kit::outdoors(*this, obzor);
    backdrop.fill(stage::Gradient{.stops = {{0, 0x5F7187}, {0.75, 0xB9C8D6}, {1, 0xDFE7EC}},
                                  .box = {0, 0, scena.width, obzor},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, scena.width + 2 * kit::beyond, kit::beyond + obzor);
    backdrop.endFill();
    for (int i = -3; i < 5; ++i) {
        backdrop.fill(i % 2 ? 0x9DB79F : 0xA9C0A8);
        backdrop.path("M-40 0C60-46 150-50 240-24C330-2 400-44 500-40C570-36 620-10 680 0Z",
                      i * 210, obzor + 0.5, 0.55);
        backdrop.endFill();
    }
    // Between the places where the listener may stand.
    for (const double x : {-150, -30, 126, 181, 352, 372, 470, 540})
        kit::tree(backdrop, x, obzor + 3, 25 + std::fmod(std::abs(x), 9), int(x) % 4 ? 0 : 1);
    backdrop.fill(0xC9B58C);
    backdrop.rect(-kit::beyond, cesta - 3, scena.width + 2 * kit::beyond, 20).endFill();
    backdrop.fill(0xE3D2AC);
    backdrop.rect(-kit::beyond, cesta - 2.2, scena.width + 2 * kit::beyond, 18.4).endFill();
    kresliDum(MCdum.art);

    const std::array<std::array<double, 3>, 3> mraky{
        {{62, 34, 84}, {190, 22, 100}, {318, 36, 120}}};
    for (std::size_t i = 0; i < mraky.size(); ++i) {
        auto& mrak = add<Film>("MCmrak" + std::to_string(i + 1), 240, Film::Draw{}, false);
        Item& obraz = mrak.add("obraz");
        kit::stormCloud(obraz.art, 0, 0, mraky[i][2]);
        mrak.moveTo(mraky[i][0], mraky[i][1]);
        mrak.label(1, "s1");
        mrak.pose([&obraz, i](int f) {
            obraz.x = 9 * std::sin(2 * stage::pi * (f / 240.0 + double(i) / 3));
        });
        mrak.goPlay("s1");
    }
}

void Hrom::posun_volka(bool nahodne) {
    if (nahodne) MCvolek.x = volek + std::floor(5 * stage::random()) * delka / 5;
    const double j = std::min(std::floor((MCvolek.x - volek) / (delka / 5) + 0.5), 4.0);
    doba = unsigned(5 - j);
    MCvolek.x = MCvolek2.x = MCsipka.x = MCkota.x = stage::rounded(volek + j * delka / 5);
    kresliChyceni();
    const double daleko = dum - MCvolek.x;  // px
    MCkota.art.clear();
    kit::doubleArrow(MCkota.art, {0, 0}, {daleko, 0}, palette::ink, 1);
    MCkota.art.line(1, palette::ink).moveTo(daleko, -4).lineTo(daleko, 4).noLine();
    const std::string metry = stage::text(doba * rychlostZvuku);
    textS.setText(metry);
    textDRAHA.setText(metry);
    textCAS.setText(std::to_string(doba));
    MCdraha.x = MCsipka.x + (dum - MCvolek.x) / 2 - MCdraha.width() / 2;
    MCTimer.show(kit::wholeTenths(0));
    slysi.visible = false;
}

// Beside the house his handle stands on his other side, clear of the window.
void Hrom::kresliChyceni() {
    stage::Drawing& d = MCvolek.art;
    d.clear();
    kresliVolka(d, false);
    d.fill(0, 0).rect(-22, -44, 44, 48).endFill();  // what a finger finds
    const double strana = doba == 1 ? -1 : 1;
    kit::handle(d, kit::Ways::aside, {.middle = {18 * strana, -19}, .size = velikosti.thumb});
}

void Hrom::tlacitkoKlikF() {
    if (!muzeme) return;
    ukazka.visible = false;
    muzeme = false;
    kreslit = true;
    cas = 0;
    MCvolek.visible = false;
    nasloucha.visible = true;
    slysi.visible = false;
    // From the cloud down to the rod, straying more and more.
    constexpr double vyska = 185, konec = 15, rozptyl = 38;  // px
    const double posun = 40 * stage::random() - 20;
    lightning.moveTo(uder.x + posun, -50);
    lightning.pen.clear();
    lightning.pen.line(1, 0xDBC8EF).moveTo(0, 0);
    for (double t = 0; t < vyska; t += 5 + 2 * stage::random()) {
        const double stranou = t * rozptyl / vyska / 2 * stage::random();
        lightning.pen.lineTo(t > vyska - konec       ? -posun
                             : stage::random() > 0.5 ? stranou
                                                     : -stranou,
                             t);
    }
    lightning.pen.lineTo(-posun, uder.y - lightning.y);
}

void Hrom::kresleni() {
    if (cas == 4) lightning.pen.clear();
    MCTimer.show(kit::wholeTenths(int(cas)));
    if (cas == 10 * doba) {
        muzeme = true;
        kreslit = false;
        rana.play();
        slysi.visible = true;
        for (Item* kruh : poleObjektu) kruh->leave();
        poleObjektu.clear();
        pocet = 0;
        MCvolek.visible = true;
        nasloucha.visible = false;
    }
    const double polomer = narust * pocet++;
    Item& kruh = vlny.add("Cvlna" + std::to_string(pocet));
    kruh.moveTo(uder);
    kruh.art.line(1, 0xFFFFFF, 0.55).circle(0, 0, polomer).noLine();
    poleObjektu.push_back(&kruh);
    ++cas;
}

}  // namespace

const stage::Registration here = stage::simulation<Hrom>("kv_rychlost_zvuku");

}  // namespace kv_rychlost_zvuku
