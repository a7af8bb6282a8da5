#include "client/features/liveops/panels/test/panels_fixture.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/liveops/panels/ui/lateral_panel_slot_portrait_view.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::liveops {
namespace {

using api::shared::RewardType;
using testing::ElementsAre;

std::vector<std::string> NamesIn(const LiveOpsEventsView& panel) {
  std::vector<std::string> names;
  for (const auto& each : panel.EventViews()) names.push_back(each->ShownEvent()->InternalName);
  return names;
}

class PanelsTest : public PanelsFixture {
 protected:
  // Which of the animator's triggers were set since the last call, as the events that they raise here.
  static void Watch(LateralPanelLobbyView& panel, std::vector<std::string>& moves) {
    for (const auto& each : panel.Events->EventViews()) {
      const std::string name = each->ShownEvent()->InternalName;
      for (const char* move : {"In", "Out"}) {
        AnimatorScript::Add(AnimatorStimulus::Trigger(move), move);
        each->ButtonAnimator->AddListener(move, Action([&moves, name, move] { moves.push_back(name + ' ' + move); }));
      }
    }
  }
};

TEST_F(PanelsTest, ShowUpToThreeEventsThatAreNotOver) {
  StartWith({"a", "b", "c", "d"});
  const auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_THAT(NamesIn(*panel.Events), ElementsAre("a", "b", "c"));
  EXPECT_EQ(_stage.Logged("liveops_event_button_shown").size(), 4u);

  Event(1)->EndDate = _stage.Get<app::IServerTimeProvider>().Time().Now();
  panel.Events->RemoveEvents();
  panel.Events->ShowEvents(*Model().ActiveEvents());
  EXPECT_THAT(NamesIn(*panel.Events), ElementsAre("a", "c"));
}

TEST_F(PanelsTest, ScrollBetweenTheEventsAndTheToken) {
  StartWith({"a", "b", "c"});
  auto& panel = Show<LateralPanelLobbyView>();
  EXPECT_FALSE(panel.ScrollButton->Owner().IsActive());
  panel.Configure({.ActiveEvents = Model().ActiveEvents(),
                   .HasActiveEvents = true,
                   .IsOutOfCoinsTokenAvailable = true,
                   .IsPlayerInLobby = true});
  EXPECT_TRUE(panel.ScrollButton->Owner().IsActive());
  std::vector<std::string> moves;
  Watch(panel, moves);
  _stage.Step(2);
  moves.clear();
  panel.ScrollButton->Click();
  _stage.Step(2);
  EXPECT_THAT(std::exchange(moves, {}), testing::UnorderedElementsAre("a Out", "c In"));
  panel.ScrollButton->Click();
  _stage.Step(2);
  EXPECT_THAT(moves, testing::UnorderedElementsAre("c Out", "a In"));
  panel.ResetOutOfCoinsClaimToken(false);
  EXPECT_FALSE(panel.ScrollButton->Owner().IsActive());
}

// In the lobby the balance waits for the player to come back from the event.
TEST_F(PanelsTest, FollowTheEventsProgress) {
  StartWith({"a"});
  const auto& panel = Show<LateralPanelLobbyView>();
  const auto& button = *panel.Events->EventViews().at(0);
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
  std::vector<std::string> flights;
  _stage.Get<effects::ICollectionAnimationModel>().FlyThroughPayload().OnChange +=
      [&](const effects::ICollectionAnimationModel::Payload& payload) {
        if (!payload) return;
        const bool isFromB = payload->From == panel.Events->FindView("b")->Rect().Position();
        flights.push_back(std::to_string(static_cast<int>(payload->CollectionItemType)) + (isFromB ? " b" : ""));
      };
  const auto nameOf = [](effects::CollectionItemType type) { return std::to_string(static_cast<int>(type)) + " b"; };
  Model().PendingAnimatedRewardsProcessed(2);
  Model().RewardCollected("b", RewardType::Coins);
  _stage.Step();
  EXPECT_THAT(flights, testing::IsEmpty());
  Model().RewardCollected("b", RewardType::Gems);
  _stage.Step();
  EXPECT_THAT(flights,
              ElementsAre(nameOf(effects::CollectionItemType::Coins), nameOf(effects::CollectionItemType::Gems)));
}

TEST_F(PanelsTest, FoldInAPortraitGame) {
  StartWith({"a", "b"});
  auto& panel = Show<LateralPanelSlotPortraitView>();
  EXPECT_EQ(panel.CounterText->GetText(), "2");
  EXPECT_TRUE(panel.LiveOpsCanvas->IsEnabled());
  EXPECT_FALSE(panel.ButtonCanvas->IsEnabled());
  panel.Container->SetSize(Axis::Horizontal, 100);
  panel.Container->SetSize(Axis::Vertical, 100);
  const auto touch = [&](Vector2 distance) {
    const Vector3 center = panel.Container->Position();
    _stage.TapAt(Vector2{center.X, center.Y} + distance);
    _stage.Step(2);
    return panel.LiveOpsCanvas->IsEnabled();
  };
  EXPECT_TRUE(touch({10, 10}));
  EXPECT_FALSE(touch({200, 200}));
  EXPECT_TRUE(panel.ButtonCanvas->IsEnabled());
  EXPECT_FALSE(panel.Events->EventViews().at(0)->EventButton->IsInteractable());
  panel.CollapsableButton->Click();
  _stage.Step(2);
  EXPECT_TRUE(panel.LiveOpsCanvas->IsEnabled());

  panel.SetIsProgressPackAvailable(true);
  panel.FrenzyButton->ToggleButtonWidget(true);
  EXPECT_EQ(panel.CounterText->GetText(), "4");
  EXPECT_EQ(LateralPanelSlotPortraitView::TextOfCount(99), "99");
  EXPECT_EQ(LateralPanelSlotPortraitView::TextOfCount(100), "+99");
}

}  // namespace
}  // namespace qs::liveops
