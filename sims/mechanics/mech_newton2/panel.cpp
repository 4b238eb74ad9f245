#include "sims/mechanics/mech_newton2/panel.h"

#include "common/art.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_newton2/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_newton2 {

using stage::Colour;
using stage::Drawing;
using stage::rounded;
using stage::text;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr Colour vozik = 0xFF0000, naklad = 0x0000FF, zrychleni = 0xFF00FF, vlakno = 0;
constexpr double velikost = 20;  // px of the values

kit::PairPlace mistoPosuvniku(const char* znacka) {
    return {.x = 14, .y = 144, .width = 372, .symbol = znacka, .colour = vozik, .height = 42};
}

TextFormat tucne(Colour barva) { return {.size = velikost, .colour = barva, .bold = true}; }

stage::Text& udaj(stage::Item& parent, const char* name, const char* znacka, stage::Point misto,
                  Colour barva) {
    return kit::addReadout(parent, name, znacka, "", misto.x, misto.y,
                           {.size = velikost, .colour = barva});
}

std::string newtony(double desetiny) { return text(rounded(desetiny) / 10) + " N"; }

constexpr const char* vzorceA[3][3] = {
    {"F_G = m_2 g", "F_t = 0", "a = {F_G}/{m_1 + m_2}"},
    {"F_G = m_2 g", "F_t = f F_n = f m_1 g", "a = {F_G - F_t}/{m_1 + m_2}"},
    {"F_G = m_2 g", "F_t = xi {F_n}/{R} = xi {m_1 g}/{R}", "a = {F_G - F_t}/{m_1 + m_2}"}};

void napis(Drawing& art, const char* vzorec, double size, Colour barva, stage::Point misto) {
    art.add(stage::formula(vzorec, size, barva), stage::at(misto));
}

// The note on the wheel's radius.
void polomer(Drawing& art) {
    Drawing kolo;
    art::kolo(kolo, 1);
    art.add(kolo, {2, 0, 0, 2, 15, 15});
    art.line(1.5, palette::ink).moveTo(15, 15).lineTo(29, 15).noLine();
    napis(art, "R = 15 [mm]", 18, palette::ink, {38, 4});
}

// A button that adds a block: what it goes to, a plus, the block.
constexpr stage::Rect tlacitkoZavazi{10, 10, 168, 42};  // px in its column
void pridani(Drawing& art, CzavaziNewton& zavazi, double x, double y) {
    constexpr double zvetseni = 2.2;
    const stage::Rect& r = tlacitkoZavazi;
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(x + r.x, y + r.y, r.width, r.height, 9).endFill();
    art.line(3, palette::softInk).moveTo(x + 88, y + 31).lineTo(x + 102, y + 31);
    art.moveTo(x + 95, y + 24).lineTo(x + 95, y + 38).noLine();

    const stage::Point misto{142, 42};
    zavazi.moveTo(x + misto.x, y + misto.y);
    zavazi.setScale(zvetseni);
    Drawing plocha;  // the whole button takes the finger
    plocha.fill(0, 0).rect(r.x - misto.x, r.y - misto.y, r.width, r.height).endFill();
    zavazi.add("plocha").art.add(plocha, {1 / zvetseni, 0, 0, 1 / zvetseni, 0, 0});
}

}  // namespace

CzavaziNewton::CzavaziNewton() : Film(2, art::zavazi, false) {}

stage::Film& addVzorec(stage::Item& parent, const std::string& name, stage::Point misto,
                       double width, double height, const char* const (&radky)[3][3]) {
    stage::Film& vzorec = parent.add<stage::Film>(
        name, 3,
        [=, &radky](Drawing& art, int frame) {
            art.line(1, palette::rule).fill(palette::card).roundRect(0, 0, width, height, 10);
            art.endFill();
            for (int i = 0; i < 3; ++i)
                napis(art, radky[frame - 1][i], 20, palette::ink,
                      {18, height * (2 * i + 1) / 6 - 12});
        },
        false);
    vzorec.moveTo(misto);
    return vzorec;
}

