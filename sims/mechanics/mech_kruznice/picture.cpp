#include "sims/mechanics/mech_kruznice/picture.h"

#include <algorithm>
#include <array>

#include "common/arrow.h"
#include "common/soft_ground.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_kruznice {

using stage::Colour;
using stage::Item;
using stage::pi;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr Point stred{210, 220};        // of the circle
constexpr Point pocatek{470, 220};      // of the graph
constexpr double konecOsyX = 958;       // px: the scene's right edge less 2
constexpr double xHrotu = 948;          // px: of the time axis's arrowhead and its name
constexpr double pismo = 19;            // px: of the axes' names
constexpr double tloustka = 3;          // px: of the curves and the vector
constexpr double polomerBodu = 9;       // px: of the moving point
constexpr double osa = 1.1 * R;         // px that an axis reaches from its origin
constexpr double presahKoty = 2;        // px that a vector's line stops short of its tip
constexpr double nejvyssiPopisek = 32;  // px: labels of the value axis stay below its arrowhead
constexpr int pocetMeritkoX = 30, pocetMeritkoY = 12;  // labels of the axes

constexpr double maxV = 63, maxA = 395;      // m/s, m/s2 that reach R px at magnification 1
constexpr double pxRychlosti = 2.461538462;  // px of a vector for 1 m/s
constexpr double pxZrychleni = 0.405063291;  // px of a vector for 1 m/s2

// By magnification level: the step of the value labels, and the parts that small ticks cut it into.
struct Dilky {
    double krok;
    int casti;
};
constexpr std::array<Dilky, 6> dilkyV{{{10, 2}, {5, 5}, {5, 5}, {5, 5}, {2, 2}, {2, 2}}};
constexpr std::array<Dilky, 6> dilkyA{{{100, 4}, {25, 5}, {10, 2}, {5, 5}, {5, 5}, {5, 5}}};

constexpr Colour barvaVektoru = 0xFF00FF, barvaX = 0x0000FF, barvaY = 0xFF0000;

void kruh(Item& item, Colour vypln, double polomer) {
    item.art.line(1.5, 0xFFFFFF).fill(vypln).circle(0, 0, polomer).endFill();
}

// The curves cross their axis at whole seconds, steeply: the number stands to the right of its
// mark.
double vedleCarky(const Text& cislo) { return 8 + cislo.textSize().width / 2; }

}  // namespace

