// Three balls and three prisms, and how each answers a push: one comes back, one stays where it has
// come to, one goes for good.
#pragma once

#include <array>

#include "stage/item.h"

namespace mech_rovnovazna {

using stage::Point;

constexpr double r = 100, rKoule = 25;  // px: of the bowl and the dome, of the balls
constexpr double a = 60, b = 106;       // px: a prism's width and height

enum Druh { koule0, koule1, koule2, hranol0, hranol1, hranol2 };  // stable, neutral, unstable

class Teleso {
public:
    enum Stav {
        stoji,
        hybeSe,   // from the tap on until it is at rest; the unstable prism topples
        visi,     // that prism, afterwards
        houpeSe,  // pushed while it hangs
    };

    Teleso(Druh druh, Point doma) : druh(druh), doma(doma) { odZacatku(); }
    void odZacatku();
    bool cekaNaTuknuti() const { return stav == stoji || stav == visi; }
    void tuknuto(int smer);    // the fly will push it from the right (1) or from the left (-1)
    void strceno(double cas);  // now she does
    void pohni(double cas);    // where it is at a time in s

    const Druh druh;
    const Point doma;   // what it turns about: its pivot, the middle of its bowl or dome
    Point misto;        // where that is now
    stage::Angle uhel;  // degrees
    Stav stav = stoji;
    int smer = 1;
    double start = 0;     // s: when it was pushed
    Point klid;           // where it came to rest
    double klidUhel = 0;  // degrees, likewise
    int rychlost = 0;     // degrees/s that the push gives the neutral prism

private:
    bool kyva(double t);
    bool klouze(double t);
    bool spadne(double t);
    bool otoci(double t);
    bool prevrati(double t);

    bool dotek = false;  // it has been pushed
};

}  // namespace mech_rovnovazna
