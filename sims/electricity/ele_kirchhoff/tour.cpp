#include "sims/electricity/ele_kirchhoff/tour.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/sizes.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double okraj = 8, radek = 46, tlacitko = 39;  // px

// --- Signs, around (0, 0)

void kresliUzel(Drawing& art) {
    art.fill(uzelBarva).roundRect(-14, -14, 28, 28, 5).endFill();
    art.line(3, palette::ink).moveTo(-14, 0).lineTo(14, 0).moveTo(0, 0).lineTo(0, 14).noLine();
    art.fill(palette::ink).circle(0, 0, 5).endFill();
}

void kresliVetev(Drawing& art) {
    art.line({.width = 10, .colour = barvaVetve(2), .cap = stage::Cap::flat}).moveTo(-10, 0);
    art.lineTo(10, 0).line(3, palette::ink).moveTo(-14, 0).lineTo(14, 0).noLine();
    art.fill(palette::ink).circle(-12, 0, 4).circle(12, 0, 4).endFill();
}

// With the clock, or against it.
void kresliKolem(Drawing& art, bool smer, Colour barva) {
    constexpr double r = 10.5, konec = 205;  // px, degrees
    Drawing kolem, hrot;
    kolem.line({.width = 3.5, .colour = barva, .cap = stage::Cap::flat}).arc(0, 0, r, -70, konec);
    kolem.noLine();
    kit::arrowHead(hrot, barva, 0, 12);
    const double a = stage::radians(konec), c = std::cos(a), s = std::sin(a);
    kolem.add(hrot, {-s, c, -c, -s, r * c - 8 * s, r * s + 8 * c});
    art.add(kolem, {smer ? 1.0 : -1.0, 0, 0, 1, 0, 0});
}

void kresliSmycku(Drawing& art) { kresliKolem(art, true, barvaSmycky(0)); }

Drawing nakresleny(void (*kresli)(Drawing&)) {
    Drawing znak;
    kresli(znak);
    return znak;
}

void kresliSmer(Drawing& art, bool smer) {
    kit::arrow(art, {smer ? -13.0 : 13.0, 0}, {smer ? 13.0 : -13.0, 0}, palette::accent, 4);
}

}  // namespace

Prohlidka::Prohlidka(stage::Item& scene, Tabulka& tabulka, const Mista& mista)
    : MCtlacitka(scene.add("MCtlacitka")),
      tabulka(tabulka),
      karta(scene.add("kartaPocitadel")),
      MCuzly(scene, "MCuzly", {mista.pocitadla.x + okraj, mista.pocitadla.y + okraj},
             {.znak = kresliUzel}),
      MCvetve(scene, "MCvetve", {mista.pocitadla.x + okraj, mista.pocitadla.y + okraj + radek},
              {.znak = kresliVetev, .sipka = kresliSmer, .maRovnici = false}),
      MCsmycky(scene, "MCsmycky",
               {mista.pocitadla.x + okraj, mista.pocitadla.y + okraj + 2 * radek},
               {.znak = kresliSmycku,
                .sipka = [](Drawing& art, bool smer) { kresliKolem(art, smer, palette::accent); }}),
      vypocty(scene, mista.rovnice, nakresleny(kresliUzel), nakresleny(kresliSmycku)) {
    kit::card(karta.art, mista.pocitadla, kit::Sizes::of(scene).corner);
    MCtlacitka.moveTo(mista.tlacitka);
    postavTlacitka();
    MCuzly.onKrok = [this](bool vpred) { tlacitkoUzly(vpred); };
    MCvetve.onKrok = [this](bool vpred) { tlacitkoVetve(vpred); };
    MCsmycky.onKrok = [this](bool vpred) { tlacitkoSmycky(vpred); };
    MCuzly.onPrepinac = [this] { tlacitkoUzlyVetve(); };
    MCsmycky.onPrepinac = [this] { tlacitkoSmyckyVetve(); };
    MCvetve.onSmer = [this] { tlacitkoVetveSmer(); };
    MCsmycky.onSmer = [this] { tlacitkoSmyckySmer(); };
}

// Their signs are those that the counters show then.
void Prohlidka::postavTlacitka() {
    const struct {
        const char *name, *znak;
        int vyber;
    } obe[] = {{"bVyberVse", "☺", vsechny}, {"bVyberNic", "0", zadny}};
    double x = 0;
    for (const auto& t : obe) {
        auto& button = MCtlacitka.add<stage::Button>(t.name, t.znak, tlacitko, tlacitko);
        button.moveTo(x, 0);
        button.setFormat({.size = 26, .colour = palette::ink, .bold = true});
        button.onTap = [this, vyber = t.vyber](auto&) {
            karta.visible ? ukazVse(vyber) : onVyber(vyber == vsechny);
        };
        x += tlacitko + 5;
    }
}

void Prohlidka::zacni(const Rozbor& novy) {
    rozbor = novy;
    tabulka.ukazNazvy(rozbor);
    vypocty.vycistiVypocty();
    ukazVse(vsechny);
}

void Prohlidka::skonci() {
    ukazUzly(zadny);
    ukazVetve(zadny);
    ukazSmycky(zadny);
}

void Prohlidka::ukazPanely(bool pocitadla, bool smery) {
    karta.visible = pocitadla;
    for (Pocitadlo* p : {&MCuzly, &MCvetve, &MCsmycky}) p->panel.visible = pocitadla;
    vypocty.MCvypocty1.visible = smery;
    smeryVidet = smery;
    ukazSmery();
}

// --- What the grid shows

