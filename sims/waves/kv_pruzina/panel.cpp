#include "sims/waves/kv_pruzina/panel.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/waves/common/doll.h"
#include "stage/numbers.h"

namespace kv_pruzina {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tuhost = 1000;                  // N/m
constexpr Point hak{280, 91};                    // px: where the spring begins
constexpr double Gposun = 63.75;                 // px: the spring at rest
constexpr double klid = hak.y + Gposun;          // the doll's ring at rest
constexpr double vpravo = 60, pod = 115;         // px: the flare from the ring
constexpr Point ruka{-26, 66};                   // the hand that holds something
constexpr double nejlehci = 30, nejtezsi = 150;  // kg
constexpr double bezZateze = 80;                 // kg: it weighs so much with all that it wears
constexpr double nejvetsi = 80;                  // px: the amplitude at the track's end

// --- Pictures, px

void znakHmotnosti(Drawing& bily) {
    bily.line(0.12, palette::card).arc(0, -0.38, 0.16, 0, 360).noLine();
    bily.fill(palette::card).polygon({{-0.3, -0.22}, {0.3, -0.22}, {0.5, 0.5}, {-0.5, 0.5}});
    bily.endFill();
}

// Held at (0, 0); it leans to the left, clear of the spring. An ideal one weighs nothing.
void kresliBalon(Drawing& art, bool idealni) {
    const stage::Colour barva = idealni ? 0x7EC8F2 : 0xF2C230;
    art.line(0.75, palette::ink).moveTo(0, 0).curveTo(-7, -4, -12, -11).noLine();
    art.line(kit::thin, stage::mix(barva, palette::ink, 0.5)).fill(barva, idealni ? 0.45 : 1);
    art.path("M-12 -11 C-26 -13 -30 -23 -27 -30 C-24 -38 -11 -38 -7 -29 C-4 -22 -7 -15 -12 -11 Z");
    art.endFill().noLine();
    art.fill(0xFFFFFF, 0.7).ellipse(-22, -29, 2.2, 3.8).endFill();
}

void kresliBatoh(Drawing& art, double x, double y) {
    kit::plate(art, {x - 8, y - 15, 16, 31}, 5, 0x3E9E5E);
    kit::plate(art, {x - 9.5, y + 1, 13, 12}, 3, 0x57B877);
}

void kresliBrusli(Drawing& art, Point noha) {
    art.line(kit::thin, 0x5B1F6B).fill(0xB05BC8);
    art.path("M-7 -8 H1 L3 -2 Q10 -1 10 5 H-7 Z", noha.x, noha.y).endFill().noLine();
    art.fill(palette::ink)
        .circle(noha.x - 4, noha.y + 7.5, 2.6)
        .circle(noha.x + 6, noha.y + 7.5, 2.6);
    art.endFill();
}

constexpr kit::DollPose panak{.head = {1, 30},
                              .neck = {0, 42},
                              .hips = {2, 84},
                              .farArm = {{14, 60}, {24, 47}},
                              .farLeg = {{25, 88}, {47, 98}},
                              .nearLeg = {{27, 96}, {48, 109}},
                              .nearArm = {{-14, 60}, ruka},
                              .flare = {vpravo, pod}};

const kit::FlightPlan let{
    .width = 1200,
    .height = 500,
    .sideways = true,
    .hook = hak,
    .MCokno = {432, 350, 362, 146},
    .rectOkno = {100, 200, 1200 - 362, 500 - 146},
    .Bstop = {12, 82},
    .MCpohyb = {342, 110},
    .Bzvuk = {111, 34},
    .Bmrak = {111, 82},
    .button = 54,
    .track1 = {.start = {180, 440}, .length = 170, .sign = znakHmotnosti},
    .track2 = {.start = {130, 152}, .length = 190},
};

}  // namespace

Cpanel::Cpanel()
    : HelicopterScene(let),
      MCpruzina(putLoad(std::make_unique<kit::Spring>(24.0, 6, 2.2), "MCpruzina")) {
    MCpruzina.moveTo(hak);
    postavPanaka();
    postavOkno();
    postavVarianty();

    ukazDetaily(false);
    MC1.setPart((hmotnost - nejlehci) / (nejtezsi - nejlehci));
    MC2.setPart(Gamplituda / nejvetsi);
    nastavAmplitudu(20);
    nalozeni(hmotnost);
    nastavHmotnost(hmotnost);
    layEarlier([this](double cas) { return Point{hak.x + vpravo, klid + pod + posun(cas)}; });
    raise(MCokno);
}

