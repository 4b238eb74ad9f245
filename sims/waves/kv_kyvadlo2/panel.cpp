#include "sims/waves/kv_kyvadlo2/panel.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/waves/common/doll.h"
#include "stage/numbers.h"

namespace kv_kyvadlo2 {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tihove = 10;            // m/s^2
constexpr double metr = 100;             // px
constexpr Point zaves{240, 112};         // where the rope begins
constexpr double pod = 140, vlevo = 37;  // px: the flare from the rope's end
constexpr double nejvetsi = 160;         // px: the widest amplitude
constexpr double nejdelsi = 4;           // s: the longest period

void znakDelky(Drawing& bily) {  // a rope that grows longer
    bily.line(0.13, palette::card).moveTo(-0.35, -0.62).lineTo(0.35, -0.62);
    bily.moveTo(0, -0.62).lineTo(0, 0.1).noLine();
    bily.fill(palette::card).polygon({{0, 0.7}, {-0.36, 0.1}, {0.36, 0.1}}).endFill();
}

const kit::FlightPlan let{
    .width = 450,
    .height = 1200,
    .sideways = false,
    .hook = zaves,
    .MCokno = {290, 424, 156, 284},
    .rectOkno = {0, 0, 450 - 156, 1200 - 284},
    .Bstop = {11, 212},
    .MCpohyb = {136, 22},
    .Bzvuk = {10, 588},
    .Bmrak = {82, 588},
    .button = 62,
    .helicopter = 1,
    .track1 = {.start = {32, 150}, .length = 150},
    // It ends above the frame, whose axis of time stands so far left in a wide swing.
    .track2 = {.start = {32, 150}, .length = 200, .from = 0.25, .sign = znakDelky},
};

// A button that shows how the smoke lies; its dots move while it is chosen.
void kresliStopu(Drawing& art, int snimek, bool oblouk) {
    constexpr double w = 62, h = 48;
    const bool vybrana = snimek < 13;
    art.line(1.5, vybrana ? palette::accent : palette::rule)
        .fill(vybrana ? palette::accentSoft : palette::card)
        .roundRect(0.5, 0.5, w - 1, h - 1, 10)
        .endFill();
    art.line(1.5, palette::softInk).moveTo(w / 2, 5).lineTo(w / 2, 13).noLine();
    art.fill(0xE8452E);
    for (int i = -2; i <= 2; ++i) {
        const double posun = vybrana ? (snimek - 1) / 12.0 : 0.5;
        const double x = (i + posun - 0.5) * 8;
        art.circle(w / 2 + x, oblouk ? 37 - x * x / 26 : 32, 3);
    }
    art.endFill();
}

}  // namespace

stage::Film& Cpanel::pridejStopu(const char* jmeno, double x, bool oblouk) {
    const auto vzhled = [oblouk](Drawing& art, int snimek) { kresliStopu(art, snimek, oblouk); };
    auto& b = add<stage::Film>(jmeno, 13, vzhled, false);
    b.label(1, "start1");
    b.label(13, "stop");
    b.rule(12, [&b] { b.goPlay("start1"); });
    b.moveTo(x, 650);
    b.handCursor = true;
    b.onTap = [this, oblouk](auto&) { stopa(!oblouk); };
    return b;
}

Cpanel::Cpanel()
    : HelicopterScene(let),
      MCcheat1(pridejStopu("MCcheat1", 10, true)),
      MCcheat2(pridejStopu("MCcheat2", 82, false)) {
    MCLano.moveTo(zaves);
    MCLano.art.fill(0x5B4630).rect(-1.25, 0, 2.5, 100).endFill();
    constexpr double zvetseni = 1.65;  // of the man
    Drawing muz;
    kit::doll(muz, {.head = {1, 30},
                    .neck = {0, 42},
                    .hips = {0, 84},
                    .farArm = {{15, 60}, {25, 46}},
                    .farLeg = {{11, 104}, {17, 125}},
                    .nearLeg = {{0, 106}, {-4, 129}},
                    .nearArm = {{-14, 60}, {-20, 75}},
                    .flare = Point{-vlevo, pod} * (1 / zvetseni),
                    .inHand = true});
    MCKyv.art.add(muz, {zvetseni, 0, 0, zvetseni, 0, 0});
    postavOkno();

    MCcheat1.goTo("stop");  // the smoke keeps one height
    ukazDetaily(false);
    nastavAmplitudu(32);
    MC1.setPart(Gamplituda / nejvetsi);
    nastavPeriodu(2);
    MC2.setPart(Gperioda / nejdelsi);
    natoc(0);
    layEarlier([this](double cas) { return kour(cas); });
    raise(MCokno);
    ukazOkno();
}

