#include "sims/mechanics/mech_rovina/scenery.h"

#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/formula.h"

namespace mech_rovina {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double pas = 1507.6;  // px: from one strip of snow to the next
constexpr double kouleSirka = 150, kouleVyska = 75;
constexpr stage::Colour stin = 0xC9DAEB;

// A strip, and so many px more at its right.
void nakresliSnih(Drawing& art, double vpravo) {
    constexpr double vlevo = -pas / 2, prechod = 240, hloubka = 1600;
    const double delka = pas + vpravo;
    constexpr stage::Colour dole = 0xD9E5F1;
    art.fill(dole).rect(vlevo, prechod - 1, delka, hloubka).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xFFFFFF}, {1, dole}}, .box = {vlevo, 0, delka, prechod}, .turn = 90});
    art.rect(vlevo, 0, delka, prechod).endFill();
    art.line(3, 0xFFFFFF).moveTo(vlevo, 1).lineTo(vlevo + delka, 1).noLine();
}

// Hollows, by which one sees it move: the same ones in each strip's length.
void nakresliJamky(Drawing& art) {
    constexpr int vPasu = 14, pasu = 3;
    for (int i = 0; i < pasu * vPasu; ++i) {
        const int k = i % vPasu;
        const double x = pas * ((i + 0.5) / vPasu - 1.5), y = 26 + 37 * (k * 5 % 7);
        art.fill(stin, 0.75).ellipse(x, y, 34 + 9 * (k % 3), 6).endFill();
    }
}

// He stands beside the track, not behind the skier who passes.
void nakresliSnehulaka(Item& snehulak, stage::Text& poradi) {
    constexpr double stranou = 190;  // px
    Drawing art;
    kit::ball(art, 0, -34, 38, 0xF4F8FC);
    kit::ball(art, 0, -90, 28, 0xF4F8FC);
    kit::ball(art, 0, -132, 20, 0xF4F8FC);
    art.fill(palette::ink).circle(-7, -136, 2.6).circle(7, -136, 2.6).endFill();
    for (const double y : {-100.0, -86.0, -44.0}) art.fill(palette::ink).circle(0, y, 3).endFill();
    art.fill(0xF08A24).polygon({{-1, -133}, {-26, -128}, {-1, -126}}).endFill();
    art.line(4, 0x6B4A2B).moveTo(26, -96).lineTo(58, -120).moveTo(-26, -96).lineTo(-56, -112);
    snehulak.art.add(art.noLine(), stage::at(stranou, 0));
    Item& klobouk = *poradi.parent();
    klobouk.moveTo(stranou, -150);
    klobouk.art.fill(0x34568B)
        .roundRect(-26, -4, 52, 8, 3)
        .roundRect(-19, -38, 38, 36, 4)
        .endFill();
    poradi.setFormat(
        {.size = 26, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre});
    poradi.setWidth(38);
    poradi.moveTo(-19, -36);
}

}  // namespace

Krajina::Krajina(Item& pozadi, Item& naSvahu, Item& popredi, const Model& model)
    : MCkoule(popredi.add("MCkoule")),
      MCmulda(popredi.add("MCmulda")),
      MCsnih1(pozadi.add("MCsnih1")),
      model(model),
      MCsnih2(pozadi.add("MCsnih2")),
      jamky(pozadi.add("jamky")),
      MCsnehulak(naSvahu.add("MCsnehulak")),
      poradi(MCsnehulak.add("klobouk").add<stage::Text>("poradi")) {
    for (int i = 0; i < 3; ++i) {
        MCmrak[i] = &pozadi.add("MCmrak" + std::to_string(i + 1));
        pozadi.setIndex(*MCmrak[i], i);
        const double sirka = 190 - 30 * i;
        kit::cloud(MCmrak[i]->art, sirka / 2, 50, sirka);
    }
    nakresliSnih(MCsnih1.art, 1200);  // it covers the scene also where it is flat
    nakresliSnih(MCsnih2.art, 2);
    nakresliJamky(jamky.art);
    nakresliSnehulaka(MCsnehulak, poradi);
    kit::ball(MCkoule.art, 0, -kouleVyska, kouleVyska, 0xF4F8FC);
    // White on white: its side away from the light tells it from the slope.
    constexpr const char* mulda = "M-75 2Q-48 -74 0 -73Q48 -74 75 2Z";
    MCmulda.art.fill(stage::Gradient{.stops = {{0.2, 0xFFFFFF}, {0.6, stin}, {1, 0x8CA6C2}},
                                     .box = {-75, -73, 150, 75},
                                     .turn = 30});
    MCmulda.art.line(kit::edge, 0x8CA6C2).path(mulda).endFill().noLine();
    MCkoule.visible = MCmulda.visible = false;
}

Point Krajina::poSvahu(double px) const { return stage::polar(px, model.UHEL); }

