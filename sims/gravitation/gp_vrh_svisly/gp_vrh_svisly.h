// A vertical throw: a spring on a truck throws a banana up to a gorilla, 125 m high.
#pragma once

#include "common/pair.h"
#include "common/spring.h"
#include "sims/gravitation/common/gorilla.h"
#include "sims/gravitation/common/launch.h"
#include "stage/module.h"

namespace gp_vrh_svisly {

// Where things stand; the throw itself is the same in every scene.
struct Rozvrzeni {
    stage::SceneSize velikost{800, 500, 12};
    double nakladak = 300;        // x of the truck's spring
    stage::Point udaje{556, 92};  // the card of the readouts
    stage::Point tlacitka{16, 435};
    kit::PairPlace rychlost{
        .x = 570, .y = 286, .width = 204, .symbol = "v_0", .twoLines = true, .height = 44};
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
    double cas = 0, v0 = 50;  // s, m/s
    double pomer = 0;         // px a metre

    stage::Item& MCcil = add("MCcil");
    kit::Gorila& MCgorila = add<kit::Gorila>("MCgorila");
    stage::Film& MCtruck = add<stage::Film>("MCtruck", 24, stage::Film::Draw{}, false);
    stage::Item& MCpodnos = add("MCpodnos");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 24.0, 8, 2.2);
    stage::Item& MCcastPr = add("MCcastPr");
    stage::Item& MCbanan = add("MCbanan");
    stage::Item& MCnad = add("MCnad");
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
