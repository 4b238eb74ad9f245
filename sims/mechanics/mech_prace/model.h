// Work, the force times the way: a truck is pulled through a spring balance, and each step of its
// way adds s (F1 + F2) / 2.
#pragma once

#include <string>

namespace mech_prace {

constexpr double MAXIMUM = 100;               // px: the spring's extension at Fmax, and the most
constexpr double POMER = 10.0 / 3;            // Fmax before rounding, in friction forces
constexpr double PERO_X = 150, PERO_Y = 494;  // px: the graph's origin
constexpr double metre = 100;                 // px
constexpr double g = 10;                      // m/s^2

// What the user sets, and what follows from it.
struct Settings {
    double m = 10;        // kg
    double f = 0.3;       // friction coefficient
    double Ft = 30;       // N: friction force, f m g
    double Fmax = 100;    // N: range of the balance
    double ROZJEDE = 30;  // px: the extension at which the spring holds the friction force

    double weight() const { return g * m; }                                      // N
    double force(double extension) const { return Fmax * extension / MAXIMUM; }  // N, by the spring
    // The spring's extension, px, after a step in which the hand has gained so much. It halts where
    // the spring holds the friction force; then the truck follows, and the spring holds besides
    // what the hand gains in a step.
    double pulled(double extension, double progress) const;
    void setMass(double kg);  // to whole kilograms
    bool operator==(const Settings&) const = default;
};

// The steps of one pull and the work done in them.
class Measurement {
public:
    struct Step {  // the strip under the force line that a step fills, px
        int number;
        double fromX, fromY, toX, toY;
    };

    void start();  // back to the graph's origin
    // The graph's point has moved to (x, y). True: that was a step, and it is `lastStep`.
    bool measure(const Settings&, double x, double y, double force, bool hasStarted);

    double work() const;                                   // J, to 0.1, as in the log
    const std::string& text() const { return CELY_TEXT; }  // the log, as markup
    const Step& lastStep() const { return step; }

private:
    // What the log says of the step that has just ended; in m, N and J.
    std::string entry(double s, double F1, double F2, double W, double Fmax) const;

    double PERO_X_PRED = PERO_X, PERO_Y_PRED = PERO_Y;  // px: the graph's point before
    double DRAHA = 0;                                   // m
    int MERENI = 0;                                     // steps so far
    double SILA_PRED = 0;                               // N: where the next step starts
    double PRACE = 0;                                   // J
    std::string CELY_TEXT;
    Step step{};
};

// Numbers as this simulation writes them: halves are rounded up.
std::string zaokrouhlit(double x, int decimals);  // always with that many decimals
std::string oddelit_tisice(double x);             // "1 234.5", below 1000 as short as can be

}  // namespace mech_prace
