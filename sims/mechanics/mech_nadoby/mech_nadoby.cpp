// Communicating vessels: whatever their shapes, the water stands at one height in all of them, also
// when they are tilted: by a slider, by a run that rocks them, or by the device itself.
#include <cmath>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/mech_nadoby/water.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mech_nadoby {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{1200, 750, 24};
constexpr kit::Sizes velikosti{scena};
constexpr double podlaha = 666;                      // px: y of the vessels' floor
constexpr int nejvicVlevo = -90, nejvicVpravo = 64;  // degrees

// Water that leaves the bulb by its neck: a few drops, and then nothing. `lines` is how much.
class Parabola : public Film {
public:
    Parabola(int radku, bool vzhuruNohama)
        : Film(
              snimku,
              [=](Drawing& art, int snimek) {
                  if (snimek == snimku) return;
                  const double s = vzhuruNohama ? -1 : 1, tloustka = 2 + 0.6 * radku;
                  const double od = 4.0 * std::max(0, snimek - 4),
                               po = std::min(42.0, 8.0 * snimek);
                  art.line(tloustka, 0x0090FF).moveTo(0, s * od).lineTo(s * 3, s * po).noLine();
              },
              false) {
        finger = stage::Finger::through;
        visible = false;
        rule(snimku, [this] { stop(); });
    }

private:
    static constexpr int snimku = 14;
};

class Nadoby : public stage::Module {
public:
    Nadoby();

private:
    void postavTlacitka();
    void nastavRezim(bool accel);
    void onUpdate(const stage::Acceleration&);
    void sliderChanged() { naklonNadoby(); }
    void naklonNadoby();
    void kresleni();
    void krok();
    void vytok();
    void vylijZbytek(bool vpravo);
    int naklon() const { return int(MCscroll.value()); }

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikReset();
    void tlacitkoKlikZmena();

    Voda voda;
    bool ACCEL = false;  // the device's tilt drives the water
    double ZOOM = 1;
    double XX = 250;             // px: x of the vessels' lower left corner,
    Point ZACATEK{XX, podlaha};  // and the corner itself
    double UHEL = 0;             // degrees: the latest reading
    double uhelOtoceni = 0;      // rad
    bool kreslit = false;        // a run is on

    Item& stul = add("stul");
    Item &MCpaprsek = add("MCpaprsek"), &MCpaprsekVODA = add("MCpaprsekVODA"),
         &MCrysky = add("MCrysky"), &MCpaprsekObrys = add("MCpaprsekObrys"),
         &MCpaprsekVYTOK = add("MCpaprsekVYTOK");
    std::vector<Parabola*> MCparabolaL, MCparabolaR;
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll", 430);
    kit::RunButtons beh{*this, {10, 668}, 68};
    stage::Button &tlacitkoReset =
                      kit::addRunButton(*this, "tlacitkoReset", kit::Run::again, 1092, 658),
                  &BzmenaTlacitko1 = add<stage::Button>("BzmenaTlacitko1", "", 82, 82),
                  &BzmenaTlacitko2 = add<stage::Button>("BzmenaTlacitko2", "", 82, 82);
    stage::EveryFrame akceKresleni{
        *this, [this] {
            if (kreslit || voda.vyteka() || voda.zbytekVpravo || voda.zbytekVlevo) kresleni();
        }};
    std::optional<stage::Readings> cidlo;
};

Nadoby::Nadoby() : Module(scena) {
    kit::room(*this);
    for (int i = 1; i <= 3; ++i)
        MCparabolaL.push_back(&add<Parabola>("MCparabolaL" + std::to_string(i), i, false));
    for (int i = 1; i <= 13; ++i)
        MCparabolaR.push_back(&add<Parabola>("MCparabolaR" + std::to_string(i), i, true));
    nakresliNadoby(MCpaprsek.pen);
    nakresliObrys(MCpaprsekObrys.pen);
    nakresliRysky(MCrysky.art);
    // A table as long as the vessels' floor, so that what runs out falls beside it.
    kit::plate(stul.art, {0, 0, podstava, 16}, 3, palette::wood);
    stul.art.fill(stage::mix(palette::wood, palette::ink, 0.22)).rect(12, 16, podstava - 24, 90);
    stul.art.endFill();
    postavTlacitka();

    MCscroll.setRange(nejvicVlevo, nejvicVpravo, 0);
    MCscroll.setThumb(velikosti.thumb);
    MCscroll.onChange = [this](double) { sliderChanged(); };
    MCpaprsekVYTOK.moveTo(-100, -100);

    const bool maCidlo = stage::Stage::now().device().hasAccelerometer();
    if (maCidlo) cidlo.emplace([this](const stage::Acceleration& a) { onUpdate(a); });
    nastavRezim(maCidlo);
    BzmenaTlacitko2.visible = false;
    naklonNadoby();
    akceKresleni.start();
}

