// Perpetual motion: six machines as their inventors hoped to see them run. None of them does.
#include <algorithm>
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mf_perpetuum_mobile {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{960, 600};
constexpr kit::Sizes velikosti{scena};

// The scene waits on its first frame. Each machine has some of the others; on the last of them the
// picture goes back to where its loop begins.
struct Stroj {
    const char *jmeno, *smycka;  // where it is entered, where its loop begins
    int prvni, posledni;
    void (*stoji)(Drawing&);
    void (*pohyb)(Drawing&, double faze);
};
constexpr Stroj stroje[] = {{"s1", "s1", 2, 62, kresliStojanKladiv, kresliKladiva},
                            {"s2", "s2", 63, 75, kresliKlin, kresliRetez},
                            {"s3", "s3", 76, 156, kresliVodniStroj, kresliVodniKolo},
                            {"s4", "s4", 157, 177, kresliNadrz, kresliPlovaky},
                            {"s5", "s5", 178, 212, kresliPohar, kresliPreliv},
                            {"s6", "s66", 213, 333, kresliKotouc, nullptr}};
constexpr int strojuJe = 6, s66 = 214;

// --- The sixth machine: twelve equal parts on the same way, one behind the other

constexpr int PM6pocetSnimku = 120, mesicu = 12;

// Degrees from the top.
double otoceniMesice(int snimek) { return 360.0 / PM6pocetSnimku * (snimek - 1); }

// A groove with its ball, around the wheel's axle.
class Mesic : public Film {
public:
    Mesic() : Film(PM6pocetSnimku, {}, false) {
        kresliZlabek(zlabek.art);
        kresliKouli(koule.art);
        pose([this](int snimek) {
            zlabek.rotation = otoceniMesice(snimek);
            koule.moveTo(kouleVeZlabku(otoceniMesice(snimek)));
        });
    }

private:
    Item &zlabek = add("zlabek"), &koule = add("koule");
};

// --- Their inventors' drawings hang on the wall: on the left that of the machine before, on the
// right that of the next one, each above the button that leads there.

constexpr double sirkaPlanu = 184, vyskaPlanu = 150;  // px
constexpr stage::Colour pergamen = 0xF5EBD3, hneda = 0x7A5C3A;

// The whole machine, as it stands when its loop begins.
Drawing naPlan(const Stroj& stroj) {
    Drawing art;
    stroj.stoji(art);
    if (stroj.pohyb) {
        stroj.pohyb(art, 0);
        return art;
    }
    for (int i = 0; i < mesicu; ++i) {
        const double uhel = 360.0 / mesicu * i, a = stage::radians(uhel);
        Drawing zlabek;
        kresliZlabek(zlabek);
        art.add(zlabek, stage::turnedAt(stred, a));
        Drawing koule;
        kresliKouli(koule);
        const stage::Point kde = stred + kouleVeZlabku(uhel);
        art.add(koule, stage::at(kde));
    }
    return art;
}

void povesPlan(Item& plan, const Stroj& stroj) {
    const stage::Rect list{-sirkaPlanu / 2, 0, sirkaPlanu, vyskaPlanu};
    plan.art.fill(0x2A3440, 0.14).rect(list.x + 4, list.y + 5, list.width, list.height).endFill();
    plan.art.line(kit::edge, 0xC9AE7C).fill(pergamen);
    plan.art.rect(list.x, list.y, list.width, list.height).endFill().noLine();

    // In the colours of old ink.
    Item& kresba = plan.add("kresba");
    const Drawing cely = naPlan(stroj);
    const stage::Rect meze = cely.bounds();
    const double z = std::min((sirkaPlanu - 28) / meze.width, (vyskaPlanu - 34) / meze.height);
    kresba.art.add(cely, {z, 0, 0, z, -z * (meze.x + meze.width / 2),
                          list.y + vyskaPlanu / 2 + 5 - z * (meze.y + meze.height / 2)});
    for (int i = 0; i < 3; ++i) {
        const double inkoust = hneda >> (16 - 8 * i) & 255, papir = pergamen >> (16 - 8 * i) & 255;
        kresba.colour.factor[i] = 0.9 * (papir - inkoust) / 255;
        kresba.colour.offset[i] = inkoust;
    }
    kit::ball(plan.add("spendlik").art, 0, 9, 5, palette::copper);
}

class PerpetuumMobile : public stage::Module {
public:
    PerpetuumMobile();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavPlany(int k);
    void postavStroj(int k);
    void postavMesice();
    void postavTlacitka(int k);
    void ukaz(int snimek);
    void nastavTlacitka(int k);  // labels and taps
    void jdiNa(int odkud, int kam);
    void rozmistiMesice();

    std::array<Item*, strojuJe> pohyb{};
    std::array<Mesic*, mesicu> MCmesic{};
    std::array<stage::Button*, strojuJe> tlacitkoPred{}, tlacitkoPo{};
    kit::LanguageRoute jazyk{*this, {"next", "previous"}, "s1"};
};

PerpetuumMobile::PerpetuumMobile() : Module(scena, stroje[strojuJe - 1].posledni) {
    kit::room(*this, stul);
    for (int k = 0; k < strojuJe; ++k) postavPlany(k);
    for (int k = 0; k < strojuJe; ++k) postavStroj(k);
    postavMesice();
    for (int k = 0; k < strojuJe; ++k) postavTlacitka(k);
    pose([this](int snimek) { ukaz(snimek); });
}

void PerpetuumMobile::postavPlany(int k) {
    const auto plan = [&](const char* jmeno, int stroj, double x, double sklon) {
        Item& item = add(jmeno);
        povesPlan(item, stroje[stroj]);
        item.moveTo(x, 22);
        item.rotation = sklon;
        hold(item, stroje[k].prvni, stroje[k].posledni);
    };
    plan("planPred", (k + strojuJe - 1) % strojuJe, 120, -2);
    plan("planPo", (k + 1) % strojuJe, 816, 1.5);
}

void PerpetuumMobile::postavStroj(int k) {
    const Stroj& stroj = stroje[k];
    Item& stoji = add("stoji");
    stroj.stoji(stoji.art);
    pohyb[k] = &add("pohyb");
    hold(stoji, stroj.prvni, stroj.posledni);
    hold(*pohyb[k], stroj.prvni, stroj.posledni);

    label(stroj.prvni, stroj.jmeno);
    rule(stroj.prvni, [this, k] {
        nastavTlacitka(k);
        play();
    });
    rule(stroj.posledni, [this, &stroj] { goPlay(stroj.smycka); });
}

void PerpetuumMobile::postavMesice() {
    const Stroj& stroj = stroje[strojuJe - 1];
    for (int i = 0; i < mesicu; ++i) {
        MCmesic[i] = &add<Mesic>("MCmesic" + std::to_string(i + 1));
        MCmesic[i]->moveTo(stred);
        hold(*MCmesic[i], stroj.prvni, stroj.posledni);
    }
    label(s66, "s66");
    for (const int snimek : {stroj.prvni, s66}) rule(snimek, [this] { rozmistiMesice(); });
}

void PerpetuumMobile::postavTlacitka(int k) {
    constexpr double sirka = 230, vyska = velikosti.button;
    constexpr double y = (stul + scena.height - vyska) / 2, okraj = 0.02 * scena.width;
    const auto tlacitko = [&](const std::string& jmeno, double x) {
        auto& button = add<stage::Button>(jmeno + std::to_string(k + 1), "", sirka, vyska);
        button.moveTo(x, y);
        kit::likeArrow(button);
        hold(button, stroje[k].prvni, stroje[k].posledni);
        return &button;
    };
    tlacitkoPred[k] = tlacitko("tlacitkoPred", okraj);
    tlacitkoPo[k] = tlacitko("tlacitkoPo", scena.width - okraj - sirka);
}

void PerpetuumMobile::ukaz(int snimek) {
    for (int k = 0; k < strojuJe; ++k) {
        const Stroj& stroj = stroje[k];
        if (!stroj.pohyb || snimek < stroj.prvni || snimek > stroj.posledni) continue;
        pohyb[k]->pen.clear();
        stroj.pohyb(pohyb[k]->pen, double(snimek - stroj.prvni) / (stroj.posledni - stroj.prvni));
    }
}

void PerpetuumMobile::nastavTlacitka(int k) {
    const stage::TextFormat format =
        stage::fitting({jazyk["next"], jazyk["previous"]},
                       {.size = velikosti.readout, .colour = palette::card, .bold = true},
                       0.9 * tlacitkoPo[k]->width());
    tlacitkoPo[k]->setFormat(format);
    tlacitkoPred[k]->setFormat(format);
    tlacitkoPo[k]->setLabel(jazyk["next"]);
    tlacitkoPred[k]->setLabel(jazyk["previous"]);
    tlacitkoPo[k]->onTap = [this, k](auto&) { jdiNa(k, (k + 1) % strojuJe); };
    tlacitkoPred[k]->onTap = [this, k](auto&) { jdiNa(k, (k + strojuJe - 1) % strojuJe); };
}

void PerpetuumMobile::jdiNa(int odkud, int kam) {
    tlacitkoPo[odkud]->onTap = nullptr;
    tlacitkoPred[odkud]->onTap = nullptr;
    goPlay(stroje[kam].jmeno);
}

void PerpetuumMobile::rozmistiMesice() {
    for (int i = 0; i < mesicu; ++i) MCmesic[i]->goPlay(1 + PM6pocetSnimku / mesicu * i);
}

const stage::Registration here = stage::simulation<PerpetuumMobile>("mf_perpetuum_mobile");

}  // namespace
}  // namespace mf_perpetuum_mobile
