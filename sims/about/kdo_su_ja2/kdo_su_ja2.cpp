// The page about the app: a letter is written out, while a cabinet of instruments opens beside it.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/device.h"
#include "stage/font.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kdo_su_ja2 {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 480};
constexpr int pocetPismen = 180;
constexpr std::array konce{17,  32,  33,  44,  57,  68,  69,  85,
                           100, 113, 114, 130, 150, 151, 171, 179};  // last letters of the lines
constexpr double radek = 25, krokMasky = 5;  // px: a line, and what the mask grows by with a frame
constexpr double mimo = 600;                 // px: letters wait so far left of their places
constexpr Point zacatekTextu{42, 36};        // px: the first line's upper left corner
constexpr double patka = 19.5;               // px from a line's top to the foot of its letters
constexpr Point mistoSkrine{352, 30};
constexpr stage::Rect prihradky[] = {{16, 18, 218, 111}, {16, 140, 218, 109}, {16, 260, 218, 121}};

constexpr const char* radky[] = {"Physics is all around",
                                 "you, near and far.",
                                 "•",
                                 "It is in a film",
                                 "of soap, in rain",
                                 "and in stars.",
                                 "•",
                                 "Touch the sliders,",
                                 "pull the ropes and",
                                 "see what comes.",
                                 "•",
                                 "Made with great joy",
                                 "by people who love to try",
                                 "•",
                                 "Thank you for being here",
                                 "— Kabinet"};

void nakresliSkrin(Drawing& art) {
    const kit::Tone drevo = kit::tone(0xA8703F);
    for (const double x : {14.0, 216.0}) kit::plate(art, {x, 396, 20, 14}, 2, 0x8A5A31);  // feet
    kit::plate(art, {0, 0, 250, 400}, 8, 0xA8703F);
    art.line(1, drevo.edge).fill(0xFBF4E4).rect(14, 16, 222, 366).endFill().noLine();
    for (const double y : {130.0, 250.0}) kit::plate(art, {14, y, 222, 9}, 1, 0xA8703F);
    const auto postav = [&art](double x, double y, const Drawing& vec) {
        art.add(vec, stage::at(x, y));
    };

    // Above: a cradle of balls and a spring with its weight
    art.line(2, palette::steel).path("M34 130 L34 48 L128 48 L128 130").noLine();
    for (int i = 0; i < 4; ++i) {
        const Point koule = i == 0 ? Point{38, 88} : Point{64.0 + 15 * i, 98};
        art.line(0.8, palette::softInk)
            .moveTo(i == 0 ? 64 : koule.x, 48)
            .lineTo(koule.x, koule.y - 7)
            .noLine();
        kit::ball(art, koule.x, koule.y, 7.5, palette::steel);
    }
    Drawing pruzina;
    kit::spring(pruzina, 58, 16, 7);
    postav(184, 18, pruzina);
    kit::weight(art, 184, 74, 26, palette::brass);

    // In the middle: a pulley with two weights, a wheel
    kit::rope(art, {48, 166}, {48, 202});
    kit::rope(art, {86, 166}, {86, 214});
    art.line(2, palette::steel).moveTo(67, 139).lineTo(67, 166).noLine();  // hangs from the shelf
    kit::pulley(art, 67, 166, 19);
    kit::weight(art, 48, 200, 18, 0xC9773F);
    kit::weight(art, 86, 212, 18, palette::steel);
    kit::wheel(art, 172, 203, 44, 16, 6);

    // Below: balls of all colours, and a ruler leaning at the wall
    const stage::Colour barvy[] = {palette::halt, palette::step, palette::go, palette::accent,
                                   palette::acceleration};
    for (int i = 0; i < 5; ++i) kit::ball(art, 38 + 33 * i, 367 - 2 * i, 14 + 2 * i, barvy[i]);
    Drawing pravitko;
    kit::ruler(pravitko, 150, 16, 25, 5);
    const double sklon = stage::radians(-34);
    art.add(pravitko, stage::turnedAt({42, 344}, sklon));
}

// The sheet that the letter is written on, with its lines.
void nakresliDopis(Drawing& art) {
    constexpr stage::Rect list{20, 16, 300, 448};
    art.fill(palette::ink, 0.1).roundRect(list.x + 4, list.y + 5, list.width, list.height, 3);
    art.endFill();
    art.line(kit::thin, palette::rule).fill(0xFFFEFA);
    art.roundRect(list.x, list.y, list.width, list.height, 3).endFill();
    art.line(kit::thin, 0xCFDDEB);
    for (int r = 0; r < int(std::size(radky)); ++r) {
        const double y = zacatekTextu.y + radek * r + patka + 2.5;
        art.moveTo(list.x + 12, y).lineTo(list.x + list.width - 12, y);
    }
    art.noLine();
}

