#include <cmath>

#include "sims/electricity/ele_obvod/ele_obvod.h"

namespace ele_obvod {

// Choosing a mode takes the meter's leads away first; then the board shows where they can go.
void ElObvod::prepniMerak(int m, Merak::Rezim rezim) {
    vypni(m);
    meraky[m]->nastav(rezim);
    if (rezim == Merak::napeti) {
        nastavVoltmetr = m;
        for (PanelDesky* panel : panely) panel->ukazVoltmetry();
    } else if (rezim == Merak::proud) {
        nastavAmpermetr = m;
        for (std::size_t i = 0; i < znacky.size(); ++i) {
            const Spojeni& s = deska.spojeni[i];
            znacky[i].ampermetr.visible = s.aktivni && s.merakA < 0 && s.obvod >= 0;
        }
    }
}

void ElObvod::vypni(int m) {
    bool mel = false;  // leads on the board, or marks that take them away
    for (Spojeni& s : deska.spojeni) {
        if (s.merakA != m) continue;
        s.merakA = -1;
        mel = true;
    }
    Voltmetr& v = deska.poleVoltmetru[m];
    mel = mel || v.odkud.panel >= 0 || ODSTRANIT;
    v = {};
    odstranitDraty(m);
    ODSTRANIT = false;
    for (stage::Item* znacka : {&MCodstranit, MCodstranitA[0], MCodstranitA[1]}) {
        znacka->visible = false;
    }
    if (mel) nastavSpojeni(false);
    skryjVoltmetry();
    skryjAmpermetry();
    meraky[m]->znovunastav();
}

// Its red lead goes where the black one was.
void ElObvod::otocMerak(int m) {
    for (std::size_t i = 0; i < deska.spojeni.size(); ++i) {
        Spojeni& s = deska.spojeni[i];
        if (!s.aktivni || s.merakA != m) continue;
        s.merakAsmer = !s.merakAsmer;
        nakresliDratMerakA(int(i));
    }
    Voltmetr& v = deska.poleVoltmetru[m];
    if (v.meri()) {
        std::swap(v.odkud, v.kam);
        for (const int cast : {0, 1, 2}) nakresliDratMerakV(m, cast);
    }
    if (dejObvod(m) >= 0) aktualizovatDisplay(m);
}

// --- Ammeter: it sits in a lead, in whose place its own two leads are drawn.

void ElObvod::vlozAmpermetr(int vodic) {
    const int m = nastavAmpermetr;
    deska.spojeni[vodic].merakA = m;
    nastavSpojeni(false);
    meraky[m]->drat = vodic;
    aktualizovatDisplay(m);
}

void ElObvod::vyjmiAmpermetr(int m) {
    odstranitDraty(m);
    deska.spojeni[meraky[m]->drat].merakA = -1;
    nastavSpojeni(true);
}

void ElObvod::nakresliDratMerakA(int vodic) {
    const Spojeni& s = deska.spojeni[vodic];
    const Merak& merak = *meraky[s.merakA];
    stage::Drawing& pero = MCdratVA[s.merakA]->pen;
    pero.clear();
    const bool moc = std::abs(s.proud) > PROUDMAX;
    for (int i = 0; i < 2; ++i) {
        const Zdirka z = s.merakAsmer == (i == 1) ? s.odkud : s.kam;
        kresliDrat(pero, zeZdirky(*panely[z.panel], z.zdirka), zMeraku(merak, i),
                   moc      ? pretizeny
                   : i == 0 ? cerveny
                            : cerny);
        merak.MCbananekVA[i]->visible = true;
    }
}

// --- Voltmeter: its two probes are put into two jacks of one circuit.

void ElObvod::voltmetrKlik(Zdirka z) {
    const int m = nastavVoltmetr;
    Voltmetr& v = deska.poleVoltmetru[m];
    if (v.odkud.panel >= 0) {
        v.kam = z;
        nakresliDratMerakV(m, 1);
        nakresliDratMerakV(m, 2);
        skryjVoltmetry();
        aktualizovatDisplay(m);
        return;
    }
    v.odkud = z;
    v.kam = {};
    nakresliDratMerakV(m, 0);
    panely[z.panel]->MCvoltmetr[z.zdirka]->visible = false;

    const int obvod = deska.obvodZdirky(z);
    if (obvod < 0) return;
    for (const Vetev& vetev : sit.poleVETVI) {
        if (vetev.obvod != 1 - obvod) continue;
        for (const int s : vetev.vetev) {
            if (s >= pocetSpojeniPanelu) continue;
            const auto [a, b] = sit.konce(s);
            for (const Zdirka jina : {a, b})
                panely[jina.panel]->MCvoltmetr[jina.zdirka]->visible = false;
        }
    }
}

// 0: the black lead, all else wiped; 1: the red one; 2: the black one once more, above it.
void ElObvod::nakresliDratMerakV(int m, int cast) {
    const Voltmetr& v = deska.poleVoltmetru[m];
    const Zdirka z = cast == 1 ? v.kam : v.odkud;
    const int bananek = cast == 1 ? 0 : 1;
    stage::Drawing& pero = MCdratVA[m]->pen;
    if (cast == 0) pero.clear();
    kresliDrat(pero, zeZdirky(*panely[z.panel], z.zdirka), zMeraku(*meraky[m], bananek),
               cast == 1 ? cerveny : cerny);
    meraky[m]->MCbananekVA[bananek]->visible = true;
    deska.panely[z.panel].plny = true;
    panely[z.panel]->ukaz();
}

void ElObvod::odstranitDraty(int m) {
    MCdratVA[m]->pen.clear();
    MCodstranitA[m]->visible = false;
    for (stage::Item* bananek : meraky[m]->MCbananekVA) bananek->visible = false;
}

// --- Readings

// The circuit that a meter measures; -1: it doesn't.
int ElObvod::dejObvod(int m) const {
    const Merak& merak = *meraky[m];
    if (merak.getZapnuto(Merak::proud)) return deska.spojeni[merak.drat].obvod;
    if (merak.getZapnuto(Merak::napeti)) return deska.obvodZdirky(deska.poleVoltmetru[m].odkud);
    return -1;
}

void ElObvod::aktualizovatDisplay(int m) {
    Merak& merak = *meraky[m];
    merak.zapisDisplay(merak.rezim() == Merak::proud ? deska.ampermetr(deska.spojeni[merak.drat])
                                                     : deska.voltmetr(deska.poleVoltmetru[m]));
}

}  // namespace ele_obvod
