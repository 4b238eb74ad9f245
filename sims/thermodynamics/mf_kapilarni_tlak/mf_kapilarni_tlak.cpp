// Capillary pressure: water climbs in narrow tubes, mercury sinks, the more the narrower they are.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/toggles.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mf_kapilarni_tlak {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int snimku = 240, ponoreni = 50, ustaleni = 130, vynoreni = 190;
constexpr double hladina = 250;                // y of the liquid in the vessel
constexpr double polomery[] = {22, 13, 8, 5};  // px: of the tubes
constexpr double vystup = 800;                 // px2: how high water climbs, times the radius

struct Kapalina {
    double x;  // px: the vessel's left wall
    stage::Colour barva;
    double smer;  // 1: it wets the glass and climbs, -1: it does not and sinks
    const char* uhel;
};
constexpr Kapalina kapaliny[] = {{24, 0x5AA9DE, 1, "theta < 90 °"},
                                 {332, 0x9BA6B1, -0.18, "theta > 90 °"}};

double hladka(double t) { return t = std::clamp(t, 0.0, 1.0), t * t * (3 - 2 * t); }

class KapilarniTlak : public stage::Module {
public:
    KapilarniTlak() : Module(scena, snimku) {
        art.fill(stage::Gradient{
                     .stops = {{0, 0xFFFFFF}, {1, 0xE3EAF1}}, .box = {0, 0, 640, 400}, .turn = 90})
            .rect(0, 0, 640, 400)
            .endFill();
        art.add(stage::formula("p = {2 sigma}/{R}", 24, palette::ink), stage::at(216, 342))
            .add(stage::formula("h = {2 sigma}/{R rho g}", 24, palette::accent),
                 stage::at(350, 342));
        rule(1, [this] {
            kreslit = true;
            tlacitko.onTap = [this](auto&) {  // tlacitkoKlik
                kreslit = !kreslit;
                kreslit ? play() : stop();
                tlacitko.goTo(kreslit ? 1 : 2);
            };
        });
        pose([this](int f) { snimek(f); });
        play();
    }

private:
    void snimek(int f) {
        obraz.art.clear();
        const double dole =
            hladka(double(f) / ponoreni) *
            (1 - hladka(double(f - vynoreni) / (snimku - vynoreni)));  // how deep the tubes stand
        const double stoupa =
            hladka(double(f - ponoreni * 0.7) / (ustaleni - ponoreni)) * (f > vynoreni ? dole : 1);
        for (const Kapalina& k : kapaliny) kresliNadobu(k, dole, stoupa);
    }

    void kresliNadobu(const Kapalina& k, double dole, double stoupa) {
        stage::Drawing& d = obraz.art;
        constexpr double sirka = 284, dno = 326;
        d.fill(stage::Gradient{.stops = {{0, stage::mix(k.barva, 0xFFFFFF, 0.25)}, {1, k.barva}},
                               .box = {k.x, hladina, sirka, dno - hladina},
                               .turn = 90})
            .path("M4 0H280V68C280 73 277 76 272 76H12C7 76 4 73 4 68Z", k.x, hladina)
            .endFill();
        double x = k.x + 50;
        for (const double r : polomery) {
            const double konec = hladina - 12 + 44 * dole,
                         h = dole > 0.2 ? k.smer * vystup / r * stoupa : 0, y = hladina - h,
                         vypukly = r * 0.75 * (k.smer > 0 ? 1 : -1) * std::min(stoupa * 2, 1.0);
            // Inside the tube: air above, the liquid with its meniscus below.
            d.fill(0xF7FBFE)
                .rect(x - r, konec - 216, 2 * r, std::min(216.0, std::max(0.0, y + 216 - konec)))
                .endFill();
            if (konec > hladina) {
                d.fill(0xF7FBFE).rect(x - r, hladina - 4, 2 * r, konec - hladina + 4).endFill();
                d.fill(k.barva)
                    .moveTo(x - r, y - vypukly / 2)
                    .curveTo(x, y + vypukly, x + r, y - vypukly / 2)
                    .lineTo(x + r, konec)
                    .lineTo(x - r, konec)
                    .lineTo(x - r, y - vypukly / 2)
                    .endFill();
            }
            d.line(2, 0x7FA6BD)
                .moveTo(x - r - 1, konec - 216)
                .lineTo(x - r - 1, konec)
                .moveTo(x + r + 1, konec - 216)
                .lineTo(x + r + 1, konec)
                .noLine();
            d.fill(0xFFFFFF, 0.6).rect(x - r + 2, konec - 210, 2, 200).endFill();
            x += r + 42;
        }
        d.line(1, palette::softInk, 0.8);
        for (double u = k.x + 6; u < k.x + sirka - 8; u += 12)
            d.moveTo(u, hladina).lineTo(u + 6, hladina);
        d.line(2.5, 0x7FA6BD)
            .path("M2-34V68C2 75 6 78 12 78H272C278 78 282 75 282 68V-34", k.x, hladina)
            .noLine();
        d.add(stage::formula(k.uhel, 16, palette::softInk), stage::at(k.x + 196, hladina + 50));
    }

    bool kreslit = true;
    Item& obraz = add("obraz");
    stage::Film& tlacitko = kit::addPauseToggle(*this, "tlacitko", 14, 342);
};

}  // namespace

const stage::Registration here = stage::simulation<KapilarniTlak>("mf_kapilarni_tlak");

}  // namespace mf_kapilarni_tlak
