#include "sims/thermodynamics/mf_atmosfera/mf_atmosfera.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/glyph_row.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/thermodynamics/common/standard_atmosphere.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mf_atmosfera {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double zem = 851.45000474538008;          // y of the ground
constexpr double grafT = 93.826148, grafP = 121.5;  // x of the two charts
constexpr double hraniceLOG = 40000;                // m
constexpr double pomerY = 0.007;                    // px in a metre below that
constexpr double pomerXT = 2.3;                     // px in a kelvin
constexpr double posunT = -200;                     // px
constexpr double pomerXP = 0.0018;                  // px in a pascal
constexpr double konecModelu = 85000;               // m
constexpr stage::Colour modra = 0x0000FF, tmava = 0x000099, cervena = 0xFF0000;

// px above the ground of an altitude in m: even steps up to 40 km, above that of powers
double vyskaPx(double h) {
    return h <= hraniceLOG ? pomerY * h : std::log10(0.000137187 * h) / 0.002640614;
}
double osaT(double stupne) { return 2.298590131 * stupne + 522.071148; }
double osaP(double p) { return 0.001803109 * p + 121.5; }

struct Nazev {
    const char* klic;
    double km;  // where it stands
    double pismo;
    stage::Colour barva;
    bool hranice = false;
};
const Nazev nazvy[] = {
    {"troposphere", 7, 40, modra},       {"tropopause", 15, 25, modra, true},
    {"stratosphere", 36, 40, modra},     {"stratopause", 50, 25, 0xFFFFFF, true},
    {"mesosphere", 66, 40, 0xFFFFFF},    {"mesopause", 90, 25, 0xFFFFFF, true},
    {"thermosphere", 240, 40, 0xFFFFFF}, {"thermopause", 690, 25, 0xFFFFFF, true},
    {"exosphere", 900, 40, 0xFFFFFF},    {"ozone_layer", 25, 25, 0x000000}};

// Upright, the aurora hangs where the thermosphere's name would be.
double vyskaNazvu(const Nazev& n, bool svisle) {
    return vyskaPx(1000 * (svisle && n.km == 240 ? 133 : n.km));
}

// Scattered evenly and without a pattern, the more the higher: the air takes their light away.
void kresliHvezdy(Drawing& art, double sirka, double xNazvu, bool svisle) {
    const double dole = zem - vyskaPx(60000), nad = 260;  // px: a screen may go on above the scene
    for (int i = 0; i < 620; ++i) {
        const double x = std::fmod(i * 0.7548776662, 1), y = std::fmod(i * 0.5698402910, 1);
        const double jas = 0.3 + 0.7 * std::fmod(i * 0.6180339887, 1);
        const Point misto{(2 * x - 0.5) * sirka, (dole + nad) * y - nad};
        // Beside a letter one would be read as an accent.
        const bool vNazvu = std::any_of(std::begin(nazvy), std::end(nazvy), [&](const Nazev& n) {
            return xNazvu < misto.x && misto.x < xNazvu + 420 &&
                   std::abs(misto.y - zem + vyskaNazvu(n, svisle)) < 26;
        });
        if (vNazvu) continue;
        art.fill(0xFFFFFF, jas * (1 - y));
        art.circle(misto, i % 17 ? 0.6 + 0.8 * jas : 2.2).endFill();
    }
}

constexpr stage::Colour nadechCervene = 0xFCE5E2;  // under what belongs to the temperature

// Behind the charts, so that their dark blue is seen; above the curves the sky stays free but for
// the dashes of the pressure. Its edge is soft: smaller and smaller ones lie on each other.
void kresliZavoj(Drawing& art) {
    constexpr int vrstev = 7;
    constexpr double oblouk = 46;  // px: where the narrow part grows wide
    for (int i = 0; i < vrstev; ++i) {
        const double uvnitr = 3.0 * i, y = zem - vyskaPx(90000) + uvnitr;
        const double uzky = grafP + 24 - uvnitr, siroky = grafP + 466;
        art.fill(0xF4FAFF, 0.23).moveTo(grafP, 38).lineTo(uzky, 38).lineTo(uzky, y - oblouk);
        art.curveTo(uzky, y, uzky + oblouk, y).lineTo(siroky, y).lineTo(siroky, zem);
        art.lineTo(grafP, zem).endFill();
    }
    // The two scales touch: each lies on a breath of its curve's colour.
    constexpr double kraj = 68, hranice = 321;  // px: from below the altitude's zero
    art.fill(0xE3E9FB, 0.95).rect(kraj, zem, hranice - kraj, 42).endFill();
    art.fill(nadechCervene, 0.95).rect(hranice, zem, 590 - hranice, 42).endFill();
}

