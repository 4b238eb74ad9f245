#include "sims/mechanics/mech_pruzna/scene.h"

#include "common/number_text.h"
#include "common/store.h"
#include "sims/mechanics/mech_pruzna/picture.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace srazka {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tap = 2;            // px: a coin that was moved less was tapped
constexpr double tlacitko = 48;      // px: of the panel and of the tour
constexpr double pomerVektor = 2.5;  // px of an arrow for 1 mm/s
// Where the fingers may go.
constexpr stage::Rect rect[] = {{0, 500, 400, 100}, {560, 500, 400, 100}};

// Coins from a purse and a disc, with arrows from one to the other.
void nakresliZmenu(stage::Drawing& art, stage::ButtonState stav) {
    const bool stisknuto = stav == stage::ButtonState::pressed;
    const stage::Colour barva = stisknuto ? palette::card : palette::accent;
    art.line(1, palette::rule)
        .fill(stisknuto ? palette::accent : palette::accentSoft)
        .roundRect(0, 0, 84, 34, 10)
        .endFill();
    art.line(2.5, barva)
        .moveTo(30, 12)
        .lineTo(54, 12)
        .lineTo(49, 7)
        .moveTo(54, 22)
        .lineTo(30, 22)
        .lineTo(35, 27)
        .noLine();
    const struct {
        const DruhMince& druh;
        double x;
    } mince[] = {{sada1[7], 16}, {sada2[7], 68}};
    for (const auto& [druh, x] : mince) {
        const double zmenseni = 10 / druh.polomer;
        stage::Drawing obraz;
        nakresliMinci(obraz, druh);
        art.add(obraz, {zmenseni, 0, 0, zmenseni, x, 17});
    }
}

}  // namespace

Srazka::Srazka(Druh druh)
    : Module({sirka, vyska}),
      model(druh),
      sady(druh == Druh::pruzna ? std::vector{sada1, sada2} : std::vector{sada2}),
      MCmince{&add<Cmince>("MCmince1", sady, druh == Druh::nepruzna),
              &add<Cmince>("MCmince2", sady, druh == Druh::nepruzna)},
      stupnice(add("stupnice")),
      MCpaprsek{&add("MCpaprsek1"), &add("MCpaprsek2")},
      MCruka{&add("MCruka1"), &add("MCruka2")},
      MCukazovacek{&add("MCukazovacek1"), &add("MCukazovacek2")},
      pobidka{&add("pobidka1"), &add("pobidka2")},
      MCpanel(add<kit::InfoPanel>("MCpanel", 396, 276)),
      MCminceTabulka(MCpanel.add<stage::Film>(
          "MCminceTabulka", int(sady.size()),
          [this](stage::Drawing& art, int snimek) { nakresliTabulku(art, sady[snimek - 1]); },
          false)),
      MCtabulka(add<Vysledky>("MCtabulka", druh)),
      tlacitkoHelp(kit::addTourButton(*this, "tlacitkoHelp", 560, 13, tlacitko)) {
    nakresliMramor(backdrop);
    MCmramor.art.fill(0, 0).rect(0, 0, sirka, vyska).endFill();
    nakresliStupnice(stupnice.art);
    stupnice.finger = spojnice.finger = stage::Finger::through;
    for (int i : {0, 1}) {
        nakresliRuku(MCruka[i]->art, barvy[i], i == 1);
        MCukazovacek[i]->art.fill(0, 0).rect(-32, -60, 64, 106).endFill();  // what a thumb can hit
        obrazPrstu[i] = &MCukazovacek[i]->add("obraz");
        nakresliPrst(obrazPrstu[i]->art);
        nakresliPobidku(pobidka[i]->art, i);
        MCpaprsek[i]->add<stage::Film>(
            "MCkota", 2,
            [i](stage::Drawing& art, int snimek) {
                nakresliHrot(art, snimek == 1 ? barvy[i] : barvaSouctu);
            },
            false);
        for (Item* obraz : {MCpaprsek[i], MCruka[i], pobidka[i]})
            obraz->finger = stage::Finger::through;
    }
    MCminceTabulka.moveTo(14, 54);
    Item& Bstop = *MCpanel.find("Bstop");  // as large as the one for the tour
    Bstop.x -= tlacitko - Bstop.width();
    Bstop.setScale(tlacitko / Bstop.width());
    if (druh == Druh::pruzna) {
        Bzmena = &MCpanel.add<stage::Button>("Bzmena", "", 84, 34);
        Bzmena->moveTo(14, 8);
        Bzmena->setLook(nakresliZmenu);
    }
    kit::addLogoButton(*this, 620, 10).setScale(0.82);
    MCpanel.moveTo(0, 10);
    MCpanel.settle(sirka, vyska);
    // Its card begins below the panel's button.
    MCtabulka.moveTo((sirka - MCtabulka.width()) / 2, 16);
    swap(MCpanel, MCtabulka);  // who opens the panel wants to see it

    for (int i : {0, 1}) druhy[i] = int(stage::random() * pocetDruhu);
    for (int i : {0, 1}) ukazDruh(i);
    MCtabulka.vynuluj();
    MCtabulka.visible = false;
    pripojOvladani();
    rozmistiNahodne();
    nastaveni();
    akceKresleni.start();
}

