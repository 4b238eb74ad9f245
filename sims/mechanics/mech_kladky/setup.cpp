#include "sims/mechanics/mech_kladky/setup.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/dashes.h"
#include "stage/formula.h"

namespace mech_kladky {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double zaves = 38;           // px from a free wheel's axle to the hook below it
constexpr double velikostZavazi = 38;  // px
constexpr double silaZavazi = 62;      // px: the arrow of its weight
constexpr stage::Colour barvaTihy = palette::accent, barvaTahu = palette::force;
constexpr stage::Colour barvaLana = 0xFF9900;

}  // namespace

const std::vector<Sestava>& sestavy() {
    static const std::vector<Sestava> vse{
        {"MCkladka1",
         "ruka1",
         {130, 128},
         1,
         190,
         1,
         {{"MCcivka", 100, 66, 0, 1}},
         {{"provaz1", 70, 66, 0, 290, -1}, {"provaz2", 130, 66, 0, 128, 1}},
         {70, 290},
         -1,
         0,
         {},
         "ukazatel1",
         "ukazatel2"},
        {"MCkladka2",
         "ruka2",
         {130, 210},
         -1,
         160,
         -1,
         {{"MCcivka", 100, 262, -0.5, -1}},
         {{"provaz1", 70, nosnik, 0, 262, -0.5}, {"provaz2", 130, 210, -1, 262, -0.5}},
         {100, 262 + zaves},
         -0.5,
         70,
         {{"FK1", 70}, {"F11", 130}},
         "ukazatel1",
         "ukazatel2"},
        {"MCkladka3",
         "ruka3",
         {176, 306},
         -1,
         306 - 140,
         1,
         {{"kladka1", 86, 140, 0.5, 1}, {"kladka2", 146, 66, 0, -1}},
         {{"provaz1", 56, nosnik, 0, 140, 0.5},
          {"provaz2", 116, 66, 0, 140, 0.5},
          {"provaz3", 176, 66, 0, 306, -1}},
         {86, 140 + zaves},
         0.5,
         56,
         {{"FK1", 56}, {"F11", 116}},
         "ukazatel2",
         "ukazatel1"}};
    return vse;
}

Kladka::Kladka(const Sestava& s) : sestava(s), strop(add("strop")), ruka(add(s.ruka)) {
    const kit::Tone ocel = kit::tone(palette::steel);
    for (const Provaz& p : s.provazy) provazy.push_back(&add(p.jmeno));

    Item& zavazi = add("zavazi1");
    kit::weight(zavazi.art, 0, -4, velikostZavazi, palette::brass);
    zavazi.moveTo(s.zavazi);
    pohybuje(zavazi, s.podilZavazi);
    for (const Kolo& k : s.kola) {
        const bool volne = k.podil != 0;
        if (volne) {  // the strap from its axle to the load, with the rope's bend behind it
            Item& drzak = add("drzak1");
            drzak.moveTo(k.x, k.y);
            drzak.art.line(2, barvaLana).arc(0, 0, polomer, 0, 180).noLine();
            drzak.art.line(1, ocel.edge)
                .fill(ocel.lit)
                .roundRect(-3.5, -5, 7, zaves + 3, 3)
                .endFill()
                .noLine();
            pohybuje(drzak, k.podil);
        } else {
            strop.art.line(1, ocel.edge)
                .fill(ocel.lit)
                .roundRect(k.x - 3.5, nosnik - 4, 7, k.y - nosnik + 8, 3)
                .endFill()
                .noLine();
        }
        Item& kolo = add(k.jmeno);
        kit::pulley(kolo.art, 0, 0, polomer - 0.5);
        kolo.moveTo(k.x, k.y);
        pohybuje(kolo, k.podil);
        kola.push_back(&kolo);
        if (!volne) {
            Item& lano = add("ohyb");
            lano.art.line(2, barvaLana).arc(k.x, k.y, polomer, 180, 360).noLine();
        }
    }
    if (s.stropniHak > 0) kit::ball(strop.art, s.stropniHak, nosnik + 1, 3.5, palette::brass);

    postavSily();
    // Its height, to be read at a ruler: a dashed line, for arrows are forces here. The last setup
    // has no ruler.
    constexpr double pravitko = 26;  // px: under its edge
    const bool maPravitko = &s != &sestavy().back();
    const auto znacka = [&](const char* jmeno, Point misto, stage::Colour barva, double podil) {
        Item& item = add(jmeno);
        kit::dashed(item.art, {maPravitko ? pravitko - misto.x : -7, 0}, {35, 0},
                    {.width = kit::strong, .colour = stage::mix(barva, palette::ink, 0.4)});
        item.moveTo(misto);
        pohybuje(item, podil);
    };
    znacka(s.znackaZavazi, s.zavazi + Point{-54, 52}, barvaTihy, s.podilZavazi);
    znacka(s.znackaRuky, s.rukaStart + Point{-42, 0}, barvaTahu, s.smer);

    raise(ruka);
    kit::hand(ruka.art, 46);
    ruka.handCursor = true;
    ruka.moveTo(s.rukaStart);
    ruka.onPress = [this](auto&) {
        ruka.startDrag(stage::Rect{sestava.rukaStart.x, sestava.rukaStart.y, 0,
                                   sestava.smer * sestava.rozsah});
        automat = false;
    };
    ruka.onRelease = [this](auto&) { ruka.stopDrag(); };
    ruka.onTap = [this](auto&) { automat = false; };
    posunRuka();
    akceKresleni.start();
}

