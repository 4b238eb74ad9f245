// The Cartesian diver, from its parts to its work: a bottle is filled, a dropper takes in some
// water and goes into it, the cap goes on. Squeeze the bottle, and the diver sinks.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "common/vessel.h"
#include "sims/mechanics/mech_kartezian/poster.h"
#include "sims/mechanics/mech_kartezian/things.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_kartezian {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::smooth;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};

// The scene's states: where each stage begins, and what happens on the way.
constexpr int s0 = 2, s1 = 3, leje = 20, dolito = 55, konecLiti = 64;
constexpr int s2 = 65, ponoreno = 85, nadHrdlem = 117, uzaver = 134, s3 = 164;

constexpr Point pet{300, stul}, sklenice{412, stul - 6};
constexpr double zvetseni = 1.12;  // while it is squeezed: alone, and as large as it can be
constexpr double zmenseni = 0.81;  // else: a hand with a dropper fits above it
constexpr double usti = stul + hrdlo * zmenseni;  // px: the y of its mouth
constexpr Point odmerkaStoji{154, stul - 9 - Odmerka::vyska};
constexpr Point nadPetem{pet.x - 10, usti - 12};  // the cylinder's lip while it pours
constexpr Point vrsekLezi{520, stul};             // the cap: no arm crosses the bottle to fetch it

Point mezi(Point a, Point b, double d) { return a + (b - a) * d; }

class Kartezian : public stage::Module {
public:
    Kartezian();

private:
    void postavTlacitka();
    void postavStavy();
    void zapoj();  // once, in the first state
    void nastaveni();
    void vodniHladina();
    void nastavOdmerku(int stav);
    void nastavRuku(int stav);
    void nastavStisk(int stav);
    void tlacitkoKlik1();
    void tlacitkoKlik2();
    void tlacitkoKlik3();
    void sliderChanged();

    Item& plakat = add("plakat");  // on the wall
    Item& pozadi = add("pozadi");
    Item& proud = add("proud");  // the water on its way into the bottle
    Film& MCkapatko = add<Film>(
        "MCkapatko", 2, [](Drawing& art, int stav) { nakresliKapatko(art, stav == 2 ? 0.32 : 0); },
        false);
    Pet& MCpet = add<Pet>("MCpet");
    Odmerka& MCodmerka = add<Odmerka>("MCodmerka");
    Item& MCbod1 = add("MCbod1");
    Item& MCvrsek1 = add("MCvrsek1");
    Film& MCvrsek2 = add<Film>(
        "MCvrsek2", 13, [](Drawing& art, int stav) { nakresliVrsek(art, 30.0 * (stav - 1)); },
        false);
    Ruka& MCruka = add<Ruka>("MCruka");
    Item& sklo = add("sklo");  // the tumbler's front, before the hand in it
    std::array<stage::Button*, 4> MCtlacitko;
    Item& zvoleno = add("zvoleno");  // a frame around the button of this stage
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 170);
};

Kartezian::Kartezian() : Module(scena, s3) {
    kit::room(*this, stul);
    kresliPlakat(plakat.art);
    plakat.moveTo(414, 22);
    kit::shadow(pozadi.art, {sklenice.x, stul}, 80);
    const kit::Face vnitrek = kit::beaker({sklenice.x - 38, sklenice.y - 118, 76, 118});
    constexpr double voda = sklenice.y - 46;  // px: its surface, below the dropper's bulb
    kit::liquid(pozadi.art, vnitrek, voda);
    kit::veil(sklo.art, vnitrek, voda);
    kit::glassWall(sklo.art, vnitrek, 4);
    nakresliVrsek(MCvrsek1.art, 0);
    MCvrsek1.moveTo(vrsekLezi);
    // All that goes to the bottle is as small as that is.
    for (Item* vec : std::initializer_list<Item*>{&MCvrsek1, &MCvrsek2, &MCkapatko, &MCruka})
        vec->setScale(zmenseni);
    MCpet.MCkapatko.stop();
    postavTlacitka();
    postavStavy();
}

