#include "sims/mechanics/mech_rovnovazna/fly.h"

#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/sound.h"

namespace mech_rovnovazna {

using stage::Drawing;
using stage::Film;
using stage::pi;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour trunk = 0x39424E, eyes = 0xB8322E, wing = 0xDDEBF6;

// A part with two movements that go on until it is sent elsewhere. On frame 1 it rests. "zacatek"
// is its usual one; besides, legs stroke each other ("zacatekHladit") and wings flutter fast
// ("zacatekRychle").
struct Movement {
    const char* name;
    int frames;
    double swing;      // degrees to either side
    double phase = 0;  // of a turn
};
Film& addPart(stage::Item& parent, const char* name, Point joint,
              const std::vector<Movement>& movements) {
    int frames = 1;
    for (const Movement& movement : movements) frames += movement.frames + 1;
    Film& part = parent.add<Film>(name, frames, Film::Draw{}, false);
    part.moveTo(joint);
    stage::Item& shape = part.add("shape");
    int first = 2;
    for (const Movement& movement : movements) {
        part.label(first, movement.name);
        part.rule(first + movement.frames, [&part, first] { part.goPlay(first); });
        first += movement.frames + 1;
    }
    part.pose([&shape, movements](int frame) {
        shape.rotation = 0;
        int from = 2;
        for (const Movement& movement : movements) {
            const double share = double(frame - from) / movement.frames;
            if (share >= 0 && share < 1)
                shape.rotation = movement.swing * std::sin(2 * pi * (share + movement.phase));
            from += movement.frames + 1;
        }
    });
    return part;
}

// Frames to wait: 9 times a number by chance, one of `choices` from `least` on.
int dobaCekat(int least, int choices) { return 9 * (least + int(choices * stage::random())); }

// From the joint at the body over the knee to the foot.
void drawLeg(Drawing& art, Point knee, Point foot) {
    art.line(1.5, trunk).polyline({{}, knee}).line(1, trunk).polyline({knee, foot}).noLine();
}

void drawWing(Drawing& art, double side) {
    art.line(0.6, stage::mix(wing, palette::ink, 0.5)).fill(wing, 0.75);
    art.moveTo(0, 0).cubicTo(4, side * 1, 15, side * 1, 18, side * 4);
    art.cubicTo(18, side * 9, 7, side * 8, 0, 0).endFill();
    art.polyline({{0, 0}, {15, side * 5}}).noLine();
}

void drawHead(Drawing& art) {
    art.line(0.8, trunk).polyline({{-2, -1}, {-5, -2.5}}).polyline({{-2, 1}, {-5, 2.5}}).noLine();
    kit::ball(art, 0, 0, 3.6, trunk);
    for (const double side : {-1, 1}) {
        art.fill(eyes).ellipse(-1, 2.5 * side, 2, 1.7).endFill();
    }
}

}  // namespace

FlyPicture::FlyPicture(bool flies) {
    const struct {
        const char *leftName, *rightName;
        Point joint, knee, foot;
        bool strokes;
    } pairs[] = {
        {"MCnohaHorniVpredL", "MCnohaHorniVpredR", {7, 2.5}, {-3, 5}, {-8, 4}, true},
        {"MCnohaStredVpredL", "MCnohaStredVpredR", {10, 3}, {1, 6}, {-1, 11}, false},
        {"MCnohaDolniVpredL", "MCnohaDolniVpredR", {13, 3}, {5, 5}, {10, 9}, true},
    };
    for (int pair = 0; pair < 3; ++pair) {
        for (const int side : {1, -1}) {
            const auto& p = pairs[pair];
            // The front and rear legs of one side step together with the middle one of the other.
            const double phase = (pair % 2 == 0) == (side > 0) ? 0 : 0.5;
            std::vector<Movement> movements{{"zacatek", 6, 22, phase}};
            if (p.strokes) movements.push_back({"zacatekHladit", 8, 16});
            Film& leg = addPart(MCvnitrek, side > 0 ? p.leftName : p.rightName,
                                {p.joint.x, p.joint.y * side}, movements);
            drawLeg(leg.child("shape")->art, {p.knee.x, p.knee.y * side},
                    {p.foot.x, p.foot.y * side});
            legs[2 * pair + (side < 0)] = &leg;
        }
    }

    Drawing& abdomen = MCvnitrek.add("abdomen").art;
    abdomen.line(0.8, stage::mix(trunk, palette::ink, 0.6))
        .fill(trunk)
        .ellipse(20, 0, 7.5, 4.6)
        .endFill();
    abdomen.line(0.9, palette::softInk);
    for (const double x : {17.0, 20.0, 23.0}) abdomen.polyline({{x, -3.6}, {x + 0.8, 0}, {x, 3.6}});
    abdomen.noLine();
    kit::ball(abdomen, 10.5, 0, 4.4, stage::mix(trunk, 0xFFFFFF, 0.12));

    for (const int side : {1, -1}) {
        Film& wing =
            addPart(MCvnitrek, side > 0 ? "MCkridloL" : "MCkridloR", {10, 1.8 * side},
                    {{"zacatek", 4, 14.0 * side}, {"zacatekRychle", 2, 20.0 * side, 0.25}});
        stage::Item& shape = wing.child("shape")->add("membrane");
        drawWing(shape.art, side);
        shape.rotation = flies ? 48 * side : 0;  // spread
        wings[side < 0] = &wing;
    }

    MChlava = &addPart(MCvnitrek, "MChlava", {4.5, 0}, {{"zacatek", 12, 14}});
    drawHead(MChlava->child("shape")->art);
}

