#include "sims/electricity/elpole_vandegraaff/experiment.h"

#include <algorithm>

#include "common/art.h"
#include "common/circuit.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

Pokus::Pokus(Generator& generator, std::string trida, Misto misto)
    : trida(std::move(trida)), misto(misto), generator(generator) {
    akceKresleni.start();
}

// --- Sockets and cables

void nastavBananek(stage::Film& film, Point ven, bool prepina) {
    film.handCursor = prepina;
    film.draw([ven, prepina](Drawing& art, int snimek) {
        Drawing maly;
        kit::plug(maly, {}, ven, snimek == 1 ? zaporna : kladna, prepina);
        constexpr double meritko = delkaBananku / 28;
        art.add(maly, {meritko, 0, 0, meritko, 0, 0});
        art.fill(0, 0).circle(ven.x * 20, ven.y * 20, 34).endFill();  // room for a finger
    });
}

stage::Film& pridejBananek(stage::Item& kam, const std::string& jmeno, Point zdirka, Point ven,
                           bool prepina) {
    auto& film = kam.add<stage::Film>(jmeno, 2, stage::Film::Draw{}, false);
    nastavBananek(film, ven, prepina);
    film.moveTo(zdirka);
    return film;
}

void kresliKabel(Drawing& art, const Misto& misto, bool nahore, Point zdirka) {
    const Point stroj = misto.posun - misto.pokus, ven = nahore ? venNahore : venDole;
    const Point od = (nahore ? bananekNahore : bananekDole) + stroj + ven * (delkaBananku - 3);
    const Point doBananku = zdirka + venPokus * (delkaBananku - 3);
    const double stul = zdirka.y + 19, vlevo = doBananku.x - 30;
    const double dopad = std::min(od.x + (nahore ? 235 : 70), vlevo);
    const Point spad = od + (nahore ? Point{230, 60} : Point{40, 0});
    for (const bool okraj : {true, false}) {
        const stage::Colour barva = nahore ? kladna : zaporna;
        art.line(okraj ? 7 : 4.5, okraj ? mix(barva, 0, 0.5) : barva)
            .moveTo(od)
            .cubicTo(spad.x, spad.y, dopad - (nahore ? 70 : 30), stul, dopad, stul)
            .lineTo(vlevo, stul)
            .cubicTo(vlevo + 18, stul, doBananku.x - 16, doBananku.y, doBananku.x, doBananku.y)
            .noLine();
    }
}

Privod::Privod(stage::Item& pokus, const Misto& misto, const std::string& strana, Point zdirka)
    : strana(strana),
      zdirka(zdirka),
      MCmodry(pokus.add("MCmodry" + strana)),
      MCcerveny(pokus.add("MCcerveny" + strana)) {
    kresliKabel(MCmodry.art, misto, false, zdirka);
    kresliKabel(MCcerveny.art, misto, true, zdirka);
}

void Privod::pridejBananek(stage::Item& pokus, Generator* generator) {
    MCbananek = &elpole_vandegraaff::pridejBananek(pokus, "MCbananek" + strana, zdirka, venPokus,
                                                   generator);
    if (!generator) return;
    MCbananek->onTap = [generator](const stage::Touch& t) { generator->tlacitkoBananek(t); };
}

void Privod::zapoj(bool cervena) {
    MCcerveny.visible = cervena;
    MCmodry.visible = !cervena;
    MCbananek->goTo(cervena ? 2 : 1);
}

// --- What they are made of

void kresliPodstavec(Drawing& art, Podstavec p) {
    art.fill(0, 0.3).ellipse(p.x, p.y, p.sirka * 0.56, 7).endFill();
    kit::plate(art, {p.x - p.sirka / 2, p.y - 44, p.sirka, 44}, 7, 0xB9743F);
    kresliZdirku(art, p.zdirka(), palette::brass);
}

void kresliTyc(Drawing& art, Point dole, double nahore, double sirka, stage::Colour material) {
    const stage::Rect r{dole.x - sirka / 2, nahore, sirka, dole.y - nahore};
    svislyValec(art, r, std::min(sirka / 2, 3.0), material);
}

double klesaniPasku(double uhel, double nizko, double nejnize) {
    const double stupne = stage::degrees(uhel);
    return stupne > 80   ? 1.01
           : stupne > 70 ? 1.02
           : stupne > 60 ? 1.04
           : stupne > 50 ? 1.06
           : stupne > 40 ? 1.08
           : stupne > 30 ? nizko
                         : nejnize;
}

}  // namespace elpole_vandegraaff
