/*
 * Checks which CRM targets count as valid and where they lead when followed, with fakes in place
 * of the features behind them. A target goes from a JSON string through Target(), which reads it
 * as part of a whole CRM, into either the validity checker (IsValid, IsValidForBanner) or
 * GameUiCrmCommand (Follow). The tests steer the answers by changing public fields of the fakes
 * between checks, so later lines of a test depend on the state that earlier ones left. The bar
 * fakes and Destinations write calls down as text, and Follow collects both lists.
 */
#include <gmock/gmock.h>

#include "api/bonuses/records.h"
#include "api/crm/records.h"
#include "api/runtime/reader.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"
#include "client/features/crm/routing/impl/game_ui_crm_command.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/lobby/bottom_bar/testing/fake_bar_features.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/missions/progress_pack/testing/fake_progress_pack.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/seasons/challenges/testing/fake_seasonal_challenges_model.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/testing/idle_root_view_manager.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::crm {
namespace {

using lobby::UiTarget;
using testing::ElementsAre;
using testing::IsEmpty;

struct TestRootViews final : Object, views::IdleRootViewManager {};
struct TestLiveOps final : Object, liveops::FakeLiveOpsModel {};
struct TestChallenges final : Object, seasons::FakeSeasonalChallengesModel {};
struct TestAds final : Object, marketing::IRewardedAdsService {
  bool CanShowRewardedAd() const override { return HasAd; }
  // The name alone decides, so a test picks the answer by the placement it writes into the target.
  bool IsPlacementCapped(const std::string& placement) const override { return placement == "capped"; }
  Seq<std::shared_ptr<api::ads::IPlacement>> Placements() const override { return {}; }
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }
  // True from the start: a test has to clear it to see an ad target refused for want of an ad.
  bool HasAd = true;
};

// What else the targets open.
struct Destinations final : Object,
                            lobby::ILobbyModel,
                            missions::IMissionsHubAnalyticsModel,
                            piggybank::IOpenPiggyBankCommand,
                            utils::IUrlNavigationService,
                            zarnel::IOpenZarnelWheelCommand {
  using Interfaces = TypeList<ILobbyModel, IMissionsHubAnalyticsModel, IOpenPiggyBankCommand, IUrlNavigationService,
                              IOpenZarnelWheelCommand>;

  std::optional<int> LastPlayedGameId() const override { return {}; }
  void SetLastPlayedGameId(std::optional<int>) override {}
  // Handed out by reference, so what the command writes can be read from Requested afterwards.
  collections::IMutableBindableProperty<std::optional<int>>& RequestedGameId() override { return Requested; }
  collections::IMutableBindableProperty<bool>& IsInMaximisedState() override { return _isMaximised; }
  // The one analytics call that is written down. The others stay silent, so they cannot upset the
  // exact lists that Follow is compared with.
  void LogMissionsHubFeatureViewClicked(const std::string& id, const std::string& location) override {
    Calls.push_back("clicked " + id + " in " + location);
  }
  void LogMissionsHubFeatureViewOpened(const std::string&) override {}
  void LogMissionsHubFeatureViewClosed(const std::string&) override {}
  void LogMissionsHubZarnelMilestoneCollected(const std::string&) override {}
  void LogMissionsHubSeasonalChallengesCollected(const std::string&) override {}
  void LogMissionsHubMissionPlayInteraction(const std::string&, const std::string&, const std::string&, int) override {}
  // The parameter lists tell the two commands apart: one string is the piggy bank, three arguments
  // are the wheel.
  void Execute(std::string location) override { Calls.push_back("piggy bank from " + location); }
  void OpenURL(const std::string& url) override { Calls.push_back("page " + url); }
  void Execute(std::string bonus, std::string source, bool) override {
    Calls.push_back("wheel " + bonus + " from " + source);
  }

  std::vector<std::string> Calls;
  collections::MutableBindableProperty<std::optional<int>> Requested;

 private:
  collections::MutableBindableProperty<bool> _isMaximised;
};

