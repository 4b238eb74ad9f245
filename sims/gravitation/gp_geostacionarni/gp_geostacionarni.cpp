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
#include "stage/stage.h"

namespace gp_geostacionarni {
namespace {

using stage::Item;
using stage::Slider;
using stage::Text;
namespace palette = stage::palette;

const stage::TextFormat format{.size = 25, .colour = palette::ink};

// "h = 35 850 km": the number is bold.
void markNumber(Text& readout, std::size_t unitLength = 0) {
    stage::TextFormat marked = format;
    marked.bold = true;
    constexpr int numberStart = 4;  // behind "h = "
    readout.setFormat(marked, numberStart, int(readout.text().size() - unitLength));
}

// The viewer's height above the equator's plane, in degrees.
Text& addTilt(Item& scene) {
    kit::Equation readout(scene, readoutX + 40, cardBox.y + 14 + 2 * rowPitch,
                          {.size = format.size});
    Text& tilt = readout.field("sklonZeme");
    readout.write("°");
    return tilt;
}

class Geostationary : public stage::Module {
public:
    Geostationary();

private:
    void kresleni();         // a step
    void zmenaZeme();        // seen from another height
    void zmenaVzdalenost();  // another orbit
    void zmenaSputniku();    // the satellite has moved on
    void drawSurface();
    void changeView();
    void stepBack();  // a step back while the worked example is shown, else a step closer

    Model globalniGeostac;
    bool kreslit = true;  // it runs
    double room = 1;      // 0 to 1: how much room the worked example leaves for a flat orbit

    // From the back to the front.
    Item& air = add("air");
    Item& MCplochaZa = add("MCplochaZa");  // the orbit
    Item& MCglobe = kit::addGlobe(*this, "MCglobe", polomerZeme);
    Item& MCkresleniStopa = MCglobe.add("MCkresleniStopa");  // the spot beneath the satellite
    Item& MCplochaPred = add("MCplochaPred");                // the orbit's part before the Earth
    // The satellite behind the Earth and before it: one of the two is seen.
    CsputnikGeostac& MCsputnikZa = MCplochaZa.add<CsputnikGeostac>("MCsputnikZa", globalniGeostac);
    CsputnikGeostac& MCsputnikPred =
        MCplochaPred.add<CsputnikGeostac>("MCsputnikPred", globalniGeostac);

    Text& vzdalenostT = add<Text>("vzdalenostT", "", format);  // h
    Text& rychlostT = add<Text>("rychlostT", "", format);      // v
    Item& speedUnit = rychlostT.add("unit");
    Text& sklonZeme = addTilt(*this);
    // They set the orbit, and the viewer's height.
    Slider& MCscrollVzdalenost = add<Slider>("MCscrollVzdalenost", farthest - nearest);
    Slider& MCscrollZeme = add<Slider>("MCscrollZeme", 2 * eyeDistance, true);
    Item& eye = add("eye");

    Item& MCramecek = add("MCramecek");  // the worked example
    stage::Button& bPriklad =
        kit::addRoundButton(*this, "bPriklad", palette::blueButton, exampleSign, 1006, 630, 62);
    kit::RunButtons buttons{*this, {12, 630}, 62};  // clear of the widest orbit
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                       stepBack();
                                   }};
};

Geostationary::Geostationary() : Module(sceneSize) {
    kit::starrySky(*this);
    kit::airGlow(air.art, {}, polomerZeme);
    drawCard(art);
    drawEye(eye.art);
    drawExample(MCramecek.art);
    eye.moveTo(smallEarth);
    vzdalenostT.moveTo(readoutX, cardBox.y + 14);
    rychlostT.moveTo(readoutX, cardBox.y + 14 + rowPitch);
    speedUnit.art.add(stage::formula("[km/s]", format.size, palette::ink));

    MCramecek.moveTo(exampleBox.x, exampleBox.y);
    MCramecek.visible = false;
    bPriklad.onTap = [this](auto&) {
        MCramecek.visible = !MCramecek.visible;
        stage::Stage::now().skipSecondClick();  // it would hide it again
    };

    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this](auto&) { kreslit = false; };

    MCscrollZeme.moveTo(1040, smallEarth.y - eyeDistance);
    MCscrollZeme.setRange(90, -90, globalniGeostac.globe.otocenoX - 90, 1);  // the north at the top
    MCscrollZeme.onChange = [this](double) { zmenaZeme(); };
    MCscrollVzdalenost.moveTo(distanceTrack);
    MCscrollVzdalenost.setRange(nearest, farthest, geoStred);
    MCscrollVzdalenost.onChange = [this](double) { zmenaVzdalenost(); };
    for (Slider* slider : {&MCscrollZeme, &MCscrollVzdalenost}) slider->setThumb(40);

    zmenaZeme();
    zmenaVzdalenost();
    akceKresleni.start();
}

