// A picture's list of what is to be painted, as its functions were called. painter.cpp tells what
// becomes of it.
#pragma once

#include <memory>
#include <vector>

#include "stage/paint/content.h"
#include "stage/paint/picture.h"

namespace stage {

struct Command {
    enum Kind { draw, group, mask, masked, clip, close };  // group: see open()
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
    double sharpness;
    std::vector<Command> commands;

    std::uint64_t hash() const;  // of all that it shows
};

std::uint64_t mixed(std::uint64_t hash, const ColourChange&);
std::uint64_t mixed(std::uint64_t hash, const std::vector<Filter>&);

}  // namespace stage
