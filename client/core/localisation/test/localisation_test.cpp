/*
 * Tests localisation in a container that holds the real models beside fakes for the user, the
 * profile, the downloads and analytics. A test first prepares the embedded files and the user's
 * language, then calls Start to bind and initialise the models. After that it publishes backend
 * data or a profile language and checks the texts that result. The fakes live in the fixture,
 * where tests set their answers and read what they recorded.
 */
#include <map>

#include "api/assets/records.h"
#include "api/init/records.h"
#include "base/completion_source.h"
#include "base/json.h"
#include "base/promise.h"
#include "client/core/account/profile_service.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/account/user_manager.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/configuration/localization_configuration.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/localisation/device_locale_converter.h"
#include "client/core/localisation/impl/localization_manager.h"
#include "client/core/localisation/language_selector_model.h"
#include "client/core/localisation/localisation_assets_model.h"
#include "client/core/localisation/localised_languages.h"
#include "client/core/localisation/remote_config_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/library_paths.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/assets/assets.h"
#include "engine/assets/data_asset.h"
#include "engine/assets/template_reader.h"
#include "engine/net/offline_services.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_online_services.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/stage.h"

namespace qs::localisation {
namespace {

// Applies the language constraint through the real store.
struct TestUser final : account::FakeUserService {
  // Not owned. The fixture sets it before the models start, because SetLanguageCode dereferences
  // it.
  account::IMutableUserManager* Store = nullptr;

  void SetLanguageCode(std::string code) override {
    Store->SetLanguage(code);
    // Read back rather than copied from the argument, since the store's constraint may replace the
    // code: "xx" comes back as "en".
    Language = Store->AppPreferredLanguage();
  }
};

struct TestProfile final : account::IProfileService {
  std::vector<std::string> Languages;
  // All three requests share this source and no test completes it, so they stay pending. That
  // shows what the models do before the backend answers.
  CompletionSource<> Answer;

  int MaxNameLength() const override { return 0; }
  Task<> RequestPlayerProfile() override { return Answer.GetTask(); }
  Task<> ChangeUserName(std::string, CancellationToken) override { return Answer.GetTask(); }
  Task<> UpdatePlayerProfile(std::string language, CancellationToken) override {
    Languages.push_back(language);
    return Answer.GetTask();
  }
};

struct TestFiles final : assets::ILocalizationAssetService {
  std::map<std::string, std::string> Texts;
  std::string Group;

  Task<std::string> RequestAssetAsync(std::string group, std::string url, bool clearOldAssets,
                                      CancellationToken) override {
    // Joins the group and the flag into one string, such as "Locale alone", so that a single
    // comparison checks both.
    Group = group + (clearOldAssets ? " alone" : "");
    // The exception is stored in the returned task, which is how a test plays a file that is
    // listed but cannot be downloaded.
    if (!Texts.contains(url)) throw Exception("There is no " + url);
    co_return Texts[url];
  }
};

struct TestAnalytics final : analytics::IQsAnalyticsModel {
  std::string Locales;
  void LogHandledErrorShown(const std::string&) override {}
  void LogLocalisationUpdate(const std::string& device, const std::string& user) override {
    // The device's locale comes first, then the user's language, as in "en-us fr".
    Locales = device + " " + user;
  }
};

// Reads the configuration from JSON, as stored data would be. The default index 1 points to "en",
// the second entry, so code that merely took the first language would return "fr" and fail the
// tests.
std::shared_ptr<app::LocalizationConfiguration> Languages() {
  const Json file = Json::Parse(R"({"type": "LocalizationConfiguration", "fields": {"LocalisedLanguages": {
      "_defaultLanguageIndex": 1, "_localizedLanguages": [
      {"Code": "fr", "Name": "Français"}, {"Code": "en", "Name": "English"}, {"Code": "de", "Name": "Deutsch"}]}}})");
  // The cast is unchecked, so the type named in the JSON must stay the one given here.
  return std::static_pointer_cast<app::LocalizationConfiguration>(ReadData(file, qs::Assets::Current()));
}

// Looks at the task as it stands and does not wait for it, so it suits tasks that finish during
// the call.
bool Fails(const Task<>& task) {
  task.Ignore();
  return task.IsFailed();
}

