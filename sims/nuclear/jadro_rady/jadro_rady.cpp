// The natural decay series on the chart of nuclides: from a heavy nucleus, by alpha and beta decay,
// down to lead or thallium.
#include <array>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/nuclear/jadro_rady/chart.h"
#include "sims/nuclear/jadro_rady/decay.h"
#include "sims/nuclear/jadro_rady/half_lives.h"
#include "sims/nuclear/jadro_rady/nucleons.h"
#include "sims/nuclear/jadro_rady/run.h"
#include "sims/nuclear/jadro_rady/series.h"
#include "sims/nuclear/jadro_rady/stairs.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/text.h"
#include "stage/time.h"

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{668, 400, fps};
enum Stav { definice = 2, start = 3, prvniSerie = 4, posledniSerie = 7 };

// The chart ends before the app's strip. The series leave two corners of it free.
constexpr Point jadro{166, 118};      // upper left: the large nucleus
constexpr Point druheJadro{300, 66};  // and, in a branch, the second one
constexpr Rect ovladani{238, 258, 398, 114};
constexpr Rect seznam{486, 130, 150, 123};  // of half-lives
constexpr double zahlavi = 22;              // px: the list's heading
constexpr double delkaPosuvniku = 120;      // px
constexpr double sirkaVolby = 146;          // px: a card on the first screen
constexpr double okrajVolby = 6;            // px: free beside its series' name

std::string trim(std::string text) {
    std::erase(text, ' ');  // wherever one stands
    return text;
}

std::string nazevSerie(std::string text) {  // its first "\n" breaks the line
    const std::size_t zlom = text.find("\\n");
    return zlom == text.npos ? text : text.replace(zlom, 2, "\n");
}

// Slow and fast, over the ends of the slider.
void kresliRychlosti(Item& znaky) {
    const auto sipky = [&znaky](double x, int kolik) {
        znaky.art.fill(palette::softInk);
        for (int i = 0; i < kolik; ++i, x += 8)
            znaky.art.polygon({{x, -28}, {x + 8, -23}, {x, -18}});
        znaky.art.endFill();
    };
    sipky(-4, 1);
    sipky(delkaPosuvniku - 12, 3);
    znaky.finger = stage::Finger::through;
}

class Rady : public stage::Module {
public:
    Rady();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    struct Volba {  // of a series, on the first screen
        stage::Button* Bizotop;
        Item* MCizotop;
        stage::Text* nazev;
    };
    void postavVolby();
    void postavOvladani();
    void nastavDefinice();
    void nastavStart();
    void nastavSerii(const Serie&);
    void izotopKlik(std::size_t vybrana);
    void tlacitkoNext();
    void vycistit();
    void kresleni();
    void ozivTlacitka(bool);
    void ukazPolocas();
    std::string jednotka(const std::string& klic) const;

    std::array<Volba, 4> volby;
    Graf graf{*this};
    Item& karty = add("karty");
    Nukleony nukleony{*this, {286, 260}, {286, 287}};
    Rozpad rozpad{*this, graf, jadro};
    Beh beh{*this, graf, nukleony, rozpad, druheJadro};
    stage::ScrollPane& polocasy =
        add<stage::ScrollPane>("polocasy", seznam.width, seznam.height - zahlavi - 3);
    Item* contentPolocasy = nullptr;
    Item& dosazeny = polocasy.content().add("dosazeny");  // marks a row of it, from below
    const Serie* serieNaGrafu = nullptr;
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", delkaPosuvniku);
    kit::RunButtons tlacitka{*this, {246, 324}, 44, kit::Run::pause};
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 588, 329);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
    kit::LanguageRoute jazyk{*this,
                             {"radium_series", "actinium_series", "thorium_series",
                              "neptunium_series", "year", "day", "hour", "minute", "second"},
                             "DEFINICE"};
};

