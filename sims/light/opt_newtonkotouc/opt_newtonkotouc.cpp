// Newton's colour disc: the faster it turns, the more its seven colours run together into white.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace opt_newtonkotouc {
namespace {

using stage::Item;
using stage::pi;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Point stred{204, 200};  // px: of the disc
constexpr int pocetVyseci = 7, pocetTlacitek = 24;
constexpr int nejvyssi = 23;  // degrees a frame
constexpr stage::Colour barvy[pocetVyseci] = {0xE8222B, 0xF58220, 0xFFD91A, 0x36A94A,
                                              0x2AA7DF, 0x2C4BA0, 0x7B3F98};

class Vysec : public stage::Item {  // a sector of the disc, its point at (0, 0)
public:
    explicit Vysec(stage::Colour barva) : barva(barva) { kresliPohyb(0, barva); }

    // Smeared by so many degrees in the direction of turning. Its outline closes the seams.
    void kresliPohyb(double rozmazani, stage::Colour jak) {
        const double s = stage::radians(rozmazani), polovina = pi / pocetVyseci;
        const auto bod = [](double r, double uhel) {
            return stage::Point{r * std::sin(uhel), -r * std::cos(uhel)};
        };
        pen.clear();
        pen.line(2, jak).fill(jak);
        const stage::Point tam = bod(polomer / 2.0, -polovina + 2 * s),
                           zacatek = bod(polomer, -polovina + s),
                           zpet = bod(polomer / 2.0, polovina + 2 * s);
        pen.curveTo(tam, zacatek);
        for (double uhel = -polovina + s; uhel <= polovina + s; uhel += 0.01)
            pen.lineTo(bod(polomer, uhel));
        pen.curveTo(zpet.x, zpet.y, 0, 0).endFill();
    }

    static constexpr unsigned polomer = 185;  // px
    const stage::Colour barva;
};

// What the slider's ends mean: around (0, 0), a slow turn or a fast one.
void kresliOtaceni(stage::Drawing& d, stage::Point kde, int sipek, double stupnu) {
    constexpr double r = 11;  // px
    constexpr stage::Colour barva = 0xC9D3DC;
    for (int i = 0; i < sipek; ++i) {
        const double konec = -50 + i * 360.0 / sipek, a = stage::radians(konec);
        d.line(2.5, barva).arc(kde.x, kde.y, r, konec - stupnu, konec).noLine();
        stage::Drawing hrot;
        kit::arrowHead(hrot, barva, konec + 110, 9);
        d.add(hrot, stage::at(kde + stage::polar(r, a + 0.7)));
    }
}

// The disc as one sees it at this speed: the faster, the whiter.
void kresliNahled(stage::Drawing& d, stage::Point kde, int rychlost) {
    constexpr double r = 13;  // px
    const double bila = std::pow(double(rychlost) / nejvyssi, 1.5);
    d.fill(0x14191E).circle(kde, r + 1.5).endFill();
    for (int k = 0; k < pocetVyseci; ++k) {
        const double od = 360.0 / pocetVyseci * (k - 0.5) - 90;
        d.fill(stage::mix(barvy[k], 0xF4F4F4, bila)).moveTo(kde);
        d.arc(kde.x, kde.y, r, od, od + 360.0 / pocetVyseci).lineTo(kde).endFill();
    }
}

class Kotouc : public stage::Module {
public:
    Kotouc();

private:
    void postavTlacitka();
    void zmena(double hodnota);
    void nastavitMatrix(unsigned rozmazani, unsigned uroven);
    void kresliOkraj(double rozmazani);

    int prirustek = 1;  // degrees that the disc turns with each frame

    // What is blurred stands still and is cut to the disc's round: the disc turns inside.
    Item &vyrez = add("vyrez"), &rozmazany = add("rozmazany");
    Item& MCkruh = rozmazany.add("MCkruh");
    Item& okraj = MCkruh.add("okraj");  // the colours go on beyond the rim, for the blur there
    std::array<Vysec*, pocetVyseci> MCvysec;
    Item& MCsroub = add("MCsroub");
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 300, true);
    std::array<stage::Film*, pocetTlacitek> MCtlacitko;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       MCkruh.rotation += prirustek;
                                       MCsroub.rotation = double(MCkruh.rotation);
                                   }};
};

