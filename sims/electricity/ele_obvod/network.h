// The board as a network: where three connections and more meet is a node, what leads from node to
// node is a branch. Kirchhoff's laws, one equation for each node but the last and one for each
// loop, give the currents; a circuit that is a single ring needs only Ohm's law.
#pragma once

#include <array>
#include <vector>

#include "sims/electricity/ele_obvod/board.h"

namespace ele_obvod {

struct Uzel {
    Zdirka zdirka;
    int pocetSpojeni;  // that meet there
    int obvod = -1;
};

struct Vetev {
    int zacatek = -1, konec = -1;  // nodes; -1: a ring that touches none
    std::vector<int> vetev = {};   // its connections, from the beginning to the end
    std::array<bool, 2> maBaterku{};
    bool smycka = false;  // it closes on itself
    double proud = 0;     // A, from the beginning to the end
    int obvod = -1;

    void vlozitSpojeni(int spojeni);
};

struct Smycka {
    int zacatek;              // the node that it starts at
    std::vector<int> smycky;  // its branches, as they follow each other
};

enum Druh { zadny = -1, kruh = 0, sUzly = 1 };  // of a circuit: none, a single ring, one with nodes

class Sit {
public:
    explicit Sit(Deska& deska) : deska(deska) {}

    // Finds the circuits of the board, two at most, and what belongs to them.
    void analyzovatObvody();
    // The currents and potentials of a circuit. Says whether a bulb has burst; then the board is to
    // be analysed once more, without it.
    bool spocitatObvod(int obvod);

    // The two jacks that a connection joins.
    struct Konce {
        Zdirka prvni, druhy;
        bool ma(Zdirka z) const { return prvni == z || druhy == z; }
        Zdirka naproti(Zdirka z) const { return prvni == z ? druhy : prvni; }
    };
    Konce konce(int spojeni) const;

    // V: what counts as 0 V in a circuit. Two that share a jack share this, too.
    double nula(int obvod) const;

    // 0..1: how dark the room is by what light the bulbs give.
    double tma() const;

    std::vector<Uzel> poleUZLU;
    std::vector<Vetev> poleVETVI;
    std::array<std::vector<Smycka>, 2> poleSMYCEK;  // of the circuits with nodes
    std::array<Druh, 2> obvody{zadny, zadny};

private:
    struct Konec {
        Zdirka zdirka;
        int spojeni = -1;  // the connection that led there; -1: there was none
    };

    // --- From the board to branches (network.cpp)
    void zacniZnovu();
    std::vector<int> pouzitelnaSpojeni() const;
    void orezat(std::vector<int>& pouzitelna) const;
    void najdiUzly(const std::vector<int>& pouzitelna);
    Konec dejDalsiSpojeni(Zdirka);
    int jeUzel(Zdirka) const;
    void pridej(Vetev&, int spojeni);
    void vytvoritVetve();
    void vytvoritKruhy();
    void vyraditPrazdneKruhy();

    // --- From branches to circuits (circuits.cpp)
    void umistitKruhy();
    std::vector<int> najitSpojovaciVetve() const;
    void vytvoritObvody();
    void vlozitVetveDoObvodu(int obvod, int baterka);
    void nastavitAktivniObvody();
    void vytvoritSmycky(int obvod);
    std::vector<int> vetveObvodu(int obvod) const;
    std::vector<int> uzlyObvodu(int obvod) const;

    // --- Currents and potentials (currents.cpp)
    double odpor(int spojeni) const;
    void spocitatRovniceSmycek(int obvod);
    void spocitatRovniciSmycky(int obvod);
    Zdirka zacatekKruhu(const Vetev&) const;
    void zapsatProud(int spojeni, double proud, double& svetlo);
    void zapsatNapeti(const std::vector<int>& spojeni, Zdirka odkud, double proud, int obvod);

    Deska& deska;
    std::array<double, 2> nulaBaterka{};  // V: of a cell's minus pole, by circuit

    // The branches of a circuit in the order of their unknown currents: those of the tree, then one
    // for each loop. So the elimination meets no difference of two small resistances to divide by.
    std::array<std::vector<int>, 2> sloupce;

    // Of one analysis.
    struct Volne {
        int spojeni;
        bool pouzito = false;
    };
    std::vector<Volne> volna;       // what the walks may still take
    int pocetBaterek = 0;           // the cells that they have met
    std::array<bool, 2> baterka{};  // the cell lies on a branch that has no circuit yet

    // The light of the bulbs, each 100 at its full current: of the last circuit with nodes, of the
    // last single ring.
    double SVETLO1 = 0, SVETLO2 = 0;
    bool prasklaZarovka = false;
};

}  // namespace ele_obvod
