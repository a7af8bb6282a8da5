/*
 * Builds a function that looks up a key and puts the value found in place of a fixed token.
 */
#include "client/gui/widgets/token_replacer_factory.h"

#include <utility>

#include "base/log/log.h"
#include "base/text.h"

namespace qs::widgets {

KeyedTokenReplacer TokenReplacerFactory::CreateReplacer(std::string token,
                                                        std::map<std::string, std::string, std::less<>> byKey) {
  // The function owns the token and the map, so it can outlive the call that made it. The map's
  // transparent comparison lets find take the string view without a temporary string.
  return [token = std::move(token), byKey = std::move(byKey)](std::string_view text, std::string_view key) {
    const auto found = byKey.find(key);
    if (found != byKey.end()) return ReplaceAll(text, token, found->second);
    Log::Warn(nullptr, "Token replacer failed to find key: {0}", key);
    return std::string(text);
  };
}

}  // namespace qs::widgets
