// The way that a planet leaves. It forgets what is long past, so that it doesn't grow for ever.
#pragma once

#include <deque>

#include "stage/item.h"

namespace gp_sl_soustava {

class Stopa {
public:
    Stopa(stage::Item& vrstva, stage::Colour barva) : pen(vrstva.pen), barva(barva) {}

    void smaz() {
        body.clear();
        pen.clear();
    }
    void zacni(stage::Point odkud) {
        smaz();
        body.push_back(odkud);
        kresli();
    }
    void pokracuj(stage::Point kam) {
        constexpr std::size_t nejvic = 2400, navic = 400;  // steps: more than six years
        body.push_back(kam);
        pen.lineTo(kam.x, kam.y);
        if (body.size() < nejvic + navic) return;
        body.erase(body.begin(), body.begin() + navic);
        kresli();
    }

private:
    void kresli() {
        pen.clear();
        pen.line(1, barva).moveTo(body[0].x, body[0].y);
        for (const stage::Point p : body) pen.lineTo(p.x, p.y);
    }

    stage::Drawing& pen;
    const stage::Colour barva;
    std::deque<stage::Point> body;
};

}  // namespace gp_sl_soustava
