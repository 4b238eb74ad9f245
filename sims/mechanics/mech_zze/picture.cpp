#include "sims/mechanics/mech_zze/picture.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace mech_zze {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr Colour barva = 0x0000FF;  // the track's line
constexpr double zvetseni = 1.4;    // of the skier
constexpr Colour snih = 0xFFFFFF, stin = 0xDCE7F3;

// A limb: its outline, then its colour.
void koncetina(Drawing& art, const std::vector<Point>& body, double tloustka, Colour material) {
    const kit::Tone t = kit::tone(material);
    art.line(tloustka + 1.1, t.edge).polyline(body).line(tloustka, t.lit).polyline(body).noLine();
}

void nakresliLyzare(Drawing& art) {
    constexpr Colour bunda = 0xF28C28, kalhoty = 0x34568B, prilba = 0xF4F6F8;
    const auto hul = [&art](Point ruka, Point hrot) {
        art.line(0.8, palette::ink).moveTo(ruka).lineTo(hrot).noLine();
    };
    hul({9.5, -16.5}, {-8, -8});
    // The far leg.
    koncetina(art, {{-4.5, -14}, {3.8, -10.5}, {-0.8, -3.4}}, 4, mix(kalhoty, palette::ink, 0.35));
    koncetina(art, {{-5, -14.5}, {3.5, -10}, {-2, -3}}, 4.6, kalhoty);
    koncetina(art, {{-3, -2.6}, {1.4, -2.2}}, 3, 0xD64541);  // the boot
    koncetina(art, {{-4.8, -15.5}, {3.6, -22.5}}, 7, bunda);
    kit::ball(art, 8.4, -27, 4.4, palette::skin);
    art.line(0.6, kit::tone(prilba).edge)
        .fill(prilba)
        .path("M4.2 -25 A4.9 4.9 0 0 1 13 -28.8 L8.5 -27.4 L6.6 -24 Z")
        .endFill();
    art.line(0.5, palette::ink)
        .fill(0x2367C9)
        .path("M8.8 -28.6 L13 -29.2 L13.2 -26.8 L9.4 -26.3 Z")
        .endFill()
        .noLine();
    hul({10, -16}, {-9, -6.5});
    koncetina(art, {{3.6, -21.5}, {4.4, -16}, {9.6, -16.2}}, 2.9, mix(bunda, palette::ink, 0.12));
    art.fill(palette::ink).circle(10, -16.2, 1.7).endFill();
}

void nakresliLyze(Drawing& art, int snimek) {
    // The tail ends where the track begins; before the boots they are longer.
    constexpr double vzadu = lyzarW / 2 / zvetseni, vpredu = 15;  // px
    art.line(1.5, 0xB3261E);
    if (snimek == 1)
        art.moveTo(-vzadu, -1).lineTo(vpredu - 3, -1).curveTo(vpredu - 0.5, -1, vpredu + 0.5, -3.6);
    else
        art.moveTo(-vzadu, -2).curveTo(1, 0.8, vpredu - 1, -4).lineTo(vpredu + 0.4, -6);
    art.noLine();
}

void oblouk(Drawing& art, const Kruh& kruh, double od, double po, double navic = 0) {
    art.arc(kruh.stred.x, kruh.stred.y, kruh.r + navic, od, po);
}

// The loop is built of snow: its thickness lies outside the line that is skied on.
void snehovyPas(Drawing& art, const Kruh& kruh, double od, double po) {
    constexpr double tloustka = 7;  // px
    art.line({.width = tloustka + 1.5,
              .colour = mix(stin, palette::ink, 0.25),
              .cap = stage::Cap::flat});
    oblouk(art, kruh, od, po, tloustka / 2);
    art.line({.width = tloustka, .colour = snih, .cap = stage::Cap::flat});
    oblouk(art, kruh, od, po, tloustka / 2);
    art.line({.width = tloustka / 2, .colour = stin, .cap = stage::Cap::flat});
    oblouk(art, kruh, od, po, tloustka * 0.75);
    art.noLine();
}

std::vector<Point> povrch(const Trasa& trasa) {
    std::vector<Point> body{{-sirka, start.y}, start};
    for (const Roh& roh : trasa.rohy) {
        body.push_back(roh.T1);
        if (!roh.vPrimce) {
            for (double x = std::floor(roh.T1.x) + 1; x < roh.T2.x; ++x)
                body.push_back({x, roh.vyska(x)});
        }
        body.push_back(roh.T2);
    }
    body.push_back({sirka, 0});
    return body;
}

}  // namespace

MClyzar_5::MClyzar_5() : Film(2, {}, false), MClyze(add<Film>("MClyze", 2, nakresliLyze, false)) {
    nakresliLyzare(postava.art);
    setIndex(postava, 0);
    // Larger than the track's measure has him, so that the last row sees him.
    MClyze.scaleY = postava.scaleY = zvetseni;
    pose([this](int snimek) {
        MClyze.scaleX = postava.scaleX = snimek == 1 ? zvetseni : -zvetseni;
    });
}

