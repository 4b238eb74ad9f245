// The eye accommodates: the nearer a thing is, the more its lens bulges, and the larger is the
// thing's image on the retina, Z = image distance / object distance.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/toggles.h"
#include "sims/light/common/eye.h"
#include "sims/light/opt_akomodace/picture.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace opt_akomodace {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The flight along the axis of the eye: steady, in hops. The butterfly's place is its left upper
// corner, in px.
constexpr double fps = 12;
constexpr double minPrirustek = 1 / fps;                 // s a tick, at the slowest
constexpr double maxPrirustek = 0.5;                     // s a tick, at the fastest
constexpr double rychlost = 30;                          // px/s
constexpr double skok = 1.2;                             // rad/s of the hops
constexpr double amplituda = 24;                         // px: as high as they go
constexpr double doletu = 14;                            // s from end to end
constexpr double motylY = 97;                            // px: between two hops
constexpr double motylX1 = 160;                          // px: the far end of its way
constexpr double motylX2 = motylX1 + rychlost * doletu;  // px: the near one
constexpr double predTim = 0.1;                          // s: the slider goes a little further back
constexpr double konvencni = 390;                        // where things are seen best, 25 cm away

double vyskaSkoku(double cas) { return amplituda * std::abs(std::sin(skok * cas)); }  // px

// Far away time is short: steps grow to the middle of the way to the mark, and shrink again.
double nastavPrirustek(double x) {
    const double w = (konvencni - motylX1) / 2, rozdil = maxPrirustek - minPrirustek;
    if (x >= motylX1 + w) return maxPrirustek - (x - motylX1 - w) * rozdil / w;
    return std::max(minPrirustek, minPrirustek + (x - motylX1) * rozdil / w);
}

// The lens's picture, from 1, flat, to 60. It changes only on this side of the mark.
constexpr int konecCocky = 60;
int obrazekCocky(double x) {
    if (x <= konvencni) return 1;
    return 59 - int(std::floor(60 * (motylX2 - x) / (motylX2 - konvencni)));
}

constexpr stage::SceneSize scena{960, 600, 12};
constexpr kit::Sizes velikosti{scena};
constexpr stage::Colour oranzova = 0xFF9900, zluta = 0xFFFF00;

// The eye, and below it the same eye so many times as large.
constexpr double koeficientZvetseni = 6.15;
constexpr double polomerDetailu = 132;  // px: of its retina
constexpr double polomerOka = polomerDetailu / koeficientZvetseni;
constexpr Point stredOka{693, 105}, stredDetailu{700, 426};
constexpr stage::Rect kartaDetailu{330, 266, 611, 318};
constexpr double louka = 172;  // px: the y where the meadow begins

// The light of one point of the butterfly is followed, so much above the axis; its image lies below
// the axis by a fifth of the whole image's height.
constexpr double zmenaVelikostiObrazu = 5;
constexpr double bodNadOsou = motylH / zmenaVelikostiObrazu;  // px

// What a butterfly shows: itself, its image in the eye, and that image enlarged.
struct Motyl {
    Film &letici, &obraz, &obrazDetailu;

    std::array<Film*, 3> vse() const { return {&letici, &obraz, &obrazDetailu}; }
    void ukaz(bool viditelny) const {
        for (Film* film : vse()) film->visible = viditelny;
    }
    void mavej(bool letet) const {  // a hidden one rests
        for (Film* film : vse()) {
            if (letet && film->visible)
                film->play();
            else
                film->goTo(1);
        }
    }
};

class Akomodace : public stage::Module {
public:
    Akomodace();

private:
    Item& bod(Item& kde, const std::string& name, Point misto);  // a place, not seen
    Film& postavMotyla(const std::string& name, stage::Matrix postoj);
    Film& postavCocku(Item& oko, double polomer);
    Film& postavVlajku(Item& krizek);
    void postavKrajinu();
    void postavOci();
    void postavMotyly();
    void postavZnacky();
    void postavOvladani();

    void kresleni();   // a step of the time
    void nakreslit();  // everything, as the time says
    void obrat(bool kOku);
    void ukazCocku(double x);
    void umistiObraz(const Motyl&) const;
    void kresliPaprsek(const Item& motyl, const Item& obraz);
    void kresliDetail(const Motyl&);
    void tlacitkoKlik();
    void sliderChanged1(double);

