// A tone generator with an oscilloscope: four waveforms to hear and to see, and a microphone whose
// sound is recorded and played again.
#include <array>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "sims/waves/common/tone.h"
#include "sims/waves/kv_zvuk/art.h"
#include "sims/waves/kv_zvuk/graph.h"
#include "sims/waves/kv_zvuk/recording.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_zvuk {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double fps = 24;
constexpr stage::SceneSize scena{720, 450, fps};
constexpr stage::Rect pouzdro{18, 14, 536, 304};         // the oscilloscope's housing
constexpr stage::Rect platno{36, 30, sirkaPlatna, 256};  // its canvas
constexpr stage::Rect ovladani{18, 330, 536, 106};       // the card with the controls
constexpr double A = (platno.height - 10) / 2;           // px: a crest of the trace

constexpr unsigned nejnizsi = 20, nejvyssi = 20000;  // Hz
constexpr double prirustek = 1 / fps;                // s a frame
constexpr double rychlost = 24;                      // rad/s: how fast the trace's phase runs
constexpr double tikNahravani = 20;                  // ms
constexpr double prirustekMikrofon = 1;              // px a tick: the trace of a recording
constexpr double rychlostKurzoru = stage::soundRate * sizeof(float);  // bytes/s, as it is heard

constexpr stage::Colour zvolena = 0xFF0000, nezvolena = 0x666666;  // icons of the waveforms
constexpr stage::Colour zapnuty = 0xFF6699, vypnuty = 0xFFFFFF;    // the microphone's head
constexpr stage::Colour barvaHlasu = 0x0000FF;

// The choices: an icon beside a radio button, each pair on a card, left of the app's strip.
constexpr const char* ikony[] = {"MCsinus", "MCobdelnik", "MCpuls", "MCpila", "MCmikrofon"};
constexpr stage::Rect sloupec{564, 14, 122, 422};
constexpr stage::Rect kartaMikrofonu{564, 294, 122, 142};
constexpr double mezera = 8;  // px between cards

class Zvuk : public stage::Module {
public:
    Zvuk();

private:
    void postavVolby();
    void postavFrekvenci();
    void kresleni();

    void klik_rb(Vlna);
    void spustitTon();
    void spustitMikrofon();
    void ukazVolbu();
    void obarviMikrofon(stage::Colour barva) { MCbarva->colour = stage::ColourChange::tint(barva); }
    void zmenaFrekvence();

    void klik_nahravani();
    void zacniKrivku();
    void timerHandler();
    void klik_play();

    // Where there is no microphone, the waveforms have all the room.
    const bool maMikrofon = stage::Microphone::exists();
    const double vyskaKarty =
        ((maMikrofon ? kartaMikrofonu.y : sloupec.bottom() + mezera) - sloupec.y) / 4 - mezera;

    Vlna vlna = sinus;
    unsigned frekvence = A440;      // Hz
    bool spustitNahravani = false;  // a recording is under way
    bool prehravani = false;        // the cursor follows the playback
    double cas = 0;  // rad of a tone's phase, ticks of a recording, or seconds of its playback

    // From bottom to top.
    Item& MCplatno = add("MCplatno");
    Item& MCcasy = add("MCcasy");  // the time scale
    Item& MCkresleni = add("MCkresleni");
    Item &MCokno = add("MCokno"), &MCcara = add("MCcara");  // the cursor, seen only on the canvas
    Item& MCpopisky = add("MCpopisky");  // symbol, unit and scale of the frequency
    stage::Slider& MCscrollFrekvence = add<stage::Slider>("MCscrollFrekvence", 472);
    stage::Stepper& MCciselnikFrekvence = add<stage::Stepper>("MCciselnikFrekvence", 150, 38);
    stage::Button &MCrecord, &MCplay;
    stage::RadioGroup volba;
    struct Volba {
        Item *karta, *ikona;
        stage::RadioButton* radio;
    };
    std::array<Volba, std::size(ikony)> volby;
    Item *MCbarva, *MCrepro;  // the microphone's head, the loudspeaker

