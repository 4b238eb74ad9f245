#include "sims/electricity/ele_kirchhoff/parts_box.h"

#include "common/art.h"
#include "common/sizes.h"
#include "sims/electricity/common/resistor.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// px
constexpr double margin = 9, gap = 4, side = 43.5;  // margins, gaps, a block
constexpr double switchWidth = PartsBox::width - 2 * margin, switchHeight = 39;

// The blocks' names by their kind, a number behind each.
constexpr const char* poleVyber[] = {"blokKirchhoff", "blokKirchhoffCara", "blokKirchhoffOdpor",
                                     "blokKirchhoffUzel", "blokKirchhoffZdroj"};

struct Group {
    Kind kind;
    int column, row;  // of its first block
};
constexpr Group groups[] = {{Kind::wire, 0, 0},
                            {Kind::node, 0, 1},
                            {Kind::empty, 5, 1},
                            {Kind::source, 0, 2},
                            {Kind::resistor, 4, 2}};

// A finger that chooses a cell, or (2) a pencil that draws into it.
void drawSwitch(stage::Drawing& art, int frame) {
    const double w = switchWidth / 2, h = switchHeight;
    art.fill(palette::accent).roundRect(frame == 2 ? w + 3 : 3, 3, w - 6, h - 6, 7).endFill();
    const auto colour = [&](int on) { return frame == on ? palette::card : palette::ink; };
    art.fill(colour(1));
    art.path(
        "M-2.6-12A2.4 2.4 0 0 1 2.2-12V-2L8-.6Q10 0 10 2.4L8.6 12H-3L-8.6 4Q-9 .6-6 1.4L-2.6 4Z",
        w / 2, h / 2);
    art.endFill().fill(colour(2));
    art.path("M-13 13L-11 5L-5 11ZM-9.5 3.5L5-11L11-5L-3.5 9.5ZM6.5-12.5L9-15L15-9L12.5-6.5Z",
             1.5 * w, h / 2, 0.9);
    art.endFill();
}

}  // namespace

PartsBox::PartsBox(Item& scene, Point at, std::function<void()> changed)
    : scene(scene),
      card(scene.add("partsCard")),
      MCblank(scene.add<stage::Film>("MCblank", 2, stage::Film::Draw{}, false)),
      changed(std::move(changed)) {
    kit::card(card.art, {at.x, at.y, width, height}, kit::Sizes::of(scene).corner);
    for (const Group& group : groups) {
        for (int i = 0; i < shapeCount(group.kind); ++i) {
            addChoice(group.kind, i + 1,
                      {at.x + margin + (group.column + i) * (side + gap),
                       at.y + margin + group.row * (side + gap)});
        }
    }
    Item& MCvnitrek = MCblank.add("MCpozadi").add("MCvnitrek");
    MCvnitrek.art.fill(0).roundRect(0, 0, switchWidth, switchHeight, 9).endFill();
    obarviKlip(MCvnitrek, ramBarva);
    Item& signs = MCblank.add("signs");
    MCblank.pose([&signs](int frame) {
        signs.art.clear();
        drawSwitch(signs.art, frame);
    });
    MCblank.moveTo(at.x + margin, at.y + height - margin - switchHeight);
    MCblank.handCursor = true;
    MCblank.onTap = [this](const stage::Touch& touch) {
        // Hand on the left, pencil on the right: a tap on the chosen half leaves it chosen.
        const double fromMiddle = touch.at.x - switchWidth / 2;
        if (VOLBAVYBERU ? fromMiddle <= 1 : fromMiddle >= -1) blankKlik();
    };
    nastavitVybery();
}

void PartsBox::addChoice(Kind kind, int snimek, Point at) {
    const std::string name = poleVyber[int(kind)] + std::to_string(snimek - 1);
    auto& picture = scene.add<CblokKirchhoff>(name, kind, snimek);
    picture.moveTo(at);
    picture.setScale(side / blockSide);
    picture.clip = stage::Rect{0, 0, blockSide, blockSide};
    picture.handCursor = true;
    picture.onTap = [this, &picture](auto&) { vyberKlik(picture); };
    picture.showSample();
    // The wires end inside the block, so that neighbours don't look joined.
    constexpr double scale = 0.86;
    for (int i = 0; i < picture.count(); ++i) {
        Item& part = picture.child(i);
        if (&part == &picture.MCpozadi) continue;
        const Point middle{blockSide / 2, blockSide / 2};
        part.moveTo(middle + (part.place() - middle) * scale);
        part.scaleX *= scale;
        part.scaleY *= scale;
    }
    choices.push_back({&picture, partColours[int(kind)]});
}

void PartsBox::ukazatVybery(bool show) {
    card.visible = MCblank.visible = show;
    for (const Choice& choice : choices) choice.picture->visible = show;
}

void PartsBox::nastavitVybery() {
    MCblank.goTo(VOLBAVYBERU ? 2 : 1);
    for (const Choice& choice : choices) {
        const bool isChosen = choice.picture->kind == OZNACENYVYBER.typ &&
                              choice.picture->snimek == OZNACENYVYBER.snimek;
        obarviKlip(choice.picture->MCram, ramBarva);
        choice.picture->colourGround(!VOLBAVYBERU ? sedaBarva
                                     : isChosen   ? zvolenaBarva
                                                  : choice.colour);
    }
}

void PartsBox::oznacitVybery(Kind kind, int snimek) {
    for (const Choice& choice : choices) {
        const bool isSame = choice.picture->kind == kind && choice.picture->snimek == snimek;
        choice.picture->colourGround(isSame ? vhodnaBarva : sedaBarva);
    }
}

void PartsBox::oznacitVyberySpatne(Kind kind) {
    for (const Choice& choice : choices) {
        if (choice.picture->kind == kind) choice.picture->colourGround(velmiSpatneBarva);
    }
}

void PartsBox::vyberKlik(const CblokKirchhoff& picture) {
    VOLBAVYBERU = true;
    OZNACENYVYBER = {picture.kind, picture.snimek};
    nastavitVybery();
    changed();
}

void PartsBox::blankKlik() {
    VOLBAVYBERU = !VOLBAVYBERU;
    nastavitVybery();
    changed();
}

}  // namespace ele_kirchhoff
