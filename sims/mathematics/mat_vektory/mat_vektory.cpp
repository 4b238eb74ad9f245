#include "sims/mathematics/mat_vektory/scene.h"

#include <algorithm>
#include <cmath>

#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace mat_vektory {

using stage::Colour;
using stage::ColourChange;
using stage::Item;
using stage::Point;
using stage::Touch;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, fps};
// Where a vector's tail may be dragged.
constexpr stage::Rect rect{0, 0, sceneSize.width, sceneSize.height};
constexpr double toLetter = 16;  // px from a shaft to the middle of its letter

namespace {
std::string letterOf(int slot) { return std::string(1, char('a' + slot)); }

// The middle of a letter that stands so far below its shaft.
Point middle(const Item& letter, double y) {
    return letter.place() + stage::turned({0, y}, stage::radians(letter.rotation));
}

// Letters go back to their usual side a little later, or a finger that trembles would throw them
// about.
bool isInSight(Point letter, bool comesBack) {
    const double edge = comesBack ? 12 : 8;  // px
    return stage::Rect{edge, edge, areaWidth - 2 * edge, areaHeight - 2 * edge}.contains(letter);
}
}  // namespace

// --- The scene

Vectors::Vectors() : Module(sceneSize) {
    drawScene();
    connectControls();

    mrizkaX.visible = mrizkaY.visible = false;
    tlacitkoSuma2.goTo(lit);
    tlacitkoSuma2.finger = stage::Finger::through;
    switchSum(false);
    MCbuttonS.goTo(off);
    values.nameAfter(letterOf(0), novaBarva);
    showSum(false);
    barvaVyberu(novaBarva);
    kit::addPointingHand(*this, {509, 38}, 90);  // at the new vector's button
    everyFrame.start();
}

std::array<Item*, maxPocetVektoru> Vectors::addLetters() {
    std::array<Item*, maxPocetVektoru> all;
    for (int i = 0; i < maxPocetVektoru; ++i)
        all[i] = &addLetter("MCvektor" + std::to_string(i), letterOf(i));
    return all;
}

// The item lies on the shaft, and its letter above.
Item& Vectors::addLetter(const std::string& name, const std::string& letter) {
    constexpr double height = 17;
    Item& item = add(name);
    Item& sign = item.add("sign");
    const std::string formula = "vec{" + letter + "}";
    sign.art.add(stage::formula(formula, height),
                 stage::at(-stage::formulaWidth(formula, height) / 2, -height / 2));
    sign.y = -toLetter;
    item.visible = false;
    return item;
}

Button& Vectors::addButton(const std::string& name, Sign sign, Point middle, double width,
                           int lookCount) {
    const auto draw = [=](stage::Drawing& art, int look) {
        drawButton(art, {-width / 2, -buttonHeight / 2, width, buttonHeight}, Look(look), sign);
    };
    Button& button = add<Button>(name, lookCount, draw, false);
    button.moveTo(middle);
    button.handCursor = true;
    return button;
}

// The tour's button looks the same everywhere.
Button& Vectors::addTourButton(Point middle) {
    const auto draw = [](stage::Drawing& art, int look) {
        constexpr stage::Colour colours[] = {palette::accent, palette::go, 0xA9B5C1};
        stage::Drawing disc;
        kit::drawRoundButton(disc, buttonHeight, colours[look - 1], kit::tourSign, look == lit);
        art.add(disc, stage::at(-buttonHeight / 2, -buttonHeight / 2));
    };
    Button& button = add<Button>("MCbuttonHelp", off, draw, false);
    button.moveTo(middle);
    button.handCursor = true;
    return button;
}

