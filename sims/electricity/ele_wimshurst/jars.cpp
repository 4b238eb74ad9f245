// The two Leyden jars and the rods that lead into them. Explained, they are cut open: one sees the
// charge inside, the opposite one outside, and the strip that joins the two outsides.
#include <algorithm>

#include "common/art.h"
#include "common/colours.h"
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

// px: the jars' axes stand at x, and at either side of the machine; then heights and radii
constexpr double lahevX = -150;
constexpr double podPrickou = 25, viko = 110, konecPolepu = 200, stred = 210;
constexpr double dno = 400, deska = 405;
constexpr double polomerSkla = 56, polomerUvnitr = 50;

constexpr Colour kov = 0x666666;  // the edges of bare foil
constexpr Colour svetloSkla = 0xDCE8F0;
const kit::Tone drevoVika = kit::tone(0x874213);

// The wall between two heights: its near half, or the far one seen from inside.
void stena(Drawing& pen, const Pohled& pohled, double y, double r, double od, double az,
           bool blizka) {
    const double fi0 = -pohled.otoceniZ, smer = blizka ? 1 : -1;
    std::vector<Point> body;
    const int kroku = krokuPulkruhu(r);
    for (int i = 0; i <= kroku; ++i) {
        const double fi = stage::radians(fi0 + smer * 180 * i / kroku);
        body.push_back(pohled.obraz({lahevX + r * std::cos(fi), y + r * std::sin(fi), od}));
    }
    const Point dolu = pohled.POSUN_Y * (az - od);
    for (std::size_t i = body.size(); i-- > 0;) body.push_back(body[i] + dolu);
    pen.polygon(body);
}

stage::Gradient leskly(const Pohled& pohled, double y, Colour kraj, Colour svetlo) {
    const Point osa = pohled.obraz({lahevX, y, viko});
    return {.stops = {{0, kraj}, {0.36, svetlo}, {1, kraj}}, .box = {osa.x - 50, osa.y, 100, 405}};
}

// --- Flat art, lying: its x axis to the back, its y axis to the right

void kruh(Drawing& art, double polomer, Colour barva, double alpha = 1) {
    art.fill(barva, alpha).circle(0, 0, polomer).endFill();
}

// The lid, which holds the rod.
void kresliViko(Drawing& art, int snimek) {
    if (snimek == 3) {
        art.line(1, svetloSkla, 0.7).circle(0, 0, polomerSkla);
        return;
    }
    art.line(1, drevoVika.edge).fill(drevoVika.lit).circle(0, 0, polomerSkla + 1).endFill();
    art.line(1, drevoVika.shine, 0.5).circle(0, 0, polomerSkla - 6).noLine();
    art.line(0.75, 0x7A5A1C).fill(palette::brass).circle(0, 0, 10).endFill().noLine();
}

// The foil that fills the jar, where the rod dips in.
void kresliStred(Drawing& art, int snimek) {
    if (snimek == 3) {
        art.line(tloustkaCary, barvaOsa).circle(0, 0, polomerUvnitr);
        return;
    }
    kruh(art, polomerSkla - 1, 0x59626B);
    art.line(1, 0x99A4AE, 0.8);
    for (int k = 0; k < 9; ++k) {  // creased
        const double a = stage::radians(40 * k), r = polomerSkla - 6;
        art.moveTo(stage::polar(12, a + 0.5));
        art.lineTo(stage::polar(r, a));
    }
    art.noLine();
}

// Of a frame. The bottoms show that a charge is there, not how much of it.
constexpr Colour naboj[] = {0xC9D1D8, 0x5C9BFF, 0xFF7C5C};

// The bottoms: the outer coating's is seen as a rim around the inner one's.
void kresliDno(Drawing& art, double polomer, int snimek) {
    art.line(tloustkaCary, barvaOsa)
        .fill(stage::Gradient{.stops = {{0, naboj[snimek - 1]},
                                        {0.36, stage::mix(naboj[snimek - 1], 0xFFFFFF, 0.6)},
                                        {1, naboj[snimek - 1]}},
                              .box = {-polomer, -polomer, 2 * polomer, 2 * polomer}})
        .circle(0, 0, polomer)
        .endFill()
        .noLine();
}

// The charge that has just come in, as a sign: none, minus, plus. The minus lies along y, or along
// x.
void kresliKriz(Drawing& art, int snimek, bool podleX) {
    if (snimek == 1) return;
    const double r = 9;
    art.line(1, 0xFFFFFF)
        .fill((snimek == 2 ? modry : cerveny).svetla)
        .circle(0, 0, r + 2)
        .endFill();
    art.line({.width = 3, .colour = 0xFFFFFF, .cap = stage::Cap::flat});
    if (podleX || snimek == 3) art.moveTo(3 - r, 0).lineTo(r - 3, 0);
    if (!podleX || snimek == 3) art.moveTo(0, 3 - r).lineTo(0, r - 3);
    art.noLine();
}

}  // namespace

