// Pressure: one pump presses air into a vessel, another draws it out. A gauge with open works and a
// board with nine units show what that does.
#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bourdon.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/mech_tlak/model.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_tlak {
namespace {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{960, 600, 24};
constexpr kit::Sizes velikosti{scena};
constexpr double stul = 496;  // px: y of the bench
constexpr Point stredManometru{220, 232};
constexpr double cifernik = 204;                 // px: its radius
constexpr stage::Rect okno{-118, -56, 210, 38};  // px: in the vessel's side
constexpr double zdvih = 100;                    // px: the rod's way, 100 Pa each
constexpr int stavuPumpy = 60, stavuVyvevy = 30;

// The digits of i behind the point in reverse: each next number falls into a gap of those before.
double doMezery(int i, int zaklad) {
    double cislo = 0;
    for (double dil = 1.0 / zaklad; i > 0; i /= zaklad, dil /= zaklad) cislo += dil * (i % zaklad);
    return cislo;
}

// Air as molecules: so many of them, spread evenly over a box.
void kresliVzduch(Drawing& art, int pocet, const stage::Rect& kde) {
    for (int i = 1; i <= pocet; ++i)
        art.fill(0x2E7DB8)
            .circle(kde.x + doMezery(i, 2) * kde.width, kde.y + doMezery(i, 3) * kde.height, 2.2)
            .endFill();
}

// --- The hand pump: the rod rises in states 1 to 30 and is pressed down from there to state 60.

class Pumpa : public Film {
public:
    Pumpa();
    void ukazPlast(bool);
    double vyskaTahla() const { return MCtahlo.y; }
    void ukazRuku(bool ano) { ruka.visible = ano; }

private:
    static double vyska(int stav) {
        return stav <= 30 ? zdvih * (30 - stav) / 29.0 : zdvih * (stav - 30) / 30.0;
    }
    static void kresliTubu(Drawing&, int vzhled);
    static constexpr double pist = -134, dno = -24;  // px: the piston's lower face when it is up

