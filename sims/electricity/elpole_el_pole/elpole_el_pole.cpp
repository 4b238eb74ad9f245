// The electric field around a point charge, felt out with a ring: an arrow at the ring shows the
// intensity, and copies of it along the ring's way build up a picture of the field.
#include "sims/electricity/elpole_el_pole/model.h"

#include <optional>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/store.h"
#include "sims/electricity/elpole_el_pole/tour.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elpole_el_pole {
namespace {

using stage::Item;
using stage::Point;
using stage::Stepper;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{512, 320};
constexpr kit::Sizes velikosti{scena};
constexpr unsigned strX = 330, strY = 150;  // px: the charge
constexpr Point stred{strX, strY};
constexpr double sloupec = 170;                  // px: left of it stand the controls
constexpr stage::Rect plocha{178, 6, 328, 308};  // where the ring may go
constexpr stage::Rect zadani{5, 5, 160, 203};    // the card of the steppers
constexpr stage::Rect panel{5, 213, 160, 102};   // that of the charge's size and the buttons
constexpr stage::Rect udaje{390, 225, 117, 90};  // the readouts' card
constexpr double polomer = 13;                   // px: the smallest charge
constexpr stage::Colour kladna = 0xD64541, zaporna = 0x2F6FC4;

// An arrow has its own size at r0 and grows with 1 / r^2.
constexpr unsigned r0 = 100;                  // px
constexpr double delkaSipky = 12, hrotu = 7;  // px: all of it, its head

constexpr double posuvnikX = 19, posuvnikY = 246, posuvnikSirka = 133;  // px: the charge's size
// px: each quantity is a number in one row, and below it stand its two steppers.
constexpr double vyskaSkupiny = 66, podCislem = 23;
constexpr double sirkaMantisy = 81, sirkaExponentu = 66, vyskaKrokovace = 30;

// An arrow: the shaft starts at its place and is stretched, the head stands at the shaft's tip.
// Both together are as long as the intensity is large. Far away the head alone is left, and
// slimmer, so that it still points.
struct Sipka {
    Item *telo, *hrot;
    Point kde;  // px: where it shows the intensity, and starts if it can

    void poloz(Point odkud, double natoceni, double meritko) {
        kde = odkud;
        const double delka = std::max(delkaSipky * meritko - hrotu, 0.1);  // it keeps a direction
        telo->moveTo(odkud);
        telo->setScale(delka / (delkaSipky - hrotu));
        hrot->moveTo(odkud + stage::polar(delka, stage::radians(natoceni)));
        hrot->scaleX = 1;
        hrot->scaleY = std::clamp(meritko, 0.5, 1.0);
        telo->rotation = hrot->rotation = natoceni;
    }
    void otoc() const {  // half a turn about the shaft's start
        for (Item* i : {telo, hrot}) i->scaleX = -i->scaleX, i->scaleY = -i->scaleY;
        hrot->moveTo(telo->place() * 2 - hrot->place());
    }
    void ukaz(bool ano) const { telo->visible = hrot->visible = ano; }
};

// A number in two fields: mantissa and exponent. A power of 0 is not shown.
struct Cislo {
    Text *Z, *E;
    Item *krat, *jednotka;

