/*
 * Runs backend data and asset records through the real models and checks what callers get from
 * them. SettingsTest publishes JSON through the data router and then asks the flag and experiment
 * models for the outcome. The store tests write values on a fake platform and read them back.
 * ConfigurationTest builds configuration records from JSON, with assets that are made up on
 * demand. Within a test the steps build on each other, since models and stored values live on from
 * one to the next.
 */
#include <gtest/gtest.h>

#include "api/init/records.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/configuration/jackpot_win_notification_view_configuration.h"
#include "client/core/app/configuration/text_asset_references.h"
#include "client/core/app/configuration/tier_type_configuration.h"
#include "client/core/app/impl/ab_test_model.h"
#include "client/core/app/impl/feature_flags_model.h"
#include "client/core/app/impl/persistent_store_model.h"
#include "client/core/app/impl/settings_factory.h"
#include "client/core/device/file_manager_factory.h"
#include "client/core/localisation/localised_languages.h"
#include "client/core/wiring/composition.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "engine/assets/asset_finder.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/assets/template_reader.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/stage.h"

namespace qs::app {
namespace {

using api::init::IInitData;

// Feeds backend data to the real models.
class SettingsTest : public testing::Test {
 protected:
  // The bindings come first, so that the router and the settings factory can be found when the
  // models are created.
  SettingsTest() {
    Container_->Bind<network::DataRouterService>().As<network::IDataRouterService>();
    Container_->Bind<SettingsFactory>().As<ISettingsFactory>();
    Flags = Container_->Create<FeatureFlagsModel>();
    const auto tests = Container_->Create<ABTestModel>();
    tests->Initialize();
    Tests = tests;
  }

  // Parses the text into a concrete record but publishes it as IInitData, since the router is
  // addressed by the interface type.
  void Publish(const std::string& json) {
    Container_->Get<network::IDataRouterService>().Publish<IInitData>(api::Read<api::init::InitData>(json));
  }
  void PublishFlags(const std::string& flags) { Publish(R"({"settings": {"feature_flags": [)" + flags + "]}}"); }
  // Reads a setting from a single flag with this value and these parameters.
  template <class Setting>
  std::shared_ptr<const Setting> Read(const std::string& value, const std::string& parameters = "") {
    // The flag's name comes from a default-made Setting, so a test need not repeat it. The
    // parameters go in as raw JSON: either nothing or objects separated by commas, such as those
    // from Float().
    PublishFlags(R"({"name": ")" + std::string(Setting().Id()) + R"(", "value": ")" + value + R"(", "parameters": [)" +
                 parameters + "]}");
    return Flags->GetSetting<Setting>();
  }
  // The value goes in without quotes, as a JSON number: Float("delay", "5") gives {"type":
  // "float", "name": "delay", "value": 5}.
  static std::string Float(const std::string& name, const std::string& value) {
    return R"({"type": "float", "name": ")" + name + R"(", "value": )" + value + "}";
  }
  // Adds another experiment with the same name and the variant "second". Each test that uses this
  // helper thereby also checks that the first record of a name counts.
  void PublishTest(const std::string& name, const std::string& variant, const std::string& parameters = "") {
    Publish(R"({"ab_testing": [{"experiment_name": ")" + name + R"(", "value": ")" + variant + R"(", "parameters": [)" +
            parameters + R"(]}, {"experiment_name": ")" + name + R"(", "value": "second"}]})");
  }

