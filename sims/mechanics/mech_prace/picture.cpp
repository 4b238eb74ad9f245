#include "sims/mechanics/mech_prace/picture.h"

#include <algorithm>
#include <cmath>

#include "common/person.h"
#include "stage/numbers.h"

namespace mech_prace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// Px, in the balance.
constexpr double SILOMER_Y = -141.8;                 // the casing's top while the spring is relaxed
constexpr double delkaObalu = 87.8;                  // its lower edge is at the force
constexpr double silaNula = SILOMER_Y + delkaObalu;  // there the scale begins
constexpr double obal = 12;                          // half its width
// Px from the truck's origin, which lies on the road.
constexpr Point silomer{-57, PERO_Y - silaNula - silnice};  // its zero is the graph's
constexpr double korba = -62, prkno = 13;                   // the loading board, its thickness
constexpr double civka = 16, kolo = 24;                     // radii
constexpr Point horniCivka{silomer.x + civka, silomer.y - 262};
constexpr Point dolniCivka{horniCivka.x + 2 * civka, vyskaLanka - civka};
constexpr double pestX = 88;  // from the hand's origin to the first fist
constexpr double delkaDrahy = 314;

double otacka(double px, double polomer) { return px * 360 / (2 * stage::pi * polomer); }

}  // namespace

// --- The balance

Silomer::Silomer() {
    // The scale: a mark every tenth of the range.
    art.line(kit::thin, palette::softInk)
        .fill(palette::card)
        .rect(obal + 1, silaNula - 106, 12, 114)
        .endFill();
    for (int i = 0; i <= 10; ++i) {
        const double y = silaNula - 10 * i;
        art.moveTo(obal + 1, y).lineTo(obal + (i % 5 == 0 ? 12 : 7), y);
    }
    for (int i = 0; i < 10; ++i) {
        s[i] = &add<stage::Text>("s" + std::to_string(i + 1));
        s[i]->visible = false;  // the ruler beside it has the numbers
    }

    Drawing& sklo = MCobal.art;
    sklo.line(kit::edge, kit::tone(palette::glass).edge).fill(palette::glass, 0.35);
    sklo.roundRect(-obal, 6, 2 * obal, delkaObalu - 6, 3).endFill().noLine();
    sklo.fill(0xFFFFFF, 0.7).rect(-obal + 3, 14, 3, delkaObalu - 26).endFill();
    kit::plate(sklo, {-obal, 0, 2 * obal, 12}, 3, palette::brass);
    kit::plate(sklo, {-obal, delkaObalu - 8, 2 * obal, 8}, 2, palette::brass);
    // The pen, its tip at the casing's lower edge.
    sklo.fill(palette::force)
        .polygon(
            {{-obal - 1, delkaObalu}, {-obal + 8, delkaObalu - 5}, {-obal + 8, delkaObalu + 5}});
    sklo.endFill();
    natahni(0);
}

void Silomer::natahni(double px) {
    MCobal.y = SILOMER_Y - px;
    const double vrsek = MCobal.y + 10;
    Drawing tvar;
    kit::spring(tvar, korba - silomer.y - vrsek, 13, 11);
    pruzina.pen.clear();
    pruzina.pen.add(tvar, stage::at(0, vrsek));
}

void Silomer::nastavStupnici(double Fmax) {
    for (int i = 0; i < 10; ++i) s[i]->setText(stage::text((i + 1) * Fmax / 10));
}

// --- The truck

Truck::Truck() {
    y = silnice;
    MCsilomer.moveTo(silomer);

    art.line(7, kit::tone(palette::steel).shaded);
    art.moveTo(horniCivka.x, korba).lineTo(horniCivka).noLine();
    kit::plate(art, {-86, korba, 176, prkno}, 4, 0xE0962E);
    // It holds the block.
    kit::plate(art, {-24, korba + prkno, 12, -korba - prkno - 14}, 2, palette::steel);

    MCzavazi.moveTo(30, korba);  // the largest one's knob is behind the scale's number
    Drawing& zavazi = MCzavazi.art;
    const kit::Tone t = kit::tone(palette::copper);
    zavazi.line(kit::edge, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                              .box = {-20, -53.6, 40, 53.6}});
    zavazi.path(
        "M-20 0V-40Q-20 -43 -16 -43H-5V-47Q-7 -48 -7 -50V-53.6H7V-50Q7 -48 5 -47V-43H16"
        "Q20 -43 20 -40V0Z");
    zavazi.endFill().noLine();

    // A rough sole: the darker, the rougher.
    MChranol.moveTo(-18, 0);
    MChranol.art.fill(0x2A2420).path(
        "M-16 -15H16V-3L13 0L10 -3L7 0L4 -3L1 0L-2 -3L-5 0L-8 -3L-11 0"
        "L-14 -3L-16 0Z");
    MChranol.art.endFill();

    for (const auto& [k, x] : {std::pair{&MCkolo3, 63.0}, {&MCkolo4, 13.0}, {&MCkolo5, -58.0}}) {
        kit::wheel(k->art, 0, 0, kolo, 5, 5);
        k->moveTo(x, -kolo);
    }
    for (const auto& [c, kde] : {std::pair{&MCcivka1, horniCivka}, {&MCcivka2, dolniCivka}}) {
        kit::pulley(c->art, 0, 0, civka);
        c->art.fill(kit::tone(palette::steel).edge, 0.7).circle(civka / 2, 0, 2.5).endFill();
        c->moveTo(kde);
    }
}

