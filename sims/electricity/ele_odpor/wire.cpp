#include "sims/electricity/ele_odpor/wire.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/colours.h"

namespace ele_odpor {

namespace {

constexpr double levy = -1, pravy = 641;  // px: the rows reach a little beyond the scene
constexpr double podScenou = 60;          // px: so far below it a high screen shows more rows

class Pero {
public:
    Pero(stage::Drawing& pen, const Drat& drat) : pen(pen), drat(drat) {
        // The thinner it is, the lighter, and the paler its outline: lead and tungsten, too, must
        // be seen on the dark mat.
        const kit::HSB c = kit::RGB2HSB(drat.barva);
        const double jas = std::max<double>(c.brightness, 65 * (1 - sila));
        barva = kit::HSB2RGB(c.hue, c.saturation, jas);
        tmava = kit::HSB2RGB(c.hue, c.saturation, 0.4 * jas);
        const stage::Colour svetla = kit::HSB2RGB(c.hue, 0.6 * c.saturation, jas);
        odstiny = {{60 / 255.0, barva}, {70 / 255.0, svetla}, {100 / 255.0, barva}, {1, tmava}};
        if (drat.tenky())
            pen.line(drat.zalomeni() > 0 ? 2 * drat.polomer : 1, barva);
        else
            pen.line(1, tmava, sila);
    }

    // A piece of the row at height y; its end shows as a half ellipse where the wire ends.
    void kus(double od, double po, double y, bool konec) {
        const double r = drat.polomer;
        if (drat.tenky()) {
            pen.moveTo(od, y).lineTo(po, y);
            return;
        }
        pen.fill({.stops = odstiny, .box = {od, y, po - od, 2 * r}, .turn = 90});
        pen.moveTo(od, y).lineTo(po, y);
        for (int uhel = 270; konec && uhel <= 450; ++uhel) {
            const double a = stage::radians(uhel);
            pen.lineTo(po + r / 2 * std::cos(a), y + r + r * std::sin(a));
        }
        pen.lineTo(po, y + 2 * r).lineTo(od, y + 2 * r).lineTo(od, y).endFill();
    }

    void rez(double x, double y) {  // a cut face
        if (!drat.tenky())
            pen.fill(barva).ellipse(x, y + drat.polomer, drat.polomer / 2, drat.polomer).endFill();
    }

    // The half ring beside the scene, in which the row at height y turns back into the next one.
    void obrat(bool vpravo, double y) {
        const double r = drat.tenky() ? 0 : drat.polomer;
        const double vnejsi = drat.radek() / 2 + r, vnitrni = drat.radek() / 2 - r;
        // One px over the rows, whose outlines end there.
        const stage::Point stred{vpravo ? pravy - 1 : levy + 1, y + vnejsi};
        const auto bod = [&](double polomer, double cast) {  // from the upper row to the lower one
            const double uhel = stage::pi * cast, x = polomer * std::sin(uhel);
            return stred + stage::Point{vpravo ? x : -x, -polomer * std::cos(uhel)};
        };
        const auto oblouk = [&](double polomer) {
            std::vector<stage::Point> body;
            for (int i = 0; i <= 24; ++i) body.push_back(bod(polomer, i / 24.0));
            pen.polyline(body);
        };
        if (drat.tenky()) return oblouk(vnejsi);

        // The light comes from above: what is the upper edge in the one row is the lower in the
        // next.
        const int dilku = std::clamp(int(2 * r), 4, 32);
        pen.noLine();
        for (int i = 0; i < dilku; ++i) {
            const double od = double(i) / dilku, po = (i + 1.0) / dilku, stredem = (od + po) / 2;
            const double presah = std::min(po + 0.1 / dilku, 1.0);  // no gap before the next piece
            pen.fill({.kind = stage::Gradient::radial,
                      .stops = napric(vnitrni / vnejsi, stredem),
                      .box = {stred.x - vnejsi, stred.y - vnejsi, 2 * vnejsi, 2 * vnejsi}});
            pen.polygon({bod(vnejsi, od), bod(vnejsi, stredem), bod(vnejsi, presah),
                         bod(vnitrni, presah), bod(vnitrni, stredem), bod(vnitrni, od)});
            pen.endFill();
        }
        pen.line(1, tmava, sila);
        oblouk(vnejsi);
        oblouk(vnitrni);
    }

private:
    // The colour at a part of the wire's thickness, from its upper edge down.
    stage::Colour odstin(double x) const {
        for (std::size_t i = 1; i < odstiny.size(); ++i) {
            if (x < odstiny[i].at)
                return stage::mix(odstiny[i - 1].colour, odstiny[i].colour,
                                  stage::share(x, odstiny[i - 1].at, odstiny[i].at));
        }
        return tmava;
    }

    // Across the ring, from its inner edge out; `dole`: how far it has come down.
    std::vector<stage::Stop> napric(double vnitrni, double dole) const {
        constexpr int kroku = 12;
        std::vector<stage::Stop> stops;
        for (int i = 0; i <= kroku; ++i) {
            const double x = double(i) / kroku;
            stops.push_back(
                {vnitrni + (1 - vnitrni) * x, stage::mix(odstin(1 - x), odstin(x), dole)});
        }
        return stops;
    }

    stage::Drawing& pen;
    const Drat& drat;
    const double sila = stage::share(drat.polomer, 0.5, 4);  // 0 as thin as a hair, 1 from 4 px on
    stage::Colour barva, tmava;
    std::vector<stage::Stop> odstiny;  // across the wire, from its upper edge down
};

}  // namespace

double Drat::zalomeni() const {
    const double prvni = pravy - zacatek;
    return delka <= prvni ? 0 : 1 + std::floor((delka - prvni) / (pravy - levy));
}

// Rows run to the right and back in turn: each begins where the one before it has ended.
bool nakresliDrat(stage::Drawing& pen, const Drat& drat, double vyska) {
    Pero pero(pen, drat);
    const double zalomeni = drat.zalomeni();
    if (zalomeni == 0) {
        pero.kus(drat.zacatek, drat.zacatek + drat.delka, 0, true);
        pero.rez(drat.zacatek, 0);
        return true;
    }
    const auto zpet = [](double radek) { return std::fmod(radek, 2) == 1; };
    pero.kus(drat.zacatek, pravy, 0, false);
    pero.rez(drat.zacatek, 0);
    for (double i = 1; i < zalomeni; ++i) {
        const double y = i * drat.radek();
        if (y > vyska + podScenou) return false;
        pero.kus(levy, pravy, y, false);
        pero.obrat(zpet(i), y - drat.radek());
    }
    const double zbytek = drat.delka - (pravy - drat.zacatek) - (zalomeni - 1) * (pravy - levy),
                 y = zalomeni * drat.radek();
    if (zpet(zalomeni)) {
        pero.kus(pravy - zbytek, pravy, y, false);
        pero.rez(pravy - zbytek, y);
    } else {
        pero.kus(levy, zbytek, y, true);
    }
    pero.obrat(zpet(zalomeni), y - drat.radek());
    return (zalomeni - 1) * drat.radek() <= vyska;
}

}  // namespace ele_odpor
