#include "sims/mechanics/mech_pruzna/scene.h"

#include "common/computer.h"
#include "common/number_text.h"
#include "common/store.h"
#include "sims/mechanics/mech_pruzna/picture.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace collision {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double buttonSize = 48;    // px: of the panel and of the tour
constexpr double pomerVektor = 2.5;  // px of an arrow for 1 mm/s
// Where the fingers may go.
constexpr stage::Rect fingerRanges[] = {{0, 500, 400, 100}, {560, 500, 400, 100}};

// px: a finger that has gone less far has tapped the coin. On a phone it rolls as it lifts.
double tapReach() { return kit::onComputer() ? 2 : 8; }

// Coins from a purse and a disc, with arrows from one to the other.
void drawSetSwitch(stage::Drawing& art, stage::ButtonState state) {
    const bool isPressed = state == stage::ButtonState::pressed;
    const stage::Colour colour = isPressed ? palette::card : palette::accent;
    art.line(1, palette::rule)
        .fill(isPressed ? palette::accent : palette::accentSoft)
        .roundRect(0, 0, 84, 34, 10)
        .endFill();
    art.line(2.5, colour)
        .moveTo(30, 12)
        .lineTo(54, 12)
        .lineTo(49, 7)
        .moveTo(54, 22)
        .lineTo(30, 22)
        .lineTo(35, 27)
        .noLine();
    const struct {
        const CoinKind& kind;
        double x;
    } coins[] = {{purseCoins[7], 16}, {discs[7], 68}};
    for (const auto& [kind, x] : coins) {
        const double scale = 10 / kind.polomer;
        stage::Drawing picture;
        drawCoin(picture, kind);
        art.add(picture, {scale, 0, 0, scale, x, 17});
    }
}

}  // namespace

CollisionScene::CollisionScene(Kind kind)
    : Module({tableWidth, tableHeight}),
      model(kind),
      sets(kind == Kind::elastic ? std::vector{purseCoins, discs} : std::vector{discs}),
      MCmince{&add<TableCoin>("MCmince1", sets, kind == Kind::inelastic),
              &add<TableCoin>("MCmince2", sets, kind == Kind::inelastic)},
      scales(add("scales")),
      arrows{&add("MCpaprsek1"), &add("MCpaprsek2")},
      hands{&add("hand1"), &add("hand2")},
      prompts{&add("prompt1"), &add("prompt2")},
      forefingers{&add("MCukazovacek1"), &add("MCukazovacek2")},
      MCtabulka(add<Results>("MCtabulka", kind)),
      tlacitkoHelp(kit::addTourButton(*this, "tlacitkoHelp", 560, 13, buttonSize)),
      MCpanel(add<kit::InfoPanel>("MCpanel", 396, 276)),
      MCminceTabulka(MCpanel.add<stage::Film>(
          "MCminceTabulka", int(sets.size()),
          [this](stage::Drawing& art, int frame) { drawKinds(art, sets[frame - 1]); }, false)) {
    drawMarble(backdrop);
    MCmramor.art.fill(0, 0).rect(0, 0, tableWidth, tableHeight).endFill();
    drawScales(scales.art);
    scales.finger = centreLine.finger = stage::Finger::through;
    for (int i : {0, 1}) {
        drawHand(hands[i]->art, colours[i], i == 1);
        forefingers[i]->art.fill(0, 0).rect(-32, -60, 64, 106).endFill();  // what a thumb can hit
        fingerPictures[i] = &forefingers[i]->add("picture");
        drawFinger(fingerPictures[i]->art);
        drawPrompt(prompts[i]->art, i);
        arrows[i]->add<stage::Film>(
            "MCkota", 2,
            [i](stage::Drawing& art, int frame) {
                drawHead(art, frame == 1 ? colours[i] : sumColour);
            },
            false);
        for (Item* picture : {arrows[i], hands[i], prompts[i]})
            picture->finger = stage::Finger::through;
    }
    MCminceTabulka.moveTo(14, 54);
    Item& Bstop = *MCpanel.find("Bstop");  // as large as the one for the tour
    Bstop.x -= buttonSize - Bstop.width();
    Bstop.setScale(buttonSize / Bstop.width());
    if (kind == Kind::elastic) {
        Bzmena = &MCpanel.add<stage::Button>("Bzmena", "", 84, 34);
        Bzmena->moveTo(14, 8);
        Bzmena->setLook(drawSetSwitch);
    }
    stage::Button& bLOGO = kit::addLogoButton(*this, 620, 10);
    bLOGO.setScale(0.82);
    setIndex(bLOGO, indexOf(MCpanel));
    MCpanel.moveTo(0, 10);
    MCpanel.settle(tableWidth, tableHeight);
    // The results' card begins below the panel's button.
    MCtabulka.moveTo((tableWidth - MCtabulka.width()) / 2, 16);

    for (int i : {0, 1}) coinKinds[i] = int(stage::random() * kindCount);
    for (int i : {0, 1}) showKind(i);
    MCtabulka.clearSpeeds();
    MCtabulka.visible = false;
    connectControls();
    scatterCoins();
    nastaveni();
    akceKresleni.start();
}

