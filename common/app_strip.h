// The app's own strip: previous, catalogue, next, and where there is one the store. It lies over
// the right upper corner of every simulation, of a portrait copy too, as seen with the device held
// upright.
#pragma once

namespace kit {

struct AppStrip {  // in units of a screen of this size
    static constexpr double screenWidth = 400, screenHeight = 250;
    static constexpr double across = 17;     // a thumb's width on the smallest phone
    static constexpr double along = 35;      // beyond it lies the store
    static constexpr double withStore = 46;  // its length with the store
};

}  // namespace kit
