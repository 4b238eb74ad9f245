// What is as warm as that: small pictures over the coarse scale.
#pragma once

#include "stage/drawing.h"

namespace mf_teplotni_stupnice {

// (0, 0) is the middle of its foot.
void kresliDusik(stage::Drawing&);    // a flask of liquid nitrogen, which smokes
void kresliLed(stage::Drawing&);      // ice
void kresliHrnec(stage::Drawing&);    // boiling water
void kresliChleba(stage::Drawing&);   // bread in the oven
void kresliPodkovu(stage::Drawing&);  // iron that glows
void kresliOhen(stage::Drawing&);     // a fire

constexpr struct {
    double teplota;  // degrees Celsius
    void (*kresli)(stage::Drawing&);
} priklady[] = {{-196, kresliDusik}, {0, kresliLed},       {100, kresliHrnec},
                {230, kresliChleba}, {700, kresliPodkovu}, {900, kresliOhen}};

}  // namespace mf_teplotni_stupnice