class LocalisationTest : public testing::Test {
 protected:
  LocalisationTest() {
    AddEmbedded("main_en.txt", R"({"HELLO": "Hello\\nyou"})");
    AddEmbedded("main_fr.txt", R"({"HELLO": "Bonjour"})");
    auto& container = _stage.Container();
    // The real user manager has to be bound before the next line can resolve it for the fake user.
    app::BindSlot(container, "UserManager");
    _user->Store = &container.Get<account::IMutableUserManager>();
    container.Instance(_user).As<account::IUserService>();
    container.Instance(_profile).As<account::IProfileService>();
    container.Instance(_files).As<assets::ILocalizationAssetService>();
    container.Instance(_analytics).As<analytics::IQsAnalyticsModel>();
    container.Instance(_bundles).As<assets::IAssetBundlesService>();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(std::make_shared<app::ApplicationConfigurationStorage>(
        app::ApplicationConfigurationStorage{.EnvironmentId = "staging"}));
    _bundles->Add(std::string(utils::LibraryPaths::LocalizationConfigurationAssetPath), Languages());
  }

  // Runs only the localisation steps, in the order of the global composition and not of the list
  // below; the constructor has supplied what else they need. Set the user's language and the
  // embedded files before the call, because initialisation already loads the first texts.
  void Start() {
    const std::vector<std::string_view> ours{"LocalizationManager", "LanguageSelectorModel", "LocalisationAssetsModel",
                                             "RemoteConfigInstaller"};
    for (const auto& slot : Composition::BindingOrder().Slots()) {
      if (std::ranges::find(ours, slot.Name) != ours.end()) slot.Value(_stage.Container());
    }
    Composition::Initialize(_stage.Container());
  }

  void RunDebugCommand(std::string_view name) {
    debug::ConsoleCommands(_stage.Container(), "RemoteConfigDebugCommand").Run(name);
  }

  // Writes to the Resources folder of the installed data, where the models look for the texts
  // shipped with the application.
  void AddEmbedded(const std::string& name, std::string_view text) {
    _stage.Platform().Files->Write(_stage.Platform().Folders->InstalledData + "/Resources/" + name, text);
  }

  // Publishes backend data that lists a locale folder with these files.
  void PublishLocale(const std::vector<std::pair<std::string, std::string>>& files) {
    auto asset = std::make_shared<api::assets::ComponentAsset>();
    asset->RootPath = "https://cdn/locale";
    for (const auto& [name, type] : files) {
      asset->AssetFiles.push_back(std::make_shared<api::assets::Asset>(api::assets::Asset{.Name = name, .Type = type}));
    }
    auto component = std::make_shared<api::assets::LobbyComponentJson>();
    component->ComponentName = "locale";
    component->ComponentAsset = asset;
    auto data = std::make_shared<api::init::InitData>();
    // A blank component comes first, so the model has to search for "locale" by name and cannot
    // just take the first entry.
    data->LobbyComponentsJson = {std::make_shared<api::assets::LobbyComponentJson>(), component};
    _router->Publish<api::init::IInitData>(data);
  }

  ILocalisationAssetsModel& Assets() { return _stage.Container().Get<ILocalisationAssetsModel>(); }
  ILanguageSelectorModel& Selector() { return _stage.Container().Get<ILanguageSelectorModel>(); }
  LocalizationManager& Texts() { return _stage.Container().Get<LocalizationManager>(); }

  Stage _stage;
  const std::shared_ptr<TestUser> _user = Make<TestUser>();
  const std::shared_ptr<TestProfile> _profile = std::make_shared<TestProfile>();
  const std::shared_ptr<TestFiles> _files = std::make_shared<TestFiles>();
  const std::shared_ptr<TestAnalytics> _analytics = std::make_shared<TestAnalytics>();
  const std::shared_ptr<assets::ScriptedAssetBundles> _bundles = Make<assets::ScriptedAssetBundles>();
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
};

