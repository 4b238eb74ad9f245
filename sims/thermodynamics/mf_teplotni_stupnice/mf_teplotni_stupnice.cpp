// The scales of Celsius, Kelvin and Fahrenheit side by side. All show the same 50 degrees Celsius,
// which a coarse handle picks; a fine handle sets the temperature in them.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "sims/thermodynamics/mf_teplotni_stupnice/examples.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mf_teplotni_stupnice {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double okno = 50;                     // degrees Celsius that are seen at once
constexpr double nejmin = -300, rozsah = 1250;  // of the coarse scale, degrees Celsius
constexpr double nula = -273.15;                // absolute zero
constexpr double horni = 89.9;                  // px: y of the upper tick
constexpr double delkaStupnice = 191;           // px: 50 degrees Celsius
constexpr double posunStupnice = 7.2;           // px: a label stands above its tick
// Absolute zero in the lowest window.
constexpr double yNuly = horni + (nejmin + okno - nula) * delkaStupnice / okno;
constexpr stage::Rect hrubaStupnice{60, 353, 520, 0}, jemnaStupnice{600, horni, 0, delkaStupnice};
constexpr double sirkaPopisu = 112;              // px
constexpr double uchop = 34;                     // px: a handle
constexpr stage::Rect karta{-62, 10, 150, 286};  // x from the scale's
constexpr double sklenice = 34;                  // px from there to its glass
constexpr stage::Colour tepla = 0xFF0000, studena = 0x0000FF;

struct Stupnice {
    const char *item, *teplota, *dilek, *popis;
    double x;  // px
};
constexpr std::array<Stupnice, 3> stupnice{{{"MCcelsius", "MCteplotaC", "MCdilek", "MCC", 108},
                                            {"MCkelvin", "MCteplotaK", "MCdilekK", "MCK", 288},
                                            {"MCfaren", "MCteplotaF", "MCdilekF", "MCF", 468}}};

constexpr double spodek = karta.y + karta.height - 5;  // px: where the glass ends
constexpr double krajKaret = stupnice.back().x + karta.x + karta.width;

class Teploty : public stage::Module {
public:
    Teploty();

private:
    struct Popis {
        Item* item;
        stage::Text* textC;
    };
    void postavStupnici(std::size_t i);
    Popis napis(const std::string& name, const char* text, double x, double y, double velikost);
    Item& uchopDo(const std::string& name, const stage::Rect&, std::function<void()> kresleni);
    void kresleniHrube();
    void kresleniJemne();
    void obycejneOkno();
    void nejnizsiOkno();
    void vypis(double t);
    void vypisNulu();
    void hladina(double y);
    void kresliSloupec(stage::Drawing&, double y) const;  // from the level y down
    void dilky(const char* name, std::initializer_list<const char*>, bool vidi);

    double teplota = 0;                          // the window's lower end B, degrees Celsius
    std::array<std::array<Popis, 6>, 3> popisy;  // MCC0 .. MCC5, MCK0 .. MCK5, MCF0 .. MCF5
    std::array<Popis, 3> udaje;
    std::array<Item*, 3> urovne;
    Item &MCukazovatko = add("MCukazovatko"), *MChrube, *MCjemne;
};
double yTeploty(double t, double B) { return horni + (B + okno - t) * delkaStupnice / okno; }
std::string stupneC(double t) { return kit::desetiny1(stage::rounded(t, 1)) + " °C"; }
std::string kelviny(double t) { return kit::desetiny2(stage::rounded(t - nula, 2)) + " K"; }
std::string stupneF(double t) { return kit::desetiny1(stage::rounded(9 * t / 5 + 32, 1)) + " °F"; }

