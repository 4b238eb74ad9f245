#include "sims/mechanics/mech_maxwell/room.h"

#include <algorithm>

#include "common/handle.h"
#include "common/room.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mech_maxwell {

using stage::Drawing;
using stage::Item;

namespace {

constexpr Point3 bodS{160, -185, 15};  // the corner where the walls meet the floor
constexpr Point ukazovatkoStart2{378, 240};
constexpr stage::Rect drahaUkazovatka{20, 240, 360, -200};  // only its x counts

}  // namespace

Mistnost::Mistnost(Item& scene, const Pohled& pohled)
    : MCstena(scene.add("MCstena")),
      udaje(scene.add("udaje")),
      MCgraf(scene.add<MCgraf_2>("MCgraf")),
      MCukazovatko2(scene.add<stage::Film>("MCukazovatko2", 2, stage::Film::Draw{}, false)),
      pohled(pohled),
      plocha(MCukazovatko2.add("plocha")),
      znak(MCukazovatko2.add("znak")) {
    for (int i = 0; i < 3; ++i) {
        udaje.art.add(stage::formula(miry[i], 17, stage::palette::ink), stage::at(0, 24 * i));
    }
    udaje.moveTo(10, 38);
    plocha.art.fill(0, 0).rect(0, -MCgraf_2::vyska, MCgraf_2::sirka, MCgraf_2::vyska).endFill();
    kit::handle(znak.art, kit::Ways::aside);
    MCukazovatko2.pose([this](int frame) { znak.alpha = frame == 1 ? 1 : 0.5; });
    MCgraf.handCursor = MCukazovatko2.handCursor = true;
    MCukazovatko2.moveTo(ukazovatkoStart2);

    MCukazovatko2.onPress = [this](auto&) {
        tahnout2 = true;
        MCukazovatko2.startDrag(drahaUkazovatka);
    };
    MCukazovatko2.onMove = [this](auto&) {
        if (tahnout2) nastaveniGrafu();
    };
    MCukazovatko2.onRelease = [this](auto&) {
        if (!tahnout2) return;
        MCukazovatko2.stopDrag();
        tahnout2 = false;
        MCukazovatko2.goTo(2);
    };
}

void Mistnost::nakresliSteny() {
    constexpr double zaOkrajem = 800;  // px: the scene is upright, the screen may be long
    const kit::Room mistnost{.corner = bodS,
                             .alongX = 0xD2E8FF,
                             .alongY = 0xDDEDFD,
                             .edge = {.width = tloustkaCary, .colour = 0x91DDED}};
    MCstena.moveTo(pohled.origin);
    MCstena.pen.clear();
    kit::drawRoom(MCstena.pen, pohled, mistnost,
                  {-pohled.origin.x - zaOkrajem, -pohled.origin.y - zaOkrajem,
                   sirkaSceny + 2 * zaOkrajem, vyskaSceny + 2 * zaOkrajem});
}

void Mistnost::nastaveniGrafu() {
    constexpr double W = MCgraf_2::sirka, H = MCgraf_2::vyska, draha = drahaUkazovatka.width;
    // Where the left wall's foot leaves the scene, and the panel's last place on the back wall.
    const double Xc = pohled.onScene(bodS).x;
    const Point3 bodL = bodS - Point3{Xc / pohled.image({1, 0, 0}).x, 0, 0};
    const Point3 bodR = bodS + Point3{0, (sirkaSceny - Xc) / pohled.image({0, 1, 0}).x - W, 0};

    const double u = MCukazovatko2.x - drahaUkazovatka.x;
    Point3 P, Q;  // the ends of the panel's foot
    if (u < Xc) {
        P = {bodL.x + u * (bodS.x - bodL.x) / Xc, bodL.y, bodL.z};
        const double kRohu = bodS.x - P.x;
        // Near the corner it stands across it.
        if (kRohu < W)
            Q = {bodS.x, bodS.y + std::sqrt(W * W - kRohu * kRohu), bodS.z};
        else
            Q = P + Point3{W, 0, 0};
    } else {
        P = {bodS.x, bodS.y + (u - Xc) * (bodR.y - bodS.y) / (draha - Xc), bodS.z};
        Q = P + Point3{0, W, 0};
    }

    const Point pata = pohled.image(P);
    const Point smer = (pohled.image(Q) - pata) * (1 / W);
    const Point dolu = (pata - pohled.image(P - Point3{0, 0, H})) * (1 / H);
    // In flat views it stays up while the base sinks, so that the apparatus doesn't hide it.
    const double y = pohled.origin.y + std::min(0.0, -pohled.pokles());
    const Point misto{pohled.origin.x + pata.x, y + pata.y};
    const stage::Matrix naStene{smer.x, smer.y, dolu.x, dolu.y, misto.x, misto.y};
    MCgraf.setMatrix(naStene);

    // What the panel would cover of the measures steps back whole.
    const stage::Transform kamPanel = stage::Transform::of(naStene);
    const double levyKraj = misto.x,
                 horniKraj = std::min(kamPanel.map({0, -H}).y, kamPanel.map({W, -H}).y);
    udaje.visible = levyKraj > udaje.x + udaje.width() || horniKraj > udaje.y + udaje.height();

    stage::Matrix odUkazovatka = naStene;
    odUkazovatka.tx -= MCukazovatko2.x, odUkazovatka.ty -= MCukazovatko2.y;
    plocha.setMatrix(odUkazovatka);
    // The sign hangs above the panel, and stays in reach where the panel leaves the scene.
    const Point nadPanelem = kamPanel.map({W / 2, -H}) - Point{0, 20};
    znak.moveTo(Point{std::clamp(nadPanelem.x, 22.0, sirkaSceny - 22),
                      std::clamp(nadPanelem.y, 22.0, vyskaSceny - 80)} -
                MCukazovatko2.place());
}

}  // namespace mech_maxwell
