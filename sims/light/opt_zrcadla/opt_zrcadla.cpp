// Two plane mirrors that meet at an angle, seen from above, a candle between them, and the images
// that an eye sees of it.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "sims/light/common/eye.h"
#include "stage/controls/choice.h"
#include "stage/controls/stepper.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_zrcadla {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point stred{220, 200};  // the mirrors' vertex
constexpr int nejvicObrazu = 8, nejvicOdrazu = 4;
constexpr double sirkaOka = 52;                  // px from its lens to its handle
constexpr double polomerOka = 18;                // px
constexpr double vyskaSvicky = 40;               // px
constexpr stage::Rect kartaVoleb{4, 4, 58, 34};  // px: for one check box
constexpr stage::Colour stul = 0xE0C8A2;
constexpr double delkaZrcadla = 3000;  // px: past the edges of every screen
constexpr stage::Colour barvaObrazu = 0xFF9900, barvaPaprsku = 0xFF0000;

struct Obraz {
    std::vector<Point> retez;  // the images of images behind it, the last one first
    int zrcadlo;               // the mirror that the light meets last before the eye: 0 or 1
    Point zrcadleni;           // where
};

// Angles of a place as seen from the vertex: 0 below it, growing towards the right.
double uhelBodu(Point p) { return std::atan2(p.x - stred.x, p.y - stred.y); }
Point vUhlu(double uhel, double r) {
    return {stred.x + r * std::sin(uhel), stred.y + r * std::cos(uhel)};
}

class Zrcadla : public stage::Module {
public:
    Zrcadla();

private:
    void postavObrazy();  // with their check boxes
    void postavZrcadla();
    void postavUchopy();
    void postavOvladani();
    Item& uchop(const std::string& name, Point kde, void (*kresli)(stage::Drawing&),
                const stage::Rect&, bool stredem, std::function<void()> posun);
    void nastaveniZrcadlo();
    void nastaveniOko();
    void nastaveniSvicka();
    void kolize();
    void vytvorStin();
    void vytvorObrazy();
    bool vidi(const Obraz&, Point& kde) const;
    void pridatSvicku(const Obraz&);
    void udelejObraz(std::size_t k);
    void kresli();

    Point smer(int zrcadlo) const {
        return {std::sin(zrcadlo ? uhel_2 : 0), std::cos(zrcadlo ? uhel_2 : 0)};
    }  // from the vertex along it
    Point zrcadli(Point, int zrcadlo) const;
    // Where the line through two points meets its line.
    Point naZrcadlo(Point od, Point kam, int zrcadlo) const;
    bool lezi(Point p, int zrcadlo) const { return zrcadlo ? p.x >= stred.x : p.y >= stred.y; }

    double uhel_2 = 0;  // radians: between the mirrors
    bool drzi = false;  // the ray's handle
    std::vector<Obraz> obrazy;
    Item& zare = add("zare");                      // the candle's light on the table
    Item& MCpaprsekStin = add("MCpaprsekStin");    // what lies behind the mirrors
    Item& MCpaprsekObraz = add("MCpaprsekObraz");  // from each image to the mirror that shows it
    std::array<stage::Film*, nejvicObrazu> MCobraz;
    std::array<Item*, nejvicObrazu> MCpaprsekCB;  // the light's way to each of them
    std::array<stage::CheckBox*, nejvicObrazu> CB;
    Item& MCpaprsekSvicka = add("MCpaprsekSvicka");  // the candle's own ray
    Item& MCzrcadlo1 = add("MCzrcadlo1");
    Item& MCzrcadlo2 = add("MCzrcadlo2");
    Item& MCoko = add("MCoko");
    Item& karta = add("karta");  // below the check boxes
    Item* MCukazovatko_S;        // the candle's handle
    Item* MCukazovatko_O;        // the eye's
    Item* MCukazovatko3;         // the ray's
    Item& MCsvicka = add("MCsvicka");
    stage::Stepper& MCciselnik = add<stage::Stepper>("MCciselnik", 110.0, 38.0);
};

