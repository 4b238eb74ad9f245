// The parallelogram of forces: the user hangs weights on a knot, moves the pulleys that their
// strings run over, and sees the forces add up.
#include <array>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/mechanics/mech_rovnobeznik/balance.h"
#include "sims/mechanics/mech_rovnobeznik/weight.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_rovnobeznik {
namespace {

using stage::Item;
using stage::pi;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr int celkPocetZavazi = 55;                                    // in each stack
constexpr double sirkaZavazi = 25, delkaProvazu = 300, provazek = 10;  // px
constexpr double dira = 391;                     // px: where the bench lies below the strings
constexpr double nejvetsiSila = 150, hrot = 10;  // px: the longest arrow, and a head
constexpr stage::Colour barvaF1 = 0x0000FF, barvaF2 = 0xFF00FF, barvaF3 = 0xFF0000;
constexpr stage::Colour barvaAlfa = 0x0077AA, barvaBeta = 0xB0309A;  // of their values

struct Hromada {  // a stack: its colour in the weights' frames, and its column in the store
    char barva;
    int sloupec;
};
constexpr Hromada hromady[] = {{'m', 5}, {'f', 3}, {'c', 1}};

struct Stojan {
    Item *item, *kladka;
    stage::Rect meze;                     // of its foot
    bool posunS = false, posunK = false;  // the stand or its pulley is being dragged
};

class Rovnobeznik : public stage::Module {
public:
    Rovnobeznik();

private:
    void postavStojan(int i);
    void nastavZavazi();
    void nakresli(bool hned);     // finds the balance; the knot goes there at once or glides
    void kresleni();              // a step of the glide
    void presunoutNaPozici();     // strings, weights and labels, for where the knot is now
    void zjistitMozne();          // which weights may be moved
    void rovnobeznik(bool hned);  // forces and angles
    void zavaziKlik(int stack, const CzavaziSkladani&);
    void pustVse();
    // An arrowhead with its back at (0, 0), where a force's shaft ends, or with its tip there.
    Item& sipka(const char* name, stage::Colour, double stupne, bool spickou = false);
    Stojany stojany() const { return {S[0].item->x, S[1].item->x, S[0].kladka->y, S[1].kladka->y}; }
    int& pocet(int stack) { return stack == 0 ? Z.z1 : stack == 1 ? Z.z2 : Z.z3; }
    Point kladka(int i) const { return S[i].item->place() + S[i].kladka->place(); }

    Zavazi Z{3, 5, 4};
    int kreslitRovnobeznik = 2;     // 0 nothing, 1 the forces, 2 with the parallelograms
    Rovnovaha cil{};                // where the knot belongs
    Rovnovaha start{};              // where a glide began
    bool kreslit = false;           // the knot glides
    int pozice = 0, kolikrat = 12;  // steps of the glide
    stage::Rect rectKladka;
    Point bod[2];  // where the strings leave the pulleys

