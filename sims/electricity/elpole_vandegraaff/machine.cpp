#include "sims/electricity/elpole_vandegraaff/machine.h"

#include <string>

#include "common/bang.h"
#include "sims/electricity/common/spark.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "sims/electricity/elpole_vandegraaff/magnifier.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

constexpr double uhelMalaKoule = 10;  // degrees: how far its rod leans away from the sphere
constexpr int arrowPitch = 22;        // places of the charge belt from one arrow to the next
constexpr kit::Spark bolt{.length = 65, .spread = 18, .along = {-1, 0}};  // px

// The arrow's looks are its film's frames.
stage::Film& addArrow(stage::Item& belt, int k) {
    auto& film =
        belt.add<stage::Film>("MCsipka" + std::to_string(k), int(looks.size()), drawArrow, false);
    for (std::size_t i = 0; i < looks.size(); ++i) {
        film.label(int(i) + 1, std::string(looks[i].name));
    }
    return film;
}

}  // namespace

Machine::Machine()
    : zvuk_vandegraaff("zvuk_vandegraaff", kit::bangSound()),
      MCpotrubi(add("MCpotrubi")),
      MCpohyb(add<stage::Film>("MCpohyb", fullFrame, drawMotion, false)),
      MCpas(add("MCpas")),
      arrows{&addArrow(MCpas, 0), &addArrow(MCpas, 1), &addArrow(MCpas, 2), &addArrow(MCpas, 3)},
      MClozisko2(MCpas.add("MClozisko2")),
      MCloziskoBarva2(MCpas.add("MCloziskoBarva2")),
      MCkryciDeska1(add("MCkryciDeska1")),
      MCkoule1(add("MCkoule1")),
      MCkryciDeska11(add("MCkryciDeska11")),
      magnifier(add("")),
      enlargement(magnifier.add("")),
      inMagnifier(enlargement.add<stage::Film>("", fullFrame, drawMagnifiedCharges, false)),
      MCkolo(add<stage::Film>("MCkolo", wheelFrames, stage::Film::Draw{}, false)),
      MCremen(add("MCremen")),
      MClozisko(add("MClozisko")),
      MCloziskoBarva(add("MCloziskoBarva")),
      MCmalaKoule(add("MCmalaKoule")),
      glow(MCmalaKoule.add("")),
      oppositeCharge(MCmalaKoule.add("")),
      MClightning(MCmalaKoule.add("MClightning")),
      MCbila(MCmalaKoule.add("MCbila")) {
    drawMachineBase(art);
    drawColumnInside(MCpotrubi.art);
    drawChargeBelt(MCpas);
    drawBearing(MClozisko2.art, MCloziskoBarva2.art, 6);
    MClozisko2.moveTo(upperPulley);
    MCloziskoBarva2.moveTo(upperPulley);
    drawCovers(MCkryciDeska1.art, MCkryciDeska11.art);
    drawSphere(MCkoule1.art);
    drawMagnifier(magnifier.art);
    drawEnlargement(enlargement.art);
    buildWheel(MCkolo);
    drawDriveBelt(MCremen);
    for (std::size_t i = 0; i < MCstopa.size(); ++i) {
        const std::string name = "MCstopa" + std::to_string(i + 1);
        MCstopa[i] = {&MCremen.add(name + "_top"), &MCremen.add(name + "_down")};
        drawMark(MCstopa[i].top->art, uhelRemen1);
        drawMark(MCstopa[i].down->art, -uhelRemen2);
    }
    drawBearing(MClozisko.art, MCloziskoBarva.art, 15);
    MClozisko.moveTo(MCkolo.place());
    MCloziskoBarva.moveTo(MCkolo.place());
    drawSmallBall(MCmalaKoule.art);
    MCmalaKoule.moveTo(bananekDole - vanDeGraaff);
    MCmalaKoule.rotation = uhelMalaKoule;
    oppositeCharge.moveTo(smallBallMiddle);
    oppositeCharge.rotation = -uhelMalaKoule;
    drawGlow(glow.art);
    glow.moveTo(sparkStart);
    glow.visible = false;
    MClightning.moveTo(sparkStart);
    MCbila.moveTo(sparkStart);

    setOpen(false);
    nastaveni(0);
    pojezdPasu();
}

void Machine::nastaveni(double draha) {
    for (std::size_t i = 0; i < MCstopa.size(); ++i) dejPozici(draha + double(i) * remen / 5, i);
}

void Machine::setOpen(bool isOpen) {
    MCkryciDeska1.visible = MCkoule1.visible = !isOpen;
    MCpohyb.visible = MCpotrubi.visible = oppositeCharge.visible = enlargement.visible = isOpen;
}

void Machine::step(bool trembles, bool charges) {
    ++cas;
    const double draha = cas * prirustekRemen;
    if (draha > remen) cas = 0;
    nastaveni(draha);
    MCloziskoBarva.moveTo(MClozisko.place());
    if (trembles) {
        constexpr std::array<stage::Point, 4> jolts{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
        const stage::Point jolt = jolts[cas % 4];
        MCloziskoBarva.moveTo(MClozisko.place() + jolt);
        MCloziskoBarva2.moveTo(MClozisko2.place() + jolt);
    }
    if (charges) pojezdPasu();
}

void Machine::dejPozici(double way, std::size_t n) {
    const MarkPlaces places = markPlaces(way);
    const auto show = [](stage::Item& mark, const std::optional<stage::Point>& place) {
        mark.visible = place.has_value();
        if (place) mark.moveTo(*place);
    };
    show(*MCstopa[n].top, places.top);
    show(*MCstopa[n].down, places.down);
}

void Machine::showFrame(int frame) {
    MCpohyb.goTo(frame);
    inMagnifier.goTo(frame);
    oppositeCharge.pen.clear();
    drawOppositeCharge(oppositeCharge.pen, frame);
}

void Machine::zastavitKolo() {
    cas = 0;
    MCkolo.stop();
    endSpark();
    showFrame(1);
}

void Machine::showAlone(bool on) { MCmalaKoule.visible = magnifier.visible = on; }

// --- The charge belt and the sparks

void Machine::pojezdPasu() {
    for (std::size_t k = 0; k < arrows.size(); ++k) {
        const int index = (popojed + arrowPitch * int(k)) % beltPlaces;
        arrows[k]->moveTo(onBelt(index));
        arrows[k]->goTo(arrowLook(index));
    }
    popojed = (popojed + 2) % beltPlaces;
    if (MCpohyb.visible) advanceFilm();
}

// The full sphere sparks on four steps.
void Machine::advanceFilm() {
    int frame = MCpohyb.frame() + 1;
    if (frame == fullFrame) {
        VYBOJ = true;
        zvuk_vandegraaff.play();
    }
    if (VYBOJ) vyboj();
    if (frame > fullFrame) frame = emptiedFrame;
    if (frame == emptiedFrame + 3) endSpark();
    showFrame(frame);
}

void Machine::vyboj() {
    MClightning.rotation = MCbila.rotation = 24 + 4 * stage::random() - 2;
    kit::drawSpark(MClightning, MCbila, bolt);
    glow.visible = true;
}

void Machine::endSpark() {
    VYBOJ = false;
    MClightning.pen.clear();
    MCbila.pen.clear();
    glow.visible = false;
}

}  // namespace elpole_vandegraaff
