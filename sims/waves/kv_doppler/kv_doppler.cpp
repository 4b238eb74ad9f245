// The Doppler effect in three scenes: a source that drives between listeners, a listener who drives
// past a source, and a source that passes one who stands beside the road.
#include "sims/waves/kv_doppler/model.h"

#include <array>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/computer.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/waves/common/rings.h"
#include "sims/waves/common/tone.h"
#include "sims/waves/kv_doppler/listener.h"
#include "sims/waves/kv_doppler/music.h"
#include "sims/waves/kv_doppler/picture.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_doppler {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr double fps = 24;
constexpr double prirustek = 1 / fps;  // s a frame
constexpr stage::SceneSize scena{640, 400, fps};
constexpr kit::Sizes velikosti{scena};

// One px is one metre.
constexpr double prirustek_vlna = rychlostZvuku * prirustek;  // px: what a ring's radius grows by
constexpr int pocetVln = 100;
constexpr int mezera = 10;     // every tenth ring is black
constexpr double presah = 60;  // px that a tablet shows above and below the scene

constexpr Point truck1Start{46.75, vyska}, truck3Start{-115.2, vyska};
constexpr double truckVolek2 = 37, truckVolek3 = 136;  // px from the truck's origin to its rider
constexpr Point vzadu{24, vyska}, vpredu{606, vyska};  // the listeners at the road's ends
constexpr double naStojanu = 320;                      // x of the source that stands
constexpr stage::Rect rect{320, 180, 0, 210};          // where the one beside the road may go
constexpr double chodidla = 86;                        // px from an ear to the soles

constexpr double rychlostZvukuSirka = 370, rychlostZvukuSipka = 362.2;  // px: the arrow of 340 m/s
constexpr double nejvyssiRychlost = 250;  // m/s: below that of sound, or nobody ahead would hear it
constexpr double delkaPosuvniku = nejvyssiRychlost / rychlostZvuku * rychlostZvukuSirka;  // px
constexpr double f440 = 440;                                                              // Hz

enum Stav { zdrojJede = 2, posluchacJede, zdrojMiji };  // the scenes; the first state only sets up
enum Zvuk { ticho, ton, hudba };

class Doppler : public stage::Module {
public:
    Doppler();

private:
    // What differs from scene to scene.
    struct Dej {
        Item& vuz;                                            // what drives,
        Point start = truck1Start;                            // from here,
        double cekani = 0;                                    // s: when the sound has arrived
        const char* rychlost = "u";                           // the symbol of its speed
        const Prehravac& prehravac;                           // the source,
        Item& zdroj;                                          // what it stands on,
        double zdrojX = zdrojVeVoze;                          // px: so far from its origin
        double (*slyseno)(double, double) = odZdrojeVPohybu;  // the law of what is heard,
        int mista = 0;                                        // to so many decimals
        void (*krajina)(stage::Module&) = nakresliKrajinu;
        std::vector<Item*> veci;  // what is seen in this scene alone
    };
    const Dej& dej() const { return deje[stav() - zdrojJede]; }

    void postavDeje();
    void postavVozy();
    void postavPosluchace();
    void postavRychlost();
    void postavZvuky();
    void vytvoritVlny();
    void nakresliVlny();
    void nakresliPrislib();
    double spodekVln() const;

    Stav stav() const { return Stav(frame()); }
    void vstup();
    void nastaveni();
    void tlacitkoKlikNext();
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    void akceKresleni();
    void pohybVln();
    void zrusitVlny();
    Point zdroj() const { return dej().zdroj.place() + Point{dej().zdrojX, 0}; }
    void umistiVuz(double x);
    bool naCeste() const;
    bool dojel() const;
    void konec();

    void nastaveniRychlosti();
    void ukazRychlost(double v, bool slozka);
    void ukazFrekvence();
    void umistiFrekvence();
    void zobrazFrekvence(bool obe);
    double priblizovani() const;
    double slyset(double f) const;