// It looks complete without what it can shed.
void Cpanel::postavPanaka() {
    MCKyv.x = hak.x;
    kit::doll(MCKyv.art, panak);
    kresliBatoh(MCKyv.add("MCtilko").art, -17, 62);
    Item& MCboty = MCKyv.add("MCboty");
    kresliBrusli(MCboty.art, panak.farLeg.end);
    kresliBrusli(MCboty.art, panak.nearLeg.end);
    Item& MCponozky = MCKyv.add("MCponozky");
    for (const Point koleno : {panak.farLeg.bend, panak.nearLeg.bend})
        kit::plate(MCponozky.art, {koleno.x - 6, koleno.y - 6, 12, 11}, 4, 0x4A5563);
    Item& MCtrenky = MCKyv.add("MCtrenky");
    kit::plate(MCtrenky.art, {-9, 76, 22, 6}, 2, 0x8A5A2E);
    kit::plate(MCtrenky.art, {-8, 80, 8, 11}, 2, 0xA8703A);
    kit::plate(MCtrenky.art, {4, 80, 7, 9}, 2, 0xA8703A);

    kit::weight(MCzavazi.art, 0, 0, 36, palette::steel);
    MCbalon.x = MCzavazi.x = hak.x + ruka.x;
}

void Cpanel::postavOkno() {
    const auto udaj = [](Item& kam, const char* jmeno, const char* znak, const char* jednotka,
                         double x, double y, double znaku) {
        return &kit::addValue(kam, jmeno, znak, jednotka, x, y, {.size = 20, .symbolWidth = znaku});
    };
    constexpr double radek1 = 12, radek2 = 44;
    textYm = udaj(MCvychylka, "ym", "y_m", "", 12, radek1, 40);
    textTp = udaj(MCvychylka, "Tp", "T", "[s]", 12, radek2, 40);
    textT = udaj(MCvychylka, "t", "t", "[s]", 120, radek1, 28);
    textYy = udaj(MCvychylka, "yy", "y", "", 120, radek2, 28);
    MCperioda.art.line(1, palette::rule).moveTo(226, 10).lineTo(226, 70).noLine();
    textM = udaj(MCperioda, "m", "m", "[kg]", 238, radek1, 34);
    textTp2 = udaj(MCperioda, "Tp", "T", "[s]", 238, radek2, 34);
}

// What it carries when it is light, to choose from and at the light end of the mass's track.
void Cpanel::postavVarianty() {
    const auto obrazek = [](Drawing& art, Varianta v, Point stred) {
        if (v == bezBalonu) {
            kresliBatoh(art, stred.x - 9, stred.y - 2);
            kresliBrusli(art, stred + Point{10, 4});
            return;
        }
        Drawing balon;
        kresliBalon(balon, v == idealniBalon);
        art.add(balon, stage::at(stred.x + 12, stred.y + 19));
        if (v == idealniBalon) return;
        Drawing zavazi;  // its own mass counts
        kit::weight(zavazi, 0, 0, 14, palette::steel);
        art.add(zavazi, stage::at(stred.x + 13, stred.y - 2));
    };
    const struct {
        const char* jmeno;
        Varianta varianta;
        Item& naDraze;
    } volby[] = {{"BotazkaAno", skutecnyBalon, Gano},
                 {"BotazkaNe", idealniBalon, Gne},
                 {"BotazkaSaty", bezBalonu, Gbalon}};

    constexpr double w = 52, vlevo = 146;
    constexpr double odDrahy = 54;  // px: from the track's ends to the pictures beside it
    MCBalonAnoNe.art.fill(palette::shade)
        .roundRect(vlevo - 5, 78, 3 * w + 18, w + 10, 12)
        .endFill();
    for (const auto& volba : volby) {
        auto& b = MCokno.add<stage::Button>(volba.jmeno, "", w, w);
        b.moveTo(vlevo + double(varianty.size()) * (w + 4), 83);
        b.setLook([this, obrazek, v = volba.varianta](Drawing& art, stage::ButtonState) {
            const bool vybrana = v == CoJeSpusteno;
            art.line(vybrana ? 3 : 1, vybrana ? palette::accent : palette::rule);
            art.fill(palette::card).roundRect(1.5, 1.5, w - 3, w - 3, 9).endFill().noLine();
            obrazek(art, v, {w / 2, w / 2});
        });
        b.onTap = [this, v = volba.varianta](auto&) { vyber(v); };
        varianty.push_back(&b);
        obrazek(volba.naDraze.art, volba.varianta, {});
        volba.naDraze.moveTo(let.track1.start.x - odDrahy, let.track1.start.y);
    }
    kit::weight(Gzavazi.art, 0, -22, 34, palette::steel);
    Gzavazi.moveTo(let.track1.start.x + let.track1.length + odDrahy, let.track1.start.y);
}

