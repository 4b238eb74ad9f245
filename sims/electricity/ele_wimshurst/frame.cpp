// What holds the machine: the board, the two consoles, the crossbar; and the room around it.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/text.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Item;

namespace {

// Polished wood: its edges, then the faces that look up, to the front and to the side.
struct Drevo {
    Colour hrana, shora, zepredu, zboku;
};
constexpr Drevo barvaDeska{0x7D3C4A, 0x5E222F, 0x752B3B, 0x843042};
constexpr Drevo barvaKonzole{0xDB7128, 0x874213, 0x924714, 0x9B5321};

// px of the machine
constexpr double deskaVzadu = 150, deskaVpredu = -260, deskaBok = 305;
constexpr double deskaShora = 405, deskaZdola = 445;
constexpr Point3 roh{300, -500, deskaZdola};  // where the two walls meet the floor

// The edges of the board where one sees through it, against the dark floor.
const stage::LineStyle pruhlednaHrana{.width = 1.25, .colour = 0xB07482};

constexpr Colour stenaL = 0x1F4870, stenaR = 0x143A60;

// Faces of one piece of wood. The grain runs from a face's first corner to its second one.
class Prkno {
public:
    Prkno(Drawing& pen, const Pohled& pohled, Colour hrana)
        : pen(pen), pohled(pohled), hrana(hrana) {}

    void plocha(Colour barva, const std::vector<Point3>& rohy, int leta = 0) {
        std::vector<Point> body;
        for (const Point3& roh : rohy) body.push_back(pohled.obraz(roh));
        pen.line(tloustkaCary, hrana).fill(barva).polygon(body).endFill();
        for (int i = 1; i < leta; ++i) {  // not quite evenly, some catch the light
            const double t = (i + 0.35 * std::sin(2.4 * i)) / leta;
            const bool svetle = i % 3 == 0;
            const Point a = body[0] + (body[3] - body[0]) * t,
                        b = body[1] + (body[2] - body[1]) * t;
            pen.line(svetle ? 2 : 1.25, svetle ? 0xFFFFFF : 0, svetle ? 0.08 : 0.17);
            pen.moveTo(a).lineTo(b);
        }
        pen.noLine();
    }

private:
    Drawing& pen;
    const Pohled& pohled;
    const Colour hrana;
};

// Letters of brass, as they read with the y axis to the right and the x axis up.
Drawing mosazneStitek(const char* text, double velikost) {
    const stage::TextFormat pismo{.size = velikost,
                                  .colour = stage::mix(stage::palette::brass, 0xFFFFFF, 0.15),
                                  .bold = true,
                                  .face = "Times New Roman"};
    const stage::TextSize mira = stage::measure(text, pismo);
    Drawing stitek;
    stitek.add(stage::outlines(text, pismo), stage::at(-mira.width / 2, -mira.height / 2));
    return stitek;
}

// A soft shadow on the board, under something round.
void stin(Drawing& pen, const Pohled& pohled, Point3 stred, double polomer) {
    for (const double okraj : {2, 9}) {
        std::vector<Point> body;
        for (int uhel = 0; uhel < 360; uhel += 12) {
            const double a = stage::radians(uhel), r = polomer + okraj;
            body.push_back(pohled.obraz(stred + Point3{r * std::cos(a), r * std::sin(a)}));
        }
        pen.fill(0, 0.18).polygon(body).endFill();
    }
}

}  // namespace

void Stroj::postavRam() {
    // Where the two walls meet.
    constexpr double vyska = 4000;
    vrstva("MCstenaLdoplnit").art.line(2, 0x0C1219, 0.3).moveTo(0, 0).lineTo(0, -vyska).noLine();
    vrstva("MCstenaRdoplnit")
        .art.line(1, 0xFFFFFF, 0.12)
        .moveTo(1.5, 0)
        .lineTo(1.5, -vyska)
        .noLine();

    // On the front face x runs up, y to the right; on the side face x runs to the back, y down.
    vrstva("MCtolmire").art.add(mosazneStitek("WIMSHURST", 26), {0, 1, -1, 0, 5, 0});
    vrstva("MCemail").art.add(mosazneStitek("1883", 26), stage::at(-55, -10));
}

