#include "sims/electricity/ele_obvod/network.h"

#include <algorithm>

#include "sims/electricity/common/lists.h"

namespace ele_obvod {

void Branch::vlozitSpojeni(const Connection& connection) {
    vetev.push_back(connection);
    if (connection.isCell()) maBaterku[connection.first.panel] = true;
}

namespace {

// Takes away what leads nowhere, until every jack that is left has two connections at least.
void prune(std::vector<Connection>& usable) {
    for (;;) {
        std::array<std::array<int, 3>, panelCount> counts{};  // of the connections at each jack
        for (const auto& [a, b, lead] : usable) {
            ++counts[a.panel][a.zdirka];
            ++counts[b.panel][b.zdirka];
        }
        const auto dangles = [&](const Connection& connection) {
            const auto& [a, b, lead] = connection;
            return counts[a.panel][a.zdirka] < 2 || counts[b.panel][b.zdirka] < 2;
        };
        if (std::erase_if(usable, dangles) == 0) return;
    }
}

}  // namespace

void Network::analyzovatObvody() {
    reset();
    std::vector<Connection> usable = usableConnections();
    // A branch that alone joins two parts carries no current. It is taken away, and all is done
    // once more: where it ended there may be no node any longer.
    for (;;) {
        prune(usable);
        findNodes(usable);
        findBranches();
        if (pocetBaterek < 2) findRings();  // otherwise no cell is left for a ring
        dropEmptyRings();
        makeRingCircuits();
        const std::vector<Connection> bridges = findBridges();
        if (bridges.empty()) break;
        std::erase_if(usable, [&](const Connection& c) { return kit::jeVpoli(bridges, c); });
    }
    makeCircuits();
    nastavitAktivniObvody();
    findJoint();
    for (int k = 0; k < 2; ++k) {
        if (obvody[k] == withNodes) vytvoritSmycky(k);
    }
}

void Network::reset() {
    light = {};
    poleSMYCEK = {};
    for (Lead& lead : board.spojeni) {
        lead.proud = 0;
        lead.obvod.reset();
    }
    board.rheostatCircuits = {};
    for (Panel& p : board.panels) {
        p.zkrat = false;
        p.obvod.reset();
        p.proud = 0;
        p.potencial = {};
        p.ukazovat = {};
    }
}

// The leads, then what leads through the panels. This order settles every choice that follows.
std::vector<Connection> Network::usableConnections() const {
    std::vector<Connection> all;
    for (std::size_t i = 0; i < board.spojeni.size(); ++i) {
        const Lead& lead = board.spojeni[i];
        if (lead.aktivni) all.push_back({lead.odkud, lead.kam, int(i)});
    }
    for (int p = 0; p < rheostat; ++p) {
        if (board.panels[p].conducts) all.push_back({{p, 0}, {p, 1}});
    }
    all.insert(all.end(), {reostat02, reostat21});
    return all;
}

void Network::findNodes(const std::vector<Connection>& usable) {
    poleUZLU.clear();
    candidates.clear();
    for (const Connection& connection : usable) candidates.push_back({connection});
    for (int p = 0; p < panelCount; ++p) {
        for (int jack = 0; jack < jackCount(p); ++jack) {
            const int count = int(std::count_if(usable.begin(), usable.end(), [&](const auto& c) {
                return c.has({p, jack});
            }));
            if (count > 2) poleUZLU.push_back({{p, jack}, count});
        }
    }
}

// The first connection at a jack that no branch has taken yet.
const Connection* Network::dejDalsiSpojeni(Jack jack) {
    for (Candidate& candidate : candidates) {
        if (candidate.pouzito || !candidate.connection.has(jack)) continue;
        candidate.pouzito = true;
        return &candidate.connection;
    }
    return nullptr;
}

std::optional<int> Network::jeUzel(Jack jack) const {
    for (std::size_t i = 0; i < poleUZLU.size(); ++i) {
        if (poleUZLU[i].zdirka == jack) return int(i);
    }
    return {};
}

void Network::add(Branch& branch, const Connection& connection) {
    branch.vlozitSpojeni(connection);
    if (!connection.isCell()) return;
    baterka[connection.first.panel] = true;
    ++pocetBaterek;
}

void Network::findBranches() {
    poleVETVI.clear();
    pocetBaterek = 0;
    baterka = {};
    for (std::size_t node = 0; node < poleUZLU.size(); ++node) {
        for (int i = 0; i < poleUZLU[node].pocetSpojeni; ++i) {
            Branch branch{.zacatek = int(node)};
            Jack at = poleUZLU[node].zdirka;
            while (!branch.konec) {
                const Connection* next = dejDalsiSpojeni(at);
                if (!next) break;
                add(branch, *next);
                at = next->opposite(at);
                branch.konec = jeUzel(at);
            }
            if (!branch.vetev.empty()) poleVETVI.push_back(branch);
        }
    }
}

// What touches no node closes on itself, over one lead at least.
void Network::findRings() {
    for (Candidate& first : candidates) {
        if (first.pouzito || !first.connection.lead) continue;
        first.pouzito = true;
        Branch branch;
        Jack at = first.connection.second;
        for (const Connection* next = &first.connection; next; next = dejDalsiSpojeni(at)) {
            add(branch, *next);
            at = next->opposite(at);
        }
        poleVETVI.push_back(branch);
    }
}

void Network::dropEmptyRings() {
    std::erase_if(poleVETVI, [](const Branch& branch) {
        return branch.smycka() && !branch.maBaterku[0] && !branch.maBaterku[1];
    });
}

}  // namespace ele_obvod
