// Alpha, beta and gamma rays and neutrons: in a magnet's field, and on their way through matter.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/vessel.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace jadro_zareni {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
enum Screen { magnetScreen = 2, matterScreen = 3 };
constexpr int alphaRow = 0, betaRow = 1, gammaRow = 2;  // of the kinds of radiation; then neutrons
constexpr stage::Colour gammaColour = 0xFF00FF;
constexpr double inSource = 12;  // px behind its mouth, where particles set off unseen

// The magnet's screen: the rays come from above.
constexpr Point source{394, 46}, magnet{404, 182};
constexpr double mouthY = 50;     // px: there the rays come out
constexpr double toField = 62;    // px from the source to the field
constexpr double farthest = 950;  // px: past the lower edge of any screen

// The matter's screen: they come from the left, each kind in a row of its own.
constexpr double lampX = 50, mouthX = 88, firstRowY = 64, rowStep = 56;  // px
constexpr double tableY = 278;  // px: where everything stands

struct Material {
    const char* symbol;  // none: its name comes from the table of texts
    double x, width;     // px
};
constexpr std::array<Material, 4> materials{
    {{"", 204, 4}, {"Al", 292, 16}, {"H₂O", 372, 84}, {"Pb", 510, 80}}};
// px from the mouth of their source: alpha particles come to the paper, beta ones to the aluminium,
// neutrons into the water; gamma rays fade in the lead.
constexpr double toPaper = materials[0].x - mouthX - 11, toAluminium = materials[1].x - mouthX - 6;
constexpr double intoWater = materials[2].x - mouthX + 58;
constexpr double toLead = materials[3].x - mouthX, inLead = 72;

void drawAlpha(Drawing& art) { kit::alphaParticle(art, 6); }
void drawElectron(Drawing& art) { kit::electron(art, 6.5); }
void drawNeutron(Drawing& art) { kit::neutron(art, {}, 7.5); }

struct Kind {                           // a kind of radiation
    const char *box, *key, *signName;   // its check box, its text, its sign beside them
    void (*draw)(Drawing&) = nullptr;   // its particle; gamma has none
    const char* particle = "";          // what its particles' names begin with
    std::vector<int> startFrames = {};  // in the field: where each of them begins
    double speed = 0;                   // px a frame
    double reach = 0;                   // px: how far its particles get in the matter

    std::vector<Film*> inField = {};  // its particles there, one behind the other
    Film* inMatter = nullptr;         // those that are stopped
    stage::CheckBox* checkBox = nullptr;
    Item* sign = nullptr;
    Item* lamp = nullptr;  // of its source
};

class Radiation : public stage::Module {
public:
    Radiation();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addMagnet();
    void addGamma();
    void addKinds();
    Film& addFlying(const std::string& name, const Kind&, int frames,
                    std::function<Point(double)> way);
    Film& addStopped(const std::string& name, const Kind&);
    void showMagnet();
    void showMatter();
    void arrange(bool sideBySide, stage::Colour letters);
    void nastav(Kind&);        // shows it if it is chosen
    void nastavGama(bool on);  // the same of gamma rays

    bool magnetModry = true;  // its south pole is blue, not green
    std::array<Kind, 4> kinds{{{.box = "CBalfa",
                                .key = "alpha_particle",
                                .signName = "MCalfaLabel",
                                .draw = drawAlpha,
                                .particle = "MCalfa",
                                .startFrames = {1, 40, 80},
                                .speed = 10 / 3.0,
                                .reach = toPaper},
                               {.box = "CBbeta",
                                .key = "beta_particle",
                                .signName = "MCelektronLabel",
                                .draw = drawElectron,
                                .particle = "MCelektron",
                                .startFrames = {1, 7, 14, 21},
                                .speed = 8.2,
                                .reach = toAluminium},
                               {.box = "CBgama", .key = "gamma_ray", .signName = "MCpaprsek2"},
                               {.box = "CBneutron",
                                .key = "neutron_radiation",
                                .signName = "MCneutronLabel",
                                .draw = drawNeutron,
                                .particle = "MCneutron",
                                .startFrames = {15, 35, 55},
                                .speed = 19 / 3.0,
                                .reach = intoWater}}};