void Stroj::postavLahve() {
    for (const Strana& strana : strany) {
        const std::string jmeno = strana.jmeno;
        film("MCleyden" + jmeno).draw(kresliViko);
        film("MCleydenStred" + jmeno).draw(kresliStred);

        Film& spodek = film("MCleydenSpodek" + jmeno);
        spodek.draw([](Drawing& art, int snimek) {
            if (snimek == 1) kruh(art, polomerSkla, barvaTmavsi);
        });
        Film& barvaSpodku = spodek.add<Film>(
            "MCbarvaLeydenSpodek", 3,
            [](Drawing& art, int snimek) { kresliDno(art, polomerSkla, snimek); }, false);
        spodek.hold(barvaSpodku, 2, 2);
        film("MCkruznice" + jmeno)
            .add<Film>(
                "MCbarvaKruznice", 3,
                [](Drawing& art, int snimek) { kresliDno(art, polomerUvnitr, snimek); }, false);
        for (const std::string kde : {"", "0", "1", "2", "3"}) {
            const bool podleX = kde == "1" || kde == "3";  // these stand along the axle
            film("MCkriz" + jmeno + kde).draw([podleX](Drawing& art, int snimek) {
                kresliKriz(art, snimek, podleX);
            });
        }
    }
}

// --- The jars

// The colour of a coating pales as the charge goes. Full jars strike a spark and are then empty.
Colour Stroj::zesvetlit(Colour barva) {
    const auto [odstin, sytost, jas] = kit::RGB2HSB(barva);
    const int nova = std::clamp(17 * std::abs(model.NABOJ) - 1, 1, 99);
    if (nova == 99 && model.VYSVETLENI == 3) {
        model.NABOJ = 0;
        vyboj(true);
    }
    return kit::HSB2RGB(odstin, nova, jas);
}

void Stroj::nakresliLeyden() {
    for (const Strana& strana : strany) {
        const std::string jmeno = strana.jmeno;
        const double y = strana.y();
        pohled.lezi(vrstva("MCleyden" + jmeno), {lahevX, y, viko});
        pohled.lezi(vrstva("MCleydenStred" + jmeno), {lahevX, y, stred});
        pohled.lezi(vrstva("MCleydenSpodek" + jmeno), {lahevX, y, deska});
        cista("MCpaprsekLeydenSklo" + jmeno);
        cista("MCpaprsekLeydenAlobal" + jmeno + "1");
        cista("MCpaprsekLeydenAlobal" + jmeno + "2");
        if (model.VYSVETLENI == 0) nakresliCelou(strana);
    }
    if (model.VYSVETLENI < 2) return;

    // The red one is asked first: it may empty the jars.
    CERVENA = zesvetlit(0xFF0000);
    MODRA = zesvetlit(0x0066FF);
    for (const Strana& strana : strany) nakresliRozrezanou(strana);
}

// Glass above, foil below.
void Stroj::nakresliCelou(const Strana& strana) {
    const std::string jmeno = strana.jmeno;
    const double y = strana.y();
    const Point osa = pohled.obraz({lahevX, y, viko});

    Drawing& sklo = vrstva("MCpaprsekLeydenSklo" + jmeno).pen;
    sklo.fill(0xFFFFFF, 0.5);
    stena(sklo, pohled, y, polomerSkla, viko, stred, true);
    sklo.endFill();
    const double hloubka = pohled.POSUN_Y.y;  // how much of its height one sees
    sklo.fill(0xFFFFFF, 0.55);                // the light on it
    sklo.roundRect(osa.x - 40, osa.y + 38 - 9 * hloubka, 5, 72 * hloubka, 2.5).endFill();

    sklo.line(1, drevoVika.edge)  // the lid's edge
        .fill(stage::Gradient{
            .stops = {{0, drevoVika.shaded}, {0.36, drevoVika.shine}, {1, drevoVika.shaded}},
            .box = {osa.x - 57, osa.y, 114, 10}});
    stena(sklo, pohled, y, polomerSkla + 1, viko, viko + 9, true);
    sklo.endFill();

    Drawing &venku = vrstva("MCpaprsekLeydenAlobal" + jmeno + "1").pen,
            &uvnitr = vrstva("MCpaprsekLeydenAlobal" + jmeno + "2").pen;
    venku.fill(leskly(pohled, y, kov, 0xFFFFFF));
    stena(venku, pohled, y, polomerSkla, konecPolepu, deska, true);
    venku.endFill();
    uvnitr.fill(barvaTmavsi);
    stena(uvnitr, pohled, y, polomerSkla, konecPolepu, deska, false);
    uvnitr.endFill();
}

