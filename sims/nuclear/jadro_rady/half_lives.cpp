#include "sims/nuclear/jadro_rady/half_lives.h"

#include <algorithm>
#include <map>

#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace jadro_rady {
namespace {

namespace palette = stage::palette;

const std::map<std::string, const char*> keys{
    {"r", "year"}, {"d", "day"}, {"h", "hour"}, {"min", "minute"}, {"s", "second"}};

constexpr double letters = 12;  // px
constexpr double firstY = 5;    // px to the first row's letters
constexpr double amountX = 47;  // px from the left

}  // namespace

double listHalfLives(stage::Item& list, const Series& series, double width,
                     const std::function<std::string(const std::string&)>& unit) {
    std::map<std::string, int> count;  // units of each kind so far
    double y = firstY;
    bool isTinted = false;
    for (const HalfLife& p : series.polocasy) {
        if (isTinted)
            list.art.fill(palette::ink, 0.04).rect(0, y - 2, width, halfLifeHeight).endFill();
        isTinted = !isTinted;
        const std::string nuclide = "{}^{" + std::to_string(p.A) + "}[" + symbol(p.Z) + "]";
        list.art.add(stage::formula(nuclide, letters, palette::ink), stage::at(6, y));
        const bool isStable = !*p.unit;
        const stage::Drawing amount =
            stage::formula(isStable ? "inf" : p.amount, letters, palette::ink);
        list.art.add(amount, stage::at(amountX, y));
        if (!isStable) {
            const std::string kind = p.unit;
            auto& caption = list.add<stage::Text>(
                kind + std::to_string(++count[kind]), unit(keys.at(kind)),
                stage::TextFormat{.size = letters, .colour = palette::softInk});
            caption.moveTo(amountX + amount.bounds().right() + 4, y);
        }
        y += halfLifeHeight;
    }
    return y + 2;
}

double halfLifeY(const Series& series, int A, int Z) {
    const auto& list = series.polocasy;
    const auto row = std::find_if(list.begin(), list.end(),
                                  [&](const HalfLife& p) { return p.A == A && p.Z == Z; });
    return firstY - 2 + halfLifeHeight * double(row - list.begin());
}

}  // namespace jadro_rady
