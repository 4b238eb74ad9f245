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
constexpr double prirustek = 1.0 / fps;    // s a frame
constexpr double cekat = 0.5;              // s: from the finished chain to its sum
constexpr int maxPocetVektoru = 26;        // slots, a to z
constexpr int R = -1;                      // in place of a slot: the sum, or none
constexpr stage::Colour modra = 0x0000FF;  // blue

using Button = stage::Film;  // a button with the looks of `Look` as its frames

class Vectors : public stage::Module {
public:
    Vectors();

private:
    using Item = stage::Item;
    using Point = stage::Point;
    using Colour = stage::Colour;

    // --- State
    std::vector<CvektorVektory*> poleVektoru;  // the slots: a deleted vector is hidden, used again
    std::vector<Item*> polePaprsku;            // their components on the axes
    int aktualniVektor = R;                    // the selected slot
    int typ = 0;                               // mode of the components; 0: none
    bool soucet = false;                       // the sum is switched on
    bool poprve = true;                        // the sum's place is still to be chosen
    Colour novaBarva = modra;                  // of the next new vector
    CvyberBarvu* paletaBarev = nullptr;        // the colour picker, while it is open
    bool kreslitH = false;                     // the tour runs
    bool kreslitS = false;                     // the animated sum runs
    enum { searching, moving, waiting } pozice = searching;  // the step of that animation
    double cas = 0;                                          // s that it has waited
    Point poziceStart;          // where the next vector of the chain goes
    std::array<Point, 3> help;  // where the tour carries its vectors
    kit::Steps tour;

    // --- Set-up
    Item& addLetter(const std::string& name, const std::string& letter);
    std::array<Item*, maxPocetVektoru> addLetters();
    Button& addButton(const std::string& name, Sign, Point middle, double width,
                      int lookCount = off);
    Button& addTourButton(Point middle);
    stage::Button& addPlainButton(const std::string& name, Sign, Point middle);
    void drawScene();
    void connectControls();
    void akceKresleni();
    bool isFree() const { return !kreslitS && !kreslitH; }  // else a run blocks the controls

    // --- One vector: its slot, or R
    CvektorVektory& vectorAt(int slot) { return slot == R ? vektorSoucet : *poleVektoru[slot]; }
    int pocetVektoru() const { return int(poleVektoru.size()); }
    bool hasFreeSlot() const;
    int nextVisible(int slot) const;  // the first one shown from this slot on; R: none
    void redraw(int slot);            // after a change of its components
    void oznaceniVektoru(int slot);   // its letter
    void placeSumLetter();
    void drawComponents(int slot);
    void nakresliTyp3(int slot);  // its components on the axes
    void clearComponents(int slot);

    // --- Making, dragging, deleting
    CvektorVektory& makeSlot();
    void vytvoritVektor();        // a new one, on the finger
    void attachVector(int slot);  // from now on it can be taken
    void detachVector(int slot);
    void letGo(int slot);                 // the finger loses it
    void vektorMouseDOWNzmena(int slot);  // it was touched
    void drag(int slot, bool byTail);     // false: keeping the grip
    void dragShaft(int slot) { drag(slot, false); }
    void dragTip(int slot);
    void raiseVectors();  // carried ones pass over the panel, but under what sets their values
    void lowerVectors();
    void releaseButton();  // the new vector's button, once nothing is carried
    void mazaniVektoru();  // deletes the selected one

    // --- The selected one and its values
    void select(int slot);
    void vymazatObrysy(int except);  // no other one looks selected
    void nastavVektor(Point tip);    // moves its tip there
    void nastavBarvuHodnot();        // the values take its colour
    void stepperChanged(Quantity);

    // --- Components and colours
    void setMode(int newMode);
    void nakresliSouradnice();  // the components of all
    void smazSouradnice();      // wipes them off
    void otevriBarvu();         // opens the colour picker, or closes it
    void closePicker();
    void zmenaBarvy2();         // a colour was picked
    void barvaVyberu(Colour);   // of the next new vector
    void colourVector(Colour);  // the selected one

    // --- The sum, and the vectors laid head to tail (sum.cpp)
    void updateSum();           // after every change of a vector
    void vypocitatSoucet();     // adds them up
    void nastavPoziciSouctu();  // finds a place for it
    void showSum(bool);
    void selectSum();
    void switchSum(bool on);  // its button shows it
    void tlacitkoSumaKlik();
    void spustitSoucet();  // begins to lay them head to tail
    void kreslitSoucet();  // a frame of that
    void endSum();
    bool najitDalsiVektor(int slot);  // true: there is none
    bool umistiVektor();              // true: it is still on its way

    // --- The tour (tour.cpp)
    void prepareTour();
    void tlacitkoKreslitHelp();  // begins it
    void chooseTargets();
    bool presunNaPozici(Point, double slowness);         // the pointer moves on
    bool presunVektoruNaPozici(Point, double slowness);  // the pointer carries a vector
    void vytvorVektor(int slot);                         // a new one to carry
    void endTour();

    // --- The scene, from bottom to top
    Item& mrizkaX = add("mrizkaX");  // the grid
    Item& mrizkaY = add("mrizkaY");
    Item& MCosaX = add("MCosaX");  // the axes
    Item& MCosaY = add("MCosaY");
    Item& MCpaprsky = add("MCpaprsky");          // holds polePaprsku
    Item& paprsekSoucet = add("paprsekSoucet");  // the sum's components on the axes
    Item& MCvektory = add("MCvektory");          // the vectors
    CvektorVektory& vektorSoucet = MCvektory.add<CvektorVektory>("vektorSoucet", R, 0, true);
    std::array<Item*, maxPocetVektoru> MCvektor = addLetters();  // their letters
    Item& MCvektorR = addLetter("MCvektorR", "R");
    Item& MCramecek = add("MCramecek");  // the panel; the drawing area ends at its x
    Button& MCbuttonVektor = addButton("MCbuttonVektor", vectorSign, {528, 33}, 44);
    Values values{*this, 531, 76};
    // Modes of the components.
    std::array<Button*, 3> modeButtons{&addButton("MCbutton1", fromTailSign, {526, 236}, 40),
                                       &addButton("MCbutton2", headToTailSign, {570, 236}, 40),
                                       &addButton("MCbutton3", onAxesSign, {614, 236}, 40)};
    stage::Button& tlacitkoSuma = addPlainButton("tlacitkoSuma", sumSign, {526, 301});
    // Lies over it, and shows that the sum is switched on.
    Button& tlacitkoSuma2 = addButton("tlacitkoSuma2", sumSign, {526, 301}, 40);
    Button& MCbuttonS = addButton("MCbuttonS", chainSign, {570, 301}, 40);
    stage::Button& tlacitkoKos = addPlainButton("tlacitkoKos", binSign, {526, 367});
    stage::Button& tlacitkoMrizka = addPlainButton("tlacitkoMrizka", gridSign, {614, 301});
    Button& MCbuttonHelp = addTourButton({614, 367});
    Item& MCvyberBarvu = add("MCvyberBarvu");                 // the colour button
    Item& MCplochaBarvy = MCvyberBarvu.add("MCplochaBarvy");  // shows novaBarva
    Item& MChelp = add("MChelp");                             // holds the colour picker
    Item& MCmys = add("MCmys");                               // the tour's pointer
    kit::Pointer pointer{MCmys};
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

}  // namespace mat_vektory
