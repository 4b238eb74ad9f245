#include "sims/mechanics/mech_nadoby/water.h"

#include <algorithm>
#include <cmath>

#include "common/circles.h"
#include "common/dashes.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_nadoby {

using stage::Drawing;

namespace {

constexpr stage::Colour barvy[] = {0x0099FF, 0x0096FF, 0x0093FF, 0x0090FF, 0x0093FF, 0x0096FF};
constexpr double tloustkaVody = 1.5;  // px
constexpr int vyskaVody = 200;  // px: no level line lies higher while the vessels stand upright

void styl(Drawing& pen, double tloustka, stage::Colour barva) {
    pen.line({.width = tloustka, .colour = barva, .cap = stage::Cap::flat});
}
void styl(Drawing& pen, int j) { styl(pen, tloustkaVody, barvy[j % 6]); }

// Px that lie before the pivot corner.
double posun(Strana strana) { return strana == Strana::vpravo ? podstava : 0; }

// Where the level line meets one of the bulb's arcs, if that point belongs to it.
void najdiPrusecikKruznice(double y, double uhel, Strana strana, bool pravy, bool mensi,
                           std::vector<double>& pruseciky) {
    const double o = posun(strana);
    const Point s{stredOblouku(pravy).x - o, stredOblouku(pravy).y};
    const Point a = dejOtoceni2D(-uhel, {-o, y}, {0, 0}),
                b = dejOtoceni2D(-uhel, {720 - o, y}, {0, 0});
    const Point p = kit::najdiPrusecik(s, polomer, a, b - a, mensi);
    if (std::abs(stage::distance(p, s) - polomer) > 1e-6) return;  // the line misses the circle
    double theta = std::atan2(p.y - s.y, pravy ? s.x - p.x : p.x - s.x);
    if (theta < 0) theta += 2 * stage::pi;
    if (theta < uhelKruznice || theta > 2 * stage::pi - uhelKruznice) return;
    pruseciky.push_back(dejOtoceni2D(uhel, p, {0, 0}).x);
}

}  // namespace

void Voda::zrusVytok() {
    VYTECTvlevo = VYTECTvpravo = 0;
    vytekani = vytekaniZbytku = 0;
    zbytekVlevo = zbytekVpravo = false;
}

void Voda::nastavKouli(int naklon) {
    if (OBJEM >= 20520 && naklon > 41) bylPres41vpravo = 1;
    if (OBJEM >= 69410 && naklon < -24) bylPres24vplevo = 1;
    if (naklon < 14 && bylPres41vpravo == 1) bylPres41vpravo = 2;
    if (naklon > -14 && bylPres24vplevo == 1) bylPres24vplevo = 2;
}

void Voda::napln(Drawing& pen, int naklon) {
    pen.clear();
    hladina.clear();
    naklon == 0 ? naplnitVodou(pen) : naplnitNaklonene(pen, naklon);
    pen.noLine();
}

void Voda::naplnitVodou(Drawing& pen) {
    const double sS = std::sin(std::atan(3.5 * 40 / 240)), sL = std::sin(std::atan(40.0 / 240));
    double plocha = 0;
    const auto usek = [&](int j, double od, double po) {
        pen.moveTo(od - podstava, -j).lineTo(po - podstava, -j);
        hladina.insert(hladina.end(), {od - podstava, po - podstava});
        plocha += po - od;
    };
    for (int j = 0; j < vyskaVody && plocha < OBJEM; ++j) {
        styl(pen, j);
        hladina.clear();
        vyskaHladiny = j;
        if (j < kanal) {
            usek(j, 0, podstava + j * sS);
            continue;
        }
        const double h = j - kanal;
        usek(j, 0, 160);
        usek(j, 240 - h * sL, 320 + h * sL);
        if (j < 2 * kanal + presahKoule) {
            usek(j, 440, 500);
        } else {
            const double w = std::sqrt(polomer * polomer - (j - 160.0) * (j - 160));
            usek(j, 460 - w, 480 + w);
        }
        usek(j, 540 + h * sS, 600 + h * sS);
    }
}

void Voda::naplnitNaklonene(Drawing& pen, int naklon) {
    const Strana strana = naklon < 0 ? Strana::vlevo : Strana::vpravo;
    const bool vlevo = strana == Strana::vlevo;
    const double uhel = stage::radians(naklon), o = posun(strana);
    const auto otoc = [&](Point p) { return dejOtoceni2D(uhel, {p.x - o, p.y}, {0, 0}); };
    const int rim = vlevo ? levyOkraj : pravyOkraj;
    const Point roh = otoc(steny[rim].od);
    const int vyskaOkraje = int(stage::rounded(-roh.y)), nejvyssi = vlevo ? 280 : vyskaOkraje;

    double plocha = 0;
    int posledni = -1;
    std::vector<double> pruseciky;
    for (int j = 0; j <= nejvyssi; ++j) {
        posledni = j;
        pruseciky.clear();
        for (int i = 0; i < int(steny.size()); ++i) {
            if (j == vyskaOkraje && i == rim)
                pruseciky.push_back(roh.x);
            else
                najdiPrusecikUsecka(-j, otoc(steny[i].od), otoc(steny[i].po), pruseciky);
        }
        najdiPrusecikKruznice(-j, uhel, strana, false, true, pruseciky);
        if (vlevo) najdiPrusecikKruznice(-j, uhel, strana, false, false, pruseciky);
        if (!vlevo) najdiPrusecikKruznice(-j, uhel, strana, true, true, pruseciky);
        najdiPrusecikKruznice(-j, uhel, strana, true, false, pruseciky);
        if (pruseciky.size() % 2) continue;

        std::sort(pruseciky.begin(), pruseciky.end());
        styl(pen, j);
        for (std::size_t i = 0; i < pruseciky.size(); i += 2) {
            pen.moveTo(pruseciky[i], -j).lineTo(pruseciky[i + 1], -j);
            plocha += pruseciky[i + 1] - pruseciky[i];
        }
        hladina = pruseciky;
        vyskaHladiny = j;
        (vlevo ? VLEVOokraj : VPRAVOokraj) = false;
        if (j != vyskaOkraje) {
            if (plocha >= OBJEMdole) break;
            continue;
        }

        // The water stands at the rim.
        (vlevo ? VLEVOokraj : VPRAVOokraj) = true;
        if (krokovat) {
            SMER = vlevo;  // away from this rim, also from beyond it
            break;
        }
        (vlevo ? VYTECTvlevo : VYTECTvpravo) = OBJEMdole - plocha;
        if (OBJEMdole > plocha) {
            vytekani = 0;
        }
        OBJEMpred = OBJEM;
        OBJEM = plocha;
        break;
    }

    (vlevo ? OBJEMvlevo : OBJEMvpravo) = 0;
    if (naklon == -90 || naklon == 64) OBJEM = 0;
    if ((vlevo ? bylPres24vplevo : bylPres41vpravo) == 1) najdiZbytek(pen, uhel, posledni);
    OBJEMdole = OBJEM - OBJEMvlevo - OBJEMvpravo;
}

