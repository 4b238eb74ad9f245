#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

Machine::Machine(Item& scene, const Model& model, const MachineView& view)
    : Layers(scene), model(model), view(view) {
    buildFrame();
    buildDiscs();
    buildDrive();
    buildBrushes();
    buildJars();
    buildGap();
}

stage::Drawing& Machine::wiped(Item& layer) {
    layer.pen.clear();
    return layer.pen;
}

void Machine::drawRod(stage::Drawing& pen, const Cylinder& rod, stage::Colour edge) const {
    const Point middle = view.onLayer({rod.x1, rod.axis.y, rod.axis.z});
    pen.line(tloustkaCary, barvaOsa)
        .fill(kit::shine(view, {1, 0, 0}, middle, rod.radius,
                         {{0, edge}, {0.31, 0xFFFFFF}, {1, edge}}));
    nearHalf(pen, view, rod);
    pen.endFill();
}

void Machine::zmenaVysvetleni() {
    showStage(model.VYSVETLENI);
    const bool isExplained = model.VYSVETLENI > 0, isCut = model.VYSVETLENI >= 2;
    for (Film* disc : {&MCkotoucFront, &MCkotoucBack}) disc->goTo(isExplained ? 2 : 1);
    for (const Side& side : sides) {
        side.jar.MCleyden.goTo(isCut ? 3 : 1);
        side.jar.MCleydenStred.goTo(isCut ? 3 : 1);
        side.jar.MCleydenSpodek.goTo(isCut ? 2 : 1);
    }
    // One sees through the wheel to the first charged sector.
    for (Item* part :
         std::initializer_list<Item*>{&MCrumpalFront, &MCrumpalFront2, &MCpaprsekRumpalFront})
        part->alpha = isExplained ? 0.35 : 1;
    showSectors();
}

}  // namespace ele_wimshurst
