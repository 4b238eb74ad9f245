#include "sims/thermodynamics/mf_diesel/mf_diesel.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_diesel {

using kit::HSB2RGB;
using stage::Item;
using stage::Point;

namespace {

constexpr double potrubiDo = 190;  // px: what is left of it is still in the intake pipe
constexpr double rozptyl = 10;     // px that particles dance about their places
constexpr double sirka = 66;       // px that the charge takes across
constexpr int delkaVyfuku = 134;   // frames
constexpr Telo telo{.vlevo = 174, .vpravo = 380, .skrin = cerpadloX};

const stage::Colour vzduch = HSB2RGB(192, 15, 100), spaleny = HSB2RGB(0, 15, 45);

// The two flows, from the crank's centre.
Point drahaSani(int znacka, int frame) {
    return nasat(znacka, frame, {58, 7, 3.2}, -2 * (frame + 90));
}

Point drahaVyfuku(int znacka, int frame) {
    return vyfouknout(znacka, frame, -2 * (frame + 10) / 0.6);
}

void kresliMotor(stage::Drawing& art) {
    kresliBlok(art, telo);
    umisti(art, kresliFiltr, {-174, potrubi});
    umisti(art, kresliTlumic, {343, potrubi});
    kresliPalivo(art);
}

void kresliPrazdno(stage::Drawing& art) {
    plocha(art, plyn, {106, potrubi - svetlost, telo.vpravo - 106, 2 * svetlost});
}

}  // namespace

Diesel::Diesel(const Usporadani& misto)
    : Module(misto.scena),
      motor(misto.motor),
      MCsani(add<Proud>("MCsani", delkaSani, drahaSani, motor)),
      zasoba(add<Zasoba>("zasoba", MCsani, stage::Rect{24, 0, 172, size.height}, vzduch)),
      MCvyfuk(add<Proud>("MCvyfuk", delkaVyfuku, drahaVyfuku, motor)),
      chod(*this, misto.ovladani, {1, 2, 3, 5, 6, 15, 18, 30, 45},
           {.kresleni = [this] { kresleni(); },
            .dvaKrokyZpet = [this] { cas += 360 - 2 * chod.krok(); },
            .zmenaRychlosti = [this] { zacniTakt(); },
            .prepnuti = [this] { cas %= 360; }}) {
    postavDilnu(*this, misto, 84);
    postavMotor();
    nastaveni();
    kresleni();
}

void Diesel::postavMotor() {
    stage::Drawing dutiny;
    kresliDutiny(dutiny, telo);
    art.add(dutiny, stage::at(motor));

    // Places from the crank's centre.
    const Point tryska{0, strop + rozptyl + 1};
    const struct {
        Item& dil;
        void (*kresli)(stage::Drawing&);
        Point kde;
    } dily[] = {{MCkrytiVyfuk, kresliPrazdno},
                {MCblok, kresliMotor},
                {MCojnice, kresliOjnici},
                {MCpist, [](auto& art) { kresliPist(art, 20); }, {0, -rameno - ojnice}},
                {MCbila, kresliPodPistem},
                {MCplocha, kresliStin}};
    for (const auto& d : dily) {
        d.kresli(d.dil.art);
        d.dil.moveTo(motor + d.kde);
    }
    kresliKliku(MCklika.art);
    MCklika.add("MCbod").y = rameno;
    MCojnice.add("MCbod").y = -ojnice;
    MCpist.add("MCbod").y = -dno - 2 * rozptyl;

    // Cam wheels lie between the crank's teeth. A cam's nose points up when its rod is at the top.
    constexpr double vrchol = startVacka1 + vacka + natoceniVacky;
    const struct {
        Item& hridel;
        double x, posun, natoceni, bok, vrchol;
    } kola[] = {{MCkolo1, -vacky, 0.5, natoceniVacky, vacka, vrchol},
                {MCkolo2, vacky, 0.5, natoceniVacky, vacka, vrchol},
                {MCpodKolo, cerpadloX, 0, 0, bokVstriku, vrcholVstriku}};
    for (const auto& k : kola) {
        kresliKolo(k.hridel.art, 28, kolo, k.posun);
        k.hridel.moveTo(motor.x + k.x, motor.y);
        Item& MCvacka = k.hridel.add("MCvacka");
        kresliVacku(MCvacka.art, k.bok, k.vrchol);
        MCvacka.rotation = k.natoceni;
    }
    kresliKolo(MCkolecko.art, 14, kolo / 2);
    MCkolecko.moveTo(motor);
    MCtahlo1.moveTo(motor);
    MCtahlo2.moveTo(motor);
    MCtahlo2.scaleX = -1;
    MCtahloStrik.moveTo(motor.x + cerpadloX, motor.y);

    MCvybuch.moveTo(motor + tryska);
    MCvybuch.clip = stage::Rect{-vrtani, strop - tryska.y, 2 * vrtani, -strop};
    MCvybuch.rule(1, [this] { MCvybuch.stop(); });
}

