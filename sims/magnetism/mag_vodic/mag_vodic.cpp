// The magnetic field of two straight conductors, with a compass that the user leads around them.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "sims/magnetism/mag_vodic/board.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mag_vodic {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double xDesky2 = 155, xDesky1 = scena.width - xDesky2;  // the boards
constexpr double stredUkazovatkoX = 320, stredUkazovatkoY = 310;
constexpr double startKompasuX = 30, startKompasuY = 30;
constexpr stage::Rect rect{250, 240, 140, 140};  // where the pointer goes
constexpr double poloha = 38;                    // px from the switch's middle to its knob
constexpr double kraj = 22;                      // px: from there on a tap counts
constexpr double rychlostElektronu = 5;          // px a frame
enum Ukazat { silocary, pravidloRuky, vektorPole, indukce, pocetRezimu };

// A right hand around the conductor, its thumb along the current: here downward.
void kresliRuku(stage::Drawing& art) {
    stage::Drawing ruka;
    const auto prst = [&ruka](const char* tvar, stage::Colour barva) {
        ruka.line(1.25, 0xA8724A).fill(barva).path(tvar).endFill().noLine();
    };
    ruka.fill(stage::Gradient{.stops = {{0, 0xE9B083}, {0.35, 0xFBE3CF}, {1, 0xB0673A}},
                              .box = {-8, -kit::beyond, 16, 2 * kit::beyond}})
        .rect(-8, -kit::beyond, 16, 2 * kit::beyond)
        .endFill();
    prst("M28-44C60-52 78-44 92-36L122-34V44L96 46C74 60 40 58 22 50Z", 0xE8BA92);
    ruka.fill(0x3C6EB4)
        .path("M112-40H142V50H112Z")
        .endFill()
        .line(1, 0x27497A)
        .moveTo(118, -40)
        .lineTo(118, 50)
        .noLine();
    prst("M20-38C14-64 10-88 14-112C16-124 34-124 36-110C38-88 46-66 66-46C60-24 32-22 20-38Z",
         palette::skin);
    ruka.line(1, 0xC08D66)
        .moveTo(17, -104)
        .curveTo(24, -108, 32, -103)
        .noLine()
        .fill(0xFBE6D6)
        .path("M18-108C19-120 31-120 32-108C28-104 22-104 18-108Z")
        .endFill();
    for (int i = 0; i < 4; ++i) {
        constexpr double delky[] = {40, 46, 43, 32};  // px to the fingertips
        const double y = -36 + 23 * i, hrot = delky[i];
        ruka.line(1.25, 0xA8724A)
            .fill(stage::Gradient{.stops = {{0, 0xF7D6B8}, {0.6, 0xF0C6A0}, {1, 0xD9A67C}},
                                  .box = {-40, y, 90, 23},
                                  .turn = 90})
            .roundRect(-36, y, hrot + 36, 23, 11)
            .endFill()
            .noLine();
        ruka.line(1, 0xC08D66).moveTo(-12, y + 4).curveTo(-8, y + 11, -12, y + 19).noLine();
        ruka.fill(0xFBE6D6).roundRect(hrot - 13, y + 6, 11, 11, 5).endFill();
    }
    art.add(ruka, {-1, 0, 0, -1, 0, 0});
    kit::arrow(art, {26, -138}, {26, -90}, palette::current, 5);
    kresliZnakProudu(art, {50, -114});
}

class Vodic : public stage::Module {
public:
    Vodic();

private:
    void postavPrepinac();
    void postavIndukci();  // its button, and its formula
    void postavNaklon();
    void postavPohledShora();
    double prepinac() const { return MCprepinacKolecko.x; }  // left below 0, right above
    Proud proud(const Deska&) const;
    void sliderChanged1(double hodnota);
    void prepinacKlik(double x);
    void prepinacKlikIndukce();
    Kompas kompas() const;
    double smerKompasu() const {
        return stage::degrees(
            std::atan2(-(MCukazovatko.y - stredUkazovatkoY), MCukazovatko.x - stredUkazovatkoX));
    }
    void pohybKompasu();
    void smerIndukce(double uhel);
    void viditelnost();
    void kresleni();

