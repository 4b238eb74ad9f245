#include "sims/gravitation/gp_vnitrni_planety/date_display.h"

#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/upper_case.h"

namespace gp_vnitrni_planety {

using stage::Point;
using stage::Text;
using stage::TextFormat;

namespace {

constexpr stage::Rect pristroj{424, 8, 186, 140};
constexpr stage::Colour sviti = kit::litRed;

struct Skupina {  // digits side by side: of the year, of the minute
    int mist;
    double x, y;           // px in the device
    double vyska, rozpal;  // px: a digit's height, and from one to the next
};
constexpr Skupina skupiny[] = {{4, 12, 12, 28, 18},
                               {2, 95, 12, 28, 18},
                               {2, 142, 12, 28, 18},
                               {2, 38, 54, 42, 28},
                               {2, 104, 54, 42, 28}};

// The characters of a text, each as UTF-8 writes it.
std::vector<std::string> pismena(const std::string& text) {
    std::vector<std::string> znaky;
    for (const char bajt : text) {
        if ((bajt & 0xC0) != 0x80) znaky.emplace_back();
        znaky.back() += bajt;
    }
    return znaky;
}

}  // namespace

DateDisplay::DateDisplay(stage::Film& scene, int stav) {
    stage::Item& telo = scene.add("datum");
    scene.hold(telo, stav, stav);
    telo.moveTo(pristroj.x, pristroj.y);
    kit::plate(telo.art, {0, 0, pristroj.width, pristroj.height}, 10, 0x4A5A6B);
    telo.art.fill(kit::displayBlack);
    telo.art.roundRect(5, 5, pristroj.width - 10, pristroj.height - 10, 6).endFill();

    std::size_t n = 0;
    for (const Skupina& s : skupiny) {
        for (int i = 0; i < s.mist; ++i) {
            const std::string jmeno = "MCsegment_" + std::to_string(n + 1);
            auto& cislice = scene.add<kit::SegmentDigit>(jmeno, s.vyska);
            cislice.moveTo(pristroj.x + s.x + i * s.rozpal, pristroj.y + s.y);
            scene.hold(cislice, stav, stav);
            MCsegment[n++] = &cislice;
        }
    }
    // Marks between the groups: a dash in the date, a colon in the time.
    telo.art.line(3, sviti);
    for (const double x : {84.0, 131.0}) {
        telo.art.moveTo(x, 26);
        telo.art.lineTo(x + 5, 26);
    }
    telo.art.noLine().fill(sviti);
    for (const double y : {66.0, 84.0}) telo.art.circle(95, y, 2.5);
    telo.art.endFill();

    for (std::size_t i = 0; i < bunek; ++i) {
        const TextFormat format{
            .size = 15, .colour = sviti, .bold = true, .align = TextFormat::centre};
        DenTydne[i] = &scene.add<Text>("DenTydne" + std::to_string(i), " ", format);
        DenTydne[i]->moveTo(pristroj.x + 14 + 12.7 * double(i), pristroj.y + 108);
        scene.hold(*DenTydne[i], stav, stav);
    }
}

void DateDisplay::nastavJazyk(const kit::LanguageRoute& jazyk) {
    const char* klice[] = {"sunday",   "monday", "tuesday", "wednesday",
                           "thursday", "friday", "saturday"};
    for (std::size_t i = 0; i < dnyTydne.size(); ++i)
        dnyTydne[i] = pismena(stage::upperCase(jazyk[klice[i]], jazyk.code()));
}

void DateDisplay::napisCas(double casRazitko) {
    const double minuta = std::floor((std::floor(casRazitko) + 30) / 60) * 60;  // the nearest one
    const stage::Moment m = stage::Stage::now().device().moment(minuta * 1000);
    char cislice[16];
    std::snprintf(cislice, sizeof cislice, "%04d%02d%02d%02d%02d", m.year % 10000, m.month, m.day,
                  m.hour, m.minute);
    for (std::size_t i = 0; i < MCsegment.size(); ++i) MCsegment[i]->show(cislice[i]);

    const std::vector<std::string>& den = dnyTydne[m.weekday];
    const std::size_t prazdnych = bunek - std::min(den.size(), bunek);
    for (std::size_t i = 0; i < bunek; ++i)
        DenTydne[i]->setText(i < prazdnych ? " " : den[i - prazdnych]);
}

}  // namespace gp_vnitrni_planety
