#include "sims/thermodynamics/common/humidity_chart.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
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
    .velikost = {1370, 856},
    .osy = 24,
    .karty = {{{622, 380, 684, 258}, {622, 656, 684, 176}}},
    .radky = {{{650, 388, 628, 36}, {650, 510, 628, 36}, {650, 672, 628, 52}, {650, 752, 628, 52}}},
    .jmeno = 32,
    .cislo = 50,
    .dvojice =
        {{{.x = 650, .y = 464, .width = 628, .unit = "[°C]", .stepper = 206, .unitWidth = 46},
          {.x = 650, .y = 588, .width = 628, .stepper = 206, .unitWidth = 46}}},
    .okno = {632, 24, 664, 318},
    .displej = {{{1066, 226, 196, 44}, {1066, 274, 196, 44}}}};

const HumidityPlaces humidityUpright{
    .velikost = {600, 960},
    .osy = 16.5,
    .karty = {{{6, 850, 588, 106},
               {50, 6, 482, 70}}},  // the app's strip lies right or left of the upper one
    .radky = {{{60, 14, 196, 22}, {60, 45, 196, 22}, {272, 45, 252, 22}, {272, 14, 252, 22}}},
    .jmeno = 16.5,
    .cislo = 19,
    .dvojice = {{{.x = 42, .y = 878, .width = 540, .unit = "[°C]", .height = 46, .unitWidth = 34},
                 {.x = 42, .y = 929, .width = 540, .height = 46, .unitWidth = 34}}},
    .svisle = true};

