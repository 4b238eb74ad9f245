// The tour: a pointer of its own works the controls as a user's hand does, step by step.
#include "sims/mathematics/mat_vektory/scene.h"
#include "stage/device.h"
#include "stage/stage.h"

namespace mat_vektory {

constexpr stage::Colour cervena = 0xFF0000, zelena = 0x009900;
// Where they stand in the open picker.
constexpr stage::Point polickoCervene{368, 268}, polickoZelene{170, 137};

void Vektory::pripravPruvodce() {
    const auto krok = [this](std::function<bool()> prace) { pruvodce.push_back(std::move(prace)); };
    const auto hned = [krok](auto prace) { krok([prace] { return prace(), true; }); };
    const auto naMisto = [this, krok](const Item& cil, Point posun, double delitel) {
        krok([this, &cil, posun, delitel] { return presunNaPozici(cil.place() + posun, delitel); });
    };
    const auto klik = [this, krok](Tlacitko* tlacitko = nullptr) {
        krok([this, tlacitko] {
            if (!klikanec()) return false;
            if (tlacitko) tlacitko->goTo(sviti);
            return true;
        });
    };
    const auto vyberBarvy = [=, this](Barva barva, Point policko) {
        naMisto(MCvyberBarvu, {12, 12}, 10);
        klik();
        hned([this] { otevriBarvu(); });
        krok([=, this] { return presunNaPozici(policko, 5); });
        hned([=, this] {
            if (paletaBarev) paletaBarev->barva = barva;
            zmenaBarvy2();
        });
        krok([=, this] {
            if (!klikanec()) return false;
            barvaVyberu(barva);
            obarviVektor(barva);
            return true;
        });
    };
    // Holds a stepper's minus or plus.
    const auto drzTlacitko = [=, this](Velicina co, double zmena, double doba) {
        stage::Stepper& ciselnik = hodnoty.ciselnik(co);
        const double strana = ciselnik.height(), odKonce = zmena > 0 ? 0.5 : 1.5;
        naMisto(ciselnik, {ciselnik.width() - odKonce * strana, strana / 2}, 10);
        krok([=, this, &ciselnik] {
            cas += prirustek;
            if (cas >= doba) return cas = 0, true;
            ciselnik.setValue(ciselnik.value() + zmena);
            nastavVektor(hodnoty.hrot(co, {}));
            vypocitatSoucet();
            return false;
        });
    };

    for (int slot = 0; slot < 3; ++slot) {
        naMisto(MCbuttonVektor, {}, 5);
        klik(&MCbuttonVektor);
        hned([=, this] { vytvorVektor(slot); });
        krok([=, this] { return presunVektoruNaPozici(help[slot], 10); });
    }
    vyberBarvy(cervena, polickoCervene);

    // The last vector is drawn out to 90 px, 70 degrees below the x axis.
    krok([this] {
        return presunNaPozici(vektor(aktualniVektor).place() + vektor(aktualniVektor).slozky(), 10);
    });
    klik();
    krok([this] {
        const Point zacatek = vektor(aktualniVektor).place(),
                    smer{std::cos(stage::radians(70)), std::sin(stage::radians(70))};
        const bool hotovo = presunNaPozici(zacatek + smer * 90, 9);
        nastavVektor(MCmys.place() - zacatek);
        return hotovo;
    });

    naMisto(tlacitkoSuma2, {}, 5);
    klik();
    hned([this] {
        soucet = tlacitkoSuma2.visible = true;
        tlacitkoSuma2.goTo(sviti);
    });
    krok([this] {
        cas += prirustek;
        if (cas <= cekat) return false;
        cas = 0;
        tlacitkoSuma2.visible = false;
        obnovSoucet();
        return true;
    });

    krok([this] {
        aktualniVektor = 1;
        return presunNaPozici(vektor(1).stred(), 5);
    });
    klik();
    hned([this] { vyber(1); });
    vyberBarvy(zelena, polickoZelene);
    drzTlacitko(FI, -1, 3 * cekat);
    drzTlacitko(delka, 0.1, 1.5 * cekat);

    const struct {
        int typ;
        double delitel;
    } slozky[] = {{1, 10}, {3, 20}, {2, 20}};
    for (const auto& [novy, delitel] : slozky) {
        naMisto(*MCbutton[novy - 1], {}, delitel);
        klik(MCbutton[novy - 1]);
        hned([this, typ = novy] { nastavTyp(typ); });
    }
    naMisto(MCbuttonS, {}, 20);
    klik(&MCbuttonS);
    hned([this] { ukoncitHelp(); });
}

void Vektory::tlacitkoKreslitHelp() {
    zavriBarvu();
    barvaVyberu(modra);
    MCbuttonHelp.goTo(sviti);
    pozice = 0;
    cas = 0;
    smazSouradnice();
    typ = 0;
    while ((aktualniVektor = dalsiViditelny(0)) != R) mazaniVektoru();
    ukazSoucet(false);
    hodnoty.ukaz(Hodnoty::zadna);
    zvolCile();
    kreslitH = true;
    MCmys.moveTo(fromScreen(stage::Stage::now().finger()));
    MCmys.visible = true;
    stage::Stage::now().pointerHidden = true;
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

void Vektory::kreslitHelp() {
    if (pruvodce[pozice]() && kreslitH) ++pozice;
}

// --- What the pointer does, a frame at a time; true: done

bool Vektory::presunNaPozici(Point cil, double delitel) {
    MCmys.moveTo(MCmys.place() + (cil - MCmys.place()) * (1 / delitel));
    const Point zbyva = cil - MCmys.place();
    if (std::abs(zbyva.x) >= 5 || std::abs(zbyva.y) >= 5) return false;  // px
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

bool Vektory::klikanec() {
    cas += prirustek;
    if (cas < cekat) {
        MCmys.rotation -= 0.5;
        return false;
    }
    cas = 0;
    MCmys.rotation = 0;
    return true;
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
    MCmys.visible = false;
    stage::Stage::now().pointerHidden = false;
    spustitSoucet();
}

}  // namespace mat_vektory
