#include "sims/light/common/telescope.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/light/common/lens.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::SceneSize rozmer{640, 400};
constexpr Sizes velikosti{rozmer};
constexpr double najednou = 0.4;  // of the speed: what the rays grow in a tick
constexpr double prumer = 22;     // px: of the objective, as far as rays fall on it
constexpr stage::Rect posuvnik{128, 347, 250, 46};

// The five rays: how their slopes differ as they set out, and where across the objective they
// arrive, from -1 at its upper rim to 1.
constexpr struct {
    double odchylka, misto;
} svazek[] = {{-0.02, -1}, {0.02, 1}, {0, 0}, {0.01, 1.0 / 3}, {-0.01, -1.0 / 3}};

// A brass tube that is drawn out in two steps, seen from the side: the objective's middle at (0,
// 0), the eyepiece to the right.
void kresliTrubku(Drawing& art) {
    plate(art, {54, -6, 34, 12}, 2, palette::brass);
    plate(art, {30, -9, 32, 18}, 2, palette::wood);
    plate(art, {0, -13, 40, 26}, 3, palette::wood);
    for (const stage::Rect obruc :
         {stage::Rect{-3, -14, 8, 28}, {37, -14, 5, 28}, {59, -10, 4, 20}, {85, -8, 5, 16}})
        plate(art, obruc, 1.5, palette::brass);
}

// What the tube rests on, its head at (0, 0).
void kresliStativ(Drawing& art, double vyska) {
    const Tone drevo = tone(palette::wood);
    for (const double noha : {-0.32, 0.32, 0.05}) {
        art.line(5, drevo.edge).moveTo(0, 4).lineTo(noha * vyska, vyska);
        art.line(3, drevo.lit).moveTo(0, 4).lineTo(noha * vyska, vyska).noLine();
    }
    ball(art, 0, 3, 6, palette::brass);
}

// In the corner of a button that has a picture already: a tap halts, or lets go on.
void kresliCoUdela(Drawing& art, int stav) {
    constexpr double prumerZnaku = 17;  // px
    constexpr double okraj = 1.2;       // px: its white rim
    Drawing znak;
    drawPause(znak, stav == 1);  // 44 px wide
    const double r = prumerZnaku / 2, m = prumerZnaku / 44;
    art.fill(palette::card).circle(r, r, r + okraj).endFill();
    art.add(znak, {m, 0, 0, m, 0, 0});
}

}  // namespace

void kresliKrajinu(stage::Module& scena, stage::Colour kopce, stage::Colour trava) {
    constexpr double obzor = 136;    // px: the horizon's y
    constexpr double daleko = 2000;  // px: the land goes on so far to both sides
    constexpr double krok = 20;      // px between two points of a ridge
    const double dole = scena.size.height + beyond;
    const auto hrbet = [&](double y, double vyska, double delka, stage::Colour barva) {
        std::vector<Point> obrys{{scena.size.width + daleko, dole}, {-daleko, dole}};
        for (double x = -daleko; x <= scena.size.width + daleko; x += krok)
            obrys.push_back({x, y - vyska * (std::sin(x / delka) + std::sin(x / delka * 1.7 + 1))});
        scena.backdrop.fill(barva).polygon(obrys).endFill();
    };
    hrbet(obzor - 12, 6, 70, kopce);
    hrbet(obzor + 2, 1.5, 110, trava);
}

void kresliDalku(Drawing& art, double x) {
    art.line(1.8, 0xFFFFFF, 0.85);
    for (const double vlna : {x - 4, x + 4}) {
        art.moveTo(vlna, -27);
        for (double y = -27; y < 27; y += 18)
            art.curveTo(vlna + 6, y + 4.5, vlna, y + 9).curveTo(vlna - 6, y + 13.5, vlna, y + 18);
    }
    art.noLine();
}

// --- What stands there

Dalekohled::Dalekohled(const PopisDalekohledu& popis) : Module(rozmer), popis(popis) {
    postavDalekohled();
    Item& karta = add("karta");
    karta.art.line(kit::edge, 0x6C86A6).fill(0x14202F);
    karta.art.roundRect(tabule.x, tabule.y, tabule.width, tabule.height, velikosti.corner);
    karta.art.endFill().noLine();
    postavOvladani();
}

void Dalekohled::postavDalekohled() {
    for (std::size_t i = 0; i < paprsky.size(); ++i) {
        paprsky[i] = &add("MCpaprsek" + std::to_string(i + 1));
        paprsky[i]->finger = stage::Finger::through;
    }
    Item& stativ = add("stativ");
    stativ.moveTo(popis.cil + Point{22, 16});
    kresliStativ(stativ.art, tabule.y + 10 - stativ.y);
    trubka = &add("trubka");
    trubka->moveTo(popis.cil);
    kresliTrubku(trubka->art);

    for (std::size_t i = 0; i < cile.size(); ++i) {
        cile[i] = &add(i == 2 ? "stred" : "MCbod" + std::to_string(i + 1));
        cile[i]->moveTo(popis.cil.x, popis.cil.y + svazek[i].misto * prumer / 2);
    }
}

