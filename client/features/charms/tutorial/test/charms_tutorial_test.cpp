/*
 * Checks the charms tutorial from its welcome to its end against a scripted journey of five steps.
 * JourneyStep stands for the backend's progress: the journeys answer is built from it and the
 * advance request changes it. Tests set it before the client starts, or behind the client's back
 * to let the two disagree. Popups are driven by taps on their views, so presenters, manager and
 * requests are tested together.
 */
#include "base/promise_bridge.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/testing/charms_fixture.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/charms/tutorial/ui/charms_hub_info_popup.h"
#include "client/features/charms/tutorial/ui/charms_tutorial_resumption_popup.h"
#include "client/features/charms/tutorial/ui/charms_welcome_tutorial_popup.h"

namespace qs::charms {
namespace {

using testing::SizeIs;
using tutorials::TutorialEvent;
using views::ViewDefinitions;

// The journey's first step gives 500 shards.
class CharmsTutorialTest : public CharmsFixture {
 protected:
  static constexpr const char* kAdvance = "POST /api/journeys/advance";
  static constexpr int kStepCount = 5;

  CharmsTutorialTest() {
    // Built anew for each request, so a change to JourneyStep shows in the next answer.
    Backend().Answer("GET /api/journeys", [this](const SentRequest&) {
      JsonArray steps;
      for (int i = 0; i < kStepCount; ++i) steps.push_back(JsonObject{{"position", i}, {"internal_name", Name(i)}});
      // Two kinds of shards and some coins, so that the popup has to pick the 500 normal ones from
      // the list.
      steps[0] = Json::Parse(R"({"position": 0, "internal_name": "step_0", "rewards": [{"type": "coins", "value": 7},
          {"type": "currency", "value": {"type": "normal_shards", "value": 500}},
          {"type": "currency", "value": {"type": "special_shards", "value": 200}}]})");
      // A JourneyStep of 5 means completed. No step has that position, so the current one stays at
      // the last: min(5, 4) gives step_4.
      const JsonObject journey{{"internal_name", "charms_tutorial_journey"},
                               {"current_step", Name(std::min(JourneyStep, kStepCount - 1))},
                               {"completed", JourneyStep == kStepCount},
                               {"steps", steps}};
      return ScriptedAnswer{.Body = Json(JsonObject{{"journeys", JsonArray{journey}}}).ToString()};
    });
    Backend().Answer(kAdvance, [this](const SentRequest& request) {
      // Ending the tutorial early jumps straight to 5, whatever the step; otherwise the journey
      // moves on by one.
      JourneyStep = request.Parameter("complete") == "true" ? kStepCount : JourneyStep + 1;
      return ScriptedAnswer{.Body = "{}"};
    });
  }

  void StartAtStep(int step) {
    // Set before the start, so that the client's first fetch already finds this step.
    JourneyStep = step;
    StartWithCharms();
  }
  ICharmsJourneysTutorialManager& Tutorial() { return Get<ICharmsJourneysTutorialManager>(); }
  bool TryStart() { return Tutorial().TryStartTutorial({TutorialEvent::CharmsWelcomePopup}); }
  // The player closes the explanation with which the tutorial begins.
  CharmsWelcomeTutorialPopupView& OpenWelcome() {
    EXPECT_TRUE(TryStart());
    auto& info = Current<CharmsHubInfoPopupView>(*ViewDefinitions::CharmsHubInfoPopupView);
    EXPECT_TRUE(info.Motion->IsEnabled());
    Tap(info.CloseButton);
    return Current<CharmsWelcomeTutorialPopupView>(*ViewDefinitions::CharmsWelcomeTutorialPopup);
  }

  // 0 to 4 are the steps, and kStepCount is the finished journey.
  int JourneyStep = 0;

 private:
  static std::string Name(int step) { return "step_" + std::to_string(step); }
};

TEST_F(CharmsTutorialTest, GivesTheFirstShardsAndGoesOn) {
  StartAtStep(0);
  auto& welcome = OpenWelcome();
  EXPECT_EQ(welcome.ShardsQuantity->GetText(), "500");
  // Only the first attempt is refused. The popup has to stay open after it, or the player could
  // not try again.
  Backend().AnswerOnce(kAdvance, {.Status = 400});
  Tap(welcome.ConfirmButton);
  Wait(1);
  EXPECT_TRUE(IsOpen(*ViewDefinitions::CharmsWelcomeTutorialPopup));
  Tap(welcome.ConfirmButton);
  // A double tap, which must not advance the journey by two steps.
  Tap(welcome.ConfirmButton);
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::CharmsWelcomeTutorialPopup); });
  EXPECT_EQ(Tutorial().CurrentTutorialEvent().Value(), TutorialEvent::CharmsSummonUnlock);
  // The refused request and one more: the second of the two quick taps sent nothing.
  EXPECT_THAT(Backend().Sent(kAdvance), SizeIs(2));
}