void Cpanel::postavOkno() {
    const auto udaj = [](stage::Item& kam, const char* jmeno, const char* znak,
                         const char* jednotka, double y) {
        return &kit::addValue(kam, jmeno, znak, jednotka, 14, y, {.size = 22, .symbolWidth = 44});
    };
    textYm = udaj(MCvychylka, "ym", "y_m", "", 8);
    textTp = udaj(MCvychylka, "Tp", "T", "[s]", 38);
    textT = udaj(MCvychylka, "t", "t", "[s]", 68);
    textYy = udaj(MCvychylka, "yy", "y", "", 98);
    MCperioda.art.line(1, palette::rule).moveTo(10, 132).lineTo(146, 132).noLine();
    textTp2 = udaj(MCperioda, "Tp", "T", "[s]", 140);
    textL = udaj(MCperioda, "l", "l", "[m]", 170);
}

// --- The flight

void Cpanel::krok() {
    const double vterin = Gcas / kit::flightFrames;
    if (vterin > 998) Gcas = std::fmod(vterin, Gperioda) * kit::flightFrames;

    natoc(sklon(Gcas));
    lay(kour(Gcas));
}

double Cpanel::sklon(double cas) const {
    const double s = Gamplituda / (pod + GLanoH) *
                     std::sin(2 * stage::pi * cas / (kit::flightFrames * Gperioda));
    return -std::asin(std::clamp(s, -1.0, 1.0));
}

Point Cpanel::kour(double cas) const {
    const double rho = sklon(cas), delka = pod + GLanoH;  // px: from the hook to the flare's height
    return {zaves.x - (delka * std::sin(rho) + vlevo * std::cos(rho)),
            zaves.y + delka * (Gcheat ? 1 : std::cos(rho))};
}

double Cpanel::vychylka(double t) const {
    return stage::rounded(ym() * std::sin(2 * stage::pi * t / Gperioda), 2);
}

void Cpanel::natoc(double rho) {
    MCLano.rotation = MCKyv.rotation = stage::degrees(rho);
    MCKyv.moveTo(zaves.x - GLanoH * std::sin(rho), zaves.y - 2 + GLanoH * std::cos(rho));
}

// --- What is set

double Cpanel::ym() const { return stage::rounded(Gamplituda / 80, 1); }

void Cpanel::nastavAmplitudu(double px) {
    Gamplituda = px;
    MCosaxy.setFrame(40 + 2 * Gamplituda, kit::flightStep * kit::flightFrames * Gperioda);
}

void Cpanel::nastavPeriodu(double T) {
    Gperioda = T;
    const double omega = 2 * stage::pi / T;
    GLanoH = stage::rounded(metr * tihove / (omega * omega));
    MCLano.setHeight(GLanoH);
    MCosaxy.moveTo(zaves.x - vlevo, zaves.y + GLanoH + pod);
    nastavAmplitudu(Gamplituda);  // the frame holds one period
}

void Cpanel::ukazOkno() {
    textYm->setText(kit::fixed(1, ym()));
    textTp->setText(kit::fixed(1, Gperioda));
    textTp2->setText(kit::fixed(2, Gperioda));
    textL->setText(kit::fixed(2, GLanoH / metr));
}

void Cpanel::mouseUP_MC1() {
    Gcas = 0;
    nastavAmplitudu(nejvetsi * MC1.part());
    ukazOkno();
    runOn();
}

void Cpanel::mouseUP_MC2() {
    Gcas = 0;
    nastavPeriodu(stage::rounded(nejdelsi * MC2.part(), 2));
    natoc(0);
    ukazOkno();
    parkSmoke();
    runOn();
}

void Cpanel::stopa(bool plocha) {
    Gcheat = plocha;
    (plocha ? MCcheat2 : MCcheat1).goPlay("start1");
    (plocha ? MCcheat1 : MCcheat2).goTo("stop");
}

void Cpanel::zmenaBehu(bool bezi) { MCcheat1.visible = MCcheat2.visible = bezi; }

}  // namespace kv_kyvadlo2
