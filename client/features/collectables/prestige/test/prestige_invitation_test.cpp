/*
 * Plays the prestige invitation against a scripted backend and checks the answers its caller gets
 * and the upgrade requests that are sent. The scripted player is in set 3 with its one card shown,
 * and the album has four normal sets, so the facade lets him move up. One test covers the ways the
 * invitation can end, the other an interruption by another popup.
 */
#include <gtest/gtest.h>

#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

// A player who has completed the Gold set.
const ScriptedAnswer kGoldSeason{.Body = R"({
    "season": {"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z", "albums": [{"id": 1, "sets": [
        {"id": 1, "items": [{"id": 11}]}, {"id": 2, "items": [{"id": 21}]}, {"id": 3, "items": [{"id": 31}]},
        {"id": 4, "items": [{"id": 41}]}]}]},
    "user_albums_status": [{"album_id": 1, "current_set_id": 3, "collectable_items": [{"id": 31, "status": "Shown"}]}]})"};

// Who asked for the invitation gets exactly one answer, however it ends.
TEST(PrestigeInvitationTest, AnswersOnce) {
  constexpr const char* kMoveUp = "POST /api/collectables/upgrade_set";
  constexpr const char* kClose = "FTUE_CollectablesWelcomePrestigePopUp/_closeButton";
  const struct {
    const char* What;
    // Whether the player taps the upgrade button.
    bool MovesUp;
    // Whether he taps the close button at once, without waiting for the backend.
    bool ClosesBefore;
    ScriptedAnswer Answer;
    // The whole expected list, so a second answer fails the test as much as a lacking one.
    std::vector<bool> Answers;
    // Whether an error is shown. A refusal that arrives after he has left stays silent, because
    // the presenter stops once its token is cancelled.
    bool HasError;
  } cases[] = {
      {"moves up", true, false, {.Body = R"({"album_id": 1})"}, {true}, false},
      {"stays", false, true, {}, {false}, false},
      {"is refused", true, false, {.Status = 400}, {false}, true},
      {"leaves before the response", true, true, {.Body = R"({"album_id": 1})", .Seconds = 2}, {true}, false},
      {"leaves before the refusal", true, true, {.Status = 400, .Seconds = 2}, {false}, false},
  };
  const auto& popup = *views::ViewDefinitions::CollectablesPrestigeOnBoardingPopup;
  CollectablesStage stage(kGoldSeason);
  stage.SwitchOn({"feature_collectables", "collectables_prestige_set"});
  stage.StartWithCards();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    stage.Backend().Answer(kMoveUp, each.Answer);
    // The cases share one backend whose list of requests keeps growing, so only the difference
    // counts.
    const auto sent = stage.Backend().Sent(kMoveUp).size();
    std::vector<bool> answers;
    const auto invite = stage.Container().Resolve<IOpenCollectablesPrestigeOnBoardingCommand>();
    invite->Execute([&](bool hasMovedUp) { answers.push_back(hasMovedUp); });
    stage.WaitForView(popup);
    if (each.MovesUp) stage.Tap("FTUE_CollectablesWelcomePrestigePopUp/_upgradeButton");
    // If the upgrade is under way, closing gives no answer yet; MoveUp gives it when the response
    // arrives.
    if (each.ClosesBefore) stage.Tap(kClose);
    // Longer than the slowest response of 2 seconds, so a late second answer would be caught.
    stage.Wait(4);
    EXPECT_EQ(answers, each.Answers);
    EXPECT_EQ(stage.Backend().Sent(kMoveUp).size() - sent, each.MovesUp ? 1u : 0u);
    EXPECT_EQ(stage.Shows("ERROR_GENERIC"), each.HasError);
    // The button of the error closes the invitation too, and its disposal must not answer a second
    // time.
    if (each.HasError) stage.Tap("Popup_Error/_button");
    stage.WaitUntil([&] { return !stage.IsOpen(popup); });
  }
}

// Another popup takes its place for a while, before or after the player has tapped.
TEST(PrestigeInvitationTest, ReturnsAndMovesUpOnce) {
  constexpr const char* kMoveUp = "POST /api/collectables/upgrade_set";
  constexpr const char* kTap = "FTUE_CollectablesWelcomePrestigePopUp/_upgradeButton";
  const auto& popup = *views::ViewDefinitions::CollectablesPrestigeOnBoardingPopup;
  const auto& other = views::ViewDefinitions::CollectablesMainTutorialPopup;
  CollectablesStage stage(kGoldSeason);
  stage.SwitchOn({"feature_collectables", "collectables_prestige_set"});
  stage.StartWithCards();
  // Five seconds keep the request running while the other popup comes and goes, which takes two
  // seconds of waiting plus the transitions.
  stage.Backend().Answer(kMoveUp, {.Body = R"({"album_id": 1})", .Seconds = 5});
  auto& views = stage.Get<views::IQuellstarViewManager>();
  // With false, the only tap comes after the return. With true, the first tap's request is still
  // running at the second tap, which then just closes the popup.
  for (const bool hasTapped : {false, true}) {
    SCOPED_TRACE(hasTapped);
    const auto sent = stage.Backend().Sent(kMoveUp).size();
    std::vector<bool> answers;
    const auto invite = stage.Container().Resolve<IOpenCollectablesPrestigeOnBoardingCommand>();
    invite->Execute([&](bool hasMovedUp) { answers.push_back(hasMovedUp); });
    stage.WaitForView(popup);
    if (hasTapped) stage.Tap(kTap);
    views.OpenView(other);
    stage.WaitForView(*other);
    stage.Wait(1);
    views.CloseCurrentViewOnLayer(other->LayerId);
    stage.WaitForView(popup);
    stage.Wait(1);
    stage.Tap(kTap);
    // Earlier answers may be false, as the invitation answers whenever it is disposed without an
    // upgrade of its own. Only the last one has to be true.
    stage.WaitUntil([&] { return !answers.empty() && answers.back() && !stage.IsOpen(popup); });
    EXPECT_EQ(stage.Backend().Sent(kMoveUp).size() - sent, 1u);
  }
}

}  // namespace
}  // namespace qs::collectables
