/*
 * Shows the special keys in their slots and empties the slots when the set is complete. A key
 * number picks a sprite from the shuffled list, and the sprite picks the slot, so
 * InitializeSpecialKeyConfig has to run before any lookup by number. ConfigureSpecialKey puts a
 * key in place at once, whereas PlaySpecialKeyCollectionAnimation flies an existing one there.
 * PlayAllKeysObtainedAnimation then acts only if no slot is empty.
 */
#include "client/features/jackpot_tower/home/jackpot_tower_special_key_inventory.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "client/core/utils/motion/tween_extensions.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/motion/rect_tweens.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {
namespace {

[[maybe_unused]] const bool kHasFourSlots =
    AmendSkeleton<JackpotTowerSpecialKeyInventory>("_specialKeySlots", {.Count = 4});

}  // namespace

void JackpotTowerSpecialKeySlot::SetKey(JackpotTowerCurrencyItem& key) {
  // A slot owns its key and destroys the one it replaces. Setting the same key again must not
  // destroy it, hence the comparison.
  if (_key && _key != &key) Destroy(_key->Owner());
  _key = &key;
}

void JackpotTowerSpecialKeySlot::ResetSlot() {
  SlotAnimator->SetTrigger(DisabledKey);
  if (_key) Destroy(_key->Owner());
  // Without this the next SetKey would compare with, and destroy, a key that is already gone.
  _key = nullptr;
}

Task<> JackpotTowerSpecialKeySlot::HighlightCollectedKey(CancellationToken token) {
  SlotAnimator->SetTrigger(ActivateGlow);
  // The wait is a fixed time and does not follow the animator. A glow that lasts longer than
  // HighlightDuration would overlap that of the next slot.
  return Delay(TimeSpan::FromSeconds(HighlightDuration), std::move(token));
}

void JackpotTowerSpecialKeyInventory::OnCreated() {
  OddsInfoButton->Clicked += {this, [this] { OddsInfoButtonClicked(); }};
}

void JackpotTowerSpecialKeyInventory::InitializeSpecialKeyConfig(const JackpotTowerSpecialKeySpriteConfig& config,
                                                                 const std::string& seed) {
  _sprites.Initialize({config.Sprites.begin(), config.Sprites.end()}, seed);
}

JackpotTowerSpecialKeySlot* JackpotTowerSpecialKeyInventory::SlotOf(
    const JackpotTowerCurrencyItem::SpritePtr& sprite) const {
  if (Slots.empty()) return nullptr;
  const auto found = std::ranges::find_if(Slots, [&](const auto& each) { return each->KeySprite() == sprite; });
  // A sprite that no slot carries falls back to the first slot, so the result is null only if
  // there are no slots.
  return (found == Slots.end() ? Slots[0] : *found).Get();
}

JackpotTowerSpecialKeySlot* JackpotTowerSpecialKeyInventory::SlotOf(int keyNumber) const {
  // Key numbers start at 1 and are clamped to the slots. With four slots, 1 gives index 0, 6 gives
  // 3 and 0 gives 0. The lower bound of 0 keeps the clamp range valid when there are no slots.
  const int last = std::max(static_cast<int>(Slots.size()) - 1, 0);
  return SlotOf(_sprites.GetShuffledItem(std::clamp(keyNumber - 1, 0, last)));
}

JackpotTowerCurrencyItem::SpritePtr JackpotTowerSpecialKeyInventory::GetSpecialKeySprite(int keyNumber) const {
  const auto* slot = SlotOf(keyNumber);
  // Returns the sprite of the slot, not the shuffled one, so that the key matches its slot even
  // after the fallback to the first.
  return slot ? slot->KeySprite() : nullptr;
}

void JackpotTowerSpecialKeyInventory::ConfigureSpecialKey(int keyNumber) {
  auto* slot = SlotOf(keyNumber);
  if (!slot) return;
  auto& key = KeyTemplate.Create(&slot->Owner());
  key.SetImage(slot->KeySprite());
  slot->SetKey(key);
}

Task<> JackpotTowerSpecialKeyInventory::PlaySpecialKeyCollectionAnimation(Handle<JackpotTowerCurrencyItem> key,
                                                                          CancellationToken token) {
  const Handle<JackpotTowerSpecialKeySlot> slot = SlotOf(key->GetSpecialKeySprite());
  if (!slot) co_return;
  key->Owner().SetParent(&slot->Owner(), Placement::World);
  // Not awaited: it runs beside the move below and has the same duration, so the two end together.
  TweenScale(key->Rect(), 1, KeyMoveDuration);  // as large as those that are there already
  co_await utils::TweenExtensions::DORectMoveSinePath(&key->Rect(), key->Rect().Position(), slot->Rect().Position(),
                                                      KeyMoveDuration, 0.1f, 1)
      .ToTask(std::move(token));
  // The slot takes the key over only on arrival. A key that was there before stays visible during
  // the flight.
  slot->SetKey(*key);
}

Task<> JackpotTowerSpecialKeyInventory::PlayAllKeysObtainedAnimation(CancellationToken token) {
  if (std::ranges::any_of(Slots, [](const auto& each) { return each->IsEmpty(); })) co_return;
  // The slots glow one after another, so this takes HighlightDuration once for each slot. The keys
  // stay until the orb has finished vibrating.
  for (const auto& each : Slots) co_await each->HighlightCollectedKey(token);
  OrbAnimator->SetTrigger(PlayOrbVibrateKey);
  co_await Delay(TimeSpan::FromSeconds(OrbVibrateDuration), token);
  for (const auto& each : Slots) each->ResetSlot();
}

}  // namespace qs::jackpot_tower
