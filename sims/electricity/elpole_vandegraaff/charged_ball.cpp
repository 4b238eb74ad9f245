// A charged ball draws a light one: a ping-pong ball, whose molecules turn in the field, clings to
// it; one that conducts takes some of its charge at once, and is thrown off.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::mix;
using stage::Point;
using stage::share;
namespace palette = stage::palette;

constexpr int startCas = 40;                // the step at which the light ball begins to move
constexpr int pocetBunek = 12;              // molecules that are shown
constexpr int klid = 32, konecFilmu = 140;  // frames of its film: at rest, at the end

// Places, px of the experiment.
constexpr Podstavec podstavec{140, 190};
constexpr double vyskaKoule = 389, polomerKoule = 84;  // above the foot of MCkoule
constexpr double polomerMicku = 38, delkaTyce = 262;
constexpr Point zaves{348, -640};  // the light ball hangs from here
constexpr double dotyk = 19.2;     // degrees: how far it swings until it touches the charged one

// --- The light ball's way, frame by frame

// Degrees, to the left, towards the charged ball. The charge grows from frame 40 to 60 and is gone
// at 140.
double vychylka(int snimek, bool vodic) {
    const double narazi = vodic ? 55 : 58, odlet = vodic ? 56 : 95;
    if (snimek < odlet) return dotyk * std::pow(share(snimek, 40, narazi), 2.6);
    // Thrown off, it swings about where the like charge holds it.
    const double t = snimek - odlet, naboj = 1 - share(snimek, 100, konecFilmu);
    const double stoji = -(vodic ? 13 : 9) * std::sqrt(naboj);
    return stoji + (dotyk - stoji) * std::exp(-t / 9) * std::cos(t * 0.36) *
                       share(konecFilmu - snimek, 0, 12);
}
Point mistoMicku(double uhel) {
    const double a = stage::radians(uhel);
    return zaves + Point{-std::sin(a), std::cos(a)} * delkaTyce;
}

void kresliZaves(Drawing& art, double uhel) {
    const Point p = mistoMicku(uhel);
    art.line(4, 0x1B242D).moveTo(zaves).lineTo(p);
    art.line(2, 0xE9DFC6).moveTo(zaves).lineTo(p).noLine();
    kit::ball(art, zaves.x, zaves.y, 6, palette::brass);
}

// Half of a ball: `strana` 1 is the right one.
void pulka(Drawing& art, Point p, int strana, stage::Colour barva, double sila) {
    art.fill(barva, sila).arc(p.x, p.y, polomerMicku - 1, -90, -90 + 180 * strana).endFill();
}

// The one that conducts. Its charge is first only parted; after the touch it is that of the ball.
void kresliVodic(Drawing& art, int snimek, int znamenko) {
    const double uhel = vychylka(snimek, true);
    kresliZaves(art, uhel);
    const Point p = mistoMicku(uhel);
    kit::ball(art, p.x, p.y, polomerMicku, 0x4B5560);
    if (znamenko == 0) return;
    const bool kladny = znamenko > 0, dotklSe = snimek >= 55;
    const double sila = 0.75 * share(snimek, 40, 54) * (1 - share(snimek, 100, konecFilmu));
    if (sila == 0) return;
    pulka(art, p, 1, kladny ? kladna : zaporna, sila);
    pulka(art, p, -1, kladny == dotklSe ? kladna : zaporna, sila);
    if (sila < 0.3) return;
    for (const double y : {-13, 13}) {
        kresliNaboj(art, p + Point{19, y}, 9, kladny);
        kresliNaboj(art, p + Point{-19, y}, 9, kladny == dotklSe);
    }
}

void kresliPingPong(Drawing& art, Point p) { kit::ball(art, p.x, p.y, polomerMicku, 0xF3EFE4); }

// A molecule that has a positive and a negative end.
void kresliBunku(Drawing& art) {
    art.fill(kladna).rect(-4, -4, 4, 8).arc(-4, 0, 4, 90, 270).endFill();
    art.fill(zaporna).rect(0, -4, 4, 8).arc(4, 0, 4, -90, 90).endFill();
}

