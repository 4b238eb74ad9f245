// The four windows: weight and slope, wax, drag, values. Each can be dragged by the bar at its top.
#pragma once

#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mech_rovina {

class Window : public stage::Item {
public:
    // What it holds goes into its item `contents`; without one the window can't be closed.
    Window(double windowWidth, double windowHeight, const std::string& contents, stage::Colour);
    void open(bool);

    const double windowWidth, windowHeight;  // px
    stage::Item& MCtelo = add("MCtelo");     // the window itself
    stage::Item& MCpohyb = add("MCpohyb");   // the bar that moves it
    stage::Item& contents;

protected:
    // A formula, and behind it a field that holds "= 50 kg".
    stage::Text& addReadout(stage::Item& into, const char* name, const char* symbol, double x,
                            double y, stage::Colour);
};

// A handle on its track, whose place is a fraction from 0 to 1.
struct TrackHandle {
    stage::Item &track, &handle;
    bool isUpright;
    double share() const;
    void set(double share);
    stage::Rect range() const;
};

class WeightWindow : public Window {
public:
    WeightWindow();
    TrackHandle mass;
    stage::Stepper& text_g;
    stage::Text &text_m, &text_FG, &text_uhel, &text_FN, &text_F1;  // text_uhel: the slope's angle
};

class WaxWindow : public Window {
public:
    WaxWindow();
    TrackHandle choice;
    stage::Button& BstopVosk;       // friction on or off
    stage::Text &text_f, &text_Ft;  // the coefficient, the friction force
    stage::Item& MCtg;              // the note that friction is the slope's tangent
    stage::Text& text_tg;
    stage::Button &MCcervene1, &MCcervene2;  // match the slope, or the wax
};

class DragWindow : public Window {
public:
    DragWindow();
    void showSpeed(const std::string&);
    TrackHandle tuck;
    stage::Button& BstopAero;  // drag on or off
    stage::Text &text_c, &text_s, &text_k;
    stage::Item& MCrychlost0;      // holds the speed
    stage::Text &text_v, &text_f;  // the speed, the drag

private:
    stage::Item& MCms;  // the speed's unit
};

class ValuesWindow : public Window {
public:
    ValuesWindow();
    struct Number {  // a number, its unit behind it
        stage::Item* field;
        stage::Text* text;
        stage::Item* MCms;  // the unit
        void write(const std::string&) const;
    };
    void showTime(double s, const std::string& text);

    stage::Text &text_cas, &text_draha;  // time, distance
    Number v1, v2, a, vmax1, vmax2;      // 1 in m/s, 2 in km/h; vmax: the greatest
    stage::Button &Bplay, &Bpause, &Bstop, &Bmraky, &Bzvuk;  // the last two: clouds, sound

private:
    // Without a symbol, the number stands below the same one in another unit.
    Number addNumber(const char* item, const char* text, const char* symbol, const char* unit,
                     int row, stage::Colour, bool hasSymbol = true);
    void drawClock();
    stage::Item& MCtimer;
    // Hours, minutes, seconds for the scripts; what one sees are lit digits.
    stage::Text &Thodiny, &Tminuty, &Tsec;
};

}  // namespace mech_rovina
