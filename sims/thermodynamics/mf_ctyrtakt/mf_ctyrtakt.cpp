#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_ctyrtakt {

using kit::HSB2RGB;
using stage::Item;
using stage::Point;

namespace {

constexpr double rozptyl = 10;   // px that particles dance about their places
constexpr double sirka = 82;     // px that the charge takes across
constexpr int delkaVyfuku = 90;  // frames

// The two flows, from the crank's centre.
Point drahaSani(int znacka, int frame) {
    return nasat(znacka, frame, {100, 10, 3.9}, -2 * (startVacka1 + 1 - frame / 1.4));
}

Point drahaVyfuku(int znacka, int frame) {
    return vyfouknout(znacka, frame, -2 * (startVacka2 - 2 * (frame - 1)));
}

void kresliMotor(stage::Drawing& art) {
    kresliBlok(art, {});
    umisti(art, kresliFiltr, {-353, potrubi});
    umisti(art, kresliKarburator, {-286, potrubi});
    umisti(art, kresliTlumic, {343, potrubi});
}

void kresliKlid(stage::Drawing& art) {
    plocha(art, plyn, {-380, potrubi - svetlost, 274, 2 * svetlost});
    for (int k = 0; k < pocetPar; ++k) kresliPlyn(art, drahaSani(k, 1), 0xD9FFD9);
}

}  // namespace

Ctyrtakt::Ctyrtakt(const Usporadani& misto)
    : Module(misto.scena),
      motor(misto.motor),
      MCsani(add<Proud>("MCsani", delkaSani, drahaSani, motor)),
      MCvyfuk(add<Proud>("MCvyfuk", delkaVyfuku, drahaVyfuku, motor)),
      chod(*this, misto.ovladani, {1, 2, 3, 5, 6, 15, 18, 30, 45},
           {.kresleni = [this] { kresleni(); },
            .dvaKrokyZpet = [this] { cas += 2 * chod.krok(); },
            .zmenaRychlosti = [this] { zacniTakt(); }}) {
    postavDilnu(*this, misto, 84);
    postavMotor();

    cas += chod.krok();
    nastaveni();
    kresleni();
}

void Ctyrtakt::postavMotor() {
    stage::Drawing dutiny;
    kresliDutiny(dutiny, {});
    art.add(dutiny, stage::at(motor));

    // Places from the crank's centre.
    const Point svicka{0, strop + rozptyl + 1};
    const struct {
        Item& dil;
        void (*kresli)(stage::Drawing&);
        Point kde;
    } dily[] = {{MCprekrytSani, kresliKlid},
                {MCblok, kresliMotor},
                {MCklika, kresliKliku},
                {MCojnice, kresliOjnici},
                {MCpist, [](auto& art) { kresliPist(art, 20); }, {0, -rameno - ojnice}},
                {MCbila, kresliPodPistem},
                {MCplocha, kresliStin},
                {MCsvicka, kresliSvicku, svicka}};
    for (const auto& d : dily) {
        d.kresli(d.dil.art);
        d.dil.moveTo(motor + d.kde);
    }
    kresliKabel(MCsvicka.art);
    MCklika.add("MCbod").y = rameno;
    MCojnice.add("MCbod").y = -ojnice;
    MCpist.add("MCbod").y = -dno - 2 * rozptyl;

    kresliKolo(MCkolecko.art, 14, kolo / 2);
    MCkolecko.moveTo(motor);
    MCkolo1.moveTo(motor.x - vacky, motor.y);
    MCkolo2.moveTo(motor.x + vacky, motor.y);
    // The cams' turn when their valves are wide open: then the noses point up.
    constexpr double otoceni = startVacka1 - vacka - 0.5 - otacky1 / 2 + natoceniVacky;
    for (Item* k : {&MCkolo1, &MCkolo2}) {
        kresliKolo(k->art, 28, kolo);
        Item& MCvacka = k->add("MCvacka");
        kresliVacku(MCvacka.art, vacka, otoceni);
        MCvacka.rotation = natoceniVacky;
    }
    MCdrzak1.moveTo(motor);
    MCdrzak2.moveTo(motor);
    MCdrzak2.scaleX = -1;

    MCvybuch.moveTo(motor + svicka);
    MCvybuch.clip = stage::Rect{-vrtani, strop - svicka.y, 2 * vrtani, -strop};
    MCvybuch.visible = false;
    MCvybuch.rule(1, [this] { MCvybuch.stop(); });
}

