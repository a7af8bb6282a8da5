/*
 * Ways into the cards, and out of them when the season ends: by the loading screen, by a popup, by
 * a gift, and by the popup that tells of the end. The season's end is set in seconds before the
 * client starts, so the steps that come before it must fit into that time. Most journeys restart
 * the client softly at most, while the last test drives several runs over one World to see what is
 * remembered after the application was killed.
 */
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

constexpr const char* kLeave = "CollectablesSeasonEndedPopup/Panel/Close";

class CollectablesEntryJourney : public Journey {
 protected:
  // Without boxes, which would open at once, the home stays.
  CollectablesEntryJourney() { GetFeature<Collectables>().AddBoxes(1, -3); }
};

TEST_F(CollectablesEntryJourney, LeadsFromTheLobbyThroughTheLoadingScreenToTheCards) {
  StartToLobby();
  Tap("CollectablesButton");
  _stage.WaitForView(*ViewDefinitions::CollectablesLoading);
  WaitForWords("Harbour Days");
  WaitForWords("100%");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  SoftRestart();

  // Lays a target for the album over the stored push, so that a tap on its image has to open the
  // home of the cards without the lobby's button.
  const JsonObject target{{"type", "game_ui"}, {"ui_element", "collectables_album"}};
  const JsonObject offer{{"delivery_method", JsonObject{{"target", target}}}};
  Announce(Merged(GetBackend().File("pushes/crm_welcome.json"), offer).Members());
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
}

TEST_F(CollectablesEntryJourney, HandsOverAGiftAtTheHome) {
  StartToLobby();
  AnnounceFile("pushes/collectable_gift.json");
  SoftRestart();
  Tap("CollectablesButton");
  WaitForWords("A gift for you!");
  Tap("CollectablesGiftPopup/Panel/Claim");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
}

TEST_F(CollectablesEntryJourney, TellsInTheLobbyThatTheSeasonHasEnded) {
  GetFeature<Collectables>().EndSeasonIn(30);
  StartToLobby();
  WaitForWords("Harbour Days is over");
  Tap(kLeave);
  _stage.WaitUntil([&] { return IsInLobby(); });
}

TEST_F(CollectablesEntryJourney, LeavesTheCardsAtTheEndOfTheSeason) {
  GetFeature<Collectables>().EndSeasonIn(60);
  StartToLobby();
  Tap("CollectablesButton");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  // Puts a second view over the home, so that leaving has to close both.
  Tap("Trade/Button");
  _stage.WaitForView(*ViewDefinitions::CollectablesTradeView);
  WaitForWords("Harbour Days is over");
  Tap(kLeave);
  _stage.WaitUntil([&] { return IsInLobby(); });
  SoftRestart();
  // Gives a second popup the time to appear; without the wait, the check could pass too early.
  _stage.Wait(5);
  EXPECT_TRUE(IsInLobby()) << "the player was told once";
}

// "To your cards" leads there without a way back to the home, where the gift was.
TEST_F(CollectablesEntryJourney, LeavesTheLoadingScreenAtTheEndOfTheSeason) {
  GetFeature<Collectables>().EndSeasonIn(120);
  StartToLobby();
  // Lays a box of cards over the stored gift, since the journey needs something to open before it
  // can leave by "To your cards".
  const Json cards = Json::Parse(R"({"item": {"value": {"rewards": [
      {"id": 9, "type": "collectables_box", "value": {"tier_id": 1, "album_id": 1}}]}}})");
  const Json gift = GetBackend().File("pushes/collectable_gift.json")["rewarded"][0];
  Announce({{"event", "rewards_unlocked"}, {"rewarded", JsonArray{Merged(gift, cards)}}});
  SoftRestart();
  Tap("CollectablesButton");
  Tap("CollectablesGiftPopup/Panel/Claim");
  Tap("Choice/Open");
  WaitForWords("To your cards");

  // The button is tapped when fewer than 13 - 10 = 3 seconds are left for the client. The delay of
  // 5 outlasts them, so the season ends while the loading screen still waits for its answer.
  DelayAnswers("GET /collectables/get_collectables", 5);
  const auto& season = _stage.Get<collectables::ICollectablesModel>().Data().Season();
  // For the client, it ends 10 seconds earlier.
  _stage.WaitUntil([&] { return season.Lifecycle().UntilEnd() < TimeSpan::FromSeconds(13); }, 200);
  Tap("Showcase/Buttons/Lab");
  _stage.WaitForView(*ViewDefinitions::CollectablesLoading);
  WaitForWords("Harbour Days is over");
  Tap(kLeave);
  _stage.WaitUntil([this] { return IsInLobby(); });
}

// One run of the application. Unlike a soft restart, the next one knows only what this one stored.
class CollectablesRun final : public Journey {
 public:
  // The end is set anew for each run, before the client starts: 1000 lies well ahead, -1 is
  // already past.
  CollectablesRun(const World& world, double secondsLeft) : Journey(world) {
    GetFeature<Collectables>().EndSeasonIn(secondsLeft);
    StartToLobby();
  }
  using Journey::KillIn;

  // Returns the answer instead of expecting it, because one run must tell of the end and a later
  // one must not. The popup with rewards comes first and has to be claimed, or it would hide the
  // answer.
  bool TellsOfTheEnd() {
    _stage.Wait(2);
    if (_stage.IsOpen(*ViewDefinitions::UncollectedPersistenceRewards)) {  // what the last boxes held
      Tap("UncollectedPersistenceRewards/Panel/Claim");
      _stage.Wait(5);
    }
    return _stage.Shows("Harbour Days is over");
  }
  void Close() {
    Tap(kLeave);
    _stage.WaitUntil([&] { return IsInLobby(); });
  }

 private:
  // A gtest fixture stays abstract without a body, and the runs are created as plain objects, not
  // by TEST_F.
  void TestBody() override {}
};

// The first run sees the season, the second starts after its end and must tell, the third must
// keep quiet. Each block destroys its run before the next one begins, and KillIn comes before
// that.
TEST(CollectablesRuns, TellAfterwardsThatTheSeasonHasEnded) {
  World world;
  {
    CollectablesRun run(world, 1000);
    run.KillIn(world);
  }
  {
    CollectablesRun run(world, -1);
    ASSERT_TRUE(run.TellsOfTheEnd());
    run.Close();
    run.KillIn(world);
  }
  EXPECT_FALSE(CollectablesRun(world, -1).TellsOfTheEnd()) << "the player was told once";
}

}  // namespace
}  // namespace qs::sandbox
