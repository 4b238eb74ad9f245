// The stand: base, two rods with nuts and sleeves, the cross-bar that the threads are tied to.
#include "common/art.h"
#include "sims/mechanics/mech_maxwell/apparatus.h"
#include "sims/mechanics/mech_maxwell/energy_panel.h"
#include "stage/formula.h"

namespace mech_maxwell {

using stage::Colour;
using stage::Drawing;
using stage::Item;

namespace {

// px of the model
constexpr double podstavaX = 100, podstavaY = 125, podstavaZ = 15;  // half its sides, its thickness
constexpr double tycY = 90;   // the rods' distance from the middle
constexpr double tyckaR = 8;  // radius of the rods and of the cross-bar
constexpr double vyskaMatky = 10;
constexpr double vyska = 500, konec = 580;      // the sleeves' lower and upper ends
constexpr double objimkaR = 15, ploska = 10;    // a sleeve's radius, and of its flat side
constexpr double hrazda = (vyska + konec) / 2;  // height of the cross-bar
const double rohPlosky = std::sqrt(objimkaR * objimkaR - ploska * ploska);

constexpr Point rohyMatky[] = {{-26.5, 0}, {-13.25, 23}, {13.25, 23},
                               {26.5, 0},  {13.25, -23}, {-13.25, -23}};

constexpr Colour drevo = 0xF0B578, drevoBok = 0xE0A76F, drevoHrana = 0xD5856A;
constexpr Colour kov = 0x999999, kovHrana = 0x666666, objimka = 0x333333;

const std::vector<stage::Stop> leskTyce{
    {0, 0x999999}, {155 / 255., 0xCCCCCC}, {185 / 255., 0xDDDDDD}, {195 / 255., 0xCCCCCC}};
const std::vector<stage::Stop> leskHrazdy{
    {60 / 255., 0xCCCCCC}, {70 / 255., 0xDDDDDD}, {100 / 255., 0xCCCCCC}, {1, 0x999999}};

// An upright strip from one point of the floor plan to another, between two heights.
void svislaPlocha(Drawing& pen, const Pohled& pohled, Point a, Point b, double dole,
                  double nahore) {
    pohled.face(pen,
                {{a.x, a.y, -dole}, {b.x, b.y, -dole}, {b.x, b.y, -nahore}, {a.x, a.y, -nahore}});
}

// A sleeve's end; its flat side looks to the stand's middle.
void konecObjimky(Drawing& art, int strana, Colour barva) {
    const double uhel = stage::degrees(std::atan2(rohPlosky, ploska)),
                 otoceni = strana < 0 ? 0 : 180;
    art.line(tloustkaCary, 0)
        .fill(barva)
        .arc(0, 0, objimkaR, otoceni + uhel, otoceni + 360 - uhel)
        .endFill();
}

// The sum of energies on a plate at the base's front edge, in the colours of the energy panel.
void vytiskniVzorec(Drawing& art) {
    constexpr double velikost = 18, mezera = 22;  // px
    constexpr stage::Rect stitek{14, 152, 222, 44};
    art.line(0.5, drevoHrana)
        .fill(0xFFFFFF, 0.92)
        .roundRect(stitek.x, stitek.y, stitek.width, stitek.height, 6)
        .endFill()
        .noLine();
    const stage::Rect zlomek = stage::formula("{1}/{2}", velikost).bounds();
    const double y = stitek.y + (stitek.height - zlomek.height) / 2 - zlomek.y;
    Drawing soucet;
    double x = 0;
    for (const Podil& podil : podily) {
        if (!*podil.vzorec) continue;
        if (x > 0) soucet.add(stage::formula("+", velikost), stage::at(x - (mezera + 10) / 2, y));
        soucet.add(stage::formula(podil.vzorec, velikost, podil.barva), stage::at(x, y));
        x += stage::formulaWidth(podil.vzorec, velikost) + mezera;
    }
    art.add(soucet, stage::at(stitek.x + (stitek.width - x + mezera) / 2, 0));
}

}  // namespace

void Pristroj::postavStojan() {
    for (Item* matka : {&MCmatkaDL, &MCmatkaDR}) {
        matka->art.line(tloustkaCary, kovHrana).fill(0xC2C2C2);
        std::vector<Point> rohy;
        for (const Point& roh : rohyMatky) rohy.push_back({roh.y, -roh.x});
        matka->art.polygon(rohy).endFill();
        matka->art.line(0.75, 0xDDDDDD).circle(0, 0, 19);
    }
    konecObjimky(MCkoloDL.art, -1, objimka);
    konecObjimky(MCkoloDR.art, 1, objimka);
    konecObjimky(MCkoloTL.art, -1, 0x5A5A5A);
    konecObjimky(MCkoloTR.art, 1, 0x5A5A5A);
    MChrazdaL.art
        .fill(
            stage::Gradient{.stops = leskHrazdy, .box = {-tyckaR, -tyckaR, 2 * tyckaR, 2 * tyckaR}})
        .circle(0, 0, tyckaR)
        .endFill();

    vytiskniVzorec(MCvzorec.art);

    // What the base says of the apparatus: its makers in front, its measures at the side.
    const Colour pismo = kit::tone(drevo).edge;
    MCwww.art.add(stage::formula("[Kabinet]", 11, pismo), {0.8, 0, 0, 1, 10, 1});
    const std::string mezera = "   ", vRadku = miry[0] + mezera + miry[1] + mezera + miry[2];
    MCmail.art.add(stage::formula(vRadku, 11, pismo), {0, -1, 1, 0, 1, -12});
}

void Pristroj::nakresliStojan() {
    for (Item* item : {&MCpodstava, &MCmatkyL, &MCmatkyR, &MCtyceL, &MCtyceR, &MCobdelnikPodL,
                       &MCobdelnikPodR, &MCkonecL, &MCzakryt, &MCkonecR, &MCsmyckaL, &MCsmyckaR,
                       &MCprovazL, &MCprovazR, &MCprovazLza, &MCprovazRza}) {
        item->moveTo(pohled.origin);
    }
    nakresliPodstavu();
    nakresliTyc(MCtyceL, MCobdelnikPodL, -tycY);
    nakresliTyc(MCtyceR, MCobdelnikPodR, tycY);
    nakresliMatku(MCmatkyR, -tycY);  // these two names are swapped
    nakresliMatku(MCmatkyL, tycY);
    nakresliObjimky();
    nakresliHrazdu();

    const struct {
        Item &L, &R;
        double nahore;
    } lezici[] = {{MCmatkaDL, MCmatkaDR, vyskaMatky},
                  {MCkoloDL, MCkoloDR, vyska},
                  {MCkoloTL, MCkoloTR, konec}};
    for (const auto& [L, R, nahore] : lezici) {
        L.setMatrix(pohled.podlaha({0, -tycY, -nahore}));
        R.setMatrix(pohled.podlaha({0, tycY, -nahore}));
    }
    MChrazdaL.setMatrix(pohled.bok({0, -tycY + ploska, -hrazda}));
    MCmail.setMatrix(pohled.bok({-podstavaX, podstavaY, 0}));
    MCvzorec.setMatrix(pohled.podlaha({podstavaX, -podstavaY, 0}));
    MCwww.setMatrix(pohled.celo({-podstavaX, -podstavaY, 0}));
}

void Pristroj::nakresliPodstavu() {
    const double x = podstavaX, y = podstavaY, z = podstavaZ;
    Drawing& pen = MCpodstava.pen;
    pen.clear();
    for (const double okraj : {2, 6, 10}) {  // its shadow on the floor, soft at the edge
        const double X = x + okraj, Y = y + okraj;
        pen.fill(stage::palette::ink, 0.05);
        pohled.face(pen, {{-X, -Y, z}, {X, -Y, z}, {X, Y, z}, {-X, Y, z}});
    }
    pen.line(tloustkaCary, drevoHrana).fill(drevo);
    pohled.face(pen, {{-x, -y, 0}, {x, -y, 0}, {x, y, 0}, {-x, y, 0}});
    pen.fill(drevoBok);
    pohled.face(pen, {{-x, y, 0}, {x, y, 0}, {x, y, z}, {-x, y, z}});
    pen.fill(drevoBok);
    pohled.face(pen, {{-x, -y, 0}, {-x, y, 0}, {-x, y, z}, {-x, -y, z}});
    pen.endFill();
}

void Pristroj::nakresliTyc(Item& MCtyce, Item& MCobdelnikPod, double y) {
    const Point pata = pohled.image({0, y, -vyskaMatky}), vrch = pohled.image({0, y, -konec});
    const double r = tyckaR;
    const stage::Gradient kulata{.stops = leskTyce,
                                 .box = {pata.x - r, vrch.y, 2 * r, pata.y - vrch.y}};
    MCtyce.pen.clear();
    MCtyce.pen.fill(kulata).rect(pata.x - r, vrch.y, 2 * r, pata.y - vrch.y).endFill();
    MCtyce.pen.line(tloustkaCary, kovHrana);
    for (const double x : {pata.x - r, pata.x + r}) MCtyce.pen.moveTo(x, pata.y).lineTo(x, vrch.y);

    // Its round foot on the nut.
    const double hloubka = r * std::abs(std::sin(stage::radians(pohled.otoceniX)));
    MCobdelnikPod.pen.clear();
    MCobdelnikPod.pen.line(tloustkaCary, kovHrana)
        .fill(kulata)
        .ellipse(pata.x, pata.y, r, hloubka)
        .endFill();
}

void Pristroj::nakresliMatku(Item& MCmatky, double y) {
    MCmatky.pen.clear();
    MCmatky.pen.line(tloustkaCary, kovHrana);
    const auto stena = [&](int i, int j) {
        const Point osa{0, y};
        MCmatky.pen.fill(kov);
        svislaPlocha(MCmatky.pen, pohled, osa + rohyMatky[i], osa + rohyMatky[j], 0, vyskaMatky);
    };
    if (pohled.otoceniZ > -30) stena(2, 3);  // it turns away from the viewer there
    stena(1, 2);
    stena(5, 0);
    stena(0, 1);
    MCmatky.pen.endFill();
}

void Pristroj::nakresliObjimky() {
    // Where the outline of the round part lies, unless the flat side cuts it away.
    const double Z = stage::radians(pohled.otoceniZ);
    const Point napric = stage::polar(objimkaR, -Z);
    const bool celyObrys = std::abs(Z) < std::atan2(ploska, rohPlosky);

    const auto dil = [&](Item& item, Point a, Point b, Colour barva) {
        item.pen.noLine().fill(barva);
        svislaPlocha(item.pen, pohled, a, b, vyska, konec);
        item.pen.endFill().line(tloustkaCary, 0);
        for (const Point& hrana : {a, b}) {
            const Point dole = pohled.image({hrana.x, hrana.y, -vyska}),
                        nahore = pohled.image({hrana.x, hrana.y, -konec});
            item.pen.moveTo(dole).lineTo(nahore);
        }
    };
    for (Item* item : {&MCkonecL, &MCzakryt, &MCkonecR}) item->pen.clear();
    const Point osaL{0, -tycY}, osaR{0, tycY};
    const Point bliz{-rohPlosky, ploska}, dal{rohPlosky, ploska};  // the flat side's edges
    if (celyObrys) dil(MCkonecL, osaL + dal, osaL + napric, objimka);
    dil(MCkonecL, osaL + bliz, osaL + dal, 0x444444);
    dil(MCzakryt, osaL - napric, osaL + bliz, objimka);
    dil(MCkonecR, celyObrys ? osaR - napric : osaR + Point{-rohPlosky, -ploska}, osaR + napric,
        objimka);
}

void Pristroj::nakresliHrazdu() {
    const double kraj = tycY - ploska;
    kit::cylinder(MChrazdicka, pohled, {0, -kraj, -hrazda}, {0, kraj, -hrazda}, tyckaR, leskHrazdy,
                  {.width = tloustkaCary, .colour = hrazdaBarva});
    // The knots of the threads, on top of the bar.
    Drawing& pen = MChrazdicka.pen;
    for (const int strana : {-1, 1}) {
        const auto bod = [&](double x, double y, double z) {
            return pohled.onScene({x, strana * (provazNahore + y), -(hrazda + tyckaR + z)}) -
                   MChrazdicka.place();
        };
        const Point uzel = bod(0, 0, 0), konce[] = {bod(-3, 1, 5), bod(3, 1, 5)};
        pen.noLine().fill(provazBarva).circle(uzel, 1.5).endFill();
        pen.line(1, provazBarva).polyline({konce[0], uzel, konce[1]});
    }
}

}  // namespace mech_maxwell