    std::array<Stojan, 2> S;
    Item& diry = add("diry");  // in the bench: weights that hang lower sink into them
    Item& MCuhel = add("MCuhel");
    Item& MCpaprsek = add("MCpaprsek");
    Item& MCsklad = add("MCsklad");
    std::array<std::vector<CzavaziSkladani*>, 3> poleZavazi;
    Item& MCkota = add("MCkota");
    Item &MCkotaM2 = sipka("MCkotaM2", barvaF1, 0, true),
         &MCkotaF2 = sipka("MCkotaF2", barvaF2, -90, true),
         &MCkotaC2 = sipka("MCkotaC2", barvaF3, 0, true);
    Item &MCkotaM = sipka("MCkotaM", barvaF1, 0), &MCkotaF = sipka("MCkotaF", barvaF2, 90),
         &MCkotaC = sipka("MCkotaC", barvaF3, 0);
    Item& MCuzel = add("MCuzel");
    std::array<Item*, 3> MCz;  // count labels
    Item& panel = add("panel");
    Text& uhelA = add<Text>("uhelA", "", TextFormat{.size = 15, .colour = barvaAlfa, .bold = true});
    Text& uhelB = add<Text>("uhelB", "", TextFormat{.size = 15, .colour = barvaBeta, .bold = true});
    stage::Button& tlacitkoRovnobeznik = add<stage::Button>("tlacitkoRovnobeznik", "", 56, 44);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Rovnobeznik::Rovnobeznik() : Module(scena) {
    kit::room(*this, kit::Sizes(scena).bench);
    // The stock stands on the bench, in a rack with a wooden foot.
    kit::shadow(art, {549, 398}, 172, 8);
    art.line(1, palette::softInk, 0.4).fill(0xE3E9EF);
    art.roundRect(465, 138, 168, 257, 8).endFill().noLine();
    kit::plate(art, {461, 391, 176, 7}, 3, palette::wood);
    for (int i = 0; i < 2; ++i) postavStojan(i);
    S[0].item->x = 80 + 50 * stage::random();
    S[1].item->x = 350 + 50 * stage::random();
    S[0].kladka->y = -290;
    S[1].kladka->y = -350;

    kit::ball(MCuzel.art, 0, 0, 4.5, palette::brass);
    for (int i = 0; i < 3; ++i) {
        const std::string cislo = std::to_string(i + 1);
        MCz[i] = &add("MCz" + cislo);
        const stage::Colour barva = i == 0 ? barvaF1 : i == 1 ? barvaF2 : barvaF3;
        Text& kolik = MCz[i]->add<Text>(
            "Z" + cislo + "TEXT", std::to_string(pocet(i)),
            TextFormat{.size = 14, .colour = barva, .bold = true, .align = TextFormat::centre});
        // The middle one beside its weights: above the knot it would lie on the angles.
        kolik.moveTo(i == 1 ? stage::Point{-22, 18} : stage::Point{0, -17});
        // Thin lines of the parallelograms may pass below it.
        kolik.filters = {{.kind = stage::Filter::glowOutside,
                          .blurX = 3,
                          .blurY = 3,
                          .colour = 0xFFFFFF,
                          .strength = 8}};
    }
    kit::card(panel.art, {470, 10, 140, 56});  // beside the app's own strip
    uhelA.moveTo(476, 17);
    uhelB.moveTo(476, 40);
    tlacitkoRovnobeznik.moveTo(549, 16);
    tlacitkoRovnobeznik.setLook([this](stage::Drawing& ikona, stage::ButtonState stav) {
        ikona.fill(stav == stage::ButtonState::pressed ? palette::rule : palette::accentSoft)
            .roundRect(0, 0, 56, 44, 8)
            .endFill();
        const double cary = kreslitRovnobeznik == 2 ? 1 : 0.25,
                     sily = kreslitRovnobeznik > 0 ? 1 : 0.25;
        ikona.line(1, palette::softInk, cary).moveTo(10, 18).lineTo(29, 6).lineTo(46, 22).noLine();
        stage::Drawing vektory;
        kit::arrow(vektory, {27, 36}, {10, 18}, stage::mix(palette::card, barvaF1, sily), 2);
        kit::arrow(vektory, {27, 36}, {46, 22}, stage::mix(palette::card, barvaF3, sily), 2);
        kit::arrow(vektory, {27, 36}, {29, 7}, stage::mix(palette::card, barvaF2, cary), 1.5);
        ikona.add(vektory);
    });
    tlacitkoRovnobeznik.onTap = [this](auto&) {
        if (kreslit) return;
        kreslitRovnobeznik = (kreslitRovnobeznik + 1) % 3;
        tlacitkoRovnobeznik.redraw();
        rovnobeznik(true);
    };
    nastavZavazi();
    nakresli(true);
    akceKresleni.start();
}

void Rovnobeznik::postavStojan(int i) {
    const std::string cislo = std::to_string(i + 1);
    Stojan& s = S[i];
    s.item = &add("MCstojan" + cislo);
    s.item->y = pata;
    s.meze = i == 0 ? stage::Rect{80, pata, 100, 0} : stage::Rect{300, pata, 100, 0};
    setIndex(*s.item, i);

    const kit::Tone ocel = kit::tone(palette::steel), drevo = kit::tone(palette::wood);
    constexpr double nadOkrajem = 9;  // px: the whole foot is seen, with its shadow
    stage::Drawing& art = s.item->art;
    kit::shadow(art, {0, -nadOkrajem}, 38, 9);
    art.line(1, ocel.edge)
        .fill(stage::Gradient{.stops = {{0, ocel.shaded}, {0.35, ocel.shine}, {1, ocel.shaded}},
                              .box = {-5, 0, 10, 1}});
    art.roundRect(-4.5, -398, 9, 398 - 6 - nadOkrajem, 3).endFill();
    art.line(1, drevo.edge)
        .fill(drevo.lit)
        .path("M-17 0 L-17 -7 Q-17 -12 -11 -12 L11 -12 Q17 -12 17 -7 L17 0 Z", 0, -nadOkrajem)
        .endFill()
        .noLine();
    art.fill(0, 0).rect(-17, -398, 34, 398).endFill();
    s.item->handCursor = true;
    s.kladka = &s.item->add("MCkladka");
    kit::pulley(s.kladka->art, 0, 0, r);
    s.kladka->handCursor = true;

    s.kladka->onPress = [this, &s](auto&) {
        if (kreslit) return;
        s.kladka->startDrag(rectKladka);
        s.posunK = true;
    };
    s.item->onPress = [this, &s](auto&) {
        if (kreslit || s.posunK) return;
        s.item->startDrag(s.meze);
        s.posunS = true;
    };
    // A finger that strays too far lets go.
    s.kladka->onMove = [this, &s](const stage::Touch& touch) {
        if (kreslit || !s.posunK) return;
        const Point od = touch.scene - (s.item->place() + s.kladka->place());
        if (std::max(std::abs(od.x), std::abs(od.y)) > r) {
            s.kladka->stopDrag();
            s.posunK = false;
        }
        nakresli(true);
    };
    s.item->onMove = [this, &s](const stage::Touch& touch) {
        constexpr double polovina = 17;  // px: of the stand's foot
        if (kreslit || !s.posunS) return;
        if (std::abs(touch.scene.x - s.item->x) > polovina) {
            s.item->stopDrag();
            s.posunS = false;
        }
        nakresli(true);
    };
    s.kladka->onRelease = s.item->onRelease = [this, &s](auto&) {
        if (kreslit || (!s.posunK && !s.posunS)) return;
        pustVse();
        nakresli(true);
    };
}

void Rovnobeznik::pustVse() {
    for (Stojan& s : S) {
        s.item->stopDrag();
        s.kladka->stopDrag();
        s.posunS = s.posunK = false;
    }
}

Item& Rovnobeznik::sipka(const char* name, stage::Colour barva, double stupne, bool spickou) {
    Item& item = add(name);
    stage::Drawing spicka;
    kit::arrowHead(spicka, barva, stupne, hrot);
    const double uhel = stage::radians(stupne), dopredu = spickou ? 0 : hrot;
    item.art.add(spicka, stage::at(stage::polar(dopredu, uhel)));
    return item;
}

// --- Weights

void Rovnobeznik::nastavZavazi() {
    constexpr double roztec = sirkaZavazi + 2, dno = 389, vyska = 8;  // px
    for (int stack = 0; stack < 3; ++stack) {
        for (int i = 0; i < celkPocetZavazi; ++i) {
            auto& zavazi = MCsklad.add<CzavaziSkladani>("");
            const bool vParu = i < 50;  // the last five lie on top, one on another
            const double sloupec = hromady[stack].sloupec + (!vParu ? 0 : i % 2 ? 0.5 : -0.5);
            zavazi.xx = 639 - sloupec * roztec;
            zavazi.yy = vParu ? dno - vyska * (i / 2) : 189 - vyska * (i - 50);
            zavazi.moveTo(zavazi.xx, zavazi.yy);
            zavazi.onTap = [this, stack, &zavazi](auto&) { zavaziKlik(stack, zavazi); };
            poleZavazi[stack].push_back(&zavazi);
        }
    }
}

void Rovnobeznik::zavaziKlik(int stack, const CzavaziSkladani& zavazi) {
    if (kreslit || !zavazi.enabled) return;
    const bool visi = zavazi.x != zavazi.xx || zavazi.y != zavazi.yy;
    int& n = pocet(stack);
    if (visi) {
        --n;
        CzavaziSkladani& spodni = *poleZavazi[stack][celkPocetZavazi - 1 - n];
        spodni.moveTo(spodni.xx, spodni.yy);
        spodni.clip.reset();
        spodni.ukaz(hromady[stack].barva, false, true);
    } else {
        ++n;
    }
    const std::string cislo = std::to_string(stack + 1);
    MCz[stack]->get<Text>("Z" + cislo + "TEXT").setText(std::to_string(n));
    nakresli(false);
}

void Rovnobeznik::zjistitMozne() {
    for (int stack = 0; stack < 3; ++stack) {
        const int n = pocet(stack);
        const auto lze = [&](int zmena) {
            pocet(stack) += zmena;
            const bool mozne = Z.jeMozne();
            pocet(stack) -= zmena;
            return mozne;
        };
        const bool pridat = lze(1), ubrat = lze(-1);
        for (int i = 0; i < celkPocetZavazi; ++i) {
            const bool visi = i >= celkPocetZavazi - n;
            poleZavazi[stack][i]->ukaz(hromady[stack].barva, visi, visi ? ubrat : pridat);
        }
    }
}

// --- The knot

void Rovnobeznik::nakresli(bool hned) {
    cil = najdiRovnovahu(Z, stojany());
    if (cil.naMezi) pustVse();
    const double nejniz = std::max(cil.h1, cil.h2);
    const double dolniMez = nejniz > kladka0 ? std::trunc(nejniz) : kladka0;
    rectKladka = {0, dolniMez, 0, kladka2 - dolniMez};
    if (hned) {
        S[0].kladka->y = cil.h1;
        S[1].kladka->y = cil.h2;
        MCuzel.moveTo(cil.uzel);
        presunoutNaPozici();
        start = cil;
        zjistitMozne();
        rovnobeznik(true);
    } else {
        constexpr double krok = 3;  // px a frame
        constexpr double nejmeneKroku = 6;
        rovnobeznik(false);
        pustVse();
        start = {MCuzel.place(), S[0].kladka->y, S[1].kladka->y, false};
        pozice = 0;
        kolikrat =
            int(std::max(stage::rounded(distance(cil.uzel, start.uzel) / krok), nejmeneKroku));
        kreslit = true;
    }
}

void Rovnobeznik::kresleni() {
    if (pozice <= kolikrat) {
        const double cast = double(pozice) / kolikrat;
        MCuzel.moveTo(start.uzel + (cil.uzel - start.uzel) * cast);
        S[0].kladka->y = start.h1 + (cil.h1 - start.h1) * cast;
        S[1].kladka->y = start.h2 + (cil.h2 - start.h2) * cast;
        ++pozice;
        presunoutNaPozici();
        return;
    }
    start = cil;
    zjistitMozne();
    kreslit = false;
    rovnobeznik(true);
}

void Rovnobeznik::presunoutNaPozici() {
    const Point K = MCuzel.place();
    stage::Drawing& pen = MCpaprsek.pen;
    pen.clear();
    diry.pen.clear();
    pen.line(1);
    for (int i = 0; i < 2; ++i) {
        const double smer = i == 0 ? 1 : -1;
        const Point stred = kladka(i);
        bod[i] = tecna(K, stred, smer);
        const double volne = distance(bod[i], K),
                     venku = volne > delkaProvazu - r ? r : delkaProvazu - volne;
        pen.moveTo(K).lineTo(bod[i]);
        const Point odStredu = bod[i] - stred;
        const double dotyk = 360 + stage::degrees(std::atan2(odStredu.y, odStredu.x));
        pen.moveTo(bod[i]).arc(stred.x, stred.y, r, dotyk, i == 0 ? 180 : 360);
        const double otacky = (delkaProvazu + volne) / (2 * pi * r);
        S[i].kladka->rotation = smer * (otacky - std::floor(otacky)) * 360;

        const Point konec{stred.x - smer * r, stred.y + venku};
        pen.moveTo(konec.x, stred.y).lineTo(konec.x, std::min(konec.y, dira));
        const int stack = i == 0 ? 0 : 2, n = pocet(stack);
        if (konec.y + 10 * n > dira)
            diry.pen.fill(0x2A1B10).ellipse(konec.x, dira, 19, 5).endFill();
        for (int k = 0; k < n; ++k) {
            CzavaziSkladani& zavazi = *poleZavazi[stack][celkPocetZavazi - 1 - k];
            zavazi.moveTo(konec.x, konec.y + 10 * k);
            zavazi.clip = stage::Rect{-sirkaZavazi, -sirkaZavazi, 2 * sirkaZavazi,
                                      std::max(dira - zavazi.y + sirkaZavazi, 0.0)};
            zavazi.ukaz(hromady[stack].barva, true, zavazi.enabled);
        }
        MCz[stack]->moveTo(stred.x - smer * (r + sirkaZavazi / 4), konec.y);
        // The number stays beside the string when its weights are below the bench.
        const double pod = std::max(konec.y + 10 - dira, 0.0);
        MCz[stack]->child(0).moveTo(pod > 0 ? -smer * 10 : 0, -17 - pod);
    }
    pen.moveTo(K).lineTo(K.x, K.y + provazek);
    for (int k = 0; k < Z.z2; ++k) {
        CzavaziSkladani& zavazi = *poleZavazi[1][celkPocetZavazi - 1 - k];
        zavazi.moveTo(K.x, K.y + provazek + 10 * k);
        zavazi.ukaz(hromady[1].barva, true, zavazi.enabled);
    }
    MCz[1]->moveTo(K.x, K.y - 16);
}

// --- Forces

void Rovnobeznik::rovnobeznik(bool hned) {
    const auto uhel = [](const char* pismeno, double radiany) {
        return "<i>" + std::string(pismeno) +
               "</i> = " + stage::text(stage::rounded(stage::degrees(radiany), 1)) + "°";
    };
    uhelA.setMarkup(uhel("α", Z.alfa()));
    uhelB.setMarkup(uhel("β", Z.beta()));

    stage::Drawing &pen = MCkota.pen, &vysece = MCuhel.pen;
    pen.clear();
    vysece.clear();
    const bool sily = kreslitRovnobeznik > 0 && hned, konstrukce = kreslitRovnobeznik == 2 && hned;
    for (Item* spicka : {&MCkotaM, &MCkotaF, &MCkotaC}) spicka->visible = sily;
    for (Item* spicka : {&MCkotaM2, &MCkotaF2, &MCkotaC2}) spicka->visible = konstrukce;
    if (!sily) return;

    const Point K = MCuzel.place();
    const double M = std::max({Z.z1, Z.z2, Z.z3});
    const auto delka = [M](int z) { return nejvetsiSila * z / M - hrot; };
    const double a = delka(Z.z1), b = delka(Z.z2), c = delka(Z.z3);
    const double fi1 = std::atan2(K.y - bod[0].y, K.x - bod[0].x),
                 fi2 = std::atan2(K.y - bod[1].y, K.x - bod[1].x);
    const Point u1 = stage::polar(1, fi1), u2 = stage::polar(1, fi2), dolu{0, 1};
    const auto usecka = [&pen](Point od, Point po) { pen.moveTo(od).lineTo(po); };
    const auto postav = [](Item& spicka, Point misto, double natoceni) {
        spicka.moveTo(misto);
        spicka.rotation = natoceni;
    };

    if (konstrukce) {
        // Tips of both diagonals.
        const Point horni = K - dolu * (b + hrot), dolni = K + dolu * (b + hrot);
        pen.line(0.5, barvaF2, 0.3);
        usecka(K, K - dolu * b);
        pen.line(0.5, barvaF1, 0.3);
        usecka(K - u2 * (c + hrot), horni);
        usecka(K, K + u1 * a);
        usecka(K + u2 * (c + hrot), dolni);
        pen.line(0.5, barvaF3, 0.3);
        usecka(K - u1 * (a + hrot), horni);
        usecka(K, K + u2 * c);
        usecka(K + u1 * (a + hrot), dolni);
        postav(MCkotaF2, horni, 0);
        postav(MCkotaM2, K + u1 * (a + hrot), stage::degrees(fi1));
        postav(MCkotaC2, K + u2 * (c + hrot), stage::degrees(fi2));

        const double ro = std::max(nejvetsiSila * std::min({Z.z1, Z.z2, Z.z3}) / M - 11, 10.0);
        const auto vysec = [&](double od, double po, stage::Colour barva, const char* pismeno,
                               stage::Colour barvaPismene) {
            vysece.fill(barva).moveTo(K);
            for (double t = od; t <= po; t += 0.1) vysece.lineTo(K - stage::polar(ro, t));
            vysece.lineTo(K - stage::polar(ro, po)).endFill();
            constexpr double nejmensiRo = 35, nejuzsi = 14;  // px: with room for a letter
            const double stred = (od + po) / 2, daleko = ro * 2 / 3;
            if (ro < nejmensiRo || daleko * (po - od) < nejuzsi) return;
            vysece.addCentred(stage::formula(pismeno, 16, barvaPismene),
                              K - stage::polar(daleko, stred));
        };
        vysec(fi1, pi / 2, 0x00CCFF, "alpha", stage::mix(barvaAlfa, palette::ink, 0.5));
        vysec(pi / 2, fi2, 0xFFCCFF, "beta", stage::mix(barvaBeta, palette::ink, 0.2));
    }
    // A white edge lifts the forces off strings and weights; their shafts reach into the heads.
    constexpr double doHrotu = 0.25 * hrot;
    const struct {
        Point smer;
        double delka;
        stage::Colour barva;
    } vektory[] = {{dolu, b, barvaF2}, {u1 * -1, a, barvaF1}, {u2 * -1, c, barvaF3}};
    for (const auto& sila : vektory) {
        pen.line({.width = 4, .colour = 0xFFFFFF, .alpha = 0.8, .cap = stage::Cap::flat});
        usecka(K, K + sila.smer * sila.delka);
    }
    for (const auto& sila : vektory) {
        pen.line({.width = 2, .colour = sila.barva, .cap = stage::Cap::flat});
        usecka(K, K + sila.smer * (sila.delka + doHrotu));
    }
    postav(MCkotaF, K + dolu * b, 0);
    postav(MCkotaM, K - u1 * a, 180 + stage::degrees(fi1));
    postav(MCkotaC, K - u2 * c, 180 + stage::degrees(fi2));
}

}  // namespace

const stage::Registration here = stage::simulation<Rovnobeznik>("mech_rovnobeznik");

}  // namespace mech_rovnobeznik
