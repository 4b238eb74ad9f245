#include "sims/gravitation/common/third_law.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/number_text.h"
#include "common/person.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::smooth;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double delta = 0.05;    // rad that the first planet goes in a frame
constexpr double pieRadius = 18;  // px: of a pie
constexpr stage::Colour pieColour = 0;

// The column beside the orbits, in px.
constexpr stage::Rect counters{424, 8, 186, 194}, table{424, 208, 186, 132};
constexpr double asideX = 627;    // px: a number's way down, right of the cards
constexpr double rowHeight = 43;  // the pies keep clear of each other
Point row(int i) { return {counters.x + 4, counters.y + 22 + rowHeight * i}; }
constexpr double columnA = 62, columnT = 112, columnRatio = 162;  // middles, in the table
constexpr double cellHeight = 23, firstCellY = 38;
constexpr Point firstButton{408, 346};

constexpr int arrival = 60;                         // the frame on which a number arrives
constexpr int completion = 80;                      // and on which the last one completes the table
constexpr int cardShown = 35, derivationEnd = 160;  // frames of the derivation

// How long the first planet has taken to an angle: whole days, and years with two decimals.
struct Elapsed {
    Elapsed(double angle, double daysPerRadian)
        : days(int(stage::rounded(daysPerRadian * angle, 1))),
          years(stage::rounded(days / 365.0, 2)) {}
    const int days;
    const double years;
};

// A cell of the table: empty, then with its number.
Film::Draw cell(const std::string& text) {
    return [text](Drawing& art, int frame) {
        if (frame == 1) return;
        const TextFormat format{.size = 16, .colour = palette::ink};
        const double width = stage::measure(text, format).width;
        art.add(stage::outlines(text, format), stage::at(-width / 2, -9.5));
    };
}

void drawNumber(Drawing& art, const std::string& text) {
    const TextFormat format{.size = 16, .colour = palette::ink, .bold = true};
    const double width = stage::measure(text, format).width;
    art.line(thin, 0xD9A400).fill(0xFFE98A);
    art.roundRect(-width / 2 - 6, -11, width + 12, 22, 8).endFill().noLine();
    art.add(stage::outlines(text, format), stage::at(-width / 2, -9.5));
}

// px from a planet's middle to the edge of its picture, rings included.
double reachOf(const OrbitingPlanet& p) { return p.radius * (p.special.hasRings ? ringReach : 1); }

Rect around(Point p, double r) { return {p.x - r, p.y - r, 2 * r, 2 * r}; }

// px^2 that lie in both.
double overlap(const Rect& a, const Rect& b) {
    const double width = std::min(a.right(), b.right()) - std::max(a.x, b.x);
    const double height = std::min(a.bottom(), b.bottom()) - std::max(a.y, b.y);
    return std::max(width, 0.0) * std::max(height, 0.0);
}

}  // namespace

ThirdLaw::ThirdLaw(Film& scene, const OrbitingSystem& system, int frame)
    : MCslunce(scene.add<Film>(
          "MCslunce", 2,
          [r = system.sunRadius](Drawing& art, int frame) {
              sunDisc(art, r, frame == 2);
              sunSpots(art, r);
          },
          false)),
      buttons(scene, firstButton),
      scene(scene),
      system(system),
      frame(frame),
      kresleniZAKON_3(scene, [this] {
          if (akce) posunPlanet();
      }) {
    MCslunce.moveTo(middle);
    buildPlanets();
    buildCounters();
    buildDerivation();
    buildHand();
    buildTable();
    for (int i = 0; i < 4; ++i) {
        buildNumber(i, false);
        buildNumber(i, true);
    }
}

// --- What the scene is made of

void ThirdLaw::buildPlanets() {
    for (const OrbitingPlanet& p : system.planets) {
        Item& orbit = scene.add(std::string("k") + p.name);
        orbit.art.line(1.25, orbitColour(p.colour), 0.5).circle(0, 0, p.A);
        orbit.moveTo(middle);
    }
    for (int i = 0; i < 4; ++i) {
        const OrbitingPlanet& p = system.planets[i];
        Entry& entry = entries[i];
        std::string lowerCase = p.name;
        lowerCase[0] = char(std::tolower(lowerCase[0]));

        entry.planet = &scene.add("MC" + lowerCase);
        // A glow in its colour, so that it is found at once on its thin line.
        const double glow = 1.9 * p.radius;
        entry.planet->art.fill(stage::Gradient{
            .kind = stage::Gradient::radial,
            .stops = {{0.5, p.colour, 0.4}, {0.75, p.colour, 0.13}, {1, p.colour, 0}},
            .box = {-glow, -glow, 2 * glow, 2 * glow}});
        entry.planet->art.circle(0, 0, glow).endFill();
        litGlobe(entry.planet->art, p.radius, p.colour, 180 - p.special.turn);
        if (p.special.hasRings) saturnRings(entry.planet->art, p.radius, p.colour);
    }
    for (int i = 0; i < 4; ++i) addCaption(i);
}

