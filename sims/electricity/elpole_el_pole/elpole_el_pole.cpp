// The electric field around a point charge, felt out with a ring: an arrow at the ring shows the
// intensity, and copies of it along the ring's way build up a picture of the field.
#include "sims/electricity/elpole_el_pole/model.h"

#include <algorithm>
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

constexpr stage::SceneSize scena{880, 500};
constexpr kit::Sizes velikosti{scena};
constexpr unsigned strX = 330, strY = 150;  // px: the charge
constexpr Point stred{strX, strY};
constexpr stage::Rect plocha{4, 4, 2 * (strX - 4), 2 * (strY - 4)};  // the field around it
constexpr stage::Rect udaje{662, 102, 214, 194};                     // the readouts' card
constexpr stage::Rect panel{4, 310, 172, 186};     // that of the charge's size and the buttons
constexpr stage::Rect zadani{182, 310, 694, 186};  // that of the steppers
constexpr double polomer = 13;                     // px: the smallest charge
constexpr double sirkaExponentu = 30;              // px: of two digits; units stand behind it
constexpr double pismoOs = 15.5;                   // px: the letters at the axes
constexpr stage::Colour kladna = 0xD64541, zaporna = 0x2F6FC4;

// An arrow has its own size at r0 and grows with 1 / r^2. With these lengths one that points inward
// ends at the charge from wherever a finger holds the ring.
constexpr unsigned r0 = 100;                 // px
constexpr double delkaSipky = 9, hrotu = 7;  // px: its shaft, its head

constexpr double posuvnikX = 12.65, posuvnikY = 380, posuvnikSirka = 150;  // px: the charge's size
constexpr double vyskaRadku = 58, mezeraRadku = 14;  // px: the rows of the steppers
constexpr double mantisaX = zadani.x + 92, mantisaSirka = 262;
constexpr double exponentX = mantisaX + mantisaSirka + 48, exponentSirka = 208;
constexpr double jednotkaX = exponentX + exponentSirka + 12;

// An arrow: the shaft starts at its place and is stretched, the head stands at the shaft's tip.
struct Sipka {
    Item *telo, *hrot;

    void poloz(Point odkud, double natoceni, double meritko) const {
        const double a = stage::radians(natoceni), delka = delkaSipky * meritko;
        telo->moveTo(odkud);
        telo->setScale(meritko);
        hrot->moveTo(odkud + Point{std::cos(a), std::sin(a)} * delka);
        hrot->setScale(1);
        telo->rotation = hrot->rotation = natoceni;
    }
    void otoc() const {  // half a turn about the shaft's start
        for (Item* i : {telo, hrot}) i->scaleX = -i->scaleX, i->scaleY = -i->scaleY;
        hrot->moveTo(telo->place() * 2 - hrot->place());
    }
    void ukaz(bool ano) const { telo->visible = hrot->visible = ano; }
};

// A number in two fields: mantissa and exponent.
struct Cislo {
    Text *Z, *E;
    Item *krat, *jednotka;

    void zacniNa(double x) const {  // its first letter stands there, however long the mantissa is
        const double posun = x - (Z->x - Z->width());
        for (Item* cast : std::initializer_list<Item*>{Z, E, krat, jednotka}) cast->x += posun;
    }
    void ukaz(double v) const {
        Z->setText(stage::text(stage::rounded(vedeckyZ(v), 3)));
        E->setText(std::to_string(vedeckyE(v)));
        jednotka->x = E->x + std::max(E->width() + 3, sirkaExponentu);
    }
};

