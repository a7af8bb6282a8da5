/*
 * Tests the hub's reward flags, its analytics events and the season header against fakes. The
 * fixtures register the fakes in a container first and create the real model or presenter
 * afterwards, since these inject their dependencies while they are constructed. A test then
 * changes a fake, raises its event where needed, and checks the flag, the recorded events or the
 * scene. For the header, the scene is flattened to text, one line for each tier.
 */
#include <gmock/gmock.h>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/hub/impl/missions_hub_analytics_model.h"
#include "client/features/missions/hub/impl/missions_hub_model.h"
#include "client/features/missions/hub/ui/mission_hub_season_header_presenter.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/testing/fake_missions_hub.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/seasons/challenges/testing/fake_seasonal_challenges_model.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/testing/log_lines.h"

namespace qs::missions {
namespace {

using rewards::RewardSourceType;
using testing::ElementsAre;
using testing::EndsWith;

struct Missions final : Object, FakeMissionsModel {};
struct Track final : Object, rewards::FakeTierRewardsModel {};
struct Challenges final : Object, seasons::FakeSeasonalChallengesModel {};

class MissionsHubModelTest : public testing::Test {
 protected:
  // The hub's members are injected as it is created, so these bindings have to exist before
  // MakeHub is called.
  MissionsHubModelTest() {
    _container->Instance(_flags).As<app::IFeatureFlagsModel>();
    _container->Instance(_missions).As<IMissionsModel>();
    _container->Instance(_track).As<rewards::ITierRewardsModel>();
    _container->Instance(_challenges).As<seasons::ISeasonalChallengesModel>();
    _container->Instance(_uncollected).As<rewards::IUncollectedRewardsModel>();
  }

