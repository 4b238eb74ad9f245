#include "sims/mechanics/mech_teziste/picture.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "common/room.h"
#include "sims/mechanics/common/signs.h"

namespace mech_teziste {

using stage::Colour;
using stage::Drawing;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tloustkaCary = 0.1;  // px: a line as thin as the screen allows
constexpr double daleko = 1500;       // px: out of sight
constexpr Colour podlahaVDratech = 0xDDDDDD, barvaHran[] = {0x555555, 0x993300};
constexpr Colour barvaDratu = 0x555555;
constexpr Colour cervena = 0xFF3300, modra = 0x0099FF, bila = 0xFFFFFF;
constexpr Colour barvaTycky = 0xCCCCCC, barvaVrsku = 0xEEEEEE;

constexpr double sirkaTycky = tloustkaTyce * tloustkaDeska;
constexpr double vyskaTycky = vyskaDeska1 + maxVyska;
constexpr double sestina = pi / 3;  // of a turn: each body has six stripes
constexpr double stupen = pi / 60;  // from one point of a round outline to the next

const kit::Point3 kLampe{-0.45, -0.75, -0.48};  // towards the light, as it is seen

Point naPlose(kit::Point3 p) { return {p.x, p.y}; }

std::vector<Point> naPlose(const std::vector<kit::Point3>& seen) {
    std::vector<Point> body;
    for (const kit::Point3& p : seen) body.push_back(naPlose(p));
    return body;
}

void cara(Drawing& art, const std::vector<kit::Point3>& seen) { art.polyline(naPlose(seen)); }

}  // namespace

Obraz::Obraz(stage::Item& scene, const Model& model)
    : model(model),
      MCpozadi(scene.add("MCpozadi")),
      MCstena(scene.add("MCstena")),
      MCzeme(scene.add("MCzeme")),
      MCstin(MCzeme.add("MCstin")),
      MCtyckaR2(scene.add("MCtyckaR2")),
      MCdeskaR(scene.add("MCdeskaR")),
      MCkuzel(scene.add("MCkuzel")),
      MCdeskaF(scene.add("MCdeskaF")),
      MCvalec(scene.add("MCvalec")),
      MCkuzelF(scene.add("MCkuzelF")),
      MCdeskaR2(scene.add("MCdeskaR2")),
      MCtyckaR(scene.add("MCtyckaR")),
      MCtyckaL(scene.add("MCtyckaL")),
      MCtezisteK(scene.add("MCtezisteK")),
      MCtezisteV(scene.add("MCtezisteV")),
      MCtezisteKuzel(scene.add("MCtezisteKuzel")),
      MCtezisteValec(scene.add("MCtezisteValec")) {
    MCpozadi.art.fill(kit::linoleum({0, 100, 640, 300}));
    MCpozadi.art.rect(-daleko, -daleko, 640 + 2 * daleko, 400 + 2 * daleko).endFill();
    kit::centreSign(MCtezisteKuzel.art);
    kit::centreSign(MCtezisteValec.art);
}

void Obraz::zmenaPohledu() {
    posunVrstvy();
    nakresliSteny();
    nakresliDesky();
    nakresliTycky();
    nakresliStinyTycek();
    nakresliTeleso();
}

void Obraz::prepniViditelnost() {
    viditelnost = 1 - viditelnost;
    barvaDeska = barvaHran[viditelnost];
    MCpozadi.colour =
        viditelnost ? stage::ColourChange{} : stage::ColourChange::tint(podlahaVDratech);
    zmenaPohledu();
}

// --- What stands

// The middle of the way, half as high as the near posts, stays in the middle of the scene.
void Obraz::posunVrstvy() {
    const Point stred = pohled.image({0, -model.DRAHAx / 2, -vyskaTycky / 2});
    pohled.origin = Point{scena.width / 2, scena.height / 2} - stred;
    for (stage::Item* vrstva :
         {&MCstena, &MCzeme, &MCtyckaR2, &MCdeskaR, &MCkuzel, &MCdeskaF, &MCvalec, &MCkuzelF,
          &MCdeskaR2, &MCtyckaR, &MCtyckaL, &MCtezisteK, &MCtezisteV}) {
        vrstva->moveTo(pohled.origin);
    }
}

void Obraz::nakresliSteny() {
    MCstena.pen.clear();
    kit::drawRoom(MCstena.pen, pohled,
                  {.corner = {220, -475, 0}, .alongX = 0xC6E1FD, .alongY = 0xD2E8FF},
                  {-daleko, -daleko, 2 * daleko, 2 * daleko});
}

