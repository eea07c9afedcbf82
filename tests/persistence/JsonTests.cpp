/*
 * Feeds literal text to JsonText and JsonCodec and compares what they write back, so each expected
 * string fixes both what the parser accepts and how the writer spells it. JsonText answers
 * malformed text with a null value. JsonCodec does the same for a failed decode, and keeps the
 * error's index and a snippet on the object for the caller to read afterwards.
 */
#include "persistence/json/JsonCodec.h"
#include "persistence/json/JsonText.h"
#include <gtest/gtest.h>

namespace game {
namespace {

TEST(JsonText, ParsesAndSerializes) {
    const std::pair<std::string, std::string> cases[] = {
        {R"( { "a" : 1, "b" : [true, null, 2.5], "a" : "x" } rest)", R"({"a":"x","b":[true,null,2.5]})"},
        {"[12, -3, 1.0, 1e3, 1.5e3, 9223372036854775807, 1e20, -9223372036854775809]",
         "[12,-3,1,1000,1500,9223372036854775807,1e+20,-9223372036854775808]"},
        {R"("\u0041\q\/\"\n")", R"("A/\"\n")"},
        {"\"\\u00e4ä\\ud83d\\udc1f🐟\\ud83d\\u0041\\udc1f\x7f\"", R"("\u00e4\u00e4\ud83d\udc1f\ud83d\udc1f\ufffdA\ufffd\u007f")"},
        {"[1,,2]", "[1,2]"},
        {"[1 2]", "[1,2]"},
        {"{,}", "{}"},
    };
    for (auto& [text, written] : cases) EXPECT_EQ(JsonText::Serialize(JsonText::Parse(text)), written) << text;
    // An exponent makes the number a double even if it is whole. As doesn't convert, so the
    // integer 1 can't be read as a double.
    EXPECT_EQ(JsonText::Parse("1e3").As<double>(), 1000);
    EXPECT_THROW(JsonText::Parse("1").As<double>(), CastError);
}

TEST(JsonText, ReturnsNullForMalformedText) {
    // clang-format off
    const std::string malformed[] = {
        "", "   ", "]", ":",
        "[1", "[1:2]", "[nul]",
        "{\"a\":1", "{\"a\" 1}", "{a:1}", "{1:1}", "{\"a\":}",
        "\"a", "\"\\", "\"\\u12", "\"\\u12g4\"",
        "Infinity", "-inf", "1e999", "12x", "-",
    };
    // clang-format on
    for (auto& text : malformed) EXPECT_TRUE(JsonText::Parse(text).IsNull()) << text;
    EXPECT_FALSE(JsonText::Parse(std::string(100, '[') + std::string(100, ']')).IsNull());
    // One hundred nested lists are the limit; the 101st makes the whole text malformed.
    EXPECT_TRUE(JsonText::Parse(std::string(101, '[') + std::string(101, ']')).IsNull());
    EXPECT_TRUE(JsonText::Parse(std::string(1'000'000, '[')).IsNull());
}

TEST(JsonCodec, EncodesIndented) {
    JsonCodec codec;
    auto value = codec.DecodeObject(R"({"list":[0.1,3,Infinity],"empty":{},"inner":{"a":"\u00e4ä"}})");
    EXPECT_TRUE(codec.LastDecodeSucceeded());
    // 0.1f widens to about 0.1000000015, so this holds only if the codec rounds decimals to single
    // precision.
    EXPECT_EQ(value.As<JsonMap>().Get("list").As<JsonList>()[0].As<double>(), 0.1f);
    EXPECT_EQ(JsonCodec::Encode(value), R"({
	"list": [
		0.1,
		3,
		Infinity
	],
	"empty": {},
	"inner": {
		"a": "&#x00e4;\u00e4"
	}
})");
    EXPECT_TRUE(codec.DecodeObject("[1]").IsNull());
    EXPECT_EQ(codec.LastErrorSnippet(), "");
}

TEST(JsonCodec, EncodesTextMapsOnOneLine) {
    JsonTextMap texts;
    texts.Set("name", "\"Reef\"");
    texts.Set("a\tb", "");
    EXPECT_EQ(JsonCodec::Encode(JsonList{texts, JsonTextMap()}), R"([
	{"name":"\"Reef\"","a\tb":""},
	{}
])");
}

TEST(JsonCodec, ReportsTheErrorPosition) {
    JsonCodec codec;
    EXPECT_TRUE(codec.Decode(R"({"first": 1, "second": NaN, "third": 3})").IsNull());
    // The N of NaN is at index 23. The snippet starts five characters earlier, at index 18, and
    // here runs to the end of the text.
    EXPECT_EQ(codec.LastErrorIndex(), 23);
    EXPECT_EQ(codec.LastErrorSnippet(), "nd\": NaN, \"third\": 3}");
    codec.Decode("[1");
    EXPECT_EQ(codec.LastErrorSnippet(), "[1");
}

}
}
