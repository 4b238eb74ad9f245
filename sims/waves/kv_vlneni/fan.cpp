#include "sims/waves/kv_vlneni/fan.h"

#include <cmath>

#include "common/person.h"
#include "stage/palette.h"

namespace kv_vlneni {

namespace palette = stage::palette;

namespace {

constexpr int snimku = 35;
constexpr int podelne = 20;  // the first one that waves lengthwise
constexpr int konecSmycky = 8, postoje = 11;

// How far the spectator is from the middle, -1 to 1.
double vychylka(int snimek) {
    const int f = (snimek - 1) % podelne + 1;
    if (f <= konecSmycky) return std::sin(2 * stage::pi * (f - 1) / (konecSmycky - 1));
    constexpr double stojaci[] = {-1, -0.7, 0, 0.7, 1};
    return f >= postoje && f < postoje + 5 ? stojaci[f - postoje] : 0;
}

}  // namespace

CFan::CFan(const Stadion& stadion, int start) : Film(snimku, {}, false), start(start) {
    constexpr const char* pricne[] = {"pr2", "pr3", "pr4"};
    constexpr const char* podelna[] = {"po4", "po5", "po6"};
    label(1, "pr1");
    label(podelne + 1, "po1");
    for (int i = 0; i < 3; ++i) {
        label(postoje + 1 + i, pricne[i]);
        label(podelne + postoje + 1 + i, podelna[i]);
    }

    for (int klid : {1, podelne + 1})
        rule(klid, [this] {
            if (!fandit) stop();
        });
    rule(konecSmycky, [this, &stadion] {
        if (stadion.Gstav) goPlay("pr1");
    });
    rule(konecSmycky + 1, [this] { goTo("pr1"); });
    rule(podelne + konecSmycky, [this, &stadion] {
        if (!stadion.stojate && stadion.Gstav) goPlay("po1");
    });
    rule(podelne + konecSmycky + 1, [this, &stadion] {
        if (!stadion.stojate) goTo("po1");
    });
    postav();
    pose([this](int snimek) { postoj(snimek); });
}

void CFan::postav() {
    // Each part lies on a dark one of the same shape, and lets some of it through.
    const auto dil = [](Item& pod, Item& barva, const char* tvar, double sytost) {
        pod.art.fill(palette::ink).path(tvar).endFill();
        barva.art.fill(0xFFFFFF, sytost).path(tvar).endFill();
    };
    Fan_nohy.moveTo(25, 70);
    dil(Fan_nohy, Fan_nohy_barva, "M-8-24H8L7 0H1.5L0-14L-1.5 0H-7Z", 0.72);
    Fan_boty.moveTo(25, 70);
    dil(Fan_boty, Fan_boty_barva, "M-1 3V-1C-5-3-11-1-11 3ZM1 3V-1C5-3 11-1 11 3Z", 0.5);

    // The head looks out behind the shirt; the hands lie under their sleeves.
    kit::head(Fan_telo.art, {0, -18}, 23);
    constexpr auto kosile =
        "M-7-21C-11-21-12-18-12-15L-9 5H9L12-15C12-18 11-21 7-21C4-18-4-18-7-21Z";
    constexpr double svetlo = 0.3;  // that softens the pure colours of cloth
    dil(Fan_telo_barva, Fan_telo_barva, kosile, 1);
    for (Item* ruka : {&levaRuka, &pravaRuka}) {
        ruka->moveTo(ruka == &levaRuka ? -9.5 : 9.5, -17);
        ruka->art.line(0.75, 0xB98A62).fill(palette::skin).circle(0, 20, 3.4).endFill().noLine();
        ruka->add("rukav").art.line(7, 0xFFFFFF).moveTo(0, 0).lineTo(0, 15).noLine();
        ruka->add("").art.line(7, 0xFFFFFF, svetlo).moveTo(0, 0).lineTo(0, 15).noLine();
    }
    Fan_telo.add("").art.fill(0xFFFFFF, svetlo).path(kosile).endFill();
}

void CFan::postoj(int snimek) {
    constexpr double vyskok = 9, vykrok = 10, delkaNohou = 24;  // px
    const double d = vychylka(snimek);
    const bool naStranu = snimek > podelne;
    const double nahoru = naStranu ? 0 : vyskok * d, stranou = naStranu ? vykrok * d : 0;
    Fan_telo.moveTo(25 + stranou, 48 - nahoru);
    Fan_nohy.scaleY = 1 + nahoru / delkaNohou;
    Fan_nohy.skew = stage::degrees(std::atan(stranou / delkaNohou));
    // The arms go up with the body: degrees from hanging down.
    const double ruce = 28 + (naStranu ? 0 : d > 0 ? 125 * d : 12 * d);
    levaRuka.rotation = ruce;
    pravaRuka.rotation = -ruce;
}

void CFan::obarvi(stage::Colour barva) {
    for (Item* dil : {&Fan_nohy_barva, &Fan_boty_barva, &Fan_telo_barva, levaRuka.child("rukav"),
                      pravaRuka.child("rukav")})
        dil->colour = stage::ColourChange::tint(barva);
}

}  // namespace kv_vlneni
