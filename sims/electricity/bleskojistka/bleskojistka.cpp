// A lightning arrester: the surge of a bolt jumps its gap to earth, and the arc climbs the horns
// and dies.
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/toggles.h"
#include "sims/electricity/common/spark.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace bleskojistka {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{528, 330, 12};
constexpr double prirustek = 1.0 / 12;  // s
constexpr unsigned interval = 3;        // s between bolts
constexpr kit::Spark blesk{.length = 84, .spread = 38, .along = {0, 1}, .frayed = 15};
constexpr double vedeni = 82;                // px: the y of the power line
constexpr double odkud = 174, rozsah = 180;  // px: there bolts strike it
constexpr double zem = 288;
constexpr double xJiskriste = 250, yJiskriste = 206;  // the horns' narrowest place
constexpr double yPaty = 228, sirkaPaty = 68;         // where their leads are joined to them
constexpr double vyskaRuzku = 98;
constexpr const char* deje[] = {"a1", "b1", "c1"};  // the arcs of three bolts
constexpr int snimkuDeje = 22;
constexpr int obloukNapovedy = 12;  // a frame in which the arc stands half-way up
constexpr stage::Colour vodic = 0xC9D2DB, svetlo = 0xB28CE2;

// Half the way between the horns, so far above their narrowest place.
double polovinaMezery(double nad) { return 7 + 40 * std::pow(nad / vyskaRuzku, 1.7); }

// A light without an edge.
void kresliZar(Drawing& art, stage::Point kde, double polomer, double sytost) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, sytost},
                                       {0.16, 0xF3E6FF, 0.85 * sytost},
                                       {0.4, svetlo, 0.35 * sytost},
                                       {1, svetlo, 0}},
                             .box = {kde.x - polomer, kde.y - polomer, 2 * polomer, 2 * polomer}});
    art.circle(kde, polomer).endFill();
}

class Bleskojistka : public stage::Module {
public:
    Bleskojistka();

private:
    void kresliKrajinu();
    void kresliVedeni();
    void kresliBleskojistku();
    void kresliDej(Drawing&, int snimek);
    void nakresliBlesk(double x, double kryti);  // with what it does to the arrester
    void uder();
    void kresleni();

    double cas = interval - 1;  // s since the last bolt
    unsigned efekt = 0;
    double zasah = 0;  // px: where the last bolt struck the line
    bool zvuk = true;
    stage::Sound snd{"rana", kit::bangSound()};

    stage::Film& MCstart = add<stage::Film>(
        "MCstart", 1 + 3 * snimkuDeje, [this](Drawing& art, int f) { kresliDej(art, f); }, false);
    stage::Film& tlacitko = kit::addSoundToggle(*this, "tlacitko", 12, 284, 0.9);
    Item &lightning = add("lightning"), &bila = add("bila");
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Bleskojistka::Bleskojistka() : Module(scena) {
    kresliKrajinu();
    kresliVedeni();
    kresliBleskojistku();
    for (int i = 0; i < 3; ++i) {
        MCstart.label(2 + i * snimkuDeje, deje[i]);
        MCstart.rule(1 + (i + 1) * snimkuDeje, [this] { MCstart.stop(); });
    }
    tlacitko.onTap = [this](auto&) {
        zvuk = !zvuk;
        tlacitko.goTo(zvuk ? 1 : 2);
    };
    // Until the first bolt, a pale picture of what will happen.
    nakresliBlesk(xJiskriste - sirkaPaty, 0.45);
    MCstart.goTo(obloukNapovedy);
    akceKresleni.start();
}

void Bleskojistka::kresliKrajinu() {
    constexpr double daleko = kit::beyond;
    backdrop.fill(stage::Gradient{.stops = {{0, 0x1A2230}, {0.6, 0x3B4A5F}, {1, 0x5E6F80}},
                                  .box = {0, 0, 528, 290},
                                  .turn = 90});
    backdrop.rect(-daleko, -daleko, 528 + 2 * daleko, 290 + daleko).endFill();
    // A ceiling without a gap: wherever a bolt falls, it comes out of a cloud. Nearer ones hang
    // before it.
    backdrop.fill(0x2B3646).moveTo(-daleko, -daleko);
    for (double x = -daleko; x <= 528 + daleko; x += 4)
        backdrop.lineTo(x, 50 + 5 * std::sin(x / 29) + 4 * std::sin(x / 17 + 1));
    backdrop.lineTo(528 + daleko, -daleko).endFill();
    for (int i = -8; i <= 11; ++i)
        kit::stormCloud(backdrop, 52 + 142 * i, i % 2 ? 38 : 30, i % 2 ? 128 : 96);
    // Hills and a meadow, on to the edges of the screen.
    backdrop.fill(0x2E4436).moveTo(-800, 300);
    for (int x = -800; x <= 1400; x += 10)
        backdrop.lineTo(x, 252 + 7 * std::sin(x / 43.0) + 5 * std::sin(x / 71.0));
    backdrop.lineTo(1400, 300).endFill();
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x3F5C3C}, {1, 0x2A3F2B}}, .box = {0, 284, 528, 46}, .turn = 90});
    backdrop.rect(-daleko, 284, 528 + 2 * daleko, 46 + daleko).endFill();
}

