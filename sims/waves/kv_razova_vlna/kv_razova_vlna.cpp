// The shock wave of a plane: the rings of its sound, and the boom that a man on the ground hears.
// It flies Ma times as fast as its sound, so that from Ma 1 on the rings fill a cone behind it, of
// half the angle mu: sin mu = 1 / Ma.
#include <algorithm>
#include <cmath>
#include <random>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/person.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/waves/common/burst.h"
#include "sims/waves/common/rings.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace kv_razova_vlna {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};

constexpr double prirustek_vlna = 5;  // px a frame: the speed of sound
constexpr double letadloX = 4, letadloY = 140;
constexpr unsigned mezera = 10;        // every tenth ring is black
constexpr double zeme = 322;           // y: where the man stands
constexpr double obzor = 300;          // y: sky and grass meet
constexpr double rychlostZvuku = 340;  // m/s
constexpr double presah = 60;          // px that a tablet shows above the scene
constexpr double prislibX = 345;       // px: the nose of the plane in it
constexpr int zivotVlny = 100;         // frames: then it has died away

class Vlna : public stage::Module {
public:
    Vlna();

private:
    void zmena();
    void vypis();
    void kresleni();
    void nakresliVlny();
    void nakresliPrislib();
    void ukazPrislib(bool);
    double krokLetadla() const { return Ma * prirustek_vlna; }  // px a frame
    bool slysi() const;
    void naZacatek();
    void nastaveni();
    void ukazVolka();
    void akce_boom();
    void akce_leti();

    double Ma = 1;
    unsigned pocitadlo = 0;
    std::size_t posledni_vlna = 0;   // the last ring sent out in the scene's left part
    std::vector<Item*> poleObjektu;  // the rings
    stage::Sound boom{"boom", kit::bangSound()}, leti;
    stage::Playback myChannel;
    bool zvuk_boom = false, zvuk_leti = false;  // they have begun in this flight

