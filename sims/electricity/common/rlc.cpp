#include "sims/electricity/common/rlc.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "sims/electricity/common/preferred_numbers.h"
#include "sims/electricity/common/resistor.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000, green = 0x009900, darkGreen = 0x4A9100;
constexpr stage::Colour black = 0, magenta = 0xFF00FF, grey = 0x666666, guide = 0xE08A00;
constexpr Point O{330, 200};                     // where the axes cross
constexpr double frequencyAxis = 380;            // px: its y in the second view
constexpr double lengthX = 300, lengthY = 380;   // px: of the axes
constexpr double arcRadius = 180;                // px
constexpr double curveWidth = 2;                 // px
constexpr double phasorHead = 10;                // px: of a phasor's arrow, when there is room
constexpr stage::Rect reach{329, 10, 301, 380};  // of the pointer
constexpr double column = 305;                   // px: the cards on the left
constexpr double panelWidth = 284;
constexpr double readoutWidth = 112, lineHeight = 19, readoutTop = 5;

std::string hundredths(double x) { return stage::text(stage::rounded(x, 2)); }
std::string tenths(double x) { return stage::text(stage::rounded(x, 1)); }
std::string bold(const std::string& text) { return "<b>" + text + "</b>"; }

// A part of the total; two voltages without bounds have none.
std::string shareText(double x, const char* total) {
    const std::string number = std::isfinite(x) ? dveDesetiny(x) : "-";
    return bold(number + " <i>" + total + " </i>");
}

void kresliZnamenko(Drawing& d, int vzhled) {
    d.line(1, palette::rule).fill(palette::shade).roundRect(0, 0, 72, 30, 15).endFill().noLine();
    const double x = vzhled == 1 ? 0 : 36;
    d.fill(palette::accent).roundRect(x + 2, 2, 32, 26, 13).endFill();
    d.line(3, vzhled == 1 ? palette::card : palette::softInk);
    d.moveTo(12, 15).lineTo(24, 15).moveTo(18, 9).lineTo(18, 21);
    d.line(3, vzhled == 2 ? palette::card : palette::softInk)
        .moveTo(48, 15)
        .lineTo(60, 15)
        .noLine();
}

// The views' buttons show what they lead to; the chosen one is filled.
void viewLook(stage::Button& button, void (*picture)(Drawing&, stage::Colour ink)) {
    button.setLook([picture](Drawing& d, stage::ButtonState state) {
        const bool chosen = state == stage::ButtonState::disabled;
        d.line(1, chosen ? palette::accent : palette::rule)
            .fill(chosen ? palette::accent : palette::accentSoft)
            .roundRect(0.5, 0.5, 43, 33, 8)
            .endFill();
        picture(d.line(2, 0), chosen ? palette::card : palette::accent);
        d.noLine();
    });
}

void phasorPicture(Drawing& d, stage::Colour ink) {
    d.line(2, ink).moveTo(10, 6).lineTo(10, 27).lineTo(36, 27);
    d.noLine();
    arrow(d, {10, 27}, {32, 9}, ink, 2.5);
}

void impedancePicture(Drawing& d, stage::Colour ink) {
    d.line(2, ink).moveTo(8, 5).lineTo(8, 28).lineTo(37, 28);
    d.moveTo(12, 7).curveTo(16, 24, 22, 22).curveTo(28, 22, 35, 9);
}

void phasePicture(Drawing& d, stage::Colour ink) {
    d.line(2, ink).moveTo(8, 5).lineTo(8, 29).moveTo(8, 17).lineTo(37, 17);
    d.moveTo(10, 27).curveTo(21, 27, 22, 17).curveTo(23, 8, 35, 8);
}