    double zacniNa(double x) const {  // px: where its unit ends
        const bool mocnina = E->text() != "0";
        krat->visible = E->visible = mocnina;
        Z->x = x;
        x += Z->textSize().width;
        if (mocnina) {
            krat->x = x + 1.5;
            E->x = krat->x + krat->width() + 1;
            x = E->x + E->textSize().width;
        }
        jednotka->x = x + 3;
        return jednotka->x + jednotka->width();
    }
    void skonciNa(double x) const { zacniNa(Z->x + x - zacniNa(Z->x)); }
    void ukaz(double v) const {
        Z->setText(stage::text(stage::rounded(vedeckyZ(v), 3)));
        E->setText(std::to_string(vedeckyE(v)));
        zacniNa(Z->x);
    }
};

// Lines of force all around the charge, away from a positive one, and across them circles on which
// the potential grows by the same step. They go on to the edges of the screen.
void kresliSilocary(stage::Drawing& art, stage::Colour barva) {
    constexpr int pocet = 24;
    constexpr double krok = 240, mistoHrotu = 138;  // px
    art.line(1, 0xFFFFFF, 0.8);
    for (int i = 1; i <= 8; ++i) art.circle(0, 0, krok / i);
    art.noLine();
    stage::Drawing sipka;
    sipka.fill(barva, 0.6).polygon({{5, 0}, {-3, 3}, {-3, -3}}).endFill();
    const double smysl = barva == kladna ? 1 : -1;
    for (int i = 0; i < pocet; ++i) {
        const double uhel = 2 * stage::pi * (i + 0.5) / pocet;
        const double c = std::cos(uhel), s = std::sin(uhel);
        art.line(0.75, barva, 0.45).moveTo(0, 0).lineTo(kit::beyond * c, kit::beyond * s).noLine();
        art.add(sipka, {smysl * c, smysl * s, -s, c, mistoHrotu * c, mistoHrotu * s});
    }
}

class ElPole : public stage::Module {
public:
    ElPole();

private:
    void kresliPole();
    void kresliOvladani();
    Sipka sipka(Item& kam, const char* telo, const char* hrot, stage::Colour);
    Cislo cislo(const std::string& jmeno, Point kde, double velikost, const char* jednotka);
    Cislo udaj(const std::string& jmeno, int radek, const char* velicina, const char* jednotka);
    static double mistoKrokovace(int skupina);  // px: its y
    Stepper& krokovac(const char* jmeno, int skupina, bool exponent);
    void tahni(Item&, const stage::Rect& meze, std::function<void()> posun);

    void pohybKolecka(bool otisk);
    void uhniKolecku();
    void otiskni(double meritko);
    void srovnej(const Sipka&) const;
    void Naboje();
    void posunKnobu();
    void ukazZadani();
    void ukazMinus();
    void stepperChangedVzdalenost();
    void tlacitkoKlikZpet();
    bool odeberPosledni();  // false: there was none
    double polomerNaboje() const { return NabojPlus.width() / 2; }
    static double hodnota(const Stepper& Z, const Stepper& E) {
        return Z.value() * std::pow(10.0, E.value());
    }

    std::vector<Sipka> poleObjektu;  // the stamped arrows
    Point pred;                      // where the last one was stamped

