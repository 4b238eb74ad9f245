// The resistance of a wire: R = rho l / S. The user chooses the metal, the length and the
// cross-section.

#include "common/art.h"
#include "common/backdrop.h"
#include "common/drop_down.h"
#include "common/number_text.h"
#include "common/store.h"
#include "sims/electricity/common/growing_law.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/ele_odpor/wire.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace ele_odpor {
namespace {

using stage::Item;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double scrollL = 100, scrollS = 1000;  // slider units for one of length, of cross-section
constexpr double maxL = 1e10, maxS = 1e4;        // the largest decades
constexpr stage::Rect mistoZakona{18, 18, 228, 160};  // px
constexpr double podlozkaY = 244;                     // px: below it the wire lies on a dark plate
constexpr double plochaY = 262;                       // px: its first row when it needs several
constexpr double odKoty = 40;    // px: from the wire down to its dimension line
constexpr double podKotou = 23;  // px: from there to the rule's lower edge
// Of the length and the cross-section, wherever they stand.
constexpr stage::Colour barvaL = 0x009900, barvaS = palette::accent;
const stage::Filter svetlyOkraj{.kind = stage::Filter::glowOutside,
                                .blurX = 5,
                                .blurY = 5,
                                .colour = 0xFFFFFF,
                                .alpha = 1,
                                .strength = 3};

struct Kov {
    const char *znacka, *rezistivita;  // ohm mm2 / m
    stage::Colour barva;
};
constexpr Kov kovy[] = {
    {"Ag", "0.016", 0xEFEEED}, {"Cu", "0.017", 0xCA6321}, {"Au", "0.026", 0xFF9900},
    {"Al", "0.027", 0xABAEB3}, {"W", "0.056", 0x404549},  {"Zn", "0.059", 0x909994},
    {"Ni", "0.070", 0x918B79}, {"Fe", "0.097", 0x968B7E}, {"Pt", "0.106", 0xD9D8D7},
    {"Sn", "0.115", 0xAEBBC1}, {"Ta", "0.124", 0xD1D1C5}, {"Pb", "0.220", 0x66665E}};

struct Dekada {  // the unit in which a decade is written, and what its digit is multiplied by
    const char* jednotka;
    double nasobit;
};
constexpr Dekada delky[] = {{"mm", 1},   {"cm", 1},    {"dm", 1},    {"m", 1},
                            {"m", 10},   {"m", 100},   {"km", 1},    {"km", 10},
                            {"km", 100}, {"km", 1000}, {"km", 10000}};
constexpr Dekada obsahy[] = {{"mm", 0.1}, {"mm", 1}, {"mm", 10}, {"cm", 1}, {"cm", 10}};

const Dekada& dekada(const Dekada* tabulka, double nasobek) {
    return tabulka[int(stage::rounded(std::log10(nasobek)))];
}

class Odpor : public stage::Module {
public:
    Odpor();

private:
    kit::GrowingLetter pismeno(const char* name, const char* prvni, const char* druhe,
                               double velikost, stage::Colour barva) {
        constexpr double citelne = 32;  // px
        return kit::addGrowingLetter(vzorec, name, {prvni, druhe, barva}, velikost, citelne);
    }
    stage::Button& dekadove(const char* name, double x, double y, int smer);
    void nastaveniL();
    void nastaveniS();
    void zmenaOdporu(bool prekreslit);
    void nakresliOdpor();
    void nakresliKotu(const Drat&);
    void tlacitkoKlikL(double krat);
    void tlacitkoKlikS(double krat);
    void tlacitkoKlikZmena();
    void zmenaSeznamu(int kov);

    double rezistivita = 0.017;  // ohm mm2 / m
    int delka = 4, obsah = 6;    // digits, 1 to 10
    double nasobekL = 100,
           nasobekS =
               1000;  // the length is delka nasobekL mm, the cross-section obsah nasobekS / 10 mm2
    bool zmena = false;  // written L and A in place of l and S
    stage::Colour barva = kovy[1].barva;
    double posunX = 16;  // px: where the wire begins

