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
        Trasa trasa;
        trasa.ukazovatka = {double(between(80, 380)), double(between(50, 380)),
                            double(between(50, 340))};
        trasa.nastavSmycku(between(240, 510));
        trasa.nastavTrasu();
        Jizda jizda(trasa);
        jizda.treni = i % 2;
        jizda.kreslit = true;
        const auto track = testing::Message()
                           << trasa.ukazovatka[0] << " " << trasa.ukazovatka[1] << " "
                           << trasa.ukazovatka[2] << " loop " << trasa.Rdole;
        int frames = 0;
        while (frames < 2000 && jizda.snimek()) {
            ++frames;
            ASSERT_TRUE(jizda.misto.x > 0 && jizda.misto.x < sirka) << track << " frame " << frames;
            ASSERT_GT(jizda.misto.y, start.y - 3) << track << " frame " << frames;
        }
        if (jizda.treni) {
            ASSERT_LT(frames, 2000) << track;
        }
        if (jizda.KONEC) {
            ASSERT_EQ(jizda.EnergieT, jizda.nepolohova()) << track;
        }
    }
}
