// The speed of sound: thunder comes later, the farther away the lightning has struck.
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/bang.h"
#include "common/run_buttons.h"
#include "stage/device.h"
#include "stage/formula.h"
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

constexpr unsigned volek = 36, dum = 310;   // x: where the listener is farthest away; of the house
constexpr double delka = dum - volek;       // px: 5 s of sound
constexpr double rychlostZvuku = 340;       // m/s
constexpr double narust = 5.7;              // px: how far sound comes in 0.1 s
constexpr stage::Point uder{316, 133};      // where the lightning strikes
constexpr double zeme = 188, yVolka = 170;  // y

class Hrom : public stage::Module {
public:
    Hrom();

private:
    void kresliKrajinu();
    void posun_volka(bool nahodne);
    void tlacitkoKlikF();
    void kresleni();

    unsigned doba = 5;     // s: until the thunder
    unsigned cas = 0;      // tenths of a second since the strike
    bool muzeme = true;    // ready for a strike
    bool kreslit = false;  // a strike is under way
    unsigned pocet = 0;    // rings
    std::vector<Item*> poleObjektu;
    stage::Sound rana{"rana", kit::bangSound()};

    Item &vlny = add("vlny"), &MCkota = add("MCkota"), &MCdraha = add("MCdraha"),
         &MCsipka = add("MCsipka");
    Item &MCvolek2 = add("MCvolek2"), &MCvolek = add("MCvolek"), &lightning = add("lightning"),
         &MCTimer = add("MCTimer");
    stage::Text &textS, &textCAS, &textDRAHA, &Tsekundy, &Tmilisekundy;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

stage::TextFormat pismo(double velikost, stage::Colour barva = palette::ink) {
    return {.size = velikost, .colour = barva, .bold = true, .align = stage::TextFormat::right};
}

void kresliVolka(stage::Drawing& d) {  // his feet at (0, 18)
    d.line(0.75, 0x22364F)
        .fill(0x3E5F8A)
        .path("M-5 3H5L4 18H1L0 8L-1 18H-4Z")
        .endFill()
        .line(0.75, 0x8E2F2C)
        .fill(0xD64541)
        .path("M-6-9C-7-4-7 1-5 5H5C7 1 7-4 6-9C3-11-3-11-6-9Z")
        .endFill();
    d.line(0.75, 0xB98A62)
        .fill(palette::skin)
        .circle(0, -15, 6)
        .endFill()
        .noLine()
        .fill(0x4A3527)
        .path("M-6.5-15C-7-24 7-24 6.5-15C4-18 1-20 0-19C-3-19-5-18-6.5-15Z")
        .endFill();
}

Hrom::Hrom()
    : Module({400, 250}),
      textS(MCdraha.add<stage::Text>("textS", "", pismo(11), 34.0, 14.0)),
      textCAS(add<stage::Text>("textCAS", "", pismo(15), 60.0, 20.0)),
      textDRAHA(add<stage::Text>("textDRAHA", "", pismo(15), 60.0, 20.0)),
      Tsekundy(MCTimer.add<stage::Text>("Tsekundy", "0", pismo(17, 0xFF5A4D), 20.0, 22.0)),
      Tmilisekundy(MCTimer.add<stage::Text>("Tmilisekundy", "0", pismo(17, 0xFF5A4D), 14.0, 22.0)) {
    kresliKrajinu();
    vlny.clip = stage::Rect{0, 0, 400, zeme};
    vlny.finger = stage::Finger::through;
    kit::arrow(MCkota.art, {50, 0}, {0, 0}, palette::ink, 1);
    kit::arrow(MCkota.art, {50, 0}, {100, 0}, palette::ink, 1);
    MCkota.y = 198;
    MCdraha.y = 200;
    MCdraha.art.add(stage::outlines("m", {.size = 11, .colour = palette::ink}), stage::at(37, 0));
    MCsipka.y = 193;
    MCsipka.art.line(1, palette::ink).moveTo(0, 0).lineTo(0, 9).noLine();

    MCvolek.y = MCvolek2.y = yVolka;
    kresliVolka(MCvolek2.art);
    kresliVolka(MCvolek.art);
    MCvolek.art.fill(palette::accent)
        .polygon({{-11, -2}, {-16, 2}, {-11, 6}})
        .polygon({{11, -2}, {16, 2}, {11, 6}})
        .endFill();  // he can be moved
    MCvolek.handCursor = true;
    MCvolek.onPress = [this](auto&) {
        if (muzeme) MCvolek.startDrag(stage::Rect{volek, yVolka, delka - delka / 5, 0});
    };
    MCvolek.onRelease = [this](auto&) {
        MCvolek.stopDrag();
        if (muzeme) posun_volka(false);
    };
    lightning.filters = {{.kind = stage::Filter::glowOutside,
                          .blurX = 4,
                          .blurY = 4,
                          .colour = 0x852CCA,
                          .strength = 2}};

    MCTimer.moveTo(338, 214);
    MCTimer.art.line(1.5, 0x11181F)
        .fill(0x2A333D)
        .roundRect(0, 0, 50, 26, 5)
        .endFill()
        .noLine()
        .fill(0xFF5A4D)
        .circle(26, 19, 1.6)
        .endFill();
    Tsekundy.moveTo(2, 2);
    Tmilisekundy.moveTo(30, 2);
    art.add(stage::formula("t =", 15, palette::ink), stage::at(76, 222))
        .add(stage::formula("[s]", 15, palette::ink), stage::at(164, 222));
    art.add(stage::formula("s =", 15, palette::ink), stage::at(198, 222))
        .add(stage::formula("[m]", 15, palette::ink), stage::at(286, 222));
    textCAS.moveTo(100, 222);
    textDRAHA.moveTo(222, 222);
    kit::addRoundButton(
        *this, "tlacitkoF", 0x6B4BC0,
        [](stage::Drawing& d) {
            d.fill(0xFFE25A).path("M.12-.62L-.36.1H-.04L-.16.62L.38-.14H.06Z").endFill();
        },
        12, 213, 32)
        .onTap = [this](auto&) { tlacitkoKlikF(); };
    posun_volka(true);
    akceKresleni.start();
}

void Hrom::kresliKrajinu() {
    art.fill(stage::Gradient{
                 .stops = {{0, 0x76889C}, {1, 0xD5E0EA}}, .box = {0, 0, 400, zeme}, .turn = 90})
        .rect(0, 0, 400, zeme)
        .endFill();
    art.fill(0x7FA864)
        .path("M0 188V172C60 150 130 168 190 160C260 150 330 166 400 158V188Z")
        .endFill()
        .fill(palette::grass)
        .rect(0, zeme - 4, 400, 4)
        .endFill()
        .fill(palette::paper)
        .rect(0, zeme, 400, 62)
        .endFill();
    // The house with its lightning rod.
    art.line(1.5, 0x55616E)
        .moveTo(uder.x, uder.y)
        .lineTo(uder.x, 146)
        .line(1, 0x9A7A55)
        .fill(0xF3E3C6)
        .rect(298, 160, 36, 26)
        .endFill()
        .fill(0xB5503C)
        .polygon({{294, 161}, {316, 144}, {338, 161}})
        .endFill();
    art.fill(0x8A5A3A)
        .rect(320, 170, 8, 16)
        .endFill()
        .fill(0xBFE0F5)
        .rect(303, 167, 10, 9)
        .endFill()
        .noLine();
    const std::array<std::array<double, 3>, 3> mraky{{{60, 30, 70}, {186, 20, 90}, {316, 34, 110}}};
    for (std::size_t i = 0; i < mraky.size(); ++i) {
        auto& mrak = add<Film>("MCmrak" + std::to_string(i + 1), 240, Film::Draw{}, false);
        Item& obraz = mrak.add("obraz");
        kit::cloud(obraz.art, 0, 0, mraky[i][2]);
        obraz.colour = stage::ColourChange::brightness(-0.35);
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
    MCkota.setWidth(dum - MCvolek.x);
    const std::string metry = stage::text(doba * rychlostZvuku);
    textS.setText(metry);
    textDRAHA.setText(metry);
    textCAS.setText(std::to_string(doba));
    MCdraha.x = MCsipka.x + (dum - MCvolek.x) / 2 - MCdraha.width() / 2;
    Tsekundy.setText("0");
    Tmilisekundy.setText("0");
}

void Hrom::tlacitkoKlikF() {
    if (!muzeme) return;
    muzeme = false;
    kreslit = true;
    cas = 0;
    MCvolek.visible = false;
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
}

void Hrom::kresleni() {
    if (cas == 4) lightning.pen.clear();
    Tsekundy.setText(std::to_string(cas / 10));
    Tmilisekundy.setText(std::to_string(cas % 10));
    if (cas == 10 * doba) {
        muzeme = true;
        kreslit = false;
        rana.play();
        for (Item* kruh : poleObjektu) kruh->leave();
        poleObjektu.clear();
        pocet = 0;
        MCvolek.visible = true;
    }
    const double polomer = narust * pocet++;
    Item& kruh = vlny.add("Cvlna" + std::to_string(pocet));
    kruh.moveTo(uder);
    kruh.art.line(1, 0x2F6FB5, 0.55).circle(0, 0, polomer).noLine();
    poleObjektu.push_back(&kruh);
    ++cas;
}

}  // namespace

const stage::Registration here = stage::simulation<Hrom>("kv_rychlost_zvuku");

}  // namespace kv_rychlost_zvuku