// Hills all along the ground, and the highest mountain on earth: life ends below its top.
void kresliHory(Drawing& art, double sirka) {
    const auto vrchol = [&art](double x, double km, double pul, stage::Colour barva) {
        const double y = zem - vyskaPx(1000 * km);
        art.fill(barva).polygon({{x - pul, zem}, {x, y}, {x + pul, zem}}).endFill();
    };
    for (double x = -kit::beyond; x < sirka + kit::beyond; x += 130) {
        vrchol(x + 50, 2.2, 90, 0xB9CFDC);
        vrchol(x, 1.3, 110, 0xA3C2B4);
    }
    const double x = 984;
    vrchol(x - 38, 6.2, 48, 0x9DB4C6);
    vrchol(x + 36, 7, 50, 0x9DB4C6);
    vrchol(x, 8.85, 56, 0x7F9AB0);
    const double y = zem - vyskaPx(8850);
    art.fill(0xFFFFFF)
        .polygon({{x, y},
                  {x - 20, y + 22},
                  {x - 8, y + 17},
                  {x, y + 26},
                  {x + 9, y + 17},
                  {x + 20, y + 22}})
        .endFill();
}

}  // namespace

Atmosfera::Atmosfera(const Rozvrzeni& kde)
    : Module(kde.velikost, 2),
      kde(kde),
      jazyk(*this,
            {"troposphere", "tropopause", "stratosphere", "stratopause", "mesosphere", "mesopause",
             "thermosphere", "thermopause", "exosphere", "ozone_layer"},
            "s0"),
      MCciselnik1(add<stage::Stepper>("MCciselnik1", kde.ciselnik.width, kde.ciselnik.height)) {
    kresliOblohu();
    postavNazvy();
    postavLety();
    nakresliGraf();
    kresliOsy();
    postavUdaje();

    kit::addLogoButton(*this, kde.logo.x, kde.logo.y, kit::Sizes(size).button, kde.svisle);

    MCscroll1.moveTo(kde.posuvnik, zem - 809.4);
    MCscroll1.setRange(0, 810, 0);
    MCscroll1.setThumb(kde.palec);
    MCscroll1.onChange = [this](double) { sliderChanged(); };
    MCciselnik1.moveTo(kde.ciselnik.x, kde.ciselnik.y);
    MCciselnik1.setRange(0, 1000, 0.1, 0);
    MCciselnik1.onChange = [this](double) { stepperChanged(); };
    ukazCislo();
    zmena();

    label(2, "s0");
    rule(2, [this] { popisky(); });
}

void Atmosfera::kresliOblohu() {
    constexpr double b = kit::beyond;
    // Each layer has a tone of its own; where letters are blue it is a pale one.
    const auto hranice = [](double km) { return 1 - vyskaPx(1000 * km) / zem; };
    backdrop.fill(stage::Gradient{.stops = {{0, 0x03060F},
                                            {hranice(690), 0x060B1C},
                                            {hranice(690), 0x0B1533},
                                            {hranice(90), 0x1A3870},
                                            {hranice(90), 0x275390},
                                            {hranice(50), 0x3A72AD},
                                            {hranice(50), 0xBFDFF4},
                                            {hranice(15), 0xD6EBF8},
                                            {hranice(15), 0xE9F4FB},
                                            {1, 0xF8FCFE}},
                                  .box = {0, 0, size.width, zem},
                                  .turn = 90});
    backdrop.rect(-b, -b, size.width + 2 * b, zem + b).endFill();
    kresliHvezdy(backdrop, size.width, kde.nazvy, kde.svisle);
    backdrop.fill(0x7DB35C).rect(-b, zem, size.width + 2 * b, b).endFill();
    for (const Nazev& n : nazvy) {
        if (!n.hranice) continue;
        const double y = zem - vyskaPx(1000 * n.km);
        backdrop.fill(0x7FE8FF, 0.28).rect(-b, y - 3, size.width + 2 * b, 6).endFill();
    }
    if (!kde.svisle) kresliHory(backdrop, size.width);
    backdrop.fill(0xFFE9A8, 0.35).rect(-b, zem - 210, size.width + 2 * b, 70).endFill();  // ozone

    kresliZavoj(zavoj.art);
}

