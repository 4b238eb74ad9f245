// The upper axle and what touches the discs: the brushes on their neutralising rods, and the combs
// that take the charge off.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/device.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

// px
constexpr double polomerOsy = 10, polomerObjimky = 20;            // the axle, the rods' hubs
constexpr double konecOsy = 165, objimkaOd = 90, objimkaDo = 80;  // along the axle
constexpr double tyceX = 85;    // a rod, from the middle between the discs
constexpr double sterac = 150;  // a brush, from the axle down or up, and to the side
constexpr double koren = 60, spicka = 42, kotouc = 20;  // along the axle: a brush, the disc's face
constexpr double rozptylDratu = 8;

struct Kus {
    const char* vrstva;
    double od, az;
};
constexpr Kus kusyOsy[] = {{"MCpaprsekOsaTop0", -165, -160}, {"MCpaprsekOsaTop1", -140, -100},
                           {"MCpaprsekOsaTop2", -80, -40},   {"MCpaprsekOsaTop3", -30, -20},
                           {"MCpaprsekOsaTop4", -10, 10},    {"MCpaprsekOsaTop5", 20, 30},
                           {"MCpaprsekOsaTop6", 40, 80},     {"MCpaprsekOsaTop7", 100, 105}};

// The end of one rod: on which disc, at which end, and where it stands.
struct Konec {
    std::string jmeno;
    double x, y, z;  // signs
};
Konec konec(bool predni, bool nahore) {
    return {std::string(predni ? "Front" : "Back") + (nahore ? "Top" : "Down"), predni ? -1.0 : 1.0,
            predni == nahore ? -1.0 : 1.0, nahore ? -1.0 : 1.0};
}

void kresliCelo(Drawing& art, double polomer, Colour barva) {
    const kit::Tone t = kit::tone(barva);
    art.line(0.75, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                              .box = {-polomer, -polomer, 2 * polomer, 2 * polomer},
                              .turn = 45})
        .circle(0, 0, polomer)
        .endFill()
        .noLine();
}

}  // namespace

void Stroj::postavSterace() {
    kresliCelo(vrstva("MCosaTop0").art, polomerOsy, palette::steel);
    // The axle ends there in the front rod's hub.
    kresliCelo(vrstva("MCosaVysvetleni").art, polomerObjimky, palette::steel);
    kresliCelo(vrstva("MCosaVysvetleni").art, polomerOsy, palette::brass);
    for (const char* celo : {"MCosaSteracFront", "MCosaSteracBack"})
        kresliCelo(vrstva(celo).art, polomerObjimky, palette::steel);
    for (const bool predni : {false, true}) {
        for (const bool nahore : {false, true}) {
            const std::string jmeno = "MCsterac" + konec(predni, nahore).jmeno;
            kresliCelo(vrstva(jmeno).art, 4, palette::brass);
            kresliCelo(vrstva(jmeno + "2").art, 2, palette::brass);
        }
    }
    for (const char* konecHrebene : {"MCkonecSteracL", "MCkonecSteracR"})
        kresliCelo(vrstva(konecHrebene).art, 3, palette::steel);
}

void Stroj::nastaveni() {
    const auto nahodne = [] { return stage::random() * rozptylDratu - rozptylDratu / 2; };
    for (Point& drat : poziceDratu) {
        drat.x = nahodne();
        drat.y = nahodne();
    }
}

void Stroj::nakresliOsuNahore() {
    pohled.napric(vrstva("MCosaVysvetleni"), {-objimkaOd, 0, 0});
    pohled.napric(vrstva("MCosaTop0"), {-konecOsy, 0, 0});
    for (const auto& [jmeno, od, az] : kusyOsy)
        tyc(cista(jmeno), pohled, {osaKotoucu, polomerOsy, od, az}, barvaOsa, barvaOsa);
}

// --- The rods

void Stroj::nakresliSterace() {
    for (const bool predni : {false, true}) {
        for (const bool nahore : {true, false}) {
            const auto [jmeno, x, y, z] = konec(predni, nahore);
            const auto kam = [x = x, y = y, z = z](double hloubka) {
                return Point3{x * hloubka, y * sterac, z * sterac};
            };
            pohled.napric(vrstva("MCsterac" + jmeno), kam(koren));
            pohled.napric(vrstva("MCsterac" + jmeno + "2"), kam(spicka));
        }
        neutralizujSterace(predni);
    }
    pohled.napric(vrstva("MCosaSteracFront"), {-objimkaDo, 0, 0});
    pohled.napric(vrstva("MCosaSteracBack"), {objimkaDo, 0, 0});
    tyc(cista("MCpaprsekOsaSteracFront"), pohled,
        {osaKotoucu, polomerObjimky, -objimkaOd, -objimkaDo}, barvaOsa, barvaOsa);
    tyc(cista("MCpaprsekOsaSteracBack"), pohled, {osaKotoucu, polomerObjimky, objimkaOd, objimkaDo},
        barvaOsa, barvaOsa);
}

void Stroj::neutralizujSterace(bool predni) {
    const Model::Tyc& tyc = predni ? model.predniTyc : model.zadniTyc;
    const auto barva = [&](bool nahore) {
        if (!tyc.nabita()) return bezNaboje;
        return nahore == tyc.nahoreKladna ? cerveny : modry;
    };
    if (predni) {  // its arms on either side of the hub, the nearer one before it
        Item &nahore = vrstva("MCpaprsekDrzakSteracFrontTop"),
             &dole = vrstva("MCpaprsekDrzakSteracFrontDown");
        const double h = polomerObjimky * std::sqrt(0.5);
        const bool blizsi = pohled.hloubka({-tyceX, -h, -h}) < pohled.hloubka({-tyceX, 0, 0});
        if (blizsi != (scena.indexOf(nahore) > scena.indexOf(dole))) scena.swap(nahore, dole);
    }
    for (const bool nahore : {true, false}) nakresliRameno(predni, nahore, barva(nahore));
}

