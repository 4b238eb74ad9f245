// How much of each pixel the areas of a drawing cover, kept so that it is painted again without
// going along its outlines: wherever it stands in the same place within a pixel, in whatever
// colours.
#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

#include "stage/paint/tiles.h"

namespace stage {

class Stencil {
public:
    // Pixels of a row side by side, counted from their block's left top corner.
    struct Run {
        int row, first, last;
        const std::uint8_t* parts;  // 0..255 of each that is covered; none: all are, wholly
    };

    static constexpr std::size_t mostShapes = 127;  // of a drawing: 7 bits hold each one's number

    // As much of the drawing as a tile holds.
    class Block {
    public:
        void add(std::size_t area, const TileCover&);
        void finish();
        // From bottom to top: area(number), then paint(run) for each of its runs.
        template <typename Area, typename Paint>
        void read(const Area& area, const Paint& paint) const {
            for (const std::uint8_t* at = code.data(); *at != end;) {
                if (*at & newArea) {
                    area(std::size_t(*at++ & ~newArea));
                    continue;
                }
                const bool isWhole = *at & whole;
                const Run run{*at & ~whole, at[1], at[2], isWhole ? nullptr : at + 3};
                at += isWhole ? 3 : 3 + run.last - run.first;
                paint(run);
            }
        }

    private:
        friend Stencil;
        std::size_t bytes() const { return sizeof *this + code.capacity(); }

        // An area begins with its number and `newArea`. A run begins with its row, its first pixel
        // and the one behind its last; then come the parts, or none where the row is `whole`.
        static constexpr std::uint8_t newArea = 0x80, whole = 0x40, end = 0xFF;
        std::vector<std::uint8_t> code;
        std::once_flag made;
    };

    // `pixels`: where the drawing shows. `allBytes` counts what the blocks of all stencils hold.
    Stencil(std::shared_ptr<const Shapes>, const Box& pixels, std::atomic<std::size_t>& allBytes);
    ~Stencil();

    // The first tile that shows a block makes it.
    template <typename Make>
    const Block& block(int number, const Make& make) {
        Block& b = blocks[number];
        std::call_once(b.made, [&] {
            make(b);
            b.finish();
            allBytes += b.bytes();
        });
        return b;
    }

    const std::shared_ptr<const Shapes> shapes;
    const TileGrid grid;  // of the blocks

private:
    const std::unique_ptr<Block[]> blocks;
    std::atomic<std::size_t>& allBytes;
};

}  // namespace stage
