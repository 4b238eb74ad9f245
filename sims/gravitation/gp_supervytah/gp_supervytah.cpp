// A lift on the outside of a skyscraper: how heavy somebody feels depends on how the lift speeds
// up, not on how fast it goes.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/controls/button.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace gp_supervytah {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

struct Jizda {
    int zrychleni;       // 0: uniform
    double prirustek;    // px: of the facade, below 0 up the screen, so that the lift goes down
    const char* clovek;  // how the person feels
    int sipek;           // on the button, below 0 downwards
};
constexpr std::array<Jizda, 6> jizdy{{{1, -2, "s1", -3},
                                      {1, -1, "s2", -2},
                                      {1, -0.5, "s3", -1},
                                      {0, 5, "s5", 0},
                                      {1, 1, "s5", 1},
                                      {2, 1, "s6", 2}}};
constexpr double delta = 0.1;                // of the counter `cas`, a frame
constexpr double konec = 17;                 // of it: there an acceleration ends
constexpr int kroku = 20;                    // of the person in each state
constexpr double vyskaDilu = 400;            // px: a tile of the facade
constexpr double podlaha = 318, strop = 96;  // y: of the cabin

void kresliFasadu(Drawing& d, double od, double po) {
    constexpr int pater = 5;  // in a tile
    d.fill(0x8FA3B6).rect(0, od, 300, po - od).endFill();
    for (double y = od; y < po; y += vyskaDilu / pater) {
        const int patro = (int(y * pater / vyskaDilu) + pater) % pater;
        d.fill(0x6D8196).rect(0, y, 300, 7).endFill();
        for (int okno = 0; okno < 5; ++okno) {
            const bool sviti = (patro * 3 + okno * 2) % 7 == 1;
            const stage::Gradient sklo{
                .stops = {{0, sviti ? 0xFFE9A8u : 0xCBE3F4u}, {1, sviti ? 0xF5C869u : 0x7FA5C2u}},
                .box = {0, y + 18, 1, 48},
                .turn = 90};
            d.line(1.25, 0x4E6073)
                .fill(sklo)
                .rect(12 + 57 * okno, y + 18, 46, 48)
                .endFill()
                .noLine();
        }
    }
}

// On a tall screen one sees a floor more above and below the scene.
constexpr double navic = 80;  // px

// How he is in the end of each state; a share t of the way there he is as much changed.
struct Pocit {
    const char* stav;
    double ruce;          // degrees: how far the arms are lifted
    double zvednuti;      // px above the floor
    double vyska, sirka;  // of his own
    double naklon;        // degrees
};
constexpr std::array<Pocit, 5> pocity{{{"s1", 150, 86, 1, 1, 0},        // up to the ceiling
                                       {"s2", 95, 44, 1, 1, 14},        // afloat
                                       {"s3", 35, 5, 1.04, 0.98, 0},    // light
                                       {"s5", -2, 0, 0.9, 1.04, 0},     // heavy
                                       {"s6", -4, 0, 0.62, 1.18, 0}}};  // crushed
const Pocit& pocit(int snimek) { return pocity[(snimek - 1) / kroku]; }
double postup(int snimek) { return (snimek - 1) % kroku / (kroku - 1.0); }
double podil(double konecny, double t) { return 1 + (konecny - 1) * t; }

void kresliHlavu(Drawing& d) {  // its middle at (0, 0)
    d.line(1, 0xB98A62)
        .fill(palette::skin)
        .circle(0, 0, 15)
        .endFill()
        .noLine()
        .fill(0x4A3527)
        .path("M-16-1C-19-24 19-24 16-1C10-10 0-12-6-11C-11-10-14-6-16-1Z")
        .endFill();
    d.fill(palette::ink)
        .circle(-5, 1, 1.8)
        .circle(5, 1, 1.8)
        .endFill()
        .line(1.5, 0x9C4A3C)
        .moveTo(-4, 8)
        .curveTo(0, 11, 4, 8)
        .noLine();
}

