// Polarising filters: one over a liquid-crystal clock, whose light is polarised, and two over a
// text, which they darken by the angle between them.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/light/opt_polarizacefiltr/filter.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/text.h"
#include "stage/time.h"

namespace opt_polarizacefiltr {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

enum Stav { nacteni = 1, hodiny, zarizeni };

constexpr double ztmaveni = 0.010888889;           // opacity for a degree
constexpr stage::Rect lcd{34, 26, 572, 262};       // px: the clock's window
constexpr double lavice = 292;                     // the y of the bench
constexpr stage::Rect displej2{34, 26, 572, 290};  // px: the device's
constexpr double sirkaNastaveni = 174;  // px of it, left of what the filters cover at first
constexpr stage::Colour krystal = 0x1E2A22, podklad = 0xC3D2B8;
constexpr const char* dny[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                               "Thursday", "Friday", "Saturday"};

// Segments: above, upper left, upper right, middle, lower left, lower right, below.
constexpr int vzory[] = {0x77, 0x24, 0x5D, 0x6D, 0x2E, 0x6B, 0x7B, 0x25, 0x7F, 0x6F};
constexpr int zadna = -1;  // a blank

// A part of the display: dark crystal, or a faint trace of it.
Film::Draw znak(std::function<void(Drawing&)> tvar) {
    return [tvar](Drawing& d, int stav) {
        d.fill(krystal, stav == 1 ? 0.95 : 0.05);
        tvar(d);
        d.endFill();
    };
}

Film& segment(Item& misto, int i, double h) {
    const double w = h / 2, t = h * 0.065;
    const struct {
        Point od;
        bool lezi;
    } segmenty[] = {{{0, 0}, true},      {{0, 0}, false},     {{w, 0}, false}, {{0, h / 2}, true},
                    {{0, h / 2}, false}, {{w, h / 2}, false}, {{0, h}, true}};
    const Point od = segmenty[i].od;
    const bool lezi = segmenty[i].lezi;
    const double delka = lezi ? w : h / 2;
    return misto.add<Film>(
        "MCs" + std::to_string(i + 1), 2, znak([=](Drawing& d) {
            const double a = t * 0.2, b = delka - a;
            const auto p = [&](double podel, double napric) {
                return lezi ? Point{od.x + podel, od.y + napric}
                            : Point{od.x + napric, od.y + podel};
            };
            d.polygon({p(a, 0), p(a + t, -t), p(b - t, -t), p(b, 0), p(b - t, t), p(a + t, t)});
        }),
        false);
}

double stin(double uhel) { return std::max(0.0, 0.98 - ztmaveni * uhel); }  // of a filter

// On the bench: what a filter lets through that stands, leans and lies.
void kresliUkazky(Drawing& d) {
    constexpr double y = 353, r = 30;
    constexpr const char* cislo = "12:45";
    const stage::TextFormat pismo{.size = 30, .colour = krystal, .bold = true};
    const stage::TextSize s = stage::measure(cislo, pismo);
    for (const double uhel : {90.0, 45.0, 0.0}) {
        const double x = 320 + 144 * (45 - uhel) / 45;
        kit::plate(d, {x - 58, y - 25, 116, 50}, 8, 0x3C4854);
        d.fill(podklad).roundRect(x - 52, y - 19, 104, 38, 4).endFill();
        d.add(stage::outlines(cislo, pismo), stage::at(x - s.width / 2, y - s.height / 2));
        d.fill(0x0B0F0C, stin(uhel)).circle(x, y, r).endFill();
        Drawing filtr;
        kresliFiltr(filtr, r, 3);
        d.add(filtr, stage::turnedAt({x, y}, -stage::radians(uhel)));
    }
}

class Polarizace : public stage::Module {
public:
    Polarizace();

private:
    void postavHodiny();
    void postavZarizeni();
    Item& displej(const char* jmeno, Point kde, double vyska, double mezera);
    void nastavSegment(Item& displej, int misto, int cislice);
    void nastavDvojici(Item& displej, int misto, int cislo, bool nula);
    void dejCas();
    void nastavDatum();
    void nastavViditelnost();
    void nastavViditelnost2();
    void kreslitPrunik();

    int cas = 0;             // frames since the last refresh
    double viditelnost = 0;  // opacity of the overlap