void Srazka::pripojOvladani() {
    for (int i : {0, 1}) {
        Item &mince = *MCmince[i], &prst = *MCukazovacek[i];
        mince.onPress = [this, i](auto&) { mouseDOWNmince(i); };
        mince.onRelease = [this, i](auto&) { mouseUPmince(i); };
        prst.onPress = [this, i, &prst](auto&) {
            if (AKCE) return;
            MCtabulka.visible = false;
            prst.startDrag(rect[i]);
        };
        prst.onMove = [this, i, &prst](auto&) {
            if (!prst.isDragged()) return;
            nastavRychlost(i);
            NASTAVENI.v[i] = model.mince[i].rychlost;
        };
        prst.onRelease = [this, i](auto&) { mouseUPukazovacek(i); };
    }
    // A finger that has slipped off what it drags lets go of it.
    MCmramor.onMove = [this](auto&) {
        for (int i : {0, 1}) mouseUPukazovacek(i);
        for (int i : {0, 1}) mouseUPmince(i);
    };
    const auto prepniPanel = [this](bool otevreny) {
        MCminceTabulka.visible = otevreny;
        if (Bzmena) Bzmena->visible = otevreny;
    };
    MCpanel.onSwitch = prepniPanel;
    prepniPanel(false);
    if (Bzmena) Bzmena->onTap = [this](auto&) { tlacitkoBzmena(); };
    tlacitkoHelp.onTap = [this](auto&) { napoveda.spust(); };
    // Close together, so that the fingers leave them free.
    beh.tlacitkoY.x = beh.tlacitkoG.x + 58;
    beh.tlacitkoR.x = beh.tlacitkoY.x + 58;
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { znovuNastavit(); };
}

void Srazka::rozmistiNahodne() {
    for (int i : {0, 1}) {
        const stage::Rect o = model.oblast(i);
        const double r = model.mince[i].polomer;
        const double x = o.x + r + (o.width - 2 * r) * stage::random();
        NASTAVENI.stred[i] = {x, o.y + r + (o.height - 2 * r) * stage::random()};
    }
}

void Srazka::nastaveni() {
    for (int i : {0, 1}) {
        model.mince[i].stred = NASTAVENI.stred[i];
        model.mince[i].rychlost = NASTAVENI.v[i];
        MCmince[i]->handCursor = MCukazovacek[i]->handCursor = true;
    }
    model.zacniZnovu();
    rozmisti();
    for (int i : {0, 1}) nastavitMinci(i);
    for (Cmince* mince : MCmince) mince->skryjUdaje();
    MCpanel.visible = stupnice.visible = true;
    beh.tlacitkoR.visible = false;
    ukazovatTlacitka();
}

void Srazka::znovuNastavit() {
    if (!AKCE) return;
    AKCE = kreslit = false;
    nastaveni();
}

// --- Coins and fingers

void Srazka::nastavRychlost(int i) {
    const Item& prst = *MCukazovacek[i];
    // Only its way along the scale counts: the hand that is seen stays below the numbers.
    const Point misto{prst.x, Model::klid(i, 0).y};
    MCruka[i]->moveTo(misto);
    obrazPrstu[i]->y = misto.y - prst.y;
    model.prsty[i].misto = misto;
    model.mince[i].rychlost = Model::rychlostPrstu(i, prst.x);
    MCtabulka.pisRychlost(i == 0 ? "MCv1" : "MCv2", model.mince[i].rychlost);
    ukazovatTlacitka();
    nastavitMinci(i);
}

