// A beam of electrons in a tube, bent by a magnet that is led below it.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_magnet_elektron {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{528, 330};
constexpr double obdelnikX = 236, obdelnikY1 = 38, obdelnikS = 56,
                 obdelnikY2 = 74;  // the screen's end, top, middle, bottom
constexpr double startX = 52, startY = 55.25, ridiciY = 56;
constexpr double sirkaMagnetu = 24, vyskaMagnetu = 68;

void kresliMagnet(Drawing& art, int look, double sirka, double vyska) {
    const stage::Colour severni = 0xD8322B, jizni = 0x2F6FD0, nahore = look == 1 ? jizni : severni,
                        dole = look == 1 ? severni : jizni;
    const double w = sirka / 2, h = vyska / 2;
    for (const auto& [barva, y, znak] : {std::tuple{nahore, -h, look == 1 ? "S" : "N"},
                                         std::tuple{dole, 0.0, look == 1 ? "N" : "S"}}) {
        const stage::Gradient lesk{.stops = {{0, stage::mix(barva, 0xFFFFFF, 0.15)},
                                             {0.35, stage::mix(barva, 0xFFFFFF, 0.35)},
                                             {1, stage::mix(barva, palette::ink, 0.35)}},
                                   .box = {-w, y, 2 * w, h}};
        art.fill(lesk).rect(-w, y, 2 * w, h).endFill();
        art.add(stage::outlines(znak, {.size = sirka * 0.6, .colour = 0xFFFFFF, .bold = true}),
                stage::at(-sirka * 0.21, y + h / 2 - sirka * 0.36));
    }
}

class Paprsek : public stage::Module {
public:
    Paprsek();

private:
    void kresliTrubici();
    void kresleni();

    bool magnetModry = true, orientace = false;  // its look; turned over
    const stage::Rect rect{140, 100, 180, 230 - vyskaMagnetu / 2};

