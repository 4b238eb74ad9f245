#include <cmath>
#include <limits>

#include "common/run_buttons.h"
#include "sims/nuclear/atom_modely/models.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace atom_modely {

using kit::Point3;

namespace {

constexpr int mist = 11, skokan = 11;  // places; the item of the electron that jumps
constexpr std::array<int, mist> elektronyCasyB{1, 1, 2, 2, 2, 2, 2, 2, 2, 2, 3};  // n
constexpr std::array<double, mist> fazeElektronB{0,   180, 0,   10,  90, 100,
                                                 180, 190, 270, 280, 0};  // degrees
constexpr std::array<stage::Colour, 6> barvyB{0xFF9999, 0x00FF00, 0x00CCFF,
                                              0xCCCCCC, 0xDDDDDD, 0xEEEEEE};
constexpr double rychlost = 3;           // rad/s: of the innermost electrons
constexpr double rychlostPrechoduB = 3;  // px a step: the jump
constexpr double rychlostFotonB = 300;   // px/s
constexpr double lambdaB = 15;           // px
constexpr double doba = 2;               // s: a photon needs from outside to its electron
constexpr stage::Point mimo{-400, -400};

double polomerB(int n) { return 21.0 * n * n; }  // px
double polomerMista(int misto) { return polomerB(elektronyCasyB[misto]); }
int slupka(int misto) { return elektronyCasyB[misto] - 1; }
double doKruhu(double stupne) { return std::fmod(360 + stupne, 360); }

std::vector<std::string> jmena() {
    std::vector<std::string> vse = cisla(mist);
    vse.push_back("_11");
    return vse;
}

}  // namespace

Bohr::Bohr(stage::Item& scena) : vrstvy(scena, "B", 1, jmena(), 9) {
    MCvlnaB = &scena.add<kit::Photon>("MCvlnaB", kit::Photon::Wave{.amplitude = 8, .speed = 10});
    tlacitkoFoton = &kit::addRoundButton(
        scena, "tlacitkoFoton", stage::palette::blueButton,
        [](stage::Drawing& znak) {
            znak.line(0.13, 0xFFFFFF).moveTo(-0.62, 0);
            for (int i = 1; i <= 30; ++i)
                znak.lineTo(-0.62 + 0.031 * i, 0.28 * std::sin(stage::pi * i / 7.5));
            znak.noLine();
            znak.fill(0xFFFFFF).polygon({{0.3, -0.22}, {0.68, 0}, {0.3, 0.22}}).endFill();
        },
        12, 290);
    tlacitkoFoton->onTap = [this](auto&) { kliknutiFoton(); };
}

void Bohr::vstup() {
    rotaceY2 = 0;
    MCvlnaB->visible = false;
    MCvlnaB->rotation = 0;
    casFotonB = 0;
    kliknuto = pohltitB = fotonPohltitB = zaritB = fotonZaritB = false;
    predchoziB = novyB = 10;
    vrstvy.MCelektron[10].skryj();
    vrstvy.MCelektron[skokan].skryj();
    nakresliTrajektorieB();
}

double Bohr::uhel(int misto, double kdy) const {
    const auto s = std::size_t(misto);
    return stage::degrees(kdy / elektronyCasyB[s]) + fazeElektronB[s];
}

// 0 degrees is straight below the nucleus.
Point3 Bohr::bod(double polomer, double stupne) const {
    const double fi = stage::radians(stupne);
    return kit::turnedY(Point3{0, std::sin(fi), std::cos(fi)} * polomer, rotaceY2);
}

// Seen from the front, all lie as deep as the nucleus: the electrons are drawn over their orbits.
bool Bohr::jeBlizko(Point3 p) const { return rotaceY2 == 0 || blizko(p); }

void Bohr::nakresliTrajektorieB() {
    cas = 0;
    vrstvy.MCpaprsek[0].vymaz();
    for (int n = 1; n <= 6; ++n) {
        std::vector<Point3> body;
        for (int fi = 0; fi <= 360; ++fi) body.push_back(bod(polomerB(n), fi));
        vrstvy.MCpaprsek[0].draha(body, barvyB[n - 1]);
    }
}

void Bohr::nakresliB() {
    cas += rychlost * prirustek;
    casFotonB += prirustek;
    if (kliknuto) kliknutiFoton();
    if (1 + stage::random() < cas && cas < 1.8) kliknutiFoton();
    for (int s = 0; s < mist; ++s) {
        Par& elektron = vrstvy.MCelektron[s];
        const Point3 p = bod(polomerMista(s), uhel(s, cas));
        elektron.ukaz(p, jeBlizko(p));
        if (s == novyB || (zaritB && s == predchoziB)) elektron.skryj();
    }
    if (pohltitB) {
        nastavFoton(0, 0);
        casFotonB = 0;
        vypustFoton(polomerFotonB);
        pohltitB = false;
        fotonPohltitB = true;
    }
    if (fotonPohltitB) pohlceni();
    if (zaritB) skok();
    if (fotonZaritB) odlet();
    cas = std::fmod(cas, 12 * stage::pi);
}