    void stepperChanged1();
    void tlacitkoKlikVolek(MCvolci_13&);
    void tlacitkoKlikZvuk(Zvuk);
    void stiskni(Zvuk);
    void preladit();
    void nalad();
    void hrajZdrojJede();
    void hrajPoCekani();
    void hrajMijeni();
    void ukazMijeni();
    void nakresliSpojnici();
    void spustTon();
    void otevriHudbu();
    void ztis();

    bool kreslit = false;            // it runs
    bool spusteno = false;           // a run has begun, and yellow may halt it
    double cas = 0;                  // s
    double rychlost = 50;            // m/s: of what drives
    double zakladniFrekvence = 440;  // Hz: of the source
    int pocet = 0;                   // the next ring
    Zvuk zvoleny = ticho;
    double doba2 = 0;       // s: the sound's first way to the one ahead
    std::vector<Dej> deje;  // in the order of the scenes

    sound::Tone zvuk{f440};
    // Playing music faster is offered where the app runs on a computer.
    const bool pouzivatZvuk;
    MP3Pitch selvina;
    bool bylaSelvina = false;  // its output runs

    // From bottom to top.
    Item& prislib = add("prislib");      // the rings that are about to come, pale, until it runs
    Item& vlneni = add("vlneni");        // what is seen of the rings
    std::array<Item*, pocetVln> vlny{};  // where each is, and how large
    Item& MCzdroj = (vytvoritVlny(), add("MCzdroj"));
    Prehravac MCreprosoustava{*this, "MCreprosoustava", naStojanu};
    MCvolci_13& MCvolek0 = add<MCvolci_13>("MCvolek0");
    Item& MCtruck1 = add("MCtruck1");
    Film& MCvolek00 = add<Film>("MCvolek00", 2, Film::Draw{}, false);
    Item& MCtruck2 = add("MCtruck2");
    Item& MCvolek3 = add("MCvolek3");
    Item& MCtruck3 = add("MCtruck3");
    Item& MCtruck4 = add("MCtruck4");
    Prehravac repro1{MCtruck1, "MCrepro", zdrojVeVoze}, repro4{MCtruck4, "MCrepro", zdrojVeVoze};
    MCvolci_13& MCvolek1 = add<MCvolci_13>("MCvolek1", [](stage::Drawing& art, int snimek) {
        kresliPosluchace(art, chodidla, snimek == 1, 0x2E9E5B);
    });
    MCvolci_13& MCvolek2 = add<MCvolci_13>("MCvolek2", [](stage::Drawing& art, int snimek) {
        kresliPosluchace(art, chodidla, snimek == 1, 0x8E5BB0);
    });
    Item& lavka = add("lavka");
    Item& spojnice = add("spojnice");  // from the passing source to who hears it
    Item& MCvolekOvladac = add("MCvolekOvladac");
    Frekvence MCfrekvence1{*this, "MCfrekvence1", "frekvence1Text"},
        MCfrekvence2{*this, "MCfrekvence2", "frekvence2Text"},
        MCfrekvence{*this, "MCfrekvence", "frekvenceText"};

    Item& MCrychlost = add("MCrychlost");
    Item& drzi = MCrychlost.add("drzi");
    Item &MCcara = MCrychlost.add("MCcara"), &MCsipka = MCrychlost.add("MCsipka"),
         &MCu = MCrychlost.add("MCu");
    stage::Text *MCrychlostUW, *velikostRychlostiText1, *velikostRychlostiText2;
    Item& indexR = MCu.add("indexR");  // u_r: the part of u along the line of sight
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", delkaPosuvniku);
    Item& MCfrekvence0 = add("MCfrekvence0");
    stage::Stepper& MCciselnik1 =
        MCfrekvence0.add<stage::Stepper>("MCciselnik1", 150, velikosti.button);
    std::array<Film*, 3> zvuky{};
    kit::RunButtons beh{*this, kit::lowerLeft(*this), 0, kit::Run::pause};
    stage::Button& MCnext;
    stage::EveryFrame kazdySnimek{*this, [this] {
                                      if (kreslit) akceKresleni();
                                  }};
};

