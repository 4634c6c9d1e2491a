/*
 * Checks that SecurityHelper turns texts into Base64 secrets and back, compatibly with openssl.
 * Failure has one form in both directions, the empty string, whether the key or the input is to
 * blame.
 */
#include "model/security_helper.h"

#include <gtest/gtest.h>

namespace {

// The key must have exactly 16 characters; the last test shows that 0, 5 and 17 are refused.
const SecurityHelper HELPER("0123456789ABCDEF");

TEST(SecurityHelperTest, SpeaksTheCipherOfThePeers) {
  // What the openssl command makes of these texts.
  const struct {
    std::string text, secret;
  } cases[] = {
      {"abc", "OcSAwncWkIDibR3mkuKyHw=="},
      {"Gol! Ünal 2:1 für Köln", "uLhdGSMkPNHjpveXwG8D1uf4JYH1ZkmzsQ7+sp7pww4="},
  };
  for (const auto& [text, secret] : cases) {
    EXPECT_EQ(HELPER.Encrypt(text), secret);
    EXPECT_EQ(HELPER.Decrypt(secret), text);
  }
  // Even an empty text fills one padded block: 16 bytes make 24 Base64 characters. An empty result
  // of Encrypt therefore always means failure.
  EXPECT_EQ(HELPER.Encrypt("").size(), 24u);
  // As it arrives through an address, from a text file, and in a letter's lines.
  for (const char* secret :
       {"uLhdGSMkPNHjpveXwG8D1uf4JYH1ZkmzsQ7 sp7pww4=", "uLhdGSMkPNHjpveXwG8D1uf4JYH1ZkmzsQ7+sp7pww4=\r\n",
        "uLhdGSMkPNHjpveXwG8D1uf4JYH1\nZkmzsQ7+sp7pww4=\n"})
    EXPECT_EQ(HELPER.Decrypt(secret), cases[1].text);
}

TEST(SecurityHelperTest, DeciphersTextsOfAnyLengthWhole) {
  std::string text;
  // The sizes lie around the block length of 16, where padding changes, and then far beyond it.
  // The text grows from round to round.
  for (size_t size : {15, 16, 17, 1'000'000}) {
    while (text.size() < size) text += char('a' + text.size() % 26);
    EXPECT_EQ(HELPER.Decrypt(HELPER.Encrypt(text)), text);
  }
}

TEST(SecurityHelperTest, GivesNothingForWhatItCannotRead) {
  // 31 characters fill two blocks. Cutting four Base64 characters removes 3 bytes and leaves no
  // whole number of blocks.
  std::string secret = HELPER.Encrypt("a secret of more than one block");
  EXPECT_EQ(SecurityHelper("another key 1234").Decrypt(secret), "");
  for (const std::string& garbage :
       {std::string(), std::string("="), std::string("===="), std::string("AAA="), std::string("{\"a\":1}"),
        std::string("\n\n\n\n"), std::string("AAAAAAAAAAAAAAAAAAAAAA=="), secret.substr(4), secret + "AAAA"})
    EXPECT_EQ(HELPER.Decrypt(garbage), "") << garbage;
  for (const char* key : {"", "short", "0123456789ABCDEF0"}) {
    EXPECT_EQ(SecurityHelper(key).Encrypt("text"), "");
    EXPECT_EQ(SecurityHelper(key).Decrypt(secret), "");
  }
}

}  // namespace
