// A glow lamp: while the switch is closed, the neon at low pressure in it shines around the
// cathode. On an alternating current each electrode is the cathode in turn, so both glow.
#include <cmath>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_doutnavka {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s a frame
constexpr double doba1 = 3, doba2 = 1;                       // s: lit, dark
constexpr stage::Point lampMiddle{320, 158};                 // px
constexpr double lampScale = 1.3;
constexpr stage::Rect electrode{-3, -44, 6, 82};  // px: one of two, 30 px apart
constexpr double electrodeX = 15;                 // px: from the lamp's middle to each
constexpr double benchY = 340;                    // px
constexpr double leadY = 316;                     // px: of what is joined by leads
constexpr double switchX = 90, switchWidth = 90;  // px: from its axle to its other contact

void drawSwitch(stage::Drawing& d, int frame) {
    const stage::Point end = frame == 1 ? stage::Point{86, -2} : stage::Point{76, -40};
    d.line(7, kit::tone(palette::brass).edge).moveTo(0, 0).lineTo(end);
    d.line(4.5, palette::brass).moveTo(0, 0).lineTo(end).noLine();
    for (const double x : {0.0, switchWidth}) {
        kit::plate(d, {x - 3, 0, 6, benchY - 12 - leadY}, 1, palette::brass);
        kit::ball(d, x, 0, 7, palette::brass);
    }
}

// The gas glows where it touches an electrode: a skin on one of its sides that fades outwards.
void drawGlow(stage::Drawing& d, double x, double side) {
    constexpr int thickness = 11;  // px, in as many layers
    const double face = x + side * electrode.width / 2;
    for (int outward = thickness; outward > 0; --outward) {
        std::vector<stage::Point> outline{{x, electrode.y}, {x, electrode.y - outward}};
        for (const double corner : {electrode.y, electrode.bottom()}) {
            const double from = corner == electrode.y ? -90 : 0;  // degrees
            for (int i = 0; i <= 6; ++i) {
                const double a = stage::radians(from + 15 * i);
                outline.push_back(
                    {face + side * outward * std::cos(a), corner + outward * std::sin(a)});
            }
        }
        outline.push_back({x, electrode.bottom() + outward});
        outline.push_back({x, electrode.bottom()});
        outline.push_back({face, electrode.bottom()});
        outline.push_back({face, electrode.y});
        d.fill(stage::mix(0xFFD2A6, 0xFF5A1F, double(outward) / thickness), 0.24).polygon(outline);
        d.endFill();
    }
}

// An alternating source: neither plug is the plus.
kit::Ends drawSource(stage::Drawing& d, const stage::Rect& r) {
    kit::plate(d, r, 8, 0x55616E);
    const double x = r.x + r.width / 2;
    d.line(3.5, 0xFFFFFF).moveTo(x - 20, leadY).curveTo(x - 10, leadY - 26, x, leadY);
    d.curveTo(x + 10, leadY + 26, x + 20, leadY).noLine();
    const auto addPlug = [&](double x, double outward) {
        kit::socket(d, {x, leadY}, kit::toEither);
        return kit::plug(d, {x, leadY}, {outward, 0}, kit::toEither);
    };
    return {addPlug(r.x + 13, -1), addPlug(r.right() - 13, 1)};
}

class GlowLamp : public stage::Module {
public:
    GlowLamp();

private:
    void ukazat(bool isLit);  // the light, and the switch
    void drawCircuit();
    void drawLamp();

    double cas = 0;                                // s in this phase
    bool videt = true;                             // it is lit
    Item& cervena_pozadi = add("cervena_pozadi");  // the light around the lamp
    Item& lamp = add("lamp");
    Item& lampSocket = add("lampSocket");  // the lamp is screwed into it
    Item& cervena = add("cervena");        // the light in it
    Item* vyboj[4];                        // the glow at the electrodes
    stage::Film& vypinac = add<stage::Film>("vypinac", 2, drawSwitch, false);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       cas += prirustek;
                                       if (cas > (videt ? doba1 : doba2)) {
                                           cas = 0;
                                           ukazat(!videt);
                                       }
                                   }};
};

