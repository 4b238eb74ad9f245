#include "sims/mechanics/mech_maxwell/room.h"

#include <algorithm>

#include "common/handle.h"
#include "common/room.h"

namespace mech_maxwell {

using stage::Item;

namespace {

constexpr Point3 bodS{160, -185, 15};                   // the corner where the walls meet the floor
constexpr Point ukazovatkoStart2{378, 240};             // px: the panel's handle at first
constexpr stage::Rect handleTrack{20, 240, 360, -200};  // only its x counts
constexpr double W = MCgraf_2::panelWidth, H = MCgraf_2::panelHeight;  // px

}  // namespace

Room::Room(Item& scene, const SceneView& view)
    : MCstena(scene.add("MCstena")),
      MCgraf(scene.add<MCgraf_2>("MCgraf")),
      MCukazovatko2(scene.add<stage::Film>("MCukazovatko2", 2, stage::Film::Draw{}, false)),
      view(view),
      surface(MCukazovatko2.add("surface")),
      sign(MCukazovatko2.add("sign")) {
    surface.art.fill(0, 0)
        .rect(0, -MCgraf_2::panelHeight, MCgraf_2::panelWidth, MCgraf_2::panelHeight)
        .endFill();
    kit::handle(sign.art, kit::Ways::aside);
    MCukazovatko2.pose([this](int frame) { sign.alpha = frame == 1 ? 1 : 0.5; });
    MCgraf.handCursor = MCukazovatko2.handCursor = true;
    MCukazovatko2.moveTo(ukazovatkoStart2);

    MCukazovatko2.onPress = [this](auto&) { MCukazovatko2.startDrag(handleTrack); };
    MCukazovatko2.onMove = [this](auto&) {
        if (MCukazovatko2.isDragged()) nastaveniGrafu();
    };
    MCukazovatko2.onRelease = [this](auto&) {
        if (!MCukazovatko2.isDragged()) return;
        MCukazovatko2.stopDrag();
        MCukazovatko2.goTo(2);
    };
}

void Room::drawWalls() {
    constexpr double beyond = 800;  // px: the scene is upright, the screen may be long
    const kit::Room room{.corner = bodS,
                         .alongX = 0xD2E8FF,
                         .alongY = 0xDDEDFD,
                         .edge = {.width = tloustkaCary, .colour = 0x91DDED}};
    MCstena.moveTo(view.origin);
    MCstena.pen.clear();
    kit::drawRoom(MCstena.pen, view, room,
                  {-view.origin.x - beyond, -view.origin.y - beyond, sceneSize.width + 2 * beyond,
                   sceneSize.height + 2 * beyond});
}

// Where the panel's handle puts it: along the left wall, across the corner, or at the back.
stage::Matrix Room::panelOnWall() const {
    const double cornerX = view.onScene(bodS).x;
    // bodL: where the left wall's foot leaves the scene; bodR: the panel's last place at the back.
    const Point3 bodL = bodS - Point3{cornerX / view.image({1, 0, 0}).x, 0, 0};
    const Point3 bodR =
        bodS + Point3{0, (sceneSize.width - cornerX) / view.image({0, 1, 0}).x - W, 0};

    const double u = MCukazovatko2.x - handleTrack.x;
    Point3 P, Q;  // the ends of the panel's foot
    if (u < cornerX) {
        P = {bodL.x + u * (bodS.x - bodL.x) / cornerX, bodL.y, bodL.z};
        const double toCorner = bodS.x - P.x;
        // Near the corner it stands across it.
        if (toCorner < W)
            Q = {bodS.x, bodS.y + std::sqrt(W * W - toCorner * toCorner), bodS.z};
        else
            Q = P + Point3{W, 0, 0};
    } else {
        P = {bodS.x, bodS.y + (u - cornerX) * (bodR.y - bodS.y) / (handleTrack.width - cornerX),
             bodS.z};
        Q = P + Point3{0, W, 0};
    }

    const Point foot = view.image(P);
    const Point direction = (view.image(Q) - foot) * (1 / W);
    const Point down = (foot - view.image(P - Point3{0, 0, H})) * (1 / H);
    // In flat views it stays up while the base sinks, so that the apparatus doesn't hide it.
    const double y = view.origin.y + std::min(0.0, -view.drop());
    const Point place{view.origin.x + foot.x, y + foot.y};
    return {direction.x, direction.y, down.x, down.y, place.x, place.y};
}

void Room::nastaveniGrafu() {
    const stage::Matrix onWall = panelOnWall();
    MCgraf.setMatrix(onWall);

    stage::Matrix fromHandle = onWall;
    fromHandle.tx -= MCukazovatko2.x, fromHandle.ty -= MCukazovatko2.y;
    surface.setMatrix(fromHandle);
    // The sign hangs above the panel, and stays in reach where the panel leaves the scene.
    const Point abovePanel = stage::Transform::of(onWall).map({W / 2, -H}) - Point{0, 20};
    sign.moveTo(Point{std::clamp(abovePanel.x, 22.0, sceneSize.width - 22),
                      std::clamp(abovePanel.y, 22.0, sceneSize.height - 80)} -
                MCukazovatko2.place());
}

}  // namespace mech_maxwell
