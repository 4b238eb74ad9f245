#include "sims/nuclear/jadro_rady/decay.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/handle.h"
#include "stage/device.h"
#include "stage/palette.h"
#include "stage/stage.h"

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
constexpr int trembling = 24;                             // frames, before a particle leaves
const std::vector<int> betaNeutrony{27, 38, 28, 37, 26};  // that decay in turns

constexpr double sipka = 55;            // px from the pointer's handle to its tip
constexpr Point zakladna{560, 360};     // the arrow points away from here
constexpr Rect rect{20, 20, 600, 360};  // where the handle may go

void fly(Item& particle, double px, double degrees) {
    particle.moveTo(particle.place() + stage::polar(px, stage::radians(degrees)));
}

// It has left the scene, and what a higher screen shows above.
bool isGone(const Item& particle, double aboveScene) {
    const Point corner = particle.parent()->fromScreen({stage::Stage::now().width, 0});
    return particle.y <= std::min(aboveScene, corner.y) || particle.x >= corner.x;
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
    MCovladac->onPress = [this](auto&) { MCovladac->startDrag(rect); };
    MCovladac->onMove = [this](auto&) {
        if (MCovladac->isDragged()) mouseMOVE();
    };
    MCovladac->onRelease = [this](auto&) {
        MCovladac->stopDrag();
        // On the red button or the arrow it would take their taps: it goes between them.
        if (MCovladac->x < 334 || MCovladac->y < 300) return;  // clear of both
        MCovladac->x = std::clamp(MCovladac->x, 460.0, 550.0);
        mouseMOVE();
    };
}

void Decay::startSeries(const Series& chosen) {
    shownSeries = &chosen;
    reset();
}

void Decay::reset() {
    aktualniRozpad = 0;
    znovuVytvoritIzotop(member());
    rest();
    nastavitUkazovatko();
}

// --- The nucleus

void Decay::znovuVytvoritIzotop(const rada& r) {
    MCizotop0.removeAll();
    vytvoritIzotop(MCizotop0, r.A, r.Z, betaNeutrony);
}

CnukleonRady& Decay::decayingNeutron() { return nucleon(MCizotop0, betaNeutrony[betaNeutron]); }

// Every other frame each nucleon moves by chance, one of them by 1.5; at last all jump.
void Decay::tremble(double distance, const CnukleonRady* decaying) {
    for (int i = 0; i < kit::nucleonsDrawn; ++i) {
        CnukleonRady& n = nucleon(MCizotop0, i);
        if (pozice % 2 == 0)
            n.push(&n == decaying ? 1.5 : distance * stage::random());
        else
            n.goBack();
        if (pozice == trembling) n.push(7);
    }
}

// --- What it sends off

void Decay::rest() {
    nastavitRozpadBeta();
    nastavitRozpadAlfa();
    rozpadat = false;
}

void Decay::spustitRozpad() {
    const std::optional<int> partner = series().partner(aktualniRozpad);
    if (partner && stage::random() > 0.5) aktualniRozpad = *partner;  // chance decides
    rest();
    rozpadat = true;
}

// The alpha particle waits among the nucleons.
void Decay::nastavitRozpadAlfa() {
    caption.setNuclide(member().A, member().Z);
    MCalfa.moveTo(MCizotop0.place());
    MCalfa.setScale(alphaMagnification);
    MCalfa.visible = true;
    pozice = 0;
}

// Electron and antineutrino wait where the next neutron will decay.
void Decay::nastavitRozpadBeta() {
    caption.setNuclide(member().A, member().Z);
    pozice = 0;
    betaNeutron = (betaNeutron + 1) % int(betaNeutrony.size());
    const Point place = MCizotop0.place() + decayingNeutron().place() * magnification;
    MCelektron.moveTo(place);
    MCantineutrino.moveTo(place);
    MCelektron.visible = MCantineutrino.visible = false;
}

// In a branch the way by beta begins in the very frame in which the alpha particle has gone.
void Decay::rozpad() {
    if (member().zareni) decayByAlpha();
    if (rozpadat && !member().zareni) decayByBeta();
}

void Decay::decayByAlpha() {
    constexpr double aboveScene = -20;  // px
    tremble(1, nullptr);
    if (pozice == trembling + 1) {
        znovuVytvoritIzotop(daughter());
        caption.setNuclide(daughter().A, daughter().Z);
    }
    if (pozice > trembling + 1) {
        if (!isGone(MCalfa, aboveScene)) {
            fly(MCalfa, 8, -32);
            MCalfa.scaleX *= 0.99;
            MCalfa.scaleY *= 0.99;
        } else {
            rozpadat = oznacen;  // another one follows while the pointer is there
            if (const auto partner = series().partner(aktualniRozpad)) {  // now the other way
                MCalfa.visible = false;
                aktualniRozpad = *partner;
                return nastavitRozpadBeta();
            }
            nastavitRozpadAlfa();
        }
    }
    ++pozice;
}

void Decay::decayByBeta() {
    constexpr double aboveScene = -10;  // px
    tremble(0.5, &decayingNeutron());
    if (pozice == trembling) {
        decayingNeutron().become(CnukleonRady::proton);
        MCelektron.visible = MCantineutrino.visible = true;
        caption.setNuclide(daughter().A, daughter().Z);
    }
    if (pozice > trembling) {
        if (!isGone(MCelektron, aboveScene) || !isGone(MCantineutrino, aboveScene)) {
            fly(MCelektron, 12, -42);
            fly(MCantineutrino, 18, -22);
        } else {
            rozpadat = oznacen;
            if (const auto partner = series().partner(aktualniRozpad)) {  // now the other way
                MCelektron.visible = MCantineutrino.visible = false;
                aktualniRozpad = *partner;
                return nastavitRozpadAlfa();
            }
            znovuVytvoritIzotop(member());
            nastavitRozpadBeta();
        }
    }
    ++pozice;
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
    // Switches off all marks: a nuclide that two ways lead to has two.
    for (int k = 0; k <= series().last(); ++k) chart.highlight(k, false);
    oznacen = false;
}

// On another member everything begins anew.
void Decay::mouseMOVE() {
    turn(MCovladac->place());
    const Point p = MCovladac->place() + tip();
    const auto touches = [&](const rada& r) { return cell(r.A, r.Z).contains(p); };
    const bool stays = oznacen && touches(member());
    oznacen = false;
    for (int k = 0; k <= series().last(); ++k) {
        const bool isTouched = touches(series().table[k]);
        chart.highlight(k, isTouched);
        if (!isTouched) continue;
        oznacen = true;
        if (!stays) aktualniRozpad = k;
    }
    if (!oznacen || stays) return;
    znovuVytvoritIzotop(member());
    aktualniRozpad == series().last() ? rest() : spustitRozpad();
}

}  // namespace jadro_rady
