// The wheel, its axle and the two threads with what is still wound of them.
#include "common/art.h"
#include "sims/mechanics/mech_maxwell/apparatus.h"

namespace mech_maxwell {

using stage::Colour;
using stage::Drawing;
using stage::Item;

namespace {

// px of the model
constexpr double pulTloustky = 8;   // half the disc's thickness
constexpr double pulOsicky = 60;    // half the axle's length
constexpr double vyskaUvazu = 532;  // where the threads leave the cross-bar, its underside
constexpr double stupen2 = 0.5;     // step along a wound thread
// How far a thread moves along the axle for each px that is wound, and for each that has run off.
constexpr double posunVinuti = 1 / (2 * stage::pi * setrvacnikRsmall);
constexpr double posunProvaz = 12 / (maxVyskaStart - minVyska);
constexpr Colour obrys = 0x666666;
const stage::LineStyle obrysDisku{.width = 1.5, .colour = stage::palette::ink};
constexpr Point3 podelNapravy{0, 1, 0};

const std::vector<stage::Stop> leskSetrvacniku{
    {0, 0xCCCCCC}, {50 / 255., 0xDDDDDD}, {205 / 255., 0xCCCCCC}, {1, 0x999999}};

// The disc is of brass: one sees it before the stand.
const kit::Tone mosaz = kit::tone(stage::palette::brass);
const std::vector<stage::Stop> leskDisku{
    {0, mosaz.lit}, {0.2, mosaz.shine}, {0.7, mosaz.lit}, {1, mosaz.shaded}};

// A circle around the axle, drawn from the wheel's centre.
void kruh(Item& item, const Pohled& pohled, Point3 stred, double y, double polomer,
          const std::vector<stage::Stop>& lesk = leskSetrvacniku,
          const stage::LineStyle& cara = {.width = tloustkaCary, .colour = obrys}) {
    std::vector<Point> body;
    const int krok = polomer > 10 ? 2 : 10;  // degrees
    for (int t = 0; t < 360; t += krok) {
        const double uhel = stage::radians(t);
        body.push_back(pohled.image({polomer * std::cos(uhel), y, polomer * std::sin(uhel)}));
    }
    item.moveTo(pohled.onScene(stred));
    item.pen.clear();
    item.pen.line(cara)
        .fill(kit::shine(pohled, podelNapravy, {}, polomer, lesk))
        .polygon(body)
        .endFill();
}

// The disc's pattern: six coloured fields between two radii.
constexpr double vnitrni = 11, vnejsi = 54;
constexpr Colour barvy[] = {0xE4572E, 0xF3A712, 0xF5E04B, 0x4CAF6E, 0x2E86DE, 0x8E5BC0};
constexpr Colour smichane = 0xA6997C;  // their mean

void vzor(Drawing& art) {
    for (int i = 0; i < 6; ++i) {
        const double od = 60 * i + 1, az = 60 * i + 59;
        const auto bod = [](double r, double uhel) {
            return stage::polar(r, stage::radians(uhel));
        };
        std::vector<Point> pole;
        for (double uhel = od; uhel <= az; uhel += 3) pole.push_back(bod(vnejsi, uhel));
        pole.push_back(bod(vnitrni, az - 4));
        pole.push_back(bod(vnitrni, od + 4));
        art.fill(barvy[i]).polygon(pole).endFill();
    }
}

}  // namespace

void Pristroj::postavSetrvacnik() {
    const stage::Rect celo{-setrvacnikRbig, -setrvacnikRbig, 2 * setrvacnikRbig,
                           2 * setrvacnikRbig};
    MCsetrvacnikR2.art.line(obrysDisku)
        .fill(stage::Gradient{.stops = {{0, mosaz.shine}, {1, mosaz.lit}}, .box = celo})
        .circle(0, 0, setrvacnikRbig)
        .endFill();
    vzor(MCbarvy.art);
    MCrozmazani.art.fill(smichane).circle(0, 0, vnejsi).circle(0, 0, vnitrni).endFill();
    MCosickaR2.art.line(0.5, obrys).fill(0xDDDDDD).circle(0, 0, setrvacnikRsmall).endFill();
    for (int i = 1; i <= 3; ++i) {  // soft at its edge
        const double okraj = 3 - 2 * i;
        MCstin.art.fill(0x5A3A1A, 0.12)
            .roundRect(-pulTloustky - okraj, -setrvacnikRbig - okraj, 2 * (pulTloustky + okraj),
                       2 * (setrvacnikRbig + okraj), 4)
            .endFill();
        MCstin.art.fill(0x5A3A1A, 0.12)
            .roundRect(-pulOsicky - okraj, -setrvacnikRsmall - okraj, 2 * (pulOsicky + okraj),
                       2 * (setrvacnikRsmall + okraj), 4)
            .endFill();
    }
}

void Pristroj::udelejSetrvacnik() {
    const Point3 stred{double(model.posunKyvadla()), 0, -model.poloha}, pulDisku{0, pulTloustky, 0};
    MCstin.setMatrix(pohled.podlaha({stred.x, 0, 0}));
    MCstin.alpha = 1 - 0.8 * model.poloha / maxVyskaStart;

    kit::cylinder(MCsetrvacnikC, pohled, stred - pulDisku, stred + pulDisku, setrvacnikRbig,
                  leskDisku, obrysDisku);
    kruh(MCsetrvacnikL, pohled, stred, -pulTloustky, setrvacnikRbig, leskDisku, obrysDisku);
    // Seen from this side, so that the pattern turns as the axle does.
    MCsetrvacnikR2.setMatrix(pohled.plane(stred + pulDisku, {0, 0, 1}, {1, 0, 0}));
    MCbarvy.rotation = model.polohaUhel;
    // The faster it spins, the more its colours run together.
    MCrozmazani.alpha = 0.4 * std::sqrt(model.energie(false).otaciva / EnergieCelkem);

    for (const int strana : {-1, 1}) {
        const bool vpravo = strana > 0;
        kit::cylinder(vpravo ? MCosickaR : MCosickaL, pohled,
                      stred + Point3{0, strana * pulTloustky, 0},
                      stred + Point3{0, strana * pulOsicky, 0}, setrvacnikRsmall, leskSetrvacniku,
                      {.width = tloustkaCary, .colour = hrazdaBarva});
    }
    kruh(MCosickaR1, pohled, stred, pulTloustky, setrvacnikRsmall);
    kruh(MCosickaL1, pohled, stred, -pulOsicky, setrvacnikRsmall);
    MCosickaR2.setMatrix(pohled.bok(stred + Point3{0, pulOsicky, 0}));

    // The threads hang behind the axle or before it.
    for (Item* provaz : {&MCprovazL, &MCprovazR, &MCprovazLza, &MCprovazRza}) provaz->pen.clear();
    nakresliProvaz(-1, MCsmyckaL, model.faze ? MCprovazLza : MCprovazL);
    nakresliProvaz(1, MCsmyckaR, model.faze ? MCprovazRza : MCprovazR);
}

void Pristroj::nakresliProvaz(int strana, Item& MCsmycka, Item& MCprovaz) {
    const double theta = model.polohaUhelR(), smysl = model.faze ? 1 : -1;
    const double navinuto = model.poloha - minVyska - dojezd;  // px of thread on the axle
    // Where its end is fastened, and where it leaves the axle.
    const double kraj = provazNahore + (model.maxVyska - minVyska - dojezd) * posunProvaz;
    const double odchod = provazNahore + (model.maxVyska - model.poloha - dojezd) * posunProvaz;
    const auto odOsy = [](double uhel) {
        return Point3{setrvacnikRsmall * std::cos(uhel), 0, -setrvacnikRsmall * std::sin(uhel)};
    };
    const auto osa = [&](double y) {
        return Point3{double(model.posunKyvadla()), strana * y, -model.poloha};
    };

    const Point upevneni = pohled.image(osa(kraj) + odOsy(theta));
    Drawing& smycka = MCsmycka.pen;
    smycka.clear();
    if (pohled.inFront(odOsy(theta))) smycka.fill(provazBarva).circle(upevneni, 0.75).endFill();
    smycka.line(1, provazBarva).moveTo(upevneni);
    for (double d = 0; d <= navinuto; d += stupen2) {
        const Point3 vinuti = odOsy(theta + smysl * d / setrvacnikRsmall);
        const Point bod = pohled.image(osa(kraj - d * posunVinuti) + vinuti);
        if (pohled.inFront(vinuti))
            smycka.lineTo(bod);
        else
            smycka.moveTo(bod);  // behind the axle
    }

    const Point dole =
        navinuto > 0 ? pohled.image(osa(odchod) + odOsy(model.uhelUchytu())) : upevneni;
    const Point nahore = pohled.image({0, strana * provazNahore, -vyskaUvazu});
    MCprovaz.pen.line(1.75, provazBarva).moveTo(dole).lineTo(nahore);
}

}  // namespace mech_maxwell
