// The app: asks for the language once, shows the catalogue, and runs one simulation at a time.
#pragma once

#include <memory>
#include <string>

#include "shell/catalogue_screen.h"
#include "shell/language_screen.h"
#include "shell/overlay.h"
#include "shell/preferences.h"
#include "stage/loader.h"

namespace shell {

class Host {
public:
    Host();  // on the running stage
    ~Host();

    stage::Module* module() const { return _obsahModulu ? _obsahModulu->scene() : nullptr; }

private:
    void vyberJazyka(const std::string& code);  // chosen on the language screen
    void zmenitJazyk();                         // the next language, from within the catalogue
    void openCatalogue();
    void onResize();
    void savePreferences();
    void onKey(const stage::Key&);

    void spustitModul(int row);  // starts that row's simulation
    void place();                // the simulation and what lies around it, for this screen size
    void uvolnitModul();         // ends the simulation
    void tlacitkoKlik(const stage::Touch&);  // the strip is tapped
    void tlacitkoKlikZpet();                 // back to the catalogue
    void goOn(int direction);                // to the next simulation (1) or the one before (-1)
    // A simulation is open, or the notice in its place.
    bool jeSpustenModul() const { return running.visible; }

    Preferences preferences;
    std::string jazyk;        // code of the current language
    int poziceScroll = 1;     // row of the simulation started last
    int ukazatLOGO = 0;       // simulations started since the app began
    bool VERTIKALNI = false;  // the running one is a portrait copy, turned for a phone

    stage::Item& screen;
    LanguageScreen* languages = nullptr;
    CatalogueScreen& catalogue;
    stage::Item& running;  // the simulation's ground
    stage::Text& notice;   // why there is no simulation
    // Beside a simulation that is no wider than high: on each side a panel's edge and its ground.
    stage::Item &MCpanelL, &MCpanelL2, &MCpanelR, &MCpanelR2;
    Overlay& tlacitkoOtevri;  // the strip
    stage::Sound klik;
    std::unique_ptr<stage::Simulation> _obsahModulu;  // the running one
};

}  // namespace shell
