// The falling-beads machine. Balls that hang 1 : 4 : 9 : 16 high hit the ground at an even beat;
// balls at even distances hit it faster and faster.
#include <algorithm>
#include <array>
#include <deque>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/stopwatch.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace gp_padostroj {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{1024, 640, 24};
constexpr kit::Sizes velikosti{scena};
constexpr unsigned dole = 620;                  // px: the y of the ground
constexpr unsigned g = 10;                      // m/s2
constexpr double delta = 0.041666666666666664;  // s
constexpr double pomer = 7.25;                  // px a metre

double draha(double cas) { return 0.5 * g * (cas * cas) * pomer; }  // px: g t^2 / 2

constexpr double polomer = 15;                             // px, of a ball
constexpr double lavice = 617;                             // px: the y where the bench begins
constexpr double nosnik = 7;                               // px: the lower edge of the beam
constexpr double vyskaStopek = 42;                         // px
constexpr double meritko = scena.width / 2;                // px: the middle of the ruler
constexpr double sirkaMeritka = 68;                        // px
constexpr double dobaKutaleni = 0.4;                       // s: a ball that has landed makes room
constexpr std::array<double, 4> stranou{-64, 32, -32, 0};  // px: how far it rolls, the lowest first

struct Place {
    double vyska;        // m above the ground
    kit::ClockTime pad;  // as long it falls
};

// A string with its four balls, their stopwatches and its two buttons.
class BeadString {
public:
    struct Layout {
        int number;
        std::string konec;            // the name of its loop
        double x, snura;              // px: where it hangs, how long the cord is
        int side;                     // its stopwatches stand there: -1 left, 1 right
        std::array<Place, 4> places;  // from the lowest ball up
        stage::Colour colour;
    };
    BeadString(stage::Module&, const Layout&);

    void nastaveni();
    void pust();
    void kresleni(stage::Sound& rana);  // a step of the fall
    bool pada() const { return akce; }

private:
    struct Ball {
        Ball(stage::Module&, const Layout&, int i);
        Item& item;
        kit::Stopwatch stopky;
        const Place place;
        const double koule;  // px: the y that it starts from
        bool stop = false;   // it has landed
        double dopad = 0;    // s: when
    };

    void pad(stage::Sound& rana);
    void ukazSnuru();

    const Layout kde;
    double cas = 0;         // s
    bool akce = false;      // it falls
    bool nastaveno = true;  // it hangs, ready to be dropped
    Item &MCsnura, &MCkonec;
    std::deque<Ball> koule;
};

BeadString::Ball::Ball(stage::Module& scene, const Layout& kde, int i)
    : item(scene.add("MC" + std::to_string(kde.number) + std::to_string(i + 1))),
      stopky(scene, "MCTimer" + std::to_string(kde.number) + std::to_string(i + 1),
             {kde.side < 0 ? kde.x - 20 - kit::Stopwatch::width(vyskaStopek) : kde.x + 20,
              dole - kde.places[i].vyska * pomer - polomer - vyskaStopek / 2},
             vyskaStopek),
      place(kde.places[i]),
      koule(dole - place.vyska * pomer) {
    item.moveTo(kde.x, koule);
    kit::ball(item.art, 0, -polomer, polomer, kde.colour);
}

BeadString::BeadString(stage::Module& scene, const Layout& layout)
    : kde(layout),
      MCsnura(scene.add("MCsnura" + std::to_string(kde.number))),
      MCkonec(scene.add(kde.konec)) {
    constexpr stage::Colour provaz = 0x7A5B3A;
    MCsnura.x = MCkonec.x = kde.x;
    MCsnura.art.fill(provaz).rect(-1.5, 0, 3, 100).endFill();
    MCkonec.art.line(3, provaz).moveTo(0, 0).lineTo(0, -9).circle(0, -13.5, 4.5).noLine();
    for (int i = 0; i < 4; ++i) koule.emplace_back(scene, kde, i);
}

