#include "common/glyph_row.h"

#include <iterator>

#include "stage/font.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace kit {

namespace {

constexpr double mezera = 3;  // px between two letters
constexpr const char* pisma[] = {"Arial", "Times New Roman"};
constexpr const char* znaky[] = {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", ".", "-",
                                 "+", ",", ":", "/", "%", "(", ")", "=", "'", "°", "×"};

// A film with a frame for each sign, drawn from x = 0 on; the first one is blank.
stage::Film& pridejCifru(stage::Item& rada, int pismo, stage::Colour barva) {
    const auto kresli = [pismo](stage::Drawing& art, int frame) {
        if (frame == 1) return;
        const stage::Drawing znak =
            stage::outlines(znaky[frame - 2], {.size = 24, .face = pisma[pismo]});
        art.add(znak, stage::at(-znak.bounds().x, 0));
    };
    auto& cifra = rada.add<stage::Film>("", int(std::size(znaky)) + 1, kresli, false);
    cifra.label(1, "s");
    for (int i = 0; i < int(std::size(znaky)); ++i) cifra.label(i + 2, std::string("s") + znaky[i]);
    cifra.colour = stage::ColourChange::tint(barva);
    return cifra;
}

}  // namespace

CvertikalniText::CvertikalniText() : Film(2) {
    rule(2, [this] { stop(); });
}

void CvertikalniText::ukazCislo(double value) { ukazString(stage::text(value)); }

void CvertikalniText::ukazString(const std::string& text) {
    if (zarovnani < 0 || zarovnani > 2) return;
    const std::u32string znakyTextu = stage::characters(text);
    const std::size_t n = znakyTextu.size();
    while (cifry.size() < n) cifry.push_back(&pridejCifru(*this, typPisma, barva));

    double sirka = n > 0 ? mezera * double(n - 1) : 0;
    for (std::size_t i = 0; i < cifry.size(); ++i) {
        std::string snimek = "s";
        if (i < n) stage::append(snimek, znakyTextu[i]);
        cifry[i]->goTo(std::max(cifry[i]->frameOf(snimek), 1));
        if (i < n) sirka += cifry[i]->width();
    }
    if (n == 0) return;

    double x = odkud;
    if (zarovnani == 1) x -= sirka + mezera;
    if (zarovnani == 2) x -= sirka / 2 + cifry[0]->width() / 2;
    for (std::size_t i = 0; i < n; ++i) {
        cifry[i]->x = x;
        x += cifry[i]->width() + mezera;
    }
}

}  // namespace kit
