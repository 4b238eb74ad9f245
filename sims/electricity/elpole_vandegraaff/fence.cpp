// Paper strips on a charged wire cage: outside it drives them off, inside there is no field.
#include <algorithm>

#include "common/art.h"
#include "common/view3d.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr double polomer = 387;                                  // px: of the rim
constexpr double vyskaPasku = 110;                               // px: a strip's length
constexpr double stupen = stage::radians(1);                     // rad
constexpr double minUhel = 0.1 * stupen, maxUhel = 90 * stupen;  // of a strip from the upright
constexpr int pasku = 60, prvniVzadu = 13, posledniVzadu = 42;   // those on the far side

constexpr double obruc = -350, podlaha = -40;  // px: the heights of the rim and of the floor
constexpr Point blok{-250, -20};               // the socket, on a block before the fence
constexpr Point zatacka{-432, -4};             // where the cables come round it from behind

// A point around the cage's axis, z towards the viewer, and where it is seen.
Point obraz(double r, double y, double stupne) {
    const double a = stage::radians(stupne);
    const kit::Point3 p =
        kit::dejSouradniceZYX({-4.3, -11.2, -0.9}, {r * std::cos(a), y, r * std::sin(a)});
    return {p.x, p.y};
}
double zacatek(int pasek) { return 98 + 5.8 * pasek; }  // degrees: where a strip begins
bool jeVzadu(int pasek) { return pasek >= prvniVzadu && pasek <= posledniVzadu; }

// Two degrees of the rim, from which a strip hangs.
void kresliPasek(Drawing& pen, double od, double dolniPolomer, double dolniVyska) {
    std::vector<Point> obrys;
    for (int i = 0; i <= 2; ++i) obrys.push_back(obraz(polomer, 0, od + i));
    obrys.push_back(obraz(dolniPolomer, dolniVyska, od + 2));
    obrys.push_back(obraz(dolniPolomer, dolniVyska, od));
    pen.polygon(obrys);
}

class CeleVanDeGraafOhrada : public Pokus {
public:
    explicit CeleVanDeGraafOhrada(Generator&);
    void zapoj(Zapojeni) override;

private:
    void kazdySnimek() override;
    void nabijeni();
    void vybijeni();
    void nakresliPaskyOhrada();
    void nakresliPaskyOhradaUvnitr();

    double uhelPasky = minUhel;
    bool kresliPasky = false;  // the outer strips are up, or still sinking

    // From the far side to the near one.
    stage::Item &MCmodry1 = add("MCmodry1"), &MCcerveny1 = add("MCcerveny1");
    stage::Item& MCpaprsekVzadu = add("MCpaprsekVzadu");
    stage::Item& vzadu = add("");
    stage::Item& MCpaprsek = add("MCpaprsek");
    stage::Item& vpredu = add("");
    stage::Item& MCpaprsekVpredu = add("MCpaprsekVpredu");
    stage::Item &MCmodry2 = add("MCmodry2"), &MCcerveny2 = add("MCcerveny2");
    stage::Film& MCbananek = pridejBananek(*this, "MCbananek", blok, venPokus, true);
};

// --- The cage

// Where a wire stands on the floor, which lies level.
Point naPodlaze(double r, double stupne) {
    const double a = stage::radians(stupne);
    const kit::Point3 p =
        kit::dejSouradniceZYX({-4.3, -11.2, 0}, {r * std::cos(a), 0, r * std::sin(a)});
    return {p.x, podlaha + p.y};
}

void kresliPodlahu(Drawing& art) {
    constexpr double r = polomer + 16, tloustka = 16, hloubka = 0.075;  // px, px, as it is seen
    const kit::Tone t = kit::tone(0xB9743F);
    art.fill(0, 0.35).ellipse(0, podlaha + tloustka + 4, r + 8, r * hloubka + 4).endFill();
    art.line(kit::edge, t.edge).fill(t.shaded);
    art.ellipse(0, podlaha + tloustka, r, r * hloubka).endFill().noLine();
    art.fill(t.shaded).rect(-r, podlaha, 2 * r, tloustka).endFill();
    art.line(kit::edge, t.edge).fill(t.lit).ellipse(0, podlaha, r, r * hloubka).endFill().noLine();
}

// Half of the cage: the wires between two angles, with the rim and two hoops.
void kresliDraty(Drawing& art, double od, double po, stage::Colour barva) {
    for (double u = od; u <= po; u += 7.5) {
        const Point a = obraz(polomer, 0, u) + Point{0, obruc}, b = naPodlaze(polomer, u);
        art.line(2, barva).moveTo(a).lineTo(b);
    }
    for (const double dil : {0.0, 0.5, 0.97}) {
        art.line(dil == 0 ? 4.5 : 2, dil == 0 ? stage::mix(palette::brass, barva, 0.3) : barva);
        for (double u = od; u <= po; u += 2.5) {
            const Point a = obraz(polomer, 0, u) + Point{0, obruc}, b = naPodlaze(polomer, u);
            const Point p = a + (b - a) * dil;
            u == od ? art.moveTo(p) : art.lineTo(p);
        }
    }
    art.noLine();
}

