// Water alone does not conduct. With salt in it, it does: it pulls the crystals apart into ions,
// and these carry the current.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/language_route.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/elkap_disociace/bath.h"
#include "sims/electricity/elkap_disociace/crystal.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace elkap_disociace {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr double okrajLupy = 240;     // px: the magnified view lies to the right of it
constexpr Point stredLupy{440, 208};  // px: the crystal's middle

// Where the bath stands, and how much smaller beside the magnified view.
constexpr Point vana{252, 262}, malaVana{120, 280};
constexpr double zmenseni = 0.36;

// --- The switch: its lever closes up to frame 8 and opens up to frame 15.

constexpr int zapnuto = 8, vypni = 9, vypnuto = 15;

void kresliPaku(Drawing& art, int snimek) {
    const double otevreni = snimek <= zapnuto ? (zapnuto - snimek) / 7.0 : (snimek - zapnuto) / 7.0;
    const double a = stage::radians(38 * otevreni);
    const Point smer = stage::polar(1, -a), konec = smer * 44, drzadlo = smer * 58;
    art.line(7, 0x7A5A1E).moveTo(0, 0).lineTo(konec);
    art.line(5, palette::brass).moveTo(0, 0).lineTo(konec);
    art.line(10, palette::halt).moveTo(konec).lineTo(drzadlo).noLine();
    kit::ball(art, 0, 0, 5, palette::steel);
}

constexpr stage::Rect podstavec{0, 0, 74, 12};  // of the switch, in its own px
constexpr Point cep{13, -6};                    // the lever's axle

// --- The shaker: frames 2 to 17 are a pass.

constexpr int start = 2, konecPruchodu = 17, konec = 18;

// It is held by a hand, upright, and turned over while it is shaken.
void kresliSolnicku(Drawing& art, int snimek) {
    const bool sype = snimek >= start && snimek <= konecPruchodu;
    const double a = stage::radians(sype ? 205 + 14 * std::sin(snimek * 1.6) : 5);
    Drawing solnicka;
    solnicka.line(1.25, 0x5F8BA6).fill(0xCFE6F2);
    solnicka.polygon({{-9, -14}, {9, -14}, {12, 18}, {-12, 18}}).endFill().noLine();
    solnicka.fill(0xFFFFFF);  // the salt: at the holes while it is turned over
    if (sype)
        solnicka.polygon({{-8.4, -14}, {8.4, -14}, {10.1, 5}, {-10.1, 5}});
    else
        solnicka.polygon({{-10, 0}, {10, 0}, {11.3, 17}, {-11.3, 17}});
    solnicka.endFill();
    kit::plate(solnicka, {-10, -23, 20, 10}, 4, palette::steel);
    solnicka.fill(palette::ink).circle(-4, -20, 1).circle(0, -21, 1).circle(4, -20, 1).endFill();
    const double zdvih = sype ? 3 * std::cos(snimek * 1.6) : 0, k = 1.5;
    const double stred = sype ? zdvih : -27;  // px: the hand holds its lower half either way
    art.add(solnicka,
            {k * std::cos(a), k * std::sin(a), -k * std::sin(a), k * std::cos(a), 0, stred});
    Drawing ruka;
    kit::hand(ruka, 46);
    art.add(ruka, {-1, 0, 0, 1, 0, zdvih - 17});
}

// The hands that point at the magnifier, the shaker, the water and the switch.
constexpr struct {
    Point spicka;    // px: the fingertip
    double otoceni;  // degrees from upright
} mistaPrstu[] = {{{90, 66}, -50}, {{376, 120}, -50}, {{90, 206}, -50}, {{506, 104}, -20}};

constexpr double sirkaNapisu = 226;  // px: what is in the bath
const stage::TextFormat napisVody{.size = velikosti.readout,
                                  .colour = 0xFFFFFF,
                                  .bold = true,
                                  .align = stage::TextFormat::centre};
const char* const sul = " + NaCl";

class Disociace : public stage::Module {
public:
    Disociace();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavObvod();
    void postavSolnicku();
    void postavLupu();
    void postavTlacitka();
    void postavPrsty();
    void nastavS0();

    void napisVodu(const std::string&);
    void rozsvit();
    void tlacitkoSpinac();
    void tlacitkoSolnicka();
    void tlacitkoKlikH2O();
    void tlacitkoLupa();
    void ukazujPrsty();
    void skryjPrsty();
    void konecSypani();

    bool SUL = false;        // in the present water
    bool ZAPNUTO = true;     // the switch is closed
    bool DISOCIACE = false;  // the magnified view is open
    bool kreslit = false;    // and runs

