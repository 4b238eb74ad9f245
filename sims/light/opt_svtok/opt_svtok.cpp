// The luminous flux of four lamps: photons stream out of the lamp, coloured as its spectrum is.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/light/opt_svtok/lamps.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace opt_svtok {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr double prirustek = 1.0 / 24;  // s
constexpr double rychlost = 150;        // px/s
constexpr double polomer = 600;         // px from the lamp, where a photon comes back to it
constexpr double uvnitr = 34;           // px: nearer none is seen, not even between tubes

struct Svitidlo {
    kit::Lamp druh;
    const char *lampa, *svetlo, *spektrum;
    int tok;             // luminous flux, lm
    int skupina, pocet;  // rays, rings of photons
};
constexpr std::array<Svitidlo, 4> svitidla{{
    {kit::Lamp::zarovka, "MCzarovka", "MCsvetloZarovka", "MCspektrumZarovka", 1370, 22, 20},
    {kit::Lamp::zarivka, "MCzarivka", "MCsvetloZarivka", "MCspektrumZarivka", 1300, 22, 20},
    {kit::Lamp::led, "MCled", "MCsvetloLED", "MCspektrumLED", 600, 11, 20},
    {kit::Lamp::halogen, "MChalogen", "MCsvetloHalogen", "MCspektrumHalogen", 1540, 20, 24},
}};
constexpr int prvniStav = 2, posledniStav = 5;

class Cfoton : public stage::Item {
public:
    void obarvi(stage::Colour barva) {
        pen.clear();
        pen.fill(barva).circle(0, 0, 3.2).endFill();
    }
    double vzdalenost = 0, uhel = 0;  // px, radians
};

class SvetelnyTok : public stage::Module {
public:
    SvetelnyTok();

private:
    void postavSvitidla();
    void postavHodiny();
    void nastaveni(const Svitidlo&);
    void tvorba(double r);
    void odstranitFotony();
    void novySnimek();
    void ukazVypinac();
    void kresleni();
    void posun(Cfoton&);
    void ukazTok(int lumeny);
    double dejUhel(int paprsek) const { return 2 * stage::pi * paprsek / skupina; }
    stage::Colour dejBarvu() const;

    bool zapnuto = true;
    double cas = 0;  // s
    int skupina = 0, pocet = 0;
    int pocetViditelnych = 0, pocetViditelnychPred = 0;
    std::vector<Cfoton*> poleObjektu;
    stage::Pixels myBitmapData;  // the lamp's spectrum, for the photons' colours
    const Svitidlo* svitidlo = &svitidla[0];
    Film* lampa = nullptr;
    Item* MCsvetlo = nullptr;

    Item& zare = add("zare");
    Item& MCbod1 = add("MCbod1");
    Item& MCfotony = add("MCfotony");
    Item& lampy = add("lampy");
    Item& deska = add("deska");
    Item& karta = add("karta");
    Item& MChodiny = add("MChodiny");
    Item* secondsObj;
    stage::Text *hodinyText, *svetelnyTok1, *svetelnyTok2;
    Film& vypinac = add<Film>(
        "vypinac", 2,
        [](stage::Drawing& art, int stav) {
            const bool zapnuty = stav == 2;
            const stage::Colour nahore = zapnuty ? 0xC9D2DB : 0xFFFFFF,
                                dole = zapnuty ? 0xFFFFFF : 0xC9D2DB;
            art.fill(0x0A0E12, 0.6).roundRect(1, 3, 46, 62, 8).endFill();
            kit::plate(art, {0, 0, 46, 62}, 8, 0xF1F4F7);
            art.line(0.75, 0x9AA6B2)
                .fill(stage::Gradient{
                    .stops = {{0, nahore}, {1, dole}}, .box = {11, 10, 24, 42}, .turn = 90})
                .roundRect(11, 10, 24, 42, 4)
                .endFill()
                .noLine();
            art.fill(zapnuty ? palette::go : 0x8995A1).circle(23, zapnuty ? 43 : 19, 3).endFill();
        },
        false);
    stage::Button& MCprevious = kit::addArrowButton(*this, "MCprevious", false, 14, 342);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 66, 342);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