    Item &pozadim = add("pozadim"), &pozadic = add("pozadic"), &osy = add("osy");
    Item &osax = add("osax"), &osay = add("osay");
    Item &NabojPlus = add("NabojPlus"), &NabojMinus = add("NabojMinus");
    Item& MCvektory = add("MCvektory");
    Sipka Qvektor = sipka(*this, "Qvektor", "Qvektor2", palette::ink);
    Item& karty = add("karty");  // beside the field
    Item& kartaUdaju = add("kartaUdaju");
    Item& cislaZadani = add("cislaZadani");
    Item& kolecko = add("kolecko");
    Item &MCposuvnik = add("MCposuvnik"), &knob = add("knob");
    Stepper &nabojZ = krokovac("nabojZ", 0, false), &nabojE = krokovac("nabojE", 0, true);
    Stepper &permitivitaZ = krokovac("permitivitaZ", 1, false),
            &permitivitaE = krokovac("permitivitaE", 1, true);
    Stepper &vzdalenostZ = krokovac("vzdalenostZ", 2, false),
            &vzdalenostE = krokovac("vzdalenostE", 2, true);
    std::vector<Item*> castiUdaju{&kartaUdaju};  // the readouts with their card
    Cislo vzdx = udaj("vzdx", 0, "x =", "[m]"), vzdy = udaj("vzdy", 1, "y =", "[m]");
    Cislo radius = udaj("radius", 2, "r =", "[m]"),
          potencial = udaj("potencial", 3, "phi =", "[V]");
    Item& minusPotencialu = add("minusPotencialu");  // before its number, which is its size alone
    Cislo intenzita = udaj("intenzita", 4, "E =", "[V/m]");
    Cislo xplus = cislo("xplus", {strX + r0 + 4, strY + 2}, velikosti.label, "[m]"),
          xminus = cislo("xminus", {strX - r0, strY + 2}, velikosti.label, "[m]");
    Cislo yplus = cislo("yplus", {strX + 6, strY - r0 - 13}, velikosti.label, "[m]"),
          yminus = cislo("yminus", {strX + 6, strY + r0 + 1}, velikosti.label, "[m]");
    stage::Button *Bhelp, *Bzpet;
    std::optional<Pruvodce> pruvodce;
};

ElPole::ElPole() : Module(scena) {
    kit::paper(*this);
    kresliPole();
    kresliOvladani();
    const auto dejMinus = [] { return stage::random() > 0.5 ? 1 : -1; };
    const auto odstup = [&] {
        const int strana = dejMinus();
        return strana * (50 * stage::random() + 25);
    };
    kolecko.x = strX + odstup(), kolecko.y = strY + odstup();
    tahni(kolecko, plocha, [this] { pohybKolecka(true); });
    tahni(knob, {MCposuvnik.x, MCposuvnik.y, MCposuvnik.width(), 0}, [this] { posunKnobu(); });

    const struct {
        Stepper& s;
        double od, po, krok, ted;
    } meze[] = {{nabojZ, 1, 100, 0.1, 1},       {nabojE, 0, 99, 1, 0},
                {permitivitaZ, 1, 100, 0.1, 1}, {permitivitaE, 0, 5, 1, 0},
                {vzdalenostZ, 1, 100, 0.1, 5},  {vzdalenostE, 0, 99, 1, 0}};
    for (const auto& m : meze) {
        m.s.setRange(m.od, m.po, m.krok, m.ted);
        m.s.onChange = [this](double) {
            ukazZadani();
            pohybKolecka(false);
        };
    }
    for (Stepper* s : {&vzdalenostZ, &vzdalenostE})
        s->onChange = [this](double) { stepperChangedVzdalenost(); };
    for (Item* nad : {&MCvektory, Qvektor.telo, Qvektor.hrot}) nad->finger = stage::Finger::through;
    for (Item* naboj : {&NabojPlus, &NabojMinus}) {
        naboj->handCursor = true;
        naboj->onTap = [this](auto&) { Naboje(); };
    }
    Bzpet->onTap = [this](auto&) { tlacitkoKlikZpet(); };
    Bhelp->onTap = [this](const stage::Touch& t) { pruvodce->tlacitkoKlikHelp(t.scene); };
    for (const Cislo& c : {xplus, xminus, yplus, yminus}) {
        for (Item* cast : std::initializer_list<Item*>{c.Z, c.krat, c.jednotka})
            kit::softGround(*cast, 0xFAF7F9);
    }
    minusPotencialu.art.add(
        stage::outlines("−", {.size = 11, .colour = palette::ink, .bold = true}));
    minusPotencialu.moveTo(potencial.Z->place());
    castiUdaju.push_back(&minusPotencialu);
    ukazMinus();
    stepperChangedVzdalenost();
    pohybKolecka(true);
}

// --- The picture

void ElPole::kresliPole() {
    const struct {
        Item &pozadi, &naboj;
        stage::Colour barva;
    } znamenka[] = {{pozadim, NabojPlus, kladna}, {pozadic, NabojMinus, zaporna}};
    for (const auto& z : znamenka) {
        const auto svetla = [&z](double bila) { return stage::mix(z.barva, 0xFFFFFF, bila); };
        z.pozadi.moveTo(stred);
        z.pozadi.art
            .fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, svetla(0.3)},
                                            {0.12, svetla(0.5)},
                                            {0.3, svetla(0.75)},
                                            {0.6, svetla(0.88)},
                                            {1, svetla(0.95)}},
                                  .box = {-330, -330, 660, 660}})
            .rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond)
            .endFill();
        kresliSilocary(z.pozadi.art, z.barva);

        const kit::Tone t = kit::tone(z.barva);
        z.naboj.moveTo(stred);
        z.naboj.art
            .fill(stage::Gradient{
                .kind = stage::Gradient::radial,
                .stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
                .box = {-polomer * 1.1, -polomer * 1.1, polomer * 2.2, polomer * 2.2},
                .turn = 225,
                .focus = 0.5})
            .circle(0, 0, polomer)
            .endFill();
        z.naboj.art.fill(0xFFFFFF).rect(-6, -1.25, 12, 2.5).endFill();
    }
    NabojPlus.art.fill(0xFFFFFF).rect(-1.25, -6, 2.5, 12).endFill();
    NabojMinus.visible = pozadic.visible = false;

    // The axes, marked where the length scale's number stands.
    osy.art.line(1, palette::softInk, 0.6)
        .moveTo(strX - r0 - 12.0, strY)
        .lineTo(strX + r0 + 12.0, strY)
        .moveTo(strX, strY - r0 - 12.0)
        .lineTo(strX, strY + r0 + 12.0);
    for (const double d : {-100.0, 100.0})
        osy.art.moveTo(strX + d, strY - 3)
            .lineTo(strX + d, strY + 3)
            .moveTo(strX - 3, strY + d)
            .lineTo(strX + 3, strY + d);
    osy.art.noLine();
    osax.art.line(0.75, palette::accent, 0.5).moveTo(sloupec, 0).lineTo(kit::beyond, 0).noLine();
    osay.art.line(0.75, palette::accent, 0.5)
        .moveTo(0, -kit::beyond)
        .lineTo(0, kit::beyond)
        .noLine();

    // The arrow begins in the ring and is seen through it.
    kolecko.art.fill(0, 0).circle(0, 0, 22).endFill();  // what a finger finds
    kolecko.art.line(2.5, palette::accent).circle(0, 0, 13).noLine();
    kolecko.art.fill(palette::accent).circle(0, 0, 2.5).endFill();
}