namespace {

// The labels of a device held upright, each at its row: short names left, long ones right.
constexpr std::array<std::string_view, 4> vKopii{"temperature", "dew_point", "absolute",
                                                 "relative"};

// A drop 24 px high.
constexpr const char* kapka = "M0 -17C4 -9 7 -6 7 -1A7 7 0 0 1 -7 -1C-7 -6 -4 -9 0 -17Z";

// What is set has a sign: a thermometer and a drop. `p`: its middle.
void kresliTeplomer(Drawing& art, Point p, stage::Colour barva) {
    art.line(edge, barva).fill(palette::card);
    art.roundRect(p.x - 4, p.y - 17, 8, 26, 4).endFill().noLine();
    art.fill(barva).circle(p.x, p.y + 11, 7).rect(p.x - 1.5, p.y - 8, 3, 14).endFill();
}
void kresliKapku(Drawing& art, Point p, stage::Colour barva) {
    art.fill(barva).path(kapka, p.x, p.y + 5).endFill();
}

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
    if (!kde.svisle) postavOkno();
    for (const HumidQuantity& v : this->veliciny) postavUdaj(v);
    teplota.slider.setRange(0, 60, 18, 1);
    druha.slider.setRange(rozsah.minimum, rozsah.maximum, rozsah.value, 1);
    if (kde.svisle) {
        const double x = (kde.karty[0].x + kde.dvojice[0].x) / 2 + 2;
        kresliTeplomer(karta.art, {x, kde.dvojice[0].y}, veliciny[0].barva);
        kresliKapku(karta.art, {x, kde.dvojice[1].y}, veliciny[1].barva);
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
    vybrana.clip = Rect{posunX, vrch, 6 * mezeraX, osa.vyska + 2};
    const double letters = 0.9 * kde.osy;
    popis.add(stage::formula(osa.jednotka, letters, palette::softInk),
              stage::at(posunX - 4 - stage::formulaWidth(osa.jednotka, letters),
                        posunY - osa.mezeraY * osa.linek + 5));
}

void HumidityChart::kresliKurzor(double vyska, bool vlevo) {
    MCx.y = posunY;
    MCx.art.line(1.5, cervena, 0.55).moveTo(0, 0).lineTo(0, -vyska).noLine();
    MCx.art.fill(cervena).polygon({{0, 0}, {-7, -13}, {7, -13}}).endFill();
    MCy.x = posunX;
    MCy.art.line(1.5, cervena, 0.55).moveTo(0, 0).lineTo(6 * mezeraX, 0).noLine();
    MCy.art.fill(cervena).polygon({{0, 0}, {13, -7}, {13, 7}}).endFill();

    drawCursor(MCkurzor.art, vlevo);
}

// On the sill stands what reads the room's air: a thermometer's number over a drop's.
void HumidityChart::postavOkno() {
    okno.emplace(*this, kde.okno);
    const Rect &nahore = kde.displej[0], &dole = kde.displej[1];
    const Rect sklo{nahore.x - 46, nahore.y - 4, nahore.width + 54, dole.bottom() - nahore.y + 4};
    Drawing& art = add("pristroj").art;
    plate(art, {sklo.x - 10, sklo.y - 10, sklo.width + 20, sklo.height + 20}, 12, 0xE8ECF0);
    art.line(thin, palette::softInk).fill(0xEAF1E4);
    art.roundRect(sklo.x, sklo.y, sklo.width, sklo.height, 6).endFill().noLine();
    kresliTeplomer(art, {nahore.x - 22, nahore.y + 22}, veliciny[0].barva);
    kresliKapku(art, {nahore.x - 22, dole.y + 24}, veliciny[1].barva);
}

void HumidityChart::zamlz(double t, double rosnyBod) {
    if (okno) okno->show(t, rosnyBod);
}

// What is set stands above what follows from it; held upright, each quantity has its own row.
const Rect& HumidityChart::radek(const HumidQuantity& v) const {
    if (!kde.svisle) return kde.radky[&v - veliciny.data()];
    return kde.radky[std::find(vKopii.begin(), vKopii.end(), v.popis) - vKopii.begin()];
}

bool HumidityChart::vPristroji(const HumidQuantity& v) const {
    return !kde.svisle && &v - veliciny.data() < 2;
}

bool HumidityChart::vLevemSloupci(const HumidQuantity& v) const {
    return kde.svisle && radek(v).x < kde.radky[2].x;
}

// px from a value's point to the end of its row: two decimals and the widest unit; in the left
// column there are only degrees, to a tenth.
double HumidityChart::zaTeckou(const HumidQuantity& v, double cislo) const {
    const stage::TextFormat pismo{.size = cislo, .bold = true};
    return vLevemSloupci(v) ? stage::measure(".0", pismo).width + 1.5 * 0.75 * cislo
                            : stage::measure(".00", pismo).width + 2.35 * 0.75 * cislo;
}

double HumidityChart::mistoJmena(const HumidQuantity& v) const {
    if (vPristroji(v)) return radek(v).width;
    const stage::TextFormat pismo{.size = kde.cislo, .bold = true};
    return radek(v).width - stage::measure("000.", pismo).width - zaTeckou(v, kde.cislo);
}

// Held upright, the columns share the room for names as this language needs it: px that their
// border moves to the right.
double HumidityChart::posunSloupce() const {
    if (!kde.svisle) return 0;
    double vlevo = 0, vpravo = 0, mistoVlevo = 0, mistoVpravo = 0;
    for (const HumidQuantity& v : veliciny) {
        const double sirka = stage::measure(jazyk[v.klic] + ":", {.size = kde.jmeno}).width;
        double& nejvic = vLevemSloupci(v) ? vlevo : vpravo;
        nejvic = std::max(nejvic, sirka);
        (vLevemSloupci(v) ? mistoVlevo : mistoVpravo) = mistoJmena(v);
    }
    return (mistoVlevo + mistoVpravo) * vlevo / (vlevo + vpravo) - mistoVlevo;
}

// Values stand one below the other at their points.
void HumidityChart::postavUdaj(const HumidQuantity& v) {
    const Rect& jmeno = this->radek(v);
    const Rect& radek = vPristroji(v) ? kde.displej[&v - veliciny.data()] : jmeno;
    const double velikost = vPristroji(v) ? Sizes(size).readout : kde.cislo;
    const std::string udaj = v.udaj;
    Item& drzak = *v.drzak ? (child(v.drzak) ? *child(v.drzak) : add(v.drzak)) : *this;
    const stage::TextFormat pismo{.size = velikost, .colour = v.barva, .bold = true};
    const double cislice = stage::measure("0", pismo).width,
                 tecka = stage::measure(".", pismo).width;
    const double jednotka = 0.75 * velikost;
    const double x = radek.right() - zaTeckou(v, velikost);

    add<Text>(v.popis).moveTo(jmeno.x,
                              jmeno.y + (vPristroji(v) ? 0 : 0.9 * (kde.cislo - kde.jmeno)));
    stage::TextFormat vpravo = pismo;
    vpravo.align = stage::TextFormat::right;
    Text& cele = drzak.add<Text>("text_" + udaj + "_cele", "", vpravo);
    cele.moveTo(x, radek.y);
    Text& des = drzak.add<Text>("text_" + udaj + "_des", "", pismo);
    des.moveTo(x + tecka, radek.y);
    Item& znak = drzak.add("tecka_" + udaj);
    znak.art.add(stage::outlines(".", pismo), stage::at(x, radek.y));
    Item& zaCislem = drzak.add("jednotka_" + udaj);
    const double desetiny = (vLevemSloupci(v) ? 1.45 : 2.45) * cislice;  // px, with a gap
    zaCislem.art.add(stage::formula(v.jednotka, jednotka, palette::softInk),
                     stage::at(x + tecka + desetiny, radek.y + 0.9 * (velikost - jednotka)));
    udaje[&v - veliciny.data()] = {&cele, &des, &znak, &zaCislem};
}

void HumidityChart::popisky() {
    stage::TextFormat pismo{.size = kde.jmeno};
    const double posun = posunSloupce();
    for (const HumidQuantity& v : veliciny)
        pismo = stage::fitting({jazyk[v.klic] + ":"}, pismo,
                               mistoJmena(v) + (vLevemSloupci(v) ? posun : -posun));
    for (const HumidQuantity& v : veliciny) {
        Text& pole = get<Text>(v.popis);
        pismo.colour = v.barva;
        pole.setFormat(pismo);
        pole.setText(jazyk[v.klic] + ":");
        if (vLevemSloupci(v)) {
            for (Item* cast : udaje[&v - veliciny.data()]) cast->x += posun;
        } else {
            pole.x += posun;
        }
    }
    if (!kde.svisle) return;

    // Copies at half the size stand in the places of the fields.
    Item& MCvertKontejner = add("MCvertKontejner");
    int i = 0;
    for (const std::string_view popis : vKopii) {
        Text& pole = get<Text>(std::string(popis));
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
                                 : stage::at(konec.x + 12, konec.y - 0.6 * kde.osy));
}

void HumidityChart::kresliKapky(const std::function<double(double t)>& y, double nadGrafem) {
    const double vrch = vybrana.clip->y - nadGrafem;
    const auto hranice = [&](double t) { return std::clamp(y(t), vrch, posunY); };
    std::vector<Point> mokro{{konecX, vrch}, {posunX, vrch}};
    for (int t = 0; t <= 60; ++t) mokro.push_back({posunX + mezeraX / 10 * t, hranice(t)});
    Drawing& art = rectangle.art;
    art.fill(palette::water, 0.16).polygon(mokro).endFill();
    art.fill(palette::water, 0.5);
    constexpr double roztec = 52, okraj = 26;  // px
    for (int rada = 0; rada * roztec < posunY - vrch; ++rada) {
        const double dole = vrch + 2 * okraj + rada * roztec;
        for (double x = posunX + okraj * (1 + rada % 2); x < konecX - okraj; x += roztec) {
            if (dole + okraj > hranice((x + okraj - posunX) * 10 / mezeraX)) continue;
            if (dole + okraj > hranice((x - okraj - posunX) * 10 / mezeraX)) continue;
            art.path(kapka, x, dole);
        }
    }
    art.endFill();
}

void HumidityChart::ukazKrivku(const std::function<double(double t)>& y) {
    Drawing& krivka = vybrana.pen;
    krivka.clear();
    krivka.line(Sizes(size).curve, palette::accent);
    for (double t = 0; t <= 60; t += 0.25) {
        const Point p{posunX + mezeraX / 10 * t, y(t)};
        if (!std::isfinite(p.y)) return;  // air without water has no dew point
        if (t == 0) krivka.moveTo(p);
        krivka.lineTo(p);
    }
}

void HumidityChart::ztlum(bool stare) {
    for (const auto& udaj : udaje)
        for (Item* cast : udaj) cast->alpha = stare ? 0.35 : 1;
    MCx.alpha = MCy.alpha = stare ? 0.35 : 1;
}

void HumidityChart::usek() {
    const Point od = MCcara->pen.pen(), po = MCkurzor.place();
    if (useky.insert({od.x, od.y, po.x, po.y}).second) MCcara->pen.lineTo(po);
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
