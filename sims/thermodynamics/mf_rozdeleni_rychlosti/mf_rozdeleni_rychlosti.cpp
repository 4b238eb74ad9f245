// How many molecules of a gas fly how fast: the Maxwell distribution at several temperatures, and
// beside it a box of particles in the colours of their speeds.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/drop_down.h"
#include "sims/thermodynamics/common/molecule.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace mf_rozdeleni_rychlosti {
namespace {

namespace palette = stage::palette;

constexpr double k = 1.38e-23;                                   // J/K: Boltzmann's constant
constexpr double m = 10 * 1.67e-27;                              // kg: of a molecule
constexpr double meritko = 86000;                                // px of a density of 1 s/m
constexpr int sloupcu = 549;                                     // one for every 6 m/s
constexpr double strana = 190;                                   // px: of the box
constexpr double kraj = 606;                                     // px: there box and choice end
constexpr int teploty[] = {50, 100, 200, 300, 500, 1000, 2000};  // K
constexpr int vybrany = 3;                                       // the one shown first
constexpr stage::Colour seda = 0x8E9BAA;                         // of what isn't chosen yet

std::string kelviny(int T) { return std::to_string(T) + " K"; }

class Rozdeleni : public stage::Module {
public:
    Rozdeleni();

private:
    void krivka(unsigned T);
    std::vector<stage::Point> body(unsigned T) const;  // px: of its curve
    void kresliKrivku(unsigned T);
    void popisKrivku(unsigned T);
    void tvorba(stage::Colour, double rychlost);

