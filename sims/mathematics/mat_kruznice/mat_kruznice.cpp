// The trigonometric functions on the unit circle, and the graph of each.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mat_kruznice {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{1040, 650};
constexpr Point stred{250, 365};
constexpr double R = 180;        // px: the circle's radius, and one unit of the graph
constexpr double osaY = 530;     // x of the graph's origin
constexpr double perioda = 400;  // px of a full turn
constexpr double kartaX = 312;   // readouts: over the graph, clear of the handle's ways
enum Funkce { sinus, cosinus, tangens, kotangens };

struct Popis {
    const char *zkratka, *zapis, *nazev;  // in the items' names, as it is seen, as a label
    stage::Colour barva;
    std::array<bool, 4> kladna;  // by quadrant
    double nahoru, dolu;         // how its ruler is turned for each sign
};
constexpr std::array<Popis, 4> funkce_{
    {{"sin", "sin", "sinus", 0x0000FF, {true, true, false, false}, 270, 90},
     {"cos", "cos", "cosinus", 0xFF0000, {true, false, false, true}, 0, 180},
     {"tg", "tan", "tangens", 0xFF00FF, {true, false, true, false}, 270, 90},
     {"cotg", "cot", "cotangens", 0x00CC00, {true, false, true, false}, 0, 180}}};

class Kruznice : public stage::Module {
public:
    Kruznice();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliOsy();
    void popisOsu();
    Item* znamenko(int kvadrant, bool kladne);
    Item* pridejPravitko(Funkce);
    void kresliPomucky();
    void postavUdaje();
    void nastavS0();
    double smer() const { return std::atan2(voditko.y - stred.y, voditko.x - stred.x); }
    void otaceni(double theta);
    void nakresliUhel(double stupne);
    void nakresliDelku(double hodnota);
    void ukazHodnotu(std::size_t f, double hodnota, bool pol);
    void klik_rb(int);
    void gon_funkce();

    int funkce = sinus;
    bool mrizka = true;  // what the next tap gives the grid

    Item &mrizkaX = add("mrizkaX"), &mrizkaY = add("mrizkaY"), &osy = add("osy"),
         &jednotka = add("jednotka"), &cisla = add("cisla");
    std::array<Item*, 4> plus, minus, pravitko;
    Item &vodorovnaX = add("vodorovnaX"), &grafFunkce = add("grafFunkce"),
         &vodorovna = add("vodorovna"), &svisla = add("svisla");
    Item &sloupec = add("sloupec"), &oblouk = add("oblouk");  // the value in the graph, the angle
    Item &provaz = add("provaz"), &provaz2 = add("provaz2"), &stopa = add("stopa"),
         &voditko = add("voditko");
    Item& karta = add("karta");
    stage::Text *text_uhel_stupne, *text_uhel_rad;
    std::array<stage::Text*, 4> text, text_minus;
    std::array<Item*, 4> nekonecno{};
    stage::RadioGroup skupina;
    std::array<stage::RadioButton*, 4> rb;
    stage::Button& b_mrizka = add<stage::Button>("b_mrizka", "", 130, 44);
    kit::LanguageRoute jazyk{*this, {"grid"}, "s0"};
};