void Obraz::plocha(Drawing& art, Colour barva, const std::vector<Point3>& seen) const {
    art.fill(barva, viditelnost).polygon(naPlose(seen)).endFill();
}

// A rail, with its left side at x before it is turned about the near end.
Obraz::Deska Obraz::deska(double x, double uhel) const {
    const Point pudorys[] = {
        {x, 0}, {x, -delkaDeska}, {x + tloustkaDeska, -delkaDeska}, {x + tloustkaDeska, 0}};
    Deska d;
    for (int i = 0; i < 4; ++i) {
        const double nahore = pudorys[i].y == 0 ? vyskaDeska1 : model.vyskaDeska2;
        const auto videt = [&](double z) {
            return pohled.turned(kit::dejOtoceniXY(uhel, {pudorys[i].x, pudorys[i].y, z}, {}));
        };
        d.down[i] = videt(0);
        d.top[i] = videt(-nahore);
    }
    return d;
}

// The light on a rail's side: from above, along the whole rail.
void Obraz::svetloNaBoku(Drawing& art, const std::vector<Point3>& bok) const {
    if (!viditelnost) return;
    stage::Bounds kolem;
    for (const Point p : naPlose(bok)) kolem.add(p);
    art.fill(stage::Gradient{
        .stops = {{0, bila, 0.2}, {0.5, bila, 0}, {0.5, palette::ink, 0}, {1, palette::ink, 0.2}},
        .box = kolem.rect(),
        .turn = 90});
    art.polygon(naPlose(bok)).endFill();
}

void Obraz::nakresliDesky() {
    constexpr Colour celo = 0x999999, bok = 0xED7C44, vrsek = 0xFF9966;
    for (stage::Item* vrstva : {&MCdeskaF, &MCdeskaR, &MCdeskaR2}) vrstva->pen.clear();

    constexpr double vyskaZarazky = vyskaDeska1 + maxVyska + polomer;
    kvadr(MCdeskaR.pen, {{-sirkaTycky, -model.DRAHAx - tloustkaDeska, -vyskaZarazky},
                         {sirkaTycky, -model.DRAHAx, 0}});

    // Seen nearly level, the rear rail would show through the cone's thin end.
    const Deska R = deska(0, model.uhelOdklon), F = deska(-tloustkaDeska, -model.uhelOdklon);
    const Point podelR = naPlose(R.top[1] - R.top[0]), podelF = naPlose(F.top[2] - F.top[3]);
    const bool lezi = -std::atan2(podelR.y, podelR.x) < spicatost;
    Drawing& zadni = (lezi ? MCdeskaR2 : MCdeskaR).pen;
    zadni.line(tloustkaCary, barvaDeska);
    plocha(zadni, celo, {R.top[0], R.top[3], R.down[3], R.down[0]});
    if (R.down[0].z < R.down[3].z) {
        plocha(zadni, bok, {R.top[0], R.top[1], R.down[1], R.down[0]});
        svetloNaBoku(zadni, {R.top[0], R.top[1], R.down[1], R.down[0]});
    } else {
        plocha(zadni, bok, {R.top[2], R.top[3], R.down[3], R.down[2]});
    }
    plocha(zadni, vrsek, {R.top[0], R.top[1], R.top[2], R.top[3]});

    Drawing& predni = MCdeskaF.pen;
    predni.line(tloustkaCary, barvaDeska);
    if (F.down[0].z < F.down[1].z) {
        plocha(predni, celo, {F.top[0], F.top[3], F.down[3], F.down[0]});
    } else {
        plocha(predni, celo, {F.top[1], F.top[2], F.down[2], F.down[1]});
    }
    plocha(predni, bok, {F.top[0], F.top[1], F.down[1], F.down[0]});
    svetloNaBoku(predni, {F.top[0], F.top[1], F.down[1], F.down[0]});
    plocha(predni, vrsek, {F.top[0], F.top[1], F.top[2], F.top[3]});

    uhelHrany = std::atan2(podelF.y, podelF.x);
    if (uhelHrany < 0) uhelHrany += 2 * pi;

    if (viditelnost) return;
    cara(predni, {F.down[1], F.down[2], F.down[3]});
    cara(zadni, {R.down[0], R.down[1], R.down[2]});
    cara(zadni, {R.down[3], R.down[2], R.top[2]});
}

// A block shows its left side, its near one and its top.
void Obraz::kvadr(Drawing& art, const Kvadr& k) const {
    boky(art, k);
    vrsek(art, k);
}

