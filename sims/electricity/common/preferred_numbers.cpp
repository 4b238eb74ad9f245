#include "sims/electricity/common/preferred_numbers.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace kit {

namespace {

using Series = std::vector<int>;

// 192 steps that are equal factors, rounded; 919 is 920 by custom.
Series makeE192() {
    Series all{0};
    for (int i = 0; i < 192; ++i) {
        const int value = int(std::lround(100 * std::pow(10, i / 192.0)));
        all.push_back(value == 919 ? 920 : value);
    }
    return all;
}

const Series E192 = makeE192();
const Series E24{0,  10, 11, 12, 13, 15, 16, 18, 20, 22, 24, 27, 30,
                 33, 36, 39, 43, 47, 51, 56, 62, 68, 75, 82, 91};

int indexOf(const Series& series, int value) {
    const auto found = std::find(series.begin(), series.end(), value);
    return found == series.end() ? 0 : int(found - series.begin());
}

// Past the last value comes the 0, and before the 0 the last value.
int firstFrom(const Series& series, int value) {
    const auto found = std::lower_bound(series.begin(), series.end(), value);
    return found == series.end() ? 0 : int(found - series.begin());
}

int lastBelow(const Series& series, int value) {
    const auto found = std::lower_bound(series.begin(), series.end(), value);
    return found == series.begin() ? int(series.size()) - 1 : int(found - series.begin()) - 1;
}

// Steps the first digit, past the next round value: after 100 comes 203, not 200.
int up(const Series& series, int value, int unit) {
    return series[firstFrom(series, (value / unit + 1) * unit + 1)];
}

int down(const Series& series, int value, int unit) {
    return series[lastBelow(series, value / unit * unit)];
}

// The values that have the same digits above the one that changes.
Series group(const Series& series, int value, int size) {
    Series same;
    for (const int other : series) {
        if (other / size == value / size) same.push_back(other);
    }
    return same;
}

// Steps a later digit, which goes round within its group.
int upWithin(const Series& same, int value, int unit) {
    const auto found = std::lower_bound(same.begin(), same.end(), (value / unit + 1) * unit);
    return found == same.end() ? same.front() : *found;
}

int downWithin(const Series& same, int value, int unit) {
    const int most = std::min(value / unit * unit, value - 1);
    const auto found = std::upper_bound(same.begin(), same.end(), most);
    return found == same.begin() ? same.back() : *(found - 1);
}

int others(const Series& same) { return int(same.size()) - 1; }

}  // namespace

int najdiE192(int value) { return indexOf(E192, value); }
int najdiDalsiE192_100(int value) { return up(E192, value, 100); }
int najdiPredchoziE192_100(int value) { return down(E192, value, 100); }
int najdiDalsiE192_10(int value) { return upWithin(group(E192, value, 100), value, 10); }
int najdiPrechoziE192_10(int value) { return downWithin(group(E192, value, 100), value, 10); }
int najdiDalsiE192_1(int value) { return upWithin(group(E192, value, 10), value, 1); }
int najdiPredchoziE192_1(int value) { return downWithin(group(E192, value, 10), value, 1); }
int zjistiPocetE192(int value, int level) {
    return level == 1   ? others(group(E192, value, 100))
           : level == 2 ? others(group(E192, value, 10))
                        : 0;
}

int najdiDalsiE24_10(int value) { return up(E24, value, 10); }
int najdiPredchoziE24_10(int value) { return down(E24, value, 10); }
int najdiDalsiE24_1(int value) { return upWithin(group(E24, value, 10), value, 1); }
int najdiPredchoziE24_1(int value) { return downWithin(group(E24, value, 10), value, 1); }
int zjistiPocetE24(int value) { return others(group(E24, value, 10)); }

}  // namespace kit
