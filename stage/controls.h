// All touch controls.
#pragma once

#include "stage/controls/button.h"
#include "stage/controls/choice.h"
#include "stage/controls/grid.h"
#include "stage/controls/scroll_pane.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/controls/text_input.h"
