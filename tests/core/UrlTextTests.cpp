#include "core/texts/UrlText.h"
#include <gtest/gtest.h>

using namespace game;

TEST(UrlText, UndoesEscapes) {
    std::string text = "a/b?c=1&d=+ %é~";
    EXPECT_EQ(UrlText::Escape(text), "a%2Fb%3Fc%3D1%26d%3D%2B%20%25%C3%A9~");
    EXPECT_EQ(UrlText::Unescape(UrlText::Escape(text)), text);
    EXPECT_EQ(UrlText::Unescape("a+b%2f%2x%%4"), "a b/%2x%%4");
}
