// The two glass discs with their sectors of foil, their hubs, and the rivets through these.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/text.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

// px
constexpr double posunKruhu = 40;                        // between the discs' outer faces
constexpr double vnejsi = posunKruhu / 2, vnitrni = 10;  // from the middle to a disc's two faces
constexpr double polomerKRUHY = 249;
constexpr double polomerNaboje = 27, polomerNytu = 20;  // the hub, its rivets

constexpr Colour folie = 0xD3DCE4, zadniFolie = 0x93A2AF;

// A sector along the x axis. Those of the back disc are a little wider and longer, so that their
// charge shows around the front ones.
struct Tvar {
    double od, az, sirka;  // px, px, degrees
};
constexpr Tvar predniSlida{170, 235, 8}, zadniSlida{166, 240, 11.5};

void vysec(Drawing& art, const Tvar& tvar, Colour barva, double alpha = 1) {
    constexpr double kulate = 5;  // px that its corners are cut off
    const double a = tvar.sirka / 2;
    std::vector<Point> body;
    const auto bod = [&](double r, double uhel) {
        body.push_back(stage::polar(r, stage::radians(uhel)));
    };
    for (int i = -3; i <= 3; ++i) bod(tvar.od, 0.2 * i * a);
    bod(tvar.od + kulate, a);
    bod(tvar.az - kulate, a);
    for (int i = 3; i >= -3; --i) bod(tvar.az, 0.24 * i * a);
    bod(tvar.az - kulate, -a);
    bod(tvar.od + kulate, -a);
    art.fill(barva, alpha).polygon(body).endFill().noLine();
}

stage::Matrix otoceni(double uhel) { return stage::turnedAt({}, stage::radians(uhel)); }

// What is written on a sector reads with its top towards the rim.
constexpr stage::Matrix pismoNaSlide(double r) { return {0, -1, -1, 0, r, 0}; }

void znamenko(Drawing& art, bool plus) {
    constexpr double r = 188, pul = 7;  // px
    art.line({.width = 3.5, .colour = 0xFFFFFF, .cap = stage::Cap::flat});
    art.moveTo(r, -pul).lineTo(r, pul);
    if (plus) art.moveTo(r - pul, 0).lineTo(r + pul, 0);
    art.noLine();
}

// All of a disc while it just runs, smeared over so many degrees.
void kresliSlidy(Drawing& art, bool predni, double stopa) {
    const Colour barva = predni ? folie : zadniFolie;
    Tvar tvar = predniSlida;
    tvar.sirka += stopa;
    const double alpha = predniSlida.sirka / tvar.sirka;
    if (tvar.sirka >= roztec) {
        art.fill(barva, predni ? 0.7 * alpha : alpha)
            .circle(0, 0, tvar.az)
            .circle(0, 0, tvar.od)
            .endFill();
        // Three soft patches show which way it runs: light on the front disc, dark on the back one.
        Drawing skvrna;
        for (tvar.sirka = 62; tvar.sirka > 8; tvar.sirka -= 3) {
            if (predni)
                vysec(skvrna, tvar, 0xFFFFFF, 0.06);
            else
                vysec(skvrna, tvar, 0x0B1620, 0.09);
        }
        for (const double a : {0, 120, 240}) art.add(skvrna, otoceni(a));
        return;
    }
    Drawing slida;
    if (stopa < 2) slida.line(1, 0x3A4652);
    vysec(slida, tvar, barva, alpha);
    for (int i = 0; i < pocetSlid; ++i) art.add(slida, otoceni(roztec * i));
}

void kresliSlidu(Drawing& art, int stav, bool predni) {
    constexpr struct {
        Colour barva, obrys;
    } odstiny[] = {{folie, 0x3A4652},    {zadniFolie, 0x3A4652}, {0xE5322D, 0x7A100D},
                   {0x1F66DE, 0x0B2C66}, {0xA9C9F7, 0x1F66DE},   {0xF7B6AE, 0xE5322D}};
    const auto [barva, obrys] = odstiny[stav - 1];
    art.line(1, obrys);
    vysec(art, predni ? predniSlida : zadniSlida, barva);
    if (nabita(stav)) znamenko(art, stav == kladna);
}

