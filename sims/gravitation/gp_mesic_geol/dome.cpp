#include "sims/gravitation/gp_mesic_geol/dome.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/handle.h"
#include "common/person.h"
#include "common/room.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/gp_mesic_geol/moon.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Item;
using stage::Point;

namespace {

constexpr Point stred{125, 125};         // px on the scene
constexpr double polomerObzornik = 115;  // px
constexpr double polomerOblohy = polomerObzornik - 6;
constexpr stage::Rect rect{15, 125, 220, 100};  // where the handle may go
constexpr double vyskaVolka = 50;               // px
constexpr double trvaniStopy = 28800;           // s after which the next layer begins anew
constexpr int dilek = 3;                        // degrees from one point of a line to the next
constexpr stage::Colour barvaSite = 0x666666, barvaJihu = 0xFF0000;

}  // namespace

Dome::Dome(Item& scene, std::function<void()> znovu, std::function<void()> znovuSeSmerem)
    : znovu(std::move(znovu)),
      MCobzornik(scene.add("MCobzornik")),
      MCukazovatko(scene.add("MCukazovatko")) {
    MCobzornik.moveTo(stred);
    postavVrstvy();

    kit::handle(MCukazovatko.art, kit::Ways::everywhere, {.finger = 42});
    MCukazovatko.moveTo(stred.x, 154);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        ukazovatCary = false;
        this->znovu();
        MCukazovatko.startDrag(rect);
        tahnout = true;
    };
    MCukazovatko.onMove = [this](auto&) {
        if (tahnout) mouseMOVEobzornik();
    };
    MCukazovatko.onRelease = [this, znovuSeSmerem](auto&) {
        MCukazovatko.stopDrag();
        ukazovatCary = true;
        znovuSeSmerem();
        tahnout = false;
    };
    nakresliZemi();
}

// From the back: the sky, what is below the horizon, the ground with somebody on it, what is above.
void Dome::postavVrstvy() {
    slunce.barva = 0xFF9900;
    mesic.barva = 0xFFFFFF;
    const auto telesa = [this](bool nahore) {
        const std::string n = nahore ? "1" : "2";
        const std::size_t prvni = nahore ? 0 : 1;
        const struct {
            Teleso& teleso;
            const char *stopa, *obraz;
        } dvojice[] = {{slunce, "MCstopaSlunce", "MCsun"}, {mesic, "MCstopaMesic", "MCmoon"}};
        for (const auto& d : dvojice) {
            d.teleso.stopy[prvni] = &MCobzornik.add(d.stopa + n);
            d.teleso.stopy[prvni + 2] = &MCobzornik.add(d.stopa + n + n);
        }
        for (const auto& d : dvojice)
            (nahore ? d.teleso.nahore : d.teleso.dole) = &MCobzornik.add(d.obraz + n);
    };
    MCpaprsekObloha = &MCobzornik.add("MCpaprsekObloha");
    MCpaprsekSouradnice2 = &MCobzornik.add("MCpaprsekSouradnice2");
    telesa(false);
    MCpaprsekZeme = &MCobzornik.add("MCpaprsekZeme");
    MCvolek = &MCobzornik.add("MCvolek");
    telesa(true);
    MCpaprsekSouradnice1 = &MCobzornik.add("MCpaprsekSouradnice1");

    kit::person(MCvolek->art, {.height = vyskaVolka, .shirt = 0xE67E22});  // here one stands
    for (Item* obraz : {slunce.nahore, slunce.dole}) kit::sunDisc(obraz->art, 11);
    for (std::size_t i = 0; i < MCobrazek.size(); ++i) {
        Item& obraz = i == 0 ? *mesic.nahore : *mesic.dole;
        MCobrazek[i] = &obraz.add<stage::Film>("MCobrazek", obrazku, kresliObrazek, false);
    }
}

// --- The view

Dome::Bod Dome::dejSouradnice2(double h, double A, double r) const {
    const double vyska = stage::radians(h), azimut = stage::radians(A);
    const double Z = stage::radians(rotaceZ), X = stage::radians(rotaceX);
    const double x = r * std::cos(vyska) * std::cos(azimut);
    const double y = r * std::cos(vyska) * std::sin(azimut);
    const double z = r * std::sin(vyska);
    const double y1 = x * std::sin(Z) + y * std::cos(Z);
    return {x * std::cos(Z) - y * std::sin(Z), y1 * std::cos(X) - z * std::sin(X),
            y1 * std::sin(X) + z * std::cos(X)};
}

void Dome::nakresliZemi() {
    MCvolek->setHeight(vyskaVolka * std::sin(stage::radians(rotaceX)));

    const auto obzor = [this](int azimut) {
        const Bod b = dejSouradnice2(0, azimut, polomerOblohy);
        return Point{b.x, b.y};
    };
    // The sky behind the far half of the horizon goes up to the dome's outline.
    std::vector<Point> obloha, zeme;
    for (int a = 180; a < 360; a += dilek) obloha.push_back(obzor(a));
    for (int a = 360; a > 180; a -= dilek) {
        const double uhel = stage::radians(a);
        obloha.push_back(stage::polar(polomerOblohy, uhel));
    }
    for (int a = 0; a < 360; a += dilek) zeme.push_back(obzor(a));
    constexpr stage::Colour zelen = 0x00DD00;
    const double hloubka = polomerOblohy * std::cos(stage::radians(rotaceX));
    const stage::Rect ctverec{-polomerOblohy, -hloubka, 2 * polomerOblohy, 2 * hloubka};
    MCpaprsekObloha->pen.clear();
    MCpaprsekObloha->pen.line(0, 0x0099FF).fill(0x00CCFF).polygon(obloha).endFill();
    MCpaprsekZeme->pen.clear();
    stage::Gradient trava = kit::litGrass(zelen, ctverec);
    for (stage::Stop& stop : trava.stops) stop.alpha = 0.95;
    MCpaprsekZeme->pen.line(2, trava.stops.back().colour).fill(trava).polygon(zeme).endFill();

    kresliSit(*MCpaprsekSouradnice1, 0, 90);
    kresliSit(*MCpaprsekSouradnice2, -90, 0);
}

