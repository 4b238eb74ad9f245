#include "sims/electricity/ac_transformator/smoke.h"

#include "stage/device.h"

namespace ac_transformator {

namespace {

constexpr double fadeInRate = 0.1, particleExpansionRate = 0.03;  // a frame
constexpr int particleLimit = 300;

double randRange(double od, double po) { return od + (po - od) * stage::random(); }

class SmokeParticle : public stage::Item {
public:
    explicit SmokeParticle(stage::Point kde) {
        moveTo(kde);
        alpha = 0;
        rotation = randRange(0, 360);
        setScale(particleScale);
        const struct {
            double x, y, polomer;
            stage::Colour barva;
        } chomace[] = {{0, 0, 26, 0x55595E},
                       {20, -14, 18, 0x55595E},
                       {-20, -8, 17, 0x6D7278},
                       {6, 18, 16, 0x6D7278}};
        for (const auto& c : chomace) art.fill(c.barva, 0.8).circle(c.x, c.y, c.polomer).endFill();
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
        if (alpha <= 0 || y < -height() / 2) leave();
    }

    const double xSpeed = randRange(-1, 1), ySpeed = randRange(-1, -5);  // px a frame
    const double particleTargetAlpha = randRange(0.4, 1), alphaDecay = randRange(0.01, 0.02);
    double particleScale = randRange(0.4, 1);
    const double rotationRate = (1.5 - particleScale) * 2;  // degrees a frame
    bool fadeIn = true;
    stage::EveryFrame update{*this, [this] { updateParticle(); }};
};

}  // namespace

Kour::Kour(stage::Item& scene, stage::Point odkud)
    : particleCanvas(scene.add("particleCanvas")), odkud(odkud) {
    particleCanvas.filters = {{.kind = stage::Filter::blur, .blurX = 8, .blurY = 8}};
    particleCanvas.finger = stage::Finger::through;
}

void Kour::delatKour() {
    particleCanvas.add<SmokeParticle>("kour", odkud);
    if (particleCanvas.count() >= particleLimit) particleCanvas.remove(particleCanvas.child(0));
}

}  // namespace ac_transformator
