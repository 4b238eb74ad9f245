#include "sims/electricity/ele_kirchhoff/equation_text.h"

#include "sims/electricity/ele_kirchhoff/colours.h"

namespace ele_kirchhoff {

namespace {

constexpr Colour cerna = 0x000000, seda = 0xCCCCCC;

std::string pismo(int velikost, Colour barva, const std::string& text) {
    constexpr char cislice[] = "0123456789abcdef";
    std::string kod = "#";
    for (int posun = 20; posun >= 0; posun -= 4) kod += cislice[barva >> posun & 15];
    return "<font face=\"Courier New, courier\" size=\"" + std::to_string(velikost) +
           "\" color=\"" + kod + "\">" + text + "</font>";
}
std::string tucne(const std::string& text) { return "<b>" + text + "</b>"; }

std::string znak(Colour barva, const std::string& text) { return pismo(20, barva, tucne(text)); }
std::string velicina(Colour barva, const std::string& pismeno, const std::string& index) {
    return znak(barva, "<i>" + pismeno + "</i>") +
           (index.empty() ? "" : pismo(10, barva, tucne(index)));
}

std::string nadtrzeni() {
    std::string cara;
    for (int i = 0; i < 33; ++i) cara += "¯";
    return cara + "<br>";
}

std::string radekUzlu(const RovniceUzlu& rovnice, int cislo, bool posledni) {
    // The last node says nothing that the others don't say.
    std::string text = znak(posledni ? bila : cerna, std::to_string(cislo) + ")");
    bool prvni = true;
    for (const ProudUzlu& proud : rovnice) {
        const Colour barva = posledni ? seda : barvaVetve(proud.vetev);
        text += znak(barva, !proud.vstupuje ? "-" : prvni ? " " : "+");
        text += velicina(barva, "I", std::to_string(proud.vetev + 1));
        prvni = false;
    }
    const Colour barva = posledni ? seda : cerna;
    return text + znak(barva, "=") + znak(barva, "0") + "<br>";
}

std::string radekSmycky(const RovniceSmycky& rovnice, int cislo) {
    std::string text = znak(cerna, std::to_string(cislo) + ")");
    bool prvni = true;
    for (const CtextKirchhoff& odpor : rovnice.odpory) {
        const Colour barva = barvaVetve(odpor.vetev);
        text += znak(barva, odpor.hodnota < 0 ? "-" : prvni ? " " : "+");
        text += velicina(barva, "R", odpor.nazev);
        text += velicina(barva, "I", std::to_string(odpor.vetev + 1)) + " ";
        prvni = false;
    }
    text += znak(cerna, "=");
    if (rovnice.zdroje.empty()) text += znak(cerna, "0");
    prvni = true;
    for (const CtextKirchhoff& zdroj : rovnice.zdroje) {
        const Colour barva = barvaVetve(zdroj.vetev);
        text += znak(barva, zdroj.hodnota < 0 ? "-" : prvni ? "" : "+");
        text += velicina(barva, "U", zdroj.nazev) + " ";
        prvni = false;
    }
    return text + "<br>";
}

}  // namespace

std::string ukazatVsechnyRovnice(const Schema& schema, const Rozbor& rozbor) {
    std::string vysledky, rovnice;
    int vetev = 0;
    for (const double I : vypocitejProudy(schema, rozbor)) {
        const Colour barva = barvaVetve(vetev++);
        vysledky += velicina(barva, "I", std::to_string(vetev)) + znak(cerna, "=") +
                    znak(barva, (I < 0 ? "" : " ") + upravitHodnotu(I, "A")) + "<br>";
    }
    int cislo = 1;
    for (const int uzel : rozbor.poleUZLU) {
        const bool posledni = uzel == rozbor.poleUZLU.back();
        rovnice += radekUzlu(rovniceUzlu(rozbor, uzel), cislo, posledni);
        if (!posledni) ++cislo;
    }
    for (const CsmyckaKirchhoff& smycka : rozbor.poleSMYCEK) {
        rovnice += radekSmycky(rovniceSmycky(schema, rozbor, smycka), cislo++);
    }
    return vysledky + nadtrzeni() + rovnice;
}

std::string ukazatRovnici(const Obvod& obvod) {
    const auto hodnota = [](Colour barva, const char* co, const std::string& kolik) {
        return velicina(barva, co, "") + znak(cerna, " = ") + znak(barva, kolik) + "<br>";
    };
    std::string text = hodnota(barvaU, "U", upravitHodnotu(obvod.U, "V")) +
                       hodnota(barvaR, "R", upravitHodnotu(obvod.R, "Ω")) +
                       hodnota(barvaI, "I", upravitHodnotu(obvod.I(), "A")) + nadtrzeni();
    const auto index = [](const std::vector<CtextKirchhoff>& cleny, const CtextKirchhoff& clen) {
        return cleny.size() > 1 ? clen.nazev : "";
    };
    for (const CtextKirchhoff& odpor : obvod.odpory) {
        if (odpor.poradi > 1) text += znak(barvaR, "+");
        text += velicina(barvaR, "R", index(obvod.odpory, odpor)) + velicina(barvaI, "I", "");
    }
    text += znak(cerna, "=");
    for (const CtextKirchhoff& zdroj : obvod.zdroje) {
        text += znak(barvaU, zdroj.hodnota < 0 ? "-" : zdroj.poradi > 1 ? "+" : "");
        text += velicina(barvaU, "U", index(obvod.zdroje, zdroj));
    }
    return text;
}

}  // namespace ele_kirchhoff