    Item &obraz1 = add("obraz1"), &obraz2 = add("obraz2");
    Item &okno = obraz1.add("okno"), &MCdatum = displej("MCdatum", {74, 56}, 44, 26),
         &MCcas = displej("MCcas", {66, 134}, 108, 40);
    Film *MCampm, *MCden;
    Item& MCpolarizator = okno.add("MCpolarizator");  // what the filter holds back
    Filtr filtr{obraz1, "", {352, 176}, -stage::pi / 4};

    std::array<Text*, 8> texty;
    Item& MCpaprsek = obraz2.add("MCpaprsek");  // where the filters overlap
    Filtr filtr1{obraz2, "1", {336, 160}, stage::pi / 4}, filtr2{obraz2, "2", {451.5, 160}, 0};

    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (++cas < 24) return;
                                       cas = 0;
                                       frame() == hodiny ? dejCas() : nastavDatum();
                                   }};
};

Polarizace::Polarizace() : Module({640, 400}, zarizeni) {
    kit::room(*this, lavice);
    postavHodiny();
    postavZarizeni();
    hold(obraz1, hodiny, hodiny);
    hold(obraz2, zarizeni, zarizeni);

    // Neither filter lies over the other one's handles.
    for (Filtr* f : {&filtr1, &filtr2}) {
        obraz2.raise(f->MCukazovatkoT);
        obraz2.raise(f->MCukazovatkoR);
    }

    filtr.poPosunu = filtr.poOtoceni = [this] { nastavViditelnost(); };
    for (Filtr* f : {&filtr1, &filtr2}) {
        f->poPosunu = [this] { kreslitPrunik(); };
        f->poOtoceni = [this] { nastavViditelnost2(); };
    }
    kit::addArrowButton(*this, "MCnext", true, 580, 350).onTap = [this](auto&) {
        goTo(frame() == hodiny ? zarizeni : hodiny);
    };
    kit::addLogoButton(*this, 16, 346);
    // A handle that is put down on a button stays within reach.
    raise(obraz1);
    raise(obraz2);
    rule(hodiny, [this] {
        cas = 0;
        filtr.MCfiltr.moveTo(filtr.stred);
        filtr.postav();
        nastavViditelnost();
        dejCas();
    });
    rule(zarizeni, [this] {
        cas = 0;
        for (Filtr* f : {&filtr1, &filtr2}) {
            f->MCfiltr.moveTo(f->posun);
            f->postav();
        }
        nastavViditelnost2();
        nastavDatum();
    });
    akceKresleni.start();
    goTo(hodiny);
}

// --- The clock

void Polarizace::postavHodiny() {
    kit::plate(obraz1.art, {lcd.x - 16, lcd.y - 14, lcd.width + 32, lcd.height + 28}, 18, 0x3C4854);
    obraz1.art.fill(podklad).roundRect(lcd.x, lcd.y, lcd.width, lcd.height, 8).endFill();
    kresliUkazky(obraz1.art);
    okno.clip = lcd;
    const auto napis = [](const std::string& text, double velikost) {
        return stage::outlines(text, {.size = velikost, .colour = krystal, .bold = true});
    };
    MCampm = &okno.add<Film>(
        "MCampm", 2, [napis](Drawing& d, int stav) { d.add(napis(stav == 1 ? "AM" : "PM", 26)); },
        false);
    MCampm->moveTo(552, 220);
    MCden = &okno.add<Film>(
        "MCden", 7,
        [napis](Drawing& d, int stav) {
            d.add(napis(std::string(dny[stav - 1]).substr(0, 3), 44));
        },
        false);
    MCden->moveTo(460, 50);
    okno.art.fill(krystal, 0.95);
    for (const double x : {209.0, 377.0}) okno.art.rect(x, 166, 8, 8).rect(x, 202, 8, 8);
    for (const double x : {132.0, 210.0}) okno.art.rect(x, 76, 14, 5);
    okno.art.endFill();
    okno.raise(MCpolarizator);
    MCpolarizator.art.fill(0x0B0F0C).circle(0, 0, prumer / 2).endFill();
}

Item& Polarizace::displej(const char* jmeno, Point kde, double vyska, double mezera) {
    Item& item = okno.add(jmeno);
    item.moveTo(kde);
    for (int i = 0; i < 6; ++i) {
        Item& misto = item.add("MCs" + std::to_string(i + 1));
        misto.x = i * vyska * 0.68 + (i / 2) * (mezera - vyska * 0.18);
        misto.art.fill(0, 0).rect(0, 0, vyska / 2, vyska).endFill();
        for (int s = 0; s < 7; ++s) segment(misto, s, vyska);
    }
    return item;
}

