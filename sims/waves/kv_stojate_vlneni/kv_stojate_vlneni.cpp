// Standing waves on a string with both ends fixed, with one, and with none.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/pair.h"
#include "common/toggles.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_stojate_vlneni {
namespace {

using stage::Film;
using stage::Item;
using stage::pi;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double prirustek = 1.0 / 24, perioda = 0.5;  // s; of the time factor
constexpr int ZAKLAD = 6, modu = 6, znacek = 12, nejmeneDilku = 48;
constexpr double x1 = 46, x2 = 594, y0 = 66;  // px: the string's ends
constexpr double yBodu = 146;                 // px: the points' row
constexpr stage::Colour barvy[modu] = {0xFF0000, 0xFF6600, 0xFFCC00, 0x009900, 0x0000FF, 0xFF00FF};
enum Konce { dva, jeden, volne };

class Cbod : public stage::Item {  // a point of the string that swings along it
public:
    Cbod(double poloha, double amp, stage::Colour barva) : poloha(poloha), amp(amp) {
        art.fill(barva).circle(0, 0, barva == 0x8A97A5 ? 2.6 : 4).endFill();
    }
    void kmitat(double cas) { x = poloha - amp * std::sin(2 * pi * cas / perioda); }

private:
    const double poloha, amp;  // px
};

void kresliTlacitko(stage::Drawing& look, int mod, bool vybrane) {
    const stage::Colour barva = barvy[mod];
    look.line(2, barva).fill(vybrane ? barva : palette::card).roundRect(0, 0, 74, 32, 8);
    look.endFill().noLine();
    const bool bile = vybrane && barva != 0xFFCC00;  // on yellow it would drown
    look.add(
        stage::outlines(std::to_string(mod + 1),
                        {.size = 19, .colour = bile ? palette::card : palette::ink, .bold = true}),
        stage::at(31, 5));
}

class StojateVlneni : public stage::Module {
public:
    StojateVlneni();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliDelku();
    void postavKonce();
    void postavVzorce();
    void nastavS0();
    int konce() const { return vyber.selected(); }
    int ctvrtVln() const {
        return konce() == dva ? 2 * delit : konce() == jeden ? 2 * delit - 1 : 4 * delit - 2;
    }
    double U() const { return ctvrtVln() * pi / 2; }             // rad: the phase from end to end
    double fi() const { return konce() == volne ? pi / 2 : 0; }  // rad: at the left end
    void nastaveni();
    void klik();
    void vytvorit_body();
    void uzly_kmitny();
    void kresliObalku();
    void kresleni();
    void kresliZacatek();  // t = 0: the string at its widest

    bool kreslit = true;
    double cas = 0;           // s
    double novyCas = 0;       // scaled for the mode
    int delit = 1, UZLY = 0;  // the mode, its button
    double amplituda = 15;    // px
    std::vector<Cbod*> poleObjektu;

    std::array<Item*, znacek> MCuzel, MCkmitna;
    Item &MCkonec1 = add("MCkonec1"), &MCkonec2 = add("MCkonec2"), &MCkonec11 = add("MCkonec11"),
         &MCkonec22 = add("MCkonec22"), &MCkonec0 = add("MCkonec0");
    Item& obalka = add("obalka");  // how far the string swings
    Item& MCcara = add("MCcara");
    Item& body = add("body");
    std::array<Item*, 3> vzorce;  // MCkonce2, MCkonce1, MCkonce0
    std::array<Film*, modu> bTlacitko;
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, 14, 348, 42);
    kit::Pair rozkmit{
        *this, "2", {0, 30, 15}, {.x = 76, .y = 370, .width = 300, .symbol = "y_m"}, [this] {
            amplituda = rozkmit.value();
            nastaveni();
        }};
    stage::ComboBox& vyber = add<stage::ComboBox>("vyber", 214, 38);
    kit::LanguageRoute jazyk{*this, {"1_end", "2_ends", "free_ends"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                       for (Cbod* bod : poleObjektu) bod->kmitat(novyCas);
                                   }};
};

