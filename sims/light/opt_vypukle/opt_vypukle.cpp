// A convex mirror: its image is always upright, smaller, and behind the mirror.
#include "common/language_route.h"
#include "sims/light/common/mirror.h"

namespace opt_vypukle {
namespace {

const std::vector<kit::PopisPaprsku> svazek{{"1", "bZeleny", "MCsipkaZ", 0x009900},
                                            {"2", "bCerveny", "MCsipkaC", 0xFF0000},
                                            {"3", "bFialovy", "MCsipkaF", 0xFF00FF},
                                            {"4", "bSedy", "MCsipkaS", 0x8E99A5}};

class Vypukle : public stage::Module {
public:
    Vypukle() : Module({kit::RayDiagram::maxX, kit::RayDiagram::maxY}, 2) {
        zrcadlo.diagram.MCukazovatko.x = 240;  // clear of the reflected rays
        label(2, "s0");
        rule(2, [this] {
            zrcadlo.nastavTexty(jazyk["parabola"], jazyk["paraxial_approximation"], jazyk["error"]);
            zrcadlo.diagram.vrat();
        });
    }
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    kit::LanguageRoute jazyk{*this, {"paraxial_approximation", "error", "parabola"}, "s0"};
    kit::Zrcadlo zrcadlo{*this,
                         {.spojna = false,
                          .zrcadlo = true,
                          .ohnisko = 122,
                          .a1 = 123,
                          .vyska = 62.1,
                          .paprsky = svazek}};
};

}  // namespace

const stage::Registration here = stage::simulation<Vypukle>("opt_vypukle");

}  // namespace opt_vypukle
