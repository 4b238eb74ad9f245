// Mixing colours: filters take light away, lights add up, and a ball shows what of its colour the
// light holds.

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/opt_michanibarev/balls.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"

namespace opt_michanibarev {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Rect rect{0, 0, 640, 400};  // where a disc's middle may go
constexpr double polomerDisku = 102;         // px
constexpr double lavice = 322;               // the y of the bench

struct Disk {
    char pismeno;
    stage::Colour barva;
    stage::Point misto;
};
constexpr Disk filtry[] = {
    {'C', 0x00FFFF, {266, 126}}, {'M', 0xFF00FF, {374, 126}}, {'Y', 0xFFFF00, {320, 214}}};
constexpr Disk svetla[] = {
    {'R', 0xFF0000, {266, 126}}, {'G', 0x00FF00, {374, 126}}, {'B', 0x0000FF, {320, 214}}};
enum Stav { filtrovani = 2, sviceni = 3, koule = 4 };

// A panel on the bench: it shines white, or it is a black screen.
void kresliPanel(stage::Drawing& art, int vzhled) {
    constexpr double ram = 10;  // px
    const stage::Rect& v = vnitrek;
    for (double x : {v.x + 60, v.right() - 100}) kit::plate(art, {x, 326, 40, 14}, 3, 0x46535F);
    kit::plate(art, {v.x - ram, v.y - ram, v.width + 2 * ram, v.height + 2 * ram}, 8, 0x5C6B79);
    art.fill(vzhled == 1 ? 0xFFFFFF : 0x000000).rect(v.x, v.y, v.width, v.height).endFill();
}

class Barvy : public stage::Module {
public:
    Barvy();

private:
    void postavDisk(const Disk&, int poradi, bool filtr);
    Film& vypinac(const char* name, stage::Colour, double x, bool Barvy::*flag);
    void svetlo();
    void ukazObrysy();
    void ukaz(int stav);
    void tlacitkoDalsi(bool dopredu);

    bool svetloR = false, svetloG = false, svetloB = false;
    stage::Owned odlozene;  // the ball box, while another screen shows

    Film& MCpozadi = add<Film>("MCpozadi", 2, kresliPanel, false);
    Krabice* michaniBarev;
    // Filters first, then lights; the parts of the third screen.
    std::vector<Item*> disky, ovladani;
    Item& MCsvetlo = add("MCsvetlo");
    Item& obrysy = add("obrysy");  // of the balls that wait for light
    Item& lista = add("lista");
    Film& tlacitkoR = vypinac("tlacitkoR", 0xFF0000, 200, &Barvy::svetloR);
    Film& tlacitkoG = vypinac("tlacitkoG", 0x00FF00, 262, &Barvy::svetloG);
    Film& tlacitkoB = vypinac("tlacitkoB", 0x0000FF, 324, &Barvy::svetloB);
    Film& tlacitkoY = add<Film>(
        "tlacitkoY", 2, [](stage::Drawing& art, int frame) { kit::drawPause(art, frame == 2); },
        false);
    stage::Button& MCprevious = kit::addArrowButton(*this, "MCprevious", false, 14, 350, 52, 40);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 574, 350, 52, 40);
    stage::EveryFrame pohybObrysu{*this, [this] { ukazObrysy(); }};
};

Barvy::Barvy() : Module(scena, koule) {
    kit::darkRoom(*this, lavice);
    auto krabice = std::make_unique<Krabice>();
    michaniBarev = krabice.get();
    odlozene = std::move(krabice);
    kit::card(lista.art, {8, 346, 624, 48});
    for (int i = 0; i < 3; ++i) postavDisk(filtry[i], i, true);
    for (int i = 0; i < 3; ++i) postavDisk(svetla[i], i, false);

    // The light lies over the box and leaves of each colour only what it holds itself.
    MCsvetlo.art.fill(0xFFFFFF).rect(vnitrek.x, vnitrek.y, vnitrek.width, vnitrek.height);
    MCsvetlo.art.endFill();
    MCsvetlo.blend = stage::Blend::darken;
    MCsvetlo.finger = obrysy.finger = stage::Finger::through;
    obrysy.moveTo(vnitrek.x, vnitrek.y);
    obrysy.clip = stage::Rect{0, 0, vnitrek.width, vnitrek.height};
    tlacitkoY.moveTo(388, 349);
    tlacitkoY.handCursor = true;
    tlacitkoY.onTap = [this](auto&) {
        michaniBarev->isMoving() ? michaniBarev->disable() : michaniBarev->enable();
        tlacitkoY.goTo(michaniBarev->isMoving() ? 2 : 1);
    };
    ovladani = {&MCsvetlo, &obrysy, &tlacitkoR, &tlacitkoG, &tlacitkoB, &tlacitkoY};

    // A disc that is dragged down there goes behind the controls.
    raise(lista);
    for (std::size_t i = 1; i < disky.size(); i += 2) raise(*disky[i]);  // the sliders
    for (Item* item : ovladani) raise(*item);
    raise(MCprevious);
    raise(MCnext);

    MCprevious.onTap = [this](auto&) { tlacitkoDalsi(false); };
    MCnext.onTap = [this](auto&) { tlacitkoDalsi(true); };
    rule(1, [this] { ukaz(filtrovani); });
}