void Atmosfera::postavNazvy() {
    for (const Nazev& n : nazvy) add<stage::Text>(n.klic);
}

void Atmosfera::postavLety() {
    const auto y = [](double km) { return zem - vyskaPx(1000 * km); };
    MCletadloLeti = &add<Prulet>("MCletadloLeti", kde.letOd, kde.letDo, 140);
    MCletadloLeti->y = y(11);
    Drawing& letadlo = MCletadloLeti->telo.art;
    letadlo.line(0.8, 0x6C7A88).fill(0xF6F8FA);
    letadlo.path("M-34 0C-30 -6 22 -7 34 0C26 5 -26 5 -34 0Z").endFill();
    letadlo.fill(palette::accent).path("M-34 -1L-40 -14H-33L-24 -3Z").endFill();
    letadlo.fill(0xBCC8D3).path("M4 0L-14 12H-6L14 1Z").endFill().noLine();

    MCvysokeLetadloLeti = &add<Prulet>("MCvysokeLetadloLeti", kde.letOd, kde.letDo, 90);
    MCvysokeLetadloLeti->y = y(21);
    MCvysokeLetadloLeti->telo.art.fill(0x1E2B3A);
    MCvysokeLetadloLeti->telo.art.path("M30 0L-4 -4L-26 -11L-22 0L-26 7L-4 4Z").endFill();

    MCbalon = &add<Balon>("MCbalon");
    MCbalon->moveTo(kde.balon, zem);
    for (std::size_t i = 0; i < meteory.size(); ++i)
        meteory[i] = &add<Meteor>("MCmeteor" + std::to_string(i));
    MCzare = &add<Zare>("MCzare", false);
    MCzareH = &add<Zare>("MCzareH", true);
    MCzare->x = kde.polarniZare;
    MCzareH->x = kde.polarniZare + 50;  // clear of the thermopause's name

    MCstanice = &add<Prulet>("MCstanice", kde.letOd, kde.letDo, 160);
    MCstanice->y = y(400);
    Drawing& stanice = MCstanice->telo.art;
    stanice.fill(0xC98B2E).rect(-34, -15, 12, 30).rect(-19, -15, 12, 30);
    stanice.rect(7, -15, 12, 30).rect(22, -15, 12, 30).endFill();
    kit::plate(stanice, {-36, -2.5, 72, 5}, 2, palette::steel);
    kit::plate(stanice, {-5, -11, 10, 22}, 4, 0xE7EDF2);
    MCdruzice = &add<Druzice>("MCdruzice", kde.letOd, kde.letDo);
    for (const Nazev& n : nazvy) raise(get<stage::Text>(n.klic));  // whatever flies passes behind
    for (Item* nad :
         {&MCgrafT, &MCgrafP, &MCteplotaPlus, &MCteplota, &MCteplota2, &MCtlak, &MCtlak2, &karta,
          static_cast<Item*>(&MCscroll1), static_cast<Item*>(&MCciselnik1)})
        raise(*nad);
}

void Atmosfera::nakresliGraf() {
    MCpozadi.moveTo(grafP - 2, zem);
    MCgrafT.moveTo(grafT, zem);
    MCgrafP.moveTo(grafP, zem);
    for (const int km : {0, 5, 10, 20, 30, 40, 60, 80, 100, 200, 400, 600, 800, 1000}) {
        const double y = -vyskaPx(1000.0 * km);
        MCpozadi.art.line(1, 0xFFFFFF).moveTo(0, y).lineTo(10, y);
        pridejCislo("MCcisloVlevo" + std::to_string(km), km, km <= 40 ? tmava : 0xFFFFFFu,
                    {grafT, zem + y}, false);
    }
    MCpozadi.art.line(1, 0x00FFFF);
    for (const int km : {15, 50, 90, 690}) {
        const double y = -vyskaPx(1000.0 * km);
        MCpozadi.art.moveTo(0, y).lineTo(70, y);
    }
    MCpozadi.art.noLine();

    Drawing &t = MCgrafT.art, &p = MCgrafP.art;
    t.line(3, cervena);
    p.line(3, tmava);
    for (int h = 0; h <= 84800; h += 100) {
        const auto [tlak, teplota] = kit::getStandardPressure(h);
        const double xT = pomerXT * teplota + posunT, xP = pomerXP * tlak, y = -vyskaPx(h);
        if (h == 0) {
            t.moveTo(xT, y);
            p.moveTo(xP, y);
        }
        t.lineTo(xT, y);
        p.lineTo(xP, y);
    }
    const double x = p.pen().x;
    for (int i = 0; i < 20; ++i) p.moveTo(x, -405 - 20 * i).lineTo(x, -415 - 20 * i);
    MCteplotaPlus.moveTo(grafT + 235.35020842602557, zem - 403.5837162591718);
    MCteplotaPlus.art.line(2, cervena).moveTo(0, 0).lineTo(0, -14).noLine();
    constexpr stage::Colour svetla = 0xFF8080;  // before the dark sky
    MCteplotaPlus.art.add(stage::outlines("?", {.size = 22, .colour = svetla}), stage::at(-6, -42));
}

