// A heat engine between two temperatures: it takes the heat Q1 from what is hot, gives Q2 to what
// is cold, and the rest is its work, W = Q1 - Q2; its efficiency is 1 - Q2 / Q1.
#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/thermodynamics/common/thermometer.h"
#include "sims/thermodynamics/mf_carnot/cycle.h"
#include "sims/thermodynamics/mf_carnot/engine.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mf_carnot {
namespace {

using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};

// Colours of the four strokes, and of the gas at both temperatures.
constexpr Colour barvaITE = 0x00CCFF, barvaABE = 0x0000FF, barvaITK = 0xFF9999, barvaABK = 0xFF0000;
constexpr Colour barvaHorka = 0xFF0000, barvaStudena = 0xF0F0FF;
constexpr Colour barvaQ1 = 0xFF0000, barvaQ2 = 0x0000FF, barvaW = 0x00FF00;

constexpr Point pocatek{44, 324};                        // px: of the diagram
constexpr double nejvyse = 300, minPlyn = 5;             // px above the axis that a corner reaches
constexpr double zacatekRohu1 = 25, zacatekRohu3 = 1.8;  // MPa
constexpr double pomer = 10;                             // of the speed slider to the volume step
constexpr stage::Rect grafKarta{8, 4, 358, 340}, vysledkyKarta{374, 12, 242, 122};

void pis(stage::Text* pole, double hodnota, const std::string& jednotka = "") {
    kit::setReadout(*pole, "= " + stage::text(hodnota) + (jednotka.empty() ? "" : " " + jednotka));
}

// A stroke as the diagram shows it: its name, the mark of the state on its curve.
struct Popis {
    const char *text, *klic, *znacka;
    Colour barva;
};
constexpr Popis deje[] = {{"iteText", "isothermal_expansion", "Gite", barvaITE},
                          {"abeText", "adiabatic_expansion", "Gabe", barvaABE},
                          {"itkText", "isothermal_compression", "Gitk", barvaITK},
                          {"abkText", "adiabatic_compression", "Gabk", barvaABK}};

class Carnot : public stage::Module {
public:
    Carnot();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavGraf();
    void postavNazvy();
    void postavStroj();
    void postavUdaje();
    void postavTlacitka();
    void postavRoh(Item&, Point misto, void (Carnot::*ukazRoh)());
    void nastavS0();

    void moveAll();  // the cycle between the corners as they stand
    void kresliCyklus();
    void ukazVysledky();
    void ukazMozny();
    void nastaveni();  // the engine back to the start of the first stroke
    void kresleni();   // one step along the cycle
    void ukazRoh1();
    void ukazRoh2();

    void dalsiDej();
    void zacniDej(Dej);
    void ochlazovat(double V);
    void oteplovat(double V);
    void nastavitTeplotu(double T);
    void obarviPlyn1(Colour);
    void pohniStrojem(double smer);
    void ukazSipku(Dej);

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    Point vGrafu(const Item& roh) const { return roh.place() - pocatek; }

    Cyklus cyklus;
    double Q1 = 0, Q2 = 0;        // kJ
    double T1 = 1000, T2 = 300;   // K
    double objem = 1, tlak = 25;  // dm^3, MPa: of the gas now
    double prirustekObjem = 0.1;  // dm^3 a frame
    Dej dej = izotermickaExpanze;
    bool kreslit = false;                                        // it runs
    bool PAUZA = false;                                          // it was only paused
    bool kreslitCarnot = false;                                  // the corners allow a cycle
    bool kreslitQ1 = false, kreslitQ2 = false, kreslitW = true;  // the areas that are shaded

