#include "stage/text.h"
#include "stage/upper_case.h"

#include <gtest/gtest.h>

#include <fstream>
#include <random>

#include "stage/controls/text_input.h"
#include "stage/font.h"
#include "stage/formula.h"
#include "stage/paint/content.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

using namespace stage;

namespace {

constexpr const char* faces[] = {"Arial", "Times New Roman", "Courier New"};

class TextTest : public testing::Test {
protected:
    Stage world{std::make_unique<SimulatedDevice>()};
    Item& root = world.root();
};

std::string joined(const std::u32string& characters) {
    std::string text;
    for (const char32_t c : characters) append(text, c);
    return text;
}

// The text as it is set, line by line.
std::string linesOf(const std::string& text, const TextLayout& set) {
    std::string lines;
    const std::u32string all = characters(text);
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (i > 0 && set.places[i].top > set.places[i - 1].top) lines += "|";
        if (all[i] != '\n') append(lines, all[i]);
    }
    return lines;
}

// "b" bold, "i" italic, "^" raised, "_" lowered, then size, colour and face where they are not the
// standard.
std::string describe(const std::vector<TextRun>& runs) {
    std::string all;
    for (const TextRun& run : runs) {
        const TextFormat &f = run.format, standard;
        std::string style = std::string(f.bold ? "b" : "") + (f.italic ? "i" : "");
        style += run.rise > 0 ? "^" : run.rise < 0 ? "_" : "";
        if (run.rise == 0 && f.size != standard.size) style += std::to_string(int(f.size));
        char colour[8];
        std::snprintf(colour, sizeof colour, "#%x", f.colour);
        if (f.colour != 0) style += colour;
        if (f.face != standard.face) style += f.face;
        all += style.empty() ? run.text : "{" + style + ":" + run.text + "}";
    }
    return all;
}

}  // namespace

// --- Letters

TEST_F(TextTest, EveryFaceHasTheLettersOfAllLanguages) {
    const std::u32string letters = characters(
        "ABCXYZabcxyz0123456789ÁÄÂÃÅÆÇĆČĎĐÉÊËĚĞÍÎİıŁĹĽŃŇÑÓÔÖÕŐØŔŘŚŠŞȘŤŢȚÚÜŰŮÝŹŻŽßąęăţșțðñ"
        "АБВГДЕЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯабвюяЁёЂђЄєІіЇїЈјЉљЊњЋћЏџҐґΑΒΓΔΩαβγδεζηθικλμνξοπρςστυφχψωά"
        "έήίόύώϊΐ"
        "·×÷±−°µ≈≤≥≠√∞→←↑↓↕↔½„“”‚‘’«»–—…•€²³¹");
    for (const char* face : faces) {
        for (const int style : {0, 1, 2, 3}) {
            const Font& font = Font::of(face, style & 2, style & 1);
            for (const char32_t c : letters) {
                const Font::Letter& letter = font.letter(c);
                EXPECT_TRUE(letter.font == &font && letter.glyph != 0)
                    << face << " " << joined({c});
            }
        }
    }
    // Signs that a face lacks come from another one, on the same line.
    const TextFormat format{.size = 20};
    EXPECT_NE(Font::of("Arial", false, false).letter(U'∓').glyph, 0);
    EXPECT_EQ(measure("∓ℓ", format).height, measure("ab", format).height);
}

TEST_F(TextTest, RaisedAndLoweredSignsMatchTheMarkup) {
    for (const char* face : faces) {
        const TextFormat format{.size = 40, .face = face};
        const auto boxOf = [&](const char* markup) {
            Drawing art;
            layout(readMarkup(markup, format)).draw(art);
            return art.bounds();
        };
        for (const auto& [sign, markup] :
             {std::pair{"m⁻²", "m<sup>−2</sup>"}, {"x₁₀", "x<sub>10</sub>"}}) {
            const Rect a = boxOf(sign), b = boxOf(markup);
            EXPECT_NEAR(a.width, b.width, 0.5) << face << sign;
            EXPECT_NEAR(a.y, b.y, 0.5) << face << sign;
            EXPECT_NEAR(a.height, b.height, 0.5) << face << sign;
        }
    }
}

// --- Lines

