#include <algorithm>
#include <cmath>

#include "sims/electricity/ele_obvod/art.h"
#include "sims/electricity/ele_obvod/ele_obvod.h"

namespace ele_obvod {

using stage::Point;

// --- The pair of plugs lays a lead: the one into a jack, then the other.

// The jack that takes a plug from this place, but not the one where the other plug is.
Zdirka ElObvod::najdiZdirku(Point p, Zdirka mimo) const {
    constexpr double blizko = 20;  // px
    for (const PanelDesky* panel : panely) {
        for (int z = 0; z < pocetZdirek(panel->panel); ++z) {
            const Point stred = panel->place() + bodZdirky(panel->panel, z), d = p - stred;
            const Zdirka zdirka{panel->panel, z};
            if (std::abs(d.x) < blizko && std::abs(d.y) < blizko && !(zdirka == mimo))
                return zdirka;
        }
    }
    return {};
}

void ElObvod::zapojBananek(int poradi, Zdirka z) {
    Bananek &tento = *bananky[poradi], &druhy = *bananky[1 - poradi];
    if (z.panel >= 0 && druhy.pripojen()) {
        const Zdirka prvni = druhy.zdirka;
        tento.vratitBananek(false);
        druhy.vratitBananek(false);
        deska.bananek = {};
        deska.panely[z.panel].plny = true;
        nakresliVolnyVodic();
        if (deska.existujeAktivniVodic(z, prvni) >= 0) {
            ukazPanely();
            return;
        }
        deska.polozVodic(z, prvni);
        if (znacky.size() < deska.spojeni.size()) pridejZnacky();
        nakresliVodic(deska.existujeAktivniVodic(z, prvni));  // also when a bulb bursts at once
        analyzovatObvody();
        return;
    }
    if (z.panel >= 0) {
        deska.bananek = z;
        deska.panely[z.panel].plny = true;
        ukazPanely();
    } else if (!druhy.pripojen()) {
        tento.vratitBananek(false);
    }
    nakresliVolnyVodic();
}

// The lead of the plug pair: from the jack with the one plug to the other, or between both.
void ElObvod::nakresliVolnyVodic() {
    MCdratBananky.pen.clear();
    const Bananek &prvni = *bananky[0], &druhy = *bananky[1];
    if (deska.bananek.panel < 0) {
        kresliDrat(MCdratBananky.pen, zVolneho(prvni.souradnice), zVolneho(druhy.souradnice),
                   zeleny, 1.5);
        return;
    }
    const Bananek& volny = prvni.pripojen() ? druhy : prvni;
    const KonecDratu a = zeZdirky(*panely[deska.bananek.panel], deska.bananek.zdirka),
                     b = zVolneho(volny.souradnice);
    kresliDrat(MCdratBananky.pen, a, b, zeleny);
    const Point stred = stredDratu(a, b);
    MCodstranit.moveTo(stred.x, std::max(stred.y, 10.0));
}

// --- Laid leads

void ElObvod::pridejZnacky() {
    const int i = int(znacky.size());
    znacky.emplace_back(
        MCpoleSpojeni, i, [this, i] { vlozAmpermetr(i); }, [this, i] { odstranitVodic(i); });
}

void ElObvod::odstranitVodic(int vodic) {
    deska.odstranitSpojeni(vodic);
    znacky[vodic].odstranit.visible = znacky[vodic].ampermetr.visible = false;
    analyzovatObvody();
}

// From the back to the front; side by side, the later one lies above.
std::vector<int> ElObvod::vytvoritSerazenePole() const {
    std::vector<int> poradi;
    for (std::size_t i = 0; i < deska.spojeni.size(); ++i) poradi.push_back(int(i));
    const auto hloubka = [this](int i) {
        const Spojeni& s = deska.spojeni[i];
        return panely[s.odkud.panel]->radek + panely[s.kam.panel]->radek;
    };
    std::stable_sort(poradi.begin(), poradi.end(),
                     [&](int a, int b) { return hloubka(a) > hloubka(b); });
    return poradi;
}

// Draws all leads anew, and the panels in full colour that something is plugged into. Where numbers
// are shown, those that a meter hid come back.
void ElObvod::nastavSpojeni(bool ukazOdstranit) {
    MCdrat.pen.clear();
    mistaZnacek.clear();
    for (stage::Item* vrstva : {&MCdrat, &MCdratVA0, &MCdratVA1})
        vrstva->alpha = MCinfo.visible ? 0.2 : 1;
    for (const int i : vytvoritSerazenePole()) {
        const Spojeni& s = deska.spojeni[i];
        znacky[i].odstranit.visible = s.aktivni && s.merakA < 0 && ukazOdstranit;
        znacky[i].ampermetr.visible = false;
        if (!s.aktivni) continue;
        if (s.merakA < 0)
            nakresliVodic(i);
        else
            nakresliDratMerakA(i);
    }
    for (int p = 0; p < pocetPanelu; ++p)
        deska.panely[p].plny = deska.maSpojeni(p) || deska.panely[p].praskla;
    ukazPanely();
    if (MCinfo.visible) nastavitProudyPotencialy();
}

// For a lead's marks: its middle, or where on its way they are clear of those that lie already.
Point ElObvod::volneMisto(const KonecDratu& a, const KonecDratu& b) const {
    struct Vec {
        Point stred;
        double vedle, nad;  // px: so far beside it or above it a mark with its label is clear
    };
    std::vector<Vec> veci;
    for (const Point znacka : mistaZnacek) veci.push_back({znacka, 48, 24});
    for (const stage::Film* clanek : MCclanek) veci.push_back({clanek->place(), 26, 26});
    for (const stage::Film* zarovka : MCzarovka) veci.push_back({zarovka->place(), 26, 26});
    for (const PanelDesky* panel : panely) {
        if (jeObjimka(panel->panel))
            veci.push_back({panel->place() + stredBanky * panel->scaleX, 38, 22});
        if (panel->panel == reostat)
            veci.push_back({panel->place() + Point{0, vyskaVinuti} * panel->scaleX, 74, 20});
        // Plugs, with their voltages below them.
        for (int z = 0; z < pocetZdirek(panel->panel); ++z)
            veci.push_back({panel->bodNaScene(z) + Point{0, 17}, 42, 27});
    }

    Point nejlepsi;
    double nejvic = -1;
    for (int i = 0; i <= 18; ++i) {  // ever further from the middle, to both sides in turn
        const double cast = 0.5 + (i % 2 ? -0.04 : 0.04) * ((i + 1) / 2);
        const Point p = bodDratu(a, b, cast);
        double volno = 1;  // below 1 it would touch something
        for (const Vec& vec : veci) {
            const Point d = p - vec.stred;
            volno = std::min(volno, std::max(std::abs(d.x) / vec.vedle, std::abs(d.y) / vec.nad));
        }
        if (volno <= nejvic) continue;
        nejvic = volno;
        nejlepsi = p;
    }
    return nejlepsi;
}

void ElObvod::nakresliVodic(int vodic) {
    const Spojeni& s = deska.spojeni[vodic];
    const auto konce = [&](double vyska) {
        return std::pair{zeZdirky(*panely[s.odkud.panel], s.odkud.zdirka, vyska),
                         zeZdirky(*panely[s.kam.panel], s.kam.zdirka, vyska)};
    };
    auto [a, b] = konce(odskok);
    if (stredDratu(a, b).y < 0) std::tie(a, b) = konce(odskok / 2);  // it would leave the scene
    mistaZnacek.push_back(volneMisto(a, b));
    znacky[vodic].umisti(mistaZnacek.back());
    kresliDrat(MCdrat.pen, a, b, std::abs(s.proud) > PROUDMAX ? pretizeny : zeleny);
}

}  // namespace ele_obvod
