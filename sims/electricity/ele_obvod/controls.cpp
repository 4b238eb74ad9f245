#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/electricity/ele_obvod/art.h"
#include "sims/electricity/ele_obvod/ele_obvod.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr int desek = int(poleUlozeno.size());

// Signs of the buttons, around (0, 0) in a circle of radius 1.

// An empty sheet.
void znackaNova(Drawing& d) {
    d.fill(palette::card)
        .polygon({{-0.38, -0.55}, {0.14, -0.55}, {0.38, -0.3}, {0.38, 0.55}, {-0.38, 0.55}});
    d.endFill().line(0.1, palette::blueButton);
    d.moveTo(0, -0.12).lineTo(0, 0.36).moveTo(-0.24, 0.12).lineTo(0.24, 0.12).noLine();
}
// A lead that is cut.
void znackaOdstranit(Drawing& d) {
    d.line(0.16, palette::card)
        .moveTo(-0.4, -0.4)
        .lineTo(0.4, 0.4)
        .moveTo(-0.4, 0.4)
        .lineTo(0.4, -0.4)
        .noLine();
}
}  // namespace

void Sipky::nastavSouradnice(int r, int s) {
    radek = r;
    sloupec = s;
    item.moveTo(poziceX[r][s], poziceY[r]);
    item.setScale(pomery[r]);
    item.goTo(s + 1);
}

void ElObvod::postavTlacitka() {
    constexpr double velikost = 36, y = 354, mezera = 5;
    double x = 176;
    kit::card(add("lista").art, {170, y - 6, 288, velikost + 12}, 10);
    const auto pridej = [&](const char* jmeno, stage::Colour barva, void (*znacka)(Drawing&),
                            std::function<void()> klik) {
        kit::addRoundButton(*this, jmeno, barva, znacka, x, y, velikost).onTap =
            [klik = std::move(klik)](auto&) { klik(); };
        x += velikost + mezera;
    };
    const auto pridejSipku = [&](const char* jmeno, int smer) {
        kit::addArrowButton(*this, jmeno, smer > 0, x, y, velikost, velikost).onTap =
            [this, smer](auto&) { jinaDeska(smer); };
        x += velikost + mezera;
    };
    pridejSipku("bTlacitkoVpred", -1);
    textPoradi = &add<stage::Text>(
        "textPoradi", "1",
        stage::TextFormat{
            .size = 20, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre});
    textPoradi->moveTo(x + 6, y + 6);
    x += 17;
    pridejSipku("bTlacitkoZpet", 1);
    x += 6;
    kit::addRunButton(*this, "bTlacitkoReOpen", kit::Run::again, x, y, velikost).onTap =
        [this](auto&) { jinaDeska(0); };
    x += velikost + mezera;
    pridej("bTlacitkoNew", palette::blueButton, znackaNova,
           [this] { nacti(bezVodicu(poleUlozeno[ulozeno])); });
    x += 6;
    pridej("bOdstranit", palette::halt, znackaOdstranit, [this] {
        ukazatOdstranit(!ODSTRANIT);
        skryjAmpermetry();
    });
    pridej("bInfo", palette::accent, kit::theorySign, [this] { tlacitkoKlikInfo(); });
    kit::addLogoButton(*this, x + 6, y, velikost, true);  // beside the card

    for (Item* znacka : {&MCodstranit, MCodstranitA[0], MCodstranitA[1]}) {
        kresliKrizek(znacka->art);
        znacka->handCursor = true;
    }
    MCodstranit.onTap = [this](auto&) { tlacitkoKlikPoloOdstranit(); };
    for (int m = 0; m < 2; ++m) {
        MCodstranitA[m]->onTap = [this, m](auto&) { vyjmiAmpermetr(m); };
        // On the beginning of its black lead.
        MCodstranitA[m]->moveTo(meraky[m]->place() + stage::Point{82, -184} * meraky[m]->pomer);
    }
}

void ElObvod::jinaDeska(int posun) {
    ulozeno = (ulozeno + posun + desek) % desek;
    textPoradi->setText(std::to_string(ulozeno + 1));
    nacti(poleUlozeno[ulozeno]);
}

// --- Panels are moved into the empty slot beside them.

namespace {

struct Misto {
    int radek, sloupec;
    bool naDesce() const {
        return radek >= 0 && radek < radku && sloupec >= 0 && sloupec < sloupcu;
    }
};

Misto soused(const Sipky& s, int sipka) {
    constexpr Misto smery[]{{0, 1}, {-1, 0}, {0, -1}, {1, 0}};
    return {s.radek + smery[sipka].radek, s.sloupec + smery[sipka].sloupec};
}

}  // namespace

