// The program: the whole app, or one simulation alone.
#include <cstdio>
#include <optional>
#include <string>

#include "shell/host.h"
#include "shell/languages.h"
#include "stage/app.h"
#include "stage/loader.h"
#include "stage/palette.h"

namespace {

struct Wanted {
    std::string key;  // "": the whole app
    std::string language;
};

// None: the words make no sense.
std::optional<Wanted> read(int count, char** words) {
    Wanted wanted;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const bool language = word == "--lang" && i + 1 < count;
        std::string& place = language ? wanted.language : wanted.key;
        if (!place.empty() || (!language && word.starts_with("-"))) return {};
        place = language ? words[++i] : word;
    }
    if (wanted.language.empty()) return wanted;
    const bool known = shell::indexOfLanguage(wanted.language) >= 0;
    return known && !wanted.key.empty() ? std::optional(wanted) : std::nullopt;
}

int runAlone(stage::App& app, const Wanted& wanted) {
    stage::Stage& stage = stage::Stage::now();
    stage.background = stage::palette::paper;
    stage::Simulation simulation(wanted.key, stage.root());
    if (!simulation.scene()) {
        std::fprintf(stderr, "%s\n", simulation.problem().c_str());
        return 1;
    }
    const auto fit = [&] { simulation.fit(stage.width, stage.height); };
    fit();
    stage.onResize = fit;
    simulation.start(wanted.language.empty() ? "en" : wanted.language);
    return app.run();
}

}  // namespace

int main(int count, char** words) {
    stage::App app(count, words);
    const std::optional<Wanted> wanted = read(count, words);
    if (!wanted) {
        std::string codes;
        for (const shell::Language& language : shell::languages)
            codes.append(" ").append(language.code);
        std::fprintf(stderr,
                     "kabinet                     the app\n"
                     "kabinet KEY [--lang CODE]   one simulation alone; its languages:%s\n",
                     codes.c_str());
        return 2;
    }
    if (!wanted->key.empty()) return runAlone(app, *wanted);
    const shell::Host host;
    return app.run();
}
