#include "sims/magnetism/mag_wehnelt/apparatus.h"

#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/circuit.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mag_wehnelt {

using stage::Point;
namespace palette = stage::palette;

namespace {

const double sklon = stage::radians(pohledElektrody.otoceniZ);  // the gun's, in the picture
const stage::Matrix naklon = stage::turnedAt(stred, sklon);

// The bulb with the neck that holds the gun, around the bulb's middle.
void kresliBanku(stage::Drawing& art) {
    constexpr double sklo = 3, hrdlo = 13, konecHrdla = -112;  // px
    const double r = banka + sklo, otvor = stage::degrees(std::asin(hrdlo / r));
    const stage::Gradient tma{.kind = stage::Gradient::radial,
                              .stops = {{0, 0x0C1830}, {0.8, 0x101D36}, {1, 0x2C4761}},
                              .box = {-r, -r, 2 * r, 2 * r}};
    art.line(1.5, 0x9FC4DA).fill(tma);
    art.arc(0, 0, r, 180 + otvor, 540 - otvor);
    art.lineTo(konecHrdla, hrdlo).lineTo(konecHrdla, -hrdlo);
    art.lineTo(-std::sqrt(r * r - hrdlo * hrdlo), -hrdlo).endFill();
    art.line(0.75, 0x54758F).circle(0, 0, banka).noLine();
}

constexpr double patice = -146, odOsy = 8;  // px: where the leads come to the gun

void kresliPatici(stage::Drawing& art) {
    for (const double y : {-odOsy, odOsy})
        kit::plate(art, {patice - 2, y - 3, 14, 6}, 2, palette::brass);
    kit::plate(art, {-136, -17, 28, 34}, 4, 0x4A5663);
}

constexpr stage::Rect podstavec{stred.x - 78, lavice - 6, 156, 12};

void kresliStojan(stage::Drawing& art) {
    const double dno = stred.y + banka;
    kit::plate(art, {stred.x - 14, dno - 6, 28, lavice + 2 - dno}, 3, 0x4A5663);
    art.line(kit::edge, 0x2E3842).fill(0x5A6774);
    art.moveTo(stred.x - 46, dno - 13).curveTo(stred.x, dno + 17, stred.x + 46, dno - 13);
    art.lineTo(stred.x + 40, dno - 3).curveTo(stred.x, dno + 24, stred.x - 40, dno - 3);
    art.lineTo(stred.x - 46, dno - 13).endFill().noLine();
    kit::plate(art, podstavec, 4, 0x4A5663);
}

// One of the two coils that make the field: a ring around its axis, so far along it from the bulb's
// middle. Towards the viewer is positive.
void kresliCivku(stage::Drawing& art, double vzdalenost) {
    constexpr double polomer = 108;  // px
    std::vector<Point> zavit;
    for (int uhel = 0; uhel <= 360; uhel += 5) {
        const double u = stage::radians(uhel);
        zavit.push_back(stred +
                        pohled.naScene({polomer * std::cos(u), vzdalenost, polomer * std::sin(u)}));
    }
    const kit::Tone med = kit::tone(palette::copper);
    for (const auto& [sirka, barva] :
         {std::pair{9.5, med.edge}, {7.0, med.shaded}, {4.0, med.lit}, {1.0, med.shaded}})
        art.line(sirka, barva).polyline(zavit).noLine();
}

// The beam's radius is drawn by a rule of thumb, so the marks bear no numbers to measure it by:
// only the zero has one, outside the marks, where the needle never covers it.
void kresliStupnici(stage::Drawing& art, const Zdroj& z) {
    constexpr double r = Zdroj::polomer, okraj = 0.94 * r;  // px: the middle of the zero
    kit::plate(art, {-60, -55, 120, 74}, 8, 0x4A5A6B);
    art.fill(0xFDFDFB).roundRect(-54.5, -50, 109, 54, 5).endFill();
    const stage::TextFormat cislice{.size = 11, .colour = palette::ink, .bold = true};
    art.line(1.25, palette::ink);
    for (int hodnota = z.nejmene; hodnota <= z.nejvic; hodnota += z.znacka) {
        const double smer = stage::radians(z.uhel(hodnota) - 90);
        art.moveTo(stage::polar((hodnota % z.delsi == 0 ? 0.6 : 0.67) * r, smer));
        art.lineTo(stage::polar(0.76 * r, smer));
        if (hodnota == 0) art.addCentred(stage::outlines("0", cislice), stage::polar(okraj, smer));
    }
    art.noLine();
    const stage::TextFormat pismo{.size = 15, .colour = palette::ink, .bold = true};
    art.addCentred(stage::outlines(z.jednotka, pismo), {1.05 * r, -0.12 * r});
}

void kresliZdroj(stage::Drawing& art, const Zdroj& z) {
    kit::plate(art, z.skrin, 8, 0x6C7987);
    stage::Drawing meridlo;
    kresliStupnici(meridlo, z);
    art.add(meridlo, stage::at(z.osa()));
}

// A plug in its socket at this height.
kit::Terminal zastrc(stage::Drawing& art, const Zdroj& z, double y, stage::Colour barva) {
    constexpr double odKraje = 18;  // px
    const Point zdirka{z.vlevo ? z.skrin.right() - odKraje : z.skrin.x + odKraje, y};
    kit::socket(art, zdirka, barva);
    return kit::plug(art, zdirka, {z.vlevo ? 1.0 : -1.0, 0}, barva);
}

// One source drives the electrons out of the gun, the other one feeds the coils.
void kresliZdroje(stage::Drawing& art) {
    constexpr double nahore = 243, dole = 273;  // px
    kresliZdroj(art, zdrojNapeti);
    kresliZdroj(art, zdrojProudu);
    const auto kolik = [](double y) {
        return kit::Terminal{stage::Transform::of(naklon).map({patice, y}), {-1, 0}};
    };
    const auto svorka = [](double y) {
        return kit::Terminal{{podstavec.right(), lavice + y}, {1, 0}};
    };
    const struct {
        const Zdroj& zdroj;
        double y, ohyb;
        stage::Colour barva;
        kit::Terminal konec;
    } privody[] = {{zdrojNapeti, nahore, 161, kit::toPlus, kolik(-odOsy)},
                   {zdrojNapeti, dole, 171, kit::toMinus, kolik(odOsy)},
                   {zdrojProudu, nahore, 466, kit::toPlus, svorka(-3)},
                   {zdrojProudu, dole, 478, kit::toMinus, svorka(3)}};
    for (const auto& p : privody)
        kit::Lead(zastrc(art, p.zdroj, p.y, p.barva), {p.ohyb}, p.konec).draw(art, p.barva);
}

}  // namespace

void kresliSvetlo(stage::Drawing& art) {
    constexpr double dosah = 2 * banka;  // px
    const stage::Gradient svetlo{.kind = stage::Gradient::radial,
                                 .stops = {{0.45, 0x4F8DFF, 0.3}, {1, 0x4F8DFF, 0}},
                                 .box = {stred.x - dosah, stred.y - dosah, 2 * dosah, 2 * dosah}};
    art.fill(svetlo).circle(stred, dosah).endFill();
}

constexpr double odStredu = 40;  // px along the field to each coil

void kresliPristroj(stage::Drawing& art) {
    kresliZdroje(art);
    kresliCivku(art, -odStredu);
    kresliStojan(art);
    stage::Drawing trubice;
    kresliPatici(trubice);
    kresliBanku(trubice);
    art.add(trubice, naklon);
}

void kresliPredniCivku(stage::Drawing& art) { kresliCivku(art, odStredu); }

}  // namespace mag_wehnelt
