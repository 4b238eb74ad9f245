// A double cone that seems to roll uphill, while its middle sinks.
#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_teziste/picture.h"
#include "stage/module.h"

namespace mech_teziste {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr kit::Sizes velikosti{scena};
constexpr stage::Point misto = {13, 348};  // of the run buttons
constexpr double roztec = 56;              // px from one button to the next
constexpr stage::Colour cervena = palette::halt;
constexpr double delkaH = 176, delkaV = 150;  // px: of the tracks

// The signs on the buttons, in a circle of radius 1.
void znakKuzele(Drawing& bily) {
    bily.fill(palette::card).polygon({{-0.72, 0}, {0, -0.3}, {0, 0.3}}).endFill();
    bily.line(0.09, palette::card).polygon({{0.72, 0}, {0.06, -0.28}, {0.06, 0.28}}).noLine();
}
void znakValce(Drawing& bily) {
    bily.fill(palette::card).rect(-0.6, -0.28, 0.6, 0.56).endFill();
    bily.line(0.09, palette::card).rect(0.06, -0.24, 0.52, 0.48).noLine();
}

// What the sliders set: how far apart the rails end, and how high.
constexpr stage::Colour barvaKolej = 0xED7C44;

void sipkaObousmerna(Drawing& art, stage::Point stred, double pul) {
    const stage::Point nahoru{0, -pul};
    kit::doubleArrow(art, stred + nahoru, stred - nahoru, palette::ink, 1);
}

void znakRozpeti(Drawing& art) {
    art.line(3, barvaKolej).polyline({{28, -10}, {0, 0}, {28, 10}}).noLine();
    sipkaObousmerna(art, {37, 0}, 12);
}

void znakVysky(Drawing& art) {
    art.fill(barvaKolej).polygon({{-14, 12}, {-14, 6}, {8, -8}, {8, 12}}).endFill();
    sipkaObousmerna(art, {14, 2}, 11);
}

class Teziste : public stage::Module {
public:
    Teziste();

private:
    void postavPosuvniky();
    void postavTlacitka();

    void zmenaParametru();  // runs again from the start, on rails as they are set now
    void kresleni();        // one step
    void ukazPruhy();
    void vymenTeleso(bool kuzel);

    Model model;
    bool kreslit = true;  // it runs
    Obraz obraz{*this, model};

    // Where the cone climbs, and where it rolls back.
    Item &karty = add("karty"), &MCzeleneH = add("MCzeleneH"), &MCcerveneH = add("MCcerveneH"),
         &MCzeleneV = add("MCzeleneV"), &MCcerveneV = add("MCcerveneV");
    stage::Slider& MCscrollH = add<stage::Slider>("MCscrollH", delkaH);
    stage::Slider& MCscrollV = add<stage::Slider>("MCscrollV", delkaV, true);

    stage::Button& bLOGO = kit::addLogoButton(*this, 8, 8);
    kit::RunButtons beh{*this, misto};
    stage::Button& tlacitkoReload =
        kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, misto.x + 3 * roztec, misto.y);
    stage::Button *bTlacitkoKuzel, *bTlacitkoValec, *bViditelnost;

