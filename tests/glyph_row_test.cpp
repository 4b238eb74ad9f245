// Rows of drawn letters: what each shows and where it stands.
#include "common/glyph_row.h"

#include "tests/stage/world.h"

using kit::Alignment;
using kit::CvertikalniText;

class GlyphRow : public WorldTest {
protected:
    // The labels of all letters, then the places between which the text stands.
    std::string shown(const CvertikalniText& row) {
        std::string labels;
        for (int i = 0; i < row.count(); ++i)
            labels += std::string(letter(row, i).label().substr(1)) + "|";
        return labels;
    }
    static const stage::Film& letter(const CvertikalniText& row, int i) {
        return dynamic_cast<const stage::Film&>(row.child(i));
    }
    static double end(const CvertikalniText& row, int i) {
        return row.child(i).x + row.child(i).width();
    }
    CvertikalniText& row = root.add<CvertikalniText>("row");
};

TEST_F(GlyphRow, WritesNumbersInTheirShortestForm) {
    const struct {
        double value;
        const char* letters;
    } cases[] = {
        {50, "5|0|"}, {-20, "-|2|0|"},     {0.5, "0|.|5|"},         {101.325, "1|0|1|.|3|2|5|"},
        {-0.0, "0|"}, {1e21, "1||+|2|1|"}, {1.5e-7, "1|.|5||-|7|"}, {std::nan(""), "|||"}};
    for (const auto& c : cases) {
        auto& fresh = root.add<CvertikalniText>("");
        fresh.ukazCislo(c.value);
        EXPECT_EQ(shown(fresh), c.letters) << c.value;
    }
}

TEST_F(GlyphRow, StandsWhereItIsAligned) {
    for (const char* text : {"7", "50", "-56.5", "101 325"}) {
        const int last = int(std::string(text).size()) - 1;
        for (int odkud : {0, 100}) {
            row.odkud = odkud;
            row.zarovnani = Alignment::left;
            row.ukazString(text);
            EXPECT_DOUBLE_EQ(row.child(0).x, odkud) << text;
            for (int i = 0; i < last; ++i)  // a blank is 5 px wide
                EXPECT_NEAR(row.child(i + 1).x - end(row, i), text[i] == ' ' ? 8 : 3, 1e-9) << text;
            const double width = end(row, last) - row.child(0).x;

            row.zarovnani = Alignment::right;
            row.ukazString(text);
            EXPECT_NEAR(end(row, last), odkud - 3, 1e-9) << text;

            row.zarovnani = Alignment::centre;  // half the first letter off the middle
            row.ukazString(text);
            EXPECT_NEAR(row.child(0).x, odkud - width / 2 - row.child(0).width() / 2, 1e-9) << text;
        }
    }
}

TEST_F(GlyphRow, KeepsItsLettersAndBlanksWhatIsLeftOver) {
    row.ukazString("");
    EXPECT_EQ(row.count(), 0);
    row.zarovnani = Alignment::right;
    row.ukazString("-56.5");
    row.barva = 0xFF0000;  // of letters made from now on
    row.typPisma = 1;
    row.ukazString("15.0");
    EXPECT_EQ(shown(row), "1|5|.|0||");
    EXPECT_NEAR(end(row, 3), -3, 1e-9);
    row.ukazString("10 mm");
    EXPECT_EQ(shown(row), "1|0||||");
    row.ukazString("555555");
    EXPECT_NE(row.child(5).width(), row.child(4).width());
    row.ukazString("123456");
    EXPECT_EQ(row.child(4).colour, stage::ColourChange::tint(0));
    EXPECT_EQ(row.child(5).colour, stage::ColourChange::tint(0xFF0000));

    const double x = row.child(0).x;
    row.zarovnani = Alignment(3);  // none that it knows
    row.ukazString("9");
    EXPECT_EQ(shown(row), "1|2|3|4|5|6|");
    EXPECT_EQ(row.text(), "123456");
    EXPECT_EQ(row.child(0).x, x);
    row.zarovnani = Alignment::left;
    row.ukazString("");
    EXPECT_EQ(shown(row), "||||||");
}
