#include "sims/waves/kv_velmor/editor.h"

#include <cmath>

#include "common/art.h"
#include "common/handle.h"
#include "stage/text.h"

namespace kv_velmor {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// --- Items

// Both ends together may send so many rods: their drives take six seconds at most.
constexpr int nejvic = 120;

const std::string poleUlozeno[] = {"1V1+|0V1-", "1P1+|1P1-", "1V1+V1+V1+V1+V1+V1+|1",
                                   "1V1+V1+V1+|1V1+V1+V1+", "0V2+V2+V2+|0"};
constexpr int pocetUlozenych = std::size(poleUlozeno);

double nasobekCisla(char cislice) { return cislice == '5' ? 0.5 : cislice - '0'; }

int delkaPolozky(const std::string& polozka) {  // rods
    return int((polozka[0] == 'V' ? 20 : 10) * nasobekCisla(polozka[1]));
}

// --- Pictures, px

constexpr double sirka = 440, vyskaTabulky = 114;
constexpr double okraj = 5, tlacitko = 36, roztec = 39;
constexpr double osaProuzku = 17;              // y of the strips
constexpr double prouzekX = 106, konce = 228;  // where they begin; from one end to the other
constexpr double sirkaDeseti = 18;             // of ten rods
constexpr double presah = 1.2;                 // of one picture over the next
constexpr double vyskaVlny = 12;

// Each side in the colour of its post on the board.
stage::Colour barva(bool vlevo) { return vlevo ? 0x0082B4 : 0xB83AB8; }

// Half a sine from (x, 0), upward or downward, with a short foot before and behind it.
void pulvlna(Drawing& art, double x, double delka, double vyska, double pata = 0) {
    art.moveTo(x, 0);
    for (int i = 0; i <= 12; ++i) {
        art.lineTo(x + pata + (delka - 2 * pata) * i / 12, -vyska * std::sin(stage::pi * i / 12));
    }
    art.lineTo(x + delka, 0);
}

void mezera(Drawing& art, double x, double delka) {
    art.line(1.25, palette::softInk).moveTo(x, 0).lineTo(x + delka, 0);
    art.moveTo(x, -3).lineTo(x, 3).moveTo(x + delka, -3).lineTo(x + delka, 3).noLine();
}

// The end of a row: held in a clamp, or on a ring that slides along its pole. `smer`: outward.
void konec(Drawing& art, bool drzi, int smer) {
    if (drzi) {
        art.line(1, palette::ink).fill(palette::steel);
        art.rect(smer > 0 ? 0 : -7, -15, 7, 30).endFill();
        for (int y = -12; y <= 12; y += 6) {
            art.line(1, palette::softInk).moveTo(smer * 7, y).lineTo(smer * 11, y + 4);
        }
        art.noLine().fill(palette::ink).circle(0, 0, 2.5).endFill();
        return;
    }
    art.line(2, palette::softInk).moveTo(smer * 5, -15).lineTo(smer * 5, 15);
    art.line(2, palette::halt).ellipse(smer * 5, 0, 5, 3).noLine();
}

void tvar(Drawing& art, bool stisknuto) {
    art.line(1, stisknuto ? palette::accent : palette::rule)
        .fill(stisknuto ? palette::accentSoft : palette::card)
        .roundRect(0.5, 0.5, tlacitko - 1, tlacitko - 1, 7)
        .endFill()
        .noLine();
}

// What the six buttons of a side add: a half-wave, a wave, each both ways, a gap; the last deletes.
void znak(Drawing& art, int j, bool vlevo) {
    Drawing vnitrek;
    vnitrek.line(1, palette::rule).moveTo(-13, 0).lineTo(13, 0);
    const double nahoru = j % 2 == 0 ? 1 : -1;
    vnitrek.line(2.25, barva(vlevo));
    if (j < 2) pulvlna(vnitrek, -7, 14, 10 * nahoru);
    if (j == 2 || j == 3) {
        pulvlna(vnitrek, -13, 13, 10 * nahoru);
        pulvlna(vnitrek, 0, 13, -10 * nahoru);
    }
    if (j == 4) mezera(vnitrek, -9, 18);
    if (j == 5) {
        vnitrek.clear();
        vnitrek.line(1.75, palette::halt).polygon({{-13, 0}, {-6, -8}, {12, -8}, {12, 8}, {-6, 8}});
        vnitrek.moveTo(-1, -3.5).lineTo(6, 3.5).moveTo(6, -3.5).lineTo(-1, 3.5);
    }
    vnitrek.noLine();
    art.add(vnitrek, stage::at(tlacitko / 2, tlacitko / 2));
}

void nasobek(Drawing& art, int snimek) {
    tvar(art, false);
    const char* const napisy[] = {"×1", "×2", "×½"};
    const stage::TextFormat pismo{.size = 17, .colour = palette::ink, .bold = true};
    const stage::TextSize velikost = stage::measure(napisy[snimek - 1], pismo);
    art.add(stage::outlines(napisy[snimek - 1], pismo),
            stage::at((tlacitko - velikost.width) / 2, (tlacitko - velikost.height) / 2));
}

void sipka(Drawing& art, int smer, bool stisknuto) {
    tvar(art, stisknuto);
    const double s = tlacitko / 2;
    art.line(3, palette::accent)
        .polyline({{s - 7, s - 4.0 * smer}, {s, s + 4.0 * smer}, {s + 7, s - 4.0 * smer}})
        .noLine();
}

void spust(Drawing& art, stage::Colour colour, double posun) {
    art.fill(colour).roundRect(0, 0, 54, 75, 9).endFill();
    art.fill(palette::card)
        .polygon({{16, 21 + posun}, {42, 37.5 + posun}, {16, 54 + posun}})
        .endFill();
}

}  // namespace

