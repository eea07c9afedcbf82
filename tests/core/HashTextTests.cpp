#include "core/values/HashText.h"
#include <gtest/gtest.h>

using namespace game;

TEST(HashText, WritesKnownDigests) {
    EXPECT_EQ(HashText::Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(HashText::Md5Hex("jk8ssl"), "0000000018e6137ac2caab16074784a6");   // leading zeros stay
    EXPECT_EQ(HashText::Compute("abc", HashKind::Sha1), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(HashText::Compute("abc", HashKind::Sha256), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(HashText::Compute("abc", HashKind(9)), HashText::Compute("abc", HashKind::Sha1));
}