Kruznice::Kruznice() : Module(scena, 2) {
    kit::paper(*this);
    kresliOsy();
    kresliPomucky();
    postavUdaje();
    voditko.handCursor = true;
    // All around the circle, but over neither readouts nor buttons.
    voditko.onPress = [this](auto&) {
        voditko.startDrag(stage::Rect{24, 140, scena.width - 48, 425});
    };
    voditko.onMove = [this](auto&) { otaceni(smer()); };
    voditko.onRelease = [this](auto&) { voditko.stopDrag(); };
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

void Kruznice::kresliOsy() {
    constexpr double konec = scena.width + kit::beyond;  // with the graph, on long screens too
    Drawing& o = osy.art;
    kit::arrow(o, {stred.x - R - 44, stred.y}, {stred.x + R + 62, stred.y}, palette::softInk, 1.5);
    kit::arrow(o, {stred.x, stred.y + R + 44}, {stred.x, stred.y - R - 50}, palette::softInk, 1.5);
    o.line(1.5, palette::softInk).moveTo(osaY - 26, stred.y).lineTo(konec, stred.y).noLine();
    kit::arrow(o, {osaY, stred.y + R + 44}, {osaY, stred.y - R - 50}, palette::softInk, 1.5);
    for (int i = 1; i <= 4; ++i) {  // every quarter of a turn
        const double x = osaY + i * perioda / 4;
        o.line(1.5, palette::softInk).moveTo(x, stred.y - 5).lineTo(x, stred.y + 5).noLine();
    }
    for (double s : {-1.0, 1.0})
        o.line(1.5, palette::softInk)
            .moveTo(osaY - 5, stred.y - s * R)
            .lineTo(osaY + 5, stred.y - s * R)
            .noLine()
            .add(stage::formula(s > 0 ? "1" : "-1", 16, palette::softInk),
                 stage::at(osaY - (s > 0 ? 18 : 26), stred.y - s * R - 10));
    jednotka.moveTo(stred);
    jednotka.art.line(2, palette::ink).fill(palette::card, 0.4).circle(0, 0, R).endFill().noLine();
    mrizkaX.art.line(1, palette::rule);
    mrizkaY.art.line(1, palette::rule);
    const auto svisle = [this](double x) {
        mrizkaY.art.moveTo(x, stred.y - 1.2 * R).lineTo(x, stred.y + 1.2 * R);
    };
    for (int i = -12; i <= 12; ++i) {
        const double y = stred.y + i * R / 10;
        mrizkaX.art.moveTo(20, y).lineTo(konec, y);
        svisle(stred.x + i * R / 10);
    }
    for (double x = osaY; x <= osaY + 2 * perioda; x += perioda / 20) svisle(x);
    mrizkaX.visible = mrizkaY.visible = false;
}

// The angles below the graph's axis, each on the side where the curve doesn't go down past it.
void Kruznice::popisOsu() {
    const char* uhly[] = {"{pi}/{2}", "pi", "{3 pi}/{2}", "2 pi"};
    cisla.pen.clear();
    for (int i = 1; i <= 4; ++i) {
        const bool klesa = (funkce == sinus && i == 2) || (funkce == cosinus && i == 1) ||
                           (funkce == kotangens && i % 2 == 1);
        const Drawing uhel = stage::formula(uhly[i - 1], 20, palette::softInk);
        const stage::Rect r = uhel.bounds();
        const double x = osaY + i * perioda / 4;
        cisla.pen.add(uhel, stage::at(klesa ? x - 8 - r.right() : x + 8 - r.x, stred.y + 8 - r.y));
    }
}

// The quadrant has its sign's colour. The sign itself stands in the corner, where neither the lines
// of sine and cosine come nor the handle on its way round.
Item* Kruznice::znamenko(int kvadrant, bool kladne) {
    const double vpravo = kvadrant == 0 || kvadrant == 3 ? 1 : -1, dolu = kvadrant < 2 ? -1 : 1;
    const stage::Colour barva = kladne ? palette::go : palette::halt;
    Item& item = add((kladne ? "plus" : "minus") + std::to_string(kvadrant + 1));
    item.moveTo(stred);
    item.art.fill(barva, 0.1).moveTo(0, 0);
    for (int k = 0; k <= 30; ++k) {
        const double a = k * stage::pi / 60;
        item.art.lineTo(vpravo * R * std::cos(a), dolu * R * std::sin(a));
    }
    item.art.endFill();
    const Point misto{vpravo * 226, dolu < 0 ? -226.0 : 212.0};
    item.art.fill(stage::mix(palette::card, barva, 0.18)).circle(misto, 17);
    item.art.endFill().line(4, barva);
    item.art.moveTo(misto.x - 9, misto.y).lineTo(misto.x + 9, misto.y);
    if (kladne) item.art.moveTo(misto.x, misto.y - 9).lineTo(misto.x, misto.y + 9);
    item.art.noLine();
    return &item;
}

// A ruler of one unit, pointing to the right; the tangent's and the cotangent's lie on the circle's
// tangents.
Item* Kruznice::pridejPravitko(Funkce f) {
    const stage::Colour barva = funkce_[f].barva;
    Item& item = add(std::string("pravitko_") + funkce_[f].zkratka);
    item.moveTo(f == tangens     ? Point{stred.x + R, stred.y}
                : f == kotangens ? Point{stred.x, stred.y - R}
                                 : stred);
    item.art.fill(barva, 0.12).rect(0, -5, R * 1.15, 10).endFill();
    kit::arrow(item.art, {0, 0}, {R * 1.15, 0}, barva, 2);
    for (int d = 1; d <= 10; ++d)
        item.art.line(1, barva)
            .moveTo(d * R / 10, d % 5 ? -4 : -7)
            .lineTo(d * R / 10, d % 5 ? 4 : 7)
            .noLine();
    return &item;
}

void Kruznice::kresliPomucky() {
    for (int i = 0; i < 4; ++i) {
        const auto n = std::size_t(i);
        plus[n] = znamenko(i, true);
        minus[n] = znamenko(i, false);
        pravitko[n] = pridejPravitko(Funkce(i));
    }
    vodorovnaX.x = stred.x + R;
    vodorovnaX.art.line(1, 0x8A97A5);
    for (double x = 0; x < scena.width; x += 12) vodorovnaX.art.moveTo(x, 0).lineTo(x + 6, 0);
    vodorovna.art.line(2, funkce_[sinus].barva).moveTo(0, 0).lineTo(-2 * R, 0).noLine();
    svisla.art.line(2, funkce_[cosinus].barva).moveTo(0, 0).lineTo(0, 2 * R).noLine();
    oblouk.moveTo(stred);
    provaz.moveTo(stred);
    provaz2.moveTo(stred);
    provaz.art.line(3, palette::ink).moveTo(0, 0).lineTo(R, 0).noLine();
    constexpr double konec = 1.61 * R;  // px: as far as the rulers' ends
    provaz2.art.line(2, palette::ink).moveTo(-konec, 0).lineTo(konec, 0).noLine();
    vodorovna.x = stred.x + R;
    svisla.y = stred.y - R;
    grafFunkce.moveTo(osaY, stred.y);
    grafFunkce.clip = stage::Rect{0, -1.25 * R, 2 * perioda, 2.5 * R};
    kit::ball(stopa.art, 0, 0, 9, palette::step);
    for (Item* item : {&vodorovnaX, &grafFunkce, &cisla, &sloupec, &oblouk, &vodorovna, &svisla,
                       &provaz, &provaz2, &stopa})
        raise(*item);

    // The line of tangent and cotangent ends with the circle's field.
    Item& pole = add("pole");
    pole.art.fill(0xFFFFFF).rect(16, 118, osaY - 46, 474).endFill();
    provaz2.setMask(&pole);

    kit::handle(voditko.art, kit::Ways::round, {.size = kit::Sizes{scena}.thumb, .finger = 54});
}

void Kruznice::postavUdaje() {
    raise(karta);
    karta.x = kartaX;
    kit::card(karta.art, {0, 10, 680, 102});
    const auto pole = [this](const std::string& jmeno, double x, double y, stage::Colour barva,
                             stage::TextFormat::Align zarovnani) {
        auto& t = add<stage::Text>(
            jmeno, "",
            stage::TextFormat{.size = 28, .colour = barva, .bold = true, .align = zarovnani});
        t.moveTo(kartaX + x, y);
        return &t;
    };
    text_uhel_stupne = pole("text_uhel_stupne", 160, 19, palette::ink, stage::TextFormat::right);
    text_uhel_rad = pole("text_uhel_rad", 116, 62, palette::ink, stage::TextFormat::right);
    karta.art.add(stage::formula("alpha =", 28, palette::ink), stage::at(16, 19))
        .add(stage::formula("[rad]", 24, palette::softInk), stage::at(122, 65));
    for (int i = 0; i < 4; ++i) {
        const auto n = std::size_t(i);
        const Popis& f = funkce_[n];
        const double x = 216 + 236 * (i / 2), y = 19 + 43 * (i % 2);
        karta.art.add(stage::formula(std::string("[") + f.zapis + "] alpha =", 27, f.barva),
                      stage::at(x, y + 1));
        text_minus[n] = pole(std::string("text_") + f.zkratka + "_minus", x + 118, y, f.barva,
                             stage::TextFormat::right);
        text[n] =
            pole(std::string("text_") + f.zkratka, x + 120, y, f.barva, stage::TextFormat::left);
        if (i >= tangens) {
            nekonecno[n] = &add(std::string(f.zkratka) + "_nekonecno");
            nekonecno[n]->moveTo(kartaX + x + 122, y);
            nekonecno[n]->art.add(stage::formula("inf", 32, f.barva));
        }
        rb[n] = &add<stage::RadioButton>(std::string("rb_") + f.zkratka, skupina, f.nazev, 30.0);
        rb[n]->setSign(f.zapis);  // it needs no translation
        rb[n]->setFormat({.size = 20, .colour = f.barva, .bold = true});
        rb[n]->moveTo(36 + 172 * i, 602);
    }
    rb[0]->setOn(true);
    skupina.onChosen = [this](stage::RadioButton&) { klik_rb(skupina.index()); };
    raise(voditko);  // over the rulers
}

void Kruznice::nastavS0() {
    b_mrizka.moveTo(890, 594);
    b_mrizka.setLabel(jazyk["grid"]);
    b_mrizka.setFormat({.size = 20, .bold = true});
    b_mrizka.onTap = [this](auto&) {
        mrizkaX.visible = mrizkaY.visible = mrizka;
        mrizka = !mrizka;
    };
    voditko.moveTo(453, 183);
    klik_rb(sinus);
}

void Kruznice::klik_rb(int zvolena) {
    funkce = zvolena;
    for (int i = 0; i < 4; ++i) {
        const auto n = std::size_t(i);
        const bool kladna = funkce_[funkce].kladna[n];
        pravitko[n]->visible = i == funkce;
        plus[n]->visible = kladna;
        minus[n]->visible = !kladna;
    }
    vodorovna.visible = funkce == sinus;
    svisla.visible = funkce == cosinus;
    provaz.visible = funkce == sinus || funkce == cosinus;
    provaz2.visible = !provaz.visible;
    gon_funkce();
    popisOsu();
    otaceni(smer());
}

void Kruznice::ukazHodnotu(std::size_t f, double hodnota, bool pol) {
    text[f]->setText(pol ? "" : kit::desetinyG(std::abs(hodnota)));
    text_minus[f]->setText(hodnota < 0 ? "-" : "");
    if (nekonecno[f]) nekonecno[f]->visible = pol;
}

void Kruznice::otaceni(double theta) {
    const double d = std::floor(10 * std::fmod(360 - stage::degrees(theta), 360) + 0.5) / 10,
                 a = stage::radians(d);
    const double r = rounded(a, 2), tan = std::tan(a);
    stopa.x = osaY + d * perioda / 360;
    text_uhel_rad->setText(kit::desetinyG(r));
    text_uhel_stupne->setText(stage::text(d) + (d == std::floor(d) ? ".0°" : "°"));
    ukazHodnotu(sinus, rounded(std::sin(a), 2), false);
    ukazHodnotu(cosinus, rounded(std::cos(a), 2), false);
    ukazHodnotu(tangens, rounded(tan, 2), r == 1.57 || r == 4.71);
    ukazHodnotu(kotangens, rounded(1 / tan, 2), r == 0 || r == 3.14 || r == 3.15 || r == 6.28);

    const double hodnoty[] = {std::sin(a), std::cos(a), tan, 1 / tan};
    const bool kladna[] = {d <= 180, d <= 90 || d >= 270, d <= 90 || (d >= 180 && d <= 270),
                           d <= 90 || (d > 180 && d <= 270)};
    stopa.y = vodorovnaX.y = stred.y - R * hodnoty[funkce];
    stopa.visible = vodorovnaX.visible = std::abs(hodnoty[funkce]) <= 1.25;  // within the graph
    nakresliDelku(hodnoty[funkce]);
    nakresliUhel(d);
    vodorovna.y = stred.y - R * std::sin(a);
    svisla.x = stred.x + R * std::cos(a);
    provaz.rotation = provaz2.rotation = -d;
    provaz.pen.clear();  // on to the handle, which may be anywhere
    provaz.pen.line(2, palette::accent, 0.4).moveTo(R, 0);
    provaz.pen.lineTo(distance(voditko.place(), stred), 0).noLine();
    const Popis& f = funkce_[funkce];
    pravitko[funkce]->rotation = kladna[funkce] ? f.nahoru : f.dolu;
}

// An arc from the horizontal to the radius. Its letter stands where no ruler lies, and in a narrow
// angle as far out as it finds room.
void Kruznice::nakresliUhel(double stupne) {
    constexpr double r = 46, pismeno = 11, nejdal = 130;  // px
    Drawing& pen = oblouk.pen;
    pen.clear();
    pen.fill(palette::accent, 0.15).sector({}, r, -stupne, 0).endFill();
    pen.line(2, palette::accent).arc(0, 0, r, -stupne, 0).noLine();

    double osa = stage::radians(std::min(stupne, 90.0) / 2);
    // The line of tangent and cotangent comes out on the other side as well.
    const double protejsi = stupne - 180;
    if (funkce >= tangens && protejsi > 0)
        osa = stage::radians(protejsi < 90 ? protejsi + 180 : protejsi) / 2;
    const double daleko = std::max(28.0, pismeno / std::sin(osa));
    if (!(daleko < nejdal)) return;
    pen.addCentred(stage::formula("alpha", 22, palette::accent), stage::polar(daleko, -osa));
}

// The value as a length: on the ruler, and the same from the graph's axis to its dot. One that goes
// on beyond the picture ends in an arrowhead.
void Kruznice::nakresliDelku(double hodnota) {
    constexpr double sirka = 5, nejvic = 1.25 * R, hrot = 18;  // px
    const bool dal = std::abs(hodnota) * R > nejvic;
    const double delka = dal ? nejvic - hrot : std::abs(hodnota) * R;
    const stage::Colour barva = funkce_[funkce].barva;
    Drawing& naPravitku = pravitko[funkce]->pen;
    naPravitku.clear();
    naPravitku.fill(barva).rect(0, -sirka / 2, delka, sirka).endFill();
    sloupec.pen.clear();
    sloupec.pen.fill(barva);
    sloupec.pen.rect(stopa.x - sirka / 2, stred.y - (hodnota > 0 ? delka : 0), sirka, delka);
    sloupec.pen.endFill();
    if (!dal) return;
    const double nahoru = hodnota > 0 ? -1 : 1, konec = stred.y + nahoru * nejvic,
                 pata = stred.y + nahoru * delka;
    naPravitku.fill(barva).polygon({{nejvic, 0}, {delka, -hrot / 2}, {delka, hrot / 2}}).endFill();
    sloupec.pen.fill(barva).polygon(
        {{stopa.x, konec}, {stopa.x - hrot / 2, pata}, {stopa.x + hrot / 2, pata}});
    sloupec.pen.endFill();
}

void Kruznice::gon_funkce() {
    constexpr double krok = 0.5;
    Drawing& pen = grafFunkce.pen;
    pen.clear();
    const auto vetev = [&](double od, double po, auto f) {  // one piece between two poles
        // The thin line is the curve; its soft edge lets the last row see it.
        for (const auto& [sirka, kryti] : {std::pair{4.0, 0.3}, std::pair{1.0, 1.0}}) {
            pen.line(sirka, funkce_[funkce].barva, kryti);
            for (double x = od; x < po; x += krok) {
                const double y = -R * f(2 * stage::pi * x / perioda);
                x == od ? pen.moveTo(x, y) : pen.lineTo(x, y);
            }
            pen.noLine();
        }
    };
    const auto kotg = [](double x) { return 1 / std::tan(x); };
    if (funkce == sinus) vetev(-100, 800 + krok, [](double x) { return std::sin(x); });
    if (funkce == cosinus) vetev(-100, 800 + krok, [](double x) { return std::cos(x); });
    for (int k = 0; funkce == tangens && k <= 8; k += 2)
        vetev((k - 1) * 100 + krok, (k + 1) * 100, [](double x) { return std::tan(x); });
    if (funkce == kotangens) vetev(-100, 0, kotg);
    for (int k = 0; funkce == kotangens && k <= 8; ++k) vetev(200 * k + krok, 200 * k + 200, kotg);
}

}  // namespace

const stage::Registration here = stage::simulation<Kruznice>("mat_kruznice");

}  // namespace mat_kruznice
