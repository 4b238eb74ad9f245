#include "sims/magnetism/mag_vodic/board.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mag_vodic {

namespace palette = stage::palette;
using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::pi;

namespace {

constexpr double stoji = 270, visi = 90;  // degrees about x: upright on the board, hanging from it
constexpr double polovinaDesky = 121;     // px
constexpr Colour pole = 0x2E73B8, vektor = 0xC2362F, delka = 0x2E9E5B;
constexpr struct {
    const char* jmeno;
    double z;
} vysky[] = {
    {"MCsilocary22", -220}, {"MCsilocary11", -110}, {"MCsilocary0", 0}, {"MCsilocary1", 110}};
constexpr double kruznice[] = {38, 70};  // radii of the field lines, px
// How many times the electrons' way each part of the conductor is long: seen from above, the lower
// one goes far down before it leaves the picture. The electrons stand there once more.
constexpr int delkaHorniho = 1, delkaDolniho = 9;

void pulkruh(Drawing& art, double r, bool pred) {
    art.line({.width = 1.75, .colour = pole, .scales = false})
        .arc(0, 0, r, pred ? 180 : 0, pred ? 360 : 180)
        .noLine();
}

// An arrowhead at a bearing on a circle, along it or against it.
void hrotNaKruhu(Drawing& art, double r, double smer, bool kladne) {
    Drawing hrot;
    kit::arrowHead(hrot, pole, smer + (kladne ? 90 : -90), 13);
    art.add(hrot, stage::at(stage::polar(r, stage::radians(smer))));
}

// A letter that stands beside its item's place and faces the viewer, with a white rim that parts it
// from the lines.
void postavPismeno(Item& item, const char* co, Colour barva) {
    constexpr double velikost = 24, lem = 3;  // px
    const Drawing znak = stage::formula(co, velikost, barva);
    const Drawing bily = stage::formula(co, velikost, 0xFFFFFF);
    Item& pismeno = item.add("pismeno");
    for (int i = 0; i < 12; ++i) {
        const double a = 2 * pi * i / 12;
        pismeno.art.addCentred(bily, stage::polar(lem, a));
    }
    pismeno.art.addCentred(znak, {});
}

// How far above the board a point of the conductor is that is seen at this y of the scene.
double vyskaNaVodici(double y, double naklon) {
    const double dalka = 320 / std::tan(stage::radians(zornyUhel / 2));  // px: the eye's
    const double a = stage::radians(naklon), odOka = y - yOka;
    return dalka * (yDesek - y) / (dalka * std::sin(a) + odOka * std::cos(a));
}

void otoc(Item& item, double stupne) {
    item.rotation = stupne;
    if (Item* pismeno = item.child("pismeno")) pismeno->rotation = -stupne;
}

// The needle swings over from the other side to its new one, to the left or to the right.
constexpr int snimkuKyvu = 30;
constexpr const char* kyvy[] = {"N1", "N2", "S1", "S2"};

double kyv(int snimek) {
    const int faze = (snimek - 1) % snimkuKyvu, druh = (snimek - 1) / snimkuKyvu;
    const double t = double(faze) / (snimkuKyvu - 1),
                 zbytek =
                     faze == snimkuKyvu - 1 ? 0 : 180 * std::exp(-4.5 * t) * std::cos(3.5 * pi * t);
    return (druh < 2 ? 180 : 0) + (druh % 2 ? zbytek : -zbytek);
}

}  // namespace

// Bold and with serifs: a bare letter would be a stroke.
void kresliZnakProudu(Drawing& art, stage::Point stred) {
    art.line(1.75, palette::current).fill(0xFFFFFF, 0.92).circle(stred, 15).endFill().noLine();
    art.addCentred(stage::outlines("I", {.size = 25,
                                         .colour = stage::mix(palette::current, palette::ink, 0.35),
                                         .bold = true,
                                         .italic = true,
                                         .face = "Times New Roman"}),
                   stred);
}

