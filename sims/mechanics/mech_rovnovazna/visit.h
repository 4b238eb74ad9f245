// The fly's visit to a body: she leaves her way, flies to it between the columns, pushes it, rides
// on it for a while and flies back.
#pragma once

#include "sims/mechanics/mech_rovnovazna/bodies.h"
#include "sims/mechanics/mech_rovnovazna/walk.h"

namespace mech_rovnovazna {

constexpr double chodba = 227;  // the y of the corridor between balls and prisms

class Navsteva {
public:
    explicit Navsteva(Chuze& chuze) : chuze(chuze) {}

    bool trva() const { return HLEDANI != doma; }
    void zacni(Teleso&, double tuknutoX);  // that was tapped so far to the right of its middle
    void krok(double cas);                 // her flight, in s
    void priTelese(double cas);            // the rest of it, once the bodies have moved
    void prerus() { HLEDANI = doma; }

private:
    // Where her walk goes on: a point, whether forward, and the part of her way that ends there.
    struct Navrat {
        int bod;
        bool vpred;
        int usek;
    };
    void kChodbe();
    void podelChodby();
    void kOblouku(double cas);
    void poOblouku(double cas);
    Point naOblouku(double uhel) const;
    bool dotklaSe(double uhel) const;
    bool jede(double odNarazu);
    Navrat kam() const;

    Chuze& chuze;
    enum { doma, letiKChodbe, letiChodbou, letiKOblouku, letiObloukem, naTelese } HLEDANI = doma;
    Teleso* aktualni = nullptr;
    struct {
        Point stred;         // of the arc on which she comes to the body
        double polomer = 0;  // px
        int svisle = 1;      // 1: down along it, -1: up
    } oblouk;
    double casNarazu = 0;  // s: when she came to its beginning
};

}  // namespace mech_rovnovazna
