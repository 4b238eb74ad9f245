#include "sims/nuclear/jadro_reakce/nucleon_film.h"

#include <algorithm>
#include <utility>

#include "sims/nuclear/common/nucleus.h"

namespace jadro_reakce {

using stage::Item;
using stage::Point;

Point misto(const Cesta& cesta, double snimek) {
    const auto dalsi =
        std::find_if(cesta.begin(), cesta.end(), [&](auto& z) { return z.snimek > snimek; });
    if (dalsi == cesta.begin()) return cesta.front().misto;
    if (dalsi == cesta.end()) return cesta.back().misto;
    const Zastavka& predchozi = *std::prev(dalsi);
    const double cast = dalsi->jizda == Jizda::plynule
                            ? stage::smooth(snimek, predchozi.snimek, dalsi->snimek)
                            : stage::share(snimek, predchozi.snimek, dalsi->snimek);
    return predchozi.misto + (dalsi->misto - predchozi.misto) * cast;
}

FilmNukleonu::FilmNukleonu(int snimku, double polomer) : Film(snimku, {}, false), polomer(polomer) {
    pose([this](int snimek) { ukaz(snimek); });
    rule(snimku, [this] { stop(); });
}

void FilmNukleonu::nukleon(bool proton, Cesta cesta, bool zmizi) {
    Item& item = add("");
    proton ? kit::proton(item.art, {}, polomer) : kit::neutron(item.art, {}, polomer);
    const int od = cesta.front().snimek;
    const int po = zmizi ? cesta.back().snimek : frames();
    ucastnici.push_back({&item, std::move(cesta), od, po, 0});
    ukaz(frame());
}

Item& FilmNukleonu::pridej(stage::Drawing obraz, Cesta cesta, int od, int po, int prechod) {
    Item& item = add("");
    item.art = std::move(obraz);
    ucastnici.push_back({&item, std::move(cesta), od, po, prechod});
    ukaz(frame());
    return item;
}

void FilmNukleonu::ukaz(int snimek) {
    for (const Ucastnik& u : ucastnici) {
        u.item->moveTo(misto(u.cesta, snimek));
        u.item->visible = snimek >= u.od && snimek <= u.po;
        if (u.prechod == 0) continue;
        const double odZacatku = u.od == 1 ? 1 : double(snimek - u.od + 1) / u.prechod;
        const double doKonce = u.po == frames() ? 1 : double(u.po - snimek + 1) / u.prechod;
        u.item->alpha = std::clamp(std::min(odZacatku, doKonce), 0.0, 1.0);
    }
}

stage::Drawing zablesk(double r) {
    stage::Drawing art;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFF3C4, 0.9}, {0.4, 0xFFC24D, 0.45}, {1, 0xFF9F2E, 0}},
                             .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r).endFill();
    return art;
}

}  // namespace jadro_reakce