void Nadoby::postavTlacitka() {
    MCscroll.moveTo(325, 714);
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoReset.onTap = [this](auto&) { tlacitkoKlikReset(); };

    // A tilted phone, or the slider: what tilts the vessels now.
    for (stage::Button* b : {&BzmenaTlacitko1, &BzmenaTlacitko2}) {
        const bool telefon = b == &BzmenaTlacitko1;
        b->moveTo(996, 658);
        b->onTap = [this](auto&) { tlacitkoKlikZmena(); };
        b->setLook([telefon](Drawing& art, stage::ButtonState stav) {
            art.line(velikosti.outline, palette::accent);
            art.fill(stav == stage::ButtonState::pressed ? palette::accentSoft : palette::card);
            art.roundRect(0, 0, 82, 82, 16).endFill().noLine();
            if (telefon) {
                art.line(4, palette::accent)
                    .polyline({{18, 28}, {58, 16}, {66, 42}, {26, 54}, {18, 28}});
                art.moveTo(20, 68).lineTo(62, 68).noLine();
            } else {
                art.line(5, palette::accent).moveTo(14, 41).lineTo(68, 41).noLine();
                art.fill(palette::accent).circle(41, 41, 13).endFill();
            }
        });
    }
    kit::addLogoButton(*this, 1080, 14);
}

// --- Modes

void Nadoby::nastavRezim(bool accel) {
    ACCEL = accel;
    ZOOM = accel ? 1.5 : 1;
    XX = accel ? 35 : 250;
    ZACATEK = {XX, podlaha};
    BzmenaTlacitko1.visible = accel;
    BzmenaTlacitko2.visible = !accel;
    MCscroll.visible = !accel;
    for (stage::Button* b : {&beh.tlacitkoG, &beh.tlacitkoY, &beh.tlacitkoR}) b->visible = !accel;
    for (Item* i : std::initializer_list<Item*>{&stul, &MCpaprsek, &MCpaprsekVODA, &MCrysky,
                                                &MCpaprsekObrys, &MCpaprsekVYTOK})
        i->setScale(ZOOM);
    for (Parabola* p : MCparabolaL) p->setScale(ZOOM);
    for (Parabola* p : MCparabolaR) p->setScale(ZOOM);
}

void Nadoby::tlacitkoKlikZmena() {
    tlacitkoKlikReset();
    nastavRezim(!ACCEL);
    naklonNadoby();
}

void Nadoby::onUpdate(const stage::Acceleration& a) {
    if (!ACCEL || std::abs(a.x) > 1) return;
    UHEL = stage::degrees(std::asin(a.x));
    MCscroll.setValue(-stage::rounded(UHEL));
    naklonNadoby();
}

// --- The tilt

void Nadoby::naklonNadoby() {
    if (voda.vyteka()) return;
    MCscroll.setValue(stage::rounded(MCscroll.value()));
    const int t = naklon();
    voda.nastavKouli(t);
    uhelOtoceni = stage::radians(t);

    // Tilted far to the left, the vessels' upper corner stays in the picture.
    ZACATEK.x = !ACCEL && t < -62 ? 280 * std::sin(std::abs(uhelOtoceni)) : XX;
    stul.moveTo(ZACATEK);
    Point roh = ZACATEK;  // where the lower left corner goes
    if (!ACCEL && t > 0) {
        roh = ZACATEK +
              Point{podstava * (1 - std::cos(uhelOtoceni)), -podstava * std::sin(uhelOtoceni)};
    }
    for (Item* i : {&MCpaprsek, &MCpaprsekObrys, &MCrysky}) {
        i->moveTo(roh);
        i->rotation = ACCEL ? 0 : t;
    }
    MCpaprsekVODA.moveTo(ZACATEK.x + (t < 0 ? 0 : podstava * ZOOM), ZACATEK.y);
    MCpaprsekVODA.rotation = ACCEL ? -t : 0;
    voda.napln(MCpaprsekVODA.pen, t);
}

