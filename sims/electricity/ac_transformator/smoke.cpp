#include "sims/electricity/ac_transformator/smoke.h"

#include "stage/device.h"
#include "stage/time.h"

namespace ac_transformator {

namespace {

constexpr double fadeInRate = 0.1, particleExpansionRate = 0.03;  // a frame
constexpr int particleLimit = 300;

double randRange(double from, double to) { return from + (to - from) * stage::random(); }

class SmokeParticle : public stage::Item {
public:
    explicit SmokeParticle(stage::Point place) {
        moveTo(place);
        alpha = 0;
        rotation = randRange(0, 360);
        setScale(particleScale);
        const struct {
            double x, y, radius;
            stage::Colour colour;
        } puffs[] = {{0, 0, 26, 0x55595E},
                     {20, -14, 18, 0x55595E},
                     {-20, -8, 17, 0x6D7278},
                     {6, 18, 16, 0x6D7278}};
        for (const auto& c : puffs) art.fill(c.colour, 0.8).circle(c.x, c.y, c.radius).endFill();
        update.start();
    }

private:
    void updateParticle() {
        moveTo(x + xSpeed, y + ySpeed);
        alpha -= alphaDecay;
        setScale(particleScale += particleExpansionRate);
        rotation += rotationRate;
        if (fadeIn) {
            alpha += fadeInRate;
            fadeIn = alpha < particleTargetAlpha;
        }
        const double screenTop = parent()->fromScreen({0, 0}).y;
        if (alpha <= 0 || y < screenTop - height() / 2) leave();
    }

    const double xSpeed = randRange(-1, 1), ySpeed = randRange(-1, -5);  // px a frame
    const double particleTargetAlpha = randRange(0.4, 1), alphaDecay = randRange(0.01, 0.02);
    double particleScale = randRange(0.4, 1);
    const double rotationRate = (1.5 - particleScale) * 2;  // degrees a frame
    bool fadeIn = true;
    stage::EveryFrame update{*this, [this] { updateParticle(); }};
};

}  // namespace

Smoke::Smoke(stage::Item& scene, stage::Point from)
    : particleCanvas(scene.add("particleCanvas")), from(from) {
    particleCanvas.filters = {{.kind = stage::Filter::blur, .blurX = 8, .blurY = 8}};
    particleCanvas.finger = stage::Finger::through;
}

void Smoke::delatKour() {
    particleCanvas.add<SmokeParticle>("puff", from);
    if (particleCanvas.count() >= particleLimit) particleCanvas.remove(particleCanvas.child(0));
}

}  // namespace ac_transformator
