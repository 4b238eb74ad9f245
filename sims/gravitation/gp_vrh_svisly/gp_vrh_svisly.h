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
struct Vrh {
    static constexpr int g = 10;  // m/s2

    double v0 = 50;  // m/s
    double cas = 0;  // s: t

    double y() const { return v0 * cas - 0.5 * g * (cas * cas); }    // m
    double v() const { return v0 - g * cas; }                        // m/s
    double hmax() const { return 0.5 * g * ((v0 / g) * (v0 / g)); }  // m
    double doba() const { return 2 * v0 / g; }                       // s: until it is back
    void krok() { cas += 1.0 / 12; }
};

// Where things stand; the throw itself is the same in every scene.
struct Rozvrzeni {
    stage::SceneSize velikost{800, 500, 12};
    double nakladak = 300;                 // x of the truck's spring
    stage::Rect udaje{556, 98, 230, 272};  // the card of the readouts
    int sloupcu = 1;                       // in which they stand
    stage::Rect ovladani = {};             // the slider's card; empty: it is on the one above
    stage::Point tlacitka{16, 435};
    kit::PairPlace rychlost{
        .x = 574, .y = 292, .width = 200, .symbol = "v_0", .twoLines = true, .height = 44};
};

class VrhSvisly : public stage::Module {
public:
    explicit VrhSvisly(const Rozvrzeni& = {});

private:
    void kresliKrajinu();
    void kresliAuto();
    void postavUdaje();
    void nastaveni();
    bool vystrel();
    void kresleni();
    void banany();
    void tlacitkoKlikR();

    const Rozvrzeni kde;
    Vrh vrh;
    double pomer = 0;  // px a metre

    stage::Item& MCcil = add("MCcil");
    kit::Gorila& MCgorila = add<kit::Gorila>("MCgorila");
    stage::Film& MCtruck = add<stage::Film>("MCtruck", 24, stage::Film::Draw{}, false);
    stage::Item& MCpodnos = add("MCpodnos");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 24.0, 8, 2.2);
    stage::Item& MCcastPr = add("MCcastPr");
    stage::Item& MCbanan = add("MCbanan");
    kit::WayOut& MCnad =
        add<kit::WayOut>("MCnad", stage::Rect{0, 0, kde.velikost.width, kde.velikost.height});
    stage::Text& textNad = MCnad.add<stage::Text>(
        "textNad", "",
        stage::TextFormat{.size = 20, .colour = stage::palette::position, .bold = true});
    stage::Text *textV0, *textT, *textY, *textv, *textHmax;

protected:
    kit::Pair rychlost{*this, "1", {0, 100, 50}, kde.rychlost, [this] { nastaveni(); }};

private:
    kit::Launch let{*this, kde.tlacitka, 0, [this] { return vystrel(); }, [this] { kresleni(); }};
};

}  // namespace gp_vrh_svisly
