// Kirchhoff's laws. At a node, as much current flows out as flows in: the sum of I is 0. Once
// around a loop, the voltages on the resistors add up to those of the sources: the sum of R I is
// that of U. The user draws a circuit, sees its nodes, branches and loops, and then their
// equations, solved.
#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/electricity/ele_kirchhoff/equation_text.h"
#include "sims/electricity/ele_kirchhoff/parts_box.h"
#include "sims/electricity/ele_kirchhoff/presets.h"
#include "sims/electricity/ele_kirchhoff/tour.h"
#include "sims/electricity/ele_kirchhoff/value_editor.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace ele_kirchhoff {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{736, 460};
constexpr kit::Sizes sizes{sceneSize};

// px: the grid stands at the left, the three steps below it, all tools in a column beside it.
constexpr double columnX = 412, columnWidth = PartsBox::width;
constexpr stage::Rect menuCard{columnX, 12, columnWidth, 102};
constexpr double partsBoxY = 122, editorY = 331;
constexpr stage::Rect counterCard{columnX, 12, columnWidth, 147};
constexpr stage::Rect equationCard{columnX, 166, columnWidth, 286};
constexpr double stepsY = 430;  // the middle of the three steps
constexpr stage::Point buttonPlace{262, stepsY - 20};

class Kirchhoff : public stage::Module {
public:
    Kirchhoff();

private:
    // `ringEquations`: those of a circuit without nodes.
    enum Phase { drawing, analysis, equations, ringEquations };

    void buildMenu();
    void buildSteps();
    void turn(Item& next, bool back);

    void tlacitkoLoad(int step = 0);  // a stored circuit
    void tlacitkoNew();               // an empty grid
    void stepperChanged(int N);
    void checkDrawing();
    void blokKlik(int cell);
    void oznacitBlok(int cell);  // as the chosen one
    void openValue(int cell);
    void zapisHodnotu(const Value&);  // into the chosen cell
    void odBarviTabulku();            // nothing is chosen
    bool colourFaults(const std::vector<int>& cells, bool isLasting = true);

    void tlacitkoKontrola1();  // between drawing and analysis
    void tlacitkoVypocet();    // between analysis and equations
    void alignDrawing();
    void writeEquations(const std::string&);
    void faze0_1(const Analysis&);  // from the drawing to its analysis
    void faze0_1smycka();           // the same without nodes
    void nastavFazi(Phase);

    Phase FAZE = drawing;
    int ulozeno = 0;        // which of the circuits that come with the app
    int ZVOLENABUNKA = 0;   // the cell whose value is entered
    int POCETMAXRADEK = 0;  // side of the largest grid so far
    Ring ring;              // a circuit without nodes

    Grid grid{*this, [this](int cell) { blokKlik(cell); }};
    Schema& schema = grid.schema;
    Item& MCmenu = add("MCmenu");
    // The stored circuit's number, and how many cells the grid has on a side.
    stage::Text& souborText = MCmenu.add<stage::Text>(
        "souborText", "1",
        stage::TextFormat{.size = 22, .bold = true, .align = stage::TextFormat::centre});
    stage::Stepper& MCciselnik = MCmenu.add<stage::Stepper>("MCciselnik", 116.0, sizes.button);

    Tour tour{*this, grid, {counterCard, equationCard, buttonPlace}};
    // All equations, solved.
    stage::TextArea& MCvypocty2 =
        add<stage::TextArea>("MCvypocty2", equationCard.width, equationCard.height);

    std::array<Item*, 3> stepNumbers{};  // and between them an arrow or a button
    Item &MCsipka1 = add("MCsipka1"), &MCsipka2 = add("MCsipka2");
    Item &MCnext1 = add("MCnext1"), &MCnext2 = add("MCnext2");

    PartsBox partsBox{*this, {columnX, partsBoxY}, [this] {
                          if (!partsBox.VOLBAVYBERU) return;
                          editor.hide();
                          odBarviTabulku();
                      }};
    ValueEditor editor{
        *this, {columnX, editorY}, [this](const Value& value) { zapisHodnotu(value); }};
};

