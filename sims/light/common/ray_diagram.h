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
    bool spojna, zrcadlo;  // it gathers the light; it reflects it
    int ohnisko, a1;       // px, at the start: focal length, distance of the object
    double vyska;          // px: of the object
    double ovladani = 6;   // x of the card with the controls
    std::vector<PopisPaprsku> paprsky;
    std::function<void()> omezVysku = [] {
    };  // holds the object's height to what the mirror can take
};

// What each lens or mirror does in its own way.
struct PraceOptiky {
    std::function<void()> znacky;                      // its marks, and what it looks like now
    std::function<std::vector<CestaPaprsku>()> cesty;  // of the principal rays
    std::function<void(stage::Drawing&, stage::Point)>
        ukazovatko;  // the ray through the pointer and the object's tip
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
    void patriNa(
        int stav);  // everything that exists now is there on this screen of the scene alone
    void opust();   // for another screen
    void vrat();    // on this one again, or for the first time

    double osaX = 320;             // x of the lens's middle or the mirror's vertex
    int ohnisko, polomer = 0, a1;  // px; `polomer` is twice the focal length
    double y1, a2 = 0, Z = -1;     // px: object's height, image's distance; magnification
    // A mark on the axis; its letter begins so many px to the right.
    stage::Item& znacka(const std::string& name, const char* pismeno, double vedle = -5);
    // Its letter steps below those beside it where they would run into one another.
    void umistiOhnisko(stage::Item& znacka, double x);
    stage::Point vrchol() const { return MCkrizek1.place(); }  // of the object
    stage::Point vrcholObrazu() const { return MCkrizek2.place(); }
    std::vector<std::unique_ptr<Paprsek>> poleSvazku;
    stage::Item &MCukazovatkoH, &MCukazovatkoV, &MCukazovatko;
    stage::Rect rectH, rectV;
    InfoPanel& MCpanel;

private:
    stage::Text& udaj(stage::Item& karta, const std::string& name, const char* velicina, double x,
                      double y, double hodnota);
    void postavOvladani(const Optika&);
    void postavPanel();
    void postavUchopy();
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
    double a1_vypocet = 0, y1_vypocet = 0, a2_vypocet = 0, Z_vypocet = 0,
           y2_vypocet = 0;  // as shown
    bool POPRVE = true, zastavPaprsky = false;
    bool maMisto = true;  // the image stands somewhere
    int nahoda = 1;       // which figure stands there
};

// The figures that may stand on the axis, 40 px wide and 110 px high, their feet at (0, 0).
void kresliPredmet(stage::Drawing&, int druh);

// Where a ray that starts in the scene leaves it.
stage::Point naKraj(stage::Point od, stage::Point smer);
// On past `po` until no screen shows it; what ends within the scene ends there.
stage::Point zaKraj(stage::Point od, stage::Point po);
// The direction of a line as light takes it, from left to right; never quite upright.
stage::Point doprava(stage::Point smer);

}  // namespace kit
