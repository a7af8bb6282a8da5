/*
 * Tests the client's model of step-by-step journeys, and a tutorial manager that follows one of
 * them, against a fake backend. The backend keeps the server's journeys, can fail in three ways
 * and writes its requests to a log. The fixture's listeners write there too, so one list shows the
 * order of requests and notifications. Load fetches the journeys and clears the log before a test
 * acts. The manager's tests build on the same fixture and collect the guide's hooks in a list of
 * their own.
 */
#include <gmock/gmock.h>

#include "api/journeys/client.h"
#include "api/shared/records.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/features/tutorials/journeys_extensions.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/journeys_tutorial_manager_base.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::tutorials {
namespace {

using api::journeys::Journey;
using api::journeys::Step;
using testing::ElementsAre;
using testing::IsEmpty;

// Adds what happens to a log that the test shares.
class JourneysBackend final : public Object, public api::journeys::IJourneysApi {
 public:
  explicit JourneysBackend(std::vector<std::string>& log) : _log(log) {}

  // Needs at least one step, since the first becomes the current one. Position counts from 0,
  // because the size is read before the new step is appended: ticket 0, draw 1, prize 2.
  void Add(const std::string& name, const std::vector<std::string>& steps) {
    Journey journey{.InternalName = name, .CurrentStep = steps.front()};
    for (const std::string& each : steps) {
      journey.Steps.push_back(
          std::make_shared<Step>(Step{.Position = static_cast<int>(journey.Steps.size()), .InternalName = each}));
    }
    Journeys.push_back(journey);
  }

  Task<std::shared_ptr<const api::journeys::JourneysResponseSuccess>> JourneysGet(std::vector<std::string> names,
                                                                                  CancellationToken) override {
    // Logged before the failure, so an attempt that fails shows up too. An empty list asks for all
    // journeys; otherwise just the first name counts.
    _log.push_back(names.empty() ? "fetch" : "fetch " + names.front());
    if (IsListDown) throw Exception("no connection");
    const auto response = std::make_shared<api::journeys::JourneysResponseSuccess>();
    for (const Journey& each : Journeys) {
      if (names.empty() || each.InternalName == names.front()) {
        // Sends a copy, so later changes to the server's CurrentStep and Completed reach the
        // client just through another fetch.
        response->Journeys.push_back(std::make_shared<Journey>(each));
      }
    }
    co_return response;
  }
  Task<std::shared_ptr<const api::journeys::JourneysAdvanceResponseSuccess>> JourneysAdvancePost(
      std::string name, std::string step, std::optional<bool> complete, CancellationToken) override {
    // complete must hold a value. The journey must exist too, as the search result below is used
    // without a check.
    _log.push_back((complete.value() ? "end at " : "go to ") + step);
    if (IsDown) throw Exception("no connection");
    Journey& journey = *std::ranges::find(Journeys, name, &Journey::InternalName);
    journey.CurrentStep = step;
    journey.Completed = *complete;
    // Thrown after the change: the server has moved although the client sees a failure. IsDown, in
    // contrast, throws with nothing changed.
    if (LosesAnswer) throw Exception("no answer");
    co_return std::make_shared<api::journeys::JourneysAdvanceResponseSuccess>(
        api::journeys::JourneysAdvanceResponseSuccess{.User = User});
  }

  std::vector<Journey> Journeys;
  std::shared_ptr<api::shared::IPlayer> User;
  bool IsDown = false;
  bool IsListDown = false;
  bool LosesAnswer = false;

 private:
  std::vector<std::string>& _log;
};

class JourneysTest : public testing::Test {
 protected:
  JourneysTest() {
    _container->Instance(_backend).As<api::journeys::IJourneysApi>();
    _container->Instance(_user).As<account::IUserService>();
    _container->Bind<network::DataRouterService>().As<network::IDataRouterService>();
    for (const char* each : {"JourneysService", "JourneysModel"}) app::BindSlot(*_container, each);
    Composition::Initialize(*_container);
    _backend->Add("lottery", {"ticket", "draw", "prize"});
    _backend->Add("harbour", {"ships"});
    // Looks the journey up while the event is being raised, so the logged step shows what the
    // model holds at that moment.
    Model().OnJourneyAdvanced +=
        [this](const std::string& name) { _log.push_back(name + " is at " + Model().GetJourney(name)->CurrentStep); };
    Model().OnJourneySkipped += [this](int subStep) { _log.push_back("skipped at " + std::to_string(subStep)); };
  }