void ElPole::kresliOvladani() {
    karty.art.fill(palette::paper)
        .rect(-kit::beyond, -kit::beyond, kit::beyond + sloupec, 2 * kit::beyond)
        .endFill();
    karty.art.line(1, palette::rule)
        .moveTo(sloupec, -kit::beyond)
        .lineTo(sloupec, kit::beyond)
        .noLine();
    for (const stage::Rect& r : {zadani, panel}) kit::card(karty.art, r, velikosti.corner);
    kit::card(kartaUdaju.art, udaje, velikosti.corner);

    const double mericka = mistoKrokovace(2) - podCislem + 10;
    karty.art
        .line(1.25, palette::ink)  // from the charge to the axes' marks
        .moveTo(zadani.x + 7, mericka)
        .lineTo(zadani.x + 27, mericka);
    for (const double x : {7.0, 27.0})
        karty.art.moveTo(zadani.x + x, mericka - 4).lineTo(zadani.x + x, mericka + 4);
    karty.art.noLine();

    // The charge's size: a wedge that widens with it, from a small one to a large one.
    for (const double r : {3.0, 8.0}) {
        const double x = r < 5 ? posuvnikX + r : posuvnikX + posuvnikSirka - r;
        karty.art.line(1, palette::softInk).fill(palette::paper);
        karty.art.circle(x, posuvnikY - 20, r).endFill().noLine();
    }
    MCposuvnik.moveTo(posuvnikX, posuvnikY);
    MCposuvnik.art.fill(palette::rule)
        .polygon({{0, -1}, {posuvnikSirka, -7}, {posuvnikSirka, 7}, {0, 1}})
        .endFill();
    knob.moveTo(posuvnikX, posuvnikY);
    knob.art.fill(0, 0).rect(-16, -16, 32, 32).endFill();  // what a finger finds
    kit::plate(knob.art, {-8.8, -13, 17.6, 26}, 6, palette::accent);

    constexpr double tlacitko = 40, tlacitkaY = 269;  // px
    Bhelp = &kit::addTourButton(*this, "Bhelp", 13, tlacitkaY, tlacitko);
    Bzpet = &kit::addRoundButton(*this, "Bzpet", palette::softInk, kit::binSign, 64, tlacitkaY,
                                 tlacitko);
    kit::addLogoButton(*this, 121, tlacitkaY + 3, 34);

    pruvodce.emplace(*this,
                     Pruvodce::Ovladani{.kolecko = kolecko,
                                        .knob = knob,
                                        .naboj = stred,
                                        .zpet = Bzpet->place() + Point{tlacitko / 2, tlacitko / 2},
                                        .pohybKolecka = [this](bool otisk) { pohybKolecka(otisk); },
                                        .Naboje = [this] { Naboje(); },
                                        .posunKnobu = [this] { posunKnobu(); },
                                        .odeberPosledni = [this] { return odeberPosledni(); }});
}

Sipka ElPole::sipka(Item& kam, const char* telo, const char* hrot, stage::Colour barva) {
    const Sipka s{&kam.add(telo), &kam.add(hrot)};
    s.telo->art.line({.width = 2.5, .colour = barva, .cap = stage::Cap::flat, .scales = false})
        .moveTo(0, 0)
        .lineTo(delkaSipky - hrotu, 0)
        .noLine();
    s.hrot->art.fill(barva).polygon({{-1, -4.5}, {hrotu, 0}, {-1, 4.5}}).endFill();
    return s;
}

