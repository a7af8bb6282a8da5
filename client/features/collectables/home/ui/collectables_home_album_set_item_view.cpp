/*
 * Shows one card, which may lag behind its item: _shown holds the status last put on display,
 * while the item holds the present one. Level and status events from the item don't redraw the
 * card but raise _canSynchroniseView, which tells the set view that there is something to play.
 * SynchroniseView then animates from _shown to the present status, and RefreshView jumps there.
 * Both go through Show, which stores the new status and lowers the flag.
 */
#include "client/features/collectables/home/ui/collectables_home_album_set_item_view.h"

#include <utility>

#include "api/collectables/records.h"
#include "client/core/utils/point_format_utils.h"
#include "client/features/collectables/domain/item.h"
#include "engine/motion/animator_script.h"

namespace qs::collectables {
namespace {

using api::collectables::ItemState;

// The comma expression gives the constant a value, so the script is added at static
// initialisation. It answers the LevelUp trigger with LevelUpFinished, the event that
// SynchroniseView waits for.
[[maybe_unused]] const bool kCardIsScripted =
    (AnimatorScript::Add(AnimatorStimulus::Trigger(CollectablesHomeAlbumSetItemView::LevelUp),
                         CollectablesHomeAlbumSetItemView::LevelUpFinished),
     true);

// Null below the card's lowest level.
std::shared_ptr<ItemLevel> FindLevel(const Item& item, int level) {
  // The last match wins, so the levels must be in ascending order. With levels 1, 2 and 4, asking
  // for 3 gives level 2.
  std::shared_ptr<ItemLevel> reached;
  for (const auto& each : item.Levels()) {
    if (each->Level() <= level) reached = each;
  }
  return reached;
}

}  // namespace

// An item without a current level gets level 0 and 0 required points.
CollectablesItemStatus CollectablesItemStatus::Of(const Item& item) {
  const auto level = CollectablesExtensions::GetCurrentItemLevel(item);
  return {.Level = level ? level->Level() : 0,
          .RequiredPoints = level ? level->Points() : 0,
          .CollectedPoints = item.CollectedPoints(),
          .State = item.State()};
}

void CollectablesHomeAlbumSetItemView::SetupView(std::shared_ptr<Item> item, CollectablesAlbumSetType setType,
                                                 int replay) {
  _item = std::move(item);
  _setType = setType;
  _replay = replay;
  _transitions = Make<views::TransitionAnimationUtility>(*CardAnimator);
  // These handlers are added on each call, which is why a card is set up once and then just
  // refreshed.
  DetailButton->Clicked += {this, [this] { OnItemSelected(_item); }};
  _item->LevelUpdated += {this, [this] { _canSynchroniseView = true; }};
  _item->StatusUpdated += {this, &CollectablesHomeAlbumSetItemView::OnStatusUpdated};
  _item->CollectedPointsUpdated += {this, &CollectablesHomeAlbumSetItemView::OnCollectedPointsUpdated};
  CardAnimator->SetInteger(SetIndex, static_cast<int>(setType));
}

void CollectablesHomeAlbumSetItemView::RefreshView(std::optional<int> seenPoints) {
  // Has to stop first, or a running synchronisation would go on to draw its older steps over the
  // refreshed card.
  StopRoutine(_synchronisation);
  _transitions->Dispose();
  Show(CollectablesItemStatus::Of(*_item), PointsChange::Jump);
  // If the card has reached a level since, it may have fewer points than the player saw.
  const int points = seenPoints.value_or(_shown.CollectedPoints);
  // If the player saw 20 points and the item now has 35, the card shows 20 while _shown already
  // holds 35. The raised flag lets SynchroniseView find the same level and count from 20 up to 35.
  if (points >= _shown.CollectedPoints || _item->State() != ItemState::Collecting) return;
  _canSynchroniseView = true;
  ShowPoints(points);
}

void CollectablesHomeAlbumSetItemView::Show(const CollectablesItemStatus& status, PointsChange change) {
  _canSynchroniseView = false;
  // Stored before the points are drawn, because ShowPoints takes the required points from _shown.
  _shown = status;
  if (const auto level = FindLevel(*_item, status.Level)) {
    ItemLevelView->SetupView({.ItemLevelInfo = level,
                              .LastItemLevelInfo = _item->Levels().back(),
                              .ItemState = status.State,
                              .AlbumSetType = _setType,
                              .CurrentReplay = _replay});
  }
  ShowPanels(status.State);
  if (change == PointsChange::Count) {
    Points->IncrementTo(status.CollectedPoints);
  } else {
    ShowPoints(status.CollectedPoints);
  }
}

void CollectablesHomeAlbumSetItemView::ShowPanels(ItemState state) {
  const bool isCompleted = CollectablesExtensions::IsCompleted(state);
  InProgressPanel->SetActive(!isCompleted);
  CollectedItemPanel->SetActive(isCompleted);
  CompletedParticles->SetActive(isCompleted && _setType == CollectablesAlbumSetType::Gold);
}

void CollectablesHomeAlbumSetItemView::ShowPoints(int points) {
  Points->Initialize(points, "", "/" + utils::CollectablesSetItemPointUtil::Format(_shown.RequiredPoints, true));
}

// Raises the flag when a card shown as collecting has become collected. It never lowers a flag
// that a new level has raised.
void CollectablesHomeAlbumSetItemView::OnStatusUpdated() {
  if (!_canSynchroniseView) {
    _canSynchroniseView = _shown.State == ItemState::Collecting && _item->State() == ItemState::Collected;
  }
}

void CollectablesHomeAlbumSetItemView::OnCollectedPointsUpdated() {
  if (_item->CollectedPoints() <= _shown.CollectedPoints) return;
  ShowPanels(_shown.State);
  Points->IncrementTo(_shown.CollectedPoints);
}

// Bronze cards show each new level on the way. The others show all of them in one burst of particles.
Routine CollectablesHomeAlbumSetItemView::SynchroniseView() {
  // Show overwrites _shown at each step, so the starting status is kept here for the comparisons
  // below.
  const auto before = _shown;
  const auto now = CollectablesItemStatus::Of(*_item);
  const bool hasNewLevel = before.Level != now.Level;
  const bool isBronze = _setType == CollectablesAlbumSetType::Bronze;
  if (hasNewLevel && isBronze) {
    int points = before.CollectedPoints;
    const auto levels = _item->Levels();
    for (const auto& level : levels) {
      if (level->Level() <= before.Level) continue;
      // Going from level 1 to 3 while still collecting, the loop plays level 2 and leaves 3 to the
      // final Show. If the card is collected, the loop plays 2 and 3, and the final Show brings
      // the completed panel.
      if (now.State == ItemState::Collecting && level->Level() == now.Level) break;
      points -= _shown.RequiredPoints;
      Show({level->Level(), level->Points(), points, ItemState::Collecting}, PointsChange::Jump);
      // Show has just lowered the flag, but the card is still on its way and counts as waiting
      // until the final Show.
      _canSynchroniseView = true;
      const auto levelUp = _transitions->SetTrigger(LevelUp, LevelUpFinished);
      // Anything but Pending ends the wait, so a transition that doesn't succeed can't hold up the
      // cards after it.
      co_yield Wait::UntilTrue([levelUp] { return levelUp->State() != PromiseState::Pending; });
    }
  }
  // Counting passes on the collected points alone. A new level can change the required points too,
  // so it needs the full redraw of a jump.
  Show(now, hasNewLevel ? PointsChange::Jump : PointsChange::Count);
  if (hasNewLevel) {
    CardAnimator->SetTrigger(LevelUp);
    if (!isBronze) {
      co_yield Wait::UntilTrue([this] { return LevelUpParticles->Owner().IsActive(); });
      // Completion counts as one more level: from 1 to 3 gives 2 cycles while collecting, and 3
      // once collected.
      EmitLevels(now.Level + (now.State == ItemState::Collected ? 1 : 0) - before.Level);
    }
  }
  co_yield Wait::ForSeconds(SynchroniseViewDelay);
}

void CollectablesHomeAlbumSetItemView::EmitLevels(int count) {
  // The count is below one if the level has gone down, and the first burst is the one that gets
  // the cycles.
  if (count < 1 || LevelUpParticles->Bursts.empty()) return;
  LevelUpParticles->Bursts[0].Cycles = count;
  LevelUpParticles->Play();
}

}  // namespace qs::collectables
