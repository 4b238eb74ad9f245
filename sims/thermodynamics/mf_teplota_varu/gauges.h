// The dials beside the pot: what the pump takes away, what the cooker adds, and the weather's own.
#pragma once

#include "common/bourdon.h"

namespace mf_teplota_varu {

// A gauge that shows its works. Both kinds have the numbers of both scales.
class Manometr : public kit::Bourdon {
public:
    enum Druh { podtlak, pretlak };
    explicit Manometr(Druh);
    void vypocitejTlak(double p);  // Pa

private:
    void kresliPodtlak();
    void kresliPretlak();
    stage::Item& cislo(const std::string& jmeno, const std::string& text, stage::Colour);

    const Druh druh;
    stage::Item& MCstupnice = add("MCstupnice");
};

// An aneroid barometer, 975 to 1045 hPa.
class Barometr : public stage::Item {
public:
    Barometr();
    void vypocitejTlakBarometr(double p);  // Pa

private:
    stage::Item &MCstupnice = add("MCstupnice"), &MCrucicka = add("MCrucicka");
};

}  // namespace mf_teplota_varu
