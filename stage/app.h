// The app's frame: a window with a running stage in it, on phones the whole screen.
//
//   int main(int count, char** words) {
//       stage::App app(count, words);
//       shell::Host host;  // whatever fills the stage
//       return app.run();
//   }
#pragma once

#include <memory>

#include "stage/stage.h"

namespace stage {

class App {
public:
    App(int& count, char** words);
    ~App();

    // Runs until the window is closed; returns the exit code. Without a display the first seconds
    // pass at once, and what it would show goes into a picture file that the standard output names.
    int run();

private:
    struct Own;
    std::unique_ptr<Own> own;
};

}  // namespace stage
