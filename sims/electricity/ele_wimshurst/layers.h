// What covers what. Within the handle's reach the front, the right and the top of the machine are
// always the nearer ones. So one order serves every view; what embraces another part stands in it
// twice, behind that part and before it. Only the spark gap's levers and the front disc's rod order
// their parts anew as the view turns.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "stage/film.h"

namespace ele_wimshurst {

using stage::Film;
using stage::Item;

// When a layer is seen: while the machine just runs, and in the three stages of its explanation.
// There the crossbar and the front console are away.
enum When {
    running = 1,  // the whole machine, its jars closed
    stage1 = 2,   // the discs with their drive and their neutralising rods
    stage2 = 4,   // the combs too, and the jars, cut open
    stage3 = 8,   // the spark gap too

    explained = stage1 | stage2 | stage3,
    always = running | explained,
    cutOpen = stage2 | stage3,
    withJars = running | cutOpen,
    withGap = running | stage3
};

// Each layer that is added lies before the others.
class LayerStack {
public:
    explicit LayerStack(Item& scene) : scene(scene) {}
    Film& flat(const std::string& name, When when = always, int frames = 1);  // is laid somewhere
    Item& drawn(const std::string& name, When when = always);  // is drawn on, around the axle
    void showStage(int stage) const;  // of the explanation; 0: it just runs

    Item& scene;

private:
    std::vector<std::pair<Item*, When>> layers;  // and when they are seen
};

// Words in the layers' names: alobal foil, deska the board, dratky wires, drzak a holder, elektroda
// the rod into a jar, jiskriste the spark gap, kladka a pulley, klika the crank, konec an end,
// konzole a console, kotouc a disc, koule a ball, kriz a sign, leyden a jar, madlo a handle, nyt
// the rivets, osa an axle or its end, paprsek what is drawn on, polep a coating, pricka the
// crossbar, remen a belt, rumpal a drive wheel, sklo glass, spojka the strip between the jars,
// stena a wall, sterac a brush, fixSterac a comb, tloustka an edge, vpredu in front, vysvetleni the
// explanation, vzadu at the back.

// From its far wall to its near one: a jar with the rod that leads into it.
struct Jar {
    LayerStack& stack;
    const std::string side;
    Film& MCleydenSpodek = stack.flat("MCleydenSpodek" + side, withJars, 2);  // the bottom
    Item& MCpaprsekPolep = stack.drawn("MCpaprsekPolep" + side, cutOpen);     // the coatings
    Film& MCkruznice = stack.flat("MCkruznice" + side, cutOpen);              // the inner bottom
    // The charge that comes in, as a sign: at the walls, and on the bottom.
    Film& MCkriz0 = stack.flat("MCkriz" + side + "0", cutOpen, 3);
    Film& MCkriz3 = stack.flat("MCkriz" + side + "3", cutOpen, 3);
    Film& MCkriz = stack.flat("MCkriz" + side, cutOpen, 3);
    Item& MCpaprsekLeydenAlobal2 = stack.drawn("MCpaprsekLeydenAlobal" + side + "2", withJars);
    Film& MCleydenStred = stack.flat("MCleydenStred" + side, withJars, 3);  // the fill
    Item& MCpaprsekElektroda2 = stack.drawn("MCpaprsekElektroda" + side + "2", withJars);
    Item& MCpaprsekLeydenSklo = stack.drawn("MCpaprsekLeydenSklo" + side, withJars);  // the glass
    Item& MCpaprsekLeydenAlobal1 = stack.drawn("MCpaprsekLeydenAlobal" + side + "1", withJars);
    Film& MCkriz1 = stack.flat("MCkriz" + side + "1", cutOpen, 3);
    Film& MCkriz2 = stack.flat("MCkriz" + side + "2", cutOpen, 3);
    Film& MCleyden = stack.flat("MCleyden" + side, withJars, 3);  // the lid
    Item& MCpaprsekElektroda1 = stack.drawn("MCpaprsekElektroda" + side + "1", withJars);

