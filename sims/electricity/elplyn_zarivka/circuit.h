// The lamp's circuit: mains, switch and choke, the tube with a filament at each end, and across it
// the starter. What is drawn of it, state by state.
#pragma once

#include "common/circuit.h"
#include "stage/drawing.h"

namespace elplyn_zarivka {

constexpr int period = 24;     // states in which the mains goes through one oscillation
constexpr int posledni = 212;  // states of the switch and of the starter

// States at which the stages begin.
constexpr int STARTUJ = 1, ZAPNI = 10, INDUKCE = 41, SVETLO = 60, VYPNI = 201;

constexpr int zhaveni = 20;  // states in which the filaments become hot
constexpr int plneSvetlo = 20;

// The ways of the electrons.
const kit::Lead& privod();   // from the mains through switch and choke to the right filament
const kit::Lead& navrat();   // from the left filament to the mains
const kit::Lead& odbocka();  // from the one filament through the starter to the other
stage::Point vTrubici(double podil);

void kresliObvod(stage::Drawing&);
void kresliTlumivku(stage::Drawing&);
void kresliVypinac(stage::Drawing&, int stav);
void kresliStarter(stage::Drawing&, int stav);
void kresliKondenzator(stage::Drawing&, int stav);
void kresliPole(stage::Drawing&, int stav, bool nahore, bool silne);
void kresliTrubici(stage::Drawing&);
void kresliVlakna(stage::Drawing&, int stav);
void kresliSvetlo(stage::Drawing&, int stav);

}  // namespace elplyn_zarivka
