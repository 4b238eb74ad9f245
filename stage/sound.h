// Sounds: recordings that the program makes itself, sounds computed while they play, the
// microphone. All at 44,100 frames a second. Without a sound device everything runs on, silently.
#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "stage/device.h"

namespace stage {

constexpr double soundRate = 44100;  // frames per second

constexpr int endlessly = std::numeric_limits<int>::max();  // times, for Sound::play

struct SoundFrame {
    float left = 0, right = 0;  // -1..1
    friend bool operator==(SoundFrame, SoundFrame) = default;
};

struct Voice;

// One start of a sound, with a volume of its own. Copies speak of the same one.
class Playback {
public:
    Playback() = default;  // of nothing
    bool isPlaying() const;
    void setVolume(double);  // held to 0..1
    void stop();
    // For a computed sound: drops the frames due later than in 40 ms, so that they are asked for
    // anew. Returns how many.
    int recompute();

private:
    friend class Sound;
    explicit Playback(std::shared_ptr<Voice> voice) : voice(std::move(voice)) {}
    std::shared_ptr<Voice> voice;
};

// What a simulation can play, as often as it likes, each time over what still sounds. All of it
// ends with this object.
class Sound {
public:
    // Gives the next frames, 8,192 as a rule; none: the playback ends once all before has sounded.
    using Request = std::function<std::vector<SoundFrame>()>;

    Sound(std::string name, std::vector<SoundFrame> recording);
    Sound(std::string name, const std::vector<float>& recording);  // the same on both sides
    Sound(std::string name, Request);
    ~Sound();
    Sound(const Sound&) = delete;

    // A recording can begin `from` ms into it, each time anew.
    Playback play(double volume = 1, int times = 1, double from = 0);
    void stop();

private:
    friend class Mixer;
    const std::string name;
    const std::shared_ptr<const std::vector<SoundFrame>> recording;
    const Request request;
};

void stopSounds();                           // every one, whoever started it
int soundsStarted(const std::string& name);  // how often, since the app began
int soundsPlaying();

// Hands on what the microphone hears, in blocks, from start() to stop().
class Microphone {
public:
    explicit Microphone(std::function<void(const std::vector<float>&)> work)
        : work(std::move(work)) {}
    static bool exists();
    void start();
    void stop() { listening.reset(); }

    double gain = 50;              // 0 silent, 50 as it is, 100 twice as loud
    double silence = 10;           // the lowest level that isn't silence
    double silenceTimeout = 2000;  // ms below that level until activity() is 0
    double activity() const;       // how loud it is now, 0..100; 0 in silence

private:
    void hear(const std::vector<float>& samples);
    std::function<void(const std::vector<float>&)> work;
    std::optional<Readings> listening;
    double level = 0;
    double lastLoud = 0;  // ms
};

}  // namespace stage
