// Steps through the nodes, the branches or the loops: none, all, or one of them.
#pragma once

#include <functional>
#include <string>

#include "stage/controls.h"
#include "stage/film.h"

namespace ele_kirchhoff {

constexpr int zadny = -2, vsechny = -1;  // what a counter shows besides one of them

class Pocitadlo {
public:
    struct Vzhled {
        std::function<void(stage::Drawing&)> znak;  // around (0, 0), 30 px
        // Turns what is chosen: an arrow for each of its two directions; none: it has no direction.
        std::function<void(stage::Drawing&, bool smer)> sipka = {};
        bool maRovnici = true;  // its equation can be shown
    };
    Pocitadlo(stage::Item& scene, const std::string& name, stage::Point at, const Vzhled&);

    int vyber = vsechny;  // UZEL, VETEV, SMYCKA
    bool jeVybrany() const { return vyber >= 0; }
    void krok(bool vpred, int pocet);
    void nastav(int vyber);  // without its toggle and its arrows
    bool ukazujeRovnici() const { return MCvyberVetve && MCvyberVetve->frame() == 2; }
    void ukazPrepinac(bool);
    void prepni() { MCvyberVetve->goTo(3 - MCvyberVetve->frame()); }
    void ukazSmer(bool smer);
    void skryjSmer();

    stage::Item& panel;
    std::function<void(bool vpred)> onKrok;
    std::function<void()> onPrepinac, onSmer;

private:
    void pridejSmer(const char* name, bool smer, const Vzhled&);

    stage::Text& hodnotaText;
    stage::Film* MCvyberVetve = nullptr;  // 2: shows the equation, and the branches in it
    stage::Button *bVyberSmer1 = nullptr, *bVyberSmer2 = nullptr;
};

}  // namespace ele_kirchhoff
