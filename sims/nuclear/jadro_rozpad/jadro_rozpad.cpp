// The law of radioactive decay, N(t) = N0 e^(-lambda t): which nucleus decays next is chance, how
// many do is not.
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/run_buttons.h"
#include "stage/controls/slider.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"
#include "stage/time.h"

namespace jadro_rozpad {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr int sirkaGrafu = 196, vyskaGrafu = 156;  // px
constexpr double vyskaKrivky = vyskaGrafu - 10;    // px of all nuclei
constexpr double rozsah = 7.1;                     // half-lives on the graph
constexpr double prirustek = 1.0 / 24;             // s
constexpr int snimkuRozpadu = 10;
constexpr std::array<int, 6> vahy{1,   10,   60,
                                  600, 3600, 36000};  // s: of the clock's digits, from the right

// Protons and neutrons, in a circle of radius 15; when it decays, a particle flies off and leaves a
// paler one.
void kresliJadro(stage::Drawing& d, int snimek) {
    const double cast = (snimek - 1.0) / (snimkuRozpadu - 1);
    const bool cele = snimek == 1;
    constexpr std::array<stage::Point, 7> mista{
        {{0, 0}, {9, 0}, {4.5, 7.8}, {-4.5, 7.8}, {-9, 0}, {-4.5, -7.8}, {4.5, -7.8}}};
    d.fill(0, 0).rect(-15, -15, 30, 30).endFill();
    if (!cele && cast < 1)
        d.fill(0xFFD34D, 0.8 * (1 - cast)).circle(0, 0, 10 + 14 * cast).endFill();
    for (std::size_t i = 0; i < mista.size(); ++i) {
        const bool proton = i % 2;
        d.line(0.75, cele ? 0x5B2A2A : 0x8A96A2)
            .fill(cele ? (proton ? 0xE0483E : 0x4C7FC4) : (proton ? 0xD9DEE3 : 0xBAC4CE))
            .circle(mista[i].x, mista[i].y, 5.4)
            .endFill();
    }
    d.noLine();
    if (!cele && cast < 1)
        d.fill(0xE0483E, 1 - cast).circle(12 + 34 * cast, -12 - 34 * cast, 4).endFill();
}

class Rozpad : public stage::Module {
public:
    Rozpad();

private:
    struct Jadro {
        Film* film;
        bool rozpad = false;
    };
    stage::Text& udaj(const char* name, const char* velicina, double x, double y);
    void postavHodiny();
    void zapisPolocasRozpadu();
    void vypocitejPolocasRozpadu();
    void vytvoritJadra(int strana);
    void nakresliGraf();
    void kresleni();
    void zastavit();
    void tlacitkoKlikZmena();

    bool kreslit = true, zastaveno = false;
    std::vector<Jadro> poleJader;
    int pocetRozpadu = 0, pocetRozpadlychPred = 0;  // shown; owed to the grid and released
    double polocasRozpadu = 5 * std::floor(6 * stage::random()) + 5, lambda = 0,
           cas = 0;  // s, 1/s, s
    std::size_t volba = 0;

