#include "sims/thermodynamics/mf_parnistroj/linkage.h"

#include <cmath>

#include "common/art.h"
#include "sims/thermodynamics/mf_parnistroj/picture.h"

namespace mf_parnistroj {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::Colour mosaz = palette::brass;  // what moves the valve; what drives is of steel

Soukoli::Soukoli(Item& scena) : scena(scena) {
    postavPohon();
    postavRozvod();
    postavReverz();
    nastavPaku(0);
}

Item& Soukoli::dil(const char* jmeno, Poloha Rozvod::*poloha) {
    Item& item = scena.add(jmeno);
    dily.push_back({&item, poloha});
    return item;
}

void Soukoli::postavPohon() {
    Item& MCsoupatkovaTyc = dil("MCsoupatkovaTyc", &Rozvod::MCsoupatkovaTyc);
    kresliTyc(MCsoupatkovaTyc.art, {zaves, 0}, {soupatko / 2 - 10, 0}, 9, ocel);
    kresliSoupatko(MCsoupatkovaTyc.add("MCsoupatko").art);
    cep(MCsoupatkovaTyc, "MCbod", {zaves, 0}, 5);

    Item& MCpist = dil("MCpist", &Rozvod::MCpist);
    kresliPist(MCpist.art);
    MCpist.add("MCbod").x = pistnice;

    MCspojnice = &scena.add("MCspojnice");
    kresliTyc(MCspojnice->art, {-roztecKol, 0}, {roztecKol, 0}, 20, ocel);
    for (const double konec : {-roztecKol, roztecKol})
        kit::ball(MCspojnice->art, konec, 0, 8, palette::steel);
    Item& MCojnice = dil("MCojnice", &Rozvod::MCojnice);
    kresliTyc(MCojnice.art, {}, {ojnice, 0}, 20, ocel);
    cep(MCojnice, "MCbod2", {ojnice, 0}, 8);
}

void Soukoli::postavRozvod() {
    Item& MCkulisa = dil("MCkulisa", &Rozvod::MCkulisa);
    kresliKulisu(MCkulisa.art);
    kamen = &scena.add("kamen");
    kresliTyc(kamen->art, {0, -5}, {0, 5}, 14, ocel);

    struct Tyc {
        const char* jmeno;
        Poloha Rozvod::*poloha;
        Point konec;
        const char* cep;
    };
    for (const Tyc& t :
         {Tyc{"MCkulisovaTyc", &Rozvod::MCkulisovaTyc, {-kulisovaTyc, 0}, "MCbod2"},
          {"MCreverzacniTahlo", &Rozvod::MCreverzacniTahlo, {0, tahlo}, "MCbod"},
          {"MCvystrednikovaTyc", &Rozvod::MCvystrednikovaTyc, {vystrednikovaTyc, 0}, "MCbod"},
          {"MCvystrednik", &Rozvod::MCvystrednik, {0, protiklika}, "MCbod"},
          {"MCspojovaciTyc", &Rozvod::MCspojovaciTyc, {spojovaciTyc, 0}, "MCbod"},
          {"MCkombinacniPaka", &Rozvod::MCkombinacniPaka, {0, kombinacniPaka}, "MCbod2"}}) {
        Item& item = dil(t.jmeno, t.poloha);
        kresliTyc(item.art, {}, t.konec, 13, mosaz);
        cep(item, t.cep, t.konec, 5);
    }
    cep(*dily.back().item, "MCbod1", {0, kulisovyCep}, 5);
    cep(MCkulisa, "MCbod2", kulisniCep, 5);
}

void Soukoli::postavReverz() {
    MCreverzniTyc = &scena.add("MCreverzniTyc");
    kresliTyc(MCreverzniTyc->art, {}, {reverzniTyc, 0}, 11, mosaz);
    cep(*MCreverzniTyc, "MCbod", {reverzniTyc, 0}, 9);
    MCreversacniPaka = &scena.add("MCreversacniPaka");
    MCreversacniPaka->moveTo(reverzniPaka);
    kresliTyc(MCreversacniPaka->art, {}, ramenoTahla, 15, mosaz);
    kresliTyc(MCreversacniPaka->art, {}, ramenoTyce, 15, mosaz);
    cep(*MCreversacniPaka, "MCbod", ramenoTahla, 5);
    cep(*MCreversacniPaka, "MCbod2", ramenoTyce, 5);
    cep(*MCreversacniPaka, "hridel", {}, 8);
}

void Soukoli::ukaz(const Rozvod& rozvod) {
    for (const Dil& d : dily) {
        const Poloha& p = rozvod.*d.poloha;
        d.item->moveTo(p.kde);
        d.item->rotation = p.otoceni;
    }
    MCspojnice->moveTo(rozvod.cep);
    kamen->moveTo(rozvod.MCkulisovaTyc.bod({-polomerKulisy, 0}));
    kamen->rotation = rozvod.MCkulisa.otoceni;
}

// The reach rod's far end stays at its height and slides.
void Soukoli::nastavPaku(double otoceni) {
    constexpr double sklonTyce = 5;  // degrees, forward
    const Poloha poloha{reverzniPaka, otoceni};
    const double konecY =
        reverzniPaka.y + ramenoTyce.y + reverzniTyc * std::sin(stage::radians(sklonTyce));
    MCreversacniPaka->rotation = otoceni;
    MCreverzniTyc->moveTo(poloha.bod(ramenoTyce));
    MCreverzniTyc->rotation = stage::degrees(std::asin((konecY - MCreverzniTyc->y) / reverzniTyc));
}

}  // namespace mf_parnistroj
