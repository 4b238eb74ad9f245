// What the things on the board look like. Panels and what stands on them in a panel's own px.
#pragma once

#include "sims/electricity/ele_obvod/places.h"
#include "stage/drawing.h"

namespace ele_obvod {

constexpr stage::Colour barvaDesky = 0xDCE3E6;
constexpr stage::Colour barvaNapeti = 0xC8352F, barvaProudu = 0x2367C9;  // of the labels

void kresliStul(stage::Module&);                 // the table with the empty board
void kresliMisto(stage::Drawing&, int sloupec);  // an empty slot
void kresliDlazdici(stage::Drawing&, int panel, int sloupec);
// The sign that a thing has in circuit diagrams, on its panel, joined to the jacks.
void kresliZnacku(stage::Drawing&, int panel);
void kresliZnackuSpinace(stage::Drawing&, bool sepnuto);

void kresliClanek(stage::Drawing&);   // a cell lying in its holder
void kresliZkrat(stage::Drawing&);    // a flash at it
void kresliPaticku(stage::Drawing&);  // a bulb's screw base in the socket
void kresliZavity(stage::Drawing&);   // the empty socket
void kresliBanku(stage::Drawing&, bool praskla);
void kresliZar(stage::Drawing&, double polomer, double uprostred, double naKraji);  // opacities
void kresliVlakno(stage::Drawing&, bool praskla);
void kresliPacku(stage::Drawing&, double zdvih);  // 0: closed, 1: open
void kresliVinuti(stage::Drawing&, int sloupec);
void kresliJezdec(stage::Drawing&);
constexpr stage::Point stredBanky{0, -35.5};

void kresliBananek(stage::Drawing&, stage::Colour);  // from where its cable leaves it

// Spare ones beside the board, around their middle; what is in use leaves its shape only.
void kresliZasobniClanek(stage::Drawing&, bool pouzity);
void kresliZasobniZarovku(stage::Drawing&, bool pouzita);
void kresliTecky(stage::Drawing&, int pocet, stage::Point stred);  // which one it is

// Marks to be tapped.
void kresliSipku(stage::Drawing&, double smer);  // degrees, clockwise from the right
void kresliKrizek(stage::Drawing&);
void kresliPismeno(stage::Drawing&, const char* pismeno, stage::Colour);
void dotyk(stage::Drawing&, double x, double y, double sirka, double vyska);  // unseen, for fingers

}  // namespace ele_obvod