// The power line on its poles, and the house that it leads to.
void Bleskojistka::kresliVedeni() {
    constexpr double posledni = 400, xDomu = 468, vyskaDomu = 92;
    for (const double x : {96.0, posledni}) {
        kit::shadow(art, {x, zem}, 10, 6);
        kit::plate(art, {x - 5, vedeni + 15, 10, zem - vedeni - 15}, 2, 0x6B5238);
        kit::plate(art, {x - 5, vedeni - 3, 10, 18}, 3, 0xA3563E);  // the line lies in its groove
        kit::plate(art, {x - 8, vedeni + 8, 16, 5}, 2.5, 0xC0674A);
    }
    Item &dum = add("dum"), &okno = add("okno");
    setIndex(dum, 0);
    setIndex(okno, 1);
    kit::house(dum.art, xDomu, zem, vyskaDomu);
    dum.colour = {.factor = {0.72, 0.74, 0.84}};
    const double k = vyskaDomu / 45;  // the lit panes of its window
    for (const double x : {-15.5, -9.5}) {
        okno.art.fill(0xFFDF8A).rect(xDomu + k * x, zem - 20.5 * k, 5 * k, 9 * k).endFill();
    }
    art.line(2, vodic).moveTo(-kit::beyond, vedeni).lineTo(528 + kit::beyond, vedeni);
    art.line(1.5, vodic).moveTo(posledni, vedeni).lineTo(xDomu, zem - vyskaDomu + 4).noLine();
}

// A horn on the line and a horn to earth, each on its insulator.
void Bleskojistka::kresliBleskojistku() {
    constexpr double yRamu = yPaty + 28;
    kit::shadow(art, {xJiskriste, zem}, 104, 8);
    for (const double s : {-1.0, 1.0})
        kit::plate(art, {xJiskriste + 42 * s - 3, yRamu, 6, zem - yRamu}, 1, palette::steel);
    kit::plate(art, {xJiskriste - 56, yRamu, 112, 7}, 2, palette::steel);

    const double privod = xJiskriste - sirkaPaty, svod = xJiskriste + sirkaPaty;
    art.line(2, vodic).moveTo(privod, vedeni).lineTo(privod, yPaty);
    art.moveTo(svod, yPaty).lineTo(svod, 302);
    art.line(2.5, vodic);
    for (int i = 0; i < 3; ++i)
        art.moveTo(svod - 14 + 5 * i, 302 + 6 * i).lineTo(svod + 14 - 5 * i, 302 + 6 * i);
    art.noLine();

    for (const double s : {-1.0, 1.0}) {
        const double x = xJiskriste + 42 * s;
        kit::plate(art, {x - 6, yPaty, 12, 28}, 3, 0xA3563E);
        for (int i = 0; i < 3; ++i)
            kit::plate(art, {x - 11, yPaty + 5 + 7.5 * i, 22, 4.5}, 2, 0xC0674A);
        std::vector<stage::Point> ruzek{{xJiskriste + s * sirkaPaty, yPaty},
                                        {xJiskriste + s * 30, yPaty}};
        for (double nad = 0; nad <= vyskaRuzku; nad += 7)
            ruzek.push_back({xJiskriste + s * (polovinaMezery(nad) + 2.5), yJiskriste - nad});
        const kit::Tone med = kit::tone(palette::copper);
        art.line(6, med.edge).polyline(ruzek);
        art.line(4.5, med.lit).polyline(ruzek);
        art.line(1.2, med.shine, 0.7).polyline(ruzek).noLine();
    }
}

