// A hollow body with a small opening, and one ray at a time that enters it and fades on its walls.
#pragma once

#include <array>
#include <cmath>

#include "stage/film.h"
#include "stage/time.h"

namespace opt_model {

struct Primka {  // y = k x + q
    double k = 0, q = 0;
    double uhel() const { return std::atan(k); }
    static Primka skrz(stage::Point p, double k) { return {k, p.y - k * p.x}; }
};

// What sets one body apart from another.
class Dutina {
public:
    struct Zasah {
        stage::Point kde;
        bool ven = false;  // the ray leaves through the opening there
    };
    virtual ~Dutina() = default;
    virtual stage::Point vstup(Primka& paprsek) = 0;     // where the next ray starts, and its line
    virtual void zacni() = 0;                            // that ray has met no wall yet
    virtual Zasah vypocitejPrusecik(const Primka&) = 0;  // where it meets the wall next
    // Its slope after the wall that it met last.
    virtual double najitNovouSmernici(const Primka&) = 0;
};

class Kulata : public Dutina {  // a circle about (0, 0), its opening on the left
public:
    stage::Point vstup(Primka&) override;
    void zacni() override;
    Zasah vypocitejPrusecik(const Primka&) override;
    double najitNovouSmernici(const Primka&) override;

    static constexpr double polomer = 180;  // px: the wall's inner radius
    static constexpr double tloustka = 17;  // px: the wall's thickness
    static constexpr double otvor = 24;     // px: half the opening

private:
    double Y0pred = 0;            // rays enter above the axis and below it in turn
    stage::Point zasah{-250, 0};  // at first before the opening
    bool prvni = true;            // this ray has hit nothing yet
};

class Klinova
    : public Dutina {  // a kite that narrows to a slot on the left, its far corner at (0, 0)
public:
    Klinova();
    stage::Point vstup(Primka&) override;
    void zacni() override;
    Zasah vypocitejPrusecik(const Primka&) override;
    double najitNovouSmernici(const Primka&) override;

    static constexpr double xSterbiny = -600, xRohu = -500;
    // Below the axis is their mirror image.
    const stage::Point MCbod1;   // the slot's upper end
    const stage::Point MCbod11;  // the upper end of the widest place

private:
    std::array<Primka, 4> steny;
    int naraz = 0;
    bool poprve = true;
    double predchozi = 0;  // slope of the last ray that came in
};

// The body on the scene.
class Teleso : public stage::Item {
public:
    // It stands on a bench, `lavice` px below its own (0, 0).
    Teleso(std::unique_ptr<Dutina>, stage::Drawing obrazek, double lavice);
    void tlacitkoKlik() { kreslit = !kreslit; }
    bool bezi() const { return kreslit; }

private:
    void kresleni();
    void novyPaprsek();
    void naznacCestu(stage::Point odkud);
    void namirBaterku(stage::Point odkud);
    void zamir();
    void let();
    void nastavJas(double sila);

    const std::unique_ptr<Dutina> dutina;
    const double lavice;
    bool kreslit = true;
    int pozice = 0;        // 0: waiting or starting; then the piece that is drawn; 9: over
    bool kreslim = false;  // a piece is in flight
    bool cekat = false;    // the pause between two rays
    double cas = 0;        // px flown, or s waited
    Primka paprsek;
    stage::Point zacatek;
    Dutina::Zasah konec;
    double vzdalenost = 0;    // px: the piece's length
    double novaTloustka = 0;  // px: the line's width

    bool prvni = true;  // no ray has entered yet

    Item& naznak = add("naznak");  // the first ray's way before it has flown
    Item& MCpaprsek1 = add("MCpaprsek1");
    Item& MCfoton = add("MCfoton");
    Item& stojan = add("stojan");    // holds the torch
    Item& baterka = add("baterka");  // where the ray comes from
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace opt_model