// A planet's name, with a line to it where it stands far off.
void ThirdLaw::addCaption(int i) {
    const OrbitingPlanet& p = system.planets[i];
    Entry& entry = entries[i];
    entry.caption =
        &scene.add<Text>(std::string("text") + p.name, "",
                         TextFormat{.size = 13, .colour = 0xFFFFFF, .align = TextFormat::centre});
    entry.caption->finger = stage::Finger::through;
    softGround(*entry.caption, 0x20385C);
    if (const double away = p.special.captionY; away != 0) {
        const double side = away < 0 ? -1 : 1, halfLine = 9;  // px
        const double fromPlanet = reachOf(p) + 3;
        Item& line = entry.caption->add("line");
        line.moveTo(0, halfLine - away);
        line.art.line(thin, 0xFFFFFF, 0.7).moveTo(0, side * fromPlanet);
        line.art.lineTo(0, away - side * halfLine).noLine();
    }
}

void ThirdLaw::buildCounters() {
    Item& panel = addHeld("panel");
    solidCard(panel.art, counters);
    const TextFormat heading{.size = 12, .colour = palette::softInk, .align = TextFormat::right};
    daysHeading = &addHeld<Text>("daysHeading", "", heading);
    yearsHeading = &addHeld<Text>("yearsHeading", "", heading);
    daysHeading->moveTo(counters.x + 120, counters.y + 5);
    yearsHeading->moveTo(counters.right() - 8, counters.y + 5);

    for (int i = 0; i < 4; ++i) {
        const OrbitingPlanet& p = system.planets[i];
        Entry& entry = entries[i];
        const Point place = row(i);
        const Point pieMiddle = place + Point{pieRadius, pieRadius};
        panel.art.line(edge, stage::mix(p.colour, palette::ink, 0.3));
        // Lit from the front, so that no shadow is taken for a part of the pie.
        panel.art.fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, stage::mix(p.colour, 0xFFFFFF, 0.75)}, {1, p.colour}},
                            .box = {place.x, place.y, 2 * pieRadius, 2 * pieRadius},
                            .turn = 225,
                            .focus = 0.4});
        panel.art.circle(pieMiddle, pieRadius).endFill().noLine();
        if (i > 0)  // each row has its planet's name above its numbers
            panel.art.line(1, palette::rule)
                .moveTo(place.x + 42, place.y - 4)
                .lineTo(counters.right() - 8, place.y - 4)
                .noLine();
        entry.pie = &addHeld(std::string("MCobeh") + p.name);
        entry.pie->moveTo(pieMiddle);

        entry.name = &addHeld<Text>(std::string("name") + p.name, "",
                                    TextFormat{.size = 13, .colour = palette::ink});
        entry.name->moveTo(place + Point{42, -1});
        const TextFormat numberFormat{
            .size = 18, .colour = palette::ink, .align = TextFormat::right};
        entry.days = &addHeld<Text>(std::string("dny") + p.name, "0", numberFormat);
        entry.years = &addHeld<Text>(std::string("roky") + p.name, "0", numberFormat);
        entry.days->moveTo(counters.x + 120, place.y + 14);
        entry.years->moveTo(counters.right() - 8, place.y + 14);
    }
}

