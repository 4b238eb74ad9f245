// The internal resistance of a source: the same resistor on an ideal source and on real cells,
// I = U / R against I = U / (R + Ri).
#include <algorithm>
#include <array>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/common/instrument.h"
#include "sims/electricity/common/resistance.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_vnitrni_odpor {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr double polovina = 320;          // px: where the real source's half begins
constexpr double minus = 10, plus = 310;  // px: the upright leads on either side of a half
// Letters, values and drawn parts of a quantity have its colour.
constexpr stage::Colour barvaU = 0xD64541, barvaR = 0x2E9E5B, barvaI = 0x2367C9, barvaRi = 0x8E44AD;

// Between two sockets; the voltmeters and the ideal source.
kit::Instrument::Look pristroj(stage::Colour barva, const char* displej, int mist) {
    return {.material = barva,
            .display = displej,
            .digits = mist,
            .unit = "MCjednotkaV",
            .units = {"V"},
            .sockets = {{"−", kit::toMinus}, {"+", kit::toPlus}},
            .atItsEnds = true,
            .letters = palette::card};
}
const kit::Instrument::Look voltmetr = pristroj(0x3C6E9F, "MCdisplay", 4);

// A real cell: on the way to its minus there is a resistance. Two cells in a row have twice as much
// of it as one, two side by side half as much.
kit::Ends kresliClanek(stage::Drawing& art) {
    constexpr stage::Rect clanek{0, 0, 128, 30}, odpor{24, 5, 32, 20};
    constexpr double osa = clanek.height / 2;
    const kit::Ends konce = kit::battery(art, clanek);
    art.line(1.5, barvaRi).fill(palette::card).rect(odpor.x, odpor.y, odpor.width, odpor.height);
    art.endFill().noLine();
    const stage::Drawing znak = stage::formula("R_i", 14, barvaRi);
    const stage::Rect kde = znak.bounds();
    art.add(znak, stage::at(odpor.x + (odpor.width - kde.width) / 2 - kde.x,
                            osa - kde.height / 2 - kde.y));
    const stage::TextFormat pismo{.size = 13, .colour = palette::card, .bold = true};
    art.add(stage::outlines("1.5 V", pismo),
            stage::at(60, osa - stage::measure("1.5 V", pismo).height / 2));
    return konce;
}

class VnitrniOdpor : public stage::Module {
public:
    VnitrniOdpor();

private:
    struct Strana {  // a circuit: ideal on the left, real on the right
        kit::Ammeter ampermetr;
        kit::Instrument voltmetr;
        kit::OdporSDisplejem rezistor;
    };
    stage::Button& volba(const char* name, const char* napis, double x, double sirka,
                         std::function<void()> work);
    stage::Button& volbaPoctu(const char* name, const char* napis, std::function<void()> work);
    void kresliObvody();
    void postavClanky();
    void postavNastenku();
    void postavStranu(Item& strana, const char* zakon);
    void otocNastenku();  // to the other page, which lies over the other source
    void prilozNastenku();
    void vzorec(Item& strana, std::string zapis, double velikost, double x, double y,
                stage::Colour);
    stage::Text& dosazeno(Item& strana, const char* name, double x, double y, stage::Colour);
    stage::Text& udaj(Item& strana, const char* name, const char* velicina, double x, double y,
                      stage::Colour);
    void ukazClanky();
    void vypocitejMeraky();
    double Ri() const { return NAPETI == 3 ? 2 : POCET == 2 ? 0.5 : 1; }  // ohms

    double NAPETI = 1.5;     // V
    int POCET = 1;           // cells at 1.5 V, side by side
    bool vedleSebe = false;  // the cells stand in the places for that

    // From bottom to top: the leads, the things. Of the leads to the cells some are seen with a
    // pair in a row, some with one cell there, some with one or both in the places side by side.
    Item& draty = add("draty");
    Item &MCvodiceSer = add("MCvodiceSer"), &MCvodiceSer3 = add("MCvodiceSer3"),
         &MCvodiceSer15 = add("MCvodiceSer15"), &MCvodicePar = add("MCvodicePar"),
         &MCvodicePar15 = add("MCvodicePar15"), &MCvodicePar2x15 = add("MCvodicePar2x15");
    Strana idealni{{*this, "MCdisplayA1", {190, 8}, kit::Ammeter::plain},
                   {*this, "MCdisplayV1", {92, 282}, voltmetr},
                   {*this, "MCrezistorL", 24, 30}};
    Strana realna{{*this, "MCdisplayA2", {polovina + 186, 8}, kit::Ammeter::plain},
                  {*this, "MCdisplayV2", {polovina + 92, 282}, voltmetr},
                  {*this, "MCrezistorR", polovina + 24, 30}};
    kit::Instrument MCzdroj{*this, "MCzdroj", {108, 208}, pristroj(0x55616E, "MCnapeti", 2)};
    std::array<Item*, 4> clanky;  // MCclanekS1, S2, P1, P2
    stage::Button &tlacitko15, &tlacitko3, &tlacitko1, &tlacitko2;
    kit::OvladaniOdporu odpor{*this, 50, 370, 10, [this] { vypocitejMeraky(); }};

