/*
 * Drives a JourneysTutorial subclass through its journey against fake models and a recording view
 * manager. A typical test adds a journey, runs the initialise command, lets the tutorial show or
 * end a step, and then answers that request itself with Advance or Refuse. In between it checks
 * whether the tutorial is due and which view was opened. The container hands out the same fakes
 * that the fixture holds, so what a test changes in them reaches the tutorial directly.
 */
#include "client/features/tutorials/journeys_tutorial.h"

#include <gmock/gmock.h>

#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/tutorials/initialise_tutorials_command.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::tutorials {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

constexpr const char* kFlag = "lottery_seen";

// Its first step has a payload, the second has none.
class LotteryTutorial final : public JourneysTutorial {
 public:
  LotteryTutorial() : JourneysTutorial("lottery") {
    TutorialFlag = kFlag;
    TutorialViewDefinitions = {ViewDefinitions::NewSeasonView, ViewDefinitions::SeasonView};
    ShowTutorial = true;
  }
  using JourneysTutorial::ShowTutorial;

 private:
  // Counts the entries without looking into them, so the two null rewards of the first test give
  // 2. A later step yields an empty optional, and its view opens with a null payload.
  std::optional<JourneysTutorialViewModel> TryGetPayloadOfCurrentStep(const Rewards& rewards) const override {
    if (StepIndex() > 0) return {};
    return JourneysTutorialViewModel{.RewardAmount = std::ssize(rewards)};
  }
};

class JourneysTutorialTest : public testing::Test {
 protected:
  JourneysTutorialTest() {
    _container->Instance(_journeys).As<IJourneysModel>();
    _container->Instance(_flags).As<account::IUserFlagsModel>();
    _container->Instance(_views).As<views::IQuellstarViewManager>();
    _container->Bind<errors::RecordingErrorReporter>().As<errors::IErrorReporter>();
    _container->Bind<LotteryTutorial>().As<IStartupTutorial>();
    app::BindSlot(*_container, "InitialiseTutorialsCommand");
    // False and missing differ: a known flag that is false leaves the tutorial due, while a
    // missing one stops ShouldShowTutorial but not ShouldShowNoFlagTutorial.
    _flags->Flags[kFlag] = false;
  }

  // Stands for a start of the client. After Reset the tutorial is not due until this has run
  // again.
  void StartClient() { _container->Resolve<IInitialiseTutorialsCommand>()->Execute().Result(); }
  // Has to give the same object on each call, since a test sets ShowTutorial through one call and
  // sees its effect through the next.
  LotteryTutorial& Tutorial() { return _container->Get<LotteryTutorial>(); }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<FakeJourneysModel> _journeys = Make<FakeJourneysModel>();
  const std::shared_ptr<account::FakeUserFlagsModel> _flags = Make<account::FakeUserFlagsModel>();
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
};

TEST_F(JourneysTutorialTest, LeadsThroughTheStepsOfItsJourney) {
  _journeys->Add("lottery", {{.Rewards = {nullptr, nullptr}}, {}});
  StartClient();
  EXPECT_TRUE(Tutorial().ShouldShowTutorial());
  EXPECT_TRUE(Tutorial().ShowTutorialStep());
  EXPECT_TRUE(_views->HasOpened(ViewDefinitions::NewSeasonView));
  EXPECT_EQ(_views->PayloadAs<JourneysTutorialViewModel>().RewardAmount, 2);

  const auto claim = Tutorial().Claim();
  EXPECT_FALSE(Tutorial().ShouldShowNoFlagTutorial()) << "the step has not ended yet";
  // The fake now stores a copy of the journey at step "2" and fulfils the promise, which completes
  // the claim.
  _journeys->Advance();
  EXPECT_TRUE(claim.IsDone() && Tutorial().ShouldShowTutorial());

  Tutorial().ShowAndAdvanceTutorialStep();
  EXPECT_TRUE(_views->HasOpened(ViewDefinitions::SeasonView));
  EXPECT_EQ(_views->Options.Payload, nullptr);
  // Step 2 of 2 ends here, so the fake marks the journey completed instead of moving it on.
  _journeys->Advance();
  EXPECT_TRUE(Tutorial().HasNoActiveJourney());
  EXPECT_FALSE(Tutorial().ShowTutorialStep());
}