// The colour of its charge, laid over the ball. The positive one is drawn stronger, since it is
// never shown at more than 0.6.
void kresliNabitou(Drawing& art, bool kladny) {
    const stage::Colour barva = kladny ? 0xFF1E10 : zaporna;
    const double stred = kladny ? 0.6 : 0.25, dal = kladny ? 0.85 : 0.5, kraj = kladny ? 1 : 0.9;
    art.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, barva, stred}, {0.7, barva, dal}, {1, barva, kraj}},
        .box = {-polomerKoule, -vyskaKoule - polomerKoule, 2 * polomerKoule, 2 * polomerKoule}});
    art.circle(0, -vyskaKoule, polomerKoule).endFill();
}
void kresliZnamenka(Drawing& art, int snimek) {
    for (int i = 0; i < 10; ++i) {
        const Point p = smer(36 * i) * (polomerKoule - 16) - Point{0, vyskaKoule};
        kresliNaboj(art, p, 12, snimek == 1);
    }
}

// What the clinging ball takes over of the large one's charge, around its middle: three signs come
// across where they touch, one after the other, and spread over its rim as it is thrown off.
void kresliPrevzaty(Drawing& pen, int snimek, bool kladny) {
    const double rozestup = stage::onLine(share(snimek, 95, 101), {0, 35}, {1, 120});  // degrees
    for (const int i : {0, 1, 2}) {
        const double cesta = share(snimek, 60 + 12 * i, 70 + 12 * i);
        if (cesta == 0) continue;
        const int strana = i == 2 ? -1 : i;  // the first one in the middle
        kresliNaboj(pen, smer(180 + strana * rozestup) * (polomerMicku + 20 - 24 * cesta), 10,
                    kladny);
    }
}

// --- The experiment

class CeleVanDeGraafKoule : public Pokus {
public:
    explicit CeleVanDeGraafKoule(Generator&);
    void zapoj(Zapojeni) override;
    void zelena() override { pokracuj(); }
    void zluta() override;
    void cervena() override;
    void prepniBarvy() override { ukaz(generator.pingPong()); }
    void vyberKouli() override;

private:
    void kazdySnimek() override {
        if (generator.kreslit) nakresli();
    }
    void nakresli();
    void natocBunky(int snimek);
    void obarviKouli(double sila);
    void ukaz(bool pingPong);
    void pokracuj();
    void natocBunkyPingPongNahoda();
    void natocBunkyPingPongUhel(double uhel);
    void natocBunkyPingPongSkoroUhel(double uhel);
    void natocBunkyPingPongSkoroNahoda();
    void naZacatek();
    stage::Film& videna();
    stage::Film& tyc(const std::string& jmeno, stage::Film::Draw);

    int cas = 0;                         // steps since it was last put at rest
    bool polarita = false;               // the charged ball is negative
    std::array<int, pocetBunek> uhly{};  // degrees: how the molecules lie without a field

    Privod privod{*this, misto, "", podstavec.zdirka()};
    stage::Item& MCkoule = add("MCkoule");
    stage::Item &MCcervena = MCkoule.add("MCcervena"), &MCmodra = MCkoule.add("MCmodra");
    stage::Film& znamenka = MCkoule.add<stage::Film>("", 2, kresliZnamenka, false);
    stage::Item& stojan = add("");
    stage::Film& MCtycPingPong = tyc("MCtycPingPong", [](Drawing& art, int snimek) {
        kresliZaves(art, vychylka(snimek, false));
        kresliPingPong(art, mistoMicku(vychylka(snimek, false)));
    });
    stage::Film& MCtycPingPongBarva = tyc("MCtycPingPongBarva", [](Drawing& art, int snimek) {
        kresliZaves(art, vychylka(snimek, false));
    });
    stage::Item& MCpingpong = MCtycPingPongBarva.add("MCpingpong");
    stage::Item& MCneutral = MCtycPingPongBarva.add("MCneutral");
    std::array<stage::Item*, pocetBunek> MCbunka{};
    stage::Item& prevzaty = MCtycPingPongBarva.add("");  // charge of the large ball
    stage::Film& MCtycC = tyc("MCtycC", [](Drawing& art, int f) { kresliVodic(art, f, 0); });
    stage::Film& MCtycCPlus =
        tyc("MCtycCPlus", [](Drawing& art, int f) { kresliVodic(art, f, 1); });
    stage::Film& MCtycCMinus =
        tyc("MCtycCMinus", [](Drawing& art, int f) { kresliVodic(art, f, -1); });
    const std::array<stage::Film*, 5> tyce{&MCtycPingPong, &MCtycPingPongBarva, &MCtycC,
                                           &MCtycCPlus, &MCtycCMinus};
};

