// A plate capacitor: its capacitance follows from the plates' area, their distance and what lies
// between them; a source charges it.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/drop_down.h"
#include "common/language_route.h"
#include "common/meter.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/electricity/common/growing_law.h"
#include "sims/electricity/elpole_kondenzator/picture.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace elpole_kondenzator {
namespace {

using stage::Film;
using stage::Item;
using stage::Slider;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::Colour permittivityColour = palette::acceleration, voltageColour = palette::halt;
constexpr double scrollD = 100, scrollU = 1000;  // slider units in a millimetre, in a volt

struct Dielectric {
    const char *key, *permitivita;  // key of the name; relative permittivity as the list writes it
    Material material;
};
constexpr Dielectric dielectrics[] = {
    {"air", "1.00054", {0xFFFFFF, 0.1}}, {"polystyrene", "2.6", {0xFFFFFF, 1}},
    {"paper", "3.5", {0xFFFFFF, 1}},     {"porcelain", "6.5", {0xFFFFFF, 1}},
    {"mica", "7.0", {0xAB8F78, 0.95}},   {"glass", "7.6", {0x0099FF, 0.1}},
    {"silicon", "12", {0xA7A8A3, 1}},    {"water", "80", {0x0099FF, 0.4}}};
constexpr int glass = 5;

// For the name of silicon, which the string tables write as a heading. In Latin, Greek and Cyrillic
// small letters come 32 places after the large ones.
std::string withSmallInitial(std::string word) {
    const auto byte = [&](std::size_t i) {
        return i < word.size() ? static_cast<unsigned char>(word[i]) : 0;
    };
    if (byte(0) >= 'A' && byte(0) <= 'Z') {
        word[0] = char(byte(0) + 32);
    } else if (byte(0) == 0xCE || byte(0) == 0xD0) {  // Greek, Cyrillic
        const int letter = ((byte(0) & 31) << 6 | (byte(1) & 63)) + 32;
        word[0] = char(0xC0 | letter >> 6);
        word[1] = char(0x80 | (letter & 63));
    }
    return word;
}

constexpr double benchY = 292;
constexpr stage::Rect formulaRoom{366, 10, 234, 100};
// The meter stands on the bench, the card with the source's slider before it.
constexpr stage::Rect meter{92, 233, 190, 59}, voltageCard{52, 300, 270, 49};

// Two posts of glass hold the leads, and these the plates.
constexpr double postX[] = {O.x - leadReach + 20, O.x + leadReach - 20};
void drawPosts(stage::Drawing& d) {
    for (const double x : postX) {
        kit::shadow(d, {x, benchY + 2}, 34, 5);
        kit::plate(d, {x - 3.5, O.y, 7, benchY - O.y - 6}, 3, palette::glass);
        kit::plate(d, {x - 17, benchY - 7, 34, 9}, 3, palette::rubber);
    }
}
// The voltmeter's leads go up beside the posts to the clamps.
void drawLeads(stage::Drawing& d) {
    constexpr double distance = 11;  // px: from the post
    constexpr double y = 262;        // px: there they leave the meter
    constexpr double r = 8;          // px: of their bends
    for (const int side : {-1, 1}) {
        const double x = postX[side > 0] - side * distance;
        const double socketX = side < 0 ? meter.x : meter.right();
        d.line({.width = 2, .colour = side < 0 ? palette::rubber : palette::halt});
        d.moveTo(socketX, y).lineTo(x - side * r, y).curveTo(x, y, x, y - r);
        d.lineTo(x, O.y + 4 + r).curveTo(x, O.y + 4, x + side * r, O.y + 4).noLine();
    }
}
// The clamps that hold the leads on the posts, and the sockets at the leads' ends.
void drawClamps(stage::Drawing& d) {
    for (const double x : postX) kit::plate(d, {x - 6, O.y - 7, 12, 15}, 3, palette::brass);
    for (const int side : {-1, 1}) {
        kit::ball(d, O.x + side * leadReach, O.y, 5, palette::brass);
    }
}

class CapacitorScene : public stage::Module {
public:
    CapacitorScene();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void drawSurroundings();
    // `second`: its sign in the other set of symbols, if that differs.
    static kit::GrowingLetter addSymbol(Item& formula, const char* name, const char* sign,
                                        stage::Colour colour, const char* second = nullptr) {
        // px: even the largest letters fit, so that none shrinks for another.
        constexpr double size = 15, readable = 14;
        return kit::addGrowingLetter(formula, name, {sign, second ? second : sign, colour}, size,
                                     readable);
    }
    void layOutFormulas();
    Film& addToggle(const char* name, double x, void (*drawIcon)(stage::Drawing&));
    Film& addCurrentArrow(const char* name, double x);
    Text& addReadout(const char* name, double x, double y, stage::Colour);
    void setUp();
    void setUpList();

