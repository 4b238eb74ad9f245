#include "shell/host.h"

#include <algorithm>
#include <cmath>

#include "common/click.h"
#include "common/computer.h"
#include "common/language_route.h"
#include "common/store.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace shell {

namespace palette = stage::palette;
using stage::Stage;

constexpr double Gfps = 24;  // frames per second of the app itself
// The screen on which the overlay strip has scale 1, in px.
constexpr double SIRKA = kit::AppStrip::screenWidth, VYSKA = kit::AppStrip::screenHeight;

// The sentence that stands in place of a simulation that can't be opened.
static std::string notInstalled(const std::string& jazyk) {
    const kit::Texts texts = kit::readTexts(jazyk).value_or(kit::Texts{});
    const auto found = texts.find("not_installed");
    return found != texts.end() ? found->second : "This simulation is not installed yet.";
}

Host::Host()
    : screen(Stage::now().root()),
      catalogue(screen.add<CatalogueScreen>("catalogue")),
      running(screen.add("running")),
      notice(running.add<stage::Text>(
          "notice", "",
          stage::TextFormat{
              .size = 20, .colour = palette::softInk, .align = stage::TextFormat::centre})),
      MCpanelL(screen.add("MCpanelL")),
      MCpanelL2(screen.add("MCpanelL2")),
      MCpanelR(screen.add("MCpanelR")),
      MCpanelR2(screen.add("MCpanelR2")),
      tlacitkoOtevri(screen.add<Overlay>("tlacitkoOtevri")),
      klik("klik", kit::clickSound()) {
    Stage& stage = Stage::now();
    stage.framesPerSecond = Gfps;
    stage.background = palette::paper;
    jazyk = preferences.language();
    poziceScroll = preferences.position();

    for (stage::Item* panel : {&MCpanelL, &MCpanelR})
        panel->art.fill(palette::rule).rect(0, 0, 1, 1).endFill();
    for (stage::Item* panel : {&MCpanelL2, &MCpanelR2})
        panel->art.fill(palette::shade).rect(0, 0, 1, 1).endFill();
    catalogue.spustitModul = [this](int row) { spustitModul(row); };
    catalogue.zmenitJazyk = [this] { zmenitJazyk(); };
    tlacitkoOtevri.onTap = [this](const stage::Touch& touch) { tlacitkoKlik(touch); };
    stage.strip = &tlacitkoOtevri;
    screen.onKey = [this](const stage::Key& key) { onKey(key); };
    stage.onResize = [this] { onResize(); };
    stage.onPause = [this] { savePreferences(); };

    catalogue.visible = running.visible = tlacitkoOtevri.visible = false;
    for (stage::Item* panel : {&MCpanelL, &MCpanelL2, &MCpanelR, &MCpanelR2})
        panel->visible = false;
    if (preferences.done()) {
        openCatalogue();
        return;
    }
    languages = &screen.add<LanguageScreen>("languages",
                                            [this](const std::string& code) { vyberJazyka(code); });
    languages->layOut(stage.width, stage.height);
}

Host::~Host() {
    _obsahModulu.reset();
    Stage::now().onResize = nullptr;
    Stage::now().onPause = nullptr;
    Stage::now().onPicture = nullptr;
    Stage::now().title.clear();
    screen.onKey = nullptr;
    screen.removeAll();
}

// --- Languages and the catalogue

void Host::vyberJazyka(const std::string& code) {
    klik.play();
    jazyk = code;
    preferences.set("language", code);
    preferences.set("done", std::string("1"));
    preferences.save();
    screen.remove(*std::exchange(languages, nullptr));
    openCatalogue();
    Stage::now().skipSecondClick();
}

void Host::zmenitJazyk() {
    const int next = (std::max(indexOfLanguage(jazyk), 0) + 1) % int(shell::languages.size());
    jazyk = std::string(shell::languages[next].code);
    preferences.set("language", jazyk);
    preferences.save();
    catalogue.populateGrid(jazyk, poziceScroll);
    catalogue.showEnd();
}

void Host::openCatalogue() {
    Stage::now().framesPerSecond = Gfps;
    Stage::now().title.clear();
    running.visible = false;
    catalogue.layOut(Stage::now().width, Stage::now().height);
    catalogue.visible = true;
    catalogue.populateGrid(jazyk, poziceScroll);
    // A stored position that is no simulation of this catalogue counts as the first one.
    const auto& rows = catalogue.content().rows;
    if (poziceScroll < int(rows.size()) && rows[poziceScroll].kind == Row::simulation) return;
    poziceScroll = 1;
    catalogue.show(poziceScroll);
}

