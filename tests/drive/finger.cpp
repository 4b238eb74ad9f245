#include "tests/drive/finger.h"

namespace drive {

namespace {

void collect(const stage::Item& item, std::vector<const stage::Item*>& heard) {
    if (!item.visible || !item.isPresent()) return;
    if (item.listens()) heard.push_back(&item);
    for (int i = 0; i < item.count(); ++i) collect(item.child(i), heard);
}

}  // namespace

void Finger::act() {
    const int choice = int(chance() % 10);
    if (stage.isDown()) {
        if (choice < 3)
            stage.release(somewhere());
        else
            stage.move(somewhere());
    } else if (choice < 6) {
        stage.press(onSomething());
        if (choice < 3) stage.release(stage.finger());
    }
}

stage::Point Finger::somewhere() {
    return {double(chance() % unsigned(stage.width)), double(chance() % unsigned(stage.height))};
}

stage::Point Finger::onSomething() {
    std::vector<const stage::Item*> heard;
    collect(stage.root(), heard);
    if (heard.empty() || chance() % 4 == 0) return somewhere();
    const stage::Item& item = *heard[chance() % heard.size()];
    const stage::Rect box = item.ownBounds();
    const stage::Point p = item.toScreen({box.x + box.width / 2, box.y + box.height / 2});
    return isFinite(p) ? p : somewhere();
}

}  // namespace drive