Teploty::Teploty() : Module({640, 400}) {
    kit::paper(*this);
    for (std::size_t i = 0; i < stupnice.size(); ++i) postavStupnici(i);
    // The coarse scale, from blue to red, numbered.
    stage::Gradient duha{
        .stops = {{0, 0x2F55D0}, {0.22, 0x9CC3F2}, {0.26, 0xF7C9B2}, {1, 0xD8322B}},
        .box = {hrubaStupnice.x, 0, hrubaStupnice.width, 1}};
    art.line(1, palette::rule)
        .fill(duha)
        .roundRect(hrubaStupnice.x - 6, hrubaStupnice.y - 5, hrubaStupnice.width + 12, 10, 5)
        .endFill();
    art.line(1, palette::ink);
    for (int t = -200; t <= 800; t += 200) {
        const double x = hrubaStupnice.x + (t - nejmin) * hrubaStupnice.width / rozsah;
        const std::string text = std::to_string(t) + " °C";
        art.moveTo(x, hrubaStupnice.y + 6)
            .lineTo(x, hrubaStupnice.y + 18)
            .add(stage::outlines(text, {.size = 13, .colour = palette::softInk}),
                 stage::at(x - stage::measure(text, {.size = 13}).width / 2, hrubaStupnice.y + 22));
    }
    art.noLine();
    for (const auto& priklad : priklady) {
        stage::Drawing obrazek;
        priklad.kresli(obrazek);
        const double x =
            hrubaStupnice.x + (priklad.teplota - nejmin) * hrubaStupnice.width / rozsah;
        art.add(obrazek, stage::at(x, hrubaStupnice.y - uchop / 2 - 2));
    }
    art.fill(palette::shade)
        .roundRect(jemnaStupnice.x - 4, horni - 4, 8, delkaStupnice + 8, 4)
        .endFill();
    Item &MChrubeStupnice = add("MChrubeStupnice"), &MCjemneStupnice = add("MCjemneStupnice");
    MChrubeStupnice.moveTo(hrubaStupnice.x, hrubaStupnice.y);
    MCjemneStupnice.moveTo(jemnaStupnice.x, jemnaStupnice.y);
    MChrube = &uchopDo("MChrube", hrubaStupnice, [this] { kresleniHrube(); });
    MCjemne = &uchopDo("MCjemne", jemnaStupnice, [this] { kresleniJemne(); });
    MChrube->moveTo(hrubaStupnice.x - nejmin * hrubaStupnice.width / rozsah, hrubaStupnice.y);
    MCjemne->x = jemnaStupnice.x;
    kresleniHrube();
    kresleniJemne();
}

Teploty::Popis Teploty::napis(const std::string& name, const char* text, double x, double y,
                              double velikost) {
    Item& item = add(name);
    item.moveTo(x, y);
    auto& pole = item.add<stage::Text>(
        text, "",
        stage::TextFormat{
            .size = velikost, .bold = velikost > 16, .align = stage::TextFormat::right},
        sirkaPopisu, velikost * 1.3);
    return {&item, &pole};
}

void Teploty::postavStupnici(std::size_t i) {
    const Stupnice& s = stupnice[i];
    kit::card(art, {s.x + karta.x, karta.y, karta.width, karta.height});
    // The glass with its column.
    art.line(1.25, 0x8FA6B8).fill(0xF2F7FB);
    const double vlevo = s.x + sklenice, vpravo = vlevo + 18;
    art.moveTo(vlevo, spodek - 9).lineTo(vlevo, 71);
    art.cubicTo(vlevo, 59, vpravo, 59, vpravo, 71).lineTo(vpravo, spodek - 9);
    art.cubicTo(vpravo, spodek + 3, vlevo, spodek + 3, vlevo, spodek - 9);
    art.endFill().noLine();
    Item& uroven = *(urovne[i] = &add(s.item));
    uroven.x = s.x + 43;
    udaje[i] = napis(s.teplota, "textTeplotaC", s.x - 60, 20, 20);
    const auto dilek = [&](const std::string& name, double y, bool hlavni) {
        Item& d = add(s.dilek + name);
        d.moveTo(s.x + sklenice, y);
        d.art.line(1.25, palette::ink).moveTo(0, 0).lineTo(hlavni ? -10 : -5, 0).noLine();
    };
    for (int n = 0; n < 6; ++n) {
        const std::string cislo = std::to_string(n);
        if (i == 0) dilek(cislo, yTeploty(10 * n, 0), true);
        if (i == 0 && n < 5) dilek(cislo + "1", yTeploty(10 * n + 5, 0), false);
        if (i == 1 && n < 5) dilek(cislo, yTeploty(280 + 10 * n + nula, 0), true);
        if (i == 1 && n < 4) dilek(cislo + "1", yTeploty(285 + 10 * n + nula, 0), false);
        if (i == 2 && n < 5) dilek(cislo, 0, true);
        if (i == 2 && n < 4) dilek(cislo + "1", 0, false);
        popisy[i][n] = napis(s.popis + cislo, "textC", s.x - 92, 0, 14);
        if (i < 2 && n < 6 - int(i))
            popisy[i][n].item->y = child(s.dilek + cislo)->y - posunStupnice;
    }
    if (i == 1) dilek("00", yTeploty(275 + nula, 0), false);
    if (i > 0) popisy[i][5].item->visible = false;
}

