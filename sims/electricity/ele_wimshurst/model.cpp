#include "sims/electricity/ele_wimshurst/model.h"

#include <cmath>

#include "stage/geometry.h"

namespace ele_wimshurst {

namespace {

constexpr double otacka = 360, celek = 1800;  // degrees: 12 and 11 turns of the discs
constexpr double ctvrtka = 90;
constexpr double plnaRychlost = 4;  // degrees of the crank in a frame
constexpr double dosah = 6;         // degrees: so near to a brush or comb a sector touches it

// Where the brushes touch: 0 and 2 are the ends of the front disc's rod, 1 and 3 of the back one's.
constexpr double mistoSterace[] = {45, 135, 225, 315};
constexpr double levyHreben = 180;  // the right comb stands opposite
constexpr int nejdelsiPauza = 9;    // steps from one charged sector at a comb to the next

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
    while (ROTACE >= celek) ROTACE -= celek;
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
    odSberu = nejdelsiPauza;
    predniTyc = zadniTyc = {};
    predni.fill(predniNeutralni);
    zadni.fill(zadniNeutralni);
    zadni[prvniSlida] = SMER_VYBOJE ? kladna : zaporna;
}

void Model::pripraveno(int stage) {
    VYSVETLENI = stage;
    if (stage < 3) NABOJ = 0;
    NABIJIM = false;
    odSberu = nejdelsiPauza;
    PROTI_0 = 7;
    PREKRYVAJISE = -1;           // the sectors face each other now
    ROTACE = 883.6956521150111;  // 813 steps from 0
    const int a = SMER_VYBOJE ? kladna : zaporna, b = opacna(a);
    for (int i = 0; i < pocetSlid; ++i) {
        predni[i] = i >= 6 && i < 18 ? b : a;
        zadni[i] = i >= 7 && i < 19 ? a : b;
    }
}

Model::Zmena Model::nabijej() {
    Zmena zmena;
    ++PREKRYVAJISE;
    if (PREKRYVAJISE == 1) {  // the sectors have moved on: what was only drawn there runs back
        for (int i = 0; i < pocetSlid; ++i) {
            if (predni[i] >= protiKladne) predni[i] = predniNeutralni;
            if (zadni[i] >= protiKladne) zadni[i] = zadniNeutralni;
        }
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
        ++predniTyc.klid;
        ++zadniTyc.klid;
        indukce();
        zmena.tyce = true;
    }
    return zmena;
}

// The left comb takes one charge from both discs, the right comb the other one.
void Model::sber() {
    const int vlevo = SMER_VYBOJE ? zaporna : kladna, vpravo = opacna(vlevo);
    ++odSberu;
    for (int i = 0; i < pocetSlid; ++i) {
        if (!u(zbytek(rotace1 + roztec * i), levyHreben)) continue;
        const int j = vKruhu(i + PROTI_0);
        if (predni[i] != vlevo || zadni[j] != vlevo) continue;
        if (predni[naproti(i)] != vpravo || zadni[naproti(j)] != vpravo) continue;
        NABOJ += SMER_VYBOJE ? 1 : -1;
        odSberu = 0;
        predni[i] = predni[naproti(i)] = predniNeutralni;
        zadni[j] = zadni[naproti(j)] = zadniNeutralni;
    }
    NABIJIM = odSberu < nejdelsiPauza;
}

// Each charged sector works on the one that it faces. What is charged here works on, in the same
// step, where its turn comes later.
void Model::indukce() {
    // `zdroj` works on sector i of the other disc. Where a brush touches that one, the rod carries
    // its like charge to the sector opposite. `dolni` and `horni`: the brushes at the rod's ends.
    const auto pusob = [this](int zdroj, Kotouc& kotouc, int i, double uhel, int dolni, int horni,
                              Tyc& tyc) {
        if (!nabita(zdroj)) return;
        if (!nabita(kotouc[i])) kotouc[i] = zdroj == kladna ? protiKladne : protiZaporne;
        const bool dole = u(uhel, mistoSterace[dolni]);
        if (!dole && !u(uhel, mistoSterace[horni])) return;
        kotouc[i] = opacna(zdroj);
        kotouc[naproti(i)] = zdroj;
        tyc = {.klid = 0, .nahoreKladna = dole == (zdroj == kladna)};
    };
    for (int i = 0; i < pocetSlid; ++i) {
        const int f = vKruhu(i - PROTI_0), b = vKruhu(i + PROTI_0);
        pusob(zadni[i], predni, f, zbytek(rotace1 + roztec * f), 0, 2, predniTyc);
        pusob(predni[i], zadni, b, zbytek(roztec * b - rotace2), 1, 3, zadniTyc);
    }
}

}  // namespace ele_wimshurst
