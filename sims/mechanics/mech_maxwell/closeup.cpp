#include "sims/mechanics/mech_maxwell/closeup.h"

#include "stage/formula.h"
#include "stage/palette.h"

namespace mech_maxwell {

namespace palette = stage::palette;

namespace {

constexpr Point stred{-62, 236};
constexpr double polomer = 150, zvetseni = 2.3;
constexpr double kolemKola = 72;  // px: the small circle around the wheel itself

}  // namespace

Detail::Detail(stage::Item& scene, const Model& model, const Pohled& pohled)
    : kruh(scene.add("detail")),
      model(model),
      pohled(pohled),
      vyrez(kruh.add("vyrez")),
      obsah(kruh.add("obsah")),
      pristroj(obsah, model, pohled),
      obruba(kruh.add("obruba")) {
    kruh.finger = stage::Finger::through;
    kruh.art.fill(palette::ink, 0.12).circle(stred.x + 4, stred.y + 5, polomer + 3).endFill();
    kruh.art.fill(0xF3F9FF).circle(stred, polomer).endFill();
    vyrez.art.fill(0).circle(stred, polomer).endFill();
    obsah.setMask(&vyrez);
    obsah.setScale(zvetseni);
    pristroj.MCvzorec.visible = false;
    obruba.art.line(4, palette::card).circle(stred, polomer);
    obruba.art.line(1.25, palette::softInk).circle(stred, polomer + 2).noLine();
    // One below the other: seen from above, the base reaches far to this side.
    constexpr double pismo = 19, radek = 27;  // px
    double y = stred.y + polomer + 14;
    for (const char* mira : {"m = 0.4 [kg]", "R = 60 [mm]", "r = 5 [mm]"}) {
        obruba.art.add(stage::formula(mira, pismo, palette::ink), stage::at(stred.x - 50, y));
        y += radek;
    }
}

void Detail::sledujSetrvacnik() {
    if (!kruh.visible) return;  // held upright, a screen has no room for it
    pristroj.udelejSetrvacnik();
    const Point kolo = pohled.onScene({double(model.posunKyvadla()), 0, -model.poloha});
    obsah.moveTo(stred - kolo * zvetseni);

    // From the wheel to its picture.
    kruh.pen.clear();
    kruh.pen.line(1.25, palette::softInk, 0.45).circle(kolo, kolemKola);
    for (const double s : {-1.0, 1.0}) {
        kruh.pen.moveTo(kolo.x, kolo.y + s * kolemKola);
        kruh.pen.lineTo(stred.x, stred.y + s * polomer);
    }
    kruh.pen.noLine();
}

}  // namespace mech_maxwell
