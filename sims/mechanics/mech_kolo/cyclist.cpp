#include "sims/mechanics/mech_kolo/cyclist.h"

#include "sims/mechanics/mech_kolo/bike.h"
#include "sims/mechanics/mech_kolo/rider.h"

namespace mech_kolo {

using stage::Film;
using stage::Item;

namespace {

Film& retez(Item& kolo, const char* name, bool vpredu) {
    return kolo.add<Film>(
        name, bike::obrazkuRetezu,
        [vpredu](stage::Drawing& art, int obrazek) { bike::retez(art, obrazek, vpredu); }, false);
}

Film& castJezdce(Item& jezdec, const char* name, void (*kresli)(stage::Drawing&, int)) {
    return jezdec.add<Film>(name, 2, kresli, false);
}

}  // namespace

Cyklista::Koncetina::Koncetina(Item& jezdec)
    : MCbota(castJezdce(jezdec, "MCbota", rider::bota)),
      MCstehno(castJezdce(jezdec, "MCstehno", rider::stehno)) {
    MCstehno.moveTo(kycel);
}

void Cyklista::Koncetina::natoc(const Noha& noha) {
    MCbota.moveTo(noha.chodidlo);
    MCbota.rotation = noha.uhelBoty;
    MCstehno.rotation = noha.uhelStehna;
}

Cyklista::Cyklista(Item& scena, const std::string& cislo)
    : MCjezdecL(scena.add("MCjezdecL" + cislo)),
      MCkolo(scena.add("MCkolo" + cislo)),
      MCjezdecR(scena.add("MCjezdecR" + cislo)),
      MCretazVzadu(retez(MCkolo, "MCretazVzadu", false)),
      MCretazVpredu(retez(MCkolo, "MCretazVpredu", true)),
      MCtelo(castJezdce(MCjezdecR, "MCtelo", rider::telo)),
      zadni(MCjezdecL),
      predni(MCjezdecR) {
    bike::stin(MCkolo.art);
    bike::ram(ram.art);
    bike::drzakKolecek(ram.art);
    bike::obruce(obruce.art);
    for (Item* kolo : {&MCkoloBack, &MCkoloFront}) bike::vyplet(kolo->art);
    bike::kolecko(MCkolecka.art, r3, 14);
    bike::kolecko(MCkolecko1.art, r1, 11);
    bike::kolecko(MCkolecko2.art, r2, 13);
    bike::talire(MCtalire.art);
    for (Item* klika : {&MCklika, &MCklikaZadni}) {
        bike::klika(klika->art);
        klika->moveTo(stred);
        Item& MCslapka = klika->add("MCslapka");
        bike::slapka(MCslapka.art);
        MCslapka.x = mech_kolo::klika;
    }
    MCtalire.moveTo(stred);
    MCkoloFront.moveTo(predniNaboj);
    MCkoloBack.moveTo(zadniNaboj);
    MCkolecka.moveTo(zadniNaboj);
    MCkolecko1.moveTo(kolecko1);
    MCkolecko2.moveTo(kolecko2);
    MCjezdecL.colour = stage::ColourChange::brightness(-0.25);  // in the bike's shade
    MCklikaZadni.colour = stage::ColourChange::brightness(-0.25);
}

void Cyklista::natoc(const Model& model) {
    const Noha noha = model.noha(false), nohaZadni = model.noha(true);
    MCtalire.rotation = MCklika.rotation = model.cas;
    MCklikaZadni.rotation = model.cas + 180;
    MCkoloFront.rotation = MCkolecka.rotation = MCkolecko2.rotation = model.cas2;
    MCkoloBack.rotation = MCkoloFront.rotation + 90;
    MCkolecko1.rotation = -model.cas2;

    // The chain looks the same again after one link.
    constexpr double clanek = 8;  // degrees of the crank
    const int obrazek =
        int(std::floor(bike::obrazkuRetezu * std::fmod(model.cas, clanek) / clanek)) + 1;
    MCretazVpredu.goTo(obrazek);
    MCretazVzadu.goTo(obrazek);

    predni.natoc(noha);
    zadni.natoc(nohaZadni);
    MCklika.child("MCslapka")->rotation = noha.uhelBoty - model.cas;
    MCklikaZadni.child("MCslapka")->rotation = nohaZadni.uhelBoty - model.cas - 180;
}

void Cyklista::postav(Point p, double meritko) {
    posun(p);
    for (Item* item : {&MCjezdecL, &MCkolo, &MCjezdecR}) item->setScale(meritko);
}

void Cyklista::posun(Point p) {
    for (Item* item : {&MCjezdecL, &MCkolo, &MCjezdecR}) item->moveTo(p);
}

void Cyklista::ukaz(int vzhled) {
    MCjezdecR.visible = MCjezdecL.visible = true;
    for (Film* cast : {&MCtelo, &predni.MCbota, &predni.MCstehno, &zadni.MCbota, &zadni.MCstehno})
        cast->goTo(vzhled);
}

void Cyklista::dalsiVzhled() {
    if (!jeVidet())
        ukaz(2);
    else if (MCtelo.frame() == 2)
        ukaz(1);
    else
        schovej();
}

}  // namespace mech_kolo