void Polarizace::nastavSegment(Item& displej, int misto, int cislice) {
    Item& znak = *displej.child("MCs" + std::to_string(misto));
    const int vzor = cislice == zadna ? 0 : vzory[cislice];
    for (int s = 0; s < 7; ++s) dynamic_cast<Film&>(znak.child(s)).goTo(vzor >> s & 1 ? 1 : 2);
}

void Polarizace::nastavDvojici(Item& displej, int misto, int cislo, bool nula) {
    nastavSegment(displej, misto, cislo < 10 && !nula ? zadna : cislo / 10);
    nastavSegment(displej, misto + 1, cislo % 10);
}

void Polarizace::dejCas() {
    const stage::Moment ted = stage::Stage::now().device().now();
    nastavDvojici(MCdatum, 1, ted.year % 100, false);
    nastavDvojici(MCdatum, 3, ted.month, false);
    nastavDvojici(MCdatum, 5, ted.day, false);
    nastavDvojici(MCcas, 1, ted.hour > 12 ? ted.hour - 12 : ted.hour, false);
    nastavDvojici(MCcas, 3, ted.minute, true);
    nastavDvojici(MCcas, 5, ted.second, true);
    MCampm->goTo(ted.hour >= 12 ? 2 : 1);
    MCden->goTo(ted.weekday + 1);
}

// The display's light swings upright: a filter that lies holds it back.
void Polarizace::nastavViditelnost() {
    double a = stage::rounded(std::abs(stage::degrees(filtr.uhel)));
    if (a > 90) a = 180 - a;
    MCpolarizator.alpha = stin(a);
    MCpolarizator.moveTo(filtr.MCfiltr.place());
}

// --- The device

// A balloon of many colours, its widest place at (0, 0).
void kresliBalon(Drawing& d, double r) {
    const auto pas = [&d, r](double w) {
        d.moveTo(-w, 0).cubicTo(-w, -0.56 * r, -0.56 * w, -r, 0, -r);
        d.cubicTo(0.56 * w, -r, w, -0.56 * r, w, 0);
        d.cubicTo(w, 0.5 * r, 0.2 * w, r, 0.18 * w, 1.3 * r).lineTo(-0.18 * w, 1.3 * r);
        d.cubicTo(-0.2 * w, r, -w, 0.5 * r, -w, 0).endFill();
    };
    double w = r;
    for (const stage::Colour barva : {0xE5483F, 0xF39A2B, 0xFAD232, 0x46B35A, 0x2F7FD6}) {
        d.fill(barva);
        pas(w);
        w -= 0.2 * r;
    }
    d.fill(stage::Gradient{.stops = {{0, 0xFFFFFF, 0.35}, {0.4, 0xFFFFFF, 0}, {1, 0x000000, 0.25}},
                           .box = {-r, -r, 2 * r, 2.3 * r},
                           .turn = 20});
    pas(r);
    d.line(kit::thin, 0x5B4630);
    for (const double s : {-1.0, 1.0})
        d.moveTo(s * 0.17 * r, 1.3 * r).lineTo(s * 0.12 * r, 1.6 * r);
    d.noLine();
    kit::plate(d, {-0.15 * r, 1.58 * r, 0.3 * r, 0.24 * r}, 2, palette::wood);
}

// The picture on its screen, bright enough to be seen through both filters.
void kresliPozadi(Drawing& d) {
    const stage::Rect& r = displej2;
    d.fill(stage::Gradient{.stops = {{0, 0x6FB9F2}, {1, 0xE4F4FF}}, .box = r, .turn = 90});
    d.roundRect(r.x, r.y, r.width, r.height, 6).endFill();
    kit::cloud(d, 270, 76, 70);
    kit::cloud(d, 520, 120, 90);
    const double dole = r.bottom(), vpravo = r.right();
    d.fill(0x8DC46C).moveTo(r.x + 100, dole).cubicTo(260, 200, 380, 270, 450, 262);
    d.cubicTo(520, 254, 560, 226, vpravo, 232)
        .lineTo(vpravo, dole - 6)
        .curveTo(vpravo, dole, vpravo - 6, dole);
    d.endFill();
    d.fill(0x5FA64B).moveTo(r.x + 100, dole).cubicTo(280, 262, 330, 266, 400, 290);
    d.cubicTo(460, 306, 540, 262, vpravo, 270)
        .lineTo(vpravo, dole - 6)
        .curveTo(vpravo, dole, vpravo - 6, dole);
    d.endFill();
    for (const auto& [x, y, vyska] : {std::array{244.0, 286.0, 40.0}, {556.0, 282.0, 46.0}})
        kit::tree(d, x, y, vyska, 1);
    Drawing velky, maly;
    kresliBalon(velky, 60);
    kresliBalon(maly, 20);
    d.add(velky, stage::at(394, 100)).add(maly, stage::at(548, 72));
}

