#include <gtest/gtest.h>

#include <random>

#include "sims/mechanics/mech_zze/ride.h"

using namespace mech_zze;

// On whatever track: energy is never won, and with friction every ride comes to its end.
TEST(SkiRide, KeepsItsEnergyOnEveryTrack) {
    std::mt19937 chance(1);
    const auto between = [&chance](int least, int most) {
        return least + int(chance() % (most - least + 1));
    };
    for (int i = 0; i < 4000; ++i) {
        Track track;
        track.handles = {double(between(80, 380)), double(between(50, 380)),
                         double(between(50, 340))};
        track.setLoop(between(240, 510));
        track.nastavTrasu();
        Ride ride(track);
        ride.hasFriction = i % 2;
        const auto which = testing::Message() << track.handles[0] << " " << track.handles[1] << " "
                                              << track.handles[2] << " loop " << track.Rdole;
        int frames = 0;
        while (frames < 2000 && ride.runFrame(true)) {
            ++frames;
            ASSERT_TRUE(ride.place.x > 0 && ride.place.x < sceneWidth)
                << which << " frame " << frames;
            ASSERT_GT(ride.place.y, start.y - 3) << which << " frame " << frames;
        }
        if (ride.hasFriction) {
            ASSERT_LT(frames, 2000) << which;
        }
        if (ride.state == State::KONEC) {
            ASSERT_EQ(ride.EnergieT, ride.nonPotential()) << which;
        }
    }
}
