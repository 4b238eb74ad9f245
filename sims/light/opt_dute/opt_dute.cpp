// A concave mirror, whose vertex can be moved along the axis, and the three kinds of image that it
// forms.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/circles.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/light/common/mirror.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace opt_dute {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double osaY = kit::RayDiagram::osaY;
constexpr double w = 30;                            // px: a handle
constexpr double maxUkazovatkoV = 200 - w / 2 - 4;  // px: the tallest object
enum Stav { cekani = 1, s0, spojka, reseni1, reseni2, reseni3, pocetStavu = reseni3 };
const std::vector<kit::PopisPaprsku> svazek{{"1", "bZeleny", "MCsipkaZ", 0x009900},
                                            {"2", "bCerveny", "MCsipkaC", 0xFF0000},
                                            {"3", "bFialovy", "MCsipkaF", 0xFF00FF},
                                            {"4", "bSedy", "MCsipkaS", 0x8E99A5}};

class Dute : public stage::Module {
public:
    Dute();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void zjistiMaxVelikost();
    void posunZrcadlo();
    void postavReseni();

    kit::LanguageRoute jazyk{*this, {"parabola", "paraxial_approximation", "error"}, "s0"};
    kit::Zrcadlo zrcadlo{*this,
                         {.spojna = true,
                          .zrcadlo = true,
                          .ohnisko = 122,
                          .a1 = 306,
                          .vyska = 31.1,
                          .ovladani = 334,
                          .paprsky = svazek,
                          .omezVysku = [this] { zjistiMaxVelikost(); }}};
    kit::RayDiagram& diagram = zrcadlo.diagram;
    Item& MCukazovatkoZ = add("MCukazovatkoZ");
};

Dute::Dute() : Module({kit::RayDiagram::maxX, kit::RayDiagram::maxY}, pocetStavu) {
    MCukazovatkoZ.moveTo(diagram.osaX + 2 * w, osaY);
    kit::handle(MCukazovatkoZ.art, kit::Ways::aside);
    setIndex(MCukazovatkoZ, indexOf(diagram.MCukazovatkoH));
    MCukazovatkoZ.handCursor = true;
    MCukazovatkoZ.onPress = [this](auto&) {
        MCukazovatkoZ.startDrag(stage::Rect{320 + 2 * w, osaY, 320 - 2.5 * w, 0});
    };
    MCukazovatkoZ.onMove = [this](auto&) {
        if (MCukazovatkoZ.isDragged()) posunZrcadlo();
    };
    MCukazovatkoZ.onRelease = [this](auto&) { MCukazovatkoZ.stopDrag(); };
    kit::addArrowButton(*this, "MCnext", true, 590, 222).onTap = [this](auto&) {
        diagram.opust();
        goTo("reseni1");
    };
    diagram.patriNa(spojka);
    postavReseni();

    label(s0, "s0");
    label(spojka, "spojka");
    label(reseni1, "reseni1");
    label(reseni2, "reseni2");
    label(reseni3, "reseni3");
    rule(s0, [this] {
        zrcadlo.nastavTexty(jazyk["parabola"], jazyk["paraxial_approximation"], jazyk["error"]);
        goTo("spojka");
    });
    rule(spojka, [this] { diagram.vrat(); });
}

void Dute::posunZrcadlo() {
    zrcadlo.posun(MCukazovatkoZ.x - 2 * w);
    // Far to the right a button and a card lie behind the mirror: there it stands before them all.
    constexpr double tlacitko = 440;  // px
    const double vpravo = diagram.osaX + w / 2 + 4;
    diagram.MCukazovatkoV.x = diagram.rectV.x =
        vpravo < tlacitko - w / 2 ? vpravo : std::min(diagram.osaX - w, tlacitko - w / 2) - 4;
    diagram.rectH.width = MCukazovatkoZ.x - 3 * w;
    // It pushes the object along.
    diagram.MCukazovatkoH.x = std::min(diagram.MCukazovatkoH.x, diagram.osaX - w / 2);
    diagram.zmena_a1();
    diagram.zmena_f();
    zjistiMaxVelikost();
    diagram.vypocet();
    diagram.paprsky();
}