// The walls darken what lies behind them: the room's floor in the light of its lamp.
void Stroj::nakresliPozadi() {
    const Point kout = pohled.onScene(roh);
    const auto stena = [&](const char* jmeno, Point pata, double smer, Colour barva) {
        Item& item = vrstva(jmeno);
        item.moveTo(kout);
        item.rotation = stage::degrees(std::atan2(pata.y, pata.x));
        // Along its foot, aside and up, past every screen's edge; then as the turned item sees it.
        constexpr double dal = 4000;  // px
        const Point u = pata * (1 / std::hypot(pata.x, pata.y)), konec = u * (smer * dal);
        std::vector<Point> rohy{{}, konec, {smer * dal, konec.y}, {smer * dal, -dal}, {0, -dal}};
        for (Point& p : rohy) p = {p.x * u.x + p.y * u.y, p.y * u.x - p.x * u.y};
        item.pen.clear();
        item.pen.fill(barva, 0.6).polygon(rohy).endFill();
    };
    stena("MCstenaLdoplnit2", pohled.POSUN_Z, -1, stenaL);
    stena("MCstenaRdoplnit2", pohled.POSUN_X, 1, stenaR);
    for (const char* hrana : {"MCstenaLdoplnit", "MCstenaRdoplnit"}) vrstva(hrana).moveTo(kout);
}

void Stroj::osvetliPodlahu(Drawing& art) {
    constexpr double dosvit = 950, dal = 4000;  // px
    art.clear();
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0.1, 0x9C7A55}, {1, 0x1B1510}},
                             .box = {STRED.x - dosvit, STRED.y - dosvit, 2 * dosvit, 2 * dosvit}});
    art.rect(-dal, -dal, 2 * dal, 2 * dal).endFill();
}

void Stroj::nakresliDesku() {
    const double v = deskaVpredu, z = deskaVzadu, b = deskaBok, s = deskaShora, d = deskaZdola;
    Item& MCtolmire = vrstva("MCtolmire");
    pohled.napric(MCtolmire, {v, 0, 430});
    MCtolmire.scaleX = -MCtolmire.scaleX;
    pohled.podel(vrstva("MCemail"), {0, b, 435});

    Drawing &deska = cista("MCpaprsekDeska"), &podlaha = cista("MCstin");
    if (model.VYSVETLENI >= 2) {
        nakresliSpojku();
        deska.line(pruhlednaHrana);
        Pero hrany = pero(deska);
        hrany.od({v, b, s}).k({z, b, s}).k({z, -b, s}).k({v, -b, s});
        hrany.k({v, -b, d}).k({v, b, d}).k({v, b, s});
        hrany.od({z, b, s}).k({z, b, d}).k({v, b, d});
        hrany.od({z, -b, s}).k({z, -b, d}).k({z, b, d});
        hrany.od({z, -b, d}).k({v, -b, d});
        return;
    }

    const auto obvod = [&](double o) {
        podlaha.polygon({pohled.obraz({v - o, b + o, d}), pohled.obraz({z + o, b + o, d}),
                         pohled.obraz({z + o, -b - o, d}), pohled.obraz({v - o, -b - o, d})});
    };
    for (int i = 1; i <= 10; ++i) {  // its shadow, soft at the rim
        podlaha.fill(0, 0.04);
        obvod(2 * i);
        obvod(0);
        podlaha.endFill();
    }

    Prkno prkno(deska, pohled, barvaDeska.hrana);
    prkno.plocha(barvaDeska.shora, {{z, -b, s}, {z, b, s}, {v, b, s}, {v, -b, s}}, 11);
    prkno.plocha(barvaDeska.zepredu, {{v, -b, s}, {v, b, s}, {v, b, d}, {v, -b, d}}, 5);
    prkno.plocha(barvaDeska.zboku, {{v, b, s}, {z, b, s}, {z, b, d}, {v, b, d}});
    if (model.VYSVETLENI == 0) {
        for (const Strana& strana : strany) stin(deska, pohled, {-150, strana.y(), s}, 58);
        stin(deska, pohled, {-115, 0, s}, 40);
    }
    stin(deska, pohled, {115, 0, s}, 40);
}

