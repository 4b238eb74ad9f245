#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "common/arrow.h"
#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/equation.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "stage/numbers.h"

namespace jadro_reakce {
namespace {

using stage::Item;
using stage::Point;

constexpr double rychlostAlfa = 100;  // px/s
constexpr double srazkaT = 140;  // px that the alpha particle flies until it touches the target
constexpr double polomer = 23;   // px: of a nucleon
constexpr Point stredTerce{316, 184};
constexpr double mezeraT = 16;  // px: from a nucleus to its label

double okraj(const std::vector<Point>& jadro) { return distance({}, jadro.front()) + polomer; }

const std::vector<Point> tercDoma = kit::heap(14, polomer), alfaDoma = kit::heap(4, polomer);
const double posledniKrok = std::floor(srazkaT / rychlostAlfa * fps) + 1;
const double doletAlfa = rychlostAlfa * posledniKrok / fps;  // px from the start to the hit

// How near the particle's middle comes to the target's until two nucleons touch.
double dotyk() {
    double nejbliz = -INFINITY;
    for (Point t : tercDoma) {
        for (Point a : alfaDoma) {
            const double vyska = t.y - a.y;
            if (std::abs(vyska) >= 2 * polomer) continue;
            const double vedle = std::sqrt(4 * polomer * polomer - vyska * vyska);
            nejbliz = std::max(nejbliz, a.x - t.x + vedle);
        }
    }
    return nejbliz;
}
const double startAlfa = -dotyk() - doletAlfa;

// The same places in another order: each nucleon goes to one that is near, and few ways cross.
std::vector<Point> nejblizsi(const std::vector<Point>& odkud, std::vector<Point> kam) {
    const auto cesta = [&](std::size_t i, std::size_t j) {
        const Point p = kam[j] - odkud[i];
        return p.x * p.x + p.y * p.y;
    };
    for (bool lepsi = true; lepsi;) {
        lepsi = false;
        for (std::size_t i = 0; i < odkud.size(); ++i) {
            for (std::size_t j = 0; j < i; ++j) {
                if (cesta(i, j) + cesta(j, i) >= cesta(i, i) + cesta(j, j) - 0.001) continue;
                std::swap(kam[i], kam[j]);
                lepsi = true;
            }
        }
    }
    return kam;
}

stage::Drawing popisek(const char* znacka, int A, int Z) {
    return kit::nuclide(znacka, A, Z, 26, 0xFFFFFF);
}

}  // namespace

Transmutace::Transmutace(Item& scena)
    : MCtransmutace1(scena.add("MCtransmutace1")),
      MCtransmutace2(scena.add<FilmNukleonu>("MCtransmutace2", 72, polomer)),
      MCdusik(scena.add("MCdusik")),
      vyhled(MCtransmutace1.add("vyhled")),
      stopaAlfa(MCtransmutace1.add("stopaAlfa")),
      popisAlfa(MCtransmutace1.add("popisAlfa")) {
    MCtransmutace1.moveTo(stredTerce);
    MCtransmutace2.moveTo(stredTerce);
    postavPriblizeni();
    postavVyhled();
    postavVysledek();
    const Rovnice r =
        rovnice({{"N", 14, 7}, {"+"}, {"He", 4, 2}}, {{"→"}, {"O", 17, 8}, {"+"}, {"H", 1, 1}});
    scena.add("rovniceT").art = r.leva;
    MCdusik.art = r.prava;
}

void Transmutace::postavPriblizeni() {
    // Protons and neutrons take turns.
    const auto pridej = [this](const std::string& jmeno, Point misto, bool proton) -> Item* {
        Item& n = MCtransmutace1.add(jmeno);
        proton ? kit::proton(n.art, {}, polomer) : kit::neutron(n.art, {}, polomer);
        n.moveTo(stage::rounded(misto.x), stage::rounded(misto.y));
        return &n;
    };
    for (std::size_t i = 0; i < tercDoma.size(); ++i) {
        const bool proton = i % 2 == 0;
        terc.push_back(pridej((proton ? "MCproton" : "MCneutron") + std::to_string(i / 2),
                              tercDoma[i], proton));
    }
    const char* jmena[] = {"MCprotonA0", "MCneutronA0", "MCprotonA1", "MCneutronA1"};
    for (std::size_t i = 0; i < alfaDoma.size(); ++i)
        alfa.push_back(pridej(jmena[i], alfaDoma[i] + Point{startAlfa, 0}, i % 2 == 0));
    for (Item* n : terc) poziceNukleonu.push_back(n->place());
    for (Item* n : alfa) poziceAlfaT.push_back(n->place());
    MCtransmutace1.art.add(popisek("N", 14, 7), stage::at(6, okraj(tercDoma) + mezeraT));
    popisAlfa.art = popisek("He", 4, 2);
    popisAlfa.y = okraj(alfaDoma) + mezeraT;

    // Behind each nucleon a streak, for it is fast.
    constexpr double dlouha = 120, siroka = 0.9 * polomer;  // px
    for (const Point n : alfaDoma) {
        stopaAlfa.art.fill(
            stage::Gradient{.stops = {{0, 0xFFE9C8, 0}, {1, 0xFFE9C8, 0.45}},
                            .box = {n.x - dlouha, n.y - siroka, dlouha, 2 * siroka}});
        stopaAlfa.art.polygon({{n.x - dlouha, n.y}, {n.x, n.y - siroka}, {n.x, n.y + siroka}});
        stopaAlfa.art.endFill();
    }
}

// Pale and small, what will come of it.
void Transmutace::postavVyhled() {
    constexpr double maly = 0.62 * polomer, vodik = 284;  // px
    constexpr Point kyslik{190, 0};
    const std::vector<Point> jadro = kit::heap(17, maly);
    stage::Drawing& art = vyhled.art;
    kit::arrow(art, {94, 0}, {126, 0}, 0xFFFFFF, 3);
    for (std::size_t i = 0; i < jadro.size(); ++i)
        (i % 2 ? kit::proton : kit::neutron)(art, kyslik + jadro[i], maly);
    kit::proton(art, {vodik, 0}, maly);
    const double pod = distance({}, jadro.front()) + maly + mezeraT;
    art.add(popisek("O", 17, 8), stage::at(kyslik.x + 6, pod));
    art.add(popisek("H", 1, 1), stage::at(vodik + 6, pod));
}

// The alpha particle dives into the nucleus, the whole trembles, and a proton leaves it.
void Transmutace::postavVysledek() {
    constexpr int spojeni = 14, vylet = 30, konec = 72;  // frames
    const Point proton{212, -74};
    std::vector<Point> start = poziceNukleonu;
    for (const Point p : poziceAlfaT) start.push_back(p + Point{doletAlfa, 0});
    const std::vector<Point> spolu = nejblizsi(start, kit::heap(18, polomer));

    // The proton that leaves is the one nearest to its way. The others close up.
    std::size_t odlet = 0;
    for (std::size_t i = 0; i < spolu.size(); i += 2) {
        if (distance(spolu[i], proton) < distance(spolu[odlet], proton)) odlet = i;
    }
    std::vector<Point> zbyli = spolu;
    zbyli.erase(zbyli.begin() + std::ptrdiff_t(odlet));
    const std::vector<Point> kyslik = nejblizsi(zbyli, kit::heap(17, polomer));
    for (std::size_t i = 0, misto = 0; i < spolu.size(); ++i) {
        Cesta cesta{{1, start[i]}, {spojeni, spolu[i]}};
        for (int f = spojeni + 1; f < vylet; ++f)
            cesta.push_back({f, spolu[i] * (f % 2 ? 1.05 : 1), Jizda::rovnomerne});
        cesta.push_back({vylet, spolu[i]});
        if (i == odlet) {
            cesta.push_back({konec, proton, Jizda::rovnomerne});
        } else {
            cesta.push_back({vylet + 12, kyslik[misto++]});
        }
        MCtransmutace2.nukleon(i % 2 == 0, cesta);
    }
    const double pod = okraj(kit::heap(17, polomer)) + mezeraT;
    MCtransmutace2.pridej(popisek("O", 17, 8), {{1, {6, pod}}}, vylet + 6, konec);
    MCtransmutace2.pridej(popisek("H", 1, 1),
                          {{vylet, Point{6, polomer + mezeraT}},
                           {konec, proton + Point{6, polomer + mezeraT}, Jizda::rovnomerne}},
                          vylet + 14, konec);
}

void Transmutace::nastaveni() {
    tlacitkoKlikR();
    kreslit = std::exchange(poprve, false);
}

void Transmutace::kresleni() {
    trepaniT();
    if (!kreslit) return;
    if (poziceT == 0) {
        pohybAlfa();
    } else if (poziceT == 1) {
        ukazVysledek();
        MCtransmutace2.play();
        MCdusik.visible = true;
        poziceT = 2;
    }
}

// The target goes round a small diamond.
void Transmutace::trepaniT() {
    constexpr Point vychylky[] = {{-0.5, 0}, {0, -0.5}, {0.5, 0}, {0, 0.5}};  // px
    smer = (smer + 1) % 4;
    for (std::size_t i = 0; i < terc.size(); ++i)
        terc[i]->moveTo(poziceNukleonu[i] + vychylky[smer]);
}

void Transmutace::posunAlfa(double vzdalenostAlfa) {
    for (std::size_t i = 0; i < alfa.size(); ++i) alfa[i]->x = poziceAlfaT[i].x + vzdalenostAlfa;
    popisAlfa.x = startAlfa + 6 + vzdalenostAlfa;
    stopaAlfa.x = startAlfa + vzdalenostAlfa;
    vyhled.alpha = 0.55 * (1 - stage::smooth(vzdalenostAlfa, srazkaT / 2, srazkaT));
}

void Transmutace::pohybAlfa() {
    casT += prirustek;
    const double vzdalenostAlfa = rychlostAlfa * casT;
    posunAlfa(vzdalenostAlfa);
    if (vzdalenostAlfa <= srazkaT) return;
    MCdusik.visible = true;
    poziceT = 1;
}

void Transmutace::ukazVysledek() {
    MCtransmutace1.visible = false;
    MCtransmutace2.visible = true;
}

void Transmutace::tlacitkoKlikG() {
    if (poziceT == 0) {
        kreslit = true;
    } else if (naKonci()) {
        tlacitkoKlikR();
        kreslit = true;
    } else {
        MCtransmutace2.play();
    }
}

void Transmutace::tlacitkoKlikY() {
    kreslit = false;
    MCtransmutace2.stop();
    if (poziceT == 0) {
        pohybAlfa();
        if (poziceT == 1) ukazVysledek();
    } else if (naKonci()) {
        tlacitkoKlikR();
    } else {
        MCtransmutace2.goTo(MCtransmutace2.frame() + 1);
    }
}

void Transmutace::tlacitkoKlikR() {
    kreslit = false;
    casT = 0;
    poziceT = 0;
    MCdusik.visible = false;
    MCtransmutace1.visible = true;
    MCtransmutace2.visible = false;
    MCtransmutace2.goTo(1);
    posunAlfa(0);
}

}  // namespace jadro_reakce
