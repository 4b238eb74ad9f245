#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

#include "common/art.h"
#include "common/colours.h"
#include "sims/thermodynamics/mf_ctyrtakt/model.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_ctyrtakt {

using kit::HSB2RGB;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double rozptyl = 10;  // px that particles dance about their places
constexpr double sirka = 82;    // px that the charge takes across
constexpr int pocetParX = 4, pocetParY = 5;
constexpr int delkaSani = 90, delkaVyfuku = 90;  // frames of the flows

double los(double rozpeti) { return rozpeti * (stage::random() - 0.5); }

// A pause sign while the engine runs, else a start sign.
void znak(stage::Drawing& art, bool bezi) {
    art.fill(palette::card);
    if (bezi)
        art.rect(-0.34, -0.4, 0.24, 0.8).rect(0.1, -0.4, 0.24, 0.8);
    else
        art.polygon({{-0.28, -0.45}, {0.5, 0}, {-0.28, 0.45}});
    art.endFill();
}

// One arrowhead for slow, three for fast.
void sipky(stage::Drawing& art, double x, double y, int kolik) {
    art.line(2, palette::softInk);
    for (int i = 0; i < kolik; ++i)
        art.moveTo(x + 6 * i, y - 5).lineTo(x + 6 * i + 5, y).lineTo(x + 6 * i, y + 5);
    art.noLine();
}

}  // namespace

Ctyrtakt::Ctyrtakt(const Usporadani& misto)
    : Module(misto.scena),
      motor(misto.motor),
      bZpet(add<stage::Button>("bZpet", "◄", 44, 44)),
      tlacitkoO(kit::addRoundButton(
          *this, "tlacitkoO", palette::go, [this](stage::Drawing& art) { znak(art, kreslit); }, 0,
          0, 56)),
      bVpred(add<stage::Button>("bVpred", "►", 44, 44)),
      MCscrollRychlost(add<stage::Slider>("MCscrollRychlost", misto.posuvnik.width - 60)) {
    art.fill(palette::paper).rect(0, 0, size.width, size.height).endFill();
    postavMotor();
    postavOvladani(misto);

    cas += krok();
    nastaveni();
    kresleni();
    akceKresleni.start();
}

