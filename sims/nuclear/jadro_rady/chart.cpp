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

constexpr Rect ramec{1, 1, 638, 398};  // px: the whole chart
constexpr stage::Colour barvaMrizky = 0xCCCCCC;

// A member of the series; the one that the pointer names is lit up.
void kresliZnacku(Drawing& art, int snimek) {
    const bool zvyraznena = snimek == 2;
    art.line(1, zvyraznena ? 0xB07A00 : palette::accent);
    art.fill(zvyraznena ? 0xFFD34D : 0xFFFFFF).rect(0, 0, sirkaBunky, vyskaBunky).endFill();
}

// The head of an arrow along a step: of an alpha one beyond its sign, of a beta one, whose sign
// stands beside it, in the middle.
void kresliSipku(Drawing& art, int snimek) {
    const bool alfa = snimek == 1;
    const double hrot = alfa ? 17 : 5;  // px along the step
    const double zada = alfa ? 8 : -5;
    const double pulka = alfa ? 3.5 : 4.5;  // px: of its width
    art.fill(barvaSipky).polygon({{hrot, 0}, {zada, -pulka}, {zada, pulka}}).endFill();
}

void kresliZnak(Drawing& art, const char* pismeno, double polomer) {
    const TextFormat format{.size = 1.75 * polomer, .colour = palette::ink, .bold = true};
    const stage::TextSize s = stage::measure(pismeno, format);
    art.line(0.75, barvaSipky).fill(0xFFFFFF).circle(0, 0, polomer).endFill().noLine();
    art.add(stage::outlines(pismeno, format), stage::at(-s.width / 2, -s.height / 2 - 0.5));
}

// Where the names of the elements begin: beside their rows' labels, or where the neptunium series,
// the only one that begins so high, and its pointer leave room.
double zacatekNazvu(int Z, bool neptunium) { return neptunium && Z >= 94 ? 126 : 36; }

}  // namespace

Rect bunka(int A, int Z) {
    return {1 + startX + (pocetNukleonu - A) * sirkaBunky,
            startY + (Z - pocetProtonu_0) * vyskaBunky, sirkaBunky, vyskaBunky};
}

Point stredBunky(int A, int Z) {
    const Rect r = bunka(A, Z);
    return {stage::rounded(r.x + sirkaBunky / 2), stage::rounded(r.y + vyskaBunky / 2)};
}

Graf::Graf(Item& scena)
    : MCpaprsek(scena.add("MCpaprsek")),
      MCgraf(scena.add("MCgraf")),
      nazvy([&scena] {
          decltype(nazvy) pole;
          for (int Z = pocetProtonu_0; Z <= pocetProtonu; ++Z) {
              const TextFormat format{.size = 11, .colour = palette::softInk};
              auto& nazev = scena.add<Text>("nazev" + std::to_string(Z), "", format);
              nazev.y = startY + (Z - pocetProtonu_0) * vyskaBunky + 6;
              pole[Z - pocetProtonu_0] = &nazev;
          }
          return pole;
      }()),
      MCpaprsekSipky{&scena.add("MCpaprsekSipky"), &scena.add("MCpaprsekSipky2"),
                     &scena.add("MCpaprsekSipky3")},
      MCsipka{&scena.add("MCsipka"), &scena.add("MCsipka2"), &scena.add("MCsipka3")} {
    for (Item* hrot : MCsipka) kit::arrowHead(hrot->art, barvaSipky, 0, 13);
    for (std::size_t k = 0; k < MCoznacen_.size(); ++k) {
        MCoznacen_[k] =
            &scena.add<stage::Film>("MCoznacen_" + std::to_string(k), 2, kresliZnacku, false);
        const TextFormat format{
            .size = 10, .colour = palette::ink, .bold = true, .align = TextFormat::centre};
        MCoznacen_[k]->add<Text>("nazev", "", format).moveTo(sirkaBunky / 2, 6.5);
    }
    for (std::size_t k = 0; k < MCsipka_.size(); ++k) {
        const std::string cislo = std::to_string(k);
        MCsipka_[k] = &scena.add<stage::Film>("MCsipka_" + cislo, 2, kresliSipku, false);
        MCalfa_[k] = &scena.add("MCalfa_" + cislo);
        MCbeta_[k] = &scena.add("MCbeta_" + cislo);
        kresliZnak(MCalfa_[k]->art, "α", 7);
        kresliZnak(MCbeta_[k]->art, "β", 6);
    }
}