// --- The flight

void Cpanel::krok() {
    const double vterin = Gcas / kit::flightFrames;
    if (vterin > 998) Gcas = std::fmod(vterin, Gperioda) * kit::flightFrames;
    zaves(posun(Gcas));
    lay({MCKyv.x + vpravo, MCKyv.y + pod});
}

double Cpanel::posun(double cas) const {
    return -Gamplituda * std::sin(2 * stage::pi * cas / (kit::flightFrames * Gperioda));
}

double Cpanel::vychylka(double t) const {
    return stage::rounded(Gamplituda * std::sin(2 * stage::pi * t / Gperioda), 1);
}

void Cpanel::zaves(double posun) {
    MCpruzina.setHeight(Gposun + posun);
    MCKyv.y = klid + posun;
    MCbalon.y = MCzavazi.y = MCKyv.y + ruka.y;
}

// --- What is set

void Cpanel::nastavHmotnost(double m) {
    hmotnost = m;
    Gperioda = 2 * stage::pi * std::sqrt(m / tuhost);
    textM->setText(stage::text(m));
    textTp->setText(stage::text(stage::rounded(Gperioda, 1)));
    textTp2->setText(stage::text(stage::rounded(Gperioda, 2)));
    MCosaxy.moveTo(hak.x + vpravo, klid + pod);
    nastavAmplitudu(Gamplituda);  // the frame holds one period
    zaves(0);
}

void Cpanel::nastavAmplitudu(double px) {
    Gamplituda = px;
    textYm->setText(stage::text(px));
    MCosaxy.setFrame(stage::rounded(kit::flightStep * kit::flightFrames * Gperioda),
                     40 + 2 * Gamplituda);
}

void Cpanel::nalozeni(double m0) {
    const bool tezky = m0 > bezZateze, balon = !tezky && CoJeSpusteno != bezBalonu;
    MCzavazi.visible = tezky;
    MCzavazi.setScale(m0 / 120);
    MCbalon.visible = balon;
    MCbalon.art.clear();
    kresliBalon(MCbalon.art, CoJeSpusteno == idealniBalon);
    MCbalon.setScale(4.2 - 0.04 * m0);
    const struct {
        const char* jmeno;
        double od;  // kg: lighter than that, it is shed
    } veci[] = {{"MCtilko", 70}, {"MCboty", 60}, {"MCponozky", 50}, {"MCtrenky", 40}};
    for (const auto& vec : veci) MCKyv.child(vec.jmeno)->visible = tezky || balon || m0 >= vec.od;
}

void Cpanel::mouseUP_MC1() {
    Gcas = 0;
    const double m0 = stage::rounded(nejlehci + (nejtezsi - nejlehci) * MC1.part());
    // A real balloon takes weight off the spring, but it has to be shaken too.
    const bool balon = CoJeSpusteno == skutecnyBalon && m0 <= bezZateze;
    nalozeni(m0);
    nastavHmotnost(balon ? stage::rounded(bezZateze + (bezZateze - m0) / 8) : m0);
    parkSmoke();
    runOn();
}

void Cpanel::mouseUP_MC2() {
    Gcas = 0;
    // The spring keeps 10 px of its length.
    nastavAmplitudu(std::min(stage::rounded(nejvetsi * MC2.part()), stage::rounded(Gposun - 10)));
    runOn();
}

void Cpanel::vyber(Varianta v) {
    CoJeSpusteno = v;
    for (stage::Button* b : varianty) b->redraw();
    ukazat();
    mouseUP_MC1();
    mouseUP_MC2();
}

void Cpanel::ukazat() {
    Gano.visible = detaily() && CoJeSpusteno == skutecnyBalon;
    Gne.visible = detaily() && CoJeSpusteno == idealniBalon;
    Gbalon.visible = detaily() && CoJeSpusteno == bezBalonu;
    Gzavazi.visible = detaily();
}

void Cpanel::ukazDetaily(bool ano) {
    HelicopterScene::ukazDetaily(ano);
    MCBalonAnoNe.visible = ano;
    for (stage::Button* b : varianty) b->visible = ano;
    ukazat();
}

}  // namespace kv_pruzina