Cislo ElPole::cislo(const std::string& jmeno, Point kde, double velikost, const char* jednotka) {
    stage::TextFormat format{.size = velikost, .colour = palette::ink, .bold = true};
    Text& Z = add<Text>(jmeno + "Z", "", format);
    Item &krat = add(""), &zaCislem = add("");
    format.size = velikost * 0.75;
    Text& E = add<Text>(jmeno + "E", "", format);  // above the ground of what stands beside it
    krat.art.add(stage::formula("* 10", velikost, palette::ink));
    zaCislem.art.add(stage::formula(jednotka, velikost, palette::softInk));
    for (Item* cast : std::initializer_list<Item*>{&Z, &krat, &zaCislem}) cast->moveTo(kde);
    E.y = kde.y - velikost * 0.12;
    return {&Z, &E, &krat, &zaCislem};
}

Cislo ElPole::udaj(const std::string& jmeno, int radek, const char* velicina,
                   const char* jednotka) {
    constexpr double pismo = 11, radky = 16.5, rovnitko = 25;  // px
    const double y = udaje.y + 4 + radek * radky;
    const double x = udaje.x + rovnitko - stage::formulaWidth(velicina, pismo);
    Item& pred = add("");
    pred.art.add(stage::formula(velicina, pismo, palette::ink), stage::at(x, y));
    const Cislo c = cislo(jmeno, {udaje.x + rovnitko + 3, y}, pismo, jednotka);
    castiUdaju.insert(castiUdaju.end(), {&pred, c.Z, c.E, c.krat, c.jednotka});
    return c;
}

double ElPole::mistoKrokovace(int skupina) {
    return zadani.y + 6 + skupina * vyskaSkupiny + podCislem;
}

Stepper& ElPole::krokovac(const char* jmeno, int skupina, bool exponent) {
    Stepper& s = add<Stepper>(jmeno, exponent ? sirkaExponentu : sirkaMantisy, vyskaKrokovace);
    s.moveTo(exponent ? zadani.right() - 5 - sirkaExponentu : zadani.x + 5,
             mistoKrokovace(skupina));
    s.setFormat({.size = velikosti.label, .colour = palette::softInk});
    return s;
}

// What is set, written as one number: Q = 1 * 10^0 C.
void ElPole::ukazZadani() {
    const struct {
        const char *velicina, *jednotka;
        const Stepper &Z, &E;
    } radky[] = {{"Q =", "[C]", nabojZ, nabojE},
                 {"epsilon_[r] =", "", permitivitaZ, permitivitaE},
                 {"=", "[m]", vzdalenostZ, vzdalenostE}};
    constexpr double rovnitko = zadani.x + 42;  // px: where it ends
    cislaZadani.art.clear();
    for (int i = 0; i < 3; ++i) {
        const auto& [velicina, jednotka, Z, E] = radky[i];
        const double znamenko = &Z == &nabojZ && NabojMinus.visible ? -1 : 1;
        const std::string cislo =
            stage::text(znamenko * Z.value()) + " * 10^{" + stage::text(E.value()) + "} ";
        const double pismo = velikosti.readout, y = mistoKrokovace(i) - podCislem + 1;
        cislaZadani.art.add(stage::formula(velicina, pismo, palette::ink),
                            stage::at(rovnitko - stage::formulaWidth(velicina, pismo), y));
        cislaZadani.art.add(stage::formula(cislo + jednotka, pismo, palette::ink),
                            stage::at(rovnitko + 5, y));
    }
}

// The potential has the charge's sign.
void ElPole::ukazMinus() {
    minusPotencialu.visible = NabojMinus.visible;
    potencial.zacniNa(minusPotencialu.x + (NabojMinus.visible ? minusPotencialu.width() + 1 : 0));
}

// --- The probe, the charge, the arrows

void ElPole::tahni(Item& co, const stage::Rect& meze, std::function<void()> posun) {
    co.handCursor = true;
    co.onPress = [&co, meze](auto&) { co.startDrag(meze); };
    co.onMove = [&co, posun](auto&) {
        if (co.isDragged()) posun();
    };
    co.onRelease = [&co](auto&) { co.stopDrag(); };
}

