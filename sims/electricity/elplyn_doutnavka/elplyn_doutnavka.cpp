// A glow lamp: the thin neon in it shines around its cathode while the switch is closed.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace elplyn_doutnavka {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double fpsec = 12, prirustek = 1 / fpsec;  // s
constexpr double doba1 = 3, doba2 = 1;               // s: lit, dark
constexpr stage::Point stred{320, 158};              // of the lamp
constexpr double zvetseni = 1.3;                     // of the lamp
constexpr stage::Rect elektroda{-3, -44, 6, 82};     // px: one of two, 30 px apart
constexpr double roztec = 15;                        // px: from the lamp's middle to each
constexpr double lavice = 340;                       // px: the y of the bench
constexpr double vodic = 316;                        // px: of what is joined by leads
constexpr double spinac = 90;                        // px: the x of the switch
constexpr stage::Colour drat = 0x8A97A5;             // no pole of an alternating source is its plus

void kresliVypinac(stage::Drawing& d, int stav) {
    const stage::Point konec = stav == 1 ? stage::Point{86, -2} : stage::Point{76, -40};
    d.line(7, kit::tone(palette::brass).edge).moveTo(0, 0).lineTo(konec);
    d.line(4.5, palette::brass).moveTo(0, 0).lineTo(konec).noLine();
    for (const double x : {0.0, 90.0}) {
        kit::plate(d, {x - 3, 0, 6, lavice - 12 - vodic}, 1, palette::brass);
        kit::ball(d, x, 0, 7, palette::brass);
    }
}

// The gas glows where it touches an electrode: a skin on one of its sides that fades outwards.
void kresliZar(stage::Drawing& d, double x, double strana) {
    constexpr int tloustka = 11;  // px, in as many layers
    const double plocha = x + strana * elektroda.width / 2;
    for (int ven = tloustka; ven > 0; --ven) {
        std::vector<stage::Point> obrys{{x, elektroda.y}, {x, elektroda.y - ven}};
        for (const double roh : {elektroda.y, elektroda.bottom()}) {
            const double od = roh == elektroda.y ? -90 : 0;  // degrees
            for (int i = 0; i <= 6; ++i) {
                const double a = stage::radians(od + 15 * i);
                obrys.push_back({plocha + strana * ven * std::cos(a), roh + ven * std::sin(a)});
            }
        }
        obrys.push_back({x, elektroda.bottom() + ven});
        obrys.push_back({x, elektroda.bottom()});
        obrys.push_back({plocha, elektroda.bottom()});
        obrys.push_back({plocha, elektroda.y});
        d.fill(stage::mix(0xFFD2A6, 0xFF5A1F, double(ven) / tloustka), 0.24).polygon(obrys);
        d.endFill();
    }
}

// A source without a plus: both plugs have the leads' colour.
kit::Ends kresliZdroj(stage::Drawing& d, const stage::Rect& r) {
    kit::plate(d, r, 8, 0x55616E);
    const double x = r.x + r.width / 2;
    d.line(3.5, 0xFFFFFF).moveTo(x - 20, vodic).curveTo(x - 10, vodic - 26, x, vodic);
    d.curveTo(x + 10, vodic + 26, x + 20, vodic).noLine();
    const auto konec = [&](double x, double ven) {
        kit::socket(d, {x, vodic}, drat);
        return kit::plug(d, {x, vodic}, {ven, 0}, drat);
    };
    return {konec(r.x + 13, -1), konec(r.right() - 13, 1)};
}

class Doutnavka : public stage::Module {
public:
    Doutnavka();

private:
    void ukazat(bool sviti);
    void kresliObvod();

    double cas = 0;  // s in this phase
    bool videt = true;
    Item& cervena_pozadi = add("cervena_pozadi");
    Item& lampa = add("lampa");
    Item& patice = add("patice");  // the lamp is screwed into it
    Item& cervena = add("cervena");
    Item* vyboj[4];
    stage::Film& vypinac = add<stage::Film>("vypinac", 2, kresliVypinac, false);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       cas += prirustek;
                                       if (cas > (videt ? doba1 : doba2)) {
                                           cas = 0;
                                           ukazat(!videt);
                                       }
                                   }};
};