// Standing on the floor at (0, 0), 130 px high.
void kresliCloveka(Drawing& d, int snimek) {
    const Pocit& p = pocit(snimek);
    const double t = postup(snimek), ruce = 6 + (p.ruce - 6) * t;
    d.line(1, 0x22364F)
        .fill(0x3E5F8A)
        .path("M-20-66H20L17-4H4L0-50L-4-4H-17Z")
        .endFill()
        .fill(0x5B4030)
        .roundRect(-21, -7, 20, 8, 3)
        .roundRect(1, -7, 20, 8, 3)
        .endFill();
    for (double s : {-1.0, 1.0}) {
        const double a = stage::radians(90 - ruce);
        const double x = s * (22 + 34 * std::cos(a)), y = -98 + 34 * std::sin(a);
        d.line({.width = 11, .colour = 0x257F49}).moveTo(s * 20, -98).lineTo(x, y).noLine();
        kit::ball(d, x, y, 6.5, palette::skin);
    }
    d.line(1, 0x1C6B3D)
        .fill(0x2E9E5B)
        .path("M-22-102C-26-90-22-72-21-62H21C22-72 26-90 22-102C10-108-10-108-22-102Z")
        .endFill();
    // The head sinks, but keeps its shape.
    constexpr double brada = 14;  // px from the head's middle down to the neck
    const double sirka = podil(p.sirka, t), vyska = podil(p.vyska, t);
    Drawing hlava;
    kresliHlavu(hlava);
    d.add(hlava, {1 / sirka, 0, 0, 1 / vyska, 0, -118 + brada - brada / vyska});
}

class Supervytah : public stage::Module {
public:
    Supervytah();

private:
    void postavCloveka();
    void tlacitkoKlik(std::size_t i);
    void nastaveni();
    void kresleni();

