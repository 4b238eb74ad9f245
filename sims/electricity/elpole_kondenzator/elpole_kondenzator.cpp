// A plate capacitor: its capacitance follows from the plates' area, their distance and what lies
// between them; a source charges it.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/drop_down.h"
#include "common/language_route.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/electricity/common/growing_law.h"
#include "sims/electricity/elpole_kondenzator/picture.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace elpole_kondenzator {
namespace {

using stage::Film;
using stage::Item;
using stage::Slider;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::Colour barvaE = palette::acceleration, barvaU = palette::halt;
constexpr double scrollD = 100, scrollU = 1000;  // slider units in a millimetre, in a volt

struct Dielektrikum {
    const char *klic, *permitivita;
    Latka latka;
};
constexpr Dielektrikum dielektrika[] = {
    {"air", "1.00054", {0xFFFFFF, 0.1}}, {"polystyrene", "2.6", {0xFFFFFF, 1}},
    {"paper", "3.5", {0xFFFFFF, 1}},     {"porcelain", "6.5", {0xFFFFFF, 1}},
    {"mica", "7.0", {0xAB8F78, 0.95}},   {"glass", "7.6", {0x0099FF, 0.1}},
    {"silicon", "12", {0xA7A8A3, 1}},    {"water", "80", {0x0099FF, 0.4}}};
constexpr int sklo = 5;

// The string tables write it as a heading.
std::string malymPismenem(std::string slovo) {
    const auto b = [&](std::size_t i) {
        return i < slovo.size() ? static_cast<unsigned char>(slovo[i]) : 0;
    };
    if (b(0) >= 'A' && b(0) <= 'Z') {
        slovo[0] = char(b(0) + 32);
    } else if (b(0) == 0xCE || b(0) == 0xD0) {  // Greek, Cyrillic
        const int znak = ((b(0) & 31) << 6 | (b(1) & 63)) + 32;
        slovo[0] = char(0xC0 | znak >> 6);
        slovo[1] = char(0x80 | (znak & 63));
    }
    return slovo;
}

// px: the bench, the meter that stands on it, and the card with the source's slider before it.
constexpr double lavice = 292;
constexpr stage::Rect mistoVzorce{366, 10, 234, 100};
constexpr stage::Rect pristroj{92, 233, 190, 59}, kartaU{52, 300, 270, 49};

// Two posts of glass hold the leads, and these the plates.
constexpr double stojany[] = {O.x - vyvod + 20, O.x + vyvod - 20};
void kresliStojany(stage::Drawing& d) {
    for (const double x : stojany) {
        kit::shadow(d, {x, lavice + 2}, 34, 5);
        kit::plate(d, {x - 3.5, O.y, 7, lavice - O.y - 6}, 3, palette::glass);
        kit::plate(d, {x - 17, lavice - 7, 34, 9}, 3, palette::rubber);
    }
}
// The voltmeter's leads go up beside them to the clamps.
void kresliPrivody(stage::Drawing& d) {
    constexpr double odstup = 11;  // px: from the post
    constexpr double y = 262;      // px: there they leave the meter
    constexpr double r = 8;        // px: of their bends
    for (const int strana : {-1, 1}) {
        const double x = stojany[strana > 0] - strana * odstup;
        const double zdirka = strana < 0 ? pristroj.x : pristroj.right();
        d.line({.width = 2, .colour = strana < 0 ? palette::rubber : palette::halt});
        d.moveTo(zdirka, y).lineTo(x + -strana * r, y).curveTo(x, y, x, y - r);
        d.lineTo(x, O.y + 4 + r).curveTo(x, O.y + 4, x + strana * r, O.y + 4).noLine();
    }
}
// What holds the leads there, and the sockets at their ends.
void kresliSvorky(stage::Drawing& d) {
    for (const double x : stojany) kit::plate(d, {x - 6, O.y - 7, 12, 15}, 3, palette::brass);
    for (const int strana : {-1, 1}) {
        kit::ball(d, O.x + strana * vyvod, O.y, 5, palette::brass);
    }
}

class KondenzatorScena : public stage::Module {
public:
    KondenzatorScena();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliPozadi();
    static kit::GrowingLetter symbol(Item& vzorec, const char* jmeno, const char* znak,
                                     stage::Colour barva, const char* druhy = nullptr) {
        constexpr double velikost = 21, citelna = 26;  // px
        return kit::addGrowingLetter(vzorec, jmeno, {znak, druhy ? druhy : znak, barva}, velikost,
                                     citelna);
    }
    void srovnejVzorce();
    Film& prepinac(const char* jmeno, double x, void (*znak)(stage::Drawing&));
    Film& proud(const char* jmeno, double x);
    Text& udaj(const char* jmeno, double x, double y, stage::Colour);
    void nastavS0();
    void nastavSeznam();

