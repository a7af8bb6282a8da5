#include "client/core/app/ui_state_model.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/entry/test/entry_fixture.h"
#include "client/features/collectables/entry/ui/collectables_season_ended_popup.h"
#include "client/features/collectables/entry/ui/collectables_tutorial_popups.h"
#include "client/features/collectables/entry/ui/collectables_uncollected_rewards_popup.h"
#include "client/features/collectables/entry/ui/uncollected_collectable_gift_rewards_popup.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::collectables {
namespace {

using rewards::samples::Coins;
using rewards::samples::Pack;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class CollectablesPopupsTest : public EntryFixture {
 protected:
  using Reward = std::shared_ptr<api::shared::IReward>;

  static constexpr const char* kCollect = "POST /api/rewards/collect";

  // The ids count from 1.
  static std::shared_ptr<views::IPayloadInjector> Rewards(const std::vector<Reward>& items, bool areCollected = false) {
    rewards::UncollectedRewardList rewards;
    for (const auto& each : items) {
      rewards.push_back(std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
          .UncollectedRewardId = std::ssize(rewards) + 1, .Item = each, .Collected = areCollected}));
    }
    return views::Payload(std::move(rewards));
  }
  std::vector<std::string> CollectedIds() {
    std::vector<std::string> ids;
    for (const auto& request : _stage.Backend().Sent(kCollect)) {
      for (const auto& each : request.Query) ids.push_back(each.second);
    }
    return ids;
  }
  void Close(const views::CataloguedView& view) {
    _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(view->LayerId);
    _stage.WaitUntil([&] { return !IsOpen(view); });
  }
  std::int64_t CoinCounter() { return _stage.Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins); }
};

TEST_F(CollectablesPopupsTest, TellThatTheSeasonHasEnded) {
  _stage.StartWithCards();
  auto& popup = Open<CollectablesSeasonEndedPopupView>(ViewDefinitions::CollectablesSeasonEndedPopup);
  const auto& panels = popup.SeasonSpecificDetailContainer->Children();
  EXPECT_THAT(panels, IsEmpty());
  _stage.Assets->Content[CollectablesSeasonEndedPopupPresenter::DetailAssetWithLeaderboardName] =
      GrowTemplate<CollectablesSeasonEndJackpotLeaderboardView>();
  for (int i = 0; i < 2; ++i) _stage.Assets->OnCollectablesAssetsLoaded();
  ASSERT_EQ(panels.size(), 1u);
  EXPECT_TRUE(_stage.Shows("1. Ada"));
  EXPECT_TRUE(_stage.Shows("2. Ben"));

  _stage.Get<app::IUIStateModel>().UpdateState(app::UIState::CollectablesHome, true);
  _stage.Tap(popup.CloseButton);
  _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::CollectablesSeasonEndedPopup); });
  EXPECT_FALSE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::CollectablesHome));
  EXPECT_FALSE(_stage.Get<ICollectablesSeasonEndModel>().IsAssetsAvailableAndCanShowSeasonEndPopUp().Value());
}

TEST_F(CollectablesPopupsTest, WelcomeThePlayerAndLeadToTheCards) {
  _stage.StartWithCards();
  auto& popup = Open<CollectablesWelcomeTutorialPopupView>(ViewDefinitions::CollectablesWelcomeTutorialPopup);
  EXPECT_TRUE(_tutorials->IsWelcomeSeen);
  EXPECT_TRUE(_tutorials->IsWelcomeFlagSet);
  _stage.Tap(popup.ConfirmButton);
  _stage.WaitForView(*ViewDefinitions::CollectablesLoading);
  EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesWelcomeTutorialPopup));
}

TEST_F(CollectablesPopupsTest, ExplainOnlyWhatIsSwitchedOn) {
  _stage.SwitchOn({"feature_collectables"});
  _stage.StartWithCards();
  auto& popup = Open<CollectablesMainTutorialPopupView>(ViewDefinitions::CollectablesMainTutorialPopup);
  EXPECT_EQ(popup.Pages->PageViews.size(), 1u);
  EXPECT_FALSE(popup.Pages->PrestigeTutorialCard->IsActive());
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::CollectablesMainTutorialPopup); });
}

TEST_F(CollectablesPopupsTest, HandOverGifts) {
  _stage.StartWithCards();
  const auto open = [this] {
    return &Open<UncollectedCollectableGiftRewardsPopupView>(
        ViewDefinitions::CollectablesGiftPopup,
        {.Payload = Rewards({Pack("reward_pack_gold", {Coins()}), Pack("reward_pack_gold", {Coins()})})});
  };
  auto* popup = open();
  EXPECT_EQ(popup->Orbs->LeftAnchor->Owner().Children().size(), 1u) << "two orbs of one kind";

  _stage.ExpectError("400");
  _stage.Backend().Answer(kCollect, {.Status = 400});
  _stage.Tap(popup->ClaimButton);
  EXPECT_FALSE(popup->ClaimButton->Interactable);
  _stage.WaitUntil([&] { return popup->ClaimButton->Interactable; });
  Close(ViewDefinitions::CollectablesGiftPopup);

  const ScriptedAnswer paid{.Body = R"({"user": {"currencies": [{"type": "coins", "value": 700}]}})", .Frames = 5};
  _stage.Backend().Answer(kCollect, paid);
  _stage.Tap(open()->ClaimButton);
  Close(ViewDefinitions::CollectablesGiftPopup);
  _stage.Wait(2);
  EXPECT_FALSE(IsOpen(ViewDefinitions::RewardPacksReveal));
  EXPECT_EQ(CoinCounter(), 700);

  _stage.Tap(open()->ClaimButton);
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesGiftPopup));
}

TEST_F(CollectablesPopupsTest, HandOverWhatNewLevelsBrought) {
  _stage.StartWithCards();
  const auto open = [this](const std::vector<Reward>& items, bool areCollected) {
    return &Open<CollectablesUncollectedRewardsPopupView>(ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup,
                                                          {.Payload = Rewards(items, areCollected)});
  };
  const auto isOpen = [this] { return IsOpen(ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup); };
  _stage.Tap(open({Coins(5)}, true)->ClaimButton);
  _stage.WaitUntil([&] { return !isOpen(); });
  EXPECT_THAT(CollectedIds(), IsEmpty()) << "the backend has collected them already";

  _stage.Backend().Answer(kCollect, {.Body = "{}"});
  _stage.Tap(open({rewards::samples::Item({}), Coins(5)}, false)->ClaimButton);
  _stage.WaitUntil([&] { return !isOpen(); });
  EXPECT_THAT(CollectedIds(), ElementsAre("2", "1")) << "items come last";

  _stage.Tap(open({Pack("reward_pack_gold", {Coins()})}, true)->ClaimButton);
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
}

}  // namespace
}  // namespace qs::collectables
