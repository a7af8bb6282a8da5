#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "base/task.h"
#include "client/core/utils/random/random_seed_shuffle_map.h"
#include "engine/assets/data_asset.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::jackpot_tower {

// The picture of a special key: behind a door, in flight, or in its slot.
class JackpotTowerCurrencyItem final : public Component {
 public:
  using SpritePtr = std::shared_ptr<const Sprite>;

  Ref<Image> KeyImage{"_image"};

  void SetImage(SpritePtr sprite) { KeyImage->SetSprite(std::move(sprite)); }
  const SpritePtr& GetSpecialKeySprite() const { return KeyImage->GetSprite(); }
};

// The pictures of all keys. Their order depends on the player and his tower.
class JackpotTowerSpecialKeySpriteConfig final : public DataAsset {
 public:
  FieldList<Asset<const Sprite>> Sprites{"_specialKeySprites"};
};

class JackpotTowerSpecialKeySlot final : public Component {
 public:
  static constexpr AnimatorHash ActivateGlow = "ActivateGlow";
  static constexpr AnimatorHash DisabledKey = "DisabledKey";

  Ref<Image> SlotImage{"_slotImage"};  // shows which key belongs here
  Ref<Animator> SlotAnimator{"_animator"};
  Setting<float> HighlightDuration{"_keyHighlightDuration", 0.4f};  // in seconds

  bool IsEmpty() const { return !_key; }
  const JackpotTowerCurrencyItem::SpritePtr& KeySprite() const { return SlotImage->GetSprite(); }
  void SetKey(JackpotTowerCurrencyItem& key);  // replaces the former one
  void ResetSlot();
  Task<> HighlightCollectedKey(CancellationToken token);

 private:
  Handle<JackpotTowerCurrencyItem> _key;
};

// The slots in which the player collects special keys. Once all are filled, he gets an orb for them.
class JackpotTowerSpecialKeyInventory final : public Component {
 public:
  static constexpr AnimatorHash PlayOrbVibrateKey = "PlayOrbVibrate";

  Event<> OddsInfoButtonClicked;

  Ref<Button> OddsInfoButton{"_oddsInfoButton"};
  Setting<float> KeyMoveDuration{"_specialKeyMoveDuration", 0.7f};  // in seconds, like the one below
  RefList<JackpotTowerSpecialKeySlot> Slots{"_specialKeySlots"};
  TemplateRef<JackpotTowerCurrencyItem> KeyTemplate{"_specialKeyItemTemplate"};
  Ref<Animator> OrbAnimator{"_orbVibrateAnimator"};
  Setting<float> OrbVibrateDuration{"_orbVibrateDuration", 2};

  // Decides which picture each key has. Call it before the methods below.
  void InitializeSpecialKeyConfig(const JackpotTowerSpecialKeySpriteConfig& config, const std::string& seed);

  // Keys are numbered from 1. A number out of range counts as the nearest one.
  JackpotTowerCurrencyItem::SpritePtr GetSpecialKeySprite(int keyNumber) const;
  void ConfigureSpecialKey(int keyNumber);  // puts it into its slot at once

  Task<> PlaySpecialKeyCollectionAnimation(Handle<JackpotTowerCurrencyItem> key, CancellationToken token);
  // Empties the slots at its end. Does nothing if one of them is empty already.
  Task<> PlayAllKeysObtainedAnimation(CancellationToken token);

 private:
  void OnCreated() override;

  // These return null if the template has no slots.
  JackpotTowerSpecialKeySlot* SlotOf(int keyNumber) const;
  JackpotTowerSpecialKeySlot* SlotOf(const JackpotTowerCurrencyItem::SpritePtr& sprite) const;

  utils::RandomSeedShuffleMap<JackpotTowerCurrencyItem::SpritePtr> _sprites;
};

}  // namespace qs::jackpot_tower