// --- A tick

void Nadoby::kresleni() {
    if (voda.vyteka())
        vytok();
    else if (kreslit || voda.krokovat)
        krok();
    if (voda.zbytekVpravo) vylijZbytek(true);
    if (voda.zbytekVlevo) vylijZbytek(false);
}

void Nadoby::krok() {
    MCscroll.setValue(naklon() + (voda.SMER ? 1 : -1));
    naklonNadoby();
}

// The rim's corner turns with the vessels; while the device tilts them, they stand still on the
// screen and the water's layer turns.
static Point naScene(const Item& vrstva, Point otoceny, double uhel, bool accel, double zoom) {
    const Point p = accel ? dejOtoceni2D(-uhel, otoceny, {0, 0}) : otoceny;
    return vrstva.place() + p * zoom;
}

void Nadoby::vytok() {
    const bool vpravo = voda.VYTECTvpravo > 0;
    MCpaprsekVYTOK.moveTo(naScene(MCpaprsekVODA, voda.okraj, uhelOtoceni, ACCEL, ZOOM));
    MCpaprsekVYTOK.rotation = ACCEL ? -naklon() : 0;
    voda.parabola(MCpaprsekVYTOK.pen, vpravo ? Strana::vpravo : Strana::vlevo);
    if (++voda.vytekani < 2) return;
    MCpaprsekVYTOK.pen.clear();
    voda.vytekani = 0;
    (vpravo ? voda.VYTECTvpravo : voda.VYTECTvlevo) = 0;
}

void Nadoby::vylijZbytek(bool vpravo) {
    const int pocet = vpravo ? voda.pocetVODYvpravo : voda.pocetVODYvlevo;
    Parabola& p = *(vpravo ? MCparabolaR : MCparabolaL)[std::size_t(pocet - 1)];
    p.moveTo(naScene(MCpaprsekVODA, voda.hrdlo, uhelOtoceni, ACCEL, ZOOM));
    p.rotation = (vpravo ? 180 : 0) - (ACCEL ? naklon() : 0);
    p.visible = true;
    p.goPlay(1);
    if (++voda.vytekaniZbytku < 2) return;
    voda.vytekaniZbytku = 0;
    (vpravo ? voda.zbytekVpravo : voda.zbytekVlevo) = false;
}

// --- Buttons

void Nadoby::tlacitkoKlikG() {
    if (naklon() != 0) voda.SMER = naklon() < 0;
    voda.krokovat = kreslit = true;
}

void Nadoby::tlacitkoKlikY() {
    kreslit = false;
    voda.krokovat = true;
    if (voda.VPRAVOokraj)
        voda.SMER = false;
    else if (voda.VLEVOokraj)
        voda.SMER = true;
    kresleni();
}

// Upright, with the water that is left.
void Nadoby::tlacitkoKlikR() {
    kreslit = voda.krokovat = voda.VPRAVOokraj = voda.VLEVOokraj = false;
    voda.zrusVytok();
    MCpaprsekVYTOK.pen.clear();
    voda.SMER = !voda.SMER;
    MCscroll.setValue(0);
    naklonNadoby();
}

// Upright and full.
void Nadoby::tlacitkoKlikReset() {
    const bool SMER = voda.SMER;
    voda = Voda();
    voda.SMER = SMER;
    MCpaprsekVYTOK.pen.clear();
    kreslit = false;
    MCscroll.setValue(0);
    naklonNadoby();
}

const stage::Registration here = stage::simulation<Nadoby>("mech_nadoby");

}  // namespace
}  // namespace mech_nadoby
