// Inertia in a bus: when it stops, the chair slides on, the strap swings forward and the balloon
// leans back; when it starts, each does the opposite.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_newton1/art.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace mech_newton1 {
namespace {

using stage::Item;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 960, .height = 600};
constexpr double prirustek = 1 / 24.0;  // s
constexpr int pocetDomu = 8;
constexpr double maxZidle = 398;      // px: the chair's way
constexpr double cekatZidle = 0.5;    // s that the chair stands before the next button may come
constexpr double cekat = 0.5;         // s of yellow light
constexpr double pomerRychlost = 30;  // px for a metre
constexpr double delkaKyvadla = 90;   // px: of the strap
constexpr double delkaBalonu = 80;    // px: of the balloon's string
constexpr double tlumeniKyvadla = 3;  // s
constexpr double minAmplituda = 10;   // px: below it the strap hangs still
const double perioda = 2 * stage::pi * std::sqrt(1.5 / 10);  // s: of a pendulum 1.5 m long
constexpr double polomerKola = 72;                           // px
constexpr double ulice = 438;        // px: the line that the houses stand on
constexpr double konecUlice = -100;  // px: houses that have passed it come again

// How far something on a string of this length leans when its end is x px aside.
double naklon(double x, double delka) {
    return stage::degrees(std::asin(std::min(x / delka, 1.0)));
}

class Autobus : public stage::Module {
public:
    Autobus();

private:
    enum Barva {
        stoji = -4,
        brzdi = -3,
        zlutaPredStopem = -2,
        jedeOdZacatku = 1,
        zlutaPredJizdou = 2,
        rozjizdi = 3,
        jede = 4
    };
    enum Pohyb { klid, vychyluje, vraci };

    void krok();
    void krokSemaforu();
    void krokKyvadla();
    void krokBalonu();
    void jizda();
    void zmenaPohybu(int smer);  // 1 the bus stops, -1 it starts
    void posunZidle(double kam);
    void ustaleno(stage::Button& dalsi);
    void ukazPredek(bool ukaz);
    void tlacitkoKlik(Barva zluta);
    void tlacitkoKlikZvuk();
    void nastaveni();
    void nastaveniDomu();
    void vytvoritDum(int i);
    void svetla(bool cervena, bool zluta, bool zelena);

    double rychlost = 300;  // px/s
    bool kreslit = true;    // the bus drives
    Barva barva = jedeOdZacatku;
    double cas = 0;         // s of driving since the last button
    double casSemafor = 0;  // s of yellow light
    double casZidle = 0;    // s that the chair has stood at its stop

    Pohyb kyvadloPohyb = klid;
    double casKyvadla = 0;         // s
    double vyska = 0;              // px: the rise at which strap and balloon turn back
    double amplitudaKyvadla = 0;   // px
    double tlumena_amplituda = 0;  // px, as it is now
    int smer = 0;                  // 1 after a stop, -1 after a start
    Pohyb balonPohyb = klid;
    double casBalonu = 0;  // s

    std::array<Item*, pocetDomu> MCdum;
    // On a long screen the last ones that have passed are still seen.
    std::array<Item*, 3> odjeteDomy;
    int posledniOdjety = 0;
    Item& silnice = add("silnice");
    Item& MCsemafor = add("MCsemafor");
    stage::Film *MCcervena, *MCzluta, *MCzelena;
    Item& MCautobus = add("MCautobus");
    Item& vnitrek = MCautobus.add("vnitrek");
    Item& MCbalon = MCautobus.add("MCbalon");
    Item& MCprovaz = MCautobus.add("MCprovaz");
    Item& MCzidle = MCautobus.add("MCzidle");
    Item& MCpredek = MCautobus.add("MCpredek");  // the near wall
    Item& MCkolo1 = MCautobus.add("MCkolo1");
    Item& MCkolo2 = MCautobus.add("MCkolo2");

