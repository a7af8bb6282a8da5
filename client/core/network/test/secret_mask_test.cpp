/*
 * Pins down what MaskSecrets removes from JSON text: credentials in addresses, personal names and
 * emails, and the values of secret keys. Some inputs are cut off midway or escaped within another
 * string and must be masked all the same. Each table pairs an input with its expected output, and
 * an empty output means that the text must come back unchanged.
 */
#include "client/core/network/secret_mask.h"

#include <gtest/gtest.h>

#include <utility>

namespace qs::network {
namespace {

// The init answer, which the request monitor logs, holds the address of the push channel.
TEST(SecretMask, CutsTheAddressesInAJsonText) {
  const std::pair<std::string, std::string> cases[] = {
      {R"({"url": "wss://push.test/a?key=1", "token": "2"})", R"({"url": "wss://push.test/a", "token": "***"})"},
      {R"(["HTTPS:\/\/me:p@ss@push.test:8\/a?b\u0026c", "ws://me@b#c"])", R"(["HTTPS:\/\/push.test:8\/a", "ws://b"])"},
      {R"(["https://cdn.test/icon@2x.png", "why? me@home", "ws:"])", ""},
      {R"({"url": "ws://push.test?cut off)", R"({"url": "ws://push.test)"},
  };
  for (const auto& [json, expected] : cases) EXPECT_EQ(MaskSecrets(json), expected.empty() ? json : expected);
}

TEST(SecretMask, HidesWhoThePlayerIs) {
  // A name is masked where an email or a network stands beside it; the name of a game, and a lone
  // one that is cut off, stay.
  const std::pair<std::string, std::string> cases[] = {
      {R"({"apple":null,"google":{"id":"7","name":"Ada Reel","email":"ada@mail.example","photo_url":""}})",
       R"({"apple":null,"google":{"id":"7","name":"***","email":"***","photo_url":""}})"},
      {R"({"facebook":{"first_name":"Ada","last_name":null,"name":"Ada Reel","email":"a@b.c","timezone":0}})",
       R"({"facebook":{"first_name":"***","last_name":"***","name":"***","email":"***","timezone":0}})"},
      {R"({"networks":[{"name":"Ada Reel","network":"google"}],"games":[{"name":"Tin Orchard"}]})",
       R"({"networks":[{"name":"***","network":"google"}],"games":[{"name":"Tin Orchard"}]})"},
      {R"("name":"cut off at both ends","email_address":"a@b.)", R"("name":"***","email_address":"***")"},
      {R"({"name":"cut off)", ""},
  };
  for (const auto& [json, expected] : cases) EXPECT_EQ(MaskSecrets(json), expected.empty() ? json : expected);
}

// Messages of script games hold JSON within JSON.
TEST(SecretMask, MasksSecretsAtEveryDepth) {
  // A secret number becomes a string too: 5 turns into "***". The quotes around the mask are
  // escaped as deeply as the text they stand in, so the outer JSON stays readable.
  const std::pair<std::string, std::string> cases[] = {
      {R"({"tolvar_session_id":"a","game-session-id" : 5,"sessions":6})",
       R"({"tolvar_session_id":"***","game-session-id" : "***","sessions":6})"},
      {R"({"body":"{\"signature\":\"a\\\\\",\"say\":\"\\\"hi\\\"\",\"token\":7}","n":1})",
       R"({"body":"{\"signature\":\"***\",\"say\":\"\\\"hi\\\"\",\"token\":\"***\"}","n":1})"},
      {R"({"a":"{\"b\":\"{\\\"apiToken\\\":\\\"secret\\\"}\"}"})",
       R"({"a":"{\"b\":\"{\\\"apiToken\\\":\\\"***\\\"}\"}"})"},
      {R"({"paymentMethod":"{\"number\":1}","adyen_response":"{}"})",
       R"({"paymentMethod":"***","adyen_response":"***"})"},
      {R"({"otp":"4821","private_key":"a"})", R"({"otp":"***","private_key":"***"})"},
      {R"({"signature":"cut off)", R"({"signature":"***")"},
      {R"({"signature":)", ""},
      {R"(\"signature\\":\\\"\)", ""},
  };
  for (const auto& [json, expected] : cases) EXPECT_EQ(MaskSecrets(json), expected.empty() ? json : expected);
}

}  // namespace
}  // namespace qs::network
