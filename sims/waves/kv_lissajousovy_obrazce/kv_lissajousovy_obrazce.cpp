// A point that oscillates across and up and down at once draws a Lissajous figure.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_lissajousovy_obrazce {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr double amplituda = 124,
                 mezera = 30;           // px: of both oscillations; from the figure to its guides
constexpr Point posunStred{220, 170};   // the figure's middle
constexpr double prirustek = 1.0 / 12;  // s
constexpr double frekvence1 = 0.2;      // Hz, across

struct Pomer {
    const char* popis;
    double f2;  // for one of f1
};
constexpr Pomer pomery[] = {{"1 : 1", 1},       {"2 : 1", 2},       {"3 : 1", 3},
                            {"3 : 2", 3.0 / 2}, {"4 : 3", 4.0 / 3}, {"4 : 5", 4.0 / 5},
                            {"5 : 6", 5.0 / 6}, {"8 : 9", 8.0 / 9}};
constexpr int stupne[] = {0, 45, 90, 135, 180};
constexpr int naZacatku = 4;  // of both lists

class Lissajous : public stage::Module {
public:
    Lissajous();

private:
    void postavOvladani();
    double x(double t) const {
        return posunStred.x + amplituda * std::sin(2 * stage::pi * frekvence1 * t);
    }
    double y(double t) const {
        return posunStred.y + amplituda * std::sin(2 * stage::pi * frekvence2 * t + posun);
    }
    void NastavF(int volba);
    void NastavP(int volba);
    void nakresli();
    void kresleni();

    double frekvence2 = pomery[naZacatku].f2 * frekvence1;  // Hz, up and down
    double posun = stage::pi;                               // rad: its phase
    double cas = 0;                                         // s since the figure was drawn