    Item& MCnastenka2 = add("MCnastenka2");
    Item& draty = add("draty");
    Item& MCspinac = add("MCspinac");
    Film& MCpaka = MCspinac.add<Film>("MCpaka", vypnuto, kresliPaku);
    Film& MCzarovka = add<Film>(
        "MCzarovka", 2,
        [](Drawing& art, int snimek) {
            kit::bulb(art, {-30, -80, 60, 80}, snimek == 2 ? 1 : 0);
        },
        false);
    Vana& MCvana = add<Vana>("MCvana");
    Item& privody = add("privody");  // the leads that hang into the bath
    Item& kuzel = add("kuzel");      // from the place in it that is magnified
    Film& MCsolnicka = add<Film>("MCsolnicka", konec, kresliSolnicku, false);
    int pocet = 0;  // passes of the shaker
    stage::Text& vodaText = add<stage::Text>("vodaText", "", napisVody, sirkaNapisu, 26.0);
    stage::Button* tlacitkoH2O = nullptr;

    Item& MCpozadi = kit::addCover(
        *this, "MCpozadi",
        {okrajLupy, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond + scena.height}, 0xA5D2EC);
    Item& MCmolekuly = add("MCmolekuly");
    Krystal krystal{MCmolekuly};
    stage::Text& disociaceText = MCmolekuly.add<stage::Text>(
        "disociaceText", "", stage::TextFormat{.size = 20, .colour = palette::ink, .bold = true});
    kit::RunButtons tlacitka{*this, {13, 346}};
    Item* MClupa = nullptr;
    Item* prsty[4] = {};
    int casPrstu = 0;  // frames since they began to point

    stage::EveryFrame akceKresleni{*this, [this] {
                                       ukazujPrsty();
                                       krystal.vodaKresli();
                                       if (kreslit) krystal.kresleni();
                                   }};
    kit::LanguageRoute jazyk{*this, {"distilled_water", "dissociation"}, "s0"};
};