    int ukazatIndukce = silocary;
    double uhelIndukce = 0;  // degrees
    bool kreslit = true;     // the current flows
    bool kliknuto = false;   // the compass is held

    Deska &MCdeska2 = add<Deska>("MCdeska2", 1), &MCdeska1 = add<Deska>("MCdeska1", -1);
    Item& shora = add("shora");  // where the compass is led, before the boards
    Item& MCruka = add("MCruka");
    Item& MCvzorec = add("MCvzorec");
    Item& MCprepinac = add("MCprepinac");
    Item &MCtlacitkoSipkaL = MCprepinac.add("MCtlacitkoSipkaL"),
         &MCtlacitkoSipkaR = MCprepinac.add("MCtlacitkoSipkaR");
    Item& MCprepinacKolecko = MCprepinac.add("MCprepinacKolecko");
    stage::Button& tlacitkoIndukce = add<stage::Button>("tlacitkoIndukce", "", 76, 44);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 120, true);
    Item& MCukazovatko = add("MCukazovatko");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit && prepinac() != 0) kresleni();
                                   }};
};

Vodic::Vodic() : Module(scena) {
    kit::room(*this);
    akceKresleni.start();
    MCdeska1.moveTo(xDesky1, yDesek);
    MCdeska2.moveTo(xDesky2, yDesek);
    for (Deska* deska : {&MCdeska1, &MCdeska2}) {
        deska->projection = stage::Projection{.fieldOfView = zornyUhel, .centre = {320, yOka}};
        deska->naklon(124);
        for (int i = 0; i < pocetElektronu; ++i) {
            const double odDesky = -maxVzdElektronu / pocetElektronu * i,
                         kDesce = -maxVzdElektronu - odDesky;
            const bool prvni = deska == &MCdeska1;
            deska->horni[i]->y = prvni ? odDesky : kDesce;
            deska->dolni[i]->y = prvni ? kDesce : odDesky;
        }
    }
    MCruka.moveTo(xDesky1, yDesek);
    MCruka.visible = false;
    kresliRuku(MCruka.art);
    postavPrepinac();
    postavIndukci();
    postavNaklon();
    postavPohledShora();

    for (Deska* deska : {&MCdeska1, &MCdeska2}) {
        deska->neViditelnostAktualniCary();
        deska->nastavProud(proud(*deska));
        deska->strelky(deska == &MCdeska1 ? "N1" : "S1", false);
    }
    smerIndukce(0);
    viditelnost();
    pohybKompasu();
}

// Current one way, off, the other way.
void Vodic::postavPrepinac() {
    MCprepinac.moveTo(63, 371);
    MCprepinac.setScale(0.83);  // clear of the lowest field line
    kit::plate(MCprepinac.art, {-66, -25, 132, 50}, 25, palette::card);
    MCprepinac.art.fill(palette::shade)
        .roundRect(-58, -17, 116, 34, 17)
        .endFill()
        .fill(palette::softInk)
        .circle(0, 0, 3)
        .endFill();
    for (Item* sipka : {&MCtlacitkoSipkaL, &MCtlacitkoSipkaR}) {
        const double s = sipka == &MCtlacitkoSipkaL ? -1 : 1;
        sipka->art.line(3, palette::softInk)
            .moveTo(s * (poloha - 4), -7)
            .lineTo(s * (poloha + 4), 0)
            .lineTo(s * (poloha - 4), 7)
            .noLine();
    }
    kit::ball(MCprepinacKolecko.art, 0, 0, 16, palette::current);
    MCprepinacKolecko.x = -poloha;
    MCtlacitkoSipkaL.visible = false;
    MCprepinac.handCursor = true;
    MCprepinac.onTap = [this](auto& prst) { prepinacKlik(prst.at.x); };
}

