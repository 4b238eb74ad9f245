#include "sims/thermodynamics/common/humidity_chart.h"

#include <cmath>

#include "common/axis.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/thermodynamics/common/axis_chart.h"
#include "stage/controls.h"
#include "stage/formula.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
namespace palette = stage::palette;

const HumidityPlaces humidityAcross{
    .velikost = {1440, 900},
    .osy = 24,
    .karty = {{{616, 27, 770, 440}, {616, 494, 770, 379}}},
    .radky = {{{644, 50, 714, 52}, {644, 258, 714, 52}, {644, 578, 714, 52}, {644, 734, 714, 52}}},
    .jmeno = 32,
    .cislo = 46,
    .dvojice = {{{.x = 644, .y = 164, .width = 714, .unit = "[°C]", .height = 62, .unitWidth = 46},
                 {.x = 644, .y = 372, .width = 714, .height = 62, .unitWidth = 46}}}};

const HumidityPlaces humidityUpright{
    .velikost = {600, 960},
    .osy = 16.5,
    .karty = {{{6, 850, 588, 106}, {6, 4, 588, 72}}},
    .radky = {{{14, 29, 280, 22}, {14, 51, 280, 22}, {306, 29, 280, 22}, {306, 51, 280, 22}}},
    .jmeno = 16.5,
    .cislo = 19,
    .dvojice = {{{.x = 18, .y = 878, .width = 564, .unit = "[°C]", .height = 46, .unitWidth = 34},
                 {.x = 18, .y = 929, .width = 564, .height = 46, .unitWidth = 34}}},
    .svisle = true};

namespace {

PairPlace withUnit(PairPlace place, const char* unit) {
    place.unit = unit;
    return place;
}

}  // namespace

HumidityChart::HumidityChart(const HumidityPlaces& kde, const HumidityAxis& osa,
                             const std::array<HumidQuantity, 4>& veliciny, const PairRange& rozsah,
                             bool vlevo)
    : Module(kde.velikost, 2),
      kde(kde),
      veliciny(veliciny),
      teplota(*this, "1", {.minimum = 0, .maximum = 60, .value = 18, .step = 0.5}, kde.dvojice[0],
              [this] { zmena(); }),
      druha(*this, "2", rozsah, withUnit(kde.dvojice[1], veliciny[1].jednotka),
            [this] { zmena(); }) {
    paper(*this);
    kresliSit(osa);
    kresliKurzor(osa.vyska, vlevo);
    for (const Rect& r : kde.karty) card(karta.art, r, Sizes(size).corner);
    for (std::size_t i = 0; i < veliciny.size(); ++i) postavUdaj(veliciny[i], kde.radky[i]);
    teplota.slider.setRange(0, 60, 18, 1);
    druha.slider.setRange(rozsah.minimum, rozsah.maximum, rozsah.value, 1);
    if (kde.svisle) {
        teplota.writeOn(add<CvertikalniText>("MCvertikalniText1"));
        druha.writeOn(add<CvertikalniText>("MCvertikalniText2"));
    }
    MCcara = &add("MCcara");

    label(2, "s0");
    rule(2, [this] { popisky(); });
}

void HumidityChart::kresliSit(const HumidityAxis& osa) {
    const double vrch = posunY - osa.vyska;
    chartField(rectangle.art, {posunX, vrch, 6 * mezeraX, osa.vyska}, 0xDDDDDD);

    // The names and numbers lie below, so that the curves' layer can be cut at the chart's edge.
    Drawing &art = MCgraf.art, &popis = rectangle.art;
    const stage::TextFormat pismo{.size = kde.osy, .colour = palette::ink};
    art.line(1.5, palette::rule);
    for (int i = 0; i <= 6; ++i) {
        const double x = posunX + mezeraX * i;
        art.moveTo(x, posunY + presah).lineTo(x, vrch);
        const std::string cislo = std::to_string(10 * i);
        popis.add(stage::outlines(cislo, pismo),
                  stage::at(x - stage::measure(cislo, pismo).width / 2, posunY + presah + 1));
    }
    popis.add(stage::formula("[°C]", kde.osy, palette::softInk),
              stage::at(konecX + kde.osy, posunY + presah + 1));

    for (int i = 0; i <= osa.linek; ++i) {
        const double y = posunY - osa.mezeraY * i;
        art.moveTo(posunX - presah, y).lineTo(konecX, y);
        const std::string cislo = std::to_string(int(std::lround(osa.krok * i)));
        const stage::TextSize velikost = stage::measure(cislo, pismo);
        popis.add(stage::outlines(cislo, pismo),
                  stage::at(posunX - 4 - velikost.width, y - 0.95 * velikost.height));
    }
    art.moveTo(posunX, vrch).lineTo(konecX, vrch).noLine();
    const double letters = 0.9 * kde.osy;
    popis.add(stage::formula(osa.jednotka, letters, palette::softInk),
              stage::at(posunX - 4 - stage::formulaWidth(osa.jednotka, letters),
                        posunY - osa.mezeraY * osa.linek + 5));
}