stage::Button& Vectors::addPlainButton(const std::string& name, Sign sign, Point middle) {
    constexpr double width = 40;  // px
    stage::Button& button = add<stage::Button>(name, "", width, buttonHeight);
    button.moveTo(middle - Point{width, buttonHeight} * 0.5);
    button.setLook([=](stage::Drawing& art, stage::ButtonState state) {
        drawButton(art, {0, 0, width, buttonHeight},
                   state == stage::ButtonState::pressed    ? lit
                   : state == stage::ButtonState::disabled ? off
                                                           : ready,
                   sign);
    });
    return button;
}

void Vectors::drawScene() {
    kit::paper(*this, palette::card);
    drawGrid(mrizkaX.art, true);
    drawGrid(mrizkaY.art, false);
    drawAxis(MCosaX.art, false);
    drawAxis(MCosaY.art, true);
    MCosaX.moveTo(origin);
    MCosaY.moveTo(origin);

    // On wide and on high screens, too, it covers what lies beside the drawing area.
    MCramecek.moveTo(areaWidth, 0);
    MCramecek.finger = stage::Finger::blocked;
    MCramecek.art.line(1, palette::rule).fill(palette::paper);
    MCramecek.art.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond);
    MCramecek.art.rect(-areaWidth, 0, areaWidth, areaHeight).endFill().noLine();

    MCvyberBarvu.moveTo(558, 12);
    MCvyberBarvu.handCursor = true;
    drawColourButton(MCvyberBarvu.art, MCplochaBarvy.art);
    drawPointer(MCmys.art);
}

void Vectors::connectControls() {
    const auto whenFree = [this](Item& button, auto action) {
        button.onTap = [this, action](const Touch&) {
            if (isFree()) action();
        };
    };
    MCbuttonVektor.onPress = [this](const Touch&) {
        if (isFree() && MCbuttonVektor.frame() == ready && hasFreeSlot()) vytvoritVektor();
    };
    whenFree(tlacitkoKos, [this] { mazaniVektoru(); });
    whenFree(MCvyberBarvu, [this] {
        otevriBarvu();
        stage::Stage::now().skipSecondClick();  // it would close it again
    });
    for (int i = 0; i < 3; ++i) {
        whenFree(*modeButtons[i],
                 [this, i] { setMode(modeButtons[i]->frame() == ready ? i + 1 : 0); });
    }
    whenFree(tlacitkoSuma, [this] { tlacitkoSumaKlik(); });
    whenFree(MCbuttonS, [this] {
        if (MCbuttonS.frame() == ready) spustitSoucet();
    });
    whenFree(MCbuttonHelp, [this] {
        if (MCbuttonHelp.frame() == ready) tlacitkoKreslitHelp();
    });
    kit::paleWhile({&tlacitkoSuma}, [this] { return kreslitS; });
    kit::paleWhile({&tlacitkoKos}, [this] { return kreslitS || aktualniVektor == R; });
    attachVector(R);
    // The grid and the steppers work at any time.
    tlacitkoMrizka.onTap = [this](const Touch&) {
        mrizkaX.visible = mrizkaY.visible = !mrizkaX.visible;
    };
    values.stepperChanged = [this](Quantity changed) { stepperChanged(changed); };
}

void Vectors::akceKresleni() {
    if (kreslitH)
        tour.frame();
    else if (kreslitS)
        kreslitSoucet();
}

// --- One vector, or the sum

bool Vectors::hasFreeSlot() const {
    return pocetVektoru() < maxPocetVektoru ||
           std::any_of(poleVektoru.begin(), poleVektoru.end(), [](auto* v) { return !v->visible; });
}

int Vectors::nextVisible(int slot) const {
    for (; slot < pocetVektoru(); ++slot) {
        if (poleVektoru[slot]->visible) return slot;
    }
    return R;
}

void Vectors::redraw(int slot) {
    vectorAt(slot).zmena(typ);
    if (typ == 3) nakresliTyp3(slot);
    oznaceniVektoru(slot);
}