Deska::Deska(double kStredu) : kStredu(kStredu) {
    // From below the board upward, and at each height from behind the conductor to the front.
    for (int i = 0; i < 2; ++i) strana(false).silocary[i] = &postavSilocary(i, false);
    postavVodic("MCvodic11", visi, dolni, delkaDolniho);
    for (int i = 0; i < 2; ++i) strana(true).silocary[i] = &postavSilocary(i, true);
    postavSklo();
    for (int i = 2; i < pocetVysek; ++i) strana(false).silocary[i] = &postavSilocary(i, false);
    postavKompas(false);
    postavVektor(false);
    postavVodic("MCvodic1", stoji, horni, delkaHorniho);
    for (int i = 2; i < pocetVysek; ++i) strana(true).silocary[i] = &postavSilocary(i, true);

    // The upper ones stand to the right of the conductor, the lower ones towards the scene's
    // middle, clear of the switch and the formula.
    const auto sipkaProud = [this](const char* jmeno, const char* popis, double natoceni, double z,
                                   double zPopisu, double strana) {
        Item &sipka = add(jmeno), &znak = add(popis);
        sipka.x = 10;
        sipka.z = z;
        sipka.turnX = natoceni;
        znak.x = 20;
        znak.z = zPopisu;
        // Drawn beside their places, where naklon() finds room for them.
        Item &sipkaVedle = sipka.add("vedle"), &znakVedle = znak.add("vedle");
        kit::arrow(sipkaVedle.art, {0, 0}, {0, -60}, palette::current, 4);
        kresliZnakProudu(znakVedle.art);
        sipkaVedle.x = 16 * strana - sipka.x;
        znakVedle.x = 42 * strana - znak.x;
        return std::pair{&sipka, &znak};
    };
    std::tie(MCsipkaProud1, MCproud1) = sipkaProud("MCsipkaProud1", "MCproud1", visi, 180, 150, 1);
    std::tie(MCsipkaProud2, MCproud2) =
        sipkaProud("MCsipkaProud2", "MCproud2", stoji, -280, -250, kStredu);
    postavKompas(true);
    for (Item** sipka : {&MCsipka1, &MCsipka2}) {
        *sipka = &add(sipka == &MCsipka1 ? "MCsipka1" : "MCsipka2");
        kit::arrowHead((*sipka)->art, pole, -90, 15);
        (*sipka)->z = vyskaStrelky;
    }
    postavVektor(true);
    for (Strana& s : strany) {  // above the conductor, which would hide them
        const bool pred = &s == &strana(true);
        s.d = &add(pred ? "MCdPred" : "MCdZa");
        postavPismeno(*s.d, "d", delka);
        s.indukceB = &add(pred ? "MCindukceBpred" : "MCindukceBza");
        postavPismeno(*s.indukceB, "vec{B}", vektor);
    }
}

Item& Deska::postavSilocary(int vyska, bool pred) {
    Item& silocary = add(std::string(vysky[vyska].jmeno) + (pred ? "pred" : "za"));
    silocary.z = vysky[vyska].z;
    for (double r : kruznice) pulkruh(silocary.art, r, pred);
    for (bool kladne : {true, false}) {  // along the bearings: the field of a current that flows up
        Item& sipky = silocary.add(kladne ? "MCsipky1" : "MCsipky2");
        for (double r : kruznice) {
            for (double smer : {50.0, 130.0})
                hrotNaKruhu(sipky.art, r, pred ? -smer : smer, kladne);
        }
    }
    for (bool zrcadlo : {true, false}) {
        Item& indukce = silocary.add(zrcadlo ? "MCindukce1" : "MCindukce2");
        for (double r : kruznice) kit::arrow(indukce.art, {-r, 0}, {-r, -2700 / r}, vektor, 3);
        indukce.turnX = zrcadlo ? 180 : 0;
    }
    return silocary;
}

