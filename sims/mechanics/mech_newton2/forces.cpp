#include "sims/mechanics/mech_newton2/forces.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/soft_ground.h"
#include "stage/formula.h"

namespace mech_newton2 {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double newtonPixel = 0.5;  // px for a tenth of a newton
constexpr double tloustkaCary = 3;   // px: of the shaft as long as the force
constexpr double videtTloustku = 6;  // px: of the longer one that is seen
constexpr double nasada = 42;        // px of shaft that every arrow has before its force is added
constexpr double hlava = 26;         // px: an arrowhead
constexpr double xTihy = 590, xVlakna = 600, xTreni = 10;  // px

// A straight piece of a shaft.
stage::Rect usek(Point a, Point b, Point smer, double tloustka) {
    const Point napric{std::abs(smer.y) * tloustka, std::abs(smer.x) * tloustka};
    return {std::min(a.x, b.x) - napric.x / 2, std::min(a.y, b.y) - napric.y / 2,
            std::abs(a.x - b.x) + napric.x, std::abs(a.y - b.y) + napric.y};
}

}  // namespace

Sily::Sila::Sila(stage::Item& scene, const char* cara, const char* kota, const char* napis,
                 const char* znacka, stage::Colour barva, Point smer, bool odHrotu, Point odsazeni,
                 double vpred)
    : cara(scene.add(cara)),
      kota(scene.add(kota)),
      napis(scene.add(napis)),
      barva(barva),
      smer(smer),
      odHrotu(odHrotu),
      vpred(vpred) {
    Drawing hrot;
    kit::arrowHead(hrot, barva, stage::degrees(std::atan2(smer.y, smer.x)), hlava);
    this->kota.art.add(hrot, stage::at(smer * vpred));
    const Drawing pismo = stage::formula(znacka, 27, barva);
    const stage::Rect okraj = pismo.bounds();
    kit::softGround(this->napis, 0xF2F6FA, kit::thinRim);
    this->napis.art.add(pismo, stage::at(odsazeni.x + 3 - okraj.x, odsazeni.y + 2 - okraj.y));
}

void Sily::Sila::nakresli(Point misto, double delka) {
    const Point pata = odHrotu ? smer * -delka : Point{}, hrot = odHrotu ? Point{} : smer * delka;
    const stage::Rect sila = usek(pata, hrot, smer, tloustkaCary);
    cara.moveTo(misto);
    cara.pen.clear();
    cara.pen.fill(barva, 0).rect(sila.x, sila.y, sila.width, sila.height).endFill();

    // What one sees: even a tenth of a newton has a shaft.
    const stage::Rect videt =
        usek(smer * (vpred - delka - nasada), smer * (vpred - 0.7 * hlava), smer, videtTloustku);
    kota.moveTo(misto + hrot);
    kota.pen.clear();
    kota.pen.fill(barva).rect(videt.x, videt.y, videt.width, videt.height).endFill();
}

void Sily::Sila::ukaz(bool ano) const { cara.visible = kota.visible = napis.visible = ano; }

Sily::Sily(stage::Item& scene)
    : tiha(scene, "MCcaraG", "MCkotaG", "MCtiha", "F_G", 0x0000FF, {0, 1}, true, {-7, 0}),
      vlakno(scene, "MCcaraF", "MCkotaF", "MCsilaVlakna", "F", 0x000000, {0, -1}, true, {-17, 26}),
      vlakno2(scene, "MCcaraF2", "MCkotaF2", "MCsilaVlakna2", "F", 0x000000, {1, 0}, false,
              {nasada / 2 - 8, -11}, nasada),
      treni(scene, "MCcaraFt", "MCkotaFt", "MCsilaFt", "F_t", 0xFF0000, {-1, 0}, true, {0, 13}),
      // Its letter lies on the table, not on the wheels.
      tlak(scene, "MCcaraFn", "MCkotaFn", "MCsilaFn", "F_n", 0xFF0000, {0, 1}, false, {8, 8}) {}

void Sily::zmenSily(const Model& model, const Mista& m) {
    const double G = newtonPixel * model.tiha(), F = newtonPixel * model.tah();
    tiha.nakresli({xTihy, m.spodek}, G);
    tiha.napis.moveTo(xTihy - 1.2 * tiha.napis.width(), m.spodek - G / 2 - tiha.napis.height() / 2);
    vlakno.nakresli({xVlakna, m.nosic + 10}, F);
    vlakno.napis.moveTo(xVlakna - 1.2 * vlakno.napis.width(),
                        m.nosic + 10 + F / 2 - vlakno.napis.height() / 2);
    vlakno2.nakresli({m.vozik + 20, m.kladka - 30}, F);
    vlakno2.napis.moveTo(m.vozik + 20 + F / 2, m.kladka - 30 - vlakno2.napis.height());
    if (model.odpor == Odpor::zadny) return;

    const double Ft = newtonPixel * model.treni(), Fn = newtonPixel * model.tlak();
    const double xTlaku = m.vozik - 58;
    treni.nakresli({xTreni, m.nosnik + 2}, Ft);
    // Its letter stays clear of the other arrow.
    treni.napis.moveTo(std::min(xTreni + Ft / 2, xTlaku - hlava / 2 - treni.napis.width()),
                       m.nosnik - 2);
    tlak.nakresli({xTlaku, m.nosnik - 8}, Fn);
    tlak.napis.moveTo(xTlaku, m.nosnik - 8 + Fn / 2 - tlak.napis.height() / 4);
}

void Sily::ukaz(bool nakladu, bool odporu) {
    for (const Sila* sila : {&tiha, &vlakno, &vlakno2}) sila->ukaz(nakladu);
    for (const Sila* sila : {&treni, &tlak}) sila->ukaz(odporu);
}

}  // namespace mech_newton2
