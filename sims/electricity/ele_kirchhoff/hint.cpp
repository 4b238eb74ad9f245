#include "sims/electricity/ele_kirchhoff/hint.h"

#include <algorithm>
#include <cmath>

#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/text.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

Napoveda::Napoveda(Tabulka& tabulka) : tabulka(tabulka) {
    finger = stage::Finger::through;
    Rozbor rozbor = najdiVetve(tabulka.schema);
    najdiSmycky(tabulka.schema, rozbor);
    const std::vector<double> proudy = vypocitejProudy(tabulka.schema, rozbor);
    for (int i = 0; i < int(proudy.size()); ++i) {
        rozbor.poleVETVI[i].smer = proudy[i] > 0;  // each arrow as its current flows
        tabulka.obarviVetev(rozbor, i, barvaVetve(i));
    }
    napisProudy(rozbor, proudy);
    stage::Stage::now().opened = this;  // it hears the next touch
}

void Napoveda::touchedElsewhere() {
    visible = false;
    tabulka.skryjVetve();
}

// What flows into the first node = what flows out, each value below its letter. They stand
// below the tools, where a value is entered later.
void Napoveda::napisProudy(const Rozbor& rozbor, const std::vector<double>& proudy) {
    constexpr stage::Rect karta{412, 337, 300, 110};                    // px
    constexpr double pismenoY = karta.y + 36, hodnotaY = karta.y + 80;  // px: their middles
    constexpr double pismeno = 32, hodnota = 13.8;                      // px
    RovniceUzlu rovnice = rovniceUzlu(rozbor, rozbor.poleUZLU.front());
    std::stable_partition(rovnice.begin(), rovnice.end(),
                          [](const ProudUzlu& p) { return p.vstupuje; });
    kit::card(art, karta, 11);
    const double sloupec = karta.width / double(rovnice.size());
    for (std::size_t i = 0; i < rovnice.size(); ++i) {
        const int vetev = rovnice[i].vetev;
        const double x = karta.x + (double(i) + 0.5) * sloupec;
        const stage::Colour barva = barvaVetve(vetev);
        art.addCentred(stage::formula("I_" + std::to_string(vetev + 1), pismeno, barva),
                       {x, pismenoY});
        art.addCentred(stage::outlines(upravitHodnotu(std::abs(proudy[vetev]), "A"),
                                       {.size = hodnota, .colour = barva, .bold = true}),
                       {x, hodnotaY});
        if (i == 0) continue;
        const bool strany = rovnice[i].vstupuje != rovnice[i - 1].vstupuje;
        art.addCentred(stage::outlines(strany ? "=" : "+", {.size = 26, .colour = palette::ink}),
                       {x - sloupec / 2, pismenoY});
    }
}

}  // namespace ele_kirchhoff
