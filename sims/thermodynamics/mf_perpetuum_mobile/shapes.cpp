#include "sims/thermodynamics/mf_perpetuum_mobile/shapes.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "stage/palette.h"

namespace mf_perpetuum_mobile {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

Point naKruhu(Point s, double polomer, double stupne) {
    const double a = stage::radians(stupne);
    return {s.x + polomer * std::sin(a), s.y - polomer * std::cos(a)};
}

double delkaCary(const Cara& cara) {
    double delka = 0;
    for (std::size_t i = 1; i < cara.size(); ++i) delka += stage::distance(cara[i - 1], cara[i]);
    return delka;
}

Point naCare(const Cara& cara, double px) {
    for (std::size_t i = 1; i < cara.size(); ++i) {
        const double usek = stage::distance(cara[i - 1], cara[i]);
        if (px <= usek && usek > 0) return cara[i - 1] + (cara[i] - cara[i - 1]) * (px / usek);
        px -= usek;
    }
    return cara.back();
}

void pridejOblouk(Cara& cara, Point s, double polomer, double od, double po) {
    const int dilu = std::max(2, int(std::abs(po - od) / 6));
    for (int i = 0; i <= dilu; ++i) cara.push_back(naKruhu(s, polomer, od + (po - od) * i / dilu));
}

void tram(Drawing& art, Point od, Point kam, double sirka) {
    const kit::Tone t = kit::tone(palette::wood);
    const double delka = stage::distance(od, kam);
    const Point napric{(kam.y - od.y) / delka, (od.x - kam.x) / delka};
    const auto pas = [&](double a, double b) {
        return Cara{od + napric * a, kam + napric * a, kam + napric * b, od + napric * b};
    };
    art.line(kit::strong, t.edge)
        .fill(t.lit)
        .polygon(pas(-sirka / 2, sirka / 2))
        .endFill()
        .noLine();
    art.fill(t.shaded, 0.6).polygon(pas(-sirka / 2 + 1, -sirka / 5)).endFill();
}

void stojan(Drawing& art, Point osa, double rozkroceni) {
    for (const double strana : {-1.0, 1.0})
        tram(art, {osa.x + strana * rozkroceni, stul - 8}, {osa.x + strana * 6, osa.y}, 22);
    kit::shadow(art, {osa.x, stul + 4}, 2 * rozkroceni + 80, stin);
    kit::plate(art, {osa.x - rozkroceni - 40, stul - 14, 2 * rozkroceni + 80, 18}, 4,
               palette::wood);
}

void drevenyKruh(Drawing& art, Point s, double polomer, double sirka, int paprsku, double otoceni) {
    const kit::Tone t = kit::tone(palette::wood);
    for (const auto& [w, barva] : {std::pair{15.0, t.edge}, {11.0, t.lit}}) {
        art.line(w, barva);
        for (int i = 0; i < paprsku; ++i) {
            const Point kam = naKruhu(s, polomer - sirka / 2, otoceni + 360.0 * i / paprsku);
            art.moveTo(s).lineTo(kam);
        }
    }
    art.line(sirka, t.edge).circle(s, polomer - sirka / 2);
    art.line(sirka - 4, t.lit).circle(s, polomer - sirka / 2);
    art.line(sirka * 0.2, t.shaded, 0.7).circle(s, polomer - sirka * 0.75).noLine();
    kit::ball(art, s.x, s.y, 15, palette::brass);
}

void sipkaKolem(Drawing& art, Point s, double polomer, double od, double po) {
    constexpr double sirka = 9, hrot = 34;
    const double smer = po > od ? 1 : -1;
    const double konec = po - smer * stage::degrees(hrot * 0.65 / polomer);
    const Point zacatek = naKruhu(s, polomer, od), spicka = naKruhu(s, polomer, po);
    art.line({.width = sirka, .colour = palette::velocity, .cap = stage::Cap::flat});
    Cara oblouk;
    pridejOblouk(oblouk, s, polomer, od, konec);
    art.moveTo(zacatek).polyline(oblouk).noLine();
    Drawing hlava;
    const double sklon = (po + konec) / 2 + (smer > 0 ? 0 : 180);
    kit::arrowHead(hlava, palette::velocity, sklon, hrot);
    art.add(hlava, stage::at(spicka));
}

}  // namespace mf_perpetuum_mobile