// One sees through the board to the strip that joins the jars' outsides. The board's upper front
// edge lies before it.
void Stroj::nakresliSpojku() {
    Drawing& pen = cista("MCpaprsekSpojka");
    Pero spojka = pero(pen);
    pen.line(tloustkaCary, barvaOsa);
    spojka.stena(0x999999, {{-140, 160, 405},
                            {-140, 180, 405},
                            {-160, 180, 405},
                            {-160, 160, 405},
                            {-160, 40, 425},
                            {-160, -40, 425},
                            {-160, -160, 405},
                            {-160, -180, 405},
                            {-140, -180, 405},
                            {-140, -160, 405},
                            {-140, -40, 425},
                            {-140, 40, 425}});
    pen.line(pruhlednaHrana);
    spojka.od({deskaVpredu, -deskaBok, deskaShora}).k({deskaVpredu, deskaBok, deskaShora});
}

void Stroj::nakresliKonzoliFront() {
    const bool vysvetleni = model.VYSVETLENI > 0;
    pohled.napric(vrstva("MCosaVpredu"), {vysvetleni ? -90.0 : -105.0, 0, OSA_Y});
    pohled.napric(vrstva("MCosaVpredu2"), {-100, 0, OSA_Y});

    const auto [hrana, shora, zepredu, zboku] = barvaKonzole;
    Prkno prkno(cista("MCpaprsekKonzoleFront"), pohled, hrana);
    const auto bok = [&, zboku = zboku](double y) {
        prkno.plocha(zboku, {{-140, 40 * y, 395},
                             {-140, 40 * y, 405},
                             {-90, 40 * y, 405},
                             {-90, 20 * y, -25},
                             {-100, 20 * y, -25},
                             {-100, 40 * y, 395}});
    };
    bok(-1);
    prkno.plocha(zepredu, {{-100, -20, -25}, {-100, -40, 395}, {-100, 40, 395}, {-100, 20, -25}},
                 7);
    prkno.plocha(shora, {{-100, 20, -25}, {-100, -20, -25}, {-90, -20, -25}, {-90, 20, -25}});
    prkno.plocha(shora, {{-140, 40, 395}, {-140, -40, 395}, {-100, -40, 395}, {-100, 40, 395}}, 5);
    prkno.plocha(zepredu, {{-140, 40, 395}, {-140, 40, 405}, {-140, -40, 405}, {-140, -40, 395}});
    bok(1);
}

void Stroj::nakresliKonzoliBack() {
    pohled.napric(vrstva("MCosaVzadu"), {-90, 0, OSA_Y});
    const auto [hrana, shora, zepredu, zboku] = barvaKonzole;
    Prkno prkno(cista("MCpaprsekKonzoleBack"), pohled, hrana);
    // The leg alone stands once more before the axles that come out of it.
    Prkno noha(cista("MCnohaKonzoleBack"), pohled, hrana);

    prkno.plocha(zepredu, {{140, 40, 395}, {140, 40, 405}, {140, -40, 405}, {140, -40, 395}});
    prkno.plocha(shora, {{140, 40, 395}, {140, -40, 395}, {100, -40, 395}, {100, 40, 395}}, 5);
    prkno.plocha(zboku, {{90, -40, 395}, {90, -20, -25}, {100, -20, -25}, {100, -40, 395}});
    prkno.plocha(zboku, {{140, 40, 395},
                         {140, 40, 405},
                         {90, 40, 405},
                         {90, 20, -25},
                         {100, 20, -25},
                         {100, 40, 395}});
    noha.plocha(zboku, {{100, 40, 395}, {90, 40, 395}, {90, 20, -25}, {100, 20, -25}});
    for (Prkno* kam : {&prkno, &noha}) {
        kam->plocha(shora, {{100, 20, -25}, {100, -20, -25}, {90, -20, -25}, {90, 20, -25}});
        kam->plocha(zepredu, {{90, -20, -25}, {90, -40, 405}, {90, 40, 405}, {90, 20, -25}}, 7);
    }
}

void Stroj::nakresliPricku() {
    const auto [hrana, shora, zepredu, zboku] = barvaKonzole;
    const double v = -160, z = -140, b = 305, s = -25, d = 25;
    Prkno prkno(cista("MCpaprsekPricka"), pohled, hrana);
    prkno.plocha(shora, {{v, -b, s}, {v, b, s}, {z, b, s}, {z, -b, s}}, 3);
    prkno.plocha(zepredu, {{v, -b, s}, {v, b, s}, {v, b, d}, {v, -b, d}}, 8);
    prkno.plocha(zboku, {{v, b, s}, {z, b, s}, {z, b, d}, {v, b, d}});
}

}  // namespace ele_wimshurst
