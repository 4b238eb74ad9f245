#include "sims/light/opt_model/cavity.h"

#include <algorithm>

#include "common/art.h"
#include "stage/device.h"
#include "stage/palette.h"

namespace opt_model {

using stage::Point;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr double prirustek = 1.0 / 24;  // s
constexpr double rychlost = 1000;       // px/s
constexpr int kolikrat = 9;             // the piece at which a ray is over
constexpr int useku = 7;                // pieces that are drawn
constexpr double ttt = 0.4;             // px of its width that a ray loses at a wall
constexpr double dobaCekani = 1;        // s between two rays
constexpr stage::Colour barva = 0xFFF0B8;
constexpr double nejstrmejsi = 100;  // slope

constexpr double delkaBaterky = 54;  // px

// Its mouth at (0, 0), its light goes to the right.
void kresliBaterku(stage::Drawing& art) {
    kit::plate(art, {-delkaBaterky, -7, 36, 14}, 4, palette::rubber);
    art.line(kit::edge, kit::tone(palette::steel).edge).fill(palette::steel);
    art.polygon({{-20, -7}, {-6, -12}, {0, -12}, {0, 12}, {-6, 12}, {-20, 7}}).endFill().noLine();
    constexpr double zar = 34;  // px: its light falls on what is near
    art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFF3C4, 0.85}, {0.35, 0xFFE9A8, 0.4}, {1, 0xFFE9A8, 0}},
                        .box = {-zar, -zar, 2 * zar, 2 * zar}});
    art.circle(0, 0, zar).endFill();
    art.fill(0xFFFBE6).roundRect(-3, -11, 5, 22, 2).endFill();
    art.fill(palette::halt).roundRect(-42, -9, 10, 4, 2).endFill();
}

// Its rod ends at (0, 0), its foot stands so much lower.
void kresliStojan(stage::Drawing& art, double vyska) {
    kit::plate(art, {-2.5, 0, 5, vyska - 4}, 2, palette::steel);
    kit::plate(art, {-20, vyska - 7, 40, 7}, 3, palette::steel);
}

double delka(Point p) { return std::hypot(p.x, p.y); }
double omezena(double k) { return std::clamp(k, -nejstrmejsi, nejstrmejsi); }

}  // namespace

// --- The round cavity.

Point Kulata::vstup(Primka& paprsek) {
    constexpr double rezerva = 2;  // px inside the opening's corners
    const double vyska = std::floor(180 * stage::random()) + 20;
    const Point odkud{-460, Y0pred > 0 ? vyska : -vyska};
    Y0pred = -odkud.y;
    const double vnitrni = -std::sqrt(polomer * polomer - otvor * otvor), R = polomer + tloustka,
                 vnejsi = -std::sqrt(R * R - otvor * otvor);
    // The outer corner on its own side, the inner one on the other.
    const double s = odkud.y > 0 ? 1 : -1;
    const auto smernice = [&](Point p) { return (p.y - odkud.y) / (p.x - odkud.x); };
    const double a = smernice({vnejsi, s * (otvor - rezerva)}),
                 b = smernice({vnitrni, -s * (otvor - rezerva)});
    paprsek = Primka::skrz(odkud, std::min(a, b) + stage::random() * std::abs(a - b));
    zacni();
    return odkud;
}

void Kulata::zacni() {
    zasah = {-250, 0};
    prvni = true;
}

// Of the two places where the line meets the circle the one farther from where the ray comes from.
Dutina::Zasah Kulata::vypocitejPrusecik(const Primka& p) {
    const double a = p.k * p.k + 1, b = 2 * p.k * p.q, c = p.q * p.q - polomer * polomer,
                 D = std::sqrt(std::max(b * b - 4 * a * c, 0.0));
    const auto bod = [&](double x) { return Point{x, p.k * x + p.q}; };
    const Point vpravo = bod((-b + D) / (2 * a)), vlevo = bod((-b - D) / (2 * a));
    zasah = delka(vlevo - zasah) > delka(vpravo - zasah) ? vlevo : vpravo;
    const bool ven = !prvni && zasah.x < 0 && std::abs(zasah.y) < otvor;
    prvni = false;
    return {zasah, ven};
}

double Kulata::najitNovouSmernici(const Primka& p) {
    if (std::abs(zasah.x) < 0.1) zasah.x = zasah.x > 0 ? 0.1 : -0.1;
    return omezena(std::tan(2 * std::atan(zasah.y / zasah.x) - p.uhel()));
}

// --- The wedge.

constexpr double uhelSteny1 = 14;  // degrees: of the slot's corner
constexpr double uhelSteny2 = 19;  // degrees: half the far corner

Klinova::Klinova()
    : MCbod1{xSterbiny, -100 * std::tan(radians(uhelSteny1))},
      MCbod11{xRohu, xRohu * std::tan(radians(uhelSteny2))} {
    const double k = std::tan(radians(uhelSteny2)),
                 k2 = (MCbod11.y - MCbod1.y) / (MCbod11.x - MCbod1.x);
    steny = {Primka{k, 0}, Primka{-k, 0}, Primka::skrz(MCbod1, k2),
             Primka::skrz({MCbod1.x, -MCbod1.y}, -k2)};
}

Point Klinova::vstup(Primka& paprsek) {
    const Point odkud{-660, 0};
    const double k = std::tan(radians(1 + 21 * stage::random()));
    predchozi = predchozi > 0 ? -k : k;
    paprsek = Primka::skrz(odkud, predchozi);
    zacni();
    return odkud;
}

void Klinova::zacni() { poprve = true; }

