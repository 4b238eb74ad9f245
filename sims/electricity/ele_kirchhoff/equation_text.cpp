#include "sims/electricity/ele_kirchhoff/equation_text.h"

#include "sims/electricity/ele_kirchhoff/colours.h"

namespace ele_kirchhoff {

namespace {

constexpr Colour black = 0x000000, grey = 0xCCCCCC;

std::string inFont(int size, Colour colour, const std::string& text) {
    constexpr char digits[] = "0123456789abcdef";
    std::string code = "#";
    for (int shift = 20; shift >= 0; shift -= 4) code += digits[colour >> shift & 15];
    return "<font face=\"Courier New, courier\" size=\"" + std::to_string(size) + "\" color=\"" +
           code + "\">" + text + "</font>";
}
std::string bold(const std::string& text) { return "<b>" + text + "</b>"; }

std::string symbol(Colour colour, const std::string& text) {
    return inFont(20, colour, bold(text));
}
std::string quantity(Colour colour, const std::string& letter, const std::string& index) {
    return symbol(colour, "<i>" + letter + "</i>") +
           (index.empty() ? "" : inFont(10, colour, bold(index)));
}

std::string dividingLine() {
    std::string line;
    for (int i = 0; i < 33; ++i) line += "¯";
    return line + "<br>";
}

std::string nodeRow(const NodeEquation& equation, int number, bool isLast) {
    // The last node says nothing that the others don't say: it has no number, and is pale.
    std::string text = symbol(isLast ? white : black, std::to_string(number) + ")");
    bool isFirst = true;
    for (const NodeCurrent& current : equation) {
        const Colour colour = isLast ? grey : branchColour(current.vetev);
        text += symbol(colour, !current.flowsIn ? "-" : isFirst ? " " : "+");
        text += quantity(colour, "I", std::to_string(current.vetev + 1));
        isFirst = false;
    }
    const Colour colour = isLast ? grey : black;
    return text + symbol(colour, "=") + symbol(colour, "0") + "<br>";
}

std::string loopRow(const LoopEquation& equation, int number) {
    std::string text = symbol(black, std::to_string(number) + ")");
    bool isFirst = true;
    for (const CtextKirchhoff& resistor : equation.resistors) {
        const Colour colour = branchColour(resistor.vetev);
        text += symbol(colour, resistor.hodnota < 0 ? "-" : isFirst ? " " : "+");
        text += quantity(colour, "R", resistor.nazev);
        text += quantity(colour, "I", std::to_string(resistor.vetev + 1)) + " ";
        isFirst = false;
    }
    text += symbol(black, "=");
    if (equation.sources.empty()) text += symbol(black, "0");
    isFirst = true;
    for (const CtextKirchhoff& source : equation.sources) {
        const Colour colour = branchColour(source.vetev);
        text += symbol(colour, source.hodnota < 0 ? "-" : isFirst ? "" : "+");
        text += quantity(colour, "U", source.nazev) + " ";
        isFirst = false;
    }
    return text + "<br>";
}

}  // namespace

std::string ukazatVsechnyRovnice(const Schema& schema, const Analysis& analysis) {
    std::string results, equations;
    const std::vector<double> currents = computeCurrents(schema, analysis);
    for (int i = 0; i < int(currents.size()); ++i) {
        const std::string amount = upravitHodnotu(currents[i], "A");
        results += quantity(branchColour(i), "I", std::to_string(i + 1)) + symbol(black, "=") +
                   symbol(branchColour(i), (currents[i] < 0 ? "" : " ") + amount) + "<br>";
    }
    int number = 1;
    for (const int node : analysis.poleUZLU) {
        const bool isLast = node == analysis.poleUZLU.back();
        equations += nodeRow(nodeEquation(analysis, node), number, isLast);
        if (!isLast) ++number;
    }
    for (const CsmyckaKirchhoff& loop : analysis.poleSMYCEK) {
        equations += loopRow(loopEquation(schema, analysis, loop), number++);
    }
    return results + dividingLine() + equations;
}

std::string ukazatRovnici(const Ring& ring) {
    const auto value = [](Colour colour, const char* letter, const std::string& amount) {
        return quantity(colour, letter, "") + symbol(black, " = ") + symbol(colour, amount) +
               "<br>";
    };
    std::string text = value(voltageColour, "U", upravitHodnotu(ring.U, "V")) +
                       value(resistanceColour, "R", upravitHodnotu(ring.R, "Ω")) +
                       value(currentColour, "I", upravitHodnotu(ring.I(), "A")) + dividingLine();
    const auto index = [](const std::vector<CtextKirchhoff>& terms, const CtextKirchhoff& term) {
        return terms.size() > 1 ? term.nazev : "";
    };
    // An equation that is longer than a line is broken between its terms.
    constexpr std::size_t termsInLine = 6;
    const char* gap = ring.resistors.size() + ring.sources.size() > termsInLine ? " " : "";
    for (const CtextKirchhoff& resistor : ring.resistors) {
        if (resistor.cislo > 1) text += symbol(resistanceColour, "+");
        text += quantity(resistanceColour, "R", index(ring.resistors, resistor)) +
                quantity(currentColour, "I", "") + gap;
    }
    text += symbol(black, "=");
    for (const CtextKirchhoff& source : ring.sources) {
        text += symbol(voltageColour, source.hodnota < 0 ? "-" : source.cislo > 1 ? "+" : "");
        text += quantity(voltageColour, "U", index(ring.sources, source)) + gap;
    }
    return text;
}

}  // namespace ele_kirchhoff