    Item& panel = add("panel");
    stage::Film& pristi = add<stage::Film>("pristi", 2, art::pristiTlacitko, false);
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 32, 540, 44);
    stage::Button& tlacitkoR = kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 32, 540, 44);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 260);
    stage::Button& tlacitkoZvuk = add<stage::Button>("tlacitkoZvuk", "", 52, 44);
    stage::Button& bLOGO = kit::addLogoButton(*this, {.inTheDark = true});

    stage::Sound zvukAutobus{"zvukAutobus", art::motor()};
    stage::Playback zvuk;
    bool hraje = false;  // the sound is switched on
    stage::EveryFrame akceKresleni{*this, [this] { krok(); }};
};

Autobus::Autobus() : Module(scena) {
    kit::outdoors(*this, scena.height);
    art::pozadi(Module::art);
    for (int i = 0; i < pocetDomu; ++i) {
        MCdum[i] = &add("MCdum" + std::to_string(i));
        setIndex(*MCdum[i], i);  // behind the street
    }
    for (Item*& dum : odjeteDomy) {
        dum = &add("");
        setIndex(*dum, 0);
        dum->y = ulice;
    }
    art::silnice(silnice.art, scena.width, scena.height);

    art::semafor(MCsemafor.art);
    MCsemafor.moveTo(900, 236);
    const auto lampa = [&](const char* name, double y, stage::Colour barva, bool sviti) {
        auto& film = MCsemafor.add<stage::Film>(
            name, 2,
            [barva](stage::Drawing& art, int frame) { art::lampa(art, barva, frame == 1); }, false);
        film.moveTo(0, y);
        film.goTo(sviti ? 1 : 2);
        return &film;
    };
    MCcervena = lampa("MCcervena", 21, 0xFF3B30, false);
    MCzluta = lampa("MCzluta", 54, 0xFFC21A, false);
    MCzelena = lampa("MCzelena", 87, 0x2FD158, true);

    MCautobus.moveTo(196, 182);
    art::vnitrek(vnitrek.art);
    art::balon(MCbalon.art, delkaBalonu);
    MCbalon.moveTo(art::kotvaBalonu, 162);
    art::provaz(MCprovaz.art, delkaKyvadla);
    MCprovaz.moveTo(306, 10);
    art::zidle(MCzidle.art);
    MCzidle.moveTo(0, art::podlaha);
    for (int i = 1; i <= 4; ++i) {
        Item& kolecko = MCzidle.add("MCkolecko" + std::to_string(i));
        art::kolecko(kolecko.art);
        kolecko.x = 12 + 19.5 * (i - 1);
    }
    art::predek(MCpredek.art);
    for (Item* kolo : {&MCkolo1, &MCkolo2}) art::kolo(kolo->art);
    MCkolo1.moveTo(art::kolo1, art::osaKol);
    MCkolo2.moveTo(art::kolo2, art::osaKol);

    kit::card(panel.art, {16, 532, 540, 60});
    pristi.moveTo(54, 562);
    for (const double x : {112.0, 452.0}) {  // a snail's pace and a fast one: one chevron and three
        for (int i = 0; i < (x < 200 ? 1 : 3); ++i) {
            panel.art.line(3, palette::softInk)
                .moveTo(x + 8 * i, 554)
                .lineTo(x + 8 + 8 * i, 562)
                .lineTo(x + 8 * i, 570)
                .noLine();
        }
    }

    akceKresleni.start();
    tlacitkoG.visible = false;
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlik(zlutaPredJizdou); };
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlik(zlutaPredStopem); };
    MCscroll1.moveTo(156, 559);
    MCscroll1.setRange(200, 600, 300);
    MCscroll1.setThumb(34);
    MCscroll1.onChange = [this](double v) { rychlost = v; };
    tlacitkoZvuk.moveTo(494, 540);
    tlacitkoZvuk.setLook(
        [this](stage::Drawing& art, stage::ButtonState) { kit::drawSound(art, hraje); });
    tlacitkoZvuk.onTap = [this](auto&) { tlacitkoKlikZvuk(); };
    nastaveniDomu();
}

// --- The motion

void Autobus::krok() {
    krokSemaforu();
    krokKyvadla();
    krokBalonu();
    if (kreslit) jizda();
}

