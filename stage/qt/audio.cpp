#include "stage/qt/audio.h"

#include <QAudioDevice>
#include <QAudioSink>
#include <QAudioSource>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QIODevice>
#include <QLoggingCategory>
#include <QMediaDevices>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <utility>

#include "stage/mixer.h"
#include "stage/qt/handheld.h"

namespace stage {

namespace {

constexpr int requestInterval = 20;    // ms
constexpr int patience = 3000;         // ms of silence after which the loudspeaker rests
constexpr int feedInterval = 10;       // ms
constexpr double block = 25;           // ms that the microphone gathers; with more it starts late
constexpr double delay = 60;           // ms that the loudspeaker's own buffer holds
constexpr int speakerInterval = 1000;  // ms between two looks whether the loudspeaker works
constexpr std::chrono::seconds longestAnswer{1};  // a sound server that hangs may give none

// On Linux the sound server moves what is open to the loudspeaker that the user chooses. Qt 6.4
// often doesn't learn of that choice.
#ifdef Q_OS_LINUX
constexpr bool isMoved = !isHandheld;
#else
constexpr bool isMoved = false;
#endif

// ms in which a loudspeaker that works may take nothing. On Linux a headset that was just chosen
// wakes up first: opened anew meanwhile, the sound would go back to where it came from. But not for
// ever: after a sound that came too late, PipeWire may take nothing any more.
constexpr int longestPause = isMoved ? 3000 : 1000;

// Floats, or 16-bit numbers where the device takes nothing else.
QAudioFormat format(const QAudioDevice& device, int channels) {
    QAudioFormat format;
    format.setSampleRate(int(soundRate));
    format.setChannelCount(channels);
    format.setSampleFormat(QAudioFormat::Float);
    if (!device.isFormatSupported(format)) format.setSampleFormat(QAudioFormat::Int16);
    return format;
}

// The toolkit's media part also plays films: as it is loaded it looks for a graphics card that
// decodes them, and tells the terminal of it. Here there are only sounds. Variables that the user
// has set stay as they are.
void leaveFilmsOut() {
    for (const char* variable :
         {"QT_FFMPEG_DECODING_HW_DEVICE_TYPES", "QT_FFMPEG_ENCODING_HW_DEVICE_TYPES"}) {
        if (!qEnvironmentVariableIsSet(variable)) qputenv(variable, ",");  // no card
    }
    QLoggingCategory::setFilterRules("qt.multimedia.ffmpeg.info=false");
}

}  // namespace

// Everything here runs in the audio thread.
class Audio::Devices : public QObject {
public:
    explicit Devices(Mixer& mixer) : mixer(mixer), feeding(this) {
        feeding.callOnTimeout([this] { feed(); });
    }

    // What sounds fades, and the loudspeaker plays it to its end: a tone that is cut off clicks.
    ~Devices() override {
        // What was still to be done, the toolkit would do as the loudspeaker closes: too late.
        QCoreApplication::removePostedEvents(this);
        if (!feeding.isActive()) return;
        mixer.endAll();
        for (int passed = 0; passed <= delay && isSounding(); passed += feedInterval) {
            feed();
            QThread::msleep(feedInterval);
        }
    }

    // Opens the loudspeaker, and is silent.
    void prepare() {
        if (feeding.isActive()) return;
        findSpeaker();
        rest();
    }

    void play() {
        if (feeding.isActive()) return;
        if (isSounding()) sink->resume();
        sinceTaken.start();
        findSpeaker();
        sinceFeed.start();
        feeding.start(feedInterval);
    }

    void rest() {
        feeding.stop();
        if (!isSounding()) return;
        if (sink->bytesFree() < 0)
            sink.reset();  // the sound server has ended it: the toolkit can't suspend it any more
        else
            sink->suspend();
    }

    static bool hasMicrophone() { return !QMediaDevices::defaultAudioInput().isNull(); }

    void listen(bool on, const std::function<void(Samples)>& hear) {
        // From a recording on, an iPhone plays all sounds at the ear, until the loudspeaker is
        // opened anew.
        if (std::exchange(microphone, nullptr) && isHandheld) {
            sink.reset();
            if (feeding.isActive()) findSpeaker();
        }
        const QAudioDevice device = QMediaDevices::defaultAudioInput();
        if (!on || device.isNull()) return;
        microphone = std::make_unique<QAudioSource>(device, format(device, 1));
        microphone->setBufferSize(microphone->format().bytesForDuration(qint64(block * 1000)));
        QIODevice* input = microphone->start();
        if (!input) return;
        QObject::connect(input, &QIODevice::readyRead, this, [this, input, hear] {
            const QAudioFormat heard = microphone->format();
            const QByteArray bytes = input->readAll();
            Samples samples(std::size_t(bytes.size() / heard.bytesPerSample()));
            for (std::size_t i = 0; i < samples.size(); ++i) {
                samples[i] = heard.normalizedSampleValue(bytes.data() + i * heard.bytesPerSample());
            }
            hear(std::move(samples));
        });
    }

private:
    bool isSounding() const { return sink && sink->state() != QAudio::StoppedState; }

