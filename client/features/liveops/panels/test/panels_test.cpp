/*
 * Tests the side panels inside a whole client that talks to a scripted backend. A test sets the
 * backend's answer, starts the client or refreshes the model, and opens a panel with Show, which
 * also creates its presenters. It then acts through the model, the view or a tap, steps the stage
 * so that the change can arrive, and reads the views. Answers may be changed between refreshes to
 * play a server that fails or changes its mind.
 */
#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/panels/ui/lateral_panel_slot_portrait_view.h"
#include "client/gui/views/presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::liveops {
namespace {

using api::shared::RewardType;
using testing::ElementsAre;

// Reads the events from the buttons and not from the model, so it tells what the player sees, in
// the order of the views.
std::vector<std::string> NamesIn(const LiveOpsEventsView& panel) {
  std::vector<std::string> names;
  for (const auto& each : panel.EventViews()) names.push_back(each->ShownEvent()->InternalName);
  return names;
}

// The client in its lobby, at 15:00 on 2 March 2026, with the events that a test has listed. Each event has a balance,
// progress and an hour left.
class PanelsTest : public testing::Test {
 protected:
  void StartWith(const std::vector<std::string>& events) {
    List(events);
    Start();
  }
  void List(const std::vector<std::string>& events) {
    JsonArray list;
    for (const auto& each : events) {
      // The id is worked out before the element is added, so the first event gets 1 and the second
      // 2.
      list.push_back(JsonObject{{"id", std::ssize(list) + 1},
                                {"internal_name", each},
                                {"end_date", "2026-03-02T16:00:00Z"},
                                {"balance", JsonObject{{"enabled", true}, {"amount", 10}, {"max_limit", 100}}},
                                {"progress", JsonObject{{"enabled", true}, {"percent", 20}}}});
    }
    const Json answer = JsonObject{{"events", JsonObject{{"active_events", std::move(list)}}}};
    _stage.Backend().Answer("GET /events/current", {.Body = answer.ToString()});
  }
  // Sets no answer for the events. A test that wants something other than a list gives the backend
  // its answer before this call.
  void Start() {
    _stage.Settings["liveops"] = JsonObject{{"liveops_server_url", "https://events.test"}};
    _stage.InitData["user"] = JsonObject{{"game_account_id", "1001"}, {"profile_language", "en"}};
    _stage.StartToLobby();
    _stage.Wait(3);  // until the client has caught up
  }

  void Refresh() {
    // The task runs on the stage's frames, so the stage has to keep going until it is done.
    const auto done = Model().Refresh();
    _stage.WaitUntil([&] { return done.IsDone(); });
  }

  ILiveOpsModel& Model() { return _stage.Get<ILiveOpsModel>(); }
  // Needs a list that has arrived and an index within it. It asks the model on each call, so after
  // a refresh it gives the event from the present list.
  std::shared_ptr<LiveOpsActiveEvent> Event(std::size_t index = 0) { return Model().ActiveEvents()->at(index); }

  // Opens the part of a screen with its presenters.
  template <class View>
  View& Show() {
    auto& view = _stage.Open<View>();
    auto& presenters = _stage.Get<views::PresenterBinder>();
    for (views::SubView* each : view.Owner().template GetAllInChildren<views::SubView>(Search::All)) {
      // Each sub-view is initialised before it gets its presenter, and the two steps afterwards
      // let the presenters fill the view.
      each->Initialize();
      presenters.CreatePresenter(*each);
    }
    _stage.Step(2);
    return view;
  }

  // Notes which buttons move in and out: "a In".
  static void Watch(LateralPanelLobbyView& panel, std::vector<std::string>& moves) {
    // Covers only the buttons that exist at the time of the call, so a test calls it after the
    // panel has its events.
    for (const auto& each : panel.Events->EventViews()) {
      const std::string name = each->ShownEvent()->InternalName;
      for (const char* move : {"In", "Out"}) {
        AnimatorScript::Add(AnimatorStimulus::Trigger(move), move);
        // The name is copied, so an entry keeps the name that the button had when watching began.
        // The list is held by reference and must live as long as moves can happen.
        each->ButtonAnimator->AddListener(move, Action([&moves, name, move] { moves.push_back(name + ' ' + move); }));
      }
    }
  }