void CollisionScene::connectControls() {
    for (int i : {0, 1}) {
        Item &coin = *MCmince[i], &finger = *forefingers[i];
        coin.onPress = [this, i](const stage::Touch& touch) { pressCoin(i, touch.scene); };
        coin.onRelease = [this, i](const stage::Touch& touch) { releaseCoin(i, touch.scene); };
        finger.onPress = [this, i, &finger](auto&) {
            if (AKCE) return;
            MCtabulka.visible = false;
            finger.startDrag(fingerRanges[i]);
        };
        finger.onMove = [this, i, &finger](auto&) {
            if (!finger.isDragged()) return;
            setSpeed(i);
            NASTAVENI.v[i] = model.coins[i].rychlost;
        };
        finger.onRelease = [this, i](auto&) { releaseFinger(i); };
    }
    // A finger that has slipped off what it drags lets go of it.
    MCmramor.onMove = [this](const stage::Touch& touch) {
        for (int i : {0, 1}) releaseFinger(i);
        for (int i : {0, 1}) releaseCoin(i, touch.scene);
    };
    const auto switchPanel = [this](bool isOpen) {
        MCminceTabulka.visible = isOpen;
        if (Bzmena) Bzmena->visible = isOpen;
    };
    MCpanel.onSwitch = switchPanel;
    switchPanel(false);
    if (Bzmena) Bzmena->onTap = [this](auto&) { tlacitkoBzmena(); };
    tlacitkoHelp.onTap = [this](auto&) { tour.start(); };
    // The run buttons stand close together, so that the fingers leave them free.
    run.tlacitkoY.x = run.tlacitkoG.x + 58;
    run.tlacitkoR.x = run.tlacitkoY.x + 58;
    kit::ringWhile(run.tlacitkoG, [this] { return kreslit; });
    run.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    run.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    run.tlacitkoR.onTap = [this](auto&) { znovuNastavit(); };
}

void CollisionScene::scatterCoins() {
    for (int i : {0, 1}) {
        const stage::Rect area = model.area(i);
        const double r = model.coins[i].polomer;
        const double x = area.x + r + (area.width - 2 * r) * stage::random();
        NASTAVENI.middle[i] = {x, area.y + r + (area.height - 2 * r) * stage::random()};
    }
}

void CollisionScene::nastaveni() {
    for (int i : {0, 1}) {
        model.coins[i].middle = NASTAVENI.middle[i];
        model.coins[i].rychlost = NASTAVENI.v[i];
        MCmince[i]->handCursor = forefingers[i]->handCursor = true;
    }
    model.reset();
    arrange();
    for (int i : {0, 1}) updateCoin(i);
    for (TableCoin* coin : MCmince) coin->hideReadout();
    MCpanel.visible = scales.visible = true;
    run.tlacitkoR.visible = false;
    ukazovatTlacitka();
}