void Prohlidka::ukazUzly(int vyber) {
    for (int i = 0; i < int(rozbor.poleUZLU.size()); ++i) {
        tabulka.ukazUzel(rozbor.poleUZLU[i], vyber == vsechny || vyber == i);
    }
}

void Prohlidka::ukazVetve(int vyber) {
    tabulka.skryjVetve();
    for (int i = 0; i < int(rozbor.poleVETVI.size()) && vyber != zadny; ++i) {
        const bool vybrana = vyber == vsechny || vyber == i;
        tabulka.obarviVetev(rozbor, i, vybrana ? barvaVetve(i) : nevyraznaBarva);
    }
}

void Prohlidka::ukazSmycky(int vyber) {
    tabulka.skryjSmycky();
    for (int i = 0; i < int(rozbor.poleSMYCEK.size()) && vyber != zadny; ++i) {
        const bool vybrana = vyber == vsechny || vyber == i;
        tabulka.obarviSmycku(rozbor, i, vybrana ? barvaSmycky(i) : nevyraznaBarva);
    }
}

void Prohlidka::ukazSmery() {
    MCvetve.skryjSmer();
    MCsmycky.skryjSmer();
    if (!smeryVidet) return;
    if (MCvetve.jeVybrany()) {
        MCvetve.ukazSmer(rozbor.poleVETVI[MCvetve.vyber].smer);
    }
    if (MCsmycky.jeVybrany()) {
        MCsmycky.ukazSmer(rozbor.poleSMYCEK[MCsmycky.vyber].smer);
    }
}

// The branches that meet at the chosen node, and the law for their currents.
void Prohlidka::ukazatVetveUzlu() {
    if (!MCuzly.jeVybrany()) return;
    MCvetve.nastav(vsechny);
    MCsmycky.nastav(vsechny);
    ukazSmycky(zadny);
    const RovniceUzlu rovnice = rovniceUzlu(rozbor, rozbor.poleUZLU[MCuzly.vyber]);
    tabulka.skryjVetve();
    for (int i = 0; i < int(rozbor.poleVETVI.size()); ++i) {
        const bool patri = std::any_of(rovnice.begin(), rovnice.end(),
                                       [i](const ProudUzlu& p) { return p.vetev == i; });
        tabulka.obarviVetev(rozbor, i, patri ? barvaVetve(i) : nevyraznaBarva);
    }
    vypocty.ukaz(rovnice);
}

// The branches of the chosen loop, and the law for the voltages along it.
void Prohlidka::ukazatVetveSmycky() {
    if (!MCsmycky.jeVybrany()) return;
    MCvetve.nastav(vsechny);
    const CsmyckaKirchhoff& smycka = rozbor.poleSMYCEK[MCsmycky.vyber];
    tabulka.skryjVetve();
    for (const auto& usek : smycka.vetve) {
        tabulka.obarviVetev(rozbor, usek.vetev, barvaVetve(usek.vetev));
    }
    vypocty.ukaz(rovniceSmycky(tabulka.schema, rozbor, smycka));
}

// --- What the finger does

void Prohlidka::tlacitkoUzly(bool vpred) {
    vypocty.vycistiVypocty();
    ukazSmycky(zadny);
    ukazVetve(zadny);
    MCuzly.krok(vpred, int(rozbor.poleUZLU.size()));
    ukazUzly(MCuzly.vyber);
    MCuzly.ukazPrepinac(MCuzly.jeVybrany());
    if (MCuzly.ukazujeRovnici()) ukazatVetveUzlu();
}

void Prohlidka::tlacitkoVetve(bool vpred) {
    vypocty.vycistiVypocty();
    ukazSmycky(zadny);
    ukazUzly(zadny);
    MCvetve.krok(vpred, int(rozbor.poleVETVI.size()));
    ukazVetve(MCvetve.vyber);
    ukazSmery();
}

void Prohlidka::tlacitkoSmycky(bool vpred) {
    vypocty.vycistiVypocty();
    ukazVetve(zadny);
    ukazUzly(zadny);
    MCsmycky.krok(vpred, int(rozbor.poleSMYCEK.size()));
    ukazSmycky(MCsmycky.vyber);
    MCsmycky.ukazPrepinac(MCsmycky.jeVybrany());
    if (MCsmycky.ukazujeRovnici()) ukazatVetveSmycky();
    ukazSmery();
}

void Prohlidka::tlacitkoUzlyVetve() {
    MCuzly.prepni();
    if (MCuzly.ukazujeRovnici()) return ukazatVetveUzlu();
    ukazVetve(zadny);
    vypocty.vycistiVypocty();
}

void Prohlidka::tlacitkoSmyckyVetve() {
    MCsmycky.prepni();
    if (MCsmycky.ukazujeRovnici()) return ukazatVetveSmycky();
    ukazVetve(zadny);
    vypocty.vycistiVypocty();
}

void Prohlidka::tlacitkoVetveSmer() {
    bool& smer = rozbor.poleVETVI[MCvetve.vyber].smer;
    smer = !smer;
    vypocty.vycistiVypocty();
    ukazVetve(MCvetve.vyber);
    ukazSmery();
}

void Prohlidka::tlacitkoSmyckySmer() {
    bool& smer = rozbor.poleSMYCEK[MCsmycky.vyber].smer;
    smer = !smer;
    vypocty.vycistiVypocty();
    ukazSmycky(MCsmycky.vyber);
    ukazatVetveSmycky();
    ukazSmery();
}

void Prohlidka::ukazVse(int kolik) {
    for (Pocitadlo* p : {&MCuzly, &MCvetve, &MCsmycky}) p->nastav(kolik);
    ukazUzly(kolik);
    ukazVetve(kolik);
    ukazSmycky(kolik);
}

}  // namespace ele_kirchhoff
