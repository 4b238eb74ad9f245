// A simulation that is higher than wide, which no real one is.
#include "stage/module.h"

namespace {

struct Upright : stage::Module {
    Upright() : Module({300, 500}) {}
};

const stage::Registration here = stage::simulation<Upright>("zkouska_vysoka");

}  // namespace