Panel::Panel()
    : podkladA(add<stage::Film>(
          "podkladA", 2,
          [](Drawing& art, int frame) {
              art.fill(frame == 2 ? palette::halt : 0xFDEBFD);
              art.roundRect(258, 340, 74, 28, 8).endFill();
          },
          false)),
      m1Text(udaj(*this, "m1Text", "m_1", {22, 236}, vozik)),
      m2Text(udaj(*this, "m2Text", "m_2", {220, 236}, naklad)),
      GText(udaj(*this, "GText", "F_G", {220, 264}, naklad)),
      FtText(udaj(MCsmykTreni, "FtText", "F_t", {22, 264}, vozik)),
      FnText(udaj(MCnormalovaSila, "FnText", "F_n", {22, 292}, vozik)),
      FText(udaj(*this, "FText", "F", {22, 342}, vlakno)),
      aText(udaj(*this, "aText", "a", {220, 342}, zrychleni)),
      MCvzorecA(addVzorec(*this, "MCvzorecA", {10, 384}, 386, 206, vzorceA)),
      treni(*this, "1", {1, 100, 50, 100, 0.1}, mistoPosuvniku("f"), [this] { onF(); }),
      rameno(*this, "2", {10, 1000, 150, 100000, 0.0001}, mistoPosuvniku("xi [(m)]"),
             [this] { onRameno(); }) {
    for (int i = 0; i < 3; ++i) {
        RB[i] = &add<stage::RadioButton>("RB" + std::to_string(i), RBG, "", 34);
        RB[i]->moveTo(12, 6 + 38 * i);
        RB[i]->setFormat({.size = 18, .colour = vozik, .bold = true});
        RB[i]->setWidth(246);
    }

    aText.x += 10;  // clear of its field's edge
    napis(popis.art, "g [(m.s^-2)]", velikost, naklad, {262, 6});
    MCciselnikG.moveTo(250, 34);
    MCciselnikG.setFormat({.size = velikost, .colour = naklad, .bold = true});
    MCciselnikG.snaps = false;
    MCciselnikG.setRange(1, 12, 0.1, 9.81);

    polomer(MCpolomer.art);
    MCpolomer.moveTo(262, 88);
    // Sliders move in the steps that their numbers show.
    treni.slider.setRange(1, 100, 50, 1);
    rameno.slider.setRange(10, 1000, 150, 10);
    for (const kit::Pair* par : {&treni, &rameno}) {
        par->stepper.snaps = false;
        par->stepper.setFormat({.size = 18, .colour = naklad});
    }

    // The cart's column and the load's.
    constexpr double sloupec1 = 10, sloupec2 = 208, nahore = 172;  // px
    popis.art.fill(vozik, 0.05).roundRect(sloupec1, nahore, 188, 152, 10).endFill();
    popis.art.fill(naklad, 0.05).roundRect(sloupec2, nahore, 188, 152, 10).endFill();
    pridani(popis.art, MCzavazi1, sloupec1, nahore);
    pridani(popis.art, MCzavazi2, sloupec2, nahore);
    Drawing malyVozik;
    art::vozik(malyVozik);
    malyVozik.fill(palette::rubber);
    for (int i = 0; i < 5; ++i) malyVozik.circle(-13 - 23.5 * i, art::osaKol, art::polomerKola);
    popis.art.add(malyVozik, {0.46, 0, 0, 0.46, 84, 216});
    popis.art.line(2, palette::softInk).moveTo(252, 187).lineTo(252, 214).noLine();
    kit::plate(popis.art, {238, 213, 28, 5}, 2, palette::steel);

    napis(popis.art, "[m.s^-2]", velikost, palette::ink, {336, 342});
    kit::addTheoryButton(*this, "bTeorieA", 344, 537, 42).onTap = [this](auto&) {
        MCvzorecA.visible = !MCvzorecA.visible;
    };
}

void Panel::vyber(Odpor odpor) {
    const bool smykovy = odpor == Odpor::smykovy, valivy = odpor == Odpor::valivy;
    treni.show(smykovy);
    rameno.show(valivy);
    MCpolomer.visible = valivy;
    MCsmykTreni.visible = MCnormalovaSila.visible = smykovy || valivy;
    MCvzorecA.goTo(int(odpor) + 1);
}

void Panel::zamkni(bool ano) {
    for (stage::RadioButton* rb : RB) rb->setEnabled(!ano);
    MCciselnikG.setEnabled(!ano);
    for (const kit::Pair* par : {&treni, &rameno}) {
        par->slider.setEnabled(!ano);
        par->stepper.setEnabled(!ano);
    }
}

void Panel::vypis(const Model& m) {
    kit::setReadout(m1Text, text(m.k1() / 10.0) + " kg");
    kit::setReadout(m2Text, text(m.k2() / 10.0) + (m.k2() % 10 == 0 ? ".0 kg" : " kg"));
    kit::setReadout(GText, text(rounded(m.tiha() / 10, 3)) + " N");
    kit::setReadout(FText, newtony(m.tah()));
    kit::setReadout(FnText, newtony(m.tlak()));
    kit::setReadout(FtText, m.odpor == Odpor::valivy ? text(rounded(m.treni() / 10, 2)) + " N"
                                                     : newtony(m.treni()));
    aText.setText(text(rounded(m.ZRYCHLENI, 2)));
    aText.setFormat(tucne(m.muzeJet() ? zrychleni : 0xFFFFFF));
    podkladA.goTo(m.muzeJet() ? 1 : 2);
}

}  // namespace mech_newton2
