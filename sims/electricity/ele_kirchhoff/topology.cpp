#include "sims/electricity/ele_kirchhoff/topology.h"

#include <algorithm>

#include "sims/electricity/common/lists.h"

namespace ele_kirchhoff {

using kit::jeVpoli;

namespace {

void countIn(CvetevKirchhoff& branch, Kind kind) {
    if (kind == Kind::resistor) ++branch.pocetOdporu;
    if (kind == Kind::source) ++branch.pocetZdroju;
}

CvetevKirchhoff walkBranch(const Schema& schema, int node, int direction) {
    CvetevKirchhoff branch{.pouziteBloky = {node}};
    for (int cell = node;;) {
        cell = schema.dejSouseda(cell, direction);
        branch.pouziteBloky.push_back(cell);
        const Block& block = schema[cell];
        if (block.kind == Kind::node) return branch;
        countIn(branch, block.kind);
        direction = block.onward(direction);
    }
}

// --- Loops

using Step = CsmyckaKirchhoff::Step;
// The faces that a way has passed already.
using Faces = std::array<std::array<bool, 4>, MAXBUNEK>;

// The face that a quarter of the cell belongs to.
int dejOkenko(const Block& block, int quarter) {
    const auto& faces = shape(block.kind, block.snimek).smery;
    int face = 0;
    while (faces[face].find(char('0' + quarter)) == std::string_view::npos) {
        ++face;
    }
    return face;
}

// Follows the edge of a face, which lies on the left of the way: comes into the cell through the
// side `from` and leaves it through the next one, clockwise, that leads on. Ends in the face in
// which it began; the cell alone may be passed several times.
std::vector<Step> walkAround(const Schema& schema, const Step& start, int from, Faces& passed) {
    std::vector<Step> path{start};
    do {
        const Block& block = schema[path.back().cell];
        int direction = (from + 1) % 4;
        while (!block.leadsTo(direction)) direction = (direction + 1) % 4;
        const int cell = schema.dejSouseda(path.back().cell, direction);
        from = opposite(direction);
        path.push_back({cell, dejOkenko(schema[cell], from)});
        passed[cell][path.back().face] = true;
    } while (path.back().cell != start.cell || path.back().face != start.face);
    return path;
}

// Marks the outside of the drawing as passed, since it is no mesh. Its uppermost row begins with a
// bend, ┌, whose second face lies outside.
void oznacitVnejsek(const Schema& schema, Faces& passed) {
    int x = 0;
    while (schema[dejCisloBloku(x, 0)].isEmpty()) ++x;
    constexpr int outerFace = 1, left = 2;
    walkAround(schema, {dejCisloBloku(x, 0), outerFace}, left, passed);
}

// The branch with these cells, one way or the other.
CsmyckaKirchhoff::Section zjistiVetev(const Analysis& analysis, std::vector<int> section) {
    const std::vector<int> back(section.rbegin(), section.rend());
    for (int b = 0;; ++b) {
        const std::vector<int>& blocks = analysis.poleVETVI[b].pouziteBloky;
        if (blocks == section) return {b, true};
        if (blocks == back) return {b, false};
    }
}

std::vector<CsmyckaKirchhoff::Section> splitIntoBranches(const Schema& schema,
                                                         const Analysis& analysis,
                                                         const std::vector<Step>& path) {
    std::vector<CsmyckaKirchhoff::Section> branches;
    std::vector<int> section;
    for (const Step& step : path) {
        section.push_back(step.cell);
        if (schema[step.cell].kind != Kind::node || section.size() == 1) continue;
        branches.push_back(zjistiVetev(analysis, section));
        section = {step.cell};
    }
    return branches;
}

}  // namespace

int urciSmer(int cell, int neighbour) {
    const Place a = dejSouradniceBloku(cell), b = dejSouradniceBloku(neighbour);
    return b.x == a.x + 1 ? 0 : b.y == a.y + 1 ? 1 : b.x == a.x - 1 ? 2 : 3;
}

Element Analysis::element(const Schema& schema, int cell) const {
    for (int b = 0; b < int(poleVETVI.size()); ++b) {
        int number = 0;
        for (const int block : poleVETVI[b].pouziteBloky) {
            if (schema[block].kind == schema[cell].kind) ++number;
            if (block == cell) return {b, number};
        }
    }
    return {};
}

std::string Analysis::numberOf(const Schema& schema, int cell) const {
    const Element part = element(schema, cell);
    const CvetevKirchhoff& branch = poleVETVI[part.vetev];
    const int count = schema[cell].kind == Kind::source ? branch.pocetZdroju : branch.pocetOdporu;
    return std::to_string(part.vetev + 1) + (count > 1 ? "/" + std::to_string(part.cislo) : "");
}

// Goes from node to node, and along each branch from that end which is reached first.
Analysis najdiVetve(const Schema& schema) {
    Analysis analysis;
    for (int x = 0; x < schema.N; ++x) {
        for (int y = 0; y < schema.N; ++y) {
            const int cell = dejCisloBloku(x, y);
            if (schema[cell].kind == Kind::node) analysis.poleUZLU.push_back(cell);
        }
    }
    std::vector<int> reached{analysis.poleUZLU.front()};  // nodes
    std::vector<int> used;  // cells between the ends of known branches
    for (std::size_t i = 0; i < reached.size(); ++i) {
        const int node = reached[i];
        for (int side = 0; side < 4; ++side) {
            if (!schema[node].leadsTo(side)) continue;
            // Known already: the cell beside it lies on a branch, or is a node that was passed.
            const int neighbour = schema.dejSouseda(node, side);
            const auto here = reached.begin() + std::ptrdiff_t(i);
            if (jeVpoli(used, neighbour) || std::find(reached.begin(), here, neighbour) != here) {
                continue;
            }
            const CvetevKirchhoff branch = walkBranch(schema, node, side);
            const std::vector<int>& blocks = branch.pouziteBloky;
            used.insert(used.end(), blocks.begin() + 1, blocks.end() - 1);
            if (!jeVpoli(reached, branch.getKonec())) reached.push_back(branch.getKonec());
            analysis.poleVETVI.push_back(branch);
        }
    }
    return analysis;
}

void najdiSmycky(const Schema& schema, Analysis& analysis) {
    Faces passed{};
    oznacitVnejsek(schema, passed);
    analysis.poleSMYCEK.clear();
    for (const int node : analysis.poleUZLU) {
        const auto& faces = shape(Kind::node, schema[node].snimek).smery;
        for (int face = 0; face < 4 && !faces[face].empty(); ++face) {
            if (passed[node][face]) continue;
            const int from = firstQuarter(faces[face]);
            CsmyckaKirchhoff loop{.cesta = walkAround(schema, {node, face}, from, passed)};
            loop.vetve = splitIntoBranches(schema, analysis, loop.cesta);
            analysis.poleSMYCEK.push_back(loop);
        }
    }
}

// --- Checks

std::vector<int> kontrolaTabulky(Schema& schema) {
    std::vector<int> faulty;
    for (int cell = 0; cell < schema.cellCount(); ++cell) {
        bool matches = true;
        for (int side = 0; side < 4; ++side) {
            const int neighbour = schema.dejSouseda(cell, side);
            const bool leadsHere = neighbour >= 0 && schema[neighbour].leadsTo(opposite(side));
            matches = matches && schema[cell].leadsTo(side) == leadsHere;
        }
        schema[cell].chyba = !matches;
        if (!matches) faulty.push_back(cell);
    }
    return faulty;
}

bool lacks(const Schema& schema, Kind kind) {
    for (int i = 0; i < schema.cellCount(); ++i) {
        if (schema[i].kind == kind) return false;
    }
    return true;
}

bool hasNodes(const Schema& schema) { return !lacks(schema, Kind::node); }

std::vector<int> kontrolaUzly(const Schema& schema) {
    int first = 0;
    while (schema[first].isEmpty()) ++first;
    std::vector<int> passed{first};
    for (int direction = 0, cell = schema.dejSouseda(first, 0); cell != first;
         cell = schema.dejSouseda(cell, direction)) {
        passed.push_back(cell);
        direction = schema[cell].onward(direction);
    }
    std::vector<int> faulty;
    for (int i = 0; i < schema.cellCount(); ++i) {
        if (!schema[i].isEmpty() && !jeVpoli(passed, i)) faulty.push_back(i);
    }
    return faulty;
}

std::vector<int> kontrolaVetve(const Schema& schema, const Analysis& analysis) {
    std::vector<int> onBranches, faulty;
    for (const CvetevKirchhoff& branch : analysis.poleVETVI) {
        onBranches.insert(onBranches.end(), branch.pouziteBloky.begin(), branch.pouziteBloky.end());
    }
    for (int i = 0; i < schema.cellCount(); ++i) {
        if (!schema[i].isEmpty() && !jeVpoli(onBranches, i)) faulty.push_back(i);
    }
    return faulty;
}

std::vector<int> kontrolaSmyckty(const Analysis& analysis) {
    std::vector<int> faulty;
    for (int b = 0; b < int(analysis.poleVETVI.size()); ++b) {
        bool isOnLoop = false;
        for (const CsmyckaKirchhoff& loop : analysis.poleSMYCEK) {
            for (const auto& section : loop.vetve) isOnLoop = isOnLoop || section.vetev == b;
        }
        const CvetevKirchhoff& branch = analysis.poleVETVI[b];
        if (isOnLoop && branch.getZacatek() != branch.getKonec()) continue;
        faulty.insert(faulty.end(), branch.pouziteBloky.begin(), branch.pouziteBloky.end());
    }
    return faulty;
}

// --- Short circuits

namespace {

struct CzkratKirchhoff {  // a branch without a resistor
    int vetev;
    int uzel1, uzel2;
    bool pokracuje = true;  // it may be part of a closed way
    bool seznam = false;    // the search for a closed way has passed it

