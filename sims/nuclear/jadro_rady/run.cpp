#include "sims/nuclear/jadro_rady/run.h"

#include <algorithm>
#include <cmath>

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;

constexpr int veVetveni = 100;  // added to the position there

}  // namespace

Beh::Beh(Item& scena, Graf& graf, Nukleony& nukleony, Rozpad& rozpad, Point druheJadro)
    : MCsipka(graf.hrotSipky(0)),
      graf(graf),
      nukleony(nukleony),
      rozpad(rozpad),
      hlavni{graf.paprsekSipky(0), MCsipka},
      presAlfa{graf.paprsekSipky(1), graf.hrotSipky(1)},
      presBeta{graf.paprsekSipky(2), graf.hrotSipky(2)},
      MCizotop00(scena.add("MCizotop00")),
      popis2(scena, "2", {druheJadro.x + 78, druheJadro.y - 20}, 24) {
    MCizotop00.moveTo(druheJadro);
    MCizotop00.setScale(2);
    smazCary();
}

bool Beh::jeVetveni(int k) const {
    return std::count(serie->vetveni.begin(), serie->vetveni.end(), k) > 0;
}

void Beh::zacniSerii(const Serie& nova) {
    serie = &nova;
    const rada& druha = radek(serie->druheJadro);
    MCizotop00.removeAll();
    vytvoritIzotop(MCizotop00, druha.A, druha.Z);
    ukazDruheJadro(false);
    nukleony.nastavitNukleony(radek(0).A, radek(0).Z);
    graf.oznacBunku(0, radek(0).A, radek(0).Z);
}

void Beh::uklid() {
    kreslit = false;
    pozice = 0;
    pozice2 = pozice3 = prvniKrok;
    smazCary();
    graf.skryjPrechody(serie->konec());
    graf.skryjZnacky(1, serie->konec());
    skryjSipky();
    ukazDruheJadro(false);
}

void Beh::smazCary() {
    for (Cara* cara : {&hlavni, &presAlfa, &presBeta}) {
        cara->paprsek.pen.clear();
        cara->paprsek.pen.line(1, barvaSipky);
        cara->hrot.moveTo(-200, -200);
    }
}

void Beh::skryjSipky() {
    for (Cara* cara : {&hlavni, &presAlfa, &presBeta}) cara->hrot.visible = false;
}

void Beh::kresleni() {
    if (pozice >= veVetveni) {
        const int b = (pozice - veVetveni) / 2;
        pozice % 2 == 0 ? zacatekVetveni(b) : dvojRady(b);
    } else if (pozice == 2 * serie->konec()) {
        konec();
    } else {
        const int k = pozice / 2;
        pozice % 2 == 0 ? zacatekRady(k) : konecRady(k);
    }
}

// --- One line

// It will take as long as the time class of its first member says.
void Beh::vytahni(Cara& cara, int odRadku, int doRadku, double trida) {
    cara.cas = trida / koefCas * fps;
    cara.odkud = cara.aktualni = stred(odRadku);
    cara.kam = stred(doRadku);
    cara.prirustek = {(cara.kam.x - cara.odkud.x) / cara.cas,
                      (cara.kam.y - cara.odkud.y) / cara.cas};
    cara.pocitadlo = 0;
    cara.zaPulkou = false;
    cara.paprsek.pen.moveTo(cara.odkud);
    const Point smer = cara.kam - cara.odkud;
    cara.hrot.rotation = stage::degrees(std::atan2(smer.y, smer.x));
    cara.hrot.moveTo(cara.odkud);
    cara.hrot.visible = true;
}

// One frame on; true: it had arrived.
bool Beh::postup(Cara& cara, int odRadku) {
    stage::Drawing& pen = cara.paprsek.pen;
    if (cara.pocitadlo >= cara.cas) {
        pen.lineTo(cara.kam);
        return true;
    }
    pen.lineTo(cara.aktualni);
    ++cara.pocitadlo;
    // The last step may be a shorter one: no line runs past its end.
    cara.aktualni = cara.pocitadlo < cara.cas ? cara.aktualni + cara.prirustek : cara.kam;
    if (cara.pocitadlo > cara.cas / 2 && !cara.zaPulkou) {
        cara.zaPulkou = true;
        graf.oznacPrechod(odRadku, radek(odRadku).zareni, cara.odkud, cara.kam);
    }
    cara.hrot.moveTo(cara.aktualni);
    return false;
}

// --- From member to member

void Beh::zacatekRady(int k) {
    vytahni(hlavni, k, k + 1, radek(k).T);
    ++pozice;
}

void Beh::konecRady(int k) {
    if (!postup(hlavni, k)) return;
    const rada& dalsi = radek(k + 1);
    graf.oznacBunku(k + 1, dalsi.A, dalsi.Z);
    nukleony.nastavitNukleony(dalsi.A, dalsi.Z);
    rozpad.znovuVytvoritIzotop(dalsi);
    rozpad.popis.napis(dalsi.A, dalsi.Z);
    pozice = 2 * (k + 1) + (jeVetveni(k + 1) ? veVetveni : 0);
}

// --- Two ways side by side

void Beh::zacatekVetveni(int b) {
    MCsipka.visible = false;
    vytahni(presAlfa, b, b + 1, radek(b).T);
    vytahni(presBeta, b + 3, b + 4, radek(b).T);
    ++pozice;
}

void Beh::dvojRady(int b) {
    MCsipka.visible = false;
    vetev(presAlfa, pozice2, b, b);
    vetev(presBeta, pozice3, b + 3, b);
    if (pozice2 != hotovo || pozice3 != hotovo) return;
    presAlfa.hrot.visible = presBeta.hrot.visible = false;
    pozice = 2 * (b + 5);
    pozice2 = pozice3 = prvniKrok;
}

// A way's rows begin with `prvni`; the branch's own with b.
void Beh::vetev(Cara& cara, Vetev& misto, int prvni, int b) {
    const bool alfa = prvni == b;
    if (misto == obrat) {
        vytahni(cara, prvni + 1, prvni + 2, radek(b + 1).T);
        misto = druhyKrok;
        return;
    }
    if (misto == hotovo) return;
    const int odkud = misto == prvniKrok ? prvni : prvni + 1;
    if (!postup(cara, odkud)) return;

    const rada& dalsi = radek(odkud + 1);
    const bool konecBety = !alfa && misto == druhyKrok;
    if (!konecBety) graf.oznacBunku(odkud + 1, dalsi.A, dalsi.Z);
    nukleony.nastavitNukleony(dalsi.A, dalsi.Z);
    if (alfa) {
        rozpad.znovuVytvoritIzotop(dalsi);
        rozpad.popis.napis(dalsi.A, dalsi.Z);
    } else {
        popis2.napis(dalsi.A, dalsi.Z);
        ukazDruheJadro(misto == prvniKrok);
    }
    misto = misto == prvniKrok ? obrat : hotovo;
}

void Beh::ukazDruheJadro(bool ano) {
    MCizotop00.visible = ano;
    popis2.ukaz(ano);
}

void Beh::konec() {
    skryjSipky();
    rozpad.znovuVytvoritIzotop(radek(serie->konec()));
    rozpad.ukazovatko().visible = true;
    kreslit = false;
}

}  // namespace jadro_rady