Picture::Picture(Item& scene, const Model& model)
    : scene(scene),
      model(model),
      MCsinus1(scene.add("MCsinus1")),
      MCsinus2(scene.add("MCsinus2")),
      doztracena(scene.add("doztracena")),
      MCcas(casy()),
      MCskryt(scene.add("MCskryt")),
      MCkruznice(scene.add("MCkruznice")),
      MCgrafKruznice(scene.add("MCgrafKruznice")),
      MCgrafSinus(scene.add("MCgrafSinus")),
      MCgrafDilky(scene.add("MCgrafDilky")),
      MCvelikost(scene.add("MCvelikost")),
      MCcara(scene.add("MCcara")),
      MCcaraX(scene.add("MCcaraX")),
      MCcaraY(scene.add("MCcaraY")),
      MCkotaXkruznice(hrot("MCkotaXkruznice", 0)),
      MCkotaYkruznice(hrot("MCkotaYkruznice", 0, -90)),
      MCkotaXsinus(hrot("MCkotaXsinus", 0)),
      MCkotaYsinus(hrot("MCkotaYsinus", 0, -90)),
      MCsekunda(scene.add("MCsekunda")),
      MCjednotka(scene.add<stage::Film>(
          "MCjednotka", 3,
          [](stage::Drawing& art, int frame) {
              const char* veliciny[] = {"x, y [(m)]", "v_x, v_y [(m.s^-1)]", "a_x, a_y [(m.s^-2)]"};
              art.add(stage::formula(veliciny[frame - 1], pismo, palette::ink), stage::at(12, -16));
          },
          false)),
      MCcas00(popisek("MCcas00", "cas", TextFormat::centre)),
      MCbod(scene.add("MCbod")),
      MCgrafVektory(scene.add("MCgrafVektory")),
      MCkotaB(hrot("MCkotaB", barvaX)),
      MCkotaR(hrot("MCkotaR", barvaY, -90)),
      MCkota(hrot("MCkota", barvaVektoru)),
      MCbod1(scene.add("MCbod1")),
      MCbod2(scene.add("MCbod2")),
      MCkotaVelikost(hrot("MCkotaVelikost", barvaVektoru)),
      MCrychlost(scene.add("MCrychlost")),
      MCzrychleni(scene.add("MCzrychleni")) {
    for (int k = 0; k < pocetMeritkoY; ++k) {
        const std::string name = "MCy" + std::to_string(k);
        MCy.push_back(popisek(name, "hodnota", TextFormat::right));
        MCym.push_back(popisek(name + "m", "hodnota", TextFormat::right));
    }
    // The time axis begins left of the value axis: it would strike the 0 through.
    MCy[0].item->art.fill(palette::paper).rect(-31, -9, 22, 18).endFill();
    MCskryt.art.fill(palette::paper).rect(-pocatek.x, 0, pocatek.x, 422).endFill();
    MCskryt.moveTo(pocatek.x, 0);
    // The curves go on: they fade towards the end of their axis.
    constexpr stage::Rect konec{konecOsyX - 90, 30, 94, 380};
    doztracena.art.fill(
        stage::Gradient{.stops = {{0, palette::paper, 0}, {1, palette::paper, 1}}, .box = konec});
    doztracena.art.rect(konec.x, konec.y, konec.width, konec.height).endFill();
    stage::Drawing hrotX;  // its tip lies where the axis ends
    kit::arrowHead(hrotX, 0);
    MCkotaXsinus.art.clear();
    MCkotaXsinus.art.add(hrotX, stage::at(konecOsyX - xHrotu, 0));
    MCsekunda.art.add(stage::formula("t [(s)]", pismo, palette::ink), stage::at(-34, 26));
    kit::softGround(MCsekunda, palette::paper);
    kruh(MCbod, palette::ink, polomerBodu);  // its vector stands out from it
    kruh(MCbod1, barvaX, 8);
    kruh(MCbod2, barvaY, 8);
    MCcara.art.line(1, palette::softInk).moveTo(0, -R).lineTo(0, R);
    for (Item* cara : {&MCcaraX, &MCcaraY}) {
        cara->art.line(1, palette::softInk).moveTo(0, 0).lineTo(perioda, 0);
    }
    const struct {
        Item& item;
        const char* text;
    } popisky[] = {{MCrychlost, "10 [m.s^-1]"}, {MCzrychleni, "10 [m.s^-2]"}};
    for (const auto& [item, text] : popisky) {
        const stage::Drawing napis = stage::formula(text, 16, barvaVektoru);
        item.art.add(napis, stage::at(-napis.bounds().width / 2, -18));
        kit::softGround(item, palette::card);  // at the circle's foot vectors run through it
    }
    for (Item* vrstva : {&MCkruznice, &MCgrafKruznice, &MCgrafVektory}) vrstva->moveTo(stred);
    for (Item* vrstva : {&MCgrafSinus, &MCgrafDilky, &MCsinus1, &MCsinus2}) vrstva->moveTo(pocatek);
}

std::vector<Picture::Popisek> Picture::casy() {
    std::vector<Popisek> popisky;
    for (int k = 0; k < pocetMeritkoX; ++k)
        popisky.push_back(popisek("MCcas" + std::to_string(k), "cas", TextFormat::centre));
    return popisky;
}

Item& Picture::hrot(const std::string& name, Colour barva, double degrees) {
    Item& item = scene.add(name);
    kit::arrowHead(item.art, barva, degrees);
    return item;
}