  // Initialize is part of making the hub, so whatever a test sets beforehand reaches it as an
  // existing value and not as a change.
  std::shared_ptr<MissionsHubModel> MakeHub() {
    const auto hub = _container->Create<MissionsHubModel>();
    hub->Initialize();
    return hub;
  }
  // The only mission, with a reward waiting for its objective.
  void SetMission(const char* displayType, RewardSourceType source) {
    auto mission = std::make_shared<Mission>();
    mission->DisplayType = displayType;
    mission->Objectives = {std::make_shared<Objective>()};
    mission->Objectives[0]->InstanceId = "first";
    _missions->All = {mission};
    // The reward names the same objective id, "first", as the mission above, which ties the two
    // together.
    _uncollected->SetUncollectedRewards({rewards::samples::Uncollected(rewards::samples::Coins(), "first", source)});
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<Missions> _missions = Make<Missions>();
  const std::shared_ptr<Track> _track = Make<Track>();
  const std::shared_ptr<Challenges> _challenges = Make<Challenges>();
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> _uncollected =
      Make<rewards::FakeUncollectedRewardsModel>();
};

TEST_F(MissionsHubModelTest, TellsWhichTabsHaveRewardsToCollect) {
  // Set before the hub exists, so the first check shows that Initialize picks up the present
  // count. The change to 0 then tests the listener.
  _track->Uncollected.Set(1);
  const auto hub = MakeHub();
  EXPECT_TRUE(hub->HasAnyExtraTiersUncollectedRewards().Value());
  _track->Uncollected.Set(0);
  EXPECT_FALSE(hub->HasAnyExtraTiersUncollectedRewards().Value());

  // No event is needed here, because the hub returns the challenges model's own property.
  _challenges->HasRewards.Set(true);
  EXPECT_TRUE(hub->HasAnySeasonalUncollectedRewards().Value());

  // Both the mission's display type and the reward's source matter: "daily_mission" fails with the
  // source that "space_map" passes with, and "persistent" fails with a milestone as the source.
  const std::tuple<const char*, RewardSourceType, bool> cases[] = {
      {"space_map", RewardSourceType::Objective, true},
      {"daily_mission", RewardSourceType::Objective, false},
      {"persistent_frenzy_missions", RewardSourceType::PersistentFrenzyMissionsObjective, true},
      {"persistent", RewardSourceType::ZarnelMilestone, false},
  };
  for (const auto& [displayType, source, hasRewards] : cases) {
    SetMission(displayType, source);
    // The hub looks at the missions and rewards only in its handlers, so the event has to be
    // raised after the data is in place.
    _missions->MissionsUpdatedPostprocess();
    EXPECT_EQ(hub->HasAnyPersistenceUncollectedRewards().Value(), hasRewards) << displayType;
    // Resetting also makes each case start from false, so a true result can't be left over from
    // the case before.
    hub->Reset();
    EXPECT_FALSE(hub->HasAnyPersistenceUncollectedRewards().Value()) << "the next account may have none";
  }

  SetMission("space_map", RewardSourceType::Objective);
  // The missions event is not raised this time, so the flag can only come from the subscription to
  // the rewards.
  _uncollected->Updated();
  EXPECT_TRUE(hub->HasAnyPersistenceUncollectedRewards().Value()) << "it arrives after its mission";
  _uncollected->SetUncollectedRewards({});
  _uncollected->Updated();
  EXPECT_FALSE(hub->HasAnyPersistenceUncollectedRewards().Value()) << "all are collected";
}

TEST_F(MissionsHubModelTest, IsSwitchedByItsFlag) {
  _flags->Available.Set(true);
  // Flags being available is not enough: the feature stays off until its own name is among the
  // enabled ones.
  EXPECT_FALSE(MakeHub()->IsFeatureEnabled());
  _flags->Enabled.insert("missions_hub");
  EXPECT_TRUE(MakeHub()->IsFeatureEnabled());
}

TEST(MissionsHubAnalytics, UseTheCurrentLocationWhereNoneIsGiven) {
  const auto container = Make<Container>();
  const auto sent = Make<analytics::RecordingAnalytics>();
  // One recorder serves as both services, so the location set on it is the one its events fall
  // back to.
  container->Instance(sent).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
  const auto model = container->Create<MissionsHubAnalyticsModel>();
  // The capital letter tells this current location from the "lobby" passed below, so the expected
  // lines show where each location came from.
  sent->SetLocation("Lobby");
  model->LogMissionsHubFeatureViewClicked("mission_top_bar", "");
  model->LogMissionsHubFeatureViewOpened("lobby");
  model->LogMissionsHubFeatureViewClosed("mission_hub_daily");
  model->LogMissionsHubMissionPlayInteraction("mission_play_clicked", "mission_hub_daily", "abc", 12);

  std::vector<std::string> events;
  for (const auto& each : sent->Events) {
    // A dash marks a field that was not sent: the closing event has neither item type nor item id,
    // which gives two dashes.
    events.push_back(Format("{0} {1} {2} {3}", each.ActionType, each.ItemType.value_or("-"), each.ItemId.value_or("-"),
                            each.Location.value_or("-")));
  }
  EXPECT_THAT(events, ElementsAre("feature_view_clicked - mission_top_bar Lobby",  //
                                  "feature_view_opened - mission_hub lobby",       //
                                  "feature_view_closed - - mission_hub_daily",
                                  "mission_play_clicked game abc-12 mission_hub_daily"));
}

struct SeasonAssets final : Object, seasons::FakeSeasonAssets {
  // The badge is there from the start, but the logo stays unset until a test provides one.
  SeasonAssets() { Badge = std::make_shared<Sprite>(); }
};

class SeasonHeaderTest : public testing::Test {
 protected:
  SeasonHeaderTest() {
    // The formatter takes the letter for thousands from the localized texts. With "K", a
    // requirement of 10000 reads 10K in the expected lines.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"}});
    _stage.Container().Instance(_hub).As<IMissionsHubModel>();
    _stage.Container().Instance(_track).As<rewards::ITierRewardsModel>();
    _stage.Container().Instance(_assets).As<seasons::ISeasonAssetsDownloadManager>();
    _stage.Container().Instance(_monitoring).As<monitoring::INewRelicEvents>();
    _stage.Presenters().Bind<MissionHubSeasonHeaderView, MissionHubSeasonHeaderPresenter>();

    auto ladder = std::make_shared<rewards::RewardTierList>();
    for (int i = 0; i < 4; ++i) {
      // Gives four tiers with ids 10 to 13, indices 0 to 3 and requirements of 0, 10000, 20000 and
      // 30000.
      ladder->push_back(
          std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Id = 10 + i, .From = 10'000 * i, .TierIndex = i}));
    }
    _track->Ladder.Set(ladder);
    // Done before a presenter exists, so this tier is read by Initialize. Later calls to SetTier
    // arrive through OnChange.
    SetTier(0);
  }

  void SetTier(int index) { _track->ServerTier.Set(_track->Ladder.Value()->at(static_cast<std::size_t>(index))); }

  MissionHubSeasonHeaderView& Open() {
    auto& view = _stage.Open<MissionHubSeasonHeaderView>();
    _stage.Presenters().CreatePresenter(view);
    _stage.Step();
    return view;
  }
  // The tiers in the order of the scene, with what each shows.
  static std::string Tiers(const MissionHubSeasonHeaderView& view) {
    std::string tiers;
    for (const auto* each : view.TiersTargetContainer->Owner().GetAllInChildren<MissionsHubSeasonHeaderTierItem>()) {
      // Keeps what follows the underscore, so "RewardTierItem_3" becomes "3". Without an
      // underscore, find returns npos, adding 1 wraps to 0, and the whole name is kept.
      tiers += each->Name().substr(each->Name().find('_') + 1);
      if (each->LinkObject->IsActive()) tiers += " linked";
      if (each->LockedIndicator->IsActive()) tiers += " locked " + each->RequiredZarnelText->GetText();
      if (each->CurrentTierIndicator->IsActive()) tiers += " current";
      if (each->FinalTierActiveIndicator->IsActive()) tiers += " final";
      tiers += "\n";
    }
    return tiers;
  }

  views::ViewStage _stage;
  std::vector<std::string> _calls;
  const std::shared_ptr<FakeMissionsHub> _hub = Make<FakeMissionsHub>(_calls);
  const std::shared_ptr<Track> _track = Make<Track>();
  const std::shared_ptr<SeasonAssets> _assets = Make<SeasonAssets>();
  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
};

TEST_F(SeasonHeaderTest, ShowsTheTiersAndFollowsThePlayersTier) {
  _hub->IsOn = true;
  const auto& view = Open();
  const std::string zarnel = utils::CurrencyFormatUtil::Format(0, effects::CollectionItemType::Zarnel, true, false);
  // Formatting 0 gives the icon markup followed by one digit. Cutting off that digit leaves the
  // markup that precedes each amount.
  const std::string icon = zarnel.substr(0, zarnel.size() - 1);
  // The highest tier comes first in the scene. The player is at tier 0, so 3, 2 and 1 are locked
  // and show their requirements, and 0 has no link because it is the lowest.
  EXPECT_EQ(Tiers(view),
            Format("3 linked locked {0}30K\n2 linked locked {0}20K\n1 linked locked {0}10K\n0 current\n", icon));
  // The width is 100 of padding and one tile width for each of the four tiers.
  EXPECT_FLOAT_EQ(view.ScrollContainerRectTransform->Size().X, 100 + 4 * view.TileItemTemplateRectTransform->Size().X);
  EXPECT_EQ(_monitoring->Events.back().Payload["metadata_0"].Or(""), "Reward is null: False");

  // A new season brings new tiers, in which the player can have the same place.
  const auto former = std::make_shared<rewards::RewardTier>(*_track->Ladder.Value()->at(3));
  // The copy has index 3 but another address, so this passes only if tiers are matched by index.
  // Four lines instead of eight also show that the items of the first setup are gone.
  _track->ServerTier.Set(former);
  EXPECT_EQ(Tiers(view), "3 linked current final\n2 linked\n1 linked\n0\n");
}

TEST_F(SeasonHeaderTest, ScrollsToTheHalfWithThePlayersTier) {
  _hub->IsOn = true;
  auto& view = Open();
  // The scroll rect gets its content here, so that it has something to move when the position is
  // set.
  view.TiersScrollRect->Content = view.ScrollContainerRectTransform.Get();
  // With four tiers, tier 1 gives 2/4 = 0.5, which just counts as the second half, and tier 0
  // gives 0.25. Tier 0 comes after tier 1 so that the position has to move back from 1.
  for (const auto& [tier, position] : {std::pair(1, 1.0f), {0, 0.0f}, {3, 1.0f}}) {
    SetTier(tier);
    EXPECT_FLOAT_EQ(view.TiersScrollRect->NormalizedPosition(Axis::Horizontal), position) << tier;
  }
}

TEST_F(SeasonHeaderTest, ShowsTheLogoOnceThereIsOne) {
  _hub->IsOn = true;
  // Created before the view opens, because the warning is logged during Initialize.
  const LogLines warnings(LogLevel::Warn);
  const auto& view = Open();
  EXPECT_THAT(warnings(), ElementsAre(EndsWith("SeasonHeader : Missing NewSeasonLogoConfiguration")));

  _assets->Logo = std::make_shared<app::TierBadgesConfiguration>();
  _assets->Logo->SeasonLogo = std::make_shared<Sprite>();
  // Providing a logo notifies nobody. It is the tier change that makes the presenter configure the
  // header again and find it.
  SetTier(1);
  EXPECT_EQ(view.SeasonLogoImage->GetSprite(), _assets->Logo->Logo());
  EXPECT_FALSE(view.SeasonLogoGlowImage->Owner().IsActive()) << "the season has no glow";
}

TEST_F(SeasonHeaderTest, StaysEmptyWithoutTheHubOrWithoutTiers) {
  // Four tiers exist, but with the hub off Initialize returns before it draws or subscribes.
  EXPECT_EQ(Tiers(Open()), "");
  _hub->IsOn = true;
  // A missing list reaches the view as an empty one, which returns before it would read the last
  // tier.
  _track->Ladder.Set(nullptr);
  EXPECT_EQ(Tiers(Open()), "");
  // The event is recorded for a missing list too, with the other text.
  EXPECT_EQ(_monitoring->Events.back().Payload["metadata_0"].Or(""), "Reward is null: True");
}

}  // namespace
}  // namespace qs::missions