    void zmenaSd();  // the area or the distance has changed
    void updateCharges();
    void readSliders();
    void showArea();
    void nastaveniKondenzatoru();     // which plates are allowed
    void vypocitatKondenzator();      // the capacitance, and the formulas
    void ukazNapeti();                // the source's voltage
    void showCurrent(double change);  // after this change of the voltage
    void vypnoutDisplej() {
        MCdisplej.ukaz("");
        MCminus.goTo(1);
    }
    void chooseFormula() {
        MCvzorec1.visible = !capacitor.ZAPNUTO;
        MCvzorec2.visible = capacitor.ZAPNUTO;
    }
    void tlacitkoKlikOn();         // the source comes on, or goes off
    void sliderChangedU();         // another voltage
    void zmenaSeznamu(int index);  // another dielectric
    void tlacitkoKlikZmena();      // the other symbols
    void toggle(Film&, void (Picture::*show)(), void (Picture::*clear)());

    Capacitor capacitor;
    bool zmena = false;  // the second set of symbols
    // What is shown: bound charges, field lines, dipoles.
    bool delatVazane() const { return bVazane.frame() == 1; }
    bool delatSilocary() const { return bSilocary.frame() == 1; }
    bool delatPolarizaci() const { return bPolarizace.frame() == 1; }
    Material material = dielectrics[glass].material;

    Item& surroundings = add("surroundings");
    Picture picture{*this, capacitor, material};
    Item& clamps = add("clamps");
    Film &MCproud1 = addCurrentArrow("MCproud1", 35), &MCproud2 = addCurrentArrow("MCproud2", 339);
    kit::Display MCdisplej{*this, "MCdisplej", 164, 241, 3, 26};
    Film& MCminus = add<Film>(
        "MCminus", 2,
        [](stage::Drawing& d, int frame) {
            d.fill(kit::displayBlack).rect(9, -16, 11, 36).endFill();  // one window with the digits
            d.fill(frame == 2 ? 0xFF5A4D : 0x35292D).rect(0, 0, 12, 3.4).endFill();
        },
        false);
    stage::Button& bOn = kit::addRoundSwitch(
        *this, "bOn", palette::go,
        [](stage::Drawing& d) {
            d.line(0.17, palette::card).path("M-.3-.32A.45 .45 0 1 0 .3-.32M0-.56V-.06").noLine();
        },
        [this] { return capacitor.ZAPNUTO; }, 99, 239);
    Slider& MCscrollU = add<Slider>("MCscrollU", 200.0);  // the voltage
    Film& voltageLetter = kit::addLetter(*this, "voltageLetter", {"U", "V", voltageColour}, 18);

