// What is seen of the machine while it runs, and in the three stages of its explanation: the discs
// with their rods alone, then the way of the charge into the jars, then the spark gap too.
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

namespace {

enum Kdy { provoz = 1, stage1 = 2, stage2 = 4, stage3 = 8 };
constexpr int vysvetleni = stage1 | stage2 | stage3, sLahvemi = stage2 | stage3;

struct Skupina {
    int kdy;
    std::vector<const char*> vrstvy;
};

}  // namespace

void Stroj::zmenaVysvetleni() {
    const int ted = 1 << model.VYSVETLENI;
    const Skupina vse[] = {
        // What stands before the discs, and the ends of the axles in it.
        {provoz,
         {"MCpaprsekPricka", "MCpaprsekKonzoleFront", "MCosaTop0", "MCpaprsekOsaTop0",
          "MCpaprsekOsaTop1", "MCosaVpredu2", "MCpaprsekOsa0"}},
        {vysvetleni, {"MCosaVysvetleni"}},
        // The jars, the rods into them, the combs.
        {provoz | sLahvemi,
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
        {sLahvemi,
         {"MCkrizLeft", "MCkrizLeft0", "MCkrizLeft1", "MCkrizLeft2", "MCkrizLeft3", "MCkrizRight",
          "MCkrizRight0", "MCkrizRight1", "MCkrizRight2", "MCkrizRight3", "MCpaprsekPolepLeft",
          "MCpaprsekPolepRight", "MCpaprsekSpojka"}},
        // The spark gap and its holders.
        {provoz | stage3,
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
    for (const auto& [kdy, vrstvy] : vse) {
        for (const char* jmeno : vrstvy) vrstva(jmeno).visible = kdy & ted;
    }

    const bool vysvetluje = model.VYSVETLENI > 0, rozrezane = model.VYSVETLENI >= 2;
    for (const char* kotouc : {"MCkotoucFront", "MCkotoucBack"})
        film(kotouc).goTo(vysvetluje ? 2 : 1);
    for (const char* lahev :
         {"MCleydenLeft", "MCleydenRight", "MCleydenStredLeft", "MCleydenStredRight"})
        film(lahev).goTo(rozrezane ? 3 : 1);
    for (const char* spodek : {"MCleydenSpodekLeft", "MCleydenSpodekRight"})
        film(spodek).goTo(rozrezane ? 2 : 1);
    // One sees through the wheel to the first charged sector.
    for (const char* kolo : {"MCrumpalFront", "MCrumpalFront2", "MCpaprsekRumpalFront"})
        vrstva(kolo).alpha = vysvetluje ? 0.35 : 1;
    ukazSlidy();
}

}  // namespace ele_wimshurst
