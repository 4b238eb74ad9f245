#include "sims/electricity/ele_obvod/panels.h"

#include <cmath>

#include "common/colours.h"
#include "sims/electricity/ele_obvod/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr const char* podlozky[]{"baterka", "zarovka", "spinac", "spojka", "reostat"};
constexpr int panelPodlozky[]{baterka0, objimka0, spinac, spojka0, reostat};

// What nothing is plugged into fades into the board.
stage::ColourChange vybledni() {
    constexpr double zbyva = 0.5;
    stage::ColourChange c;
    c.factor = {zbyva, zbyva, zbyva};
    c.offset = {(1 - zbyva) * stage::red(barvaDesky), (1 - zbyva) * stage::green(barvaDesky),
                (1 - zbyva) * stage::blue(barvaDesky)};
    return c;
}

// Where a finger puts in what is missing, or takes it out.
void pridejKlik(Item& panel, std::function<void()> klik) {
    Item& MCklik = panel.add("MCklik");
    dotyk(MCklik.art, 0, -24, 78, 54);
    MCklik.handCursor = true;
    MCklik.onTap = [klik = std::move(klik)](auto&) { klik(); };
}

void pridejNazev(Item& panel, int poradi) {
    std::string znacky;
    for (int i = 0; i <= poradi; ++i) znacky += "▪";
    auto& nazev = panel.add<stage::Text>(
        "nazev", znacky,
        stage::TextFormat{.size = 20, .colour = palette::ink, .align = stage::TextFormat::centre});
    nazev.moveTo(0, -8.5);
}

}  // namespace

PanelDesky::PanelDesky(Deska& deska, int panel, const char* podlozka)
    : Film(panel < reostat ? 9 : 6, {}, false),
      panel(panel),
      deska(deska),
      stav(deska.panely[panel]),
      MCpodlozka(add<Film>(
          "MCpodlozka", 5,
          [](stage::Drawing& art, int snimek) { kresliZnacku(art, panelPodlozky[snimek - 1]); },
          false)) {
    for (int i = 0; i < 5; ++i) MCpodlozka.label(i + 1, podlozky[i]);
    MCpodlozka.goTo(podlozka);
    const bool dvaStavy = panel < reostat;
    draw([panel, dvaStavy](stage::Drawing& art, int snimek) {
        const int sloupec = snimek <= sloupcu ? snimek - 1 : (snimek - 4) / (dvaStavy ? 2 : 1);
        kresliDlazdici(art, panel, sloupec);
    });
}

void PanelDesky::pridejZdirky() {
    for (int z = 0; z < pocetZdirek(panel); ++z) {
        const std::string cislo = std::to_string(z);
        const Point bod = bodZdirky(panel, z);
        MCbananek.push_back(&add("MCbananek" + cislo));
        MCbananek[z]->moveTo(bod);
        kresliBananek(MCbananek[z]->art, palette::rubber);
    }
    for (int z = 0; z < pocetZdirek(panel); ++z) {
        const std::string cislo = std::to_string(z);
        pocet.push_back(&add<stage::Text>("pocet" + cislo, "",
                                          stage::TextFormat{.size = 13.5,
                                                            .colour = barvaNapeti,
                                                            .bold = true,
                                                            .align = stage::TextFormat::centre}));
        pocet[z]->moveTo(bodZdirky(panel, z).x, -3);
        pocet[z]->visible = false;

        MCvoltmetr.push_back(&add("MCvoltmetr" + cislo));
        Item& znacka = *MCvoltmetr[z];
        znacka.moveTo(bodZdirky(panel, z).x, -hloubkaBananku);
        kresliPismeno(znacka.art, "V", barvaNapeti);
        znacka.handCursor = true;
        znacka.visible = false;
        znacka.onTap = [this, z](auto&) { voltmetrKlik({panel, z}); };
    }
}

void PanelDesky::nastavSouradnice(int r, int s) {
    radek = r;
    sloupec = s;
    moveTo(poziceX[r][s], poziceY[r]);
    setScale(pomery[r]);
    ukaz();
}

int PanelDesky::obrazek() const {
    if (stav.plny) return sloupec + 1;
    return panel < reostat ? 2 * sloupec + 4 + stav.vede : sloupec + 4;
}

void PanelDesky::ukaz() {
    if (frame() != obrazek()) goTo(obrazek());
    colour = stav.plny ? stage::ColourChange{} : vybledni();
    for (std::size_t z = 0; z < MCbananek.size(); ++z)
        MCbananek[z]->visible = stav.plny && deska.maSpojeniBananek({panel, int(z)});
    ukazSoucastku();
}

void PanelDesky::ukazVoltmetry() {
    for (std::size_t z = 0; z < MCvoltmetr.size(); ++z)
        MCvoltmetr[z]->visible = stav.plny && stav.ukazovat[z];
}

void PanelDesky::skryjVoltmetry() {
    for (Item* znacka : MCvoltmetr) znacka->visible = false;
}

