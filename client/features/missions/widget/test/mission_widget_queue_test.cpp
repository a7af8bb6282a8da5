/*
 * Drives the widget queue through its public calls and checks the order in which it announces
 * widgets. The fixture turns two events into one log: a displayed widget adds its mission's id,
 * with " done" for a completion panel, and the end of a celebration adds "finished" and the
 * objectives' ids. Tests let stage time pass and read the log in slices, so a slice tells both
 * what appeared and in which span.
 */
#include "client/features/missions/widget/ui/mission_widget_queue_manager.h"

#include <gmock/gmock.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/missions/widget/parts/mission_widget_state_selector.h"
#include "client/features/missions/widget/ui/mission_widget.h"
#include "engine/testing/stage.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Entry = MissionWidgetQueueManager::Entry;
using Names = std::vector<std::string>;

class MissionWidgetQueueTest : public testing::Test {
 protected:
  MissionWidgetQueueTest() {
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({})});
    _surroundings.StateSelector = &_stage.Open<MissionWidgetStateSelector>();
    _queue->WidgetDisplayed += [this](const Entry& widget) {
      _log.push_back(widget->Mission()->InstanceId + (widget->IsObjectiveCompletedWidget() ? " done" : ""));
    };
    _queue->MissionCompletedAnimationFinished += [this](const ObjectiveList& objectives) {
      std::string names = "finished";
      for (const auto& each : objectives) names += " " + each->InstanceId;
      _log.push_back(names);
    };
  }

  // qs::Make is qualified because this member function hides it inside the class.
  Entry Make(std::shared_ptr<Mission> mission) { return qs::Make<MissionWidget>(_surroundings, std::move(mission)); }
  Entry Daily(const std::string& id, int progress = 0) { return Make(MakeMission(id, {MakeObjective(id, progress)})); }
  Entry Frenzy(const std::string& id) {
    return Make(MakeMission(id, {MakeObjective(id)}, MissionDisplayType::TiersFrenzyMission));
  }
  Entry Panel(const std::string& id) {
    const Entry panel = Daily(id);
    panel->SetupAsAvailableMissionObjectives();
    return panel;
  }
  // Completes the entry's objective, as the view would announce it.
  void Complete(const Entry& widget) {
    // A progress of 10 is the goal of the sample objectives. Two widgets go into the queue: first
    // the mission's own, which shows the full progress, then a completion panel for the same
    // mission.
    const auto objective = MakeObjective(widget->Mission()->InstanceId, 10);
    const Entry panel = Make(widget->Mission());
    panel->SetupAsObjectiveCompleted(objective);
    _queue->EnqueueCompletedWidgets({{widget, objective}, {panel, objective}});
  }
  void Progress(const Entry& widget, int progress) {
    MissionWidgetQueueManager::ObjectivesToMissions objectives;
    objectives[MakeObjective(widget->Mission()->InstanceId, progress)] = widget->Mission();
    _queue->UpdateWidgets(objectives);
  }

  Names TakeLog() { return std::exchange(_log, {}); }
  // What happens during this time.
  Names During(float seconds) {
    _stage.Wait(seconds);
    return TakeLog();
  }

  Stage _stage;
  MissionWidget::Surroundings _surroundings;
  const std::shared_ptr<MissionWidgetQueueManager> _queue = qs::Make<MissionWidgetQueueManager>();
  Names _log;
};

TEST_F(MissionWidgetQueueTest, RotatesTheFrenzyFirstAndLonger) {
  const Entry a = Daily("a"), b = Daily("b"), frenzy = Frenzy("frenzy");
  // The frenzy is passed last but comes first, and stays for 10 seconds against 5 for a daily
  // mission: a starts at 10, b at 15, and the frenzy is due again at 20.
  _queue->SetupWidgets({a, b, frenzy});
  EXPECT_THAT(TakeLog(), ElementsAre("frenzy"));
  EXPECT_THAT(During(9.9f), IsEmpty());
  EXPECT_THAT(During(0.2f), ElementsAre("a"));
  EXPECT_THAT(During(5), ElementsAre("b"));
  _queue->SetupWidgets({frenzy, a, b});
  EXPECT_THAT(During(5), ElementsAre("frenzy")) << "the same missions must not restart the rotation";
  _queue->SetupWidgets({b});
  // b appears at 0, 5 and 10 seconds; a leftover of the old rotation would add entries in between.
  EXPECT_THAT(During(12), ElementsAre("b", "b", "b")) << "the old rotation must have ended";
}

TEST_F(MissionWidgetQueueTest, APanelInterruptsTheRotationAndDropsAnotherOne) {
  const Entry a = Daily("a"), b = Daily("b");
  _queue->SetupWidgets({a, b});
  _stage.Wait(6);
  TakeLog();
  const Task<> panel = _queue->ShowInstantWidget(Panel("panel"));
  // While one panel is up another is refused, and its task is already done on return.
  EXPECT_TRUE(_queue->ShowInstantWidget(Panel("dropped")).IsDone());
  _queue->RemoveWidget(b);
  // The panel stays for 2 seconds. Then the rotation resumes with a, now alone because b was
  // removed, and shows it again 5 seconds later.
  EXPECT_THAT(During(1.9f), ElementsAre("panel"));
  EXPECT_FALSE(panel.IsDone());
  EXPECT_THAT(During(5.2f), ElementsAre("a", "a"));
}