Doppler::Doppler()
    : Module(scena, zdrojMiji),
      pouzivatZvuk(kit::onComputer()),
      selvina(pouzivatZvuk ? selvina2() : std::vector<stage::SoundFrame>{}),
      MCnext(kit::addArrowButton(*this, "MCnext", true,
                                 beh.tlacitkoR.x + beh.tlacitkoR.width() + velikosti.gap + 8,
                                 beh.tlacitkoR.y + 3)) {
    postavVozy();
    postavPosluchace();
    postavRychlost();
    postavZvuky();

    postavDeje();

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    MCnext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    for (const int s : {zdrojJede, posluchacJede, zdrojMiji}) rule(s, [this] { vstup(); });
    rule(1, [this] { goTo(zdrojJede); });
    nakresliKrajinu(*this);
    kazdySnimek.start();
}

// --- The things on the scene

void Doppler::vytvoritVlny() {
    for (int i = 0; i < pocetVln; ++i) {
        Item& vlna = *(vlny[i] = &add("MCvlna" + std::to_string(i)));
        vlna.art.line(1, 0, 0).circle(0, 0, 50);
        if (i % mezera == 0) vlna.colour = stage::ColourChange::tint(0);
        vlna.setSize(10, 10);
        vlna.finger = stage::Finger::through;
    }
    zrusitVlny();
}

void Doppler::postavDeje() {
    const Point zdrojStart = truck1Start + Point{zdrojVeVoze, 0};
    doba2 = (vpredu.x - zdrojStart.x) / rychlostZvuku - 0.1;
    deje = std::vector<Dej>{
        {.vuz = MCtruck1,
         .prehravac = repro1,
         .zdroj = MCtruck1,
         .veci = {&MCvolek0, &MCvolek00, &MCvolek1, &MCvolek2, &MCtruck1, &MCtruck2}},
        {.vuz = MCtruck3,
         .start = truck3Start,
         .cekani = (MCzdroj.x - MCvolek3.x) / rychlostZvuku,
         .rychlost = "w",
         .prehravac = MCreprosoustava,
         .zdroj = MCzdroj,
         .zdrojX = 0,
         .slyseno = uPosluchaceVPohybu,
         .veci = {&MCzdroj, &MCreprosoustava.item, &MCvolek3, &MCtruck3}},
        {.vuz = MCtruck4,
         .cekani = stage::distance(zdrojStart, MCvolekOvladac.place()) / rychlostZvuku,
         .prehravac = repro4,
         .zdroj = MCtruck4,
         .mista = 1,
         .krajina = nakresliMapu,
         .veci = {&MCvolekOvladac, &MCtruck4, &lavka}}};
}

void Doppler::postavVozy() {
    kresliNakladak(MCtruck1.art);
    kresliBocnici(MCtruck2.art);
    kresliOtevreneAuto(MCtruck3.art);
    kresliNakladakShora(MCtruck4.art);
    for (Item* vuz : {&MCtruck1, &MCtruck4}) vuz->add("MCzdroj").x = zdrojVeVoze;
    MCzdroj.moveTo(naStojanu, vyska);
    MCreprosoustava.item.y = vyska;
    kresliStojan(MCreprosoustava.item.pen);
    MCtruck3.moveTo(truck3Start);
    MCvolek3.moveTo(truck3Start.x + truckVolek3, vyska);
}

