#include "sims/mechanics/mech_newton2/graphs.h"

#include "common/art.h"
#include "common/readout.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mech_newton2 {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double maxGraf = 1.2;  // the range of an axis over the constant that it shows
constexpr stage::Rect graf{678, 138, 368, 510};  // px: the graph with its margins
constexpr Point pocatek{graf.x + 20, graf.y + graf.height - 20};
constexpr int W = int(graf.width) - 40, H = int(graf.height) - 60;

constexpr struct {
    const char *znacka, *jednotka;
    stage::Colour barva;
} veliciny[] = {
    {"s", "m", barvaDraha}, {"v", "m.s^-1", barvaRychlost}, {"a", "m.s^-2", barvaZrychleni}};

// View buttons: sliders for the panel, the symbols of what a graph shows.
void znakTlacitka(stage::Drawing& art, int pohled, bool vybrane) {
    art.line(1, vybrane ? palette::accent : palette::rule)
        .fill(vybrane ? palette::accentSoft : palette::card);
    art.roundRect(0.5, 0.5, 71, 43, 9).endFill().noLine();
    if (pohled == 1) {
        for (int i = 0; i < 3; ++i) {
            const double y = 12 + 10 * i, x = i == 1 ? 44 : 28;
            art.line(2, palette::softInk)
                .moveTo(20, y)
                .lineTo(52, y)
                .line(1.5, palette::softInk)
                .fill(palette::card)
                .circle(x, y, 3.6)
                .endFill()
                .noLine();
        }
        return;
    }
    const int prvni = pohled == 5 ? 0 : pohled - 2, posledni = pohled == 5 ? 2 : prvni;
    for (int i = prvni; i <= posledni; ++i) {
        const double x = 36 + (pohled == 5 ? 18 * (i - 1) : 0), size = pohled == 5 ? 21 : 24;
        art.add(stage::formula(veliciny[i].znacka, size, veliciny[i].barva),
                stage::at(x - stage::formulaWidth(veliciny[i].znacka, size) / 2, 22 - size * 0.62));
    }
}

void popisGrafu(stage::Drawing& art, int pohled) {
    art.fill(0, 0).rect(0, -graf.height, graf.width, graf.height).endFill();
    const double nad = -graf.height + 14;
    if (pohled < 5) {
        const auto& v = veliciny[pohled - 2];
        art.add(stage::formula(std::string(v.znacka) + " [(" + v.jednotka + ")]", 16, v.barva),
                stage::at(12, nad));
    } else {
        for (int i = 0; i < 3; ++i)
            art.add(stage::formula(veliciny[i].znacka, 16, veliciny[i].barva),
                    stage::at(16.0 + 30 * i, nad));
    }
    const double sirka = stage::formulaWidth("t [(s)]", 16), x = graf.width - 24 - sirka;
    art.fill(palette::card).rect(x - 3, -47, sirka + 6, 21).endFill();
    art.add(stage::formula("t [(s)]", 16, palette::ink), stage::at(x, -47));
}

}  // namespace