    Item& MCukazovatkoG = add("MCukazovatkoG");  // turns the view
    kit::ViewHandle otaceni{
        MCukazovatkoG, obraz.pohled.otoceniX, obraz.pohled.otoceniZ, {.home = {594, 306}}, [this] {
            obraz.zmenaPohledu();
        }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Teziste::Teziste() : Module(scena) {
    postavPosuvniky();
    postavTlacitka();
    kit::drawViewSign(MCukazovatkoG.art, 21);
    zmenaParametru();
    akceKresleni.start();
}

void Teziste::postavPosuvniky() {
    kit::card(karty.art, {245, 350, 268, 40}, velikosti.corner);
    kit::card(karty.art, {13, 66, 48, 232}, velikosti.corner);

    Drawing znaky[2];
    znakRozpeti(znaky[0]);
    znakVysky(znaky[1]);
    karty.art.add(znaky[0], stage::at(254, 370));
    karty.art.add(znaky[1], stage::at(36, 84));

    MCscrollH.moveTo(316, 367);
    MCscrollH.setRange(10, vyska + 34, model.rozpeti);
    MCscrollH.onChange = [this](double v) {
        model.rozpeti = v;
        zmenaParametru();
    };
    MCscrollV.moveTo(34, 124);
    MCscrollV.setRange(vyskaDeska1, vyskaDeska1 + maxVyska, model.vyskaDeska2);
    MCscrollV.onChange = [this](double v) {
        model.vyskaDeska2 = int(v);
        zmenaParametru();
    };
    for (stage::Slider* s : {&MCscrollH, &MCscrollV}) {
        s->setThumb(29);
        s->setTrack([](Drawing&, double) {});  // the bars are its track
    }

    constexpr double odsazeni = -3, tloustka = 12;  // px: across the track
    for (const auto& [pruh, barva] : {std::pair{&MCzeleneH, palette::go}, {&MCcerveneH, cervena}}) {
        pruh->moveTo(MCscrollH.place());
        pruh->art.fill(barva).rect(0, odsazeni, delkaH, tloustka).endFill();
    }
    for (const auto& [pruh, barva] : {std::pair{&MCzeleneV, palette::go}, {&MCcerveneV, cervena}}) {
        pruh->moveTo(MCscrollV.place());
        pruh->art.fill(barva).rect(odsazeni, 0, tloustka, delkaV).endFill();
    }
}

void Teziste::postavTlacitka() {
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { kreslit = !model.KONEC; };
    beh.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        if (!model.KONEC) kresleni();
    };
    beh.tlacitkoR.onTap = [this](auto&) {
        zmenaParametru();
        kreslit = false;
    };
    tlacitkoReload.onTap = [this](auto&) { zmenaParametru(); };

    const auto tlacitko = [this](const char* jmeno, void (*znak)(Drawing&), double x) {
        return &kit::addRoundButton(*this, jmeno, palette::accent, znak, x, misto.y);
    };
    bTlacitkoKuzel = tlacitko("bTlacitkoKuzel", znakKuzele, 524);
    bTlacitkoValec = tlacitko("bTlacitkoValec", znakValce, 524);
    bViditelnost = tlacitko(
        "bViditelnost", [](Drawing& bily) { kit::seeThroughSign(bily); }, 580);
    bTlacitkoKuzel->onTap = [this](auto&) { vymenTeleso(true); };
    bTlacitkoValec->onTap = [this](auto&) { vymenTeleso(false); };
    bViditelnost->onTap = [this](auto&) { obraz.prepniViditelnost(); };
    bTlacitkoKuzel->visible = false;
}

// Only the button that leads to the other body is there.
void Teziste::vymenTeleso(bool kuzel) {
    model.KUZEL = kuzel;
    bTlacitkoKuzel->visible = !kuzel;
    bTlacitkoValec->visible = kuzel;
    zmenaParametru();
}

// Red covers the settings at which the cone rolls back: great heights, small distances.
void Teziste::ukazPruhy() {
    MCcerveneV.visible = model.KUZEL;
    MCcerveneH.visible = true;
    if (!model.KUZEL) return MCcerveneH.setWidth(2);

    const auto delka = [](Item& pruh, double draha, double cast) {
        const double px = draha * cast;
        pruh.visible = px >= 0.1;
        return std::clamp(px, 1.0, draha);
    };
    const auto cast = [](const stage::Slider& s, double hodnota) {
        return (hodnota - s.minimum()) / (s.maximum() - s.minimum());
    };
    MCcerveneV.setHeight(delka(MCcerveneV, delkaV, 1 - cast(MCscrollV, model.kritickaVyska())));
    MCcerveneH.setWidth(delka(MCcerveneH, delkaH, cast(MCscrollH, model.kritickeRozpeti())));
}

void Teziste::zmenaParametru() {
    model.zmenaParametru();
    obraz.vymazatStopy();
    obraz.zmenaPohledu();
    ukazPruhy();
    kreslit = !model.KONEC;
}

void Teziste::kresleni() {
    model.krok();
    obraz.nakresliTeleso();
    if (model.KONEC) kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Teziste>("mech_teziste");

}  // namespace mech_teziste