void centred(Drawing& d, const std::string& formula, stage::Colour colour, double size = 17) {
    const Drawing letters = stage::formula(formula, size, colour);
    const stage::Rect box = letters.bounds();
    d.fill(palette::card, 0.8)
        .roundRect(-box.width / 2 - 1, -box.height / 2 - 1, box.width + 2, box.height + 2, 3)
        .endFill();
    d.add(letters, stage::at(-box.x - box.width / 2, -box.y - box.height / 2));
}

}  // namespace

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
      entryR(*this, "R", {5, 270}, blue, blue, {{{"Ω", 1}, {"kΩ", 1e3}, {"MΩ", 1e6}}}),
      entryL(*this, "L", {158, 270}, red, red, {{{"µH", 1e-6}, {"mH", 1e-3}, {"H", 1}}}),
      entryC(*this, "C", {5, 333}, darkGreen, darkGreen,
             {{{"µF", 1e-6}, {"nF", 1e-9}, {"pF", 1e-12}}}),
      entryF(*this, "F", {158, 333}, black, darkGreen, {{{"Hz", 1}, {"kHz", 1e3}, {"MHz", 1e6}}}),
      MCznamenko(add<Film>("MCznamenko", 2, kresliZnamenko, false)),
      MCgraf1(add<stage::Button>("MCgraf1", "", 44.0, 34.0)),
      MCgraf2(add<stage::Button>("MCgraf2", "", 44.0, 34.0)),
      MCgraf3(add<stage::Button>("MCgraf3", "", 44.0, 34.0)),
      toggle(add<stage::Button>(kind.toggle, kind.first, 44.0, 34.0)),
      MCR(label("MCR", kind.R_, blue)),
      MCXL(label("MCXL", kind.L_, red)),
      MCXC(label("MCXC", kind.C_, green)),
      MCZ(label("MCZ", kind.Z_, black)),
      MCXLC(add<Film>(
          "MCXLC", int(kind.LC_.size()),
          [looks = kind.LC_](Drawing& d, int look) {  // upright, left of the axis
              Drawing letters;
              centred(letters, looks[look - 1], grey, 14);
              d.add(letters, {0, -1, 1, 0, -14, 0});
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
              const double height = 2 * readoutTop + lineHeight * (look == 3 ? 3 : 5);
              d.line(1, palette::rule)
                  .fill(palette::card, 0.95)
                  .roundRect(0, -height, readoutWidth, height, 8)
                  .endFill()
                  .noLine();
          },
          false)),
      MCpanel(add<InfoPanel>("MCpanel", panelWidth, 216.0)),
      vztahy(MCpanel.add("vztahy")),
      Bukazat(MCpanel.add<stage::Button>("Bukazat", "", 44.0, 34.0)) {}

Film& Rlc::label(const std::string& name, const std::vector<std::string>& looks,
                 stage::Colour colour) {
    return add<Film>(
        name, int(looks.size()),
        [looks, colour](Drawing& d, int look) { centred(d, looks[look - 1], colour); }, false);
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
    POPRVE = false;
    if (kind.coilUp < 0) MChodnotyXY.visible = false;  // until something changes
}

void Rlc::drawSource(Drawing& d, Point middle, double radius) {
    ball(d, middle.x, middle.y, radius, palette::steel);
    d.fill(palette::card).circle(middle.x, middle.y, radius - 4).endFill();
    const double w = radius * 0.55;
    d.line(2.5, palette::ink).moveTo(middle.x - w, middle.y);
    d.curveTo(middle.x - w / 2, middle.y - 1.5 * w, middle.x, middle.y);
    d.curveTo(middle.x + w / 2, middle.y + 1.5 * w, middle.x + w, middle.y).noLine();
}

void Rlc::drawGround() {
    paper(*this);
    card(art, {3, 44, column, 182});
    card(art, {3, 264, column, 132});
    card(art, {323, 4, 313, 392});
}

// --- Value entry

void Rlc::buildEntries() {
    const auto start = [](DigitEntry& entry, const Entry& e) {
        entry.set(e.number, e.point, e.row);
    };
    start(entryR, kind.R);
    start(entryL, kind.L);
    start(entryC, kind.C);
    start(entryF, kind.F);
    for (int place = 0; place < 3; ++place) {
        const std::size_t i = std::size_t(place);
        entryR.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikR(place); };
        entryL.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikL(place); };
        entryC.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikC(place); };
        entryF.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikF(place); };
    }
    entryR.slider.onChange = [this](double) { nastavTeckuR(); };
    entryL.slider.onChange = [this](double) { nastavTeckuL(); };
    entryC.slider.onChange = [this](double) { nastavTeckuC(); };
    entryF.slider.onChange = [this](double) { nastavTeckuF(); };
    entryR.units.onChanged = [this](int row) {
        entryR.keepUnits(row == 2);  // no more than 98.8 megohms
        nastavTeckuR();
    };
    entryL.units.onChanged = [this](int) {
        vypocitejIndukcnost();
        hodnoty();
    };
    entryC.units.onChanged = [this](int) {
        vypocitejKapacitu();
        hodnoty();
    };
    entryF.units.onChanged = [this](int) {
        vypocitejFrekvenci();
        hodnoty();
    };
    MCznamenko.moveTo(118, 230);
    MCznamenko.handCursor = true;
    MCznamenko.onTap = [this](auto&) { MCznamenko.goTo(3 - MCznamenko.frame()); };
}