SvetelnyTok::SvetelnyTok() : Module(scena, posledniStav) {
    kit::darkRoom(*this);
    for (Item* item : {&zare, &MCbod1, &lampy}) item->moveTo(320, 165);
    MCfotony.add<Cfoton>("MCfoton").visible = false;
    lampy.art.line(4, 0x4C5865).moveTo(0, -kit::beyond).lineTo(0, -160).noLine();  // their cord
    postavSvitidla();
    postavHodiny();

    vypinac.moveTo(20, 20);
    vypinac.handCursor = true;
    vypinac.onTap = [this](auto&) {
        zapnuto = !zapnuto;
        ukazVypinac();
    };
    const auto dalsi = [this](int stav) {
        novySnimek();
        goTo(stav > posledniStav ? prvniStav : stav < prvniStav ? posledniStav : stav);
    };
    MCnext.onTap = [this, dalsi](auto&) { dalsi(frame() + 1); };
    MCprevious.onTap = [this, dalsi](auto&) { dalsi(frame() - 1); };
    rule(1, [this] { goTo(prvniStav); });
}

void SvetelnyTok::postavSvitidla() {
    // The card of the spectrum, with its scale below.
    constexpr double meritko = 0.36, sirka = sirkaSpektra * meritko, vyska = vyskaSpektra * meritko;
    karta.moveTo(384, 246);
    const stage::Rect obrys{0, 0, sirka + 16, vyska + 32};
    karta.art.fill(palette::card)
        .roundRect(obrys.x, obrys.y, obrys.width, obrys.height, 10)
        .endFill();  // no photon shines through
    kit::card(karta.art, obrys);
    const stage::TextFormat cislo{
        .size = 11.5, .colour = palette::softInk, .align = stage::TextFormat::centre};
    for (int nm = 400; nm <= 700; nm += 100) {
        const double x = 8 + sirka * (nm - 380) / 380;
        karta.art.line(1, palette::softInk).moveTo(x, vyska + 9).lineTo(x, vyska + 13).noLine();
        karta.add<stage::Text>("", std::to_string(nm) + (nm == 700 ? " nm" : ""), cislo)
            .moveTo(x, vyska + 14);
    }
    for (int i = 0; i < int(svitidla.size()); ++i) {
        const Svitidlo& s = svitidla[i];
        Item& svetlo = zare.add(s.svetlo);
        kresliZari(svetlo.art, s.druh);
        svetlo.blend = stage::Blend::add;  // a black one, of a lamp that is off, is no light
        lampy.add<Film>(
            s.lampa, 2,
            [druh = s.druh](stage::Drawing& art, int stav) { kit::lamp(art, druh, stav == 2); },
            false);
        Item& spektrum = karta.add(s.spektrum);
        spektrum.moveTo(8, 8);
        spektrum.setScale(meritko);
        kresliSpektrum(spektrum.art, s.druh);
        rule(prvniStav + i, [this, &s] { nastaveni(s); });
    }
}

void SvetelnyTok::postavHodiny() {
    MChodiny.moveTo(196, 356);
    kit::ball(MChodiny.art, 0, 0, 31, palette::steel);
    MChodiny.art.fill(palette::card).circle(0, 0, 26).endFill();
    MChodiny.art.line(0.75, palette::ink).rays({}, 22.5, 25, 20);
    MChodiny.art.line(1.5, palette::ink).rays({}, 19, 25, 4).noLine();
    secondsObj = &MChodiny.add("secondsObj");
    secondsObj->art.line(2, palette::halt)
        .moveTo(0, 6)
        .lineTo(0, -21)
        .noLine()
        .fill(palette::halt)
        .circle(0, 0, 3)
        .endFill();
    hodinyText = &MChodiny.add<stage::Text>(
        "hodinyText", "0.0 s",
        stage::TextFormat{.size = 15, .colour = 0xDCE4EB, .align = stage::TextFormat::right});
    hodinyText->moveTo(78, -9);

    deska.art.fill(0x11171E, 0.86).roundRect(8, 282, 286, 110, 10).endFill();

    // The reading and its shadow.
    const auto tok = [this](const char* name, stage::Colour barva, double posun) {
        add("").art.add(stage::formula("Phi", 30, barva), stage::at(20 + posun, 288 + posun));
        auto& text =
            add<stage::Text>(name, "=0 lm", stage::TextFormat{.size = 30, .colour = barva});
        text.moveTo(44 + posun, 288 + posun);
        return &text;
    };
    svetelnyTok2 = tok("svetelnyTok2", 0x000000, 1.5);
    svetelnyTok1 = tok("svetelnyTok1", 0xFFFFFF, 0);
}

