#include "sims/gravitation/gp_newtonova_trubice/gp_newtonova_trubice.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/numbers.h"

namespace gp_newtonova_trubice {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr unsigned pocet_otacek = 3;
constexpr double nahore = 60;                           // y of what hangs
constexpr double podstavec = 324, stul = 346;           // y: of the tubes' feet, and of the bench
constexpr double polovinaTrubice = 48;                  // px
constexpr double velikost = 1.3;                        // of hammers and feathers
constexpr double delka = 46 * velikost;                 // px: a hammer below its head's middle
constexpr int snimkuKladiva = 14;                       // of a fall with nothing in its way
constexpr int snimkuPera[] = {398, 60, snimkuKladiva};  // in air, in thin air, in a vacuum
constexpr double tlaky[] = {100, 1, 0};                 // kPa, when the pump has done its work

void kresliKladivo(stage::Drawing& art) {
    art.line(1, 0x7E5A30).fill(palette::wood).roundRect(-3, 0, 6, 46, 2).endFill();
    const stage::Gradient ocel{.stops = {{0, 0xE4EAF0}, {0.5, palette::steel}, {1, 0x6D7985}},
                               .box = {-16, -10, 32, 14},
                               .turn = 90};
    art.line(1, 0x4C5763).fill(ocel).path("M-16-9H8L16-3L8 4H-16Z").endFill().noLine();
}

void kresliPero(stage::Drawing& art) {
    art.line(0.75, 0x7C93A8)
        .fill(stage::Gradient{.stops = {{0, 0xFFFFFF}, {1, 0xC9DAE8}}, .box = {-8, -8, 16, 44}})
        .path("M0-10C11 0 11 22 2 34L0 30L-2 34C-11 22-11 0 0-10Z")
        .endFill();
    art.line(1, 0x7C93A8).moveTo(0, -8).lineTo(0, 44).line(0.6, 0x9DB2C4);
    for (int i = 0; i < 6; ++i)
        art.moveTo(0, 6 + 4.5 * i)
            .lineTo(7, 1 + 4.5 * i)
            .moveTo(0, 6 + 4.5 * i)
            .lineTo(-7, 1 + 4.5 * i);
    art.noLine();
}

}  // namespace

Trubice::Trubice(const Rozvrzeni& rozvrzeni) : Module(rozvrzeni.velikost), kde(rozvrzeni) {
    kit::room(*this, stul);
    for (int i = 0; i < 3; ++i) kit::shadow(*this, {stredTrubice(i), stul}, 106);
    kit::shadow(*this, kde.vyveva + stage::Point{9, 46}, 186);
    postavTrubice();
    postavVyvevu();
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return prace_vyveva || MCpero[0]->isPlaying(); });
    tlacitka.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
}

void Trubice::postavTrubice() {
    Item& sklo = add("sklo");
    for (int i = 0; i < 3; ++i) {
        const double x = stredTrubice(i);
        const std::string cislo = std::to_string(i + 1);
        const stage::Rect uvnitr{x - polovinaTrubice, 20, 2 * polovinaTrubice, 312};
        art.line(1.5, 0x6E97AF).fill(0x8FC4E8, 0.3);
        art.roundRect(uvnitr.x, uvnitr.y, uvnitr.width, uvnitr.height, 18).endFill().noLine();
        // The less air, the darker the tube.
        Item& tma = *(MCtma[i] = &add("MCtma" + cislo));
        tma.art.fill(stage::mix(0x8FC4E8, 0x16202B, i / 2.0), 0.3 + 0.3 * i);
        tma.art.roundRect(uvnitr.x, uvnitr.y, uvnitr.width, uvnitr.height, 18).endFill();
        textTlak[i] = &add<stage::Text>("textTlak" + cislo, "",
                                        stage::TextFormat{.size = 15,
                                                          .colour = palette::ink,
                                                          .bold = true,
                                                          .align = stage::TextFormat::centre});
        textTlak[i]->moveTo(x, podstavec + 2);
        MCkladivo[i] = &predmet("MCkladivo" + cislo, x - 22, snimkuKladiva, false);
        MCpero[i] = &predmet("MCpero" + cislo, x + 22, snimkuPera[i], true);
        sklo.art.fill(0xFFFFFF, 0.45).roundRect(x - polovinaTrubice + 7, 34, 6, 280, 3).endFill();
        kit::plate(sklo.art, {x - polovinaTrubice - 4, 12, 2 * polovinaTrubice + 8, 16}, 5,
                   palette::brass);
        kit::plate(sklo.art,
                   {x - polovinaTrubice - 4, podstavec, 2 * polovinaTrubice + 8, stul - podstavec},
                   5, palette::brass);
    }
    raise(sklo);
    for (stage::Text* tlak : textTlak) raise(*tlak);  // it stands on the foot
    sklo.finger = stage::Finger::through;
    ukazTlak(0);
}