void Rlc::tlacitkoKlikR(int place) {
    constexpr int (*up[])(int) = {najdiDalsiE192_1, najdiDalsiE192_10, najdiDalsiE192_100};
    constexpr int (*down[])(int) = {najdiPredchoziE192_1, najdiPrechoziE192_10,
                                    najdiPredchoziE192_100};
    const int n = (countsUp() ? up : down)[place](entryR.number());
    entryR.write(n);
    entryR.digits[1]->setEnabled(zjistiPocetE192(n, 1) > 0);
    entryR.digits[0]->setEnabled(zjistiPocetE192(n, 2) > 0);
    vypocitejOdpor();
    hodnoty();
}

void Rlc::tlacitkoKlikC(int place) {
    int m = entryC.number() / 10;
    if (place == 2) m = countsUp() ? najdiDalsiE24_10(m) : najdiPredchoziE24_10(m);
    if (place == 1) m = countsUp() ? najdiDalsiE24_1(m) : najdiPredchoziE24_1(m);
    entryC.write(10 * m);
    entryC.digits[1]->setEnabled(zjistiPocetE24(m) > 0);
    vypocitejKapacitu();
    hodnoty();
}

void Rlc::tlacitkoKlikL(int place) {
    const int q = place == 2 ? 100 : place == 1 ? 10 : 1;
    int n = entryL.number() + (countsUp() ? q : -q);
    if (n > 999) n -= 10 * q;
    if (n < 0) n += 10 * q;
    entryL.writeShort(n);
    vypocitejIndukcnost();
    hodnoty();
}

// It is never 0: at either end the counting turns round.
void Rlc::tlacitkoKlikF(int place) {
    const int q = place == 2 ? 100 : place == 1 ? 10 : 1;
    int n = (entryF.number() + (countsUp() ? q : -q) + 1000) % 1000;
    if (n == 0) {
        n = countsUp() ? 999 : 1;
        MCznamenko.goTo(3 - MCznamenko.frame());
    }
    entryF.writeShort(n);
    vypocitejFrekvenci();
    hodnoty();
}

void Rlc::nastavTeckuR() {
    entryR.placePoint();
    vypocitejOdpor();
    hodnoty();
}

void Rlc::nastavTeckuC() {
    entryC.placePoint();
    vypocitejKapacitu();
    hodnoty();
}

void Rlc::nastavTeckuL() {
    entryL.placePoint();
    entryL.writeShort(entryL.number());
    vypocitejIndukcnost();
    hodnoty();
}

void Rlc::nastavTeckuF() {
    entryF.placePoint();
    entryF.writeShort(entryF.number());
    vypocitejFrekvenci();
    hodnoty();
}

void Rlc::vypocitejOdpor() {
    R = entryR.value();
    parts.barevneHodnotyR(entryR);
    Rtext->setText(entryR.text());
    hodnotaOdporu.setText(entryR.letterCode({"R", "k", "M"}, {"k", "M", "G"}));
}

void Rlc::vypocitejIndukcnost() {
    L = entryL.value();
    parts.barevneHodnotyL(L);
    Ltext->setText(entryL.text());
}

void Rlc::vypocitejKapacitu() {
    C = entryC.value();
    parts.barevneHodnotyC(entryC);
    Ctext->setText(entryC.text());
    hodnotaKondenzatoru.setText(entryC.letterCode({"µ", "n", "p"}, {"m", "µ", "n"}));
}

void Rlc::vypocitejFrekvenci() {
    F = entryF.value();
    Ftext->setText(entryF.text());
}

// --- The model, and the panel with its values