Kirchhoff::Kirchhoff() : Module(sceneSize) {
    kit::paper(*this);
    buildMenu();
    buildSteps();
    MCvypocty2.moveTo(equationCard.x, equationCard.y);
    MCvypocty2.setFormat({.size = 14, .colour = 0x0000FF, .bold = true, .face = "Courier New"});
    tour.onChoice = [this](bool show) { grid.ukazatObvod(ring, show); };
    nastavFazi(drawing);
    tlacitkoLoad();
}

void Kirchhoff::buildMenu() {
    const double size = sizes.button, margin = 8, gridSizeY = menuCard.y + 31;
    const double leftX = menuCard.x + margin, rightX = menuCard.right() - margin - size;
    const double firstRowY = menuCard.y + margin, secondRowY = menuCard.y + 54;
    kit::card(MCmenu.art, menuCard, sizes.corner);
    // What puts another drawing in this one's place stands by itself, at the right.
    const double innerX = rightX - size - 30;  // the circuit's number lies between
    const auto addArrow = [&](const char* name, bool forward, double x) {
        auto& button = kit::addArrowButton(MCmenu, name, forward, x, firstRowY, size, size);
        button.onTap = [this, forward](auto&) { tlacitkoLoad(forward ? 1 : -1); };
    };
    addArrow("BtlacitkoZpet", false, innerX);
    addArrow("BtlacitkoVpred", true, rightX);
    souborText.moveTo(rightX - 15, firstRowY + 6);

    // How many cells the grid has on a side.
    MCmenu.art.line(2, palette::softInk).rect(leftX + 3, gridSizeY + 7, 24, 24);
    for (const double d : {8, 16}) {
        MCmenu.art.moveTo(leftX + 3 + d, gridSizeY + 7).lineTo(leftX + 3 + d, gridSizeY + 31);
        MCmenu.art.moveTo(leftX + 3, gridSizeY + 7 + d).lineTo(leftX + 27, gridSizeY + 7 + d);
    }
    MCmenu.art.noLine();
    MCciselnik.moveTo(leftX + 36, gridSizeY);
    MCciselnik.setFormat({.size = 18, .bold = true, .align = stage::TextFormat::centre});
    MCciselnik.setRange(smallestN, largestN, 1, smallestN);
    MCciselnik.onChange = [this](double N) { stepperChanged(int(N)); };

    kit::addRunButton(MCmenu, "Bload", kit::Run::again, innerX, secondRowY, size).onTap =
        [this](auto&) { tlacitkoLoad(); };
    kit::addRoundButton(
        MCmenu, "Bnew", palette::softInk,
        [](stage::Drawing& art) {
            art.fill(palette::card).path("M-.34-.5H.12L.36-.26V.5H-.34Z").endFill();
        },
        rightX, secondRowY, size)
        .onTap = [this](auto&) { tlacitkoNew(); };
}

// One behind the other: drawing, analysis, equations, and the ways from each to the next.
void Kirchhoff::buildSteps() {
    constexpr double firstX = 28, spacing = 50, radius = 17;
    for (std::size_t i = 0; i < stepNumbers.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        stepNumbers[i] = &add("MCcislo" + std::to_string(i));
        stepNumbers[i]->moveTo(firstX + 2 * spacing * double(i), stepsY);
        stepNumbers[i]->art.fill(0).circle(0, 0, radius).endFill();
        add("light").art.fill(white, 0.4).circle(stepNumbers[i]->x, stepsY, radius - 1.5).endFill();
        const stage::TextFormat format{.size = 22, .colour = palette::ink, .bold = true};
        const stage::TextSize s = stage::measure(number, format);
        add("digit").art.add(stage::outlines(number, format),
                             stage::at(stepNumbers[i]->x - s.width / 2, stepsY - s.height / 2));
    }
    const auto drawArrow = [](stage::Drawing& art, Colour colour) {
        art.fill(colour).path("M-15-6H2V-16L18 0L2 16V6H-15Z").endFill();
    };
    const double size = sizes.runButton;
    for (int i = 0; i < 2; ++i) {
        Item& arrow = i == 0 ? MCsipka1 : MCsipka2;
        Item& next = i == 0 ? MCnext1 : MCnext2;
        drawArrow(arrow.art, palette::rule);
        arrow.moveTo(firstX + (2 * i + 1) * spacing, stepsY);
        next.moveTo(arrow.place());
        kit::addRoundButton(
            next, "tlacitko", palette::go, [](stage::Drawing&) {}, 0, 0, size);
        Item& sign = next.add("sign");
        sign.finger = stage::Finger::through;
        drawArrow(sign.art, palette::card);
        sign.setScale(0.75);
        turn(next, false);
        next.onTap = [this, i](auto&) {
            i == 0 ? tlacitkoKontrola1() : tlacitkoVypocet();
            stage::Stage::now().skipSecondClick();  // it would lead back
        };
    }
    kit::addLogoButton(*this, 352, stepsY - 20, 40);
}

