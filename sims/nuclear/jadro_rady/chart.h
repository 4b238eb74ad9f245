// The chart of nuclides: a row for every element, a column for every nucleon number, so that a
// decay by alpha leads two rows up and four columns on, one by beta a row down. On it lie the marks
// of a series.
#pragma once

#include <array>
#include <vector>

#include "sims/nuclear/jadro_rady/series.h"
#include "stage/film.h"
#include "stage/text.h"

namespace jadro_rady {

constexpr int startX = 31, startY = 1;                // px: where the cells begin, less 1 across
constexpr double sirkaBunky = 16.4, vyskaBunky = 25;  // px
constexpr stage::Colour barvaSipky = 0xFF0000;        // of the ways that a series takes

stage::Rect bunka(int A, int Z);        // a nuclide's cell
stage::Point stredBunky(int A, int Z);  // its middle, on whole px

class Graf {
public:
    explicit Graf(stage::Item& scena);

    void vytvoritGraf(bool neptunium);
    void smazat();

    void oznacBunku(int k, int A, int Z);  // with the mark of a series' row k
    // The mark of the step out of row k, in the middle of its way.
    void oznacPrechod(int k, bool alfa, stage::Point odkud, stage::Point kam);
    void skryjPrechody(int pocet);  // of the first rows
    void skryjZnacky(int od, int po);
    void zvyrazni(int k, bool ano) { MCoznacen_[k]->goTo(ano ? 2 : 1); }

    // What the run draws its lines on, and their heads, the main one's first; they pass below the
    // marks.
    stage::Item& paprsekSipky(std::size_t cara) const { return *MCpaprsekSipky[cara]; }
    stage::Item& hrotSipky(std::size_t cara) const { return *MCsipka[cara]; }

    static constexpr int nejvicRadek = 18;

private:
    using Item = stage::Item;
    void nakresliPasy();
    void popisSloupce();
    void popisRadky();

    Item &MCpaprsek, &MCgraf;
    std::vector<Item*> poleNukleonuPopis, poleProtonuPopis;
    std::array<stage::Text*, pocetProtonu - pocetProtonu_0 + 1> nazvy;
    std::array<Item*, 3> MCpaprsekSipky, MCsipka;
    std::array<stage::Film*, nejvicRadek> MCoznacen_;
    std::array<stage::Film*, nejvicRadek - 1> MCsipka_;
    std::array<Item*, nejvicRadek - 1> MCalfa_, MCbeta_;
};

}  // namespace jadro_rady
