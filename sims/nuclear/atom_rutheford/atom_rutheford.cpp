// Rutherford's experiment: alpha particles pass through an atom of gold almost undisturbed, but for
// those that come near its tiny nucleus. One screen shows the atom, the other one the experiment.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_rutheford {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Stav { priprava = 1, ATOM, EXPERIMENT };
constexpr double startPrirustek = 14;  // px a frame
constexpr double odpuzovani = 2200;    // of the nucleus: 2200 / d^2
constexpr Point jadroAtomu{330, 200};
constexpr double xZarice = 28;     // px
constexpr double pulSkrinky = 21;  // px: half the height of the source's box
constexpr double usti = 50;        // px: from there to its mouth, which hides the particles
constexpr int nejvicDrah = 100;    // older ones are forgotten

struct Slupka {
    int elektronu;
    double r, sirka;         // px
    double odstup, rozptyl;  // degrees
};
constexpr std::array<Slupka, 6> slupky{{{2, 40, 10, 180, 90},
                                        {8, 70, 5, 45, 22.5},
                                        {18, 100, 10, 20, 10},
                                        {32, 130, 10, 11.25, 5.625},
                                        {18, 160, 10, 20, 11.25},
                                        {1, 190, 3, 1, 360}}};

// The experiment, computed in a plane and seen from above its side.
constexpr Point START{50, 340};
constexpr double vzdalenostJadra = 400;  // px from the source to the foil
constexpr double polomer = 240;          // px: of the screen
constexpr Point jadro{vzdalenostJadra, 202};
constexpr double rotaceX = 45, rotaceZ = 330;  // degrees
constexpr double dilek = 22.5;                 // degrees: a panel of the screen
constexpr int dobaDosvitu = 72;                // frames that a panel glows on: three seconds

Point pohled(double x, double y, double z = 0) {
    const double Z = stage::radians(rotaceZ), X = stage::radians(rotaceX);
    const double x1 = x * std::cos(Z) - y * std::sin(Z), y1 = x * std::sin(Z) + y * std::cos(Z);
    return START + Point{x1, y1 * std::cos(X) - z * std::sin(X)};
}

struct Castice {
    Point kde, prirustek{startPrirustek, 0};
    // The nucleus pushes it straight away from itself.
    void odtlac(Point od, double d) {
        const double u = std::atan2(od.y - kde.y, od.x - kde.x);
        prirustek = prirustek - stage::polar(odpuzovani / (d * d), u);
    }
};

// What sends out the alpha particles: a lead box, their sign `znak` px from (0, 0).
void kresliZdroj(Drawing& art, const stage::Rect& skrinka, double znak) {
    kit::plate(art, skrinka, 6, 0x6F7D8B);
    art.fill(0xFFD34D).circle(znak, 0, 12).endFill();
    art.addCentred(stage::formula("alpha", 19, palette::ink), {znak, 0});
}

class Rutherford : public stage::Module {
public:
    Rutherford();

private:
    void postavAtom();
    void postavExperiment();
    void vstup();
    void srovnejSkrinku();
    void nastaveni();
    void kresleni();
    void vypust();
    void tahni(Point kam);  // the track
    void kresleni2();
    void zablesk();
    void ukazDosvit();

    bool kreslit = true;   // the atom's particle flies,
    bool PAUZA = false;    // or it hangs there, and green sends it on
    bool kreslit2 = true;  // the experiment's flies
    bool pohyb = false;    // the source is dragged
    bool poprve = true;    // it drifts by itself
    bool smer = false;     // upwards
    Castice alfa1, alfa2;
    double y_s = 200, polomerPred = 0, uhelPred = 0;  // of the experiment's present particle
    std::vector<Item*> poleElektronu;
    Item *obraz, *MCzaric, *skrinka, *MCalfa1, *MCpaprsek1, *draha, *zarDrahy, *MCelektrony,
        *MCalfa2;
    std::array<Film*, 15> MCzablesk;
    struct Panel {
        Item* dosvit = nullptr;  // glows on where a particle has landed
        int zbyva = 0;           // frames
    };
    std::array<Panel, 15> panely;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (frame() == ATOM && kreslit) kresleni();
                                       if (frame() == EXPERIMENT && kreslit2) kresleni2();
                                   }};
};

