// Circuits to build and to measure: cells, bulbs, a switch and a rheostat on a board, joined by
// leads. After every change the board is read as a network and solved by Kirchhoff's laws
// (network.h); the currents light the bulbs, burst them, and show on the meters.
#include "sims/electricity/ele_obvod/ele_obvod.h"

#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/electricity/ele_obvod/art.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

ElObvod::ElObvod() : Module(scena, 2) {
    kresliStul(*this);
    postavSipky();
    postavPanely();
    postavMeraky();
    postavBananky();
    postavZasobu();
    postavTlacitka();
    postavInfo();
    for (Item* nahore : {&MCplochaBananky, &MCplochaSpojeni, &MCodstranit, MCodstranitA[0],
                         MCodstranitA[1], &MCinfo})
        raise(*nahore);

    for (Item* nedotknutelny : {&MCdrat, &MCdratVA0, &MCdratVA1, &MCdratBananky, &MCtma,
                                MCsvetlo[0], MCsvetlo[1], MCsvetlo[2]})
        nedotknutelny->finger = stage::Finger::through;
    // The dark lies over the whole table, and lets through what one must still see.
    MCtma.art.fill(0x0A1020, 0.48)
        .rect(-kit::beyond, -kit::beyond, scena.width + 2 * kit::beyond,
              scena.height + 2 * kit::beyond)
        .endFill();
    for (Item* svetlo : MCsvetlo) {
        constexpr double r = 32;  // px: of a bulb at half its current
        svetlo->art.fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, 0xFFFFFF, 0.3}, {0.5, 0xFFFFFF, 0.25}, {1, 0xFFFFFF, 0}},
                            .box = {-r, -r, 2 * r, 2 * r}});
        svetlo->art.circle(0, 0, r).endFill();
        svetlo->blend = stage::Blend::screen;
        svetlo->visible = false;
    }

    for (int i = 0; i < count(); ++i) hold(child(i), 2, 2);
    label(2, "s0");
    rule(2, [this] { nastaveni(); });
}

void ElObvod::nastaveni() {
    auto& info = MCinfo.get<stage::Text>("info");
    const auto radek = [&](const std::string& vec, const std::string& odpor) {
        const double sirka = stage::measure(vec + ": " + odpor, info.format()).width;
        return "\n" + vec + (sirka < info.width() ? ": " : ":\n") + odpor;
    };
    info.setText(
        jazyk["suppose_for_simplicity"] +
        radek(jazyk["battery"], jazyk["internal_resistance"] + " = 0 Ω") +
        radek(jazyk["bulb"], jazyk["resistance"] + " = 7.5 Ω (" + jazyk["constant"] + ")"));
    const stage::TextSize velikost = info.textSize();
    MCinfo.art.clear();
    kit::card(MCinfo.art, {0, 0, velikost.width + 12, velikost.height + 2}, 6);
    nacti(poleUlozeno[ulozeno]);
}

void ElObvod::postavSipky() {
    constexpr Point kde[]{{36, -24}, {0, -8}, {-36, -24}, {0, -41}};  // px, of each arrow
    for (int i = 0; i < pocetSipek; ++i) {
        auto& misto = MCplochaSipky.add<Film>(
            "MCsipky" + std::to_string(i), sloupcu,
            [](stage::Drawing& art, int snimek) { kresliMisto(art, snimek - 1); }, false);
        Sipky s{misto, {}};
        for (int j = 0; j < 4; ++j) {
            Item& sipka = misto.add("MCsipka" + std::to_string(j));
            sipka.moveTo(kde[j]);
            dotyk(sipka.art, 0, 0, j % 2 ? 36 : 40, j % 2 ? 30 : 50);
            kresliSipku(sipka.art, 90 * j);
            sipka.handCursor = true;
            sipka.onTap = [this, i, j](auto&) { sipkyKlik(i, j); };
            s.MCsipka[j] = &sipka;
        }
        sipky.push_back(s);
    }
}