void Polarizace::postavZarizeni() {
    Drawing& d = obraz2.art;
    kit::plate(d, {18, 12, 604, 318}, 18, 0x3C4854);
    kresliPozadi(d);
    // A window with what the device says of itself, below the sign for that.
    constexpr stage::Rect okno{displej2.x, displej2.y, sirkaNastaveni, displej2.height};
    constexpr double prvni = okno.y + 50, radek = 29;  // px
    d.fill(0xFBFDFF).roundRect(okno.x, okno.y, okno.width, okno.height, 6).endFill();
    const Point znacka{okno.x + 24, okno.y + 25};
    d.fill(palette::accent).circle(znacka.x, znacka.y, 14).endFill();
    d.fill(0xFFFFFF).circle(znacka.x, znacka.y - 6.5, 2.2);
    d.roundRect(znacka.x - 2, znacka.y - 2.5, 4, 11, 1.5).endFill().line(kit::thin, palette::rule);
    constexpr const char* jmena[] = {"datumText", "osText",  "cpuText", "languageText",
                                     "verzeText", "dpiText", "srText",  "manufacturerText"};
    for (std::size_t i = 0; i < texty.size(); ++i) {
        texty[i] = &obraz2.add<Text>(jmena[i], "",
                                     stage::TextFormat{.size = 10.5, .colour = palette::ink});
        const double y = prvni + radek * double(i);
        d.moveTo(okno.x + 8, y).lineTo(okno.right() - 8, y);
        texty[i]->moveTo(okno.x + 8, y + 7);
        obraz2.setIndex(*texty[i], int(i));
    }
}

void Polarizace::nastavDatum() {
    stage::Device& pristroj = stage::Stage::now().device();
    const stage::Moment t = pristroj.now();
    const stage::Facts f = pristroj.facts();
    const auto cislo = [](int n) { return std::to_string(n); };
    const auto dveMista = [](int n) { return (n < 10 ? "0" : "") + std::to_string(n); };
    const std::string radky[] = {
        std::string(dny[t.weekday]) + " " + cislo(t.year) + "-" + cislo(t.month) + "-" +
            cislo(t.day) + " " + cislo(t.hour) + ":" + dveMista(t.minute) + ":" +
            dveMista(t.second),
        "OS: " + f.system,
        "Architecture: " + f.processor,
        "Language: " + f.language,
        "Runtime: " + f.runtime,
        "Screen DPI: " + stage::text(f.density),
        "Screen resolution: " + stage::text(f.width) + "x" + stage::text(f.height),
        "Manufacturer: " + f.manufacturer};
    for (std::size_t i = 0; i < texty.size(); ++i) texty[i]->setText(radky[i]);
}

void Polarizace::nastavViditelnost2() {
    double delta = std::fmod(std::abs(filtr1.MCfiltr.rotation - filtr2.MCfiltr.rotation), 180);
    if (delta > 90) delta = 180 - delta;
    viditelnost = ztmaveni * delta;
    kreslitPrunik();
}

// The lens that two discs have in common.
void Polarizace::kreslitPrunik() {
    const Point a = filtr1.MCfiltr.place(), b = filtr2.MCfiltr.place(), d = b - a;
    const double D = distance(a, b), r = prumer / 2;
    MCpaprsek.pen.clear();
    if (D >= prumer) return;
    MCpaprsek.moveTo((a + b) * 0.5);
    MCpaprsek.rotation = 90 + stage::degrees(std::atan2(d.y, d.x));
    const double fi = std::acos(D / prumer);
    MCpaprsek.pen.fill(0x000000, viditelnost).moveTo(-r * std::sin(fi), 0);
    for (double t = -fi; t < fi; t += 0.05)
        MCpaprsek.pen.lineTo(r * std::sin(t), r * std::cos(t) - D / 2);
    for (double t = fi; t > -fi; t -= 0.05)
        MCpaprsek.pen.lineTo(r * std::sin(t), D / 2 - r * std::cos(t));
    MCpaprsek.pen.endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Polarizace>("opt_polarizacefiltr");

}  // namespace opt_polarizacefiltr