    const kit::Nadoba nadoba{*this, kraj - strana, kraj, 56, 56 + strana, "MCbodRR"};
    std::vector<kit::Molekula*> poleObjektu;
    std::vector<unsigned> kreslene;         // K: whose curves are seen, the newest one last
    stage::Item& MCgraf = add("MCgraf");    // an invisible mark where the axes meet
    double startX = 0, startY = 0;          // px: the curves start there, above the axis
    stage::Item& ostatni = add("ostatni");  // pale, the curves that can be chosen
    stage::Item &MCcara = add("MCcara"), &popis = add("popis"), &popisky = add("popisky");
    kit::DropDown teplota{*this,
                          {"MCteplota", "MCteplotaLabel", "MCteplotaList"},
                          {kraj - 112, 14, 112, 36},
                          {.size = 18, .colour = palette::ink}};
};

Rozdeleni::Rozdeleni() : Module({640, 400}) {
    MCgraf.moveTo(46, 342);
    startX = MCgraf.x;
    startY = MCgraf.y - 1;
    kit::paper(*this);
    kit::card(art, {8, 8, 624, 384});
    art.line(2, palette::softInk)
        .fill(0xEAF2F8)
        .rect(nadoba.MCleft.x, nadoba.MCtop.y, strana, strana)
        .endFill()
        .noLine();
    stage::Drawing& osy = popis.art;
    kit::arrow(osy, {startX, startY + 1}, {startX, 20}, palette::ink, 1.5);
    kit::arrow(osy, {startX - 4, startY + 1}, {622, startY + 1}, palette::ink, 1.5);
    osy.line(1, palette::ink);
    for (int v = 500; v <= 3000; v += 500) {
        const std::string cislo = std::to_string(v);
        const double x = startX + v / 6.0;
        osy.moveTo(x, startY + 1)
            .lineTo(x, startY + 6)
            .add(stage::outlines(cislo, {.size = 13, .colour = palette::softInk}),
                 stage::at(x - stage::measure(cislo, {.size = 13}).width / 2, startY + 8));
    }
    osy.noLine()
        .add(stage::formula("v [(m.s^-1)]", 15, palette::ink), stage::at(552, startY + 24))
        .add(stage::formula("n", 16, palette::ink), stage::at(24, 18))
        .add(stage::formula("T =", 18, palette::ink), stage::at(kraj - 150, 21));

    std::vector<stage::Choice> radky;
    for (int T : teploty) radky.push_back({kelviny(T), std::to_string(T)});
    teplota.touchCloses = false;
    teplota.setRowHeight(30);
    teplota.setRows(radky, vybrany);
    teplota.onChanged = [this](int i) { krivka(unsigned(teploty[i])); };
    ostatni.art.line(1, seda);
    for (const int T : teploty) ostatni.art.polyline(body(unsigned(T)));
    krivka(teploty[vybrany]);
}

// Molecules at a temperature, of T in K, with a speed of v in m/s: px of the graph.
double vyska(double v, unsigned T) {
    const double a = std::sqrt(k * T / m), c = std::sqrt(2 / stage::pi);
    return meritko * c * v * v * std::exp(-v * v / (2 * a * a)) / (a * a * a);
}

stage::Colour barvaSloupce(int i) { return kit::HSB2RGB(i * 320 / 550, 100, 100); }

void Rozdeleni::krivka(unsigned T) {
    for (kit::Molekula* castice : poleObjektu) castice->leave();
    poleObjektu.clear();
    for (int i = 10; i <= sloupcu; i += 10) {
        for (int j = 1; j < vyska(6 * i, T); j += 10) tvorba(barvaSloupce(i), i * 3 / 60.0);
    }
    // The curves of the temperatures before stay visible.
    std::erase(kreslene, T);
    kreslene.push_back(T);
    MCcara.pen.clear();
    popisky.pen.clear();
    for (const unsigned kreslena : kreslene) kresliKrivku(kreslena);
    for (const int jina : teploty) popisKrivku(unsigned(jina));
}

std::vector<stage::Point> Rozdeleni::body(unsigned T) const {
    std::vector<stage::Point> cara{{startX, startY}};
    for (int i = 1; i <= sloupcu; ++i) cara.push_back({startX + i, startY - vyska(6 * i, T)});
    return cara;
}

void Rozdeleni::kresliKrivku(unsigned T) {
    // The colours of the columns, side by side without a gap: between these six hues they change
    // evenly.
    stage::Gradient duha{.box = {startX, 0, sloupcu, 1}};
    for (int odstin = 0; odstin < 320; odstin += 60)
        duha.stops.push_back({odstin / 320.0, kit::HSB2RGB(odstin, 100, 100)});
    duha.stops.push_back({1, barvaSloupce(sloupcu)});
    const std::vector<stage::Point> cara = body(T);
    std::vector<stage::Point> plocha = cara;
    plocha.push_back({startX + sloupcu, startY});
    MCcara.pen.fill(duha).polygon(plocha).endFill();
    MCcara.pen.line(1).polyline(cara).noLine();
}

// Right of the peak, where no other curve is as high.
void Rozdeleni::popisKrivku(unsigned T) {
    const bool kreslena = std::find(kreslene.begin(), kreslene.end(), T) != kreslene.end();
    const stage::TextFormat pismo{
        .size = 13, .colour = kreslena ? palette::ink : seda, .bold = T == kreslene.back()};
    const std::string popisek = kelviny(int(T));
    const double rychlost = std::sqrt(2 * k * T / m);  // m/s: most molecules have this one
    const double vrchol = vyska(rychlost, T);
    double x = rychlost / 6;
    while (std::any_of(std::begin(teploty), std::end(teploty),
                       [&](int jina) { return vyska(6 * x, unsigned(jina)) > vrchol; }))
        ++x;
    const double vyskaPisma = stage::measure(popisek, pismo).height;
    popisky.pen.add(stage::outlines(popisek, pismo),
                    stage::at(startX + x + 3, startY - vrchol - vyskaPisma - 2));
}

void Rozdeleni::tvorba(stage::Colour barva, double rychlost) {
    const std::size_t i = poleObjektu.size();
    poleObjektu.push_back(
        &add<kit::Molekula>("CbodRR" + std::to_string(i), nadoba, barva, rychlost, 0.6));
}

}  // namespace

const stage::Registration here = stage::simulation<Rozdeleni>("mf_rozdeleni_rychlosti");

}  // namespace mf_rozdeleni_rychlosti
