// A beam of electrons in a tube, bent by a magnet that is led below it.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/magnet.h"
#include "common/sizes.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace elplyn_magnet_elektron {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{340, 250};
constexpr double zadni = 150, predni = 280;  // px: the table's edges, at the wall and in front
constexpr double pata = 165;                 // px: where the tube stands on it
constexpr double obdelnikX = 236;            // px: the end of the screen
constexpr double obdelnikY1 = 38, obdelnikY2 = 74;  // its upper and its lower edge
constexpr double obdelnikS = 56;                    // its middle
constexpr double startX = 41, startY = 55.25, ridiciY = 56;
constexpr stage::Rect magnet{-14, -8, 26, 18};  // its front face
constexpr Point hloubkaMagnetu{4, -4};
constexpr double vyskaMagnetu = 22;
constexpr Point zaMagnetem{17, 2};             // the hand that holds it
constexpr stage::Rect zdroj{92, 182, 72, 46};  // the source stands on the table

constexpr stage::Rect tlacitko{0, 0, 36, 29};

// Where the tube's leads go through its base, and on to the source.
constexpr kit::Terminal zdirkaMinus{{14, pata - 3}, {0, 1}}, zdirkaPlus{{64, pata - 3}, {0, 1}};
constexpr stage::Colour sedy = 0x8A97A5;  // a lead to minus, in the dark

// One pole faces the viewer: beside the magnet its field runs from the north pole to the south one,
// into the picture or out of it, and so across the beam. The second look is bare steel.
void kresliMagnet(Drawing& art, int look, bool severVpredu) {
    const stage::Colour pol = severVpredu ? kit::northPole : kit::southPole;
    kit::box(art, magnet, hloubkaMagnetu, look == 1 ? pol : palette::steel);
    const stage::TextFormat pismo{.size = 15, .colour = look == 1 ? 0xFFFFFF : pol, .bold = true};
    const char* const znak = severVpredu ? "N" : "S";
    const stage::TextSize velikost = stage::measure(znak, pismo);
    art.add(stage::outlines(znak, pismo),
            stage::at(magnet.x + (magnet.width - velikost.width) / 2,
                      magnet.y + (magnet.height - velikost.height) / 2));
}

class Paprsek : public stage::Module {
public:
    Paprsek();

private:
    void kresliTrubici();
    void kresliZdroj();
    void tlacitkoKlik();
    void tlacitkoKlikMagnet();
    void ukazMagnet();
    double vyskaPaprsku(double my) const;
    void ukazPole();
    void kresleni();

    bool magnetModry = true;  // its look
    bool orientace = false;   // turned over
    const stage::Rect rect{140, 100, 180, 230 - vyskaMagnetu / 2};

    Item& pole = add("pole");
    Item& MCstart = add("MCstart");
    Item& MCridici = add("MCridici");
    Item& MCcil = add("MCcil");
    Item& sklo = add("sklo");
    Item& ruka = add("ruka");
    Film& MCmagnet = add<Film>("MCmagnet", 2, Film::Draw{}, false);
    Film& bMagnet = add<Film>(
        "bMagnet", 2,
        [](Drawing& art, int look) {
            kit::card(art, tlacitko, 6);
            Drawing maly;
            kresliMagnet(maly, look, true);
            constexpr double k = 0.8;
            art.add(maly, {k, 0, 0, k, tlacitko.width / 2 - 1, tlacitko.height / 2 + 1.5});
        },
        false);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Paprsek::Paprsek() : Module(scena) {
    kit::darkRoom(*this, zadni);
    backdrop.fill(0x2E2118).rect(-kit::beyond, predni, 2 * kit::beyond, kit::beyond).endFill();
    backdrop.fill(0x8A6A4E).rect(-kit::beyond, predni, 2 * kit::beyond, 1.5).endFill();
    // Its boards run towards the viewer.
    backdrop.line(0.75, 0x2E2118, 0.5);
    for (int i = -30; i <= 30; ++i) {
        const double x = 55 * i;
        backdrop.moveTo(170 + x, zadni + 2).lineTo(170 + 1.6 * x, predni);
    }
    backdrop.noLine();
    kit::shadow(*this, {144, pata}, 274);
    kresliTrubici();
    kresliZdroj();
    MCstart.moveTo(startX, startY);
    MCridici.y = ridiciY;
    MCcil.x = obdelnikX;
    MCridici.visible = MCcil.visible = false;
    MCstart.pen.line(1, 0x00FF00).moveTo(0, 0).lineTo(MCcil.x - startX, 0);

    kit::hand(ruka.art, 44);
    ukazMagnet();
    MCmagnet.moveTo(200, 104);
    ruka.moveTo(MCmagnet.place() + zaMagnetem);
    // Once taken, by itself or by its hand, it goes on with the finger.
    for (Item* const kde : {static_cast<Item*>(&MCmagnet), &ruka}) {
        kde->handCursor = true;
        kde->onPress = [this](auto&) { MCmagnet.startDrag(rect, true); };
        kde->onTap = [this](auto&) { tlacitkoKlik(); };
    }
    bMagnet.moveTo(8, scena.height - 8 - tlacitko.height);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) { tlacitkoKlikMagnet(); };
    akceKresleni.start();
}

void Paprsek::tlacitkoKlik() {
    orientace = !orientace;
    MCmagnet.rotation = orientace ? 210 : 0;
    ukazMagnet();
}

void Paprsek::tlacitkoKlikMagnet() {
    magnetModry = !magnetModry;
    MCmagnet.goTo(magnetModry ? 1 : 2);
    bMagnet.goTo(magnetModry ? 1 : 2);
}

