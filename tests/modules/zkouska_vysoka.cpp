// A simulation that is higher than wide, which no real one is.
#include "stage/module.h"

namespace {

struct Vysoka : stage::Module {
    Vysoka() : Module({300, 500}) {}
};

const stage::Registration here = stage::simulation<Vysoka>("zkouska_vysoka");

}  // namespace
