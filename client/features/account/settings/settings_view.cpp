/*
 * Runs the settings page: passes clicks and toggles on as events, shows the links and languages
 * that the configuration allows, and leads the player through a change of name. That change moves
 * from NotStarted to KeyboardActive while the player types, to WaitForSubmission once the name is
 * found valid, and to WaitForServerResponse after the second press. OnUpdate polls the input,
 * UserNameEditDone asks for validation, and the owner answers through
 * ReportUserNameValidationResult, UpdatePlayerProfile or ReportUserNameUpdateError.
 */
#include "client/features/account/settings/settings_view.h"

#include <algorithm>
#include <array>
#include <utility>

#include "api/user_profiles/records.h"
#include "base/text.h"
#include "client/core/localisation/localised_languages.h"
#include "client/features/account/settings/settings_view_configuration.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/input/on_screen_keyboard.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"
#include "engine/ui/input_field.h"

namespace qs::account {
namespace {

constexpr widgets::LocalizableKey kChangeNameButtonText("POPUP:SETTINGS_CHANGE_NAME_BUTTON_TEXT");
constexpr widgets::LocalizableKey kSubmitNameButtonText("POPUP:SETTINGS_SUBMIT_NAME_BUTTON_TEXT");

// One divider for each entry of isDividerShown in ShowLinks; change the two together.
const bool kHasThreeDividers = AmendSkeleton<SettingsView>("_linkDividers", {.Count = 3});

}  // namespace

void SettingsView::Initialize() {
  MusicToggle->Changed += {this, [this](bool isOn) { AudioToggled(audio::AudioChannelType::Music, isOn); }};
  SfxToggle->Changed += {this, [this](bool isOn) { AudioToggled(audio::AudioChannelType::Sfx, isOn); }};
  SupportButton->Clicked += {this, [this] { SupportClicked(); }};
  ResponsiblePlayButton->Clicked += {this, [this] { ResponsiblePlayClicked(); }};
  TermsOfServiceButton->Clicked += {this, [this] { TermsOfServiceClicked(); }};
  PrivacyPolicyButton->Clicked += {this, [this] { PrivacyPolicyClicked(); }};
  PrivacySettingsButton->Clicked += {this, [this] { PrivacySettingsClicked(); }};
  AccountDeletionButton->Clicked += {this, [this] { AccountDeletionClicked(); }};
  NoSellDataButton->Clicked += {this, [this] { NoSellDataClicked(); }};
  AccessibilityButton->Clicked += {this, [this] { AccesibilityClicked(); }};
  ChangeNameButton->Clicked += {this, &SettingsView::OnChangeNameClicked};
  // The index counts the names given to the drop-down, so LanguageCodes must have the same order
  // as LanguageNames.
  LanguageDropDown->OptionChangeOccured +=
      {this, [this](int index) { LanguageChanged(_languages->LanguageCodes().at(static_cast<std::size_t>(index))); }};
  NameErrorMessage->Owner().SetActive(false);
  Enter(NameInputState::NotStarted);
}

void SettingsView::Dispose() {
  // The member is emptied before Close, so nothing that follows can handle this input as finished.
  if (const auto keyboard = std::exchange(_keyboard, nullptr)) keyboard->Close();
  SubView::Dispose();
}

void SettingsView::Configure(const SettingsViewConfiguration& configuration,
                             std::shared_ptr<const localisation::LocalisedLanguages> languages) {
  _languages = std::move(languages);
  ShowLinks(configuration);
  // Set silently, so that showing the stored values does not raise AudioToggled.
  SfxToggle->SetOnSilently(configuration.IsSfxOn);
  MusicToggle->SetOnSilently(configuration.IsMusicOn);
  AppInfo->UpdateAppVersion(configuration);
  SetupLanguagesSelector(configuration.CurrentLanguageCode);
  AccountDeletionContainer->SetActive(configuration.IsAccountDeletionEnabled);
}

void SettingsView::ShowLinks(const SettingsViewConfiguration& configuration) {
  const bool hasPrivacyPolicy = configuration.IsPrivatePolicyUrlValid;
  const bool hasTermsOfService = configuration.IsTermsOfServiceUrlValid;
  const bool hasNoSaleData = configuration.IsNoSaleDataUrlValid;
  const bool hasResponsiblePlay = configuration.IsResponsiblePlayUrlValid;
  const bool hasAccessibility = configuration.IsAccessibilityUrlValid;
  PrivacySettingsButton->Owner().SetActive(configuration.ArePrivacySettingsEnabled);
  PrivacyPolicyButton->Owner().SetActive(hasPrivacyPolicy);
  TermsOfServiceButton->Owner().SetActive(hasTermsOfService);
  NoSellDataButton->Owner().SetActive(hasNoSaleData);
  ResponsiblePlayButton->Owner().SetActive(hasResponsiblePlay);
  AccessibilityButton->Owner().SetActive(hasAccessibility);

  // A divider is shown only if there are links on both sides of it. With a privacy policy and
  // accessibility but no other link, the result is false, true, false.
  const std::array isDividerShown{hasPrivacyPolicy && hasTermsOfService,
                                  hasAccessibility && (hasPrivacyPolicy || hasTermsOfService),
                                  hasNoSaleData && hasResponsiblePlay};
  const Text* linkText = PrivacySettingsButton->Owner().GetInChildren<Text>(Search::All);
  for (std::size_t i = 0; i < std::min(LinkDividers.size(), isDividerShown.size()); ++i) {
    if (!LinkDividers[i]) continue;
    Text& divider = *LinkDividers[i];
    // The same value for minimum and maximum keeps automatic fitting from giving a divider another
    // size than the links.
    if (linkText) divider.MinFontSize = divider.MaxFontSize = divider.FontSize = linkText->CurrentFontSize();
    divider.Owner().SetActive(isDividerShown[i]);
  }
}

void SettingsView::SetupLanguagesSelector(const std::string& currentLanguageCode) {
  if (!_languages) return;
  LanguageDropDown->SetOptions(_languages->LanguageNames());
  // A code that is not in the list gives a negative index, which max turns into 0, the first
  // language. SelectOption raises no event, so LanguageChanged stays silent.
  LanguageDropDown->SelectOption(std::max(0, _languages->IndexOfCode(currentLanguageCode)));
}

void SettingsView::SetSupportButtonVisibility(bool isVisible) { SupportButton->Owner().SetActive(isVisible); }

void SettingsView::ToggleLoader(bool isLoading) {
  ProfileLoadingPanel->SetActive(isLoading);
  NameChangePanel->SetActive(!isLoading);
}

// One button both starts and submits the change; the state decides which. While the server's
// answer is awaited, a press does nothing.
void SettingsView::OnChangeNameClicked() {
  // The press has ended the input. If the name is not accepted, the player must see why before he types again.
  if (_keyboard && _keyboard->IsDone()) {
    OnKeyboardDone();
    // Reached when the input was cancelled or the name rejected at once. Without the return, the
    // same press would open the keyboard again and hide the error.
    if (_nameInputState == NameInputState::NotStarted) return;
  }
  if (_nameInputState == NameInputState::WaitForSubmission) {
    // Set before the event, because a listener may answer at once. UpdatePlayerProfile must then
    // find this state, or it would put the profile's old name back.
    Enter(NameInputState::WaitForServerResponse);
    NewUserNameSubmitted(UserName->GetText());
  } else if (_nameInputState == NameInputState::NotStarted) {
    // Must precede OpenKeyboard: Enter disables the name button, and editing in place enables it
    // again.
    Enter(NameInputState::KeyboardActive);
    _keyboard = OpenKeyboard();
  }
}

std::shared_ptr<KeyboardInput> SettingsView::OpenKeyboard() {
  const std::string name = UserName->GetText();
  auto& keyboard = Platform::Get<IOnScreenKeyboard>();
  if (keyboard.IsSupported()) {
    return keyboard.Open({.Text = name, .Type = KeyboardType::AsciiCapable, .Autocorrects = false});
  }

  // With a physical keyboard, the player edits the shown name in place.
  const auto input = std::make_shared<KeyboardInput>();
  auto& field = UserName->Owner().Add<InputField>();
  field.TextComponent = UserName.Get();
  field.SetText(name);
  // The handler fills the same kind of object that the on-screen keyboard returns, so OnUpdate can
  // poll both alike. It shares ownership of the input, which therefore stays valid even if the
  // view has let go of it.
  field.EndEdit += {this, [input, &field](const std::string& text) {
                      input->Text = text;
                      input->Now =
                          field.WasCancelled() ? KeyboardInput::State::Cancelled : KeyboardInput::State::Submitted;
                      Destroy(field);
                    }};
  field.Activate();
  _nameBeforeInput = name;
  UserName->CatchesTouches = true;        // otherwise a click into the name would end the input
  ChangeNameButton->Interactable = true;  // pressing it ends the input, and submits the name
  return input;
}

// If a press on the button ends without a click, a later update finishes the input, since
// _keyboard is still set.
void SettingsView::OnUpdate(float) {
  if (!_keyboard || !_keyboard->IsDone()) return;
  // A press on the button also ends the input. OnChangeNameClicked then goes on.
  if (ChangeNameButton->CurrentSelectionState() != SelectionState::Pressed) OnKeyboardDone();
}

void SettingsView::OnKeyboardDone() {
  // Taken out first, so that the end of an input is handled once, whether OnUpdate or
  // OnChangeNameClicked notices it.
  const auto keyboard = std::exchange(_keyboard, nullptr);
  // Only editing in place sets _nameBeforeInput. If Ann was edited to Bob, the label must show Ann
  // again, or the validation result would compare Bob with Bob and take the name as unchanged.
  if (const auto name = std::exchange(_nameBeforeInput, std::nullopt)) UserName->SetText(*name);
  // Must precede the steps below: they can lead to WaitForSubmission, which disables the support
  // button again.
  SetInteractable(true);
  if (keyboard->WasCancelled()) return Enter(NameInputState::NotStarted);
  // Stored before the event, because a listener may report the validation result at once, and that
  // reads _newUserName.
  _newUserName = keyboard->Text;
  UserNameEditDone(std::string(Trim(_newUserName)));
}

void SettingsView::Enter(NameInputState state) {
  _nameInputState = state;
  switch (state) {
    case NameInputState::NotStarted:
      ChangeNameButtonLabel->Translate(kChangeNameButtonText);
      SupportButton->Interactable = true;
      return;
    case NameInputState::KeyboardActive:
      ChangeNameButtonLabel->Translate(kSubmitNameButtonText);
      SetInteractable(false);
      NameErrorMessage->Owner().SetActive(false);
      return;
    case NameInputState::WaitForSubmission:
      ChangeNameButtonLabel->Translate(kSubmitNameButtonText);
      SupportButton->Interactable = false;
      return;
    case NameInputState::WaitForServerResponse:
      // The widgets stay as WaitForSubmission left them, with the support button disabled until
      // NotStarted enables it.
      return;
  }
}

void SettingsView::SetInteractable(bool isInteractable) {
  ChangeNameButton->Interactable = isInteractable;
  MusicToggle->Interactable = isInteractable;
  SfxToggle->Interactable = isInteractable;
  SupportButton->Interactable = isInteractable;
}

void SettingsView::ReportUserNameValidationResult(bool isValid, const std::optional<std::string>& message) {
  // A valid name equal to the shown one needs no submission and ends the change.
  if (isValid && _newUserName != UserName->GetText()) {
    UserName->SetText(_newUserName);
    return Enter(NameInputState::WaitForSubmission);
  }
  Enter(NameInputState::NotStarted);
  if (message) ShowNameError(*message);
}

void SettingsView::UpdatePlayerProfile(std::shared_ptr<api::user_profiles::IUserProfile> profile) {
  // Stored in every state, so that a failed update can fall back to the latest profile.
  _profile = std::move(profile);
  // The submitted name stays, because a profile fetched earlier can still hold the old one.
  if (_nameInputState == NameInputState::WaitForServerResponse) return Enter(NameInputState::NotStarted);
  UserName->SetText(ProfileName());
}

void SettingsView::ReportUserNameUpdateError(const std::optional<std::string>& messageKey) {
  // Without a key there is no error to report, and the state stays as it is.
  if (!messageKey) return;
  ShowNameError(*messageKey);
  UserName->SetText(ProfileName());
  Enter(NameInputState::NotStarted);
}

void SettingsView::ShowNameError(const std::string& message) {
  NameErrorMessage->Owner().SetActive(true);
  // Takes a translation key as well as a finished message, so validation and server errors can
  // share this method.
  NameErrorMessage->TranslateOrShow(message);
}

std::string SettingsView::ProfileName() const { return _profile ? _profile->ProfileName : ""; }

}  // namespace qs::account
