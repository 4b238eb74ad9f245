// The Earth's field of gravity near the ground: everywhere the same.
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

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr double horizonY = 300;  // px: there sky and ground meet

// A village and its trees, far away behind a tree and a house that are near.
void drawLandscape(Drawing& art) {
    constexpr double period = 640;  // px: beyond the edges it begins anew
    for (const double x : {-period, 0.0, period}) {
        art.fill(0xA9CE84, 0.7)
            .polygon({{x + 40, 330}, {x + 230, 318}, {x + 330, 330}, {x + 150, 350}});
        art.endFill().fill(0xD9CF86, 0.6);
        art.polygon({{x + 360, 322}, {x + 520, 316}, {x + 610, 326}, {x + 450, 338}}).endFill();
        for (const int treeX : {18, 34, 60, 222, 238, 262, 388, 505, 522, 548, 600}) {
            kit::tree(art, x + treeX, horizonY + 3, 15 + treeX % 7, treeX % 2);
        }
        for (const int houseX : {96, 122, 150, 300, 330, 420, 452}) {
            kit::house(art, x + houseX + 8, horizonY + 4 + houseX % 3, 16);
        }
    }
    kit::tree(art, 96, 372, 120, 0);
    kit::house(art, 560, 376, 80);
}

class UniformField : public stage::Module {
public:
    UniformField();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    Film& addCloud(const char* name, double startX, double y, double width);
    void setUp();
    void kresleni(bool leavesArrow);  // the arrow at the handle's place

    kit::LanguageRoute language{*this, {"constant"}, "s0"};
    Film &MCmrak1 = addCloud("MCmrak1", 90, 120, 110), &MCmrak2 = addCloud("MCmrak2", 330, 60, 84),
         &MCmrak3 = addCloud("MCmrak3", 520, 150, 130);
    kit::FieldArrow arrow{*this};
    Item& card = add("card");  // above the arrows that are left behind
    // "constant", in the user's language.
    stage::Text& konstanta = kit::addValue(*this, "konstanta", "g", "", 26, 18, {.size = 24});
    // The arrow's upper end, the handle beside it.
    Item &MCkolecko = add("MCkolecko"), &grip = MCkolecko.add("grip");
};

UniformField::UniformField() : Module(sceneSize, 2) {
    kit::outdoors(*this, horizonY);
    drawLandscape(backdrop);

    // The arrow can be taken too.
    MCkolecko.art.fill(0, 0).roundRect(-20, -20, 40, arrow.length + 40, 20).endFill();
    kit::handle(grip.art, kit::Ways::everywhere);
    arrow.addButton();
    MCkolecko.moveTo(400, 190);
    kresleni(false);
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

// The cloud drifts to the right and comes back from the left, both out of sight.
Film& UniformField::addCloud(const char* name, double startX, double y, double width) {
    constexpr double leftEnd = -300, rightEnd = 940, framesPerPx = 4;
    Film& film = add<Film>(name, int((rightEnd - leftEnd) * framesPerPx), Film::Draw{}, false);
    kit::cloud(film.art, 0, 0, width);
    film.y = y;
    film.label(int((startX - leftEnd) * framesPerPx), "s1");
    film.pose([&film](int frame) { film.x = leftEnd + frame / framesPerPx; });
    film.goTo("s1");
    return film;
}

void UniformField::setUp() {
    for (Film* cloud : {&MCmrak1, &MCmrak2, &MCmrak3}) cloud->goPlay("s1");
    konstanta.setText(language["constant"]);
    kit::card(card.art, {13, 12, konstanta.x + konstanta.width(), 40}, sizes.corner);
    MCkolecko.handCursor = true;
    MCkolecko.onPress = [this](auto&) {
        MCkolecko.startDrag(stage::Rect{0, 0, sceneSize.width, sceneSize.height});
        kresleni(true);
    };
    MCkolecko.onMove = [this](auto&) { kresleni(false); };
    MCkolecko.onRelease = [this](auto&) { MCkolecko.stopDrag(); };
}

// Straight down and always as long.
void UniformField::kresleni(bool leavesArrow) {
    const Point at = MCkolecko.place();
    const Point besideArrow = at + Point{24, 0};
    grip.moveTo(arrow.freePlace(besideArrow, card.art.bounds()) - at);
    arrow.MCcara.moveTo(at);
    arrow.MCsipka.moveTo(at + Point{0, arrow.length});
    if (leavesArrow) arrow.leave();
}

}  // namespace

const stage::Registration here = stage::simulation<UniformField>("gp_homogenni_pole");

}  // namespace gp_homogenni_pole