    Item &magnetGround = add("magnetGround"), &matterGround = add("matterGround");
    Film& MCpodkovaBarva = add<Film>("MCpodkovaBarva", 2, Film::Draw{}, false);  // the magnet
    // Gamma rays in the field and in the matter, and their masks.
    Item &MCpaprsek = add("MCpaprsek"), &MCpaprsek0 = add("MCpaprsek0");
    Film& MCmaska = add<Film>("MCmaska", 30, Film::Draw{}, false);
    Film& MCmaska0 = add<Film>("MCmaska0", 30, Film::Draw{}, false);
    stage::Text& textPapir = add<stage::Text>(
        "textPapir", "",
        stage::TextFormat{.size = 15, .colour = palette::ink, .align = stage::TextFormat::centre});
    Film& bMagnet = add<Film>("bMagnet", 2, Film::Draw{}, false);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 584, 350);
    kit::LanguageRoute language{
        *this,
        {"alpha_particle", "beta_particle", "gamma_ray", "neutron_radiation", "paper"},
        "ZARENI2"};
};

// --- Pictures

void write(Drawing& art, const char* text, double x, double y, double letters,
           stage::Colour colour) {
    const stage::TextFormat format{.size = letters, .colour = colour, .bold = colour == 0xFFFFFF};
    const stage::TextSize s = stage::measure(text, format);
    art.add(stage::outlines(text, format), stage::at(x - s.width / 2, y));
}

// A horseshoe magnet, open to the right: its north pole stands behind the rays, its south pole
// before them, so that one sees through it. Its looks differ in the south pole's colour.
constexpr Point toFront{-34, 34};  // px from one pole to the other
constexpr stage::Colour southColours[] = {0x2F6FD0, 0x2E9E5B};
constexpr const char* poleShape = "M-100-76H90Q100-76 100-66V46Q100 56 90 56H-100Z";

void drawNorthPole(Drawing& art, int look) {
    const stage::Colour colour = 0x7A2B28, south = southColours[look - 1];
    const Point a{-100, -76}, b{-100, 56};
    art.line(1.5, stage::mix(south, 0xFFFFFF, 0.35));
    art.fill(stage::mix(south, palette::ink, 0.25))
        .polygon({a, a + toFront, b + toFront, b})
        .endFill();
    art.line(1.5, stage::mix(colour, 0xFFFFFF, 0.35));
    art.fill(stage::Gradient{.stops = {{0, stage::mix(colour, 0xFFFFFF, 0.2)},
                                       {1, stage::mix(colour, palette::ink, 0.25)}},
                             .box = {-100, -76, 200, 132},
                             .turn = 40});
    art.path(poleShape).endFill().noLine();
    write(art, "N", 78, -72, 28, 0xFFFFFF);
}

void drawSouthPole(Drawing& art, int look) {
    const stage::Colour colour = southColours[look - 1];
    Drawing pole;
    pole.line(1.5, stage::mix(colour, 0xFFFFFF, 0.5));
    pole.fill(colour, 0.1).path(poleShape).endFill().noLine();
    write(pole, "S", 74, 22, 28, 0xFFFFFF);
    art.add(pole, stage::at(toFront));
}

void drawSource(Drawing& art) {
    kit::plate(art, {source.x - 48, 2, 96, 44}, 5, 0x6B7783);
    kit::plate(art, {source.x - 11, 9, 22, mouthY - 9}, 3, 0x4A5763);
    kit::ball(art, source.x, 20, 7, 0x8BE04E);
}

