// A lever: weights from the tray hang on its hooks, and it turns to the side with the larger
// moment.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/sizes.h"
#include "sims/mechanics/mech_paka/model.h"
#include "sims/mechanics/mech_paka/picture.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mech_paka {
namespace {

using stage::Item;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Point cep{320, 170};         // the pivot
constexpr stage::Rect rect{0, 0, 640, 378};   // where a weight can be carried
constexpr stage::Rect karta{12, 6, 606, 42};  // the readouts
constexpr double dosah = 20;                  // px: a weight this near to its place hangs
constexpr stage::Colour leva = palette::accent, prava = palette::temperature;

class Paka : public stage::Module {
public:
    Paka();

private:
    template <class Czavazi>
    void zasobnik(const char* name, double x);
    Text& pole(const char* name, const char* text, const stage::Rect&, const stage::TextFormat&);

    template <class Czavazi>
    void kliknout(int hmotnost, stage::Point prst);
    int najitVolneZavazi(int hmotnost) const;
    int najitPosledniZavazi(int hacek) const;
    void mouseMOVE(Zavazi&, bool pustene = false);  // `pustene`: the finger lifts
    void povesit(Zavazi&, int hacek, double y);
    void pustit(Zavazi&);
    void umistit(Zavazi&) const;  // below its hook, as the beam stands
    void preskladat(int index);
    void ukazSoucet(Text&, const std::string&);
    void prepocet();
    void akceKresleni();
    double uhel() const { return stage::radians(naklon.rotace); }

    Naklon naklon;
    std::array<int, pocetHacku> delkyZavazi{};  // px: the chain on each hook
    std::vector<Zavazi*> poleZavazi;  // the pool: taken off, a weight is hidden and used again
    bool poveseno = true;             // no weight is being carried

