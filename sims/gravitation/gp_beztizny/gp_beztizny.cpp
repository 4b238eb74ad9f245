// Weightlessness: a spring balance that falls together with its load shows nothing.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/text.h"

namespace gp_beztizny {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double hakX = 242, hakY = 44;  // px: there the balance hangs
constexpr double zem = 352;              // px: the y of the bench
constexpr int snimkuPadu = 28, snimkuPrevraceni = 10;
constexpr double vaha = 5;                     // N: of the load
constexpr double naNewton = 7;                 // px that the spring grows by
constexpr double tahlo = 98;                   // px from the pointer down to the load
constexpr double zmenseni = 0.62;              // of the balance on its stand
constexpr double zvetseni = 2.7;               // of its scale under the lens
constexpr stage::Point cocka{470, 150};        // the lens
constexpr double polomerCocky = 130;           // px
constexpr double nula = 40;                    // px from the top of the balance to its 0
constexpr double stred = nula + 5 * naNewton;  // px: the middle of the scale

// A spring balance; its load hangs at (0, 0), from the pointer's rod.
class Silomer : public Item {
public:
    explicit Silomer(bool cisla);
    void ukaz(double newtonu);
    static double vyska(double newtonu) { return tahlo + nula + naNewton * newtonu; }  // px

private:
    Item& obal = add("MCobal1");
    kit::Spring& pruzina = obal.add<kit::Spring>("pruzina", 18.0, 7, 1.8);
    Item& ukazatel = add("ukazatel");  // with its rod
};

class Beztizny : public stage::Module {
public:
    Beztizny();

private:
    void kresliMistnost();
    void postavCocku();
    void pohyb(int snimek);

    Item &MCkrouzek1 = add("MCkrouzek1"), &MCkrouzek2 = add("MCkrouzek2"), &kuzel = add("kuzel");
    stage::Film& SILOMER =
        add<stage::Film>("SILOMER", 1 + snimkuPadu + snimkuPrevraceni, stage::Film::Draw{}, false);
    Item& MCzavazi1 = SILOMER.add("MCzavazi1");
    Silomer& MCsilomet1 = SILOMER.add<Silomer>("MCsilomet1", false);
    Item &lupa = add("lupa"), &kruh = add("kruh");
    Silomer& zblizka = lupa.add<Silomer>("zblizka", true);
    // What the balance reads; the load's weight stays 5 N.
    stage::Text& textG =
        kit::addValue(*this, "textG", "F", "[N]", 410, 294, {.size = 36, .colour = palette::force});
    kit::GoReset tlacitka{*this};
};

Silomer::Silomer(bool cisla) {
    // The housing is clear, with a scale from 0 to 10 N beside the spring.
    obal.art.line(2.5, 0x5F6B77).circle(0, 2, 5).noLine();
    obal.art.line(1.25, 0x6E97AF)
        .fill(palette::glass, 0.35)
        .roundRect(-17, 8, 34, 126, 8)
        .endFill();
    for (int n = 0; n <= 10; ++n) {
        const double y = nula + n * naNewton;
        obal.art.line(1, palette::ink).moveTo(17, y).lineTo(n % 5 ? 11 : 7, y).noLine();
        if (cisla && n % 5 == 0)
            obal.art.add(stage::outlines(std::to_string(n), {.size = 12, .colour = palette::ink}),
                         stage::at(21, y - 8));
    }
    pruzina.y = 8;
    ukazatel.art.line(2, 0x5F6B77).moveTo(0, -tahlo).lineTo(0, 4).noLine();
    ukazatel.art.line(2.5, palette::force).moveTo(-9, -tahlo).lineTo(13, -tahlo).noLine();
}

void Silomer::ukaz(double newtonu) {
    obal.y = -vyska(newtonu);
    pruzina.setHeight(nula - 8 + naNewton * newtonu);
}

Beztizny::Beztizny() : Module(scena) {
    kresliMistnost();
    postavCocku();
    kit::card(art, {392, 290, 156, 54});
    textG.setText("5");
    SILOMER.x = hakX;
    SILOMER.setScale(zmenseni);
    kit::weight(MCzavazi1.art, 0, 0, 46, palette::brass);
    SILOMER.label(1, "s0");
    SILOMER.label(2, "s1");
    SILOMER.rule(SILOMER.frames(), [this] { SILOMER.stop(); });
    SILOMER.pose([this](int snimek) { pohyb(snimek); });
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return SILOMER.isPlaying(); });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        SILOMER.goPlay("s1");
        textG.setText("0");
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        SILOMER.goTo("s0");
        textG.setText("5");
    };
}