    void zmenaSd();
    void vrstvy();
    void ctiSd();
    void ukazS();
    void nastaveniKondenzatoru();
    void vypocitatKondenzator();
    void vypocitatNaboj();
    void ukazNapeti();
    void vypnoutDisplej() {
        MCdisplej.ukaz("");
        MCminus.goTo(1);
    }
    void vyberVzorec() {
        MCvzorec1.visible = !k.ZAPNUTO;
        MCvzorec2.visible = k.ZAPNUTO;
    }
    void tlacitkoKlikOn();
    void sliderChangedU();
    void zmenaSeznamu(int index);
    void tlacitkoKlikZmena();
    void prepni(Film&, bool& stav, void (Obraz::*ukaz)(), void (Obraz::*zrus)());

    Kondenzator k;
    double napetiPred = 0;
    bool zmena = false;  // the second set of symbols
    bool delatVazane = true, delatSilocary = false, delatPolarizaci = false;
    Latka latka = dielektrika[sklo].latka;

    Item& pozadi = add("pozadi");
    Obraz obraz{*this, k, latka};
    Item& svorky = add("svorky");
    Film &MCproud1 = proud("MCproud1", 35), &MCproud2 = proud("MCproud2", 339);
    kit::Display MCdisplej{*this, "MCdisplej", 164, 241, 3, 26};
    Film& MCminus = add<Film>(
        "MCminus", 2,
        [](stage::Drawing& d, int f) {
            d.fill(kit::displayBlack).rect(9, -16, 11, 36).endFill();  // one window with the digits
            d.fill(f == 2 ? 0xFF5A4D : 0x35292D).rect(0, 0, 12, 3.4).endFill();
        },
        false);
    stage::Button& bOn = kit::addRoundSwitch(
        *this, "bOn", palette::go,
        [](stage::Drawing& d) {
            d.line(0.17, palette::card).path("M-.3-.32A.45 .45 0 1 0 .3-.32M0-.56V-.06").noLine();
        },
        [this] { return k.ZAPNUTO; }, 99, 239);
    Slider& MCscrollU = add<Slider>("MCscrollU", 200.0);

    Item &MCvzorec1 = add("MCvzorec1"), &MCvzorec2 = add("MCvzorec2");
    kit::GrowingLetter kondenzatorC = symbol(MCvzorec1, "kondenzatorC", "C", palette::accent),
                       kondenzatorE = symbol(MCvzorec1, "kondenzatorE", "epsilon", barvaE),
                       kondenzatorS = symbol(MCvzorec1, "kondenzatorS", "S", kota, "A"),
                       kondenzatorD = symbol(MCvzorec1, "kondenzatorD", "d", kota);
    kit::GrowingLetter nabojQ = symbol(MCvzorec2, "nabojQ", "Q", palette::ink),
                       nabojC = symbol(MCvzorec2, "nabojC", "C", palette::accent),
                       nabojU = symbol(MCvzorec2, "nabojU", "U", barvaU, "V");
    Item& MCrovnaSE = MCvzorec2.add("MCrovnaSE");
    kit::GrowingLaw kapacita{
        MCvzorec1, kondenzatorC, {kondenzatorE, kondenzatorS}, {kondenzatorD}, MCvzorec1.add("")};
    kit::GrowingLaw naboj{MCvzorec2, nabojQ, {nabojC, nabojU}, {}, MCrovnaSE};