void CollisionScene::znovuNastavit() {
    if (!AKCE) return;
    AKCE = kreslit = false;
    nastaveni();
    stage::Stage::now().skipSecondClick();  // a fast coin's forefinger lies under the button
}

// --- Coins and fingers

void CollisionScene::setSpeed(int i) {
    const Item& finger = *forefingers[i];
    // Only its way along the scale counts: the hand that is seen stays below the numbers.
    const Point place{finger.x, Model::fingerPlace(i, 0).y};
    hands[i]->moveTo(place);
    fingerPictures[i]->y = place.y - finger.y;
    model.fingers[i] = {place};
    hands[i]->rotation = forefingers[i]->rotation = 0;  // single steps may have turned it
    model.coins[i].rychlost = Model::fingerSpeed(i, finger.x);
    MCtabulka.writeSpeed(i == 0 ? "MCv1" : "MCv2", model.coins[i].rychlost);
    ukazovatTlacitka();
    updateCoin(i);
}

void CollisionScene::placeCoin(int i, Point middle) {
    model.coins[i].middle = middle;
    model.najdiSmer();
    arrange();
    for (int k : {0, 1}) updateCoin(k);
    ukazovatTlacitka();
}

void CollisionScene::releaseFinger(int i) {
    if (!forefingers[i]->isDragged()) return;
    forefingers[i]->stopDrag();
    forefingers[i]->moveTo(model.fingers[i].place);
    fingerPictures[i]->y = 0;
    showPrompts();
}

void CollisionScene::pressCoin(int i, Point finger) {
    if (AKCE) return;
    MCmince[i]->hideReadout();
    arrows[i]->visible = centreLine.visible = false;
    MCmince[i]->startDrag(model.area(i));
    posun[i] = finger;
}

void CollisionScene::releaseCoin(int i, Point finger) {
    if (!MCmince[i]->isDragged()) return;
    MCmince[i]->stopDrag();
    MCtabulka.visible = false;
    NASTAVENI.middle[i] = MCmince[i]->place();
    if (stage::distance(posun[i], finger) < tapReach()) minceKlik(i);
    placeCoin(i, MCmince[i]->place());
    for (int k : {0, 1}) {
        if (model.coins[k].rychlost == 0) MCmince[k]->hideReadout();
    }
}

void CollisionScene::minceKlik(int i) {
    if (AKCE) return;
    coinKinds[i] = (coinKinds[i] + 1) % kindCount;
    showKind(i);
}

void CollisionScene::showKind(int i) {
    const CoinKind& kind = sets[SNIMEK - 1][coinKinds[i]];
    MCmince[i]->showKind(SNIMEK - 1, coinKinds[i]);
    model.coins[i].hmotnost = kind.hmotnost;
    model.coins[i].polomer = kind.polomer;
    MCtabulka.writeMass(i, kind.hmotnost);
    drawWay();  // from rim to rim
}

void CollisionScene::tlacitkoBzmena() {
    SNIMEK = 3 - SNIMEK;
    MCminceTabulka.goTo(SNIMEK);
    for (int i : {0, 1}) showKind(i);
    MCtabulka.visible = false;  // its numbers are those of other coins
    ukazovatTlacitka();
}

void CollisionScene::showPrompts() {
    for (int i : {0, 1}) {
        prompts[i]->moveTo(model.fingers[i].place);
        prompts[i]->visible = !AKCE && model.coins[i].rychlost == 0;
        if (forefingers[i]->isDragged()) continue;  // what was taken by its prompt stays in hand
        forefingers[i]->pen.clear();
        if (prompts[i]->visible)
            forefingers[i]->pen.fill(0, 0).rect(i == 0 ? 32 : -106, -40, 74, 86).endFill();
    }
}

void CollisionScene::ukazovatTlacitka() {
    showPrompts();
    run.tlacitkoG.visible = run.tlacitkoY.visible = model.willMeet();
}

