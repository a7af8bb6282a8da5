/*
 * Prepares a client for the settings tests and opens the settings in its lobby. The constructor
 * fills the phone's files and preferences and scripts the backend; OpenSettings then starts the
 * client, so a test changes InitData or Settings before that call. The world is shared by
 * reference: the backend's answers read and write it, and the destructor puts the saved
 * preferences back. Two stages, one after the other on the same world, therefore act as one phone
 * whose app was closed and started again.
 */
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "base/text.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/account/settings/settings_view.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/files/folders.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/net/url.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/temporary_folder.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::account {

// What outlives the client: the backend's account and what the phone has stored.
struct SettingsWorld {
  std::string Name = "Ann";
  std::string Language;
  // Taken from the client when a stage ends and given to the next stage's client.
  std::map<std::string, IPreferences::Value> Preferences;
  const TemporaryFolder Files;
};

// The whole client with the settings on top of the lobby.
class SettingsStage : public app::ClientStage {
 public:
  // The world has to outlive the stage, because the scripted answers and the destructor use it.
  explicit SettingsStage(SettingsWorld& world) : _world(world) {
    Platform().Folders->Persistent = Folders::Below(world.Files.Path()).Persistent;
    for (const auto& [key, value] : world.Preferences) Platform().Preferences->Set(key, value);
    Ship("Assets/AppAssets/Embedded/Configuration/LocalizationConfiguration.asset", R"({
        "type": "LocalizationConfiguration",
        "fields": {"LocalisedLanguages": {"_localizedLanguages": [
            {"Code": "en", "Name": "English"}, {"Code": "de", "Name": "Deutsch"}, {"Code": "fr", "Name": "Français"}]}}})");
    // An empty link counts as a page that does not exist. The {0} is filled with the limit set
    // below, which gives "At most 8 characters."
    Ship("main_en.txt", R"({
        "POPUP:SETTINGS_RESPONSIBLE_PLAY_LINK_URL": "https://pages.test/play",
        "POPUP:SETTINGS_NO_SELL_DATA_LINK_URL": "",
        "POPUP:SETTINGS_ACCESSIBILITY_LINK_URL": "https://pages.test/accessibility",
        "POPUP:SETTINGS_CHANGE_NAME_BUTTON_TEXT": "Change",
        "POPUP:SETTINGS_SUBMIT_NAME_BUTTON_TEXT": "Submit",
        "VALIDATION:ERROR_EMPTY_NAME": "Type a name.",
        "VALIDATION:ERROR_NAME_IS_TOO_LONG": "At most {0} characters.",
        "VALIDATION:ERROR_NOT_ALLOWED_NAME": "Choose another name.",
        "VALIDATION:ERROR_TIME_OUT": "Try again later."})");
    Settings["player_profile"] = JsonObject{{"name_max_char", 8}};
    Settings["terms_and_conditions_url"] = "https://pages.test/terms";
    DescribePlayer();

    // Built anew for each request, so a profile fetched after a change of name holds the new one.
    Backend().Answer("POST /api/user_profiles", [this](const SentRequest&) {
      return ScriptedAnswer{.Body = Json(JsonObject{{"profile_name", _world.Name}}).ToString()};
    });
    Backend().Answer("POST /api/user_profiles/profile_name", [this](const SentRequest& request) {
      _world.Name = ValueOf(request);
      return ScriptedAnswer{.Body = "{}"};
    });
    // The player is described again because InitData holds a copy of the language; without this
    // the client would get the old one at its next start.
    Backend().Answer("POST /api/user_profiles/profile_language", [this](const SentRequest& request) {
      _world.Language = ValueOf(request);
      DescribePlayer();
      return ScriptedAnswer{.Body = "{}"};
    });
  }
  // Kills the client.
  ~SettingsStage() {
    // Has to come before the preferences are copied: what the client set but did not save must not
    // reach the next stage.
    Platform().Preferences->LoseUnsaved();
    _world.Preferences = Platform().Preferences->All();
  }

  SettingsView& OpenSettings() {
    StartToLobby();
    views::RootView* lobby = nullptr;
    // A root view can be without data and is then passed over. StartToLobby has to come first, as
    // the lobby found here is used without a check.
    for (views::RootView* each : Engine().GetScene().FindAll<views::RootView>()) {
      if (each->Data() && each->Data()->Definition->ViewId == views::ViewDefinitions::Lobby->ViewId) lobby = each;
    }
    auto& settings = *Instantiate(*GrowTemplate<SettingsView>(), &lobby->Owner()).Get<SettingsView>();
    lobby->AddSubView(settings);
    Step();
    return settings;
  }

  // Types on the phone's keyboard.
  void TypeName(SettingsView& settings, const std::string& name) {
    Tap(settings.ChangeNameButton);
    Keyboard().SetText(name);
    Keyboard().Submit();
    Step();
  }

 private:
  // The only field of the request's form.
  static std::string ValueOf(const SentRequest& request) {
    // The plus signs go first, since unescaping creates new ones: "x=+Bea%2B" gives " Bea+", while
    // the other order would turn the last plus into a blank.
    return UnescapeUrl(ReplaceAll(request.Body.substr(request.Body.find('=') + 1), "+", " "));
  }
  // The name can contain folders, which a file stream does not create by itself.
  void Ship(const std::string& name, const std::string& text) {
    const std::filesystem::path file = std::filesystem::path(Platform().Folders->InstalledData) / "Resources" / name;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
  }
  // The id contains a blank so that a test can see it escaped in an address.
  void DescribePlayer() {
    InitData["user"] = JsonObject{{"platform_account_id", "platform 7"}, {"profile_language", _world.Language}};
  }

  SettingsWorld& _world;
};

}  // namespace qs::account
