// Alpha, beta and gamma rays and neutrons: in a magnet's field, and on their way through matter.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/vessel.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace jadro_zareni {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
enum Obrazovka { ZARENI1 = 2, ZARENI2 = 3 };  // the magnet, the matter
constexpr stage::Colour fialova = 0xFF00FF;

// The magnet's screen: the rays come from above.
constexpr Point zdroj{394, 46}, magnet{404, 182};
constexpr double doPole = 62;  // px from the source to the field

// The matter's screen: they come from the left, each kind in a row of its own.
constexpr double xKontrolky = 50, odZdroje = 88, prvniRada = 64, krokRad = 56;  // px
constexpr double deska = 278;  // px: where everything stands

struct Latka {
    const char* znacka;  // none: its name comes from the table of texts
    double x, sirka;     // px
};
constexpr std::array<Latka, 4> latky{
    {{"", 204, 4}, {"Al", 292, 16}, {"H₂O", 372, 84}, {"Pb", 510, 80}}};
// How far they come: alpha to the paper, beta to the aluminium, neutrons into the water.
constexpr std::array dosah{204 - odZdroje - 11, 292 - odZdroje - 6, 0.0, 430 - odZdroje};  // px
constexpr double doOlova = 510 - odZdroje, vOlovu = 72;  // px: gamma rays fade in the lead

void alfa(Drawing& art) { kit::alphaParticle(art, 6); }
void elektron(Drawing& art) { kit::electron(art, 6.5); }
void samNeutron(Drawing& art) { kit::neutron(art, {}, 7.5); }

struct Druh {  // a kind of radiation
    const char *box, *klic, *popis;
    void (*castice)(Drawing&);  // gamma has none
    std::vector<Film*> magnet;  // its particles there, one behind the other
    std::vector<int> odkud;     // the frame that each starts from
    Film* hmota = nullptr;
    stage::CheckBox* volba = nullptr;
    Item* legenda = nullptr;
    Item* kontrolka = nullptr;  // the lamp of its source
};

class Zareni : public stage::Module {
public:
    Zareni();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavMagnet();
    void postavGama();
    void postavDruhy();
    Film& letici(const std::string& jmeno, const Druh&, int snimku,
                 std::function<Point(double)> draha);
    Film& zastavene(const std::string& jmeno, const Druh&, double kam);
    void nastavZareni1();
    void nastavZareni2();
    void rozmisti(bool vedleSebe, stage::Colour pismo);
    void nastav(Druh&);
    void nastavGama(bool on);

    bool magnetModry = true;  // which of the magnet's looks is shown
    std::array<Druh, 4> druhy{{{"CBalfa", "alpha_particle", "MCalfaLabel", alfa},
                               {"CBbeta", "beta_particle", "MCelektronLabel", elektron},
                               {"CBgama", "gamma_ray", "MCpaprsek2", nullptr},
                               {"CBneutron", "neutron_radiation", "MCneutronLabel", samNeutron}}};

    Item &pozadi1 = add("pozadi1"), &pozadi2 = add("pozadi2");
    Film& MCpodkovaBarva = add<Film>("MCpodkovaBarva", 2, Film::Draw{}, false);
    Item &MCpaprsek = add("MCpaprsek"), &MCpaprsek0 = add("MCpaprsek0");
    Film& MCmaska = add<Film>("MCmaska", 30, Film::Draw{}, false);
    Film& MCmaska0 = add<Film>("MCmaska0", 30, Film::Draw{}, false);
    stage::Text& textPapir = add<stage::Text>(
        "textPapir", "",
        stage::TextFormat{.size = 15, .colour = palette::ink, .align = stage::TextFormat::centre});
    Film& bMagnet = add<Film>("bMagnet", 2, Film::Draw{}, false);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 584, 350);
    kit::LanguageRoute jazyk{
        *this,
        {"alpha_particle", "beta_particle", "gamma_ray", "neutron_radiation", "paper"},
        "ZARENI2"};
};

// --- Pictures

void nazev(Drawing& art, const char* text, double x, double y, double pismo, stage::Colour barva) {
    const stage::TextFormat format{.size = pismo, .colour = barva, .bold = barva == 0xFFFFFF};
    const stage::TextSize s = stage::measure(text, format);
    art.add(stage::outlines(text, format), stage::at(x - s.width / 2, y));
}

// A horseshoe magnet, open to the right: its north pole stands behind the rays, its south pole
// before them, so that one sees through it. Its looks differ in the south pole's colour.
constexpr Point predni{-34, 34};  // px from one pole to the other

