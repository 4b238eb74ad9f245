// The demonstration: a drawn finger takes each planet in turn, drags it out and pulls its arrow,
// and the planet circles the Sun.
#include <cmath>

#include "common/person.h"
#include "common/run_buttons.h"
#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"
#include "stage/numbers.h"

namespace gp_sl_soustava {

using stage::pi;

namespace {

constexpr Point zacatek{330, 210};  // of the finger

std::string cele(double x) { return stage::text(stage::rounded(x)); }

// Where a planet is dragged to, and its arrow.
Point cilPlanety(const Planeta& p) { return {std::trunc(slunce.x + p.druh.vzdalenost), slunce.y}; }
Point cilSipky(const Planeta& p) { return cilPlanety(p) - Point{0, p.druh.rychlost}; }

}  // namespace

void Soustava::postavDemo() {
    for (Planeta& p : planety) {
        for (int vzhled = doma; vzhled <= leti; ++vzhled) {
            Item& item = add("demo" + std::string(p.druh.Jmeno) + std::to_string(vzhled));
            p.item->goTo(vzhled);
            item.art = p.item->art;
            p.demoItems[vzhled - doma] = &item;
        }
    }
    for (Planeta& p : planety) raise(*p.sipka);
    raise(MCcara);
    MCcara.art.line(2, 0xFFFF00).polyline({{0, 0}, {0, -100}}).noLine();

    // The press: it goes down, the planet moves on, and it comes up again.
    raise(MCprst);
    Item& ruka = MCprst.add("ruka");
    kit::pointingHand(ruka.art, 60);
    MCprst.pose([&ruka](int snimek) { ruka.setScale(snimek < 5 || snimek > 24 ? 1 : 0.86); });
    MCprst.rule(1, [this] { MCprst.stop(); });
    MCprst.rule(20, [this] { kreslitDemo[demoPlaneta] = true; });

    stage::Button& MCzpet = kit::addArrowButton(*this, "MCzpet", false, 13, 343, 56);
    MCzpet.onTap = [this](auto&) { goTo("s0"); };
    hold(MCzpet, demo, demo);
}

void Soustava::nastavDemo() {
    for (Planeta& p : planety) {
        p.item->visible = p.ven->visible = false;
        p.demoItems[0]->moveTo(p.domov);
        p.demoItems[0]->visible = true;
    }
    MCprst.moveTo(zacatek);
    MCprst.goTo(1);
    MCprst.visible = true;
    demoPlaneta = krokDema = 0;
    kreslitDemo = {true};
}

void Soustava::akceDemo() {
    for (int i = 0; i < 4; ++i) {
        Planeta& p = planety[i];
        if (!kreslitDemo[i]) continue;
        if (demoPlaneta > i) {
            obihej(p);
        } else if (krokDema == 0) {
            MCprst.visible = true;
            if (!pohybKam(p.demoItems[0]->place())) continue;
            krokDema = 1;
            stiskni();
        } else if (krokDema == 1) {
            posunPlanety(p);
        } else {
            nastavRychlostDemo(p);
        }
    }
}

// A tenth of what is left, in whole px.
bool Soustava::pohybKam(Point cil) {
    constexpr double usebe = 10;  // px
    MCprst.x += stage::rounded((cil.x - MCprst.x) / 10);
    MCprst.y += stage::rounded((cil.y - MCprst.y) / 10);
    if (std::abs(cil.x - MCprst.x) >= usebe || std::abs(cil.y - MCprst.y) >= usebe) return false;
    MCprst.moveTo(cil);
    return true;
}

// The planet waits until the finger has pressed.
void Soustava::stiskni() {
    kreslitDemo[demoPlaneta] = false;
    MCprst.goPlay(2);
}

void Soustava::posunPlanety(Planeta& p) {
    const bool dosel = pohybKam(cilPlanety(p));
    const Point kde = MCprst.place();
    p.demoItems[0]->moveTo(kde);
    p.S->setText(cele(pomerS * distance(kde, slunce) / 1e9));
    if (!dosel) return;
    krokDema = 2;
    p.demoItems[0]->visible = false;
    p.demoItems[1]->moveTo(kde);
    p.demoItems[1]->visible = true;
    p.sipka->moveTo(kde);
    p.ukazatel->rotation = -90;
    p.sipka->visible = true;
    MCcara.moveTo(kde);
    MCcara.setHeight(2);
    MCcara.visible = true;
    stiskni();
}

void Soustava::nastavRychlostDemo(Planeta& p) {
    const bool dosel = pohybKam(cilSipky(p));
    const Point kde = p.demoItems[1]->place();
    const double delka = std::abs(MCprst.y - kde.y);
    p.sipka->moveTo(MCprst.place());
    MCcara.setHeight(delka);
    p.V->setText(cele(pomerV * delka / 1000));
    if (!dosel) return;
    krokDema = 0;
    ++demoPlaneta;
    kreslitDemo[demoPlaneta] = true;
    p.demoItems[1]->visible = p.sipka->visible = MCcara.visible = MCprst.visible = false;
    p.demoItems[2]->moveTo(kde);
    p.demoItems[2]->visible = true;
    p.stopa->start(kde);
}

void Soustava::obihej(Planeta& p) {
    p.uhel += pomerT * prirustek * 2 * pi / p.druh.perioda;
    if (p.uhel > 2 * pi) p.uhel -= 2 * pi;
    const Point kde = slunce + stage::polar(p.druh.vzdalenost, -p.uhel);
    p.demoItems[2]->moveTo(kde);
    p.stopa->lineTo(kde);
    p.ukazDobu();
}

}  // namespace gp_sl_soustava
