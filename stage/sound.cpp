#include "stage/sound.h"

#include <algorithm>
#include <cmath>

#include "stage/mixer.h"
#include "stage/stage.h"

namespace stage {

namespace {

Mixer& mixer() { return Stage::now().device().mixer(); }

std::shared_ptr<const std::vector<SoundFrame>> keep(std::vector<SoundFrame> frames) {
    return std::make_shared<const std::vector<SoundFrame>>(std::move(frames));
}

std::vector<SoundFrame> bothSides(const std::vector<float>& mono) {
    std::vector<SoundFrame> frames;
    frames.reserve(mono.size());
    for (const float sample : mono) frames.push_back({sample, sample});
    return frames;
}

}  // namespace

// --- Playing

bool Playback::isPlaying() const { return voice && !voice->ended; }

void Playback::setVolume(double volume) {
    if (voice) voice->volume = heldVolume(volume);
}

void Playback::stop() {
    if (voice) voice->ended = true;
}

int Playback::recompute() { return voice ? mixer().takeBack(*voice) : 0; }

Sound::Sound(std::string name, std::vector<SoundFrame> frames)
    : name(std::move(name)), recording(keep(std::move(frames))) {}
Sound::Sound(std::string name, const std::vector<float>& mono)
    : Sound(std::move(name), bothSides(mono)) {}
Sound::Sound(std::string name, Request request)
    : name(std::move(name)), request(std::move(request)) {}
Sound::~Sound() { mixer().forget(*this); }

Playback Sound::play(double volume, int times, double from) {
    Playback started(mixer().start(*this, volume, times, from));
    Stage::now().device().startSound();
    return started;
}

void Sound::stop() { mixer().end(*this); }

void stopSounds() { mixer().endAll(); }
int soundsStarted(const std::string& name) { return mixer().started(name); }
int soundsPlaying() { return mixer().playing(); }

// --- The microphone

constexpr double fall = 0.05 * soundRate;  // samples in which the level sinks to a third

bool Microphone::exists() { return Stage::now().device().hasMicrophone(); }

void Microphone::start() {
    if (listening) return;
    level = 0;
    listening.emplace([this](const Samples& samples) { hear(samples); });
}

void Microphone::hear(const Samples& heard) {
    Samples samples = heard;
    const double factor = std::clamp(gain, 0.0, 100.0) / 50;
    double loudest = 0;
    for (float& sample : samples) {
        sample = float(std::clamp(sample * factor, -1.0, 1.0));
        loudest = std::max(loudest, std::abs(double(sample)));
    }
    // The level falls as a meter's needle does: a block may be too short to hold a crest.
    level = std::max(100 * loudest, level * std::exp(-double(samples.size()) / fall));
    if (level >= silence) lastLoud = milliseconds();
    work(samples);
}

double Microphone::activity() const {
    const bool silent = level < silence && milliseconds() - lastLoud >= silenceTimeout;
    return listening && !silent ? level : 0;
}

}  // namespace stage
