#include "sims/electricity/ele_kirchhoff/block.h"

#include <algorithm>

#include "common/arrow.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/ele_kirchhoff/value_display.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_kirchhoff {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

// px, of a cell of 100 by 100. Across a level conductor there are, from its upper edge down: the
// arrow of a loop, a value, the part itself, its name, the arrow of another loop.
constexpr double stred = stranaBloku / 2;
constexpr double vodic = 7, pruh = 19;  // wide: a conductor, the band of a branch
constexpr double spojka = 10;           // radius of a node's dot
constexpr double odSmycky = 44;         // from the middle to a loop's arrow
constexpr double odHodnoty = -37, odNazvu = 18.5;
constexpr double delkaOdporu = 87;  // from leg to leg
constexpr double odProudu = 31;     // from a node's middle to the arrow of a current
constexpr double odSipky = 26;      // from there to its number, clockwise around the node
const std::vector<stage::Point> hrotProudu{{15, 0}, {-11, -14}, {-11, 14}};
const TextFormat cislaProudu{.size = 26, .bold = true, .align = TextFormat::centre};

// --- Conductors, and the bands of branches below them.

constexpr Misto kamVede[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};  // the four sides

// They reach a little beyond the cell, conductors further than bands, so that no seam is seen.
double kraj(double sirka) { return stred + (sirka == vodic ? 0.8 : 0.2); }

// From there to a side.
void natahni(Drawing& art, int strana, double od, double sirka) {
    const Misto ven = kamVede[strana];
    const double po = kraj(sirka);
    art.line({.width = sirka, .colour = palette::ink, .cap = stage::Cap::flat});
    art.moveTo(stred + ven.x * od, stred + ven.y * od);
    art.lineTo(stred + ven.x * po, stred + ven.y * po).noLine();
}

// From side to side, with a round bend.
void kresliCaru(Drawing& art, const Tvar& tvar, double sirka) {
    constexpr double ohyb = 22;
    int od = 0, po = 3;
    while (!tvar.navazujici[od]) ++od;
    while (!tvar.navazujici[po]) --po;
    const Misto a = kamVede[od], b = kamVede[po];
    const double konec = kraj(sirka);
    art.line({.width = sirka, .colour = palette::ink, .cap = stage::Cap::flat});
    art.moveTo(stred + a.x * konec, stred + a.y * konec);
    if (po != naproti(od)) {
        art.lineTo(stred + a.x * ohyb, stred + a.y * ohyb);
        art.curveTo(stred, stred, stred + b.x * ohyb, stred + b.y * ohyb);
    }
    art.lineTo(stred + b.x * konec, stred + b.y * konec).noLine();
}

// --- Faces. Drawn for one that begins at the lower right quarter, around the cell's middle; all
// others are turned.

// Along the conductor it is fuller, and fades into the tint of the loop's inside.
void kresliPlochu(Drawing& art, std::size_t ctvrtin) {
    constexpr double uVodice = 0.22;  // opacity
    const stage::Gradient odVodice{
        .stops = {{0, 0, uVodice}, {1, 0, 0}}, .box = {0, 0, stred, stred}, .turn = 90};
    if (ctvrtin == 1) {  // between two conductors: away from both, towards the cell's corner
        art.fill({.kind = stage::Gradient::radial,
                  .stops = {{0, 0, 0}, {1, 0, uVodice}},
                  .box = {0, 0, 2 * stred, 2 * stred}});
        art.rect(0, 0, stred, stred).endFill();
    }
    if (ctvrtin == 2) art.fill(odVodice).rect(-stred, 0, 2 * stred, stred).endFill();
    if (ctvrtin == 3) {  // around a bend
        art.fill(odVodice).rect(0, 0, stred, stred).endFill();
        art.fill({.kind = stage::Gradient::radial,
                  .stops = {{0, 0, uVodice}, {1, 0, 0}},
                  .box = {-stred, -stred, 2 * stred, 2 * stred}});
        art.rect(-stred, 0, stred, stred).endFill();
        art.fill({.stops = {{0, 0, 0}, {1, 0, uVodice}}, .box = {-stred, -stred, stred, stred}});
        art.rect(-stred, -stred, stred, stred).endFill();
    }
}

