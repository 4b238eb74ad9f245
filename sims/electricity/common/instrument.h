// Instruments on the table: a case with a lit display, and plugs in its sockets that leads come
// from.
#pragma once

#include <string>
#include <vector>

#include "common/circuit.h"
#include "common/meter.h"
#include "stage/palette.h"

namespace kit {

class Instrument {
public:
    struct Socket {
        const char* label;
        stage::Colour colour;
        const char* plug = "";  // the name of the plug's item
    };
    struct Look {
        stage::Colour material;
        const char* display;  // its name
        int digits;
        const char* unit = "MCjednotka";  // its name
        std::vector<const char*> units;   // a frame for each
        std::vector<Socket> sockets;      // from left to right
        // Marks around the switch `MCprepinac`, clockwise from the left, a frame for each. Empty
        // ones come last: in their frames it still points at the last mark.
        std::vector<const char*> ranges = {};
        double room = 0;         // px left free below the display
        bool atItsEnds = false;  // the sockets stand beside the display, not below it
        stage::Colour letters = stage::palette::ink;
    };
    Instrument(stage::Item& parent, const std::string& name, stage::Point at, const Look&);

    // Where the lead of a plug begins, in the parent's px.
    Terminal terminal(int socket) const { return outside(item, ends[socket]); }

    stage::Item& item;
    const double width;
    Display display;
    stage::Film &unit, &rangeSwitch;
    std::vector<stage::Item*> plugs;

private:
    void addSwitch(const std::vector<const char*>& ranges);
    void addSockets(const Look&, double height);
    std::vector<Terminal> ends;  // of the plugs, on the case
};

// An ammeter that chooses its range by itself.
class Ammeter : public Instrument {
public:
    enum Kind {
        plain,      // up to 400 mA; its plus is on the right
        withStrong  // up to 10 A, through a socket of its own; its plus is on the left
    };
    Ammeter(stage::Item& parent, const std::string& name, stage::Point at, Kind);

    // Amperes. Returns the reading with its unit, as a formula shows it.
    std::string show(double current);
    bool isStrong() const { return kind == withStrong && plugs[0]->visible; }
    Terminal plus() const { return terminal(isStrong() ? 0 : 1); }
    Terminal minus() const { return terminal(kind == plain ? 0 : 2); }

private:
    const Kind kind;
};

}  // namespace kit
