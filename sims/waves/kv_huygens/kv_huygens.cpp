// Huygens' principle: a balloon bursts over water, and its wave meets a wall with an opening.
#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/waves/common/track_knob.h"
#include "sims/waves/kv_huygens/wave.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace kv_huygens {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double GMaximum = 300;  // px: so far the waves go before they have faded
constexpr double zed = 332;       // px: x of the wall's face
constexpr Point otvor{10, 150};   // px, from the wall's face: the opening's far side
constexpr double mezera = 11;     // px: half of the opening
constexpr double sirkaZdi = 14;   // px: of the quay
constexpr double stin = 8;        // px: of its shadow
constexpr double daleko = 2500;   // px: past the screen's edges
constexpr Point domov{17.05, 236};
constexpr stage::Rect rectBalon{0, 0, 300, 240};
constexpr double lista = 338;  // px: the strip with the controls

constexpr stage::Colour primarni = 0xFFE070, odrazena = 0xFF8F70, prosla = 0x8BFFE0;

// --- Pictures, px

// Still water seen from above, with a glint here and there.
void kresliVodu(Drawing& art) {
    const stage::Gradient hladina{
        .stops = {{0, 0x1B5070}, {1, 0x0A2738}}, .box = {-100, -100, 840, 600}, .turn = 35};
    art.fill(hladina).rect(-daleko, -daleko, 2 * daleko, 2 * daleko).endFill();
    for (int radek = -6; radek < 16; ++radek) {
        for (int i = -6; i < 12; ++i) {
            const double x = 86 * i + 37 * (radek % 3) + 23 * std::sin(7.0 * i + 3 * radek),
                         y = 37 * radek + 13 * std::sin(5.0 * i + radek),
                         w = 15 + 9 * std::sin(3.0 * i + 11 * radek);
            art.line(1.5, 0xFFFFFF, 0.07).moveTo(x, y);
            art.curveTo(x + w / 2, y - 5, x + w, y).curveTo(x + 1.5 * w, y + 5, x + 2 * w, y);
        }
    }
    art.noLine();
}

void kresliBalon(Drawing& art, double velikost) {
    const double r = 15 * velikost;
    art.line(1, 0xF4D9D5).moveTo(0, r).curveTo(3, r + 6, 0, r + 13 * velikost).noLine();
    kit::ball(art, 0, 0, r, 0xE8452E);
    art.fill(0xC4321F)
        .polygon({{-3 * velikost, r + 3}, {3 * velikost, r + 3}, {0, r - 1}})
        .endFill();
}

// It bursts, drops fly and fall, and a new one grows.
constexpr int praskne = 2, vlnaZacne = 12, novy = 20, konecPraskani = 26;
void kresliPraskani(Drawing& art, int snimek) {
    if (snimek == 1) return kresliBalon(art, 1);
    if (snimek >= novy)
        return kresliBalon(art, double(snimek - novy + 1) / (konecPraskani - novy + 1));
    const double t = double(snimek - praskne) / (novy - praskne);
    for (int i = 0; i < 12; ++i) {
        const double a = i * stage::pi / 6 + (i % 2) * 0.2, dal = 8 + (i % 2 ? 26 : 18) * t;
        const stage::Colour barva = i % 3 == 0 ? 0xE8452E : 0xBFE6F7;
        art.fill(barva, 1 - t).circle(stage::polar(dal, a), 3.2 - 1.8 * t).endFill();
    }
}

// A quay on either side of the opening: blocks of stone, lit from the left.
void kresliZed(Drawing& art) {
    constexpr double kamen = 42;  // px: the length of a block
    const kit::Tone t = kit::tone(palette::stone);
    const stage::Gradient vrch{.stops = {{0, t.shine}, {0.2, t.lit}, {1, t.shaded}},
                               .box = {0, 0, sirkaZdi, 1}};
    for (const double smer : {-1.0, 1.0}) {
        const double kraj = otvor.y + smer * mezera;
        art.line(kit::edge, t.edge).fill(vrch);
        art.rect(0, std::min(kraj, kraj + smer * daleko), sirkaZdi, daleko).endFill();
        art.line(kit::thin, t.edge);
        for (double y = kamen; y < daleko; y += kamen)
            art.moveTo(0, kraj + smer * y).lineTo(sirkaZdi, kraj + smer * y);
    }
    art.noLine();
}

