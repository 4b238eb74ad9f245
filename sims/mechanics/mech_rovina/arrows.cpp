#include "sims/mechanics/mech_rovina/arrows.h"

#include "common/dashes.h"
#include "common/readout.h"

namespace mech_rovina {

Sipka::Sipka(stage::Colour barva, double tloustka, double vpred)
    : barva(barva), tloustka(tloustka), sirkaHrotu(tloustka * 1.3 + 8), vpred(vpred) {
    const double pul = tloustka / 2 + 5;
    // The head reaches past the shaft, but its tip lies where the force ends.
    MCsipka.art.fill(barva)
        .polygon({{vpred, -pul}, {vpred + sirkaHrotu - pres, 0}, {vpred, pul}})
        .endFill();
    MCsipka.art.fill(barva, 0).rect(0, -1, sirkaHrotu, 2).endFill();
    nastavDelku(0);
}

void Sipka::nastavDelku(double px) {
    nyni = px;
    MCcara.visible = MCsipka.visible = px > 0;
    // The shaft is as long as the arrow; what the head would not cover of it is not seen.
    const double videt = std::max(0.0, px - sirkaHrotu + pres + 1);
    MCcara.pen.clear();
    MCcara.pen.fill(barva).rect(vpred, -tloustka / 2, videt, tloustka).endFill();
    MCcara.pen.fill(barva, 0).rect(0, -tloustka / 2, px, tloustka).endFill();
    MCsipka.x = px - sirkaHrotu + pres;
}

void Sipka::doplnObdelnik(double y) {
    MCcarka.pen.clear();
    kit::dashed(MCcarka.pen, {0, y}, {nyni, y}, {.width = 1.5, .colour = barva});
}

constexpr double pismo = 24;  // px

Popis::Popis(stage::Colour barva, const std::string& index)
    : text_rovny(add<stage::Text>("text_rovny")) {
    const std::string velicina = index.empty() ? "F" : "F_" + index;
    art.add(stage::formula(velicina, pismo, barva), stage::at(0, -vyskaPopisu));
    Item& popis = add("popis");  // the subscript is drawn with its letter
    popis.visible = false;
    text_rovny.setFormat({.size = pismo, .colour = barva});
    text_rovny.moveTo(stage::formulaWidth(velicina, pismo) + 4, -vyskaPopisu);
    rovnitko.setFormat(text_rovny.format());
    rovnitko.setText("= ");
    rovnitko.moveTo(text_rovny.place());
    rovnitko.visible = false;
}

void Popis::pis(const std::string& hodnota) {
    const bool holaHodnota = hodnota.find('=') == std::string::npos;
    kit::setReadout(text_rovny, hodnota);
    rovnitko.visible = holaHodnota;
    text_rovny.x = rovnitko.x + (holaHodnota ? rovnitko.textSize().width : 0);
}

}  // namespace mech_rovina
