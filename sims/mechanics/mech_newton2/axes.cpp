#include "sims/mechanics/mech_newton2/axes.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace mech_newton2 {

using stage::Colour;
using stage::Point;
using stage::Text;
using stage::TextFormat;

namespace {

constexpr double pismo = 16;  // px
// The opacity of a grid line: half a px wide, it covers a whole one of the screen.
constexpr double mrizka = 0.25;
constexpr double presah = 18;  // px that an axis reaches beyond the origin

// A number with one text field, below the time axis or left of a value axis.
struct CcisloX2Newton : stage::Item {
    CcisloX2Newton(const std::string& hodnota, bool niz) {
        add<Text>("cislo", hodnota, TextFormat{.size = pismo, .align = TextFormat::centre}).y =
            niz ? 3 + pismo : 3;
    }
};
struct CcisloY2Newton : stage::Item {
    explicit CcisloY2Newton(const std::string& hodnota, bool uzke) {
        const double vyska = uzke && hodnota.size() > 3 ? 13 : pismo;
        Text& cislo =
            add<Text>("cislo", hodnota, TextFormat{.size = vyska, .align = TextFormat::right});
        cislo.moveTo(-4, -vyska * 0.58);
        constexpr double kDalsiOse = 20;  // px: narrow letters end before its ticks
        if (uzke) cislo.scaleX = std::min(1.0, kDalsiOse / cislo.textSize().width);
    }
};

stage::Item& nula(stage::Item& scene, const char* name) {
    stage::Item& item = scene.add(name);
    item.add<Text>("cislo", "0", TextFormat{.size = pismo, .align = TextFormat::right});
    item.visible = false;
    return item;
}

// How a range is divided: by its leading digit, coarse or fine.
struct Deleni {
    double u;       // unit: 0.1, 1, 10
    double cislic;  // the leading digit and one more; not a number for a range that is none
    bool hrubaCisla, hrubeDilky;

    Deleni(double rozsah, int prah) {
        const double m = std::floor(10 * rozsah);
        u = m >= 100 ? 10 : m >= 10 ? 1 : 0.1;
        cislic = std::floor(rozsah / u) + 1;
        hrubaCisla = cislic - 1 > prah;
        hrubeDilky = cislic > prah;
    }
    double krokDilku(double delkaJednotky) const { return delkaJednotky / (hrubeDilky ? 10 : 50); }

    // Calls `napis` with the place and the value of each number.
    template <class Napis>
    void cisla(double rozsah, double delka, const Napis& napis) const {
        const int casti = hrubaCisla ? 1 : 5;
        for (int i = 1; i <= casti * cislic; ++i) {
            const double misto = i * u * delka / (casti * rozsah);
            if (misto > delka) break;
            napis(misto, stage::rounded(1000 * i * u) / (1000 * casti));
        }
    }
};

std::string sDesetinou(double hodnota) {
    const std::string text = stage::text(hodnota);
    return text.find('.') == text.npos ? text + ".0" : text;
}

// Half the length of a tick: every tenth is a major one, every fifth a middle one.
double pulDilku(int j) { return j % 10 == 0 ? 5 : j % 5 == 0 ? 3.5 : 1.5; }

}  // namespace

Osy::Osy(stage::Item& scene, Point pocatek, int sirkaGrafu, int vyskaGrafu)
    : scene(scene),
      pocatek(pocatek),
      W(sirkaGrafu),
      H(vyskaGrafu),
      MCpaprsekGrafMaly(scene.add("MCpaprsekGrafMaly")),
      MCpaprsekGraf(scene.add("MCpaprsekGraf")),
      MCcislo0(nula(scene, "MCcislo0")),
      MCcislo01(nula(scene, "MCcislo01")),
      MCcislo02(nula(scene, "MCcislo02")),
      MCcislo03(nula(scene, "MCcislo03")) {
    MCpaprsekGrafMaly.moveTo(pocatek);
    MCpaprsekGraf.moveTo(pocatek);
}

void Osy::cislo(std::vector<stage::Item*>& pole, std::unique_ptr<stage::Item> item, Point misto) {
    const std::string name =
        (&pole == &poleCiselX ? "cisloX" : "cisloY") + std::to_string(pole.size() + 1);
    pole.push_back(&scene.put(std::move(item), name));
    pole.back()->moveTo(misto);
}