// What the quay throws onto the water behind it.
void kresliStin(Drawing& art) {
    constexpr double dole = 5;  // px that it falls lower
    art.fill(0x000000, 0.28);
    art.rect(zed + sirkaZdi, -daleko, stin, daleko + otvor.y - mezera + dole);
    art.rect(zed + sirkaZdi, otvor.y + mezera + dole, stin, daleko).endFill();
}

// What the first touch can do: a balloon carried out onto the water sends rings, and behind the
// opening there are rings again.
void kresliNapovedu(Drawing& art) {
    constexpr Point kam{190, 130};
    constexpr double roztec = 30;  // px: between the rings
    const Point cesta = kam - domov;
    kit::dashed(art, domov + cesta * 0.1, kam - cesta * 0.08,
                {.width = 1.5, .colour = palette::card, .alpha = 0.7}, {.dash = 5, .gap = 5});
    for (int i = 1; i <= 3; ++i) {
        const double r = roztec * i, alfa = 0.75 - 0.15 * i;
        art.line(2, primarni, alfa).circle(kam, r);
        const double od = 90 - stage::degrees(std::asin((sirkaZdi - otvor.x) / r));  // the quay's
        art.line(2, prosla, alfa).arc(zed + otvor.x, otvor.y, r, -od, od);
    }
    art.noLine();
    Drawing balon;
    kresliBalon(balon, 0.6);
    art.add(balon, stage::at(kam));
}

// A front with so many wavelets.
void kresliHustotu(Drawing& art, int vlnek) {
    art.line(2, primarni).arc(0, 0, 15, -180, 0).noLine();
    art.line(1, primarni, 0.85);
    for (int i = 0; i < vlnek; ++i) {
        const double a = stage::pi * (i + 0.5) / vlnek;
        art.circle(stage::polar(-15, a), 4.5);
    }
    art.noLine();
}

void znakHustoty(Drawing& bily) {
    bily.line(0.13, palette::card).circle(-0.22, 0, 0.36).circle(0.22, 0, 0.36).noLine();
}

class Huygens : public stage::Module {
public:
    Huygens();

private:
    void postavBalon();
    void postavOvladani();
    void postavNapovedu();

    void huygens(int n);   // the wave from the balloon
    void huygens2(int n);  // that behind the opening
    void huygens3(int n);  // that from the wall
    void konec();          // of all three

    void mouseUP_Balon();
    void praskni();
    void tlacitkoKlikBstop();
    void tlacitkoKlikBhelp(Point);
    void akceKresleni();  // the demonstration
    void nastavHustotu();

    Item& MCPozadi = add("MCPozadi");
    Item& MCZed = add("MCZed");
    Item& kamen = add("kamen");

    Vlna vlna1{MCPozadi,
               {Tvar::kruh, "MCEvlna00", "MCVlna01", "MCVlna02", "CElvlna", primarni, 0.75},
               [this](int n) { huygens(n); }};
    Vlna vlna2{MCZed,
               {Tvar::pravy, "MCEvlna2_00", "MCVlna2_01", "MCVlna2_02", "CElvlna2", prosla, 1},
               [this](int n) { huygens2(n); }};
    Item& odraz = MCPozadi.add("odraz");  // ends at the wall's face, in the opening too
    Vlna vlna3{odraz,
               {Tvar::levy, "MCEvlna3_00", "MCVlna3_01", "MCVlna3_02", "CElvlna3", odrazena, 1},
               [this](int n) { huygens3(n); }};
    bool GDotknuto = false;  // the wall sends a wave back
    bool GPozice[3] = {};    // which of them ran when they were halted
    Vlna* const vlny[3] = {&vlna1, &vlna2, &vlna3};

    Item& MCStred1 = MCPozadi.add("MCStred1");  // where it burst
    Item& MCBalon = MCPozadi.add("MCBalon");
    stage::Film& MCBalonek =
        MCBalon.add<stage::Film>("MCBalonek", konecPraskani, kresliPraskani, false);
    Item& sipky = MCBalon.add("sipky");  // it can be taken anywhere
    bool zmenaBalon = false;             // it is held

    Item& pruh = add("pruh");
    kit::TrackKnob Knob{*this,
                        "Knob",
                        "MCposuvnik",
                        false,
                        {.start = {390, 370}, .length = 170, .sign = znakHustoty, .radius = 17},
                        [this] { nastavHustotu(); }};

    Item& MCMys = add("MCMys");
    enum { klid, blizi, nese, pusti } Help = klid;
    bool kreslit = false;
    Point odkud, kam;  // the hand takes the balloon, and bursts it
    stage::EveryFrame tik{*this, [this] {
                              if (kreslit) akceKresleni();
                          }};
};

