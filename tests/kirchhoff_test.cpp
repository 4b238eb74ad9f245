#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "sims/electricity/ele_kirchhoff/equations.h"
#include "sims/electricity/ele_kirchhoff/presets.h"

namespace ele_kirchhoff {
namespace {

using Sketch = std::vector<std::u32string>;

// R and r: a level and an upright resistor of 1 kΩ; arrows: sources of 10 V.
Schema draw(const Sketch& sketch) {
    const std::u32string signs[] = {U" ", U"─│┌┐┘└", U"Rr", U"┼┬┤┴├", U">v<^"};
    Schema schema;
    schema.N = std::max({smallestN, int(sketch.size()), int(sketch[0].size())});
    schema.NAPETIDEFAULT = {"10", 0, 0};
    for (int y = 0; y < int(sketch.size()); ++y) {
        for (int x = 0; x < int(sketch[y].size()); ++x) {
            for (int kind = 0; kind < 5; ++kind) {
                const auto picture = signs[kind].find(sketch[y][x]);
                if (picture == std::u32string::npos) continue;
                schema.vlozitBlok(dejCisloBloku(x, y), Kind(kind), int(picture) + 1);
            }
        }
    }
    return schema;
}

Analysis analyse(const Schema& schema) {
    Analysis analysis = najdiVetve(schema);
    najdiSmycky(schema, analysis);
    return analysis;
}

// "-1+2" for -I1 + I2 = 0; "-2+5 = -3" for -R2 I2 + R5 I5 = -U3
std::string written(const NodeEquation& equation) {
    std::string text;
    for (const NodeCurrent& current : equation) {
        text += (current.flowsIn ? "+" : "-") + std::to_string(current.vetev + 1);
    }
    return text;
}
std::string written(const LoopEquation& equation) {
    std::string text;
    for (const auto& resistor : equation.resistors)
        text += (resistor.hodnota > 0 ? "+" : "-") + resistor.nazev;
    text += " =";
    for (const auto& source : equation.sources)
        text += (source.hodnota > 0 ? " +" : " -") + source.nazev;
    return text;
}

TEST(Kirchhoff, CellsKeepTheirNumbersWhileTheGridGrows) {
    const int numbers[4][4] = {{0, 1, 4, 9}, {2, 3, 5, 10}, {6, 7, 8, 11}, {12, 13, 14, 15}};
    for (int y = 0; y < 4; ++y) {
        for (int x = 0; x < 4; ++x) EXPECT_EQ(dejCisloBloku(x, y), numbers[y][x]);
    }
    for (int i = 0; i < MAXBUNEK; ++i) {
        const Place place = dejSouradniceBloku(i);
        EXPECT_EQ(dejCisloBloku(place.x, place.y), i);
    }
}

TEST(Kirchhoff, FindsNodesBranchesAndLoops) {
    const Schema schema = draw({U"┌┬┬┐",  //
                                U"vrrr",  //
                                U"└┴┴┘"});
    Analysis analysis = analyse(schema);

    std::vector<std::string> branches, nodes, loops;
    for (const auto& branch : analysis.poleVETVI) {
        std::string path;
        for (const int cell : branch.pouziteBloky) path += std::to_string(cell) + " ";
        branches.push_back(path);
    }
    EXPECT_EQ(branches, (std::vector<std::string>{"1 4 ", "1 3 7 ", "1 0 2 6 7 ", "4 9 10 11 8 ",
                                                  "4 5 8 ", "7 8 "}));
    for (const int node : analysis.poleUZLU) nodes.push_back(written(nodeEquation(analysis, node)));
    EXPECT_EQ(nodes, (std::vector<std::string>{"-1-2-3", "+2+3-6", "+1-4-5", "+4+5+6"}));
    for (const auto& loop : analysis.poleSMYCEK)
        loops.push_back(written(loopEquation(schema, analysis, loop)));
    EXPECT_EQ(loops, (std::vector<std::string>{"-2+5 =", "+2 = -3", "+4-5 ="}));

    // Turned branches and loops change the signs of their own terms.
    analysis.poleVETVI[1].smer = false;
    analysis.poleSMYCEK[1].smer = false;
    EXPECT_EQ(written(nodeEquation(analysis, analysis.poleUZLU[0])), "-1+2-3");
    EXPECT_EQ(written(loopEquation(schema, analysis, analysis.poleSMYCEK[0])), "+2+5 =");
    EXPECT_EQ(written(loopEquation(schema, analysis, analysis.poleSMYCEK[1])), "+2 = +3");
}

// A circuit that only hangs on one node, or on one wire, inside a loop: that loop's way passes the
// place twice and is one loop all the same.
TEST(Kirchhoff, ALoopMayPassANodeTwice) {
    for (const Sketch& sketch : {Sketch{U" ┌R─┬>┐",  //
                                        U"┌┼┬┐r r",  //
                                        U"│rr││ │",  //
                                        U"│└┴┘│ │",  //
                                        U"└───┴─┘"},
                                 Sketch{U"┌R──┬>┐",  //
                                        U"│┌┬┐r │",  //
                                        U"├┤rr│ r",  //
                                        U"│└┴┘│ │",  //
                                        U"└───┴─┘"}}) {
        Schema schema = draw(sketch);
        ASSERT_TRUE(kontrolaTabulky(schema).empty());
        const Analysis analysis = analyse(schema);
        EXPECT_EQ(analysis.poleSMYCEK.size(),
                  analysis.poleVETVI.size() - analysis.poleUZLU.size() + 1);
        EXPECT_TRUE(kontrolaSmyckty(analysis).empty());
        for (const double current : computeCurrents(schema, analysis)) {
            EXPECT_TRUE(std::isfinite(current));
        }
    }
}

TEST(Kirchhoff, SolvedCurrentsKeepBothLaws) {
    const struct {
        std::size_t nodes, branches, loops;  // none: one loop without nodes
    } circuits[] = {{2, 4, 3}, {2, 4, 3}, {2, 3, 2}, {},        {},
                    {5, 8, 4}, {2, 3, 2}, {2, 3, 2}, {4, 6, 3}, {4, 6, 3}};
    for (std::size_t i = 0; i < poleUlozeno.size(); ++i) {
        Schema schema;
        schema.vytvoritUlozeneBloky(poleUlozeno[i]);
        EXPECT_TRUE(kontrolaTabulky(schema).empty()) << i + 1;
        EXPECT_EQ(hasNodes(schema), circuits[i].nodes > 0) << i + 1;
        if (!hasNodes(schema)) {
            EXPECT_TRUE(kontrolaUzly(schema).empty()) << i + 1;
            continue;
        }
        const Analysis analysis = analyse(schema);
        EXPECT_TRUE(kontrolaVetve(schema, analysis).empty()) << i + 1;
        EXPECT_TRUE(kontrolaSmyckty(analysis).empty()) << i + 1;
        EXPECT_TRUE(kontrolaZkratu(analysis).empty()) << i + 1;
        EXPECT_EQ(analysis.poleUZLU.size(), circuits[i].nodes) << i + 1;
        EXPECT_EQ(analysis.poleVETVI.size(), circuits[i].branches) << i + 1;
        EXPECT_EQ(analysis.poleSMYCEK.size(), circuits[i].loops) << i + 1;

        const std::vector<double> I = computeCurrents(schema, analysis);
        for (const int node : analysis.poleUZLU) {
            double sum = 0;
            for (const NodeCurrent& current : nodeEquation(analysis, node)) {
                sum += (current.flowsIn ? 1 : -1) * I[current.vetev];
            }
            EXPECT_NEAR(sum, 0, 1e-12) << i + 1;
        }
        for (const auto& loop : analysis.poleSMYCEK) {
            const LoopEquation equation = loopEquation(schema, analysis, loop);
            double voltage = 0;
            for (const auto& resistor : equation.resistors) {
                voltage += resistor.hodnota * I[resistor.vetev];
            }
            for (const auto& source : equation.sources) voltage -= source.hodnota;
            EXPECT_NEAR(voltage, 0, 1e-9) << i + 1;
        }
    }
}

TEST(Kirchhoff, WritesTheCurrentsOfStoredCircuits) {
    const auto currents = [](std::size_t circuit) {
        Schema schema;
        schema.vytvoritUlozeneBloky(poleUlozeno[circuit]);
        std::vector<std::string> texts;
        for (const double I : computeCurrents(schema, analyse(schema))) {
            texts.push_back(upravitHodnotu(I, "A"));
        }
        return texts;
    };
    EXPECT_EQ(currents(2), (std::vector<std::string>{"-4.5 mA", "13.5 mA", "-9 mA"}));
    EXPECT_EQ(currents(9),
              (std::vector<std::string>{"0 A", "50 mA", "-50 mA", "0 A", "0 A", "0 A"}));
}

// Here elimination of the branches' equations would divide by what rounding has left of 0.
TEST(Kirchhoff, RoundingNeverLeads) {
    const Schema schema = draw({U"┌─┬<RR┐",  //
                                U"r r   r",  //
                                U"└R┼R┬>┤",  //
                                U"  ^ v r",  //
                                U"  └R┼>┤",  //
                                U"    v │",  //
                                U"    └R┘"});
    const std::vector<double> I = computeCurrents(schema, analyse(schema));
    const std::vector<double> mA{-2.4, 1.6, 0.8, -10, 7.6, 11.2, -8.8, 0, -10, 18.8};
    ASSERT_EQ(I.size(), mA.size());
    for (std::size_t i = 0; i < I.size(); ++i) EXPECT_NEAR(1000 * I[i], mA[i], 1e-9) << i + 1;
}

// Rounding leaves a little of the current that is 0.
TEST(Kirchhoff, ABalancedBridgeCarriesNothing) {
    Schema schema = draw({U"┌R┬R┐",  //
                          U"│ r │",  //
                          U"├R┴R┤",  //
                          U"└─>─┘"});
    for (const int y : {0, 2}) {
        schema.zapsatHodnotu(dejCisloBloku(1, y), {"100", 0, 0});
        schema.zapsatHodnotu(dejCisloBloku(3, y), {"181", 0, 0});
    }
    const Analysis analysis = analyse(schema);
    const int bridge = analysis.element(schema, dejCisloBloku(2, 1)).vetev;
    EXPECT_EQ(computeCurrents(schema, analysis)[bridge], 0);
}

// Side by side, with a resistor behind one of them: that one drives no current.
TEST(Kirchhoff, OneOfTwoEqualSourcesCarriesNothing) {
    Schema schema = draw({U"┌>┐",  //
                          U"│ r",  //
                          U"├R┤",  //
                          U"│ │",  //
                          U"└>┘"});
    schema.zapsatHodnotu(dejCisloBloku(2, 1), {"1", 0, 0});
    schema.zapsatHodnotu(dejCisloBloku(1, 2), {"10", 0, 1});
    const Analysis analysis = analyse(schema);
    const int upper = analysis.element(schema, dejCisloBloku(1, 0)).vetev;
    EXPECT_EQ(computeCurrents(schema, analysis)[upper], 0);
}

TEST(Kirchhoff, ALoopWithoutNodesHasOneCurrent) {
    const struct {
        Sketch sketch;
        int sense;
        const char *U, *I;
        std::vector<double> sources;  // V, positive with the current
    } circuits[] = {{{U"┌R┐", U"└>┘"}, -1, "10 V", "10 mA", {10}},
                    {{U"┌>R┐", U"│┌─┘", U"└┘"}, 1, "10 V", "10 mA", {10}},
                    {{U"┌R>┐", U"└>>┘"}, -1, "10 V", "10 mA", {-10, 10, 10}},
                    {{U"┌>┐", U"r │", U"└>┘"}, 0, "0 V", "0 A", {10, -10}}};
    for (const auto& circuit : circuits) {
        const Ring ring = walkRing(draw(circuit.sketch));
        EXPECT_EQ(ring.sense, circuit.sense);
        EXPECT_EQ(upravitHodnotu(ring.U, "V"), circuit.U);
        EXPECT_EQ(upravitHodnotu(ring.I(), "A"), circuit.I);
        std::vector<double> sources;
        for (const auto& source : ring.sources) sources.push_back(source.hodnota);
        EXPECT_EQ(sources, circuit.sources);
    }
}

// Each fault, and the cells that show it.
TEST(Kirchhoff, FindsWhatIsWrongWithADrawing) {
    const struct {
        const char* what;
        Sketch sketch;
        std::u32string faulty;  // what stands in the cells at fault, row by row
        int check;              // 0 sides, 1 no node, 2 branches, 3 loops, 4 short circuit
    } faults[] = {
        {"an end that meets nothing", {U"┌>┐", U"└R ", U"   "}, U"┐R ", 0},
        {"an edge", {U"┌>R", U"└R┘", U"   "}, U"R┘", 0},
        {"two circuits", {U"┌>┐ ", U"└R┘ ", U" ┌R┐", U" └>┘"}, U"┌R┐└>┘", 1},
        {"a circuit beside one with nodes",
         {U"┌┬┐  ", U"vrr  ", U"└┴┘  ", U"  ┌R┐", U"  └>┘"},
         U"┌R┐└>┘",
         2},
        {"a wire around the corner that belongs to no loop",
         {U"┌─┬┬┐ ", U"│ rrr ", U"│ └┴┘ ", U"├┬┐   ", U"rrr   ", U"└┴┘   "},
         U"┌─┬││├",
         3},
        {"a wire of no loop", {U"┌┬┐┌┬┐", U"vr├┤rr", U"└┴┘└┴┘"}, U"├┤", 3},
        {"a branch that comes back", {U"┌┬─┐ ", U"vr┌┼┐", U"└┴┘└┘"}, U"┼┐└┘", 3},
        {"one that comes back around all others",
         {U" ┌>R┐", U"┌┼┬┐│", U"│rrv│", U"│└┴┘│", U"└───┘"},
         U"┌>R┐┌┼│││││└───┘",
         3},
        {"a source without a resistor", {U"┌┬┐", U"v│r", U"└┴┘"}, U"┌┬v│└┴", 4},
        {"wires beside the short circuit", {U"┌┬┬┬┐", U"rr││r", U"└┴┴┴┘"}, U"┬┬││┴┴", 4},
        {"four branches in a ring", {U"┌┬┬┐", U"vr│r", U"└┴┴┘"}, U"┌┬┬v│└┴┴", 4},
    };
    for (const auto& fault : faults) {
        Schema schema = draw(fault.sketch);
        std::vector<int> cells = kontrolaTabulky(schema);
        if (fault.check > 0) {
            EXPECT_TRUE(cells.empty()) << fault.what;
            const Analysis analysis = fault.check > 1 ? analyse(schema) : Analysis{};
            cells = fault.check == 1   ? kontrolaUzly(schema)
                    : fault.check == 2 ? kontrolaVetve(schema, analysis)
                    : fault.check == 3 ? kontrolaSmyckty(analysis)
                                       : kontrolaZkratu(analysis);
        }
        std::u32string faulty;
        for (int y = 0; y < int(fault.sketch.size()); ++y) {
            for (int x = 0; x < int(fault.sketch[0].size()); ++x) {
                if (std::count(cells.begin(), cells.end(), dejCisloBloku(x, y)) > 0) {
                    faulty += fault.sketch[y][x];
                }
            }
        }
        EXPECT_TRUE(faulty == fault.faulty) << fault.what;
    }
}

TEST(Kirchhoff, ADrawingMovesIntoTheCornerWithItsValues) {
    Schema schema = draw({U"       ", U"  ┌>┐  ", U"  r │  ", U"  └R┘  ", U"", U"", U""});
    schema.zapsatHodnotu(dejCisloBloku(2, 2), {"47", 2, 1});
    schema.optimalizovatVzhled();
    EXPECT_EQ(schema.N, 3);
    EXPECT_EQ(vypocitejHodnotu(schema[dejCisloBloku(0, 1)].hodnota), 4700);
    EXPECT_TRUE(schema[dejCisloBloku(3, 3)].isEmpty());
    // The value that was moved last is the one that a new resistor gets.
    EXPECT_EQ(schema.ODPORDEFAULT, (Value{"1", 0, 1}));

    // The grid stays a square: two columns and five rows need five.
    schema = draw({U"", U" ┌┐", U" v│", U" r│", U" ││", U" └┘", U"", U"", U"", U""});
    schema.optimalizovatVzhled();
    EXPECT_EQ(schema.N, 5);
}

TEST(Kirchhoff, ReadsAndWritesValues) {
    EXPECT_EQ(vypocitejHodnotu({"5", 1, 0}), 0.05);
    EXPECT_EQ(vypocitejHodnotu({"1", 2, 2}), 100000);
    const struct {
        double value;
        const char *unit, *text;
    } texts[] = {{0, "A", "0 A"},          {-0.0, "A", "0 A"},        {1.5, "V", "1.5 V"},
                 {12.346, "A", "12.35 A"}, {10, "V", "10 V"},         {1000, "A", "1 kA"},
                 {2.2e6, "Ω", "2.2 MΩ"},   {2.5e10, "V", "25E9 V"},   {0.5, "A", "500 mA"},
                 {0.1, "A", "100 mA"},     {0.01, "A", "10 mA"},      {0.001, "A", "1 mA"},
                 {0.004, "A", "4 mA"},     {0.0005, "A", "500 μA"},   {6e-6, "A", "6 μA"},
                 {3e-9, "A", "3E-9 A"},    {-0.75, "A", "-750 mA"},   {999.97, "Ω", "1000 Ω"},
                 {0.99999, "A", "1 A"},    {999999.9, "Ω", "1000 kΩ"}};
    for (const auto& t : texts) EXPECT_EQ(upravitHodnotu(t.value, t.unit), t.text);
}

}  // namespace
}  // namespace ele_kirchhoff
