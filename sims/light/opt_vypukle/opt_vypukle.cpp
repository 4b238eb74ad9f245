// A convex mirror: its image is always upright, smaller, and behind the mirror.
#include "common/language_route.h"
#include "sims/light/common/mirror.h"

namespace opt_vypukle {
namespace {

const std::vector<kit::RayDetails> principalRays{{"1", "bZeleny", "MCsipkaZ", 0x009900},
                                                 {"2", "bCerveny", "MCsipkaC", 0xFF0000},
                                                 {"3", "bFialovy", "MCsipkaF", 0xFF00FF},
                                                 {"4", "bSedy", "MCsipkaS", 0x8E99A5}};

class ConvexMirror : public stage::Module {
public:
    ConvexMirror() : Module({kit::RayDiagram::maxX, kit::RayDiagram::maxY}, 2) {
        mirror.diagram.MCukazovatko.x = 240;  // clear of the reflected rays
        label(2, "s0");
        rule(2, [this] {
            mirror.setTexts(language["parabola"], language["paraxial_approximation"],
                            language["error"]);
            mirror.diagram.enter();
        });
    }
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    kit::LanguageRoute language{*this, {"paraxial_approximation", "error", "parabola"}, "s0"};
    kit::Mirror mirror{*this,
                       {.converges = false,
                        .reflects = true,
                        .ohnisko = 122,
                        .a1 = 123,
                        .height = 62.1,
                        .rays = principalRays}};
};

}  // namespace

const stage::Registration here = stage::simulation<ConvexMirror>("opt_vypukle");

}  // namespace opt_vypukle
