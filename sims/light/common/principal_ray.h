// A principal ray of an optical diagram. At first an arrow draws it as it runs, then it runs along
// it again and again. A button starts the ray, halts it and offers to delete it.
#pragma once

#include <vector>

#include "stage/film.h"
#include "stage/time.h"

namespace kit {

struct CestaPaprsku {
    std::vector<stage::Point> body;  // where it enters the scene, where it is bent, where it leaves
    std::vector<stage::Point> carky;    // its dashed continuation, two points or none
    std::vector<stage::Point> normala;  // of a mirror at the bend, two points or none
    bool zastavi = true;                // halts at its end while the user sends a ray of his own
};

struct PopisPaprsku {
    const char* cislo;     // of its layers: "1"
    const char* tlacitko;  // the name of its button: "bZeleny"
    const char* sipka;     // the name of its arrow: "MCsipkaZ"
    stage::Colour barva;
};

class Paprsek {
public:
    enum Vzhled { vypnuty = 1, bezi, keSmazani, stoji };  // what the button shows

    // `nahled`: the pale preview of all rays, which goes soon after one of them has set out.
    Paprsek(stage::Item& scene, const PopisPaprsku&, stage::Item& nahled,
            const bool& zastavPaprsky);
    void umistiTlacitko(double x, double y);

    void vypredu(stage::Item& scene);  // its buttons above all else

    void udelej(bool poprve = false);  // from the start of its way
    void zrus();                       // with all that it has drawn
    void vypni();                      // its button too
    void nastavVzhled(Vzhled v);       // and offers to delete it or not

    CestaPaprsku cesta;
    stage::Film& tlacitko;
    const stage::Colour barva;

private:
    void tik();
    void carkuj(double draha);

    stage::Item &plna, &carkovana, &sipka, &tlacitkoStop, &nahled;
    const bool& zastavPaprsky;
    double cas = 0;        // s, on the present leg of the way
    std::size_t usek = 0;  // the leg
    bool zacina = true;    // the arrow turns to a new leg
    bool kresli = true;    // the first time round
    bool uvod = false;     // the very first time: the preview stays until a ray is complete
    stage::EveryFrame kresliPaprsek;
};

constexpr double srafa = 6;  // px: a dash and a gap
// Dashes from one point to another, the first one at the start.
void carkovanaUsecka(stage::Drawing&, stage::Point od, stage::Point po);

}  // namespace kit
