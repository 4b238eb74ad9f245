// The sum of all vectors, and the animation that lays them head to tail.
#include <algorithm>
#include <cmath>

#include "sims/mathematics/mat_vektory/scene.h"

namespace mat_vektory {

void Vectors::updateSum() {
    if (!soucet || nextVisible(0) == R) return;
    nastavPoziciSouctu();
    showSum(true);
    vypocitatSoucet();
}

void Vectors::vypocitatSoucet() {
    Point total;
    for (const CvektorVektory* v : poleVektoru) {
        if (v->visible) total = total + v->components();
    }
    vektorSoucet.setTip(total);
    redraw(R);
}

// The sum finds a place once, away from the vectors; then only the user and the animation move it.
void Vectors::nastavPoziciSouctu() {
    if (!std::exchange(poprve, false)) return;
    Point middle, total;
    int count = 0;
    for (const CvektorVektory* v : poleVektoru) {
        if (v->visible) {
            middle = middle + v->place();
            total = total + v->components();
            ++count;
        }
    }
    middle = middle * (1.0 / count);
    const auto inward = [&](Point way) {
        return middle +
               Point{middle.x > origin.x ? -way.x : way.x, middle.y > origin.y ? -way.y : way.y};
    };
    Point place = inward({20, 20});
    if (count == 1) {  // across the middle; where it wouldn't be seen, beside its vector
        constexpr stage::Rect area{0, 0, areaWidth, areaHeight};
        place = inward(origin);
        if (!area.contains(place) || !area.contains(place + total)) {
            const Point beside = stage::polar(40, std::atan2(total.x, -total.y));
            place = middle + beside;
            if (distance(place, origin) > distance(middle - beside, origin))
                place = middle - beside;
        }
    } else {                           // moved so far that its tip is seen too
        constexpr double margin = 15;  // px
        const auto intoArea = [](double from, double length, double area) {
            if (std::abs(length) > area - 2 * margin) return from;
            return std::clamp(from, margin + std::max(0.0, -length),
                              area - margin - std::max(0.0, length));
        };
        place = {intoArea(place.x, total.x, areaWidth), intoArea(place.y, total.y, areaHeight)};
    }
    vektorSoucet.moveTo(place);
}

void Vectors::showSum(bool isShown) {
    vektorSoucet.visible = MCvektorR.visible = isShown;
    if (!isShown && vektorSoucet.isDragged()) letGo(R);  // unseen, it would take the next drag
}

void Vectors::selectSum() {
    aktualniVektor = R;
    vymazatObrysy(R);
    vypocitatSoucet();
    values.show(Values::texts);
    values.write(vektorSoucet.components());
    values.nameAfter("R", vektorSoucet.barva);
}

void Vectors::switchSum(bool on) { soucet = tlacitkoSuma2.visible = on; }

void Vectors::tlacitkoSumaKlik() {
    switchSum(!soucet);
    if (soucet) {
        // One that has grown out of the picture, all but a stub, finds another place.
        constexpr stage::Rect area{0, 0, areaWidth, areaHeight};
        constexpr double stub = 40;  // px
        vypocitatSoucet();
        const double part = std::min(0.5, stub / vektorSoucet.velikost());
        if (!area.contains(vektorSoucet.place() + vektorSoucet.components() * part)) poprve = true;
        updateSum();
    } else {
        showSum(false);
        clearComponents(R);
    }
}

// --- Head to tail

void Vectors::spustitSoucet() {
    closePicker();          // it would hide all of it
    letGo(aktualniVektor);  // the one on the finger is laid, too
    kreslitS = true;
    pozice = searching;
    cas = 0;
    smazSouradnice();
    typ = 0;
    for (Button* button :
         {modeButtons[0], modeButtons[1], modeButtons[2], &MCbuttonHelp, &MCbuttonVektor})
        button->goTo(off);
    MCbuttonS.goTo(lit);

    // The chain starts where it has room, also where it leads farther than its sum.
    vypocitatSoucet();
    const auto startOf = [this](double Point::*axis, double half) {
        constexpr double margin = 10;  // px
        const double sum = vektorSoucet.components().*axis;
        double start = std::abs(sum) <= half ? half : sum > 0 ? margin : 2 * half - margin;
        double tip = 0;  // px from there
        for (int slot = nextVisible(0); slot != R; slot = nextVisible(slot + 1)) {
            const double part = vectorAt(slot).components().*axis;
            tip += part;
            // Beyond the edge or along it one would be unseen: the chain makes room by whole
            // squares. A tip may touch the edge.
            const double allowed = std::abs(part) < 1 ? half - 0.5 : half + 0.5;
            const double out = start + tip - half, beyond = std::abs(out) - allowed;
            if (beyond > 0) start -= std::copysign(unit * std::ceil(beyond / unit), out);
        }
        return std::clamp(start, margin, 2 * half - margin);
    };
    poziceStart = {startOf(&Point::x, origin.x), startOf(&Point::y, origin.y)};
    vektorSoucet.moveTo(poziceStart);
    MCvektory.setIndex(vektorSoucet, 0);  // below them: it may lie along the same line
    switchSum(false);
    showSum(false);
    values.show(Values::texts);
}

void Vectors::kreslitSoucet() {
    if (pozice == searching) {
        pozice = najitDalsiVektor(0) ? waiting : moving;
    } else if (pozice == moving) {
        if (!umistiVektor()) pozice = najitDalsiVektor(aktualniVektor + 1) ? waiting : moving;
    } else {
        cas += prirustek;
        if (cas > cekat) endSum();
    }
}

bool Vectors::najitDalsiVektor(int slot) {
    const int next = nextVisible(slot);
    if (next != R) select(next);
    return next == R;
}

bool Vectors::umistiVektor() {
    CvektorVektory& v = vectorAt(aktualniVektor);
    v.moveTo(v.place() + (poziceStart - v.place()) * 0.2);
    const Point remaining = poziceStart - v.place();
    const bool isThere = std::abs(remaining.x) < 2 && std::abs(remaining.y) < 2;  // px
    if (isThere) {
        v.moveTo(poziceStart);
        poziceStart = poziceStart + v.components();
    }
    oznaceniVektoru(aktualniVektor);
    return !isThere;
}

void Vectors::endSum() {
    kreslitS = false;
    switchSum(true);
    poprve = false;
    showSum(true);
    selectSum();
    for (Button* button :
         {modeButtons[0], modeButtons[1], modeButtons[2], &MCbuttonS, &MCbuttonHelp})
        button->goTo(ready);
    releaseButton();
}

}  // namespace mat_vektory
