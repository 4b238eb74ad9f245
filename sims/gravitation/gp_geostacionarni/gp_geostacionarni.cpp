// A satellite circles the turning Earth above the equator. On the geostationary orbit it keeps pace
// with the ground beneath it; lower down it runs ahead, higher up it falls behind.
#include <algorithm>
#include <cmath>

#include "common/night.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/gravitation/common/starry_sky.h"
#include "sims/gravitation/gp_geostacionarni/earth.h"
#include "sims/gravitation/gp_geostacionarni/model.h"
#include "sims/gravitation/gp_geostacionarni/satellite.h"
#include "sims/gravitation/gp_geostacionarni/scenery.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace gp_geostacionarni {
namespace {

using stage::Item;
using stage::Slider;
using stage::Text;
namespace palette = stage::palette;

const stage::TextFormat pismo{.size = 25, .colour = palette::ink};

// "h = 35 850 km": the number is bold.
void vyznacCislo(Text& udaj, std::size_t delkaJednotky = 0) {
    stage::TextFormat cislo = pismo;
    cislo.bold = true;
    udaj.setFormat(cislo, 4, int(udaj.text().size() - delkaJednotky));
}

// The viewer's height above the equator's plane, in degrees.
Text& pridejSklon(Item& scene) {
    kit::Equation udaj(scene, sloupecUdaju + 40, karta.y + 14 + 2 * radek, {.size = pismo.size});
    Text& sklon = udaj.field("sklonZeme");
    udaj.write("°");
    return sklon;
}

class Geostacionarni : public stage::Module {
public:
    Geostacionarni();

private:
    void kresleni();  // a step
    void zmenaZeme();
    void zmenaVzdalenost();
    void zmenaSputniku();
    void nakresliPovrch();
    void zmenaPohledu();
    void ustup();  // for the worked example, and back again

    Model globalniGeostac;
    bool kreslit = true;  // it runs
    double misto = 1;     // 0 to 1: how much of it the worked example leaves

    // From the back to the front.
    Item &vzduch = add("vzduch"), &kuzel = add("kuzel");
    Item& MCplochaZa = add("MCplochaZa");
    Item& MCglobe = kit::addGlobe(*this, "MCglobe", polomerZeme);
    Item& MCkresleniStopa = MCglobe.add("MCkresleniStopa");
    Item& MCplochaPred = add("MCplochaPred");
    CsputnikGeostac& MCsputnikZa = MCplochaZa.add<CsputnikGeostac>("MCsputnikZa", globalniGeostac);
    CsputnikGeostac& MCsputnikPred =
        MCplochaPred.add<CsputnikGeostac>("MCsputnikPred", globalniGeostac);

    Text& vzdalenostT = add<Text>("vzdalenostT", "", pismo);
    Text& rychlostT = add<Text>("rychlostT", "", pismo);
    Item& jednotkaRychlosti = rychlostT.add("jednotka");
    Text& sklonZeme = pridejSklon(*this);
    Slider& MCscrollVzdalenost = add<Slider>("MCscrollVzdalenost", nejdal - nejbliz);
    Slider& MCscrollZeme = add<Slider>("MCscrollZeme", 2 * pohledZ, true);
    Item& oko = add("oko");

    Item& MCramecek = add("MCramecek");
    stage::Button& bPriklad =
        kit::addRoundButton(*this, "bPriklad", palette::blueButton, znakPrikladu, 1006, 630, 62);
    kit::RunButtons beh{*this, {12, 630}, 62};  // clear of the widest orbit
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                       ustup();
                                   }};
};

Geostacionarni::Geostacionarni() : Module(scena) {
    kit::starrySky(*this);
    kit::airGlow(vzduch.art, {}, polomerZeme);
    nakresliKartu(art);
    nakresliOko(oko.art);
    nakresliPriklad(MCramecek.art);
    oko.moveTo(pohledNa);
    vzdalenostT.moveTo(sloupecUdaju, karta.y + 14);
    rychlostT.moveTo(sloupecUdaju, karta.y + 14 + radek);
    jednotkaRychlosti.art.add(stage::formula("[km/s]", pismo.size, palette::ink));

    MCramecek.moveTo(kartaPrikladu.x, kartaPrikladu.y);
    MCramecek.visible = false;
    bPriklad.onTap = [this](auto&) { MCramecek.visible = !MCramecek.visible; };

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    beh.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    beh.tlacitkoR.onTap = [this](auto&) { kreslit = false; };

    MCscrollZeme.moveTo(1040, pohledNa.y - pohledZ);
    MCscrollZeme.setRange(90, -90, globalniGeostac.zeme.otocenoX - 90, 1);  // the north at the top
    MCscrollZeme.onChange = [this](double) { zmenaZeme(); };
    MCscrollVzdalenost.moveTo(drahaVzdalenosti);
    MCscrollVzdalenost.setRange(nejbliz, nejdal, geoStred);
    MCscrollVzdalenost.onChange = [this](double) { zmenaVzdalenost(); };
    for (Slider* posuvnik : {&MCscrollZeme, &MCscrollVzdalenost}) posuvnik->setThumb(40);

    zmenaZeme();
    zmenaVzdalenost();
    akceKresleni.start();
}