    kit::LanguageRoute jazyk{*this, {deje[0].klic, deje[1].klic, deje[2].klic, deje[3].klic}, "s0"};
    Item &osaX = add("osaX"), &osaY = add("osaY");
    Item& mozny = add("mozny");  // what the corners would have to make
    Item &MkrivkaQ1 = add("MkrivkaQ1"), &MkrivkaQ2 = add("MkrivkaQ2"), &MkrivkaW = add("MkrivkaW");
    Item &MCukazovatko1 = add("MCukazovatko1"), &MCukazovatko2 = add("MCukazovatko2");
    Item* znacky[4] = {};        // of the state, one for each stroke
    stage::Text* nazvy[4] = {};  // of the strokes
    Item& MCsipka = add("MCsipka");

    Item &stojan = add("stojan"), &MCplyn1 = add("MCplyn1"), &MCplyn2 = add("MCplyn2"),
         &MCpist = add("MCpist"), &valec = add("valec"), &MCteplo1 = add("MCteplo1"),
         &MCteplo2 = add("MCteplo2"), &MCkolo = add("MCkolo"), &MCoj = add("MCoj");
    kit::Thermometer teplomer{
        *this,
        "teplomer",
        dno + 12,
        152,
        {.from = 300, .to = 1000, .first = 70, .degree = 0.1, .mark = 100, .bulb = 96},
        ""};
    Item &MC300K = teplomer.item.add("MC300K"), &MC1000K = teplomer.item.add("MC1000K");

    stage::Text *VText, *pText, *TText, *q1Text, *q2Text, *wText, *etaText, *T1Text, *T2Text;
    Item& bezHodnot = add("bezHodnot");  // dashes in their places while there is no cycle
    stage::Slider* MCscroll1;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       MCsipka.visible = true;
                                       kresleni();
                                   }};
};

// --- The picture

// A handle beside its corner, which it points at: up and down is the way it goes.
void kresliUkazovatko(Drawing& art, Point stred) {
    art.line(kit::strong, palette::accent).moveTo(0, 0).lineTo(stred).noLine();
    kit::handle(art, kit::Ways::upright,
                {.middle = stred, .size = velikosti.thumb, .finger = velikosti.runButton});
    art.line(kit::edge, palette::accent).fill(palette::card).circle(0, 0, 3.5);
    art.endFill().noLine();
}

void Carnot::postavGraf() {
    kit::card(art, grafKarta, velikosti.corner);
    osaX.moveTo(pocatek);
    osaY.moveTo(pocatek);
    const stage::TextFormat cisla{.size = velikosti.smallest, .colour = palette::softInk};
    const auto cislo = [&](Item& osa, int hodnota, Point stred) {
        const std::string text = stage::text(hodnota);
        const auto [w, h] = stage::measure(text, cisla);
        osa.art.add(stage::outlines(text, cisla), stage::at(stred.x - w / 2, stred.y - h / 2));
    };
    osaX.art.line(kit::thin, palette::rule);
    for (int V = 1; V <= 10; ++V) osaX.art.moveTo(prevodX(V), 0).lineTo(prevodX(V), prevodY(30));
    for (int p = 5; p <= 30; p += 5) osaX.art.moveTo(0, prevodY(p)).lineTo(prevodX(10), prevodY(p));
    osaX.art.noLine();
    for (int V = 1; V <= 10; ++V) cislo(osaX, V, {prevodX(V), 9});
    for (int p = 5; p <= 30; p += 5) cislo(osaY, p, {-12, prevodY(p)});
    kit::axis(osaX.art, {0, 0}, {314, 0}, "", 12);
    kit::axis(osaY.art, {0, 0}, {0, -315}, "", 12);
    const double pismo = velikosti.label;
    osaX.art.add(stage::formula("V", 12, palette::ink), stage::at(306, -16));
    osaX.art.add(stage::formula("[dm^3]", velikosti.smallest, palette::softInk),
                 stage::at(-6 - stage::formulaWidth("[dm^3]", velikosti.smallest), 2.5));
    osaY.art.add(stage::formula("p", pismo, palette::ink), stage::at(7, -319));
    osaY.art.add(stage::outlines("MPa", cisla), stage::at(-32, -318));
    osaX.art.fill(palette::card).rect(91, -306, 212, 105.5).endFill();  // the strokes' names
    for (Item* vrstva : {&mozny, &MkrivkaQ1, &MkrivkaQ2, &MkrivkaW}) vrstva->moveTo(pocatek);

    kresliUkazovatko(MCukazovatko1.art, {24, 0});
    kresliUkazovatko(MCukazovatko2.art, {0, -24});
    for (int i = 0; i < 4; ++i) {
        znacky[i] = &add(deje[i].znacka);
        kit::ball(znacky[i]->art, 0, 0, 6, deje[i].barva);
    }
}

