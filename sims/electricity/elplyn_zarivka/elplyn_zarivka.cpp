// How a fluorescent lamp comes on: the starter lets a current heat the filaments, breaks it, and
// the choke's surge of voltage fires the tube. From then on the mains alone keeps it burning.
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/electricity/common/ion.h"
#include "sims/electricity/elplyn_zarivka/circuit.h"
#include "sims/electricity/elplyn_zarivka/mercury.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/text.h"

namespace elplyn_zarivka {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr kit::Sizes velikosti{scena};

constexpr int klidovy = 5;  // the state in which fields are seen best, shown while all is paused

// --- Buttons like those of a player: a blue key with a white sign, the other way round while it is
// chosen.

struct Klavesa : Film {
    explicit Klavesa(stage::Colour = palette::accent);

    Item& MCcislo = add("MCcislo");
    stage::Text& cislo = MCcislo.add<stage::Text>(
        "cislo", "",
        stage::TextFormat{.size = 26, .bold = true, .align = stage::TextFormat::centre});
    Item& MCklik = add("MCklik");
};

constexpr double klavesa = velikosti.runButton;  // px

void kresliKlavesu(Drawing& art, bool zvolena, stage::Colour barva = palette::accent) {
    const double r = klavesa / 2;
    art.fill(stage::mix(barva, palette::ink, 0.45)).circle(0, 1.2, r - 0.5).endFill();
    art.fill(barva).circle(0, -1, r - 1.5).endFill();
    if (zvolena) art.fill(palette::card).circle(0, -1, r - 5).endFill();
}
constexpr stage::Colour barvaZnaku(bool zvolena, stage::Colour barva = palette::accent) {
    return zvolena ? barva : palette::card;
}

Klavesa::Klavesa(stage::Colour barva)
    : Film(
          2, [=](Drawing& art, int stav) { kresliKlavesu(art, stav == 2, barva); }, false) {
    cislo.y = -15;
    MCklik.art.fill(0, 0).circle(0, 0, klavesa / 2).endFill();
    MCklik.handCursor = true;
    pose([this, barva](int stav) {
        MCcislo.setScale(stav == 2 ? 0.8 : 1);
        MCcislo.colour = stage::ColourChange::tint(barvaZnaku(stav == 2, barva));
    });
}

// Two arrows that go round.
void kresliSmycku(Drawing& art, int stav) {
    kresliKlavesu(art, stav == 2);
    const stage::Colour barva = barvaZnaku(stav == 2);
    for (const double s : {1.0, -1.0}) {
        Drawing pulka;
        pulka.line(3, barva).arc(0, 0, 11, 195, 325).noLine();
        pulka.fill(barva).polygon({{14, 1}, {13, -11}, {4.5, -3}}).endFill();
        art.add(pulka, {s, 0, 0, s, 0, -1});
    }
}

// --- What moves

// An electron on a wire goes there and back from its place, as the mains does: fastest when the
// choke's field is strongest.
auto naDrate(const kit::Lead& cesta, double misto) {
    return [&cesta, misto](Drawing& art, int stav) {
        constexpr double rozkmit = 10;  // px
        const double s = misto + rozkmit * (1 - std::cos(2 * stage::pi * (stav - 1) / period));
        const Point p = cesta.at(s);
        kit::freeElectron(art, p.x, p.y);
    };
}

// In the burning tube they go to and fro between the filaments: to the left while those on the wire
// come to its right end.
void kresliVyboj(Drawing& art, int stav) {
    constexpr int pocet = 9;
    for (int i = 0; i < pocet; ++i) {
        const double kmit = 0.05 * std::cos(2 * stage::pi * (stav - 1) / period);
        const Point p = vTrubici((i + 0.5) / pocet + kmit);
        kit::freeElectron(art, p.x, p.y + (i % 3 - 1) * 8);
    }
}

// The arrow comes up to what matters and draws back.
void kresliSipku(Drawing& art, int stav) {
    const double y = 3 + 3 * std::cos(2 * stage::pi * stav / 12);
    art.line(1.25, 0x7A4A08).fill(0xFFC02E);
    art.polygon({{0, y},
                 {13, y + 17},
                 {6, y + 17},
                 {6, y + 38},
                 {-6, y + 38},
                 {-6, y + 17},
                 {-13, y + 17}});
    art.endFill().noLine();
}

enum Faze { startujFaze, zapniFaze, indukceFaze, svetloFaze };
const char* const navesti[] = {"STARTUJ", "ZAPNI", "INDUKCE", "SVETLO"};

class Zarivka : public stage::Module {
public:
    Zarivka();

private:
    using Skupina = std::vector<Film*>;
    static void zastav(const Skupina& s) {
        for (Film* film : s) film->goTo(1);
    }
    static void spust(const Skupina& s) {
        for (Film* film : s) film->goPlay(1);
    }
    static void ukaz(const Skupina& s, bool on) {
        for (Film* film : s) film->visible = on;
    }
    static void hraj(const Skupina& s, bool on) {
        for (Film* film : s) on ? film->play() : film->stop();
    }