void Host::onResize() {
    const Stage& stage = Stage::now();
    if (languages) languages->layOut(stage.width, stage.height);
    if (catalogue.visible) catalogue.layOut(stage.width, stage.height);
    if (running.visible) place();
}

// Stores what the next start takes up: the place in the catalogue, and the spirit level's centre.
void Host::savePreferences() {
    preferences.set("position", double(poziceScroll));
    const stage::Module* scene = module();
    if (scene && catalogue.content().rows[poziceScroll].key == "mech_vodovaha_accel") {
        preferences.set("centerX", scene->stredX());
        preferences.set("centerY", scene->stredY());
    }
    preferences.save();
}

// --- Running a simulation

void Host::spustitModul(int row) {
    const Row& chosen = catalogue.content().rows[row];
    Stage::now().title = chosen.title;
    catalogue.visible = false;
    running.visible = true;
    poziceScroll = row;
    savePreferences();  // now: a device that shuts down leaves no time for it

    VERTIKALNI = chosen.isPortraitCopy() && !kit::onComputer();
    ++ukazatLOGO;

    _obsahModulu = std::make_unique<stage::Simulation>(chosen.key, running);
    const bool opened = _obsahModulu->scene();
    notice.setText(opened ? "" : notInstalled(jazyk));
    if (opened) _obsahModulu->start(jazyk, {preferences.centerX(), preferences.centerY()});
    tlacitkoOtevri.visible = true;  // the way back, on devices without a Back key too
    place();
}

void Host::place() {
    const double L = std::floor(Stage::now().width), S = std::floor(Stage::now().height);
    running.art.clear();
    running.art.fill(palette::paper).rect(0, 0, L, S).endFill();
    constexpr double edge = 24;  // px beside the sentence
    notice.setWidth(L - 2 * edge);
    notice.moveTo(edge, (S - notice.textSize().height) / 2);
    stage::Module* const scene = module();
    // A portrait copy lies on its side, for who holds a phone upright. Where the screen is higher
    // than wide, as on a tablet held so or beside another app, it stands.
    const bool stands = VERTIKALNI && L < S, lies = VERTIKALNI && !stands;
    if (scene) {
        _obsahModulu->fit(stands ? S : L, stands ? L : S);
        if (stands) scene->moveTo(scene->y, S - scene->x);
        scene->rotation = stands ? -90 : 0;
    }
    const bool upright = scene && scene->size.width <= scene->size.height;
    for (stage::Item* panel : {&MCpanelL, &MCpanelL2, &MCpanelR, &MCpanelR2})
        panel->visible = upright;
    if (upright) {
        const double ox = scene->x, right = L - ox;
        const auto put = [&](stage::Item& panel, double x, double inset) {
            panel.moveTo(x + inset, inset);
            panel.setSize(std::max(ox - 2 * inset, 0.0), S - 2 * inset);
        };
        put(MCpanelL, 0, 0);
        put(MCpanelL2, 0, 1);
        put(MCpanelR, right, 0);
        put(MCpanelR2, right, 1);
    }

    // The strip is as large on a device held upright as on the same one held across.
    const double k = std::min(std::max(L, S) / SIRKA, std::min(L, S) / VYSKA);
    tlacitkoOtevri.chooseLook(ukazatLOGO, lies);
    tlacitkoOtevri.setScale(k);
    tlacitkoOtevri.moveTo(L, lies ? S - kit::AppStrip::across * k : 0);
}

void Host::uvolnitModul() {
    savePreferences();
    _obsahModulu.reset();
    for (stage::Item* item : std::initializer_list<stage::Item*>{&MCpanelL, &MCpanelL2, &MCpanelR,
                                                                 &MCpanelR2, &tlacitkoOtevri})
        item->visible = false;
}

void Host::tlacitkoKlik(const stage::Touch& touch) {
    switch (moveAt(tlacitkoOtevri.along(touch.at))) {
        case Move::back:
            tlacitkoKlikZpet();
            Stage::now().skipSecondClick();
            break;
        case Move::next:
            goOn(1);
            break;
        case Move::previous:
            goOn(-1);
            break;
        case Move::store:
            kit::openStore();
            break;
    }
}

void Host::goOn(int direction) {
    uvolnitModul();
    spustitModul(catalogue.content().neighbour(poziceScroll, direction, stage::isInstalled));
}

void Host::tlacitkoKlikZpet() {
    uvolnitModul();
    openCatalogue();
}

void Host::onKey(const stage::Key& key) {
    if (!jeSpustenModul() || !key.pressed || key.code != stage::Key::back) return;
    key.taken = true;
    tlacitkoKlikZpet();
}

}  // namespace shell