Kotouc::Kotouc() : Module(scena) {
    kit::darkRoom(*this);
    art.fill(0, 0.35)
        .circle(208, 206, 191)
        .endFill()
        .fill(0x14191E)
        .circle(204, 200, 190)
        .endFill()
        .fill(0x8E7A65)  // the mean of the colours, where a blur lets it through
        .circle(204, 200, 184)
        .endFill();
    for (Item* item : {&vyrez, &rozmazany}) item->moveTo(stred);
    vyrez.art.fill(0).circle(0, 0, Vysec::polomer).endFill();
    rozmazany.setMask(&vyrez);
    constexpr double r = Vysec::polomer;
    rozmazany.clip = stage::Rect{-r, -r, 2 * r, 2 * r};  // what the blur carries out, nobody sees
    for (int k = 0; k < pocetVyseci; ++k) {
        MCvysec[k] = &MCkruh.add<Vysec>("MCvysec" + std::to_string(k + 1), barvy[k]);
        MCvysec[k]->rotation = k * 360.0 / pocetVyseci;
    }
    kit::ball(MCsroub.art, 0, 0, 13, palette::steel);
    MCsroub.art.line(2.5, palette::ink).moveTo(-7, 0).lineTo(7, 0).noLine();
    MCsroub.moveTo(stred);

    okraj.visible = false;
    postavTlacitka();
    MCscroll1.moveTo(428, 50);
    kresliOtaceni(art, {431, 22}, 1, 130);
    kresliOtaceni(art, {431, 381}, 2, 130);
    MCscroll1.setRange(0, nejvyssi, nejvyssi - prirustek);
    MCscroll1.setThumb(29);
    // Filled from its slow end, as far as the disc is fast.
    MCscroll1.setTrack([this](stage::Drawing& draha, double delka) {
        const double rychle = delka * (1 - MCscroll1.value() / nejvyssi);
        draha.fill(palette::rule).roundRect(0, 0, 6, delka, 3).endFill();
        draha.fill(palette::accent).roundRect(0, 0, 6, rychle, 3).endFill();
    });
    MCscroll1.onChange = [this](double v) { zmena(v); };
    akceKresleni.start();
}

void Kotouc::postavTlacitka() {
    constexpr int sloupcu = 4;
    for (int n = 1; n <= pocetTlacitek; ++n) {
        auto& tlacitko = *(MCtlacitko[n - 1] = &add<stage::Film>(
                               "MCtlacitko" + std::to_string(n), 2,
                               [n](stage::Drawing& look, int frame) {
                                   look.fill(frame == 2 ? palette::step : 0x4C5865)
                                       .roundRect(0, 0, 38, 46, 8)
                                       .endFill();
                                   kresliNahled(look, {19, 17}, n - 1);
                               },
                               false));
        tlacitko.moveTo(462 + 41 * ((n - 1) % sloupcu), 56 + 50 * ((n - 1) / sloupcu));
        Item& MCcislo = tlacitko.add("MCcislo");
        MCcislo
            .add<stage::Text>("cislo", std::to_string(n),
                              stage::TextFormat{.size = 13,
                                                .colour = palette::card,
                                                .bold = true,
                                                .align = stage::TextFormat::centre})
            .moveTo(19, 30);
        tlacitko.handCursor = true;
        tlacitko.onTap = [this, n](auto&) {
            MCscroll1.setValue(pocetTlacitek - n);
            zmena(pocetTlacitek - n);
        };
    }
    MCtlacitko[prirustek]->goTo(2);
}

void Kotouc::zmena(double hodnota) {
    const int p = nejvyssi - stage::cut(hodnota);
    if (p == prirustek) return;
    prirustek = p;
    for (int i = 0; i < pocetTlacitek; ++i) MCtlacitko[i]->goTo(i == p ? 2 : 1);

    // At the top speed nothing of the colours is left.
    const bool bily = p == nejvyssi;
    for (int k = 0; k < pocetVyseci; ++k) {
        MCvysec[k]->kresliPohyb(p < 15 ? 0 : 3 * p,
                                bily ? (k % 2 ? 0xEFEFEF : 0xEEEEEE) : barvy[k]);
    }
    kresliOkraj(p < 15 ? 0 : 3 * p);
    if (bily)
        nastavitMatrix(0, 0);  // nothing is left that a blur would change
    else if (p >= 15)
        nastavitMatrix(3 * p, 2 * p);
    else if (p >= 10)
        nastavitMatrix(unsigned(3.5 * p), p);
    else
        nastavitMatrix(0, 0);
}

// Nobody sees its own edges, so that a few corners do.
void Kotouc::kresliOkraj(double rozmazani) {
    constexpr double uvnitr = Vysec::polomer;      // px
    constexpr double venku = Vysec::polomer + 66;  // px: as far as the widest blur reaches
    constexpr int dilku = 3;                       // of each colour
    okraj.pen.clear();
    for (int k = 0; k < pocetVyseci; ++k) {
        const auto bod = [&](double r, int i) {
            const double uhel =
                2 * pi / pocetVyseci * (k - 0.5 + double(i) / dilku) + stage::radians(rozmazani);
            return stage::Point{r * std::sin(uhel), -r * std::cos(uhel)};
        };
        std::vector<stage::Point> rohy;
        for (int i = 0; i <= dilku; ++i) rohy.push_back(bod(venku, i));
        for (int i = dilku; i >= 0; --i) rohy.push_back(bod(uvnitr, i));
        okraj.pen.fill(barvy[k]).polygon(rohy).endFill();
    }
}

// Blurred up and down, and brighter and of more contrast.
void Kotouc::nastavitMatrix(unsigned rozmazani, unsigned uroven) {
    constexpr double jas = 4.2;  // of a channel's 255, a level: the disc pales as its buttons do
    const double kontrast = 1 + uroven / 100.0, posun = 127.5 * (1 - kontrast) + jas * uroven;
    MCkruh.colour = {.factor = {kontrast, kontrast, kontrast}, .offset = {posun, posun, posun}};
    okraj.visible = rozmazani > 0;
    rozmazany.filters.clear();
    if (rozmazani > 0)
        rozmazany.filters.push_back(
            {.kind = stage::Filter::blur, .blurX = 0, .blurY = double(rozmazani)});
}

}  // namespace

const stage::Registration here = stage::simulation<Kotouc>("opt_newtonkotouc");

}  // namespace opt_newtonkotouc
