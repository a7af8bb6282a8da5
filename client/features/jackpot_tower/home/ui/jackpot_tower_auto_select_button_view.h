#pragma once

#include "client/gui/widgets/long_click_detector.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::jackpot_tower {

// Picks a random door when tapped. When held, it goes on with a random door on each floor, until it is tapped again.
class JackpotTowerAutoSelectButtonView final : public Component {
 public:
  Event<> OnSingleSelect;
  Event<> OnAutoSelectStart;

  Ref<Button> HoldButton{"_holdButton"};
  Ref<widgets::LongClickDetector> ClickDetector{"_longClickDetector"};
  Asset<const Sprite> AutoSelectSprite{"_autoSelectSprite", Presence::Optional};
  Asset<const Sprite> CancelSprite{"_cancelSprite", Presence::Optional};
  Ref<Text> AutoSelectText{"_autoSelectText"};
  Ref<Text> CancelText{"_cancelText"};

  bool AutoSelectActive() const { return _isAutoSelectActive; }
  void StopAutoSelect();
  // While auto-select runs, the player can always stop it.
  void SetButtonInteractable(bool isInteractable);

 private:
  void OnCreated() override;
  void OnEnabled() override { SetButtonInteractable(true); }
  void OnSingleClick();
  void OnLongClick();
  void UpdateState();

  bool _isAutoSelectActive = false;
  bool _isInteractable = true;
};

}  // namespace qs::jackpot_tower
