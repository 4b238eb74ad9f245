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
struct ArrowSlot {
    stage::Film& item;
    std::array<stage::Item*, 4> arrows;
    int radek = 0, sloupec = 0;                  // row, column
    void nastavSouradnice(int row, int column);  // puts it there
};

class Circuits : public stage::Module {
public:
    Circuits();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    // --- The scene and its road from a change to what is seen (ele_obvod.cpp)
    void nastaveni();  // once the language is known
    void buildArrowSlots();
    void buildPanels();
    void buildMeters();
    void buildPlugs();
    void buildSpares();
    void buildInfo();
    void nacti(const std::string& text);             // lays out a stored board
    void analyzovatObvody(bool keepMeters = false);  // after every change of the board
    void solve(int circuit);
    void wiperMoved();
    void cekat();         // a bulb has burst: the board is analysed again, without it
    void nastavSvetlo();  // the light of the room
    void showPanels();
    void toggle(int panel);  // a cell or a bulb goes in or out, the switch opens or closes

    // --- Buttons, arrows, what takes leads away (controls.cpp)
    void addButtons();
    void nastavitSipky();                 // to the panels beside the free slots
    void sipkyKlik(int slot, int arrow);  // moves a panel
    void changeBoard(int step);
    void tlacitkoKlikInfo();           // shows numbers on the board, or none
    void ukazatOdstranit(bool);        // shows or hides the crosses that take leads away
    void tlacitkoKlikPoloOdstranit();  // takes away the lead with one end free
    void skryjVoltmetry();             // hides the marks for probes
    void skryjAmpermetry();            // hides those for ammeters
    void nastavitProudyPotencialy();   // shows currents and voltages
    void zrusitProudyPotencialy();     // hides them

    // --- Leads and the plug pair (wiring.cpp)
    void nastavSpojeni();  // draws all leads
    void showLead(int lead);
    stage::Point freePlace(const LeadEnd&, const LeadEnd&, bool inCircuit) const;
    std::vector<int> vytvoritSerazenePole() const;  // the leads as they are drawn
    void addMarks();
    std::optional<Jack> findJack(stage::Point, std::optional<Jack> except) const;
    void connectPlug(int ordinal, std::optional<Jack>);
    void drawLooseLead();
    void removeLead(int lead);

    // --- Multimeters (measuring.cpp)
    void switchMeter(int m, Multimeter::Mode);
    void vypni(int m);  // switches it off
    void turnMeter(int m);
    void insertAmmeter(int lead);
    void removeAmmeter(int m);
    void voltmetrKlik(Jack);            // a probe goes there
    void nakresliDratMerakV(int m);     // draws a voltmeter's leads
    void nakresliDratMerakA(int lead);  // draws those of the ammeter in a lead
    void removeMeterLeads(int m);
    void updateDisplay(int m);
    std::optional<int> measuredCircuit(int m) const;

    kit::LanguageRoute language{*this,
                                {"suppose_for_simplicity", "constant", "battery", "bulb",
                                 "resistance", "internal_resistance"},
                                "s0"};

    Board board;
    Network network{board};
    int ulozeno = 0;  // the stored board that is shown

    bool ODSTRANIT = false;                       // leads can be taken away
    int nastavAmpermetr = 0, nastavVoltmetr = 0;  // for each mode, the meter last switched to it
    // A bulb has burst: `cekat` comes with the next tick of the timer, which never stops again.
    bool SPUSTITZNOVU = false;
    stage::Timer timer{*this, 200, [this] {
                           if (SPUSTITZNOVU) cekat();
                       }};

    // --- What is seen, from bottom to top
    // MCplochaSipky: slots with arrows; MCplochaPanely: panels.
    stage::Item &MCplochaSipky = add("MCplochaSipky"), &MCplochaPanely = add("MCplochaPanely");
    // MCdrat: the board's leads; MCdratVA0 and 1: the meters'.
    stage::Item &MCdrat = add("MCdrat"), &MCdratVA0 = add("MCdratVA0"),
                &MCdratVA1 = add("MCdratVA1");
    stage::Item& MCplochaMerak = add("MCplochaMerak");  // meters: no lead hides their digits
    stage::Item& MCdratBananky = add("MCdratBananky");  // the plug pair's lead
    std::array<stage::Item*, 2> meterLeads{&MCdratVA0, &MCdratVA1};
    stage::Item& MCtma = add("MCtma");  // the dark; MCsvetlo: the bulbs' light in it
    std::array<stage::Item*, 3> MCsvetlo{&add("MCsvetlo0"), &add("MCsvetlo1"), &add("MCsvetlo2")};
    std::array<stage::Film*, 2> MCclanek{};   // spare cells
    std::array<stage::Film*, 3> MCzarovka{};  // spare bulbs
    // MCplochaBananky: the plug pair; MCplochaSpojeni: the marks on leads.
    stage::Item &MCplochaBananky = add("MCplochaBananky"),
                &MCplochaSpojeni = add("MCplochaSpojeni");
    stage::Item& MCpoleSpojeni = MCplochaSpojeni.add("MCpoleSpojeni");
    stage::Item& MCodstranit = add("MCodstranit");  // the cross on a lead with one end free
    std::array<stage::Item*, 2> ammeterCrosses{&add("MCodstranit0"), &add("MCodstranit1")};
    stage::Item& MCinfo = add("MCinfo");  // what the numbers assume; seen with them
    stage::Text* textPoradi = nullptr;    // which stored board it is

    std::array<BoardPanel*, panelCount> panels{};
    Rheostat* MCreostat = nullptr;
    std::vector<ArrowSlot> arrowSlots;
    std::array<Multimeter*, 2> meters{};
    std::array<Plug*, 2> plugs{};
    std::vector<LeadMarks> marks;          // one for each lead
    std::vector<stage::Point> markPlaces;  // where the marks of the leads drawn so far lie
};

}  // namespace ele_obvod
