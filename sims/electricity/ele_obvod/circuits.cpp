#include <algorithm>

#include "sims/electricity/common/lists.h"
#include "sims/electricity/ele_obvod/network.h"

namespace ele_obvod {

using kit::jeVpoli;

namespace {

// Finds the way from one node to another along the branches of a tree.
bool findPath(const std::vector<Branch>& branches, const std::vector<int>& tree, int from, int to,
              std::vector<int>& path) {
    for (const int i : tree) {
        const Branch& branch = branches[i];
        if (jeVpoli(path, i) || !branch.touches(from)) continue;
        path.push_back(i);
        const int next = branch.opposite(from);
        if (next == to || findPath(branches, tree, next, to, path)) return true;
        path.pop_back();
    }
    return false;
}

}  // namespace

// A ring with a cell is a circuit by itself.
void Network::makeRingCircuits() {
    obvody = {none, none};
    int circuit = 0;
    for (Branch& branch : poleVETVI) {
        if (!branch.smycka()) continue;
        branch.obvod = circuit;
        obvody[circuit++] = ring;
        for (int k = 0; k < 2; ++k) baterka[k] = baterka[k] && !branch.maBaterku[k];
    }
}

// The connections of those branches whose ends no other way joins.
std::vector<Connection> Network::findBridges() const {
    std::vector<Connection> connections;
    for (const Branch& candidate : poleVETVI) {
        if (candidate.obvod) continue;
        std::vector<int> reached{*candidate.zacatek};
        for (std::size_t i = 0; i < reached.size(); ++i) {
            for (const Branch& branch : poleVETVI) {
                if (&branch == &candidate || branch.obvod || !branch.touches(reached[i])) continue;
                const int next = branch.opposite(reached[i]);
                if (!jeVpoli(reached, next)) reached.push_back(next);
            }
        }
        if (!jeVpoli(reached, *candidate.konec))
            connections.insert(connections.end(), candidate.vetev.begin(), candidate.vetev.end());
    }
    return connections;
}

// Circuits with nodes grow from the cells that are left. What no circuit reaches is dropped.
void Network::makeCircuits() {
    for (int k = 0; k < 2; ++k) {
        const int circuit = obvody[0] == none ? 0 : 1;
        if (baterka[k] && obvody[circuit] == none) vlozitVetveDoObvodu(circuit, k);
    }
    std::erase_if(poleVETVI, [](const Branch& branch) { return !branch.obvod; });
    for (std::size_t node = 0; node < poleUZLU.size(); ++node) {
        for (const Branch& branch : poleVETVI) {
            if (branch.smycka() || !branch.touches(int(node))) continue;
            poleUZLU[node].obvod = branch.obvod;
            break;
        }
    }
}

// Every branch that can be reached from the cell's own one.
void Network::vlozitVetveDoObvodu(int circuit, int cell) {
    const auto first = std::find_if(poleVETVI.begin(), poleVETVI.end(),
                                    [&](const Branch& branch) { return branch.maBaterku[cell]; });
    obvody[circuit] = withNodes;
    std::vector<int> reached{*first->zacatek};
    for (std::size_t i = 0; i < reached.size(); ++i) {
        for (Branch& branch : poleVETVI) {
            if (branch.obvod || !branch.touches(reached[i])) continue;
            branch.obvod = circuit;
            const int next = branch.opposite(reached[i]);
            if (!jeVpoli(reached, next)) reached.push_back(next);
            for (int k = 0; k < 2; ++k) baterka[k] = baterka[k] && !branch.maBaterku[k];
        }
    }
}

// Tells the pieces which circuit they belong to, and the jacks that they may take a probe.
void Network::nastavitAktivniObvody() {
    const auto show = [this](Jack jack) { board.panels[jack.panel].ukazovat[jack.zdirka] = true; };
    for (int k = 0; k < 2; ++k) {
        for (const Branch& branch : poleVETVI) {
            if (branch.obvod != k) continue;
            for (const Connection& connection : branch.vetev) {
                const auto& [a, b, lead] = connection;
                if (!lead) {
                    show(a), show(b);
                    if (a.panel == rheostat)
                        board.rheostatCircuits[connection == reostat02 ? 0 : 1] = k;
                    else
                        board.panels[a.panel].obvod = k;
                    continue;
                }
                board.spojeni[*lead].obvod = k;
                for (const Jack jack : {a, b}) {
                    if (!isConnector(jack.panel)) continue;
                    board.panels[jack.panel].obvod = k;
                    show(jack);
                }
            }
        }
    }
}

// A way without current may join the two circuits. Each of them has one of the two cells, so none
// lies on that way, and both its ends have one potential.
void Network::findJoint() {
    joint.reset();
    std::vector<Connection> idle = usableConnections();
    for (const Branch& branch : poleVETVI)
        std::erase_if(idle, [&](const Connection& c) { return jeVpoli(branch.vetev, c); });
    for (const Jack first : jacksOf(0)) {
        std::vector<Jack> reached{first};
        for (std::size_t i = 0; i < reached.size(); ++i) {
            for (const Connection& connection : idle) {
                const Jack next = connection.opposite(reached[i]);
                if (connection.has(reached[i]) && !jeVpoli(reached, next)) reached.push_back(next);
            }
        }
        for (const Jack second : jacksOf(1)) {
            if (jeVpoli(reached, second)) joint = {first, second};
        }
    }
}

std::vector<int> Network::branchesOf(int circuit) const {
    std::vector<int> all;
    for (std::size_t i = 0; i < poleVETVI.size(); ++i) {
        if (poleVETVI[i].obvod == circuit) all.push_back(int(i));
    }
    return all;
}

std::vector<int> Network::nodesOf(int circuit) const {
    std::vector<int> all;
    for (std::size_t i = 0; i < poleUZLU.size(); ++i) {
        if (poleUZLU[i].obvod == circuit) all.push_back(int(i));
    }
    return all;
}

std::vector<Jack> Network::jacksOf(std::optional<int> circuit) const {
    std::vector<Jack> all;
    for (const Branch& branch : poleVETVI) {
        if (circuit && branch.obvod != circuit) continue;
        for (const auto& [a, b, lead] : branch.vetev) {
            for (const Jack jack : {a, b}) {
                if (!jeVpoli(all, jack)) all.push_back(jack);
            }
        }
    }
    return all;
}

// A tree reaches every node of the circuit. Each branch outside it closes one loop.
void Network::vytvoritSmycky(int circuit) {
    const std::vector<int> branches = branchesOf(circuit);
    const Branch& root = poleVETVI[branches[0]];
    std::vector<int> tree{branches[0]}, reached{*root.zacatek, *root.konec};
    const auto addFrom = [&](int node) {
        for (const int i : branches) {
            const Branch& branch = poleVETVI[i];
            if (!branch.touches(node)) continue;
            const int next = branch.opposite(node);
            if (jeVpoli(reached, next)) continue;
            tree.push_back(i);
            reached.push_back(next);
        }
    };
    for (std::size_t i = 1; i < reached.size(); ++i) addFrom(reached[i]);
    // At last what hangs on the first node alone.
    const std::size_t soFar = reached.size();
    addFrom(reached[0]);
    for (std::size_t i = soFar; i < reached.size(); ++i) addFrom(reached[i]);

    columns[circuit] = tree;
    for (const int i : branches) {
        if (jeVpoli(tree, i)) continue;
        columns[circuit].push_back(i);
        const Branch& chord = poleVETVI[i];
        Loop loop{*chord.zacatek, {i}};
        findPath(poleVETVI, tree, *chord.konec, *chord.zacatek, loop.smycky);
        poleSMYCEK[circuit].push_back(loop);
    }
}

}  // namespace ele_obvod