void Beztizny::kresliMistnost() {
    kit::room(*this, zem);
    // The stand; on its foot lies a cushion to fall on.
    kit::shadow(*this, {211, zem + 4}, 190);
    kit::plate(art, {116, zem - 4, 190, 8}, 3, palette::rubber);
    kit::plate(art, {140, 20, 11, zem - 23}, 4, palette::steel);
    kit::plate(art, {136, 22, 122, 10}, 4, palette::steel);
    MCkrouzek1.moveTo(hakX, 32);
    MCkrouzek1.art.line(3, 0x5F6B77).arc(0, 6, 6, -90, 150).noLine();
    MCkrouzek2.moveTo(hakX, zem - 4);
    const stage::Gradient polstar{
        .stops = {{0, 0x6FA8E8}, {1, 0x2F62B0}}, .box = {-56, -24, 112, 30}, .turn = 90};
    MCkrouzek2.art.line(1.25, 0x234A86)
        .fill(polstar)
        .path("M-54 4C-60-10-52-22-40-20C-14-24 14-24 40-20C52-22 60-10 54 4C40 8-40 8-54 4Z")
        .endFill()
        .line(1, 0x234A86, 0.5)
        .moveTo(-44, -8)
        .curveTo(0, -2, 44, -8)
        .noLine();
}

// The balance's scale, large enough for the last row.
void Beztizny::postavCocku() {
    lupa.art.fill(palette::card).circle(cocka, polomerCocky).endFill();
    zblizka.setScale(zvetseni);
    zblizka.x = cocka.x - 22;
    Item& vyrez = add("vyrez");
    vyrez.art.fill(palette::card).circle(cocka, polomerCocky).endFill();
    lupa.setMask(&vyrez);
    kruh.art.line(7, kit::tone(palette::steel).edge).circle(cocka, polomerCocky);
    kruh.art.line(4.5, kit::tone(palette::steel).lit).circle(cocka, polomerCocky);
    kruh.art.noLine();
}

// Let go, the load falls, y = g t^2 / 2, and the spring draws the light balance down to it at once.
// On the cushion the balance tips over.
void Beztizny::pohyb(int snimek) {
    constexpr double polstar = zem - 19;  // its top, pressed in
    const double odkud = hakY + zmenseni * Silomer::vyska(vaha),
                 kam = polstar - zmenseni * MCzavazi1.ownBounds().bottom();
    const double t = std::min((snimek - 1.0) / snimkuPadu, 1.0),
                 naklon = std::max(snimek - 1.0 - snimkuPadu, 0.0) / snimkuPrevraceni;
    const double sila = snimek == 1 ? vaha : 0;
    SILOMER.y = odkud + (kam - odkud) * t * t;
    MCkrouzek2.scaleY = t < 1 ? 1 : 0.75;
    MCsilomet1.ukaz(sila);
    MCsilomet1.rotation = 118 * naklon * naklon;
    zblizka.ukaz(sila);
    zblizka.y = cocka.y + zvetseni * (Silomer::vyska(sila) - stred);

    // From the scale to the lens that shows it, along the lens's tangents.
    const double a = stage::radians(MCsilomet1.rotation - 90),
                 r = zmenseni * (Silomer::vyska(sila) - stred);
    const stage::Point stupnice = SILOMER.place() + stage::polar(r, a);
    const stage::Point k = cocka - stupnice;
    const double smer = std::atan2(k.y, k.x), pul = std::acos(polomerCocky / std::hypot(k.x, k.y));
    kuzel.pen.clear();
    kuzel.pen.fill(palette::accent, 0.1).moveTo(stupnice);
    for (const double strana : {1.0, -1.0}) {
        const double u = smer + stage::pi + strana * pul;
        kuzel.pen.lineTo(cocka + stage::polar(polomerCocky, u));
    }
    kuzel.pen.endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Beztizny>("gp_beztizny");

}  // namespace gp_beztizny