    void postavNapisy();
    Skupina postavPole();
    Skupina postavElektrony1();
    Skupina postavElektrony2();
    Skupina postavElektrony3();
    Film& elektron(int cislo, Film::Draw);
    void postavRtut();
    void postavVypinac();
    void postavTlacitka();

    void startuj();
    void zapni();
    void indukce();
    void svetlo();
    void ukazFazi(Faze);
    void tlacitka(int n);

    void tlacitkoKlik(Faze);
    void tlacitkoKlikPause();
    void tlacitkoKlikSmycka();

    void zastavMGpole();
    void spustMGpole();
    void zapniIndukci();
    void vypniIndukci();
    void vyberRtut();

    bool pauza = false;
    bool je_elektrony1 = false;  // the first group moves, fields 1 and 2 and the capacitor too
    bool je_elektrony2 = false;  // the second group
    bool je_indukce = false;     // the third group, fields 3 and 4
    bool je_rtut = false;        // atoms are struck
    bool je_smycka = false;      // the stage repeats

    Item& obvod = add("obvod");
    const Skupina MGpole = postavPole();
    Skupina elektrony1 = postavElektrony1();        // on the wires to the mains
    const Skupina elektrony2 = postavElektrony2();  // on those through the starter
    Item& tlumivka = add("tlumivka");
    Film& MCstarter = add<Film>("MCstarter", posledni, kresliStarter, false);
    Film& MCkondenzator = add<Film>("MCkondenzator", period, kresliKondenzator, false);
    Item& trubice = add("trubice");
    Film& MCvlakno = add<Film>("MCvlakno", zhaveni, kresliVlakna, false);
    Film& MCsvetlo = add<Film>("MCsvetlo", plneSvetlo, kresliSvetlo, false);
    Film& vyboj = add<Film>("vyboj", period, kresliVyboj, false);  // the electrons in its light
    const Skupina elektrony3 = postavElektrony3();                 // in the tube
    Film& MCvypinac = add<Film>("MCvypinac", posledni, kresliVypinac);
    Item& spektroskop = add("spektroskop");
    Item& MCspektrum = add("MCspektrum");
    Item& lupa = add("lupa");
    Film& MCrtut = add<Film>(
        "MCrtut", srazka1.konec, [](Drawing& a, int s) { kresliAtom(a, srazka1, s); }, false);
    Film& MCrtut2 = add<Film>(
        "MCrtut2", srazka2.konec, [](Drawing& a, int s) { kresliAtom(a, srazka2, s); }, false);
    Film& MCsipka = add<Film>("MCsipka", 12, kresliSipku);

    stage::Text *text2301, *text2302, *text170, *text400, *text500, *text110;
    stage::Text *textStarter, *textZarivka;

