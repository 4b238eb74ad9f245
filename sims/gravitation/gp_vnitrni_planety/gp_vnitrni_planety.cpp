// The inner planets as they stand on a running date; then Kepler's third law on them.
#include <cmath>

#include "common/art.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/celestial_sphere.h"
#include "sims/gravitation/common/starry_sky.h"
#include "sims/gravitation/common/third_law.h"
#include "sims/gravitation/gp_vnitrni_planety/date_display.h"
#include "sims/gravitation/gp_vnitrni_planety/model.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace gp_vnitrni_planety {
namespace {

using stage::Item;
using stage::Point;
namespace planet = kit::planet;

// Names, colour, radii of the picture and of the orbit; the period, the first one being 1; the days
// that complete it; days, years and au as books give them.
// clang-format off
constexpr std::array<kit::OrbitingPlanet, 4> planety{{
    {"Merkur", "mercury", planet::mercury, 5, 40, 1, 88, "88", "0.24", "0.387"},
    {"Venuse", "venus", planet::venus, 11, 84, 2.554311, 225, "225", "0.62", "0.723"},
    {"Zeme", "earth", planet::earth, 12, 126, 4.152091, 365, "365", "1.00", "1.000",
     {.natoceni = 90, .mesice = 23}},
    {"Mars", "mars", planet::mars, 5, 190, 7.809313, 688, "687", "1.88", "1.524", {.mesice = 13}},
}};
// clang-format on
constexpr kit::OrbitingSystem soustava{.planety = planety,
                                       .slunce = 18,
                                       .dnuNaRadian = 14.21206226,
                                       .konec = 696,
                                       .mista = 2,
                                       .klidneSlunce = false,
                                       .odvozeniJenJednou = false};
constexpr const char* telesa[] = {"Mercury", "Venus", "Earth", "Mars"};  // in the ephemeris
enum { merkur, venuse, zeme, mars };

constexpr double drahaMesice = 20, drahaPhobosu = 6, drahaDeimosu = 13;  // px
constexpr double behPhobosu = 0.14, behDeimosu = 0.2;  // of the counter, for a radian
constexpr double behMesice = 0.31, otaceniSlunce = 0.28851;
constexpr int snimkuPopisu = 100;  // the names stay so long

Point naKruhu(Point stred, double r, double uhel) { return stred + stage::polar(r, uhel); }

class VnitrniPlanety : public stage::Module {
public:
    VnitrniPlanety();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavMesice();
    void postavNazvy();
    void vytvoritAsteroidy();

    void nastavS0();
    void nastavBeh();
    void udelejPlanety();
    void posadMarsovyMesice(double uhel);
    void otocAsteroidy(double uhel);
    void zobraz(double cas);  // the sky of this instant
    void tlacitkoKlikRcs();
    void tlacitkoKlikNext();
    void otoc(Item& teleso) const;  // by its direction from the Sun

    kit::celestialSphere cs{0, 0};
    double casRazitko = 0;  // s since 1970, universal time
    double t = 0;           // the counter
    bool akce = false;