void ElObvod::postavPanely() {
    const auto klik = [this](int panel) { return [this, panel] { prepni(panel); }; };
    Item& kam = MCplochaPanely;
    for (const int p : {baterka0, baterka1}) {
        panely[p] = &kam.add<Baterka>(polePanelu[p], deska, p, klik(p));
    }
    for (const int p : {objimka0, objimka1, objimka2}) {
        Item& svetlo = *MCsvetlo[p - objimka0];
        panely[p] = &kam.add<Objimka>(polePanelu[p], deska, p, svetlo, klik(p));
    }
    panely[spinac] = &kam.add<Spinac>(polePanelu[spinac], deska, klik(spinac));
    MCreostat = &kam.add<Reostat>(polePanelu[reostat], deska, [this] { jezdecPosunut(); });
    panely[reostat] = MCreostat;
    for (const int p : {spojka0, spojka1}) {
        panely[p] = &kam.add<Spojka>(polePanelu[p], deska, p);
    }
    for (PanelDesky* panel : panely) {
        panel->voltmetrKlik = [this](Zdirka z) { voltmetrKlik(z); };
    }
}

void ElObvod::postavMeraky() {
    for (const int m : {1, 0}) {
        meraky[m] = &MCplochaMerak.add<Merak>("MCmerak" + std::to_string(m), m,
                                              m == 0 ? Point{14, 386} : Point{62, 191});
        meraky[m]->tlacitkoKlikVA = [this, m](Merak::Rezim r) { prepniMerak(m, r); };
        meraky[m]->tlacitkoKlikZmena = [this, m] { otocMerak(m); };
    }
}

void ElObvod::postavBananky() {
    for (int i = 0; i < 2; ++i) {
        bananky[i] = &MCplochaBananky.add<Bananek>(
            "MCbananek" + std::to_string(i), i,
            Bananek::Udalosti{
                .stisk = [this] { ukazatOdstranit(false); },
                .kde = [this, i](Point p) { return najdiZdirku(p, bananky[1 - i]->zdirka); },
                .pohyb = [this] { nakresliVolnyVodic(); },
                .zapojen = [this, i](Zdirka z) { zapojBananek(i, z); }});
    }
}

// Beside the board lie the cells and the bulbs. What is in use leaves its place empty.
void ElObvod::postavZasobu() {
    constexpr int odshora[]{baterka0, baterka1, objimka0, objimka1, objimka2};
    double y = 80;
    for (const int panel : odshora) {
        const bool clanek = jeBaterka(panel);
        const int poradi = panel - (clanek ? baterka0 : objimka0);
        const int druhu = clanek ? 1 : 3;  // the first pictures show it lying there, the others not
        auto& film = add<Film>(
            (clanek ? "MCclanek" : "MCzarovka") + std::to_string(poradi), 2 * druhu,
            [clanek, druhu](stage::Drawing& art, int snimek) {
                (clanek ? kresliZasobniClanek : kresliZasobniZarovku)(art, snimek > druhu);
            },
            false);
        film.moveTo(609 + 0.08 * (y - 80), y);  // along the board's edge
        kresliTecky(film.pen, poradi + 1, {0, 21});
        film.handCursor = true;
        film.onTap = [this, panel](auto&) { prepni(panel); };
        (clanek ? MCclanek[poradi] : MCzarovka[poradi]) = &film;
        y += 41;
    }
}

void ElObvod::postavInfo() {
    // Four lines in many languages: they end right above the plugs of the upper meter.
    MCinfo.moveTo(2, 5);
    const stage::TextFormat pismo{.size = 10.5, .colour = palette::ink};
    MCinfo.add<stage::Text>("info", "", pismo, 194.0, 0.0).moveTo(6, 1);
    MCinfo.visible = false;
}

