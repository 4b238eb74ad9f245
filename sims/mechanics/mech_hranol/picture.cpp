#include "sims/mechanics/mech_hranol/picture.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "common/room.h"
#include "sims/mechanics/mech_hranol/poster.h"
#include "stage/palette.h"

namespace mech_hranol {

using stage::Drawing;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tloustkaCary = 0.1;  // px: a line as thin as the screen allows
constexpr double sirkaSpojky = 10;    // of a strip
constexpr double a = delkaDeska / 2, b = sirkaDeska / 2, osa = a - sirkaSpojky / 2;
constexpr double nyty[] = {-tloustkaDeska / 2, -vyska / 2 - tloustkaDeska / 2,
                           -vyska - tloustkaDeska / 2};  // their z
constexpr double vyskyDesek[] = {0, vyska / 2, vyska};
constexpr double zvetseniTezitka = 1.6;  // the bob is drawn larger than it is, about its tip
constexpr double odZdi = 90;             // px: from the frame to the walls
constexpr stage::Colour cervena = 0xFF0000;
constexpr stage::Colour drevo = 0xE0A76F, bok = 0xEBAC6F, hrana = 0xBE7D3E;

}  // namespace

Obraz::Obraz(stage::Item& scene, const Model& model)
    : model(model),
      MCstena(scene.add("MCstena")),
      MCplakat(MCstena.add("MCplakat")),
      MCstin(scene.add("MCstin")),
      MChranol(scene.add("MChranol")),
      MCnytek(scene.add("MCnytek")),
      MCsvislice(scene.add("MCsvislice")) {
    kresliPlakat(MCplakat.art);
}

void Obraz::prepniViditelnost() {
    VIDITELNOST = 1 - VIDITELNOST;
    zmenaPohledu();
}

void Obraz::zmenaPohledu() {
    pohled.origin = vrsek - pohled.image({-b, 0, nyty[2]});
    for (stage::Item* vrstva : {&MCstena, &MCstin, &MChranol, &MCnytek, &MCsvislice})
        vrstva->moveTo(pohled.origin);

    constexpr double daleko = 1500;  // px: out of sight
    MCstena.pen.clear();
    kit::drawRoom(MCstena.pen, pohled,
                  {.corner = {b + odZdi, -a - odZdi, 0},
                   .alongX = 0xC6E1FD,
                   .alongY = 0xD2E8FF,
                   .edge = {.width = tloustkaCary, .colour = 0x91DDED}},
                  {-daleko, -daleko, 2 * daleko, 2 * daleko});
    // The poster hangs on the right wall and turns with it.
    const Point podel = pohled.image({0, 1, 0}), dolu = pohled.image({0, 0, 1}),
                misto = pohled.image({b + odZdi, 175, -322});
    MCplakat.setMatrix({podel.x, podel.y, dolu.x, dolu.y, misto.x, misto.y});
    kreslitPadani();
}

// --- From the upright frame to the screen

Point Obraz::videt(Point3 p) const {
    return pohled.image(kit::dejOtoceni(-model.uhelPadani, p, {0, a, 0}));
}

// A strip turns about its lowest rivet.
Point Obraz::naPasku(Point3 p) const {
    return videt(kit::dejOtoceni(model.SKLON, p, {0, std::copysign(osa, p.y), nyty[0]}));
}

// The boards stay level: each is the base, moved up and aside.
Obraz::Point3 Obraz::posunuta(Point3 naZakladne, double vyskaDesky) const {
    return naZakladne + kit::dejOtoceni(model.SKLON, {0, 0, -vyskaDesky}, {});
}

// --- The frame

// What lies behind comes first.
void Obraz::kreslitPadani() {
    Drawing& art = MChranol.pen;
    art.clear();
    MCsvislice.pen.clear();
    nakresliStin();
    for (const double y : {-osa, osa}) nakresliPasek(b, y, false);
    nakresliDesku(vyskyDesek[0]);
    nakresliOlovnici();
    nakresliDesku(vyskyDesek[1]);
    nakresliDesku(vyskyDesek[2]);
    for (const double y : {-osa, osa}) nakresliPasek(-b, y, true);
    for (const double y : {-osa, osa}) {
        nakresliKonec(y, nyty[0], 1);
        nakresliKonec(y, nyty[2], -1);
    }

    MCnytek.pen.clear();
    for (const double y : {-osa, osa}) {
        for (const double z : nyty) nakresliNyt(y, z);
    }
}