// GoogleTest builds a new fixture for each test, so switches and recorded calls do not carry over
// from one test to the next.
class FeatureTargetsTest : public testing::Test {
 protected:
  FeatureTargetsTest() {
    app::BindSlot(*_container, "CrmTargetValidityCheckerProvider");
    _container->Instance(_rootViews).As<views::IRootViewManager>();
    _container->Bind<TestLiveOps>().As<liveops::ILiveOpsModel>();
    _container->Instance(_challenges).As<seasons::ISeasonalChallengesModel>();
    _container->Instance(_ads).As<marketing::IRewardedAdsService>();
    _container->Instance(_progressPack).As<missions::IMissionProgressPackModel>();
    // The interfaces listed in Destinations::Interfaces lead to this one object, so their calls
    // land in one list in the order they were made.
    _container->Instance(_destinations).AsAllInterfaces();
    _container->Instance(_views).As<views::IQuellstarViewManager>();
    _container->Instance(_session).As<slots::ICurrentGameSession>();
    _container->Bind<views::CommandFactory>();
    _rootViews->State = views::RootViewState::Lobby;
    // The gold wheel is tied to item 7; the test of multiple targets compares item targets with
    // that id.
    _offers.Wheels->Bonuses["gold"] =
        api::Read<api::bonuses::ItemConsumeBonus>(R"({"allocated_item": {"allocated_item_id": "7"}})");
  }

  // The closing "}}" ends the delivery method and the CRM, so `json` must be one complete value.
  static std::shared_ptr<api::crm::ICrmTarget> Target(const std::string& json) {
    return api::Read<api::crm::Crm>(R"({"delivery_method": {"type": "image_popup", "target": )" + json + "}}")
        ->DeliveryMethod->Target;
  }
  // The text is pasted between the brackets as it is, so several targets must already be separated
  // by commas.
  static std::string Multiple(const std::string& targets) {
    return R"({"type": "multiple", "targets": [)" + targets + "]}";
  }
  bool IsValid(const std::string& json) {
    return _container->Get<ICrmTargetValidCheckerProvider>().IsValid(Target(json));
  }
  // Can be stricter than IsValid: a liveops_collectible for "race" passes there and fails here.
  bool IsValidForBanner(const std::string& json) {
    return _container->Get<ICrmTargetValidCheckerProvider>().IsValidForBanner(Target(json));
  }
  // The "77" comes back in the wheel's source as crm_event::77 and as the id of the missions
  // click. Calls of the bar stand first in the result, whatever their real order relative to those
  // of Destinations.
  std::vector<std::string> Follow(const std::string& json, const std::string& location = {}) {
    _container->Create<GameUiCrmCommand>()->Execute(Target(json), "77", location);
    auto calls = _bar.TakeCalls();
    // The exchange leaves the recorded list empty, so the next Follow returns just its own calls.
    for (auto& each : std::exchange(_destinations->Calls, {})) calls.push_back(std::move(each));
    return calls;
  }

  struct Session final : Object, slots::FakeGameSession {};

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<TestRootViews> _rootViews = Make<TestRootViews>();
  const std::shared_ptr<TestChallenges> _challenges = Make<TestChallenges>();
  const std::shared_ptr<TestAds> _ads = Make<TestAds>();
  const std::shared_ptr<missions::FakeMissionProgressPackModel> _progressPack =
      Make<missions::FakeMissionProgressPackModel>();
  const std::shared_ptr<Destinations> _destinations = Make<Destinations>();
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
  const std::shared_ptr<Session> _session = Make<Session>();
  // Both take the container by reference, so they must stay declared after it: members are built
  // in this order and destroyed in reverse. They are ready before the constructor's body runs,
  // which writes to _offers.Wheels.
  lobby::FakeOfferFeatures _offers{*_container};
  lobby::FakeBarFeatures _bar{*_container};
};

