/*
 * Checks how attributes of an XML element become numbers, flags, vectors, rectangles and colours,
 * and how a document is loaded and held. The readers are static and take the element, so it must
 * be used while its Xml still holds the document.
 */
#include "engine/xml.h"
#include "support/engine_fixture.h"
#include <gtest/gtest.h>

namespace {
using Xml = vqTinyXmlSystem;
using Pair = CVector2<float>;

TEST(Xml, takesTheDefaultForWhatItCannotRead) {
    Engine engine;
    Xml xml;
    ASSERT_TRUE(xml.loadFromData("values", R"(<a cut="1.5" led=" 7" unit="12px" trailed="7 " yes="TRUE" one="1"
                                                 gap=" 3,,4,5 " three="0,0,10" four="0,0,10,20" word="zzz"/>)"));
    const Xml::Element* a = xml.getFirstChildElement("a");
    // A fraction is cut and a leading blank skipped, but a unit or a blank behind the number makes
    // the whole value unreadable and gives the default, as does a missing attribute.
    for (const auto& [name, number] : {std::pair{"cut", 1}, {"led", 7}, {"unit", -9}, {"trailed", -9}, {"none", -9}})
        EXPECT_EQ(Xml::getIntAttributeValue(a, name, -9), number) << name;
    EXPECT_TRUE(Xml::getBoolAttributeValue(a, "yes", false));
    EXPECT_FALSE(Xml::getBoolAttributeValue(a, "one", true)) << "any other text is false, not the default";
    // The empty part is skipped and the surplus 5 ignored. Too few numbers give the default, as
    // the next lines show.
    EXPECT_EQ(Xml::getVector2fAttributeValue(a, "gap", {}), (Pair{3, 4}));
    EXPECT_EQ(Xml::getVector2fAttributeValue(a, "one", {8, 9}), (Pair{8, 9}));
    EXPECT_EQ(Xml::getRectfAttributeValue(a, "three", noRect), noRect);
    EXPECT_EQ(Xml::getRectfAttributeValue(a, "four", noRect), (vqRect<float>{0, 0, 10, 20}));
    // Unlike the others, a colour that can't be read becomes an empty one, not the default.
    EXPECT_EQ(Xml::getColorAttributeValue(a, "word", {1, 1, 1, 1}), vqColorF{});
}

TEST(Xml, keepsItsDocumentAndNamesTheFileThatFails) {
    Engine engine;
    Xml xml;
    ASSERT_TRUE(xml.loadFile(engine.write("first.xml", "<first/>")));
    // An open document is not replaced; it takes close() first. The refusal is not logged, which
    // is why two errors are expected at the end.
    EXPECT_FALSE(xml.loadFile(engine.write("second.xml", "<second/>")));
    EXPECT_TRUE(xml.getFirstChildElement("first"));
    xml.close();
    EXPECT_FALSE(xml.loadFile("missing.xml"));
    EXPECT_FALSE(xml.loadFromData("open.xml", "<a>"));
    ASSERT_EQ(engine.errors.size(), 2u);
    EXPECT_NE(engine.errors[0].find("missing.xml"), std::string::npos);
    EXPECT_NE(engine.errors[1].find("open.xml"), std::string::npos);
}
}