// On the floor, straight below it, and softer towards its edge.
void Obraz::nakresliStin() {
    double od = a, az = -a;  // y
    for (const double y : {-a, a}) {
        for (const double vyskaDesky : {0.0, vyska}) {
            const double kde =
                kit::dejOtoceni(-model.uhelPadani, posunuta({0, y, 0}, vyskaDesky), {0, a, 0}).y;
            od = std::min(od, kde);
            az = std::max(az, kde);
        }
    }
    MCstin.pen.clear();
    for (const double okraj : {6.0, 14.0, 22.0}) {
        MCstin.pen.fill(palette::ink, 0.1);
        pohled.face(MCstin.pen, {{-b - okraj, od - okraj / 2, 0},
                                 {b + okraj, od - okraj / 2, 0},
                                 {b + okraj, az + 2 * okraj, 0},
                                 {-b - okraj, az + 2 * okraj, 0}});
        MCstin.pen.endFill();
    }
}

void Obraz::nakresliPasek(double x, double y, bool blizky) {
    Drawing& art = MChranol.pen;
    const double l = y - sirkaSpojky / 2, p = y + sirkaSpojky / 2;
    const Rohy rohy{naPasku({x, l, nyty[0]}), naPasku({x, p, nyty[0]}), naPasku({x, p, nyty[2]}),
                    naPasku({x, l, nyty[2]})};
    art.noLine().fill(0xCCCCCC, VIDITELNOST).polygon(rohy).endFill();
    if (VIDITELNOST) {  // lit from the left
        const Point dole = (rohy[0] + rohy[1]) * 0.5, nahore = (rohy[2] + rohy[3]) * 0.5;
        art.fill(0xFFFFFF, 0.4).polygon({rohy[0], dole, nahore, rohy[3]}).endFill();
        art.fill(palette::ink, 0.14).polygon({dole, rohy[1], rohy[2], nahore}).endFill();
    }
    art.line(tloustkaCary, 0);
    art.polyline({rohy[1], rohy[2]}).polyline({rohy[3], rohy[0]});
    if (!blizky) art.polyline({rohy[0], rohy[1]}).polyline({rohy[2], rohy[3]});
    art.noLine();
}

// Half a disc around an end's rivet, below it (1) or above it (-1).
void Obraz::nakresliKonec(double y, double z, int smer) {
    Drawing& art = MChranol.pen;
    Rohy oblouk;
    for (int t = 0; t <= 180; t += 10) {
        const double uhel = stage::radians(t), r = sirkaSpojky / 2;
        oblouk.push_back(naPasku({-b, y + r * std::cos(uhel), z + smer * r * std::sin(uhel)}));
    }
    art.noLine().fill(0xCCCCCC, VIDITELNOST).polygon(oblouk).endFill();
    art.line(tloustkaCary, 0).polyline(oblouk).noLine();
}

void Obraz::nakresliDesku(double vyskaDesky) {
    Drawing& art = MChranol.pen;
    Point U[4], D[4];  // above and below, from the near left corner round the far ones
    const Point pudorys[] = {{-b, -a}, {b, -a}, {b, a}, {-b, a}};
    for (int i = 0; i < 4; ++i) {
        const auto [x, y] = pudorys[i];
        U[i] = videt(posunuta({x, y, -tloustkaDeska}, vyskaDesky));
        D[i] = videt(posunuta({x, y, 0}, vyskaDesky));
    }
    art.line(tloustkaCary, hrana);
    art.fill(drevo).polygon({U[0], U[1], U[2], U[3]}).endFill();
    art.fill(drevo).polygon({D[0], D[3], U[3], U[0]}).endFill();
    // Of its two ends the nearer one is seen.
    const Point3 doprava = kit::dejOtoceni(-model.uhelPadani, {0, 1, 0}, {});
    art.fill(bok);
    if (pohled.turned(doprava).z <= 0) {
        art.polygon({D[2], D[3], U[3], U[2]});
    } else {
        art.polygon({D[0], D[1], U[1], U[0]});
    }
    art.endFill().noLine();
}

void Obraz::nakresliNyt(double y, double z) {
    Drawing& art = MCnytek.pen;
    Rohy hlava;
    for (int t = 0; t < 360; t += 60) {
        const double uhel = stage::radians(t);
        hlava.push_back(naPasku({-b, y + 4 * std::cos(uhel), z + 4 * std::sin(uhel)}));
    }
    art.noLine().fill(0x666666).polygon(hlava).endFill().line(1, 0);
    for (const int s : {1, -1}) {
        art.polyline({naPasku({-b, y - 1, z - s}), naPasku({-b, y + 1, z + s})});
    }
    art.noLine();
}

// --- The plumb line

