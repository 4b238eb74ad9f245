#include "sims/mechanics/mech_kolo/controls.h"

#include "common/arrow.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_kolo/rider.h"
#include "stage/palette.h"

namespace mech_kolo {

using stage::Button;
using stage::ButtonState;
using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

// --- The speed control. Its places are those of the marker: x = 10 at the lowest speed, 74 at the highest.

namespace {

Button& tlacitkoRychlosti(Item& parent, const char* name, double x, bool plus) {
    constexpr double size = 26;
    auto& button = parent.add<Button>(name, "", size, size);
    button.moveTo(x, 0);
    button.setLook([plus](Drawing& art, ButtonState state) {
        const bool pressed = state == ButtonState::pressed;
        art.fill(pressed ? palette::accent : palette::accentSoft).roundRect(0, 0, size, size, 6).endFill();
        art.line(2.4, pressed ? palette::card : palette::accent).moveTo(7.5, 13).lineTo(18.5, 13);
        if (plus) art.moveTo(13, 7.5).lineTo(13, 18.5);
        art.noLine();
    });
    return button;
}

}  // namespace

SetRychlost::SetRychlost()
    : bInterval1(tlacitkoRychlosti(*this, "bInterval1", -26, false)), bInterval2(tlacitkoRychlosti(*this, "bInterval2", 84, true)) {
    // A wedge that grows with the speed, a tick for each step
    art.fill(stage::Gradient{.stops = {{0, palette::accentSoft}, {1, palette::accent}}, .box = {8, 0, 68, 1}});
    art.path("M8 15.5 L76 5 L76 19 L8 19 Z").endFill();
    for (int i = 0; i <= 8; ++i) art.line(0.5, palette::softInk).moveTo(10 + 8 * i, 21).lineTo(10 + 8 * i, 24).noLine();
    MCrychlost.art.line(1, palette::card).fill(palette::ink).path("M-2.4 2 Q0 -0.5 2.4 2 L2.4 16 L0 21 L-2.4 16 Z").endFill().noLine();
}

// --- The choice of the point

namespace {

// White signs in a circle of radius 1.
void znakKolena(Drawing& art) {
    art.line(0.3, palette::card).moveTo(-0.42, -0.5).lineTo(0.3, -0.16).lineTo(-0.08, 0.5).lineTo(0.24, 0.54).noLine();
    art.fill(palette::card).circle(0.3, -0.16, 0.25).endFill().fill(barvaStopy).circle(0.3, -0.16, 0.12).endFill();
}
void znakVentilku(Drawing& art) {
    art.line(0.24, palette::card).arc(0, -0.95, 1.4, 58, 122).noLine();
    art.line(0.17, palette::card).moveTo(0, 0.4).lineTo(0, -0.1).line(0.28, palette::card).moveTo(0, -0.14).lineTo(0, -0.4).noLine();
}
void znakSlapky(Drawing& art) {
    art.line(0.2, palette::card).moveTo(-0.36, -0.38).lineTo(0.2, 0.26).noLine();
    art.fill(palette::card).circle(-0.36, -0.38, 0.2).endFill().line(0.24, palette::card).moveTo(-0.2, 0.34).lineTo(0.56, 0.34).noLine();
}
void znakRetezu(Drawing& art) {
    for (const double x : {-0.3, 0.3}) art.line(0.15, palette::card).roundRect(x - 0.32, -0.18, 0.64, 0.36, 0.18).noLine();
}

constexpr struct { Bod bod; Point misto; void (*znak)(Drawing&); } volby[] = {  // px from the bike
    {koleno, {118, -292}, znakKolena}, {ventil, {118, -88}, znakVentilku}, {slapka, {118, -190}, znakSlapky}, {clanek, {-440, -150}, znakRetezu}};
constexpr double velikostVolby = 60;  // px

}  // namespace

Sipky::Sipky(double meritko) {
    const Model naZacatku;
    const Noha predni = naZacatku.noha(false);
    Item &stehno = noha.add("stehno"), &bota = noha.add("bota");
    rider::stehno(stehno.art, 2);
    stehno.moveTo(kycel);
    stehno.rotation = predni.uhelStehna;
    rider::bota(bota.art, 2);
    bota.moveTo(predni.F);
    bota.rotation = predni.uhelBoty;
    setIndex(noha, 0);
    noha.setScale(meritko);
    noha.alpha = 0.45;
    noha.colour = stage::ColourChange::brightness(0.4);

    for (const auto& [bod, misto, znak] : volby) {
        const Point cil = naZacatku.misto(bod) * meritko, od = misto - cil;
        const double delka = std::hypot(od.x, od.y);
        const Point konec = cil + od * (9 / delka);
        for (const bool okraj : {true, false}) {
            art.line(okraj ? 6 : 3, okraj ? palette::card : barvaStopy).moveTo(misto.x, misto.y).lineTo(konec.x, konec.y).noLine();
        }
        Drawing hrot;
        kit::arrowHead(hrot, barvaStopy, stage::degrees(std::atan2(-od.y, -od.x)), 18);
        art.add(hrot, {1, 0, 0, 1, cil.x, cil.y});
        tlacitkoOrange[std::size_t(bod)] = &kit::addRoundButton(*this, "tlacitkoOrange" + std::to_string(int(bod)), barvaStopy, znak,
                                                                misto.x - velikostVolby / 2, misto.y - velikostVolby / 2, velikostVolby);
    }
}

// --- Buttons

Button& tlacitkoJezdce(Item& scene, const std::string& name, double x, double y, double size) {
    const auto jezdec = [](Drawing& art) {  // a rider's head, back and arm over the bars
        art.fill(palette::card).circle(0.26, -0.42, 0.17).endFill();
        art.line(0.2, palette::card).moveTo(-0.36, 0.08).curveTo(-0.2, -0.3, 0.06, -0.24).lineTo(0.42, 0.04).noLine();
        for (const double x : {-0.4, 0.4}) art.line(0.1, palette::card).circle(x, 0.34, 0.2).noLine();
    };
    return kit::addRoundButton(scene, name, palette::blueButton, jezdec, x, y, size);
}

Button& tlacitkoDal(Item& scene, const std::string& name, double x, double y, double size) {
    const auto sipka = [](Drawing& art) {
        art.line(0.2, palette::card).moveTo(-0.45, 0).lineTo(0.42, 0).moveTo(0.06, -0.38).lineTo(0.44, 0).lineTo(0.06, 0.38).noLine();
    };
    return kit::addRoundButton(scene, name, palette::accent, sipka, x, y, size);
}

}  // namespace mech_kolo