Item& Deska::postavVodic(const char* name, double natoceni,
                         std::array<Item*, pocetElektronu>& elektrony, int kolikrat) {
    Item& vodic = add(name);
    vodic.turnX = natoceni;
    const double delka = kolikrat * maxVzdElektronu;
    const stage::Gradient med{
        .stops = {{0, 0xE9B083, 0.95}, {0.35, 0xFBE3CF, 0.9}, {1, 0xB0673A, 0.95}},
        .box = {-7, -delka, 14, delka}};
    vodic.art.fill(med).rect(-7, -delka, 14, delka).endFill();
    vodic.art.fill(0x8A4C27);  // its edges, thinner with the distance as it is
    for (const double x : {-7.4, 6.65}) vodic.art.rect(x, -delka, 0.75, delka);
    vodic.art.endFill();
    for (std::size_t i = 0; i < elektrony.size(); ++i) {
        Item*& elektron = elektrony[i];
        elektron = &vodic.add("CelektronVodicIndukce" + std::to_string(i));
        for (int k = 0; k < kolikrat; ++k) {
            const double y = -k * maxVzdElektronu;
            elektron->art.fill(0x1E5FB4).circle(0, y, 4.6).endFill();
            elektron->art.fill(0xFFFFFF).rect(-2.4, y - 0.6, 4.8, 1.2).endFill();
        }
    }
    return vodic;
}

void Deska::postavSklo() {
    constexpr double a = polovinaDesky, tloustka = 7;
    Item& sklo = add("sklo");
    sklo.art.line(1, 0x7FA6BD).fill(palette::glass, 0.62).rect(-a, -a, 2 * a, 2 * a).endFill();
    sklo.art.line(0.75, 0xFFFFFF, 0.7);
    for (double k = -a + 11; k < a; k += 22)
        sklo.art.moveTo(k, -a).lineTo(k, a).moveTo(-a, k).lineTo(a, k);
    sklo.art.noLine().fill(palette::ink, 0.18).ellipse(3, 3, 12, 12).endFill();
    Item& hrana = add("hrana");
    hrana.y = -a;
    hrana.turnX = visi;
    hrana.art.line(0.75, 0x6E97AF)
        .fill(0x9CC4D8, 0.9)
        .rect(-a, -tloustka, 2 * a, tloustka)
        .endFill();
}

void Deska::postavKompas(bool pred) {
    Strana& s = strana(pred);
    const std::string konec = pred ? "pred" : "za", Konec = pred ? "Pred" : "Za";
    s.silocara = &add("MCsilocara" + Konec);
    pulkruh(s.silocara->art, 100, pred);
    s.silocara->z = vyskaStrelky;

    const auto dil = [&](const std::string& jmeno, double z, double natoceni) {
        Item& item = add(jmeno);
        item.z = z;
        item.turnX = natoceni;
        return &item;
    };
    s.podstavec1 = dil("MCpodstavec1" + konec, 0, 0);
    s.podstavec1->art.fill(palette::ink, 0.15)
        .circle(4, -3, 17)
        .endFill()
        .line(0.75, 0x6D7985)
        .fill(0x97A4B0)
        .circle(0, 0, 15)
        .endFill();
    s.podstavec0 = dil("MCpodstavec0" + konec, 0, stoji);
    s.podstavec0->art
        .fill(stage::Gradient{.stops = {{0, 0xE4EAF0}, {0.4, 0xB4C0CB}, {1, 0x7B8794}},
                              .box = {-15, -8, 30, 8}})
        .rect(-15, -8, 30, 8)
        .endFill();
    s.podstavec2 = dil("MCpodstavec2" + konec, 8, 0);
    s.podstavec2->art.line(0.75, 0x7B8794).fill(0xD5DDE5).circle(0, 0, 15).endFill();
    s.jehla = dil("MCjehla" + Konec, 0, stoji);
    s.jehla->art.line(2, 0x5C6B7B).moveTo(0, -8).lineTo(0, -vyskaStrelky).noLine();

    s.strelka = &add<stage::Film>("MCstrelka" + Konec, snimkuKyvu * int(std::size(kyvy)),
                                  stage::Film::Draw{}, false);
    s.strelka->z = vyskaStrelky;
    Item& magnet = s.strelka->add("magnet");  // its north pole red, pointing to the viewer
    magnet.art.line(0.75, 0x7A1F1B).fill(0xD8322B).polygon({{-7, 0}, {0, -31}, {7, 0}}).endFill();
    magnet.art.line(0.75, 0x1E3F66)
        .fill(0x8FA3B5)
        .polygon({{-7, 0}, {0, 31}, {7, 0}})
        .endFill()
        .noLine();
    magnet.art.fill(palette::brass).circle(0, 0, 3).endFill();
    for (int i = 0; i < int(std::size(kyvy)); ++i) {
        s.strelka->label(1 + i * snimkuKyvu, kyvy[i]);
        s.strelka->rule((i + 1) * snimkuKyvu, [film = s.strelka] { film->stop(); });
    }
    s.strelka->pose([&magnet](int snimek) { magnet.rotation = kyv(snimek); });
}

