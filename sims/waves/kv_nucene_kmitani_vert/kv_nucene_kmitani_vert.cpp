// Forced oscillation for a device held upright.
#include <iterator>
#include <sstream>
#include <string>
#include <vector>

#include "common/turned.h"
#include "sims/waves/kv_nucene_kmitani/kv_nucene_kmitani.h"

namespace kv_nucene_kmitani {

static std::vector<std::string> words(const std::string& text) {
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

class VERTkv_nucene_kmitani_1 : public ForcedOscillation {
public:
    VERTkv_nucene_kmitani_1()
        : ForcedOscillation({.size = {400, 640, 12},
                             .panel = {6, 10, 144, 552},
                             .wheelX = 44,
                             .wheelRadius = 32,
                             .springX = 114,
                             .weightWidth = 46,
                             .controls = {6, 570, 388, 64},
                             .frequency = {.x = 16, .y = 602, .width = 368, .symbol = "f / f_0"},
                             .readouts = {{184, 32}, {184, 76}, {184, 120}},
                             .letterSize = 26,
                             .graphCard = {156, 10, 238, 552},
                             .graphOffset = {0, 38},
                             .graphScale = 1,
                             .lessDamped = {202, 217, 186, 50},
                             .moreDamped = {186, 376, 78, 50}}) {
        frequency.writeOn(MCvertikalniText);
    }

private:
    // As pictures of the fields' texts, the fields themselves being hidden.
    void nameCurves() override {
        constexpr double reduction = 0.3;  // of pictures whose letters are so much larger
        const struct {
            stage::Text& field;
            const char *key, *name;
            stage::Colour colour;
            const stage::Rect& place;
            bool breaksLines;  // its place is one word wide
        } names[] = {
            {vetsiText, "greater_damping", "MCvertKontejner", 0xD00000, layout.moreDamped, true},
            {mensiText, "less_damping", "MCvertKontejner2", 0xD000D0, layout.lessDamped, false}};
        for (const auto& label : names) {
            const double width = label.place.width / reduction;
            const stage::TextFormat format = stage::fitting(
                label.breaksLines ? words(language[label.key]) : std::vector{language[label.key]},
                {.size = 16 / reduction, .colour = label.colour}, width);
            label.field.setText(language[label.key]);
            label.field.visible = false;
            stage::Item& container = add(label.name);
            container.moveTo(label.place.x, label.place.y);
            container.setScale(reduction);
            container.art.add(
                stage::outlines(label.field.text(), format, label.breaksLines ? width + 1 : 0));
            if (label.breaksLines) {
                leadToMostDamped(reduction *
                                 stage::measure(label.field.text(), format, width + 1).height);
            }
        }
    }

    kit::CvertikalniText& MCvertikalniText = add<kit::CvertikalniText>("MCvertikalniText");
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTkv_nucene_kmitani_1>>("kv_nucene_kmitani_vert");

}  // namespace kv_nucene_kmitani