Rutherford::Rutherford() : Module({640, 400}, EXPERIMENT) {
    kit::space(*this);
    postavAtom();
    for (int i = 0; i < count(); ++i) hold(child(i), ATOM, ATOM);
    const int prvni = count();
    postavExperiment();
    for (int i = prvni; i < count(); ++i) hold(child(i), EXPERIMENT, EXPERIMENT);
    const kit::RunButtons tlacitka{*this, {84, 350}, 40};
    kit::ringWhile(tlacitka.tlacitkoG,
                   [this] { return frame() == EXPERIMENT ? kreslit2 : kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        if (frame() == EXPERIMENT) {
            kreslit2 = true;
        } else {
            if (!PAUZA) nastaveni();
            kreslit = true;
        }
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        if (frame() == EXPERIMENT) {
            kreslit2 = false;
            kresleni2();
        } else {
            PAUZA ? kresleni() : nastaveni();
            kreslit = false;
            PAUZA = true;
        }
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        if (frame() == EXPERIMENT) {
            kreslit2 = false;
        } else {
            nastaveni();
            kreslit = false;
        }
    };
    kit::addArrowButton(*this, "MCnext", true, 584, 352).onTap = [this](auto&) {
        goTo(frame() == ATOM ? EXPERIMENT : priprava);
    };
    label(priprava, "ATOM");
    label(EXPERIMENT, "EXPERIMENT");
    rule(priprava, [this] {
        kreslit = kreslit2 = poprve = true;
        pohyb = smer = false;
        MCzaric->y = stage::rounded(6 * stage::random());
        goTo(ATOM);
    });
    rule(ATOM, [this] { vstup(); });
    rule(EXPERIMENT, [this] {
        y_s = 200;
        alfa2 = {{0, y_s}};
        MCalfa2->moveTo(START);
        polomerPred = uhelPred = 0;
        for (Film* film : MCzablesk) film->goTo(film->frames());
        for (Panel& panel : panely) panel.zbyva = 0;
        ukazDosvit();
    });
    akceKresleni.start();
}

// --- The atom.

void Rutherford::postavAtom() {
    obraz = &add("obraz");
    // The shells, and the rail on which the source goes up and down: all tracks begin there.
    Item& atom = obraz->add("atom");
    atom.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0x6FB7FF, 0.3}, {0.8, 0x6FB7FF, 0.13}, {1, 0x6FB7FF, 0}},
                        .box = {jadroAtomu.x - 205, jadroAtomu.y - 205, 410, 410}});
    atom.art.circle(jadroAtomu, 205).endFill().line(1, 0x9CCBFF, 0.3);
    for (const Slupka& slupka : slupky) atom.art.circle(jadroAtomu, slupka.r + slupka.sirka / 2);
    atom.art.noLine();
    MCelektrony = &obraz->add("elektrony");
    MCpaprsek1 = &obraz->add("MCpaprsek1");
    kit::plate(obraz->add("kolejnice").art, {xZarice - 8, -kit::beyond, 10, 2 * kit::beyond}, 0,
               0x4A5662);

    Item& MCjadro = obraz->add("MCjadro");
    MCjadro.moveTo(jadroAtomu);
    const stage::Gradient zar{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFFD34D, 0.7}, {1, 0xFFD34D, 0}},
                              .box = {-34, -34, 68, 68}};
    MCjadro.art.fill(zar).circle(0, 0, 34).endFill();
    const std::vector<Point> nukleony = kit::heap(48, 3);
    for (std::size_t i = 0; i < nukleony.size(); ++i)
        i % 5 < 2 ? kit::proton(MCjadro.art, nukleony[i], 3)
                  : kit::neutron(MCjadro.art, nukleony[i], 3);
    MCjadro.art.add(stage::outlines("Au", {.size = 18, .colour = 0xFFE9A8, .bold = true}),
                    stage::at(15, -32));
    MCalfa1 = &obraz->add("MCalfa1");
    kit::alphaParticle(MCalfa1->art, 4.5);
    MCzaric = &obraz->add("MCzaric");
    MCzaric->x = xZarice;
    skrinka = &MCzaric->add("skrinka");
    kresliZdroj(skrinka->art, {-24, -pulSkrinky, 64, 2 * pulSkrinky}, 23);
    kit::plate(skrinka->art, {usti - 12, -pulSkrinky, 12, 2 * pulSkrinky}, 3, 0x4A5662);
    skrinka->art.fill(0x10161D).roundRect(42, 2 - pulSkrinky, 5, 2 * pulSkrinky - 4, 2).endFill();
    kit::handle(skrinka->art, kit::Ways::upright, {.middle = {-6, 0}});
    MCzaric->add("usti").art.fill(0xFFD34D).roundRect(42, -4, 5, 8, 2).endFill();
    MCzaric->handCursor = true;
    MCzaric->onPress = [this](auto&) {
        MCzaric->startDrag(stage::Rect{xZarice, 15, 0, 370});
        pohyb = true;
    };
    MCzaric->onMove = [this](auto&) { srovnejSkrinku(); };
    MCzaric->onRelease = [this](auto&) {
        MCzaric->stopDrag();
        pohyb = poprve = false;
    };
}