TEST_F(TextTest, WidthsAreTheFontsOwnAtEverySize) {
    EXPECT_NEAR(measure("0", {.size = 1000}).width, 556, 0.5);
    EXPECT_NEAR(measure("00", {.size = 1000, .face = "Courier New"}).width, 1200, 1);
    EXPECT_LT(measure("AV", {.size = 100}).width,
              measure("A", {.size = 100}).width + measure("V", {.size = 100}).width);
    const std::string title = "Pohyb po kružnici AVATAR";
    const double width = measure(title, {.size = 7}).width;
    for (const double size : {0.5, 12.0, 33.3}) {
        EXPECT_NEAR(measure(title, {.size = size}).width, width * size / 7, 1e-9);
    }
    // Cut letter by letter, it never becomes wider.
    std::u32string rest = characters(title);
    for (double before = width; !rest.empty(); rest.pop_back()) {
        const double now = measure(joined(rest), {.size = 7}).width;
        EXPECT_LE(now, before);
        before = now;
    }
}

TEST_F(TextTest, AMinusIsLongerThanAHyphen) {
    const auto width = [](const std::string& text) { return measure(text, {}).width; };
    for (const char* number : {"-5", "v = -4.14", "(-3", "10·-2", "-∞", "3 - x", "-"}) {
        std::string minus = number;
        minus.replace(minus.find('-'), 1, "−");
        EXPECT_EQ(width(number), width(minus)) << number;
    }
    for (const char* word : {"2026-03-14", "U-235", "уран-235", "3.-5.", "a-", "-x"}) {
        std::string minus = word;
        minus.replace(minus.find('-'), 1, "−");
        EXPECT_LT(width(word), width(minus)) << word;
    }
    EXPECT_EQ(Text("-5").text(), "-5");
}

TEST_F(TextTest, LinesAreBrokenBetweenWords) {
    const TextFormat mono{.size = 10, .face = "Courier New"};  // each letter 6 px wide
    const struct {
        const char *text, *lines;
        double letters;  // that fit
    } cases[] = {
        {"one two three", "one |two |three", 5},
        {"one two three", "one two |three", 7},
        {"one   two", "one   |two", 4},
        {"onetwothree", "onet|woth|ree", 4},
        {"a onetwo", "a |onet|wo", 4},
        {"a\nb\n\nc", "a|b||c", 4},
        {"m·s⁻¹", "m·s⁻¹", 5},
        {"x", "x", 0.5},
        {"", "", 4},
    };
    for (const auto& c : cases) {
        const TextLayout set = layout({{c.text, mono}}, c.letters * 6.01);
        EXPECT_EQ(linesOf(c.text, set), c.lines) << c.letters;
        EXPECT_EQ(set.places.size(), characters(c.text).size() + 1) << c.text;
        if (c.letters >= 1) {
            EXPECT_LE(set.size.width, c.letters * 6.01 + 1e-6) << c.text;
        }
    }
    // Columns stand under each other.
    const TextLayout table = layout({{"1.\ts\n100\tt", mono}});
    EXPECT_EQ(table.places[3].x, table.places[9].x);
}

TEST_F(TextTest, FieldsAlignTheirLinesAndHaveTheSizeOfTheText) {
    const double wide = measure("wide line", {.size = 20}).width,
                 height = measure("x", {.size = 20}).height;
    const struct {
        TextFormat::Align align;
        double left;     // of the field without a size
        double inField;  // of the first letter, in a field that is 100 px wider
    } cases[] = {{TextFormat::left, 0, 0},
                 {TextFormat::centre, -wide / 2, 50},
                 {TextFormat::right, -wide, 100}};
    for (const auto& c : cases) {
        const TextFormat format{.size = 20, .align = c.align};
        auto& text = root.add<Text>("text", "wide line", format);
        text.moveTo(300, 50);
        EXPECT_NEAR(text.bounds().x, 300 + c.left, 1e-9);
        EXPECT_NEAR(text.width(), wide, 1e-9);
        EXPECT_NEAR(text.height(), height, 1e-9);
        text.setText("wide line\nx");
        EXPECT_NEAR(text.width(), wide, 1e-9);
        EXPECT_GT(text.height(), 2 * height);

        auto& field = root.add<Text>("field", "wide line", format, wide + 100, 80.0);
        EXPECT_NEAR(field.lines().places[0].x, c.inField, 1e-9);
        EXPECT_EQ(field.width(), wide + 100);
        EXPECT_EQ(field.height(), 80);
        field.setWidth(wide * 0.7);  // the letters keep their size
        EXPECT_GT(field.textSize().height, height * 2);
    }
}