  // Declared first, so this reference to the container is released after those to the models.
  std::shared_ptr<Container> Container_ = Make<Container>();
  std::shared_ptr<FeatureFlagsModel> Flags;
  std::shared_ptr<IABTestModel> Tests;
};

TEST_F(SettingsTest, KnowsFlagsByTheFirstOfTheirName) {
  std::string heard;
  // Binding reports the current value at once, which gives the first "no ".
  Flags->AreFeatureFlagsAvailable().Bind(Callback<bool>([&](bool are) { heard += are ? "yes " : "no "; }));
  EXPECT_FALSE(Flags->IsFeatureEnabled("a"));
  // Flag "a" and its parameter "n" both occur twice. The flag's enabled record comes first, and
  // the string "n" stands before the integer one.
  PublishFlags(R"({"name": "a", "value": "enabled", "parameters": [{"type": "string", "name": "n", "value": "5"},
                   {"type": "int", "name": "n", "value": 7}]},
                  {"name": "a", "value": "disabled"}, {"name": "b", "value": "Enabled"},
                  {"name": "c", "value": "disabled", "parameters": [{"type": "int", "name": "n", "value": 7}]})");
  EXPECT_TRUE(Flags->IsFeatureEnabled("a"));
  // IsFeatureEnabled() respects case, so "Enabled" does not switch the flag on.
  EXPECT_FALSE(Flags->IsFeatureEnabled("b"));
  // The search for an integer passes over the string of the same name that stands before it.
  EXPECT_EQ(Flags->GetIntFeatureFlagParameter("a", "n"), 7);
  // A flag that is disabled gives no parameters, although its record holds n = 7.
  EXPECT_EQ(Flags->GetIntFeatureFlagParameter("c", "n"), std::nullopt);
  EXPECT_EQ(FeatureFlagExtensions::GetStringFeatureFlagParameterValue(Flags->GetFeatureFlag("a")->Parameters, "n"),
            "5");

  Flags->Reset();
  EXPECT_FALSE(Flags->IsFeatureEnabled("a"));
  Publish("{}");
  EXPECT_FALSE(Flags->IsFeatureEnabled("a"));
  // The sequence is "no " from binding, "yes " from the flags, "no " from Reset() and "yes " from
  // the empty data. Data without flags thus still makes them available.
  EXPECT_EQ(heard, "no yes no yes ");
}

TEST_F(SettingsTest, ReadsSettingsFromTheirFlags) {
  EXPECT_FALSE(Flags->GetSetting<const AdsRotationDurationFeatureSetting>());
  // A disabled flag leaves the delay at 0 and its parameter unused.
  EXPECT_EQ(Read<AdsRotationDurationFeatureSetting>("disabled", Float("delay", "5"))->Delay, 0);
  // This setting replaces the negative delay by 2, while 0 is a valid delay and stays.
  // SeasonEndUncollectedRewardSetting below gives -1 for the same parameter.
  EXPECT_EQ(Read<AdsRotationDurationFeatureSetting>("is_enabled", Float("delay", "-1"))->Delay, 2);
  EXPECT_EQ(Read<AdsRotationDurationFeatureSetting>("is_enabled", Float("delay", "0"))->Delay, 0);
  EXPECT_EQ(Read<SeasonEndUncollectedRewardSetting>("enabled2", Float("delay", "-1"))->Delay, -1);
  EXPECT_TRUE(Read<AgeStoreFeatureSettings>("ENABLED")->IsEnabled);

  // Kept across the next publish to show that the settings object is updated in place. A cooldown
  // alone does not enable the setting, and its 1.5 comes out as 2.
  const auto wait = Read<RewardedAdsWaitSettings>("enabled", Float("cooldown", "1.5"));
  EXPECT_FALSE(wait->IsEnabled);
  EXPECT_EQ(wait->CooldownDuration, 2);
  Read<RewardedAdsWaitSettings>("enabled", Float("waitDuration", "3"));
  EXPECT_TRUE(wait->IsEnabled) << "one object for every list";
  // The new list has no cooldown, so the value falls back to 0 instead of keeping the former 2.
  EXPECT_EQ(wait->CooldownDuration, 0);

  // Splitting at the commas trims the blanks but keeps the empty entry between the two adjacent
  // commas, so four entries come out.
  const auto digits = R"({"type": "string", "name": "gaid_last_digits", "value": "1, 2,,3 "})";
  EXPECT_EQ(Read<VantorWebsocketSettings>("enabled", digits)->SupportedAccountLastDigits,
            (std::vector<std::string>{"1", "2", "", "3"}));
  EXPECT_TRUE(Read<VantorWebsocketSettings>("disabled", digits)->SupportedAccountLastDigits.empty());
}

TEST_F(SettingsTest, TellsAnEmptyVariantFromNone) {
  PublishTest("crm_hub", "");
  EXPECT_TRUE(Tests->IsExperimentEnabled("crm_hub"));
  // Written out by hand, because PublishTest() gives each record a variant and this case needs a
  // record without one.
  Publish(R"({"ab_testing": [{"experiment_name": "crm_hub"}]})");
  EXPECT_FALSE(Tests->IsExperimentEnabled("crm_hub"));
}

