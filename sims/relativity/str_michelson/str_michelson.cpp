// The Michelson experiment: a pulse of light becomes two, each goes to its mirror and back, and
// where they meet there are stripes. If the Earth flew through an aether, they would move with its
// direction. They don't.
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/stars.h"
#include "sims/relativity/str_michelson/table.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace str_michelson {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustekCasu = 1.0 / 12;         // s: a step
constexpr double uhelS = -11.5;                    // degrees: the beam, and all pulses
constexpr double rychlostZeme = 20;                // px a step: of the nearest stars
constexpr double okraj = 322;                      // px: the stars' square reaches so far
constexpr double odSipkyKSipce = 104;              // px: in the wind
constexpr double skoro = 0.01;                     // px: what rounding may leave
constexpr stage::Rect obrazek{452, 286, 176, 98};  // the stripes, enlarged

// A pulse and its two halves.
struct Puls {
    // 22: the second half on its way to the screen.
    Item *MCfoton, *MCfoton1, *MCfoton2, *MCfoton22;
    bool zpet1 = false, zpet2 = false;      // the halves have been at their mirrors
    bool zpet11 = false, zpet22 = false;    // and are back at the splitter
    bool hotovo1 = false, hotovo2 = false;  // and at the screen
};

void kresliPuls(Drawing& art) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 1}, {0.3, 0xFF8A80, 0.95}, {1, 0xFF3B30, 0}},
                             .box = {-12, -12, 24, 24}});
    art.circle(0, 0, 12).endFill();
}

class Michelson : public stage::Module {
public:
    Michelson();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavNebe();
    void postavPristroj();
    void postavOvladani();
    void nastavS0();

    void kresleniAkce();
    void kresleni(Puls&);
    void pulka1(Puls&);
    void pulka2(Puls&);
    void dosel(bool& hotovo);
    void nastaveni(Puls&);
    void delejInterferenci();
    void ukazPruhy(int stav);

    void pohybNebe();
    void pohybHvezd();
    void nastaveniHvezd();

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    bool kreslit = false;
    bool PAUZA = false;
    double cas = 0;             // s
    double novyUhelS = 0;       // degrees: where the Earth flies to
    unsigned interference = 0;  // halves that have reached the screen

    // From back to front.
    Item &MCnebe = add("MCnebe"), &MCeter = add("MCeter"), &proud = MCeter.add("proud");
    kit::StarField hvezdy{rychlostZeme};
    Item& stul = add("stul");
    Item &MCzrcadlo2 = add("MCzrcadlo2"), &MCzrcadlo1 = add("MCzrcadlo1");
    std::array<Puls, 3> pulsy;
    Item *MCdelic, *MCstinitko, *MClaser;
    Film *MCinterference, *naStinitku;
    Item *MCpodstupnice, *zeme;
    Film* MCstupnice;
    stage::Slider* MCscroll1;
    stage::CheckBox* CBeter;
    kit::LanguageRoute jazyk{*this, {"ether"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       MCeter.visible = CBeter->isOn();
                                       if (kreslit) kresleniAkce();
                                   }};
};