void Doppler::postavPosluchace() {
    // Those on the cars are seen down to where its side hides them.
    for (Item* jede : {static_cast<Item*>(&MCvolek00), &MCvolek3}) {
        jede->clip = stage::Rect{-30, -30, 60, 58};
        jede->finger = stage::Finger::through;
    }
    MCvolek00.draw(
        [](stage::Drawing& art, int snimek) { kresliPosluchace(art, 74, snimek == 1, 0xE08A3C); });
    kresliPosluchace(MCvolek3.art, 74, true, 0x8E5BB0);
    MCvolek2.postava.scaleX = -1;  // they look at the truck
    MCvolek1.moveTo(vzadu);
    MCvolek2.moveTo(vpredu);
    for (MCvolci_13* volek : {&MCvolek0, &MCvolek1, &MCvolek2}) {
        volek->zvol(volek == &MCvolek2);
        volek->Btlacitko.onTap = [this, volek](auto&) { tlacitkoKlikVolek(*volek); };
    }
    MCvolek00.goTo(2);

    kresliLavku(lavka.art);
    lavka.x = rect.x;
    MCvolekOvladac.moveTo(rect.x, 286);
    MCvolekOvladac.art.noLine().fill(0, 0).circle(0, 0, 28).endFill();  // what a finger finds
    stage::Drawing postava;
    kresliPosluchaceShora(postava);
    MCvolekOvladac.art.add(postava, {1.25, 0, 0, 1.25, 0, 0});
    kit::handle(MCvolekOvladac.art, kit::Ways::upright, {.middle = {38, 0}});
    MCvolekOvladac.handCursor = true;
    MCvolekOvladac.onPress = [this](auto&) { MCvolekOvladac.startDrag(rect); };
    MCvolekOvladac.onMove = [this](auto&) {
        if (!MCvolekOvladac.isDragged()) return;
        umistiFrekvence();
        if (naCeste()) ukazMijeni();
    };
    MCvolekOvladac.onRelease = [this](auto&) { MCvolekOvladac.stopDrag(); };
}

// The slider's thumb stands below the arrow's tip.
void Doppler::postavRychlost() {
    constexpr Point pata{34, 29};  // where the arrow begins
    constexpr double udaje = 330;  // x of the numbers
    kit::card(MCrychlost.pen, {velikosti.gap, 10, 468, 64}, velikosti.corner);
    // While it runs the slider is gone: its track stays, with a grey thumb that can't be moved.
    MCrychlost.pen.fill(palette::rule).roundRect(pata.x, 55, MCscroll1.width(), 6, 3).endFill();
    MCrychlost.pen.line(3, palette::shade);
    MCrychlost.pen.moveTo(pata).lineTo(pata.x + MCscroll1.width(), pata.y).noLine();
    drzi.moveTo(pata.x, 58);
    drzi.art.line(2, palette::softInk).fill(palette::card).circle(0, 0, 10).endFill().noLine();
    drzi.art.fill(palette::softInk).circle(0, 0, 3).endFill();
    MCcara.moveTo(pata);
    MCcara.art.fill(palette::velocity).rect(0, -1.5, 100, 3).endFill();
    MCsipka.moveTo(pata);
    stage::Drawing hrot;
    kit::arrowHead(hrot, palette::velocity, 0, 18);
    MCsipka.art.add(hrot, stage::at(rychlostZvukuSirka - rychlostZvukuSipka + 2, 0));

    const stage::TextFormat pismo{
        .size = velikosti.readout, .colour = palette::velocity, .italic = true};
    MCu.moveTo(udaje, 18);
    MCrychlostUW = &MCu.add<stage::Text>("MCrychlostUW", "u", pismo);
    indexR.art.add(stage::formula("r", 0.7 * pismo.size, pismo.colour));
    indexR.moveTo(MCrychlostUW->textSize().width, 0.45 * pismo.size);
    velikostRychlostiText1 = &kit::addValue(MCu, "velikostRychlostiText1", "", "[m/s]", 17, 0);
    velikostRychlostiText2 = &kit::addValue(MCu, "velikostRychlostiText2", "", "[km/h]", 17, 26);

    MCscroll1.moveTo(pata.x, 55);
    MCscroll1.setRange(0, nejvyssiRychlost, rychlost);
    MCscroll1.setThumb(29);
    MCscroll1.onChange = [this](double) {
        nastaveniRychlosti();
        if (prislib.visible) nakresliPrislib();
    };
}