void Srazka::polozMinci(int i, Point stred) {
    model.mince[i].stred = stred;
    model.najdiSmer();
    rozmisti();
    for (int k : {0, 1}) nastavitMinci(k);
    ukazovatTlacitka();
}

void Srazka::mouseUPukazovacek(int i) {
    if (!MCukazovacek[i]->isDragged()) return;
    MCukazovacek[i]->stopDrag();
    MCukazovacek[i]->moveTo(model.prsty[i].misto);
    obrazPrstu[i]->y = 0;
}

void Srazka::mouseDOWNmince(int i) {
    if (AKCE) return;
    MCmince[i]->skryjUdaje();
    MCpaprsek[i]->visible = spojnice.visible = false;
    MCmince[i]->startDrag(model.oblast(i));
    posun[i] = MCmince[i]->place();
}

void Srazka::mouseUPmince(int i) {
    if (!MCmince[i]->isDragged()) return;
    MCmince[i]->stopDrag();
    MCtabulka.visible = false;
    NASTAVENI.stred[i] = MCmince[i]->place();
    if (stage::distance(posun[i], MCmince[i]->place()) < tap) minceKlik(i);
    polozMinci(i, MCmince[i]->place());
    for (int k : {0, 1}) {
        if (model.mince[k].rychlost == 0) MCmince[k]->skryjUdaje();
    }
}

void Srazka::minceKlik(int i) {
    if (AKCE) return;
    druhy[i] = (druhy[i] + 1) % pocetDruhu;
    ukazDruh(i);
}

void Srazka::ukazDruh(int i) {
    const DruhMince& druh = sady[SNIMEK - 1][druhy[i]];
    MCmince[i]->ukazDruh(SNIMEK - 1, druhy[i]);
    model.mince[i].hmotnost = druh.hmotnost;
    model.mince[i].polomer = druh.polomer;
    MCtabulka.pisHmotnost(i, druh.hmotnost);
}

void Srazka::tlacitkoBzmena() {
    SNIMEK = 3 - SNIMEK;
    MCminceTabulka.goTo(SNIMEK);
    for (int i : {0, 1}) ukazDruh(i);
    MCtabulka.visible = false;  // its numbers are those of other coins
    ukazovatTlacitka();
}

void Srazka::ukazPobidky() {
    for (int i : {0, 1}) {
        pobidka[i]->moveTo(model.prsty[i].misto);
        pobidka[i]->visible = !AKCE && model.mince[i].rychlost == 0;
    }
}

void Srazka::ukazovatTlacitka() {
    ukazPobidky();
    nakresliCestu();
    beh.tlacitkoG.visible = beh.tlacitkoY.visible = model.potkajiSe();
}

// Joined coins have one readout and one arrow, on the coin that lies above.
void Srazka::nastavitMinci(int i) {
    const Mince &mince = model.mince[i], &druha = model.mince[1 - i];
    const bool spojene = model.jsouSpojene(),
               dole = spojene && indexOf(*MCmince[i]) < indexOf(*MCmince[1 - i]);
    MCpaprsek[i]->visible = !dole && mince.rychlost != 0;
    if (dole) return MCmince[i]->zakryj();
    const double hmotnost = mince.hmotnost + (spojene ? druha.hmotnost : 0);
    MCmince[i]->ukazUdaje(kit::jednaDesetinaSkupiny(mince.rychlost), stage::text(hmotnost) + "g",
                          model.uhelR());
    if (mince.rychlost != 0) nakresliPaprsek(i);
}

void Srazka::nakresliPaprsek(int i) {
    const bool spojene = model.jsouSpojene();
    const double v = model.mince[i].rychlost, vpred = v > 0 ? 1 : -1;
    const Point konec = model.smer() * (pomerVektor * v);
    MCpaprsek[i]->pen.clear();
    nakresliTelo(MCpaprsek[i]->pen, {}, konec, spojene ? barvaSouctu : barvy[i]);
    stage::Film& MCkota = MCpaprsek[i]->get<stage::Film>("MCkota");
    MCkota.goTo(spojene ? 2 : 1);
    MCkota.moveTo(konec + model.smer() * (delkaKoty * vpred));
    MCkota.rotation = stage::degrees(model.uhelR()) + (v > 0 ? 0 : 180);
}

