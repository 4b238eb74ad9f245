// Alpha, beta and gamma rays and neutrons: in a magnet's field, and on their way through matter.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

#include "common/art.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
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
constexpr Point zdroj{330, 46};               // of the rays on the magnet's screen
constexpr stage::Colour fialova = 0xFF00FF;
constexpr double vedle = 300;  // px between the two columns of kinds

void proton(Drawing& art, double x, double y, double r) { kit::ball(art, x, y, r, 0xE23B35); }
void neutron(Drawing& art, double x, double y, double r) { kit::ball(art, x, y, r, 0x8E9AA6); }
void alfa(Drawing& art) {
    proton(art, -4, -4, 5);
    neutron(art, 4, -4, 5);
    neutron(art, -4, 4, 5);
    proton(art, 4, 4, 5);
}
void elektron(Drawing& art) {
    kit::ball(art, 0, 0, 4.5, 0x2F62E8);
    art.fill(0xFFFFFF).rect(-2.5, -0.6, 5, 1.2).endFill();
}
void samNeutron(Drawing& art) { neutron(art, 0, 0, 6); }

class Zareni : public stage::Module {
public:
    Zareni();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    struct Druh {  // a kind of radiation
        const char *box, *klic, *popis;
        void (*castice)(Drawing&);  // gamma has none
        std::vector<Film*> magnet;  // its particles there, one behind the other
        std::vector<int> odkud;     // the frame that each starts from
        Film* hmota = nullptr;
        stage::CheckBox* volba = nullptr;
        Item* legenda = nullptr;
    };
    void kresliPozadi();
    Film& letici(const std::string& jmeno, const Druh&, int snimku,
                 std::function<Point(double)> draha);
    void postavDruhy();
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
    Film &MCmaska = add<Film>("MCmaska", 30, Film::Draw{}, false),
         &MCmaska0 = add<Film>("MCmaska0", 30, Film::Draw{}, false);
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

// One pole behind the rays, the other one, clear, before them.
void kresliPodkovu(Drawing& art, int look, double s) {
    const stage::Colour vzadu = look == 1 ? 0xD8322B : 0x2F6FD0,
                        vpredu = look == 1 ? 0x2F6FD0 : 0xD8322B;
    Drawing m;
    m.line(1.5, stage::mix(vzadu, palette::ink, 0.5))
        .fill(stage::Gradient{.stops = {{0, stage::mix(vzadu, 0xFFFFFF, 0.25)},
                                        {1, stage::mix(vzadu, palette::ink, 0.2)}},
                              .box = {-80, -62, 210, 124}})
        .path("M-80-62H104C136-62 136 62 104 62H-80Z")
        .endFill();
    m.line(1.5, stage::mix(vpredu, 0xFFFFFF, 0.3))
        .fill(vpredu, 0.22)
        .path("M-96-44H88C120-44 120 80 88 80H-96Z")
        .endFill()
        .noLine();
    m.add(stage::outlines(look == 1 ? "N" : "S", {.size = 26, .colour = 0xFFFFFF, .bold = true}),
          stage::at(78, -58))
        .add(stage::outlines(look == 1 ? "S" : "N", {.size = 26, .colour = 0xFFFFFF, .bold = true}),
             stage::at(-88, 46));
    art.add(m, {s, 0, 0, s, 0, 0});
}

Zareni::Zareni() : Module(scena, 3) {
    kresliPozadi();
    MCpodkovaBarva.moveTo(zdroj.x, 170);
    MCpodkovaBarva.draw([](Drawing& art, int look) { kresliPodkovu(art, look, 1); });
    bMagnet.moveTo(584, 300);
    bMagnet.draw([](Drawing& art, int look) {
        art.fill(0x55616E).roundRect(0, 0, 44, 38, 9).endFill();
        Drawing maly;
        kresliPodkovu(maly, look, 0.14);
        art.add(maly, stage::at(20, 17));
    });
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {  // tlacitkoKlikMagnet
        magnetModry = !magnetModry;
        MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
        bMagnet.goTo(magnetModry ? 1 : 2);
    };
    MCnext.onTap = [this](auto&) { goTo(frame() == ZARENI1 ? ZARENI2 : ZARENI1); };

    // A gamma ray shows where stripes of its mask run along it.
    const auto pruhy = [](Film& maska, Item& paprsek, bool dolu) {
        constexpr double krok = 90, pruh = 62;
        maska.draw([dolu](Drawing& art, int f) {
            art.fill(0xFFFFFF);
            for (double s = -krok + krok * (f - 1) / 30.0; s < 500; s += krok)
                dolu ? art.rect(-10, s, 20, pruh) : art.rect(s, -10, pruh, 20);
            art.endFill();
        });
        paprsek.setMask(&maska);
    };
    pruhy(MCmaska, MCpaprsek, true);
    pruhy(MCmaska0, MCpaprsek0, false);
    MCpaprsek0.moveTo(92, 176);
    MCmaska0.moveTo(92, 176);
    textPapir.moveTo(206, 270);
    postavDruhy();
    label(ZARENI1, "ZARENI1");
    label(ZARENI2, "ZARENI2");
    rule(ZARENI1, [this] { nastavZareni1(); });
    rule(ZARENI2, [this] { nastavZareni2(); });
    for (Item* item :
         std::initializer_list<Item*>{&pozadi1, &MCpodkovaBarva, &MCpaprsek, &MCmaska, &bMagnet})
        hold(*item, ZARENI1, ZARENI1);
    for (Item* item : std::initializer_list<Item*>{&pozadi2, &MCpaprsek0, &MCmaska0, &textPapir})
        hold(*item, ZARENI2, ZARENI2);
}

void Zareni::kresliPozadi() {
    Drawing& a = pozadi1.art;
    a.fill(stage::Gradient{
               .stops = {{0, 0x2B3542}, {1, 0x10161D}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    kit::plate(a, {zdroj.x - 44, 4, 88, 42}, 5, 0x6B7783);
    a.fill(0x10161D)
        .rect(zdroj.x - 7, 22, 14, 25)
        .endFill()
        .fill(0x8BE04E)
        .circle(zdroj.x, 20, 7)
        .endFill();

    Drawing& b = pozadi2.art;
    b.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    kit::plate(b, {18, 24, 62, 236}, 6, 0x6B7783);
    for (double y : {56.0, 116.0, 176.0, 236.0})
        b.fill(0x2B3542)
            .rect(56, y - 7, 25, 14)
            .endFill()
            .fill(0x8BE04E)
            .circle(52, y, 6)
            .endFill();
    const auto stena = [&b](double x, double sirka, stage::Colour barva, const char* znak) {
        kit::plate(b, {x, 24, sirka, 236}, 2, barva);
        if (*znak)
            b.add(stage::outlines(znak, {.size = 15, .colour = palette::ink}),
                  stage::at(x + sirka / 2 - 8, 266));
    };
    stena(204, 4, 0xFFFFFF, "");
    stena(300, 14, 0xD5DDE5, "Al");
    stena(404, 44, 0x7C8894, "Pb");
    stena(524, 78, 0x8FC4E8, "H₂O");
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

void Zareni::postavDruhy() {
    constexpr double doPole = 62;  // px before the field bends a way
    const auto zatacka = [](double r, double smer,
                            double delka) {  // a circle of radius r from the field's edge on
        return [=](double t) {
            const double s = t * delka;
            if (s < doPole) return Point{0, s};
            const double a = std::min((s - doPole) / r, 2.4);
            return Point{smer * r * (1 - std::cos(a)), doPole + r * std::sin(a)};
        };
    };
    const auto rovne = [](double x, double delka) {
        return [=](double t) { return Point{x, t * delka}; };
    };
    const auto skrz = [](double delka) { return [=](double t) { return Point{t * delka, 0}; }; };
    druhy[0].odkud = {1, 40, 80};
    druhy[1].odkud = {1, 7, 14, 21};
    druhy[3].odkud = {15, 35, 55};
    const char* stopy[] = {"MCalfa", "MCelektron", "", "MCneutron"};
    for (std::size_t i = 0; i < druhy.size(); ++i) {
        Druh& d = druhy[i];
        d.volba = &add<stage::CheckBox>(d.box, "", 28);
        d.volba->setOn(true);
        d.volba->onChange = [this, &d](bool) { nastav(d); };
        d.legenda = &add(d.popis);
        if (d.castice) d.castice(d.legenda->art);
        for (std::size_t n = 0; n < d.odkud.size(); ++n) {
            const std::string jmeno = stopy[i] + std::to_string(n + 1);
            Film& film = i == 0   ? letici(jmeno, d, 120, zatacka(420, -1, 400))
                         : i == 1 ? letici(jmeno, d, 28, zatacka(74, 1, 230))
                                  : letici(jmeno, d, 60, rovne(5, 380));
            film.moveTo(zdroj);
            hold(film, ZARENI1, ZARENI1);
            d.magnet.push_back(&film);
        }
        if (!d.castice) continue;
        constexpr double dosah[] = {112, 210, 0, 478};  // px: paper, aluminium, water stop them
        d.hmota = &letici(std::string(stopy[i]) + "0", d, 48, skrz(dosah[i]));
        d.hmota->moveTo(84, 56 + 60.0 * double(i));
        hold(*d.hmota, ZARENI2, ZARENI2);
    }
    // The gamma rays' sign is a short wave.
    Drawing& vlnka = druhy[2].legenda->pen;
    vlnka.line(1, fialova).moveTo(-13, 0);
    for (int i = 0; i <= 25; ++i) vlnka.lineTo(i - 13, -6 * std::sin(stage::radians(30 * i)));
    raise(MCnext);
}

void Zareni::rozmisti(bool vedleSebe, stage::Colour pismo) {
    for (int i = 0; i < 4; ++i) {
        Druh& d = druhy[std::size_t(i)];
        const bool druhySloupec = i >= 2;  // gamma and neutrons
        const Point p{vedleSebe && druhySloupec ? 30 + vedle : 30,
                      vedleSebe || !druhySloupec ? 318 + 40.0 * (i % 2) : 238 + 40.0 * (i % 2)};
        d.legenda->moveTo(p);
        d.volba->moveTo(p.x + 20, p.y - 14);
        d.volba->setFormat({.size = 15, .colour = pismo, .bold = true});
        d.volba->setLabel(jazyk[d.klic]);
        nastav(d);
    }
}

void Zareni::nastavZareni1() {
    MCpaprsek.moveTo(zdroj);
    MCmaska.moveTo(zdroj);
    MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
    rozmisti(false, 0xFFFFFF);
}

void Zareni::nastavZareni2() {
    rozmisti(true, 0x000000);
    textPapir.setText(jazyk["paper"]);
}

void Zareni::nastav(Druh& d) {
    const bool on = d.volba->isOn();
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
    for (int i = 0; i < (dolu ? 500 : 460); ++i) {
        const double v = 6 * std::sin(stage::radians(30 * i));
        dolu ? vlna.lineTo(v, i) : vlna.lineTo(i, v);
    }
    maska.play();
}

}  // namespace

const stage::Registration here = stage::simulation<Zareni>("jadro_zareni");

}  // namespace jadro_zareni
