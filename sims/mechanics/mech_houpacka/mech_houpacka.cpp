// Newton's cradle: as many balls leave the row as have struck it.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/click.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace mech_houpacka {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr int pocetKouli = 6, none = -1;                                      // the balls; no ball
constexpr double polomer = 29;                                                // px: a ball
constexpr std::array<int, pocetKouli> poziceX{172, 231, 290, 349, 408, 467};  // the balls at rest
constexpr std::array<int, pocetKouli> poziceX1{157, 222, 288, 352, 418, 483},
    poziceX2{184, 238, 293, 347, 402, 456};  // where they hang in front and behind
// px: y of the balls, of the threads' ends in front and behind, of the shadows.
constexpr double poziceY = 254, poziceY1 = 34, poziceY2 = 53, shadowY = 318;
constexpr double delkaP = 210.5;     // px: a thread's height
constexpr double fullSwing = 100;    // px to the side
constexpr double minAmplituda = 20;  // px: raised by less than half of it, a ball falls back
constexpr double prirustek = 1.0 / 24, perioda = 2;  // s
enum State { atRest, oneGroup, ready };              // nothing raised, one group, both or running
enum class Side { both, left, right };               // where a group may swing

struct Ball {
    Item *item, *shadow, *handle, *thread;
};

class Cradle : public stage::Module {
public:
    Cradle();

private:
    void buildStand();
    void addBall(int i);
    // The balls from an end to the i-th, t seconds after they went through their place at rest.
    void pohybKouli(bool isLeft, int i, double t, Side);
    void showHandles(int from, int to, bool areShown);
    void nastaveni(bool withHandles);  // all hang at rest
    void nahodaKoule();                // raises some at random
    void kresleni();                   // a step of the swing
    void strike();
    void mouseDOWN(int i);
    void mouseMOVE();
    void konecNastaveni();  // a ball has been raised
    void setOff();
    void tlacitkoKlikY();  // yellow: one step
    void enableRun(bool on);

    double amplituda = fullSwing;  // px
    double cas = 0;                // s: of the half swing
    int pocetKliku = 0;            // strikes since the swing began to be damped
    int LEVA = none;               // the innermost ball of the group that moves at the left,
    int PRAVA = none;              // and of that at the right
    State NASTAVENO = atRest;      // what has been raised
    int aktualniKoule = 0;         // the ball that is being raised
    bool nastavovani = false;      // a ball is being raised
    bool kreslit = false;          // it swings
    bool tlumeni = false;          // the swing is damped, and comes to rest
    bool zvuk = true;              // one hears the strikes
    std::array<Ball, pocetKouli> balls;

    kit::RunButtons buttons{*this, {14, 346}};
    // In green's place, and grey, while no ball is raised.
    stage::Button& tlacitkoG2 = kit::addRunButton(*this, "tlacitkoG2", kit::Run::go, 14, 346);
    // Raises some balls at random.
    stage::Button& tlacitkoNahoda = kit::addRoundButton(
        *this, "tlacitkoNahoda", palette::blueButton,
        [](stage::Drawing& sign) {  // a die
            sign.fill(palette::card)
                .roundRect(-0.42, -0.42, 0.84, 0.84, 0.16)
                .endFill()
                .fill(palette::blueButton);
            for (const stage::Point p :
                 {stage::Point{-0.2, -0.2}, {0.2, -0.2}, {0, 0}, {-0.2, 0.2}, {0.2, 0.2}})
                sign.circle(p, 0.09);
            sign.endFill();
        },
        182, 346);
    stage::Film& tlacitkoZvuk = kit::addSoundToggle(*this, "tlacitkoZvuk", 574, 348);
    stage::Sound snd{"CzvukNewton2", kit::clickSound()};
    stage::EveryFrame akceKresleni{
        *this, [this] {
            if (kreslit) kresleni();
            const stage::Point touch = fromScreen(stage::Stage::now().finger());
            // A finger that goes on where the ball can't follow lets it go.
            if (nastavovani && std::abs(touch.x - balls[aktualniKoule].handle->x) > polomer)
                konecNastaveni();
        }};
};

Cradle::Cradle() : Module(sceneSize) {
    buildStand();
    for (int i = 0; i < pocetKouli; ++i) addBall(i);
    Item& frontFrame = add("frontFrame");
    frontFrame.finger = stage::Finger::through;
    for (const auto& [width, colour] : {std::pair{8.0, 0x8795A3u}, std::pair{2.5, 0xE6ECF2u}})
        frontFrame.art.line(width, colour)
            .polyline({{134, 324}, {134, poziceY1}, {506, poziceY1}, {506, 324}})
            .noLine();
    tlacitkoG2.setEnabled(false);

    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        setOff();
        cas = perioda / 4;  // from the top, also in the middle of a swing
        kreslit = true;
    };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) {
        tlumeni = true;
        nastaveni(true);
    };
    tlacitkoNahoda.onTap = [this](auto&) {
        tlumeni = false;
        nastaveni(true);
        nahodaKoule();
    };
    tlacitkoZvuk.onTap = [this](auto&) {
        zvuk = !zvuk;
        tlacitkoZvuk.goTo(zvuk ? 1 : 2);
    };
    nastaveni(true);
    nahodaKoule();
    akceKresleni.start();
}

