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

constexpr stage::SceneSize sceneSize{640, 400, fps};
enum State { preparation = 2, firstReaction = 3, lastReaction = 6 };

struct Screen {
    const char *state, *key, *afterTitle;
};
constexpr std::array<Screen, 4> screens{{{"TRANSMUTACE", "transmutation", ":"},
                                         {"FUZE", "fusion", ":"},
                                         {"STEPENI", "fission", ":"},
                                         {"RETEZOVA", "chain_reaction", ""}}};

class NuclearReactions : public stage::Module {
public:
    NuclearReactions();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    template <class T>
    void build(std::size_t i);
    bool isReady() const { return frame() >= firstReaction; }  // before that it waits for its texts
    Reaction& current() { return *reactions[frame() - firstReaction]; }

    std::array<std::unique_ptr<Reaction>, 4> reactions;
    stage::Text& popisText = add<stage::Text>(
        "popisText", "", stage::TextFormat{.size = 22, .colour = 0xFFFFFF, .bold = true});
    kit::RunButtons buttons{*this, kit::lowerLeft(*this)};
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 586, 350);
    stage::EveryFrame akceKresleni{*this, [this] { current().kresleni(); }};
    kit::LanguageRoute language{
        *this, {"transmutation", "fusion", "fission", "chain_reaction"}, "NASTAVENI"};
};

NuclearReactions::NuclearReactions() : Module(sceneSize, lastReaction) {
    kit::darkRoom(*this);
    popisText.moveTo(16, 12);
    build<Transmutation>(0);
    build<Fusion>(1);
    build<Fission>(2);
    build<ChainReaction>(3);

    label(preparation, "NASTAVENI");
    rule(preparation, [this] { play(); });
    kit::ringWhile(buttons.tlacitkoG, [this] { return isReady() && current().runs(); });
    buttons.tlacitkoG.onTap = [this](auto&) {
        if (isReady()) current().tlacitkoKlikG();
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        if (isReady()) current().tlacitkoKlikY();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        if (isReady()) current().tlacitkoKlikR();
    };
    MCnext.onTap = [this](auto&) {
        if (!isReady()) return;
        current().leave();
        goTo(frame() == lastReaction ? firstReaction : frame() + 1);
    };
}

template <class T>
void NuclearReactions::build(std::size_t i) {
    const int state = firstReaction + int(i);
    const int before = count();
    reactions[i] = std::make_unique<T>(*this);
    for (int k = before; k < count(); ++k) hold(child(k), state, state);
    label(state, screens[i].state);
    rule(state, [this, i] {
        stop();
        popisText.setText(language[screens[i].key] + screens[i].afterTitle);
        reactions[i]->nastaveni();
        akceKresleni.start();
    });
}

}  // namespace

const stage::Registration here = stage::simulation<NuclearReactions>("jadro_reakce");

}  // namespace jadro_reakce