Huygens::Huygens() : Module(scena) {
    kresliVodu(backdrop);
    kresliStin(backdrop);
    // Nothing goes through the wall, which hides what is below it.
    MCPozadi.clip = stage::Rect{-daleko, -daleko, daleko + zed + otvor.x, 2 * daleko};
    MCZed.x = kamen.x = zed;
    MCZed.clip = stage::Rect{otvor.x, -daleko, daleko, 2 * daleko};
    odraz.clip = stage::Rect{-daleko, -daleko, daleko + zed, 2 * daleko};
    kresliZed(kamen.art);
    postavBalon();
    postavOvladani();
    postavNapovedu();
    tik.start();
}

void Huygens::postavBalon() {
    MCStred1.art.line(1.5, primarni).moveTo(-5, 0).lineTo(5, 0).moveTo(0, -5).lineTo(0, 5).noLine();
    MCStred1.visible = false;
    MCBalon.moveTo(domov);
    MCBalon.art.fill(0, 0).circle(0, 0, 24).endFill();  // a finger is broad
    MCBalon.handCursor = true;
    kit::handle(sipky.art, kit::Ways::everywhere, {.middle = {35, 0}});
    MCBalon.onPress = [this](auto&) {
        sipky.visible = false;
        zmenaBalon = true;
        MCBalonek.goTo(1);  // whole again, also while it burst
        MCBalon.startDrag(rectBalon);
        konec();
    };
    MCBalon.onRelease = [this](auto&) { mouseUP_Balon(); };
    MCBalon.onLeave = [this](auto&) { mouseUP_Balon(); };

    MCBalonek.rule(vlnaZacne, [this] {
        vlna1.Start = true;
        GDotknuto = false;
        huygens(4);
    });
    MCBalonek.rule(novy, [this] {
        MCBalon.moveTo(domov);
        MCStred1.moveTo(vlna1.stred);
        MCStred1.visible = true;
    });
    MCBalonek.rule(konecPraskani, [this] {
        MCBalonek.goTo(1);
        sipky.visible = true;
    });
}

void Huygens::postavOvladani() {
    pruh.art.fill(0x0B2536).rect(-daleko, lista, 2 * daleko, daleko).endFill();
    pruh.art.line(1, 0x2F6486).moveTo(-daleko, lista).lineTo(daleko, lista).noLine();
    const struct {
        double x;
        int vlnek;
    } konce[] = {{348, 2}, {602, 9}};
    for (const auto& k : konce) {
        Drawing obrazek;
        kresliHustotu(obrazek, k.vlnek);
        pruh.art.add(obrazek, stage::at(k.x, 378));
    }
    const Point vlevo = kit::lowerLeft(*this);
    const auto bezi = [this] { return vlna1.Start || !GPozice[0]; };  // or is not halted
    kit::addPauseButton(*this, "Bstop", bezi, vlevo.x, vlevo.y).onTap = [this](auto&) {
        tlacitkoKlikBstop();
    };
    kit::addTourButton(*this, "Bhelp", vlevo.x + 56, vlevo.y).onTap =
        [this](const stage::Touch& dotyk) { tlacitkoKlikBhelp(dotyk.scene); };
    Knob.setPart(0.6);
    nastavHustotu();

    Drawing ruka;
    kit::hand(ruka, 34);
    MCMys.art.add(ruka, stage::at(0, 25));
    MCMys.finger = stage::Finger::through;
    MCMys.visible = false;
    raise(MCMys);
}

// Until the first touch.
void Huygens::postavNapovedu() {
    const Point prst = domov + Point{5, 12};
    Item& ruka = kit::addPointingHand(*this, prst);
    Item& napoveda = ruka.add("napoveda");
    napoveda.moveTo(Point{} - prst);
    kresliNapovedu(napoveda.art);
}

void Huygens::nastavHustotu() {
    for (Vlna* vlna : vlny) vlna->GNasobek = 5 * Knob.part();
}

// --- The waves

