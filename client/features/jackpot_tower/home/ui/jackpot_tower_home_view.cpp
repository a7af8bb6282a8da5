/*
 * Joins the child views of the tower screen to its own events and plays the animation that follows
 * a pick. A door click comes up from Game and leaves as DoorClicked, while AutoSelectButton sends
 * its picks down to SelectRandomDoor on Game. SetInputBlocker raises a blocker that
 * OnBackButtonPressed also respects. Both exits, the one in Rewards and the back button, end in
 * ExitClicked with the gathered rewards.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_view.h"

#include <utility>

#include "api/reward_tower/records.h"
#include "base/when_all.h"
#include "client/core/utils/motion/tween_extensions.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/motion/rect_tweens.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {
namespace {

// The back button closes a panel that is active before it leaves the screen, so all of these have
// to start inactive.
[[maybe_unused]] const bool kPanelsAreClosed = FinishSkeleton<JackpotTowerHomeView>([](JackpotTowerHomeView& view) {
  view.InputBlocker->SetActive(false);
  view.ExitWithoutReward->Owner().SetActive(false);
  view.OrbOddsInfo->Owner().SetActive(false);
});

}  // namespace

void JackpotTowerHomeView::Initialize() {
  BaseClosableView::Initialize();
  Game->InitializeFactory(FloorItems);
  Game->DoorClicked += {this, [this](int door) { DoorClicked(door); }};
  Game->Keys->OddsInfoButtonClicked += {this, [this] { OrbOddsInfo->Owner().SetActive(true); }};
  ExitWithoutReward->ExitJackpotTowerClicked += {this, [this] { LeaveClicked(); }};
  InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
  Rewards->ExitClicked += {this, [this](const rewards::RewardList& rewards) { ExitClicked(rewards); }};
  AutoSelectButton->OnSingleSelect += {Game.Get(), &JackpotTowerGameView::SelectRandomDoor};
  AutoSelectButton->OnAutoSelectStart += {Game.Get(), &JackpotTowerGameView::SelectRandomDoor};
}

void JackpotTowerHomeView::OnBackButtonPressed() {
  // While the blocker is up, a back press is dropped, not kept for later.
  if (InputBlocker->IsActiveInHierarchy()) return;
  // One press closes one panel, the odds popup first. With both open, the third press is the one
  // that raises ExitClicked.
  for (GameObject* panel : {&OrbOddsInfo->Owner(), &ExitWithoutReward->Owner()}) {
    if (panel->IsActive()) return panel->SetActive(false);
  }
  ExitClicked(Rewards->GetOrderedRewards());
}

void JackpotTowerHomeView::SetInputBlocker(bool isActive) {
  InputBlocker->SetActive(isActive);
  AutoSelectButton->SetButtonInteractable(!isActive);
}

void JackpotTowerHomeView::ContinueAutoSelect() {
  // Once auto-select is off this does nothing, which is how a chain of automatic picks ends.
  if (AutoSelectButton->AutoSelectActive()) Game->SelectRandomDoor();
}

Task<> JackpotTowerHomeView::ShowSelectedDoorRewards(JackpotTowerGameView::SelectDoorResponse answer, int keyNumber,
                                                     CancellationToken token) {
  co_await Game->ShowSelectedDoorRewards(std::move(answer), keyNumber, token);
  const auto* door = Game->SelectedDoor();
  // A door without a reward item has nothing to fly, so the task ends once Game has shown the
  // doors.
  if (!door || !door->RewardItem()) co_return;
  // A copy flies under this view, so the door keeps its own item. The copy belongs to this method,
  // which destroys it at the end.
  GameObject& flying = Instantiate(*door->RewardItem(), &Owner(), Placement::World);
  // Both tweens take RewardFlightDuration, so the copy reaches its final scale as it lands: by
  // default 0.3 after 0.8 seconds.
  co_await WhenAll({utils::TweenExtensions::DORectMoveSinePath(&flying.Rect(), door->Rect().Position(),
                                                               Rewards->GetRewardsCollectionDestination(),
                                                               RewardFlightDuration, 0.1f, 1)
                        .ToTask(token),
                    TweenScale(flying.Rect(), RewardFlightScale, RewardFlightDuration).ToTask(token)});
  Destroy(flying);
}

Task<> JackpotTowerHomeView::MoveToNextFloor(std::shared_ptr<api::reward_tower::IFloor> nextFloor,
                                             CancellationToken token) {
  // The number has to be read first, because the move below leaves nextFloor null.
  Floors->OnFloorChanged(nextFloor->Number);
  return Game->MoveToNextFloor(std::move(nextFloor), std::move(token));
}

}  // namespace qs::jackpot_tower
