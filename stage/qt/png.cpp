#include "stage/png.h"

#include <QImage>

#include <cstring>

namespace stage {

bool savePng(const Pixels& pixels, const std::string& file) {
    const QImage image(reinterpret_cast<const uchar*>(pixels.row(0)), pixels.width(),
                       pixels.height(), pixels.width() * 4, QImage::Format_RGB32);
    return image.save(QString::fromStdString(file), "PNG");
}

std::optional<Pixels> loadPng(const std::string& file) {
    const QImage read =
        QImage(QString::fromStdString(file)).convertToFormat(QImage::Format_ARGB32_Premultiplied);
    if (read.isNull()) return {};
    Pixels pixels(read.width(), read.height());
    for (int y = 0; y < read.height(); ++y) {
        std::memcpy(pixels.row(y), read.constScanLine(y), std::size_t(read.width()) * 4);
    }
    return pixels;
}

}  // namespace stage