    std::optional<sound::Tone> zvuk;
    Recording zaznam;
    stage::Timer myTimer{*this, tikNahravani, [this] { timerHandler(); }, int(sirkaPlatna)};
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Zvuk::Zvuk()
    : Module(scena),
      MCrecord(kit::addRoundButton(
          *this, "MCrecord", palette::halt,
          [](stage::Drawing& bila) { bila.fill(palette::card).circle(0, 0, 0.36).endFill(); }, 46,
          353, 60)),
      MCplay(kit::addRunButton(*this, "MCplay", kit::Run::go, 122, 353, 60)) {
    kit::paper(*this);
    nakresliOsciloskop(art, pouzdro, platno);
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(ovladani.x, ovladani.y, ovladani.width, ovladani.height, 10).endFill().noLine();

    nakresliPlatno(MCplatno.art, platno.width, platno.height);
    MCplatno.moveTo(platno.x, platno.y);
    MCcasy.moveTo(platno.x, platno.y);
    MCkresleni.moveTo(platno.x, platno.y + platno.height / 2);
    MCkresleni.clip = {0, -platno.height / 2, platno.width, platno.height};
    MCokno.art.fill(0).rect(platno.x, platno.y, platno.width, platno.height).endFill();
    MCcara.art.line(kit::strong, palette::energy).lineTo(0, platno.height);
    MCcara.moveTo(platno.x, platno.y);
    MCcara.setMask(&MCokno);

    postavVolby();
    postavFrekvenci();
    MCrecord.onTap = [this](auto&) { klik_nahravani(); };
    MCplay.onTap = [this](auto&) { klik_play(); };
    kit::ringWhile(MCrecord, [this] { return spustitNahravani; });
    kit::ringWhile(MCplay, [this] {
        return prehravani && zaznam.bytes() > 0 && MCcara.x < platno.x + platno.width;
    });
    akceKresleni.start();
    klik_rb(sinus);
}

void Zvuk::postavVolby() {
    for (unsigned k = 0; k < volby.size(); ++k) {
        const std::string cislo = std::to_string(k);
        volby[k] = {&add("MCkarta" + cislo), &add(ikony[k]),
                    &add<stage::RadioButton>("MCradio" + cislo, volba)};
        const auto [karta, ikona, radio] = volby[k];
        karta->moveTo(sloupec.x, sloupec.y + k * (vyskaKarty + mezera));
        radio->moveTo(karta->place() + stage::Point{6, (vyskaKarty - 26) / 2});
        ikona->moveTo(karta->place() + stage::Point{38, vyskaKarty / 2 + (k == sinus ? 0 : 10)});
        if (k != mikrofon) ikona->setScale(0.9);
        ikona->handCursor = true;
        ikona->onTap = [this, k](auto&) { klik_rb(Vlna(k)); };
    }
    volba.onChosen = [this](auto&) { klik_rb(Vlna(volba.index())); };

    Item& MCmikrofon = *volby[mikrofon].ikona;
    MCmikrofon.moveTo(sloupec.x + 80, 422);
    MCbarva = &MCmikrofon.add("MCbarva");
    nakresliHlavuMikrofonu(MCbarva->art);
    nakresliMikrofon(MCmikrofon.add("telo").art);
    MCrepro = &add("MCrepro");
    nakresliRepro(MCrepro->art);
    MCrepro->moveTo(sloupec.x + 66, 420);
}

void Zvuk::postavFrekvenci() {
    MCscrollFrekvence.setRange(nejnizsi, nejvyssi, frekvence, 1);
    MCscrollFrekvence.setThumb(29);
    MCscrollFrekvence.moveTo(50, 393);
    MCciselnikFrekvence.setRange(nejnizsi, nejvyssi, 1, frekvence);
    MCciselnikFrekvence.setFormat({.size = 18});
    MCciselnikFrekvence.moveTo(211, 338);
    MCscrollFrekvence.onChange = [this](double hertzu) {
        MCciselnikFrekvence.setValue(hertzu);
        zmenaFrekvence();
    };
    MCciselnikFrekvence.onChange = [this](double hertzu) {
        MCscrollFrekvence.setValue(hertzu);
        zmenaFrekvence();
    };

    stage::Drawing& popisky = MCpopisky.art;
    popisky.add(stage::formula("f =", 18, palette::ink), stage::at(178, 346));
    popisky.add(stage::formula("[Hz]", 18, palette::ink), stage::at(370, 346));
    for (int kHz = 0; kHz <= 20; kHz += 5) {
        const double x = 50 + 472 * (kHz * 1000.0 - nejnizsi) / (nejvyssi - nejnizsi);
        const stage::Drawing napis = stage::formula(
            kHz == 0 ? "20 [Hz]" : std::to_string(kHz) + " [kHz]", 12, palette::softInk);
        popisky.add(napis, stage::at(x - napis.bounds().width / 2, 414));
    }
}

void Zvuk::kresleni() {
    if (vlna != mikrofon) {
        cas += rychlost * prirustek;
        if (cas > 2 * stage::pi) cas = 0;
        nakresliGraf(MCkresleni.pen, vlna, frekvence, cas, A);
    } else if (prehravani && zaznam.bytes() > 0) {
        cas += prirustek;
        MCcara.x = platno.x + rychlostKurzoru * cas * platno.width / double(zaznam.bytes());
    }
}

// --- Choosing

void Zvuk::klik_rb(Vlna nova) {
    zaznam.stop();
    myTimer.reset();
    prehravani = spustitNahravani = false;
    cas = 0;
    vlna = nova;
    ukazVolbu();
    if (vlna == mikrofon)
        spustitMikrofon();
    else
        spustitTon();
}

void Zvuk::ukazVolbu() {
    const bool ton = vlna != mikrofon;
    MCscrollFrekvence.visible = MCciselnikFrekvence.visible = MCpopisky.visible = ton;
    MCcara.visible = MCrecord.visible = !ton;
    MCplay.visible = MCrepro->visible = false;
    const auto [karta, ikona, radio] = volby[mikrofon];
    karta->visible = ikona->visible = radio->visible = maMikrofon;

    volby[vlna].radio->setOn(true);
    for (unsigned k = 0; k < volby.size(); ++k) {
        const bool tato = k == vlna;
        nakresliKartu(volby[k].karta->art, sloupec.width,
                      k == mikrofon ? kartaMikrofonu.height : vyskaKarty, tato);
        if (k != mikrofon) nakresliIkonu(volby[k].ikona->art, Vlna(k), tato ? zvolena : nezvolena);
    }
    obarviMikrofon(ton ? vypnuty : zapnuty);
    nakresliCasy(MCcasy.art, platno.height, ton);
}

void Zvuk::spustitTon() {
    zvuk.emplace(frekvence, sound::Tone::shortBlock, sound::Waveform(vlna));
    zvuk->spust();
    zvuk->play();
    nakresliGraf(MCkresleni.pen, vlna, frekvence, cas, A);
}

void Zvuk::spustitMikrofon() {
    zvuk.reset();
    MCcara.x = platno.x;
    zacniKrivku();
}

void Zvuk::zmenaFrekvence() {
    frekvence = unsigned(MCciselnikFrekvence.value());
    if (zvuk) zvuk->setFrequency(frekvence);
    nakresliGraf(MCkresleni.pen, vlna, frekvence, 0, A);
}

// --- Recording: how loud it is, tick by tick

void Zvuk::klik_nahravani() {
    zaznam.start();
    myTimer.reset();
    myTimer.start();
    volby[mikrofon].ikona->visible = true;
    MCrepro->visible = MCplay.visible = false;
    spustitNahravani = true;
    prehravani = false;
    cas = 0;
    zacniKrivku();
}

void Zvuk::zacniKrivku() {
    MCkresleni.pen.clear();
    MCkresleni.pen.line(kit::strong, barvaHlasu).moveTo(0, A);
}

void Zvuk::timerHandler() {
    if (!spustitNahravani) return;
    if (cas >= sirkaPlatna - 1) {
        zaznam.stop();
        myTimer.reset();
        spustitNahravani = false;
        cas = 0;
        MCplay.visible = true;
        return;
    }
    cas += prirustekMikrofon;
    MCcara.x = platno.x + cas;
    MCkresleni.pen.lineTo(cas, A - 2 * A * zaznam.activity() / 100);
}

// --- Playing it again

void Zvuk::klik_play() {
    volby[mikrofon].ikona->visible = volby[mikrofon].radio->visible = false;
    MCrepro->visible = true;
    prehravani = true;
    spustitNahravani = false;
    cas = 0;
    zaznam.play();
}

}  // namespace

const stage::Registration here = stage::simulation<Zvuk>("kv_zvuk");

}  // namespace kv_zvuk
