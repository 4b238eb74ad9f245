#include <algorithm>
#include <cmath>

#include "sims/electricity/common/linear_system.h"
#include "sims/electricity/ele_obvod/network.h"

namespace ele_obvod {

// Ohms that current meets. A part of the rheostat without winding has those of a lead, so that
// currents stay finite.
double Network::resistance(const Connection& connection) const {
    if (connection == reostat02) return std::max(board.odpor02, ODPOR);
    if (connection == reostat21) return std::max(board.odpor21(), ODPOR);
    if (connection.isCell()) return ODPORBATERKA;
    return connection.isBulb() ? bulbResistance : ODPOR;
}

namespace {

// What a cell adds to the potential on a way out through this jack; jack 0 is its plus pole.
double cellRise(Jack jack) { return jack.zdirka == 0 ? cellVoltage : -cellVoltage; }

std::vector<Connection> reversed(std::vector<Connection> connections) {
    std::reverse(connections.begin(), connections.end());
    return connections;
}

}  // namespace

bool Network::solve(int circuit) {
    hasBulbBurst = false;
    light[circuit] = 0;
    if (obvody[circuit] == withNodes)
        spocitatRovniceSmycek(circuit);
    else
        spocitatRovniciSmycky(circuit);
    setGround(circuit);
    return hasBulbBurst;
}

void Network::spocitatRovniceSmycek(int circuit) {
    const std::vector<int>& unknowns = columns[circuit];
    const std::vector<int> nodes = nodesOf(circuit);
    const std::size_t n = unknowns.size();
    const auto column = [&](int branch) {
        return std::size_t(std::find(unknowns.begin(), unknowns.end(), branch) - unknowns.begin());
    };
    kit::Matrix equations;

    // What flows to a node flows away from it. The last node's equation follows from the others.
    for (std::size_t k = 0; k + 1 < nodes.size(); ++k) {
        std::vector<double>& row = equations.emplace_back(n + 1);
        for (std::size_t i = 0; i < n; ++i) {
            const Branch& branch = poleVETVI[unknowns[i]];
            row[i] = branch.zacatek == nodes[k] ? 1 : branch.konec == nodes[k] ? -1 : 0;
        }
    }
    // Round a loop the voltages on the resistances are as large as those of the cells.
    for (const Loop& loop : poleSMYCEK[circuit]) {
        std::vector<double>& row = equations.emplace_back(n + 1);
        int node = loop.zacatek;
        for (const int i : loop.smycky) {
            const Branch& branch = poleVETVI[i];
            const bool forwards = branch.zacatek == node;
            Jack at = poleUZLU[node].zdirka;
            for (const auto& connection : forwards ? branch.vetev : reversed(branch.vetev)) {
                at = connection.opposite(at);
                row[column(i)] += (forwards ? 1 : -1) * resistance(connection);
                if (connection.isCell()) row[n] += cellRise(at);
            }
            node = branch.opposite(node);
        }
    }
    kit::zpetnyChod(kit::vypocitejMatici(equations));

    for (const int i : branchesOf(circuit)) {
        Branch& branch = poleVETVI[i];
        branch.proud = equations[column(i)][n];
        for (const Connection& connection : branch.vetev)
            light[circuit] += recordCurrent(connection, branch.proud);
    }
    spreadPotentials(circuit);
}

// Spreads the potentials over every branch from the first node, or from one that a ring touches:
// the ring's potentials begin there too, and a jack has only one.
void Network::spreadPotentials(int circuit) {
    int start = nodesOf(circuit)[0];
    for (const Branch& branch : poleVETVI) {
        if (branch.smycka() && branch.zacatek && poleUZLU[*branch.zacatek].obvod == circuit)
            start = *branch.zacatek;
    }
    const std::vector<int> branches = branchesOf(circuit);
    std::vector<int> reached{start};
    std::vector<bool> used(branches.size());
    for (std::size_t q = 0; q < reached.size(); ++q) {
        const int node = reached[q];
        for (std::size_t i = 0; i < branches.size(); ++i) {
            const Branch& branch = poleVETVI[branches[i]];
            if (used[i] || !branch.touches(node)) continue;
            used[i] = true;
            const bool forwards = branch.zacatek == node;
            zapsatNapeti(forwards ? branch.vetev : reversed(branch.vetev), poleUZLU[node].zdirka,
                         forwards ? branch.proud : -branch.proud);
            reached.push_back(branch.opposite(node));
        }
    }
}

// All in series: I = U / R.
void Network::spocitatRovniciSmycky(int circuit) {
    const Branch& branch = poleVETVI[branchesOf(circuit)[0]];
    const Jack start = ringStart(branch);
    double U = 0, R = 0;
    Jack at = start;
    for (const Connection& connection : branch.vetev) {
        at = connection.opposite(at);
        R += resistance(connection);
        if (connection.isCell()) U += cellRise(at);
    }
    const double I = U / R;

    for (const Connection& connection : branch.vetev)
        light[circuit] += recordCurrent(connection, I);
    zapsatNapeti(branch.vetev, start, I);
}

// Where a ring begins: at the node that it touches; without one, at the end of its first connection
// that the second one doesn't share.
Jack Network::ringStart(const Branch& branch) const {
    if (branch.zacatek) return poleUZLU[*branch.zacatek].zdirka;
    const Connection &one = branch.vetev[0], &next = branch.vetev[1];
    return next.has(one.first) ? one.second : one.first;
}

double Network::recordCurrent(const Connection& connection, double current) {
    if (connection.lead) board.spojeni[*connection.lead].proud = current;
    if (connection.isCell())
        board.panels[connection.first.panel].zkrat = std::abs(current) > PROUDMAX;
    if (!connection.isBulb()) return 0;

    Panel& holder = board.panels[connection.first.panel];
    holder.proud = current;
    if (std::abs(current) > PROUDMAXZAROVKA) {
        holder.conducts = false;
        holder.praskla = hasBulbBurst = true;
    }
    return 100 * std::abs(current) / PROUDMAXZAROVKA;
}

// The potentials along connections that follow each other, the current flowing the same way.
void Network::zapsatNapeti(const std::vector<Connection>& connections, Jack from, double current) {
    Jack at = from;
    double V = board.potencial(at);
    for (const Connection& connection : connections) {
        at = connection.opposite(at);
        V -= resistance(connection) * current;
        if (connection.isCell()) V += cellRise(at);
        board.panels[at.panel].potencial[at.zdirka] = V;
    }
}

// The lowest jack, always a cell's minus pole, has 0 V. Two circuits that are joined share it.
void Network::setGround(int circuit) {
    const auto lift = [this](const std::vector<Jack>& jacks, double V) {
        for (const Jack jack : jacks) board.panels[jack.panel].potencial[jack.zdirka] += V;
    };
    if (joint) lift(jacksOf(1), board.potencial(joint->first) - board.potencial(joint->second));
    const std::vector<Jack> jacks = jacksOf(joint ? std::nullopt : std::optional(circuit));
    double lowest = board.potencial(jacks[0]);
    for (const Jack jack : jacks) lowest = std::min(lowest, board.potencial(jack));
    lift(jacks, -lowest);
}

// The room is bright from a fifth of one bulb's full light on; less than a tenth does nothing.
double Network::darkness() const {
    const double all = light[0] + light[1];
    return all < 10 ? 0.95 : all < 20 ? 1 - 0.02 * all : 0;
}

}  // namespace ele_obvod