// The pull is as long as the rope's force: as the weight on a fixed pulley, half of it on a free
// one.
void Kladka::postavSily() {
    const bool volna = !sestava.sily.empty();
    const double tah = volna ? silaZavazi / 2 : silaZavazi;
    const auto vektor = [](Drawing& art, Point od, Point po, stage::Colour barva, const char* popis,
                           Point posun) {
        kit::arrow(art, od, po, barva, 2.5);
        art.add(stage::formula(popis, 13, barva),
                stage::at(po.x + posun.x, (od.y + po.y) / 2 + posun.y));
    };
    Item& tiha = add("FG1");
    vektor(tiha.art, {0, 30}, {0, 30 + silaZavazi}, barvaTihy, "F_G", {6, -8});
    tiha.moveTo(sestava.zavazi);
    pohybuje(tiha, sestava.podilZavazi);
    // Pulled up to the rail, the hand keeps its letter below it.
    vektor(ruka.art, {0, sestava.tah * 14}, {0, sestava.tah * (14 + tah)}, barvaTahu, "F",
           {6, sestava.tah < 0 ? -3.0 : -8.0});
    for (const Sila& sila : sestava.sily) {
        Item& item = add(sila.jmeno);
        kit::arrow(item.art, {0, -4}, {0, -4 - tah}, barvaTahu, 2.5);
        item.moveTo(sila.x, sestava.zavazi.y - zaves);
        pohybuje(item, sestava.podilZavazi);
    }
    if (sestava.kola.size() > 1) {  // both strands together carry the load
        Item& soucet = add("F1");
        kit::arrow(soucet.art, {0, -2}, {0, -2 - silaZavazi}, stage::mix(barvaTahu, 0xFFFFFF, 0.35),
                   2.5);
        soucet.moveTo(sestava.zavazi.x, sestava.zavazi.y - zaves);
        pohybuje(soucet, sestava.podilZavazi);
    }
}

void Kladka::krok() {
    ruka.x = sestava.rukaStart.x;
    if (automat) {
        if (travel() < 0) nahoru = true;
        if (travel() > sestava.rozsah) nahoru = false;
        ruka.y += sestava.smer * (nahoru ? 1 : -1);
    }
    if (ruka.y != posunPred) posunRuka();
}

void Kladka::posunRuka() {
    const double d = travel();
    posunPred = ruka.y;
    for (const Cast& cast : casti) cast.item->y = cast.zacatek + cast.podil * d;
    for (std::size_t i = 0; i < kola.size(); ++i)
        kola[i]->rotation = stage::degrees(sestava.kola[i].otaceni * d / polomer);
    for (std::size_t i = 0; i < provazy.size(); ++i) {
        const Provaz& p = sestava.provazy[i];
        provazy[i]->pen.clear();
        provazy[i]
            ->pen.line(2, barvaLana)
            .moveTo(p.x, p.horni + p.horniPodil * d)
            .lineTo(p.x, p.dolni + p.dolniPodil * d);
    }
}

}  // namespace mech_kladky
