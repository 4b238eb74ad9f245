// Communicating vessels: whatever their shapes, the water stands at one height in all of them, also
// when they are tilted: by a slider, by a run that rocks them, or by the device itself.
#include <cmath>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/mech_nadoby/poster.h"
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

constexpr stage::SceneSize scena{1200, 750};
constexpr kit::Sizes velikosti{scena};
constexpr double podlaha = 666;                      // px: y of the vessels' floor
constexpr int nejvicVlevo = -90, nejvicVpravo = 64;  // degrees

// Light over the vessels' own blues: their water then looks as water does everywhere.
constexpr stage::ColourChange svetlo{.factor = {0.5, 0.5, 0.5}, .offset = {110, 112, 105}};

// Water that runs from the bulb over the corner of its neck and falls onto what is below; `radku`
// is how much. It begins, and later ends, at the corner.
class Parabola : public Film {
public:
    Parabola(int radku, bool vzhuruNohama)
        : Film(
              snimku,
              [=](Drawing& art, int snimek) {
                  constexpr double dosah = 80;  // px to the side: by then it has met the water
                  const double od = 10.0 * std::max(0, snimek - 6);
                  const double po = std::min(dosah, 16.0 * snimek);
                  std::vector<Point> proud;
                  for (double x = od; x <= po; x += 4)
                      proud.push_back({x, (vzhuruNohama ? -1 : 1) * x * x / 48});
                  if (proud.size() > 1)
                      art.line(3 + 0.6 * radku, 0x0090FF).polyline(proud).noLine();
              },
              false) {
        finger = stage::Finger::through;
        visible = false;
        rule(snimku, [this] { stop(); });
    }
    void zmiz() { goTo(snimku); }

private:
    static constexpr int snimku = 14;
};

constexpr double tloustkaDesky = 9;  // px: of the board that the vessels stand on

// As long as the vessels' floor, so that what runs out falls beside it; the board lies on it and
// turns about one of the two hinges.
void nakresliStul(Drawing& art) {
    constexpr double vrch = tloustkaSkla + tloustkaDesky, nohy = vrch + 10;
    kit::box(art, {16, nohy, podstava - 32, kit::beyond}, {0, 0},
             stage::mix(palette::wood, palette::ink, 0.1));
    kit::plate(art, {0, vrch, podstava, 10}, 3, palette::wood);
    for (const double x : {0.0, podstava}) kit::ball(art, x, vrch / 2, 9, palette::brass);
}

// A lift of four tubes, one in the other, from the table to the board.
void nakresliZdvihak(Drawing& art, Point od, Point po) {
    constexpr int trubek = 4;
    const kit::Tone ocel = kit::tone(palette::steel);
    for (int i = trubek; i > 0; --i) {
        const Point konec = od + (po - od) * (double(i) / trubek);
        const double sirka = 30 - 5 * i;
        const struct {
            double sirka;
            stage::Colour barva;
        } vrstvy[] = {{sirka, ocel.edge}, {sirka - 2.5, ocel.lit}, {sirka / 4, ocel.shine}};
        for (const auto& v : vrstvy)
            art.line({.width = v.sirka, .colour = v.barva, .cap = stage::Cap::flat})
                .moveTo(od)
                .lineTo(konec);
    }
    art.noLine();
    kit::ball(art, po.x, po.y, 8, palette::brass);
}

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
    Point naScene(Point vNadobach) const;
    void umistiZbytek();
    void zrusVytok();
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

    Item& plakat = add("plakat");  // on the wall
    Item &zdvihak = add("zdvihak"), &stul = add("stul"), &deska = add("deska");
    Item& MCpaprsek = add("MCpaprsek");
    Item& vylevani = add("vylevani");  // what pours inside, behind the water that it falls into
    Item& mezi = add("mezi");          // its mask: the room between the walls
    Item &MCpaprsekVODA = add("MCpaprsekVODA"), &hladina = add("hladina"), &sklo = add("sklo"),
         &MCrysky = add("MCrysky"), &MCpaprsekObrys = add("MCpaprsekObrys"),
         &MCpaprsekVYTOK = add("MCpaprsekVYTOK");
    std::vector<Parabola*> MCparabolaL, MCparabolaR;
    Item& karta = add("karta");  // under the slider
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll");
    kit::RunButtons beh{*this, {6, 675}, 70};
    stage::Button &tlacitkoReset =
                      kit::addRunButton(*this, "tlacitkoReset", kit::Run::again, 1116, 674, 72),
                  &BzmenaTlacitko1 = add<stage::Button>("BzmenaTlacitko1", "", 72, 72),
                  &BzmenaTlacitko2 = add<stage::Button>("BzmenaTlacitko2", "", 72, 72);
    stage::EveryFrame akceKresleni{
        *this, [this] {
            if (kreslit || voda.vyteka() || voda.zbytekVpravo || voda.zbytekVlevo) kresleni();
        }};
    std::optional<stage::Readings> cidlo;
};