void Trubice::ukazTlak(double odcerpano) {
    for (std::size_t i = 0; i < 3; ++i) {
        // Each turn takes the same part of the air that is left.
        const double zbytek = std::max(tlaky[i], 0.1) / 100;
        const double tlak = odcerpano < 1 ? 100 * std::pow(zbytek, odcerpano) : tlaky[i];
        textTlak[i]->setText(stage::text(stage::rounded(tlak)) + " kPa");
        MCtma[i]->alpha = odcerpano;
    }
}

Film& Trubice::predmet(const std::string& jmeno, double x, int snimkuPadu, bool pero) {
    auto& film =
        add<Film>(jmeno, 1 + snimkuPadu + (pero && snimkuPadu > 100 ? 1 : 0), Film::Draw{}, false);
    film.moveTo(x, nahore);
    film.label(1, "s0");
    film.label(2, "s1");
    film.rule(film.frames(), [&film] { film.stop(); });
    Film& vec = film.add<Film>("MCpirko", 47, Film::Draw{}, false);
    Item& obraz = vec.add("obraz");
    obraz.setScale(velikost);
    pero ? kresliPero(obraz.art) : kresliKladivo(obraz.art);
    vec.label(1, "s0");
    vec.label(2, "s1");
    vec.rule(47, [&vec] { vec.goPlay(3); });
    // It sways nine times in a fall in air, and arrives upright.
    vec.pose([&obraz](int snimek) {
        const double a = snimek < 3 ? 0 : std::sin(2 * stage::pi * (snimek - 3) / 44.0);
        obraz.rotation = 34 * a;
        obraz.x = 9 * a;
    });
    if (pero && snimkuPadu > 100) MCpirko = &vec;
    film.pose([&film, &vec, snimkuPadu](int snimek) {
        const double t = (snimek - 1.0) / snimkuPadu,
                     konecna =
                         snimkuPadu / double(snimkuKladiva);  // how long the air makes the fall
        // Without air s = t^2; with it the speed soon stays the same.
        const double cesta = konecna <= 1 ? t * t : std::min(t, 1.0);
        vec.y = (podstavec + 2 - delka - nahore) * std::min(cesta, 1.0);
        if (snimek == film.frames()) vec.stop();
    });
    return film;
}

void Trubice::postavVyvevu() {
    MCvyveva.moveTo(kde.vyveva);
    MCvyveva.setScale(1.45);
    kresliPotrubi();
    stage::Drawing& v = MCvyveva.art;
    kit::plate(v, {-58, 20, 128, 12}, 4, palette::rubber);
    kit::plate(v, {-48, -34, 60, 56}, 10, 0x5E8FC9);
    kit::plate(v, {12, -18, 46, 38}, 6, palette::steel);
    MCkolecko.moveTo(-18, -6);
    MCmotor.moveTo(36, 1);
    kit::wheel(MCkolecko.art, 0, 0, 20, 5, 5);
    kit::ball(MCmotor.art, 0, 0, 13, palette::brass);
    MCmotor.art.line(2.5, 0x6B4E17).moveTo(-9, 0).lineTo(9, 0).noLine();
    for (Film* cast : {&MCkolecko, &MCmotor}) {
        cast->label(1, "s0");
        cast->label(2, "s1");
        cast->rule(40, [cast] { cast->goPlay("s0"); });
        cast->pose([this, cast](int snimek) {
            cast->rotation = 9 * (snimek - 1);
            if (cast == &MCkolecko && prace_vyveva)
                ukazTlak((otacky + (snimek - 1) / 40.0) / pocet_otacek);
        });
        cast->goTo("s1");
    }
    MCkolecko.rule(1, [this] { prace_vyveva ? otacka() : MCkolecko.stop(); });
    MCmotor.rule(1, [this] {
        if (!prace_vyveva) MCmotor.stop();
    });
}