void drawMaterials(Drawing& art) {
    constexpr double topY = 34, depth = 9;  // px
    const auto block = [&](const Material& m, stage::Colour colour) {
        kit::box(art, {m.x, topY, m.width, tableY - topY}, {depth, -depth}, colour);
    };
    const auto& [paper, aluminium, water, lead] = materials;
    // The paper is held by a wooden foot.
    art.line(1, 0x9AA5B0).fill(0xFFFFFF);
    art.rect(paper.x, topY, paper.width, tableY - topY - 6).endFill().noLine();
    kit::plate(art, {paper.x - 12, tableY - 14, 28, 14}, 2, palette::wood);
    block(aluminium, 0xD5DDE5);
    block(lead, 0x717D89);

    constexpr double glass = 4;
    const kit::Face tank = kit::beaker({water.x, topY, water.width, tableY - glass - topY}, 4);
    kit::liquid(art, tank, topY + 12);
    kit::glassWall(art, tank, glass);
    for (const Material& m : materials)
        write(art, m.symbol, m.x + m.width / 2, 6, 15, palette::ink);
}

void drawSourcesAndMaterials(Drawing& art) {
    kit::plate(art, {14, 30, 66, tableY - 30}, 6, 0x6B7783);
    for (int i = 0; i < 4; ++i) {
        const double y = firstRowY + rowStep * i;
        kit::plate(art, {40, y - 11, mouthX - 40, 22}, 3, 0x4A5763);
        kit::ball(art, lampX, y, 7, palette::ink);
    }
    drawMaterials(art);
    kit::card(art, {12, 294, 560, 98});
}

// --- The scene

Radiation::Radiation() : Module(sceneSize, 3) {
    drawSource(magnetGround.art);
    drawSourcesAndMaterials(matterGround.art);
    textPapir.moveTo(materials[0].x + materials[0].width / 2, 6);
    addGamma();
    addKinds();
    addMagnet();
    MCnext.onTap = [this](auto&) {
        goTo(frame() == magnetScreen ? matterScreen : magnetScreen);
        stage::Stage::now().skipSecondClick();  // it would lead back
    };
    raise(MCnext);

    label(magnetScreen, "ZARENI1");
    label(matterScreen, "ZARENI2");
    rule(magnetScreen, [this] { showMagnet(); });
    rule(matterScreen, [this] { showMatter(); });
    for (Item* item : {&magnetGround, &MCpaprsek, static_cast<Item*>(&MCmaska)})
        hold(*item, magnetScreen, magnetScreen);
    for (Item* item : {&matterGround, &MCpaprsek0, static_cast<Item*>(&MCmaska0),
                       static_cast<Item*>(&textPapir)})
        hold(*item, matterScreen, matterScreen);
}

void Radiation::addMagnet() {
    MCpodkovaBarva.moveTo(magnet);
    MCpodkovaBarva.draw(drawNorthPole);
    Film& southPole = add<Film>("southPole", 2, drawSouthPole, false);  // over the particles
    southPole.moveTo(magnet);
    southPole.finger = stage::Finger::through;
    for (int look : {1, 2}) MCpodkovaBarva.rule(look, [&southPole, look] { southPole.goTo(look); });
    hold(MCpodkovaBarva, magnetScreen, magnetScreen);
    hold(southPole, magnetScreen, magnetScreen);

    bMagnet.moveTo(584, 298);
    bMagnet.draw([](Drawing& art, int look) {
        art.fill(0x55616E).roundRect(0, 0, 44, 40, 9).endFill();
        Drawing small;
        drawNorthPole(small, look);
        drawSouthPole(small, look);
        art.add(small, {0.15, 0, 0, 0.15, 24, 18});
    });
    bMagnet.handCursor = true;
    bMagnet.visible = false;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
        bMagnet.goTo(magnetModry ? 1 : 2);
    };
    raise(bMagnet);
}