void Truck::naloz(double kg) {
    const double sirka = 0.9 * kg;
    MCzavazi.setSize(sirka, 53.6 * sirka / 40);
}

void Truck::popojed(double kam) {
    const double draha = kam - x;
    MCkolo3.rotation += otacka(draha, kolo);
    MCkolo4.rotation = MCkolo5.rotation = MCkolo3.rotation + otacka(draha, kolo);
    x = kam;
}

void Truck::otocCivky(double px) {
    MCcivka1.rotation += otacka(px, civka);
    MCcivka2.rotation -= otacka(px, civka);
}

void Truck::natahniLanko(double rukaX) {
    const Point vrsek{silomer.x, silomer.y + MCsilomer.child("MCobal")->y};
    const double svisle = dolniCivka.x - civka;
    lanko.pen.clear();
    lanko.pen.line(2.5, 0x6B4A2B).moveTo(vrsek).lineTo(vrsek.x, horniCivka.y);
    lanko.pen.arc(horniCivka.x, horniCivka.y, civka, 180, 360);
    lanko.pen.lineTo(svisle, dolniCivka.y);
    // It leaves the lower reel where its way to the fists touches it.
    const Point pest{rukaX + pestX + 16 - x, vyskaPesti}, kPesti = pest - dolniCivka;
    const double dotyk =
        std::atan2(kPesti.y, kPesti.x) + std::acos(civka / stage::distance(dolniCivka, pest));
    lanko.pen.arc(dolniCivka.x, dolniCivka.y, civka, 180, stage::degrees(dotyk));
    lanko.pen.lineTo(pest);
}

// --- The graph

void nakresliGraf(Drawing& art) {
    kit::card(art, {104, 376, 962, 156}, velikosti.corner);
    art.line(velikosti.outline, palette::ink).moveTo(PERO_X, PERO_Y).lineTo(1044, PERO_Y).noLine();
    Drawing hrot;
    kit::arrowHead(hrot, palette::ink, 0);
    art.add(hrot, stage::at(1050, PERO_Y));  // the axis ends in it
    // The metres are written on the road, where truck and man never hide them.
    for (int i = 0; i <= 8; ++i) {
        const std::string cislo = std::to_string(i);
        const double x = PERO_X + metr * i, sirka = stage::formulaWidth(cislo, velikosti.smallest);
        art.line(kit::thin, palette::rule).moveTo(x, PERO_Y).lineTo(x, silnice).noLine();
        art.add(stage::formula(cislo, velikosti.smallest, palette::card),
                stage::at(x - sirka / 2, silnice - 0.5));
    }
    art.add(stage::formula("s [(m)]", velikosti.label, palette::ink), stage::at(1000, PERO_Y + 8));
    art.add(stage::formula("F", velikosti.label, palette::force), stage::at(124, PERO_Y - 108));
}

void nakresliCaruFt(Drawing& art) {
    art.line(velikosti.outline, treni).moveTo(PERO_X, 0).lineTo(1044, 0).noLine();
    art.add(stage::formula("F_t", velikosti.label, treni), stage::at(118, -14));
}

void nakresliPravitko(Drawing& art) {
    art.line(kit::thin, palette::softInk).fill(0xFFFDF2).rect(0, -112, 13, 120).endFill();
    art.line(kit::edge, palette::ink);
    for (int i = 0; i <= 10; ++i) art.moveTo(0, -10 * i).lineTo(i % 5 == 0 ? 11 : 6, -10 * i);
    art.noLine();
    // Its two numbers stand on flags, to the right of the cord that runs behind them.
    art.line(kit::thin, palette::softInk).fill(0xFFFDF2);
    for (const double y : {-112.0, -62.0}) art.path("M13 0H88Q92 0 92 4V20Q92 24 88 24H13", 0, y);
    art.endFill().noLine();
}

