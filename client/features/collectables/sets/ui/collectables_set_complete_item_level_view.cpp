/*
 * Displays one card with the picture, capsule and effects that fit its state and the type of its
 * set. The state picks the asset and the opening clip, the set type picks the capsule sprite and
 * the extra glow or particles.
 */
#include "client/features/collectables/sets/ui/collectables_set_complete_item_level_view.h"

#include "base/log/log.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/item.h"

namespace qs::collectables {

void CollectablesSetCompleteItemLevelView::SetupView(const ItemLevel& level, api::collectables::ItemState state,
                                                     CollectablesAlbumSetType setType, bool isPrestigeEnabled) {
  const bool isCompleted = CollectablesExtensions::IsCompleted(state);
  const bool isGold = setType == CollectablesAlbumSetType::Gold;
  PlacePicture(level, isCompleted);
  CapsuleImage->SetSprite(SetTypeSprites->GetCapsuleSpriteByAlbumSetType(setType));
  ContainerParticles->SetActive(true);
  // Gold cards get the check mark only while prestige is disabled.
  CheckMark->SetActive(isGold && !isPrestigeEnabled);

  const bool isCollected = state == api::collectables::ItemState::Collected;
  // Only the exact state Collected plays the capsule clip and lights the gold glow; other states
  // play the clip for a new set.
  Animation->Play(isCollected ? "ShowSet_CapsuleIn" : "ShowSet_NewSet");
  GoldGlow->SetActive(isCollected && isGold);
  if (setType == CollectablesAlbumSetType::Prestige) {
    PrestigeParticles->SetPrestigeParticles(isCompleted, /*showBurstGlow=*/false);
  }
}

// Keeps the former picture if the new one is missing.
void CollectablesSetCompleteItemLevelView::PlacePicture(const ItemLevel& level, bool isCompleted) {
  const auto picture = _assets.GetAsset(isCompleted ? level.CollectedAssetId() : level.CurrentAssetId());
  // Returning before anything is destroyed is what keeps the former picture. The warning names
  // both asset ids, whichever was asked for.
  if (!picture) {
    return Log::Warn(this, "Asset for item with asset id {0} or {1} is missing", level.CurrentAssetId(),
                     level.CollectedAssetId());
  }
  // Removes the old instance first, so that repeated setup does not stack pictures in the
  // container.
  if (_picture) Destroy(*_picture);
  _picture = &Instantiate(*picture, AssetContainer.Get());
  _picture->Rect().SetLocalScale(*ItemScaleFactor);
}

}  // namespace qs::collectables