// However he has fallen, he ends on his back, his skis in the air.
void MClyzar_5::poloz(bool lezi) {
    constexpr double pul = 15 * zvetseni;  // px to his middle
    constexpr double nadSnehem = 5;        // px: to his middle when he lies
    const auto nahoru = [](double px, double stupne) {
        return Point{px * std::sin(radians(stupne)), -px * std::cos(radians(stupne))};
    };
    const double natoceni = lezi ? (frame() == 1 ? -95 : 95) - rotation : 0;
    const Point misto = lezi ? nahoru(nadSnehem, -rotation) - nahoru(pul, natoceni) : Point{};
    for (Item* cast : {&postava, static_cast<Item*>(&MClyze)}) {
        cast->rotation = natoceni;
        cast->moveTo(misto);
    }
}

void nakresliHory(Drawing& art, const Trasa& trasa) {
    art.clear();
    art.fill(stage::Gradient{
                 .stops = {{0, 0x9CCBEE}, {1, 0xEEF6FC}}, .box = {0, 0, sirka, vyska}, .turn = 90})
        .rect(-kit::beyond, -kit::beyond, sirka + 2 * kit::beyond, vyska + 2 * kit::beyond)
        .endFill();
    kit::cloud(art, 250, 42, 74);
    kit::cloud(art, 392, 74, 50);
    const struct {
        double x, y, pulka;
    } hory[] = {{300, 165, 200}, {545, 150, 210}, {170, 205, 170}};
    for (const auto& [x, y, pulka] : hory) {
        if (trasa.dejVysku(x) - y < 30) continue;  // of its top alone one sees a white crumb
        const double pata = vyska, sklon = (pata - y) / pulka;
        art.fill(0xC6DAEB).polygon({{x, y}, {x + pulka, pata}, {x - pulka, pata}}).endFill();
        art.fill(0xB6CEE2)
            .polygon({{x, y},
                      {x + pulka, pata},
                      {x + pulka * 0.2, pata},
                      {x + 14, y + 70},
                      {x - 4, y + 40}})
            .endFill();
        const double cepice = 34;  // px: its cap of snow
        art.fill(0xF4F9FD)
            .polygon({{x, y},
                      {x + cepice / sklon, y + cepice},
                      {x + 8, y + cepice - 9},
                      {x - 2, y + cepice + 5},
                      {x - 10, y + cepice - 6},
                      {x - cepice / sklon, y + cepice}})
            .endFill();
    }
}

void nakresliTrajektorii(const Trasa& trasa, Drawing& trajektorie, Drawing& zeSmycky) {
    const auto& [vjezd, vrch, sjezd] = trasa.smycka;
    trajektorie.clear();
    snehovyPas(trajektorie, vrch, -180, 0);
    snehovyPas(trajektorie, vjezd, 0, 80);

    const std::vector<Point> cara = povrch(trasa);
    const struct {
        double hloubka;
        Colour barva;
    } vrstvy[] = {{0, snih}, {13, 0xF3F8FD}, {40, 0xE6EFF8}};
    for (const auto& vrstva : vrstvy) {
        std::vector<Point> zem{{-sirka, 2 * vyska}};
        for (const Point p : cara) zem.push_back({p.x, p.y + vrstva.hloubka});
        for (const Point p : {Point{2 * sirka, vrstva.hloubka}, Point{2 * sirka, 2 * vyska}})
            zem.push_back(p);
        trajektorie.fill(vrstva.barva).polygon(zem).endFill();
    }
    trajektorie.line(2, barva).polyline(cara);

    // Between the feet of the loop its arcs are the ground.
    trajektorie.line(2, snih)
        .fill(snih)
        .moveTo(sjezd.stred.x, trasa.rovina)
        .lineTo(vjezd.stred.x, trasa.rovina);
    const auto poOblouku = [&trajektorie](const Kruh& k, int od, int po) {
        for (int u = od; u != po; u += od < po ? 1 : -1)
            trajektorie.lineTo(k.stred + stage::polar(k.r, radians(u)));
    };
    poOblouku(vjezd, 90, 72);
    poOblouku(sjezd, 107, 89);
    trajektorie.endFill();

    trajektorie.line(2, barva);
    oblouk(trajektorie, vjezd, 90, 0);
    oblouk(trajektorie, vrch, 0, -180);
    oblouk(trajektorie, sjezd, 107, 90);
    trajektorie.noLine();

    zeSmycky.clear();
    snehovyPas(zeSmycky, sjezd, 180, 107);
    zeSmycky.line(2, barva);
    oblouk(zeSmycky, sjezd, 180, 107);
    zeSmycky.noLine();
}

void nakresliTreni(Drawing& art, Colour teplo) {
    art.line(2.2, 0xB3261E).moveTo(0, 8).lineTo(24, 8).curveTo(28, 8, 29, 4);
    art.line(1.5, teplo);
    for (const double x : {3.0, 11.0, 19.0})
        art.moveTo(x, 19).curveTo(x - 3, 16.5, x, 14.5).curveTo(x + 3, 12.5, x, 10.5);
    art.noLine();
}

}  // namespace mech_zze
