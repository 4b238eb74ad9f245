#include <stdexcept>

#include "sims/electricity/ele_obvod/board.h"
#include "stage/numbers.h"

namespace ele_obvod {

const std::array<std::string, 6> poleUlozeno{
    // A potentiometer feeds three bulbs in series, and in parallel.
    "0;1,1;1,2;1,9,6;95.5,10,11,12,13,3;1,4;1,5;1,7,14,8|-1,-1,-1,-1,-1,-1,-1,-1"
    "|5,4,0,1,-1|4,3,0,1,-1|6,5,2,1,-1|3,6,0,0,-1|6,0,0,0,-1|6,2,1,1,-1|1,0,0,1,-1|2,1,0,1,-1",
    "0;1,1;1,2;1,9,6;80.5,10,11,5;1,12,7,4;1,8,13,3;1,14|-1,-1,-1,-1,-1,-1,-1,-1"
    "|3,7,0,0,-1|3,8,1,0,-1|4,7,0,0,-1|8,4,0,1,-1|5,8,1,0,-1|5,7,0,0,-1|6,8,2,0,-1|7,6,0,0,-1"
    "|6,0,0,0,-1|6,2,1,1,-1|1,0,0,1,-1|2,1,0,1,-1",
    // Two bulbs share a cell's voltage; one bulb behind a rheostat.
    "9,0;1,10,3;1,6;5,4;1,11,12,13,2;1,1;1,14,7,5;1,8|3,1,3,0,4,1,4,0"
    "|6,0,0,0,-1|6,0,1,1,-1|4,6,1,1,-1|3,6,0,0,-1|3,6,1,2,-1|4,6,0,2,-1",
    "9,0;1,10,11,6;5,12,13,14,3;1,2;1,1;1,4;1,7,5;1,8|-1,-1,-1,-1,3,1,3,0"
    "|6,0,0,0,-1|3,6,0,2,-1|3,0,1,1,-1",
    // One bulb beside two in series, and beside two in parallel.
    "0;1,9,1;1,3;1,4;1,5;1,10,11,12,13,2;1,14,7,6;75.5,8|-1,-1,-1,-1,-1,-1,-1,-1"
    "|3,0,0,0,0|3,0,1,1,-1|4,1,0,0,1|5,4,0,1,-1|5,1,1,1,-1",
    "0;1,9,1;1,3;1,10,5;1,11,12,4;1,13,2;1,14,7,6;75.5,8|-1,-1,-1,-1,-1,-1,-1,-1"
    "|3,0,0,0,0|3,0,1,1,-1|5,1,0,0,1|5,4,0,0,-1|5,1,1,1,-1|4,5,1,1,-1"};

namespace {

std::vector<std::string> rozdel(const std::string& text, char znak) {
    std::vector<std::string> casti;
    std::size_t od = 0;
    for (std::size_t konec; (konec = text.find(znak, od)) != text.npos; od = konec + 1)
        casti.push_back(text.substr(od, konec - od));
    casti.push_back(text.substr(od));
    return casti;
}

// As many whole numbers as are needed there.
std::vector<int> cisla(const std::string& text, std::size_t pocet) {
    std::vector<int> vse;
    for (const std::string& cislo : rozdel(text, ','))
        vse.push_back(stage::cut(stage::number(cislo)));
    if (vse.size() != pocet) throw std::invalid_argument("no board: " + text);
    return vse;
}

void rozestav(Deska& deska, const std::string& pole) {
    const std::vector<std::string> mista = rozdel(pole, ',');
    if (mista.size() != radku * sloupcu) throw std::invalid_argument("no board: " + pole);
    int sipky = pocetPanelu;
    for (std::size_t i = 0; i < mista.size(); ++i) {
        const std::vector<std::string> casti = rozdel(mista[i], ';');
        const int panel = stage::cut(stage::number(casti[0]));
        const std::string hodnota = casti.size() > 1 ? casti[1] : "";
        int& misto = deska.POLE[i / sloupcu][i % sloupcu];
        if (panel < 0 || panel >= pocetPanelu) {
            misto = sipky++;
            continue;
        }
        misto = panel;
        if (panel == reostat)
            deska.odpor02 = stage::number(hodnota);
        else if (!jeSpojka(panel))
            deska.panely[panel].vede = hodnota == "1";
    }
}

}  // namespace

std::string bezVodicu(const std::string& ulozeno) {
    return ulozeno.substr(0, ulozeno.find('|')) + "|-1,-1,-1,-1,-1,-1,-1,-1";
}

Deska nactiDesku(const std::string& ulozeno) {
    const std::vector<std::string> pole = rozdel(ulozeno, '|');
    Deska deska;
    rozestav(deska, pole.at(0));

    const std::vector<int> sondy = cisla(pole.at(1), 8);
    for (int m = 0; m < 2; ++m) {
        const int* s = &sondy[4 * m];
        deska.poleVoltmetru[m] = {{s[0], s[1]}, {s[2], s[3]}};
    }
    for (std::size_t i = 2; i < pole.size(); ++i) {
        const std::vector<int> v = cisla(pole[i], 5);
        Spojeni s{{v[0], v[2]}, {v[1], v[3]}};
        if (v[4] >= 0) {
            s.merakA = v[4] % 2;
            s.merakAsmer = v[4] < 2;
        }
        deska.spojeni.push_back(s);
    }
    return deska;
}

}  // namespace ele_obvod
