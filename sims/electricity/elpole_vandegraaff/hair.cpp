// One tuft of hair: like charges repel, so every hair stands as far from the others as it can.
#include "sims/electricity/elpole_vandegraaff/hair.h"

#include "common/art.h"
#include "common/view3d.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

namespace palette = stage::palette;

constexpr kit::Point3 otoceni{-4.3, -11.2, -0.9};  // degrees: the view
constexpr int delkaChochol = 120;                  // px

// Where the hairs point when fully charged, rad: around the upright, and down from the level.
struct Smer {
    double a, b;
};
constexpr std::array<Smer, pocetVlasu> seznam{
    {{2.1, 0},     {1, 0},       {-2.1, 0},    {-1, 0},      {-1.6, 1},   {1.6, 1},    {-1.6, -1},
     {1.6, -1},    {0, -0.6},    {0, 0.6},     {3.1, -0.6},  {3.1, 0.6},  {1.6, 0},    {1.9, 0.5},
     {1.9, -0.5},  {2.6, -0.3},  {2.6, 0.3},   {1.2, 0.5},   {1.2, -0.5}, {0.6, -0.3}, {0.6, 0.3},
     {-1.6, 0},    {-1.9, 0.5},  {-1.9, -0.5}, {-2.6, -0.3}, {-2.6, 0.3}, {-1.2, 0.5}, {-1.2, -0.5},
     {-0.6, -0.3}, {-0.6, 0.3},  {0, 1.6},     {-0.6, 0.9},  {-2.6, 0.9}, {0.6, 0.9},  {2.6, 0.9},
     {0, -1.6},    {-0.6, -0.9}, {-2.6, -0.9}, {0.6, -0.9},  {2.6, -0.9}, {0, 0},      {3.1, 0}}};

struct Vlas {  // px from the root
    stage::Point konec, ohyb;
};

// The shape at a level: hanging at 1; at 1000 straight, each in its own direction.
Vlas vlas(Smer s, int uroven) {
    const double k = stage::byFactors(uroven, {1, 1}, {1000, 1000});
    const double beta = s.b / (1 + 10 / k) + 0.99 * stage::pi / 2 / k;
    const double r = delkaChochol * std::cos(beta), x = r * std::cos(s.a), z = r * std::sin(s.a);
    const auto obraz = [](kit::Point3 p) {
        const kit::Point3 q = kit::dejSouradniceZYX(otoceni, p);
        return stage::Point{q.x, q.y};
    };
    return {obraz({x, delkaChochol * std::sin(beta), z}), obraz({x / k, 0, z / k})};
}

class CeleVanDeGraafChochol : public Pokus {
public:
    explicit CeleVanDeGraafChochol(Generator&);
    void zapoj(Zapojeni z) override { privod.zapoj(z.cervenaL); }

private:
    void kazdySnimek() override;
    void nabijeni();
    void vybijeni();
    void vypocitejJedenChochol(int uroven);
    void nakresliJedenChochol();

    static constexpr Podstavec podstavec{160, 170};  // px
    static constexpr double koren = -400;            // px: where the hair grows

    Uroven uroven;
    std::array<Vlas, pocetVlasu> seznamBodu;

    Privod privod{*this, misto, "", podstavec.zdirka()};
    stage::Item& stojan = add("");
    stage::Item& MCchochol = add("MCchochol");
};

CeleVanDeGraafChochol::CeleVanDeGraafChochol(Generator& g)
    : Pokus(g, "CeleVanDeGraafChochol", {{618 + 159.8, 711}}) {
    kresliTyc(stojan.art, {podstavec.x, -40}, koren, 9, palette::brass);
    kresliPodstavec(stojan.art, podstavec);
    privod.pridejBananek(*this);
    MCchochol.moveTo(podstavec.x, koren);
    MCchochol.setScale(1.5);
    kit::ball(MCchochol.art, 0, 0, 9, palette::brass);
    vypocitejJedenChochol(uroven.zmenaChochol);
    nakresliJedenChochol();
}

void CeleVanDeGraafChochol::kazdySnimek() {
    if (generator.kreslit)
        nabijeni();
    else if (uroven.kresliChochol)
        vybijeni();
}

// The hair follows its charge a frame later.
void CeleVanDeGraafChochol::nabijeni() {
    const int predtim = uroven.zmenaChochol;
    const bool plny = uroven.nabijeni();
    vypocitejJedenChochol(plny ? uroven.zmenaChochol : predtim);
    nakresliJedenChochol();
}

void CeleVanDeGraafChochol::vybijeni() {
    const int predtim = uroven.zmenaChochol;
    const bool prazdny = uroven.vybijeni();
    vypocitejJedenChochol(prazdny ? uroven.zmenaChochol : predtim);
    nakresliJedenChochol();
}

void CeleVanDeGraafChochol::vypocitejJedenChochol(int n) {
    for (std::size_t i = 0; i < pocetVlasu; ++i) seznamBodu[i] = vlas(seznam[i], n);
}

void CeleVanDeGraafChochol::nakresliJedenChochol() {
    stage::Drawing& pen = MCchochol.pen;
    const double chveni = (uroven.zmenaChochol - 1) / 1000.0;  // px
    pen.clear();
    for (std::size_t i = 0; i < pocetVlasu; ++i) {
        const Vlas& v = seznamBodu[i];
        const double x = v.konec.x + chveni * (2 * stage::random() - 1);
        const double y = v.konec.y + chveni * (4 * stage::random() - 2);
        pen.line(2, sedeBarvy[i % sedeBarvy.size()]).moveTo(0, 0).curveTo(v.ohyb.x, v.ohyb.y, x, y);
    }
}

}  // namespace

std::unique_ptr<Pokus> chochol(Generator& g) { return std::make_unique<CeleVanDeGraafChochol>(g); }

}  // namespace elpole_vandegraaff
