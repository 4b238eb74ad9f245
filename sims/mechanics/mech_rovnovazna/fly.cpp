#include "sims/mechanics/mech_rovnovazna/fly.h"

#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/sound.h"

namespace mech_rovnovazna {

using stage::Drawing;
using stage::Film;
using stage::pi;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour telo = 0x39424E, oci = 0xB8322E, kridlo = 0xDDEBF6;

// A part with two movements that go on until it is sent elsewhere. On frame 1 it rests.
struct Pohyb {
    const char* jmeno;
    int snimku;
    double rozkyv;    // degrees to either side
    double faze = 0;  // of a turn
};
Film& pohybliva(stage::Item& kde, const char* jmeno, Point kloub,
                const std::vector<Pohyb>& pohyby) {
    int snimku = 1;
    for (const Pohyb& p : pohyby) snimku += p.snimku + 1;
    Film& cast = kde.add<Film>(jmeno, snimku, Film::Draw{}, false);
    cast.moveTo(kloub);
    stage::Item& tvar = cast.add("tvar");
    int zacatek = 2;
    for (const Pohyb& p : pohyby) {
        cast.label(zacatek, p.jmeno);
        cast.rule(zacatek + p.snimku, [&cast, zacatek] { cast.goPlay(zacatek); });
        zacatek += p.snimku + 1;
    }
    cast.pose([&tvar, pohyby](int snimek) {
        tvar.rotation = 0;
        int od = 2;
        for (const Pohyb& p : pohyby) {
            const double cast = double(snimek - od) / p.snimku;
            if (cast >= 0 && cast < 1)
                tvar.rotation = p.rozkyv * std::sin(2 * pi * (cast + p.faze));
            od += p.snimku + 1;
        }
    });
    return cast;
}

int dobaCekat(int a, int b) { return 9 * a + 9 * int(b * stage::random()); }  // frames

// From the joint at the body over the knee to the foot.
void kresliNohu(Drawing& art, Point koleno, Point chodidlo) {
    art.line(1.5, telo).polyline({{}, koleno}).line(1, telo).polyline({koleno, chodidlo}).noLine();
}

void kresliKridlo(Drawing& art, double strana) {
    art.line(0.6, stage::mix(kridlo, palette::ink, 0.5)).fill(kridlo, 0.75);
    art.moveTo(0, 0).cubicTo(4, strana * 1, 15, strana * 1, 18, strana * 4);
    art.cubicTo(18, strana * 9, 7, strana * 8, 0, 0).endFill();
    art.polyline({{0, 0}, {15, strana * 5}}).noLine();
}

void kresliHlavu(Drawing& art) {
    art.line(0.8, telo).polyline({{-2, -1}, {-5, -2.5}}).polyline({{-2, 1}, {-5, 2.5}}).noLine();
    kit::ball(art, 0, 0, 3.6, telo);
    for (const double strana : {-1, 1}) {
        art.fill(oci).ellipse(-1, 2.5 * strana, 2, 1.7).endFill();
    }
}

}  // namespace

Obrazek::Obrazek(bool leti) {
    const struct {
        const char *jmenoL, *jmenoR;
        Point kloub, koleno, chodidlo;
        bool hladi;
    } pary[] = {
        {"MCnohaHorniVpredL", "MCnohaHorniVpredR", {7, 2.5}, {-3, 5}, {-8, 4}, true},
        {"MCnohaStredVpredL", "MCnohaStredVpredR", {10, 3}, {1, 6}, {-1, 11}, false},
        {"MCnohaDolniVpredL", "MCnohaDolniVpredR", {13, 3}, {5, 5}, {10, 9}, true},
    };
    for (int par = 0; par < 3; ++par) {
        for (const int strana : {1, -1}) {
            const auto& p = pary[par];
            // The front and rear legs of one side step together with the middle one of the other.
            const double faze = (par % 2 == 0) == (strana > 0) ? 0 : 0.5;
            std::vector<Pohyb> pohyby{{"zacatek", 6, 22, faze}};
            if (p.hladi) pohyby.push_back({"zacatekHladit", 8, 16});
            Film& noha = pohybliva(MCvnitrek, strana > 0 ? p.jmenoL : p.jmenoR,
                                   {p.kloub.x, p.kloub.y * strana}, pohyby);
            kresliNohu(noha.child("tvar")->art, {p.koleno.x, p.koleno.y * strana},
                       {p.chodidlo.x, p.chodidlo.y * strana});
            nohy[2 * par + (strana < 0)] = &noha;
        }
    }

    Drawing& trup = MCvnitrek.add("trup").art;
    trup.line(0.8, stage::mix(telo, palette::ink, 0.6))
        .fill(telo)
        .ellipse(20, 0, 7.5, 4.6)
        .endFill();
    trup.line(0.9, palette::softInk);
    for (const double x : {17.0, 20.0, 23.0}) trup.polyline({{x, -3.6}, {x + 0.8, 0}, {x, 3.6}});
    trup.noLine();
    kit::ball(trup, 10.5, 0, 4.4, stage::mix(telo, 0xFFFFFF, 0.12));

    for (const int strana : {1, -1}) {
        Film& k =
            pohybliva(MCvnitrek, strana > 0 ? "MCkridloL" : "MCkridloR", {10, 1.8 * strana},
                      {{"zacatek", 4, 14.0 * strana}, {"zacatekRychle", 2, 20.0 * strana, 0.25}});
        stage::Item& tvar = k.child("tvar")->add("blana");
        kresliKridlo(tvar.art, strana);
        tvar.rotation = leti ? 48 * strana : 0;  // spread
        kridla[strana < 0] = &k;
    }

    MChlava = &pohybliva(MCvnitrek, "MChlava", {4.5, 0}, {{"zacatek", 12, 14}});
    kresliHlavu(MChlava->child("tvar")->art);
}

