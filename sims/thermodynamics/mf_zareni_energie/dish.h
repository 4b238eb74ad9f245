// A mirror whose section is the parabola y^2 = 2 p (x + p / 2): whatever comes along its axis, it
// sends to the focus at (0, 0). It is made of flat panels in four rings, and is seen from any side.
#pragma once

#include <array>

#include "common/view3d.h"
#include "stage/item.h"

namespace mf_zareni_energie {

constexpr stage::Point ohnisko{320, 256};     // px of the scene: the focus
constexpr double parametr = 100;              // px: p
constexpr int clanek = 15;                    // degrees about the axis: a panel
constexpr double poledne = 4.71238898038469;  // rad: the sun at noon

struct Pohled {
    double uhelY = 180;  // degrees about the upright axis
    double naklon = 0;   // rad about the axis that looks at the viewer
    double cas = 0;      // rad: the sun's angle, which tells what lies in front
};

class Zrcadlo {
public:
    // `scene` gets what lies behind the glass first, and what lies before it when `postavPredek` is
    // called.
    // `svetlo`, which lies far behind, gets all the light that falls on it.
    Zrcadlo(stage::Item& scene, stage::Item& svetlo);
    void postavPredek(stage::Item& scene);

    void natoc(const Pohled&);
    void nakresliPoloviny();
    void denniPrekryt();
    void nocniPrekryt();
    void nakresliPaprsky(stage::Point slunce);  // px of the scene
    void smazPaprsky();
    // How far to the left (-1) or right (1) of the focus a level shaft through it meets the wall,
    // px; beyond the rim: `nejvice`.
    double kudyHridel(double strana, double nejvice) const;

private:
    stage::Point bod(double t, double uhel) const;  // px from the focus
    void nakresliParabolu(stage::Item& vrstva, int od, int po);
    void nakresliClanek(stage::Drawing&, int prstenec, int od) const;
    void zakryjStred(bool);
    stage::Colour lesk(int prstenec, double uhel) const;
    void nakresliSvetlo(stage::Point keSlunci);
    void nakresliPaprsek(stage::Drawing&, stage::Point odraz, double smernice) const;

    stage::Item& svetlo;
    std::array<stage::Item*, 4> MCpaprsek{};
    stage::Item *MCohniskoPod, *MCohniskoNad;  // both halves; over them lies what is in the mirror
    stage::Item *MCohniskoPrekrytR = nullptr, *MCohniskoPrekrytL = nullptr;  // what hides that
    double cas = 0;
    stage::Point osa, dolu, hloubka;  // how 1 px along each axis of the mirror is seen
    bool paprsky = true;              // which half of the rays was drawn last
};

}  // namespace mf_zareni_energie