    Item& MCstart = add("MCstart");
    Item &MCridici = add("MCridici"), &MCcil = add("MCcil");
    Item& sklo = add("sklo");
    Film& MCmagnet = add<Film>(
        "MCmagnet", 2,
        [](Drawing& art, int f) { kresliMagnet(art, f, sirkaMagnetu, vyskaMagnetu); }, false);
    Film& bMagnet = add<Film>(
        "bMagnet", 2,
        [](Drawing& art, int f) {
            art.fill(0x55616E).roundRect(0, 0, 50, 40, 9).endFill();
            Drawing magnet;
            kresliMagnet(magnet, f, 13, 30);
            art.add(magnet, stage::at(17, 20))
                .line(2, 0xFFFFFF)
                .arc(32, 20, 9, -70, 70)
                .noLine()
                .fill(0xFFFFFF)
                .polygon({{31, 8}, {39, 11}, {33, 16}})
                .polygon({{31, 32}, {39, 29}, {33, 24}})
                .endFill();
        },
        false);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Paprsek::Paprsek() : Module(scena) {
    kresliTrubici();
    MCstart.moveTo(startX, startY);
    MCridici.y = ridiciY;
    MCcil.x = obdelnikX;
    MCridici.visible = MCcil.visible = false;
    MCstart.pen.line(1, 0x00FF00).moveTo(0, 0).lineTo(MCcil.x - startX, 0);

    MCmagnet.moveTo(300, 250);
    MCmagnet.handCursor = true;
    MCmagnet.onPress = [this](auto&) { MCmagnet.startDrag(rect, true); };
    MCmagnet.onRelease = [this](auto&) { MCmagnet.stopDrag(); };
    MCmagnet.onTap = [this](auto&) {
        orientace = !orientace;
        MCmagnet.rotation = orientace ? 210 : 0;
    };
    bMagnet.moveTo(14, 278);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {  // tlacitkoKlikMagnet
        magnetModry = !magnetModry;
        MCmagnet.goTo(magnetModry ? 1 : 2);
        bMagnet.goTo(magnetModry ? 1 : 2);
    };
    akceKresleni.start();
}

void Paprsek::kresliTrubici() {
    art.fill(stage::Gradient{
                 .stops = {{0, 0x27313C}, {1, 0x0D1218}}, .box = {0, 0, 528, 330}, .turn = 90})
        .rect(0, 0, 528, 330)
        .endFill();
    // The glowing screen along the beam, the cathode before its slit, the anode behind.
    art.fill(0x0E2A1C)
        .rect(84, obdelnikY1, obdelnikX - 84, obdelnikY2 - obdelnikY1)
        .endFill()
        .line(0.75, 0x2F6B4A)
        .rect(84, obdelnikY1, obdelnikX - 84, obdelnikY2 - obdelnikY1);
    for (int i = 1; i < 8; ++i) art.moveTo(84 + 19 * i, obdelnikY1).lineTo(84 + 19 * i, obdelnikY2);
    art.moveTo(84, obdelnikS).lineTo(obdelnikX, obdelnikS).noLine();
    kit::plate(art, {34, 40, 6, 32}, 2, palette::steel);
    kit::plate(art, {62, 36, 5, 17}, 1, palette::brass);
    kit::plate(art, {62, 58, 5, 17}, 1, palette::brass);
    art.line(2.5, 0x9FB0BF).moveTo(34, 56).lineTo(8, 56).moveTo(64, 75).lineTo(64, 112).noLine();
    art.add(stage::outlines("−", {.size = 16, .colour = 0xFFFFFF, .bold = true}), stage::at(6, 34))
        .add(stage::outlines("+", {.size = 16, .colour = 0xFFFFFF, .bold = true}),
             stage::at(70, 96));
    sklo.art.line(1.5, 0x9CC7E0, 0.8)
        .fill(0xBFE0F2, 0.1)
        .path(
            "M18 56C18 34 30 26 48 26H232C262 26 282 38 282 56C282 74 262 86 232 86H48C30 86 18 78 "
            "18 56Z")
        .endFill()
        .line(3, 0xFFFFFF, 0.25)
        .moveTo(52, 32)
        .lineTo(226, 32)
        .noLine();
    sklo.finger = stage::Finger::through;
    // Where the magnet may go.
    art.line(1, 0x55616E, 0.8)
        .fill(0xFFFFFF, 0.04)
        .roundRect(rect.x - 26, rect.y - 4, rect.width + 52, 224, 12)
        .endFill()
        .line(2, 0xFFFFFF, 0.22);
    for (int i = 0; i < 4; ++i) {
        const double c = std::cos(stage::pi / 2 * i), s = std::sin(stage::pi / 2 * i);
        const auto p = [&](double x, double y) {
            return Point{230 + x * c - y * s, 212 + x * s + y * c};
        };
        art.polyline({p(14, 0), p(48, 0)}).polyline({p(39, -8), p(48, 0), p(39, 8)});
    }
    art.noLine();
}

void Paprsek::kresleni() {
    const double mx = MCmagnet.x, my = MCmagnet.y;
    MCridici.x = mx - (0.27 * mx - 6.54);
    const double cx = MCridici.x, cy = MCridici.y, xm = mx - MCmagnet.width() / 2;
    // How high the beam passes the magnet's left edge.
    const double h = orientace ? std::min(-483572.1 / (my * my) + 83.58, obdelnikS)
                               : std::max(334543.74 / (my * my) + 32.93, obdelnikS);
    const double k = (h - cy) / (xm - cx), q = h - k * xm, yh = k * obdelnikX + q;
    if (orientace && yh < obdelnikY1)
        MCcil.moveTo((obdelnikY1 - q) / k, obdelnikY1);
    else if (!orientace && yh > obdelnikY2)
        MCcil.moveTo((obdelnikY2 - q) / k, obdelnikY2);
    else
        MCcil.moveTo(obdelnikX, yh);

    const double a = 2 * (stage::random() - 0.5), b = stage::random() - 0.5,
                 c = 3 * (stage::random() - 0.5);
    MCstart.y = startY + c / 4;
    MCstart.pen.clear();
    for (const auto& [sirka, sytost] :
         {std::pair{5.0, 0.25}, std::pair{1.0, 1.0}}) {  // with its glow
        MCstart.pen.line(sirka, 0x00FF00, sytost)
            .moveTo(0, 0)
            .curveTo(cx - MCstart.x, cy + b - MCstart.y, MCcil.x + a - MCstart.x,
                     MCcil.y + c - MCstart.y);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Paprsek>("elplyn_magnet_elektron");

}  // namespace elplyn_magnet_elektron