  app::ClientStage _stage;
};

TEST_F(PanelsTest, ShowUpToThreeEventsThatAreNotOver) {
  StartWith({"a", "b", "c", "d"});
  const auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_THAT(NamesIn(*panel.Events), ElementsAre("a", "b", "c"));
  // Four entries are expected although only three buttons are shown.
  EXPECT_EQ(_stage.Logged("liveops_event_button_shown").size(), 4u);

  // An event that ends right now is already over. Its place stays empty: "d" does not move up,
  // because only the first three events of the list are considered.
  Event(1)->EndDate = _stage.Get<app::IServerTimeProvider>().Time().Now();
  panel.Events->RemoveEvents();
  panel.Events->ShowEvents(*Model().ActiveEvents());
  EXPECT_THAT(NamesIn(*panel.Events), ElementsAre("a", "c"));
}

TEST_F(PanelsTest, StayWithoutEventsForTheButtonToThePrizeWheel) {
  _stage.Backend().Answer("GET /events/current", {.Status = 422});
  Start();
  const auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_TRUE(panel.MainPanel->IsActive());
  // Three answers without events are tried in turn: an error status, a body without a list, and an
  // empty list. The panel stays for each of them, and the empty list still gives the model a list
  // that is not null.
  _stage.Backend().Answer("GET /events/current", {.Body = R"({"events": {}})"});
  Refresh();
  EXPECT_TRUE(panel.MainPanel->IsActive());
  List({});
  Refresh();
  EXPECT_NE(Model().ActiveEvents(), nullptr);
  EXPECT_TRUE(panel.MainPanel->IsActive());
}

TEST_F(PanelsTest, KeepTheirEventsWhenAFetchFails) {
  StartWith({"a"});
  // Unlike the status 422 in the next test, a 500 leaves the former events in place.
  _stage.Backend().Answer("GET /events/current", {.Status = 500});
  Refresh();
  const auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_THAT(NamesIn(*panel.Events), ElementsAre("a"));
  List({"a"});
  Refresh();
  // Compares pointers, not names: the button must hold the very object that the model lists after
  // the refresh.
  EXPECT_EQ(panel.Events->EventViews().at(0)->ShownEvent(), Event());
}

TEST_F(PanelsTest, ShowTheFirstEventsThatArriveLate) {
  StartWith({"former"});
  // This status takes the former events away, so the panel opens empty. It must then pick up the
  // new list without being opened again.
  _stage.Backend().Answer("GET /events/current", {.Status = 422});
  Refresh();
  const auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_THAT(NamesIn(*panel.Events), testing::IsEmpty());
  List({"new", "newer"});
  Refresh();
  EXPECT_THAT(NamesIn(*panel.Events), ElementsAre("new", "newer"));
}

TEST_F(PanelsTest, ScrollBetweenTheEventsAndTheToken) {
  StartWith({"a", "b", "c"});
  auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_FALSE(panel.ScrollButton->Owner().IsActive());
  // Three events fit without scrolling. The token makes a fourth item, so the scroll button
  // appears and "c" has to wait outside.
  panel.Configure({.ActiveEvents = Model().ActiveEvents(),
                   .HasActiveEvents = true,
                   .IsOutOfCoinsTokenAvailable = true,
                   .IsPlayerInLobby = true});
  EXPECT_TRUE(panel.ScrollButton->Owner().IsActive());
  std::vector<std::string> moves;
  Watch(panel, moves);
  _stage.Step(2);
  // Drops the moves caused by Configure, so that only those of the clicks are checked.
  moves.clear();
  panel.ScrollButton->Click();
  _stage.Step(2);
  // The two moves may come in either order. exchange empties the record for the next click.
  EXPECT_THAT(std::exchange(moves, {}), testing::UnorderedElementsAre("a Out", "c In"));
  panel.ScrollButton->Click();
  _stage.Step(2);
  EXPECT_THAT(std::exchange(moves, {}), testing::UnorderedElementsAre("c Out", "a In"));
  // Without the token there is room for all three again, so "c" returns and scrolling ends.
  panel.SetIsOutOfCoinsTokenAvailable(false);
  EXPECT_FALSE(panel.ScrollButton->Owner().IsActive());
  _stage.Step(2);
  EXPECT_THAT(moves, ElementsAre("c In"));
}

// In the lobby the balance waits for the player to come back from the event.
TEST_F(PanelsTest, FollowTheEventsProgress) {
  StartWith({"a"});
  const auto& panel = Show<LateralPanelLobbyView>();
  const auto& button = *panel.Events->EventViews().at(0);
  // Only the server's amount changes, so the text stays at 10 while the bar goes on to 0.5.
  // Synchronising then shows 13, and one increase is logged.
  Event()->Balance.ServerAmount.Set(13);
  Event()->Progress.Percent = 50;
  Model().ProgressChanged(Event());
  _stage.Wait(4);
  EXPECT_EQ(button.BalanceText->GetText(), "10");
  EXPECT_FLOAT_EQ(button.EventProgress->Progress(), 0.5f);
  Event()->Balance.SynchronizeDisplayAmount();
  _stage.Wait(2);
  EXPECT_EQ(button.BalanceText->GetText(), "13");
  EXPECT_EQ(_stage.Logged("liveops_balance_increase").size(), 1u);
}

TEST_F(PanelsTest, FlyTheRewardsOfAClosedEventTogether) {
  StartWith({"a", "b"});
  auto& panel = Show<LateralPanelLobbyView>();
  std::vector<effects::CollectionItemType> flights;
  _stage.Get<effects::ICollectionAnimationModel>().FlyThroughPayload().OnChange +=
      [&](const effects::ICollectionAnimationModel::Payload& payload) {
        // The payload also changes to null, which starts no flight.
        if (!payload) return;
        EXPECT_EQ(payload->From, panel.Events->FindView("b")->Rect().Position());
        flights.push_back(payload->CollectionItemType);
      };
  // Announces two currencies. The first is held back even after a step, and the second releases
  // both, in the order in which they were collected.
  Model().PendingAnimatedRewardsProcessed(2);
  Model().RewardCollected("b", RewardType::Coins);
  _stage.Step();
  EXPECT_THAT(flights, testing::IsEmpty());
  Model().RewardCollected("b", RewardType::Gems);
  _stage.Step();
  EXPECT_THAT(flights, ElementsAre(effects::CollectionItemType::Coins, effects::CollectionItemType::Gems));
}

TEST_F(PanelsTest, FoldInAPortraitGame) {
  StartWith({"a", "b"});
  auto& panel = Show<LateralPanelSlotPortraitView>();
  EXPECT_EQ(panel.CounterText->GetText(), "2");
  EXPECT_TRUE(panel.LiveOpsCanvas->IsEnabled());
  EXPECT_FALSE(panel.ButtonCanvas->IsEnabled());
  // A known size makes the taps below predictable: 10 off the position each way counts as inside,
  // 200 as outside.
  panel.Container->SetSize(Axis::Horizontal, 100);
  panel.Container->SetSize(Axis::Vertical, 100);
  // Taps at a distance from the container's position and tells whether the panel is still unfolded
  // afterwards.
  const auto touch = [&](Vector2 distance) {
    const Vector3 center = panel.Container->Position();
    _stage.TapAt(Vector2{center.X, center.Y} + distance);
    _stage.Step(2);
    return panel.LiveOpsCanvas->IsEnabled();
  };
  EXPECT_TRUE(touch({10, 10}));
  EXPECT_FALSE(touch({200, 200}));
  EXPECT_TRUE(panel.ButtonCanvas->IsEnabled());
  // While the panel is folded, its hidden event buttons must not take presses.
  EXPECT_FALSE(panel.Events->EventViews().at(0)->EventButton->IsInteractable());
  panel.CollapsableButton->Click();
  _stage.Step(2);
  EXPECT_TRUE(panel.LiveOpsCanvas->IsEnabled());

  panel.SetIsProgressPackAvailable(true);
  panel.FrenzyButton->ToggleButtonWidget(true);
  // Two events, the progress pack and the frenzy button make four.
  EXPECT_EQ(panel.CounterText->GetText(), "4");
  EXPECT_EQ(LateralPanelSlotPortraitView::TextOfCount(99), "99");
  // From 100 on the text stays the same, so that it never needs more than three characters.
  EXPECT_EQ(LateralPanelSlotPortraitView::TextOfCount(100), "+99");
}

}  // namespace
}  // namespace qs::liveops