  IJourneysModel& Model() { return _container->Get<IJourneysModel>(); }
  void Load() {
    Model().UpdateAllJourneys();
    _log.clear();
  }
  std::vector<std::string> TakeLog() { return std::exchange(_log, {}); }

  // Declared before _backend, which takes a reference to it on construction and is destroyed
  // before it.
  std::vector<std::string> _log;
  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<JourneysBackend> _backend = Make<JourneysBackend>(_log);
  const std::shared_ptr<account::FakeUserService> _user = Make<account::FakeUserService>();
};

TEST_F(JourneysTest, GoStepByStepToTheirEnd) {
  Load();
  _container->Get<network::IDataRouterService>().Subscribe<api::shared::IPlayer>(
      [this](const auto&) { _log.push_back("balance"); });
  _backend->User = std::make_shared<api::shared::Player>();
  // The player data in the answer is published first, then the journey is fetched again, then the
  // event is raised, and last the promise's continuation runs.
  Model().AdvanceStep("lottery")->Then([this] { _log.push_back("done"); });
  EXPECT_THAT(TakeLog(), ElementsAre("go to draw", "balance", "fetch lottery", "lottery is at draw", "done"));
  EXPECT_TRUE(Model().IsStepCompleted("lottery", "ticket"));
  EXPECT_FALSE(Model().IsStepCompleted("lottery", "draw"));
  // A step that the journey doesn't have counts as completed.
  EXPECT_TRUE(Model().IsStepCompleted("lottery", "parade"));

  // Without player data "balance" drops out. From draw the first call goes to prize; the second
  // finds no later step, so it completes the journey there and CurrentStep stays prize.
  _backend->User = nullptr;
  Model().AdvanceStep("lottery");
  Model().AdvanceStep("lottery");
  EXPECT_THAT(TakeLog(), ElementsAre("go to prize", "fetch lottery", "lottery is at prize", "end at prize",
                                     "fetch lottery", "lottery is at prize"));
  EXPECT_TRUE(Model().GetJourney("lottery")->Completed);
  EXPECT_FALSE(Model().GetJourney("harbour")->Completed);
}

TEST_F(JourneysTest, EndAtTheirLastStepWhenThePlayerSkipsThem) {
  Load();
  // Goes from ticket straight to prize, past draw, with complete set. The 4 is no step index here;
  // it is passed on to OnJourneySkipped.
  Model().SkipTutorial("lottery", 4);
  EXPECT_THAT(TakeLog(), ElementsAre("skipped at 4", "end at prize", "fetch lottery", "lottery is at prize"));
}

TEST_F(JourneysTest, GoOnFromTheFirstStepIfTheCurrentOneIsUnknown) {
  // No step has this name, so the index falls back to 0 and advancing leads to index 1, draw.
  _backend->Journeys[0].CurrentStep = "parade";
  Load();
  EXPECT_EQ(Model().GetCurrentStepIndex(*Model().GetJourney("lottery")), 0);
  EXPECT_THAT(JourneysExtensions::GetCurrentStepRewards(Model().GetJourney("lottery")), testing::Optional(IsEmpty()));
  Model().AdvanceStep("lottery");
  EXPECT_EQ(TakeLog().front(), "go to draw");
}

TEST_F(JourneysTest, StayWhereTheyAreIfTheBackendDoesNotAnswer) {
  Load();
  _backend->IsDown = true;
  std::string failure;
  const Callback<std::exception_ptr> onFailed([&](std::exception_ptr each) { failure = MessageOf(each); });
  Model().AdvanceStep("lottery")->Fail(onFailed);
  EXPECT_EQ(failure, "no connection");
  EXPECT_THAT(TakeLog(), ElementsAre("go to draw"));
  EXPECT_EQ(Model().GetJourney("lottery")->CurrentStep, "ticket");

  // The skip is announced even for an unknown journey, but no request follows.
  Model().SkipTutorial("parade", 0)->Fail(onFailed);
  EXPECT_EQ(failure, "Cannot advance unknown Journey");
  EXPECT_THAT(TakeLog(), ElementsAre("skipped at 0"));
}

// Otherwise a gift that the player has got would be offered again.
TEST_F(JourneysTest, MoveEvenIfTheyCannotBeFetchedAgain) {
  Load();
  // Advancing works while fetching fails, so the model has to apply the step, and later the
  // completion, to what it already holds.
  _backend->IsListDown = true;
  EXPECT_EQ(Model().AdvanceStep("lottery")->State(), PromiseState::Fulfilled);
  EXPECT_THAT(TakeLog(), ElementsAre("go to draw", "fetch lottery", "lottery is at draw"));
  EXPECT_FALSE(Model().GetJourney("lottery")->Completed);
  Model().AdvanceFinalStepAndEndJourney("lottery");
  EXPECT_THAT(TakeLog(), ElementsAre("end at prize", "fetch lottery", "lottery is at prize"));
  EXPECT_TRUE(Model().GetJourney("lottery")->Completed);
}

TEST_F(JourneysTest, BelongToOneGameAccount) {
  Load();
  // Reset keeps the journeys; a change of user drops them.
  Composition::Reset(*_container);
  EXPECT_TRUE(Model().GetJourney("lottery")) << "the next refresh may fail";
  _user->UserChanged();
  EXPECT_FALSE(Model().GetJourney("lottery"));
}

// Its journey has a third step that it cannot show.
class LotteryGuide final : public JourneysTutorialManagerBase {
 public:
  explicit LotteryGuide(std::vector<std::string>& log) : _log(log) {
    StepFinished += [this] { _log.push_back("step finished"); };
  }
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  // Matched to the journey's steps by index: ticket is BetUp, draw is LetsSpin, and prize has
  // none.
  std::vector<TutorialEvent> TutorialEvents() const override { return {TutorialEvent::BetUp, TutorialEvent::LetsSpin}; }
  void OpenExpectedTutorial() override { ShowJourneyView(); }
  void ExecuteAfterAdvanceStep() override { _log.push_back("after step"); }
  void ExecuteAfterJourneyFinished() override { _log.push_back("after journey"); }
  void LogTutorialCompleted(const std::string& step) override { _log.push_back("completed " + step); }
  void LogTutorialSkipped(int subStep) override { _log.push_back("log skip at " + std::to_string(subStep)); }