    Item& MCnastenka = add("MCnastenka");
    Item &MCnastenkaVlevo = MCnastenka.add("MCnastenkaVlevo"),
         &MCnastenkaVpravo = MCnastenka.add("MCnastenkaVpravo");
    std::vector<Film*> znaky;            // what has a voltage in it
    std::array<stage::Text*, 3> vlevo;   // textU, textR, textI
    std::array<stage::Text*, 6> vpravo;  // textUe, textU, textRi, textR, textI, textRi2
};

VnitrniOdpor::VnitrniOdpor()
    : Module({640, 400}),
      tlacitko15(volba("tlacitko15", "1.5 V", 358, 66,
                       [this] {
                           NAPETI = 3;
                           ukazClanky();
                       })),
      tlacitko3(volba("tlacitko3", "3 V", 358, 66,
                      [this] {
                          NAPETI = 1.5;
                          vedleSebe = POCET == 2;
                          ukazClanky();
                      })),
      tlacitko1(volbaPoctu("tlacitko1", "1 ×",
                           [this] {
                               POCET = 2;
                               vedleSebe = true;
                               ukazClanky();
                           })),
      tlacitko2(volbaPoctu("tlacitko2", "2 ×", [this] {
          POCET = 1;
          ukazClanky();
      })) {
    kresliObvody();
    postavNastenku();
    kit::addLogoButton(*this, 590, 350);
    kit::addTheoryButton(*this, "bNastenka", 520, 351, 38).onTap = [this](auto&) {
        MCnastenka.visible = !MCnastenka.visible;
        child("bZmenaV")->visible = MCnastenka.visible;
    };
    raise(MCnastenka);
    raise(*child("bZmenaV"));
    ukazClanky();
}

stage::Button& VnitrniOdpor::volba(const char* name, const char* napis, double x, double sirka,
                                   std::function<void()> work) {
    auto& tlacitko = add<stage::Button>(name, napis, sirka, 36.0);
    tlacitko.moveTo(x, 352);
    tlacitko.setFormat({.size = 17, .bold = true});
    tlacitko.onTap = [work = std::move(work)](auto&) { work(); };
    return tlacitko;
}

// So many cells: the cell itself stands behind the number, where the label leaves room for it.
stage::Button& VnitrniOdpor::volbaPoctu(const char* name, const char* napis,
                                        std::function<void()> work) {
    stage::Button& tlacitko =
        volba(name, (std::string(napis) + "\u2003\u2003").c_str(), 430, 82, std::move(work));
    Item& clanek = tlacitko.add("clanek");
    kit::battery(clanek.art, {42, 11, 29, 13});
    clanek.finger = stage::Finger::through;
    return tlacitko;
}

void VnitrniOdpor::kresliObvody() {
    kit::room(*this);
    art.line(1, palette::rule).moveTo(320, 10).lineTo(320, 332).noLine();
    kit::card(art, {6, 340, 628, 56});
    art.add(stage::formula("R", 20, barvaR), stage::at(14, 357));
    // Ammeter, resistor, and back to the source; the voltmeter beside the source.
    for (Strana* strana : {&idealni, &realna}) {
        const double x = strana == &idealni ? 0 : polovina, pod = 188;  // px
        kit::Lead(strana->rezistor.right(), {x + 172, pod}, strana->ampermetr.minus())
            .draw(draty.art, kit::toMinus);
        kit::Lead(strana->rezistor.left(), {x + minus}, strana->voltmetr.terminal(0))
            .draw(draty.art, kit::toMinus);
        kit::Lead(strana->ampermetr.plus(), {pod, x + plus}, strana->voltmetr.terminal(1))
            .draw(draty.art, kit::toPlus);
    }
    kit::branch(draty.art, MCzdroj.terminal(0), minus, kit::toMinus);
    kit::branch(draty.art, MCzdroj.terminal(1), plus, kit::toPlus);
    postavClanky();
}