// A gamma ray shows where stripes of its mask run along it.
void Radiation::addGamma() {
    const auto addStripes = [](Film& mask, Item& ray, bool down) {
        constexpr double step = 90, stripe = 62;  // px
        constexpr double speed = 12;              // px a frame: faster than any particle
        mask.draw([down](Drawing& art, int f) {
            art.fill(0xFFFFFF);
            for (double s = std::fmod(speed * (f - 1), step) - step; s < farthest; s += step)
                down ? art.rect(-10, s, 20, stripe) : art.rect(s, -10, stripe, 20);
            art.endFill();
        });
        ray.setMask(&mask);
    };
    addStripes(MCmaska, MCpaprsek, true);
    addStripes(MCmaska0, MCpaprsek0, false);
    MCpaprsek0.moveTo(mouthX, firstRowY + gammaRow * rowStep);
    MCmaska0.moveTo(MCpaprsek0.place());
}

// Particles that fly along their way until they have left any screen: as the film begins anew, each
// takes the place of the one ahead of it.
Film& Radiation::addFlying(const std::string& name, const Kind& kind, int frames,
                           std::function<Point(double)> way) {
    const double speed = kind.speed;
    Film& film = add<Film>(name, frames, Film::Draw{}, false);
    film.clip = stage::Rect{-kit::beyond, mouthY - source.y, 2 * kit::beyond, kit::beyond};
    std::vector<Item*> particles;
    for (double start = 0; start < farthest; start += speed * frames) {
        particles.push_back(&film.add("particle"));
        kind.draw(particles.back()->art);
    }
    film.pose([particles, frames, speed, way](int f) {
        int flown = f - 1 + frames * int(particles.size());  // frames; the foremost comes first
        for (Item* particle : particles) {
            flown -= frames;
            particle->moveTo(way(speed * flown - inSource));
        }
    });
    return film;
}

// Particles one behind the other that fly up to what stops them, as fast as in the field, rest
// there and fade.
Film& Radiation::addStopped(const std::string& name, const Kind& kind) {
    constexpr int count = 3;
    const double way = inSource + kind.reach;
    // Frames after it set off.
    const int arrival = int(way / kind.speed), fading = arrival + 6, gone = fading + 4;
    const int frames = gone + 2;
    Film& film = add<Film>(name, frames, Film::Draw{}, false);
    film.clip = stage::Rect{0, -inSource, way + inSource, 2 * inSource};
    std::array<Item*, count> particles;
    for (Item*& particle : particles) {
        particle = &film.add("particle");
        kind.draw(particle->art);
    }
    film.pose([=](int f) {
        for (int i = 0; i < count; ++i) {
            const int t = (f - 1 + i * frames / count) % frames;  // frames since it set off
            particles[i]->x = way * stage::share(t, 0, arrival) - inSource;
            particles[i]->alpha = stage::share(t, gone, fading);
        }
    });
    return film;
}

void Radiation::addKinds() {
    // Straight on, in a circle through the field, which turns it by `turn` rad, and straight on.
    const auto bend = [](double r, double direction, double turn) {
        return [=](double s) {
            if (s < toField) return Point{0, s};
            const double a = std::min((s - toField) / r, turn), beyondField = s - toField - r * a;
            return Point{direction * (r * (1 - std::cos(a)) + beyondField * std::sin(a)),
                         toField + r * std::sin(a) + beyondField * std::cos(a)};
        };
    };
    const auto straight = [](double s) { return Point{5, s}; };
    for (std::size_t i = 0; i < kinds.size(); ++i) {
        Kind& kind = kinds[i];
        kind.checkBox = &add<stage::CheckBox>(kind.box, "", 34);
        kind.checkBox->setOn(true);
        kind.checkBox->onChange = [this, &kind](bool) { nastav(kind); };
        kind.sign = &add(kind.signName);
        if (kind.draw) kind.draw(kind.sign->art);
        kind.lamp = &matterGround.add("lamp");
        kit::ball(kind.lamp->art, lampX, firstRowY + rowStep * double(i), 7, 0x8BE04E);
        for (std::size_t n = 0; n < kind.startFrames.size(); ++n) {
            const std::string name = kind.particle + std::to_string(n + 1);
            Film& film = i == alphaRow  ? addFlying(name, kind, 120, bend(420, -1, 0.36))
                         : i == betaRow ? addFlying(name, kind, 28, bend(74, 1, 1.83))
                                        : addFlying(name, kind, 60, straight);
            film.moveTo(source);
            hold(film, magnetScreen, magnetScreen);
            kind.inField.push_back(&film);
        }
        if (!kind.draw) continue;
        kind.inMatter = &addStopped(std::string(kind.particle) + "0", kind);
        kind.inMatter->moveTo(mouthX, firstRowY + rowStep * double(i));
        hold(*kind.inMatter, matterScreen, matterScreen);
    }
    // The gamma rays' sign is a short wave.
    Drawing& wave = kinds[gammaRow].sign->pen;
    wave.line(1, gammaColour).moveTo(-13, 0);
    for (int i = 0; i <= 25; ++i) wave.lineTo(i - 13, -6 * std::sin(stage::radians(30 * i)));
}

