// Kepler's third law on the four outer planets: a^3 / T^2 is the same for all.
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/starry_sky.h"
#include "sims/gravitation/common/third_law.h"
#include "stage/module.h"

namespace gp_vnejsi_planety {
namespace {

namespace planet = kit::planet;

// Their distances are to scale among each other, not with those of the inner planets.
// Names, colour, radii of the picture and of the orbit; the period, the first one being 1; the days
// that complete it; days, years and au as books give them.
// clang-format off
constexpr std::array<kit::OrbitingPlanet, 4> planets{{
    {"Jupiter", "jupiter", planet::jupiter, 11, 30, 1, 4335, "4 335", "11.9", "5.20",
     {.captionY = -77}},
    {"Saturn", "saturn", planet::saturn, 7, 55, 2.4816609, 10758, "10 758", "29.5", "9.54",
     {.hasRings = true, .captionY = 84}},
    {"Uran", "uranus", planet::uranus, 10, 111, 7.083737024, 30708, "30 708", "84.0", "19.2"},
    {"Neptun", "neptune", planet::neptune, 10, 175, 13.88465975, 60191, "60 190", "164.8", "30.1"},
}};
// clang-format on
constexpr kit::OrbitingSystem system{.planets = planets,
                                     .sunRadius = 13,
                                     .daysPerRadian = 689.8567335,
                                     .lastDay = 60190,
                                     .decimals = 1,
                                     .sunRests = true,
                                     .derivesOnce = true};

class OuterPlanets : public stage::Module {
public:
    OuterPlanets() : Module({.width = 640, .height = 400}, 2) {
        kit::starrySky(*this);
        label(2, "s0");
        rule(2, [this] {
            law.writeCaptions(language);
            law.start(language);
        });
    }
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    kit::ThirdLaw law{*this, system, 2};
    kit::LanguageRoute language{
        *this, {"au", "days", "years", "jupiter", "saturn", "uranus", "neptune"}, "s0"};
};

}  // namespace

const stage::Registration here = stage::simulation<OuterPlanets>("gp_vnejsi_planety");

}  // namespace gp_vnejsi_planety