void Atmosfera::kresliOsy() {
    Drawing &t = MCgrafT.art, &p = MCgrafP.art;
    const auto ryska = [](Drawing& art, double x, double delka) {
        art.moveTo(x, 38 - delka).lineTo(x, 38);
    };
    t.line(1, 0x000000);
    p.line(1, 0x000000);
    for (int i = 0; i < 6; ++i) {
        const int stupne = 20 - 20 * i;
        pridejCislo("MCcisloDole" + std::to_string(i) + "t", stupne, kde.svisle ? 0 : cervena,
                    {osaT(stupne), zem + 28}, true);
        ryska(t, osaT(stupne) - grafT, 10);
    }
    for (int c = -70; c <= 10; c += 10) ryska(t, osaT(c) - grafT, 5);
    for (int c = -84; c <= 18; c += 2) ryska(t, osaT(c) - grafT, 2);
    for (int i = 0; i < 5; ++i) {
        pridejCislo("MCcisloDole" + std::to_string(i) + "p", 25 * i, kde.svisle ? 0 : tmava,
                    {osaP(25000 * i), zem + 28}, true);
        ryska(p, osaP(25000 * i) - grafP, 10);
    }
    for (int pa = 0; pa <= 100000; pa += 10000) ryska(p, osaP(pa) - grafP, 5);
    for (int pa = 0; pa <= 100000; pa += 2000) ryska(p, osaP(pa) - grafP, 2);
    t.noLine();
    p.noLine();
    p.add(stage::formula("p [(kPa)]", 22, tmava), stage::at(8, -32));
    t.add(stage::formula("t [(°C)]", 22, cervena), stage::at(270, -38));

    for (const auto& [znacka, barva] :
         {std::pair{&MCteplota, cervena}, std::pair{&MCtlak, tmava}}) {
        znacka->y = zem;
        znacka->art.fill(barva).polygon({{0, 0}, {-6, 9}, {6, 9}}).endFill();
    }
    for (const auto& [znacka, barva] :
         {std::pair{&MCteplota2, cervena}, std::pair{&MCtlak2, tmava}})
        znacka->art.line(3, 0xFFFFFF).fill(barva).circle(0, 0, 9).endFill().noLine();
}

Item& Atmosfera::pridejCislo(const std::string& jmeno, int cislo, stage::Colour barva, Point misto,
                             bool dole) {
    if (kde.svisle) {
        auto& rada = add<kit::CvertikalniText>(jmeno);
        rada.barva = barva;
        rada.zarovnani = 2;
        rada.ukazCislo(cislo);
        rada.moveTo(misto.x - (dole ? 0 : 15), misto.y - (dole ? 18 : 10));
        rada.setScale(dole ? 0.7 : 0.75);
        return rada;
    }
    Item& item = add(jmeno);
    item.moveTo(misto);
    auto& text = item.add<stage::Text>(
        "cislo", std::to_string(cislo),
        stage::TextFormat{.size = 23, .colour = barva, .align = stage::TextFormat::centre});
    text.y = -text.textSize().height * (dole ? 0.95 : 0.5);
    // Where the two scales meet their numbers make room for each other.
    if (dole && cislo == 100) text.x -= 6;
    if (dole && cislo == -80) text.x += 4;
    if (dole && cislo < 0) text.scaleX = 0.84;  // so that they don't run together
    // Clear of the pressure's mark.
    if (cislo == 1000) {
        text.scaleX = 0.84;
        text.x -= 4;
    }
    return item;
}

