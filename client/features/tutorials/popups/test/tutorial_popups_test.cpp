/*
 * Opens tutorial popups on a simulated view stage and checks what they leave behind in the game,
 * the UI state and the neighbouring features. One fake object plays all the neighbours: it holds
 * the pause flag, raises the game's events and logs calls as strings, so that their order can be
 * compared. A test builds a configuration, opens a view with it and acts as the player or the
 * game. Where needed it lets frames pass, since the search for elements waits for the end of a
 * frame.
 */
#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/tutorials/popups/tutorial_effect_subject.h"
#include "client/features/tutorials/popups/ui/tutorial_popups.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/features/tutorials/tutorial_subject.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"

namespace qs::tutorials {
namespace {

using app::UIState;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using views::TutorialViewDefinitions;

struct Bets final : slots::IBetConfiguration {
  // AllBets returns a reference, so the empty list has to live as long as the object.
  const std::vector<std::int64_t> None;
  std::int64_t MaxBet() const override { return 0; }
  std::int64_t MinBet() const override { return 0; }
  std::int64_t TotalBet() const override { return 0; }
  const std::vector<std::int64_t>& AllBets() const override { return None; }
  std::int64_t FindClosestBetLessOrEqual(std::int64_t) const override { return 0; }
  std::int64_t FindClosestBetGreaterOrEqual(std::int64_t) const override { return 0; }
  std::int64_t FindClosestBet(std::int64_t) const override { return 0; }
  std::int64_t GetLineBet(std::int64_t) const override { return 0; }
};

// Records what the popups ask of the other features.
struct Neighbours final : Object,
                          slots::FakeUnifiedPlayer,
                          slots::FakeGameSession,
                          analytics::IQsAnalyticsModel,
                          collectables::IOpenCollectablesCommand,
                          FakeTutorialModel,
                          FakeTutorialV3Model,
                          ITutorialManager {
  using Interfaces = TypeList<slots::IUnifiedPlayer, slots::ICurrentGameSession, IQsAnalyticsModel,
                              IOpenCollectablesCommand, ITutorialModel, ITutorialV3Model, ITutorialManager>;

  bool IsPaused() const override { return Pauses; }
  void SetIsPaused(bool isPaused) override { Pauses = isPaused; }
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Ladder; }
  void LogTutorialShownEvent(TutorialEvent, const std::string& location) override { Calls.push_back("at " + location); }
  void LogTutorialDismissed(TutorialEvent, const std::string&, bool) override { Calls.push_back("dismissed"); }
  void Execute(Action) override {}
  void Execute(bool, std::string) override { Calls.push_back("collectables"); }
  void OpenTutorialGame() override {}
  void SetTutorialEventIsSeen(TutorialEvent event) override { Calls.push_back("seen " + EnumName(event)); }
  void SkipTutorial(TutorialEvent event) override { Calls.push_back("skip " + EnumName(event)); }
  void SetCollectablesTutorialSeenFlag(TutorialEvent) override { Calls.push_back("user flag"); }

  bool Pauses = false;
  const std::shared_ptr<Bets> Ladder = std::make_shared<Bets>();
  std::vector<std::string> Calls;
};

class TutorialPopupsTest : public testing::Test {
 protected:
  TutorialPopupsTest() {
    _stage.Container().Instance(_game).AsAllInterfaces();
    _stage.Presenters().Bind<TutorialView, TutorialPresenter>();
    // The popups open over the lobby. The highlight test relies on this when it expects "at lobby"
    // as the logged location.
    States().UpdateState(UIState::Lobby, true);
  }

  app::IUIStateModel& States() { return _stage.Container().Get<app::IUIStateModel>(); }

