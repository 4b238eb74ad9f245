// A chart of humid air over its temperature: a family of curves, a cursor with its cross-hair, the
// trace that it leaves, and beside them four quantities, two of which are set.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <set>
#include <string>

#include "common/language_route.h"
#include "common/pair.h"
#include "sims/thermodynamics/common/cold_window.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"

namespace kit {

struct HumidityPlaces {
    stage::SceneSize velikost;
    double osy;                        // px: letters at the axes
    std::array<stage::Rect, 2> karty;  // of what is set, of what follows
    std::array<stage::Rect, 4> radky;  // names with their values
    double jmeno, cislo;               // px: letters
    std::array<PairPlace, 2> dvojice;
    bool svisle = false;                      // for a device held upright: no window, no instrument
    stage::Rect okno = {};                    // a window
    std::array<stage::Rect, 2> displej = {};  // on its sill an instrument reads what is set
};
extern const HumidityPlaces humidityAcross, humidityUpright;

struct HumidityAxis {      // the upright one
    double mezeraY;        // px from line to line
    double krok;           // of the quantity from line to line
    int linek;             // above the lowest one
    double vyska;          // px: of the chart
    const char* jednotka;  // a formula
};

struct HumidQuantity {
    const char *popis, *klic;  // its label, the key of its name
    const char* udaj;          // in the names of its two fields
    const char* jednotka;      // a formula
    stage::Colour barva;
    const char* drzak = "";  // the item that holds its fields; "": the scene
};

class HumidityChart : public stage::Module {
public:
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

protected:
    // The first two quantities are set. `vlevo`: the cursor lies left of the curve at 0 degrees.
    HumidityChart(const HumidityPlaces&, const HumidityAxis&, const std::array<HumidQuantity, 4>&,
                  const PairRange& druha, bool vlevo);

    static constexpr double posunX = 54, posunY = 800;  // px: the chart's origin
    static constexpr double mezeraX = 80;               // px in 10 degrees
    static constexpr double presah = 20;                // px of the grid beyond the axes
    static constexpr double konecX = posunX + 6 * mezeraX;
    static constexpr stage::Colour cervena = 0xFF0000, modra = 0x0000FF;
    static constexpr stage::LineStyle ostatni{
        .width = 1.5, .colour = modra, .alpha = 0.45};  // of all curves

    virtual void zmena() = 0;  // after every change of a control

    void nazevKrivky(const std::string& formula, stage::Point konec, bool predKoncem = false);
    // Air can't be wetter than this curve (y in px at each temperature): beyond it water falls out,
    // as far as so many px above the chart.
    void kresliKapky(const std::function<double(double t)>& y, double nadGrafem = 0);
    // The curve on which the cursor runs: y in px at each temperature.
    void ukazKrivku(const std::function<double(double t)>& y);
    void ztlum(bool);  // the numbers and the cross-hair, while they are those of an earlier point
    // A piece of the trace from the pen to the cursor; one that is there isn't drawn again.
    void usek();
    void novaStopa(double sirka);           // begins at the cursor
    void zamlz(double t, double rosnyBod);  // the window's pane
    void zaokrouhlit_velicinu(double value, int places, const std::string& name);

    struct Rozdelene {
        std::string cele, des;
    };
    static Rozdelene rozdelit(double value, int places);

    const HumidityPlaces& kde;
    const std::array<HumidQuantity, 4> veliciny;
    stage::Item &rectangle = add("rectangle"), &MCgraf = add("MCgraf");
    stage::Item& vybrana = add("vybrana");  // the curve that is read
    stage::Item &MCx = add("MCx"), &MCy = add("MCy"), &MCkurzor = add("MCkurzor");
    stage::Item& karta = add("karta");
    Pair teplota, druha;
    stage::Item* MCcara = nullptr;

private:
    void kresliSit(const HumidityAxis&);
    void kresliKurzor(double vyska, bool vlevo);
    void postavOkno();
    const stage::Rect& radek(const HumidQuantity&) const;
    bool vPristroji(const HumidQuantity&) const;
    bool vLevemSloupci(const HumidQuantity&) const;  // held upright
    double zaTeckou(const HumidQuantity&, double cislo) const;
    double mistoJmena(const HumidQuantity&) const;  // px
    double posunSloupce() const;
    void postavUdaj(const HumidQuantity&);
    void popisky();

    LanguageRoute jazyk{
        *this, {"temperature", "absolute_humidity", "relative_humidity", "dew_point"}, "s0"};
    std::optional<ColdWindow> okno;
    std::array<std::array<stage::Item*, 4>, 4> udaje{};  // what each quantity's value consists of
    std::set<std::array<double, 4>> useky;               // of the trace, from and to
};

}  // namespace kit