// The object's tip stays inside the mirror.
void Dute::zjistiMaxVelikost() {
    const double R = diagram.polomer, x1 = diagram.vrchol().x, zaC = R - (diagram.osaX - x1);
    const bool predC = x1 < zrcadlo.C().x;  // the object stands beyond the middle of curvature
    const double zrcadloTam = predC ? R : std::sqrt(R * R - zaC * zaC);
    const double nejvic = std::min(zrcadloTam, maxUkazovatkoV) - 4,
                 draha = predC ? nejvic : zrcadloTam;
    Item& uchop = diagram.MCukazovatkoV;
    uchop.y = std::max(uchop.y, osaY - nejvic);
    diagram.rectV = {uchop.x, osaY - draha, 0, draha - 4};
    diagram.zmena_y();
}

// The object beyond C, between C and F, and before F, with the two rays that construct the image.
void Dute::postavReseni() {
    constexpr double V = 430, f = 110, R = 2 * f;
    const Point C{V - R, osaY}, F{V - f, osaY};
    constexpr std::array<double, 3> vzdalenosti{320, 165, 62};
    constexpr std::array<double, 3> vysky{56, 40, 28};  // px: the rays stay near the axis
    for (std::size_t i = 0; i < vzdalenosti.size(); ++i) {
        const int stav = reseni1 + int(i);
        Item& obraz = add("obraz" + std::to_string(i + 1));
        hold(obraz, stav, stav);
        stage::Drawing& d = obraz.art;
        // Half a circle; its shade is as high as the glass.
        kit::kresliStin(d, C, R + 20, -90, 90);
        kit::kresliSklo(d, C, R + 1, R + 20, -90, 90);
        d.line(1.5, 0x0000FF).arc(C.x, osaY, R, -90, 90).noLine();
        // V stands on the glass.
        for (const auto& [x, znak, vedle] :
             {std::tuple{C.x, "C", -5}, std::tuple{F.x, "F", -5}, std::tuple{V, "V", 5}})
            d.fill(palette::ink)
                .circle(x, osaY, 3)
                .endFill()
                .add(stage::formula(znak, 16, palette::ink), stage::at(x + vedle, osaY + 3));
        const double a = vzdalenosti[i], vyska = vysky[i], a2 = 1 / (1 / f - 1 / a), Z = -a2 / a;
        const Point T{V - a, osaY - vyska}, I{V - a2, osaY - Z * vyska};
        for (const auto& [x, meritko, sytost] :
             {std::tuple{T.x, vyska / 110, 1.0},
              std::tuple{I.x, Z * vyska / 110, Z > 0 ? 0.5 : 1.0}}) {
            Item& figura = obraz.add(sytost < 1 ? "zdanlivy" : "figura");
            kit::kresliPredmet(figura.art, 1);
            figura.moveTo(x, osaY);
            figura.scaleX = meritko;
            figura.scaleY = meritko;
            figura.alpha = sytost;
        }
        for (const auto& [smer, barva] :
             {std::pair{Point{1, 0}, 0xFF0000u}, std::pair{F - T, 0xFF00FFu}}) {
            const Point P = kit::najdiPrusecik(C, R, T, kit::doprava(smer), false),
                        zpet = I.x < P.x ? I - P : P - I;
            d.line(2, barva).polyline({T, P, kit::zaKraj(P, kit::naKraj(P, zpet))});
            if (Z > 0) kit::carkovanaUsecka(d, P, I);
            d.noLine();
            stage::Drawing sipka;
            kit::arrowHead(sipka, barva, stage::degrees(std::atan2(P.y - T.y, P.x - T.x)), 14);
            const Point pul = (T + P) * 0.5;
            d.add(sipka, stage::at(pul));
        }
        d.fill(palette::ink).circle(I, 4).endFill();

        auto& tlacitko =
            add<stage::Button>("Breseni" + std::to_string(i + 1), std::to_string(i + 1),
                               kit::velikostStranky.x, kit::velikostStranky.y);
        tlacitko.moveTo(14 + 54 * double(i), 354);
        tlacitko.setFormat({.size = 20, .bold = true});
        tlacitko.onTap = [this, stav](auto&) { goTo(stav); };
        for (int jiny = reseni1; jiny <= reseni3; ++jiny)
            if (jiny != stav) hold(tlacitko, jiny, jiny);
        // The page that is shown has its number in the row, pressed.
        kit::kresliStranku(d, std::to_string(i + 1), tlacitko.place());
    }
    auto& zpet = kit::addArrowButton(*this, "MCzpet", false, 590, 354);
    zpet.onTap = [this](auto&) { goTo("spojka"); };
    hold(zpet, reseni1, reseni3);
}

}  // namespace

const stage::Registration here = stage::simulation<Dute>("opt_dute");

}  // namespace opt_dute
