// The loudspeaker and the microphone. Both live in a thread of their own: finding and opening a
// sound device can take longer than a frame.
#pragma once

#include <QThread>
#include <QTimer>

#include <chrono>
#include <cstdlib>
#include <functional>
#include <future>

#include "stage/device.h"

namespace stage {

class Audio {
public:
    // Plays what the mixer gives; `hear` takes what the microphone gives, on the stage's thread.
    Audio(Mixer&, std::function<void(const Samples&)> hear);
    ~Audio();

    void play();           // something begins to sound
    bool hasMicrophone();  // false, too, where the sound server doesn't answer
    void listen(bool on);

    // The program's, where the sound server keeps it from ending by itself.
    static inline int exitCode = EXIT_FAILURE;

private:
    class Devices;
    void findMicrophone();
    void follow(Qt::ApplicationState);
    void turnMicrophone(bool on);
    void inThread(std::function<void(Devices&)> work);

    Mixer& mixer;
    const std::function<void(const Samples&)> hear;
    QThread thread;
    Devices* const devices;             // lives in the thread
    std::shared_future<bool> hasInput;  // there is a microphone, as soon as that is known
    std::chrono::steady_clock::time_point answerDue;
    QTimer requests;                           // keeps computed sounds ahead of the loudspeaker
    int quiet = 0;                             // requests since something sounded
    bool isListening = false, isAway = false;  // somebody to the microphone; in the background
};

}  // namespace stage
