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

constexpr stage::SceneSize scena{.width = 1280, .height = 800};
constexpr int cisel = 16;  // on the main scale: 0, 10, ... 150
const TextFormat formatFalse{.size = 42, .colour = 0, .align = TextFormat::centre};
const TextFormat formatTrue{
    .size = 42, .colour = 0xFF0000, .bold = true, .align = TextFormat::centre};

class Posuvka : public stage::Module {
public:
    Posuvka();

private:
    Item& cara(const char* name, double delka);
    Item& ukazovatko(const char* name, bool nahoru);
    Text& scitanec(const char* name, const char* pred, stage::Colour);
    void zmena();  // the readout
    void sliderChanged1();
    double mistoPosuvky() const;  // px: where the whole vernier can be seen
    void dojed();                 // a step of the way there

    double POSUNUTO = 0;  // px: the slide's displacement
    bool pohyb = false;   // it is being dragged

    Item& MCposuvka = add("MCposuvka");
    Item& telo = MCposuvka.add("telo");
    std::array<Text*, cisel> stupnice;
    Item& MC_velky_dilek_red = cara("MC_velky_dilek_red", -78);
    Item& MC_stredni_dilek_red = cara("MC_stredni_dilek_red", -60);
    Item& MC_maly_dilek_red = cara("MC_maly_dilek_red", -42);
    Item& MCnonius_nad = MCposuvka.add("MCnonius_nad");
    Item& MCnonius_pod = MCposuvka.add("MCnonius_pod");
    Item& MC_velky_nonius = cara("MC_velky_nonius", 58);
    Item& MC_maly_nonius = cara("MC_maly_nonius", 40);
    Item& MCukazovatko1 = ukazovatko("MCukazovatko1", false);
    Item& MCukazovatko2 = ukazovatko("MCukazovatko2", true);
    Item& MCvoditko = MCposuvka.add("MCvoditko");

    Item& karta = add("karta");
    kit::Equation soucet{*this, 566, 36, {.size = 40}};
    Text& vysledek1 = scitanec("vysledek1", "", palette::halt);
    Text& vysledek2 = scitanec("vysledek2", "+", palette::halt);
    Text& vysledek3 = scitanec("vysledek3", "+", palette::halt);
    Text& vysledek = scitanec("vysledek", "=", palette::ink);
    Item& lupa = add("lupa");
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 250);
    stage::EveryFrame posunObrazu{*this, [this] { dojed(); }};
};

constexpr stage::Point mistoVoditka{62, 210};  // on the moving jaw

Item& Posuvka::cara(const char* name, double delka) {
    Item& item = MCposuvka.add(name);
    item.art.line(5, 0xFF0000).moveTo(0, 0).lineTo(0, delka);
    return item;
}

Item& Posuvka::ukazovatko(const char* name, bool nahoru) {
    Item& item = MCposuvka.add(name);
    art::ukazovatko(item.art, nahoru);
    item.add<Text>(
            "vysledek", "",
            TextFormat{
                .size = 38, .colour = palette::halt, .bold = true, .align = TextFormat::centre})
        .y = nahoru ? 96 : -140;
    return item;
}

Text& Posuvka::scitanec(const char* name, const char* pred, stage::Colour barva) {
    soucet.style.colour = palette::softInk;
    if (*pred) soucet.write(pred);
    soucet.style.colour = barva;
    return soucet.field(name);
}

