// The spark gap: two levers turn about rods at the sides and bring their balls nearer to each
// other. Where the charge jumps across, it does so between the smaller balls.
#include <algorithm>
#include <random>

#include "common/art.h"
#include "sims/electricity/common/spark.h"
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Gradient;
using stage::Item;
namespace palette = stage::palette;

namespace {

// px along the axle, to the front
constexpr double celo = 260, rovinaPak = 230, prickaVpredu = 160, prickaVzadu = 140,
                 konecDrzaku = 90;
// px from a lever's pivot
constexpr double delka1 = 195;               // its upper arm, to the middle of the large ball
constexpr double delka2 = 50;                // its lower arm, to the bend
constexpr double delka3 = 50, delka4 = 170;  // from there to the handle's inner and outer end
constexpr double zalomeni = 44.5;            // degrees: the bend, outwards
constexpr double polomerDrzak = 17;          // where the arms begin, on the rod
constexpr double polomerKoule = 20, polomerKoulicky = 10, posunKoule = 1;
constexpr double koulicka = delka1 + polomerKoule + polomerKoulicky - posunKoule;
constexpr double polomerMadla1 = 10, polomerMadla2 = 16;
constexpr double tloustka1 = 6, tloustka2 = 4;
constexpr double polomerTyce = 15;
constexpr Colour barvaMadlo[] = {0x333333, 0x000000, 0x111111};

// A lever that leans by so many degrees towards the middle.
struct Paka {
    Point3 C;      // its pivot
    double sklon;  // degrees
    double smer;   // of y: -1 the left one
    Point3 nahoru(double r) const { return C + smerem(0, -r); }
    Point3 dolu(double r) const { return C + smerem(0, r); }
    // Along the lower arm behind its bend, and across that.
    Point3 zalomene(double r) const { return dolu(delka2) + smerem(zalomeni, r); }
    Point3 napric(double r) const { return smerem(zalomeni - 90, r); }

private:
    Point3 smerem(double ohyb, double r) const {
        const double u = stage::radians(sklon + ohyb);
        return {0, smer * r * std::sin(u), r * std::cos(u)};
    }
};
Paka paka(const Strana& strana, double mezera) {
    return {
        .C = {-rovinaPak, strana.y(), 0}, .sklon = Stroj::maxMezera - mezera, .smer = strana.smer};
}

void kresliKouli(Drawing& art, double polomer, int snimek) {
    if (snimek > 1) return kit::ball(art, 0, 0, polomer, (snimek == 2 ? modry : cerveny).svetla);
    // Polished: the lamp, and a dark rim.
    art.line(0.75, 0x2A333C)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, 0xFFFFFF},
                                 {0.16, 0xF4F8FB},
                                 {0.55, 0xB3BFCA},
                                 {0.85, 0x6A7783},
                                 {1, 0x8B98A4}},
                       .box = {-polomer, -polomer, 2 * polomer, 2 * polomer},
                       .turn = -125,
                       .focus = 0.5})
        .circle(0, 0, polomer)
        .endFill()
        .noLine();
}

// The end of a holder's rod: bare, the far one, blue, red.
void kresliCelo(Drawing& art, int snimek) {
    constexpr Colour barvy[] = {palette::steel, barvaTmavsi, modry.svetla, cerveny.svetla};
    const kit::Tone t = kit::tone(barvy[snimek - 1]);
    const double r = polomerTyce;
    art.line(0.75, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                              .box = {-r, -r, 2 * r, 2 * r},
                              .turn = 45})
        .circle(0, 0, r)
        .endFill();
    art.line(0.75, t.edge, 0.6).circle(0, 0, r - 5).noLine();
}

}  // namespace

void Stroj::postavJiskriste() {
    for (const Strana& strana : strany) {
        const std::string L = strana.L;
        film("MCkoule" + L + "2").draw([](Drawing& art, int i) {
            kresliKouli(art, polomerKoule, i);
        });
        film("MCkoule" + L + "1").draw([](Drawing& art, int i) {
            kresliKouli(art, polomerKoulicky, i);
        });
        for (const char* konec : {"", "2"})
            film(std::string("MCosaDrzak") + strana.jmeno + konec).draw(kresliCelo);
    }
}

// --- The holders

