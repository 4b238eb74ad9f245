#include "sims/electricity/ele_wimshurst/model.h"

#include <cmath>

#include "stage/geometry.h"

namespace ele_wimshurst {

namespace {

constexpr double otacka = 360, celek = 1800;  // degrees: 12 and 11 turns of the discs
constexpr double ctvrtka = 90;
constexpr double plnaRychlost = 4;  // degrees of the crank in a frame
constexpr double dosah = 6;         // degrees: so near to a brush or comb a sector touches it
constexpr int pauza = 20;           // degrees of the crank until a brush charges again

// Where the brushes touch: 0 and 2 are the ends of the front disc's rod, 1 and 3 of the back one's.
constexpr double mistoSterace[] = {45, 135, 225, 315};
constexpr double levyHreben = 180;  // the right comb stands opposite

constexpr int vKruhu(int i) { return (i % pocetSlid + pocetSlid) % pocetSlid; }
constexpr int naproti(int i) { return vKruhu(i + pocetSlid / 2); }
double zbytek(double uhel) { return std::fmod(uhel + otacka, otacka); }
bool u(double uhel, double misto) { return std::abs(uhel - misto) < dosah; }

}  // namespace

// --- Turning

void Model::zrychli() {
    prirustekKreslit =
        prirustekKreslit < plnaRychlost ? prirustekKreslit * 1.02 + 0.03 : plnaRychlost;
}

void Model::pootoc(double uhel) {
    ROTACE += uhel;
    otoceniRumpal += uhel;
}

void Model::dopocitejOtoceni() {
    while (ROTACE >= celek) {
        ROTACE -= celek;
        for (int& kdy : sterace) kdy -= int(celek);
    }
    while (otoceniRumpal >= ctvrtka) otoceniRumpal -= ctvrtka;
    rotace1 = std::fmod(ROTACE * prevod1, otacka);
    rotace2 = std::fmod(ROTACE * prevod2, otacka);
}

bool Model::jiskri(double mezera) {
    ++VYBOJ;
    const double snimku = stage::onLine(mezera, {1, 5}, {45, 20});  // from spark to spark
    if (prirustekKreslit != plnaRychlost || VYBOJ < snimku) return false;
    VYBOJ = 0;
    return true;
}

// --- Charging

void Model::zacatek() {
    ROTACE = rotace1 = rotace2 = otoceniRumpal = 0;
    PREKRYVAJISE = -1;
    PROTI_0 = 0;
    NABOJ = 0;
    NABIJIM = false;
    sterace.fill(davno);
    predni.fill(predniNeutralni);
    zadni.fill(zadniNeutralni);
    zadni[prvniSlida] = SMER_VYBOJE ? kladna : zaporna;
}

void Model::pripraveno(int stage) {
    VYSVETLENI = stage;
    if (stage < 3) NABOJ = 0;
    NABIJIM = false;
    PROTI_0 = 7;
    PREKRYVAJISE = -1;           // the sectors face each other now
    ROTACE = 883.6956521150111;  // 813 steps from 0
    const int a = SMER_VYBOJE ? kladna : zaporna, b = opacna(a);
    for (int i = 0; i < pocetSlid; ++i) {
        predni[i] = i >= 12 ? a : b;
        zadni[i] = i >= 6 && i < 18 ? a : b;
    }
    predni[1] = predni[13] = predniNeutralni;
}

Model::Zmena Model::nabijej() {
    Zmena zmena;
    ++PREKRYVAJISE;
    if (PREKRYVAJISE == 1) {  // the sectors have moved on: what was only drawn there runs back
        for (int i = 0; i < pocetSlid; ++i) {
            if (predni[i] >= protiKladne) predni[i] = predniNeutralni;
            if (zadni[i] >= protiKladne) zadni[i] = zadniNeutralni;
        }
        zmena.predni = zmena.zadni = Tyc{.nabita = false, .nahoreKladna = false};
    }
    if (VYSVETLENI >= 2) {
        sber();
        zmena.jimani = NABOJ != NABOJ_PRED || NABIJIM != NABIJIM_PRED;
        NABOJ_PRED = NABOJ;
        NABIJIM_PRED = NABIJIM;
    }
    if (PREKRYVAJISE == krokovani) {
        PREKRYVAJISE = 0;
        PROTI_0 = vKruhu(PROTI_0 + 1);
        indukce(zmena);
    }
    return zmena;
}

// The left comb takes one charge from both discs, the right comb the other one.
void Model::sber() {
    const int vlevo = SMER_VYBOJE ? zaporna : kladna, vpravo = opacna(vlevo);
    NABIJIM = false;
    for (int i = 0; i < pocetSlid; ++i) {
        if (!u(zbytek(rotace1 + roztec * i), levyHreben)) continue;
        const int j = vKruhu(i + PROTI_0);
        if (predni[i] != vlevo || zadni[j] != vlevo) continue;
        if (predni[naproti(i)] != vpravo || zadni[naproti(j)] != vpravo) continue;
        NABOJ += SMER_VYBOJE ? 1 : -1;
        NABIJIM = true;
        predni[i] = predni[naproti(i)] = predniNeutralni;
        zadni[j] = zadni[naproti(j)] = zadniNeutralni;
    }
}

// Whether this brush touches a sector at that angle and may charge it; it then remembers when.
bool Model::setri(int sterac, double uhelSlidy) {
    if (!u(uhelSlidy, mistoSterace[sterac]) || ROTACE <= sterace[sterac] + pauza) return false;
    sterace[sterac] = int(ROTACE);
    return true;
}

// Each charged sector works on the one that it faces. What is charged here works on, in the same
// step, where its turn comes later.
void Model::indukce(Zmena& zmena) {
    // `zdroj` works on sector i of the other disc. Where a brush touches that one, the rod carries
    // its like charge to the sector opposite. `dolni` and `horni`: the brushes at the rod's ends.
    const auto pusob = [this](int zdroj, Kotouc& kotouc, int i, double uhel, int dolni, int horni,
                              std::optional<Tyc>& tyc) {
        if (!nabita(zdroj) || nabita(kotouc[i])) return;
        kotouc[i] = zdroj == kladna ? protiKladne : protiZaporne;
        const bool dole = setri(dolni, uhel);
        if (!dole && !setri(horni, uhel)) return;
        kotouc[i] = opacna(zdroj);
        kotouc[naproti(i)] = zdroj;
        tyc = Tyc{.nabita = true, .nahoreKladna = dole == (zdroj == kladna)};
    };
    for (int i = 0; i < pocetSlid; ++i) {
        const int f = vKruhu(i - PROTI_0), b = vKruhu(i + PROTI_0);
        pusob(zadni[i], predni, f, zbytek(rotace1 + roztec * f), 0, 2, zmena.predni);
        pusob(predni[i], zadni, b, zbytek(roztec * b - rotace2), 1, 3, zmena.zadni);
    }
}

}  // namespace ele_wimshurst
