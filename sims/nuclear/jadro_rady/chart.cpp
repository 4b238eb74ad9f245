#include "sims/nuclear/jadro_rady/chart.h"

#include <cmath>

#include "common/arrow.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace jadro_rady {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr Rect border{1, 1, 638, 398};  // px: the whole chart
constexpr stage::Colour gridColour = 0xCCCCCC;

// A member of the series; the one that the pointer names is lit up.
void drawMark(Drawing& art, int frame) {
    const bool isLit = frame == 2;
    art.line(1, isLit ? 0xB07A00 : palette::accent);
    art.fill(isLit ? 0xFFD34D : 0xFFFFFF).rect(0, 0, sirkaBunky, vyskaBunky).endFill();
}

// The head of the arrow along a step: beyond the sign on an alpha step, in the middle of a beta
// step, whose sign stands beside it.
void drawArrow(Drawing& art, int frame) {
    const bool alpha = frame == 1;
    const double tip = alpha ? 17 : 5;  // px along the step
    const double back = alpha ? 8 : -5;
    const double half = alpha ? 3.5 : 4.5;  // px: of its width
    art.fill(barvaSipky).polygon({{tip, 0}, {back, -half}, {back, half}}).endFill();
}

void drawSign(Drawing& art, const char* letter, double radius) {
    const TextFormat format{.size = 1.75 * radius, .colour = palette::ink, .bold = true};
    const stage::TextSize s = stage::measure(letter, format);
    art.line(0.75, barvaSipky).fill(0xFFFFFF).circle(0, 0, radius).endFill().noLine();
    art.add(stage::outlines(letter, format), stage::at(-s.width / 2, -s.height / 2 - 0.5));
}

// Where the names of the elements begin: beside their rows' labels, or where the neptunium series,
// the only one that begins so high, and its pointer leave room.
double nameX(int Z, bool neptunium) { return neptunium && Z >= 94 ? 126 : 36; }

}  // namespace

Rect cell(int A, int Z) {
    return {1 + startX + (pocetNukleonu - A) * sirkaBunky,
            startY + (Z - pocetProtonu_0) * vyskaBunky, sirkaBunky, vyskaBunky};
}

Point cellMiddle(int A, int Z) {
    const Rect r = cell(A, Z);
    return {stage::rounded(r.x + sirkaBunky / 2), stage::rounded(r.y + vyskaBunky / 2)};
}

Chart::Chart(Item& scene)
    : MCpaprsek(scene.add("MCpaprsek")),
      MCgraf(scene.add("MCgraf")),
      names([&scene] {
          decltype(names) texts;
          for (int Z = pocetProtonu_0; Z <= pocetProtonu; ++Z) {
              const TextFormat format{.size = 11, .colour = palette::softInk};
              auto& name = scene.add<Text>("nazev" + std::to_string(Z), "", format);
              name.y = startY + (Z - pocetProtonu_0) * vyskaBunky + 6;
              texts[Z - pocetProtonu_0] = &name;
          }
          return texts;
      }()),
      MCpaprsekSipky{&scene.add("MCpaprsekSipky"), &scene.add("MCpaprsekSipky2"),
                     &scene.add("MCpaprsekSipky3")},
      MCsipka{&scene.add("MCsipka"), &scene.add("MCsipka2"), &scene.add("MCsipka3")} {
    for (Item* head : MCsipka) kit::arrowHead(head->art, barvaSipky, 0, 13);
    for (std::size_t k = 0; k < MCoznacen_.size(); ++k) {
        MCoznacen_[k] =
            &scene.add<stage::Film>("MCoznacen_" + std::to_string(k), 2, drawMark, false);
        const TextFormat format{
            .size = 10, .colour = palette::ink, .bold = true, .align = TextFormat::centre};
        MCoznacen_[k]->add<Text>("nazev", "", format).moveTo(sirkaBunky / 2, 6.5);
    }
    for (std::size_t k = 0; k < MCsipka_.size(); ++k) {
        const std::string number = std::to_string(k);
        MCsipka_[k] = &scene.add<stage::Film>("MCsipka_" + number, 2, drawArrow, false);
        MCalfa_[k] = &scene.add("MCalfa_" + number);
        MCbeta_[k] = &scene.add("MCbeta_" + number);
        drawSign(MCalfa_[k]->art, "α", 7);
        drawSign(MCbeta_[k]->art, "β", 6);
    }
}

