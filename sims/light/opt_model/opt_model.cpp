// Why a small opening into a hollow body is black: a ray that enters seldom finds its way out.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/common/eye.h"
#include "sims/light/opt_model/cavity.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/module.h"

namespace opt_model {
namespace {

namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
enum Obrazovka { kulata = 2, klinova };
constexpr double lavice = 304;               // px: the far edge of the bench
constexpr double pata = 334;                 // px: the y at which the bodies stand on it
constexpr stage::Point dozadu{-56, -34};     // px: from the cut to what lies behind it
constexpr stage::Colour smalt = 0xE9EEF2;    // white outside...
constexpr stage::Colour saze = 0x2A323A;     // ... and black with soot inside
constexpr stage::Colour hloubka = 0x0B0E12;  // where no light comes

// Grey enough for the ray to be seen, and pale enough for the bodies to be black.
void kresliPozadi(stage::Module& scene) {
    kit::darkRoom(scene, lavice);
    const stage::Gradient stena{
        .stops = {{0, 0x73859A}, {1, 0x4B5A6B}}, .box = {0, 0, scena.width, lavice}, .turn = 90};
    scene.backdrop.fill(stena)
        .rect(-kit::beyond, -kit::beyond, scena.width + 2 * kit::beyond, lavice + kit::beyond)
        .endFill();
}

// The opening as it is seen from outside: the half of it that the cut has left.
void kresliOtvor(stage::Drawing& art, double x, double polovina, stage::Point vzadu) {
    constexpr double hloubkaOtvoru = 0.32;  // of what lies behind the cut
    std::vector<stage::Point> okraj;
    for (int uhel = -90; uhel <= 90; uhel += 6) {
        const double a = stage::radians(uhel);
        okraj.push_back(stage::Point{x, polovina * std::sin(a)} +
                        vzadu * (hloubkaOtvoru * std::cos(a)));
    }
    art.fill(0).polygon(okraj).endFill();
    art.line(1.25, 0x97A4AF).polyline(okraj).noLine();
}

// A ball, cut open.
stage::Drawing kresliKulatou() {
    constexpr double r = Kulata::polomer, R = r + Kulata::tloustka;
    const double uhel = stage::degrees(std::asin(Kulata::otvor / r));
    // Half a ball bulges back farther than a box of the same depth: so its white outside is seen.
    const stage::Point vzadu{1.7 * dozadu.x, 1.2 * dozadu.y}, stred = vzadu * 0.5;
    stage::Drawing art;
    const stage::Gradient koule{.kind = stage::Gradient::radial,
                                .stops = {{0.7, 0xFFFFFF}, {1, 0xB9C4CE}},
                                .box = {stred.x - R, stred.y - R, 2 * R, 2 * R}};
    kit::shadow(art, {stred.x, R}, R);
    art.fill(koule).circle(stred, R).endFill();
    kresliOtvor(art, 2 - R, Kulata::otvor, vzadu);  // up to under the wall
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, hloubka}, {0.6, hloubka}, {1, saze}},
                             .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r + 1).endFill();
    art.line({.width = Kulata::tloustka, .colour = 0x000000, .cap = stage::Cap::flat})
        .arc(0, 0, (r + R) / 2, 180 + uhel, 540 - uhel);
    constexpr double hrana = Kulata::otvor + 2.5;  // px: the wall's edges are cut askew
    art.noLine().fill(0).rect(1.5 - R, -hrana, R - r, 2 * hrana).endFill();
    art.line(3, smalt).arc(0, 0, R, 180 + uhel, 540 - uhel);
    art.line(1.25, 0x5F6B76).arc(0, 0, r, 180 + uhel, 540 - uhel).noLine();
    return art;
}

