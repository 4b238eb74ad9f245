// The internal resistance of a source: the same resistor on an ideal source and on real cells,
// I = U / R against I = U / (R + Ri).
#include <algorithm>
#include <array>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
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

class VnitrniOdpor : public stage::Module {
public:
    VnitrniOdpor();

private:
    struct Strana {  // a circuit: ideal on the left, real on the right
        kit::Ammeter ampermetr;
        kit::Instrument voltmetr;
        kit::OdporSDisplejem rezistor;
    };
    stage::Button& volba(const char* name, const char* napis, double x, std::function<void()> work);
    void kresliObvody();
    void postavClanky();
    void postavNastenku();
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
      tlacitko15(volba("tlacitko15", "1.5 V", 358,
                       [this] {
                           NAPETI = 3;
                           ukazClanky();
                       })),
      tlacitko3(volba("tlacitko3", "3 V", 358,
                      [this] {
                          NAPETI = 1.5;
                          vedleSebe = POCET == 2;
                          ukazClanky();
                      })),
      tlacitko1(volba("tlacitko1", "1 ×", 432,
                      [this] {
                          POCET = 2;
                          vedleSebe = true;
                          ukazClanky();
                      })),
      tlacitko2(volba("tlacitko2", "2 ×", 432, [this] {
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

stage::Button& VnitrniOdpor::volba(const char* name, const char* napis, double x,
                                   std::function<void()> work) {
    auto& tlacitko = add<stage::Button>(name, napis, 66.0, 36.0);
    tlacitko.moveTo(x, 352);
    tlacitko.setFormat({.size = 17, .bold = true});
    tlacitko.onTap = [work = std::move(work)](auto&) { work(); };
    return tlacitko;
}

void VnitrniOdpor::kresliObvody() {
    kit::room(*this);
    art.line(1, palette::rule).moveTo(320, 10).lineTo(320, 332).noLine();
    kit::card(art, {6, 340, 628, 56});
    art.add(stage::formula("R", 20, 0x2E9E5B), stage::at(14, 357));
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
    constexpr stage::Point mista[] = {{374, 218}, {496, 218}, {435, 202}, {435, 238}};
    std::array<kit::Ends, 4> poly;
    for (std::size_t i = 0; i < clanky.size(); ++i) {
        clanky[i] = &add(jmena[i]);
        clanky[i]->moveTo(mista[i]);
        const kit::Ends konce = kit::battery(clanky[i]->art, {0, 0, 90, 26}, "1.5 V");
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
    vzorec(strana, std::string(velicina) + " =", 17, x, y, barva);
    auto& text = strana.add<stage::Text>(
        name, "", stage::TextFormat{.size = 17, .colour = barva, .bold = true}, 110.0, 23.0);
    text.moveTo(x + stage::formulaWidth(std::string(velicina) + " =", 17) + 6, y);
    return text;
}

// The value of a quantity, put into its place in a formula: the middle of it is here.
stage::Text& VnitrniOdpor::dosazeno(Item& strana, const char* name, double x, double y,
                                    stage::Colour barva) {
    constexpr double sirka = 80, velikost = 17;  // px
    auto& text = strana.add<stage::Text>(
        name, "",
        stage::TextFormat{
            .size = velikost, .colour = barva, .bold = true, .align = stage::TextFormat::centre},
        sirka, 23.0);
    text.moveTo(x - sirka / 2, y);
    return text;
}

// A board with the formulas, one page for each source: first the law, then the values in it.
void VnitrniOdpor::postavNastenku() {
    MCnastenka.moveTo(150, 120);
    kit::plate(MCnastenka.art, {0, 0, 340, 200}, 8, palette::wood);
    MCnastenka.art.fill(0xFDFDF8).rect(9, 9, 322, 182).endFill();
    constexpr stage::Colour u = 0xD64541, r = 0x2E9E5B, i = 0x2367C9, ri = 0x8E44AD;
    constexpr double zakonY = 62, citatelY = 47, jmenovatelY = 73, zlomek = 72.5;
    const auto zlomkovaCara = [](Item& strana, double od, double po) {
        strana.art.add(stage::outlines("=", {.size = 20, .colour = palette::ink}),
                       stage::at(od - 20, zakonY - 1));
        strana.art.line(1.5, palette::ink).moveTo(od, zlomek).lineTo(po, zlomek).noLine();
    };
    vzorec(MCnastenkaVlevo, "I = {U_e}/{R}", 22, 24, 59, palette::ink);
    zlomkovaCara(MCnastenkaVlevo, 116, 200);
    vlevo = {&dosazeno(MCnastenkaVlevo, "textU", 158, citatelY, u),
             &dosazeno(MCnastenkaVlevo, "textR", 158, jmenovatelY, r),
             &udaj(MCnastenkaVlevo, "textI", "I", 24, 112, i)};

    vzorec(MCnastenkaVpravo, "I = {U_e}/{R + R_i}", 22, 24, 59, palette::ink);
    zlomkovaCara(MCnastenkaVpravo, 150, 298);
    MCnastenkaVpravo.art.add(stage::outlines("+", {.size = 17, .colour = palette::ink}),
                             stage::at(231, jmenovatelY));
    vpravo = {&dosazeno(MCnastenkaVpravo, "textUe", 224, citatelY, u),
              &udaj(MCnastenkaVpravo, "textU", "U = R I", 24, 146, u),
              &udaj(MCnastenkaVpravo, "textRi", "R_i", 24, 20, ri),
              &dosazeno(MCnastenkaVpravo, "textR", 190, jmenovatelY, r),
              &udaj(MCnastenkaVpravo, "textI", "I", 24, 112, i),
              &dosazeno(MCnastenkaVpravo, "textRi2", 269, jmenovatelY, ri)};
    MCnastenkaVlevo.visible = false;
    const auto strana = [this](const char* name, bool dal) -> stage::Button& {
        auto& tlacitko = kit::addArrowButton(MCnastenka, name, dal, 288, 148, 38, 34);
        tlacitko.onTap = [this](auto&) {
            for (Item* item : {&MCnastenkaVlevo, &MCnastenkaVpravo, MCnastenka.child("Bprepinac1"),
                               MCnastenka.child("Bprepinac2")})
                item->visible = !item->visible;
        };
        return tlacitko;
    };
    strana("Bprepinac1", false);
    strana("Bprepinac2", true).visible = false;
    MCnastenka.visible = false;
    auto& bZmenaV = kit::addRoundButton(
        *this, "bZmenaV", palette::accent,
        [](stage::Drawing& d) {
            d.add(stage::outlines("U/V", {.size = 0.75, .colour = palette::card, .bold = true}),
                  stage::at(-0.6, -0.45));
        },
        444, 126, 36);
    bZmenaV.onTap = [this](auto&) {
        for (Film* znak : znaky) znak->goTo(3 - znak->frame());
    };
    bZmenaV.visible = false;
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