StojateVlneni::StojateVlneni() : Module(scena, 2) {
    kit::paper(*this);
    kit::card(art, {10, 10, 620, 166});
    kresliDelku();
    art.line(0.75, palette::rule)
        .moveTo(x1, y0)
        .lineTo(x2, y0)
        .moveTo(x1, yBodu)
        .lineTo(x2, yBodu)
        .noLine();
    for (int i = 0; i < znacek; ++i) {
        const auto n = std::size_t(i);
        MCkmitna[n] = &add("MCkmitna" + std::to_string(i));
        MCuzel[n] = &add("MCuzel" + std::to_string(i));
        MCkmitna[n]
            ->art.line({.width = 1.25, .colour = 0x2F62E8, .alpha = 0.7, .scales = false})
            .moveTo(0, -15)
            .lineTo(0, 15)
            .noLine();
        MCuzel[n]->art.line(1.5, 0x0090A8).fill(0x00FFFF).circle(0, 0, 4.5).endFill().noLine();
    }
    postavKonce();
    postavVzorce();
    for (Item* item : {&obalka, &MCcara, &body}) raise(*item);
    for (Item* uzel : MCuzel) raise(*uzel);
    raise(vyber);
    vyber.moveTo(410, 351);
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

// Between the strings: the length that all formulas are about.
void StojateVlneni::kresliDelku() {
    constexpr double y = 117, mezera = 12;
    const double stred = (x1 + x2) / 2;
    kit::arrow(art, {stred - mezera, y}, {x1, y}, palette::softInk, 1.25);
    kit::arrow(art, {stred + mezera, y}, {x2, y}, palette::softInk, 1.25);
    art.add(stage::formula("l", 18, palette::ink), stage::at(stred - 3, y - 12));
}

void StojateVlneni::postavKonce() {
    const auto svorka = [](Item& item, double x, double y, double smer) {
        item.moveTo(x, y);
        kit::plate(item.art, {smer < 0 ? -16.0 : 0.0, -14, 16, 28}, 3, palette::steel);
    };
    svorka(MCkonec1, x1, y0, -1);
    svorka(MCkonec2, x2, y0, 1);
    svorka(MCkonec11, x1, yBodu, -1);
    svorka(MCkonec22, x2, yBodu, 1);
    // With free ends it is held in its middle, so that only every second overtone sounds.
    for (const double y : {y0, yBodu})
        kit::plate(MCkonec0.art, {(x1 + x2) / 2 - 8, y - 14, 16, 28}, 3, palette::steel);
}

void StojateVlneni::postavVzorce() {
    constexpr double sloupec = 103;
    const char* jmena[] = {"MCkonce2", "MCkonce1", "MCkonce0"};
    for (int e = 0; e < 3; ++e) {
        Item& panel = *(vzorce[e] = &add(jmena[e]));
        panel.moveTo(10, 184);
        kit::card(panel.art, {0, 0, 620, 154});
        for (int k = 0; k < modu; ++k) {
            const int n = k + 1, lichy = 2 * n - 1, m = e == dva ? n : lichy;
            const std::string l = e == jeden ? "4 l" : "2 l",
                              krat = m == 1 ? "" : std::to_string(m) + " ";
            const auto rada = [&](const std::string& jmeno, const std::string& zapis, double y) {
                Item& item = panel.add(jmeno + std::to_string(k));
                item.moveTo(14 + sloupec * k, y);
                item.art.add(stage::formula(zapis, 17, palette::ink));
            };
            rada("MClambda",
                 m == 1 ? "lambda = " + l : "lambda = {" + l + "}/{" + std::to_string(m) + "}", 62);
            rada("MCfrekvence", "f = {" + krat + "v}/{" + l + "}", 110);
        }
    }
    for (int k = 0; k < modu; ++k) {
        Film& tl = add<Film>(
            "bTlacitko" + std::to_string(k), 2,
            [k](stage::Drawing& look, int stav) { kresliTlacitko(look, k, stav == 1); }, false);
        bTlacitko[k] = &tl;
        tl.moveTo(22 + sloupec * k, 192);
        tl.handCursor = true;
        tl.onTap = [this, k](auto&) {
            UZLY = k;
            klik();
        };
    }
}

void StojateVlneni::nastavS0() {
    vyber.setFormat({.size = 16});
    vyber.setRowHeight(30);
    vyber.setRows({{jazyk["2_ends"], "0"}, {jazyk["1_end"], "1"}, {jazyk["free_ends"], "2"}});
    vyber.onChosen = [this](int) { nastaveni(); };
    tlacitkoY.onTap = [this](auto&) {
        kresliZacatek();
        kreslit = !kreslit;
    };
    nastaveni();
    kresliZacatek();
    akceKresleni.start();
}

void StojateVlneni::nastaveni() {
    for (Item* kmitna : MCkmitna) {
        kmitna->setHeight(2 * amplituda);
        kmitna->y = y0;
    }
    for (Item* uzel : MCuzel) uzel->y = y0;
    const int e = konce();
    MCkonec1.visible = MCkonec11.visible = e != volne;
    MCkonec2.visible = MCkonec22.visible = e == dva;
    MCkonec0.visible = e == volne;
    for (int i = 0; i < 3; ++i) vzorce[i]->visible = i == e;
    klik();
}

void StojateVlneni::klik() {
    delit = UZLY + 1;
    for (int k = 0; k < modu; ++k) {
        bTlacitko[k]->goTo(k == UZLY ? 1 : 2);
        for (const char* rada : {"MClambda", "MCfrekvence"}) {
            vzorce[konce()]->child(rada + std::to_string(k))->colour =
                stage::ColourChange::tint(k == UZLY ? 0x000000 : 0x888888);
        }
    }
    uzly_kmitny();
    kresliObalku();
    if (!kreslit) kresliZacatek();
    vytvorit_body();
}

void StojateVlneni::vytvorit_body() {
    const int Q = ctvrtVln(), K = (nejmeneDilku + Q - 1) / Q, N = K * Q;
    for (Cbod* bod : poleObjektu) body.remove(*bod);
    poleObjektu.clear();
    for (int i = 0; i <= N; ++i) {
        // On the nodes and antinodes the points have a colour of their own.
        const bool uzel = (i / K % 2 == 0) != (konce() == volne);
        const stage::Colour barva = i % K ? 0x8A97A5 : uzel ? 0x00FFFF : 0x0000FF;
        const double x = x1 + i * (x2 - x1) / N;
        poleObjektu.push_back(
            &body.add<Cbod>("", x, -(amplituda / 5) * std::sin(U() * i / N + fi()), barva));
        poleObjektu.back()->y = yBodu;
        poleObjektu.back()->kmitat(novyCas);
    }
}

void StojateVlneni::uzly_kmitny() {
    for (int i = 0; i < znacek; ++i) MCuzel[i]->visible = MCkmitna[i]->visible = false;
    const int Q = ctvrtVln();
    for (int p = 0; p <= Q; ++p) {
        const bool uzel = (p % 2 == 0) != (konce() == volne);
        Item& znacka = *(uzel ? MCuzel : MCkmitna)[(p + 1) / 2];
        znacka.x = x1 + p * (x2 - x1) / Q;
        znacka.visible = true;
    }
}

// Nodes and antinodes are seen at any moment, also while the string passes through its rest.
void StojateVlneni::kresliObalku() {
    constexpr int dilku = 274;  // of 2 px
    const stage::Colour barva = barvy[delit - 1];
    stage::Drawing& pen = obalka.pen;
    pen.clear();
    for (const double smer : {-1.0, 1.0}) {
        pen.line(1, barva, 0.45).fill(barva, 0.1);
        for (int i = 0; i <= dilku; ++i) {
            const double x = x1 + i * (x2 - x1) / dilku,
                         y = y0 + smer * amplituda * std::abs(std::sin(U() * i / dilku + fi()));
            i == 0 ? pen.moveTo(x, y) : pen.lineTo(x, y);
        }
        pen.noLine().lineTo(x2, y0).lineTo(x1, y0).endFill();
    }
}

void StojateVlneni::kresliZacatek() {
    cas = -prirustek;
    kresleni();
}

void StojateVlneni::kresleni() {
    cas += prirustek;
    novyCas = ctvrtVln() * cas / (2 * ZAKLAD);
    const double a = amplituda * std::cos(2 * pi * novyCas / perioda), celkem = U();
    stage::Drawing& pen = MCcara.pen;
    pen.clear();
    pen.line(kit::strong, barvy[delit - 1]).moveTo(x1, y0 - a * std::sin(fi()));
    for (double u = 0; u <= celkem; u += 0.01)
        pen.lineTo(x1 + std::floor(u * (x2 - x1) / celkem), y0 - a * std::sin(u + fi()));
}

}  // namespace

const stage::Registration here = stage::simulation<StojateVlneni>("kv_stojate_vlneni");

}  // namespace kv_stojate_vlneni