void kresliZrcadlo(stage::Drawing& d) {  // along +x, its back on the side of -y
    const stage::Gradient sklo{
        .stops = {{0, 0x6B7B8B}, {1, 0xCFE6F5}}, .box = {0, -8, 10, 8}, .turn = 90};
    d.fill(sklo)
        .rect(0, -8, delkaZrcadla, 8)
        .endFill()
        .line(1.5, 0x2F6FB5)
        .moveTo(0, 0)
        .lineTo(delkaZrcadla, 0)
        .noLine();
}

// A disc to take hold of, with what it stands for on it.
constexpr double polomerUchopu = 14;
void kresliUchop(stage::Drawing& d) { kit::handle(d, kit::Ways::everywhere); }
void kresliUchopPaprsku(stage::Drawing& d) {  // light that a mirror throws back
    kit::ball(d, 0, 0, polomerUchopu, barvaPaprsku);
    d.line(1.5, palette::card).polyline({{-8, -5}, {0, 5}, {5, -1.5}});
    d.line(2.5, palette::card).moveTo(-7, 6.5).lineTo(7, 6.5).noLine();
    d.fill(palette::card).polygon({{8.5, -6}, {7, 1}, {2.5, -2.7}}).endFill();
}

// It flickers: 21 pictures.
void kresliObrazSvicky(stage::Drawing& d, int snimek) {
    stage::Drawing svicka;
    kit::candle(svicka, 2 * vyskaSvicky, true);
    d.add(svicka, {1, 0, 0, 1 + 0.05 * std::sin(2 * stage::pi * snimek / 10.5), 0, 0});
}

Zrcadla::Zrcadla() : Module({.width = 640, .height = 400}) {
    kit::paper(*this, stul);
    constexpr double dosah = 300;  // px
    zare.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, 0xFFF6DC}, {0.35, 0xF6E3BF}, {1, stul}},
                                  .box = {-dosah, -dosah, 2 * dosah, 2 * dosah}});
    zare.art.circle(0, 0, dosah).endFill();
    postavObrazy();
    postavZrcadla();
    postavUchopy();
    postavOvladani();
    CB[2]->setOn(true);  // at first one way of light, by both mirrors, shows what the boxes do

    nastaveniZrcadlo();
    nastaveniOko();
    nastaveniSvicka();
}

void Zrcadla::postavObrazy() {
    for (std::size_t i = 0; i < MCobraz.size(); ++i) {
        const std::string cislo = std::to_string(i + 1);
        MCobraz[i] = &add<stage::Film>("MCobraz" + std::to_string(i), 21, kresliObrazSvicky, false);
        MCobraz[i]->label(1, "s0");
        MCobraz[i]->rule(21, [film = MCobraz[i]] { film->goPlay("s0"); });
        MCobraz[i]->setScale(0.5);
        MCobraz[i]->visible = false;
        auto& popis = MCobraz[i]->add<stage::Text>(
            "cislo", cislo, stage::TextFormat{.size = 26, .colour = 0xFF0000, .bold = true});
        popis.moveTo(20, 22);
        MCpaprsekCB[i] = &add("MCpaprsekCB" + cislo);
        CB[i] = &add<stage::CheckBox>("CB" + cislo, cislo, 26.0);
        CB[i]->moveTo(10 + 58 * double(i), 8);
        CB[i]->setFormat({.size = 20, .colour = barvaObrazu, .bold = true});
        CB[i]->onChange = [this, i](bool) { udelejObraz(i); };
    }
}

void Zrcadla::postavZrcadla() {
    MCzrcadlo1.moveTo(stred);
    MCzrcadlo2.moveTo(stred);
    kresliZrcadlo(MCzrcadlo1.art);
    kresliZrcadlo(MCzrcadlo2.art);
    kit::ball(MCzrcadlo2.art, 0, -3, 5, palette::steel);  // their hinge
    MCzrcadlo1.rotation = 90;
    MCzrcadlo1.scaleY = -1;
}