// The Sun's pull keeps a planet on its circle; its speed follows from the period.
void ThirdLaw::buildDerivation() {
    MCodvozeni0 = &addHeld<Film>("MCodvozeni0", cardShown, Film::Draw{}, false);
    solidCard(MCodvozeni0->art, {0, 0, table.width, table.height});
    MCodvozeni0->moveTo(table.x, table.y);
    MCodvozeni0->pose(
        [film = MCodvozeni0](int frame) { film->alpha = stage::smooth(frame, 1, cardShown); });

    MCodvozeni = &MCodvozeni0->add<Film>("MCodvozeni", derivationEnd, Film::Draw{}, false);
    const struct {
        const char *name, *notation;
        double y;  // px
        int from;  // the frame on which it begins to show; the first one comes with the card
        double size;
        stage::Colour colour;
    } lines[] = {{"balance", "{G M m}/{a^2} = {m v^2}/{a}", 24, -24, 16, palette::ink},
                 {"speed", "v = {2 pi a}/{T}", 63, 30, 16, palette::ink},
                 {"law", "{a^3}/{T^2} = {G M}/{4 pi^2}", 103, 100, 17, palette::accent}};
    std::vector<std::pair<Item*, int>> written;
    for (const auto& l : lines) {
        Item& line = MCodvozeni->add(l.name);
        const Drawing formula = stage::formula(l.notation, l.size, l.colour);
        line.art.add(formula);
        line.moveTo((table.width - formula.bounds().width) / 2, l.y - l.size * 0.6);
        written.push_back({&line, l.from});
    }
    MCodvozeni->pose([written](int frame) {
        for (const auto& [line, from] : written)
            line->alpha = stage::smooth(frame, from, from + 24);
    });
    MCodvozeni0->rule(cardShown, [this] {
        MCodvozeni->goPlay(2);
        MCodvozeni0->stop();
    });
    MCodvozeni->rule(derivationEnd, [this] {
        buttons.tlacitkoG.visible = true;
        MCklikni->visible = true;
        MCklikni->play();
        MCodvozeni->stop();
    });
}

// A hand that nods at the green button.
void ThirdLaw::buildHand() {
    MCklikni = &addHeld<Film>("MCklikni", 24, Film::Draw{}, false);
    MCklikni->finger = stage::Finger::through;
    Item& hand = MCklikni->add("hand");
    pointingHand(hand.art, 40);
    hand.rotation = 90;
    MCklikni->pose([&hand](int frame) { hand.x = -4 - 5 * std::cos(2 * stage::pi * frame / 24); });
    MCklikni->moveTo(buttons.tlacitkoG.place() + Point{0, buttons.tlacitkoG.height() / 2});
}

void ThirdLaw::buildTable() {
    MCovereni = &addHeld("MCovereni");
    MCovereni->moveTo(table.x, table.y);
    Drawing& art = MCovereni->art;
    solidCard(art, {0, 0, table.width, table.height});
    const struct {
        const char* notation;
        double x, y;
    } headings[] = {{"a", columnA, 3}, {"T", columnT, 3}, {"a^3 / T^2", columnRatio - 4, 9}};
    for (const auto& h : headings) {
        const Drawing formula = stage::formula(h.notation, 15, palette::ink);
        art.add(formula, stage::at(h.x - formula.bounds().width / 2, h.y));
    }
    art.line(1, palette::rule).moveTo(6, firstCellY - 1);
    art.lineTo(table.width - 6, firstCellY - 1).noLine();
    const TextFormat unit{.size = 11, .colour = palette::softInk, .align = TextFormat::centre};
    textAU = &addHeld<Text>("textAU", "", unit);
    textYears = &MCovereni->add<Text>("textYears", "", unit);
    textAU->moveTo(table.x + columnA, table.y + 21);
    textYears->moveTo(columnT, 21);

    for (int i = 0; i < 4; ++i) {
        const OrbitingPlanet& p = system.planets[i];
        const double y = firstCellY + cellHeight * (i + 0.5);
        art.line(thin, stage::mix(p.colour, palette::ink, 0.4)).fill(p.colour);
        art.circle(18, y, 7).endFill().noLine();
        Entry& entry = entries[i];
        const std::string name = p.name;
        entry.cellA = &MCovereni->add<Film>("MCa" + name, 2, cell(p.a), false);
        entry.cellT = &MCovereni->add<Film>("MCt" + name, 2, cell(p.years), false);
        entry.cellA->moveTo(columnA, y);
        entry.cellT->moveTo(columnT, y);
    }

    // a^3 / T^2 in the units of the table: 1 for all planets.
    MCjednicka = &addHeld("MCjednicka");
    const double height = 4 * cellHeight;
    MCjednicka->art.fill(palette::accentSoft);
    MCjednicka->art.roundRect(-19, 2, 38, height - 4, 8).endFill();
    const TextFormat format{.size = 16, .colour = palette::accent, .bold = true};
    for (int i = 0; i < 4; ++i) {
        const double width = stage::measure("1.0", format).width;
        MCjednicka->art.add(stage::outlines("1.0", format),
                            stage::at(-width / 2, cellHeight * (i + 0.5) - 9.5));
    }
    MCjednicka->moveTo(table.x + columnRatio, table.y + firstCellY);
}