    bool kreslit = false, zamlzeno = false, nahoru = true;  // `nahoru`: the next uniform ride
    int zrychleni = 0, pocitadlo = 0, prubezne = 0;
    double prirustek = 0, cas = 1;
    Item &mrakodrap = add("mrakodrap"), &clovek = add("vytah");
    std::array<Item*, 3> dily;  // MCmrakodrapT, MCmrakodrap, MCmrakodrapD, from above
    Film& clovek1 = clovek.add<Film>("clovek1", 5 * kroku, Film::Draw{}, false);
    std::array<Item*, 6> znacky;  // MC1 .. MC6
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Supervytah::Supervytah() : Module({.width = 640, .height = 400}) {
    kit::outdoors(*this, kit::beyond);
    kit::cloud(art, 560, 70, 110);
    kit::cloud(art, 470, 250, 80);
    mrakodrap.clip = stage::Rect{0, -navic, 300, 400 + 2 * navic};
    mrakodrap.x = 130;
    constexpr const char* jmena[] = {"MCmrakodrapT", "MCmrakodrap", "MCmrakodrapD"};
    for (std::size_t i = 0; i < dily.size(); ++i) {
        dily[i] = &mrakodrap.add(jmena[i]);
        // The outer ones have that floor too, so that there is no gap while they move.
        const double nad = i == 0 ? navic : 0, pod = i == 2 ? navic : 0;
        kresliFasadu(dily[i]->art, -nad, vyskaDilu + pod);
    }
    nastaveni();
    // A glass cabin on its rail.
    clovek.moveTo(360, 0);
    clovek.art.fill(0x55616E).rect(-5, -navic, 10, 400 + 2 * navic).endFill();
    const stage::Gradient sklo{.stops = {{0, 0xF4FAFE, 0.94}, {1, 0xCFE3F1, 0.94}},
                               .box = {-76, strop, 152, podlaha - strop}};
    clovek.art.line(3, 0x55616E)
        .fill(sklo)
        .roundRect(-76, strop, 152, podlaha - strop, 8)
        .endFill()
        .noLine();
    kit::plate(clovek.art, {-86, podlaha, 172, 16}, 4, 0xD9A425);
    kit::plate(clovek.art, {-86, strop - 14, 172, 16}, 4, 0xD9A425);
    postavCloveka();

    for (std::size_t i = 0; i < jizdy.size(); ++i) {
        const std::string n = std::to_string(i + 1);
        auto& tlacitko = add<stage::Button>("B" + n, "", 92.0, 54.0);
        tlacitko.moveTo(18, 14 + 63 * double(i));
        tlacitko.onTap = [this, i](auto&) { tlacitkoKlik(i); };
        Item& znacka = *(znacky[i] = &add("MC" + n));
        znacka.moveTo(64, 41 + 63 * double(i));
        znacka.finger = stage::Finger::through;
        const int sipek = jizdy[i].sipek;
        znacka.art.fill(0x000000);  // as after a ride
        if (sipek == 0)
            znacka.art.polygon({{0, -19}, {-9, -5}, {9, -5}}).polygon({{0, 19}, {-9, 5}, {9, 5}});
        for (int k = 0; k < std::abs(sipek);
             ++k) {  // as many arrowheads as the acceleration is strong
            const double y = (k - (std::abs(sipek) - 1) / 2.0) * 13, s = sipek < 0 ? 1 : -1;
            znacka.art.polygon({{0, y + 7 * s},
                                {-13, y - 5 * s},
                                {-13, y - 9 * s},
                                {0, y + 1 * s},
                                {13, y - 9 * s},
                                {13, y - 5 * s}});
        }
        znacka.art.endFill();
    }
    akceKresleni.start();
}

// In each state he changes in twenty steps.
void Supervytah::postavCloveka() {
    for (int i = 0; i < 5; ++i) clovek1.label(1 + kroku * i, pocity[i].stav);
    clovek1.y = podlaha;
    clovek1.draw(kresliCloveka);
    clovek1.pose([this](int f) {
        const Pocit& p = pocit(f);
        const double t = postup(f);
        clovek1.y = podlaha - p.zvednuti * t;
        clovek1.scaleY = podil(p.vyska, t);
        clovek1.scaleX = podil(p.sirka, t);
        clovek1.rotation = p.naklon * t;
        clovek1.x = -1.2 * clovek1.rotation;  // about his middle: his hands stay in the cabin
    });
    clovek1.goTo("s5");
}

void Supervytah::nastaveni() {
    for (std::size_t i = 0; i < dily.size(); ++i) dily[i]->y = (double(i) - 1) * vyskaDilu;
}

void Supervytah::tlacitkoKlik(std::size_t i) {
    zrychleni = jizdy[i].zrychleni;
    nastaveni();
    kreslit = true;
    prirustek = jizdy[i].prirustek;
    if (zrychleni == 0) {
        prirustek *= nahoru ? -1 : 1;
        nahoru = !nahoru;
    }
    pocitadlo = prubezne = 0;
    cas = 1;
    for (Item* znacka : znacky)
        znacka->colour = stage::ColourChange::tint(znacka == znacky[i] ? 0xFF0000 : 0);
    clovek1.goTo(jizdy[i].clovek);
}

void Supervytah::kresleni() {
    if (zrychleni) cas += delta;
    const double nasobek = zrychleni ? zrychleni * cas * cas : 1;
    if (cas >= konec) return;
    if (zrychleni && ++pocitadlo == 8) {
        if (++prubezne < kroku) clovek1.next();
        pocitadlo = 0;
    }
    if (zamlzeno != (std::abs(nasobek) > 14)) {
        zamlzeno = !zamlzeno;
        for (Item* dil : dily)
            dil->filters =
                zamlzeno ? std::vector<stage::Filter>{{.kind = stage::Filter::blur, .blurY = 100}}
                         : std::vector<stage::Filter>{};
    }
    for (Item* dil : dily) dil->y += nasobek * prirustek;
    if (std::abs(dily[1]->y) >= vyskaDilu) nastaveni();
}

}  // namespace

const stage::Registration here = stage::simulation<Supervytah>("gp_supervytah");

}  // namespace gp_supervytah