stage::Film& CeleVanDeGraafKoule::tyc(const std::string& jmeno, stage::Film::Draw kresli) {
    return add<stage::Film>(jmeno, konecFilmu, std::move(kresli), false);
}

void kresliStojan(Drawing& art) {
    constexpr Podstavec pata{514, 110};
    art.fill(0, 0.3).ellipse(pata.x, 0, pata.sirka * 0.56, 7).endFill();
    kresliTyc(art, {pata.x, -20}, zaves.y - 16, 16, palette::wood);
    kit::plate(art, {zaves.x - 22, zaves.y - 22, pata.x - zaves.x + 36, 18}, 6, palette::wood);
    kit::plate(art, {pata.x - pata.sirka / 2, -30, pata.sirka, 30}, 7, 0xB9743F);
}

CeleVanDeGraafKoule::CeleVanDeGraafKoule(Generator& g)
    : Pokus(g, "CeleVanDeGraafKoule", {{693, 711}}) {
    kresliTyc(MCkoule.art, {0, -40}, -vyskaKoule, 12, palette::brass);
    kresliPodstavec(MCkoule.art, {0, podstavec.sirka});
    kresliLesklouKouli(MCkoule.art, {0, -vyskaKoule}, polomerKoule);
    MCkoule.moveTo(podstavec.x, 0);
    kresliNabitou(MCcervena.art, true);
    kresliNabitou(MCmodra.art, false);
    obarviKouli(0);
    kresliStojan(stojan.art);

    kresliPingPong(MCpingpong.art, {});
    MCtycPingPongBarva.pose([this](int snimek) {
        MCpingpong.rotation = vychylka(snimek, false);
        MCpingpong.moveTo(mistoMicku(MCpingpong.rotation));
        prevzaty.moveTo(MCpingpong.place());
        prevzaty.alpha = 1 - share(snimek, 100, konecFilmu);
        prevzaty.pen.clear();
        kresliPrevzaty(prevzaty.pen, snimek, !polarita);
    });
    for (std::size_t i = 0; i < pocetBunek; ++i) {
        MCbunka[i] = &MCneutral.add("MCbunka" + std::to_string(i));
        kresliBunku(MCbunka[i]->art);
        const bool uprostred = i >= 9;
        const double a = stage::radians(uprostred ? 120.0 * double(i) : 40.0 * double(i));
        MCbunka[i]->moveTo(stage::polar(uprostred ? 11 : 27, a));
    }
    privod.pridejBananek(*this, &g);
    for (stage::Film* t : tyce) t->goTo(klid);
    MCneutral.moveTo(MCpingpong.place());
    natocBunkyPingPongNahoda();
}

void CeleVanDeGraafKoule::zapoj(Zapojeni z) {
    privod.zapoj(z.cervenaL);
    polarita = !z.cervenaL;
    obarviKouli(0);
    znamenka.goTo(polarita ? 2 : 1);
    MCcervena.visible = !polarita;
    MCmodra.visible = polarita;
    ukaz(generator.pingPong());
}

void CeleVanDeGraafKoule::ukaz(bool pingPong) {
    const bool barvy = generator.barvy();
    stage::Film& ukazana = pingPong   ? (barvy ? MCtycPingPongBarva : MCtycPingPong)
                           : !barvy   ? MCtycC
                           : polarita ? MCtycCMinus
                                      : MCtycCPlus;
    for (stage::Film* t : tyce) t->visible = t == &ukazana;
}

