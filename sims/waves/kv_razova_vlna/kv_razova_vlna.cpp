// The shock wave of a plane: the rings of its sound, and the boom that a man on the ground hears.
#include <array>
#include <cmath>
#include <random>
#include <vector>

#include "common/art.h"
#include "common/bang.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace kv_razova_vlna {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double prirustek_vlna = 5;  // px a frame: the speed of sound
constexpr double letadloX = 4, letadloY = 140;
constexpr unsigned mezera = 10;        // every tenth ring is black
constexpr double zeme = 322;           // y
constexpr double rychlostZvuku = 340;  // m/s
// x of the plane at which the boom reaches the man, for Ma = 1.0, 1.1 ... 2.0.
constexpr std::array<double, 11> rana{224, 270, 305, 340, 366, 397, 439, 466, 490, 545, 600};

class Vlna : public stage::Module {
public:
    Vlna();

private:
    void zmena();
    void vypis();
    void kresleni();
    void nastaveni();
    void akce_boom();
    void akce_leti();

    double Ma = 1;
    unsigned pocitadlo = 0;
    std::size_t posledni_vlna = 0;   // the last ring sent out in the scene's left part
    std::vector<Item*> poleObjektu;  // the rings
    stage::Sound boom{"boom", kit::bangSound()}, leti;
    stage::Playback myChannel;
    bool zvuk_boom = false, zvuk_leti = false;  // they have begun in this flight

    Item &vlny = add("vlny"), &MCvolek = add("MCvolek"), &MCletadlo = add("MCletadlo");
    kit::Pair rychlost{*this,
                       "1",
                       {20, 200, 100, 100, 0.1},
                       {.x = 190, .y = 364, .width = 260, .symbol = "Ma"},
                       [this] { zmena(); }};
    stage::Text &textMa, &textV, &textV2;
    kit::ModelRun beh{*this, {14, 340}, [this] { nastaveni(); }, [this] { kresleni(); }, 0, true};
};

// Noise of jet engines, a second of it, without a seam.
std::vector<float> hukot() {
    constexpr int delka = 44100;
    std::minstd_rand chance;
    std::uniform_real_distribution<float> noise(-1, 1);
    std::vector<float> sound(delka);
    float smooth = 0;
    for (int pass = 0; pass < 2; ++pass) {
        chance.seed(7);
        for (float& s : sound) {
            smooth += 0.12f * (noise(chance) - smooth);
            s = 0.8f * smooth;
        }
    }
    return sound;
}

void kresliLetadlo(stage::Drawing& d) {  // its nose at (0, 0)
    const stage::Gradient trup{
        .stops = {{0, 0xFFFFFF}, {1, 0x9FB1C2}}, .box = {-60, -7, 60, 14}, .turn = 90};
    d.line(1, 0x55677A).fill(0x8FA3B6).path("M-52-3L-62-20H-55L-42-4Z").endFill();
    d.fill(trup).path("M0 0C-8-5-18-6-28-6L-54-5C-60-4-60 2-54 4L-26 6C-14 6-6 3 0 0Z").endFill();
    d.fill(0xD64541)
        .path("M-22 2L-46 14H-54L-42 2Z")
        .endFill()
        .noLine()
        .fill(0x2E6FB5)
        .path("M-10-3C-14-5-18-5.5-21-5.2L-20-2.4Z")
        .endFill();
}

void kresliVolka(stage::Drawing& d) {  // his ear at (0, 0)
    d.line(1, 0x22364F).fill(0x3E5F8A).path("M-9 48H9L7 82H1L0 58L-2 82H-8Z").endFill();
    d.line(1, 0x1C6B3D)
        .fill(0x2E9E5B)
        .path("M-11 17C-13 30-12 40-10 52H10C12 40 13 30 11 17C5 12-5 12-11 17Z")
        .endFill();
    d.line(1, 0xB98A62)
        .fill(palette::skin)
        .circle(0, 0, 11)
        .endFill()
        .circle(0, 1, 2.4)
        .noLine()
        .fill(0x4A3527)
        .path("M-12-1C-14-18 13-18 12-2C8-8 3-10 0-9C-5-9-9-7-12-1Z")
        .endFill();
}

