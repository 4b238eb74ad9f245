#include "tests/drive/alike.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <random>
#include <utility>

#include "stage/controls.h"
#include "stage/numbers.h"
#include "tests/drive/driver.h"
#include "tests/drive/processes.h"

namespace drive {

namespace {

using stage::Item;

// Lines of a script, one every `pace` frames; "": nothing is done. So all histories take equally
// long, and what moves by itself is in the same phase in all of them.
using Acts = std::vector<std::string>;
constexpr int pace = 10;  // frames

// Where the parts of a history begin.
constexpr int wayBack = 12;  // until here anything is done, then it is brought back
constexpr int meeting = 20;  // for a while nothing is done: does it look like another one?
constexpr int parting = 24;  // from here on the same is done in both
constexpr int end = 30;

constexpr int histories = 400;  // of a simulation
constexpr int mostFinds = 8;    // more of them often have the same causes

struct History {
    Acts acts;
    std::vector<std::size_t> seen;  // since the meeting: a hash of the picture after each act
};

// The paths of what a finger can work.
void findParts(const Item& outer, const std::string& path, std::vector<std::string>& found) {
    for (int i = 0; i < outer.count(); ++i) {
        const Item& item = outer.child(i);
        const bool hasPath = !item.name().empty() && outer.child(item.name()) == &item;
        if (!hasPath || !item.visible || !item.isPresent()) continue;
        const auto* control = dynamic_cast<const stage::Control*>(&item);
        if (control ? control->isEnabled() : item.listens()) found.push_back(path + item.name());
        if (!control) findParts(item, path + item.name() + ".", found);
    }
}

// A simulation that is played, with its history so far.
class Play {
public:
    explicit Play(const std::string& key);
    void act(const std::string& line);  // one that can't be carried out counts as none
    void actAtRandom(std::mt19937& chance);
    void bringBack();  // the next thing that doesn't stand as at first, if any is left
    int count() const { return int(past.acts.size()); }

    History past;

private:
    std::vector<std::string> parts();
    std::string restoring(const std::string& path);  // the line that brings it to where it is now

    Driver driver;
    std::map<std::string, std::string> atFirst;  // restoring() of each path at the start
};

Play::Play(const std::string& key) {
    driver.threads = 1;
    driver.run("open " + key + " size=640x400");  // small pictures are soon made
    for (const std::string& path : parts()) atFirst[path] = restoring(path);
}

std::vector<std::string> Play::parts() {
    std::vector<std::string> found;
    findParts(driver.opened().scene(), "", found);
    return found;
}

std::string Play::restoring(const std::string& path) {
    const Item& scene = driver.opened().scene();
    const Item* item = scene.find(path);
    if (const auto* control = dynamic_cast<const stage::Control*>(item))
        return "set " + path + " \"" + control->valueText() + "\"";
    const stage::Point at = scene.fromScreen(item->toScreen(stage::Point{}));
    return "drag " + path + " " + stage::text(at.x) + " " + stage::text(at.y);
}

void Play::act(const std::string& line) {
    past.acts.push_back(line);
    try {
        driver.run(line);
    } catch (const std::exception&) {
        past.acts.back().clear();
    }
    driver.run("frames " + std::to_string(pace));
    if (count() <= meeting) return;
    past.seen.push_back(hashOf(driver.opened().picture()));
}

void Play::actAtRandom(std::mt19937& chance) {
    const auto some = [&](int n) { return int(chance() % unsigned(n)); };
    const std::vector<std::string> all = parts();
    if (all.empty()) return act("");
    const std::string path = all[some(int(all.size()))];
    const Item* item = driver.opened().scene().find(path);
    const auto* control = dynamic_cast<const stage::Control*>(item);
    const auto* slider = dynamic_cast<const stage::Slider*>(item);
    const auto* stepper = dynamic_cast<const stage::Stepper*>(item);
    if (stepper && some(2)) {
        act("tap " + path + (some(2) ? ".more" : ".less"));
    } else if (control && !dynamic_cast<const stage::Button*>(item)) {
        // Controls without a range have rows, or a mark that is 0 or 1.
        const double least = slider ? slider->minimum() : stepper ? stepper->minimum() : 0;
        const double most = slider ? slider->maximum() : stepper ? stepper->maximum() : 4;
        act("set " + path + " " + stage::text(least + (most - least) * some(5) / 4));
    } else if (control || item->onTap || some(2)) {
        act("tap " + path);
    } else {
        act("drag " + path + " " + std::to_string(some(900)) + " " + std::to_string(some(500)));
    }
}

void Play::bringBack() {
    while (!atFirst.empty()) {
        const auto [path, line] = *atFirst.begin();
        atFirst.erase(atFirst.begin());
        if (driver.opened().scene().find(path) && restoring(path) != line) return act(line);
    }
    act("");
}

// The first one does nothing, later ones more and more: so each is compared with something simple.
History playAtRandom(const std::string& key, int number, std::mt19937& chance) {
    Play play(key);
    while (play.count() < wayBack) {
        if (int(chance() % (2 * histories)) < number)
            play.actAtRandom(chance);
        else
            play.act("");
    }
    while (play.count() < meeting - 2) play.bringBack();
    play.act(number % 2 ? "tap tlacitkoR" : "");
    play.act("seed 1  # from here on both look alike");
    while (play.count() < parting) play.act("");
    while (play.count() < end) play.actAtRandom(chance);
    return play.past;
}

// Two histories that look alike when they meet.
struct Pair {
    std::string key;
    Acts one, other;

