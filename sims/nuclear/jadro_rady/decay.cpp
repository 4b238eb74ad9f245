#include "sims/nuclear/jadro_rady/decay.h"

#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/handle.h"
#include "stage/device.h"
#include "stage/palette.h"

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr double magnification = 2;  // of the large nucleus
constexpr double alphaMagnification = 0.8 * magnification;
constexpr int poziceRozpadALFA = 24, poziceRozpadBETA = 24;  // frames that it trembles before
const std::vector<int> betaNeutrony{27, 38, 28, 37, 26};     // that decay in turns

constexpr double sipka = 55;            // px from the pointer's handle to its tip
constexpr Point zakladna{560, 360};     // the arrow points away from here
constexpr Rect rect{20, 20, 600, 360};  // where the handle may go

void fly(Item& particle, double px, double degrees) {
    particle.x += px * std::cos(stage::radians(degrees));
    particle.y += px * std::sin(stage::radians(degrees));
}

}  // namespace

Nuclide::Nuclide(Item& scene, const std::string& suffix, Point p, double letters)
    : IzotopText(
          scene.add<Text>("IzotopText" + suffix, "",
                          TextFormat{.size = letters, .colour = palette::ink, .bold = true})),
      Ztext(scene.add<Text>(
          "Ztext" + suffix, "",
          TextFormat{.size = 0.6 * letters, .colour = 0xC23A31, .align = TextFormat::right})),
      Atext(scene.add<Text>(
          "Atext" + suffix, "",
          TextFormat{.size = 0.6 * letters, .colour = palette::ink, .align = TextFormat::right})) {
    IzotopText.moveTo(p);
    Atext.moveTo(p.x - 2, p.y - 0.08 * letters);
    Ztext.moveTo(p.x - 2, p.y + 0.56 * letters);
}

void Nuclide::setNuclide(int newA, int newZ) {
    A = newA;
    Z = newZ;
    IzotopText.setText(symbol(Z));
    Ztext.setText(std::to_string(Z));
    Atext.setText(std::to_string(A));
}

void Nuclide::show(bool on) { IzotopText.visible = Ztext.visible = Atext.visible = on; }

Decay::Decay(Item& scene, Chart& chart, Point nucleus)
    : caption(scene, "", {nucleus.x - 14, nucleus.y - 108}, 34),
      MCizotop0(scene.add("MCizotop0")),
      chart(chart),
      MCalfa(scene.add("MCalfa")),
      MCelektron(scene.add("MCelektron")),
      MCantineutrino(scene.add("MCantineutrino")) {
    MCizotop0.moveTo(nucleus);
    MCizotop0.setScale(magnification);
    kit::alphaParticle(MCalfa.art, 5);
    MCalfa.moveTo(nucleus);
    MCalfa.setScale(alphaMagnification);
    kit::electron(MCelektron.art, 7);
    kit::antineutrino(MCantineutrino.art, 5);
    MCelektron.visible = MCantineutrino.visible = false;
}

void Decay::addPointer(Item& scene) {
    MCovladac = &scene.add("MCovladac");
    Item& MCsipka = MCovladac->add("MCsipka");
    kit::arrow(MCsipka.art, {0, 0}, {0, -sipka}, palette::accent, 3.5);
    kit::handle(MCovladac->add("grip").art, kit::Ways::everywhere, {.finger = 48});
    MCovladac->handCursor = true;
    MCovladac->onPress = [this](auto&) {
        pohybMysi = true;
        MCovladac->startDrag(rect);
    };
    MCovladac->onMove = [this](auto&) {
        if (pohybMysi) mouseMOVE();
    };
    MCovladac->onRelease = [this](auto&) {
        pohybMysi = false;
        MCovladac->stopDrag();
    };
}

void Decay::startSeries(const Series& chosen) {
    series = &chosen;
    aktualniRozpad = 0;
    nastavitUkazovatko();
    caption.setNuclide(member().A, member().Z);
    znovuVytvoritIzotop(member());
}

void Decay::reset() {
    nastavitRozpadBeta(member());
    nastavitRozpadAlfa(member());
    nastavitUkazovatko();
    rozpadat = false;
}

// --- The nucleus

void Decay::znovuVytvoritIzotop(const rada& r) {
    MCizotop0.removeAll();
    vytvoritIzotop(MCizotop0, r.A, r.Z, betaNeutrony);
}

CnukleonRady& Decay::decayingNeutron() { return nucleon(MCizotop0, betaNeutrony[betaNeutron]); }

// Each nucleon moves by chance, one of them by 1.5.
void Decay::shake(double distance, const CnukleonRady* decaying) {
    for (int i = 0; i < kit::nucleonsDrawn; ++i) {
        CnukleonRady& n = nucleon(MCizotop0, i);
        n.push(&n == decaying ? 1.5 : distance * stage::random());
    }
}

// --- What it sends off

void Decay::spustitRozpad() {
    const int partner = series->partner(aktualniRozpad);
    if (partner >= 0) {  // it decays both ways: chance decides
        const int first = std::min(aktualniRozpad, partner);
        aktualniRozpad = stage::random() > 0.5 ? first : first + 3;
    }
    const bool alpha = member().zareni;
    if (alpha) {
        nastavitRozpadBeta(member());
        nastavitRozpadAlfa(member());
    } else {
        nastavitRozpadAlfa(member());
        nastavitRozpadBeta(member());
    }
    rozpadALFA = alpha;
    rozpadBETA = !alpha;
    rozpadat = true;
}

