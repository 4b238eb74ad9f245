#include "sims/mechanics/mech_rovnovazna/visit.h"

#include <cmath>

namespace mech_rovnovazna {

using stage::pi;

constexpr double letRychlost = 1.1 * puvRychlost;  // px a frame

// She comes from the side that was tapped. Only a neutral ball that lies aside is sent back.
void Navsteva::zacni(Teleso& telo, double tuknutoX) {
    const Point p = telo.misto;
    const bool hlavouDolu = telo.stav == Teleso::visi;
    int odkud = (tuknutoX > 0) != hlavouDolu ? 1 : -1;
    switch (telo.druh) {
        case koule0:
            oblouk = {.stred = p, .polomer = r - rKoule};
            break;
        case koule1:
            if (p.x != telo.doma.x) odkud = p.x > telo.doma.x ? 1 : -1;
            oblouk = {.stred = {p.x, chodba}, .polomer = p.y - chodba};
            break;
        case koule2:
            oblouk = {.stred = {p.x, chodba}, .polomer = p.y - r - rKoule - chodba};
            break;
        case hranol1:
            oblouk = {.stred = p + Point{0, 90}, .polomer = 60, .svisle = -1};
            break;
        case hranol0:
        case hranol2:
            oblouk = {.stred = p + Point{0, 120}, .polomer = 60, .svisle = -1};
            if (telo.druh == hranol2 && !hlavouDolu) {
                oblouk = {.stred = p + Point{0, 60}, .polomer = 120, .svisle = -1};
            }
    }
    telo.tuknuto(odkud);
    aktualni = &telo;
    HLEDANI = letiKChodbe;
    chuze.rychlost = puvRychlost;
    chuze.polohaPred = chuze.misto;
}

void Navsteva::krok(double cas) {
    switch (HLEDANI) {
        case letiKChodbe:
            kChodbe();
            break;
        case letiChodbou:
            podelChodby();
            break;
        case letiKOblouku:
            kOblouku(cas);
            break;
        case letiObloukem:
            poOblouku(cas);
            break;
        default:
            return;
    }
    if (HLEDANI != naTelese) chuze.natocMuchu();
}

// --- There

// Between the columns, where nothing is in her way.
void Navsteva::kChodbe() {
    constexpr double tolerance = 15;  // px
    chuze.kreslit = chuze.TOCENI = false;
    Point& p = chuze.misto;
    if (std::abs(p.y - chodba) < tolerance) {
        HLEDANI = letiChodbou;
        return;
    }
    const double bezpecneX = p.x > 540 ? 630 : p.x > 320 ? 430 : p.x > 100 ? 210 : 10;
    p = p + Point{(bezpecneX - p.x) / 3, (chodba - p.y) / 5};
}

void Navsteva::podelChodby() {
    Point& p = chuze.misto;
    const double cil = naOblouku(0).x;
    p = p + Point{std::copysign(letRychlost, cil - p.x), (chodba - p.y) / 5};
    if (std::abs(cil - p.x) >= letRychlost) return;
    p.x = cil;
    HLEDANI = letiKOblouku;
}

void Navsteva::kOblouku(double cas) {
    constexpr double rychlost = letRychlost / 2;
    Point& p = chuze.misto;
    const double cil = naOblouku(0).y;
    p.y += std::copysign(rychlost, cil - p.y);
    if (std::abs(cil - p.y) >= rychlost) return;
    p.y = cil;
    casNarazu = cas;
    HLEDANI = letiObloukem;
}

// Beside a turned prism it is turned with it.
Point Navsteva::naOblouku(double uhel) const {
    const Point odStredu{aktualni->smer * std::cos(uhel), oblouk.svisle * std::sin(uhel)};
    return dejOtoceni(aktualni->druh == hranol1 ? aktualni->klidUhel : 0,
                      oblouk.stred + odStredu * oblouk.polomer, aktualni->misto);
}

// A radian a second, until she touches the body.
void Navsteva::poOblouku(double cas) {
    const double uhel = cas - casNarazu;
    chuze.misto = naOblouku(uhel);
    if (!dotklaSe(uhel)) return;
    if (aktualni->druh >= hranol0 && aktualni->druh != hranol1) {
        chuze.misto.x = aktualni->misto.x + aktualni->smer * a / 2;  // right at its side
    }
    aktualni->strceno(cas);
    HLEDANI = naTelese;
}

bool Navsteva::dotklaSe(double uhel) const {
    const Teleso& t = *aktualni;
    const double pulSirky = t.druh <= koule2 ? rKoule : a / 2;
    const bool uStrany = t.smer * (chuze.misto.x - t.misto.x) - pulSirky < 1;
    if (t.druh == hranol1) return uhel >= pi / 3;
    if (t.druh == koule1) return uStrany && t.misto.y - chuze.misto.y < rKoule;
    return uStrany;
}

// --- And back

void Navsteva::priTelese(double cas) {
    if (HLEDANI != naTelese) return;
    const bool stoji = aktualni->druh == hranol1 && aktualni->stav == Teleso::stoji;
    if (!stoji && !jede(cas - aktualni->start)) {
        const Point cil = Chuze::body[kam().bod];
        const double castX = aktualni->druh == hranol1 ? 0.5 : 0.2;
        Point& p = chuze.misto;
        p = p + Point{(cil.x - p.x) * castX, (cil.y - p.y) / 5};
    }
    chuze.natocMuchu();
    const Point zbyva = Chuze::body[kam().bod] - chuze.misto;
    if (!stoji && (std::abs(zbyva.x) >= 4 || std::abs(zbyva.y) >= 4)) return;
    chuze.pokracuj(kam().usek, kam().vpred);
    HLEDANI = doma;
}

// Whether she still rides on the body, where she has pushed it.
bool Navsteva::jede(double odNarazu) {
    const Teleso& t = *aktualni;
    const double s = t.smer;
    constexpr double ctvrtKmitu = 0.25;  // s
    const auto bokem = [&](double x, double y) {
        chuze.misto = dejOtoceni(t.uhel, t.misto + Point{x, y}, t.misto);
        return true;
    };
    switch (t.druh) {
        case koule0: {
            constexpr double draha = r - rKoule;  // px from the pivot
            const double vedle = s * 2 * std::asin(rKoule / (2 * draha));
            return odNarazu <= ctvrtKmitu &&
                   bokem(draha * std::sin(vedle), draha * std::cos(vedle));
        }
        case koule1:
            return odNarazu < 10.0 / 54 && bokem(s * rKoule, 0);
        case hranol0:
            return odNarazu <= ctvrtKmitu && bokem(s * a / 2, 60);
        case hranol1:
            return odNarazu < t.rychlost / 1080.0 && bokem(s * a / 2, 30);
        case hranol2:
            return t.stav == Teleso::houpeSe && odNarazu <= ctvrtKmitu && bokem(-s * a / 2, -60);
        default:
            return false;
    }
}

Navsteva::Navrat Navsteva::kam() const {
    const Teleso& t = *aktualni;
    const bool zprava = t.smer > 0;
    switch (t.druh) {
        case koule0:
            return zprava ? Navrat{7, true, 6} : Navrat{8, false, 8};
        case koule1:
            return zprava ? Navrat{5, false, 5} : Navrat{7, true, 6};
        case koule2:
            return zprava ? Navrat{4, false, 4} : Navrat{5, true, 4};
        case hranol0:
            return zprava ? Navrat{10, true, 9} : Navrat{9, false, 9};
        case hranol1:
            if (t.smer * t.uhel > 45) return {6, false, 6};
            return zprava ? Navrat{2, true, 1} : Navrat{10, false, 10};
        default:
            if (zprava) return {3, true, 2};
            return t.stav == Teleso::hybeSe ? Navrat{2, false, 2} : Navrat{0, false, 0};
    }
}

}  // namespace mech_rovnovazna
