#include "client/features/shop/webstore/impl/callback_address.h"

#include <gtest/gtest.h>

namespace qs::shop {
namespace {

const std::vector<std::string> kHosts{"store.quellstar.example", "Pay.quellstar.example"};

// What is opened for the callback; empty if it is refused.
std::string Opened(const std::string& callback, const std::string& privateKey = "k/1") {
  const auto parsed = ParseCallback(callback, kHosts);
  return parsed ? AddCodeToCallback(*parsed, "48&21", privateKey) : "";
}

TEST(CallbackAddress, KeepsOnlyHostPathAndFragment) {
  const std::string code = "?proofKey=48%2621&token=k%2F1";
  const std::pair<const char*, std::string> cases[] = {
      {"https://store.quellstar.example", "https://store.quellstar.example/" + code},
      {"https%3A%2F%2Fstore.quellstar.example%2Flogin", "https://store.quellstar.example/login" + code},
      {"https://store.quellstar.example:8443/a/b?token=other&x=1#top",
       "https://store.quellstar.example/a/b" + code + "#top"},
      {"HTTPS://STORE.Quellstar.Example/Login", "https://store.quellstar.example/Login" + code},
      {"https://pay.quellstar.example/", "https://pay.quellstar.example/" + code},
      {"https://store.quellstar.example/caf%C3%A9%20%0A", "https://store.quellstar.example/caf%C3%A9%20%0A" + code},
      {"https://store.quellstar.example/@evil.example", "https://store.quellstar.example/@evil.example" + code},
  };
  for (const auto& [callback, expected] : cases) EXPECT_EQ(Opened(callback), expected);
  EXPECT_EQ(Opened("https://store.quellstar.example/a", ""), "https://store.quellstar.example/a?proofKey=48%2621");
}

TEST(CallbackAddress, RefusesEveryOtherHost) {
  const std::string cases[] = {
      "",
      "store.quellstar.example",
      "//store.quellstar.example",
      "https:store.quellstar.example",
      "https:/store.quellstar.example",
      "https:///store.quellstar.example",
      "http://store.quellstar.example",
      "intent://store.quellstar.example",
      "javascript://store.quellstar.example/%0aalert(1)",
      "https://evil.example/store.quellstar.example",
      "https://evil.example/?https://store.quellstar.example",
      "https://evil.example#@store.quellstar.example",
      "https://quellstar.example",
      "https://a.store.quellstar.example",
      "https://store.quellstar.example.evil.example",
      "https://evilstore.quellstar.example",
      // User info
      "https://me@store.quellstar.example",
      "https://evil.example:x@store.quellstar.example",
      "https://store.quellstar.example@evil.example",
      "https://store.quellstar.example:443@evil.example",
      "https://store.quellstar.example%40evil.example",
      // Backslashes, which browsers read as slashes
      "https://evil.example\\@store.quellstar.example",
      "https://evil.example\\.store.quellstar.example",
      "https://store.quellstar.example\\@evil.example",
      "https://store.quellstar.example\\.evil.example",
      "https:\\\\store.quellstar.example",
      // Other spellings of a host
      "https://store.quellstar.example.",
      "https://store%252equellstar.example",
      "https://%2573tore.quellstar.example",
      "https://store。quellstar.example",
      "https://ѕtore.quellstar.example",
      "https://ſtore.quellstar.example",
      "https://store.quellstar.example%00.evil.example",
      "https://store.quellstar.example%2500.evil.example",
      "https://store.quellstar.example%09.evil.example",
      "https://store.quellstar.example%0A@evil.example",
      "https://store.quellstar.example .evil.example",
      " https://store.quellstar.example",
      // Ports
      "https://store.quellstar.example:evil.example",
      "https://store.quellstar.example:99999",
      "https://store.quellstar.example:-1",
      "https://[::1]/",
  };
  for (const std::string& each : cases) EXPECT_EQ(Opened(each), "") << each;
}

TEST(CallbackAddress, IsRefusedWithoutConfiguredHosts) {
  EXPECT_FALSE(ParseCallback("https://store.quellstar.example", {}));
}

}  // namespace
}  // namespace qs::shop
