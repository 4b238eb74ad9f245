// Buttons that stay as they were switched: their first look is "on", their second "off".
#pragma once

#include <functional>
#include <string>

#include "stage/controls.h"
#include "stage/film.h"

namespace kit {

// Halts what runs, and lets it run on. Round, `size` px wide.
stage::Film& addPauseToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double size = 44);
// The toggle's picture, 44 px wide, for a scene that counts its looks in another way.
void drawPause(stage::Drawing&, bool runs);
// The same for simulations that keep the state themselves: it always shows what `runs` says, also
// when something else starts the run again.
stage::Button& addPauseButton(stage::Item& scene, const std::string& name,
                              std::function<bool()> runs, double x, double y, double size = 0);
// Any other round button that is on or off: in its colour, or grey.
stage::Button& addRoundSwitch(stage::Item& scene, const std::string& name, stage::Colour,
                              std::function<void(stage::Drawing&)> sign, std::function<bool()> isOn,
                              double x, double y, double size = 0);
// The loudspeaker. 52 by 40 px at scale 1.
stage::Film& addSoundToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double scale = 1);
void drawSound(stage::Drawing&, bool on);  // its picture, for buttons of another kind

}  // namespace kit
