#include "sims/waves/kv_zvuk/tone.h"

#include <cmath>

#include "stage/geometry.h"

namespace kv_zvuk {

using stage::pi;

std::vector<double> perioda(double frequency, Vlna typ) {
    const double krok = frequency / stage::soundRate * pi * 2;  // rad a sample
    std::vector<double> vzorky;
    for (int i = 0; i * krok < pi * 2; ++i) {
        switch (typ) {
            case obdelnik:
                vzorky.push_back(i * krok < pi ? 1 : 0);
                break;
            case puls:
                vzorky.push_back(0);
                break;
            case pila:
                vzorky.push_back(krok * i / 2 / pi);
                break;
            default:
                vzorky.push_back(std::sin(i * krok));
        }
    }
    if (typ == puls) {  // two a period, each two samples wide
        const std::size_t pul = vzorky.size() / 2;
        for (const std::size_t i : {std::size_t(0), std::size_t(1), pul, pul + 1}) vzorky.at(i) = 1;
    }
    return vzorky;
}

Tone::Tone(double frequency, unsigned maxSamples, Vlna typ) : _typ(typ), _maxSamples(maxSamples) {
    setFrequency(frequency);
}

void Tone::setFrequency(double frequency) {
    _frequency = frequency;
    _samples = perioda(frequency, _typ);
}

void Tone::play() {
    if (_isPlaying) return;
    _position = 0;
    _isPlaying = true;
    _sound.play();
}

std::vector<stage::SoundFrame> Tone::onSampleData() {
    std::vector<stage::SoundFrame> frames(_numSamples);
    for (stage::SoundFrame& frame : frames) {
        if (_position >= _samples.size()) _position = 0;
        frame.left = frame.right = float(_samples[_position++]);
    }
    return frames;
}

}  // namespace kv_zvuk
