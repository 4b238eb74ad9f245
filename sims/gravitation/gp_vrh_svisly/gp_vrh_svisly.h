// A vertical throw: a spring on a truck throws a banana up to a gorilla, 125 m high.
#pragma once

#include "common/pair.h"
#include "common/spring.h"
#include "sims/gravitation/common/gorilla.h"
#include "sims/gravitation/common/launch.h"
#include "sims/gravitation/common/way_out.h"
#include "stage/module.h"

namespace gp_vrh_svisly {

// y = v0 t - g t^2 / 2, v = v0 - g t
struct Flight {
    static constexpr int g = 10;  // m/s^2

    double v0 = 50;  // m/s
    double cas = 0;  // s: t

    double y() const { return v0 * cas - 0.5 * g * (cas * cas); }    // m
    double v() const { return v0 - g * cas; }                        // m/s
    double hmax() const { return 0.5 * g * ((v0 / g) * (v0 / g)); }  // m
    double duration() const { return 2 * v0 / g; }                   // s: until it is back
    void step() { cas += 1.0 / 12; }
};

// Where things stand; the throw itself is the same in every scene.
struct Layout {
    stage::SceneSize size{800, 500, 12};
    double truckX = 300;                      // x of the truck's spring
    stage::Rect readouts{556, 98, 230, 272};  // the card of the readouts
    int columns = 1;                          // in which they stand
    stage::Rect controls = {};                // the slider's card; empty: it is on the one above
    stage::Point buttons{16, 435};
    kit::PairPlace speed{
        .x = 574, .y = 292, .width = 200, .symbol = "v_0", .twoLines = true, .height = 44};
};

class VerticalThrow : public stage::Module {
public:
    explicit VerticalThrow(const Layout& = {});

private:
    void drawLandscape();
    void drawTruck();
    void addReadouts();
    void nastaveni();  // back to the start
    void fire();
    void setSpring(double length);  // with the banana on its end plate
    void kresleni();                // a step
    void banany();                  // where it is now, the readouts, and whether it is back
    void tlacitkoKlikR();

    const Layout layout;
    Flight flight;
    double pomer = 0;  // px a metre

    stage::Item& MCcil = add("MCcil");  // where the gorilla catches
    kit::Gorilla& MCgorila = add<kit::Gorilla>("MCgorila");
    stage::Film& MCtruck = add<stage::Film>("MCtruck", 24, stage::Film::Draw{}, false);
    stage::Item& MCpodnos = add("MCpodnos");  // the tray
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 24, .turns = 8, .wire = 2.2});
    stage::Item& MCcastPr = add("MCcastPr");  // the spring's end plate
    stage::Item& MCbanan = add("MCbanan");
    kit::WayOut& wayOut =
        add<kit::WayOut>("wayOut", stage::Rect{0, 0, layout.size.width, layout.size.height});
    stage::Text *textV0, *textT, *textY, *textv, *textHmax;

protected:
    kit::Pair speed{
        *this, "1", {.minimum = 0, .maximum = 100, .value = 50, .snap = 1}, layout.speed, [this] {
            nastaveni();
        }};

private:
    kit::Launch launch{*this,
                       layout.buttons,
                       0,
                       [this] { return flight.v0 > 0; },
                       [this] { fire(); },
                       [this] { kresleni(); }};
};

}  // namespace gp_vrh_svisly