// Lays a board out anew, with its leads and its meters.
void ElObvod::nacti(const std::string& deskaTextem) {
    deska = nactiDesku(deskaTextem);
    SPUSTITZNOVU = false;
    MCreostat->povolit = true;

    for (int r = 0; r < radku; ++r) {
        for (int s = 0; s < sloupcu; ++s) {
            const int misto = deska.POLE[r][s];
            if (misto < pocetPanelu)
                panely[misto]->nastavSouradnice(r, s);
            else
                sipky[misto - pocetPanelu].nastavSouradnice(r, s);
        }
    }
    nastavitSipky();

    for (Item* vrstva : {&MCdrat, &MCdratVA0, &MCdratVA1, &MCdratBananky}) vrstva->pen.clear();
    for (Item* znacka : {&MCodstranit, MCodstranitA[0], MCodstranitA[1]}) znacka->visible = false;
    MCpoleSpojeni.removeAll();
    znacky.clear();
    for (std::size_t i = 0; i < deska.spojeni.size(); ++i) pridejZnacky();

    for (Merak* merak : meraky) merak->znovunastav();
    for (std::size_t i = 0; i < deska.spojeni.size(); ++i) {
        const int m = deska.spojeni[i].merakA;
        if (m < 0) continue;
        nastavAmpermetr = m;
        meraky[m]->drat = int(i);
        meraky[m]->nastav(Merak::proud);
        for (Item* bananek : meraky[m]->MCbananekVA) bananek->visible = true;
    }
    for (int m = 0; m < 2; ++m) {
        if (!deska.poleVoltmetru[m].meri()) continue;
        for (const int cast : {0, 1, 2}) nakresliDratMerakV(m, cast);
        meraky[m]->nastav(Merak::napeti);
        nastavVoltmetr = m;
    }

    for (Bananek* bananek : bananky) bananek->vratitBananek(true);
    nakresliVolnyVodic();
    analyzovatObvody(true);
}

void ElObvod::analyzovatObvody(bool nechMeraky) {
    MCinfo.visible = false;
    zrusitProudyPotencialy();
    if (!nechMeraky) {
        for (int m = 0; m < 2; ++m) vypni(m);
    }
    skryjVoltmetry();
    skryjAmpermetry();
    sit.analyzovatObvody();
    for (int k = 0; k < 2; ++k) {
        if (sit.obvody[k] != zadny) spocitat(k);
    }
    if (sit.obvody[0] != zadny) return;
    nastavSvetlo();
    nastavSpojeni(true);
    ukazatOdstranit(ODSTRANIT);
}

void ElObvod::spocitat(int obvod) {
    const bool znovu = sit.spocitatObvod(obvod);
    nastavSvetlo();
    ukazPanely();
    if (znovu) {
        SPUSTITZNOVU = true;
        MCreostat->povolit = false;
        timer.start();
        return;
    }
    // Both meters: a voltmeter's second probe may be in the other circuit.
    for (int m = 0; m < 2; ++m) {
        if (dejObvod(m) >= 0) aktualizovatDisplay(m);
    }
    nastavSpojeni(ODSTRANIT);
    ukazatOdstranit(ODSTRANIT);
}

// The same circuits, with other resistances.
void ElObvod::jezdecPosunut() {
    const auto [obvod02, obvod21] = deska.obvodReostatu;
    for (int k = 0; k < 2; ++k) {
        if (obvod02 != k && obvod21 != k) continue;
        spocitat(k);
        if (MCinfo.visible) nastavitProudyPotencialy();  // also when a bulb bursts
    }
}

void ElObvod::cekat() {
    SPUSTITZNOVU = false;
    analyzovatObvody();
    MCreostat->povolit = true;
}

void ElObvod::nastavSvetlo() { MCtma.alpha = sit.tma(); }

void ElObvod::prepni(int panel) {
    Panel& p = deska.panely[panel];
    p.praskla = false;
    p.vede = !p.vede;
    ukazPanely();
    analyzovatObvody();
}

void ElObvod::ukazPanely() {
    for (PanelDesky* panel : panely) panel->ukaz();
    for (int i = 0; i < 2; ++i) MCclanek[i]->goTo(deska.panely[baterka0 + i].vede ? 2 : 1);
    for (int i = 0; i < 3; ++i) {
        const Panel& p = deska.panely[objimka0 + i];
        MCzarovka[i]->goTo(i + (p.vede || p.praskla ? 4 : 1));
    }
}

const stage::Registration here = stage::simulation<ElObvod>("ele_obvod");

}  // namespace ele_obvod