  const std::string _name = "lottery";
  std::vector<std::string>& _log;
};

class JourneysTutorialManagerTest : public JourneysTest {
 protected:
  JourneysTutorialManagerTest() {
    _container->Instance(_views).As<views::IQuellstarViewManager>();
    _container->Instance(_uiState).As<app::IUIStateModel>();
    _guide = _container->Create<LotteryGuide>(_hooks);
    _guide->Initialize();
  }

  void Start() {
    Load();
    _guide->Startup();
  }
  std::vector<std::string> TakeHooks() { return std::exchange(_hooks, {}); }

  std::vector<std::string> _hooks;
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
  const std::shared_ptr<app::FakeUIStateModel> _uiState = Make<app::FakeUIStateModel>();
  std::shared_ptr<LotteryGuide> _guide;
};

TEST_F(JourneysTutorialManagerTest, OpensTheJourneysStepIfTheScreenCanShowIt) {
  EXPECT_FALSE(_guide->TryStartTutorial({TutorialEvent::BetUp})) << "there is no journey yet";
  EXPECT_FALSE(_guide->IsTutorialActive() || _guide->IsTutorialStepActive(TutorialEvent::BetUp));
  Start();
  Start();  // as after a soft restart
  EXPECT_TRUE(_guide->IsTutorialActive());
  EXPECT_TRUE(_guide->IsTutorialStepActive(TutorialEvent::BetUp));
  EXPECT_FALSE(_guide->IsTutorialStepActive(TutorialEvent::LetsSpin));

  // Moves to draw, index 1, whose event is LetsSpin. A screen that offers just BetUp can't show
  // it, so nothing opens; offering both picks LetsSpin.
  _guide->AdvanceNextJourneyStep();
  EXPECT_FALSE(_guide->TryStartTutorial({TutorialEvent::BetUp}));
  EXPECT_EQ(_views->Opened, nullptr);
  EXPECT_TRUE(_guide->TryStartTutorial({TutorialEvent::BetUp, TutorialEvent::LetsSpin}));
  EXPECT_EQ(_guide->CurrentTutorialEvent().Value(), TutorialEvent::LetsSpin);
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::TutorialJourneyView));
  const auto payload = _views->PayloadAs<std::shared_ptr<const JourneyTutorialPayload>>();
  EXPECT_EQ(payload->JourneyName, "lottery");
  EXPECT_EQ(payload->TutorialEvent, TutorialEvent::LetsSpin);

  _guide->AdvanceNextJourneyStep();
  EXPECT_FALSE(_guide->TryStartTutorial({TutorialEvent::BetUp, TutorialEvent::LetsSpin})) << "it has no third event";
  _guide->Reset();
  EXPECT_FALSE(_guide->IsTutorialActive()) << "another account may have no such journey";
  // This state alone makes the guide report an active tutorial, even after Reset.
  _uiState->UpdateState(app::UIState::TutorialLayer, true);
  EXPECT_TRUE(_guide->IsTutorialActive()) << "another tutorial is on the screen";
}