// Lines of force all around the charge, away from a positive one, and across them circles on which
// the potential grows by the same step.
void kresliSilocary(stage::Drawing& art, stage::Colour barva) {
    constexpr int pocet = 24;
    constexpr double krok = 240, hrot = 9, mistoHrotu = 172;  // px
    const Point naboj = stred - Point{plocha.x, plocha.y};
    art.line(1.5, 0xFFFFFF, 0.75);
    for (int i = 1; i <= 8; ++i) {
        const double r = krok / i, konec = stage::degrees(std::asin(std::min(1.0, naboj.y / r)));
        art.arc(naboj.x, naboj.y, r, -konec, konec);  // as far as the field's edge
        art.arc(naboj.x, naboj.y, r, 180 - konec, 180 + konec);
    }
    art.noLine();
    stage::Drawing sipka;
    sipka.fill(barva, 0.55).polygon({{hrot, 0}, {-2, 4}, {-2, -4}}).endFill();
    const double smysl = barva == kladna ? 1 : -1;
    for (int i = 0; i < pocet; ++i) {
        const double uhel = 2 * stage::pi * (i + 0.5) / pocet, c = std::cos(uhel),
                     s = std::sin(uhel);
        // To the edge that it meets first.
        const Point az = Point{c, s} * std::min(naboj.x / std::abs(c), naboj.y / std::abs(s));
        art.line(1.25, barva, 0.4).moveTo(naboj.x, naboj.y).lineTo(naboj.x + az.x, naboj.y + az.y);
        art.noLine();
        const double kde = std::min(mistoHrotu, 0.86 * naboj.y / std::abs(s));
        art.add(sipka, {smysl * c, smysl * s, -s, c, naboj.x + kde * c, naboj.y + kde * s});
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
    Stepper& krokovac(const char* jmeno, int radek, bool exponent);
    void tahni(Item&, const stage::Rect& meze, std::function<void()> posun);

    void pohybKolecka(bool otisk);
    void otiskni();
    void Naboje();
    void posunKnobu();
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
    Item& MCvektory = add("MCvektory");
    Sipka Qvektor = sipka(*this, "Qvektor", "Qvektor2", palette::ink);
    Item &NabojPlus = add("NabojPlus"), &NabojMinus = add("NabojMinus");
    Item& okraj = add("okraj");  // covers what reaches out of the field area
    Item& kolecko = add("kolecko");
    Item &MCposuvnik = add("MCposuvnik"), &knob = add("knob");
    Stepper &nabojZ = krokovac("nabojZ", 0, false), &nabojE = krokovac("nabojE", 0, true);
    Stepper &permitivitaZ = krokovac("permitivitaZ", 1, false),
            &permitivitaE = krokovac("permitivitaE", 1, true);
    Stepper &vzdalenostZ = krokovac("vzdalenostZ", 2, false),
            &vzdalenostE = krokovac("vzdalenostE", 2, true);
    Cislo vzdx = udaj("vzdx", 0, "x =", "[m]"), vzdy = udaj("vzdy", 1, "y =", "[m]");
    Cislo radius = udaj("radius", 2, "r =", "[m]"),
          potencial = udaj("potencial", 3, "phi =", "[V]");
    Cislo intenzita = udaj("intenzita", 4, "E =", "[V/m]");
    Cislo xplus = cislo("xplus", {strX + r0 - 4, strY + 8}, pismoOs, "[m]"),
          xminus = cislo("xminus", {strX - r0 - 30, strY + 8}, pismoOs, "[m]");
    Cislo yplus = cislo("yplus", {strX + 26, strY - r0 - 9}, pismoOs, "[m]"),
          yminus = cislo("yminus", {strX + 26, strY + r0 - 9}, pismoOs, "[m]");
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
    tahni(kolecko, {pozadim.x, pozadim.y, pozadim.width(), pozadim.height()},
          [this] { pohybKolecka(true); });
    tahni(knob, {MCposuvnik.x, MCposuvnik.y, MCposuvnik.width(), 0}, [this] { posunKnobu(); });

    const struct {
        Stepper& s;
        double od, po, krok, ted;
    } meze[] = {{nabojZ, 1, 100, 0.1, 1},       {nabojE, 0, 99, 1, 0},
                {permitivitaZ, 1, 100, 0.1, 1}, {permitivitaE, 0, 5, 1, 0},
                {vzdalenostZ, 1, 100, 0.1, 5},  {vzdalenostE, 0, 99, 1, 0}};
    for (const auto& m : meze) {
        m.s.setRange(m.od, m.po, m.krok, m.ted);
        m.s.onChange = [this](double) { pohybKolecka(false); };
    }
    for (Stepper* s : {&vzdalenostZ, &vzdalenostE})
        s->onChange = [this](double) { stepperChangedVzdalenost(); };
    for (Item* naboj : {&NabojPlus, &NabojMinus}) {
        naboj->handCursor = true;
        naboj->onTap = [this](auto&) { Naboje(); };
    }
    Bzpet->onTap = [this](auto&) { tlacitkoKlikZpet(); };
    Bhelp->onTap = [this](const stage::Touch& t) { pruvodce->tlacitkoKlikHelp(t.scene); };
    for (const Cislo& c : {xplus, xminus, yplus, yminus}) {
        for (Item* cast : std::initializer_list<Item*>{c.Z, c.E, c.krat, c.jednotka})
            kit::softGround(*cast, 0xFAF7F9);
    }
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
        z.pozadi.moveTo(plocha.x, plocha.y);
        z.pozadi.art
            .fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, svetla(0.3)},
                                            {0.12, svetla(0.5)},
                                            {0.3, svetla(0.75)},
                                            {0.6, svetla(0.88)},
                                            {1, svetla(0.95)}},
                                  .box = {-4, -184, 660, 660}})
            .rect(0, 0, plocha.width, plocha.height)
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
    osy.art.line(1, palette::softInk, 0.55)
        .moveTo(strX - r0 - 20.0, strY)
        .lineTo(strX + r0 + 20.0, strY)
        .moveTo(strX, strY - r0 - 20.0)
        .lineTo(strX, strY + r0 + 20.0);
    for (const double d : {-100.0, 100.0})
        osy.art.moveTo(strX + d, strY - 4)
            .lineTo(strX + d, strY + 4)
            .moveTo(strX - 4, strY + d)
            .lineTo(strX + 4, strY + d);
    osy.art.noLine();
    osax.art.line(0.75, palette::accent, 0.5)
        .moveTo(plocha.x, 0)
        .lineTo(plocha.right(), 0)
        .noLine();
    osay.art.line(0.75, palette::accent, 0.5)
        .moveTo(0, plocha.y)
        .lineTo(0, plocha.bottom())
        .noLine();

    // The arrow begins in the ring and is seen through it.
    kolecko.art.fill(0, 0).circle(0, 0, 22).endFill();  // what a finger finds
    kolecko.art.line(3, palette::accent).circle(0, 0, 13).noLine();
    kolecko.art.fill(palette::accent).circle(0, 0, 2.5).endFill();
}