TEST_F(JourneysTutorialTest, IsDueOnlyWhileEveryConditionHolds) {
  StartClient();
  EXPECT_FALSE(Tutorial().ShouldShowNoFlagTutorial()) << "there is no journey";
  EXPECT_TRUE(Tutorial().HasNoActiveJourney());
  EXPECT_FALSE(Tutorial().ShowTutorialStep());

  _journeys->Add("lottery", {{}});
  StartClient();
  EXPECT_TRUE(Tutorial().ShouldShowTutorial());
  Tutorial().ShowTutorial = false;
  EXPECT_FALSE(Tutorial().ShouldShowNoFlagTutorial());
  Tutorial().ShowTutorial = true;
  _flags->Flags.clear();
  EXPECT_FALSE(Tutorial().ShouldShowTutorial()) << "the backend does not know the flag";
  EXPECT_TRUE(Tutorial().ShouldShowNoFlagTutorial());
}

TEST_F(JourneysTutorialTest, IsOfferedAgainOnlyAfterARestartIfAStepCouldNotEnd) {
  _journeys->Add("lottery", {{}});
  StartClient();
  Tutorial().ShowTutorialStep();
  const auto claim = Tutorial().Claim();
  _journeys->Refuse();
  EXPECT_TRUE(claim.IsFailed());
  EXPECT_FALSE(Tutorial().ShouldShowTutorial());
  Tutorial().Reset();
  EXPECT_FALSE(Tutorial().ShouldShowTutorial()) << "another account may have no such journey";
  StartClient();
  EXPECT_TRUE(Tutorial().ShouldShowTutorial());
}

TEST_F(JourneysTutorialTest, IsOverIfItsEndBecomesKnownLater) {
  _journeys->Add("lottery", {{}});
  StartClient();
  Tutorial().ShowAndAdvanceTutorialStep();
  _journeys->Refuse();
  EXPECT_FALSE(Tutorial().HasNoActiveJourney());
  // Add replaces the entry of the same name, and the tutorial notices without another StartClient.
  _journeys->Add("lottery", {{}}).Completed = true;  // fetched again
  EXPECT_TRUE(Tutorial().HasNoActiveJourney());
}

TEST_F(JourneysTutorialTest, IsSeenOnceItHasEnded) {
  _journeys->Add("lottery", {{}});
  StartClient();
  Tutorial().EndTutorial();
  EXPECT_TRUE(_flags->Flags[kFlag]);
  // The fake records the same name for each kind of request, so this proves that one request was
  // made, not which one.
  EXPECT_THAT(_journeys->Advanced, ElementsAre("lottery"));
  _journeys->Refuse();  // tells nobody
  EXPECT_FALSE(Tutorial().ShouldShowTutorial());
}

// Otherwise the lobby's popups would wait for a popup that never opens.
TEST_F(JourneysTutorialTest, OpensNothingForAStepWithoutAPopup) {
  auto& journey = _journeys->Add("lottery", {{}, {}, {}});
  // No step is named "unknown". Step "3" exists at index 2, but the tutorial lists only two views,
  // at indexes 0 and 1.
  for (const char* step : {"unknown", "3"}) {
    journey.CurrentStep = step;
    StartClient();
    EXPECT_FALSE(Tutorial().ShowTutorialStep()) << step;
    EXPECT_EQ(_views->Opened, nullptr);
    EXPECT_TRUE(Tutorial().ShouldShowTutorial());
  }
}

}  // namespace
}  // namespace qs::tutorials
