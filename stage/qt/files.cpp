#include "stage/files.h"

#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QRegularExpression>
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

// A QSaveFile is written under its name with six random letters behind it. Six small ones may be a
// word in the name of a copy that the user made.
void removeUnfinished() {
    static const QRegularExpression unfinished(R"(\.\w+\.(?![a-z]{6}$)[A-Za-z]{6}$)");
    QDirIterator files(QString::fromStdString(Stage::now().device().storageFolder()),
                       QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        const QString file = files.next();
        if (unfinished.match(file).hasMatch()) QFile::remove(file);
    }
}

}  // namespace stage