void ElPole::pohybKolecka(bool otisk) {
    const double dx = stage::rounded(kolecko.x) - strX, dy = strY - stage::rounded(kolecko.y);
    const double r = std::hypot(dx, dy), theta = stage::degrees(std::atan2(dy, dx));
    osax.y = kolecko.y;
    osay.x = kolecko.x;
    uhniKolecku();

    const double s = hodnota(vzdalenostZ, vzdalenostE), R = r * s / 100;
    vzdx.ukaz(dx * s / 100);
    vzdy.ukaz(dy * s / 100);
    radius.ukaz(R);
    const bool venku = r > polomerNaboje();
    const double meritko = venku ? (r0 / r) * (r0 / r) : 1;
    Qvektor.poloz(kolecko.place(), (NabojPlus.visible ? 360 : 180) - theta, meritko);
    srovnej(Qvektor);
    Qvektor.ukaz(venku);
    if (venku) {
        const Pole p = pole(hodnota(nabojZ, nabojE), hodnota(permitivitaZ, permitivitaE), R);
        potencial.ukaz(p.potencial);
        intenzita.ukaz(p.intenzita);
    } else {
        intenzita.ukaz(0);
    }
    const Point od = kolecko.place() - pred;
    if (otisk && std::hypot(dx, dy) > polomerNaboje() && std::abs(od.x) > 5 && std::abs(od.y) > 5)
        otiskni(meritko);
}

// The readouts change to the upper corner while the probe is in theirs.
void ElPole::uhniKolecku() {
    constexpr double krouzek = 15, nahore = 5;  // px
    const bool kryje = kolecko.x > udaje.x - krouzek && kolecko.y > udaje.y - krouzek;
    const double posun = (kryje ? nahore - udaje.y : 0) - kartaUdaju.y;
    for (Item* cast : castiUdaju) cast->y += posun;
}

void ElPole::otiskni(double meritko) {
    Sipka nova = sipka(MCvektory, "", "", palette::field);
    nova.poloz(kolecko.place(), Qvektor.telo->rotation, meritko);
    srovnej(nova);
    poleObjektu.push_back(nova);
    pred = kolecko.place();
}

// An arrow that would run into a negative charge ends at its rim, and starts so much farther back.
void ElPole::srovnej(const Sipka& s) const {
    const Point tam = s.hrot->place() - s.telo->place();
    const double delka = std::hypot(tam.x, tam.y);
    const double volno = stage::distance(s.kde, stred) - polomerNaboje() - hrotu;
    const double zpet = NabojMinus.visible ? std::max(delka - volno, 0.0) : 0;
    s.telo->moveTo(s.kde - tam * (zpet / delka));
    s.hrot->moveTo(s.telo->place() + tam);
}

// The live arrow turns with the others, so that it points the right way when it shows again.
void ElPole::Naboje() {
    for (Item* i : {&NabojPlus, &NabojMinus, &pozadim, &pozadic}) i->visible = !i->visible;
    ukazZadani();
    ukazMinus();
    Qvektor.ukaz(false);
    const auto otoc = [this](const Sipka& s) {
        s.otoc();
        srovnej(s);
    };
    otoc(Qvektor);
    for (const Sipka& s : poleObjektu) otoc(s);
}

void ElPole::posunKnobu() {
    const double c = 1 + 5 * (knob.x - MCposuvnik.x) / MCposuvnik.width();
    NabojPlus.setScale(c);
    NabojMinus.setScale(c);
    const auto ukaz = [this](const Sipka& s) {
        srovnej(s);
        s.ukaz(stage::distance(s.kde, stred) >= polomerNaboje());
    };
    ukaz(Qvektor);
    for (const Sipka& s : poleObjektu) ukaz(s);
}

void ElPole::stepperChangedVzdalenost() {
    ukazZadani();
    const double z = vzdalenostZ.value();
    for (const Cislo& c : {xplus, yplus}) c.Z->setText(stage::text(z));
    for (const Cislo& c : {xminus, yminus}) c.Z->setText(stage::text(-z));
    for (const Cislo& c : {xplus, yplus, xminus, yminus}) {
        c.E->setText(stage::text(vzdalenostE.value()));
        c.zacniNa(c.Z->x);
    }
    xminus.skonciNa(strX - r0 - 4.0);
    yminus.skonciNa(strX - 6.0);  // a long one would reach the readouts' card
    pohybKolecka(false);
}

void ElPole::tlacitkoKlikZpet() {
    while (odeberPosledni()) {
    }
}

bool ElPole::odeberPosledni() {
    if (poleObjektu.empty()) return false;
    for (Item* i : {poleObjektu.back().telo, poleObjektu.back().hrot}) i->leave();
    poleObjektu.pop_back();
    return true;
}

}  // namespace

const stage::Registration here = stage::simulation<ElPole>("elpole_el_pole");

}  // namespace elpole_el_pole
