// A body's internal energy grows in two ways: by heat, and by work that is done on it. A flame or a
// press, its molecules swing faster and wider.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/thermodynamics/mf_vnitrni_energie/body.h"
#include "sims/thermodynamics/mf_vnitrni_energie/lattice.h"
#include "sims/thermodynamics/mf_vnitrni_energie/wall.h"
#include "stage/geometry.h"
#include "stage/module.h"

namespace mf_vnitrni_energie {
namespace {

using kit::Point3;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The press is as high as any screen.
constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr kit::Sizes velikosti{scena};

constexpr Point stredTelesa{200, 280};          // px: the middle of its lowest layer
constexpr double lisX = 200, lisX0 = -180;      // px: the press at work, and out of the picture
constexpr double pulLisu = 150;                 // px: half its width
constexpr double pruh = 14;                     // px: the stripes at its edges
constexpr Point bodSvicka{520, 380};            // where the candle comes from
constexpr double plamen = 66;                   // px from the candle's place up to its flame
constexpr Point uchop{84, -10};                 // px from there to its handle, on the forearm
constexpr stage::Rect rectQ{20, 300, 500, 80};  // where it may be led
constexpr double r_nataceni = 10;               // degrees: how far the view sways
constexpr double v_nataceni = 5;                // how slowly
constexpr double roztec = 1.3 * velikosti.runButton;  // px from button to button
constexpr stage::Rect kartaLisu{520, 86, 62, 246};
constexpr double lavice = 268;  // px: the y of its far edge
constexpr double sonda = 236;   // px from the body's middle to the thermometer's dial

// What goes on.
enum Pokus {
    klid = 0,
    svickaPrichazi = 1,
    ohrivani = 2,
    svickaOdchazi = 3,
    lisPrichazi = 4,
    lisovani = 5,
    lisOdchazi = 6,
    svickaPredLisem = 30,  // the candle leaves, then the press comes
    lisPredSvickou = 60    // the press leaves, then the candle comes
};

class VnitrniEnergie : public stage::Module {
public:
    VnitrniEnergie();

private:
    void postavTlacitka();
    void postavSvicku();
    void postavLis();
    void postavTeplomer();

    void kresleni();
    void ukaz();
    void ukazTeplotu();
    void pohybuj();  // what the present state does in a frame
    void natoc(double x, double y);
    void ohrej();
    void prijedLis();
    void povolLis();
    void konecSvicky(Pokus potom);
    void konecLisu(Pokus potom);

    void moveSvicka();
    void posunLisu();
    void ukazLis(bool);
    void posunDily(double px);
    void vytvoritLisNahore();
    void vytvoritLisDole();
    void stena(Drawing&, const std::vector<Point3>& rohy, stage::Colour);
    void vystraha(Drawing&, Point3 od, Point3 po, double vyska);

    Pokus STAV = klid;
    globalniVnitrni stav;
    double svicka = 320;       // px: from the body's middle to the candle, sideways
    bool pohybSvicky = false;  // its handle is held
    bool SCROLOVANI = false;   // the press's slider is held
    bool kreslit = true;

