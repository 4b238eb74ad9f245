// The internal resistance of a source: the same resistor on an ideal source and on real cells,
// I = U / R against I = U / (R + Ri).
#include <algorithm>
#include <array>
#include <vector>

#include "common/art.h"
#include "common/meter.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/store.h"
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

constexpr stage::Colour kladny = 0xD8322B, zaporny = 0x2A333D;  // wires

class VnitrniOdpor : public stage::Module {
public:
    VnitrniOdpor();

private:
    struct Strana {  // a circuit: ideal on the left, real on the right
        kit::Merak ampermetr, voltmetr;
        kit::OdporSDisplejem rezistor;
    };
    stage::Button& volba(const char* name, const char* napis, double x, std::function<void()> work);
    void kresliObvody();
    void postavNastenku();
    void vzorec(Item& strana, std::string zapis, double velikost, double x, double y,
                stage::Colour);
    stage::Text& udaj(Item& strana, const char* name, const char* velicina, double x, double y,
                      stage::Colour);
    void ukazClanky();
    void vypocitejMeraky();
    double Ri() const { return NAPETI == 3 ? 2 : POCET == 2 ? 0.5 : 1; }  // ohms

    double NAPETI = 1.5;     // V
    int POCET = 1;           // cells at 1.5 V, side by side
    bool vedleSebe = false;  // the cells stand in the places for that

    Strana idealni{{*this, "MCdisplayA1", 196, 10, kit::Merak::ampermetr},
                   {*this, "MCdisplayV1", 103, 266, kit::Merak::voltmetr},
                   {*this, "MCrezistorL", 20, 46}};
    Strana realna{{*this, "MCdisplayA2", 516, 10, kit::Merak::ampermetr},
                  {*this, "MCdisplayV2", 423, 266, kit::Merak::voltmetr},
                  {*this, "MCrezistorR", 340, 46}};
    Item& MCzdroj = add("MCzdroj");
    kit::Displej MCnapeti{MCzdroj, "MCnapeti", 13, 18, 2, 18};
    Film& MCvodice = add<Film>("MCvodice", 3, Film::Draw{}, false);
    std::array<Item*, 4> clanky;  // MCclanekS1, S2, P1, P2
    stage::Button &tlacitko15, &tlacitko3, &tlacitko1, &tlacitko2;
    kit::OvladaniOdporu odpor{*this, 44, 370, 10, [this] { vypocitejMeraky(); }};

    Item& MCnastenka = add("MCnastenka");
    Item &MCnastenkaVlevo = MCnastenka.add("MCnastenkaVlevo"),
         &MCnastenkaVpravo = MCnastenka.add("MCnastenkaVpravo");
    std::vector<Film*> znaky;            // what has a voltage in it
    std::array<stage::Text*, 3> vlevo;   // textU, textR, textI
    std::array<stage::Text*, 5> vpravo;  // textUe, textU, textRi, textR, textI
};

void kresliClanek(stage::Drawing& d) {  // 72 px long, its plus on the right
    const stage::Gradient obal{.stops = {{0, 0x6FA8DC}, {0.35, 0xD6EAF8}, {1, 0x2E5E8C}},
                               .box = {0, -11, 64, 22},
                               .turn = 90};
    d.line(1, 0x22364F)
        .fill(obal)
        .roundRect(0, -11, 48, 22, 3)
        .endFill()
        .fill(0xD9A425)
        .roundRect(46, -11, 20, 22, 3)
        .endFill()
        .fill(palette::steel)
        .rect(66, -4, 5, 8)
        .endFill()
        .noLine();
    d.add(stage::outlines("1.5 V", {.size = 12, .colour = palette::ink, .bold = true}),
          stage::at(8, -8));
}

