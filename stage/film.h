// An item with numbered frames: a drawing routine that takes the frame's number, a pose of its
// children, labels, and rules that run when a frame is entered.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "stage/item.h"

namespace stage {

class Film : public Item {
public:
    using Draw = std::function<void(Drawing&, int frame)>;

    // Plays from the moment it exists, unless it is made at rest.
    explicit Film(int frames = 1, Draw draw = {}, bool plays = true);
    ~Film() override;

    // --- What the film is.
    void draw(Draw);                            // redraws `art` for every frame shown
    void pose(std::function<void(int frame)>);  // sets what the film animates, and only that
    void label(int frame, std::string name);
    void rule(int frame, std::function<void()>);  // runs whenever the frame is entered
    void ruleOnce(int frame, std::function<void()>);
    // On other frames the child is absent; several spans add up. When it comes back, the films in
    // it begin anew.
    void hold(Item& child, int first, int last);

    // --- Running it. A number out of range goes to the nearest frame, an unknown label nowhere.
    void play();
    void stop();
    void goTo(int frame);  // and stop there
    void goTo(std::string_view label);
    void goPlay(int frame);
    void goPlay(std::string_view label);
    void next();      // one frame on and stop; from the last to the first
    void previous();  // one frame back and stop; on the first it only stops
    bool isPlaying() const { return playing; }
    int frame() const { return current; }
    int frames() const { return last; }
    std::string_view label() const;  // the nearest label at or before the frame; none: ""
    int frameOf(std::string_view label) const;  // none: 0

private:
    friend class Stage;

    struct Rule {
        std::function<void()> work;
        bool once = false;
    };

    void jump(int frame, bool thenPlay);
    void enter(int frame);  // shows it and runs its rule
    void show(int frame);
    void runRule();
    void begin(Item&, bool anew);

    int last;
    int current = 1;
    bool playing, playsAtFirst;
    bool fresh = true;            // the first frame's rule is still to run
    std::uint64_t touchedAt = 0;  // the tick in which code last made, sent, started or stopped it
    int depth = 0, jumps = 0;     // of the present chain of rules that send the film on
    Draw drawFrame;
    std::function<void(int)> poseFrame;
    std::multimap<int, std::string> labels;
    std::map<int, std::vector<Rule>> rules;
};

}  // namespace stage
