#include "sims/mechanics/mech_kridlo/streamlines.h"

#include <algorithm>

#include "stage/palette.h"

namespace mech_kridlo {

using stage::Item;
namespace palette = stage::palette;

constexpr double step = 9;          // px a tick, the air's own speed
constexpr double change = 0.03;     // of the speeds, a tick
constexpr double offScene = -1000;  // px
constexpr double wingStart = 350, wingEnd = 850, slowingStart = 750;  // px
constexpr std::array<double, lineCount> firstSpeeds{1.8, 1.7, 1.6, 1.5, 1, 1, 1};
constexpr std::array<double, lineCount> topSpeeds{2, 1.9, 1.8, 1.7, 1, 1.05, 1.12};

static double squared(double x) { return x * x; }
static bool isAtWing(double x) { return x > wingStart && x < wingEnd; }

double dej0(double x) {
    if (x < 384) return -0.0004 * squared(0.94 * x);
    if (x < 622) return squared(x - 439) / 1054 - 55;
    if (x < 929) return (x - 622) / 3 - 23.4;
    if (x < 987) return (x - 929) / 3.6 + 78.9;
    return (x - 987) / 4.7 + 94.7;
}

double dej3(double x) {
    if (x < 267) return -squared(x - 16) / 3086;
    if (x < 311) return -(x - 172) / 3.62 + 6;
    if (x < 363) return -squared(x - 303) / 77 - 31.7;
    if (x < 426) return squared(x - 423) / 139 - 103.6;
    if (x < 622) return squared(x - 436) / 836 - 103.8;
    if (x < 748) return (x - 661) / 2.2 - 44.9;
    return -squared(x - 1280) / 2060 + 131.8;
}

double dej4(double x) {
    if (x < 298) return -squared(x - 16) / 3325;
    if (x < 348) return -squared(x - 200) / 1089 - 15.4;
    if (x < 441) return squared(x - 373) / 260 - 38.5;
    if (x < 792) return -squared(x - 1150) / 4450 + 92;
    return (x - 1150) / 5 + 135.1;
}

double dej6(double x) {
    if (x < 270) return -squared(x - 16) / 7630;
    if (x < 588) return squared(x - 284) / 2742 - 7.5;
    return (x - 284) / 5.2 - 32.2;
}

// The lines between take their places between their neighbours.
static std::array<double, lineCount> bends(double d0, double d3, double d4, double d6) {
    return {d0, d0 + (d3 - d0) / 3, d0 + 2 * (d3 - d0) / 3, d3, d4, (d4 + d6) / 2, d6};
}

Cmolekula::Cmolekula()
    : Film(
          3,
          [](stage::Drawing& art, int look) {
              if (look == 1) art.fill(0x5C88B5).circle(0, 0, 2);
              if (look == 2) art.fill(0x16324F).circle(0, 0, 4);
              if (look == 3) art.fill(palette::force).circle(0, 0, 8);
              art.endFill();
          },
          false) {
    finger = stage::Finger::through;
    moveTo(offScene, offScene);
}

Streamlines::Streamlines(Item& scene, double y) {
    // The lines above the wing, and those below it.
    Item &MCproudniceNahore = scene.add("MCproudniceNahore"),
         &MCproudniceDole = scene.add("MCproudniceDole");
    MCproudniceNahore.y = MCproudniceDole.y = y;
    for (int i = 0; i < lineCount; ++i) {
        containers[i] = i < 4 ? &MCproudniceNahore : &MCproudniceDole;
        heads[i] = &scene.add("MCmolekula" + std::to_string(i));
        heads[i]->art.fill(0x16324F).circle(0, 0, 4).endFill();
        heads[i]->finger = stage::Finger::through;
        heads[i]->moveTo(offScene, offScene);
        for (int m = 0; m < celkemMolekul; ++m)
            markers[i].push_back(&containers[i]->add<Cmolekula>(""));
    }
    start();
}

void Streamlines::start() {
    cas.fill(0);
    prirustek = firstSpeeds;
    k = kkk = kstop = 0;
    PROUDNICE = false;
    for (Item* head : heads) head->visible = false;
}

// Over the wing the air speeds up, behind it slows down; the highest line decides for all.
void Streamlines::changeSpeeds() {
    const double x0 = heads[0]->x;
    if (!isAtWing(x0)) return;
    const bool slowsDown = x0 > slowingStart;
    const double by = slowsDown ? -change : change;
    prirustek[0] += by;
    if (prirustek[0] < 1 || prirustek[0] > topSpeeds[0]) {
        prirustek[0] = slowsDown ? 1 : topSpeeds[0];
        return;
    }
    for (const int i : {1, 2, 3, 5, 6})  // right under the wing the air keeps its speed
        prirustek[i] = std::clamp(prirustek[i] + by, 1.0, topSpeeds[i]);
}

void Streamlines::kresleni1() {
    if (k == celkemMolekul) {
        cas.fill(0);
        k = 0;
        PROUDNICE = true;
    }
    changeSpeeds();
    const bool atWing = isAtWing(heads[0]->x);
    for (int i = 0; i < lineCount; ++i) cas[i] += step * (atWing ? prirustek[i] : 1);

    const auto bend = bends(dej0(cas[0]), dej3(cas[3]), dej4(cas[4]), dej6(cas[6]));
    for (int i = 0; i < lineCount; ++i) {
        heads[i]->visible = !PROUDNICE;  // they lay the markers, and then their work is done
        heads[i]->moveTo(cas[i], containers[i]->y + i * odstupProudnic + bend[i]);
        markers[i][k]->moveTo(cas[i], heads[i]->y - containers[i]->y);
    }
    ++k;
}

bool Streamlines::kresleni2(bool isErasing) {
    bool areErased = false;
    if (isErasing && PROUDNICE) {
        for (auto& line : markers) line[kstop]->x = offScene;
        areErased = ++kstop == celkemMolekul;
        if (areErased) kstop = 0;
    }
    for (int m = 0; m < celkemMolekul; ++m) {
        const bool isTagged = m == kkk || m == (kkk + 50) % celkemMolekul;
        const int look = isTagged ? 3 : m % 10 == kkk % 10 ? 2 : 1;
        for (auto& line : markers) {
            Cmolekula& marker = *line[m];
            if (marker.frame() != look) marker.goTo(look);
        }
    }
    kkk = (kkk + 1) % celkemMolekul;
    return areErased;
}

}  // namespace mech_kridlo