void Stroj::nakresliDrzaky() {
    for (const Strana& strana : strany) {
        const std::string jmeno = strana.jmeno;
        Drawing &predni = cista("MCpaprsekDrzak" + jmeno),
                &krouzek = cista("MCpaprsekDrzak" + jmeno + "1"),
                &zadni = cista("MCpaprsekDrzak" + jmeno + "2");
        if (model.VYSVETLENI == 1 || model.VYSVETLENI == 2) continue;

        const Vodic barva = barvaStrany(strana);
        const bool modra = barva == modry, bez = barva == bezNaboje;
        const Colour kraj = bez ? barvaOsa : modra ? MODRA : CERVENA;
        const Osa osa{.y = strana.y()};
        const auto kus = [&](Drawing& pen, double od, double az) {
            tyc(pen, pohled, {osa, polomerTyce, -od, -az}, barvaOsa, kraj);
        };
        const bool cely = model.VYSVETLENI > 0;  // the crossbar is away
        kus(predni, celo, cely ? konecDrzaku : prickaVpredu);
        if (!cely) kus(zadni, prickaVzadu, konecDrzaku);

        krouzek.line(tloustkaCary, barvaOsa);
        std::vector<Point> body;
        for (int uhel = 180; uhel <= 360; uhel += 2)
            body.push_back(pohled.obraz(osa.bod(60 - celo, polomerTyce, pohled.UHELXY_Z0 + uhel)));
        krouzek.polyline(body);

        Film &vpredu = film("MCosaDrzak" + jmeno), &vzadu = film("MCosaDrzak" + jmeno + "2");
        pohled.napric(vpredu, {-celo, strana.y(), 0});
        pohled.napric(vzadu, {-konecDrzaku, strana.y(), 0});
        vpredu.goTo(bez ? 1 : modra ? 3 : 4);
        vzadu.goTo(2);
    }
}

// --- The levers

void Stroj::nakresliJiskriste() {
    for (const Strana& strana : strany) nakresliPaku(strana);
}

void Stroj::nakresliPaku(const Strana& strana) {
    const std::string jmeno = strana.jmeno, L = strana.L;
    const Paka p = paka(strana, mezera);
    Item &nahore = vrstva("MCpaprsekJiskriste" + jmeno + "Top"),
         &dole = vrstva("MCpaprsekJiskriste" + jmeno + "Down");
    nahore.pen.clear();
    dole.pen.clear();
    const Vodic barva = barvaStrany(strana);
    for (const auto& [sirka, odstin] :
         {std::pair{tloustka1, barva.tmava}, {tloustka2, barva.svetla}}) {
        for (Item* rameno : {&nahore, &dole}) rameno->pen.line(sirka, odstin);
        pero(nahore.pen).od(p.nahoru(polomerDrzak)).k(p.nahoru(delka1));
        pero(dole.pen).od(p.dolu(polomerDrzak)).k(p.dolu(delka2)).k(p.zalomene(delka3 - 2));
    }

    // The arm is screwed into the rod.
    const Point zavit = pohled.obraz(p.nahoru(polomerDrzak));
    nahore.pen.line(1, barva.tmava).fill(barva.svetla).circle(zavit, 5.5).endFill();

    const int snimek = barva == modry ? 2 : barva == cerveny ? 3 : 1;
    Film &velka = film("MCkoule" + L + "2"), &mala = film("MCkoule" + L + "1");
    velka.moveTo(pohled.onScene(p.nahoru(delka1)));
    mala.moveTo(pohled.onScene(p.nahoru(koulicka)));
    for (Film* koule : {&velka, &mala}) koule->goTo(snimek);

    const bool madloVzadu = nakresliMadlo(strana);

    // What of it is nearer.
    if (strana.smer > 0) seradPravou(madloVzadu);
    const bool hornikBliz = pohled.hloubka(p.C) > pohled.hloubka(p.nahoru(polomerDrzak));
    if (hornikBliz != (scena.indexOf(nahore) > scena.indexOf(dole))) scena.swap(nahore, dole);
    const bool malaBliz = pohled.hloubka(p.nahoru(koulicka)) < pohled.hloubka(p.nahoru(delka1));
    if (malaBliz != (scena.indexOf(mala) > scena.indexOf(velka))) scena.swap(mala, velka);
}

// Eight-sided, its outer end the thicker one. Says whether that is the farther one.
bool Stroj::nakresliMadlo(const Strana& strana) {
    const Paka p = paka(strana, mezera);
    const bool vpravo = strana.smer > 0;
    Drawing& madlo = cista(std::string("MCpaprsekMadlo") + strana.jmeno);
    madlo.line(1, barvaMadlo[0]);
    std::vector<Point3> vnitrni, vnejsi;
    for (int k = 0; k < 8; ++k) {
        const double a = stage::radians(45 * k);
        const auto roh = [&](double kde, double r) {
            return p.zalomene(kde) + Point3{r * std::cos(a), 0, 0} + p.napric(r * std::sin(a));
        };
        vnitrni.push_back(roh(delka3, polomerMadla1));
        vnejsi.push_back(roh(delka4, polomerMadla2));
    }
    const auto konec = [&](const std::vector<Point3>& rohy) {
        madlo.fill(barvaMadlo[1]);
        pohled.face(madlo, rohy);
        madlo.endFill();
    };
    std::vector<int> steny{0, 1, 2, 3, 4, 5, 6, 7};
    const std::vector<Point3>& podle = vpravo ? vnejsi : vnitrni;
    std::stable_sort(steny.begin(), steny.end(), [&](int a, int b) {
        return pohled.hloubka(podle[a]) > pohled.hloubka(podle[b]);
    });
    const bool vnejsiVzadu = !vpravo || pohled.hloubka(vnejsi[0]) > pohled.hloubka(vnitrni[0]);
    konec(vnejsiVzadu ? vnejsi : vnitrni);
    for (const int k : steny) {
        madlo.fill(barvaMadlo[k % 2 == 0 ? 1 : 2]);
        pohled.face(madlo, {vnejsi[k], vnitrni[k], vnitrni[(k + 1) % 8], vnejsi[(k + 1) % 8]});
        madlo.endFill();
    }
    konec(vnejsiVzadu ? vnitrni : vnejsi);
    return vnejsiVzadu;
}

