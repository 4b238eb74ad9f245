// Buttons that stay as they were switched: their first look is "on", their second "off".
#pragma once

#include <string>

#include "stage/film.h"

namespace kit {

// Halts what runs, and lets it run on. Round, `size` px wide.
stage::Film& addPauseToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double size = 44);
// Its picture, 44 px wide, for a scene that counts its looks in another way.
void drawPause(stage::Drawing&, bool runs);
// The loudspeaker. 52 by 40 px at scale 1.
stage::Film& addSoundToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double scale = 1);

}  // namespace kit