    Item& stojan = add("stojan");
    Item& MCpaka = add("MCpaka");
    Item& lozisko = add("lozisko");
    Item& tabule = add("tabule");
    Text& MCmoment1 = pole("MCmoment1", "0", {18, 10, 232, 34},
                           {.size = 12, .colour = leva, .align = stage::TextFormat::centre});
    Text& MCmoment2 = pole("MCmoment2", "0", {390, 10, 222, 34},
                           {.size = 12, .colour = prava, .align = stage::TextFormat::centre});
    Text& moment1 =
        pole("moment1", "0", {250, 14, 54, 28},
             {.size = 21, .colour = leva, .bold = true, .align = stage::TextFormat::right});
    Text& relace = pole(
        "relace", "=", {304, 14, 32, 28},
        {.size = 21, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre});
    Text& moment2 =
        pole("moment2", "0", {336, 14, 54, 28}, {.size = 21, .colour = prava, .bold = true});
    Item& MCplochaZavazi = add("MCplochaZavazi");
    stage::EveryFrame kresleni{*this, [this] { akceKresleni(); }};
};

Paka::Paka() : Module(scena) {
    kit::room(*this, kit::Sizes(scena).bench);
    kit::shadow(*this, {320, scena.height - 8}, 140);
    for (Item* item : {&stojan, &MCpaka, &lozisko}) item->moveTo(cep);
    nakresliStojan(stojan.art, scena.height - 6 - cep.y);
    nakresliPaku(MCpaka.art);
    nakresliLozisko(lozisko.art);
    for (const double x : {270.0, 366.0}) {  // the tray's rail hangs from the card
        constexpr double pod = karta.y + karta.height - 1;
        kit::plate(tabule.art, {x, pod, 4, 55 - pod}, 1, 0x8E9BA8);
    }
    kit::card(tabule.art, karta);
    kit::plate(tabule.art, {258, 53, 124, 6}, 3, 0x8E9BA8);
    zasobnik<Czavazi1paka>("MCzavazi1", cep.x - 40);
    zasobnik<Czavazi2paka>("MCzavazi2", cep.x);
    zasobnik<Czavazi5paka>("MCzavazi5", cep.x + 40);
    raise(MCplochaZavazi);
    kit::addPointingHand(*this, {cep.x + 56, 98}, -90);  // at the tray
    prepocet();
    kresleni.start();
}

Text& Paka::pole(const char* name, const char* text, const stage::Rect& r,
                 const stage::TextFormat& format) {
    Text& field = add<Text>(name, text, format, r.width, r.height);
    field.moveTo(r.x, r.y);
    return field;
}

template <class Czavazi>
void Paka::zasobnik(const char* name, double x) {
    constexpr double listy = 58;  // px: the rail's lower edge
    auto& vzor = add<Czavazi>(name);
    vzor.goTo(3);
    vzor.moveTo(x, listy + vysky[vzor.m]);
    vzor.onPress = [this, &vzor](const stage::Touch& touch) {
        kliknout<Czavazi>(vzor.m, touch.scene);
    };
}

// Takes a weight from the tray: a free one from the pool, or a new one.
template <class Czavazi>
void Paka::kliknout(int hmotnost, stage::Point prst) {
    if (!poveseno) return;
    poveseno = false;
    int aktualni = najitVolneZavazi(hmotnost);
    if (aktualni < 0) {
        aktualni = int(poleZavazi.size());
        poleZavazi.push_back(&MCplochaZavazi.add<Czavazi>("zavazi" + std::to_string(aktualni)));
    }
    Zavazi& zavazi = *poleZavazi[aktualni];
    zavazi.p = aktualni;
    zavazi.visible = true;
    zavazi.moveTo(prst);
    MCplochaZavazi.raise(zavazi);
    // A mouse also carries it without its button, until the next click.
    zavazi.onMove = [this, &zavazi](const stage::Touch& touch) {
        if (touch.down) mouseMOVE(zavazi);
    };
    zavazi.onRelease = [this, &zavazi](auto&) { pustit(zavazi); };
    zavazi.startDrag(rect, true);
}

int Paka::najitVolneZavazi(int hmotnost) const {
    for (const Zavazi* z : poleZavazi)
        if (!z->visible && z->m == hmotnost) return z->p;
    return -1;
}

int Paka::najitPosledniZavazi(int hacek) const {
    int pocet = 0;
    for (const Zavazi* z : poleZavazi)
        if (z->visible && z->i == hacek) pocet = std::max(pocet, z->j + 1);
    return pocet;
}

// A carried weight hangs itself on the nearest hook as soon as it is close to its place there. On
// the way to an outer hook that is one farther in, so it goes along the beam until the finger
// lifts. One that is let go in front of the beam, or below it, hangs there too.
void Paka::mouseMOVE(Zavazi& zavazi, bool pustene) {
    const double k =
        std::clamp(stage::rounded((zavazi.x - cep.x) / (dilek * std::cos(uhel()))), -10.0, 10.0);
    const int hacek = hacekNa(int(k));
    if (k != 0 && hacek != zavazi.i) {
        const double vodorovne = cep.y + posunYO + delkyZavazi[hacek] + zavazi.height();
        const double sklon = k * dilek * std::sin(uhel()), misto = vodorovne + sklon;
        const bool uPaky = zavazi.zav || std::abs(misto - zavazi.y) < dosah ||
                           (pustene && zavazi.y > cep.y + sklon - dosah);
        const bool vObraze = misto < rect.bottom() + dosah;
        if (uPaky && vObraze) povesit(zavazi, hacek, vodorovne);
    }
    if (zavazi.zav) umistit(zavazi);
}

void Paka::povesit(Zavazi& zavazi, int hacek, double y) {
    zavazi.y0 = y;
    zavazi.j = najitPosledniZavazi(hacek);
    zavazi.i = hacek;
    zavazi.zav = true;
    zavazi.goTo(zavazi.j == 0 ? 3 : zavazi.j % 2 == 0 ? 2 : 1);
    zavazi.onTap = [this, &zavazi](auto&) { preskladat(zavazi.p); };
    poveseno = true;
    naklon.rozbeh();
    prepocet();
}

void Paka::pustit(Zavazi& zavazi) {
    mouseMOVE(zavazi, true);
    if (!zavazi.zav) return;  // it can be carried on
    zavazi.stopDrag();
    zavazi.onMove = zavazi.onRelease = nullptr;
}

// Takes a weight off, with all that hang below it.
void Paka::preskladat(int index) {
    const int hacek = poleZavazi[index]->i, odMista = poleZavazi[index]->j;
    for (Zavazi* z : poleZavazi) {
        if (!z->visible || z->i != hacek || z->j < odMista) continue;
        z->visible = z->zav = false;
        z->i = z->j = -1;
        z->onTap = nullptr;
    }
    prepocet();
}

// One large line or two small ones, in the middle of the card.
void Paka::ukazSoucet(Text& field, const std::string& soucet) {
    constexpr double velke = 18, male = 12, sirka = 215;  // px
    stage::TextFormat pismo = field.format();
    pismo.size = velke;
    if (stage::measure(soucet, pismo).width > sirka) pismo.size = male;
    field.setFormat(pismo);
    field.setText(soucet);
    field.y = karta.y + (karta.height - field.textSize().height) / 2;
}

void Paka::prepocet() {
    Hmotnosti hmotnosti{};
    std::array<double, pocetHacku> delky{};
    for (const Zavazi* z : poleZavazi) {
        if (!z->zav) continue;
        hmotnosti[z->i] += z->m;
        delky[z->i] += vysky[z->m];
    }
    for (int i = 0; i < pocetHacku; ++i) delkyZavazi[i] = stage::cut(delky[i]);

    const Moment vlevo = moment(hmotnosti, -1), vpravo = moment(hmotnosti, 1);
    naklon.m1 = vlevo.hodnota;
    naklon.m2 = vpravo.hodnota;
    ukazSoucet(MCmoment1, vlevo.soucet);
    ukazSoucet(MCmoment2, vpravo.soucet);
    moment1.setText(std::to_string(naklon.m1));
    moment2.setText(std::to_string(naklon.m2));
    relace.setText(naklon.m1 < naklon.m2 ? "<" : naklon.m1 > naklon.m2 ? ">" : "=");
}

void Paka::umistit(Zavazi& zavazi) const {
    const double rameno = poloha(zavazi.i) * dilek;
    zavazi.moveTo(cep.x + rameno * std::cos(uhel()), zavazi.y0 + rameno * std::sin(uhel()));
}

void Paka::akceKresleni() {
    naklon.krok();
    MCpaka.rotation = naklon.rotace;
    for (Zavazi* z : poleZavazi)
        if (z->zav) umistit(*z);
}

}  // namespace

const stage::Registration here = stage::simulation<Paka>("mech_paka");

}  // namespace mech_paka
