/*
 * Decides which language the player gets, and keeps the account, the profile and the loaded texts
 * in step with it. Initialize loads embedded texts for the account's code. Once the profile's
 * language arrives, it is adopted, or the current code is sent to the profile if that has none.
 */
#include "client/core/localisation/impl/language_selector_model.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/account/profile_service.h"
#include "client/core/account/user_manager.h"
#include "client/core/account/user_service.h"
#include "client/core/app/configuration/localization_configuration.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/localisation/impl/localization_manager.h"
#include "client/core/localisation/localisation_assets_model.h"
#include "client/core/utils/library_paths.h"

namespace qs::localisation {

void LanguageSelectorModel::Initialize() {
  ConstrainLanguages();
  // Subscribe before the load below: it raises the event within the call, so a later listener
  // would miss the embedded texts.
  _assets.LocalizationTextLoaded += {this, &LanguageSelectorModel::OnTextsLoaded};
  _profile.PlayerProfileLanguageReceived += {this, &LanguageSelectorModel::OnProfileLanguageReceived};
  _assets.LoadEmbeddedLanguage(LanguageCode());
}

void LanguageSelectorModel::ConstrainLanguages() {
  const auto configuration =
      _bundles.LoadAsset<app::LocalizationConfiguration>(utils::LibraryPaths::LocalizationConfigurationAssetPath);
  if (!configuration) return;
  // Passes the configuration along with the pointer, because the language list is a part of it.
  _userManager.LanguageConstraint = {configuration, &*configuration->LocalisedLanguages};
}

std::string LanguageSelectorModel::LanguageCode() const {
  return _user.LanguageCode().empty() ? "en" : _user.LanguageCode();
}

Task<> LanguageSelectorModel::SetPlayerLanguage(std::string languageCode, CancellationToken cancellation) {
  // This is no coroutine, so the account changes at the call itself, before the profile request is
  // made.
  _user.SetLanguageCode(languageCode);
  return _profile.UpdatePlayerProfile(std::move(languageCode), std::move(cancellation));
}

void LanguageSelectorModel::OnTextsLoaded(const std::shared_ptr<LanguageTable>& texts) {
  _translations.SetLocalisation(LanguageCode(), texts);
}

void LanguageSelectorModel::OnProfileLanguageReceived(const std::string& languageCode) { Spawn(Adopt(languageCode)); }

Task<> LanguageSelectorModel::Adopt(std::string profileLanguage) {
  const bool hasProfileLanguage = !profileLanguage.empty();
  // If the profile and the account are both empty, the account is given "en". With "de" in the
  // profile, "de" is passed on and the request below is skipped.
  _user.SetLanguageCode(hasProfileLanguage ? profileLanguage : LanguageCode());
  Log::Info(this, "Language code is {0} for profile language", LanguageCode());
  // Select the language before the request: loading continues meanwhile and downloads the selected language.
  _assets.SetSelectedLanguage(LanguageCode());
  if (!hasProfileLanguage) co_await _profile.UpdatePlayerProfile(LanguageCode());
}

}  // namespace qs::localisation
