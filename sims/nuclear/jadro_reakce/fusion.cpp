#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/equation.h"
#include "sims/nuclear/jadro_reakce/reactions.h"

namespace jadro_reakce {
namespace {

using stage::Point;

constexpr double polomer = 27;                                     // px: of a nucleon
constexpr int setkani = 30, spojeni = 38, vylet = 50, konec = 84;  // frames
constexpr double podJadrem = 75;                                   // px: to its label

stage::Drawing popisek(const char* znacka, int A, int Z) {
    return kit::nuclide(znacka, A, Z, 26, 0xFFFFFF);
}

}  // namespace

Fuze::Fuze(stage::Item& scena) : MCfuze(scena.add<FilmNukleonu>("MCfuze", konec, polomer)) {
    MCfuze.moveTo(330, 180);
    const Point deuterium{-200, 0}, tritium{200, 0}, dotyk{54, 0};
    const Point helium{-70, 0}, neutron{225, -60};
    MCfuze.pridej(zablesk(170), {{1, {}}}, spojeni, vylet + 12);

    // Two nucleons come from the left, three from the right; the last neutron flies off.
    const std::vector<Point> dva = kit::heap(2, polomer), tri = kit::heap(3, polomer);
    const std::vector<Point> pet = kit::heap(5, polomer), ctyri = kit::heap(4, polomer);
    constexpr bool proton[] = {true, false, true, false, false};
    // Places in the heap: those from the left go left.
    constexpr std::size_t kam[] = {0, 3, 1, 2, 4};
    for (std::size_t i = 0; i < pet.size(); ++i) {
        const bool zleva = i < dva.size();
        const Point doma = zleva ? dva[i] : tri[i - dva.size()];
        const Point start = zleva ? deuterium : tritium;
        Cesta cesta{{1, start + doma},
                    {setkani, doma + (zleva ? dotyk * -1 : dotyk), Jizda::rovnomerne},
                    {spojeni, pet[kam[i]]}};
        for (int f = spojeni + 1; f < vylet; ++f)
            cesta.push_back({f, pet[kam[i]] * (f % 2 ? 1.08 : 1), Jizda::rovnomerne});
        cesta.push_back({vylet, pet[kam[i]]});
        const bool odleti = i + 1 == pet.size();
        const Point cil = odleti ? neutron : helium + ctyri[kam[i]];
        cesta.push_back({konec, cil, Jizda::rovnomerne});
        MCfuze.nukleon(proton[i], cesta);
    }

    const Point pod{6, podJadrem};
    const auto prijde = [&](const char* znacka, int A, Point odkud, Point kam) {
        MCfuze.pridej(popisek(znacka, A, 1),
                      {{1, odkud + pod}, {setkani, kam + pod, Jizda::rovnomerne}}, 1, setkani);
    };
    prijde("H", 2, deuterium, dotyk * -1);
    prijde("H", 3, tritium, dotyk);
    const auto odejde = [&](const char* znacka, int A, int Z, Point kam) {
        MCfuze.pridej(popisek(znacka, A, Z), {{vylet, pod}, {konec, kam + pod, Jizda::rovnomerne}},
                      vylet + 10, konec);
    };
    odejde("He", 4, 2, helium);
    odejde("n", 1, 0, neutron - Point{0, 22});

    const Rovnice r =
        rovnice({{"H", 2, 1}, {"+"}, {"H", 3, 1}}, {{"→"}, {"He", 4, 2}, {"+"}, {"n", 1, 0}});
    scena.add("rovnice").art = r.leva;
    MCfuze.pridej(r.prava, {{1, Point{} - MCfuze.place()}}, spojeni, konec);
}

void Fuze::tlacitkoKlikG() { MCfuze.frame() == MCfuze.frames() ? MCfuze.goPlay(1) : MCfuze.play(); }

void Fuze::tlacitkoKlikY() {
    const bool naKonci = MCfuze.frame() == MCfuze.frames();
    MCfuze.goTo(naKonci ? 2 : MCfuze.frame() + 1);
}

}  // namespace jadro_reakce