void kresliSeverniPol(Drawing& art, int vzhled) {
    const stage::Colour barva = 0x7A2B28, jizni = vzhled == 1 ? 0x2F6FD0 : 0x2E9E5B;
    const Point a{-100, -76}, b{-100, 56};
    art.line(1.5, stage::mix(jizni, 0xFFFFFF, 0.35));
    art.fill(stage::mix(jizni, palette::ink, 0.25))
        .polygon({a, a + predni, b + predni, b})
        .endFill();
    art.line(1.5, stage::mix(barva, 0xFFFFFF, 0.35));
    art.fill(stage::Gradient{.stops = {{0, stage::mix(barva, 0xFFFFFF, 0.2)},
                                       {1, stage::mix(barva, palette::ink, 0.25)}},
                             .box = {-100, -76, 200, 132},
                             .turn = 40});
    art.path("M-100-76H90Q100-76 100-66V46Q100 56 90 56H-100Z").endFill().noLine();
    nazev(art, "N", 78, -72, 28, 0xFFFFFF);
}

void kresliJizniPol(Drawing& art, int vzhled) {
    const stage::Colour barva = vzhled == 1 ? 0x2F6FD0 : 0x2E9E5B;
    Drawing pol;
    pol.line(1.5, stage::mix(barva, 0xFFFFFF, 0.5));
    pol.fill(barva, 0.1).path("M-100-76H90Q100-76 100-66V46Q100 56 90 56H-100Z").endFill().noLine();
    nazev(pol, "S", 74, 22, 28, 0xFFFFFF);
    art.add(pol, stage::at(predni));
}

void kresliZdroj(Drawing& art) {
    kit::plate(art, {zdroj.x - 48, 2, 96, 44}, 5, 0x6B7783);
    kit::plate(art, {zdroj.x - 11, 9, 22, 41}, 3, 0x4A5763);
    kit::ball(art, zdroj.x, 20, 7, 0x8BE04E);
}

void kresliLatky(Drawing& art) {
    constexpr double shora = 34, hloubka = 9;  // px
    const auto kvadr = [&](const Latka& l, stage::Colour barva) {
        kit::box(art, {l.x, shora, l.sirka, deska - shora}, {hloubka, -hloubka}, barva);
    };
    const auto& [papir, hlinik, voda, olovo] = latky;
    // The paper is held by a wooden foot.
    art.line(1, 0x9AA5B0).fill(0xFFFFFF);
    art.rect(papir.x, shora, papir.sirka, deska - shora - 6).endFill().noLine();
    kit::plate(art, {papir.x - 12, deska - 14, 28, 14}, 2, palette::wood);
    kvadr(hlinik, 0xD5DDE5);
    kvadr(olovo, 0x717D89);

    constexpr double sklo = 4;
    const kit::Face nadrz = kit::beaker({voda.x, shora, voda.sirka, deska - sklo - shora}, 4);
    kit::liquid(art, nadrz, shora + 12);
    kit::glassWall(art, nadrz, sklo);
    for (const Latka& l : latky) nazev(art, l.znacka, l.x + l.sirka / 2, 6, 15, palette::ink);
}

void kresliZdrojeALatky(Drawing& art) {
    kit::plate(art, {14, 30, 66, deska - 30}, 6, 0x6B7783);
    for (int i = 0; i < 4; ++i) {
        const double y = prvniRada + krokRad * i;
        kit::plate(art, {40, y - 11, odZdroje - 40, 22}, 3, 0x4A5763);
        kit::ball(art, xKontrolky, y, 7, palette::ink);
    }
    kresliLatky(art);
    kit::card(art, {12, 294, 560, 98});
}

// --- The scene

Zareni::Zareni() : Module(scena, 3) {
    kresliZdroj(pozadi1.art);
    kresliZdrojeALatky(pozadi2.art);
    textPapir.moveTo(latky[0].x + latky[0].sirka / 2, 6);
    postavGama();
    postavDruhy();
    postavMagnet();
    MCnext.onTap = [this](auto&) { goTo(frame() == ZARENI1 ? ZARENI2 : ZARENI1); };
    raise(MCnext);

    label(ZARENI1, "ZARENI1");
    label(ZARENI2, "ZARENI2");
    rule(ZARENI1, [this] { nastavZareni1(); });
    rule(ZARENI2, [this] { nastavZareni2(); });
    for (Item* item : {&pozadi1, &MCpaprsek, static_cast<Item*>(&MCmaska)})
        hold(*item, ZARENI1, ZARENI1);
    for (Item* item :
         {&pozadi2, &MCpaprsek0, static_cast<Item*>(&MCmaska0), static_cast<Item*>(&textPapir)})
        hold(*item, ZARENI2, ZARENI2);
}

