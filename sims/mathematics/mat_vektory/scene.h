// Vectors in the plane. The user makes them, drags them by shaft and tip, reads and sets their
// values, sees their components and their sum; a tour shows how it is done.
//
// mat_vektory.cpp builds the scene and edits vectors, sum.cpp adds them up, tour.cpp is the tour.
#pragma once

#include <array>
#include <vector>

#include "common/steps.h"
#include "sims/mathematics/mat_vektory/art.h"
#include "sims/mathematics/mat_vektory/picker.h"
#include "sims/mathematics/mat_vektory/vector.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace mat_vektory {

constexpr int fps = 24;
constexpr double prirustek = 1.0 / fps;  // s
constexpr double cekat = 0.5;            // s: the unit of waiting
constexpr int maxPocetVektoru = 26;      // slots, a to z
constexpr int R = -1;                    // in place of a slot: the sum, or none
constexpr stage::Colour modra = 0x0000FF;

using Tlacitko = stage::Film;  // a button with the looks of `Stav` as its frames

class Vektory : public stage::Module {
public:
    Vektory();

private:
    using Item = stage::Item;
    using Point = stage::Point;
    using Barva = stage::Colour;

    // --- State
    // The slots: a deleted vector is hidden and used again. And their components on the axes.
    std::vector<CvektorVektory*> poleVektoru;
    std::vector<Item*> polePaprsku;
    int aktualniVektor = R;              // the selected slot
    bool tvoritVektory = true;           // false: all slots are made, and none was freed since
    int typ = 0;                         // mode of the components; 0: none
    bool soucet = false;                 // the sum is switched on
    bool poprve = true;                  // its place is still to be chosen
    Barva novaBarva = modra;             // of the next new vector
    CvyberBarvu* paletaBarev = nullptr;  // the colour picker, while it is open
    bool kreslitH = false;               // the tour runs
    bool kreslitS = false;               // the animated sum runs
    int pozice = 0;                      // its step
    double cas = 0;                      // s that it has waited
    Point poziceStart;                   // where the next vector of the chain goes
    std::array<Point, 3> help;           // where the tour carries its vectors
    kit::Steps pruvodce;                 // the tour

    // --- Set-up
    Item& pismeno(const std::string& name, const std::string& vektor);
    std::array<Item*, maxPocetVektoru> pismena();
    Tlacitko& tlacitko(const std::string& name, Znak, Point stred, double sirka,
                       int stavu = vypnuto);
    Tlacitko& tlacitkoNapovedy(Point stred);
    stage::Button& prosteTlacitko(const std::string& name, Znak, Point stred, double sirka);
    void nakresliScenu();
    void postavNapovedu();
    void pripojOvladani();
    void akceKresleni();
    bool volno() const { return !kreslitS && !kreslitH; }  // else a run blocks the controls

    // --- One vector: its slot, or R
    CvektorVektory& vektor(int slot) { return slot == R ? vektorSoucet : *poleVektoru[slot]; }
    int pocetVektoru() const { return int(poleVektoru.size()); }
    int dalsiViditelny(int slot) const;  // the first one shown from this slot on; R: none
    void prekresli(int slot);            // after a change of its components
    void oznaceniVektoru(int slot);      // its letter
    void nakresliSlozky(int slot);
    void nakresliTyp3(int slot);
    void smazSlozky(int slot);

    // --- Making, dragging, deleting
    CvektorVektory& vytvoritSlot();
    void vytvoritVektor();
    void pripojVektor(int slot);  // from now on it can be taken
    void odpojVektor(int slot);
    void vektorMouseDOWNzmena(int slot);
    void tahni(int slot, bool zaZacatek);  // false: keeping the grip
    void tahniTelo(int slot) { tahni(slot, false); }
    void tahniHrot(int slot);
    void zvedniVektory();  // carried vectors pass over the panel
    void polozVektory();
    void uvolniTlacitko();
    void mazaniVektoru();

