/*
 * Fills in the face of a card from a view model: level, picture, capsule, rewards and stars. The
 * view model derives what to show from the set type, the item's state and the replay, and
 * SetupView() passes it on to one method for each larger part. Bronze cards show a level and can
 * be locked, while the other types show stars instead. The picture outlives a call of SetupView(),
 * so the next call has to replace it.
 */
#include "client/features/collectables/cards/collectables_item_level_view.h"

#include "api/collectables/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/item.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/gui/effects/components/tint_manager.h"

namespace qs::collectables {

// A completed level counts as reached. At level 2 this gives 2 while the level is in progress and
// 3 once it is completed.
int CollectableItemLevelViewModel::LevelIndex() const { return ItemLevelInfo->Level() + (IsCompleted() ? 1 : 0); }

bool CollectableItemLevelViewModel::IsLocked() const {
  return AlbumSetType == CollectablesAlbumSetType::Bronze && ItemLevelInfo->Level() <= 0;
}

const std::string& CollectableItemLevelViewModel::GetItemAssetName() const {
  // From the second replay on, a Prestige card shows the collected picture of its last level,
  // whatever its state. LastItemLevelInfo must then be set, as it is not checked for null.
  const bool isPrestigeReplay = AlbumSetType == CollectablesAlbumSetType::Prestige && CurrentReplay > 1;
  if (isPrestigeReplay) return LastItemLevelInfo->CollectedAssetId();
  return IsCompleted() ? ItemLevelInfo->CollectedAssetId() : ItemLevelInfo->CurrentAssetId();
}

void CollectablesItemLevelView::SetupView(const CollectableItemLevelViewModel& model) {
  const bool isCompleted = model.IsCompleted();
  LevelText->SetText(Format("{0:N0}", model.LevelIndex()));
  PlacePicture(model);

  UnlockedParticles->SetActive(!model.IsLocked());
  // The default colour is set explicitly, since the view may have shown a locked card before.
  LevelText->SetColor(model.IsLocked() ? *ItemLockedTextColor : Color());
  CapsuleImage->SetSprite(SetTypeSprites->GetCapsuleSpriteByAlbumSetType(model.AlbumSetType));
  LevelContainer->SetActive(model.AlbumSetType == CollectablesAlbumSetType::Bronze);
  if (model.AlbumSetType == CollectablesAlbumSetType::Prestige) {
    PrestigeParticles->SetPrestigeParticles(isCompleted, /*showBurstGlow=*/false);
  }
  ShowRewards(model);
  ShowStars(model);
}

// Keeps the former picture if the new one is missing.
void CollectablesItemLevelView::PlacePicture(const CollectableItemLevelViewModel& model) {
  if (const auto picture = _assets.GetAsset(model.GetItemAssetName())) {
    // The old picture is destroyed only once the new one has been found.
    if (_picture) Destroy(*_picture);
    _picture = &Instantiate(*picture, AssetContainer.Get());
  } else {
    const ItemLevel& level = *model.ItemLevelInfo;
    Log::Warn(this, "Asset for item with asset id {0} or {1} is missing", level.CurrentAssetId(),
              level.CollectedAssetId());
  }
  // The tint is for locked cards only, and there may be no picture at all if none was ever found.
  if (!model.IsLocked() || !_picture) return;
  if (auto* const tint = _picture->Get<effects::TintManager>()) tint->Tint();
}

void CollectablesItemLevelView::ShowRewards(const CollectableItemLevelViewModel& model) {
  RewardStrip->Owner().SetActive(!model.IsCompleted());
  RewardStrip->Clear();  // a level without rewards would keep those of the former one
  if (model.IsCompleted()) return;
  const auto rewards = rewards::WrappedRewardExtension::ToWrappedRewards(model.ItemLevelInfo->Rewards());
  const auto& baseRewards = model.ItemLevelInfo->BaseRewards();
  // Base rewards are optional. Without them the strip takes the plain list.
  if (baseRewards.empty()) {
    RewardStrip->SetRewards(rewards);
  } else {
    RewardStrip->SetRewardsWithBaseRewards(rewards, baseRewards);
  }
}

void CollectablesItemLevelView::ShowStars(const CollectableItemLevelViewModel& model) {
  int index = 0;
  for (const auto& star : HeaderStars) {
    if (!model.ShowStars()) {
      star->Owner().SetActive(false);
    } else if (index < model.LevelIndex() || model.IsCompleted()) {
      // The index starts at 0, so a level index of 2 lights the stars 0 and 1. A completed item
      // lights all of them.
      star->SetSprite(CapsuleStarOn.Get());
    }
    ++index;
  }
}

}  // namespace qs::collectables