void Rlc::hodnoty() {
    omega = 2 * stage::pi * F;
    model();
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
    Item& vzorce = MCpanel.contents();
    // The formula lies on its value's own layer, so that both come and go together.
    const auto line = [&vzorce](const char* name, const char* formula, double x, double y,
                                stage::Colour colour = palette::ink) {
        auto& text = vzorce.add<Text>(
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
    MCvzorecf0 = &vzorce.add("MCvzorecf0");
    MCvzorecf0->art.add(stage::formula("f_0 = 1 /", 16, palette::ink), stage::at(14, 183));
    MCvzorecSpodek = &vzorce.add("MCvzorecSpodek");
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
    MCpanel.moveTo(4, 4);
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

// --- The views

void Rlc::buildViews() {
    MCosaX.moveTo(O);
    MCosaX.art.line(1.5, palette::softInk).moveTo(0, 0).lineTo(lengthX - 6, 0).noLine();
    Drawing head;
    arrowHead(head, palette::softInk, 0, 10);
    MCosaX.art.add(head, stage::at(lengthX, 0));
    MCosaY.moveTo(O);
    MCosaY.art.line(1.5, palette::softInk)
        .moveTo(0, lengthY / 2)
        .lineTo(0, 6 - lengthY / 2)
        .noLine();
    Drawing upHead;
    arrowHead(upHead, palette::softInk, -90, 10);
    MCosaY.art.add(upHead, stage::at(0, -lengthY / 2));
    maxX = int(stage::rounded(MCosaX.width() - 10));
    maxY = int(stage::rounded(MCosaY.height() / 2));

    const stage::LineStyle projection{.width = 1, .colour = palette::softInk, .alpha = 0.6};
    dashed(MCcaraX.art, {}, {0, -lengthY / 2}, projection, {.dash = 4, .gap = 5});
    dashed(MCcaraY.art, {}, {lengthX - 10, 0}, projection, {.dash = 4, .gap = 5});
    MCcaraX.moveTo(O);
    MCcaraY.moveTo(O);
    MCcaraXvoditko.art.line(1, guide).moveTo(0, 0).lineTo(0, -370).noLine();
    MCcaraYvoditko.art.line(1, guide).moveTo(0, 0).lineTo(lengthX, 0).noLine();
    MCcaraXvoditko.moveTo(O.x, frequencyAxis);
    MCcaraYvoditko.moveTo(O);
    dashed(MCcaraHodnota.art, {}, {0, -354}, {.width = 1.5, .colour = palette::ink});
    MCcaraHodnota.art.add(stage::formula("f", 16, palette::ink), stage::at(-3, -374));
    MCcaraHodnota.moveTo(O.x, frequencyAxis);
    MCpaprsek.moveTo(O);
    MCuhel.moveTo(O);
    MCuhel.art.line(curveWidth, magenta).moveTo(arcRadius - 5, 0).lineTo(arcRadius + 5, 0).noLine();

    const double up = -90.0 * kind.coilUp;
    arrowHead(MCsipkaR.art, blue, 0, phasorHead);
    arrowHead(MCsipkaL.art, red, up, phasorHead);
    arrowHead(MCsipkaC.art, green, -up, phasorHead);
    arrowHead(MCsipkaZ.art, black, 0, phasorHead + 2);
    arrowHead(MCsipkaLC.art, grey, -90, phasorHead - 2);
    MCsipkaR.moveTo(O);
    MCsipkaL.moveTo(O);
    MCsipkaC.moveTo(O);
    MCsipkaLC.moveTo(O.x - 4, O.y);
    for (Item* one : std::initializer_list<Item*>{&MCR, &MCXL, &MCXC, &MCXLC}) one->moveTo(O);

    centred(MCfi.art, "phi", magenta, 18);
    MCfi3.art.add(stage::formula("phi", 18, magenta), stage::at(O.x + 8, 6));
    MCf.art.add(stage::formula("f", 17, palette::ink), stage::at(O.x + lengthX - 10, -26));
    for (const auto& [mark, text] : {std::pair{&MCpi2, "pi/2"}, std::pair{&MCpi2m, "-pi/2"}}) {
        const double width = stage::formulaWidth(text, 13);
        mark->art.fill(palette::paper).rect(-width - 4, -8, width + 2, 16).endFill();
        mark->art.line(1.5, palette::ink).moveTo(0, 0).lineTo(5, 0).noLine();
        mark->art.add(stage::formula(text, 13, palette::ink), stage::at(-width - 3, -9));
        mark->moveTo(O.x - 2.5, O.y);
    }

    MCukazovatko.art.line(2.5, guide).fill(0xFFFFFF, 0.25).circle(0, 0, 13).endFill();
    MCukazovatko.art.line(1.5, guide)
        .moveTo(-6, 0)
        .lineTo(6, 0)
        .moveTo(0, -6)
        .lineTo(0, 6)
        .noLine();
    MCukazovatko.moveTo(O);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { MCukazovatko.startDrag(reach); };
    MCukazovatko.onMove = [this](auto&) { mouseMOVE_ukazovatko(); };
    MCukazovatko.onRelease = [this](auto&) { MCukazovatko.stopDrag(); };

    const std::array<const char*, 5> first{"Rtext", "Ltext", "Ztext", "FI1text", "FI2text"};
    for (int i = 0; i < 5; ++i) row(first[i], 1, i);
    row("Ctext", 1, 1);  // it takes turns with the coil's
    const std::array<const char*, 5> second{"Xtext", "Rtext", "Ltext", "Ctext", "Ztext"};
    for (int i = 0; i < 5; ++i) row(second[i], 2, i);
    const std::array<const char*, 3> third{"Xtext", "Rtext", "Stext"};
    for (int i = 0; i < 3; ++i) row(third[i], 3, i);

    viewLook(MCgraf1, phasorPicture);
    viewLook(MCgraf2, impedancePicture);
    viewLook(MCgraf3, phasePicture);
    double x = 4;
    for (stage::Button* button : {&MCgraf1, &MCgraf2, &MCgraf3, &toggle}) {
        button->moveTo(x, 5);
        x += 50;
    }
    toggle.x += 8;
    toggle.setFormat({.size = 19, .colour = palette::accent, .bold = true, .italic = true});
    toggle.onTap = [this](auto&) {
        toggle.setLabel(isFirstForm() ? kind.second : kind.first);
        toggled();
        nastavVoditka();
    };
    MCgraf1.onTap = [this](auto&) { Graf1(); };
    MCgraf2.onTap = [this](auto&) { tlacitkoKlikGraf2(); };
    MCgraf3.onTap = [this](auto&) { tlacitkoKlikGraf3(); };
    MCgraf1.setEnabled(false);
    raise(MCpanel);
    raise(MChodnotyXY);  // it may lie over the closed panel's button
}

int Rlc::view() const { return !MCgraf1.isEnabled() ? 1 : !MCgraf2.isEnabled() ? 2 : 3; }

void Rlc::choose(int now) {
    MCgraf1.setEnabled(now != 1);
    MCgraf2.setEnabled(now != 2);
    MCgraf3.setEnabled(now != 3);
    toggle.visible = toggleIn(now);
    MChodnotyXY.goTo(now);
    const bool phasor = now == 1;
    for (Item* one : std::initializer_list<Item*>{&MCsipkaR, &MCsipkaL, &MCsipkaC, &MCsipkaZ,
                                                  &MCsipkaLC, &MCXLC, &MCcaraX, &MCcaraY, &MCuhel})
        one->visible = phasor;
    for (Item* one : {&MCR, &MCXL, &MCXC, &MCZ}) one->visible = now != 3;
    MCfi.visible = now != 2;
    MCcaraHodnota.visible = MCf.visible = MCf0.visible = !phasor;
    MCfi3.visible = MCpi2.visible = MCpi2m.visible = now == 3;
    MCcaraYvoditko.visible = phasor && MCukazovatko.x >= O.x;
    if (!phasor) MCf0.goTo(now - 1);
    const double axis = now == 2 ? frequencyAxis : O.y;
    for (Item* one : std::initializer_list<Item*>{&MCpaprsek, &MCosaX, &MCf, &MCf0}) one->y = axis;
    MCpaprsek.clip = stage::Rect{-6, 5 - axis, lengthX + 6, 390};  // the graph's card
    maxY = int(stage::rounded(now == 2 ? MCosaY.height() - 10 : MCosaY.height() / 2));
    if (now != 3) showLabels(labelLook(now));
}

void Rlc::showLabels(int look) {
    for (Film* one : {&MCR, &MCXL, &MCXC, &MCZ, &MCXLC}) one->goTo(look);
}

void Rlc::Graf1() {
    choose(1);
    MCXL.x = MCXC.x = O.x + MCXC.width() * 2 / 3;
    MCR.y = O.y - MCR.height() * 3 / 4;
    hodnoty();
}

void Rlc::tlacitkoKlikGraf2() {
    choose(2);
    pocitejGraf2();
    nastavVoditka();
}

void Rlc::tlacitkoKlikGraf3() {
    choose(3);
    pocitejGraf3();
    nastavVoditka();
}

void Rlc::showParts(bool branches) {
    parts.MCrezistor.visible = R > 0;
    parts.MCcivka.visible = L > 0;
    parts.MCkondenzator.visible = C > 0;
    if (!branches) return;
    MCuR.visible = R > 0;
    MCuL.visible = L > 0;
    MCuC.visible = C > 0;
}

void Rlc::pocitejGraf1() {
    showParts(true);
    MCR.visible = MCsipkaR.visible = R > 0;
    MCXL.visible = MCsipkaL.visible = L > 0;
    MCXC.visible = MCsipkaC.visible = C > 0;
    MCXLC.visible = MCsipkaLC.visible = L > 0 && C > 0;
    MCfi.visible = L > 0 || C > 0;
    MCZ.visible = MCsipkaZ.visible = Z != 0;

    const Phasors q = phasors();
    pomer = std::max({q.R / maxX, q.L / maxY, q.C / maxY});
    if (pomer == 0) pomer = 1;
    pomerX = pomerY = pomer;
    const double a = q.R / pomer, b = q.L / pomer, c = q.C / pomer;  // px
    const auto head = [](double length) { return std::clamp(length, 2.0, phasorHead); };
    MCsipkaR.setWidth(head(a));
    MCsipkaL.setHeight(head(b));
    MCsipkaC.setHeight(head(c));
    MCsipkaR.x = O.x + a;
    MCsipkaL.y = O.y - kind.coilUp * b;
    MCsipkaC.y = O.y + kind.coilUp * c;
    const Point T{MCsipkaR.x, MCsipkaL.y + MCsipkaC.y - O.y};
    const bool below = T.y > O.y;
    MCsipkaZ.moveTo(T);

    Drawing& paprsek = MCpaprsek.pen;
    paprsek.clear();
    const auto phasor = [&paprsek](Point to, stage::Colour colour) {
        paprsek.line(curveWidth, colour).moveTo(0, 0).lineTo(to.x, to.y);
    };
    phasor(T - O, black);
    phasor({a, 0}, blue);
    phasor({0, MCsipkaC.y - O.y}, green);
    phasor({0, MCsipkaL.y - O.y}, red);
    MCsipkaZ.rotation = MCuhel.rotation = 360 - fiS;

    MCR.x = (O.x + MCsipkaR.x) / 2;
    MCXL.y = (O.y + MCsipkaL.y) / 2;
    MCXC.y = (O.y + MCsipkaC.y) / 2;
    MCXLC.y = (O.y + T.y) / 2;
    // The label of a short phasor keeps off the axis, on its own side.
    Film &upper = kind.coilUp > 0 ? MCXL : MCXC, &lower = kind.coilUp > 0 ? MCXC : MCXL;
    upper.y = std::min(upper.y, O.y - 12);
    lower.y = std::max(lower.y, O.y + 12);
    MCZ.moveTo((O.x + T.x - (below ? 14 : 12)) / 2, (O.y + T.y + (below ? 14 : -12)) / 2);
    MCcaraX.x = T.x;
    MCcaraY.y = MCsipkaLC.y = T.y;
    MCcaraX.scaleY = MCsipkaLC.scaleY = below ? -1 : 1;

    if (L > 0 && C > 0) paprsek.line(curveWidth, grey).moveTo(-4, 0).lineTo(-4, T.y - O.y);
    if (L > 0 || C > 0) {
        constexpr double step = 0.01;  // rad
        paprsek.line(curveWidth, magenta).moveTo(arcRadius, 0);
        for (double t = 0; fiR > 0 ? t <= fiR : t >= fiR; t += fiR > 0 ? step : -step)
            paprsek.lineTo(arcRadius * std::cos(t), -arcRadius * std::sin(t));
        MCfi.moveTo(O.x + (arcRadius + 20) * std::cos(fiR / 2),
                    O.y - (arcRadius + 20) * std::sin(fiR / 2));
    }
}

double Rlc::angular(double x) { return omega = 2 * stage::pi * frequency(x); }

template <class Sample>
void Rlc::curve(stage::Colour colour, Sample sample) {
    constexpr double highest = -400;  // px: beyond the scene's upper edge
    Drawing& paprsek = MCpaprsek.pen;
    paprsek.line(curveWidth, colour).moveTo(0, 0);
    for (int x = 0; x < maxX; ++x) {
        const double y = pomerVeliciny2(sample(x));
        if (y >= highest)
            paprsek.lineTo(x, y);
        else
            paprsek.moveTo(x, std::isfinite(y) ? std::max(y, 3 * highest) : 3 * highest);
    }
}

void Rlc::pocitejGraf2() {
    showParts(kind.coilUp < 0);
    MCR.visible = R > 0;
    MCXL.visible = L > 0;
    MCXC.visible = C > 0;
    MCZ.visible = hasAny();
    docasnaF0 = L * C > 0 ? F0 : F;
    maxR = topOfScale();
    MCpaprsek.pen.clear();
    if (hasAny()) curve(black, [this](double x) { return spocitejZ2(x); });
    if (C > 0) curve(green, [this](double x) { return spocitejXC2(x); });
    if (L > 0) curve(red, [this](double x) { return spocitejXL2(x); });
    if (R > 0) {
        const double y = pomerVeliciny2(lineR());
        MCpaprsek.pen.line(curveWidth, blue).moveTo(0, y).lineTo(maxX, y);
    }
    placeFrequencyMarks();
}

void Rlc::pocitejGraf3() {
    showParts(kind.coilUp < 0);
    constexpr double top = 1.05 * stage::pi / 2;  // rad
    constexpr double jump = 95;                   // px: from one quarter turn to the other
    docasnaF0 = L * C > 0 ? F0 : F;
    pomerY = top / maxY;
    MCpi2.y = O.y - stage::pi / 2 / pomerY;
    MCpi2m.y = O.y + stage::pi / 2 / pomerY;
    const auto height = [&](double x) { return pomerVeliciny3(spocitejFI3(x), top); };
    if (C > 0)
        MCfi.moveTo(620, O.y + height(290) + 1.5 * MCfi.height());
    else
        MCfi.moveTo(540, 365);

    Drawing& paprsek = MCpaprsek.pen;
    paprsek.clear();
    paprsek.line(curveWidth, magenta).moveTo(0, 0);
    if (L > 0 || C > 0) {
        double before = height(0);
        if (kind.coilUp < 0)
            paprsek.moveTo(0, before);
        else
            paprsek.lineTo(0, before);
        for (int x = 1; x < maxX; ++x) {
            const double y = height(x);
            if (R == 0 && std::abs(y - before) > jump)
                paprsek.moveTo(x, y);
            else
                paprsek.lineTo(x, y);
            before = y;
        }
    } else {
        paprsek.lineTo(maxX, 0);
        MCfi.y = 190;
    }
    placeFrequencyMarks();
}

void Rlc::placeFrequencyMarks() {
    const double half = maxX / 2.0;
    pomerX = docasnaF0 / half;
    MCf0.visible = L * C > 0;
    MCf0.x = O.x + half;
    MCcaraHodnota.x = O.x + F / docasnaF0 * half;
}

// --- The pointer

Text& Rlc::row(const char* name, int look, int line) {
    auto& text =
        MChodnotyXY.add<Text>(name, "", stage::TextFormat{.size = 14, .colour = palette::ink});
    const int lines = look == 3 ? 3 : 5;
    text.moveTo(34, lineHeight * (line - lines) - readoutTop);
    MChodnotyXY.hold(text, look, look);
    return text;
}

void Rlc::write(Text& text, const std::string& symbol, stage::Colour colour,
                const std::string& markup) {
    text.pen.clear();
    if (!markup.empty())
        text.pen.add(stage::formula(symbol, 15, colour),
                     stage::at(-6 - stage::formulaWidth(symbol, 15), -1));
    text.setFormat({.size = 14, .colour = colour});
    text.setMarkup(markup);
}

void Rlc::mouseMOVE_ukazovatko() {
    nastavVoditka();
    const bool shown = MCukazovatko.x >= O.x;
    MCcaraXvoditko.visible = MChodnotyXY.visible = shown;
    MCcaraYvoditko.visible = shown && view() == 1;
}

void Rlc::nastavVoditka() {
    const Point p = MCukazovatko.place();
    if (p.x < O.x || p.x >= size.width || p.y <= 0 || p.y >= size.height) return;
    const int now = view();
    MCcaraXvoditko.visible = MChodnotyXY.visible = true;
    MCcaraYvoditko.visible = now == 1;
    MCcaraXvoditko.x = p.x;
    const double u = p.x - O.x;
    if (now == 1)
        readPhasors(u, O.y - p.y);
    else if (now == 2)
        readImpedances(u);
    else
        readPhase(u);
    constexpr Point gaps[]{{20, 60}, {30, 60}, {10, 10}};  // px between the pointer and its values
    const Point gap = gaps[now - 1];
    const double height = MChodnotyXY.height();
    MChodnotyXY.moveTo(p.x - gap.x - MChodnotyXY.width(),
                       p.y < height + gap.y ? height : p.y - gap.y);
}

void Rlc::readPhasors(double u, double v) {
    MCcaraX.visible = MCcaraY.visible = MCuhel.visible = hasAny();
    MCcaraYvoditko.y = O.y - v;
    const bool ohms = kind.coilUp > 0 && !isFirstForm();
    const char* total = kind.coilUp > 0 ? "U" : "I";
    const double a = pomerX * u, b = pomerY * v;
    const auto value = [&](double x) {
        return ohms ? bold(formatujVysledek(x) + "Ω ") : shareText(share(x), total);
    };
    const std::size_t look = ohms ? 1 : 0;
    const auto field = [this](const char* name) -> Text& { return MChodnotyXY.get<Text>(name); };
    write(field("Rtext"), kind.R_[look], blue, value(a));
    write(field("Ztext"), kind.Z_[look], black, value(std::hypot(a, b)));
    const bool coil = kind.coilUp > 0 ? v > 0 : v <= 0;
    if (coil)
        write(field("Ltext"), kind.L_[look], red, value(b));
    else
        write(field("Ctext"), kind.C_[look], green, value(b));
    field("Ltext").visible = coil;
    field("Ctext").visible = !coil;
    const double fi = a == 0 ? (b > 0 ? stage::pi / 2 : -stage::pi / 2) : std::atan(b / a);
    write(field("FI1text"), "phi", magenta, bold(hundredths(fi) + " rad "));
    write(field("FI2text"), "", magenta, bold(tenths(stage::degrees(fi)) + "° "));
}

void Rlc::readImpedances(double u) {
    const auto top = [](const Item& label, double y) { return std::max(y, label.height() / 2); };
    const double px = O.x + u, total = spocitejZ2(u), coil = spocitejXL2(u), cap = spocitejXC2(u);
    if (L > 0)
        MCXL.moveTo(px - MCXL.width(),
                    top(MCXL, frequencyAxis + pomerVeliciny2(coil) - MCXL.height()));
    if (C > 0) {
        const double before = std::max(u - MCXC.height(), 0.0);  // there is nothing left of 0 Hz
        MCXC.moveTo(px + MCXC.width() / 2,
                    top(MCXC, frequencyAxis + pomerVeliciny2(spocitejXC2(before))));
    }
    if (R > 0)
        MCR.moveTo(px - MCR.width(),
                   frequencyAxis + pomerVeliciny2(lineR()) - MCR.height() / 2 - 4);
    if (hasAny()) {
        const double y = frequencyAxis + pomerVeliciny2(total), half = MCZ.height() / 2;
        const bool right = px > O.x + MCosaX.width() / 2;
        MCZ.moveTo(px + (right ? MCZ.width() : -MCZ.width()), y < half ? half : y + 2 * half);
    }

    for (Item* label : {&MCXL, &MCXC, &MCR, &MCZ}) {  // none leaves the scene
        label->x = std::min(label->x, size.width - label->width() / 2);
        label->y = std::min(label->y, size.height - label->height() / 2);
    }

    const bool voltages = kind.coilUp > 0 && isFirstForm();
    const bool siemens = kind.coilUp < 0 && !isFirstForm();
    const auto value = [&](double x) {
        if (voltages)  // at 0 Hz the whole voltage lies on the capacitor
            return shareText(std::isinf(x) && std::isinf(total) ? 1 : x / total, "U");
        return bold(formatujVysledek(x) + (siemens ? "S " : "Ω "));
    };
    const std::size_t look = siemens ? 2 : voltages ? 0 : 1;
    const auto field = [this](const char* name) -> Text& { return MChodnotyXY.get<Text>(name); };
    write(field("Xtext"), "f", black, bold(formatujVysledek(pomerX * u) + "Hz "));
    write(field("Rtext"), kind.R_[look], blue, R > 0 ? value(lineR()) : "");
    write(field("Ltext"), kind.L_[look], red, L > 0 ? value(coil) : "");
    write(field("Ctext"), kind.C_[look], green, C > 0 ? value(cap) : "");
    write(field("Ztext"), kind.Z_[look], black,
          !hasAny()  ? ""
          : voltages ? shareText(1, "U")
                     : value(total));
}

void Rlc::readPhase(double u) {
    const double fi = L > 0 || C > 0 ? spocitejFI3(u) : 0;
    const auto field = [this](const char* name) -> Text& { return MChodnotyXY.get<Text>(name); };
    write(field("Xtext"), "f", black, bold(formatujVysledek(pomerX * u) + "Hz "));
    write(field("Rtext"), "phi", magenta, bold(hundredths(fi) + " rad "));
    write(field("Stext"), "", magenta, bold(tenths(stage::degrees(fi)) + " ° "));
}

}  // namespace kit