    Item &MCkrivka = add("MCkrivka"), &MCcara1 = add("MCcara1"), &MCcara2 = add("MCcara2"),
         &MCkrivkaKreslit = add("MCkrivkaKreslit");
    Item &MCkmit1 = add("MCkmit1"), &MCkmit2 = add("MCkmit2"), &MCkmit = add("MCkmit");
    std::array<Item*, std::size(stupne)> MCfi;
    stage::Text* textF2;
    stage::ComboBox &MCposun = add<stage::ComboBox>("MCposun", 116, 38),
                    &MCfrekvence = add<stage::ComboBox>("MCfrekvence", 116, 38);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Lissajous::Lissajous() : Module(scena) {
    art.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    kit::card(art, {36, 4, 330, 314});
    constexpr double nahore = posunStred.y - amplituda, vlevo = posunStred.x - amplituda;
    MCcara1.art.line(1, 0x0000FF)
        .moveTo(vlevo, nahore - mezera)
        .lineTo(vlevo + 2 * amplituda, nahore - mezera)
        .noLine();
    MCcara2.art.line(1, 0xFF0000)
        .moveTo(vlevo - mezera, nahore)
        .lineTo(vlevo - mezera, nahore + 2 * amplituda)
        .noLine();
    kit::ball(MCkmit1.art, 0, 0, 8, 0x2F62E8);
    kit::ball(MCkmit2.art, 0, 0, 8, 0xE23B35);
    kit::ball(MCkmit.art, 0, 0, 9, 0xD63BD6);
    MCkmit1.moveTo(posunStred.x, nahore - mezera);
    MCkmit2.moveTo(vlevo - mezera, posunStred.y);
    MCkmit.moveTo(posunStred);
    postavOvladani();
    nakresli();
    akceKresleni.start();
}

void Lissajous::postavOvladani() {
    kit::card(art, {380, 84, 248, 234});
    const stage::TextFormat pismo{.size = 18};
    const auto seznam = [&](stage::ComboBox& box, double y, auto volby,
                            void (Lissajous::*nastav)(int)) {
        box.moveTo(498, y);
        box.setFormat(pismo);
        box.setRowHeight(30);
        std::vector<stage::Choice> rady;
        for (const auto& volba : volby) rady.push_back({volba});
        box.setRows(rady);
        box.select(naZacatku);
        box.onChosen = [this, nastav](int i) { (this->*nastav)(i); };
    };
    std::vector<std::string> popisy, uhly;
    for (const Pomer& p : pomery) popisy.push_back(p.popis);
    for (int s : stupne) uhly.push_back(std::to_string(s) + "°");
    seznam(MCfrekvence, 96, popisy, &Lissajous::NastavF);
    seznam(MCposun, 196, uhly, &Lissajous::NastavP);
    art.add(stage::formula("f_2 : f_1", 20, palette::ink), stage::at(396, 102));
    art.add(stage::formula("phi", 20, palette::ink), stage::at(396, 202));
    kit::addValue(*this, "textF1", "f_1", "[Hz]", 396, 150, {.size = 17, .colour = 0x0000C8})
        .setText(kit::desetiny2(frekvence1));
    textF2 =
        &kit::addValue(*this, "textF2", "f_2", "[Hz]", 508, 150, {.size = 17, .colour = 0xC80000});
    textF2->setText(kit::desetiny2(stage::rounded(100 * frekvence2) / 100));

    // The phase as an angle.
    for (std::size_t i = 0; i < MCfi.size(); ++i) {
        const double uhel = stage::radians(-stupne[i]), r = 28;
        MCfi[i] = &add("MCfi" + std::to_string(i + 1));
        MCfi[i]->moveTo(500, 276);
        stage::Drawing& obraz = MCfi[i]->art;
        obraz.line(1, palette::rule).circle(0, 0, r).moveTo(-r - 6, 0).lineTo(r + 6, 0).noLine();
        if (stupne[i])
            obraz.fill(0xFF0000, 0.18)
                .moveTo(0, 0)
                .lineTo(r * 0.55, 0)
                .arc(0, 0, r * 0.55, 0, -stupne[i])
                .lineTo(0, 0)
                .endFill();
        kit::arrow(obraz, {0, 0}, {r * std::cos(uhel), r * std::sin(uhel)}, 0xE23B35, 2.5);
        MCfi[i]->visible = i == naZacatku;
    }
    art.add(stage::formula("x = x_m sin 2 pi f_1 t", 19, 0x0000C8), stage::at(48, 338));
    art.add(stage::formula("y = y_m sin(2 pi f_2 t + phi)", 19, 0xC80000), stage::at(320, 338));
}

void Lissajous::NastavF(int volba) {
    frekvence2 = pomery[volba].f2 * frekvence1;
    textF2->setText(kit::desetiny2(stage::rounded(100 * frekvence2) / 100));
    nakresli();
}

void Lissajous::NastavP(int volba) {
    for (int i = 0; i < int(MCfi.size()); ++i) MCfi[std::size_t(i)]->visible = i == volba;
    posun = stage::radians(stupne[volba]);
    nakresli();
}

// The whole figure at once: the longest closes after 45 s.
void Lissajous::nakresli() {
    MCkrivkaKreslit.pen.clear();
    MCkrivkaKreslit.pen.line(3, 0xFF00FF).moveTo(MCkmit.x, MCkmit.y);
    MCkrivka.pen.clear();
    MCkrivka.pen.line(1, 0xDDDDDD);
    for (int k = 0; k <= 3600; ++k) {
        const double t = stage::pi / 200 * k - stage::pi;
        k ? MCkrivka.pen.lineTo(x(t), y(t)) : MCkrivka.pen.moveTo(x(t), y(t));
    }
    cas = 0;
}

void Lissajous::kresleni() {
    cas += prirustek;
    MCkmit1.x = MCkmit.x = x(cas);
    MCkmit2.y = MCkmit.y = y(cas);
    stage::Drawing& stopa = MCkrivkaKreslit.pen;
    cas > 4 * prirustek ? stopa.lineTo(MCkmit.x, MCkmit.y) : stopa.moveTo(MCkmit.x, MCkmit.y);
}

}  // namespace

const stage::Registration here = stage::simulation<Lissajous>("kv_lissajousovy_obrazce");

}  // namespace kv_lissajousovy_obrazce
