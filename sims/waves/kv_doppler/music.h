// Music played faster or slower: tempo and pitch change together.
#pragma once

#include <vector>

#include "stage/sound.h"

namespace kv_doppler {

std::vector<stage::SoundFrame> selvina2();  // a short tune on plucked strings

class MP3Pitch {
public:
    void setRecording(std::vector<stage::SoundFrame> recording) { _mp3 = std::move(recording); }

    void spustit();                       // from its beginning
    void zastavit();                      // to its end: it falls silent
    double heard();                       // frames: how far it has sounded, before it pauses
    void nastavHlasitost(double volume);  // 0 to 1
    double dejHlasitost() const { return _volume; }

    double duration() const { return double(_mp3.size()); }  // frames
    double rate() const { return _rate; }
    void setRate(double rate) { _rate = rate > 0 ? rate : 0; }  // 1: as it was recorded

    double position = 0;  // frames: of what is computed next
    double pozice = 0;    // from where it goes on after a pause

    std::vector<stage::SoundFrame> sampleData();  // the next frames; silence after the end

private:
    std::vector<stage::SoundFrame> _mp3;
    double _rate = 1;
    double _volume = 0;
    stage::Playback channel;
    stage::Sound output{"selvina2", [this] { return sampleData(); }};
};

}  // namespace kv_doppler