// Frame 1 runs with the clock around the face, which lies on its right.
void kresliSipku(Drawing& art, std::size_t ctvrtin, int snimek) {
    constexpr double tloustka = 3, d = odSmycky, roh = 21, konec = 30;
    std::vector<stage::Point> cesta{{-konec, d}, {konec, d}};
    if (ctvrtin == 1) cesta = {{roh, d + 4}, {roh, roh}, {d + 4, roh}};
    if (ctvrtin == 3) cesta = {{-d, 0}, {-d, d}, {0, d}};
    if (snimek == 2) std::reverse(cesta.begin(), cesta.end());
    if (cesta.size() == 3) {
        art.line(tloustka).moveTo(cesta[0]).lineTo(cesta[1]).noLine();
    }
    kit::arrow(art, cesta[cesta.size() - 2], cesta.back(), 0, tloustka);
}

// Light lies on the grounds, none on those that tell of a fault.
double svetloNad(Colour pozadi) {
    if (pozadi == defaultBarva) return 0.85;
    if (pozadi == sedaBarva) return 0.94;
    if (pozadi == zvolenaBarva) return 0.3;
    return std::count(barvyVyberu.begin(), barvyVyberu.end(), pozadi) > 0 ? 0.45 : 0;
}

}  // namespace

void obarviKlip(Item& klip, Colour barva) {
    klip.colour = stage::ColourChange::tint(barva);
    klip.visible = true;
}

CblokKirchhoff::CblokKirchhoff(Druh druh, int snimek)
    : druh(druh),
      snimek(snimek),
      MCpozadi(add("MCpozadi")),
      MCram(MCpozadi.add("MCram")),
      MCvnitrek(MCpozadi.add("MCvnitrek")),
      svetlo(MCpozadi.add("svetlo")) {
    MCram.art.fill(0).rect(0, 0, stranaBloku, stranaBloku).endFill();
    MCvnitrek.art.fill(0).rect(1, 1, stranaBloku - 2, stranaBloku - 2).endFill();
    svetlo.art.fill(bila).rect(1, 1, stranaBloku - 2, stranaBloku - 2).endFill();
    obarviKlip(MCram, ramBarva);
    obarviPozadi(defaultBarva);
    if (druh == Druh::prazdny) return;
    postavSmycky();
    if (druh == Druh::uzel) {
        postavUzel();
    } else {
        Item& MCzvyraznit = add("MCzvyraznit");
        if (druh == Druh::zdroj) {  // its plates stand free
            for (int strana = 0; strana < 4; ++strana) {
                if (vede(strana)) natahni(MCzvyraznit.art, strana, 15, pruh);
            }
        } else {
            kresliCaru(MCzvyraznit.art, tvar(druh, snimek), pruh);
        }
        MCzvyraznit.visible = false;
    }
    if (druh == Druh::cara) kresliCaru(add("vodic").art, tvar(druh, snimek), vodic);
    if (druh == Druh::odpor) postavOdpor();
    if (druh == Druh::zdroj) postavZdroj();
    for (const std::string_view okenko : tvar(druh, snimek).smery) {
        if (!okenko.empty()) raise(*child("MCsipka" + std::string(okenko)));
    }
}

void CblokKirchhoff::obarviPozadi(Colour barva) {
    obarviKlip(MCvnitrek, barva);
    svetlo.alpha = svetloNad(barva);
}

void CblokKirchhoff::postavSmycky() {
    for (const std::string_view okenko : tvar(druh, snimek).smery) {
        if (okenko.empty()) continue;
        Item& plocha = add("MCzvyraznitSmycka" + std::string(okenko));
        kresliPlochu(plocha.art, okenko.size());
        Item& sipka = add<Film>(
            "MCsipka" + std::string(okenko), 2,
            [n = okenko.size()](Drawing& art, int snimek) { kresliSipku(art, n, snimek); }, false);
        for (Item* klip : {&plocha, &sipka}) {
            klip->moveTo(stred, stred);
            klip->rotation = 90 * prvniCtvrtina(okenko);
            klip->visible = false;
        }
    }
}

