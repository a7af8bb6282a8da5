/*
 * Plays the card reveal screen against a scripted backend, from the tap on a face-down card to the
 * summary. The fixture answers with a season that has a given number of boxes, and draws the
 * content of each box from `_drawn` at the moment its request arrives. The tests check which
 * requests go out and in which order, what the cards and the summary show, and what the model
 * counts. Several make a response late or let it fail, to cover closing, restarting and fetching
 * during a reveal.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <deque>
#include <string>
#include <vector>

#include "base/text.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_card_reveal_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/reveal/ui/collectables_cards_reveal_view.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Opens a single box, for a tap on one card.
constexpr const char* kOpenBox = "GET /api/collectables/open_box";
// Opens several boxes of one tier, for the button that reveals all.
constexpr const char* kOpenBoxes = "GET /api/collectables/open_boxes";

// The player collects cards 21 to 23, which need 2 points each. He has completed the first set, whose card 11 brings
// trade points. 51 and 52 are letters.
std::string SeasonWithBoxes(int smallBoxes, int largeBoxes, const std::string& states) {
  const auto item = [](int id) { return R"({"id": )" + std::to_string(id) + R"(, "levels": [{"points": 2}]})"; };
  return R"({"season": {"id": 5, "name": "a", "end_ts": "2100-01-01T00:00:00Z", "albums": [{"id": 1, "sets": [
      {"id": 1, "items": [)" +
         item(11) + R"(]}, {"id": 2, "items": [)" + item(21) + "," + item(22) + "," + item(23) + R"(]},
      {"id": 5, "special_rewards": {"player_limit": 100}, "items": [
          {"id": 51, "category": "special", "asset_name": "letter0"},
          {"id": 52, "category": "special", "asset_name": "letter1"}]}]}]},
      "user_albums_status": [{"album_id": 1, "current_set_id": 2, "trading_status": {"duplicate_balance": 100},
          "unopened_collectables_boxes": [{"tier_id": 2, "box_count": )" +
         std::to_string(largeBoxes) + R"(}, {"tier_id": 1, "box_count": )" + std::to_string(smallBoxes) +
         R"(}], "collectable_items": [{"id": 11, "status": "Shown"}, )" + states + "]}]}";
}

// Sets up the stage and opens the screen. Values such as `_drawn` and `_latency` are read when a
// request arrives, so a test can set them before the start or change them between taps.
class CardsRevealTest : public testing::Test {
 protected:
  // The backend's answers have to be in place before StartWithCards, which fetches the cards. By
  // default no card has any points.
  void StartWithBoxes(int smallBoxes, int largeBoxes = 0, const std::string& states = R"({"id": 22})") {
    _stage.Backend().Answer(CollectablesStage::kCards, {.Body = SeasonWithBoxes(smallBoxes, largeBoxes, states)});
    _stage.Backend().Answer("GET /api/user_flags",
                            {.Body = R"({"flags": {"collectables_album_tutorial_seen": true}})"});
    // A function rather than a fixed answer, since each request takes the next card and the
    // latency of that moment.
    _stage.Backend().Answer(kOpenBox, [this](const SentRequest& request) {
      return ScriptedAnswer{
          .Body = R"({"album_id": 1, "tier_id": )" + request.Parameter("tier_id") + ", " + DrawCards(1) + "}",
          .Seconds = _latency};
    });
    _stage.Backend().Answer(kOpenBoxes, [this](const SentRequest& request) {
      const int count = std::stoi(request.Parameter("count"));
      std::vector<std::string> boxes;
      // One draw for each box, so a request for 3 boxes takes three entries from `_drawn`, in
      // order.
      for (int i = 0; i < count; ++i) boxes.push_back("{" + DrawCards(1) + "}");
      return ScriptedAnswer{.Body = R"({"album_id": 1, "tier_id": )" + request.Parameter("tier_id") +
                                    R"(, "duplicate_balance": 100, "boxes": [)" + Join(boxes, ",") + "]}"};
    });
    _stage.StartWithCards();
    Open();
  }
  void Open() {
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesCardsRevealView);
    _stage.WaitForView(*ViewDefinitions::CollectablesCardsRevealView);
  }

  // As the popup does that tells of the season's end.
  void Close() { _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer("Popups"); }

  // Card 21 if the test has not named the next one.
  std::string DrawCards(int points) {
    // An entry is used up by its box. With {0, 21} the first box is empty, the second holds card
    // 21, and so does each one after that.
    const int id = _drawn.empty() ? 21 : _drawn.front();
    if (!_drawn.empty()) _drawn.pop_front();
    // Card 11 is from the completed set, hence Shown; 51 and 52 are letters, hence Collected; the
    // others still gather points.
    const std::string state = id == 11 ? "Shown" : id > 50 ? "Collected" : "Collecting";
    if (id == 0) return R"("item_state_updates": [])";
    return R"("duplicate_balance": 100, "item_state_updates": [{"item_id": )" + std::to_string(id) + R"(, "state": ")" +
           state + R"(", "shard_amount": )" + std::to_string(points) + "}]";
  }

  // Looks the view up at each call, because tests close and reopen the screen.
  CollectablesCardsRevealView& View() {
    return dynamic_cast<CollectablesCardsRevealView&>(
        *_stage.Get<views::IViewManager>().GetView(*ViewDefinitions::CollectablesCardsRevealView));
  }
  bool IsOpen() {
    return _stage.Get<views::IViewManager>().IsViewOpened(*ViewDefinitions::CollectablesCardsRevealView);
  }
  // Reads the children anew, so a card taken off the table is no longer in the list and later
  // indices move up.
  std::vector<CollectablesCardItemView*> Cards() {
    return View().RevealFlow->CardsContainer->GetAllInChildren<CollectablesCardItemView>();
  }
  int CountRevealed() {
    return static_cast<int>(std::ranges::count_if(Cards(), [](const auto* card) { return card->IsRevealed(); }));
  }
  // Goes through the cards as they were at the start of the call, even if some leave the table
  // meanwhile.
  void TapAllCards() {
    for (auto* const card : Cards()) _stage.Tap(card->CardButton);
  }
  // The amounts in the summary, in their order.
  std::vector<std::string> Summary() {
    std::vector<std::string> amounts;
    for (const auto* each : View().Summary->CardsContainer->GetAllInChildren<CollectablesCardSummaryView>()) {
      // A card shows one of two texts, depending on whether it needs an upgrade; reading the other
      // would give the wrong amount.
      amounts.push_back((each->IsUpgradeRequired() ? each->UpgradeText : each->RegularText)->GetText());
    }
    return amounts;
  }
  // Counts from the start of the test, not from the last call.
  std::size_t CountSent(const char* route) { return _stage.Backend().Sent(route).size(); }

  // Starts with an empty body; StartWithBoxes supplies the real season.
  CollectablesStage _stage{{.Body = "{}"}};
  std::deque<int> _drawn;  // the cards in the next boxes; 0 for an empty box
  // Seconds until a single box is answered. Opening several at once is answered without this
  // delay.
  double _latency = 0;
  // Seconds until a repeated fetch of the cards is answered, where a test scripts one.
  double _fetchLatency = 0;
};

// A table holds at most five cards, so 12 boxes make tables of 5, 5 and 2.
TEST_F(CardsRevealTest, TurnsTableAfterTable) {
  StartWithBoxes(12);
  std::vector<std::size_t> tables;
  while (true) {
    tables.push_back(Cards().size());
    TapAllCards();
    // The first two tables lead to the next one, the third to the summary.
    const auto& next = tables.size() < 3 ? View().NextButton : View().ContinueButton;
    _stage.WaitUntil([&] { return _stage.CanTap(next); });
    // With every card turned, nothing is left to reveal.
    EXPECT_FALSE(_stage.CanTap(View().RevealAllButton));
    _stage.Tap(next);
    if (tables.size() == 3) break;
    // The new table is ready when its cards can be revealed; counting them sooner could catch the
    // old ones.
    _stage.WaitUntil([&] { return _stage.CanTap(View().RevealAllButton); });
  }
  EXPECT_THAT(tables, ElementsAre(5, 5, 2));
  EXPECT_EQ(CountSent(kOpenBox), 12u);

  _stage.WaitUntil([&] { return _stage.CanTap(View().ClaimButton); });
  // All 12 boxes held card 21 with one point each, and it needs 2.
  EXPECT_THAT(Summary(), ElementsAre("12/2"));
  // Levels cannot be upgraded while the reveal is open, although the points suffice; closing it
  // allows the upgrade.
  EXPECT_FALSE(_stage.Get<ICollectablesAlbumUpgradeModel>().CanUpgradeItemLevels());
  _stage.Tap(View().ClaimButton);
  _stage.WaitUntil([&] { return !IsOpen(); });
  EXPECT_TRUE(_stage.Get<ICollectablesAlbumUpgradeModel>().CanUpgradeItemLevels());
}

TEST_F(CardsRevealTest, GivesEachCardTheBoxOfItsTap) {
  _latency = 0.5;
  // Given out in the order of the requests, not of the cards. The taps go to cards 2, 0 and 1, so
  // these get 51, 22 and 11.
  _drawn = {51, 22, 11};
  StartWithBoxes(2, 1);
  ASSERT_EQ(Cards().size(), 3u);
  _stage.Tap(Cards()[2]->CardButton);
  _stage.Tap(Cards()[0]->CardButton);
  EXPECT_FALSE(_stage.CanTap(Cards()[0]->CardButton));
  // Boxes are opened one at a time; the second request goes out after the first response.
  EXPECT_EQ(CountSent(kOpenBox), 1u) << "the second one waits";
  _stage.WaitUntil([&] { return CountRevealed() == 1; });
  EXPECT_TRUE(Cards()[2]->IsRevealed());
  // Card 51 is a letter, which has a front of its own.
  EXPECT_TRUE(Cards()[2]->JackpotFront->IsActive());
  _stage.WaitUntil([&] { return CountRevealed() == 2; });
  EXPECT_TRUE(Cards()[0]->NormalFront->IsActive());

  _stage.Tap(Cards()[1]->CardButton);
  _stage.WaitUntil([&] { return CountRevealed() == 3; });
  // Card 11 adds its one point to the balance of 100.
  _stage.WaitUntil([&] { return View().RevealFlow->TradePoints->Counter->CurrentBalance() == 101; });
  const auto requests = _stage.Backend().Sent(kOpenBox);
  // The season lists tier 2 first, so the order does not come from the data. The two small boxes
  // go first, then the large one.
  EXPECT_EQ(requests[0].Parameter("tier_id"), "1") << "the lowest tier first";
  EXPECT_EQ(requests[2].Parameter("tier_id"), "2");
}

TEST_F(CardsRevealTest, KeepsACardFaceDownForAMoment) {
  StartWithBoxes(1);
  _stage.Tap(Cards()[0]->CardButton);
  // The response comes without delay, so the 0.7 seconds are the screen's own pause. After 1
  // second in all, the card has turned.
  _stage.Wait(0.7f);
  EXPECT_FALSE(Cards()[0]->IsRevealed());
  _stage.Wait(0.3f);
  EXPECT_TRUE(Cards()[0]->IsRevealed());
}

TEST_F(CardsRevealTest, TakesAnEmptyBoxOffTheTable) {
  // The first box is empty, so one of the two cards has nothing to show and leaves.
  _drawn = {0, 21};
  StartWithBoxes(2);
  TapAllCards();
  _stage.WaitUntil([&] { return _stage.CanTap(View().ContinueButton); });
  EXPECT_EQ(Cards().size(), 1u);
}

TEST_F(CardsRevealTest, OpensAllBoxesAtOnce) {
  _latency = 0.5;
  // The single tap takes 23. The other five boxes, 2 small and 3 large, share 22, 11, 52, 51 and
  // 22.
  _drawn = {23, 22, 11, 52, 51, 22};
  StartWithBoxes(3, 3);
  _stage.Tap(Cards()[0]->CardButton);
  _stage.Tap(View().RevealAllButton);
  // Opening the rest has to wait, or the box under way could be counted twice.
  EXPECT_EQ(CountSent(kOpenBoxes), 0u) << "one box is still being opened";
  _stage.WaitUntil([&] { return _stage.CanTap(View().ClaimButton); });
  EXPECT_EQ(CountSent(kOpenBoxes), 2u) << "one request a tier";
  EXPECT_FALSE(View().LoadingBlocker->IsActive());
  // Card 22 came twice with one point each, which makes the 2 it needs.
  EXPECT_THAT(Summary(), ElementsAre("2/2")) << "without card 23, which was on its way";
  // Two of two points allow an upgrade, so the summary says so.
  EXPECT_TRUE(View().Summary->UpgradeTextContainer->IsActive());
  EXPECT_EQ(View().Summary->JackpotCardsContainer->GetAllInChildren<CollectablesJackpotCardTopBarView>().size(), 2u);
  EXPECT_EQ(View().Summary->TradePoints->TradePointsText->GetText(), "100");
}

TEST_F(CardsRevealTest, SkipsTheSummaryWhenNothingIsLeftToCollect) {
  _drawn = {11};
  // Every card of the current set is collected and both letters are shown, so the box can bring
  // only trade points.
  StartWithBoxes(1, 0, R"({"id": 21, "status": "Collected"}, {"id": 22, "status": "Collected"},
                          {"id": 23, "status": "Collected"}, {"id": 51, "status": "Shown"},
                          {"id": 52, "status": "Shown"})");
  EXPECT_FALSE(View().RevealFlow->TradePoints->Group->IsActive());
  TapAllCards();
  _stage.WaitUntil([&] { return _stage.CanTap(View().ContinueButton); });
  _stage.Tap(View().ContinueButton);
  // The screen closes straight from the table, without a claim button in between.
  _stage.WaitUntil([&] { return !IsOpen(); });
}

TEST_F(CardsRevealTest, RestartsAfterAFailure) {
  const struct {
    const char* What;
    const char* Route;
    bool TapsACard;
    bool RevealsAll;
    // Closes the screen while the request is still under way; the failure has to restart the game
    // all the same.
    bool Closes = false;
  } cases[] = {
      {"one box", kOpenBox, true, false},
      {"all boxes", kOpenBoxes, false, true},
      {"one box, with the others waiting for it", kOpenBox, true, true},
      {"one box, after the screen has closed", kOpenBox, true, false, true},
  };
  StartWithBoxes(3);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // Fails once, so the requests of later cases and after the restart get the usual answers. The
    // half second leaves time for the taps and the closing that follow.
    _stage.Backend().AnswerOnce(each.Route, {.Fault = Mishap::Drop, .Seconds = 0.5});
    if (each.TapsACard) _stage.Tap(Cards()[0]->CardButton);
    if (each.RevealsAll) _stage.Tap(View().RevealAllButton);
    if (each.Closes) Close();
    // Restarts add up over the cases, so the count before the failure is the mark to pass.
    const int restarts = _stage.Restarts();
    _stage.WaitUntil([&] { return _stage.Shows("ERROR_GENERIC"); });
    _stage.Step(3);
    _stage.Tap("ErrorView/_button");
    _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
    _stage.WaitForLobby();
    _stage.Wait(1);
    // Cards left over from the failed round would turn up in the next summary.
    EXPECT_THAT(_stage.Get<CollectablesCardRevealModel>().CollectedItems(), IsEmpty());
    Open();
  }
}

// The home, which returns, tells the player.
TEST_F(CardsRevealTest, LeavesWhenTheBackendHasNoSeason) {
  StartWithBoxes(3);
  // This refusal closes the screen quietly, whereas a dropped connection shows an error and
  // restarts.
  _stage.Backend().Answer(kOpenBox,
                          {.Status = 400, .Headers = {{"OV_ERROR_CODE", "702"}, {"OV_ERROR_MESSAGE", "no season"}}});
  _stage.Tap(Cards()[0]->CardButton);
  _stage.WaitUntil([&] { return !IsOpen(); });
  EXPECT_FALSE(_stage.Shows("ERROR_GENERIC"));
}

// As after a lost connection.
TEST_F(CardsRevealTest, KeepsCountWhileTheCardsAreFetchedAgain) {
  const struct {
    const char* What;
    double SecondsOfTheFetch;
    double SecondsOfTheBox;
  } cases[] = {{"the fetch ends last", 1.5, 0.1}, {"the box ends last", 0.1, 1.5}};
  StartWithBoxes(6);
  // The body is fixed when the fetch arrives and delivered later. It counts the boxes requested so
  // far, as a backend would: after 2 of them, 4 boxes are left and card 21 has 2 points.
  _stage.Backend().Answer(CollectablesStage::kCards, [this](const SentRequest&) {
    const int opened = static_cast<int>(CountSent(kOpenBox));
    return ScriptedAnswer{.Body = SeasonWithBoxes(6 - opened, 0,
                                                  Format(R"({{"id": 21, "status": "Collecting",
                                                                            "collected_points": {0}}})",
                                                         opened)),
                          .Seconds = _fetchLatency};
  });
  int opened = 0;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    _fetchLatency = each.SecondsOfTheFetch;
    _latency = each.SecondsOfTheBox;
    // The slower request starts first, so the two overlap. In the first case the fetch still says
    // 6 boxes and arrives after the box, which must not be forgotten. In the second it already
    // includes the box, says 4, and arrives before it, so the box must not be counted twice.
    const bool isBoxFirst = _latency > _fetchLatency;
    if (isBoxFirst) _stage.Tap(Cards()[opened]->CardButton);
    _stage.Step(3);
    const auto refresh = _stage.Model().Refresh();
    _stage.Step(3);
    if (!isBoxFirst) _stage.Tap(Cards()[opened]->CardButton);
    ++opened;
    // Both have to end before the counts are compared, whichever is last.
    _stage.WaitUntil([&] { return CountRevealed() == opened && refresh.IsDone(); });
    // Taken from the model after the fetch, since an album from before could be out of date.
    const auto album = CollectablesExtensions::GetCurrentAlbum(_stage.Model().Data());
    // Expected are 5 boxes and 1 point after the first case, 4 boxes and 2 points after the
    // second.
    EXPECT_EQ(album->UnopenedBoxes().back()->Count(), 6 - opened);
    EXPECT_EQ(album->FindSet(2)->Items()[0]->CollectedPoints(), opened);
  }
}

TEST_F(CardsRevealTest, CountsACardThatArrivesAfterItHasClosed) {
  // With a second's delay, the first request is under way and the second tap still waits when the
  // screen closes.
  _latency = 1;
  StartWithBoxes(2);
  _stage.Tap(Cards()[0]->CardButton);
  _stage.Tap(Cards()[1]->CardButton);
  Close();
  // Long enough for two responses in a row, so a second request would show.
  _stage.Wait(3);
  EXPECT_FALSE(IsOpen());
  // The waiting tap is dropped with the screen, and its box stays unopened.
  EXPECT_EQ(CountSent(kOpenBox), 1u);
  const auto album = CollectablesExtensions::GetCurrentAlbum(_stage.Model().Data());
  // The box that was already requested still counts, although nobody saw its card.
  EXPECT_EQ(album->FindSet(2)->Items()[0]->CollectedPoints(), 1);
}

}  // namespace
}  // namespace qs::collectables