    // Two formulas: of the capacitance, of the charge while there is a source.
    Item &MCvzorec1 = add("MCvzorec1"), &MCvzorec2 = add("MCvzorec2");
    kit::GrowingLetter kondenzatorC = addSymbol(MCvzorec1, "kondenzatorC", "C", palette::accent),
                       kondenzatorE =
                           addSymbol(MCvzorec1, "kondenzatorE", "epsilon", permittivityColour),
                       kondenzatorS =
                           addSymbol(MCvzorec1, "kondenzatorS", "S", dimensionColour, "A"),
                       kondenzatorD = addSymbol(MCvzorec1, "kondenzatorD", "d", dimensionColour);
    kit::GrowingLetter nabojQ = addSymbol(MCvzorec2, "nabojQ", "Q", palette::ink),
                       nabojC = addSymbol(MCvzorec2, "nabojC", "C", palette::accent),
                       nabojU = addSymbol(MCvzorec2, "nabojU", "U", voltageColour, "V");
    kit::GrowingLaw capacitanceLaw{
        MCvzorec1, kondenzatorC, {kondenzatorE, kondenzatorS}, {kondenzatorD}, MCvzorec1.add("")};
    kit::GrowingLaw chargeLaw{MCvzorec2, nabojQ, {nabojC, nabojU}, {}, MCvzorec2.add("MCrovnaSE")};

    // The capacitance; the plates' area (S), their side (A), their distance (D).
    Text& hodnotaKondenzator = addReadout("hodnotaKondenzator", 372, 128, palette::accent);
    Text &hodnotaS = addReadout("hodnotaS", 372, 160, dimensionColour),
         &hodnotaA = addReadout("hodnotaA", 498, 160, dimensionColour),
         &hodnotaD = addReadout("hodnotaD", 372, 218, dimensionColour);
    Item& exponent = add("");  // the exponent of the area's unit
    // What sets the area, the distance, the permittivity.
    Slider &MCscrollS = add<Slider>("MCscrollS", 202.0),
           &MCscrollD = add<Slider>("MCscrollD", 202.0);
    stage::Stepper& MCciselnikE = add<stage::Stepper>("MCciselnikE", 92.0, 34.0);
    // Air's permittivity, which the stepper rounds.
    Text& vzduch = add<Text>("vzduch", dielectrics[0].permitivita,
                             stage::TextFormat{.size = 13, .colour = palette::softInk});
    // Buttons that show bound charges, field lines, dipoles.
    Film& bVazane = addToggle("bVazane", 464, [](stage::Drawing& d) {
        for (const bool isPlus : {false, true}) {
            const stage::LineStyle line{.width = 1.5,
                                        .colour = isPlus ? positiveColour : negativeColour};
            const double x = isPlus ? 10 : -10;
            d.line(line).fill(palette::card).circle(x, 0, 7.5).endFill().noLine();
            kit::sign(d, {x, 0}, 4, isPlus, line);
        }
    });
    Film& bSilocary = addToggle("bSilocary", 516, [](stage::Drawing& d) {
        for (const int y : {-9, 0, 9})
            d.line(1.5, fieldLineColour)
                .moveTo(-17, y)
                .lineTo(17, y)
                .noLine()
                .fill(fieldLineColour)
                .polygon({{5, double(y)}, {-3, y - 3.5}, {-3, y + 3.5}})
                .endFill();
    });
    Film& bPolarizace = addToggle("bPolarizace", 364, [](stage::Drawing& d) {
        for (const int y : {-7, 7})
            d.fill(negativeColour)
                .path("M0-5H-10A5 5 0 0 0-10 5H0Z", 0, y)
                .endFill()
                .fill(positiveColour)
                .path("M0-5H10A5 5 0 0 1 10 5H0Z", 0, y)
                .endFill();
    });
    // Changes the symbols.
    stage::Button& bZmena = kit::addRoundButton(
        *this, "bZmena", palette::accent,
        [](stage::Drawing& d) {
            d.add(stage::outlines("S/A", {.size = 0.8, .colour = palette::card, .bold = true}),
                  stage::at(-0.64, -0.46));
        },
        416, 343, 40);
    stage::Button& bLOGO = kit::addLogoButton(*this, 568, 346, 30);