TEST_F(CharmsTutorialTest, EndsFromTheHubIfThePlayerLeftItInAGame) {
  // Position 3 is the slot interaction, the first of the two steps in a game.
  StartAtStep(3);
  ASSERT_TRUE(Tutorial().ShouldOpenResumptionPopup());
  Tutorial().OpenResumptionPopup();
  auto& popup = Current<CharmsTutorialResumptionPopupView>(*ViewDefinitions::CharmsTutorialResumptionPopup);
  Backend().AnswerOnce(kAdvance, {.Status = 400});
  Tap(popup.CancelButton);
  // The button has to work again after the refusal, and a tap before that could be lost.
  WaitUntil([&] { return CanTap(popup.CancelButton); });
  Tap(popup.CancelButton);
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::CharmsTutorialResumptionPopup); });
  EXPECT_FALSE(Tutorial().ShouldOpenResumptionPopup());
  WaitUntil([&] { return !Logged("charms_ftue_completed").empty(); }, 60);
  // The log also names the step at which the player ended the tutorial.
  EXPECT_THAT(Logged("step_3"), testing::Not(testing::IsEmpty()));
}

// The backend refuses to end a journey twice.
TEST_F(CharmsTutorialTest, EndsAfterALostAnswer) {
  StartAtStep(3);
  Tutorial().OpenResumptionPopup();
  auto& popup = Current<CharmsTutorialResumptionPopupView>(*ViewDefinitions::CharmsTutorialResumptionPopup);
  // The backend has already finished the journey, while the client still believes in step 3.
  JourneyStep = kStepCount;
  Backend().Answer(kAdvance, {.Status = 400});
  // The first answer gets lost and later ones are refusals. So no advance request ever succeeds,
  // and the popup can close only if the client accepts the journey's completed state.
  Backend().AnswerOnce(kAdvance, {.Fault = Mishap::Drop});
  Tap(popup.CancelButton);
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::CharmsTutorialResumptionPopup); }, 60);
  EXPECT_FALSE(Tutorial().ShouldOpenResumptionPopup());
}

TEST_F(CharmsTutorialTest, WaitsUntilThePlayerCanTakeTheStep) {
  const auto canStart = [this](TutorialEvent step) { return Tutorial().TryStartTutorial({step}); };
  StartAtStep(1);
  const auto setShards = [this](int version, int amount) {
    PushPlayer(Format(R"({{"update_version": {0}, "currencies": [{{"type": "special_shards", "value": 50}},
                                                                 {{"type": "normal_shards", "value": {1}}}]}})",
                      version, amount));
  };
  // 50 special shards are there throughout, and must not make up for the one normal shard missing
  // from 100.
  setShards(51, 99);
  EXPECT_FALSE(canStart(TutorialEvent::CharmsSummonUnlock));
  setShards(52, 100);
  EXPECT_TRUE(canStart(TutorialEvent::CharmsSummonUnlock));

  // Moves from the summon to the step that shows the owned charm, for which CanTakeStep() looks at
  // the selection instead of the offers.
  Await(ToTask(Tutorial().AdvanceNextJourneyStep()));
  const auto canPlayWith = [&](std::shared_ptr<CharmData> charm) {
    Get<CharmsSelectedModel>().SetCharmSelected(std::move(charm));
    return canStart(TutorialEvent::CharmsDisplayOwned);
  };
  const DateTime now = Get<app::IServerTimeProvider>().Time().Now();
  // Prepares two of the refusals below: Charm(3) rests for another minute of server time, and
  // Charm(4) loses its last use.
  Charm(3)->UpdateCooldownEndTime(now + TimeSpan::FromSeconds(60));
  Charm(4)->IncreaseUsageAmount(-1);
  EXPECT_FALSE(canPlayWith(Charm(2))) << "not owned";
  EXPECT_FALSE(canPlayWith(Charm(3))) << "resting";
  EXPECT_FALSE(canPlayWith(Charm(4))) << "without uses";
  // The same step starts as soon as a usable charm is selected, so the refusals before were no
  // final state.
  EXPECT_TRUE(canPlayWith(Charm(1)));
}

TEST_F(CharmsTutorialTest, StartsOnlyAtAnOfferedStepOfAnUnfinishedJourney) {
  const struct {
    int Step;
    const char* Feature;
    bool Starts;
    // Starts and Resumes are never both true. TryStart() offers just the welcome, so step 2 does
    // neither: it is past the welcome but not yet in a game. Step 5 is finished, and a disabled
    // feature rules out both even at steps 0 and 3.
    bool Resumes;
  } cases[] = {{0, "enabled", true, false},  {2, "enabled", false, false},  {4, "enabled", false, true},
               {5, "enabled", false, false}, {0, "disabled", false, false}, {3, "disabled", false, false}};
  StartToLobby();
  for (const auto& each : cases) {
    JourneyStep = each.Step;
    Settings["feature_flags"] =
        Json::Parse(R"([{"name": "feature_charms", "value": ")" + std::string(each.Feature) + R"("}])");
    Restart();
    // The old lobby has to close first, or WaitForLobby() could be satisfied by it and the checks
    // would run before the restart took effect.
    WaitUntil([&] { return !IsOpen(*ViewDefinitions::Lobby); });
    WaitForLobby();
    EXPECT_EQ(TryStart(), each.Starts) << each.Step << each.Feature;
    EXPECT_EQ(Tutorial().ShouldOpenResumptionPopup(), each.Resumes) << each.Step << each.Feature;
  }
}

}  // namespace
}  // namespace qs::charms
