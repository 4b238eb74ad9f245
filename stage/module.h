// A simulation as the host knows it: a scene of a nominal size and rate, and the calls it answers.
// Its frames are the simulation's states. It can also stand inside another module, turned for
// example.
#pragma once

#include <memory>
#include <string>

#include "stage/film.h"

namespace stage {

struct SceneSize {
    double width, height;  // px
    double framesPerSecond = 24;
    bool cutAtEdges = false;  // true: what reaches past the scene is not seen
};

class Module : public Film {
public:
    explicit Module(SceneSize size, int states = 1) : Film(states, {}, false), size(size) {
        if (size.cutAtEdges) clip = Rect{0, 0, size.width, size.height};
    }

    const SceneSize size;
    // The ground that the scene stands on, to the edges of the screen, whatever its shape.
    Drawing backdrop;

    bool drawnAt(Point own) const override { return Film::drawnAt(own) || backdrop.contains(own); }

    virtual void vyberJazyk(const std::string& /*code*/) {}  // the language, once, first of all
    // Acceleration in g along the screen as one sees it, time in ms since the app's start.
    virtual void akcelerator(double /*x*/, double /*y*/, double /*z*/, double /*time*/) {}
    // Degrees, m, m, m, m/s, ms.
    virtual void geolokace(double /*latitude*/, double /*longitude*/, double /*altitude*/,
                           double /*accuracy*/, double /*verticalAccuracy*/, double /*speed*/,
                           double /*time*/) {}
    // The spirit level's centre, in g: the app sets the stored one, and asks for the one to store.
    virtual void nastavStred(double /*x*/, double /*y*/) {}
    virtual double stredX() const { return 0; }
    virtual double stredY() const { return 0; }
};

// Makes a simulation known by its key while its module file is open:
//   const stage::Registration here = stage::simulation<Kruznice>("mech_kruznice");
class Registration {
public:
    using Make = std::unique_ptr<Module> (*)();
    Registration(std::string key, Make make);
    ~Registration();
    Registration(const Registration&) = delete;

    static Make find(const std::string& key);  // none: nullptr

private:
    const std::string key;
    const Make make;
};

template <class T>
Registration simulation(std::string key) {
    return {std::move(key), []() -> std::unique_ptr<Module> { return std::make_unique<T>(); }};
}

}  // namespace stage
