/*
 * Checks which rewards of the last season are offered after the change, when they are offered, and
 * how the boxes that the backend granted are counted. The fixture puts a fake season model and
 * fake feature flags into the container before a model is created from it. The tests then load
 * entries, let time pass on the stage and ask the model what it holds. They change the fakes while
 * a model is alive, for instance to mark the popup as seen.
 */
#include <gmock/gmock.h>

#include "client/core/app/feature_setting.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/seasons/turnover/impl/season_end_rewards_model.h"
#include "client/features/seasons/turnover/impl/season_end_uncollected_rewards_model.h"

namespace qs::seasons {
namespace {

using rewards::RewardType;
using testing::ElementsAre;

struct Seasons final : Object, FakeSeasonModel {};

class SeasonEndTest : public rewards::CollectionFixture {
 protected:
  SeasonEndTest() {
    Container& container = _stage.Container();
    container.Instance(_seasons).As<ISeasonModel>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    app::BindSlot(container, "AlarmScheduler");
    // The tests write to this season through Current.Value() without a null check, so it has to
    // exist before they run.
    _seasons->Current.Set(std::make_shared<SeasonInfo>());
    _flags->Enabled.insert("uncollected_season_reward");
    _flags->Available.Set(true);
  }

  std::shared_ptr<SeasonEndUncollectedRewardsModel> MakeModel() {
    const auto model = _stage.Container().Create<SeasonEndUncollectedRewardsModel>();
    model->Initialize();
    return model;
  }
  // Entry 2 alone fits: entry 1 does not name the last season as its source, and entry 3 does but
  // is already collected.
  void LoadLeftRewards() {
    const auto collected = std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
        .UncollectedRewardId = 3, .Source = Source::ZarnelMilestonePrevSeason, .Collected = true});
    Load({Entry(1, rewards::samples::Coins()), Entry(2, rewards::samples::Coins(), Source::ZarnelMilestonePrevSeason),
          collected});
  }
  void Delay(float seconds) {
    const auto setting = std::make_shared<app::SeasonEndUncollectedRewardSetting>();
    setting->Delay = seconds;
    _flags->Settings = {setting};
  }

  const std::shared_ptr<Seasons> _seasons = Make<Seasons>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
};

TEST_F(SeasonEndTest, OffersWhatWasLeftOfTheLastSeason) {
  const auto model = MakeModel();
  LoadLeftRewards();
  EXPECT_THAT(Ids(rewards::UncollectedRewardSeq(model->SeasonChangeUncollectedRewards())), ElementsAre(2));
  // Taken before the second load, which brings 2 again together with 4. Consuming the older list
  // must remove 2 and leave 4, which was not in it.
  const auto offered = model->SeasonChangeUncollectedRewards();
  Load({Entry(2, rewards::samples::Coins(), Source::ZarnelMilestonePrevSeason),
        Entry(4, rewards::samples::Coins(), Source::ZarnelMilestonePrevSeason)});
  model->ConsumeSeasonEndRewards(offered);
  EXPECT_THAT(Ids(rewards::UncollectedRewardSeq(model->SeasonChangeUncollectedRewards())), ElementsAre(4));

  _flags->Enabled.clear();
  const auto switchedOff = MakeModel();
  LoadLeftRewards();
  EXPECT_FALSE(switchedOff->HasUncollectedRewardsFromLastSeason());
}

TEST_F(SeasonEndTest, HoldsTheRewardsBackUntilTheNewSeasonIsSeen) {
  const auto model = MakeModel();
  Delay(5);
  EXPECT_TRUE(model->IsSeasonEndRewardsDelayConfigured());
  LoadLeftRewards();
  // Six seconds exceed the delay of 5, so it is the unseen popup that holds the rewards back here.
  _stage.Wait(6);
  EXPECT_FALSE(model->HasUncollectedRewardsFromLastSeason());
  _seasons->Current.Value()->IsPopUpSeen = true;
  _stage.Wait(5);
  EXPECT_TRUE(model->HasUncollectedRewardsFromLastSeason());

  _seasons->Current.Value()->IsPopUpSeen = false;
  LoadLeftRewards();
  // The load above waits for the popup again. The reset must drop it, or it would come out once
  // the popup is seen and the 6 seconds are over.
  model->Reset();
  _seasons->Current.Value()->IsPopUpSeen = true;
  _stage.Wait(6);
  EXPECT_FALSE(model->HasUncollectedRewardsFromLastSeason()) << "a restart begins anew";
}

TEST_F(SeasonEndTest, AddsTheBoxesThatTheBackendGranted) {
  const auto box = [] {
    return rewards::MakeReward<api::shared::CollectablesBoxReward>(
        RewardType::CollectablesBox, std::make_shared<api::shared::CollectablesBoxAward>());
  };
  const auto pack = std::make_shared<api::shared::RewardPack>();
  pack->Rewards = {rewards::samples::Coins(), box()};
  const auto previous = std::make_shared<SeasonInfo>();
  previous->AutocollectedRewards = std::make_shared<const std::vector<std::shared_ptr<rewards::IReward>>>(
      std::vector<std::shared_ptr<rewards::IReward>>{
          rewards::MakeReward<api::shared::RewardPackReward>(RewardType::RewardPack, pack), box()});
  _seasons->Current.Value()->PreviousSeasonInfo = previous;

  _stage.Container().Create<SeasonEndRewardsModel>()->AddBoxesToAlbum();
  // One box lies inside the pack and one beside it, so a count of 2 shows that packs are opened
  // and that coins are left out.
  EXPECT_THAT(_owners->Given, testing::Contains("boxes 2"));
}

}  // namespace
}  // namespace qs::seasons