void BeadString::nastaveni() {
    if (akce) return;
    cas = 0;
    for (Ball& k : koule) {
        k.item.moveTo(kde.x, k.koule);
        k.stop = false;
        k.stopky.show({0, 0, 0});
    }
    MCsnura.setHeight(kde.snura);
    MCsnura.y = MCkonec.y = koule.back().item.y - polomer;
    MCkonec.visible = true;
    nastaveno = true;
}

void BeadString::pust() {
    if (!nastaveno) return;
    akce = true;
    nastaveno = false;
}

void BeadString::kresleni(stage::Sound& rana) {
    if (!akce) return;
    cas += delta;
    pad(rana);
    for (Ball& k : koule) {
        if (!k.stop) k.stopky.show(kit::cutTime(cas));
    }
}

void BeadString::pad(stage::Sound& rana) {
    for (std::size_t i = 0; i < koule.size(); ++i) {
        Ball& k = koule[i];
        if (k.stop) {
            const double zbyva = 1 - std::min((cas - k.dopad) / dobaKutaleni, 1.0);
            k.item.x = kde.x + stranou[i] * (1 - zbyva * zbyva);
        } else if (k.item.y >= dole) {
            k.item.y = dole;
            k.stop = true;
            k.dopad = cas;
            k.stopky.show(k.place.pad);
            rana.play();
        } else {
            k.item.y = k.koule + draha(cas);
        }
    }
    if (koule.back().stop) {
        akce = false;
        MCkonec.visible = false;
    }
    ukazSnuru();
}

// It hangs from the top ball and gets shorter as its lower end lies on the ground.
void BeadString::ukazSnuru() {
    MCsnura.y = MCkonec.y = koule.back().item.y - polomer;
    MCsnura.setHeight(std::min(kde.snura, dole - MCsnura.y));
}

class Padostroj : public stage::Module {
public:
    Padostroj();

private:
    void kresliMistnost();
    void kresliMeritko();
    void kresliMezery(const BeadString::Layout&);  // between the balls, in metres
    void kresliDesky();
    void postavTlacitka(BeadString&, const std::string& number, double x);
    void ztlumTlacitka();  // those that wait until a string has fallen

    static constexpr double x1 = 300, x2 = 724;  // px
    const BeadString::Layout prvni{
        1,
        "MCkonec",
        x1,
        534.25,
        -1,
        {{{5, {0, 1, 0}}, {20, {0, 2, 0}}, {45, {0, 3, 0}}, {80, {0, 4, 0}}}},
        palette::halt};
    const BeadString::Layout druha{
        2,
        "MCkonec2",
        x2,
        426.5,
        1,
        {{{20, {0, 2, 0}}, {40, {0, 2, 8}}, {60, {0, 3, 5}}, {80, {0, 4, 0}}}},
        palette::accent};

    BeadString snura1{*this, prvni}, snura2{*this, druha};
    stage::Sound rana{"rana", kit::bangSound()};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       snura1.kresleni(rana);
                                       snura2.kresleni(rana);
                                       ztlumTlacitka();
                                   }};
};

Padostroj::Padostroj() : Module(scena) {
    kresliMistnost();
    kresliMeritko();
    kresliMezery(prvni);
    kresliMezery(druha);
    kresliDesky();
    const double tlacitko = velikosti.runButton;
    const double okraj = kit::lowerLeft(*this).x;
    postavTlacitka(snura1, "1", okraj);
    postavTlacitka(snura2, "2", scena.width - okraj - 2 * tlacitko - velikosti.gap);
    snura1.nastaveni();
    snura2.nastaveni();
    akceKresleni.start();
}

void Padostroj::kresliMistnost() {
    kit::room(*this, lavice);
    // The beam that both strings hang from goes through the whole room.
    kit::plate(backdrop, {-kit::beyond, nosnik - 22, scena.width + 2 * kit::beyond, 22}, 0,
               palette::steel);
    for (const double x : {x1, x2}) {
        art.line(3, palette::rubber).moveTo(x, nosnik).lineTo(x, nosnik + 2);
        art.arc(x, nosnik + 5, 3.5, -90, 150).noLine();
    }
    // What the stopwatches are fixed to.
    for (const BeadString::Layout* s : {&prvni, &druha}) {
        const double x = s->x + s->side * (20 + kit::Stopwatch::width(vyskaStopek) / 2);
        kit::plate(art, {x - 4, nosnik, 8, dole - nosnik}, 1, palette::steel);
    }
}