void Vodic::postavIndukci() {
    tlacitkoIndukce.moveTo(544, 346);
    tlacitkoIndukce.setLook([](stage::Drawing& look, stage::ButtonState stav) {
        look.fill(stav == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, 76, 44, 10)
            .endFill();
        look.line(2, 0xFFFFFF, 0.6)
            .ellipse(28, 24, 18, 10)
            .noLine()
            .fill(0xFFFFFF)
            .circle(28, 24, 3)
            .endFill();
        look.add(stage::formula("vec{B}", 22, 0xFFFFFF), stage::at(52, 9));
    });
    tlacitkoIndukce.onTap = [this](auto&) { prepinacKlikIndukce(); };

    MCvzorec.moveTo(536, 296);  // below the letters on the boards, however these are tilted
    MCvzorec.visible = false;
    kit::card(MCvzorec.art, {0, 0, 84, 46});
    MCvzorec.art.add(stage::formula("B = {mu_0 I}/{2 pi d}", 18, palette::ink), stage::at(8, 13.5));
}

// The boards' tilt: a board seen from the side, and from above.
void Vodic::postavNaklon() {
    MCscroll1.moveTo(317, 52);  // its track is 6 px wide
    MCscroll1.setRange(20, 70, 36);
    MCscroll1.setThumb(29);
    MCscroll1.onChange = [this](double v) { sliderChanged1(v); };
    art.line(1, 0x7FA6BD)
        .fill(palette::glass)
        .polygon({{302, 29}, {338, 29}, {332, 24}, {308, 24}})
        .polygon({{304, 214}, {336, 214}, {332, 192}, {308, 192}})
        .endFill()
        .noLine();
}

// The conductor and the compass, which is led around it.
void Vodic::postavPohledShora() {
    const double dosah = nejdalKompas / pomer;
    shora.art.line(1, palette::rule)
        .fill(palette::card)
        .circle(stredUkazovatkoX, stredUkazovatkoY, dosah + 1)  // it just clears the boards
        .endFill();
    shora.art.line(0.75, palette::rule)
        .circle(stredUkazovatkoX, stredUkazovatkoY, dosah * 2 / 3)
        .noLine();
    shora.art.fill(palette::shade)
        .circle(stredUkazovatkoX, stredUkazovatkoY, odstupKompasu / pomer)
        .endFill();
    kit::ball(shora.art, stredUkazovatkoX, stredUkazovatkoY, 6, palette::copper);
    kit::handle(MCukazovatko.art, kit::Ways::everywhere);
    MCukazovatko.moveTo(stredUkazovatkoX - startKompasuX, stredUkazovatkoY + startKompasuY);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        kliknuto = true;
        MCukazovatko.startDrag(rect, true);
    };
    MCukazovatko.onMove = [this](auto&) {
        if (kliknuto) pohybKompasu();
    };
    MCukazovatko.onRelease = [this](auto&) {
        kliknuto = false;
        MCukazovatko.stopDrag();
    };
}

Proud Vodic::proud(const Deska& deska) const {
    if (prepinac() == 0) return Proud::zadny;
    return (prepinac() < 0) == (&deska == &MCdeska1) ? Proud::dolu : Proud::nahoru;
}

// The first change brings the boards over with a jump.
void Vodic::sliderChanged1(double hodnota) {
    for (Deska* deska : {&MCdeska1, &MCdeska2}) deska->naklon(180 - stage::cut(hodnota));
}

void Vodic::prepinacKlik(double x) {
    const int smer = x < -kraj ? -1 : x > kraj ? 1 : 0;
    MCprepinacKolecko.x = smer * poloha;
    kreslit = smer != 0;
    MCruka.visible = smer != 0 && ukazatIndukce == pravidloRuky;
    if (smer != 0) MCruka.rotation = smer < 0 ? 0 : 180;
    MCdeska1.visible = !MCruka.visible;
    MCtlacitkoSipkaL.visible = smer > 0;
    MCtlacitkoSipkaR.visible = smer < 0;
    tlacitkoIndukce.visible = smer != 0;
    MCvzorec.visible = smer != 0 && (ukazatIndukce == pravidloRuky || ukazatIndukce == vektorPole);

    const auto losem = [](const char* prvni, const char* druhy) {
        return stage::random() < 0.5 ? prvni : druhy;
    };
    if (smer == 0) {
        const bool prvni = stage::random() < 0.5;
        MCdeska1.strelky(prvni ? "S1" : "S2", true);
        MCdeska2.strelky(prvni ? "S2" : "S1", true);
    } else {
        for (Deska* deska : {&MCdeska1, &MCdeska2})
            deska->strelky(proud(*deska) == Proud::dolu ? losem("S1", "S2") : losem("N1", "N2"),
                           true);
    }
    if (smer == 0) {
        MCdeska1.neViditelnostAktualniCary();
        MCdeska2.neViditelnostAktualniCary();
    }

    pohybKompasu();
    for (Deska* deska : {&MCdeska1, &MCdeska2}) {
        deska->smerSipek(proud(*deska), kompas().r);
        deska->nastavProud(proud(*deska));
    }
    smerIndukce(180 + smerKompasu());
    viditelnost();
}

