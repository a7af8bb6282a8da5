/*
 * Swaps a text's shared material and tint for an override, and puts the saved pair back when the
 * override ends.
 */
#include "client/gui/widgets/text_material_overrider.h"

template class qs::KnownComponent<qs::widgets::TextMaterialOverrider>;

namespace qs::widgets {

void TextMaterialOverrider::OverrideDefault(bool isOverriding) {
  // Saved only while no override is on, so that a repeated call with true cannot store the
  // override as the default.
  if (!_isOverriding) {
    _default = Target->SharedMaterial();
    _defaultColor = Target->Tint;
  }
  _isOverriding = isOverriding;
  Target->SetMaterial(isOverriding ? Material.Get() : _default);
  Target->SetColor(isOverriding ? Color{1, 1, 1, 1} : _defaultColor);
}

}  // namespace qs::widgets