// The source goes up and down to the picture's edges. Near them the picture gives way a little, so
// that the particles are whole in sight; so is the box, whose mouth goes on along its slit.
void Rutherford::srovnejSkrinku() {
    constexpr double okraj = pulSkrinky + 3, ustup = 6, blizko = 100;  // px
    const double odStredu = size.height / 2 - MCzaric->y;
    const double odKraje = size.height / 2 - std::abs(odStredu);
    // In half px: all the tracks are painted anew when it moves.
    const double o = stage::rounded(2 * ustup * std::max(1 - odKraje / blizko, 0.0)) / 2;
    obraz->y = std::copysign(o, odStredu);
    const double y = obraz->y + MCzaric->y;
    skrinka->y = std::clamp(y, okraj, size.height - okraj) - y;
}

void Rutherford::vstup() {
    nastaveni();
    srovnejSkrinku();
    MCelektrony->removeAll();
    poleElektronu.clear();
    for (const Slupka& slupka : slupky) {
        for (int k = 0; k < slupka.elektronu; ++k) {
            const double i = double(poleElektronu.size()),
                         r = slupka.r + slupka.sirka * stage::random(),
                         a = stage::radians(slupka.odstup * i + slupka.rozptyl * stage::random());
            Film& elektron = MCelektrony->add<Film>(
                "CelektronRutheford" + std::to_string(poleElektronu.size()), 20, Film::Draw{});
            Item& tecka = elektron.add("tecka");
            kit::ball(tecka.art, 0, 0, 4, 0x6FB7FF);
            elektron.pose([&tecka](int f) {
                tecka.moveTo(3 * std::cos(stage::pi * f / 10), 1.5 * std::sin(stage::pi * f / 10));
            });
            elektron.moveTo(jadroAtomu + stage::polar(r, a));
            elektron.rotation = 360 * stage::random();
            elektron.goPlay(std::max(int(stage::rounded(10 * stage::random())), 1));
            poleElektronu.push_back(&elektron);
        }
    }
    PAUZA = true;
}

void Rutherford::vypust() {
    alfa1 = {MCzaric->place()};
    MCalfa1->rotation = 360 * stage::random();
    if (MCpaprsek1->count() == nejvicDrah) MCpaprsek1->remove(MCpaprsek1->child(0));
    draha = &MCpaprsek1->add("draha");
    draha->pen.line(1, 0xFFFFFF, 0.6).moveTo(alfa1.kde);
    zarDrahy = &draha->add("zar");  // for the last row
    zarDrahy->pen.line(4, 0xFFD34D, 0.2).moveTo(alfa1.kde);
}

void Rutherford::tahni(Point kam) {
    draha->pen.lineTo(kam);
    zarDrahy->pen.lineTo(kam);
}

void Rutherford::nastaveni() {
    PAUZA = false;
    MCpaprsek1->removeAll();
    vypust();
    MCalfa1->moveTo(alfa1.kde);
    MCalfa1->visible = false;
}