std::vector<bool> pulvlny(const std::string& polozka, bool vlevo) {
    const bool plus = polozka[2] == '+';
    if (polozka[0] == 'M') return {};
    if (polozka[0] == 'P') return {!plus};
    const bool prvni = plus == vlevo;
    return {prvni, !prvni};
}

// --- What stands on it

Tabulka::Tabulka(globalniVelmor& stav, std::vector<CvlnaVelmor>& VLNY)
    : stav(stav), VLNY(VLNY), MCnastaveni(add("MCnastaveni")), MCtabulkaMove(add("MCtabulkaMove")) {
    kit::card(art, {0, 0, sirka, vyskaTabulky});
    postavProuzek();
    postavTlacitka(L);
    postavTlacitka(R);
    postavStred();
    postavTahani();
    nastaveniVln();
}

void Tabulka::postavProuzek() {
    MCnastaveni.moveTo(prouzekX, osaProuzku);
    MCnastaveni.art.line(1, palette::rule).moveTo(0, 0).lineTo(konce, 0).noLine();
    for (Strana* s : {&L, &R}) {
        const int smer = s->vlevo ? -1 : 1;
        const auto vzhled = [smer](Drawing& d, int snimek) { konec(d, snimek == 2, smer); };
        s->MCkonec =
            &MCnastaveni.add<stage::Film>(s->vlevo ? "MCkonecL" : "MCkonecR", 2, vzhled, false);
        s->MCkonec->x = s->vlevo ? 0 : konce;
    }
}

void Tabulka::pridejTlacitko(Strana& s, int j, Point misto, std::function<void()> klik) {
    const char* const jmena[] = {"bPulVlna", "bPulVlna", "bVlna", "bVlna", "bMezera", "bDelete"};
    const std::string strana = s.vlevo ? "L" : "R";
    const bool druhe = j == 1 || j == 3;

    Item& nahrada = add("bNic" + strana + std::to_string(j));
    tvar(nahrada.art, false);
    znak(nahrada.art, j, s.vlevo);
    nahrada.alpha = 0.3;
    auto& b = add<stage::Button>(jmena[j] + strana + (druhe ? "2" : ""), "", tlacitko, tlacitko);
    b.setLook([j, vlevo = s.vlevo](Drawing& d, stage::ButtonState stisk) {
        tvar(d, stisk == stage::ButtonState::pressed);
        znak(d, j, vlevo);
    });
    b.onTap = [klik](auto&) { klik(); };
    b.moveTo(misto);
    nahrada.moveTo(misto);
    s.tlacitka.push_back(&b);
    s.nahrady.push_back(&nahrada);
}

