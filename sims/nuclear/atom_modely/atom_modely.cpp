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

enum Stav { ceka = 1, ATOM0, ATOM1, ATOM2, ATOM3, ATOM4, ATOM5 };

class Modely : public stage::Module {
public:
    Modely();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    // Builds a model whose items are there on its own screen only.
    template <class Model, class... Args>
    std::unique_ptr<Model> postav(Stav, Args&&...);
    void postavOvladani();
    void postavStavy();
    void tlacitkoKlikNext();
    void nadpis(const std::string& rok, const std::string& jmeno, const std::string& model = "");
    void ukazSlider(bool ano);

    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 116);
    stage::Item& znakPohledu = add("znakPohledu");
    std::unique_ptr<Thomson> thomson = postav<Thomson>(ATOM1);
    std::unique_ptr<Rutherford> rutherford = postav<Rutherford>(ATOM2, MCscroll1);
    std::unique_ptr<Bohr> bohr = postav<Bohr>(ATOM3);
    std::unique_ptr<Sommerfeld> sommerfeld = postav<Sommerfeld>(ATOM4);
    std::unique_ptr<Schrodinger> schrodinger = postav<Schrodinger>(ATOM5);
    stage::Text *nazevAtomu, *modelAtomu;
    kit::LanguageRoute jazyk{*this,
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
std::unique_ptr<Model> Modely::postav(Stav stav, Args&&... args) {
    const int prvni = count();
    auto model = std::make_unique<Model>(*this, std::forward<Args>(args)...);
    for (int i = prvni; i < count(); ++i) hold(child(i), stav, stav);
    return model;
}

Modely::Modely() : Module({640, 400}, ATOM5) {
    kit::space(*this);
    postavOvladani();
    postavStavy();
}

void Modely::postavOvladani() {
    // An orbit, and how it is tipped.
    znakPohledu.moveTo(26, 372);
    znakPohledu.art.line(1.5, 0x9CCBF2).ellipse(0, 0, 13, 4.5);
    znakPohledu.art.moveTo(0, -13).lineTo(0, 13).noLine();
    for (const double strana : {1.0, -1.0}) {
        znakPohledu.art.fill(0x9CCBF2);
        znakPohledu.art.polygon({{-4, strana * 9}, {4, strana * 9}, {0, strana * 15}}).endFill();
    }
    MCscroll1.moveTo(62, 372);
    MCscroll1.setThumb(29);
    MCscroll1.handCursor = false;
    raise(znakPohledu);
    raise(MCscroll1);

    const stage::TextFormat pismo{.size = 18, .colour = 0xFFFFFF, .bold = true};
    nazevAtomu = &add<stage::Text>("nazevAtomu", "", pismo, 170.0, 100.0);
    nazevAtomu->moveTo(12, 10);
    kit::softGround(*nazevAtomu, 0x294A73);  // an orbit of Bohr's cuts the corner
    stage::TextFormat vpravo = pismo;
    vpravo.colour = 0xFFD34D;
    vpravo.align = stage::TextFormat::right;
    modelAtomu = &add<stage::Text>("modelAtomu", "", vpravo, 190.0, 50.0);
    modelAtomu->moveTo(418, 10);  // it ends before the app's strip
    kit::addArrowButton(*this, "MCnext", true, 584, 350).onTap = [this](auto&) {
        tlacitkoKlikNext();
    };
}

void Modely::postavStavy() {
    for (const auto& [stav, jmeno] :
         {std::pair{ATOM0, "ATOM0"}, std::pair{ATOM1, "ATOM1"}, std::pair{ATOM2, "ATOM2"},
          std::pair{ATOM3, "ATOM3"}, std::pair{ATOM4, "ATOM4"}, std::pair{ATOM5, "ATOM5"}})
        label(stav, jmeno);
    rule(ATOM0, [this] {
        ukazSlider(false);
        play();
    });
    rule(ATOM1, [this] {
        stop();
        ukazSlider(false);
        thomson->vstup();
        akceKresleni.start();
        nadpis("1897", "thompson", "plum_pudding_model");
    });
    rule(ATOM2, [this] {
        ukazSlider(true);
        MCscroll1.onChange = [this](double v) { rutherford->sliderChangedR(v); };
        rutherford->vstup();
        nadpis("1911", "rutherford", "planetary_model");
    });
    rule(ATOM3, [this] {
        ukazSlider(true);
        MCscroll1.setRange(-90, 0, 0);
        MCscroll1.onChange = [this](double v) { bohr->sliderChangedB(v); };
        bohr->vstup();
        nadpis("1913", "bohr");
    });
    rule(ATOM4, [this] {
        ukazSlider(true);
        MCscroll1.setRange(-90, 0, -10);
        MCscroll1.onChange = [this](double v) { sommerfeld->sliderChangedS(v); };
        sommerfeld->vstup();
        nadpis("1916", "sommerfeld");
    });
    rule(ATOM5, [this] {
        ukazSlider(false);
        schrodinger->vstup();
        nadpis("1926", "schrodinger");
    });
}

void Modely::ukazSlider(bool ano) {
    MCscroll1.visible = znakPohledu.visible = ano;
    MCscroll1.setEnabled(true);
    MCscroll1.onChange = [](double) {};
}

// The year, then the name; its first two blanks begin new lines.
void Modely::nadpis(const std::string& rok, const std::string& jmeno, const std::string& model) {
    std::string text = jazyk[jmeno];
    for (int i = 0; i < 2; ++i) {
        const std::size_t mezera = text.find(' ');
        if (mezera != std::string::npos) text[mezera] = '\n';
    }
    nazevAtomu->setText(rok + "\n" + text);
    nazevAtomu->setFormat({.size = 26, .colour = 0xFFD34D, .bold = true}, 0, int(rok.size()));
    modelAtomu->setText(model.empty() ? "" : jazyk[model]);
}

void Modely::tlacitkoKlikNext() {
    if (frame() < ATOM1) return;
    goTo(frame() == ATOM5 ? ATOM1 : frame() + 1);
}

}  // namespace

const stage::Registration here = stage::simulation<Modely>("atom_modely");

}  // namespace atom_modely
