#include "sims/thermodynamics/common/path.h"

#include <algorithm>

namespace kit {

double pathLength(const Path& path) {
    double length = 0;
    for (std::size_t i = 1; i < path.size(); ++i) length += stage::distance(path[i - 1], path[i]);
    return length;
}

stage::Point alongPath(const Path& path, double px) {
    px = std::max(px, 0.0);
    for (std::size_t i = 1; i < path.size(); ++i) {
        const double segment = stage::distance(path[i - 1], path[i]);
        if (px < segment) return path[i - 1] + (path[i] - path[i - 1]) * (px / segment);
        px -= segment;
    }
    return path.back();
}

}  // namespace kit
