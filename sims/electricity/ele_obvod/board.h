// The board: what stands in its fifteen slots, what is plugged into what, and the currents and
// voltages that the analysis has found.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace ele_obvod {

constexpr double ODPOR = 0.0001;            // ohms: of a lead, of a closed switch
constexpr double ODPORBATERKA = 1e-8;       // ohms: of a cell
constexpr double bulbResistance = 7.5;      // ohms
constexpr double cellVoltage = 1.5;         // V
constexpr double rheostatResistance = 100;  // ohms: of the whole winding
constexpr double PROUDMAX = 3;              // A: above it a cell is short-circuited
constexpr double PROUDMAXZAROVKA = 0.2;     // A: above it a bulb bursts

constexpr int rowCount = 5, columnCount = 3;  // row 0 is the front one

// --- Panels, by their place in `polePanelu`: cells (baterka), the switch (spinac), bulb holders,
// the rheostat, connectors that only join leads (spojka).
enum { baterka0, baterka1, spinac, holder0, holder1, holder2, rheostat, spojka0, spojka1 };
constexpr int panelCount = 9;
constexpr std::array<const char*, panelCount> polePanelu{"MCbaterka0", "MCbaterka1", "MCspinac",
                                                         "MCobjimka0", "MCobjimka1", "MCobjimka2",
                                                         "MCreostat",  "MCspojka0",  "MCspojka1"};
constexpr int arrowSlotCount = rowCount * columnCount - panelCount;  // the slots left, with arrows

constexpr bool isBattery(int panel) { return panel == baterka0 || panel == baterka1; }
constexpr bool isHolder(int panel) { return panel >= holder0 && panel <= holder2; }
constexpr bool isConnector(int panel) { return panel == spojka0 || panel == spojka1; }
constexpr int jackCount(int panel) { return panel == rheostat ? 3 : isConnector(panel) ? 1 : 2; }

struct Jack {
    int panel, zdirka;  // the panel, and which of its jacks it is
    friend bool operator==(Jack, Jack) = default;
};

struct Panel {
    // Current can pass: the cell or the bulb is in, or the switch is closed.
    bool conducts = false;
    bool praskla = false;  // the bulb in it has burst
    bool zkrat = false;    // its cell is short-circuited

    std::optional<int> obvod;           // the circuit that it belongs to
    double proud = 0;                   // A: through the bulb
    std::array<double, 3> potencial{};  // V: of the jacks
    std::array<bool, 3> ukazovat{};     // the jack lies in a circuit: it may take a probe
};

// A lead. One that was taken away keeps its place in the list for the next one laid.
struct Lead {
    Jack odkud, kam;            // from, to
    bool aktivni = true;        // it exists
    std::optional<int> merakA;  // the multimeter in it
    bool merakAsmer = true;     // the multimeter's black plug is on the side of `odkud`
    double proud = 0;           // A
    std::optional<int> obvod;   // the circuit that it belongs to

    // Whether one of its plugs is in this jack.
    bool jeBananekSoucasti(Jack jack) const { return odkud == jack || kam == jack; }
};

// The probes of a voltmeter: the black one, then the red one.
struct Probes {
    std::optional<Jack> odkud, kam;
    bool measures() const { return odkud && kam; }
};

struct Board {
    // The panel in each slot; where there is none, arrows lead there.
    std::array<std::array<std::optional<int>, columnCount>, rowCount> POLE{};
    std::array<Panel, panelCount> panels;
    double odpor02 = rheostatResistance / 2;  // ohms: between the rheostat's jack 0 and its wiper
    double odpor21() const { return rheostatResistance - odpor02; }
    std::array<std::optional<int>, 2> rheostatCircuits;  // of its parts: jacks 0 to 2, 2 to 1

    std::vector<Lead> spojeni;
    std::array<Probes, 2> poleVoltmetru;  // of the two multimeters
    std::optional<Jack> freeEnd;          // the jack of a lead whose other end is still free

    std::optional<int> existujeAktivniVodic(Jack, Jack) const;  // the lead between them
    std::optional<int> leadWith(int meter) const;               // the lead that it sits in
    void layLead(Jack from, Jack to);                           // unless there is one already
    void odstranitSpojeni(int lead);                            // takes it away

    // Whether a plug or a probe is in one of a panel's jacks, or in this one.
    bool maSpojeni(int panel) const;
    bool maSpojeniBananek(Jack) const;
    // The panel is shown in full colour: something is plugged in, or its bulb has burst.
    bool isInUse(int panel) const { return maSpojeni(panel) || panels[panel].praskla; }

    std::optional<int> circuitOf(Jack) const;
    double potencial(Jack jack) const { return panels[jack.panel].potencial[jack.zdirka]; }

    // What the meters show: mA, positive from the red plug through the meter to the black one; V of
    // the red probe against the black one.
    double ammeterReading(const Lead&) const;
    double voltmeterReading(const Probes&) const;
};

// --- Boards as text: "slots|probes|lead|lead...". The slots go row by row from the front, each
// with the index of its panel (9 and more: arrows) and, behind ";", 1 for what is in or closed, or
// the rheostat's ohms. Probes: panel and jack of each, of meter 0 and of meter 1. A lead: its two
// panels, its two jacks, and the meter in it (-1: none, 2 and 3: meters 0 and 1 turned round).
extern const std::array<std::string, 6> poleUlozeno;  // those that come with the app
std::string withoutLeads(const std::string& text);    // the same panels, with nothing plugged in
Board readBoard(const std::string& text);

}  // namespace ele_obvod
