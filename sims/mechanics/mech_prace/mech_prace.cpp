// Work: a hand pulls a loaded truck through a spring balance. The balance holds a pen, so the truck
// itself draws the force over its way, and the area under that line is the work.
#include "common/readout.h"
#include "sims/mechanics/mech_prace/picture.h"
#include "stage/numbers.h"

namespace mech_prace {
namespace {

using stage::Item;
using stage::rounded;
namespace palette = stage::palette;

constexpr double VLEVO = 214, VPRAVO = 980;  // px: the hand's way
constexpr double KONEC = VLEVO + 100;        // px: a hand that halts to the right of it lets go
constexpr double ROZDIL_TRUCK_PERO = 69;     // px from the pen to the truck's origin
constexpr double ROZDIL_PRAVITKO = 44.15;    // px from the ruler to the truck's origin
constexpr double lanko = 127;                // px: the truck is never farther behind the hand
constexpr unsigned krokNaPohyb = 6;          // moves of the finger in a step of the pull
constexpr double nejdelsiKrok = 30;          // px: a quick finger ends its step here

constexpr double lupa = velikosti.smallest / 12;  // the log is shown larger than it is written

class Prace : public stage::Module {
public:
    Prace();

private:
    void postavGraf();
    void postavUdaje();
    Item& postavPosuvnik(const char* palec, const char* draha, double x, double podil,
                         void (Prace::*zmena)());
    void postavRuku();

    double podil(const Item& palec, const Item& draha) const;  // 0 to 1
    void zmenaMCG();
    void zmenaMCf();
    void zmena_hmotnosti(double kg);
    void start_tahu();
    void tahneme();
    void stop_tahu();
    void pocitej_praci(double x, double y);
    void mouseDOWN_Ruka();
    void mouseMOVE_Ruka();
    void mouseUP_Ruka();
    void ukazSilu(double sila);
    void umistiPravitko() { MCpravitko.x = MCtruck.x - ROZDIL_PRAVITKO; }

    Nastaveni nastaveni;
    Mereni mereni;
    double NATAZENI = 0, NATAZENI_PRED = 0;  // px: the spring's extension, now and a step before
    double POZICE_X = VLEVO;                 // px: the hand, a step before
    bool POPRVE = true;                      // the truck has not started yet
    bool JEDE = false;                       // it moves
    bool zmenaRuka = false;                  // the hand is held
    unsigned pocitadlo = 0;                  // moves since it was pressed

