/*
 * Feeds arbitrary bytes to ParseCallback and checks the address that AddCodeToCallback builds from
 * each callback it accepts. A refused input counts as a pass; an address that breaks a rule aborts
 * the process.
 */
#include <algorithm>
#include <cstdlib>

#include "client/features/shop/webstore/impl/callback_address.h"

using namespace qs;

// A link chooses the address to which the player's one-time code goes. It must never be another host's.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string_view text(reinterpret_cast<const char*>(data), size);
  const std::string host = "store.example";
  // Arbitrary bytes rarely look like an address, so the prefixes carry them to the later checks:
  // ".test" after the third one gives the host store.example.test, which has to be refused.
  for (const std::string& escaped :
       {std::string(text), "https://" + std::string(text), "https://" + host + std::string(text)}) {
    const auto callback = shop::ParseCallback(escaped, {host});
    if (!callback) continue;
    const std::string address = shop::AddCodeToCallback(*callback, "code", "key");
    const auto opened = Url::Parse(address);
    const bool isPlain = std::ranges::all_of(address, [](char each) { return each > ' ' && each <= '~'; });
    if (!opened || opened->Host != host || opened->Scheme != "https" || !isPlain) std::abort();
    const std::string rest = address.substr(("https://" + host).size());
    if (!rest.starts_with('/')) std::abort();
  }
  return 0;
}