TEST_F(TextTest, AFieldShrinksItsLettersBeforeItBreaksAWord) {
    const TextFormat format{.size = 20};
    const double word = measure("approximation", format).width;
    const auto fits = [&](double width) {
        const auto& field = root.add<Text>("field", "paraxial approximation", format, width, 80.0);
        return linesOf(field.text(), field.lines());
    };
    EXPECT_EQ(fits(word), "paraxial |approximation");
    EXPECT_EQ(fits(0.7 * word), "paraxial |approximation");
    EXPECT_NE(fits(0.3 * word), "paraxial |approximation");
}

TEST_F(TextTest, ATextThatStaysTheSameIsNotDrawnAnew) {
    auto& text = root.add<Text>("text", "12.34 s");
    const auto drawn = [&] { return text.art.data().content->id; };
    const auto first = drawn();
    text.setText("12.34 s");
    text.setMarkup("12.34 s");
    text.setFormat({});
    const Drawing kept = text.art;
    EXPECT_EQ(drawn(), first);
    text.setText("12.38 s");
    EXPECT_NE(drawn(), first);
    EXPECT_EQ(kept.data().content->id, first);
}

// --- Damaged fonts

TEST(FontFile, ADamagedOneLacksLettersAndNothingWorse) {
    std::ifstream read(libraryFolder() + "fonts/LiberationSans-Regular.ttf", std::ios::binary);
    const std::string whole(std::istreambuf_iterator<char>(read), {});
    ASSERT_GT(whole.size(), 100'000u);
    const auto use = [](const std::string& data) {
        const FontFile font(data);
        for (const char32_t c : {U'A', U'i', U'é', U'Ж'}) {
            const int glyph = font.glyph(c);
            font.kerning(glyph, glyph);
            font.outline(glyph);
        }
    };
    for (std::size_t size = 0; size < 400; ++size) use(whole.substr(0, size));
    std::mt19937 chance(1);
    for (int i = 0; i < 100; ++i) {
        use(whole.substr(0, chance() % whole.size()));
        std::string spoilt = whole;
        for (int k = 0; k < 2000; ++k) spoilt[chance() % spoilt.size()] = char(chance());
        use(spoilt);
    }
}

// --- Markup

TEST_F(TextTest, Markup) {
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "plain"},
        {"a<b>b<i>c</i></b>d", "a{b:b}{bi:c}d"},
        {"<B>b</B>", "{b:b}"},
        {"a<br>b<br/>c\nd", "a\nb\nc\nd"},
        {"<font color=\"#cc\">x</font>", "{#cc:x}"},
        {"<font color='#FF0000' size='20' face=\"Courier New, courier\">x</font>y",
         "{20#ff0000Courier New, courier:x}y"},
        {"<font size=9>a<font color=#ff>b</font>c</font>", "{9:a}{9#ff:b}{9:c}"},
        {"m<sup>2</sup>x<sub>1</sub>", "m{^:2}x{_:1}"},
        {"&lt;&gt;&amp;&quot;&apos;&nbsp;&#960;&#x3C0;", "<>&\"'\u00A0ππ"},
        {"a &unknown; & b &", "a &unknown; & b &"},
        {"<p class='x'>a</p><img src='y'/>b", "ab"},
        {"a < b, 1<2", "a < b, 1<2"},
        {"<b>open", "{b:open}"},
        {"a</i>b</b>", "ab"},
        {"<b><i>a</b>b</i>", "{bi:a}b"},
        {"a<b", "a"},
        {"<font size='x' color='red'>a</font>", "a"},
        {"&#99999999;&#;&#x;", "&#99999999;&#;&#x;"},
    };
    for (const auto& [markup, expected] : cases)
        EXPECT_EQ(describe(readMarkup(markup, {})), expected) << markup;
}

TEST_F(TextTest, BrokenMarkupAndNotationDoNoHarm) {
    const char* parts[] = {"<", ">",    "</",   "b",  "font size=", "\"",    "'",    "&",    "#x",
                           ";", "sup>", "sub>", "\n", "\t",         " ",     "\xC5", "\xFF", "ř",
                           "{", "}",    "/{",   "^",  "_",          "sqrt{", "vec{", "[",    "]",
                           "(", ")",    ",",    ".",  "1",          "-",     "sin"};
    std::mt19937 chance(1);
    for (int i = 0; i < 3000; ++i) {
        std::string text;
        for (int n = int(chance() % 12); n > 0; --n) text += parts[chance() % std::size(parts)];
        std::size_t letters = 0;
        const auto runs = readMarkup(text, {});
        for (const TextRun& run : runs) letters += characters(run.text).size();
        EXPECT_EQ(layout(runs, 30).places.size(), letters + 1) << text;
        const Rect box = formula(text, 20).bounds();
        EXPECT_TRUE(std::isfinite(box.width) && std::isfinite(box.height)) << text;
    }
}

