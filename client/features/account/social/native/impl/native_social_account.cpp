/*
 * Writes accounts, configurations and errors as short texts for the log.
 */
#include "client/features/account/social/native/native_social_account.h"

#include "base/enum_name.h"
#include "base/text.h"
#include "client/core/network/secret_mask.h"
#include "client/features/account/social/native/social_account_config.h"

namespace qs::account {
namespace {

// An absent id is written as an empty one, so a Google account without an id gives "{type: Google,
// id: }".
std::string Describe(AccountType type, const std::optional<std::string>& id, const std::string& rest = {}) {
  return "{type: " + EnumName(type) + ", id: " + id.value_or("") + rest + "}";
}

}  // namespace

std::string NativeSocialAccount::ToString() const { return Describe(Type, Id); }

// The error thrown by Parser::ToObject carries an inner exception, so only its message is shown.
// The JSON of a readable error is shown with its secrets masked.
std::string SocialAccountError::ToString() const {
  const bool isUnreadable = Inner() != nullptr;  // then a secret may be anywhere in it
  return isUnreadable || Json.empty() ? Message() : network::MaskSecrets(Json);
}

std::string GoogleConfig::ToString() const { return Describe(Type, Id); }
std::string AppleConfig::ToString() const { return Describe(Type, Id); }
std::string FacebookConfig::ToString() const {
  return Describe(Type, Id, ", permissions: [" + Join(Permissions.value_or(std::vector<std::string>()), ",") + "]");
}

}  // namespace qs::account
