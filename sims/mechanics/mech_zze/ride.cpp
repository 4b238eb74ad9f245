#include "sims/mechanics/mech_zze/ride.h"

#include <algorithm>

#include "stage/numbers.h"

namespace mech_zze {

using stage::degrees;
using stage::pi;
using stage::radians;

namespace {

constexpr double prirustek = 1.0 / 24;  // s

// Speed / this: by how many px friction lowers the level that can still be reached, in one step.
constexpr double treniSvah = 400, treniKruh = 200, treniOblouk = 100, treniSkok = 1000,
                 treniDopad = 100;

constexpr double pasmoObratu = 9;  // px below the highest level: there the skier turns back

// Degrees from 0 to 360.
double plnyUhel(double uhel) { return std::fmod(uhel + 720, 360); }

}  // namespace

void Jizda::znovuNastav() {
    misto = start;
    uhelR = uhelS = 0;
    v = vx = vy = 0;
    h = trasa.zeme - start.y;
    EnergieT = 0;
    vratit = rampa;
    znamenko = 1;
    POZICE = svah;
    pad = Pad::zadny;
    vlevo = skok = netocit = DOJET = KONEC = SPADL = false;
    testovatPoDopadu = poziceVraceni = 0;
}

bool Jizda::snimek() {
    if (pad != Pad::zadny)
        padej();
    else if (DOJET)
        dojetZesvahu();
    else if (kreslit)
        nakresli();
    else
        return false;
    return true;
}

void Jizda::nakresli() {
    if (!skok) {
        uhelR = dejUhelR();
        uhelS = degrees(uhelR);
    }
    if (naSmycce())
        jedPoSmycce();
    else
        misto.x += znamenko * (vx * prirustek + g * std::sin(uhelR) * prirustek * prirustek / 2);

    if (!skok && POZICE == svah) skok = odrazilSe();
    if (skok)
        let();
    else
        jedPoTrati();
    if (KONEC) return;
    zmenUsek();
    obrat();
}

// The exact shape is asked for on the slopes and the ramp; between them lies the flat.
double Jizda::dejVysku(double x) const {
    return POZICE == svah || POZICE == naRampe || skok || netocit ? trasa.dejVysku(x)
                                                                  : trasa.rovina;
}

const Kruh& Jizda::kruh() const {
    const bool vjezd = POZICE == vjezdTam || POZICE == vjezdZpet,
               vrch = POZICE == vrchTam || POZICE == vrchZpet;
    return trasa.smycka[vjezd ? 0 : vrch ? 1 : 2];
}

// Always as it slopes to the right, whichever way the skier goes.
double Jizda::dejUhelR() const {
    if (naSmycce()) return std::atan2(kruh().stred.y - misto.y, kruh().stred.x - misto.x) + pi / 2;
    if (misto.x < start.x) return 0;
    int i = 0;
    for (const Roh& roh : trasa.rohy) {
        if (misto.x <= roh.T1.x) break;
        if (misto.x < roh.T2.x)
            return std::atan2(znamenko * (dejVysku(misto.x + znamenko) - misto.y), 1);
        ++i;
    }
    return trasa.uhly[i];
}

void Jizda::rozlozRychlost() {
    vx = v * std::cos(uhelR);
    vy = v * std::sin(uhelR);
}

// m v^2 / 2 = what is neither potential energy nor heat
void Jizda::rychlostZEnergie() {
    const double Ek = nepolohova() - EnergieT;
    if (Ek > 0) v = std::sqrt(2 * Ek / m);
    v = std::max(v, 1.0);  // it never hangs between two steps
    rozlozRychlost();
}

void Jizda::jedPoSmycce() {
    // An arc is left where the angle around its centre (0 right, pi/2 down) passes a limit.
    static constexpr struct {
        Usek usek;
        bool pres;  // above the limit, not below
        double mez;
    } oblouky[] = {{vjezdTam, true, pi},  {vrchTam, false, pi},      {sjezdTam, false, pi / 2},
                   {sjezdZpet, true, pi}, {vrchZpet, false, pi / 2}, {vjezdZpet, true, pi / 2}};
    for (const auto& oblouk : oblouky) {
        if (POZICE != oblouk.usek) continue;
        const double uhel = uhelR + pi / 2 - znamenko * v / kruh().r * prirustek;
        if (oblouk.pres ? uhel > oblouk.mez : uhel < oblouk.mez)
            POZICE = Usek(POZICE + 1);
        else
            misto = kruh().stred + stage::polar(kruh().r, uhel);
    }
    h = trasa.zeme - misto.y;
    rychlostZEnergie();
}

// Over a crest the skier flies as soon as its flight would lead above the track.
bool Jizda::odrazilSe() {
    bool testovatSkok = false;
    for (int i = 0; i < pocet; ++i) {
        const Roh& roh = trasa.rohy[i];
        if (!roh.skok || misto.x < roh.T1.x || misto.x >= roh.T2.x) continue;
        if (testovatPoDopadu > 0)
            testovatPoDopadu = (testovatPoDopadu + 1) % 3;
        else
            testovatSkok = misto.y > hladina() + 30;  // px: fast enough
    }
    const double d = std::abs(vy) * prirustek - g * prirustek * prirustek / 2;
    return testovatSkok && misto.y - d < dejVysku(misto.x);
}

void Jizda::jedPoTrati() {
    double delitel = treniKruh;
    if (!naSmycce()) {
        delitel = treniSvah;
        misto.y = dejVysku(misto.x);
        h = trasa.zeme - misto.y;
    }
    if (treni) {
        for (const Roh& roh : trasa.rohy) {
            if (!roh.skok && misto.x > roh.T1.x && misto.x < roh.T2.x) delitel = treniOblouk;
        }
        nastavTreni(v / delitel);
        if (KONEC) return;
    }
    rychlostZEnergie();
}

void Jizda::let() {
    h -= znamenko * (vy * prirustek + g * prirustek * prirustek / 2);
    misto.y = trasa.zeme - h;
    vy += znamenko * g * prirustek;
    v = std::hypot(vx, vy);
    if (treni) {
        nastavTreni(v / treniSkok);
        if (KONEC) return;
        const double zbyla = std::sqrt(2 * std::max(nepolohova() - EnergieT, 0.0) / m);
        vx *= zbyla / v;
        vy *= zbyla / v;
        v = zbyla;
    }
    // It levels out by a degree a step.
    uhelS = plnyUhel(uhelS);
    if (uhelS <= 1 || uhelS >= 359)
        uhelS = 0;
    else
        uhelS += uhelS > 180 ? 1 : -1;
    uhelR = radians(uhelS);
    if (misto.y > dejVysku(misto.x)) dopad();
}

void Jizda::dopad() {
    constexpr double strmy = 315;  // degrees: it rises ahead at 45 degrees; 270 would be upright
    constexpr double rozdil = 40;  // degrees between flight and slope
    misto.y = std::max(dejVysku(misto.x), hladina() + 2);
    h = trasa.zeme - misto.y;
    const double smerLetu = plnyUhel(znamenko * stage::rounded(degrees(std::atan2(vy, vx))));
    const double predni = dejVysku(misto.x + znamenko) - dejVysku(misto.x);
    const double smerSvahu = stage::rounded(plnyUhel(degrees(std::atan2(predni, 1))));
    if (treni) nastavTreni(v / treniDopad);
    testovatPoDopadu = 1;
    skok = false;
    POZICE = misto.x <= zacatek ? svah : misto.x < trasa.zacatekKruhu1() ? rovinaTam : rovinaZa;
    netocit = netocit || POZICE == rovinaZa;
    if (!muzeJet() || smerSvahu <= 270 || smerSvahu > strmy ||
        std::abs(smerLetu - smerSvahu) <= rozdil)
        return;
    kreslit = false;
    vx = std::abs(vx);  // the fall goes its own way
    vy = std::abs(vy);
    pad = znamenko < 0             ? Pad::padaniZEsvahu1
          : misto.x > stredKruznic ? Pad::padaniZEsvahu2
                                   : Pad::padaniZEsvahu0;
}

void Jizda::zmenUsek() {
    const double x = misto.x;
    switch (POZICE) {
        case svah:
            if (x > zacatek) POZICE = rovinaTam;
            break;
        case rovinaTam:
            if (x > trasa.zacatekKruhu1() && !skok) POZICE = vjezdTam;
            break;
        case sjezdTam:
            if (x > trasa.konecKruhu2()) POZICE = rovinaZa;
            break;
        case rovinaZa:
            if (x > konec) POZICE = naRampe;
            break;
        case naRampe:
            if (x < konec) POZICE = rovinaZpet;
            break;
        case rovinaZpet:
            if (x <= trasa.konecKruhu2()) POZICE = sjezdZpet;
            break;
        case vjezdZpet:
            if (x < trasa.zacatekKruhu1()) POZICE = rovinaPred;
            break;
        case rovinaPred:
            if (x <= zacatek) POZICE = svah;
            break;
        default:
            break;
    }
}

// Where its energy is all but spent, the skier turns back. Off the loop's upper arc it falls as
// soon as it is too slow to be pressed against it: v^2 < g r cos(angle from the top).
void Jizda::obrat() {
    if (POZICE == vrchTam || POZICE == vrchZpet) {
        if (v * v >= g * (kruh().stred.y - misto.y)) return;
        kreslit = false;
        pad = Pad::padaniZoblouku;
        vx *= znamenko;  // from here on as they are seen
        vy *= znamenko;
        return;
    }
    if (misto.y >= hladina() + pasmoObratu || skok || pad != Pad::zadny) return;
    // Not again in the zone where it has only just turned, unless it would climb on without energy.
    const int pasmo = trasa.dejPozici(misto.x);
    const bool bezEnergie = nepolohova() <= EnergieT, stoupa = znamenko * std::sin(uhelR) < 0;
    if (bezEnergie ? !stoupa : pasmo == poziceVraceni) return;
    v = vx = vy = 0;
    h = trasa.zeme - hladina();
    if (POZICE == vjezdTam || POZICE == sjezdZpet) {
        POZICE = POZICE == vjezdTam ? vjezdZpet : sjezdTam;
        misto.y = std::max(misto.y + 2, kruh().stred.y + 1);  // onto the arc that leads down
    }
    poziceVraceni = pasmo;
    // A skier that friction brings to rest glides on over the flat, and looks ahead in the valley.
    const auto tesneNad = [this](double dno) {
        return treni && !naSmycce() && misto.y >= dno - 8 && misto.y <= dno;
    };
    if (misto.x > trasa.lokMaximum.x && tesneNad(trasa.rovina)) return;
    znamenko = -znamenko;
    if (misto.x < trasa.lokMaximum.x && tesneNad(trasa.lokMinimum.y)) return;
    vlevo = znamenko < 0;
}

// Lowers the level that can be reached.
void Jizda::zahrej(double d) {
    vratit -= d;
    EnergieT = std::min(m * g * (rampa - vratit), nepolohova());
}

// Slow and with little energy left, the skier comes to its end.
void Jizda::nastavTreni(double d) {
    if (KONEC) return;
    zahrej(d);
    const bool vUdoli = misto.x < trasa.lokMaximum.x;
    const double dno = vUdoli ? trasa.lokMinimum.y : trasa.rovina, podilTepla = vUdoli ? 0.7 : 0.8;
    if (EnergieT <= podilTepla * nepolohova() || v >= 50 || std::abs(misto.y - dno) >= 8) return;
    if (std::abs(misto.y - dno) < 1) return zastav(dno);
    kreslit = false;
    DOJET = true;
}

void Jizda::zastav(double dno) {
    misto.y = dno;
    uhelS = 0;
    v = vx = vy = 0;
    h = trasa.zeme - dno;
    EnergieT = nepolohova();
    DOJET = kreslit = false;
    KONEC = true;
}

// The last px: one a frame, to the bottom of the valley or down to the flat.
void Jizda::dojetZesvahu() {
    const bool vUdoli = misto.x < trasa.lokMaximum.x;
    const double dno = vUdoli ? trasa.lokMinimum.y : trasa.rovina;
    if (!vUdoli && naSmycce()) {
        const bool vjezd = POZICE == vjezdTam || POZICE == vjezdZpet;
        misto.x += vjezd ? -1 : 1;
        misto.y =
            kruh().stred.y +
            std::sqrt(std::max(kruh().r * kruh().r - std::pow(misto.x - kruh().stred.x, 2), 0.0));
    } else {
        const double cil = vUdoli ? trasa.lokMinimum.x : stredKruznic;
        misto.x += misto.x < cil ? 1 : -1;
        misto.y = dejVysku(misto.x);
    }
    uhelR = dejUhelR();
    uhelS = degrees(uhelR);
    h = trasa.zeme - misto.y;
    EnergieT = std::min(EnergieT + 1, nepolohova());
    if (std::abs(misto.y - dno) < 1) zastav(dno);
}

// On a parabola, skis outward; where he meets the loop again, down its inside.
void Jizda::padejVeSmycce() {
    misto = misto + Point{vx, vy + g * prirustek / 2} * prirustek;
    const auto& [vjezd, vrch, sjezd] = trasa.smycka;
    const Kruh& stena = misto.y < vrch.stred.y ? vrch : misto.x > stredKruznic ? vjezd : sjezd;
    const double uhel = std::atan2(stena.stred.y - misto.y, stena.stred.x - misto.x);
    const double otocka = std::remainder(degrees(uhel) + 90 - uhelS, 360);
    if (distance(misto, stena.stred) < stena.r) {
        uhelS += std::clamp(otocka, -6.0, 6.0);
    } else {
        uhelS += otocka;
        misto = stena.stred - stage::polar(stena.r, uhel);
    }
    if (misto.y >= trasa.rovina - 8) lez({misto.x, trasa.rovina - 8}, 160);
}

void Jizda::padej() {
    const double klesnuti = vy * prirustek + g * prirustek * prirustek / 2;
    const Pad nyni = pad;
    switch (nyni) {
        case Pad::padaniZoblouku:
            padejVeSmycce();
            break;
        case Pad::padaniZEsvahu1:  // back to the right, as far as it slopes down
            misto.x += vx * prirustek;
            misto.y = dejVysku(misto.x);
            uhelS += 15;
            if (dejVysku(misto.x + 4) <= misto.y) lez({misto.x, misto.y - 4}, 100);
            break;
        default: {  // back to the left, down into the valley or to the foot of the ramp
            const bool zRampy = nyni == Pad::padaniZEsvahu2;
            const double dno = zRampy ? trasa.rovina - 14 : trasa.lokMinimum.y - 8;
            misto.y = std::min(misto.y + klesnuti, dno);
            misto.x = trasa.dejPoziciNaSvahu(misto);
            uhelS -= 10;
            if (misto.y < dno) break;
            if (zRampy)
                lez({misto.x - 10, dno}, -145);
            else
                lez({trasa.lokMinimum.x + 10, dno}, -100);
        }
    }
    vy += g * prirustek;
    if (treni) zahrej(std::abs(vy) / (nyni == Pad::padaniZoblouku ? treniSkok : treniDopad));
    h = trasa.zeme - misto.y;
}

void Jizda::lez(Point kde, double natoceni) {
    misto = kde;
    uhelS = natoceni;
    pad = Pad::zadny;
    SPADL = true;
}

}  // namespace mech_zze
