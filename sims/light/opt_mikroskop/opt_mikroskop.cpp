#include "sims/light/opt_mikroskop/opt_mikroskop.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/light/opt_mikroskop/instrument.h"

namespace opt_mikroskop {

using stage::degrees;
using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr double fps = 24;
constexpr double puvodniZvetseni = 1.294044921;  // px a millimetre, at first
constexpr double maxZvetseni = 17.88;            // and seen from near
constexpr double zvetseniPrirustek = 2 / fps;    // of it a tick
constexpr double tubusMax = -360;                // px: the tube's highest y
constexpr double tubusDole = -320;               // px
constexpr double maxRotace = 30;                 // degrees: the body's lean
constexpr double zrcatkoR = -30;                 // degrees: the mirror's turn

constexpr double sin60 = 0.8660254, cos60 = 0.5;

void kresliHrubySroub(Drawing& art) { kresliSroub(art, polomerHrubeho); }
void kresliJemnySroub(Drawing& art) { kresliSroub(art, polomerJemneho); }

// From places on the instrument to those on its body, which hangs on its hinge, and on its tube.
constexpr Point naTele(Point p) { return {p.x - kloub.x, p.y - kloub.y}; }
constexpr double vTubusu = -kloub.y - tubusDole;

// The mirror leans half as far as the body, so that light from one direction always goes up the
// tube.
double uhelZrcatka(double naklon) { return zrcatkoR - naklon / 2; }

// The middle of its stage, as it stands there at first.
Point naStole(const Rozvrzeni& kde) {
    return {kde.mikroskop, kde.stul - podstavec * puvodniZvetseni};
}

Point otoceny(Point p, double uhel) { return stage::turned(p, radians(uhel)); }

}  // namespace

Mikroskop::Mikroskop(const Rozvrzeni& rozvrzeni)
    : Module(rozvrzeni.velikost, 5), kde(rozvrzeni), akceKresleni3(*this, [this] {
          if (kde.paprskyNapred) MCvysvetleni->rust();
          if (kreslit) jemneZaostri();
          if (!kde.paprskyNapred) MCvysvetleni->rust();
      }) {
    postavMikroskop();
    postavSlunce();
    nakresliZahradu();
    MCbod1.moveTo(kde.cil);
    tlacitkoY.visible = tlacitkoR.visible = false;

    rule(1, [this] { stav1(); });
    rule(2, [this] { stav2(); });
    rule(3, [this] { stav3(); });
    rule(4, [this] { stav4(); });
    rule(5, [this] { stav5(); });
}

