// Why a small opening into a hollow body is black: a ray that enters seldom finds its way out.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/opt_model/cavity.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/module.h"

namespace opt_model {
namespace {

namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
enum Obrazovka { kulata = 2, klinova };
constexpr double lavice = 334;  // px: the y of the bench that the bodies stand on

// Grey enough for the ray to be seen, and pale enough for the bodies to be black.
void kresliPozadi(stage::Module& scene) {
    kit::darkRoom(scene, lavice);
    const stage::Gradient stena{
        .stops = {{0, 0x73859A}, {1, 0x4B5A6B}}, .box = {0, 0, scena.width, lavice}, .turn = 90};
    scene.backdrop.fill(stena)
        .rect(-kit::beyond, -kit::beyond, scena.width + 2 * kit::beyond, lavice + kit::beyond)
        .endFill();
}

stage::Drawing kresliKulatou() {
    constexpr double r = Kulata::polomer, R = r + Kulata::tloustka;
    const double uhel = stage::degrees(std::asin(Kulata::otvor / r));
    stage::Drawing art;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0x3A4552}, {1, 0x141A21}},
                             .box = {-r, -r, 2 * r, 2 * r}})
        .circle(0, 0, r + 1)
        .endFill();
    art.line({.width = Kulata::tloustka, .colour = 0x000000, .cap = stage::Cap::flat})
        .arc(0, 0, (r + R) / 2, 180 + uhel, 540 - uhel);
    art.line(1.25, 0x7C8895).arc(0, 0, r, 180 + uhel, 540 - uhel).noLine();
    return art;
}

stage::Drawing kresliKlinovou(const Klinova& k) {
    stage::Drawing art;
    art.fill(
           stage::Gradient{.stops = {{0, 0x3A4552}, {1, 0x141A21}}, .box = {-600, -200, 600, 400}})
        .rect(-600, -200, 600, 400)
        .endFill();
    for (double s : {1.0, -1.0}) {
        art.line(1, 0)
            .fill(0)
            .polygon({{-600, -200 * s},
                      {0, -200 * s},
                      {0, 0},
                      {k.MCbod11.x, k.MCbod11.y * s},
                      {k.MCbod1.x, k.MCbod1.y * s}})
            .endFill();
    }
    // The block's outside, lit from the upper left.
    art.line(3, 0x8C98A5).moveTo(-600, k.MCbod1.y).lineTo(-600, -200).lineTo(0, -200);
    art.line(3, 0x3C4651).lineTo(0, 200).lineTo(-600, 200).lineTo(-600, -k.MCbod1.y);
    art.line(1.25, 0x7C8895)
        .moveTo(k.MCbod1.x, k.MCbod1.y)
        .lineTo(k.MCbod11.x, k.MCbod11.y)
        .lineTo(0, 0)
        .lineTo(k.MCbod11.x, -k.MCbod11.y)
        .lineTo(k.MCbod1.x, -k.MCbod1.y)
        .noLine();
    return art;
}

class Model : public stage::Module {
public:
    Model() : Module(scena, klinova) {
        kresliPozadi(*this);
        MCnext.onTap = MCprevious.onTap = [this](auto&) {
            goTo(frame() == kulata ? klinova : kulata);
        };  // there are but two
        rule(1, [this] { goTo(stage::random() > 0.5 ? kulata : klinova); });
        rule(kulata, [this] {
            ukaz("MCcerneTeleso", std::make_unique<Kulata>(), kresliKulatou(), {455, 172.5}, 0.82);
        });
        rule(klinova, [this] {
            auto dutina = std::make_unique<Klinova>();
            stage::Drawing obrazek = kresliKlinovou(*dutina);
            ukaz("MCteleso2", std::move(dutina), std::move(obrazek), {616, 174}, 0.8);
        });
        tlacitko.onTap = [this](auto&) {
            teleso->tlacitkoKlik();
            tlacitko.goTo(teleso->bezi() ? 1 : 2);
        };
    }

private:
    void ukaz(const char* name, std::unique_ptr<Dutina> dutina, stage::Drawing obrazek,
              stage::Point kde, double meritko) {
        if (teleso) teleso->leave();
        auto nove = std::make_unique<Teleso>(std::move(dutina), std::move(obrazek),
                                             (lavice - kde.y) / meritko);
        teleso = static_cast<Teleso*>(&putAt(0, std::move(nove), name));
        teleso->moveTo(kde);
        teleso->setScale(meritko);
        tlacitko.goTo(1);
    }

    Teleso* teleso = nullptr;
    stage::Film& tlacitko = kit::addPauseToggle(*this, "tlacitko", 14, 346);
    stage::Button& MCprevious = kit::addArrowButton(*this, "MCprevious", false, 68, 349);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 120, 349);
};

}  // namespace

const stage::Registration here = stage::simulation<Model>("opt_model");

}  // namespace opt_model
