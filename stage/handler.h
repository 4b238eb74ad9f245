// What an item does when something happens to it: one function, exchanged by assignment.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace stage {

template <class Event>
class Handler {
public:
    using Function = std::function<void(Event)>;

    Handler() = default;
    Handler(const Handler&) = default;
    Handler& operator=(const Handler& other) {
        run = other.run;
        since = ++attached;
        return *this;
    }
    Handler& operator=(Function f) {
        run = f ? std::make_shared<Function>(std::move(f)) : nullptr;
        since = ++attached;
        return *this;
    }
    explicit operator bool() const { return run != nullptr; }
    void operator()(Event event) const {
        if (const auto kept = run) (*kept)(event);  // it may replace itself while it runs
    }
    // This handler's number among all that were ever attached: newer ones have larger numbers.
    std::uint64_t attachedAt() const { return since; }

    static inline std::uint64_t attached = 0;

private:
    std::shared_ptr<Function> run;
    std::uint64_t since = 0;
};

template <>
class Handler<void> {
public:
    using Function = std::function<void()>;
    Handler& operator=(Function f) {
        run = f ? std::make_shared<Function>(std::move(f)) : nullptr;
        return *this;
    }
    explicit operator bool() const { return run != nullptr; }
    void operator()() const {
        if (const auto kept = run) (*kept)();
    }

private:
    std::shared_ptr<Function> run;
};

}  // namespace stage
