#include "stage/module.h"

#include <map>

namespace stage {

namespace {
std::map<std::string, Registration::Make>& registered() {
    static std::map<std::string, Registration::Make> all;
    return all;
}
}  // namespace

Registration::Registration(std::string key, Make make) : key(std::move(key)) {
    registered()[this->key] = make;
}

Registration::~Registration() { registered().erase(key); }

Registration::Make Registration::find(const std::string& key) {
    const auto found = registered().find(key);
    return found == registered().end() ? nullptr : found->second;
}

}  // namespace stage
