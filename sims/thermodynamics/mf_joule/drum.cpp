#include "sims/thermodynamics/mf_joule/drum.h"

#include <algorithm>

#include "sims/thermodynamics/mf_joule/apparatus.h"

namespace mf_joule {

using stage::Drawing;
using stage::Film;
using stage::Point;

Drum::Drum(stage::Item& scene)
    : MCklika(scene.add<Film>("MCklika", pocetSnimku, drawCrank, false)) {
    MCklika.moveTo(spindle.x, 42);
    addWinding(scene, windings[0], "D");
    addWinding(scene, windings[1], "H");
}

void Drum::addWinding(stage::Item& scene, Winding& winding, const std::string& letter) {
    const auto addTurn = [&](const std::string& name, int index, double y) {
        Film& turn = scene.add<Film>(
            name, pocetSnimku,
            [index, y](Drawing& art, int frame) {
                Drawing cord;
                drawTurn(cord, frame, index);
                art.add(cord, stage::at(0, y));
            },
            false);
        turn.x = spindle.x;
        return &turn;
    };
    for (int i = 0; i < PocetZAVITU; ++i)
        winding.turns[i] = addTurn("MCzavit" + letter + std::to_string(i), i + 1, 0);
    winding.leading = addTurn("MCzavit" + letter + "prvni", 0, winding.offset);
    // One cord leaves the drum at its near side, the other one at its far side.
    winding.leading->add("MCznacka").moveTo(winding.pulley == 0 ? -drumRadius : 0, winding.offset);
}

void Drum::nastavitZavity() {
    OTACKY = 0;
    for (const Winding& winding : windings) {
        winding.leading->y = winding.y - winding.offset;
        winding.leading->goTo(1);
        double y = winding.y;
        for (Film* turn : winding.turns) {
            y += winding.direction;
            turn->y = y;
            turn->visible = true;
            turn->goTo(1);
        }
    }
    drawCords(0);
}

void Drum::unwind(int frames) {
    const int frame = MCklika.frame() - 1 + frames;
    if (frame >= pocetSnimku - 1 && OTACKY < PocetZAVITU) {
        for (const Winding& winding : windings) winding.turns[OTACKY]->visible = false;
        moveWindings(OTACKY);
        ++OTACKY;
    }
    turnCrank(frame % pocetSnimku + 1);
}

void Drum::rewind(int frames) {
    const int frame = MCklika.frame() - 1 - frames;
    if (frame <= 0 && OTACKY > 0) {
        if (OTACKY < PocetZAVITU - 1) {
            for (const Winding& winding : windings) winding.turns[OTACKY + 1]->visible = true;
            moveWindings(OTACKY + 1);
        }
        --OTACKY;
    }
    turnCrank((frame + pocetSnimku) % pocetSnimku + 1);
}

void Drum::endDrop() { OTACKY = std::min(OTACKY, PocetZAVITU - 1); }

void Drum::turnCrank(int frame) {
    MCklika.goTo(frame);
    for (const Winding& winding : windings) {
        winding.leading->goTo(frame);
        for (int i = OTACKY; i < PocetZAVITU; ++i) winding.turns[i]->goTo(frame);
    }
    drawCords(double(frame) / pocetSnimku);
}

// Each cord's leading turn takes the place of turn `turn`.
void Drum::moveWindings(int turn) {
    for (const Winding& winding : windings)
        winding.leading->y = winding.turns[turn]->y - winding.offset;
}

// `offset`: px that the cord has gone on to the next turn.
void Drum::drawCords(double offset) {
    for (const Winding& winding : windings) {
        const Point from = winding.leading->child("MCznacka")->place();
        const Point to = pulleys[winding.pulley] + winding.end - winding.leading->place();
        stage::Drawing& cord = winding.leading->pen;
        cord.clear();
        cord.line(1).moveTo(from.x, from.y + winding.direction * offset).lineTo(to);
    }
}

}  // namespace mf_joule
