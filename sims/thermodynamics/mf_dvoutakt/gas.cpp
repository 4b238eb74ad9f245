#include "sims/thermodynamics/mf_dvoutakt/gas.h"

#include <cmath>

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/path.h"
#include "sims/thermodynamics/mf_dvoutakt/engine.h"

namespace mf_dvoutakt {

using namespace kit::engine;
using kit::alongPath, kit::Path;
using stage::Point;

namespace {

constexpr double spacing = 11;  // px from one to the next in the pipe
constexpr double speed = 9;     // px a frame: all are in before the flap closes

// Spread over the crankcase, behind the crank.
Point inCrankcase(int marker, double radius) {
    const double r = radius * std::sqrt((marker + 0.5) / pocetPar), angle = 2.4 * marker;
    return stage::polar(r, angle);
}

// In the cylinder above the ports, in rows from the top.
Point inCylinder(int marker) {
    constexpr double top = roofY + 12, bottom = -172;
    return {27 * (marker % 4 - 1.5), top + (bottom - top) * (marker / 4) / 4.0};
}

}  // namespace

Point intakeMotion(int marker, int frame) {
    constexpr int pressedOut = 61;  // the frame from which the piston drives the gas up the channel
    const double compression = stage::share(frame, 31, 61);
    const Point inCase = inCrankcase(marker, 76 - 12 * compression);
    if (frame < pressedOut) {
        const Path inward{{-124 - spacing * marker, intakeY + 5 + 2.0 * (marker * 3 % 5 - 2)},
                          {-84, intakeY + 5},
                          inCase};
        return alongPath(inward, speed * (frame - 1));
    }
    const Path upward{inCase,      {-66, -40},  {-75, -66},        {-75, -134},
                      {-50, -146}, {-20, -160}, inCylinder(marker)};
    const double departure = pressedOut + 0.6 * marker, duration = 18;  // frames
    return alongPath(upward, kit::pathLength(upward) * (frame - departure) / duration);
}

Point exhaustMotion(int marker, int frame, double silencer) {
    const double departure = 4 + 1.3 * marker;  // the frame in which it passes the port
    const Point port{halfBore, exhaustY - 5};
    if (frame < departure) {
        const double share = (frame - 1) / (departure - 1);
        const Point home = inCylinder((marker * 7 + 3) % pocetPar);
        return home + (port - home) * (share * share);
    }
    const Path outward{port,
                       {silencer - 30, exhaustY - 5},
                       {silencer - 6, exhaustY + 6},
                       {silencer + 5, exhaustY + 30},
                       {silencer + 5, -20}};
    return alongPath(outward, 10 * (frame - departure));
}

}  // namespace mf_dvoutakt
