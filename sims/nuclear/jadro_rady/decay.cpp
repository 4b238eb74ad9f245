#include "sims/nuclear/jadro_rady/decay.h"

#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/handle.h"
#include "stage/device.h"
#include "stage/palette.h"

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr double zvetseni = 2;  // of the large nucleus
constexpr double zvetseniAlfa = 0.8 * zvetseni;
constexpr int poziceRozpadALFA = 24, poziceRozpadBETA = 24;  // frames that it trembles before
const std::vector<int> betaNeutrony{27, 38, 28, 37, 26};     // that decay in turns

constexpr double sipka = 55;            // px from the pointer's handle to its tip
constexpr Point zakladna{560, 360};     // the arrow points away from here
constexpr Rect rect{20, 20, 600, 360};  // where the handle may go

void let(Item& castice, double px, double stupne) {
    castice.x += px * std::cos(stage::radians(stupne));
    castice.y += px * std::sin(stage::radians(stupne));
}

}  // namespace

Nuklid::Nuklid(Item& scena, const std::string& konec, Point p, double pismo)
    : IzotopText(scena.add<Text>("IzotopText" + konec, "",
                                 TextFormat{.size = pismo, .colour = palette::ink, .bold = true})),
      Ztext(scena.add<Text>(
          "Ztext" + konec, "",
          TextFormat{.size = 0.6 * pismo, .colour = 0xC23A31, .align = TextFormat::right})),
      Atext(scena.add<Text>(
          "Atext" + konec, "",
          TextFormat{.size = 0.6 * pismo, .colour = palette::ink, .align = TextFormat::right})) {
    IzotopText.moveTo(p);
    Atext.moveTo(p.x - 2, p.y - 0.08 * pismo);
    Ztext.moveTo(p.x - 2, p.y + 0.56 * pismo);
}

void Nuklid::napis(int noveA, int noveZ) {
    A = noveA;
    Z = noveZ;
    IzotopText.setText(prvek(Z));
    Ztext.setText(std::to_string(Z));
    Atext.setText(std::to_string(A));
}

void Nuklid::ukaz(bool ano) { IzotopText.visible = Ztext.visible = Atext.visible = ano; }

Rozpad::Rozpad(Item& scena, Graf& graf, Point jadro)
    : popis(scena, "", {jadro.x - 14, jadro.y - 108}, 34),
      MCizotop0(scena.add("MCizotop0")),
      graf(graf),
      MCalfa(scena.add("MCalfa")),
      MCelektron(scena.add("MCelektron")),
      MCantineutrino(scena.add("MCantineutrino")) {
    MCizotop0.moveTo(jadro);
    MCizotop0.setScale(zvetseni);
    kit::alphaParticle(MCalfa.art, 5);
    MCalfa.moveTo(jadro);
    MCalfa.setScale(zvetseniAlfa);
    kit::electron(MCelektron.art, 7);
    kit::antineutrino(MCantineutrino.art, 5);
    MCelektron.visible = MCantineutrino.visible = false;
}

void Rozpad::pripravUkazovatko(Item& scena) {
    MCovladac = &scena.add("MCovladac");
    Item& MCsipka = MCovladac->add("MCsipka");
    kit::arrow(MCsipka.art, {0, 0}, {0, -sipka}, palette::accent, 3.5);
    kit::handle(MCovladac->add("uchyt").art, kit::Ways::everywhere, {.finger = 48});
    MCovladac->handCursor = true;
    MCovladac->onPress = [this](auto&) {
        pohybMysi = true;
        MCovladac->startDrag(rect);
    };
    MCovladac->onMove = [this](auto&) {
        if (pohybMysi) mouseMOVE();
    };
    MCovladac->onRelease = [this](auto&) {
        pohybMysi = false;
        MCovladac->stopDrag();
    };
}

void Rozpad::zacniSerii(const Serie& nova) {
    serie = &nova;
    aktualniRozpad = 0;
    nastavitUkazovatko();
    popis.napis(clen().A, clen().Z);
    znovuVytvoritIzotop(clen());
}

void Rozpad::uklid() {
    nastavitRozpadBeta(clen());
    nastavitRozpadAlfa(clen());
    nastavitUkazovatko();
    rozpadat = false;
}

// --- The nucleus

void Rozpad::znovuVytvoritIzotop(const rada& r) {
    MCizotop0.removeAll();
    vytvoritIzotop(MCizotop0, r.A, r.Z, betaNeutrony);
}

CnukleonRady& Rozpad::rozpadlyNeutron() { return nukleon(MCizotop0, betaNeutrony[betaNeutron]); }

// Each nucleon moves by chance, one of them by 1.5.
void Rozpad::rozechvej(double oKolik, const CnukleonRady* vic) {
    for (int i = 0; i < kit::ringNucleons; ++i) {
        CnukleonRady& n = nukleon(MCizotop0, i);
        n.odstrc(&n == vic ? 1.5 : oKolik * stage::random());
    }
}

// --- What it sends off

void Rozpad::spustitRozpad() {
    const int partner = serie->partner(aktualniRozpad);
    if (partner >= 0) {  // it decays both ways: chance decides
        const int prvni = std::min(aktualniRozpad, partner);
        aktualniRozpad = stage::random() > 0.5 ? prvni : prvni + 3;
    }
    const bool alfa = clen().zareni;
    if (alfa) {
        nastavitRozpadBeta(clen());
        nastavitRozpadAlfa(clen());
    } else {
        nastavitRozpadAlfa(clen());
        nastavitRozpadBeta(clen());
    }
    rozpadALFA = alfa;
    rozpadBETA = !alfa;
    rozpadat = true;
}

