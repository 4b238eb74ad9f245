// A simulation for tests of whoever opens simulations. It uses everything that must end with it,
// and tells in the stage's parameter `heard` what reached it. Keys that end in `_accel` get the
// sensor's readings.
#include <stdexcept>

#include "stage/module.h"
#include "stage/sound.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace {

class TestSimulation : public stage::Module {
public:
    TestSimulation() : Module({.width = 640, .height = 480, .framesPerSecond = 24.5}) {
        rule(1, [] { tell("state 1"); });
        auto& film = add<stage::Film>("film", 3);
        film.art.fill(0x2367C9).rect(0, 0, 200, 100);
        film.art.image(std::make_shared<stage::Pixels>(8, 8, 0xFFD64541), {0, 100, 200, 100});
        film.onTap = [](const stage::Touch&) { tell("tap"); };
        add("handle");
        everyFrame.start();
        timer.start();
        hum.play(1, 999);
        tone.play();
        if (stage::Stage::now().parameters.contains("fail")) throw std::runtime_error("no luck");
    }
    ~TestSimulation() override { tell("end"); }

    void vyberJazyk(const std::string& code) override { tell(code); }
    void akcelerator(double x, double, double, double) override { tell(x > 0 ? "right" : "left"); }

private:
    static void tell(const std::string& what) {
        stage::Stage::now().parameters["heard"] += what + ";";
    }

    stage::EveryFrame everyFrame{*this, [this] { x += 0; }};
    stage::Timer timer{*this, 1, [this] { y += 0; }};
    stage::Sound hum{"hum", std::vector<float>(4410, 0.1f)};
    stage::Sound tone{"tone", [] { return std::vector<stage::SoundFrame>(8192); }};
    stage::Readings tilt{[](const stage::Acceleration&) {}};
};

const stage::Registration here = stage::simulation<TestSimulation>("zkouska_accel");

}  // namespace
