// One row of the catalogue: icon, number, title, in the style of its kind.
#pragma once

#include "shell/catalogue.h"
#include "stage/text.h"
#include "stage/time.h"

namespace shell {

constexpr double vyskaRadku = 80;                     // px: height of a row
constexpr double iconColumn = 80, numberColumn = 60;  // px

const stage::TextFormat& titleFormat(Row::Kind);

class RowItem : public stage::Item {
public:
    RowItem();
    void show(const Row&, int index, const std::string& title, double width);
    void lightUp();  // for a moment, so that the eye finds it

private:
    // Picture and number are the button that opens the row; the title is a caption.
    stage::Item &button, &icon;
    stage::Item& light;
    stage::Timer dim;
    stage::Text &number, &title;
};

}  // namespace shell
