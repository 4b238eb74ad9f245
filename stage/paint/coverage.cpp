#include "stage/paint/coverage.h"

#include <algorithm>

namespace stage {

void Coverage::begin(const Box& area) {
    // Rows that were read are clean again already.
    box = area;
    stride = box.width() + 2;
    areas.assign(std::size_t(stride) * box.height(), 0.0f);
    firsts.assign(std::size_t(box.height()), stride);
    lasts.assign(std::size_t(box.height()), -1);
}

void Coverage::addEdge(Point from, Point to) {
    if (from.y == to.y) return;
    const double direction = from.y < to.y ? 1 : -1;
    const Point top = direction > 0 ? from : to, bottom = direction > 0 ? to : from;
    if (bottom.y <= box.top || top.y >= box.bottom) return;
    const double slope = (bottom.x - top.x) / (bottom.y - top.y);
    const double end = std::min(bottom.y, double(box.bottom));
    double y = std::max(top.y, double(box.top));
    double x = top.x + (y - top.y) * slope - box.left;
    for (int row = int(y) - (y < 0 && y != int(y)); y < end; ++row) {
        const double next = std::min(double(row + 1), end);
        const double nextX = next == bottom.y ? bottom.x - box.left : x + (next - y) * slope;
        addRow(row - box.top, direction * (next - y), x, nextX);
        x = nextX, y = next;
    }
}

// A part of an edge within one row: `height` is its share of the row, signed by its direction.
void Coverage::addRow(int y, double height, double xFrom, double xTo) {
    const double width = box.width();
    double left = std::min(xFrom, xTo), right = std::max(xFrom, xTo);
    if (left >= width) return;
    float* row = areas.data() + std::size_t(y) * stride;
    int& first = firsts[std::size_t(y)];
    int& last = lasts[std::size_t(y)];
    if (left < 0) {  // what lies left of the box covers all of the row
        const double part = right <= 0 ? 1 : -left / (right - left);
        row[0] += float(height * part);
        first = 0, last = std::max(last, 0);
        if (right <= 0) return;
        height *= 1 - part, left = 0;
    }
    if (right > width) height *= (width - left) / (right - left), right = width;

    const int begin = int(left), end = int(right);
    first = std::min(first, begin), last = std::max(last, end + 1);
    if (begin == end) {
        const double covered = height * (begin + 1 - (left + right) / 2);
        row[begin] += float(covered);
        row[begin + 1] += float(height - covered);
        return;
    }
    const double perPixel = height / (right - left);
    for (int x = begin; x <= end; ++x) {
        const double from = std::max(left, double(x)), to = std::min(right, double(x + 1));
        const double part = perPixel * (to - from), covered = part * (x + 1 - (from + to) / 2);
        row[x] += float(covered);
        row[x + 1] += float(part - covered);
    }
}

bool Coverage::row(int y, Rule rule, std::uint8_t* cover, int& first, int& last) {
    const std::size_t index = std::size_t(y - box.top);
    first = firsts[index];
    last = std::min(lasts[index] + 1, box.width());
    if (first >= last) return false;
    const float* row = areas.data() + index * std::size_t(stride);
    float sum = 0;
    for (int x = first; x < last; ++x) {
        sum += row[x];
        float part = std::abs(sum);
        if (rule == evenOdd && part > 1) {
            part = part - 2 * std::floor(part / 2);
            if (part > 1) part = 2 - part;
        }
        cover[x] = std::uint8_t(std::min(part, 1.0f) * 255 + 0.5f);
    }
    // Behind the last edge the row stays as it is: outlines are closed, so that is empty, unless an edge
    // lies beyond the box.
    if (last < box.width() && std::abs(sum) > 1e-3f) {
        const std::uint8_t rest = cover[last - 1];
        std::fill(cover + last, cover + box.width(), rest);
        last = box.width();
    }
    return true;
}

}  // namespace stage
