#pragma once

#include <QtGlobal>

namespace stage {

// A phone or a tablet: the app fills its screen, and it has sensors of tilt and place.
#if defined(Q_OS_ANDROID) || defined(Q_OS_IOS)
constexpr bool isHandheld = true;
#else
constexpr bool isHandheld = false;
#endif

}  // namespace stage