void Kartezian::postavTlacitka() {
    // Small pictures of the four stages.
    const auto obrazek = [](Drawing& art, int i) {
        Drawing vec;
        double meritko = 0.15;
        Point kde{29, 8};
        if (i <= 1) {  // the cylinder, standing and pouring
            vec.fill(0x7CC3EC).rect(-50, 50, 50, 116).endFill();
            vec.line(9, 0x4F6B80).polyline({{-56, 0}, {-56, 168}, {0, 168}, {0, 0}}).noLine();
            if (i == 1) {
                vec.line(16, 0x3E9AD6).moveTo(20, 4).curveTo(70, 40, 70, 150).noLine();
                art.add(vec, {0.118, 0.082, -0.082, 0.118, 26, 10});
                return;
            }
        } else if (i == 2) {
            nakresliKapatko(vec, 0.4);
            meritko = 0.34;
            kde = {22, 38};
        } else {
            vec.fill(0x7CC3EC).roundRect(-62, -200, 124, 200, 20).endFill();
            vec.line(9, 0x4F6B80)
                .roundRect(-62, -200, 124, 200, 20)
                .rect(-15, -262, 30, 62)
                .noLine();
            vec.fill(palette::skin)
                .roundRect(50, -130, 90, 60, 26)
                .roundRect(-140, -130, 90, 60, 26);
            vec.endFill();
            meritko = 0.125;
            kde = {22, 39};
        }
        art.add(vec, {meritko, 0, 0, meritko, kde.x, kde.y});
    };
    for (int i = 0; i < 4; ++i) {
        MCtlacitko[i] = &add<stage::Button>("MCtlacitko" + std::to_string(i), "", 44, 44);
        MCtlacitko[i]->moveTo(12 + 52 * i, 348);
        MCtlacitko[i]->setLook([obrazek, i](Drawing& art, stage::ButtonState stav) {
            art.line(velikosti.outline, palette::rule);
            art.fill(stav == stage::ButtonState::pressed ? palette::accentSoft : palette::card);
            art.roundRect(0, 0, 44, 44, velikosti.corner).endFill().noLine();
            constexpr double zvetseni = 1.12, stred = 22;  // px: the button's middle
            Drawing vec;
            obrazek(vec, i);
            const double posun = stred * (1 - zvetseni);
            art.add(vec, {zvetseni, 0, 0, zvetseni, posun, posun});
        });
    }
    raise(zvoleno);
    zvoleno.finger = stage::Finger::through;
    zvoleno.art.line(kit::strong, palette::accent)
        .roundRect(0, 0, 44, 44, velikosti.corner)
        .noLine();
    MCscroll1.moveTo(pet.x - 56, 371);
    kit::addLogoButton(*this, {.inTheDark = true});
}

// --- The scene's states

void Kartezian::postavStavy() {
    label(s0, "s0");
    label(s1, "s1");
    label(s2, "s2");
    label(s3, "s3");
    pose([this](int stav) {
        nastavOdmerku(stav);
        nastavRuku(stav);
        nastavStisk(stav);
    });
    rule(1, [this] { zapoj(); });
    for (int stav = s0; stav <= s2; ++stav) rule(stav, [this] { vodniHladina(); });
    rule(s3, [this] { vodniHladina(); });
    for (const int konec : {s0, konecLiti, s3}) rule(konec, [this] { stop(); });

    rule(leje, [this] { MCpet.play(); });
    const auto prsty = [this](auto co) {
        for (const char* prst : {"MCprostrednicek", "MCprstenicek", "MCmalicek"})
            co(MCruka.get<Film>(prst));
    };
    rule(ponoreno, [this] { MCruka.goPlay(2); });
    rule(97, [prsty] { prsty([](Film& prst) { prst.goPlay("stred"); }); });
    rule(106, [this] { MCruka.goTo("plna"); });
    rule(118, [this] {
        MCkapatko.goTo(2);
        MCruka.goPlay("stred");
    });
    rule(151, [this] { MCvrsek2.goPlay(2); });
    rule(163, [this] {
        MCvrsek2.stop();
        stop();
    });

    for (const int konec : {1, Pet::konec}) MCpet.rule(konec, [this] { MCpet.stop(); });
    MCpet.rule(Pet::stisknuta, [this] {
        MCscroll1.visible = true;
        MCpet.stop();
    });
    MCkapatko.label(2, "plna");
}

void Kartezian::zapoj() {
    MCscroll1.setRange(Pet::plna, Pet::stisknuta, Pet::stisknuta);
    MCscroll1.setThumb(29);
    MCscroll1.visible = false;
    MCscroll1.onChange = [this](double) { sliderChanged(); };
    const auto stupen = [this](int i, auto co) {
        MCtlacitko[i]->onTap = [this, i, co](auto&) {
            zvoleno.moveTo(MCtlacitko[i]->place());
            co();
        };
    };
    stupen(0, [this] {
        MCscroll1.visible = false;
        nastaveni();
    });
    stupen(1, [this] { tlacitkoKlik1(); });
    stupen(2, [this] { tlacitkoKlik2(); });
    stupen(3, [this] { tlacitkoKlik3(); });
    zvoleno.moveTo(MCtlacitko[0]->place());
    nastaveni();
}