Rady::Rady() : Module(scena, posledniSerie) {
    kit::paper(*this);
    postavOvladani();
    rozpad.pripravUkazovatko(*this);
    setIndex(rozpad.ukazovatko(), indexOf(polocasy));  // below the controls
    for (int i = 0; i < count(); ++i) hold(child(i), prvniSerie, posledniSerie);
    postavVolby();

    label(definice, "DEFINICE");
    label(start, "START");
    rule(definice, [this] { nastavDefinice(); });
    rule(start, [this] { nastavStart(); });
    for (int i = prvniSerie; i <= posledniSerie; ++i) {
        const Serie& vybrana = serie()[i - prvniSerie];
        label(i, vybrana.stav);
        rule(i, [this, &vybrana] { nastavSerii(vybrana); });
    }
}

// --- What stands on the two screens

void Rady::postavVolby() {
    constexpr double sirka = sirkaVolby, vyska = 376, krok = 154;  // px
    constexpr double nahore = 12;                                  // px: above the cards
    for (std::size_t i = 0; i < volby.size(); ++i) {
        const Serie& s = serie()[i];
        const double x = 30 + krok * double(i);
        auto& tlacitko = add<stage::Button>("Bizotop" + s.cislo(), "", sirka, vyska);
        tlacitko.moveTo(x, nahore);
        tlacitko.setLook([&s](stage::Drawing& d, stage::ButtonState stav) {
            const bool stisk = stav == stage::ButtonState::pressed;
            d.line(2, stisk ? palette::accent : palette::rule);
            d.fill(stisk ? palette::accentSoft : palette::card);
            d.roundRect(0, 0, sirka, vyska, 12).endFill().noLine();
            d.add(kit::nuclide(prvek(s.Z), s.A, s.Z, 36, palette::ink),
                  stage::at(sirka / 2 + 14, 32));
            kresliSchody(d, s, {sirka / 2, 322});
        });
        Item& drzak = add("MCizotop" + std::to_string(i + 1));
        drzak.moveTo(x + sirka / 2, nahore + 120);
        drzak.setScale(3);
        drzak.finger = stage::Finger::through;
        const stage::TextFormat pismo{
            .size = 16, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre};
        auto& nazev = add<stage::Text>("nazev" + s.cislo(), "", pismo, sirka - 4, 44.0);
        nazev.moveTo(x + 2, nahore + 328);
        nazev.finger = stage::Finger::through;
        volby[i] = {&tlacitko, &drzak, &nazev};
        for (Item* item : std::initializer_list<Item*>{&tlacitko, &drzak, &nazev})
            hold(*item, start, start);
    }
}