    Item& MChadice = add("MChadice");
    Film& MCnoha = add<Film>(
        "MCnoha", 2,
        [](Drawing& d, int v) {
            d.line(kit::edge, 0x2E3944).fill(0x4A5867, v == 1 ? 1 : 0.35);
            d.path("M-70 0V-12H-22V-24H22V-12H70V0Z").endFill().noLine();
        },
        false);
    Item& vzduch = add("vzduch");
    Item& MCtahlo = add("MCtahlo");
    Item& ruka = MCtahlo.add("ruka");
    Film& MCtuba = add<Film>("MCtuba", 2, kresliTubu, false);
    Film& MCzatka = add<Film>(
        "MCzatka", 2,
        [](Drawing& d, int v) {
            if (v == 1)
                kit::plate(d, {-27, -248, 54, 14}, 4, palette::steel);
            else
                d.line(kit::edge, 0x7E8A96).roundRect(-27, -248, 54, 14, 4).noLine();
        },
        false);
    Film& MCcudlik = add<Film>(
        "MCcudlik", 2,
        [](Drawing& d, int v) {
            d.line(kit::edge, kit::tone(palette::brass).edge);
            d.fill(palette::brass, v == 1 ? 1 : 0.35)
                .roundRect(-36, -52, 14, 20, 3)
                .endFill()
                .noLine();
        },
        false);
};

Pumpa::Pumpa() : Film(stavuPumpy, {}, false) {
    // Rod, handle, and the piston that only the open casing shows.
    Drawing& tahlo = MCtahlo.art;
    kit::plate(tahlo, {-3.5, -356, 7, 204}, 2, palette::steel);
    kit::plate(tahlo, {-52, -368, 104, 18}, 8, 0x3E6EA8);
    kit::plate(tahlo, {-20, pist - 20, 40, 20}, 4, palette::rubber);
    tahlo.fill(palette::brass).polygon({{-9, pist}, {9, pist}, {0, pist + 8}}).endFill();  // valve
    kit::hand(ruka.art, 60);
    ruka.moveTo(32, -359);
    MChadice.art.line(11, 0x2E3944).moveTo(-30, -42);
    MChadice.art.cubicTo(-90, -42, -90, -32, -150, -32).noLine();
    kit::plate(MChadice.art, {-162, -42, 18, 20}, 3, palette::brass);
    // Going up the piston lets in fresh air, going down it presses that together.
    pose([this](int stav) {
        constexpr int plno = 46;  // molecules
        MCtahlo.y = vyska(stav);
        const stage::Rect pod{-17, pist + MCtahlo.y + 10, 34, dno - pist - MCtahlo.y - 13};
        const double dil = stav < 30 ? pod.height / (dno - pist - 13) : 1;
        vzduch.art.clear();
        kresliVzduch(vzduch.art, int(plno * dil), pod);
    });
}

void Pumpa::kresliTubu(Drawing& d, int vzhled) {
    if (vzhled == 1) {
        kit::plate(d, {-23, -240, 46, 218}, 5, 0xC94B40);
        return;
    }
    d.line(kit::edge, 0x7E8A96)
        .fill(palette::glass, 0.35)
        .roundRect(-23, -240, 46, 218, 5)
        .endFill();
    d.fill(palette::brass).rect(-23, -46, 12, 4).endFill().noLine();
}

void Pumpa::ukazPlast(bool ano) {
    for (Film* cast : {&MCnoha, &MCtuba, &MCzatka, &MCcudlik}) cast->goTo(ano ? 1 : 2);
}

// --- The vacuum pump: two rotors that roll off each other

class Vyveva : public Film {
public:
    Vyveva();
    Item& MCvzduch = add("MCvzduch");

private:
    Item& skrin = add("skrin");
    Item &MCvrtuleD = add("MCvrtuleD"), &MCvrtuleT = add("MCvrtuleT");
};

Vyveva::Vyveva() : Film(stavuVyvevy, {}, false) {
    MCvzduch.art.fill(0xD7F6FF).roundRect(-74, -96, 148, 82, 38).endFill();
    Drawing& d = skrin.art;
    const kit::Tone t = kit::tone(0x5F8FB8);
    d.line(kit::edge, t.edge).fill(t.lit);
    d.path(
        "M-100 -2V-104Q-100 -118 -86 -118H86Q100 -118 100 -104V-2Z"
        "M-36 -96A41 41 0 0 0 -36 -14H36A41 41 0 0 0 36 -96Z");
    d.endFill().noLine();
    for (const double x : {-88.0, 70.0}) kit::plate(d, {x, -4, 18, 6}, 2, palette::rubber);
    d.line(11, 0x2E3944).moveTo(-100, -26).lineTo(-160, -26).noLine();
    for (auto [vrtule, x] : {std::pair{&MCvrtuleD, -27.0}, {&MCvrtuleT, 27.0}}) {
        vrtule->moveTo(x, -55);
        vrtule->art.line(kit::edge, kit::tone(palette::steel).edge).fill(palette::steel);
        vrtule->art.path(
            "M-7 0Q-15 -17 -10 -28Q0 -40 10 -28Q15 -17 7 0Q15 17 10 28Q0 40 -10 28"
            "Q-15 17 -7 0Z");
        vrtule->art.endFill().noLine();
        kit::ball(vrtule->art, 0, 0, 5, palette::brass);
    }
    pose([this](int stav) {
        MCvrtuleD.rotation = 12 * (stav - 1);
        MCvrtuleT.rotation = 90 - 12 * (stav - 1);
    });
}

// --- The scene

class Tlak : public stage::Module {
public:
    Tlak();

private:
    enum class Rezim { start, pumpa, vyveva, vypousteni };
    void postavManometr();
    void postavNadobu();
    void postavNastenku();
    void postavTlacitka();
    void ukazRezim(Rezim);

    void pridejTlak();
    void uberTlak();
    void vypocitejTlak();
    void obarviVzduch();
    void akceKresleni();
    void vyvetrano(Rezim);

    void tlacitkoKlikGP();
    void tlacitkoKlikYP();
    void tlacitkoKlikRP();
    void tlacitkoKlikReloadP();
    void tlacitkoKlikGV();
    void tlacitkoKlikYV();
    void tlacitkoKlikRV();
    void tlacitkoKlikReloadV();
    void tlacitkoKlikViditelnostP();
    void otevriVentil();

