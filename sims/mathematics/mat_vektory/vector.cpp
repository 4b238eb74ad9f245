#include "sims/mathematics/mat_vektory/vector.h"

#include <algorithm>

namespace mat_vektory {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr double sirkaSipky = 4;                      // px: length of an arrowhead and of a dash
constexpr double minVelikost = 20;                    // px: the shortest shaft handle
constexpr double polomerHrotu = 11, vyskaDriku = 16;  // px: what a thumb finds

CvektorVektory::CvektorVektory(int cislo, stage::Colour barva, bool soucet)
    : cislo(cislo),
      soucet(soucet),
      barva(barva),
      MCobrys(add("MCobrys")),
      MCvektor(add("MCvektor")),
      MCsouradnice(add("MCsouradnice")),
      MCukazovatko1(add("MCukazovatko1")),
      MCukazovatko2(add("MCukazovatko2")) {
    handCursor = true;
    MCukazovatko1.art.fill(0, 0)
        .rect(-minVelikost, -vyskaDriku / 2, minVelikost, vyskaDriku)
        .endFill();
    MCukazovatko2.art.fill(0, 0).circle(0, 0, polomerHrotu).endFill();
    zmena(0);
}

void CvektorVektory::nastav(Point hrot) {
    const auto cista = [](double slozka) {
        return std::abs(slozka) < 1e-9 ? 0 : slozka;
    };  // what a cosine leaves of 0
    xx = cista(hrot.x);
    yy = cista(hrot.y);
    velikost = std::hypot(xx, yy);
    uhel = stage::degrees(std::atan2(yy, xx));
}

void CvektorVektory::zmena(int typ) {
    MCukazovatko1.rotation = 0;  // its width is its own length only while it lies flat
    MCukazovatko1.setWidth(velikost > sirkaSipky ? velikost - sirkaSipky + 1 + minVelikost
                                                 : minVelikost);
    for (Item* ukazovatko : {&MCukazovatko1, &MCukazovatko2}) ukazovatko->moveTo(slozky());
    for (Item* podel : {&MCukazovatko1, &MCobrys, &MCvektor}) podel->rotation = uhel;
    kresliObrys();
    kresliVektor();
    nakresliSouradnice(typ);
}

// --- The arrow, along its own x axis

namespace {
void sipka(Drawing& pen, double delka, double sirka, stage::Colour barva) {
    pen.line(sirka, barva).moveTo(0, 0).lineTo(delka, 0);
    pen.fill(barva).polygon(
        {{delka, 0}, {delka - sirkaSipky, -sirkaSipky / 2}, {delka - sirkaSipky, sirkaSipky / 2}});
    pen.endFill();
}
}  // namespace

void CvektorVektory::kresliVektor() {
    MCvektor.pen.clear();
    sipka(MCvektor.pen, velikost, 1, barva);
}

void CvektorVektory::kresliObrys() {
    MCobrys.pen.clear();
    if (soucet) kresliSoucet();
    sipka(MCobrys.pen, velikost, soucet ? 1 : 2, barva);
    maObrys = true;
    // The tip shows where the finger takes it.
    if (soucet) return;
    MCukazovatko2.pen.clear();
    MCukazovatko2.pen.fill(barva, 0.12).circle(0, 0, polomerHrotu).endFill();
}

void CvektorVektory::zrusObrys() {
    MCobrys.pen.clear();
    MCukazovatko2.pen.clear();
    maObrys = false;
}

void CvektorVektory::kresliSoucet() {
    const double krk = velikost - sirkaSipky, hrot = krk + 20 * std::sin(stage::radians(60));
    MCobrys.pen.line(0.1, 0xCCCCCC);
    MCobrys.pen.polyline({{krk, 10},
                          {-20, 10},
                          {-20, -10},
                          {krk, -10},
                          {krk, -20},
                          {hrot, 0},
                          {krk, 20},
                          {krk, 10}});
}

// --- Components

void CvektorVektory::nakresliSouradnice(int typ) {
    Drawing& pen = MCsouradnice.pen;
    pen.clear();
    if (typ != 1 && typ != 2) return;
    const Point s = slozky(), naX{s.x, 0}, naY{0, s.y};
    slozkoveCary(pen, barva);
    vodorovnaSipka(pen, {}, s);
    svislaSipka(pen, typ == 1 ? Point{} : naX, s);
    if (typ == 1) {
        carkovane(pen, naY, s);
        carkovane(pen, naX, s);
    }
}

void slozkoveCary(Drawing& pen, stage::Colour barva) { pen.line(0.5, barva); }

namespace {
// The head of a component's arrow is never longer than the vector.
double hlava(Point slozky) { return std::min(sirkaSipky, std::hypot(slozky.x, slozky.y)); }
}  // namespace

void vodorovnaSipka(Drawing& pen, Point od, Point slozky) {
    if (slozky.x == 0) return;
    const double s = hlava(slozky), konec = od.x + slozky.x, zpet = konec - (slozky.x > 0 ? s : -s);
    pen.moveTo(od).lineTo(konec, od.y);
    pen.moveTo(zpet, od.y + s / 2).lineTo(konec, od.y).lineTo(zpet, od.y - s / 2);
}

void svislaSipka(Drawing& pen, Point od, Point slozky) {
    if (slozky.y == 0) return;
    const double s = hlava(slozky), konec = od.y + slozky.y, zpet = konec - (slozky.y > 0 ? s : -s);
    pen.moveTo(od).lineTo(od.x, konec);
    pen.moveTo(od.x + s / 2, zpet).lineTo(od.x, konec).lineTo(od.x - s / 2, zpet);
}

void carkovane(Drawing& pen, Point od, Point po, bool otevrena) {
    const double delka = distance(od, po);
    const Point carka = delka > 0 ? (po - od) * (sirkaSipky / delka) : Point{};
    pen.moveTo(od);
    for (int k = 1; k * sirkaSipky <= delka; ++k) {
        const Point dalsi = od + carka * k;
        k % 2 ? pen.lineTo(dalsi) : pen.moveTo(dalsi);
    }
    if (!otevrena) pen.lineTo(po);
}

}  // namespace mat_vektory