  std::shared_ptr<TutorialConfiguration> Configuration(TutorialEvent event) {
    const auto configuration = std::make_shared<TutorialConfiguration>();
    configuration->Event = event;
    return configuration;
  }
  // Uses the LetsSpin view whatever event the configuration names, so a second Open replaces the
  // popup that is up. CloseAction adds one to _closed, which tells a single close from a repeated
  // one.
  TutorialView& Open(const std::shared_ptr<const TutorialConfiguration>& configuration) {
    const CreateTutorialViewPayload payload{
        .CloseAction = [this] { ++_closed; }, .Configuration = configuration, .TutorialEvent = configuration->Event};
    return _stage.OpenView<TutorialView>(TutorialViewDefinitions::LetsSpin, {.Payload = views::Payload(payload)});
  }
  // Not a plain query: it advances three frames first, so that a close that has just been asked
  // for can finish.
  bool IsOpen() {
    _stage.Step(3);
    return _stage.Views().IsViewOpen(*TutorialViewDefinitions::LetsSpin);
  }
  TutorialSubject& MakeSubject(TutorialEvent event) {
    GameObject& element = _stage.Engine().GetScene().Create("Element");
    element.Add<Button>();
    auto& subject = element.Add<TutorialSubject>();
    subject.SubjectOfTutorialEvent = event;
    return subject;
  }

