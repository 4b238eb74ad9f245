#include "sims/waves/kv_huygens/wave.h"

#include <algorithm>

#include "stage/numbers.h"

namespace kv_huygens {

using stage::Item;
using stage::Point;

namespace {

// px that the front is beyond the cycle's start, and so the radius of each wavelet.
double prirustek(int f) { return GPrumer / 2 * (f - 1) / (snimku - 1); }

}  // namespace

Vlna::Vlna(Item& nosic, const Druh& druh, std::function<void(int)> novyCyklus)
    : nosic(nosic),
      druh(druh),
      ridici(nosic.add<stage::Film>(druh.ridici, snimku, stage::Film::Draw{}, false)),
      zaklad(nosic.add(druh.zaklad)),
      rostouci(nosic.add(druh.rostouci)),
      novyCyklus(std::move(novyCyklus)) {
    for (int f = 2; f <= snimku; ++f) {
        ridici.rule(f, [this, f] { snimek(f); });
        vzhledy[f]
            .line(1, stage::mix(druh.barva, 0xFFFFFF, 0.4), 0.9)
            .circle(0, 0, prirustek(f))
            .noLine();
    }
    ridici.visible = zaklad.visible = rostouci.visible = false;
}

void Vlna::zacni() { ridici.goPlay(2); }

void Vlna::snimek(int f) {
    if (f == 2) {
        for (Item* celo : {&zaklad, &rostouci}) {
            celo->moveTo(stred);
            celo->visible = true;
            celo->alpha = alpha;
            kresliCelo(*celo, polomer);
        }
        return;
    }
    kresliCelo(rostouci, polomer + prirustek(f));
    for (Item* vlnka : vlnky) vlnka->art = vzhledy[f];
    if (f < snimku) return;
    polomer += GPrumer / 2;
    novyCyklus(dalsiPocet());
}

int Vlna::dalsiPocet() const {
    const double n = stage::rounded(druh.hustota * GNasobek * 2 * stage::pi * polomer / GPrumer);
    return n < 5 ? 4 : int(std::min(n, double(GMaxPocetVln)));
}

void Vlna::kresliCelo(Item& celo, double r) const {
    celo.pen.clear();
    // A breath of light around it, for where it has grown pale.
    for (const auto& [sirka, alfa] : {std::pair{7.0, 0.35}, std::pair{3.0, 1.0}}) {
        celo.pen.line(sirka, druh.barva, alfa);
        if (druh.tvar == Tvar::kruh) {
            celo.pen.circle(0, 0, r);
        } else {
            const double od = druh.tvar == Tvar::pravy ? -90 : 90;
            celo.pen.arc(0, 0, r, od, od + 180);
        }
    }
    celo.pen.noLine();
}

void Vlna::pridej(Point misto, bool videt) {
    // Below the balloon, as the fronts are.
    Item& vlnka = nosic.putAt(nosic.indexOf(rostouci) + 1, std::make_unique<Item>(), druh.vlnka);
    vlnka.moveTo(misto);
    vlnka.art = vzhledy[2];
    vlnka.alpha = alpha;
    vlnka.visible = videt;
    vlnky.push_back(&vlnka);
}

void Vlna::odeber() {
    for (Item* vlnka : vlnky) vlnka->leave();
    vlnky.clear();
}

void Vlna::zastav() {
    Start = false;
    ridici.stop();
}

void Vlna::konec() {
    Start = false;
    odeber();
    polomer = 0;
    ridici.goTo(1);
    zaklad.visible = rostouci.visible = false;
}

}  // namespace kv_huygens