// Above what one adds, below it gap, deletion, size and the end itself, which stands outermost.
void Tabulka::postavTlacitka(Strana& s) {
    const double vlevo = s.vlevo ? okraj : sirka - okraj - 3 * roztec - tlacitko;
    const double nahore = vyskaTabulky - okraj - roztec - tlacitko;
    const auto dole = [&](int odKonce) {
        return Point{vlevo + roztec * (s.vlevo ? odKonce : 3 - odKonce), nahore + roztec};
    };
    const char* const druhy = "PPVVM";
    const char* const znamenka = "+-+-_";
    for (int j = 0; j < 5; ++j) {
        const Point misto = j < 4 ? Point{vlevo + roztec * j, nahore} : dole(2);
        pridejTlacitko(s, j, misto, [this, &s, druh = druhy[j], znamenko = znamenka[j]] {
            pridej(s, {druh, char('0' + s.nasobek), znamenko});
        });
    }
    pridejTlacitko(s, 5, dole(3), [this, &s] { smaz(s); });

    const std::string strana = s.vlevo ? "L" : "R";
    s.bFrekvence = &add<stage::Film>("bFrekvence" + strana, 3, nasobek, false);
    s.bFrekvence->moveTo(dole(1));
    s.bFrekvence->handCursor = true;
    s.bFrekvence->onTap = [this, &s](auto&) {
        const int dalsi[] = {2, 5, 1};
        s.nasobek = dalsi[s.bFrekvence->frame() - 1];
        nastavFrekvenci(s);
    };

    const auto vzhled = [vlevo = s.vlevo](Drawing& d, int snimek) {
        tvar(d, false);
        Drawing obrazek;
        const int smer = vlevo ? -1 : 1;
        obrazek.line(2, barva(vlevo)).moveTo(0, 0).lineTo(-smer * 12, 0);
        konec(obrazek, snimek == 2, smer);
        d.add(obrazek, stage::at(tlacitko / 2 + smer * 2, tlacitko / 2));
    };
    s.bKonec = &add<stage::Film>("bKonec" + strana, 2, vzhled, false);
    s.bKonec->moveTo(dole(0));
    s.bKonec->handCursor = true;
    s.bKonec->onTap = [this, &s](auto&) {
        pevny(s) = !pevny(s);
        nastaveniKoncu();
    };
}

// The stored trains, and the button that sends what stands above.
void Tabulka::postavStred() {
    const double nahore = vyskaTabulky - okraj - roztec - tlacitko;
    const double vlevo = sirka / 2 - (tlacitko + 4 + 54) / 2;
    for (const int smer : {-1, 1}) {
        auto& b = add<stage::Button>(smer < 0 ? "bNahoru" : "bDolu", "", tlacitko, tlacitko);
        b.moveTo(vlevo, smer < 0 ? nahore : nahore + roztec);
        b.setLook([smer](Drawing& d, stage::ButtonState stisk) {
            sipka(d, smer, stisk == stage::ButtonState::pressed);
        });
        b.onTap = [this, smer](auto&) {
            poradi = (poradi + pocetUlozenych + smer) % pocetUlozenych;
            nastaveniVln();
        };
    }
    const Point misto{vlevo + tlacitko + 4, nahore};
    MCrun = &add("MCrun");
    spust(MCrun->art, palette::rule, 0);
    bRun = &add<stage::Button>("bRun", "", 54, 75);
    bRun->setLook([](Drawing& d, stage::ButtonState stisk) {
        const bool dole = stisk == stage::ButtonState::pressed;
        spust(d, dole ? stage::mix(palette::go, palette::ink, 0.2) : palette::go, dole ? 1 : 0);
    });
    bRun->onTap = [this](auto&) { tlacitkoKlikVybratRun(); };
    MCrun->moveTo(misto);
    bRun->moveTo(misto);
}

void Tabulka::postavTahani() {
    kit::handle(MCtabulkaMove.art, kit::Ways::everywhere, {.finger = 32});
    MCtabulkaMove.moveTo(28, osaProuzku);
    MCtabulkaMove.handCursor = true;
    onPress = [this](const stage::Touch& dotyk) {
        if (&dotyk.innermost != &MCtabulkaMove) return;
        tahnout = true;
        startDrag(stage::Rect{0, 0, 640 - sirka, 400 - vyskaTabulky});
    };
    onRelease = [this](auto&) {
        if (tahnout) stopDrag();
        tahnout = false;
    };
}

void Tabulka::preletni(Point kam, bool cil) {
    if (!tahnout) moveTo(cil ? kam : place() + (kam - place()) * 0.05);
}

// --- The trains

void Tabulka::nastaveniVln() {
    const std::string& ulozeno = poleUlozeno[poradi];
    const std::size_t mez = ulozeno.find('|');
    const std::string polozky[] = {ulozeno.substr(1, mez - 1), ulozeno.substr(mez + 2)};
    stav.PEVNYzacatek = ulozeno[0] == '1';
    stav.PEVNYkonec = ulozeno[mez + 1] == '1';
    nastaveniKoncu();
    for (Strana* s : {&L, &R}) {
        for (Item* obrazek : s->nastaveni) obrazek->leave();
        s->nastaveni.clear();
        s->nastaveniS.clear();
        s->delka = 0;
    }
    for (Strana* s : {&L, &R}) {
        const std::string& vlak = polozky[s->vlevo ? 0 : 1];
        for (std::size_t i = 0; i < vlak.size(); i += 3) {
            s->nasobek = vlak[i + 1] - '0';
            pridej(*s, vlak.substr(i, 3));
        }
    }
    nastavFrekvenci(L);
    nastavFrekvenci(R);
}

