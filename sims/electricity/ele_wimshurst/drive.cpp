// The drive: a crank turns two wheels, and a belt from each turns a disc. One belt is crossed, so
// that the discs turn against each other.
#include <algorithm>

#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Item;

namespace {

// px along the axle
constexpr double posunRumpal = 80;  // between the outer faces of the two wheels, and of the pulleys
constexpr double tloustkaKola = 10;
constexpr double vnejsi = posunRumpal / 2, vnitrni = vnejsi - tloustkaKola;
constexpr double OSA[] = {105, 100, 90, 40, 30, -30, -40, -90, -100, -160, -170, -210};

// px: radii
constexpr double polomerHridele = 10;
constexpr double kladkaPredni = 42, kladkaZadni = 45.5;
constexpr double obruc = 100, podObruci = 78, naboj = 22.5, okraj = 3;
constexpr double paprsekOd = 20, paprsekSirka = 22;  // a spoke's inner end, its width

constexpr Colour barvaRumpal[] = {0x333333, 0x666666, 0x999999};  // outline, outside, inside
constexpr Colour remenSvetly = 0xB96927, remenTmavy = 0x995319;
constexpr double tloustkaRemene = 4;  // px

stage::Gradient kov(double r, Colour barva) {
    const kit::Tone t = kit::tone(barva);
    return {.stops = {{0, t.shine}, {0.45, t.lit}, {1, t.shaded}},
            .box = {-r, -r, 2 * r, 2 * r},
            .turn = 45};
}

// A pulley's face: a flange with holes that show how it turns.
void kresliKladku(Item& kladka, double polomer) {
    Item& MCkladkaPozadi = kladka.add("MCkladkaPozadi");
    const double r = polomer + okraj;
    kladka.art.line(1, barvaRumpal[0]).fill(kov(r, 0xA9B3BC)).circle(0, 0, r).endFill().noLine();
    for (int k = 0; k < 5; ++k) {
        const double a = stage::radians(72 * k);
        MCkladkaPozadi.art.line(0.75, barvaRumpal[0]).fill(0x4C565F);
        MCkladkaPozadi.art.circle(stage::polar(26, a), 6.5).endFill().noLine();
    }
}

// A wheel's face: a disc with four windows between its spokes.
void kresliRumpal(Drawing& art) {
    constexpr Colour litina = 0xB4BEC7;
    const double w = paprsekSirka / 2;
    art.line(1, barvaRumpal[0]).fill(litina).circle(0, 0, obruc + okraj);
    for (int k = 0; k < 4; ++k) {
        std::vector<Point> okno;
        const auto oblouk = [&](double r, bool zpet) {
            const double od = std::asin(w / r), az = stage::pi / 2 - od;
            for (int i = 0; i <= 12; ++i) {
                const double t = (zpet ? 12 - i : i) / 12.0;
                const double a = od + (az - od) * t + k * stage::pi / 2;
                okno.push_back(stage::polar(r, a));
            }
        };
        oblouk(podObruci, false);
        oblouk(naboj, true);
        art.polygon(okno);
    }
    art.endFill();
    art.circle(0, 0, naboj);
    art.line(1, 0xFFFFFF, 0.5).circle(0, 0, obruc - 3).noLine();
}

// The end of the shaft, seen from the front.
void kresliKonec(Drawing& art) {
    art.line(0.75, barvaOsa).fill(kov(polomerHridele, 0xD5DBE0)).circle(0, 0, polomerHridele);
    art.endFill().noLine();
}

}  // namespace

void Stroj::postavPohon() {
    for (const char* kladka : {"MCkladkaFront", "MCkladkaFront2"})
        kresliKladku(vrstva(kladka), kladkaPredni);
    for (const char* kladka : {"MCkladkaBack", "MCkladkaBack2"})
        kresliKladku(vrstva(kladka), kladkaZadni);
    for (const char* kolo : {"MCrumpalFront", "MCrumpalFront2", "MCrumpalBack", "MCrumpalBack2"})
        kresliRumpal(vrstva(kolo).add("MCrumpalVnitrek").art);
    for (const char* konec : {"MCosaVpredu", "MCosaVpredu2", "MCosaVzadu"})
        kresliKonec(vrstva(konec).art);
}