TEST_F(MissionWidgetQueueTest, SkipsCompletedMissionsWithoutSpinning) {
  const Entry a = Daily("a"), b = Daily("b"), c = Daily("c");
  // The queue holds no widgets yet, so this update finds nothing to change.
  Progress(a, 10);
  for (const Entry& each : {a, b}) each->UpdateObjective(MakeObjective(each->Mission()->InstanceId, 10));
  _queue->SetupWidgets({a, b, c});
  EXPECT_THAT(During(5.2f), ElementsAre("c", "c"));
  c->UpdateObjective(MakeObjective("c", 10));
  // With nothing left to show, the rotation has to pause instead of searching on without a wait,
  // which would hang the test.
  EXPECT_THAT(During(20), IsEmpty());

  _queue->SetupWidgets({a, b, c, Daily("d")});
  EXPECT_THAT(TakeLog(), ElementsAre("d"));
}

TEST_F(MissionWidgetQueueTest, ProgressOfAnEarlierMissionRestartsTheRotation) {
  const Entry a = Daily("a"), frenzy = Frenzy("frenzy");
  _queue->SetupWidgets({a, frenzy});
  _stage.Wait(11);
  TakeLog();
  // At 11 seconds a is in view, so its progress needs no restart, and a value of 0 is no progress
  // for the frenzy. A real step of the frenzy, whose turn is already over, starts the rotation
  // again.
  Progress(a, 1);
  Progress(frenzy, 0);
  EXPECT_THAT(TakeLog(), IsEmpty());
  Progress(frenzy, 1);
  EXPECT_THAT(TakeLog(), ElementsAre("frenzy"));
  EXPECT_EQ(frenzy->Objective()->Targets.front()->Value, 1);
}

TEST_F(MissionWidgetQueueTest, CelebratesAndThenRotatesTheOthers) {
  const Entry a = Daily("a"), b = Daily("b");
  _queue->SetupWidgets({a, b});
  TakeLog();
  Complete(a);
  EXPECT_TRUE(_queue->CompletionInProgress());
  // The celebration shows the mission's widget with its full progress, then the panel, and gives
  // way to b a little over 3 seconds after the completion.
  EXPECT_THAT(During(1.5f), ElementsAre("a"));
  EXPECT_THAT(During(1.6f), ElementsAre("a done"));
  EXPECT_THAT(During(0.2f), ElementsAre("finished a", "b"));
  EXPECT_FALSE(_queue->CompletionInProgress());
}

TEST_F(MissionWidgetQueueTest, ACelebrationSurvivesWhateverHappensMeanwhile) {
  const Entry a = Daily("a"), b = Daily("b"), c = Daily("c"), d = Daily("d");
  _queue->SetupWidgets({a, b, c, d});
  TakeLog();
  Complete(a);
  _stage.Wait(1);
  // Joins the celebration under way, so both objectives end up in a single "finished" entry.
  Complete(b);
  _queue->RemoveWidget(c);
  // Held back during the celebration: d still reads 0 right after this call, and 3 once the
  // celebration is over.
  Progress(d, 3);
  EXPECT_EQ(d->Objective()->Targets.front()->Value, 0);
  Spawn(_queue->ShowInstantWidget(Panel("expired")));
  EXPECT_THAT(During(5.6f), ElementsAre("a", "expired", "a done", "b", "b done", "finished a b", "d"));
  EXPECT_EQ(d->Objective()->Targets.front()->Value, 3);
  _queue->SetupWidgets({Daily("e")});
  EXPECT_THAT(TakeLog(), ElementsAre("e")) << "restarts must work again";
}

TEST_F(MissionWidgetQueueTest, GoesOnAfterABrokenListener) {
  const Entry a = Daily("a"), b = Daily("b");
  _queue->SetupWidgets({a, b});
  // Added after the fixture's listener, so "a done" is logged before the throw. The failure cuts
  // the panel's time short, which is why the whole sequence fits into 2 seconds.
  _queue->WidgetDisplayed += [](const Entry& widget) {
    if (widget->IsObjectiveCompletedWidget()) throw Exception("a broken part");
  };
  _stage.ExpectError("a broken part");
  Complete(a);
  EXPECT_THAT(During(2), ElementsAre("a", "a", "a done", "finished a", "b"));
}

TEST_F(MissionWidgetQueueTest, ShowsNothingMoreOnceItIsDisposed) {
  const Entry a = Daily("a"), b = Daily("b");
  _queue->SetupWidgets({a, b});
  Complete(a);
  const Task<> panel = _queue->ShowInstantWidget(Panel("panel"));
  panel.Ignore();
  TakeLog();
  // A rotation, a celebration and a waiting panel are pending here. Disposal must end them all and
  // cancel the panel's task.
  _queue->Dispose();
  EXPECT_THAT(During(20), IsEmpty());
  EXPECT_TRUE(panel.IsCancelled());
}

}  // namespace
}  // namespace qs::missions