    // --- The selected one and its values
    void vyber(int slot);
    void vymazatObrysy(int krome);
    void nastavVektor(Point hrot);
    void nastavBarvuHodnot();
    void stepperChanged(Velicina);

    // --- Components and colours
    void nastavTyp(int novy);
    void nakresliSouradnice();
    void smazSouradnice();
    void otevriBarvu();
    void zavriBarvu();
    void zmenaBarvy2();
    void barvaVyberu(Barva);
    void obarviVektor(Barva);

    // --- The sum, and the vectors laid head to tail (sum.cpp)
    void obnovSoucet();  // after every change of a vector
    void vypocitatSoucet();
    void nastavPoziciSouctu();
    void ukazSoucet(bool);
    void vyberSoucet();
    void tlacitkoSumaKlik();
    void spustitSoucet();
    void kreslitSoucet();
    void ukoncitSoucet();
    bool najitDalsiVektor(int slot);  // true: there is none
    bool umistiVektor();              // true: it is still on its way

    // --- The tour (tour.cpp)
    void pripravPruvodce();
    void tlacitkoKreslitHelp();
    void zvolCile();
    bool presunNaPozici(Point, double delitel);
    bool presunVektoruNaPozici(Point, double delitel);
    void vytvorVektor(int slot);
    void ukoncitHelp();

    // --- The scene, from bottom to top
    Item& mrizkaX = add("mrizkaX");
    Item& mrizkaY = add("mrizkaY");
    Item& MCosaX = add("MCosaX");
    Item& MCosaY = add("MCosaY");
    Item& MCpaprsky = add("MCpaprsky");          // holds polePaprsku
    Item& paprsekSoucet = add("paprsekSoucet");  // the sum's components on the axes
    Item& MCvektory = add("MCvektory");
    CvektorVektory& vektorSoucet = MCvektory.add<CvektorVektory>("vektorSoucet", R, 0, true);
    std::array<Item*, maxPocetVektoru> MCvektor = pismena();  // MCvektor0 to MCvektor25
    Item& MCvektorR = pismeno("MCvektorR", "R");
    Item& MCramecek = add("MCramecek");  // the panel; the drawing area ends at its x
    Hodnoty hodnoty{*this, 531, 76};
    Tlacitko& MCbuttonVektor = tlacitko("MCbuttonVektor", znakVektor, {528, 33}, 44);
    // Modes of the components.
    std::array<Tlacitko*, 3> MCbutton{&tlacitko("MCbutton1", znakOdPocatku, {526, 236}, 40),
                                      &tlacitko("MCbutton2", znakZaSebou, {570, 236}, 40),
                                      &tlacitko("MCbutton3", znakNaOsach, {614, 236}, 40)};
    stage::Button& tlacitkoSuma = prosteTlacitko("tlacitkoSuma", znakSoucet, {537, 301}, 62);
    // The same, pressed by the tour.
    Tlacitko& tlacitkoSuma2 = tlacitko("tlacitkoSuma2", znakSoucet, {537, 301}, 62);
    Tlacitko& MCbuttonS = tlacitko("MCbuttonS", znakSkladani, {603, 301}, 62);
    stage::Button& tlacitkoKos = prosteTlacitko("tlacitkoKos", znakKos, {526, 367}, 40);
    stage::Button& tlacitkoMrizka = prosteTlacitko("tlacitkoMrizka", znakMrizka, {570, 367}, 40);
    Tlacitko& MCbuttonHelp = tlacitkoNapovedy({614, 367});
    Item& MCvyberBarvu = add("MCvyberBarvu");
    Item& MCplochaBarvy = MCvyberBarvu.add("MCplochaBarvy");  // shows novaBarva
    Item& MChelp = add("MChelp");                             // holds the colour picker
    Item& MCmys = add("MCmys");                               // the tour's pointer
    kit::Pointer ukazatel{MCmys};
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

}  // namespace mat_vektory
