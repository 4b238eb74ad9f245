#include "sims/mechanics/mech_kladkostroj/system.h"

#include <algorithm>
#include <sstream>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mech_kladkostroj {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double min1 = 90, max1 = 252;           // px: the balance's home and its lowest place
constexpr double hakH = 16;                       // px from a hook's top to the rope in it
constexpr double obalY = 34.3;                    // px from the rope's end to the pointer at rest
constexpr double zavaziX = 23, ukazovatkoH = 20;  // px that the rulers stand aside
constexpr double pataZavazi = 340;                // px: the load's foot at the start
constexpr double vyskaTela = 34;                  // px: the load's body
constexpr double hrot = 10;                       // px: an arrowhead
constexpr double dole = 400;                      // px: the scene's lower edge
constexpr double nosnik = kolej + vyskaKoleje;    // px: the rail's lower edge
constexpr double lanoVDrazce = 1.2;               // px of the rope seen around a pulley
constexpr stage::Colour barvaLana = 0xFF9900, barvaTahu = 0xE00000, barvaPramenu = 0x9B30D9,
                        barvaTihy = 0x1F5FD0;

bool jeNaZavazi(const std::string& b) { return b[0] == 'L' || b == "U"; }
bool jeVolna(const std::string& b) { return b[0] == 'F'; }

std::string jmeno(const std::string& b) {
    if (b == "C") return "MCcep";
    if (b == "U") return "MCuchyt";
    if (b == "LH" || b == "H1") return "MChak1";
    return (b[0] == 'H' ? "MChak" : "MCkladka") + b.substr(1);
}

void hak(Drawing& art) {
    const stage::Colour ocel = kit::tone(palette::steel).edge;
    art.line(1.6, ocel).moveTo(0, 0).lineTo(0, 7).arc(0, 11.5, 4.5, -90, 130).noLine();
}

}  // namespace

System::System(const Kladkostroj& clen)
    : clen(clen),
      ram(add("ram")),
      MCpaprsek1(add("MCpaprsek1")),
      MCzavazi(add("MCzavazi")),
      MCsilomer(add("MCsilomer")),
      MCstupnice(MCsilomer.add("MCstupnice")),
      MCukazovatko(MCsilomer.add("MCukazovatko")),
      MCvektorRed(sipka("MCvektorRed", barvaTahu, false)),
      MCvektorBlue(add("MCvektorBlue")) {
    MCzavazi.moveTo(clen.k1 + clen.zavazi, pataZavazi);
    for (const Kladka& k : clen.kladky) {
        Item& nosic = jeNaZavazi(k.bod) ? MCzavazi : *this;
        Item& item = nosic.add(jmeno(k.bod));
        item.moveTo(jeNaZavazi(k.bod) ? k.x : clen.k1 + k.x, k.y);
        body[k.bod] = &item;
        sirky[k.bod] = k.sirka;
        if (jeVolna(k.bod)) {  // it carries a hook for the next rope
            zacatkyY[k.bod] = k.y;
            Item& dalsi = item.add("MChak");
            dalsi.y = k.sirka / 2 - 11;
            hak(dalsi.art);
            kit::pulley(item.add("MCkladka").art, 0, 0, k.sirka / 2 - lanoVDrazce);
        } else {
            kit::pulley(item.art, 0, 0, k.sirka / 2 - lanoVDrazce);
        }
    }
    for (const Zaves& z : clen.zavesy) {
        const bool naZavazi = jeNaZavazi(z.bod);
        Item& item = (naZavazi ? MCzavazi : *this).add(jmeno(z.bod));
        item.moveTo(naZavazi ? z.x : clen.k1 + z.x, z.y);
        body[z.bod] = &item;
        if (std::string(z.bod) == "LH") {
            item.add("hak").rotation = 180;
            hak(item.find("hak")->art);
        } else if (z.bod[0] == 'H')
            hak(item.art);
        else
            kit::ball(item.art, 0, 0, 3.5, palette::brass);
    }
    postavRam();
    postavZavazi();
    postavSilomer();
    raise(MCsilomer);  // its pointer reaches over the pulleys next to it
    raise(*MCvektorRed.item);
    for (std::size_t i = 0; i < clen.sipky.size(); ++i) {
        MCvektorPurple.push_back(
            sipka("MCvektorPurple" + std::to_string(i + 1), barvaPramenu, true));
    }
    constexpr double kZavazi = 3;  // px: nearer to the load
    kit::arrow(MCvektorBlue.art, {kZavazi, -45}, {kZavazi, 55}, barvaTihy, 2.5);
    const bool daleko = clen.modra < -40;  // then the ruler stands between it and the load
    MCvektorBlue.art.add(stage::formula("F_G", 15, barvaTihy), stage::at(daleko ? -26 : 10, 8));
    MCvektorRed.item->art.add(stage::formula("F", 15, barvaTahu), stage::at(-14, 2));
    art.fill(0, 0).rect(0, 0, clen.sirka, dole).endFill();
    nakresliKladkostroj();
}

