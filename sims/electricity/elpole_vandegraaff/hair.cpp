// One tuft of hair: like charges repel, so every hair stands as far from the others as it can.
#include "sims/electricity/elpole_vandegraaff/hair.h"

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

namespace palette = stage::palette;

constexpr int delkaChochol = 120;  // px: a hair's length

// Where the hairs point when fully charged: rad around the upright, and down from the level.
struct Direction {
    double around, down;
};
constexpr std::array<Direction, hairCount> seznam{
    {{2.1, 0},     {1, 0},       {-2.1, 0},    {-1, 0},      {-1.6, 1},   {1.6, 1},    {-1.6, -1},
     {1.6, -1},    {0, -0.6},    {0, 0.6},     {3.1, -0.6},  {3.1, 0.6},  {1.6, 0},    {1.9, 0.5},
     {1.9, -0.5},  {2.6, -0.3},  {2.6, 0.3},   {1.2, 0.5},   {1.2, -0.5}, {0.6, -0.3}, {0.6, 0.3},
     {-1.6, 0},    {-1.9, 0.5},  {-1.9, -0.5}, {-2.6, -0.3}, {-2.6, 0.3}, {-1.2, 0.5}, {-1.2, -0.5},
     {-0.6, -0.3}, {-0.6, 0.3},  {0, 1.6},     {-0.6, 0.9},  {-2.6, 0.9}, {0.6, 0.9},  {2.6, 0.9},
     {0, -1.6},    {-0.6, -0.9}, {-2.6, -0.9}, {0.6, -0.9},  {2.6, -0.9}, {0, 0},      {3.1, 0}}};

struct Hair {  // px from the root
    stage::Point end, bend;
};

// The shape at a level: hanging at 1; at 1000 straight, each in its own direction.
Hair hairAt(Direction direction, int level) {
    const double k = stage::byFactors(level, {1, 1}, {1000, 1000});
    // rad: how far it points down.
    const double beta = direction.down / (1 + 10 / k) + 0.99 * stage::pi / 2 / k;
    const double r = delkaChochol * std::cos(beta), x = r * std::cos(direction.around),
                 z = r * std::sin(direction.around);
    return {project({x, delkaChochol * std::sin(beta), z}), project({x / k, 0, z / k})};
}

class CeleVanDeGraafChochol : public Experiment {
public:
    explicit CeleVanDeGraafChochol(Generator&);
    void connect(Wiring wiring) override { supply.connect(wiring.leftIsRed); }

private:
    void onFrame() override;
    void nakresliJedenChochol();

    static constexpr Base base{160, 170};  // px
    static constexpr double rootY = -400;  // px: where the hair grows

    Level level;

    Supply supply{*this, site, "", base.socket()};
    stage::Item& stand = add("");
    stage::Item& MCchochol = add("MCchochol");  // the tuft
};

CeleVanDeGraafChochol::CeleVanDeGraafChochol(Generator& g)
    : Experiment(g, "CeleVanDeGraafChochol", {{777.8, 711}}) {
    drawRod(stand.art, {base.x, -40}, rootY, 9, palette::brass);
    drawBase(stand.art, base);
    supply.addPlug(*this);
    MCchochol.moveTo(base.x, rootY);
    kit::ball(MCchochol.art, 0, 0, 9, palette::brass);
    nakresliJedenChochol();
}

void CeleVanDeGraafChochol::onFrame() {
    if (level.step(generator.kreslit)) nakresliJedenChochol();
}

void CeleVanDeGraafChochol::nakresliJedenChochol() {
    stage::Drawing& pen = MCchochol.pen;
    const double tremble = (level.zmenaChochol() - 1) / 1000.0;  // px
    pen.clear();
    for (std::size_t i = 0; i < hairCount; ++i) {
        const Hair hair = hairAt(seznam[i], level.zmenaChochol());
        const double x = hair.end.x + tremble * (2 * stage::random() - 1);
        const double y = hair.end.y + tremble * (4 * stage::random() - 2);
        pen.line(2, sedeBarvy[i % sedeBarvy.size()])
            .moveTo(0, 0)
            .curveTo(hair.bend.x, hair.bend.y, x, y);
    }
}

}  // namespace

std::unique_ptr<Experiment> makeTuft(Generator& g) {
    return std::make_unique<CeleVanDeGraafChochol>(g);
}

}  // namespace elpole_vandegraaff