    bool endsAt(int node) const { return uzel1 == node || uzel2 == node; }
};
using Shorts = std::vector<CzkratKirchhoff>;

// Drops each branch with an end where no other one goes on, until there is none.
void dropDeadEnds(Shorts& shorts) {
    const auto goesOn = [&](const CzkratKirchhoff& branch, int node) {
        return std::any_of(shorts.begin(), shorts.end(), [&](const CzkratKirchhoff& next) {
            return next.pokracuje && &next != &branch && next.endsAt(node);
        });
    };
    for (bool changed = true; changed;) {
        changed = false;
        for (CzkratKirchhoff& branch : shorts) {
            if (!branch.pokracuje || (goesOn(branch, branch.uzel1) && goesOn(branch, branch.uzel2)))
                continue;
            branch.pokracuje = false;
            changed = true;
        }
    }
}

// Whether a way leads from one end of a branch to the other without using it. `seznam` marks the
// branch and all that the search has passed.
bool closes(Shorts& shorts, CzkratKirchhoff& candidate) {
    for (CzkratKirchhoff& branch : shorts) branch.seznam = &branch == &candidate;
    std::vector<int> reached{candidate.uzel1};
    for (bool changed = true; changed;) {
        changed = false;
        for (CzkratKirchhoff& branch : shorts) {
            if (!branch.pokracuje || branch.seznam) continue;
            const auto node = std::find_if(reached.begin(), reached.end(),
                                           [&](int end) { return branch.endsAt(end); });
            if (node == reached.end()) continue;
            branch.seznam = changed = true;
            reached.push_back(*node == branch.uzel1 ? branch.uzel2 : branch.uzel1);
            if (reached.back() == candidate.uzel2) return true;
        }
    }
    return false;
}

// Of the branches that the search has passed, keeps those on a closed way.
void keepClosed(Shorts& shorts) {
    for (CzkratKirchhoff& branch : shorts) branch.pokracuje = branch.seznam;
    dropDeadEnds(shorts);
}

}  // namespace

std::vector<int> kontrolaZkratu(const Analysis& analysis) {
    Shorts shorts;
    for (int b = 0; b < int(analysis.poleVETVI.size()); ++b) {
        const CvetevKirchhoff& branch = analysis.poleVETVI[b];
        if (branch.pocetOdporu == 0) shorts.push_back({b, branch.getZacatek(), branch.getKonec()});
    }
    dropDeadEnds(shorts);
    const auto candidate = std::find_if(shorts.begin(), shorts.end(), [&](CzkratKirchhoff& branch) {
        return branch.pokracuje && closes(shorts, branch);
    });
    if (candidate == shorts.end()) return {};
    keepClosed(shorts);
    std::vector<int> cells;
    for (const CzkratKirchhoff& branch : shorts) {
        if (!branch.pokracuje) continue;
        const std::vector<int>& blocks = analysis.poleVETVI[branch.vetev].pouziteBloky;
        cells.insert(cells.end(), blocks.begin(), blocks.end());
    }
    return cells;
}

}  // namespace ele_kirchhoff
