#include "sims/electricity/ele_obvod/network.h"

#include <algorithm>

namespace ele_obvod {

void Branch::vlozitSpojeni(int connection) {
    vetev.push_back(connection);
    if (isBattery(connection)) maBaterku[connection] = true;
}

Network::Ends Network::endsOf(int connection) const {
    if (connection >= pocetSpojeniPanelu) {
        const Lead& lead = board.spojeni[connection - pocetSpojeniPanelu];
        return {lead.odkud, lead.kam};
    }
    if (connection == reostat02) return {{rheostat, 0}, {rheostat, 2}};
    if (connection == reostat21) return {{rheostat, 2}, {rheostat, 1}};
    return {{connection, 0}, {connection, 1}};
}

void Network::analyzovatObvody() {
    reset();
    std::vector<int> usable = usableConnections();
    // A branch that alone joins two parts carries no current. Without it other nodes may be none.
    for (;;) {
        prune(usable);
        findNodes(usable);
        findBranches();
        if (pocetBaterek < 2) findRings();
        dropEmptyRings();
        makeRingCircuits();
        const std::vector<int> bridges = findBridges();
        if (bridges.empty()) break;
        std::erase_if(usable, [&](int connection) {
            return std::find(bridges.begin(), bridges.end(), connection) != bridges.end();
        });
    }
    makeCircuits();
    nastavitAktivniObvody();
    for (int k = 0; k < 2; ++k) {
        if (obvody[k] == withNodes) vytvoritSmycky(k);
    }
}

void Network::reset() {
    SVETLO1 = SVETLO2 = 0;
    poleSMYCEK = {};
    for (Lead& lead : board.spojeni) {
        lead.proud = 0;
        lead.obvod = -1;
    }
    board.rheostatCircuits = {-1, -1};
    for (Panel& p : board.panels) {
        p.zkrat = false;
        p.obvod = -1;
        if (!p.isInUse) continue;
        p.proud = 0;
        p.potencial = {};
        p.ukazovat = {};
    }
}

// The leads, then what leads through the panels. This order settles every choice that follows.
std::vector<int> Network::usableConnections() const {
    std::vector<int> all;
    for (std::size_t i = 0; i < board.spojeni.size(); ++i) {
        const Lead& lead = board.spojeni[i];
        if (lead.aktivni && board.panels[lead.odkud.panel].isInUse &&
            board.panels[lead.kam.panel].isInUse)
            all.push_back(int(i) + pocetSpojeniPanelu);
    }
    for (int p = 0; p < rheostat; ++p) {
        if (board.panels[p].isInUse && board.panels[p].conducts) all.push_back(p);
    }
    if (board.panels[rheostat].isInUse) all.insert(all.end(), {reostat02, reostat21});
    return all;
}

namespace {

// How many of the connections meet at each jack.
using Counts = std::array<std::array<int, 3>, panelCount>;

}  // namespace

// Takes away what ends somewhere, until every jack that is left has two connections at least.
void Network::prune(std::vector<int>& usable) const {
    for (;;) {
        Counts counts{};
        for (const int connection : usable) {
            const auto [a, b] = endsOf(connection);
            ++counts[a.panel][a.zdirka], ++counts[b.panel][b.zdirka];
        }
        const auto dangles = [&](int connection) {
            const auto [a, b] = endsOf(connection);
            return counts[a.panel][a.zdirka] < 2 || counts[b.panel][b.zdirka] < 2;
        };
        if (std::erase_if(usable, dangles) == 0) return;
    }
}

void Network::findNodes(const std::vector<int>& usable) {
    poleUZLU.clear();
    candidates.clear();
    for (const int connection : usable) candidates.push_back({connection});
    for (int p = 0; p < panelCount; ++p) {
        for (int jack = 0; jack < jackCount(p); ++jack) {
            const int count = int(std::count_if(usable.begin(), usable.end(), [&](int connection) {
                return endsOf(connection).has({p, jack});
            }));
            if (count > 2) poleUZLU.push_back({{p, jack}, count});
        }
    }
}

// The first connection at a jack that no branch has taken yet.
Network::Arrival Network::dejDalsiSpojeni(Jack jack) {
    for (Candidate& candidate : candidates) {
        const Ends ends = endsOf(candidate.connection);
        if (candidate.pouzito || !ends.has(jack)) continue;
        candidate.pouzito = true;
        return {ends.opposite(jack), candidate.connection};
    }
    return {};
}

int Network::jeUzel(Jack jack) const {
    for (std::size_t i = 0; i < poleUZLU.size(); ++i) {
        if (poleUZLU[i].zdirka == jack) return int(i);
    }
    return -1;
}

void Network::add(Branch& branch, int connection) {
    branch.vlozitSpojeni(connection);
    if (!isBattery(connection)) return;
    baterka[connection] = true;
    ++pocetBaterek;
}

void Network::findBranches() {
    poleVETVI.clear();
    pocetBaterek = 0;
    baterka = {};
    for (std::size_t node = 0; node < poleUZLU.size(); ++node) {
        for (int i = 0; i < poleUZLU[node].pocetSpojeni; ++i) {
            Arrival arrival = dejDalsiSpojeni(poleUZLU[node].zdirka);
            if (arrival.connection < 0) break;
            Branch branch{.zacatek = int(node)};
            while (arrival.connection >= 0) {
                add(branch, arrival.connection);
                branch.konec = jeUzel(arrival.zdirka);
                if (branch.konec >= 0) break;
                arrival = dejDalsiSpojeni(arrival.zdirka);
            }
            poleVETVI.push_back(branch);
        }
    }
}

// What touches no node closes on itself, over one lead at least.
void Network::findRings() {
    for (Candidate& first : candidates) {
        if (first.pouzito || first.connection < pocetSpojeniPanelu) continue;
        first.pouzito = true;
        Branch branch;
        Arrival arrival{endsOf(first.connection).first, first.connection};
        for (; arrival.connection >= 0; arrival = dejDalsiSpojeni(arrival.zdirka))
            add(branch, arrival.connection);
        poleVETVI.push_back(branch);
    }
}

void Network::dropEmptyRings() {
    for (Branch& branch : poleVETVI) branch.smycka = branch.zacatek == branch.konec;
    std::erase_if(poleVETVI, [](const Branch& branch) {
        return branch.smycka && !branch.maBaterku[0] && !branch.maBaterku[1];
    });
}

}  // namespace ele_obvod
