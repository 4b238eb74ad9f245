// The tour: a pointer of its own works the controls as a user's hand does, step by step.
#include "sims/mathematics/mat_vektory/scene.h"
#include "stage/device.h"
#include "stage/stage.h"

namespace mat_vektory {

constexpr stage::Colour cervena = 0xFF0000, zelena = 0x009900;
// Where they stand in the open picker.
constexpr stage::Point polickoCervene{368, 268}, polickoZelene{170, 137};
constexpr int stisk = 12;  // frames that the pointer presses something

void Vektory::pripravPruvodce() {
    pruvodce = {};
    const auto naMisto = [this](const Item& cil, Point posun, double delitel) {
        pruvodce.until(
            [this, &cil, posun, delitel] { return presunNaPozici(cil.place() + posun, delitel); });
    };
    // The pointer nods; what it pressed works as it ends.
    const auto klikni = [this](std::function<void()> prace) {
        pruvodce.until([this, prace, snimek = 0]() mutable {
            const bool hotovo = ++snimek == stisk;
            MCmys.rotation = hotovo ? 0 : MCmys.rotation - 0.5;
            if (hotovo) prace();
            return hotovo;
        });
    };
    const auto klik = [klikni] { klikni([] {}); };
    const auto klikNa = [klikni](Tlacitko& tlacitko) {
        klikni([&tlacitko] { tlacitko.goTo(sviti); });
    };
    const auto vyberBarvy = [=, this](Barva barva, Point policko) {
        naMisto(MCvyberBarvu, {12, 12}, 10);
        klik();
        pruvodce.once([this] { otevriBarvu(); });
        pruvodce.until([=, this] { return presunNaPozici(policko, 5); });
        pruvodce.once([=, this] {
            if (paletaBarev) paletaBarev->barva = barva;
            zmenaBarvy2();
        });
        klikni([=, this] {
            barvaVyberu(barva);
            obarviVektor(barva);
        });
    };
    // Holds a stepper's minus or plus.
    const auto drzTlacitko = [=, this](Velicina co, double zmena, int kolikrat) {
        stage::Stepper& ciselnik = hodnoty.ciselnik(co);
        const double strana = ciselnik.height(), odKonce = zmena > 0 ? 0.5 : 1.5;
        naMisto(ciselnik, {ciselnik.width() - odKonce * strana, strana / 2}, 10);
        pruvodce.until([=, this, &ciselnik, snimek = 0]() mutable {
            if (snimek++ == kolikrat) return true;
            ciselnik.setValue(ciselnik.value() + zmena);
            nastavVektor(hodnoty.hrot(co, {}));
            vypocitatSoucet();
            return false;
        });
    };

    for (int slot = 0; slot < 3; ++slot) {
        naMisto(MCbuttonVektor, {}, 5);
        klikNa(MCbuttonVektor);
        pruvodce.once([=, this] { vytvorVektor(slot); });
        pruvodce.until([=, this] { return presunVektoruNaPozici(help[slot], 10); });
    }
    vyberBarvy(cervena, polickoCervene);

    // The last vector is drawn out to 90 px, 70 degrees below the x axis.
    pruvodce.until([this] {
        return presunNaPozici(vektor(aktualniVektor).place() + vektor(aktualniVektor).slozky(), 10);
    });
    klik();
    pruvodce.until([this] {
        const Point zacatek = vektor(aktualniVektor).place(),
                    smer{std::cos(stage::radians(70)), std::sin(stage::radians(70))};
        const bool hotovo = presunNaPozici(zacatek + smer * 90, 9);
        nastavVektor(MCmys.place() - zacatek);
        return hotovo;
    });

    naMisto(tlacitkoSuma2, {}, 5);
    klik();
    pruvodce.once([this] {
        soucet = tlacitkoSuma2.visible = true;
        tlacitkoSuma2.goTo(sviti);
    });
    pruvodce.wait(stisk);
    pruvodce.once([this] {
        tlacitkoSuma2.visible = false;
        obnovSoucet();
    });

    pruvodce.until([this] {
        aktualniVektor = 1;
        return presunNaPozici(vektor(1).stred(), 5);
    });
    klik();
    pruvodce.once([this] { vyber(1); });
    vyberBarvy(zelena, polickoZelene);
    drzTlacitko(FI, -1, 35);
    drzTlacitko(delka, 0.1, 18);

    const struct {
        int typ;
        double delitel;
    } slozky[] = {{1, 10}, {3, 20}, {2, 20}};
    for (const auto& [novy, delitel] : slozky) {
        naMisto(*MCbutton[novy - 1], {}, delitel);
        klikNa(*MCbutton[novy - 1]);
        pruvodce.once([this, typ = novy] { nastavTyp(typ); });
    }
    naMisto(MCbuttonS, {}, 20);
    klikNa(MCbuttonS);
    pruvodce.once([this] { ukoncitHelp(); });
}

void Vektory::tlacitkoKreslitHelp() {
    zavriBarvu();
    barvaVyberu(modra);
    MCbuttonHelp.goTo(sviti);
    smazSouradnice();
    typ = 0;
    while ((aktualniVektor = dalsiViditelny(0)) != R) mazaniVektoru();
    ukazSoucet(false);
    hodnoty.ukaz(Hodnoty::zadna);
    zvolCile();
    kreslitH = true;
    ukazatel.show(fromScreen(stage::Stage::now().finger()));
    pripravPruvodce();
}

// Three of the four quarters of the drawing area, in any order, and not quite in their middle.
void Vektory::zvolCile() {
    const auto nahodne = [] { return 10 - 20 * stage::random(); };
    const auto kolem = [&](Point stred) {
        const double x = stred.x + nahodne();
        return Point{x, stred.y + nahodne()};
    };
    const auto mince = [] { return stage::random() > 0.5; };
    help = {kolem({125, 100}), kolem({375, 100}), kolem({125, 300})};
    for (const auto& [a, b] : {std::pair{0, 1}, {1, 2}, {2, 0}}) {
        if (mince()) std::swap(help[a], help[b]);
    }
    if (mince()) help[0] = kolem({375, 300});
}

// --- What the pointer does, a frame at a time; true: done

bool Vektory::presunNaPozici(Point cil, double delitel) {
    if (!ukazatel.glide(cil, delitel, 5)) return false;
    MCmys.moveTo(cil);
    return true;
}

bool Vektory::presunVektoruNaPozici(Point cil, double delitel) {
    const bool naMiste = presunNaPozici(cil, delitel);
    vektor(aktualniVektor).moveTo(MCmys.place());
    oznaceniVektoru(aktualniVektor);
    if (naMiste) {
        polozVektory();
        MCbuttonVektor.goTo(pripraveno);
    }
    return naMiste;
}

// Slots from before the tour go: it ends with a, b and c alone.
void Vektory::vytvorVektor(int slot) {
    while (pocetVektoru() > slot) {
        poleVektoru.back()->leave();
        polePaprsku.back()->leave();
        poleVektoru.pop_back();
        polePaprsku.pop_back();
    }
    CvektorVektory& novy = vytvoritSlot();
    novy.moveTo(MCbuttonVektor.place());
    zvedniVektory();
    hodnoty.ukaz(Hodnoty::ciselniky);
    vyber(slot);
}

void Vektory::ukoncitHelp() {
    for (int slot = 0; slot < pocetVektoru(); ++slot) pripojVektor(slot);
    kreslitH = false;
    ukazatel.hide();
    spustitSoucet();
}

}  // namespace mat_vektory
