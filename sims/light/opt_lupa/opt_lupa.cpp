// A magnifying glass: a thing that stands between the lens and its focus is seen enlarged, upright
// and further away. Z = f / (f - a).
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/fist.h"
#include "sims/light/common/lens.h"
#include "sims/light/opt_lupa/construction.h"
#include "sims/light/opt_lupa/picture.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/text.h"

namespace opt_lupa {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The construction, in px.
constexpr Point cocka{380, 200};   // the lens's middle, on the axis
constexpr double f = 90;           // its focal length
constexpr double a = 60;           // from the lens to the mosquito
constexpr double Z = f / (f - a);  // so many times as large is the image
constexpr Point predmet{cocka.x - a, cocka.y}, obraz{cocka.x - Z * a, cocka.y};
constexpr Body body{{predmet.x, predmet.y - vyskaKomara},
                    {cocka.x, predmet.y - vyskaKomara},
                    {obraz.x, obraz.y - Z* vyskaKomara},
                    cocka};

constexpr stage::SceneSize scena{640, 400, 12};
constexpr kit::Sizes velikosti{scena};
constexpr double lavice = 336;  // px: the y of the bench

// Looking through the glass.
constexpr double meritkoKomara = 0.95;
// The middle of the mosquito, and of the glass.
constexpr Point stredLupy{300, lavice - vyskaDlane - meritkoKomara* vyskaKomara / 2};
constexpr double polomerLupy = 112;
constexpr stage::Colour stena = 0xF3F6F9;  // behind it
constexpr Point stredOka{590, 292};        // of the one that looks, between the two rays
constexpr double polomerOka = 26;
constexpr stage::Colour svetlo = 0xFFD24A;  // that enters it
constexpr double sirkaTlacitka = 130;

void kresliLupuJakJeVidet(Drawing& d, int obrazek) {
    if (obrazek == 1)
        kresliLupu(d, polomerLupy);
    else
        kresliLupuZboku(d, 76);
}

// The scene's frames: three views, the way between the first two and back, and the construction.
constexpr int bezLupy = 1, sLupou = 10, zaseBezLupy = 20, konstrukce = 21;

// How much larger the round view through the glass shows things, and how wide it is: in a frame of
// the scene, with the glass or without it.
struct Pohled {
    double zvetseni = 1, polomer = 0;
};
Pohled pohled(int snimek, bool lupa) {
    const double prichod = (snimek - 1.0) / (sLupou - 1);
    if (lupa) return {snimek < sLupou ? 1 + (Z - 1) * prichod : Z, polomerLupy};
    double cast = 0;  // without a glass the view opens from the mosquito, or closes on it
    if (snimek < sLupou) cast = prichod;
    if (snimek >= sLupou && snimek < zaseBezLupy)
        cast = double(zaseBezLupy - snimek) / (zaseBezLupy - sLupou);
    return {1 + (Z - 1) * cast, polomerLupy * cast};
}

// A tab with its number and what it leads to: the mosquito, the same through the glass, and with
// the light that comes from it.
void kresliTlacitko(Drawing& d, int cislo, bool vybrane) {
    const double w = sirkaTlacitka, h = velikosti.runButton, dolu = vybrane ? 2 : 0;
    const stage::Colour barva = vybrane ? palette::accentSoft : palette::card;
    if (!vybrane) d.fill(0x5E4127).roundRect(0, 3, w, h, velikosti.corner).endFill();
    d.line(vybrane ? 3 : 1, vybrane ? palette::accent : palette::rule).fill(barva);
    d.roundRect(0, dolu, w, h, velikosti.corner).endFill().noLine();
    d.fill(vybrane ? palette::accent : palette::softInk).circle(22, h / 2, 13).endFill();

    const double x = 0.62 * w, y = h / 2;
    Drawing komar;
    kresliKomara(komar);
    const double m = cislo == 3 ? 0.5 : 0.75;
    d.add(komar, {m, 0, 0, m, x, y + m * vyskaKomara / 2});
    if (cislo == 2) {
        d.line(5, kit::tone(palette::brass).edge).circle(x, y, 18).moveTo(x + 19, y + 6);
        d.lineTo(x + 38, y + 13).line(3, palette::brass).circle(x, y, 18).noLine();
    } else if (cislo == 3) {
        Drawing cocka;
        kit::kresliCocku(cocka, 70, true);
        d.add(cocka, {0.5, 0, 0, 0.5, x + 22, y});
        d.line(1.5, MCgraphics_39::barva)
            .polyline({{x, y - 10}, {x + 22, y - 10}, {x + 44, y + 12}});
        d.moveTo(x, y - 10).lineTo(x + 44, y + 15).noLine();
    }
}

class Lupa : public stage::Module {
public:
    Lupa();

private:
    void postavPohled();
    void postavKonstrukci();
    void nakresliOko();
    void postavOvladani();
    Film& postavTlacitko(int cislo);

