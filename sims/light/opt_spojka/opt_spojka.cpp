// A converging lens, and an exercise: how to construct the image from any two of the three
// principal rays.
#include "common/arrow.h"
#include "common/run_buttons.h"
#include "sims/light/common/lens.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace opt_spojka {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The exercise.
constexpr double ohniskoOdv = 70;                           // px: the focal length
constexpr double a1Odv = 4 * ohniskoOdv;                    // px: the object's distance
constexpr double vyskaOdv = 152.1;                          // px: the object's height
constexpr double a2Odv = 1 / (1 / ohniskoOdv - 1 / a1Odv);  // px: the image's distance
constexpr double ZOdv = -a2Odv / a1Odv;                     // the magnification
constexpr double osaX = 320, osaY = kit::RayDiagram::osaY;
constexpr Point dalsi{530, 354};  // px: the button to the exercise and back, clear of the green ray
enum Stav { nastaveni = 1, spojka, reseni, reseni1, reseni2, reseni3, pocetStavu = reseni3 };

class Spojka : public stage::Module {
public:
    Spojka();

private:
    void postavCviceni();
    void kresliReseni(stage::Drawing&, int stav);

    kit::Cocka cocka{*this, true, 5};
};

Spojka::Spojka() : Module({kit::RayDiagram::maxX, kit::RayDiagram::maxY}, pocetStavu) {
    kit::addArrowButton(*this, "MCnext", true, dalsi.x, dalsi.y).onTap = [this](auto&) {
        cocka.diagram.opust();
        goTo("reseni");
    };
    raise(cocka.diagram.MCpanel);
    cocka.diagram.patriNa(spojka);
    postavCviceni();
    label(spojka, "spojka");
    label(reseni, "reseni");
    label(reseni1, "reseni1");
    label(reseni2, "reseni2");
    label(reseni3, "reseni3");
    rule(nastaveni, [this] { goTo("spojka"); });
    rule(spojka, [this] { cocka.diagram.vrat(); });
}

void Spojka::postavCviceni() {
    constexpr int stran = 4;
    constexpr const char *tlacitka[stran] = {"Breseni", "Breseni1", "Breseni2", "Breseni3"},
                         *cisla[stran] = {"?", "1", "2", "3"};
    const auto misto = [](int i) { return Point{14.0 + 54 * i, 354}; };
    for (int i = 0; i < stran; ++i) {
        Item& obraz = add("obraz" + std::to_string(reseni + i));
        kresliReseni(obraz.art, reseni + i);
        kit::kresliStranku(obraz.art, cisla[i], misto(i));
        hold(obraz, reseni + i, reseni + i);
    }
    auto& zpet = kit::addArrowButton(*this, "MCzpet", false, dalsi.x, dalsi.y);
    zpet.onTap = [this](auto&) { goTo("spojka"); };
    hold(zpet, reseni, reseni3);
    // One button for each screen, not shown on its own.
    for (int i = 0; i < stran; ++i) {
        auto& tlacitko = add<stage::Button>(tlacitka[i], cisla[i], kit::velikostStranky.x,
                                            kit::velikostStranky.y);
        tlacitko.moveTo(misto(i));
        tlacitko.setFormat({.size = 20, .bold = true});
        tlacitko.onTap = [this, i](auto&) { goTo(reseni + i); };
        for (int stav = reseni; stav <= reseni3; ++stav)
            if (stav != reseni + i) hold(tlacitko, stav, stav);
    }
}

// The task, or two rays that meet in the image's tip.
void Spojka::kresliReseni(stage::Drawing& d, int stav) {
    const Point T{osaX - a1Odv, osaY - vyskaOdv}, O{osaX, osaY},
        I{osaX + a2Odv, osaY - ZOdv * vyskaOdv};
    const auto figura = [&d](double x, double meritko) {
        stage::Drawing predmet;
        kit::kresliPredmet(predmet, 1);
        d.add(predmet, {meritko, 0, 0, meritko, x, osaY});
    };
    for (const auto& [x, znak] : {std::pair{-2 * ohniskoOdv, "2F"}, std::pair{-ohniskoOdv, "F"},
                                  std::pair{ohniskoOdv, "F'"}, std::pair{2 * ohniskoOdv, "2F'"}}) {
        const double vedle = x > ohniskoOdv ? 4 : -4 - stage::formulaWidth(znak, 15);
        d.fill(palette::ink).circle(osaX + x, osaY, 3).endFill();
        d.add(stage::formula(znak, 15, palette::ink), stage::at(osaX + x + vedle, osaY + 3));
    }
    figura(T.x, vyskaOdv / 110);
    if (stav == reseni) {
        d.line(1.5, palette::softInk)
            .roundRect(I.x - 22, osaY + 30, 44, 58, 8)
            .noLine()
            .add(stage::outlines("?", {.size = 44, .colour = palette::accent, .bold = true}),
                 stage::at(I.x - 13, osaY + 32));
        return;
    }
    figura(I.x, ZOdv * vyskaOdv / 110);
    const auto paprsek = [&](Point ohyb, stage::Colour barva) {
        d.line(2, barva)
            .polyline({T, ohyb, kit::zaKraj(ohyb, kit::naKraj(ohyb, I - ohyb))})
            .noLine();
        const Point pul = (T + ohyb) * 0.5;
        stage::Drawing sipka;
        kit::arrowHead(sipka, barva, stage::degrees(std::atan2(ohyb.y - T.y, ohyb.x - T.x)), 14);
        d.add(sipka, stage::at(pul));
    };
    if (stav != reseni3) paprsek(O, 0x009900);
    if (stav != reseni2) paprsek({osaX, T.y}, 0xFF0000);
    if (stav != reseni1) paprsek({osaX, I.y}, 0xFF00FF);
    d.fill(palette::ink).circle(I, 4).endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Spojka>("opt_spojka");

}  // namespace opt_spojka
