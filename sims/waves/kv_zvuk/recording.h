// What the microphone hears, kept to be played again.
#pragma once

#include <vector>

#include "stage/sound.h"

namespace kv_zvuk {

class Recording {
public:
    Recording();

    void start();                                       // anew: what was kept is gone
    void stop();                                        // neither records nor plays
    double activity() const { return mic.activity(); }  // how loud it is now, 0..100

    void play();  // from its start; nothing where nothing was heard
    double length() const { return double(recordedData.size()) / stage::soundRate; }  // s

private:
    void recording(const std::vector<float>& samples);
    std::vector<stage::SoundFrame> playback();

    std::vector<float> recordedData;
    std::size_t position = 0;  // of the next sample to play
    stage::Microphone mic{[this](const std::vector<float>& samples) { recording(samples); }};
    stage::Sound sound{"recording", [this] { return playback(); }};
};

}  // namespace kv_zvuk
