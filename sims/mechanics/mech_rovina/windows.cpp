#include "sims/mechanics/mech_rovina/windows.h"

#include <cmath>

#include "common/art.h"
#include "common/digits.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_rovina/arrows.h"
#include "sims/mechanics/mech_rovina/model.h"
#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_rovina {

using stage::Button;
using stage::ButtonState;
using stage::Drawing;
using stage::Item;
using stage::Text;
namespace palette = stage::palette;

namespace {

constexpr double lista = 22;                 // px: the bar at a window's top
constexpr double pismo = 21;                 // px
constexpr double radek = 26;                 // px
constexpr double palec = 52;                 // px: across a handle
constexpr double okraj = 16;                 // px: between a window's border and what stands in it
constexpr double vlevo = 214, vpravo = 262;  // px: how wide the windows of each column are
constexpr double prepinac = 62, prepinacVyska = 50;  // px: what opens and closes a window

Tahlo postavTahlo(Item& kam, const char* draha, const char* posun, stage::Point kde, double dlouhe,
                  bool svisle) {
    Item& d = kam.add(draha);
    d.moveTo(kde);
    const double sirka = svisle ? 8 : dlouhe, vyska = svisle ? dlouhe : 8;
    // The track is as wide as the handle's way, and lies around it.
    d.art.fill(palette::rule)
        .roundRect(svisle ? -4 : 0, svisle ? 0 : -4, sirka, vyska, 4)
        .endFill();
    Item& p = kam.add(posun);
    p.moveTo(kde);
    p.handCursor = true;
    p.art.fill(palette::accent).circle(0, 0, palec / 2).endFill();
    p.art.fill(palette::card).circle(0, 0, palec / 2 - 3).endFill();
    p.art.fill(palette::accent).circle(0, 0, 7).endFill();
    return {d, p, svisle};
}

// A button that opens or closes: the letter of its force, struck through while it is closed.
void nakresliPrepinac(Drawing& art, ButtonState stav, const char* sila, stage::Colour barva) {
    art.line(kit::edge, barva).fill(stav == ButtonState::pressed ? palette::shade : palette::card);
    art.roundRect(0, 0, prepinac, prepinacVyska, 10).endFill().noLine();
    const double stred = (prepinac - stage::formulaWidth(sila, 26)) / 2;
    art.add(stage::formula(sila, 26, barva), stage::at(stred, 8));
}

}  // namespace

// --- What all windows have

Okno::Okno(double sirka, double vyska, const std::string& jmeno, stage::Colour barva)
    : sirka(sirka), vyska(vyska), obsah(jmeno.empty() ? *this : add(jmeno)) {
    MCtelo.art.line(kit::thin, barva, 0.45).fill(palette::card, 0.93);
    MCtelo.art.roundRect(0, 0, sirka, vyska, 12).endFill().noLine();
    MCpohyb.handCursor = true;
    MCpohyb.art.fill(barva, 0.1).roundRect(2, 2, sirka - 4, lista, 10).endFill();
    MCpohyb.art.line(2, barva, 0.5);
    for (const double y : {10.0, 16.0})
        MCpohyb.art.moveTo(sirka / 2 - 22, y).lineTo(sirka / 2 + 22, y);
    MCpohyb.art.noLine();
}

void Okno::otevri(bool otevreno) {
    MCtelo.visible = MCpohyb.visible = obsah.visible = otevreno;
    zavrene.visible = !otevreno;
}

void Okno::nechListu(stage::Point tlacitko, stage::Colour barva) {
    constexpr double mezera = 8;
    const stage::Rect ramec{tlacitko.x - 34 - mezera, tlacitko.y - mezera,
                            34 + prepinac + 2 * mezera, prepinacVyska + 2 * mezera};
    zavrene.art.line(kit::thin, barva, 0.45).fill(palette::card, 0.93);
    zavrene.art.roundRect(ramec.x, ramec.y, ramec.width, ramec.height, 12).endFill();
    zavrene.art.noLine().fill(barva, 0.1);
    zavrene.art.roundRect(ramec.x + 2, ramec.y + 2, 34, ramec.height - 4, 10).endFill();
    zavrene.art.line(2, barva, 0.5);
    for (const double x : {16.0, 22.0})
        zavrene.art.moveTo(ramec.x + x, ramec.y + 14).lineTo(ramec.x + x, ramec.bottom() - 14);
    zavrene.art.noLine();
    zavrene.visible = false;
}

