#include "sims/electricity/elpole_vandegraaff/experiment.h"

#include <algorithm>

#include "common/art.h"
#include "common/circuit.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

Experiment::Experiment(Generator& generator, std::string itemName, Site site)
    : itemName(std::move(itemName)), site(site), generator(generator) {
    akceKresleni.start();
}

// --- Sockets and cables

void setPlug(stage::Film& film, Point outward, bool isSwitch) {
    film.handCursor = isSwitch;
    film.draw([outward, isSwitch](Drawing& art, int frame) {
        Drawing small;
        kit::plug(small, {}, outward, frame == 1 ? negativeColour : positiveColour, isSwitch);
        constexpr double scale = plugLength / 28;
        art.add(small, {scale, 0, 0, scale, 0, 0});
        art.fill(0, 0).circle(outward.x * 20, outward.y * 20, 34).endFill();  // room for a finger
    });
}

stage::Film& addPlug(stage::Item& parent, const std::string& name, Point socket, Point outward,
                     bool isSwitch) {
    auto& film = parent.add<stage::Film>(name, 2, stage::Film::Draw{}, false);
    setPlug(film, outward, isSwitch);
    film.moveTo(socket);
    return film;
}

CableEnds cableEnds(const Site& site, bool isUpper, Point socket) {
    const Point plug = isUpper ? bananekNahore : bananekDole;
    const Point outward = isUpper ? upperOutward : lowerOutward;
    return {plug + site.machineOffset - site.experiment + outward * (plugLength - 3),
            socket + experimentOutward * (plugLength - 3)};
}

stage::LineStyle cableLine(bool isUpper, bool isOutline) {
    const stage::Colour colour = isUpper ? positiveColour : negativeColour;
    return {.width = isOutline ? 7 : 4.5, .colour = isOutline ? mix(colour, 0, 0.5) : colour};
}

void drawCable(Drawing& art, const Site& site, bool isUpper, Point socket) {
    const auto [from, toPlug] = cableEnds(site, isUpper, socket);
    const double tableY = socket.y + 19, leftX = toPlug.x - 30;
    const double landingX = std::min(from.x + (isUpper ? 235 : 70), leftX);
    const Point fall = from + (isUpper ? Point{230, 60} : Point{40, 0});
    for (const bool isOutline : {true, false}) {
        art.line(cableLine(isUpper, isOutline))
            .moveTo(from)
            .cubicTo(fall.x, fall.y, landingX - (isUpper ? 70 : 30), tableY, landingX, tableY)
            .lineTo(leftX, tableY)
            .cubicTo(leftX + 18, tableY, toPlug.x - 16, toPlug.y, toPlug.x, toPlug.y)
            .noLine();
    }
}

Supply::Supply(stage::Item& experiment, const Site& site, const std::string& side, Point socket)
    : side(side),
      socket(socket),
      MCmodry(experiment.add("MCmodry" + side)),
      MCcerveny(experiment.add("MCcerveny" + side)) {
    drawCable(MCmodry.art, site, false, socket);
    drawCable(MCcerveny.art, site, true, socket);
}

void Supply::addPlug(stage::Item& experiment, Generator* generator) {
    MCbananek = &elpole_vandegraaff::addPlug(experiment, "MCbananek" + side, socket,
                                             experimentOutward, generator);
    if (!generator) return;
    MCbananek->onTap = [generator](const stage::Touch& t) { generator->tlacitkoBananek(t); };
}

void Supply::connect(bool isRed) {
    MCcerveny.visible = isRed;
    MCmodry.visible = !isRed;
    MCbananek->goTo(isRed ? 2 : 1);
}

// --- What they are made of

void drawBase(Drawing& art, Base base) {
    art.fill(0, 0.3).ellipse(base.x, base.y, base.width * 0.56, 7).endFill();
    kit::plate(art, {base.x - base.width / 2, base.y - 44, base.width, 44}, 7, 0xB9743F);
    drawSocket(art, base.socket(), palette::brass);
}

void drawRod(Drawing& art, Point bottom, double top, double width, stage::Colour material) {
    const stage::Rect r{bottom.x - width / 2, top, width, bottom.y - top};
    drawTube(art, r, std::min(width / 2, 3.0), material);
}

Point project(kit::Point3 p) {
    const kit::Point3 seen = kit::dejSouradniceZYX({-4.3, -11.2, -0.9}, p);
    return {seen.x, seen.y};
}

double stripSinking(double angle, double low, double lowest) {
    const double degrees = stage::degrees(angle);
    return degrees > 80   ? 1.01
           : degrees > 70 ? 1.02
           : degrees > 60 ? 1.04
           : degrees > 50 ? 1.06
           : degrees > 40 ? 1.08
           : degrees > 30 ? low
                          : lowest;
}

}  // namespace elpole_vandegraaff