Posuvka::Posuvka() : Module(scena) {
    kit::room(*this);
    art::telo(telo.art);
    art::noniusNad(MCnonius_nad.art);
    art::noniusPod(MCnonius_pod.art);
    kit::handle(MCvoditko.art, kit::Ways::aside);
    for (int i = 0; i < cisel; ++i) {
        stupnice[i] = &MCposuvka.add<Text>("stupnice_" + std::to_string(10 * i),
                                           std::to_string(10 * i), formatFalse);
        stupnice[i]->moveTo(art::nula + 10 * i * pomer, -136);
    }
    for (Text* cislo : stupnice) MCposuvka.setIndex(*cislo, 1);  // under the slide
    MCposuvka.y = 400;

    kit::card(karta.art, {540, 20, 630, 80});
    soucet.write("[mm]");
    kit::card(lupa.art, {0, 0, 460, 90});
    for (const double x : {32.0, 416.0}) {  // a small and a large magnifying glass
        const double r = x < 100 ? 9 : 14;
        lupa.art.line(r * 0.45, palette::accent)
            .moveTo(x + r * 0.6, 45 + r * 0.6)
            .lineTo(x + r * 1.5, 45 + r * 1.5);
        lupa.art.line(r * 0.22, palette::accent)
            .fill(palette::accentSoft)
            .circle(x, 45, r)
            .endFill();
    }
    lupa.moveTo(780, 690);

    MCscroll1.moveTo(870, 732);
    MCscroll1.setRange(400, 1000, 1000);
    MCscroll1.setThumb(60);
    MCscroll1.onChange = [this](double) { sliderChanged1(); };

    MCvoditko.handCursor = true;
    MCvoditko.moveTo(mistoVoditka);
    MCvoditko.onPress = [this](auto&) {
        MCvoditko.startDrag(stage::Rect{mistoVoditka.x, mistoVoditka.y, delkaPosunu, 0});
        pohyb = true;
        posunObrazu.stop();
    };
    MCvoditko.onMove = [this](auto&) {
        if (!pohyb) return;
        POSUNUTO = MCvoditko.x - mistoVoditka.x;
        zmena();
    };
    MCvoditko.onRelease = [this](auto&) {
        MCvoditko.stopDrag();
        pohyb = false;
        MCvoditko.x = mistoVoditka.x + POSUNUTO;
        zmena();
        posunObrazu.start();
    };
    sliderChanged1();
    zmena();
}

void Posuvka::zmena() {
    const Cteni cteni = precti(POSUNUTO);
    const int m = cteni.milimetry, f = cteni.setiny;
    MCnonius_pod.x = MCnonius_nad.x = POSUNUTO;

    for (int i = 0; i < cisel; ++i) {
        const bool cte = i == std::min(m / 10, cisel - 1);
        stupnice[i]->setFormat(cte ? formatTrue : formatFalse);
    }
    MC_velky_dilek_red.visible = m % 10 == 0;
    MC_stredni_dilek_red.visible = m % 10 == 5;
    MC_maly_dilek_red.visible = m % 5 != 0;
    MC_velky_nonius.visible = f % 10 == 0;
    MC_maly_nonius.visible = f % 10 != 0;

    const double naStupnici = art::nula + pomer * m,
                 naNoniu = art::nula + POSUNUTO + pomer * dilekNonia * f / 5;
    for (Item* item :
         {&MC_velky_dilek_red, &MC_stredni_dilek_red, &MC_maly_dilek_red, &MCukazovatko1})
        item->x = naStupnici;
    for (Item* item : {&MC_velky_nonius, &MC_maly_nonius, &MCukazovatko2}) item->x = naNoniu;
    MCukazovatko1.y = -84;
    MCukazovatko2.y = 62;
    MCukazovatko2.pen.clear();  // a line without a number is joined to its pointer
    if (f % 10) MCukazovatko2.pen.line(3, palette::halt).moveTo(0, -22).lineTo(0, 36);

    const std::string zlomek = kit::dveDesetiny(f / 100.0),
                      jednotky = std::to_string(cteni.jednotky());
    MCukazovatko1.get<Text>("vysledek").setText(jednotky);
    MCukazovatko2.get<Text>("vysledek").setText(zlomek);
    vysledek1.setText(std::to_string(cteni.desitky()));
    vysledek2.setText(jednotky);
    vysledek3.setText(zlomek);
    vysledek.setText(kit::dveDesetiny((100 * m + f) / 100.0));
    soucet.lineUp();
}

void Posuvka::sliderChanged1() {
    constexpr double velikostVoditka = 3;  // on the screen, at any zoom
    const double meritko = std::floor(100 * MCscroll1.value() + 0.5) / 100000;
    MCposuvka.setScale(meritko);
    MCvoditko.setScale(velikostVoditka / meritko);
    MCposuvka.x = mistoPosuvky();
}

// The caliper stands at the left until its slide would leave the picture at the right.
double Posuvka::mistoPosuvky() const {
    constexpr double okraj = 1256;  // px: as far as the slide may reach
    const double meritko = MCposuvka.scaleX;
    return std::min(12 + 128 * meritko, okraj - meritko * (art::konecNonia + POSUNUTO));
}

void Posuvka::dojed() {
    const double zbyva = mistoPosuvky() - MCposuvka.x;
    if (std::abs(zbyva) > 1) {
        MCposuvka.x += 0.25 * zbyva;
    } else {
        MCposuvka.x = mistoPosuvky();
        posunObrazu.stop();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Posuvka>("mech_posuvka");

}  // namespace mech_posuvka
