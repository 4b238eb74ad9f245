// What the app remembers between runs: the one document that it writes.
#pragma once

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

    // Changes one value in the document kept here; `save` writes it whole.
    void set(const std::string& element, const std::string& value) {
        document.setText(element, value);
    }
    void set(const std::string& element, double value);
    void save() const;

private:
    stage::Xml document;
};

}  // namespace shell
