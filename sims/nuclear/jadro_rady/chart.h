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

constexpr int startX = 31, startY = 1;                // px: the cells begin at startX + 1
constexpr double sirkaBunky = 16.4, vyskaBunky = 25;  // px: a cell's width and height
constexpr stage::Colour barvaSipky = 0xFF0000;        // of the ways that a series takes

stage::Rect cell(int A, int Z);         // a nuclide's cell
stage::Point cellMiddle(int A, int Z);  // on whole px

class Chart {
public:
    explicit Chart(stage::Item& scene);

    void vytvoritGraf(bool neptunium);  // draws it
    void clear();

    void oznacBunku(int k, int A, int Z);  // with the mark of a series' row k
    // The mark of the step out of row k, in the middle of its way.
    void markStep(int k, bool alpha, stage::Point from, stage::Point to);
    void hideSteps(int count);  // of the first rows
    void hideMarks(int from, int to);
    void highlight(int k, bool on) { MCoznacen_[k]->goTo(on ? 2 : 1); }

    // What the run draws its lines on, and their heads, the main one's first; they pass below the
    // marks.
    stage::Item& paprsekSipky(std::size_t line) const { return *MCpaprsekSipky[line]; }
    stage::Item& lineHead(std::size_t line) const { return *MCsipka[line]; }

    static constexpr int mostRows = 18;

private:
    using Item = stage::Item;
    void drawStripes();
    void labelColumns();
    void labelRows();

    Item &MCpaprsek, &MCgraf;                                // lines and tints; captions
    std::vector<Item*> poleNukleonuPopis, poleProtonuPopis;  // captions of columns, of rows
    std::array<stage::Text*, pocetProtonu - pocetProtonu_0 + 1> names;
    std::array<Item*, 3> MCpaprsekSipky, MCsipka;      // the run's lines, their heads
    std::array<stage::Film*, mostRows> MCoznacen_;     // the members' marks
    std::array<stage::Film*, mostRows - 1> MCsipka_;   // the steps' arrows
    std::array<Item*, mostRows - 1> MCalfa_, MCbeta_;  // and their signs
};

}  // namespace jadro_rady