void Padostroj::kresliMeritko() {
    const double vlevo = meritko - sirkaMeritka / 2, vpravo = meritko + sirkaMeritka / 2;
    kit::plate(art, {vlevo, 22, sirkaMeritka, dole - 22.0}, 3, palette::wood);
    const stage::TextFormat cislo{
        .size = velikosti.label, .colour = palette::ink, .align = stage::TextFormat::centre};
    for (int m = 0; m <= 80; m += 5) {
        const double y = dole - m * pomer, carka = m % 10 ? 7 : 12;
        art.line(1.5, palette::ink).moveTo(vlevo, y).lineTo(vlevo + carka, y);
        art.moveTo(vpravo, y).lineTo(vpravo - carka, y).noLine();
        if (m % 10 || m == 0) continue;
        const stage::TextSize misto = stage::measure(std::to_string(m), cislo);
        art.add(stage::outlines(std::to_string(m), cislo),
                stage::at(meritko - misto.width / 2, y - misto.height / 2));
    }
}

void Padostroj::kresliMezery(const BeadString::Layout& s) {
    const double kraj = meritko + s.side * sirkaMeritka / 2;
    const double kota = (s.x + kraj) / 2 - 35;
    const stage::TextFormat cislo{.size = velikosti.readout, .colour = s.colour, .bold = true};
    double pod = 0;
    for (const Place& misto : s.places) {
        const double y = dole - misto.vyska * pomer, dolni = dole - pod * pomer;
        art.line(1.25, s.colour, 0.7).moveTo(s.x, y).lineTo(kraj, y);
        art.line(2, s.colour).moveTo(kota, y + 3).lineTo(kota, dolni - 3);
        for (const double konec : {y + 3, dolni - 3}) {
            const double dovnitr = konec < (y + dolni) / 2 ? 7 : -7;
            art.moveTo(kota - 4, konec + dovnitr).lineTo(kota, konec);
            art.lineTo(kota + 4, konec + dovnitr);
        }
        art.noLine();
        const std::string text = stage::text(misto.vyska - pod) + " m";
        const stage::TextSize velikost = stage::measure(text, cislo);
        art.add(stage::outlines(text, cislo),
                stage::at(kota + 10, (y + dolni) / 2 - velikost.height / 2));
        pod = misto.vyska;
    }
}

void Padostroj::kresliDesky() {
    Item& desky = add("desky");
    for (const double x : {x1, x2}) {
        kit::plate(desky.art, {x - 86, double(dole), 172, 16}, 3, palette::wood);
    }
}

void Padostroj::postavTlacitka(BeadString& snura, const std::string& number, double x) {
    const double y = kit::lowerLeft(*this).y;
    const auto stoji = [this] { return !snura1.pada() && !snura2.pada(); };
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG" + number, kit::Run::go, x, y);
    stage::Button& tlacitkoR = kit::addRunButton(*this, "tlacitkoR" + number, kit::Run::reset,
                                                 x + velikosti.runButton + velikosti.gap, y);
    kit::ringWhile(tlacitkoG, [&snura] { return snura.pada(); });
    tlacitkoG.onTap = [&snura, stoji](auto&) {
        if (stoji()) snura.pust();
    };
    tlacitkoR.onTap = [&snura, stoji](auto&) {
        if (stoji()) snura.nastaveni();
    };
}

void Padostroj::ztlumTlacitka() {
    const double pritom = snura1.pada() || snura2.pada() ? 0.4 : 1;
    child("tlacitkoG1")->alpha = snura1.pada() ? 1 : pritom;
    child("tlacitkoG2")->alpha = snura2.pada() ? 1 : pritom;
    for (const char* tlacitkoR : {"tlacitkoR1", "tlacitkoR2"}) child(tlacitkoR)->alpha = pritom;
}

const stage::Registration here = stage::simulation<Padostroj>("gp_padostroj");

}  // namespace
}  // namespace gp_padostroj