void PanelDesky::ukazNapeti(int zdirka, double volty) {
    stage::Text& text = *pocet[zdirka];
    text.setText(stage::text(stage::rounded(volty, 2)) + " V");
    const stage::TextSize velikost = text.textSize();
    text.pen.clear();
    text.pen.fill(palette::card, 0.92)
        .roundRect(-velikost.width / 2 - 3, 0, velikost.width + 6, velikost.height, 4)
        .endFill();
    text.visible = true;
}

void PanelDesky::skryjNapeti() {
    for (stage::Text* text : pocet) text->visible = false;
}

Point PanelDesky::bodNaScene(int zdirka) const {
    return place() + MCbananek[zdirka]->place() * pomery[radek];
}

// --- Battery

Baterka::Baterka(Deska& deska, int panel, std::function<void()> klik)
    : PanelDesky(deska, panel, "baterka"), MCclanek(add("MCclanek")), MCzkrat(add("MCzkrat")) {
    kresliClanek(MCclanek.art);
    kresliZkrat(MCzkrat.art);
    pridejNazev(*this, panel - baterka0);
    pridejKlik(*this, std::move(klik));
    pridejZdirky();
}

void Baterka::ukazSoucastku() {
    MCclanek.visible = stav.vede;
    MCzkrat.visible = stav.zkrat;
}

// --- Bulb

Objimka::Objimka(Deska& deska, int panel, Item& svetlo, std::function<void()> klik)
    : PanelDesky(deska, panel, "zarovka"),
      MCzavity(add("MCzavity")),
      MCbezZavitu(add("MCbezZavitu")),
      zare(add("zare")),
      MCbanka(add<Film>(
          "MCbanka", 2, [](stage::Drawing& art, int snimek) { kresliBanku(art, snimek == 2); },
          false)),
      zar(MCbanka.add("zar")),
      MCvlakno(MCbanka.add<Film>(
          "MCvlakno", 2, [](stage::Drawing& art, int snimek) { kresliVlakno(art, snimek == 2); },
          false)),
      MCstred(add("MCstred")),
      MCsvetlo(svetlo) {
    kresliZavity(MCzavity.art);
    kresliPaticku(MCbezZavitu.art);
    kresliZar(zare.art, 46, 1, 0);
    kresliZar(zar.art, 11.5, 1, 0.8);
    MCstred.moveTo(stredBanky);
    pridejNazev(*this, panel - objimka0);
    pridejKlik(*this, std::move(klik));
    pridejZdirky();
}

void Objimka::ukazSoucastku() {
    const bool uvnitr = stav.vede || stav.praskla;
    MCzavity.visible = !uvnitr;
    MCbezZavitu.visible = MCbanka.visible = uvnitr;
    MCsvetlo.moveTo(place() + MCstred.place() * pomery[radek]);
    nastavitVlakno(stav.plny && uvnitr ? stav.proud : 0);
}

// From black over red and yellow to the full light. With more it breaks.
void Objimka::nastavitVlakno(double proud) {
    const double p = 100 * std::abs(proud) / PROUDMAXZAROVKA;  // % of what it is made for
    const bool rozbita = stav.praskla || p > 100;
    const int snimek = rozbita ? 2 : 1;
    if (MCbanka.frame() != snimek) MCbanka.goTo(snimek), MCvlakno.goTo(snimek);

    const stage::Colour barva = rozbita  ? 0
                                : p < 10 ? kit::HSB2RGB(0, 100, std::floor(10 * p))
                                         : kit::HSB2RGB(std::floor(0.555 * p + 5.555), 100, 100);
    MCvlakno.colour = stage::ColourChange::tint(barva);
    for (Item* svit : {&zare, &zar}) {
        svit->visible = !rozbita && p > 0;
        svit->alpha = std::min(p / 80, 1.0);
    }

    MCsvetlo.visible = !rozbita && p >= 20;
    MCsvetlo.colour =
        stage::ColourChange::tint(p < 40 ? kit::HSB2RGB(std::floor(1.2 * p), 100, 100) : 0xCCCCFF);
    if (MCsvetlo.visible) MCsvetlo.setScale(2 * p * pomery[radek] / 100);
}

// --- Switch

namespace {

constexpr int sepnuty = 5, zpet = 6, snimkuPacky = 9;  // the lever: open, closing, closed, opening

double zdvih(int snimek) {
    return snimek <= sepnuty ? (sepnuty - snimek) / 4.0 : (snimek - zpet + 1) / 4.0;
}

}  // namespace

