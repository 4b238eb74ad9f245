// Newton's tube: a hammer and a feather in air, in thin air and in a vacuum.
#pragma once

#include <array>

#include "common/run_buttons.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"

namespace gp_newtonova_trubice {

struct Rozvrzeni {
    stage::SceneSize velikost{640, 400};
    double prvniTrubice = 84;  // px: its middle
    stage::Point vyveva{520, 250}, tlacitka{476, 338};
};

class Trubice : public stage::Module {
public:
    explicit Trubice(const Rozvrzeni& = {});

private:
    void postavTrubice();
    stage::Film& predmet(const std::string& jmeno, double x, int snimkuPadu, bool pero);
    void postavVyvevu();
    void otacka();
    void ukazTlak(double odcerpano);  // 0: full of air; 1: the pump has done its work
    void tlacitkoKlikG();
    void tlacitkoKlikR();

    const Rozvrzeni kde;
    bool nastaveno = true, prace_vyveva = false;  // ready; the pump works
    unsigned otacky = 0;                          // of the pump

    std::array<stage::Film*, 3> MCkladivo, MCpero;
    std::array<stage::Item*, 3> MCtma;
    std::array<stage::Text*, 3> textTlak;
    stage::Film* MCpirko;  // flutters as it falls through air
    stage::Item& MCvyveva = add("MCvyveva");
    stage::Film &MCmotor = MCvyveva.add<stage::Film>("MCmotor", 40, stage::Film::Draw{}, false),
                &MCkolecko = MCvyveva.add<stage::Film>("MCkolecko", 40, stage::Film::Draw{}, false);
    stage::Button &tlacitkoG, &tlacitkoR;
};

}  // namespace gp_newtonova_trubice
