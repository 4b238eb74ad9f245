// A steady tone of one of four waveforms. One period is sampled once and then repeated for as long
// as the tone sounds.
#pragma once

#include <vector>

#include "stage/sound.h"

namespace kv_zvuk {

// Sine, square, pulse, rising sawtooth; the last choice is no tone.
enum Vlna : unsigned { sinus, obdelnik, puls, pila, mikrofon };

constexpr unsigned maxSamples = 8192;  // frames that a sound is asked for at once

// The samples of one period, -1..1. As their number is whole, high tones sound a little off.
std::vector<double> perioda(double frequency, Vlna);

class Tone {
public:
    Tone(double frequency, unsigned maxSamples, Vlna typ);  // Hz, frames a request

    void play();  // from the period's start; nothing while it plays
    void spust() { _numSamples = _maxSamples; }
    // It ends once what was computed has sounded.
    void zastavit() {
        _numSamples = 0;
        _isPlaying = false;
    }
    bool hraje() const { return _isPlaying; }

    double frequency() const { return _frequency; }
    void setFrequency(double);  // while it sounds, too

private:
    std::vector<stage::SoundFrame> onSampleData();

    const Vlna _typ;
    const unsigned _maxSamples;
    unsigned _numSamples = 8192;  // frames that a request is answered with
    double _frequency;            // Hz
    std::vector<double> _samples;
    std::size_t _position = 0;  // of the next sample
    bool _isPlaying = false;
    stage::Sound _sound{"tone", [this] { return onSampleData(); }};
};

}  // namespace kv_zvuk
