// Free fall: balls of any size fall 45 m in 3 s.
#pragma once

#include "common/stopwatch.h"
#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace gp_volny_pad {

struct Rozvrzeni {
    stage::SceneSize velikost{640, 400};
    stage::Point stopky{360, 104};
    double vez = 538;  // px: the tower's left edge
};

// Hangs and falls on its first frame; then it hits the ground and rolls away, some less far than
// others.
class Ckoule : public stage::Film {
public:
    explicit Ckoule(double dojezd = 84);  // own px that it rolls at most
};

class VolnyPad : public stage::Module {
public:
    explicit VolnyPad(const Rozvrzeni& = {});

private:
    void kresliKrajinu();
    void kresliVez();
    void zavesHodiny(double tram);
    void postavStojan();
    void kresliStupnici();
    void postavZnacky();
    void pust();
    void priprav(double nejmensi = 0);
    void vytvorit();
    void smazat();
    void nastaveni();
    void kresleni();
    void pad();
    void ukazCas();

    const Rozvrzeni kde;
    double cas = 0;      // s since the ball was let go
    double f = 1;        // the next ball's size, against the template's
    bool akce = false;   // a ball falls
    bool stopK = false;  // it has landed
    std::vector<Ckoule*> poleObjektu;

    std::array<stage::Item*, 3> MCstin;  // where the ball is after 1, 2 and 3 s
    Ckoule& MCkoule = add<Ckoule>("MCkoule");
    stage::Item &drzak = add("drzak"), &poklop = drzak.add("poklop");
    kit::Stopwatch MCTimer;
    kit::GoReset tlacitka{*this};
    stage::Sound rana;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

}  // namespace gp_volny_pad