    Item &jadra = add("jadra"), &MCgraf = add("MCgraf");
    Item &MCpaprsek = MCgraf.add("MCpaprsek"), &MCpaprsekKrivka = MCgraf.add("MCpaprsekKrivka"),
         &MCpaprsekBod = MCgraf.add("MCpaprsekBod");
    std::array<Film*, 6> cislo;
    Film* MCukazovatko;
    stage::Text &textPolocasRozpadu, &textN0, &textNt, &textCas, &textPocetRozpadlych,
        &textPocetNeRozpadlych;
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 70.0);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Rozpad::Rozpad()
    : Module({640, 400}),
      textPolocasRozpadu(udaj("textPolocasRozpadu", "T", 410, 262)),
      textN0(udaj("textN0", "N_0", 410, 284)),
      textNt(udaj("textNt", "N", 524, 284)),
      textCas(udaj("textCas", "t", 524, 262)),
      textPocetRozpadlych(udaj("textPocetRozpadlych", "", 524, 306)),
      textPocetNeRozpadlych(udaj("textPocetNeRozpadlych", "", 410, 306)) {
    art.fill(palette::paper)
        .rect(0, 0, 640, 400)
        .endFill()
        .fill(0xE6EDF4)
        .rect(0, 0, 404, 400)
        .endFill();
    // The pictures of an intact and of a decayed nucleus stand before their counts.
    for (const auto& [x, snimek] : {std::pair{417.0, 1}, std::pair{531.0, snimkuRozpadu}}) {
        stage::Drawing jadro;
        kresliJadro(jadro, snimek);
        art.add(jadro, {0.55, 0, 0, 0.55, x, 316});
    }
    MCgraf.moveTo(434, 178);
    for (int k = 0; k < 7; ++k) {
        const double procent = stage::rounded(1000 / std::pow(2, k)) / 10;
        const auto popis = [this, k](const char* name, const std::string& text, double x, double y,
                                     stage::TextFormat::Align align) {
            Item& item = MCgraf.add(name + std::to_string(k));
            item.moveTo(x, y);
            item.add<stage::Text>(
                    "pocet", text,
                    stage::TextFormat{.size = 11, .colour = palette::softInk, .align = align})
                .moveTo(align == stage::TextFormat::right ? -5 : 0,
                        align == stage::TextFormat::right ? -7 : 4);
        };
        popis("MCcislaPoocas", std::to_string(k + 1), (k + 1) * sirkaGrafu / rozsah, 0,
              stage::TextFormat::centre);
        if (k < 4)
            popis("MCcislaProcenta", stage::text(procent), 0, -procent * vyskaKrivky / 100,
                  stage::TextFormat::right);
    }
    MCgraf.art.add(stage::formula("{t}/{T}", 12, palette::ink), stage::at(184, -28))
        .add(stage::formula("N [(%)]", 13, palette::ink), stage::at(8, -166));
    postavHodiny();

    art.add(stage::formula("N_0", 15, palette::ink), stage::at(410, 334));
    MCscroll1.moveTo(442, 343);
    MCscroll1.live = false;
    MCscroll1.setThumb(29);
    MCscroll1.setRange(20, 200, 100);
    MCscroll1.onChange = [this](double v) {
        if (!zastaveno) zastavit();
        vytvoritJadra(int(stage::rounded(v / 10)));
        textPocetRozpadlych.setText("0");
        textPocetNeRozpadlych.setText(std::to_string(poleJader.size()));
        vypocitejPolocasRozpadu();
    };
    const kit::RunButtons tlacitka{*this, {514, 358}, 32};
    const auto spust = [this](bool bezi) {
        if (pocetRozpadu == int(poleJader.size())) return;
        if (zastaveno) nakresliGraf();
        zastaveno = false;
        kreslit = bezi;
        if (!bezi) kresleni();
    };
    tlacitka.tlacitkoG.onTap = [spust](auto&) { spust(true); };
    tlacitka.tlacitkoY.onTap = [spust](auto&) { spust(false); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { zastavit(); };

    vytvoritJadra(10);
    zapisPolocasRozpadu();
    vypocitejPolocasRozpadu();
    zastavit();
    kreslit = true;
    zastaveno = false;
    akceKresleni.start();
}

stage::Text& Rozpad::udaj(const char* name, const char* velicina, double x, double y) {
    if (*velicina)
        add(std::string("popis_") + name)
            .art.add(stage::formula(velicina, 15, palette::ink), stage::at(x, y));
    auto& text = add<stage::Text>(
        name, "", stage::TextFormat{.size = 15, .colour = palette::ink, .bold = true}, 92.0, 20.0);
    text.moveTo(x + 20, y);
    return text;
}

void Rozpad::postavHodiny() {
    Item& MChodiny = add("MChodiny");
    MChodiny.moveTo(412, 206);
    MChodiny.art.line(1.5, 0x11181F)
        .fill(0x2A333D)
        .roundRect(0, 0, 138, 40, 6)
        .endFill()
        .noLine()
        .fill(0xFF5A4D);
    for (double x : {47.0, 91.0}) MChodiny.art.circle(x, 14, 1.8).circle(x, 23, 1.8);
    MChodiny.art.endFill();
    for (std::size_t i = 0; i < cislo.size(); ++i) {
        cislo[i] = &MChodiny.add<Film>(
            "cislo" + std::to_string(i), 10,
            [](stage::Drawing& d, int f) {
                d.add(stage::outlines(
                    std::to_string(f - 1),
                    {.size = 25, .colour = 0xFF5A4D, .bold = true, .face = "Courier New"}));
            },
            false);
        const std::size_t zleva = 5 - i;
        cislo[i]->moveTo(8 + 18 * double(zleva) + 8 * double(zleva / 2), 5);
    }
    // A line under the digit that is being set.
    MCukazovatko = &MChodiny.add<Film>(
        "MCukazovatko", 6,
        [this](stage::Drawing& d, int f) {
            d.fill(0xFFC93C).rect(cislo[std::size_t(f - 1)]->x, 33, 15, 3).endFill();
        },
        false);
    const auto tlacitko = [this](const char* name, double x,
                                 void (*znak)(stage::Drawing&)) -> stage::Button& {
        return kit::addRoundButton(*this, name, palette::accent, znak, x, 208, 36);
    };
    tlacitko("bVolba", 556, [](stage::Drawing& d) {
        d.fill(palette::card).polygon({{-0.5, 0}, {0.2, -0.4}, {0.2, 0.4}}).endFill();
    }).onTap = [this](auto&) {
        volba = (volba + 1) % 6;
        MCukazovatko->goTo(int(volba) + 1);
    };
    tlacitko("bZmena", 598, [](stage::Drawing& d) {
        d.fill(palette::card)
            .rect(-0.45, -0.1, 0.9, 0.2)
            .rect(-0.1, -0.45, 0.2, 0.35)
            .rect(-0.1, 0.1, 0.2, 0.35)
            .endFill();
    }).onTap = [this](auto&) { tlacitkoKlikZmena(); };
}

void Rozpad::tlacitkoKlikZmena() {
    const int nejvic = volba == 1 || volba == 3 ? 6 : 10;
    cislo[volba]->goTo(cislo[volba]->frame() % nejvic + 1);
    vypocitejPolocasRozpadu();
    if (!zastaveno) zastavit();
}

void Rozpad::zapisPolocasRozpadu() {
    const int s = int(polocasRozpadu), hodnoty[] = {s % 60, s / 60 % 60, s / 3600};
    for (std::size_t i = 0; i < 6; ++i)
        cislo[i]->goTo((i % 2 ? hodnoty[i / 2] / 10 : hodnoty[i / 2] % 10) + 1);
}

void Rozpad::vypocitejPolocasRozpadu() {
    polocasRozpadu = 0;
    for (std::size_t i = 0; i < 6; ++i) polocasRozpadu += (cislo[i]->frame() - 1) * vahy[i];
    if (polocasRozpadu == 0) {
        polocasRozpadu = 1;
        zapisPolocasRozpadu();
    }
    lambda = std::log(2) / polocasRozpadu;
    textPolocasRozpadu.setText("= " + stage::text(polocasRozpadu) + " s");
    nakresliGraf();
}

void Rozpad::vytvoritJadra(int strana) {
    jadra.removeAll();
    poleJader.clear();
    const double w = std::trunc(395.0 / strana - 10);
    for (int i = 0; i < strana * strana; ++i) {
        Film& jadro =
            jadra.add<Film>("CjadroRozpad" + std::to_string(i), snimkuRozpadu, kresliJadro, false);
        jadro.rule(snimkuRozpadu, [&jadro] { jadro.stop(); });
        jadro.moveTo(10 + w / 2 + i % strana * (w + 10), 10 + w / 2 + i / strana * (w + 10));
        jadro.setSize(w, w);
        if (stage::random() > 0.5) jadro.scaleY *= -1;
        if (stage::random() > 0.5) jadro.scaleX *= -1;
        jadro.rotation = std::floor(360 * stage::random());
        poleJader.push_back({&jadro});
    }
    textN0.setText("= " + std::to_string(poleJader.size()));
    textNt.setText("= 0");
}

void Rozpad::nakresliGraf() {
    stage::Drawing& d = MCpaprsek.pen;
    d.clear();
    kit::arrow(d, {-10, 0}, {sirkaGrafu, 0}, palette::ink, 1);
    kit::arrow(d, {0, 10}, {0, -vyskaGrafu}, palette::ink, 1);
    d.line(0.75, 0xB9C2CB);
    for (int k = 1; k < 7; ++k) {  // halved after every half-life
        const double x = k * sirkaGrafu / rozsah, y = -vyskaKrivky / std::pow(2, k);
        for (double s = 0; s >= y; s -= 10) d.moveTo(x, s).lineTo(x, std::max(s - 5, y));
        for (double s = 0; s <= x; s += 10) d.moveTo(s, y).lineTo(std::min(s + 5, x), y);
    }
    constexpr int dilku = 240;
    d.line(1, 0xA9B3BD).moveTo(0, -vyskaKrivky);
    for (int i = 1; i < dilku; ++i)
        d.lineTo(double(sirkaGrafu) * i / dilku, -std::exp2(-rozsah * i / dilku) * vyskaKrivky);
}

void Rozpad::kresleni() {
    cas += prirustek;
    const double N0 = double(poleJader.size()),
                 E = N0 * std::exp(-lambda * cas);  // still there, as expected
    const stage::Point bod{cas * sirkaGrafu / (rozsah * polocasRozpadu), -E * vyskaKrivky / N0};
    const auto desetina = [](double x) { return stage::text(stage::rounded(10 * x) / 10); };
    textCas.setText("= " + desetina(cas) + " s");
    textNt.setText("= " + desetina(E));
    MCpaprsekKrivka.pen.lineTo(bod.x, bod.y);
    const int D = int(stage::rounded(N0 - E));
    // The fewer are left, the longer they keep one waiting.
    if (stage::random() <= -0.002255639 * (N0 - D) + 0.902255639) return;
    for (; pocetRozpadlychPred < D; ++pocetRozpadlychPred) {
        std::size_t i = std::size_t(stage::random() * N0);
        while (poleJader[i].rozpad) i = (i + 1) % poleJader.size();
        poleJader[i].rozpad = true;
        poleJader[i].film->play();
        if (++pocetRozpadu == int(poleJader.size())) kreslit = false;
        MCpaprsekBod.pen.fill(0x0000FF).circle(bod.x, bod.y, 1.4).endFill();
    }
    textPocetRozpadlych.setText(std::to_string(D));
    textPocetNeRozpadlych.setText(stage::text(N0 - D));
}

void Rozpad::zastavit() {
    zastaveno = true;
    kreslit = false;
    for (Jadro& jadro : poleJader) {
        jadro.film->goTo(1);
        jadro.rozpad = false;
    }
    cas = 0;
    pocetRozpadu = pocetRozpadlychPred = 0;
    MCpaprsekKrivka.pen.clear();
    MCpaprsekBod.pen.clear();
    MCpaprsekKrivka.pen.line(1.5, 0x0000FF).moveTo(0, -vyskaKrivky);
    textCas.setText("= 0 s");
    textNt.setText("= 0");
}

}  // namespace

const stage::Registration here = stage::simulation<Rozpad>("jadro_rozpad");

}  // namespace jadro_rozpad