void Doppler::postavZvuky() {
    constexpr stage::Rect karta{402, 294, 226, 42};
    MCfrekvence0.moveTo(karta.x, karta.y);
    kit::card(MCfrekvence0.art, {0, 0, karta.width, karta.height}, velikosti.corner);
    MCfrekvence0.art.add(stage::formula("f =", velikosti.readout, palette::ink), stage::at(10, 11));
    MCfrekvence0.art.add(stage::formula("[Hz]", velikosti.readout, palette::ink),
                         stage::at(196, 11));
    MCciselnik1.moveTo(40, 4);
    MCciselnik1.setRange(20, 20000, 10, zakladniFrekvence);
    MCciselnik1.setFormat({.size = 20});
    MCciselnik1.onChange = [this](double) { stepperChanged1(); };

    constexpr double sirka = 50, tlacitko = 44;  // px
    constexpr std::pair<Zvuk, double> poradi[] = {{ticho, 522}, {ton, 578}, {hudba, 466}};
    constexpr void (*obrazky[])(stage::Drawing&, stage::Colour) = {kresliTicho, kresliTon,
                                                                   kresliHudbu};
    for (const auto& [druh, x] : poradi) {
        const auto vzhled = [obrazek = obrazky[druh]](stage::Drawing& art, int snimek) {
            const bool dole = snimek == 3;
            art.line(1, dole ? palette::accent : palette::rule);
            art.fill(dole ? palette::accent : palette::card)
                .roundRect(0, 0, sirka, tlacitko, velikosti.corner)
                .endFill()
                .noLine();
            stage::Drawing znak;
            obrazek(znak, dole ? palette::card : palette::ink);
            art.add(znak, stage::at(sirka / 2, tlacitko / 2));
        };
        Film& b = add<Film>("Bzvuk" + std::to_string(druh), 3, vzhled, false);
        b.moveTo(x, beh.tlacitkoG.y);
        b.handCursor = true;
        b.onTap = [this, druh = druh](auto&) { tlacitkoKlikZvuk(druh); };
        zvuky[druh] = &b;
    }
    zvuky[hudba]->visible = pouzivatZvuk;
    stiskni(ticho);
}

// --- The scenes

void Doppler::vstup() {
    dej().krajina(*this);
    MCrychlostUW->setText(dej().rychlost);
    nastaveni();
    for (const Dej& jeden : deje) {
        for (Item* vec : jeden.veci) vec->visible = &jeden == &dej();
    }
    zrusitVlny();
    nakresliPrislib();
}

// Back to the start; rings that are under way stay.
void Doppler::nastaveni() {
    spusteno = false;
    nastaveniRychlosti();
    umistiVuz(dej().start.x);
    dej().prehravac.ukaz(0, 0);
    spojnice.pen.clear();
    zobrazFrekvence(false);
    ztis();
    cas = 0;
}

void Doppler::tlacitkoKlikNext() {
    kreslit = false;
    MCscroll1.visible = true;
    goTo(stav() == zdrojMiji ? zdrojJede : frame() + 1);
}

void Doppler::tlacitkoKlikG() {
    if (kreslit) return;
    nastaveni();
    prislib.visible = false;
    kreslit = spusteno = true;
    MCscroll1.visible = false;
    if (stav() == zdrojJede && MCvolek2.zmacknuto) return;  // nothing is heard there yet
    if (zvoleny == ton) stav() == zdrojJede ? spustTon() : zvuk.spust();
    if (zvoleny == hudba) otevriHudbu();
}

void Doppler::tlacitkoKlikY() {
    if (!spusteno) return;
    kreslit = !kreslit;
    MCscroll1.visible = !kreslit;
    if (!kreslit) {
        if (bylaSelvina) selvina.pozice = selvina.position;
        ztis();
    } else if (zvoleny == ton) {
        spustTon();
    } else if (zvoleny == hudba) {
        otevriHudbu();
        selvina.position = selvina.pozice;
    }
}

