// A micrometer with a range of 25 mm: the user turns its thimble, sets its opening or lets it
// measure a nut, and reads it to a hundredth of a millimetre.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/store.h"
#include "sims/mechanics/mech_mikrometr/art.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_mikrometr {
namespace {

using stage::Item;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr double osa = 100;  // px: height of the spindle's axis
constexpr double pxMilimetr = 5;
constexpr double stupneMilimetr = 720;  // degrees of the thimble for one millimetre
constexpr double nulaStupnice = 12;     // px on the sleeve's scale
constexpr double plnyRozsah = 25;       // mm
// mm: widths of the nuts.
constexpr std::array<double, 7> MATKY{2.87, 5.46, 8.78, 11.43, 14.3, 18, 20.01};

struct Pohled {  // where the instrument stands, and how large
    Point misto;
    double meritko;
};
constexpr Pohled zacatek{{8, -16}, 1}, konec{{-384, -42}, 1.9};

constexpr stage::Colour barvaStupnice = 0xFF00FF, barvaBubinku = 0xFF0000;

class Mikrometr : public stage::Module {
public:
    Mikrometr();

private:
    void postavPristroj();  // frame, spindle, sleeve, thimble
    void postavStupnice();  // the sleeve's and the thimble's
    void postavKarty();
    void postavMatky();  // the nuts to choose from, and the way back without one
    void postavOvladani();

    void posunMikro();  // the parts stand as the slider says
    void tocitDrzak(double uhel);
    void vryt(Item& drzak, double od, double po, double polomer, double uhel);  // a grip's knurling
    void vysledky();
    void sliderChanged();
    void stepperChanged();
    void matkaKlik(int matka);
    void matkaNEKlik();
    void ukazVzatou(int matka);
    void krokMatky();
    void krokLupy();
    Item& dilek(const char* name, double delka);
    Text& scitanec(const char* name, std::initializer_list<const char*> pred, stage::Colour);

    enum Faze { otevira, svira, dokoncuje };
    double DELKA = 0;  // mm: the opening
    double UHEL = 0;   // degrees that the thimble is turned
    int MATKA = -1;    // the nut that is being brought in; none: -1
    bool animaceMATKA = false;
    Faze poziceMATKA = otevira;
    double MINIMUM = 0;    // the slider's lowest value with a nut in the jaws
    bool ZVETSIT = false;  // magnified, or on the way to it
    bool animaceLUPA = false;

    Item& MCmikrometr = add("MCmikrometr");
    Item& MCtelo2 = MCmikrometr.add("MCtelo2");  // the spindle
    Item& MCmatice = MCmikrometr.add("MCmatice");
    Item& ram = MCmikrometr.add("ram");
    Item& ceka = MCmikrometr.add("ceka");  // a nut waits to be measured, until the first touch
    Item& MCstupnice = MCmikrometr.add("MCstupnice");
    Item& MCdilekVelky = dilek("MCdilekVelky", -7.5);
    Item& MCdilekMaly = dilek("MCdilekMaly", -5);
    Item& MCdilekMalyDolu = dilek("MCdilekMalyDolu", 5);
    Item& MCtelo = MCmikrometr.add("MCtelo");  // the thimble with its grips
    Item& MCdrzak1 = MCtelo.add("MCdrzak1");
    Item& MCdrzak2 = MCtelo.add("MCdrzak2");
    Item& MCjezdec = MCtelo.add("MCjezdec");
    const double startX = 262;

    Item& karty = add("karty");
    std::array<Item*, MATKY.size()> MCmatka;
    Item& MCMatkaNE = add("MCMatkaNE");
    kit::Equation soucet{*this, 354, 248, {.size = 19}};
    Text& vysledek1 = scitanec("vysledek1", {}, barvaStupnice);
    Text& vysledek2 = scitanec("vysledek2", {"+"}, barvaStupnice);
    Text& vysledek3 = scitanec("vysledek3", {"+", "0."}, barvaBubinku);
    Text& vysledek = scitanec("vysledek", {"="}, palette::ink);
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll", 240);
    stage::Stepper& MCciselnik = add<stage::Stepper>("MCciselnik", 126, 36);
    Item& MClupa = add("MClupa");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (animaceMATKA) krokMatky();
                                       if (animaceLUPA) krokLupy();
                                   }};
};

Item& Mikrometr::dilek(const char* name, double delka) {
    Item& item = MCstupnice.add(name);
    item.art.line(1.2, barvaStupnice).moveTo(0, 0).lineTo(0, delka);
    return item;
}

