// drive FILE...                        plays scripts ("-": from the standard input)
// drive --shots FOLDER [KEY...]        a picture of every simulation, and a sheet of them all
// drive --icons FOLDER FILE...         icons that look different now; FOLDER "": into their place
// drive --alike FOLDER [KEY...]        hidden states: what looks alike, but goes on differently
// drive --same FOLDER FILE...          what looks different since the last time; FOLDER knows it
// drive --bench [--long] [KEY...]      how long things take; whether anything grows in a long run
#include <iostream>

#include "stage/loader.h"
#include "tests/drive/alike.h"
#include "tests/drive/bench.h"
#include "tests/drive/driver.h"
#include "tests/drive/processes.h"
#include "tests/drive/same.h"
#include "tests/drive/shots.h"

int main(int count, char** words) {
    std::vector<std::string> arguments(words + 1, words + count);
    if (arguments.empty()) {
        std::cerr
            << "drive FILE... | drive --shots FOLDER [KEY...] | drive --icons FOLDER FILE... | "
               "drive --alike FOLDER [KEY...] | drive --same FOLDER FILE... | drive --bench "
               "[--long] [KEY...]\n";
        return 2;
    }
    const std::string first = arguments.front();
    if (first == "--shots" && arguments.size() > 1) {
        return drive::takeShots(arguments[1], {arguments.begin() + 2, arguments.end()}) ? 0 : 1;
    }
    if (first == "--icons" && arguments.size() > 1) {
        return drive::checkIcons({arguments.begin() + 2, arguments.end()}, arguments[1]) ? 0 : 1;
    }
    if (first == "--alike" && arguments.size() > 1) {
        const std::vector<std::string> keys(arguments.begin() + 2, arguments.end());
        return drive::findHiddenStates(arguments[1], keys) ? 0 : 1;
    }
    if (first == "--same" && arguments.size() > 1) {
        return drive::looksAsBefore(arguments[1], {arguments.begin() + 2, arguments.end()}) ? 0 : 1;
    }
    if (first == "--bench") {
        const bool isLong = arguments.size() > 1 && arguments[1] == "--long";
        const std::vector<std::string> keys(arguments.begin() + 1 + isLong, arguments.end());
        return (isLong ? drive::benchLong(keys) : drive::bench(keys)) ? 0 : 1;
    }
    return drive::inProcesses(arguments, drive::runScript) ? 0 : 1;
}