void Doppler::tlacitkoKlikR() {
    zrusitVlny();
    kreslit = false;
    nastaveni();
    nakresliPrislib();
    MCscroll1.visible = true;
}

// --- One frame

void Doppler::akceKresleni() {
    pohybVln();
    cas += prirustek;
    if (cas > dej().cekani) umistiVuz(dej().vuz.x + rychlost * prirustek);
    const double start = dej().start.x;
    dej().prehravac.ukaz((dej().vuz.x - start) / (scena.width - start), cas);
    if (dojel()) return konec();
    switch (stav()) {
        case zdrojJede:
            return hrajZdrojJede();
        case posluchacJede:
            zobrazFrekvence(false);
            return hrajPoCekani();
        case zdrojMiji:
            hrajPoCekani();
            return hrajMijeni();
    }
}

// One ring more, where the source is now; all of them grow, and are seen as far as screens reach.
void Doppler::pohybVln() {
    constexpr double dohled = 1560;  // px: a ring's width
    Item& nova = *vlny[pocet];
    nova.moveTo(zdroj());
    nova.setSize(0, 0);
    nova.visible = true;
    for (Item* vlna : vlny) {
        const double prumer = vlna->width() + 2 * prirustek_vlna;
        vlna->setSize(prumer, prumer);
        vlna->visible = vlna->visible && prumer < dohled;
    }
    nakresliVlny();
    pocet = (pocet + 1) % pocetVln;
}

// From the road's side they end at the ground.
double Doppler::spodekVln() const { return stav() == zdrojMiji ? scena.height + presah : obzor; }

void Doppler::nakresliVlny() {
    const double dole = spodekVln();
    vlneni.clip = stage::Rect{-kit::beyond, -presah, 2 * kit::beyond, dole + presah};
    vlneni.pen.clear();
    for (const bool cerna : {false, true}) {
        vlneni.pen.line(1, cerna ? 0 : 0x2F6FB5);
        for (int i = 0; i < pocetVln; ++i) {
            const Item& vlna = *vlny[i];
            if (!vlna.visible || (i % mezera == 0) != cerna) continue;
            kit::ringBetween(vlneni.pen, vlna.place(), vlna.width() / 2, -presah, dole);
        }
    }
}

// As the source would have sent them out on its way here.
void Doppler::nakresliPrislib() {
    constexpr int kolik = 26;
    const double krok = stav() == posluchacJede ? 0 : rychlost * prirustek;  // px
    const double dole = spodekVln();
    prislib.visible = true;
    prislib.clip = stage::Rect{-kit::beyond, -presah, 2 * kit::beyond, dole + presah};
    prislib.pen.clear();
    for (int k = 1; k <= kolik; ++k) {
        const bool cerna = k % mezera == 0;
        prislib.pen.line(1, cerna ? 0 : 0x2F6FB5, 0.8 * (1 - double(k) / kolik));
        kit::ringBetween(prislib.pen, zdroj() - Point{k * krok, 0}, k * prirustek_vlna, -presah,
                         dole);
    }
    prislib.pen.noLine();
}

void Doppler::zrusitVlny() {
    for (Item* vlna : vlny) vlna->visible = false;
    vlneni.pen.clear();
}

void Doppler::umistiVuz(double x) {
    dej().vuz.moveTo(x, vyska);
    switch (stav()) {
        case zdrojJede:
            MCtruck2.moveTo(x, vyska);
            MCvolek00.moveTo(x + truckVolek2, vyska);
            MCvolek0.moveTo(MCvolek00.place());
            break;
        case posluchacJede:
            MCvolek3.x = x + truckVolek3;
            break;
        case zdrojMiji:
            break;
    }
    umistiFrekvence();
}

// On its way past the one beside the road, also while halted there.
bool Doppler::naCeste() const { return stav() == zdrojMiji && spusteno && !dojel(); }

bool Doppler::dojel() const {
    return (stav() == posluchacJede ? MCvolek3.x : zdroj().x) >= MCvolek2.x;
}