    Item& prislib = add("prislib");  // what is about to come, pale, while the plane waits
    Item &vlny = add("vlny"), &MCvolek = add("MCvolek"), &MCletadlo = add("MCletadlo");
    Item &hledi = MCvolek.add("hledi"), &slysiRanu = MCvolek.add("slysiRanu");  // his two looks
    Item& karty = add("karty");
    kit::Pair rychlost{*this,
                       "1",
                       {20, 200, 100, 100, 0.1},
                       {.x = 200, .y = 370, .width = 416, .symbol = "Ma", .symbolWidth = 46},
                       [this] { zmena(); }};
    stage::Text &textMa, &textV, &textV2;
    kit::ModelRun beh{
        *this, kit::lowerLeft(*this), [this] { naZacatek(); }, [this] { kresleni(); }, 0, true};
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

// His ear at (0, 0). He shades his eyes and looks after the plane, until its boom hits him.
void kresliVolka(stage::Drawing& d, bool slysiRanu) {
    constexpr double chodidla = zeme - letadloY - 100;  // px
    constexpr double ucho = 0.918;                      // of his height
    stage::Drawing postava;
    kit::person(postava, {.height = chodidla / ucho,
                          .faces = kit::Faces::right,
                          .shirt = 0x2E9E5B,
                          .right = slysiRanu ? stage::Point{-1, -chodidla + 1}
                                             : stage::Point{9, -chodidla - 4}});
    d.noLine().fill(palette::ink, 0.16).ellipse(3, chodidla, 20, 4).endFill();
    d.add(postava, stage::at(0, chodidla));
    if (slysiRanu) kit::burst(d, 31);
}

// A ring of sound, in the sky only.
void kresliVlnu(stage::Drawing& pen, stage::Point stred, double polomer, bool cerna, double alfa) {
    pen.line(cerna ? 1.75 : 1.25, cerna ? 0 : 0x2F6FB5, alfa);
    kit::ringBetween(pen, stred, polomer, -presah, obzor);
}

void kresliKrajinu(stage::Module& scene) {
    kit::outdoors(scene, obzor);
    stage::Drawing& art = scene.backdrop;
    for (int i = -3; i < 5; ++i) {
        art.noLine().fill(0xBFDCC0);
        art.path("M-40 0C60-46 150-50 240-24C330-2 400-44 500-40C570-36 620-10 680 0Z",
                 i * 320 + 90, obzor, i % 2 ? 0.7 : 0.9);
        art.endFill();
    }
    for (const double x : {-330, -100, 90, 350, 388, 540, 800})
        kit::tree(art, x, obzor + 1, 30 + std::fmod(std::abs(x), 11), int(x) % 4 ? 0 : 1);
    kit::cloud(art, 130, 62, 90);
    kit::cloud(art, 330, 40, 70);
    kit::cloud(art, -190, 50, 110);
    kit::cloud(art, 820, 66, 100);
}

constexpr kit::ReadoutStyle udaj{.symbolWidth = 46};
constexpr stage::Point udaje{436, 18};  // px: where the readouts begin
constexpr double radek = 25;            // px

Vlna::Vlna()
    : Module(scena),
      leti("leti", hukot()),
      textMa(kit::addValue(*this, "textMa", "Ma", "", udaje.x, udaje.y, udaj)),
      textV(kit::addValue(*this, "textV", "v", "[m/s]", udaje.x, udaje.y + radek, udaj)),
      textV2(kit::addValue(*this, "textV2", "v", "[km/h]", udaje.x, udaje.y + 2 * radek, udaj)) {
    kresliKrajinu(*this);
    kit::card(karty.art, {udaje.x - 12, 10, 192, 86}, velikosti.corner);
    kit::card(karty.art, {186, 347, 442, 46}, velikosti.corner);
    MCvolek.moveTo(200, letadloY + 100);
    kresliVolka(hledi.art, false);
    kresliVolka(slysiRanu.art, true);
    ukazVolka();
    vlny.finger = prislib.finger = stage::Finger::through;
    vlny.clip = prislib.clip = stage::Rect{-kit::beyond, -presah, 2 * kit::beyond, obzor + presah};
    prislib.alpha = 0.6;
    prislib.visible = false;  // as it opens the plane flies at once
    MCletadlo.moveTo(letadloX, letadloY);
    stage::Drawing letadlo;
    kresliLetadlo(letadlo);
    MCletadlo.art.add(letadlo, {1.4, 0, 0, 1.4, 0, 0});
    vypis();
}

void Vlna::zmena() {
    Ma = stage::rounded(rychlost.slider.value() / 10) / 10;
    vypis();
    nastaveni();
    if (!beh.kreslit) nakresliPrislib();
}

void Vlna::vypis() {
    textMa.setText(kit::desetiny1(Ma));
    textV.setText(stage::text(stage::rounded(Ma * rychlostZvuku)));
    textV2.setText(kit::tisice(stage::rounded(Ma * rychlostZvuku * 3.6)));
}

void Vlna::kresleni() {
    ukazPrislib(false);
    MCletadlo.x += krokLetadla();
    ukazVolka();
    if (slysi()) Ma < 1 ? akce_leti() : akce_boom();

    Item& vlna = vlny.add("Cvlna" + std::to_string(poleObjektu.size()));
    vlna.moveTo(MCletadlo.place());
    if (pocitadlo % mezera == 0) pocitadlo = 0;
    if (pocitadlo == 0) vlna.colour = stage::ColourChange::tint(0);
    vlna.art.line(1, 0, 0).circle(0, 0, 50).noLine();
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
    nakresliVlny();
    if (MCletadlo.x > 400 && poleObjektu[posledni_vlna]->width() > 280) nastaveni();
}

// A ring has reached him. The first one of a plane faster than sound is the edge of its cone.
bool Vlna::slysi() const {
    return std::any_of(poleObjektu.begin(), poleObjektu.end(), [this](const Item* vlna) {
        return vlna->width() / 2 >= distance(vlna->place(), MCvolek.place());
    });
}

// The items say where the rings are, how large and how faint; they are seen above the ground.
void Vlna::nakresliVlny() {
    vlny.pen.clear();
    for (const Item* vlna : poleObjektu) {
        if (!vlna->visible) continue;
        kresliVlnu(vlny.pen, vlna->place(), vlna->width() / 2, !vlna->colour.none(), vlna->alpha);
    }
}

// The plane in mid-flight with the rings that it will have sent out by then.
void Vlna::nakresliPrislib() {
    const double krok = krokLetadla();
    stage::Drawing letadlo;
    kresliLetadlo(letadlo);
    prislib.pen.clear();
    for (int k = 0; k < zivotVlny && prislibX - k * krok > letadloX; ++k)
        kresliVlnu(prislib.pen, {prislibX - k * krok, letadloY}, (k + 1) * prirustek_vlna,
                   k % int(mezera) == 0, 1 - double(k) / zivotVlny);
    prislib.pen.add(letadlo, {1.4, 0, 0, 1.4, prislibX, letadloY});
    ukazPrislib(true);
}

// In place of the plane and its rings: two planes would puzzle.
void Vlna::ukazPrislib(bool ano) {
    prislib.visible = ano;
    MCletadlo.visible = vlny.visible = !ano;
    ukazVolka();
}

void Vlna::naZacatek() {
    nastaveni();
    nakresliPrislib();
}

void Vlna::nastaveni() {
    pocitadlo = mezera;
    MCletadlo.x = letadloX;
    posledni_vlna = 0;
    if (zvuk_leti) myChannel.stop();
    zvuk_boom = zvuk_leti = false;
    ukazVolka();
    vlny.removeAll();
    vlny.pen.clear();
    poleObjektu.clear();
}

void Vlna::akce_boom() {
    if (!zvuk_boom) boom.play();
    zvuk_boom = true;
    ukazVolka();
    akce_leti();
}

void Vlna::ukazVolka() {
    slysiRanu.visible = zvuk_boom;
    hledi.visible = !zvuk_boom;
    const double letadlo = MCletadlo.visible ? MCletadlo.x : prislibX;
    hledi.scaleX = letadlo < MCvolek.x ? -1 : 1;  // he looks where the plane is
}

void Vlna::akce_leti() {
    if (!zvuk_leti) myChannel = leti.play(1, 999, 0.3);
    zvuk_leti = true;
}

}  // namespace

const stage::Registration here = stage::simulation<Vlna>("kv_razova_vlna");

}  // namespace kv_razova_vlna