TEST_F(JourneysTutorialManagerTest, GoesOnWithTheNextStepAfterALostResponse) {
  Start();
  _backend->LosesAnswer = true;
  // The server goes to draw but the client gets a failure. Load then fetches the true step, which
  // is why LetsSpin is active without a second advance.
  _guide->AdvanceNextJourneyStep();
  Load();  // as the client does then
  EXPECT_TRUE(_guide->IsTutorialStepActive(TutorialEvent::LetsSpin));
  EXPECT_FALSE(_guide->TryStartTutorial({TutorialEvent::BetUp}));
  EXPECT_TRUE(_guide->TryStartTutorial({TutorialEvent::LetsSpin}));

  _guide->FinishTutorial();
  // Covers both calls since Start: neither got an answer, so no hook ran.
  EXPECT_THAT(TakeHooks(), IsEmpty());
  // The server did complete the journey, and this fetch tells the client.
  Load();
  EXPECT_FALSE(_guide->IsTutorialActive());
}

TEST_F(JourneysTutorialManagerTest, FollowsItsJourney) {
  Start();
  // Ends another journey, as harbour has a single step; the guide runs no hooks for a journey that
  // isn't its own.
  Model().AdvanceStep("harbour");
  EXPECT_THAT(TakeHooks(), IsEmpty());
  Model().AdvanceStep("lottery");
  // The "completed" entry names the step that was left, ticket, not the one reached, draw.
  EXPECT_THAT(TakeHooks(), ElementsAre("after step", "completed ticket", "step finished"));
  // Ends the journey from draw without stopping at prize. The completion hooks are expected twice,
  // and the caller's continuation after them.
  _guide->FinishTutorial()->Then([this] { _hooks.push_back("caller"); });
  EXPECT_THAT(TakeHooks(), ElementsAre("after step", "completed draw", "after journey", "step finished",
                                       "step finished", "completed draw", "after journey", "caller"));
  EXPECT_FALSE(_guide->IsTutorialActive());
  // OnJourneySkipped carries a sub-step but no journey name, so the guide logs a skip of harbour
  // too.
  Model().SkipTutorial("harbour", 2);
  EXPECT_THAT(TakeHooks(), ElementsAre("log skip at 2"));
}

}  // namespace
}  // namespace qs::tutorials
