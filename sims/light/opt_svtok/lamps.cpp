#include "sims/light/opt_svtok/lamps.h"

#include <cmath>

#include "common/art.h"

namespace opt_svtok {

namespace palette = stage::palette;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;

namespace {

// The colour that the eye sees at a wavelength in nm.
Colour barvaVlny(double nm) {
    struct Bod {
        double nm;
        Colour barva;
    };
    constexpr Bod body[] = {{380, 0x3A0063}, {420, 0x5A0FD0}, {450, 0x1F35FF}, {485, 0x00B4FF}, {505, 0x00D890}, {535, 0x38E000},
                            {565, 0xC8EE00}, {582, 0xFFDF00}, {605, 0xFF8C00}, {640, 0xFF2A00}, {700, 0xD00000}, {760, 0x6E0000}};
    for (std::size_t i = 1; i < std::size(body); ++i) {
        if (nm <= body[i].nm) return stage::mix(body[i - 1].barva, body[i].barva, (nm - body[i - 1].nm) / (body[i].nm - body[i - 1].nm));
    }
    return body[std::size(body) - 1].barva;
}

double vrchol(double nm, double stred, double sirka) { return std::exp(-std::pow((nm - stred) / sirka, 2)); }

// Planck's law, 1 at 760 nm.
double teplota(double nm, double kelvin) {
    constexpr double c2 = 1.4388e7;  // nm K
    const auto zareni = [kelvin](double vlna) { return std::pow(vlna, -5) / (std::exp(c2 / (vlna * kelvin)) - 1); };
    return zareni(nm) / zareni(760);
}

double sila(Lampa lampa, double nm) {  // 0..1
    switch (lampa) {
        case Lampa::zarovka: return 0.95 * teplota(nm, 2700);
        case Lampa::halogen: return 0.95 * teplota(nm, 3100);
        case Lampa::led: return 0.72 * vrchol(nm, 450, 14) + 0.9 * vrchol(nm, 590, 72);
        case Lampa::zarivka:  // lines of mercury, and those of three phosphors
            return 0.42 * vrchol(nm, 436, 5) + 0.28 * vrchol(nm, 488, 9) + 0.95 * vrchol(nm, 545, 6) + 0.24 * vrchol(nm, 584, 9) +
                   0.9 * vrchol(nm, 611, 6) + 0.12 * vrchol(nm, 650, 20) + 0.05 * vrchol(nm, 540, 110);
    }
    return 0;
}

const char* const banka = "M-15-62C-15-42-43-30-43 2A43 43 0 0 0 43 2C43-30 15-42 15-62Z";  // a pear of glass

void sklo(Drawing& art, const char* tvar, bool sviti, Colour barva) {
    const Gradient zare{.kind = Gradient::radial, .stops = {{0, 0xFFFFFF, 1}, {0.45, barva, 0.96}, {1, barva, 0.72}}, .box = {-48, -48, 96, 96}};
    const Gradient tma{.stops = {{0, 0xC9D6E0, 0.5}, {0.5, 0x8796A4, 0.28}, {1, 0x4C5A68, 0.45}}, .box = {-45, -60, 90, 110}, .turn = 30};
    art.line(1.25, sviti ? 0xFFFFFF : 0xAAB8C4, 0.9).fill(sviti ? zare : tma).path(tvar).endFill().noLine();
}

void odlesk(Drawing& art) { art.line(4, 0xFFFFFF, 0.55).moveTo(-30, 4).curveTo(-31, -16, -19, -27).noLine(); }

void patice(Drawing& art) {  // the cord, the socket and the lamp's screw
    art.line(4, 0x2B3440).moveTo(0, -165).lineTo(0, -104).noLine();
    art.fill(Gradient{.stops = {{0, 0x6A7683}, {0.3, 0x4D5965}, {1, 0x262E37}}, .box = {-20, -110, 40, 30}}).path("M-9-110H9C16-110 20-104 20-98V-82H-20V-98C-20-104-16-110-9-110Z").endFill();
    art.fill(Gradient{.stops = {{0, 0xE9EEF2}, {0.35, 0xB4C0CB}, {1, 0x6D7985}}, .box = {-16, -82, 32, 24}}).roundRect(-15, -82, 30, 22, 2).endFill();
    for (double y = -78; y < -60; y += 5) art.line(1.25, 0x6D7985).moveTo(-15, y).lineTo(15, y + 2).noLine();
}

void vlakno(Drawing& art, bool sviti) {  // a coiled filament on its supports
    art.line(1.5, 0x7A8793).moveTo(-5, -60).lineTo(-17, 0).moveTo(5, -60).lineTo(17, 0).moveTo(0, -60).lineTo(0, -24);
    art.line(sviti ? 3 : 1.75, sviti ? 0xFFFFFF : 0x59636E).moveTo(-17, 0);
    for (int i = 1; i <= 12; ++i) art.lineTo(-17 + 34 * i / 12.0, i % 2 ? -4 : i == 12 ? 0 : 4);
    art.noLine();
}

}  // namespace

void kresliLampu(Drawing& art, Lampa lampa, bool sviti) {
    patice(art);
    switch (lampa) {
        case Lampa::zarovka:
            sklo(art, banka, sviti, 0xFFD27A);
            vlakno(art, sviti);
            odlesk(art);
            break;
        case Lampa::zarivka:  // three bent tubes on a white ballast
            art.fill(Gradient{.stops = {{0, 0xFFFFFF}, {0.5, 0xE1E7ED}, {1, 0xA7B2BD}}, .box = {-27, -62, 54, 22}}).path("M-15-62H15L27-46V-38H-27V-46Z").endFill();
            for (double x : {-17.0, 17.0, 0.0}) {
                const std::string trubice = "M-8-38V30A8 8 0 0 0 8 30V-38";
                for (auto [sirka, barva] : {std::pair{9.0, sviti ? 0xBFD8E4u : 0x7F8C98u}, {7.0, sviti ? 0xFFFFFFu : 0xD5DDE4u}}) {
                    Drawing kus;
                    kus.line({.width = sirka, .colour = barva, .cap = stage::Cap::flat}).path(trubice).noLine();
                    art.add(kus, {1, 0, 0, 1, x, 0});
                }
            }
            break;
        case Lampa::led:  // a white body with cooling fins under a milky dome
            art.fill(Gradient{.stops = {{0, 0xFFFFFF}, {0.45, 0xE3E8ED}, {1, 0x98A4B0}}, .box = {-40, -62, 80, 50}}).path("M-15-62C-17-44-38-34-40-10H40C38-34 17-44 15-62Z").endFill();
            for (double x : {-24.0, -12.0, 0.0, 12.0, 24.0}) art.line(1.5, 0xA9B4BF).moveTo(x * 0.5, -54).lineTo(x * 1.25, -14).noLine();
            sklo(art, "M-40-10H40C43 16 24 40 0 40C-24 40-43 16-40-10Z", sviti, 0xFFF3D6);
            odlesk(art);
            break;
        case Lampa::halogen:  // a small quartz burner inside the glass
            sklo(art, banka, sviti, 0xFFE2A6);
            art.line(2, 0x7A8793).moveTo(-6, -60).lineTo(-6, -22).moveTo(6, -60).lineTo(6, -22).noLine();
            art.line(1.25, sviti ? 0xFFFFFF : 0xC6D2DC).fill(sviti ? 0xFFFFFF : 0x9FB0BE, sviti ? 1 : 0.45).path("M-9-22H9V12C9 18 3 18 0 24C-3 18-9 18-9 12Z").endFill().noLine();
            art.line(2, sviti ? 0xFFC04D : 0x4C5661).moveTo(0, -18);
            for (int i = 1; i <= 10; ++i) art.lineTo(i % 2 ? 4 : -4, -18 + 2.8 * i);
            art.noLine();
            odlesk(art);
    }
}

void kresliZari(Drawing& art, Lampa lampa) {
    constexpr Colour barvy[] = {0xFFB347, 0xD8ECFF, 0xFFE9C2, 0xFFCB75};
    const Colour barva = barvy[int(lampa)];
    art.fill(Gradient{.kind = Gradient::radial, .stops = {{0, barva, 0.75}, {0.3, barva, 0.32}, {0.65, barva, 0.09}, {1, barva, 0}}, .box = {-210, -210, 420, 420}}).circle(0, 0, 210).endFill();
}

void kresliSpektrum(Drawing& art, Lampa lampa) {
    constexpr double krok = 4;  // px
    for (double x = 0; x < sirkaSpektra; x += krok) {
        const double nm = 380 + 380 * (x + krok / 2) / sirkaSpektra, vyska = vyskaSpektra * std::min(sila(lampa, nm), 1.0);
        art.fill(barvaVlny(nm)).rect(x, vyskaSpektra - vyska, std::min(krok + 1, sirkaSpektra - x), vyska).endFill();
    }
}

}  // namespace opt_svtok
