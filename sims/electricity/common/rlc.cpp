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
constexpr double panelWidth = 303;   // px: it covers the circuit

void drawSignSwitch(Drawing& d, int frame) {
    d.line(1, palette::rule).fill(palette::shade).roundRect(0, 0, 72, 30, 15).endFill().noLine();
    const double x = frame == 1 ? 0 : 36;
    d.fill(palette::accent).roundRect(x + 2, 2, 32, 26, 13).endFill();
    d.line(3, frame == 1 ? palette::card : palette::softInk);
    d.moveTo(12, 15).lineTo(24, 15).moveTo(18, 9).lineTo(18, 21);
    d.line(3, frame == 2 ? palette::card : palette::softInk).moveTo(48, 15).lineTo(60, 15).noLine();
}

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
      entryR(*this, "R", {8, 265}, blue, blue, {{{"Ω", 1}, {"kΩ", 1e3}, {"MΩ", 1e6}}}),
      entryL(*this, "L", {161, 265}, red, red, {{{"µH", 1e-6}, {"mH", 1e-3}, {"H", 1}}}),
      entryC(*this, "C", {8, 328}, darkGreen, darkGreen,
             {{{"µF", 1e-6}, {"nF", 1e-9}, {"pF", 1e-12}}}),
      entryF(*this, "F", {161, 328}, black, darkGreen, {{{"Hz", 1}, {"kHz", 1e3}, {"MHz", 1e6}}}),
      MCznamenko(add<Film>("MCznamenko", 2, drawSignSwitch, false)),
      MCgraf1(add<stage::Button>("MCgraf1", "", 44.0, 34.0)),
      MCgraf2(add<stage::Button>("MCgraf2", "", 44.0, 34.0)),
      MCgraf3(add<stage::Button>("MCgraf3", "", 44.0, 34.0)),
      toggle(add<stage::Button>(kind.toggle, kind.first, 44.0, 34.0)),
      MCR(addLabel("MCR", kind.R_, blue)),
      MCXL(addLabel("MCXL", kind.L_, red)),
      MCXC(addLabel("MCXC", kind.C_, green)),
      MCZ(addLabel("MCZ", kind.Z_, black)),
      MCXLC(add<Film>(
          "MCXLC", int(kind.LC_.size()),
          [looks = kind.LC_](Drawing& d, int look) {  // upright, left of the axis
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
          false)),
      MChodnotyXY(add<Film>(
          "MChodnotyXY", 3,
          [](Drawing& d, int look) {
              const double height = 2 * readoutTop + lineHeight(look) * (look == 3 ? 3 : 5);
              d.line(1, palette::rule)
                  .fill(palette::card, 0.95)
                  .roundRect(0, -height, readoutWidth(look), height, 8)
                  .endFill()
                  .noLine();
          },
          false)),
      MCpanel(add<InfoPanel>("MCpanel", panelWidth, 216.0)),
      vztahy(MCpanel.add("vztahy")),
      Bukazat(MCpanel.add<stage::Button>("Bukazat", "", 44.0, 34.0)) {}

Film& Rlc::addLabel(const std::string& name, const std::vector<std::string>& looks,
                    stage::Colour colour) {
    return add<Film>(
        name, int(looks.size()),
        [looks, colour](Drawing& d, int look) { drawCentred(d, looks[look - 1], colour); }, false);
}

void Rlc::setUp() {
    drawGround();
    buildPanel();
    buildViews();
    buildEntries();
    hodnotaOdporu.moveTo(kind.codeR);
    hodnotaKondenzatoru.moveTo(kind.codeC);
    parts.MCrezistor.onTap = [this](auto&) { parts.tlacitkoKlikRezistor(); };
    parts.MCkondenzator.onTap = [this](auto&) { parts.tlacitkoKlikKondenzator(entryC); };
    parts.MCcivka.onTap = [this](auto&) {
        parts.tlacitkoKlikCivka();
        if (kind.places.foot) MCnozickaCivka.y = parts.MCcivka.frame() == 1 ? footLead : axisLead;
    };

    nastavTeckuC();
    nastavTeckuR();
    nastavTeckuL();
    nastavTeckuF();
    Graf1();
    start = MCukazovatko.place();
    if (kind.parallel) MChodnotyXY.visible = false;  // until something changes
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

void Rlc::readValues() {
    reading = kind.law({R, L, C}, 2 * stage::pi * F);
    const Reading ohms = kind.parallel ? inverse(reading) : reading;
    XL = ohms.L;
    XC = ohms.C;
    Z = hasAny() ? ohms.total : 0;
    fiR = reading.phase;
    fiS = stage::degrees(fiR);
    F0 = 1 / (2 * stage::pi * std::sqrt(L * C));
    writePanel();
    if (view() == 1) {
        pocitejGraf1();
        if (POPRVE) MCukazovatko.moveTo(MCsipkaZ.x, MCsipkaZ.y + 0.05);
    } else if (view() == 2)
        pocitejGraf2();
    else
        pocitejGraf3();
    nastavVoditka();
}

void Rlc::buildPanel() {
    Item& formulas = MCpanel.contents();
    // The formula lies on its value's own layer, so that both come and go together.
    const auto line = [&formulas](const char* name, const char* formula, double x, double y,
                                  stage::Colour colour = palette::ink) {
        auto& text = formulas.add<Text>(
            name, "", stage::TextFormat{.size = 15, .colour = colour, .bold = true});
        const double width = stage::formulaWidth(formula, 16);
        text.moveTo(x + width, y);
        text.pen.add(stage::formula(formula, 16, colour), stage::at(-width, -1));
        return &text;
    };
    Rtext = line("Rtext", "R", 14, 10, blue);
    Ltext = line("Ltext", "L", 140, 10, red);
    Ctext = line("Ctext", "C", 14, 34, darkGreen);
    Ftext = line("Ftext", "f", 140, 34);
    XLtext = line("XLtext", "X_L = omega L", 14, 62, red);
    XCtext = line("XCtext", "X_C = 1 / omega C", 14, 86, darkGreen);
    extra = line(kind.extraName, kind.extraSymbol, 14, 110);
    Ztext = line("Ztext", "Z", 14, 134);
    FItext = line("FItext", "phi", 14, 158, 0xC000C0);
    F0text = line("F0text", "", 130, 184);
    MCvzorecf0 = &formulas.add("MCvzorecf0");
    MCvzorecf0->art.add(stage::formula("f_0 = 1 /", 16, palette::ink), stage::at(14, 183));
    MCvzorecSpodek = &formulas.add("MCvzorecSpodek");
    const double behind = 14 + stage::formulaWidth("f_0 = 1 /", 16) + 4;
    MCvzorecSpodek->art.add(stage::formula("2 pi sqrt{L C}", 16, palette::ink),
                            stage::at(behind, 183));
    F0text->x = behind + stage::formulaWidth("2 pi sqrt{L C}", 16);

    double y = 12;
    for (const std::string& relation : kind.relations) {
        const Drawing formula = stage::formula(relation, 16, palette::ink);
        const stage::Rect box = formula.bounds();
        vztahy.art.add(formula, stage::at(14, y - box.y));
        y += box.height + 8;
    }
    vztahy.visible = Bukazat.visible = false;
    Bukazat.moveTo(panelWidth - 50, 176);
    Bukazat.setLook([](Drawing& d, stage::ButtonState) {
        d.line(1, palette::rule).fill(palette::accentSoft).roundRect(0.5, 0.5, 43, 33, 8).endFill();
        d.noLine();
        arrow(d, {10, 17}, {34, 17}, palette::accent, 3);
    });
    MCpanel.moveTo(4, 1);
    // Unlike others it may be pushed beyond the scene's left and lower edges.
    const stage::Rect rectPanel{-140, 0, 780 - MCpanel.width(), 600 - MCpanel.height()};
    MCpanel.onPress = [this, rectPanel](auto&) { MCpanel.startDrag(rectPanel); };
    MCpanel.onSwitch = [this](bool open) {
        MCpanel.contents().visible = open && coUkazat;
        vztahy.visible = open && !coUkazat;
        Bukazat.visible = open;
        raise(open ? static_cast<Item&>(MCpanel) : MChodnotyXY);
    };
    Bukazat.onTap = [this](auto&) {
        coUkazat = !coUkazat;
        MCpanel.contents().visible = coUkazat;
        vztahy.visible = !coUkazat;
    };
}

void Rlc::writePanel() {
    const auto ohms = [](double x) { return " = " + formatujVysledek(x) + "Ω"; };
    const auto show = [](Text* text, bool shown, const std::string& value) {
        text->visible = shown;
        if (shown) text->setText(value);
    };
    Ltext->visible = L > 0;
    Ctext->visible = C > 0;
    show(XLtext, L > 0, ohms(XL));
    show(XCtext, C > 0, ohms(XC));
    show(Ztext, hasAny(), ohms(Z));
    show(extra, hasExtra(), extraText());
    show(FItext, hasAny(), " = " + hundredths(fiR) + " rad = " + tenths(fiS) + "˚");
    show(F0text, L * C > 0, " = " + formatujVysledek(F0) + "Hz");
    MCvzorecf0->visible = MCvzorecSpodek->visible = L * C > 0;
}

}  // namespace kit
