// Free fall: balls of any size fall 45 m in 3 s.
#pragma once

#include "common/stopwatch.h"
#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace gp_volny_pad {

struct Layout {
    stage::SceneSize size{640, 400};
    stage::Point stopwatch{360, 104};
    double towerX = 538;  // px: the tower's left edge
};

// Hangs and falls on its first frame; then it hits the ground and rolls away, some less far than
// others.
class Ckoule : public stage::Film {
public:
    explicit Ckoule(double rollLength = 84);  // own px that it rolls at most
};

class FreeFall : public stage::Module {
public:
    explicit FreeFall(const Layout& = {});

private:
    void drawLandscape();
    void drawTower();
    void hangClock(double beamY);
    void addStand();
    void drawScale();
    void addMarks();
    void release();
    void prepare(double smallest = 0);
    void vytvorit();   // adds the ball that falls
    void smazat();     // removes all that have fallen
    void nastaveni();  // the time back to 0
    void kresleni();   // a step
    void pad();        // the ball falls on, or has landed
    void showTime();

    const Layout layout;
    double cas = 0;                    // s since the ball was let go
    double f = 1;                      // how many times as large as drawn the next ball is
    bool akce = false;                 // a ball falls
    std::vector<Ckoule*> poleObjektu;  // the balls that were let go

    std::array<stage::Item*, 3> marks;         // where the ball is after 1, 2 and 3 s
    Ckoule& MCkoule = add<Ckoule>("MCkoule");  // the one that waits
    stage::Item &holder = add("holder"), &trapdoor = holder.add("trapdoor");
    kit::Stopwatch MCTimer;
    kit::GoReset buttons{*this};
    stage::Sound rana;  // a ball hits the ground
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

}  // namespace gp_volny_pad
