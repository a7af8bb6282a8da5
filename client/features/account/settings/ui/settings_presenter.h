/*
 * Declares the presenter that stands between the settings view and the models for account, audio,
 * language and support. The view's events arrive at the private handlers, which call the injected
 * models; results go back through the view. Initialize must run before the address fields hold
 * anything, and Dispose ends the recording that it began.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/task.h"
#include "client/features/account/settings/settings_view.h"
#include "client/features/account/settings/settings_view_configuration.h"
#include "client/gui/views/base_presenter.h"

namespace qs {
// Names are enough here, because the presenter holds only references to these types; the .cpp file
// includes what it calls.
class IDevice;
}
namespace qs::analytics {
class IInteractionAnalyticsModel;
class IQsAnalyticsModel;
}  // namespace qs::analytics
namespace qs::app {
struct ApplicationConfigurationStorage;
class IApplicationModel;
class IRestartManager;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::audio {
class IAudioManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::lobby {
class IIntercomModel;
}
namespace qs::localisation {
class ILanguageSelectorModel;
class ILocalizationManager;
}  // namespace qs::localisation
namespace qs::notices::gdpr {
class IGdprModel;
}
namespace qs::utils {
class IUrlNavigationService;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::account {

class IAccountDeletionModel;
class ICurrentUserInfoModel;
class IPlayerProfileStatsModel;
class IUserModel;

// The injected references are set while the object is being built, so the container must by then
// be able to supply each of them.
class SettingsPresenter final : public views::BasePresenter<SettingsView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void ListenToLinks();
  void ConfigureView();
  // Reads the three address fields, so ConfigureView must have filled them.
  SettingsViewConfiguration MakeConfiguration() const;
  // Accepts null, which stands for a profile that has not arrived.
  void OnProfileChanged(std::shared_ptr<api::user_profiles::IUserProfile> profile);

  void OnAudioToggled(audio::AudioChannelType channel, bool isOn);

  // Spawn starts the coroutine without waiting for it. The code is copied into its by-value
  // parameter, because the event's reference may be gone by the time the coroutine resumes.
  void OnLanguageChanged(const std::string& code) { Spawn(ChangeLanguageCode(code)); }
  Task<> ChangeLanguageCode(std::string code);

  // Only reports a verdict to the view; nothing is sent until NewUserNameSubmitted leads to
  // RequestUserNameChange.
  void ValidateName(const std::string& name);
  void RequestUserNameChange(const std::string& name);
  void OnUserNameChanged();
  void OnUserNameChangeFailed(std::exception_ptr failure);

  IAccountDeletionModel& _accountDeletion = Inject<IAccountDeletionModel>();
  ICurrentUserInfoModel& _currentUser = Inject<ICurrentUserInfoModel>();
  IPlayerProfileStatsModel& _profile = Inject<IPlayerProfileStatsModel>();
  IUserModel& _user = Inject<IUserModel>();
  IDevice& _device = Inject<IDevice>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  const app::ApplicationConfigurationStorage& _build = Inject<app::ApplicationConfigurationStorage>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  assets::IAssetBundlesService& _bundles = Inject<assets::IAssetBundlesService>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  lobby::IIntercomModel& _supportChat = Inject<lobby::IIntercomModel>();
  localisation::ILanguageSelectorModel& _languages = Inject<localisation::ILanguageSelectorModel>();
  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
  notices::gdpr::IGdprModel& _gdpr = Inject<notices::gdpr::IGdprModel>();
  utils::IUrlNavigationService& _navigation = Inject<utils::IUrlNavigationService>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // These addresses are among the texts, so that each language can have its own.
  std::string _responsiblePlayUrl;
  std::string _noSaleDataUrl;
  std::string _accessibilityUrl;
};

}  // namespace qs::account