// Joined coins have one readout and one arrow, on the coin that lies above.
void CollisionScene::updateCoin(int i) {
    const Coin &coin = model.coins[i], &other = model.coins[1 - i];
    const bool areJoined = model.areJoined(),
               isBelow = areJoined && indexOf(*MCmince[i]) < indexOf(*MCmince[1 - i]);
    arrows[i]->visible = !isBelow && coin.rychlost != 0;
    if (isBelow) return MCmince[i]->cover();
    const double mass = coin.hmotnost + (areJoined ? other.hmotnost : 0);
    MCmince[i]->showReadout(kit::jednaDesetinaSkupiny(coin.rychlost), stage::text(mass) + "g",
                            model.uhelR());
    if (coin.rychlost != 0) drawArrow(i);
}

void CollisionScene::drawArrow(int i) {
    const bool areJoined = model.areJoined();
    const double v = model.coins[i].rychlost, forward = v > 0 ? 1 : -1;
    const Point end = model.direction() * (pomerVektor * v);
    arrows[i]->pen.clear();
    drawShaft(arrows[i]->pen, {}, end, areJoined ? sumColour : colours[i]);
    stage::Film& MCkota = arrows[i]->get<stage::Film>("MCkota");
    MCkota.goTo(areJoined ? 2 : 1);
    MCkota.moveTo(end + model.direction() * (headLength * forward));
    MCkota.rotation = stage::degrees(model.uhelR()) + (v > 0 ? 0 : 180);
}

// --- The run

void CollisionScene::kresleni() {
    if (model.kind == Kind::inelastic && !model.haveCollided()) stackCoins();
    const Coins before = model.coins;
    const Events events = model.step(kreslit);
    arrange();
    for (int i : {0, 1}) {
        if (events.flicked[i]) lock();  // also in single steps: the coins only go on, or back
        if (events.flicked[i] || events.collided) updateCoin(i);
    }
    if (events.collided) MCtabulka.vytvorTabulku(before, model.coins);
    if (events.ended) run.tlacitkoG.visible = run.tlacitkoY.visible = kreslit = false;
}

void CollisionScene::arrange() {
    for (int i : {0, 1}) {
        MCmince[i]->moveTo(model.coins[i].middle);
        arrows[i]->moveTo(model.coins[i].middle);
        for (Item* hand : {hands[i], forefingers[i]}) {
            hand->moveTo(model.fingers[i].place);
            hand->rotation = model.fingers[i].tilt;
        }
    }
    drawWay();
}

// The line on which they go, until they have met.
void CollisionScene::drawWay() {
    centreLine.pen.clear();
    if (model.haveCollided()) return;
    centreLine.visible = true;
    const auto& [a, b] = model.coins;
    const Point fromA = a.middle + model.direction() * a.polomer,
                fromB = b.middle - model.direction() * b.polomer;
    drawCentreLine(centreLine.pen, fromA, fromB);
}

// The smaller coin above; of equal ones the first if it alone moves, else the second.
void CollisionScene::stackCoins() {
    const Coin &first = model.coins[0], &second = model.coins[1];
    const bool isFirstAbove =
        first.polomer == second.polomer ? second.rychlost == 0 : first.polomer < second.polomer;
    if (isFirstAbove != (indexOf(*MCmince[0]) > indexOf(*MCmince[1])))
        swap(*MCmince[0], *MCmince[1]);
}

void CollisionScene::lock() {
    AKCE = true;
    const stage::Stage& screen = stage::Stage::now();
    model.seen = toScreen().inverse().mapBounds({0, 0, screen.width, screen.height});
    showPrompts();
    for (int i : {0, 1}) {
        releaseFinger(i);
        MCmince[i]->stopDrag();
        MCmince[i]->handCursor = forefingers[i]->handCursor = false;
    }
    MCpanel.visible = scales.visible = false;
    run.tlacitkoG.visible = run.tlacitkoY.visible = run.tlacitkoR.visible = true;
}

void CollisionScene::tlacitkoKlikG() {
    tlacitkoHelp.visible = false;
    if (!AKCE) lock();
    kreslit = true;
}

void CollisionScene::tlacitkoKlikY() {
    tlacitkoHelp.visible = kreslit = false;
    kresleni();
}

}  // namespace collision