// One that goes on below has no edge there.
void Obraz::boky(Drawing& art, const Kvadr& k) const {
    const Point3 vzadu = pohled.turned({k.od.x, k.od.y, k.az.z}),
                 roh = pohled.turned({k.od.x, k.az.y, k.az.z}),
                 vpravo = pohled.turned({k.az.x, k.az.y, k.az.z}),
                 nahoru = pohled.turned({0, 0, k.od.z - k.az.z});
    art.noLine();
    plocha(art, barvaTycky, {vzadu, vzadu + nahoru, roh + nahoru, roh});
    const Colour veStinu = stage::mix(barvaTycky, palette::ink, 0.16);  // turned from the light
    plocha(art, veStinu, {roh, roh + nahoru, vpravo + nahoru, vpravo});
    art.line(tloustkaCary, 0);
    for (const Point3& hrana : {vzadu, roh, vpravo}) cara(art, {hrana, hrana + nahoru});
    if (k.az.z == 0) cara(art, {vzadu, roh, vpravo});
}

void Obraz::vrsek(Drawing& art, const Kvadr& k) const {
    const double z = k.od.z;
    art.line(tloustkaCary, 0);
    plocha(art, barvaVrsku,
           {pohled.turned({k.od.x, k.od.y, z}), pohled.turned({k.az.x, k.od.y, z}),
            pohled.turned({k.az.x, k.az.y, z}), pohled.turned({k.od.x, k.az.y, z})});
}

void Obraz::nakresliTycky() {
    for (stage::Item* vrstva : {&MCtyckaL, &MCtyckaR, &MCtyckaR2}) vrstva->pen.clear();
    constexpr double vnitrni = vyska / 2 - sirkaTycky;  // the x of the side towards the rails
    kvadr(MCtyckaL.pen, {{-vyska / 2, -tloustkaDeska, -vyskaTycky}, {-vnitrni, 0, 0}});

    const Kvadr prava{{vnitrni, -tloustkaDeska, -vyskaTycky}, {vyska / 2, 0, 0}};
    const double otoceni = stage::radians(-pohled.otoceniZ);
    if (model.KUZEL) {
        const bool zaKuzelem = pi / 2 - otoceni < spicatost;
        kvadr((zaKuzelem ? MCtyckaR2 : MCtyckaR).pen, prava);
    } else if (otoceni > model.uhelOdklon) {
        // The cylinder covers its foot, but not what stands out above the rails.
        Kvadr pata = prava, hlava = prava;
        pata.od.z = hlava.az.z = -vyskaDeska1 - tloustkaDeska * std::tan(model.uhelSklon);
        pata.od.z -= 1;  // they overlap, so that nothing shines through between them
        boky(MCtyckaR2.pen, pata);
        kvadr(MCtyckaR.pen, hlava);
    } else {
        kvadr(MCtyckaL.pen, prava);
    }
}

// On the floor, to the right of each foot, softer towards their edge.
void Obraz::nakresliStinyTycek() {
    Drawing& art = MCzeme.pen;
    art.clear();
    if (!viditelnost) return;
    const auto stin = [&](const std::vector<Point>& pata) {
        for (const double posun : {2.5, 5.0, 7.5, 10.0}) {
            std::vector<Point> rohy;
            for (const Point p : pata) rohy.push_back(p + Point{posun, posun / 4});
            art.fill(palette::ink, 0.09).polygon(rohy).endFill();
        }
    };
    const auto tycka = [&](double x, double y, double sirka) {  // its least corner
        stin({pohled.image({x, y, 0}), pohled.image({x + sirka, y, 0}),
              pohled.image({x + sirka, y + tloustkaDeska, 0}),
              pohled.image({x, y + tloustkaDeska, 0})});
    };
    tycka(-vyska / 2, -tloustkaDeska, sirkaTycky);
    tycka(vyska / 2 - sirkaTycky, -tloustkaDeska, sirkaTycky);
    tycka(-sirkaTycky, -model.DRAHAx - tloustkaDeska, 2 * sirkaTycky);
    for (const Deska& d : {deska(0, model.uhelOdklon), deska(-tloustkaDeska, -model.uhelOdklon)}) {
        stin(naPlose({d.down[0], d.down[1], d.down[2], d.down[3]}));
    }
}

// --- The bodies

void Obraz::nakresliTeleso() {
    for (stage::Item* vrstva : {&MCkuzel, &MCkuzelF, &MCvalec, &MCstin}) vrstva->pen.clear();
    if (viditelnost) nakresliStin();
    model.KUZEL ? nakresliDvojKuzel() : nakresliValec();
    nakresliTeziste();
}

