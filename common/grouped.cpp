#include "common/grouped.h"

#include "common/readouts.h"

namespace kit {

std::string jednaDesetinaSkupiny(double x) {
    std::string number = jednaDesetina(x);
    const int first = number.starts_with('-') ? 1 : 0;
    for (int i = int(number.find('.')) - 3; i > first; i -= 3) number.insert(std::size_t(i), " ");
    return number;
}

}  // namespace kit