// The surge runs along the line to the horns, an arc strikes where they are closest, climbs,
// lengthens and breaks.
void Bleskojistka::kresliDej(Drawing& d, int f) {
    if (f == 1) return;
    const int dej = (f - 2) / snimkuDeje, snimek = (f - 2) % snimkuDeje;
    constexpr int nabeh = 4, konec[] = {15, 18, 21};  // each bolt's arc climbs a little higher
    if (snimek < nabeh) {
        const double privod = xJiskriste - sirkaPaty, podel = std::abs(privod - zasah);
        const double draha = (podel + yPaty - vedeni) * snimek / nabeh;
        if (draha < podel)
            kresliZar(d, {zasah + (privod - zasah) * draha / podel, vedeni}, 26, 1);
        else
            kresliZar(d, {privod, vedeni + draha - podel}, 26, 1);
        return;
    }
    if (snimek >= konec[dej]) return;
    const double t = double(snimek - nabeh) / (20 - nabeh), nad = 2 + (vyskaRuzku - 8) * t;
    const double pul = polovinaMezery(nad), y = yJiskriste - nad, sila = 1 - 0.4 * t;
    kresliZar(d, {xJiskriste, y - 10 * t}, 60 + 40 * t, 0.4 * sila);
    std::vector<stage::Point> oblouk;
    constexpr int dilku = 9;
    for (int i = 0; i <= dilku; ++i) {
        const double u = double(i) / dilku;
        const double vlna = i % dilku ? 6 * std::sin(i * 2.3 + f * 1.7) * (0.25 + t) : 0;
        oblouk.push_back(
            {xJiskriste - pul + 2 * pul * u, y - 24 * t * std::sin(u * stage::pi) + vlna});
    }
    for (double sirka = 14; sirka > 3; sirka -= 1.5)
        d.line(sirka, svetlo, 0.11 * sila).polyline(oblouk);
    d.line(3.5, 0xFF9CFF, 0.8 * sila).polyline(oblouk);
    d.line(1.75, 0xFFFFFF, sila).polyline(oblouk).noLine();
    // The current runs to earth.
    kresliZar(d, {xJiskriste + sirkaPaty, yPaty + std::fmod(snimek * 27.0, 302 - yPaty)}, 12, 1);
}

void Bleskojistka::nakresliBlesk(double x, double kryti) {
    bila.moveTo(x, 0);
    lightning.moveTo(x + 0.3, 0);
    kit::drawSpark(lightning, bila, blesk, true);
    for (Item* i : {static_cast<Item*>(&MCstart), &lightning, &bila}) i->alpha = kryti;
}

void Bleskojistka::uder() {
    zasah = odkud + rozsah * stage::random();
    nakresliBlesk(zasah, 1);
}

void Bleskojistka::kresleni() {
    cas += prirustek;
    if (cas > interval) {
        uder();
        if (zvuk) snd.play();
        cas = 0;
        MCstart.goPlay(deje[efekt]);
        efekt = (efekt + 1) % 3;
    } else if (cas < 4 * prirustek) {
        lightning.pen.clear();
        bila.pen.clear();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Bleskojistka>("bleskojistka");

}  // namespace bleskojistka
