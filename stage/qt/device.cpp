// The device that the app runs on.
#include "stage/device.h"

#include <QAccelerometer>
#include <QDateTime>
#include <QDesktopServices>
#include <QElapsedTimer>
#include <QFile>
#include <QGeoPositionInfoSource>
#include <QGuiApplication>
#ifdef Q_OS_ANDROID
#include <QJniObject>
#endif
#include <QLocale>
#if QT_VERSION >= QT_VERSION_CHECK(6, 5, 0)
#include <QPermissions>
#endif
#include <QScreen>
#include <QSettings>
#include <QStandardPaths>
#include <QSysInfo>
#include <QUrl>

#include <random>

#include "stage/numbers.h"
#include "stage/qt/audio.h"
#include "stage/qt/handheld.h"

namespace stage {

namespace {

constexpr double gravity = 9.80665;  // m/s^2

class RealDevice : public Device {
public:
    RealDevice()
        : chance(std::random_device{}()),
          audio(mixer(), [this](const Samples& heard) { tell(heard); }) {
        sinceStart.start();
        if (!isHandheld) return;  // what a computer says of tilt and place isn't worth showing
        accelerometer = std::make_unique<QAccelerometer>();
        accelerometer->setDataRate(60);  // a second; Android gives 5 if nobody asks for more
        if (!accelerometer->connectToBackend()) accelerometer.reset();
        position.reset(QGeoPositionInfoSource::createDefaultSource(nullptr));
        if (accelerometer) {
            QObject::connect(accelerometer.get(), &QSensor::readingChanged, [this] {
                const QAccelerometerReading* r = accelerometer->reading();
                tell(asSeen({r->x() / gravity, r->y() / gravity, r->z() / gravity, milliseconds()},
                            quarters()));
            });
        }
        if (position) {
            QObject::connect(position.get(), &QGeoPositionInfoSource::positionUpdated,
                             [this](const QGeoPositionInfo& update) { tell(whereabouts(update)); });
        }
    }

    double milliseconds() override { return double(sinceStart.nsecsElapsed()) / 1e6; }
    Moment now() override { return moment(double(QDateTime::currentMSecsSinceEpoch())); }
    double random() override { return double(chance() >> 11) * 0x1p-53; }

    bool hasAccelerometer() override { return accelerometer != nullptr; }
    bool hasPosition() override { return position != nullptr; }
    bool hasMicrophone() override { return audio.hasMicrophone(); }
    void startSound() override { audio.play(); }

    Facts facts() override {
        Facts facts;
        facts.system = systemName() + " " + QSysInfo::productVersion().toStdString();
        facts.processor = QSysInfo::currentCpuArchitecture().toStdString();
        facts.language = QLocale::system().name().left(2).toStdString();
        facts.runtime = std::string("Qt ") + qVersion();
        if (const QScreen* screen = QGuiApplication::primaryScreen()) {
            const double sharpness = screen->devicePixelRatio();
            facts.density = rounded(screen->physicalDotsPerInch() * sharpness);
            facts.width = rounded(screen->size().width() * sharpness);
            facts.height = rounded(screen->size().height() * sharpness);
        }
        facts.manufacturer = maker().trimmed().toStdString();
        return facts;
    }

    void openAddress(const std::string& url) override {
        if (isWebAddress(url)) QDesktopServices::openUrl(QUrl(QString::fromStdString(url)));
    }

    std::string installFolder() override {
        if (QFile::exists(":/lang")) return ":/";  // the program may hold its files
        return QCoreApplication::applicationDirPath().toStdString() + "/";
    }

    std::string storageFolder() override {
        return QStandardPaths::writableLocation(QStandardPaths::AppDataLocation).toStdString() +
               "/";
    }

protected:
    void turn(Sensor sensor, bool on) override {
        if (on && !isAllowed(sensor)) return;
        if (sensor == Sensor::accelerometer && accelerometer) accelerometer->setActive(on);
        if (sensor == Sensor::position && position) {
            if (on)
                position->startUpdates();
            else
                position->stopUpdates();
        }
        if (sensor == Sensor::microphone) audio.listen(on);
    }

private:
#if QT_VERSION >= QT_VERSION_CHECK(6, 5, 0)
    bool isAllowed(Sensor sensor) {
        if (sensor == Sensor::microphone) return isGranted(sensor, QMicrophonePermission());
        if (sensor == Sensor::position) return isGranted(sensor, QLocationPermission());
        return true;
    }

    // Asks the user once. The answer turns the sensor on, if somebody still listens to it then.
    template <class Permission>
    bool isGranted(Sensor sensor, const Permission& permission) {
        const Qt::PermissionStatus status = qApp->checkPermission(permission);
        if (status == Qt::PermissionStatus::Undetermined) {
            qApp->requestPermission(permission, qApp, [this, sensor](const QPermission& answer) {
                if (answer.status() == Qt::PermissionStatus::Granted && isHeard(sensor))
                    turn(sensor, true);
            });
        }
        return status == Qt::PermissionStatus::Granted;
    }
#else
    bool isAllowed(Sensor) { return true; }
#endif

    // By how many quarters the picture is turned on the device, against the clock. iOS also tells
    // when the device is held upright, while the picture goes on lying across.
    int quarters() override {
        const QScreen& screen = *QGuiApplication::primaryScreen();
        const Qt::ScreenOrientation held = screen.orientation();
        if (screen.isLandscape(held) == screen.isLandscape(Qt::PrimaryOrientation)) picture = held;
        return screen.angleBetween(picture, screen.nativeOrientation()) / 90;
    }

    static std::string systemName() {
#if defined(Q_OS_WIN)
        return "Windows";
#elif defined(Q_OS_ANDROID)
        return "Android";
#elif defined(Q_OS_IOS)
        return "iOS";
#elif defined(Q_OS_MACOS)
        return "Mac OS";
#else
        return "Linux";
#endif
    }

    static QString maker() {
#if defined(Q_OS_WIN)
        const QSettings bios(R"(HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS)",
                             QSettings::NativeFormat);
        return bios.value("SystemManufacturer").toString();
#elif defined(Q_OS_ANDROID)
        return QJniObject::getStaticObjectField<jstring>("android/os/Build", "MANUFACTURER")
            .toString();
#elif defined(Q_OS_DARWIN)
        return "Apple";
#else
        QFile vendor("/sys/class/dmi/id/sys_vendor");
        return vendor.open(QIODevice::ReadOnly) ? vendor.readAll() : QByteArray();
#endif
    }

    Whereabouts whereabouts(const QGeoPositionInfo& update) {
        const QGeoCoordinate at = update.coordinate();
        const auto known = [&](QGeoPositionInfo::Attribute what) {
            return update.hasAttribute(what) ? update.attribute(what) : 0;
        };
        return {at.latitude(),
                at.longitude(),
                at.type() == QGeoCoordinate::Coordinate3D ? at.altitude() : 0,
                known(QGeoPositionInfo::HorizontalAccuracy),
                known(QGeoPositionInfo::VerticalAccuracy),
                known(QGeoPositionInfo::GroundSpeed),
                milliseconds()};
    }

    QElapsedTimer sinceStart;
    std::mt19937_64 chance;
    std::unique_ptr<QAccelerometer> accelerometer;
    Qt::ScreenOrientation picture = Qt::PrimaryOrientation;  // how it lies
    std::unique_ptr<QGeoPositionInfoSource> position;
    Audio audio;
};

}  // namespace

std::unique_ptr<Device> realDevice() { return std::make_unique<RealDevice>(); }

}  // namespace stage
