#include "sims/thermodynamics/mf_dvoutakt/mf_dvoutakt.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_dvoutakt {

using kit::HSB2RGB;
using stage::Point;

namespace {

constexpr double rozptyl = 10;     // px that particles dance about their places
constexpr double sirka = 82;       // px that the charge takes across
constexpr double nadPistem = 230;  // px from the piston's pin up to its shadow's origin

const stage::Colour svezi = HSB2RGB(121, 15, 100), stlaceny = HSB2RGB(121, 45, 100),
                    spaleny = HSB2RGB(0, 1, 60);

}  // namespace

Dvoutakt::Dvoutakt(const Usporadani& misto)
    : Module(misto.scena),
      MCsani(add<Proud>("MCsani", delkaSani, drahaSani, misto.motor)),
      MCvyfuk(add<Proud>("MCvyfuk", delkaVyfuku, drahaVyfuku, misto.motor)),
      zasoba(add<Zasoba>("zasoba", MCsani, stage::Rect{misto.motor.x - 330, 0, 218, size.height},
                         stlaceny)),
      chod(*this, misto.ovladani, {1, 2, 3, 5, 6, 9, 10, 15, 18, 30, 45},
           {.kresleni = [this] { kresleni(); },
            .dvaKrokyZpet = [this] { cas += 360 - 2 * chod.krok(); },
            .zmenaRychlosti = [this] { cas -= cas % chod.krok(); }}) {
    postavDilnu(*this, misto, 98);
    postavMotor(misto.motor);
    nastaveni();
    kresleni();
}

void Dvoutakt::postavMotor(Point motor) {
    stage::Drawing dutiny;
    kresliDutiny(dutiny);
    art.add(dutiny, stage::at(motor));

    kresliBlok(MCblok.art);
    kresliKliku(MCsetrvacnik.art);
    kresliOjnici(MCojnice.art);
    kresliPist(MCpist.art, 50);  // its skirt closes the ports while it is up
    umisti(MCplocha.art, kresliStin, {0, nadPistem + 50});
    kresliSvicku(MCsvicka.art);
    kresliKabel(MCsvicka.art);
    for (stage::Item* dil : {&MCblok, &MCsetrvacnik, &MCpist, &MCplocha}) dil->moveTo(motor);
    MCsvicka.moveTo(motor + Point{0, strop + rozptyl + 1});
    MCklapka.moveTo(motor + Point{-112, saniY - 15});

    MCsetrvacnik.add("MCbod").y = rameno;
    MCojnice.add("MCbod").y = -ojnice - 6;
    MCpist.add("MCbod").y = -dno - 2 * rozptyl;
    pohniPistem();

    MCvybuch.moveTo(MCsvicka.place());
    MCvybuch.clip = stage::Rect{-vrtani, -rozptyl - 1, 2 * vrtani, 140};
    MCvybuch.visible = false;
    MCvybuch.rule(1, [this] { MCvybuch.stop(); });
}

void Dvoutakt::nastaveni() {
    for (int k = 0; k < pocetPar; ++k) {
        const std::string cislo = std::to_string(k);
        paraBenzin.push_back(&MCbenzin.add<CparaMotor>("benzin" + cislo, 2, svezi));
        paraVyfuk.push_back(&MCbenzin.add<CparaMotor>("vyfuk" + cislo, 2, spaleny));
        paraSani.push_back(&MCbenzin.add<CparaMotor>("sani" + cislo, 1, stlaceny));
        paraVyfuk[k]->moveTo(50 * k, -100);
    }
    rozmistiNapln(0);
}

// --- One step

void Dvoutakt::kresleni() {
    cas = (cas + chod.krok()) % 360;
    if (cas == 90) MCklapka.goPlay("otevrit");
    if (cas == 180) {
        MCvybuch.visible = true;
        MCvybuch.goPlay(2);
        MCklapka.goPlay("zavrit");
    }
    valec();
    if (cas > 0 && cas < 90)
        prepusteno();
    else
        sani();
    pohniPistem();
}