void Deska::postavVektor(bool pred) {
    Strana& s = strana(pred);
    const std::string konec = pred ? "pred" : "za", Konec = pred ? "Pred" : "Za";
    const auto cara = [this](const std::string& jmeno, Colour barva, double sirka) {
        Item& item = add(jmeno);
        item.art.line({.width = sirka, .colour = barva, .cap = stage::Cap::flat, .scales = false})
            .moveTo(0, 0)
            .lineTo(0, -100)
            .noLine();
        return &item;
    };
    const auto hrot = [this](const std::string& jmeno, Colour barva, double smer, double velikost) {
        Item& item = add(jmeno);
        kit::arrowHead(item.art, barva, smer, velikost);
        return &item;
    };
    s.caraD = cara("MCcaraD" + konec, delka, 2);
    s.sipkazelena1 = hrot("MCsipkazelena1" + Konec, delka, 90, 11);
    s.sipkazelena2 = hrot("MCsipkazelena2" + Konec, delka, -90, 11);
    s.cara = cara("MCcara" + Konec, vektor, 4);
    s.sipka = hrot("MCsipka" + Konec, vektor, -90, 20);
}

void Deska::smerSipek(Proud proud, double r) {
    for (Strana& s : strany) {
        for (Item* silocary : s.silocary) {
            silocary->child("MCsipky1")->visible = proud == Proud::nahoru;
            silocary->child("MCsipky2")->visible = proud == Proud::dolu;
        }
    }
    MCsipka1->visible = MCsipka2->visible = proud != Proud::zadny;
    const double sklon = stage::degrees(std::atan2(10, r * pomer));
    if (proud == Proud::dolu) {
        MCsipka1->rotation = sklon;
        MCsipka2->rotation = 180 + sklon;
    }
    if (proud == Proud::nahoru) {
        MCsipka1->rotation = 180 - sklon;
        MCsipka2->rotation = -sklon;
    }
}

void Deska::smerIndukce(Proud proud, double uhel) {
    for (bool pred : {true, false}) {
        for (Item* silocary : strana(pred).silocary) {
            for (bool dolu : {true, false}) {
                Item& znacka = *silocary->child(dolu ? "MCindukce1" : "MCindukce2");
                znacka.visible =
                    pred == (uhel <= 180) && proud == (dolu ? Proud::dolu : Proud::nahoru);
                if (znacka.visible) znacka.rotation = uhel;
            }
        }
    }
}

// The letters always face the viewer. Near the scene's upper and lower edge those of the current
// are clear of the field lines, and their arrows with them.
void Deska::naklon(double stupne) {
    constexpr double nahore = 19, dole = 383;                      // px
    constexpr double nejvys = 300, nejniz = 30 - maxVzdElektronu;  // px: on the conductor
    turnX = stupne;
    const double horni = std::min(vyskaNaVodici(nahore, stupne), nejvys);
    double dolni = vyskaNaVodici(dole, stupne);
    if (dolni > 0 || dolni < nejniz) dolni = nejniz;  // deeper they would be small
    MCsipkaProud1->child("vedle")->y = horni + 19 - MCsipkaProud1->z;
    MCsipkaProud2->child("vedle")->y = MCsipkaProud2->z - (dolni + 43);
    MCproud1->child("vedle")->z = horni - MCproud1->z;
    MCproud2->child("vedle")->z = dolni - MCproud2->z;
    for (Item* popis : {MCproud1, MCproud2}) popis->child("vedle")->turnX = -stupne;
    for (const Strana& s : strany)
        for (Item* znacka : {s.d, s.indukceB}) znacka->child("pismeno")->turnX = -stupne;
}

