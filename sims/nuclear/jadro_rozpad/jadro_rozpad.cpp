// The law of radioactive decay: which nucleus decays next is chance, how many do is not.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/digits.h"
#include "common/run_buttons.h"
#include "sims/nuclear/common/nucleus.h"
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
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustek = 1.0 / 24;  // s

// What is expected of N0 nuclei with the half-life T: N = N0 e^(-lambda t), lambda = ln 2 / T.
struct Model {
    double N0 = 100;
    double polocasRozpadu = 5;  // s: T
    double cas = 0;             // s: t

    double lambda() const { return std::log(2) / polocasRozpadu; }  // 1/s
    double N() const { return N0 * std::exp(-lambda() * cas); }
    void krok() { cas += prirustek; }
};

// The chance that due decays wait for another frame: 0 with 400 nuclei left, 0.9 with the last one.
double sanceCekani(double zbyva) { return stage::onLine(zbyva, {400, 0}, {1, 0.9}); }

constexpr stage::SceneSize scena{668, 400};  // free at the right: there lies the app's strip

// The graph.
constexpr int sirkaGrafu = 176, vyskaGrafu = 150;  // px
constexpr double vyskaKrivky = vyskaGrafu - 10;    // px of all nuclei
constexpr double rozsah = 7.1;                     // half-lives that it spans
constexpr Point pocatek{446, 166};

// The clock's digits from the right: what each is worth in s, and how many signs it runs through.
struct Cislice {
    int vaha, znaku;
};
constexpr std::array<Cislice, 6> cislice{
    {{1, 10}, {10, 6}, {60, 10}, {600, 6}, {3600, 10}, {36000, 10}}};

constexpr int snimkuRozpadu = 10;
constexpr stage::Colour podklad = 0xE6EDF4;  // what the nuclei lie on

// Three protons and three neutrons around a fourth, in a circle of radius 15. When it decays, a
// particle flies off and leaves empty rings. Small intact ones have no outlines.
void kresliJadro(stage::Drawing& d, int snimek, bool obrys = true) {
    const double cast = (snimek - 1.0) / (snimkuRozpadu - 1);
    const bool cele = snimek == 1;
    d.fill(0, 0).rect(-15, -15, 30, 30).endFill();
    if (!cele && cast < 1)
        d.fill(0xFFD34D, 0.8 * (1 - cast)).circle(0, 0, 10 + 14 * cast).endFill();
    // An outline is a darker disc below: one that is stroked takes twice the time.
    const auto nukleony = [&](stage::Colour barva, std::initializer_list<Point> kde) {
        constexpr double r = 5.4;  // px
        const kit::Tone t = kit::tone(barva);
        const double pul = obrys ? 0.375 : 0.7;  // px: half an outline
        const bool okraj = obrys || !cele;
        if (okraj) {
            d.fill(cele ? t.edge : 0x97A4B1);
            for (const Point p : kde) d.circle(p, r + pul);
        }
        d.fill(cele ? barva : podklad);
        for (const Point p : kde) {
            if (cele && obrys) {
                d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                       .stops = {{0, t.shine}, {0.45, t.lit}, {1, t.shaded}},
                                       .box = {p.x - r, p.y - r, 2 * r, 2 * r},
                                       .turn = -130,
                                       .focus = 0.45});
            }
            d.circle(p, okraj ? r - pul : r);
        }
        d.endFill();
    };
    nukleony(kit::protonColour, {{9, 0}, {-4.5, 7.8}, {-4.5, -7.8}});
    nukleony(kit::neutronColour, {{-9, 0}, {4.5, 7.8}, {4.5, -7.8}});
    nukleony(kit::neutronColour, {{0, 0}});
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
    void nakresliKarty();
    void postavPopisyGrafu();
    void postavHodiny();
    void postavOvladani();
    stage::Text& udaj(const char* name, double x, double y);

    void zapisPolocasRozpadu();
    void vypocitejPolocasRozpadu();
    void vytvoritJadra(int strana);
    void ukazZacatek();
    void nakresliGraf();
    void kresleni();
    void rozpadniJadro(Point bod);
    void zastavit();
    void pokracuj(bool bezi);
    void ozivTlacitka(bool);
    void sliderChanged1(double);
    void tlacitkoKlikZmena();

    Model model;
    bool kreslit = true;
    bool zastaveno = false;                             // it stands at its start
    std::array<stage::Drawing, snimkuRozpadu> obrazky;  // of a nucleus's frames, shared by all
    std::vector<Jadro> poleJader;
    int pocetRozpadu = 0;         // nuclei that have decayed
    int pocetRozpadlychPred = 0;  // as many as were due when some were released last
    std::size_t volba = 0;        // the digit that is being set

    Item &jadra = add("jadra"), &MCgraf = add("MCgraf");
    Item &MCpaprsek = MCgraf.add("MCpaprsek"), &MCpaprsekKrivka = MCgraf.add("MCpaprsekKrivka");
    Item& MCpaprsekBod = MCgraf.add("MCpaprsekBod");
    Item& MChodiny = add("MChodiny");
    std::array<Film*, cislice.size()> cislo;
    Film* MCukazovatko;
    stage::Text& textPolocasRozpadu = udaj("textPolocasRozpadu", 434, 242);
    stage::Text& textCas = udaj("textCas", 546, 242);
    stage::Text& textN0 = udaj("textN0", 434, 264);
    stage::Text& textNt = udaj("textNt", 546, 264);
    stage::Text& textPocetNeRozpadlych = udaj("textPocetNeRozpadlych", 434, 286);
    stage::Text& textPocetRozpadlych = udaj("textPocetRozpadlych", 546, 286);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 150.0);
    kit::RunButtons tlacitka{*this, {406, 351}, 44};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Rozpad::Rozpad() : Module(scena) {
    kit::paper(*this, podklad);
    nakresliKarty();
    postavPopisyGrafu();
    postavHodiny();
    postavOvladani();

    model.polocasRozpadu = 5 * std::floor(6 * stage::random()) + 5;
    vytvoritJadra(10);
    zapisPolocasRozpadu();
    vypocitejPolocasRozpadu();
    zastavit();
    kreslit = true;
    zastaveno = false;
    akceKresleni.start();
}