Picture::Popisek Picture::popisek(const std::string& name, const std::string& child,
                                  TextFormat::Align align) {
    Item& item = scene.add(name);
    Text& text = item.add<Text>(child, "0",
                                TextFormat{.size = 16.5, .colour = palette::ink, .align = align});
    text.moveTo(align == TextFormat::right ? Point{-7, -9.5} : Point{0, 6});
    if (align == TextFormat::centre) {
        item.art.line(1).moveTo(0, -4).lineTo(0, 4).noLine();
        kit::softGround(text, palette::paper);  // the curves cross them
    }
    return {&item, &text};
}

double Picture::meritkoUsek() const { return perioda * model.nasobek / (2 * pi); }

double Picture::r_sinus() const {
    switch (velicina) {
        case Velicina::rychlost:
            return 2 * pi * model.polomer / model.T * R / maxV;
        case Velicina::zrychleni:
            return model.polomer * std::pow(2 * pi / model.T, 2) * R / maxA;
        default:
            return model.r_kruznice;
    }
}

double Picture::lupa() const {
    switch (velicina) {
        case Velicina::rychlost:
            return lupa1;
        case Velicina::zrychleni:
            return lupa1 * lupa1;
        default:
            return 1;
    }
}

// The curves are cosine and sine; velocity runs a quarter, acceleration half a period ahead.
double Picture::posunSinus() const { return int(velicina) * perioda / 4; }

void Picture::nakresliSouradnice() {
    MCgrafKruznice.pen.clear();
    MCgrafKruznice.pen.line(1.5).moveTo(-osa, 0).lineTo(osa, 0).moveTo(0, osa).lineTo(0, -osa);
    MCkotaXkruznice.moveTo(stred + Point{osa, 0});
    MCkotaYkruznice.moveTo(stred - Point{0, osa});
}

void Picture::nastaveniNakresli() {
    MCkruznice.pen.clear();
    MCkruznice.pen.line(1.5, 0x999999, 0.7).circle(0, 0, R);
    MCkruznice.pen.line(tloustka, barvaVektoru, 0.7).circle(0, 0, model.r_kruznice);

    MCgrafSinus.pen.clear();
    MCgrafSinus.pen.line(1)
        .moveTo(-30, 0)
        .lineTo(konecOsyX - pocatek.x, 0)
        .moveTo(0, osa)
        .lineTo(0, -osa);
    MCkotaXsinus.moveTo(xHrotu, pocatek.y);
    MCsekunda.moveTo(xHrotu, pocatek.y);
    MCkotaYsinus.moveTo(pocatek.x, 22);
    MCjednotka.moveTo(pocatek.x, 22);

    MCsinus1.pen.clear();
    MCsinus2.pen.clear();
    MCsinus1.pen.line(tloustka, barvaX, 0.7);
    MCsinus2.pen.line(tloustka, barvaY, 0.7);
    const double vyska = lupa() * r_sinus();
    for (int x = 0; x < 4 * perioda; ++x) {
        const double uhel = 2 * pi * x / perioda;
        const Point cosinus{double(x), -vyska * std::cos(uhel)},
            sinus{double(x), -vyska * std::sin(uhel)};
        if (x == 0) {
            MCsinus1.pen.moveTo(cosinus);
            MCsinus2.pen.moveTo(sinus);
        }
        MCsinus1.pen.lineTo(cosinus);
        MCsinus2.pen.lineTo(sinus);
    }
}