    kit::DropDown choice{*this,
                         {"CBBox", "CBLabel", "CBList"},
                         {364, 282, 124, 34},
                         {.size = 18, .colour = 0x0000FF}};
    kit::LanguageRoute language{
        *this,
        {"air", "polystyrene", "paper", "porcelain", "mica", "glass", "silicon", "water"},
        "s0"};
};

CapacitorScene::CapacitorScene() : Module({640, 400}, 2) {
    drawSurroundings();
    vzduch.visible = false;
    bVazane.visible = bSilocary.visible = MCvzorec2.visible = false;
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

void CapacitorScene::drawSurroundings() {
    stage::Drawing& d = surroundings.art;
    kit::room(*this, benchY);
    drawPosts(d);
    drawClamps(clamps.art);
    kit::card(
        d, {formulaRoom.x - 8, formulaRoom.y - 6, formulaRoom.width + 16, formulaRoom.height + 12});
    kit::card(d, {358, 120, 250, 276});
    drawLeads(d);
    kit::shadow(d, {meter.x + meter.width / 2, benchY}, meter.width, 6);
    kit::plate(d, meter, 7, 0x3C6E9F);
    kit::card(d, voltageCard);

    d.add(stage::formula("[V]", 18, palette::card), stage::at(246, 250));
    d.add(stage::formula("epsilon_[r]", 18, permittivityColour), stage::at(491, 288));
    exponent.art.add(stage::outlines("2", {.size = 11, .colour = dimensionColour, .bold = true}));
    for (const int U : {-12, 0, 12}) {  // under the voltage slider
        const stage::TextFormat format{.size = 12, .colour = palette::softInk};
        const std::string text = U < 0 ? "−12 V" : std::to_string(U) + " V";
        const double x = 196 + U * 100 / 12.0;
        d.add(stage::outlines(text, format),
              stage::at(x - stage::measure(text, format).width / 2, 331));
    }
    MCminus.moveTo(149, 258);
    d.line(1, 0x0C1116).fill(kit::displayBlack).roundRect(144, 241, 28, 38, 4).endFill().noLine();
    MCscrollU.moveTo(96, 312);
    voltageLetter.moveTo(67, 313.5);
    MCscrollS.moveTo(384, 198);
    MCscrollD.moveTo(384, 256);
    MCciselnikE.moveTo(511, 282);
    vzduch.moveTo(531, 319);
}

// Its first frame is "on", its second "off".
Film& CapacitorScene::addToggle(const char* name, double x, void (*drawIcon)(stage::Drawing&)) {
    Film& film = add<Film>(
        name, 2,
        [drawIcon](stage::Drawing& d, int frame) {
            d.line(frame == 1 ? 2 : 1, frame == 1 ? palette::accent : palette::rule)
                .fill(frame == 1 ? palette::accentSoft : palette::card)
                .roundRect(0, 0, 44, 44, 8)
                .endFill()
                .noLine();
            stage::Drawing icon;
            drawIcon(icon);
            d.add(icon, stage::at(22, 22));
        },
        false);
    film.moveTo(x, 341);
    film.handCursor = true;
    return film;
}

// The charging current: an arrow that runs down the wire, farther for a stronger one.
Film& CapacitorScene::addCurrentArrow(const char* name, double x) {
    constexpr int last = 21;
    Film& film = add<Film>(
        name, last,
        [](stage::Drawing& d, int frame) {
            if (frame == last) return;
            const double y = -42 + 4.0 * frame;
            d.line(1, 0xFFFFFF)
                .fill(palette::current)
                .polygon({{0, y + 9}, {-8, y - 7}, {0, y - 3}, {8, y - 7}})
                .endFill()
                .noLine();
        },
        false);
    film.moveTo(x, 208);
    film.label(last, "konec");
    film.rule(last, [&film] { film.stop(); });
    film.goTo("konec");
    return film;
}

Text& CapacitorScene::addReadout(const char* name, double x, double y, stage::Colour colour) {
    Text& text = add<Text>(name, "", stage::TextFormat{.size = 16, .colour = colour});
    text.moveTo(x, y);
    return text;
}

// --- The working screen

void CapacitorScene::setUp() {
    MCscrollS.setRange(20, 200, 100);
    MCscrollD.setRange(100, 1000, 400);
    MCscrollU.setRange(-12 * scrollU, 12 * scrollU, 0);
    MCscrollS.onChange = MCscrollD.onChange = [this](double) {
        readSliders();
        zmenaSd();
    };
    MCscrollU.onChange = [this](double) { sliderChangedU(); };
    setUpList();

    bOn.onTap = [this](auto&) { tlacitkoKlikOn(); };
    bZmena.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    bVazane.onTap = [this](auto&) {
        toggle(bVazane, &Picture::ukazatDielektrikum, &Picture::zrusitNabojeD);
    };
    bSilocary.onTap = [this](auto&) {
        toggle(bSilocary, &Picture::ukazatSilocary, &Picture::zrusitSilocary);
    };
    bPolarizace.onTap = [this](auto&) {
        toggle(bPolarizace, &Picture::ukazatPolarizace, &Picture::zrusitPolarizace);
    };
    bSilocary.goTo(2);
    bPolarizace.goTo(2);
    vypnoutDisplej();
    readSliders();
    zmenaSd();
}

void CapacitorScene::setUpList() {
    const stage::TextFormat blue{.size = 18, .colour = 0x0000FF, .rightMargin = 4};
    std::vector<stage::Choice> rows;
    for (const Dielectric& d : dielectrics) {
        const std::string name = language[d.key];
        rows.push_back({d.key == std::string("silicon") && language.code() != "de"
                            ? withSmallInitial(name)
                            : name,
                        d.permitivita});
    }
    choice.setRowHeight(31);
    choice.setRows(rows, glass);
    choice.onChosen = [this](int index) { zmenaSeznamu(index); };
    MCciselnikE.setFormat(blue);
    MCciselnikE.setRange(1, 1000, 0.1, 7.6);
    MCciselnikE.onChange = [this](double v) {
        capacitor.permitivita = v;
        vzduch.visible = false;
        updateCharges();
    };
}

void CapacitorScene::readSliders() {
    capacitor.obsah = int(stage::rounded(MCscrollS.value()));
    capacitor.delka = int(stage::rounded(MCscrollD.value() / scrollD));
    showArea();
    hodnotaA.setMarkup(
        "<b><i>a</i> = " + stage::text(stage::rounded(std::sqrt(capacitor.obsah), 1)) + " mm</b>");
    hodnotaD.setMarkup("<b><i>d</i> = " + std::to_string(capacitor.delka) + " mm</b>");
}

void CapacitorScene::showArea() {
    hodnotaS.setMarkup(std::string("<b><i>") + (zmena ? "A" : "S") +
                       "</i> = " + std::to_string(capacitor.obsah) + " mm</b>");
    exponent.moveTo(hodnotaS.x + hodnotaS.textSize().width + 1, hodnotaS.y);
}

void CapacitorScene::zmenaSd() {
    picture.nakresliKondenzator();
    updateCharges();
}

// The capacitance, and the charges that follow from it.
void CapacitorScene::updateCharges() {
    vypocitatKondenzator();
    picture.ukazatNaboje();
    if (delatVazane()) picture.ukazatDielektrikum();
    if (delatPolarizaci()) picture.ukazatPolarizace();
    if (delatSilocary()) picture.ukazatSilocary();
}

void CapacitorScene::vypocitatKondenzator() {
    hodnotaKondenzator.setMarkup("<b><i>C</i> = " + capacitanceText(capacitor.capacitance()) +
                                 " pF</b>");
    const SymbolScales scales(capacitor);
    kondenzatorE.setScale(scales.E);
    kondenzatorS.setScale(scales.S);
    kondenzatorD.setScale(scales.d);
    kondenzatorC.setScale(scales.C);
    nabojC.setScale(scales.C / 2);
    nabojU.setScale(std::abs(capacitor.napeti) / 4.8 + 0.2);
    layOutFormulas();
}

void CapacitorScene::layOutFormulas() {
    const double U = nabojU.letter.scaleX;
    nabojQ.setScale(capacitor.napeti == 0 ? U : U + nabojC.letter.scaleX);
    capacitanceLaw.layOut(formulaRoom);
    chargeLaw.layOut(formulaRoom);
}

// The current that charges the plates anew: the higher the voltage, the farther its arrow runs.
void CapacitorScene::showCurrent(double change) {
    const double U = std::abs(capacitor.napeti);
    if (change != 0) {
        MCproud1.rotation = change < 0 ? 180 : 0;
        MCproud2.rotation = change < 0 ? 0 : 180;
    }
    for (Film* arrow : {&MCproud1, &MCproud2}) {
        if (U != 0)
            arrow->goPlay(int(stage::rounded(stage::onLine(U, {0.1, 20}, {12, 1}))));
        else
            arrow->goTo("konec");
    }
}

void CapacitorScene::ukazNapeti() {
    const double napetiPred = capacitor.napeti;  // V: before this change
    capacitor.napeti = stage::rounded(10 * MCscrollU.value() / scrollU) / 10;  // to 0.1 V
    const double U = std::abs(capacitor.napeti);
    showCurrent(capacitor.napeti - napetiPred);
    bVazane.visible = bSilocary.visible = U != 0;
    MCdisplej.ukaz((U < 10 ? "0" : "") + kit::jednaDesetina(U));
    MCminus.goTo(capacitor.napeti < 0 ? 2 : 1);
}

// A source needs plates that are large and far enough apart.
void CapacitorScene::nastaveniKondenzatoru() {
    MCscrollS.setRange(capacitor.ZAPNUTO ? 100 : 20, 200, MCscrollS.value());
    MCscrollD.setRange(capacitor.ZAPNUTO ? 500 : 100, 1000, MCscrollD.value());
    readSliders();
    zmenaSd();
}

void CapacitorScene::tlacitkoKlikOn() {
    capacitor.ZAPNUTO = !capacitor.ZAPNUTO;
    if (capacitor.ZAPNUTO) {
        ukazNapeti();
    } else {
        capacitor.napeti = 0;
        vypnoutDisplej();
        MCproud1.goTo("konec");
        MCproud2.goTo("konec");
        bVazane.visible = bSilocary.visible = false;
    }
    nastaveniKondenzatoru();
    chooseFormula();
}

void CapacitorScene::sliderChangedU() {
    capacitor.ZAPNUTO = true;
    ukazNapeti();
    nastaveniKondenzatoru();
    chooseFormula();
}

void CapacitorScene::zmenaSeznamu(int index) {
    const Dielectric& d = dielectrics[index];
    capacitor.permitivita = stage::number(d.permitivita);
    MCciselnikE.setValue(capacitor.permitivita);
    material = d.material;
    vzduch.visible = index == 0;
    zmenaSd();
}

void CapacitorScene::tlacitkoKlikZmena() {
    zmena = !zmena;
    kondenzatorS.goTo(zmena ? 2 : 1);
    nabojU.goTo(zmena ? 2 : 1);
    voltageLetter.goTo(zmena ? 2 : 1);
    layOutFormulas();
    picture.nameArea(zmena);
    showArea();
}

void CapacitorScene::toggle(Film& button, void (Picture::*show)(), void (Picture::*clear)()) {
    const bool isOn = button.frame() != 1;
    button.goTo(isOn ? 1 : 2);
    (picture.*(isOn ? show : clear))();
}

}  // namespace

const stage::Registration here = stage::simulation<CapacitorScene>("elpole_kondenzator");

}  // namespace elpole_kondenzator