// A number sets out from what it measures: the orbit's size from the planet, which has just come
// round, the period from the counter. The period goes down beside the card, small, for the other
// counters still run.
void ThirdLaw::buildNumber(int i, bool isPeriod) {
    const OrbitingPlanet& p = system.planets[i];
    Entry& entry = entries[i];
    const bool isLast = isPeriod && i == 3;
    auto& number = addHeld<Film>(std::string("MCcislo") + p.name + (isPeriod ? "T" : "A"),
                                 isLast ? completion : arrival, Film::Draw{}, false);
    (isPeriod ? entry.numberT : entry.numberA) = &number;
    number.finger = stage::Finger::through;
    drawNumber(number.art, isPeriod ? p.years : p.a);

    const Point from =
        isPeriod ? Point{counters.right() - 26, row(i).y + 24} : middle + Point{p.A, 0};
    const Film& cell = *(isPeriod ? entry.cellT : entry.cellA);
    const Point to = Point{table.x, table.y} + cell.place();
    number.pose([&number, from, to, isPeriod](int frame) {
        constexpr int landing = arrival - 4;
        if (!isPeriod) {
            number.moveTo(from + (to - from) * stage::smooth(frame, 12, landing));
            return;
        }
        const double out = stage::smooth(frame, 8, 20), down = stage::smooth(frame, 16, 48),
                     back = stage::smooth(frame, 44, landing);
        const double besideX = from.x + (asideX - from.x) * out;
        number.moveTo(besideX + (to.x - besideX) * back, from.y + (to.y - from.y) * down);
        number.setScale(1 - 0.5 * (out - back));
    });
    number.rule(arrival, [&number, isLast, &cell = *(isPeriod ? entry.cellT : entry.cellA)] {
        cell.goTo(2);
        number.visible = false;
        if (!isLast) number.stop();
    });
    if (!isLast) return;
    number.rule(completion, [this, &number] {
        MCjednicka->visible = true;
        buttons.tlacitkoR.visible = true;
        buttons.tlacitkoY.visible = false;
        buttons.tlacitkoG.visible = false;
        number.stop();
    });
}

// --- The names beside the planets

void ThirdLaw::writeCaptions(const LanguageRoute& language) {
    for (int i = 0; i < 4; ++i) entries[i].caption->setText(language[system.planets[i].key]);
}

void ThirdLaw::showCaptions(bool shown) {
    for (Entry& entry : entries) entry.caption->visible = shown;
}

// The names stand by turns above and below the planets, since neighbours' names would meet; on the
// other side where less is in the way: the Sun, a planet, another name, the picture's end.
void ThirdLaw::placeCaptions() {
    constexpr double pictureHeight = 2 * middle.y, beyond = 1000;  // px
    std::vector<Rect> taken{around(middle, system.sunRadius),
                            {-beyond, -beyond, 2 * beyond, beyond},
                            {-beyond, pictureHeight, 2 * beyond, beyond}};
    for (int i = 0; i < 4; ++i)
        taken.push_back(around(entries[i].planet->place(), system.planets[i].radius));
    const auto covered = [&taken](const Rect& name) {
        double area = 0;
        for (const Rect& r : taken) area += overlap(name, r);
        return area;
    };

    for (int i = 0; i < 4; ++i) {
        const Entry& entry = entries[i];
        const OrbitingPlanet& p = system.planets[i];
        const double r = std::max(reachOf(p), p.special.moons);
        const auto [width, height] = entry.caption->textSize();
        if (const double away = p.special.captionY; away != 0) {
            entry.caption->moveTo(entry.planet->place() + Point{0, away - height / 2});
            continue;
        }
        const double x = std::max(entry.planet->x, width / 2 + 4);  // none is cut at the edge
        const double above = entry.planet->y - r - 18, below = entry.planet->y + r + 2;
        Rect place{x - width / 2, i % 2 == 0 ? above : below, width, height}, elsewhere = place;
        elsewhere.y = above + below - place.y;
        if (covered(elsewhere) < covered(place)) place = elsewhere;
        entry.caption->moveTo(x, place.y);
        taken.push_back(place);
    }
}

// --- The run

