// A torsion wave machine in space: rods on two wires pass a wave on, and it turns round at the
// ends.
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/waves/common/wave_machine.h"
#include "sims/waves/kv_velmor/editor.h"
#include "sims/waves/kv_velmor/rods.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace kv_velmor {
namespace {

using kit::Point3;
using stage::Item;
using stage::Point;

constexpr stage::SceneSize scena{640, 400, fps};

// px of the model: x runs along the machine, y across it to the front, z down from the board's top
constexpr double delkaDeska = 650, sirkaDeska = 135;
constexpr double delkaKyvadel = 550;                    // from the first rod to the last
constexpr double presahStojan = 20;                     // of the stands above the wires
constexpr double posunStenaX = 750, posunStenaY = 240;  // from the board to the room's corner
constexpr stage::Colour barvaProvaz = 0x999999;

const kit::CameraFlight::Presets pohledy{
    {0, {320, 280, -66, -30}},  // from the front left and above
    {1, {320, 160, 0, 0}},      // straight down
    {2, {80, 270, -60, -90}},   // along the machine, from above
    {22, {80, 260, -90, -90}},  // and level
    {3, {320, 240, -70, 0}},    // from the front, from above
    {33, {320, 240, -90, 0}},   // and level
};

// px of the scene: where the table leaves the machine free in each of them
const std::map<int, Point> mistaTabulky{
    {0, {6, 4}}, {1, {100, 233}}, {2, {184, 110}}, {22, {184, 110}}, {3, {100, 2}}, {33, {100, 2}},
};

class Velmor : public stage::Module {
public:
    Velmor();

private:
    void nastaveni();  // builds the rods
    void postavOvladani();
    void ukazBeh();

    void kresleni();   // a tick
    void kresleni2();  // the camera, then the rods
    void prelet();
    void kmitani();
    void nakresliSilony();
    void zasouvani();  // the rings of the drives go on while the model rests

    void zmenaPohledu();  // draws all that stands still
    void nakresliStojany(const kit::MachineAlphas&);
    void nakresliRozjezd(const kit::MachineAlphas&);
    kit::View& pohled() { return stav.pohled; }

    void tlacitkoKlikG() { stav.kreslit = true; }
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikPrelet(int tlacitko);
    void tlacitkoKlikViditelnost();

    globalniVelmor stav;
    std::vector<CvlnaVelmor> VLNY;
    Vychylky uhly{};
    std::vector<CkyvadloVelmor*> kyvadla;
    kit::CameraFlight kamera{stav.pohled, pohledy};

    Item& MCsteny = add("MCsteny");
    Item& MCdesky = add("MCdesky");
    Item& MCtolmire = add("MCtolmire");
    Item& MCkonzoleR = add("MCkonzoleR");
    Item& MCrozjezd = add("MCrozjezd");
    Item& MCsilon = add("MCsilon");
    Item& MCkyvadla = add("MCkyvadla");
    Item& MCkonzoleL = add("MCkonzoleL");
    Point silonL1, silonL2, silonR1, silonR2;  // where the wires leave the stands

