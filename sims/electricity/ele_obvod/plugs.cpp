#include "sims/electricity/ele_obvod/plugs.h"

#include <cmath>

#include "sims/electricity/ele_obvod/art.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Point;

namespace {

constexpr Point domov[]{{540, 375}, {580, 375}};
constexpr stage::Rect rectPanely{130, 0, 500, 400};
constexpr stage::Colour barva = 0x15A33A;

// They call for a finger by a hop, first the one and then the other.
constexpr int skokOd = 9, snimkuSkoku = 17;
double vyskaSkoku(int snimek) {
    const double t = double(snimek - skokOd) / (snimkuSkoku - skokOd);  // 0..1 of the hop
    return t < 0 ? 0 : 14 * 4 * t * (1 - t);
}

}  // namespace

Bananek::Bananek(int poradi, Udalosti u)
    : Film(2, {}, false),
      poradi(poradi),
      udalosti(std::move(u)),
      MCbananSkok(add<Film>("MCbananSkok", snimkuSkoku, stage::Film::Draw{}, false)) {
    draw([](stage::Drawing& art, int snimek) {
        dotyk(art, 0, 5, 40, 42);
        if (snimek == 2)  // a jack would take it
            art.line(2, stage::palette::card)
                .fill(stage::palette::step, 0.75)
                .circle(0, 6, 15)
                .endFill()
                .noLine();
    });
    stage::Item& telo = MCbananSkok.add("telo");
    kresliBananek(telo.art, barva);
    MCbananSkok.label(skokOd, "stred");
    MCbananSkok.pose([&telo](int snimek) { telo.y = -vyskaSkoku(snimek); });
    MCbananSkok.rule(snimkuSkoku, [this] { MCbananSkok.stop(); });
    handCursor = true;
    onPress = [this](auto&) { mouseDOWNbananek(); };
    onMove = [this](const stage::Touch& prst) { mouseMOVEbananek(prst.scene); };
    onRelease = [this](auto&) { mouseUPbananek(); };
    vratitBananek(false);
}

void Bananek::vratitBananek(bool skok) {
    visible = true;
    bananekKlik = false;
    zdirka = {};
    goTo(1);
    if (!skok)
        MCbananSkok.goTo(1);
    else if (poradi == 0)
        MCbananSkok.goPlay("stred");
    else
        MCbananSkok.goPlay(1);
    souradnice = domov[poradi];
    moveTo(souradnice);
}

void Bananek::mouseDOWNbananek() {
    startDrag(rectPanely, true);
    bananekKlik = true;
    MCbananSkok.goTo(1);
    udalosti.stisk();
}

void Bananek::mouseMOVEbananek(Point prst) {
    if (!bananekKlik) return;
    if (distance(prst, place()) < 0.01) {
        souradnice = place();
        goTo(udalosti.kde(souradnice).panel >= 0 ? 2 : 1);
    } else {  // the finger has left the board
        stopDrag();
        vratitBananek(false);
    }
    udalosti.pohyb();
}

void Bananek::mouseUPbananek() {
    if (!bananekKlik) return;
    stopDrag();
    bananekKlik = false;
    const Zdirka cil = udalosti.kde(souradnice);
    if (cil.panel >= 0) {
        visible = false;
        zdirka = cil;
    }
    udalosti.zapojen(cil);
}

}  // namespace ele_obvod