// The photon shows itself on its ray, its row towards the nucleus.
void Bohr::vypustFoton(double polomer) {
    const stage::Point kde = obraz(bod(polomer, fotonFazePred)), od = kde - stred;
    MCvlnaB->moveTo(kde);
    MCvlnaB->rotation = stage::degrees(std::atan2(od.y, od.x)) + 180;
    MCvlnaB->visible = true;
}

void Bohr::pohlceni() {
    MCvlnaB->unrolled = INFINITY;
    MCvlnaB->vlnit(casFotonB);
    polomerFotonB -= rychlostFotonB * prirustek;
    MCvlnaB->moveTo(obraz(bod(polomerFotonB, fotonFazePred)));
    if (polomerFotonB > polomerPrechodB) return;
    MCvlnaB->moveTo(mimo);
    fotonPohltitB = false;
    zaritB = true;
    for (const int s : {predchoziB, novyB}) vrstvy.MCelektron[s].skryj();
}

void Bohr::skok() {
    const bool pada = predchoziB > novyB;
    Par& elektron = vrstvy.MCelektron[skokan];
    polomerPrechodB += pada ? -rychlostPrechoduB : rychlostPrechoduB;
    const Point3 p = bod(polomerPrechodB, uhel(novyB, cas));
    elektron.ukaz(p, jeBlizko(p));
    const double cil = polomerMista(novyB);
    if (pada ? polomerPrechodB > cil : polomerPrechodB < cil) return;
    zaritB = false;
    elektron.skryj();
    if (pada) {
        casFotonB = 0;
        fotonZaritB = true;
        fotonFazePred = uhel(novyB, cas);
        vypustFoton(cil);
        nastavFoton(predchoziB, novyB);
    }
    novyB = predchoziB;
}

void Bohr::odlet() {
    MCvlnaB->unrolled = rychlostFotonB * casFotonB;
    MCvlnaB->vlnit(casFotonB);
    MCvlnaB->moveTo(obraz(bod(polomerPrechodB + rychlostFotonB * casFotonB, fotonFazePred)));
    const stage::Point od = MCvlnaB->place() - stred;
    if (std::abs(od.x) > 380 || std::abs(od.y) > 260) fotonZaritB = false;
}

// The farther the electron falls, the shorter the wave.
void Bohr::nastavFoton(int odkud, int kam) {
    const int rozdil = std::abs(slupka(odkud) - slupka(kam));
    if (rozdil == 0)
        MCvlnaB->zmenaVlny(0x990066, lambdaB / 20);
    else if (rozdil == 2)
        MCvlnaB->zmenaVlny(0xFF00FF, lambdaB / 20);
    else if (slupka(kam) == 0)
        MCvlnaB->zmenaVlny(0x009900, lambdaB / 10);
    else
        MCvlnaB->zmenaVlny(0xFF0000, lambdaB / 5);
}

// Who jumps into the empty place? Whoever passes it closest: from above now, or from below when a
// photon could have reached it. Only one jump at a time; who asks meanwhile waits.
void Bohr::kliknutiFoton() {
    kliknuto = zaritB || pohltitB || fotonZaritB || fotonPohltitB;
    if (kliknuto) return;

    const int E = predchoziB, zadny = -1;
    const int nE = elektronyCasyB[E];
    double nejblizsi = std::numeric_limits<double>::max();  // degrees
    const auto hledej = [&](int od, int po, double kdy, auto&& nalezen) {
        int partner = zadny;
        for (int s = od; s <= po; ++s) {
            const double rozdil = std::abs(doKruhu(uhel(s, kdy)) - doKruhu(uhel(E, kdy)));
            if (rozdil >= nejblizsi) continue;
            nejblizsi = rozdil;
            partner = s;
            nalezen(s);
        }
        return partner;
    };
    int shora = zadny, zdola = zadny;
    if (nE < 3) shora = hledej(nE == 1 ? 2 : 10, 10, cas, [](int) {});
    if (nE > 1) {
        const double potom = cas + rychlost * doba;
        zdola = hledej(0, nE == 2 ? 1 : 9, potom, [&](int s) { fotonFazePred = uhel(s, potom); });
    }
    int C = zdola == zadny ? shora : zdola;
    if (shora != zadny && zdola != zadny) C = stage::random() > 0.5 ? zdola : shora;

    novyB = E;
    predchoziB = C;
    polomerPrechodB = polomerMista(C);
    if (C > E) {
        zaritB = true;
        for (const int s : {C, E}) vrstvy.MCelektron[s].skryj();
    } else {
        polomerFotonB = polomerPrechodB + rychlostFotonB * doba;
        pohltitB = true;
    }
}

void Bohr::sliderChangedB(double hodnota) {
    rotaceY2 = stage::cut(hodnota);
    nakresliB();
    nakresliTrajektorieB();
}

}  // namespace atom_modely