    // Clear of the machine in every view.
    kit::RunButtons beh{*this, {224, 352}, 40};
    Tabulka& MCtabulka = add<Tabulka>("MCtabulka", stav, VLNY);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

// A wave that runs to the right, painted on the front of the board.
void kresliTolmire(stage::Drawing& art) {
    const stage::Colour barva = 0xA8703A;
    art.line(1.5, barva).moveTo(130, -6.5);
    for (int x = 1; x <= 48; ++x) {
        art.lineTo(130 + x, -6.5 - 4 * std::sin(x * stage::pi / 12));
    }
    art.lineTo(190, -6.5).noLine();
    art.fill(barva).polygon({{198, -6.5}, {189, -10.5}, {189, -2.5}}).endFill();
}

Velmor::Velmor() : Module(scena) {
    kit::layFloor(*this, 0);
    kresliTolmire(MCtolmire.art);
    postavOvladani();
    nastaveni();
    zmenaPohledu();
    kmitani();
    ukazBeh();
    akceKresleni.start();
}

void Velmor::nastaveni() {
    for (int k = 0; k < pocetKyvadel; ++k) {
        const double x = k * delkaKyvadel / (pocetKyvadel - 1) - delkaKyvadel / 2;
        auto kyvadlo = [&]() -> std::unique_ptr<CkyvadloVelmor> {
            if (k == 0) return std::make_unique<CkyvadloVelmorZasun>(stav, stav.L, k, x);
            if (k == pocetKyvadel - 1)
                return std::make_unique<CkyvadloVelmorZasun>(stav, stav.R, k, x);
            return std::make_unique<CkyvadloVelmorExterni>(stav, k, x);
        }();
        kyvadla.push_back(kyvadlo.get());
        // The camera never stands at their right: the first one lies over all others.
        MCkyvadla.putAt(0, std::move(kyvadlo), "kyvadlo" + std::to_string(k));
    }
}

void Velmor::postavOvladani() {
    kit::ringWhile(beh.tlacitkoG, [this] { return stav.kreslit && !MCtabulka.visible; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    kit::addCameraButtons(
        *this, {434, 354}, 36, 40, pohledy, [this](int i) { tlacitkoKlikPrelet(i); },
        [this] { tlacitkoKlikViditelnost(); });
    kit::addLogoButton(*this, 592, 312, 36, true);
    MCtabulka.moveTo(mistaTabulky.at(0));
    raise(MCtabulka);
}

// --- The run

// While waves are chosen there is none to run: one green button asks for a finger, the table's.
void Velmor::ukazBeh() {
    for (stage::Button* b : {&beh.tlacitkoG, &beh.tlacitkoY, &beh.tlacitkoR})
        b->alpha = MCtabulka.visible ? 0.4 : 1;
}

void Velmor::kresleni() {
    ukazBeh();
    if (!stav.kreslit) return zasouvani();
    if (!VLNY.empty()) stav.cas += prirustek;
    kresleni2();
}

void Velmor::kresleni2() {
    prelet();
    kmitani();
}

void Velmor::kmitani() {
    secti(VLNY, uhly);
    for (CkyvadloVelmor* kyvadlo : kyvadla) {
        kyvadlo->moveTo(pohled().image({kyvadlo->poloha, 0, -vyska}));
        kyvadlo->uhel = uhly[kyvadlo->poradi];
        kyvadlo->nakresliKyvadlo();
    }
    nakresliSilony();
}

void Velmor::nakresliSilony() {
    MCsilon.pen.clear();
    if (stav.viditelnost2 == 0) return;
    for (const int strana : {1, -1}) {
        std::vector<Point> silon{strana > 0 ? silonL1 : silonL2};
        for (const CkyvadloVelmor* kyvadlo : kyvadla)
            silon.push_back(kyvadlo->place() + kyvadlo->silon * strana);
        silon.push_back(strana > 0 ? silonR1 : silonR2);
        // On the floor so thin a line is seen by its dark rim only.
        MCsilon.pen.line(1.75, stage::palette::ink, 0.8).polyline(silon);
        MCsilon.pen.line(0.5, barvaProvaz).polyline(silon);
    }
    MCsilon.pen.noLine();
}

void Velmor::zasouvani() {
    if (stav.L.rozjezdVyska > 0) kyvadla.front()->nakresliKyvadlo();
    if (stav.R.rozjezdVyska > 0) kyvadla.back()->nakresliKyvadlo();
}

void Velmor::tlacitkoKlikY() {
    stav.kreslit = false;
    stav.cas += prirustek;
    kresleni2();
}

void Velmor::tlacitkoKlikR() {
    stav.kreslit = false;
    stav.cas = 0;
    VLNY.clear();
    uhly.fill(0);
    kmitani();
    // A halted flight has brought it halfway, over the machine.
    if (kamera.PRELET >= 0) MCtabulka.preletni(mistaTabulky.at(kamera.PRELET), true);
    MCtabulka.visible = true;
}

// --- The view

// The flight goes on only while the model runs, so it lets a halted one run on.
void Velmor::tlacitkoKlikPrelet(int tlacitko) {
    kamera.choose(tlacitko);
    stav.kreslit = true;
}

void Velmor::prelet() {
    if (!kamera.prelet()) return;
    MCtabulka.preletni(mistaTabulky.at(kamera.predPRELET), kamera.PRELET < 0);
    zmenaPohledu();
}

void Velmor::tlacitkoKlikViditelnost() {
    stav.VIDITELNOST = (stav.VIDITELNOST + 1) % 4;
    stav.viditelnost1 = stav.VIDITELNOST == 0 ? 1 : 0;
    stav.viditelnost2 = stav.VIDITELNOST < 2 ? 1 : 0;
    zmenaPohledu();
    kresleni2();
}

void Velmor::zmenaPohledu() {
    const kit::MachineAlphas videt{stav.viditelnost1, stav.viditelnost2};
    for (Item* vrstva :
         {&MCsteny, &MCdesky, &MCkonzoleR, &MCrozjezd, &MCsilon, &MCkyvadla, &MCkonzoleL}) {
        vrstva->moveTo(pohled().origin);
    }
    MCsteny.pen.clear();
    kit::drawMachineRoom(
        MCsteny.pen, pohled(),
        {delkaDeska / 2 + posunStenaX, -sirkaDeska / 2 - posunStenaY, tloustkaDeska});

    if (videt.viditelnost1 > 0) {
        kit::shadeFloor(MCsteny.pen, pohled(), delkaDeska, sirkaDeska, tloustkaDeska);
    }
    MCdesky.pen.clear();
    kit::drawBox(
        MCdesky.pen, pohled(),
        {{-delkaDeska / 2, -sirkaDeska / 2, 0}, {delkaDeska / 2, sirkaDeska / 2, tloustkaDeska}},
        {0xF0B578, 0xE0A76F, 0xE0A76F, 0xD5856A}, videt);
    if (videt.viditelnost1 > 0) {
        kit::lightBoard(MCdesky.pen, pohled(), delkaDeska, sirkaDeska, 0);
    }
    MCtolmire.setMatrix(pohled().plane({-delkaDeska / 2, sirkaDeska / 2, 0}, {2, 0, 0}, {0, 2, 0}));
    nakresliStojany(videt);
    nakresliRozjezd(videt);
}

// The wires are wound around the stands and leave them at their inner edges.
void Velmor::nakresliStojany(const kit::MachineAlphas& videt) {
    constexpr double pul = tloustkaDeska / 2;
    constexpr double uvnitr = delkaDeska / 2 - 2 * tloustkaDeska, venku = uvnitr + tloustkaDeska;
    const stage::Colour sediva = 0x888888;
    const kit::BoxTones tony{sediva, sediva, sediva,
                             videt.viditelnost1 == 0 ? 0x000000u : 0x555555u};
    const auto smycka = [&](Item& stojan, const std::vector<Point3>& body) {
        if (stav.VIDITELNOST != 0) return;
        std::vector<Point> obraz;
        for (const Point3& bod : body) obraz.push_back(pohled().image(bod));
        stojan.pen.line(1, barvaProvaz).polyline(obraz).noLine();
    };
    const auto sloupek = [&](Item& stojan, double x) {
        const kit::Box box{{x, -pul, -vyska - presahStojan}, {x + tloustkaDeska, pul, 0}};
        stojan.pen.clear();
        kit::drawBox(stojan.pen, pohled(), box, tony, videt);
        if (videt.viditelnost1 > 0) kit::lightPost(stojan.pen, pohled(), box);
    };
    sloupek(MCkonzoleL, -venku);
    smycka(MCkonzoleL, {{-venku, -pul, -vyska}, {-venku, pul, -vyska}, {-uvnitr, pul, -vyska}});
    sloupek(MCkonzoleR, uvnitr);
    smycka(MCkonzoleR, {{uvnitr, pul, -vyska}, {venku, pul, -vyska}});

    silonL1 = pohled().image({-uvnitr, -pul, -vyska});
    silonL2 = pohled().image({-uvnitr, pul, -vyska});
    silonR1 = pohled().image({uvnitr, -pul, -vyska});
    silonR2 = pohled().image({uvnitr, pul, -vyska});
}

// The posts that guide the drives, below the end rods' front halves.
void Velmor::nakresliRozjezd(const kit::MachineAlphas& videt) {
    constexpr double pul = tloustkaDeska / 2, y = rozpeti / 2;
    MCrozjezd.pen.clear();
    for (const int strana : {1, -1}) {
        const stage::Colour barva = strana > 0 ? 0xFF66FF : 0x00CCFF;
        const double x = strana * delkaKyvadel / 2;
        const kit::Box sloupek{{x - pul, y - pul, -vyskaRozjezd}, {x + pul, y + pul, 0}};
        kit::drawBox(MCrozjezd.pen, pohled(), sloupek, {barva, barva, barva, 0x000000}, videt);
        if (videt.viditelnost1 > 0) kit::lightPost(MCrozjezd.pen, pohled(), sloupek);
    }
}

const stage::Registration here = stage::simulation<Velmor>("kv_velmor");

}  // namespace
}  // namespace kv_velmor