    double TLAK = 0;  // Pa above the air around
    bool kreslitPumpa = false, kreslitVyveva = false;
    bool kreslitNapoustet = false;  // air flows in
    bool kreslitVypoustet = false;  // air flows out
    bool viditelnostPumpa = true;
    double tahloPRED = 0;  // px

    Item& MCbatyskaf = add("MCbatyskaf");
    Item& vzduch = MCbatyskaf.add("vzduch");
    Film& MCotvor = MCbatyskaf.add<Film>("MCotvor", 2, Film::Draw{}, false);
    Vyveva& MCvyveva = add<Vyveva>("MCvyveva");
    Pumpa& MCpumpa = add<Pumpa>("MCpumpa");
    Item& ciselnik = add("ciselnik");
    Item& pripojka = add("pripojka");
    kit::Bourdon& MCmanometr = add<kit::Bourdon>("MCmanometr", 150.0);
    Item& matice = add("matice");  // holds the tube's end
    Item& MCnastenka = add("MCnastenka");
    std::array<stage::Text*, std::size(jednotky)> pole;
    stage::Button *tlacitkoGP, *tlacitkoYP, *tlacitkoRP, *tlacitkoReloadP;
    stage::Button *tlacitkoGV, *tlacitkoYV, *tlacitkoRV, *tlacitkoReloadV;
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

Tlak::Tlak() : Module(scena) {
    kit::room(*this, stul);
    kit::shadow(*this, {222, stul}, 270);
    kit::shadow(*this, {518, stul}, 142);
    kit::shadow(*this, {797, stul}, 190);
    postavManometr();
    postavNadobu();
    postavNastenku();
    MCpumpa.moveTo(520, stul);
    MCvyveva.moveTo(800, stul);
    postavTlacitka();

    MCpumpa.rule(1, [this] {
        if (!kreslitPumpa) MCpumpa.stop();
    });
    MCpumpa.rule(30, [this] { tahloPRED = MCpumpa.vyskaTahla(); });
    for (int stav = 31; stav < stavuPumpy; ++stav) MCpumpa.rule(stav, [this] { pridejTlak(); });
    MCpumpa.rule(stavuPumpy, [this] {
        if (kreslitPumpa) pridejTlak();
    });
    MCvyveva.rule(1, [this] { kreslitVyveva ? uberTlak() : MCvyveva.stop(); });
    for (int stav = 2; stav <= stavuVyvevy; ++stav) MCvyveva.rule(stav, [this] { uberTlak(); });

    ukazRezim(Rezim::start);
    vypocitejTlak();
    kazdySnimek.start();
}

void Tlak::postavManometr() {
    MCmanometr.moveTo(stredManometru);
    Drawing& d = ciselnik.art;
    ciselnik.moveTo(stredManometru + kit::Bourdon::osa);
    const kit::Tone ocel = kit::tone(palette::steel);
    d.line(kit::edge, ocel.edge).fill(ocel.lit).circle(0, 0, cifernik + 8).endFill();
    d.line(kit::thin, ocel.edge).fill(0xFDFCF6).circle(0, 0, cifernik).endFill().noLine();
    for (int kPa = -100; kPa <= 200; kPa += 10) {
        const double uhel =
            stage::radians(kit::Bourdon::nejmene - 90 +
                           (kPa + 100) * (kit::Bourdon::nejvice - kit::Bourdon::nejmene) / 300);
        const Point smer = stage::polar(1, uhel);
        const Colour barva = kPa < 0 ? palette::accent : kPa > 0 ? palette::halt : palette::ink;
        const bool hlavni = kPa % 50 == 0;
        const double r = cifernik - 39, delka = hlavni ? 14 : 8;  // clear of the tube
        d.line(hlavni ? 3 : 1.5, barva).moveTo(r * smer.x, r * smer.y);
        d.lineTo((r - delka) * smer.x, (r - delka) * smer.y).noLine();
        if (!hlavni) continue;
        const std::string cislo = std::to_string(kPa);
        const stage::TextFormat pismo{.size = velikosti.smallest, .colour = barva, .bold = true};
        const stage::TextSize s = stage::measure(cislo, pismo);
        d.add(stage::outlines(cislo, pismo),
              stage::at((r + 19.5) * smer.x - s.width / 2, (r + 19.5) * smer.y - s.height / 2));
    }
    d.add(stage::formula("[kPa]", velikosti.label, palette::softInk), stage::at(-18, 90));

    // The air's way from the vessel into the tube.
    constexpr double konecTrubice = kit::Bourdon::polomer;
    for (Item* i : {&pripojka, &matice}) i->moveTo(stredManometru);
    kit::plate(pripojka.art, {-10, konecTrubice, 20, 64}, 2, palette::brass);
    kit::plate(matice.art, {-27, konecTrubice - 11, 40, 22}, 4, palette::brass);
    kit::plate(matice.art, {-16, stul - 66 - stredManometru.y - 7, 32, 12}, 3, palette::brass);
}

void Tlak::postavNadobu() {
    MCbatyskaf.moveTo(220, stul);
    Drawing& d = MCbatyskaf.art;
    // The vacuum pump's hose, which runs behind the hand pump.
    d.line(11, 0x2E3944).moveTo(130, -20).cubicTo(230, 0, 330, -26, 424, -26).noLine();
    const kit::Tone ocel = kit::tone(0x9FB3C4);
    d.line(kit::edge, ocel.edge);
    d.fill(stage::Gradient{.stops = {{0, ocel.shine}, {0.35, ocel.lit}, {1, ocel.shaded}},
                           .box = {-150, -66, 300, 60},
                           .turn = 90});
    d.roundRect(-150, -66, 300, 60, 30).endFill().noLine();
    for (const double x : {-96.0, 74.0}) kit::plate(d, {x, -10, 22, 10}, 2, palette::rubber);
    // A window shows how much air there is.
    d.line(kit::strong, ocel.edge).fill(0xF4FAFD);
    d.roundRect(okno.x, okno.y, okno.width, okno.height, okno.height / 2).endFill().noLine();

    MCotvor.moveTo(118, -64);
    MCotvor.draw([this](Drawing& art, int stav) {
        kit::plate(art, {-7, -16, 14, 20}, 2, palette::brass);
        const bool otevren = stav == 2;
        art.line(5, palette::halt).moveTo(otevren ? 0 : -15, otevren ? -34 : -20);
        art.lineTo(otevren ? 0 : 15, otevren ? -18 : -20).noLine();
        if (!otevren) return;
        // Air rushes out, or in.
        const double smer = kreslitVypoustet ? 1 : -1;
        art.line(3, palette::accent);
        for (const double x : {16.0, 27.0, 38.0}) {
            const double y = -26 - (x - 16) * 0.35;
            art.moveTo(x, y + 9 * smer).lineTo(x, y - 9 * smer);
            art.moveTo(x - 4, y - 4 * smer).lineTo(x, y - 9 * smer).lineTo(x + 4, y - 4 * smer);
        }
        art.noLine();
    });
}

void Tlak::postavNastenku() {
    constexpr double radek = 33, sirka = 254, x = 664, y = 20;
    MCnastenka.moveTo(x, y);
    kit::card(MCnastenka.art, {0, 0, sirka, 14 + radek * std::size(jednotky)}, velikosti.corner);
    for (std::size_t i = 0; i < std::size(jednotky); ++i) {
        const double vyska = 8 + radek * double(i);
        // Numbers end at one line, those with decimals behind the point.
        pole[i] = &MCnastenka.add<stage::Text>(jednotky[i].pole);
        pole[i]->setFormat({.size = velikosti.readout * 0.9,
                            .colour = palette::ink,
                            .bold = true,
                            .align = stage::TextFormat::right});
        pole[i]->setWidth(jednotky[i].desetinna ? 160 : 113);
        pole[i]->moveTo(8, vyska);
        MCnastenka.art.add(stage::formula("[" + std::string(jednotky[i].znacka) + "]",
                                          velikosti.readout * 0.8, palette::softInk),
                           stage::at(176, vyska + 2));
    }
}

void Tlak::postavTlacitka() {
    constexpr double y = 514, krok = 74;
    const auto trojice = [&](double x, const char* kdo, stage::Button*& g, stage::Button*& zl,
                             stage::Button*& r, stage::Button*& znovu) {
        const std::string k = kdo;
        g = &kit::addRunButton(*this, "tlacitkoG" + k, kit::Run::go, x, y);
        zl = &kit::addRunButton(*this, "tlacitkoY" + k, kit::Run::step, x + krok, y);
        r = &kit::addRunButton(*this, "tlacitkoR" + k, kit::Run::reset, x + 2 * krok, y);
        znovu = &kit::addRunButton(*this, "tlacitkoReload" + k, kit::Run::again, x + krok, y);
    };
    trojice(414, "P", tlacitkoGP, tlacitkoYP, tlacitkoRP, tlacitkoReloadP);
    trojice(694, "V", tlacitkoGV, tlacitkoYV, tlacitkoRV, tlacitkoReloadV);
    kit::ringWhile(*tlacitkoGP, [this] { return kreslitPumpa && MCpumpa.isPlaying(); });
    tlacitkoGP->onTap = [this](auto&) { tlacitkoKlikGP(); };
    tlacitkoYP->onTap = [this](auto&) { tlacitkoKlikYP(); };
    tlacitkoRP->onTap = [this](auto&) { tlacitkoKlikRP(); };
    tlacitkoReloadP->onTap = [this](auto&) { tlacitkoKlikReloadP(); };
    kit::ringWhile(*tlacitkoGV, [this] { return kreslitVyveva && MCvyveva.isPlaying(); });
    tlacitkoGV->onTap = [this](auto&) { tlacitkoKlikGV(); };
    tlacitkoYV->onTap = [this](auto&) { tlacitkoKlikYV(); };
    tlacitkoRV->onTap = [this](auto&) { tlacitkoKlikRV(); };
    tlacitkoReloadV->onTap = [this](auto&) { tlacitkoKlikReloadV(); };

    // The pump's casing, half of it taken off.
    stage::Button& bViditelnostP = add<stage::Button>("bViditelnostP", "", 51, 51);
    bViditelnostP.moveTo(588, 300);
    bViditelnostP.setLook([](Drawing& art, stage::ButtonState stav) {
        art.line(kit::edge, palette::rule);
        art.fill(stav == stage::ButtonState::pressed ? palette::accentSoft : palette::card);
        art.roundRect(0, 0, 51, 51, 10).endFill().noLine();
        art.fill(0xC94B40).rect(15, 9, 11, 33).endFill();
        art.line(2, 0x7E8A96).rect(26, 9, 11, 33).noLine();
    });
    bViditelnostP.onTap = [this](auto&) { tlacitkoKlikViditelnostP(); };
    kit::addLogoButton(*this, 20, 522, 0, true);
}

void Tlak::ukazRezim(Rezim rezim) {
    const bool pumpa = rezim == Rezim::start || rezim == Rezim::pumpa;
    const bool vyveva = rezim == Rezim::start || rezim == Rezim::vyveva;
    for (stage::Button* b : {tlacitkoGP, tlacitkoYP, tlacitkoRP}) b->visible = pumpa;
    for (stage::Button* b : {tlacitkoGV, tlacitkoYV, tlacitkoRV}) b->visible = vyveva;
    MCpumpa.ukazRuku(pumpa);
    if (rezim == Rezim::vypousteni) return;  // the others stay as they are
    tlacitkoReloadP->visible = rezim == Rezim::vyveva;
    tlacitkoReloadV->visible = rezim == Rezim::pumpa;
}

// --- Pressure

void Tlak::pridejTlak() {
    const double zmena = std::max(0.0, 100 * (MCpumpa.vyskaTahla() - tahloPRED));
    if (TLAK + zmena > maxTLAK && MCpumpa.frame() == stavuPumpy) {
        MCpumpa.stop();
        kreslitPumpa = false;
    }
    TLAK += zmena;
    vypocitejTlak();
    tahloPRED = MCpumpa.vyskaTahla();
}

// Each step takes half a percent of the air that is left.
void Tlak::uberTlak() {
    const double zmena = 5 * (0.001 * TLAK + 100);
    if (TLAK - zmena <= minTLAK + 0.5) {
        TLAK = minTLAK;
        MCvyveva.stop();
        kreslitVyveva = false;
    } else {
        TLAK -= zmena;
    }
    obarviVzduch();
    vypocitejTlak();
}

void Tlak::vypocitejTlak() {
    for (std::size_t i = 0; i < std::size(jednotky); ++i) {
        const double hodnota = TLAK * jednotky[i].zPa;
        pole[i]->setText(jednotky[i].desetinna ? prevodPSI(hodnota) : prevodPA(hodnota));
    }
    MCmanometr.nastav(0.000233333 * TLAK + 23.33333333);

    constexpr double molekul = 50;  // with the air of outside
    constexpr double okraj = 7;     // px
    vzduch.art.clear();
    kresliVzduch(vzduch.art, int(molekul * (TLAK - minTLAK) / -minTLAK),
                 {okno.x + okraj, okno.y + okraj, okno.width - 2 * okraj, okno.height - 2 * okraj});
}

void Tlak::obarviVzduch() {
    const auto cervena = std::uint32_t(stage::rounded(215 - 0.0004 * TLAK)),
               zelena = std::uint32_t(stage::rounded(246 - 0.00009 * TLAK));
    MCvyveva.MCvzduch.colour = stage::ColourChange::tint(cervena << 16 | zelena << 8 | 255);
}

void Tlak::akceKresleni() {
    if (kreslitNapoustet) {
        TLAK = std::min(0.0, TLAK - TLAK / 4);
        if (TLAK > -2000) {
            kreslitNapoustet = false;
            vyvetrano(Rezim::pumpa);
        }
        obarviVzduch();
        vypocitejTlak();
    } else if (kreslitVypoustet) {
        TLAK = std::max(0.0, TLAK);
        TLAK -= TLAK / 4;
        if (TLAK < 2000) {
            kreslitVypoustet = false;
            vyvetrano(Rezim::vyveva);
        }
        vypocitejTlak();
    }
}

void Tlak::vyvetrano(Rezim dalsi) {
    TLAK = 0;
    ukazRezim(dalsi);
    MCotvor.goTo(1);
}

// --- Buttons

void Tlak::tlacitkoKlikGP() {
    if (TLAK >= maxTLAK) return;
    kreslitPumpa = true;
    MCpumpa.play();
    kreslitVyveva = false;
    ukazRezim(Rezim::pumpa);
}

void Tlak::tlacitkoKlikYP() {
    if (TLAK >= maxTLAK) return;
    MCpumpa.stop();
    if (MCpumpa.frame() == stavuPumpy) MCpumpa.goTo(1);
    MCpumpa.next();
    kreslitVyveva = false;
    ukazRezim(Rezim::pumpa);
}

// The stroke is finished from where the rod stands.
void Tlak::tlacitkoKlikRP() {
    const int stav = MCpumpa.frame();
    if (stav == 1 || stav == stavuPumpy) return;
    kreslitPumpa = false;
    if (stav < 30)
        MCpumpa.goPlay(stavuPumpy - stav);
    else
        MCpumpa.play();
}

void Tlak::tlacitkoKlikGV() {
    if (TLAK <= minTLAK) return;
    kreslitVyveva = true;
    MCvyveva.play();
    ukazRezim(Rezim::vyveva);
}

void Tlak::tlacitkoKlikYV() {
    if (TLAK <= minTLAK) return;
    MCvyveva.stop();
    if (MCvyveva.frame() == stavuVyvevy) MCvyveva.goTo(1);
    MCvyveva.next();
    ukazRezim(Rezim::vyveva);
}

void Tlak::tlacitkoKlikRV() {
    MCvyveva.stop();
    kreslitVyveva = false;
}

void Tlak::otevriVentil() {
    ukazRezim(Rezim::vypousteni);
    MCotvor.goTo(2);
}

void Tlak::tlacitkoKlikReloadP() {
    tlacitkoKlikRV();
    kreslitPumpa = false;
    kreslitNapoustet = true;
    otevriVentil();
}

void Tlak::tlacitkoKlikReloadV() {
    kreslitPumpa = false;
    MCpumpa.goTo(1);
    tlacitkoKlikRV();
    kreslitVypoustet = true;
    otevriVentil();
}

void Tlak::tlacitkoKlikViditelnostP() {
    viditelnostPumpa = !viditelnostPumpa;
    MCpumpa.ukazPlast(viditelnostPumpa);
}

const stage::Registration here = stage::simulation<Tlak>("mech_tlak");

}  // namespace
}  // namespace mech_tlak
