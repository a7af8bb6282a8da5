/*
 * Plays the settings in the whole client, from a touch to the backend's answer and back to the
 * screen. Tests that deal with the name or the language call ShowProfile after opening the
 * settings, because the loader covers the name until the profile is there. After a name is
 * submitted they wait for the name panel to return, which happens on success and on failure, and
 * then compare the view with the name in the world. The world is the backend's side, so it shows
 * what was really saved.
 */
#include <gmock/gmock.h>

#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/localisation/language_selector_model.h"
#include "client/features/account/profile/player_profile_stats_model.h"
#include "client/features/account/settings/test/settings_stage.h"
#include "engine/platform.h"

namespace qs::account {
namespace {

using audio::AudioChannelType;
using testing::ElementsAre;

constexpr const char* kChangeName = "POST /api/user_profiles/profile_name";

class SettingsTest : public testing::Test {
 protected:
  // The profile comes by a request, hence the wait. The name is compared with the world's and not
  // with "Ann", so this also serves after a change.
  void ShowProfile(SettingsStage& stage, SettingsView& settings) {
    EXPECT_TRUE(settings.ProfileLoadingPanel->IsActive());
    stage.Get<IPlayerProfileStatsModel>().Startup();
    stage.WaitUntil([&] { return settings.NameChangePanel->IsActive(); });
    EXPECT_FALSE(settings.ProfileLoadingPanel->IsActive());
    EXPECT_EQ(settings.UserName->GetText(), world.Name);
  }
  // The first tap opens the list; the second follows a path below its container, such as
  // "DropDownButton[2]/Button" for the third entry.
  void ChooseLanguage(SettingsStage& stage, SettingsView& settings, const char* optionInTheList) {
    stage.Tap(settings.LanguageDropDown->CurrentOptionButton);
    stage.Tap(settings.LanguageDropDown->OptionsContainer, optionInTheList);
  }

  SettingsWorld world;
};

// The inner block ends the first client before the second one is created, so the second finds just
// what the world has kept.
TEST_F(SettingsTest, OutliveARestart) {
  {
    SettingsStage stage(world);
    SettingsView& settings = stage.OpenSettings();
    ShowProfile(stage, settings);
    EXPECT_TRUE(settings.MusicToggle->IsOn() && settings.SfxToggle->IsOn());
    stage.Tap(settings.MusicToggle);

    stage.TypeName(settings, " Bea ");
    EXPECT_EQ(world.Name, "Ann");
    stage.Tap(settings.ChangeNameButton);
    stage.WaitUntil([&] { return settings.NameChangePanel->IsActive(); });
    EXPECT_EQ(world.Name, " Bea ") << "as typed";

    // With English selected the entries are English, Deutsch, Français, so index 2 is French. The
    // change restarts the client within the same stage, and the wait for the lobby lets that
    // finish before the block ends.
    ChooseLanguage(stage, settings, "DropDownButton[2]/Button");
    stage.WaitUntil([&] { return stage.Restarts() == 1; });
    stage.WaitForLobby();
  }
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  EXPECT_EQ(settings.LanguageDropDown->CurrentOptionText->GetText(), "Français");
  EXPECT_FALSE(settings.MusicToggle->IsOn());
  EXPECT_TRUE(settings.SfxToggle->IsOn());
  // The toggle is only the display; the channel itself has to be muted as well.
  EXPECT_TRUE(stage.Get<audio::IAudioManager>().GetChannel(AudioChannelType::Music).IsMuted().Value());
}

// The answer needs 20 seconds and the client restarts after two steps, so it is still on its way
// then. The last wait lasts until it is due. Nothing asks for a profile after the restart, so a
// value other than null could only be the old answer.
TEST_F(SettingsTest, ForgetAProfileThatWasRequestedBeforeARestart) {
  SettingsStage stage(world);
  stage.StartToLobby();
  auto& profile = stage.Get<IPlayerProfileStatsModel>();
  stage.Backend().AnswerOnce("POST /api/user_profiles", {.Body = R"({"profile_name": "other player"})", .Seconds = 20});
  profile.Startup();
  stage.Step(2);
  stage.Restart();
  stage.WaitForLobby();
  stage.Wait(20);
  EXPECT_EQ(profile.PlayerProfile().Value(), nullptr);
}

// The limit of 8 applies to the trimmed name and counts the emoji as two: seven digits and an
// emoji make 9 and are refused, six digits and an emoji make 8 and pass, although four blanks
// surround them. The unchanged name "Ann" gives neither a message nor something to submit. The
// accepted name has to stay last, because the next press on the button would submit it.
TEST_F(SettingsTest, CheckANewNameBeforeItCanBeSubmitted) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  const struct {
    const char* Typed;
    const char* Shown;
    const char* Button;
    const char* Message;  // empty if there is none
  } cases[] = {
      {"  ", "Ann", "Change", "Type a name."},
      {"123456789", "Ann", "Change", "At most 8 characters."},
      {"", "Ann", "Change", "Type a name."},
      {"1234567\U0001F600", "Ann", "Change", "At most 8 characters."},
      {"Ann", "Ann", "Change", ""},
      {"  123456\U0001F600  ", "  123456\U0001F600  ", "Submit", ""},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Typed);
    stage.TypeName(settings, each.Typed);
    EXPECT_EQ(settings.UserName->GetText(), each.Shown);
    EXPECT_EQ(stage.TextOf(settings.ChangeNameButtonLabel), each.Button);
    // The first character tells whether a message is expected: it is zero for an empty string.
    EXPECT_EQ(settings.NameErrorMessage->Owner().IsActive(), *each.Message != 0);
    if (*each.Message) EXPECT_EQ(stage.TextOf(settings.NameErrorMessage), each.Message);
  }
  // Holds for the accepted name too, which is still waiting for its second press.
  EXPECT_TRUE(stage.Backend().Sent(kChangeName).empty());
}

