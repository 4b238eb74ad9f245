#include "sims/mechanics/mech_maxwell/mech_maxwell.h"

#include "common/store.h"

namespace mech_maxwell {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour klidna = 0x005500, zapnuta = 0x00FF00;  // the check box's label

// Two arrows that run around the base, printed on it.
void nakresliOtaceni(Drawing& art) {
    constexpr double polomer = 44, hrot = 9;
    art.fill(0, 0).rect(-125, -100, 250, 200).endFill();  // the whole base takes the finger
    for (const double od : {-60.0, 120.0}) {
        const double az = od + 120, uhel = stage::radians(az);
        art.line({.width = 5, .colour = palette::accent, .cap = stage::Cap::flat})
            .arc(0, 0, polomer, od, az)
            .noLine();
        const Point konec = stage::polar(polomer, uhel), ven = konec * (hrot / polomer),
                    dal{-ven.y * 1.6, ven.x * 1.6};
        art.fill(palette::accent).polygon({konec + ven, konec + dal, konec - ven}).endFill();
    }
}

}  // namespace

void Treni::drawMark(Drawing& mark) const {
    const stage::Colour kresba = isOn() ? zapnuta : klidna;
    const double popisek = w > h ? 8 : 0;  // room behind the label
    mark.line(1, isOn() ? klidna : palette::rule)
        .fill(isOn() ? klidna : palette::card, 0.95)
        .roundRect(0, 0, w + popisek, h, 8)
        .endFill();
    Drawing znak;
    znak.line(1.25, kresba).moveTo(4, 21);
    for (int x = 4; x < 22; x += 3) znak.lineTo(x + 1.5, 18.5).lineTo(x + 3, 21);
    znak.roundRect(7.5, 7, 11, 9, 1);
    if (isOn()) znak.line(2.25, zapnuta).moveTo(10, 10.5).lineTo(13, 13.5).lineTo(20, 4);
    const double k = h / 26;
    mark.noLine().add(znak, {k, 0, 0, k, 0, 0});
}

void Maxwell::znakGrafu(Drawing& bily) {
    bily.fill(palette::card);
    const double vysky[] = {0.35, 0.8, 0.55};
    for (int i = 0; i < 3; ++i) bily.rect(-0.42 + 0.3 * i, 0.42 - vysky[i], 0.22, vysky[i]);
}

Maxwell::Maxwell() : Module({sirkaSceny, vyskaSceny, fps}, 2) {
    kit::layFloor(*this, 400);
    nakresliOtaceni(znakOtaceni.art);
    checkTreni.moveTo(8, 2);
    kit::addLogoButton(*this, 342, 24).setScale(0.85);

    stage::Film& MCukazovatko = pristroj.MCukazovatko;
    MCukazovatko.pose([this](int frame) { znakOtaceni.alpha = frame == 1 ? 1 : 0.35; });
    otaceni.onLetGo = [this] {
        pristroj.MCukazovatko.goTo(2);
        polozUkazovatko();
    };

    beh.tlacitkoY.x = beh.tlacitkoG.x + tlacitko + 4;
    beh.tlacitkoR.x = beh.tlacitkoY.x + tlacitko + 4;
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    bZmena.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    checkTreni.onChange = [this](bool) { ukazTreni(); };

    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Maxwell::nastavS0() {
    pristroj.MCukazovatko.goTo(2);
    checkTreni.setLabel(jazyk["friction"] + " ");
    ukazTreni();
    checkTreni.visible = false;
    ukazat();
    kresleni2();
    akceKresleni.start();
}

// --- The run

void Maxwell::kresleni() {
    if (!kreslit) return;
    model.cas += prirustek;
    kresleni2();
}

void Maxwell::kresleni2() {
    model.krok();
    nakresliStav();
    if (!checkTreni.isOn() || !model.tlumeni()) return;
    KONEC = true;
    kreslit = false;
    nakresliStav();
}

void Maxwell::nakresliStav() {
    pristroj.udelejSetrvacnik();
    mistnost.MCgraf.nastavGraf(model.energie(checkTreni.isOn()));
}

void Maxwell::tlacitkoKlikG() {
    if (KONEC) return;
    pristroj.MCukazovatko.goTo(2);
    if (zmena > 0) mistnost.MCukazovatko2.goTo(2);
    checkTreni.visible = false;
    kreslit = true;
}

void Maxwell::tlacitkoKlikY() {
    if (KONEC) return;
    kreslit = false;
    model.cas += prirustek;
    kresleni2();
}

// Back to the top; friction can be chosen until the next run.
void Maxwell::tlacitkoKlikR() {
    checkTreni.visible = true;
    KONEC = false;
    kreslit = false;
    model.nastav();
    zmenaPohledu();
    kresleni2();
    if (poprve) pristroj.MCukazovatko.goTo(1);
    poprve = false;
}

void Maxwell::ukazTreni() {
    checkTreni.setFormat(
        {.size = 19, .colour = checkTreni.isOn() ? zapnuta : klidna, .bold = true});
}

// --- The energy panel

void Maxwell::tlacitkoKlikZmena() {
    zmena = (zmena + 1) % 3;
    ukazat();
}

void Maxwell::ukazat() {
    mistnost.MCgraf.visible = mistnost.MCukazovatko2.visible = pristroj.MCvzorec.visible =
        zmena > 0;
    mistnost.udaje.visible = true;
    if (zmena > 0) mistnost.MCgraf.goTo(zmena);
    if (zmena == 2) mistnost.MCukazovatko2.goTo(2);
    zmenaPohledu();
    pristroj.udelejSetrvacnik();
}

// --- The view

void Maxwell::zmenaPohledu() {
    pohled.polozPodstavu();
    mistnost.nakresliSteny();
    pristroj.nakresliStojan();
    polozUkazovatko();
    if (zmena == 0) return;
    mistnost.nastaveniGrafu();
    mistnost.MCgraf.nastavGraf(model.energie(checkTreni.isOn()));
}

// The arrows stay on the base, wherever the finger takes the handle.
void Maxwell::polozUkazovatko() {
    stage::Matrix naPodstave = pohled.podlaha({});
    naPodstave.tx -= pristroj.MCukazovatko.x;
    naPodstave.ty -= pristroj.MCukazovatko.y;
    znakOtaceni.setMatrix(naPodstave);
}

const stage::Registration here = stage::simulation<Maxwell>("mech_maxwell");

}  // namespace mech_maxwell