Nadoby::Nadoby() : Module(scena) {
    kit::room(*this);
    kresliPlakat(plakat.art);
    for (int i = 1; i <= 3; ++i)
        MCparabolaL.push_back(&vylevani.add<Parabola>("MCparabolaL" + std::to_string(i), i, false));
    for (int i = 1; i <= 13; ++i)
        MCparabolaR.push_back(&vylevani.add<Parabola>("MCparabolaR" + std::to_string(i), i, true));
    nakresliNadoby(MCpaprsek.pen);
    MCpaprsek.alpha = 0.3;  // the air in the glass is as clear as the air around
    nakresliNadoby(mezi.pen);
    vylevani.setMask(&mezi);
    for (Item* i : {&vylevani, &MCpaprsekVODA, &MCpaprsekVYTOK, &MCpaprsekObrys})
        i->colour = svetlo;
    nakresliObrys(MCpaprsekObrys.pen);
    nakresliRysky(MCrysky.art);
    nakresliSklo(sklo.art);
    nakresliStul(stul.art);
    kit::plate(deska.art, {0, tloustkaSkla, podstava, tloustkaDesky}, 2, palette::wood);
    postavTlacitka();

    MCscroll.setRange(nejvicVlevo, nejvicVpravo, 0);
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
    kit::sliderCard(karta.art, {284, 695, 512, 50}, MCscroll);
    beh.tlacitkoY.x = 84;  // all three stand left of the table
    beh.tlacitkoR.x = 162;
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoReset.onTap = [this](auto&) { tlacitkoKlikReset(); };

    // A tilted phone, or the slider: what tilts the vessels now.
    for (stage::Button* b : {&BzmenaTlacitko1, &BzmenaTlacitko2}) {
        const bool telefon = b == &BzmenaTlacitko1;
        b->moveTo(1024, 674);
        b->onTap = [this](auto&) { tlacitkoKlikZmena(); };
        b->setLook([telefon](Drawing& art, stage::ButtonState stav) {
            art.line(velikosti.outline, palette::accent);
            art.fill(stav == stage::ButtonState::pressed ? palette::accentSoft : palette::card);
            art.roundRect(0, 0, 72, 72, 14).endFill().noLine();
            if (telefon) {
                art.line(4, palette::accent)
                    .polyline({{14, 25}, {50, 14}, {58, 37}, {22, 48}, {14, 25}});
                art.moveTo(18, 60).lineTo(54, 60).noLine();
            } else {
                art.line(5, palette::accent).moveTo(12, 36).lineTo(60, 36).noLine();
                art.fill(palette::accent).circle(36, 36, 12).endFill();
            }
        });
    }
    kit::addLogoButton(*this, {.higher = 96});
}

// --- Modes

