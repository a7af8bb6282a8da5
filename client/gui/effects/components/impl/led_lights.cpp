/*
 * Feeds a core, an edge and a glow colour into the materials of LED lights. One controller writes
 * its colour fields in each update, so a changed field shows without a further call. The other
 * writes only when a palette is handed to it.
 */
#include "client/gui/effects/components/led_lights.h"

#include "client/gui/effects/effect_materials.h"

template class qs::KnownComponent<qs::effects::UILEDLightController>;
template class qs::KnownComponent<qs::effects::TopbarLEDLightFXController>;

namespace qs::effects {

namespace {

void SetLedColors(Material& material, const Color& core, const Color& edge, const Color& glow) {
  material.Set("_CoreColor", core);
  material.Set("_EdgeColor", edge);
  material.Set("_GlowColor", glow);
}

}  // namespace

void UILEDLightController::OnCreated() { _ledMaterial = UsePrivateMaterial(*_image); }

// Relies on OnCreated having fetched the material.
void UILEDLightController::OnUpdate(float) { SetLedColors(*_ledMaterial, CoreColor, EdgeColor, GlowColor); }

void TopbarLEDLightFXController::SwitchColorPalette(const LEDLightColorPalette& palette) {
  SetLedColors(*LightsMaterial(), palette.LEDCoreColor, palette.LEDEdgeColor, palette.LEDGlowColor);
}

// Also records which palette is active, which SwitchColorPalette alone does not do.
void TopbarLEDLightFXController::Activate(QSColorPalette name, const LEDLightColorPalette& palette) {
  _activeColorPalette = name;
  SwitchColorPalette(palette);
}

// Made on first use, since a palette may be chosen before the lights are first shown.
const std::shared_ptr<Material>& TopbarLEDLightFXController::LightsMaterial() {
  // Later calls return the same material, so a new palette overwrites the colours of the one
  // before.
  if (!_ledLightsMaterial) _ledLightsMaterial = UsePrivateMaterial(*LEDLightLeft);
  return _ledLightsMaterial;
}

}  // namespace qs::effects