void ElObvod::nastavitSipky() {
    for (Sipky& s : sipky) {
        for (int i = 0; i < 4; ++i) {
            const Misto m = soused(s, i);
            s.MCsipka[i]->visible = m.naDesce() && deska.POLE[m.radek][m.sloupec] < pocetPanelu;
        }
    }
}

void ElObvod::sipkyKlik(int odkud, int sipka) {
    Sipky& prazdne = sipky[odkud];
    const Misto cil = soused(prazdne, sipka), tady{prazdne.radek, prazdne.sloupec};
    ukazatOdstranit(false);
    std::swap(deska.POLE[tady.radek][tady.sloupec], deska.POLE[cil.radek][cil.sloupec]);
    const int panel = deska.POLE[tady.radek][tady.sloupec];
    prazdne.nastavSouradnice(cil.radek, cil.sloupec);
    panely[panel]->nastavSouradnice(tady.radek, tady.sloupec);
    nastavitSipky();

    nastavSpojeni(false);
    nakresliVolnyVodic();
    for (int m = 0; m < 2; ++m) {
        const Voltmetr& v = deska.poleVoltmetru[m];
        if (v.odkud.panel != panel && v.kam.panel != panel) continue;
        if (v.odkud.panel >= 0) nakresliDratMerakV(m, 0);
        if (v.kam.panel >= 0) nakresliDratMerakV(m, 1);
    }
}

// --- What the board says in numbers.

void ElObvod::tlacitkoKlikInfo() {
    MCinfo.visible = !MCinfo.visible;
    zrusitProudyPotencialy();
    nastavSpojeni(false);
}

void ElObvod::nastavitProudyPotencialy() {
    for (int k = 0; k < 2; ++k) {
        if (sit.obvody[k] == zadny) continue;
        const auto ukazNapeti = [&, nula = sit.nula(k)](Zdirka z) {
            panely[z.panel]->ukazNapeti(z.zdirka, deska.potencial(z) - nula);
        };
        for (const Vetev& v : sit.poleVETVI) {
            if (v.obvod != k) continue;
            for (const int s : v.vetev) {
                const auto [prvni, druhy] = sit.konce(s);
                ukazNapeti(prvni);
                ukazNapeti(druhy);
                if (s < pocetSpojeniPanelu) continue;
                const int i = s - pocetSpojeniPanelu;
                if (deska.spojeni[i].merakA < 0)
                    znacky[i].ukazProud(deska.spojeni[i].proud);
                else
                    znacky[i].proudy.visible = false;
            }
        }
    }
}

void ElObvod::zrusitProudyPotencialy() {
    for (PanelDesky* panel : panely) panel->skryjNapeti();
    for (ZnackyDratu& znacka : znacky) znacka.proudy.visible = false;
}

// --- Leads that can be taken away carry a red cross: always those outside every circuit.

void ElObvod::ukazatOdstranit(bool ukaz) {
    ODSTRANIT = ukaz;
    for (std::size_t i = 0; i < deska.spojeni.size(); ++i) {
        const Spojeni& s = deska.spojeni[i];
        if (!s.aktivni) continue;
        znacky[i].odstranit.visible = s.merakA < 0 && (ukaz || s.obvod < 0);
        if (s.merakA >= 0) MCodstranitA[s.merakA]->visible = ukaz;
    }
    if (deska.bananek.panel >= 0) MCodstranit.visible = ukaz;
    if (ukaz) skryjVoltmetry();
}

void ElObvod::tlacitkoKlikPoloOdstranit() {
    MCodstranit.visible = false;
    deska.bananek = {};
    for (Bananek* bananek : bananky) {
        if (!bananek->pripojen()) continue;
        Panel& panel = deska.panely[bananek->zdirka.panel];
        panel.plny = panel.praskla || deska.maSpojeni(bananek->zdirka.panel);
        bananek->vratitBananek(false);
    }
    ukazPanely();
    nakresliVolnyVodic();
}

void ElObvod::skryjVoltmetry() {
    for (PanelDesky* panel : panely) panel->skryjVoltmetry();
}

void ElObvod::skryjAmpermetry() {
    for (ZnackyDratu& znacka : znacky) znacka.ampermetr.visible = false;
}

}  // namespace ele_obvod