Dutina::Zasah Klinova::vypocitejPrusecik(const Primka& p) {
    const auto prusecik = [&](int i) {
        const double x = (p.q - steny[i].q) / (steny[i].k - p.k);
        return Point{x, p.k * x + p.q};
    };
    const auto naStene = [&](int i) {
        const Point b = prusecik(i);
        const double vyska = i % 2 ? b.y : -b.y;  // from the axis to the wall's own side
        return i < 2
                   ? b.x >= xRohu && b.x <= 0 && vyska >= 0 && vyska <= -MCbod11.y
                   : b.x >= xSterbiny && b.x <= xRohu && vyska >= -MCbod1.y && vyska <= -MCbod11.y;
    };
    if (poprve) {  // the far walls alone, and one of them it must be
        poprve = false;
        const Point b = prusecik(0);
        naraz = b.x > xRohu && b.x < 0 && b.y > MCbod11.y && b.y < 0 ? 0 : 1;
        return {prusecik(naraz)};
    }
    for (int i = 3; i >= 0; --i) {
        if (i != naraz && naStene(i)) return naraz = i, Zasah{prusecik(i)};
    }
    naraz = 4;
    return {{xSterbiny, xSterbiny * p.k + p.q}, true};
}

double Klinova::najitNovouSmernici(const Primka& p) {
    return naraz < 4 ? omezena(std::tan(2 * steny[naraz].uhel() - p.uhel())) : p.k;
}

// --- The ray.

Teleso::Teleso(std::unique_ptr<Dutina> d, stage::Drawing obrazek, double lavice)
    : dutina(std::move(d)), lavice(lavice) {
    art = std::move(obrazek);
    kit::ball(MCfoton.art, 0, 0, 6, 0xFFC22E);
    MCfoton.visible = false;
    kresliBaterku(baterka.art);
    baterka.visible = false;
    akceKresleni.start();
}

void Teleso::naznacCestu(Point odkud) {
    Primka p = paprsek;
    naznak.alpha = 0.6;
    for (int usek = 0; usek < useku; ++usek) {
        const Dutina::Zasah zasah = dutina->vypocitejPrusecik(p);
        naznak.art.line(ttt * (kolikrat - 1 - usek), barva, 1 - double(usek) / useku);
        naznak.art.moveTo(odkud).lineTo(zasah.kde).noLine();
        if (zasah.ven) break;
        odkud = zasah.kde;
        p = Primka::skrz(odkud, dutina->najitNovouSmernici(p));
    }
    dutina->zacni();
}

void Teleso::kresleni() {
    if (pozice == 0 && cekat) {
        cas += prirustek;
        if (cas > dobaCekani) {
            cas = 0;
            cekat = false;
        }
    } else if (pozice == 0) {
        novyPaprsek();
    } else if (pozice == kolikrat) {  // spent: this piece is no longer drawn
        pozice = 0;
        cas = 0;
        cekat = true;
        kreslim = false;
    } else if (pozice == 1 || kreslim) {
        let();
    } else {
        ++pozice;
        paprsek = Primka::skrz(konec.kde, dutina->najitNovouSmernici(paprsek));
        zamir();
        kreslim = true;
    }
}

void Teleso::novyPaprsek() {
    MCpaprsek1.pen.clear();
    novaTloustka = ttt * kolikrat;
    nastavJas(1);
    const Point odkud = dutina->vstup(paprsek);
    MCpaprsek1.pen.moveTo(odkud);
    MCfoton.moveTo(odkud);
    MCfoton.visible = true;
    namirBaterku(odkud);
    naznak.visible = prvni;
    if (prvni) naznacCestu(odkud);
    prvni = false;
    zamir();
    pozice = 1;
}

// It lies on the ray. Where that begins beyond the scene's edge, its head is in sight, and its end
// covers the beginning.
void Teleso::namirBaterku(Point odkud) {
    constexpr double hlava = 30;              // px
    const double okraj = hlava - x / scaleX;  // px: the leftmost place of its mouth
    const double usti = std::max(odkud.x, okraj);
    baterka.moveTo(usti, paprsek.k * usti + paprsek.q);
    baterka.rotation = stage::degrees(paprsek.uhel());
    baterka.visible = true;
    const double stred = -delkaBaterky / 2, uhel = paprsek.uhel();
    stojan.moveTo(baterka.place() + stage::polar(stred, uhel));
    stojan.pen.clear();
    kresliStojan(stojan.pen, lavice - stojan.y);
}

void Teleso::zamir() {
    zacatek = MCfoton.place();
    konec = dutina->vypocitejPrusecik(paprsek);
    vzdalenost = delka(konec.kde - zacatek);
}

void Teleso::let() {
    cas += rychlost * prirustek;
    const bool naKonci = cas > vzdalenost;
    MCfoton.moveTo(naKonci ? konec.kde : zacatek + (konec.kde - zacatek) * (cas / vzdalenost));
    MCpaprsek1.pen.lineTo(MCfoton.x, MCfoton.y);
    if (!naKonci) return;
    cas = 0;
    kreslim = false;
    if (pozice == 1) {
        pozice = 2;
        nastavJas(1 - 1.0 / useku);
    } else if (konec.ven) {
        MCfoton.visible = false;
        pozice = 0;
        cekat = true;
    } else {
        if (pozice == kolikrat - 1) MCfoton.visible = false;  // spent
        nastavJas(1 - (pozice - 1.0) / useku);
    }
}

// A seventh of its strength is lost at each wall.
void Teleso::nastavJas(double sila) {
    MCfoton.colour = stage::ColourChange::brightness(1 - sila);
    novaTloustka -= ttt;
    MCpaprsek1.pen.line(novaTloustka, barva);
}

}  // namespace opt_model
