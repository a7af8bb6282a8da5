#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/scene/component.h"

namespace qs::offers {

// The reels on a deal button, which the image's shader draws. An animation changes the times, and this component hands
// them to the shader while the reels are on.
class DealButtonReelAnimationView final : public Component {
 public:
  static constexpr const char* ReelTime1 = "_ReelTime";
  static constexpr const char* Time01 = "_ReelTime01";
  static constexpr const char* Time02 = "_ReelTime02";
  static constexpr const char* Time03 = "_ReelTime03";
  static constexpr const char* Time04 = "_ReelTime04";
  static constexpr const char* Time05 = "_ReelTime05";
  static constexpr const char* PosX = "_ShinePosX";
  static constexpr float DefaultReelTimeValue = 4;  // of a reel that stands still

  Setting<float> ReelTime{"ReelTime"};  // of all reels
  Setting<float> ReelTime01{"ReelTime01"};
  Setting<float> ReelTime02{"ReelTime02"};
  Setting<float> ReelTime03{"ReelTime03"};
  Setting<float> ReelTime04{"ReelTime04"};
  Setting<float> ReelTime05{"ReelTime05"};
  Setting<float> ShinePosX{"ShinePosX"};
  Setting<int> LoopNum{"loopNum"};                 // unused, but templates set it
  Asset<Material> Mat{"Mat", Presence::Optional};  // if not set, that of the image on this object

  void ToggleReelsAnimation(bool isOn) { _canUpdateReels = isOn; }
  bool CanUpdateReels() const { return _canUpdateReels; }

 private:
  void OnEnabled() override;
  void OnLateUpdate() override;
  void OnDisabled() override;

  bool _canUpdateReels = false;
};

}  // namespace qs::offers