void Vectors::oznaceniVektoru(int slot) {
    const CvektorVektory& v = vectorAt(slot);
    Item& letter = slot == R ? MCvektorR : *MCvektor[slot];
    letter.moveTo(v.middle());
    const double uhel = v.uhel();
    letter.rotation = uhel <= 90 || uhel >= 270 ? uhel : uhel + 180;  // never upside down
    letter.visible = v.visible;
    if (slot != R) {  // above its shaft; below, where it is seen only there
        Item& sign = letter.child(0);
        if (isInSight(middle(letter, -toLetter), sign.y > 0))
            sign.y = -toLetter;
        else if (isInSight(middle(letter, toLetter), false))
            sign.y = toLetter;
    }
    placeSumLetter();
}

// Below its shaft, as vectors may lie on the sum's line; above, where it would lie on another arrow
// or letter.
void Vectors::placeSumLetter() {
    const auto hasRoom = [&](double y) {
        const Point sign = middle(MCvektorR, y);
        const bool changes = y != MCvektorR.child(0).y;  // that takes more room than to stay
        if (!isInSight(sign, changes)) return false;
        const double toArrow = changes ? 12 : 10, apart = changes ? 20 : 18;  // px
        return std::none_of(poleVektoru.begin(), poleVektoru.end(), [&](const CvektorVektory* v) {
            const Item& letter = *MCvektor[v->cislo];
            const Point p = stage::turned(sign - v->place(), -stage::radians(v->uhel()));
            const bool isOnArrow =
                p.x > -toArrow && p.x < v->velikost() + toArrow && std::abs(p.y) < toArrow;
            return v->visible &&
                   (isOnArrow || distance(middle(letter, letter.child(0).y), sign) < apart);
        });
    };
    MCvektorR.child(0).y = hasRoom(toLetter) || !hasRoom(-toLetter) ? toLetter : -toLetter;
}

void Vectors::drawComponents(int slot) {
    vectorAt(slot).nakresliSouradnice(typ);
    if (typ == 3) nakresliTyp3(slot);
}

void Vectors::clearComponents(int slot) {
    vectorAt(slot).nakresliSouradnice(0);
    (slot == R ? paprsekSoucet : *polePaprsku[slot]).pen.clear();
}

// The components lie beside the axes, on the tail's side; dashed lines carry them there.
void Vectors::nakresliTyp3(int slot) {
    constexpr double gap = 5;  // px
    Item& layer = slot == R ? paprsekSoucet : *polePaprsku[slot];
    if (slot != R) MCpaprsky.raise(layer);
    stage::Drawing& pen = layer.pen;
    pen.clear();
    const CvektorVektory& v = vectorAt(slot);
    const Point tail = v.place(), tip = tail + v.components();
    if (v.velikost() == 0) return;
    useComponentLine(pen, v.barva);
    uprightArrow(pen, {origin.x + (tail.x > origin.x ? gap : -gap), tail.y}, v.components());
    dashedLine(pen, tail, {origin.x, tail.y});
    dashedLine(pen, tip, {origin.x, tip.y});
    levelArrow(pen, {tail.x, origin.y + (tail.y > origin.y ? gap : -gap)}, v.components());
    dashedLine(pen, tail, {tail.x, origin.y}, true);
    dashedLine(pen, tip, {tip.x, origin.y});
}

// --- Making, dragging, deleting

CvektorVektory& Vectors::makeSlot() {
    const int slot = pocetVektoru();
    polePaprsku.push_back(&MCpaprsky.add("components" + std::to_string(slot)));
    poleVektoru.push_back(
        &MCvektory.add<CvektorVektory>("vektor" + std::to_string(slot), slot, novaBarva));
    return *poleVektoru.back();
}