void Radiation::arrange(bool sideBySide, stage::Colour letters) {
    constexpr double columnStep = 300, step = 44;  // px between the two columns, and the rows
    constexpr double captionWidth = 166;           // px, beside a box
    const stage::TextFormat format =
        stage::fitting({language["alpha_particle"], language["beta_particle"],
                        language["gamma_ray"], language["neutron_radiation"]},
                       {.size = 15, .colour = letters, .bold = true}, captionWidth);
    for (int i = 0; i < 4; ++i) {
        Kind& kind = kinds[i];
        const bool isSecondColumn = i >= gammaRow;
        const double up = isSecondColumn && !sideBySide ? 2 * step : 0;
        const Point p{isSecondColumn && sideBySide ? 34 + columnStep : 34,
                      321 + step * (i % 2) - up};
        kind.sign->moveTo(p);
        kind.checkBox->moveTo(p.x + 20, p.y - 17);
        kind.checkBox->setFormat(format);
        kind.checkBox->setLabel(language[kind.key]);
        kind.checkBox->setWidth(208);
        nastav(kind);
    }
}

void Radiation::showMagnet() {
    kit::darkRoom(*this);
    MCpaprsek.moveTo(source);
    MCmaska.moveTo(source);
    bMagnet.visible = true;
    MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
    arrange(false, 0xFFFFFF);
}

void Radiation::showMatter() {
    kit::room(*this, tableY - 8);
    const struct {
        double x, width;
    } feet[] = {{40, 66}, {204, 28}, {299, 20}, {411, 88}, {548, 80}};
    for (const auto& p : feet) kit::shadow(*this, {p.x, tableY}, p.width);
    bMagnet.visible = false;
    arrange(true, 0x000000);
    textPapir.setText(language["paper"]);
}

void Radiation::nastav(Kind& kind) {
    const bool on = kind.checkBox->isOn();
    kind.lamp->visible = on;
    if (!kind.draw) return nastavGama(on);
    const auto start = [on](Film& film, int from) {
        film.visible = on;
        on ? film.goPlay(from) : film.goTo(from);
    };
    if (frame() == matterScreen) return start(*kind.inMatter, 1);
    for (std::size_t n = 0; n < kind.inField.size(); ++n)
        start(*kind.inField[n], kind.startFrames[n]);
}

void Radiation::nastavGama(bool on) {
    const bool down = frame() == magnetScreen;
    Drawing& wave = (down ? MCpaprsek : MCpaprsek0).pen;
    Film& mask = down ? MCmaska : MCmaska0;
    wave.clear();
    if (!on) return mask.stop();
    wave.line(1, gammaColour).moveTo(0, 0);
    for (int i = 0; i < (down ? farthest : toLead + inLead); ++i) {
        const double displacement = 6 * std::sin(stage::radians(30 * i));
        down ? wave.lineTo(displacement, i) : wave.lineTo(i, displacement);
        if (!down && i > toLead && i % 6 == 0)
            wave.line(1, gammaColour, stage::share(i, toLead + inLead, toLead))
                .moveTo(i, displacement);
    }
    mask.play();
}

}  // namespace

const stage::Registration here = stage::simulation<Radiation>("jadro_zareni");

}  // namespace jadro_zareni
