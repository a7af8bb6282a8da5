/*
 * Runs the entry popups inside a whole client with a scripted backend, from opening to closing.
 * Rewards reach a popup through its payload in three states: held by the backend alone, known to
 * the client's model as well, or already paid. The tests then claim or close, and check the
 * requests sent, the balance on screen and the view that follows. The client has to be started
 * with its cards before a popup is opened.
 */
#include "api/runtime/reader.h"
#include "api/uncollected_rewards/records.h"
#include "base/text.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/data_router.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/entry/test/entry_fixture.h"
#include "client/features/collectables/entry/ui/collectables_season_ended_popup.h"
#include "client/features/collectables/entry/ui/collectables_tutorial_popups.h"
#include "client/features/collectables/entry/ui/collectables_uncollected_rewards_popup.h"
#include "client/features/collectables/entry/ui/uncollected_collectable_gift_rewards_popup.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class CollectablesPopupsTest : public EntryFixture {
 protected:
  static constexpr const char* kCollect = "POST /api/rewards/collect";
  static constexpr const char* kCoins = R"({"type": "coins", "value": 5})";
  // A pack with coins inside. Claiming it leads to the reveal screen, which plain coins don't
  // need.
  static constexpr const char* kOrb = R"({"type": "reward_pack", "value": {"reward_pack_id": 7,
      "asset_id": "reward_pack_gold", "rewards": [{"type": "coins", "value": 5}]}})";

  // Rewards that the backend holds for the player. The ids count from 1.
  rewards::UncollectedRewardList Grant(const std::vector<std::string>& items) {
    std::vector<std::string> rewards;
    for (const auto& each : items) {
      // The size is read before the push, so two items get the ids 1 and 2.
      rewards.push_back(R"({"source": "collectable_gift", "uncollected_reward_id": )" +
                        std::to_string(rewards.size() + 1) + R"(, "item": )" + each + "}");
    }
    const std::string list = R"({"uncollected_rewards": [)" + Join(rewards, ",") + "]}";
    _stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = list});
    // Reads the same JSON that the backend will answer with, so the ids in a popup's payload match
    // those the backend lists.
    return *api::Read<api::uncollected_rewards::UncollectedRewardsData>(list)->UncollectedRewards;
  }
  // The client knows of them too.
  rewards::UncollectedRewardList Give(const std::vector<std::string>& items) {
    auto rewards = Grant(items);
    auto& model = _stage.Get<rewards::IUncollectedRewardsModel>();
    model.GetUncollectedRewards();
    // The fetch ends later, so the test waits until the model holds as many rewards as were
    // granted.
    _stage.WaitUntil([&] { return model.UncollectedRewards().size() == items.size(); });
    return rewards;
  }
  // Rewards that the backend has paid already.
  static rewards::UncollectedRewardList Paid(std::shared_ptr<api::shared::IReward> item) {
    // Collected is what tells the popup that no request is needed. No id is set, as none will be
    // sent.
    return {std::make_shared<api::shared::UncollectedReward>(
        api::shared::UncollectedReward{.Item = std::move(item), .Collected = true})};
  }
  // The ids travel as a repeated query parameter, not in the body. They are gathered over the
  // recorded collect requests in sending order, so a test can check the order as well as the set.
  std::vector<std::string> CollectedIds() {
    std::vector<std::string> ids;
    for (const auto& request : _stage.Backend().Sent(kCollect)) {
      for (const auto& [name, value] : request.Query) {
        if (name == "uncollected_reward_ids[]") ids.push_back(value);
      }
    }
    return ids;
  }
  void Close(const views::CataloguedView& view) {
    // Closes from outside, without the popup's own buttons, to show what happens when a view goes
    // away before or without a claim.
    _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(view->LayerId);
    _stage.WaitUntil([&] { return !IsOpen(view); });
  }
};

TEST_F(CollectablesPopupsTest, TellThatTheSeasonHasEnded) {
  _stage.StartWithCards();
  auto& popup = Open<CollectablesSeasonEndedPopupView>(ViewDefinitions::CollectablesSeasonEndedPopup);
  // Kept as a reference to the live list, so the later size check sees panels added after this
  // line.
  const auto& panels = popup.SeasonSpecificDetailContainer->Children();
  EXPECT_THAT(panels, IsEmpty());
  // The template is supplied after the popup has opened, so the panel can appear only through the
  // event raised below.
  _stage.Assets->Content[CollectablesSeasonEndedPopupPresenter::DetailAssetWithLeaderboardName] =
      GrowTemplate<CollectablesSeasonEndJackpotLeaderboardView>();
  // Raised twice on purpose: the popup must still end up with one panel, not two.
  for (int i = 0; i < 2; ++i) _stage.Assets->OnCollectablesAssetsLoaded();
  ASSERT_EQ(panels.size(), 1u);
  // Both names come from the leaderboard of set 4 in the fixture's season.
  EXPECT_TRUE(_stage.Shows("1. Ada"));
  EXPECT_TRUE(_stage.Shows("2. Ben"));

  // Marks the home as active first, so that the check below proves that closing the popup clears
  // the state.
  _stage.Get<app::IUIStateModel>().UpdateState(app::UIState::CollectablesHome, true);
  _stage.Tap(popup.CloseButton);
  _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::CollectablesSeasonEndedPopup); });
  EXPECT_FALSE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::CollectablesHome));
  // Closing also counts as having seen the popup, so it isn't due again.
  EXPECT_FALSE(_stage.Get<ICollectablesSeasonEndModel>().IsAssetsAvailableAndCanShowSeasonEndPopUp().Value());
}

