#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "sims/electricity/common/linear_system.h"
#include "sims/electricity/ele_obvod/network.h"

using namespace ele_obvod;

namespace {

struct Kruhy {
    std::vector<int> zacatky;              // of the loops
    std::vector<std::vector<int>> smycky;  // their branches
    friend bool operator==(const Kruhy&, const Kruhy&) = default;
};

// A board that is analysed and solved.
struct Zapojeni {
    Deska deska;
    Sit sit{deska};
    std::array<bool, 2> prasklo{};

    explicit Zapojeni(const Deska& d) : deska(d) { vyres(); }
    void vyres() {
        sit.analyzovatObvody();
        for (int k = 0; k < 2; ++k) {
            if (sit.obvody[k] != zadny) prasklo[k] = sit.spocitatObvod(k);
        }
    }
    int mA(int vodic) const {
        return int(std::lround(std::abs(deska.spojeni[vodic].proud) * 1000));
    }
    double V(Zdirka z) const {
        return std::round(100 * (deska.potencial(z) - sit.nula(deska.obvodZdirky(z)))) / 100;
    }
    Kruhy smycky(int obvod) const {
        Kruhy k;
        for (const Smycka& s : sit.poleSMYCEK[obvod]) {
            k.zacatky.push_back(s.zacatek);
            k.smycky.push_back(s.smycky);
        }
        return k;
    }
};

// Both cells and all bulbs in, the switch closed, the rheostat at its middle.
Deska prazdna(std::vector<Spojeni> vodice = {}) {
    Deska d = nactiDesku(bezVodicu(poleUlozeno[0]));
    d.odpor02 = 50;
    d.spojeni = std::move(vodice);
    return d;
}

TEST(Obvod, StoredBoards) {
    const struct {
        std::array<Druh, 2> obvody;
        std::vector<Zdirka> uzly;
        std::size_t vetvi;
        std::array<Kruhy, 2> smycky;
        std::vector<int> mA;  // of each lead
    } desky[]{
        {{sUzly, zadny},
         {{reostat, 0}, {reostat, 2}},
         3,
         {{{{0, 0}, {{1, 0}, {2, 0}}}}},
         {107, 107, 107, 107, 132, 132, 132, 132}},
        {{sUzly, zadny},
         {{reostat, 0}, {reostat, 2}, {spojka0, 0}, {spojka1, 0}},
         7,
         {{{{0, 0, 2, 2}, {{1, 3, 4, 0}, {2, 3, 4, 0}, {5, 4}, {6, 4}}}}},
         {44, 44, 44, 44, 44, 44, 133, 133, 137, 137, 137, 137}},
        {{sUzly, zadny},
         {{reostat, 0}, {reostat, 1}, {reostat, 2}},
         5,
         {{{{0, 0, 1}, {{1, 3, 0}, {2, 3, 0}, {4, 3}}}}},
         {151, 151, 140, 60, 60, 140}},
        {{kruh, zadny}, {}, 1, {}, {120, 120, 120}},
        {{kruh, kruh}, {}, 2, {}, {200, 200, 100, 100, 100}},
        {{kruh, sUzly},
         {{objimka2, 0}, {objimka2, 1}},
         4,
         {{{}, {{0, 0}, {{1, 0}, {2, 0}}}}},
         {200, 200, 400, 200, 400, 200}},
    };
    for (std::size_t i = 0; i < std::size(desky); ++i) {
        SCOPED_TRACE(i + 1);
        const auto& ceka = desky[i];
        const Zapojeni z(nactiDesku(poleUlozeno[i]));
        EXPECT_EQ(z.sit.obvody, ceka.obvody);
        std::vector<Zdirka> uzly;
        for (const Uzel& u : z.sit.poleUZLU) uzly.push_back(u.zdirka);
        EXPECT_EQ(uzly, ceka.uzly);
        EXPECT_EQ(z.sit.poleVETVI.size(), ceka.vetvi);
        for (int k = 0; k < 2; ++k) EXPECT_EQ(z.smycky(k), ceka.smycky[k]) << k;
        for (std::size_t v = 0; v < ceka.mA.size(); ++v) EXPECT_EQ(z.mA(int(v)), ceka.mA[v]) << v;
        EXPECT_EQ(z.sit.tma(), 0);
    }
}

TEST(Obvod, MetersOfTheStoredBoards) {
    // 5 ohms beside a bulb, 95 ohms beside the other one.
    const Zapojeni delic(nactiDesku(poleUlozeno[2]));
    EXPECT_EQ(delic.deska.voltmetr(delic.deska.poleVoltmetru[0]), 0.45);
    EXPECT_EQ(delic.deska.voltmetr(delic.deska.poleVoltmetru[1]), 1.05);

    Zapojeni dva(nactiDesku(poleUlozeno[5]));
    EXPECT_EQ(dva.deska.ampermetr(dva.deska.spojeni[0]), 200);
    EXPECT_EQ(dva.deska.ampermetr(dva.deska.spojeni[2]), 400);
    dva.deska.spojeni[2].merakAsmer = false;
    EXPECT_EQ(dva.deska.ampermetr(dva.deska.spojeni[2]), -400);
}

// The plus pole and what is joined to it stand at 1.5 V, whatever was laid first.
TEST(Obvod, VoltagesDoNotDependOnTheOrderOfTheLeads) {
    std::vector<Spojeni> vodice{{{baterka0, 0}, {spojka0, 0}}, {{spojka1, 0}, {baterka0, 1}},
                                {{spojka0, 0}, {objimka0, 0}}, {{objimka0, 1}, {spojka1, 0}},
                                {{spojka0, 0}, {objimka1, 1}}, {{objimka1, 0}, {spojka1, 0}}};
    for (int i = 0; i < 6; ++i) {
        std::rotate(vodice.begin(), vodice.begin() + 1, vodice.end());
        const Zapojeni z(prazdna(vodice));
        EXPECT_EQ(z.V({baterka0, 0}), 1.5);
        EXPECT_EQ(z.V({spojka0, 0}), 1.5);
        EXPECT_EQ(z.V({spojka1, 0}), 0);
        EXPECT_EQ(z.V({baterka0, 1}), 0);
        EXPECT_FALSE(z.prasklo[0]);
    }
}

TEST(Obvod, TooMuchCurrent) {
    // Two cells and one bulb: it bursts, and then nothing is left of the circuit.
    Zapojeni z(prazdna({{{baterka0, 0}, {baterka1, 1}},
                        {{baterka1, 0}, {objimka0, 0}},
                        {{objimka0, 1}, {baterka0, 1}}}));
    EXPECT_TRUE(z.prasklo[0]);
    EXPECT_EQ(z.mA(0), 400);
    EXPECT_TRUE(z.deska.panely[objimka0].praskla);
    z.vyres();
    EXPECT_EQ(z.sit.obvody, (std::array{zadny, zadny}));
    EXPECT_EQ(z.sit.tma(), 0.95);

    // A lead from pole to pole. The next circuit that is solved takes the mark away.
    Zapojeni zkrat(prazdna({{{baterka0, 0}, {baterka0, 1}}}));
    EXPECT_TRUE(zkrat.deska.panely[baterka0].zkrat);
    EXPECT_GT(zkrat.mA(0), 14000000);
    const Zapojeni dva(prazdna({{{baterka0, 0}, {baterka0, 1}},
                                {{baterka1, 0}, {objimka0, 0}},
                                {{baterka1, 1}, {objimka0, 1}}}));
    EXPECT_FALSE(dva.deska.panely[baterka0].zkrat);
}

// Two rings with a bulb, joined by one lead: it carries nothing.
TEST(Obvod, OneLeadAloneJoinsNothing) {
    const Zapojeni z(prazdna({{{baterka0, 0}, {objimka0, 0}},
                              {{baterka0, 1}, {objimka0, 1}},
                              {{baterka1, 0}, {objimka1, 0}},
                              {{baterka1, 1}, {objimka1, 1}},
                              {{objimka0, 0}, {objimka1, 0}}}));
    EXPECT_EQ(z.sit.obvody, (std::array{kruh, kruh}));
    EXPECT_EQ(z.mA(0), 200);
    EXPECT_EQ(z.mA(2), 200);
    EXPECT_EQ(z.mA(4), 0);
    EXPECT_EQ(z.deska.spojeni[4].obvod, -1);
}

TEST(Obvod, TheRoomBrightensWithTheBulbs) {
    const struct {
        double ohmy;  // of the rheostat before the bulb
        double tma;
    } pripady[]{{100, 0.95}, {50, 0.7391}, {0, 0}};
    for (const auto& p : pripady) {
        Deska d = prazdna({{{baterka0, 0}, {reostat, 0}},
                           {{reostat, 2}, {objimka0, 0}},
                           {{objimka0, 1}, {baterka0, 1}}});
        d.odpor02 = p.ohmy;
        EXPECT_NEAR(Zapojeni(d).sit.tma(), p.tma, 1e-4) << p.ohmy;
    }
}

// --- Any wiring: bulbs carry what the potentials of all jacks say, found at once from what flows
// to each of them.

std::array<double, 3> proudyZarovek(const Deska& d) {
    constexpr int zdirek = 3 * pocetPanelu;
    constexpr double unik = 1e-9;  // S: to the ground, so that loose parts have a potential too
    kit::Matice m(zdirek, std::vector<double>(zdirek + 1));
    const auto cislo = [](Zdirka z) { return std::size_t(3 * z.panel + z.zdirka); };
    const auto spoj = [&](Zdirka a, Zdirka b, double odpor, double napeti = 0) {
        const std::size_t i = cislo(a), j = cislo(b);
        m[i][i] += 1 / odpor, m[j][j] += 1 / odpor;
        m[i][j] -= 1 / odpor, m[j][i] -= 1 / odpor;
        m[i][zdirek] += napeti / odpor, m[j][zdirek] -= napeti / odpor;
    };
    for (std::size_t i = 0; i < zdirek; ++i) m[i][i] = unik;
    for (const Spojeni& s : d.spojeni) spoj(s.odkud, s.kam, ODPOR);
    for (const int b : {baterka0, baterka1}) {
        // Its own resistance is too small beside the others for this way.
        if (d.panely[b].vede) spoj({b, 0}, {b, 1}, 1e-7, napetiClanku);
    }
    if (d.panely[spinac].vede) spoj({spinac, 0}, {spinac, 1}, ODPOR);
    for (int o = objimka0; o <= objimka2; ++o) {
        if (d.panely[o].vede) spoj({o, 0}, {o, 1}, odporZarovky);
    }
    spoj({reostat, 0}, {reostat, 2}, d.odpor02);
    spoj({reostat, 2}, {reostat, 1}, d.odpor21());
    kit::zpetnyChod(kit::vypocitejMatici(m));

    std::array<double, 3> proudy{};
    for (int o = 0; o < 3; ++o) {
        const Zdirka a{objimka0 + o, 0}, b{objimka0 + o, 1};
        if (!d.panely[a.panel].vede) continue;
        proudy[o] = std::abs(m[cislo(a)][zdirek] - m[cislo(b)][zdirek]) / odporZarovky;
    }
    return proudy;
}

TEST(Obvod, AnyWiringFollowsKirchhoff) {
    std::mt19937 nahoda(7);
    const auto losuj = [&](int pocet) { return int(nahoda() % unsigned(pocet)); };
    int sviti = 0;
    for (int pokus = 0; pokus < 4000; ++pokus) {
        Deska d = prazdna();
        d.odpor02 = 1 + losuj(99);
        for (Panel& p : d.panely) p.vede = losuj(8) > 0;
        for (int i = 4 + losuj(12); i > 0; --i) {
            const int a = losuj(pocetPanelu), b = losuj(pocetPanelu);
            const Zdirka odkud{a, losuj(pocetZdirek(a))}, kam{b, losuj(pocetZdirek(b))};
            if (!(odkud == kam)) d.polozVodic(odkud, kam);
        }
        const std::array<double, 3> ceka = proudyZarovek(d);
        const Zapojeni z(d);
        for (int o = 0; o < 3; ++o) {
            ASSERT_NEAR(std::abs(z.deska.panely[objimka0 + o].proud), ceka[o], 5e-4) << pokus;
            sviti += ceka[o] > 0.01;
        }
        // A cell has its voltage even where another circuit shares its jack.
        for (const int b : {baterka0, baterka1}) {
            if (z.deska.panely[b].obvod < 0) continue;
            const std::array<double, 3>& V = z.deska.panely[b].potencial;
            ASSERT_NEAR(V[0] - V[1], napetiClanku, 1e-3) << pokus;
        }
    }
    EXPECT_GT(sviti, 1000);
}

}  // namespace
