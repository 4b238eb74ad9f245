// What the app remembers between runs: the one document that it writes.
#pragma once

#include <map>
#include <string>

#include "stage/xml.h"

namespace shell {

class Preferences {
public:
    // Reads the document; a missing one is made with the defaults, and one that can't be read is
    // set aside under another name first.
    Preferences();

    bool done() const;             // a language has been chosen
    int position() const;          // catalogue row of the simulation started last
    std::string language() const;  // one of the known codes
    double centerX() const;        // g: the spirit level's calibrated centre
    double centerY() const;

    void set(const std::string& element, const std::string& value);
    void set(const std::string& element, double value);
    // Writes the whole document. Of what another window has written meanwhile, only the values that
    // were set to something else here are changed.
    void save();

private:
    stage::Xml document;
    std::map<std::string, std::string> changed;  // since the last save
};

}  // namespace shell