TEST_F(SettingsTest, ReadsExperimentsFromTheirVariants) {
  int refreshes = 0;
  Tests->ABTestsRefreshed += [&] { ++refreshes; };
  // Before any data arrives the answers differ: a lookup by name says no, but the charms
  // experiment counts as enabled.
  EXPECT_FALSE(Tests->IsExperimentEnabled("crm_hub"));
  EXPECT_TRUE(CharmsAbExperiment::IsCharmsExperimentEnabled(*Tests));

  PublishTest("crm_hub", "disabled");
  EXPECT_FALSE(Tests->IsExperimentEnabled("crm_hub"));
  EXPECT_TRUE(CrmInboxAbExperiment::IsCrmInboxExperimentEnabled(*Tests));
  // Only the exact lower-case "disabled" switches an experiment off, so this spelling leaves it
  // on.
  PublishTest("crm_hub", "Disabled");
  EXPECT_TRUE(Tests->IsExperimentEnabled("crm_hub"));

  struct Case {
    const char* Variant;
    bool IsEnabled;
    std::int64_t Threshold;
  };
  // A number counts only behind "enabled_with_threshold-", so the 70 in "enabled-70" is ignored.
  // If the number is missing or unreadable, as in "soon", the experiment stays enabled with a
  // threshold of 0. A variant that does not enable it also gives 0, even with 5000 behind it.
  const Case cases[] = {{"enabled", true, 0},
                        {"enabled-70", true, 0},
                        {"enabled_with_threshold-5000", true, 5000},
                        {"enabled_with_threshold", true, 0},
                        {"enabled_with_threshold-soon", true, 0},
                        {" ", false, 0},
                        {"disabled-5000", false, 0}};
  for (const Case& each : cases) {
    PublishTest("native_application_observer", each.Variant);
    // No case expects -1, so the comparison also proves that the call sets the threshold when the
    // experiment is off.
    std::int64_t threshold = -1;
    EXPECT_EQ(ApplicationObserverAbExperiment::IsApplicationObserverEnabled(Tests->ABTests(), threshold),
              each.IsEnabled);
    EXPECT_EQ(threshold, each.Threshold) << each.Variant;
  }

  PublishTest("mobile_metrics", "enabled", Float("duration", "1.5"));
  EXPECT_EQ(MobileMetricsAbExperiment::GetMobileMetricsDuration(Tests->ABTests()), 1.5f);
  Publish("{}");
  // Without experiments in the data there is no list at all, and the duration below has to cope
  // with that by giving 0.
  EXPECT_FALSE(Tests->ABTests());
  EXPECT_EQ(MobileMetricsAbExperiment::GetMobileMetricsDuration(Tests->ABTests()), 0);
  // One refresh for each publish since the listener was added: two for crm_hub, seven for the
  // cases, one for mobile_metrics and one for the empty data, so 2 + 7 + 1 + 1 = 11.
  EXPECT_EQ(refreshes, 11);
}

TEST(PersistentStoreModelTest, KeepsThreeKindsOfFactsUnderOneKey) {
  // Declared before the model, so that it is in place when the model is made and outlives it.
  FakePlatform platform;
  const auto model = Make<PersistentStoreModel>();
  EXPECT_TRUE(model->AddOrUpdateKeyAndValue("key", 5));
  EXPECT_TRUE(model->AddOrUpdateKeyAndValue("key", "text"));
  // Both refused calls leave the store as it was: the reads below still find "text" and 5.
  EXPECT_FALSE(model->AddOrUpdateKeyAndValue("key", ""));
  EXPECT_FALSE(model->AddOrUpdateKeyAndValue("", 5));
  std::string text;
  std::int64_t number = 0;
  // Starts at 1 to show that the failed read below clears it to 0.
  double real = 1;
  EXPECT_TRUE(model->GetValueWithKey("key", text) && model->GetValueWithKey("key", number));
  EXPECT_EQ(text + std::to_string(number), "text5");
  EXPECT_FALSE(model->GetValueWithKey("key", real));
  EXPECT_EQ(real, 0);

  EXPECT_TRUE(model->RemoveKey("key"));
  EXPECT_FALSE(model->GetValueWithKey("key", text));
  // RemoveKey() has taken only the string, so the integer 5 still counts as content of the key.
  EXPECT_TRUE(model->ContainsKey("key"));
  // The first call removes the integer. The second finds nothing left under the key and still
  // returns true.
  EXPECT_TRUE(model->RemoveKey("key") && model->RemoveKey("key"));
  EXPECT_FALSE(model->ContainsKey("key"));
}