void Deska::nastavProud(Proud proud) {
    MCsipkaProud1->visible = MCproud1->visible = proud == Proud::dolu;
    MCsipkaProud2->visible = MCproud2->visible = proud == Proud::nahoru;
}

void Deska::viditelnostSilocar(bool videt) {
    for (Strana& s : strany) {
        for (Item* silocary : s.silocary) silocary->visible = videt;
    }
}

void Deska::viditelnostAktualniSilocary(bool videt) {
    for (Item* item : {strany[0].silocara, strany[1].silocara, MCsipka1, MCsipka2})
        item->visible = videt;
}

void Deska::pohybKompasu(const Kompas& k, Proud proud) {
    Strana &zde = strana(k.vpredu()), &jinde = strana(!k.vpredu());
    // The bearing alone counts at the bounds.
    const bool volne = k.r > odstupKompasu && k.r < nejdalKompas;
    zde.strelka->moveTo(volne ? k.cx : k.r * std::cos(k.fi), volne ? k.cy : k.r * std::sin(k.fi));
    zde.strelka->rotation = proud == Proud::zadny ? 180 : stage::degrees(k.fi);
    for (Strana* s : {&zde, &jinde}) {
        for (Item* dil : {s->podstavec1, s->podstavec0, s->podstavec2, s->jehla}) {
            dil->visible = s == &zde;
            if (dil->visible) dil->moveTo(zde.strelka->place());
        }
        s->strelka->visible = s == &zde;
    }
    if (proud == Proud::zadny) return;
    for (Strana& s : strany) s.silocara->setSize(2 * k.r, k.r);
    MCsipka1->x = k.r;
    MCsipka2->x = -k.r;
    smerSipek(proud, k.r);
}

void Deska::smerAktualniIndukce(const Kompas& k, Proud proud) {
    neViditelnostAktualniCary();
    const Strana& s = strana(k.vpredu());
    const stage::Point jehla = s.strelka->place();
    const double psi = stage::degrees(k.fi) + 90, L = 5250 / k.r;
    for (Item* znacka : s.vektor()) {
        znacka->visible = true;
        znacka->z = vyskaStrelky;
        otoc(*znacka, psi);
    }
    s.caraD->setHeight(k.r - 2);
    s.sipkazelena2->moveTo(jehla);
    s.d->moveTo(jehla.x / 2, jehla.y / 2);
    // Its letter stands beside the line, on the side away from the conductor as it is seen.
    const double vpravo = std::cos(stage::radians(psi));  // of the item's x, on the board
    s.d->child("pismeno")->moveTo(jehla.x * vpravo < 0 ? -15 : 15, 0);

    // Along the field circle: to the left of the way out for a current that flows up, else to the
    // right.
    const bool dolu = proud == Proud::dolu;
    const double kam = k.fi + (dolu ? -pi / 2 : pi / 2), hrot = L + 9;
    s.cara->moveTo(jehla);
    s.cara->setHeight(L);
    s.cara->rotation = psi + (dolu ? 270 : 90);
    s.sipka->moveTo(jehla + stage::polar(hrot, kam));
    s.sipka->rotation = psi + (dolu ? 270 : 90);
    s.indukceB->moveTo(jehla + (s.sipka->place() - jehla) * 0.75);  // clear of the compass
    otoc(*s.indukceB, dolu ? psi : psi + 180);
    s.indukceB->child("pismeno")->moveTo(0, dolu ? -24 : 24);  // away from the conductor
}

void Deska::neViditelnostAktualniCary() {
    for (const Strana& s : strany) {
        for (Item* znacka : s.vektor()) znacka->visible = false;
    }
}

void Deska::strelky(const std::string& obrazek, bool bezi) {
    for (Strana& s : strany) bezi ? s.strelka->goPlay(obrazek) : s.strelka->goTo(obrazek);
}

}  // namespace mag_vodic
