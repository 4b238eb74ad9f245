#include "sims/electricity/elpole_kondenzator/picture.h"

#include <algorithm>
#include <vector>

#include "common/circuit.h"
#include "common/colours.h"
#include "stage/device.h"
#include "stage/formula.h"

namespace elpole_kondenzator {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;

namespace {

constexpr double t = 6;  // px: a plate's thickness
constexpr int celkemNaboju = 81, celkemPolarizace = 49;
constexpr Colour barvaSeda = 0xCCCCCC, videt = 0x666666, skryta = 0xDDDDDD;
constexpr Colour kryt = 0xF6F8FB;  // the wall behind the plates: it hides what lies behind them
constexpr Colour kladna = 0xD64541, zaporna = 0x2367C9;
constexpr double pismenoS = 26, nejmensiPismeno = 14;  // px: on a side of 100 px; to be read
constexpr double baterieY = 276;                       // px below the middle: the wires' loop

// x to the right, y down, z into the scene.
Point bod(double x, double y, double z) { return {x + z / 2, y - z / 2}; }

// A box's faces between two x, its sides `a` long.
std::vector<Point> bocni(double x, double a) {
    return {bod(x, -a / 2, -a / 2), bod(x, a / 2, -a / 2), bod(x, a / 2, a / 2),
            bod(x, -a / 2, a / 2)};
}
std::vector<Point> predni(double x1, double x2, double a) {
    return {bod(x1, -a / 2, -a / 2), bod(x2, -a / 2, -a / 2), bod(x2, a / 2, -a / 2),
            bod(x1, a / 2, -a / 2)};
}
std::vector<Point> horni(double x1, double x2, double a) {
    return {bod(x1, -a / 2, -a / 2), bod(x2, -a / 2, -a / 2), bod(x2, -a / 2, a / 2),
            bod(x1, -a / 2, a / 2)};
}

void usecka(Drawing& d, Point a, Point b) { d.moveTo(a).lineTo(b); }

// A free charge is full, a bound one is a ring.
void kresliNaboj(Drawing& d, bool plus, bool volny) {
    const Colour barva = plus ? kladna : zaporna, znak = volny ? 0xFFFFFF : barva;
    d.line(0.75, barva)
        .fill(volny ? barva : 0xFFFFFF)
        .circle(0, 0, 3)
        .endFill()
        .line(1, znak)
        .moveTo(-1.7, 0)
        .lineTo(1.7, 0);
    if (plus) d.moveTo(0, -1.7).lineTo(0, 1.7);
    d.noLine();
}

// Its negative end lies above, its positive one below.
void kresliDipol(Drawing& d) {
    d.noLine()
        .fill(zaporna)
        .path("M-3 0V-4A3 3 0 0 1 3 -4V0Z")
        .endFill()
        .fill(kladna)
        .path("M-3 0V4A3 3 0 0 0 3 4V0Z")
        .endFill();
    d.line(1, 0xFFFFFF)
        .moveTo(-1.6, -3.8)
        .lineTo(1.6, -3.8)
        .moveTo(-1.6, 3.8)
        .lineTo(1.6, 3.8)
        .moveTo(0, 2.2)
        .lineTo(0, 5.4)
        .noLine();
}

// An end of the dimension line: its arrow points left, from inside or, where it is too short, from
// outside.
void kresliKotu(Drawing& d, int f) {
    if (f == 1)
        d.fill(kota).polygon({{0, 0}, {8, -3}, {8, 3}}).endFill();
    else
        d.fill(kota)
            .polygon({{0, 0}, {-8, -3}, {-8, 3}})
            .endFill()
            .line(1, kota)
            .moveTo(-8, 0)
            .lineTo(-15, 0)
            .noLine();
}

// A plate's outer face seen aslant, for a side of 100 px.
void kresliPlochu(Drawing& d) {
    d.line({.width = 1, .colour = kota, .scales = false})
        .fill(kota, 0.1)
        .polygon({{0, 0}, {50, -50}, {50, 50}, {0, 100}})
        .endFill()
        .noLine();
}

// The area's symbol, below it.
void kresliZnackuS(Drawing& d, int f) { d.add(stage::formula(f == 1 ? "S" : "A", pismenoS, kota)); }

}  // namespace

Obraz::Obraz(Item& scena, const Kondenzator& k, const Latka& latka)
    : scena(scena),
      k(k),
      latka(latka),
      kondenzatorS2(scena.add("kondenzatorS2")),
      znackaS(kondenzatorS2.add<Film>("znackaS", 2, kresliZnackuS, false)),
      MCpaprsekKota(scena.add("MCpaprsekKota")),
      MCcaraL(scena.add("MCcaraL")),
      MCcaraR(scena.add("MCcaraR")),
      kondenzatorD2(scena.add("kondenzatorD2")),
      MCkotaL(scena.add<Film>("MCkotaL", 2, kresliKotu, false)),
      MCkotaR(scena.add<Film>("MCkotaR", 2, kresliKotu, false)) {
    MCskrytSilocary.alpha = 0.8;
    kresliPlochu(kondenzatorS2.art);
    znackaS.moveTo(39, 82);
    for (int& uhel : poleRotace) uhel = int(stage::rounded(stage::random() * 360));
    for (Item* cara : {&MCcaraL, &MCcaraR})
        cara->art.line(0.75, kota).moveTo(0, 1).lineTo(0, 12).noLine();
    MCkotaR.scaleX = -1;
    kondenzatorD2.art.add(stage::formula("d", 18, kota));

    kit::battery(MCbaterie.art, {-30, -12, 64, 24});
    MCbaterie.visible = false;
}

Item& Obraz::vrstva(const char* jmeno) {
    Item& item = scena.add(jmeno);
    item.moveTo(O);
    return item;
}

void Obraz::nakresliKondenzator(bool cely) {
    if (cely) {
        kresliDesky();
        kresliLatku();
    }
    kresliDraty();
    kresliKryty();
    kresliKoty();
}

// Charged plates are drawn as frames, so that the charges on them are seen.
void Obraz::kresliDesky() {
    const double D = vzdalenostC(), a = stranaC();
    const struct {
        Item& vrstva;
        double x1, x2;
    } desky[] = {{MCpaprsekLC, -D / 2 - t, -D / 2}, {MCpaprsekRC, D / 2, D / 2 + t}};
    for (const auto& deska : desky) {
        Drawing& d = deska.vrstva.pen;
        d.clear();
        const auto stena = [&](const std::vector<Point>& rohy, double sirka, Colour hrana) {
            d.line(sirka, hrana);
            if (!k.nabity()) d.fill(barvaSeda);
            d.polygon(rohy).endFill();
        };
        stena(bocni(deska.x1, a), 0.5, skryta);
        if (k.nabity()) usecka(d, bod(deska.x1, a / 2, a / 2), bod(deska.x2, a / 2, a / 2));
        stena(bocni(deska.x2, a), 1, videt);
        stena(predni(deska.x1, deska.x2, a), 1, videt);
        stena(horni(deska.x1, deska.x2, a), 1, videt);
        if (!k.nabity()) {  // the light on the face that one sees
            d.noLine().fill(stage::Gradient{.stops = {{0, 0xFFFFFF, 0.7}, {0.7, 0xFFFFFF, 0}},
                                            .box = {deska.x2 - a / 4, -a / 2, a / 2, a},
                                            .turn = 60});
            d.polygon(bocni(deska.x2, a)).endFill();
        }
    }
}

void Obraz::kresliLatku() {
    const double D = vzdalenostC(), a = stranaC(), alfa = latka.pruhlednostED;
    const kit::HSB hsb = kit::RGB2HSB(latka.barvaED);
    const Colour hrana = latka.vzduch() ? 0x99D9EA
                         : latka.bila()
                             ? 0xEEEEEE
                             : kit::HSB2RGB(hsb.hue, hsb.saturation, int(hsb.brightness * 0.95));
    const bool plna = alfa >= 0.9;  // thinner ones are one colour, clearer in the middle
    const Colour kraj = plna ? hrana : latka.barvaED;
    const double stred = plna ? alfa : 0.75 * alfa;
    stage::Gradient vypln{.stops = {{0, kraj, alfa},
                                    {64 / 255.0, latka.barvaED, stred},
                                    {192 / 255.0, latka.barvaED, stred},
                                    {1, kraj, alfa}},
                          .box = {-D / 2 - a / 4, -a / 4, D, a}};

    Drawing& d = MCpaprsekD.pen;
    d.clear();
    d.line(1, hrana, alfa);
    usecka(d, bod(-D / 2, a / 2, a / 2), bod(D / 2, a / 2, a / 2));
    const std::vector<Point> celo = predni(-D / 2, D / 2, a), vrch = horni(-D / 2, D / 2, a);
    if (!k.nabity()) {
        d.noLine().fill(vypln).polygon(celo).endFill();
        // The same box, turned by 45 degrees about the capacitor's middle.
        if (!latka.bila()) vypln.box.width *= std::sqrt(0.5);
        const double c = std::sqrt(0.5), x = vypln.box.x + vypln.box.width / 2,
                     y = vypln.box.y + a / 2;
        vypln.box.x += c * (x - y) - x;
        vypln.box.y += c * (x + y) - y;
        vypln.turn = 45;
        d.fill(vypln).polygon(vrch).endFill();
    }
    d.line(1, hrana, alfa / 2);
    usecka(d, celo[0], celo[1]);
    d.line(1, hrana, alfa);
    usecka(d, celo[2], celo[3]);
    usecka(d, vrch[2], vrch[3]);
    d.line(1, videt);
    usecka(d, celo[0], celo[3]);
    usecka(d, celo[1], celo[2]);
    usecka(d, vrch[1], vrch[2]);
    usecka(d, vrch[0], vrch[3]);
    d.noLine();
}

void Obraz::kresliDraty() {
    const double D = vzdalenostC(), a = stranaC();
    const bool nabity = k.nabity(), obracene = k.napeti < 0;
    // Towards the battery's - and +.
    const Colour barvy[] = {Colour(nabity ? 0x0000FF : 0), Colour(nabity ? 0xFF0000 : 0)};
    for (const int strana : {-1, 1}) {
        Drawing& d = (strana < 0 ? MCpaprsekL : MCpaprsekR).pen;
        const bool kPlusu = (strana > 0) != obracene;
        double x = strana * (D / 2 + t);
        d.clear();
        if (nabity && strana < 0) {  // seen through the plate
            const double okraj = x - a / 4 + 1;
            d.line(3, kPlusu ? 0xFFA8A8 : 0x7BCAFF).moveTo(x, 0).lineTo(okraj, 0);
            x = okraj;
        }
        d.line(3, barvy[kPlusu]).moveTo(x, 0).lineTo(strana * vyvod, 0);
        if (k.ZAPNUTO) d.lineTo(strana * vyvod, baterieY).lineTo(strana * 6, baterieY);
        d.noLine();
    }
    MCbaterie.visible = k.ZAPNUTO;
    if (!k.ZAPNUTO || (!nabity && MCbaterie.y == O.y + baterieY)) return;
    MCbaterie.scaleX = obracene ? -1 : 1;
    MCbaterie.moveTo(O.x + (obracene ? 2 : -2), O.y + baterieY);
}

void Obraz::kresliKryty() {
    const double D = vzdalenostC(), a = stranaC();
    MCskryt.pen.clear();
    MCskrytSilocary.pen.clear();
    if (k.nabity() && D < a / 2)
        MCskryt.pen.fill(kryt)
            .polygon({{D / 2 - a / 4, -a / 4},
                      {D / 2 - a / 4, 3 * a / 4 - D},
                      {-D / 2 + a / 4, a / 4},
                      {-D / 2 + a / 4, D - 3 * a / 4}})
            .endFill();
    MCskrytSilocary.pen.fill(kryt).polygon(bocni(D / 2, a)).endFill();
}

void Obraz::kresliKoty() {
    const double D = vzdalenostC(), a = stranaC(), y = O.y + 3 * a / 4;
    const double xL = O.x - D / 2 - a / 4, xR = O.x + D / 2 - a / 4;
    MCcaraL.moveTo(xL, y);
    MCcaraR.moveTo(xR, y);
    MCkotaL.moveTo(xL, y + 8);
    MCkotaR.moveTo(xR, y + 8);
    for (Film* konec : {&MCkotaL, &MCkotaR}) konec->goTo(D < 40 ? 2 : 1);
    MCpaprsekKota.pen.clear();
    MCpaprsekKota.pen.line(1, kota).moveTo(xL, y + 8).lineTo(xR, y + 8).noLine();
    kondenzatorD2.moveTo(O.x - a / 4 - 4, y + 10);
    kondenzatorS2.setScale(a / 100);
    // Its letter is as large as the plate, but never too small to be read.
    znackaS.setScale(std::max(1.0, nejmensiPismeno / (pismenoS * a / 100)));
    kondenzatorS2.moveTo(O.x + D / 2 - a / 4 + t, O.y - a / 4);
}

// --- Charges, field lines, dipoles

Point Obraz::Mrizka::misto(int sloupec, int rada, double X) const {
    const double s = (a - 16) / (k - 1);
    return {X + sloupec * s / 2 + 4, -a / 4 + rada * s - sloupec * s / 2 + 4};
}

Obraz::Mrizka Obraz::mrizkaNaboju() const {
    const double n = stage::rounded(1.495871782 * std::abs(k.napeti) * Meritka(k).C + 3.813016027);
    return {int(std::sqrt(std::min<double>(n, celkemNaboju))), stranaC()};
}

// `odstup`: from the dielectric's faces outward.
void Obraz::naboje(Item& vlevo, Item& vpravo, double odstup, bool volne) {
    vlevo.removeAll();
    vpravo.removeAll();
    if (!k.nabity()) return;
    const Mrizka m = mrizkaNaboju();
    const double D = vzdalenostC(), predek = -m.a / 4;
    const bool vlevoPlus = (k.napeti < 0) == volne;  // a bound charge is opposite to its plate's
    for (int i = 0; i < m.k * m.k; ++i) {
        const struct {
            Item& kam;
            bool plus;
            double X;
        } dvojice[] = {{vlevo, vlevoPlus, predek - D / 2 - odstup},
                       {vpravo, !vlevoPlus, predek + D / 2 + odstup}};
        for (const auto& n : dvojice) {
            Item& naboj = n.kam.add("");
            kresliNaboj(naboj.art, n.plus, volne);
            naboj.moveTo(m.misto(i % m.k, i / m.k, n.X));
        }
    }
}

void Obraz::ukazatNaboje() { naboje(MCnabijeniL, MCnabijeniR, t, true); }
void Obraz::ukazatDielektrikum() { naboje(MCnabojDL, MCnabojDR, 0, false); }

void Obraz::ukazatSilocary() {
    zrusitSilocary();
    if (!k.nabity()) return;
    const Mrizka m = mrizkaNaboju();
    const double delka = vzdalenostC() + 2 * t - 2;
    for (int i = 0; i < m.k * m.k; ++i) {
        Item& silocara = MCsilocary.add("");
        silocara.moveTo(m.misto(i % m.k, i / m.k, -m.a / 4));
        Item& MCsiloCara = silocara.add("MCsiloCara");
        MCsiloCara.art.line({.width = 1, .colour = 0xB9770E, .scales = false})
            .moveTo(-50, 0)
            .lineTo(50, 0)
            .noLine();
        MCsiloCara.setWidth(delka);
        const double smer = k.napeti < 0 ? 1 : -1;  // from plus to minus
        silocara.art.fill(0xB9770E)
            .polygon({{4 * smer, 0}, {-3 * smer, -2.6}, {-3 * smer, 2.6}})
            .endFill();
    }
}

// The field turns each dipole from the way it lies by chance towards its own direction.
void Obraz::ukazatPolarizace() {
    zrusitPolarizace();
    const double D = vzdalenostC(), a = stranaC();
    const Mrizka m{
        int(std::sqrt(std::min<double>(stage::rounded(0.25 * k.obsah - 1), celkemPolarizace))), a};
    const int vrstev = std::clamp(int((D - t) / (0.9 * 22)), 1, 3);
    struct Vrstva {
        int j;
        double odstup;
    };
    const double stred = (D - t) / 2, vpravo = D - t - 14;
    const std::vector<Vrstva> vrstvy = vrstev == 1 ? std::vector<Vrstva>{{0, stred}}
                                       : vrstev == 2
                                           ? std::vector<Vrstva>{{0, 14}, {1, vpravo}}
                                           : std::vector<Vrstva>{{0, 14}, {2, vpravo}, {1, stred}};
    const double U = k.ZAPNUTO ? k.napeti : 0;
    for (int i = 0; i < m.k * m.k; ++i) {
        const int poradi = m.k * m.k - 1 - i;
        for (const Vrstva& v : vrstvy) {
            Item& dipol = MCpolarizace.add("");
            kresliDipol(dipol.art);
            dipol.moveTo(m.misto(i % m.k, i / m.k, -D / 2 - a / 4 + v.odstup));
            const double b = (poleRotace[poradi] + 120 * v.j) % 360 - 180;
            dipol.rotation =
                U == 0 ? b : stage::rounded(b + std::abs(U) * ((U > 0 ? 90 : -90) - b) / 12);
        }
    }
}

}  // namespace elpole_kondenzator
