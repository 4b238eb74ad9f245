// From a picture's commands to steps. What was prepared for them is kept while it is shown.
#pragma once

#include <atomic>
#include <memory>
#include <unordered_map>
#include <vector>

#include "stage/paint/brush.h"
#include "stage/paint/commands.h"
#include "stage/paint/filters.h"
#include "stage/paint/stencil.h"
#include "stage/paint/tiles.h"

namespace stage {

class Planner {
public:
    explicit Planner(Brushes& brushes) : brushes(brushes) {}
    // The steps are good until the next plan.
    const std::vector<Step>& plan(const Picture::Data&, const TileGrid&);

private:
    // What steps are listed for: the screen, or the picture of something that is filtered.
    struct Target {
        TileGrid grid;
        Transform fromScreen;
        std::vector<Step> steps;
        Box seen = grid.area;  // within the clips that are open
    };
    // What was prepared, by a hash of all that it depends on.
    template <typename Kept>
    struct Cache {
        struct Entry {
            std::shared_ptr<Kept> kept;
            int usedAt = 0;
        };
        std::unordered_map<std::uint64_t, Entry> all;
    };
    template <typename Kept, typename Make>
    const std::shared_ptr<Kept>& cached(Cache<Kept>&, std::uint64_t key, const Make&);
    template <typename Kept>
    void forgetOld(Cache<Kept>&, int keptFor);
    Stencil* stencilOf(const std::shared_ptr<Shapes>&, std::uint64_t look, Point offset,
                       const TileGrid&);  // maybe none

    void addGroup(Target&);  // up to its end, or the picture's
    void addDrawing(Target&, const Content&, const Transform& toTarget, const ColourChange&);
    void addClip(Target&, const Command&);
    void addFiltered(Target&, const Command&);
    std::shared_ptr<const Pixels> filtered(const Target&, const Command&, const Box&, Point scale,
                                           Reduction);

    Brushes& brushes;
    const Picture::Data* picture = nullptr;
    std::size_t next = 0;  // command
    int number = 0;        // of the picture
    std::vector<Step> steps;
    Cache<Shapes> shapes;
    Cache<Ramp> ramps;
    Cache<Spread> spreads;
    std::atomic<std::size_t> stencilBytes = 0;
    Cache<Stencil> stencils;  // none yet of what was shown only once
    Cache<Content> pictures;  // of what was filtered
};

}  // namespace stage
