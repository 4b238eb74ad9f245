// The ways on which the gas comes and goes.
#pragma once

#include "sims/thermodynamics/common/engine_gas.h"

namespace mf_dvoutakt {

constexpr int intakeFrames = 91, exhaustFrames = 63;  // frames of the two flows

// In px from the crank's centre. Fresh gas: out of the pipe into the crankcase (frames 1 to 31),
// pressed there (to 61), through the channel into the cylinder (to 91).
stage::Point intakeMotion(int marker, int frame);
// Burnt gas: out of the cylinder into the silencer, so far to the right.
stage::Point exhaustMotion(int marker, int frame, double silencer);

}  // namespace mf_dvoutakt
