#include "sims/mathematics/mat_vektory/scene.h"

#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace mat_vektory {

using stage::Colour;
using stage::ColourChange;
using stage::Item;
using stage::Point;
using stage::Touch;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, fps};
// Where a vector's tail may be dragged.
constexpr stage::Rect rect{0, 0, scena.width, scena.height};

namespace {
std::string jmeno(int slot) { return std::string(1, char('a' + slot)); }
}  // namespace

// --- The scene

Vektory::Vektory() : Module(scena) {
    nakresliScenu();
    pripojOvladani();

    mrizkaX.visible = mrizkaY.visible = tlacitkoSuma2.visible = false;
    hodnoty.pojmenuj(jmeno(0), novaBarva);
    ukazSoucet(false);
    barvaVyberu(novaBarva);
    postavNapovedu();
    kazdySnimek.start();
}

std::array<Item*, maxPocetVektoru> Vektory::pismena() {
    std::array<Item*, maxPocetVektoru> vsechna;
    for (int i = 0; i < maxPocetVektoru; ++i)
        vsechna[i] = &pismeno("MCvektor" + std::to_string(i), jmeno(i));
    return vsechna;
}

// A vector's letter stands above its shaft; (0, 0) lies on the shaft.
Item& Vektory::pismeno(const std::string& name, const std::string& vektor) {
    constexpr double vyska = 17;
    Item& item = add(name);
    const std::string vzorec = "vec{" + vektor + "}";
    item.art.add(stage::formula(vzorec, vyska),
                 stage::at(-stage::formulaWidth(vzorec, vyska) / 2, -vyska - 7));
    item.visible = false;
    return item;
}

Tlacitko& Vektory::tlacitko(const std::string& name, Znak znak, Point stred, double sirka,
                            int stavu) {
    const auto vzhled = [=](stage::Drawing& art, int stav) {
        nakresliTlacitko(art, {-sirka / 2, -vyskaTlacitka / 2, sirka, vyskaTlacitka}, Stav(stav),
                         znak);
    };
    Tlacitko& nove = add<Tlacitko>(name, stavu, vzhled, false);
    nove.moveTo(stred);
    nove.handCursor = true;
    return nove;
}

// The tour's button looks the same everywhere.
Tlacitko& Vektory::tlacitkoNapovedy(Point stred) {
    const auto vzhled = [](stage::Drawing& art, int stav) {
        constexpr stage::Colour barvy[] = {palette::accent, palette::go, 0xA9B5C1};
        stage::Drawing kolo;
        kit::drawRoundButton(kolo, vyskaTlacitka, barvy[stav - 1], kit::tourSign, stav == sviti);
        art.add(kolo, stage::at(-vyskaTlacitka / 2, -vyskaTlacitka / 2));
    };
    Tlacitko& nove = add<Tlacitko>("MCbuttonHelp", vypnuto, vzhled, false);
    nove.moveTo(stred);
    nove.handCursor = true;
    return nove;
}

stage::Button& Vektory::prosteTlacitko(const std::string& name, Znak znak, Point stred,
                                       double sirka) {
    stage::Button& nove = add<stage::Button>(name, "", sirka, vyskaTlacitka);
    nove.moveTo(stred - Point{sirka, vyskaTlacitka} * 0.5);
    nove.setLook([=](stage::Drawing& art, stage::ButtonState stav) {
        nakresliTlacitko(art, {0, 0, sirka, vyskaTlacitka},
                         stav == stage::ButtonState::pressed ? sviti : pripraveno, znak);
    });
    return nove;
}

void Vektory::nakresliScenu() {
    kit::paper(*this);
    backdrop.fill(palette::card);
    backdrop.rect(-kit::beyond, -kit::beyond, kit::beyond + sirkaPlochy, 2 * kit::beyond);
    backdrop.endFill().line(1, palette::rule);
    backdrop.moveTo(sirkaPlochy, -kit::beyond).lineTo(sirkaPlochy, kit::beyond).noLine();
    nakresliMrizku(mrizkaX.art, true);
    nakresliMrizku(mrizkaY.art, false);
    nakresliOsu(MCosaX.art, false);
    nakresliOsu(MCosaY.art, true);
    MCosaX.moveTo(pocatek);
    MCosaY.moveTo(pocatek);

    const double sirkaPanelu = scena.width - sirkaPlochy;
    MCramecek.moveTo(sirkaPlochy, 0);
    MCramecek.art.fill(palette::paper).rect(0, 0, sirkaPanelu, scena.height).endFill();
    MCramecek.art.line(1, palette::rule).moveTo(0, 0).lineTo(0, scena.height).noLine();

    MCvyberBarvu.moveTo(558, 12);
    MCvyberBarvu.handCursor = true;
    nakresliVyberBarvu(MCvyberBarvu.art, MCplochaBarvy.art);
    nakresliMys(MCmys.art);
}