void Huygens::huygens(int n) {
    if (!vlna1.Start) return;
    const double r = vlna1.polomer;
    const Point stred = vlna1.stred;
    for (Vlna* vlna : vlny) vlna->alpha = 1 - r / GMaximum;
    MCStred1.alpha = vlna1.alpha;
    vlna1.zacni();

    // What the wall sends back seems to come from as far behind it as the balloon was before it. It
    // starts in the cycle in which the front arrives, and is seen from the wall's face on.
    if (r + GPrumer / 2 > zed - stred.x && !GDotknuto) {
        GDotknuto = vlna3.Start = true;
        vlna3.stred = {2 * zed - stred.x, stred.y};
        vlna3.polomer = r;
        huygens3(4);
    }
    vlna1.odeber();
    for (int i = 0; i < n; ++i) {
        const double a = 2 * stage::pi * i / n;
        vlna1.pridej(stred + stage::polar(r, a), n >= 5);
    }
    const double kOtvoru = distance(stred, {zed + otvor.x, otvor.y});  // px
    if (n > 0 && r > kOtvoru && !vlna2.Start) {
        vlna2.Start = true;
        vlna2.stred = otvor;
        vlna2.polomer = r - kOtvoru;  // it has come so far meanwhile
        huygens2(4);
    }
    if (r >= GMaximum) konec();
}

void Huygens::huygens2(int n) {
    if (!vlna2.Start) return;
    vlna2.zacni();
    vlna2.odeber();
    for (int i = 1; i < n / 2.0; ++i) {
        const double a = 2 * stage::pi * stage::rounded(i - n / 4.0) / n;
        vlna2.pridej(vlna2.stred + stage::polar(vlna2.polomer, a), n >= 5);
    }
}

void Huygens::huygens3(int n) {
    if (!vlna3.Start) return;
    vlna3.zacni();
    vlna3.odeber();
    for (int i = 1; i < n / 2.0; ++i) {
        const double a = 2 * stage::pi * stage::rounded(n / 4.0 - i) / n;
        vlna3.pridej(vlna3.stred + Point{-std::cos(a), std::sin(a)} * vlna3.polomer, n >= 5);
    }
}

// What was halted before is forgotten too, so that nothing comes back to life.
void Huygens::konec() {
    for (Vlna* vlna : {&vlna3, &vlna2, &vlna1}) vlna->konec();
    for (bool& bezela : GPozice) bezela = false;
}

void Huygens::tlacitkoKlikBstop() {
    if (vlna1.Start) {
        for (int i = 0; i < 3; ++i) {
            GPozice[i] = vlny[i]->Start;
            vlny[i]->zastav();
        }
        return;
    }
    // The first wave comes last: it finds the others running.
    for (const int i : {2, 1, 0}) {
        if (!GPozice[i]) continue;
        vlny[i]->Start = true;
        const int n = vlny[i]->pocet();
        i == 2 ? huygens3(n) : i == 1 ? huygens2(n) : huygens(n);
    }
}

// --- The balloon

void Huygens::mouseUP_Balon() {
    if (!zmenaBalon) return;
    zmenaBalon = false;
    MCBalon.stopDrag();
    praskni();
}

void Huygens::praskni() {
    vlna1.stred = MCBalon.place();
    MCStred1.visible = sipky.visible = false;
    MCBalonek.goPlay(praskne);
}

// --- The demonstration: a hand takes the balloon somewhere and lets it burst

void Huygens::tlacitkoKlikBhelp(Point prst) {
    stage::Stage::now().pointerHidden = true;
    MCMys.moveTo(prst);
    MCMys.visible = true;
    kreslit = true;
    Help = blizi;
}

void Huygens::akceKresleni() {
    const auto u = [this](Point cil) {
        return std::abs(MCMys.x - cil.x) < 10 && std::abs(MCMys.y - cil.y) < 10;
    };
    if (Help == blizi) {
        const Point balon = MCBalon.place();
        if (u(balon)) {
            odkud = balon;
            kam = {50 + 100 * stage::random(), 50 + 100 * stage::random()};
            sipky.visible = false;
            Help = nese;
        } else {
            MCMys.moveTo(balon + (MCMys.place() - balon) * 0.8);
        }
    }
    if (Help == nese) {
        MCMys.moveTo(MCMys.place() + (kam - odkud) * 0.1);
        MCBalon.moveTo(MCMys.place());
        if (u(kam)) {
            MCStred1.visible = false;
            Help = pusti;
        }
    }
    if (Help == pusti) {
        Help = blizi;
        konec();
        stage::Stage::now().pointerHidden = false;
        MCMys.visible = false;
        kreslit = false;
        praskni();
    }
}

const stage::Registration here = stage::simulation<Huygens>("kv_huygens");

}  // namespace
}  // namespace kv_huygens