void ThirdLaw::start(const LanguageRoute& language) {
    daysHeading->setText(language["days"]);
    yearsHeading->setText(language["years"]);
    textYears->setText(language["years"]);
    textAU->setText(language["au"]);
    for (int i = 0; i < 4; ++i) entries[i].name->setText(language[system.planets[i].key]);
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    for (stage::Button* button : {&buttons.tlacitkoG, &buttons.tlacitkoY, &buttons.tlacitkoR})
        button->visible = false;

    kresleniZAKON_3.start();
    MCodvozeni0->goPlay(2);
    nastaveni();
    placeCaptions();
    showCaptions(true);
}

void ThirdLaw::nastaveni() {
    if (system.sunRests) MCslunce.goTo(1);
    for (Entry& entry : entries) {
        entry.cellA->goTo(1);
        entry.cellT->goTo(1);
        for (Film* number : {entry.numberA, entry.numberT}) {
            number->goTo(1);
            number->visible = false;
        }
        entry.isCounting = true;
        entry.days->setText("0");
        entry.years->setText("0");
        entry.pie->pen.clear();
    }
    MCodvozeni0->visible = true;
    MCklikni->visible = false;
    showTable(false);
    MCjednicka->visible = false;
    t = 0;
    for (int i = 0; i < 4; ++i) placePlanet(i, 0);
    if (onMove) onMove(0);
    akce = false;
}

void ThirdLaw::showTable(bool shown) {
    MCovereni->visible = shown;
    textAU->visible = shown;
}

void ThirdLaw::posunPlanet() {
    t += delta;
    showCaptions(false);
    if (system.sunRests) MCslunce.goTo(2);
    for (int i = 0; i < 4; ++i) placePlanet(i, t / system.planets[i].periodRatio);
    if (onMove) onMove(t);
    if (t <= 2 * delta) return;  // the counters begin with the third step

    const Elapsed elapsed(t, system.daysPerRadian);
    for (int i = 0; i < 4; ++i) count(i, elapsed.days, elapsed.years);
    if (elapsed.days > system.lastDay) akce = false;
    for (int i = 0; i < 4; ++i) {
        const double periodRatio = system.planets[i].periodRatio;
        nakresliObeh(*entries[i].pie, std::fmod(t / periodRatio, 2 * stage::pi));
    }
}

void ThirdLaw::placePlanet(int i, double angle) {
    const OrbitingPlanet& p = system.planets[i];
    Item& planet = *entries[i].planet;
    planet.moveTo(middle.x + p.A * std::cos(angle), middle.y - p.A * std::sin(angle));
    planet.rotation =
        stage::degrees(std::atan2(planet.y - middle.y, planet.x - middle.x)) + p.special.turn;
}

void ThirdLaw::count(int i, int days, double years) {
    const OrbitingPlanet& p = system.planets[i];
    Entry& entry = entries[i];
    if (!entry.isCounting) return;
    if (days < p.roundAfter) {
        entry.days->setText(tisice(days));
        entry.years->setText(fixed(system.decimals, years));
        return;
    }
    entry.days->setText(p.days);
    entry.years->setText(p.years);
    entry.isCounting = false;
    for (Film* number : {entry.numberA, entry.numberT}) {
        number->visible = true;
        number->goPlay(2);
    }
    if (i > 0) return;
    MCodvozeni0->visible = false;
    showTable(true);
}

// The part of its revolution that a planet has behind it.
void ThirdLaw::nakresliObeh(Item& pie, double angle) {
    pie.pen.clear();
    pie.pen.fill(pieColour).sector({}, pieRadius, -stage::degrees(angle), 0).endFill();
}

// --- The buttons

void ThirdLaw::tlacitkoKlikG() {
    akce = true;
    MCklikni->stop();
    MCklikni->visible = false;
    buttons.tlacitkoR.visible = false;
    buttons.tlacitkoG.visible = false;
    buttons.tlacitkoY.visible = true;
    if (system.sunRests) MCslunce.goTo(2);
}

void ThirdLaw::tlacitkoKlikY() {
    akce = false;
    posunPlanet();
    buttons.tlacitkoG.visible = true;
    if (system.sunRests) MCslunce.goTo(1);
}

void ThirdLaw::tlacitkoKlikR() {
    buttons.tlacitkoG.visible = true;
    buttons.tlacitkoY.visible = true;
    buttons.tlacitkoR.visible = false;
    showCaptions(true);
    nastaveni();
    placeCaptions();
    if (system.derivesOnce) MCodvozeni0->visible = false;
}

}  // namespace kit