    void stav0();
    void stav3();
    void ukazPohled();
    void vyber(int tlacitko);
    void schovejKomary();
    void tlacitkoKlik1();
    void tlacitkoKlik2();
    void tlacitkoKlik3();
    void tlacitkoKlik();  // rest, or go on

    // From bottom to top.
    Item& visici = add("visici");      // the glass on the wall, while nobody holds it
    Item& MCruka = add("MCruka");      // what one sees without the glass...
    Item& zvetseno = add("zvetseno");  // ... and through it
    Item& kruh = add("kruh");          // the view's shape...
    Item& okraj = add("okraj");        // ... and its edge, where there is no glass
    Item& MCrukaBig = add("MCrukaBig");
    Komar& MCkomarBig = add<Komar>("MCkomarBig");
    Item& MCrukaSmall = add("MCrukaSmall");
    Komar& MCkomarSmall = add<Komar>("MCkomarSmall");
    Item& osa = add("osa");  // with the eye that looks
    Film& MClupa = add<Film>("MClupa", 2, kresliLupuJakJeVidet, false);
    MCgraphics_39* grafika = nullptr;  // below the buttons, while the construction is shown

    Film& Btlacitko = kit::addPauseToggle(*this, "Btlacitko", kit::lowerLeft(*this).x,
                                          kit::lowerLeft(*this).y, velikosti.runButton);
    Film& MCtlacitko1 = postavTlacitko(1);
    Film& MCtlacitko2 = postavTlacitko(2);
    Film& MCtlacitko3 = postavTlacitko(3);

