#include "sims/nuclear/jadro_rady/half_lives.h"

#include <map>

#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace jadro_rady {
namespace {

namespace palette = stage::palette;

const std::map<std::string, const char*> klice{
    {"r", "year"}, {"d", "day"}, {"h", "hour"}, {"min", "minute"}, {"s", "second"}};

constexpr double pismo = 12;      // px
constexpr double odshora = 5;     // px to the first row's letters
constexpr double hodnotaOd = 47;  // px from the left

}  // namespace

double vytvoritPolocasy(stage::Item& seznam, const Serie& serie, double sirka,
                        const std::function<std::string(const std::string&)>& jednotka) {
    std::map<std::string, int> pocet;  // units of each kind so far
    double y = odshora;
    bool podbarvit = false;
    for (const Polocas& p : serie.polocasy) {
        if (podbarvit)
            seznam.art.fill(palette::ink, 0.04).rect(0, y - 2, sirka, vyskaPolocasu).endFill();
        podbarvit = !podbarvit;
        const std::string nuklid = "{}^{" + std::to_string(p.A) + "}[" + prvek(p.Z) + "]";
        seznam.art.add(stage::formula(nuklid, pismo, palette::ink), stage::at(6, y));
        const bool stabilni = !*p.jednotka;
        const stage::Drawing hodnota =
            stage::formula(stabilni ? "inf" : p.hodnota, pismo, palette::ink);
        seznam.art.add(hodnota, stage::at(hodnotaOd, y));
        if (!stabilni) {
            const std::string druh = p.jednotka;
            auto& popis = seznam.add<stage::Text>(
                druh + std::to_string(++pocet[druh]), jednotka(klice.at(druh)),
                stage::TextFormat{.size = pismo, .colour = palette::softInk});
            popis.moveTo(hodnotaOd + hodnota.bounds().right() + 4, y);
        }
        y += vyskaPolocasu;
    }
    return y + 2;
}

double mistoPolocasu(const Serie& serie, int A, int Z) {
    const auto& seznam = serie.polocasy;
    for (std::size_t i = 0; i < seznam.size(); ++i) {
        if (seznam[i].A == A && seznam[i].Z == Z) return odshora - 2 + vyskaPolocasu * double(i);
    }
    return -1;
}

}  // namespace jadro_rady
