// The works of a pressure gauge: a bent tube straightens as the pressure grows, pulls a toothed
// lever by a link, and the lever turns the wheel with the pointer.
#pragma once

#include "stage/item.h"

namespace kit {

class Bourdon : public stage::Item {
public:
    static constexpr double polomer = 140;       // px of the tube, whose middle is the origin
    static constexpr stage::Point axle{0, -14};  // of the pointer
    static constexpr double lowest = -134.9, highest = 134.8;  // degrees of the pointer
    static constexpr double range = 70;

    explicit Bourdon(double needle);  // px: the pointer's length
    void setPressure(double g);       // 0 to `range`, from the lowest pressure to the highest

private:
    stage::Item& MCdeformace = add("MCdeformace");  // the tube and the link
    stage::Item& MCtocka = add("MCtocka");          // the lever
    stage::Item& MCpivot = MCtocka.add("MCpivot");  // the pin that the link pulls
    stage::Item& MCkolecko = add("MCkolecko");      // the wheel with the pointer
};

}  // namespace kit