void Rady::postavOvladani() {
    kit::card(karty.art, ovladani);
    karty.art.add(stage::formula("N", 15, palette::softInk), stage::at(271, 268));
    karty.art.add(stage::formula("Z", 15, 0xC23A31), stage::at(271, 290));
    kit::card(karty.art, seznam);
    karty.art.add(stage::formula("T_{1/2}", 13, palette::ink),
                  stage::at(seznam.x + 47, seznam.y + 3));
    polocasy.moveTo(seznam.x, seznam.y + zahlavi);
    dosazeny.art.fill(0xFFE28A).rect(0, 0, seznam.width, vyskaPolocasu).endFill();
    MCscroll1.moveTo(430, 347);
    MCscroll1.setThumb(29);
    MCscroll1.handCursor = false;
    kresliRychlosti(MCscroll1.add("rychlosti"));
    MCscroll1.onChange = [this](double v) { beh.koefCas = v / 10; };

    kit::ringWhile(tlacitka.tlacitkoG, [this] { return beh.kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        beh.kreslit = true;
        beh.MCsipka.visible = true;
        MCscroll1.visible = false;
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        beh.kreslit = !beh.kreslit;
        beh.MCsipka.visible = beh.kreslit;
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        MCscroll1.visible = true;
        rozpad.ukazovatko().visible = false;
        vycistit();
    };
    MCnext.onTap = [this](auto&) { tlacitkoNext(); };
}

// --- From screen to screen

void Rady::nastavDefinice() {
    std::vector<std::string> nazvy;
    for (const Serie& s : serie()) nazvy.push_back(nazevSerie(jazyk[s.klic]));
    const stage::TextFormat pismo =
        stage::fitting(nazvy, volby[0].nazev->format(), sirkaVolby - 2 * okrajVolby);
    for (std::size_t i = 0; i < volby.size(); ++i) {
        volby[i].nazev->setFormat(pismo);
        volby[i].nazev->setText(nazvy[i]);
    }
    MCscroll1.setRange(10, 110, 30);
    MCscroll1.visible = false;
    polocasy.visible = false;
    beh.koefCas = MCscroll1.value() / 10;
    beh.kreslit = true;
    play();
}

void Rady::nastavStart() {
    stop();
    for (std::size_t i = 0; i < volby.size(); ++i) {
        vytvoritIzotop(*volby[i].MCizotop, serie()[i].A, serie()[i].Z);
        volby[i].Bizotop->onTap = [this, i](auto&) { izotopKlik(i); };
    }
    graf.skryjPrechody(Graf::nejvicRadek - 1);
    graf.skryjZnacky(0, Graf::nejvicRadek - 1);
    beh.skryjSipky();
}

void Rady::izotopKlik(std::size_t vybrana) {
    for (const Volba& volba : volby) {
        volba.MCizotop->removeAll();
        volba.Bizotop->onTap = nullptr;
    }
    goTo(serie()[vybrana].stav);
    MCscroll1.visible = !beh.kreslit;
    polocasy.visible = true;
    rozpad.ukazovatko().visible = false;
}

void Rady::nastavSerii(const Serie& s) {
    akceKresleni.start();
    graf.vytvoritGraf(s.tabulka.front().Z > 92);
    rozpad.zacniSerii(s);
    beh.zacniSerii(s);
    serieNaGrafu = &s;

    if (contentPolocasy) contentPolocasy->leave();
    contentPolocasy = &polocasy.content().add("Cpolocasy" + s.stav);
    polocasy.setContentHeight(vytvoritPolocasy(*contentPolocasy, s, seznam.width,
                                               [this](auto& klic) { return jednotka(klic); }));
    polocasy.setScrollPosition(0);
    ukazPolocas();
}

void Rady::kresleni() {
    if (rozpad.rozpadat) rozpad.rozpad();
    if (beh.kreslit) {
        beh.kresleni();  // it counts its nucleons itself
        if (!beh.kreslit) ozivTlacitka(false);
    } else {
        nukleony.nastavitNukleony(rozpad.popis.A, rozpad.popis.Z);
    }
    ukazPolocas();
}

// From the end of a series only red leads on.
void Rady::ozivTlacitka(bool ano) {
    tlacitka.tlacitkoG.setEnabled(ano);
    tlacitka.tlacitkoY.setEnabled(ano);
}

// The half-life of the member just reached is marked and in sight: a step of a moment stands for
// millions of years.
void Rady::ukazPolocas() {
    const double y = mistoPolocasu(*serieNaGrafu, rozpad.popis.A, rozpad.popis.Z);
    if (dosazeny.y == y && dosazeny.visible) return;
    dosazeny.visible = y >= 0;
    if (y < 0) return;
    dosazeny.y = y;
    polocasy.show(y - vyskaPolocasu, y + 2 * vyskaPolocasu);
}

void Rady::tlacitkoNext() {
    akceKresleni.stop();
    MCscroll1.visible = polocasy.visible = rozpad.ukazovatko().visible = false;
    graf.smazat();
    vycistit();
    goTo(start);
}

void Rady::vycistit() {
    rozpad.uklid();
    beh.uklid();
    ozivTlacitka(true);
}

std::string Rady::jednotka(const std::string& klic) const {
    const std::string text = jazyk[klic];
    return trim(text.substr(text.find(',') + 1));  // no comma: all of it
}

}  // namespace

const stage::Registration here = stage::simulation<Rady>("jadro_rady");

}  // namespace jadro_rady
