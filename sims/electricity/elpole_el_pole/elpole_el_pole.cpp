// The electric field around a point charge, felt out with a ring: an arrow at the ring shows the
// intensity, and copies of it along the ring's way build up a picture of the field.
#include "sims/electricity/elpole_el_pole/model.h"

#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace elpole_el_pole {
namespace {

using stage::Item;
using stage::Point;
using stage::Stepper;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{660, 412};
constexpr kit::Sizes velikosti{scena};
constexpr stage::Rect plocha{4, 4, 484, 264};      // the field area
constexpr stage::Rect udaje{494, 66, 162, 202};    // the readouts' card
constexpr stage::Rect panel{4, 274, 172, 134};     // that of the charge's size and the buttons
constexpr stage::Rect zadani{182, 274, 474, 134};  // that of the steppers
constexpr unsigned r0 = 100, strX = 330,
                   strY = 150;  // px: an arrow's own size holds at r0; the charge
constexpr unsigned maxR = 60, MaxdoRohu = 40, MaxdoKola = 15, maxCekat = 5;  // the tour: px, frames
constexpr Point stred{strX, strY};
constexpr double polomer = 12, delkaSipky = 18;  // px: the smallest charge, an arrow's shaft
constexpr double posuvnikX = 12.65, posuvnikY = 304, posuvnikSirka = 150;
constexpr double vyskaRadku = 42, mezeraRadku = 7;  // px: the rows of the steppers
constexpr double mantisaX = zadani.x + 72, exponentX = mantisaX + 188, jednotkaX = exponentX + 134;
constexpr stage::Colour kladna = 0xD64541, zaporna = 0x2F6FC4;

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
    Item* jednotka;

    void ukaz(double v) const {
        Z->setText(stage::text(stage::rounded(vedeckyZ(v), 3)));
        E->setText(std::to_string(vedeckyE(v)));
    }
};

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
    void odeberPosledni();
    double polomerNaboje() const { return NabojPlus.width() / 2; }
    static double hodnota(const Stepper& Z, const Stepper& E) {
        return Z.value() * std::pow(10.0, E.value());
    }

    // The tour: a drawn pointer works each control in turn.
    void tlacitkoKlikHelp(Point odkud);
    void akceKresleni();
    bool krokNapovedy();
    bool MysK(Point cil, double dil);
    bool MysKposun(double x);
    bool DoRohu();
    bool DoKolecka();
    bool cekej() { return Cekat = true; }

    std::vector<Sipka> poleObjektu;  // the stamped arrows
    Point pred;                      // where the last one was stamped
    bool kreslit = false, Cekat = false;
    unsigned Napoveda = 1, Ccekat = 0, CdoRohu = 0, CdoKola = 0;
    Point puv,
        roh;  // the ring's place at the tour's start, and the end of its way through the charge
    double Nuhel = 0;  // radians, clockwise

    Item &pozadim = add("pozadim"), &pozadic = add("pozadic"), &osy = add("osy");
    Item &osax = add("osax"), &osay = add("osay");
    Item& MCvektory = add("MCvektory");
    Item &NabojPlus = add("NabojPlus"), &NabojMinus = add("NabojMinus");
    Sipka Qvektor = sipka(*this, "Qvektor", "Qvektor2", palette::ink);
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
    Cislo xplus = cislo("xplus", {strX + r0 - 2, strY + 8}, 11.5, "[m]"),
          xminus = cislo("xminus", {strX - r0 - 8, strY + 8}, 11.5, "[m]");
    Cislo yplus = cislo("yplus", {strX + 40, strY - r0 - 7}, 11.5, "[m]"),
          yminus = cislo("yminus", {strX + 40, strY + r0 - 7}, 11.5, "[m]");
    stage::Button *Bhelp, *Bzpet;
    stage::Film& mys = add<stage::Film>("mys", 1, stage::Film::Draw{}, false);
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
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
    Bhelp->onTap = [this](const stage::Touch& t) { tlacitkoKlikHelp(t.scene); };
    stepperChangedVzdalenost();
    pohybKolecka(true);
    kazdySnimek.start();
}

// --- The picture