void Doppler::konec() {
    zrusitVlny();
    spojnice.pen.clear();
    kreslit = false;
    ztis();
    if (stav() == zdrojMiji) nastaveniRychlosti();
}

// --- What is heard

// m/s: how fast source and listener come nearer now. Beside the road only a part of the speed
// counts, that along the line from the one to the other.
double Doppler::priblizovani() const {
    switch (stav()) {
        case zdrojJede:
            return MCvolek0.zmacknuto ? 0 : MCvolek1.zmacknuto ? -rychlost : rychlost;
        case posluchacJede:
            return MCvolek3.x < MCzdroj.x ? rychlost : -rychlost;
        default: {
            const Point l = MCvolekOvladac.place() - zdroj();
            return rounded(rychlost * std::cos(std::atan2(l.y, l.x)));
        }
    }
}

double Doppler::slyset(double f) const {
    const double v = priblizovani();
    return rounded(dej().slyseno(f, v), dej().mista);
}

void Doppler::nastaveniRychlosti() {
    rychlost = rounded(MCscroll1.value());
    ukazRychlost(MCscroll1.value(), false);
    drzi.x = MCcara.x + MCcara.width();
    ukazFrekvence();
    if (zvoleny == ticho && stav() == zdrojJede) ztis();
    preladit();
}

// `slozka`: it is only the part of it along the line of sight.
void Doppler::ukazRychlost(double v, bool slozka) {
    const double delka = rychlostZvukuSirka * v / rychlostZvuku;
    MCcara.setWidth(delka);
    MCsipka.x = MCcara.x + delka - (rychlostZvukuSirka - rychlostZvukuSipka);
    MCsipka.setScale(std::min(delka / 18, 1.0));  // a short arrow is all head
    indexR.visible = slozka;
    velikostRychlostiText1->setText(stage::text(rounded(v)));
    velikostRychlostiText2->setText(stage::text(rounded(3.6 * rounded(v))));
}

void Doppler::ukazFrekvence() {
    const double f = zakladniFrekvence, u = rychlost;
    const double smer = stav() == posluchacJede ? 1 : -1;  // he comes nearer first
    MCfrekvence1.ukaz(rounded(dej().slyseno(f, smer * u)));
    MCfrekvence2.ukaz(rounded(dej().slyseno(f, -smer * u)));
    MCfrekvence.ukaz(naCeste() ? rounded(slyset(f)) : f);
}

// Each number stands above the one who hears it. The one on the car hears two, one after the other:
// the first on this side of the source, the second beyond it.
void Doppler::umistiFrekvence() {
    constexpr Point nadHlavou{0, -24};  // px from the ear
    const bool jede = stav() == posluchacJede, minul = MCvolek3.x >= MCzdroj.x;
    MCfrekvence1.nad((jede && !minul ? MCvolek3.place() : vzadu) + nadHlavou);
    MCfrekvence2.nad((jede && minul ? MCvolek3.place() : vpredu) + nadHlavou);
    // The line from the source comes from above.
    constexpr double nejniz = 345;  // px: farther down there is no room below him
    const Point volek = MCvolekOvladac.place();
    volek.y <= nejniz ? MCfrekvence.pod(volek - nadHlavou * 0.6)
                      : MCfrekvence.nad(volek + nadHlavou * 0.6);
}

// With music no numbers are shown. `obe`: both of those that the listener on the car hears.
void Doppler::zobrazFrekvence(bool obe) {
    const bool cisla = zvoleny != hudba, jede = stav() == posluchacJede;
    const bool minul = MCvolek3.x >= MCzdroj.x;
    MCfrekvence0.visible = cisla;
    MCfrekvence1.item.visible = cisla && (jede ? obe || !minul : stav() == zdrojJede);
    MCfrekvence2.item.visible = cisla && (jede ? obe || minul : stav() == zdrojJede);
    MCfrekvence.item.visible = cisla && stav() == zdrojMiji;
}

// --- The sound