void Rozpad::nakresliKarty() {
    kit::card(art, {404, 4, 232, 188});
    kit::card(art, {404, 238, 232, 108});
    const auto vzorec = [this](const char* zapis, double x, double y) {
        art.add(stage::formula(zapis, 16, palette::ink), stage::at(x, y));
    };
    vzorec("T", 414, 242);
    vzorec("t", 530, 242);
    vzorec("N_0", 410, 264);
    vzorec("N", 526, 264);
    // The pictures of an intact and of a decayed nucleus stand before their counts.
    for (const auto& [x, snimek] : {std::pair{419.0, 1}, std::pair{532.0, snimkuRozpadu}}) {
        stage::Drawing jadro;
        kresliJadro(jadro, snimek);
        art.add(jadro, {0.6, 0, 0, 0.6, x, 296});
    }
    vzorec("N_0", 412, 316);
}

void Rozpad::postavPopisyGrafu() {
    const stage::TextFormat pismo{.size = 11, .colour = palette::softInk};
    MCgraf.moveTo(pocatek);
    // Late in the run the curve leaves the graph.
    for (Item* krivka : {&MCpaprsekKrivka, &MCpaprsekBod})
        krivka->clip = stage::Rect{-2, -vyskaGrafu, sirkaGrafu + 8, vyskaGrafu + 4};
    for (int k = 0; k < 7; ++k) {
        const std::string cisloPopisu = std::to_string(k);
        stage::TextFormat doprostred = pismo;
        doprostred.align = stage::TextFormat::centre;
        Item& poloc = MCgraf.add("MCcislaPoocas" + cisloPopisu);
        poloc.x = (k + 1) * sirkaGrafu / rozsah;
        poloc.add<stage::Text>("pocet", std::to_string(k + 1), doprostred).y = 4;

        // The low ones lie closer together than letters are high: their texts stand one below the
        // other, each with a line to its place.
        constexpr double nejniz = 16;  // px below the axis
        constexpr double krok = 11.5;  // px between two texts
        const double procent = stage::rounded(100 / std::pow(2, k), 1);
        const double y = -procent * vyskaKrivky / 100;
        const double posun = k < 3 ? 0 : nejniz - krok * (6 - k) - y;
        stage::TextFormat doprava = pismo;
        doprava.align = stage::TextFormat::right;
        Item& podil = MCgraf.add("MCcislaProcenta" + cisloPopisu);
        podil.y = y;
        podil.add<stage::Text>("pocet", stage::text(procent), doprava).moveTo(-9, posun - 7);
        podil.art.line(kit::thin, palette::softInk).moveTo(-1, 0).lineTo(-7, posun).noLine();
    }
    MCgraf.art.add(stage::formula("{t}/{T}", 13, palette::ink), stage::at(sirkaGrafu - 12, -30));
    MCgraf.art.add(stage::formula("N [(%)]", 14, palette::ink), stage::at(8, -vyskaGrafu - 6));
}