// A hand shows where a vector comes from, and where it goes.
void Vektory::postavNapovedu() {
    constexpr Point prst{509, 38};  // on the new vector's button
    constexpr double doprava = 90;  // degrees
    Item& ruka = kit::addPointingHand(*this, prst, doprava);
    Item& napoveda = ruka.add("napoveda");
    napoveda.rotation = -doprava;
    stage::Drawing obraz;
    nakresliNapovedu(obraz, prst, novaBarva);
    const std::pair<Velicina, const char*> hodnotyJeho[] = {
        {X, "4"}, {Y, "3"}, {delka, "5"}, {FI, "37°"}};
    for (const auto& [co, kolik] : hodnotyJeho) {
        const Point misto = hodnoty.ciselnik(co).place();
        const stage::TextFormat pismo{.size = 18,
                                      .colour = stage::mix(novaBarva, palette::card, 0.6)};
        obraz.add(stage::outlines(kolik, pismo), stage::at(misto.x + 4, misto.y + 3.5));
    }
    napoveda.art.add(obraz, stage::at(-prst.x, -prst.y));
}

void Vektory::pripojOvladani() {
    const auto pri = [this](Item& tlacitko, auto prace) {
        tlacitko.onTap = [this, prace](const Touch&) {
            if (volno()) prace();
        };
    };
    MCbuttonVektor.onPress = [this](const Touch&) {
        if (volno() && MCbuttonVektor.frame() == pripraveno && tvoritVektory) vytvoritVektor();
    };
    pri(tlacitkoKos, [this] {
        if (aktualniVektor != R && vektor(aktualniVektor).visible) mazaniVektoru();
    });
    pri(MCvyberBarvu, [this] { otevriBarvu(); });
    for (int i = 0; i < 3; ++i) {
        pri(*MCbutton[i], [this, i] { nastavTyp(MCbutton[i]->frame() == pripraveno ? i + 1 : 0); });
    }
    pri(tlacitkoSuma, [this] { tlacitkoSumaKlik(); });
    pri(MCbuttonS, [this] {
        if (dalsiViditelny(0) != R && MCbuttonS.frame() == pripraveno) spustitSoucet();
    });
    pri(MCbuttonHelp, [this] {
        if (MCbuttonHelp.frame() == pripraveno) tlacitkoKreslitHelp();
    });
    pripojVektor(R);
    // The grid and the steppers work at any time.
    tlacitkoMrizka.onTap = [this](const Touch&) {
        mrizkaX.visible = mrizkaY.visible = !mrizkaX.visible;
    };
    hodnoty.stepperChanged = [this](Velicina zmenena) { stepperChanged(zmenena); };
}

void Vektory::akceKresleni() {
    if (kreslitH)
        pruvodce.frame();
    else if (kreslitS)
        kreslitSoucet();
}

// --- One vector, or the sum

int Vektory::dalsiViditelny(int slot) const {
    for (; slot < pocetVektoru(); ++slot) {
        if (poleVektoru[slot]->visible) return slot;
    }
    return R;
}

void Vektory::prekresli(int slot) {
    vektor(slot).zmena(typ);
    if (typ == 3) nakresliTyp3(slot);
    oznaceniVektoru(slot);
}

void Vektory::oznaceniVektoru(int slot) {
    CvektorVektory& v = vektor(slot);
    v.uhel = std::fmod(360 + v.uhel, 360);
    Item& pismeno = slot == R ? MCvektorR : *MCvektor[slot];
    pismeno.moveTo(v.stred());
    pismeno.rotation = v.uhel <= 90 || v.uhel >= 270 ? v.uhel : v.uhel + 180;  // never upside down
    pismeno.visible = v.visible;
}

void Vektory::nakresliSlozky(int slot) {
    vektor(slot).nakresliSouradnice(typ);
    if (typ == 3) nakresliTyp3(slot);
}

void Vektory::smazSlozky(int slot) {
    vektor(slot).nakresliSouradnice(0);
    (slot == R ? paprsekSoucet : *polePaprsku[slot]).pen.clear();
}