    Text& hodnotaKondenzator = udaj("hodnotaKondenzator", 372, 128, palette::accent);
    Text &hodnotaS = udaj("hodnotaS", 372, 160, kota), &hodnotaA = udaj("hodnotaA", 498, 160, kota),
         &hodnotaD = udaj("hodnotaD", 372, 218, kota);
    Item& ctverecni = add("");  // the exponent of the area's unit
    Slider &MCscrollS = add<Slider>("MCscrollS", 202.0),
           &MCscrollD = add<Slider>("MCscrollD", 202.0);
    stage::Stepper& MCciselnikE = add<stage::Stepper>("MCciselnikE", 92.0, 34.0);
    Text& vzduch = add<Text>("vzduch", dielektrika[0].permitivita,
                             stage::TextFormat{.size = 13, .colour = palette::softInk});
    Film& bVazane = prepinac("bVazane", 464, [](stage::Drawing& d) {
        for (const int s : {-1, 1}) {
            d.line(1.5, s < 0 ? 0x2367C9 : 0xD64541)
                .fill(palette::card)
                .circle(10 * s, 0, 7.5)
                .endFill()
                .moveTo(10 * s - 4, 0)
                .lineTo(10 * s + 4, 0);
            if (s > 0) d.moveTo(10, -4).lineTo(10, 4);
        }
        d.noLine();
    });
    Film& bSilocary = prepinac("bSilocary", 516, [](stage::Drawing& d) {
        for (const int y : {-9, 0, 9})
            d.line(1.5, 0xB9770E)
                .moveTo(-17, y)
                .lineTo(17, y)
                .noLine()
                .fill(0xB9770E)
                .polygon({{5, double(y)}, {-3, y - 3.5}, {-3, y + 3.5}})
                .endFill();
    });
    Film& bPolarizace = prepinac("bPolarizace", 364, [](stage::Drawing& d) {
        for (const int y : {-7, 7})
            d.fill(0x2367C9)
                .path("M0-5H-10A5 5 0 0 0-10 5H0Z", 0, y)
                .endFill()
                .fill(0xD64541)
                .path("M0-5H10A5 5 0 0 1 10 5H0Z", 0, y)
                .endFill();
    });
    stage::Button& bZmena = kit::addRoundButton(
        *this, "bZmena", palette::accent,
        [](stage::Drawing& d) {
            d.add(stage::outlines("S/A", {.size = 0.8, .colour = palette::card, .bold = true}),
                  stage::at(-0.64, -0.46));
        },
        416, 343, 40);
    stage::Button& bLOGO = kit::addLogoButton(*this, 568, 346, 30);