void Dalekohled::postavOvladani() {
    const Point dole = lowerLeft(*this);
    tlacitkoR = &addRunButton(*this, "tlacitkoR", Run::reset, dole.x, dole.y);
    tlacitkoR->onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoW = &addPauseToggle(*this, "tlacitkoW", dole.x + 56, dole.y, velikosti.runButton);
    tlacitkoW->onTap = [this](auto&) { spustVysvetleni(!vysvetleni->kreslitVysvetleni); };
    tlacitkoFigury = &addRoundButton(*this, popis.tlacitko, palette::blueButton, popis.znak, 12,
                                     104, velikosti.button);
    tlacitkoFigury->onTap = [this](auto&) { spust(!kreslit); };
    coUdela = &tlacitkoFigury->add<stage::Film>("coUdela", 2, kresliCoUdela, false);
    coUdela->moveTo(0.62 * velikosti.button, 0.62 * velikosti.button);
    coUdela->finger = stage::Finger::through;

    // The slider with what it moves.
    kartaPosuvniku = &add("kartaPosuvniku");
    card(kartaPosuvniku->art, posuvnik, velikosti.corner);
    Drawing cocka;
    kresliCocku(cocka, 56, true);
    const Point stred{posuvnik.x + 22, posuvnik.y + 23};
    kartaPosuvniku->art.add(cocka, {0.6, 0, 0, 0.6, stred.x, stred.y});
    for (const double strana : {-1.0, 1.0}) {
        Drawing sipka;
        arrowHead(sipka, palette::accent, strana < 0 ? 180 : 0, 8);
        kartaPosuvniku->art.add(sipka, stage::at(stred.x + 17 * strana, stred.y));
    }
    MCscroll1 = &add<stage::Slider>("MCscroll1", 170);
    MCscroll1->moveTo(posuvnik.x + 58, posuvnik.y + 23);
    MCscroll1->setThumb(29);
    MCscroll1->setRange(0.1, 30, 0.1);
    MCscroll1->onChange = [this](double) { sliderChanged1(); };
}

void Dalekohled::ukazOvladani(bool videt) {
    MCscroll1->visible = kartaPosuvniku->visible = tlacitkoW->visible = videt;
}

// --- The light's way

void Dalekohled::zacni(Item& postava, Vysvetleni& diagram) {
    figura = &postava;
    vysvetleni = &diagram;
    nastaveni();
    vysvetleni->priprav();
    natoc();
    akceKresleni.start();
}

void Dalekohled::nastaveni() {
    prirustek = std::abs(prirustek);
    posunPaprsku = cas = 0;
    posun1 = posun2 = 0;
    spustitVysvetleni = zastavitFiguru = true;
    ukazOvladani(false);
    spust(true);
    tlacitkoFigury->visible = false;
}

void Dalekohled::spust(bool jede) {
    kreslit = jede;
    coUdela->goTo(jede ? 1 : 2);
    hraj(jede);
}

void Dalekohled::spustVysvetleni(bool jede) {
    vysvetleni->kreslitVysvetleni = jede;
    tlacitkoW->goTo(jede ? 1 : 2);
}

void Dalekohled::kresleni() {
    cas += prirustek;
    posunPaprsku += popis.rychlost * najednou;
    rostou();
    let();
    kresliPaprsky();
    natoc();
}

void Dalekohled::natoc() {
    trubka->rotation = stage::degrees(std::atan(smernicePrichozich()));
    natocZnacky();
}

void Dalekohled::rostou() {
    posun1 = unsigned(std::min<double>(posunPaprsku, posun));
    posun2 = unsigned(std::clamp<double>(posunPaprsku - posun, 0, posun));
    if (posunPaprsku <= 2 * posun) return;
    if (spustitVysvetleni) {
        spustitVysvetleni = false;
        spustVysvetleni(true);
        tlacitkoW->visible = true;
    }
    if (zastavitFiguru && posunPaprsku > popis.zastavit) {
        zastavitFiguru = false;
        spust(false);
        tlacitkoFigury->visible = true;
    }
}

double Dalekohled::smernice() const {
    return (popis.cil.y - figura->y) / (popis.cil.x - figura->x);
}

double Dalekohled::smernicePrichozich() const {
    return smernice() + popis.strmeji * (popis.cil.x - posun) / posun;
}

void Dalekohled::kresliPaprsky() {
    const Point odkud = figura->place();
    const double s = smernice(), b = odkud.y - s * odkud.x;
    for (std::size_t i = 0; i < paprsky.size(); ++i) {
        Drawing& paprsek = paprsky[i]->pen;
        paprsek.clear();
        paprsek.line(1, popis.barvy[i]);
        const double x1 = odkud.x + posun1;
        paprsek.moveTo(odkud).lineTo(x1, (s + svazek[i].odchylka) * x1 + b);
        if (posun2 == 0) continue;
        const Point cil = cile[i]->place();
        const double c = cil.y - s * cil.x, od = cil.x - posun, x2 = od + posun2;
        paprsek.moveTo(od, (s - popis.strmeji) * od + c).lineTo(x2, s * x2 + c);
    }
}

// --- The controls

void Dalekohled::tlacitkoKlikR() {
    vysvetleni->zacniZnovu();
    nastaveni();
}

void Dalekohled::sliderChanged1() {
    spustVysvetleni(false);
    vysvetleni->posunObjektiv();
    vysvetleni->nastaveni();
    vysvetleni->nakreslit();
    vysvetleni->ukazShodu(MCscroll1->value() <= MCscroll1->minimum());
}

}  // namespace kit
