// The diagram in which a lens or a mirror forms the image of an object: the optical axis, the
// object with the handles for its distance and height, the focal length, the image with its
// numbers, the rays that construct it, and a pointer from which the user sends a ray of his own.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "common/info_panel.h"
#include "sims/light/common/principal_ray.h"
#include "stage/controls/choice.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/module.h"
#include "stage/text.h"

namespace kit {

struct Optika {
    bool spojna;          // it gathers the light
    bool zrcadlo;         // it reflects it
    int ohnisko;          // px: the focal length at the start
    int a1;               // px: the object's distance at the start
    double vyska;         // px: the object's height at the start
    double ovladani = 6;  // px: the x of the card with the controls
    std::vector<PopisPaprsku> paprsky;
    std::function<void()> omezVysku = [] {
    };  // holds the object's height to what the mirror can take
};

// What each lens or mirror does in its own way.
struct PraceOptiky {
    std::function<void()> znacky;                      // its marks, and what it looks like now
    std::function<std::vector<CestaPaprsku>()> cesty;  // of the principal rays
    // The ray through the pointer and the object's tip.
    std::function<void(stage::Drawing&, stage::Point)> ukazovatko;
    std::function<void()> omezVysku = [] {};
};

class RayDiagram {
public:
    static constexpr double maxX = 640, maxY = 400, osaY = 200;

    RayDiagram(stage::Module& scene, const Optika&, PraceOptiky);
    void zmena_a1();
    void zmena_f();
    void zmena_y();
    void vypocet();
    void paprsky();  // the principal rays anew
    void vymazat();  // all rays, and the image
    // Everything that exists now is there on this screen of the scene alone.
    void patriNa(int stav);
    void opust();  // for another screen
    void vrat();   // on this one again, or for the first time

    double osaX = 320;  // px: the x of the lens's middle or the mirror's vertex
    int ohnisko;        // px: the focal length
    int polomer = 0;    // px: twice the focal length
    int a1;             // px: the object's distance
    double y1;          // px: the object's height
    double a2 = 0;      // px: the image's distance
    double Z = -1;      // the magnification
    double kartyDo;     // px: the right edge of the card in the lower left corner
    // A mark on the axis. Its letter stands below it, or beside that to the left (-1) or right (1),
    // where no ray goes through the mark.
    stage::Item& znacka(const std::string& name, const char* pismeno, int strana = 0);
    // Its letter steps below those beside it where they would run into one another.
    void umistiOhnisko(stage::Item& znacka, double x);
    stage::Point vrchol() const { return MCkrizek1.place(); }  // of the object
    // Of the image; far away if the object stands in the focus, whose rays leave parallel.
    stage::Point vrcholObrazu() const;
    bool maMisto = true;  // the image stands somewhere
    std::vector<std::unique_ptr<Paprsek>> poleSvazku;
    stage::Item &MCukazovatkoH, &MCukazovatkoV, &MCukazovatko;
    stage::Rect rectH, rectV;
    InfoPanel& MCpanel;

private:
    stage::Text& udaj(stage::Item& karta, const std::string& name, const char* velicina, double x,
                      double y, double hodnota);
    void postavOvladani(const Optika&);
    void postavOhnisko(double x);  // the controls of the focal length, from there on
    void postavPanel();
    void postavUchopy();
    void postavUkazovatko();  // by which the user sends a ray
    void vyberPredmet(int druh);
    void umistiObraz();
    void vypisVzorce(bool konecny);
    void ukazObraz(bool);
    std::string delka(double) const;

    stage::Module& scene;
    const bool spojna, zrcadlo;
    const PraceOptiky prace;
    stage::Item &MCdole1, &MCdole2, &MCkota1, &MCkrizek1, &MCkota2, &MCkrizek2, &MCpaprsekSedy,
        &MCpaprsekU;
    stage::Film *MCpredmet = nullptr, *MCobraz = nullptr;
    stage::Film &bObraz, &bZmena;
    stage::Slider& MCscroll1;
    stage::Stepper& MCciselnik1;
    stage::ComboBox& ComboBox1;
    stage::Text *aText, *yText, *rText, *a2Text, *ZText, *y2Text;
    struct {
        stage::Text *citatel1, *jmenovatel1, *vysledek1, *citatel2, *jmenovatel2, *vysledek2,
            *vysledek3;
    } vzorce{};
    // As shown, in the chosen unit.
    double a1_vypocet = 0;
    double y1_vypocet = 0;
    double a2_vypocet = 0;
    double Z_vypocet = 0;
    double y2_vypocet = 0;
    bool POPRVE = true;          // the rays have yet to start
    bool zastavPaprsky = false;  // they halt at their ends
    int nahoda = 1;              // which figure stands there
};

// The figures that may stand on the axis, 40 px wide and 110 px high, their feet at (0, 0).
void kresliPredmet(stage::Drawing&, int druh);

// The number of the exercise's page that is shown, in the row of buttons to the others.
void kresliStranku(stage::Drawing&, const std::string& cislo, stage::Point);
constexpr stage::Point velikostStranky{46, 38};  // px

// Where a ray that starts in the scene leaves it.
stage::Point naKraj(stage::Point od, stage::Point smer);
// On past `po` until no screen shows it; what ends within the scene ends there.
stage::Point zaKraj(stage::Point od, stage::Point po);
// The direction of a line as light takes it, from left to right; never quite upright.
stage::Point doprava(stage::Point smer);

}  // namespace kit
