#include "stage/xml.h"

#include <gtest/gtest.h>

using stage::parseXml;
using stage::Xml;

TEST(Xml, ReadsTextsAttributesAndEntitiesByName) {
    const auto document = parseXml(
        "\xEF\xBB\xBF<?xml version='1.0'?>\r\n<!DOCTYPE language [<!ENTITY a 'b'>]>\n"
        "<language>\r\n"
        "\t<!-- units -->\n"
        "\t<string name='n' >N &amp; S &lt;&#176;&#x3A9;&gt;</string >\n"
        "\t<string name=\"blank\"> </string><string name='none'/>\n"
        "\t<string name='raw'>a<![CDATA[<b>&]]>c</string>\n"
        "</language>\n<!-- end -->");
    ASSERT_TRUE(document) << document.problem;
    const auto strings = document.root.children("string");
    ASSERT_EQ(strings.size(), 4u);
    EXPECT_EQ(strings[0]->attribute("name"), "n");
    EXPECT_EQ(strings[0]->text(), "N & S <°Ω>");
    EXPECT_EQ(strings[1]->text(), " ");
    EXPECT_EQ(strings[2]->text(), "");
    EXPECT_EQ(strings[3]->text(), "a<b>&c");
    EXPECT_EQ(strings[0]->attribute("lang"), "");
    EXPECT_EQ(document.root.child("strings"), nullptr);
}

TEST(Xml, KeepsWhatItDoesNotKnowWhenWrittenBack) {
    auto document =
        parseXml("<xml><done>0</done><!--ours--><later a='\"&lt;'><x/>y</later><language/></xml>");
    ASSERT_TRUE(document) << document.problem;
    document.root.setText("done", "1");
    document.root.setText("language", "<cz> & \"co\"");
    document.root.setText("centerX", "-0.25");
    const std::string written =
        "<xml>\n"
        "  <done>1</done>\n"
        "  <!--ours-->\n"
        "  <later a=\"&quot;&lt;\"><x/>y</later>\n"
        "  <language>&lt;cz&gt; &amp; &quot;co&quot;</language>\n"
        "  <centerX>-0.25</centerX>\n"
        "</xml>\n";
    EXPECT_EQ(writeXml(document.root), written);
    EXPECT_EQ(writeXml(parseXml(written).root), written);
}

TEST(Xml, ABrokenDocumentIsReportedWithItsLine) {
    std::string nested;
    for (int i = 0; i < 100000; ++i) nested += "<a>";
    const std::pair<std::string, const char*> cases[] = {
        {"", "line 1"},
        {"\n\ntext", "line 3"},
        {"<a>\n<b>\n</a>", "line 3"},
        {"<a>\n<b", "line 2"},
        {"<a>\n", "line 2"},
        {"<a>\n1 & 2</a>", "line 2"},
        {"<a>&nbsp;</a>", "line 1"},
        {"<a>&#xD800;</a>", "line 1"},
        {"<a x='1' x='2'/>", "line 1"},
        {"<a x=1/>", "line 1"},
        {"<a x='1'y='2'/>", "line 1"},
        {"<a x='<b/>", "line 1"},
        {"<a/>\n<b/>", "line 2"},
        {"<a><!-- </a>", "line 1"},
        {"<!DOCTYPE a [<!ENTITY", "line 1"},
        {nested, "line 1"},
    };
    for (const auto& [source, line] : cases) {
        const auto document = parseXml(source);
        EXPECT_FALSE(document) << source.substr(0, 40);
        EXPECT_TRUE(document.problem.starts_with(line))
            << source.substr(0, 40) << ": " << document.problem;
    }
    // A document cut short anywhere is broken, and never more than that.
    const std::string whole = "<?xml version='1.0'?><a b='c'>&lt;<!--d--><e/><![CDATA[f]]></a>";
    ASSERT_TRUE(parseXml(whole));
    for (std::size_t length = 0; length < whole.size(); ++length) {
        EXPECT_FALSE(parseXml(whole.substr(0, length))) << length;
    }
}
