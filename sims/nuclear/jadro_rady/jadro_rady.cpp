// The natural decay series on the chart of nuclides: from a heavy nucleus, by alpha and beta decay,
// down to lead or thallium.
#include <array>
#include <initializer_list>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/nuclear/jadro_rady/chart.h"
#include "sims/nuclear/jadro_rady/decay.h"
#include "sims/nuclear/jadro_rady/half_lives.h"
#include "sims/nuclear/jadro_rady/nucleons.h"
#include "sims/nuclear/jadro_rady/run.h"
#include "sims/nuclear/jadro_rady/series.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/text.h"
#include "stage/time.h"

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{668, 400, fps};
enum State { preparation = 2, start = 3, firstSeries = 4, lastSeries = 7 };

// The chart ends before the app's strip. The series leave two corners of it free.
constexpr Point nucleus{166, 118};       // upper left: the large nucleus
constexpr Point secondNucleus{300, 66};  // and, in a branch, the second one
constexpr Rect controls{238, 258, 398, 114};
constexpr Rect list{486, 130, 150, 123};  // of half-lives
constexpr double headingHeight = 22;      // px: the list's heading
constexpr double sliderLength = 120;      // px
constexpr double choiceWidth = 146;       // px: a card on the first screen
constexpr double choiceMargin = 6;        // px: free beside its series' name

std::string withoutBlanks(std::string text) {
    std::erase(text, ' ');
    return text;
}

std::string seriesName(std::string text) {  // its first "\n" breaks the line
    const std::size_t lineBreak = text.find("\\n");
    return lineBreak == text.npos ? text : text.replace(lineBreak, 2, "\n");
}

// Slow and fast, over the ends of the slider.
void drawSpeeds(Item& signs) {
    const auto arrows = [&signs](double x, int howMany) {
        signs.art.fill(palette::softInk);
        for (int i = 0; i < howMany; ++i, x += 8)
            signs.art.polygon({{x, -28}, {x + 8, -23}, {x, -18}});
        signs.art.endFill();
    };
    arrows(-4, 1);
    arrows(sliderLength - 12, 3);
    signs.finger = stage::Finger::through;
}

class DecaySeries : public stage::Module {
public:
    DecaySeries();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    struct Choice {  // of a series, on the first screen
        stage::Button* button;
        Item* nucleus;
        stage::Text* name;
    };
    void buildChoices();
    void addControls();
    void prepare();
    void showChoices();
    void showSeries(const Series&);
    void izotopKlik(std::size_t chosen);  // on to its series
    void tlacitkoNext();                  // back to the choice
    void vycistit();                      // clears chart and nucleus
    void kresleni();                      // one frame
    void enableButtons(bool);
    void showHalfLife();
    std::string unit(const std::string& key) const;

    std::array<Choice, 4> choices;
    Chart chart{*this};
    Item& cards = add("cards");
    Nucleons nucleons{*this, {286, 260}, {286, 287}};
    Decay decay{*this, chart, nucleus};
    Run run{*this, chart, nucleons, decay, secondNucleus};
    // The half-lives.
    stage::ScrollPane& polocasy =
        add<stage::ScrollPane>("polocasy", list.width, list.height - headingHeight - 3);
    Item* contentPolocasy = nullptr;                    // their rows
    Item& reached = polocasy.content().add("reached");  // marks the row of the member reached
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", sliderLength);  // the run's speed
    kit::RunButtons buttons{*this, {246, 324}, 44, kit::Run::pause};
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 588, 329);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
    kit::LanguageRoute language{*this,
                                {"radium_series", "actinium_series", "thorium_series",
                                 "neptunium_series", "year", "day", "hour", "minute", "second"},
                                "DEFINICE"};
};

DecaySeries::DecaySeries() : Module(sceneSize, lastSeries) {
    kit::paper(*this);
    addControls();
    decay.addPointer(*this);
    for (int i = 0; i < count(); ++i) hold(child(i), firstSeries, lastSeries);
    buildChoices();

    label(preparation, "DEFINICE");
    label(start, "START");
    rule(preparation, [this] { prepare(); });
    rule(start, [this] { showChoices(); });
    for (int i = firstSeries; i <= lastSeries; ++i) {
        const Series& chosen = allSeries()[i - firstSeries];
        label(i, chosen.state);
        rule(i, [this, &chosen] { showSeries(chosen); });
    }
}

// --- What stands on the two screens

void DecaySeries::buildChoices() {
    constexpr double width = choiceWidth, height = 244, step = 154;  // px
    constexpr double top = (sceneSize.height - height) / 2;          // px: above the cards
    for (std::size_t i = 0; i < choices.size(); ++i) {
        const Series& s = allSeries()[i];
        const double x = 30 + step * double(i);
        auto& button = add<stage::Button>("Bizotop" + std::to_string(s.A), "", width, height);
        button.moveTo(x, top);
        button.setLook([&s](stage::Drawing& d, stage::ButtonState state) {
            stage::drawPlainButton(d, width, height, state);
            d.add(kit::nuclide(symbol(s.Z), s.A, s.Z, 36, palette::ink),
                  stage::at(width / 2 + 14, 32));
        });
        Item& holder = add("MCizotop" + std::to_string(i + 1));
        holder.moveTo(x + width / 2, top + 120);
        holder.setScale(3);
        holder.finger = stage::Finger::through;
        const stage::TextFormat format{
            .size = 16, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre};
        auto& name = add<stage::Text>("nazev" + std::to_string(s.A), "", format, width - 4, 44.0);
        name.moveTo(x + 2, top + 192);
        name.finger = stage::Finger::through;
        choices[i] = {&button, &holder, &name};
        for (Item* item : std::initializer_list<Item*>{&button, &holder, &name})
            hold(*item, start, start);
    }
}