void Vodic::prepinacKlikIndukce() {
    ukazatIndukce = (ukazatIndukce + 1) % pocetRezimu;
    MCruka.visible = ukazatIndukce == pravidloRuky;
    MCdeska1.visible = !MCruka.visible;
    MCvzorec.visible = ukazatIndukce == pravidloRuky || ukazatIndukce == vektorPole;
    if (MCvzorec.visible)
        pohybKompasu();
    else {
        MCdeska1.neViditelnostAktualniCary();
        MCdeska2.neViditelnostAktualniCary();
    }
    smerIndukce(ukazatIndukce > 0 ? 180 + smerKompasu() : uhelIndukce);
    viditelnost();
}

// The compass stands on the boards as the pointer does beside its centre.
Kompas Vodic::kompas() const {
    const double cx = (MCukazovatko.x - stredUkazovatkoX) * pomer,
                 cy = -(MCukazovatko.y - stredUkazovatkoY) * pomer;
    return {cx, cy, std::clamp(std::hypot(cx, cy), odstupKompasu, nejdalKompas),
            std::atan2(cy, cx)};
}

void Vodic::pohybKompasu() {
    const Kompas k = kompas();
    if (k.r >= nejdalKompas)
        MCukazovatko.moveTo(stredUkazovatkoX + k.r * std::cos(k.fi) / pomer,
                            stredUkazovatkoY - k.r * std::sin(k.fi) / pomer);
    for (Deska* deska : {&MCdeska1, &MCdeska2}) {
        deska->pohybKompasu(k, proud(*deska));
        if (prepinac() != 0 && (ukazatIndukce == pravidloRuky || ukazatIndukce == vektorPole))
            deska->smerAktualniIndukce(k, proud(*deska));
    }
    if (ukazatIndukce == indukce) smerIndukce(stage::degrees(k.fi) + 180);
}

void Vodic::smerIndukce(double uhel) {
    uhelIndukce = uhel;
    for (Deska* deska : {&MCdeska1, &MCdeska2})
        deska->smerIndukce(ukazatIndukce == indukce ? proud(*deska) : Proud::zadny, uhel);
}

void Vodic::viditelnost() {
    const bool tece = prepinac() != 0;
    for (Deska* deska : {&MCdeska1, &MCdeska2}) {
        deska->viditelnostSilocar(tece && (ukazatIndukce == silocary || ukazatIndukce == indukce));
        deska->viditelnostAktualniSilocary(tece);
    }
}

// Electrons move against the current. One that reaches the board goes on in the other part of the
// conductor.
void Vodic::kresleni() {
    const double krok = prepinac() < 0 ? -rychlostElektronu : rychlostElektronu;
    for (std::size_t i = 0; i < pocetElektronu; ++i) {
        Item &h1 = *MCdeska1.horni[i], &d1 = *MCdeska1.dolni[i], &h2 = *MCdeska2.horni[i],
             &d2 = *MCdeska2.dolni[i];
        h1.y += krok;
        d1.y -= krok;
        h2.y -= krok;
        d2.y += krok;
        const bool dole = krok < 0;
        if ((dole ? d1 : h1).y < 0) continue;
        (dole ? d1 : h1).y = (dole ? h2 : d2).y = -maxVzdElektronu;
        (dole ? h1 : d1).y = (dole ? d2 : h2).y = 0;
        const double los = stage::random(), stranou = los < 0.33 ? -1 : los < 0.66 ? 0 : 1;
        const std::size_t druhy = pocetElektronu - 1 - i;
        h1.x = MCdeska1.dolni[druhy]->x = h2.x = MCdeska2.dolni[druhy]->x = stranou;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Vodic>("mag_vodic");

}  // namespace mag_vodic