    kit::DropDown vyber{*this,
                        {"CBBox", "CBLabel", "CBList"},
                        {364, 282, 124, 34},
                        {.size = 18, .colour = 0x0000FF}};
    kit::LanguageRoute jazyk{
        *this,
        {"air", "polystyrene", "paper", "porcelain", "mica", "glass", "silicon", "water"},
        "s0"};
};

KondenzatorScena::KondenzatorScena() : Module({640, 400}, 2) {
    kresliPozadi();
    vzduch.visible = false;
    bVazane.visible = bSilocary.visible = MCvzorec2.visible = false;
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

void KondenzatorScena::kresliPozadi() {
    stage::Drawing& d = pozadi.art;
    kit::room(*this, lavice);
    kresliStojany(d);
    kresliSvorky(svorky.art);
    kit::card(
        d, {mistoVzorce.x - 8, mistoVzorce.y - 6, mistoVzorce.width + 16, mistoVzorce.height + 12});
    kit::card(d, {358, 120, 250, 276});
    kresliPrivody(d);
    kit::shadow(d, {pristroj.x + pristroj.width / 2, lavice}, pristroj.width, 6);
    kit::plate(d, pristroj, 7, 0x3C6E9F);
    kit::card(d, kartaU);

    d.add(stage::formula("[V]", 18, palette::card), stage::at(246, 250));
    d.add(stage::formula("U", 18, barvaU), stage::at(60, 303));
    d.add(stage::formula("epsilon_[r]", 18, barvaE), stage::at(491, 288));
    ctverecni.art.add(stage::outlines("2", {.size = 11, .colour = kota, .bold = true}));
    for (const int U : {-12, 0, 12}) {  // under the voltage slider
        const stage::TextFormat format{.size = 12, .colour = palette::softInk};
        const std::string text = U < 0 ? "−12 V" : std::to_string(U) + " V";
        const double x = 196 + U * 100 / 12.0;
        d.add(stage::outlines(text, format),
              stage::at(x - stage::measure(text, format).width / 2, 331));
    }
    MCminus.moveTo(149, 258);
    d.line(1, 0x0C1116).fill(kit::displayBlack).roundRect(144, 241, 28, 38, 4).endFill().noLine();
    MCscrollU.moveTo(96, 312);
    MCscrollS.moveTo(384, 198);
    MCscrollD.moveTo(384, 256);
    MCciselnikE.moveTo(511, 282);
    vzduch.moveTo(531, 319);
}

// Its first state is "on", its second "off".
Film& KondenzatorScena::prepinac(const char* jmeno, double x, void (*znak)(stage::Drawing&)) {
    Film& film = add<Film>(
        jmeno, 2,
        [znak](stage::Drawing& d, int f) {
            d.line(f == 1 ? 2 : 1, f == 1 ? palette::accent : palette::rule)
                .fill(f == 1 ? palette::accentSoft : palette::card)
                .roundRect(0, 0, 44, 44, 8)
                .endFill()
                .noLine();
            stage::Drawing obrazek;
            znak(obrazek);
            d.add(obrazek, stage::at(22, 22));
        },
        false);
    film.moveTo(x, 341);
    film.handCursor = true;
    return film;
}

// The charging current: an arrow that runs down the wire, farther for a stronger one.
Film& KondenzatorScena::proud(const char* jmeno, double x) {
    constexpr int konec = 21;
    Film& film = add<Film>(
        jmeno, konec,
        [](stage::Drawing& d, int f) {
            if (f == konec) return;
            const double y = -42 + 4.0 * f;
            d.line(1, 0xFFFFFF)
                .fill(palette::current)
                .polygon({{0, y + 9}, {-8, y - 7}, {0, y - 3}, {8, y - 7}})
                .endFill()
                .noLine();
        },
        false);
    film.moveTo(x, 208);
    film.label(konec, "konec");
    film.rule(konec, [&film] { film.stop(); });
    film.goTo("konec");
    return film;
}

Text& KondenzatorScena::udaj(const char* jmeno, double x, double y, stage::Colour barva) {
    Text& text = add<Text>(jmeno, "", stage::TextFormat{.size = 16, .colour = barva});
    text.moveTo(x, y);
    return text;
}

// --- The working screen

void KondenzatorScena::nastavS0() {
    MCscrollS.setRange(20, 200, 100);
    MCscrollD.setRange(100, 1000, 400);
    MCscrollU.setRange(-12 * scrollU, 12 * scrollU, 0);
    for (Slider* s : {&MCscrollS, &MCscrollD, &MCscrollU}) s->setThumb(29);
    MCscrollS.onChange = MCscrollD.onChange = [this](double) {
        ctiSd();
        zmenaSd();
    };
    MCscrollU.onChange = [this](double) { sliderChangedU(); };
    nastavSeznam();

    bOn.onTap = [this](auto&) { tlacitkoKlikOn(); };
    bZmena.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    bVazane.onTap = [this](auto&) {
        prepni(bVazane, delatVazane, &Obraz::ukazatDielektrikum, &Obraz::zrusitNabojeD);
    };
    bSilocary.onTap = [this](auto&) {
        prepni(bSilocary, delatSilocary, &Obraz::ukazatSilocary, &Obraz::zrusitSilocary);
    };
    bPolarizace.onTap = [this](auto&) {
        prepni(bPolarizace, delatPolarizaci, &Obraz::ukazatPolarizace, &Obraz::zrusitPolarizace);
    };
    bSilocary.goTo(2);
    bPolarizace.goTo(2);
    vypnoutDisplej();
    ctiSd();
    nabojU.setScale(1.4);  // so that the formula is whole before there is a voltage
    zmenaSd();
}

void KondenzatorScena::nastavSeznam() {
    const stage::TextFormat modre{.size = 18, .colour = 0x0000FF, .rightMargin = 4};
    std::vector<stage::Choice> radky;
    for (const Dielektrikum& d : dielektrika) {
        const std::string nazev = jazyk[d.klic];
        radky.push_back({d.klic == std::string("silicon") && jazyk.code() != "de"
                             ? malymPismenem(nazev)
                             : nazev,
                         d.permitivita});
    }
    vyber.setRowHeight(31);
    vyber.setRows(radky, sklo);
    vyber.onChosen = [this](int index) { zmenaSeznamu(index); };
    MCciselnikE.setFormat(modre);
    MCciselnikE.setRange(1, 1000, 0.1, 7.6);
    MCciselnikE.onChange = [this](double v) {
        k.permitivita = v;
        vrstvy();
    };
}

void KondenzatorScena::ctiSd() {
    k.obsah = int(stage::rounded(MCscrollS.value()));
    k.delka = int(stage::rounded(MCscrollD.value() / scrollD));
    ukazS();
    hodnotaA.setMarkup("<b><i>a</i> = " + stage::text(stage::rounded(std::sqrt(k.obsah), 1)) +
                       " mm</b>");
    hodnotaD.setMarkup("<b><i>d</i> = " + std::to_string(k.delka) + " mm</b>");
}

void KondenzatorScena::ukazS() {
    hodnotaS.setMarkup(std::string("<b><i>") + (zmena ? "A" : "S") +
                       "</i> = " + std::to_string(k.obsah) + " mm</b>");
    ctverecni.moveTo(hodnotaS.x + hodnotaS.textSize().width + 1, hodnotaS.y);
}

void KondenzatorScena::zmenaSd() {
    obraz.nakresliKondenzator(true);
    vrstvy();
}

// The capacitance, and the charges that follow from it.
void KondenzatorScena::vrstvy() {
    vypocitatKondenzator();
    obraz.ukazatNaboje();
    if (delatVazane) obraz.ukazatDielektrikum();
    if (delatPolarizaci) obraz.ukazatPolarizace();
    if (delatSilocary) obraz.ukazatSilocary();
}

void KondenzatorScena::vypocitatKondenzator() {
    hodnotaKondenzator.setMarkup("<b><i>C</i> = " + kapacitaText(k.kapacita()) + " pF</b>");
    const Meritka m(k);
    kondenzatorE.setScale(m.E);
    kondenzatorS.setScale(m.S);
    kondenzatorD.setScale(m.d);
    kondenzatorC.setScale(m.C);
    nabojC.setScale(m.C / 2);
    srovnejVzorce();
}

void KondenzatorScena::srovnejVzorce() {
    nabojQ.setScale(nabojU.letter.scaleX + nabojC.letter.scaleX);
    kapacita.layOut(mistoVzorce);
    naboj.layOut(mistoVzorce);
}

void KondenzatorScena::vypocitatNaboj() {
    for (Item* i : std::initializer_list<Item*>{&nabojU.letter, &nabojQ.letter, &MCrovnaSE})
        i->visible = k.napeti != 0;
    nabojU.setScale(std::abs(k.napeti) / 4.8 + 0.2);
    srovnejVzorce();
}

void KondenzatorScena::ukazNapeti() {
    k.napeti = stage::rounded(MCscrollU.value() / 100) / 10;
    const double U = std::abs(k.napeti);
    if (napetiPred != k.napeti) {
        MCproud1.rotation = napetiPred > k.napeti ? 180 : 0;
        MCproud2.rotation = napetiPred > k.napeti ? 0 : 180;
    }
    for (Film* proud : {&MCproud1, &MCproud2}) {
        if (U != 0)
            proud->goPlay(int(stage::rounded(stage::onLine(U, {0.1, 20}, {12, 1}))));
        else
            proud->goTo("konec");
    }
    bVazane.visible = bSilocary.visible = U != 0;
    napetiPred = k.napeti;
    const std::string cislice = std::to_string(1000 + int(stage::rounded(U * 10)));
    MCdisplej.ukaz(cislice.substr(1, 2) + "." + cislice.substr(3));
    MCminus.goTo(k.napeti < 0 ? 2 : 1);
    obraz.nakresliKondenzator(false);
}

// A source needs plates that are large and far enough apart.
void KondenzatorScena::nastaveniKondenzatoru() {
    MCscrollS.setRange(k.ZAPNUTO ? 100 : 20, 200, MCscrollS.value());
    MCscrollD.setRange(k.ZAPNUTO ? 500 : 100, 1000, MCscrollD.value());
    ctiSd();
    zmenaSd();
}

void KondenzatorScena::tlacitkoKlikOn() {
    k.ZAPNUTO = !k.ZAPNUTO;
    nastaveniKondenzatoru();
    if (k.ZAPNUTO) {
        ukazNapeti();
    } else {
        vypnoutDisplej();
        MCproud1.goTo("konec");
        MCproud2.goTo("konec");
        bVazane.visible = bSilocary.visible = false;
        obraz.nakresliKondenzator(false);
    }
    vyberVzorec();
}

void KondenzatorScena::sliderChangedU() {
    k.ZAPNUTO = true;
    ukazNapeti();
    nastaveniKondenzatoru();
    vypocitatNaboj();
    vyberVzorec();
}

void KondenzatorScena::zmenaSeznamu(int index) {
    const Dielektrikum& d = dielektrika[index];
    k.permitivita = stage::number(d.permitivita);
    MCciselnikE.setValue(k.permitivita);
    latka = d.latka;
    vzduch.visible = index == 0;
    zmenaSd();
}

void KondenzatorScena::tlacitkoKlikZmena() {
    zmena = !zmena;
    kondenzatorS.goTo(zmena ? 2 : 1);
    nabojU.goTo(zmena ? 2 : 1);
    srovnejVzorce();
    obraz.prepniZnacku(zmena);
    ukazS();
}

void KondenzatorScena::prepni(Film& tlacitko, bool& stav, void (Obraz::*ukaz)(),
                              void (Obraz::*zrus)()) {
    stav = !stav;
    tlacitko.goTo(stav ? 1 : 2);
    (obraz.*(stav ? ukaz : zrus))();
}

}  // namespace

const stage::Registration here = stage::simulation<KondenzatorScena>("elpole_kondenzator");

}  // namespace elpole_kondenzator