void DecaySeries::addControls() {
    kit::card(cards.art, controls);
    cards.art.add(stage::formula("N", 15, palette::softInk), stage::at(271, 268));
    cards.art.add(stage::formula("Z", 15, 0xC23A31), stage::at(271, 290));
    kit::card(cards.art, list);
    cards.art.add(stage::formula("T_{1/2}", 13, palette::ink), stage::at(list.x + 47, list.y + 3));
    polocasy.moveTo(list.x, list.y + headingHeight);
    reached.art.fill(0xFFE28A).rect(0, 0, list.width, halfLifeHeight).endFill();
    MCscroll1.moveTo(430, 347);
    MCscroll1.handCursor = false;
    drawSpeeds(MCscroll1.add("speeds"));
    MCscroll1.onChange = [this](double v) { run.koefCas = v / 10; };

    kit::ringWhile(buttons.tlacitkoG, [this] { return run.kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        run.kreslit = true;
        run.MCsipka.visible = true;
        MCscroll1.visible = false;
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        run.kreslit = !run.kreslit;
        run.MCsipka.visible = run.kreslit;
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        MCscroll1.visible = true;
        decay.pointer().visible = false;
        vycistit();
    };
    MCnext.onTap = [this](auto&) { tlacitkoNext(); };
}

// --- From screen to screen

void DecaySeries::prepare() {
    std::vector<std::string> names;
    for (const Series& s : allSeries()) names.push_back(seriesName(language[s.key]));
    const stage::TextFormat format =
        stage::fitting(names, choices[0].name->format(), choiceWidth - 2 * choiceMargin);
    for (std::size_t i = 0; i < choices.size(); ++i) {
        choices[i].name->setFormat(format);
        choices[i].name->setText(names[i]);
    }
    MCscroll1.setRange(10, 110, 30);
    MCscroll1.visible = false;
    polocasy.visible = false;
    run.koefCas = MCscroll1.value() / 10;
    run.kreslit = true;
    play();
}

void DecaySeries::showChoices() {
    stop();
    for (std::size_t i = 0; i < choices.size(); ++i) {
        vytvoritIzotop(*choices[i].nucleus, allSeries()[i].A, allSeries()[i].Z);
        choices[i].button->onTap = [this, i](auto&) { izotopKlik(i); };
    }
    chart.hideSteps(Chart::mostRows - 1);
    chart.hideMarks(0, Chart::mostRows - 1);
    run.hideHeads();
}

void DecaySeries::izotopKlik(std::size_t chosen) {
    for (const Choice& choice : choices) {
        choice.nucleus->removeAll();
        choice.button->onTap = nullptr;
    }
    goTo(allSeries()[chosen].state);
    MCscroll1.visible = !run.kreslit;
    polocasy.visible = true;
    decay.pointer().visible = false;
}

void DecaySeries::showSeries(const Series& s) {
    akceKresleni.start();
    chart.vytvoritGraf(s.table.front().Z > 92);
    decay.startSeries(s);
    run.startSeries();

    if (contentPolocasy) contentPolocasy->leave();
    contentPolocasy = &polocasy.content().add("Cpolocasy" + s.state);
    polocasy.setContentHeight(
        listHalfLives(*contentPolocasy, s, list.width, [this](auto& key) { return unit(key); }));
    polocasy.setScrollPosition(0);
    showHalfLife();
}

void DecaySeries::kresleni() {
    if (decay.rozpadat) decay.rozpad();
    if (run.kreslit) {
        run.kresleni();  // it counts its nucleons itself
        if (!run.kreslit) enableButtons(false);
    } else if (decay.pointer().visible) {
        nucleons.nastavitNukleony(decay.caption.A, decay.caption.Z);
    }
    showHalfLife();
}

// From the end of a series only red leads on.
void DecaySeries::enableButtons(bool on) {
    buttons.tlacitkoG.setEnabled(on);
    buttons.tlacitkoY.setEnabled(on);
}

// The half-life of the member just reached is marked and in sight: a step of a moment stands for
// millions of years. While one decays again and again for the pointer at rest, nothing is scrolled.
void DecaySeries::showHalfLife() {
    const double y = halfLifeY(decay.series(), decay.caption.A, decay.caption.Z);
    if (reached.y == y) return;
    reached.y = y;
    if (!decay.rozpadat || decay.pointer().isDragged())
        polocasy.show(y - halfLifeHeight, y + 2 * halfLifeHeight);
}

void DecaySeries::tlacitkoNext() {
    akceKresleni.stop();
    MCscroll1.visible = polocasy.visible = decay.pointer().visible = false;
    chart.clear();
    vycistit();
    goTo(start);
}

void DecaySeries::vycistit() {
    decay.reset();
    run.reset();
    enableButtons(true);
}

std::string DecaySeries::unit(const std::string& key) const {
    const std::string text = language[key];
    return withoutBlanks(text.substr(text.find(',') + 1));  // no comma: all of it
}

}  // namespace

const stage::Registration here = stage::simulation<DecaySeries>("jadro_rady");

}  // namespace jadro_rady