void Geostacionarni::kresleni() {
    double& otocenoZ = globalniGeostac.zeme.otocenoZ;
    otocenoZ = std::fmod(otocenoZ - tocit, 360);
    nakresliPovrch();
    MCsputnikPred.uhelVyska += stage::radians(globalniGeostac.pohyb);
    MCsputnikZa.uhelVyska = MCsputnikPred.uhelVyska;
    zmenaSputniku();
}

void Geostacionarni::nakresliPovrch() {
    // As large as it is seen, so that its lines stay thin.
    const double priblizeni = globalniGeostac.priblizeni();
    kit::Globe videna = globalniGeostac.zeme;
    videna.polomer *= priblizeni;
    Item& vrstva = MCglobe.get<Item>("MCkresleni");
    vrstva.setScale(1 / priblizeni);
    nakresliZemi(vrstva.pen, videna);
    nakresliStopu(MCkresleniStopa.pen, globalniGeostac.zeme, MCsputnikPred.uhelVyska);
}

void Geostacionarni::zmenaZeme() {
    const double sklon = -MCscrollZeme.value();  // the viewer's height above the equator's plane
    globalniGeostac.zeme.otocenoX = 90 - sklon;
    sklonZeme.setText(stage::text(sklon));
    oko.rotation = -sklon;
    zmenaPohledu();
}

// The flatter the orbit is seen, the closer we are: at the widest it passes below the card.
void Geostacionarni::zmenaPohledu() {
    const double sklon = std::abs(MCscrollZeme.value());
    globalniGeostac.zblizka = misto * (1 - stage::smooth(sklon, 10, 25));
    const stage::Point stred = stredZeme + (stredZblizka - stredZeme) * globalniGeostac.zblizka;
    for (Item* item : {&vzduch, &kuzel, &MCplochaZa, &MCglobe, &MCplochaPred}) {
        item->moveTo(stred);
        item->setScale(globalniGeostac.priblizeni());
    }
    nakresliPovrch();
    zmenaSputniku();
}

void Geostacionarni::ustup() {
    constexpr double krok = 1.0 / 12;
    const double cil = MCramecek.visible ? 0 : 1;
    if (misto == cil) return;
    misto = std::clamp(cil, misto - krok, misto + krok);
    zmenaPohledu();
}

void Geostacionarni::zmenaVzdalenost() {
    globalniGeostac.nastavVzdalenost(MCscrollVzdalenost.value());
    MCscrollVzdalenost.setValue(globalniGeostac.vzdalenost);
    zmenaPohledu();

    vzdalenostT.setMarkup("<i>h</i> = " + kit::tisice(globalniGeostac.vyska()) + " km");
    vyznacCislo(vzdalenostT, 3);
    std::string rychlost = stage::text(globalniGeostac.rychlost());
    if (rychlost.size() == 1) rychlost += ".0";
    rychlostT.setMarkup("<i>v</i> = " + rychlost);
    vyznacCislo(rychlostT);
    jednotkaRychlosti.x = rychlostT.textSize().width + pismo.size / 4;
}

void Geostacionarni::zmenaSputniku() {
    const stage::Point misto = MCsputnikPred.otoc();
    MCsputnikZa.otoc();
    nakresliKuzel(kuzel.pen, misto);
    MCsputnikPred.moveTo(misto);
    MCsputnikZa.moveTo(misto);
    MCsputnikPred.visible = MCsputnikPred.uhelVyska >= stage::pi;
    MCsputnikZa.visible = !MCsputnikPred.visible;

    // Beside the Earth the satellite always covers its orbit.
    nakresliDrahu(MCplochaZa.pen, globalniGeostac, 180);
    nakresliDrahu(MCplochaPred.pen, globalniGeostac, predZemi(globalniGeostac));
}

}  // namespace

const stage::Registration here = stage::simulation<Geostacionarni>("gp_geostacionarni");

}  // namespace gp_geostacionarni