Text& Mikrometr::scitanec(const char* name, std::initializer_list<const char*> pred,
                          stage::Colour barva) {
    soucet.style.colour = palette::softInk;
    for (const char* znak : pred) soucet.write(znak);
    soucet.style.colour = barva;
    return soucet.field(name);
}

Mikrometr::Mikrometr() : Module(scena) {
    kit::room(*this);
    postavPristroj();
    postavStupnice();
    postavKarty();
    postavMatky();
    postavOvladani();
    kit::addLogoButton(*this, {.higher = 160});

    MCmatice.visible = false;
    posunMikro();
    akceKresleni.start();
}

void Mikrometr::postavPristroj() {
    for (Item* dil : {&MCtelo2, &ram, &MCstupnice, &MCtelo, &MCmatice}) dil->y = osa;
    art::vreteno(MCtelo2.art);
    art::objimka(ram.art);
    art::ram(ram.art);
    art::bubinek(MCjezdec.art);
    art::drzak(MCdrzak1.art, 91, art::polomerDrzaku1);
    art::drzak(MCdrzak2.art, 34, art::polomerDrzaku2);
    MCdrzak1.x = 72;
    MCdrzak2.x = 163;
    for (Item* dil : {&MCjezdec, &MCdrzak1, &MCdrzak2}) dil->add("MCpaprsek");
    art::matice(ceka.art, 46);
    ceka.moveTo(138, osa + 45);
    ceka.alpha = 0.5;
    ceka.finger = stage::Finger::through;
    MCtelo.x = startX;
    MCmikrometr.moveTo(zacatek.misto);
}

void Mikrometr::postavStupnice() {
    MCstupnice.x = startX - nulaStupnice;
    for (int mm = 0; mm <= plnyRozsah; ++mm) {
        const double x = nulaStupnice + pxMilimetr * mm;
        MCstupnice.art.line(0.6, palette::ink).moveTo(x, 0).lineTo(x, mm % 5 ? -5 : -7.5);
        if (mm < plnyRozsah) MCstupnice.art.moveTo(x + 2.5, 0).lineTo(x + 2.5, 5);
        if (mm % 5) continue;
        // Left of its line: it is read just when the thimble's edge stands there.
        const TextFormat cislo{.size = 11, .align = TextFormat::right};
        MCstupnice.add<Text>("MCcislo_" + std::to_string(mm), std::to_string(mm), cislo)
            .moveTo(x - 1, -21);
    }
    for (int k = 0; k < 50; k += 5) {
        const TextFormat cislo{.size = 13, .align = TextFormat::centre};
        Item& misto = MCjezdec.add("MCcislo_" + std::to_string(k));
        misto.x = 38;
        misto.add<Text>("cislo", std::to_string(k), cislo).y = -7.7;
    }
}

void Mikrometr::postavKarty() {
    stage::Drawing& podklad = karty.art;
    podklad.fill(palette::paper);
    podklad.rect(-kit::beyond, 228, scena.width + 2 * kit::beyond, kit::beyond).endFill();
    kit::card(podklad, {8, 236, 322, 156});    // the nuts
    kit::card(podklad, {338, 236, 294, 156});  // the reading and the controls
}

void Mikrometr::postavMatky() {
    constexpr double zmenseni = 0.55;  // of the nuts to choose from
    double x = 22;
    for (int i = 0; i < int(MATKY.size()); ++i) {
        const double sirka = pxMilimetr * MATKY[i] * zmenseni;
        if (i < 2) {  // the smallest ones have a pad for the finger
            Item& pad = add("tlacitko" + std::to_string(i));
            pad.art.fill(0, 0).rect(-13, -18, 26, 36).endFill();
            pad.moveTo(x + 13, 285);
            pad.handCursor = true;
            pad.onTap = [this, i](auto&) { matkaKlik(i); };
        }
        Item& matka = *(MCmatka[i] = &add("MCmatka" + std::to_string(i)));
        art::matice(matka.art, sirka);
        matka.moveTo(x + std::max(sirka, 26.0) / 2, 285);
        matka.handCursor = true;
        matka.onTap = [this, i](auto&) { matkaKlik(i); };
        x += std::max(sirka, 26.0) + 7;
    }

    // The hand's way back: a nut leaves the jaws
    stage::Drawing& ne = MCMatkaNE.art;
    ne.line(1, palette::rule).fill(palette::accentSoft).roundRect(0, 0, 78, 34, 8).endFill();
    stage::Drawing maticka;
    art::matice(maticka, 17);
    ne.add(maticka, stage::at(22, 17));
    ne.line(2, palette::accent)
        .moveTo(42, 17)
        .lineTo(64, 17)
        .moveTo(58, 11)
        .lineTo(64, 17)
        .lineTo(58, 23)
        .noLine();
    MCMatkaNE.moveTo(130, 346);
    MCMatkaNE.handCursor = true;
    MCMatkaNE.onTap = [this](auto&) { matkaNEKlik(); };
    ukazVzatou(-1);
}

