// The pictures on the buttons that choose an experiment, and how it is wired.
#pragma once

#include <functional>
#include <string>

#include "stage/film.h"

namespace elpole_vandegraaff {

// A button with two looks: 1 can be chosen, 2 is the present choice.
stage::Film& pridejVolbu(stage::Item& scena, const std::string& jmeno, const stage::Rect&,
                         std::function<void(stage::Drawing&)> obrazek);
void zvol(stage::Film& volba, bool zvolena);

// The button that shows the charges: 1 off, 2 and 3 on, in the colours of the poles.
stage::Film& pridejBarvy(stage::Item& scena, const std::string& jmeno, const stage::Rect&);

// Around (0, 0), within 40 px to the sides and 32 px up and down.
void obrazekPokusu(stage::Drawing&, int experiment);
void obrazekChocholu(stage::Drawing&, int podExperiment);
void obrazekMicku(stage::Drawing&, bool pingPong);

}  // namespace elpole_vandegraaff
