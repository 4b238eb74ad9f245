// The machine's picture: its parts, each drawn anew when the view, the rotation or the charge that
// it shows changes.
#pragma once

#include "sims/electricity/ele_wimshurst/layers.h"
#include "sims/electricity/ele_wimshurst/model.h"
#include "sims/electricity/ele_wimshurst/view.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace ele_wimshurst {

// px
constexpr double tloustkaCary = 0.5;  // outlines
constexpr double posunStrana = 170;   // from the axle to what stands at either side
constexpr double jarX = -150;         // the jars, along the axle
constexpr double boardTop = 405;      // below the axle: what the machine stands on
constexpr double OSA_Y = 280;         // below the axle: the drive's shaft
constexpr Axis discAxis{}, driveAxis{.z = OSA_Y};

constexpr int pocetDratu = 10;  // wires of a brush

// Bare metal.
constexpr stage::Colour barvaOsa = 0x333333,  // its outline
    barvaTmavsi = 0x666666,                   // its darker faces
    barvaTloustka = 0xCCCCCC;                 // its lighter faces

constexpr stage::Colour barvaR1 = 0xB21016, barvaR2 = 0xFF3300;  // positive
constexpr stage::Colour barvaB1 = 0x232B99, barvaB2 = 0x0066FF;  // negative

// A conductor shows the charge that runs through it.
struct Conductor {
    stage::Colour dark, light;  // its edge and its core
    int frame;                  // of balls and signs that show the same
    friend bool operator==(Conductor, Conductor) = default;
};
constexpr Conductor uncharged{barvaOsa, barvaTloustka, 1}, blue{barvaB1, barvaB2, 2},
    red{barvaR1, barvaR2, 3};

constexpr stage::Colour CERVENA = 0xFF0000, MODRA = 0x0066FF;  // the coatings of full jars

// One of the machine's two sides, which mirror each other.
struct Side {
    double sign;  // of y
    const Jar& jar;
    const HolderBack& holderBack;
    const LowerArm& lowerArm;
    const UpperArm& upperArm;
    const Bolt& bolt;
    Item &combFront, &combOutside, &combBack;
    Film& combEnd;
    double y() const { return sign * posunStrana; }
};

// One end of a neutralising rod.
struct RodEnd {
    bool isFront, isTop;  // of the front disc's rod; the upper one
    const Brush& brush;
    Item& arm;
    // A point `depth` px from the middle between the discs, and `aside` px from the axle both to
    // this end's side and up or down.
    Point3 place(double depth, double aside) const {
        return {isFront ? -depth : depth, isFront == isTop ? -aside : aside,
                isTop ? -aside : aside};
    }
};

class Machine : private Layers {
public:
    Machine(Item& scene, const Model& model, const MachineView& view);

    void zmenaVysvetleni();  // shows what belongs to the stage of the explanation

    // --- What only the view changes
    void nakresliPozadi();        // the room's walls
    void nakresliDesku();         // the board
    void nakresliKonzoliFront();  // the consoles
    void nakresliKonzoliBack();
    void nakresliPricku();     // the crossbar
    void nakresliKotouce();    // the discs
    void nakresliKladku();     // the pulleys
    void nakresliOsu();        // the drive's shaft
    void nakresliOsuNahore();  // the upper axle

    // --- What turns
    void turnArt();                     // the flat art: sectors, rivets, pulleys, wheels
    void smearSectors(double speed);    // at so many degrees of the crank in a frame
    void nakresliRumpal();              // the drive wheels
    void nakresliKliku();               // the crank
    void nakresliRemen();               // the belts
    void tocNytky();                    // the rivets
    void nakreslimeDratky(bool swept);  // the brushes' wires: swept aside by the disc, or at rest

    // --- What shows charge
    void showSectors();
    void numberSectors();    // each time that they appear: hidden, they lose their numbers
    void nakresliSterace();  // the neutralising rods with their brushes
    void neutralizujSterace(bool isFront);  // one of these rods, in the colour of its charge
    void nakresliFixSterace();              // the combs
    void nakresliLeyden();                  // the jars
    void nakresliElektrody();               // the rods that lead into them
    void nakresliDrzaky();                  // the rods that hold the spark gap
    void nakresliJiskriste();               // its levers
    void vyboj(bool strikes);               // clears the bolt and, if told so, strikes a new one

