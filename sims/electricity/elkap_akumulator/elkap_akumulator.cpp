// A lead accumulator: charging takes the sulphate off its plates, discharging puts it back.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/run_buttons.h"
#include "sims/electricity/common/ion.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace elkap_akumulator {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr int start1 = 2, konec1 = 60, start2 = 61, konec2 = 160;  // charging, discharging
constexpr stage::Rect nadoba{180, 170, 280, 170};
constexpr double deska1 = 224, deska2 = 416, vrch = 150, spodek = 326;  // the plates
constexpr double drat = 84;  // y of the wire between them
constexpr double lavice = 340;
constexpr int iontu = 12, elektronu = 14;

class Akumulator : public stage::Module {
public:
    Akumulator();

private:
    void kresliNadobu();
    std::array<Item*, elektronu> postavElektrony();
    Item& cast(const char* name, int od, int po);
    void snimek(int);
    Point naDratu(double podil) const;

    std::array<Item*, elektronu> elektrony = postavElektrony();  // behind what they flow through
    Item &nabijeni = cast("nabijeni", 1, konec1),
         &vybijeni = cast("vybijeni", start2, konec2);  // charger, lamp
    Item &nabijeniAnoda = cast("nabijeniAnoda", 1, konec1),
         &nabijeniKatoda = cast("nabijeniKatoda", 1, konec1);
    Item &vybijeniAnoda = cast("vybijeniAnoda", start2, konec2),
         &vybijeniKatoda = cast("vybijeniKatoda", start2, konec2);
    std::array<Item*, iontu> sirany, vodiky;  // SO4 2-, H+
    Item& kyselina = add("kyselina");
    bool dokola = true;  // both films in turn
    kit::RunButtons tlacitka{*this, kit::lowerLeft(*this)};
};

Akumulator::Akumulator() : Module(scena, konec2) {
    kresliNadobu();
    label(start1, "start1");
    label(start2, "start2");
    ruleOnce(1, [this] {
        tlacitka.tlacitkoG.onTap = [this](auto&) {
            dokola = false;
            goPlay("start1");
        };
        tlacitka.tlacitkoR.onTap = [this](auto&) {
            dokola = false;
            goPlay("start2");
        };
        tlacitka.tlacitkoY.onTap = [this](auto&) { next(); };
    });
    // A film ends where another begins; a step by the yellow button holds there.
    rule(konec1, [this] {
        if (!dokola && isPlaying()) goPlay("start1");
    });
    rule(konec2, [this] {
        if (isPlaying()) goPlay(dokola ? "start1" : "start2");
    });
    pose([this](int f) { snimek(f); });
    play();
}

Item& Akumulator::cast(const char* name, int od, int po) {
    Item& item = add(name);
    hold(item, od, po);
    return item;
}

