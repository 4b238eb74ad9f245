#include "sims/thermodynamics/mf_parnistroj/linkage.h"

#include "common/art.h"
#include "sims/thermodynamics/mf_parnistroj/picture.h"

namespace mf_parnistroj {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::Colour brass = palette::brass;  // what moves the valve; what drives is of steel

Linkage::Linkage(Item& scene) : scene(scene) {
    buildDrive();
    buildValveGear();
    buildReverser();
}

Item& Linkage::addPart(const char* name, Pose ValveGear::*pose) {
    Item& item = scene.add(name);
    parts.push_back({&item, pose});
    return item;
}

void Linkage::buildDrive() {
    Item& MCsoupatkovaTyc = addPart("MCsoupatkovaTyc", &ValveGear::MCsoupatkovaTyc);
    drawRod(MCsoupatkovaTyc.art, {valveRodEnd, 0}, {valveWidth / 2 - 10, 0}, 9, steel);
    drawValve(MCsoupatkovaTyc.add("MCsoupatko").art);
    addPin(MCsoupatkovaTyc, "MCbod", {valveRodEnd, 0}, 5);

    Item& MCpist = addPart("MCpist", &ValveGear::MCpist);
    drawPiston(MCpist.art);
    MCpist.add("MCbod").x = pistonRod;

    MCspojnice = &scene.add("MCspojnice");
    drawRod(MCspojnice->art, {-wheelPitch, 0}, {wheelPitch, 0}, 20, steel);
    for (const double end : {-wheelPitch, wheelPitch})
        kit::ball(MCspojnice->art, end, 0, 8, palette::steel);
    Item& MCojnice = addPart("MCojnice", &ValveGear::MCojnice);
    drawRod(MCojnice.art, {}, {connectingRod, 0}, 20, steel);
    addPin(MCojnice, "MCbod2", {connectingRod, 0}, 8);
}

void Linkage::buildValveGear() {
    Item& MCkulisa = addPart("MCkulisa", &ValveGear::MCkulisa);
    drawLink(MCkulisa.art);
    dieBlock = &scene.add("dieBlock");
    drawRod(dieBlock->art, {0, -5}, {0, 5}, 14, steel);

    struct Rod {
        const char* name;
        Pose ValveGear::*pose;
        Point end;
        const char* pin;
    };
    for (const Rod& rod :
         {Rod{"MCkulisovaTyc", &ValveGear::MCkulisovaTyc, {-radiusRod, 0}, "MCbod2"},
          {"MCreverzacniTahlo", &ValveGear::MCreverzacniTahlo, {0, liftingLink}, "MCbod"},
          {"MCvystrednikovaTyc", &ValveGear::MCvystrednikovaTyc, {eccentricRod, 0}, "MCbod"},
          {"MCvystrednik", &ValveGear::MCvystrednik, {0, returnCrank}, "MCbod"},
          {"MCspojovaciTyc", &ValveGear::MCspojovaciTyc, {unionLink, 0}, "MCbod"},
          {"MCkombinacniPaka", &ValveGear::MCkombinacniPaka, {0, combinationLever}, "MCbod2"}}) {
        Item& item = addPart(rod.name, rod.pose);
        drawRod(item.art, {}, rod.end, 13, brass);
        addPin(item, rod.pin, rod.end, 5);
    }
    addPin(*parts.back().item, "MCbod1", {0, radiusRodPin}, 5);
    addPin(MCkulisa, "MCbod2", linkPin, 5);
}

void Linkage::buildReverser() {
    Item& MCreverzniTyc = addPart("MCreverzniTyc", &ValveGear::MCreverzniTyc);
    drawRod(MCreverzniTyc.art, {}, {reachRod, 0}, 11, brass);
    addPin(MCreverzniTyc, "MCbod", {reachRod, 0}, 9);
    Item& MCreversacniPaka = addPart("MCreversacniPaka", &ValveGear::MCreversacniPaka);
    drawRod(MCreversacniPaka.art, {}, liftingArm, 15, brass);
    drawRod(MCreversacniPaka.art, {}, reachArm, 15, brass);
    addPin(MCreversacniPaka, "MCbod", liftingArm, 5);
    addPin(MCreversacniPaka, "MCbod2", reachArm, 5);
    addPin(MCreversacniPaka, "axle", {}, 8);
}

void Linkage::show(const ValveGear& gear) {
    for (const Part& part : parts) {
        const Pose& pose = gear.*part.pose;
        part.item->moveTo(pose.place);
        part.item->rotation = pose.turn;
    }
    MCspojnice->moveTo(gear.crankPin);
    dieBlock->moveTo(gear.MCkulisovaTyc.point({-linkRadius, 0}));
    dieBlock->rotation = gear.MCkulisa.turn;
}

}  // namespace mf_parnistroj