void Rutherford::kresleni() {
    for (Item* elektron : poleElektronu) elektron->rotation += 1;
    if (poprve && !pohyb) {
        const double krok = 0.3 + 0.3 * stage::random();
        MCzaric->y += smer ? -krok : krok;
        if (MCzaric->y >= 400) {
            MCzaric->y -= 3 + 3 * stage::random();
            smer = true;
        }
        if (MCzaric->y <= 0) {
            MCzaric->y += 3 + 3 * stage::random();
            smer = false;
        }
    }
    srovnejSkrinku();
    if (alfa1.kde.x > MCzaric->x) {
        tahni(alfa1.kde);
        MCalfa1->visible = true;
    }
    const bool zpet = alfa1.kde.x < MCzaric->x;
    if (zpet || alfa1.kde.x > 640 || alfa1.kde.y > 400 || alfa1.kde.y < 0) {
        // The track goes on to the rail, or past the edges of the widest screen.
        const Point v = alfa1.prirustek;
        tahni(alfa1.kde + v * (zpet ? (MCzaric->x - alfa1.kde.x) / v.x : 100));
        vypust();
    }
    alfa1.kde = alfa1.kde + alfa1.prirustek;
    MCalfa1->moveTo(alfa1.kde);
    MCalfa1->alpha = alfa1.kde.x > xZarice + usti ? 1 : 0;
    alfa1.odtlac(jadroAtomu, distance(alfa1.kde, jadroAtomu));
}

// --- The experiment.

void Rutherford::postavExperiment() {
    const Point stredFolie = pohled(vzdalenostJadra, 0);
    // A round table; the foil's shadow lies on it, and the particles' way.
    Item& stul = add("stul");
    const auto deska = [](double r, double z) {
        std::vector<Point> okraj;
        for (int a = 0; a < 360; a += 5) {
            const double u = stage::radians(a);
            okraj.push_back(pohled(vzdalenostJadra + r * std::cos(u), r * std::sin(u), z));
        }
        return okraj;
    };
    stul.art.fill(0x141B24).polygon(deska(polomer + 5, -37)).endFill();
    stul.art.fill(stage::Gradient{
        .stops = {{0, 0x4B5F76}, {1, 0x2A3746}}, .box = {START.x + 100, 0, 490, 400}, .turn = 60});
    stul.art.polygon(deska(polomer + 5, -27)).endFill();
    stul.art.fill(0x10161D, 0.4).ellipse(stredFolie.x + 4, stredFolie.y + 20, 30, 12).endFill();
    kit::dashed(stul.art, pohled(0, 0), pohled(vzdalenostJadra, 0),
                {.width = 2, .colour = 0xFFD34D, .alpha = 0.45});

    // A ring of panels stands around the foil, open towards the source.
    Item& stena = add("stena");
    const auto bod = [](double uhel, double z) {
        return pohled(vzdalenostJadra + polomer * std::cos(stage::radians(uhel)),
                      polomer * std::sin(stage::radians(uhel)), z);
    };
    constexpr double vyska = 26;
    for (int s = 1; s <= 15; ++s) {
        const double b1 = dilek * (7.5 - s), b2 = dilek * (8.5 - s);
        const bool vpredu = bod((b1 + b2) / 2, 0).y > pohled(vzdalenostJadra, 0).y;
        const std::vector<Point> rohy{bod(b1, -vyska), bod(b2, -vyska), bod(b2, vyska),
                                      bod(b1, vyska)};
        stena.art.line(1, 0x7FA08C, 0.9);
        stena.art.fill(vpredu ? 0x3F6B54 : 0x2C4D3D, vpredu ? 0.45 : 0.9).polygon(rohy).endFill();
        Item& dosvit = stena.add("dosvit" + std::to_string(s));
        for (const auto& [sirka, kryti] : {std::pair{12.0, 0.18}, std::pair{6.0, 0.3}})
            dosvit.art.line(sirka, 0x8DFFB0, kryti).polygon(rohy);  // also where it is seen edge-on
        dosvit.art.noLine().fill(0xB9FFCB).polygon(rohy).endFill();
        panely[s - 1].dosvit = &dosvit;
    }
    Item& folie = add("folie");
    folie.art.line(3, palette::steel).fill(0xF2C64A, 0.85);  // gold in a frame
    folie.art.polygon({pohled(vzdalenostJadra, -38, -27), pohled(vzdalenostJadra, 38, -27),
                       pohled(vzdalenostJadra, 38, 40), pohled(vzdalenostJadra, -38, 40)});
    folie.art.endFill().noLine();
    folie.art.add(stage::outlines("Au", {.size = 20, .colour = 0xFFE9A8, .bold = true}),
                  stage::at(stredFolie.x + 26, stredFolie.y + 18));
    MCalfa2 = &add("MCalfa2");
    kit::alphaParticle(MCalfa2->art, 4.5);
    Item& zdroj = add("zdroj");
    zdroj.moveTo(START);
    const Point smer = pohled(1, 0) - START;
    zdroj.rotation = stage::degrees(std::atan2(smer.y, smer.x));  // towards the foil
    kit::plate(zdroj.art, {5, -7, 13, 14}, 2, 0x4A5662);
    kresliZdroj(zdroj.art, {-44, -22, 52, 44}, -18);
    for (std::size_t i = 0; i < MCzablesk.size(); ++i) {
        MCzablesk[i] = &add<Film>(
            "MCzablesk" + std::to_string(i + 1), 12,
            [](Drawing& d, int f) {
                const double sila = 1 - (f - 1) / 11.0;
                if (sila > 0)
                    d.fill(0xB9FFCB, 0.5 * sila)
                        .circle(0, 0, 4 + 12 * sila)
                        .endFill()
                        .fill(0xFFFFFF, sila)
                        .star(0, 0, 6, 3 + 8 * sila, 1.6)
                        .endFill();
            },
            false);
        MCzablesk[i]->rule(12, [film = MCzablesk[i]] { film->stop(); });
    }
}

