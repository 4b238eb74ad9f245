#include "sims/light/opt_mikroskop/diagram.h"

#include "common/art.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/lens.h"
#include "stage/formula.h"

namespace opt_mikroskop {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour oranzova = 0xFF9900;
constexpr double vyskaPredmetu = 16;     // px
constexpr double hlavaSipky = 10;        // px: the head of an image's arrow
constexpr double xObjektivu = 50;        // px
constexpr double f1 = 37.25;             // px: its focal length
constexpr double xOkularu = 250;         // px
constexpr double xOhniska2 = 147;        // px: the eyepiece's focus keeps its place
constexpr stage::Point pupila{310, 47};  // px: here the light enters the eye

struct Primka {  // y = k x + q
    double k, q;
    double y(double x) const { return k * x + q; }
    static Primka skrz(Point a, Point b) {
        const double k = (b.y - a.y) / (b.x - a.x);
        return {k, a.y - k * a.x};
    }
};

Point prusecik(Primka a, Primka b) {
    const double x = -(a.q - b.q) / (a.k - b.k);
    return {x, a.y(x)};
}

}  // namespace

Paprsek::Paprsek(const MCvysvetleni_49& v) : vysvetleni(v), konec(pen, v.prirustek) {}

void Paprsek::styl() {
    pen.clear();
    pen.line(kit::strong, oranzova);
    konec.start(vysvetleni.vrchol());
}

void Paprsek::nastaveni() {
    zastavit();
    styl();
    konec.aimAt(lomy().front());
    akce = true;
}

void Paprsek::zastavit() {
    akce = false;
    pozice = 0;
    carky = {.pokolika = vysvetleni.pokolika};
}

void Paprsek::kOku(Point lom) {
    const double x = vysvetleni.MCoko.x;
    pen.lineTo(x, Primka::skrz(lom, vysvetleni.MCobraz2.place()).y(x));
    konec.start(lom);
    konec.aimAt(vysvetleni.MCobraz2.place());
}

void Paprsek::kresleni() {
    const std::vector<Point> body = lomy();
    if (pozice < body.size()) {
        const bool uCocky = konec.growTo(body[pozice].x);
        konec.draw();
        minul(konec.odkud.x, false);
        if (uCocky && ++pozice < body.size()) konec.aimAt(body[pozice]);
    } else if (pozice == body.size()) {
        kOku(body.back());
        ++pozice;
    } else {
        const bool naKonci = konec.growTo(vysvetleni.MCobraz2.x - vysvetleni.presah);
        konec.draw(carky);
        carky.next();
        minul(konec.odkud.x, true);
        if (!naKonci) return;
        akce = false;
        hotovo();
    }
}

void Paprsek::nakreslit() {
    styl();
    const std::vector<Point> body = lomy();
    for (const Point lom : body) pen.lineTo(lom);
    kOku(body.back());
    kit::DashPen pero{.pokolika = vysvetleni.pokolika};
    while (konec.odkud.x > vysvetleni.MCobraz2.x - vysvetleni.presah) {
        konec.grow();
        konec.draw(pero);
        pero.next();
    }
}

std::vector<Point> MCpaprsek1_60::lomy() const {
    return {{vysvetleni.MCspojka1.x, vysvetleni.vrchol().y}, vysvetleni.lom1};
}

void MCpaprsek1_60::minul(double x, bool zpet) {
    if (!zpet && x > vysvetleni.MCobraz1.x) vysvetleni.MCobraz1.visible = true;
    if (zpet && x < vysvetleni.MCobraz2.x) vysvetleni.MCobraz2.visible = true;
}

std::vector<Point> MCpaprsek2_61::lomy() const { return {vysvetleni.lom2}; }

MCvysvetleni_49::MCvysvetleni_49(std::function<void()> hotovo)
    : MCpaprsek1(add<MCpaprsek1_60>("MCpaprsek1", *this, std::move(hotovo))),
      MCpaprsek2(add<MCpaprsek2_61>("MCpaprsek2", *this)) {
    MCpredmet.y = -vyskaPredmetu;
    MCspojka1.x = xObjektivu;
    MCohnisko1.x = xObjektivu - f1;
    MCohnisko12.x = xObjektivu + f1;
    MCspojka2.x = xOkularu;
    MCoko.x = pupila.x;
    nakresliCocky();
    nakresliOko();
    MCobraz1.visible = MCobraz2.visible = false;
    vypocet();
}

