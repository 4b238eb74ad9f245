// Three prisms on a board that is tilted more and more: which one tips first?
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_stabilita/prism.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mech_stabilita {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr kit::Sizes velikosti{scena};
constexpr int minDelka = 10, maxDelka = 200;  // px: of a prism's width and height
constexpr double maxZdvih = 400;              // px: of the board's end
constexpr double L = globalniStabilita::delkaDeska, W = globalniStabilita::sirkaDeska,
                 T = globalniStabilita::tloustkaDeska;

// From the far lane to the near one: red, yellow, blue.
constexpr std::array<Druh, 3> druhy{{{150, 50, 50, 0xED1C24, 0xCB181F},
                                     {290, 50, 100, 0xFFF200, 0xE2D704},
                                     {430, 100, 50, 0x00A2E8, 0x0393D1}}};

class Stabilita : public stage::Module {
public:
    Stabilita();

private:
    // Sits on a prism's corner and changes its size.
    struct Ukazovatko {
        Item* item = nullptr;
        bool tahnout = false;
        Point start;               // where it was pressed
        int sirka = 0, vyska = 0;  // of the prism then
    };

    void postavTlacitka();
    void postavUkazovatka();
    void mouseDOWNukazovatko(int poradi);
    void mouseMOVEukazovatko(int poradi);
    void mouseUPukazovatko(int poradi);
    void nastavitUkazovatka(bool videt);
    Point rohNaScene(int poradi) const;

    void kresleni();  // one step
    void kresliStiny();
    void zmenaPohledu();
    void polozVrstvy();
    void zvedaniDesky();  // the board as it is tilted now, and a step of every prism
    void tlacitkoKlikReload();

    globalniStabilita svet;
    bool kreslit = false;  // the model runs, from the first tilt on
    bool zacatek = true;   // the board hasn't been tilted: sizes can be changed

    // From bottom to top; the near lane lies over the far ones.
    Item &MCstena = add("MCstena"), &MClogo = add("MClogo"), &MCzeme = add("MCzeme"),
         &MCdeska = add("MCdeska"), &stiny = add("stiny"), &MChranol2 = add("MChranol2"),
         &MChranol1 = add("MChranol1"), &MChranol0 = add("MChranol0"),
         &MCprekryt = add("MCprekryt");
    std::array<ChranolStabilita*, 3> hranoly{
        &MChranol2.add<ChranolStabilita>("hranol2", svet, 0, druhy[0]),
        &MChranol1.add<ChranolStabilita>("hranol1", svet, 1, druhy[1]),
        &MChranol0.add<ChranolStabilita>("hranol0", svet, 2, druhy[2])};

    Item& karta = add("karta");
    stage::Slider& MCscrollH = add<stage::Slider>("MCscrollH", 190.0);
    std::array<Ukazovatko, 3> ukazovatka;
    Item& MCukazovatkoG = add("MCukazovatkoG");  // turns the view
    kit::ViewHandle otaceni{MCukazovatkoG,
                            svet.otoceniX,
                            svet.otoceniZ,
                            {.home = {592, 368},
                             .z = {svet.otoceniZmin, svet.otoceniZmax},
                             .x = {svet.otoceniXmin, svet.otoceniXmax}},
                            [this] { zmenaPohledu(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// A board with one end raised, and an arrow up beside it.
void znakNaklonu(Drawing& art) {
    art.line(4, palette::wood).polyline({{0, -8}, {30, 8}}).noLine();
    art.line(velikosti.outline, palette::softInk).polyline({{0, 10}, {32, 10}}).noLine();
}

// On the wall: of two boxes on one slope, that one topples whose plumb line leaves its base.
void nakresliObraz(Drawing& art) {
    constexpr double s = 140, v = 84;               // px
    constexpr Point nahore{10, 18}, dole{130, 64};  // the slope
    const double sklon = std::atan2(dole.y - nahore.y, dole.x - nahore.x);
    art.fill(palette::ink, 0.12).roundRect(4, 3, s, v, 4).endFill();
    art.line(3, palette::wood).fill(palette::card).roundRect(0, 0, s, v, 4).endFill();
    art.noLine().fill(palette::wood).polygon({nahore, dole, {nahore.x, dole.y}}).endFill();

    const struct {
        double misto, sirka, vyska;  // px: its lower corner along the slope, its size
        double prevraceni;           // degrees about that corner
        stage::Colour barva, olovnice;
    } krabice[] = {{56, 28, 20, 0, druhy[1].barvaSten, palette::ink},
                   {100, 15, 42, 14, druhy[2].barvaSten, palette::force}};
    for (const auto& k : krabice) {
        const Point roh = nahore + stage::polar(k.misto, sklon);
        const double uhel = sklon + stage::radians(k.prevraceni);
        Drawing telo;
        telo.line(1, palette::ink).fill(k.barva).rect(-k.sirka, -k.vyska, k.sirka, k.vyska);
        art.add(telo.endFill(), stage::turnedAt(roh, uhel));
        const Point stred = roh + stage::turned({-k.sirka / 2, -k.vyska / 2}, uhel);
        const double naSvahu = nahore.y + (stred.x - nahore.x) * std::tan(sklon);
        kit::dashed(art, stred, {stred.x, naSvahu + 6}, {.width = 1.75, .colour = k.olovnice},
                    {.dash = 4, .gap = 2});
        art.noLine().fill(k.olovnice).circle(stred.x, stred.y, 2.5).endFill();
    }
    const stage::TextFormat pismo{.size = 11, .colour = palette::ink};
    art.add(stage::outlines("Kabinet", pismo),
            stage::at((s - stage::measure("Kabinet", pismo).width) / 2, 67));
}

Stabilita::Stabilita() : Module(scena) {
    kit::addLogoButton(*this, {.higher = 50});
    Drawing znak;
    nakresliObraz(znak);
    MClogo.art.add(znak, stage::at(130, -150));
    kit::drawViewSign(MCukazovatkoG.art, 21);
    postavTlacitka();
    postavUkazovatka();

    otaceni.onGrab = [this] { nastavitUkazovatka(false); };
    otaceni.onLetGo = [this] { nastavitUkazovatka(zacatek); };
    zmenaPohledu();
    nastavitUkazovatka(true);
    akceKresleni.start();
}

void Stabilita::postavTlacitka() {
    constexpr double y = 348, roztec = 52;  // px
    stage::Button& tlacitkoReload =
        kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, 13, y);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };

    kit::card(karta.art, {70, y, 276, 42}, velikosti.corner);
    Drawing znak;
    znakNaklonu(znak);
    karta.art.add(znak, stage::at(82, y + 19));
    MCscrollH.moveTo(136, y + 18);
    MCscrollH.setRange(0, maxZdvih, 0);
    MCscrollH.setThumb(29);
    MCscrollH.onChange = [this](double vyska) {
        nastavitUkazovatka(false);
        kreslit = true;
        zacatek = false;
        svet.uhelVyska = -std::asin(vyska / L);
        zvedaniDesky();
    };

    for (int i = 0; i < 3; ++i) {
        const stage::Colour barva = druhy[i].barvaSten;
        const stage::Colour kresba = i == 1 ? palette::ink : palette::card;
        stage::Button& b = kit::addRoundButton(
            *this, "bViditelnost" + std::to_string(i), barva,
            [kresba](Drawing& art) { kit::seeThroughSign(art, kresba); }, 358 + roztec * i, y);
        b.onTap = [this, i](auto&) { hranoly[i]->prepniPruhlednost(); };
    }
}

// --- The sizes

void Stabilita::postavUkazovatka() {
    const char* jmena[] = {"MCukazovatkoR", "MCukazovatkoY", "MCukazovatkoB"};
    for (int i = 0; i < 3; ++i) {
        Item& item = add(jmena[i]);
        ukazovatka[i].item = &item;
        kit::handle(item.art, kit::Ways::everywhere, {.finger = 34});
        item.handCursor = true;
        item.onPress = [this, i](auto&) { mouseDOWNukazovatko(i); };
        item.onMove = [this, i](auto&) { mouseMOVEukazovatko(i); };
        item.onRelease = [this, i](auto&) { mouseUPukazovatko(i); };
    }
}

Point Stabilita::rohNaScene(int poradi) const { return MCdeska.place() + hranoly[poradi]->rozek; }

void Stabilita::nastavitUkazovatka(bool videt) {
    for (int i = 0; i < 3; ++i) {
        ukazovatka[i].item->visible = videt;
        if (videt) ukazovatka[i].item->moveTo(rohNaScene(i));
    }
}

void Stabilita::mouseDOWNukazovatko(int i) {
    Ukazovatko& u = ukazovatka[i];
    u.tahnout = true;
    u.start = u.item->place();
    u.sirka = hranoly[i]->sirkaHran();
    u.vyska = hranoly[i]->vyskaHran();
    u.item->startDrag(stage::Rect{u.start.x - u.sirka, u.start.y - maxDelka + u.vyska,
                                  double(maxDelka), double(maxDelka)});
}

void Stabilita::mouseMOVEukazovatko(int i) {
    const Ukazovatko& u = ukazovatka[i];
    if (!u.tahnout) return;
    const auto delka = [](int predtim, double px) {
        return std::clamp(predtim + 10 * int(stage::rounded(px / 10)), minDelka, maxDelka);
    };
    hranoly[i]->zmenVelikost(delka(u.sirka, u.item->x - u.start.x),
                             delka(u.vyska, u.start.y - u.item->y));
    kresliStiny();
}

void Stabilita::mouseUPukazovatko(int i) {
    Ukazovatko& u = ukazovatka[i];
    if (!u.tahnout) return;
    u.tahnout = false;
    u.item->stopDrag();
    u.item->moveTo(rohNaScene(i));
}

// --- The run

void Stabilita::kresleni() {
    svet.cas += svet.prirustek;
    for (int i : {2, 1, 0}) hranoly[i]->padani();
    kresliStiny();
}

void Stabilita::kresliStiny() {
    stiny.pen.clear();
    for (const ChranolStabilita* hranol : hranoly) hranol->kresliStin(stiny.pen);
}

void Stabilita::zmenaPohledu() {
    svet.drawRoom(MCstena.pen);
    zvedaniDesky();
}

void Stabilita::polozVrstvy() {
    std::vector<Point3> nejvys;
    if (svet.uhelVyska < 0) {
        for (const ChranolStabilita* hranol : hranoly) {
            for (const Point3& roh : hranol->nejvys()) nejvys.push_back(roh);
        }
    }
    svet.place(
        {&MCstena, &MCzeme, &MCdeska, &stiny, &MChranol0, &MChranol1, &MChranol2, &MCprekryt},
        nejvys);

    const double k = MCstena.scaleX;
    const Point podel = svet.wall(), misto = MCstena.place() + (svet.corner() + Point{30, -30}) * k;
    MClogo.setMatrix({k, k * podel.y / podel.x, 0, k, misto.x, misto.y});
}

void Stabilita::zvedaniDesky() {
    polozVrstvy();
    Drawing& pen = MCdeska.pen;
    pen.clear();
    svet.drawSupport(pen, 0, svet.farSupport);
    pen.line(1, svet.outline);
    svet.drawFace(pen, svet.side, {{0, L, -T}, {0, -L, -T}, {-W, -L, -T}, {-W, L, -T}});
    svet.drawSides(pen);
    svet.drawSupport(pen, -W, svet.nearSupport);
    svet.drawPit(MCzeme.pen, MCprekryt.pen);
    for (int i : {2, 1, 0}) hranoly[i]->padani();
    kresliStiny();
}

void Stabilita::tlacitkoKlikReload() {
    kreslit = false;
    zacatek = true;
    for (ChranolStabilita* hranol : hranoly) hranol->odZacatku();
    MCscrollH.setValue(0);
    svet.uhelVyska = 0;
    zvedaniDesky();
    nastavitUkazovatka(true);
}

}  // namespace

const stage::Registration here = stage::simulation<Stabilita>("mech_stabilita");

}  // namespace mech_stabilita