TEST_F(CollectablesPopupsTest, WelcomeThePlayerAndLeadToTheCards) {
  _stage.StartWithCards();
  auto& popup = Open<CollectablesWelcomeTutorialPopupView>(ViewDefinitions::CollectablesWelcomeTutorialPopup);
  // Both records are made by opening the popup, before any button is tapped.
  EXPECT_TRUE(_tutorials->IsWelcomeSeen);
  EXPECT_TRUE(_tutorials->IsWelcomeFlagSet);
  _stage.Tap(popup.ConfirmButton);
  _stage.WaitForView(*ViewDefinitions::CollectablesLoading);
  EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesWelcomeTutorialPopup));
}

TEST_F(CollectablesPopupsTest, ExplainOnlyWhatIsSwitchedOn) {
  // With just the main feature on, the tutorial keeps one page and hides the prestige card.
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
    // Returns a pointer because the popup is opened three times and the variable or call must
    // reach the newest view. Each opening grants two packs of the same kind afresh.
    return &Open<UncollectedCollectableGiftRewardsPopupView>(ViewDefinitions::CollectablesGiftPopup,
                                                             {.Payload = views::Payload(Give({kOrb, kOrb}))});
  };
  auto* popup = open();
  EXPECT_EQ(popup->Orbs->LeftAnchor->Owner().Children().size(), 1u) << "two orbs of one kind";
  // The failure takes three frames, which leaves time to see the button disabled during the
  // request. It must come back afterwards so that the player can try again.
  _stage.Backend().Answer(kCollect, {.Status = 400, .Frames = 3});
  _stage.Tap(popup->ClaimButton);
  EXPECT_FALSE(popup->ClaimButton->Interactable);
  _stage.WaitUntil([&]() -> bool { return popup->ClaimButton->Interactable; });
  Close(ViewDefinitions::CollectablesGiftPopup);

  // Ten frames of delay let the popup close while the claim is still under way. The new balance
  // must arrive all the same, but the reveal must not open for a popup that has gone.
  _stage.Backend().Answer(kCollect,
                          {.Body = R"({"user": {"currencies": [{"type": "coins", "value": 700}]}})", .Frames = 10});
  _stage.Tap(open()->ClaimButton);
  Close(ViewDefinitions::CollectablesGiftPopup);
  _stage.Wait(2);
  EXPECT_FALSE(IsOpen(ViewDefinitions::RewardPacksReveal));
  EXPECT_TRUE(_stage.Shows("700"));

  // This time the popup stays open until the answer comes, so the reveal follows and takes its
  // place.
  _stage.Tap(open()->ClaimButton);
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesGiftPopup));
}

TEST_F(CollectablesPopupsTest, HandOverWhatNewLevelsBrought) {
  _stage.StartWithCards();
  const auto& popup = ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup;
  const auto claim = [&](rewards::UncollectedRewardList rewards) {
    const auto& view =
        Open<CollectablesUncollectedRewardsPopupView>(popup, {.Payload = views::Payload(std::move(rewards))});
    _stage.Tap(view.ClaimButton);
    _stage.WaitUntil([&] { return !IsOpen(popup); });
  };
  // Publishes the new balance before the popup opens, as happens when the backend has paid
  // already. The display must hold the 700 back while the popup is open.
  _stage.Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
      api::Read<api::shared::Player>(R"({"currencies": [{"type": "coins", "value": 700}]})"));
  Open<CollectablesUncollectedRewardsPopupView>(popup, {.Payload = views::Payload(Paid(rewards::samples::Coins()))});
  _stage.Wait(2);
  EXPECT_FALSE(_stage.Shows("700")) << "until the player claims";
  // Closing without a claim has to release the held balance too, or the player would go on seeing
  // the old amount.
  Close(popup);  // as if another one replaced it
  _stage.WaitUntil([this] { return _stage.Shows("700"); });

  claim(Paid(rewards::samples::Coins()));
  // Rewards marked as collected are claimed without a request to the backend.
  EXPECT_THAT(CollectedIds(), IsEmpty());

  _stage.Backend().Answer(kCollect, {.Body = "{}"});
  // The item gets id 1 and the coins id 2, yet the request lists 2 before 1. The order therefore
  // comes from the kind of reward, not from the payload.
  claim(Grant({R"({"type": "allocated_item", "value": {}})", kCoins}));
  EXPECT_THAT(CollectedIds(), ElementsAre("2", "1")) << "items come last";

  // A paid pack still leads to the reveal, although there is nothing left to collect.
  claim(Paid(rewards::samples::Pack("reward_pack_gold", {rewards::samples::Coins()})));
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
}

TEST_F(CollectablesPopupsTest, TellWhyNewLevelsCannotBeClaimed) {
  _stage.StartWithCards();
  const auto& popup = Open<CollectablesUncollectedRewardsPopupView>(
      ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup, {.Payload = views::Payload(Grant({kCoins}))});
  _stage.Backend().Answer(kCollect, {.Status = 400});
  // Announced before the tap, because the tap is what causes this error.
  _stage.ExpectError("HTTP error 400");
  _stage.Tap(popup.ClaimButton);
  _stage.WaitUntil([this] { return _stage.Shows("ERROR_COLLECT_REWARD_FAILED"); });
}

}  // namespace
}  // namespace qs::collectables