// Held upright, the card is divided between the values, each on the colour of its curve: parts of
// the card, as high as it is, not buttons on it. The pressure's ends with the card's round corners.
void podlozTlak(Drawing& art, const stage::Rect& k, double od, double roh) {
    const double nahore = k.y + 1, dole = k.bottom() - 1, konec = k.right() - 1;
    art.fill(stage::mix(tmava, palette::card, 0.25)).moveTo(od, nahore);
    art.lineTo(k.right() - roh, nahore).curveTo(konec, nahore, konec, k.y + roh);
    art.lineTo(konec, k.bottom() - roh).curveTo(konec, dole, k.right() - roh, dole);
    art.lineTo(od, dole).endFill();
}
void podlozTeplotu(Drawing& art, const stage::Rect& k, double od, double po) {
    art.fill(nadechCervene).rect(od, k.y + 1, po - od, k.height - 2).endFill();
}

void Atmosfera::postavUdaje() {
    kit::card(karta.art, kde.karta, kit::Sizes(size).corner);
    const struct {
        Item*& pole;
        const char *jmeno, *znacka, *jednotka;
        Point misto;
        stage::Colour barva;
        double sirka;  // of symbol and number where the device is held upright, in letters
        Item& popis;
    } udaje[] = {
        {teplotaText, "teplotaText", "t =", "[°C]", kde.teplota, cervena, 4.4, popisTeploty},
        {tlakText, "tlakText", "p =", "[Pa]", kde.tlak, tmava, 5.8, karta}};
    for (const auto& u : udaje) {
        const double znacka = kde.svisle ? u.misto.x - u.sirka * kde.pismo : kde.znacky;
        constexpr double okraj = 9;                           // px: before a symbol
        const bool naTmave = kde.svisle && u.barva == tmava;  // its letters are white
        if (naTmave) {
            podlozTlak(u.popis.art, kde.karta, znacka - okraj, kit::Sizes(size).corner);
        } else if (kde.svisle) {
            podlozTeplotu(u.popis.art, kde.karta, znacka - okraj,
                          kde.tlak.x - udaje[1].sirka * kde.pismo - okraj);
        }
        u.popis.art.add(stage::formula(u.znacka, kde.pismo, naTmave ? palette::card : u.barva),
                        stage::at(znacka, u.misto.y));
        u.popis.art.add(
            stage::formula(u.jednotka, kde.pismo, naTmave ? palette::card : palette::softInk),
            stage::at(u.misto.x + 0.3 * kde.pismo, u.misto.y));
        if (kde.svisle) {
            auto& rada = add<kit::CvertikalniText>(u.jmeno);
            rada.barva = u.pole == teplotaText ? 0 : 0xFFFFFF;
            rada.zarovnani = 1;
            rada.setScale(kde.pismo / 26);
            u.pole = &rada;
        } else {
            u.pole = &add<stage::Text>(u.jmeno, "",
                                       stage::TextFormat{.size = kde.pismo,
                                                         .colour = u.barva,
                                                         .bold = true,
                                                         .align = stage::TextFormat::right});
        }
        u.pole->moveTo(u.misto);
    }
    karta.art.add(stage::formula("h", kde.pismo, palette::ink),
                  stage::at(kde.ciselnik.x - 0.8 * kde.pismo,
                            kde.ciselnik.y + (kde.ciselnik.height - 1.2 * kde.pismo) / 2));
    karta.art.add(stage::formula("[km]", kde.pismo, palette::ink),
                  stage::at(kde.ciselnik.right() + 0.25 * kde.pismo,
                            kde.ciselnik.y + (kde.ciselnik.height - 1.2 * kde.pismo) / 2));
    MCciselnik1.setFormat(
        {.size = kde.svisle ? 14.0 : 30.0, .colour = kde.svisle ? palette::card : 0});
    if (kde.svisle) {
        MCvertikalniText = &add<kit::CvertikalniText>("MCvertikalniText");
        MCvertikalniText->finger = stage::Finger::through;
    }
}

