// Kirchhoff's laws. At a node, as much current flows out as flows in: the sum of I is 0. Once
// around a loop, the voltages on the resistors add up to those of the sources: the sum of R I is
// that of U. The user draws a circuit, sees its nodes, branches and loops, and then their
// equations, solved.
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/electricity/ele_kirchhoff/equation_text.h"
#include "sims/electricity/ele_kirchhoff/hint.h"
#include "sims/electricity/ele_kirchhoff/parts_box.h"
#include "sims/electricity/ele_kirchhoff/presets.h"
#include "sims/electricity/ele_kirchhoff/tour.h"
#include "sims/electricity/ele_kirchhoff/value_editor.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace ele_kirchhoff {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{736, 460};
constexpr kit::Sizes velikosti{scena};

// px: the grid stands at the left, the three steps below it, all tools in a column beside it.
constexpr double sloupec = 412, sirkaSloupce = 300;
constexpr stage::Rect kartaMenu{sloupec, 12, sirkaSloupce, 102};
constexpr double paletaY = 122, hodnotyY = 331;
constexpr stage::Rect kartaPocitadel{sloupec, 12, sirkaSloupce, 147};
constexpr stage::Rect kartaRovnic{sloupec, 166, sirkaSloupce, 286};
constexpr double krokyY = 430;  // the middle of the three steps
constexpr stage::Point mistoTlacitek{262, krokyY - 20};

class Kirchhoff : public stage::Module {
public:
    Kirchhoff();

private:
    enum Faze { kresleni, rozbor, rovnice, obvod };  // drawing, analysis, equations; one loop

    void postavMenu();
    void postavKroky();
    void otocit(Item& dal, bool zpet);

    void tlacitkoLoad(int posun = 0);
    void tlacitkoNew();
    void stepperChanged(int N);
    void kontrolaDesky();
    void blokKlik(int bunka);
    void oznacitBlok(int bunka);
    void otevriHodnotu(int bunka);
    void zapisHodnotu(const Hodnota&);
    void odBarviTabulku();
    bool obarviChybne(const std::vector<int>& bunky, bool trvale = true);

    void tlacitkoKontrola1();
    void tlacitkoVypocet();
    void srovnatKresbu();
    void napisRovnice(const std::string&);
    void faze0_1(const Rozbor&);
    void faze0_1smycka();
    void nastavFazi(Faze);

    Faze FAZE = kresleni;
    int ulozeno = 0;                // of the circuits that come with the app
    int ZVOLENABUNKA = 0;           // the cell whose value is entered
    int POCETMAXRADEK = nejmensiN;  // the largest grid so far
    Obvod smycka;                   // a circuit without nodes

    Tabulka tabulka{*this, [this](int bunka) { blokKlik(bunka); }};
    Schema& schema = tabulka.schema;
    Item& MCmenu = add("MCmenu");
    stage::Text& souborText = MCmenu.add<stage::Text>(
        "souborText", "1",
        stage::TextFormat{.size = 22, .bold = true, .align = stage::TextFormat::centre});
    stage::Stepper& MCciselnik = MCmenu.add<stage::Stepper>("MCciselnik", 116.0, velikosti.button);

    Prohlidka prohlidka{*this, tabulka, {kartaPocitadel, kartaRovnic, mistoTlacitek}};
    stage::TextArea& MCvypocty2 =
        add<stage::TextArea>("MCvypocty2", kartaRovnic.width, kartaRovnic.height);

    std::array<Item*, 3> MCcislo{};  // the steps
    Item &MCsipka1 = add("MCsipka1"), &MCsipka2 = add("MCsipka2");
    Item &MCnext1 = add("MCnext1"), &MCnext2 = add("MCnext2");

    Paleta paleta{*this, {sloupec, paletaY}, [this] {
                      if (!paleta.VOLBAVYBERU) return;
                      editor.skryj();
                      odBarviTabulku();
                  }};
    EditorHodnoty editor{
        *this, {sloupec, hodnotyY}, [this](const Hodnota& hodnota) { zapisHodnotu(hodnota); }};
};

