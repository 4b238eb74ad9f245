#include <cmath>
#include <string>

#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "sims/nuclear/jadro_reakce/splitting.h"

namespace jadro_reakce {
namespace {

using stage::Point;

constexpr double meritko = 1.6;  // of a nucleus
constexpr double polomer = meritko * kit::ringNucleon;
constexpr double okraj = meritko * kit::nucleusRings[0].radius;

constexpr int snimku = 41;
// The neutron sinks in, the nucleus trembles, stretches and breaks; one frame before the last its
// neutrons are where the next nuclei begin.
constexpr int vniknuti = 6, roztazeni = 13, odtrzeni = 21, doletelo = 40;

constexpr Point prvni{92, 200};
constexpr std::array<Point, 2> druhe{{{274, 118}, {274, 282}}};
constexpr std::array<Point, 4> treti{{{464, 70}, {464, 160}, {464, 250}, {464, 340}}};
constexpr double doVolna = 104;  // px that the last neutrons fly

// Where a neutron touches a nucleus that it comes to from the left, and where it comes to rest.
constexpr Point vstup{-okraj, 0}, uvnitr{-0.6 * okraj, 0};

// Where the two neutrons of a nucleus go, from its middle.
std::vector<Point> kamNeutrony(Point misto, int generace) {
    if (generace == 3) return {{doVolna, -16}, {doVolna, 16}};
    const bool horni = misto.y < prvni.y;
    const Point* dalsi = generace == 1 ? &druhe[0] : &treti[horni ? 0 : 2];
    return {dalsi[0] + vstup - misto, dalsi[1] + vstup - misto};
}

// The first nucleus, and what it breaks into.
void popis(FilmNukleonu& film) {
    const auto nuklid = [&film](const char* znacka, int A, int Z, Point kde, int od, int po) {
        film.pridej(kit::nuclide(znacka, A, Z, 18, 0xFFFFFF), {{1, kde}}, od, po);
    };
    nuklid("U", 235, 92, {6, 50}, 1, roztazeni);
    nuklid("Xe", 140, 54, {-20, -60}, odtrzeni, snimku);
    nuklid("Sr", 94, 38, {30, 58}, odtrzeni, snimku);
}

// Until the nucleus stretches: the neutron comes in, then all tremble.
Cesta cestaDovnitr(Point doma, bool neutron, int generace) {
    Cesta cesta{{1, doma}};
    if (neutron && generace == 1) cesta = {{1, vstup * 1.9}};  // it is seen from the start
    if (neutron && generace > 1) cesta = {{2, vstup}};         // it has come from another nucleus
    cesta.push_back({vniknuti, doma});
    for (int f = vniknuti + 1; f < roztazeni; ++f)
        cesta.push_back({f, doma * (f % 2 ? 1.1 : 1), Jizda::rovnomerne});
    return cesta;
}

}  // namespace

Retezova::Retezova(stage::Item& scena)
    : MCretez0(postav(scena, "MCretez0", prvni, 1)),
      MCretez1{&postav(scena, "MCretez10", druhe[0], 2), &postav(scena, "MCretez11", druhe[1], 2)},
      MCretez2{&postav(scena, "MCretez20", treti[0], 3), &postav(scena, "MCretez21", treti[1], 3),
               &postav(scena, "MCretez22", treti[2], 3), &postav(scena, "MCretez23", treti[3], 3)} {
    MCretez0.rule(2, [this] { poziceR = 1; });
    MCretez0.rule(doletelo, [this] {
        for (FilmNukleonu* film : MCretez1) film->play();
    });
    MCretez0.rule(snimku, [this] { poziceR = 2; });
    for (FilmNukleonu* film : MCretez1) {
        film->rule(doletelo, [this] {
            for (FilmNukleonu* dalsi : MCretez2) dalsi->play();
        });
        film->rule(snimku, [this] { poziceR = 3; });
    }
    for (FilmNukleonu* film : MCretez2) film->rule(snimku, [this] { poziceR = 4; });
}

FilmNukleonu& Retezova::postav(stage::Item& scena, const char* jmeno, Point misto, int generace) {
    auto& film = scena.add<FilmNukleonu>(jmeno, snimku, polomer);
    film.moveTo(misto);
    film.pridej(zablesk(52), {{1, {}}}, roztazeni + 3, odtrzeni + 7);
    if (generace == 1) popis(film);

    std::vector<Castice> nukleony = uran(meritko);
    nukleony.push_back({false, uvnitr});
    const std::vector<Cesta> cesty = cestyStepeni({.meritko = meritko,
                                                   .nukleony = nukleony,
                                                   .roztazeni = roztazeni,
                                                   .odtrzeni = odtrzeni,
                                                   .konec = doletelo,
                                                   .leva = {25, 10, {-23, -17}},
                                                   .prava = {17, 7, {24, 18}},
                                                   .neutrony = kamNeutrony(misto, generace)});
    for (std::size_t i = 0; i < nukleony.size(); ++i) {
        const bool posledni = i + 1 == nukleony.size();
        Cesta cesta = cestaDovnitr(nukleony[i].misto, posledni, generace);
        cesta.insert(cesta.end(), cesty[i].begin(), cesty[i].end());
        // The next nuclei take its neutrons in.
        const bool odletel = cesta.back().misto.x > 2 * okraj;
        film.nukleon(nukleony[i].proton, cesta, odletel && generace < 3);
    }
    return film;
}

void Retezova::tlacitkoKlikG() {
    if (poziceR < 2) {
        MCretez0.play();
    } else if (poziceR == 2) {
        for (FilmNukleonu* film : MCretez1) film->play();
    } else if (poziceR == 3) {
        for (FilmNukleonu* film : MCretez2) film->play();
    } else {
        tlacitkoKlikR();
        MCretez0.goPlay(1);
    }
}

void Retezova::tlacitkoKlikY() {
    const auto krok = [](auto& generace) {
        const int dalsi = generace[0]->frame() + 1;
        for (FilmNukleonu* film : generace) film->goTo(dalsi);
    };
    if (poziceR < 2) {
        MCretez0.goTo(MCretez0.frame() + 1);
    } else if (poziceR == 2) {
        krok(MCretez1);
    } else if (poziceR == 3) {
        krok(MCretez2);
    } else {
        tlacitkoKlikR();
    }
}

void Retezova::tlacitkoKlikR() {
    MCretez0.goTo(1);
    for (FilmNukleonu* film : MCretez1) film->goTo(1);
    for (FilmNukleonu* film : MCretez2) film->goTo(1);
    poziceR = 0;
}

}  // namespace jadro_reakce
