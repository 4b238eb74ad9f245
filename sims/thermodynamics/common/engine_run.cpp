#include "sims/thermodynamics/common/engine_run.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/store.h"
#include "common/toggles.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit::engine {

using stage::Point;
namespace palette = stage::palette;

namespace {

// One arrowhead for slow, three for fast.
void sipky(stage::Drawing& art, double x, double y, int kolik, double k) {
    art.line(2 * k, palette::softInk);
    for (double hrot = x; kolik > 0; --kolik, hrot += 6 * k)
        art.moveTo(hrot, y - 5 * k).lineTo(hrot + 5 * k, y).lineTo(hrot, y + 5 * k);
    art.noLine();
}

constexpr double krokove = 44;  // px: the buttons of one step back and forward

// An arrowhead larger than a letter; `k` below 0 points left.
void nakresliKrok(stage::Button& tlacitko, double k, stage::Colour barva) {
    stage::Item& znak = tlacitko.add("znak");
    znak.finger = stage::Finger::through;
    const double stred = krokove * std::abs(k) / 2;
    znak.moveTo(stred, stred);
    znak.art.fill(barva).polygon({{-9 * k, -12 * k}, {12 * k, 0}, {-9 * k, 12 * k}}).endFill();
}

}  // namespace

void postavDilnu(stage::Module& scene, const Usporadani& misto, double stin) {
    room(scene, std::min(misto.ovladani.tlacitka.y - 14, misto.motor.y + stin - 16));
}

Chod::Chod(stage::Item& scene, const Ovladani& misto, std::vector<int> prirustky, Prace prace)
    : prirustky(std::move(prirustky)),
      prace(std::move(prace)),
      karty(scene.add("ovladani")),
      bZpet(
          scene.add<stage::Button>("bZpet", "", krokove * misto.meritko, krokove * misto.meritko)),
      tlacitkoO(scene.add<stage::Button>("tlacitkoO", "", 56 * misto.meritko, 56 * misto.meritko)),
      bVpred(
          scene.add<stage::Button>("bVpred", "", krokove * misto.meritko, krokove * misto.meritko)),
      MCscrollRychlost(
          scene.add<stage::Slider>("MCscrollRychlost", misto.posuvnik.width / misto.meritko - 60)),
      akceKresleni(scene, [this] {
          if (kreslit) this->prace.kresleni();
      }) {
    const stage::Rect &t = misto.tlacitka, &p = misto.posuvnik;
    const double k = misto.meritko;
    card(karty.art, t);
    card(karty.art, p);
    addLogoButton(scene, misto.logo.x, misto.logo.y);

    const Point stred{t.x + t.width / 2, t.y + t.height / 2};
    tlacitkoO.setLook([this, k](stage::Drawing& art, stage::ButtonState) {
        stage::Drawing znak;
        drawPause(znak, kreslit);
        art.add(znak, {56 * k / 44, 0, 0, 56 * k / 44, 0, 0});
    });
    tlacitkoO.moveTo(stred + Point{-28, -28} * k);
    bZpet.moveTo(stred + Point{-84, -22} * k);
    bVpred.moveTo(stred + Point{40, -22} * k);
    nakresliKrok(bZpet, -k, 0xFF0000);
    nakresliKrok(bVpred, k, 0x009900);
    tlacitkoO.onTap = [this](auto&) { tlacitkoKlikO(); };
    bVpred.onTap = [this](auto&) { tlacitkoKlikVpred(); };
    bZpet.onTap = [this](auto&) { tlacitkoKlikZpet(); };

    const double stredPosuvniku = p.y + p.height / 2;
    MCscrollRychlost.moveTo(p.x + 30 * k, stredPosuvniku - 10 * k);
    MCscrollRychlost.setScale(k);
    MCscrollRychlost.setRange(1, 10.0 * double(this->prirustky.size() - 1), 40);
    MCscrollRychlost.setThumb(29);
    MCscrollRychlost.onChange = [this](double) { this->prace.zmenaRychlosti(); };
    sipky(karty.art, p.x + 28 * k, stredPosuvniku + 20 * k, 1, k);
    sipky(karty.art, p.right() - 45 * k, stredPosuvniku + 20 * k, 3, k);
    akceKresleni.start();
}

int Chod::krok() const { return prirustky[stage::rounded(MCscrollRychlost.value() / 10)]; }

void Chod::bez(bool ano) {
    kreslit = ano;
    tlacitkoO.redraw();  // it shows what a tap does
}

void Chod::tlacitkoKlikO() {
    bez(!kreslit);
    if (prace.prepnuti) prace.prepnuti();
}

void Chod::tlacitkoKlikVpred() {
    bez(false);
    prace.kresleni();
}

void Chod::tlacitkoKlikZpet() {
    prace.dvaKrokyZpet();
    bez(false);
    prace.kresleni();
}

Klikovka klikovka(double otoceni, double rameno, double ojnice) {
    const double theta = stage::radians(otoceni), stranou = rameno * std::sin(theta),
                 dolu = rameno * std::cos(theta);
    const double fi = std::asin(stranou / ojnice);
    return {{-stranou, dolu}, stage::degrees(fi), dolu - ojnice * std::cos(fi)};
}

double pohniOjnici(stage::Item& ojnice, Point stred, double otoceni, double rameno, double delka) {
    const Klikovka k = klikovka(otoceni, rameno, delka);
    ojnice.moveTo(stred + k.cep);
    ojnice.rotation = k.sklon;
    return stred.y + k.pist;
}

}  // namespace kit::engine