    bool differs();  // from the parting on; what follows the first difference is left out
    void shorten();  // leaves out each act without which it differs all the same
};

bool Pair::differs() {
    const auto seen = [&](const Acts& acts) {
        Play play(key);
        for (const std::string& line : acts) play.act(line);
        return play.past.seen;
    };
    const auto a = seen(one), b = seen(other);
    const auto alike = meeting + std::mismatch(a.begin(), a.end(), b.begin()).first - a.begin();
    if (alike < parting || alike == long(one.size())) return false;
    one.resize(alike + 1);
    other.resize(alike + 1);
    return true;
}

void Pair::shorten() {
    const auto leaveOut = [&](int i, bool inOne, bool inOther) {
        Pair less = *this;
        if (inOne) less.one[i].clear();
        if (inOther) less.other[i].clear();
        if ((less.one != one || less.other != other) && less.differs()) *this = less;
    };
    for (int i = parting; i < int(one.size()); ++i) leaveOut(i, true, true);
    for (int i = 0; i < meeting - 1; ++i) {
        leaveOut(i, true, false);
        leaveOut(i, false, true);
    }
}

std::string listed(const Acts& acts, int from, int to) {
    std::string all;
    for (int i = from; i < to; ++i)
        if (!acts[i].empty()) all += (all.empty() ? "" : ", ") + acts[i];
    return all.empty() ? "nothing" : all;
}

void tell(const std::string& name, const Pair& pair) {
    const std::string one = listed(pair.one, 0, meeting - 1),
                      other = listed(pair.other, 0, meeting - 1);
    std::printf("%s looks the same after\n    %s\nand after\n    %s\nbut no longer after\n    %s\n",
                name.c_str(), one.c_str(),
                one == other ? "the same at another time" : other.c_str(),
                listed(pair.one, parting, int(pair.one.size())).c_str());
    std::fflush(stdout);
}

void save(const std::string& key, const Acts& acts, const std::string& name) {
    std::ofstream script(name + ".drive");
    script << "open " << key << "\n";
    int frames = 0;
    for (const std::string& line : acts) {
        if (!line.empty()) {
            if (frames > 0) script << "frames " << std::exchange(frames, 0) << "\n";
            script << line << "\n";
        }
        frames += pace;
    }
    script << "frames " << frames << "\nshot " << name << ".png\n";
    script.close();
    runScript(name + ".drive");
}

void search(const std::string& key, const std::string& folder) {
    for (const auto& file : std::filesystem::directory_iterator(folder))  // of an earlier run
        if (file.path().filename().string().starts_with(key + "."))
            std::filesystem::remove(file.path());

    std::mt19937 chance{1};
    // By what was seen at the meeting: one history for each way in which it went on.
    std::map<std::vector<std::size_t>, std::vector<Acts>> known;
    int pairs = 0, finds = 0;
    for (int i = 0; i < histories && finds < mostFinds; ++i) {
        const History last = playAtRandom(key, i, chance);
        std::vector<Acts>& alike =
            known[{last.seen.begin(), last.seen.begin() + parting - meeting}];
        if (alike.empty()) {
            alike.push_back(last.acts);
            continue;
        }
        ++pairs;
        Pair pair{key, {}, {}};
        const auto goesOnAs = [&](const Acts& before) {
            pair.one = pair.other = last.acts;
            std::copy_n(before.begin(), parting, pair.one.begin());
            return !pair.differs();
        };
        if (std::any_of(alike.begin(), alike.end(), goesOnAs)) continue;
        pair.shorten();                           // `last` and one that it differs from
        alike.insert(alike.begin(), pair.other);  // shortened to one cause, it hides no other
        const std::string name = key + "." + std::to_string(++finds);
        save(key, pair.one, folder + "/" + name + ".a");
        save(key, pair.other, folder + "/" + name + ".b");
        tell(name, pair);
    }
    std::printf("%s: %d of %d pairs that look alike go on alike%s\n", key.c_str(), pairs - finds,
                pairs, finds ? ("; is the rest meant? See " + folder).c_str() : "");
}

}  // namespace

bool findHiddenStates(const std::string& folder, std::vector<std::string> keys) {
    std::filesystem::create_directories(folder);
    if (keys.empty()) keys = installedKeys();
    return inProcesses(keys, [&](const std::string& key) { search(key, folder); });
}

}  // namespace drive