// The far halves of the coatings: the outer one, and before it the inner one with the other charge.
void Stroj::nakresliRozrezanou(const Strana& strana) {
    const std::string jmeno = strana.jmeno;
    for (const std::string& dno : {"MCleydenSpodek" + jmeno + ".MCbarvaLeydenSpodek",
                                   "MCkruznice" + jmeno + ".MCbarvaKruznice"})
        vrstva(dno).rotation = -pohled.otoceniZ;  // their light comes from one side

    const int NABOJ = model.NABOJ;
    Drawing& polep = cista("MCpaprsekPolep" + jmeno);
    const auto polepit = [&](bool cervena, double r, double od, double az) {
        const Colour kraj = NABOJ == 0 ? kov : cervena ? CERVENA : MODRA;
        const Colour plna = cervena ? 0xFFBBBB : 0xBBBBFF;
        polep.line(tloustkaCary, barvaOsa)
            .fill(leskly(pohled, strana.y(), kraj, std::abs(NABOJ) < 8 ? 0xFFFFFF : plna));
        stena(polep, pohled, strana.y(), r, od, az, false);
        polep.endFill();
    };
    const bool venkuCervena = (NABOJ > 0) == (strana.smer < 0);
    polepit(venkuCervena, polomerSkla, konecPolepu, deska);
    polepit(!venkuCervena, polomerUvnitr, stred, dno);
}

// --- The rods into them

void Stroj::nakresliElektrody() {
    for (const Strana& strana : strany) {
        vrstva(std::string("MCkruznice") + strana.jmeno).visible = model.VYSVETLENI >= 2;
        nakresliElektrodu(strana);
        if (model.VYSVETLENI < 2) continue;
        ukazNaboj(strana);
        obkresliLahev(strana);
    }
}

void Stroj::nakresliElektrodu(const Strana& strana) {
    const std::string jmeno = strana.jmeno;
    Drawing &nahore = cista("MCpaprsekElektroda" + jmeno + "1"),
            &veSkle = cista("MCpaprsekElektroda" + jmeno + "2"),
            &uvnitr = vrstva("MCpaprsekLeydenAlobal" + jmeno + "2").pen;
    if (model.VYSVETLENI == 1) return;

    const double y = strana.y();
    const auto osa = [&](double z) { return Point3{lahevX, y, z}; };
    const Vodic barva = barvaStrany(strana);
    for (const auto& [sirka, odstin] : {std::pair{6.0, barva.tmava}, {4.0, barva.svetla}}) {
        const stage::LineStyle cara{.width = sirka, .colour = odstin, .cap = stage::Cap::flat};
        nahore.line(cara);
        veSkle.line(cara);
        pero(veSkle).od(osa(viko)).k(osa(stred));
        if (model.VYSVETLENI == 0) {
            pero(nahore).od(osa(podPrickou)).k(osa(viko));
            continue;
        }
        // With the crossbar away one sees how the rod bends down from its holder.
        if (model.VYSVETLENI == 2) pero(nahore).od({-90, y, 0}).k({-130, y, 0});
        pero(nahore)
            .od({-130, y, 0})
            .obloukem({lahevX, y, 0}, osa(20))
            .k(osa(podPrickou))
            .k(osa(viko));
        uvnitr.line(cara);
        pero(uvnitr).od(osa(viko)).k(osa(dno));
    }
}

// The signs around the jar's bottom show what comes in now, the bottom itself what is in the jar.
void Stroj::ukazNaboj(const Strana& strana) {
    const std::string jmeno = strana.jmeno;
    const Point3 stred{lahevX, strana.y(), dno};
    Item& MCkruznice = vrstva("MCkruznice" + jmeno);
    pohled.lezi(MCkruznice, stred);
    pohled.lezi(vrstva("MCkriz" + jmeno), stred);
    pohled.napric(vrstva("MCkriz" + jmeno + "0"), stred + Point3{49, 0, 0});
    pohled.napric(vrstva("MCkriz" + jmeno + "2"), stred + Point3{-49, 0, 0});
    pohled.podel(vrstva("MCkriz" + jmeno + "1"), stred + Point3{0, 49, 0});
    pohled.podel(vrstva("MCkriz" + jmeno + "3"), stred + Point3{0, -49, 0});

    const Vodic barva = barvaStrany(strana);
    const int snimek = barva == modry ? 2 : barva == cerveny ? 3 : 1;
    for (const char* kde : {"", "0", "1", "2", "3"}) film("MCkriz" + jmeno + kde).goTo(snimek);
    if (snimek == 1 && model.NABOJ != 0) return;
    constexpr int opacny[] = {1, 3, 2};  // the outer coating's charge, by the inner one's frame
    MCkruznice.get<Film>("MCbarvaKruznice").goTo(snimek);
    film("MCleydenSpodek" + jmeno + ".MCbarvaLeydenSpodek").goTo(opacny[snimek - 1]);
}

void Stroj::obkresliLahev(const Strana& strana) {
    Drawing& pen = vrstva(std::string("MCpaprsekElektroda") + strana.jmeno + "1").pen;
    const auto svisle = [&](double r, double od, double az) {
        const Point a = pohled.obraz({lahevX, strana.y(), od}),
                    b = pohled.obraz({lahevX, strana.y(), az});
        for (const double s : {-r, r}) pen.moveTo(a.x + s, a.y).lineTo(b.x + s, b.y);
    };
    pen.line(tloustkaCary, barvaOsa);
    svisle(polomerSkla, viko, deska);
    svisle(polomerUvnitr, stred, dno);
    pen.line(1, svetloSkla, 0.7);  // above the coating the glass stands before the dark room
    svisle(polomerSkla, viko, konecPolepu);
}

}  // namespace ele_wimshurst