    // From bottom to top.
    Item& plany = add("plany");  // on the wall
    Item &cihly = add("cihly"), &MClisDole = add("MClisDole");
    Item &telesoVzadu = add("telesoVzadu"), &teplomer = add("teplomer"),
         &MCmolekuly = add("MCmolekuly"), &telesoVpredu = add("telesoVpredu");
    Item& MClisNahore = add("MClisNahore");
    Mrizka mrizka{MCmolekuly};
    Item &ciselnik = add("ciselnik"), &rucicka = ciselnik.add("rucicka");
    Item& MCsvicka = add("MCsvicka");
    stage::Film& MCukazovatkoS = add<stage::Film>("MCukazovatkoS", 2, stage::Film::Draw{}, false);
    Item& kartaPosuvniku = add("kartaPosuvniku");
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll", 152, true);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- Signs: a flame, a press

void kresliPlamen(Drawing& bila) {
    bila.fill(palette::card)
        .path(
            "M0-62C8-30 40-14 40 18C40 44 22 58 0 58C-22 58-40 44-40 18C-40 4-32-6-24-14C-22-2-16 "
            "4-10 4C-18-20-12-44 0-62Z",
            0, 0, 0.0105);
    bila.endFill();
}

void kresliZnakLisu(Drawing& bila) {
    bila.fill(palette::card).rect(-0.55, 0.36, 1.1, 0.16).rect(-0.55, -0.12, 1.1, 0.16).endFill();
    bila.fill(palette::card).rect(-0.09, -0.66, 0.18, 0.26);
    bila.polygon({{-0.24, -0.42}, {0.24, -0.42}, {0, -0.16}}).endFill();
    for (const double x : {-0.3, 0.0, 0.3}) bila.fill(palette::card).circle(x, 0.2, 0.1).endFill();
}

void kresliStop(Drawing& bila) {
    bila.fill(palette::card).roundRect(-0.34, -0.34, 0.68, 0.68, 0.1).endFill();
}

// --- What stands there

VnitrniEnergie::VnitrniEnergie() : Module(scena) {
    kit::room(*this);
    // The bench is of light wood: the molecules stand out against it.
    constexpr double b = kit::beyond;
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0xEBDABF}, {1, 0xD9C19A}}, .box = {0, lavice, 1, 400 - lavice}, .turn = 90});
    backdrop.rect(-b, lavice, scena.width + 2 * b, b).endFill();
    backdrop.line(kit::edge, 0xB99F74).moveTo(-b, lavice).lineTo(scena.width + b, lavice).noLine();
    for (Item* item : {&cihly, &telesoVzadu, &teplomer, &MCmolekuly, &telesoVpredu})
        item->moveTo(stredTelesa);
    postavLis();
    postavSvicku();
    postavTeplomer();
    postavTlacitka();
    raise(MCukazovatkoS);  // wherever the candle was left, it can be taken again
    ukaz();
    akceKresleni.start();
}

void VnitrniEnergie::postavTlacitka() {
    const Point roh = kit::lowerLeft(*this);
    const auto tlacitko = [&](const char* jmeno, stage::Colour barva, void (*znak)(Drawing&),
                              int poradi, std::vector<std::pair<Pokus, Pokus>> zmeny) {
        auto& nove = kit::addRoundButton(*this, jmeno, barva, znak, roh.x + roztec * poradi, roh.y);
        nove.onTap = [this, zmeny](auto&) {
            for (const auto& [z, na] : zmeny) {
                if (STAV != z) continue;
                STAV = na;
                return;
            }
        };
    };
    tlacitko("tlacitkoQ", 0xE8602C, kresliPlamen, 0,
             {{klid, svickaPrichazi},
              {svickaOdchazi, svickaPrichazi},
              {lisPrichazi, lisPredSvickou},
              {lisovani, lisPredSvickou},
              {lisOdchazi, lisPredSvickou}});
    tlacitko("tlacitkoW", 0x4F6A86, kresliZnakLisu, 1,
             {{klid, lisPrichazi},
              {svickaPrichazi, svickaPredLisem},
              {ohrivani, svickaPredLisem},
              {svickaOdchazi, svickaPredLisem},
              {lisOdchazi, lisPrichazi}});
    tlacitko("tlacitko", palette::halt, kresliStop, 2,
             {{svickaPrichazi, svickaOdchazi},
              {ohrivani, svickaOdchazi},
              {lisPrichazi, lisOdchazi},
              {lisovani, lisOdchazi}});
    kit::addLogoButton(*this);
}

void VnitrniEnergie::postavSvicku() {
    Drawing telo;
    kit::candle(telo, 56, true);
    MCsvicka.art.add(telo, stage::at(0, -plamen));
    const kit::Tone rukav = kit::tone(palette::accent);
    MCsvicka.art.line(kit::edge, rukav.edge).fill(rukav.lit);
    // From the elbow on the arm goes down, out of the picture wherever the candle is led.
    MCsvicka.art.path("M30 -22 L104 -29 Q126 -30 132 -12 L190 220 L146 220 L100 9 L30 2 Z");
    MCsvicka.art.endFill().noLine();
    Drawing ruka;
    kit::hand(ruka, 60);
    MCsvicka.art.add(ruka, stage::at(2, -10));
    MCukazovatkoS.draw([](Drawing& art, int drzi) {
        art.fill(0, 0).circle(uchop, velikosti.runButton / 2 + 4).endFill();
        kit::handle(art, kit::Ways::everywhere, {.middle = uchop, .alpha = drzi == 2 ? 0.75 : 1});
    });
    MCukazovatkoS.handCursor = true;
    for (Item* item : {&MCsvicka, static_cast<Item*>(&MCukazovatkoS)}) {
        item->moveTo(bodSvicka);
        item->visible = false;
    }
    MCukazovatkoS.onPress = [this](auto&) {
        MCukazovatkoS.goTo(2);
        MCukazovatkoS.startDrag(rectQ);
        MCsvicka.moveTo(MCukazovatkoS.place());
        pohybSvicky = true;
    };
    MCukazovatkoS.onMove = [this](auto&) {
        if (!pohybSvicky) return;
        MCsvicka.moveTo(MCukazovatkoS.place());
        moveSvicka();
    };
    MCukazovatkoS.onRelease = [this](auto&) {
        MCukazovatkoS.goTo(1);
        MCukazovatkoS.stopDrag();
        MCsvicka.moveTo(MCukazovatkoS.place());
        pohybSvicky = false;
    };
}