// --- Formulas

TEST_F(TextTest, FormulasAreSetOnTheBaseLineOfTexts) {
    const TextFormat upright{.size = 40}, italic{.size = 40, .italic = true};
    const auto boxOf = [](const char* notation) { return formula(notation, 40).bounds(); };
    const auto expectSame = [](const Rect& a, const Rect& b, const char* what) {
        EXPECT_NEAR(a.y, b.y, 0.1) << what;
        EXPECT_NEAR(a.height, b.height, 0.1) << what;
        EXPECT_NEAR(a.width, b.width, 0.1) << what;
    };
    expectSame(boxOf("[kg]"), outlines("kg", upright).bounds(), "units are upright");
    expectSame(boxOf("9.81"), outlines("9.81", upright).bounds(), "numbers, too");
    expectSame(boxOf("omega"), outlines("ω", italic).bounds(), "quantities are not");
    expectSame(boxOf("Omega"), outlines("Ω", upright).bounds(), "nor are Greek capitals");
    expectSame(boxOf("[m.s]"), outlines("m·s", upright).bounds(), "a product of units");
    expectSame(boxOf("[.]"), outlines(".", upright).bounds(), "a full stop");

    const Rect x = boxOf("x"), squared = boxOf("x^2"), first = boxOf("x_1"),
               half = boxOf("{x}/{2}"), root = boxOf("sqrt{x}");
    EXPECT_LT(squared.y, x.y);
    EXPECT_GT(first.bottom(), x.bottom());
    EXPECT_TRUE(half.y < x.y && half.bottom() > x.bottom());
    EXPECT_TRUE(root.y < x.y && root.width > x.width);
    EXPECT_GT(boxOf("({x}/{2})").height, half.height);
    EXPECT_LT(boxOf("vec{x}").y, x.y);
    EXPECT_GT(formulaWidth("a = b", 40), formulaWidth("ab", 40) + formulaWidth("=", 40));
}

// --- Text entry

namespace {

class EntryTest : public TextTest {
protected:
    // Letters are typed; < > left and right, [ ] home and end, B backspace, D delete, E enter, X
    // escape.
    void type(const std::string& keys) {
        const std::map<char, Key::Code> codes{
            {'<', Key::left},      {'>', Key::right},  {'[', Key::home},  {']', Key::end},
            {'B', Key::backspace}, {'D', Key::remove}, {'E', Key::enter}, {'X', Key::escape}};
        for (const char32_t c : characters(keys)) {
            const auto code = c < 128 ? codes.find(char(c)) : codes.end();
            world.key(code == codes.end() ? Key{Key::character, joined({c})}
                                          : Key{code->second, {}});
        }
    }
    void listen(TextInput& input) {
        input.onChange = [this](const std::string& text) { heard += "(" + text + ")"; };
        input.onDone = [this](const std::string& text) { heard += "!" + text; };
    }
    // Where a character of the field begins on the screen.
    Point placeOf(TextInput& input, int character) {
        const Text& field = *dynamic_cast<Text*>(fieldOf(input));
        const auto& place = field.lines().places[character];
        return field.toScreen({place.x, place.top + place.height / 2});
    }
    Item* fieldOf(TextInput& input) { return input.find("window.field"); }
    void drag(Point from, Point to) {
        world.press(from);
        world.move((from + to) * 0.5);
        world.move(to);
        world.release(to);
    }
    std::string heard;
};

}  // namespace

TEST_F(EntryTest, Keys) {
    const struct {
        const char *text, *keys, *result;
    } cases[] = {
        {"", "ahoj", "ahoj"},    {"ab", "]c", "abc"},   {"ab", "[x", "xab"},
        {"abc", "]<<x", "axbc"}, {"řeč", "]B", "ře"},   {"řeč", "[D", "eč"},
        {"ab", "[B", "ab"},      {"ab", "]D", "ab"},    {"ab", "]>>x", "abx"},
        {"ab", "[<<x", "xab"},   {"ab", "]xEy", "abx"},  // the enter key ends it,
        {"ab", "]xXy", "abx"},                           // and the escape key
    };
    for (const auto& c : cases) {
        auto& input = root.add<TextInput>("input");
        input.setText(c.text);
        input.takeFocus();
        type(c.keys);
        EXPECT_EQ(input.text(), c.result) << c.text << " " << c.keys;
        input.leave();
        EXPECT_EQ(world.focus, nullptr);
    }
}