// --- What it is built of

void System::postavRam() {
    const kit::Tone ocel = kit::tone(0x8E9BA8);
    for (const Zaves& z : clen.zavesy) {
        if (jeNaZavazi(z.bod)) continue;
        ram.art.line(2, ocel.edge)
            .moveTo(clen.k1 + z.x, nosnik)
            .lineTo(clen.k1 + z.x, z.y)
            .noLine();
    }
    // Straps from the rail to the axles, before the wheels.
    Drawing& art = add("drzaky").art;
    for (const Kladka& k : clen.kladky) {
        if (k.bod[0] != 'K') continue;
        const double x = clen.k1 + k.x;
        art.line(0.75, ocel.edge)
            .fill(ocel.lit)
            .roundRect(x - 3.5, nosnik - 1, 7, k.y - nosnik + 5, 3)
            .endFill()
            .noLine();
    }
    for (const Kladka& k : clen.kladky) {
        if (k.bod[0] == 'K') kit::ball(art, clen.k1 + k.x, k.y, 2.2, palette::brass);
    }
}

void System::postavZavazi() {
    Drawing art;
    const double telo = clen.telo, horniHrana = -vyskaTela, tyc = horniHrana - 9;
    const stage::Colour ocel = kit::tone(palette::steel).edge;
    if (clen.kladky.size() == 1) {  // it hangs on the rope itself
        art.line(2, ocel).moveTo(0, horniHrana).lineTo(0, -56).circle(0, -60, 4).noLine();
    } else {
        for (const auto& [nazev, item] : body) {
            if (!jeNaZavazi(nazev)) continue;
            art.line(3, ocel)
                .moveTo(item->x, item->y)
                .lineTo(item->x, tyc)
                .lineTo(telo, tyc)
                .lineTo(telo, horniHrana)
                .noLine();
        }
    }
    const kit::Tone litina = kit::tone(palette::brass);
    art.line(kit::edge, litina.edge)
        .fill(stage::Gradient{.stops = {{0, litina.shaded},
                                        {0.3, litina.shine},
                                        {0.55, litina.lit},
                                        {1, litina.shaded}},
                              .box = {telo - zavaziX, 0, 2 * zavaziX, 1}});
    art.roundRect(telo - zavaziX, horniHrana, 2 * zavaziX, vyskaTela, 4).endFill().noLine();
    const stage::TextFormat napis{.size = 13, .colour = palette::ink, .bold = true};
    art.add(stage::outlines("10 N", napis),
            stage::at(telo - stage::measure("10 N", napis).width / 2, horniHrana + 9));
    MCzavazi.art = art;
}

