#include "sims/nuclear/jadro_rady/series.h"

#include <array>

namespace jadro_rady {
namespace {

constexpr bool alpha = true, beta = false;
constexpr double stable = 0;

// The four series, in the order of `allSeries`.
const std::vector<rada> radaUran{
    {92, 238, alpha, rok},      // U
    {90, 234, beta, den},       // Th
    {91, 234, beta, minuta},    // Pa
    {92, 234, alpha, rok},      // U
    {90, 230, alpha, rok},      // Th
    {88, 226, alpha, rok},      // Ra
    {86, 222, alpha, den},      // Rn
    {84, 218, alpha, minuta},   // Po
    {82, 214, beta, minuta},    // Pb
    {83, 214, alpha, minuta},   // Bi, and its branch
    {81, 210, beta, sekunda},   // Tl
    {82, 210, beta, minuta},    // Pb
    {83, 214, beta, minuta},    // Bi
    {84, 214, alpha, sekunda},  // Po
    {82, 210, beta, minuta},    // Pb
    {83, 210, beta, den},       // Bi
    {84, 210, alpha, den},      // Po
    {82, 206, alpha, stable}    // Pb
};

const std::vector<rada> radaActinium{
    {92, 235, alpha, rok},      // U
    {90, 231, beta, hodina},    // Th
    {91, 231, alpha, rok},      // Pa
    {89, 227, alpha, rok},      // Ac, and its branch
    {87, 223, beta, den},       // Fr
    {88, 223, alpha, minuta},   // Ra
    {89, 227, beta, rok},       // Ac
    {90, 227, alpha, den},      // Th
    {88, 223, alpha, minuta},   // Ra
    {86, 219, alpha, sekunda},  // Rn
    {84, 215, alpha, sekunda},  // Po
    {82, 211, beta, minuta},    // Pb
    {83, 211, alpha, minuta},   // Bi, and its branch
    {81, 207, beta, sekunda},   // Tl
    {82, 207, alpha, stable},   // Pb
    {83, 211, beta, minuta},    // Bi
    {84, 211, alpha, sekunda},  // Po
    {82, 207, alpha, stable}    // Pb
};

const std::vector<rada> radaThorium{
    {90, 232, alpha, rok},      // Th
    {88, 228, beta, rok},       // Ra
    {89, 228, beta, hodina},    // Ac
    {90, 228, alpha, rok},      // Th
    {88, 224, alpha, den},      // Ra
    {86, 220, alpha, sekunda},  // Rn
    {84, 216, alpha, sekunda},  // Po
    {82, 212, beta, hodina},    // Pb
    {83, 212, alpha, minuta},   // Bi, and its branch
    {81, 208, beta, sekunda},   // Tl
    {82, 208, alpha, stable},   // Pb
    {83, 212, beta, minuta},    // Bi
    {84, 212, alpha, sekunda},  // Po
    {82, 208, alpha, stable}    // Pb
};

const std::vector<rada> radaNeptunium{
    {94, 241, beta, rok},       // Pu
    {95, 241, alpha, rok},      // Am
    {93, 237, alpha, rok},      // Np
    {91, 233, beta, den},       // Pa
    {92, 233, alpha, rok},      // U
    {90, 229, alpha, rok},      // Th
    {88, 225, beta, den},       // Ra
    {89, 225, alpha, den},      // Ac
    {87, 221, alpha, minuta},   // Fr
    {85, 217, alpha, sekunda},  // At
    {83, 213, alpha, minuta},   // Bi, and its branch
    {81, 209, beta, sekunda},   // Tl
    {82, 209, beta, hodina},    // Pb
    {83, 213, beta, minuta},    // Bi
    {84, 213, alpha, sekunda},  // Po
    {82, 209, beta, hodina},    // Pb
    {83, 209, alpha, rok},      // Bi
    {81, 205, alpha, stable}    // Tl
};

const std::vector<HalfLife> halfLivesU238{
    {92, 238, "4.47 * 10^9", "r"}, {90, 234, "24.1", "d"},
    {91, 234, "1.16", "min"},      {92, 234, "2.46 * 10^5", "r"},
    {90, 230, "7.54 * 10^4", "r"}, {88, 226, "1600", "r"},
    {86, 222, "3.82", "d"},        {84, 218, "3.10", "min"},
    {82, 214, "27.1", "min"},      {83, 214, "19.9", "min"},
    {81, 210, "1.30", "min"},      {84, 214, "1.64 * 10^{-4}", "s"},
    {82, 210, "22.2", "r"},        {83, 210, "5.01", "d"},
    {84, 210, "138", "d"},         {82, 206, "", ""}};

const std::vector<HalfLife> halfLivesU235{
    {92, 235, "7.04 * 10^8", "r"}, {90, 231, "25.5", "h"},   {91, 231, "3.28 * 10^4", "r"},
    {89, 227, "21.8", "r"},        {87, 223, "22.0", "min"}, {90, 227, "18.7", "d"},
    {88, 223, "11.4", "d"},        {86, 219, "3.96", "s"},   {84, 215, "1.78 * 10^{-3}", "s"},
    {82, 211, "36.1", "min"},      {83, 211, "2.14", "min"}, {81, 207, "4.77", "min"},
    {84, 211, "0.516", "s"},       {82, 207, "", ""}};

const std::vector<HalfLife> halfLivesTh232{
    {90, 232, "1.40 * 10^{10}", "r"}, {88, 228, "5.75", "r"},           {89, 228, "6.15", "h"},
    {90, 228, "1.91", "r"},           {88, 224, "3.63", "d"},           {86, 220, "55.6", "s"},
    {84, 216, "0.145", "s"},          {82, 212, "10.6", "h"},           {83, 212, "60.6", "min"},
    {81, 208, "3.05", "min"},         {84, 212, "2.99 * 10^{-7}", "s"}, {82, 208, "", ""}};

const std::vector<HalfLife> halfLivesNp237{
    {94, 241, "14.3", "r"},           {95, 241, "433", "r"},
    {93, 237, "2.14 * 10^6", "r"},    {91, 233, "27.0", "d"},
    {92, 233, "1.59 * 10^5", "r"},    {90, 229, "7920", "r"},
    {88, 225, "14.9", "d"},           {89, 225, "9.92", "d"},
    {87, 221, "4.80", "min"},         {85, 217, "0.0323", "s"},
    {83, 213, "45.6", "min"},         {81, 209, "2.16", "min"},
    {84, 213, "3.72 * 10^{-6}", "s"}, {82, 209, "3.23", "h"},
    {83, 209, "2.01 * 10^{19}", "r"}, {81, 205, "", ""}};

struct Element {
    const char *symbol, *latinName;
};
constexpr std::array<Element, 15> prvky{{{"Tl", "thallium"},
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

std::optional<int> Series::partner(int row) const {
    for (int b : branches) {
        if (row == b) return b + 3;
        if (row == b + 3) return b;
    }
    return std::nullopt;
}

const std::vector<Series>& allSeries() {
    static const std::vector<Series> all{
        {"U238", "radium_series", 92, 238, radaUran, {9}, halfLivesU238},
        {"U235", "actinium_series", 92, 235, radaActinium, {3, 12}, halfLivesU235},
        {"Th232", "thorium_series", 90, 232, radaThorium, {8}, halfLivesTh232},
        {"Np237", "neptunium_series", 93, 237, radaNeptunium, {10}, halfLivesNp237}};
    return all;
}

const char* symbol(int Z) { return prvky[Z - pocetProtonu_0].symbol; }
const char* latinName(int Z) { return prvky[Z - pocetProtonu_0].latinName; }

}  // namespace jadro_rady