  views::ViewStage _stage{{"UIStateModel"}};
  const std::shared_ptr<Neighbours> _game = Make<Neighbours>();
  int _closed = 0;
};

// Runs seven ways of ending through one stage. Each must release the pause, clear the Tutorial
// state and run the close action exactly once.
TEST_F(TutorialPopupsTest, LeaveTheGameAsItWasHoweverTheyEnd) {
  const struct {
    const char* Way;
    std::function<void(TutorialView&)> End;
  } ways[] = {
      {"ok", [this](TutorialView& view) { _stage.Tap(view.OkButton); }},
      {"restart", [this](TutorialView&) { _stage.Restarts().RestartOccured(); }},
      {"the manager asks for it", [this](TutorialView&) { _game->RequestClose(TutorialEvent::HoldAndSpinBonus); }},
      {"another view replaces it", [](TutorialView& view) { view.CloseView(); }},
      {"nothing to highlight", [this](TutorialView&) { _stage.Wait(13); }},
      {"the highlighted element disappears",
       [this](TutorialView&) {
         // The popup finds the element during the first wait. Once it is destroyed the search
         // starts over: 99 waits of 0.1 s, about 9.9 s, then SubjectNotFound. Waiting 13 outlasts
         // that, and the way above relies on the same limit.
         GameObject& element = MakeSubject(TutorialEvent::HoldAndSpinBonus).Owner();
         _stage.Wait(5);
         Destroy(element);
         _stage.Wait(13);
       }},
      {"a state that closes it", [this](TutorialView&) { States().UpdateState(UIState::Missions, true); }},
  };
  for (const auto& each : ways) {
    const auto configuration = Configuration(TutorialEvent::HoldAndSpinBonus);
    // Makes the element necessary. Without this a fruitless search ends silently, and the two ways
    // that end for want of an element would leave the popup open.
    configuration->CloseOnSubjectClick = true;
    configuration->CloseOnStateEnter = UIState::Missions;
    TutorialView& view = Open(configuration);
    EXPECT_TRUE(_game->Pauses) << each.Way;
    EXPECT_TRUE(States().GetActiveStatus(UIState::Tutorial)) << each.Way;

    each.End(view);
    EXPECT_FALSE(IsOpen()) << each.Way;
    EXPECT_FALSE(_game->Pauses) << each.Way;
    EXPECT_FALSE(States().GetActiveStatus(UIState::Tutorial)) << each.Way;
    // Reads the counter and sets it back to 0 in one go, so that each way is measured from 0.
    EXPECT_EQ(std::exchange(_closed, 0), 1) << each.Way;
    // The last way switches this state on. Left on, it would still be there when a way added after
    // it opens its popup.
    States().UpdateState(UIState::Missions, false);
  }
}

// Closing the first popup must not undo what the second has claimed: _closed is 1 after three
// frames, yet the pause and the Tutorial state stay until the second one's Ok.
TEST_F(TutorialPopupsTest, KeepTheGamePausedIfTheyFollowEachOther) {
  Open(Configuration(TutorialEvent::HoldAndSpinBonus));
  TutorialView& second = Open(Configuration(TutorialEvent::LiveOps));
  _stage.Step(3);
  EXPECT_EQ(_closed, 1);
  EXPECT_TRUE(_game->Pauses);
  EXPECT_TRUE(States().GetActiveStatus(UIState::Tutorial));
  _stage.Tap(second.OkButton);
  EXPECT_FALSE(_game->Pauses);
  EXPECT_FALSE(States().GetActiveStatus(UIState::Tutorial));
}

TEST_F(TutorialPopupsTest, CloseWhenThePlayerFollowsThemInTheGame) {
  const std::function<void()> deeds[] = {[this] { _game->PlayStarted(); }, [this] { _game->Ladder->TotalBetChanged(); },
                                         [this] { _game->BalanceInsufficient(); },
                                         [this] { _game->GameRulesToggled(true); }};
  for (const auto& each : deeds) {
    Open(Configuration(TutorialEvent::BetUp));
    // Unlike HoldAndSpinBonus above, BetUp leaves the game running, so the deeds can take place
    // while the popup is up.
    EXPECT_FALSE(_game->Pauses);
    _game->GameRulesToggled(false);
    EXPECT_TRUE(IsOpen());
    each();
    EXPECT_FALSE(IsOpen());
  }
}

TEST_F(TutorialPopupsTest, HighlightTheElementsThatTheyAreAbout) {
  TutorialSubject& subject = MakeSubject(TutorialEvent::CollectablesMain);
  // The view searches with Search::All, so it finds the element while it is inactive. The canvas
  // is expected as soon as the element becomes active, with no further step.
  subject.Owner().SetActive(false);
  const auto configuration = Configuration(TutorialEvent::CollectablesMain);
  configuration->CloseOnSubjectClick = true;
  configuration->MarkPopupSeen = true;
  configuration->Category = TutorialCategory::Collectables;
  configuration->InvokeAfterClose = PopupType::CollectablesHome;
  TutorialView& view = Open(configuration);
  _stage.Step(3);
  EXPECT_FALSE(subject.Owner().Get<Canvas>()) << "it is not on screen yet";
  subject.Owner().SetActive(true);
  ASSERT_TRUE(subject.Owner().Get<Canvas>());
  EXPECT_EQ(*subject.Owner().Get<Canvas>()->SortingLayer, "TutorialSubject");
  EXPECT_THAT(_game->Calls, ElementsAre("at lobby", "seen CollectablesMain", "user flag"));
  // The old highlight stays until the new search has results. HighlightSubjects then resets the
  // element and highlights it again, so a canvas has to be there after the frames below.
  view.CheckForAnyTutorialSubjects();
  _stage.Step(3);
  EXPECT_TRUE(subject.Owner().Get<Canvas>()) << "the new search has found it again";

  // ResetTutorialContainer reports this toggle's state, so it is switched on before the click; the
  // "skip" entry at the end depends on it.
  if (view.SkipTutorialToggle) view.SkipTutorialToggle->SetOn(true);
  _game->Calls.clear();
  subject.Owner().Get<Button>()->Clicked();
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(subject.Owner().Get<Canvas>());
  EXPECT_THAT(_game->Calls, ElementsAre("collectables", "dismissed", "skip CollectablesMain"));
}

TEST_F(TutorialPopupsTest, CountBothPopupsAboutCoinsAsSeen) {
  // OutOfCoins and BonusReady are the two events about coins. Contains is enough here because
  // opening and closing log other calls too.
  _stage.Tap(Open(Configuration(TutorialEvent::OutOfCoins)).OkButton);
  EXPECT_THAT(_game->Calls, Contains("seen BonusReady"));
}

}  // namespace
}  // namespace qs::tutorials