void VnitrniEnergie::postavLis() {
    for (Item* dil : {&MClisNahore, &MClisDole}) dil->moveTo(lisX0, stredTelesa.y);
    kit::card(kartaPosuvniku.art, kartaLisu, velikosti.corner);
    const double x = kartaLisu.x + kartaLisu.width / 2;
    kit::arrow(kartaPosuvniku.art, {x, kartaLisu.bottom() - 48}, {x, kartaLisu.bottom() - 10},
               palette::force, 4);
    MCscroll.moveTo(x - 3, kartaLisu.y + 24);
    MCscroll.setRange(30, 80, 80);
    MCscroll.setThumb(29);
    MCscroll.onChange = [this](double) { posunLisu(); };
    MCscroll.onThumbPress = [this] { SCROLOVANI = true; };
    MCscroll.onThumbRelease = [this] { SCROLOVANI = false; };
    ukazLis(false);
    MCscroll.visible = kartaPosuvniku.visible = false;
}

void VnitrniEnergie::postavTeplomer() {
    kresliCiselnik(ciselnik.art);
    kresliRucicku(rucicka.art);
    const struct {
        void (*kresli)(Drawing&);
        double y, naklon;  // px, degrees
    } listy[] = {{kresliTeplo, 70, -2}, {kresliPraci, 198, 1.5}};
    for (const auto& l : listy) {
        Item& list = plany.add("list" + std::to_string(&l - listy));
        l.kresli(list.art);
        list.moveTo(552, l.y);
        list.setScale(0.92);
        list.rotation = l.naklon;
    }
}

// --- One frame

void VnitrniEnergie::kresleni() {
    // Whole turns of the swing and of the view's sway: nothing jumps.
    stav.cas += stav.rychlost * prirustek;
    if (stav.cas > 20 * stage::pi) stav.cas -= 20 * stage::pi;
    pohybuj();
    if (STAV == ohrivani) mrizka.zahrej(svicka);
    if (STAV == lisovani) mrizka.stlac(MCscroll.value());
    stav.stlaceno = STAV == lisovani;
    ukaz();
}

// While the press is there it carries the body, and its plates touch the outer layers.
void VnitrniEnergie::ukaz() {
    const double vLisu = stage::share(MClisDole.x, lisX0, lisX - 10);
    mrizka.zmena(stav);
    for (Item* item : {&cihly, &telesoVzadu, &telesoVpredu}) item->pen.clear();
    cihly.alpha = 1 - vLisu;
    kresliCihly(cihly.pen, stav);
    kresliTeleso(telesoVzadu.pen, telesoVpredu.pen, stav,
                 presahTelesa + (polomer - presahTelesa) * vLisu);
    ukazTeplotu();
    plany.alpha = std::clamp(plany.alpha + (STAV == klid ? 0.1 : -0.1), 0.0, 1.0);
}

// Its stem ends in the middle of the body, wherever that is seen.
void VnitrniEnergie::ukazTeplotu() {
    const double delka = sonda + 0.4 * (stav.mezera - mezeraMin);  // clear of its bulge
    const Point3 hrot = stav.dejSouradnice({0, -stav.mezeraY, 0}),
                 konec = stav.dejSouradnice({delka, -stav.mezeraY, 0});
    teplomer.pen.clear();
    for (const auto& [sirka, barva] :
         {std::pair{6.0, kit::tone(palette::steel).edge}, {3.5, kit::tone(palette::steel).lit}})
        teplomer.pen.line(sirka, barva).moveTo(hrot.x, hrot.y).lineTo(konec.x, konec.y);
    ciselnik.moveTo(stredTelesa + Point{konec.x, konec.y});
    rucicka.rotation = stage::onLine(stav.rychlost, {rychlostMin, -100}, {rychlostMax, 100});
}