Kirchhoff::Kirchhoff() : Module(scena) {
    kit::paper(*this);
    postavMenu();
    postavKroky();
    MCvypocty2.editable = false;
    MCvypocty2.moveTo(kartaRovnic.x, kartaRovnic.y);
    MCvypocty2.setFormat({.size = 14, .colour = 0x0000FF, .bold = true, .face = "Courier New"});
    prohlidka.onVyber = [this](bool ukaz) { tabulka.ukazatObvod(smycka, ukaz); };
    nastavFazi(kresleni);
    tlacitkoLoad();
    add<Napoveda>("napoveda", tabulka);
}

void Kirchhoff::postavMenu() {
    const double velikost = velikosti.button, okraj = 8, druhyRadek = kartaMenu.y + 54;
    const double vlevo = kartaMenu.x + okraj, vpravo = kartaMenu.right() - okraj - velikost;
    kit::card(MCmenu.art, kartaMenu, velikosti.corner);
    const auto posun = [&](const char* name, bool vpred, double x) {
        auto& tlacitko =
            kit::addArrowButton(MCmenu, name, vpred, x, kartaMenu.y + okraj, velikost, velikost);
        tlacitko.onTap = [this, vpred](auto&) { tlacitkoLoad(vpred ? 1 : -1); };
    };
    posun("BtlacitkoZpet", false, vlevo);
    posun("BtlacitkoVpred", true, vlevo + velikost + 38);
    souborText.moveTo(vlevo + velikost + 19, kartaMenu.y + okraj + 6);

    // How many cells the grid has on a side.
    MCmenu.art.line(2, palette::softInk).rect(vlevo + 3, druhyRadek + 7, 24, 24);
    for (const double d : {8, 16}) {
        MCmenu.art.moveTo(vlevo + 3 + d, druhyRadek + 7).lineTo(vlevo + 3 + d, druhyRadek + 31);
        MCmenu.art.moveTo(vlevo + 3, druhyRadek + 7 + d).lineTo(vlevo + 27, druhyRadek + 7 + d);
    }
    MCmenu.art.noLine();
    MCciselnik.moveTo(vlevo + 36, druhyRadek);
    MCciselnik.setFormat({.size = 18, .bold = true, .align = stage::TextFormat::centre});
    MCciselnik.setRange(nejmensiN, nejvetsiN, 1, nejmensiN);
    MCciselnik.onChange = [this](double N) { stepperChanged(int(N)); };

    kit::addRunButton(MCmenu, "Bload", kit::Run::again, vpravo, kartaMenu.y + okraj, velikost)
        .onTap = [this](auto&) { tlacitkoLoad(); };
    kit::addRoundButton(
        MCmenu, "Bnew", palette::softInk,
        [](stage::Drawing& art) {
            art.fill(palette::card).path("M-.34-.5H.12L.36-.26V.5H-.34Z").endFill();
        },
        vpravo, druhyRadek, velikost)
        .onTap = [this](auto&) { tlacitkoNew(); };
}

// One behind the other: drawing, analysis, equations, and the ways from each to the next.
void Kirchhoff::postavKroky() {
    constexpr double prvni = 28, rozestup = 50, polomer = 17;
    for (std::size_t i = 0; i < MCcislo.size(); ++i) {
        const std::string cislo = std::to_string(i + 1);
        MCcislo[i] = &add("MCcislo" + std::to_string(i));
        MCcislo[i]->moveTo(prvni + 2 * rozestup * double(i), krokyY);
        MCcislo[i]->art.fill(0).circle(0, 0, polomer).endFill();
        add("svetlo").art.fill(bila, 0.4).circle(MCcislo[i]->x, krokyY, polomer - 1.5).endFill();
        const stage::TextFormat pismo{.size = 22, .colour = palette::ink, .bold = true};
        const stage::TextSize s = stage::measure(cislo, pismo);
        add("cislice").art.add(stage::outlines(cislo, pismo),
                               stage::at(MCcislo[i]->x - s.width / 2, krokyY - s.height / 2));
    }
    const auto sipka = [](stage::Drawing& art, Colour barva) {
        art.fill(barva).path("M-15-6H2V-16L18 0L2 16V6H-15Z").endFill();
    };
    const double velikost = velikosti.runButton;
    for (int i = 0; i < 2; ++i) {
        Item& misto = i == 0 ? MCsipka1 : MCsipka2;
        Item& dal = i == 0 ? MCnext1 : MCnext2;
        sipka(misto.art, palette::rule);
        misto.moveTo(prvni + (2 * i + 1) * rozestup, krokyY);
        dal.moveTo(misto.place());
        kit::addRoundButton(
            dal, "tlacitko", palette::go, [](stage::Drawing&) {}, 0, 0, velikost);
        Item& znak = dal.add("znak");
        znak.finger = stage::Finger::through;
        sipka(znak.art, palette::card);
        znak.setScale(0.75);
        otocit(dal, false);
    }
    MCnext1.onTap = [this](auto&) { tlacitkoKontrola1(); };
    MCnext2.onTap = [this](auto&) { tlacitkoVypocet(); };
    kit::addLogoButton(*this, 352, krokyY - 20, 40);
}

