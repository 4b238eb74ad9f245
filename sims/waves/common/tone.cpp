#include "sims/waves/common/tone.h"

#include <algorithm>
#include <cmath>

#include "stage/geometry.h"

namespace sound {

using stage::pi;
using stage::soundRate;

namespace {

constexpr std::size_t points = 8192;  // of the sampled period
// A pure tone is far louder than a noise of its amplitude, and a pulse fainter than a tone.
constexpr double volume = 0.25, pulseVolume = 0.5;

// sin x + sin 2x / 2 + ... + sin nx / n: a sawtooth that falls from pi / 2 to -pi / 2, without the
// overtones that would come back as wrong tones. It is summed up from its slope,
// cos x + cos 2x + ... + cos nx = (sin (n + 1/2) x / sin x/2 - 1) / 2.
std::vector<double> fallingSawtooth(int overtones) {
    constexpr double step = 2 * pi / points;
    std::vector<double> period(points + 1);  // the last one is the first one again
    for (std::size_t i = 0; i < points; ++i) {
        const double x = (double(i) + 0.5) * step;
        const double slope = (std::sin((overtones + 0.5) * x) / std::sin(x / 2) - 1) / 2;
        period[i + 1] = period[i] + slope * step;
    }
    return period;
}

}  // namespace

Tone::Tone(double frequency, unsigned maxSamples, Waveform waveform)
    : _typ(waveform), _maxSamples(maxSamples) {
    setFrequency(frequency);
}

void Tone::setFrequency(double frequency) {
    if (frequency == _frequency) return;
    // The new pitch is heard at once: the period goes on from where the last sample kept left it.
    _position -= channel.recompute() * _frequency / soundRate;
    _position -= std::floor(_position);
    _frequency = frequency;
    const int before = overtones;
    overtones = int(std::ceil(soundRate / 2 / frequency)) - 1;
    if (_typ != Waveform::sine && overtones != before) _samples = fallingSawtooth(overtones);
}

void Tone::play() {
    if (_isPlaying) return;
    _position = 0;
    _isPlaying = true;
    channel = _sound.play(_typ == Waveform::pulse ? pulseVolume : volume);
}

void Tone::zastavit() {
    _numSamples = 0;
    _isPlaying = false;
    channel.stop();
}

std::vector<stage::SoundFrame> Tone::onSampleData() {
    std::vector<stage::SoundFrame> frames(_numSamples);
    for (stage::SoundFrame& frame : frames) {
        frame.left = frame.right = float(overtones > 0 ? sample(_position) : 0);
        _position += _frequency / soundRate;
        _position -= std::floor(_position);
    }
    return frames;
}

// Around 0, so that nothing but the tone itself is heard as it begins and ends.
double Tone::sample(double part) const {
    // A rectangle is the difference of two sawteeth that begin at its sides.
    const auto rectangle = [&](double from, double width) {
        return (falling(part - from) - falling(part - from - width)) / pi;
    };
    const double twoSamples = std::min(2 * _frequency / soundRate, 0.5);
    switch (_typ) {
        case Waveform::square:
            return rectangle(0, 0.5);
        case Waveform::pulse:
            return 0.8 * rectangle(0, twoSamples);  // so narrow a one overshoots by a sixth
        case Waveform::sawtooth:
            return -falling(part) / pi;
        default:
            return std::sin(2 * pi * part);
    }
}

double Tone::falling(double part) const {
    const double at = (part - std::floor(part)) * double(points);
    const std::size_t i = std::min(std::size_t(at), points - 1);
    return _samples[i] + (at - double(i)) * (_samples[i + 1] - _samples[i]);
}

}  // namespace sound
