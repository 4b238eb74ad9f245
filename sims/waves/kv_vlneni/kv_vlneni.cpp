// A wave in the stands: each column of spectators does what its neighbour did a moment before.
#include <cmath>

#include "common/art.h"
#include "common/colours.h"
#include "common/language_route.h"
#include "common/noise.h"
#include "common/run_buttons.h"
#include "sims/waves/kv_vlneni/fan.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace kv_vlneni {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 10};               // slow enough to follow one spectator
constexpr unsigned MaxX = 620, MaxY = 300, Gx = 20, Gy = 30;  // where the spectators stand, px
constexpr int nejvicSloupcu = 20, nejvicRad = 6;              // more would be a heap without a wave
constexpr double dal = 3000;                                  // px: far out
constexpr double travnik = 306;                               // y at which the pitch begins
constexpr stage::Colour beton = 0xCCD5DE;
constexpr int dobehlo = 101;  // the counter, once every column cheers
constexpr int perioda = 8;    // ticks of a standing wave

struct Hodiny : stage::Item {
    int cas = 0;
};

// What a spectator does in a standing wave on each tick, by the start of its column: middle pose,
// the one before, the one after, a frame back or on, nothing.
constexpr const char* krokyStojate[perioda] = {"mmmmm", "..b.a", ".<<>>", ".>><<",
                                               "mmmmm", "..a.b", ".>><<", ".<<>>"};
constexpr int startSloupce[perioda] = {4, 1, 2, 3, 2, 1, 4, 5};  // by the column's number modulo 8

class Vlneni : public stage::Module {
public:
    Vlneni();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void nastavS0();
    void kresliTribunu();
    void postavOvladani();
    void Nastaveni();
    void vytvor();
    void zrus();
    void barva();
    void rozestupy_x();
    void rozestupy_y();
    void rozestupy();
    void kresliSedadla();
    void kresleni();
    void fandeni(unsigned sloupec);
    void dalsiStojate();
    void stojate(int krok);
    void spustit(bool);
    void Zastav() {
        spustit(false);
        spustit(true);
    }
    void tlacitkoKlikPause();
    void ZapniZvuk();
    const char* klid() const { return Typ_vlneni.selected() == 1 ? "po1" : "pr1"; }

    Stadion stadion;
    unsigned Gpocetx = 0, Gpocety = 0;        // columns and rows
    double Grozestupx = 60, Grozestupy = 60;  // px
    double pGx = 0, pGy = 0;                  // the upper left spectator
    std::vector<CFan*> poleObjektu;           // column by column

    Hodiny &Hodiny_ = add<Hodiny>("Hodiny"), &HodinyS = add<Hodiny>("HodinyS");
    Item &tribuna = add("tribuna"), &panel = add("panel");
    stage::Stepper &PocetX = add<stage::Stepper>("PocetX", 100, 32),
                   &PocetY = add<stage::Stepper>("PocetY", 100, 32);
    stage::Slider &faderH = add<stage::Slider>("faderH", 78),
                  &faderV = add<stage::Slider>("faderV", 78);
    stage::CheckBox &Cstojate = add<stage::CheckBox>("Cstojate"),
                    &Czvuk = add<stage::CheckBox>("Czvuk");
    stage::ComboBox& Typ_vlneni = add<stage::ComboBox>("Typ_vlneni", 224, 32);
    stage::Button& Bplay = kit::addRunButton(*this, "Bplay", kit::Run::go, 8, 338, 38);
    stage::Button& Bpause = kit::addRunButton(*this, "Bpause", kit::Run::step, 50, 338, 38);
    stage::Button& Bstop = kit::addRunButton(*this, "Bstop", kit::Run::reset, 92, 338, 38);
    stage::Sound zvuk;
    kit::LanguageRoute jazyk{
        *this, {"sound", "standing_waves", "longitudinal_wave", "transverse_wave"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (stadion.Gstav) kresleni();
                                   }};
};

Vlneni::Vlneni() : Module(scena, 2), zvuk("zvuk", kit::noiseSound(kit::crowd)) {
    kresliTribunu();
    postavOvladani();
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

// Concrete, and the pitch in front.
void Vlneni::kresliTribunu() {
    const auto pruh = [&](double y, double vyska) {
        backdrop.rect(-dal, y, 2 * dal, vyska).endFill();
    };
    backdrop.fill(beton);
    pruh(-dal, dal + travnik);
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x6FA84F}, {1, 0x55903B}}, .box = {0, travnik, 640, 94}, .turn = 90});
    pruh(travnik, dal);
    backdrop.fill(0xFFFFFF, 0.8);
    pruh(310, 2);
}