TEST_F(SettingsTest, BlockOtherControlsWhileThePlayerTypes) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  // In the order name button, music, effects, support, as the expected lists below.
  const auto areUsable = [&] {
    return std::vector<bool>{settings.ChangeNameButton->Interactable, settings.MusicToggle->Interactable,
                             settings.SfxToggle->Interactable, settings.SupportButton->Interactable};
  };
  stage.Tap(settings.ChangeNameButton);
  EXPECT_THAT(areUsable(), ElementsAre(false, false, false, false));
  EXPECT_EQ(stage.Keyboard().Options.Text, "Ann");
  EXPECT_EQ(stage.Keyboard().Options.Type, KeyboardType::AsciiCapable);
  EXPECT_FALSE(stage.Keyboard().Options.Autocorrects);
  // The changed text is dropped by Cancel, so the old name has to be back afterwards.
  stage.Keyboard().SetText("Bea");
  stage.Keyboard().Cancel();
  stage.Step();
  EXPECT_THAT(areUsable(), ElementsAre(true, true, true, true));
  EXPECT_EQ(settings.UserName->GetText(), "Ann");

  // The name button has to be usable again, or the name could not be submitted. The toggles are
  // free as well, but support stays locked.
  stage.TypeName(settings, "Bea");
  EXPECT_THAT(areUsable(), ElementsAre(true, true, true, false)) << "until the name is submitted";
}

// Here the typed letters appear in the shown name while the player types, and a key ends the
// input: Back restores the old name, Enter keeps the new one for submission.
TEST_F(SettingsTest, TakeANameFromAPhysicalKeyboard) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  qs::Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  auto& input = stage.Engine().Get<InputSystem>();
  // Back comes first, since it leaves "Ann" for the second round to start from, so both rounds
  // give "Anna". Enter comes last because the tap after the loop submits what it left.
  for (const Key end : {Key::Back, Key::Enter}) {
    stage.Tap(settings.ChangeNameButton);
    EXPECT_TRUE(settings.ChangeNameButton->Interactable) << "it must not look as if the name could not be saved";
    input.TypeText("a");
    stage.Step();
    EXPECT_EQ(settings.UserName->GetText(), "Anna");
    input.PressKey(end);
    stage.Step(2);
    EXPECT_EQ(stage.TextOf(settings.ChangeNameButtonLabel), end == Key::Enter ? "Submit" : "Change");
    EXPECT_EQ(settings.UserName->GetText(), end == Key::Enter ? "Anna" : "Ann");
  }
  // Submits "Anna". Once that is done, the next tap starts a new input, and the view is destroyed
  // in the middle of it; the step after that must run without the view.
  stage.Tap(settings.ChangeNameButton);
  stage.WaitUntil([&] { return settings.NameChangePanel->IsActive(); });
  stage.Tap(settings.ChangeNameButton);
  Destroy(settings.Owner());  // closes while the player types
  stage.Step();
}

// A single press on the button ends the input and goes straight on to submission, unlike Enter,
// which leaves a name waiting for another press.
TEST_F(SettingsTest, SaveANameThatAPressOnTheButtonEnds) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  qs::Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  // Lets the tap on the name below pass through the text, which must not count as the end of the
  // input.
  settings.UserName->CatchesTouches = false;  // as in a template
  const auto type = [&](const char* text) {
    stage.Engine().Get<InputSystem>().TypeText(text);
    stage.Step();
  };
  stage.Tap(settings.ChangeNameButton);
  type("1234");
  stage.Tap(settings.UserName);
  type("56");
  // "Ann" with six digits has 9 characters, one too many. The input is not cut while typing; the
  // refusal comes with the press that ends it.
  EXPECT_EQ(settings.UserName->GetText(), "Ann123456") << "a click into the name does not end the input";
  stage.Tap(settings.ChangeNameButton);
  EXPECT_EQ(stage.TextOf(settings.NameErrorMessage), "At most 8 characters.");
  EXPECT_TRUE(settings.NameErrorMessage->Owner().IsActive());

  // Starts a new input, which removes the message. The refused text is gone too, so the "a" is
  // added to "Ann".
  stage.Tap(settings.ChangeNameButton);
  EXPECT_FALSE(settings.NameErrorMessage->Owner().IsActive());
  type("a");
  stage.Tap(settings.ChangeNameButton);
  stage.WaitUntil([&] { return settings.NameChangePanel->IsActive(); });
  EXPECT_EQ(world.Name, "Anna");
}

