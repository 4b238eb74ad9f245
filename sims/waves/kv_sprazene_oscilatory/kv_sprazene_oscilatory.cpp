#include "sims/waves/kv_sprazene_oscilatory/kv_sprazene_oscilatory.h"

#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "stage/numbers.h"

namespace kv_sprazene_oscilatory {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr double prirustek = 1.5 / 12;  // s
constexpr double amplituda1 = 20;       // px: of each way of swinging

Model::Vychylky Model::vychylky() const {
    const double frekvence2 = frekvence1 + rozdil_f;
    const double E = amplituda1 * std::exp(-tlumic * cas);
    const double s1 = std::sin(2 * stage::pi * frekvence1 * cas),
                 s2 = std::sin(2 * stage::pi * frekvence2 * cas);
    return {E * (s1 + s2), E * (s1 - s2)};
}

namespace {

constexpr double posuv = 4;               // px of paper a second
constexpr double linka = 10 * posuv;      // px: the paper is ruled every ten seconds
constexpr double vozy = 96;               // y of the carts' tops
constexpr double delka = 70, vyska = 44;  // of a cart
constexpr double kolej = vozy + vyska;
constexpr double osaPruzin = vozy + 19;
constexpr double presah = 6;   // of a spring behind a cart
constexpr double pero = 42.3;  // from a cart's inner side to its pen
constexpr double polomerKola = 6.85;

constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000;

}  // namespace

// A cart. Its origin is the upper corner of its inner side; it lies to the left of that (smer -1)
// or to the right.
class Auto : public Item {
public:
    Auto(int smer, stage::Colour barva) : smer(smer) {
        Item& MCpero = add("MCpero");
        kit::plate(MCpero.art, {smer * pero - 3, 22, 6, vyska - 28}, 1, palette::steel);
        MCpero.add("MCbarva").art.fill(barva).polygon(
            {{smer * pero - 3, vyska - 7}, {smer * pero + 3, vyska - 7}, {smer * pero, vyska + 1}});
        const double vlevo = smer < 0 ? -delka : 0;
        Item& MCkapota = add("MCkapota");
        kit::plate(MCkapota.art, {vlevo + 4, 0, delka - 8, 24}, 6,
                   stage::mix(barva, 0xFFFFFF, 0.2));
        kit::plate(MCkapota.art, {vlevo, 22, delka, 9}, 2, palette::steel);
        for (const double x : {14.0, delka - 14}) {
            Item& kolo = add(x < delka / 2 ? "MCkolo1" : "MCkolo2");
            kolo.moveTo(vlevo + x, vyska - polomerKola);
            kolo.art.fill(palette::rubber).circle(0, 0, polomerKola).endFill();
            kolo.art.fill(0xF2F5F8).circle(0, 0, polomerKola - 2).endFill();
            kolo.art.line(1.5, palette::rubber).moveTo(0, -5).lineTo(0, 5);
            kolo.art.moveTo(-5, 0).lineTo(5, 0).noLine();
            kola.push_back(&kolo);
        }
    }
    void jed(double odkud, double vychylka) {
        x = odkud + vychylka;
        for (Item* kolo : kola) kolo->rotation = smer * stage::degrees(vychylka / polomerKola);
    }

private:
    const int smer;
    std::vector<Item*> kola;
};

Oscilatory::Oscilatory(const Rozvrzeni& kde)
    : Module(kde.velikost, 2),
      kde(kde),
      auto1(kde.stena + kde.pruzina + delka),
      auto2(auto1 + kde.pruzina),
      pruzina1(kde.stena),
      pruzina3(auto2 + delka + kde.pruzina),
      MCcara1(add<kit::Trace>("MCcara1", stage::LineStyle{.width = 1, .colour = modra}, 300.0)),
      MCcara2(add<kit::Trace>("MCcara2", stage::LineStyle{.width = 1, .colour = cervena}, 300.0)),
      MCauto1(add<Auto>("MCauto1", -1, modra)),
      MCauto2(add<Auto>("MCauto2", 1, cervena)) {
    kit::room(*this, kolej + 3);
    postavDrahu();
    MCauto1.y = MCauto2.y = vozy;
    MCpruzina1.moveTo(pruzina1, osaPruzin);
    MCpruzina2.y = MCpruzina3.y = osaPruzin;
    ukazVozy({0, 0});
    kit::card(karta.art, kde.karta, 10);
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

// Paper comes out from under the rail and is wound up at the bench's edge.
void Oscilatory::postavDrahu() {
    const double vlevo = auto1 - pero - 52, vpravo = auto2 + pero + 52, sirka = vpravo - vlevo;
    const stage::Rect papir{vlevo, kolej, sirka, kde.konecPapiru - kolej};
    MCpapir.clip = papir;
    MCpapir.art.fill(0xFFFFFF).rect(papir.x, papir.y, papir.width, papir.height).endFill();
    for (double y = kolej - linka; y < papir.bottom(); y += linka) {
        linky.art.line(kit::thin, 0xB9CCDE).moveTo(vlevo, y).lineTo(vpravo, y);
        linky.art.line(kit::thin, 0xE0E9F1)
            .moveTo(vlevo, y + linka / 2)
            .lineTo(vpravo, y + linka / 2);
    }
    for (const double x : {auto1 - pero, auto2 + pero})
        MCpapir.art.line(kit::thin, 0x8FA9C2).moveTo(x, kolej).lineTo(x, papir.bottom());
    MCpapir.art.noLine();

    Drawing& art = draha.art;
    art.fill(0x5C6B7B).rect(pruzina1, kolej, pruzina3 - pruzina1, 3).endFill();
    for (const double x : {pruzina1 - 9, pruzina3})
        kit::plate(art, {x, vozy - 12, 9, vyska + 18}, 2, palette::stone);
    const stage::Gradient valec{.stops = {{0, 0xFFFFFF}, {0.4, 0xE3EAF1}, {1, 0x93A2B1}},
                                .box = {vlevo, kde.konecPapiru - 7, sirka, 14},
                                .turn = 90};
    art.line(kit::thin, 0x6E7F90).fill(valec);
    art.roundRect(vlevo - 5, kde.konecPapiru - 7, sirka + 10, 14, 4).endFill().noLine();
}

void Oscilatory::popis() {
    const stage::TextFormat pismo =
        stage::fitting({jazyk["link"], jazyk["spring_constant"], jazyk["damping"]}, {.size = 18},
                       kde.ovladani[0].width);
    for (int i = 0; i < 3; ++i) {
        stage::cutText(popisky[i].pole, jazyk[popisky[i].klic], pismo, kde.ovladani[i].width);
        popisky[i].pole.moveTo(kde.ovladani[i].x, kde.popisky[i]);
    }
}

void Oscilatory::nastavS0() {
    popis();
    restart();
    kreslit = true;
    akceKresleni.start();
}

// The carts wait where they are for the next step.
void Oscilatory::restart() {
    model = {.frekvence1 = stage::rounded(tuhost.value(), 2),
             .rozdil_f = stage::rounded(vazba.value(), 2),
             .tlumic = stage::rounded(tlumeni.value(), 3)};
    MCcara1.visible = MCcara2.visible = false;
    kresliMinule();
}

// A run with the same settings, until the paper was full: so it shows what they do before anything
// is written. It leaves with the paper; a blank strip divides the two.
void Oscilatory::kresliMinule() {
    constexpr double mezera = 25;  // px
    const double popsano = kde.konecPapiru - kolej - mezera;
    Model beh = model;
    std::vector<stage::Point> cary[2];
    for (; posuv * beh.cas < popsano; beh.cas += prirustek) {
        const Model::Vychylky v = beh.vychylky();
        const double y = kde.konecPapiru - posuv * beh.cas;
        cary[0].push_back({auto1 - pero + v.x1, y});
        cary[1].push_back({auto2 + pero + v.x2, y});
    }
    minule.y = 0;
    minule.pen.clear();
    minule.pen.line(1, modra, 0.3).polyline(cary[0]);
    minule.pen.line(1, cervena, 0.3).polyline(cary[1]).noLine();
}

void Oscilatory::kresleni() {
    model.cas += prirustek;
    const Model::Vychylky v = model.vychylky();
    ukazVozy(v);

    const double ujeto = posuv * model.cas;
    const struct {
        kit::Trace& cara;
        double x;
    } pera[] = {{MCcara1, auto1 - pero + v.x1}, {MCcara2, auto2 + pero + v.x2}};
    for (const auto& [cara, x] : pera) {
        if (!cara.visible) cara.start({x, kolej - ujeto});
        cara.visible = true;
        cara.lineTo(x, kolej - ujeto);
        cara.y = ujeto;  // its newest point stays at the pen
        cara.clip = stage::Rect{0, kolej - ujeto, size.width, kde.konecPapiru - kolej};
    }
    linky.y = std::fmod(ujeto, linka);
    minule.y = ujeto;
}

void Oscilatory::ukazVozy(const Model::Vychylky& v) {
    MCauto1.jed(auto1, v.x1);
    MCauto2.jed(auto2, v.x2);
    MCpruzina1.setWidth(MCauto1.x - delka - pruzina1 + presah);
    MCpruzina2.x = MCauto1.x - presah;
    MCpruzina2.setWidth(MCauto2.x - MCauto1.x + 2 * presah);
    MCpruzina3.x = MCauto2.x + delka - presah;
    MCpruzina3.setWidth(pruzina3 - MCpruzina3.x);
}

const stage::Registration here = stage::simulation<Oscilatory>("kv_sprazene_oscilatory");

}  // namespace kv_sprazene_oscilatory
