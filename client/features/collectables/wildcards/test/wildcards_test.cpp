/*
 * Runs the wildcard screens against a scripted backend, from the choice of a wildcard to its use
 * on a card, and the popup for new ones. Each test starts from the season in kSeason, opens a
 * screen through its command or the view manager and clicks its controls. It then checks the view,
 * the model or the requests sent. Answers can be delayed, so the tests let time pass on the stage
 * before they look at the outcome.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "api/shared/records.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/wild_cards_congrats_payload.h"
#include "client/features/collectables/wildcards/ui/collectables_wild_cards_congrats_presenter.h"
#include "client/features/collectables/wildcards/ui/collectables_wildcards_cards_selection_view.h"
#include "client/features/collectables/wildcards/ui/collectables_wildcards_home_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;

// The player has two wildcards and one unfinished card.
class WildcardsTest : public testing::Test {
 protected:
  static constexpr const char* kApply = "GET /api/collectables/apply_wildcard";

  // Box 11 holds exactly the 50 points that card 7 lacks, and box 12 more than enough: 150 + 300 -
  // 200 leaves 250. Card 6 is collected and needs none.
  inline static const ScriptedAnswer kSeason{.Body = R"({
        "season": {"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z", "albums": [{"id": 1, "sets": [
            {"id": 3, "items": [{"id": 6}, {"id": 7, "levels": [{"level": 0, "points": 200}]}]}]}]},
        "user_albums_status": [{"album_id": 1, "current_set_id": 3, "trading_status": {"duplicate_balance": 40},
            "unopened_wildcards": [{"box_id": 11, "shard_amount": 50}, {"box_id": 12, "shard_amount": 300}],
            "collectable_items": [{"id": 6, "status": "Collected"},
                                  {"id": 7, "status": "Collecting", "collected_points": 150}]}]})"};

  WildcardsTest() { _stage.StartWithCards(); }

  template <class View>
  View& Reach(const views::ViewDefinition& definition) {
    _stage.WaitForView(definition);
    // The cast to a reference throws if the layer shows another kind of view, so a test can't go
    // on with the wrong one.
    return dynamic_cast<View&>(*_stage.Get<views::IViewManager>().GetLayer(definition.LayerId).CurrentView());
  }
  CollectablesWildcardsCardsSelectionView& OpenSelection(bool shouldRefresh) {
    _stage.Get<IOpenCollectablesWildcardsCardsSelectionCommand>().Execute(shouldRefresh);
    return Reach<CollectablesWildcardsCardsSelectionView>(*ViewDefinitions::CollectablesWildcardsCardsSelectionView);
  }
  CollectablesWildcardsHomeView& OpenHome(std::int64_t boxId) {
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesWildcardsHomeView,
                                                        {.Payload = views::Payload(boxId)});
    return Reach<CollectablesWildcardsHomeView>(*ViewDefinitions::CollectablesWildcardsHomeView);
  }
  template <class Part>
  static std::vector<Part*> PartsOf(const Ref<GameObject>& parent) {
    return parent->GetAllInChildren<Part>();
  }
  bool IsOpen(const std::shared_ptr<const views::ViewDefinition>& view) { return _stage.IsOpen(*view); }

  CollectablesStage _stage{kSeason};
};

TEST_F(WildcardsTest, OpenTheChosenOne) {
  auto& view = OpenSelection(false);
  EXPECT_FALSE(view.LoadingScreen->IsActive());
  const auto cards = PartsOf<WildcardsCard>(view.CardsParent);
  ASSERT_EQ(cards.size(), 2u);

  // The back key only leaves while nothing is selected.
  view.DeselectButton->Click();
  cards[0]->CardButton->Click();
  EXPECT_FALSE(view.CloseButton->Owner().IsActive());
  // The selection has made the presenter ignore the back key, so the view must still be open after
  // the wait.
  _stage.PressBack();
  _stage.Wait(1);
  ASSERT_TRUE(IsOpen(ViewDefinitions::CollectablesWildcardsCardsSelectionView));

  cards[1]->CardButton->Click();
  EXPECT_FALSE(cards[0]->CardAnimator->GetBool(WildcardsCard::IsSelected));
  EXPECT_TRUE(cards[1]->CardAnimator->GetBool(WildcardsCard::IsSelected));
  view.ConfirmButton->Click();
  // After the first confirmation this click, the other card and the deselect button are all
  // ignored. Otherwise the opening could run twice or end with the wrong wildcard.
  view.ConfirmButton->Click();
  cards[0]->CardButton->Click();
  view.DeselectButton->Click();
  EXPECT_TRUE(cards[1]->CardAnimator->GetBool(WildcardsCard::IsSelected));
  const auto& home = Reach<CollectablesWildcardsHomeView>(*ViewDefinitions::CollectablesWildcardsHomeView);
  EXPECT_EQ(home.CardShardsAmountText->GetText(), "300");
}

TEST_F(WildcardsTest, AreFetchedFirstIfTheyAreNew) {
  // The answer takes 2 seconds, so the loading screen is up and the list empty until the wait of 3
  // seconds is over.
  _stage.Backend().AnswerOnce(CollectablesStage::kCards, {.Body = kSeason.Body, .Seconds = 2});
  auto& view = OpenSelection(true);
  EXPECT_TRUE(view.LoadingScreen->IsActive());
  EXPECT_TRUE(PartsOf<WildcardsCard>(view.CardsParent).empty());
  _stage.Wait(3);
  EXPECT_FALSE(view.LoadingScreen->IsActive());
  EXPECT_EQ(PartsOf<WildcardsCard>(view.CardsParent).size(), 2u);

  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesWildcardsCardsSelectionView));
  _stage.Backend().Answer(CollectablesStage::kCards, {.Status = 400});
  // The award carries no box number, so the command fetches although shouldRefresh is false. The
  // error shows that the fetch took place, because the backend now refuses it.
  const auto justWon = std::make_shared<api::shared::CollectablesBoxAward>();
  justWon->AlbumId = 1;
  justWon->Wildcard = true;
  _stage.Get<ICollectablesAlbumCardsModel>().SynchroniseBoxes({justWon});
  OpenSelection(false);
  _stage.WaitUntil([this] { return _stage.Shows("COLLECTABLES_REFRESH_ERROR"); });
}

TEST_F(WildcardsTest, RaiseACard) {
  auto& view = OpenHome(12);
  const auto tiles = PartsOf<WildcardCollectablesItemSelection>(view.ItemParent);
  ASSERT_EQ(tiles.size(), 1u) << "a completed card needs no points";
  EXPECT_TRUE(tiles[0]->CanUpgradeIndicator->IsActive());
  EXPECT_EQ(_stage.TextOf(tiles[0]->PointsText), "150/200");

  // The balance in the answer fits the points: 40 from before and an overflow of 150 + 300 - 200 =
  // 250 make 290.
  _stage.Backend().Answer(kApply, {.Body = R"({"statuses": [{"album_id": 1, "current_set_id": 3,
      "trading_status": {"duplicate_balance": 290}, "collectable_items": [{"id": 7, "status": "Collected"}]}]})"});
  tiles[0]->SelectButton->Click();
  view.ConfirmButton->Click();
  // The second click must not spend the wildcard again, so exactly one request is expected.
  view.ConfirmButton->Click();
  _stage.Wait(8);
  ASSERT_EQ(_stage.Backend().Sent(kApply).size(), 1u);
  EXPECT_EQ(_stage.Backend().Sent(kApply)[0].Parameter("box_id"), "12");
  EXPECT_TRUE(tiles[0]->ItemCompletedIndicator->IsActive());
  EXPECT_EQ(view.TradePointsSummary->TradePointsText->GetText(), "290");
  EXPECT_TRUE(view.LabButton->Owner().IsActive());
}

// A wildcard that has been sent counts even if the screen is gone: a late success still changes
// the card. A late refusal changes nothing and shows no error, while an open screen does show it.
TEST_F(WildcardsTest, AreAppliedEvenIfTheScreenCloses) {
  // The pointer is taken once for all cases, so the answers must update this same item.
  const auto item = _stage.Model().Data().Albums().front()->FindSet(3)->Items()[1];
  const struct {
    const char* What;
    ScriptedAnswer Response;
    bool ClosesEarly;
    bool IsErrorShown;
    int Points;
  } cases[] = {
      {"refused too late", {.Status = 400, .Seconds = 2}, true, false, 150},
      {"answered too late",
       {.Body = R"({"statuses": [{"album_id": 1, "current_set_id": 3, "unopened_wildcards": [{"box_id": 12}],
            "collectable_items": [{"id": 7, "status": "Collecting", "collected_points": 180}]}]})",
        .Seconds = 2},
       true,
       false,
       180},
      {"refused", {.Status = 400}, false, true, 150},
  };
  // The cases share one stage, so their order counts. The late answer keeps box 12 listed, which
  // the last case opens again. That case follows a card at 180 points and expects the 150 of
  // kSeason.
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    _stage.Backend().Answer(kApply, each.Response);
    auto& view = OpenHome(12);
    PartsOf<WildcardCollectablesItemSelection>(view.ItemParent)[0]->SelectButton->Click();
    view.ConfirmButton->Click();
    _stage.Step(2);
    // Closes the screen while the answer, delayed by 2 seconds, is still on its way.
    if (each.ClosesEarly) _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer("Popups");
    _stage.Wait(5);
    EXPECT_EQ(_stage.Shows("WILDCARDS_APPLY_ERROR"), each.IsErrorShown);
    EXPECT_EQ(item->CollectedPoints(), each.Points);
  }
}

TEST_F(WildcardsTest, CanBeGone) {
  // The player has no box 99, so the screen offers no cards and shows the lab button instead.
  auto& view = OpenHome(99);
  EXPECT_TRUE(PartsOf<WildcardCollectablesItemSelection>(view.ItemParent).empty());
  EXPECT_TRUE(view.LabButton->Owner().IsActive());
}

TEST_F(WildcardsTest, StayIfTheirCardIsGone) {
  auto& view = OpenHome(12);
  PartsOf<WildcardCollectablesItemSelection>(view.ItemParent)[0]->SelectButton->Click();
  // The new status makes 4 the current set, so the chosen card of set 3 can no longer take the
  // wildcard. Confirming then leads to the collectables home and sends no request, which leaves
  // the wildcard unspent.
  _stage.Backend().Answer(CollectablesStage::kCards,
                          {.Body = R"({"user_albums_status": [{"album_id": 1, "current_set_id": 4}]})"});
  _stage.Await(_stage.Model().Refresh());
  view.ConfirmButton->Click();
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  EXPECT_TRUE(_stage.Backend().Sent(kApply).empty());
}

TEST_F(WildcardsTest, AreCelebratedOnce) {
  auto& rewards = _stage.Get<ICollectablesWildCardsRewardsModel>();
  // The popup can be left by claiming or by closing. Both go through CloseView, so the callback
  // and the clearing of the rewards are expected either way.
  for (const bool isCollected : {true, false}) {
    SCOPED_TRACE(isCollected);
    const auto reward = std::make_shared<api::shared::CollectablesBoxReward>();
    reward->Type = rewards::RewardType::CollectablesBox;
    rewards.AddCollectedWildCardRewards(std::vector<std::shared_ptr<api::shared::ICollectablesBoxReward>>{reward});
    int timesClosed = 0;
    // The callback refers to a counter that is local to this pass, so the popup must be closed
    // before the pass ends.
    _stage.Get<views::IQuellstarViewManager>().OpenView(
        ViewDefinitions::CollectablesWildcardCongratulationsPopup,
        {.Payload = views::Payload(WildCardsCongratsPayload{.OnWildCardsCongratsClosed = [&] { ++timesClosed; }})});
    auto& view = Reach<CollectablesWildCardsCongratsView>(*ViewDefinitions::CollectablesWildcardCongratulationsPopup);
    isCollected ? view.ClaimButton->Click() : view.CloseButton->Click();
    EXPECT_EQ(timesClosed, 1);
    // This click finds the callback already taken out of the payload, so the count stays at 1.
    view.CloseButton->Click();
    _stage.Wait(1);
    EXPECT_EQ(timesClosed, 1);
    EXPECT_TRUE(rewards.CollectedWildCardRewards().empty());
    EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesWildcardCongratulationsPopup));
  }
}

}  // namespace
}  // namespace qs::collectables