// On a sector of the front disc; on the back one on the glass beside it, where one sees it through
// the other.
void kresliCislo(Drawing& art, int snimek, bool predni) {
    if (snimek == 1) return;
    const stage::TextFormat pismo{
        .size = 22, .colour = predni ? palette::ink : 0xE4EDF4, .bold = true};
    const std::string cislo = std::to_string(snimek - 1);
    const stage::TextSize mira = stage::measure(cislo, pismo);
    Drawing text;
    text.add(stage::outlines(cislo, pismo), stage::at(-mira.width / 2, -mira.height / 2));
    art.add(text, pismoNaSlide(predni ? 217 : 139));
}

// All follows from the one sector that is charged at first.
void obtahniPrvni(Item& MCprvni) {
    MCprvni.rotation = 90 - roztec * prvniSlida;
    MCprvni.art.line(4, 0xFFFFFF);
    vysec(MCprvni.art, zadniSlida, 0, 0);
}

// The glass, its x axis down: clear, with a bright rim and a sheen that does not turn.
void kresliSklo(Drawing& art, bool predni) {
    const double r = polomerKRUHY - 1, sila = predni ? 1 : 0.6;
    art.line(2, 0xEAF6FC, 0.55 * sila).fill(0xBFE0F0, 0.13 * sila);
    art.circle(0, 0, r).endFill().noLine();
    if (!predni) return;
    art.fill(stage::Gradient{.stops = {{0.2, 0xFFFFFF, 0},
                                       {0.36, 0xFFFFFF, 0.13},
                                       {0.44, 0xFFFFFF, 0.02},
                                       {0.5, 0xFFFFFF, 0.09},
                                       {0.56, 0xFFFFFF, 0}},
                             .box = {-r, -r, 2 * r, 2 * r},
                             .turn = 35});
    art.circle(0, 0, r - 3).endFill();
}

void kresliNaboj(Item& naboj) {
    const kit::Tone mosaz = kit::tone(palette::brass);
    naboj.art.line(1, mosaz.edge)
        .fill(stage::Gradient{
            .stops = {{0, mosaz.shine}, {0.5, mosaz.lit}, {1, mosaz.shaded}},
            .box = {-polomerNaboje, -polomerNaboje, 2 * polomerNaboje, 2 * polomerNaboje},
            .turn = 45})
        .circle(0, 0, polomerNaboje)
        .endFill()
        .noLine();
    Item& MCnyty1 = naboj.add("MCnyty1");
    for (int k = 0; k < 4; ++k) {
        const double a = stage::radians(90 * k);
        kit::ball(MCnyty1.art, polomerNytu * std::sin(a), polomerNytu * std::cos(a), 3.5,
                  palette::steel);
    }
}

}  // namespace

void Stroj::postavKotouce() {
    for (const bool predni : {false, true}) {
        Film& kotouc = film(predni ? "MCkotoucFront" : "MCkotoucBack");
        kresliSklo(kotouc.art, predni);

        kotouc.hold(kotouc.add("MCslidy1"), 1, 1);

        // In the explanation each sector shows its number and its charge.
        Item& MCslidy2 = kotouc.add("MCslidy2");
        for (int i = 0; i < pocetSlid; ++i) {
            const auto slida = [predni](Drawing& art, int stav) { kresliSlidu(art, stav, predni); };
            const auto cislo = [predni](Drawing& art, int snimek) {
                kresliCislo(art, snimek, predni);
            };
            Film& MCslida = MCslidy2.add<Film>("MCslida" + std::to_string(i), 6, slida, false);
            MCslida.rotation = 90 - roztec * i;
            MCslida.add<Film>("MCcislo", pocetSlid + 1, cislo, false);
        }
        if (!predni) obtahniPrvni(MCslidy2.add("MCprvni"));
        kotouc.hold(MCslidy2, 2, 2);
    }
    for (const char* naboj :
         {"MCosaKotoucFront", "MCosaKotoucFront2", "MCosaKotoucBack", "MCosaKotoucBack2"})
        kresliNaboj(vrstva(naboj));
}