// The components lie beside the axes, on the tail's side; dashed lines carry them there.
void Vektory::nakresliTyp3(int slot) {
    constexpr double odstup = 5;  // px
    Item& vrstva = slot == R ? paprsekSoucet : *polePaprsku[slot];
    if (slot != R) MCpaprsky.raise(vrstva);
    stage::Drawing& pen = vrstva.pen;
    pen.clear();
    const CvektorVektory& v = vektor(slot);
    const Point zacatek = v.place(), konec = zacatek + v.slozky();
    if (v.velikost == 0) return;
    slozkoveCary(pen, v.barva);
    svislaSipka(pen, {pocatek.x + (zacatek.x > pocatek.x ? odstup : -odstup), zacatek.y},
                v.slozky());
    carkovane(pen, zacatek, {pocatek.x, zacatek.y});
    carkovane(pen, konec, {pocatek.x, konec.y});
    vodorovnaSipka(pen, {zacatek.x, pocatek.y + (zacatek.y > pocatek.y ? odstup : -odstup)},
                   v.slozky());
    carkovane(pen, zacatek, {zacatek.x, pocatek.y}, true);
    carkovane(pen, konec, {konec.x, pocatek.y});
}

// --- Making, dragging, deleting

CvektorVektory& Vektory::vytvoritSlot() {
    const int slot = pocetVektoru();
    polePaprsku.push_back(&MCpaprsky.add("paprsek" + std::to_string(slot)));
    poleVektoru.push_back(
        &MCvektory.add<CvektorVektory>("vektor" + std::to_string(slot), slot, novaBarva));
    return *poleVektoru.back();
}

void Vektory::vytvoritVektor() {
    // A deleted vector comes back as it was.
    const auto skryty =
        std::find_if(poleVektoru.begin(), poleVektoru.end(), [](auto* v) { return !v->visible; });
    CvektorVektory& novy = skryty == poleVektoru.end() ? vytvoritSlot() : **skryty;
    novy.visible = true;
    novy.moveTo(MCvektory.fromScreen(stage::Stage::now().finger()));
    hodnoty.ukaz(Hodnoty::ciselniky);
    vyber(novy.cislo);
    tahni(novy.cislo, true);
    tvoritVektory = pocetVektoru() < maxPocetVektoru;
    MCbuttonVektor.goTo(tvoritVektory ? sviti : vypnuto);
}

void Vektory::pripojVektor(int slot) {
    CvektorVektory& v = vektor(slot);
    const auto pri = [this, slot](Item& cast, void (Vektory::*prace)(int)) {
        cast.onPress = [this, slot, prace](const Touch&) {
            if (volno()) (this->*prace)(slot);
        };
    };
    pri(v, &Vektory::vektorMouseDOWNzmena);
    if (slot == R) return;  // the sum is dragged by any part
    pri(v.MCukazovatko1, &Vektory::tahniTelo);
    pri(v.MCukazovatko2, &Vektory::tahniHrot);
}

void Vektory::odpojVektor(int slot) {
    CvektorVektory& v = vektor(slot);
    for (Item* cast : {static_cast<Item*>(&v), &v.MCukazovatko1, &v.MCukazovatko2}) {
        cast->stopDrag();
        cast->onPress = cast->onMove = cast->onRelease = nullptr;
    }
}

void Vektory::vektorMouseDOWNzmena(int slot) {
    MCvektory.raise(vektor(slot));
    if (slot == R) {
        vyberSoucet();
        tahniTelo(R);
        return;
    }
    uvolniTlacitko();
    hodnoty.ukaz(Hodnoty::ciselniky);
    vyber(slot);
}

void Vektory::tahni(int slot, bool zaZacatek) {
    CvektorVektory& v = vektor(slot);
    zvedniVektory();
    v.onMove = [this, slot](const Touch&) {
        oznaceniVektoru(slot);
        if (typ == 3) nakresliTyp3(slot);
    };
    v.onRelease = [this, slot](const Touch&) {
        // Over the panel, and where it has left the picture, it stays on the finger.
        const CvektorVektory& v = vektor(slot);
        const Point s = v.slozky();
        const bool venku =
            (v.x <= 0 && s.x < 0) || (v.y <= 0 && s.y < 0) || (v.y >= vyskaPlochy && s.y > 0);
        if (venku || v.x >= MCramecek.x) return;
        odpojVektor(slot);
        pripojVektor(slot);
        polozVektory();
        if (slot == R) return;
        uvolniTlacitko();
        obnovSoucet();
    };
    v.startDrag(rect, zaZacatek);
}

// The tip may go anywhere in the drawing area.
void Vektory::tahniHrot(int slot) {
    CvektorVektory& v = vektor(slot);
    Item& hrot = v.MCukazovatko2;
    const auto posun = [this, &v](const Touch&) {
        nastavVektor(v.hrot());
        obnovSoucet();
    };
    hrot.onMove = posun;
    hrot.onRelease = [&hrot, posun](const Touch& t) {
        hrot.stopDrag();
        hrot.onMove = nullptr;
        posun(t);
        hrot.onRelease = nullptr;
    };
    hrot.startDrag(stage::Rect{-std::trunc(v.x), -std::trunc(v.y), sirkaPlochy, vyskaPlochy}, true);
}

