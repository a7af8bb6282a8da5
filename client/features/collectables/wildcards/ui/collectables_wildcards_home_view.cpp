/*
 * Shows the cards that a wildcard can raise and plays the upgrade of the chosen one. Setup makes a
 * tile for each item, and a tile's place in _tiles is the index that selection, confirmation and
 * animation share. Confirming locks the choice and raises UpgradeItemSelected; the subscriber
 * later calls ShowUpgrade, which relies on the selection being unchanged. Setup appends its tiles,
 * so it is meant to run once.
 */
#include "client/features/collectables/wildcards/ui/collectables_wildcards_home_view.h"

#include <algorithm>
#include <utility>

#include "engine/motion/rect_tweens.h"
#include "engine/motion/value_tween.h"

namespace qs::collectables {

void CollectablesWildcardsHomeView::Initialize() {
  RootView::Initialize();
  ConfirmButton->Clicked += {this, &CollectablesWildcardsHomeView::ConfirmItem};
  DeselectButton->Clicked += {this, &CollectablesWildcardsHomeView::DeselectItem};
  LabButton->Clicked += {this, [this] { LabButtonClicked(); }};
  OpenInfoButton->Clicked += {this, [this] { InfoPanel->SetActive(true); }};
  CloseInfoButton->Clicked += {this, [this] { InfoPanel->SetActive(false); }};
  InfoPanel->SetActive(false);
  SmallSpinner->SetActive(false);
  // Hidden until a tile is chosen: _selected starts at 0, so a confirmation now would take the
  // first tile, or reach into an empty list.
  ConfirmButton->Owner().SetActive(false);
}

void CollectablesWildcardsHomeView::Setup(const CollectablesWildcardsHomeViewModel& model) {
  _tradePoints = model.TradePoints;
  LoadingScreen->SetActive(false);
  Logo->SetActive(true);
  CardShardsAmountText->SetText(std::to_string(model.WildcardPoints));
  // Here a Gold set never shows its rewards.
  SetRewards->Setup(model.SetRewards, model.AlbumSetType, /*isSetCompleted=*/true);
  TradePointsSummary->SetTradePoints(model.TradePoints);
  for (const auto& item : model.Items) {
    auto& tile = ItemTemplate.Create(ItemParent.Get());
    tile.SetupItem(item, model.AlbumSetType);
    // The index is captured before the push_back, so it is the place that the tile is about to
    // take: with two tiles in the list, the third gets 2.
    tile.SelectButton->Clicked += {this, [this, index = _tiles.size()] { SelectItem(index); }};
    _tiles.push_back(&tile);
  }
}

void CollectablesWildcardsHomeView::ShowRewards(const CollectablesWildcardsHomeViewModel& model) {
  for (const auto& item : model.Items) {
    // Matched by card id and not by position, because a later model can hold other items than the
    // first. A tile without an item in it keeps its rewards.
    const auto tile = std::ranges::find(_tiles, item.ItemId, [](const auto& each) { return each->ItemId(); });
    if (tile != _tiles.end()) (*tile)->ShowRewards(item);
  }
}

void CollectablesWildcardsHomeView::SelectItem(std::size_t index) {
  _selected = index;
  // A trigger stays set until a transition uses it. Clearing the opposite one keeps a quick
  // deselect and select from playing both.
  ScreenAnimator->ResetTrigger(ToDeSelectedItemHash);
  ScreenAnimator->SetTrigger(ToSelectedItemHash);
  for (std::size_t i = 0; i < _tiles.size(); ++i) _tiles[i]->SetItemSelectedState(i == index);
  ConfirmButton->Owner().SetActive(true);
}

void CollectablesWildcardsHomeView::DeselectItem() {
  ScreenAnimator->ResetTrigger(ToSelectedItemHash);
  ScreenAnimator->SetTrigger(ToDeSelectedItemHash);
  // _selected keeps its old value here; hiding the button keeps it from being confirmed.
  ConfirmButton->Owner().SetActive(false);
  for (const auto& tile : _tiles) tile->SetIdleState();
}

void CollectablesWildcardsHomeView::ConfirmItem() {
  // The two buttons and the tiles are locked before the event goes out, so its handler already
  // finds the choice fixed and a second tap cannot send it again.
  ConfirmButton->Interactable = false;
  DeselectButton->Interactable = false;
  SmallSpinner->SetActive(true);
  for (const auto& tile : _tiles) tile->SelectButton->Interactable = false;
  UpgradeItemSelected(_tiles[_selected]->ItemId());
}

Task<> CollectablesWildcardsHomeView::ShowUpgrade(CollectablesWildcardItemUpgradeData upgrade) {
  SmallSpinner->SetActive(false);
  ConfirmButton->Owner().SetActive(false);
  OpenInfoButton->Owner().SetActive(false);
  for (const auto& tile : _tiles) tile->StartSelectionAnimation();
  auto& tile = *_tiles[_selected];
  tile.RewardStrip->Owner().SetActive(false);
  // An active layout group would put the tile back in its row, so it is switched off before the
  // tile moves.
  ItemsLayout->SetEnabled(false);

  ScreenAnimator->SetTrigger(ToCenteredItemHash);
  co_await MoveToCenter(tile.Owner());
  // One step after another: each LevelUp has to finish before the next trigger, since the steps
  // share the same tile and animators. Moving a step out is fine because the coroutine owns the
  // upgrade.
  for (auto& step : upgrade.Steps) {
    ScreenAnimator->SetTrigger(UpgradeItemHash);
    co_await tile.LevelUp(std::move(step));
  }
  tile.StopUpgradeAnimations();
  if (upgrade.OverflowPoints > 0) co_await CountTradePoints(upgrade.OverflowPoints);
  ScreenAnimator->SetTrigger(UpgradeEndedHash);
  LabButton->Owner().SetActive(true);
}

Task<> CollectablesWildcardsHomeView::MoveToCenter(GameObject& tile) {
  // The move is started and left to run beside the scaling; the returned task follows the scaling
  // alone.
  TweenPosition(tile.Rect(), CenterPositionTarget->Position(), MoveToCenterDuration).SetEase(MoveToCenterEase);
  const auto scale = [&rect = tile.Rect(), from = tile.Rect().LocalScale(), curve = *ScaleMultiplierCurve](
                         float progress) { rect.SetLocalScale(from * curve.Evaluate(progress)); };
  return TweenValue(0.0f, 1, ScaleToCenterDuration, {this, scale}).SetTarget(tile).ToTask(DestroyToken());
}

Task<> CollectablesWildcardsHomeView::CountTradePoints(int points) {
  co_await TradePointsSummary->PlayFadeInAnimation();
  const auto show = [this, points](float progress) {
    // The count starts at the balance from Setup, and the cast drops the fraction. With a balance
    // of 200 and 50 points, a progress of 0.5 shows 225, and 1 shows 250.
    TradePointsSummary->SetTradePoints(_tradePoints + static_cast<std::int64_t>(progress * static_cast<float>(points)));
  };
  co_await TweenValue(0.0f, 1, TradePointsAnimationDuration, {this, show})
      .SetEase(TradePointsAnimationEase)
      .ToTask(DestroyToken());
}

}  // namespace qs::collectables