// The alpha particle waits among the nucleons.
void Decay::nastavitRozpadAlfa(const rada& r) {
    caption.setNuclide(r.A, r.Z);
    MCalfa.moveTo(MCizotop0.place());
    MCalfa.setScale(alphaMagnification);
    MCalfa.visible = true;
    poziceA = 0;
    rozpadALFA = oznacen;
}

// Electron and antineutrino wait where the next neutron will decay.
void Decay::nastavitRozpadBeta(const rada& r) {
    caption.setNuclide(r.A, r.Z);
    poziceB = 0;
    betaNeutron = (betaNeutron + 1) % int(betaNeutrony.size());
    const Point place = MCizotop0.place() + decayingNeutron().place() * magnification;
    MCelektron.moveTo(place);
    MCantineutrino.moveTo(place);
    MCelektron.visible = MCantineutrino.visible = false;
    rozpadBETA = oznacen;
}

void Decay::rozpad() {
    if (rozpadALFA) decayByAlpha();
    if (rozpadBETA) decayByBeta();
}

void Decay::decayByAlpha() {
    constexpr double aboveScene = -20;  // px
    if (poziceA % 2 == 0) {
        shake(1, nullptr);
    } else {
        for (int i = 0; i < kit::nucleonsDrawn; ++i) nucleon(MCizotop0, i).goBack();
    }
    if (poziceA == poziceRozpadALFA) {
        for (int i = 0; i < kit::nucleonsDrawn; ++i) nucleon(MCizotop0, i).push(7);
        MCalfa.setScale(alphaMagnification);
    }
    if (poziceA == poziceRozpadALFA + 1) {
        znovuVytvoritIzotop(daughter());
        caption.setNuclide(daughter().A, daughter().Z);
    }
    if (poziceA > poziceRozpadALFA + 1) {
        const int partner = series->partner(aktualniRozpad);
        if (MCalfa.y > aboveScene) {
            fly(MCalfa, 8, -32);
            MCalfa.scaleX *= 0.99;
            MCalfa.scaleY *= 0.99;
        } else if (partner >= 0) {  // now the other way
            MCalfa.visible = false;
            aktualniRozpad = partner;
            nastavitRozpadBeta(member());
            rozpadALFA = false;
        } else {
            nastavitRozpadAlfa(member());
        }
    }
    ++poziceA;
}

void Decay::decayByBeta() {
    constexpr double aboveScene = -10;  // px
    if (poziceB % 2 == 0) {
        shake(0.5, &decayingNeutron());
    } else {
        for (int i = 0; i < kit::nucleonsDrawn; ++i) nucleon(MCizotop0, i).goBack();
    }
    if (poziceB == poziceRozpadBETA) {
        for (int i = 0; i < kit::nucleonsDrawn; ++i) nucleon(MCizotop0, i).push(7);
        decayingNeutron().become(CnukleonRady::proton);
        MCelektron.visible = MCantineutrino.visible = true;
        caption.setNuclide(daughter().A, daughter().Z);
    }
    if (poziceB > poziceRozpadBETA) {
        const int partner = series->partner(aktualniRozpad);
        if (MCantineutrino.y > aboveScene) {
            fly(MCelektron, 12, -42);
            fly(MCantineutrino, 18, -22);
        } else if (partner >= 0) {  // now the other way
            aktualniRozpad = partner;
            nastavitRozpadAlfa(member());
            rozpadBETA = false;
        } else {
            znovuVytvoritIzotop(member());
            nastavitRozpadBeta(member());
        }
    }
    ++poziceB;
}

// --- The pointer

void Decay::turn(Point towards) {
    const Point direction = towards - zakladna;
    MCovladac->child("MCsipka")->rotation =
        stage::degrees(std::atan2(direction.y, direction.x)) + 90;
}

Point Decay::tip() const {
    const double r = stage::radians(MCovladac->child("MCsipka")->rotation);
    return Point{std::sin(r), -std::cos(r)} * sipka;
}

// Its tip just beyond the cell of the present member.
void Decay::nastavitUkazovatko() {
    const Rect r = cell(member().A, member().Z);
    turn({r.x + r.width / 2, r.y + r.height / 2});
    MCovladac->moveTo(Point{r.right() + 2, r.bottom() + 2} - tip());
    chart.highlight(aktualniRozpad, false);
    oznacen = false;
}

void Decay::mouseMOVE() {
    turn(MCovladac->place());
    const Point p = MCovladac->place() + tip();
    oznacen = false;
    for (int k = 0; k <= series->last(); ++k) {
        const rada& r = series->table[k];
        const Rect area = cell(r.A, r.Z);
        const bool touches =
            p.x >= area.x && p.x <= area.right() && p.y >= area.y && p.y <= area.bottom();
        chart.highlight(k, touches);
        if (!touches) continue;
        aktualniRozpad = k;
        caption.setNuclide(r.A, r.Z);
        oznacen = true;
    }
    if (!oznacen) {
        aktualniRozpadPred = -1;
    } else if (aktualniRozpad != aktualniRozpadPred) {
        znovuVytvoritIzotop(member());
        if (aktualniRozpad == series->last()) {  // it is stable
            nastavitRozpadBeta(member());
            nastavitRozpadAlfa(member());
            rozpadat = false;
        } else {
            spustitRozpad();
        }
        aktualniRozpadPred = aktualniRozpad;
    }
}

}  // namespace jadro_rady