VnitrniOdpor::VnitrniOdpor()
    : Module({640, 400}),
      tlacitko15(volba("tlacitko15", "1.5 V", 352,
                       [this] {
                           NAPETI = 3;
                           ukazClanky();
                       })),
      tlacitko3(volba("tlacitko3", "3 V", 352,
                      [this] {
                          NAPETI = 1.5;
                          vedleSebe = POCET == 2;
                          ukazClanky();
                      })),
      tlacitko1(volba("tlacitko1", "1 ×", 428,
                      [this] {
                          POCET = 2;
                          vedleSebe = true;
                          ukazClanky();
                      })),
      tlacitko2(volba("tlacitko2", "2 ×", 428, [this] {
          POCET = 1;
          ukazClanky();
      })) {
    kresliObvody();
    postavNastenku();
    kit::addLogoButton(*this, 590, 350);
    kit::addRoundButton(
        *this, "bNastenka", palette::accent,
        [](stage::Drawing& d) {
            d.fill(palette::card)
                .circle(0, -0.38, 0.13)
                .roundRect(-0.1, -0.14, 0.2, 0.62, 0.08)
                .endFill();
        },
        520, 351, 38)
        .onTap = [this](auto&) {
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
    art.fill(stage::Gradient{
                 .stops = {{0, 0xE9F0F6}, {1, 0xFFFFFF}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    art.line(1, palette::rule).moveTo(320, 10).lineTo(320, 332).noLine();
    kit::card(art, {6, 340, 628, 56});
    art.add(stage::formula("R", 20, 0x2E9E5B), stage::at(16, 357));
    // Source, ammeter, resistor, and back; the voltmeter beside the source.
    for (double x : {0.0, 320.0}) {
        art.line(3, zaporny)
            .path("M218 140V164H172V62H150M20 62H10V299H103M10 220H40", x)
            .line(3, kladny)
            .path("M248 140V164H304V299H207M304 220H274", x)
            .noLine();
    }
    art.line(3, zaporny).path("M40 220H111").line(3, kladny).path("M199 220H274").noLine();
    MCzdroj.moveTo(111, 186);
    kit::plate(MCzdroj.art, {0, 0, 88, 68}, 8, 0x55616E);
    kit::ball(MCzdroj.art, 5, 34, 5, 0x2A333D);
    kit::ball(MCzdroj.art, 83, 34, 5, 0xD8322B);
    MCzdroj.art.add(stage::outlines("V", {.size = 16, .colour = 0xFFFFFF, .bold = true}),
                    stage::at(57, 24));
    constexpr const char* jmena[] = {"MCclanekS1", "MCclanekS2", "MCclanekP1", "MCclanekP2"};
    constexpr stage::Point mista[] = {{402, 220}, {486, 220}, {440, 203}, {440, 239}};
    for (std::size_t i = 0; i < clanky.size(); ++i) {
        clanky[i] = &add(jmena[i]);
        clanky[i]->moveTo(mista[i]);
        kresliClanek(clanky[i]->art);
    }
    // From the corners of the circuit to the cells: in a row, one alone, side by side.
    setIndex(MCvodice, 0);
    MCvodice.draw([](stage::Drawing& d, int f) {
        const char* minus[] = {"M360 220H402", "M360 220H402",
                               "M360 220H400M400 203V239M400 203H440M400 239H440"};
        const char* plus[] = {"M473 220H486M557 220H594", "M473 220H594",
                              "M511 203H548V239H511M548 220H594"};
        d.line(3, zaporny).path(minus[f - 1]).line(3, kladny).path(plus[f - 1]).noLine();
    });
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

// A board with the formulas, one page for each source.
void VnitrniOdpor::postavNastenku() {
    MCnastenka.moveTo(150, 120);
    kit::plate(MCnastenka.art, {0, 0, 340, 200}, 8, palette::wood);
    MCnastenka.art.fill(0xFDFDF8).rect(9, 9, 322, 182).endFill();
    constexpr stage::Colour u = 0xD64541, r = 0x2E9E5B, i = 0x2367C9, ri = 0x8E44AD;
    vlevo = {&udaj(MCnastenkaVlevo, "textU", "U_e", 26, 30, u),
             &udaj(MCnastenkaVlevo, "textR", "R", 180, 30, r),
             &udaj(MCnastenkaVlevo, "textI", "I", 130, 104, i)};
    vzorec(MCnastenkaVlevo, "I = {U_e}/{R}", 24, 26, 98, palette::ink);
    vpravo = {&udaj(MCnastenkaVpravo, "textUe", "U_e", 26, 24, u),
              &udaj(MCnastenkaVpravo, "textU", "U = R I", 26, 150, u),
              &udaj(MCnastenkaVpravo, "textRi", "R_i", 180, 52, ri),
              &udaj(MCnastenkaVpravo, "textR", "R", 180, 24, r),
              &udaj(MCnastenkaVpravo, "textI", "I", 180, 98, i)};
    vzorec(MCnastenkaVpravo, "I = {U_e}/{R + R_i}", 24, 26, 92, palette::ink);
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
    MCvodice.goTo(seriove ? 1 : vRade ? 2 : 3);
    tlacitko15.visible = !seriove;
    tlacitko3.visible = seriove;
    tlacitko1.visible = !seriove && !dva;
    tlacitko2.visible = !seriove && dva;
    MCnapeti.ukaz(seriove ? "3.0" : "1.5");
    vypocitejMeraky();
}

void VnitrniOdpor::vypocitejMeraky() {
    const double R = odpor.ODPOR(), I1 = NAPETI / R, I2 = NAPETI / (R + Ri()),
                 svorkove = stage::rounded(I2 * R * 1000);
    for (Strana* strana : {&idealni, &realna}) strana->rezistor.ukaz(odpor);
    std::string U = stage::text(svorkove);  // thousandths of a volt
    U.insert(1, ".");
    idealni.voltmetr.ukazNapeti(NAPETI == 3 ? "3.000" : "1.500");
    realna.voltmetr.ukazNapeti(U);
    const std::string Ue = NAPETI == 3 ? "3.0 V" : "1.5 V";
    vlevo[0]->setText(Ue);
    vlevo[1]->setText(odpor.text());
    vlevo[2]->setText(idealni.ampermetr.ukazProud(I1));
    vpravo[0]->setText(Ue);
    vpravo[1]->setText(U + " V");
    vpravo[2]->setText(stage::text(Ri()) + " Ω");
    vpravo[3]->setText(odpor.text());
    vpravo[4]->setText(realna.ampermetr.ukazProud(I2));
}

}  // namespace

const stage::Registration here = stage::simulation<VnitrniOdpor>("ele_vnitrni_odpor");

}  // namespace ele_vnitrni_odpor