void Obraz::nakresliOlovnici() {
    Drawing& art = MChranol.pen;
    const Point3 S = kit::dejOtoceni(-model.uhelPadani, posunuta({}, vyska / 2), {0, a, 0});
    const bool visi = model.DOTEKteznice == Model::visi;

    // The bob hangs straight down; once its tip has landed, it turns about that.
    const Point3 spicka =
        visi ? S + Point3{0, 0, delkaProvazku + delkaTezitka} : Point3{0, dopadTezitka, 0};
    const double sklon = model.uhelTezitkaSklon();
    const auto naTezitku = [&](double x, double y, double nadSpickou) {
        const Point3 odSpicky = Point3{x, y, -nadSpickou} * zvetseniTezitka;
        return pohled.image(kit::dejOtoceni(sklon, spicka + odSpicky, spicka));
    };
    const auto kruh = [&](double nadSpickou) {  // from its right side round the near one
        Rohy body;
        for (int t = 90; t < 450; t += 5) {
            const double uhel = stage::radians(t);
            body.push_back(
                naTezitku(rTeznice * std::cos(uhel), rTeznice * std::sin(uhel), nadSpickou));
        }
        return body;
    };

    // It goes on down to the base, or beside it to the floor.
    const Point hrot = pohled.image(spicka);
    if (visi) {
        const double podlaha = std::abs(model.SKLON) >= PADrad ? 0 : -tloustkaDeska;
        const Point pata = pohled.image({0, S.y, podlaha});
        nakresliSvislici(hrot, {pata.x, std::trunc(pata.y)});
    }
    nakresliTezitko(kruh(delkaTezitka), kruh(delkaTezitka - delkaValce), hrot);

    const Point zaves = pohled.image(S), ocko = naTezitku(0, 0, delkaTezitka);
    art.line(1.5, palette::ink).moveTo(zaves);
    if (model.DOTEKteznice != Model::lezi) {
        art.lineTo(ocko).noLine();
        return;
    }
    // The string has become too long and sags.
    const double stred = (zaves.x + ocko.x) / 2, r = std::abs(ocko.x - zaves.x) / 2;
    art.lineTo(zaves.x, ocko.y);
    for (int t = 0; t <= 180; t += 5) {
        const double uhel = stage::radians(t);
        art.lineTo(stred + r * std::cos(uhel), ocko.y + 2 * r * std::sin(uhel));
    }
    art.noLine();
}

// Above the strips too, for there it meets the edge that it must not pass; that is as red.
void Obraz::nakresliSvislici(Point hrot, Point pata) {
    constexpr kit::Dashes carky{.dash = 5, .gap = 5};
    kit::dashed(MChranol.pen, pata, hrot, {.width = tloustkaCary, .colour = cervena}, carky);
    Drawing& art = MCsvislice.pen;
    kit::dashed(art, pata, hrot, {.width = 2, .colour = cervena, .alpha = 0.6}, carky);
    art.line(3, palette::halt).polyline({videt({0, a, 0}), videt({0, a, -tloustkaDeska})}).noLine();
}

// A cone under a short cylinder, between the circles that bound it.
void Obraz::nakresliTezitko(const Rohy& horni, const Rohy& dolni, Point spicka) {
    constexpr stage::Colour obrys = 0xE2C561, obrysVicka = 0xFF7F27;
    const std::size_t pul = horni.size() / 2;  // the near half of a circle
    const Rohy nahore(horni.begin(), horni.begin() + pul + 1),
        dole(dolni.begin(), dolni.begin() + pul + 1);
    Drawing& art = MChranol.pen;

    Rohy plast = nahore;
    plast.insert(plast.end(), dole.rbegin(), dole.rend());
    art.noLine().fill(0xEBCD64).polygon(plast).endFill();
    Rohy kuzel = dole;
    kuzel.push_back(spicka);
    art.fill(0xFFC90E).polygon(kuzel).endFill();
    // A shine along it.
    const auto mezi = [](Point vlevo, Point vpravo, double cast) {
        return vlevo + (vpravo - vlevo) * cast;
    };
    art.fill(0xFFFFFF, 0.6)
        .polygon({mezi(nahore.back(), nahore.front(), 0.22),
                  mezi(nahore.back(), nahore.front(), 0.4), mezi(dole.back(), dole.front(), 0.4),
                  spicka, mezi(dole.back(), dole.front(), 0.22)})
        .endFill();
    art.fill(palette::ink, 0.18)
        .polygon({mezi(nahore.back(), nahore.front(), 0.7), nahore.front(), dole.front(), spicka,
                  mezi(dole.back(), dole.front(), 0.7)})
        .endFill();
    art.line(tloustkaCary, obrys);
    art.polyline({nahore.front(), dole.front(), spicka, dole.back(), nahore.back()});
    art.line(tloustkaCary, obrysVicka).fill(0xF8D869).polygon(horni).endFill().noLine();
}

}  // namespace mech_hranol