void Vlneni::postavOvladani() {
    kit::card(panel.art, {136, 316, 498, 80});
    // Columns and rows, and how far apart they are.
    const auto znak = [this](double x, double y, bool sloupce, bool rozestup) {
        stage::Drawing z;
        z.fill(palette::softInk);
        for (double k : rozestup ? std::vector<double>{-9, 6} : std::vector<double>{-8, -1.5, 5})
            sloupce ? z.roundRect(k, -8, 3, 16, 1) : z.roundRect(-8, k, 16, 3, 1);
        z.endFill();
        if (rozestup) {
            z.line(1.5, palette::accent);
            sloupce ? z.moveTo(-4, 0).lineTo(4, 0) : z.moveTo(0, -4).lineTo(0, 4);
        }
        panel.art.add(z, stage::at(x, y));
    };
    znak(152, 337, true, false);
    znak(152, 375, false, false);
    znak(280, 337, true, true);
    znak(280, 375, false, true);
    PocetX.moveTo(166, 321);
    PocetY.moveTo(166, 359);
    faderH.moveTo(306, 337);
    faderV.moveTo(306, 375);
    Typ_vlneni.moveTo(402, 321);
    Cstojate.moveTo(402, 362);
    panel.art.fill(0x3D4A58).roundRect(541, 358, 88, 34, 7).endFill();
    Czvuk.moveTo(545, 362);
}

void Vlneni::nastavS0() {
    akceKresleni.start();
    kit::ringWhile(Bplay, [this] { return stadion.Gstav; });
    Bplay.onTap = [this](auto&) { spustit(true); };
    Bstop.onTap = [this](auto&) { spustit(false); };
    Bpause.onTap = [this](auto&) { tlacitkoKlikPause(); };

    constexpr double mistoPopisu = 100;  // px, beside a box
    stage::TextFormat pismo = stage::fitting({jazyk["standing_waves"]}, {.size = 15}, mistoPopisu);
    for (stage::Stepper* pocet : {&PocetX, &PocetY}) pocet->setFormat(pismo);
    PocetX.setRange(1, nejvicSloupcu, 1, 10);
    PocetY.setRange(1, nejvicRad, 1, 4);
    PocetX.onChange = PocetY.onChange = [this](double) {
        spustit(false);
        zrus();
        Nastaveni();
    };
    for (stage::Slider* fader : {&faderH, &faderV}) {
        fader->setRange(1, 100, 60);
        fader->setThumb(24);
    }
    faderH.onChange = [this](double v) {
        Grozestupx = v;
        rozestupy_x();
        rozestupy();
    };
    faderV.onChange = [this](double v) {
        Grozestupy = v;
        rozestupy_y();
        rozestupy();
    };

    Typ_vlneni.setFormat(pismo);
    Typ_vlneni.setRowHeight(24);
    Typ_vlneni.setRows({{jazyk["transverse_wave"], "pr1"}, {jazyk["longitudinal_wave"], "po1"}});
    Typ_vlneni.onChosen = [this](int) { Zastav(); };
    Cstojate.setFormat(pismo);
    Cstojate.setLabel(jazyk["standing_waves"]);
    Cstojate.setWidth(132);
    Cstojate.onChange = [this](bool on) {
        stadion.stojate = on;
        Zastav();
    };
    pismo.colour = 0xFFFFFF;
    Czvuk.setFormat(pismo);
    Czvuk.setLabel(jazyk["sound"]);
    Czvuk.setWidth(77);
    Czvuk.onChange = [this](bool) { ZapniZvuk(); };
    Nastaveni();
}

// --- The spectators and their places.

void Vlneni::Nastaveni() {
    Hodiny_.cas = HodinyS.cas = 0;
    Gpocetx = unsigned(PocetX.value()), Gpocety = unsigned(PocetY.value());
    vytvor();
    rozestupy_x();
    rozestupy_y();
    rozestupy();
    spustit(true);
}

void Vlneni::vytvor() {
    for (unsigned i = 1; i <= Gpocetx; ++i) {
        for (unsigned j = 1; j <= Gpocety; ++j) {
            poleObjektu.push_back(&add<CFan>("fan_" + std::to_string(i) + "_" + std::to_string(j),
                                             stadion, startSloupce[i % perioda]));
            poleObjektu.back()->goTo(klid());
        }
    }
    barva();
}

void Vlneni::zrus() {
    while (!poleObjektu.empty()) {
        remove(*poleObjektu.back());
        poleObjektu.pop_back();
    }
}

void Vlneni::barva() {
    constexpr double posledniOdstin = 320;  // degrees
    for (std::size_t k = 0; k < poleObjektu.size(); ++k)
        poleObjektu[k]->obarvi(
            kit::HSB2RGB(posledniOdstin * double(k / Gpocety) / Gpocetx, 100, 100));
}

void Vlneni::rozestupy_x() {
    const double mezer = Gpocetx - 1.0;
    if (Gx + sirkaFana + mezer * Grozestupx > MaxX) {
        Grozestupx = (MaxX - Gx - sirkaFana) / mezer;
        faderH.setValue(Grozestupx);
        pGx = Gx;
    } else {
        pGx = Gx + (MaxX - sirkaFana - mezer * Grozestupx) / 2;
    }
}