void Picture::kresli() {
    const Point bod = stage::polar(model.r_kruznice, -model.cas);
    MCbod.moveTo(stred + bod);
    nakresliVektor(bod);

    // In the first period the points run along the curves, then the curves run through the points.
    const bool posouva = model.cas1 >= perioda;
    const double xBodu = pocatek.x + std::min(model.cas1, perioda);
    const double posunuto = std::max(model.cas1 - perioda, 0.0);  // px, of the curves
    MCsinus1.x = MCsinus2.x = pocatek.x - posunSinus() - std::fmod(posunuto, perioda);
    for (Item* krivka : {&MCsinus1, &MCsinus2})  // they end with their axis
        krivka->clip = stage::Rect{-tloustka, -2 * R, konecOsyX - krivka->x + tloustka, 4 * R};

    const double uhel = model.cas + int(velicina) * pi / 2, vyska = lupa() * r_sinus();
    MCbod1.moveTo(xBodu, pocatek.y - vyska * std::cos(uhel));
    MCbod2.moveTo(xBodu, pocatek.y - vyska * std::sin(uhel));
    MCcara.moveTo(xBodu, pocatek.y);
    MCcaraX.moveTo(pocatek.x, MCbod1.y);
    MCcaraY.moveTo(pocatek.x, MCbod2.y);

    const int meritkoCislo = int(posunuto / meritkoUsek());  // seconds that have left the graph
    // Letters grow as a second takes more room.
    const TextFormat tfX{.size = stage::rounded(22 - 2 * pi / model.nasobek),
                         .colour = palette::ink,
                         .align = TextFormat::centre};
    for (int k = 0; k < pocetMeritkoX; ++k) {
        const int sekunda = k + meritkoCislo;
        MCcas[k].item->moveTo(pocatek.x + sekunda * meritkoUsek() - posunuto, pocatek.y);
        MCcas[k].text->setFormat(tfX);
        MCcas[k].text->setText(std::to_string(sekunda));
        MCcas[k].text->x = vedleCarky(*MCcas[k].text);
        // One that would be cut at the scene's edge is not shown yet.
        MCcas[k].item->visible = MCcas[k].item->x + 2 * MCcas[k].text->x < konecOsyX;
    }
    MCcas00.item->moveTo(pocatek);
    MCcas00.text->setFormat(tfX);
    MCcas00.text->x = vedleCarky(*MCcas00.text);
    MCcas00.item->visible = !posouva;
    MCcas[0].item->visible = posouva;
}

void Picture::nakresliVektor(Point bod) {
    Point zacatekVektoru, vektor = bod;  // in the circle's px
    double presah = 0;
    if (velicina == Velicina::rychlost) {
        const double V = lupa() * pxRychlosti * model.rychlost;
        zacatekVektoru = bod;
        vektor = {-V * std::sin(model.cas), -V * std::cos(model.cas)};
        presah = presahKoty;
    } else if (velicina == Velicina::zrychleni) {
        const double A = lupa() * pxZrychleni * model.zrychleni;
        zacatekVektoru = bod;
        vektor = {-A * std::cos(model.cas), A * std::sin(model.cas)};
        presah = presahKoty;
    }
    // The point never covers its vector.
    MCbod.setScale(std::clamp(std::hypot(vektor.x, vektor.y) / (2 * polomerBodu), 0.45, 1.0));
    const Point naX{vektor.x, 0}, naY{0, vektor.y};

    stage::Drawing& pen = MCgrafVektory.pen;
    pen.clear();
    const auto usecka = [&](Point a, Point b) { pen.moveTo(a).lineTo(b); };
    pen.line(1, 0xCCCCCC);
    usecka(zacatekVektoru + naX, zacatekVektoru + vektor);
    usecka(zacatekVektoru + vektor, zacatekVektoru + naY);

    const struct {
        Point slozka;
        Colour barva;
        Item& hrot;
        double uhel;
    } cary[] = {{naX, barvaX, MCkotaB, vektor.x > 0 ? 0.0 : 180.0},
                {naY, barvaY, MCkotaR, vektor.y < 0 ? 0.0 : 180.0},
                {vektor, barvaVektoru, MCkota, stage::degrees(std::atan2(vektor.y, vektor.x))}};
    for (const auto& [slozka, barva, hrot, uhel] : cary) {
        const double delka = std::hypot(slozka.x, slozka.y);
        pen.line(tloustka, barva);
        if (delka > presah)
            usecka(zacatekVektoru, zacatekVektoru + slozka * ((delka - presah) / delka));
        hrot.moveTo(stred + zacatekVektoru + slozka);
        hrot.rotation = uhel;
        if (&hrot != &MCkota) hrot.setScale(std::min(delka / kit::headLength, 1.0));
    }
}

