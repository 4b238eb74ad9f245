#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "sims/electricity/common/linear_system.h"
#include "sims/electricity/ele_obvod/network.h"

using namespace ele_obvod;

namespace {

struct Loops {  // of a circuit
    std::vector<int> starts;
    std::vector<std::vector<int>> branches;
    friend bool operator==(const Loops&, const Loops&) = default;
};

// A board that is analysed and solved.
struct Solved {
    Board board;
    Network network{board};
    std::array<bool, 2> hasBurst{};

    explicit Solved(const Board& board) : board(board) { solve(); }
    void solve() {
        network.analyzovatObvody();
        for (int k = 0; k < 2; ++k) {
            if (network.obvody[k] != none) hasBurst[k] = network.solve(k);
        }
    }
    int mA(int lead) const { return int(std::lround(std::abs(board.spojeni[lead].proud) * 1000)); }
    double V(Jack jack) const { return std::round(100 * board.potencial(jack)) / 100; }
    Loops loopsOf(int circuit) const {
        Loops loops;
        for (const Loop& loop : network.poleSMYCEK[circuit]) {
            loops.starts.push_back(loop.zacatek);
            loops.branches.push_back(loop.smycky);
        }
        return loops;
    }
};

// Both cells and all bulbs in, the switch closed, the rheostat at its middle.
Board bareBoard(std::vector<Lead> leads = {}) {
    Board board = readBoard(withoutLeads(poleUlozeno[0]));
    board.odpor02 = 50;
    board.spojeni = std::move(leads);
    return board;
}

TEST(Obvod, StoredBoards) {
    const struct {
        std::array<Kind, 2> obvody;
        std::vector<Jack> nodes;
        std::size_t branchCount;
        std::array<Loops, 2> loops;
        std::vector<int> mA;  // of each lead
    } boards[]{
        {{withNodes, none},
         {{rheostat, 0}, {rheostat, 2}},
         3,
         {{{{0, 0}, {{1, 0}, {2, 0}}}}},
         {107, 107, 107, 107, 132, 132, 132, 132}},
        {{withNodes, none},
         {{rheostat, 0}, {rheostat, 2}, {spojka0, 0}, {spojka1, 0}},
         7,
         {{{{0, 0, 2, 2}, {{1, 3, 4, 0}, {2, 3, 4, 0}, {5, 4}, {6, 4}}}}},
         {44, 44, 44, 44, 44, 44, 133, 133, 137, 137, 137, 137}},
        {{withNodes, none},
         {{rheostat, 0}, {rheostat, 1}, {rheostat, 2}},
         5,
         {{{{0, 0, 1}, {{1, 3, 0}, {2, 3, 0}, {4, 3}}}}},
         {151, 151, 140, 60, 60, 140}},
        {{ring, none}, {}, 1, {}, {120, 120, 120}},
        {{ring, ring}, {}, 2, {}, {200, 200, 100, 100, 100}},
        {{ring, withNodes},
         {{holder2, 0}, {holder2, 1}},
         4,
         {{{}, {{0, 0}, {{1, 0}, {2, 0}}}}},
         {200, 200, 400, 200, 400, 200}},
    };
    for (std::size_t i = 0; i < std::size(boards); ++i) {
        SCOPED_TRACE(i + 1);
        const auto& expected = boards[i];
        const Solved solved(readBoard(poleUlozeno[i]));
        EXPECT_EQ(solved.network.obvody, expected.obvody);
        std::vector<Jack> nodes;
        for (const Node& node : solved.network.poleUZLU) nodes.push_back(node.zdirka);
        EXPECT_EQ(nodes, expected.nodes);
        EXPECT_EQ(solved.network.poleVETVI.size(), expected.branchCount);
        for (int k = 0; k < 2; ++k) EXPECT_EQ(solved.loopsOf(k), expected.loops[k]) << k;
        for (std::size_t lead = 0; lead < expected.mA.size(); ++lead)
            EXPECT_EQ(solved.mA(int(lead)), expected.mA[lead]) << lead;
        EXPECT_EQ(solved.network.darkness(), 0);
    }
}

TEST(Obvod, MetersOfTheStoredBoards) {
    // 5 ohms beside a bulb, 95 ohms beside the other one.
    const Solved divider(readBoard(poleUlozeno[2]));
    EXPECT_EQ(divider.board.voltmeterReading(divider.board.poleVoltmetru[0]), 0.45);
    EXPECT_EQ(divider.board.voltmeterReading(divider.board.poleVoltmetru[1]), 1.05);

    Solved two(readBoard(poleUlozeno[5]));
    EXPECT_EQ(two.board.ammeterReading(two.board.spojeni[0]), 200);
    EXPECT_EQ(two.board.ammeterReading(two.board.spojeni[2]), 400);
    two.board.spojeni[2].merakAsmer = false;
    EXPECT_EQ(two.board.ammeterReading(two.board.spojeni[2]), -400);
}

// The plus pole and what is joined to it stand at 1.5 V, whatever was laid first.
TEST(Obvod, VoltagesDoNotDependOnTheOrderOfTheLeads) {
    std::vector<Lead> leads{{{baterka0, 0}, {spojka0, 0}}, {{spojka1, 0}, {baterka0, 1}},
                            {{spojka0, 0}, {holder0, 0}},  {{holder0, 1}, {spojka1, 0}},
                            {{spojka0, 0}, {holder1, 1}},  {{holder1, 0}, {spojka1, 0}}};
    for (int i = 0; i < 6; ++i) {
        std::rotate(leads.begin(), leads.begin() + 1, leads.end());
        const Solved solved(bareBoard(leads));
        EXPECT_EQ(solved.V({baterka0, 0}), 1.5);
        EXPECT_EQ(solved.V({spojka0, 0}), 1.5);
        EXPECT_EQ(solved.V({spojka1, 0}), 0);
        EXPECT_EQ(solved.V({baterka0, 1}), 0);
        EXPECT_FALSE(solved.hasBurst[0]);
    }
}

// Of two cells in series the lower minus pole has 0 V, from whichever end a lead was laid.
TEST(Obvod, TwoCellsInSeries) {
    std::vector<Lead> leads{{{baterka0, 0}, {holder0, 0}},
                            {{holder0, 1}, {holder1, 0}},
                            {{holder1, 1}, {baterka1, 1}},
                            {{baterka1, 0}, {baterka0, 1}}};
    for (int i = 0; i < 8; ++i) {
        std::rotate(leads.begin(), leads.begin() + 1, leads.end());
        std::swap(leads[0].odkud, leads[0].kam);
        const Solved solved(bareBoard(leads));
        EXPECT_EQ(solved.V({baterka0, 0}), 3);
        EXPECT_EQ(solved.V({baterka0, 1}), 1.5);
        EXPECT_EQ(solved.V({baterka1, 1}), 0);
    }
}

TEST(Obvod, TooMuchCurrent) {
    // Two cells and one bulb: it bursts, and then nothing is left of the circuit.
    Solved solved(bareBoard({{{baterka0, 0}, {baterka1, 1}},
                             {{baterka1, 0}, {holder0, 0}},
                             {{holder0, 1}, {baterka0, 1}}}));
    EXPECT_TRUE(solved.hasBurst[0]);
    EXPECT_EQ(solved.mA(0), 400);
    EXPECT_TRUE(solved.board.panels[holder0].praskla);
    solved.solve();
    EXPECT_EQ(solved.network.obvody, (std::array{none, none}));
    EXPECT_EQ(solved.network.darkness(), 0.95);

    // A lead from pole to pole. The cell keeps its mark when another circuit is solved.
    Solved shorted(bareBoard({{{baterka0, 0}, {baterka0, 1}}}));
    EXPECT_TRUE(shorted.board.panels[baterka0].zkrat);
    EXPECT_GT(shorted.mA(0), 14000000);
    const Solved two(bareBoard({{{baterka0, 0}, {baterka0, 1}},
                                {{baterka1, 0}, {holder0, 0}},
                                {{baterka1, 1}, {holder0, 1}}}));
    EXPECT_TRUE(two.board.panels[baterka0].zkrat);

    // A cell on the rheostat alone, whose wiper leaves its end.
    Board board = bareBoard({{{baterka0, 0}, {rheostat, 0}}, {{baterka0, 1}, {rheostat, 2}}});
    board.odpor02 = 0;
    Solved wiper(board);
    EXPECT_TRUE(wiper.board.panels[baterka0].zkrat);
    wiper.board.odpor02 = 50;
    wiper.network.solve(0);
    EXPECT_FALSE(wiper.board.panels[baterka0].zkrat);
}

// A lead joins the wiper to the winding's end. A meter in it reads the same way round with the
// wiper at that end.
TEST(Obvod, MeterBesideTheWiperAtItsEnd) {
    Board board = bareBoard({{{baterka0, 0}, {rheostat, 0}},
                             {{rheostat, 0}, {rheostat, 2}},
                             {{rheostat, 2}, {holder0, 0}},
                             {{holder0, 1}, {baterka0, 1}}});
    for (const auto& [ohms, mA] : {std::pair{50.0, -200.0}, {0.0, -100.0}}) {
        board.odpor02 = ohms;
        const Solved solved(board);
        EXPECT_EQ(solved.board.ammeterReading(solved.board.spojeni[1]), mA) << ohms;
    }
}

// Two rings with a bulb, joined by one lead: it carries nothing, but both its ends have one
// voltage.
TEST(Obvod, OneLeadAloneCarriesNothing) {
    const Solved solved(bareBoard({{{baterka0, 0}, {holder0, 0}},
                                   {{baterka0, 1}, {holder0, 1}},
                                   {{baterka1, 0}, {holder1, 0}},
                                   {{baterka1, 1}, {holder1, 1}},
                                   {{holder0, 0}, {holder1, 1}}}));
    EXPECT_EQ(solved.network.obvody, (std::array{ring, ring}));
    EXPECT_EQ(solved.mA(0), 200);
    EXPECT_EQ(solved.mA(2), 200);
    EXPECT_EQ(solved.mA(4), 0);
    EXPECT_FALSE(solved.board.spojeni[4].obvod);
    EXPECT_EQ(solved.V({baterka1, 1}), 1.5);
    EXPECT_EQ(solved.V({baterka1, 0}), 3);
}

TEST(Obvod, TheRoomBrightensWithTheBulbs) {
    const struct {
        double ohms;  // of the rheostat before the bulb
        double darkness;
    } cases[]{{100, 0.95}, {50, 0.7391}, {0, 0}};
    for (const auto& one : cases) {
        Board board = bareBoard({{{baterka0, 0}, {rheostat, 0}},
                                 {{rheostat, 2}, {holder0, 0}},
                                 {{holder0, 1}, {baterka0, 1}}});
        board.odpor02 = one.ohms;
        EXPECT_NEAR(Solved(board).network.darkness(), one.darkness, 1e-4) << one.ohms;
    }
}

// --- Any wiring: bulbs carry what the potentials of all jacks say, found at once from what flows
// to each of them.

std::array<double, 3> bulbCurrents(const Board& board) {
    constexpr int jacks = 3 * panelCount;
    constexpr double leak = 1e-9;  // S: to the ground, so that loose parts have a potential too
    kit::Matrix m(jacks, std::vector<double>(jacks + 1));
    const auto index = [](Jack jack) { return std::size_t(3 * jack.panel + jack.zdirka); };
    const auto join = [&](Jack a, Jack b, double resistance, double voltage = 0) {
        const std::size_t i = index(a), j = index(b);
        m[i][i] += 1 / resistance, m[j][j] += 1 / resistance;
        m[i][j] -= 1 / resistance, m[j][i] -= 1 / resistance;
        m[i][jacks] += voltage / resistance, m[j][jacks] -= voltage / resistance;
    };
    for (std::size_t i = 0; i < jacks; ++i) m[i][i] = leak;
    for (const Lead& lead : board.spojeni) join(lead.odkud, lead.kam, ODPOR);
    for (const int cell : {baterka0, baterka1}) {
        // A cell's own resistance is too small beside the others for this method.
        if (board.panels[cell].conducts) join({cell, 0}, {cell, 1}, 1e-7, cellVoltage);
    }
    if (board.panels[spinac].conducts) join({spinac, 0}, {spinac, 1}, ODPOR);
    for (const int holder : {holder0, holder1, holder2}) {
        if (board.panels[holder].conducts) join({holder, 0}, {holder, 1}, bulbResistance);
    }
    join({rheostat, 0}, {rheostat, 2}, board.odpor02);
    join({rheostat, 2}, {rheostat, 1}, board.odpor21());
    kit::zpetnyChod(kit::vypocitejMatici(m));

    std::array<double, 3> currents{};
    for (int bulb = 0; bulb < 3; ++bulb) {
        const Jack a{holder0 + bulb, 0}, b{holder0 + bulb, 1};
        if (!board.panels[a.panel].conducts) continue;
        currents[bulb] = std::abs(m[index(a)][jacks] - m[index(b)][jacks]) / bulbResistance;
    }
    return currents;
}

TEST(Obvod, AnyWiringFollowsKirchhoff) {
    std::mt19937 random(7);
    const auto pick = [&](int count) { return int(random() % unsigned(count)); };
    int lit = 0;
    for (int attempt = 0; attempt < 4000; ++attempt) {
        Board board = bareBoard();
        board.odpor02 = 1 + pick(99);
        for (Panel& p : board.panels) p.conducts = pick(8) > 0;
        for (int i = 4 + pick(12); i > 0; --i) {
            const int a = pick(panelCount), b = pick(panelCount);
            const Jack from{a, pick(jackCount(a))}, to{b, pick(jackCount(b))};
            if (!(from == to)) board.layLead(from, to);
        }
        const std::array<double, 3> expected = bulbCurrents(board);
        const Solved solved(board);
        for (int bulb = 0; bulb < 3; ++bulb) {
            const double current = std::abs(solved.board.panels[holder0 + bulb].proud);
            ASSERT_NEAR(current, expected[bulb], 5e-4) << attempt;
            lit += expected[bulb] > 0.01;
        }
        // A cell has its voltage even where another circuit shares its jack.
        for (const int cell : {baterka0, baterka1}) {
            if (!solved.board.panels[cell].obvod) continue;
            const std::array<double, 3>& V = solved.board.panels[cell].potencial;
            ASSERT_NEAR(V[0] - V[1], cellVoltage, 1e-3) << attempt;
        }
    }
    EXPECT_GT(lit, 1000);
}

}  // namespace