void Ctyrtakt::nastaveni() {
    for (int k = 0; k < pocetPar; ++k) {
        const std::string cislo = std::to_string(k);
        paraBenzin.push_back(&MCbenzin.add<CparaMotor>("para" + cislo, 2, HSB2RGB(121, 15, 100)));
        paraVyfuk.push_back(&MCvyfuk.add<CparaMotor>("para" + cislo, 2, HSB2RGB(0, 1, 60)));
        paraSani.push_back(&MCsani.add<CparaMotor>("para" + cislo, 1, HSB2RGB(121, 45, 100)));
    }
    rozmistiNapln(HSB2RGB(121, 15, 100), 0);
}

// --- One step

void Ctyrtakt::kresleni() {
    cas = (cas - chod.krok() + 360) % 360;
    otocKola();
    MCdrzak1.goTo(ventil(cas, startVacka1));
    MCdrzak2.goTo(ventil(cas, startVacka2));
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
        case Takt::rozpinani:
            rozpinani();
            break;
        case Takt::jiskra:
            MCprekrytSani.visible = false;
            MCvybuch.visible = true;
            MCvybuch.goPlay(2);
    }
    pohniPistem();
}

void Ctyrtakt::otocKola() {
    MCkolo1.rotation = cas - otacky1 / 2;
    MCkolecko.rotation = -cas * otacky2 / otacky1;
    MCklika.rotation = double(MCkolecko.rotation);
    MCkolo2.rotation = MCkolo1.rotation - 90;
}

void Ctyrtakt::pohniPistem() {
    MCpist.y = MCplocha.y = MCbila.y =
        pohniOjnici(MCojnice, MCklika.place(), MCkolecko.rotation, MCklika.child("MCbod")->y,
                    -MCojnice.child("MCbod")->y);
}

void Ctyrtakt::vyfuk() {
    MCprekrytSani.visible = false;
    MCvybuch.visible = false;  // at a high speed it still plays
    if (cas == 0) cas = 360;
    vyfukCas = int(stage::rounded((360 - cas) / 2.0)) + 1;
    ukaz(paraBenzin, false);
    MCvyfuk.goTo(vyfukCas);
    unasej(paraVyfuk, MCvyfuk, rozptyl);
}

void Ctyrtakt::sani() {
    ukaz(paraBenzin, false);
    vyfukCas += chod.krok();
    if (vyfukCas < delkaVyfuku) {
        MCvyfuk.goTo(vyfukCas);
        unasej(paraVyfuk, MCvyfuk, rozptyl);
    }
    MCprekrytSani.visible = vyfukCas > delkaVyfuku;

    saniCas = std::min(int(stage::rounded(1.4 * (271 - cas))), delkaSani);
    MCsani.goTo(saniCas);
    unasej(paraSani, MCsani, rozptyl);
    for (CparaMotor* para : paraSani) {
        para->setScale(stage::onLine(saniCas, {1, 1}, {delkaSani, 2.5}));
        para->obarvi(HSB2RGB(121, 0.333333333 * cas - 45, 100));
    }
}

void Ctyrtakt::stlaceni() {
    MCprekrytSani.visible = true;
    unasej(paraSani, MCsani);
    for (CparaMotor* para : paraSani) para->setScale(1);
    uzavriValec();
    rozmistiNapln(HSB2RGB(120, 15 + stage::cut(stage::onLine(cas, {180, 0}, {90, 50})), 100),
                  rozptyl / 2);
    saniCas = 1;
    MCsani.goTo(saniCas);
}

void Ctyrtakt::rozpinani() {
    MCprekrytSani.visible = false;
    uzavriValec();
    const int bledne = stage::cut(stage::onLine(cas, {0, -100}, {90, 0})),
              tmavne = stage::cut(2.0 * cas - 40);
    rozmistiNapln(HSB2RGB(0, 100 + bledne, cas > 20 ? 100 : 100 + tmavne), rozptyl / 2);
}

// It holds the charge alone: what was burnt before is out, also when the engine is turned back.
void Ctyrtakt::uzavriValec() {
    ukaz(paraBenzin, true);
    vyfukCas = delkaVyfuku;
    MCvyfuk.goTo(vyfukCas);
    unasej(paraVyfuk, MCvyfuk);
}

void Ctyrtakt::rozmistiNapln(stage::Colour barva, double neklid) {
    const double vyska = MCpist.y + MCpist.child("MCbod")->y + rozptyl - MCsvicka.y;
    rozmisti(paraBenzin, {MCpist.x - sirka / 2, MCsvicka.y, sirka, vyska}, neklid);
    for (CparaMotor* para : paraBenzin) para->obarvi(barva);
}

// At a new speed the stroke in progress starts again, so that the angle stays on whole steps.
void Ctyrtakt::zacniTakt() {
    cas = zacatekTaktu(cas % 360) + chod.krok();
    kresleni();
}

const stage::Registration here = stage::simulation<Ctyrtakt>("mf_ctyrtakt");

}  // namespace mf_ctyrtakt
