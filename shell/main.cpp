// kabinet                     the app
// kabinet KEY [--lang CODE]   one simulation alone
#include <cstdio>
#include <string>

#include "shell/host.h"
#include "stage/app.h"
#include "stage/loader.h"
#include "stage/palette.h"

namespace {

int runAlone(stage::App& app, const std::string& key, const std::string& language) {
    stage::Stage& stage = stage::Stage::now();
    stage.background = stage::palette::paper;
    stage::Simulation simulation(key, stage.root());
    if (!simulation.scene()) {
        std::fprintf(stderr, "%s\n", simulation.problem().c_str());
        return 1;
    }
    const auto fit = [&] { simulation.fit(stage.width, stage.height); };
    fit();
    stage.onResize = fit;
    simulation.start(language);
    return app.run();
}

}  // namespace

int main(int count, char** words) {
    stage::App app(count, words);
    std::string key, language = "en";
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--lang" && i + 1 < count)
            language = words[++i];
        else
            key = word;
    }
    if (!key.empty()) return runAlone(app, key, language);
    const shell::Host host;
    return app.run();
}
