// The machine's picture: its parts, each drawn anew when the view, the rotation or the charge that
// it shows changes.
#pragma once

#include <string>

#include "sims/electricity/ele_wimshurst/model.h"
#include "sims/electricity/ele_wimshurst/view.h"
#include "stage/film.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace ele_wimshurst {

constexpr double tloustkaCary = 0.5;  // px: outlines
constexpr double posunStrana = 170;   // px from the axle to what stands at either side
constexpr int pocetDratu = 10;        // wires of a brush
constexpr double OSA_Y = 280;         // px that the drive's shaft lies below the axle
constexpr Osa osaKotoucu{}, osaPohonu{.z = OSA_Y};

constexpr stage::Colour barvaOsa = 0x333333, barvaTmavsi = 0x666666, barvaTloustka = 0xCCCCCC;

constexpr stage::Colour barvaR1 = 0xB21016, barvaR2 = 0xFF3300;  // positive
constexpr stage::Colour barvaB1 = 0x232B99, barvaB2 = 0x0066FF;  // negative

// A conductor shows the charge that runs through it: a dark edge and a light core.
struct Vodic {
    stage::Colour tmava, svetla;
    friend bool operator==(Vodic, Vodic) = default;
};
constexpr Vodic bezNaboje{barvaOsa, barvaTloustka}, cerveny{barvaR1, barvaR2},
    modry{barvaB1, barvaB2};

// The two sides of the machine, which mirror each other.
struct Strana {
    const char* jmeno;  // as the names of its items end
    const char* L;      // as they end where they are short
    double smer;        // of y
    double y() const { return smer * posunStrana; }
};
constexpr Strana strany[] = {{"Left", "L", -1}, {"Right", "R", 1}};

class Stroj {
public:
    Stroj(stage::Item& scena, Model& model, const Pohled& pohled);

    void zmenaVysvetleni();  // shows what belongs to the stage of the explanation

    // --- What only the view changes
    void nakresliPozadi();
    void nakresliDesku();
    void nakresliKonzoliFront();
    void nakresliKonzoliBack();
    void nakresliPricku();
    void nakresliKotouce();
    void nakresliKladku();
    void nakresliOsu();
    void nakresliOsuNahore();

    // --- What turns
    void otocKresby();                  // the flat art: sectors, rivets, pulleys, wheels
    void rozmazSlidy(double rychlost);  // at so many degrees of the crank in a frame
    void nakresliRumpal();
    void nakresliKliku();
    void nakresliRemen();
    void tocNytky();
    void nakreslimeDratky(bool rozptyl);  // the brushes' wires: swept aside afresh, or as at rest

    // --- What shows charge
    void ukazSlidy();     // the sectors
    void ocislujSlidy();  // their numbers, once they are seen
    void nakresliSterace();
    void neutralizujSterace(bool predni);
    void nakresliFixSterace();
    void nakresliLeyden();
    void nakresliElektrody();
    void nakresliDrzaky();
    void nakresliJiskriste();
    void vyboj(bool jiskra);  // clears the bolt and, if told so, strikes a new one

    void nastaveni();        // new brushes
    double posunRemene = 5;  // px: the belts tremble along the axle
    static constexpr double maxMezera = 45.5, minMezera = 1;
    double mezera = maxMezera - 30;  // degrees: how far the spark gap's arms are open

    static void osvetliPodlahu(stage::Drawing& backdrop);

private:
    // In the order of the files that build them.
    void postavVrstvy();
    void postavRam();
    void postavKotouce();
    void postavPohon();
    void postavSterace();
    void postavLahve();
    void postavJiskriste();

    stage::Item& vrstva(const std::string& jmeno) { return scena.get<stage::Item>(jmeno); }
    stage::Film& film(const std::string& jmeno) { return scena.get<stage::Film>(jmeno); }
    stage::Drawing& cista(const std::string& jmeno);  // a layer's pen, its picture wiped off
    Pero pero(stage::Drawing& pen) const { return {pen, pohled}; }

    // Parts of the functions above.
    void nakresliSpojku();
    void nakresliKolo(stage::Drawing&, double xo, double xi);
    void nakresliPredniRemen(double x);
    void nakresliZadniRemen(double x);
    void remenPoKladce(Pero&, double x, double r, double od, double az) const;
    void remenPoKole(Pero&, double x, double od, double mez) const;
    void nakresliRameno(bool predni, bool nahore, Vodic);
    void nakresliCelou(const Strana&);
    void nakresliRozrezanou(const Strana&);
    void nakresliElektrodu(const Strana&);
    void ukazNaboj(const Strana&);
    void obkresliLahev(const Strana&);
    stage::Colour zesvetlit(stage::Colour);
    Vodic barvaStrany(const Strana&) const;
    void nakresliPaku(const Strana&);
    bool nakresliMadlo(const Strana&);
    void seradPravou(bool madloVzadu);
    void akceVyboj();
    void smazVyboj();
    static std::vector<float> praskot();

    stage::Item& scena;
    Model& model;
    const Pohled& pohled;

    std::array<Point, pocetDratu> poziceDratu;           // px: where a brush's wires end at rest
    stage::Colour CERVENA = 0xFF0000, MODRA = 0x0066FF;  // paler the less the jars hold

    int rozmazano = -1;  // degrees: how far the sectors are smeared now

    int CAS_VYBOJ = 0;  // frames that the bolt has been there
    stage::Sound ele_wimshurst_zvuk{"ele_wimshurst_zvuk", praskot()};
    stage::EveryFrame akce{scena, [this] { akceVyboj(); }};
};
}  // namespace ele_wimshurst