// The one-time answer replaces the usual one, which would have stored the name, so the world still
// has "Ann". The refusal with error headers and the plain 404 lead to different messages. Each
// round ends with "Change" on the button, so that the next can type again.
TEST_F(SettingsTest, ShowTheOldNameAgainWhenTheBackendDoesNotTakeTheNewOne) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  const std::pair<ScriptedAnswer, const char*> cases[] = {
      {{.Status = 403, .Headers = {{"ov_error_code", "5"}, {"ov_error_message", "rude"}}}, "Choose another name."},
      {{.Status = 404}, "Try again later."}};
  for (const auto& [answer, message] : cases) {
    stage.Backend().AnswerOnce(kChangeName, answer);
    stage.TypeName(settings, "Bea");
    stage.Tap(settings.ChangeNameButton);
    EXPECT_TRUE(settings.ProfileLoadingPanel->IsActive());
    stage.WaitUntil([&] { return settings.NameChangePanel->IsActive(); }, 60);
    EXPECT_EQ(stage.TextOf(settings.NameErrorMessage), message);
    EXPECT_EQ(settings.UserName->GetText(), "Ann");
    EXPECT_EQ(stage.TextOf(settings.ChangeNameButtonLabel), "Change");
  }
}

TEST_F(SettingsTest, KeepANewNameIfOnlyTheProfileCannotBeFetchedAgain) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  // Set after ShowProfile, so the first fetch is not affected and the refusal hits the one that
  // follows the change of name. The backend has taken "Bea" by then, so showing "Ann" or an error
  // would be wrong.
  stage.Backend().AnswerOnce("POST /api/user_profiles",
                             {.Status = 403, .Headers = {{"ov_error_code", "5"}, {"ov_error_message", "later"}}});
  stage.TypeName(settings, "Bea");
  stage.Tap(settings.ChangeNameButton);
  stage.WaitUntil([&] { return settings.NameChangePanel->IsActive(); });
  EXPECT_EQ(world.Name, "Bea");
  EXPECT_EQ(settings.UserName->GetText(), "Bea");
  EXPECT_FALSE(settings.NameErrorMessage->Owner().IsActive());
  EXPECT_EQ(stage.TextOf(settings.ChangeNameButtonLabel), "Change");
}

TEST_F(SettingsTest, StayOpenWhenTheLanguageCannotBeChanged) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  // The language is refused, so no restart may follow. The loader has to go away again, as the
  // settings stay in use.
  stage.Backend().AnswerOnce("POST /api/user_profiles/profile_language", {.Status = 404});
  ChooseLanguage(stage, settings, "DropDownButton[2]/Button");
  EXPECT_TRUE(settings.ProfileLoadingPanel->IsActive());
  stage.WaitUntil([&] { return stage.Shows("ERROR_GENERIC"); });
  EXPECT_FALSE(settings.ProfileLoadingPanel->IsActive());
  // The phone keeps the choice, and the selector agrees with it.
  EXPECT_EQ(stage.Get<localisation::ILanguageSelectorModel>().LanguageCode(), "fr");
  EXPECT_EQ(settings.LanguageDropDown->CurrentOptionText->GetText(), "Français");
  EXPECT_EQ(stage.Restarts(), 0);
}

// The answer is a success that takes 2 seconds, and the settings are gone before it arrives. The
// wait of 5 seconds outlasts it, so a restart would show in the count.
TEST_F(SettingsTest, CancelTheLanguageWhenTheyClose) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  ShowProfile(stage, settings);
  stage.Backend().AnswerOnce("POST /api/user_profiles/profile_language", {.Body = "{}", .Seconds = 2});
  ChooseLanguage(stage, settings, "DropDownButton[2]/Button");
  Destroy(settings.Owner());
  stage.Wait(5);
  EXPECT_EQ(stage.Restarts(), 0);
}

// The terms come from the backend's settings, the other two pages from the shipped texts. No
// address is given for the privacy policy, the one for NoSellData is empty and no deletion is
// offered, so these entries are hidden. The links work without a loaded profile.
TEST_F(SettingsTest, OpenOnlyPagesThatExist) {
  SettingsStage stage(world);
  SettingsView& settings = stage.OpenSettings();
  stage.Tap(settings.TermsOfServiceButton);
  stage.Tap(settings.ResponsiblePlayButton);
  stage.Tap(settings.AccessibilityButton);
  EXPECT_THAT(stage.Platform().Device->OpenedUrls,
              ElementsAre("https://pages.test/terms", "https://pages.test/play", "https://pages.test/accessibility"));
  EXPECT_FALSE(settings.PrivacyPolicyButton->Owner().IsActive());
  EXPECT_FALSE(settings.NoSellDataButton->Owner().IsActive());
  EXPECT_FALSE(settings.AccountDeletionContainer->IsActive());
}

}  // namespace
}  // namespace qs::account