void ElPole::kresliOvladani() {
    constexpr double tlacitko = 50, tlacitkaY = 434;  // px
    okraj.art.fill(palette::paper)
        .rect(-1, -1, scena.width + 2, scena.height + 2)
        .roundRect(plocha.x, plocha.y, plocha.width, plocha.height, 10)
        .endFill();
    okraj.art.line(1, palette::rule)
        .roundRect(plocha.x, plocha.y, plocha.width, plocha.height, 10)
        .noLine();
    for (const stage::Rect& r : {udaje, panel, zadani}) kit::card(okraj.art, r, velikosti.corner);

    // One row: symbol = mantissa * 10 ^ exponent, unit.
    const auto napis = [this](const char* vzorec, double x, int radek) {
        const double y = zadani.y + mezeraRadku + radek * vyskaRadku;
        okraj.art.add(stage::formula(vzorec, velikosti.readout, palette::ink),
                      stage::at(x, y + (velikosti.button - 1.2 * velikosti.readout) / 2));
    };
    napis("Q =", zadani.x + 20, 0);
    napis("epsilon_[r] =", zadani.x + 20, 1);
    const double mericka = zadani.y + mezeraRadku + 2 * vyskaRadku + velikosti.button / 2;
    okraj.art
        .line(2, palette::ink)  // from the charge to the axes' marks
        .moveTo(zadani.x + 20, mericka)
        .lineTo(zadani.x + 54, mericka);
    for (const double x : {20.0, 54.0})
        okraj.art.moveTo(zadani.x + x, mericka - 7).lineTo(zadani.x + x, mericka + 7);
    okraj.art.noLine();
    napis("=", zadani.x + 62, 2);
    for (const int radek : {0, 1, 2}) napis("* 10", exponentX - 42, radek);
    napis("[C]", jednotkaX, 0);
    napis("[m]", jednotkaX, 2);

    // The charge's size: a wedge that widens with it, from a small one to a large one.
    for (const double r : {5.0, 14.0}) {
        const double x = r < 10 ? posuvnikX + r : posuvnikX + posuvnikSirka - r, y = posuvnikY - 42;
        okraj.art.line(1.5, palette::softInk).fill(palette::paper).circle(x, y, r).endFill();
        okraj.art.noLine();
    }
    MCposuvnik.moveTo(posuvnikX, posuvnikY);
    MCposuvnik.art.fill(palette::rule)
        .polygon({{0, -1}, {posuvnikSirka, -9}, {posuvnikSirka, 9}, {0, 1}})
        .endFill();
    knob.moveTo(posuvnikX, posuvnikY);
    knob.art.fill(0, 0).rect(-22, -24, 44, 48).endFill();  // what a finger finds
    kit::plate(knob.art, {-5, -19, 10, 38}, 5, palette::accent);

    Bhelp = &kit::addTourButton(*this, "Bhelp", 14, tlacitkaY, tlacitko);
    Bzpet = &kit::addRoundButton(
        *this, "Bzpet", palette::softInk,
        [](stage::Drawing& d) {
            d.fill(palette::card)
                .path("M-.3-.26H.3L.24.5H-.24Z")
                .rect(-0.38, -0.42, 0.76, 0.1)
                .rect(-0.12, -0.52, 0.24, 0.1)
                .endFill();
        },
        74, tlacitkaY, tlacitko);
    kit::addLogoButton(*this, 130, tlacitkaY + 8, 34);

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
        .lineTo(delkaSipky, 0)
        .noLine();
    s.hrot->art.fill(barva).polygon({{-1, -4.5}, {hrotu, 0}, {-1, 4.5}}).endFill();
    return s;
}