void Zrcadla::postavUchopy() {
    stage::Drawing oko;
    kit::wholeEye(oko, polomerOka, 0.3);
    MCoko.art.add(oko, stage::at(-kit::eyeLensX * polomerOka, 0));  // light ends in its lens

    MCukazovatko_O =
        &uchop("MCukazovatko_O", vUhlu(0.6, 208), kresliUchop, {230, 15, 395, 370}, true, [this] {
            nastaveniOko();
            kolize();
        });
    MCukazovatko_S =
        &uchop("MCukazovatko_S", vUhlu(0.37, 118), kresliUchop, {240, 15, 385, 370}, false, [this] {
            nastaveniSvicka();
            kolize();
        });
    // Between the other two: at no angle does a light's way to an image run below it.
    MCukazovatko3 =
        &uchop("MCukazovatko3", {300, 375}, kresliUchopPaprsku, {15, 15, 610, 370}, true, [this] {
            if (drzi) kresli();
        });
    MCukazovatko3->onPress = [this](auto&) {
        MCukazovatko3->startDrag(stage::Rect{15, 15, 610, 370}, true);
        drzi = true;
        kresli();
    };
    MCukazovatko3->onRelease = [this](auto&) {
        MCukazovatko3->stopDrag();
        drzi = false;
        MCpaprsekSvicka.pen.clear();
    };
    raise(MCsvicka);
    kit::candle(MCsvicka.art, vyskaSvicky, true);
    MCsvicka.finger = stage::Finger::through;
}

void Zrcadla::postavOvladani() {
    MCciselnik.moveTo(484, 8);
    MCciselnik.setFormat(
        {.size = 20, .colour = 0x0000FF, .align = stage::TextFormat::right, .rightMargin = 6});
    MCciselnik.setRange(40, 179, 1, 55);
    MCciselnik.onChange = [this](double) {
        nastaveniZrcadlo();
        kolize();
    };
    add("stupen").art.add(stage::formula("[°]", 20, palette::ink), stage::at(600, 12));
    karta.finger = stage::Finger::through;
    raise(karta);
    for (stage::CheckBox* volba : CB) raise(*volba);
    raise(MCciselnik);
    // A handle that is put down here stays within reach.
    for (Item* u : {MCukazovatko_O, MCukazovatko_S, MCukazovatko3}) raise(*u);
}

Item& Zrcadla::uchop(const std::string& name, Point kde, void (*kresli)(stage::Drawing&),
                     const stage::Rect& rect, bool stredem, std::function<void()> posun) {
    Item& u = add(name);
    u.moveTo(kde);
    kresli(u.add("terc").art);
    u.handCursor = true;
    u.onPress = [&u, rect, stredem](auto&) { u.startDrag(rect, stredem); };
    u.onMove = [posun](auto&) { posun(); };
    u.onRelease = [&u](auto&) { u.stopDrag(); };
    return u;
}

void Zrcadla::nastaveniZrcadlo() {
    uhel_2 = stage::radians(MCciselnik.value());
    MCzrcadlo2.rotation = 90 - MCciselnik.value();
    vytvorObrazy();
    vytvorStin();
}

void Zrcadla::nastaveniOko() {
    const double u = uhelBodu(MCukazovatko_O->place());
    // The eye stands nearer to the vertex than its handle, and mustn't get behind the mirrors.
    constexpr double nejblize = sirkaOka + 30;  // px
    if (distance(MCukazovatko_O->place(), stred) < nejblize)
        MCukazovatko_O->moveTo(vUhlu(u, nejblize));
    MCoko.moveTo(MCukazovatko_O->place() - Point{std::sin(u), std::cos(u)} * sirkaOka);
    MCoko.rotation = 90 - stage::degrees(uhelBodu(MCoko.place()));
    vytvorObrazy();
    vytvorStin();
}

// The candle's handle lies at its foot, or above its flame where the foot leaves the scene.
void Zrcadla::nastaveniSvicka() {
    MCukazovatko_S->child("terc")->y = MCukazovatko_S->y > 320 ? -36 : 67;
    MCsvicka.moveTo(MCukazovatko_S->place());
    zare.moveTo(MCsvicka.place());
    vytvorObrazy();
}