void Vectors::vytvoritVektor() {
    closePicker();  // the vector would be put down below it
    // A deleted vector comes back as it was.
    const auto hidden =
        std::find_if(poleVektoru.begin(), poleVektoru.end(), [](auto* v) { return !v->visible; });
    CvektorVektory& added = hidden == poleVektoru.end() ? makeSlot() : **hidden;
    added.visible = true;
    added.moveTo(MCvektory.fromScreen(stage::Stage::now().finger()));
    values.show(Values::steppers);
    select(added.cislo);
    drag(added.cislo, true);
    MCbuttonVektor.goTo(hasFreeSlot() ? lit : off);
    MCbuttonS.goTo(ready);
}

void Vectors::attachVector(int slot) {
    CvektorVektory& v = vectorAt(slot);
    const auto whenFree = [this, slot](Item& part, void (Vectors::*action)(int)) {
        part.onPress = [this, slot, action](const Touch&) {
            if (isFree()) (this->*action)(slot);
        };
    };
    whenFree(v, &Vectors::vektorMouseDOWNzmena);
    if (slot == R) return;  // the sum is dragged by any part
    whenFree(v.MCukazovatko1, &Vectors::dragShaft);
    whenFree(v.MCukazovatko2, &Vectors::dragTip);
}

void Vectors::detachVector(int slot) {
    CvektorVektory& v = vectorAt(slot);
    for (Item* part : {static_cast<Item*>(&v), &v.MCukazovatko1, &v.MCukazovatko2}) {
        part->stopDrag();
        part->onPress = part->onMove = part->onRelease = nullptr;
    }
    lowerVectors();
}

void Vectors::letGo(int slot) {
    detachVector(slot);
    attachVector(slot);
}

void Vectors::vektorMouseDOWNzmena(int slot) {
    MCvektory.raise(vectorAt(slot));
    if (slot == R) {
        selectSum();
        dragShaft(R);
        return;
    }
    releaseButton();
    values.show(Values::steppers);
    select(slot);
}

void Vectors::drag(int slot, bool byTail) {
    CvektorVektory& v = vectorAt(slot);
    raiseVectors();
    v.onMove = [this, slot](const Touch&) {
        oznaceniVektoru(slot);
        if (typ == 3) nakresliTyp3(slot);
    };
    v.onRelease = [this, slot](const Touch& finger) {
        if (slot != R && tlacitkoKos.bounds().contains(finger.scene))
            return mazaniVektoru();  // thrown away
        // Over the panel, and where it has left the picture, it stays on the finger.
        const CvektorVektory& v = vectorAt(slot);
        const Point components = v.components();
        const bool isOutside = (v.x <= 0 && components.x < 0) || (v.y <= 0 && components.y < 0) ||
                               (v.y >= areaHeight && components.y > 0);
        if (isOutside || v.x >= MCramecek.x) return;
        letGo(slot);
        if (slot == R) return;
        releaseButton();
        updateSum();
    };
    v.startDrag(rect, byTail);
}

// The tip may go anywhere in the drawing area.
void Vectors::dragTip(int slot) {
    CvektorVektory& v = vectorAt(slot);
    Item& tip = v.MCukazovatko2;
    const auto follow = [this, &v](const Touch&) {
        nastavVektor(v.tip());
        updateSum();
    };
    tip.onMove = follow;
    tip.onRelease = [&tip, follow](const Touch& t) {
        tip.stopDrag();
        tip.onMove = nullptr;
        follow(t);
        tip.onRelease = nullptr;
    };
    tip.startDrag(stage::Rect{-std::trunc(v.x), -std::trunc(v.y), areaWidth, areaHeight}, true);
}

void Vectors::raiseVectors() {
    lowerVectors();
    setIndex(MCvektory, indexOf(MCbuttonVektor));
}

void Vectors::lowerVectors() { setIndex(MCvektory, indexOf(paprsekSoucet) + 1); }

void Vectors::releaseButton() { MCbuttonVektor.goTo(hasFreeSlot() ? ready : off); }

