// The board as a network: where three connections and more meet is a node, what leads from node to
// node is a branch. Kirchhoff's laws, one equation for each node but the last and one for each
// loop, give the currents; a circuit that is a single ring needs only Ohm's law.
#pragma once

#include <array>
#include <utility>
#include <vector>

#include "sims/electricity/ele_obvod/board.h"

namespace ele_obvod {

// What joins two jacks: a lead, or else the way through their panel.
struct Connection {
    Jack first, second;
    std::optional<int> lead = {};  // its number

    bool has(Jack jack) const { return first == jack || second == jack; }
    Jack opposite(Jack jack) const { return first == jack ? second : first; }
    bool isCell() const { return !lead && isBattery(first.panel); }
    bool isBulb() const { return !lead && isHolder(first.panel); }
    friend bool operator==(const Connection&, const Connection&) = default;
};
constexpr Connection reostat02{{rheostat, 0}, {rheostat, 2}},
    reostat21{{rheostat, 2}, {rheostat, 1}};

struct Node {
    Jack zdirka;
    int pocetSpojeni;               // connections that meet there
    std::optional<int> obvod = {};  // its circuit
};

struct Branch {
    std::optional<int> zacatek = {}, konec = {};  // nodes; a ring may touch none
    std::vector<Connection> vetev = {};           // its connections, as they follow each other
    std::array<bool, 2> maBaterku{};              // which cells lie on it
    double proud = 0;                             // A, from the beginning to the end
    std::optional<int> obvod = {};                // its circuit

    void vlozitSpojeni(const Connection&);            // adds one
    bool smycka() const { return zacatek == konec; }  // it closes on itself
    bool touches(int node) const { return zacatek == node || konec == node; }
    int opposite(int node) const { return zacatek == node ? *konec : *zacatek; }
};

struct Loop {
    int zacatek;              // the node that it starts at
    std::vector<int> smycky;  // its branches, as they follow each other
};

// What a circuit is; none: there is no such circuit.
enum Kind { none, ring, withNodes };

class Network {
public:
    explicit Network(Board& board) : board(board) {}

    // Finds the circuits of the board, two at most, and what belongs to them.
    void analyzovatObvody();
    // The currents and potentials of a circuit. Says whether a bulb has burst; then the board is to
    // be analysed once more, without it.
    bool solve(int circuit);

    // 0..1: how dark the room is by what light the bulbs give.
    double darkness() const;

    std::vector<Node> poleUZLU;                   // the nodes
    std::vector<Branch> poleVETVI;                // the branches
    std::array<std::vector<Loop>, 2> poleSMYCEK;  // the loops of each circuit with nodes
    std::array<Kind, 2> obvody{none, none};       // what each circuit is

private:
    // --- From the board to branches (network.cpp)
    void reset();
    std::vector<Connection> usableConnections() const;
    void findNodes(const std::vector<Connection>& usable);
    const Connection* dejDalsiSpojeni(Jack);  // the next connection there; nullptr: none
    std::optional<int> jeUzel(Jack) const;    // the node at this jack
    void add(Branch&, const Connection&);
    void findBranches();
    void findRings();
    void dropEmptyRings();

    // --- From branches to circuits (circuits.cpp)
    void makeRingCircuits();
    std::vector<Connection> findBridges() const;
    void makeCircuits();
    void vlozitVetveDoObvodu(int circuit, int cell);  // all that this cell feeds
    void nastavitAktivniObvody();                     // tells the board
    void findJoint();
    void vytvoritSmycky(int circuit);  // its loops
    std::vector<int> branchesOf(int circuit) const;
    std::vector<int> nodesOf(int circuit) const;
    std::vector<Jack> jacksOf(std::optional<int> circuit) const;  // none: of both

    // --- Currents and potentials (currents.cpp)
    double resistance(const Connection&) const;
    void spocitatRovniceSmycek(int circuit);  // solves one with nodes
    void spocitatRovniciSmycky(int circuit);  // solves a ring
    Jack ringStart(const Branch&) const;
    // Writes down what flows there. Returns the light that its bulb gives, 100 at the full current.
    double recordCurrent(const Connection&, double current);
    void spreadPotentials(int circuit);  // over a circuit with nodes
    void setGround(int circuit);         // what counts as 0 V in it
    // Writes down the potentials along these connections.
    void zapsatNapeti(const std::vector<Connection>&, Jack from, double current);

    Board& board;

    // A jack of each circuit, joined though no current flows there; or twice the one they share.
    std::optional<std::pair<Jack, Jack>> joint;

    // The branches of a circuit, in the order in which their currents stand in the equations: those
    // of the tree, then one for each loop. In this order the elimination never has to divide by the
    // difference of two small resistances.
    std::array<std::vector<int>, 2> columns;

    // The state of one analysis.
    struct Candidate {
        Connection connection;
        bool pouzito = false;  // a branch has it
    };
    std::vector<Candidate> candidates;  // what the walks may still take
    int pocetBaterek = 0;               // how many cells the walks have met
    std::array<bool, 2> baterka{};      // the cell lies on a branch that has no circuit yet

    std::array<double, 2> light{};  // of all bulbs in each circuit
    bool hasBulbBurst = false;
};

}  // namespace ele_obvod