void Stroj::nakresliKladku() {
    pohled.napric(vrstva("MCkladkaFront"), {-vnejsi, 0, 0});
    pohled.napric(vrstva("MCkladkaFront2"), {-vnitrni, 0, 0});
    pohled.napric(vrstva("MCkladkaBack"), {vnitrni, 0, 0});
    pohled.napric(vrstva("MCkladkaBack2"), {vnejsi, 0, 0});
    const auto bok = [this](const char* jmeno, const Valec& kladka) {
        Drawing& pen = cista(jmeno);
        pen.line(tloustkaCary, barvaRumpal[0]).fill(barvaRumpal[1]);
        blizkaPulka(pen, pohled, kladka);
        pen.endFill();
    };
    bok("MCpaprsekKladkaFront", {osaKotoucu, kladkaPredni, -vnejsi, -vnitrni});
    bok("MCpaprsekKladkaBack", {osaKotoucu, kladkaZadni, vnitrni, vnejsi});
}

void Stroj::nakresliRumpal() {
    pohled.napric(vrstva("MCrumpalFront"), {-vnejsi, 0, OSA_Y});
    pohled.napric(vrstva("MCrumpalFront2"), {-vnitrni, 0, OSA_Y});
    pohled.napric(vrstva("MCrumpalBack"), {vnitrni, 0, OSA_Y});
    pohled.napric(vrstva("MCrumpalBack2"), {vnejsi, 0, OSA_Y});
    nakresliKolo(cista("MCpaprsekRumpalFront"), -vnejsi, -vnitrni);
    nakresliKolo(cista("MCpaprsekRumpalBack"), vnejsi, vnitrni);
}

// What lies between the faces of a wheel: the inside of its rim, the spokes' sides before and
// behind the hub, the outside of the rim.
void Stroj::nakresliKolo(Drawing& pen, double xo, double xi) {
    struct Bok {
        double hloubka;
        std::vector<Point> rohy;
    };
    std::vector<Bok> boky;
    // As the art of the faces stands.
    const double OTOCENI2D_START = stage::radians(vrstva("MCrumpalFront.MCrumpalVnitrek").rotation);
    for (int k = 0; k < 4; ++k) {
        for (const double strana : {-paprsekSirka / 2, paprsekSirka / 2}) {
            const auto bod = [&](double x, double r) {
                return kit::dejOtoceni(OTOCENI2D_START + k * stage::pi / 2, {x, -r, OSA_Y + strana},
                                       {0, 0, OSA_Y});
            };
            boky.push_back({pohled.hloubka(bod(xo, paprsekOd)),
                            {pohled.obraz(bod(xo, paprsekOd)), pohled.obraz(bod(xo, podObruci)),
                             pohled.obraz(bod(xi, podObruci)), pohled.obraz(bod(xi, paprsekOd))}});
        }
    }
    std::sort(boky.begin(), boky.end(),
              [](const Bok& a, const Bok& b) { return a.hloubka > b.hloubka; });
    const auto kresliBoky = [&](bool zaNabojem) {
        for (const Bok& bok : boky) {
            if ((bok.hloubka > pohled.hloubka({xo, 0, OSA_Y})) != zaNabojem) continue;
            pen.fill(barvaRumpal[2]).polygon(bok.rohy).endFill();
        }
    };

    pen.line(tloustkaCary, barvaRumpal[0]).fill(barvaRumpal[2]);
    dalekaPulka(pen, pohled, {osaPohonu, podObruci, xo, xi});
    pen.endFill();
    kresliBoky(true);
    pen.fill(barvaRumpal[2]);
    blizkaPulka(pen, pohled, {osaPohonu, naboj, xo, xi});
    pen.endFill();
    kresliBoky(false);
    pen.fill(barvaRumpal[1]);
    blizkaPulka(pen, pohled, {osaPohonu, obruc, xo, xi});
    pen.endFill();
}

void Stroj::nakresliOsu() {
    for (int i = 0; i < 5; ++i) {
        tyc(cista("MCpaprsekOsa" + std::to_string(i)), pohled,
            {osaPohonu, polomerHridele, -OSA[2 * i], -OSA[2 * i + 1]}, barvaOsa, barvaOsa);
    }
}

