/*
 * Merges player records into the stored account state and raises events for the changes. Records
 * may be partial: a missing field keeps its value, unless a new game account id has just cleared
 * it.
 */
#include "client/features/account/impl/user_manager.h"

#include "api/shared/records.h"
#include "base/text.h"
#include "client/core/account/language_constraint.h"

namespace qs::account {
namespace {

// Returns whether the stored text changed.
bool TakeUnlessBlank(std::string& stored, const std::string& received) {
  // Trim serves the test alone; the text is stored with its spaces.
  if (Trim(received).empty() || received == stored) return false;
  stored = received;
  return true;
}

}  // namespace

void UserManager::Update(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (!player) return;
  const bool isAnother = TakeUnlessBlank(_gameAccountId, player->GameAccountId.value_or(""));
  // The first id received counts as another account too, since the stored one is empty.
  if (isAnother) {
    _platformAccountId.clear();
    _language.clear();
    _cashbackBalance = 0;
    _balance = 0;
  }
  TakeUnlessBlank(_platformAccountId, player->PlatformAccountId.value_or(""));
  if (isAnother) UserChanged();  // its listeners read both ids
  if (TakeUnlessBlank(_apiToken, player->ApiToken)) ApiTokenRefreshed();
  TakeUnlessBlank(_language, player->ProfileLanguage);
  // With 50 stored, a missing balance leaves 50, while an explicit 0 sets 0.
  _cashbackBalance = player->CashbackBalance.value_or(_cashbackBalance);
  _balance = player->Balance.value_or(_balance);
  Updated();
}

void UserManager::SetLanguage(const std::string& code) {
  if (code.empty() || code == _preferredLanguage) return;
  _preferredLanguage = code;
  const bool isSupported = !LanguageConstraint || LanguageConstraint->SupportedLanguages().contains(code);
  // If en and de are supported with en as default, asking for fr keeps fr as preferred and gives
  // the app en.
  _appPreferredLanguage = isSupported ? code : LanguageConstraint->Default();
  LanguageUpdated();
}

}  // namespace qs::account
