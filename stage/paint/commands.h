// The list that a picture is.
#pragma once

#include <memory>
#include <vector>

#include "stage/paint/content.h"
#include "stage/paint/picture.h"

namespace stage {

struct Command {
    enum Kind { draw, group, mask, masked, clip, close };
    Kind kind;
    Transform toScreen;
    std::shared_ptr<const Content> content;  // of a drawing
    ColourChange change;
    double alpha = 1;  // of a group
    Blend blend = Blend::normal;
    std::vector<Filter> filters;
    Rect rect;  // of a clip
};

struct Picture::Data {
    std::vector<Command> commands;
};

}  // namespace stage
