// Work becomes heat: falling weights turn paddles in water, which gets a little warmer.
#include <algorithm>
#include <array>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/digits.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "common/vessel.h"
#include "sims/thermodynamics/mf_joule/apparatus.h"
#include "sims/thermodynamics/mf_joule/model.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mf_joule {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The weights fall out of the picture, whatever the shape of the screen.
constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr kit::Sizes velikosti{scena};

constexpr int PocetZAVITU = 14;                      // turns of each cord on the drum
constexpr int pocetSnimku = 72;                      // frames of a turn
constexpr double uhelPrirustek = stage::radians(3);  // of the pulleys in a frame of the crank
constexpr int ctvrt = pocetSnimku / 4;  // frames: each paddle keeps to its quarter of the turn
constexpr double delkaPadu = 1672.5;    // px: of one drop
constexpr double teplomerK = 41, teplomerQ = -548.5;  // px: the column is K t + Q high
constexpr stage::Rect pristroje{8, 10, 162, 326};     // the card of instruments
constexpr Point stepperG{45, 158}, stepperC{45, 200};

// One cord on the drum: its turns lie one above the other, the last one leads to the pulley.
struct Navin {
    Film* prvni;                            // where the cord leaves the drum
    std::array<Film*, PocetZAVITU> zavity;  // in the order in which they unwind
    double posun;                           // px from the leading turn's place to its cord
    int kladka;
    Point konec;  // px from the pulley's middle: where the cord meets it
};

class Joule : public stage::Module {
public:
    Joule();

private:
    void postavPristroj();
    Navin navin(const std::string& pismeno, const std::string& prvni, double posun, int kladka,
                Point konec);
    void postavLopatky(bool vpredu);
    stage::Text& pole(const char* jmeno, Point, const stage::TextFormat&);
    void postavUdaje();
    void postavCiselniky();
    void postavRamecek();
    void postavTlacitka();

    void nastaveni();  // back to the first drop
    void nastavitZavazi();
    void nastavitZavity();
    void prepocitatHodnoty();
    void ukazHodnoty();
    void nastavPocet();
    void nastavDisplay(int misto, int cislice);

    void kresleni();  // one step
    void spoustet();
    void navijet();
    void konecNavijeni();
    void tocitKlikou(int snimek);
    void posunNaviny(int zavit);
    void nakresliProvazy(double posun);
    void nakresliKolecko(int i);
    void otocLopatky();
    void posunZavazi();
    void ukazTlacitka(bool zelene, bool modre);
    void ukazCiselniky(bool);

    Pokus pokus;
    bool kreslit = false;  // it runs
    int OTACKY = 0;        // turns that have left the drum
    double uhel = 0;       // radians: of the pulleys
    int rychlost = 0;      // frames of the crank in a step
    int zrychlovat = 0;    // steps at this speed
    bool ramecek = false;  // the calculation is shown

    Item *MCkolo[2], *MCprovazDolu[2], *MCzavazi[2];
    Item* MCpod[2];  // tell that a weight hangs below the picture
    Film* MCklika;
    Navin navinH, navinD;             // to the right pulley, from above; to the left, from below
    std::array<Film*, 12> lopatky{};  // three rows of four
    Item *MCteplomer, *MCstupnice;
    std::array<kit::SegmentDigit*, 2> MCs{};
    Item* znakZavazi;  // beside the counter it goes down and up as the weights do
    stage::Text *teplotaText, *vyskaText1, *vyskaText2;
    Item &MCms2 = add("MCms2"), &MCjkk2 = add("MCjkk2");
    stage::Stepper *MCciselnikG, *MCciselnikC;
    stage::Text *MCciselnikG2, *MCciselnikC2;  // their values, while they are hidden
    stage::Button *tlacitkoG, *tlacitkoY, *tlacitkoR, *tlacitkoB;