void Dvoutakt::pohniPistem() {
    MCsetrvacnik.rotation = cas;
    MCpist.y = pohniOjnici(MCojnice, MCsetrvacnik.place(), cas, MCsetrvacnik.child("MCbod")->y,
                           -MCojnice.child("MCbod")->y - 6);
    MCplocha.y = MCpist.y - nadPistem;
}

// --- The gas above the piston

void Dvoutakt::valec() {
    ukaz(paraBenzin, cas > 0 && cas <= 270);
    if (cas > 270) return vyfuk();
    if (cas > 0) {  // all that was burnt is out, also when the engine is turned back
        MCvyfuk.goTo(delkaVyfuku);
        unasej(paraVyfuk, MCvyfuk);
    }
    if (cas == 270) return rozmistiNapln(0);
    if (cas <= 90 || cas == 180) return;

    rozmistiNapln(rozptyl / 2);
    stage::Colour barva;
    if (cas < 180) {
        barva = HSB2RGB(120, 15 + stage::cut(0.555555555 * cas - 50), 100);
    } else {
        const int bledne = stage::cut(200 - 1.111111111 * cas);
        barva = HSB2RGB(0, 100 + bledne, cas < 250 ? 100 : 600 - 2 * cas);
    }
    for (CparaMotor* para : paraBenzin) para->obarvi(barva);
}

void Dvoutakt::vyfuk() {
    MCvybuch.visible = false;  // at a high speed it still plays
    MCvyfuk.goTo(int(stage::rounded(7 * (cas - 270) / 10.0)) + 1);
    for (int k = 0; k < pocetPar; ++k) {
        const Point znacka = MCvyfuk.znacka(k);
        const bool lezato = znacka.y < 250;  // in the lying part of the pipe
        paraVyfuk[k]->moveTo(znacka + (lezato ? Point{los(rozptyl), los(0, rozptyl)}
                                              : Point{los(-rozptyl, 0), los(rozptyl)}));
        paraBenzin[k]->obarvi(spaleny);  // for when the engine is turned back
    }
}

void Dvoutakt::rozmistiNapln(double neklid) {
    const double vyska = MCpist.y + MCpist.child("MCbod")->y + rozptyl - MCsvicka.y;
    rozmisti(paraBenzin, {MCpist.x - sirka / 2, MCsvicka.y, sirka, vyska}, neklid);
}

// --- The fresh gas

void Dvoutakt::sani() {
    if (cas == 0) cas = 360;
    MCsani.goTo(int(stage::rounded((cas - 90) / 3.0)) + 1);
    zasoba.posun();
    ukaz(paraSani, true);
    for (int k = 0; k < pocetPar; ++k) {
        const Point znacka = MCsani.znacka(k);
        paraSani[k]->moveTo(znacka + Point{los(rozptyl), los(-rozptyl, 0)});
        if (cas < 225)
            paraSani[k]->setScale(stage::onLine(cas, {90, 1}, {225, 4}));
        else if (cas < 270)
            paraSani[k]->setScale(stage::onLine(cas, {225, 4}, {270, 2}));
        paraSani[k]->obarvi(znacka.y < 260 ? svezi : stlaceny);  // above or below the piston
    }
}

// It has passed into the cylinder and is the new charge.
void Dvoutakt::prepusteno() {
    MCsani.goTo(delkaSani);
    zasoba.posun();
    ukaz(paraSani, false);
    unasej(paraBenzin, MCsani, rozptyl);
    for (CparaMotor* para : paraBenzin) para->obarvi(svezi);
    for (CparaMotor* para : paraSani) para->setScale(2);  // for when the engine is turned back
}

const stage::Registration here = stage::simulation<Dvoutakt>("mf_dvoutakt");

}  // namespace mf_dvoutakt