void Vectors::mazaniVektoru() {
    vectorAt(aktualniVektor).visible = MCvektor[aktualniVektor]->visible = false;
    detachVector(aktualniVektor);
    clearComponents(aktualniVektor);
    MCbuttonVektor.goTo(ready);

    aktualniVektor = R;
    for (const CvektorVektory* v : poleVektoru) {
        if (v->visible) aktualniVektor = v->cislo;
    }
    if (aktualniVektor != R) {
        select(aktualniVektor);
        updateSum();
        return;
    }
    values.reset();
    values.show(Values::none);
    showSum(false);
    clearComponents(R);
    MCbuttonS.goTo(off);
    poprve = true;
}

// --- The selected vector and its values

void Vectors::select(int slot) {
    aktualniVektor = slot;
    vymazatObrysy(slot);
    vectorAt(slot).kresliObrys();
    nastavBarvuHodnot();
    oznaceniVektoru(slot);
    values.write(vectorAt(slot).components());
}

void Vectors::vymazatObrysy(int except) {
    for (CvektorVektory* v : poleVektoru) {
        if (v->cislo != except && v->hasOutline) v->zrusObrys();
    }
}

void Vectors::nastavVektor(Point tip) {
    vectorAt(aktualniVektor).setTip(tip);
    redraw(aktualniVektor);
    values.write(vectorAt(aktualniVektor).components());
}

void Vectors::nastavBarvuHodnot() {
    const Colour colour = vectorAt(aktualniVektor).barva;
    MCvektor[aktualniVektor]->colour = ColourChange::tint(colour);
    drawComponents(aktualniVektor);
    values.nameAfter(letterOf(aktualniVektor), colour);
}

void Vectors::stepperChanged(Quantity changed) {
    if (aktualniVektor == R) return;
    nastavVektor(values.tip(changed, vectorAt(aktualniVektor).components()));
    updateSum();
}

// --- Components and colours

void Vectors::setMode(int newMode) {
    smazSouradnice();
    typ = newMode;
    for (int i = 0; i < 3; ++i) modeButtons[i]->goTo(i + 1 == typ ? lit : ready);
    nakresliSouradnice();
}

void Vectors::nakresliSouradnice() {
    for (int slot = nextVisible(0); slot != R; slot = nextVisible(slot + 1)) drawComponents(slot);
    if (vektorSoucet.visible) drawComponents(R);
}

void Vectors::smazSouradnice() {
    for (int slot = nextVisible(0); slot != R; slot = nextVisible(slot + 1)) clearComponents(slot);
    clearComponents(R);
}

void Vectors::otevriBarvu() {
    if (paletaBarev) return closePicker();
    paletaBarev = &MChelp.add<CvyberBarvu>("paletaBarev", 47, 63, novaBarva);
    paletaBarev->setScale(2);
    paletaBarev->onColourChosen = [this] { zmenaBarvy2(); };
    paletaBarev->onKey = [this](const stage::Key& key) {
        if (!key.pressed || key.code != stage::Key::escape) return;
        key.taken = true;
        closePicker();
    };
}

void Vectors::closePicker() {
    if (paletaBarev) std::exchange(paletaBarev, nullptr)->leave();
}

void Vectors::zmenaBarvy2() {
    if (!paletaBarev) return;
    barvaVyberu(paletaBarev->barva);
    closePicker();
    stage::Stage::now().skipSecondClick();  // it would take a vector that lay below
    if (isFree() && aktualniVektor != R) colourVector(novaBarva);
}

void Vectors::barvaVyberu(Colour colour) {
    novaBarva = colour;
    MCplochaBarvy.colour = ColourChange::tint(colour);
}

void Vectors::colourVector(Colour colour) {
    CvektorVektory& v = vectorAt(aktualniVektor);
    v.barva = colour;
    v.kresliVektor();
    v.kresliObrys();
    nastavBarvuHodnot();
}

const stage::Registration here = stage::simulation<Vectors>("mat_vektory");

}  // namespace mat_vektory
