#include "sims/waves/common/plane_wave.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/soft_ground.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

constexpr double nejvetsiOblouk = 25;  // px: then the arcs begin anew

VlnovyPas::VlnovyPas(stage::Item& scene, const std::string& name, bool zrcadleny,
                     stage::Colour barva)
    : item(scene.add(name)), nahoru(zrcadleny ? 1 : -1), barva(barva) {
    item.finger = stage::Finger::through;
    const stage::Gradient pas{.stops = {{0, barva, 0}, {1, barva, 0.35}}, .box = {-90, 0, 90, 1}};
    item.art.fill(pas)
        .rect(-90, nahoru < 0 ? -delkaCela : 0, 90, delkaCela)
        .endFill()
        .line(2.5, barva)
        .moveTo(0, 0)
        .lineTo(0, nahoru * delkaCela)
        .noLine();
}

double VlnovyPas::dalsiOblouk(double oblouk, stage::Point krok) {
    const double dalsi = oblouk + std::sqrt(krok.x * krok.x + krok.y * krok.y / 4) / 2;
    return dalsi >= nejvetsiOblouk ? 0 : dalsi;
}

void VlnovyPas::zacni(stage::Point odkud) {
    item.moveTo(odkud);
    item.alpha = draha = 0;
}

void VlnovyPas::rust(stage::Point krok) {
    constexpr double naplno = 60;  // px: on long screens it would appear at once beside the scene
    draha += distance({}, krok);
    item.alpha = stage::share(draha, 0, naplno);
    oblouk = dalsiOblouk(oblouk, krok);
    item.pen.clear();
    item.pen.line(1.25, barva, 0.8);
    for (double kde : {0.25, 0.5, 0.75}) item.pen.arc(0, nahoru * kde * delkaCela, oblouk, -90, 90);
    item.pen.noLine();
}

void kresliCestu(stage::Item& item, double roztec, double sirka, stage::Colour barva) {
    constexpr double daleko = 900;  // px: past the screen's edges
    item.pen.clear();
    item.pen.fill(barva, 0.07).rect(-daleko, 0, 2 * daleko, sirka).endFill();
    item.pen.line(1.5, barva, 0.38);
    for (double x = roztec * std::ceil(-daleko / roztec); x < daleko; x += roztec)
        item.pen.moveTo(x, 0).lineTo(x, sirka);
    item.pen.noLine();
}

Vlnky::Vlnky(stage::Item& scene, stage::Colour barva) {
    for (std::size_t i = 0; i < MCvlnaTvorba.size(); ++i) {
        const std::string n = std::to_string(i + 1);
        MCvlnaTvorba[i] = &scene.add("MCvlnaTvorba" + n);
        MCstred[i] = &scene.add("MCstred" + n);
        MCvlnaTvorba[i]
            ->art.line({.width = 1.25, .colour = barva, .alpha = 0.75, .scales = false})
            .circle(0, 0, 50)
            .noLine();
        MCstred[i]->art.fill(palette::ink).circle(0, 0, 2.5).endFill();
        MCvlnaTvorba[i]->finger = MCstred[i]->finger = stage::Finger::through;
    }
}

void Vlnky::skryj() {
    for (std::size_t i = 0; i < MCvlnaTvorba.size(); ++i)
        MCvlnaTvorba[i]->visible = MCstred[i]->visible = false;
}

void Vlnky::ukaz(std::size_t i, stage::Point stred, double polomer) {
    MCvlnaTvorba[i]->visible = MCstred[i]->visible = true;
    MCvlnaTvorba[i]->moveTo(stred);
    MCstred[i]->moveTo(stred);
    MCvlnaTvorba[i]->setSize(2 * polomer, 2 * polomer);
}

double cestaKRozhrani(stage::Point P, stage::Point krok, double theta) {
    return theta >= 45
               ? std::floor(P.y / krok.y) + 1
               : std::floor((P.x + delkaCela * std::sin(stage::radians(theta))) / krok.x) + 1;
}

stage::Item& pridejOsu(stage::Item& scene, const std::string& name, stage::Point P, bool prichazi,
                       double hrot) {
    stage::Item& osa = scene.add(name);
    osa.moveTo(P);
    osa.art.line(1.5, palette::softInk).moveTo(0, 0).lineTo(0, -beyond).noLine();
    stage::Drawing sipka;
    arrowHead(sipka, palette::softInk, prichazi ? 90 : -90, 13);
    osa.art.add(sipka, stage::at(0, prichazi ? -hrot : -hrot - 13));
    osa.finger = stage::Finger::through;
    return osa;
}

stage::Item& pridejMiru(stage::Item& scene, const std::string& name, stage::Point P,
                        stage::Colour pod) {
    stage::Item& mira = scene.add(name);
    mira.moveTo(P);
    mira.finger = stage::Finger::through;
    softGround(mira.add("znacka"), pod);
    return mira;
}

// The middle of an angle's letter: inside the arc, or beyond it as far out as the lines leave room
// for it, or beside the ray where they never do. Degrees, px.
static stage::Point mistoZnacky(double normala, double paprsek, double polomer) {
    constexpr double misto = 26;    // px between the lines, for the widest letter
    constexpr double nejdal = 112;  // px: there the ray's arrow begins
    const auto smer = [](double uhel) { return stage::polar(1, stage::radians(uhel)); };
    const double uhel = std::abs(paprsek - normala), kde = misto / stage::radians(uhel);
    if (kde > nejdal) {
        const double ven = paprsek > normala ? 90 : -90;  // from the ray away from the normal
        return smer(paprsek) * (0.75 * polomer) + smer(paprsek + ven) * (misto / 2);
    }
    return smer((normala + paprsek) / 2) *
           (uhel >= 40 ? 0.66 * polomer : std::max(kde, polomer + 14));
}

void kresliUhel(stage::Item& item, double normala, double paprsek, const std::string& znacka,
                stage::Colour barva) {
    constexpr double polomer = 52, pismo = 20;
    stage::Drawing& pismeno = item.get<stage::Item>("znacka").pen;
    pismeno.clear();
    item.pen.clear();
    if (normala == paprsek) return;
    item.pen.line(2, barva);
    item.pen.arc(0, 0, polomer, std::min(normala, paprsek), std::max(normala, paprsek)).noLine();
    const double sirka = stage::formulaWidth(znacka, pismo);
    const stage::Point stred = mistoZnacky(normala, paprsek, polomer);
    pismeno.add(stage::formula(znacka, pismo, barva),
                stage::at(stred.x - sirka / 2, stred.y - 0.6 * pismo));
}

void kresliRozhrani(stage::Module& scene, stage::Point P, stage::Colour nahore,
                    stage::Colour dole) {
    constexpr double dal = 3000;
    stage::Drawing& art = scene.backdrop;
    art.fill(nahore).rect(-dal, -dal, 2 * dal, dal + P.y).endFill();
    art.fill(dole).rect(-dal, P.y, 2 * dal, dal).endFill();
    art.line(2, palette::ink).moveTo(-dal, P.y).lineTo(dal, P.y).noLine();
    dashed(art, {P.x, 14}, {P.x, scene.size.height - 14},
           {.width = 1.25, .colour = palette::softInk}, {.dash = 8, .gap = 5});
}

}  // namespace kit