// --- The run

void Srazka::kresleni() {
    const std::array pred{model.mince[0].rychlost, model.mince[1].rychlost};
    const std::array setkani{model.setkani(0), model.setkani(1)};
    const Deje deje = model.krok(kreslit);
    rozmisti();
    for (int i : {0, 1}) {
        if (deje.uder[i] || deje.srazka) nastavitMinci(i);
    }
    if (deje.srazka) {
        nakresliSetkani(setkani, pred);
        MCtabulka.vytvorTabulku(model.mince, pred[0], pred[1]);
        zamkni();  // also after single steps: coins that have collided only go on, or back
    }
    if (deje.konec) beh.tlacitkoG.visible = beh.tlacitkoY.visible = kreslit = false;
}

void Srazka::rozmisti() {
    for (int i : {0, 1}) {
        MCmince[i]->moveTo(model.mince[i].stred);
        MCpaprsek[i]->moveTo(model.mince[i].stred);
        for (Item* ruka : {MCruka[i], MCukazovacek[i]}) {
            ruka->moveTo(model.prsty[i].misto);
            ruka->rotation = model.prsty[i].natoceni;
        }
    }
    nakresliCestu();
}

// The way to where the coins will meet. Once they have, that place stays marked.
void Srazka::nakresliCestu() {
    if (model.srazilySe()) return;
    spojnice.pen.clear();
    spojnice.visible = true;
    const auto& [a, b] = model.mince;
    const Point odA = a.stred + model.smer() * a.polomer, odB = b.stred - model.smer() * b.polomer;
    nakresliSpojnici(spojnice.pen, odA, odB);
    if (AKCE) return;
    const bool stoji = a.rychlost == 0 && b.rychlost == 0;
    if (!stoji && !model.potkajiSe()) return;
    for (int i : {0, 1}) nakresliPrizrak(spojnice.pen, model.setkani(i), model.mince[i].polomer, i);
    if (!stoji) return;
    nakresliPrani(spojnice.pen, odA, model.smer(), 0);
    nakresliPrani(spojnice.pen, odB, model.smer() * -1, 1);
}

void Srazka::nakresliSetkani(const std::array<Point, 2>& kde, const std::array<double, 2>& v) {
    spojnice.pen.clear();
    for (int i : {0, 1}) {
        const double ven = i == 0 ? -1 : 1;
        const double delka = v[i] == 0 ? 0 : pomerVektor * v[i] + std::copysign(delkaKoty, v[i]);
        nakresliPrichod(spojnice.pen, kde[i], model.mince[i].polomer, model.smer() * ven,
                        ven * delka, i);
    }
}

// The smaller coin above; of equal ones that which moves, else the second.
void Srazka::srovnejNaSebe() {
    const Mince &prvni = model.mince[0], &druha = model.mince[1];
    const bool prvniNahore =
        prvni.polomer == druha.polomer ? druha.rychlost == 0 : prvni.polomer < druha.polomer;
    if (prvniNahore != (indexOf(*MCmince[0]) > indexOf(*MCmince[1])))
        swap(*MCmince[0], *MCmince[1]);
}

void Srazka::zamkni() {
    AKCE = true;
    ukazPobidky();
    nakresliCestu();
    for (int i : {0, 1}) {
        mouseUPukazovacek(i);
        MCmince[i]->stopDrag();
        MCmince[i]->handCursor = MCukazovacek[i]->handCursor = false;
    }
    MCpanel.visible = stupnice.visible = false;
    beh.tlacitkoG.visible = beh.tlacitkoY.visible = beh.tlacitkoR.visible = true;
}

void Srazka::tlacitkoKlikG() {
    tlacitkoHelp.visible = false;
    if (!AKCE) {
        if (model.druh == Druh::nepruzna) srovnejNaSebe();
        zamkni();
    }
    kreslit = true;
}

void Srazka::tlacitkoKlikY() {
    tlacitkoHelp.visible = kreslit = false;
    kresleni();
}

}  // namespace srazka