Grafy::Grafy(stage::Item& scene, stage::Item& panel, const Model& model)
    : scene(scene),
      model(model),
      MCtlacitko([&] {
          std::array<stage::Button*, 5> tlacitka;
          for (int k = 1; k <= 5; ++k) {
              stage::Button& b = *(tlacitka[k - 1] = &scene.add<stage::Button>(
                                       "MCtlacitko" + std::to_string(k), "", 72, 44));
              b.moveTo(648 + 76 * (k - 1), 14);
              b.setLook([this, k](stage::Drawing& art, stage::ButtonState) {
                  znakTlacitka(art, k, k == GRAF);
              });
          }
          return tlacitka;
      }()),
      MCgraf([&] {
          std::array<stage::Item*, 5> pohledy{&panel};
          for (int k = 2; k <= 5; ++k) {
              pohledy[k - 1] = &scene.add("MCgraf" + std::to_string(k));
              pohledy[k - 1]->moveTo(graf.x, graf.bottom());
              pohledy[k - 1]->visible = false;
              popisGrafu(pohledy[k - 1]->art, k);
          }
          return pohledy;
      }()),
      os(scene, pocatek, W, H),
      stopa(scene.add("stopa")),
      MCcaraX(scene.add("MCcaraX")),
      MCcaraY(scene.add("MCcaraY")),
      MCpaprsekGraf{&scene.add("MCpaprsekGraf1"), &scene.add("MCpaprsekGraf2"),
                    &scene.add("MCpaprsekGraf3")},
      body(scene.add("body")),
      MCdata(scene.add<stage::Film>("MCdata", 4, stage::Film::Draw{}, false)) {
    for (stage::Item* vrstva : MCpaprsekGraf) vrstva->moveTo(pocatek);
    for (stage::Item* vrstva : {&stopa, &body}) {
        vrstva->moveTo(pocatek);
        vrstva->finger = stage::Finger::through;
    }
    MCcaraX.art.line(1, palette::softInk, 0.8).moveTo(0, 0).lineTo(0, -H - 10);
    MCcaraY.art.line(1, palette::softInk, 0.8).moveTo(0, 0).lineTo(W + 10, 0);
    MCcaraX.moveTo(pocatek + Point{0, 5});
    MCcaraY.moveTo(pocatek - Point{5, 0});

    // The time stands in every state, below it what the view shows.
    MCdata.moveTo(664, 82);
    const auto udaj = [&](const std::string& name, const char* znacka, const std::string& jednotka,
                          stage::Colour barva, double y) {
        stage::Text& text = kit::addValue(MCdata, name, znacka, "[" + jednotka + "]", 0, y,
                                          {.size = 17, .colour = barva});
        return Udaj{&text, text.x};
    };
    dataCas = udaj("dataCas", "t", "s", palette::ink, 0);
    constexpr const char* jmena[] = {"dataDraha", "dataRychlost", "dataZrychleni"};
    for (int i = 0; i < 3; ++i)
        data[i] = udaj(jmena[i], veliciny[i].znacka, veliciny[i].jednotka, veliciny[i].barva, 30);
    for (int i = 0; i < 3; ++i) {
        MCdata.hold(*data[i].text, i + 1, i + 1);
        MCdata.hold(*data[i].text, 4, 4);
    }
    MCdata.pose([this](int stav) {
        constexpr double vedleSebe[] = {0, 118, 258};  // px
        for (int i = 0; i < 3; ++i)
            data[i].text->x = data[i].odsazeni + (stav == 4 ? vedleSebe[i] : 0);
    });

    for (int k = 1; k <= 5; ++k) MCtlacitko[k - 1]->onTap = [this, k](auto&) { prepniGraf(k); };
    ukazKurzor(false);
    prepniGraf(1);
}

std::vector<Grafy::Osa> Grafy::osy() const {
    if (GRAF == 1) return {};
    if (GRAF < 5) return {{Velicina(GRAF - 2), 0, 0}};
    return {{Velicina::draha, 0, barvaDraha},
            {Velicina::rychlost, posunGrafu / 2, barvaRychlost},
            {Velicina::zrychleni, posunGrafu, barvaZrychleni}};
}

double Grafy::rozsah(Velicina velicina) const {
    const bool rovnomerny = model.ZRYCHLENI == 0;
    switch (velicina) {
        case Velicina::draha:
            return 1;
        case Velicina::rychlost:
            return rovnomerny ? maxGraf : model.rychlostCelkem;
        default:
            return rovnomerny ? 1 : maxGraf * model.ZRYCHLENI;
    }
}

Point Grafy::bod(Velicina velicina, double cas) const {
    return {posun() + cas * (W - posun()) / model.casCelkem,
            -model.hodnota(velicina, cas) * H / rozsah(velicina)};
}

void Grafy::prepniGraf(int pohled) {
    const int driv = GRAF;
    GRAF = pohled;
    for (const int k : {driv, GRAF}) {
        const bool vybrany = k == GRAF;
        stage::Button& tlacitko = *MCtlacitko[k - 1];
        tlacitko.enabled = !vybrany;  // no taps, no hand
        tlacitko.redraw();
        MCgraf[k - 1]->visible = vybrany;
    }
    nakresliOsy();
}