void Tabulka::nastaveniKoncu() {
    for (Strana* s : {&L, &R}) {
        const int vzhled = pevny(*s) ? 2 : 1;
        s->bKonec->goTo(vzhled);
        s->MCkonec->goTo(vzhled);
    }
}

void Tabulka::pridej(Strana& s, const std::string& polozka) {
    const std::string konecJmena = std::string(s.vlevo ? "L" : "R") + "Velmor" + polozka[1];
    const double delka = sirkaDeseti * nasobekCisla(polozka[1]) + presah;
    const double zacatek = s.vlevo ? 0 : -delka;
    if (polozka[0] == 'M') {
        Item& obrazek = s.MCkonec->add("Cmezera" + konecJmena);
        mezera(obrazek.art, zacatek, delka);
        s.nastaveni.push_back(&obrazek);
    }
    for (const bool dolu : pulvlny(polozka, s.vlevo)) {
        Item& obrazek = s.MCkonec->add("Ckyv" + konecJmena);
        obrazek.art.line(2.25, barva(s.vlevo));
        pulvlna(obrazek.art, zacatek, delka, vyskaVlny, presah / 2);
        obrazek.scaleY = dolu ? -1 : 1;
        s.nastaveni.push_back(&obrazek);
    }
    s.nastaveniS += polozka;
    s.delka += delkaPolozky(polozka);
    srovnej(s);
    kontrolaDelkyVln();
}

void Tabulka::smaz(Strana& s) {
    if (s.nastaveniS.empty()) return;
    const std::string polozka = s.nastaveniS.substr(s.nastaveniS.size() - 3);
    for (int i = polozka[0] == 'V' ? 2 : 1; i > 0; --i) {
        s.nastaveni.back()->leave();
        s.nastaveni.pop_back();
    }
    s.nastaveniS.resize(s.nastaveniS.size() - 3);
    s.delka -= delkaPolozky(polozka);
    srovnej(s);
    kontrolaDelkyVln();
}

// The newest picture stands at the end: so the train will lie on the machine once it has been sent.
void Tabulka::srovnej(Strana& s) {
    double x = 0;
    for (auto i = s.nastaveni.rbegin(); i != s.nastaveni.rend(); ++i) {
        (*i)->x = x;
        x += ((*i)->width() - presah) * (s.vlevo ? 1 : -1);
    }
}

void Tabulka::nastavFrekvenci(Strana& s) {
    s.bFrekvence->goTo(s.nasobek == 5 ? 3 : s.nasobek);
    kontrolaDelkyVln();
}

void Tabulka::kontrolaDelkyVln() {
    MCnastaveni.x = prouzekX;
    if (L.delka > 100) MCnastaveni.x = prouzekX - (L.delka - 100) / 10.0 * sirkaDeseti;
    if (R.delka > 100) MCnastaveni.x = prouzekX + (R.delka - 100) / 10.0 * sirkaDeseti;

    bRun->visible = L.delka + R.delka > 0;
    MCrun->visible = !bRun->visible;

    ukazatTlacitka(true);
    const auto vypni = [](Strana& s, int j) {
        s.tlacitka[j]->visible = false;
        s.nahrady[j]->visible = true;
    };
    for (Strana* s : {&L, &R}) {
        const int jednotky[] = {10, 10, 20, 20, 10};  // rods
        for (int j = 0; j < 5; ++j) {
            const double pribude = nasobekCisla(char('0' + s->nasobek)) * jednotky[j];
            if (L.delka + R.delka + pribude > nejvic) vypni(*s, j);
        }
        if (s->delka == 0) vypni(*s, 5);
    }
}

void Tabulka::ukazatTlacitka(bool ano) {
    for (Strana* s : {&L, &R}) {
        for (Item* b : s->tlacitka) b->visible = ano;
        for (Item* nahrada : s->nahrady) nahrada->visible = !ano;
    }
}

// --- The run

void Tabulka::tlacitkoKlikVybratRun() {
    stav.cas = 0;
    VLNY.clear();
    stav.L.rozjezd = posli(L);
    stav.R.rozjezd = posli(R);
    stav.kreslit = true;
    visible = false;
}

double Tabulka::posli(const Strana& s) {
    double zpozdeni = 0;  // s
    for (std::size_t i = 0; i < s.nastaveniS.size(); i += 3) {
        const std::string polozka = s.nastaveniS.substr(i, 3);
        const double m = nasobekCisla(polozka[1]), pulvlna = m * perioda / 2;
        for (const bool nad : pulvlny(polozka, s.vlevo)) {
            VLNY.emplace_back(stav, zpozdeni, nad ? stage::pi : 0, m, s.vlevo);
            zpozdeni += pulvlna;
        }
        if (polozka[0] == 'M') zpozdeni += pulvlna;
    }
    return s.delka / lambda;
}

}  // namespace kv_velmor
