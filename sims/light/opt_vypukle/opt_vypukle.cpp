// A convex mirror: its image is always upright, smaller, and behind the mirror.
#include "common/language_route.h"
#include "sims/light/common/mirror.h"

namespace opt_vypukle {
namespace {

class ConvexMirror : public stage::Module {
public:
    ConvexMirror() : Module(kit::RayDiagram::sceneSize, 2) {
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
    kit::Mirror mirror{
        *this, {.converges = false, .reflects = true, .ohnisko = 122, .a1 = 123, .height = 62.1}};
};

}  // namespace

const stage::Registration here = stage::simulation<ConvexMirror>("opt_vypukle");

}  // namespace opt_vypukle