Fly::Fly(stage::Item& scene)
    : MCmuchaPohyb(scene.add<FlyPicture>("MCmuchaPohyb", false)),
      MCmuchaNaraz(scene.add<FlyPicture>("MCmuchaNaraz", true)),
      MCmucha(&MCmuchaPohyb) {
    MCmuchaNaraz.visible = false;
    MCmuchaNaraz.finger = stage::Finger::through;
    legs.wait = dobaCekat(3, 5);
    wings.wait = dobaCekat(3, 3);
    head.wait = dobaCekat(1, 3);
    muchaNohy();
}

void Fly::vymenMuchu(bool flies) {
    FlyPicture* const previous = MCmucha;
    MCmucha = flies ? &MCmuchaNaraz : &MCmuchaPohyb;
    MCmucha->moveTo(previous->place());
    MCmucha->rotation = previous->rotation;
    previous->visible = false;
    MCmucha->visible = true;
}

void Fly::place(const Walk& walk) {
    MCmucha->moveTo(walk.place);
    MCmucha->rotation = walk.angle;
}

// --- What she does

void Fly::delejMuchu(Walk& walk) {
    for (Part* part : {&legs, &wings, &head}) ++part->elapsed;
    if (stavMUCHY()) {
        stroll(walk);
    } else {
        walk.rychlost = puvRychlost;
        fly();
    }
    if (stavMUCHY() == stavMUCHYPred) return;
    stavMUCHYPred = stavMUCHY();
    for (Part* part : {&legs, &wings, &head}) part->elapsed = part->wait - 1;  // all begin anew
}

void Fly::stroll(Walk& walk) {
    if (legs.isDue()) {
        const double chance = stage::random();
        if (chance > 0.3) {
            walk.rychlost = puvRychlost;
            muchaNohy();
            legs.wait = dobaCekat(3, 3);
        } else {
            const bool atRear = chance > 0.25;
            strokeLegs(atRear ? 2 : 0);
            muchaKridlaStop();
            standStill(walk, legs, wings, dobaCekat(atRear ? 1 : 2, 2));
        }
    }
    if (wings.isDue()) {
        const double chance = stage::random();
        if (chance > 0.7) {
            muchaKridla("zacatek");
            wings.wait = dobaCekat(1, 5);
        } else if (chance > 0.5) {
            muchaKridla("zacatekRychle");
            muchaNohyStop();
            standStill(walk, wings, legs, dobaCekat(2, 3));
        } else {
            muchaKridlaStop();
            wings.wait = dobaCekat(3, 3);
        }
    }
    if (head.isDue()) {
        const bool moves = stage::random() > 0.7;
        muchaHlava(moves);
        head.wait = moves ? dobaCekat(1, 3) : dobaCekat(3, 2);
    }
}

void Fly::fly() {
    constexpr int wait = 27;  // frames
    if (legs.isDue()) {
        muchaNohy();
        legs.wait = wait;
    }
    if (wings.isDue()) {
        muchaKridla("zacatek");
        wings.wait = wait;
    }
    if (head.isDue()) {
        muchaHlava(stage::random() > 0.5);
        head.wait = wait;
    }
}

// She stands still while one part is at work, and another one rests as long.
void Fly::standStill(Walk& walk, Part& busy, Part& resting, int wait) {
    walk.rychlost = 0;
    busy.wait = resting.wait = wait;
    resting.elapsed = 0;
}

void Fly::muchaNohy() {
    for (Film* leg : MCmucha->legs) leg->goPlay("zacatek");
}

void Fly::muchaNohyStop() {
    for (Film* leg : MCmucha->legs) leg->goTo(1);
}

void Fly::muchaKridla(const char* movement) {
    for (Film* wing : MCmucha->wings) wing->goPlay(movement);
}

void Fly::muchaKridlaStop() {
    for (Film* wing : MCmucha->wings) wing->goTo(1);
}

void Fly::muchaHlava(bool moves) {
    if (moves)
        MCmucha->MChlava->goPlay("zacatek");
    else
        MCmucha->MChlava->goTo(1);
}

// One leg strokes the other; the right one is two frames ahead.
void Fly::strokeLegs(int pair) {
    muchaNohyStop();
    Film &left = *MCmucha->legs[2 * pair], &right = *MCmucha->legs[2 * pair + 1];
    left.goPlay("zacatekHladit");
    right.goTo("zacatekHladit");
    right.next();
    right.next();
    right.play();
}

// A tone with its first overtones, that swells, wavers and dies away.
std::vector<float> buzz() {
    constexpr double duration = 0.7, pitch = 190;  // s, Hz
    std::vector<float> samples(std::size_t(duration * stage::soundRate));
    double phase = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double t = double(i) / stage::soundRate;
        phase += 2 * pi * pitch * (1 + 0.06 * std::sin(2 * pi * 7 * t)) / stage::soundRate;
        double wave = 0;
        for (int n = 1; n <= 6; ++n) wave += std::sin(n * phase) / n;
        samples[i] = float(0.3 * wave * std::sin(pi * t / duration));
    }
    return samples;
}

}  // namespace mech_rovnovazna