void kresliKabely(const Misto& misto, bool nahore, Drawing& zaOhradou, Drawing& predOhradou) {
    const Point ven = nahore ? venNahore : venDole;
    const Point od = (nahore ? bananekNahore : bananekDole) + misto.posun - misto.pokus +
                     ven * (delkaBananku - 3);
    const Point doBananku = blok + venPokus * (delkaBananku - 3);
    for (const bool okraj : {true, false}) {
        const stage::Colour plna = nahore ? kladna : zaporna;
        const stage::Colour barva = okraj ? stage::mix(plna, 0, 0.5) : plna;
        zaOhradou.line(okraj ? 7 : 4.5, barva).moveTo(od);
        if (nahore)
            zaOhradou.cubicTo(od.x + 130, od.y + 60, zatacka.x - 70, zatacka.y - 20, zatacka.x,
                              zatacka.y);
        else
            zaOhradou.cubicTo(od.x + 90, od.y + 60, zatacka.x - 70, zatacka.y - 20, zatacka.x,
                              zatacka.y);
        zaOhradou.noLine();
        predOhradou.line(okraj ? 7 : 4.5, barva)
            .moveTo(zatacka)
            .cubicTo(zatacka.x + 35, zatacka.y + 10, doBananku.x - 40, doBananku.y, doBananku.x,
                     doBananku.y)
            .noLine();
    }
}

CeleVanDeGraafOhrada::CeleVanDeGraafOhrada(Generator& g)
    : Pokus(g, "CeleVanDeGraafOhrada", {{650, 709}, {-220, -40}}) {
    kresliKabely(misto, false, MCmodry1.art, MCmodry2.art);
    kresliKabely(misto, true, MCcerveny1.art, MCcerveny2.art);
    for (stage::Item* vrstva : {&MCpaprsekVzadu, &MCpaprsek, &MCpaprsekVpredu}) {
        vrstva->moveTo(0, obruc);
    }
    kresliPodlahu(vzadu.art);
    kresliDraty(vzadu.art, 180, 360, 0x77838F);
    kresliDraty(vpredu.art, 0, 180, 0xC3CDD6);
    kit::plate(vpredu.art, {blok.x - 20, -40, 64, 40}, 6, 0xB9743F);
    kresliZdirku(vpredu.art, blok, palette::brass);
    MCbananek.onTap = [this](const stage::Touch& t) { generator.tlacitkoBananek(t); };
    nakresliPaskyOhradaUvnitr();
    nakresliPaskyOhrada();
}

void CeleVanDeGraafOhrada::zapoj(Zapojeni z) {
    MCcerveny1.visible = MCcerveny2.visible = z.cervenaL;
    MCmodry1.visible = MCmodry2.visible = !z.cervenaL;
    MCbananek.goTo(z.cervenaL ? 2 : 1);
}

// --- The strips

void CeleVanDeGraafOhrada::kazdySnimek() {
    if (generator.kreslit)
        nabijeni();
    else if (kresliPasky)
        vybijeni();
}

void CeleVanDeGraafOhrada::nabijeni() {
    kresliPasky = true;
    uhelPasky = std::min((uhelPasky + stupen) * 1.1, maxUhel);
    nakresliPaskyOhrada();
}

void CeleVanDeGraafOhrada::vybijeni() {
    uhelPasky /= klesaniPasku(uhelPasky, 1.3, 2);
    if (uhelPasky < minUhel) {
        uhelPasky = minUhel;
        kresliPasky = false;
    }
    nakresliPaskyOhrada();
}

void CeleVanDeGraafOhrada::nakresliPaskyOhrada() {
    MCpaprsekVzadu.pen.clear();
    MCpaprsekVpredu.pen.clear();
    MCpaprsekVzadu.pen.line(1, 0x999999);
    MCpaprsekVpredu.pen.line(1, 0x999999);
    for (int j = 0; j < pasku; ++j) {
        const double sklon = uhelPasky + stupen * stage::random();  // it flutters
        Drawing& pen = (jeVzadu(j) ? MCpaprsekVzadu : MCpaprsekVpredu).pen;
        // Half a degree aside, to be seen past the strip inside.
        const double posun = jeVzadu(j) ? (j <= 24   ? -0.5
                                           : j <= 27 ? 0
                                                     : 0.5)
                             : j <= 12  ? 0.5
                                        : -0.5;
        pen.fill(jeVzadu(j) ? 0xCCCCCC : 0xCDCDCD);
        kresliPasek(pen, zacatek(j) + posun, polomer + vyskaPasku * std::sin(sklon),
                    vyskaPasku * std::cos(sklon));
        pen.endFill();
    }
}

// They hang for ever: the far half first, the near one over it.
void CeleVanDeGraafOhrada::nakresliPaskyOhradaUvnitr() {
    Drawing& pen = MCpaprsek.pen;
    pen.clear();
    pen.line(1, 0xEEEEEE);
    for (int i = 0; i < pasku; ++i) {
        const int k = (i + prvniVzadu) % pasku;
        pen.fill(jeVzadu(k) ? 0xBBBBBB : 0xAAAAAA);
        kresliPasek(pen, zacatek(k), polomer, vyskaPasku);
        pen.endFill();
    }
}

}  // namespace

std::unique_ptr<Pokus> ohrada(Generator& g) { return std::make_unique<CeleVanDeGraafOhrada>(g); }

}  // namespace elpole_vandegraaff
