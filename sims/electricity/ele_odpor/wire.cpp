#include "sims/electricity/ele_odpor/wire.h"

#include "common/colours.h"

namespace ele_odpor {

namespace {

constexpr double levy = -1, pravy = 641;  // px: the rows reach a little beyond the scene

class Pero {
public:
    Pero(stage::Drawing& pen, const Drat& drat) : pen(pen), drat(drat) {
        const kit::HSB c = kit::RGB2HSB(drat.barva);
        tmava = kit::HSB2RGB(c.hue, c.saturation, 0.4 * c.brightness);
        svetla = kit::HSB2RGB(c.hue, 0.6 * c.saturation, c.brightness);
        // A thin wire is a line of its metal; a thick one has an outline.
        if (drat.tenky()) {
            pen.line(drat.zalomeni() > 0 ? 2 * drat.polomer : 1, drat.barva);
        } else {
            pen.line(1, tmava);
        }
    }

    // A piece of the row at height y; its end shows as a half ellipse where the wire ends.
    void kus(double od, double po, double y, bool konec) {
        const double r = drat.polomer;
        // A row that reaches the scene's edge goes on past the screen's.
        constexpr double dal = 600;  // px
        if (od == levy) od -= dal;
        if (po == pravy) po += dal;
        if (drat.tenky()) {
            pen.moveTo(od, y).lineTo(po, y);
            return;
        }
        pen.fill({.stops = {{60 / 255.0, drat.barva},
                            {70 / 255.0, svetla},
                            {100 / 255.0, drat.barva},
                            {1, tmava}},
                  .box = {od, y, po - od, 2 * r},
                  .turn = 90});
        pen.moveTo(od, y).lineTo(po, y);
        for (int uhel = 270; konec && uhel <= 450; ++uhel) {
            const double a = stage::radians(uhel);
            pen.lineTo(po + r / 2 * std::cos(a), y + r + r * std::sin(a));
        }
        pen.lineTo(po, y + 2 * r).lineTo(od, y + 2 * r).lineTo(od, y).endFill();
    }

    void rez(double x, double y) {  // a cut face
        if (!drat.tenky())
            pen.fill(drat.barva)
                .ellipse(x, y + drat.polomer, drat.polomer / 2, drat.polomer)
                .endFill();
    }

private:
    stage::Drawing& pen;
    const Drat& drat;
    stage::Colour tmava, svetla;
};

}  // namespace

double Drat::zalomeni() const {
    const double prvni = pravy - zacatek;
    return delka <= prvni ? 0 : 1 + std::floor((delka - prvni) / (pravy - levy));
}

bool nakresliDrat(stage::Drawing& pen, const Drat& drat, double vyska) {
    Pero pero(pen, drat);
    const double zalomeni = drat.zalomeni();
    if (zalomeni == 0) {
        pero.kus(drat.zacatek, drat.zacatek + drat.delka, 0, true);
        pero.rez(drat.zacatek, 0);
        return true;
    }
    pero.kus(drat.zacatek, pravy, 0, false);
    pero.rez(drat.zacatek, 0);
    for (double i = 1; i < zalomeni; ++i) {
        if (i * drat.radek() > vyska) return false;
        pero.kus(levy, pravy, i * drat.radek(), false);
    }
    // It comes back: an even last row ends at the left.
    const double zbytek = drat.delka - (pravy - drat.zacatek) - (zalomeni - 1) * (pravy - levy),
                 y = zalomeni * drat.radek();
    if (std::fmod(zalomeni, 2) == 0) {
        pero.kus(pravy - zbytek, pravy, y, false);
        pero.rez(pravy - zbytek, y);
    } else {
        pero.kus(levy, zbytek, y, true);
    }
    return true;
}

}  // namespace ele_odpor