    Item& MCasteroidy = add("MCasteroidy");
    std::array<Item*, pocetAsteroidu> poleAsteroidu;
    std::array<stage::Text*, 4> nazev;
    kit::ThirdLaw zakon{*this, soustava, 4};
    Item &kMesic = add("kMesic"), &kPhobos = add("kPhobos"), &kDeimos = add("kDeimos");
    Item &MCmesic = add("MCmesic"), &MCphobos = add("MCphobos"), &MCdeimos = add("MCdeimos");
    DateDisplay datum{*this, 3};
    stage::Button& bNext = kit::addArrowButton(*this, "bNext", true, 576, 346, 52, 44);
    kit::LanguageRoute jazyk{*this,
                             {"au", "days", "years", "mercury", "venus", "earth", "mars", "sunday",
                              "monday", "tuesday", "wednesday", "thursday", "friday", "saturday"},
                             "s0"};
    stage::EveryFrame kresleniZAKON_CS{*this, [this] {
                                           if (!akce) return;
                                           casRazitko += okolik;
                                           zobraz(casRazitko);
                                       }};
};

VnitrniPlanety::VnitrniPlanety() : Module({.width = 640, .height = 400}, 4) {
    kit::starrySky(*this);
    postavMesice();
    postavNazvy();
    hold(bNext, 1, 3);
    zakon.MCslunce.goTo(2);
    zakon.onPlanety = [this](double uhel) {
        zakon.MCslunce.rotation = -stage::degrees(uhel / otaceniSlunce);
        const Point Z = zakon.planeta(zeme).place();
        kMesic.moveTo(Z);
        MCmesic.moveTo(naKruhu(Z, drahaMesice, -uhel / behMesice));
        otoc(MCmesic);
        posadMarsovyMesice(uhel);
        otoc(MCphobos);
        otocAsteroidy(uhel);
    };

    label(2, "s0");
    label(4, "planety");
    rule(2, [this] {
        nastavS0();
        play();
    });
    rule(3, [this] {
        nastavBeh();
        stop();
    });
    rule(4, [this] {
        zakon.zacni(jazyk);
        stop();
    });
}

// --- What the scene is made of

void VnitrniPlanety::postavMesice() {
    const struct {
        Item &draha, &mesic;
        double r, velikost;  // px
        stage::Colour barva;
    } mesice[] = {{kMesic, MCmesic, drahaMesice, 3.5, planet::moon},
                  {kPhobos, MCphobos, drahaPhobosu, 1, 0xD8C3A5},
                  {kDeimos, MCdeimos, drahaDeimosu, 1, 0xD8C3A5}};
    for (const auto& m : mesice) {
        m.draha.art.line(0.75, 0x9FB4CB, 0.5).circle(0, 0, m.r);
        kit::litGlobe(m.mesic.art, m.velikost, m.barva);
    }
}

// The planets' colours and names, which stay when the names beside the planets have gone.
void VnitrniPlanety::postavNazvy() {
    constexpr stage::Rect karta{424, 158, 186, 176};
    constexpr double vyskaRadku = 40;  // px
    Item& nazvy = add("nazvy");
    hold(nazvy, 3, 3);
    nazvy.moveTo(karta.x, karta.y);
    kit::solidCard(nazvy.art, {0, 0, karta.width, karta.height});
    for (int i = 0; i < 4; ++i) {
        const kit::OrbitingPlanet& p = soustava.planety[i];
        const double y = 28 + vyskaRadku * i;
        kit::ball(nazvy.art, 28, y, 14, p.barva);
        nazev[i] = &nazvy.add<stage::Text>(
            p.jmeno, "", stage::TextFormat{.size = 19, .colour = stage::palette::ink});
        nazev[i]->moveTo(52, y - 11.5);
    }
}

// Five hundred stones in ten rings.
void VnitrniPlanety::vytvoritAsteroidy() {
    const auto nahoda = [](double od, double po) { return od + (po - od) * stage::random(); };
    stage::Drawing Casteroid;
    Casteroid.fill(0xB9A88F).polygon({{-1.2, -0.4}, {-0.3, -1.1}, {1, -0.7}, {1.2, 0.5}, {0, 1}});
    Casteroid.endFill();

    MCasteroidy.moveTo(zakon.stred);
    for (int i = 0; i < pocetAsteroidu; ++i) {
        Item& prstenec = MCasteroidy.add("prstenec" + std::to_string(i));
        poleAsteroidu[i] = &prstenec;
        for (int k = i % 2 == 0 ? 20 : 80; k > 0; --k) {
            const Point misto = naKruhu({}, polomerPasu(i), nahoda(0, 2 * stage::pi));
            const double uhel = nahoda(0, 2 * stage::pi);
            const double delka = nahoda(2.5, 0.5), sirka = nahoda(1.5, 0.5);
            prstenec.art.add(
                Casteroid, {delka * std::cos(uhel), delka * std::sin(uhel), -sirka * std::sin(uhel),
                            sirka * std::cos(uhel), misto.x, misto.y});
        }
    }
}

// --- The screen with the date

void VnitrniPlanety::nastavS0() {
    akce = false;
    casRazitko = double(cs.time);
    t = 0;
    zakon.popisPlanety(jazyk);
    vytvoritAsteroidy();
}

void VnitrniPlanety::nastavBeh() {
    datum.nastavJazyk(jazyk);
    for (std::size_t i = 0; i < nazev.size(); ++i)
        nazev[i]->setText(jazyk[soustava.planety[i].klic]);
    kit::ringWhile(zakon.tlacitka.tlacitkoG, [this] { return akce; });
    zakon.tlacitka.tlacitkoG.onTap = [this](auto&) { akce = true; };
    zakon.tlacitka.tlacitkoY.onTap = [this](auto&) {
        akce = false;
        casRazitko = pristiPulnoc(casRazitko);
        zobraz(casRazitko);
    };
    zakon.tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikRcs(); };
    bNext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    kresleniZAKON_CS.start();
    akce = true;
    t = -delta;  // the first picture shows the moment it opens
    zobraz(casRazitko);
}