    std::array<Klavesa*, 4> MCtlacitko{};
    Klavesa* MCtlacitkoPause = nullptr;
    Film* MCtlacitkoSmycka = nullptr;
};

Zarivka::Zarivka() : Module(scena) {
    kit::darkRoom(*this, 340);
    kresliObvod(obvod.art);
    kresliTlumivku(tlumivka.art);
    kresliTrubici(trubice.art);
    kresliSpektroskop(spektroskop.art);
    kresliSpektrum(MCspektrum.art);
    elektrony1.push_back(&vyboj);  // the tube's and the wires' are one current
    postavRtut();
    postavNapisy();
    postavTlacitka();
    postavVypinac();
}

// Two comparisons: what the starter gets with what it needs, and the same for the tube.
void Zarivka::postavNapisy() {
    const auto napis = [this](const char* jmeno, Point stred, stage::Colour barva) {
        auto& text = add<stage::Text>(
            jmeno, "",
            stage::TextFormat{
                .size = 19, .colour = barva, .bold = true, .align = stage::TextFormat::centre});
        text.moveTo(stred);
        return &text;
    };
    constexpr stage::Colour napeti = 0xFFD45A, mez = 0xDCE6EE;
    constexpr Point uStarteru{490, 200}, uTrubice{196, 76};
    constexpr Point vlevo{-44, 0}, vpravo{44, 0};
    text2302 = napis("text2302", uStarteru + vlevo, napeti);
    textStarter = napis("textStarter", uStarteru, mez);
    text170 = napis("text170", uStarteru + vpravo, mez);
    text2301 = napis("text2301", uTrubice + vlevo, napeti);
    text500 = napis("text500", uTrubice + vlevo, napeti);
    text110 = napis("text110", uTrubice + vlevo, napeti);
    textZarivka = napis("textZarivka", uTrubice, mez);
    text400 = napis("text400", uTrubice + vpravo, mez);
}

Film& Zarivka::elektron(int cislo, Film::Draw kresli) {
    return add<Film>("elektron" + std::to_string(cislo), period, std::move(kresli), false);
}

Zarivka::Skupina Zarivka::postavElektrony1() {
    constexpr int pocetPrivod = 11, pocetNavrat = 2;
    Skupina s;
    const auto pridej = [&](const kit::Lead& cesta, int i, int pocet) {
        s.push_back(
            &elektron(int(s.size()) + 1, naDrate(cesta, cesta.length() * (i + 0.5) / pocet)));
    };
    for (int i = 0; i < pocetPrivod; ++i) pridej(privod(), i, pocetPrivod);
    for (int i = 0; i < pocetNavrat; ++i) pridej(navrat(), i, pocetNavrat);
    return s;
}

// The last but one stands between the starter's contacts.
Zarivka::Skupina Zarivka::postavElektrony2() {
    constexpr int pocet = 14, vMezere = 6;
    Skupina s;
    for (int i = 0; i < pocet; ++i) {
        const int misto = i == pocet - 2 ? vMezere : i == pocet - 1 || i < vMezere ? i : i + 1;
        s.push_back(
            &elektron(101 + i, naDrate(odbocka(), odbocka().length() * (misto + 0.5) / pocet)));
    }
    return s;
}

// The surge drives them from one filament to the other.
Zarivka::Skupina Zarivka::postavElektrony3() {
    constexpr int pocet = 8;
    Skupina s;
    for (int i = 0; i < pocet; ++i) {
        const auto kresli = [i](Drawing& art, int stav) {
            double cele;
            const Point p =
                vTrubici(1 - std::modf((i + 0.5) / pocet + 2.0 * (stav - 1) / period, &cele));
            kit::freeElectron(art, p.x, p.y + (i % 3 - 1) * 7);
        };
        s.push_back(&elektron(21 + i, kresli));
    }
    return s;
}

Zarivka::Skupina Zarivka::postavPole() {
    Skupina s;
    for (int i = 0; i < 4; ++i) {
        const auto kresli = [i](Drawing& art, int stav) {
            kresliPole(art, stav, i % 2 == 0, i >= 2);
        };
        s.push_back(&add<Film>("MGpole" + std::to_string(i + 1), period, kresli, false));
    }
    return s;
}

// --- Mercury: two films take turns.

void Zarivka::postavRtut() {
    // It shows a spot in the tube.
    constexpr Point misto{210, 138};
    constexpr double r = 6;  // px
    lupa.art.fill(0xFFFFFF, 0.08);
    lupa.art.polygon({{misto.x - r, misto.y},
                      {misto.x + r, misto.y},
                      {pohled.right() - 6, pohled.y},
                      {pohled.x + 6, pohled.y}});
    lupa.art.endFill().line(1.5, 0xFFC02E).circle(misto, r).noLine();
    kit::card(lupa.art, pohled);
    lupa.art.fill(0x18222D).roundRect(pohled.x + 3, pohled.y + 3, pohled.width - 6,
                                      pohled.height - 6, 8);
    lupa.art.endFill();
    const struct {
        Film &film, &druhy;
        const Srazka& srazka;
    } filmy[] = {{MCrtut, MCrtut2, srazka1}, {MCrtut2, MCrtut, srazka2}};
    for (const auto& f : filmy) {
        Film* const film = &f.film;
        f.film.moveTo(pohled.x, pohled.y);
        f.film.clip = stage::Rect{4, 4, pohled.width - 8, pohled.height - 8};
        f.film.label(f.srazka.naraz + 1, "posrazce");
        f.film.label(f.srazka.pad + 1, "popadu");
        f.film.label(f.srazka.predani + 1, "rtut");
        f.film.rule(f.srazka.naraz, [film] { film->goPlay("posrazce"); });
        f.film.rule(f.srazka.pad, [film] { film->goPlay("popadu"); });
        f.film.rule(f.srazka.predani, [film, druhy = &f.druhy] {
            film->visible = false;
            film->goTo(1);
            druhy->visible = true;
            druhy->goPlay(1);
        });
    }
    MCrtut.rule(srazka1.konec, [this] { je_rtut ? MCrtut.goPlay(1) : MCrtut.goPlay("rtut"); });
    MCrtut2.rule(srazka2.konec, [this] { MCrtut2.goPlay("rtut"); });
}

void Zarivka::vyberRtut() {
    const bool prvni = stage::random() > 0.5;
    Film &ano = prvni ? MCrtut : MCrtut2, &ne = prvni ? MCrtut2 : MCrtut;
    ne.visible = false;
    ne.goTo(1);
    ano.visible = true;
    ano.goPlay(1);
}

// --- The switch leads through the stages, and the starter keeps step with it.

void Zarivka::postavVypinac() {
    for (Film* film : {&MCvypinac, &MCstarter}) {
        const int stavy[] = {STARTUJ, ZAPNI, INDUKCE, SVETLO};
        for (int i = 0; i < 4; ++i) film->label(stavy[i], navesti[i]);
        const auto smycka = [this, film](int stav, const char* kam) {
            film->rule(stav, [this, film, kam] {
                if (je_smycka) film->goPlay(kam);
            });
        };
        smycka(INDUKCE - 1, "ZAPNI");
        smycka(SVETLO - 1, "INDUKCE");
        smycka(film == &MCvypinac ? VYPNI - 1 : VYPNI, "SVETLO");
    }
    MCvypinac.rule(STARTUJ, [this] { startuj(); });
    MCvypinac.rule(ZAPNI, [this] { zapni(); });
    MCvypinac.rule(INDUKCE, [this] { indukce(); });
    MCvypinac.rule(SVETLO, [this] { svetlo(); });
    MCvypinac.rule(VYPNI, [this] { startuj(); });
    MCvlakno.label(zhaveni, "nazhaveno");
    MCvlakno.rule(zhaveni, [this] { MCvlakno.stop(); });
    MCsvetlo.rule(plneSvetlo, [this] { MCsvetlo.stop(); });
    MCstarter.play();
}

// --- The stages. Each later one begins with what the earlier ones do.

void Zarivka::startuj() {
    je_elektrony1 = je_elektrony2 = je_indukce = je_rtut = false;
    ukazFazi(startujFaze);
    zastav(elektrony1);
    zastav(elektrony2);
    elektrony2[12]->visible = true;
    zastavMGpole();
    MCvlakno.goTo(1);
    MCsvetlo.goTo(1);
    MCspektrum.visible = vyboj.visible = false;
    if (pauza) {
        MCrtut.stop();
        MCrtut2.stop();
        return;
    }
    MCrtut.visible = true;
    MCrtut.goPlay("rtut");
    MCrtut2.visible = false;
    MCrtut2.goTo(1);
}

void Zarivka::zapni() {
    startuj();
    je_elektrony1 = je_elektrony2 = true;
    ukazFazi(zapniFaze);
    MCvlakno.goPlay(1);
    if (!pauza) {
        spust(elektrony1);
        spust(elektrony2);
    }
    spustMGpole();
}

void Zarivka::indukce() {
    zapni();
    je_elektrony2 = false;
    je_indukce = je_rtut = true;
    ukazFazi(indukceFaze);
    zastav(elektrony2);
    elektrony2[12]->visible = false;
    zapniIndukci();
    MCvlakno.goTo("nazhaveno");
    if (pauza) return;
    MCsvetlo.goPlay(1);
    vyberRtut();
}

void Zarivka::svetlo() {
    indukce();
    je_indukce = false;
    ukazFazi(svetloFaze);
    vypniIndukci();
    MCsvetlo.goTo(plneSvetlo);
    MCspektrum.visible = vyboj.visible = true;
    if (!pauza) vyberRtut();
}

// The stage's key, its arrow and its voltages.
void Zarivka::ukazFazi(Faze faze) {
    const struct {
        Point sipka;
        double otoceni;  // degrees
        const char *t2301, *t2302, *starter, *t170, *t500, *t110, *zarivka, *t400;
    } obrazy[] = {
        {{66, 37}, -5, "", "", "", "170 V", "", "", "", "400 V"},
        {{354, 225}, -30, "230 V", "230 V", ">", "170 V", "", "", "<", "400 V"},
        {{334, 48}, -10, "", "", "", "170 V", "500 V", "", ">", "400 V"},
        {{263, 150}, -45, "", "110 V", "<", "170 V", "", "110 V", "", ""},
    };
    const auto& o = obrazy[faze];
    tlacitka(faze + 1);
    MCsipka.moveTo(o.sipka);
    MCsipka.rotation = o.otoceni;
    MCsipka.visible = !pauza;
    if (!pauza) MCsipka.play();
    text2301->setText(o.t2301);
    text2302->setText(o.t2302);
    textStarter->setText(o.starter);
    text170->setText(o.t170);
    text500->setText(o.t500);
    text110->setText(o.t110);
    textZarivka->setText(o.zarivka);
    text400->setText(o.t400);
}

// --- Magnetic fields

void Zarivka::zastavMGpole() {
    ukaz(MGpole, false);
    zastav(MGpole);
    MCkondenzator.goTo(klidovy);
    ukaz(elektrony3, false);
    zastav(elektrony3);
}

void Zarivka::spustMGpole() {
    for (Film* pole : {MGpole[0], MGpole[1]}) {
        pole->visible = true;
        pauza ? pole->goTo(klidovy) : pole->play();
    }
    if (!pauza) MCkondenzator.goPlay(1);
}

void Zarivka::zapniIndukci() {
    ukaz(MGpole, true);
    if (pauza) {
        for (Film* pole : MGpole) pole->goTo(klidovy);
        return;
    }
    spust(MGpole);
    MCkondenzator.goPlay(1);
    spust(elektrony1);
    ukaz(elektrony3, true);
    hraj(elektrony3, true);
}

void Zarivka::vypniIndukci() {
    for (Film* pole : {MGpole[2], MGpole[3]}) {
        pole->goTo(1);
        pole->visible = false;
    }
    ukaz(elektrony3, false);
    zastav(elektrony3);
}

// --- Buttons

void Zarivka::postavTlacitka() {
    const double krok = klavesa + velikosti.gap,
                 y = scena.height - velikosti.gap / 2 - klavesa / 2 - 1;
    const auto misto = [&](int i) { return Point{13 + klavesa / 2 + i * krok, y}; };
    for (int i = 0; i < 4; ++i) {
        Klavesa& k = add<Klavesa>("MCtlacitko" + std::to_string(i + 1));
        MCtlacitko[i] = &k;
        k.moveTo(misto(i));
        k.cislo.setText(std::to_string(i + 1));
        k.handCursor = true;
        k.onTap = [this, i](auto&) { tlacitkoKlik(Faze(i)); };
    }
    MCtlacitkoPause = &add<Klavesa>("MCtlacitkoPause", palette::step);
    MCtlacitkoPause->moveTo(misto(4));
    // As thick as the bars of every other pause button.
    MCtlacitkoPause->MCcislo.art.fill(palette::ink).rect(-8, -9, 6, 18).rect(2, -9, 6, 18);
    MCtlacitkoPause->MCcislo.art.endFill();
    MCtlacitkoPause->handCursor = true;
    MCtlacitkoPause->onTap = [this](auto&) { tlacitkoKlikPause(); };

    MCtlacitkoSmycka = &add<Film>("MCtlacitkoSmycka", 2, kresliSmycku, false);
    MCtlacitkoSmycka->moveTo(misto(5));
    Item& MCklik = MCtlacitkoSmycka->add("MCklik");
    MCklik.art.fill(0, 0).circle(0, 0, klavesa / 2).endFill();
    MCklik.handCursor = true;
    MCtlacitkoSmycka->onTap = [this](auto&) { tlacitkoKlikSmycka(); };
}

void Zarivka::tlacitka(int n) {
    for (int i = 0; i < 4; ++i) MCtlacitko[i]->goTo(i + 1 == n ? 2 : 1);
}

void Zarivka::tlacitkoKlik(Faze faze) {
    for (Film* film : {&MCvypinac, &MCstarter}) {
        film->goTo(navesti[faze]);
        if (!pauza) film->play();
    }
}

void Zarivka::tlacitkoKlikPause() {
    pauza = !pauza;
    MCtlacitkoPause->goTo(pauza ? 2 : 1);
    if (pauza) {
        for (Film* film : {&MCvypinac, &MCstarter, &MCrtut, &MCrtut2, &MCkondenzator}) film->stop();
        for (const Skupina& s : {MGpole, elektrony1, elektrony2, elektrony3}) hraj(s, false);
        return;
    }
    if (je_elektrony1) {
        hraj(elektrony1, true);
        hraj({MGpole[0], MGpole[1], &MCkondenzator}, true);
    }
    if (je_elektrony2) hraj(elektrony2, true);
    if (je_indukce) {
        hraj(elektrony3, true);
        hraj({MGpole[2], MGpole[3]}, true);
    }
    if (je_rtut) {
        (MCrtut.visible ? MCrtut : MCrtut2).play();
    } else {
        MCrtut.visible = true;
        MCrtut.goPlay("rtut");
        MCrtut2.visible = false;
        MCrtut2.goTo(1);
    }
    MCvypinac.play();
    MCstarter.play();
}

void Zarivka::tlacitkoKlikSmycka() {
    je_smycka = !je_smycka;
    MCtlacitkoSmycka->goTo(je_smycka ? 2 : 1);
}

const stage::Registration here = stage::simulation<Zarivka>("elplyn_zarivka");

}  // namespace
}  // namespace elplyn_zarivka