// The eye and the candle stay before the second mirror, and on the scene.
void Zrcadla::kolize() {
    const auto zpet = [this](Item& u, double uhel, double nejvicY, double nejminX) {
        const Point p = vUhlu(uhel, std::min(distance(u.place(), stred), 400.0));
        const double y = std::clamp(p.y, 15.0, nejvicY);
        u.moveTo(std::clamp(p.x, nejminX, 625.0), y);
        // Where the scene's edge pushes it through the mirror, it keeps its direction.
        if (uhelBodu(u.place()) > uhel_2) u.x = stred.x + (y - stred.y) * std::tan(uhel);
    };
    if (uhelBodu(MCoko.place()) > uhel_2) {
        zpet(*MCukazovatko_O, 2 * uhel_2 / 3, 385, 230);
        nastaveniOko();
    }
    if (uhelBodu(MCukazovatko_S->place()) > uhel_2) {
        zpet(*MCukazovatko_S, 3 * uhel_2 / 4, 390, 240);
        nastaveniSvicka();
    }
}

// Each mirror shows the table between the two, and in it the other one with all that it shows: the
// more often light is thrown back, the deeper the blue. The two rows meet opposite the eye.
void Zrcadla::vytvorStin() {
    stage::Drawing& d = MCpaprsekStin.pen;
    d.clear();
    const double naproti = uhelBodu(MCoko.place()) + stage::pi;
    const auto rada = [&](double od, double krok) {
        for (int n = 0; (naproti - od) * krok > 0; ++n) {
            const double po = std::abs(naproti - od) < uhel_2 ? naproti : od + krok;
            const auto [vlevo, vpravo] =
                std::minmax({90 - stage::degrees(od), 90 - stage::degrees(po)});
            if (n == 1) d.line(1, 0xFFFFFF, 0.7);  // the other mirror, as it is seen in this one
            d.fill(stage::mix(0xDDEFF7, 0x7FB0CF, double(n) / nejvicOdrazu));
            d.sector(stred, delkaZrcadla, vlevo, vpravo).endFill();
            od = po;
        }
        d.noLine();
    };
    rada(uhel_2, uhel_2);
    rada(2 * stage::pi, -uhel_2);
}

Point Zrcadla::zrcadli(Point p, int zrcadlo) const {
    const Point s = smer(zrcadlo), w = p - stred;
    return stred + s * (2 * (w.x * s.x + w.y * s.y)) - w;
}

Point Zrcadla::naZrcadlo(Point od, Point kam, int zrcadlo) const {
    const Point s = smer(zrcadlo), v = kam - od;
    return od + v * (((stred.x - od.x) * s.y - (stred.y - od.y) * s.x) / (v.x * s.y - v.y * s.x));
}

bool Zrcadla::vidi(const Obraz& obraz, Point& kde) const {
    const Point oko = MCoko.place(), I = obraz.retez.front();
    kde = naZrcadlo(oko, I, obraz.zrcadlo);
    const auto mezi = [](double x, double a, double b) {
        return x > std::min(a, b) && x < std::max(a, b);
    };
    return lezi(kde, obraz.zrcadlo) &&
           (obraz.retez.size() == 1 || (mezi(kde.x, I.x, oko.x) && mezi(kde.y, I.y, oko.y)));
}

// Each chain of images begins in one mirror and goes on in turn, as long as the eye sees them.
void Zrcadla::vytvorObrazy() {
    for (std::size_t i = 0; i < MCobraz.size(); ++i) {
        CB[i]->visible = MCobraz[i]->visible = false;
        MCobraz[i]->stop();
    }
    MCpaprsekObraz.pen.clear();
    MCpaprsekObraz.pen.line(1.25, barvaObrazu, 0.5);
    obrazy.clear();
    std::array<std::vector<Point>, 2> retezy{{{MCsvicka.place()}, {MCsvicka.place()}}};
    for (int n = 1; n <= nejvicOdrazu; ++n) {
        for (int zacatek = 0; zacatek < 2; ++zacatek) {
            std::vector<Point>& retez = retezy[zacatek];
            if (retez.empty()) continue;
            const int zrcadlo = (zacatek + n + 1) % 2;
            retez.insert(retez.begin(), zrcadli(retez.front(), zrcadlo));
            Obraz obraz{{retez.begin(), retez.end() - 1}, zrcadlo, {}};
            if (vidi(obraz, obraz.zrcadleni))
                pridatSvicku(obraz);
            else
                retez.clear();
        }
    }
    karta.pen.clear();
    if (!obrazy.empty()) {
        stage::Rect r = kartaVoleb;
        r.width *= double(obrazy.size());
        kit::solidCard(karta.pen, r);
    }
    for (std::size_t k = 0; k < MCobraz.size(); ++k)
        if (!CB[k]->visible || CB[k]->isOn()) udelejObraz(k);
}

