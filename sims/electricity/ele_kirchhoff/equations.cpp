#include "sims/electricity/ele_kirchhoff/equations.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "sims/electricity/common/linear_system.h"
#include "stage/numbers.h"

namespace ele_kirchhoff {

namespace {

bool drivesTowards(const Block& source, int direction) { return source.snimek - 1 == direction; }

double withSign(bool isPositive, double value) { return isPositive ? value : -value; }

constexpr double rounding = 1e-13;  // as a part of the whole: what may remain of a sum that is 0

// V, of all sources together: 1.9 - 0.9 - 1 is 0.
double total(const std::vector<CtextKirchhoff>& sources) {
    double U = 0, whole = 0;
    for (const auto& source : sources) {
        U += source.hodnota;
        whole += std::abs(source.hodnota);
    }
    return std::abs(U) < rounding * whole ? 0 : U;
}

void sort(std::vector<CtextKirchhoff>& terms) {
    std::stable_sort(terms.begin(), terms.end(), [](const auto& a, const auto& b) {
        return std::tie(a.vetev, a.cislo) < std::tie(b.vetev, b.cislo);
    });
}

}  // namespace

NodeEquation nodeEquation(const Analysis& analysis, int node) {
    NodeEquation currents;
    for (int b = 0; b < int(analysis.poleVETVI.size()); ++b) {
        const CvetevKirchhoff& branch = analysis.poleVETVI[b];
        if (branch.getZacatek() == node) {
            currents.push_back({b, !branch.smer});
        } else if (branch.getKonec() == node) {
            currents.push_back({b, branch.smer});
        }
    }
    return currents;
}

LoopEquation loopEquation(const Schema& schema, const Analysis& analysis,
                          const CsmyckaKirchhoff& loop) {
    LoopEquation equation;
    for (const CsmyckaKirchhoff::Section& section : loop.vetve) {
        const CvetevKirchhoff& branch = analysis.poleVETVI[section.vetev];
        // The way around runs against the clock: what follows it is negative in a loop that is
        // counted with the clock.
        const bool isCurrentPositive = (section.forward == branch.smer) != loop.smer;
        const std::vector<int>& blocks = branch.pouziteBloky;
        for (std::size_t i = 1; i + 1 < blocks.size(); ++i) {
            const Block& block = schema[blocks[i]];
            const double value = vypocitejHodnotu(block.hodnota);
            const Element element = analysis.element(schema, blocks[i]);
            const std::string label = analysis.numberOf(schema, blocks[i]);
            if (block.kind == Kind::resistor) {
                equation.resistors.push_back(
                    {element.vetev, element.cislo, label, withSign(isCurrentPositive, value)});
            } else if (block.kind == Kind::source) {
                const bool forward = drivesTowards(block, urciSmer(blocks[i], blocks[i + 1]));
                const bool isPositive = (section.forward == forward) != loop.smer;
                equation.sources.push_back(
                    {element.vetev, element.cislo, label, withSign(isPositive, value)});
            }
        }
    }
    sort(equation.resistors);
    sort(equation.sources);
    return equation;
}

// Around each loop flows a current of its own, and a branch carries those of its loops together.
// What such a current brings to a node it takes away again, so the first law holds, and only the
// loops' equations are left to solve. Those of all nodes and loops for the branches' currents would
// do, too, but there elimination may divide by what rounding has left of 0.
std::vector<double> computeCurrents(const Schema& schema, const Analysis& analysis) {
    const std::size_t n = analysis.poleSMYCEK.size();
    std::vector<double> currents(analysis.poleVETVI.size());
    // Branch by branch: 1 for each loop whose current flows as the branch's own is counted, or -1.
    kit::Matrix carried(currents.size(), std::vector<double>(n));
    for (std::size_t i = 0; i < n; ++i) {
        for (const auto& [vetev, forward] : analysis.poleSMYCEK[i].vetve)
            carried[vetev][i] += withSign(forward == analysis.poleVETVI[vetev].smer, 1);
    }
    // The second pass is for what rounding has left of the voltages.
    for (int pass = 0; pass < 2; ++pass) {
        kit::Matrix equations;
        for (const CsmyckaKirchhoff& loop : analysis.poleSMYCEK) {
            std::vector<double>& row = equations.emplace_back(n + 1);
            const LoopEquation equation = loopEquation(schema, analysis, loop);
            row[n] = total(equation.sources);
            for (const auto& resistor : equation.resistors) {
                row[n] -= resistor.hodnota * currents[resistor.vetev];
                for (std::size_t i = 0; i < n; ++i)
                    row[i] += resistor.hodnota * carried[resistor.vetev][i];
            }
        }
        kit::zpetnyChod(kit::vypocitejMatici(equations));
        for (std::size_t b = 0; b < currents.size(); ++b) {
            for (std::size_t i = 0; i < n; ++i) currents[b] += carried[b][i] * equations[i][n];
        }
    }
    double largest = 0;
    for (const double current : currents) largest = std::max(largest, std::abs(current));
    for (double& current : currents) {
        if (std::abs(current) < rounding * largest) current = 0;
    }
    return currents;
}

Ring walkRing(const Schema& schema) {
    Ring ring;
    int cell = 0;
    while (schema[cell].isEmpty()) cell = schema.dejSouseda(cell, 1);
    const int start = cell;
    int direction = 0;
    do {
        const Block& block = schema[cell];
        ring.cells.push_back(cell);
        direction = block.onward(direction);
        const double value = vypocitejHodnotu(block.hodnota);
        if (block.kind == Kind::resistor) {
            const int number = int(ring.resistors.size()) + 1;
            ring.resistors.push_back({0, number, std::to_string(number), value});
            ring.R += value;
        } else if (block.kind == Kind::source) {
            const int number = int(ring.sources.size()) + 1;
            ring.sources.push_back({0, number, std::to_string(number),
                                    withSign(drivesTowards(block, direction), value)});
        }
        cell = schema.dejSouseda(cell, direction);
    } while (cell != start);
    const double E = total(ring.sources);  // V, with the clock
    ring.U = std::abs(E);
    ring.sense = E > 0 ? 1 : E < 0 ? -1 : 0;
    if (ring.sense < 0) {
        for (auto& source : ring.sources) source.hodnota = -source.hodnota;
    }
    return ring;
}

std::string upravitHodnotu(double value, const std::string& unit) {
    const double x = std::abs(value);
    if (x == 0) return "0 " + unit;
    const int exponent = int(std::floor(std::log10(x)));
    int e = 3 * int(std::floor(exponent / 3.0));      // the prefix stands for 10^e
    const double k = std::pow(10, 3 - exponent + e);  // as many decimals as make four digits
    const double amount = e > 0 ? x / std::pow(10, e) : x * std::pow(10, -e);
    double mantissa = stage::rounded(amount * k) / k;
    if (x < 1 && mantissa == 1000) {  // 0.99999 A is 1 A, but 999.99 A stays 1000 A
        mantissa = 1;
        e += 3;
    }
    const char* const prefixes[] = {"μ", "m", "", "k", "M"};
    const std::string number = (value < 0 ? "-" : "") + stage::text(mantissa);
    return std::abs(e) < 9 ? number + " " + prefixes[e / 3 + 2] + unit
                           : number + "E" + std::to_string(e) + " " + unit;
}

}  // namespace ele_kirchhoff