void Grafy::nakresliOsy() {
    os.zrusCas();
    os.zrusY();
    smaz();
    stopa.pen.clear();
    ukazKurzor(GRAF > 1 && model.muzeJet());
    if (GRAF == 1) return;

    os.nakresliCas(model.casCelkem, posun());
    for (const Osa& osa : osy()) os.nakresliY(rozsah(osa.velicina), osa.x, osa.barva);
    if (GRAF == 5) os.nakresliX();
    naznacKrivky();
    nakresliGraf();
    MCdata.goTo(GRAF - 1);
}

void Grafy::obnov() {
    if (GRAF > 1) nakresliOsy();
}

void Grafy::ukazKurzor(bool ano) {
    MCcaraX.visible = MCcaraY.visible = MCdata.visible = body.visible = ano;
}

void Grafy::ukazBody(double cas) {
    body.pen.clear();
    body.pen.line(1, palette::card);
    for (const Osa& osa : osy()) {
        const Point p = bod(osa.velicina, cas);
        body.pen.fill(veliciny[int(osa.velicina)].barva).circle(p.x, p.y, 5).endFill();
    }
}

void Grafy::naznacKrivky() {
    if (!model.muzeJet()) return;
    constexpr int tecek = 24;
    for (const Osa& osa : osy()) {
        stopa.pen.noLine().fill(veliciny[int(osa.velicina)].barva, 0.45);
        for (int i = 0; i <= tecek; ++i) {
            const Point p = bod(osa.velicina, model.casCelkem * i / tecek);
            stopa.pen.circle(p.x, p.y, 2.6);
        }
        stopa.pen.endFill();
    }
}

void Grafy::smaz() {
    for (stage::Item* vrstva : MCpaprsekGraf) vrstva->pen.clear();
}

// The curves from time 0 to now, a point for each px of the time axis.
void Grafy::nakresliGraf() {
    if (!model.muzeJet()) return;
    const double naPixel = model.casCelkem / (W - posun());
    const int bodu = int(stage::rounded(model.cas / naPixel));
    const std::vector<Osa> krivky = osy();
    for (std::size_t k = 0; k < krivky.size(); ++k) {
        stage::Drawing& pen = MCpaprsekGraf[k]->pen;
        pen.line(1, veliciny[int(krivky[k].velicina)].barva);
        for (int i = 0; i <= bodu; ++i) {
            const Point p = bod(krivky[k].velicina, i * naPixel);
            i == 0 ? pen.moveTo(p) : pen.lineTo(p);
        }
    }
}

void Grafy::kresliGraf() {
    if (GRAF == 1) return;
    const std::vector<Osa> krivky = osy();
    for (std::size_t i = 0; i < krivky.size(); ++i) {
        stage::Drawing& pen = MCpaprsekGraf[i]->pen;
        pen.line(1, veliciny[int(krivky[i].velicina)].barva);
        const Point p = bod(krivky[i].velicina, model.cas);
        model.cas == 0 ? pen.moveTo(p) : pen.lineTo(p);
    }
    const Point hlava = pocatek + bod(krivky[0].velicina, model.cas);
    MCcaraX.x = hlava.x;
    MCcaraY.y = hlava.y;
    ukazBody(model.cas);
    MCdata.alpha = 0.3;  // it rests while the cart runs
}

void Grafy::kurzor() {
    if (!MCdata.visible) return;
    MCdata.alpha = 1;
    const Point prst = scene.fromScreen(stage::Stage::now().finger());
    if (prst.x > pocatek.x && prst.x <= pocatek.x + W) MCcaraX.x = prst.x;
    if (GRAF == 5 && prst.y >= pocatek.y - H && prst.y < pocatek.y) MCcaraY.y = prst.y;

    const double odNuly = MCcaraX.x - pocatek.x - posun();  // px
    if (odNuly < 0) return;
    const double cas = odNuly / (10 * os.pomerCas);
    const auto napis = [](const Udaj& udaj, double hodnota) {
        udaj.text->setText(stage::text(stage::rounded(hodnota, 2)));
    };
    napis(dataCas, cas);
    ukazBody(cas);
    for (const Osa& osa : osy()) {
        const double hodnota = model.hodnota(osa.velicina, cas);
        napis(data[int(osa.velicina)], hodnota);
        if (GRAF < 5) MCcaraY.y = pocatek.y - hodnota * os.pomerY;
    }
}

}  // namespace mech_newton2