Text& Okno::udaj(Item& kam, const char* jmeno, const char* velicina, double x, double y,
                 stage::Colour barva) {
    Item& pod = &kam == this ? MCtelo : kam;  // what a window draws itself lies under its body
    pod.art.add(stage::formula(velicina, pismo, barva), stage::at(x, y));
    Text& text = kam.add<Text>(jmeno);
    text.setFormat({.size = pismo, .colour = barva});
    text.moveTo(x + stage::formulaWidth(velicina, pismo) + 4, y);
    return text;
}

double Tahlo::podil() const {
    return svisle ? (posun.y - draha.y) / draha.height() : (posun.x - draha.x) / draha.width();
}

void Tahlo::nastav(double podil) {
    if (svisle)
        posun.y = draha.y + podil * draha.height();
    else
        posun.x = draha.x + podil * draha.width();
}

stage::Rect Tahlo::meze() const {
    return {draha.x, draha.y, svisle ? 0 : draha.width(), svisle ? draha.height() : 0};
}

// --- Weight and slope

OknoTiha::OknoTiha()
    : Okno(vlevo, 312, "MCtiha", palette::accent),
      hmotnost(postavTahlo(obsah, "MCtihatahlo", "MCposun_tiha", {38, 56}, vlevo - 76, false)),
      text_g(obsah.add<stage::Stepper>("text_g", vlevo - 2 * okraj, 56)),
      text_m(udaj(obsah, "text_m", "m", okraj, 86, palette::ink)),
      text_FG(udaj(obsah, "text_FG", "F_G", okraj, 86 + radek, barvy::G)),
      text_uhel(udaj(obsah, "text_uhel", "alpha", okraj, 231, palette::ink)),
      text_FN(udaj(obsah, "text_FN", "F_N", okraj, 231 + radek, barvy::FN)),
      text_F1(udaj(obsah, "text_F1", "F_1", okraj, 231 + 2 * radek, barvy::F1)) {
    obsah.art.add(stage::formula("g [(m/s^2)]", pismo, palette::ink), stage::at(okraj, 143));
    text_g.moveTo(okraj, 171);
    text_g.setRange(1, 26, 0.1, 10);
    text_g.setFormat({.size = 20, .colour = 0x006600, .bold = true});
}

// --- Wax: friction

constexpr double delkaVosku = 170;  // px

OknoVosk::OknoVosk()
    : Okno(vpravo, 256, "MCvosk", barvy::FT),
      vosk(postavTahlo(obsah, "MCvosktahlo", "MCposun_vosk",
                       {143.75 - delkaVosku * stage::share(0.4, nejmensiTreni, nejvetsiTreni), 56},
                       delkaVosku, false)),
      BstopVosk(add<Button>("BstopVosk", "", prepinac, prepinacVyska)),
      text_f(udaj(obsah, "text_f", "f =", okraj, 132, barvy::FT)),
      text_Ft(udaj(obsah, "text_Ft", "F_t", okraj, 132 + radek, barvy::FT)),
      MCtg(obsah.add("MCtg")),
      text_tg(MCtg.add<Text>("text_tg")),
      MCcervene1(obsah.add<Button>("MCcervene1", "", 60, 42)),
      MCcervene2(obsah.add<Button>("MCcervene2", "", 60, 42)) {
    BstopVosk.moveTo(sirka - okraj - prepinac, 134);
    nechListu(BstopVosk.place(), barvy::FT);
    BstopVosk.setLook(
        [](Drawing& art, ButtonState stav) { nakresliPrepinac(art, stav, "F_t", barvy::FT); });
    for (int k = 1; k <= 12; ++k) {
        Item& vosk = obsah.add("MCwax" + std::to_string(k));
        vosk.moveTo(okraj + 1 + 19.4 * (k - 1), 86);
    }
    MCtg.moveTo(okraj, 230);
    text_tg.setFormat({.size = 19, .colour = 0xC00000, .bold = true});

    // Red: the slope turns to where friction just holds, or friction becomes as strong as that.
    const auto sklon = [](Drawing& art, ButtonState stav, bool posouvaSvah) {
        const stage::Colour barva = stav == ButtonState::pressed ? 0x96231F : palette::halt;
        art.fill(barva).roundRect(0, 0, 60, 42, 9).endFill().line(3, 0xFFFFFF);
        art.moveTo(10, 33).lineTo(50, 33).lineTo(50, 12).lineTo(10, 33);
        if (posouvaSvah) {
            art.moveTo(28, 8).lineTo(28, 18).moveTo(24, 12).lineTo(28, 8).lineTo(32, 12);
        } else {
            art.noLine().fill(0xFFFFFF).roundRect(19, 8, 18, 8, 3).endFill();
        }
        art.noLine();
    };
    MCcervene1.moveTo(okraj, 186);
    MCcervene1.setLook([sklon](Drawing& art, ButtonState stav) { sklon(art, stav, true); });
    MCcervene2.moveTo(okraj + 70, 186);
    MCcervene2.setLook([sklon](Drawing& art, ButtonState stav) { sklon(art, stav, false); });
}