// Turned over it shows its other pole, which is drawn so that its letter can be read.
void Paprsek::ukazMagnet() {
    MCmagnet.draw([otoceny = orientace](Drawing& art, int look) {
        Drawing kus;
        kresliMagnet(kus, look, !otoceny);
        const double smer = otoceny ? -1 : 1;
        art.add(kus, {smer, 0, 0, smer, 0, 0});
    });
}

void Paprsek::kresliTrubici() {
    // It stands on two posts.
    for (const double x : {41.0, 259.0})
        kit::plate(art, {x - 5, 80, 10, pata - 78}, 3, palette::wood);
    kit::plate(art, {6, pata - 8, 276, 10}, 3, palette::wood);

    // The glowing screen along the beam, the cathode before its slit, the anode behind.
    art.fill(0x0E2A1C).rect(84, obdelnikY1, obdelnikX - 84, obdelnikY2 - obdelnikY1).endFill();
    art.line(0.75, 0x2F6B4A).rect(84, obdelnikY1, obdelnikX - 84, obdelnikY2 - obdelnikY1);
    for (int i = 1; i < 8; ++i) art.moveTo(84 + 19 * i, obdelnikY1).lineTo(84 + 19 * i, obdelnikY2);
    art.moveTo(84, obdelnikS).lineTo(obdelnikX, obdelnikS).noLine();
    kit::plate(art, {34, 40, 6, 32}, 2, palette::steel);
    kit::plate(art, {62, 36, 5, 17}, 1, palette::brass);
    kit::plate(art, {62, 58, 5, 17}, 1, palette::brass);
    const auto zdirka = [this](const kit::Terminal& kde, stage::Colour barva) {
        constexpr double zmenseni = 0.6;  // the base is narrower than a socket
        Drawing cela;
        kit::socket(cela, {}, barva);
        art.add(cela, {zmenseni, 0, 0, zmenseni, kde.at.x, kde.at.y});
    };
    zdirka(zdirkaMinus, sedy);
    zdirka(zdirkaPlus, kit::toPlus);
    constexpr Point vlevo{-1, 0}, dolu{0, 1}, nahoru{0, -1};
    kit::Lead({{34, 56}, vlevo}, {zdirkaMinus.at, nahoru}).draw(art, sedy, 2.5);
    kit::Lead({{64, 75}, dolu}, {zdirkaPlus.at, nahoru}).draw(art, kit::toPlus, 2.5);
    const stage::TextFormat znamenko{.size = 18, .colour = 0xFFFFFF, .bold = true};
    art.add(stage::outlines("−", znamenko), stage::at(zdirkaMinus.at.x + 6, 90));
    art.add(stage::outlines("+", znamenko), stage::at(zdirkaPlus.at.x + 6, 90));

    sklo.art.line(1.5, 0x9CC7E0, 0.8).fill(0xBFE0F2, 0.1);
    sklo.art.path(
        "M18 56C18 34 30 26 48 26H232C262 26 282 38 282 56C282 74 262 86 232 86H48C30 86 18 78 18 "
        "56Z");
    sklo.art.endFill();
    sklo.art.line(3, 0xFFFFFF, 0.25).moveTo(52, 32).lineTo(226, 32).noLine();
    sklo.finger = stage::Finger::through;
}

void Paprsek::kresliZdroj() {
    kit::shadow(art, {zdroj.x + zdroj.width / 2, zdroj.bottom()}, zdroj.width);
    const kit::Ends konce = kit::source(art, zdroj);
    kit::Lead(zdirkaMinus, konce.left).draw(art, sedy, 2.5);
    kit::Lead(zdirkaPlus, {174, konce.right.at.x + 6}, konce.right).draw(art, kit::toPlus, 2.5);
}

// How high the beam passes the magnet's left edge.
double Paprsek::vyskaPaprsku(double my) const {
    return orientace ? std::min(-483572.1 / (my * my) + 83.58, obdelnikS)
                     : std::max(334543.74 / (my * my) + 32.93, obdelnikS);
}

// Where the magnet's field crosses the beam: crosses run into the picture, dots come out of it.
void Paprsek::ukazPole() {
    // Seen as soon as the beam bends, and most at the magnet's highest place.
    const double sila =
        std::sqrt((vyskaPaprsku(MCmagnet.y) - obdelnikS) / (vyskaPaprsku(rect.y) - obdelnikS));
    pole.pen.clear();
    if (sila == 0) return;
    for (int i = -2; i <= 2; ++i) {
        for (const double y : {46.0, 66.0}) {
            const double x = MCmagnet.x + 17 * i, r = 4.5;
            if (x < 92 || x > obdelnikX - 6) continue;
            pole.pen.line(1, 0x8FD0FF, sila * (1 - 0.25 * std::abs(i))).circle(x, y, r);
            if (orientace) {
                pole.pen.circle(x, y, 0.8);
            } else {
                pole.pen.moveTo(x - 3, y - 3)
                    .lineTo(x + 3, y + 3)
                    .moveTo(x - 3, y + 3)
                    .lineTo(x + 3, y - 3);
            }
        }
    }
    pole.pen.noLine();
}

void Paprsek::kresleni() {
    const double mx = MCmagnet.x;
    ruka.moveTo(MCmagnet.place() + zaMagnetem);
    ukazPole();
    MCridici.x = mx - (0.27 * mx - 6.54);
    const double cx = MCridici.x, cy = MCridici.y;
    const double xm = mx - MCmagnet.width() / 2;
    if (xm == cx) return;  // no line through one point
    const double h = vyskaPaprsku(MCmagnet.y);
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
