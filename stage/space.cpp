#include "stage/space.h"

#include "stage/module.h"
#include "stage/stage.h"

namespace stage {

double cosine(double degrees) { return sine(degrees + 90); }

double sine(double degrees) {
    const double turn = std::fmod(degrees, 360);
    if (std::fmod(turn, 90) == 0) {
        const int quarters = (int(turn / 90) + 4) % 4;
        return quarters == 1 ? 1 : quarters == 3 ? -1 : 0;
    }
    return std::sin(radians(turn));
}

Space Space::flat(const Matrix& f) {
    return {{{f.a, f.c, 0, f.tx}, {f.b, f.d, 0, f.ty}, {0, 0, 1, 0}}};
}

Space Space::turnedX(double degrees) {
    const double c = cosine(degrees), s = sine(degrees);
    return {{{1, 0, 0, 0}, {0, c, -s, 0}, {0, s, c, 0}}};
}

Space Space::turnedY(double degrees) {
    const double c = cosine(degrees), s = sine(degrees);
    return {{{c, 0, s, 0}, {0, 1, 0, 0}, {-s, 0, c, 0}}};
}

Space Space::turnedZ(double degrees) {
    const double c = cosine(degrees), s = sine(degrees);
    return {{{c, -s, 0, 0}, {s, c, 0, 0}, {0, 0, 1, 0}}};
}

Matrix Space::parallel() const { return {m[0][0], m[1][0], m[0][1], m[1][1], m[0][3], m[1][3]}; }

Space operator*(const Space& outer, const Space& inner) {
    Space product;
    for (int row = 0; row < 3; ++row) {
        const double* o = outer.m[row];
        for (int column = 0; column < 4; ++column) {
            product.m[row][column] = o[0] * inner.m[0][column] + o[1] * inner.m[1][column] +
                                     o[2] * inner.m[2][column] + (column == 3 ? o[3] : 0);
        }
    }
    return product;
}

Place Place::inside(const Item& item) const {
    Place place = *this;
    place.toScene = toScene * item.space();
    if (const auto* scene = dynamic_cast<const Module*>(&item)) {
        place.sceneToScreen = place.toScreen();
        place.toScene = {};
        place.projection = nullptr;
        place.sceneWidth = scene->size.width;
    }
    if (item.projection) place.projection = &*item.projection;
    return place;
}

Transform Place::toScreen() const {
    const auto& m = toScene.m;
    Transform plane{{m[0][0], m[0][1], m[0][3], m[1][0], m[1][1], m[1][3], 0, 0, 1}};
    if (projection && (m[2][0] != 0 || m[2][1] != 0 || m[2][3] != 0)) {
        // (x, y) is seen at centre + (x - centre.x, y - centre.y) * eye / (eye + z).
        const double eye = sceneWidth / 2 / std::tan(radians(projection->fieldOfView) / 2);
        const double depth[3] = {m[2][0] / eye, m[2][1] / eye, m[2][3] / eye};
        for (int i = 0; i < 3; ++i) {
            plane.m[i] += projection->centre.x * depth[i];
            plane.m[3 + i] += projection->centre.y * depth[i];
            plane.m[6 + i] += depth[i];
        }
    }
    return sceneToScreen * plane;
}

Place Place::of(const Item& item) {
    if (item.parent()) return of(*item.parent()).inside(item);
    Place outermost;
    outermost.sceneWidth = Stage::now().width;
    return outermost.inside(item);
}

Place Place::of(const Item& item, const Item& root, const Place& rootPlace) {
    return &item == &root ? rootPlace : of(*item.parent(), root, rootPlace).inside(item);
}

}  // namespace stage