// Turns a button forward or back; the light falls on it from above all the same.
void Kirchhoff::turn(Item& next, bool back) {
    const double half = sizes.runButton / 2;
    next.rotation = next.child("tlacitko")->rotation = back ? 180 : 0;
    next.child("tlacitko")->moveTo(back ? half : -half, back ? half : -half);
}

// --- Drawing

void Kirchhoff::tlacitkoLoad(int step) {
    const int count = int(poleUlozeno.size());
    ulozeno = (ulozeno + step + count) % count;
    editor.hide();
    schema.vytvoritUlozeneBloky(poleUlozeno[ulozeno]);
    POCETMAXRADEK = std::max(POCETMAXRADEK, schema.N);
    souborText.setText(std::to_string(ulozeno + 1));
    MCciselnik.setValue(schema.N);
    grid.buildBlocks();
    checkDrawing();
}

void Kirchhoff::tlacitkoNew() {
    editor.hide();
    schema.poleObjektu = {};
    grid.buildBlocks();
    checkDrawing();
}

void Kirchhoff::stepperChanged(int N) {
    schema.N = N;
    if (ZVOLENABUNKA >= schema.cellCount() || N > POCETMAXRADEK) editor.hide();
    POCETMAXRADEK = std::max(POCETMAXRADEK, N);
    grid.nastavitBloky();
    checkDrawing();
}

// After every change: a side that leads to nothing keeps the drawing from being a circuit.
void Kirchhoff::checkDrawing() {
    const std::vector<int> faulty = kontrolaTabulky(schema);
    bool isEmpty = true;
    for (int i = 0; i < schema.cellCount(); ++i) {
        grid.colourBlock(i, schema[i].chyba ? spatneBarva : defaultBarva);
        isEmpty = isEmpty && schema[i].isEmpty();
    }
    MCnext1.visible = faulty.empty() && !isEmpty;
    MCsipka1.visible = !MCnext1.visible;
    partsBox.nastavitVybery();  // no longer marks what an earlier drawing lacked
}

void Kirchhoff::blokKlik(int cell) {
    if (FAZE != drawing) return;
    oznacitBlok(cell);
    if (partsBox.VOLBAVYBERU) {
        schema.vlozitBlok(cell, partsBox.OZNACENYVYBER.typ, partsBox.OZNACENYVYBER.snimek);
        grid.vlozitBlok(cell);
        checkDrawing();
    } else {
        partsBox.oznacitVybery(schema[cell].kind, schema[cell].snimek);
    }
    openValue(cell);
}

void Kirchhoff::oznacitBlok(int cell) {
    const bool isSeen = ZVOLENABUNKA < schema.cellCount();  // the grid may have shrunk
    if (isSeen && !schema[ZVOLENABUNKA].chyba) grid.colourBlock(ZVOLENABUNKA, defaultBarva);
    ZVOLENABUNKA = cell;
    if (!schema[cell].chyba) grid.colourBlock(cell, zvolenaBarva);
}

void Kirchhoff::openValue(int cell) {
    const Block& block = schema[cell];
    if (block.hasValue()) {
        editor.open(block.hodnota, block.kind == Kind::source);
    } else {
        editor.hide();
    }
}

void Kirchhoff::zapisHodnotu(const Value& value) {
    schema.zapsatHodnotu(ZVOLENABUNKA, value);
    grid.showValue(ZVOLENABUNKA);
}