void Ctyrtakt::postavMotor() {
    using namespace rozmery;
    stage::Drawing dutiny;
    kresliDutiny(dutiny);
    art.add(dutiny, {1, 0, 0, 1, motor.x, motor.y});

    // Places from the crank's centre.
    const Point svicka{0, strop + rozptyl + 1};
    const struct {
        Item& dil;
        void (*kresli)(stage::Drawing&);
        Point kde;
    } dily[] = {{MCprekrytSani, kresliKlid},
                {MCblok, kresliBlok},
                {MCklika, kresliKliku},
                {MCojnice, kresliOjnici},
                {MCpist, kresliPist, {0, -rameno - ojnice}},
                {MCbila, kresliPodPistem},
                {MCplocha, kresliStin},
                {MCsvicka, kresliSvicku, svicka}};
    for (const auto& d : dily) d.kresli(d.dil.art), d.dil.moveTo(motor + d.kde);
    MCklika.add("MCbod").y = rameno;
    MCojnice.add("MCbod").y = -ojnice;
    MCpist.add("MCbod").y = -dno - 2 * rozptyl;

    kresliKolo(MCkolecko.art, 14, kolo / 2);
    MCkolecko.moveTo(motor);
    MCkolo1.moveTo(motor.x - vacky, motor.y);
    MCkolo2.moveTo(motor.x + vacky, motor.y);
    for (Item* k : {&MCkolo1, &MCkolo2}) {
        kresliKolo(k->art, 28, kolo);
        Item& MCvacka = k->add("MCvacka");
        kresliVacku(MCvacka.art);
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

void Ctyrtakt::postavOvladani(const Usporadani& misto) {
    const stage::Rect &t = misto.tlacitka, &p = misto.posuvnik;
    kit::card(art, t);
    kit::card(art, p);
    kit::addLogoButton(*this, misto.logo.x, misto.logo.y);

    const Point stred{t.x + t.width / 2, t.y + t.height / 2};
    tlacitkoO.moveTo(stred + Point{-28, -28});
    bZpet.moveTo(stred + Point{-84, -22});
    bVpred.moveTo(stred + Point{40, -22});
    tlacitkoO.onTap = [this](auto&) { tlacitkoKlikO(); };
    bVpred.onTap = [this](auto&) { tlacitkoKlikVpred(); };
    bZpet.onTap = [this](auto&) { tlacitkoKlikZpet(); };
    bZpet.setFormat({.size = 20, .colour = 0xFF0000, .bold = true});
    bVpred.setFormat({.size = 20, .colour = 0x009900, .bold = true});

    MCscrollRychlost.moveTo(p.x + 30, p.y + 32);
    MCscrollRychlost.setRange(1, 80, 40);
    MCscrollRychlost.setThumb(29);
    MCscrollRychlost.onChange = [this](double) { sliderChangedRychlost(); };
    sipky(art, p.x + 28, p.y + 62, 1);
    sipky(art, p.right() - 45, p.y + 62, 3);
}

int Ctyrtakt::krok() const { return mf_ctyrtakt::krok(MCscrollRychlost.value()); }

double Ctyrtakt::vyskaNaplne() const {
    return MCpist.y + MCpist.child("MCbod")->y + rozptyl - MCsvicka.y;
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
    cas = (cas - krok() + 360) % 360;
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
    const Klikovka k =
        klikovka(MCkolecko.rotation, MCklika.child("MCbod")->y, -MCojnice.child("MCbod")->y);
    MCojnice.moveTo(MCklika.place() + k.cep);
    MCojnice.rotation = k.sklon;
    MCpist.y = MCplocha.y = MCbila.y = MCklika.y + k.pist;
}

void Ctyrtakt::vyfuk() {
    MCprekrytSani.visible = false;
    if (cas == 0) cas = 360;
    vyfukCas = int(stage::rounded((360 - cas) / 2.0)) + 1;
    ukazNapln(false);
    rozmistiVyfuk();
}

void Ctyrtakt::sani() {
    ukazNapln(false);
    vyfukCas += krok();
    if (vyfukCas < delkaVyfuku) rozmistiVyfuk();
    MCprekrytSani.visible = vyfukCas > delkaVyfuku;

    saniCas = std::min(int(stage::rounded(1.4 * (271 - cas))), delkaSani);
    MCsani.goTo(saniCas);
    for (int k = 0; k < pocetPar; ++k) {
        paraSani[k]->moveTo(MCsani.znacka(k) + Point{los(2 * rozptyl), los(2 * rozptyl)});
        paraSani[k]->setScale(0.016853933 * saniCas + 0.983146067);  // 1 to 2.5
        paraSani[k]->obarvi(HSB2RGB(121, 0.333333333 * cas - 45, 100));
    }
}

void Ctyrtakt::stlaceni() {
    MCprekrytSani.visible = true;
    for (int k = 0; k < pocetPar; ++k) {
        paraSani[k]->setScale(1);
        paraSani[k]->moveTo(MCsani.znacka(k));
    }
    ukazNapln(true);
    rozmistiNapln(HSB2RGB(120, 15 + stage::cut(-0.555555555 * cas + 100), 100), rozptyl);
    saniCas = 1;
    MCsani.goTo(saniCas);
}

void Ctyrtakt::rozpinani() {
    MCprekrytSani.visible = false;
    ukazNapln(true);
    const int bledne = stage::cut(1.111111111 * cas - 100), tmavne = stage::cut(2.0 * cas - 40);
    rozmistiNapln(HSB2RGB(0, 100 + bledne, cas > 20 ? 100 : 100 + tmavne), rozptyl);
}

void Ctyrtakt::ukazNapln(bool ano) {
    for (CparaMotor* para : paraBenzin) para->visible = ano;
}

void Ctyrtakt::rozmistiNapln(stage::Colour barva, double neklid) {
    const double vyska = vyskaNaplne();
    for (int k = 0; k < pocetPar; ++k) {
        const int sloupec = k / pocetParY, radek = k % pocetParY;
        paraBenzin[k]->moveTo(
            MCpist.x - sirka / 2 + sloupec * sirka / (pocetParX - 1) + los(neklid),
            MCsvicka.y + radek * vyska / (pocetParY - 1) + los(neklid));
        paraBenzin[k]->obarvi(barva);
    }
}

void Ctyrtakt::rozmistiVyfuk() {
    MCvyfuk.goTo(vyfukCas);
    for (int k = 0; k < pocetPar; ++k)
        paraVyfuk[k]->moveTo(MCvyfuk.znacka(k) + Point{los(2 * rozptyl), los(2 * rozptyl)});
}

// --- Controls

void Ctyrtakt::bez(bool ano) {
    kreslit = byloKresleno = ano;
    tlacitkoO.redraw();  // it shows what a tap does
}

void Ctyrtakt::tlacitkoKlikO() {
    bez(!kreslit);
    cas %= 360;
}

void Ctyrtakt::tlacitkoKlikVpred() {
    bez(false);
    kresleni();
}

void Ctyrtakt::tlacitkoKlikZpet() {
    cas = (cas + 2 * krok() + 360) % 360;
    bez(false);
    kresleni();
}

// The stroke in progress starts again at the new speed, so that the angle stays on whole steps.
void Ctyrtakt::sliderChangedRychlost() {
    cas = (zacatekTaktu(cas % 360) + krok() + 360) % 360;
    kreslit = byloKresleno;
    kresleni();
}

const stage::Registration here = stage::simulation<Ctyrtakt>("mf_ctyrtakt");

}  // namespace mf_ctyrtakt