Doutnavka::Doutnavka() : Module({640, 400, fpsec}) {
    kresliObvod();
    cervena_pozadi.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFF6A2A, 0.5}, {1, 0xFF6A2A, 0}},
                              .box = {-190, -170, 380, 340}})
        .rect(-190, -170, 380, 340)
        .endFill();
    cervena.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFFB27A, 0.75}, {1, 0xFF5A1F, 0}},
                              .box = {-52, -66, 104, 118}})
        .rect(-52, -66, 104, 118)
        .endFill();
    for (int i = 0; i < 4; ++i) {  // the glow hugs both sides of both electrodes
        vyboj[i] = &add("vyboj" + std::to_string(i + 1));
        kresliZar(vyboj[i]->art, i < 2 ? -roztec : roztec, i % 2 ? 1 : -1);
    }
    for (Item* cast : {&cervena_pozadi, &cervena, &lampa, vyboj[0], vyboj[1], vyboj[2], vyboj[3]}) {
        cast->moveTo(stred);
        cast->setScale(zvetseni);
    }
    vypinac.moveTo(spinac, vodic);
    akceKresleni.start();
}

void Doutnavka::kresliObvod() {
    constexpr stage::Rect objimka{256, 262, 128, lavice + 2 - 262}, zdroj{442, 292, 110, 50};
    constexpr double predem = 376;  // px: the long lead lies on the bench, before everything
    kit::darkRoom(*this, lavice);
    for (const auto& [x, sirka] : {std::pair{spinac + 45, 130.0}, {320.0, 120.0}, {497.0, 110.0}})
        kit::shadow(*this, {x, lavice + 2}, sirka);

    constexpr stage::Point vlevo{-1, 0}, vpravo{1, 0};
    const kit::Terminal pred{{spinac, vodic}, vlevo}, za{{spinac + 90, vodic}, vpravo};
    const kit::Terminal kLampe{{objimka.x, vodic}, vlevo},
        odLampy{{objimka.right(), vodic}, vpravo};
    stage::Drawing pristroj;
    const kit::Ends svorky = kresliZdroj(pristroj, zdroj);
    kit::Lead(za, kLampe).draw(art, drat);
    kit::Lead(odLampy, svorky.left).draw(art, drat);
    kit::Lead(svorky.right, {592, predem, 56}, pred).draw(art, drat);
    art.add(pristroj);
    kit::plate(art, {spinac - 20, lavice - 12, 130, 14}, 3, palette::wood);
    kit::plate(patice.art, objimka, 10, 0x47535F);
    for (const double x : {objimka.x, objimka.right()})
        kit::ball(patice.art, x, vodic, 6, palette::brass);

    // On an alternating current each electrode is the cathode in turn: both glow.
    stage::Drawing& d = lampa.art;
    for (const double x : {-roztec, roztec}) {
        d.line(3, palette::steel).moveTo(x, 90).lineTo(x, 34).noLine();
        kit::plate(d, {x + elektroda.x, elektroda.y, elektroda.width, elektroda.height}, 2,
                   palette::steel);
    }
    d.line(2, 0xBFD9EA, 0.9)
        .fill(0xDDF1FF, 0.1)
        .path("M-34 66C-66 46-72 8-64-24C-54-66-24-84 0-84C24-84 54-66 64-24C72 8 66 46 34 66Z")
        .endFill()
        .line(5, 0xFFFFFF, 0.35)
        .moveTo(-46, -18)
        .curveTo(-40, -52, -16, -64)
        .noLine();
    kit::plate(d, {-36, 64, 72, 30}, 5, palette::brass);
    for (const double y : {72.0, 80.0, 88.0}) d.line(1.5, 0x7B5E22).moveTo(-35, y).lineTo(35, y);
    d.noLine();
}

void Doutnavka::ukazat(bool sviti) {
    videt = sviti;
    cervena.visible = cervena_pozadi.visible = sviti;
    for (Item* v : vyboj) v->visible = sviti;
    vypinac.goTo(sviti ? 1 : 2);
}

}  // namespace

const stage::Registration here = stage::simulation<Doutnavka>("elplyn_doutnavka");

}  // namespace elplyn_doutnavka
