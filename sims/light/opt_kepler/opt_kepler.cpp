// The Keplerian telescope: two lenses show a far thing larger and upside down.
#include <cmath>

#include "common/backdrop.h"
#include "sims/light/opt_kepler/diagram.h"
#include "sims/light/opt_kepler/saucer.h"

namespace opt_kepler {
namespace {

using stage::Drawing;
using stage::Point;

constexpr Point cil{492, 80};      // px: the middle of the objective
constexpr Point zacatek{104, 38};  // px: where the saucer sets out
constexpr double let1 = 100;       // px that it flies to the right
constexpr double kraj = 16;        // px from the rays' ends to the marks
constexpr double nejvetsiKuzel = 2.5;

void kresliZnak(Drawing& bile) {
    bile.fill(0xFFFFFF).ellipse(0, 0.14, 0.62, 0.2).path("M-0.28 0C-0.28 -0.5 0.28 -0.5 0.28 0Z");
    bile.endFill();
}

const kit::PopisDalekohledu kepleruv{
    .rychlost = 20,
    .zastavit = 800,
    .cil = cil,
    .barvy = {0xFFFF00, 0xFFCC00, 0xFFFFFF, 0x99CCFF, 0x99CCFF},
    .strmeji = 0.02,
    .tlacitko = "tlacitkoUFO",
    .znak = kresliZnak,
};

class Kepler : public kit::Dalekohled {
public:
    Kepler();

private:
    void hraj(bool hraje) override { hraje ? MCufo.play() : MCufo.stop(); }
    void let() override;
    void natocZnacky() override;
    void pulzujKuzel();
    void postavNebe();

    static constexpr unsigned amplituda = 20;  // px
    const double ufoX = zacatek.x, ufoY = zacatek.y;
    double zvetseni = 1.02;  // of the cone of light, a tick

    stage::Film& MCufo = add<stage::Film>("MCufo", snimkuTalire, kresliTalir);
    stage::Item &docasny = MCufo.add("docasny"), &MCkuzel = docasny.add("MCkuzel");
    stage::Item &MCskryt1 = add("MCskryt1"), &MCskryt2 = add("MCskryt2");
    MCvysvetleni_1& MCvysvetleni = add<MCvysvetleni_1>("MCvysvetleni", *this);
};

Kepler::Kepler() : Dalekohled(kepleruv) {
    postavNebe();
    setIndex(MCufo, 0);
    MCufo.moveTo(zacatek);
    docasny.y = vyskaTalire - 3;
    kresliKuzel(MCkuzel.art);
    for (stage::Item* znacka : {&MCskryt1, &MCskryt2}) kit::kresliDalku(znacka->art);
    MCskryt1.moveTo(cil.x - posun - kraj, cil.y - 22);
    zacni(MCufo, MCvysvetleni);
}

void Kepler::postavNebe() {
    kit::space(*this);
    // Steps by parts of the golden ratio scatter the stars evenly and without a pattern.
    for (int i = 1; i <= 220; ++i) {
        const double x = std::fmod(i * 0.7548776662, 1) * 1400 - 380;
        const double y = std::fmod(i * 0.5698402910, 1) * 400 - 250;
        const double r = 0.4 + 0.8 * std::pow(std::fmod(i * 0.618034, 1), 4);
        backdrop.fill(0xFFFFFF, 0.3 + 0.4 * r).circle(x, y, r).endFill();
    }
    kit::kresliKrajinu(*this, 0x1B2C44, 0x1D3330);
}

// To and fro along one curve: the time runs backwards on the way back.
void Kepler::let() {
    MCufo.x += popis.rychlost * prirustek;
    if (MCufo.x > ufoX + let1)
        prirustek = -1 / size.framesPerSecond;
    else if (MCufo.x < ufoX)
        prirustek = 1 / size.framesPerSecond;
    MCufo.y = ufoY + amplituda * std::sin(cas);
    pulzujKuzel();
}

void Kepler::pulzujKuzel() {
    MCkuzel.setScale(MCkuzel.scaleX * zvetseni);
    if (MCkuzel.scaleX > nejvetsiKuzel)
        zvetseni = 1 / 1.02;
    else if (MCkuzel.scaleX <= 1)
        zvetseni = 1.02;
}

void Kepler::natocZnacky() {
    const double smer = std::atan(smernicePrichozich());
    MCskryt1.rotation = MCskryt2.rotation = 180 + stage::degrees(smer);
    MCskryt2.visible = posun1 >= kraj;
    MCskryt2.moveTo(MCufo.x + (posun1 + kraj) * std::cos(smer), MCufo.y + posun1 * std::sin(smer));
}

const stage::Registration here = stage::simulation<Kepler>("opt_kepler");

}  // namespace
}  // namespace opt_kepler
