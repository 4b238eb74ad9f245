// What is seen of the machine while it runs, and in the three stages of its explanation: the discs
// with their rods alone, then the way of the charge into the jars, then the spark gap too.
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

namespace {

enum When { running = 1, stage1 = 2, stage2 = 4, stage3 = 8 };
constexpr int explained = stage1 | stage2 | stage3, withJars = stage2 | stage3;

struct Group {
    int when;
    std::vector<const char*> layers;
};

}  // namespace

void Machine::zmenaVysvetleni() {
    const int now = 1 << model.VYSVETLENI;
    const Group groups[] = {
        // What stands before the discs, and the ends of the axles in it.
        {running,
         {"MCpaprsekPricka", "MCpaprsekKonzoleFront", "MCosaTop0", "MCpaprsekOsaTop0",
          "MCpaprsekOsaTop1", "MCosaVpredu2", "MCpaprsekOsa0"}},
        {explained, {"MCosaVysvetleni"}},
        // The jars, the rods into them, the combs.
        {running | withJars,
         {"MCleydenLeft",
          "MCleydenRight",
          "MCleydenStredLeft",
          "MCleydenStredRight",
          "MCleydenSpodekLeft",
          "MCleydenSpodekRight",
          "MCpaprsekLeydenSkloLeft",
          "MCpaprsekLeydenSkloRight",
          "MCpaprsekLeydenAlobalLeft1",
          "MCpaprsekLeydenAlobalLeft2",
          "MCpaprsekLeydenAlobalRight1",
          "MCpaprsekLeydenAlobalRight2",
          "MCkruzniceLeft",
          "MCkruzniceRight",
          "MCpaprsekElektrodaLeft1",
          "MCpaprsekElektrodaLeft2",
          "MCpaprsekElektrodaRight1",
          "MCpaprsekElektrodaRight2",
          "MCkonecSteracL",
          "MCkonecSteracR",
          "MCpaprsekFixSteracLeft1",
          "MCpaprsekFixSteracLeft2",
          "MCpaprsekFixSteracLeftS",
          "MCpaprsekFixSteracRight1",
          "MCpaprsekFixSteracRight2",
          "MCpaprsekFixSteracRightS"}},
        // Where the charge is.
        {withJars,
         {"MCkrizLeft", "MCkrizLeft0", "MCkrizLeft1", "MCkrizLeft2", "MCkrizLeft3", "MCkrizRight",
          "MCkrizRight0", "MCkrizRight1", "MCkrizRight2", "MCkrizRight3", "MCpaprsekPolepLeft",
          "MCpaprsekPolepRight", "MCpaprsekSpojka"}},
        // The spark gap and its holders.
        {running | stage3,
         {"MCkouleL1",
          "MCkouleL2",
          "MCkouleR1",
          "MCkouleR2",
          "MCbilaL",
          "MCbilaR",
          "MClightningL",
          "MClightningR",
          "MCosaDrzakLeft",
          "MCosaDrzakRight",
          "MCosaDrzakLeft2",
          "MCosaDrzakRight2",
          "MCpaprsekMadloLeft",
          "MCpaprsekMadloRight",
          "MCpaprsekJiskristeLeftTop",
          "MCpaprsekJiskristeLeftDown",
          "MCpaprsekJiskristeRightTop",
          "MCpaprsekJiskristeRightDown",
          "MCpaprsekDrzakLeft",
          "MCpaprsekDrzakLeft1",
          "MCpaprsekDrzakLeft2",
          "MCpaprsekDrzakRight",
          "MCpaprsekDrzakRight1",
          "MCpaprsekDrzakRight2"}},
    };
    for (const auto& [when, layers] : groups) {
        for (const char* name : layers) layer(name).visible = when & now;
    }

    const bool isExplained = model.VYSVETLENI > 0, isCut = model.VYSVETLENI >= 2;
    for (const char* disc : {"MCkotoucFront", "MCkotoucBack"}) film(disc).goTo(isExplained ? 2 : 1);
    for (const char* jar :
         {"MCleydenLeft", "MCleydenRight", "MCleydenStredLeft", "MCleydenStredRight"})
        film(jar).goTo(isCut ? 3 : 1);
    for (const char* base : {"MCleydenSpodekLeft", "MCleydenSpodekRight"})
        film(base).goTo(isCut ? 2 : 1);
    // One sees through the wheel to the first charged sector.
    for (const char* wheel : {"MCrumpalFront", "MCrumpalFront2", "MCpaprsekRumpalFront"})
        layer(wheel).alpha = isExplained ? 0.35 : 1;
    showSectors();
}

}  // namespace ele_wimshurst