void Zrcadla::pridatSvicku(const Obraz& obraz) {
    const std::size_t i = obrazy.size();
    obrazy.push_back(obraz);
    MCobraz[i]->moveTo(obraz.retez.front());
    // Its number stands on the side that the line to the mirror leaves free.
    Item& cislo = *MCobraz[i]->child("cislo");
    cislo.x = obraz.zrcadleni.x > obraz.retez.front().x + 2 ? -35 : 20;
    // Behind the check boxes' card it would be lost: there it stands at the candle's foot.
    const double podKartou = 2 * (kartaVoleb.bottom() - obraz.retez.front().y);
    cislo.y = podKartou < 2 * vyskaSvicky + 16 ? std::max(22.0, podKartou) : 22;
    MCobraz[i]->visible = CB[i]->visible = true;
    MCobraz[i]->play();
    MCpaprsekObraz.pen.polyline({obraz.retez.front(), obraz.zrcadleni});
}

// The way of the light: from the eye towards each image in turn, to the mirror that makes it.
void Zrcadla::udelejObraz(std::size_t k) {
    stage::Drawing& d = MCpaprsekCB[k]->pen;
    d.clear();
    if (k >= obrazy.size() || !CB[k]->isOn()) return;
    std::vector<Point> cesta{MCoko.place()};
    int zrcadlo = obrazy[k].zrcadlo;
    for (Point obraz : obrazy[k].retez) {
        cesta.push_back(naZrcadlo(cesta.back(), obraz, zrcadlo));
        zrcadlo = 1 - zrcadlo;
    }
    cesta.push_back(MCsvicka.place());
    d.line(1.5, barvaPaprsku).polyline(cesta).noLine();
    for (std::size_t i = 1; i < cesta.size(); ++i) {  // towards the eye
        const Point pul = (cesta[i] + cesta[i - 1]) * 0.5, v = cesta[i - 1] - cesta[i];
        stage::Drawing sipka;
        kit::arrowHead(sipka, barvaPaprsku, stage::degrees(std::atan2(v.y, v.x)), 10);
        d.add(sipka, stage::at(pul));
    }
}

// A ray from the candle towards the handle, with all its reflections.
void Zrcadla::kresli() {
    constexpr int nejvic = 7;
    std::vector<Point> cesta{MCsvicka.place()};
    Point v = MCukazovatko3->place() - cesta[0];
    if (v == Point{}) return;
    for (int i = 0, posledni = -1; i < nejvic; ++i) {
        const Point od = cesta.back();
        int dalsi = -1;
        for (int zrcadlo : {0, 1}) {
            if (zrcadlo == posledni) continue;
            const Point P = naZrcadlo(od, od + v, zrcadlo);
            if (isFinite(P) && lezi(P, zrcadlo) && (P.x - od.x) * v.x + (P.y - od.y) * v.y > 0) {
                cesta.resize(std::size_t(i) + 1);
                cesta.push_back(P);
                dalsi = zrcadlo;
            }
        }
        if (dalsi < 0) {
            cesta.push_back(od + v * (1000 / distance({}, v)));
            break;
        }
        const Point s = smer(dalsi);
        v = s * (2 * (v.x * s.x + v.y * s.y)) - v;
        posledni = dalsi;
    }
    MCpaprsekSvicka.pen.clear();
    MCpaprsekSvicka.pen.line(1.5, barvaPaprsku).polyline(cesta);
}

}  // namespace

const stage::Registration here = stage::simulation<Zrcadla>("opt_zrcadla");

}  // namespace opt_zrcadla
