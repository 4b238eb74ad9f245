// The scene: what it holds from bottom to top, and the road from each change to what is seen.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "common/language_route.h"
#include "sims/electricity/ele_obvod/leads.h"
#include "sims/electricity/ele_obvod/network.h"
#include "sims/electricity/ele_obvod/plugs.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace ele_obvod {

// An arrow slot: what stands beside it can be moved there. Its arrows point to the next column, to
// the front, to the column before and to the back.
struct Sipky {
    stage::Film& item;
    std::array<stage::Item*, 4> MCsipka;
    int radek = 0, sloupec = 0;
    void nastavSouradnice(int r, int s);
};

class ElObvod : public stage::Module {
public:
    ElObvod();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    // --- The scene and its road from a change to what is seen (ele_obvod.cpp)
    void nastaveni();
    void postavSipky();
    void postavPanely();
    void postavMeraky();
    void postavBananky();
    void postavZasobu();
    void postavInfo();
    void nacti(const std::string& ulozeno);
    void analyzovatObvody(bool nechMeraky = false);
    void spocitat(int obvod);
    void jezdecPosunut();
    void cekat();  // a bulb has burst: the board is analysed again, without it
    void nastavSvetlo();
    void ukazPanely();
    void prepni(int panel);  // a cell or a bulb goes in or out, the switch opens or closes

    // --- Buttons, arrows, what takes leads away (controls.cpp)
    void postavTlacitka();
    void nastavitSipky();
    void sipkyKlik(int odkud, int sipka);
    void jinaDeska(int posun);
    void tlacitkoKlikInfo();
    void ukazatOdstranit(bool);
    void tlacitkoKlikPoloOdstranit();
    void skryjVoltmetry();
    void skryjAmpermetry();
    void nastavitProudyPotencialy();
    void zrusitProudyPotencialy();

    // --- Leads and the plug pair (wiring.cpp)
    void nastavSpojeni(bool ukazOdstranit);
    void nakresliVodic(int vodic);
    stage::Point volneMisto(const KonecDratu&, const KonecDratu&) const;
    std::vector<int> vytvoritSerazenePole() const;
    void pridejZnacky();
    Zdirka najdiZdirku(stage::Point, Zdirka mimo) const;
    void zapojBananek(int poradi, Zdirka);
    void nakresliVolnyVodic();
    void odstranitVodic(int vodic);

    // --- Multimeters (measuring.cpp)
    void prepniMerak(int m, Merak::Rezim);
    void vypni(int m);
    void otocMerak(int m);
    void vlozAmpermetr(int vodic);
    void vyjmiAmpermetr(int m);
    void voltmetrKlik(Zdirka);
    void nakresliDratMerakV(int m, int cast);
    void nakresliDratMerakA(int vodic);
    void odstranitDraty(int m);
    void aktualizovatDisplay(int m);
    int dejObvod(int m) const;

    kit::LanguageRoute jazyk{*this,
                             {"suppose_for_simplicity", "constant", "battery", "bulb", "resistance",
                              "internal_resistance"},
                             "s0"};

    Deska deska;
    Sit sit{deska};
    int ulozeno = 0;  // the stored board that is shown

    bool ODSTRANIT = false;                         // leads can be taken away
    int nastavAmpermetr = -1, nastavVoltmetr = -1;  // the meters that were last switched to this
    bool SPUSTITZNOVU = false;                      // a bulb has burst; `cekat` comes next
    stage::Timer timer{*this, 200, [this] {
                           if (SPUSTITZNOVU) cekat();
                       }};

    // --- From bottom to top.
    stage::Item &MCplochaSipky = add("MCplochaSipky"), &MCplochaPanely = add("MCplochaPanely"),
                &MCplochaMerak = add("MCplochaMerak");
    stage::Item &MCdrat = add("MCdrat"), &MCdratVA0 = add("MCdratVA0"),
                &MCdratVA1 = add("MCdratVA1"), &MCdratBananky = add("MCdratBananky");
    std::array<stage::Item*, 2> MCdratVA{&MCdratVA0, &MCdratVA1};
    stage::Item& MCtma = add("MCtma");
    std::array<stage::Item*, 3> MCsvetlo{&add("MCsvetlo0"), &add("MCsvetlo1"), &add("MCsvetlo2")};
    std::array<stage::Film*, 2> MCclanek{};
    std::array<stage::Film*, 3> MCzarovka{};
    stage::Item &MCplochaBananky = add("MCplochaBananky"),
                &MCplochaSpojeni = add("MCplochaSpojeni");
    stage::Item& MCpoleSpojeni = MCplochaSpojeni.add("MCpoleSpojeni");
    stage::Item& MCodstranit = add("MCodstranit");
    std::array<stage::Item*, 2> MCodstranitA{&add("MCodstranit0"), &add("MCodstranit1")};
    stage::Item& MCinfo = add("MCinfo");
    stage::Text* textPoradi = nullptr;

    std::array<PanelDesky*, pocetPanelu> panely{};
    Reostat* MCreostat = nullptr;
    std::vector<Sipky> sipky;
    std::array<Merak*, 2> meraky{};
    std::array<Bananek*, 2> bananky{};
    std::vector<ZnackyDratu> znacky;        // one for each lead
    std::vector<stage::Point> mistaZnacek;  // where those of the leads drawn so far lie
};

}  // namespace ele_obvod
