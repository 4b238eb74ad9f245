// Five pictures of the atom, in the order in which they were believed.
#include <memory>
#include <string>
#include <utility>

#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/nuclear/atom_modely/models.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_modely {
namespace {

namespace palette = stage::palette;

enum State { waiting = 1, ATOM0, ATOM1, ATOM2, ATOM3, ATOM4, ATOM5 };

class AtomModels : public stage::Module {
public:
    AtomModels();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    // Builds a model whose items are there on its own screen only.
    template <class Model, class... Args>
    std::unique_ptr<Model> build(State, Args&&...);
    void addControls();
    void addStates();
    void tlacitkoKlikNext();
    void showHeading(const std::string& year, const std::string& name,
                     const std::string& model = "");
    void showSlider(bool on);

    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 116);
    stage::Item& viewSign = add("viewSign");
    std::unique_ptr<Thomson> thomson = build<Thomson>(ATOM1);
    std::unique_ptr<Rutherford> rutherford = build<Rutherford>(ATOM2, MCscroll1);
    std::unique_ptr<Bohr> bohr = build<Bohr>(ATOM3);
    std::unique_ptr<Sommerfeld> sommerfeld = build<Sommerfeld>(ATOM4);
    std::unique_ptr<Schrodinger> schrodinger = build<Schrodinger>(ATOM5);
    stage::Text *nazevAtomu, *modelAtomu;  // the heading, the model's name
    kit::LanguageRoute language{*this,
                                {"thompson", "plum_pudding_model", "rutherford", "planetary_model",
                                 "bohr", "sommerfeld", "schrodinger"},
                                "ATOM0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (frame() == ATOM1) thomson->nakresli();
                                       if (frame() == ATOM2) rutherford->nakresli();
                                       if (frame() == ATOM3) bohr->nakresliB();
                                       if (frame() == ATOM4) sommerfeld->nakresliS();
                                   }};
};

template <class Model, class... Args>
std::unique_ptr<Model> AtomModels::build(State state, Args&&... args) {
    const int first = count();
    auto model = std::make_unique<Model>(*this, std::forward<Args>(args)...);
    for (int i = first; i < count(); ++i) hold(child(i), state, state);
    return model;
}

AtomModels::AtomModels() : Module({640, 400}, ATOM5) {
    kit::space(*this);
    addControls();
    addStates();
}

void AtomModels::addControls() {
    // An orbit, and how it is tipped.
    viewSign.moveTo(26, 372);
    viewSign.art.line(1.5, 0x9CCBF2).ellipse(0, 0, 13, 4.5);
    viewSign.art.moveTo(0, -13).lineTo(0, 13).noLine();
    for (const double side : {1.0, -1.0}) {
        viewSign.art.fill(0x9CCBF2);
        viewSign.art.polygon({{-4, side * 9}, {4, side * 9}, {0, side * 15}}).endFill();
    }
    MCscroll1.moveTo(62, 372);
    MCscroll1.handCursor = false;
    raise(viewSign);
    raise(MCscroll1);

    const stage::TextFormat format{.size = 18, .colour = 0xFFFFFF, .bold = true};
    nazevAtomu = &add<stage::Text>("nazevAtomu", "", format, 170.0, 100.0);
    nazevAtomu->moveTo(12, 10);
    kit::softGround(*nazevAtomu, 0x294A73);  // an orbit of Bohr's cuts the corner
    stage::TextFormat rightFormat = format;
    rightFormat.colour = 0xFFD34D;
    rightFormat.align = stage::TextFormat::right;
    modelAtomu = &add<stage::Text>("modelAtomu", "", rightFormat, 190.0, 50.0);
    modelAtomu->moveTo(418, 10);  // it ends before the app's strip
    kit::addArrowButton(*this, "MCnext", true, 584, 350).onTap = [this](auto&) {
        tlacitkoKlikNext();
    };
}

void AtomModels::addStates() {
    for (const auto& [state, name] :
         {std::pair{ATOM0, "ATOM0"}, std::pair{ATOM1, "ATOM1"}, std::pair{ATOM2, "ATOM2"},
          std::pair{ATOM3, "ATOM3"}, std::pair{ATOM4, "ATOM4"}, std::pair{ATOM5, "ATOM5"}})
        label(state, name);
    rule(ATOM0, [this] {
        showSlider(false);
        play();
    });
    rule(ATOM1, [this] {
        stop();
        showSlider(false);
        thomson->enter();
        akceKresleni.start();
        showHeading("1897", "thompson", "plum_pudding_model");
    });
    rule(ATOM2, [this] {
        showSlider(true);
        MCscroll1.setRange(-90, 10, 10);
        MCscroll1.onChange = [this](double v) { rutherford->sliderChangedR(v); };
        rutherford->enter();
        showHeading("1911", "rutherford", "planetary_model");
    });
    rule(ATOM3, [this] {
        showSlider(true);
        MCscroll1.setRange(-90, 0, 0);
        MCscroll1.onChange = [this](double v) { bohr->sliderChangedB(v); };
        bohr->enter();
        showHeading("1913", "bohr");
    });
    rule(ATOM4, [this] {
        showSlider(true);
        MCscroll1.setRange(-90, 0, -10);
        MCscroll1.onChange = [this](double v) { sommerfeld->sliderChangedS(v); };
        sommerfeld->enter();
        showHeading("1916", "sommerfeld");
    });
    rule(ATOM5, [this] {
        showSlider(false);
        schrodinger->enter();
        showHeading("1926", "schrodinger");
    });
}

void AtomModels::showSlider(bool on) {
    MCscroll1.visible = viewSign.visible = on;
    MCscroll1.setEnabled(true);
    MCscroll1.onChange = [](double) {};
}

// The year, then the name; its first two blanks begin new lines.
void AtomModels::showHeading(const std::string& year, const std::string& name,
                             const std::string& model) {
    std::string text = language[name];
    for (int i = 0; i < 2; ++i) {
        const std::size_t blank = text.find(' ');
        if (blank != std::string::npos) text[blank] = '\n';
    }
    nazevAtomu->setText(year + "\n" + text);
    nazevAtomu->setFormat({.size = 26, .colour = 0xFFD34D, .bold = true}, 0, int(year.size()));
    modelAtomu->setText(model.empty() ? "" : language[model]);
}

void AtomModels::tlacitkoKlikNext() {
    if (frame() < ATOM1) return;
    goTo(frame() == ATOM5 ? ATOM1 : frame() + 1);
}

}  // namespace

const stage::Registration here = stage::simulation<AtomModels>("atom_modely");

}  // namespace atom_modely