TEST_F(EntryTest, OnlyTheUserIsHeardAndOnlyWhatIsAllowedIsTyped) {
    auto& input = root.add<TextInput>("input");
    listen(input);
    input.longest = 3;
    input.allows = [](char32_t c) { return c != 'x'; };
    type("a");  // without the focus
    input.setText("");
    EXPECT_EQ(heard, "");
    input.takeFocus();
    bool others = false;
    root.onKey = [&](const Key&) { others = true; };
    type("axbcdB");
    EXPECT_EQ(heard, "(a)(ab)(abc)(ab)");
    EXPECT_FALSE(others);
    world.press({600, 500});  // elsewhere
    EXPECT_EQ(std::exchange(heard, ""), "(a)(ab)(abc)(ab)!ab");
    EXPECT_FALSE(input.hasFocus());
    type("z");
    EXPECT_TRUE(others);
    EXPECT_TRUE(input.enter("řeka"));
    EXPECT_EQ(heard, "(řek)!řek");
}

TEST_F(EntryTest, TheFingerPutsTheCaretAndSelects) {
    auto& input = root.add<TextInput>("input", 200.0, 30.0);
    input.moveTo(50, 50);
    input.setText("one two three");
    // Below the field, but within a thumb's room.
    const Point below = placeOf(input, 3) + Point{0, 21};
    world.press(below);
    world.release(below);
    EXPECT_TRUE(input.hasFocus());
    type(",");
    EXPECT_EQ(input.text(), "one, two three");
    drag(placeOf(input, 5), placeOf(input, 9));
    type("2 ");
    EXPECT_EQ(input.text(), "one, 2 three");
    drag(placeOf(input, 4), {900, 60});  // beyond the end
    type("B");
    EXPECT_EQ(input.text(), "one,");
    // The caret blinks while the field has the focus.
    const Item& caret = *input.find("window.caret");
    int seen = 0;
    for (int i = 0; i < 48; ++i) {
        world.tick();
        seen += caret.visible;
    }
    EXPECT_EQ(seen, 24);
    input.leaveFocus();
    world.tick();
    EXPECT_FALSE(caret.visible);
    EXPECT_EQ(world.count().frames, 0);
}

TEST_F(EntryTest, LongTextsScrollToTheCaret) {
    auto& input = root.add<TextInput>("line", 100.0, 44.0);
    const auto caretIsSeen = [&] {
        const Item& caret = *fieldOf(input)->parent()->child("caret");
        const Rect box{input.x, input.y, input.width(), input.height()};
        const Point top = caret.toScreen(Point{}),
                    end = caret.toScreen({0, caret.ownBounds().height});
        return box.contains(top) && box.contains(end);
    };
    input.takeFocus();
    for (int i = 0; i < 60; ++i) {
        type(i % 4 == 3 ? " " : "m");
        ASSERT_TRUE(caretIsSeen()) << i;
    }
    for (int i = 0; i < 60; ++i) {
        type("<");
        ASSERT_TRUE(caretIsSeen()) << i;
    }
    type("]");
    EXPECT_TRUE(caretIsSeen());
}

TEST_F(EntryTest, AreasAreScrolledByTheFinger) {
    auto& area = root.add<TextArea>("area", 200.0, 100.0);
    std::string log;
    for (int i = 0; i < 20; ++i) log += "<b>I</b><font size='6'>1</font> = 5 A\n";
    area.setMarkup(log);
    EXPECT_EQ(area.valueText().substr(0, 8), "I1 = 5 A");
    const auto& pane = area.get<ScrollPane>("pane");
    EXPECT_EQ(pane.scrollPosition(), 0);
    drag({50, 80}, {50, 30});
    EXPECT_GT(pane.scrollPosition(), 0);
}

TEST(UpperCase, FollowsTheLanguage) {
    const struct {
        const char *text, *language, *capitals;
    } cases[] = {{"úterý", "cz", "ÚTERÝ"},         {"воскресенье", "ru", "ВОСКРЕСЕНЬЕ"},
                 {"marți", "ro", "MARȚI"},         {"Κυριακή", "gr", "ΚΥΡΙΑΚΗ"},
                 {"Pazartesi", "tr", "PAZARTESİ"}, {"Salı", "tr", "SALI"},
                 {"Dienstag", "de", "DIENSTAG"}};
    for (const auto& c : cases) EXPECT_EQ(stage::upperCase(c.text, c.language), c.capitals);
}
