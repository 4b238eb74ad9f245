#include "sims/light/common/telescope_diagram.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/sizes.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/focus.h"
#include "sims/light/common/lens.h"
#include "sims/light/common/telescope.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::Point;

namespace {

constexpr double rychlost = 80;  // px/s: of the growing rays
constexpr double odcocky = 4;    // px from the lens's rim to the outermost rays
constexpr double posun = 30;     // px that the rays run on behind the last focus
constexpr Colour podklad = 0x14202F;
constexpr Colour pismo = barvaOhniska;
constexpr Colour kota = 0xFFB454;  // focal lengths
constexpr double skoro = 1e-6;     // of the slider's units: what rounding leaves
constexpr double polomerOka = 17;  // px: all rays end at the eye
constexpr double naScene = 17;     // px of the scene: the letters' size

// A length on the axis, shown beside it; its letters stand at this part of the way, on the ground's
// colour: rays run behind them.
void kresliKotu(Drawing& art, double od, double po, double y, const char* znak, double pismen,
                double kde = 0.5) {
    art.line(kit::thin, kota, 0.7).moveTo(od, 0).lineTo(od, y).moveTo(po, 0).lineTo(po, y).noLine();
    const double stred = od + kde * (po - od), sirka = stage::formulaWidth(znak, pismen);
    doubleArrow(art, {od, y}, {po, y}, kota, 1.25);
    const Point roh{stred - sirka / 2, y - pismen - 5};
    art.fill(podklad, 0.7).roundRect(roh.x - 2, roh.y + 1, sirka + 4, pismen + 2, 4).endFill();
    art.add(stage::formula(znak, pismen, kota), stage::at(roh));
}

}  // namespace

void Vysvetleni::Paprsek::cara(double width, Colour colour) { vrstva.pen.line(width, colour); }

void Vysvetleni::Paprsek::ven(Point oko) {
    constexpr double slabne = 20;  // px
    constexpr int dilku = 8;       // each paler than the one before
    const Point kam = konec.odkud;
    if (distance(kam, oko) < polomerOka) return konec.draw();
    const Point dilek = (kam - okular) * (slabne / dilku / (kam.x - okular.x));
    vrstva.pen.lineTo(kam - dilek * dilku);
    for (int i = 1; i <= dilku; ++i) {
        vrstva.pen.line(
            {.width = 1, .colour = barva, .alpha = 1 - double(i) / dilku, .cap = stage::Cap::flat});
        vrstva.pen.lineTo(kam - dilek * (dilku - i));
    }
    cara(1, barva);
}

// --- What stands there

Vysvetleni::Vysvetleni(Dalekohled& scena, const PopisVysvetleni& popis)
    : scena(scena),
      popis(popis),
      krok(rychlost / scena.size.framesPerSecond),
      cocky(popis.cocky),
      posunScroll(popis.posunScroll),
      akceKresleni(*this,
                   [this] {
                       if (kreslitVysvetleni) kresleni();
                   }),
      zmenaOhniska(*this, [this] {
          if (kreslitVysvetleni) posunuj();
      }) {
    moveTo(popis.kde);
    setScale(popis.meritko);
    const Point roh = (Point{tabule.x, tabule.y} - popis.kde) * (1 / popis.meritko);
    clip = stage::Rect{roh.x, roh.y, tabule.width / popis.meritko, tabule.height / popis.meritko};
    finger = stage::Finger::through;
    postavObrazy();
    postavCocky();
    postavOhniska();
    postavVzorce();
    postavOko();
}

std::vector<Vysvetleni::Paprsek> Vysvetleni::pripravPaprsky() {
    std::vector<Paprsek> vsechny;
    for (const Colour barva : scena.popis.barvy) {
        Item& vrstva = add("MCpaprsek" + std::to_string(vsechny.size() + 1));
        vsechny.push_back({barva, vrstva, GrowingRay(vrstva.pen, krok), {}, {}});
    }
    return vsechny;
}

// Their feet stand on the axis, at (0, 0).
void Vysvetleni::postavObrazy() {
    Drawing vec;
    popis.kresliObraz(vec);
    const stage::Rect obrys = vec.bounds();
    vyskaObrazu = obrys.height;
    for (Item* obraz : {&MCobraz1, &MCobraz2}) obraz->art.add(vec, stage::at(0, -obrys.bottom()));
    MCobraz2.alpha = 0.45;  // nothing is there: it is only seen there
}

void Vysvetleni::postavCocky() {
    art.line(thin, pismo, 0.55).moveTo(clip->x, 0).lineTo(clip->right(), 0).noLine();
    kresliCocku(MCcocka1.art, popis.vyskaCocky, true);
    MCcocka2.x = cocky.c2;
    kresliCocku(MCcocka2.art, popis.vyskaCocky2, cocky.f22 > cocky.c2);
}