void Carnot::postavNazvy() {
    for (int i = 0; i < 4; ++i) {
        nazvy[i] = &add<stage::Text>(deje[i].text, "",
                                     stage::TextFormat{.colour = deje[i].barva, .bold = true});
    }
    kit::arrow(MCsipka.art, {-18, 0}, {0, 0}, palette::ink, 2.5);
    raise(MCsipka);
}

void Carnot::postavStroj() {
    kresliStojan(stojan.art);
    MCplyn1.moveTo(dno, kolo.y);
    kresliPlyn(MCplyn1.art);
    MCplyn2.moveTo(dno, kolo.y);
    kresliProudeniTepla(MCplyn2.art);
    MCpist.moveTo(zacatek, kolo.y);
    kresliPist(MCpist.art);
    kresliValec(valec.art);
    MCkolo.moveTo(kolo);
    kresliKolo(MCkolo.art);
    MCoj.moveTo(zacatek, kolo.y);
    kresliOjnici(MCoj.art);
    MCteplo1.moveTo(dno - 6, kolo.y);
    kresliOhrev(MCteplo1.art);
    MCteplo2.moveTo(dno - 6, kolo.y);
    kresliChlazeni(MCteplo2.art);

    const stage::TextFormat cisla{.size = velikosti.smallest, .colour = palette::ink};
    MC300K.y = 70;
    MC1000K.y = 0;
    for (const auto& [znacka, text] : {std::pair{&MC300K, "300 K"}, {&MC1000K, "1000 K"}}) {
        const auto [w, h] = stage::measure(text, cisla);
        znacka->art.add(stage::outlines(text, cisla), stage::at(-15 - w, -h / 2));
    }
}

void Carnot::postavUdaje() {
    const auto pole = [this](const char* jmeno, const char* velicina, const char* jednotka,
                             Point misto, Colour barva, double znak) {
        kit::Equation radek(*this, misto.x, misto.y,
                            {.size = 16, .colour = barva, .symbolWidth = znak});
        stage::Text& text = radek.write(velicina).field(jmeno, false);
        if (*jednotka) radek.write(jednotka);
        return &text;
    };
    VText = pole("VText", "V", "[dm^3]", {470, 146}, palette::ink, 16);
    pText = pole("pText", "p", "", {470, 172}, palette::ink, 16);
    TText = pole("TText", "T", "", {470, 198}, palette::temperature, 16);

    kit::card(art, vysledkyKarta, velikosti.corner);
    const double vlevo = vysledkyKarta.x + 50, vpravo = vysledkyKarta.x + 146;
    q1Text = pole("q1Text", "", "", {vlevo, 24}, palette::ink, 0);
    q2Text = pole("q2Text", "", "", {vlevo, 63}, palette::ink, 0);
    wText = pole("wText", "", "", {vlevo, 102}, palette::ink, 0);
    T1Text = pole("T1Text", "T_1", "", {vpravo, 24}, palette::ink, 20);
    T2Text = pole("T2Text", "T_2", "", {vpravo, 63}, palette::ink, 20);
    etaText = pole("etaText", "eta", "", {vpravo, 102}, palette::ink, 20);
    for (const stage::Text* text : {q1Text, q2Text, wText, T1Text, T2Text, etaText})
        bezHodnot.art.add(stage::outlines("= –", {.size = 16, .colour = palette::softInk}),
                          stage::at(text->x, text->y));
}

