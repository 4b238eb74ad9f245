// Paper strips between two grids of unlike charge: each is driven off its own grid and drawn to the
// other one.
#include <array>

#include "common/art.h"
#include "common/view3d.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr std::array<stage::Colour, 5> sedeBarvy{0xAAAAAA, 0xCCCCCC, 0xA9A9A9, 0xBBBBBB, 0xCDCDCD};
constexpr int vyskaPas = 120;                                                // how long a strip is
constexpr double minUhel = stage::radians(5), maxUhel = stage::radians(89);  // from the upright
constexpr int rad = 9, vRade = 5;  // rows of strips, and strips in each

// A point of the model, x to the right, y down, z towards the viewer, and where it is seen.
Point obraz(double x, double y, double z) {
    const kit::Point3 p = kit::dejSouradniceZYX({-4.3, -11.2, -0.9}, {x, y, z});
    return {p.x, p.y};
}

// Steps from a strip to others: across itself, to the next one of its row, to the next row.
constexpr Point hloubka{7.963608400018849, -3.015581513494};    // of 41, away from the viewer
constexpr Point vyska{0.3081634778747219, 19.945817318231796};  // of 20, down
const Point pres = hloubka * 0.5, dalsi = hloubka * -1.1, vyse = vyska * -1.2;
const double pokles = -8 * pres.y;  // how much lower every second strip hangs

Point zaves(int r, int i) { return dalsi * i + vyse * r + Point{0, i % 2 ? pokles : 0}; }

class CeleVanDeGraafMrizky : public Pokus {
public:
    explicit CeleVanDeGraafMrizky(Generator&);
    void zapoj(Zapojeni) override;

private:
    void kazdySnimek() override;
    void nabijeni();
    void vybijeni();
    void nakresliPas();
    void nakresliSadu(Drawing&, int strana);

    static constexpr Podstavec leva{-108, 140, -8}, prava{240, 140, -8};  // px
    static constexpr double spodni = -280;                                // px: the lowest row
    static constexpr double meritko = 1.3;

    double uhelPasekR = minUhel;
    bool kresliPasek = false;  // the strips are up, or still sinking

    Privod privodR{*this, misto, "R", prava.zdirka()}, privodL{*this, misto, "L", leva.zdirka()};
    stage::Item& stojany = add("");
    stage::Item &MCpaprsekPasek1 = add("MCpaprsekPasek1"),
                &MCpaprsekPasek2 = add("MCpaprsekPasek2");
};

// The wire mesh that the strips hang on, seen almost from its edge, in the strips' px.
void kresliMriz(Drawing& art) {
    constexpr double vpredu = 205, vzadu = -45, nad = -225, pod = 138;
    art.line(1, palette::steel, 0.8);
    for (int i = 0; i < 2 * rad; ++i) {
        const Point p = vyse * (0.5 * i - 0.5), a = p + obraz(0, 0, vzadu),
                    b = p + obraz(0, 0, vpredu);
        art.moveTo(a).lineTo(b);
    }
    for (int i = -1; i <= vRade; ++i) {
        const Point a = obraz(0, nad, 45.1 * i - 10), b = obraz(0, pod, 45.1 * i - 10);
        art.moveTo(a).lineTo(b);
    }
    const std::vector<Point> ram{obraz(0, nad, vzadu), obraz(0, nad, vpredu), obraz(0, pod, vpredu),
                                 obraz(0, pod, vzadu)};
    art.line(5, kit::tone(palette::brass).edge).polygon(ram);
    art.line(3, palette::brass).polygon(ram).noLine();
}

CeleVanDeGraafMrizky::CeleVanDeGraafMrizky(Generator& g)
    : Pokus(g, "CeleVanDeGraafMrizky", {{875, 719}}) {
    Drawing mriz;
    kresliMriz(mriz);
    for (const Podstavec& p : {leva, prava}) {
        stage::Item& pasky = p.x == leva.x ? MCpaprsekPasek1 : MCpaprsekPasek2;
        const double x = p.x + 15 * meritko;
        pasky.moveTo(x, spodni);
        pasky.setScale(meritko);
        kresliTyc(stojany.art, {p.x, -48}, -94, 10, palette::brass);
        kresliPodstavec(stojany.art, p);
        stojany.art.add(mriz, {meritko, 0, 0, meritko, x, spodni});
    }
    privodL.pridejBananek(*this, &g);
    privodR.pridejBananek(*this, &g);
    nakresliPas();
}

void CeleVanDeGraafMrizky::zapoj(Zapojeni z) {
    privodL.zapoj(z.cervenaL);
    privodR.zapoj(z.cervenaR);
}

void CeleVanDeGraafMrizky::kazdySnimek() {
    if (generator.kreslit)
        nabijeni();
    else if (kresliPasek)
        vybijeni();
}

void CeleVanDeGraafMrizky::nabijeni() {
    kresliPasek = true;
    uhelPasekR = std::min(1.1 * uhelPasekR, maxUhel);
    nakresliPas();
}

void CeleVanDeGraafMrizky::vybijeni() {
    uhelPasekR /= klesaniPasku(uhelPasekR, 1.09, 1.1);
    if (uhelPasekR < minUhel) {
        uhelPasekR = minUhel;
        kresliPasek = false;
    }
    nakresliPas();
}

void CeleVanDeGraafMrizky::nakresliPas() {
    nakresliSadu(MCpaprsekPasek1.pen, 1);
    nakresliSadu(MCpaprsekPasek2.pen, -1);
}

// `strana`: the way that the strips lift, 1 to the right, -1 to the left.
void CeleVanDeGraafMrizky::nakresliSadu(Drawing& pen, int strana) {
    const double delta = 0.00625 * (uhelPasekR - minUhel);  // rad: a flutter
    // px that a strip leans more than the one in the row before.
    const double naklon = stage::onLine(uhelPasekR, {minUhel, 2}, {stage::pi / 2, 0});
    const Point ohyb = obraz(20 * strana, 0, 0);
    std::array<Point, 3> konce;
    for (int i = 0; i < 3; ++i) {
        const double uhel = strana * uhelPasekR + i * delta;
        konce[i] = obraz(vyskaPas * std::sin(uhel), vyskaPas * std::cos(uhel), 0);
    }
    pen.clear();
    pen.line(0.5, 0x666666);
    for (int r = 0; r < rad; ++r) {
        for (int i = 0; i < vRade; ++i) {
            const int mavani = int(4 * stage::random());
            const Point posun = zaves(r, i), c = posun + ohyb, d = posun + pres;
            const Point konec = konce[mavani == 3 ? 1 : std::size_t(mavani)] + posun +
                                Point{strana * r * naklon, 0};
            pen.fill(sedeBarvy[std::size_t((strana > 0 ? i : 2 * i) + r) % sedeBarvy.size()]);
            pen.moveTo(posun).curveTo(c, konec);
            pen.lineTo(konec.x + pres.x, konec.y + pres.y);
            pen.curveTo(c.x + pres.x, c.y + pres.y, d.x, d.y).lineTo(posun).endFill();
        }
    }
}

}  // namespace

std::unique_ptr<Pokus> mrizky(Generator& g) { return std::make_unique<CeleVanDeGraafMrizky>(g); }

}  // namespace elpole_vandegraaff