// Light falls from straight above: the nearer the floor, the closer the body is to its shadow.
void Obraz::nakresliStin() {
    const double y = model.poloha(), konec = vyska / 2;
    for (double velikost = 1.06; velikost > 0.8; velikost -= 0.06) {
        const double x = konec * velikost, r = polomer * velikost;
        MCstin.pen.fill(palette::ink, 0.08);
        if (model.KUZEL) {
            pohled.face(MCstin.pen, {{-x, y, 0}, {0, y - r, 0}, {x, y, 0}, {0, y + r, 0}});
        } else {
            pohled.face(MCstin.pen, {{-x, y - r, 0}, {x, y - r, 0}, {x, y + r, 0}, {-x, y + r, 0}});
        }
        MCstin.pen.endFill();
    }
}

Obraz::Point3 Obraz::naOse(double x) const {
    return pohled.turned({x, model.poloha(), model.vyskaTeziste()});
}

Obraz::Point3 Obraz::bodKruhu(double x, double uhel) const {
    return naOse(x) + pohled.turned({0, polomer * std::cos(uhel), -polomer * std::sin(uhel)});
}

std::vector<Obraz::Point3> Obraz::kruh(double x, Oblouk o) const {
    std::vector<Point3> body;
    for (double t = o.od; t < o.az(); t += stupen) body.push_back(bodKruhu(x, t));
    body.push_back(bodKruhu(x, o.az()));
    return body;
}

// Where a surface around the axis faces the viewer. `spad`: how far it leans towards the viewer's
// end of the axis, as a tangent; 0 for a cylinder.
Obraz::Oblouk Obraz::privracene(double spad) const {
    // Its normal points away from the viewer by y cos t - z sin t - spad x.
    const double x = pohled.turned({1, 0, 0}).z, y = pohled.turned({0, 1, 0}).z,
                 z = pohled.turned({0, 0, 1}).z;
    const double okraj = std::acos(std::clamp(spad * x / std::hypot(y, z), -1.0, 1.0));
    return {okraj - std::atan2(z, y), 2 * (pi - okraj)};
}

// What two arcs have in common.
std::vector<Obraz::Oblouk> Obraz::prunik(Oblouk a, Oblouk b) {
    constexpr double kolo = 2 * pi;
    const double posun = b.od - a.od - kolo * std::floor((b.od - a.od) / kolo);  // of b behind a
    std::vector<Oblouk> casti;
    for (const double od : {posun, posun - kolo}) {
        const double zacatek = std::max(od, 0.0), konec = std::min(od + b.delka, a.delka);
        if (konec > zacatek) casti.push_back({a.od + zacatek, konec - zacatek});
    }
    return casti;
}

// The stripes of a surface as far as they are seen. They are a sixth of a turn wide and take turns
// in their colour.
void Obraz::pruhy(Drawing& art, double otoceni, Oblouk videt, const Colour (&barvy)[2],
                  const Tvar& tvar) const {
    for (int i = 0; i < 6; ++i) {
        const double od = otoceni + (i + 1) * sestina;
        for (const Oblouk& cast : prunik(videt, {od, sestina})) {
            art.line(tloustkaCary, barvy[i % 2]).fill(barvy[i % 2]);
            art.polygon(naPlose(tvar(cast))).endFill();
        }
    }
    art.noLine();
}

// The light from the upper left: the more a part of the surface is turned away, the more layers of
// shade lie on it.
void Obraz::svetlo(Drawing& art, double spad, Oblouk videt, const Tvar& tvar) const {
    const Point3 smer = kit::dejSouradniceZpet({pohled.otoceniX, 0, pohled.otoceniZ}, kLampe);
    const double delka = std::hypot(1, spad);
    const auto jas = [&](double t) {
        return (smer.y * std::cos(t) - smer.z * std::sin(t) - spad * smer.x) / delka;
    };
    for (const double prah : {0.75, 0.6, 0.45, 0.3, 0.15, 0.0, -0.15, -0.3}) {
        art.fill(palette::ink, 0.055);
        Oblouk stin{videt.od, 0};
        for (double t = videt.od; t <= videt.az(); t += stupen) {
            if (jas(t) < prah) {
                stin.delka = std::min(t + stupen, videt.az()) - stin.od;
                continue;
            }
            if (stin.delka > 0) art.polygon(naPlose(tvar(stin)));
            stin = {std::min(t + stupen, videt.az()), 0};
        }
        if (stin.delka > 0) art.polygon(naPlose(tvar(stin)));
        art.endFill();
    }
}