void VnitrniEnergie::pohybuj() {
    switch (STAV) {
        case klid:
            stav.otoceni.x = 15 + r_nataceni * std::cos(stav.cas / v_nataceni);
            stav.otoceni.y = 15 + r_nataceni * std::sin(stav.cas / (v_nataceni / 2) + stage::pi);
            break;
        case svickaPrichazi:
            MCsvicka.visible = true;
            natoc(15, 15);
            if (std::abs(stav.otoceni.x - 15) >= 1) break;
            stav.otoceni = {15, 15, 0};
            MCukazovatkoS.visible = true;
            moveSvicka();
            STAV = ohrivani;
            break;
        case ohrivani:
            ohrej();
            break;
        case svickaOdchazi:
            konecSvicky(klid);
            break;
        case svickaPredLisem:
            konecSvicky(lisPrichazi);
            break;
        case lisPrichazi:
            prijedLis();
            break;
        case lisovani:
            povolLis();
            break;
        case lisOdchazi:
            konecLisu(klid);
            break;
        case lisPredSvickou:
            konecLisu(svickaPrichazi);
    }
}

void VnitrniEnergie::natoc(double x, double y) {
    stav.otoceni.x += (x - stav.otoceni.x) / 20;
    stav.otoceni.y += (y - stav.otoceni.y) / 10;
}

// --- Heat

void VnitrniEnergie::moveSvicka() {
    mrizka.zmerVzdalenost(MCsvicka.place() - Point{0, plamen});
    svicka = std::abs(stredTelesa.x - MCsvicka.x);
}

// It warms up while the candle is less than 200 px aside.
void VnitrniEnergie::ohrej() {
    stav.mezera = std::clamp(stav.mezera + 0.2 - 0.001 * svicka, mezeraMin, mezeraMax);
    stav.mezeraY = stav.mezera;
    stav.rychlost = std::clamp(stav.rychlost + 1 - 0.005 * svicka, rychlostMin, rychlostMax);
}

void VnitrniEnergie::konecSvicky(Pokus potom) {
    svicka = std::abs(stredTelesa.x - MCsvicka.x);
    MCsvicka.x += (bodSvicka.x - MCsvicka.x) / 20;
    MCsvicka.y += (bodSvicka.y - MCsvicka.y) / 10;
    MCukazovatkoS.moveTo(MCsvicka.place());
    stav.mezera = stav.mezeraY = std::max(stav.mezera - 0.5, mezeraMin);
    stav.rychlost = std::max(stav.rychlost - 0.5, rychlostMin);
    mrizka.chladni();
    if (stav.mezera > mezeraMin || stav.rychlost > rychlostMin) return;
    for (Item* item : {&MCsvicka, static_cast<Item*>(&MCukazovatkoS)}) {
        item->moveTo(bodSvicka);
        item->visible = false;
    }
    mrizka.uklidni();
    stav.cas = 8;  // the view sways on from about where it stands
    STAV = potom;
}

// --- Work

void VnitrniEnergie::ukazLis(bool ano) { MClisNahore.visible = MClisDole.visible = ano; }

// On a wide screen the place that it comes from is seen: there it is still pale.
void VnitrniEnergie::posunDily(double px) {
    for (Item* dil : {&MClisNahore, &MClisDole}) {
        dil->x += px;
        dil->alpha = stage::share(dil->x, lisX0, lisX0 + 130);
    }
    vytvoritLisNahore();
    vytvoritLisDole();
}

void VnitrniEnergie::prijedLis() {
    natoc(3, 15);
    ukazLis(true);
    posunDily((lisX - MClisNahore.x) / 20);
    if (lisX - MClisNahore.x >= 10 || std::abs(stav.otoceni.x - 3) >= 2) return;
    stav.otoceni = {3, 15, 0};
    MCscroll.visible = kartaPosuvniku.visible = true;
    STAV = lisovani;
}

// Left alone, the press springs back slowly.
void VnitrniEnergie::povolLis() {
    if (SCROLOVANI || MCscroll.value() >= MCscroll.maximum()) return;
    MCscroll.setValue(MCscroll.value() + 0.5);
    posunLisu();
}

