// The Doppler effect: a listener hears another frequency than the source gives, as long as one of
// them moves. v is how fast they come nearer, in m/s; as they part it is negative.
#pragma once

namespace kv_doppler {

constexpr double rychlostZvuku = 340;  // m/s: c

// The source moves, always slower than its sound: before it the rings lie closer by (c - v) / c, so
// f' = f c / (c - v).
constexpr double fromMovingSource(double f, double v) {
    return f * rychlostZvuku / (rychlostZvuku - v);
}
// The listener moves: he meets the rings faster by (c + v) / c, so f' = f (c + v) / c.
constexpr double atMovingListener(double f, double v) {
    return f * (rychlostZvuku + v) / rychlostZvuku;
}

}  // namespace kv_doppler