void Autobus::krokSemaforu() {
    switch (barva) {
        case zlutaPredStopem:
        case zlutaPredJizdou: {
            const bool zastavi = barva == zlutaPredStopem;
            casSemafor += prirustek;
            if (hraje)
                zvuk.setVolume(zastavi ? 1 - casSemafor / (1.3 * cekat) : casSemafor / cekat);
            if (casSemafor > cekat) zmenaPohybu(zastavi ? 1 : -1);
            break;
        }
        case brzdi:
            posunZidle(MCzidle.x + rychlost * prirustek);
            break;
        case rozjizdi:
            posunZidle(MCzidle.x - rychlost * prirustek);
            break;
        case stoji:
            ustaleno(tlacitkoG);
            break;
        case jede:
            ustaleno(tlacitkoR);
            break;
        case jedeOdZacatku:
            break;
    }
}

void Autobus::zmenaPohybu(int novySmer) {
    const bool zastavil = novySmer > 0;
    barva = zastavil ? brzdi : rozjizdi;
    casSemafor = casZidle = 0;
    svetla(zastavil, false, !zastavil);
    kreslit = !zastavil;
    ukazPredek(false);
    tlacitkoG.visible = tlacitkoR.visible = false;
    for (int i = 1; i <= 4; ++i)
        MCzidle.find("MCkolecko" + std::to_string(i))->scaleX = zastavil ? -1 : 1;

    smer = novySmer;
    vyska = std::pow(rychlost / pomerRychlost, 2) / (2 * 10);  // as a body thrown up at that speed
    kyvadloPohyb = balonPohyb = vychyluje;
    casKyvadla = casBalonu = 0;
}

void Autobus::posunZidle(double kam) {
    const bool dorazila = kam > maxZidle || kam < 0;
    MCzidle.x = std::clamp(kam, 0.0, maxZidle);
    if (!dorazila) return;
    casZidle = 0;
    barva = barva == brzdi ? stoji : jede;
}

// Once the chair has stood a while and the strap hangs still, the bus may be sent on.
void Autobus::ustaleno(stage::Button& dalsi) {
    casZidle += prirustek;
    if (casZidle <= cekatZidle || tlumena_amplituda >= minAmplituda) return;
    tlumena_amplituda = 0;
    ukazPredek(true);
    dalsi.visible = true;
}

// Without the near wall one sees through the wheels, too: the chair may stand behind one.
void Autobus::ukazPredek(bool ukaz) {
    MCpredek.visible = ukaz;
    MCkolo1.alpha = MCkolo2.alpha = ukaz ? 1 : 0.35;
}

void Autobus::krokKyvadla() {
    if (kyvadloPohyb == klid) return;
    casKyvadla += prirustek;
    if (kyvadloPohyb == vychyluje) {
        const double x = std::min(0.3 * casKyvadla * rychlost, delkaKyvadla);
        MCprovaz.rotation = -smer * naklon(x, delkaKyvadla);
        if (std::sqrt(delkaKyvadla * delkaKyvadla - x * x) < delkaKyvadla - vyska) {
            amplitudaKyvadla = tlumena_amplituda = x;
            casKyvadla = 0;
            kyvadloPohyb = vraci;
        }
    } else {
        const double x = tlumena_amplituda * std::cos(2 * stage::pi * casKyvadla / perioda);
        MCprovaz.rotation = -smer * stage::degrees(std::atan(x / delkaKyvadla));
        const bool visi = tlumena_amplituda == 0;
        tlumena_amplituda = visi ? 0 : amplitudaKyvadla * std::exp(-casKyvadla / tlumeniKyvadla);
    }
}

void Autobus::krokBalonu() {
    if (balonPohyb == klid) return;
    casBalonu += balonPohyb == vychyluje ? prirustek : -prirustek / 2;
    const double x = std::min(0.3 * casBalonu * rychlost, delkaBalonu);
    MCbalon.rotation = -smer * naklon(std::max(x, 0.0), delkaBalonu);
    if (balonPohyb == vychyluje) {
        if (std::sqrt(delkaBalonu * delkaBalonu - x * x) < delkaBalonu - vyska) balonPohyb = vraci;
    } else if (x <= 0) {
        casBalonu = 0;
        balonPohyb = klid;
    }
}

