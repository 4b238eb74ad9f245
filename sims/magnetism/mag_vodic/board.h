// A glass board with an upright conductor through it, and what shows the field around it: field
// lines, a compass, the field vector at the compass. Board axes: x right, y away from the viewer, z
// up.
#pragma once

#include <array>
#include <string>

#include "stage/film.h"

namespace mag_vodic {

constexpr double odstupKompasu = 34, nejdalKompas = 105;   // from the conductor, px of the board
constexpr double vyskaStrelky = 35;                        // the needle's height above the board
constexpr double pomer = 1.4285714285714286;               // px of the board for one of the pointer
constexpr double yDesek = 160, yOka = 90, zornyUhel = 30;  // px, px, degrees: how they are seen
constexpr int pocetElektronu = 20;
constexpr double maxVzdElektronu = 500;

enum class Proud { zadny, dolu, nahoru };  // none, down, up

struct Kompas {
    double cx, cy;  // where the pointer puts it
    double r, fi;   // its distance as bounded, its bearing in radians
    bool vpredu() const { return cy < 0; }
};

void kresliZnakProudu(stage::Drawing&, stage::Point stred = {});  // its letter on a disc

class Deska : public stage::Item {
public:
    explicit Deska(double kStredu);  // 1: the scene's middle is to its right, -1: to its left

    void smerSipek(Proud, double r);
    void smerIndukce(Proud, double uhel);  // Proud::zadny hides the marks
    void naklon(double stupne);            // about x
    void nastavProud(Proud);
    void viditelnostSilocar(bool);
    void viditelnostAktualniSilocary(bool);
    void pohybKompasu(const Kompas&, Proud);
    void smerAktualniIndukce(const Kompas&, Proud);
    void neViditelnostAktualniCary();
    void strelky(const std::string& obrazek, bool bezi);

    // The electrons' y in the upper and the lower part of the conductor, 0 at the board.
    std::array<Item*, pocetElektronu> horni, dolni;

private:
    static constexpr int pocetVysek = 4;
    struct Strana {  // what there is in front of the conductor and again behind it
        std::array<Item*, pocetVysek> silocary;
        Item *silocara, *podstavec1, *podstavec0, *podstavec2, *jehla;
        stage::Film* strelka;
        Item *caraD, *sipkazelena1, *sipkazelena2, *d, *cara, *sipka, *indukceB;
        std::array<Item*, 7> vektor() const {
            return {caraD, sipkazelena1, sipkazelena2, d, cara, sipka, indukceB};
        }
    };
    Item& postavSilocary(int vyska, bool pred);
    void postavKompas(bool pred);
    void postavVektor(bool pred);
    Item& postavVodic(const char* name, double natoceni, std::array<Item*, pocetElektronu>&,
                      int kolikrat);
    void postavSklo();
    Strana& strana(bool pred) { return strany[pred ? 0 : 1]; }

    const double kStredu;
    std::array<Strana, 2> strany;  // in front, behind
    Item *MCsipka1, *MCsipka2;     // of the field line through the compass
    Item *MCsipkaProud1, *MCsipkaProud2, *MCproud1, *MCproud2;
};

}  // namespace mag_vodic