void Nadoby::nastavRezim(bool accel) {
    ACCEL = accel;
    ZOOM = accel ? 1.5 : 1;
    XX = accel ? 35 : 250;
    ZACATEK = {XX, podlaha};
    BzmenaTlacitko1.visible = accel;
    BzmenaTlacitko2.visible = !accel;
    karta.visible = MCscroll.visible = !accel;
    for (stage::Button* b : {&beh.tlacitkoG, &beh.tlacitkoY, &beh.tlacitkoR}) b->visible = !accel;
    const double zvetseni = accel ? 1 : 1.3;  // smaller above the larger vessels
    plakat.setScale(zvetseni);
    plakat.moveTo((scena.width - sirkaPlakatu * zvetseni) / 2, 30);
    for (Item* i : {&zdvihak, &stul, &deska, &MCpaprsek, &mezi, &MCpaprsekVODA, &hladina, &sklo,
                    &MCrysky, &MCpaprsekObrys, &MCpaprsekVYTOK})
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
    // Vessels that lean over the poster stay clear of its picture.
    plakat.alpha = ACCEL ? 1 : 1 - 0.8 * stage::smooth(std::abs(t), 8, 20);
    Point roh = ZACATEK;  // where the lower left corner goes
    if (!ACCEL && t > 0) {
        roh = ZACATEK +
              Point{podstava * (1 - std::cos(uhelOtoceni)), -podstava * std::sin(uhelOtoceni)};
    }
    for (Item* i : {&deska, &MCpaprsek, &mezi, &MCpaprsekObrys, &sklo, &MCrysky}) {
        i->moveTo(roh);
        i->rotation = ACCEL ? 0 : t;
    }
    for (Item* i : {&MCpaprsekVODA, &hladina}) {
        i->moveTo(ZACATEK.x + (t < 0 ? 0 : podstava * ZOOM), ZACATEK.y);
        i->rotation = ACCEL ? -t : 0;
    }
    voda.napln(MCpaprsekVODA.pen, t);
    voda.nakresliHladinu(hladina.pen);

    umistiZbytek();

    zdvihak.moveTo(ZACATEK);
    zdvihak.pen.clear();
    if (!ACCEL && t != 0) {
        const Point stred{podstava / 2, tloustkaSkla + tloustkaDesky}, osa{t < 0 ? 0 : podstava, 0};
        nakresliZdvihak(zdvihak.pen, stred, dejOtoceni2D(uhelOtoceni, stred, osa));
    }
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

Point Nadoby::naScene(Point vNadobach) const {
    const double uhel = stage::radians(MCpaprsek.rotation);
    return MCpaprsek.place() + dejOtoceni2D(uhel, vNadobach, {0, 0}) * ZOOM;
}

void Nadoby::vytok() {
    const bool vpravo = voda.VYTECTvpravo > 0;
    const Point okraj = naScene(steny[vpravo ? pravyOkraj : levyOkraj].od);
    MCpaprsekVYTOK.moveTo(okraj);
    MCpaprsekVYTOK.rotation = ACCEL ? -naklon() : 0;
    voda.parabola(MCpaprsekVYTOK.pen, vpravo ? Strana::vpravo : Strana::vlevo,
                  std::sqrt((500 - (okraj.y - podlaha) / ZOOM) / 5));
    if (++voda.vytekani < 2) return;
    MCpaprsekVYTOK.pen.clear();
    voda.vytekani = 0;
    (vpravo ? voda.VYTECTvpravo : voda.VYTECTvlevo) = 0;
}

void Nadoby::vylijZbytek(bool vpravo) {
    const int pocet = vpravo ? voda.pocetVODYvpravo : voda.pocetVODYvlevo;
    Parabola& p = *(vpravo ? MCparabolaR : MCparabolaL)[pocet - 1];
    p.rotation = (vpravo ? 180 : 0) - (ACCEL ? naklon() : 0);
    p.visible = true;
    p.goPlay(1);
    umistiZbytek();
    if (++voda.vytekaniZbytku < 2) return;
    voda.vytekaniZbytku = 0;
    (vpravo ? voda.zbytekVpravo : voda.zbytekVlevo) = false;
}

// What pours stays at the neck, however the vessels turn meanwhile.
void Nadoby::umistiZbytek() {
    const double y = -(2 * kanal + presahKoule);
    for (Parabola* p : MCparabolaL) p->moveTo(naScene({440, y}));
    for (Parabola* p : MCparabolaR) p->moveTo(naScene({500, y}));
}

void Nadoby::zrusVytok() {
    voda.zrusVytok();
    MCpaprsekVYTOK.pen.clear();
    for (Parabola* p : MCparabolaL) p->zmiz();
    for (Parabola* p : MCparabolaR) p->zmiz();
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
    zrusVytok();
    voda.SMER = !voda.SMER;
    MCscroll.setValue(0);
    naklonNadoby();
}

// Upright and full.
void Nadoby::tlacitkoKlikReset() {
    const bool SMER = voda.SMER;
    voda = Voda();
    voda.SMER = SMER;
    zrusVytok();
    kreslit = false;
    MCscroll.setValue(0);
    naklonNadoby();
}

const stage::Registration here = stage::simulation<Nadoby>("mech_nadoby");

}  // namespace
}  // namespace mech_nadoby