    // The system may choose another loudspeaker at any time. One that was pulled out, or woke up
    // with the computer, doesn't always stop: it just takes nothing any more.
    void findSpeaker() {
        sinceLook.start();
        if (!isMoved && !changes) {
            changes = std::make_unique<QMediaDevices>();
            changes->connect(changes.get(), &QMediaDevices::audioOutputsChanged, this,
                             [this] { hasChanged = true; });
        }
        const qsizetype room = isSounding() ? sink->bytesFree() : -1;  // -1 if the server ended it
        const bool works = room > 0 || (room == 0 && !sinceTaken.hasExpired(longestPause));
        const bool isSame = !std::exchange(hasChanged, false);
        if (works && isSame) return;  // to list them may take Windows longer than the buffer lasts
        const QAudioDevice chosen = QMediaDevices::defaultAudioOutput();
        if (works && chosen == speaker) return;
        speaker = chosen;
        sink.reset();
        if (speaker.isNull()) return;
        sink = std::make_unique<QAudioSink>(speaker, format(speaker, 2));
        sink->setBufferSize(sink->format().bytesForDuration(qint64(delay * 1000)));
        output = sink->start();
        if (!output) sink.reset();
        sinceTaken.start();
    }

    // The loudspeaker takes what it has room for. Without one, sounds pass all the same.
    void feed() {
        if (sinceLook.hasExpired(speakerInterval)) findSpeaker();
        const bool heard = isSounding();
        // While the computer slept, hours may have passed.
        const double passed = std::min(double(sinceFeed.restart()) / 1000, 1.0) * soundRate;
        frames.resize(
            std::size_t(heard ? sink->format().framesForBytes(int(sink->bytesFree())) : passed));
        mixer.mix(frames.data(), int(frames.size()));
        if (!heard || frames.empty()) return;
        sinceTaken.start();
        const float* from = &frames.data()->left;
        const std::size_t samples = 2 * frames.size();
        if (sink->format().sampleFormat() == QAudioFormat::Float) {
            output->write(reinterpret_cast<const char*>(from), qint64(samples * sizeof(float)));
        } else {
            std::vector<qint16> whole(samples);
            std::transform(from, from + samples, whole.begin(),
                           [](float x) { return qint16(x * 32767); });
            output->write(reinterpret_cast<const char*>(whole.data()),
                          qint64(samples * sizeof(qint16)));
        }
    }

    Mixer& mixer;
    std::vector<SoundFrame> frames;
    QAudioDevice speaker;
    std::unique_ptr<QAudioSink> sink;
    QIODevice* output = nullptr;             // of the sink
    std::unique_ptr<QMediaDevices> changes;  // tells when there are other loudspeakers
    bool hasChanged = false;
    std::unique_ptr<QAudioSource> microphone;
    QTimer feeding;
    QElapsedTimer sinceFeed, sinceLook, sinceTaken;
};

Audio::Audio(Mixer& mixer, std::function<void(const Samples&)> hear)
    : mixer(mixer), hear(std::move(hear)), devices(new Devices(mixer)) {
    requests.setInterval(requestInterval);
    requests.callOnTimeout([this] {
        this->mixer.compute();
        quiet = this->mixer.playing() > 0 ? 0 : quiet + 1;
        if (quiet * requestInterval < patience) return;
        requests.stop();
        inThread([](Devices& devices) { devices.rest(); });
    });
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, &requests,
                     [this](Qt::ApplicationState state) { follow(state); });
    leaveFilmsOut();
    devices->moveToThread(&thread);
    thread.start();
    findMicrophone();  // so that the answer is there when a simulation opens
    if (!isMoved) return;
    // Only what is open is moved. The first screen goes first: it may ask for the microphone.
    QMetaObject::invokeMethod(
        &requests, [this] { inThread([](Devices& devices) { devices.prepare(); }); },
        Qt::QueuedConnection);
}

// A phone's app that lies in the background is silent, and hears nothing until it is back.
void Audio::follow(Qt::ApplicationState state) {
    if (state == Qt::ApplicationSuspended) {
        requests.stop();
        inThread([](Devices& devices) { devices.rest(); });
        turnMicrophone(false);
        isAway = true;
    }
    if (state != Qt::ApplicationActive) return;
    if (mixer.playing() > 0) play();
    if (std::exchange(isAway, false) && isListening) turnMicrophone(true);
}

Audio::~Audio() {
    devices->deleteLater();
    thread.quit();
    if (thread.wait(longestAnswer)) return;
    std::fflush(nullptr);  // the toolkit may wait for ever: the app ends all the same
    std::_Exit(exitCode);
}

void Audio::inThread(std::function<void(Devices&)> work) {
    QMetaObject::invokeMethod(
        devices, [devices = devices, work = std::move(work)] { work(*devices); },
        Qt::QueuedConnection);
}

void Audio::play() {
    quiet = 0;
    if (requests.isActive()) return;
    requests.start();
    inThread([](Devices& devices) { devices.play(); });
}

void Audio::findMicrophone() {
    const auto answer = std::make_shared<std::promise<bool>>();
    hasInput = answer->get_future();
    answerDue = std::chrono::steady_clock::now() + longestAnswer;
    inThread([answer](Devices&) { answer->set_value(Devices::hasMicrophone()); });
}

bool Audio::hasMicrophone() {
    const auto isAnswered = [this] {
        return hasInput.wait_until(answerDue) == std::future_status::ready;
    };
    if (isAnswered()) findMicrophone();  // one may have been plugged in
    return isAnswered() && hasInput.get();
}

void Audio::listen(bool on) {
    isListening = on;
    turnMicrophone(on);
}

void Audio::turnMicrophone(bool on) {
    // Each block comes back to the stage's thread.
    const auto deliver = [this](Samples samples) {
        QMetaObject::invokeMethod(&requests,
                                  [this, samples = std::move(samples)] { hear(samples); });
    };
    inThread([on, deliver](Devices& devices) { devices.listen(on, deliver); });
}

}  // namespace stage