TEST_F(LocalisationTest, TextsAreFoundByKeyAndFilled) {
  // The format 00 pads to two digits, so 7 becomes "07". The text of B holds a backslash and an n,
  // which become a line break when the table is set.
  const auto texts = MakeTexts({{"A:LEVEL", "Level {0:00}"}, {"A:TWO", "{0} of {1}"}, {"B", "One\\nTwo"}});
  EXPECT_EQ(texts->Translate("A:LEVEL", 7), "Level 07");
  EXPECT_EQ(texts->Translate("B"), "One\nTwo");
  EXPECT_EQ(texts->GetRawValue("A:LEVEL"), "Level {0:00}");
  // Keys are matched with their letter case, so this one is missing and comes back in brackets.
  EXPECT_EQ(texts->Translate("a:level", 7), "[a:level]");
  // Blank keys count as missing, yet the brackets keep their exact spaces.
  for (const char* each : {"", "  "}) {
    EXPECT_FALSE(texts->HasKey(each));
    EXPECT_EQ(texts->Translate(each), "[" + std::string(each) + "]");
  }
  // One value cannot fill two placeholders, so the stored text is returned as it is.
  EXPECT_EQ(texts->Translate("A:TWO", 1), "{0} of {1}");

  auto& manager = dynamic_cast<LocalizationManager&>(*texts);
  EXPECT_EQ(manager.GetKeysByAlias("A:"), (std::vector<std::string>{"A:LEVEL", "A:TWO"}));
  // The two checks after this one show that a rejected table leaves both the language and the
  // texts alone.
  EXPECT_FALSE(manager.SetLocalisation("fr", nullptr));
  EXPECT_EQ(manager.SelectedLanguage(), "en");
  EXPECT_TRUE(texts->HasKey("B"));
}

TEST_F(LocalisationTest, TheApplicationBringsItsFirstTexts) {
  _user->Language = "fr";
  Start();
  EXPECT_EQ(Texts().Translate("HELLO"), "Bonjour");
  EXPECT_EQ(_user->Store->LanguageConstraint->Default(), "en");

  _user->Language = "de";
  // There is no embedded German file. The English texts are loaded instead, while the selected
  // language stays "de".
  Assets().LoadEmbeddedLanguage("de");
  EXPECT_EQ(Texts().Translate("HELLO"), "Hello\nyou");
  EXPECT_EQ(Texts().SelectedLanguage(), "de");

  // With no language set for the user, the selector reports the default.
  _user->Language = "";
  EXPECT_EQ(Selector().LanguageCode(), "en");
}

TEST_F(LocalisationTest, TheClientStartsWithoutAnyTexts) {
  // Removes the English file as well, so the fallback has nothing to load.
  _stage.Platform().Files->Delete(_stage.Platform().Folders->InstalledData + "/Resources");
  std::string failure;
  // The failure arrives through this event and not as an exception from Start, so the client goes
  // on starting. An exception_ptr gives access to its message only after a rethrow.
  const Callback<std::exception_ptr> note([&](const std::exception_ptr& each) {
    try {
      std::rethrow_exception(each);
    } catch (const Exception& exception) {
      failure = exception.Message();
    }
  });
  BasePromise::OnCallbackException += note;
  Start();
  // The event is static and the handler refers to a local string, so it must be removed before the
  // test ends.
  BasePromise::OnCallbackException -= note;
  EXPECT_EQ(failure, "No locale found for language: en");
  EXPECT_EQ(Texts().Translate("HELLO"), "[HELLO]");
}