void Autobus::jizda() {
    cas += prirustek;
    MCkolo1.rotation = MCkolo2.rotation = stage::degrees(cas * rychlost / polomerKola);
    const double posun = rounded(rychlost * prirustek);
    for (Item* dum : odjeteDomy) dum->x -= posun;
    for (int i = 0; i < pocetDomu; ++i) {
        Item& dum = *MCdum[i];
        dum.x -= posun;
        if (dum.x + dum.width() >= konecUlice) continue;
        posledniOdjety = (posledniOdjety + 1) % int(odjeteDomy.size());
        odjeteDomy[posledniOdjety]->pen = dum.pen;
        odjeteDomy[posledniOdjety]->x = dum.x;
        vytvoritDum(i);
        const Item& pred = *MCdum[(i + pocetDomu - 1) % pocetDomu];
        dum.x = pred.x + pred.width() + 4 + 4 * stage::random();
    }
}

// --- Houses

void Autobus::nastaveniDomu() {
    for (int i = 0; i < pocetDomu; ++i) {
        vytvoritDum(i);
        MCdum[i]->moveTo(i == 0 ? konecUlice : MCdum[i - 1]->x + MCdum[i - 1]->width(), ulice);
    }
}

void Autobus::vytvoritDum(int i) {
    const auto nahodne = [](double rozsah) { return rounded(rozsah * stage::random()); };
    const double a = nahodne(10), sirkaOkna = 20 + a, vyskaOkna = 40 + 2 * a;
    const double mezera = 4 + nahodne(10), prizemi = 3 * mezera;
    const int oken = int(4 + nahodne(2)), pater = int(2 + nahodne(7));
    const stage::Colour barvaDomu = kit::HSB2RGB(std::floor(360 * stage::random()) + 1, 30, 70);

    const double sirka = oken * sirkaOkna + (oken + 1) * mezera;
    const double vyskaDomu = pater * vyskaOkna + (pater + 1) * mezera + prizemi;
    stage::Drawing& pen = MCdum[i]->pen;
    pen.clear();
    pen.line(1).fill(barvaDomu).rect(0, -vyskaDomu, sirka, vyskaDomu).endFill();
    for (int k = 0; k < oken; ++k) {
        for (int l = 0; l < pater; ++l) {
            const double x = mezera + k * (mezera + sirkaOkna),
                         y = -(mezera + l * (mezera + vyskaOkna) + prizemi);
            pen.fill(0x95D4FF).rect(x, y - vyskaOkna, sirkaOkna, vyskaOkna).endFill();
        }
    }
}

// --- Controls

void Autobus::tlacitkoKlik(Barva zluta) {
    nastaveni();
    tlacitkoG.visible = tlacitkoR.visible = false;
    pristi.goTo(zluta == zlutaPredStopem ? 1 : 2);
    barva = zluta;
    svetla(false, true, false);
}

void Autobus::nastaveni() {
    casSemafor = tlumena_amplituda = amplitudaKyvadla = casKyvadla = cas = casZidle = casBalonu = 0;
    kyvadloPohyb = balonPohyb = klid;
}

void Autobus::svetla(bool cervena, bool zluta, bool zelena) {
    MCcervena->goTo(cervena ? 1 : 2);
    MCzluta->goTo(zluta ? 1 : 2);
    MCzelena->goTo(zelena ? 1 : 2);
}

void Autobus::tlacitkoKlikZvuk() {
    if (hraje) {
        zvuk.stop();
        hraje = false;
    } else if (kreslit) {
        zvuk = zvukAutobus.play(1, 999);
        hraje = true;
    }
    tlacitkoZvuk.redraw();
}

}  // namespace

const stage::Registration here = stage::simulation<Autobus>("mech_newton1");

}  // namespace mech_newton1