Disociace::Disociace() : Module(scena, 2) {
    kit::room(*this, 222);
    MCvana.moveTo(vana);
    postavObvod();
    postavSolnicku();
    postavLupu();
    postavTlacitka();
    postavPrsty();
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Disociace::nastavS0() {
    napisVodu(jazyk["distilled_water"]);
    disociaceText.setText(jazyk["dissociation"]);
    const stage::TextSize nadpis = disociaceText.textSize();
    kit::card(disociaceText.pen, {-8, -4, nadpis.width + 16, nadpis.height + 8}, velikosti.corner);
    akceKresleni.start();
}

// A cell, the switch and the bulb on a board, and from there to both plates.
void Disociace::postavObvod() {
    const stage::Rect deska{384, 62, 226, 50};
    constexpr double stojan = 577, pata = 246;  // px: its stand behind the bath
    kit::shadow(MCnastenka2.art, {stojan, pata + 1}, 52, 6);
    kit::plate(MCnastenka2.art, {stojan - 4, deska.bottom() - 6, 8, pata - deska.bottom()}, 2,
               palette::steel);
    kit::plate(MCnastenka2.art, {stojan - 24, pata - 8, 48, 9}, 3, palette::rubber);
    kit::plate(MCnastenka2.art, deska, 8, 0xE9DCC4);
    MCspinac.moveTo(460, 84);
    MCspinac.art.fill(0xFFFFFF, 0.01).rect(-2, -52, 84, 66).endFill();
    kit::tapSign(MCspinac.art, podstavec);
    kit::plate(MCspinac.art, podstavec, 3, palette::wood);
    for (const double x : {cep.x, cep.x + 42})
        kit::plate(MCspinac.art, {x - 5, -5, 10, 9}, 2, palette::brass);
    MCpaka.moveTo(cep);
    MCpaka.label(1, "zapni");
    MCpaka.label(zapnuto, "zapnuto");
    MCpaka.label(vypni, "vypni");
    MCpaka.label(vypnuto, "vypnuto");
    MCpaka.rule(zapnuto, [this] {
        ZAPNUTO = true;
        rozsvit();
        MCpaka.stop();
    });
    MCpaka.rule(vypni, [this] {
        ZAPNUTO = false;
        rozsvit();
    });
    MCpaka.rule(vypnuto, [this] { MCpaka.stop(); });
    MCzarovka.moveTo(572, 98);

    const kit::Ends clanek = kit::battery(draty.art, {394, 76, 48, 22});
    const auto svorka = [this](Point p) {
        const Point stredHrany = p + sirkaDesky * 0.5 + Point{3, 1 - vyskaDesky};
        return kit::Terminal{MCvana.place() + stredHrany, {0, -1}};
    };
    const double y = MCspinac.y + 6;
    const kit::Terminal spinacVlevo{{MCspinac.x, y}, {-1, 0}},
        spinacVpravo{{MCspinac.x + podstavec.width, y}, {1, 0}};
    const kit::Terminal zarovkaVlevo{{542, 90.8}, {-1, 0}}, zarovkaVpravo{{602, 90.8}, {1, 0}};
    kit::Lead(clanek.left, {380, 30}, svorka({})).draw(privody.pen, kit::toMinus);
    kit::Lead(clanek.right, spinacVlevo).draw(draty.pen, kit::toPlus);
    kit::Lead(spinacVpravo, zarovkaVlevo).draw(draty.pen, kit::toPlus);
    kit::Lead(zarovkaVpravo, {618, 124}, svorka(kDruheDesce)).draw(privody.pen, kit::toPlus);
}

// The bulb may light up with each pass.
void Disociace::postavSolnicku() {
    MCsolnicka.moveTo(350, 112);
    MCsolnicka.label(start, "start");
    MCsolnicka.label(konec, "konec");
    MCsolnicka.rule(1, [this] { MCsolnicka.stop(); });
    MCsolnicka.rule(3, [this] { MCvana.sypatSul(false); });
    MCsolnicka.rule(6, [this] { MCvana.sypatSul(true); });
    MCsolnicka.rule(9, [this] {
        MCvana.sypatSul(false);
        rozsvit();
    });
    MCsolnicka.rule(13, [this] { MCvana.sypatSul(true); });
    MCsolnicka.rule(konecPruchodu, [this] {
        constexpr int pruchodu = 4;
        const bool dosyp = ++pocet == pruchodu;
        if (dosyp)
            konecSypani();
        else
            MCsolnicka.goPlay("start");
        MCvana.sypatSul(dosyp);
    });
}

void Disociace::postavLupu() {
    MCpozadi.art.line(2, 0x5F9CC0)
        .moveTo(okrajLupy, -kit::beyond)
        .lineTo(okrajLupy, kit::beyond)
        .noLine();
    MCmolekuly.moveTo(stredLupy);
    MCmolekuly.clip =
        stage::Rect{okrajLupy - stredLupy.x, -kit::beyond, kit::beyond, 2 * kit::beyond};
    disociaceText.moveTo(okrajLupy + 20 - stredLupy.x, 16 - stredLupy.y);
    constexpr double r = 6;  // px: the place between the plates
    const Point misto = malaVana + Point{112, -28} * zmenseni;
    kuzel.art.fill(0xA5D2EC, 0.45);
    kuzel.art.polygon({{misto.x, misto.y - r},
                       {okrajLupy, 0},
                       {okrajLupy, scena.height},
                       {misto.x, misto.y + r}});
    kuzel.art.endFill().line(2, palette::accent).fill(palette::card, 0.6);
    kuzel.art.circle(misto, r).endFill().noLine();
    for (Item* item :
         {&kuzel, &MCpozadi, &MCmolekuly, static_cast<Item*>(&tlacitka.tlacitkoG),
          static_cast<Item*>(&tlacitka.tlacitkoY), static_cast<Item*>(&tlacitka.tlacitkoR)})
        item->visible = false;
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        krystal.pohybVody(true);
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        krystal.pohybVody(false);
        krystal.kresleni();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        krystal.pohybVody(false);
    };
}

void Disociace::postavTlacitka() {
    vodaText.moveTo(402, 366);
    constexpr double velikost = 60;
    const auto sklo = [](Drawing& art) {
        Drawing iont;
        kresliIont(iont, true, 0.17);
        art.fill(0xE3F3FC).circle(-0.14, -0.14, 0.44).endFill();
        art.add(iont, stage::at(-0.3, -0.14));
        Drawing druhy;
        kresliIont(druhy, false, 0.22);
        art.add(druhy, stage::at(0.06, -0.14));
        art.line(0.1, 0xFFFFFF).circle(-0.14, -0.14, 0.44);
        art.line(0.17, 0xFFFFFF).moveTo(0.2, 0.2).lineTo(0.52, 0.52).noLine();
    };
    MClupa = &kit::addRoundButton(*this, "MClupa", palette::accent, sklo, 24, 20, velikost);
    const auto kapka = [](Drawing& art) {
        art.fill(0xFFFFFF)
            .path(
                "M0-0.66C0.2-0.3 0.44-0.06 0.44 0.2A0.44 0.44 0 0 1-0.44 0.2C-0.44-0.06-0.2-0.3 "
                "0-0.66Z")
            .endFill();
        const double sirka = stage::formulaWidth("[H_2O]", 0.34);
        art.add(stage::formula("[H_2O]", 0.34, 0x1D6FB5), stage::at(-sirka / 2, 0));
    };
    tlacitkoH2O =
        &kit::addRoundButton(*this, "tlacitkoH2O", palette::blueButton, kapka, 24, 160, velikost);
}