// The alpha particle waits among the nucleons.
void Rozpad::nastavitRozpadAlfa(const rada& r) {
    popis.napis(r.A, r.Z);
    MCalfa.moveTo(MCizotop0.place());
    MCalfa.setScale(zvetseniAlfa);
    MCalfa.visible = true;
    poziceA = 0;
    rozpadALFA = oznacen;
}

// Electron and antineutrino wait where the next neutron will decay.
void Rozpad::nastavitRozpadBeta(const rada& r) {
    popis.napis(r.A, r.Z);
    poziceB = 0;
    betaNeutron = (betaNeutron + 1) % int(betaNeutrony.size());
    const Point misto = MCizotop0.place() + rozpadlyNeutron().place() * zvetseni;
    MCelektron.moveTo(misto);
    MCantineutrino.moveTo(misto);
    MCelektron.visible = MCantineutrino.visible = false;
    rozpadBETA = oznacen;
}

void Rozpad::rozpad() {
    if (rozpadALFA) rozpadAlfa();
    if (rozpadBETA) rozpadBeta();
}

void Rozpad::rozpadAlfa() {
    constexpr double nadScenou = -20;  // px
    if (poziceA % 2 == 0) {
        rozechvej(1, nullptr);
    } else {
        for (int i = 0; i < kit::ringNucleons; ++i) nukleon(MCizotop0, i).vrat();
    }
    if (poziceA == poziceRozpadALFA) {
        for (int i = 0; i < kit::ringNucleons; ++i) nukleon(MCizotop0, i).odstrc(7);
        MCalfa.setScale(zvetseniAlfa);
    }
    if (poziceA == poziceRozpadALFA + 1) {
        znovuVytvoritIzotop(dcera());
        popis.napis(dcera().A, dcera().Z);
    }
    if (poziceA > poziceRozpadALFA + 1) {
        const int partner = serie->partner(aktualniRozpad);
        if (MCalfa.y > nadScenou) {
            let(MCalfa, 8, -32);
            MCalfa.scaleX *= 0.99;
            MCalfa.scaleY *= 0.99;
        } else if (partner >= 0) {  // now the other way
            MCalfa.visible = false;
            aktualniRozpad = partner;
            nastavitRozpadBeta(clen());
            rozpadALFA = false;
        } else {
            nastavitRozpadAlfa(clen());
        }
    }
    ++poziceA;
}

void Rozpad::rozpadBeta() {
    constexpr double nadScenou = -10;  // px
    if (poziceB % 2 == 0) {
        rozechvej(0.5, &rozpadlyNeutron());
    } else {
        for (int i = 0; i < kit::ringNucleons; ++i) nukleon(MCizotop0, i).vrat();
    }
    if (poziceB == poziceRozpadBETA) {
        for (int i = 0; i < kit::ringNucleons; ++i) nukleon(MCizotop0, i).odstrc(7);
        rozpadlyNeutron().zmen(CnukleonRady::proton);
        MCelektron.visible = MCantineutrino.visible = true;
        popis.napis(dcera().A, dcera().Z);
    }
    if (poziceB > poziceRozpadBETA) {
        const int partner = serie->partner(aktualniRozpad);
        if (MCantineutrino.y > nadScenou) {
            let(MCelektron, 12, -42);
            let(MCantineutrino, 18, -22);
        } else if (partner >= 0) {  // now the other way
            aktualniRozpad = partner;
            nastavitRozpadAlfa(clen());
            rozpadBETA = false;
        } else {
            znovuVytvoritIzotop(clen());
            nastavitRozpadBeta(clen());
        }
    }
    ++poziceB;
}

// --- The pointer

void Rozpad::natoc(Point smerem) {
    const Point smer = smerem - zakladna;
    MCovladac->child("MCsipka")->rotation = stage::degrees(std::atan2(smer.y, smer.x)) + 90;
}

Point Rozpad::hrot() const {
    const double r = stage::radians(MCovladac->child("MCsipka")->rotation);
    return Point{std::sin(r), -std::cos(r)} * sipka;
}

// Its tip just beyond the cell of the present member.
void Rozpad::nastavitUkazovatko() {
    const Rect r = bunka(clen().A, clen().Z);
    natoc({r.x + r.width / 2, r.y + r.height / 2});
    MCovladac->moveTo(Point{r.right() + 2, r.bottom() + 2} - hrot());
    graf.zvyrazni(aktualniRozpad, false);
    oznacen = false;
}

void Rozpad::mouseMOVE() {
    natoc(MCovladac->place());
    const Point p = MCovladac->place() + hrot();
    oznacen = false;
    for (int k = 0; k <= serie->konec(); ++k) {
        const rada& r = serie->tabulka[k];
        const Rect b = bunka(r.A, r.Z);
        const bool dotyk = p.x >= b.x && p.x <= b.right() && p.y >= b.y && p.y <= b.bottom();
        graf.zvyrazni(k, dotyk);
        if (!dotyk) continue;
        aktualniRozpad = k;
        popis.napis(r.A, r.Z);
        oznacen = true;
    }
    if (!oznacen) {
        aktualniRozpadPred = -1;
    } else if (aktualniRozpad != aktualniRozpadPred) {
        znovuVytvoritIzotop(clen());
        if (aktualniRozpad == serie->konec()) {  // it is stable
            nastavitRozpadBeta(clen());
            nastavitRozpadAlfa(clen());
            rozpadat = false;
        } else {
            spustitRozpad();
        }
        aktualniRozpadPred = aktualniRozpad;
    }
}

}  // namespace jadro_rady