void Carnot::postavTlacitka() {
    const struct {
        const char *jmeno, *velicina;
        Colour barva;
        bool* zapnuto;
        void (*zvol)(Carnot&);
    } plochy[] = {
        {"Bq1", "Q_1", barvaQ1, &kreslitQ1,
         [](Carnot& c) { c.kreslitQ1 = true, c.kreslitQ2 = c.kreslitW = false; }},
        {"Bq2", "Q_2", barvaQ2, &kreslitQ2,
         [](Carnot& c) { c.kreslitQ2 = true, c.kreslitQ1 = false; }},
        {"Bw", "W", barvaW, &kreslitW, [](Carnot& c) { c.kreslitW = true, c.kreslitQ1 = false; }}};
    double y = vysledkyKarta.y + 5;
    for (const auto& p : plochy) {
        auto& tlacitko = add<stage::Button>(p.jmeno, "", 42, velikosti.button);
        tlacitko.moveTo(vysledkyKarta.x + 6, y);
        y += velikosti.button + 5;
        // It has the colour of the area that it shades, full while the area is shown.
        tlacitko.setLook([p](Drawing& d, stage::ButtonState) {
            const Colour tmava = stage::mix(p.barva, palette::ink, 0.35);
            d.line(kit::strong, tmava).fill(*p.zapnuto ? tmava : palette::card);
            d.roundRect(1, 1, 40, velikosti.button - 2, 8).endFill().noLine();
            const double sirka = stage::formulaWidth(p.velicina, 18);
            d.add(stage::formula(p.velicina, 18, *p.zapnuto ? palette::card : tmava),
                  stage::at(21 - sirka / 2, 6));
        });
        tlacitko.onTap = [this, zvol = p.zvol](auto&) {
            zvol(*this);
            for (const char* jmeno : {"Bq1", "Bq2", "Bw"}) get<stage::Button>(jmeno).redraw();
            moveAll();
        };
    }

    const kit::RunButtons beh(*this, kit::lowerLeft(*this));
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    const stage::Rect karta{374, 350, 254, 40};
    kit::card(art, karta, velikosti.corner);
    const double y0 = karta.y + karta.height / 2;
    art.line(2.5, palette::softInk);  // slower, faster
    for (const double x :
         {karta.x + 12, karta.right() - 26, karta.right() - 19, karta.right() - 12})
        art.polyline({{x - 3, y0 - 6}, {x + 3, y0}, {x - 3, y0 + 6}});
    art.noLine();
    MCscroll1 = &add<stage::Slider>("MCscroll1", karta.width - 90);
    MCscroll1->moveTo(karta.x + 38, y0 - 3);
    MCscroll1->setRange(1, 10, 1);
    MCscroll1->setThumb(29);
    MCscroll1->onChange = [this](double v) { prirustekObjem = v / pomer; };
}

// --- The corners

void Carnot::postavRoh(Item& roh, Point misto, void (Carnot::*ukazRoh)()) {
    roh.moveTo(pocatek + misto);
    roh.handCursor = true;
    roh.onPress = [this, &roh](auto&) {
        roh.startDrag(stage::Rect{roh.x, osaY.y - nejvyse, 0, nejvyse - minPlyn});
        kreslit = false;
    };
    roh.onRelease = [&roh](auto&) {
        roh.stopDrag();
        roh.scaleY = roh.y < 40 ? -1 : 1;  // a handle above its corner would be cut off there
    };
    roh.onMove = [this, ukazRoh](auto&) {
        moveAll();
        (this->*ukazRoh)();
    };
}

void Carnot::ukazRoh1() {
    pis(VText, 1);
    pis(pText, stage::rounded(cyklus.k01 / 1, 1), "MPa");
    pis(TText, stage::rounded(T1), "K");
}

void Carnot::ukazRoh2() {
    pis(VText, 10);
    pis(pText, stage::rounded(cyklus.k02 / 10, 1), "MPa");
    if (kreslitCarnot)
        nastavitTeplotu(T2);
    else
        TText->setText("= –");  // it follows from the heats
}

