// Newton's tube: a hammer and a feather in air, in thin air and in a vacuum.
#pragma once

#include <array>

#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"

namespace gp_newtonova_trubice {

constexpr double roztec = 132;  // px: from tube to tube

struct Rozvrzeni {
    stage::SceneSize velikost{640, 400};
    double prvniTrubice = 84;  // px: its middle
    stage::Point vyveva{524, 300};
};

class Trubice : public stage::Module {
public:
    explicit Trubice(const Rozvrzeni& = {});

private:
    double stredTrubice(int i) const { return kde.prvniTrubice + roztec * i; }
    void postavTrubice();
    stage::Film& predmet(const std::string& jmeno, double x, int snimkuPadu, bool pero);
    void postavVyvevu();
    void kresliPotrubi();
    void otacka();
    void ukazTlak(double odcerpano);  // 0: full of air; 1: the pump has done its work
    void tlacitkoKlikG();
    void tlacitkoKlikR();

    const Rozvrzeni kde;
    bool nastaveno = true;      // ready
    bool prace_vyveva = false;  // the pump works
    unsigned otacky = 0;        // of the pump

    std::array<stage::Film*, 3> MCkladivo, MCpero;
    std::array<stage::Item*, 3> MCtma;
    std::array<stage::Text*, 3> textTlak;
    stage::Film* MCpirko;  // flutters as it falls through air
    stage::Item& MCvyveva = add("MCvyveva");
    stage::Film &MCmotor = MCvyveva.add<stage::Film>("MCmotor", 40, stage::Film::Draw{}, false),
                &MCkolecko = MCvyveva.add<stage::Film>("MCkolecko", 40, stage::Film::Draw{}, false);
    kit::GoReset tlacitka{*this};
};

}  // namespace gp_newtonova_trubice