// The cylinder is lifted, tilts as far as its water reaches the lip, and is put back empty.
void Kartezian::nastavOdmerku(int stav) {
    constexpr double w = Odmerka::sirka, H = Odmerka::vyska, A0 = w * Odmerka::plna;
    const bool liti = stav >= s1 && stav <= konecLiti;
    const double zbyva = A0 * (1 - stage::share(stav, leje, dolito));
    // The tilt at which so much is left below a surface that runs through the lip.
    const double A = std::max(zbyva, 60.0);
    const double tangens = A >= w * H / 2 ? 2 * (w * H - A) / (w * w) : H * H / (2 * A);
    const double lije = stage::degrees(std::atan(tangens));

    const double tam = smooth(stav, s1, leje - 1), zpet = smooth(stav, dolito, konecLiti);
    const double dil = liti ? tam * (1 - zpet) : 0;
    MCodmerka.moveTo(mezi(odmerkaStoji, nadPetem, dil));
    MCodmerka.rotation = liti ? lije * dil : 0;

    // The surface's depth below the lip, from the water that there is.
    const double uhel = stage::radians(MCodmerka.rotation);
    const bool prazdna = stav >= dolito;
    double hloubka = prazdna ? 4 * H : 0;
    if (!prazdna && stav < leje) {
        const double t = std::tan(uhel);
        const double stred = H - Odmerka::plna;  // below the rim, along the cylinder's axis
        hloubka = (stred - w * t / 2) * std::cos(uhel);
        hloubka = std::max(0.0, hloubka);
    }
    // The marker is turned with the cylinder once more when the surface is set from it.
    MCbod1.moveTo(MCodmerka.x + hloubka * std::sin(uhel), MCodmerka.y + hloubka * std::cos(uhel));

    proud.art.clear();
    if (stav >= leje && stav < dolito) {
        const double dil = (stav - leje) / double(dolito - leje),
                     plno = zmenseni * (zPoloviny + (plny - zPoloviny) * dil);
        const auto naHubicce = [&](Point p) { return MCodmerka.place() + stage::turned(p, uhel); };
        const Point hladina = MCodmerka.place(), kraj = naHubicce({7, -5.5});
        constexpr double pul = 2.25;  // px: half the stream's width
        const double pada = kraj.y + 4;
        kit::stream(proud.art, {kraj.x, pada - 1}, {kraj.x, stul - plno}, 2 * pul);
        // Over the spout the water goes on from its surface, never above it.
        proud.art.fill(stage::mix(palette::water, 0xFFFFFF, 0.15)).moveTo(naHubicce({0, 5}));
        proud.art.lineTo(hladina.x - 4, hladina.y).lineTo(hladina);
        proud.art.curveTo(kraj.x + pul, std::max(hladina.y, kraj.y - 2), kraj.x + pul, pada);
        proud.art.lineTo(kraj.x - pul, pada).lineTo(naHubicce({7, -3})).endFill();
    }
}