// Forward, or back. The light falls on the button from above all the same.
void Kirchhoff::otocit(Item& dal, bool zpet) {
    const double pul = velikosti.runButton / 2;
    dal.rotation = dal.child("tlacitko")->rotation = zpet ? 180 : 0;
    dal.child("tlacitko")->moveTo(zpet ? pul : -pul, zpet ? pul : -pul);
}

// --- Drawing

void Kirchhoff::tlacitkoLoad(int posun) {
    const int pocet = int(poleUlozeno.size());
    ulozeno = (ulozeno + posun + pocet) % pocet;
    editor.skryj();
    schema.vytvoritUlozeneBloky(poleUlozeno[ulozeno]);
    souborText.setText(std::to_string(ulozeno + 1));
    MCciselnik.setValue(schema.N);
    POCETMAXRADEK = std::max(POCETMAXRADEK, schema.N);
    tabulka.postavBloky();
    kontrolaDesky();
}

void Kirchhoff::tlacitkoNew() {
    editor.skryj();
    schema.poleObjektu = {};
    tabulka.postavBloky();
    kontrolaDesky();
}

void Kirchhoff::stepperChanged(int N) {
    if (N > POCETMAXRADEK) editor.skryj();
    POCETMAXRADEK = std::max(POCETMAXRADEK, N);
    schema.N = N;
    tabulka.nastavitBloky();
    kontrolaDesky();
}

// After every change: a side that leads to nothing keeps the drawing from being a circuit.
void Kirchhoff::kontrolaDesky() {
    const std::vector<int> chybne = kontrolaTabulky(schema);
    bool prazdna = true;
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        tabulka.obarvitBlok(i, schema[i].chyba ? spatneBarva : defaultBarva);
        prazdna = prazdna && schema[i].prazdny();
    }
    MCnext1.visible = chybne.empty() && !prazdna;
    MCsipka1.visible = !MCnext1.visible;
}

void Kirchhoff::blokKlik(int bunka) {
    if (FAZE != kresleni) return;
    oznacitBlok(bunka);
    if (paleta.VOLBAVYBERU) {
        schema.vlozitBlok(bunka, paleta.OZNACENYVYBER.typ, paleta.OZNACENYVYBER.snimek);
        tabulka.vlozitBlok(bunka);
        kontrolaDesky();
    } else {
        paleta.oznacitVybery(schema[bunka].druh, schema[bunka].snimek);
    }
    otevriHodnotu(bunka);
}

void Kirchhoff::oznacitBlok(int bunka) {
    const bool videt = ZVOLENABUNKA < schema.pocetBunek();  // the grid may have shrunk
    if (videt && !schema[ZVOLENABUNKA].chyba) tabulka.obarvitBlok(ZVOLENABUNKA, defaultBarva);
    ZVOLENABUNKA = bunka;
    if (!schema[bunka].chyba) tabulka.obarvitBlok(bunka, zvolenaBarva);
}

void Kirchhoff::otevriHodnotu(int bunka) {
    const Blok& blok = schema[bunka];
    if (blok.maHodnotu()) {
        editor.otevri(blok.hodnota, blok.druh == Druh::zdroj);
    } else {
        editor.skryj();
    }
}

void Kirchhoff::zapisHodnotu(const Hodnota& hodnota) {
    schema.zapsatHodnotu(ZVOLENABUNKA, hodnota);
    tabulka.ukazHodnotu(ZVOLENABUNKA);
}