Spinac::Spinac(Deska& deska, std::function<void()> klik)
    : PanelDesky(deska, spinac, "spinac"),
      znacka(MCpodlozka.add<Film>(
          "spinac", 2,
          [](stage::Drawing& art, int snimek) { kresliZnackuSpinace(art, snimek == 2); }, false)),
      MCpacka(add<Film>(
          "MCpacka", snimkuPacky,
          [](stage::Drawing& art, int snimek) { kresliPacku(art, zdvih(snimek)); }, false)) {
    MCpacka.label(1, "nesepnuto");
    MCpacka.label(sepnuty, "sepnuto");
    MCpacka.label(zpet, "zpet");
    MCpacka.rule(sepnuty, [this] { MCpacka.stop(); });
    MCpacka.rule(snimkuPacky, [this] { MCpacka.goTo(1); });
    pridejKlik(*this, [this, klik] {
        MCpacka.goPlay(stav.vede ? zpet : 2);
        klik();
    });
    pridejZdirky();
}

void Spinac::ukazSoucastku() {
    znacka.goTo(stav.vede ? 2 : 1);
    const bool zavira = MCpacka.frame() < zpet;
    if (!MCpacka.isPlaying() || zavira != stav.vede)
        MCpacka.goTo(stav.vede ? "sepnuto" : "nesepnuto");
}

// --- Rheostat

Reostat::Reostat(Deska& deska, std::function<void()> zmena)
    : PanelDesky(deska, reostat, "reostat"), zmena(std::move(zmena)), MCjezdec(add("MCjezdec")) {
    constexpr double vyska = 12, rozestup = 8.5, kraj = 4;  // px
    for (int displej = 0; displej < 2; ++displej) {
        const double x = displej == 0 ? -25 : 25, sirka = 3 * rozestup + 2 * kraj - 2.5;
        Item& ramecek = add("ramecek" + std::to_string(displej));
        ramecek.art.fill(kit::displayBlack)
            .roundRect(x - sirka / 2, -21, sirka, vyska + 6, 2.5)
            .endFill();
        for (int i = 0; i < 3; ++i) {
            auto& misto = add<kit::SegmentDigit>(
                "MCodpor" + std::to_string(displej) + "_" + std::to_string(i), vyska,
                kit::SegmentDigit::Frames{{0x352A2F, 0x352A2F, 0x2B2A30, kit::litRed}, 3});
            misto.moveTo(x - sirka / 2 + kraj + i * rozestup, -18);
            (displej == 0 ? MCodpor0 : MCodpor1).push_back(&misto);
        }
        Item& tecka = add("MCtecka" + std::to_string(displej));
        tecka.art.fill(kit::litRed).circle(0, 0, 1.5).endFill();
        tecka.moveTo(x - sirka / 2 + kraj + 2 * rozestup - 1.25, vyska - 17.5);
        MCtecky.push_back(&tecka);
    }
    kresliJezdec(MCjezdec.art);
    raise(MCjezdec);
    MCjezdec.y = vyskaVinuti;
    MCjezdec.handCursor = true;
    MCjezdec.onPress = [this](auto&) { mouseDOWNtahlo(); };
    MCjezdec.onMove = [this](const stage::Touch& prst) { mouseMOVEtahlo(prst.scene); };
    MCjezdec.onRelease = [this](auto&) { mouseUPtahlo(); };
    pridejZdirky();
}

void Reostat::ukazSoucastku() {
    if (!pohybReostat) MCjezdec.x = draha(sloupec).x(deska.odpor02);
    zapisOdpor();
}

// The left display from the left on, the right one up to its right end. Only stored boards have
// tenths, and at least 10 ohms on the left.
void Reostat::zapisOdpor() {
    const bool desetiny = deska.odpor02 != std::floor(deska.odpor02);
    const int dil = desetiny ? 10 : 1, vlevo = int(stage::rounded(deska.odpor02 * dil));
    std::string levy = std::to_string(vlevo),
                pravy = std::to_string(int(odporReostatu) * dil - vlevo);
    levy.resize(3, ' ');
    pravy.insert(0, 3 - pravy.size(), ' ');
    for (Item* tecka : MCtecky) tecka->visible = stav.plny && desetiny;
    for (std::size_t i = 0; i < 3; ++i) {
        for (auto* misto : {MCodpor0[i], MCodpor1[i]}) misto->visible = stav.plny;
        MCodpor0[i]->show(levy[i], 4);
        MCodpor1[i]->show(pravy[i], 4);
    }
}

void Reostat::mouseDOWNtahlo() {
    if (!povolit) return;
    const auto [zacatek, delka] = draha(sloupec);
    MCjezdec.startDrag(stage::Rect{zacatek, MCjezdec.y, delka, 0}, true);
    pohybReostat = true;
}

void Reostat::mouseMOVEtahlo(Point prst) {
    if (!povolit || !pohybReostat) return;
    deska.odpor02 = stage::rounded(draha(sloupec).odpor(MCjezdec.x));
    zapisOdpor();
    if (stav.plny) zmena();
    const bool pryc =
        std::abs(prst.x - x) > width() * pomery[radek] / 2 || prst.y > y + 7 || prst.y < y - 67;
    if (pryc) mouseUPtahlo();
}

void Reostat::mouseUPtahlo() {
    MCjezdec.stopDrag();
    pohybReostat = false;
}

}  // namespace ele_obvod