void Rozpad::postavHodiny() {
    MChodiny.moveTo(406, 195);
    MChodiny.art.line(1.5, 0x11181F).fill(0x2A333D).roundRect(0, 0, 138, 40, 6).endFill().noLine();
    MChodiny.art.fill(kit::litRed);
    for (double x : {47.0, 91.0}) MChodiny.art.circle(x, 14, 1.8).circle(x, 23, 1.8);
    MChodiny.art.endFill();
    const Film::Draw kresliCislici = kit::digitLooks("0123456789", 24);
    for (std::size_t i = 0; i < cislo.size(); ++i) {
        cislo[i] = &MChodiny.add<Film>("cislo" + std::to_string(i), 10, kresliCislici, false);
        const std::size_t zleva = 5 - i;
        cislo[i]->moveTo(9 + 18 * double(zleva) + 8 * double(zleva / 2), 6);
    }
    // A line under the digit that is being set.
    const auto podtrhni = [this](stage::Drawing& d, int snimek) {
        d.fill(0xFFC93C).rect(cislo[snimek - 1]->x - 1, 33, 14, 3).endFill();
    };
    MCukazovatko = &MChodiny.add<Film>("MCukazovatko", 6, podtrhni, false);

    const auto tlacitko = [this](const char* name, double x,
                                 void (*znak)(stage::Drawing&)) -> stage::Button& {
        return kit::addRoundButton(*this, name, palette::accent, znak, x, 195, 40);
    };
    const auto doleva = [](stage::Drawing& d) {
        d.fill(palette::card).polygon({{-0.5, 0}, {0.2, -0.4}, {0.2, 0.4}}).endFill();
    };
    const auto plus = [](stage::Drawing& d) {
        d.fill(palette::card).rect(-0.45, -0.1, 0.9, 0.2);
        d.rect(-0.1, -0.45, 0.2, 0.35).rect(-0.1, 0.1, 0.2, 0.35).endFill();
    };
    tlacitko("bVolba", 550, doleva).onTap = [this](auto&) {
        volba = (volba + 1) % cislice.size();
        MCukazovatko->goTo(int(volba) + 1);
    };
    tlacitko("bZmena", 595, plus).onTap = [this](auto&) { tlacitkoKlikZmena(); };
}

