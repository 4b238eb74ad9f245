// What covers what. Within the handle's reach the front, the right and the top of the machine are
// always the nearer ones. So one order serves every view; what embraces another part stands in it
// twice, behind that part and before it.
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

namespace {

struct Layer {
    const char* name;
    int frames = 0;  // of flat art; a layer that is drawn on has none
};

constexpr Layer fromFarthest[] = {
    // The room, the board, and the crank behind it.
    {"MCstenaLdoplnit2", 1},
    {"MCstenaRdoplnit2", 1},
    {"MCstenaLdoplnit", 1},
    {"MCstenaRdoplnit", 1},
    {"boardShadow"},
    {"MCpaprsekKlika"},
    {"MCpaprsekDeska"},
    {"MCtolmire", 1},
    {"MCemail", 1},
    {"MCpaprsekSpojka"},
    // The back console stands around the drive's shaft and the upper axle: its foot below them, its
    // leg before what comes out of it at the back.
    {"MCpaprsekKonzoleBack"},
    {"MCpaprsekOsa4"},
    {"MCpaprsekOsaTop7"},
    {"backConsoleLeg"},
    {"MCpaprsekOsa3"},
    // The combs embrace the discs. The left one: its back arm, its outer piece.
    {"MCpaprsekFixSteracLeft2"},
    {"MCkonecSteracL", 1},
    {"MCpaprsekFixSteracLeftS"},
    // The back disc's rod, its lower brush.
    {"MCpaprsekDrzakSteracBackDown"},
    {"MCpaprsekOsaSteracBack"},
    {"MCpaprsekDrzakSteracBackTop"},
    {"MCosaSteracBack", 1},
    {"MCsteracBackDown", 1},
    {"MCpaprsekSteracBackDown"},
    {"MCsteracBackDown2", 1},
    {"MCpaprsekSteracBackDownDratky"},
    // The back drive wheel between the two halves of its belt, the back pulley, the upper brush.
    {"MCrumpalBack2", 1},
    {"MCpaprsekRemenRumpal2Back"},
    {"MCpaprsekRumpalBack"},
    {"MCpaprsekRemenRumpal2Front"},
    {"MCrumpalBack", 1},
    {"MCpaprsekOsa2"},
    {"MCpaprsekOsaTop6"},
    {"MCkladkaBack2", 1},
    {"MCpaprsekKladkaBack"},
    {"MCpaprsekRemen2"},
    {"MCkladkaBack", 1},
    {"MCpaprsekOsaTop5"},
    {"MCsteracBackTop", 1},
    {"MCpaprsekSteracBackTop"},
    {"MCsteracBackTop2", 1},
    {"MCpaprsekSteracBackTopDratky"},
    // The right comb's back arm.
    {"MCkonecSteracR", 1},
    {"MCpaprsekFixSteracRight2"},
    // The discs.
    {"MCosaKotoucBack", 1},
    {"MCkotoucBack", 2},
    {"MCpaprsekNyt2"},
    {"MCosaKotoucBack2", 1},
    {"MCpaprsekOsaTop4"},
    {"MCpaprsekTloustkaBack"},
    {"MCpaprsekTloustkaFront"},
    {"MCosaKotoucFront2", 1},
    {"MCpaprsekNyt1"},
    {"MCkotoucFront", 2},
    {"MCosaKotoucFront", 1},
    // The front drive wheel, its belt and its pulley.
    {"MCrumpalFront2", 1},
    {"MCpaprsekRemenRumpal1Back"},
    {"MCpaprsekRumpalFront"},
    {"MCpaprsekRemenRumpal1Front"},
    {"MCrumpalFront", 1},
    {"MCpaprsekOsa1"},
    {"MCosaVzadu", 1},
    {"MCpaprsekFixSteracLeft1"},
    {"MCpaprsekOsaTop3"},
    {"MCkladkaFront2", 1},
    {"MCpaprsekKladkaFront"},
    {"MCpaprsekRemen1"},
    {"MCkladkaFront", 1},
    {"MCpaprsekOsaTop2"},
    // The front disc's brushes, the front arms of the combs, then the rod.
    {"MCpaprsekSteracFrontTopDratky"},
    {"MCsteracFrontTop2", 1},
    {"MCpaprsekSteracFrontTop"},
    {"MCsteracFrontTop", 1},
    {"MCpaprsekSteracFrontDownDratky"},
    {"MCsteracFrontDown2", 1},
    {"MCpaprsekSteracFrontDown"},
    {"MCsteracFrontDown", 1},
    {"MCosaSteracFront", 1},
    {"MCpaprsekDrzakSteracFrontDown"},
    {"MCpaprsekOsaSteracFront"},
    {"MCpaprsekDrzakSteracFrontTop"},
    {"MCpaprsekFixSteracRightS"},
    {"MCpaprsekFixSteracRight1"},
    // The left jar, from its far wall to its near one.
    {"MCleydenSpodekLeft", 2},
    {"MCpaprsekPolepLeft"},
    {"MCkruzniceLeft", 1},
    {"MCkrizLeft0", 3},
    {"MCkrizLeft3", 3},
    {"MCkrizLeft", 3},
    {"MCpaprsekLeydenAlobalLeft2"},
    {"MCleydenStredLeft", 3},
    {"MCpaprsekElektrodaLeft2"},
    {"MCpaprsekLeydenSkloLeft"},
    {"MCpaprsekLeydenAlobalLeft1"},
    {"MCkrizLeft1", 3},
    {"MCkrizLeft2", 3},
    {"MCleydenLeft", 3},
    {"MCpaprsekElektrodaLeft1"},
    {"MCosaDrzakLeft2", 4},
    {"MCpaprsekDrzakLeft2"},
    // The front console.
    {"MCpaprsekKonzoleFront"},
    {"MCosaVpredu2", 1},
    {"MCpaprsekOsa0"},
    {"MCosaVpredu", 1},
    {"MCosaVysvetleni", 1},
    {"MCpaprsekOsaTop1"},
    // The right jar.
    {"MCleydenSpodekRight", 2},
    {"MCpaprsekPolepRight"},
    {"MCkruzniceRight", 1},
    {"MCkrizRight0", 3},
    {"MCkrizRight3", 3},
    {"MCkrizRight", 3},
    {"MCpaprsekLeydenAlobalRight2"},
    {"MCleydenStredRight", 3},
    {"MCpaprsekElektrodaRight2"},
    {"MCpaprsekLeydenSkloRight"},
    {"MCpaprsekLeydenAlobalRight1"},
    {"MCkrizRight1", 3},
    {"MCkrizRight2", 3},
    {"MCleydenRight", 3},
    {"MCpaprsekElektrodaRight1"},
    {"MCosaDrzakRight2", 4},
    {"MCpaprsekDrzakRight2"},
    // The crossbar and the axle's end in it, the arms of the spark gap.
    {"MCpaprsekPricka"},
    {"MCpaprsekMadloLeft"},
    {"MCpaprsekJiskristeLeftDown"},
    {"MCpaprsekDrzakLeft"},
    {"MCpaprsekOsaTop0"},
    {"MCosaTop0", 1},
    {"MCpaprsekDrzakLeft1"},
    {"MCpaprsekJiskristeLeftTop"},
    {"MCosaDrzakLeft", 4},
    {"MCkouleL2", 3},
    {"MCkouleL1", 3},
    {"MCpaprsekMadloRight"},
    {"MCpaprsekJiskristeRightDown"},
    {"MCpaprsekDrzakRight"},
    {"MCpaprsekDrzakRight1"},
    {"MCpaprsekJiskristeRightTop"},
    {"MCosaDrzakRight", 4},
    {"MCkouleR2", 3},
    {"MCkouleR1", 3},
    // The bolt.
    {"MClightningL"},
    {"MCbilaL"},
    {"MClightningR"},
    {"MCbilaR"},
};

}  // namespace

Machine::Machine(stage::Item& scene, Model& model, const MachineView& view)
    : scene(scene), model(model), view(view) {
    buildLayers();
    buildFrame();
    buildDiscs();
    buildDrive();
    buildBrushes();
    buildJars();
    buildGap();
}

stage::Drawing& Machine::wiped(const std::string& name) {
    stage::Drawing& pen = layer(name).pen;
    pen.clear();
    return pen;
}

void Machine::buildLayers() {
    for (const auto& [name, frames] : fromFarthest) {
        if (frames > 0)
            scene.add<stage::Film>(name, frames, stage::Film::Draw{}, false);
        else
            scene.add(name).moveTo(STRED);
    }
}

}  // namespace ele_wimshurst