// What is far is small and pale: hills, a wood, single trees, and two that stand near.
void Mikroskop::nakresliZahradu() {
    const double obzor = kde.stul - 0.17 * size.height, v = kit::Sizes(size).scene;
    kit::outdoors(*this, obzor);
    const auto hrbet = [&](double vyska, double delka, stage::Colour barva) {
        constexpr double krok = 12, konec = kit::beyond / 2;  // px
        std::vector<Point> obrys{{konec, obzor + 2}, {-konec, obzor + 2}};
        for (double x = -konec; x <= konec; x += krok) {
            const double vlna = std::sin(x / delka) + 0.6 * std::sin(2.3 * x / delka + 1);
            obrys.push_back({x, obzor - vyska * (1 + 0.4 * vlna)});
        }
        backdrop.fill(barva).polygon(obrys).endFill();
    };
    hrbet(0.12 * v, 190, 0xB5D3DC);
    hrbet(0.07 * v, 120, 0x9FC8B4);
    hrbet(0.025 * v, 14, 0x7FB384);

    const struct {
        double x, pata, vyska;  // in v: from the microscope, from the horizon
        int druh;
    } stromy[] = {{-1.55, 0.02, 0.1, 0},  {-1.18, 0.03, 0.12, 1}, {-0.44, 0.02, 0.1, 1},
                  {-0.33, 0.03, 0.12, 0}, {0.42, 0.02, 0.1, 1},   {0.55, 0.035, 0.13, 2},
                  {1.12, 0.02, 0.1, 0},   {1.5, 0.03, 0.12, 1},   {-0.88, 0.13, 0.42, 2},
                  {0.8, 0.13, 0.34, 0}};
    for (const auto& s : stromy) {
        const double x = kde.mikroskop + s.x * v;
        if (distance(MCslunce.place(), {x, obzor - s.vyska * v / 2}) < 0.15 * v) continue;
        kit::tree(backdrop, x, obzor + s.pata * v, s.vyska * v, s.druh);
    }
    for (const Point mrak : {Point{0.3, 0.12}, {0.93, 0.27}, {-0.2, 0.2}, {1.3, 0.1}})
        kit::cloud(backdrop, mrak.x * size.width, mrak.y * v, 0.15 * v);

    const kit::Tone drevo = kit::tone(palette::wood);
    backdrop.fill(stage::Gradient{.stops = {{0, drevo.lit}, {1, drevo.shaded}},
                                  .box = {0, kde.stul, 1, size.height - kde.stul},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, kde.stul, 2 * kit::beyond, kit::beyond).endFill();
    backdrop.fill(drevo.shine).rect(-kit::beyond, kde.stul, 2 * kit::beyond, 3).endFill();
    const double predek = size.height - kde.stul;  // of the table, with drawers where there is room
    for (int i = 0; i < 2 && predek > v / 2; ++i) {
        const stage::Rect zasuvka{0.04 * v, kde.stul + (0.06 + 0.355 * i) * predek, 0.92 * v,
                                  0.33 * predek};
        kit::plate(backdrop, zasuvka, 8, palette::wood);
        kit::ball(backdrop, v / 2, zasuvka.y + zasuvka.height / 2, 0.025 * v, palette::brass);
    }
}

Item& Mikroskop::soucast(Item& kam, const std::string& name, Point misto,
                         void (*kresli)(Drawing&)) {
    Item& nova = kam.add(name);
    nova.moveTo(misto);
    kresli(nova.art);
    return nova;
}

void Mikroskop::postavMikroskop() {
    MCmikroskop.moveTo(naStole(kde));
    MCmikroskop.setScale(puvodniZvetseni);
    kit::shadow(MCmikroskop.art, {26, podstavec}, 148);  // it grows with the microscope
    kresliStojan(MCmikroskop.art);
    MCotaceni.moveTo(kloub);

    Drawing rameno, tubus;
    kresliRameno(rameno);
    MCotaceni.art.add(rameno, stage::at(-kloub.x, -kloub.y));
    MCtubus.moveTo(-kloub.x, tubusDole);
    kresliTubus(tubus);
    MCtubus.art.add(tubus, stage::at(0, vTubusu));
    MCobjektiv.moveTo(0, vTubusu + revolver);
    for (int i = 0; i < 3; ++i) kresliObjektiv(objektivy[i]->art, i + 1);
    rozmistiObjektivy();
    soucast(MCobjektiv, "kryt", {}, kresliRevolver);
    MCchodPaprsku = &MCtubus.add("MCchodPaprsku");
    MCchodPaprsku->y = vTubusu;

    MCzrcatko = &soucast(MCotaceni, "MCzrcatko", naTele(zrcatko), kresliZrcatko);
    soucast(MCotaceni, "svorky", naTele({}), kresliSvorky);
    MCmravenec = &MCotaceni.add<MCmravenec_11>("MCmravenec", [this] { goTo(4); });
    MCmravenec->moveTo(naTele({}));
    MCposun = &soucast(MCotaceni, "MCposun", naTele(hrubySroub), kresliHrubySroub);
    MCposunJemny = &soucast(MCotaceni, "MCposunJemny", naTele(jemnySroub), kresliJemnySroub);
    MCbod = &MCotaceni.add("MCbod");
}

// Its light meets the mirror at 30 degrees above the horizon, the body leaning as one looks
// through.
void Mikroskop::postavSlunce() {
    const Point odKloubu = otoceny(naTele(zrcatko), maxRotace);
    const Point mistoZrcatka = naStole(kde) + (kloub + odKloubu) * puvodniZvetseni;
    const Point slunce = mistoZrcatka - otoceny({kde.kSlunci, 0}, 30);
    const double polomer = 0.055 * kit::Sizes(size).scene;
    MCslunce.moveTo(slunce);
    kresliSlunce(MCslunce.art, polomer);
    kresliChodPaprsku(MCchodPaprsku->art, (kde.kSlunci - polomer) / puvodniZvetseni);
    // From the body's reference point the scene finds the sun again.
    MCbod->moveTo(slunce - naStole(kde) - Point{sin60 * kloub.x, cos60 * kloub.y});
}

// --- The five parts of the demonstration.

void Mikroskop::stav1() {
    mikroskopX = MCmikroskop.x;
    mikroskopY = MCmikroskop.y;
    meritko = MCmikroskop.scaleX;
    tubusY = MCtubus.y;
    play();
}

void Mikroskop::kroky() {
    prirustek1 = 1 / fps / 10;
    prirustek2 = 10 / fps;
    prirustek3 = degrees(prirustek2 / (MCposun->width() / 2));  // it rolls along the tube
    cas1 = 0;
    cas2 = 0;
    cas3 = puvodniZvetseni;
    poziceObjektivu = 0;
    zacatek = false;
    kreslit = true;
}

void Mikroskop::stav2() {
    stop();
    kroky();
    MCmravenec->MCruka.goTo(1);
    MCmravenec->MCruka.visible = false;
    MCchodPaprsku->visible = false;
    MCzrcatko->rotation = zrcatkoR;
    tlacitkoG.visible = true;
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    akceKresleni1.start();
}

void Mikroskop::stav3() {
    stop();
    MCmravenec->MCruka.visible = true;
    MCmravenec->MCruka.goPlay(1);  // it lays the slide down, and the ant comes
}

void Mikroskop::stav4() {
    stop();
    cas1 = 0;
    prirustek1 = 1 / fps / 4;
    otacet1 = otacet2 = otacet3 = false;
    kreslit = true;
    akceKresleni2.start();
}

void Mikroskop::stav5() {
    stop();
    MCchodPaprsku->visible = true;
    MCslunce.moveTo(MCmikroskop.x + sin60 * MCotaceni.x + MCbod->x,
                    MCmikroskop.y + cos60 * MCotaceni.y + MCbod->y);
    postavVysvetleni();
    tlacitkoR.visible = true;
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoY.visible = false;
    tlacitkoY.alpha = 1;
    tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    prirustek1 = 1 / fps;
    posunJemny = 0;
    kreslit = false;  // until the diagram's first ray is complete
    akceKresleni3.start();
}

void Mikroskop::postavVysvetleni() {
    const auto hotovo = [this] {
        kreslit = true;
        tlacitkoY.visible = true;
    };
    MCvysvetleni = static_cast<MCvysvetleni_49*>(
        &putAt(indexOf(tlacitkoG), std::make_unique<MCvysvetleni_49>(hotovo), "MCvysvetleni"));
    const double vetsi = kde.sirkaVysvetleni / MCvysvetleni_49::sirka;
    MCvysvetleni->setScale(vetsi);
    MCvysvetleni->moveTo(kde.vysvetleni +
                         Point{MCvysvetleni_49::okraj, MCvysvetleni_49::nahore} * vetsi);
    spojka1X = MCvysvetleni->MCspojka1.x;
    ohnisko1X = MCvysvetleni->MCohnisko1.x;
    ohnisko12X = MCvysvetleni->MCohnisko12.x;
    spojka2X = MCvysvetleni->MCspojka2.x;
    okoX = MCvysvetleni->MCoko.x;
    if (kde.paprskyNapred) MCvysvetleni->zacni();
}

// --- At first everything on it that moves is tried. Then one looks through it: all that is brought
// to rest, while the view comes nearer.

void Mikroskop::zkousej() {
    cas1 += prirustek1;
    cas2 += prirustek2;
    naklanej();
    posunujTubus();
    nakresliSvetlo();
    if (prirustek1 == 0 && prirustek2 == 0 && jeBlizko()) {
        kreslit = false;
        akceKresleni1.stop();
        goTo(3);
    } else if (zacatek) {
        priblizuj();
    }
}

void Mikroskop::natoc(double naklon) {
    MCotaceni.rotation = naklon;
    MCzrcatko->rotation = uhelZrcatka(naklon);
}

void Mikroskop::naklanej() {
    const double naklon = degrees(cas1);
    natoc(naklon);
    if (naklon > maxRotace) {
        prirustek1 = -std::abs(prirustek1);
    } else if (naklon < 0) {
        prirustek1 = std::abs(prirustek1);
        if (!zacatek) return;
        prirustek1 = 0;
        cas1 = 0;
        natoc(0);
    }
}

// However the body leans, the mirror sends the sun's light up to the slide.
void Mikroskop::nakresliSvetlo() {
    svetlo.pen.clear();
    if (zacatek) return;
    const auto naScene = [this](Point naPristroji) {
        return MCmikroskop.place() +
               (kloub + otoceny(naTele(naPristroji), MCotaceni.rotation)) * MCmikroskop.scaleX;
    };
    svetlo.pen.line(9 * MCmikroskop.scaleX, 0xFFF04A, 0.5);
    svetlo.pen.polyline({MCslunce.place(), naScene(zrcatko), naScene({0, -20})}).noLine();
}

void Mikroskop::posunujTubus() {
    MCtubus.y = tubusY - cas2;
    MCposun->rotation += prirustek3;
    if (MCtubus.y < tubusMax) {
        prirustek2 = -std::abs(prirustek2);
        prirustek3 = -std::abs(prirustek3);
        zacatek ? vratitObjektivy() : prohoditObjektivy();
    } else if (MCtubus.y > tubusY) {
        prirustek2 = std::abs(prirustek2);
        prirustek3 = std::abs(prirustek3);
        if (!zacatek) return;
        prirustek2 = prirustek3 = cas2 = 0;
        MCtubus.y = tubusY;
    }
}

bool Mikroskop::jeBlizko() const {
    return MCmikroskop.x >= MCbod1.x && MCmikroskop.y >= MCbod1.y &&
           MCmikroskop.scaleX >= maxZvetseni;
}

void Mikroskop::priblizuj() {
    cas3 += zvetseniPrirustek;
    MCmikroskop.y = MCmikroskop.y < MCbod1.y ? MCmikroskop.y + 1 : MCbod1.y;
    MCmikroskop.x = MCmikroskop.x < MCbod1.x ? MCmikroskop.x + 0.5 : MCbod1.x;
    MCmikroskop.setScale(MCmikroskop.scaleX < maxZvetseni ? cas3 : maxZvetseni);
}

// Each objective goes on to the next one's place; after three turns they stand in their own.
void Mikroskop::prohoditObjektivy() {
    poziceObjektivu = (poziceObjektivu + 1) % 3;
    rozmistiObjektivy();
}

void Mikroskop::vratitObjektivy() {
    poziceObjektivu = 0;
    rozmistiObjektivy();
}

void Mikroskop::rozmistiObjektivy() {
    for (unsigned i = 0; i < 3; ++i) {
        const MistoObjektivu& misto = mistaObjektivu[(i + poziceObjektivu) % 3];
        objektivy[i]->moveTo(misto.x, misto.y);
        objektivy[i]->rotation = misto.rotace;
    }
}

// --- Back to where it stood; then the body leans as it does for viewing.

void Mikroskop::navrat() {
    // Its bounds change with what is hidden: only its scale tells how large it was.
    if (!otacet1) {
        otacet1 = MCmikroskop.scaleX <= meritko;
        MCmikroskop.setScale(otacet1 ? meritko : MCmikroskop.scaleX * 0.95);
    }
    if (!otacet2) {
        otacet2 = MCmikroskop.y <= mikroskopY;
        MCmikroskop.y = otacet2 ? mikroskopY : MCmikroskop.y - 2;
    }
    if (!otacet3) {
        otacet3 = MCmikroskop.x <= mikroskopX;
        MCmikroskop.x = otacet3 ? mikroskopX : MCmikroskop.x - 2;
    }
    if (!otacet1 || !otacet2 || !otacet3) return;

    cas1 += prirustek1;
    if (MCotaceni.rotation < maxRotace) {
        natoc(degrees(cas1));
        return;
    }
    natoc(maxRotace);
    kreslit = false;
    akceKresleni2.stop();
    goTo(5);
}

// --- The fine screw turns to and fro: tube and lenses move by a hair, and the images with them.

void Mikroskop::jemneZaostri() {
    posunJemny += prirustek1;
    if (posunJemny > 1.2)
        prirustek1 = -std::abs(prirustek1);
    else if (posunJemny < 0)
        prirustek1 = std::abs(prirustek1);

    MCvysvetleni->MCspojka1.x = spojka1X + posunJemny;
    MCvysvetleni->MCohnisko1.x = ohnisko1X + posunJemny;
    MCvysvetleni->MCohnisko12.x = ohnisko12X + posunJemny;
    MCvysvetleni->MCspojka2.x = spojka2X + posunJemny;
    MCvysvetleni->MCoko.x = okoX + posunJemny;
    MCtubus.y = tubusY - posunJemny;
    MCposunJemny->rotation += 100 * prirustek1;
    MCvysvetleni->vypocet();
    MCvysvetleni->nakreslit();
}

void Mikroskop::tlacitkoKlikG() {
    vratitObjektivy();
    tlacitkoG.onTap = nullptr;
    tlacitkoG.visible = false;
    zacatek = true;
}

void Mikroskop::tlacitkoKlikY() { kreslit = !kreslit; }

void Mikroskop::tlacitkoKlikR() {
    kreslit = false;
    akceKresleni3.stop();
    tlacitkoR.onTap = nullptr;
    tlacitkoY.onTap = nullptr;
    tlacitkoY.alpha = 0.35;  // it stays, but has nothing to halt
    tlacitkoR.visible = false;
    MCvysvetleni->leave();
    MCvysvetleni = nullptr;
    MCmravenec->goTo(1);
    goTo(2);
}

}  // namespace opt_mikroskop