void Atmosfera::popisky() {
    const double k = kde.svisle ? 0.5 : 1;
    Item* MCvertKontejner = kde.svisle ? &add("MCvertKontejner") : nullptr;
    for (const Nazev& n : nazvy) {
        stage::Text& pole = get<stage::Text>(n.klic);
        const bool ozon = n.km == 25;
        const double nadKartou = ozon && !kde.svisle ? 6 : 0;
        const double y = zem - vyskaNazvu(n, kde.svisle) - nadKartou;
        pole.setFormat({.size = kde.svisle && n.pismo < 40 ? 32 : n.pismo, .colour = n.barva});
        pole.setText(jazyk[n.klic]);
        const double sirka = pole.textSize().width * k, vyska = pole.textSize().height * k;
        double x = kde.nazvy;
        if (kde.svisle && n.km < 10) x += 30;    // clear of the pressure's curve
        if (kde.svisle && n.km == 90) x += 220;  // meteors fall left of it
        if (!kde.svisle && n.hranice) x += 260;
        if (!kde.svisle && ozon) x = size.width - 60 - sirka;
        pole.moveTo(x, n.hranice ? y - vyska - 3 : y - vyska / 2);
        if (!MCvertKontejner) continue;
        stage::Text& obraz = MCvertKontejner->add<stage::Text>(n.klic, pole.text(), pole.format());
        // Over the light veil of the charts white letters would be lost.
        stage::TextFormat pismo = pole.format();
        if (pismo.colour == 0xFFFFFF && n.km < 90) pismo.colour = tmava;
        obraz.setFormat(pismo);
        obraz.moveTo(pole.place());
        obraz.setScale(0.5);
        pole.visible = false;
    }
}

void Atmosfera::pis(Item& pole, const std::string& text) {
    if (auto* rada = dynamic_cast<kit::CvertikalniText*>(&pole))
        rada->ukazString(text);
    else
        static_cast<stage::Text&>(pole).setText(text);
}

void Atmosfera::sliderChanged() {
    const double v = MCscroll1.value();
    MCciselnik1.setValue(v <= 280 ? v / 7
                                  : std::pow(10, 0.002640614 * v - std::log10(0.000137187)) / 1000);
    ukazCislo();
    zmena();
}

void Atmosfera::stepperChanged() {
    MCscroll1.setValue(vyskaPx(std::floor(MCciselnik1.value() * 1000 + 1e-6)));
    ukazCislo();
    zmena();
}

void Atmosfera::ukazCislo() {
    if (MCvertikalniText) static_cast<kit::CvertikalniText*>(MCvertikalniText)->ukazNa(MCciselnik1);
}

void Atmosfera::zmena() {
    const int h = int(std::floor(MCciselnik1.value() * 1000 + 1e-6));
    spustLety(h);

    const bool nadModelem = h > konecModelu;
    auto [p, T] = kit::getStandardPressure(std::min(double(h), konecModelu));
    if (nadModelem) p = 0;
    MCteplota.visible = MCteplota2.visible = popisTeploty.visible = !nadModelem;
    pis(*teplotaText, nadModelem ? "" : kit::jednaDesetina(T - 273.15));
    pis(*tlakText, kit::tisice(std::floor(p + 0.5)));

    const double y = zem - vyskaPx(h);
    MCteplota.x = MCteplota2.x = grafT + pomerXT * T + posunT;
    MCtlak.x = MCtlak2.x = grafP + pomerXP * p;
    MCteplota2.y = MCtlak2.y = y;
}

// What is met at this altitude in m sets out.
void Atmosfera::spustLety(int h) {
    const auto mezi = [h](int od, int po) { return od < h && h <= po; };
    if (mezi(10000, 15000)) MCletadloLeti->play();
    if (mezi(15000, 22000)) MCvysokeLetadloLeti->play();
    if (mezi(30000, 40000) && MCbalon->frame() == 150) MCbalon->odZacatku();
    if (mezi(80000, 110000))
        for (Meteor* meteor : meteory) meteor->play();
    if (mezi(110000, 395000)) MCzare->rozehraj();
    if (mezi(395000, 405000)) MCstanice->play();
    if (mezi(405000, 800000)) {
        if (stage::Stage::now().device().now().minute % 2 == 0)
            MCzareH->goTo("konec");
        else
            MCzareH->rozehraj();
    }
    if (h > 500000) MCdruzice->play();
}

const stage::Registration here = stage::simulation<Atmosfera>("mf_atmosfera");

}  // namespace mf_atmosfera