void Diesel::nastaveni() {
    for (int k = 0; k < pocetPar; ++k) {
        const std::string cislo = std::to_string(k);
        paraVzduch.push_back(&MCvzduch.add<CparaMotor>("para" + cislo, 2, vzduch));
        paraVyfuk.push_back(&MCvyfuk.add<CparaMotor>("para" + cislo, 2, spaleny));
        paraSani.push_back(&MCsani.add<CparaMotor>("para" + cislo, 1, vzduch));
        paraVyfuk[k]->moveTo(50 * k, -100);
    }
    rozmistiNapln(0);
}

// --- One step

void Diesel::kresleni() {
    cas = (cas + chod.krok()) % 360;
    otocKola();
    MCtahlo1.goTo(ventil(cas, startVacka1));
    MCtahlo2.goTo(ventil(cas, startVacka2));
    MCtahloStrik.goTo(cerpadlo(MCpodKolo.rotation));
    switch (takt(cas)) {
        case Takt::vyfuk:
            vyfuk();
            break;
        case Takt::sani:
            sani();
            break;
        case Takt::stlaceni:
            stlaceni();
            break;
        case Takt::vstrik:
            MCvybuch.visible = true;
            MCvybuch.play();
            break;
        case Takt::rozpinani:
            rozpinani();
    }
    pohniPistem();
}

void Diesel::otocKola() {
    MCkolo1.rotation = cas;
    MCkolecko.rotation = -cas * otacky2 / otacky1;
    MCkolo2.rotation = MCkolo1.rotation + 90;
    MCpodKolo.rotation = -cas + otacky11 / 2;
}

void Diesel::pohniPistem() {
    MCpist.y = MCplocha.y = MCbila.y =
        pohniOjnici(MCojnice, MCkolecko.place() + MCklika.place(), MCkolecko.rotation,
                    MCklika.child("MCbod")->y, -MCojnice.child("MCbod")->y);
}

void Diesel::vyfuk() {
    MCvybuch.visible = false;  // at a high speed it still plays
    vyfukCas = int(stage::rounded(0.6 * cas)) - 10;
    MCkrytiVyfuk.visible = vyfukCas < 1;
    vyfukCas = std::max(vyfukCas, 1);
    MCvyfuk.goTo(vyfukCas);
    uzavriSani();
    ukaz(paraVzduch, false);
    unasej(paraVyfuk, MCvyfuk, rozptyl);
    for (const int k : {2, 3}) paraVyfuk[k]->moveTo(MCvyfuk.znacka(k));  // these two fly straight
}

void Diesel::sani() {
    vyfukCas += chod.krok();
    MCvyfuk.goTo(vyfukCas);
    ukaz(paraVzduch, false);
    unasej(paraVyfuk, MCvyfuk, rozptyl);

    const int saniCas = cas - 90;
    MCsani.goTo(saniCas);
    zasoba.posun();
    ukaz(paraSani, true);
    for (int k = 0; k < pocetPar; ++k) {
        const Point znacka = MCsani.znacka(k);
        const bool vPotrubi = znacka.x < potrubiDo;
        paraSani[k]->moveTo(
            znacka + (vPotrubi ? Point{0, los(rozptyl / 2)} : Point{los(rozptyl), los(rozptyl)}));
        paraSani[k]->setScale(vPotrubi ? 1 : stage::onLine(saniCas, {1, 1}, {delkaSani, 2}));
    }
}

void Diesel::stlaceni() {
    uzavriSani();
    uzavriValec();
    for (CparaMotor* para : paraVzduch)
        para->obarvi(HSB2RGB(192, stage::cut(0.9 * cas - 147), 100));
}

void Diesel::rozpinani() {
    if (cas == 0) cas = 360;
    uzavriValec();
    const int bledne = stage::cut(stage::onLine(cas, {270, 100}, {360, 15})),
              tmavne = stage::cut(stage::onLine(cas, {320, 100}, {360, 45}));
    for (CparaMotor* para : paraVzduch) para->obarvi(HSB2RGB(0, bledne, cas < 320 ? 100 : tmavne));
}

// The next air waits in the pipe, and none is on its way, also when the engine is turned back.
void Diesel::uzavriSani() {
    MCsani.goTo(delkaSani);
    zasoba.posun();
    unasej(paraSani, MCsani);
    for (CparaMotor* para : paraSani) para->setScale(1);
    ukaz(paraSani, false);
}

// It holds the charge alone: what was burnt before is out, also when the engine is turned back.
void Diesel::uzavriValec() {
    ukaz(paraVzduch, true);
    rozmistiNapln(rozptyl / 2);
    vyfukCas = delkaVyfuku;
    MCvyfuk.goTo(vyfukCas);
    unasej(paraVyfuk, MCvyfuk);
}

void Diesel::rozmistiNapln(double neklid) {
    const double vyska = MCpist.y + MCpist.child("MCbod")->y + rozptyl - MCvybuch.y;
    rozmisti(paraVzduch, {MCpist.x - sirka / 2, MCvybuch.y, sirka, vyska}, neklid);
}

// At a new speed the stroke in progress starts again, so that the angle stays on whole steps.
void Diesel::zacniTakt() {
    cas = zacatekTaktu(cas) - chod.krok() + 360;
    kresleni();
}

const stage::Registration here = stage::simulation<Diesel>("mf_diesel");

}  // namespace mf_diesel
