#include "sims/thermodynamics/mf_parnistroj/boiler.h"

#include <string>

#include "sims/thermodynamics/mf_parnistroj/picture.h"
#include "stage/device.h"

namespace mf_parnistroj {

namespace {

const double sklon = std::tan(stage::radians(10));  // of the water's back wall

double velikostBubliny() { return std::floor(4 + stage::random() * 16); }  // px

}  // namespace

// --- The boiler

Kotel::Kotel(const Jizda& jizda) : jizda(jizda) {
    kresliVodu(art);
    for (int i = 1; i <= bublin; ++i) {
        MCbublina.push_back(&add("MCbublina" + std::to_string(i)));
        kresliBublinu(MCbublina.back()->art);
        if (i <= sikmych)
            nahoda1(i);
        else
            nahoda2(i);
    }
    kazdySnimek.start();
}

void Kotel::nahoda1(int i) {
    const double y = std::floor(zacatek + stage::random() * (konec2 - zacatek));
    const double s = velikostBubliny();
    MCbublina[i - 1]->setSize(s, s);
    MCbublina[i - 1]->moveTo(1.5 * s + (i - 1) * width() / (bublin + 1) + (height() - y) * sklon,
                             y);
}

void Kotel::nahoda2(int i) {
    const double y = std::floor(zacatek + stage::random() * (konec1 - zacatek));
    const double s = velikostBubliny();
    MCbublina[i - 1]->setSize(s, s);
    MCbublina[i - 1]->moveTo(s + (i - 1) * width() / (bublin + 1), y);
}

void Kotel::onEnter() {
    if (!jizda.kreslit) return;
    for (int i = 1; i <= bublin; ++i) {
        Item& bublina = *MCbublina[i - 1];
        bublina.y -= rychlostBublin;
        if (i <= sikmych) {
            bublina.x += rychlostBublin * sklon;
            if (bublina.y < zacatek) nahoda1(i);
        } else if (bublina.y < zacatek) {
            nahoda2(i);
        }
    }
}

// --- The fire

Ohen::Ohen(int poradi, const Jizda& jizda)
    : Film(snimku, [poradi](stage::Drawing& d, int snimek) { kresliPlamen(d, poradi, snimek); }) {
    rule(snimku, [this, &jizda] {
        setScale(velikostPlamene(jizda.rychlost));
        zapal();
    });
}

void Ohen::zapal() { goPlay(int(stage::random() * (snimku - 1)) + 1); }

// --- The smoke

void Kour::delatKour(double rychlost) {
    Castice* volna = nullptr;
    if (casticeKoure.size() < maxPocetCastic) {
        casticeKoure.push_back({&add("Ckour"), 0});
        volna = &casticeKoure.back();
        kresliOblak(volna->Ckour->art);
    } else {
        for (Castice& c : casticeKoure) {
            if (c.Ckour->visible) continue;
            volna = &c;
            break;
        }
        if (!volna) return;
    }
    volna->Ckour->x = stage::random() * 10 - 5;
    volna->Ckour->y = -stage::random() * 10;
    volna->rychlost = 0.0995 * rychlost + 0.1;
    volna->Ckour->visible = true;
    volna->Ckour->setScale(1);
}

void Kour::posun() {
    // It rises ever more slowly, until it hangs in the air.
    const auto stoupani = [](double y) {
        return y > -64 ? 9 : y > -128 ? 7 : y > -192 ? 5 : y > -256 ? 4 : 0;
    };
    constexpr double okraj = 50, sirka = 1400;  // px: it is gone so far outside the scene
    for (Castice& c : casticeKoure) {
        Item& oblak = *c.Ckour;
        if (!oblak.visible) continue;
        oblak.x -= c.rychlost * (0.5 + stage::random() / 2);
        oblak.y -= stoupani(oblak.y);
        const stage::Point kde = place() + oblak.place();
        if (kde.y < -okraj || kde.x < -okraj || kde.x > sirka + okraj) oblak.visible = false;
        oblak.setScale(0.8 - 0.0048 * oblak.y);
    }
}

}  // namespace mf_parnistroj