    // From bottom to top.
    Item& MCosa = bod(*this, "MCosa", stredOka);
    Item& MCosa2 = bod(*this, "MCosa2", stredDetailu);
    Item& MCoko = add("MCoko");
    Item& MCokoDetail = add("MCokoDetail");
    Item& MCblizky = add("MCblizky");      // as near as it comes
    Item& MCsitnice2 = add("MCsitnice2");  // the spot where the eye sees best
    Film& MCcocka = postavCocku(MCoko, polomerOka);
    Film& MCcockaDetailu = postavCocku(MCokoDetail, polomerDetailu);
    Item& grafika = add("grafika");    // the light of the whole butterfly
    Item& grafika2 = add("grafika2");  // the light of one point of it

    // The one that flies towards the eye, and the one that flies away. Their images lie within the
    // eye and end at its retina.
    const Motyl prilet{postavMotyla("MCmotyl1", {1, 0, 0, 1, 0, 0}),
                       postavMotyla("MCmotyl11", {-1, 0, 0, -1, 0, 0}),
                       postavMotyla("MCmotyl111", {-1, 0, 0, -1, 0, 0})};
    const Motyl odlet{postavMotyla("MCmotyl2", {-1, 0, 0, 1, motylW, 0}),
                      postavMotyla("MCmotyl22", {1, 0, 0, -1, -motylW, 0}),
                      postavMotyla("MCmotyl222", {1, 0, 0, -1, -motylW, 0})};

    Item& MCkruznice = add("MCkruznice");       // the large retina
    Item& MCkrizek = add("MCkrizek");           // the point whose light is followed...
    Item& MCkrizek2 = add("MCkrizek2");         // ... and its image
    Film& MCvlajka = postavVlajku(MCkrizek);    // which way the point goes...
    Film& MCvlajka2 = postavVlajku(MCkrizek2);  // ... and its image
    Item& MCohnisko = add("MCohnisko");

    // Places, read by the drawing.
    Item& MCkonvencni = bod(*this, "MCkonvencni", {konvencni, stredOka.y});
    Item& MClom = bod(*this, "MClom", {stredOka.x + kit::eyeLensX * polomerOka, stredOka.y});
    Item& MClom2 =
        bod(*this, "MClom2", {stredDetailu.x + kit::eyeLensX * polomerDetailu, stredDetailu.y});
    Item& MCsitnice = bod(*this, "MCsitnice", {stredOka.x + polomerOka, stredOka.y});
    Item& MCbodStredCocky = bod(*this, "MCbodStredCocky", MClom2.place());
    // The pupil's edge, below and above.
    Item& MCbodOko1 = bod(*this, "MCbodOko1", {MClom.x, stredOka.y + kit::eyePupil* polomerOka});
    Item& MCbodOko2 = bod(*this, "MCbodOko2", {MClom.x, stredOka.y - kit::eyePupil* polomerOka});

    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", rychlost*(doletu + predTim));
    Film& Btlacitko = kit::addPauseToggle(*this, "Btlacitko", kit::lowerLeft(*this).x,
                                          kit::lowerLeft(*this).y, velikosti.runButton);

    double poziceY = 0;  // px: the y at which the followed light comes to the large eye
    double polomer = 0;  // px: of the large retina