stage::Film& CeleVanDeGraafKoule::videna() {
    return **std::find_if(tyce.begin(), tyce.end(),
                          [](const stage::Film* t) { return t->visible; });
}

// --- Running it

void CeleVanDeGraafKoule::nakresli() {
    ++cas;
    if (cas == startCas && generator.kreslit) videna().play();
    const int snimek = videna().frame();
    if (MCtycPingPongBarva.visible) natocBunky(snimek);
    if (snimek == konecFilmu) generator.tlacitkoKlikR();
    if (generator.barvy()) {
        obarviKouli(share(snimek, 40, 60) * (1 - share(snimek, 100, konecFilmu)));
    }
}

void CeleVanDeGraafKoule::pokracuj() {
    if (cas >= startCas) videna().play();
}

// One frame on by hand, round and round while the ball is charged.
void CeleVanDeGraafKoule::zluta() {
    stage::Film& t = videna();
    const int prvni = generator.pingPong() ? 40 : 32;
    const int snimek = t.frame() > 99 || t.frame() < prvni ? prvni : t.frame();
    t.goTo(snimek + 1);
    nakresli();
}

void CeleVanDeGraafKoule::cervena() {
    naZacatek();
    natocBunkyPingPongNahoda();
    obarviKouli(0);
}

void CeleVanDeGraafKoule::vyberKouli() {
    ukaz(generator.pingPong());
    naZacatek();
}

void CeleVanDeGraafKoule::naZacatek() {
    cas = 0;
    for (stage::Film* t : tyce) t->goTo(klid);
    nakresli();
}

// --- Its charge, and the molecules in its field

// `sila`: 0 to 1.
void CeleVanDeGraafKoule::obarviKouli(double sila) {
    MCcervena.alpha = polarita ? 0 : 0.6 * sila;
    MCmodra.alpha = polarita ? sila : 0;
    znamenka.alpha = sila;
}

void CeleVanDeGraafKoule::natocBunky(int snimek) {
    const Point stred{MCkoule.x, MCkoule.y - vyskaKoule};
    const Point smer = MCtycPingPongBarva.place() + MCpingpong.place() - stred;
    const double odKoule = stage::degrees(std::atan2(smer.y, smer.x));
    const double pole = stage::rounded(polarita ? odKoule : 180 + odKoule, 2);
    const double natoceni = stage::rounded(MCpingpong.rotation, 2);
    MCneutral.rotation = MCpingpong.rotation;
    MCneutral.moveTo(MCpingpong.place());
    if (snimek >= 42 && snimek <= 51) natocBunkyPingPongSkoroUhel(pole);
    if (snimek >= 52 && snimek <= 94) natocBunkyPingPongUhel(pole - natoceni);
    if (snimek >= 95 && snimek <= 99) natocBunkyPingPongSkoroNahoda();
    if (snimek == konecFilmu) natocBunkyPingPongNahoda();
}

void CeleVanDeGraafKoule::natocBunkyPingPongNahoda() {
    for (std::size_t i = 0; i < pocetBunek; ++i) {
        MCbunka[i]->rotation = int(360 * stage::random());
        uhly[i] = int(MCbunka[i]->rotation);
    }
}

void CeleVanDeGraafKoule::natocBunkyPingPongUhel(double uhel) {
    for (stage::Item* b : MCbunka) b->rotation = uhel;
}

void CeleVanDeGraafKoule::natocBunkyPingPongSkoroUhel(double uhel) {
    for (stage::Item* b : MCbunka) b->rotation = uhel + 0.8 * (b->rotation - uhel);
}

void CeleVanDeGraafKoule::natocBunkyPingPongSkoroNahoda() {
    for (std::size_t i = 0; i < pocetBunek; ++i) {
        const double ted = MCbunka[i]->rotation;
        MCbunka[i]->rotation = ted + 0.3 * (uhly[i] - ted);
    }
}

}  // namespace

std::unique_ptr<Pokus> koule(Generator& g) { return std::make_unique<CeleVanDeGraafKoule>(g); }

}  // namespace elpole_vandegraaff