void Graf::vytvoritGraf(bool neptunium) {
    smazat();
    for (int Z = pocetProtonu_0; Z <= pocetProtonu; ++Z) {
        Text& nazev = *nazvy[Z - pocetProtonu_0];
        nazev.setText(prvekNazev(Z));
        nazev.x = zacatekNazvu(Z, neptunium);
    }
    nakresliPasy();
    popisSloupce();
    popisRadky();

    // Between the cells and their labels, and around all.
    const double podBunkami = poleProtonuPopis.back()->y + poleProtonuPopis.back()->height() + 5;
    Drawing& d = MCpaprsek.pen;
    d.line(1, 0xFF0000).moveTo(startX + 1, ramec.y).lineTo(startX + 1, ramec.bottom());
    d.line(1, 0x006600).moveTo(ramec.x, podBunkami).lineTo(ramec.right(), podBunkami);
    d.line(1, 0x000000).rect(ramec.x, ramec.y, ramec.width, ramec.height).noLine();
}

void Graf::smazat() {
    MCgraf.removeAll();
    poleNukleonuPopis.clear();
    poleProtonuPopis.clear();
    MCpaprsek.pen.clear();
}

// Every other row and column is tinted.
void Graf::nakresliPasy() {
    Drawing& d = MCpaprsek.pen;
    d.line(0.2, barvaMrizky).fill(0xEEEEEE, 0.5);
    for (int Z = pocetProtonu_0; Z <= pocetProtonu; Z += 2) {
        const double y = startY + (Z - pocetProtonu_0) * vyskaBunky;
        d.rect(ramec.x, y, ramec.width, vyskaBunky);
    }
    d.fill(0xF7F7E0, 0.5);
    for (int A = pocetNukleonu; A >= pocetNukleonu_0; A -= 2)
        d.rect(bunka(A, pocetProtonu_0).x, ramec.y, sirkaBunky, ramec.height);
    d.endFill();
}

void Graf::popisSloupce() {
    for (int A = pocetNukleonu; A >= pocetNukleonu_0; --A) {
        const double x = startX + (pocetNukleonu - A) * sirkaBunky;
        Item& popis = MCgraf.add("CnukleonPopis" + std::to_string(A));
        popis.moveTo(x, 376);
        Text& cislo = popis.add<Text>("cislo", std::to_string(A),
                                      TextFormat{.size = 11, .colour = palette::ink});
        cislo.rotation = -90;  // it is longer than a cell is wide
        cislo.moveTo(2.5, 21);
        poleNukleonuPopis.push_back(&popis);
        MCpaprsek.pen.moveTo(x + 1, ramec.y).lineTo(x + 1, ramec.bottom());
    }
}

void Graf::popisRadky() {
    constexpr double vyskaPopisu = 20;  // px
    for (int Z = pocetProtonu_0; Z <= pocetProtonu; ++Z) {
        const double y = startY + (Z - pocetProtonu_0) * vyskaBunky;
        Item& popis = MCgraf.add("CprotonPopis" + std::to_string(Z));
        popis.moveTo(0, y);
        popis.art.fill(0, 0).rect(0, 0, startX, vyskaPopisu).endFill();
        popis
            .add<Text>("cislo", std::to_string(Z),
                       TextFormat{.size = 10, .colour = palette::softInk})
            .moveTo(3, 0.5);
        popis
            .add<Text>("nazev", prvek(Z),
                       TextFormat{.size = 10.5, .colour = palette::ink, .bold = true})
            .moveTo(8, 11);
        poleProtonuPopis.push_back(&popis);
        MCpaprsek.pen.moveTo(ramec.x, y).lineTo(ramec.right(), y);
    }
}

void Graf::oznacBunku(int k, int A, int Z) {
    stage::Film& znacka = *MCoznacen_[k];
    znacka.moveTo(bunka(A, Z).x, bunka(A, Z).y);
    znacka.get<Text>("nazev").setText(prvek(Z));
    znacka.visible = true;
}

void Graf::oznacPrechod(int k, bool alfa, Point odkud, Point kam) {
    const auto i = std::size_t(k);
    const Point stred = (odkud + kam) * 0.5;
    const Point smer = kam - odkud;
    MCsipka_[i]->goTo(alfa ? 1 : 2);
    MCsipka_[i]->moveTo(stred);
    MCsipka_[i]->rotation = stage::degrees(std::atan2(smer.y, smer.x));
    MCsipka_[i]->visible = true;
    Item& znak = alfa ? *MCalfa_[i] : *MCbeta_[i];
    znak.moveTo(alfa ? stred : stred + Point{8, 0});
    znak.visible = true;
}

void Graf::skryjPrechody(int pocet) {
    for (std::size_t k = 0; k < std::size_t(pocet); ++k)
        MCsipka_[k]->visible = MCalfa_[k]->visible = MCbeta_[k]->visible = false;
}

void Graf::skryjZnacky(int od, int po) {
    for (int k = od; k <= po; ++k) MCoznacen_[k]->visible = false;
}

}  // namespace jadro_rady
