// Adds up all that sounds. Playbacks start and end on the stage's thread; the mixed frames are
// taken from any one thread, as the sound device needs them.
#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "stage/sound.h"

namespace stage {

float heldVolume(double);  // to 0..1

// One playback, as the mixer sees it.
struct Voice {
    std::atomic<float> volume;
    std::atomic<bool> ended = false;  // by the program, or because all has sounded

    // The rest belongs to the mixer.
    const Sound* sound;  // what it plays; nullptr: that is gone
    std::shared_ptr<const std::vector<SoundFrame>> recording;
    std::vector<SoundFrame> computed;
    std::size_t first = 0, next = 0;  // frames into `recording` or `computed`
    int times = 1;                    // still to play, this time included
    bool more = false;                // frames are still to be computed
    float loudness = 0;               // follows the volume without a click
};

class Mixer {
public:
    std::shared_ptr<Voice> start(const Sound&, double volume, int times, double from);
    void end(const Sound&);
    void endAll();
    void forget(const Sound&);  // ends it and never asks it again

    // Asks computed sounds for the frames that will soon be needed; on the stage's thread, between
    // frames.
    void compute();
    int takeBack(Voice&);  // drops computed frames that aren't needed soon; returns how many
    void mix(SoundFrame* to, int count);

    int playing() const;
    int voicesHeld() const;                      // those that still fade out, too
    int started(const std::string& name) const;  // how often since the start

private:
    bool isShort(const Voice&) const;  // a computed sound that will soon need more frames

    mutable std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> voices;
    std::map<std::string, int> starts;
};

}  // namespace stage