void Akumulator::kresliNadobu() {
    kit::room(*this, lavice);
    kit::shadow(*this, {319, lavice}, 276);

    // Both stand in the same wire, the charger and the lamp that the accumulator feeds.
    constexpr Point nahoru{0, -1}, stredDratu{(deska1 + deska2) / 2, drat};
    kit::Lead({{deska1, vrch}, nahoru}, {stredDratu, {-1, 0}}).draw(art, kit::toMinus, 4);
    kit::Lead({{deska2, vrch}, nahoru}, {stredDratu, {1, 0}}).draw(art, kit::toPlus, 4);
    kit::source(nabijeni.art, {stredDratu.x - 50, drat - 26, 100, 52});
    kit::bulb(vybijeni.art, {stredDratu.x - 35, drat - 71, 70, 78}, 1);

    art.line(2, 0x7FA6BD)
        .fill(palette::glass, 0.35)
        .roundRect(nadoba.x, nadoba.y - 14, nadoba.width, nadoba.height + 14, 10)
        .endFill()
        .noLine();
    kyselina.art.fill(0x8FC4E8)
        .roundRect(nadoba.x + 4, nadoba.y + 6, nadoba.width - 8, nadoba.height - 10, 7)
        .endFill();
    kyselina.alpha = 0.35;

    // Lead at the left, lead dioxide at the right.
    Item& desky = add("desky");
    kit::plate(desky.art, {deska1 - 13, vrch, 26, spodek - vrch}, 3, 0x8E979F);
    kit::plate(desky.art, {deska2 - 13, vrch, 26, spodek - vrch}, 3, 0x7B4A35);
    desky.art
        .add(stage::outlines("−", {.size = 26, .colour = palette::accent, .bold = true}),
             stage::at(deska1 - 40, 120))
        .add(stage::outlines("+", {.size = 26, .colour = palette::halt, .bold = true}),
             stage::at(deska2 + 24, 120));
    const auto rovnice = [](Item& item, const char* zapis, double x, stage::Colour barva) {
        item.art.add(stage::formula(zapis, 18, barva), stage::at(x, 206));
    };
    rovnice(nabijeniKatoda, "[PbSO_4] -> [Pb]", 30, palette::ink);
    rovnice(nabijeniAnoda, "[PbSO_4] -> [PbO_2]", 478, palette::ink);
    rovnice(vybijeniAnoda, "[Pb] -> [PbSO_4]", 30, palette::ink);
    rovnice(vybijeniKatoda, "[PbO_2] -> [PbSO_4]", 478, palette::ink);

    const auto castice = [this](Item*& item, stage::Colour barva, double r, const char* znak) {
        constexpr double pismo = 11;  // px
        item = &add("");
        kit::ball(item->art, 0, 0, r, barva);
        const double sirka = stage::formulaWidth(znak, pismo);
        item->art.add(stage::formula(znak, pismo, 0xFFFFFF), stage::at(-sirka / 2, -0.62 * pismo));
    };
    for (Item*& iont : sirany) castice(iont, 0xA8821A, 16, "[SO_4^{2-}]");
    for (Item*& iont : vodiky) castice(iont, 0xD64541, 9.5, "[H^+]");
}

std::array<Item*, elektronu> Akumulator::postavElektrony() {
    std::array<Item*, elektronu> vsechny;
    for (Item*& elektron : vsechny) {
        elektron = &add("");
        Drawing maly;
        kit::freeElectron(maly, 0, 0);
        elektron->art.add(maly, {1.3, 0, 0, 1.3, 0, 0});
    }
    return vsechny;
}

Point Akumulator::naDratu(double podil) const {  // from the left plate to the right one
    const double nahoru = vrch - drat, celkem = 2 * nahoru + deska2 - deska1, s = podil * celkem;
    if (s < nahoru) return {deska1, vrch - s};
    if (s < nahoru + deska2 - deska1) return {deska1 + s - nahoru, drat};
    return {deska2, drat + s - nahoru - (deska2 - deska1)};
}

void Akumulator::snimek(int f) {
    const bool nabiji = f <= konec1;
    const double t = nabiji ? double(f - 1) / (konec1 - 1) : double(f - start2) / (konec2 - start2);
    const double naDeskach = nabiji ? 1 - t : t;  // of the sulphate
    kyselina.alpha = 0.3 + 0.4 * (1 - naDeskach);
    for (int i = 0; i < iontu; ++i) {
        // Ions leave the plates, or come to them, one after another.
        const double podil = std::clamp(naDeskach * (iontu + 5) / 5.0 - i / 5.0, 0.0, 1.0),
                     vlna = 5 * std::sin(f * 0.4 + i * 1.9);
        const bool vlevo = i % 2 == 0;
        const double y = 194 + 25.0 * (i / 2), uDesky = vlevo ? deska1 + 27 : deska2 - 27,
                     vRoztoku = 262 + (i * 53) % 116;
        sirany[i]->moveTo(uDesky * podil + vRoztoku * (1 - podil), y + vlna * (1 - podil));
        vodiky[i]->moveTo(256 + (i * 37) % 128 + vlna, 186 + (i * 29) % 132 - vlna);
        vodiky[i]->alpha = 1 - 0.85 * podil;  // they turn into water
    }
    const double posun = std::fmod(f * 0.16, 1.0) * (nabiji ? -1 : 1);
    for (int i = 0; i < elektronu; ++i)
        elektrony[i]->moveTo(naDratu(std::fmod((i + posun + elektronu) / elektronu, 1.0)));
}

}  // namespace

const stage::Registration here = stage::simulation<Akumulator>("elkap_akumulator");

}  // namespace elkap_akumulator
