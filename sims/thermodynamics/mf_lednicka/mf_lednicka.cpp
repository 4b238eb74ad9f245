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

constexpr stage::SceneSize scena{640, 400};

// The states of the scene: it waits, then goes round from `s0` on. The last one only leads back.
constexpr int s0 = 2, konec = s0 + snimku;

const stage::TextFormat tf1{.size = 15, .bold = true, .align = stage::TextFormat::centre};
const stage::TextFormat tf2{
    .size = 15, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre};

class Lednicka : public stage::Module {
public:
    Lednicka();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    stage::Text& popisek(const std::string& name, Point stred, const stage::TextFormat&);
    void ukaz(int snimek);  // what moves
    void zacni();           // with its labels
    void tlacitkoKlik();

    bool kreslit = true;
    bool popsano = false;  // the labels have come
    const Okruh okruh;
    kit::LanguageRoute jazyk{*this, {"liquid", "gas", "evaporator", "condenser"}, "s0"};

    stage::Item& chod = add("chod");
    stage::Item& MCpist = add("MCpist");
    stage::Item& chladivo = add("chladivo");
    stage::Text &liquid = popisek("liquid", {456, 208}, tf1),
                &gas = popisek("gas", {478, 284}, tf1),
                &evaporator = popisek("evaporator", {197, 131}, tf2),
                &condenser = popisek("condenser", {457, 13}, tf1);
    stage::Film& tlacitko =
        kit::addPauseToggle(*this, "tlacitko", kit::lowerLeft(*this).x, kit::lowerLeft(*this).y);
};

Lednicka::Lednicka() : Module(scena, konec) {
    kit::room(*this, 344);
    kit::shadow(*this, {188, 364}, 240);
    kit::shadow(*this, {370, 362}, 90);
    kresliSkrin(art);
    kresliKompresor(art);
    kresliTrubku(art, okruh);
    kresliOdkazy(art);
    kresliTeplo(art);
    kresliPist(MCpist.art);

    pose([this](int snimek) { ukaz(snimek); });
    ukaz(1);
    label(s0, "s0");
    rule(s0, [this] { zacni(); });
    rule(konec, [this] { goPlay("s0"); });
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

stage::Text& Lednicka::popisek(const std::string& name, Point stred,
                               const stage::TextFormat& format) {
    stage::Text& text = add<stage::Text>(name, "", format);
    text.moveTo(stred);
    return text;
}

void Lednicka::ukaz(int snimek) {
    const Kompresor pumpa{double((snimek - s0 + snimku) % snimku) / snimku};
    MCpist.moveTo(valec.x, valec.y + 2 + pumpa.pist());
    chod.pen.clear();
    kresliChod(chod.pen, pumpa);
    chladivo.pen.clear();
    kresliChladivo(chladivo.pen, okruh, pumpa);
}

void Lednicka::zacni() {
    if (!popsano) {
        for (stage::Text* text : {&liquid, &gas, &evaporator, &condenser})
            text->setText(jazyk[text->name()]);
        popsano = true;
    }
    play();
}

void Lednicka::tlacitkoKlik() {
    if (!popsano) return;
    kreslit = !kreslit;
    tlacitko.goTo(kreslit ? 1 : 2);
    if (kreslit)
        play();
    else
        stop();
}

const stage::Registration here = stage::simulation<Lednicka>("mf_lednicka");

}  // namespace
}  // namespace mf_lednicka
