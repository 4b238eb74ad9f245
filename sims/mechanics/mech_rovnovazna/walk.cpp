#include "sims/mechanics/mech_rovnovazna/walk.h"

#include <cmath>

#include "stage/device.h"
#include "stage/item.h"

namespace mech_rovnovazna {

using stage::degrees;
using stage::radians;

// The last two lie on the first and the seventh, which two half circles join.
const std::array<Point, pocetBodu> Chuze::body{{{320, 170},
                                                {392, 150},
                                                {432, 110},
                                                {622, 110},
                                                {622, 292},
                                                {432, 292},
                                                {320, 282},
                                                {208, 292},
                                                {18, 292},
                                                {18, 110},
                                                {208, 110},
                                                {248, 150},
                                                {320, 170},
                                                {320, 282}}};

namespace {

// How far from the middle of the line between its ends an arc has its centre, in px: one of two,
// to the right of the way if it is above 0. Two equal ones: the part is straight.
constexpr struct {
    bool usecka;
    double rozmezi[2];
} druhy[pocetBodu] = {
    {false, {-56, -1}}, {true, {}},         {false, {-1, 0}}, {true, {}},      {false, {-55, -31}},
    {true, {}},         {false, {-35, -1}}, {true, {}},       {true, {}},      {false, {0, -25}},
    {true, {}},         {false, {-60, -1}}, {false, {-1, 0}}, {false, {-1, 0}}};

int dokola(int k) { return (k + pocetBodu) % pocetBodu; }
bool padlo() { return stage::random() > 0.5; }

}  // namespace

double smerDo(Point odkud, Point kam) {
    return odkud == kam ? 0 : degrees(std::atan2(kam.y - odkud.y, kam.x - odkud.x));
}

Point dejOtoceni(double stupne, Point p, Point stred) {
    return stred + stage::turned(p - stred, radians(stupne));
}

Chuze::Chuze() : misto(body[12]) { nakresliTrajektorii(); }

// --- The way

Chuze::Usek Chuze::kruznice(int k) const {
    const Point A = body[k], B = body[dokola(k + 1)];
    const double smer = smerDo(A, B);
    if (druhy[k].usecka) return {.stred = A, .zacatek = smer, .delka = distance(A, B)};

    const double d = druhy[k].rozmezi[padlo()];
    const double kolmo = radians(smer + 90);
    const Point C = (A + B) * 0.5 + stage::polar(d, kolmo);
    const double od = smerDo(A, C);
    double az = smerDo(B, C);
    if (az < od) az += 360;
    if (d < 0) az -= 360;
    return {.polomer = distance(C, A),
            .stred = C,
            .zacatek = od,
            .delka = std::abs(az - od),
            .otacka = d < 0 ? -1 : 1};
}

Point Chuze::Usek::naMiste(double urazeno) const {
    const double uhel = radians(polomer > 0 ? zacatek + otacka * urazeno : zacatek);
    const double dal = polomer > 0 ? -polomer : urazeno;
    return stred + stage::polar(dal, uhel);
}

void Chuze::nakresliTrajektorii() {
    for (int k = 0; k < pocetBodu; ++k) useky[k] = kruznice(k);
}

int Chuze::udelejZkratku() const {
    if (SMER) {
        if (POZICE == 5) return padlo() ? 6 : 13;
        if (POZICE == 11) return padlo() ? 12 : 0;
        return dokola(POZICE + 1);
    }
    if (POZICE == 0) return padlo() ? 13 : 11;
    if (POZICE == 6) return padlo() ? 5 : 12;
    return dokola(POZICE - 1);
}

// --- The walk

void Chuze::krok(bool setkani) {
    const Usek& usek = useky[POZICE];
    POLOHA += usek.polomer > 0 ? degrees(rychlost / usek.polomer) : rychlost;
    if (POLOHA > usek.delka) {
        POZICE = udelejZkratku();
        POLOHA = 0;
        TOCENI = true;
        const int daleko = dokola(POZICE + 7);
        useky[daleko] = kruznice(daleko);
    } else {
        misto = usek.naMiste(SMER ? POLOHA : usek.delka - POLOHA);
    }
    if (TOCENI) {
        otocSe(setkani);
    } else if (rychlost > 0) {
        uhel = smerDo(misto, polohaPred);  // unturned, she looks to the left
    }
    polohaPred = misto;
}

// By 5 degrees the shorter way, hardly moving on meanwhile.
void Chuze::otocSe(bool setkani) {
    constexpr double uhelToceni = 5;  // degrees a frame
    const double cil = smerDo(misto, polohaPred), zbyva = cil - uhel;
    if (std::abs(zbyva) < 1.5 * uhelToceni) {
        uhel = cil;
        TOCENI = false;
        if (!setkani) rychlost = puvRychlost;
        return;
    }
    if (!setkani) rychlost = 0.2;
    const bool doprava = zbyva > 0 ? zbyva <= 180 : zbyva < -180;
    uhel = stage::Angle(uhel + (doprava ? uhelToceni : -uhelToceni));
}

void Chuze::natocMuchu() {
    uhel += (smerDo(misto, polohaPred) - uhel) / 2;
    polohaPred = misto;
}

void Chuze::obrat() {
    SMER = !SMER;
    POLOHA = useky[POZICE].delka - POLOHA;
}

void Chuze::pokracuj(int usek, bool vpred) {
    POZICE = usek;
    SMER = vpred;
    POLOHA = useky[usek].delka;
    kreslit = true;
}

}  // namespace mech_rovnovazna
