#include "sims/electricity/elpole_vandegraaff/machine.h"

#include <string>

#include "common/art.h"
#include "common/bang.h"
#include "sims/electricity/common/spark.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "sims/electricity/elpole_vandegraaff/magnifier.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

constexpr double uhelMalaKoule = 10;  // degrees: how far its rod leans away from the sphere
constexpr kit::Spark blesk{.length = 65, .spread = 18, .along = {-1, 0}};  // px

// The arrow's looks are its film's frames.
stage::Film& sipka(stage::Item& pas, int k) {
    auto& film = pas.add<stage::Film>("MCsipka" + std::to_string(k), int(vzhledy.size()),
                                      kresliSipku, false);
    for (std::size_t i = 0; i < vzhledy.size(); ++i) {
        film.label(int(i) + 1, std::string(vzhledy[i].jmeno));
    }
    return film;
}

}  // namespace

Stroj::Stroj()
    : zvuk_vandegraaff("zvuk_vandegraaff", kit::bangSound()),
      MCpotrubi(add("MCpotrubi")),
      MCpohyb(add<stage::Film>("MCpohyb", 100, kresliPohyb, false)),
      MCpas(add("MCpas")),
      MCsipka{&sipka(MCpas, 0), &sipka(MCpas, 1), &sipka(MCpas, 2), &sipka(MCpas, 3)},
      MClozisko2(MCpas.add("MClozisko2")),
      MCloziskoBarva2(MCpas.add("MCloziskoBarva2")),
      MCkryciDeska1(add("MCkryciDeska1")),
      MCkoule1(add("MCkoule1")),
      MCkryciDeska11(add("MCkryciDeska11")),
      lupa(add("")),
      oknoNaKouli(lupa.add("")),
      vLupe(lupa.add<stage::Film>("", 100, kresliNabojeVLupe, false)),
      MCkolo(add<stage::Film>("MCkolo", snimkyKola, stage::Film::Draw{}, false)),
      MCremen(add("MCremen")),
      MClozisko(add("MClozisko")),
      MCloziskoBarva(add("MCloziskoBarva")),
      MCmalaKoule(add("MCmalaKoule")),
      zare(MCmalaKoule.add("")),
      opacny(MCmalaKoule.add("")),
      MClightning(MCmalaKoule.add("MClightning")),
      MCbila(MCmalaKoule.add("MCbila")) {
    kresliPodstavec(art);
    kresliPotrubi(MCpotrubi.art);
    kresliPas(MCpas);
    kresliLozisko(MClozisko2.art, MCloziskoBarva2.art, 6);
    MClozisko2.moveTo(horniValec);
    MCloziskoBarva2.moveTo(horniValec);
    kresliKryty(MCkryciDeska1.art, MCkryciDeska11.art);
    kresliKouli(MCkoule1.art);
    kresliLupu(lupa.art);
    kresliOknoNaKouli(oknoNaKouli.art);
    postavKolo(MCkolo);
    kresliRemen(MCremen);
    for (std::size_t i = 0; i < MCstopa.size(); ++i) {
        const std::string jmeno = "MCstopa" + std::to_string(i + 1);
        MCstopa[i] = {&MCremen.add(jmeno + "_top"), &MCremen.add(jmeno + "_down")};
        kresliStopu(MCstopa[i].top->art, uhelRemen1);
        kresliStopu(MCstopa[i].down->art, -uhelRemen2);
    }
    kresliLozisko(MClozisko.art, MCloziskoBarva.art, 15);
    MClozisko.moveTo(MCkolo.place());
    MCloziskoBarva.moveTo(MCkolo.place());
    kresliMalouKouli(MCmalaKoule.art);
    MCmalaKoule.moveTo(bananekDole - vanDeGraaff);
    MCmalaKoule.rotation = uhelMalaKoule;
    opacny.moveTo(stredMaleKoule);
    opacny.rotation = -uhelMalaKoule;
    kresliZare(zare.art);
    zare.moveTo(zacatekBlesku);
    zare.visible = false;
    MClightning.moveTo(zacatekBlesku);
    MCbila.moveTo(zacatekBlesku);

    otevri(false);
    nastaveni();
    pojezdPasu();
}

void Stroj::nastaveni() {
    for (std::size_t i = 0; i < MCstopa.size(); ++i) dejPozici(double(i) * remen / 5, i);
}

void Stroj::otevri(bool otevreny) {
    MCkryciDeska1.visible = MCkoule1.visible = oknoNaKouli.visible = !otevreny;
    MCpohyb.visible = MCpotrubi.visible = opacny.visible = vLupe.visible = otevreny;
}

void Stroj::krok(bool chveni, bool nabiji) {
    ++cas;
    draha = cas * prirustekRemen;
    if (draha > remen) cas = 0;
    for (std::size_t i = 0; i < MCstopa.size(); ++i) dejPozici(draha + double(i) * remen / 5, i);
    MCloziskoBarva.moveTo(MClozisko.place());
    if (chveni) {
        constexpr std::array<stage::Point, 4> trhnuti{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
        const stage::Point o = trhnuti[cas % 4];
        MCloziskoBarva.moveTo(MClozisko.place() + o);
        MCloziskoBarva2.moveTo(MClozisko2.place() + o);
    }
    if (nabiji) pojezdPasu();
}

void Stroj::dejPozici(double ujeto, std::size_t n) {
    const Stopa s = stopa(ujeto);
    const auto ukaz = [](stage::Item& znacka, const std::optional<stage::Point>& misto) {
        znacka.visible = misto.has_value();
        if (misto) znacka.moveTo(*misto);
    };
    ukaz(*MCstopa[n].top, s.top);
    ukaz(*MCstopa[n].down, s.down);
}

void Stroj::jdiNaSnimek(int snimek) {
    MCpohyb.goTo(snimek);
    vLupe.goTo(snimek);
}

void Stroj::zastavitKolo() {
    cas = 0;
    MCkolo.stop();
    zhasni();
}

void Stroj::ukazSamotny(bool ano) { MCmalaKoule.visible = lupa.visible = ano; }

// --- The charge belt and the sparks

void Stroj::pojezdPasu() {
    for (std::size_t k = 0; k < MCsipka.size(); ++k) {
        const int index = (popojed + 22 * int(k)) % mistNaPasu;
        MCsipka[k]->moveTo(naPasu(index));
        ukazatPas(k, index);
    }
    popojed = (popojed + 2) % mistNaPasu;
    if (MCpohyb.visible) posunFilm();
}

void Stroj::ukazatPas(std::size_t k, int index) { MCsipka[k]->goTo(vzhledSipky(index)); }

// The sphere fills until frame 100. Then it sparks on four steps, and goes on from frame 30.
void Stroj::posunFilm() {
    int snimek = MCpohyb.frame() + 1;
    if (snimek == 100) VYBOJ = 1;
    if (VYBOJ > 0) vyboj();
    if (snimek > 100) snimek = 30;
    if (snimek == 33) zhasni();
    jdiNaSnimek(snimek);
    opacny.pen.clear();
    kresliOpacny(opacny.pen, snimek);
}

void Stroj::vyboj() {
    MClightning.rotation = MCbila.rotation = 24 + 4 * stage::random() - 2;
    kit::drawSpark(MClightning, MCbila, blesk);
    zare.visible = true;
    if (++VYBOJ == 2) zvuk_vandegraaff.play();
}

void Stroj::zhasni() {
    VYBOJ = 0;
    MClightning.pen.clear();
    MCbila.pen.clear();
    zare.visible = false;
}

}  // namespace elpole_vandegraaff
