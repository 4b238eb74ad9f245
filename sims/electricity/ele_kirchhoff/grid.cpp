#include "sims/electricity/ele_kirchhoff/grid.h"

namespace ele_kirchhoff {

Grid::Grid(stage::Item& scene, std::function<void(int)> blokKlik)
    : MCtabulka(scene.add("MCtabulka")), blokKlik(std::move(blokKlik)) {
    MCtabulka.clip = stage::Rect{0, 0, DELKA, DELKA};
    MCtabulka.art.fill(white).rect(0, 0, DELKA, DELKA).endFill();
}

// --- The drawing

void Grid::vlozitBlok(int cell) {
    CblokKirchhoff*& picture = pictures[cell];
    if (picture) picture->leave();
    const Block& block = schema[cell];
    picture =
        &MCtabulka.add<CblokKirchhoff>("blok" + std::to_string(cell), block.kind, block.snimek);
    picture->handCursor = true;
    picture->onTap = [this, cell](auto&) { blokKlik(cell); };
    placePicture(cell);
    showValue(cell);
}

void Grid::placePicture(int cell) {
    const Place place = dejSouradniceBloku(cell);
    const double side = DELKA / schema.N;
    picture(cell).moveTo(place.x * side, place.y * side);
    picture(cell).setScale(side / blockSide);
}

void Grid::showValue(int cell) {
    const Block& block = schema[cell];
    if (block.hasValue()) picture(cell).showValue(block.hodnota);
}

void Grid::buildBlocks() {
    MCtabulka.removeAll();
    loopAreas = &MCtabulka.add("loopAreas");
    pictures = {};
    nastavitBloky();
}

void Grid::nastavitBloky() {
    for (int i = 0; i < MAXBUNEK; ++i) {
        const bool isSeen = i < schema.cellCount();
        if (CblokKirchhoff* picture = pictures[i]) {
            picture->visible = isSeen;
            if (isSeen) placePicture(i);
        } else if (isSeen) {
            vlozitBlok(i);
        }
    }
}

void Grid::colourBlock(int cell, Colour colour) { picture(cell).colourGround(colour); }

void Grid::obarvitTabulku(bool analysis) {
    for (int i = 0; i < schema.cellCount(); ++i) {
        picture(i).MCpozadi.visible = !analysis;
        colourBlock(i, defaultBarva);
        picture(i).handCursor = !analysis;
    }
}

// --- The analysis

void Grid::showLabels(const Analysis& analysis) {
    for (int i = 0; i < schema.cellCount(); ++i) {
        if (!schema[i].hasValue()) continue;
        picture(i).showLabel(analysis.numberOf(schema, i),
                             branchColour(analysis.element(schema, i).vetev));
    }
}

void Grid::obarviVetev(const Analysis& analysis, int number, Colour colour) {
    const CvetevKirchhoff& branch = analysis.poleVETVI[number];
    const std::vector<int>& blocks = branch.pouziteBloky;
    for (std::size_t i = 1; i + 1 < blocks.size(); ++i) picture(blocks[i]).highlight(colour);

    // The current leaves the first node and enters the last one.
    const int there = urciSmer(blocks[0], blocks[1]);
    const int back = urciSmer(blocks.back(), blocks[blocks.size() - 2]);
    picture(blocks.front())
        .highlight(there, colour, branch.smer ? there : opposite(there), number + 1);
    picture(blocks.back()).highlight(back, colour, branch.smer ? opposite(back) : back, number + 1);
}

void Grid::hideBranches() {
    for (int i = 0; i < schema.cellCount(); ++i) picture(i).hideBranches();
}

void Grid::colourLoop(const Analysis& analysis, int number, Colour colour) {
    const CsmyckaKirchhoff& loop = analysis.poleSMYCEK[number];
    for (const CsmyckaKirchhoff::Step& step : loop.cesta) {
        picture(step.cell).showLoop(step.face, colour, loop.smer);
    }
    // Its inside: the wires run through the middles of the cells.
    const double side = DELKA / schema.N;
    std::vector<stage::Point> outline;
    for (const CsmyckaKirchhoff::Step& step : loop.cesta) {
        const Place place = dejSouradniceBloku(step.cell);
        outline.push_back({(place.x + 0.5) * side, (place.y + 0.5) * side});
    }
    loopAreas->pen.fill(colour, 0.12).polygon(outline).endFill();
}

void Grid::hideLoops() {
    loopAreas->pen.clear();
    for (int i = 0; i < schema.cellCount(); ++i) picture(i).hideLoops();
}

void Grid::ukazUzel(int cell, bool isChosen) { picture(cell).ukazUzel(isChosen); }

// --- A loop without nodes

void Grid::showLabels(const Ring& ring) {
    const auto name = [](CblokKirchhoff& picture, const auto& terms, std::size_t i, Colour colour) {
        picture.showLabel(terms.size() > 1 ? terms[i].nazev : "", colour);
    };
    std::size_t resistor = 0, source = 0;
    for (const int i : ring.cells) {
        if (schema[i].kind == Kind::resistor)
            name(picture(i), ring.resistors, resistor++, resistanceColour);
        if (schema[i].kind == Kind::source) name(picture(i), ring.sources, source++, voltageColour);
    }
}

void Grid::ukazatObvod(const Ring& ring, bool show) {
    hideBranches();
    hideLoops();
    if (!show) return;
    for (std::size_t i = 0; i < ring.cells.size(); ++i) {
        const int cell = ring.cells[i], next = ring.cells[(i + 1) % ring.cells.size()];
        const Block& block = schema[cell];
        picture(cell).highlight(currentColour);
        const bool isBend = block.kind == Kind::wire && block.snimek > 2;
        if (!isBend || ring.sense == 0) continue;
        // The way runs with the clock around the corner inside the bend if it turns to the right.
        constexpr int corner = 0;  // its first face
        const int quarter = firstQuarter(shape(block.kind, block.snimek).smery[corner]);
        const bool turnsRight = urciSmer(cell, next) == quarter;
        picture(cell).showArrow(corner, currentColour, turnsRight == (ring.sense > 0));
    }
}

}  // namespace ele_kirchhoff
