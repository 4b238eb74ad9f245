// Four nuclear reactions: in each, what goes in comes out again, sorted anew.
#include <array>
#include <memory>
#include <string>

#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace jadro_reakce {
namespace {

constexpr stage::SceneSize scena{640, 400, fps};
enum Stav { nastaveni = 2, prvniReakce = 3, posledniReakce = 6 };

struct Obrazovka {
    const char *stav, *klic, *zaNazvem;
};
constexpr std::array<Obrazovka, 4> obrazovky{{{"TRANSMUTACE", "transmutation", ":"},
                                              {"FUZE", "fusion", ":"},
                                              {"STEPENI", "fission", ":"},
                                              {"RETEZOVA", "chain_reaction", ""}}};

class Reakce4 : public stage::Module {
public:
    Reakce4();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    template <class T>
    void postav(std::size_t i);
    bool bezi() const { return frame() >= prvniReakce; }  // before that it waits for its texts
    Reakce& ted() { return *reakce[frame() - prvniReakce]; }

    std::array<std::unique_ptr<Reakce>, 4> reakce;
    stage::Text& popisText = add<stage::Text>(
        "popisText", "", stage::TextFormat{.size = 22, .colour = 0xFFFFFF, .bold = true});
    kit::RunButtons tlacitka{*this, kit::lowerLeft(*this)};
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 586, 350);
    stage::EveryFrame akceKresleni{*this, [this] { ted().kresleni(); }};
    kit::LanguageRoute jazyk{
        *this, {"transmutation", "fusion", "fission", "chain_reaction"}, "NASTAVENI"};
};

Reakce4::Reakce4() : Module(scena, posledniReakce) {
    kit::darkRoom(*this);
    popisText.moveTo(16, 12);
    postav<Transmutace>(0);
    postav<Fuze>(1);
    postav<Rozstepeni>(2);
    postav<Retezova>(3);

    label(nastaveni, "NASTAVENI");
    rule(nastaveni, [this] { play(); });
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return bezi() && ted().bezi(); });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        if (bezi()) ted().tlacitkoKlikG();
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        if (bezi()) ted().tlacitkoKlikY();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        if (bezi()) ted().tlacitkoKlikR();
    };
    MCnext.onTap = [this](auto&) {
        if (!bezi()) return;
        ted().opustit();
        goTo(frame() == posledniReakce ? prvniReakce : frame() + 1);
    };
}

template <class T>
void Reakce4::postav(std::size_t i) {
    const int stav = prvniReakce + int(i);
    const int predtim = count();
    reakce[i] = std::make_unique<T>(*this);
    for (int k = predtim; k < count(); ++k) hold(child(k), stav, stav);
    label(stav, obrazovky[i].stav);
    rule(stav, [this, i] {
        stop();
        popisText.setText(jazyk[obrazovky[i].klic] + obrazovky[i].zaNazvem);
        reakce[i]->nastaveni();
        akceKresleni.start();
    });
}

}  // namespace

const stage::Registration here = stage::simulation<Reakce4>("jadro_reakce");

}  // namespace jadro_reakce