// The right lever's parts change places with its holder's as the view turns.
void Stroj::seradPravou(bool madloVzadu) {
    Item &MCpaprsekMadloRight = vrstva("MCpaprsekMadloRight"),
         &MCpaprsekJiskristeRightDown = vrstva("MCpaprsekJiskristeRightDown");
    scena.setOrder({madloVzadu ? &MCpaprsekMadloRight : &MCpaprsekJiskristeRightDown,
                    madloVzadu ? &MCpaprsekJiskristeRightDown : &MCpaprsekMadloRight,
                    &vrstva("MCpaprsekDrzakRight"), &vrstva("MCpaprsekDrzakRight1"),
                    &vrstva("MCpaprsekJiskristeRightTop"), &vrstva("MCosaDrzakRight")});
}

// --- The spark

// A sharp crack: bright noise that is gone at once.
std::vector<float> Stroj::praskot() {
    constexpr double delka = 0.12, utlum = 70, dozvuk = 28;  // s, 1/s, 1/s
    std::minstd_rand nahoda;
    std::uniform_real_distribution<float> sum(-1, 1);
    std::vector<float> zvuk;
    float predchozi = 0, hluboky = 0;
    for (int i = 0; i < delka * stage::soundRate; ++i) {
        const double t = i / stage::soundRate;
        const float ted = sum(nahoda);
        hluboky += 0.2f * (ted - hluboky);
        zvuk.push_back(float(0.5 * std::exp(-utlum * t) * (ted - 0.6f * predchozi) +
                             0.5 * std::exp(-dozvuk * t) * hluboky));
        predchozi = ted;
    }
    return zvuk;
}

void Stroj::vyboj(bool jiskra) {
    // The ends of the bolt: where the small balls face each other.
    const auto misto = [this](const Strana& strana) {
        return pohled.onScene(paka(strana, mezera).nahoru(koulicka) -
                              Point3{0, strana.smer * polomerKoulicky, 0});
    };
    for (const Strana& strana : strany) {
        for (const char* dil : {"MClightning", "MCbila"})
            vrstva(std::string(dil) + strana.L).moveTo(misto(strana));
    }
    smazVyboj();
    if (!jiskra) return;

    CAS_VYBOJ = 0;
    akce.start();
    ele_wimshurst_zvuk.play(std::max(mezera / maxMezera, 0.15));

    const Strana &odkud = strany[model.SMER_VYBOJE ? 0 : 1],
                 &kam = strany[model.SMER_VYBOJE ? 1 : 0];
    const Point cesta = misto(kam) - misto(odkud);
    const double L = std::hypot(cesta.x, cesta.y);
    Item &MClightning = vrstva(std::string("MClightning") + odkud.L),
         &MCbila = vrstva(std::string("MCbila") + odkud.L);
    kit::drawSpark(MClightning, MCbila,
                   {.length = L, .spread = 10, .along = cesta * (1 / L), .toTarget = true});

    // Bright enough to light up what is near.
    MClightning.filters[0].strength = 3;
    MClightning.filters.push_back({.kind = stage::Filter::glowOutside,
                                   .blurX = 10,
                                   .blurY = 10,
                                   .colour = 0xD9B8FF,
                                   .strength = 2.5});
    const Point stred = cesta * 0.5;
    MCbila.pen.noLine().fill(Gradient{.kind = Gradient::radial,
                                      .stops = {{0, 0xE6D6FF, 0.45}, {1, 0xB28CE2, 0}},
                                      .box = {stred.x - 110, stred.y - 110, 220, 220}});
    MCbila.pen.circle(stred, 110).endFill();
}

void Stroj::smazVyboj() {
    for (const char* dil : {"MClightningL", "MCbilaL", "MClightningR", "MCbilaR"})
        vrstva(dil).pen.clear();
}

// It is seen for two frames.
void Stroj::akceVyboj() {
    if (++CAS_VYBOJ < 2) return;
    CAS_VYBOJ = 0;
    smazVyboj();
    akce.stop();
}

}  // namespace ele_wimshurst