Item& Teploty::uchopDo(const std::string& name, const stage::Rect& kde,
                       std::function<void()> kresleni) {
    Item& uchopeni = add(name);
    kit::handle(uchopeni.art, kde.width == 0 ? kit::Ways::upright : kit::Ways::aside,
                {.finger = uchop});
    uchopeni.handCursor = true;
    uchopeni.onPress = [&uchopeni, kde](auto&) { uchopeni.startDrag(kde); };
    uchopeni.onMove = [&uchopeni, kresleni](auto&) {
        if (uchopeni.isDragged()) kresleni();
    };
    uchopeni.onRelease = [&uchopeni, kresleni](auto&) {
        kresleni();
        uchopeni.stopDrag();
    };
    return uchopeni;
}

void Teploty::dilky(const char* name, std::initializer_list<const char*> cisla, bool vidi) {
    for (const char* cislo : cisla) child(std::string(name) + cislo)->visible = vidi;
}

void Teploty::kresleniHrube() {
    const double v = rozsah * (MChrube->x - hrubaStupnice.x) / hrubaStupnice.width + nejmin;
    teplota = stage::rounded(v / okno) * okno;
    const bool nejniz = teplota == nejmin;
    dilky("MCdilek", {"0", "1", "2", "01", "11"}, !nejniz);
    dilky("MCdilekK", {"0", "1", "00", "01", "11"}, !nejniz);
    dilky("MCdilekF", {"0", "01", "1", "2"}, !nejniz);
    for (std::size_t i = 0; i < 2; ++i)
        popisy[i][0].item->visible = popisy[i][1].item->visible = !nejniz;
    nejniz ? nejnizsiOkno() : obycejneOkno();
    const auto barvi = [](const Popis& popis, stage::Colour barva) {
        popis.item->colour = stage::ColourChange::tint(barva);
    };
    for (std::size_t i = 0; i < stupnice.size(); ++i) {
        for (const Popis& popis : popisy[i]) barvi(popis, teplota < 0 ? studena : tepla);
        barvi(udaje[i], teplota < 0 ? studena : tepla);
        if (nejniz) barvi(popisy[i][2], 0);
    }
}

void Teploty::obycejneOkno() {
    const double B = teplota;
    const auto nasobekNad = [](double x) { return (std::floor(x / 10) + 1) * 10; };
    child("MCdilek21")->y = 185.4;
    popisy[0][2].item->y = yTeploty(20, 0) - posunStupnice;
    const double k0 = nasobekNad(B - nula), f0 = nasobekNad(9 * B / 5 + 32),
                 f4 = std::floor((9 * (B + okno) / 5 + 32) / 10) * 10;
    for (std::size_t n = 0; n < 6; ++n) {
        popisy[0][n].textC->setText(stage::text(B + 10.0 * double(n)) + " °C");
        if (n == 5) break;
        popisy[1][n].textC->setText(kit::desetiny1(k0 + 10.0 * double(n)) + " K");
        const double F = f0 + (f4 - f0) / 4 * double(n);
        popisy[2][n].textC->setText(kit::desetiny1(stage::rounded(F, 1)) + " °F");
        const auto yF = [B](double f) { return yTeploty(5 * (f - 32) / 9, B); };
        const std::string cislo = std::to_string(n);
        child("MCdilekF" + cislo)->y = yF(f0 + 20 * double(n));
        if (n < 4) child("MCdilekF" + cislo + "1")->y = yF(f0 + 20 * double(n) + 10);
        popisy[2][n].item->y = child("MCdilekF" + cislo)->y - posunStupnice;
    }
    vypis(B + okno / 2);
    MCjemne->y = horni + delkaStupnice / 2;
    hladina(horni + delkaStupnice / 2);
}

