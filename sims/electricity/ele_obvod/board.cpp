#include "sims/electricity/ele_obvod/board.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace ele_obvod {

int Deska::existujeAktivniVodic(Zdirka a, Zdirka b) const {
    for (std::size_t i = 0; i < spojeni.size(); ++i) {
        const Spojeni& s = spojeni[i];
        if (s.aktivni && s.jeBananekSoucasti(a) && s.jeBananekSoucasti(b)) return int(i);
    }
    return -1;
}

int Deska::existujeNeAktivniJinyVodic() const {
    const auto volne =
        std::find_if(spojeni.begin(), spojeni.end(), [](const Spojeni& s) { return !s.aktivni; });
    return volne == spojeni.end() ? -1 : int(volne - spojeni.begin());
}

void Deska::polozVodic(Zdirka odkud, Zdirka kam) {
    if (existujeAktivniVodic(odkud, kam) >= 0) return;
    const int volne = existujeNeAktivniJinyVodic();
    if (volne < 0) {
        spojeni.push_back({odkud, kam});
        return;
    }
    // The meter that is put into this place keeps the way round that the last one had.
    Spojeni& s = spojeni[volne];
    s.odkud = odkud;
    s.kam = kam;
    s.merakA = -1;
    s.aktivni = true;
}

void Deska::odstranitSpojeni(int vodic) {
    spojeni.at(vodic).aktivni = false;
    spojeni[vodic].merakA = -1;
}

bool Deska::maSpojeni(int panel) const {
    const int zdirek = pocetZdirek(panel);
    for (int z = 0; z < zdirek; ++z) {
        if (maSpojeniBananek({panel, z})) return true;
    }
    return false;
}

bool Deska::maSpojeniBananek(Zdirka z) const {
    const auto vodic = [z](const Spojeni& s) { return s.aktivni && s.jeBananekSoucasti(z); };
    const auto sonda = [z](const Voltmetr& v) { return v.odkud == z || v.kam == z; };
    return bananek == z || std::any_of(spojeni.begin(), spojeni.end(), vodic) ||
           std::any_of(poleVoltmetru.begin(), poleVoltmetru.end(), sonda);
}

int Deska::obvodZdirky(Zdirka z) const {
    if (z.panel != reostat) return panely[z.panel].obvod;
    const auto [obvod02, obvod21] = obvodReostatu;
    return z.zdirka == 0 ? obvod02 : z.zdirka == 1 || obvod02 < 0 ? obvod21 : obvod02;
}

double Deska::ampermetr(const Spojeni& s) const {
    const double mA = std::abs(stage::rounded(s.proud * 1000));
    const bool odPrvniho = potencial(s.odkud) > potencial(s.kam);
    return odPrvniho == s.merakAsmer ? -mA : mA;
}

double Deska::voltmetr(const Voltmetr& v) const {
    return stage::rounded(potencial(v.kam) - potencial(v.odkud), 2);
}

}  // namespace ele_obvod