// What stays in the bulb, from its lowest line up, as far as the neck does not let it out.
void Voda::najdiZbytek(Drawing& pen, double uhel, int posledni) {
    const bool vlevo = uhel < 0;
    const double o = posun(vlevo ? Strana::vlevo : Strana::vpravo);
    const auto otoc = [&](Point p) { return dejOtoceni2D(uhel, {p.x - o, p.y}, {0, 0}); };
    const Point C = otoc(stredOblouku(!vlevo));
    const Point J = otoc({vlevo ? 440.0 : 500.0, -(2 * kanal + presahKoule)});
    int& pocet = vlevo ? pocetVODYvlevo : pocetVODYvpravo;

    for (int i = 0; i < pocet; ++i) {
        const double y = std::trunc(C.y + polomer - i);
        const Point L = kit::najdiPrusecik(C, polomer, {C.x, y}, {1, 0}, true),
                    R = kit::najdiPrusecik(C, polomer, {C.x, y}, {1, 0}, false);
        const double theta = vlevo ? std::atan2(R.y - C.y, R.x - C.x) - uhel
                                   : stage::pi - (std::atan2(L.y - C.y, L.x - C.x) - uhel);
        if (theta >= uhelKruznice) {
            styl(pen, vlevo ? 3 : i);
            pen.moveTo(L.x, y).lineTo(R.x, y);
            (vlevo ? OBJEMvlevo : OBJEMvpravo) += R.x - L.x;
            continue;
        }
        const bool vylevaSe = vlevo ? i == 1 : i >= 1 && i <= 9;
        if (vylevaSe && posledni >= 0 && posledni < -J.y) {
            pocet = i;
            vytekaniZbytku = 0;
            (vlevo ? zbytekVlevo : zbytekVpravo) = true;
        }
        return;
    }
}

void Voda::nakresliHladinu(Drawing& pen) const {
    constexpr double presah = 26;  // px that the dashes go on at both ends
    pen.clear();
    if (hladina.empty() || vyskaHladiny == 0) return;  // no water, or its lowest line
    const double y = -vyskaHladiny;
    const stage::LineStyle cara{.width = 2, .colour = 0x0060B0, .alpha = 0.8};
    kit::dashed(pen, {hladina.front() - tloustkaSkla - presah, y},
                {hladina.front() - tloustkaSkla, y}, cara);
    kit::dashed(pen, {hladina.back() + tloustkaSkla, y},
                {hladina.back() + tloustkaSkla + presah, y}, cara);
    for (std::size_t i = 1; i + 1 < hladina.size(); i += 2)
        kit::dashed(pen, {hladina[i] + tloustkaSkla, y}, {hladina[i + 1] - tloustkaSkla, y}, cara);
    pen.line({.width = 3,
              .colour = stage::mix(stage::palette::water, stage::palette::ink, 0.3),
              .cap = stage::Cap::flat});
    for (std::size_t i = 0; i + 1 < hladina.size(); i += 2)
        pen.moveTo(hladina[i], y).lineTo(hladina[i + 1], y);
    pen.noLine();
}

void Voda::parabola(Drawing& pen, Strana strana, double dostrikVYTOK) {
    const double D = dostrikVYTOK, s = strana == Strana::vpravo ? 1 : -1;
    const int proudu = std::clamp(int((OBJEMpred - OBJEM) / 100) / 5, 1, 20);
    posunVYTOK += 0.05;
    if (posunVYTOK >= 1) posunVYTOK = 0;
    pen.clear();
    for (int k = 1; k <= proudu; ++k) {
        const double g = 10 * std::pow(0.9, k);
        for (const bool tmave : {false, true}) {  // dashes of two blues that take turns
            styl(pen, tmave ? 2 : 1, tmave ? 0x0090FF : 0x0099FF);
            pen.moveTo(0, 0);
            int m = 1;
            for (double t = posunVYTOK; t < D; t += 0.1, ++m) {
                const Point p{s * D * t, g * t * t / 2};
                (m % 2 == 0) != tmave ? pen.lineTo(p) : pen.moveTo(p);
            }
        }
    }
    pen.noLine();
}

}  // namespace mech_nadoby