// It ends at absolute zero.
void Teploty::nejnizsiOkno() {
    child("MCdilek21")->y = yNuly;
    popisy[0][2].item->y = yNuly;
    constexpr const char* texty[3][6] = {{"", "", "-273.15 °C", "-270 °C", "-260 °C", "-250 °C"},
                                         {"", "", "0 K", "10 K", "20 K", "30 K"},
                                         {"", "", "-459.67 °F", "-440 °F", "-420 °F", ""}};
    for (std::size_t i = 0; i < stupnice.size(); ++i) {
        for (std::size_t n = 0; n < 6; ++n) popisy[i][n].textC->setText(texty[i][n]);
    }
    constexpr std::pair<const char*, double> dilkyF[] = {
        {"0", 263.9},  {"01", 242.7}, {"1", 221.45},  {"11", 178.3}, {"2", 179},
        {"21", 157.8}, {"3", 136.55}, {"31", 115.35}, {"4", 94.1}};
    for (const auto& [cislo, y] : dilkyF) {
        child(std::string("MCdilekF") + cislo)->y = y;
        if (!cislo[1]) popisy[2][cislo[0] - '0'].item->y = y - posunStupnice;
    }
    MCjemne->y = jemnaStupnice.bottom();
    hladina(yNuly);
    vypisNulu();
}

void Teploty::kresleniJemne() {
    const bool nejniz = teplota == nejmin;
    const double cast = (MCjemne->y - horni) / delkaStupnice;  // from above
    const double y = horni + cast * (nejniz ? yNuly - horni : delkaStupnice);
    const double t =
        nejniz ? nejmin + okno - cast * (nejmin + okno - nula) : teplota + okno * (1 - cast);
    // Shown in halves of a degree.
    vypis(stage::rounded(2 * stage::rounded(t, 1)) / 2);
    if (nejniz && y >= 178.3) vypisNulu();
    hladina(y);
}

void Teploty::vypis(double t) {
    udaje[0].textC->setText(stupneC(t));
    udaje[1].textC->setText(kelviny(t));
    udaje[2].textC->setText(stupneF(t));
}

void Teploty::vypisNulu() {
    udaje[0].textC->setText("-273.15 °C");
    udaje[1].textC->setText("0 K");
    udaje[2].textC->setText("-459.67 °F");
}

// It fills the glass down to its round end, but there is nothing below absolute zero.
void Teploty::kresliSloupec(stage::Drawing& art, double y) const {
    constexpr double pul = 7;  // px: half its width
    art.fill(0xD8322B);
    if (teplota == nejmin) {
        art.rect(-pul, 0, 2 * pul, yNuly - y).endFill();
        return;
    }
    const double dole = spodek - 9 - y;
    art.moveTo(-pul, 0).lineTo(pul, 0).lineTo(pul, dole);
    art.cubicTo(pul, dole + 9.5, -pul, dole + 9.5, -pul, dole).endFill();
}

// The level runs from the first glass to the handle; a label that it meets stays free.
void Teploty::hladina(double y) {
    MCukazovatko.y = y;
    stage::Drawing& cara = MCukazovatko.pen;
    cara.clear();
    cara.line(kit::edge, palette::accent, 0.7).moveTo(stupnice[0].x + sklenice, 0);
    for (std::size_t i = 1; i < stupnice.size(); ++i) {
        for (const Popis& popis : popisy[i]) {
            const stage::TextSize pismo = popis.textC->textSize();
            if (!popis.item->visible ||
                std::abs(popis.item->y + posunStupnice - y) > pismo.height / 2)
                continue;
            const double vpravo = popis.item->x + sirkaPopisu;
            cara.lineTo(vpravo - pismo.width - 4, 0).moveTo(vpravo + 2, 0);
        }
        cara.lineTo(stupnice[i].x + sklenice, 0);
    }
    // Its end goes to the handle, whose way is longer than the level's in the lowest window.
    cara.lineTo(krajKaret, 0).lineTo(jemnaStupnice.x, MCjemne->y - y).noLine();
    for (Item* uroven : urovne) {
        uroven->y = y;
        uroven->pen.clear();
        kresliSloupec(uroven->pen, y);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Teploty>("mf_teplotni_stupnice");

}  // namespace mf_teplotni_stupnice
