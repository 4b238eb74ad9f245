// What the generator looks like, part by part. Places are px of the part's own item.
#pragma once

#include "stage/film.h"

namespace elpole_vandegraaff {

// Charges, cables and plugs of the two signs.
constexpr stage::Colour kladna = 0xE8463A, zaporna = 0x3E86F0;

constexpr int snimkyKola = 72;               // a turn of the drive wheel
constexpr stage::Point horniValec{52, 54};   // the charge belt's upper pulley
stage::Point naStroji(stage::Point naPase);  // from the charge belt's px to the machine's
constexpr stage::Point stredMaleKoule{0, -300}, zacatekBlesku{-21.9, -309.7};

// The light on the wall and the machine's shadow on the table.
void kresliPozadi(stage::Drawing&, stage::Point doma);
void kresliPodstavec(stage::Drawing&);  // board, base, and the sphere as it is inside
void kresliPotrubi(stage::Drawing&);
void kresliPohyb(stage::Drawing&, int snimek);
void kresliPas(stage::Item& MCpas);
void kresliSipku(stage::Drawing&, int vzhled);
void kresliKryty(stage::Drawing& sloup, stage::Drawing& obruc);
void kresliKouli(stage::Drawing&);
void postavKolo(stage::Film& MCkolo);
void kresliRemen(stage::Item& MCremen);
void kresliStopu(stage::Drawing&, double sklon);  // rad
void kresliLozisko(stage::Drawing& pouzdro, stage::Drawing& barva, double polomer);
void kresliMalouKouli(stage::Drawing&);
void kresliOpacny(stage::Drawing&, int snimek);  // negative charge on its side towards the sphere
void kresliZare(stage::Drawing&);

// --- Parts that come back

inline stage::Point smer(double stupne) {  // 1 px long
    return stage::polar(1, stage::radians(stupne));
}
// An upright rod or tube.
void svislyValec(stage::Drawing&, const stage::Rect&, double roh, stage::Colour material);
// A pulley with three holes, so that one sees it turn.
void kresliValec(stage::Drawing&, stage::Point, double polomer, double uhel, stage::Colour);
void kresliLesklouKouli(stage::Drawing&, stage::Point, double polomer);
void kresliZdirku(stage::Drawing&, stage::Point, stage::Colour);
// A charge with its sign.
void kresliNaboj(stage::Drawing&, stage::Point, double polomer, bool kladny);

}  // namespace elpole_vandegraaff
