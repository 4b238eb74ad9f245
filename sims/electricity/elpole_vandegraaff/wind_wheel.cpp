// The electric wheel: charge sprays off its bent points, and drives them the other way.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr int pocetSnimkuVetrnik = 23;  // frames of a quarter turn
constexpr int maxVetrnik = 5;           // frames a step

constexpr int ramen = 4;
constexpr double delkaRamene = 235;  // px
constexpr double zpetSpicka = 17;    // degrees that a point lies behind its arm
constexpr double sklon = 0.36;       // the wheel lies level, seen from above: how round it looks
constexpr Podstavec podstavec{322, 190};
constexpr double osa = -330;  // px: the height of the arms

Point naKole(double polomer, double stupne) {
    const Point shora = stage::polar(polomer, stage::radians(stupne));
    return {shora.x, sklon * shora.y};
}
double natoceni(int snimek, int rameno) {
    return 90.0 * rameno + 90.0 * (snimek - 1) / pocetSnimkuVetrnik + 12;
}

// Each arm ends in a bent point, and all points face the same way round.
void kresliRamena(Drawing& art, int snimek) {
    std::array<double, ramen> uhly;
    for (int i = 0; i < ramen; ++i) uhly[i] = natoceni(snimek, i);
    std::sort(uhly.begin(), uhly.end(), [](double a, double b) {
        return std::sin(stage::radians(a)) < std::sin(stage::radians(b));
    });
    for (const double uhel : uhly) {
        const double blizko = 1 + 0.25 * std::sin(stage::radians(uhel));  // near arms are thicker
        const Point konec = naKole(delkaRamene - 26, uhel), roh = naKole(delkaRamene, uhel - 1),
                    spicka = naKole(delkaRamene - 6, uhel - zpetSpicka);
        const Point pata = (roh + spicka) * 0.5, dal = spicka - pata;
        const Point n = Point{-dal.y, dal.x} * (3 * blizko / std::hypot(dal.x, dal.y));
        for (const bool okraj : {true, false}) {
            const stage::Colour barva = okraj ? kit::tone(palette::brass).edge : palette::brass;
            art.line((okraj ? 9 : 6) * blizko, barva).moveTo(0, 0).lineTo(konec);
            art.curveTo(roh, pata).noLine();
            art.fill(barva).polygon({pata + n * (okraj ? 1.5 : 1), pata - n * (okraj ? 1.5 : 1),
                                     spicka + dal * (okraj ? 0.1 : 0)});
            art.endFill();
        }
    }
    kit::ball(art, 0, -4, 17, palette::brass);
}

class CeleVanDeGraafVetrnik : public Pokus {
public:
    explicit CeleVanDeGraafVetrnik(Generator&);
    void zapoj(Zapojeni z) override;
    void zelena() override { kreslitVetrnik = true; }
    void zluta() override;

private:
    void kazdySnimek() override;
    void kresleni();
    void dobeh();
    void delejVetrnik();
    void kresliNaboje();

    int cas = 0;                  // frames that it has turned
    int snimekVetrnik = 1;        // of the arms' film
    int prirustekVetrnik = 0;     // the speed: frames of that film a step
    bool kreslitVetrnik = false;  // driven, or still coasting
    bool cervena = false;

    Privod privod{*this, misto, "", podstavec.zdirka()};
    stage::Item& MCvetrnik = add("MCvetrnik");
    stage::Item& naboje = add("");  // that leave the points
    stage::Film& MCvetrnikRamena =
        add<stage::Film>("MCvetrnikRamena", pocetSnimkuVetrnik, kresliRamena, false);
};

CeleVanDeGraafVetrnik::CeleVanDeGraafVetrnik(Generator& g)
    : Pokus(g, "CeleVanDeGraafVetrnik", {{618, 711}}) {
    kresliTyc(MCvetrnik.art, {podstavec.x, -40}, osa + 50, 12, palette::brass);
    kresliTyc(MCvetrnik.art, {podstavec.x, osa + 54}, osa, 5, palette::steel);
    kresliPodstavec(MCvetrnik.art, podstavec);
    privod.pridejBananek(*this, &g);
    MCvetrnikRamena.moveTo(podstavec.x, osa);
    naboje.moveTo(podstavec.x, osa);
}

void CeleVanDeGraafVetrnik::zapoj(Zapojeni z) {
    cervena = z.cervenaL;
    privod.zapoj(cervena);
}

void CeleVanDeGraafVetrnik::kazdySnimek() {
    if (generator.kreslit)
        kresleni();
    else if (kreslitVetrnik)
        dobeh();
    kresliNaboje();
}

// The speed changes every 20 frames: up while it is driven, down while it coasts.
void CeleVanDeGraafVetrnik::kresleni() {
    ++cas;
    if (!kreslitVetrnik) return;
    if (cas % 20 == 19 && prirustekVetrnik < maxVetrnik) ++prirustekVetrnik;
    delejVetrnik();
}

void CeleVanDeGraafVetrnik::dobeh() {
    if (prirustekVetrnik == 0) {
        kreslitVetrnik = false;
        return;
    }
    ++cas;
    if (cas % 20 == 19) --prirustekVetrnik;
    delejVetrnik();
}

void CeleVanDeGraafVetrnik::delejVetrnik() {
    snimekVetrnik = (snimekVetrnik - 1 + prirustekVetrnik) % pocetSnimkuVetrnik + 1;
    MCvetrnikRamena.goTo(snimekVetrnik);
}

void CeleVanDeGraafVetrnik::zluta() {
    prirustekVetrnik = 1;
    delejVetrnik();
}

// While the machine runs, charge flies off where the points aim.
void CeleVanDeGraafVetrnik::kresliNaboje() {
    naboje.pen.clear();
    if (!generator.kreslit) return;
    for (int i = 0; i < ramen; ++i) {
        for (int k = 0; k < 3; ++k) {
            const double cesta = (cas % 6) / 6.0 + k;  // 0 to 3
            const double uhel = natoceni(snimekVetrnik, i) - zpetSpicka - 3 - 7 * cesta;
            const Point p = naKole(delkaRamene - 6 + 5 * cesta * cesta, uhel);
            kresliNaboj(naboje.pen, p, 11 - 2 * cesta, cervena);
        }
    }
}

}  // namespace

std::unique_ptr<Pokus> vetrnik(Generator& g) { return std::make_unique<CeleVanDeGraafVetrnik>(g); }

}  // namespace elpole_vandegraaff
