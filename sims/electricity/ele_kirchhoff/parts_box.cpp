#include "sims/electricity/ele_kirchhoff/parts_box.h"

#include "common/art.h"
#include "common/sizes.h"
#include "sims/electricity/common/resistor.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// px
constexpr double okraj = 9, mezera = 4, strana = 43.5;  // margins, gaps, a block
constexpr double sirkaPrepinace = Paleta::sirka - 2 * okraj, vyskaPrepinace = 39;

constexpr const char* poleVyber[] = {"blokKirchhoff", "blokKirchhoffCara", "blokKirchhoffOdpor",
                                     "blokKirchhoffUzel", "blokKirchhoffZdroj"};

struct Rada {
    Druh druh;
    int sloupec, radek;  // of its first block
};
constexpr Rada rady[] = {{Druh::cara, 0, 0},
                         {Druh::uzel, 0, 1},
                         {Druh::prazdny, 5, 1},
                         {Druh::zdroj, 0, 2},
                         {Druh::odpor, 4, 2}};

// A finger that chooses a cell, or (2) a pencil that draws into it.
void kresliPrepinac(stage::Drawing& art, int snimek) {
    const double w = sirkaPrepinace / 2, h = vyskaPrepinace;
    art.fill(palette::accent).roundRect(snimek == 2 ? w + 3 : 3, 3, w - 6, h - 6, 7).endFill();
    const auto barva = [&](int zapnuto) {
        return snimek == zapnuto ? palette::card : palette::ink;
    };
    art.fill(barva(1));
    art.path(
        "M-2.6-12A2.4 2.4 0 0 1 2.2-12V-2L8-.6Q10 0 10 2.4L8.6 12H-3L-8.6 4Q-9 .6-6 1.4L-2.6 4Z",
        w / 2, h / 2);
    art.endFill().fill(barva(2));
    art.path("M-13 13L-11 5L-5 11ZM-9.5 3.5L5-11L11-5L-3.5 9.5ZM6.5-12.5L9-15L15-9L12.5-6.5Z",
             1.5 * w, h / 2, 0.9);
    art.endFill();
}

}  // namespace

Paleta::Paleta(Item& scene, Point at, std::function<void()> zmena)
    : scene(scene),
      podklad(scene.add("podkladVyberu")),
      MCblank(scene.add<stage::Film>("MCblank", 2, stage::Film::Draw{}, false)),
      zmena(std::move(zmena)) {
    kit::card(podklad.art, {at.x, at.y, sirka, vyska}, kit::Sizes::of(scene).corner);
    for (const Rada& rada : rady) {
        for (int i = 0; i < pocetTvaru(rada.druh); ++i) {
            pridejVyber(rada.druh, i + 1,
                        {at.x + okraj + (rada.sloupec + i) * (strana + mezera),
                         at.y + okraj + rada.radek * (strana + mezera)});
        }
    }
    Item& MCvnitrek = MCblank.add("MCpozadi").add("MCvnitrek");
    MCvnitrek.art.fill(0).roundRect(0, 0, sirkaPrepinace, vyskaPrepinace, 9).endFill();
    obarviKlip(MCvnitrek, ramBarva);
    Item& znaky = MCblank.add("znaky");
    MCblank.pose([&znaky](int snimek) {
        znaky.art.clear();
        kresliPrepinac(znaky.art, snimek);
    });
    MCblank.moveTo(at.x + okraj, at.y + vyska - okraj - vyskaPrepinace);
    MCblank.handCursor = true;
    MCblank.onTap = [this](auto&) { blankKlik(); };
    nastavitVybery();
}

void Paleta::pridejVyber(Druh druh, int snimek, Point at) {
    const std::string jmeno = poleVyber[int(druh)] + std::to_string(snimek - 1);
    auto& klip = scene.add<CblokKirchhoff>(jmeno, druh, snimek);
    klip.moveTo(at);
    klip.setScale(strana / stranaBloku);
    klip.clip = stage::Rect{0, 0, stranaBloku, stranaBloku};
    klip.handCursor = true;
    klip.onTap = [this, &klip](auto&) { vyberKlik(klip); };
    klip.ukazVzor();
    // What it shows ends inside it: side by side the shapes aren't joined.
    constexpr double zmenseni = 0.86;
    for (int i = 0; i < klip.count(); ++i) {
        Item& cast = klip.child(i);
        if (&cast == &klip.MCpozadi) continue;
        const Point stred{stranaBloku / 2, stranaBloku / 2};
        cast.moveTo(stred + (cast.place() - stred) * zmenseni);
        cast.scaleX *= zmenseni;
        cast.scaleY *= zmenseni;
    }
    vybery.push_back({&klip, barvyVyberu[int(druh)]});
}

void Paleta::ukazatVybery(bool ukaz) {
    podklad.visible = MCblank.visible = ukaz;
    for (const Vyber& vyber : vybery) vyber.klip->visible = ukaz;
}

void Paleta::nastavitVybery() {
    MCblank.goTo(VOLBAVYBERU ? 2 : 1);
    for (const Vyber& vyber : vybery) {
        const bool zvoleny =
            vyber.klip->druh == OZNACENYVYBER.typ && vyber.klip->snimek == OZNACENYVYBER.snimek;
        obarviKlip(vyber.klip->MCram, ramBarva);
        vyber.klip->obarviPozadi(!VOLBAVYBERU ? sedaBarva : zvoleny ? zvolenaBarva : vyber.barva);
    }
}

void Paleta::ukonciVyber() {
    VOLBAVYBERU = false;
    nastavitVybery();
}

void Paleta::oznacitVybery(Druh druh, int snimek) {
    for (const Vyber& vyber : vybery) {
        const bool stejny = vyber.klip->druh == druh && vyber.klip->snimek == snimek;
        vyber.klip->obarviPozadi(stejny ? vhodnaBarva : sedaBarva);
    }
}

void Paleta::oznacitVyberySpatne(Druh druh) {
    for (const Vyber& vyber : vybery) {
        if (vyber.klip->druh == druh) vyber.klip->obarviPozadi(velmiSpatneBarva);
    }
}

void Paleta::vyberKlik(const CblokKirchhoff& klip) {
    VOLBAVYBERU = true;
    OZNACENYVYBER = {klip.druh, klip.snimek};
    nastavitVybery();
    zmena();
}

void Paleta::blankKlik() {
    VOLBAVYBERU = !VOLBAVYBERU;
    nastavitVybery();
    zmena();
}

}  // namespace ele_kirchhoff