void Stroj::nakresliKotouce() {
    pohled.napric(vrstva("MCkotoucFront"), {-vnejsi, 0, 0});
    pohled.napric(vrstva("MCkotoucBack"), {vnejsi, 0, 0});
    pohled.napric(vrstva("MCosaKotoucFront"), {-vnejsi, 0, 0});
    pohled.napric(vrstva("MCosaKotoucFront2"), {-vnitrni, 0, 0});
    pohled.napric(vrstva("MCosaKotoucBack"), {vnejsi, 0, 0});
    pohled.napric(vrstva("MCosaKotoucBack2"), {vnitrni, 0, 0});

    Drawing &daleka = cista("MCpaprsekTloustkaBack"), &blizka = cista("MCpaprsekTloustkaFront");
    for (const double strana : {-1.0, 1.0}) {
        const Valec hrana{osaKotoucu, polomerKRUHY, strana * vnejsi, strana * vnitrni};
        daleka.fill(barvaTloustka);
        dalekaPulka(daleka, pohled, hrana);
        blizka.fill(barvaTloustka);
        blizkaPulka(blizka, pohled, hrana);
        daleka.endFill();
        blizka.endFill();
    }
}

// --- Turning

void Stroj::otocKresby() {
    const char* slidy = model.VYSVETLENI > 0 ? ".MCslidy2" : ".MCslidy1";
    vrstva(std::string("MCkotoucFront") + slidy).rotation = -model.rotace1;
    vrstva(std::string("MCkotoucBack") + slidy).rotation = model.rotace2;
    for (const char* dvojce : {"", "2"}) {
        vrstva(std::string("MCosaKotoucFront") + dvojce + ".MCnyty1").rotation = -model.rotace1;
        vrstva(std::string("MCosaKotoucBack") + dvojce + ".MCnyty1").rotation = model.rotace2;
    }
    vrstva("MCkladkaFront.MCkladkaPozadi").rotation = -model.rotace1;
    vrstva("MCkladkaBack.MCkladkaPozadi").rotation = model.rotace2;
    for (const char* kolo : {"MCrumpalFront", "MCrumpalFront2", "MCrumpalBack", "MCrumpalBack2"})
        vrstva(std::string(kolo) + ".MCrumpalVnitrek").rotation = model.otoceniRumpal;
}

// The eye sees each sector smeared along the way that it goes in a frame, until they all run
// together to a ring.
void Stroj::rozmazSlidy(double rychlost) {
    const int stopa = int(std::ceil(rychlost * prevod1));  // degrees
    if (model.VYSVETLENI > 0 || stopa == rozmazano) return;
    rozmazano = stopa;
    for (const bool predni : {false, true}) {
        Drawing& art = vrstva(predni ? "MCkotoucFront.MCslidy1" : "MCkotoucBack.MCslidy1").art;
        art.clear();
        kresliSlidy(art, predni, stopa);
    }
}

void Stroj::tocNytky() {
    const auto nyty = [this](const char* jmeno, double uhel, double od, double az) {
        Drawing& pen = cista(jmeno);
        pen.line({.width = 2, .colour = 0x767676, .cap = stage::Cap::flat});
        for (int k = 0; k < 4; ++k) {
            const double a = uhel + 90 * k;
            pero(pen).od(osaKotoucu.bod(od, polomerNytu, a)).k(osaKotoucu.bod(az, polomerNytu, a));
        }
    };
    nyty("MCpaprsekNyt1", model.rotace1, -vnejsi, -vnitrni);
    nyty("MCpaprsekNyt2", -model.rotace2, vnejsi, vnitrni);
}

// --- Charge

void Stroj::ukazSlidy() {
    if (model.VYSVETLENI == 0) return;
    const auto ukaz = [](Film& kotouc, const Kotouc& stavy) {
        for (int i = 0; i < pocetSlid; ++i) {
            Film& MCslida = kotouc.get<Film>("MCslidy2.MCslida" + std::to_string(i));
            MCslida.goTo(stavy[i]);
            MCslida.child("MCcislo")->colour =
                nabita(stavy[i]) ? stage::ColourChange::tint(0xFFFFFF) : stage::ColourChange{};
        }
    };
    vrstva("MCkotoucBack.MCslidy2.MCprvni").visible = model.VYSVETLENI == 1 && model.ROTACE == 0;
    ukaz(film("MCkotoucFront"), model.predni);
    ukaz(film("MCkotoucBack"), model.zadni);
}

void Stroj::ocislujSlidy() {
    for (const char* kotouc : {"MCkotoucFront", "MCkotoucBack"}) {
        for (int i = 0; i < pocetSlid; ++i) {
            film(kotouc + (".MCslidy2.MCslida" + std::to_string(i) + ".MCcislo"))
                .goTo((i + 18) % pocetSlid + 2);
        }
    }
}

}  // namespace ele_wimshurst