// Hands that point at what can be touched, until anything has been.
void Disociace::postavPrsty() {
    for (int i = 0; i < 4; ++i) {
        Item& prst = add("MCprst" + std::to_string(i));
        kit::pointingHand(prst.art, 40);
        prst.rotation = mistaPrstu[i].otoceni;
        prsty[i] = &prst;
    }
    ukazujPrsty();
    const std::pair<Item*, void (Disociace::*)()> ovladani[] = {
        {MClupa, &Disociace::tlacitkoLupa},
        {&MCsolnicka, &Disociace::tlacitkoSolnicka},
        {tlacitkoH2O, &Disociace::tlacitkoKlikH2O},
        {&MCspinac, &Disociace::tlacitkoSpinac}};
    for (int i = 0; i < 4; ++i) {
        for (Item* item : {ovladani[i].first, prsty[i]}) {
            item->handCursor = true;
            item->onTap = [this, co = ovladani[i].second](auto&) {
                skryjPrsty();
                (this->*co)();
            };
        }
    }
}

// One after the other they tell the story: the salt, the switch, the magnifier, the water.
void Disociace::ukazujPrsty() {
    if (!prsty[0]->visible) return;
    constexpr int poradi[] = {1, 3, 0, 2};
    constexpr int doba = 2 * int(scena.framesPerSecond);  // frames that each one points
    const int ukazuje = poradi[casPrstu / doba % 4];
    const double krok = 1 - std::cos(4 * stage::pi * (casPrstu % doba) / doba);
    for (int i = 0; i < 4; ++i) {
        prsty[i]->alpha = i == ukazuje ? 1 : 0;
        const double a = stage::radians(mistaPrstu[i].otoceni);
        prsty[i]->moveTo(mistaPrstu[i].spicka + Point{-std::sin(a), std::cos(a)} * (4 * krok));
    }
    ++casPrstu;
}

void Disociace::skryjPrsty() {
    for (Item* prst : prsty) prst->visible = false;
}

// One size for both of its texts.
void Disociace::napisVodu(const std::string& text) {
    const std::string nejdelsi = jazyk["distilled_water"] + sul;
    stage::cutText(vodaText, text, stage::fitting({nejdelsi}, napisVody, sirkaNapisu), sirkaNapisu);
}

// --- What happens

// A current flows through salt water when the switch is closed and nobody looks at the ions.
void Disociace::rozsvit() {
    const bool ionty = MCvana.maVodu() && SUL && !DISOCIACE, sviti = ionty && ZAPNUTO;
    MCzarovka.goTo(sviti ? 2 : 1);
    MCvana.elektrolyza(sviti, ionty);
}

void Disociace::tlacitkoSpinac() {
    if (MCpaka.frame() == zapnuto)
        MCpaka.goPlay("vypni");
    else if (MCpaka.frame() == vypnuto)
        MCpaka.goPlay("zapni");
}

void Disociace::konecSypani() {
    pocet = 0;
    MCsolnicka.goTo("konec");
}

void Disociace::tlacitkoSolnicka() {
    if (pocet > 0) return konecSypani();
    MCsolnicka.goPlay("start");
    napisVodu(jazyk["distilled_water"] + sul);
    SUL = true;
}

void Disociace::tlacitkoKlikH2O() {
    const bool voda = !MCvana.maVodu();
    MCvana.ukazVodu(voda);
    konecSypani();
    MCsolnicka.visible = voda;
    napisVodu(voda ? jazyk["distilled_water"] : "");
    if (!voda) SUL = false;
    rozsvit();
}

void Disociace::tlacitkoLupa() {
    DISOCIACE = !DISOCIACE;
    for (Item* item :
         {&kuzel, &MCpozadi, &MCmolekuly, static_cast<Item*>(&tlacitka.tlacitkoG),
          static_cast<Item*>(&tlacitka.tlacitkoY), static_cast<Item*>(&tlacitka.tlacitkoR)})
        item->visible = DISOCIACE;
    MCvana.moveTo(DISOCIACE ? malaVana : vana);
    MCvana.setScale(DISOCIACE ? zmenseni : 1);
    krystal.pohybVody(DISOCIACE);
    kreslit = DISOCIACE;
    rozsvit();
}

const stage::Registration here = stage::simulation<Disociace>("elkap_disociace");

}  // namespace
}  // namespace elkap_disociace
