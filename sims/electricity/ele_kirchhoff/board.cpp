#include "sims/electricity/ele_kirchhoff/board.h"

namespace ele_kirchhoff {

Tabulka::Tabulka(stage::Item& scene, std::function<void(int)> blokKlik)
    : MCtabulka(scene.add("MCtabulka")), blokKlik(std::move(blokKlik)) {
    MCtabulka.clip = stage::Rect{0, 0, DELKA, DELKA};
    MCtabulka.art.fill(bila).rect(0, 0, DELKA, DELKA).endFill();
}

// --- The drawing

void Tabulka::vlozitBlok(int bunka) {
    CblokKirchhoff*& klip = obrazy[bunka];
    if (klip) klip->leave();
    const Blok& blok = schema[bunka];
    klip = &MCtabulka.add<CblokKirchhoff>("blok" + std::to_string(bunka), blok.druh, blok.snimek);
    klip->handCursor = true;
    klip->onTap = [this, bunka](auto&) { blokKlik(bunka); };
    umistit(bunka);
    ukazHodnotu(bunka);
}

void Tabulka::umistit(int bunka) {
    const Misto misto = dejSouradniceBloku(bunka);
    const double strana = DELKA / schema.N;
    obraz(bunka).moveTo(misto.x * strana, misto.y * strana);
    obraz(bunka).setScale(strana / stranaBloku);
}

void Tabulka::ukazHodnotu(int bunka) {
    const Blok& blok = schema[bunka];
    if (blok.maHodnotu()) obraz(bunka).ukazHodnotu(blok.hodnota);
}

void Tabulka::postavBloky() {
    MCtabulka.removeAll();
    plochySmycek = &MCtabulka.add("plochySmycek");
    obrazy = {};
    nastavitBloky();
}

void Tabulka::nastavitBloky() {
    for (int i = 0; i < MAXBUNEK; ++i) {
        const bool videt = i < schema.pocetBunek();
        if (CblokKirchhoff* klip = obrazy[i]) {
            klip->visible = videt;
            if (videt) umistit(i);
        } else if (videt) {
            vlozitBlok(i);
        }
    }
}

void Tabulka::obarvitBlok(int bunka, Colour barva) { obraz(bunka).obarviPozadi(barva); }

void Tabulka::obarvitTabulku(bool rozbor) {
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        obraz(i).MCpozadi.visible = !rozbor;
        obarvitBlok(i, defaultBarva);
        obraz(i).handCursor = !rozbor;
    }
}

// --- The analysis

void Tabulka::ukazNazvy(const Rozbor& rozbor) {
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        if (!schema[i].maHodnotu()) continue;
        obraz(i).ukazNazev(rozbor.nazev(schema, i), barvaVetve(rozbor.prvek(schema, i).vetev));
    }
}

void Tabulka::obarviVetev(const Rozbor& rozbor, int cislo, Colour barva) {
    const CvetevKirchhoff& vetev = rozbor.poleVETVI[cislo];
    const std::vector<int>& bloky = vetev.pouziteBloky;
    for (std::size_t i = 1; i + 1 < bloky.size(); ++i) obraz(bloky[i]).zvyrazni(barva);

    // The current leaves the first node and enters the last one.
    const int ven = urciSmer(bloky[0], bloky[1]);
    const int zpet = urciSmer(bloky.back(), bloky[bloky.size() - 2]);
    obraz(bloky.front()).zvyrazni(ven, barva, vetev.smer ? ven : naproti(ven), cislo + 1);
    obraz(bloky.back()).zvyrazni(zpet, barva, vetev.smer ? naproti(zpet) : zpet, cislo + 1);
}

void Tabulka::skryjVetve() {
    for (int i = 0; i < schema.pocetBunek(); ++i) obraz(i).skryjVetve();
}

void Tabulka::obarviSmycku(const Rozbor& rozbor, int cislo, Colour barva) {
    const CsmyckaKirchhoff& smycka = rozbor.poleSMYCEK[cislo];
    for (const CsmyckaKirchhoff::Krok& krok : smycka.cesta) {
        const Blok& blok = schema[krok.bunka];
        obraz(krok.bunka)
            .ukazSmycku(tvar(blok.druh, blok.snimek).smery[krok.okenko], barva,
                        smycka.smer ? 1 : 2);
    }
    // Its inside: the conductors run through the middles of the cells.
    const double strana = DELKA / schema.N;
    std::vector<stage::Point> obrys;
    for (const CsmyckaKirchhoff::Krok& krok : smycka.cesta) {
        const Misto misto = dejSouradniceBloku(krok.bunka);
        obrys.push_back({(misto.x + 0.5) * strana, (misto.y + 0.5) * strana});
    }
    plochySmycek->pen.fill(barva, 0.12).polygon(obrys).endFill();
}

void Tabulka::skryjSmycky() {
    plochySmycek->pen.clear();
    for (int i = 0; i < schema.pocetBunek(); ++i) obraz(i).skryjSmycky();
}

void Tabulka::ukazUzel(int bunka, bool vybrany) { obraz(bunka).ukazUzel(vybrany); }

// --- A loop without nodes

void Tabulka::ukazNazvy(const Obvod& obvod) {
    const auto pojmenuj = [](CblokKirchhoff& obraz, const auto& cleny, std::size_t i,
                             Colour barva) {
        obraz.ukazNazev(cleny.size() > 1 ? cleny[i].nazev : "", barva);
    };
    std::size_t odpor = 0, zdroj = 0;
    for (const int i : obvod.bunky) {
        if (schema[i].druh == Druh::odpor) pojmenuj(obraz(i), obvod.odpory, odpor++, barvaR);
        if (schema[i].druh == Druh::zdroj) pojmenuj(obraz(i), obvod.zdroje, zdroj++, barvaU);
    }
}

void Tabulka::ukazatObvod(const Obvod& obvod, bool ukaz) {
    skryjVetve();
    skryjSmycky();
    if (!ukaz) return;
    for (std::size_t i = 0; i < obvod.bunky.size(); ++i) {
        const int bunka = obvod.bunky[i], dalsi = obvod.bunky[(i + 1) % obvod.bunky.size()];
        const Blok& blok = schema[bunka];
        obraz(bunka).zvyrazni(barvaI);
        if (blok.druh != Druh::cara || blok.snimek < 3 || obvod.smysl == 0) continue;
        // With the clock around its own corner, where the way turns to the right.
        const std::string_view roh = tvar(blok.druh, blok.snimek).smery[0];
        const bool doprava = urciSmer(bunka, dalsi) == roh[0] - '0';
        obraz(bunka).ukazSipku(roh, barvaI, doprava == (obvod.smysl > 0) ? 1 : 2);
    }
}

}  // namespace ele_kirchhoff