Cislo ElPole::cislo(const std::string& jmeno, Point kde, double velikost, const char* jednotka) {
    stage::TextFormat format{
        .size = velikost, .colour = palette::ink, .bold = true, .align = stage::TextFormat::right};
    Text& Z = add<Text>(jmeno + "Z", "", format);
    format.align = stage::TextFormat::left;
    format.size = velikost * 0.72;
    Text& E = add<Text>(jmeno + "E", "", format);
    Z.moveTo(kde);
    const double deset = stage::formulaWidth("* 10", velikost);
    E.moveTo(kde.x + 3 + deset, kde.y - velikost * 0.12);
    Item& krat = add("");
    krat.moveTo(kde.x + 2, kde.y);
    krat.art.add(stage::formula("* 10", velikost, palette::ink));
    Item& zaCislem = add("");
    zaCislem.moveTo(E.x + sirkaExponentu, kde.y);
    zaCislem.art.add(stage::formula(jednotka, velikost, palette::softInk));
    return {&Z, &E, &krat, &zaCislem};
}

Cislo ElPole::udaj(const std::string& jmeno, int radek, const char* velicina,
                   const char* jednotka) {
    constexpr double pismo = 20, radky = 35;  // px
    const double y = udaje.y + 15 + radek * radky;
    add("").art.add(stage::formula(velicina, pismo, palette::ink), stage::at(udaje.x + 8, y));
    return cislo(jmeno, {udaje.x + 106, y}, pismo, jednotka);
}

Stepper& ElPole::krokovac(const char* jmeno, int radek, bool exponent) {
    Stepper& s = add<Stepper>(jmeno, exponent ? exponentSirka : mantisaSirka, velikosti.button);
    s.moveTo(exponent ? exponentX : mantisaX, zadani.y + mezeraRadku + radek * vyskaRadku);
    s.setFormat(
        {.size = exponent ? 0.85 * velikosti.readout : velikosti.readout, .colour = palette::ink});
    return s;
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
    const double r = pruvodce->krouzi() ? r0 : std::hypot(dx, dy),
                 theta = stage::degrees(std::atan2(dy, dx));
    osax.y = kolecko.y;
    osay.x = kolecko.x;

    const double s = hodnota(vzdalenostZ, vzdalenostE), R = r * s / 100;
    vzdx.ukaz(dx * s / 100);
    vzdy.ukaz(dy * s / 100);
    radius.ukaz(R);
    const bool venku = r > polomerNaboje();
    Qvektor.poloz(kolecko.place(), (NabojPlus.visible ? 360 : 180) - theta,
                  venku ? (r0 / r) * (r0 / r) : 1);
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
        otiskni();
}

void ElPole::otiskni() {
    const Sipka nova = sipka(MCvektory, "", "", palette::field);
    nova.poloz(kolecko.place(), Qvektor.telo->rotation, Qvektor.telo->scaleX);
    poleObjektu.push_back(nova);
    pred = kolecko.place();
}

// The live arrow turns with the others, so that it points the right way when it shows again.
void ElPole::Naboje() {
    for (Item* i : {&NabojPlus, &NabojMinus, &pozadim, &pozadic}) i->visible = !i->visible;
    Qvektor.ukaz(false);
    Qvektor.otoc();
    for (const Sipka& s : poleObjektu) s.otoc();
}

void ElPole::posunKnobu() {
    const double c = 1 + 5 * (knob.x - MCposuvnik.x) / MCposuvnik.width();
    NabojPlus.setScale(c);
    NabojMinus.setScale(c);
    const auto ukaz = [this](const Sipka& s) {
        s.ukaz(stage::distance(s.telo->place(), stred) >= polomerNaboje());
    };
    ukaz(Qvektor);
    for (const Sipka& s : poleObjektu) ukaz(s);
}

void ElPole::stepperChangedVzdalenost() {
    const double z = vzdalenostZ.value();
    for (const Cislo& c : {xplus, yplus}) c.Z->setText(stage::text(z));
    for (const Cislo& c : {xminus, yminus}) c.Z->setText(stage::text(-z));
    for (const Cislo& c : {xplus, yplus, xminus, yminus}) {
        c.E->setText(stage::text(vzdalenostE.value()));
        c.jednotka->x = c.E->x + c.E->width() + 3;
    }
    for (const Cislo& c : {yplus, yminus}) c.zacniNa(strX + 10);  // clear of the axis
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
