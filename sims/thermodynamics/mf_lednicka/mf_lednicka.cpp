// A refrigerator makes no cold: it carries heat out at its back. The liquid boils in the
// evaporator and takes heat from the food; pressed together, the gas gives it off in the condenser.
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/thermodynamics/mf_lednicka/picture.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mf_lednicka {
namespace {

namespace palette = stage::palette;
using stage::Point;

constexpr stage::SceneSize sceneSize{640, 400};

// The states of the scene: it waits, then goes round from `s0` on. The last one only leads back.
constexpr int s0 = 2, end = s0 + frameCount;

// Of the labels: dark, and light on the evaporator.
const stage::TextFormat tf1{.size = 15, .bold = true, .align = stage::TextFormat::centre};
const stage::TextFormat tf2{
    .size = 15, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre};

class Refrigerator : public stage::Module {
public:
    Refrigerator();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    stage::Text& addLabel(const std::string& name, Point middle, const stage::TextFormat&);
    void showFrame(int frame);  // what moves
    void start();               // with its labels
    void tlacitkoKlik();        // pauses, or goes on

    bool kreslit = true;      // it runs
    bool isLabelled = false;  // the labels have come
    const Circuit circuit;
    kit::LanguageRoute language{*this, {"liquid", "gas", "evaporator", "condenser"}, "s0"};

    stage::Item& works = add("works");
    stage::Item& MCpist = add("MCpist");  // the piston
    stage::Item& refrigerant = add("refrigerant");
    stage::Text &liquid = addLabel("liquid", {456, 208}, tf1),
                &gas = addLabel("gas", {478, 284}, tf1),
                &evaporator = addLabel("evaporator", {197, 131}, tf2),
                &condenser = addLabel("condenser", {457, 13}, tf1);
    stage::Film& tlacitko =
        kit::addPauseToggle(*this, "tlacitko", kit::lowerLeft(*this).x, kit::lowerLeft(*this).y);
};

Refrigerator::Refrigerator() : Module(sceneSize, end) {
    kit::room(*this, 344);
    kit::shadow(*this, {188, 364}, 240);
    kit::shadow(*this, {370, 362}, 90);
    drawHousing(art);
    drawCompressor(art);
    drawPipe(art, circuit);
    drawPointers(art);
    drawHeat(art);
    drawPiston(MCpist.art);

    pose([this](int frame) { showFrame(frame); });
    showFrame(1);
    label(s0, "s0");
    rule(s0, [this] { start(); });
    rule(end, [this] { goPlay("s0"); });
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

stage::Text& Refrigerator::addLabel(const std::string& name, Point middle,
                                    const stage::TextFormat& format) {
    stage::Text& text = add<stage::Text>(name, "", format);
    text.moveTo(middle);
    return text;
}

void Refrigerator::showFrame(int frame) {
    const Compressor pump{double((frame - s0 + frameCount) % frameCount) / frameCount};
    MCpist.moveTo(cylinder.x, crownY(pump));
    works.pen.clear();
    drawWorks(works.pen, pump);
    refrigerant.pen.clear();
    drawRefrigerant(refrigerant.pen, circuit, pump);
}

void Refrigerator::start() {
    if (!isLabelled) {
        for (stage::Text* text : {&liquid, &gas, &evaporator, &condenser})
            text->setText(language[text->name()]);
        isLabelled = true;
    }
    play();
}

void Refrigerator::tlacitkoKlik() {
    if (!isLabelled) return;
    kreslit = !kreslit;
    tlacitko.goTo(kreslit ? 1 : 2);
    if (kreslit)
        play();
    else
        stop();
}

const stage::Registration here = stage::simulation<Refrigerator>("mf_lednicka");

}  // namespace
}  // namespace mf_lednicka