void OknoVosk::barva(int n) {
    constexpr stage::Colour vosky[] = {0xF4F6FA, 0xBFE3F7, 0x6FB7EA, 0x2F74C9, 0x5B47B0, 0x8E3FA8,
                                       0xC43A8C, 0xD64541, 0xE8762C, 0xF0B429, 0xB9A43A, 0x6B5A3A};
    for (int k = 1; k <= n; ++k) {
        Drawing& art = obsah.child("MCwax" + std::to_string(k))->art;
        art.clear();
        art.line(kit::thin, kit::tone(vosky[k - 1]).edge).fill(vosky[k - 1]);
        art.roundRect(0, 0, 15, 38, 3).endFill();
        art.fill(0xFFFFFF, 0.75).rect(0, 14, 15, 14).endFill().noLine();
    }
}

// --- Drag

constexpr double vedleTahla = 72, prvniUdaj = 90;  // px: where the values stand

OknoAero::OknoAero()
    : Okno(vlevo, 264, "MCaero", barvy::FA),
      drep(postavTahlo(obsah, "MCaerotahlo", "MCposun_aero", {36, 56.5}, 170, true)),
      BstopAero(add<Button>("BstopAero", "", prepinac, prepinacVyska)),
      text_c(udaj(obsah, "text_c", "C =", vedleTahla, prvniUdaj, palette::ink)),
      text_s(udaj(obsah, "text_s", "S =", vedleTahla, prvniUdaj + radek, palette::ink)),
      text_k(udaj(obsah, "text_k", "K =", vedleTahla, prvniUdaj + 2 * radek, palette::ink)),
      MCrychlost0(obsah.add("MCrychlost0")),
      text_v(udaj(MCrychlost0, "text_v", "v =", 0, 0, palette::velocity)),
      text_f(udaj(obsah, "text_f", "F_a =", vedleTahla, prvniUdaj + 4 * radek, barvy::FA)),
      MCms(obsah.add("MCms")) {
    obsah.art.add(stage::formula("F_a = K v^2", pismo, barvy::FA),
                  stage::at(vedleTahla, prvniUdaj + 2 + 5 * radek));
    obsah.art.add(stage::formula("[m^2]", pismo, palette::softInk),
                  stage::at(160, prvniUdaj + radek));
    BstopAero.moveTo(sirka - okraj - prepinac, 32);
    nechListu(BstopAero.place(), barvy::FA);
    BstopAero.setLook(
        [](Drawing& art, ButtonState stav) { nakresliPrepinac(art, stav, "F_a", barvy::FA); });
    MCrychlost0.moveTo(vedleTahla, prvniUdaj + 3 * radek);
    MCms.art.add(stage::formula("[m/s]", pismo, palette::softInk), stage::at(4, 0));
    MCms.y = MCrychlost0.y;
}

void OknoAero::pisRychlost(const std::string& rychlost) {
    kit::setReadout(text_v, rychlost);
    MCms.x = MCrychlost0.x + 82 + (double(rychlost.size()) - 4) * 12;
}

// --- Values

constexpr double prvniRadek = 84;  // px: below the clock