void VnitrniOdpor::postavClanky() {
    constexpr const char* jmena[] = {"MCclanekS1", "MCclanekS2", "MCclanekP1", "MCclanekP2"};
    constexpr stage::Point mista[] = {{341, 215}, {481, 215}, {411, 197}, {411, 239}};
    std::array<kit::Ends, 4> poly;
    for (std::size_t i = 0; i < clanky.size(); ++i) {
        clanky[i] = &add(jmena[i]);
        clanky[i]->moveTo(mista[i]);
        const kit::Ends konce = kresliClanek(clanky[i]->art);
        poly[i] = {kit::outside(*clanky[i], konce.left), kit::outside(*clanky[i], konce.right)};
    }
    const auto& [S1, S2, P1, P2] = poly;
    const double vlevo = polovina + minus, vpravo = polovina + plus;
    kit::branch(MCvodiceSer.art, S1.left, vlevo, kit::toMinus);
    kit::branch(MCvodiceSer15.art, S1.right, vpravo, kit::toPlus);
    kit::Lead(S1.right, S2.left).draw(MCvodiceSer3.art, kit::toPlus);
    kit::branch(MCvodiceSer3.art, S2.right, vpravo, kit::toPlus);
    kit::branch(MCvodicePar.art, P1.left, vlevo, kit::toMinus);
    kit::branch(MCvodicePar15.art, P1.right, vpravo, kit::toPlus);
    kit::branch(MCvodicePar2x15.art, P2.left, vlevo, kit::toMinus);
    kit::branch(MCvodicePar2x15.art, P2.right, vpravo, kit::toPlus);
}

// --- The board with the formulas, one page for each source: its resistance, the law, the law with
// the values in it, what follows. A page lies over the other source, so that its own stays in
// sight.

constexpr stage::Rect nastenka{0, 0, 312, 327};  // px
constexpr double okraj = 22;                     // px: from its edge to the letters
constexpr double velikostUdaju = 22;             // px, of the letters
constexpr double odporY = 20, zakonY = 74, zlomekY = 160, proudY = 204, napetiY = 242;  // the rows
constexpr double citatelY = zlomekY - 26, jmenovatelY = zlomekY + 1;

// In some countries the voltage is written U, in others V.
void VnitrniOdpor::vzorec(Item& strana, std::string zapis, double velikost, double x, double y,
                          stage::Colour barva) {
    znaky.push_back(&strana.add<Film>(
        "vzorec", 2,
        [zapis, velikost, barva](stage::Drawing& d, int f) {
            std::string jinak = zapis;
            if (f == 2) std::replace(jinak.begin(), jinak.end(), 'U', 'V');
            d.add(stage::formula(jinak, velikost, barva));
        },
        false));
    znaky.back()->moveTo(x, y);
}

stage::Text& VnitrniOdpor::udaj(Item& strana, const char* name, const char* velicina, double x,
                                double y, stage::Colour barva) {
    vzorec(strana, std::string(velicina) + " =", velikostUdaju, x, y, barva);
    auto& text = strana.add<stage::Text>(
        name, "", stage::TextFormat{.size = velikostUdaju, .colour = barva, .bold = true}, 150.0,
        27.0);
    text.moveTo(x + stage::formulaWidth(std::string(velicina) + " =", velikostUdaju) + 6, y);
    return text;
}

// The value of a quantity, put into its place in a formula: the middle of it is here.
stage::Text& VnitrniOdpor::dosazeno(Item& strana, const char* name, double x, double y,
                                    stage::Colour barva) {
    constexpr double sirka = 92, velikost = 19;  // px
    auto& text = strana.add<stage::Text>(
        name, "",
        stage::TextFormat{
            .size = velikost, .colour = barva, .bold = true, .align = stage::TextFormat::centre},
        sirka, 23.0);
    text.moveTo(x - sirka / 2, y);
    return text;
}

void VnitrniOdpor::postavStranu(Item& strana, const char* zakon) {
    vzorec(strana, zakon, 28, okraj, zakonY, palette::ink);
    strana.art.add(stage::outlines("=", {.size = 24, .colour = palette::ink}),
                   stage::at(okraj + 16, zlomekY - 14));
}