void Chart::vytvoritGraf(bool neptunium) {
    clear();
    for (int Z = pocetProtonu_0; Z <= pocetProtonu; ++Z) {
        Text& name = *names[Z - pocetProtonu_0];
        name.setText(latinName(Z));
        name.x = nameX(Z, neptunium);
    }
    drawStripes();
    labelColumns();
    labelRows();

    // Between the cells and their labels, and around all.
    const double belowCells = poleProtonuPopis.back()->y + poleProtonuPopis.back()->height() + 5;
    Drawing& d = MCpaprsek.pen;
    d.line(1, 0xFF0000).moveTo(startX + 1, border.y).lineTo(startX + 1, border.bottom());
    d.line(1, 0x006600).moveTo(border.x, belowCells).lineTo(border.right(), belowCells);
    d.line(1, 0x000000).rect(border.x, border.y, border.width, border.height).noLine();
}

void Chart::clear() {
    MCgraf.removeAll();
    poleNukleonuPopis.clear();
    poleProtonuPopis.clear();
    MCpaprsek.pen.clear();
}

// Every other row and column is tinted.
void Chart::drawStripes() {
    Drawing& d = MCpaprsek.pen;
    d.line(0.2, gridColour).fill(0xEEEEEE, 0.5);
    for (int Z = pocetProtonu_0; Z <= pocetProtonu; Z += 2) {
        const double y = startY + (Z - pocetProtonu_0) * vyskaBunky;
        d.rect(border.x, y, border.width, vyskaBunky);
    }
    d.fill(0xF7F7E0, 0.5);
    for (int A = pocetNukleonu; A >= pocetNukleonu_0; A -= 2)
        d.rect(cell(A, pocetProtonu_0).x, border.y, sirkaBunky, border.height);
    d.endFill();
}

void Chart::labelColumns() {
    for (int A = pocetNukleonu; A >= pocetNukleonu_0; --A) {
        const double x = startX + (pocetNukleonu - A) * sirkaBunky;
        Item& caption = MCgraf.add("CnukleonPopis" + std::to_string(A));
        caption.moveTo(x, 376);
        Text& number = caption.add<Text>("cislo", std::to_string(A),
                                         TextFormat{.size = 11, .colour = palette::ink});
        number.rotation = -90;  // it is longer than a cell is wide
        number.moveTo(2.5, 21);
        poleNukleonuPopis.push_back(&caption);
        MCpaprsek.pen.moveTo(x + 1, border.y).lineTo(x + 1, border.bottom());
    }
}

void Chart::labelRows() {
    constexpr double captionHeight = 20;  // px
    for (int Z = pocetProtonu_0; Z <= pocetProtonu; ++Z) {
        const double y = startY + (Z - pocetProtonu_0) * vyskaBunky;
        Item& caption = MCgraf.add("CprotonPopis" + std::to_string(Z));
        caption.moveTo(0, y);
        caption.art.fill(0, 0).rect(0, 0, startX, captionHeight).endFill();
        caption
            .add<Text>("cislo", std::to_string(Z),
                       TextFormat{.size = 10, .colour = palette::softInk})
            .moveTo(3, 0.5);
        caption
            .add<Text>("nazev", symbol(Z),
                       TextFormat{.size = 10.5, .colour = palette::ink, .bold = true})
            .moveTo(8, 11);
        poleProtonuPopis.push_back(&caption);
        MCpaprsek.pen.moveTo(border.x, y).lineTo(border.right(), y);
    }
}

void Chart::oznacBunku(int k, int A, int Z) {
    stage::Film& mark = *MCoznacen_[k];
    mark.moveTo(cell(A, Z).x, cell(A, Z).y);
    mark.get<Text>("nazev").setText(symbol(Z));
    mark.visible = true;
}

void Chart::markStep(int k, bool alpha, Point from, Point to) {
    const auto i = std::size_t(k);
    const Point middle = (from + to) * 0.5;
    const Point direction = to - from;
    MCsipka_[i]->goTo(alpha ? 1 : 2);
    MCsipka_[i]->moveTo(middle);
    MCsipka_[i]->rotation = stage::degrees(std::atan2(direction.y, direction.x));
    MCsipka_[i]->visible = true;
    Item& sign = alpha ? *MCalfa_[i] : *MCbeta_[i];
    sign.moveTo(alpha ? middle : middle + Point{8, 0});
    sign.visible = true;
}

void Chart::hideSteps(int count) {
    for (std::size_t k = 0; k < std::size_t(count); ++k)
        MCsipka_[k]->visible = MCalfa_[k]->visible = MCbeta_[k]->visible = false;
}

void Chart::hideMarks(int from, int to) {
    for (int k = from; k <= to; ++k) MCoznacen_[k]->visible = false;
}

}  // namespace jadro_rady