void Osy::zrusCas() {
    for (stage::Item* item : poleCiselX) item->leave();
    poleCiselX.clear();
    MCpaprsekGraf.pen.clear();
    MCpaprsekGrafMaly.pen.clear();
    for (stage::Item* item : {&MCcislo0, &MCcislo01, &MCcislo02, &MCcislo03}) item->visible = false;
}

void Osy::zrusY() {
    for (stage::Item* item : poleCiselY) item->leave();
    poleCiselY.clear();
}

void Osy::nakresliCas(double T, int posun) {
    stage::Drawing &graf = MCpaprsekGraf.pen, &grafMaly = MCpaprsekGrafMaly.pen;
    graf.clear();
    grafMaly.clear();
    graf.line(1).moveTo(-presah, 0).lineTo(W, 0).moveTo(0, presah).lineTo(0, -H);
    grafMaly.line(0.5, 0, mrizka);

    const struct {
        stage::Item& item;
        double x;
        Colour barva;
    } nuly[] = {{MCcislo0, 0, 0},
                {MCcislo01, 0, barvaDraha},
                {MCcislo02, posunGrafu / 2, barvaRychlost},
                {MCcislo03, posunGrafu, barvaZrychleni}};
    for (const auto& [item, x, barva] : nuly) {
        item.visible = (&item == &MCcislo0) == (posun == 0);
        item.moveTo(pocatek + Point{x - 4, 2});
        item.colour = stage::ColourChange::tint(barva);
    }

    const int delka = W - posun;  // of the whole time
    pomerCas = delka / (10 * T);
    if (!(T > 0)) return;

    const Deleni deleni(T, 3);
    const double mezera = deleni.u * delka / (T * (deleni.hrubaCisla ? 1 : 5));
    // Close together they stand in two rows.
    const bool tesne = mezera < stage::measure("0.0", {.size = pismo}).width + 4;
    deleni.cisla(T, delka, [&](double x, double hodnota) {
        cislo(poleCiselX,
              std::make_unique<CcisloX2Newton>(sDesetinou(hodnota),
                                               tesne && poleCiselX.size() % 2 == 1),
              pocatek + Point{posun + x, 2});
    });

    const double dilek = deleni.krokDilku(deleni.u * delka / T);
    for (int j = 0; j * dilek + posun <= W; ++j) {
        const double x = j * dilek + posun, pul = pulDilku(j);
        graf.moveTo(x, -pul).lineTo(x, j % 10 == 0 ? 4 : pul);
        if (j % 10 == 0) grafMaly.moveTo(x, -8).lineTo(x, -H);
    }
}

void Osy::nakresliY(double rozsah, int posun, Colour barva) {
    stage::Drawing &graf = MCpaprsekGraf.pen, &grafMaly = MCpaprsekGrafMaly.pen;
    graf.line(1, barva);
    grafMaly.line(0.5, barva, mrizka);
    if (barva) graf.moveTo(posun, presah).lineTo(posun, -H);
    pomerY = H / rozsah;
    if (!(rozsah > 0)) return;

    const Deleni deleni(rozsah, 2);
    deleni.cisla(rozsah, H, [&](double y, double hodnota) {
        const std::string text = deleni.u > 1 ? stage::text(hodnota) : sDesetinou(hodnota);
        cislo(poleCiselY, std::make_unique<CcisloY2Newton>(text, barva != 0),
              pocatek + Point{posun - 2.0, -y});
        poleCiselY.back()->colour = stage::ColourChange::tint(barva);
    });

    const double dilek = deleni.krokDilku(deleni.u * H / rozsah);
    for (int j = 0; j * dilek <= H; ++j) {
        const double y = -j * dilek, pul = pulDilku(j);
        graf.moveTo(posun - (j % 10 == 0 ? 4 : pul), y).lineTo(posun + pul, y);
        if (j % 10 == 0 && !barva) grafMaly.moveTo(posun + 5, y).lineTo(W, y);
    }
}

void Osy::nakresliX() { MCpaprsekGraf.pen.line(1).moveTo(-presah, 0).lineTo(W, 0); }

}  // namespace mech_newton2