void SvetelnyTok::nastaveni(const Svitidlo& s) {
    akceKresleni.start();
    svitidlo = &s;
    for (const Svitidlo& jine : svitidla) {
        for (Item* item :
             {lampy.child(jine.lampa), zare.child(jine.svetlo), karta.child(jine.spektrum)})
            item->visible = &jine == &s;
    }
    lampa = &lampy.get<Film>(s.lampa);
    MCsvetlo = zare.child(s.svetlo);
    myBitmapData = karta.child(s.spektrum)->snapshot(int(sirkaSpektra), int(vyskaSpektra));
    skupina = s.skupina;
    pocet = s.pocet;
    MCsvetlo->colour = stage::ColourChange::brightness(-1);
    for (int k = 0; k < pocet; ++k) tvorba((k + 1) * polomer / pocet);
    ukazVypinac();
}

void SvetelnyTok::tvorba(double r) {
    pocetViditelnych = 0;
    for (int j = 0; j < skupina; ++j) {
        auto& foton = MCfotony.add<Cfoton>("");
        foton.visible = false;
        foton.vzdalenost = r;
        foton.uhel = dejUhel(j);
        foton.obarvi(dejBarvu());
        posun(foton);
        poleObjektu.push_back(&foton);
    }
    ukazTok(0);
}

void SvetelnyTok::odstranitFotony() {
    for (Cfoton* foton : poleObjektu) MCfotony.remove(*foton);
    poleObjektu.clear();
    skupina = pocet = 0;
}

void SvetelnyTok::novySnimek() {
    cas = 0;
    secondsObj->rotation = 0;
    hodinyText->setText("0.0 s");
    pocetViditelnych = pocetViditelnychPred = 0;
    odstranitFotony();
}

void SvetelnyTok::ukazVypinac() {
    lampa->goTo(zapnuto ? 2 : 1);
    vypinac.goTo(zapnuto ? 2 : 1);
}

// A pixel of the spectrum drawn at random; where the picture is empty, another one.
stage::Colour SvetelnyTok::dejBarvu() const {
    constexpr int nejvicPokusu = 1000;
    for (int i = 0; i < nejvicPokusu; ++i) {
        const int x = int(stage::rounded(stage::random() * sirkaSpektra)),
                  y = int(stage::rounded(stage::random() * vyskaSpektra));
        if (myBitmapData.alpha(x, y) < 1) continue;
        const stage::Colour barva = myBitmapData.colour(x, y);
        if (barva != 0x000000 && barva != 0xFFFFFF) return barva;
    }
    return 0xFFFFFF;
}

void SvetelnyTok::posun(Cfoton& foton) {
    foton.moveTo(MCbod1.place() + stage::polar(foton.vzdalenost, foton.uhel));
    foton.alpha = foton.vzdalenost < uvnitr ? 0 : 1;
}

void SvetelnyTok::kresleni() {
    if (zapnuto) {
        cas += prirustek;
        secondsObj->rotation = cas * 360;
        hodinyText->setText(kit::jednaDesetina(cas) + " s");
        if (cas >= 1) cas = 0;
    }
    for (Cfoton* foton : poleObjektu) {
        foton->vzdalenost += rychlost * prirustek;
        posun(*foton);
        if (foton->vzdalenost <= polomer) continue;
        foton->vzdalenost = 0;
        if (foton->visible != zapnuto) pocetViditelnych += zapnuto ? 1 : -1;
        foton->visible = zapnuto;
        foton->obarvi(dejBarvu());
    }
    const double podil = double(pocetViditelnych) / (pocet * skupina);
    if (pocetViditelnych != pocetViditelnychPred)
        MCsvetlo->colour = stage::ColourChange::brightness(podil * 1.8 - 1);
    ukazTok(zapnuto ? int(stage::rounded(svitidlo->tok * podil / 10)) * 10 : 0);
    pocetViditelnychPred = pocetViditelnych;
}

void SvetelnyTok::ukazTok(int lumeny) {
    for (stage::Text* text : {svetelnyTok1, svetelnyTok2})
        kit::setReadout(*text, "=" + std::to_string(lumeny) + " lm");
}

}  // namespace

const stage::Registration here = stage::simulation<SvetelnyTok>("opt_svtok");

}  // namespace opt_svtok
