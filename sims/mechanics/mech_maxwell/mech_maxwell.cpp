#include "sims/mechanics/mech_maxwell/mech_maxwell.h"

#include "common/store.h"

namespace mech_maxwell {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour darkGreen = 0x005500, brightGreen = 0x00FF00;  // the check box's label

// Two arrows that run around the base, printed on it.
void drawTurnArrows(Drawing& art) {
    constexpr double radius = 44, tip = 9;
    art.fill(0, 0).rect(-125, -100, 250, 200).endFill();  // the whole base takes the finger
    for (const double from : {-60.0, 120.0}) {
        const double to = from + 120, angle = stage::radians(to);
        art.line({.width = 5, .colour = palette::accent, .cap = stage::Cap::flat})
            .arc(0, 0, radius, from, to)
            .noLine();
        const Point end = stage::polar(radius, angle), outward = end * (tip / radius),
                    ahead{-outward.y * 1.6, outward.x * 1.6};
        art.fill(palette::accent).polygon({end + outward, end + ahead, end - outward}).endFill();
    }
}

}  // namespace

void FrictionBox::drawMark(Drawing& mark) const {
    const stage::Colour lineColour = isOn() ? brightGreen : darkGreen;
    const double labelMargin = w > h ? 8 : 0;  // room behind the label
    mark.line(1, isOn() ? darkGreen : palette::rule)
        .fill(isOn() ? darkGreen : palette::card, 0.95)
        .roundRect(0, 0, w + labelMargin, h, 8)
        .endFill();
    Drawing sign;
    sign.line(1.25, lineColour).moveTo(4, 21);
    for (int x = 4; x < 22; x += 3) sign.lineTo(x + 1.5, 18.5).lineTo(x + 3, 21);
    sign.roundRect(7.5, 7, 11, 9, 1);
    if (isOn()) sign.line(2.25, brightGreen).moveTo(10, 10.5).lineTo(13, 13.5).lineTo(20, 4);
    const double scale = h / 26;
    mark.noLine().add(sign, {scale, 0, 0, scale, 0, 0});
}

void Maxwell::drawGraphSign(Drawing& sign) {
    sign.fill(palette::card);
    const double heights[] = {0.35, 0.8, 0.55};
    for (int i = 0; i < 3; ++i) sign.rect(-0.42 + 0.3 * i, 0.42 - heights[i], 0.22, heights[i]);
}

Maxwell::Maxwell() : Module(sceneSize, 2) {
    kit::layFloor(*this, 400);
    drawTurnArrows(turnSign.art);
    checkTreni.moveTo(8, 2);
    kit::addLogoButton(*this, 342, 24).setScale(0.85);

    stage::Film& MCukazovatko = apparatus.MCukazovatko;
    MCukazovatko.pose([this](int frame) { turnSign.alpha = frame == 1 ? 1 : 0.35; });
    viewHandle.onLetGo = [this] {
        apparatus.MCukazovatko.goTo(2);
        placeHandle();
    };

    buttons.tlacitkoY.x = buttons.tlacitkoG.x + tlacitko + 4;
    buttons.tlacitkoR.x = buttons.tlacitkoY.x + tlacitko + 4;
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    kit::paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return KONEC; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    bZmena.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    checkTreni.onChange = [this](bool) { ukazTreni(); };

    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Maxwell::setUp() {
    apparatus.MCukazovatko.goTo(2);
    checkTreni.setLabel(language["friction"] + " ");
    ukazTreni();
    checkTreni.visible = false;
    ukazat();
    showState();
    akceKresleni.start();
}

// --- The run

void Maxwell::kresleni() {
    if (!kreslit) return;
    kresleni2();
}

void Maxwell::kresleni2() {
    model.step();
    showState();
    if (!checkTreni.isOn() || !model.damp()) return;
    KONEC = true;
    kreslit = false;
    showState();
}

void Maxwell::showState() {
    apparatus.udelejSetrvacnik();
    room.MCgraf.nastavGraf(model.energy());
}

void Maxwell::tlacitkoKlikG() {
    apparatus.MCukazovatko.goTo(2);
    if (zmena > 0) room.MCukazovatko2.goTo(2);
    checkTreni.visible = false;
    kreslit = true;
}

void Maxwell::tlacitkoKlikY() {
    kreslit = false;
    kresleni2();
}

// Back to the top; friction can be chosen until the next run.
void Maxwell::tlacitkoKlikR() {
    checkTreni.visible = true;
    KONEC = false;
    kreslit = false;
    model.reset();
    zmenaPohledu();
    showState();
    if (poprve) apparatus.MCukazovatko.goTo(1);
    poprve = false;
}

void Maxwell::ukazTreni() {
    checkTreni.setFormat(
        {.size = 19, .colour = checkTreni.isOn() ? brightGreen : darkGreen, .bold = true});
}

// --- The energy panel

void Maxwell::tlacitkoKlikZmena() {
    zmena = (zmena + 1) % 3;
    ukazat();
}

void Maxwell::ukazat() {
    room.MCgraf.visible = room.MCukazovatko2.visible = apparatus.MCvzorec.visible = zmena > 0;
    if (zmena > 0) room.MCgraf.goTo(zmena);
    if (zmena == 2) room.MCukazovatko2.goTo(2);
    zmenaPohledu();
}

// --- The view

void Maxwell::zmenaPohledu() {
    view.placeBase();
    room.drawWalls();
    apparatus.drawStand();
    apparatus.udelejSetrvacnik();
    placeHandle();
    if (zmena == 0) return;
    room.nastaveniGrafu();
    room.MCgraf.nastavGraf(model.energy());
}

// The arrows stay on the base, wherever the finger takes the handle.
void Maxwell::placeHandle() {
    stage::Matrix onBase = view.onFloor({});
    onBase.tx -= apparatus.MCukazovatko.x;
    onBase.ty -= apparatus.MCukazovatko.y;
    turnSign.setMatrix(onBase);
}

const stage::Registration here = stage::simulation<Maxwell>("mech_maxwell");

}  // namespace mech_maxwell