    Item& MCplocha = add("MCplocha");
    Item& metr = add("metr");
    Item& MCpaprsekKota = add("MCpaprsekKota");
    stage::Film *MCkotaL, *MCkotaR;
    Item &MCcaraL = add("MCcaraL"), &MCcaraR = add("MCcaraR");
    Item& karta = add("karta");
    Item& vzorec = add("vzorec");
    kit::GrowingLetter odporR = pismeno("odporR", "R", "R", 26, palette::halt);
    kit::GrowingLetter odporRO = pismeno("odporRO", "rho", "rho", 42, palette::acceleration);
    kit::GrowingLetter odporL = pismeno("odporL", "l", "L", 42, barvaL);
    kit::GrowingLetter odporS = pismeno("odporS", "S", "A", 42, barvaS);
    kit::GrowingLaw zakon{vzorec, odporR, {odporRO, odporL}, {odporS}, vzorec.add("odporRovnaSe")};
    stage::Film &odporL2 = kit::addLetter(*this, "odporL2", {"l", "L", barvaL}, 16),
                &odporS2 = kit::addLetter(*this, "odporS2", {"S", "A", 0xFF0000}, 20);

    Text &hodnotaL, &hodnotaS, &hodnotaR, &hodnotaD, &hodnotaOdpor;
    stage::Slider& MCscrollL = add<stage::Slider>("MCscrollL", 112);
    stage::Slider& MCscrollS = add<stage::Slider>("MCscrollS", 112);
    stage::Button &tlacitkoLmene = dekadove("tlacitkoLmene", 272, 66, -1),
                  &tlacitkoLvice = dekadove("tlacitkoLvice", 456, 66, 1);
    stage::Button &tlacitkoSmene = dekadove("tlacitkoSmene", 272, 110, -1),
                  &tlacitkoSvice = dekadove("tlacitkoSvice", 456, 110, 1);
    stage::Button& bZmena = add<stage::Button>("bZmena", "", 88, 34);
    stage::Button& bLOGO = kit::addLogoButton(*this, 470, 190, 34);
    Item& MCrezistor = add("MCrezistor");
    stage::Stepper& MCciselnikRO = add<stage::Stepper>("MCciselnikRO", 124, 34);
    kit::DropDown vyber{
        *this, {"CBBox", "CBLabel", "CBList"}, {296, 16, 78, 34}, {.size = 18, .colour = 0x0000FF}};
};

// A metre rule under the dimension line, whose zero is at (0, 0). It has the wire's scale.
void kresliMetr(stage::Drawing& art) {
    constexpr double centimetr = 10 / milimetrPx, hrana = podKotou;  // px
    kit::plate(art, {-9, -29, 100 * centimetr + 18, hrana + 29}, 3, 0xFBF6E4);
    art.line(kit::thin, palette::ink);
    for (int i = 0; i <= 100; ++i) {
        const double znacka = i % 10 == 0 ? 8 : i % 5 == 0 ? 6.5 : 4;
        art.moveTo(i * centimetr, hrana).lineTo(i * centimetr, hrana - znacka);
    }
    art.noLine();
    const TextFormat pismo{.size = 11, .colour = palette::ink};
    for (int i = 10; i < 100; i += 10) {
        const std::string cislo = std::to_string(i) + (i == 10 ? " cm" : "");
        const double sirka = stage::measure(std::to_string(i), pismo).width;
        art.add(stage::outlines(cislo, pismo), stage::at(i * centimetr - sirka / 2, 2));
    }
}

stage::Button& Odpor::dekadove(const char* name, double x, double y, int smer) {
    auto& button = add<stage::Button>(name, smer < 0 ? "÷10" : "×10", 36, 34);
    button.moveTo(x, y - 2);
    button.setFormat({.size = 13, .colour = palette::accent, .bold = true});
    return button;
}

Odpor::Odpor()
    : Module(scena),
      hodnotaL(add<Text>("hodnotaL", "", TextFormat{.size = 15, .colour = barvaL})),
      hodnotaS(add<Text>("hodnotaS", "", TextFormat{.size = 15, .colour = barvaS})),
      hodnotaR(add<Text>("hodnotaR", "", TextFormat{.size = 14, .colour = palette::softInk})),
      hodnotaD(add<Text>("hodnotaD", "", TextFormat{.size = 14, .colour = palette::softInk})),
      hodnotaOdpor(add<Text>("hodnotaOdpor", "", TextFormat{.size = 28, .colour = palette::halt})) {
    kit::room(*this, podlozkaY - 4);
    // A dark mat on the bench: silver and tungsten, thin as a hair, must both be seen on it.
    constexpr double x = -kit::beyond, y = podlozkaY + 4, sirka = scena.width - 2 * x, vyska = 142;
    art.fill(stage::Gradient{
        .stops = {{0, 0x2B3744}, {1, 0x1B2530}}, .box = {0, podlozkaY, 1, 156}, .turn = 90});
    art.rect(x, y, sirka, vyska).endFill();
    art.fill(0x4A5663).rect(x, y, sirka, 2).endFill();                    // its lit edge
    art.fill(palette::ink, 0.25).rect(x, y + vyska, sirka, 3).endFill();  // its shadow
    karta.art.line(0.75, palette::rule)
        .fill(palette::card)
        .roundRect(264, 8, 354, 228, 8)
        .roundRect(8, 8, 248, 228, 8)
        .endFill()
        .noLine();
    karta.art.add(stage::formula("rho", 18, palette::acceleration), stage::at(274, 19));
    karta.art.add(stage::formula("[Ω.mm^2.m^-1]", 13, palette::softInk), stage::at(510, 26));

    const auto kota = [this](const char* name,
                             double smer) {  // its frame 2 points inward from outside
        return &add<stage::Film>(
            name, 2,
            [smer](stage::Drawing& sipka, int frame) {
                const double s = frame == 1 ? smer : -smer;
                sipka.fill(barvaL).polygon({{0, 0}, {9 * s, -3.2}, {9 * s, 3.2}}).endFill();
            },
            false);
    };
    MCkotaL = kota("MCkotaL", 1);
    MCkotaR = kota("MCkotaR", -1);
    for (Item* cara : {&MCcaraL, &MCcaraR})
        cara->art.line(1, barvaL).moveTo(0, 2).lineTo(0, odKoty + 1.5).noLine();
    kresliMetr(metr.art);

    const struct {
        Text& text;
        double x, y;
    } mista[] = {
        {hodnotaL, 502, 72}, {hodnotaS, 502, 116}, {hodnotaR, 300, 150}, {hodnotaD, 420, 150}};
    for (const auto& m : mista) m.text.moveTo(m.x, m.y);
    kit::addResistor(MCrezistor, 150);
    MCrezistor.moveTo(280, 178);

    bZmena.moveTo(520, 190);
    bZmena.setLook([this](stage::Drawing& look, stage::ButtonState) {
        constexpr double polovina = 44, vyska = 34;  // px: of a pair, of the switch
        look.line(0.75, palette::rule)
            .fill(palette::accentSoft)
            .roundRect(0, 0, 2 * polovina, vyska, 8)
            .endFill();
        look.line(1.5, palette::accent)
            .fill(palette::card)
            .roundRect(zmena ? polovina + 2 : 2, 2, polovina - 4, vyska - 4, 6)
            .endFill()
            .noLine();
        double stred = polovina / 2;
        for (const char* dvojice : {"l, S", "L, A"}) {
            const stage::Drawing znaky = stage::formula(dvojice, 16, palette::ink);
            const stage::Rect kde = znaky.bounds();
            look.add(znaky, stage::at(stred - kde.x - kde.width / 2, 7));
            stred += polovina;
        }
    });
    bZmena.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    tlacitkoLmene.onTap = [this](auto&) { tlacitkoKlikL(0.1); };
    tlacitkoLvice.onTap = [this](auto&) { tlacitkoKlikL(10); };
    tlacitkoSmene.onTap = [this](auto&) { tlacitkoKlikS(0.1); };
    tlacitkoSvice.onTap = [this](auto&) { tlacitkoKlikS(10); };

    MCscrollS.moveTo(326, 122);
    MCscrollS.setRange(1000, 10000, 6000);
    MCscrollS.onChange = [this](double v) {
        obsah = int(stage::rounded(v / scrollS));
        nastaveniS();
        zmenaOdporu(true);
    };
    MCscrollL.moveTo(326, 78);
    MCscrollL.setRange(100, 1000, 400);
    MCscrollL.onChange = [this](double v) {
        delka = int(stage::rounded(v / scrollL));
        nastaveniL();
        zmenaOdporu(true);
    };
    for (stage::Slider* slider : {&MCscrollL, &MCscrollS}) slider->setThumb(29);

    std::vector<stage::Choice> seznam;
    for (const Kov& kov : kovy) seznam.push_back({kov.znacka, kov.rezistivita});
    vyber.setRows(seznam, 1);
    vyber.onChosen = [this](int kov) { zmenaSeznamu(kov); };
    MCciselnikRO.moveTo(380, 16);
    MCciselnikRO.setFormat({.size = 18, .colour = 0x0000FF});
    MCciselnikRO.setRange(0.01, 0.3, 0.001, 0.017);
    MCciselnikRO.onChange = [this](double v) {
        rezistivita = v;
        zmenaOdporu(false);
    };

    nastaveniL();
    nastaveniS();
    zmenaOdporu(true);
}

// --- Texts

static std::string radek(const char* pismeno, const std::string& hodnota) {
    return std::string("<b><i>") + pismeno + "</i></b> = <b>" + hodnota + "</b>";
}

void Odpor::nastaveniL() {
    const Dekada& d = dekada(delky, nasobekL);
    std::string cislo = stage::text(delka * d.nasobit);
    if (cislo.size() > 3) cislo.insert(cislo.size() - 3, " ");
    hodnotaL.setMarkup(radek(zmena ? "L" : "l", cislo + " " + d.jednotka));
}

void Odpor::nastaveniS() {
    const Dekada& d = dekada(obsahy, nasobekS);
    const double a = stage::rounded(obsah * d.nasobit, 1);
    const std::string jednotka = std::string(" ") + d.jednotka,
                      cislo = stage::text(a) + (nasobekS == 1 && obsah == 10 ? ".0" : "");
    hodnotaS.setMarkup(radek(zmena ? "A" : "S", cislo + jednotka));
    // The unit's square belongs to the scene.
    karta.find("ctverec") ? void() : void(karta.add("ctverec"));
    Item& ctverec = *karta.find("ctverec");
    ctverec.art.clear();
    ctverec.art.add(stage::outlines("2", {.size = 10, .colour = barvaS, .bold = true}));
    ctverec.moveTo(hodnotaS.x + hodnotaS.textSize().width + 1, hodnotaS.y - 1);

    hodnotaR.setMarkup(radek("r", kit::fixed(2, std::sqrt(a / stage::pi)) + jednotka));
    hodnotaD.setMarkup(radek("d", kit::fixed(2, std::sqrt(4 * a / stage::pi)) + jednotka));
}

// --- Resistance

void Odpor::zmenaOdporu(bool prekreslit) {
    const double l = delka * nasobekL / 1000, S = obsah * nasobekS / 10 / 1e6;  // m, m2
    const double R = rezistivita * 1e-6 * (l / S);                              // ohm

    // The letters are as large as what they stand for.
    const double meritkoL = MCscrollL.value() / scrollL * 0.27 - 0.17;
    const double meritkoS = MCscrollS.value() / scrollS * 0.27 - 0.17;
    const double meritkoRO = rezistivita * 8.28 + 0.02;
    odporL.setScale(meritkoL);
    odporS.setScale(meritkoS);
    odporRO.setScale(meritkoRO);
    odporR.setScale(2.5 + meritkoRO + meritkoL - meritkoS);
    zakon.layOut(mistoZakona);
    hodnotaOdpor.setMarkup(radek("R", kit::formatujVysledek(R) + "Ω"));
    hodnotaOdpor.moveTo(mistoZakona.x + (mistoZakona.width - hodnotaOdpor.textSize().width) / 2,
                        188);

    const auto bands = kit::prouzky(R);
    MCrezistor.visible = bands.has_value();
    if (bands) kit::obarviRezistor(MCrezistor, *bands, kit::cislaBarva);
    if (prekreslit) nakresliOdpor();
}

void Odpor::nakresliOdpor() {
    const Drat drat{std::sqrt(obsah * nasobekS / 10 / stage::pi) / milimetrPx,
                    MCscrollL.value() / scrollL * nasobekL / milimetrPx, barva, posunX};
    // A single row lies with its rule in the middle of the plate.
    const double volno = scena.height - podlozkaY - 2 * drat.polomer - odKoty - podKotou;
    MCplocha.y = drat.zalomeni() == 0 ? podlozkaY + volno / 2 : plochaY;
    MCplocha.pen.clear();
    if (!nakresliDrat(MCplocha.pen, drat, scena.height - MCplocha.y))
        posunX = std::floor(16 + 4 * stage::random());

    odporS2.visible = !drat.tenky();
    if (odporS2.visible) {
        const bool teply = vyber.label.text() == "Cu" || vyber.label.text() == "Au";
        odporS2.colour = stage::ColourChange::tint(teply ? 0xFFEEEE : 0xFF0000);
        odporS2.filters.clear();
        if (!teply) odporS2.filters = {svetlyOkraj};  // red on a dark metal
        odporS2.setSize(0.6 * drat.polomer, 1.4 * drat.polomer);
        odporS2.moveTo(drat.zacatek, MCplocha.y + drat.polomer);
    }
    nakresliKotu(drat);
}

void Odpor::nakresliKotu(const Drat& drat) {
    const bool vidi = drat.zalomeni() == 0;
    for (Item* item :
         std::initializer_list<Item*>{&metr, MCkotaL, MCkotaR, &MCcaraL, &MCcaraR, &odporL2})
        item->visible = vidi;
    MCpaprsekKota.pen.clear();
    if (!vidi) return;
    const double od = drat.zacatek, po = od + drat.delka, spodek = MCplocha.y + 2 * drat.polomer,
                 y = spodek + odKoty;
    constexpr double kratka = 40;  // px: its arrows stand outside
    for (stage::Film* sipka : {MCkotaL, MCkotaR}) sipka->goTo(drat.delka < kratka ? 2 : 1);
    metr.moveTo(od, y);
    MCkotaL->moveTo(od, y);
    MCkotaR->moveTo(po, y);
    MCcaraL.moveTo(od, spodek);
    MCcaraR.moveTo(po, spodek);
    MCpaprsekKota.pen.line(1, barvaL).moveTo(od, y).lineTo(po, y);
    const double misto = odporL2.width() / 2 + 3;  // px: what the letter takes to either side
    odporL2.moveTo(drat.delka < 2 * misto ? po + misto : (od + po) / 2, y - 10);
}

// --- Controls

void Odpor::tlacitkoKlikL(double krat) {
    nasobekL = stage::rounded(nasobekL * krat);
    tlacitkoLmene.visible = nasobekL > 1;
    tlacitkoLvice.visible = nasobekL < maxL;
    nastaveniL();
    zmenaOdporu(true);
}

void Odpor::tlacitkoKlikS(double krat) {
    nasobekS = stage::rounded(nasobekS * krat);
    tlacitkoSmene.visible = nasobekS > 1;
    tlacitkoSvice.visible = nasobekS < maxS;
    nastaveniS();
    zmenaOdporu(true);
}

void Odpor::tlacitkoKlikZmena() {
    zmena = !zmena;
    const int snimek = zmena ? 2 : 1;
    for (const kit::GrowingLetter& pismeno : {odporL, odporS}) pismeno.goTo(snimek);
    for (stage::Film* pismeno : {&odporL2, &odporS2}) pismeno->goTo(snimek);
    zakon.layOut(mistoZakona);
    bZmena.redraw();
    nastaveniL();
    nastaveniS();
}

void Odpor::zmenaSeznamu(int kov) {
    rezistivita = stage::number(kovy[kov].rezistivita);
    MCciselnikRO.setValue(rezistivita);
    barva = kovy[kov].barva;
    zmenaOdporu(true);
}

}  // namespace

const stage::Registration here = stage::simulation<Odpor>("ele_odpor");

}  // namespace ele_odpor
