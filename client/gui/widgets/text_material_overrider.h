#pragma once

#include "engine/scene/operation.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Switches a text between its own look and another material, in white. Templates wire their controls to it.
class TextMaterialOverrider final : public Component {
 public:
  Ref<Text> Target{"Target"};
  Asset<qs::Material> Material{"Material"};

  void OverrideDefault(bool isOverriding);

 private:
  Operation _overrideDefault{"OverrideDefault", &TextMaterialOverrider::OverrideDefault};
  std::shared_ptr<qs::Material> _default;
  Color _defaultColor;
  bool _isOverriding = false;
};

}  // namespace qs::widgets