void Cradle::buildStand() {
    kit::room(*this);
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0xC3CFDA}, {1, 0xE8EEF3}}, .box = {0, 296, 640, 104}, .turn = 90});
    backdrop.rect(-kit::beyond, 296, 640 + 2 * kit::beyond, 104 + kit::beyond).endFill();
    // Two frames of steel, the farther one smaller, on a wooden base.
    art.fill(0, 0.12).ellipse(320, 336, 232, 14).endFill();
    art.line(1, 0x7E5A30)
        .fill(stage::Gradient{
            .stops = {{0, 0xC9945B}, {1, 0xA8713C}}, .box = {100, 296, 440, 36}, .turn = 90})
        .polygon({{146, 298}, {494, 298}, {534, 328}, {106, 328}})
        .endFill();
    art.fill(0x8E5D2E).rect(106, 328, 428, 8).endFill().noLine();
    art.line(7, 0x9AA7B3)
        .polyline({{164, 302}, {164, 53}, {476, 53}, {476, 302}})
        .line(2, 0xDDE5EC)
        .polyline({{163, 302}, {163, 52}, {475, 52}})
        .noLine();
}

void Cradle::addBall(int i) {
    Ball& ball = balls[i];
    const std::string n = std::to_string(i);
    // All shadows lie below all balls.
    ball.shadow = &putAt(i, std::make_unique<Item>(), "MCstin" + n);
    ball.shadow->art.fill(0, 0.2).ellipse(0, 0, 25, 6).endFill();
    ball.thread = &add("MCpaprsek" + n);
    ball.item = &add("MCkoule" + n);
    const stage::Gradient steel{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFFFFF}, {0.3, 0xD3DCE5}, {0.75, 0x8391A0}, {1, 0x4C5966}},
        .box = {-polomer, -polomer, 2 * polomer, 2 * polomer},
        .turn = -125,
        .focus = 0.55};
    ball.item->art.fill(steel)
        .circle(0, 0, polomer)
        .endFill()
        .fill(0xFFFFFF, 0.25)
        .ellipse(0, 17, 15, 6)
        .endFill();
    ball.item->art.line(3, 0x5F6B77).moveTo(0, -polomer - 3).lineTo(0, -polomer + 2).noLine();
    ball.handle = &add("MCukazovatko" + n);
    ball.handle->y = poziceY + polomer;
    ball.handle->art.fill(0, 0).circle(0, -polomer, polomer).endFill();  // the ball itself
    kit::handle(ball.handle->art, kit::Ways::aside, {.middle = {0, 14}});
    ball.handle->handCursor = true;
    ball.handle->onPress = [this, i](auto&) { mouseDOWN(i); };
    ball.handle->onMove = [this](auto&) { mouseMOVE(); };
    ball.handle->onRelease = [this](auto&) {
        if (nastavovani) konecNastaveni();
    };
}

void Cradle::pohybKouli(bool isLeft, int i, double t, Side side) {
    const double displacement = amplituda * std::sin(2 * stage::pi * t / perioda),
                 d = side == Side::both   ? displacement
                     : side == Side::left ? -std::abs(displacement)
                                          : std::abs(displacement);
    const double lift = std::sqrt(delkaP * delkaP - d * d) - delkaP;
    for (int j = isLeft ? 0 : i; j <= (isLeft ? i : pocetKouli - 1); ++j) {
        const Ball& ball = balls[j];
        ball.item->moveTo(poziceX[j] + d, poziceY + lift);
        ball.shadow->moveTo(poziceX[j] + 1.2 * d, shadowY);
        ball.item->rotation = -stage::degrees(std::atan(d / delkaP));
        ball.thread->pen.clear();
        ball.thread->pen.line(1, 0xAAAAAA)
            .moveTo(poziceX1[j], poziceY1)
            .lineTo(ball.item->x, ball.item->y)
            .line(1, 0xBBBBBB)
            .lineTo(poziceX2[j], poziceY2);
    }
}

void Cradle::showHandles(int from, int to, bool areShown) {
    for (int i = std::max(from, 0); i <= std::min(to, pocetKouli - 1); ++i)
        balls[i].handle->visible = areShown;
}

void Cradle::enableRun(bool on) {
    buttons.tlacitkoG.visible = on;
    tlacitkoG2.visible = !on;
    buttons.tlacitkoY.setEnabled(on);
}