Michelson::Michelson() : Module({.width = 640, .height = 400}, 2) {
    kit::space(*this);
    postavNebe();
    postavPristroj();
    postavOvladani();
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Michelson::postavNebe() {
    for (Item* item : {&MCnebe, &MCeter}) {
        item->moveTo(320, 200);
        item->setScale(1.2);  // so that the square's circle reaches the scene's corners
        item->finger = stage::Finger::through;
    }
    // The wind: long streaks that grow towards their heads.
    proud.art.fill(0x8FD8FF, 0.45);
    for (int radek = -8; radek <= 8; ++radek) {
        const double y = 58 * radek;
        for (int i = -5; i <= 4; ++i) {
            const double x = odSipkyKSipce * (i + 0.5 * (radek & 1));
            proud.art.polygon({{x, y},
                               {x + 60, y - 1.4},
                               {x + 60, y - 5},
                               {x + 71, y},
                               {x + 60, y + 5},
                               {x + 60, y + 1.4}});
        }
    }
    proud.art.endFill();
}

void Michelson::postavPristroj() {
    const Point e1 = krokRamene1(), e2 = krokRamene2();
    kresliStul(stul.art);
    MCzrcadlo1.moveTo(delic + e1 * kroku);
    deska(MCzrcadlo1.art, e2, 6, palette::steel);
    MCzrcadlo2.moveTo(delic + e2 * kroku);
    deska(MCzrcadlo2.art, e1, 5, palette::steel);

    const auto foton = [this](const std::string& jmeno) {
        Item& item = add(jmeno);
        item.finger = stage::Finger::through;
        kresliPuls(item.art);
        return &item;
    };
    for (std::size_t i = 0; i < pulsy.size(); ++i) {
        const std::string cislo = "_" + std::to_string(i + 1);
        pulsy[i].MCfoton = foton("MCfoton" + cislo);
        pulsy[i].MCfoton1 = foton("MCfoton1" + cislo);
        pulsy[i].MCfoton2 = foton("MCfoton2" + cislo);
        pulsy[i].MCfoton22 = foton("MCfoton22" + cislo);
    }
    MCdelic = &add("MCdelic");
    MCdelic->moveTo(delic);
    deska(MCdelic->art, e1 + e2, 4.5, palette::glass, 0.45);

    MCstinitko = &add("MCstinitko");
    MCstinitko->moveTo(delic - e2 * kroku);
    deska(MCstinitko->art, e1, 6, 0xEDF1F5);
    naStinitku = &MCstinitko->add<Film>(
        "naStinitku", posledniPruhy,
        [e1](Drawing& art, int stav) {
            Drawing rovne;
            kresliPruhy(rovne, {-5, -17, 10, 22}, stav);
            art.add(rovne, {e1.x, e1.y, 0, 1, 0, 0});
        },
        false);
    // The same, enlarged.
    Item& zvetseni = MCstinitko->add("zvetseni");
    const Point kam = Point{obrazek.x, obrazek.y} - MCstinitko->place();
    zvetseni.art.line(1.25, 0xFFFFFF, 0.5);
    zvetseni.art.moveTo(33, -27).lineTo(kam).moveTo(33, 0);
    zvetseni.art.lineTo(kam.x, kam.y + obrazek.height).noLine();
    zvetseni.art.fill(0xEDF1F5);
    zvetseni.art.roundRect(kam.x - 4, kam.y - 4, obrazek.width + 8, obrazek.height + 8, 8)
        .endFill();
    MCinterference = &MCstinitko->add<Film>(
        "MCinterference", posledniPruhy,
        [](Drawing& art, int stav) {
            kresliPruhy(art, {0, 0, obrazek.width, obrazek.height}, stav);
        },
        false);
    MCinterference->moveTo(kam);

    MClaser = &add("MClaser");
    MClaser->moveTo(delic - krokPaprsku() * 27);
    kresliLaser(MClaser->art);
}

void Michelson::postavOvladani() {
    const kit::RunButtons tlacitka{*this, {12, 344}};
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitka.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    Item& karta = add("karta");
    kit::solidCard(karta.art, {178, 336, 254, 54});
    MCpodstupnice = &add("MCpodstupnice");
    MCpodstupnice->moveTo(230, 341);
    MCpodstupnice->art.fill(palette::shade).rect(0, 0, 184, 14).endFill();
    MCstupnice = &add<Film>(
        "MCstupnice", 6,
        [](Drawing& art, int stav) {
            constexpr double dilek = 10;
            art.fill(0, 0).rect(0, 0, 184, 14).endFill();
            art.line({.width = 1.25, .colour = palette::softInk, .cap = stage::Cap::flat});
            for (double x = dilek * (stav - 2) / 5; x <= 184; x += dilek)
                art.moveTo(x, 2).lineTo(x, 12);
            art.noLine();
        },
        false);
    MCscroll1 = &add<stage::Slider>("MCscroll1", 184);
    MCscroll1->moveTo(230, 372);
    MCscroll1->setThumb(29);

    // The Earth, and where it flies.
    zeme = &add("zeme");
    zeme->moveTo(204, 363);
    kit::arrow(zeme->art, {0, 0}, {-25, 0}, palette::accent, 2.5);
    kit::ball(zeme->art, 0, 0, 7, 0x4C8FD6);

    Item& podklad = add("podklad");
    kit::solidCard(podklad.art, {10, 10, 236, 38});
    CBeter = &add<stage::CheckBox>("CBeter", "");
    CBeter->setFormat({.size = 16, .colour = 0x666666});
    CBeter->moveTo(16, 16);
    CBeter->setOn(true);
}

void Michelson::nastavS0() {
    CBeter->setLabel(jazyk["ether"]);
    CBeter->setWidth(224);
    kreslit = true;
    cas = 0;
    MCscroll1->setRange(-uhelS, 90 - uhelS, 90 - uhelS);
    MCscroll1->onChange = [this](double) {
        pohybNebe();
        delejInterferenci();
    };
    interference = 0;
    ukazPruhy(prvniPruhy);  // what the light of this direction has drawn before
    MCstupnice->moveTo(MCpodstupnice->place());
    MCstupnice->setHeight(MCpodstupnice->height());
    for (Puls& puls : pulsy) nastaveni(puls);
    pohybNebe();
    nastaveniHvezd();
    PAUZA = true;
    akceKresleni.start();
}

// --- The light

void Michelson::kresleniAkce() {
    pohybHvezd();
    cas += prirustekCasu;
    for (int i = 0; i < int(pulsy.size()); ++i)
        if (cas > 3 * i) kresleni(pulsy[i]);
    if (cas > 100) cas = 10;
}

void Michelson::nastaveni(Puls& p) {
    PAUZA = false;
    p.zpet1 = p.zpet11 = p.zpet2 = p.zpet22 = p.hotovo1 = p.hotovo2 = false;
    p.MCfoton->moveTo(MClaser->place() - krokPaprsku() * 12);  // 60 px behind its mouth
    for (Item* pulka : {p.MCfoton1, p.MCfoton2, p.MCfoton22}) pulka->moveTo(MCdelic->place());
    for (Item* item : {p.MCfoton, p.MCfoton1, p.MCfoton2, p.MCfoton22}) {
        item->rotation = uhelS;
        item->visible = false;
    }
}

void Michelson::kresleni(Puls& p) {
    if (p.MCfoton->x < MCdelic->x - skoro) {
        p.MCfoton->visible = true;
        p.MCfoton->moveTo(p.MCfoton->place() + krokPaprsku());
        return;
    }
    p.MCfoton->visible = false;
    pulka1(p);
    pulka2(p);
    if (interference == 1) ukazPruhy(prvniPul);
    if (!p.hotovo1 || !p.hotovo2) return;
    CBeter->isOn() ? delejInterferenci() : ukazPruhy(prvniPruhy);
    nastaveni(p);
}

void Michelson::pulka1(Puls& p) {
    Item& f = *p.MCfoton1;
    if (!p.zpet1 && f.x <= MCzrcadlo1.x) {
        f.visible = true;
        f.moveTo(f.place() + krokRamene1());
        return;
    }
    p.zpet1 = true;
    if (!p.zpet11 && f.x > MCdelic->x + skoro) {
        f.moveTo(f.place() - krokRamene1());
        return;
    }
    if (!p.zpet11) f.moveTo(MCdelic->place());
    p.zpet11 = true;
    if (f.y < MCstinitko->y)
        f.moveTo(f.place() - krokRamene2());
    else
        dosel(p.hotovo1);
}

void Michelson::pulka2(Puls& p) {
    Item& f = *p.MCfoton2;
    if (!p.zpet2 && f.y >= MCzrcadlo2.y) {
        f.visible = true;
        f.moveTo(f.place() + krokRamene2());
        return;
    }
    p.zpet2 = true;
    if (!p.zpet22 && f.y < MCdelic->y - skoro) {
        f.moveTo(f.place() - krokRamene2());
        return;
    }
    p.zpet22 = true;
    f.visible = false;
    Item& dal = *p.MCfoton22;
    dal.visible = true;
    if (dal.y < MCstinitko->y)
        dal.moveTo(dal.place() - krokRamene2());
    else
        dosel(p.hotovo2);
}

void Michelson::dosel(bool& hotovo) {
    if (!hotovo) ++interference;
    hotovo = true;
}

void Michelson::delejInterferenci() {
    if (interference <= 1 || !CBeter->isOn()) return;
    const double d = std::floor(novyUhelS) - 101;  // 0 to 90
    ukazPruhy(posledniPruhy - int(stage::rounded(d * 26 / 91)));
}

void Michelson::ukazPruhy(int stav) {
    MCinterference->goTo(stav);
    naStinitku->goTo(stav);
}

// --- The Earth's way through the stars

void Michelson::pohybNebe() {
    novyUhelS = 90 + MCscroll1->value();
    MCnebe.rotation = MCeter.rotation = zeme->rotation = -novyUhelS;
    MCstupnice->goTo(6 - int(stage::rounded(novyUhelS)) % 5);
}

void Michelson::nastaveniHvezd() {
    MCnebe.removeAll();
    hvezdy = kit::StarField(rychlostZeme);
    for (kit::StarLayer vrstva : kit::starLayers) {
        if (vrstva.speedModifier < 1) vrstva.picture = "star3";
        const double strana = 2 * okraj + vrstva.size;  // their corners fill the square
        hvezdy.createField(vrstva, MCnebe, {-okraj, -okraj, strana, strana});
    }
}

void Michelson::pohybHvezd() {
    hvezdy.updateStars();
    // From one streak to the next.
    proud.x = std::fmod(proud.x + 0.5 * rychlostZeme, odSipkyKSipce);
}

// --- The buttons

void Michelson::tlacitkoKlikG() {
    if (!PAUZA) nastaveni(pulsy[0]);
    PAUZA = kreslit = true;
}

void Michelson::tlacitkoKlikY() {
    if (PAUZA) {
        kresleniAkce();  // a pulse that ends with this step ends the pause too
    } else {
        nastaveni(pulsy[0]);
        PAUZA = true;
    }
    kreslit = false;
}

void Michelson::tlacitkoKlikR() {
    interference = 0;
    ukazPruhy(tma);
    for (Puls& puls : pulsy) nastaveni(puls);
    cas = 0;
    kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Michelson>("str_michelson");

}  // namespace str_michelson
