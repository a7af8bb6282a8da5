/*
 * Connects the settings screen to the models behind it: the state of audio, language, profile and
 * build goes into the view, and the view's events become calls on those models. Initialize
 * subscribes first and then has ConfigureView fill the view. Profile data flows through
 * OnProfileChanged, which also rules the loader, so a successful rename ends with a fetched
 * profile rather than with a direct update of the view. A language change runs as a coroutine and
 * ends in a restart or, if it fails while the view is still open, in an error report.
 */
#include "client/features/account/settings/ui/settings_presenter.h"

#include <utility>

#include "base/enum_name.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "client/core/account/current_user_info_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/application_model.h"
#include "client/core/app/configuration/localization_configuration.h"
#include "client/core/app/restart_manager.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/localisation/language_selector_model.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/network/api_exception.h"
#include "client/core/utils/library_paths.h"
#include "client/features/account/profile/player_profile_stats_model.h"
#include "client/features/account/settings/account_deletion_model.h"
#include "client/features/account/user_model.h"
#include "client/features/lobby/intercom_model.h"
#include "client/features/notices/gdpr/gdpr_model.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/web/url_navigation_service.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/device/device.h"

namespace qs::account {
namespace {

using widgets::LocalizableKey;

constexpr LocalizableKey kResponsiblePlayUrl("POPUP:SETTINGS_RESPONSIBLE_PLAY_LINK_URL");
constexpr LocalizableKey kNoSaleDataUrl("POPUP:SETTINGS_NO_SELL_DATA_LINK_URL");
constexpr LocalizableKey kAccessibilityUrl("POPUP:SETTINGS_ACCESSIBILITY_LINK_URL");

constexpr LocalizableKey kNotAllowedNameErrorMessageKey("VALIDATION:ERROR_NOT_ALLOWED_NAME");
constexpr LocalizableKey kTimedOutErrorMessageKey("VALIDATION:ERROR_TIME_OUT");
constexpr LocalizableKey kNameIsTooLongErrorText("VALIDATION:ERROR_NAME_IS_TOO_LONG");
constexpr LocalizableKey kNameIsEmptyErrorText("VALIDATION:ERROR_EMPTY_NAME");

}  // namespace

void SettingsPresenter::Initialize() {
  _profile.PlayerProfile().OnChange += {this, &SettingsPresenter::OnProfileChanged};
  View().AudioToggled += {this, &SettingsPresenter::OnAudioToggled};
  View().LanguageChanged += {this, &SettingsPresenter::OnLanguageChanged};
  View().UserNameEditDone += {this, &SettingsPresenter::ValidateName};
  View().NewUserNameSubmitted += {this, &SettingsPresenter::RequestUserNameChange};
  ListenToLinks();
  // Hands over the current profile itself, so the view needs no change event to be filled.
  ConfigureView();
  _supportChat.IsEnabled().Bind({&View(), &SettingsView::SetSupportButtonVisibility});
  _interactions.StartRecording(monitoring::Interaction::Settings);
}

void SettingsPresenter::Dispose() { _interactions.StopRecording(); }

// The handlers read the address fields when a link is clicked, not when they are subscribed, so it
// does no harm that ConfigureView fills the fields only after this call.
void SettingsPresenter::ListenToLinks() {
  View().SupportClicked += {this, [this] { _supportChat.PresentMessenger(); }};
  View().TermsOfServiceClicked += {this, [this] { _navigation.OpenURL(_application.TermsAndConditionsUrl()); }};
  View().PrivacyPolicyClicked += {this, [this] { _navigation.OpenURL(_application.PrivatePolicyUrl()); }};
  View().PrivacySettingsClicked += {this, [this] { _gdpr.ReviewGdprConsentStatus(); }};
  View().AccountDeletionClicked +=
      {this, [this] { _viewManager.OpenView(views::ViewDefinitions::AccountDeletionPopup); }};
  View().ResponsiblePlayClicked += {this, [this] {
                                      _analytics.LogResponsiblePlayClicked();
                                      _navigation.OpenURL(_responsiblePlayUrl);
                                    }};
  View().NoSellDataClicked += {this, [this] {
                                 _analytics.LogNoSaleDataClicked();
                                 _navigation.OpenURL(_noSaleDataUrl);
                               }};
  View().AccesibilityClicked += {this, [this] { _navigation.OpenURL(_accessibilityUrl); }};
}

void SettingsPresenter::ConfigureView() {
  // Must come before MakeConfiguration, which tells the view by the emptiness of these strings
  // whether a link has an address.
  _responsiblePlayUrl = _texts.GetRawValue(kResponsiblePlayUrl);
  _noSaleDataUrl = _texts.GetRawValue(kNoSaleDataUrl);
  _accessibilityUrl = _texts.GetRawValue(kAccessibilityUrl);

  const auto configuration =
      _bundles.LoadAsset<app::LocalizationConfiguration>(utils::LibraryPaths::LocalizationConfigurationAssetPath);
  std::shared_ptr<const localisation::LocalisedLanguages> languages;
  // An aliasing pointer: it points at the languages but shares ownership of the whole asset, which
  // therefore lives as long as the view keeps it. If the asset could not be loaded, the view gets
  // null.
  if (configuration) languages = {configuration, &*configuration->LocalisedLanguages};
  View().Configure(MakeConfiguration(), std::move(languages));
  OnProfileChanged(_profile.PlayerProfile().Value());
}

// The fields must stay in the order in which SettingsViewConfiguration declares them, as C++
// demands of designated initialisers. The audio flags are the reverse of the muted state, and an
// address counts as valid as soon as it is not empty.
SettingsViewConfiguration SettingsPresenter::MakeConfiguration() const {
  return {
      .IsSfxOn = !_audio.GetChannel(audio::AudioChannelType::Sfx).IsMuted().Value(),
      .IsMusicOn = !_audio.GetChannel(audio::AudioChannelType::Music).IsMuted().Value(),
      .ArePrivacySettingsEnabled = _gdpr.CanReviewConsent(),
      .IsPrivatePolicyUrlValid = !_application.PrivatePolicyUrl().empty(),
      .IsTermsOfServiceUrlValid = !_application.TermsAndConditionsUrl().empty(),
      .IsNoSaleDataUrlValid = !_noSaleDataUrl.empty(),
      .IsResponsiblePlayUrlValid = !_responsiblePlayUrl.empty(),
      .IsAccessibilityUrlValid = !_accessibilityUrl.empty(),
      .IsAccountDeletionEnabled = _accountDeletion.IsEnabled(),
      .PlatformAccountId = _user.PlatformAccountId(),
      .VersionNumber = _device.Facts.ApplicationVersion,
      .BuildNumber = _build.BuildNumber,
      .Environment = EnumName(_build.EnvironmentType),
      .CurrentLanguageCode = _languages.LanguageCode(),
      .IsDebugEnabled = _build.DebugConsoleEnabled,
      .TessalineNativeVersion = script_rendering::TessalineNativeFactory::kTessalineNativeVersion,
      .GitBranch = _build.BranchName,
      .GameAccountId = _currentUser.GameAccountId(),
  };
}

// Null means that no profile is there yet: the loader covers the view until a later call brings
// one.
void SettingsPresenter::OnProfileChanged(std::shared_ptr<api::user_profiles::IUserProfile> profile) {
  View().ToggleLoader(!profile);
  if (profile) View().UpdatePlayerProfile(std::move(profile));
}

// Any channel other than Music is logged as "sfx". Switching music off, for example, mutes its
// channel and logs "music" with false.
void SettingsPresenter::OnAudioToggled(audio::AudioChannelType channel, bool isOn) {
  _audio.GetChannel(channel).SetMute(!isOn, audio::MuteReason::PermanentMute);
  _analytics.LogAudioToggled(channel == audio::AudioChannelType::Music ? "music" : "sfx", isOn);
}

Task<> SettingsPresenter::ChangeLanguageCode(std::string code) {
  const CancellationToken closed = Token();
  // Runs on each way out, including the early returns. It asks the captured token first, because
  // the view must not be touched after closing.
  const ScopeGuard hideLoader([this, closed] {
    if (!closed.IsCancelled()) View().ToggleLoader(false);
  });
  View().ToggleLoader(true);
  std::exception_ptr failure;
  try {
    co_await _languages.SetPlayerLanguage(std::move(code), closed);
  } catch (...) {
    failure = std::current_exception();
  }
  if (!failure) {
    _restarts.Restart();  // loads the new texts
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  // Puts the selector back to the model's language, since the player's choice did not go through.
  View().SetupLanguagesSelector(_languages.LanguageCode());
  _errorReporter.Report(errors::Error::GenericError().CloneWithException(failure));
}

// Counts UTF-16 units, not bytes or visible characters. With a limit of 10, five emoji of two
// units each make 10 and pass, while a sixth makes 12 and is refused. cmp_greater compares the
// true values even if one side is signed and the other is not.
void SettingsPresenter::ValidateName(const std::string& name) {
  const int maxLength = _profile.MaxNameLength();
  if (name.empty()) {
    View().ReportUserNameValidationResult(false, kNameIsEmptyErrorText);
  } else if (std::cmp_greater(Utf16Length(name), maxLength)) {
    View().ReportUserNameValidationResult(false, _texts.Translate(kNameIsTooLongErrorText, maxLength));
  } else {
    View().ReportUserNameValidationResult(true);
  }
}

// The loader stays on until OnProfileChanged receives a profile or OnUserNameChangeFailed ends the
// attempt.
void SettingsPresenter::RequestUserNameChange(const std::string& name) {
  View().ToggleLoader(true);
  _profile.ChangeUserName(name)
      ->Then({this, &SettingsPresenter::OnUserNameChanged})
      ->Fail({this, &SettingsPresenter::OnUserNameChangeFailed});
}

// The fetched profile reaches OnProfileChanged. If the fetch fails, the view keeps the submitted name, which the
// backend has accepted.
void SettingsPresenter::OnUserNameChanged() {
  // Calling OnProfileChanged with the profile already held takes the loader away again; without
  // this, a failed fetch would leave the view covered.
  _profile.Startup()->Fail({this, [this](const auto&) { OnProfileChanged(_profile.PlayerProfile().Value()); }});
}

void SettingsPresenter::OnUserNameChangeFailed(std::exception_ptr failure) {
  // An ApiException is taken as the backend's refusal of the name; any other failure is shown as a
  // time-out.
  const bool isRefused = As<network::ApiException>(failure) != nullptr;
  View().ReportUserNameUpdateError(isRefused ? kNotAllowedNameErrorMessageKey : kTimedOutErrorMessageKey);
  View().ToggleLoader(false);
}

}  // namespace qs::account