TEST(PersistentStoreModelTest, KeepsObjectsAsIndentedJson) {
  FakePlatform platform;
  const auto model = Make<PersistentStoreModel>();
  // The key holds brackets, and the string holds a quote, a brace and a comma. Indentation that
  // took these for structure would break the text apart. The inner empty object has to stay on one
  // line as {}.
  const Json value = JsonObject{{"a [b]", JsonArray{1, JsonObject()}}, {"c", "\"{,"}};
  EXPECT_TRUE(model->AddOrUpdateKeyAndValueForObject("key", value));
  std::string text;
  model->GetValueWithKey("key", text);
  EXPECT_EQ(text, "{\n  \"a [b]\": [\n    1,\n    {}\n  ],\n  \"c\": \"\\\"{,\"\n}");
  Json read;
  EXPECT_TRUE(model->GetObjectValueWithKey("key", read));
  EXPECT_EQ(read, value);

  std::vector<int> numbers{1};
  // The stored object is no list of integers, so parsing throws. The target is cleared before the
  // store is read, so it is already empty at this point.
  EXPECT_THROW(model->GetObjectValueWithKey("key", numbers), JsonException);
  EXPECT_FALSE(model->GetObjectValueWithKey("other", numbers));
  EXPECT_TRUE(numbers.empty());
  numbers = {1, 2};
  EXPECT_TRUE(model->AddOrUpdateKeyAndValueForObject("key", numbers));
  // A second model does the reading, so the list has to come from the storage that both share and
  // not from the memory of the first. As the target is cleared first, its old content cannot make
  // the comparison pass.
  EXPECT_TRUE(Make<PersistentStoreModel>()->GetObjectValueWithKey("key", numbers));
  EXPECT_EQ(numbers, (std::vector{1, 2}));
}

// Creates any asset that a record refers to on demand, with the requested name.
class GrownAssets final : public IAssetFinder {
 public:
  std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) override {
    // The key joins name and type, so one name can serve assets of different types, and repeated
    // requests get the same object. This is a reference into the map, so the assignments in the
    // returns below also store the new asset. Map references stay valid when other entries are
    // added.
    auto& known = _assets[{std::string(name), type.Key.Name()}];
    if (known) return known;
    if (type.Data) return known = GrowData(*type.Data, std::string(name), Growth::Minimal);
    if (type.Key == TypeKey::Of<GameObject>()) return known = Make<GameObject>(std::string(name));
    return known = MakeAssetStandIn(type.Key, std::string(name));
  }

 private:
  std::map<std::pair<std::string, std::string>, std::shared_ptr<Object>> _assets;
};

class ConfigurationTest : public testing::Test {
 protected:
  template <class T>
  std::shared_ptr<T> Read(const std::string& fields) {
    // Wraps the fields in a record with the type name of T, the form that ReadData() takes. Names
    // of assets among the fields are looked up in _assets, which makes up whatever is asked for.
    return AsAsset<T>(
        ReadData(Json::Parse(R"({"type": ")" + DataType::Of<T>().Name() + R"(", "fields": )" + fields + "}"), _assets));
  }

  Stage Stage_;
  GrownAssets _assets;
};