void Rutherford::ukazDosvit() {
    for (const Panel& panel : panely) panel.dosvit->alpha = 0.85 * panel.zbyva / dobaDosvitu;
}

void Rutherford::kresleni2() {
    for (Panel& panel : panely) panel.zbyva = std::max(panel.zbyva - 1, 0);
    ukazDosvit();
    if (alfa2.kde.x > 0) MCalfa2->moveTo(pohled(alfa2.kde.x, alfa2.kde.y - y_s));
    const double d = distance(alfa2.kde, jadro), odFolie = distance(alfa2.kde, {jadro.x, y_s});
    if (odFolie >= polomer && polomerPred <= polomer) {  // it is at the screen
        zablesk();
        // One in ten is aimed near the nucleus.
        y_s = stage::random() > 0.9 ? 170 + 60 * stage::random() : 400 * stage::random();
        alfa2 = {{0, y_s}};
        MCalfa2->moveTo(START);
        MCalfa2->rotation = 360 * stage::random();
    }
    polomerPred = odFolie;
    alfa2.kde = alfa2.kde + alfa2.prirustek;
    uhelPred = stage::pi + std::atan2(alfa2.kde.y - y_s, alfa2.kde.x - jadro.x);
    alfa2.odtlac(jadro, d);
}

// Where the particle's way from the foil meets a panel.
void Rutherford::zablesk() {
    const double theta = uhelPred - stage::pi, stupne = stage::degrees(theta);
    const int s = int(std::floor(8.5 - stupne / dilek));
    if (s < 1 || s > 15) return;
    // A flat panel is nearer in its middle than at its edges.
    const double odStredu = s == 8 ? 0 : stage::radians(stupne - dilek * (8 - s));
    const double r =
        s == 8 ? polomer : polomer * std::cos(stage::radians(dilek / 2)) / std::cos(odStredu);
    Film& film = *MCzablesk[s - 1];
    film.moveTo(pohled(vzdalenostJadra + r * std::cos(theta), r * std::sin(theta)));
    film.goPlay(1);
    panely[s - 1].zbyva = dobaDosvitu;
}

}  // namespace

const stage::Registration here = stage::simulation<Rutherford>("atom_rutheford");

}  // namespace atom_rutheford