void Stroj::nakresliKliku() {
    const double ROTACE_RAD = stage::radians(model.ROTACE);
    const auto toc = [&](Point3 p) { return kit::dejOtoceni(ROTACE_RAD, p, {0, 0, OSA_Y}); };
    const auto bliz = [&](Point3 a, Point3 b) {
        return pohled.hloubka(toc(a)) < pohled.hloubka(toc(b));
    };
    Drawing& pen = cista("MCpaprsekKlika");
    pen.line(tloustkaCary, barvaTmavsi);

    const Point3 rukojet = toc({0, 140, OSA_Y});
    pen.fill(0x000000);
    blizkaPulka(pen, pohled, {{rukojet.y, rukojet.z}, polomerHridele, -OSA[9], -OSA[11]});
    pen.endFill();

    Pero p = pero(pen);
    const double z = bliz({170, -15, 265}, {170, -15, 295}) ? 265 : 295;
    const double y = bliz({170, 155, 265}, {170, -15, 265}) ? 155 : -15;
    p.stena(0x999999,
            {toc({160, -15, z}), toc({160, 155, z}), toc({170, 155, z}), toc({170, -15, z})});
    p.stena(0x666666,
            {toc({160, y, 265}), toc({160, y, 295}), toc({170, y, 295}), toc({170, y, 265})});
    p.stena(0x333333, {toc({160, -15, 265}), toc({160, 155, 265}), toc({160, 155, 295}),
                       toc({160, -15, 295})});
}

// --- The belts

void Stroj::nakresliRemen() {
    nakresliPredniRemen(-vnejsi + posunRemene);
    nakresliZadniRemen(vnitrni + posunRemene);
}

// Over the top of a pulley, from one angle to another.
void Stroj::remenPoKladce(Pero& p, double x, double r, double od, double az) const {
    p.od(osaKotoucu.bod(x, r, od));
    for (double uhel = od + 1; uhel < az; ++uhel) p.k(osaKotoucu.bod(x, r, uhel));
    p.k(osaKotoucu.bod(x, r, az));
}

// Down a wheel from an angle towards its lowest point, up to the first point that lies more than
// `mez` px behind the wheel's middle.
void Stroj::remenPoKole(Pero& p, double x, double od, double mez) const {
    const double dole = 90, smer = od < dole ? 1 : -1;
    const double stred = pohled.hloubka({x, 0, OSA_Y});
    for (double uhel = od; smer * uhel <= smer * dole; uhel += smer) {
        const Point3 bod = osaPohonu.bod(x, obruc, uhel);
        p.k(bod);
        if (pohled.hloubka(bod) > stred + mez) return;
    }
}

// Crossed: its runs meet where they divide the way between the axles as the radii do.
void Stroj::nakresliPredniRemen(double x) {
    const Point3 krizeni{x, 0, OSA_Y * kladkaPredni / (kladkaPredni + obruc)};
    constexpr double mez = 62;
    Drawing &nahore = cista("MCpaprsekRemen1"), &pred = cista("MCpaprsekRemenRumpal1Front"),
            &za = cista("MCpaprsekRemenRumpal1Back");
    Pero a = pero(nahore), b = pero(pred), c = pero(za);
    for (Drawing* pen : {&nahore, &pred, &za}) pen->line(tloustkaRemene, remenTmavy);

    remenPoKladce(a, x, kladkaPredni, 150, 390);
    a.k(krizeni);
    nahore.line(tloustkaRemene, remenSvetly);
    a.od(osaKotoucu.bod(x, kladkaPredni, 150)).k(krizeni);

    b.od(krizeni).k(osaPohonu.bod(x, obruc, -150));
    pred.line(tloustkaRemene, remenSvetly);
    b.od(krizeni);
    remenPoKole(b, x, -30, mez);

    c.od(osaPohonu.bod(x, obruc, 210));
    remenPoKole(c, x, 210, mez);
}

// Open.
void Stroj::nakresliZadniRemen(double x) {
    constexpr double beta = stage::degrees(1.354835828);  // from the top to where it leaves
    const auto deleni = [x](double strana) {              // between what is drawn above and below
        return Point3{x, strana * 71.36, OSA_Y / 2 - 14.16};
    };
    Drawing &nahore = cista("MCpaprsekRemen2"), &pred = cista("MCpaprsekRemenRumpal2Front"),
            &za = cista("MCpaprsekRemenRumpal2Back");
    Pero a = pero(nahore), b = pero(pred), c = pero(za);
    for (Drawing* pen : {&nahore, &pred, &za}) pen->line(tloustkaRemene, remenSvetly);

    remenPoKladce(a, x, kladkaZadni, -90 - beta, -90 + beta);
    a.k(deleni(1));
    a.od(osaKotoucu.bod(x, kladkaZadni, -90 - beta)).k(deleni(-1));
    b.od(deleni(1));
    remenPoKole(b, x, -90 + beta, 0);
    c.od(deleni(-1)).k(osaPohonu.bod(x, obruc, -90 - beta));
}

}  // namespace ele_wimshurst
