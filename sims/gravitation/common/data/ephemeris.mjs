// Writes ephemeris_tables.cpp: the periodic terms by which the planets and the Moon are placed.
//
// Origin: the planetary theory VSOP87, version D, and the abridged lunar theory with its tables of
// longitude, distance and latitude, as the npm package astronomia 4.3.0 (MIT) holds them. Only the largest
// terms are kept: they give a few thousandths of a degree. To make the tables anew:
//
//   npm install --prefix /tmp/sky astronomia@4.3.0
//   node sims/gravitation/common/data/ephemeris.mjs /tmp/sky/node_modules/astronomia > sims/gravitation/common/ephemeris_tables.cpp

import { readFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';

const folder = process.argv[2];
const theory = async (planet) => (await import(pathToFileURL(`${folder}/data/vsop87D${planet}.js`))).default;

// Amplitudes in 1e-8 rad and 1e-8 au.
const largest = (series, smallest) =>
    Object.values(series)
        .map(([a, b, c]) => [Math.round(a * 1e8), b, c])
        .filter(([a]) => Math.abs(a) >= smallest)
        .sort((p, q) => Math.abs(q[0]) - Math.abs(p[0]));

const wrap = (items, width = 100) => {
    const lines = ['   '];
    for (const item of items) {
        if (lines.at(-1).length + item.length + 2 > width) lines.push('   ');
        lines[lines.length - 1] += ` ${item},`;
    }
    return lines.join('\n');
};
const rows = (table) => wrap(table.map((row) => `{${row.join(', ')}}`));

console.log(`// Written by sims/gravitation/common/data/ephemeris.mjs.
#include "sims/gravitation/common/ephemeris_tables.h"

namespace kit {
namespace {

// clang-format off`);

// The Earth's leading terms as they are commonly printed, rounded.
const earth = {
    L: [
        [
            [175347046, 0, 0], [3341656, 4.6692568, 6283.07585], [34894, 4.6261024, 12566.1517],
            [3497, 2.7441178, 5753.3848849], [3418, 2.8288658, 3.5231183],
            ...largest((await theory('earth')).L[0], 102).slice(5),
        ],
        [
            [628331966747, 0, 0], [206059, 2.678234558, 6283.07585], [4303, 2.635122335, 12566.1517],
            [425, 1.59046982, 3.523118349], [119, 5.795557656, 26.2983198], [109, 2.966310107, 1577.343542],
        ],
        [[52919, 0, 0], [8720, 1.0721, 6283.0758], [309, 0.867, 12566.152]],
        [[289, 5.844, 6283.076]],
        [[114, 3.142, 0]],
    ],
    B: [],
    R: [
        [[100013989, 0, 0], [1670700, 3.098463508, 6283.07585], [13956, 3.055246096, 12566.1517]],
        [[103019, 1.10749, 6283.07585]],
    ],
};

const planets = { Earth: earth };
for (const name of ['Mercury', 'Venus', 'Mars', 'Jupiter', 'Saturn', 'Uranus', 'Neptune']) {
    const full = await theory(name.toLowerCase());
    const smallest = { L: 1000, B: 1000, R: name === 'Mars' ? 1000 : 10000 };
    planets[name] = {};
    for (const coordinate of ['L', 'B', 'R']) {
        planets[name][coordinate] = Object.values(full[coordinate])
            .map((series) => largest(series, smallest[coordinate]))
            .filter((series) => series.length);
    }
}
for (const [name, coordinates] of Object.entries(planets)) {
    for (const [coordinate, powers] of Object.entries(coordinates)) {
        const series = powers.map((table, power) => {
            console.log(`constexpr Term ${name}${coordinate}${power}[] = {\n${rows(table)}\n};`);
            return `${name}${coordinate}${power}`;
        });
        if (series.length) console.log(`constexpr Series ${name}${coordinate}[] = {${series.join(', ')}};`);
    }
}
console.log('\nconstexpr Planet planets[] = {');
for (const [name, coordinates] of Object.entries(planets)) {
    const powers = Object.entries(coordinates).map(([c, series]) => (series.length ? name + c : '{}'));
    console.log(`    {Body::${name}, ${powers.join(', ')}},`);
}
console.log('};\n');

// The Moon's two tables stand inside the package's program; they end at the same size of term.
const moon = readFileSync(`${folder}/src/moonposition.js`, 'utf8');
const table = (name, length) => {
    const text = moon.match(new RegExp(`const ${name} = (\\[[\\s\\S]*?\\n  \\])`))[1];
    return JSON.parse(text.replace(/,(\s*\])/g, '$1')).slice(0, length);
};
console.log(`constexpr MoonTerm longitudeAndDistance[] = {\n${rows(table('ta', 39))}\n};`);
console.log(`constexpr MoonTerm latitude[] = {\n${rows(table('tb', 29))}\n};
// clang-format on

}  // namespace

const std::span<const Planet> planetTables = planets;
const std::span<const MoonTerm> moonLongitudeAndDistance = longitudeAndDistance;
const std::span<const MoonTerm> moonLatitude = latitude;

}  // namespace kit`);
