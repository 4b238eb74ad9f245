// A steam locomotive cut open, heading right. Three layers of strength: fire and steam in full
// colours, what moves in plain metal, the body pale.
#pragma once

#include "sims/thermodynamics/mf_parnistroj/gear.h"
#include "sims/thermodynamics/mf_parnistroj/steam.h"
#include "stage/item.h"

namespace mf_parnistroj {

constexpr stage::Colour syta = 0xF3A090, ostra = 0xE8503A;  // steam: in the boiler, at work,
constexpr stage::Colour vyfukla = 0x7FA3C7;                 // and spent
constexpr stage::Colour ocel = 0xD5DCE3;

// Places in px.
constexpr double kolej = 728, obzor = 640;
constexpr double maleKolaX[] = {236, 1232};
constexpr stage::Point kotel{300, 125}, komin{1142, 78};
constexpr stage::Rect topeniste{338, 322, 204, 186};                          // the fire's box
constexpr stage::Rect valec{1050, 602, 104, 76}, komora{1030, 521, 140, 42};  // bore; valve chest
constexpr double kanalyX[] = {1061, 1139};                                    // between the two

// The ways of the steam.
extern const Cesta doDomu, parovod, doValce[2], zValce[2];

// What stands still, from the back to the front.
void kresliTelo(stage::Drawing&);
void kresliTopeniste(stage::Drawing&);
void kresliParovod(stage::Drawing&);
void kresliValec(stage::Drawing&);

void kresliPrazce(stage::Drawing&);
void kresliKopec(stage::Drawing&);
void kresliVodu(stage::Drawing&);
void kresliBublinu(stage::Drawing&);
void kresliPlamen(stage::Drawing&, int poradi, int snimek);
void kresliOblak(stage::Drawing&);
void kresliUhli(stage::Drawing&);

void kresliVelkeKolo(stage::Drawing&);
void kresliMaleKolo(stage::Drawing&);

// A rod from one joint to another, with an eye at each end.
void kresliTyc(stage::Drawing&, stage::Point od, stage::Point kam, double sirka, stage::Colour);
void kresliPist(stage::Drawing&);
void kresliSoupatko(stage::Drawing&);
void kresliKulisu(stage::Drawing&);
// A joint's pin, as an item of its own: it marks a part's length.
stage::Item& cep(stage::Item& dil, const char* jmeno, stage::Point kde, double polomer = 6);

}  // namespace mf_parnistroj