TEST_F(LocalisationTest, TheProfilesLanguageIsDownloaded) {
  Start();
  _files->Texts["https://cdn/locale/Resources/main_fr.json"] = R"({"HELLO": "Salut"})";
  // The type decides the extension: "json" gives main_fr.json, while a blank type gives an address
  // without one.
  PublishLocale({{"Resources/main_fr", "json"}, {"Resources/jackpottickers", " "}});
  _profile->PlayerProfileLanguageReceived("fr");
  const auto download = Assets().DownloadAssets();
  EXPECT_TRUE(download.IsDone());
  EXPECT_EQ(Texts().Translate("HELLO"), "Salut");
  EXPECT_EQ(Texts().SelectedLanguage(), "fr");
  EXPECT_EQ(_files->Group, "Locale alone");
  EXPECT_EQ(_analytics->Locales, "en-us fr");
  // The language came from the profile, so it must not be sent back there.
  EXPECT_TRUE(_profile->Languages.empty());

  _files->Texts["https://cdn/locale/Resources/jackpottickers"] = "[1]";
  EXPECT_EQ(Assets().GetAsset("Resources/jackpottickers").Result(), "[1]");
  // Other files use a group of their own, so clearing old files in it leaves the downloaded texts
  // in "Locale" alone.
  EXPECT_EQ(_files->Group, "LocaleFiles alone");
  EXPECT_EQ(Assets().GetAsset("Resources/other").Result(), "");

  // An unsupported language is replaced by the default one.
  _profile->PlayerProfileLanguageReceived("xx");
  EXPECT_EQ(Selector().LanguageCode(), "en");
}

TEST_F(LocalisationTest, ANewPlayersLanguageIsDownloadedBeforeTheBackendKnowsIt) {
  _user->Language = "fr";
  Start();
  _files->Texts["https://cdn/locale/Resources/main_fr.json"] = R"({"HELLO": "Salut"})";
  PublishLocale({{"Resources/main_fr", "json"}});
  // An empty language means that the profile has none yet, so the client sends its own, "fr".
  _profile->PlayerProfileLanguageReceived("");
  EXPECT_EQ(_profile->Languages, std::vector<std::string>{"fr"});
  // The profile update is still pending here, and the download must not wait for it.
  Spawn(Assets().DownloadAssets());
  EXPECT_EQ(Texts().Translate("HELLO"), "Salut");
}

TEST_F(LocalisationTest, TheTextsStayWhenThereAreNoNewOnes) {
  Start();
  Assets().SetSelectedLanguage("en");
  const auto expectOld = [&] { EXPECT_EQ(Texts().Translate("HELLO"), "Hello\nyou"); };

  // Data without a locale component is no error: the download succeeds and changes nothing.
  _router->Publish<api::init::IInitData>(std::make_shared<api::init::InitData>());
  EXPECT_FALSE(Fails(Assets().DownloadAssets()));
  expectOld();

  // A listed file that cannot be fetched does fail the task, unlike a missing listing.
  PublishLocale({{"Resources/main_en", "json"}});
  EXPECT_TRUE(Fails(Assets().DownloadAssets())) << "the file is missing";
  // Three ways to be broken: no JSON at all, an array in place of the object, and a number in
  // place of a text. In each case the old table must survive.
  for (const char* broken : {"", "[]", R"({"HELLO": 5})"}) {
    _files->Texts["https://cdn/locale/Resources/main_en.json"] = broken;
    EXPECT_TRUE(Fails(Assets().DownloadAssets())) << broken;
    expectOld();
  }

  _files->Texts["https://cdn/locale/Resources/main_en.json"] = R"({"HELLO": "Hi"})";
  // The file is valid by now, so the old text can only mean that the reset dropped the published
  // component and nothing was downloaded.
  Composition::Reset(_stage.Container());
  EXPECT_FALSE(Fails(Assets().DownloadAssets())) << "no component since the restart";
  expectOld();
}

TEST_F(LocalisationTest, PlayersChooseAmongTheLanguagesByName) {
  const auto configuration = Languages();
  const LocalisedLanguages& languages = *configuration->LocalisedLanguages;
  EXPECT_EQ(languages.LanguageNames()[0], "Français");
  EXPECT_EQ(languages.CodeForName("Deutsch"), "de");
  EXPECT_EQ(languages.CodeForName("deutsch"), "en");
  // Indexes start at zero in the order fr, en, de.
  EXPECT_EQ(languages.IndexOfCode("de"), 2);
  EXPECT_EQ(languages.IndexOfCode("xx"), -1);

  Start();
  const auto change = Selector().SetPlayerLanguage("de");
  // The new code is visible at once, although the task stays pending until the profile update is
  // answered.
  EXPECT_EQ(Selector().LanguageCode(), "de");
  EXPECT_EQ(_profile->Languages, std::vector<std::string>{"de"});
  EXPECT_FALSE(change.IsDone());
}