void HumidityChart::kresliKurzor(double vyska, bool vlevo) {
    MCx.y = posunY;
    MCx.art.line(1.5, cervena, 0.55).moveTo(0, 0).lineTo(0, -vyska).noLine();
    MCx.art.fill(cervena).polygon({{0, 0}, {-7, 13}, {7, 13}}).endFill();
    MCy.x = posunX;
    MCy.art.line(1.5, cervena, 0.55).moveTo(0, 0).lineTo(6 * mezeraX, 0).noLine();
    MCy.art.fill(cervena).polygon({{0, 0}, {-13, -7}, {-13, 7}}).endFill();

    drawCursor(MCkurzor.art, vlevo);
}

// Values stand one below the other at their points.
void HumidityChart::postavUdaj(const HumidQuantity& v, const Rect& radek) {
    const std::string udaj = v.udaj;
    Item& drzak = *v.drzak ? (child(v.drzak) ? *child(v.drzak) : add(v.drzak)) : *this;
    const stage::TextFormat pismo{.size = kde.cislo, .colour = v.barva, .bold = true};
    const double cislice = stage::measure("0", pismo).width,
                 tecka = stage::measure(".", pismo).width;
    const double jednotka = 0.75 * kde.cislo;
    const double x = radek.right() - 2 * cislice - tecka - 2.35 * jednotka;

    add<Text>(v.popis).moveTo(radek.x, radek.y + 0.9 * (kde.cislo - kde.jmeno));
    stage::TextFormat vpravo = pismo;
    vpravo.align = stage::TextFormat::right;
    drzak.add<Text>("text_" + udaj + "_cele", "", vpravo).moveTo(x, radek.y);
    drzak.add<Text>("text_" + udaj + "_des", "", pismo).moveTo(x + tecka, radek.y);
    drzak.add("tecka_" + udaj).art.add(stage::outlines(".", pismo), stage::at(x, radek.y));
    drzak.add("jednotka_" + udaj)
        .art.add(stage::formula(v.jednotka, jednotka, palette::softInk),
                 stage::at(x + tecka + 2.45 * cislice, radek.y + 0.9 * (kde.cislo - jednotka)));
}

void HumidityChart::popisky() {
    const double mista = kde.svisle ? 176 : 440;  // px
    std::vector<std::string> texty;
    for (const HumidQuantity& v : veliciny) texty.push_back(jazyk[v.klic] + ":");
    const stage::TextFormat pismo = stage::fitting(texty, {.size = kde.jmeno}, mista);
    for (std::size_t i = 0; i < veliciny.size(); ++i) {
        Text& pole = get<Text>(veliciny[i].popis);
        stage::TextFormat f = pismo;
        f.colour = veliciny[i].barva;
        pole.setFormat(f);
        pole.setText(texty[i]);
    }
    if (!kde.svisle) return;

    // Copies at half the size stand in the places of the fields.
    Item& MCvertKontejner = add("MCvertKontejner");
    int i = 0;
    for (const char* popis : {"temperature", "dew_point", "absolute", "relative"}) {
        Text& pole = get<Text>(popis);
        stage::TextFormat f = pole.format();
        f.size *= 2;
        Text& obraz = MCvertKontejner.add<Text>("bitmap" + std::to_string(++i), pole.text(), f);
        obraz.moveTo(pole.place());
        obraz.setScale(0.5);
        pole.visible = false;
    }
    raise(*MCcara);
}

void HumidityChart::nazevKrivky(const std::string& formula, Point konec, bool predKoncem) {
    const double sirka = stage::formulaWidth(formula, kde.osy);
    rectangle.art.add(stage::formula(formula, kde.osy, modra),
                      predKoncem ? stage::at(konec.x - sirka - 14, konec.y + 4)
                                 : stage::at(konec.x + 5, konec.y - 0.6 * kde.osy));
}

void HumidityChart::usek() {
    const Point od = MCcara->pen.pen(), po = MCkurzor.place();
    if (useky.insert({od.x, od.y, po.x, po.y}).second) MCcara->pen.lineTo(po.x, po.y);
}

void HumidityChart::novaStopa(double sirka) {
    useky.clear();
    MCcara->pen.clear();
    MCcara->pen.line(sirka, cervena).moveTo(MCkurzor.x, MCkurzor.y);
}

HumidityChart::Rozdelene HumidityChart::rozdelit(double value, int places) {
    const double deset = std::pow(10, places), velikost = std::abs(value);
    double cele = std::floor(velikost);
    double des = std::floor((velikost - cele) * deset + 0.5);
    if (des >= deset) {
        des = 0;
        ++cele;
    }
    const std::string cislice = std::to_string(int(des));
    return {(value < 0 ? "-" : "") + std::to_string(int(cele)),
            std::string(std::size_t(places) - cislice.size(), '0') + cislice};
}

void HumidityChart::zaokrouhlit_velicinu(double value, int places, const std::string& name) {
    const Rozdelene text = rozdelit(value, places);
    for (const HumidQuantity& v : veliciny) {
        if (v.udaj != name) continue;
        const Item& drzak = *v.drzak ? *child(v.drzak) : *this;
        drzak.get<Text>("text_" + name + "_cele").setText(text.cele);
        drzak.get<Text>("text_" + name + "_des").setText(text.des);
    }
}

}  // namespace kit
