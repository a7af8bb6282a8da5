#include "engine/device/hashes.h"

#include <gtest/gtest.h>

#include "base/exception.h"
#include "engine/device/base64.h"
#include "engine/device/crc32c.h"

namespace qs {
namespace {

TEST(Crc32c, AgreesWithItsDefinitionInBothFormsAndInPieces) {
  std::string bytes;
  std::uint32_t bitwise = ~0u;
  for (int length = 1; length <= 300; ++length) {
    bytes += static_cast<char>(length * 37);
    bitwise ^= static_cast<unsigned char>(bytes.back());
    for (int bit = 0; bit < 8; ++bit) bitwise = bitwise >> 1 ^ (bitwise & 1 ? 0x82F63B78 : 0);

    const std::string_view all = bytes;
    for (const auto extend : {ExtendCrc32c, ExtendCrc32cPortably}) {
      EXPECT_EQ(extend(0, all), ~bitwise) << length;
      EXPECT_EQ(extend(extend(0, all.substr(0, length / 3)), all.substr(length / 3)), ~bitwise) << length;
    }
  }
}

TEST(HashesTest, AgreeWithPublishedValues) {
  EXPECT_EQ(Crc32("123456789"), 0xCBF43926u);
  EXPECT_EQ(Crc32c("123456789"), 0xE3069283u);
  EXPECT_EQ(Crc32(""), 0u);
  EXPECT_EQ(Crc32c(""), 0u);
  EXPECT_EQ(ToHex(Md5("message digest")), "f96b697d7cb7938d525a2f31aaf161d0");
  EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(ToHex(HmacMd5("Jefe", "what do ya want for nothing?")), "750c783e6ab0b503eaa86e310a5db738");
  EXPECT_EQ(ToHex(HmacSha256("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
  EXPECT_EQ(HashName("foobar"), 0xbf9cf968u);
}

TEST(HashesTest, AVersionReadsBackAsItIsWritten) {
  const Hash128 hash = Hash128::Of("message digest");
  EXPECT_EQ(hash.ToString(), "f96b697d7cb7938d525a2f31aaf161d0");
  EXPECT_EQ(Hash128::Parse(hash.ToString()), hash);
  EXPECT_EQ(Hash128{}.ToString(), std::string(32, '0'));
  for (const char* wrong : {"", "f96b", "f96b697d7cb7938d525a2f31aaf161dx", "-96b697d7cb7938d525a2f31aaf161d0"}) {
    EXPECT_THROW(Hash128::Parse(wrong), FormatException) << wrong;
  }
}

TEST(Base64Test, ReadsWhatItWritesAndNothingElse) {
  const std::pair<std::string, std::string> cases[] = {{"", ""},
                                                       {"f", "Zg=="},
                                                       {"fo", "Zm8="},
                                                       {"foo", "Zm9v"},
                                                       {"\xFB\xFF\xFE", "+//+"},
                                                       {std::string(3, '\0'), "AAAA"}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  EXPECT_EQ(FromBase64(" Zm\r\n9v\n"), "foo");
  EXPECT_EQ(ToBase64Url("\xFB\xFF\xFE!"), "-__-IQ");
  for (const char* wrong : {"Zg", "Zg=", "Z===", "Zg==Zg==", "=Zg=", "Zm9*", "Zm9v="}) {
    EXPECT_THROW(FromBase64(wrong), FormatException) << wrong;
  }
}

}  // namespace
}  // namespace qs
