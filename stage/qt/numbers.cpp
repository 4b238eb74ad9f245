// Numbers from texts, which not every device's standard library can read.
#include "stage/numbers.h"

#include <QByteArrayView>

namespace stage {

double nearestNumber(std::string_view decimal) {
    return QByteArrayView(decimal.data(), qsizetype(decimal.size())).toDouble();
}

}  // namespace stage
