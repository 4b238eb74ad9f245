// Two lenses make a telescope. Light of a far thing comes in parallel; the objective gathers it in
// its focus to a small image, upside down; the eyepiece, whose own focus lies there too, sends it
// on parallel again, but steeper: whoever looks in sees the thing f1 / f2 times as large.
#pragma once

#include <vector>

#include "sims/light/common/growing_ray.h"
#include "stage/item.h"
#include "stage/time.h"

namespace kit {

class Dalekohled;

// Both lenses stand on the axis y = 0, and light runs to the right. All in px.
struct DveCocky {
    double c1;        // x of the objective
    double f12;       // x of its focus, behind it
    double c2;        // x of the eyepiece
    double f22;       // x of its image-side focus: behind one that gathers light, else before it
    double smernice;  // of the beam that comes in, downwards

    // The thing's tip in the objective's image, which is the eyepiece's object.
    stage::Point obraz1() const { return {f12, (f12 - c1) * smernice}; }
    // By the eyepiece: Z = f / (f - a), the object standing a before it.
    double zvetseni() const { return (f22 - c2) / (f22 - c2 - (c2 - f12)); }
    // The same tip as the eye sees it.
    stage::Point obraz2() const { return {c2 - (c2 - f12) * zvetseni(), obraz1().y * zvetseni()}; }
};

constexpr stage::Rect tabule{8, 146, 624, 198};  // px of the scene: the diagram's card

// What sets one telescope's diagram apart from another's.
struct PopisVysvetleni {
    stage::Point kde;    // on the scene: where the beam comes in on the axis, the diagram's origin
    double meritko;      // its px in those of the scene
    double vyskaCocky;   // px: the objective's height
    double vyskaCocky2;  // px: the eyepiece's
    DveCocky cocky;      // as they stand with the slider at 0
    double ohnisko2;     // px: x of the eyepiece's object-side focus
    double posunScroll;  // of the slider, a tick, while the objective moves by itself
    double obrat;        // the part of the slider's maximum at which it turns back
    const char* obraz1;  // the name of the objective's image
    const char* obraz2;  // and of what the eye sees
    void (*kresliObraz)(stage::Drawing&);  // the far thing
    stage::Point oko;                      // whoever looks in
    double kota1;                          // px: y of the arrow that shows f1
    double kota2;                          // px: y of that for f2
    double kotaD;                          // px: y of that for the distance of the lenses
    stage::Point vzorec2;                  // px: the left upper corner of the magnification
    double podF22;                         // px: so far below the focus F2' its letters stand
};

// The diagram: first it constructs itself ray by ray, then the objective moves to and fro.
class Vysvetleni : public stage::Item {
public:
    Vysvetleni(Dalekohled&, const PopisVysvetleni&);

    void priprav();                // once the scene stands
    void posunObjektiv();          // to where the slider says
    void nastaveni();              // the construction from its start
    virtual void nakreslit() = 0;  // all of it at once, right after nastaveni()
    void zacniZnovu();             // the construction in place of the sweep
    void ukazShodu(bool);          // what holds while both foci lie in one place

    bool kreslitVysvetleni = false;  // it runs

protected:
    struct Paprsek {
        stage::Colour barva;
        stage::Item& vrstva;
        GrowingRay konec;
        stage::Point vstup;     // where it comes in on the card
        stage::Point objektiv;  // where it meets the objective
        stage::Point okular;    // where it meets the eyepiece

        void cara(double width, stage::Colour);  // its look from here on
        void ven(stage::Point oko);              // on to its end; one that misses the eye fades
    };

    virtual void kresleni() = 0;  // a tick of the construction
    // Its parts.
    bool kresliSvazek();          // a step towards the objective; says whether it is reached
    void kresliVystup();          // out of the eyepiece, at once
    void vratNaOkular();          // the rays' ends, without a line
    void kresliZpet();            // a step of the dashes that lead to the final image
    void carkujZpet(double kam);  // all of them, to this x
    void hotovo();                // the sweep begins

    static constexpr unsigned pokolika = 2;  // of the dashes' rhythm

    Dalekohled& scena;
    const PopisVysvetleni popis;
    const double krok;    // px that a ray grows in a tick, and a step of the dashes
    DveCocky cocky;       // as they stand now
    unsigned pozice = 0;  // the construction's stage
    DashPen pero{pokolika};
    stage::Item &MCobraz2 = add(popis.obraz2), &MCobraz1 = add(popis.obraz1);
    stage::Item& prichod = add("prichod");  // the rays on the card before the construction begins
    stage::Item& nahled = add("nahled");    // the whole way of all, pale
    std::vector<Paprsek> paprsky = pripravPaprsky();
    stage::Item& MCoko = add("MCoko");
    stage::Item &MCcocka1 = add("MCcocka1"), &MCcocka2 = add("MCcocka2");
    stage::Item &MCohnisko12 = add("MCohnisko12"), &MCohnisko22 = add("MCohnisko22"),
                &MCohnisko2 = add("MCohnisko2"), &MCohniskoRovno = add("MCohniskoRovno");
    stage::Item &MCvzorec = add("MCvzorec"), &MCvzorec2 = add("MCvzorec2"),
                &MCvzorec3 = add("MCvzorec3"), &MCvzorec4 = add("MCvzorec4");

private:
    std::vector<Paprsek> pripravPaprsky();
    void postavObrazy();
    void postavCocky();
    void postavOhniska();
    void postavVzorce();
    void postavOko();
    double okrajKarty(double y) const;
    double konecPaprsku() const;
    void naznacPaprsky();  // until the construction is complete
    void posunuj();        // the sweep

    double vyskaObrazu = 0;  // px: of the images, unscaled
    double posunScroll;
    stage::EveryFrame akceKresleni, zmenaOhniska;
};

}  // namespace kit
