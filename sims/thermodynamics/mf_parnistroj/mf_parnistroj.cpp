// A steam locomotive: fire makes steam, steam pushes the piston, now from this side, now from the
// other. The valve sees to that, and the lever on top turns the whole train round.
#include <array>
#include <optional>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/noise.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/thermodynamics/mf_parnistroj/boiler.h"
#include "sims/thermodynamics/mf_parnistroj/linkage.h"
#include "sims/thermodynamics/mf_parnistroj/picture.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mf_parnistroj {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 1400, .height = 875, .framesPerSecond = 12};
constexpr kit::Sizes velikosti{scena};

constexpr double kopecMin = 250, kopecMax = 400;        // px: the hills' heights
constexpr double krajinaMin = -900, krajinaMax = 2300;  // px: there they change sides
constexpr double pakaVzad = 72, krokPaky = 4;  // degrees: the reversing lever, backwards; a frame
constexpr double ovladaniY = 809;              // px: the middle line of the controls

class Parnistroj : public stage::Module {
public:
    Parnistroj();

private:
    void postavKrajinu();
    void postavKotel();
    void postavValec();
    void postavProudy();
    void postavKola();
    void postavOvladani();

    void akceKresleni();
    void animaceStroje();  // one step, and the whole machine
    void posunKopce();
    void otocKola(double uhel, double draha);
    void ukazPary(const Rozvod&);
    bool posunPaku();  // one step of the reversing lever; whether it has arrived
    void zkusKour();

    void dejZpatecku(bool vpred);
    void zmena1();
    void velikostOhne();
    void tlacitkoKlikZvuk();
    void ztis();

    Jizda jizda;
    bool stranaPistu = false;  // live steam comes in before the piston, else behind it
    int i_kour = 0;            // steps since the last try to make a puff of smoke
    bool hraje = false;        // the sound plays
    stage::Sound lokomotivaZvuk{"lokomotivaZvuk", kit::noiseSound(kit::locomotive)};
    stage::Playback myChannel;

    std::array<Item*, 6> MCkopec{};
    Item* MCprazce;
    Kour* MCkour;
    Kotel* MCkotel;
    std::array<Ohen*, 8> MCohen{};
    Item *MCparaSeda, *MCparaCervena;       // in the cylinder: spent, live
    Item *MCparaCervena1, *MCparaCervena2;  // live, on its way there: behind the piston, before it
    Proud cervena{30}, ruzova{20}, cervena2{10}, modra{19};
    std::array<std::vector<Film*>, 2> proudyStran;  // seen with the live steam behind it, before it
    std::array<Item*, 3> velkeKolo{};
    std::array<Item*, 2> maleKolo{};

    std::optional<Soukoli> soukoli;

