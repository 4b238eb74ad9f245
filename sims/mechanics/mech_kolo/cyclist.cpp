#include "sims/mechanics/mech_kolo/cyclist.h"

#include "sims/mechanics/mech_kolo/bike.h"
#include "sims/mechanics/mech_kolo/rider.h"

namespace mech_kolo {

using stage::Film;
using stage::Item;

namespace {

Film& addChain(Item& parent, const char* name, bool inFront) {
    return parent.add<Film>(
        name, bike::chainPictures,
        [inFront](stage::Drawing& art, int picture) { bike::drawChain(art, picture, inFront); },
        false);
}

Film& addBodyPart(Item& parent, const char* name, void (*draw)(stage::Drawing&, int)) {
    return parent.add<Film>(name, 2, draw, false);
}

}  // namespace

Cyclist::LegItems::LegItems(Item& parent)
    : MCbota(addBodyPart(parent, "MCbota", rider::drawShoe)),
      MCstehno(addBodyPart(parent, "MCstehno", rider::drawThigh)) {
    MCstehno.moveTo(hip);
}

void Cyclist::LegItems::turn(const Leg& leg) {
    MCbota.moveTo(leg.foot);
    MCbota.rotation = leg.shoeAngle;
    MCstehno.rotation = leg.thighAngle;
}

Cyclist::Cyclist(Item& scene, const std::string& suffix)
    : farSide(scene.add("MCjezdecL" + suffix)),
      bicycle(scene.add("MCkolo" + suffix)),
      nearSide(scene.add("MCjezdecR" + suffix)),
      MCretazVzadu(addChain(bicycle, "MCretazVzadu", false)),
      MCretazVpredu(addChain(bicycle, "MCretazVpredu", true)),
      MCtelo(addBodyPart(nearSide, "MCtelo", rider::drawBody)),
      farLeg(farSide),
      nearLeg(nearSide) {
    bike::drawShadow(bicycle.art);
    bike::drawFrame(frame.art);
    bike::drawJockeyArm(frame.art);
    bike::drawRims(rims.art);
    for (Item* wheel : {&MCkoloBack, &MCkoloFront}) bike::drawSpokes(wheel->art);
    bike::drawSprocket(MCkolecka.art, r3, 14);
    bike::drawSprocket(MCkolecko1.art, r1, 11);
    bike::drawSprocket(MCkolecko2.art, r2, 13);
    bike::drawChainrings(MCtalire.art);
    for (Item* crank : {&MCklika, &MCklikaZadni}) {
        bike::drawCrank(crank->art);
        crank->moveTo(stred);
        Item& MCslapka = crank->add("MCslapka");
        bike::drawPedal(MCslapka.art);
        MCslapka.x = klika;
    }
    MCtalire.moveTo(stred);
    MCkoloFront.moveTo(frontHub);
    MCkoloBack.moveTo(rearHub);
    MCkolecka.moveTo(rearHub);
    MCkolecko1.moveTo(upperJockey);
    MCkolecko2.moveTo(lowerJockey);
    farSide.colour = stage::ColourChange::brightness(-0.25);  // in the bike's shade
    MCklikaZadni.colour = stage::ColourChange::brightness(-0.25);
}

void Cyclist::turn(const Model& model) {
    const Leg near = model.leg(false), far = model.leg(true);
    MCtalire.rotation = MCklika.rotation = model.cas;
    MCklikaZadni.rotation = model.cas + 180;
    MCkoloFront.rotation = MCkolecka.rotation = MCkolecko2.rotation = model.cas2();
    MCkoloBack.rotation = MCkoloFront.rotation + 90;
    MCkolecko1.rotation = -model.cas2();

    // The chain looks the same again after one link.
    constexpr double link = 8;  // degrees of the crank
    const int picture =
        int(std::floor(bike::chainPictures * std::fmod(model.cas, link) / link)) + 1;
    MCretazVpredu.goTo(picture);
    MCretazVzadu.goTo(picture);

    nearLeg.turn(near);
    farLeg.turn(far);
    MCklika.child("MCslapka")->rotation = near.shoeAngle - model.cas;
    MCklikaZadni.child("MCslapka")->rotation = far.shoeAngle - model.cas - 180;
}

void Cyclist::place(Point p, double scale) {
    moveTo(p);
    for (Item* item : {&farSide, &bicycle, &nearSide}) item->setScale(scale);
}

void Cyclist::moveTo(Point p) {
    for (Item* item : {&farSide, &bicycle, &nearSide}) item->moveTo(p);
}

void Cyclist::showRider(int look) {
    nearSide.visible = farSide.visible = true;
    for (Film* part :
         {&MCtelo, &nearLeg.MCbota, &nearLeg.MCstehno, &farLeg.MCbota, &farLeg.MCstehno})
        part->goTo(look);
}

void Cyclist::nextLook() {
    if (!hasRider())
        showRider(2);
    else if (MCtelo.frame() == 2)
        showRider(1);
    else
        hideRider();
}

}  // namespace mech_kolo