void CblokKirchhoff::postavUzel() {
    Item& kruh = add("kruh");
    kruh.art.fill(uzelBarva).circle(stred, stred, 40).endFill();
    kruh.visible = false;
    for (int strana = 0; strana < 4; ++strana) {
        if (!vede(strana)) continue;
        Item& smer = add("MCuzelSmer" + std::to_string(strana));
        natahni(smer.art, strana, 0, pruh);
        smer.visible = false;
    }
    Drawing& art = add("vodic").art;
    for (int strana = 0; strana < 4; ++strana) {
        if (vede(strana)) natahni(art, strana, 0, vodic);
    }
    art.fill(palette::ink).circle(stred, stred, spojka).endFill();
    for (int strana = 0; strana < 4; ++strana) {
        if (!vede(strana)) continue;
        const Misto ven = kamVede[strana];
        Item& proud = add("MCproud" + std::to_string(strana));
        Item& sipka = proud.add("MCsipka");
        sipka.art.line(4, bila).polygon(hrotProudu).noLine();
        sipka.add("vypln").art.fill(0).polygon(hrotProudu).endFill();
        sipka.moveTo(stred + odProudu * ven.x, stred + odProudu * ven.y);
        auto& poradi = proud.add<stage::Text>("poradi", "", cislaProudu);
        poradi.moveTo(sipka.x - odSipky * ven.y,
                      sipka.y + odSipky * ven.x - 0.57 * cislaProudu.size);
        proud.visible = false;
    }
}

void CblokKirchhoff::postavOdpor() {
    MCrezistor = &add("MCrezistor");
    kit::addResistor(*MCrezistor, delkaOdporu);
    podelVodice(*MCrezistor, delkaOdporu, -0.15 * delkaOdporu);
    MChodnota = &pridejHodnotu(*MCrezistor);
    Item& cary = add("vodic");
    for (const int strana : {svisly() ? 1 : 0, svisly() ? 3 : 2}) {
        natahni(cary.art, strana, 0.36 * delkaOdporu, vodic);
    }
    postavNazev();
}

// Of a cell the long thin plate is the plus. It stands on the side to which it drives.
void CblokKirchhoff::postavZdroj() {
    constexpr double mezera = 7;
    Item& clanek = add("clanek");
    const auto cara = [&](double sirka, stage::Point od, stage::Point po) {
        clanek.art.line({.width = sirka, .colour = palette::ink, .cap = stage::Cap::flat});
        clanek.art.moveTo(od).lineTo(po).noLine();
    };
    cara(vodic, {-kraj(vodic), 0}, {-mezera, 0});
    cara(vodic, {mezera, 0}, {kraj(vodic), 0});
    cara(5, {mezera, -17}, {mezera, 17});
    cara(9, {-mezera, -10.5}, {-mezera, 10.5});
    // Its sign stands beside it, on the side of the value.
    const double y = snimek == 1 || snimek == 4 ? -14.5 : 14.5;
    cara(2.6, {15, y}, {24, y});
    cara(2.6, {19.5, y - 4.5}, {19.5, y + 4.5});
    clanek.moveTo(stred, stred);
    clanek.rotation = 90 * (snimek - 1);
    MChodnota = &pridejHodnotu(*this);
    postavNazev();
}

void CblokKirchhoff::postavNazev() {
    const TextFormat index{.size = 20, .bold = true};
    MCnazev = &add("MCnazev");
    MCnazev->art.add(stage::outlines(druh == Druh::odpor ? "R" : "U",
                                     {.size = 24, .bold = true, .italic = true}),
                     stage::at(0, -5));
    for (const char* cast : {"vetev", "MClomitko", "cislo"}) {
        MCnazev->add<stage::Text>(cast, "", index);
    }
    MCnazev->visible = false;
}

// Along the conductor, so far to its right or (negative) left; upright cells are read from below.
void CblokKirchhoff::podelVodice(Item& co, double sirka, double odOsy) const {
    co.rotation = svisly() ? -90 : 0;
    co.moveTo(stred + (svisly() ? odOsy : -sirka / 2), stred + (svisly() ? sirka / 2 : odOsy));
}