void ElPole::kresliPole() {
    const struct {
        Item &pozadi, &naboj;
        stage::Colour barva;
    } znamenka[] = {{pozadim, NabojPlus, kladna}, {pozadic, NabojMinus, zaporna}};
    for (const auto& z : znamenka) {
        const stage::Colour kraj = stage::mix(z.barva, 0xFFFFFF, 0.93),
                            zare = stage::mix(z.barva, 0xFFFFFF, 0.66);
        z.pozadi.moveTo(plocha.x, plocha.y);
        z.pozadi.art
            .fill(stage::Gradient{
                .kind = stage::Gradient::radial,
                .stops = {{0, zare}, {0.35, stage::mix(zare, kraj, 0.65)}, {1, kraj}},
                .box = {26, -154, 600, 600}})
            .rect(0, 0, plocha.width, plocha.height)
            .endFill();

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

    kolecko.art.fill(0xFFFFFF, 0.6)
        .line(5, 0xFFFFFF)
        .circle(0, 0, 11)
        .endFill()
        .line(2.5, palette::accent)
        .circle(0, 0, 11)
        .noLine();
    kolecko.art.fill(palette::accent).circle(0, 0, 2).endFill();
}

void ElPole::kresliOvladani() {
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
    napis("Q =", zadani.x + 18, 0);
    napis("epsilon_[r] =", zadani.x + 18, 1);
    const double mericka = zadani.y + mezeraRadku + 2 * vyskaRadku + velikosti.button / 2;
    okraj.art
        .line(1.75, palette::ink)  // from the charge to the axes' marks
        .moveTo(zadani.x + 14, mericka)
        .lineTo(zadani.x + 40, mericka);
    for (const double x : {14.0, 40.0})
        okraj.art.moveTo(zadani.x + x, mericka - 6).lineTo(zadani.x + x, mericka + 6);
    okraj.art.noLine();
    napis("=", zadani.x + 46, 2);
    for (const int radek : {0, 1, 2}) napis("* 10", exponentX - 34, radek);
    napis("[C]", jednotkaX, 0);
    napis("[m]", jednotkaX, 2);

    // The charge's size: a wedge that widens with it.
    MCposuvnik.moveTo(posuvnikX, posuvnikY);
    MCposuvnik.art.fill(palette::rule)
        .polygon({{0, -1}, {posuvnikSirka, -8}, {posuvnikSirka, 8}, {0, 1}})
        .endFill();
    knob.moveTo(posuvnikX, posuvnikY);
    knob.art.fill(0, 0).rect(-20, -22, 40, 44).endFill();  // what a finger finds
    kit::plate(knob.art, {-7, -16, 14, 32}, 6, palette::accent);

    Bhelp = &kit::addTourButton(*this, "Bhelp", 14, 348);
    Bzpet = &kit::addRoundButton(
        *this, "Bzpet", palette::softInk,
        [](stage::Drawing& d) {
            d.fill(palette::card)
                .path("M-.3-.26H.3L.24.5H-.24Z")
                .rect(-0.38, -0.42, 0.76, 0.1)
                .rect(-0.12, -0.52, 0.24, 0.1)
                .endFill();
        },
        66, 348);
    kit::addLogoButton(*this, 117, 348);

    mys.label(1, "1");
    mys.art.line(1.5, 0xFFFFFF)
        .fill(palette::ink)
        .path("M0 0V17L4 13.4L6.8 19.6L9.8 18.3L7.1 12.2H12.4Z", 0, 0, 1.3)
        .endFill()
        .noLine();
    mys.visible = false;
    raise(mys);
}

Sipka ElPole::sipka(Item& kam, const char* telo, const char* hrot, stage::Colour barva) {
    const Sipka s{&kam.add(telo), &kam.add(hrot)};
    s.telo->art.line({.width = 2, .colour = barva, .cap = stage::Cap::flat, .scales = false})
        .moveTo(0, 0)
        .lineTo(delkaSipky, 0)
        .noLine();
    s.hrot->art.fill(barva).polygon({{-1, -3.4}, {8, 0}, {-1, 3.4}}).endFill();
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
    add("").art.add(stage::formula("* 10", velikost, palette::ink), stage::at(kde.x + 2, kde.y));
    Item& zaCislem = add("");
    zaCislem.moveTo(E.x + velikost * 1.4, kde.y);
    zaCislem.art.add(stage::formula(jednotka, velikost, palette::softInk));
    return {&Z, &E, &zaCislem};
}

Cislo ElPole::udaj(const std::string& jmeno, int radek, const char* velicina,
                   const char* jednotka) {
    constexpr double pismo = 15, radky = 38;  // px
    const double y = udaje.y + 14 + radek * radky;
    add("").art.add(stage::formula(velicina, pismo, palette::ink), stage::at(udaje.x + 8, y));
    return cislo(jmeno, {udaje.x + 81, y}, pismo, jednotka);
}

Stepper& ElPole::krokovac(const char* jmeno, int radek, bool exponent) {
    Stepper& s = add<Stepper>(jmeno, exponent ? 126 : 150, velikosti.button);
    const double y = zadani.y + mezeraRadku + radek * vyskaRadku;
    s.moveTo(exponent ? exponentX : mantisaX, exponent ? y - 4 : y);  // it stands higher
    s.setFormat({.size = velikosti.readout});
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
    const double r = Napoveda == 3 ? r0 : std::hypot(dx, dy),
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
    pohybKolecka(false);
}

void ElPole::tlacitkoKlikZpet() {
    while (!poleObjektu.empty()) odeberPosledni();
}

void ElPole::odeberPosledni() {
    for (Item* i : {poleObjektu.back().telo, poleObjektu.back().hrot}) i->leave();
    poleObjektu.pop_back();
}

// --- The tour

void ElPole::tlacitkoKlikHelp(Point odkud) {
    stage::Stage::now().pointerHidden = mys.visible = true;
    mys.goTo("1");
    mys.moveTo(odkud);
    Napoveda = 1;
    puv = kolecko.place();
    const double daleko = stage::distance(puv, stred);
    if (daleko > 0) {
        roh = stred - (puv - stred) * (maxR / daleko);
    } else {
        const double u = maxR * (2 * stage::random() - 1);
        roh = stred + Point{u, std::sqrt(maxR * maxR - u * u)};
    }
    Nuhel = std::atan2(roh.y - strY, roh.x - strX);
    kreslit = true;
}

// A leg that ends without a pause hands over to the next one in the same frame.
void ElPole::akceKresleni() {
    if (!kreslit) return;
    if (Cekat) {
        if (++Ccekat > maxCekat) {
            Cekat = false;
            Ccekat = 0;
        }
        return;
    }
    while (kreslit && !Cekat && krokNapovedy()) ++Napoveda;
}

// One frame of the present leg; true when it has ended.
bool ElPole::krokNapovedy() {
    switch (Napoveda) {
        case 1:
            return MysK(kolecko.place(), 4);
        case 2:
            return DoRohu();
        case 3:
            return DoKolecka();
        case 4:
            return MysK(stred, 6) && (Naboje(), cekej());
        case 5:
            return Naboje(), cekej();
        case 6:
            return MysK(knob.place(), 10) && cekej();
        case 7:
            return MysKposun(160);
        case 8:
            return MysKposun(20);
        case 9:
            return MysK(Bzpet->place() + Point{22, 22}, 5);
    }
    if (!poleObjektu.empty()) return odeberPosledni(), false;
    stage::Stage::now().pointerHidden = mys.visible = kreslit = false;
    return false;
}

bool ElPole::MysK(Point cil, double dil) {
    mys.moveTo(mys.place() + (cil - mys.place()) * (1 / dil));
    return std::abs(cil.x - mys.x) <= 1 && std::abs(cil.y - mys.y) <= 1;
}

bool ElPole::MysKposun(double x) {
    const bool tam = MysK({x, mys.y}, 10);
    knob.x = mys.x;
    posunKnobu();
    return tam;
}

bool ElPole::DoRohu() {
    if (CdoRohu == MaxdoRohu) return CdoRohu = 0, cekej();
    ++CdoRohu;
    mys.moveTo(mys.place() + (roh - puv) * (1.0 / MaxdoRohu));
    kolecko.moveTo(mys.place());
    pohybKolecka(false);
    return false;
}

bool ElPole::DoKolecka() {
    if (CdoKola == 2 * MaxdoKola) return CdoKola = 0, true;
    ++CdoKola;
    Nuhel += stage::pi / MaxdoKola;
    mys.moveTo(stred + Point{std::cos(Nuhel), std::sin(Nuhel)} * maxR);
    kolecko.moveTo(mys.place());
    pohybKolecka(true);
    return false;
}

}  // namespace

const stage::Registration here = stage::simulation<ElPole>("elpole_el_pole");

}  // namespace elpole_el_pole