OknoJednotky::OknoJednotky()
    : Okno(vpravo, 346, "", palette::ink),
      text_cas(udaj(obsah.add("MCcas"), "text_cas", "t", okraj, prvniRadek, palette::ink)),
      text_draha(udaj(obsah, "text_draha", "s", okraj, prvniRadek + radek, palette::position)),
      v1(cislo("MCrychlost1", "text_v1", "v =", "[m/s]", 2, palette::velocity)),
      v2(cislo("MCrychlost2", "text_v2", "v =", "[km/h]", 3, palette::velocity, false)),
      a(cislo("MCzrychleni", "text_a", "a =", "[m/s^2]", 4, barvy::F)),
      vmax1(cislo("MCrychlostmax1", "text_vmax1", "v_m =", "[m/s]", 5, barvy::FA)),
      vmax2(cislo("MCrychlostmax2", "text_vmax2", "v_m =", "[km/h]", 6, barvy::FA, false)),
      Bplay(kit::addRunButton(obsah, "Bplay", kit::Run::go, 14, 270, 70)),
      Bpause(kit::addRunButton(obsah, "Bpause", kit::Run::pause, 96, 270, 70)),
      Bstop(kit::addRunButton(obsah, "Bstop", kit::Run::reset, 178, 270, 70)),
      Bmraky(obsah.add<Button>("Bmraky", "", 50, 50)),
      Bzvuk(obsah.add<Button>("Bzvuk", "", 52, 40)),
      MCtimer(obsah.add("MCtimer")),
      Thodiny(MCtimer.add<Text>("Thodiny")),
      Tminuty(MCtimer.add<Text>("Tminuty")),
      Tsec(MCtimer.add<Text>("Tsec")) {
    MCtimer.moveTo(okraj - 4, 38);
    for (Text* t : {&Thodiny, &Tminuty, &Tsec}) t->visible = false;
    Bmraky.moveTo(148, 30);
    Bmraky.setLook([](Drawing& art, ButtonState stav) {
        art.line(kit::edge, palette::accent);
        art.fill(stav == ButtonState::pressed ? palette::accentSoft : palette::card);
        art.roundRect(0, 0, 50, 50, 10).endFill().noLine();
        art.fill(palette::accent)
            .path("M13 34a8 8 0 0 1 1-15a11 11 0 0 1 20-2a9 9 0 0 1 4 17Z")
            .endFill();
    });
    Bzvuk.moveTo(204, 35);
}

OknoJednotky::Cislo OknoJednotky::cislo(const char* kde, const char* jmeno, const char* velicina,
                                        const char* jednotka, int kolikaty, stage::Colour barva,
                                        bool seZnackou) {
    Item& misto = obsah.add(kde);
    misto.moveTo(okraj, prvniRadek + kolikaty * radek);
    const double odsazeni = stage::formulaWidth(velicina, pismo);
    if (seZnackou) misto.art.add(stage::formula(velicina, pismo, barva), stage::at(0, 0));
    Text& text = misto.add<Text>(jmeno);
    text.setFormat({.size = pismo, .colour = barva, .bold = true});
    text.x = odsazeni + 4;
    Item& MCms = misto.add("MCms");
    // The unit's place counts from a number of four signs, whatever stands before that.
    MCms.art.add(stage::formula(jednotka, pismo, palette::softInk), stage::at(text.x - 28, 0));
    return {&misto, &text, &MCms};
}

void OknoJednotky::Cislo::pis(const std::string& cislo) const {
    text->setText(cislo);
    MCms->x = 76 + (double(cislo.size()) - 4) * 12;
}

void OknoJednotky::nakresliHodiny() {
    constexpr double vyska = 22;  // px
    double x = 10;
    MCtimer.art.clear();
    MCtimer.art.fill(kit::displayBlack).roundRect(0, 0, 130, 34, 6).endFill();
    for (const Text* t : {&Thodiny, &Tminuty, &Tsec}) {
        if (t != &Thodiny) {
            MCtimer.art.fill(kit::litRed).circle(x - 6, 13, 1.8).circle(x - 6, 21, 1.8).endFill();
        }
        for (const char c : t->text()) {
            Drawing cislice;
            kit::drawDigit(cislice, c, vyska);
            MCtimer.art.add(cislice, stage::at(x, 6));
            x += 16;
        }
        x += 7;
    }
}

void OknoJednotky::pisCas(double s, const std::string& text) {
    const auto dve = [](double x) {
        const std::string cislo = stage::text(std::floor(x));
        return cislo.size() < 2 ? "0" + cislo : cislo;
    };
    const std::string sekundy = dve(std::fmod(s, 60));
    if (sekundy != Tsec.text()) {
        Thodiny.setText(dve(s / 3600));
        Tminuty.setText(dve(std::fmod(s / 60, 60)));
        Tsec.setText(sekundy);
        nakresliHodiny();
    }
    kit::setReadout(text_cas, "= " + text + " s");
}

}  // namespace mech_rovina
