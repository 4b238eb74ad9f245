// The page about the app: written out letter by letter, while a cabinet of instruments comes to
// light.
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

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 480};
constexpr int pocetPismen = 180;
constexpr std::array konce{17,  32,  33,  44,  57,  68,  69,  85,
                           100, 113, 114, 130, 150, 151, 171, 179};  // last letters of the lines
constexpr double radek = 25, krokMasky = 5;  // px: a line, and what the mask grows by with a frame
constexpr double mimo = 600;                 // px: letters wait so far left of their places

constexpr const char* radky[] = {"Physics is all around",
                                 "you: in the swing,",
                                 "•",
                                 "in a soap film",
                                 "and in the light",
                                 "of the stars.",
                                 "•",
                                 "Touch the sliders,",
                                 "pull the ropes and",
                                 "see what comes.",
                                 "•",
                                 "Made with great joy",
                                 "by people who love to try",
                                 "•",
                                 "Thank you for being here",
                                 "Kabinet."};

class Kdo : public stage::Module {
public:
    Kdo();

private:
    void napisPismena();
    void nakresliSkrin();
    void dalsi();

    Item& MCja = add("MCja");        // the cabinet
    Item& MCmaska = add("MCmaska");  // grows over it
    std::array<Item*, pocetPismen> MC;
    int k = 0;      // the letter that comes next
    int konec = 0;  // the line being written
    stage::EveryFrame akceKresleni{*this, [this] { dalsi(); }};
};

Kdo::Kdo() : Module(scena) {
    backdrop.fill(stage::Gradient{.stops = {{0, 0xFFFDF8}, {1, 0xF3ECDD}},
                                  .box = {0, 0, scena.width, scena.height},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    nakresliSkrin();
    MCja.moveTo(352, 34);
    MCmaska.art.fill(0).rect(0, 0, 270, 100).endFill();
    MCmaska.moveTo(345, 34);
    MCmaska.setHeight(0);
    MCja.setMask(&MCmaska);
    napisPismena();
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
            item.moveTo(42 + x - mimo, 36 + radek * r);
            item.visible = false;
            ++i;
        }
    }
}

void Kdo::nakresliSkrin() {
    stage::Drawing& art = MCja.art;
    const kit::Tone drevo = kit::tone(0xA8703F);
    kit::plate(art, {0, 0, 250, 400}, 8, 0xA8703F);
    art.line(1, drevo.edge).fill(0xFBF4E4).rect(14, 16, 222, 366).endFill().noLine();
    for (const double y : {130.0, 250.0}) kit::plate(art, {14, y, 222, 9}, 1, 0xA8703F);
    const auto postav = [&art](double x, double y, const stage::Drawing& vec) {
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
    stage::Drawing pruzina;
    kit::spring(pruzina, 58, 16, 7);
    postav(184, 18, pruzina);
    kit::weight(art, 184, 74, 26, palette::brass);

    // In the middle: a pulley, a globe of glass, a wheel
    kit::rope(art, {48, 166}, {48, 202});
    kit::rope(art, {86, 166}, {86, 214});
    kit::pulley(art, 67, 166, 19);
    kit::weight(art, 48, 200, 18, 0xC9773F);
    kit::weight(art, 86, 212, 18, palette::steel);
    kit::wheel(art, 172, 203, 44, 16, 6);

    // Below: balls of all colours, and a ruler leaning at the wall
    const stage::Colour barvy[] = {palette::halt, palette::step, palette::go, palette::accent,
                                   palette::acceleration};
    for (int i = 0; i < 5; ++i) kit::ball(art, 38 + 33 * i, 367 - 2 * i, 14 + 2 * i, barvy[i]);
    stage::Drawing pravitko;
    kit::ruler(pravitko, 150, 16, 25, 5);
    const double sklon = stage::radians(-34);
    art.add(pravitko,
            {std::cos(sklon), std::sin(sklon), -std::sin(sklon), std::cos(sklon), 42, 344});
    art.fill(0xFFFFFF, 0.16)
        .polygon({{150, 16}, {206, 16}, {96, 382}, {40, 382}})
        .endFill();  // light on the pane
}

// A letter with every frame; at the end of a line the mask first grows to its foot.
void Kdo::dalsi() {
    if (k == pocetPismen) return akceKresleni.stop();
    Item& pismeno = *MC[k];
    pismeno.visible = true;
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
