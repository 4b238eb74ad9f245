#include "stage/module.h"

#include <algorithm>

namespace stage {

namespace {
// A portrait copy's file holds its original's registration too: the newest one of a name counts.
std::vector<const Registration*>& registered() {
    static std::vector<const Registration*> all;
    return all;
}
}  // namespace

Registration::Registration(std::string key, Make make) : key(std::move(key)), make(make) {
    registered().push_back(this);
}

Registration::~Registration() { std::erase(registered(), this); }

Registration::Make Registration::find(const std::string& key) {
    const auto& all = registered();
    const auto found =
        std::find_if(all.rbegin(), all.rend(), [&](auto* one) { return one->key == key; });
    return found == all.rend() ? nullptr : (*found)->make;
}

}  // namespace stage
