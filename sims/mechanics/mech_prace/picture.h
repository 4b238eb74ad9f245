// The truck with its spring balance, and what it draws on.
#pragma once

#include <array>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/mechanics/mech_prace/model.h"
#include "stage/controls/text_input.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/text.h"

namespace mech_prace {

constexpr stage::SceneSize scena{1120, 640, 24};
constexpr kit::Sizes velikosti{scena};
constexpr double silnice = 566;      // px: the y of the road, and of the truck's origin
constexpr double vyskaLanka = -68;   // px from the road: the cord under the lower reel
constexpr double vyskaPesti = -108;  // and where the hands hold it

constexpr stage::Colour treni = 0x8A5A2B;  // the friction force
constexpr stage::Colour prace = 0x0000FF;  // work, and the strips that show it

// The balance's spring stands in a glass casing, which the cord lifts: by 100 px at Fmax.
class Silomer : public stage::Item {
public:
    Silomer();
    void natahni(double px);
    void nastavStupnici(double Fmax);  // N: at the scale's end

private:
    stage::Item& pruzina = add("pruzina");
    stage::Item& MCobal = add("MCobal");
    std::array<stage::Text*, 10> s;  // s1 to s10: the scale's numbers
};

// The log. A step takes four lines, the last of them empty.
class Tabule : public stage::TextArea {
public:
    using TextArea::TextArea;
    void ukazPosledni(int kroku) {  // the last three
        pane->setScrollPosition(field.height() * (kroku - 3) * 4 / (kroku * 4 + 1));
    }
};

class Truck : public stage::Item {
public:
    Truck();
    void naloz(double kg);
    void popojed(double x);           // rolls there
    void otocCivky(double px);        // the cord has run over the reels
    void natahniLanko(double rukaX);  // from the casing over both reels into the hand

    stage::Item& MCzavazi = add("MCzavazi");
    Silomer& MCsilomer = add<Silomer>("MCsilomer");
    stage::Item& MChranol = add("MChranol");  // what rubs on the road
    stage::Item &MCkolo3 = add("MCkolo3"), &MCkolo4 = add("MCkolo4"), &MCkolo5 = add("MCkolo5");
    stage::Item& lanko = add("lanko");
    stage::Item &MCcivka1 = add("MCcivka1"), &MCcivka2 = add("MCcivka2");
};

void nakresliGraf(stage::Drawing&);
void nakresliCaruFt(stage::Drawing&);
void nakresliPravitko(stage::Drawing&);
void nakresliDrahu(stage::Drawing&);
void nakresliPalec(stage::Drawing&);
void nakresliSipku(stage::Drawing&);
void nakresliRuku(stage::Drawing&);
// Until the log has its first step: the work in one is the area under the force.
void nakresliZakon(stage::Drawing&);
// A step's strip under the force line, and its number at the line.
void nakresliKrok(stage::Item& vrstva, const Mereni::Krok&);

}  // namespace mech_prace