void Obraz::nakresliDvojKuzel() {
    const double otoceni = model.uhelKUZEL(), spad = std::tan(spicatost);
    const Point3 L = naOse(-vyska / 2), R = naOse(vyska / 2);
    if (!viditelnost) return dratem(MCkuzel.pen, otoceni, {0}, L, R);

    const auto vejir = [this](Point3 spicka) {
        return [this, spicka](Oblouk o) {
            std::vector<Point3> body = kruh(0, o);
            body.push_back(spicka);
            return body;
        };
    };
    const Oblouk zadni = privracene(-spad), predni = privracene(spad);
    pruhy(MCkuzel.pen, otoceni, zadni, {bila, cervena}, vejir(R));
    svetlo(MCkuzel.pen, -spad, zadni, vejir(R));

    // The near half lies before the front rail while its tip is on the viewer's side of it.
    const Point kSpicce = naPlose(L - naOse(0)) - Point{0, polomer};
    double uhel = std::atan2(kSpicce.y, kSpicce.x);
    if (uhel < 0) uhel += 2 * pi;
    Drawing& art = (uhel < uhelHrany ? MCkuzelF : MCkuzel).pen;
    pruhy(art, otoceni, predni, {cervena, bila}, vejir(L));
    svetlo(art, spad, predni, vejir(L));
}

void Obraz::nakresliValec() {
    const double otoceni = model.uhelVALEC(), konec = vyska / 2;
    const Point3 L = naOse(-konec), R = naOse(konec);
    Drawing& art = MCvalec.pen;
    if (!viditelnost) return dratem(art, otoceni, {-konec, konec}, L, R);

    const auto pas = [&](Oblouk o) {
        std::vector<Point3> body = kruh(-konec, o);
        const std::vector<Point3> druhy = kruh(konec, o);
        body.insert(body.end(), druhy.rbegin(), druhy.rend());
        return body;
    };
    const auto vysec = [&](Oblouk o) {
        std::vector<Point3> body = kruh(-konec, o);
        body.push_back(L);
        return body;
    };
    const Oblouk videt = privracene(0);
    pruhy(art, otoceni, videt, {modra, bila}, pas);
    svetlo(art, 0, videt, pas);
    // The end's slices meet stripes of the other colour.
    pruhy(art, otoceni, {0, 2 * pi}, {bila, modra}, vysec);
}

// The body's edges: circles around it, and the lines from end to end that part its stripes.
void Obraz::dratem(Drawing& art, double otoceni, const std::vector<double>& kruhy, Point3 L,
                   Point3 R) const {
    art.line(tloustkaCary, barvaDratu);
    for (const double x : kruhy) cara(art, kruh(x, {0, 2 * pi}));
    for (int i = 0; i < 6; ++i) {
        std::vector<Point3> hrana{L};
        for (const double x : kruhy) hrana.push_back(bodKruhu(x, otoceni + i * sestina));
        hrana.push_back(R);
        cara(art, hrana);
    }
    art.noLine();
}

// --- Its middle, which the view of wire shows with its way

void Obraz::vymazatStopy() { stopa.clear(); }

void Obraz::nakresliTeziste() {
    stage::Item& znak = model.KUZEL ? MCtezisteKuzel : MCtezisteValec;
    const Point3 teziste{0, model.poloha(), model.vyskaTeziste()};
    znak.moveTo(pohled.onScene(teziste));
    for (stage::Item* z : {&MCtezisteKuzel, &MCtezisteValec})
        z->visible = !viditelnost && z == &znak;

    MCtezisteK.pen.clear();
    MCtezisteV.pen.clear();
    if (viditelnost) return;
    // It moves in a straight line: its ends are enough.
    if (stopa.empty()) {
        stopa = {teziste, teziste};
        zacatekStopy = teziste;
    }
    if (teziste.y < stopa[0].y) stopa[0] = teziste;
    if (teziste.y > stopa[1].y) stopa[1] = teziste;
    Drawing& art = (model.KUZEL ? MCtezisteK : MCtezisteV).pen;
    art.line(1, model.KUZEL ? cervena : modra);
    cara(art, {pohled.turned(stopa[0]), pohled.turned(stopa[1])});
    // Level from where it began, so that one sees it sink.
    for (const Point3& konec : stopa) {
        kit::dashed(
            art, pohled.image(zacatekStopy), pohled.image({konec.x, konec.y, zacatekStopy.z}),
            {.width = 1.5, .colour = palette::softInk, .alpha = 0.7}, {.dash = 5, .gap = 4});
    }
}

}  // namespace mech_teziste