void Zareni::postavMagnet() {
    MCpodkovaBarva.moveTo(magnet);
    MCpodkovaBarva.draw(kresliSeverniPol);
    Film& jizniPol = add<Film>("jizniPol", 2, kresliJizniPol, false);  // over the particles
    jizniPol.moveTo(magnet);
    jizniPol.finger = stage::Finger::through;
    for (int vzhled : {1, 2})
        MCpodkovaBarva.rule(vzhled, [&jizniPol, vzhled] { jizniPol.goTo(vzhled); });
    hold(MCpodkovaBarva, ZARENI1, ZARENI1);
    hold(jizniPol, ZARENI1, ZARENI1);

    bMagnet.moveTo(584, 298);
    bMagnet.draw([](Drawing& art, int vzhled) {
        art.fill(0x55616E).roundRect(0, 0, 44, 40, 9).endFill();
        Drawing maly;
        kresliSeverniPol(maly, vzhled);
        kresliJizniPol(maly, vzhled);
        art.add(maly, {0.15, 0, 0, 0.15, 24, 18});
    });
    bMagnet.handCursor = true;
    bMagnet.visible = false;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
        bMagnet.goTo(magnetModry ? 1 : 2);
    };
    raise(bMagnet);
}

// A gamma ray shows where stripes of its mask run along it.
void Zareni::postavGama() {
    const auto pruhy = [](Film& maska, Item& paprsek, bool dolu) {
        constexpr double krok = 90, pruh = 62;  // px
        constexpr double rychlost = 12;         // px a frame: faster than any particle
        maska.draw([dolu](Drawing& art, int f) {
            art.fill(0xFFFFFF);
            for (double s = std::fmod(rychlost * (f - 1), krok) - krok; s < 500; s += krok)
                dolu ? art.rect(-10, s, 20, pruh) : art.rect(s, -10, pruh, 20);
            art.endFill();
        });
        paprsek.setMask(&maska);
    };
    pruhy(MCmaska, MCpaprsek, true);
    pruhy(MCmaska0, MCpaprsek0, false);
    MCpaprsek0.moveTo(odZdroje, prvniRada + 2 * krokRad);
    MCmaska0.moveTo(MCpaprsek0.place());
}

// A particle that flies on and on along its way.
Film& Zareni::letici(const std::string& jmeno, const Druh& druh, int snimku,
                     std::function<Point(double)> draha) {
    Film& film = add<Film>(jmeno, snimku, Film::Draw{}, false);
    Item& castice = film.add("castice");
    druh.castice(castice.art);
    film.pose([&castice, snimku, draha](int f) {
        const double t = double(f - 1) / snimku;
        castice.moveTo(draha(t));
        castice.alpha = std::min({1.0, t * 12, (1 - t) * 8});
    });
    return film;
}

// Particles one behind the other that fly up to what stops them, rest there and fade.
Film& Zareni::zastavene(const std::string& jmeno, const Druh& druh, double kam) {
    constexpr int snimku = 48, pocet = 3;
    constexpr int dolet = 36, bledne = 42, zmizi = 46;  // frames after it set off
    Film& film = add<Film>(jmeno, snimku, Film::Draw{}, false);
    std::array<Item*, pocet> castice;
    for (Item*& c : castice) {
        c = &film.add("castice");
        druh.castice(c->art);
    }
    film.pose([castice, kam](int f) {
        for (int i = 0; i < pocet; ++i) {
            const int t = (f - 1 + i * snimku / pocet) % snimku;  // frames since it set off
            castice[i]->x = kam * stage::share(t, 0, dolet);
            castice[i]->alpha = stage::share(t, -1, 3) * stage::share(t, zmizi, bledne);
        }
    });
    return film;
}