void Vysvetleni::postavOhniska() {
    // F1' never lies left of F2: the letters of both stand outside them, above the axis, where no
    // light passes. Where both lie in one place, a measure's line may go up from there.
    const double pismen = naScene / popis.meritko;
    const double nad = -pismen - 7;  // px: from the axis up to the letters' top
    constexpr double vedle = 2;      // px: from a focus aside to its letters
    const auto sirka = [pismen](const char* znak) { return stage::formulaWidth(znak, pismen); };
    const double rovno = popis.kota1 < 0 ? 2 * vedle : -sirka("F_1' = F_2") / 2;
    const bool dole = popis.podF22 > pismen;  // between two rays, away from its focus
    const struct {
        Item& ohnisko;
        const char* znak;
        Point misto;
    } ohniska[] = {{MCohnisko12, "F_1'", {vedle, nad}},
                   {MCohnisko2, "F_2", {-vedle - sirka("F_2"), nad}},
                   {MCohniskoRovno, "F_1' = F_2", {rovno, nad}},
                   {MCohnisko22, "F_2'", {dole ? -vedle - sirka("F_2'") : -8, popis.podF22}}};
    for (const auto& o : ohniska) kresliOhnisko(o.ohnisko.art, o.znak, o.misto, pismen);
    if (dole)
        MCohnisko22.art.line(thin, pismo, 0.6)
            .moveTo(0, 0)
            .lineTo(0, popis.podF22 + vedle)
            .noLine();
    MCohnisko22.x = cocky.f22;
    MCohnisko2.x = MCohniskoRovno.x = popis.ohnisko2;
}

// With both foci in one place the lenses stand f1 + f2 apart, f2 being less than 0 for one that
// spreads the light; and the picture is f1 / f2 times as large as the thing.
void Vysvetleni::postavVzorce() {
    const double pismen = naScene / popis.meritko;
    const double f1 = cocky.f12 - cocky.c1, f2 = std::abs(cocky.f22 - cocky.c2);
    const bool spojka = cocky.f22 > cocky.c2;
    const char* vzdalenost = spojka ? "d = f_1 + f_2" : "d = f_1 - f_2";
    kresliKotu(MCvzorec.art, cocky.c1, cocky.c2, popis.kotaD, vzdalenost, pismen);
    const std::string Z = "Z = {f_1}/{f_2} = " + stage::text(stage::rounded(f1 / f2, 1));
    MCvzorec2.art.add(stage::formula(Z, 16, pismo), stage::at(popis.vzorec2));
    // Below the axis the dashes to the final image cross the middle of f1.
    const double kdeF1 = popis.kota1 > 0 ? 0.78 : 0.5;
    kresliKotu(MCvzorec3.art, cocky.c1, cocky.f12, popis.kota1, "f_1", pismen, kdeF1);
    kresliKotu(MCvzorec4.art, cocky.c2, popis.ohnisko2, popis.kota2, "f_2", pismen);
}

// Whoever looks in, towards where the parallel light comes from.
void Vysvetleni::postavOko() {
    MCoko.moveTo(popis.oko);
    MCoko.rotation = stage::degrees(std::atan(cocky.obraz1().y / (cocky.f12 - cocky.c2)));
    wholeEye(MCoko.art, polomerOka, 0);
}

// The card's left edge at this height: its corners are round.
double Vysvetleni::okrajKarty(double y) const {
    const double r = Sizes(scena.size).corner / popis.meritko;
    const double vRohu = r - std::min(y - clip->y, clip->bottom() - y);
    return clip->x + (vRohu > 0 ? r - std::sqrt(std::max(r * r - vRohu * vRohu, 0.0)) : 0);
}

// --- The construction

void Vysvetleni::priprav() {
    posunObjektiv();
    nastaveni();
    naznacPaprsky();
    akceKresleni.start();
}

void Vysvetleni::zacniZnovu() {
    kreslitVysvetleni = false;
    zmenaOhniska.stop();
    akceKresleni.start();
    nastaveni();
    naznacPaprsky();
}

void Vysvetleni::naznacPaprsky() {
    nahled.pen.clear();
    const double konec = konecPaprsku();
    for (const Paprsek& p : paprsky) {
        const Point ven{konec, stage::onLine(konec, p.okular, cocky.obraz2())};
        nahled.pen.line(1, p.barva, 0.45).polyline({p.vstup, p.objektiv, p.okular, ven}).noLine();
    }
}

void Vysvetleni::posunObjektiv() {
    MCcocka1.x = popis.cocky.c1 + scena.MCscroll1->value();
    MCohnisko12.x = popis.cocky.f12 + scena.MCscroll1->value();
}

