// A lead accumulator: charging takes the sulphate off its plates, discharging puts it back.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/lamps.h"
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
constexpr double deska1 = 224, deska2 = 416, vrch = 150, spodek = 330;  // the plates
constexpr double drat = 84;  // y of the wire between them
constexpr double lavice = 340;
constexpr int iontu = 6, elektronu = 14;
constexpr double polomerSiranu = 22, polomerVodiku = 12.5;      // px
constexpr double povrch1 = deska1 + 13, povrch2 = deska2 - 13;  // the plates' inner faces

// The buttons show what stands in the wire while their film plays: the charger, the lamp.
void znakZdroje(Drawing& art) {
    art.line(0.13, 0xFFFFFF).moveTo(-0.74, 0).lineTo(0.74, 0).noLine();
    art.fill(0xFFFFFF).roundRect(-0.56, -0.36, 1.12, 0.72, 0.14).endFill();
    art.line(0.13, palette::ink).moveTo(-0.42, 0).lineTo(-0.12, 0);
    art.line(0.13, palette::halt).moveTo(0.12, 0).lineTo(0.42, 0);
    art.moveTo(0.27, -0.15).lineTo(0.27, 0.15).noLine();
}

void znakZarovky(Drawing& art) {
    constexpr double k = 0.0115;  // its size
    constexpr double stred = 18;  // px: its middle
    Drawing zarovka;
    kit::standingBulb(zarovka, true);
    art.add(zarovka, {k, 0, 0, k, 0, -stred * k});
}

class Akumulator : public stage::Module {
public:
    Akumulator();

private:
    void kresliNadobu();
    void oznacTlacitka();
    std::array<Item*, elektronu> postavElektrony();
    Item& cast(const char* name, int od, int po);
    void snimek(int);
    Point naDratu(double podil) const;

    std::array<Item*, elektronu> elektrony = postavElektrony();  // behind what they flow through
    // Charger, lamp.
    Item &nabijeni = cast("nabijeni", 1, konec1), &vybijeni = cast("vybijeni", start2, konec2);
    Item& svetlo = vybijeni.add("svetlo");
    Item &nabijeniAnoda = cast("nabijeniAnoda", 1, konec1),
         &nabijeniKatoda = cast("nabijeniKatoda", 1, konec1);
    Item &vybijeniAnoda = cast("vybijeniAnoda", start2, konec2),
         &vybijeniKatoda = cast("vybijeniKatoda", start2, konec2);
    std::array<Item*, iontu> sirany;      // SO4 2-
    std::array<Item*, 2 * iontu> vodiky;  // H+, two for each of them
    std::array<Item*, iontu> povlaky;     // what a sulphate makes of the plate: PbSO4
    Item& kyselina = add("kyselina");
    bool dokola = true;  // both films in turn
    kit::RunButtons tlacitka{*this, kit::lowerLeft(*this)};
};

Akumulator::Akumulator() : Module(scena, konec2) {
    kresliNadobu();
    oznacTlacitka();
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

void Akumulator::oznacTlacitka() {
    const auto oznac = [](stage::Button& tlacitko, stage::Colour barva, void (*znak)(Drawing&)) {
        tlacitko.setLook([=, velikost = tlacitko.width()](Drawing& art, stage::ButtonState stav) {
            kit::drawRoundButton(art, velikost, barva, znak, stav == stage::ButtonState::pressed);
        });
    };
    oznac(tlacitka.tlacitkoG, palette::go, znakZdroje);
    oznac(tlacitka.tlacitkoR, palette::halt, znakZarovky);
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
    constexpr stage::Rect zarovka{stredDratu.x - 35, drat - 71, 70, 78};
    kit::bulb(vybijeni.art, zarovka, false);
    kit::bulb(svetlo.art, zarovka, true);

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

    constexpr double pismo = 16;  // px
    const auto castice = [this](Item*& item, stage::Colour barva, double r, const char* znak) {
        item = &add("");
        kit::ball(item->art, 0, 0, r, barva);
        const double sirka = stage::formulaWidth(znak, pismo);
        item->art.add(stage::formula(znak, pismo, 0xFFFFFF), stage::at(-sirka / 2, -0.62 * pismo));
    };
    for (Item*& povlak : povlaky) {
        povlak = &add("");
        povlak->art.line(0.75, 0xA9A496).fill(0xE9E6DA).roundRect(-1, -25, 9, 50, 3).endFill();
        povlak->art.noLine();
    }
    for (Item*& iont : vodiky) castice(iont, 0xD64541, polomerVodiku, "[H^+]");
    for (Item*& iont : sirany) castice(iont, 0xA8821A, polomerSiranu, "[SO_4^{2-}]");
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
    svetlo.alpha = 1 - 0.8 * stage::smooth(naDeskach, 0.7, 1);  // the accumulator runs down
    for (int i = 0; i < iontu; ++i) {
        // Ions leave the plates, or come to them, one after another.
        const double podil = std::clamp(naDeskach * (iontu + 5) / 5.0 - i / 5.0, 0.0, 1.0);
        const double vlna = 2 * std::sin(f * 0.4 + i * 1.9);  // px
        const bool vlevo = i % 2 == 0;
        const double y = 202 + 50.0 * (i / 2);
        const double uDesky = vlevo ? povrch1 + polomerSiranu : povrch2 - polomerSiranu;
        const double vRoztoku = vlevo ? 268 : 372;
        sirany[i]->moveTo(uDesky * podil + vRoztoku * (1 - podil), y + vlna * (1 - podil));
        povlaky[i]->moveTo(vlevo ? povrch1 : povrch2, y);
        povlaky[i]->scaleX = (vlevo ? 1 : -1) * stage::smooth(podil, 0.7, 1);
        for (const int strana : {0, 1}) {
            Item& vodik = *vodiky[2 * i + strana];
            vodik.moveTo((deska1 + deska2) / 2 + (strana ? 13 : -13), 190 + 25.5 * i + vlna / 2);
            const double zbyva = 1 - stage::smooth(podil, 0.4, 0.8);  // they turn into water
            vodik.setScale(zbyva);
            vodik.visible = zbyva > 0.4;  // a smaller one is a speck
        }
    }
    const double posun = std::fmod(f * 0.16, 1.0) * (nabiji ? -1 : 1);
    for (int i = 0; i < elektronu; ++i)
        elektrony[i]->moveTo(naDratu(std::fmod((i + posun + elektronu) / elektronu, 1.0)));
}

}  // namespace

const stage::Registration here = stage::simulation<Akumulator>("elkap_akumulator");

}  // namespace elkap_akumulator
