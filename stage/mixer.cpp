#include "stage/mixer.h"

#include <algorithm>
#include <cmath>

#include "stage/stage.h"

namespace stage {

namespace {

// Frames that a computed sound keeps ready: longer than any tick, short enough to follow a finger.
constexpr std::size_t ready = 5000;
// Of these, what the device takes before more can be computed: 40 ms.
constexpr std::size_t soonest = 1764;
// Volume per frame: from silence to full in 5 ms, too fast to hear and slow enough not to click.
constexpr float ramp = 1 / 220.0f;

// Adds what is left of the voice. False: it has sounded to its end.
bool add(Voice& voice, SoundFrame* to, int count) {
    const auto& frames = voice.recording ? *voice.recording : voice.computed;
    const float volume = voice.ended ? 0 : voice.volume.load();
    for (int i = 0; i < count; ++i) {
        if (voice.next >= frames.size()) {
            if (voice.more) return !voice.ended;  // the next block is late, or comes no more
            if (--voice.times <= 0 || voice.first >= frames.size()) return false;
            voice.next = voice.first;
        }
        voice.loudness += std::clamp(volume - voice.loudness, -ramp, ramp);
        if (voice.ended && voice.loudness == 0) return false;
        const SoundFrame frame = frames[voice.next++];
        to[i].left += frame.left * voice.loudness;
        to[i].right += frame.right * voice.loudness;
    }
    return true;
}

}  // namespace

float heldVolume(double volume) { return volume > 0 ? float(std::min(volume, 1.0)) : 0.0f; }

std::shared_ptr<Voice> Mixer::start(const Sound& sound, double volume, int times, double from) {
    const auto voice = std::make_shared<Voice>();
    voice->volume = voice->loudness = heldVolume(volume);
    voice->sound = &sound;
    voice->recording = sound.recording;
    if (from > 0 && sound.recording) {
        voice->first =
            std::size_t(std::min(from * soundRate / 1000, double(sound.recording->size())));
        voice->next = voice->first;
    }
    voice->times = sound.request ? 1 : times;
    voice->more = bool(sound.request);
    const std::lock_guard lock(mutex);
    ++starts[sound.name];
    voices.push_back(voice);
    return voice;
}

void Mixer::end(const Sound& sound) {
    const std::lock_guard lock(mutex);
    for (const auto& voice : voices) {
        if (voice->sound == &sound) voice->ended = true;
    }
}

void Mixer::endAll() {
    const std::lock_guard lock(mutex);
    for (const auto& voice : voices) voice->ended = true;
}

void Mixer::forget(const Sound& sound) {
    const std::lock_guard lock(mutex);
    for (const auto& voice : voices) {
        if (voice->sound != &sound) continue;
        voice->ended = true;
        voice->sound = nullptr;
    }
}

void Mixer::compute() {
    std::vector<std::shared_ptr<Voice>> now;
    {
        const std::lock_guard lock(mutex);
        now = voices;
    }
    for (const auto& voice : now) {
        while (isShort(*voice)) {
            std::vector<SoundFrame> block;
            Stage::now().run([&] {
                const auto request = voice->sound->request;  // a copy: it may end its own sound
                block = request();
            });
            const std::lock_guard lock(mutex);
            auto& frames = voice->computed;
            frames.erase(frames.begin(), frames.begin() + std::ptrdiff_t(voice->next));
            voice->next = 0;
            frames.insert(frames.end(), block.begin(), block.end());
            voice->more = !block.empty();
        }
    }
}

bool Mixer::isShort(const Voice& voice) const {
    const std::lock_guard lock(mutex);
    return voice.more && !voice.ended && voice.computed.size() - voice.next < ready;
}

int Mixer::takeBack(Voice& voice) {
    const std::lock_guard lock(mutex);
    const std::size_t kept = voice.next + soonest;
    if (!voice.more || voice.computed.size() <= kept) return 0;
    const std::size_t later = voice.computed.size() - kept;
    voice.computed.resize(kept);
    return int(later);
}

void Mixer::mix(SoundFrame* to, int count) {
    std::fill_n(to, count, SoundFrame{});
    const std::lock_guard lock(mutex);
    std::erase_if(voices, [&](const auto& voice) {
        if (add(*voice, to, count)) return false;
        voice->ended = true;
        return true;
    });
    for (int i = 0; i < count; ++i) {
        to[i] = {std::clamp(to[i].left, -1.0f, 1.0f), std::clamp(to[i].right, -1.0f, 1.0f)};
    }
}

int Mixer::playing() const {
    const std::lock_guard lock(mutex);
    return int(std::count_if(voices.begin(), voices.end(),
                             [](const auto& voice) { return !voice->ended; }));
}

int Mixer::voicesHeld() const {
    const std::lock_guard lock(mutex);
    return int(voices.size());
}

int Mixer::started(const std::string& name) const {
    const auto found = starts.find(name);
    return found == starts.end() ? 0 : found->second;
}

}  // namespace stage