TEST_F(LocalisationTest, TheDevicesLanguageHasACode) {
  // Chinese without a stated script maps to the traditional code, and an unknown language to
  // English.
  const std::pair<SystemLanguage, const char*> cases[] = {{SystemLanguage::Chinese, "zh_tw"},
                                                          {SystemLanguage::ChineseSimplified, "zh_cn"},
                                                          {SystemLanguage::Turkish, "tr"},
                                                          {SystemLanguage::Unknown, "en"}};
  for (const auto& [language, code] : cases) {
    // Changed between calls without a restart, so the converter has to read the device each time.
    _stage.Platform().Device->Facts.Language = language;
    EXPECT_EQ(DeviceLocaleConverter::GetSystemLanguage(), code);
  }
}

TEST_F(LocalisationTest, MaintenanceIsReadFromTheRemoteConfiguration) {
  Start();
  auto& remote = _stage.Container().Get<IRemoteConfigModel>();
  auto& online = *_stage.Platform().OnlineServices;
  // Nothing has been loaded yet, so this is the default of the data struct.
  EXPECT_EQ(remote.CoolDownPeriod(), TimeSpan::FromSeconds(30)) << "asked for when the backend told of it";

  // The lower-case name must still match, the unknown member must be ignored, and the absent retry
  // time must keep its default of 30 seconds.
  online.Configuration = JsonObject{{"maintenanceenabled", true}, {"MaintenanceMessage", "Back soon"}, {"other", 1}};
  Spawn(remote.LoadRemoteConfig());
  EXPECT_TRUE(remote.IsMaintenanceEnabled());
  EXPECT_EQ(remote.RemoteConfigData()->MaintenanceMessage, "Back soon");
  EXPECT_EQ(remote.CoolDownPeriod(), TimeSpan::FromSeconds(30));
  // Disabling hides the loaded data without dropping it, so enabling reports maintenance again
  // with no further load. The list of calls below confirms this with just two fetches.
  RunDebugCommand("DisableRemoteConfig");
  EXPECT_FALSE(remote.IsMaintenanceEnabled());
  RunDebugCommand("EnableRemoteConfig");
  EXPECT_TRUE(remote.IsMaintenanceEnabled());

  online.Configuration = JsonObject{{"MaintenanceEnabled", true}, {"MaintenanceRetryAfterSeconds", 90}};
  Spawn(remote.LoadRemoteConfig());
  EXPECT_EQ(remote.CoolDownPeriod(), TimeSpan::FromSeconds(90));
  // The second load initialises again but does not sign in, because the session from the first one
  // is still there.
  EXPECT_EQ(online.Calls, (std::vector<std::string>{"initialize", "sign in", "environment staging", "fetch",
                                                    "initialize", "environment staging", "fetch"}));

  // The load itself must not fail. It replaces the data of the previous success with null, so
  // maintenance is no longer reported.
  online.Failure = "No connection";
  EXPECT_FALSE(Fails(remote.LoadRemoteConfig()));
  EXPECT_FALSE(remote.IsMaintenanceEnabled());
  EXPECT_EQ(remote.RemoteConfigData(), nullptr);
}

TEST_F(LocalisationTest, AFileStandsInForTheVendorsConfigurations) {
  const std::string path = _stage.Platform().Folders->StreamingAssets + "/remote_config.json";
  OfflineServices services(_stage.Platform().Files, path);
  services.SetEnvironment("staging");
  // The file does not exist yet, which is an error and not an empty configuration.
  EXPECT_THROW(services.FetchConfiguration().Result(), IoException);
  // Written after the services were created, so the file must be read at the fetch and not in the
  // constructor.
  _stage.Platform().Files->Write(path, R"({"staging": {"MaintenanceEnabled": true}})");
  EXPECT_EQ(services.FetchConfiguration().Result()["MaintenanceEnabled"], Json(true));
  services.SetEnvironment("production");
  // The file has no member for this environment, which gives null. RemoteConfigService rejects
  // such an answer, as it is not an object.
  EXPECT_TRUE(services.FetchConfiguration().Result().IsNull());
}

}  // namespace
}  // namespace qs::localisation