// A fountain pen, its nib at (0, 0), held from below, so that it covers nothing written.
void nakresliPero(Drawing& art) {
    Drawing lezici;  // along x
    const kit::Tone lak = kit::tone(palette::accent);
    lezici.line(kit::thin, kit::tone(palette::brass).edge).fill(kit::tone(palette::brass).lit);
    lezici.path("M0 0 Q8 -5 18 -4.5 L18 4.5 Q8 5 0 0 Z").endFill();
    lezici.moveTo(1, 0).lineTo(11, 0);
    lezici.line(kit::thin, lak.edge)
        .fill(stage::Gradient{.stops = {{0, lak.shine}, {0.4, lak.lit}, {1, lak.shaded}},
                              .box = {18, -6, 80, 12},
                              .turn = 90});
    lezici.path("M18 -4.5 L30 -6 L92 -6 Q100 -5 100 0 Q100 5 92 6 L30 6 L18 4.5 Z").endFill();
    lezici.fill(kit::tone(palette::brass).lit).rect(44, -6.4, 4, 12.8).endFill().noLine();
    const double sklon = stage::radians(24);
    art.add(lezici, stage::turnedAt({}, sklon));
}

// Glass before each compartment: what stands behind it can just be made out.
void zavriSkla(Drawing& art) {
    for (const stage::Rect& r : prihradky) {
        art.line(kit::edge, kit::tone(0xA8703F).edge).fill(0xEEF3F2, 0.72);
        art.rect(r.x, r.y, r.width, r.height).endFill().noLine();
        art.fill(0xFFFFFF, 0.6);
        for (const auto& [x, sirka] : {std::pair{96.0, 34.0}, {142.0, 10.0}}) {
            const double vlevo = r.x + x, dole = r.y + r.height - 1, posun = r.height * 0.6;
            art.polygon({{vlevo, r.y + 1},
                         {vlevo + sirka, r.y + 1},
                         {vlevo + sirka - posun, dole},
                         {vlevo - posun, dole}});
        }
        art.endFill();
    }
}

class Kdo : public stage::Module {
public:
    Kdo();

private:
    void napisPismena();
    void dalsi();

    Item& zavrena = add("zavrena");  // the cabinet behind its glass
    Item& MCja = add("MCja");        // the same, open
    Item& MCmaska = add("MCmaska");  // grows over it
    std::array<Item*, pocetPismen> MC;
    std::array<Point, pocetPismen> hroty;  // where the pen stands when a letter is written
    Item& pero = add("pero");
    int k = 0;      // the letter that comes next
    int konec = 0;  // the line being written
    stage::EveryFrame akceKresleni{*this, [this] { dalsi(); }};
};

Kdo::Kdo() : Module(scena) {
    backdrop.fill(stage::Gradient{.stops = {{0, 0xFFFDF8}, {1, 0xF3ECDD}},
                                  .box = {0, 0, scena.width, scena.height},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    nakresliDopis(backdrop);
    kit::shadow(*this, mistoSkrine + Point{125, 408}, 250);
    nakresliSkrin(zavrena.art);
    zavriSkla(zavrena.art);
    nakresliSkrin(MCja.art);
    for (Item* skrin : {&zavrena, &MCja}) skrin->moveTo(mistoSkrine);
    MCmaska.art.fill(0).rect(0, 0, 270, 100).endFill();
    MCmaska.moveTo(mistoSkrine - Point{7, 0});
    MCmaska.setHeight(0);
    MCja.setMask(&MCmaska);
    nakresliPero(pero.art);
    napisPismena();
    raise(pero);
    pero.moveTo(hroty[0]);
    akceKresleni.start();
}

void Kdo::napisPismena() {
    const stage::TextFormat pismo{
        .size = 22, .colour = palette::ink, .italic = true, .face = "Times New Roman"};
    int i = 0;
    for (int r = 0; r < int(std::size(radky)); ++r) {
        std::string napsano;
        for (const char32_t c : stage::characters(radky[r])) {
            const double x = stage::measure(napsano, pismo).width;
            stage::append(napsano, c);
            if (c == ' ') continue;
            std::string pismeno;
            stage::append(pismeno, c);
            Item& item = *(MC[i] = &add("MC" + std::to_string(i)));
            item.art = stage::outlines(pismeno, pismo);
            const Point misto = zacatekTextu + Point{x, radek * r};
            item.moveTo(misto - Point{mimo, 0});
            item.visible = false;
            hroty[i] = misto + Point{stage::measure(pismeno, pismo).width, patka};
            ++i;
        }
    }
}

// A letter with every frame; at the end of a line the mask first grows to its foot.
void Kdo::dalsi() {
    if (k == pocetPismen) return akceKresleni.stop();
    Item& pismeno = *MC[k];
    pismeno.visible = true;
    pero.moveTo(hroty[k]);
    if (pismeno.x < 0) pismeno.moveTo(pismeno.x + mimo, pismeno.y + 0.8 * stage::random() - 0.4);
    if (k == konce[konec]) {
        MCmaska.setHeight(MCmaska.height() + krokMasky);
        if (MCmaska.height() < (konec + 1) * radek) return;
        ++konec;
    }
    ++k;
}

}  // namespace

const stage::Registration here = stage::simulation<Kdo>("kdo_su_ja2");

}  // namespace kdo_su_ja2
