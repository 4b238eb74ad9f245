// The Earth's field of gravity near the ground: everywhere the same.
#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/field_arrow.h"
#include "stage/module.h"

namespace gp_homogenni_pole {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr kit::Sizes velikosti{scena};
constexpr double obzor = 300;  // the y where sky and ground meet
constexpr double roztec = 64;  // px from one line of the field to the next

// Upright and everywhere as close: that is what makes the field uniform.
void kresliSilocary(Drawing& art) {
    constexpr double nahore = -400;  // px: out of sight
    constexpr double hrot = 56;      // px above the ground, below the clouds
    for (double x = roztec / 2 - 10 * roztec; x < scena.width + 10 * roztec; x += roztec) {
        kit::fieldLine(art, {x, nahore}, {x, obzor}, hrot, 0.4, stage::palette::field);
    }
}

// A village and its trees, far away behind a tree and a house that are near.
void kresliKrajinu(Drawing& art) {
    constexpr double opakuje = 640;  // px: beyond the edges it begins anew
    for (const double x : {-opakuje, 0.0, opakuje}) {
        art.fill(0xA9CE84, 0.7)
            .polygon({{x + 40, 330}, {x + 230, 318}, {x + 330, 330}, {x + 150, 350}});
        art.endFill().fill(0xD9CF86, 0.6);
        art.polygon({{x + 360, 322}, {x + 520, 316}, {x + 610, 326}, {x + 450, 338}}).endFill();
        for (const int strom : {18, 34, 60, 222, 238, 262, 388, 505, 522, 548, 600}) {
            kit::tree(art, x + strom, obzor + 3, 15 + strom % 7, strom % 2);
        }
        for (const int dum : {96, 122, 150, 300, 330, 420, 452}) {
            kit::house(art, x + dum + 8, obzor + 4 + dum % 3, 16);
        }
    }
    kit::tree(art, 96, 372, 120, 0);
    kit::house(art, 560, 376, 80);
}

class HomogenniPole : public stage::Module {
public:
    HomogenniPole();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    Film& mrak(const char* jmeno, double odkud, double y, double sirka);
    void nastavS0();
    void kresleni(bool zanechat);

    kit::LanguageRoute jazyk{*this, {"constant"}, "s0"};
    Film &MCmrak1 = mrak("MCmrak1", 90, 120, 110), &MCmrak2 = mrak("MCmrak2", 330, 60, 84),
         &MCmrak3 = mrak("MCmrak3", 520, 150, 130);
    kit::FieldArrow vektor{*this, {13, 343}};
    Item& karta = add("karta");  // above the arrows that are left behind
    stage::Text& konstanta = kit::addValue(*this, "konstanta", "g", "", 26, 18, {.size = 24});
    stage::Item &MCkolecko = add("MCkolecko"), &uchop = MCkolecko.add("uchop");
};

HomogenniPole::HomogenniPole() : Module(scena, 2) {
    kit::outdoors(*this, obzor);
    kresliSilocary(backdrop);
    kresliKrajinu(backdrop);

    MCkolecko.art.fill(0, 0).circle(0, 0, 20).endFill();  // the arrow's end can be taken too
    kit::handle(uchop.art, kit::Ways::everywhere);
    raise(*child("MCtlacitko"));
    MCkolecko.moveTo(400, 190);
    kresleni(false);
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

// It drifts to the right and comes back from the left, both out of sight.
Film& HomogenniPole::mrak(const char* jmeno, double odkud, double y, double sirka) {
    constexpr double zleva = -300, doprava = 940, snimkuNaPx = 4;
    Film& film = add<Film>(jmeno, int((doprava - zleva) * snimkuNaPx), Film::Draw{}, false);
    kit::cloud(film.art, 0, 0, sirka);
    film.y = y;
    film.label(int((odkud - zleva) * snimkuNaPx), "s1");
    film.pose([&film](int snimek) { film.x = zleva + snimek / snimkuNaPx; });
    film.goTo("s1");
    return film;
}

void HomogenniPole::nastavS0() {
    for (Film* mrak : {&MCmrak1, &MCmrak2, &MCmrak3}) mrak->goPlay("s1");
    konstanta.setText(jazyk["constant"]);
    kit::card(karta.art, {13, 12, konstanta.x + konstanta.width(), 40}, velikosti.corner);
    MCkolecko.handCursor = true;
    MCkolecko.onPress = [this](auto&) {
        MCkolecko.startDrag(stage::Rect{0, 0, scena.width, scena.height});
        kresleni(true);
    };
    MCkolecko.onMove = [this](auto&) { kresleni(false); };
    MCkolecko.onRelease = [this](auto&) { MCkolecko.stopDrag(); };
}

// Straight down and always as long.
void HomogenniPole::kresleni(bool zanechat) {
    const Point kde = MCkolecko.place();
    Point drzadlo = vektor.free(kde + Point{24, 0});  // beside the arrow
    constexpr double okolo = 16;                      // px: its radius and some air
    const stage::Rect napis = karta.art.bounds();
    // Never on the letters.
    if (drzadlo.x < napis.right() + okolo) drzadlo.y = std::max(drzadlo.y, napis.bottom() + okolo);
    uchop.moveTo(drzadlo - kde);
    vektor.MCcara.moveTo(MCkolecko.place());
    vektor.MCsipka.moveTo(MCkolecko.place() + Point{0, vektor.length});
    if (zanechat) vektor.leave();
}

}  // namespace

const stage::Registration here = stage::simulation<HomogenniPole>("gp_homogenni_pole");

}  // namespace gp_homogenni_pole
