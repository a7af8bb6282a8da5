#pragma once

#include <memory>
#include <optional>
#include <string>

#include "api/user_profiles/forward.h"
#include "client/core/audio/audio_types.h"
#include "client/features/account/settings/drop_down.h"
#include "client/features/account/settings/settings_app_info_view.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace qs {
struct KeyboardInput;
}
namespace qs::localisation {
class LocalisedLanguages;
}

namespace qs::account {

struct SettingsViewConfiguration;

// The settings, as a part of another screen.
//
// The player changes the name in two steps: types it on the device's keyboard, then presses the same button again to
// submit it.
class SettingsView final : public views::SubView {
 public:
  Event<const std::string&> LanguageChanged;  // the code of the chosen language
  Event<audio::AudioChannelType, bool> AudioToggled;
  Event<> SupportClicked;
  Event<> TermsOfServiceClicked;
  Event<> PrivacyPolicyClicked;
  Event<> PrivacySettingsClicked;
  Event<> AccountDeletionClicked;
  Event<> ResponsiblePlayClicked;
  Event<> NoSellDataClicked;
  Event<> AccesibilityClicked;
  Event<const std::string&> UserNameEditDone;      // trimmed; answer with ReportUserNameValidationResult
  Event<const std::string&> NewUserNameSubmitted;  // as typed

  Ref<SettingsAppInfoView> AppInfo{"_settingsAppVersionGuestProperties"};
  Ref<Toggle> MusicToggle{"_musicAudioToggle"};
  Ref<Toggle> SfxToggle{"_sfxAudioToggle"};
  Ref<Button> SupportButton{"_supportButton"};
  Ref<Button> ResponsiblePlayButton{"_responsiblePlayButton"};
  Ref<Button> TermsOfServiceButton{"_termsOfServiceButton"};
  Ref<Button> PrivacyPolicyButton{"_privacyPolicyButton"};
  Ref<Button> PrivacySettingsButton{"_privacySettingsButton"};
  Ref<Button> AccountDeletionButton{"_accountDeletionButton"};
  Ref<GameObject> AccountDeletionContainer{"_accountDeletionContainer"};
  Ref<Button> NoSellDataButton{"_noSellDataButton"};
  Ref<Button> AccessibilityButton{"_accesibilityButton"};
  RefList<Text> LinkDividers{"_linkDividers"};
  Ref<DropDown> LanguageDropDown{"_changeLanguageDropDown"};
  Ref<GameObject> NameChangePanel{"_nameChangePanel"};
  Ref<GameObject> ProfileLoadingPanel{"_profileLoadingPanel"};
  Ref<widgets::Localizable> NameErrorMessage{"_nameErrorMessage"};
  Ref<Text> UserName{"_userName"};
  Ref<Button> ChangeNameButton{"_changeNameButton"};
  Ref<widgets::Localizable> ChangeNameButtonLabel{"_changeNameButtonLabel"};

  void Initialize() override;
  void Dispose() override;
  void OnUpdate(float seconds) override;

  void Configure(const SettingsViewConfiguration& configuration,
                 std::shared_ptr<const localisation::LocalisedLanguages> languages);
  void SetupLanguagesSelector(const std::string& currentLanguageCode);
  void SetSupportButtonVisibility(bool isVisible);
  // Covers the name.
  void ToggleLoader(bool isLoading);

  // Ends the wait for a submitted name.
  void UpdatePlayerProfile(std::shared_ptr<api::user_profiles::IUserProfile> profile);
  // The message is a key or a text.
  void ReportUserNameValidationResult(bool isValid, const std::optional<std::string>& message = std::nullopt);
  // Shows the old name again. Does nothing without a key.
  void ReportUserNameUpdateError(const std::optional<std::string>& messageKey);

 private:
  enum class NameInputState { NotStarted, KeyboardActive, WaitForSubmission, WaitForServerResponse };

  void ShowLinks(const SettingsViewConfiguration& configuration);
  void OnChangeNameClicked();
  void OnKeyboardDone();
  void Enter(NameInputState state);
  void SetInteractable(bool isInteractable);
  void ShowNameError(const std::string& message);
  std::string ProfileName() const;
  std::shared_ptr<KeyboardInput> OpenKeyboard();

  std::shared_ptr<const localisation::LocalisedLanguages> _languages;
  std::shared_ptr<api::user_profiles::IUserProfile> _profile;
  std::shared_ptr<KeyboardInput> _keyboard;  // null unless the player is typing
  NameInputState _nameInputState = NameInputState::NotStarted;
  std::optional<std::string> _nameBeforeInput;  // set while a physical keyboard changes the shown name
  std::string _newUserName;                     // as typed
};

}  // namespace qs::account