void Cradle::nastaveni(bool withHandles) {
    amplituda = fullSwing;
    cas = perioda / 4;  // raised balls start from the top
    kreslit = nastavovani = false;
    NASTAVENO = atRest;
    pocetKliku = 0;
    LEVA = PRAVA = none;
    enableRun(false);
    showHandles(0, pocetKouli, withHandles);
    for (int i = 0; i < pocetKouli; ++i) balls[i].handle->x = poziceX[i];
    pohybKouli(true, pocetKouli - 1, 0, Side::both);
}

void Cradle::setOff() {
    tlumeni = true;
    NASTAVENO = ready;
    showHandles(0, pocetKouli, false);
}

void Cradle::nahodaKoule() {
    const double r = 100 * stage::random();  // about a third each: right alone, left alone, both
    const int left = int((pocetKouli - 2) * stage::random()),
              right = left + 1 + int((pocetKouli - 1 - left) * stage::random());
    LEVA = r < 33 ? none : left;
    PRAVA = r >= 33 && r < 66 ? none : right;
    showHandles(0, pocetKouli, false);
    if (LEVA != none) pohybKouli(true, LEVA, -perioda / 4, Side::both);
    if (PRAVA != none) pohybKouli(false, PRAVA, perioda / 4, Side::both);
    enableRun(true);
    kreslit = true;
    NASTAVENO = ready;
}

void Cradle::kresleni() {
    cas += prirustek;
    if (cas > perioda / 2) strike();
    if (cas <= 0) return;
    if (LEVA != none) pohybKouli(true, LEVA, cas, Side::left);
    if (PRAVA != none) pohybKouli(false, PRAVA, cas, Side::right);
}

// The groups exchange their numbers of balls.
void Cradle::strike() {
    cas = 0;
    bool isOver = false;
    if (tlumeni) {
        ++pocetKliku;
        amplituda -= 0.01 * pocetKliku * pocetKliku;
        if ((isOver = amplituda <= 0)) nastaveni(false);
    }
    if (zvuk) snd.play();
    if (isOver) return;
    const int left = LEVA, right = PRAVA;
    LEVA = right == none ? none : pocetKouli - 1 - right;
    PRAVA = left == none ? none : pocetKouli - 1 - left;
}

void Cradle::mouseDOWN(int i) {
    if (NASTAVENO == atRest) {
        aktualniKoule = i;
        nastavovani = true;
        const double x = poziceX[i], left = i == pocetKouli - 1 ? 0 : fullSwing,
                     right = i == 0 ? 0 : fullSwing;
        showHandles(0, pocetKouli, false);
        showHandles(i, i, true);
        balls[i].handle->startDrag(stage::Rect{x - left, poziceY + polomer, left + right, 0}, true);
    } else if (NASTAVENO == oneGroup) {   // the other side, as high as the first
        const bool VLEVO = LEVA != none;  // the first was raised to the left
        (VLEVO ? PRAVA : LEVA) = i;
        pohybKouli(!VLEVO, i, VLEVO ? perioda / 4 : -perioda / 4, Side::both);
        NASTAVENO = ready;
        showHandles(0, pocetKouli, false);
    }
}

void Cradle::mouseMOVE() {
    if (!nastavovani) return;
    const int i = aktualniKoule;
    const double u = (balls[i].handle->x - poziceX[i]) / fullSwing,
                 t = perioda * std::asin(u) / (2 * stage::pi);  // s: when it swings through there
    if (i > 0) pohybKouli(true, i - 1, u > 0 ? 0 : t, Side::both);
    if (i < pocetKouli - 1) pohybKouli(false, i + 1, u > 0 ? t : 0, Side::both);
    pohybKouli(u <= 0, i, t, Side::both);   // the held one itself follows either way,
    balls[i].item->x = balls[i].handle->x;  // without a rounding error
}

void Cradle::konecNastaveni() {
    const int i = aktualniKoule;
    Item& handle = *balls[i].handle;
    handle.stopDrag();
    nastavovani = false;
    NASTAVENO = oneGroup;
    const double d = balls[i].item->x - poziceX[i];
    if (std::abs(d) < minAmplituda / 2) return nastaveni(true);
    amplituda = std::abs(d);
    const bool VLEVO = d < 0;  // it was raised to the left
    VLEVO ? showHandles(i + 1, pocetKouli, true) : showHandles(0, i - 1, true);
    (VLEVO ? LEVA : PRAVA) = i;
    handle.visible = false;
    enableRun(true);
}

void Cradle::tlacitkoKlikY() {
    setOff();
    kreslit = false;
    kresleni();
}

}  // namespace

const stage::Registration here = stage::simulation<Cradle>("mech_houpacka");

}  // namespace mech_houpacka
