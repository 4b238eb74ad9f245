#include "sims/waves/kv_doppler/music.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <map>

#include "stage/geometry.h"

namespace kv_doppler {

using stage::SoundFrame;

namespace {

constexpr int BLOCK_SIZE = 3072;  // frames that a request is answered with

struct Note {
    int semitones;  // above middle C
    int eighths;    // that pass before the next one
};
constexpr Note melody[] = {{7, 2},  {12, 1}, {11, 1}, {12, 2}, {16, 4}, {14, 2}, {12, 2}, {14, 1},
                           {12, 1}, {11, 2}, {7, 6},  {9, 2},  {14, 1}, {13, 1}, {14, 2}, {17, 4},
                           {16, 2}, {14, 2}, {11, 2}, {9, 2},  {7, 6},  {7, 2},  {12, 1}, {11, 1},
                           {12, 2}, {16, 4}, {19, 2}, {17, 2}, {16, 1}, {14, 1}, {17, 2}, {14, 6},
                           {16, 2}, {12, 1}, {14, 1}, {11, 2}, {12, 6}};
// A chord for each bar of six eighths: the bass, then twice the others.
constexpr int accompaniment[][3] = {{-12, 4, 7}, {-12, 4, 7}, {-5, 5, 11}, {-5, 5, 11}, {-10, 5, 9},
                                    {-10, 5, 9}, {-5, 5, 11}, {-5, 5, 11}, {-12, 4, 7}, {-12, 4, 7},
                                    {-7, 5, 9},  {-5, 5, 11}, {-12, 4, 7}, {-12, 4, 7}};
constexpr double eighth = 0.19;  // s

// A string that is plucked and dies away, its overtones first. The music's button waits for this,
// so a product leads sine and decay from frame to frame.
std::vector<float> pluck(int semitones) {
    const double f = 261.63 * std::pow(2, semitones / 12.0);
    const std::complex<double> turn = std::polar(1.0, 2 * stage::pi * f / stage::soundRate);
    const double fading = std::exp(-3.2 / stage::soundRate),
                 dulling = std::exp(-4.0 / stage::soundRate);
    std::complex<double> wave = 1;  // cos a + i sin a, a = 2 pi f t
    double loudness = 1, overtones = 1;
    std::vector<float> sound(std::size_t(1.4 * stage::soundRate));
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double t = double(i) / stage::soundRate;
        const double attack = std::min(t / 0.003, 1.0), release = std::min((1.4 - t) / 0.1, 1.0);
        // sin 2a = sin a 2 cos a, sin 3a = sin a (4 cos^2 a - 1)
        const double twice = 2 * wave.real();
        sound[i] = float(loudness * attack * release * wave.imag() *
                         (1 + overtones * (0.45 * twice + overtones * 0.3 * (twice * twice - 1))));
        wave *= turn;
        loudness *= fading;
        overtones *= dulling;
    }
    return sound;
}

}  // namespace

std::vector<SoundFrame> selvina2() {
    struct Stroke {
        double time;  // s
        float left, right;
    };
    std::map<int, std::vector<Stroke>> strokes;  // by semitones: each string sounds the same again
    double time = 0;
    for (const Note& note : melody) {
        strokes[note.semitones].push_back({time, 0.168f, 0.252f});
        time += note.eighths * eighth;
    }
    for (std::size_t bar = 0; bar < std::size(accompaniment); ++bar) {
        for (int beat = 0; beat < 3; ++beat)
            strokes[accompaniment[bar][beat]].push_back(
                {(double(bar) * 6 + beat * 2) * eighth, 0.144f, 0.096f});
    }

    constexpr int eighthCount = 6 * int(std::size(accompaniment));
    std::vector<SoundFrame> recording(std::size_t((eighthCount * eighth + 1.2) * stage::soundRate));
    for (const auto& [semitones, all] : strokes) {
        const std::vector<float> sound = pluck(semitones);
        for (const Stroke& stroke : all) {
            const auto from = std::size_t(stroke.time * stage::soundRate);
            for (std::size_t i = 0; i < sound.size() && from + i < recording.size(); ++i) {
                recording[from + i].left += stroke.left * sound[i];
                recording[from + i].right += stroke.right * sound[i];
            }
        }
    }
    return recording;
}

void MP3Pitch::spustit() {
    channel.stop();
    position = 0;
    channel = output.play(0);  // a wave that starts in its middle clicks, unless it grows
    channel.setVolume(_volume);
}

void MP3Pitch::zastavit() {
    position = duration();
    channel.stop();
}

double MP3Pitch::heard() {
    if (channel.isPlaying()) position -= channel.recompute() * _rate;
    return position;
}

void MP3Pitch::nastavHlasitost(double volume) {
    _volume = volume;
    channel.setVolume(volume);
}

std::vector<SoundFrame> MP3Pitch::sampleData() {
    const double first = std::floor(position);
    const double needed = std::ceil(BLOCK_SIZE * _rate) + 2;
    const double left = std::max(std::min(needed, duration() - first), 0.0);
    // Near the recording's end only as many frames as the rest of it gives.
    const double count = left == needed ? BLOCK_SIZE : _rate > 0 ? std::floor(left / _rate) : 0;
    const auto frameAt = [&](double index) {
        return index < duration() ? _mp3[index] : SoundFrame{};
    };
    std::vector<SoundFrame> frames(BLOCK_SIZE);
    for (int i = 0; i < count; ++i) {
        const double at = position + i * _rate, whole = std::floor(at);
        const SoundFrame a = frameAt(whole), b = frameAt(whole + 1);
        const auto part = float(at - whole);
        frames[i] = {a.left + part * (b.left - a.left), a.right + part * (b.right - a.right)};
    }
    position += BLOCK_SIZE * _rate;
    return frames;
}

}  // namespace kv_doppler