Mucha::Mucha(stage::Item& scene)
    : MCmuchaPohyb(scene.add<Obrazek>("MCmuchaPohyb", false)),
      MCmuchaNaraz(scene.add<Obrazek>("MCmuchaNaraz", true)),
      MCmucha(&MCmuchaPohyb) {
    MCmuchaNaraz.visible = false;
    MCmuchaNaraz.finger = stage::Finger::through;
    NOHY.cekat = dobaCekat(3, 5);
    KRIDLA.cekat = dobaCekat(3, 3);
    HLAVA.cekat = dobaCekat(1, 3);
    muchaNohy();
}

void Mucha::vymenMuchu(bool leti) {
    stavMUCHY = !leti;
    Obrazek* const predtim = MCmucha;
    MCmucha = leti ? &MCmuchaNaraz : &MCmuchaPohyb;
    MCmucha->moveTo(predtim->place());
    MCmucha->rotation = predtim->rotation;
    predtim->visible = false;
    MCmucha->visible = true;
}

void Mucha::poloz(const Chuze& chuze) {
    MCmucha->moveTo(chuze.misto);
    MCmucha->rotation = chuze.uhel;
}

// --- What she does

void Mucha::delejMuchu(Chuze& chuze) {
    for (Cast* cast : {&NOHY, &KRIDLA, &HLAVA}) ++cast->i;
    if (stavMUCHY) {
        chodi(chuze);
    } else {
        chuze.rychlost = puvRychlost;
        leti();
    }
    if (stavMUCHY == stavMUCHYPred) return;
    stavMUCHYPred = stavMUCHY;
    for (Cast* cast : {&NOHY, &KRIDLA, &HLAVA}) cast->i = cast->cekat - 1;  // all begin anew
}

void Mucha::chodi(Chuze& chuze) {
    if (NOHY.jeCas()) {
        const double r = stage::random();
        if (r > 0.3) {
            chuze.rychlost = puvRychlost;
            muchaNohy();
            NOHY.cekat = dobaCekat(3, 3);
        } else {
            const bool vzadu = r > 0.25;
            muchaHladit(vzadu ? 2 : 0);
            muchaKridlaStop();
            stoj(chuze, NOHY, KRIDLA, dobaCekat(vzadu ? 1 : 2, 2));
        }
    }
    if (KRIDLA.jeCas()) {
        const double r = stage::random();
        if (r > 0.7) {
            muchaKridla("zacatek");
            KRIDLA.cekat = dobaCekat(1, 5);
        } else if (r > 0.5) {
            muchaKridla("zacatekRychle");
            muchaNohyStop();
            stoj(chuze, KRIDLA, NOHY, dobaCekat(2, 3));
        } else {
            muchaKridlaStop();
            KRIDLA.cekat = dobaCekat(3, 3);
        }
    }
    if (HLAVA.jeCas()) {
        const bool hybe = stage::random() > 0.7;
        muchaHlava(hybe);
        HLAVA.cekat = hybe ? dobaCekat(1, 3) : dobaCekat(3, 2);
    }
}

void Mucha::leti() {
    constexpr int cekat = 27;  // frames
    if (NOHY.jeCas()) {
        muchaNohy();
        NOHY.cekat = cekat;
    }
    if (KRIDLA.jeCas()) {
        muchaKridla("zacatek");
        KRIDLA.cekat = cekat;
    }
    if (HLAVA.jeCas()) {
        muchaHlava(stage::random() > 0.5);
        HLAVA.cekat = cekat;
    }
}

// She stands still while one part is at work, and another one rests as long.
void Mucha::stoj(Chuze& chuze, Cast& kdo, Cast& druhy, int cekat) {
    chuze.rychlost = 0;
    kdo.cekat = druhy.cekat = cekat;
    druhy.i = 0;
}

void Mucha::muchaNohy() {
    for (Film* noha : MCmucha->nohy) noha->goPlay("zacatek");
}

void Mucha::muchaNohyStop() {
    for (Film* noha : MCmucha->nohy) noha->goTo(1);
}

void Mucha::muchaKridla(const char* pohyb) {
    for (Film* k : MCmucha->kridla) k->goPlay(pohyb);
}

void Mucha::muchaKridlaStop() {
    for (Film* k : MCmucha->kridla) k->goTo(1);
}

void Mucha::muchaHlava(bool hybe) {
    hybe ? MCmucha->MChlava->goPlay("zacatek") : MCmucha->MChlava->goTo(1);
}

void Mucha::muchaHladit(int par) {
    muchaNohyStop();
    Film &leva = *MCmucha->nohy[2 * par], &prava = *MCmucha->nohy[2 * par + 1];
    leva.goPlay("zacatekHladit");
    prava.goTo("zacatekHladit");
    prava.next();
    prava.next();
    prava.play();
}

// A tone with its first overtones, that swells, wavers and dies away.
std::vector<float> bzuceni() {
    constexpr double delka = 0.7, vyska = 190;  // s, Hz
    std::vector<float> zvuk(std::size_t(delka * stage::soundRate));
    double faze = 0;
    for (std::size_t i = 0; i < zvuk.size(); ++i) {
        const double t = double(i) / stage::soundRate;
        faze += 2 * pi * vyska * (1 + 0.06 * std::sin(2 * pi * 7 * t)) / stage::soundRate;
        double vlna = 0;
        for (int n = 1; n <= 6; ++n) vlna += std::sin(n * faze) / n;
        zvuk[i] = float(0.3 * vlna * std::sin(pi * t / delka));
    }
    return zvuk;
}

}  // namespace mech_rovnovazna
