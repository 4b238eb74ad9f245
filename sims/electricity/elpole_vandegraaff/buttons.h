// The pictures on the buttons that choose an experiment, and how it is wired.
#pragma once

#include <functional>
#include <string>

#include "sims/electricity/elpole_vandegraaff/experiment.h"

namespace elpole_vandegraaff {

// A button with two looks: 1 can be chosen, 2 is the present choice.
stage::Film& addChoice(stage::Item& scene, const std::string& name, const stage::Rect&,
                       std::function<void(stage::Drawing&)> picture);
void setChosen(stage::Film& choice, bool isChosen);

// The button that shows the charges: 1 off, 2 and 3 on, in the colours of the poles.
stage::Film& addChargesButton(stage::Item& scene, const std::string& name, const stage::Rect&);

// Around (0, 0), within 40 px to the sides and 32 px up and down.
void drawExperiment(stage::Drawing&, int experiment);  // from 0
void drawTufts(stage::Drawing&, const Hairdo&);
void drawLightBall(stage::Drawing&, bool pingPong);

}  // namespace elpole_vandegraaff
