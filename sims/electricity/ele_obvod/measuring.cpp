#include <cmath>

#include "sims/electricity/ele_obvod/ele_obvod.h"
#include "stage/stage.h"

namespace ele_obvod {

// Choosing a mode takes the meter's leads away first; then the board shows where they can go.
void Circuits::switchMeter(int m, Multimeter::Mode mode) {
    vypni(m);
    meters[m]->setMode(mode);
    if (mode == Multimeter::voltage) {
        nastavVoltmetr = m;
        for (BoardPanel* panel : panels) panel->ukazVoltmetry();
    } else if (mode == Multimeter::current) {
        nastavAmpermetr = m;
        for (std::size_t i = 0; i < marks.size(); ++i) {
            const Lead& lead = board.spojeni[i];
            marks[i].ampermetr.visible = lead.aktivni && !lead.merakA && lead.obvod;
        }
    }
    if (MCinfo.visible) nastavitProudyPotencialy();
}

void Circuits::vypni(int m) {
    const std::optional<int> lead = board.leadWith(m);
    Probes& probes = board.poleVoltmetru[m];
    const bool hadLeads = lead || probes.odkud || ODSTRANIT;  // or marks that take them away
    if (lead) board.spojeni[*lead].merakA.reset();
    probes = {};
    removeMeterLeads(m);
    ODSTRANIT = false;
    for (stage::Item* mark : {&MCodstranit, ammeterCrosses[0], ammeterCrosses[1]}) {
        mark->visible = false;
    }
    if (hadLeads) nastavSpojeni();
    skryjVoltmetry();
    skryjAmpermetry();
    meters[m]->znovunastav();
}

// Its red lead goes where the black one was.
void Circuits::turnMeter(int m) {
    if (const std::optional<int> lead = board.leadWith(m)) {
        bool& merakAsmer = board.spojeni[*lead].merakAsmer;
        merakAsmer = !merakAsmer;
        nakresliDratMerakA(*lead);
    }
    Probes& probes = board.poleVoltmetru[m];
    if (probes.measures()) {
        std::swap(probes.odkud, probes.kam);
        nakresliDratMerakV(m);
    }
    if (measuredCircuit(m)) updateDisplay(m);
}

// --- Ammeter: it sits in a lead, in whose place its own two leads are drawn.

void Circuits::insertAmmeter(int lead) {
    const int m = nastavAmpermetr;
    board.spojeni[lead].merakA = m;
    skryjAmpermetry();
    nastavSpojeni();
    updateDisplay(m);
    stage::Stage::now().skipSecondClick();  // an arrow may lie below the mark
}

void Circuits::removeAmmeter(int m) {
    removeMeterLeads(m);
    board.spojeni[*board.leadWith(m)].merakA.reset();
    meters[m]->vypnoutDisplej();
    nastavSpojeni();
}

void Circuits::nakresliDratMerakA(int lead) {
    const Lead& laid = board.spojeni[lead];
    const Multimeter& meter = *meters[*laid.merakA];
    stage::Drawing& pen = meterLeads[*laid.merakA]->pen;
    pen.clear();
    const bool isTooMuch = std::abs(laid.proud) > PROUDMAX;
    for (int i = 0; i < 2; ++i) {
        const Jack jack = laid.merakAsmer == (i == 1) ? laid.odkud : laid.kam;
        drawLead(pen, fromJack(*panels[jack.panel], jack.zdirka), fromMeter(meter, i),
                 isTooMuch ? overloaded
                 : i == 0  ? red
                           : black);
        meter.plugs[i]->visible = true;
    }
}

// --- Voltmeter: its two probes are put into two jacks of one circuit.

void Circuits::voltmetrKlik(Jack jack) {
    stage::Stage::now().skipSecondClick();  // a cell or a bulb may lie below the mark
    const int m = nastavVoltmetr;
    Probes& probes = board.poleVoltmetru[m];
    if (probes.odkud) {
        probes.kam = jack;
        nakresliDratMerakV(m);
        skryjVoltmetry();
        updateDisplay(m);
        return;
    }
    probes.odkud = jack;
    nakresliDratMerakV(m);

    // The other probe may go to any other jack of the same circuit.
    panels[jack.panel]->MCvoltmetr[jack.zdirka]->visible = false;
    const std::optional<int> circuit = board.circuitOf(jack);
    if (!circuit) return;
    for (const Branch& branch : network.poleVETVI) {
        if (branch.obvod == circuit) continue;
        for (const auto& [a, b, lead] : branch.vetev) {
            if (lead) continue;
            for (const Jack other : {a, b})
                panels[other.panel]->MCvoltmetr[other.zdirka]->visible = false;
        }
    }
}

void Circuits::nakresliDratMerakV(int m) {
    stage::Drawing& pen = meterLeads[m]->pen;
    pen.clear();
    const auto draw = [&](Jack jack, int plug, LeadColours colours) {
        BoardPanel& panel = *panels[jack.panel];
        drawLead(pen, fromJack(panel, jack.zdirka), fromMeter(*meters[m], plug), colours);
        meters[m]->plugs[plug]->visible = true;
        panel.show();
    };
    const Probes& probes = board.poleVoltmetru[m];
    if (probes.kam) draw(*probes.kam, 0, red);
    if (probes.odkud) draw(*probes.odkud, 1, black);
}

void Circuits::removeMeterLeads(int m) {
    meterLeads[m]->pen.clear();
    ammeterCrosses[m]->visible = false;
    for (stage::Item* plug : meters[m]->plugs) plug->visible = false;
}

// --- Readings

// The circuit that a meter measures.
std::optional<int> Circuits::measuredCircuit(int m) const {
    if (const std::optional<int> lead = board.leadWith(m)) return board.spojeni[*lead].obvod;
    const Probes& probes = board.poleVoltmetru[m];
    return probes.measures() ? board.circuitOf(*probes.odkud) : std::nullopt;
}

void Circuits::updateDisplay(int m) {
    const std::optional<int> lead = board.leadWith(m);
    meters[m]->zapisDisplay(lead ? board.ammeterReading(board.spojeni[*lead])
                                 : board.voltmeterReading(board.poleVoltmetru[m]));
}

}  // namespace ele_obvod
