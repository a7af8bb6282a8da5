#pragma once

#include <memory>

#include "engine/ui/image.h"

namespace qs::effects {

// A masked shine whose values an animation changes. It writes to the image's shared material.
class UIShineEffectWithMaskController final : public Component {
 public:
  Setting<float> ShineMaskFactor{"ShineMaskFactor", 1};
  Setting<Color> ShineColor{"ShineColor"};
  Setting<float> ShinePosition{"ShinePosition"};  // 0 to 1

 private:
  void OnCreated() override;
  void OnUpdate(float) override { ApplyValues(); }
  void ApplyValues();

  Sibling<Image> _image;
  std::shared_ptr<Material> _material;
};

// The shine and the bevel light of the bonus logo in the game's bottom bar.
class ZarnelBonusBottomBarViewLogoFXController final : public Component {
 public:
  Setting<Color> ShineColor{"ShineColor"};
  Setting<float> ShineWidth{"ShineWidth", 0.1f};
  Setting<float> ShinePosition{"ShinePosition"};  // 0 to 1
  Setting<Color> BevelColor{"BevelColor"};
  Setting<float> LightDirection{"LightDirection"};  // in degrees, anticlockwise from the top

 private:
  void OnCreated() override;
  void OnUpdate(float) override { ApplyValues(); }
  void ApplyValues();

  Sibling<Image> _image;
  std::shared_ptr<Material> _logoMaterial;
};

}  // namespace qs::effects