TEST_F(ConfigurationTest, ChoosesJackpotArtByTheme) {
  const auto tiles = Read<GameTileTemplateConfiguration>(R"({
      "TopTierJackpotBarConfiguration": "top", "DrellickEffectTemplate": "drellick", "QuellstarEffectTemplate": "usual",
      "_jackpotBarTemplates": [{"ThemeName": "TopTierJackpot", "Template": "no"}, {"ThemeName": "own", "Template": "own"}],
      "_genericJackpotBarTemplates":
          [{"ThemeName": "any", "Tiers1Template": "one", "Tiers2Template": "two", "Tiers3Template": "three"}]})");
  const auto barOf = [&](const char* theme, int tiers) {
    const auto bar = tiles->GetJackpotBarConfigurationForTheme(theme, tiers);
    return bar ? bar->Name : "none";
  };
  // The dedicated field wins over the list, which has an entry for the same theme with the
  // template "no".
  EXPECT_EQ(barOf("TopTierJackpot", 1), "top");
  EXPECT_EQ(barOf("own", 1), "own");
  // The generic entry chooses by the number of tiers: 1 gives "one", 2 gives "two", and both 5 and
  // 0 end at the template for three.
  EXPECT_EQ(barOf("any", 1) + barOf("any", 2) + barOf("any", 5) + barOf("any", 0), "onetwothreethree");
  EXPECT_EQ(barOf("", 1) + barOf("other", 1), "nonenone");
  EXPECT_EQ(tiles->GetLinkEffect("Drellick").Original().Name(), "drellick");
  EXPECT_EQ(tiles->GetLinkEffect("").Original().Name(), "usual");

  const auto banners = Read<JackpotWinNotificationViewConfiguration>(R"({
      "DefaultTemplate": "usual", "SallowgateTemplate": "special",
      "_templates": [{"ThemeName": "own", "Template": "own"}]})");
  const auto bannerOf = [&](const char* tier, const char* theme) {
    return banners->GetTemplateForLinkTheme(tier, theme).Original().Name();
  };
  // The tier alone is not enough for the special banner: without a theme it gets the default.
  EXPECT_EQ(bannerOf("sallowgate", ""), "usual");
  // With a theme given, the special template of the tier comes before the list entry for that
  // theme.
  EXPECT_EQ(bannerOf("sallowgate", "own"), "special");
  EXPECT_EQ(bannerOf("", "own"), "own");
  // Neither the tier nor the theme has a template of its own, so the default is used.
  EXPECT_EQ(bannerOf("grand", "other"), "usual");
}

TEST_F(ConfigurationTest, StylesTheTextsOfATier) {
  const auto tiers = Read<TierTypeConfiguration>(
      R"({"GrandTierType": "grand.png", "MegaTierType": "mega.png", "GrandTierTypeTextStyle": "style"})");
  // The tier is found regardless of case: "GRAND" leads to the grand sprite.
  EXPECT_EQ(tiers->GetSpriteForTierType("GRAND")->Name, "grand.png");
  EXPECT_EQ(tiers->GetSpriteForTierType("mega")->Name, "mega.png");
  EXPECT_FALSE(tiers->GetSpriteForTierType(""));
  EXPECT_TRUE(tiers->GetTextStyleForTierType("grand"));
  // The record names no text style for this tier, so the result is null although its sprite
  // exists.
  EXPECT_FALSE(tiers->GetTextStyleForTierType("mega"));

  Text& text = Stage_.Canvas().AddChild("text").Add<Text>();
  text.SetColor({0, 1, 0, 1});
  // Without UseColor the style's red is ignored and the text stays green, while the material is
  // applied all the same.
  TextStyle::ApplyStyle(text, *Read<TextStyle>(R"({"TextColor": [1, 0, 0, 1], "Material": "gold"})"));
  EXPECT_EQ(*text.Tint, (Color{0, 1, 0, 1}));
  EXPECT_EQ(text.SharedMaterial()->Name, "gold");
  // Now the colour is taken over. This style names no material, so the text keeps "gold" from the
  // style before.
  TextStyle::ApplyStyle(text, *Read<TextStyle>(R"({"TextColor": [1, 0, 0, 1], "UseColor": true})"));
  EXPECT_EQ(*text.Tint, (Color{1, 0, 0, 1}));
  EXPECT_EQ(text.SharedMaterial()->Name, "gold");
}

TEST_F(ConfigurationTest, LetsTextsNameTheFontsOfTheClient) {
  auto& known = Stage_.Engine().Get<TextAssets>();
  // The repeated font and the null entry check that prewarming copes with both.
  const auto references =
      Read<TextAssetReferences>(R"({"FontAssets": ["plain", "plain", null], "FontMaterial": ["gold"]})");
  // Added before the prewarming to show that PrewarmText() replaces the known fonts instead of
  // adding to them.
  known.AddFont(Make<Font>("old", nullptr));
  references->PrewarmText();
  EXPECT_FALSE(known.FindFont("old"));
  EXPECT_TRUE(known.FindFont("plain"));
  // Materials are found regardless of case, since the record spells this one "gold".
  EXPECT_TRUE(known.FindMaterial("GOLD"));
}

}  // namespace
}  // namespace qs::app