    // What lies in the bottoms: the charge of the two coatings.
    Film& MCbarvaLeydenSpodek =
        MCleydenSpodek.add<Film>("MCbarvaLeydenSpodek", 3, Film::Draw{}, false);
    Film& MCbarvaKruznice = MCkruznice.add<Film>("MCbarvaKruznice", 3, Film::Draw{}, false);
};

// Half of the spark gap is a lever, with its handle below and its balls above, and the rod that
// holds it. Behind the crossbar: the rod's back end.
struct HolderBack {
    LayerStack& stack;
    const std::string side;
    Film& MCosaDrzak2 = stack.flat("MCosaDrzak" + side + "2", withGap, 4);
    Item& MCpaprsekDrzak2 = stack.drawn("MCpaprsekDrzak" + side + "2", withGap);
};
// Before the crossbar: the lever up to its pivot, and the rod.
struct LowerArm {
    LayerStack& stack;
    const std::string side;
    Item& MCpaprsekMadlo = stack.drawn("MCpaprsekMadlo" + side, withGap);
    Item& MCpaprsekJiskristeDown = stack.drawn("MCpaprsekJiskriste" + side + "Down", withGap);
    Item& MCpaprsekDrzak = stack.drawn("MCpaprsekDrzak" + side, withGap);
};
// The lever from there on, and the rod's end.
struct UpperArm {
    LayerStack& stack;
    const std::string side;
    Item& MCpaprsekDrzak1 = stack.drawn("MCpaprsekDrzak" + side + "1", withGap);
    Item& MCpaprsekJiskristeTop = stack.drawn("MCpaprsekJiskriste" + side + "Top", withGap);
    Film& MCosaDrzak = stack.flat("MCosaDrzak" + side, withGap, 4);
    Film& MCkoule2 = stack.flat(std::string("MCkoule") + side[0] + "2", withGap, 3);  // the large
    Film& MCkoule1 = stack.flat(std::string("MCkoule") + side[0] + "1", withGap, 3);
};

// A spark that begins at this side: its glow and its core.
struct Bolt {
    LayerStack& stack;
    const std::string side;
    Item& MClightning = stack.drawn("MClightning" + side, withGap);
    Item& MCbila = stack.drawn("MCbila" + side, withGap);
};

// The end of a neutralising rod: a brush with its root, its plate, its tip and its wires.
struct Brush {
    LayerStack& stack;
    const std::string name;
    Film& MCsterac = stack.flat("MCsterac" + name);
    Item& MCpaprsekSterac = stack.drawn("MCpaprsekSterac" + name);
    Film& MCsterac2 = stack.flat("MCsterac" + name + "2");
    Item& MCpaprsekSteracDratky = stack.drawn("MCpaprsekSterac" + name + "Dratky");
};
// The front disc's brushes point away from the viewer: their parts lie the other way round.
struct FrontBrush : Brush {
    FrontBrush(LayerStack& stack, const std::string& name);
};

struct Layers : LayerStack {
    using LayerStack::LayerStack;

