#include <array>
#include <cmath>
#include <string>

#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/equation.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "sims/nuclear/jadro_reakce/splitting.h"

namespace jadro_reakce {
namespace {

using stage::Item;
using stage::Point;

constexpr double rychlostNeutron = 40;  // px/s
constexpr double srazkaS = 40;          // px that the neutron flies until it is inside
constexpr double stepeni = 1.5;         // s from its start until the nucleus splits

constexpr double meritko = 3.4;  // of the uranium nucleus
constexpr double polomer = meritko * kit::ringNucleon;
constexpr double okraj = meritko * kit::nucleusRings[0].radius + polomer;
constexpr Point stredJadra{300, 184};
constexpr int startNeutron = -int(okraj + polomer + 8);  // px: from the nucleus's middle

// Each ring's nucleons tremble as far as this, divided by how calm the nucleus is.
constexpr std::array rozkmit{9.3, 7.4, 4.1, 1.2};  // px
constexpr double klid = 30, vzruseni = 4;

stage::Drawing popisek(const char* znacka, int A, int Z) {
    return kit::nuclide(znacka, A, Z, 24, 0xFFFFFF);
}

}  // namespace

Rozstepeni::Rozstepeni(Item& scena)
    : MCstepeniStin(scena.add("MCstepeniStin")),
      MCstepeni1(scena.add("MCstepeni1")),
      MCstepeni2(scena.add<FilmNukleonu>("MCstepeni2", 72, polomer)),
      MCuranText(scena.add<stage::Film>(
          "MCuranText", 2,
          [](stage::Drawing& art, int stav) { art.add(popisek("U", stav == 1 ? 235 : 236, 92)); },
          false)) {
    MCstepeni1.moveTo(stredJadra);
    MCstepeni2.moveTo(stredJadra);
    MCuranText.moveTo(stredJadra + Point{8, okraj + 20});
    postavJadro();
    postavStepeni();
    const Rovnice r =
        rovnice({{"n", 1, 0}, {"+"}, {"U", 235, 92}},
                {{"→"}, {"Ba", 141, 56}, {"+"}, {"Kr", 92, 36}, {"+ 3"}, {"n", 1, 0}});
    scena.add("rovniceS").art = r.leva;
    MCstepeniStin.art.add(r.prava);
}

void Rozstepeni::postavJadro() {
    const std::vector<Castice> vsechny = uran(meritko);
    for (std::size_t i = 0; i < vsechny.size(); ++i) {
        Item& n = MCstepeni1.add("MCnukleon" + std::to_string(i));
        vsechny[i].proton ? kit::proton(n.art, {}, polomer) : kit::neutron(n.art, {}, polomer);
        n.moveTo(vsechny[i].misto);
        nukleony.push_back(&n);
        poziceNukleonu.push_back(vsechny[i].misto);
    }
    MCneutron = &MCstepeni1.add("MCneutron");
    kit::neutron(MCneutron->art, {}, polomer);
    MCneutron->x = poziceNeutron = startNeutron;
}

// Barium to the left, krypton, which is lighter and faster, to the right, three neutrons between.
void Rozstepeni::postavStepeni() {
    constexpr int zhasne = 40, zhasina = 36;  // frames: when the flash is gone, how long it fades
    MCstepeni2.pridej(zablesk(150), {{1, {}}}, 1, zhasne, zhasina);
    const int konec = MCstepeni2.frames();
    std::vector<Castice> vsechny = uran(meritko);
    const double dolet = rychlostNeutron * (std::floor(srazkaS / rychlostNeutron * fps) + 1) / fps;
    vsechny.push_back({false, {startNeutron + dolet, 0}});
    const Stepeni s{.meritko = meritko,
                    .nukleony = vsechny,
                    .roztazeni = 1,
                    .odtrzeni = 16,
                    .konec = konec,
                    .leva = {25, 10, {-118, 20}},
                    .prava = {16, 7, {180, 30}},
                    .neutrony = {{120, -110}, {215, -60}, {-20, -130}}};
    const std::vector<Cesta> cesty = cestyStepeni(s);
    for (std::size_t i = 0; i < cesty.size(); ++i) MCstepeni2.nukleon(vsechny[i].proton, cesty[i]);
    const auto popis = [&](const char* znacka, int A, int Z, const Odstepek& odstepek, double pod) {
        MCstepeni2.pridej(popisek(znacka, A, Z),
                          {{s.odtrzeni, odstepek.kam * 0.33 + Point{8, pod}},
                           {konec, odstepek.kam + Point{8, pod}, Jizda::rovnomerne}},
                          36, konec);
    };
    popis("Ba", 141, 56, s.leva, 80);
    popis("Kr", 92, 36, s.prava, 72);
}

void Rozstepeni::nastaveni() { tlacitkoKlikR(); }

void Rozstepeni::kresleni() {
    trepaniS(poziceS == 0 ? klid : vzruseni);
    if (kreslit) krok();
}

// Every other frame each nucleon is pushed outward.
void Rozstepeni::trepaniS(double delitel) {
    smer = (smer + 1) % 2;
    std::size_t i = 0;
    for (std::size_t prstenec = 0; prstenec < rozkmit.size(); ++prstenec) {
        for (int j = 0; j < kit::nucleusRings[prstenec].nucleons; ++j, ++i) {
            const Point doma = poziceNukleonu[i];
            const double a = std::atan2(doma.y, doma.x);
            const double r = smer == 0 ? rozkmit[prstenec] / delitel : 0;
            nukleony[i]->moveTo(doma + stage::polar(r, a));
        }
    }
}

void Rozstepeni::krok() {
    if (poziceS == 0) {  // the neutron is on its way
        casS += prirustek;
        const double vzdalenostNeutron = rychlostNeutron * casS;
        MCneutron->x = poziceNeutron + vzdalenostNeutron;
        if (vzdalenostNeutron > srazkaS) poziceS = 1;
    } else if (poziceS == 1) {  // it has hit
        MCuranText.goTo(2);
        casS += prirustek;
        if (casS > stepeni) poziceS = 2;
    } else if (poziceS == 2) {
        ukazStepeni();
    }
}

void Rozstepeni::ukazStepeni() {
    MCstepeniStin.visible = MCstepeni2.visible = true;
    MCstepeni1.visible = MCuranText.visible = false;
    MCstepeni2.play();
    poziceS = 3;
}

void Rozstepeni::tlacitkoKlikG() {
    if (poziceS == 3 && !naKonci()) return MCstepeni2.play();
    if (poziceS == 3) tlacitkoKlikR();
    kreslit = true;
}

void Rozstepeni::tlacitkoKlikY() {
    kreslit = false;
    MCstepeni2.stop();
    if (poziceS < 3) {
        krok();
    } else if (naKonci()) {
        tlacitkoKlikR();
    } else {
        MCstepeni2.goTo(MCstepeni2.frame() + 1);
    }
}

void Rozstepeni::tlacitkoKlikR() {
    kreslit = false;
    casS = 0;
    poziceS = 0;
    MCstepeniStin.visible = MCstepeni2.visible = false;
    MCstepeni1.visible = MCuranText.visible = true;
    MCstepeni2.goTo(1);
    MCuranText.goTo(1);
    MCneutron->x = poziceNeutron;
}

}  // namespace jadro_reakce