void Picture::nastavOsuY() {
    MCjednotka.goTo(int(velicina) + 1);
    // Small ticks between the labels, on both sides of the time axis.
    MCgrafDilky.pen.clear();
    MCgrafDilky.pen.line(1);
    const auto dilek = [&](double y) {
        if (y < osa) {
            for (const double vyska : {-y, y}) MCgrafDilky.pen.moveTo(-1, vyska).lineTo(1, vyska);
        }
    };
    Dilky dilky{1, 2};
    double usek = R / 10;  // px between labels
    if (velicina == Velicina::rychlost) {
        dilky = dilkyV[lupa1 - 1];
        usek = dilky.krok * R / maxV * lupa();
    }
    if (velicina == Velicina::zrychleni) {
        dilky = dilkyA[lupa1 - 1];
        usek = dilky.krok * R / maxA * lupa();
    }

    for (int k = 0; k < pocetMeritkoY; ++k) {
        for (int j = 1; j < dilky.casti; ++j) dilek((k + double(j) / dilky.casti) * usek);
        const std::string hodnota = stage::text(k * dilky.krok);
        MCy[k].text->setText(hodnota);
        MCym[k].text->setText("−" + hodnota);
        // They stand close: every second one steps back.
        MCy[k].item->alpha = MCym[k].item->alpha = velicina == Velicina::poloha && k % 2 ? 0.45 : 1;
        MCy[k].item->moveTo(pocatek.x, pocatek.y - k * usek);
        MCym[k].item->moveTo(pocatek.x, pocatek.y + k * usek);
        MCy[k].item->visible = MCym[k].item->visible = MCy[k].item->y > nejvyssiPopisek;
    }
    MCym[0].item->visible = false;  // it would strike the 0 through
}

// The drawn length of 10 m/s or 10 m/s2.
void Picture::nastavVelikostRychlostZrychleni(Point rb0) {
    const bool jeRychlost = velicina == Velicina::rychlost,
               jeZrychleni = velicina == Velicina::zrychleni;
    MCvelikost.moveTo(rb0 + Point{20, -20});
    MCvelikost.pen.clear();
    MCrychlost.visible = jeRychlost;
    MCzrychleni.visible = jeZrychleni;
    MCkotaVelikost.visible = jeRychlost || jeZrychleni;
    if (!MCkotaVelikost.visible) return;

    const double delka = lupa() * 10 * (jeRychlost ? pxRychlosti : pxZrychleni);
    MCvelikost.pen.line(2, barvaVektoru).lineTo(std::max(delka - MCkotaVelikost.width(), 0.0), 0);
    MCkotaVelikost.moveTo(MCvelikost.place() + Point{delka, 0});
    Item& napis = jeRychlost ? MCrychlost : MCzrychleni;
    napis.moveTo(MCvelikost.place() + Point{std::max(delka, napis.width()) / 2, -4});
}

void Picture::ukazatLupu() {
    plus = minus = velicina != Velicina::poloha;
    if (velicina == Velicina::poloha) return;
    while (lupa1 > 1 && lupa() * r_sinus() > R) --lupa1;
    lupa1 = std::clamp(lupa1, 1, 6);
    minus = lupa1 > 1;
    const double dalsi = velicina == Velicina::rychlost ? lupa1 + 1 : std::pow(lupa1 + 1, 2);
    plus = lupa1 < 6 && dalsi * r_sinus() <= R;
}

}  // namespace mech_kruznice