void Geostationary::kresleni() {
    double& otocenoZ = globalniGeostac.globe.otocenoZ;
    otocenoZ = std::fmod(otocenoZ - tocit, 360);
    MCsputnikPred.uhelVyska += stage::radians(globalniGeostac.pohyb);
    MCsputnikZa.uhelVyska = MCsputnikPred.uhelVyska;
    drawSurface();
    zmenaSputniku();
}

void Geostationary::drawSurface() {
    // The globe is drawn as large as it is seen, so that its lines stay thin.
    const double magnification = globalniGeostac.magnification();
    kit::Globe seen = globalniGeostac.globe;
    seen.radius *= magnification;
    Item& layer = MCglobe.get<Item>("MCkresleni");
    layer.setScale(1 / magnification);
    nakresliZemi(layer.pen, seen);
    nakresliStopu(MCkresleniStopa.pen, globalniGeostac.globe, MCsputnikPred.uhelVyska);
}

void Geostationary::zmenaZeme() {
    const double tilt = -MCscrollZeme.value();  // the viewer's height above the equator's plane
    globalniGeostac.globe.otocenoX = 90 - tilt;
    sklonZeme.setText(stage::text(tilt));
    eye.rotation = -tilt;
    changeView();
}

// The flatter the orbit is seen, the closer we are: at the widest it passes below the card.
void Geostationary::changeView() {
    const double tilt = std::abs(MCscrollZeme.value());
    globalniGeostac.closeness = room * (1 - stage::smooth(tilt, 10, 25));
    const stage::Point middle =
        earthMiddle + (closeMiddle - earthMiddle) * globalniGeostac.closeness;
    for (Item* item : {&air, &MCplochaZa, &MCglobe, &MCplochaPred}) {
        item->moveTo(middle);
        item->setScale(globalniGeostac.magnification());
    }
    drawSurface();
    zmenaSputniku();
}

void Geostationary::stepBack() {
    constexpr double step = 1.0 / 12;
    const double target = MCramecek.visible ? 0 : 1;
    if (room == target) return;
    room = std::clamp(target, room - step, room + step);
    changeView();
}

void Geostationary::zmenaVzdalenost() {
    globalniGeostac.setDistance(MCscrollVzdalenost.value());
    MCscrollVzdalenost.setValue(globalniGeostac.vzdalenost);
    changeView();

    vzdalenostT.setMarkup("<i>h</i> = " + kit::tisice(globalniGeostac.height()) + " km");
    markNumber(vzdalenostT, 3);
    rychlostT.setMarkup("<i>v</i> = " + kit::jednaDesetina(globalniGeostac.speed()));
    markNumber(rychlostT);
    speedUnit.x = rychlostT.textSize().width + format.size / 4;
}

void Geostationary::zmenaSputniku() {
    const stage::Point place = MCsputnikPred.otoc();
    MCsputnikZa.otoc();
    MCsputnikPred.moveTo(place);
    MCsputnikZa.moveTo(place);
    MCsputnikPred.visible = MCsputnikPred.uhelVyska >= stage::pi;
    MCsputnikZa.visible = !MCsputnikPred.visible;

    // Beside the Earth the satellite always covers its orbit.
    drawOrbit(MCplochaZa.pen, globalniGeostac, 180);
    drawOrbit(MCplochaPred.pen, globalniGeostac, beforeEarth(globalniGeostac));
}

}  // namespace

const stage::Registration here = stage::simulation<Geostationary>("gp_geostacionarni");

}  // namespace gp_geostacionarni