// --- Controls

void nakresliDrahu(Drawing& art) {
    art.fill(palette::rule).roundRect(0, velikosti.thumb / 4 - 4, delkaDrahy, 8, 4).endFill();
}

void nakresliPalec(Drawing& art) {
    const double r = velikosti.thumb / 2;
    art.fill(palette::accent).circle(0, 0, r).endFill();
    art.fill(palette::card).circle(0, 0, r - 3).endFill();
    art.fill(palette::accent).circle(0, 0, r / 3).endFill();
}

void nakresliSipku(Drawing& art) {
    Drawing hrot;
    kit::arrowHead(hrot, palette::force, 0, 20);
    art.add(hrot, stage::at(16, 0));  // the shaft ends inside it
}

void nakresliRuku(Drawing& art) {
    // Who pulls faces the truck and leans back, the heels on the road, both fists on the cord.
    const double zaklon = stage::radians(13), c = std::cos(zaklon), s = std::sin(zaklon);
    const Point paty{pestX + 26, -vyskaPesti};
    const auto pest = [=](double x) {  // a place on the cord, as the one who stands upright has it
        const Point p = Point{x, 0} - paty;
        return Point{-c * p.x - s * p.y, -s * p.x + c * p.y};
    };
    Drawing clovek;
    kit::person(clovek, {.height = 216,
                         .faces = kit::Faces::right,
                         .left = pest(pestX),
                         .right = pest(pestX + 16),
                         .stride = 0.16});
    art.add(clovek, {-c, -s, -s, c, paty.x, paty.y});
}

void nakresliZakon(Drawing& art) {
    constexpr double s = 180, F1 = 74, F2 = 132;  // px
    art.fill(prace, 0.2).polygon({{0, 0}, {s, 0}, {s, -F2}, {0, -F1}}).endFill();
    art.line(velikosti.curve, palette::force).moveTo(0, 0).lineTo(0, -F1);
    art.moveTo(s, 0).lineTo(s, -F2).noLine();
    art.line(velikosti.outline, palette::ink).moveTo(-14, 0).lineTo(s + 14, 0).noLine();
    const auto pis = [&art](const char* vzorec, double pismo, stage::Colour barva, Point stred) {
        const double sirka = stage::formulaWidth(vzorec, pismo);
        art.add(stage::formula(vzorec, pismo, barva),
                stage::at(stred.x - sirka / 2, stred.y - 0.6 * pismo));
    };
    const double pismo = velikosti.readout;
    pis("F_1", pismo, palette::force, {-22, -F1 / 2});
    pis("F_2", pismo, palette::force, {s + 24, -F2 / 2});
    pis("s", pismo, palette::ink, {s / 2, 16});
    pis("W", pismo, prace, {s / 2, -F1 / 2 - 8});
    pis("W = {F_1 + F_2}/{2} s", 42, prace, {s + 238, -F2 / 2 - 14});
}

void nakresliKrok(Item& vrstva, const Mereni::Krok& k) {
    Item& znacka = vrstva.add("Cmereni");
    znacka.moveTo(k.poX, k.poY);
    znacka.finger = stage::Finger::through;
    znacka.art.fill(prace).circle(0, 0, 2.5).endFill();
    // Numbers of short steps are small, those of two digits stand in two rows: each can be read.
    const double pismo = std::clamp(1.3 * (k.poX - k.odX), 12.0, velikosti.smallest);
    const double vyse = pismo * (k.cislo > 9 && k.cislo % 2 == 0 ? 2.5 : 1.6);
    for (const auto& [jmeno, barva, posun] :
         {std::tuple{"text_mereni", 0xFFFFFF, 1.0}, {"text_mereni2", prace, 0.0}}) {
        stage::Text& cislo = znacka.add<stage::Text>(jmeno, std::to_string(k.cislo));
        cislo.setFormat({.size = pismo, .colour = stage::Colour(barva), .bold = true});
        cislo.moveTo(posun - cislo.textSize().width / 2, posun - vyse);
    }

    Item& pas = vrstva.add("line");
    pas.finger = stage::Finger::through;
    pas.pen.fill(prace, k.cislo % 2 == 0 ? 0.5 : 0.32);
    pas.pen.polygon({{k.odX, k.odY}, {k.poX, k.poY}, {k.poX, PERO_Y}, {k.odX, PERO_Y}}).endFill();
}

}  // namespace mech_prace