void Kirchhoff::odBarviTabulku() {
    for (int i = 0; i < schema.cellCount(); ++i) {
        if (!schema[i].chyba) grid.colourBlock(i, defaultBarva);
    }
}

// --- From phase to phase

// Colours the cells at fault; true if there are any. A lasting colour stays when they are touched.
bool Kirchhoff::colourFaults(const std::vector<int>& cells, bool isLasting) {
    for (const int cell : cells) {
        grid.colourBlock(cell, velmiSpatneBarva);
        if (isLasting) schema[cell].chyba = true;
    }
    return !cells.empty();
}

// Forward from the drawing, through all checks; or back to it.
void Kirchhoff::tlacitkoKontrola1() {
    if (FAZE == analysis) {
        tour.finish();
        grid.obarvitTabulku(false);
        return nastavFazi(drawing);
    }
    editor.hide();
    partsBox.VOLBAVYBERU = false;
    alignDrawing();
    for (const Kind kind : {Kind::source, Kind::resistor}) {
        if (lacks(schema, kind)) return partsBox.oznacitVyberySpatne(kind);
    }
    if (!hasNodes(schema)) {
        if (!colourFaults(kontrolaUzly(schema))) faze0_1smycka();
        return;
    }
    Analysis found = najdiVetve(schema);
    if (colourFaults(kontrolaVetve(schema, found))) return;
    najdiSmycky(schema, found);
    if (colourFaults(kontrolaSmyckty(found))) return;
    if (colourFaults(kontrolaZkratu(found), false)) return;
    faze0_1(found);
}

// Moves the drawing into the corner of the smallest grid that holds it.
void Kirchhoff::alignDrawing() {
    if (schema.optimalizovatVzhled()) grid.buildBlocks();
    MCciselnik.setValue(schema.N);
    grid.nastavitBloky();
    checkDrawing();
}

void Kirchhoff::tlacitkoVypocet() {
    if (FAZE == analysis) {
        writeEquations(ukazatVsechnyRovnice(schema, tour.analysis));
        nastavFazi(equations);
    } else if (FAZE == equations) {
        nastavFazi(analysis);
    } else {  // without nodes: straight back to the drawing
        grid.obarvitTabulku(false);
        grid.ukazatObvod(ring, false);
        nastavFazi(drawing);
    }
}

void Kirchhoff::faze0_1(const Analysis& found) {
    grid.obarvitTabulku(true);
    tour.start(found);
    nastavFazi(analysis);
}

void Kirchhoff::faze0_1smycka() {
    grid.obarvitTabulku(true);
    ring = walkRing(schema);
    grid.showLabels(ring);
    grid.ukazatObvod(ring, true);
    writeEquations(ukazatRovnici(ring));
    nastavFazi(ringEquations);
}

void Kirchhoff::writeEquations(const std::string& text) {
    MCvypocty2.setMarkup(text);
    MCvypocty2.get<stage::ScrollPane>("pane").setScrollPosition(0);
}

void Kirchhoff::nastavFazi(Phase phase) {
    FAZE = phase;
    const bool isDrawing = phase == drawing,
               isWriting = phase == equations || phase == ringEquations;
    partsBox.ukazatVybery(isDrawing);
    MCmenu.visible = isDrawing;
    editor.hide();
    tour.showPanels(phase == analysis || phase == equations, phase == analysis);
    tour.MCtlacitka.visible = !isDrawing;
    MCvypocty2.visible = isWriting;
    MCvypocty2.y = phase == ringEquations ? counterCard.y : equationCard.y;

    MCnext1.visible = !isWriting;
    turn(MCnext1, !isDrawing);
    MCsipka1.visible = isWriting;
    MCsipka1.rotation = isWriting ? 180 : 0;
    MCnext2.visible = !isDrawing;
    turn(MCnext2, isWriting);
    MCsipka2.visible = isDrawing;

    const int step = isWriting ? equations : phase;
    for (int i = 0; i < int(stepNumbers.size()); ++i) {
        obarviKlip(*stepNumbers[i], i == step ? 0x00FF00 : 0x808080);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Kirchhoff>("ele_kirchhoff");

}  // namespace ele_kirchhoff
