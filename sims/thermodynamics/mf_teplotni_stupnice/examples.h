// Examples for the temperatures of the coarse scale: small pictures above it.
#pragma once

#include "stage/drawing.h"

namespace mf_teplotni_stupnice {

// (0, 0) is the middle of its foot.
void drawNitrogen(stage::Drawing&);  // a flask of liquid nitrogen, which smokes
void drawIce(stage::Drawing&);
void drawPot(stage::Drawing&);        // boiling water
void drawBread(stage::Drawing&);      // in the oven
void drawHorseshoe(stage::Drawing&);  // iron that glows
void drawFire(stage::Drawing&);

constexpr struct {
    double temperature;  // degrees Celsius
    void (*draw)(stage::Drawing&);
} examples[] = {{-196, drawNitrogen}, {0, drawIce},         {100, drawPot},
                {230, drawBread},     {700, drawHorseshoe}, {900, drawFire}};

}  // namespace mf_teplotni_stupnice