// A box, cut open.
stage::Drawing kresliKlinovou(const Klinova& k) {
    constexpr double x = Klinova::xSterbiny, h = 200;  // px: its left side, half its height
    const std::vector<stage::Point> dutina{
        k.MCbod1, k.MCbod11, {0, 0}, {k.MCbod11.x, -k.MCbod11.y}, {k.MCbod1.x, -k.MCbod1.y}};
    stage::Drawing art;
    kit::shadow(art, {x / 2 + dozadu.x / 2, h}, -x - dozadu.x);
    art.fill(saze).polygon(dutina).endFill();
    std::vector<stage::Point> vzadu = dutina;
    for (stage::Point& bod : vzadu) bod = bod + dozadu;
    art.fill(0x1E2730).polygon(vzadu).endFill();  // told from the black block
    for (double s : {1.0, -1.0}) {
        art.line(1, 0)
            .fill(0)
            .polygon({{x, -h * s},
                      {0, -h * s},
                      {0, 0},
                      {k.MCbod11.x, k.MCbod11.y * s},
                      {k.MCbod1.x, k.MCbod1.y * s}})
            .endFill();
    }
    // What lies behind the cut: its left side with the opening, and its top.
    const stage::Point nahore{x, -h}, dole{x, h}, vpravo{0, -h};
    art.line(1, 0xB4C0CA);
    art.fill(0xD3DBE2).polygon({nahore, dole, dole + dozadu, nahore + dozadu}).endFill();
    art.fill(0xFAFCFD).polygon({nahore, vpravo, vpravo + dozadu, nahore + dozadu}).endFill();
    kresliOtvor(art, x, -k.MCbod1.y, dozadu);
    art.line(3, smalt).polyline({k.MCbod1, nahore, vpravo, {0, h}, dole, {x, -k.MCbod1.y}});
    art.line(1.25, 0x5F6B76).polyline(dutina).noLine();
    return art;
}

// An eye before the opening: in the white wall black is all that it sees there.
void kresliPohled(stage::Drawing& art) {
    constexpr stage::Rect r{380, 341, 234, 54};  // px
    constexpr stage::Point otvor{440, 368}, oko{576, 368};
    constexpr double roh = 10, stena = 496;           // px: the wall bulges there
    constexpr double polovina = 18, polomerOka = 21;  // px
    art.line(2, smalt).fill(0x8598AB).roundRect(r.x, r.y, r.width, r.height, roh).endFill();
    art.noLine().fill(stage::Gradient{.kind = stage::Gradient::radial,
                                      .stops = {{0, 0xFFFFFF}, {0.5, 0xF6F9FB}, {1, 0xB9C4CE}},
                                      .box = {otvor.x - 95, otvor.y - 75, 170, 130}});
    art.moveTo(r.x + roh, r.y).lineTo(stena, r.y);
    art.curveTo(stena + 14, oko.y, stena, r.bottom()).lineTo(r.x + roh, r.bottom());
    art.curveTo(r.x, r.bottom(), r.x, r.bottom() - roh).lineTo(r.x, r.y + roh);
    art.curveTo(r.x, r.y, r.x + roh, r.y).endFill();
    const double zornice = oko.x + kit::eyeLensX * polomerOka;
    art.fill(0, 0.3);
    art.polygon({{otvor.x, otvor.y - polovina},
                 {zornice, oko.y - 4},
                 {zornice, oko.y + 4},
                 {otvor.x, otvor.y + polovina}});
    art.endFill();
    art.fill(0).circle(otvor, polovina).endFill();
    stage::Drawing kresba;
    kit::wholeEye(kresba, polomerOka, 0.4, polomerOka / 2);
    art.add(kresba, stage::at(oko));
}

class Model : public stage::Module {
public:
    Model() : Module(scena, klinova) {
        kresliPozadi(*this);
        kresliPohled(art);
        MCnext.onTap = MCprevious.onTap = [this](auto&) {
            goTo(frame() == kulata ? klinova : kulata);
        };  // there are but two
        rule(1, [this] { goTo(stage::random() > 0.5 ? kulata : klinova); });
        rule(kulata, [this] {
            ukaz("MCcerneTeleso", std::make_unique<Kulata>(), kresliKulatou(), {462, 180}, 0.78);
        });
        rule(klinova, [this] {
            auto dutina = std::make_unique<Klinova>();
            stage::Drawing obrazek = kresliKlinovou(*dutina);
            ukaz("MCteleso2", std::move(dutina), std::move(obrazek), {614, 184}, 0.75);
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
                                             (pata - kde.y) / meritko);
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