    Item& MCramecek = add("MCramecek");  // the calculation
    std::vector<kit::Equation> radky;    // its lines
    stage::Text *energieText1, *energieText2, *energieText3, *cText, *deltaText, *teplotaText2;

    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- The apparatus

void Joule::postavPristroj() {
    kresliRam(add("ram").art);
    for (int i = 0; i < 2; ++i) {
        const std::string cislo = std::to_string(i);
        const double venku = kladky[i].x + (i == 0 ? -kladkaR : kladkaR);
        MCprovazDolu[i] = &add("MCprovazDolu" + cislo);
        MCprovazDolu[i]->moveTo(venku, kladky[i].y);
        MCprovazDolu[i]->art.fill(0x000000).rect(-0.5, 0, 1, 10).endFill();
        MCzavazi[i] = &add("MCzavazi" + cislo);
        MCzavazi[i]->moveTo(venku, startZavazi);
        kresliZavazi(MCzavazi[i]->art);

        MCkolo[i] = &add("MCkolo" + cislo);
        MCkolo[i]->moveTo(kladky[i]);
        MCkolo[i]->add("MCpaprsek");
        for (int dira = 0; dira < 3; ++dira) {
            Item& okraj = MCkolo[i]->add("MCdira1_" + std::to_string(dira));
            okraj.art.line(kit::edge, 0x5A6570).circle(0, 0, 7).noLine();
        }
        Drawing& obruc = MCkolo[i]->add("obruc").art;
        const kit::Tone ocel = kit::tone(palette::steel);
        obruc.fill(0xFFFFFF, 0.5).circle(0, 0, kladkaR).endFill();  // a sheen on the disc
        obruc.line(kit::edge, ocel.edge).fill(ocel.shaded);
        obruc.circle(0, 0, kladkaR).circle(0, 0, 0.84 * kladkaR).endFill().noLine();
        kresliProvazNaKladce(obruc, i);
    }
    kresliZavesy(add("zavesy").art);
    for (int i = 0; i < 2; ++i) {
        MCpod[i] = &add("MCpod" + std::to_string(i));
        MCpod[i]->moveTo(MCzavazi[i]->x, scena.height - 74);
        kresliPodObrazem(MCpod[i]->art);
    }

    const kit::Face sklo = kit::beaker(nadoba, 12);
    kit::liquid(add("voda").art, sklo, hladina);
    postavLopatky(false);
    Item& osa = add("hridel");
    osa.moveTo(hridel);
    kresliHridel(osa.art);
    navinD = navin("D", "MCzavitDprvni", 10, 0, {7.5, -40.7});
    navinH = navin("H", "MCzavitHprvni", 0, 1, {-13.5, -38.7});
    postavLopatky(true);
    kit::veil(add("voda2").art, sklo, hladina);

    MCteplomer = &add("MCteplomer");
    MCteplomer->moveTo(455, 287);
    kresliTeplomer(MCteplomer->art);
    MCstupnice = &MCteplomer->add("MCstupnice");
    kresliSloupec(MCstupnice->art);
    kit::glassWall(add("sklo").art, sklo);

    MCklika = &add<Film>("MCklika", pocetSnimku, kresliKliku, false);
    MCklika->moveTo(hridel.x, 42);
}

Navin Joule::navin(const std::string& pismeno, const std::string& prvni, double posun, int kladka,
                   Point konec) {
    Navin n{.posun = posun, .kladka = kladka, .konec = konec};
    const auto film = [&](const std::string& jmeno, int poradi, double y) {
        Film& zavit = add<Film>(
            jmeno, pocetSnimku,
            [poradi, y](Drawing& art, int snimek) {
                Drawing provaz;
                kresliZavit(provaz, snimek, poradi);
                art.add(provaz, stage::at(0, y));
            },
            false);
        zavit.x = hridel.x;
        return &zavit;
    };
    for (int i = 0; i < PocetZAVITU; ++i)
        n.zavity[i] = film("MCzavit" + pismeno + std::to_string(i), i + 1, 0);
    n.prvni = film(prvni, 0, posun);
    // One cord leaves the drum at its near side, the other one at its far side.
    n.prvni->add("MCznacka").moveTo(kladka == 0 ? -buben : 0, posun);
    return n;
}

// Those of the near half hide the spindle, those of the far half stand behind it.
void Joule::postavLopatky(bool vpredu) {
    const char* rady[] = {"", "A", "B"};
    for (int rada = 2; rada >= 0; --rada) {
        for (int k = 0; k < 4; ++k) {
            if ((k == 0 || k == 3) != vpredu) continue;
            Film& lopatka = add<Film>("MClopatka" + std::string(rady[rada]) + std::to_string(k),
                                      pocetSnimku, kresliLopatku, false);
            lopatka.moveTo(hridel.x, 187 + 31 * rada);
            lopatky[4 * rada + k] = &lopatka;
        }
    }
}

// --- What is read and set

stage::Text& Joule::pole(const char* jmeno, Point misto, const stage::TextFormat& pismo) {
    stage::Text& text = add<stage::Text>(jmeno, "", pismo);
    text.moveTo(misto);
    return text;
}

void Joule::postavUdaje() {
    Drawing& karta = add("pristroje").art;
    const auto [x, y, w, h] = pristroje;
    karta.line(kit::strong, 0x55636F);
    karta.fill(
        stage::Gradient{.stops = {{0, 0x3A4755}, {1, 0x232D38}}, .box = pristroje, .turn = 90});
    karta.roundRect(x, y, w, h, velikosti.corner).endFill();
    karta.line(1, 0x5D6B78).moveTo(x + 12, 146).lineTo(x + w - 12, 146);
    karta.moveTo(x + 12, 246).lineTo(x + w - 12, 246).noLine();

    // The counter of drops: how far a weight has fallen, and how often.
    karta.fill(kit::displayBlack).roundRect(74, 22, 82, 62, 6).endFill();
    kit::arrow(karta, {58, 26}, {58, 86}, palette::card, 3);
    znakZavazi = &add("znakZavazi");
    kit::weight(znakZavazi->art, 34, 0, 24, 0x9FB0C0);
    Item& MCpocitadlo = add("MCpocitadlo");
    MCpocitadlo.moveTo(84, 31);
    for (int i = 0; i < 2; ++i) {
        MCs[i] = &MCpocitadlo.add<kit::SegmentDigit>("MCs" + std::to_string(i), 44);
        MCs[i]->x = 38 * i;
    }

    teplotaText = &pole("teplotaText", {27, 102}, {.size = 22, .colour = palette::card});
    karta.add(stage::outlines("°C", {.size = 22, .colour = palette::card}), stage::at(121, 102));
    const stage::TextFormat vyska{
        .size = 20, .colour = palette::ink, .align = stage::TextFormat::centre};
    vyskaText1 = &pole("vyskaText1", {kladky[0].x, 24}, vyska);
    vyskaText2 = &pole("vyskaText2", {kladky[1].x, 24}, vyska);
}

void Joule::postavCiselniky() {
    const stage::TextFormat bile{.size = 18, .colour = palette::card};
    pole("gText", {15, stepperG.y + 6}, bile).setMarkup("<i>g</i> = ");
    pole("cText", {15, stepperC.y + 6}, bile).setMarkup("<i>c</i> = ");
    const struct {
        stage::Stepper*& ciselnik;
        stage::Text*& popis;
        const char* jmeno;
        Point misto;
        double nejmene, nejvice, krok, hodnota;
        double Pokus::*velicina;
        Item& jednotka;
        const char* znak;
    } radky[] = {{MCciselnikG, MCciselnikG2, "MCciselnikG", stepperG, 9.7, 10, 0.01, 9.8, &Pokus::g,
                  MCms2, "{[m]}/{[s^2]}"},
                 {MCciselnikC, MCciselnikC2, "MCciselnikC", stepperC, 4150, 4200, 1, 4180,
                  &Pokus::c, MCjkk2, "{[J]}/{[kg K]}"}};
    for (const auto& r : radky) {
        r.ciselnik = &add<stage::Stepper>(r.jmeno, 88, velikosti.button);
        r.ciselnik->moveTo(r.misto);
        r.ciselnik->setRange(r.nejmene, r.nejvice, r.krok, r.hodnota);
        r.ciselnik->setFormat({.size = 18, .colour = 0x000000});
        stage::TextFormat stred = bile;
        stred.align = stage::TextFormat::centre;
        r.popis = &add<stage::Text>(std::string(r.jmeno) + "2", stage::text(r.hodnota), stred, 88.0,
                                    velikosti.button);
        r.popis->moveTo(r.misto + Point{0, 6});
        r.popis->finger = stage::Finger::through;
        r.ciselnik->onChange = [this, velicina = r.velicina, popis = r.popis](double hodnota) {
            pokus.*velicina = hodnota;
            popis->setText(stage::text(hodnota));
            pokus.prepocitatEnergii();
            ukazHodnoty();
        };
        // Beside the stepper there is room for a finger, beside the bare number it is nearer.
        r.jednotka.y = r.misto.y + velikosti.button / 2;
        const double uzsi =
            stage::formulaWidth(radky[1].znak, 13) - stage::formulaWidth(r.znak, 13);
        r.jednotka.art.add(stage::formula(r.znak, 13, palette::card), stage::at(35 + uzsi / 2, -8));
        raise(r.jednotka);
    }
}

void Joule::postavRamecek() {
    const stage::Rect karta{226, 336, 332, 60};
    kit::card(MCramecek.art, karta, velikosti.corner);
    const kit::ReadoutStyle pismo{.size = 13.5};
    const auto radek = [&](int i) -> kit::Equation& {
        return radky.emplace_back(MCramecek, karta.x + 10, karta.y + 5 + 17.5 * i, pismo);
    };
    radky.reserve(3);
    kit::Equation& prace = radek(0).write("E = 2 m g h =");
    energieText1 = &prace.field("energieText1", false);
    energieText2 = &prace.write("=").field("energieText2");
    kit::Equation& ohrati = radek(1).write("Delta t = E / (c * 1 [kg]) =");
    energieText3 = &ohrati.field("energieText3", false);
    cText = &ohrati.write("/").field("cText", false);
    deltaText = &ohrati.write("=").field("deltaText");
    ohrati.write("[°C]");
    kit::Equation& vysledek = radek(2).write("t = 14.5 [°C] + Delta t =");
    teplotaText2 = &vysledek.field("teplotaText");
    vysledek.write("[°C]");
    raise(MCramecek);
}

void Joule::postavTlacitka() {
    auto& bRamecek = add<stage::Button>("bRamecek", "", 92, 44);
    bRamecek.moveTo(18, 270);
    bRamecek.setLook([this](Drawing& art, stage::ButtonState) {
        art.line(kit::strong, palette::accentSoft).fill(ramecek ? palette::accent : 0x2B3642);
        art.roundRect(1, 1, 90, 42, 9).endFill().noLine();
        art.add(stage::formula("E = ...", 20, palette::card), stage::at(18, 9));
    });
    bRamecek.onTap = [this, &bRamecek](auto&) {
        ramecek = !ramecek;
        MCramecek.visible = ramecek;
        bRamecek.redraw();
    };
    kit::addLogoButton(*this);

    const kit::RunButtons beh(*this, kit::lowerLeft(*this));
    tlacitkoG = &beh.tlacitkoG;
    tlacitkoY = &beh.tlacitkoY;
    tlacitkoR = &beh.tlacitkoR;
    tlacitkoB = &kit::addRoundButton(
        *this, "tlacitkoB", palette::blueButton,
        [](Drawing& bila) {  // the weights go up again
            bila.fill(palette::card).polygon({{0, -0.55}, {0.5, 0.02}, {-0.5, 0.02}});
            bila.rect(-0.17, 0, 0.34, 0.48).endFill();
        },
        tlacitkoG->x, tlacitkoG->y);
    kit::ringWhile(*tlacitkoG, [this] { return kreslit; });
    tlacitkoG->onTap = [this](auto&) {
        ukazCiselniky(false);
        kreslit = true;
    };
    tlacitkoY->onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    tlacitkoR->onTap = [this](auto&) {
        ukazCiselniky(true);
        kreslit = false;
        uhel = 0;
        nakresliKolecko(0);
        nakresliKolecko(1);
        nastaveni();
    };
    tlacitkoB->onTap = [this](auto&) { kreslit = true; };
}

void Joule::ukazCiselniky(bool ano) {
    for (Item* ciselnik : {MCciselnikG, MCciselnikC}) ciselnik->visible = ano;
    for (Item* popis : {MCciselnikG2, MCciselnikC2}) popis->visible = !ano;
    // The bare numbers stand in the middle of their steppers: their symbols come up to them.
    child("gText")->x = ano ? 15 : 40;
    child("cText")->x = ano ? 15 : 38;
    MCms2.x = ano ? 100 : 70;
    MCjkk2.x = ano ? 100 : 80;
}

void Joule::ukazTlacitka(bool zelene, bool modre) {
    tlacitkoG->visible = tlacitkoY->visible = zelene;
    tlacitkoB->visible = modre;
}

Joule::Joule() : Module(scena) {
    kit::room(*this);
    kresliPilir(backdrop);
    postavPristroj();
    postavUdaje();
    postavCiselniky();
    postavRamecek();
    postavTlacitka();
    ukazCiselniky(true);
    nastaveni();
    nakresliKolecko(0);
    nakresliKolecko(1);
    akceKresleni.start();
}

void Joule::nastaveni() {
    pokus = {.g = MCciselnikG->value(), .c = MCciselnikC->value()};
    uhel = 0;
    zrychlovat = rychlost = 1;
    ukazTlacitka(true, false);
    nastavPocet();
    prepocitatHodnoty();
    MCramecek.visible = ramecek;
    MCklika->goTo(5);
    for (int i = 0; i < 12; ++i) {  // the middle row is turned by half the way between two paddles
        const int snimek = ctvrt * (i % 4) + (i / 4 == 1 ? 14 : 5);
        lopatky[i]->goTo(snimek);
    }
    nastavitZavity();
    nastavitZavazi();
}

// --- The values

void Joule::prepocitatHodnoty() {
    const int hotovo = pokus.POCET;
    pokus.prepocitatHodnoty();
    if (pokus.KONEC) {
        kreslit = false;
        ukazTlacitka(false, false);
    } else if (pokus.POCET > hotovo) {  // the weights are down
        nastavPocet();
        kreslit = false;
        ukazTlacitka(false, true);
        OTACKY = std::min(OTACKY, PocetZAVITU - 1);
    }
    ukazHodnoty();
}

void Joule::ukazHodnoty() {
    const std::string vyska = kit::fixed(2, pokus.h), energie = kit::fixed(1, pokus.E),
                      teplota = kit::fixed(2, pokus.teplota());
    for (stage::Text* text : {vyskaText1, vyskaText2})
        text->setMarkup("<i>h</i> = <b>" + vyska + "</b> m");
    energieText1->setText("2·3·" + stage::text(pokus.g) + "·" + vyska + " J");
    energieText2->setText(energie + " J");
    energieText3->setText(energie);
    cText->setText(stage::text(pokus.c));
    deltaText->setText(kit::fixed(3, pokus.deltaT));
    teplotaText2->setText(teplota);
    for (const kit::Equation& radek : radky) radek.lineUp();
    teplotaText->setMarkup("<i>t</i> = <b>" + teplota + "</b>");
    MCstupnice->setHeight(teplomerK * pokus.teplota() + teplomerQ);
}

void Joule::nastavPocet() {
    const int pocet = pokus.POCET;
    nastavDisplay(0, pocet < 10 ? pocet : pocet / 10);
    nastavDisplay(1, pocet < 10 ? -1 : pocet % 10);
}

void Joule::nastavDisplay(int misto, int cislice) {
    const bool sviti = cislice >= 0 && cislice <= 9;
    MCs[misto]->show(sviti ? char('0' + cislice) : ' ');
}

// --- One step

void Joule::kresleni() {
    if (pokus.DOLU)
        spoustet();
    else
        navijet();
}

void Joule::spoustet() {
    uhel += rychlost * uhelPrirustek;
    pokus.cas += rychlost * zavaziPrirustek;
    prepocitatHodnoty();
    nakresliKolecko(0);
    nakresliKolecko(1);

    const int snimek = MCklika->frame() - 1 + rychlost;
    if (snimek >= pocetSnimku - 1 && OTACKY < PocetZAVITU) {
        for (const Navin* n : {&navinH, &navinD}) n->zavity[OTACKY]->visible = false;
        posunNaviny(OTACKY);
        ++OTACKY;
    }
    tocitKlikou(snimek % pocetSnimku + 1);

    if (++zrychlovat % 8 == 0) {
        zrychlovat = 1;
        rychlost = std::min(rychlost + 1, 5);
    }
    otocLopatky();
    posunZavazi();
}

void Joule::navijet() {
    uhel -= rychlost * uhelPrirustek;
    pokus.cas -= rychlost * zavaziPrirustek;
    ++rychlost;
    nakresliKolecko(0);
    nakresliKolecko(1);

    const int snimek = MCklika->frame() - 1 - rychlost;
    if (snimek <= 0 && OTACKY > 0) {
        if (OTACKY < PocetZAVITU - 1) {
            for (const Navin* n : {&navinH, &navinD}) n->zavity[OTACKY + 1]->visible = true;
            posunNaviny(OTACKY + 1);
        }
        --OTACKY;
    }
    tocitKlikou((snimek + pocetSnimku) % pocetSnimku + 1);

    if (MCzavazi[1]->y > startZavazi)
        posunZavazi();
    else
        konecNavijeni();
}

void Joule::konecNavijeni() {
    kreslit = false;
    pokus.DOLU = true;
    pokus.cas = 0;
    zrychlovat = rychlost = 1;
    ukazTlacitka(true, false);
    nastavitZavazi();
    nastavitZavity();
}

// --- The moving parts

void Joule::tocitKlikou(int snimek) {
    MCklika->goTo(snimek);
    for (const Navin* n : {&navinH, &navinD}) {
        n->prvni->goTo(snimek);
        for (int i = OTACKY; i < PocetZAVITU; ++i) n->zavity[i]->goTo(snimek);
    }
    nakresliProvazy(double(snimek) / pocetSnimku);
}

// The turns that lead to the pulleys take the place of these.
void Joule::posunNaviny(int zavit) {
    for (const Navin* n : {&navinH, &navinD}) n->prvni->y = n->zavity[zavit]->y - n->posun;
}

void Joule::nastavitZavity() {
    OTACKY = 0;
    navinH.prvni->y = 100;
    navinD.prvni->y = 119;
    for (int i = 0; i < PocetZAVITU; ++i) {
        navinH.zavity[i]->y = 101 + i;
        navinD.zavity[i]->y = 128 - i;
    }
    for (const Navin* n : {&navinH, &navinD}) {
        n->prvni->goTo(1);
        for (Film* zavit : n->zavity) {
            zavit->visible = true;
            zavit->goTo(1);
        }
    }
    nakresliProvazy(0);
}

// `posun`: px that the cord has gone on to the next turn.
void Joule::nakresliProvazy(double posun) {
    for (const Navin* n : {&navinH, &navinD}) {
        const Point od = n->prvni->child("MCznacka")->place();
        const Point po = kladky[n->kladka] + n->konec - n->prvni->place();
        n->prvni->pen.clear();
        n->prvni->pen.line(1).moveTo(od.x, od.y + (n == &navinH ? posun : -posun));
        n->prvni->pen.lineTo(po);
    }
}

// The pulleys turn in opposite senses; their holes show it.
void Joule::nakresliKolecko(int i) {
    Drawing& kolo = MCkolo[i]->child("MCpaprsek")->pen;
    kolo.clear();
    kolo.line(0.1, 0x333333).fill(0xAAAAAA).circle(0, 0, kladkaR);
    for (int dira = 0; dira < 3; ++dira) {
        const double smer = (i == 0 ? -uhel : uhel) + dira * 2 * stage::pi / 3;
        const Point stred = stage::polar(28, smer);
        kolo.circle(stred, 7);
        MCkolo[i]->child("MCdira1_" + std::to_string(dira))->moveTo(stred);
    }
    kolo.endFill();
}

void Joule::otocLopatky() {
    for (int i = 0; i < 12; ++i) {
        Film& lopatka = *lopatky[i];
        const int od = ctvrt * (i % 4);  // frames before its quarter
        lopatka.goTo(od + (lopatka.frame() - 1 - od + rychlost) % ctvrt + 1);
    }
}

void Joule::posunZavazi() {
    for (int i = 0; i < 2; ++i) {
        MCzavazi[i]->y = startZavazi + pokus.cas;
        MCprovazDolu[i]->setHeight(MCzavazi[i]->y - kladky[i].y + 3);
    }
    // They soon leave the picture; these signs stay in it.
    for (Item* sipka : MCpod) sipka->alpha = stage::share(startZavazi + pokus.cas, 400, 450);
    znakZavazi->y = stage::onLine(pokus.cas, {0, 20}, {delkaPadu, 52});
}

void Joule::nastavitZavazi() {
    pokus.cas = 0;
    posunZavazi();
}

}  // namespace

const stage::Registration here = stage::simulation<Joule>("mf_joule");

}  // namespace mf_joule