void Kirchhoff::odBarviTabulku() {
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        if (!schema[i].chyba) tabulka.obarvitBlok(i, defaultBarva);
    }
}

// --- From phase to phase

// True if there are any. They keep their colour when they are touched, unless told otherwise.
bool Kirchhoff::obarviChybne(const std::vector<int>& bunky, bool trvale) {
    for (const int bunka : bunky) {
        tabulka.obarvitBlok(bunka, velmiSpatneBarva);
        if (trvale) schema[bunka].chyba = true;
    }
    return !bunky.empty();
}

// Forward from the drawing, through all checks; or back to it.
void Kirchhoff::tlacitkoKontrola1() {
    if (FAZE == rozbor) {
        prohlidka.skonci();
        tabulka.obarvitTabulku(false);
        return nastavFazi(kresleni);
    }
    editor.skryj();
    paleta.ukonciVyber();
    srovnatKresbu();
    for (const Druh druh : {Druh::zdroj, Druh::odpor}) {
        if (chybi(schema, druh)) return paleta.oznacitVyberySpatne(druh);
    }
    if (!maUzly(schema)) {
        if (!obarviChybne(kontrolaUzly(schema))) faze0_1smycka();
        return;
    }
    Rozbor nalez = najdiVetve(schema);
    if (obarviChybne(kontrolaVetve(schema, nalez))) return;
    najdiSmycky(schema, nalez);
    if (obarviChybne(kontrolaSmyckty(schema, nalez))) return;
    if (obarviChybne(kontrolaZkratu(nalez), false)) return;
    faze0_1(nalez);
}

// Into the corner of the smallest grid that holds it.
void Kirchhoff::srovnatKresbu() {
    if (schema.optimalizovatVzhled()) tabulka.postavBloky();
    MCciselnik.setValue(schema.N);
    tabulka.nastavitBloky();
    kontrolaDesky();
}

void Kirchhoff::tlacitkoVypocet() {
    if (FAZE == rozbor) {
        napisRovnice(ukazatVsechnyRovnice(schema, prohlidka.rozbor));
        nastavFazi(rovnice);
    } else if (FAZE == rovnice) {
        nastavFazi(rozbor);
    } else {
        tabulka.obarvitTabulku(false);
        tabulka.ukazatObvod(smycka, false);
        nastavFazi(kresleni);
    }
}

void Kirchhoff::faze0_1(const Rozbor& nalez) {
    tabulka.obarvitTabulku(true);
    prohlidka.zacni(nalez);
    nastavFazi(rozbor);
}

void Kirchhoff::faze0_1smycka() {
    tabulka.obarvitTabulku(true);
    smycka = projdiObvod(schema);
    tabulka.ukazNazvy(smycka);
    tabulka.ukazatObvod(smycka, true);
    napisRovnice(ukazatRovnici(smycka));
    nastavFazi(obvod);
}

void Kirchhoff::napisRovnice(const std::string& text) {
    MCvypocty2.setMarkup(text);
    MCvypocty2.get<stage::ScrollPane>("pane").setScrollPosition(0);
}

void Kirchhoff::nastavFazi(Faze faze) {
    FAZE = faze;
    const bool kresli = faze == kresleni, pise = faze == rovnice || faze == obvod;
    paleta.ukazatVybery(kresli);
    MCmenu.visible = kresli;
    editor.skryj();
    prohlidka.ukazPanely(faze == rozbor || faze == rovnice, faze == rozbor);
    prohlidka.MCtlacitka.visible = !kresli;
    MCvypocty2.visible = pise;
    MCvypocty2.y = faze == obvod ? kartaPocitadel.y : kartaRovnic.y;

    MCnext1.visible = !pise;
    otocit(MCnext1, !kresli);
    MCsipka1.visible = pise;
    MCsipka1.rotation = pise ? 180 : 0;
    MCnext2.visible = !kresli;
    otocit(MCnext2, pise);
    MCsipka2.visible = kresli;

    const std::size_t krok = std::min(std::size_t(faze), std::size_t(2));
    for (std::size_t i = 0; i < MCcislo.size(); ++i) {
        obarviKlip(*MCcislo[i], i == krok ? 0x00FF00 : 0x808080);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Kirchhoff>("ele_kirchhoff");

}  // namespace ele_kirchhoff