void Vlneni::rozestupy_y() {
    const double mezer = Gpocety - 1.0;
    if (Gy + vyskaFana + mezer * Grozestupy > MaxY) {
        Grozestupy = (MaxY - Gy - vyskaFana) / mezer;
        faderV.setValue(Grozestupy);
        pGy = Gy;
    } else {
        pGy = (MaxY - vyskaFana - mezer * Grozestupy) / 2;
    }
}

void Vlneni::rozestupy() {
    for (std::size_t k = 0; k < poleObjektu.size(); ++k)
        poleObjektu[k]->moveTo(pGx + double(k / Gpocety) * Grozestupx,
                               pGy + double(k % Gpocety) * Grozestupy);
    kresliSedadla();
}

// A step under each row's feet, a seat behind each spectator, and empty ones up to the screen's
// edges. Where they stand closer than seats can, each second or third place has one.
void Vlneni::kresliSedadla() {
    constexpr double sirka = 44, vyska = 30, hloubka = 36, chodidla = 73;  // px
    constexpr double nahore = -110, kraj = 420;  // px: what screens show beyond the scene
    const double dx = Grozestupx * std::ceil(sirka / Grozestupx);
    const double dy = Grozestupy * std::ceil(hloubka / Grozestupy);
    const auto prvni = [](double misto, double krok, double od) {
        return misto - krok * std::floor((misto - od) / krok);
    };
    stage::Drawing rada;  // all rows share one drawing: hundreds of seats take long to prepare
    rada.fill(0xE6EBF0).rect(-dal, -7, 2 * dal, 10).endFill();
    rada.fill(0x8896A5, 0.5).rect(-dal, 3, 2 * dal, 2).endFill();
    const auto dilySedadel = [&](stage::Colour barva, double y, double vysoke, double roh) {
        rada.line(0.75, 0x7E93AA).fill(barva);
        for (double x = prvni(pGx + sirkaFana / 2, dx, -kraj); x < scena.width + kraj; x += dx)
            rada.roundRect(x - sirka / 2, y, sirka, vysoke, roh);
        rada.endFill().noLine();
    };
    dilySedadel(0xA3B5C9, -8 - vyska, vyska, 6);
    dilySedadel(0xBCCADA, -15, 8, 3);

    tribuna.removeAll();
    const double dole = pGy + (Gpocety - 1) * Grozestupy + chodidla;  // the lowest row's feet
    for (double y = prvni(dole, dy, nahore); y < travnik; y += dy) {
        Item& stupen = tribuna.add("");
        stupen.y = y;
        stupen.art = rada;
    }
}

// --- The wave.

void Vlneni::kresleni() {
    if (Cstojate.isOn()) return dalsiStojate();
    ++Hodiny_.cas;
    if (Hodiny_.cas <= int(Gpocetx))
        fandeni(unsigned(Hodiny_.cas));
    else if (Hodiny_.cas < dobehlo)
        Hodiny_.cas = dobehlo;
}

void Vlneni::fandeni(unsigned sloupec) {
    for (unsigned j = 0; j < Gpocety; ++j) {
        CFan& fan = *poleObjektu[(sloupec - 1) * Gpocety + j];
        fan.fandit = true;
        fan.goPlay(klid());
    }
}

void Vlneni::dalsiStojate() {
    HodinyS.cas = HodinyS.cas % perioda + 1;
    stojate(HodinyS.cas);
}

void Vlneni::stojate(int krok) {
    const bool podelne = Typ_vlneni.selected() == 1;
    for (CFan* fan : poleObjektu) {
        switch (krokyStojate[krok - 1][fan->start - 1]) {
            case 'm':
                fan->goTo(podelne ? "po5" : "pr3");
                break;
            case 'b':
                fan->goTo(podelne ? "po4" : "pr2");
                break;
            case 'a':
                fan->goTo(podelne ? "po6" : "pr4");
                break;
            case '<':
                fan->previous();
                break;
            case '>':
                fan->next();
                break;
        }
    }
}

void Vlneni::spustit(bool bezi) {
    stadion.Gstav = bezi;
    for (CFan* fan : poleObjektu) {
        fan->fandit = false;
        bezi ? fan->goTo(klid()) : fan->stop();
    }
    if (bezi) Hodiny_.cas = 0;
}

void Vlneni::tlacitkoKlikPause() {
    stadion.Gstav = false;
    if (Cstojate.isOn()) return dalsiStojate();
    for (CFan* fan : poleObjektu) {
        fan->next();
        fan->fandit = false;
    }
}

void Vlneni::ZapniZvuk() {
    if (Czvuk.isOn())
        zvuk.play(double(Gpocetx + Gpocety) / (PocetX.maximum() + PocetY.maximum()), 999);
    else
        zvuk.stop();
}

}  // namespace

const stage::Registration here = stage::simulation<Vlneni>("kv_vlneni");

}  // namespace kv_vlneni