void Stroj::nakresliRameno(bool predni, bool nahore, Vodic barva) {
    const auto [jmeno, x, y, z] = konec(predni, nahore);
    const auto bod = [x = x, y = y, z = z](double hloubka, double r) {
        return Point3{x * hloubka, y * r, z * r};
    };

    Drawing& rameno = cista("MCpaprsekDrzakSterac" + jmeno);
    for (const auto& [sirka, odstin] : {std::pair{5.0, barva.tmava}, {2.0, barva.svetla}}) {
        rameno.line({.width = sirka, .colour = odstin, .cap = stage::Cap::flat});
        pero(rameno)
            .od(bod(tyceX, polomerObjimky * std::sqrt(0.5)))
            .k(bod(tyceX, 125))
            .obloukem(bod(tyceX, sterac), bod(koren, sterac));
    }

    // The brush's plate, always seen at its full width.
    const double sikmo = stage::radians(pohled.UHELXY_Z0);
    const auto deska = [&](double kDisku, double stranou) {
        return bod(koren - kDisku, sterac) + Point3{0, std::cos(sikmo), std::sin(sikmo)} * stranou;
    };
    Drawing& pen = cista("MCpaprsekSterac" + jmeno);
    Pero p = pero(pen);
    p.stena(barva.svetla, {deska(0, 0), deska(0, 5), deska(12, 5), deska(18, 2), deska(18, -2),
                           deska(12, -5), deska(0, -5)});
    pen.line(tloustkaCary, barvaTmavsi);
    p.od(deska(0, 5)).k(deska(12, 5)).k(deska(18, 2));
    p.od(deska(18, -2)).k(deska(12, -5)).k(deska(0, -5));
}

void Stroj::nakreslimeDratky(bool rozptyl) {
    constexpr Colour barvy[] = {0xFF6600, 0xFF9900, 0xFFCC00};
    for (const bool predni : {false, true}) {
        for (const bool nahore : {false, true}) {
            const auto [jmeno, x, y, z] = konec(predni, nahore);
            Drawing& pen = cista("MCpaprsekSterac" + jmeno + "Dratky");
            for (int k = 0; k < pocetDratu; ++k) {
                Point odchylka = poziceDratu[k];
                if (rozptyl) {  // away from the axle
                    odchylka.x = stage::random() * rozptylDratu - rozptylDratu / 2;
                    odchylka.y = z * stage::random() * 2 * rozptylDratu;
                }
                pen.line(0.5, barvy[k % 3]);
                pero(pen)
                    .od({x * spicka, y * sterac, z * sterac})
                    .k({x * kotouc, y * sterac + odchylka.x, z * sterac + odchylka.y});
            }
        }
    }
}

// --- The combs

// What a side of the machine shows in the step in which charge runs through it.
Vodic Stroj::barvaStrany(const Strana& strana) const {
    if (!model.NABIJIM || model.NABOJ == 0) return bezNaboje;
    return (model.NABOJ > 0) == (strana.smer < 0) ? modry : cerveny;
}

void Stroj::nakresliFixSterace() {
    constexpr Colour barvy[] = {0xFFCC00, 0xFF6600, 0xFF9900};
    for (const Strana& strana : strany) {
        const auto bod = [&](double x, double y) { return Point3{x, strana.smer * y, 0}; };
        const std::string jmeno = std::string("MCpaprsekFixSterac") + strana.jmeno;
        Drawing &predni = cista(jmeno + "1"), &spojka = cista(jmeno + "S"),
                &zadni = cista(jmeno + "2");

        // Three tufts of wires on each arm point at the disc and stop short of it.
        const auto chomace = [&](Drawing& pen, double smer) {
            for (int t = 0; t < 3; ++t) {
                const double y = posunStrana + 15 + 19 * t;
                for (int k = 0; k < pocetDratu; ++k) {
                    pen.line(0.5, barvy[(k + t + (strana.smer < 0 ? 1 : 0)) % 3]);
                    const Point odchylka = poziceDratu[k];
                    pero(pen)
                        .od(bod(smer * 42.5, y))
                        .k(bod(smer * 29, y) + Point3{0, odchylka.x, odchylka.y});
                }
            }
        };
        const Vodic barva = barvaStrany(strana);
        chomace(predni, -1);
        for (const auto& [sirka, odstin] : {std::pair{6.0, barva.tmava}, {4.0, barva.svetla}}) {
            const stage::LineStyle cara{.width = sirka, .colour = odstin, .cap = stage::Cap::flat};
            for (Drawing* pen : {&predni, &spojka, &zadni}) pen->line(cara);
            pero(predni)
                .od(bod(-90, 170))
                .k(bod(-65, 170))
                .obloukem(bod(-45, 170), bod(-45, 190))
                .k(bod(-45, 260))
                .obloukem(bod(-45, 280), bod(-25, 280));
            pero(spojka).od(bod(-25, 280)).k(bod(25, 280));
            pero(zadni).od(bod(25, 280)).obloukem(bod(45, 280), bod(45, 260)).k(bod(45, 170));
        }
        chomace(zadni, 1);
        pohled.podel(vrstva(std::string("MCkonecSterac") + strana.L), bod(45, 170));
    }
}

}  // namespace ele_wimshurst
