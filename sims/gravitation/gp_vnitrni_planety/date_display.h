// A lit display of the date, the time and the weekday.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "common/digits.h"
#include "common/language_route.h"
#include "stage/film.h"
#include "stage/text.h"

namespace gp_vnitrni_planety {

class DateDisplay {
public:
    DateDisplay(stage::Film& scene, int frame);  // `frame`: the scene's frame that shows it
    void setLanguage(const kit::LanguageRoute&);
    void napisCas(double casRazitko);  // s since 1970, universal time; shown by the local clock

private:
    static constexpr std::size_t cells = 13;  // characters that a weekday may have
    std::array<kit::SegmentDigit*, 12> segments;
    std::array<stage::Text*, cells> DenTydne;          // the weekday
    std::array<std::vector<std::string>, 7> dnyTydne;  // the letters of each name, Sunday first
};

}  // namespace gp_vnitrni_planety