    double cas = 0;                   // s since this flight began
    double prirustek = minPrirustek;  // s: of the next tick
    bool dopredu = true;              // towards the eye
    bool akce = true;                 // it flies
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

Akomodace::Akomodace() : Module(scena) {
    postavKrajinu();
    postavOci();
    postavMotyly();
    postavZnacky();

    odlet.ukaz(false);
    odlet.mavej(false);
    prilet.letici.x = MCkonvencni.x;  // it begins where things are seen best
    cas = (MCkonvencni.x - motylX1) / rychlost;
    umistiObraz(odlet);
    postavOvladani();
    nakreslit();
    akceKresleni.start();
}

Item& Akomodace::bod(Item& kde, const std::string& name, Point misto) {
    Item& novy = kde.add(name);
    novy.moveTo(misto);
    return novy;
}

Film& Akomodace::postavMotyla(const std::string& name, stage::Matrix postoj) {
    return add<Film>(name, obrazkuMotyla, [postoj](Drawing& d, int obrazek) {
        Drawing motyl;
        kresliMotyla(motyl, obrazek);
        d.add(motyl, postoj);
    });
}

Film& Akomodace::postavCocku(Item& oko, double polomer) {
    const auto kresli = [polomer](Drawing& d, int obrazek) {
        kit::eyeLens(d, polomer, (obrazek - 1.0) / (konecCocky - 1));
    };
    Film& cocka = oko.add<Film>("MCcocka", konecCocky, kresli, false);
    cocka.x = kit::eyeLensX * polomer;
    return cocka;
}

// An arrow ahead of the cross: forwards, and in the second picture back.
Film& Akomodace::postavVlajku(Item& krizek) {
    const auto kresli = [](Drawing& d, int obrazek) {
        const double s = obrazek == 1 ? 1 : -1;
        d.line(kit::thin, 0xFFFFFF).fill(oranzova);
        d.polygon({{s * 22, -6}, {s * 32, 0}, {s * 22, 6}}).endFill().noLine();
    };
    return krizek.add<Film>("MCvlajka", 2, kresli, false);
}

void Akomodace::postavKrajinu() {
    kresliLouku(*this, louka);
    kresliDivku(backdrop, stredOka);
    const struct {
        Point pata;
        double vyska;
        stage::Colour barva;
    } kvetiny[] = {
        {{142, 596}, 250, 0xF7F4FA}, {{222, 610}, 300, 0xE98AB0}, {{266, 600}, 170, 0xF7D54A}};
    for (const auto& k : kvetiny) kresliKvetinu(backdrop, k.pata, k.vyska, k.barva);
    // A butterfly's place is its left corner, its distance counts from the middle.
    const double y = louka - 16, zacatek = konvencni + motylW / 2, konec = MClom.x;
    const auto sipka = [&](double x, double smer) {
        art.fill(palette::ink).polygon({{x, y}, {x + 11 * smer, y - 5}, {x + 11 * smer, y + 5}});
        art.endFill();
    };
    art.line(velikosti.outline, palette::ink).moveTo(zacatek, y).lineTo(konec, y);
    art.line(velikosti.outline, palette::ink).moveTo(zacatek, stredOka.y - 8);
    art.lineTo(zacatek, y + 14);
    art.moveTo(konec, stredOka.y + 1.2 * polomerOka).lineTo(konec, y + 8).noLine();
    sipka(zacatek, 1);
    sipka(konec, -1);
    const Drawing napis = stage::formula("25 [cm]", velikosti.readout, palette::ink);
    const double sirka = stage::formulaWidth("25 [cm]", velikosti.readout);
    art.add(napis, stage::at((zacatek + konec - sirka) / 2, y - 1.2 * velikosti.readout));
}

void Akomodace::postavOci() {
    backdrop.line(velikosti.outline, palette::softInk, 0.7);
    backdrop.moveTo(-kit::beyond, MCosa.y).lineTo(MCosa.x, MCosa.y).noLine();
    art.fill(palette::card)
        .roundRect(kartaDetailu.x, kartaDetailu.y, kartaDetailu.width, kartaDetailu.height,
                   velikosti.corner)
        .endFill();
    kit::card(art, kartaDetailu, velikosti.corner);
    art.line(velikosti.outline, palette::softInk, 0.7);
    art.moveTo(kartaDetailu.x, MCosa2.y).lineTo(kartaDetailu.right(), MCosa2.y).noLine();

    MCoko.moveTo(stredOka);
    kit::eye(MCoko.art, polomerOka);
    MCokoDetail.moveTo(stredDetailu);
    kit::eye(MCokoDetail.art, polomerDetailu, kit::beyond);
    MCokoDetail.clip = stage::Rect{kartaDetailu.x - stredDetailu.x, kartaDetailu.y - stredDetailu.y,
                                   kartaDetailu.width, kartaDetailu.height};
    grafika2.clip = kartaDetailu;

    MCblizky.moveTo(motylX2 + motylW / 2, MCosa.y);
    MCblizky.art.line(velikosti.outline, palette::ink).moveTo(0, -8).lineTo(0, 8).noLine();
    MCsitnice2.moveTo(stredDetailu);
    MCsitnice2.art.line({.width = 7, .colour = 0xF7C948, .cap = stage::Cap::flat})
        .arc(0, 0, polomerDetailu + 3, -9, 9)
        .noLine();

    // Both are the same eye: lines that touch it small and large say so.
    constexpr double kraj = 1.13;  // of the eye, in radii of the retina
    const double delka = stage::distance(stredOka, stredDetailu);
    const double sklon = kraj * (polomerDetailu - polomerOka) / delka;
    const Point dotyk{std::sqrt(1 - sklon * sklon) * kraj, -sklon * kraj};
    art.line(velikosti.outline, palette::accent, 0.7);
    for (const double strana : {-1.0, 1.0}) {
        art.moveTo(stredOka.x + strana * dotyk.x * polomerOka, stredOka.y + dotyk.y * polomerOka);
        art.lineTo(stredDetailu.x + strana * dotyk.x * polomerDetailu,
                   stredDetailu.y + dotyk.y * polomerDetailu);
    }
    art.noLine();
}

void Akomodace::postavMotyly() {
    prilet.letici.moveTo(motylX1, motylY);
    odlet.letici.moveTo(motylX2, motylY);
    for (const Motyl& motyl : {prilet, odlet}) {
        bod(motyl.letici, "MCbod", {motylW / 2, motylH / 2});
        bod(motyl.letici, "MCbod1", {motylW / 2, motylH - 5});  // the light's edges: below...
        bod(motyl.letici, "MCbod2", {motylW / 2, 5});           // ... and above
        motyl.obraz.x = MCsitnice.x;
        motyl.obrazDetailu.x = stredDetailu.x + polomerDetailu;
    }
}

void Akomodace::postavZnacky() {
    const double r = polomerDetailu;
    MCkruznice.moveTo(stredDetailu);
    MCkruznice.art.fill(0, 0).circle(0, 0, r).endFill();
    MCkruznice.finger = stage::Finger::through;
    bod(MCkruznice, "MCbod", {r, 0});

    const auto krizek = [](Drawing& d, double x) {
        for (const auto& [sirka, barva] : {std::pair{4.0, 0xFFFFFFu}, {2.0, palette::ink}}) {
            d.line(sirka, barva).moveTo(x - 4, -4).lineTo(x + 4, 4);
            d.moveTo(x + 4, -4).lineTo(x - 4, 4).noLine();
        }
    };
    krizek(MCkrizek.art, motylW / 2);
    krizek(MCkrizek2.art, 0);
    MCkrizek.y = MCosa.y - bodNadOsou;
    MCvlajka.x = motylW / 2;
    MCvlajka2.rotation = 90;  // the image goes down as the butterfly comes near

    MCohnisko.y = MCosa2.y;
    MCohnisko.art.line(1.5, palette::ink).fill(0xFFFFFF).circle(0, 0, 6).endFill().noLine();
    // Its letter stands above both the ray and the image.
    MCohnisko.art.add(stage::formula("F", velikosti.readout, 0xFFFFFF),
                      stage::at(-0.75 * velikosti.readout, -1.6 * velikosti.readout));
    kit::softGround(MCohnisko, palette::ink, kit::thinRim);  // the image's wings are bright

    poziceY = MCosa2.y - (MCosa.y - MCkrizek.y) * koeficientZvetseni;
    polomer = MCkruznice.width() / 2;
}

// The thumb stands under the butterfly.
void Akomodace::postavOvladani() {
    const double x = motylX1 + motylW / 2 - rychlost * predTim, y = 222;
    const double okraj = velikosti.thumb / 2 + 12;
    kit::card(art, {x - okraj, y - 25, MCscroll1.width() + 2 * okraj, 50}, velikosti.corner);
    MCscroll1.moveTo(x, y);
    MCscroll1.setThumb(velikosti.thumb);
    MCscroll1.setRange(-predTim, doletu, cas);
    MCscroll1.onChange = [this](double hodnota) { sliderChanged1(hodnota); };
    Btlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

void Akomodace::tlacitkoKlik() {
    akce = !akce;
    Btlacitko.goTo(akce ? 1 : 2);
    prilet.mavej(akce);
    odlet.mavej(akce);
}

void Akomodace::sliderChanged1(double hodnota) {
    akce = false;
    Btlacitko.goTo(2);
    prilet.mavej(false);
    odlet.mavej(false);
    cas = dopredu ? hodnota : doletu - hodnota;
    nakreslit();
}

void Akomodace::kresleni() {
    cas += prirustek;
    MCscroll1.setValue(dopredu ? cas : doletu - cas);
    nakreslit();
}

// It turns a picture after it has reached the end, whatever the clock and the slider say by then.
void Akomodace::nakreslit() {
    if (prilet.letici.x >= motylX2) obrat(false);
    if (odlet.letici.x <= motylX1) obrat(true);

    const Motyl& motyl = dopredu ? prilet : odlet;
    Film& letici = motyl.letici;
    letici.x = dopredu ? motylX1 + rychlost * cas : motylX2 - rychlost * cas;
    letici.y = motylY - vyskaSkoku(cas);
    MCkrizek.x = letici.x;
    ukazCocku(letici.x);
    umistiObraz(motyl);
    kresliPaprsek(letici, motyl.obraz);
    kresliDetail(motyl);
}

void Akomodace::obrat(bool kOku) {
    const Motyl &novy = kOku ? prilet : odlet, &stary = kOku ? odlet : prilet;
    cas = 0;
    dopredu = kOku;
    stary.letici.moveTo(kOku ? motylX2 : motylX1, motylY);
    stary.ukaz(false);
    stary.mavej(false);
    novy.ukaz(true);
    novy.mavej(true);
    for (Film* vlajka : {&MCvlajka, &MCvlajka2}) vlajka->goTo(kOku ? 1 : 2);
}

void Akomodace::ukazCocku(double x) {
    const int obrazek = obrazekCocky(x);
    MCcocka.goTo(obrazek);
    MCcockaDetailu.goTo(obrazek);
    prirustek = x > MCkonvencni.x ? minPrirustek : nastavPrirustek(x);
}

void Akomodace::umistiObraz(const Motyl& motyl) const {
    const Item& letici = motyl.letici;
    const double Z = (MCsitnice.x - MClom.x) / (MClom.x - (letici.x + motylW / 2));
    const double podOsou = (MCosa.y - letici.y) * Z;
    motyl.obraz.setSize(motylW * Z, motylH * Z);
    motyl.obraz.y = MCosa.y + podOsou;
    motyl.obrazDetailu.setSize(koeficientZvetseni * motylW * Z, koeficientZvetseni * motylH * Z);
    motyl.obrazDetailu.y = MCosa2.y + koeficientZvetseni * podOsou;
}

// From the butterfly's edges by those of the pupil to those of the image.
void Akomodace::kresliPaprsek(const Item& motyl, const Item& obraz) {
    const auto naMotylovi = [&](const char* name) {
        const Point p = motyl.child(name)->place();
        return Point{motyl.x + p.x * motyl.scaleX, motyl.y + p.y * motyl.scaleY};
    };
    const double x = motyl.x + int(motylW / 4), kraj = obraz.x - obraz.width() / 2;
    const Point dole[] = {{x, stage::onLine(x, naMotylovi("MCbod1"), MCbodOko1.place())},
                          MCbodOko1.place(),
                          {kraj, obraz.y}};
    const Point nahore[] = {{kraj, obraz.y - obraz.height()},
                            MCbodOko2.place(),
                            {x, stage::onLine(x, naMotylovi("MCbod2"), MCbodOko2.place())}};
    Drawing& paprsek = grafika.pen;
    paprsek.clear();
    paprsek.fill(zluta, 0.6)
        .polygon({dole[0], dole[1], dole[2], nahore[0], nahore[1], nahore[2]})
        .endFill();
    paprsek.line(kit::thin, oranzova);
    paprsek.polyline({dole[0], dole[1], dole[2]}).polyline({nahore[0], nahore[1], nahore[2]});
    paprsek.noLine();
}

// One ray parallel to the axis, bent onto the retina: where it crosses the axis lies the focus.
void Akomodace::kresliDetail(const Motyl& motyl) {
    const Item& letici = motyl.letici;
    const double xP = letici.x + letici.child("MCbod")->x * letici.scaleX;
    const double x0 = MClom2.x - koeficientZvetseni * (MClom.x - xP);
    const double h = motyl.obrazDetailu.height() / zmenaVelikostiObrazu;
    Item& MCbod = *MCkruznice.child("MCbod");
    MCbod.moveTo(std::sqrt(polomer * polomer - h * h), h);
    MCkrizek2.moveTo(MCkruznice.place() + MCbod.place());

    Drawing& paprsek2 = grafika2.pen;
    paprsek2.clear();
    paprsek2.line(velikosti.curve, oranzova).moveTo(x0, poziceY).lineTo(MClom2.x, poziceY);
    paprsek2.line(velikosti.curve, zluta).lineTo(MCkrizek2.x, MCkrizek2.y).noLine();

    const double k = (MCkrizek2.y - poziceY) / (MCkrizek2.x - MClom2.x);
    const double b = MCkrizek2.y - k * MCkrizek2.x;
    MCohnisko.x = (MCbodStredCocky.y - b) / k;
}

}  // namespace

const stage::Registration here = stage::simulation<Akomodace>("opt_akomodace");

}  // namespace opt_akomodace