void Dome::kresliSit(Item& vrstva, int od, int po) {
    Drawing& pen = vrstva.pen;
    pen.clear();
    const auto cara = [&](int stupnu, auto misto) {  // a line through places on the dome
        std::vector<Point> body;
        for (int i = 0; i <= stupnu; i += dilek) {
            const NaObloze m = misto(i);
            const Bod b = dejSouradnice2(m.vyska, m.azimut, polomerObzornik);
            body.push_back({b.x, b.y});
        }
        pen.polyline(body);
    };
    const auto polednik = [&](int azimut) {
        cara(po - od, [=](int i) { return NaObloze{double(azimut), double(od + i)}; });
    };
    pen.line(2, barvaSite);
    for (int azimut = 30; azimut <= 330; azimut += 30) polednik(azimut);
    for (const int vyska : {30, 60})
        cara(360, [=](int i) { return NaObloze{double(i), double(od < 0 ? -vyska : vyska)}; });
    pen.line(2, barvaJihu);
    polednik(0);
}

void Dome::mouseMOVEobzornik() {
    const Point kde = MCukazovatko.place() - MCobzornik.place();
    rotaceX = int(90 - 90 * kde.y / (polomerObzornik - 15));
    rotaceZ = int(-180 * kde.x / (polomerObzornik - 10));
    nakresliZemi();
    znovu();
}

// --- The Sun and the Moon

void Dome::zacniStopu(const Teleso& teleso, std::size_t ktera, Bod kde) {
    Drawing& pen = teleso.stopy[ktera]->pen;
    pen.clear();
    pen.line(2, teleso.barva);
    pen.moveTo(kde.x, kde.y);
}

void Dome::nastaveni(NaObloze S, NaObloze M, double cas) {
    const struct {
        Teleso& teleso;
        NaObloze kde;
    } telesa[] = {{slunce, S}, {mesic, M}};
    for (const auto& t : telesa) {
        const Bod b = dejSouradnice2(t.kde.vyska, t.kde.azimut, polomerObzornik);
        t.teleso.cas = cas;
        t.teleso.nahore->moveTo(b.x, b.y);
        t.teleso.dole->moveTo(b.x, b.y);
        for (std::size_t i = 0; i < t.teleso.stopy.size(); ++i) zacniStopu(t.teleso, i, b);
    }
}

void Dome::aktualizuj(NaObloze S, NaObloze M, double cas) {
    jas(S.vyska / 90);
    const Bod bodSlunce = dejSouradnice2(S.vyska, S.azimut, polomerObzornik);
    const Bod bodMesice = dejSouradnice2(M.vyska, M.azimut, polomerObzornik);
    posun(slunce, S, bodSlunce, cas);
    posun(mesic, M, bodMesice, cas);
    natoceniTeles(bodSlunce, bodMesice);
}

void Dome::posun(Teleso& teleso, NaObloze smer, Bod kde, double cas) {
    const bool nahore = smer.vyska > 0;
    (nahore ? teleso.nahore : teleso.dole)->moveTo(kde.x, kde.y);
    teleso.nahore->visible = nahore;
    teleso.dole->visible = !nahore;
    for (std::size_t i = 0; i < teleso.stopy.size(); ++i) {
        Drawing& pen = teleso.stopy[i]->pen;
        const bool jehoStrana = (i % 2 == 0) == nahore;
        if (jehoStrana && ukazovatCary) {
            pen.lineTo(kde.x, kde.y);
        } else {
            pen.moveTo(kde.x, kde.y);
        }
    }
    if (cas <= teleso.cas + trvaniStopy) return;
    teleso.cas = cas;
    zacniStopu(teleso, teleso.ktera, kde);
    teleso.ktera = (teleso.ktera + 1) % teleso.stopy.size();
}

// The pictures lie on the dome: near its outline they are seen almost from the edge.
void Dome::natoceniTeles(Bod S, Bod M) {
    const auto sklon = [](double souradnice) {
        return 90 + stage::degrees(std::acos(std::clamp(souradnice / polomerObzornik, -1.0, 1.0)));
    };
    const auto poloz = [&](const Teleso& teleso, Bod b) {
        for (Item* obraz : {teleso.nahore, teleso.dole}) {
            obraz->turnY = sklon(b.x);
            obraz->turnX = sklon(b.y);
        }
    };
    poloz(slunce, S);
    poloz(mesic, M);
    // The Moon's picture follows its way; while it stands it stays as it is.
    if (M.x != mesicPred.x || M.y != mesicPred.y) {
        const double smer = stage::degrees(std::atan2(M.y - mesicPred.y, M.x - mesicPred.x));
        for (stage::Film* obraz : MCobrazek) obraz->rotation = 180 + smer;
    }
    mesicPred = M;
}

void Dome::nastavObrazek(int obrazek) {
    for (stage::Film* obraz : MCobrazek) obraz->goTo(obrazek);
}

// The sky is black while the Sun stands at the nadir, and white while it stands at the zenith.
void Dome::jas(double b) {
    MCpaprsekObloha->colour = stage::ColourChange::brightness(b);
    MCpaprsekZeme->colour = MCvolek->colour = stage::ColourChange::brightness(b / 2);
}

}  // namespace gp_mesic_geol
