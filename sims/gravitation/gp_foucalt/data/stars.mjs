// Writes star_table.cpp: the 200 brightest stars.
//
// Origin: the star catalogue in the npm package d3-celestial 0.7.35 (BSD). To make the table anew:
//
//   npm install --prefix /tmp/sky d3-celestial@0.7.35
//   node sims/gravitation/gp_foucalt/data/stars.mjs /tmp/sky/node_modules/d3-celestial > sims/gravitation/gp_foucalt/star_table.cpp

import { readFileSync } from 'node:fs';

const count = 200;
// Those that moved noticeably since the catalogue's epoch, or whose place in the list matters.
const pinned = {
    0: [101.289, -16.713],   // Sirius
    1: [95.988, -52.696],    // Canopus
    2: [213.918, 19.187],    // Arcturus
    3: [219.92, -60.835],    // Alpha Centauri A
    21: [219.914, -60.839],  // Alpha Centauri B
    48: [37.946, 89.264],    // Polaris
    123: [6.413, -77.255],   // Beta Hydri
    199: [72.459, 6.961],    // Pi 3 Orionis
};
const radians = (degrees) => (degrees * Math.PI) / 180;
const isSame = ([a, d], [b, e]) => Math.hypot((a - b) * Math.cos(radians(d)), d - e) < 0.02;

const { features } = JSON.parse(readFileSync(`${process.argv[2]}/data/stars.6.json`, 'utf8'));
const pairs = Object.values(pinned);
const others = features
    .sort((a, b) => a.properties.mag - b.properties.mag)
    .map(({ geometry: { coordinates: [a, d] } }) => [+((a + 360) % 360).toFixed(3), +d.toFixed(3)])
    .filter((star) => !pairs.some((one) => isSame(one, star)));
const stars = Array.from({ length: count }, (_, i) => pinned[i] ?? others.shift());

const lines = ['   '];
for (const [a, d] of stars) {
    const item = ` {${a}, ${d}},`;
    if (lines.at(-1).length + item.length > 100) lines.push('   ');
    lines[lines.length - 1] += item;
}
console.log(`// Written by sims/gravitation/gp_foucalt/data/stars.mjs.
#include "sims/gravitation/gp_foucalt/stars.h"

namespace gp_foucalt {

// clang-format off
const std::array<Star, ${count}> starTable{{
${lines.join('\n')}
}};
// clang-format on

}  // namespace gp_foucalt`);
