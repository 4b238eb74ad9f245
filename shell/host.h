// The app: asks for the language once, shows the catalogue, and runs one simulation at a time.
#pragma once

#include <memory>
#include <string>

#include "shell/catalogue_screen.h"
#include "shell/language_screen.h"
#include "shell/overlay.h"
#include "shell/preferences.h"
#include "stage/loader.h"
#include "stage/time.h"

namespace shell {

class Host {
public:
    Host();  // on the running stage
    ~Host();

    stage::Module* module() const { return _obsahModulu ? _obsahModulu->scene() : nullptr; }

private:
    void openCatalogue();  // the catalogue, for the first time
    void start();          // the catalogue again, after a simulation
    void vyberJazyka(const std::string& code);
    void zmenitJazyk();
    void onResize();
    void savePreferences();
    void onKey(const stage::Key&);

    void openFromCatalogue(int row);
    void spustitModul(int row);
    void place();
    void uvolnitModul();
    void tlacitkoKlik(const stage::Touch&);
    void tlacitkoKlikZpet(bool toCatalogue);
    void goOn(int direction);

    Preferences preferences;
    std::string jazyk;
    int poziceScroll = 1;  // row of the simulation started last
    bool jeSpustenModul = false;
    int ukazatLOGO = 0;       // simulations started since the app began
    bool VERTIKALNI = false;  // the running one is a portrait copy
    bool POPRVE = true;       // no simulation wider than high has been shown yet

    stage::Item& screen;
    LanguageScreen* languages = nullptr;
    CatalogueScreen& catalogue;
    stage::Item& running;  // the simulation's ground
    stage::Text& notice;   // why there is none
    // Beside a simulation that is no wider than high.
    stage::Item &MCpanelL, &MCpanelL2, &MCpanelR, &MCpanelR2;
    Overlay& tlacitkoOtevri;
    stage::Item& clickShield;  // takes the second press of a double click on the catalogue
    stage::Timer clickShieldEnds;
    stage::Sound klik;
    std::unique_ptr<stage::Simulation> _obsahModulu;
};

}  // namespace shell
