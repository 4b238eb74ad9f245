#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "sims/electricity/ele_kirchhoff/equations.h"
#include "sims/electricity/ele_kirchhoff/presets.h"

namespace ele_kirchhoff {
namespace {

using Kresba = std::vector<std::u32string>;

// R and r: a level and an upright resistor of 1 kΩ; arrows: sources of 10 V.
Schema nakresli(const Kresba& kresba) {
    const std::u32string znaky[] = {U" ", U"─│┌┐┘└", U"Rr", U"┼┬┤┴├", U">v<^"};
    Schema schema;
    schema.N = std::max({nejmensiN, int(kresba.size()), int(kresba[0].size())});
    schema.NAPETIDEFAULT = {"10", 0, 0};
    for (int y = 0; y < int(kresba.size()); ++y) {
        for (int x = 0; x < int(kresba[y].size()); ++x) {
            for (int druh = 0; druh < 5; ++druh) {
                const auto snimek = znaky[druh].find(kresba[y][x]);
                if (snimek == std::u32string::npos) continue;
                schema.vlozitBlok(dejCisloBloku(x, y), Druh(druh), int(snimek) + 1);
            }
        }
    }
    return schema;
}

Rozbor rozeber(const Schema& schema) {
    Rozbor rozbor = najdiVetve(schema);
    najdiSmycky(schema, rozbor);
    return rozbor;
}

// "-I1 +I2", or "-R2 +R5 = -U3"
std::string napis(const RovniceUzlu& rovnice) {
    std::string text;
    for (const ProudUzlu& proud : rovnice) {
        text += (proud.vstupuje ? "+" : "-") + std::to_string(proud.vetev + 1);
    }
    return text;
}
std::string napis(const RovniceSmycky& rovnice) {
    std::string text;
    for (const auto& odpor : rovnice.odpory) text += (odpor.hodnota > 0 ? "+" : "-") + odpor.nazev;
    text += " =";
    for (const auto& zdroj : rovnice.zdroje)
        text += (zdroj.hodnota > 0 ? " +" : " -") + zdroj.nazev;
    return text;
}

TEST(Kirchhoff, CellsKeepTheirNumbersWhileTheGridGrows) {
    const int cisla[4][4] = {{0, 1, 4, 9}, {2, 3, 5, 10}, {6, 7, 8, 11}, {12, 13, 14, 15}};
    for (int y = 0; y < 4; ++y) {
        for (int x = 0; x < 4; ++x) EXPECT_EQ(dejCisloBloku(x, y), cisla[y][x]);
    }
    for (int i = 0; i < MAXBUNEK; ++i) {
        const Misto m = dejSouradniceBloku(i);
        EXPECT_EQ(dejCisloBloku(m.x, m.y), i);
    }
}

TEST(Kirchhoff, FindsNodesBranchesAndLoops) {
    const Schema schema = nakresli({U"┌┬┬┐",  //
                                    U"vrrr",  //
                                    U"└┴┴┘"});
    Rozbor rozbor = rozeber(schema);

    std::vector<std::string> vetve, uzly, smycky;
    for (const auto& v : rozbor.poleVETVI) {
        std::string cesta;
        for (const int bunka : v.pouziteBloky) cesta += std::to_string(bunka) + " ";
        vetve.push_back(cesta);
    }
    EXPECT_EQ(vetve, (std::vector<std::string>{"1 4 ", "1 3 7 ", "1 0 2 6 7 ", "4 9 10 11 8 ",
                                               "4 5 8 ", "7 8 "}));
    for (const int uzel : rozbor.poleUZLU) uzly.push_back(napis(rovniceUzlu(rozbor, uzel)));
    EXPECT_EQ(uzly, (std::vector<std::string>{"-1-2-3", "+2+3-6", "+1-4-5", "+4+5+6"}));
    for (const auto& s : rozbor.poleSMYCEK)
        smycky.push_back(napis(rovniceSmycky(schema, rozbor, s)));
    EXPECT_EQ(smycky, (std::vector<std::string>{"-2+5 =", "+2 = -3", "+4-5 ="}));

    // Turned branches and loops change the signs of their own terms.
    rozbor.poleVETVI[1].smer = false;
    rozbor.poleSMYCEK[1].smer = false;
    EXPECT_EQ(napis(rovniceUzlu(rozbor, rozbor.poleUZLU[0])), "-1+2-3");
    EXPECT_EQ(napis(rovniceSmycky(schema, rozbor, rozbor.poleSMYCEK[0])), "+2+5 =");
    EXPECT_EQ(napis(rovniceSmycky(schema, rozbor, rozbor.poleSMYCEK[1])), "+2 = +3");
}

// A circuit that only hangs on one node, or on one wire, inside a loop: that loop's way passes the
// place twice and is one loop all the same.
TEST(Kirchhoff, ALoopMayPassANodeTwice) {
    for (const Kresba& kresba : {Kresba{U" ┌R─┬>┐",  //
                                        U"┌┼┬┐r r",  //
                                        U"│rr││ │",  //
                                        U"│└┴┘│ │",  //
                                        U"└───┴─┘"},
                                 Kresba{U"┌R──┬>┐",  //
                                        U"│┌┬┐r │",  //
                                        U"├┤rr│ r",  //
                                        U"│└┴┘│ │",  //
                                        U"└───┴─┘"}}) {
        Schema schema = nakresli(kresba);
        ASSERT_TRUE(kontrolaTabulky(schema).empty());
        const Rozbor rozbor = rozeber(schema);
        EXPECT_EQ(rozbor.poleSMYCEK.size(), rozbor.poleVETVI.size() - rozbor.poleUZLU.size() + 1);
        EXPECT_TRUE(kontrolaSmyckty(schema, rozbor).empty());
        for (const double proud : vypocitejProudy(schema, rozbor)) {
            EXPECT_TRUE(std::isfinite(proud));
        }
    }
}

TEST(Kirchhoff, SolvedCurrentsKeepBothLaws) {
    const struct {
        std::size_t uzlu, vetvi, smycek;  // none: one loop without nodes
    } obvody[] = {{2, 4, 3}, {2, 4, 3}, {2, 3, 2}, {},        {},
                  {5, 8, 4}, {2, 3, 2}, {2, 3, 2}, {4, 6, 3}, {4, 6, 3}};
    for (std::size_t i = 0; i < poleUlozeno.size(); ++i) {
        Schema schema;
        schema.vytvoritUlozeneBloky(poleUlozeno[i]);
        EXPECT_TRUE(kontrolaTabulky(schema).empty()) << i + 1;
        EXPECT_EQ(maUzly(schema), obvody[i].uzlu > 0) << i + 1;
        if (!maUzly(schema)) {
            EXPECT_TRUE(kontrolaUzly(schema).empty()) << i + 1;
            continue;
        }
        const Rozbor rozbor = rozeber(schema);
        EXPECT_TRUE(kontrolaVetve(schema, rozbor).empty()) << i + 1;
        EXPECT_TRUE(kontrolaSmyckty(schema, rozbor).empty()) << i + 1;
        EXPECT_TRUE(kontrolaZkratu(rozbor).empty()) << i + 1;
        EXPECT_EQ(rozbor.poleUZLU.size(), obvody[i].uzlu) << i + 1;
        EXPECT_EQ(rozbor.poleVETVI.size(), obvody[i].vetvi) << i + 1;
        EXPECT_EQ(rozbor.poleSMYCEK.size(), obvody[i].smycek) << i + 1;

        const std::vector<double> I = vypocitejProudy(schema, rozbor);
        for (const int uzel : rozbor.poleUZLU) {
            double soucet = 0;
            for (const ProudUzlu& proud : rovniceUzlu(rozbor, uzel)) {
                soucet += (proud.vstupuje ? 1 : -1) * I[proud.vetev];
            }
            EXPECT_NEAR(soucet, 0, 1e-12) << i + 1;
        }
        for (const auto& smycka : rozbor.poleSMYCEK) {
            const RovniceSmycky rovnice = rovniceSmycky(schema, rozbor, smycka);
            double napeti = 0;
            for (const auto& o : rovnice.odpory) napeti += o.hodnota * I[o.vetev];
            for (const auto& z : rovnice.zdroje) napeti -= z.hodnota;
            EXPECT_NEAR(napeti, 0, 1e-9) << i + 1;
        }
    }
}

TEST(Kirchhoff, WritesTheCurrentsOfTwoResistorsSideBySide) {
    const auto proudy = [](std::size_t obvod) {
        Schema schema;
        schema.vytvoritUlozeneBloky(poleUlozeno[obvod]);
        std::vector<std::string> texty;
        for (const double I : vypocitejProudy(schema, rozeber(schema))) {
            texty.push_back(upravitHodnotu(I, "A"));
        }
        return texty;
    };
    EXPECT_EQ(proudy(2), (std::vector<std::string>{"-4.5 mA", "13.5 mA", "-9 mA"}));
    EXPECT_EQ(proudy(9), (std::vector<std::string>{"0 A", "50 mA", "-50 mA", "0 A", "0 A", "0 A"}));
}

// Rounding leaves a little of the current that is 0.
TEST(Kirchhoff, ABalancedBridgeCarriesNothing) {
    Schema schema = nakresli({U"┌R┬R┐",  //
                              U"│ r │",  //
                              U"├R┴R┤",  //
                              U"└─>─┘"});
    for (const int y : {0, 2}) {
        schema.zapsatHodnotu(dejCisloBloku(1, y), {"100", 0, 0});
        schema.zapsatHodnotu(dejCisloBloku(3, y), {"181", 0, 0});
    }
    const Rozbor rozbor = rozeber(schema);
    const int most = rozbor.prvek(schema, dejCisloBloku(2, 1)).vetev;
    EXPECT_EQ(vypocitejProudy(schema, rozbor)[most], 0);
}

TEST(Kirchhoff, ALoopWithoutNodesHasOneCurrent) {
    const struct {
        Kresba kresba;
        int smysl;
        const char *U, *I;
        std::vector<double> zdroje;  // V, positive with the current
    } obvody[] = {{{U"┌R┐", U"└>┘"}, -1, "10 V", "10 mA", {10}},
                  {{U"┌>R┐", U"│┌─┘", U"└┘"}, 1, "10 V", "10 mA", {10}},
                  {{U"┌R>┐", U"└>>┘"}, -1, "10 V", "10 mA", {-10, 10, 10}},
                  {{U"┌>┐", U"r │", U"└>┘"}, 0, "0 V", "0 A", {10, -10}}};
    for (const auto& o : obvody) {
        const Obvod obvod = projdiObvod(nakresli(o.kresba));
        EXPECT_EQ(obvod.smysl, o.smysl);
        EXPECT_EQ(upravitHodnotu(obvod.U, "V"), o.U);
        EXPECT_EQ(upravitHodnotu(obvod.I(), "A"), o.I);
        std::vector<double> zdroje;
        for (const auto& z : obvod.zdroje) zdroje.push_back(z.hodnota);
        EXPECT_EQ(zdroje, o.zdroje);
    }
}

// Each fault, and the cells that show it.
TEST(Kirchhoff, FindsWhatIsWrongWithADrawing) {
    const struct {
        const char* co;
        Kresba kresba;
        std::u32string chybne;  // what stands in the cells at fault, row by row
        int kontrola;           // 0 sides, 1 no node, 2 branches, 3 loops, 4 short circuit
    } chyby[] = {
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
        {"a source without a resistor", {U"┌┬┐", U"v│r", U"└┴┘"}, U"┌┬v│└┴", 4},
        {"wires beside the short circuit", {U"┌┬┬┬┐", U"rr││r", U"└┴┴┴┘"}, U"┬┬││┴┴", 4},
        {"four branches in a ring", {U"┌┬┬┐", U"vr│r", U"└┴┴┘"}, U"┌┬┬v│└┴┴", 4},
    };
    for (const auto& c : chyby) {
        Schema schema = nakresli(c.kresba);
        std::vector<int> bunky = kontrolaTabulky(schema);
        if (c.kontrola > 0) {
            EXPECT_TRUE(bunky.empty()) << c.co;
            const Rozbor rozbor = c.kontrola > 1 ? rozeber(schema) : Rozbor{};
            bunky = c.kontrola == 1   ? kontrolaUzly(schema)
                    : c.kontrola == 2 ? kontrolaVetve(schema, rozbor)
                    : c.kontrola == 3 ? kontrolaSmyckty(schema, rozbor)
                                      : kontrolaZkratu(rozbor);
        }
        std::u32string chybne;
        for (int y = 0; y < int(c.kresba.size()); ++y) {
            for (int x = 0; x < int(c.kresba[0].size()); ++x) {
                if (std::count(bunky.begin(), bunky.end(), dejCisloBloku(x, y)) > 0) {
                    chybne += c.kresba[y][x];
                }
            }
        }
        EXPECT_TRUE(chybne == c.chybne) << c.co;
    }
}

TEST(Kirchhoff, ADrawingMovesIntoTheCornerWithItsValues) {
    Schema schema = nakresli({U"       ", U"  ┌>┐  ", U"  r │  ", U"  └R┘  ", U"", U"", U""});
    schema.zapsatHodnotu(dejCisloBloku(2, 2), {"47", 2, 1});
    schema.optimalizovatVzhled();
    EXPECT_EQ(schema.N, 3);
    EXPECT_EQ(vypocitejHodnotu(schema[dejCisloBloku(0, 1)].hodnota), 4700);
    EXPECT_TRUE(schema[dejCisloBloku(3, 3)].prazdny());
    // What was moved last is what the next new one gets.
    EXPECT_EQ(schema.ODPORDEFAULT, (Hodnota{"1", 0, 1}));

    // The grid stays a square: two columns and five rows need five.
    schema = nakresli({U"", U" ┌┐", U" v│", U" r│", U" ││", U" └┘", U"", U"", U"", U""});
    schema.optimalizovatVzhled();
    EXPECT_EQ(schema.N, 5);
}

TEST(Kirchhoff, ReadsAndWritesValues) {
    EXPECT_EQ(vypocitejHodnotu({"5", 1, 0}), 0.05);
    EXPECT_EQ(vypocitejHodnotu({"1", 2, 2}), 100000);
    const struct {
        double hodnota;
        const char *jednotka, *text;
    } texty[] = {{0, "A", "0 A"},          {-0.0, "A", "0 A"},        {1.5, "V", "1.5 V"},
                 {12.346, "A", "12.35 A"}, {10, "V", "10 V"},         {1000, "A", "1 kA"},
                 {2.2e6, "Ω", "2.2 MΩ"},   {2.5e10, "V", "25E9 V"},   {0.5, "A", "500 mA"},
                 {0.1, "A", "100 mA"},     {0.01, "A", "10 mA"},      {0.001, "A", "1 mA"},
                 {0.004, "A", "4 mA"},     {0.0005, "A", "500 μA"},   {6e-6, "A", "6 μA"},
                 {3e-9, "A", "3E-9 A"},    {-0.75, "A", "-750 mA"},   {999.97, "Ω", "1000 Ω"},
                 {0.99999, "A", "1 A"},    {999999.9, "Ω", "1000 kΩ"}};
    for (const auto& t : texty) EXPECT_EQ(upravitHodnotu(t.hodnota, t.jednotka), t.text);
}

}  // namespace
}  // namespace ele_kirchhoff