// What the body loses in height it gains in width.
void VnitrniEnergie::posunLisu() {
    const double w = MCscroll.value();
    stav.rychlost = 11 - 0.1 * w;
    stav.mezeraY = w;
    stav.mezera = lis + (lis - stav.mezeraY);
    vytvoritLisNahore();
}

void VnitrniEnergie::konecLisu(Pokus potom) {
    MCscroll.visible = kartaPosuvniku.visible = false;
    if (MCscroll.value() < MCscroll.maximum()) {
        MCscroll.setValue(MCscroll.value() + 1);
        posunLisu();
    }
    posunDily((lisX0 - MClisNahore.x) / 10);
    if (MClisNahore.x - lisX0 >= 1 || MCscroll.value() < 79.5) return;
    MCscroll.setValue(MCscroll.maximum());
    ukazLis(false);
    mrizka.uklidni();
    stav.cas = 16;  // as above
    STAV = potom;
}

// --- The press, as it is seen from here

void VnitrniEnergie::stena(Drawing& kresba, const std::vector<Point3>& rohy, stage::Colour barva) {
    std::vector<Point> obrys;
    for (const Point3 roh : rohy) {
        const Point3 p = stav.dejSouradnice(roh);
        obrys.push_back({p.x, p.y});
    }
    kresba.line(1, 0x000000).fill(barva).polygon(obrys).endFill().noLine();
    // Steel shines at its left.
    stage::Bounds okraj;
    for (const Point p : obrys) okraj.add(p);
    kresba.fill(stage::Gradient{
        .stops = {{0, 0xFFFFFF, 0.1}, {0.2, 0xFFFFFF, 0.22}, {0.5, 0xFFFFFF, 0}, {1, 0, 0.12}},
        .box = okraj.rect()});
    kresba.polygon(obrys).endFill();
}

// Yellow and black, where a hand would be caught: from one corner of a wall to the next.
void VnitrniEnergie::vystraha(Drawing& kresba, Point3 od, Point3 po, double vyska) {
    constexpr int pruhu = 12;
    const auto bod = [&](double cast, double y) {
        const Point3 p = stav.dejSouradnice(od + (po - od) * cast + Point3{0, y, 0});
        return Point{p.x, p.y};
    };
    kresba.fill(0xF5C02C).polygon({bod(0, 0), bod(1, 0), bod(1, vyska), bod(0, vyska)}).endFill();
    kresba.fill(0x22272D);
    for (int i = 0; i < pruhu; ++i) {
        const double a = double(i) / pruhu, b = (i + 0.5) / pruhu, sklon = 0.5 / pruhu;
        kresba.polygon({bod(a, 0), bod(b, 0), bod(b + sklon, vyska), bod(a + sklon, vyska)});
    }
    kresba.endFill();
}

void VnitrniEnergie::vytvoritLisNahore() {
    constexpr double p = pulLisu, strop = -800;
    const double spodek = -2 * stav.mezeraY - polomer;
    Drawing& kresba = MClisNahore.pen;
    kresba.clear();
    stena(kresba, {{-p, spodek, -p}, {p, spodek, -p}, {p, strop, -p}, {-p, strop, -p}}, 0x666666);
    stena(kresba, {{p, spodek, -p}, {p, spodek, p}, {p, strop, p}, {p, strop, -p}}, 0x999999);
    vystraha(kresba, {-p, spodek, -p}, {p, spodek, -p}, -pruh);
    vystraha(kresba, {p, spodek, -p}, {p, spodek, p}, -pruh);
}

void VnitrniEnergie::vytvoritLisDole() {
    constexpr double p = pulLisu, vrch = polomer, spodek = 400;
    Drawing& kresba = MClisDole.pen;
    kresba.clear();
    stena(kresba, {{-p, vrch, -p}, {p, vrch, -p}, {p, vrch, p}, {-p, vrch, p}}, 0x333333);
    stena(kresba, {{-p, vrch, -p}, {p, vrch, -p}, {p, spodek, -p}, {-p, spodek, -p}}, 0x666666);
    stena(kresba, {{p, vrch, -p}, {p, vrch, p}, {p, spodek, p}, {p, spodek, -p}}, 0x999999);
    vystraha(kresba, {-p, vrch, -p}, {p, vrch, -p}, pruh);
    vystraha(kresba, {p, vrch, -p}, {p, vrch, p}, pruh);
}

}  // namespace

const stage::Registration here = stage::simulation<VnitrniEnergie>("mf_vnitrni_energie");

}  // namespace mf_vnitrni_energie