void VnitrniPlanety::tlacitkoKlikRcs() {
    akce = false;
    casRazitko = stage::Stage::now().device().now().sinceEpoch / 1000;
    zobraz(casRazitko);
}

void VnitrniPlanety::tlacitkoKlikNext() {
    kresleniZAKON_CS.stop();
    akce = false;
    goTo("planety");
}

void VnitrniPlanety::zobraz(double cas) {
    cs.setTime(std::int64_t(cas), false);
    udelejPlanety();
}

// Longitudes grow from the left, against the clock.
void VnitrniPlanety::udelejPlanety() {
    const auto smer = [this](const char* teleso, const char* udaj) {
        return stage::pi - stage::radians(cs.get(teleso, udaj));
    };
    t += delta;
    for (int i = 0; i < 4; ++i) {
        const kit::OrbitingPlanet& p = soustava.planety[i];
        Item& planeta = zakon.planeta(i);
        planeta.moveTo(naKruhu(zakon.stred, p.A, smer(telesa[i], "heliocentric_longitude")));
        otoc(planeta);
        planeta.rotation += p.zvlastni.natoceni;
    }
    zakon.umistiPopisy();
    if (t > snimkuPopisu * delta) zakon.ukazPopisy(false);

    const Point Z = zakon.planeta(zeme).place();
    kMesic.moveTo(Z);
    MCmesic.moveTo(naKruhu(Z, drahaMesice, smer("Moon", "longitude")));
    otoc(MCmesic);
    posadMarsovyMesice(t);
    otoc(MCphobos);
    otocAsteroidy(t);
    datum.napisCas(casRazitko);
}

void VnitrniPlanety::posadMarsovyMesice(double uhel) {
    const Point M = zakon.planeta(mars).place();
    kPhobos.moveTo(M);
    kDeimos.moveTo(M);
    MCphobos.moveTo(naKruhu(M, drahaPhobosu, -uhel / behPhobosu));
    MCdeimos.moveTo(naKruhu(M, drahaDeimosu, -uhel / behDeimosu));
    otoc(MCdeimos);
}

void VnitrniPlanety::otocAsteroidy(double uhel) {
    for (int i = 0; i < pocetAsteroidu; ++i) {
        Item* prstenec = poleAsteroidu[i];
        prstenec->rotation = -stage::degrees(uhel / rychlost(i));
    }
}

void VnitrniPlanety::otoc(Item& teleso) const {
    const Point odSlunce = teleso.place() - zakon.stred;
    teleso.rotation = stage::degrees(std::atan2(odSlunce.y, odSlunce.x));
}

}  // namespace

const stage::Registration here = stage::simulation<VnitrniPlanety>("gp_vnitrni_planety");

}  // namespace gp_vnitrni_planety
