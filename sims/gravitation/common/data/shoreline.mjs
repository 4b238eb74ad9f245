// Writes shoreline.cpp: the world's coastline as a school globe shows it.
//
// Origin: Natural Earth (naturalearthdata.com), land at 1:50 million, public domain, as the npm package
// world-atlas 2.0.2 holds it. To make the table anew:
//
//   npm install --prefix /tmp/coast world-atlas@2.0.2 topojson-client@3
//   NODE_PATH=/tmp/coast/node_modules node sims/gravitation/common/data/shoreline.mjs > sims/gravitation/common/shoreline.cpp

import { createRequire } from 'node:module';

const require = createRequire(import.meta.url);
const { feature } = require('topojson-client');
const world = require('world-atlas/land-50m.json');

const smallestLand = 8000;    // km2
const smallestDetail = 850;   // km2: area of the triangle that a place makes with its neighbours
const longestStep = 3;        // degrees: outlines are drawn as chords, and longer ones would cut the globe's rim

const earthRadius = 6371;  // km
const radians = (degrees) => (degrees * Math.PI) / 180;

const onSphere = ([longitude, latitude]) => {
    const [l, b] = [radians(longitude), radians(latitude)];
    return [Math.cos(b) * Math.cos(l), Math.cos(b) * Math.sin(l), Math.sin(b)];
};
const cross = ([a, b, c], [d, e, f]) => [b * f - c * e, c * d - a * f, a * e - b * d];
const minus = (p, q) => p.map((v, i) => v - q[i]);
const triangle = (a, b, c) => (Math.hypot(...cross(minus(b, a), minus(c, a))) / 2) * earthRadius ** 2;

// Half the length of the summed vector area: exact enough for islands, and continents are large anyway.
const area = (outline) => {
    const sum = [0, 0, 0];
    const points = outline.map(onSphere);
    for (let i = 1; i < points.length; ++i) cross(points[i - 1], points[i]).forEach((v, k) => (sum[k] += v));
    return (Math.hypot(...sum) / 2) * earthRadius ** 2;
};

// Takes out the places that matter least, one after another (Visvalingam's way). `outline` is closed.
const simplified = (outline) => {
    const places = outline.slice(0, -1).map((place) => ({ place, at: onSphere(place) }));
    const weigh = (i) => {
        const n = places.length;
        places[i].weight = triangle(places[(i + n - 1) % n].at, places[i].at, places[(i + 1) % n].at);
    };
    places.forEach((_, i) => weigh(i));
    while (places.length > 6) {
        const least = places.reduce((best, p, i) => (p.weight < places[best].weight ? i : best), 0);
        if (places[least].weight >= smallestDetail) break;
        places.splice(least, 1);
        const n = places.length;
        weigh((least + n - 1) % n);
        weigh(least % n);
    }
    return [...places, places[0]].map((p) => p.place);
};

const stepsOf = (outline) => {
    const steps = [outline[0]];
    for (let i = 1; i < outline.length; ++i) {
        const [from, to] = [onSphere(outline[i - 1]), onSphere(outline[i])];
        const parts = Math.ceil(Math.hypot(...minus(to, from)) / radians(longestStep));
        for (let k = 1; k < parts; ++k) {
            const [x, y, z] = from.map((v, j) => v + ((to[j] - v) * k) / parts);
            steps.push([(Math.atan2(y, x) * 180) / Math.PI, (Math.atan2(z, Math.hypot(x, y)) * 180) / Math.PI]);
        }
        steps.push(outline[i]);
    }
    return steps;
};

const rounded = (degrees) => Math.round(degrees * 100) / 100 + 0;
const land = feature(world, world.objects.land);
const outlines = land.features
    .flatMap(({ geometry }) => (geometry.type === 'Polygon' ? [geometry.coordinates] : geometry.coordinates))
    .flat()  // seas inside the land are outlines as well
    .filter((outline) => outline[0][1] > -89)  // the map's edge at the south pole is no coast
    .map((outline) => ({ outline, size: area(outline) }))
    .filter(({ size }) => size >= smallestLand)
    .sort((a, b) => b.size - a.size)
    .map(({ outline }) => stepsOf(simplified(outline)).map(([x, y]) => [rounded(y), rounded(x)]));

const wrap = (numbers, width = 108) => {
    const lines = ['   '];
    for (const n of numbers) {
        if (lines.at(-1).length + n.length + 2 > width) lines.push('   ');
        lines[lines.length - 1] += ` ${n},`;
    }
    return lines.join('\n');
};

console.log(`// Written by sims/gravitation/common/data/shoreline.mjs from the land of Natural Earth
// (naturalearthdata.com), which is in the public domain. ${outlines.length} outlines, ${outlines.flat().length} places.
#include "sims/gravitation/common/shoreline.h"

namespace kit {
namespace {

// clang-format off`);
outlines.forEach((outline, i) => {
    console.log(`constexpr Place o${i}[] = {\n${wrap(outline.map(([b, l]) => `{${b}, ${l}}`))}\n};`);
});
console.log(`
constexpr Outline all[] = {
${wrap(outlines.map((_, i) => 'o' + i))}
};
// clang-format on

}  // namespace

const std::span<const Outline> shoreline = all;

}  // namespace kit`);