void Vektory::zvedniVektory() {
    raise(MCvektory);
    raise(MCmys);
}

void Vektory::polozVektory() { setIndex(MCvektory, indexOf(paprsekSoucet) + 1); }

void Vektory::uvolniTlacitko() {
    MCbuttonVektor.goTo(pocetVektoru() < maxPocetVektoru ? pripraveno : vypnuto);
}

void Vektory::mazaniVektoru() {
    vektor(aktualniVektor).visible = MCvektor[aktualniVektor]->visible = false;
    odpojVektor(aktualniVektor);
    smazSlozky(aktualniVektor);
    MCbuttonVektor.goTo(pripraveno);
    tvoritVektory = true;

    aktualniVektor = R;
    for (const CvektorVektory* v : poleVektoru) {
        if (v->visible) aktualniVektor = v->cislo;
    }
    if (aktualniVektor != R) {
        vyber(aktualniVektor);
        obnovSoucet();
        return;
    }
    hodnoty.vynuluj();
    hodnoty.ukaz(Hodnoty::zadna);
    ukazSoucet(false);
    smazSlozky(R);
    poprve = true;
}

// --- The selected vector and its values

void Vektory::vyber(int slot) {
    aktualniVektor = slot;
    vymazatObrysy(slot);
    vektor(slot).kresliObrys();
    nastavBarvuHodnot();
    oznaceniVektoru(slot);
    hodnoty.napis(vektor(slot).slozky());
}

void Vektory::vymazatObrysy(int krome) {
    for (CvektorVektory* v : poleVektoru) {
        if (v->cislo != krome && v->maObrys) v->zrusObrys();
    }
}

void Vektory::nastavVektor(Point hrot) {
    vektor(aktualniVektor).nastav(hrot);
    prekresli(aktualniVektor);
    hodnoty.napis(vektor(aktualniVektor).slozky());
}

void Vektory::nastavBarvuHodnot() {
    const Colour barva = vektor(aktualniVektor).barva;
    MCvektor[aktualniVektor]->colour = ColourChange::tint(barva);
    nakresliSlozky(aktualniVektor);
    hodnoty.pojmenuj(jmeno(aktualniVektor), barva);
}

void Vektory::stepperChanged(Velicina zmenena) {
    if (aktualniVektor == R) return;
    nastavVektor(hodnoty.hrot(zmenena, vektor(aktualniVektor).slozky()));
    obnovSoucet();
}

// --- Components and colours

void Vektory::nastavTyp(int novy) {
    smazSouradnice();
    typ = novy;
    for (int i = 0; i < 3; ++i) MCbutton[i]->goTo(i + 1 == typ ? sviti : pripraveno);
    nakresliSouradnice();
}

void Vektory::nakresliSouradnice() {
    for (int slot = dalsiViditelny(0); slot != R; slot = dalsiViditelny(slot + 1))
        nakresliSlozky(slot);
    if (vektorSoucet.visible) nakresliSlozky(R);
}

void Vektory::smazSouradnice() {
    for (int slot = dalsiViditelny(0); slot != R; slot = dalsiViditelny(slot + 1)) smazSlozky(slot);
    smazSlozky(R);
}

void Vektory::otevriBarvu() {
    if (paletaBarev) return;
    paletaBarev = &MChelp.add<CvyberBarvu>("paletaBarev", 47, 63, novaBarva);
    paletaBarev->setScale(2);
    paletaBarev->onVyberBarvy = [this] { zmenaBarvy2(); };
}

void Vektory::zavriBarvu() {
    if (paletaBarev) std::exchange(paletaBarev, nullptr)->leave();
}

void Vektory::zmenaBarvy2() {
    if (!paletaBarev) return;
    barvaVyberu(paletaBarev->barva);
    zavriBarvu();
    if (volno() && aktualniVektor != R) obarviVektor(novaBarva);
}

void Vektory::barvaVyberu(Colour barva) {
    novaBarva = barva;
    MCplochaBarvy.colour = ColourChange::tint(barva);
}

void Vektory::obarviVektor(Colour barva) {
    CvektorVektory& v = vektor(aktualniVektor);
    v.barva = barva;
    v.kresliVektor();
    v.kresliObrys();
    nastavBarvuHodnot();
}

const stage::Registration here = stage::simulation<Vektory>("mat_vektory");

}  // namespace mat_vektory
