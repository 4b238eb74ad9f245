// Forced oscillation for a device held upright.
#include <iterator>
#include <sstream>
#include <string>
#include <vector>

#include "common/turned.h"
#include "sims/waves/kv_nucene_kmitani/kv_nucene_kmitani.h"

namespace kv_nucene_kmitani {

static std::vector<std::string> slova(const std::string& text) {
    std::istringstream proud(text);
    return {std::istream_iterator<std::string>(proud), {}};
}

class VERTkv_nucene_kmitani_1 : public NuceneKmitani {
public:
    VERTkv_nucene_kmitani_1()
        : NuceneKmitani({.velikost = {400, 640, 12},
                         .panel = {6, 10, 144, 552},
                         .kolo = 44,
                         .polomer = 32,
                         .pruzina = 114,
                         .zavazi = 46,
                         .ovladani = {6, 570, 388, 64},
                         .frekvence = {.x = 16, .y = 602, .width = 368, .symbol = "f / f_0"},
                         .udaje = {{184, 32}, {184, 76}, {184, 120}},
                         .pismo = 26,
                         .karta = {156, 10, 238, 552},
                         .posun = {0, 38},
                         .zvetseni = 1,
                         .mensi = {202, 217, 186, 50},
                         .vetsi = {186, 376, 78, 50},
                         .popisky = stage::TextFormat::left}) {
        frekvence.writeOn(MCvertikalniText);
    }

private:
    // As pictures of the fields' texts, the fields themselves being hidden.
    void popisGraf() override {
        constexpr double zmenseni = 0.3;
        const struct {
            stage::Text& pole;
            const char *klic, *jmeno;
            stage::Colour barva;
        } popisky[] = {{vetsiText, "greater_damping", "MCvertKontejner", 0xD00000},
                       {mensiText, "less_damping", "MCvertKontejner2", 0xD000D0}};
        for (const auto& p : popisky) {
            const stage::Rect& misto = &p.pole == &mensiText ? kde.mensi : kde.vetsi;
            const bool radky = &p.pole == &vetsiText;  // there is room for one word beside another
            const double sirka = misto.width / zmenseni;
            const stage::TextFormat pismo =
                stage::fitting(radky ? slova(jazyk[p.klic]) : std::vector{jazyk[p.klic]},
                               {.size = 16 / zmenseni, .colour = p.barva}, sirka);
            p.pole.setText(jazyk[p.klic]);
            p.pole.visible = false;
            stage::Item& kontejner = add(p.jmeno);
            kontejner.moveTo(misto.x, misto.y);
            kontejner.setScale(zmenseni);
            kontejner.art.add(stage::outlines(p.pole.text(), pismo, radky ? sirka + 1 : 0));
            if (radky) {
                vedKNejvicTlumene(zmenseni *
                                  stage::measure(p.pole.text(), pismo, sirka + 1).height);
            }
        }
    }

    kit::CvertikalniText& MCvertikalniText = add<kit::CvertikalniText>("MCvertikalniText");
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTkv_nucene_kmitani_1>>("kv_nucene_kmitani_vert");

}  // namespace kv_nucene_kmitani
