// A row of pendulums, let go together, that drift apart into waves and come back into line after a
// minute. Their law stands in model.h.
#include <array>

#include "common/store.h"
#include "sims/waves/common/pendulum_machine.h"
#include "sims/waves/kv_vlnomach/model.h"
#include "sims/waves/kv_vlnomach/readouts.h"
#include "stage/formula.h"

namespace kv_vlnomach {
namespace {

using kit::Point3;
using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::PendulumStand rozmery{
    .delkaDeska = 300, .tloustkaDeska = 7, .vyska = 90, .posunSpojky = 0, .posunStenaX = 360};
constexpr double tloustkaTyc = 3;  // px: the strings hang from below the rod
constexpr double ODSTUP = 8;       // px: from a pendulum's middle to where each string hangs

const kit::CameraFlight::Presets pohledy{
    {0, {298, 265, -66, -30, 1.7}},  // from the front left and above
    {1, {320, 140, 0, 0, 1.7}},      // straight down
    {2, {188, 300, -86, -90, 3}},    // along the row, a little from above
    {22, {188, 340, -90, -90, 3}},   // and level
    {3, {320, 250, -66, 0, 1.7}},    // from the front, from above
    {33, {320, 260, -90, 0, 1.7}},   // and level
};

class CkouleVlnomachExterni : public Item, public Kyvadlo {
public:
    explicit CkouleVlnomachExterni(int k) : Kyvadlo(k) {
        kit::drawPendulumBall(art, barvaKyvadla(k, 40), barvaKyvadla(k));
    }
};

class Vlnomach : public kit::PendulumMachine {
public:
    Vlnomach();

private:
    void nastaveni();  // builds balls and counters

    void kresleni2() override;
    void pohyb() override { ROZJEZD ? rozjezd() : kmitani(); }
    bool drzeno() const override { return ROZJEZD; }
    bool podvodCeka() const override { return cas == 0; }
    void rozjezd();
    void kmitani();
    void nakresliRozjezd(const Rozjezd&);
    void dejCas();
    void tlacitkoKlikR() override;

    void zmenaPohledu() override;
    void nakresliTyc();

    bool ROZJEZD = true;  // the board holds the balls, or is still to be seen
    std::array<CkouleVlnomachExterni*, pocetKouli> koule{};
    std::array<Pocitadlo*, pocetKouli> pocitadla{};