GlowLamp::GlowLamp() : Module(sceneSize) {
    drawCircuit();
    drawLamp();
    cervena_pozadi.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFF6A2A, 0.5}, {1, 0xFF6A2A, 0}},
                              .box = {-190, -170, 380, 340}})
        .rect(-190, -170, 380, 340)
        .endFill();
    cervena.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFFB27A, 0.75}, {1, 0xFF5A1F, 0}},
                              .box = {-52, -66, 104, 118}})
        .rect(-52, -66, 104, 118)
        .endFill();
    for (int i = 0; i < 4; ++i) {  // the glow hugs both sides of both electrodes
        vyboj[i] = &add("vyboj" + std::to_string(i + 1));
        drawGlow(vyboj[i]->art, i < 2 ? -electrodeX : electrodeX, i % 2 ? 1 : -1);
    }
    for (Item* part : {&cervena_pozadi, &cervena, &lamp, vyboj[0], vyboj[1], vyboj[2], vyboj[3]}) {
        part->moveTo(lampMiddle);
        part->setScale(lampScale);
    }
    vypinac.moveTo(switchX, leadY);
    akceKresleni.start();
}

void GlowLamp::drawCircuit() {
    constexpr stage::Rect holder{256, 262, 128, benchY + 2 - 262}, source{442, 292, 110, 50};
    constexpr double frontY = 376;  // px: the long lead lies on the bench, before everything
    kit::darkRoom(*this, benchY);
    for (const auto& [x, width] :
         {std::pair{switchX + switchWidth / 2, 130.0}, {320.0, 120.0}, {497.0, 110.0}})
        kit::shadow(*this, {x, benchY + 2}, width);

    constexpr stage::Point left{-1, 0}, right{1, 0};
    const kit::Terminal before{{switchX, leadY}, left},
        after{{switchX + switchWidth, leadY}, right};
    const kit::Terminal toLamp{{holder.x, leadY}, left}, fromLamp{{holder.right(), leadY}, right};
    stage::Drawing sourceArt;
    const kit::Ends terminals = drawSource(sourceArt, source);
    kit::Lead(after, toLamp).draw(art, kit::toEither);
    kit::Lead(fromLamp, terminals.left).draw(art, kit::toEither);
    kit::Lead(terminals.right, {592, frontY, 56}, before).draw(art, kit::toEither);
    art.add(sourceArt);
    kit::plate(art, {switchX - 20, benchY - 12, 130, 14}, 3, palette::wood);
    kit::plate(lampSocket.art, holder, 10, 0x47535F);
    for (const double x : {holder.x, holder.right()})
        kit::ball(lampSocket.art, x, leadY, 6, palette::brass);
}

// Two electrodes in their glass, and the screw.
void GlowLamp::drawLamp() {
    stage::Drawing& d = lamp.art;
    for (const double x : {-electrodeX, electrodeX}) {
        d.line(3, palette::steel).moveTo(x, 90).lineTo(x, 34).noLine();
        kit::plate(d, {x + electrode.x, electrode.y, electrode.width, electrode.height}, 2,
                   palette::steel);
    }
    d.line(2, 0xBFD9EA, 0.9)
        .fill(0xDDF1FF, 0.1)
        .path("M-34 66C-66 46-72 8-64-24C-54-66-24-84 0-84C24-84 54-66 64-24C72 8 66 46 34 66Z")
        .endFill()
        .line(5, 0xFFFFFF, 0.35)
        .moveTo(-46, -18)
        .curveTo(-40, -52, -16, -64)
        .noLine();
    kit::plate(d, {-36, 64, 72, 30}, 5, palette::brass);
    for (const double y : {72.0, 80.0, 88.0}) d.line(1.5, 0x7B5E22).moveTo(-35, y).lineTo(35, y);
    d.noLine();
}

void GlowLamp::ukazat(bool isLit) {
    videt = isLit;
    cervena.visible = cervena_pozadi.visible = isLit;
    for (Item* glow : vyboj) glow->visible = isLit;
    vypinac.goTo(isLit ? 1 : 2);
}

}  // namespace

const stage::Registration here = stage::simulation<GlowLamp>("elplyn_doutnavka");

}  // namespace elplyn_doutnavka