// Its tip at (0, 0), pointing down; its shaft reaches up to the axis.
Item& MCvysvetleni_49::sipka(const std::string& name, stage::Colour barva) {
    Item& nova = add(name);
    nova.art.fill(barva).polygon({{0, 0}, {-5, -hlavaSipky}, {5, -hlavaSipky}}).endFill();
    Item& MCcara = nova.add("MCcara");
    MCcara.y = -hlavaSipky;
    MCcara.art.fill(barva).rect(-1.5, -1, 3, 1).endFill();
    return nova;
}

void MCvysvetleni_49::nakresliCocky() {
    art.fill(palette::card).roundRect(-okraj, -nahore, sirka, nahore + dole, 10).endFill();
    kit::card(art, {-okraj, -nahore, sirka, nahore + dole});
    MCosa.art.line(kit::thin, palette::softInk)
        .moveTo(-okraj / 2, 0)
        .lineTo(sirka - 1.5 * okraj, 0)
        .noLine();
    MCpaprsek3.art.fill(0xFFD84D).polygon({{-28, -2}, {-14, -2}, {-14, -6}, {-5, 0}});
    MCpaprsek3.art.polygon({{-28, 2}, {-14, 2}, {-14, 6}, {-5, 0}, {-14, 0}, {-28, 0}}).endFill();
    MCpredmet.art.line(kit::strong, palette::ink).moveTo(0, 5).lineTo(0, vyskaPredmetu).noLine();
    MCpredmet.art.fill(palette::ink).polygon({{0, 0}, {-4, 7}, {4, 7}}).endFill();
    for (const auto& [cocka, vyska] : {std::pair{&MCspojka1, 84.0}, {&MCspojka2, 164.0}}) {
        Drawing sklo;
        kit::kresliCocku(sklo, vyska, true);
        cocka->art.add(sklo, {0.7, 0, 0, 1, 0, 0});
    }
    // Their letters stand where no light passes.
    const struct {
        Item& ohnisko;
        const char* pismeno;
        Point misto;
    } ohniska[] = {{MCohnisko1, "F_1", {-5, 3}},
                   {MCohnisko12, "F_1'", {3, -24}},
                   {MCohnisko2, "F_2", {-3, -24}}};
    for (const auto& o : ohniska) {
        o.ohnisko.art.fill(palette::ink).circle(0, 0, 2.5).endFill();
        o.ohnisko.art.add(stage::formula(o.pismeno, 17, palette::ink), stage::at(o.misto));
    }
}

// It looks the way that the light comes: up to the axis and on.
void MCvysvetleni_49::nakresliOko() {
    constexpr double r = 26;
    Drawing oko;
    kit::wholeEye(oko, r, 0.3);
    const double uhel = -stage::radians(13);
    const Point stred = Point{0, pupila.y} + stage::polar(-kit::eyeLensX * r, uhel);
    MCoko.art.add(oko, stage::turnedAt(stred, uhel));
}

// The images stand where the rays meet; all lengths in px, the axis at y = 0.
void MCvysvetleni_49::vypocet() {
    const double px = MCspojka2.x;
    const Point tip = vrchol(), stred{px, 0};
    const Primka ohniskem = Primka::skrz({MCspojka1.x, tip.y}, MCohnisko12.place());
    const Primka stredem = Primka::skrz(tip, MCspojka1.place());
    const Point obraz1 = prusecik(ohniskem, stredem);
    lom1 = {px, ohniskem.y(px)};
    lom2 = {px, stredem.y(px)};

    MCohnisko2.x = xOhniska2;
    const double f2 = px - xOhniska2;
    const Point obraz2 =
        prusecik(Primka::skrz({px, obraz1.y}, {px + f2, 0}), Primka::skrz(obraz1, stred));
    for (const auto& [sipka, misto] : {std::pair{&MCobraz1, obraz1}, {&MCobraz2, obraz2}}) {
        sipka->moveTo(misto);
        sipka->child("MCcara")->setHeight(misto.y - hlavaSipky);
    }
}

void MCvysvetleni_49::zacni() {
    zacato = true;
    MCpaprsek1.nastaveni();
    MCpaprsek2.nastaveni();
}

void MCvysvetleni_49::rust() {
    if (!zacato) return zacni();
    if (MCpaprsek1.roste()) MCpaprsek1.kresleni();
    if (MCpaprsek2.roste()) MCpaprsek2.kresleni();
}

void MCvysvetleni_49::nakreslit() {
    MCobraz1.visible = MCobraz2.visible = true;
    MCpaprsek1.zastavit();
    MCpaprsek1.nakreslit();
    MCpaprsek2.zastavit();
    MCpaprsek2.nakreslit();
}

}  // namespace opt_mikroskop
