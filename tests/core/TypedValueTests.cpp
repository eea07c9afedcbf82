#include "base/Map.h"
#include "core/values/TypedValue.h"
#include <gtest/gtest.h>

using namespace game;

TEST(TypedValue, RoundTripsThroughText) {
    struct Case {
        TypedValue value;
        const char* text;
    };
    const Case cases[] = {
        {{IdentityKind::Fish, "a1"}, "Fish:a1"},
        {{IdentityKind::Reference, "Tank:7"}, "Reference:Tank:7"},
        {{IdentityKind::DiveSite, ""}, "DiveSite:"},
        {{IdentityKind::Dressing, "+007"}, "Dressing:7"},
        {{IdentityKind::Room, "340282366920938463463374607431768211456"}, "Room:340282366920938463463374607431768211456"},
        {{IdentityKind::Room, "left"}, "Room:left"},
        {TypedValue::DefaultOf(IdentityKind::Dressing), "Dressing:0"},
        {TypedValue::DefaultOf(IdentityKind::DressingShape), "DressingShape:"},
        {TypedValue(), "None:"},
    };
    for (auto& c : cases) {
        EXPECT_EQ(c.value.GetText(), c.text);
        EXPECT_EQ(TypedValue::Parse(c.text), c.value) << c.text;
    }
}

TEST(TypedValue, KeepsUnparsableTextAsTheKey) {
    for (auto text : {"", "Fish", "Dragon:3", ":3", "fish:3"}) {
        auto value = TypedValue::Parse(text);
        EXPECT_FALSE(value.IsValid()) << text;
        EXPECT_EQ(value.GetKey(), text);
    }
}

TEST(TypedValue, SanitizesFileNames) {
    for (auto [key, file] : std::initializer_list<std::pair<const char*, const char*>>{
             {"Blue tang 2", "Blue tang 2"}, {"../a:b\\c", ".._a_b_c"}, {"..", "__"}, {"n\n?", "n__"}, {"Zierfisch ü", "Zierfisch ü"}})
        EXPECT_EQ(TypedValue(IdentityKind::Fish, key).GetFileName(), file);
}

TEST(TypedValue, WorksAsAMapKey) {
    Map<TypedValue, int> map;
    map.Add({IdentityKind::Fish, "1"}, 1);
    map.Add({IdentityKind::Tank, "1"}, 2);
    EXPECT_EQ(map.Get({IdentityKind::Tank, "1"}), 2);
}