    // The view last reached: without the glass, with it, without it again, the construction.
    int pozice = 0;
    bool datLupu = false;   // the construction was asked for before the glass was there
    bool zastavit = false;  // the mosquitoes rest
};

Lupa::Lupa() : Module(scena, konstrukce) {
    kit::room(*this, lavice);
    postavPohled();
    postavKonstrukci();
    postavOvladani();

    label(2, "pozice0");  // from here the glass comes once more
    label(sLupou, "pozice1");
    label(konstrukce, "pozice3");
    pose([this](int) { ukazPohled(); });
    rule(bezLupy, [this] { stav0(); });
    rule(sLupou, [this] {
        pozice = 1;
        Btlacitko.visible = false;
        datLupu ? goTo("pozice3") : stop();
    });
    rule(zaseBezLupy, [this] {
        pozice = 2;
        Btlacitko.visible = false;
        stop();
    });
    rule(konstrukce, [this] { stav3(); });
}

// The mosquito on the hand, once as it is and once to be enlarged about its middle.
void Lupa::postavPohled() {
    const double nohy = meritkoKomara * vyskaKomara / 2;
    visici.moveTo(502, 142);
    kresliVisiciLupu(visici.art, 42);
    MCruka.moveTo(stredLupy);
    kit::shadow(MCruka.art, Point{250, lavice} - stredLupy, 540);
    zvetseno.moveTo(stredLupy);
    zvetseno.art.fill(stena).circle(0, 0, polomerLupy + 2).endFill();
    kruh.moveTo(stredLupy);
    okraj.moveTo(stredLupy);
    for (Item* kam : {&MCruka, &zvetseno.add("obsah")}) {
        Drawing ruka;
        kresliLeziciRuku(ruka);
        kam->art.add(ruka, stage::at(0, nohy));
        Komar& komar = kam->add<Komar>("komar");
        komar.y = nohy;
        komar.setScale(meritkoKomara);
        komar.hraj(true);
    }
    zvetseno.setMask(&kruh);
    for (Item* videno : {&MCruka, &zvetseno, &kruh, &okraj}) hold(*videno, 1, zaseBezLupy);
}

void Lupa::postavKonstrukci() {
    const struct {
        Item &ruka, &komar;
        Point misto;
        double meritko, sytost;
    } dvojice[] = {{MCrukaSmall, MCkomarSmall, predmet, 1, 1},
                   {MCrukaBig, MCkomarBig, obraz, Z, 0.7}};
    for (const auto& d : dvojice) {
        kit::kresliPest(d.ruka.art);
        d.ruka.clip = stage::Rect{-60, -20, 120, 20 + (lavice - d.misto.y) / d.meritko};
        for (Item* item : {&d.ruka, &d.komar}) {
            item->moveTo(d.misto);
            item->setScale(d.meritko);
            item->alpha = d.sytost;  // the image is only seen
        }
    }

    osa.art.line(velikosti.outline, palette::softInk);
    osa.art.moveTo(-kit::beyond, cocka.y).lineTo(kit::beyond, cocka.y).noLine();
    // Their letters stand where no light passes: it goes down to the right.
    Item& ohniska = add("ohniska");
    hold(ohniska, konstrukce, konstrukce);
    for (const auto& [x, pismeno] : {std::pair{cocka.x - f, "F"}, {cocka.x + f, "F'"}}) {
        ohniska.art.fill(palette::ink).circle(x, cocka.y, 3.5).endFill();
        ohniska.art.add(stage::formula(pismeno, velikosti.label, palette::ink),
                        stage::at(x - stage::formulaWidth(pismeno, velikosti.label), cocka.y + 4));
    }
    nakresliOko();

    const std::pair<const char*, Point> mista[] = {{"MCbod1", body.MCbod1},
                                                   {"MCbod2", body.MCbod2},
                                                   {"MCbod3", body.MCbod3},
                                                   {"MCbod4", body.MCbod4}};
    for (const auto& [name, misto] : mista) {
        Item& bod = add(name);
        bod.moveTo(misto);
        bod.art.line(1, 0xFFFFFF).fill(MCgraphics_39::barva).circle(0, 0, 4).endFill().noLine();
        hold(bod, konstrukce, konstrukce);
    }
    hold(osa, konstrukce, konstrukce);
}

// It looks at the image, and sees what light comes through its pupil.
void Lupa::nakresliOko() {
    const Point obrazek = body.MCbod3,
                smer = (stredOka - obrazek) * (1 / stage::distance(obrazek, stredOka));
    const Point zornice = stredOka + smer * (kit::eyeLensX * polomerOka),
                kraj = Point{-smer.y, smer.x} * (kit::eyePupil * polomerOka);
    const Point nahore = zornice - kraj, dole = zornice + kraj;
    osa.art.fill(svetlo, 0.45);
    osa.art.polygon({body.MCbod1,
                     {cocka.x, stage::onLine(cocka.x, obrazek, nahore)},
                     nahore,
                     dole,
                     {cocka.x, stage::onLine(cocka.x, obrazek, dole)}});
    osa.art.endFill();
    Drawing oko;
    kit::wholeEye(oko, polomerOka, 0.4, polomerOka);
    osa.art.add(oko, {smer.x, smer.y, -smer.y, smer.x, stredOka.x, stredOka.y});
}

Film& Lupa::postavTlacitko(int cislo) {
    Film& tlacitko = add<Film>(
        "MCtlacitko" + std::to_string(cislo), 2,
        [cislo](Drawing& d, int vzhled) { kresliTlacitko(d, cislo, vzhled == 2); }, false);
    const double mezera = velikosti.gap;
    tlacitko.moveTo(
        (scena.width - 3 * sirkaTlacitka - 2 * mezera) / 2 + (cislo - 1) * (sirkaTlacitka + mezera),
        kit::lowerLeft(*this).y);
    Item& MCcislo = tlacitko.add("MCcislo");
    MCcislo.moveTo(22, velikosti.runButton / 2 - 0.62 * velikosti.readout);
    MCcislo.add<stage::Text>("cislo", std::to_string(cislo),
                             stage::TextFormat{.size = velikosti.readout,
                                               .colour = palette::card,
                                               .bold = true,
                                               .align = stage::TextFormat::centre});
    return tlacitko;
}

void Lupa::postavOvladani() {
    for (Film* tlacitko : {&MCtlacitko1, &MCtlacitko2, &MCtlacitko3}) tlacitko->handCursor = true;
    MCtlacitko1.onTap = [this](auto&) { tlacitkoKlik1(); };
    MCtlacitko2.onTap = [this](auto&) { tlacitkoKlik2(); };
    MCtlacitko3.onTap = [this](auto&) { tlacitkoKlik3(); };
    Btlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

void Lupa::stav0() {
    pozice = 0;
    datLupu = false;
    zastavit = false;
    Btlacitko.visible = false;
    vyber(1);
    schovejKomary();
    MClupa.visible = false;
    ukazPohled();
    stop();
}

void Lupa::stav3() {
    pozice = 3;
    datLupu = false;
    zastavit = false;
    Btlacitko.visible = true;
    Btlacitko.goTo(1);
    for (Item* item : std::initializer_list<Item*>{&MCrukaSmall, &MCrukaBig, &MCkomarSmall,
                                                   &MCkomarBig, &MClupa})
        item->visible = true;
    MCkomarSmall.odZacatku();
    MCkomarBig.odZacatku();
    grafika = static_cast<MCgraphics_39*>(&putAt(
        indexOf(Btlacitko), std::make_unique<MCgraphics_39>(body, velikosti.curve), "grafika"));
    grafika->clip = stage::Rect{0, 0, MCgraphics_39::konec, lavice};
    stop();
}

// What the present frame shows of the glass, and through it.
void Lupa::ukazPohled() {
    const bool zboku = frame() == konstrukce;
    visici.visible = !MClupa.visible && !zboku;
    MClupa.goTo(zboku ? 2 : 1);
    MClupa.moveTo(zboku ? cocka : stredLupy);
    MClupa.clip.reset();
    if (zboku) MClupa.clip = stage::Rect{-60, -scena.height, 120, scena.height + lavice - cocka.y};
    if (!zboku && grafika) {
        grafika->leave();
        grafika = nullptr;
    }

    const Pohled p = pohled(frame(), MClupa.visible);
    zvetseno.visible = p.polomer > 0;
    zvetseno.child("obsah")->setScale(p.zvetseni);
    okraj.pen.clear();
    if (!MClupa.visible && p.polomer > 0)
        okraj.pen.line(velikosti.curve, palette::card).circle(0, 0, p.polomer).noLine();
    kruh.pen.clear();
    kruh.pen.fill(0).circle(0, 0, p.polomer).endFill();
}

void Lupa::vyber(int tlacitko) {
    int cislo = 0;
    for (Film* film : {&MCtlacitko1, &MCtlacitko2, &MCtlacitko3})
        film->goTo(++cislo == tlacitko ? 2 : 1);
}

void Lupa::schovejKomary() {
    for (Komar* komar : {&MCkomarSmall, &MCkomarBig}) {
        komar->stop();
        komar->visible = false;
    }
    MCrukaSmall.visible = MCrukaBig.visible = false;
}

// A press on the way from one view to the other counts for the view that it left.
void Lupa::tlacitkoKlik1() {
    datLupu = false;
    vyber(1);
    schovejKomary();
    MClupa.visible = false;
    ukazPohled();
    if (pozice == 1)
        play();
    else
        goTo(bezLupy);
}

void Lupa::tlacitkoKlik2() {
    datLupu = false;
    vyber(2);
    schovejKomary();
    MClupa.visible = true;
    ukazPohled();
    if (pozice == 0) play();
    if (pozice == 2) goPlay("pozice0");
    if (pozice == 1 || pozice == 3) goTo("pozice1");
}

void Lupa::tlacitkoKlik3() {
    vyber(3);
    if (pozice == 0 || pozice == 2) datLupu = true;  // the glass's way leads on to it
    if (pozice == 0) play();
    if (pozice == 1) goTo("pozice3");
    if (pozice == 2) goPlay("pozice0");
}

void Lupa::tlacitkoKlik() {
    zastavit = !zastavit;
    Btlacitko.goTo(zastavit ? 2 : 1);
    MCkomarSmall.hraj(!zastavit);
    MCkomarBig.hraj(!zastavit);
}

}  // namespace

const stage::Registration here = stage::simulation<Lupa>("opt_lupa");

}  // namespace opt_lupa