// --- Where all stands after the slope has changed

void Krajina::umisti(Point stred, int kdo) {
    KDO = kdo;
    START_SNIH = stred;
    MCsnih1.moveTo(stred);
    MCsnih1.rotation = MCsnih2.rotation = jamky.rotation = model.UHELS;
    MCsnih2.moveTo(stred - poSvahu(pas));
    posunJamek = 0;
    jamky.moveTo(stred);
    KOLIK_SNEHULAK = 0;
    SNEHULAK = 0;
    novySnehulak(stred, 0.3);
    MCsnehulak.rotation = 0.8 * model.UHELS;

    constexpr double nahoda[] = {900, 600, 800};  // px
    for (int i = 0; i < 3; ++i) {
        umistiMrak(i, false);
        MCmrak[i]->moveTo(MCmrak[i]->place() + poSvahu(nahoda[i] * stage::random()));
    }
    natocRozmer(MCmulda, kouleVyska - MCmulda.ownHeight(), kouleSirka - MCmulda.ownWidth());
    ukaz(MRAKY);
}

void Krajina::ukaz(bool ano) {
    MRAKY = ano;
    MCsnehulak.visible = ano;
    for (Item* mrak : MCmrak) mrak->visible = ano;
}

void Krajina::novySnehulak(Point kde, double nejvic) {
    ++SNEHULAK;
    poradi.setText(std::to_string(SNEHULAK));
    MCsnehulak.setScale(0.5 + nejvic * stage::random());
    MCsnehulak.moveTo(kde);
}

// In a row below the scene, or one upon another at its left.
void Krajina::umistiMrak(int i, bool nahodne) {
    const double r = nahodne ? stage::random() : 0;
    double sirky = 0, vysky = 0;  // of the clouds before it
    for (int k = 0; k < i; ++k) {
        sirky += MCmrak[k + 1]->width();
        vysky += MCmrak[k]->height();
    }
    Item& mrak = *MCmrak[i];
    if (KDO == 1) {
        const double posun = nahodne ? r * mrak.height() : mrak.height();
        mrak.moveTo(START_SNIH.x - 1.5 * MCmrak[0]->width() - sirky, CELAVYSKA + posun);
    } else {
        mrak.moveTo(-mrak.width() * (1 + r), vysky);
    }
}

// --- Running

void Krajina::posun(double u, Point MC_X) {
    if (!MRAKY) return;
    if (MCsnih1.y < -10 || MCsnih1.x > CELASIRKA - 10) {
        MCsnih1.moveTo(START_SNIH);
        if (MCmulda.visible) {
            MCsnehulak.visible = false;
        } else if (++KOLIK_SNEHULAK == 2) {
            KOLIK_SNEHULAK = 0;
            novySnehulak(MC_X - poSvahu(SIRKA / 2), 0.6);
        }
    }
    MCsnih1.moveTo(MCsnih1.place() + poSvahu(u));
    MCsnih2.moveTo(MCsnih1.place() - poSvahu(pas));
    posunJamek = std::fmod(posunJamek + u, pas);
    jamky.moveTo(START_SNIH + poSvahu(posunJamek));
    if (MCsnehulak.visible) MCsnehulak.moveTo(MCsnehulak.place() + poSvahu(u));
}

void Krajina::posunMraky(double u) {
    if (!MRAKY) return;
    for (int i = 0; i < 3; ++i) {
        Item& mrak = *MCmrak[i];
        if (mrak.y < -10 - mrak.height() || mrak.x > CELASIRKA - 10) umistiMrak(i, true);
        mrak.moveTo(mrak.place() + poSvahu(u / 200));
    }
}

bool Krajina::prijelaKoule(double u, double lyzarX) {
    if (MCkoule.x < lyzarX) return true;
    MCkoule.moveTo(MCkoule.place() - poSvahu(u));
    return false;
}

void Krajina::rozprskniKouli() {
    MCkoule.moveTo(MCkoule.place() - poSvahu(5));
    if (MCkoule.ownHeight() < 10) {
        MCkoule.visible = false;
        natocRozmer(MCkoule, kouleVyska - MCkoule.ownHeight(), kouleSirka - MCkoule.ownWidth());
    } else {
        natocRozmer(MCkoule, -5, 10);
    }
}

void Krajina::zmenMuldu(double oVysku, double oSirku) {
    if (MCmulda.ownHeight() < 10)
        MCmulda.visible = false;
    else
        natocRozmer(MCmulda, oVysku, oSirku);
}

// Sizes count along the item's own axes, however it lies.
void Krajina::natocRozmer(Item& co, double oVysku, double oSirku) const {
    const double sirka = co.ownWidth() + oSirku, vyska = co.ownHeight() + oVysku;
    co.rotation = 0;
    co.setSize(sirka, vyska);
    co.rotation = model.UHELS;
}

}  // namespace mech_rovina
