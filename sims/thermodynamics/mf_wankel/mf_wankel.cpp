#include "sims/thermodynamics/mf_wankel/mf_wankel.h"

#include "common/colours.h"
#include "sims/thermodynamics/mf_wankel/engine.h"
#include "sims/thermodynamics/mf_wankel/model.h"
#include "stage/palette.h"

namespace mf_wankel {

using kit::HSB2RGB;
using stage::Colour;
using stage::Item;
using stage::Point;

namespace {

constexpr double rozptyl = 20;     // px that particles dance about their places
constexpr double sirka = 300;      // px: a flank's length
constexpr double odstup = 50;      // px between columns
constexpr double velikost = 4;     // of hot gas's particles
constexpr double stlaceni = 0.72;  // a chamber's px are so much shorter outward
constexpr int pocetParX = 3, pocetParY = 3, pocetParPotrubi = 3;
constexpr double dnoKomory = 119;  // px from the rotor's centre to where a chamber's px begin
constexpr double smery[] = {-60, 180, 60};  // degrees from the rotor's lower corner to its chambers

constexpr Colour barvaSani = 0xDBFFDB, barvaHoreni = 0xFF9999, barvaVyfuk = 0xCCCCCC;
constexpr double zaclona = 0.24;  // opacity of a gas's colour before the dark

constexpr int konecVybuchu = 7;  // frames
constexpr int dohoreni = 60;     // degrees: then the rotor has passed the spark plug

void kresliVybuch(stage::Drawing& art, int frame) {
    kresliZazeh(art, frame == konecVybuchu ? 1 : 2 * frame);
}

}  // namespace

Wankel::Wankel(const Usporadani& misto)
    : Module(misto.scena),
      motor(misto.motor),
      MCvybuch(add<stage::Film>("MCvybuch", konecVybuchu, kresliVybuch, false)),
      chod(*this, misto.ovladani, {1, 2, 3, 5, 6, 10, 12, 15, 20, 30},
           {.kresleni = [this] { kresleni(); },
            .dvaKrokyZpet = [this] { zub += 720 - 2; },
            .zmenaRychlosti =
                [this] {
                    zub += 720 - 1;
                    kresleni();
                }}) {
    postavDilnu(*this, misto, 264);
    postavMotor();
    nastaveni();
    kresleni();
}

void Wankel::postavMotor() {
    stage::Drawing vnitrek;
    kresliVnitrek(vnitrek);
    art.add(vnitrek, stage::at(motor));

    const struct {
        Item& dil;
        void (*kresli)(stage::Drawing&);
        Point kde;
    } dily[] = {{MCrotor, kresliRotor},
                {MCstred, kresliHridel},
                {MCrotor2, kresliVenec},
                {MCkolecko, kresliKolecko},
                {otvor, kresliOtvor},
                {skrin, kresliSkrin},
                {MCsani,
                 [](stage::Drawing& art) { kresliPotrubi(art, saniY); },
                 {stena(90).x - delkaPotrubi, saniY}},
                {MCvyfuk,
                 [](stage::Drawing& art) { kresliPotrubi(art, vyfukY); },
                 {stena(90).x - delkaPotrubi, vyfukY}},
                {prislusenstvi, kresliPrislusenstvi},
                {MCsvicka, kresliSvicku, stena(270) + Point{1, 0}}};
    for (const auto& d : dily) {
        d.kresli(d.dil.art);
        d.dil.moveTo(motor + d.kde);
    }
    // It hides what the chambers' colours reach beyond the housing.
    okoli.art = backdrop;
    okoli.setMask(&otvor);
    MCsvicka.rotation = 90;
    for (Item* potrubi : {&MCsani, &MCvyfuk})
        potrubi->clip = stage::Rect{-20, -31, delkaPotrubi + 20, 62};

    stage::Drawing poloviny;  // the item's own y says where on the scene the border is
    kresliPoloviny(poloviny, barvaVyfuk, barvaSani, zaclona);
    MCpoloviny.art.add(poloviny, stage::at(motor.x, motor.y - 304));

    MCvybuch.moveTo(MCsvicka.place());
    MCvybuch.rule(konecVybuchu, [this] { MCvybuch.stop(); });
    MCvybuch.goTo(konecVybuchu);
}

void Wankel::nastaveni() {
    for (int k = 0; k < 3; ++k) {
        const std::string cislo = std::to_string(k + 1);
        Komora& komora = komory[k];
        komora.podklad = &MCplochy.add("podklad" + cislo);
        komora.plocha = &MCplochy.add("MCplocha" + cislo);
        kresliVysec(komora.podklad->art, plyn, 1);
        kresliVysec(komora.plocha->art, 0xFFFFFF, zaclona);
        Item& MCkomora = MCkomory.add("MCkomora" + cislo);
        for (Item* i : {komora.podklad, komora.plocha, &MCkomora}) i->rotation = smery[k];
        const double u = stage::radians(smery[k]), s = std::sin(u), c = std::cos(u);
        MCkomora.moveTo(-sirka / 2 * c - dnoKomory * s, -sirka / 2 * s + dnoKomory * c);
        MCkomora.scaleY = stlaceni;
        for (int i = 0; i < pocetParX * pocetParY; ++i)
            komora.para.push_back(
                &MCkomora.add<CparaMotor>("para" + std::to_string(i), velikost, barvaSani));
    }
    for (int k = 0; k < pocetParPotrubi; ++k) {
        const std::string cislo = std::to_string(k);
        paraSani.push_back(
            &MCsani.add<CparaMotor>("para" + cislo, velikost, HSB2RGB(120, 50, 100)));
        paraVyfuk.push_back(&MCvyfuk.add<CparaMotor>("para" + cislo, velikost, HSB2RGB(0, 0, 50)));
        paraSani[k]->x = paraVyfuk[k]->x = k * 100.0 / pocetParPotrubi;
    }
}

// --- One step

void Wankel::kresleni() {
    zub = (zub + 1) % 720;
    const int cyklus = zub * chod.krok() % 720;
    const Poloha p = poloha(-cyklus);
    MCstred.rotation = p.hridel;
    for (Item* dil : {&MCrotor, &MCrotor2, &MCplochy, &MCkomory}) {
        dil->moveTo(motor + p.stred);
        dil->rotation = p.rotor;
    }
    bool hori = false;
    for (int k = 0; k < 3; ++k) {
        const Faze f = faze(k + 1, cyklus);
        hori |= f.takt == Takt::expanze && f.t < dohoreni;
        switch (f.takt) {
            case Takt::komprese:
                komprese(k, f.t);
                break;
            case Takt::expanze:
                expanze(k, f.t);
                break;
            case Takt::vyfuk:
                vyfuk(k, f.t);
                break;
            case Takt::sani:
                sani(k, f.t);
        }
    }
    if (!hori) MCvybuch.goTo(konecVybuchu);
}

void Wankel::komprese(int k, int t) {
    ukazKomoru(k, true);
    obarvi(k, barvaSani);
    rozmisti(k, stage::onLine(t, {0, 190}, {180, 20}), 2 + 0.01 * t,
             HSB2RGB(120, 15 + 0.35 * t, 100));
}

void Wankel::expanze(int k, int t) {
    ukazKomoru(k, true);
    if (t == 0) MCvybuch.goPlay(1);
    if (t > 0) obarvi(k, t < 20 ? barvaHoreni : barvaVyfuk);
    if (t > 6)
        rozmisti(k, stage::onLine(t, {0, 30}, {180, 200}), velikost,
                 t < 90 ? HSB2RGB(0, 100, 100 - 0.5555 * t) : HSB2RGB(0, 190 - t, 50));
}

void Wankel::vyfuk(int k, int t) {
    const bool odchazi = t < 118;
    ukazKomoru(k, odchazi);
    MCpoloviny.y = odchazi ? 362 : stage::onLine(t, {118, 362}, {180, 304});
    if (!odchazi) return;
    obarvi(k, barvaVyfuk);
    rozmisti(k, 190, velikost, HSB2RGB(0, 0, 50));
    for (CparaMotor* para : paraVyfuk) {
        para->x -= chod.krok();
        if (para->x < 0) para->x = delkaPotrubi;
    }
}

void Wankel::sani(int k, int t) {
    const bool prichazi = t > 62;
    ukazKomoru(k, prichazi);
    MCpoloviny.y = prichazi ? 246 : stage::onLine(t, {0, 304}, {62, 246});
    if (!prichazi) return;
    obarvi(k, barvaSani);
    rozmisti(k, stage::onLine(t, {0, 20}, {180, 180}), 2, HSB2RGB(120, 15, 100));
    for (CparaMotor* para : paraSani) {
        para->x += chod.krok();
        if (para->x > delkaPotrubi) para->x = 0;
    }
}

// --- A chamber's gas

void Wankel::ukazKomoru(int k, bool ano) {
    komory[k].podklad->visible = komory[k].plocha->visible = ano;
    ukaz(komory[k].para, ano);
}

void Wankel::obarvi(int k, Colour barva) {
    komory[k].plocha->colour = stage::ColourChange::tint(barva);
}

void Wankel::rozmisti(int k, double vyska, double meritko, Colour barva) {
    for (int n = 0; n < pocetParX * pocetParY; ++n) {
        const int sloupec = n / pocetParY, radek = n % pocetParY;
        CparaMotor& para = *komory[k].para[n];
        para.moveTo(velikost * odstup / 2 + sloupec * (sirka - velikost * odstup) / 2,
                    vyska / 8 + radek * vyska / 3 + los(0, rozptyl) - 40 + (sloupec > 0 ? 10 : 0));
        para.scaleX = meritko;
        para.scaleY = meritko / stlaceni;
        para.obarvi(barva);
    }
}

const stage::Registration here = stage::simulation<Wankel>("mf_wankel");

}  // namespace mf_wankel