Vlna::Vlna()
    : Module({640, 400}),
      leti("leti", hukot()),
      textMa(kit::addValue(*this, "textMa", "Ma", "", 470, 330, {.size = 15, .symbolWidth = 40})),
      textV(kit::addValue(*this, "textV", "v", "[m.s^-1]", 470, 352,
                          {.size = 15, .symbolWidth = 40})),
      textV2(kit::addValue(*this, "textV2", "v", "[km.h^-1]", 470, 374,
                           {.size = 15, .symbolWidth = 40})) {
    art.fill(stage::Gradient{
                 .stops = {{0, 0x9CCBEE}, {1, 0xEDF6FC}}, .box = {0, 0, 640, zeme}, .turn = 90})
        .rect(0, 0, 640, zeme)
        .endFill();
    kit::cloud(art, 120, 60, 90);
    kit::cloud(art, 420, 46, 120);
    MCvolek.moveTo(200, letadloY + 100);
    kresliVolka(MCvolek.art);
    vlny.finger = stage::Finger::through;
    vlny.clip = stage::Rect{0, 0, 640, zeme};
    art.fill(palette::grass)
        .rect(0, zeme - 6, 640, 6)
        .endFill()
        .fill(palette::paper)
        .rect(0, zeme, 640, 78)
        .endFill();
    MCletadlo.moveTo(letadloX, letadloY);
    kresliLetadlo(MCletadlo.art);
    vypis();
}

void Vlna::zmena() {
    Ma = stage::rounded(rychlost.slider.value() / 10) / 10;
    vypis();
    nastaveni();
}

void Vlna::vypis() {
    textMa.setText(kit::desetiny1(Ma));
    textV.setText(stage::text(stage::rounded(Ma * rychlostZvuku)));
    textV2.setText(kit::tisice(stage::rounded(Ma * rychlostZvuku * 3.6)));
}

void Vlna::kresleni() {
    MCletadlo.x += Ma * prirustek_vlna * Ma;
    if (!poleObjektu.empty() && Ma < 1 &&
        poleObjektu[0]->x + poleObjektu[0]->width() / 2 >
            distance(MCvolek.place(), {letadloX, letadloY}))
        akce_leti();
    if (Ma >= 1 && MCletadlo.x > rana[std::size_t(stage::rounded(10 * Ma)) - 10]) akce_boom();

    Item& vlna = vlny.add("Cvlna" + std::to_string(poleObjektu.size()));
    vlna.moveTo(MCletadlo.place());
    if (pocitadlo % mezera == 0) pocitadlo = 0;
    vlna.art
        .line({.width = pocitadlo ? 1.25 : 2.0,
               .colour = pocitadlo ? 0x2F6FB5u : 0u,
               .scales = false})
        .circle(0, 0, 50)
        .noLine();
    vlna.setSize(0, 0);
    if (MCletadlo.x < 400) posledni_vlna = poleObjektu.size();
    poleObjektu.push_back(&vlna);
    ++pocitadlo;
    for (Item* kruh : poleObjektu) {
        if (!kruh->visible) continue;  // it has died away
        const double prumer = kruh->width() + 2 * prirustek_vlna;
        kruh->setSize(prumer, prumer);
        kruh->alpha -= 0.01;
        kruh->visible = kruh->alpha > 1e-9;
    }
    if (MCletadlo.x > 400 && poleObjektu[posledni_vlna]->width() > 280) nastaveni();
}

void Vlna::nastaveni() {
    pocitadlo = mezera;
    MCletadlo.x = letadloX;
    posledni_vlna = 0;
    if (zvuk_leti) myChannel.stop();
    zvuk_boom = zvuk_leti = false;
    vlny.removeAll();
    poleObjektu.clear();
}

void Vlna::akce_boom() {
    if (!zvuk_boom) boom.play();
    zvuk_boom = true;
    akce_leti();
}

void Vlna::akce_leti() {
    if (!zvuk_leti) myChannel = leti.play(1, 999, 0.3);
    zvuk_leti = true;
}

}  // namespace

const stage::Registration here = stage::simulation<Vlna>("kv_razova_vlna");

}  // namespace kv_razova_vlna