void Barvy::postavDisk(const Disk& disk, int poradi, bool filtr) {
    const std::string p(1, disk.pismeno);
    Item& item = add("MC_" + p + p);
    item.moveTo(disk.misto);
    // Filters let through only their own colour, lights add theirs.
    item.blend = filtr ? stage::Blend::multiply : stage::Blend::add;
    Item &okraj = item.add("okraj"), &barevna = item.add("MC_" + p);
    barevna.art.fill(disk.barva).circle(0, 0, polomerDisku).endFill();
    okraj.art.line(1.5, filtr ? 0xB9C4CE : 0x3A434C).circle(0, 0, polomerDisku);
    item.art.fill(0, 0).circle(0, 0, polomerDisku).endFill();  // fingers find it
    item.handCursor = filtr;
    // Only the panel shows it, however far it is dragged.
    const auto naPanelu = [&item, &barevna, &okraj](auto&...) {
        barevna.clip = okraj.clip =
            stage::Rect{vnitrek.x - item.x, vnitrek.y - item.y, vnitrek.width, vnitrek.height};
    };
    naPanelu();
    item.onPress = [&item](auto&) { item.startDrag(rect); };
    item.onMove = naPanelu;
    item.onRelease = [&item](auto&) { item.stopDrag(); };

    auto& slider = add<stage::Slider>("MCscroll" + p, 118);
    slider.moveTo(106 + 152 * poradi, 367);
    slider.setRange(0, 100, 0);
    // What it leaves of the colour.
    slider.setTrack([barva = disk.barva](stage::Drawing& track, double delka) {
        track.line(1, palette::shade).fill(stage::mix(barva, palette::card, 0.25));
        track.polygon({{0, -5}, {delka, 2}, {delka, 4}, {0, 11}}).endFill().noLine();
    });
    slider.setThumb(29, [barva = disk.barva](stage::Drawing& thumb, bool) {
        thumb.line(2, palette::ink).fill(barva).circle(0, 0, 13.5).endFill();
    });
    slider.onChange = [&barevna](double v) { barevna.alpha = 1 - v / 100; };
    disky.push_back(&item);
    disky.push_back(&slider);
}

Film& Barvy::vypinac(const char* name, stage::Colour barva, double x, bool Barvy::*flag) {
    Film& film = add<Film>(
        name, 2,
        [barva](stage::Drawing& art, int frame) {  // a lamp, off and on
            if (frame == 2)
                art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                         .stops = {{0, barva, 0.7}, {1, barva, 0}},
                                         .box = {-27, -27, 54, 54}})
                    .circle(0, 0, 27)
                    .endFill();
            art.line(2, palette::ink)
                .fill(frame == 2 ? barva : stage::mix(barva, palette::ink, 0.65))
                .circle(0, 0, 17)
                .endFill()
                .noLine();
            art.fill(0xFFFFFF, frame == 2 ? 0.75 : 0.25).ellipse(-6, -7, 4.5, 3).endFill();
        },
        false);
    film.moveTo(x, 370);
    film.handCursor = true;
    film.onTap = [this, flag, &film](auto&) {
        this->*flag = !(this->*flag);
        film.goTo(this->*flag ? 2 : 1);
        svetlo();
    };
    return film;
}

void Barvy::svetlo() {
    const stage::Colour barva =
        (svetloR ? 0xFF0000 : 0) + (svetloG ? 0x00FF00 : 0) + (svetloB ? 0x0000FF : 0);
    MCsvetlo.colour = stage::ColourChange::tint(barva);
}

// In the dark they are only guessed at.
void Barvy::ukazObrysy() {
    obrysy.pen.clear();
    if (svetloR || svetloG || svetloB) return;
    for (const kit::Disk& k : michaniBarev->koule) {
        obrysy.pen.line(1.25, 0x46535F).circle(k.vec->place(), polomer);
        obrysy.pen.line(2, 0x7A8794).arc(k.vec->x, k.vec->y, polomer, 195, 255);
    }
}

void Barvy::tlacitkoDalsi(bool dopredu) {
    const int dalsi = frame() + (dopredu ? 1 : -1);
    ukaz(dalsi > koule ? filtrovani : dalsi < filtrovani ? koule : dalsi);
}

void Barvy::ukaz(int stav) {
    if (frame() == koule) odlozene = MCpozadi.take(*michaniBarev);
    pohybObrysu.stop();
    goTo(stav);
    MCpozadi.goTo(stav == sviceni ? 2 : 1);
    for (std::size_t i = 0; i < disky.size(); ++i)
        disky[i]->visible = stav == (i < disky.size() / 2 ? filtrovani : sviceni);
    for (Item* item : ovladani) item->visible = stav == koule;
    if (stav == koule) {
        MCpozadi.put(std::move(odlozene), "michaniBarev");
        tlacitkoY.goTo(michaniBarev->isMoving() ? 2 : 1);
        svetlo();
        ukazObrysy();
        pohybObrysu.start();
        if (!child("MCprst")) kit::addPointingHand(*this, {tlacitkoR.x - 20, tlacitkoR.y}, 90);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Barvy>("opt_michanibarev");

}  // namespace opt_michanibarev