    void nastaveni();        // new places for the ends of the brushes' wires
    double posunRemene = 5;  // px along the axle: the belts tremble

    static void lightFloor(stage::Drawing& backdrop);

private:
    // The foil of a disc.
    struct Foil {
        Item *MCslidy1,  // all sectors in one picture
            *MCslidy2;   // each by itself, for the explanation
        std::array<Film*, sectorCount> sectors{}, numbers{};
    };

    void buildFrame();
    void buildDiscs();
    Foil buildFoil(Film& disc, bool isFront);
    void buildDrive();
    void buildBrushes();
    void buildJars();
    void buildGap();

    static stage::Drawing& wiped(Item& layer);  // its pen, its picture wiped off
    Line line(stage::Drawing& pen) const { return {pen, view}; }

    // The near half of a polished rod.
    void drawRod(stage::Drawing&, const Cylinder&, stage::Colour edge = barvaOsa) const;

    // Parts of the functions above.
    void drawStrip();
    void drawWheel(stage::Drawing&, double outerX, double innerX);
    void drawFrontBelt(double x);
    void drawBackBelt(double x);
    void beltOverPulley(Line&, double x, double r, double from, double to) const;
    void beltDownWheel(Line&, double x, double from, double limit) const;
    void drawArm(const RodEnd&, Conductor);
    void drawWholeJar(const Side&);
    void drawCutJar(const Side&);
    void drawElectrode(const Side&);
    void showCharge(const Side&);
    void outlineJar(const Side&);
    stage::Colour zesvetlit(stage::Colour) const;  // paler the less the jars hold
    Conductor colourOf(const Side&) const;
    void drawLever(const Side&);
    bool drawHandle(const Side&);
    void orderRightLever(bool isHandleBehind);
    void akceVyboj();  // a frame of the bolt
    void clearBolt();
    static std::vector<float> crackle();

    const Model& model;
    const MachineView& view;

    const Side sides[2]{{.sign = -1,
                         .jar = leftJar,
                         .holderBack = leftHolderBack,
                         .lowerArm = leftLowerArm,
                         .upperArm = leftUpperArm,
                         .bolt = leftBolt,
                         .combFront = MCpaprsekFixSteracLeft1,
                         .combOutside = MCpaprsekFixSteracLeftS,
                         .combBack = MCpaprsekFixSteracLeft2,
                         .combEnd = MCkonecSteracL},
                        {.sign = 1,
                         .jar = rightJar,
                         .holderBack = rightHolderBack,
                         .lowerArm = rightLowerArm,
                         .upperArm = rightUpperArm,
                         .bolt = rightBolt,
                         .combFront = MCpaprsekFixSteracRight1,
                         .combOutside = MCpaprsekFixSteracRightS,
                         .combBack = MCpaprsekFixSteracRight2,
                         .combEnd = MCkonecSteracR}};
    const RodEnd rodEnds[4]{
        {.isFront = false, .isTop = false, .brush = backDown, .arm = MCpaprsekDrzakSteracBackDown},
        {.isFront = false, .isTop = true, .brush = backTop, .arm = MCpaprsekDrzakSteracBackTop},
        {.isFront = true, .isTop = false, .brush = frontDown, .arm = MCpaprsekDrzakSteracFrontDown},
        {.isFront = true, .isTop = true, .brush = frontTop, .arm = MCpaprsekDrzakSteracFrontTop}};
    Foil frontFoil, backFoil;
    Item* firstCharged = nullptr;  // the outline of the sector that is charged at first
    std::vector<Item*> turnWithFrontDisc, turnWithBackDisc, turnWithWheels;  // flat art

    std::array<Point, pocetDratu> poziceDratu;  // px: where a brush's wires end at rest
    int smeared = -1;                           // degrees: how far the sectors are smeared now
    int CAS_VYBOJ = 0;                          // frames that the bolt has been there
    stage::Sound ele_wimshurst_zvuk{"ele_wimshurst_zvuk", crackle()};
    stage::EveryFrame akce{scene, [this] { akceVyboj(); }};
};
}  // namespace ele_wimshurst