    // The room, the board, and the crank behind it.
    Film &MCstenaLdoplnit2 = flat("MCstenaLdoplnit2"), &MCstenaRdoplnit2 = flat("MCstenaRdoplnit2");
    Film &MCstenaLdoplnit = flat("MCstenaLdoplnit"), &MCstenaRdoplnit = flat("MCstenaRdoplnit");
    Item& boardShadow = drawn("boardShadow");
    Item& MCpaprsekKlika = drawn("MCpaprsekKlika");
    Item& MCpaprsekDeska = drawn("MCpaprsekDeska");
    Film &MCtolmire = flat("MCtolmire"), &MCemail = flat("MCemail");  // letters on the board
    Item& MCpaprsekSpojka = drawn("MCpaprsekSpojka", cutOpen);
    // The back console stands around the drive's shaft and the upper axle: its foot below them, its
    // leg before what comes out of it at the back.
    Item& MCpaprsekKonzoleBack = drawn("MCpaprsekKonzoleBack");
    Item& MCpaprsekOsa4 = drawn("MCpaprsekOsa4");
    Item& MCpaprsekOsaTop7 = drawn("MCpaprsekOsaTop7");
    Item& backConsoleLeg = drawn("backConsoleLeg");
    Item& MCpaprsekOsa3 = drawn("MCpaprsekOsa3");
    // The combs embrace the discs. The left one: its back arm, its outer piece.
    Item& MCpaprsekFixSteracLeft2 = drawn("MCpaprsekFixSteracLeft2", withJars);
    Film& MCkonecSteracL = flat("MCkonecSteracL", withJars);
    Item& MCpaprsekFixSteracLeftS = drawn("MCpaprsekFixSteracLeftS", withJars);
    // The back disc's rod, its lower brush.
    Item& MCpaprsekDrzakSteracBackDown = drawn("MCpaprsekDrzakSteracBackDown");
    Item& MCpaprsekOsaSteracBack = drawn("MCpaprsekOsaSteracBack");
    Item& MCpaprsekDrzakSteracBackTop = drawn("MCpaprsekDrzakSteracBackTop");
    Film& MCosaSteracBack = flat("MCosaSteracBack");
    Brush backDown{*this, "BackDown"};
    // The back drive wheel between the two halves of its belt, the back pulley, the upper brush.
    Film& MCrumpalBack2 = flat("MCrumpalBack2");
    Item& MCpaprsekRemenRumpal2Back = drawn("MCpaprsekRemenRumpal2Back");
    Item& MCpaprsekRumpalBack = drawn("MCpaprsekRumpalBack");
    Item& MCpaprsekRemenRumpal2Front = drawn("MCpaprsekRemenRumpal2Front");
    Film& MCrumpalBack = flat("MCrumpalBack");
    Item& MCpaprsekOsa2 = drawn("MCpaprsekOsa2");
    Item& MCpaprsekOsaTop6 = drawn("MCpaprsekOsaTop6");
    Film& MCkladkaBack2 = flat("MCkladkaBack2");
    Item& MCpaprsekKladkaBack = drawn("MCpaprsekKladkaBack");
    Item& MCpaprsekRemen2 = drawn("MCpaprsekRemen2");
    Film& MCkladkaBack = flat("MCkladkaBack");
    Item& MCpaprsekOsaTop5 = drawn("MCpaprsekOsaTop5");
    Brush backTop{*this, "BackTop"};
    // The right comb's back arm.
    Film& MCkonecSteracR = flat("MCkonecSteracR", withJars);
    Item& MCpaprsekFixSteracRight2 = drawn("MCpaprsekFixSteracRight2", withJars);
    // The discs.
    Film& MCosaKotoucBack = flat("MCosaKotoucBack");
    Film& MCkotoucBack = flat("MCkotoucBack", always, 2);
    Item& MCpaprsekNyt2 = drawn("MCpaprsekNyt2");
    Film& MCosaKotoucBack2 = flat("MCosaKotoucBack2");
    Item& MCpaprsekOsaTop4 = drawn("MCpaprsekOsaTop4");
    Item& MCpaprsekTloustkaBack = drawn("MCpaprsekTloustkaBack");
    Item& MCpaprsekTloustkaFront = drawn("MCpaprsekTloustkaFront");
    Film& MCosaKotoucFront2 = flat("MCosaKotoucFront2");
    Item& MCpaprsekNyt1 = drawn("MCpaprsekNyt1");
    Film& MCkotoucFront = flat("MCkotoucFront", always, 2);
    Film& MCosaKotoucFront = flat("MCosaKotoucFront");
    // The front drive wheel, its belt and its pulley.
    Film& MCrumpalFront2 = flat("MCrumpalFront2");
    Item& MCpaprsekRemenRumpal1Back = drawn("MCpaprsekRemenRumpal1Back");
    Item& MCpaprsekRumpalFront = drawn("MCpaprsekRumpalFront");
    Item& MCpaprsekRemenRumpal1Front = drawn("MCpaprsekRemenRumpal1Front");
    Film& MCrumpalFront = flat("MCrumpalFront");
    Item& MCpaprsekOsa1 = drawn("MCpaprsekOsa1");
    Film& MCosaVzadu = flat("MCosaVzadu");
    Item& MCpaprsekFixSteracLeft1 = drawn("MCpaprsekFixSteracLeft1", withJars);
    Item& MCpaprsekOsaTop3 = drawn("MCpaprsekOsaTop3");
    Film& MCkladkaFront2 = flat("MCkladkaFront2");
    Item& MCpaprsekKladkaFront = drawn("MCpaprsekKladkaFront");
    Item& MCpaprsekRemen1 = drawn("MCpaprsekRemen1");
    Film& MCkladkaFront = flat("MCkladkaFront");
    Item& MCpaprsekOsaTop2 = drawn("MCpaprsekOsaTop2");
    // The front disc's brushes, the front arms of the combs, then the rod.
    FrontBrush frontTop{*this, "FrontTop"}, frontDown{*this, "FrontDown"};
    Film& MCosaSteracFront = flat("MCosaSteracFront");
    Item& MCpaprsekDrzakSteracFrontDown = drawn("MCpaprsekDrzakSteracFrontDown");
    Item& MCpaprsekOsaSteracFront = drawn("MCpaprsekOsaSteracFront");
    Item& MCpaprsekDrzakSteracFrontTop = drawn("MCpaprsekDrzakSteracFrontTop");
    Item& MCpaprsekFixSteracRightS = drawn("MCpaprsekFixSteracRightS", withJars);
    Item& MCpaprsekFixSteracRight1 = drawn("MCpaprsekFixSteracRight1", withJars);
    // The jars on either side of the front console.
    Jar leftJar{*this, "Left"};
    HolderBack leftHolderBack{*this, "Left"};
    Item& MCpaprsekKonzoleFront = drawn("MCpaprsekKonzoleFront", running);
    Film& MCosaVpredu2 = flat("MCosaVpredu2", running);
    Item& MCpaprsekOsa0 = drawn("MCpaprsekOsa0", running);
    Film& MCosaVpredu = flat("MCosaVpredu");
    Film& MCosaVysvetleni = flat("MCosaVysvetleni", explained);
    Item& MCpaprsekOsaTop1 = drawn("MCpaprsekOsaTop1", running);
    Jar rightJar{*this, "Right"};
    HolderBack rightHolderBack{*this, "Right"};
    // The crossbar and the spark gap. The axle's end lies between the left lever's two arms.
    Item& MCpaprsekPricka = drawn("MCpaprsekPricka", running);
    LowerArm leftLowerArm{*this, "Left"};
    Item& MCpaprsekOsaTop0 = drawn("MCpaprsekOsaTop0", running);
    Film& MCosaTop0 = flat("MCosaTop0", running);
    UpperArm leftUpperArm{*this, "Left"};
    LowerArm rightLowerArm{*this, "Right"};
    UpperArm rightUpperArm{*this, "Right"};
    Bolt leftBolt{*this, "L"}, rightBolt{*this, "R"};
};

}  // namespace ele_wimshurst
