// The Doppler effect: a listener hears another frequency than the source gives, as long as one of
// them moves. v is how fast they come nearer, in m/s; as they part it is negative.
#pragma once

namespace kv_doppler {

constexpr double rychlostZvuku = 340;  // m/s: c

// The source moves: f' = f (c + v) / c.
constexpr double odZdrojeVPohybu(double f, double v) {
    return f * (rychlostZvuku + v) / rychlostZvuku;
}
// The listener moves: f' = f c / (c - v).
constexpr double uPosluchaceVPohybu(double f, double v) {
    return f * rychlostZvuku / (rychlostZvuku - v);
}

}  // namespace kv_doppler
