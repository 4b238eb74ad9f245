#include "stage/files.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QSaveFile>

#include "stage/stage.h"

namespace stage {

namespace {

// "" for a path that leads out of the folder.
QString inside(const std::string& folder, const std::string& path) {
    const QString clean = QDir::cleanPath(QString::fromStdString(path));
    const bool leadsOut = clean.isEmpty() || clean == "." || clean == ".." ||
                          clean.startsWith("../") || QDir::isAbsolutePath(clean);
    return leadsOut ? QString() : QString::fromStdString(folder) + clean;
}

QString installed(const std::string& path) {
    return inside(Stage::now().device().installFolder(), path);
}
QString stored(const std::string& path) {
    return inside(Stage::now().device().storageFolder(), path);
}

std::optional<std::string> read(const QString& path) {
    QFile file(path);
    if (path.isEmpty() || !file.open(QIODevice::ReadOnly)) return {};
    const QByteArray content = file.readAll();
    if (file.error() != QFileDevice::NoError) return {};
    return content.toStdString();
}

}  // namespace

std::optional<std::string> readInstalled(const std::string& path) { return read(installed(path)); }
std::optional<std::string> readStored(const std::string& path) { return read(stored(path)); }

bool writeStored(const std::string& path, std::string_view content) {
    const QString target = stored(path);
    if (target.isEmpty() || !QDir().mkpath(QFileInfo(target).path())) return false;
    QSaveFile file(target);
    if (!file.open(QIODevice::WriteOnly)) return false;
    file.write(content.data(), qint64(content.size()));
    if (!file.flush()) file.cancelWriting();  // the disk is full
    return file.commit();
}

}  // namespace stage
