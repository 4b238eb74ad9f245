// Leads: two bends that meet smoothly in the middle, a pale core in a darker coat. And the marks
// that lie at their middles.
#pragma once

#include <functional>

#include "sims/electricity/ele_obvod/meter.h"
#include "sims/electricity/ele_obvod/panels.h"

namespace ele_obvod {

struct LeadEnd {
    stage::Point at, towards;  // where it begins, and where it heads for from there
};
constexpr double rise = 60;  // px that a lead rises from a jack

LeadEnd fromJack(const BoardPanel&, int jack, double height = rise);
LeadEnd fromMeter(const Multimeter&, int plug);
LeadEnd fromLoosePlug(stage::Point plug);

struct LeadColours {
    stage::Colour outer, inner;
};
constexpr LeadColours green{0x009900, 0x00FF00}, red{0x990000, 0xFF0000}, black{0x000000, 0x444444},
    overloaded{0xFF8800, 0xFF0000};

stage::Point leadMiddle(const LeadEnd&, const LeadEnd&);
stage::Point leadPoint(const LeadEnd&, const LeadEnd&, double way);  // 0..1 of its way
void drawLead(stage::Drawing&, const LeadEnd&, const LeadEnd&, LeadColours, double coreWidth = 1);

// What lies on one lead.
struct LeadMarks {
    LeadMarks(stage::Item& parent, int ordinal, std::function<void()> ammeterTapped,
              std::function<void()> crossTapped);
    void placeAt(stage::Point);
    void showCurrent(double A);

    stage::Item &ampermetr,  // a tap puts an ammeter in
        &odstranit,          // a tap takes the lead away
        &proudy;             // the label with its current
    stage::Text& pocet;      // how much flows
};

}  // namespace ele_obvod
