// The picture of a cell: its block, and everything that an analysis marks on it.
#pragma once

#include <string>
#include <string_view>

#include "sims/electricity/ele_kirchhoff/colours.h"
#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/film.h"

namespace ele_kirchhoff {

constexpr double stranaBloku = 100;  // px

void obarviKlip(stage::Item&, Colour);  // in one colour, and seen

// Nothing is marked at first.
class CblokKirchhoff : public stage::Item {
public:
    CblokKirchhoff(Druh, int snimek);

    const Druh druh;
    const int snimek;
    stage::Item &MCpozadi, &MCram, &MCvnitrek;  // the ground: its frame and its inside

    void obarviPozadi(Colour);                   // its inside
    void ukazHodnotu(const Hodnota&);            // of a source, a resistor
    void ukazVzor();                             // in the palette: without a value
    void ukazNazev(const std::string&, Colour);  // "3/2": its number in the equations
    // What belongs to a branch: a band along the cell; of a node that on one side, with the current
    // that flows there in this direction.
    void zvyrazni(Colour);
    void zvyrazni(int strana, Colour, int smer, int cislo);
    void skryjVetve();
    void ukazUzel(bool vybrany);
    // Around a face, with the clock (frame 1) or against it; with the face itself in that colour.
    void ukazSipku(std::string_view okenko, Colour, int snimek);
    void ukazSmycku(std::string_view okenko, Colour, int snimek);
    void skryjSmycky();

private:
    stage::Item& svetlo;
    void postavSmycky();
    void postavUzel();
    void postavOdpor();
    void postavZdroj();
    void postavNazev();
    void podelVodice(stage::Item&, double sirka, double odOsy) const;
    bool vede(int strana) const { return tvar(druh, snimek).navazujici[strana]; }
    bool svisly() const { return vede(1); }

    stage::Item* MCrezistor = nullptr;
    stage::Item* MChodnota = nullptr;
    stage::Item* MCnazev = nullptr;
};

}  // namespace ele_kirchhoff
