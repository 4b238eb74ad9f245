// A steady tone, computed while it sounds. Its phase runs on from sample to sample, so that its
// pitch is just the one asked for, also while that changes.
#pragma once

#include <vector>

#include "stage/sound.h"

namespace sound {

// The pulse is two samples wide.
enum class Waveform { sine, square, pulse, sawtooth };

class Tone {
public:
    // Frames that a request is answered with: few, so that a new pitch is soon heard.
    static constexpr unsigned shortBlock = 512;

    explicit Tone(double frequency, unsigned maxSamples = shortBlock,
                  Waveform waveform = Waveform::sine);  // Hz

    void play();                                 // from the period's start; nothing while it plays
    void spust() { _numSamples = _maxSamples; }  // ready to play
    void zastavit();                             // it plays again only after spust()
    bool hraje() const { return _isPlaying; }    // it plays

    void setFrequency(double);  // while it sounds, too

private:
    std::vector<stage::SoundFrame> onSampleData();
    double sample(double part) const;
    double falling(double part) const;

    const Waveform _typ;
    const unsigned _maxSamples;    // `_numSamples` after spust()
    unsigned _numSamples = 8192;   // frames that a request is answered with
    double _frequency = 0;         // Hz
    int overtones = 0;             // that the samples can hold, the fundamental included
    std::vector<double> _samples;  // one period of a falling sawtooth, which the others are made of
    double _position = 0;          // 0 to 1: the part of the period that has sounded
    bool _isPlaying = false;
    stage::Playback channel;
    stage::Sound _sound{"tone", [this] { return onSampleData(); }};
};

}  // namespace sound
