#include "sims/electricity/ele_obvod/board.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace ele_obvod {

std::optional<int> Board::existujeAktivniVodic(Jack a, Jack b) const {
    for (std::size_t i = 0; i < spojeni.size(); ++i) {
        const Lead& lead = spojeni[i];
        if (lead.aktivni && lead.jeBananekSoucasti(a) && lead.jeBananekSoucasti(b)) return int(i);
    }
    return {};
}

std::optional<int> Board::leadWith(int meter) const {
    for (std::size_t i = 0; i < spojeni.size(); ++i) {
        if (spojeni[i].merakA == meter) return int(i);
    }
    return {};
}

void Board::layLead(Jack from, Jack to) {
    if (existujeAktivniVodic(from, to)) return;
    const auto freePlace = std::find_if(spojeni.begin(), spojeni.end(),
                                        [](const Lead& lead) { return !lead.aktivni; });
    if (freePlace == spojeni.end())
        spojeni.push_back({from, to});
    else
        // An ammeter that was turned in the lead before stays turned.
        *freePlace = {.odkud = from, .kam = to, .merakAsmer = freePlace->merakAsmer};
}

void Board::odstranitSpojeni(int lead) {
    spojeni.at(lead).aktivni = false;
    spojeni[lead].merakA.reset();
}

bool Board::maSpojeni(int panel) const {
    const int jacks = jackCount(panel);
    for (int jack = 0; jack < jacks; ++jack) {
        if (maSpojeniBananek({panel, jack})) return true;
    }
    return false;
}

bool Board::maSpojeniBananek(Jack jack) const {
    const auto hasPlug = [jack](const Lead& lead) {
        return lead.aktivni && lead.jeBananekSoucasti(jack);
    };
    const auto hasProbe = [jack](const Probes& probes) {
        return probes.odkud == jack || probes.kam == jack;
    };
    return freeEnd == jack || std::any_of(spojeni.begin(), spojeni.end(), hasPlug) ||
           std::any_of(poleVoltmetru.begin(), poleVoltmetru.end(), hasProbe);
}

std::optional<int> Board::circuitOf(Jack jack) const {
    if (jack.panel != rheostat) return panels[jack.panel].obvod;
    const auto [circuit02, circuit21] = rheostatCircuits;
    if (jack.zdirka == 0) return circuit02;
    if (jack.zdirka == 1) return circuit21;
    return circuit02 ? circuit02 : circuit21;  // the wiper belongs to both parts
}

double Board::ammeterReading(const Lead& lead) const {
    const double mA = std::abs(stage::rounded(lead.proud * 1000));
    const bool fromFirst = potencial(lead.odkud) > potencial(lead.kam);
    return fromFirst == lead.merakAsmer ? -mA : mA;
}

double Board::voltmeterReading(const Probes& probes) const {
    return stage::rounded(potencial(*probes.kam) - potencial(*probes.odkud), 2);
}

}  // namespace ele_obvod