void Mikrometr::postavOvladani() {
    MCciselnik.moveTo(354, 338);
    MCciselnik.setFormat({.size = 18});
    MCciselnik.setRange(0, plnyRozsah, 0.01, 0);
    MCciselnik.onChange = [this](double) { stepperChanged(); };
    MCscroll.moveTo(365, 301);
    MCscroll.setRange(0, plnyRozsah * stupneMilimetr, 0);
    MCscroll.setThumb(29);
    MCscroll.onChange = [this](double) { sliderChanged(); };

    stage::Drawing& lupa = MClupa.art;
    lupa.fill(palette::accentSoft).roundRect(0, 0, 78, 36, 8).endFill();
    lupa.line(4, palette::accent)
        .moveTo(43, 22)
        .lineTo(51, 29)
        .line(2, palette::accent)
        .fill(palette::card)
        .circle(37, 16, 9)
        .endFill()
        .noLine();
    MClupa.moveTo(538, 338);
    MClupa.handCursor = true;
    MClupa.onTap = [this](auto&) {
        ceka.visible = false;
        ZVETSIT = !ZVETSIT;
        animaceLUPA = true;
    };
}

// --- The instrument

void Mikrometr::posunMikro() {
    tocitDrzak(UHEL);
    MCtelo.x = startX + pxMilimetr * DELKA;
    MCtelo2.x = pxMilimetr * DELKA;
}

// A line at angle t of a cylinder's visible half lies at R cos t from its axis.
void Mikrometr::vryt(Item& drzak, double od, double po, double polomer, double uhel) {
    stage::Drawing& pen = drzak.find("MCpaprsek")->pen;
    pen.clear();
    for (int k = 0; k <= 180; k += 20) {
        const double t = stage::radians(std::fmod(k + 18000 - uhel, 180));
        pen.line({.width = 6 * std::sin(t),
                  .colour = 0x444444,
                  .alpha = 0.75,
                  .cap = stage::Cap::flat})
            .moveTo(od, polomer * std::cos(t))
            .lineTo(po, polomer * std::cos(t));
    }
}

void Mikrometr::tocitDrzak(double uhel) {
    vryt(MCdrzak1, 3, 88, art::polomerDrzaku1, uhel);
    vryt(MCdrzak2, 3, 31, art::polomerDrzaku2, uhel);

    for (int k = 0; k < 50; k += 5) {
        const double t = std::fmod(18000 - uhel + 7.2 * k + 90, 360);
        Item& cislo = *MCjezdec.find("MCcislo_" + std::to_string(k));
        cislo.visible = t >= 0 && t <= 180;
        cislo.y = art::polomerBubinku * std::cos(stage::radians(t));
        cislo.scaleY = std::sin(stage::radians(t));
        cislo.alpha = stage::share(cislo.scaleY, 0.4, 0.6);  // at the rim it is not to be read
    }

    stage::Drawing& pen = MCjezdec.find("MCpaprsek")->pen;
    pen.clear();
    for (int i = 0; i < 26; ++i) {
        const double t = std::fmod(7.2 * i + 18000 - uhel - 3.5, 180),
                     c = std::cos(stage::radians(t));
        const bool uCary = t > 86.4 && t <= 93.6, dlouha = (i + 2) % 5 == 0;
        pen.line(1, uCary ? barvaBubinku : 0x999999).moveTo(1, art::polomerHrany * c);
        dlouha ? pen.lineTo(26, art::polomerBubinku * c) : pen.lineTo(13, 35.5 * c);
    }
    vysledky();
}