    Item* MCsipka;
    Film* tlacitkoZvuk;
    std::optional<kit::Pair> rychlost;
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

Parnistroj::Parnistroj() : Module(scena) {
    postavKrajinu();
    postavKotel();
    postavValec();
    postavProudy();
    postavKola();
    soukoli.emplace(*this);
    postavOvladani();

    velikostOhne();
    for (Ohen* plamen : MCohen) plamen->zapal();
    const Rozvod zacatek(0, true, 0);
    soukoli->ukaz(zacatek);
    ukazPary(zacatek);
    kazdySnimek.start();
}

// --- The picture, from the back to the front

void Parnistroj::postavKrajinu() {
    kit::outdoors(*this, obzor);
    const double sirka = scena.width + 2 * kit::beyond;
    backdrop.fill(0xB9B4AA).rect(-kit::beyond, kolej - 6, sirka, 36).endFill();  // the gravel
    for (std::size_t i = 0; i < MCkopec.size(); ++i) {
        MCkopec[i] = &add("MCkopec" + std::to_string(i + 1));
        kresliKopec(MCkopec[i]->art);
        MCkopec[i]->moveTo(krajinaMin + (krajinaMax - krajinaMin) * (i + 0.4) / MCkopec.size(),
                           obzor);
        MCkopec[i]->setHeight(std::floor(kopecMin + stage::random() * (kopecMax - kopecMin)));
    }
    MCprazce = &add("MCprazce");
    kresliPrazce(MCprazce->art);
    add("kolejnice").art.fill(0x7C8893).rect(-kit::beyond, kolej, sirka, 9).endFill();
}

void Parnistroj::postavKotel() {
    MCkour = &add<Kour>("MCkour");
    MCkour->moveTo(komin);
    kresliTelo(add("telo").art);
    MCkotel = &add<Kotel>("MCkotel", jizda);
    MCkotel->moveTo(kotel);
    kresliTopeniste(add("topeniste").art);
    for (std::size_t i = 0; i < MCohen.size(); ++i) {
        MCohen[i] = &add<Ohen>("MCohen" + std::to_string(i), int(i), jizda);
        MCohen[i]->moveTo(topeniste.x + 34 + 19.4 * double(i), topeniste.bottom() - 8);
    }
    kresliUhli(add("MCuhli").art);
}

void Parnistroj::postavValec() {
    kresliParovod(add("parovod").art);
    kresliValec(add("valec").art);
    const auto para = [this](const char* jmeno, const stage::Rect& r, stage::Colour barva) {
        Item& item = add(jmeno);
        item.moveTo(r.x, r.y);
        item.art.fill(stage::mix(barva, 0xFFFFFF, 0.25)).rect(0, 0, r.width, r.height).endFill();
        return &item;
    };
    MCparaSeda = para("MCparaSeda", valec, vyfukla);
    MCparaCervena = para("MCparaCervena", valec, ostra);
    const double dolu = valec.y - komora.bottom();
    MCparaCervena1 = para("MCparaCervena1", {kanalyX[0] - 7, komora.bottom(), 14, dolu}, ostra);
    MCparaCervena2 = para("MCparaCervena2", {kanalyX[1] - 7, komora.bottom(), 14, dolu}, ostra);
    add("MCkonecPary").moveTo(valec.right(), valec.y);
    add("MCbod").moveTo(soupatkoX, soupatkoY);
}

void Parnistroj::postavProudy() {
    const VzhledPary vyfuk{0x4F7DAE, 6.5}, nova{0xC92A18, 6.5}, zKotle{0xD9604C, 9};
    const auto strana = [this](int ktera, Film& film) { proudyStran[ktera].push_back(&film); };
    // What was behind the piston leaves while live steam comes in before it.
    strana(1, modra.pridej(*this, "MCparaPohyb3_1", zValce[0], vyfuk));
    strana(1, modra.pridej(*this, "MCparaPohyb3_2", zValce[0], vyfuk, 9.5));
    strana(0, modra.pridej(*this, "MCparaPohyb3_11", zValce[1], vyfuk));
    strana(0, modra.pridej(*this, "MCparaPohyb3_22", zValce[1], vyfuk, 9.5));

    strana(0, cervena2.pridej(*this, "MCparaPohyb1_1", doValce[0], nova));
    strana(0, cervena2.pridej(*this, "MCparaPohyb1_11", doValce[0], nova, 5));
    strana(1, cervena2.pridej(*this, "MCparaPohyb1_2", doValce[1], nova));
    strana(1, cervena2.pridej(*this, "MCparaPohyb1_22", doValce[1], nova, 5));

    for (int i = 0; i < 3; ++i)
        ruzova.pridej(*this, "MCparaPohyb2_" + std::to_string(i + 1), doDomu, zKotle, i * 20 / 3.0);
    for (int i = 0; i < 6; ++i)
        cervena.pridej(*this, "MCparaPohyb" + std::to_string(i + 1), parovod, nova, 5 * i);
}

void Parnistroj::postavKola() {
    for (std::size_t i = 0; i < maleKolo.size(); ++i) {
        maleKolo[i] = &add("maleKolo" + std::to_string(i + 1));
        kresliMaleKolo(maleKolo[i]->art);
        maleKolo[i]->moveTo(maleKolaX[i], kolej - polomer2);
    }
    for (std::size_t i = 0; i < velkeKolo.size(); ++i) {
        velkeKolo[i] = &add("velkeKolo" + std::to_string(i + 1));
        kresliVelkeKolo(velkeKolo[i]->art);
        velkeKolo[i]->moveTo(naprava.x + roztecKol * (double(i) - 1), naprava.y);
    }
    cep(*velkeKolo[1], "MCbod", {0, klika});
}

void Parnistroj::postavOvladani() {
    const Point vlevo = kit::lowerLeft(*this);
    const kit::RunButtons beh(*this, vlevo, 0, kit::Run::pause);
    const auto behKlik = [this](auto zmen) {
        return [this, zmen](auto&) {
            if (!jizda.zmenitSmer) zmen(jizda.kreslit);
        };
    };
    kit::ringWhile(beh.tlacitkoG, [this] { return jizda.kreslit || jizda.zmenitSmer; });
    beh.tlacitkoG.onTap = behKlik([](bool& kreslit) { kreslit = true; });
    beh.tlacitkoY.onTap = behKlik([](bool& kreslit) { kreslit = !kreslit; });
    beh.tlacitkoR.onTap = behKlik([](bool& kreslit) { kreslit = false; });
    tlacitkoZvuk = &kit::addSoundToggle(*this, "tlacitkoZvuk", 386, ovladaniY - 34, 1.7);
    tlacitkoZvuk->goTo(2);
    tlacitkoZvuk->onTap = [this](auto&) { tlacitkoKlikZvuk(); };

    // The direction: ticked, it goes where the arrow points at first.
    const double vyska = velikosti.runButton;
    auto& karty = add("karty").art;
    kit::card(karty, {494, ovladaniY - vyska / 2, 212, vyska}, velikosti.corner);
    kit::card(karty, {730, ovladaniY - vyska / 2, 642, vyska}, velikosti.corner);
    auto& checkZpatecka = add<stage::CheckBox>("checkZpatecka", "", velikosti.button);
    checkZpatecka.moveTo(506, ovladaniY - velikosti.button / 2);
    checkZpatecka.setOn(true);
    checkZpatecka.onChange = [this](bool vpred) { dejZpatecku(vpred); };
    MCsipka = &add("MCsipka");
    MCsipka->moveTo(642, ovladaniY);
    kit::arrow(MCsipka->art, {-46, 0}, {46, 0}, palette::velocity, 12);

    const kit::PairRange rozsah{.minimum = 0, .maximum = 200, .value = jizda.rychlost, .step = 10};
    const kit::PairPlace misto{
        .x = 752, .y = ovladaniY, .width = 600, .symbol = "v", .colour = palette::velocity};
    rychlost.emplace(*this, "1", rozsah, misto, [this] { zmena1(); });
}

// --- One frame

void Parnistroj::akceKresleni() {
    MCkour->posun();
    if (jizda.kreslit) {
        animaceStroje();
    } else if (jizda.zmenitSmer) {
        const bool naKonci = posunPaku();
        animaceStroje();
        if (naKonci) jizda.kreslit = true, jizda.zmenitSmer = false;
    }
}

void Parnistroj::animaceStroje() {
    jizda.krok();
    double uhel = jizda.uhel();
    const double draha = std::fmod(polomer1 * uhel, posunPrazcu);
    if (!jizda.vpred) uhel = -uhel;
    if (!jizda.zmenitSmer) posunKopce();
    otocKola(uhel, draha);

    const Rozvod rozvod(uhel, jizda.vpred, soukoli->paka());
    soukoli->ukaz(rozvod);
    ukazPary(rozvod);
    zkusKour();

    ruzova.posun(jizda.rychlost);
    if (jizda.zmenitSmer) return;
    for (Proud* proud : {&cervena, &cervena2, &modra}) proud->posun(jizda.rychlost);
}

void Parnistroj::posunKopce() {
    for (Item* kopec : MCkopec) {
        kopec->x -= (jizda.vpred ? 1 : -1) * jizda.rychlost / 30;
        if (jizda.vpred && kopec->x < krajinaMin) kopec->x = krajinaMax;
        if (!jizda.vpred && kopec->x > krajinaMax) kopec->x = krajinaMin;
    }
}

// `draha`: px since the last sleeper.
void Parnistroj::otocKola(double uhel, double draha) {
    for (Item* kolo : velkeKolo) kolo->rotation = stage::degrees(uhel);
    if (jizda.zmenitSmer) return;

    const double smer = jizda.vpred ? 1 : -1;
    MCprazce->x = -smer * draha;
    // Faster than this one can't follow the spokes: then they only whirl.
    constexpr double rychle = 40, otoceni = 20;
    if (jizda.rychlost > rychle)
        maleKolo[0]->rotation += smer * otoceni;
    else
        maleKolo[0]->rotation = smer * stage::degrees(draha / polomer2);
    maleKolo[1]->rotation = maleKolo[0]->rotation;
}

void Parnistroj::ukazPary(const Rozvod& rozvod) {
    constexpr double prekryti = 1.5;  // px: so near its middle the valve closes both ways
    const double posun = rozvod.MCsoupatkovaTyc.kde.x - soupatkoX;
    if (posun < -prekryti) stranaPistu = false;
    if (posun > prekryti) stranaPistu = true;

    const double pist = rozvod.MCpist.kde.x + pistnice;
    Item &vzadu = stranaPistu ? *MCparaSeda : *MCparaCervena,
         &vpredu = stranaPistu ? *MCparaCervena : *MCparaSeda;
    vzadu.x = valec.x;
    vzadu.setWidth(pist - valec.x);
    vpredu.x = pist;
    vpredu.setWidth(valec.right() - pist);
    MCparaCervena1->visible = !stranaPistu;
    MCparaCervena2->visible = stranaPistu;
    for (int strana = 0; strana < 2; ++strana)
        for (Film* proud : proudyStran[strana]) proud->visible = stranaPistu == (strana == 1);
}

void Parnistroj::zkusKour() {
    if (++i_kour < 4) return;
    i_kour = 0;
    if (stage::random() > 0.8 - 0.003 * jizda.rychlost)
        MCkour->delatKour(jizda.vpred ? jizda.rychlost : -jizda.rychlost);
}

// --- The other way

void Parnistroj::dejZpatecku(bool vpred) {
    jizda.kreslit = false;
    jizda.zmenitSmer = true;
    jizda.vpred = vpred;
    MCsipka->rotation = vpred ? 0 : 180;
    ztis();
}

bool Parnistroj::posunPaku() {
    const double natoceni = soukoli->paka() + (jizda.vpred ? -krokPaky : krokPaky);
    soukoli->nastavPaku(natoceni);
    return jizda.vpred ? natoceni <= 0 : natoceni >= pakaVzad;
}

// --- The controls

void Parnistroj::zmena1() {
    jizda.rychlost = rychlost->value();
    velikostOhne();
    if (jizda.rychlost == 0) ztis();
}

void Parnistroj::velikostOhne() {
    for (Ohen* plamen : MCohen) plamen->setScale(velikostPlamene(jizda.rychlost));
    MCkotel->rychlostBublin = 0.1 * jizda.rychlost;
}

void Parnistroj::tlacitkoKlikZvuk() {
    if (jizda.zmenitSmer) return;
    if (hraje) return ztis();
    hraje = true;
    myChannel = lokomotivaZvuk.play(1, 999);
    tlacitkoZvuk->goTo(1);
}

void Parnistroj::ztis() {
    hraje = false;
    myChannel.stop();
    tlacitkoZvuk->goTo(2);
}

const stage::Registration here = stage::simulation<Parnistroj>("mf_parnistroj");

}  // namespace
}  // namespace mf_parnistroj
