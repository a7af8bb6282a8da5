/*
 * Declares the model that connects the player's language with the account, the profile and the
 * texts. It keeps no language code itself: LanguageCode reads the account each time, so there is
 * no second copy to update. The services are injected references, which is why forward
 * declarations suffice here.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/localisation/language_selector_model.h"
#include "client/core/localisation/language_table.h"
#include "client/core/wiring/model.h"

namespace qs::account {
class IMutableUserManager;
class IUserService;
}  // namespace qs::account
namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::account {
class IProfileService;
}

namespace qs::localisation {

class ILocalisationAssetsModel;
class LocalizationManager;

class LanguageSelectorModel final : public Model, public ILanguageSelectorModel {
 public:
  void Initialize() override;

  // Never empty: an account without a code yields "en".
  std::string LanguageCode() const override;
  Task<> SetPlayerLanguage(std::string languageCode, CancellationToken cancellation) override;

 private:
  // Restricts the account to the languages that the client supports.
  void ConstrainLanguages();
  void OnTextsLoaded(const std::shared_ptr<LanguageTable>& texts);
  void OnProfileLanguageReceived(const std::string& languageCode);
  // Takes the string by value, because the coroutine can still run after the event's argument is
  // gone.
  Task<> Adopt(std::string profileLanguage);

  assets::IAssetBundlesService& _bundles = Inject<assets::IAssetBundlesService>();
  account::IUserService& _user = Inject<account::IUserService>();
  account::IMutableUserManager& _userManager = Inject<account::IMutableUserManager>();
  ILocalisationAssetsModel& _assets = Inject<ILocalisationAssetsModel>();
  LocalizationManager& _translations = Inject<LocalizationManager>();
  account::IProfileService& _profile = Inject<account::IProfileService>();
};

}  // namespace qs::localisation