void Mikrometr::vysledky() {
    const double v = MCciselnik.value();
    const int cele = int(std::floor(v)), nejblizsi = int(std::floor(v + 0.5));
    const bool pul = cele < nejblizsi;  // the half millimetre is passed
    const int setiny = int(stage::rounded((v - cele) * 100)) - (pul ? 50 : 0);

    MCdilekVelky.visible = cele % 5 == 0;
    MCdilekMaly.visible = cele % 5 != 0;
    MCdilekVelky.x = MCdilekMaly.x = nulaStupnice + pxMilimetr * cele;
    MCdilekMalyDolu.visible = pul;
    MCdilekMalyDolu.x = nulaStupnice + pxMilimetr * nejblizsi - 2.5;

    const auto obarvit = [](Item& cislo, bool cte, stage::Colour barva) {
        cislo.colour = stage::ColourChange::tint(cte ? barva : 0);
    };
    for (int k = 0; k <= 25; k += 5)
        obarvit(*MCstupnice.find("MCcislo_" + std::to_string(k)), k == cele, barvaStupnice);
    for (int k = 0; k < 50; k += 5)
        obarvit(*MCjezdec.find("MCcislo_" + std::to_string(k)), k == setiny, barvaBubinku);

    vysledek1.setText(std::to_string(cele));
    vysledek2.setText(pul ? "0.5" : "0.0");
    vysledek3.setText((setiny < 10 ? "0" : "") + std::to_string(setiny));
    vysledek.setText(kit::dveDesetiny(v) + " mm");
    soucet.lineUp();
}

// --- Controls

void Mikrometr::sliderChanged() {
    ceka.visible = false;
    if (MCscroll.value() < MINIMUM) MCscroll.setValue(MINIMUM);  // the jaws close on the nut
    UHEL = MCscroll.value();
    DELKA = UHEL / stupneMilimetr;
    MCciselnik.setValue(DELKA);
    posunMikro();
}

void Mikrometr::stepperChanged() {
    ceka.visible = false;
    DELKA = MCciselnik.value();
    UHEL = DELKA * stupneMilimetr;
    MCscroll.setValue(UHEL);
    posunMikro();
}

void Mikrometr::matkaKlik(int matka) {
    MATKA = matka;
    poziceMATKA = otevira;
    animaceMATKA = true;
    ukazVzatou(matka);
}

// A nut that is measured leaves its place pale; without one there is none to take back (-1).
void Mikrometr::ukazVzatou(int matka) {
    constexpr double bleda = 0.3;
    for (int i = 0; i < int(MATKY.size()); ++i) MCmatka[i]->alpha = i == matka ? bleda : 1;
    MCMatkaNE.alpha = matka < 0 ? bleda : 1;
}

void Mikrometr::matkaNEKlik() {
    ukazVzatou(-1);
    animaceMATKA = false;
    poziceMATKA = otevira;
    MATKA = -1;
    MCciselnik.setMinimum(0);
    MINIMUM = 0;
    MCmatice.visible = false;
}

// --- Animations

// The jaws open, take the nut, and close on it in ever smaller steps.
void Mikrometr::krokMatky() {
    const double N = MATKY[MATKA];
    double v = MCciselnik.value();
    switch (poziceMATKA) {
        case otevira:
            v = std::min(v + 1, plnyRozsah);
            if (v >= N + 1) {
                poziceMATKA = svira;
                MCmatice.art.clear();
                art::matice(MCmatice.art, pxMilimetr * N);
                MCmatice.x = 72 + pxMilimetr * N / 2;
                MCmatice.visible = true;
                MCciselnik.setMinimum(N);
                MINIMUM = N * stupneMilimetr;
            }
            break;
        case svira:
            if (v > N + 1)
                v -= 1;
            else if (v > N + 0.2)
                v -= 0.1;
            else if (v > N)
                v -= 0.01;
            else
                poziceMATKA = dokoncuje;
            break;
        case dokoncuje:
            v = N;
            animaceMATKA = false;
            poziceMATKA = otevira;
            MATKA = -1;
            break;
    }
    MCciselnik.setValue(v);
    stepperChanged();
}

// A tenth of the way with each frame, and the rest at once when it is short.
void Mikrometr::krokLupy() {
    constexpr double nejkratsiKrok = 2;  // px
    const Pohled& cil = ZVETSIT ? konec : zacatek;
    const Point zbyva = cil.misto - MCmikrometr.place();
    if (std::abs(zbyva.x) / 10 > nejkratsiKrok) {
        MCmikrometr.moveTo(MCmikrometr.place() + zbyva * 0.1);
        MCmikrometr.setScale(MCmikrometr.scaleX + (cil.meritko - MCmikrometr.scaleX) / 10);
    } else {
        MCmikrometr.moveTo(cil.misto);
        MCmikrometr.setScale(cil.meritko);
        animaceLUPA = false;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Mikrometr>("mech_mikrometr");

}  // namespace mech_mikrometr