    Item& MCtyc = vrstva("MCtyc");
    Item& MCspojky = vrstva("MCspojky");  // this machine has none
    Item& MCrozjezd = vrstva("MCrozjezd");
    Hodinky& MChodinky = add<Hodinky>("MChodinky");
};

// Painted on the board before every second ball: how many swings it makes in a minute.
void kresliTolmire(Drawing& art) {
    constexpr stage::Colour barva = 0x7A4A24;
    const double stred = rozmery.delkaDeska / 2;
    const auto napis = [&](const std::string& text, double pismo, double x, double y) {
        art.add(stage::formula(text, pismo, barva),
                stage::at(x - stage::formulaWidth(text, pismo) / 2, y));
    };
    for (int k = 0; k < pocetKouli; k += 2) {
        napis(std::to_string(nejmeneKyvu + k), 17, stred + Kyvadlo(k).poloha0, 85);
    }
    napis("f [(min^{-1})]", 13, stred, 107);
}

Vlnomach::Vlnomach() : PendulumMachine(scena, 1, rozmery, pohledy, {290, 235}) {
    setOrder({&MCsteny, &MCdesky, &MCtolmire, &MCstiny, &MCstojany, &MCprovaz1, &MCprovaz2, &MCtyc,
              &MCspojky, &MCuchyty, &MCkonzole, &MCnytek1, &MCnytek2, &MCkyvadla, &MCrozjezd});
    kresliTolmire(MCtolmire.art);
    MChodinky.moveTo(609, 99);  // below the app's strip
    nastaveni();
    postavOvladani({176, 357}, {331, 361});
    kit::addLogoButton(*this, 8, 361, 32, true);
    kamera.PRELET = kamera.predPRELET = 0;  // the first run flies there
    posunVrstvy();
    zmenaPohledu();
    akceKresleni.start();
}

void Vlnomach::nastaveni() {
    // The camera never stands at their right: the first one lies over all others.
    for (int k = pocetKouli - 1; k >= 0; --k) {
        const std::string poradi = std::to_string(k);
        const auto n = std::size_t(k);
        koule[n] = &MCkyvadla.add<CkouleVlnomachExterni>("CkouleVlnomachExterni" + poradi, k);
        pocitadla[n] = &add<Pocitadlo>("MCtext" + poradi, k);
        // From below upward, as the row rises in the picture.
        pocitadla[n]->moveTo(587, 144 + (pocetKouli - 1 - k) * Pocitadlo::vyska);
    }
}

// --- The run

void Vlnomach::kresleni2() {
    dejCas();
    PendulumMachine::kresleni2();
}

void Vlnomach::dejCas() {
    MChodinky.ukaz(cas);
    for (std::size_t k = 0; k < koule.size(); ++k) pocitadla[k]->ukaz(koule[k]->pocet(cas));
}

void Vlnomach::kmitani() {
    const double vyska = rozmery.vyska;
    novaVlakna(0);
    for (CkouleVlnomachExterni* jedna : koule) {
        const Point3 tyc{jedna->poloha0, 0, tloustkaTyc - vyska}, bokem{ODSTUP, 0, 0};
        const auto visi = kit::hang(jedna->poloha0, jedna->vychylka(cas), {0, -1, 0}, vyska,
                                    jedna->delka0 + tloustkaTyc, PODVOD);
        povesKouli(*jedna, visi, tyc - bokem, tyc + bokem);
    }
}

void Vlnomach::rozjezd() {
    nakresliRozjezd(Rozjezd(cas));
    kmitani();
    if (cas > Rozjezd::konec) {
        MCrozjezd.pen.clear();
        ROZJEZD = false;
    }
}

// A prism that leans, as the strings do, against all balls at once.
void Vlnomach::nakresliRozjezd(const Rozjezd& deska) {
    const double vyska = 45, sklon = std::tan(uhelRozjezd()),
                 nadDeskou = rozmery.vyska - tloustkaTyc;
    const double h0 = nadDeskou * sklon - kit::rKoule,   // px: half its width, below
        h1 = (nadDeskou - vyska) * sklon - kit::rKoule;  // and above
    const double vlevo = deska.dx - rozmery.delkaDeska / 2, vpravo = vlevo + rozmery.delkaDeska;
    const auto dole = [&](double x, int strana) { return Point3{x, deska.dy + strana * h0, 0}; };
    const auto nahore = [&](double x, int strana) {
        return Point3{x, deska.dy + strana * h1, -vyska};
    };

    Drawing& art = MCrozjezd.pen;
    art.clear();
    art.line(0.1, 0x0099FF, videt.viditelnost2);
    const auto cara = [&](const std::vector<Point3>& body) {
        std::vector<Point> obraz;
        for (const Point3& bod : body) obraz.push_back(pohled.image(bod));
        art.polyline(obraz);
    };
    cara({dole(vlevo, -1), dole(vpravo, -1)});
    cara({nahore(vpravo, -1), dole(vpravo, -1), dole(vpravo, 1)});
    const std::vector<Point3> steny[] = {
        {nahore(vlevo, 1), nahore(vlevo, -1), nahore(vpravo, -1), nahore(vpravo, 1)},
        {dole(vlevo, 1), dole(vpravo, 1), nahore(vpravo, 1), nahore(vlevo, 1)},
        {dole(vlevo, -1), dole(vlevo, 1), nahore(vlevo, 1), nahore(vlevo, -1)}};
    for (const auto& stena : steny) {
        art.fill(0x006699, 0.16 * videt.viditelnost1);  // the balls shine through
        pohled.face(art, stena);
        art.endFill();
    }
    art.noLine();
}

void Vlnomach::tlacitkoKlikR() {
    kreslit = false;
    cas = 0;
    ROZJEZD = true;
    kamera.jump(0);
    kamera.PRELET = kamera.predPRELET = 0;
    posunVrstvy();
    MChodinky.nastavHodinky();
    for (Pocitadlo* pocitadlo : pocitadla) pocitadlo->ukaz(0);
    zmenaPohledu();
}

// --- The view

void Vlnomach::zmenaPohledu() {
    nakresliKulisy(0);
    nakresliLeta(MCdesky, 0);
    std::vector<double> x;
    for (const CkouleVlnomachExterni* jedna : koule) x.push_back(jedna->poloha0);
    nakresliKrizky(MCdesky, 0, x);
    nakresliTyc();
    poloz(MCtolmire, naScene({-rozmery.delkaDeska / 2, -kit::sirkaDeska / 2, 0}));
    MCtolmire.visible = citelne();
    if (ROZJEZD && !kreslit) rozjezd();
}

void Vlnomach::nakresliTyc() {
    const double pul = rozmery.delkaDeska / 2, z = -rozmery.vyska;
    const kit::Box tyc{{-pul, -tloustkaTyc, z}, {pul, tloustkaTyc, z + tloustkaTyc}};
    kit::BoxTones cernyOkraj = kit::tonyTyce;
    cernyOkraj.edge = 0x000000;
    MCtyc.pen.clear();
    kit::drawBox(MCtyc.pen, pohled, tyc, kit::tonyTyce, videt, kit::topFace | kit::frontFace);
    kit::drawBox(MCkonzole.pen, pohled, tyc, cernyOkraj, videt, kit::leftFace);
}

const stage::Registration here = stage::simulation<Vlnomach>("kv_vlnomach");

}  // namespace
}  // namespace kv_vlnomach