// The scale hangs on the rope; the casing with the pointer slides down along it.
void System::postavSilomer() {
    const double naNewton = clen.zdvihSily * clen.pomer / 10;  // px
    const stage::Colour ocel = kit::tone(palette::steel).edge;
    Drawing& stupnice = MCstupnice.art;
    stupnice.line(1.6, ocel).circle(0, 3, 3).moveTo(0, 6).lineTo(0, 24).noLine();
    stupnice.line(0.6, palette::softInk).fill(0xFFFDF3).rect(-8, 24, 16, 92).endFill().noLine();
    for (int n = 0; n <= 10; ++n) {
        const double y = obalY + n * naNewton;
        stupnice.line(0.7, palette::ink).moveTo(-8, y).lineTo(n % 5 ? -5.5 : -4, y).noLine();
        if (n % 5) continue;
        const stage::TextFormat cislo{.size = 8, .colour = palette::ink, .bold = true};
        stupnice.add(stage::outlines(std::to_string(n), cislo),
                     stage::at(n == 10 ? -2.6 : 0.6, y - 4.6));
    }
    // The casing: a frame around a window. Behind it what of the scale is hidden.
    Item& obal = MCsilomer.add("obal");
    const kit::Tone t = kit::tone(palette::brass);
    obal.art.line(1, t.edge).fill(
        stage::Gradient{.stops = {{0, t.shaded}, {0.35, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                        .box = {-14, 0, 28, 1}});
    obal.art.roundRect(-14, 12, 28, 122, 7).roundRect(-9, 20, 18, 98, 3).endFill();
    obal.art.line(2.4, t.edge).circle(0, 141, 6).noLine();

    MCukazovatko.moveTo(0, obalY);
    MCsilomer.raise(MCukazovatko);
    Drawing& ukazovatko = MCukazovatko.art;
    ukazovatko.fill(0, 0).rect(-16, -24, 32, 132).endFill();  // the whole casing can be taken
    ukazovatko.line(1.4, barvaTahu).moveTo(-9, 0).lineTo(0, 0).noLine();  // clear of the number
    // Where the next rope runs close by, the grip's left wing is short.
    const bool tesne = (sirky["K1"] - sirky["L2"]) / 2 - clen.zavazi < 21;
    for (const double s : {-1.0, 1.0}) {
        ukazovatko.line(0.8, 0x8C0000)
            .fill(barvaTahu)
            .path(s > 0   ? "M10 0 L15 -5 L21 -5 L21 5 L15 5 Z"
                  : tesne ? "M-10 0 L-15 -5 L-15 5 Z"
                          : "M-10 0 L-15 -5 L-21 -5 L-21 5 L-15 5 Z")
            .endFill()
            .noLine();
    }
    MCukazovatko.handCursor = true;
    MCsilomer.moveTo(clen.k1 + sirky["K1"] / 2, min1);
    MCukazovatko.onPress = [this](auto&) {
        kliknuto1 = true;
        MCsilomer.startDrag(stage::Rect{MCsilomer.x, min1, 0, max1 - min1});
        if (onStisk) onStisk();
    };
    MCukazovatko.onMove = [this](auto&) { mouseMOVEsilomer(); };
    MCukazovatko.onRelease = [this](auto&) { mouseUPsilomer(); };
    MCukazovatko.onLeave = [this](auto&) { mouseUPsilomer(); };
}

System::Vektor System::sipka(const std::string& name, stage::Colour barva, bool nahoru) {
    Item& item = add(name);
    Item& cara = item.add(nahoru ? "MCcaraPurple" : "MCcaraRed");
    Item& spicka = item.add("hrot");
    kit::arrowHead(spicka.art, barva, nahoru ? -90 : 90, hrot);
    return {&item, &cara};
}

// Upward its tip is at (0, 0), downward its back. A short one grows from its back, head and all,
// and is whole when the load is lifted.
void System::prodluz(Vektor& vektor, double delka, stage::Colour barva, bool nahoru) {
    const double napeti = std::min((MCsilomer.y - min1) / clen.zdvihSily, 1.0);
    const double cara = std::max(delka, 0.0),
                 zvetseni = std::min(std::max(cara / hrot, napeti), 1.0);
    const double pata = nahoru ? cara + hrot : 0, smer = nahoru ? -1 : 1;
    const double spicka = pata + smer * (cara + hrot) * zvetseni;
    vektor.cara->pen.clear();
    vektor.cara->pen.line({.width = 2.4, .colour = barva, .cap = stage::Cap::flat})
        .moveTo(0, pata)
        .lineTo(0, spicka - smer * (hrot - 2) * zvetseni);
    Item& hlava = *vektor.item->find("hrot");
    hlava.y = spicka;
    hlava.setScale(zvetseni);
}

// --- The rope

Point System::bod(const std::string& nazev) const {
    if (nazev == "T") return MCzavazi.place() + Point{0, -64};
    const std::string zaklad = nazev.substr(0, 2);
    const char strana = nazev.size() > 2 ? nazev[2] : ' ';
    const Item& item = *body.at(nazev.size() > 2 ? zaklad : nazev);
    Point p = jeNaZavazi(nazev) ? MCzavazi.place() + item.place() : item.place();
    if (nazev == "LH")
        p.y -= hakH;
    else if (nazev[0] == 'H')
        p.y += hakH;
    else if (strana == '.')
        p.y += item.find("MChak")->y + hakH;
    else if (strana != ' ')
        p.x += (strana == '<' ? -0.5 : 0.5) * sirky.at(zaklad);
    return p;
}

double System::zaTahem() const { return std::max(0.0, MCsilomer.y - (min1 + clen.zdvihSily)); }

Point System::uZavazi() const { return {x + MCzavazi.x + clen.telo - zavaziX, dole}; }
Point System::uSilomeru() const {
    return {x + MCsilomer.x + ukazovatkoH, y + min1 + obalY + clen.zdvihSily};
}

void System::mouseMOVEsilomer() {
    if (!kliknuto1) return;
    const double d = zaTahem();
    MCstupnice.y = -std::min(MCsilomer.y - min1, clen.zdvihSily);
    MCzavazi.y = pataZavazi - d / clen.pomer;
    double podil = 2;  // each free pulley rises half as far as the one before it
    for (const Kladka& k : clen.kladky) {
        Item& item = *body[k.bod];
        if (jeVolna(k.bod)) {
            item.y = zacatkyY[k.bod] - d / podil;
            podil *= 2;
        }
        Item& kolo = jeVolna(k.bod) ? *item.find("MCkladka") : item;
        kolo.rotation = stage::degrees(k.otaceni * d / k.sirka);
    }
    nakresliKladkostroj();
}

void System::mouseUPsilomer() {
    if (!kliknuto1) return;
    mouseMOVEsilomer();  // the finger may have left by the very move that pulled
    kliknuto1 = false;
    if (MCsilomer.y < min1 + clen.zdvihSily) {
        MCsilomer.y = min1;
        MCstupnice.y = 0;  // it springs back
    }
    MCsilomer.stopDrag();
    nakresliKladkostroj();
}

void System::nakresliKladkostroj() {
    const double protazeni = std::min(MCsilomer.y - min1, clen.zdvihSily);
    Drawing& pen = MCpaprsek1.pen;
    pen.clear();
    pen.line(2, barvaLana);
    std::istringstream lano(clen.lano);
    for (std::string od, po; lano >> od >> po;) {
        const Point a = bod(od), b = bod(po);
        pen.moveTo(a).lineTo(b);
    }
    for (const Kladka& k : clen.kladky) {  // over the fixed pulleys, under the free ones
        const std::string nazev = k.bod;
        const Point vlevo = bod(nazev + "<"), vpravo = bod(nazev + ">");
        const double stred = (vlevo.x + vpravo.x) / 2, r = k.sirka / 2;
        if (nazev[0] == 'K')
            pen.moveTo(vlevo).arc(stred, vlevo.y, r, 180, 360);
        else
            pen.moveTo(vpravo).arc(stred, vpravo.y, r, 0, 180);
    }
    const Point k1 = bod("K1>");
    pen.moveTo(k1).lineTo(MCsilomer.x, MCsilomer.y - protazeni);

    const auto delkaSily = [&](double nasobek) {
        return (100 * nasobek / clen.pomer - hrot) * protazeni / clen.zdvihSily;
    };
    const bool tahne = MCsilomer.y > min1;
    prodluz(MCvektorRed, delkaSily(1), barvaTahu, false);
    // The longest one ends in the picture even when the balance is all the way down.
    const double nejniz = dole - 2 - 100 / clen.pomer;
    MCvektorRed.item->moveTo(MCsilomer.x + clen.cervena,
                             std::min(MCsilomer.y + MCukazovatko.y + 20, nejniz));
    MCvektorRed.item->visible = tahne;
    MCvektorBlue.moveTo(MCzavazi.x + clen.modra, MCzavazi.y);
    for (std::size_t i = 0; i < MCvektorPurple.size(); ++i) {
        const Sipka& s = clen.sipky[i];
        const double delka = delkaSily(s.nasobek);
        prodluz(MCvektorPurple[i], delka, barvaPramenu, true);
        MCvektorPurple[i].item->moveTo(bod(s.misto).x + s.posun,
                                       bod(s.skupina).y - (delka + hrot) - s.nad);
        MCvektorPurple[i].item->visible = tahne;
    }
}

}  // namespace mech_kladkostroj
