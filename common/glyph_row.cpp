#include "common/glyph_row.h"

#include <algorithm>
#include <iterator>

#include "stage/controls.h"
#include "stage/font.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace kit {

namespace {

constexpr double mezera = 3;        // px between two letters
constexpr double prazdna = 5;       // px: a blank
constexpr double naVysku = 46;      // px of a stepper's height: there the letters have their size
constexpr double podTlacitkem = 7;  // px of a stepper's field that each of its buttons covers
constexpr const char* pisma[] = {"Arial", "Times New Roman"};
constexpr const char* znaky[] = {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", ".", "-",
                                 "+", ",", ":", "/", "%", "(", ")", "=", "'", "°", "×"};

// A film with a frame for each sign, drawn from x = 0 on; the first one is blank.
stage::Film& pridejCifru(stage::Item& rada, int pismo, stage::Colour barva) {
    const auto kresli = [pismo](stage::Drawing& art, int frame) {
        if (frame == 1) return;
        const std::string co = znaky[frame - 2];
        const stage::Drawing znak =
            stage::outlines(co == "-" ? "−" : co, {.size = 24, .face = pisma[pismo]});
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

void CvertikalniText::ukazNa(const stage::Stepper& stepper) {
    ukazCislo(stepper.value());
    const stage::Rect letters = seenBounds();
    const double room = stepper.child("field")->width() - 2 * podTlacitkem;
    const double k = std::min(stepper.height() / naVysku, room / letters.width);
    setScale(k);
    moveTo(stepper.x + stepper.width() / 2 - k * (letters.x + letters.width / 2),
           stepper.y + stepper.height() / 2 - k * (letters.y + letters.height / 2));
}

void CvertikalniText::ukazString(const std::string& text) {
    if (zarovnani < 0 || zarovnani > 2) return;
    napsano = text;
    const std::u32string znakyTextu = stage::characters(text);
    const std::size_t n = znakyTextu.size();
    while (cifry.size() < n) cifry.push_back(&pridejCifru(*this, typPisma, barva));

    std::vector<double> sirky(n);
    double sirka = n > 0 ? mezera * double(n - 1) : 0;
    for (std::size_t i = 0; i < cifry.size(); ++i) {
        std::string snimek = "s";
        if (i < n) stage::append(snimek, znakyTextu[i]);
        cifry[i]->goTo(std::max(cifry[i]->frameOf(snimek), 1));
        if (i >= n) continue;
        sirky[i] = znakyTextu[i] == ' ' ? prazdna : cifry[i]->width();
        sirka += sirky[i];
    }
    if (n == 0) return;

    double x = odkud;
    if (zarovnani == 1) x -= sirka + mezera;
    if (zarovnani == 2) x -= sirka / 2 + sirky[0] / 2;
    for (std::size_t i = 0; i < n; ++i) {
        cifry[i]->x = x;
        x += sirky[i] + mezera;
    }
}

}  // namespace kit