Carnot::Carnot() : Module(scena, 2) {
    kit::room(*this, stul);
    kit::shadow(*this, {399, stul}, 28);
    kit::shadow(*this, {520, stul}, 210);
    postavGraf();
    postavNazvy();
    postavStroj();
    postavUdaje();
    postavTlacitka();
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Carnot::nastavS0() {
    std::vector<std::string> texty;
    for (const Popis& d : deje) texty.push_back(jazyk[d.klic]);
    for (int i = 0; i < 4; ++i) {
        stage::TextFormat pismo = stage::fitting(texty, {.size = 12, .bold = true}, 176);
        pismo.colour = deje[i].barva;
        nazvy[i]->setFormat(pismo);
        nazvy[i]->setText(texty[i]);
        nazvy[i]->moveTo(182, 26 + 20 * i);
    }
    postavRoh(MCukazovatko1, {prevodX(1), prevodY(zacatekRohu1)}, &Carnot::ukazRoh1);
    postavRoh(MCukazovatko2, {prevodX(10), prevodY(zacatekRohu3)}, &Carnot::ukazRoh2);
    kreslit = true;
    ukazSipku(izotermickaExpanze);
    nastaveni();
    moveAll();
    PAUZA = true;  // green goes on from here
    akceKresleni.start();
}

// --- The cycle

void Carnot::moveAll() {
    MCsipka.visible = false;
    for (Item* vrstva : {&mozny, &MkrivkaW, &MkrivkaQ1, &MkrivkaQ2}) vrstva->pen.clear();
    Q1 = Q2 = 0;
    for (stage::Text* text : {q1Text, q2Text, wText, etaText, T1Text, T2Text}) text->setText("");

    const Point roh1 = vGrafu(MCukazovatko1), roh3 = vGrafu(MCukazovatko2);
    cyklus.vypocetKonstant(roh1, roh3);
    kreslitCarnot = cyklus.jeMozny();
    T1 = 300 + 700 * -roh1.y / nejvyse;
    if (kreslitCarnot) {
        kresliCyklus();
        T2 = T1 * Q2 / Q1;
        ukazVysledky();
    } else {
        ukazMozny();
    }
    bezHodnot.visible = !kreslitCarnot;
    for (const char* tlacitko : {"tlacitkoG", "tlacitkoY", "tlacitkoR"})
        get<stage::Button>(tlacitko).setEnabled(kreslitCarnot);
    nastaveni();
}

void Carnot::kresliCyklus() {
    const Point roh1 = vGrafu(MCukazovatko1), roh3 = vGrafu(MCukazovatko2);
    Drawing &W = MkrivkaW.pen, &q1 = MkrivkaQ1.pen, &q2 = MkrivkaQ2.pen;
    if (kreslitQ1) q1.fill(barvaQ1, 0.1);
    if (kreslitQ2) q2.fill(barvaQ2, 0.1);
    if (kreslitW) W.fill(barvaW, 0.1);
    W.moveTo(roh1);
    q1.moveTo(roh1);
    q2.moveTo(roh3);

    for (const Dej d :
         {izotermickaExpanze, adiabatickaExpanze, izotermickaKomprese, adiabatickaKomprese}) {
        const bool expanze = d == izotermickaExpanze || d == adiabatickaExpanze;
        Drawing& plocha = expanze ? q1 : q2;
        W.line(velikosti.curve, deje[d - 1].barva);
        if (!expanze) q2.line(velikosti.curve, deje[d - 1].barva);
        const Krivka krivka = cyklus.krivka(d);
        for (const Point p : krivka.body) {
            W.lineTo(p);
            plocha.lineTo(p);
        }
        // Each heat takes in one adiabat. These have equal areas, so Q1 - Q2 is still the work.
        (d == izotermickaExpanze || d == adiabatickaKomprese ? Q1 : Q2) += krivka.prace;
    }
    q1.lineTo(roh3.x, 0).lineTo(roh1.x, 0).lineTo(roh1).endFill();
    q2.noLine().lineTo(roh1.x, 0).lineTo(roh3.x, 0).lineTo(roh3).endFill();
    W.endFill().noLine();
}

// Corners that allow no cycle: a pale one shows what they lack, and a green bar where the first
// corner may stand, or the second one where that is too high for any first. Their pressures have a
// ratio between that of an isotherm and of an adiabat.
void Carnot::ukazMozny() {
    Point roh1 = vGrafu(MCukazovatko1), roh3 = vGrafu(MCukazovatko2);
    const double izoterma = roh3.x / roh1.x, adiabata = std::pow(izoterma, cpcv);
    const double uprostred = std::sqrt(izoterma * adiabata);

    Drawing& pen = mozny.pen;
    pen.line({.width = 8, .colour = palette::go, .alpha = 0.4, .cap = stage::Cap::flat});
    if (-roh3.y * izoterma > 0.9 * nejvyse) {
        // Where the first one leaves no room either, it is shown at its start.
        if (-roh1.y < minPlyn * uprostred) roh1.y = prevodY(zacatekRohu1);
        pen.moveTo(roh3.x, -std::max(-roh1.y / adiabata, minPlyn))
            .lineTo(roh3.x, roh1.y / izoterma);
        roh3.y = roh1.y / uprostred;
    } else {
        pen.moveTo(roh1.x, roh3.y * izoterma)
            .lineTo(roh1.x, -std::min(-roh3.y * adiabata, nejvyse));
        roh1.y = -std::min(-roh3.y * uprostred, nejvyse);
    }
    Cyklus c;
    c.vypocetKonstant(roh1, roh3);
    for (const Dej d :
         {izotermickaExpanze, adiabatickaExpanze, izotermickaKomprese, adiabatickaKomprese})
        pen.line(velikosti.curve, deje[d - 1].barva, 0.3).polyline(c.krivka(d).body);
    pen.noLine();
}

void Carnot::ukazVysledky() {
    const double teplo1 = stage::rounded(Q1, 1), teplo2 = stage::rounded(Q2, 1);
    pis(q1Text, teplo1, "kJ");
    pis(q2Text, teplo2, "kJ");
    pis(wText, stage::rounded(teplo1 - teplo2, 1), "kJ");
    pis(etaText, stage::rounded(1000 * (1 - teplo2 / teplo1)) / 10, "%");
    pis(T1Text, stage::rounded(T1), "K");
    pis(T2Text, stage::rounded(T2), "K");
}

void Carnot::nastaveni() {
    PAUZA = false;
    dej = izotermickaExpanze;
    objem = cyklus.objemy[0];
    pis(VText, 1);
    pis(pText, stage::rounded(cyklus.k01 / 1, 1), "MPa");
    MCteplo1.visible = MCteplo2.visible = MCplyn2.visible = false;
    for (Item* znacka : znacky) znacka->visible = false;
    nastavitTeplotu(T1);
    obarviPlyn1(barvaHorka);
    MCoj.x = MCpist.x = zacatek;
    MCkolo.rotation = MCoj.rotation = 0;
}

// --- One step

void Carnot::kresleni() {
    const double smer = dej <= adiabatickaExpanze ? 1 : -1;
    objem += smer * prirustekObjem;
    dalsiDej();
    tlak = cyklus.tlak(dej, objem);
    Item& znacka = *znacky[dej - 1];
    znacka.moveTo(pocatek + Point{prevodX(objem), prevodY(tlak)});
    if (dej == izotermickaExpanze) {
        znacka.visible = MCteplo1.visible = MCplyn2.visible = true;
        nastavitTeplotu(T1);  // the second corner may have shown its own
    }
    if (dej == adiabatickaExpanze) ochlazovat(objem);
    if (dej == adiabatickaKomprese) oteplovat(objem);
    pis(VText, stage::rounded(objem, 1));
    pis(pText, stage::rounded(stage::withoutDust(tlak), 1), "MPa");
    pohniStrojem(smer);
}

// At most one stroke ends in a step. Only at the corners the volume is set back to where it should
// have stopped.
void Carnot::dalsiDej() {
    const auto [V1, V2, V3, V4] = cyklus.objemy;
    switch (dej) {
        case izotermickaExpanze:
            if (objem >= V2) zacniDej(adiabatickaExpanze);
            break;
        case adiabatickaExpanze:
            if (objem < V3) break;
            objem = V3;
            zacniDej(izotermickaKomprese);
            nastavitTeplotu(T2);
            obarviPlyn1(barvaStudena);
            break;
        case izotermickaKomprese:
            if (objem <= V4) zacniDej(adiabatickaKomprese);
            break;
        case adiabatickaKomprese:
            if (objem > V1) break;
            objem = V1;
            zacniDej(izotermickaExpanze);
            obarviPlyn1(barvaHorka);
    }
}

void Carnot::zacniDej(Dej novy) {
    znacky[dej - 1]->visible = false;
    znacky[novy - 1]->visible = true;
    dej = novy;
    ukazSipku(novy);
    MCteplo1.visible = novy == izotermickaExpanze;
    MCteplo2.visible = novy == izotermickaKomprese;
    MCplyn2.visible = MCteplo1.visible || MCteplo2.visible;
}

void Carnot::ukazSipku(Dej d) {
    const stage::Text& nazev = *nazvy[d - 1];
    MCsipka.visible = true;
    MCsipka.moveTo(nazev.x - 4, nazev.y + nazev.height() / 2);
}

// Along the adiabats the gas changes its temperature in even parts of the way. One step may go
// past the end of a short one.
void Carnot::ochlazovat(double V) {
    const double V2 = cyklus.objemy[1], V3 = cyklus.objemy[2];
    const double n = std::clamp(stage::rounded((V3 - V) * 106 / (V3 - V2)), 0.0, 106.0);
    nastavitTeplotu(T2 + n * (T1 - T2) / 106);
    obarviPlyn1(n > 6 ? kit::HSB2RGB(0, n - 6, 100) : kit::HSB2RGB(240, 6 - n, 100));
}

void Carnot::oteplovat(double V) {
    const double V4 = cyklus.objemy[3], V1 = cyklus.objemy[0];
    const double n = std::clamp(stage::rounded((V4 - V) * 100 / (V4 - V1)), 0.0, 100.0);
    nastavitTeplotu(T2 + n * (T1 - T2) / 100);
    obarviPlyn1(kit::HSB2RGB(0, n, 100));
}

void Carnot::nastavitTeplotu(double T) {
    pis(TText, stage::rounded(T), "K");
    teplomer.show(MC300K.y - (T - 300) * (MC300K.y - MC1000K.y) / 700);
}

void Carnot::obarviPlyn1(Colour barva) { MCplyn1.colour = stage::ColourChange::tint(barva); }

// The crank goes half a turn while the gas expands, and on in the same sense while it is pressed.
void Carnot::pohniStrojem(double smer) {
    const auto [V1, V2, V3, V4] = cyklus.objemy;
    const double uhel = (objem - V1) * stage::pi / (V3 - V1);
    const Klikovka k = klikovka(uhel);
    MCoj.x = MCpist.x = MCkolo.x - k.vzdalenost;
    MCkolo.rotation = smer * (360 - stage::degrees(uhel));
    MCoj.rotation = smer * k.sklon;
}

// --- The buttons. Without a cycle they do nothing.

void Carnot::tlacitkoKlikG() {
    if (!kreslitCarnot) return;
    if (!PAUZA) {
        nastaveni();
        ukazSipku(izotermickaExpanze);
    }
    kreslit = true;
}

void Carnot::tlacitkoKlikY() {
    if (!kreslitCarnot) return;
    kreslit = false;
    ukazSipku(dej);
    PAUZA = true;
    kresleni();
}

void Carnot::tlacitkoKlikR() {
    if (!kreslitCarnot) return;
    nastaveni();
    MCsipka.visible = false;
    kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Carnot>("mf_carnot");

}  // namespace mf_carnot
