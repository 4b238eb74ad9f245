#include <stdexcept>

#include "sims/electricity/common/lists.h"
#include "sims/electricity/ele_obvod/board.h"
#include "stage/numbers.h"

namespace ele_obvod {

using kit::split;

const std::array<std::string, 6> poleUlozeno{
    // A potentiometer feeds three bulbs in series, and in parallel.
    "0;1,1;1,2;1,9,6;95.5,10,11,12,13,3;1,4;1,5;1,7,14,8|-1,-1,-1,-1,-1,-1,-1,-1"
    "|5,4,0,1,-1|4,3,0,1,-1|6,5,2,1,-1|3,6,0,0,-1|6,0,0,0,-1|6,2,1,1,-1|1,0,0,1,-1|2,1,0,1,-1",
    "0;1,1;1,2;1,9,6;80.5,10,11,5;1,12,7,4;1,8,13,3;1,14|-1,-1,-1,-1,-1,-1,-1,-1"
    "|3,7,0,0,-1|3,8,1,0,-1|4,7,0,0,-1|8,4,0,1,-1|5,8,1,0,-1|5,7,0,0,-1|6,8,2,0,-1|7,6,0,0,-1"
    "|6,0,0,0,-1|6,2,1,1,-1|1,0,0,1,-1|2,1,0,1,-1",
    // Two bulbs share a cell's voltage; one bulb behind a rheostat.
    "9,0;1,10,3;1,6;5,4;1,11,12,13,2;1,1;1,14,7,5;1,8|3,1,3,0,4,1,4,0"
    "|6,0,0,0,-1|6,0,1,1,-1|4,6,1,1,-1|3,6,0,0,-1|3,6,1,2,-1|4,6,0,2,-1",
    "9,0;1,10,11,6;5,12,13,14,3;1,2;1,1;1,4;1,7,5;1,8|-1,-1,-1,-1,3,1,3,0"
    "|6,0,0,0,-1|3,6,0,2,-1|3,0,1,1,-1",
    // One bulb beside two in series, and beside two in parallel.
    "0;1,9,1;1,3;1,4;1,5;1,10,11,12,13,2;1,14,7,6;75.5,8|-1,-1,-1,-1,-1,-1,-1,-1"
    "|3,0,0,0,0|3,0,1,1,-1|4,1,0,0,1|5,4,0,1,-1|5,1,1,1,-1",
    "0;1,9,1;1,3;1,10,5;1,11,12,4;1,13,2;1,14,7,6;75.5,8|-1,-1,-1,-1,-1,-1,-1,-1"
    "|3,0,0,0,0|3,0,1,1,-1|5,1,0,0,1|5,4,0,0,-1|5,1,1,1,-1|4,5,1,1,-1"};

namespace {

// The whole numbers in a list that must have `count` of them.
std::vector<int> numbers(const std::string& text, std::size_t count) {
    std::vector<int> all;
    for (const std::string& number : split(text, ','))
        all.push_back(stage::cut(stage::number(number)));
    if (all.size() != count) throw std::invalid_argument("no board: " + text);
    return all;
}

void placePanels(Board& board, const std::string& text) {
    const std::vector<std::string> places = split(text, ',');
    if (places.size() != rowCount * columnCount) throw std::invalid_argument("no board: " + text);
    for (std::size_t i = 0; i < places.size(); ++i) {
        const std::vector<std::string> parts = split(places[i], ';');
        const int panel = stage::cut(stage::number(parts[0]));
        const std::string value = parts.size() > 1 ? parts[1] : "";
        if (panel < 0 || panel >= panelCount) continue;  // arrows
        board.POLE[i / columnCount][i % columnCount] = panel;
        if (panel == rheostat)
            board.odpor02 = stage::number(value);
        else if (!isConnector(panel))
            board.panels[panel].conducts = value == "1";
    }
}

}  // namespace

std::string withoutLeads(const std::string& text) {
    return text.substr(0, text.find('|')) + "|-1,-1,-1,-1,-1,-1,-1,-1";
}

Board readBoard(const std::string& text) {
    const std::vector<std::string> parts = split(text, '|');
    Board board;
    placePanels(board, parts.at(0));

    const std::vector<int> probes = numbers(parts.at(1), 8);
    const auto jackAt = [&](int i) -> std::optional<Jack> {
        if (probes[i] < 0) return {};
        return Jack{probes[i], probes[i + 1]};
    };
    for (int m = 0; m < 2; ++m) board.poleVoltmetru[m] = {jackAt(4 * m), jackAt(4 * m + 2)};
    for (std::size_t i = 2; i < parts.size(); ++i) {
        const std::vector<int> n = numbers(parts[i], 5);
        Lead lead{{n[0], n[2]}, {n[1], n[3]}};
        if (n[4] >= 0) {
            lead.merakA = n[4] % 2;
            lead.merakAsmer = n[4] < 2;
        }
        board.spojeni.push_back(lead);
    }
    return board;
}

}  // namespace ele_obvod