    Item& MCgraf = add("MCgraf");
    Item& MCcaraFt = add("MCcaraFt");
    Truck& MCtruck = add<Truck>("MCtruck");
    Item& MCkroky = add("MCkroky");  // strips and numbers of the steps
    Item& MCpravitko = add("MCpravitko");
    stage::Text& text_Fmax = MCpravitko.add<stage::Text>("text_Fmax");
    stage::Text& text_Fmax2 = MCpravitko.add<stage::Text>("text_Fmax2");
    Item& MCmereni = add("MCmereni");
    Item& MCruka = add("MCruka");
    Item& sipkaRuky = add("sipkaRuky");  // where to pull, until it is first taken
    stage::Text *text_m, *text_FNG, *text_f, *text_Ft, *text_Sila, *text_W;
    Item& MCfrovny = add("MCfrovny");
    Item& MCcara = MCfrovny.add("MCcara");
    Item& MCsipka = MCfrovny.add("MCsipka");
    Tabule& MCtabule = add<Tabule>("MCtabule", 696 / lupa, 244 / lupa);
    Item& zakon = add("zakon");  // stands in the log's place until that has its first step
    Item *MCG, *MCf, *MCposuvnikG, *MCposuvnikf;
};

Prace::Prace() : Module(scena) {
    kit::room(*this, silnice);
    postavGraf();
    postavUdaje();
    MCf = &postavPosuvnik("MCf", "MCposuvnikf", 586, 0.5, &Prace::zmenaMCf);
    MCG = &postavPosuvnik("MCG", "MCposuvnikG", 44, 0.09, &Prace::zmenaMCG);
    MCposuvnikf = child("MCposuvnikf");
    MCposuvnikG = child("MCposuvnikG");
    postavRuku();
    zmenaMCf();
}

void Prace::postavGraf() {
    nakresliGraf(MCgraf.art);
    for (int i = 0; i <= 9; ++i) {
        Item& osa = MCgraf.add(i < 9 ? "MCosaY" + std::to_string(i) : "MCposledniY");
        osa.moveTo(PERO_X + metr * i, PERO_Y);
        osa.art.line(i == 0 ? velikosti.outline : kit::thin, i == 0 ? palette::ink : palette::rule);
        osa.art.moveTo(0, 0).lineTo(0, -MAXIMUM);
    }
    nakresliCaruFt(MCcaraFt.art);

    nakresliPravitko(MCpravitko.art);
    MCpravitko.y = PERO_Y;
    for (auto [text, y] : {std::pair{&text_Fmax, -MAXIMUM}, {&text_Fmax2, -MAXIMUM / 2}}) {
        text->setFormat({.size = velikosti.smallest, .colour = palette::ink, .bold = true});
        text->moveTo(25, y - 11);
    }
    MCpravitko.handCursor = true;
    MCpravitko.onPress = [this](auto&) {
        const Item &prvni = *MCgraf.child("MCosaY0"), &posledni = *MCgraf.child("MCposledniY");
        MCpravitko.startDrag(
            stage::Rect{prvni.x - MCpravitko.width(), MCpravitko.y, posledni.x - prvni.x, 0});
    };
    MCpravitko.onRelease = [this](auto&) { MCpravitko.stopDrag(); };
}

void Prace::postavUdaje() {
    kit::card(art, {20, 16, 330, 196}, velikosti.corner);
    kit::card(art, {20, 584, 530, 48}, velikosti.corner);
    kit::card(art, {562, 584, 538, 48}, velikosti.corner);

    // The fields hold "= 30.0 N"; what they say stands before them.
    const struct {
        stage::Text*& text;
        const char *jmeno, *velicina;
        stage::Colour barva;
        double x, y;  // px
    } udaje[] = {{text_m, "text_m", "m", palette::ink, 388, 592},
                 {text_f, "text_f", "f =", palette::ink, 950, 592},
                 {text_FNG, "text_FNG", "F_G", palette::ink, 40, 24},
                 {text_Ft, "text_Ft", "F_t", treni, 40, 61},
                 {text_Sila, "text_Sila", "F", palette::force, 40, 98},
                 {text_W, "text_W", "W", prace, 40, 167}};
    for (const auto& u : udaje) {
        const double sirka = stage::formulaWidth(u.velicina, velikosti.readout);
        art.add(stage::formula(u.velicina, velikosti.readout, u.barva), stage::at(u.x, u.y));
        u.text = &add<stage::Text>(u.jmeno);
        u.text->setFormat({.size = velikosti.readout, .colour = u.barva});
        u.text->moveTo(u.x + sirka + 6, u.y);
    }
    MCfrovny.moveTo(40, 150);
    MCcara.art.fill(palette::force).rect(0, -2.5, 100, 5).endFill();
    nakresliSipku(MCsipka.art);

    MCtabule.moveTo(366, 16);
    MCtabule.setScale(lupa);
    MCtabule.editable = false;
    MCtabule.setFormat({.size = 12, .colour = 0x0000FF, .face = "Courier New"});
    MCtabule.visible = false;
    nakresliZakon(zakon.art);
    zakon.moveTo(500, 180);
    zakon.setScale(0.88);
    zakon.finger = stage::Finger::through;
}

// A thumb on its track, a finger's way from 0 to 1.
Item& Prace::postavPosuvnik(const char* palec, const char* draha, double x, double podil,
                            void (Prace::*zmena)()) {
    Item& MCposuvnik = add(draha);
    MCposuvnik.moveTo(x, 608 - velikosti.thumb / 4);
    nakresliDrahu(MCposuvnik.art);
    Item& MCpalec = add(palec);
    nakresliPalec(MCpalec.art);
    const double y = MCposuvnik.y + MCpalec.height() / 4;
    MCpalec.moveTo(x + podil * MCposuvnik.width(), y);
    MCpalec.handCursor = true;
    MCpalec.onPress = [&MCpalec, &MCposuvnik, y](auto&) {
        MCpalec.startDrag(stage::Rect{MCposuvnik.x, y, MCposuvnik.width(), 0});
    };
    MCpalec.onMove = [this, &MCpalec, zmena](auto&) {
        if (MCpalec.isDragged()) (this->*zmena)();
    };
    // A quick finger has left the thumb by the time that it stands at the track's end.
    MCpalec.onRelease = MCpalec.onLeave = [this, &MCpalec, zmena](auto&) {
        if (!MCpalec.isDragged()) return;
        MCpalec.stopDrag();
        (this->*zmena)();
    };
    return MCpalec;
}

void Prace::postavRuku() {
    nakresliRuku(MCruka.art);
    MCruka.moveTo(VLEVO, silnice + vyskaPesti);
    MCruka.handCursor = true;
    kit::arrow(sipkaRuky.art, {0, 0}, {84, 0}, palette::force, velikosti.curve * 2);
    sipkaRuky.moveTo(VLEVO + 188, PERO_Y - 15);  // between the graph's two lines
    sipkaRuky.finger = stage::Finger::through;
    MCruka.onPress = [this](auto&) { mouseDOWN_Ruka(); };
    MCruka.onMove = [this](auto&) {
        if (zmenaRuka) mouseMOVE_Ruka();
    };
    MCruka.onRelease = [this](auto&) { mouseUP_Ruka(); };
    MCruka.onLeave = [this](const stage::Touch& touch) {
        if (zmenaRuka && touch.down) mouseUP_Ruka();
    };
}

// --- Settings

double Prace::podil(const Item& palec, const Item& draha) const {
    return (palec.x - draha.x) / draha.width();
}

void Prace::zmenaMCG() { zmena_hmotnosti(99 * podil(*MCG, *MCposuvnikG) + 1); }

void Prace::zmenaMCf() {
    const double p = podil(*MCf, *MCposuvnikf);
    MCtruck.MChranol.alpha = 0.6 * p + 0.4;
    nastaveni.f = rounded(0.4 * p + 0.1, 1);
    kit::setReadout(*text_f, zaokrouhlit(nastaveni.f, 2));
    zmenaMCG();
}

void Prace::zmena_hmotnosti(double kg) {
    nastaveni.nastavHmotnost(kg);
    const Nastaveni& n = nastaveni;
    kit::setReadout(*text_m, "= " + stage::text(n.m) + " kg");
    kit::setReadout(*text_FNG, "= " + zaokrouhlit(n.tiha(), 0) + " N");
    kit::setReadout(*text_Ft, "= " + zaokrouhlit(n.Ft, 1) + " N");
    const int mist = n.Ft < 10 ? 1 : 0;
    text_Fmax.setText(zaokrouhlit(n.Fmax, mist) + " N");
    text_Fmax2.setText(zaokrouhlit(n.Fmax / 2, mist) + " N");
    MCcaraFt.y = PERO_Y - n.ROZJEDE;
    MCtruck.naloz(kg);
    MCtruck.MCsilomer.nastavStupnici(n.Fmax);
    start_tahu();
}

// --- The pull

void Prace::start_tahu() {
    MCruka.x = MCtruck.x = POZICE_X = VLEVO;
    JEDE = false;
    POPRVE = true;
    NATAZENI = NATAZENI_PRED = 0;
    pocitadlo = 0;
    mereni.zacni();
    MCkroky.removeAll();
    MCmereni.visible = false;
    kit::setReadout(*text_W, "= 0.0 J");
    kit::setReadout(*text_Sila, "= 0 N");
    MCfrovny.visible = false;
    umistiPravitko();
    MCtruck.natahniLanko(MCruka.x);
}

void Prace::tahneme() {
    const double predtim = POZICE_X;
    const double R = nastaveni.ROZJEDE;
    MCruka.x = std::min(MCruka.x, predtim + MAXIMUM - NATAZENI);
    if (POPRVE) {
        MCruka.x = std::max(MCruka.x, VLEVO);
    } else if (MCruka.x <= predtim) {
        if (MCruka.x > KONEC) mouseUP_Ruka();
        MCruka.x = std::max(MCruka.x, predtim);
    }

    const double postup = MCruka.x - predtim;
    double& e = NATAZENI;
    e = std::clamp((JEDE ? R : e) + postup, 0.0, MAXIMUM);
    JEDE = e >= R;
    if (e > R && e > NATAZENI_PRED && NATAZENI_PRED < R) {  // it halts at the friction force first
        e = R;
        JEDE = false;
    }
    if (!zmenaRuka) e = 0;

    if (POPRVE && e > R) {
        POPRVE = false;
    } else if (POPRVE) {
        MCtruck.MCsilomer.natahni(e);
        pocitej_praci(MCtruck.x - ROZDIL_TRUCK_PERO, PERO_Y - e);
        MCtruck.otocCivky(e - NATAZENI_PRED);
    } else if (JEDE || !zmenaRuka) {
        MCtruck.popojed(MCruka.x - e);
        MCtruck.MCsilomer.natahni(e);
        pocitej_praci(MCtruck.x - ROZDIL_TRUCK_PERO, PERO_Y - e);
    }
    POZICE_X = MCruka.x;
    ukazSilu(nastaveni.Fmax * e * 10 / 100);
    NATAZENI_PRED = e;
    umistiPravitko();
}

// `sila` in tenths of a newton.
void Prace::ukazSilu(double sila) {
    kit::setReadout(*text_Sila, "= " + oddelit_tisice(rounded(sila) / 10, 1) + " N");
    MCfrovny.visible = true;
    MCcara.setWidth(2 * NATAZENI);
    MCsipka.x = 2 * NATAZENI;
    MCsipka.visible = NATAZENI > 0;
}

// The spring relaxes and draws the truck on.
void Prace::stop_tahu() {
    MCruka.x = MCtruck.x + NATAZENI;
    MCtruck.x = MCruka.x;
    MCtruck.MCsilomer.natahni(0);
    pocitej_praci(MCtruck.x - ROZDIL_TRUCK_PERO, PERO_Y);
    umistiPravitko();
    kit::setReadout(*text_Sila, "= 0 N");
    MCfrovny.visible = false;
    MCtabule.setMarkup(mereni.text());
    MCtabule.ukazPosledni(mereni.posledni().cislo);  // its total is the one that stands beside it
    zakon.visible = mereni.text().empty();
    MCtabule.visible = !zakon.visible;
    NATAZENI = 0;
}

void Prace::pocitej_praci(double x, double y) {
    const double sila = zmenaRuka ? nastaveni.Fmax * NATAZENI / 100 : 0;
    if (!mereni.pocitej(nastaveni, x, y, sila, !POPRVE)) return;
    nakresliKrok(MCkroky, mereni.posledni());
    kit::setReadout(*text_W, "= " + oddelit_tisice(mereni.prace(), 1) + " J");
}

void Prace::mouseDOWN_Ruka() {
    const bool naZacatku = MCruka.x == VLEVO;
    sipkaRuky.visible = false;
    start_tahu();
    if (!naZacatku) return;  // he has gone back there, away from the finger
    MCruka.startDrag(stage::Rect{VLEVO, MCruka.y, VPRAVO - VLEVO, 0});
    zmenaRuka = true;
}

void Prace::mouseMOVE_Ruka() {
    if (++pocitadlo % krokNaPohyb == 0 || MCruka.x - POZICE_X >= nejdelsiKrok) tahneme();
    MCtruck.x = std::max(MCtruck.x, MCruka.x - lanko);
    MCtruck.natahniLanko(MCruka.x);
    umistiPravitko();
}

void Prace::mouseUP_Ruka() {
    MCruka.stopDrag();
    zmenaRuka = false;
    stop_tahu();
    MCtruck.natahniLanko(MCruka.x);
}

const stage::Registration here = stage::simulation<Prace>("mech_prace");

}  // namespace
}  // namespace mech_prace
