#include "shell/catalogue_screen.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "common/click.h"
#include "shell/row.h"
#include "stage/device.h"
#include "stage/files.h"
#include "stage/font.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace shell {

namespace palette = stage::palette;

namespace {

constexpr double vyskaRadkuCB = 50;              // px: height of the picker and of its rows
constexpr double narrowest = 640, lowest = 480;  // px: on a smaller screen all shrinks
constexpr double pickerArrow = 60;               // px beside a title in the picker
constexpr double slip = 10;                      // px that a tapping finger may move the list
constexpr double glide = 100;                    // px a frame for each px a ms of speed
constexpr double braking = 0.04;                 // px a ms, off the speed with each frame

stage::Xml readCatalogue(const std::string& jazyk) {
    const std::string file = "lang/rura_" + jazyk + ".xml";
    const auto text = stage::readInstalled(file);
    stage::XmlDocument document =
        text ? stage::parseXml(*text) : stage::XmlDocument{.problem = "missing"};
    if (document) return std::move(document.root);
    std::fprintf(stderr, "%s: %s\n", file.c_str(), document.problem.c_str());
    return jazyk == "en" ? stage::Xml{} : readCatalogue("en");
}

// A title cut letter by letter until it fits, with "…" behind what is left.
std::string dejKratkyRetezec(const std::string& title, double width,
                             const stage::TextFormat& format) {
    std::u32string rest = stage::characters(title);
    std::string text = title;
    bool cut = false;
    while (rest.size() >= 2 && stage::measure(text, format).width >= width) {
        rest.pop_back();
        text.clear();
        for (const char32_t c : rest) stage::append(text, c);
        cut = true;
    }
    return cut ? text + "…" : text;
}

}  // namespace

CatalogueScreen::CatalogueScreen()
    : seznamModulu(add<stage::Grid>(
          "seznamModulu", 0, 0, vyskaRadku, std::vector<double>{iconColumn, numberColumn, 0},
          [] { return std::make_unique<RowItem>(); },
          [this](stage::Item& item, int row) { fillRow(item, row); })),
      comboKapitol(add<stage::ComboBox>("comboKapitol", 0, vyskaRadkuCB)),
      dragged(add("dragged")),
      klik("klik", kit::clickSound()) {
    seznamModulu.onCellTap = [this](stage::GridCell cell) { onClickCell(cell); };
    seznamModulu.onPress = [this](const stage::Touch& touch) {
        dragged.moveTo(placeIn(*this, touch.scene));
        dragged.startDrag();
        startDragging(fingerY());
    };
    dragged.onMove = [this](auto&) { drag_klip(fingerY()); };
    dragged.onRelease = [this](auto&) {
        dragged.stopDrag();
        stopDragging(fingerY());
    };
    onWheel = [this](double px) { scrollBy(px / scaleY); };
    onKey = [this](const stage::Key& key) { pressKey(key); };
    comboKapitol.setRowHeight(vyskaRadkuCB);
    comboKapitol.setStripe(0xEEEEEE);
    comboKapitol.setFormat({.size = 32, .colour = palette::ink});
    // Else the choice in the open picker would go on changing.
    comboKapitol.onPress = [this](auto&) { setGliding(false); };
    comboKapitol.onChosen = [this](int chapter) {
        setGliding(false);
        const int row = catalogue.chapters[chapter].row;
        seznamModulu.showRow(row);
        static_cast<RowItem&>(*seznamModulu.rowItem(row)).lightUp();  // maybe the lowest in view
    };
}

// A phone has room for few rows of full size, and none for their titles.
void CatalogueScreen::layOut(double width, double height) {
    const double scale = std::min({1.0, width / narrowest, height / lowest});
    setScale(scale);
    width /= scale;
    height /= scale;
    listWidth = width;
    comboKapitol.setSize(width, vyskaRadkuCB);
    comboKapitol.setVisibleRows(int((height - vyskaRadkuCB) / vyskaRadkuCB));
    seznamModulu.moveTo(0, vyskaRadkuCB);
    seznamModulu.setColumns({iconColumn, numberColumn, width - iconColumn - numberColumn});
    seznamModulu.setSize(width, height - vyskaRadkuCB);
    fillPicker();
}

void CatalogueScreen::populateGrid(const std::string& jazyk, int poziceScroll) {
    setGliding(false);  // the lifted finger would move the new rows
    catalogue = Catalogue(readCatalogue(jazyk));
    seznamModulu.setRows(int(catalogue.rows.size()));
    fillPicker();
    show(poziceScroll);
}

