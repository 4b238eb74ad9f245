#include "sims/light/opt_polarizacefiltr/filter.h"

#include <algorithm>
#include <cmath>

#include "common/handle.h"

namespace opt_polarizacefiltr {

using stage::Point;

namespace {

constexpr double posunUkazovatkaX = 122, posunUkazovatkaY = 60;  // px from the filter's centre
constexpr stage::Rect rect{20, 20, 600, 360};                    // where handles go

void kresliUchop(stage::Drawing& d, bool otaci) {
    kit::handle(d, otaci ? kit::Ways::round : kit::Ways::everywhere, {.finger = 34});
}

}  // namespace

void kresliFiltr(stage::Drawing& d, double r, double obruba) {
    d.fill(0x7A8794, 0.2).circle(0, 0, r).endFill().line(1, 0x35414D, 0.45);
    for (double y = -r + 1.5 * obruba + 2; y < r; y += 1.5 * obruba + 1) {  // along its axis
        const double x = std::sqrt(r * r - y * y);
        d.moveTo(-x, y).lineTo(x, y);
    }
    d.line(obruba, 0x3C4854).circle(0, 0, r - obruba / 2);
    d.line(obruba / 4, 0x93A1AE).circle(0, 0, r - 0.83 * obruba).noLine();
}

Filtr::Filtr(stage::Item& scena, const std::string& cislo, Point misto, double uhel)
    : MCfiltr(scena.add("MCfiltr" + cislo)),
      MCukazovatkoT(scena.add("MCukazovatkoT" + cislo)),
      MCukazovatkoR(scena.add("MCukazovatkoR" + cislo)),
      posun(misto),
      stred(misto),
      uhel(uhel) {
    kresliFiltr(MCfiltr.art, prumer / 2, 6);
    MCfiltr.finger = stage::Finger::through;
    kresliUchop(MCukazovatkoT.art, false);
    kresliUchop(MCukazovatkoR.art, true);
    MCfiltr.moveTo(misto);
    postav();

    MCukazovatkoT.handCursor = MCukazovatkoR.handCursor = true;
    MCukazovatkoT.onPress = [this](auto&) {
        MCukazovatkoT.startDrag(rect);
        pohybT = true;
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (!pohybT) return;
        MCfiltr.moveTo(MCukazovatkoT.place() - osa(0, posunUkazovatkaY));
        MCukazovatkoR.moveTo(MCfiltr.place() + osa(posunUkazovatkaX, 0));
        poPosunu();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        MCukazovatkoT.stopDrag();
        pohybT = false;
        postav();
        posun = MCfiltr.place();
        poPosunu();
    };
    MCukazovatkoR.onPress = [this](auto&) {
        MCukazovatkoR.startDrag(rect);
        pohybR = true;
        stred = MCfiltr.place();
    };
    MCukazovatkoR.onMove = [this](auto&) {
        if (!pohybR) return;
        const Point d = MCukazovatkoR.place() - stred;
        this->uhel = std::atan2(d.y, d.x);
        MCfiltr.rotation = stage::degrees(this->uhel);
        MCukazovatkoT.moveTo(MCfiltr.place() + osa(0, posunUkazovatkaY));
        poOtoceni();
    };
    MCukazovatkoR.onRelease = [this](auto&) {
        MCukazovatkoR.stopDrag();
        pohybR = false;
        postav();
        // A turn at the edge can take both handles out of sight: the filter comes back with one.
        if (!rect.contains(MCukazovatkoT.place())) {
            const Point R = MCukazovatkoR.place();
            const Point naDosah{std::clamp(R.x, rect.x, rect.right()),
                                std::clamp(R.y, rect.y, rect.bottom())};
            posun = stred = MCfiltr.place() + (naDosah - R);
            MCfiltr.moveTo(stred);
            postav();
        }
        poOtoceni();
    };
}

Point Filtr::osa(double podel, double napric) const { return stage::turned({podel, napric}, uhel); }

void Filtr::postav() {
    MCfiltr.rotation = stage::degrees(uhel);
    MCukazovatkoT.moveTo(MCfiltr.place() + osa(0, posunUkazovatkaY));
    MCukazovatkoR.moveTo(MCfiltr.place() + osa(posunUkazovatkaX, 0));
}

}  // namespace opt_polarizacefiltr