void Vysvetleni::ukazShodu(bool shoda) {
    for (Item* item : {&MCvzorec, &MCvzorec2, &MCvzorec3, &MCvzorec4, &MCohniskoRovno})
        item->visible = shoda;
    MCohnisko12.visible = MCohnisko2.visible = !shoda;
}

void Vysvetleni::nastaveni() {
    cocky.c1 = MCcocka1.x;
    cocky.f12 = MCohnisko12.x;
    ukazShodu(scena.poprve);
    MCvzorec2.visible = false;  // it comes when the rays have shown why
    pozice = 0;
    pero = {pokolika};

    // Rays 1 and 2 meet the objective at its rim, 3 in its middle; 4 leaves it along the axis, and
    // 5 is its mirror image.
    const Point obraz1 = cocky.obraz1(), obraz2 = cocky.obraz2();
    const double kraj = popis.vyskaCocky / 2 - odcocky;
    const double vysky[] = {-kraj, kraj, 0, obraz1.y, -obraz1.y};
    prichod.pen.clear();
    prichod.visible = false;
    for (std::size_t i = 0; i < paprsky.size(); ++i) {
        Paprsek& p = paprsky[i];
        p.objektiv = {cocky.c1, vysky[i]};
        const auto naPaprsku = [&](double x) {
            return Point{x, vysky[i] + cocky.smernice * (x - cocky.c1)};
        };
        p.vstup = naPaprsku(okrajKarty(naPaprsku(clip->x).y));
        prichod.pen.line(1, p.barva).moveTo(p.vstup);
        prichod.pen.lineTo(naPaprsku(0));
        p.okular = {cocky.c2, stage::onLine(cocky.c2, p.objektiv, obraz1)};
        p.vrstva.pen.clear();
        p.cara(1, p.barva);
        p.konec.start(naPaprsku(0));
        p.konec.aimAt(p.objektiv);
    }
    const auto umisti = [this](Item& obraz, Point vrchol) {
        obraz.x = vrchol.x;
        obraz.setScale(-vrchol.y / vyskaObrazu);  // upside down below the axis
        obraz.visible = false;
    };
    umisti(MCobraz1, obraz1);
    umisti(MCobraz2, obraz2);
}

bool Vysvetleni::kresliSvazek() {
    prichod.visible = true;
    for (Paprsek& p : paprsky) {
        p.konec.draw();
        p.konec.grow();
    }
    if (!paprsky[2].konec.isPast(cocky.c1)) return false;
    // The objective bends them towards the image.
    for (Paprsek& p : paprsky) {
        if (&p == &paprsky[2]) continue;
        const double dosazena = p.konec.odkud.y;
        p.konec.odkud = {cocky.c1, &p == &paprsky[4] ? dosazena : p.objektiv.y};
        p.konec.aimAt(cocky.obraz1());
    }
    return true;
}

// The x at which the drawn rays end.
double Vysvetleni::konecPaprsku() const { return std::max(cocky.f22, popis.ohnisko2) + posun; }

void Vysvetleni::kresliVystup() {
    prichod.visible = true;
    const Point obraz2 = cocky.obraz2();
    const double konec = konecPaprsku();
    for (Paprsek& p : paprsky) {
        p.konec.start(p.okular);
        p.konec.odkud = {konec, stage::onLine(konec, p.okular, obraz2)};
        p.ven(popis.oko);
        p.konec.aimAt(obraz2);
    }
}

void Vysvetleni::vratNaOkular() {
    for (Paprsek& p : paprsky) p.konec.start(p.okular);
}

void Vysvetleni::kresliZpet() {
    for (Paprsek& p : paprsky) {
        p.konec.draw(pero);
        p.konec.grow();
    }
    pero.next();
    if (paprsky[0].konec.isPast(cocky.obraz2().x)) MCobraz2.visible = true;
}

void Vysvetleni::carkujZpet(double kam) {
    while (paprsky[0].konec.odkud.x > kam) {
        for (Paprsek& p : paprsky) {
            p.konec.grow();
            p.konec.draw(pero);
        }
        pero.next();
    }
}

void Vysvetleni::hotovo() {
    nahled.pen.clear();
    scena.ukazOvladani(true);
    akceKresleni.stop();
    zmenaOhniska.start();
}

// --- The sweep

void Vysvetleni::posunuj() {
    stage::Slider& scroll = *scena.MCscroll1;
    const double krokem = std::abs(posunScroll), v = scroll.value();
    if (v >= popis.obrat * scroll.maximum() - krokem - skoro)
        posunScroll = -krokem;
    else if (v <= scroll.minimum() + krokem + skoro)
        posunScroll = krokem;
    scroll.setValue(v + posunScroll);
    posunObjektiv();
    nastaveni();
    nakreslit();
}

}  // namespace kit