// The hand takes the dropper in the tumbler, carries it to the bottle, and fetches the cap.
void Kartezian::nastavRuku(int stav) {
    constexpr int uchopeno = 77, nadVrskem = 128, naHrdle = 148;
    constexpr double sikmo = 30;  // degrees by which the dropper leans against the glass
    constexpr double kBanku = 74 * zmenseni;  // px from its tip to the middle of its bulb
    constexpr Point spicka{sklenice.x - 14, sklenice.y - 4}, vSklenici{sklenice.x, 256};
    constexpr Point prichod{360, -110}, nad{sklenice.x, 150}, nadPet{pet.x, usti - 66},
        vHrdle{pet.x, usti - 20};
    constexpr Point plove{pet.x, stul - 158 * zmenseni};  // its tip, as in the closed bottle
    constexpr Point vrsek{pet.x, usti + 18 * zmenseni};   // the cap's lower edge
    constexpr Point drzi{6, -17};                         // the hand that holds it

    // From the lean to upright, with the hand at its bulb.
    const double narovnano = smooth(stav, uchopeno, ponoreno);
    const double uhel = stage::radians(sikmo * (1 - narovnano));
    const Point spickaTed = mezi(spicka, vSklenici + Point{0, kBanku}, narovnano),
                banka = spickaTed + Point{std::sin(uhel), -std::cos(uhel)} * kBanku;

    Point kde = banka;
    if (stav < uchopeno) kde = mezi(prichod, banka, smooth(stav, s2, uchopeno));
    if (stav > 106) kde = mezi(vSklenici, nad, smooth(stav, 106, 110));
    if (stav > 110) kde = mezi(nad, nadPet, smooth(stav, 110, 114));
    if (stav > 114) kde = mezi(nadPet, vHrdle, smooth(stav, 114, nadHrdlem));
    // The cap is lifted first, then moved over the neck and screwed on.
    const double dil = smooth(stav, uzaver, naHrdle), sroubuje = smooth(stav, 150, s3 - 1);
    const Point vrsekTed{
        vrsekLezi.x + (vrsek.x - vrsekLezi.x) * dil * dil,
        vrsekLezi.y + (vrsek.y - 14 - vrsekLezi.y) * dil * (2 - dil) + 14 * sroubuje};
    if (stav > 118) kde = mezi(vHrdle, vrsekLezi + drzi, smooth(stav, 118, nadVrskem));
    if (stav > uzaver) kde = vrsekTed + drzi;
    MCruka.moveTo(kde);
    MCruka.visible = stav >= s2 && stav < s3;

    // The dropper stands in the tumbler, and later floats in the bottle.
    const bool vPetu = stav > nadHrdlem;
    MCkapatko.visible = (stav < ponoreno || vPetu) && stav < s3;
    if (!vPetu && MCkapatko.frame() != 1) MCkapatko.goTo(1);  // empty
    MCkapatko.moveTo(vPetu ? mezi(vHrdle + Point{0, kBanku}, plove, smooth(stav, 118, 124))
                           : spickaTed);
    MCkapatko.rotation = vPetu ? 0 : stage::degrees(uhel);
    // It slips in behind the neck's front, and is then as clear as it will be in the squeezed
    // bottle.
    setOrder(stav >= 124 ? std::vector<Item*>{&MCpet, &MCkapatko}
                         : std::vector<Item*>{&MCkapatko, &MCpet});
    MCvrsek2.visible = stav > uzaver && stav < s3;
    MCvrsek2.moveTo(vrsekTed);
    MCvrsek1.visible = stav <= uzaver;
}

// In the end there is only the bottle between two hands.
void Kartezian::nastavStisk(int stav) {
    const bool stisk = stav == s3;
    MCpet.moveTo(pet);
    MCpet.setScale(stisk ? zvetseni : zmenseni);
    MCodmerka.visible = pozadi.visible = sklo.visible = !stisk;
}

// However the cylinder is turned, its water stays level.
void Kartezian::vodniHladina() {
    MCodmerka.MCmaska.moveTo((MCbod1.x - MCodmerka.x) / MCodmerka.scaleX,
                             (MCbod1.y - MCodmerka.y) / MCodmerka.scaleY);
    MCodmerka.MCmaska.rotation = -MCodmerka.rotation;
}

// --- The four stages

void Kartezian::nastaveni() {
    goTo("s0");
    MCodmerka.goTo(1);
    MCpet.goTo(1);
}

void Kartezian::tlacitkoKlik1() {
    nastaveni();
    goPlay("s1");
    MCscroll1.visible = false;
    MCodmerka.goPlay(2);
}

void Kartezian::tlacitkoKlik2() {
    MCpet.goTo("konec");
    goPlay("s2");
    MCruka.goTo(1);
    for (const char* prst : {"MCprostrednicek", "MCprstenicek", "MCmalicek"})
        MCruka.get<Film>(prst).goPlay(2);
    MCscroll1.visible = false;
}

void Kartezian::tlacitkoKlik3() {
    goPlay("s3");
    MCscroll1.visible = false;
    MCpet.goPlay("plna");
    MCpet.MCkapatko.goPlay("plna");
}

void Kartezian::sliderChanged() {
    const int stav = int(stage::rounded(MCscroll1.value()));
    MCpet.goTo(stav);
    MCpet.MCkapatko.goTo(stav - 22);
}

const stage::Registration here = stage::simulation<Kartezian>("mech_kartezian");

}  // namespace
}  // namespace mech_kartezian