TEST_F(FeatureTargetsTest, AScreenIsOfferedWhileItsFeatureIsOn) {
  using jackpot_tower::JackpotTowerStatus;
  // Closures let one loop drive features that are switched in different ways: by a flag, a status
  // or the size of a list. For the challenges, resize(true) leaves one entry and resize(false)
  // none.
  const struct {
    const char* Element;
    std::function<void(bool)> Switch;
  } cases[] = {
      {"collectables_album", [&](bool isOn) { _bar.Collectables.SetAvailable(isOn); }},
      {"special_wheel", [&](bool isOn) { _offers.Wheels->IsOn = isOn; }},
      {"charms_summon", [&](bool isOn) { _bar.Charms.IsOn = isOn; }},
      {"rolling_offer", [&](bool isOn) { _offers.RollingOffer->IsOn = isOn; }},
      {"seasonal_challenges", [&](bool isOn) { _challenges->Challenges.resize(isOn); }},
      {"non_incremental_dial_a_deal", [&](bool isOn) { _offers.DialADeal->IsOn = isOn; }},
      {"reward_chase", [&](bool isOn) { _offers.GoldenCases->IsOn = isOn; }},
      {"jackpot_tower",
       [&](bool isOn) {
         // A tower that is still initialising already counts as on.
         _bar.Tower.State.Set(isOn ? JackpotTowerStatus::InitializationInProgress : JackpotTowerStatus::Expired);
       }},
      {"Moonrusk", [&](bool isOn) { _bar.Crash.IsInCatalogue = isOn; }},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Element);
    // On comes before off, so the second answer must follow the change of state, and each feature
    // is left off when the loop ends.
    for (const bool isOn : {true, false}) {
      each.Switch(isOn);
      EXPECT_EQ(IsValid(UiTarget(each.Element)), isOn);
      EXPECT_EQ(IsValidForBanner(UiTarget(each.Element)), isOn);
    }
  }
  // The parameter picks the event, so the same element is valid for one event and invalid for
  // another.
  EXPECT_TRUE(IsValid(UiTarget("live_ops", "race")));
  EXPECT_FALSE(IsValid(UiTarget("live_ops", "over")));
  EXPECT_TRUE(IsValid(UiTarget("settings")));

  // The loop left the tower Expired, which is enough to refuse it. The status is changed first so
  // that the refusal below comes from the game being on screen.
  _bar.Tower.State.Set(JackpotTowerStatus::FreeAccessAvailable);
  _rootViews->State = views::RootViewState::Game;
  EXPECT_FALSE(IsValid(UiTarget("jackpot_tower")));

  // The loop switched the deal off, so it is turned on again. Without a bundle it can still be
  // opened, but a banner for it is refused. The root view is still Game here, which does not stop
  // this target.
  _offers.DialADeal->IsOn = true;
  _offers.DialADeal->HasBundle = false;
  EXPECT_TRUE(IsValid(UiTarget("non_incremental_dial_a_deal")));
  EXPECT_FALSE(IsValidForBanner(UiTarget("non_incremental_dial_a_deal")));
}

