#include "sims/electricity/common/rlc.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/common/rlc_look.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

using namespace rlc;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

namespace {

constexpr double columnWidth = 305;  // px: of the cards on the left

}  // namespace

void rlc::drawCentred(Drawing& d, const std::string& formula, stage::Colour colour, double size) {
    const Drawing letters = stage::formula(formula, size, colour);
    const stage::Rect box = letters.bounds();
    d.fill(palette::card, 0.8)
        .roundRect(-box.width / 2 - 1, -box.height / 2 - 1, box.width + 2, box.height + 2, 3)
        .endFill();
    d.addCentred(letters, {});
}

Rlc::Rlc(const Kind& kind)
    : Module({640, 400}),
      kind(kind),
      hodnotaOdporu(add<Text>(
          "hodnotaOdporu", "",
          stage::TextFormat{
              .size = 15, .colour = blue, .bold = true, .align = stage::TextFormat::centre})),
      hodnotaKondenzatoru(add<Text>(
          "hodnotaKondenzatoru", "",
          stage::TextFormat{
              .size = 15, .colour = darkGreen, .bold = true, .align = stage::TextFormat::centre})),
      MCgraf1(add<stage::Button>("MCgraf1", "", 44.0, 34.0)),
      MCgraf2(add<stage::Button>("MCgraf2", "", 44.0, 34.0)),
      MCgraf3(add<stage::Button>("MCgraf3", "", 44.0, 34.0)),
      toggle(add<stage::Button>(kind.toggle, kind.first, 44.0, 34.0)),
      MCR(addLabel("MCR", kind.lettersR, blue)),
      MCXL(addLabel("MCXL", kind.lettersL, red)),
      MCXC(addLabel("MCXC", kind.lettersC, green)),
      MCZ(addLabel("MCZ", kind.lettersZ, black)),
      MCXLC(add<Film>(
          "MCXLC", int(kind.lettersLC.size()),
          [looks = kind.lettersLC](Drawing& d, int look) {  // upright, left of the axis
              const Drawing letters = stage::formula(looks[look - 1], 12.3, grey);
              const stage::Rect box = letters.bounds();
              d.add(letters, {0, -1, 1, 0, -12 - box.y - box.height / 2, box.x + box.width / 2});
          },
          false)),
      MCf0(add<Film>(
          "MCf0", 2,
          [](Drawing& d, int) {
              d.line(2, palette::ink).moveTo(0, -5).lineTo(0, 5).noLine();
              d.add(stage::formula("f_0", 14, palette::ink), stage::at(4, 1));
          },
          false)) {}

Film& Rlc::addLabel(const std::string& name, const std::vector<std::string>& looks,
                    stage::Colour colour) {
    return add<Film>(
        name, int(looks.size()),
        [looks, colour](Drawing& d, int look) { drawCentred(d, looks[look - 1], colour); }, false);
}

void Rlc::setUp() {
    drawGround();
    buildViews();
    MCpanel.onSwitch = [this](bool) { MCpanel.showPage(); };
    hodnotaOdporu.moveTo(kind.codeR);
    hodnotaKondenzatoru.moveTo(kind.codeC);
    parts.MCrezistor.onTap = [this](auto&) { parts.tlacitkoKlikRezistor(); };
    parts.MCkondenzator.onTap = [this](auto&) { parts.tlacitkoKlikKondenzator(entries.C); };
    parts.MCcivka.onTap = [this](auto&) {
        parts.tlacitkoKlikCivka();
        if (kind.places.foot) MCnozickaCivka.y = parts.MCcivka.frame() == 1 ? footLead : axisLead;
    };

    entries.R.onChange = [this] { vypocitejOdpor(); };
    entries.L.onChange = [this] { vypocitejIndukcnost(); };
    entries.C.onChange = [this] { vypocitejKapacitu(); };
    entries.F.onChange = [this] { vypocitejFrekvenci(); };
    for (const auto& [entry, first] : {std::pair{&entries.R, kind.R},
                                       {&entries.L, kind.L},
                                       {&entries.C, kind.C},
                                       {&entries.F, kind.F}}) {
        entry->set(first.number, first.point, first.row);
        entries.nastavTecku(*entry);
    }
    start = MCsipkaZ.place() + Point{0, 0.05};  // a hair below the total's tip
    MCukazovatko.moveTo(start);
    Graf1();
    if (kind.isParallel) MChodnotyXY.visible = false;  // until something changes
}

void Rlc::drawSource(Drawing& d, Point middle, double radius) {
    ball(d, middle.x, middle.y, radius, palette::steel);
    d.fill(palette::card).circle(middle, radius - 4).endFill();
    const double w = radius * 0.55;
    d.line(2.5, palette::ink).moveTo(middle.x - w, middle.y);
    d.curveTo(middle.x - w / 2, middle.y - 1.5 * w, middle.x, middle.y);
    d.curveTo(middle.x + w / 2, middle.y + 1.5 * w, middle.x + w, middle.y).noLine();
}

void Rlc::drawGround() {
    paper(*this);
    card(art, {3, 44, columnWidth, 178});
    card(art, {3, 258, columnWidth, 138});
    card(art, graphCard);
}

// --- The values

void Rlc::vypocitejOdpor() {
    model.R = entries.R.value();
    parts.barevneHodnotyR(model.R);
    MCpanel.Rtext.setText(entries.R.text());
    hodnotaOdporu.setText(entries.R.letterCode({"R", "k", "M"}, {"k", "M", "G"}));
    readValues();
}

void Rlc::vypocitejIndukcnost() {
    model.L = entries.L.value();
    parts.barevneHodnotyL(model.L);
    MCpanel.Ltext.setText(entries.L.text());
    readValues();
}

void Rlc::vypocitejKapacitu() {
    model.C = entries.C.value();
    parts.barevneHodnotyC(entries.C);
    MCpanel.Ctext.setText(entries.C.text());
    hodnotaKondenzatoru.setText(entries.C.letterCode({"µ", "n", "p"}, {"m", "µ", "n"}));
    readValues();
}

void Rlc::vypocitejFrekvenci() {
    model.F = entries.F.value();
    MCpanel.Ftext.setText(entries.F.text());
    readValues();
}

void Rlc::readValues() {
    MCpanel.write(model);
    if (view == 1)
        pocitejGraf1();
    else if (view == 2)
        pocitejGraf2();
    else
        pocitejGraf3();
    nastavVoditka();
}

}  // namespace kit
