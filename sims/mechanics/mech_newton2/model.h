// A cart that a hanging load draws along a table over exactly one metre. Masses are counted in
// tenths of a kilogram, as the blocks are, so forces come in tenths of a newton.
#pragma once

namespace mech_newton2 {

constexpr double fps = 24, prirustek = 1 / fps;  // frames a second; s of a step
constexpr double R = 0.015;                      // m: the wheels' radius, for rolling resistance

enum class Resistance { none, sliding, rolling };  // frictionless, dry friction, rolling resistance
enum class Quantity { distance, speed, acceleration };  // what the graphs show

class Model {
public:
    // --- What the user sets.
    int pocetZ1 = 0, pocetZ2 = 0;  // blocks on the cart and on the carrier
    Resistance resistance = Resistance::none;
    double g = 9.81;      // m/s^2
    double f = 0.5;       // coefficient of dry friction
    double arm = 0.0015;  // m: arm of rolling resistance

    // --- What follows from it.
    // Masses in 0.1 kg of the cart and of the load: bare, each is as heavy as a block.
    int m1() const { return pocetZ1 + 1; }
    int m2() const { return pocetZ2 + 1; }
    double weight() const { return g * m2(); }       // the load's weight
    double normalForce() const { return g * m1(); }  // the cart pressing on the table
    double friction() const { return g * m1() * coefficient(); }
    // What the string pulls with, at both its ends.
    double tension() const { return g * (coefficient() + 1) * m1() * m2() / (m1() + m2()); }

    // The acceleration in m/s^2; exactly 0 when it rounds to 0.00: then the cart is pushed.
    double ZRYCHLENI = 0;
    double rychlost0 = 1;  // m/s: after the push, by chance
    // The whole run; there is none at less than 0 m/s^2.
    double casCelkem = 1;       // s that it takes
    double rychlostCelkem = 1;  // m/s: at its end
    bool canMove() const { return ZRYCHLENI >= 0; }
    void napisZrychleni();  // works all this out

    // --- The run.
    double cas = 0;    // s since its start
    double draha = 0;  // m from its start
    void step();
    double valueOf(Quantity, double cas) const;  // m, m/s, m/s^2

private:
    double coefficient() const;  // the resistance for a unit of the cart's weight
};

}  // namespace mech_newton2