void Rozpad::postavOvladani() {
    MCscroll1.moveTo(456, 326);
    MCscroll1.live = false;
    MCscroll1.handCursor = false;
    MCscroll1.setThumb(29);
    MCscroll1.setRange(20, 200, 100);
    MCscroll1.onChange = [this](double v) { sliderChanged1(v); };
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { pokracuj(true); };
    tlacitka.tlacitkoY.onTap = [this](auto&) { pokracuj(false); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { zastavit(); };
}

stage::Text& Rozpad::udaj(const char* name, double x, double y) {
    auto& text = add<stage::Text>(
        name, "", stage::TextFormat{.size = 16, .colour = palette::ink, .bold = true}, 96.0, 21.0);
    text.moveTo(x, y);
    return text;
}

// --- The half-life on the clock

void Rozpad::zapisPolocasRozpadu() {
    const int s = int(model.polocasRozpadu);
    const int hodnoty[] = {s % 60, s / 60 % 60, s / 3600};
    for (std::size_t i = 0; i < cislo.size(); ++i) {
        const int hodnota = hodnoty[i / 2];
        cislo[i]->goTo((i % 2 ? hodnota / 10 : hodnota % 10) + 1);
    }
}

void Rozpad::vypocitejPolocasRozpadu() {
    double T = 0;
    for (std::size_t i = 0; i < cislo.size(); ++i) T += (cislo[i]->frame() - 1) * cislice[i].vaha;
    model.polocasRozpadu = std::max(T, 1.0);
    if (T == 0) zapisPolocasRozpadu();
    textPolocasRozpadu.setText("= " + stage::text(model.polocasRozpadu) + " s");
    nakresliGraf();
}

void Rozpad::tlacitkoKlikZmena() {
    cislo[volba]->goTo(cislo[volba]->frame() % cislice[volba].znaku + 1);
    vypocitejPolocasRozpadu();
    if (!zastaveno) zastavit();
}

// --- Nuclei and graph

void Rozpad::sliderChanged1(double v) {
    if (!zastaveno) zastavit();
    vytvoritJadra(int(stage::rounded(v / 10)));
    vypocitejPolocasRozpadu();
}

void Rozpad::vytvoritJadra(int strana) {
    jadra.removeAll();
    poleJader.clear();
    const double w = std::trunc(395.0 / strana - 10);
    for (int snimek = 1; snimek <= snimkuRozpadu; ++snimek) {
        stage::Drawing& d = obrazky[snimek - 1];
        d.clear();
        kresliJadro(d, snimek, w > 20);
    }
    const auto obrazek = [this](stage::Drawing& d, int snimek) { d = obrazky[snimek - 1]; };
    for (int i = 0; i < strana * strana; ++i) {
        Film& jadro =
            jadra.add<Film>("CjadroRozpad" + std::to_string(i), snimkuRozpadu, obrazek, false);
        jadro.rule(snimkuRozpadu, [&jadro] { jadro.stop(); });
        jadro.moveTo(10 + w / 2 + i % strana * (w + 10), 10 + w / 2 + i / strana * (w + 10));
        jadro.setSize(w, w);
        if (stage::random() > 0.5) jadro.scaleY *= -1;
        if (stage::random() > 0.5) jadro.scaleX *= -1;
        jadro.rotation = std::floor(360 * stage::random());
        poleJader.push_back({&jadro});
    }
    model.N0 = double(poleJader.size());
    textN0.setText("= " + std::to_string(poleJader.size()));
    ukazZacatek();
}

// At t = 0 all are left.
void Rozpad::ukazZacatek() {
    const std::string vsechna = std::to_string(poleJader.size());
    textCas.setText("= 0 s");
    textNt.setText("= " + vsechna);
    textPocetRozpadlych.setText("0");
    textPocetNeRozpadlych.setText(vsechna);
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
    d.line(1.25, 0xA9B3BD).moveTo(0, -vyskaKrivky);
    for (int i = 1; i < dilku; ++i)
        d.lineTo(double(sirkaGrafu) * i / dilku, -std::exp2(-rozsah * i / dilku) * vyskaKrivky);
}

// --- The run

void Rozpad::kresleni() {
    model.krok();
    const double E = model.N();
    const Point bod{model.cas * sirkaGrafu / (rozsah * model.polocasRozpadu),
                    -E * vyskaKrivky / model.N0};
    const auto desetina = [](double x) { return stage::text(stage::rounded(x, 1)); };
    textCas.setText("= " + desetina(model.cas) + " s");
    textNt.setText("= " + desetina(E));
    MCpaprsekKrivka.pen.lineTo(bod);

    const int D = int(stage::rounded(model.N0 - E));  // as many should have decayed
    if (stage::random() <= sanceCekani(model.N0 - D)) return;
    for (; pocetRozpadlychPred < D; ++pocetRozpadlychPred) rozpadniJadro(bod);
    textPocetRozpadlych.setText(std::to_string(D));
    textPocetNeRozpadlych.setText(stage::text(model.N0 - D));
}

// Any one that is left; it leaves a dot on the curve.
void Rozpad::rozpadniJadro(Point bod) {
    std::size_t i = std::size_t(stage::random() * model.N0);
    while (poleJader[i].rozpad) i = (i + 1) % poleJader.size();
    poleJader[i].rozpad = true;
    poleJader[i].film->play();
    if (++pocetRozpadu == int(poleJader.size())) {
        kreslit = false;
        ozivTlacitka(false);
    }
    MCpaprsekBod.pen.fill(0x0000FF).circle(bod, 1.4).endFill();
}

// Green lets it run on, yellow halts it and goes one step on.
void Rozpad::pokracuj(bool bezi) {
    if (zastaveno) nakresliGraf();
    zastaveno = false;
    kreslit = bezi;
    if (!bezi) kresleni();
}

// With all nuclei decayed only red leads on.
void Rozpad::ozivTlacitka(bool ano) {
    tlacitka.tlacitkoG.setEnabled(ano);
    tlacitka.tlacitkoY.setEnabled(ano);
}

void Rozpad::zastavit() {
    zastaveno = true;
    kreslit = false;
    ozivTlacitka(true);
    for (Jadro& jadro : poleJader) {
        jadro.film->goTo(1);
        jadro.rozpad = false;
    }
    model.cas = 0;
    pocetRozpadu = pocetRozpadlychPred = 0;
    MCpaprsekBod.pen.clear();
    MCpaprsekKrivka.pen.clear();
    MCpaprsekKrivka.pen.line(2, 0x0000FF).moveTo(0, -vyskaKrivky);
    ukazZacatek();
}

}  // namespace

const stage::Registration here = stage::simulation<Rozpad>("jadro_rozpad");

}  // namespace jadro_rozpad
