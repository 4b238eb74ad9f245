#include "sims/thermodynamics/mf_parnistroj/boiler.h"

#include <string>

#include "sims/thermodynamics/mf_parnistroj/picture.h"
#include "stage/device.h"

namespace mf_parnistroj {

namespace {

const double slope = std::tan(stage::radians(10));  // of the water's back wall

double bubbleSize() { return std::floor(4 + stage::random() * 16); }  // px

}  // namespace

// --- The boiler

Boiler::Boiler(const Ride& ride) : ride(ride) {
    drawWater(art);
    for (int i = 1; i <= bubbleCount; ++i) {
        MCbublina.push_back(&add("MCbublina" + std::to_string(i)));
        drawBubble(MCbublina.back()->art);
        if (i <= slantingCount)
            nahoda1(i);
        else
            nahoda2(i);
    }
    everyFrame.start();
}

void Boiler::nahoda1(int i) {
    const double y = std::floor(zacatek + stage::random() * (konec2 - zacatek));
    const double s = bubbleSize();
    MCbublina[i - 1]->setSize(s, s);
    MCbublina[i - 1]->moveTo(
        1.5 * s + (i - 1) * width() / (bubbleCount + 1) + (height() - y) * slope, y);
}

void Boiler::nahoda2(int i) {
    const double y = std::floor(zacatek + stage::random() * (konec1 - zacatek));
    const double s = bubbleSize();
    MCbublina[i - 1]->setSize(s, s);
    MCbublina[i - 1]->moveTo(s + (i - 1) * width() / (bubbleCount + 1), y);
}

void Boiler::onEnter() {
    if (!ride.kreslit) return;
    for (int i = 1; i <= bubbleCount; ++i) {
        Item& bubble = *MCbublina[i - 1];
        bubble.y -= rychlostBublin;
        if (i <= slantingCount) {
            bubble.x += rychlostBublin * slope;
            if (bubble.y < zacatek) nahoda1(i);
        } else if (bubble.y < zacatek) {
            nahoda2(i);
        }
    }
}

// --- The fire

Flame::Flame(int index, const Ride& ride)
    : Film(frameCount, [index](stage::Drawing& d, int frame) { drawFlame(d, index, frame); }) {
    rule(frameCount, [this, &ride] {
        setScale(flameSize(ride.rychlost));
        light();
    });
}

void Flame::light() { goPlay(int(stage::random() * (frameCount - 1)) + 1); }

// --- The smoke

void Smoke::delatKour(double rychlost) {
    Puff* next = nullptr;
    if (casticeKoure.size() < maxPocetCastic) {
        casticeKoure.push_back({&add("Ckour"), 0});
        next = &casticeKoure.back();
        drawPuff(next->Ckour->art);
    } else {
        for (Puff& puff : casticeKoure) {
            if (puff.Ckour->visible) continue;
            next = &puff;
            break;
        }
        if (!next) return;
    }
    next->Ckour->x = stage::random() * 10 - 5;
    next->Ckour->y = -stage::random() * 10;
    next->rychlost = 0.0995 * rychlost + 0.1;
    next->Ckour->visible = true;
    next->Ckour->setScale(1);
}

void Smoke::advance() {
    // Smoke rises ever more slowly, until it hangs in the air.
    const auto rise = [](double y) {
        return y > -64 ? 9 : y > -128 ? 7 : y > -192 ? 5 : y > -256 ? 4 : 0;
    };
    constexpr double margin = 50, width = 1400;  // px: it is gone so far outside the scene
    for (Puff& puff : casticeKoure) {
        Item& item = *puff.Ckour;
        if (!item.visible) continue;
        item.x -= puff.rychlost * (0.5 + stage::random() / 2);
        item.y -= rise(item.y);
        const stage::Point where = place() + item.place();
        if (where.y < -margin || where.x < -margin || where.x > width + margin)
            item.visible = false;
        item.alpha = stage::share(where.y, -margin, 0);  // on a high screen one sees it thin out
        item.setScale(0.8 - 0.0048 * item.y);
    }
}

}  // namespace mf_parnistroj
