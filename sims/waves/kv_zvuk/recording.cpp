#include "sims/waves/kv_zvuk/recording.h"

namespace kv_zvuk {

constexpr std::size_t maxSamples = 8192;  // frames that a request is answered with

Recording::Recording() {
    mic.gain = 60;
    mic.silence = 5;
    mic.silenceTimeout = 1000;
}

void Recording::start() {
    stop();
    recordedData.clear();
    mic.start();
}

void Recording::recording(const std::vector<float>& samples) {
    recordedData.insert(recordedData.end(), samples.begin(), samples.end());
}

void Recording::stop() {
    mic.stop();
    sound.stop();
}

void Recording::play() {
    stop();
    position = 0;
    if (!recordedData.empty()) sound.play();
}

std::vector<stage::SoundFrame> Recording::playback() {
    std::vector<stage::SoundFrame> frames;
    while (frames.size() < maxSamples && position < recordedData.size()) {
        const float sample = recordedData[position++];
        frames.push_back({sample, sample});
    }
    return frames;
}

}  // namespace kv_zvuk
