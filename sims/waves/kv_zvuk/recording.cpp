#include "sims/waves/kv_zvuk/recording.h"

#include <algorithm>

namespace kv_zvuk {

constexpr std::size_t maxSamples = 8192;  // frames that a request is answered with
constexpr float fading = 220;  // samples at both ends, 5 ms: a wave that breaks off clicks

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
        const auto toEnd = float(std::min(position, recordedData.size() - 1 - position));
        const float sample = recordedData[position++] * std::min(toEnd / fading, 1.0f);
        frames.push_back({sample, sample});
    }
    return frames;
}

}  // namespace kv_zvuk