void VnitrniOdpor::postavNastenku() {
    kit::plate(MCnastenka.art, nastenka, 8, palette::wood);
    MCnastenka.art.fill(0xFDFDF8).rect(9, 9, nastenka.width - 18, nastenka.height - 18).endFill();
    const auto zlomkovaCara = [](Item& strana, double po) {
        strana.art.line(1.5, palette::ink).moveTo(62, zlomekY).lineTo(po, zlomekY).noLine();
    };

    postavStranu(MCnastenkaVlevo, "I = {U_e}/{R}");
    zlomkovaCara(MCnastenkaVlevo, 162);
    MCnastenkaVlevo.art.add(stage::formula("R_i = 0 [Ω]", velikostUdaju, barvaRi),
                            stage::at(okraj, odporY));
    vlevo = {&dosazeno(MCnastenkaVlevo, "textU", 112, citatelY, barvaU),
             &dosazeno(MCnastenkaVlevo, "textR", 112, jmenovatelY, barvaR),
             &udaj(MCnastenkaVlevo, "textI", "I", okraj, proudY, barvaI)};

    postavStranu(MCnastenkaVpravo, "I = {U_e}/{R + R_i}");
    zlomkovaCara(MCnastenkaVpravo, 226);
    MCnastenkaVpravo.art.add(stage::outlines("+", {.size = 18, .colour = palette::ink}),
                             stage::at(150, jmenovatelY));
    vpravo = {&dosazeno(MCnastenkaVpravo, "textUe", 144, citatelY, barvaU),
              &udaj(MCnastenkaVpravo, "textU", "U = R I", okraj, napetiY, barvaU),
              &udaj(MCnastenkaVpravo, "textRi", "R_i", okraj, odporY, barvaRi),
              &dosazeno(MCnastenkaVpravo, "textR", 106, jmenovatelY, barvaR),
              &udaj(MCnastenkaVpravo, "textI", "I", okraj, proudY, barvaI),
              &dosazeno(MCnastenkaVpravo, "textRi2", 193, jmenovatelY, barvaRi)};

    for (const bool dal : {false, true}) {
        auto& tlacitko = kit::addArrowButton(MCnastenka, dal ? "Bprepinac2" : "Bprepinac1", dal,
                                             nastenka.width - 59, nastenka.height - 56, 40, 36);
        tlacitko.onTap = [this](auto&) { otocNastenku(); };
        tlacitko.visible = !dal;
    }
    auto& bZmenaV = kit::addRoundButton(
        *this, "bZmenaV", palette::accent,
        [](stage::Drawing& d) {
            d.add(stage::outlines("U/V", {.size = 0.75, .colour = palette::card, .bold = true}),
                  stage::at(-0.6, -0.45));
        },
        0, 0, 36);
    bZmenaV.onTap = [this](auto&) {
        for (Film* znak : znaky) znak->goTo(3 - znak->frame());
    };
    MCnastenkaVlevo.visible = MCnastenka.visible = bZmenaV.visible = false;
    prilozNastenku();
}

void VnitrniOdpor::otocNastenku() {
    for (Item* item : {&MCnastenkaVlevo, &MCnastenkaVpravo, MCnastenka.child("Bprepinac1"),
                       MCnastenka.child("Bprepinac2")})
        item->visible = !item->visible;
    prilozNastenku();
}

void VnitrniOdpor::prilozNastenku() {
    MCnastenka.moveTo(MCnastenkaVpravo.visible ? 4 : polovina + 4, 5);
    child("bZmenaV")->moveTo(MCnastenka.x + nastenka.width - 65, MCnastenka.y + 18);
}

void VnitrniOdpor::ukazClanky() {
    const bool seriove = NAPETI == 3, dva = POCET == 2, vRade = seriove || !vedleSebe;
    clanky[0]->visible = vRade;
    clanky[1]->visible = seriove;
    clanky[2]->visible = !vRade;
    clanky[3]->visible = !vRade && dva;
    MCvodiceSer.visible = vRade;
    MCvodiceSer3.visible = seriove;
    MCvodiceSer15.visible = vRade && !seriove;
    MCvodicePar.visible = MCvodicePar15.visible = !vRade;
    MCvodicePar2x15.visible = !vRade && dva;
    tlacitko15.visible = !seriove;
    tlacitko3.visible = seriove;
    tlacitko1.visible = !seriove && !dva;
    tlacitko2.visible = !seriove && dva;
    MCzdroj.display.ukaz(seriove ? "3.0" : "1.5");
    vypocitejMeraky();
}

void VnitrniOdpor::vypocitejMeraky() {
    const double R = odpor.ODPOR(), I1 = NAPETI / R, I2 = NAPETI / (R + Ri()),
                 svorkove = stage::rounded(I2 * R * 1000);
    for (Strana* strana : {&idealni, &realna}) strana->rezistor.ukaz(odpor);
    std::string U = stage::text(svorkove);  // thousandths of a volt
    U.insert(1, ".");
    idealni.voltmetr.display.ukaz(NAPETI == 3 ? "3.000" : "1.500");
    realna.voltmetr.display.ukaz(U);
    const std::string Ue = NAPETI == 3 ? "3.0 V" : "1.5 V";
    vlevo[0]->setText(Ue);
    vlevo[1]->setText(odpor.text());
    vlevo[2]->setText(idealni.ampermetr.show(I1));
    vpravo[0]->setText(Ue);
    vpravo[1]->setText(U + " V");
    vpravo[2]->setText(stage::text(Ri()) + " Ω");
    vpravo[3]->setText(odpor.text());
    vpravo[4]->setText(realna.ampermetr.show(I2));
    vpravo[5]->setText(stage::text(Ri()) + " Ω");
}

}  // namespace

const stage::Registration here = stage::simulation<VnitrniOdpor>("ele_vnitrni_odpor");

}  // namespace ele_vnitrni_odpor