void Zareni::postavDruhy() {
    // Straight on, in a circle through the field, which turns it by `otoceni` rad, and straight on.
    const auto zatacka = [](double r, double smer, double otoceni, double delka) {
        return [=](double t) {
            const double s = t * delka;
            if (s < doPole) return Point{0, s};
            const double a = std::min((s - doPole) / r, otoceni), zaPolem = s - doPole - r * a;
            return Point{smer * (r * (1 - std::cos(a)) + zaPolem * std::sin(a)),
                         doPole + r * std::sin(a) + zaPolem * std::cos(a)};
        };
    };
    const auto rovne = [](double x, double delka) {
        return [=](double t) { return Point{x, t * delka}; };
    };
    druhy[0].odkud = {1, 40, 80};
    druhy[1].odkud = {1, 7, 14, 21};
    druhy[3].odkud = {15, 35, 55};
    const char* stopy[] = {"MCalfa", "MCelektron", "", "MCneutron"};
    for (std::size_t i = 0; i < druhy.size(); ++i) {
        Druh& d = druhy[i];
        d.volba = &add<stage::CheckBox>(d.box, "", 34);
        d.volba->setOn(true);
        d.volba->onChange = [this, &d](bool) { nastav(d); };
        d.legenda = &add(d.popis);
        if (d.castice) d.castice(d.legenda->art);
        d.kontrolka = &pozadi2.add("kontrolka");
        kit::ball(d.kontrolka->art, xKontrolky, prvniRada + krokRad * double(i), 7, 0x8BE04E);
        for (std::size_t n = 0; n < d.odkud.size(); ++n) {
            const std::string jmeno = stopy[i] + std::to_string(n + 1);
            Film& film = i == 0   ? letici(jmeno, d, 120, zatacka(420, -1, 0.36, 400))
                         : i == 1 ? letici(jmeno, d, 28, zatacka(74, 1, 1.83, 230))
                                  : letici(jmeno, d, 60, rovne(5, 380));
            film.moveTo(zdroj);
            hold(film, ZARENI1, ZARENI1);
            d.magnet.push_back(&film);
        }
        if (!d.castice) continue;
        d.hmota = &zastavene(std::string(stopy[i]) + "0", d, dosah[i]);
        d.hmota->moveTo(odZdroje, prvniRada + krokRad * double(i));
        hold(*d.hmota, ZARENI2, ZARENI2);
    }
    // The gamma rays' sign is a short wave.
    Drawing& vlnka = druhy[2].legenda->pen;
    vlnka.line(1, fialova).moveTo(-13, 0);
    for (int i = 0; i <= 25; ++i) vlnka.lineTo(i - 13, -6 * std::sin(stage::radians(30 * i)));
}

void Zareni::rozmisti(bool vedleSebe, stage::Colour pismo) {
    constexpr double vedle = 300, krok = 44;  // px between the two columns, and the rows
    constexpr double mistoPopisu = 166;       // px, beside a box
    const stage::TextFormat popis =
        stage::fitting({jazyk["alpha_particle"], jazyk["beta_particle"], jazyk["gamma_ray"],
                        jazyk["neutron_radiation"]},
                       {.size = 15, .colour = pismo, .bold = true}, mistoPopisu);
    for (int i = 0; i < 4; ++i) {
        Druh& d = druhy[i];
        const bool druhySloupec = i >= 2;  // gamma and neutrons
        const double nahoru = druhySloupec && !vedleSebe ? 2 * krok : 0;
        const Point p{druhySloupec && vedleSebe ? 34 + vedle : 34, 321 + krok * (i % 2) - nahoru};
        d.legenda->moveTo(p);
        d.volba->moveTo(p.x + 20, p.y - 17);
        d.volba->setFormat(popis);
        d.volba->setLabel(jazyk[d.klic]);
        d.volba->setWidth(208);
        nastav(d);
    }
}

void Zareni::nastavZareni1() {
    kit::darkRoom(*this);
    MCpaprsek.moveTo(zdroj);
    MCmaska.moveTo(zdroj);
    bMagnet.visible = true;
    MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
    rozmisti(false, 0xFFFFFF);
}

void Zareni::nastavZareni2() {
    kit::room(*this, deska - 8);
    const struct {
        double x, sirka;
    } paty[] = {{40, 66}, {204, 28}, {299, 20}, {411, 88}, {548, 80}};
    for (const auto& p : paty) kit::shadow(*this, {p.x, deska}, p.sirka);
    bMagnet.visible = false;
    rozmisti(true, 0x000000);
    textPapir.setText(jazyk["paper"]);
}

void Zareni::nastav(Druh& d) {
    const bool on = d.volba->isOn();
    d.kontrolka->visible = on;
    if (!d.castice) return nastavGama(on);
    const auto pust = [on](Film& film, int odkud) {
        film.visible = on;
        on ? film.goPlay(odkud) : film.goTo(odkud);
    };
    if (frame() == ZARENI2) return pust(*d.hmota, 1);
    for (std::size_t n = 0; n < d.magnet.size(); ++n) pust(*d.magnet[n], d.odkud[n]);
}

void Zareni::nastavGama(bool on) {
    const bool dolu = frame() == ZARENI1;
    Drawing& vlna = (dolu ? MCpaprsek : MCpaprsek0).pen;
    Film& maska = dolu ? MCmaska : MCmaska0;
    vlna.clear();
    if (!on) return maska.stop();
    vlna.line(1, fialova).moveTo(0, 0);
    for (int i = 0; i < (dolu ? 500 : doOlova + vOlovu); ++i) {
        const double v = 6 * std::sin(stage::radians(30 * i));
        dolu ? vlna.lineTo(v, i) : vlna.lineTo(i, v);
        if (!dolu && i > doOlova && i % 6 == 0)
            vlna.line(1, fialova, stage::share(i, doOlova + vOlovu, doOlova)).moveTo(i, v);
    }
    maska.play();
}

}  // namespace

const stage::Registration here = stage::simulation<Zareni>("jadro_zareni");

}  // namespace jadro_zareni