// --- What is shown

void CblokKirchhoff::ukazHodnotu(const Hodnota& hodnota) {
    const double sirka = napisHodnotu(*MChodnota, hodnota, druh == Druh::zdroj);
    if (druh == Druh::zdroj) return podelVodice(*MChodnota, sirka, odHodnoty);
    MChodnota->moveTo((delkaOdporu - sirka) / 2, 0.15 * delkaOdporu + odHodnoty);
    kit::obarviRezistor(*MCrezistor, prouzkyHodnoty(hodnota), kit::cislaBarva);
}

void CblokKirchhoff::ukazVzor() {
    if (MChodnota) MChodnota->visible = false;
    if (!MCrezistor) return;
    constexpr int zlata = 10, stribrna = 11;
    kit::obarviRezistor(*MCrezistor, {2, 7, 6, snimek == 1 ? zlata : stribrna, 5}, kit::cislaBarva);
}

void CblokKirchhoff::ukazNazev(const std::string& nazev, Colour barva) {
    MCnazev->visible = false;
    if (nazev.empty()) return;
    const std::size_t lomitko = nazev.find('/');
    const std::string casti[] = {nazev.substr(0, lomitko), lomitko == nazev.npos ? "" : "/",
                                 lomitko == nazev.npos ? "" : nazev.substr(lomitko + 1)};
    double x = 17;
    int i = 0;
    for (const char* cast : {"vetev", "MClomitko", "cislo"}) {
        auto& text = MCnazev->get<stage::Text>(cast);
        text.setText(casti[i++]);
        text.moveTo(x, 0.5);
        text.visible = !text.text().empty();
        if (text.visible) x += text.textSize().width;
    }
    podelVodice(*MCnazev, x, odNazvu);
    obarviKlip(*MCnazev, barva);
}

void CblokKirchhoff::zvyrazni(Colour barva) { obarviKlip(*child("MCzvyraznit"), barva); }

void CblokKirchhoff::zvyrazni(int strana, Colour barva, int smer, int cislo) {
    obarviKlip(*child("MCuzelSmer" + std::to_string(strana)), barva);
    Item& proud = *child("MCproud" + std::to_string(strana));
    proud.visible = true;
    proud.child("MCsipka")->rotation = 90 * smer;
    obarviKlip(*proud.find("MCsipka.vypln"), barva);
    obarviKlip(*proud.child("poradi"), barva);
    proud.get<stage::Text>("poradi").setText(std::to_string(cislo));
}

void CblokKirchhoff::ukazUzel(bool vybrany) { child("kruh")->visible = vybrany; }

void CblokKirchhoff::skryjVetve() {
    if (Item* pruh = child("MCzvyraznit")) pruh->visible = false;
    for (int strana = 0; strana < 4 && druh == Druh::uzel; ++strana) {
        if (!vede(strana)) continue;
        child("MCuzelSmer" + std::to_string(strana))->visible = false;
        child("MCproud" + std::to_string(strana))->visible = false;
    }
}

void CblokKirchhoff::ukazSipku(std::string_view okenko, Colour barva, int snimek) {
    auto& sipka = get<Film>("MCsipka" + std::string(okenko));
    sipka.goTo(snimek);
    obarviKlip(sipka, barva);
}

void CblokKirchhoff::ukazSmycku(std::string_view okenko, Colour barva, int snimek) {
    obarviKlip(*child("MCzvyraznitSmycka" + std::string(okenko)), barva);
    // In a quarter beside a node the currents have their numbers.
    if (druh != Druh::uzel || okenko.size() > 1) ukazSipku(okenko, barva, snimek);
}

void CblokKirchhoff::skryjSmycky() {
    for (const std::string_view okenko : tvar(druh, snimek).smery) {
        if (okenko.empty()) continue;
        child("MCzvyraznitSmycka" + std::string(okenko))->visible = false;
        child("MCsipka" + std::string(okenko))->visible = false;
    }
}

}  // namespace ele_kirchhoff