TEST_F(FeatureTargetsTest, AMultipleTargetNeedsAllThatItsPopupShows) {
  EXPECT_TRUE(IsValidForBanner(R"({"type": "coins"})"));
  EXPECT_TRUE(IsValid(Multiple(R"({"type": "coins"}, {"type": "gems"})")));
  // One unsuitable member spoils the whole: coins are valid alone and with gems, yet not beside
  // user_provided_detail.
  EXPECT_FALSE(IsValid(Multiple(R"({"type": "coins"}, {"type": "user_provided_detail"})")));
  EXPECT_FALSE(IsValid(Multiple(R"({"type": "coins"}, )" + UiTarget("rolling_offer"))));

  const auto event = [](const char* name) {
    return std::string(R"({"type": "liveops_collectible", "event_internal_name": ")") + name + R"("})";
  };
  EXPECT_TRUE(IsValid(event("race")));
  EXPECT_FALSE(IsValid(event("over")));
  EXPECT_FALSE(IsValidForBanner(event("race")));

  const auto ad = [](const char* placement) {
    return std::string(R"({"type": "display_ad", "placement_name": ")") + placement + R"("})";
  };
  EXPECT_TRUE(IsValid(ad("spot")));
  EXPECT_FALSE(IsValid(ad(" ")));
  // Coins are valid by themselves, so the capped ad is what makes the whole target invalid.
  EXPECT_FALSE(IsValid(Multiple(R"({"type": "coins"}, )" + ad("capped"))));
  _ads->HasAd = false;
  EXPECT_FALSE(IsValid(ad("spot")));

  // Pairs an item with the gold wheel. The item's id has to equal the one in the wheel's bonus,
  // which the constructor set to 7.
  const auto wheelWithItem = [](const std::string& id) {
    return Multiple(R"({"type": "allocated_item", "item_info": {"allocated_item_id": ")" + id + R"("}}, )" +
                    UiTarget("special_wheel", "gold"));
  };
  // The ids match, but the wheel is off until the next line. Once it is on, 7 equals 7 and passes,
  // while 8 does not.
  EXPECT_FALSE(IsValid(wheelWithItem("7")));
  _offers.Wheels->IsOn = true;
  EXPECT_TRUE(IsValid(wheelWithItem("7")));
  EXPECT_FALSE(IsValid(wheelWithItem("8")));
  // No bonus is set for "silver", and no item target asks for a match, so a wheel that is on is
  // enough.
  EXPECT_TRUE(IsValid(Multiple(UiTarget("special_wheel", "silver") + ", " + UiTarget("missions"))));
}

TEST_F(FeatureTargetsTest, LeadToTheirPlaces) {
  EXPECT_THAT(Follow(UiTarget("special_wheel", "gold")), ElementsAre("wheel gold from crm_event::77"));
  // Without a location the text ends after "from "; the next line shows that a given location is
  // passed on unchanged.
  EXPECT_THAT(Follow(UiTarget("piggy_bank")), ElementsAre("piggy bank from "));
  EXPECT_THAT(Follow(UiTarget("piggy_bank"), "crm_tile"), ElementsAre("piggy bank from crm_tile"));
  EXPECT_THAT(Follow(UiTarget("starscapes_album")), ElementsAre("starscapes from Crm"));
  EXPECT_THAT(Follow(UiTarget("collectables_album")), ElementsAre("load collectables from "));
  EXPECT_THAT(Follow(UiTarget("charms_summary")), ElementsAre("charms FRAGMENT_REVEAL from Crm"));
  // The view opens through the bar and the click is logged through Destinations, hence the two
  // entries.
  EXPECT_THAT(Follow(UiTarget("missions_bolton")), ElementsAre("BoltOnMissions from None", "clicked 77 in Crm"));
  EXPECT_THAT(Follow(UiTarget("Moonrusk")), ElementsAre("crash"));
  EXPECT_THAT(Follow(UiTarget("plinko")), IsEmpty());
  EXPECT_THAT(Follow(R"({"type": "url", "target_url": "https://a"})"), ElementsAre("page https://a"));
  // A url target without an address opens nothing.
  EXPECT_THAT(Follow(R"({"type": "url"})"), IsEmpty());
  // So far no target has gone through the view manager; "urv" is the first that does, so its
  // result is checked there and not in Follow's list.
  EXPECT_EQ(_views->Opened, nullptr);
  Follow(UiTarget("urv"));
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::UncollectedOrbsView));

  // Game 5 is already open, so asking for it requests nothing. Game 6 differs from the open one
  // and is requested.
  _session->OpenGame = 5;
  Follow(R"({"type": "game", "game_id": 5})");
  EXPECT_EQ(_destinations->Requested.Value(), std::nullopt);
  Follow(R"({"type": "game", "game_id": 6})");
  EXPECT_EQ(_destinations->Requested.Value(), 6);
}

}  // namespace
}  // namespace qs::crm