void CatalogueScreen::fillPicker() {
    std::vector<stage::Choice> choices;
    for (const Chapter& chapter : catalogue.chapters) {
        choices.push_back(
            {dejKratkyRetezec(chapter.title, listWidth - pickerArrow, titleFormat(Row::simulation)),
             std::to_string(chapter.row)});
    }
    const int selected = comboKapitol.selected();
    comboKapitol.setRows(choices);
    if (selected >= 0 && selected < int(choices.size())) comboKapitol.select(selected);
}

void CatalogueScreen::show(int row) {
    if (row < 0 || row >= int(catalogue.rows.size())) return;
    seznamModulu.showRow(row);
    comboKapitol.select(catalogue.polePolozek[row]);
}

void CatalogueScreen::showEnd() {
    seznamModulu.showRow(int(catalogue.rows.size()) - 1);
    chooseChapter();
}

void CatalogueScreen::fillRow(stage::Item& item, int index) {
    const Row& row = catalogue.rows[index];
    const double room = listWidth - 2 * iconColumn - numberColumn;
    static_cast<RowItem&>(item).show(
        row, index, dejKratkyRetezec(row.title, room, titleFormat(row.kind)), listWidth);
}

void CatalogueScreen::onClickCell(stage::GridCell cell) {
    constexpr int titleColumn = 2;
    if (cell.column == titleColumn || hasMoved) return;
    const Row::Kind kind = catalogue.rows[cell.row].kind;  // copied: a new language makes new rows
    if (kind == Row::simulation) spustitModul(cell.row);
    if (kind == Row::languageSwitch) zmenitJazyk();
    if (kind == Row::link) {
        klik.play();
        stage::Stage::now().device().openAddress(catalogue.adresaOdkazu);
    }
    if (kind == Row::simulation || kind == Row::link) stage::Stage::now().skipSecondClick();
}

// --- Wheel and keys

void CatalogueScreen::scrollBy(double px) {
    if (comboKapitol.isOpen()) return;  // its list lies over this one
    setGliding(false);
    seznamModulu.setScrollPosition(seznamModulu.scrollPosition() + px);
    chooseChapter();
}

void CatalogueScreen::pressKey(const stage::Key& key) {
    using stage::Key;
    if (!visible || !key.pressed) return;
    const double page = seznamModulu.height() - vyskaRadku,
                 all = vyskaRadku * double(catalogue.rows.size());
    const std::pair<Key::Code, double> ways[] = {{Key::up, -vyskaRadku}, {Key::down, vyskaRadku},
                                                 {Key::pageUp, -page},   {Key::pageDown, page},
                                                 {Key::home, -all},      {Key::end, all}};
    for (const auto& [code, px] : ways) {
        if (key.code == code) scrollBy(px);
    }
}

// --- Drag and fling

double CatalogueScreen::fingerY() const { return fromScreen(stage::Stage::now().finger()).y; }

void CatalogueScreen::startDragging(double y) {
    hasMoved = glideFrom != glideTo;  // who stops the gliding list opens nothing
    setGliding(false);
    offsetY = GoffsetY = y;
    Gcas = stage::milliseconds();
    rolovani = true;
}

void CatalogueScreen::drag_klip(double y) {
    if (!rolovani) return;
    hasMoved = hasMoved || std::abs(y - GoffsetY) * scaleY > slip;
    seznamModulu.setScrollPosition(seznamModulu.scrollPosition() - (y - offsetY));
    chooseChapter();
    offsetY = y;
}

void CatalogueScreen::stopDragging(double y) {
    if (!rolovani) return;
    rolovani = false;
    const double duration = stage::milliseconds() - Gcas;
    Grychlost = duration > 0 ? (y - GoffsetY) / duration : 0;
    setGliding(true);
}

// The glide is counted in ticks; between them the list is shown on its way.
void CatalogueScreen::setGliding(bool begins) {
    glideFrom = glideTo = seznamModulu.scrollPosition();
    begins ? gliding.start() : gliding.stop();
    stage::Stage::now().onPicture = nullptr;
    if (begins)
        stage::Stage::now().onPicture = [this](double part) {
            seznamModulu.setScrollPosition(glideFrom + (glideTo - glideFrom) * part);
        };
}

void CatalogueScreen::rolovaniSeznamu() {
    seznamModulu.setScrollPosition(glideTo);
    if (Grychlost != 0) {
        glideFrom = glideTo;
        seznamModulu.setScrollPosition(glideTo - Grychlost * glide);
        glideTo = seznamModulu.scrollPosition();
        const double slower = std::max(std::abs(Grychlost) - braking, 0.0);
        Grychlost = std::copysign(slower, Grychlost);
    } else {
        setGliding(false);
    }
    chooseChapter();
}

void CatalogueScreen::chooseChapter() {
    const int row = seznamModulu.topRow();
    if (row < int(catalogue.polePolozek.size())) comboKapitol.select(catalogue.polePolozek[row]);
}

}  // namespace shell
