// The tour: a pointer of its own works the controls as a user's hand does, step by step.
#include "sims/mathematics/mat_vektory/scene.h"
#include "stage/device.h"
#include "stage/stage.h"

namespace mat_vektory {

constexpr stage::Colour cervena = 0xFF0000, zelena = 0x009900;  // red, green
// Where red and green stand in the open picker.
constexpr stage::Point redCell{368, 268}, greenCell{170, 137};
constexpr int pressFrames = 12;  // frames that the pointer presses something

void Vectors::prepareTour() {
    tour = {};
    const auto pointAt = [this](const Item& target, Point offset, double slowness) {
        tour.until([this, &target, offset, slowness] {
            return presunNaPozici(target.place() + offset, slowness);
        });
    };
    // The pointer nods; what it pressed works as it ends.
    const auto press = [this](std::function<void()> action) {
        tour.until([this, action, frame = 0]() mutable {
            const bool isDone = ++frame == pressFrames;
            MCmys.rotation = isDone ? 0 : MCmys.rotation - 0.5;
            if (isDone) action();
            return isDone;
        });
    };
    const auto click = [press] { press([] {}); };
    const auto pressButton = [press](Button& button) { press([&button] { button.goTo(lit); }); };
    const auto chooseColour = [=, this](Colour colour, Point cell) {
        pointAt(MCvyberBarvu, {12, 12}, 10);
        click();
        tour.once([this] { otevriBarvu(); });
        tour.until([=, this] { return presunNaPozici(cell, 5); });
        tour.once([=, this] {
            if (paletaBarev) paletaBarev->barva = colour;
            zmenaBarvy2();
        });
        press([=, this] {
            barvaVyberu(colour);
            colourVector(colour);
        });
    };
    // Holds a stepper's minus or plus.
    const auto holdStepper = [=, this](Quantity quantity, double change, int times) {
        stage::Stepper& stepper = values.stepper(quantity);
        const double side = stepper.height(), fromEnd = change > 0 ? 0.5 : 1.5;
        pointAt(stepper, {stepper.width() - fromEnd * side, side / 2}, 10);
        tour.until([=, this, &stepper, frame = 0]() mutable {
            if (frame++ == times) return true;
            stepper.setValue(stepper.value() + change);
            nastavVektor(values.tip(quantity, {}));
            vypocitatSoucet();
            return false;
        });
    };

    for (int slot = 0; slot < 3; ++slot) {
        pointAt(MCbuttonVektor, {}, 5);
        pressButton(MCbuttonVektor);
        tour.once([=, this] { vytvorVektor(slot); });
        tour.until([=, this] { return presunVektoruNaPozici(help[slot], 10); });
    }
    chooseColour(cervena, redCell);

    // The last vector is drawn out to 90 px, 70 degrees below the x axis.
    tour.until([this] {
        return presunNaPozici(
            vectorAt(aktualniVektor).place() + vectorAt(aktualniVektor).components(), 10);
    });
    click();
    tour.until([this] {
        const Point tail = vectorAt(aktualniVektor).place(),
                    downwards{std::cos(stage::radians(70)), std::sin(stage::radians(70))};
        const bool isDone = presunNaPozici(tail + downwards * 90, 9);
        nastavVektor(MCmys.place() - tail);
        return isDone;
    });

    pointAt(tlacitkoSuma2, {}, 5);
    click();
    tour.once([this] { switchSum(true); });
    tour.wait(pressFrames);
    tour.once([this] { updateSum(); });

    tour.until([this] {
        aktualniVektor = 1;
        return presunNaPozici(vectorAt(1).middle(), 5);
    });
    click();
    tour.once([this] { select(1); });
    chooseColour(zelena, greenCell);
    holdStepper(direction, -1, 35);
    holdStepper(length, 0.1, 18);

    const struct {
        int mode;
        double slowness;
    } modes[] = {{1, 10}, {3, 20}, {2, 20}};
    for (const auto& [mode, slowness] : modes) {
        pointAt(*modeButtons[mode - 1], {}, slowness);
        pressButton(*modeButtons[mode - 1]);
        tour.once([this, newMode = mode] { setMode(newMode); });
    }
    pointAt(MCbuttonS, {}, 20);
    pressButton(MCbuttonS);
    tour.once([this] { endTour(); });
}

void Vectors::tlacitkoKreslitHelp() {
    closePicker();
    barvaVyberu(modra);
    MCbuttonHelp.goTo(lit);
    smazSouradnice();
    typ = 0;
    while ((aktualniVektor = nextVisible(0)) != R) mazaniVektoru();
    showSum(false);
    switchSum(false);
    values.show(Values::none);
    chooseTargets();
    kreslitH = true;
    pointer.show(fromScreen(stage::Stage::now().finger()));
    prepareTour();
}

// Three of the four quarters of the drawing area, in any order, and not quite in their middle.
void Vectors::chooseTargets() {
    const auto scatter = [] { return 10 - 20 * stage::random(); };
    const auto around = [&](Point middle) {
        const double x = middle.x + scatter();
        return Point{x, middle.y + scatter()};
    };
    const auto tossCoin = [] { return stage::random() > 0.5; };
    help = {around({125, 100}), around({375, 100}), around({125, 300})};
    for (const auto& [a, b] : {std::pair{0, 1}, {1, 2}, {2, 0}}) {
        if (tossCoin()) std::swap(help[a], help[b]);
    }
    if (tossCoin()) help[0] = around({375, 300});
}

// --- What the pointer does, a frame at a time; true: done

bool Vectors::presunNaPozici(Point target, double slowness) {
    if (!pointer.glide(target, slowness, 5)) return false;
    MCmys.moveTo(target);
    return true;
}

bool Vectors::presunVektoruNaPozici(Point target, double slowness) {
    const bool isThere = presunNaPozici(target, slowness);
    vectorAt(aktualniVektor).moveTo(MCmys.place());
    oznaceniVektoru(aktualniVektor);
    if (isThere) {
        lowerVectors();
        MCbuttonVektor.goTo(ready);
    }
    return isThere;
}

// Slots from before the tour go: it ends with a, b and c alone.
void Vectors::vytvorVektor(int slot) {
    while (pocetVektoru() > slot) {
        poleVektoru.back()->leave();
        polePaprsku.back()->leave();
        poleVektoru.pop_back();
        polePaprsku.pop_back();
    }
    CvektorVektory& added = makeSlot();
    added.moveTo(MCbuttonVektor.place());
    MCbuttonS.goTo(ready);
    raiseVectors();
    values.show(Values::steppers);
    select(slot);
}

void Vectors::endTour() {
    for (int slot = 0; slot < pocetVektoru(); ++slot) attachVector(slot);
    kreslitH = false;
    pointer.hide();
    spustitSoucet();
}

}  // namespace mat_vektory
