#include "sims/nuclear/jadro_rady/series.h"

#include <array>

namespace jadro_rady {
namespace {

constexpr bool alfa = true, beta = false;
constexpr double stabilni = 0;

const std::vector<rada> radaUran{
    {92, 238, alfa, rok},      // U
    {90, 234, beta, den},      // Th
    {91, 234, beta, minuta},   // Pa
    {92, 234, alfa, rok},      // U
    {90, 230, alfa, rok},      // Th
    {88, 226, alfa, rok},      // Ra
    {86, 222, alfa, den},      // Rn
    {84, 218, alfa, minuta},   // Po
    {82, 214, beta, minuta},   // Pb
    {83, 214, alfa, minuta},   // Bi, and its branch
    {81, 210, beta, sekunda},  // Tl
    {82, 210, beta, minuta},   // Pb
    {83, 214, beta, minuta},   // Bi
    {84, 214, alfa, sekunda},  // Po
    {82, 210, beta, minuta},   // Pb
    {83, 210, beta, den},      // Bi
    {84, 210, alfa, den},      // Po
    {82, 206, alfa, stabilni}  // Pb
};

const std::vector<rada> radaActinium{
    {92, 235, alfa, rok},       // U
    {90, 231, beta, hodina},    // Th
    {91, 231, alfa, rok},       // Pa
    {89, 227, alfa, rok},       // Ac, and its branch
    {87, 223, beta, den},       // Fr
    {88, 223, alfa, minuta},    // Ra
    {89, 227, beta, rok},       // Ac
    {90, 227, alfa, den},       // Th
    {88, 223, alfa, minuta},    // Ra
    {86, 219, alfa, sekunda},   // Rn
    {84, 215, alfa, sekunda},   // Po
    {82, 211, beta, minuta},    // Pb
    {83, 211, alfa, minuta},    // Bi, and its branch
    {81, 207, beta, sekunda},   // Tl
    {82, 207, alfa, stabilni},  // Pb
    {83, 211, beta, minuta},    // Bi
    {84, 211, alfa, sekunda},   // Po
    {82, 207, alfa, stabilni}   // Pb
};

const std::vector<rada> radaThorium{
    {90, 232, alfa, rok},       // Th
    {88, 228, beta, rok},       // Ra
    {89, 228, beta, hodina},    // Ac
    {90, 228, alfa, rok},       // Th
    {88, 224, alfa, den},       // Ra
    {86, 220, alfa, sekunda},   // Rn
    {84, 216, alfa, sekunda},   // Po
    {82, 212, beta, hodina},    // Pb
    {83, 212, alfa, minuta},    // Bi, and its branch
    {81, 208, beta, sekunda},   // Tl
    {82, 208, alfa, stabilni},  // Pb
    {83, 212, beta, minuta},    // Bi
    {84, 212, alfa, sekunda},   // Po
    {82, 208, alfa, stabilni}   // Pb
};

const std::vector<rada> radaNeptunium{
    {94, 241, beta, rok},      // Pu
    {95, 241, alfa, rok},      // Am
    {93, 237, alfa, rok},      // Np
    {91, 233, beta, den},      // Pa
    {92, 233, alfa, rok},      // U
    {90, 229, alfa, rok},      // Th
    {88, 225, beta, den},      // Ra
    {89, 225, alfa, den},      // Ac
    {87, 221, alfa, minuta},   // Fr
    {85, 217, alfa, sekunda},  // At
    {83, 213, alfa, minuta},   // Bi, and its branch
    {81, 209, beta, sekunda},  // Tl
    {82, 209, beta, hodina},   // Pb
    {83, 213, beta, minuta},   // Bi
    {84, 213, alfa, sekunda},  // Po
    {82, 209, beta, hodina},   // Pb
    {83, 209, alfa, rok},      // Bi
    {81, 205, alfa, stabilni}  // Tl
};

const std::vector<Polocas> polocasyU238{
    {92, 238, "4.47 * 10^9", "r"}, {90, 234, "24.1", "d"},
    {91, 234, "1.16", "min"},      {92, 234, "2.46 * 10^5", "r"},
    {90, 230, "7.54 * 10^4", "r"}, {88, 226, "1600", "r"},
    {86, 222, "3.82", "d"},        {84, 218, "3.10", "min"},
    {82, 214, "27.1", "min"},      {83, 214, "19.9", "min"},
    {81, 210, "1.30", "min"},      {84, 214, "1.64 * 10^{-4}", "s"},
    {82, 210, "22.2", "r"},        {83, 210, "5.01", "d"},
    {84, 210, "138", "d"},         {82, 206, "", ""}};

const std::vector<Polocas> polocasyU235{
    {92, 235, "7.04 * 10^8", "r"}, {90, 231, "25.5", "h"},   {91, 231, "3.28 * 10^4", "r"},
    {89, 227, "21.8", "r"},        {87, 223, "22.0", "min"}, {90, 227, "18.7", "d"},
    {88, 223, "11.4", "d"},        {86, 219, "3.96", "s"},   {84, 215, "1.78 * 10^{-3}", "s"},
    {82, 211, "36.1", "min"},      {83, 211, "2.14", "min"}, {81, 207, "4.77", "min"},
    {84, 211, "0.516", "s"},       {82, 207, "", ""}};

const std::vector<Polocas> polocasyTh232{
    {90, 232, "1.40 * 10^{10}", "r"}, {88, 228, "5.75", "r"},           {89, 228, "6.15", "h"},
    {90, 228, "1.91", "r"},           {88, 224, "3.63", "d"},           {86, 220, "55.6", "s"},
    {84, 216, "0.145", "s"},          {82, 212, "10.6", "h"},           {83, 212, "60.6", "min"},
    {81, 208, "3.05", "min"},         {84, 212, "2.99 * 10^{-7}", "s"}, {82, 208, "", ""}};

const std::vector<Polocas> polocasyNp237{{94, 241, "14.3", "r"},           {95, 241, "433", "r"},
                                         {93, 237, "2.14 * 10^6", "r"},    {91, 233, "27.0", "d"},
                                         {92, 233, "1.59 * 10^5", "r"},    {90, 229, "7920", "r"},
                                         {88, 225, "14.9", "d"},           {89, 225, "9.92", "d"},
                                         {87, 221, "4.80", "min"},         {85, 217, "0.0323", "s"},
                                         {83, 213, "45.6", "min"},         {81, 209, "2.16", "min"},
                                         {84, 213, "3.72 * 10^{-6}", "s"}, {82, 209, "3.23", "h"},
                                         {83, 209, "2.01 * 10^{19}", "r"}, {81, 205, "", ""}};

struct Prvek {
    const char *znacka, *nazev;
};
constexpr std::array<Prvek, 15> prvky{{{"Tl", "thallium"},
                                       {"Pb", "plumbum"},
                                       {"Bi", "bismuthum"},
                                       {"Po", "polonium"},
                                       {"At", "astatum"},
                                       {"Rn", "radon"},
                                       {"Fr", "francium"},
                                       {"Ra", "radium"},
                                       {"Ac", "actinium"},
                                       {"Th", "thorium"},
                                       {"Pa", "protaktinium"},
                                       {"U", "uranium"},
                                       {"Np", "neptunium"},
                                       {"Pu", "plutonium"},
                                       {"Am", "americium"}}};

}  // namespace

int Serie::partner(int radek) const {
    for (int b : vetveni) {
        if (radek == b) return b + 3;
        if (radek == b + 3) return b;
    }
    return -1;
}

const std::vector<Serie>& serie() {
    static const std::vector<Serie> vsechny{
        {"U238", "radium_series", 92, 238, radaUran, {9}, 10, polocasyU238},
        {"U235", "actinium_series", 92, 235, radaActinium, {3, 12}, 10, polocasyU235},
        {"Th232", "thorium_series", 90, 232, radaThorium, {8}, 9, polocasyTh232},
        {"Np237", "neptunium_series", 93, 237, radaNeptunium, {10}, 11, polocasyNp237}};
    return vsechny;
}

const char* prvek(int Z) { return prvky[Z - pocetProtonu_0].znacka; }
const char* prvekNazev(int Z) { return prvky[Z - pocetProtonu_0].nazev; }

}  // namespace jadro_rady
