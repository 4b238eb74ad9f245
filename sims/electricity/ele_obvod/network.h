// The board as a network: where three connections and more meet is a node, what leads from node to
// node is a branch. Kirchhoff's laws, one equation for each node but the last and one for each
// loop, give the currents; a circuit that is a single ring needs only Ohm's law.
#pragma once

#include <array>
#include <vector>

#include "sims/electricity/ele_obvod/board.h"

namespace ele_obvod {

struct Node {
    Jack zdirka;
    int pocetSpojeni;  // connections that meet there
    int obvod = -1;    // its circuit
};

struct Branch {
    int zacatek = -1, konec = -1;     // nodes; -1: a ring that touches none
    std::vector<int> vetev = {};      // its connections, from the beginning to the end
    std::array<bool, 2> maBaterku{};  // which cells lie on it
    bool smycka = false;              // it closes on itself
    double proud = 0;                 // A, from the beginning to the end
    int obvod = -1;                   // its circuit

    void vlozitSpojeni(int connection);  // adds one
};

struct Loop {
    int zacatek;              // the node that it starts at
    std::vector<int> smycky;  // its branches, as they follow each other
};

// Of a circuit.
enum Kind { none = -1, ring = 0, withNodes = 1 };

class Network {
public:
    explicit Network(Board& board) : board(board) {}

    // Finds the circuits of the board, two at most, and what belongs to them.
    void analyzovatObvody();
    // The currents and potentials of a circuit. Says whether a bulb has burst; then the board is to
    // be analysed once more, without it.
    bool solve(int circuit);

    // The two jacks that a connection joins.
    struct Ends {
        Jack first, second;
        bool has(Jack jack) const { return first == jack || second == jack; }
        Jack opposite(Jack jack) const { return first == jack ? second : first; }
    };
    Ends endsOf(int connection) const;

    // V: what counts as 0 V in a circuit. Two that share a jack share this, too.
    double ground(int circuit) const;

    // 0..1: how dark the room is by what light the bulbs give.
    double darkness() const;

    std::vector<Node> poleUZLU;  // nodes, branches, loops
    std::vector<Branch> poleVETVI;
    std::array<std::vector<Loop>, 2> poleSMYCEK;  // of the circuits with nodes
    std::array<Kind, 2> obvody{none, none};       // the circuits

private:
    struct Arrival {
        Jack zdirka;
        int connection = -1;  // the connection that led there; -1: there was none
    };

    // --- From the board to branches (network.cpp)
    void reset();
    std::vector<int> usableConnections() const;
    void prune(std::vector<int>& usable) const;
    void findNodes(const std::vector<int>& usable);
    Arrival dejDalsiSpojeni(Jack);  // one more connection there
    int jeUzel(Jack) const;         // which node; -1: none
    void add(Branch&, int connection);
    void findBranches();
    void findRings();
    void dropEmptyRings();

    // --- From branches to circuits (circuits.cpp)
    void makeRingCircuits();
    std::vector<int> findBridges() const;
    void makeCircuits();
    void vlozitVetveDoObvodu(int circuit, int cell);  // all that this cell feeds
    void nastavitAktivniObvody();                     // tells the board
    void vytvoritSmycky(int circuit);                 // its loops
    std::vector<int> branchesOf(int circuit) const;
    std::vector<int> nodesOf(int circuit) const;

    // --- Currents and potentials (currents.cpp)
    double resistance(int connection) const;
    void spocitatRovniceSmycek(int circuit);  // of one with nodes
    void spocitatRovniciSmycky(int circuit);  // of a ring
    Jack ringStart(const Branch&) const;
    void recordCurrent(int connection, double current, double& light);
    // The potentials along these connections.
    void zapsatNapeti(const std::vector<int>& connections, Jack from, double current, int circuit);

    Board& board;
    std::array<double, 2> nulaBaterka{};  // V: of a cell's minus pole, by circuit

    // The branches of a circuit in the order of their unknown currents: those of the tree, then one
    // for each loop. So the elimination meets no difference of two small resistances to divide by.
    std::array<std::vector<int>, 2> columns;

    // Of one analysis.
    struct Candidate {
        int connection;
        bool pouzito = false;
    };
    std::vector<Candidate> candidates;  // what the walks may still take
    int pocetBaterek = 0;               // the cells that they have met
    std::array<bool, 2> baterka{};      // the cell lies on a branch that has no circuit yet

    // The light of the bulbs, each 100 at its full current: of the last circuit with nodes, of the
    // last single ring.
    double SVETLO1 = 0, SVETLO2 = 0;
    bool hasBulbBurst = false;
};

}  // namespace ele_obvod