// From the pump to the last tube, and from there through a tap to the second one. They leave the
// tubes at their sides, or below where the pump stands there.
void Trubice::kresliPotrubi() {
    const auto [x, y] = kde.vyveva;
    const double druha = stredTrubice(1), posledni = stredTrubice(2);
    const bool podTrubici = y > podstavec;
    const double yKohoutu = podTrubici ? stul + 34 : y;
    for (const auto& [sirka, barva] : {std::pair{7.0, 0x8A97A5u}, std::pair{2.5, 0xD5DDE5u}}) {
        art.line({.width = sirka, .colour = barva, .cap = stage::Cap::flat});
        if (podTrubici) {
            art.moveTo(posledni + 39, 330).lineTo(posledni + 39, y).lineTo(x, y);
            art.moveTo(druha + 26, 330).lineTo(druha + 26, yKohoutu);
            art.lineTo(posledni - 26, yKohoutu).lineTo(posledni - 26, 330);
        } else {
            art.moveTo(posledni + polovinaTrubice, y).lineTo(x, y);
            art.moveTo(druha + polovinaTrubice, y).lineTo(posledni - polovinaTrubice, y);
        }
    }
    art.noLine();

    if (!podTrubici)
        for (const double strana :
             {druha + polovinaTrubice, posledni - polovinaTrubice - 5, posledni + polovinaTrubice})
            kit::plate(art, {strana, y - 7, 5, 14}, 1.5, palette::brass);

    // The tap is half closed: that is why some air stays in the second tube.
    stage::Drawing paka;
    kit::plate(paka, {-3, -15, 6, 30}, 3, palette::halt);
    const stage::Point kohout{(druha + posledni) / 2, yKohoutu};
    kit::ball(art, kohout.x, kohout.y, 9, palette::brass);
    const double sikmo = std::sqrt(0.5);
    art.add(paka, {sikmo, sikmo, -sikmo, sikmo, kohout.x, kohout.y});
}

// After three turns the tubes are ready, and everything is let go at once.
void Trubice::otacka() {
    ukazTlak(++otacky / double(pocet_otacek));
    if (otacky < pocet_otacek) return;
    MCkolecko.stop();
    MCmotor.stop();
    otacky = 0;
    prace_vyveva = false;
    for (Film* vec : MCkladivo) vec->goPlay("s1");
    for (Film* vec : MCpero) vec->goPlay("s1");
    MCpirko->goPlay("s1");
}

void Trubice::tlacitkoKlikG() {
    if (!nastaveno) return;
    MCkolecko.goPlay("s1");
    MCmotor.goPlay("s1");
    prace_vyveva = true;
    nastaveno = false;
}

void Trubice::tlacitkoKlikR() {
    otacky = 0;
    nastaveno = true;
    prace_vyveva = false;
    ukazTlak(0);
    for (Film* vec : MCkladivo) {
        vec->y = nahore;
        vec->goTo("s0");
    }
    for (Film* vec : MCpero) {
        vec->y = nahore;
        vec->goTo("s0");
    }
    MCpirko->goTo("s0");
    MCkolecko.goTo("s1");
    MCmotor.goTo("s1");
}

const stage::Registration here = stage::simulation<Trubice>("gp_newtonova_trubice");

}  // namespace gp_newtonova_trubice