void Doppler::stepperChanged1() {
    zakladniFrekvence = MCciselnik1.value();
    nastaveniRychlosti();
    if (zvoleny != ton) tlacitkoKlikZvuk(ton);
}

void Doppler::tlacitkoKlikVolek(MCvolci_13& vybrany) {
    for (MCvolci_13* volek : {&MCvolek0, &MCvolek1, &MCvolek2}) volek->zvol(volek == &vybrany);
    MCvolek00.goTo(MCvolek0.zmacknuto ? 1 : 2);
    preladit();
}

void Doppler::stiskni(Zvuk druh) {
    zvoleny = druh;
    for (int i = 0; i < 3; ++i) {
        zvuky[i]->goTo(i == druh ? 3 : 1);
        zvuky[i]->enabled = i != druh;
    }
}

void Doppler::tlacitkoKlikZvuk(Zvuk druh) {
    stiskni(druh);
    zobrazFrekvence(true);
    if (druh == ticho) return ztis();
    if (druh == hudba && kreslit) {
        otevriHudbu();
        if (stav() != zdrojJede) selvina.nastavHlasitost(1);
    }
    preladit();
}

// The players take up what is heard now. While a run goes on, the chosen one begins anew.
void Doppler::preladit() {
    if (zvoleny == ticho) return;
    nalad();
    if (!kreslit) return;
    if (zvoleny == ton) {
        if (bylaSelvina) selvina.zastavit();
        spustTon();
    } else {
        zvuk.zastavit();
        selvina.position = 0;
    }
}

void Doppler::nalad() {
    zvuk.setFrequency(slyset(zakladniFrekvence));
    selvina.setRate(slyset(f440) / f440);
}

// The one ahead hears nothing before the first ring is there; then the music repeats itself.
void Doppler::hrajZdrojJede() {
    if (!MCvolek2.zmacknuto) {
        if (zvoleny != hudba || selvina.dejHlasitost() > 0) return;
        selvina.position = 0;
        return selvina.nastavHlasitost(1);
    }
    if (cas < doba2) return;
    if (zvoleny == ton && !zvuk.hraje()) spustTon();
    if (zvoleny != hudba) return;
    if (!bylaSelvina) otevriHudbu();
    if (selvina.position >= selvina.duration()) selvina.position = 0;
    selvina.nastavHlasitost(1);
}

void Doppler::hrajPoCekani() {
    nalad();
    if (cas <= dej().cekani) return;
    if (zvoleny == ton) zvuk.play();
    if (zvoleny == hudba) selvina.nastavHlasitost(1);
}

// The music fades with the distance.
void Doppler::hrajMijeni() {
    constexpr double dosah = 270;  // px from the listener's line to where it is silent
    ukazMijeni();
    if (zvoleny == hudba) selvina.nastavHlasitost(1 - std::abs(rect.x - MCtruck4.x) / dosah);
}

// The arrow shows the part of the speed that counts, that along the dashed line.
void Doppler::ukazMijeni() {
    nakresliSpojnici();
    if (cas > dej().cekani) ukazRychlost(std::abs(priblizovani()), true);
    ukazFrekvence();
}

void Doppler::nakresliSpojnici() {
    spojnice.pen.clear();
    const Point od = zdroj(), az = MCvolekOvladac.place();
    spojnice.pen.line(5, 0xFFFFFF, 0.85).moveTo(od).lineTo(az).noLine();
    kit::dashed(spojnice.pen, od, az, {.width = 2.5, .colour = palette::velocity},
                {.dash = 9, .gap = 6});
}

void Doppler::spustTon() {
    zvuk.spust();
    zvuk.play();
}

// From its beginning; the first time still silent.
void Doppler::otevriHudbu() {
    selvina.position = 0;
    if (!std::exchange(bylaSelvina, true)) selvina.spustit();
}

void Doppler::ztis() {
    zvuk.zastavit();
    if (bylaSelvina) selvina.zastavit();
}

const stage::Registration here = stage::simulation<Doppler>("kv_doppler");

}  // namespace
}  // namespace kv_doppler
