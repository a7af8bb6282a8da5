/*
 * Passes core, edge and glow colours to the materials of images that show LED lights. One
 * component rereads its own fields on update, so an animation can change a single light. The other
 * takes its colours from one of three palette assets, chosen by a setter or by the operation of
 * the same name, and remembers which one is active. Its two images share one material, so a single
 * change of palette reaches both.
 */
#pragma once

#include <memory>

#include "engine/assets/data_asset.h"
#include "engine/scene/operation.h"
#include "engine/ui/image.h"

namespace qs::effects {

class LEDLightColorPalette final : public DataAsset {
 public:
  Setting<Color> LEDCoreColor{"LEDCoreColor"};
  Setting<Color> LEDEdgeColor{"LEDEdgeColor"};
  Setting<Color> LEDGlowColor{"LEDGlowColor"};
};

enum class QSColorPalette { Default, Yellow, Pink };

// One light whose colours an animation changes.
class UILEDLightController final : public Component {
 public:
  Setting<Color> CoreColor{"CoreColor", {0.9f, 0.9f, 0.9f, 0.9f}};
  Setting<Color> EdgeColor{"EdgeColor"};
  Setting<Color> GlowColor{"GlowColor", {0, 0, 1, 1}};

 private:
  void OnCreated() override;
  void OnUpdate(float) override;

  Sibling<Image> _image;
  // Belongs to this light alone, so its colours do not show on other images that were given the
  // same material.
  std::shared_ptr<Material> _ledMaterial;
};

// The two lights of the top bar, which always show the same palette.
class TopbarLEDLightFXController final : public Component {
 public:
  Asset<LEDLightColorPalette> ColorPaletteDefault{"ColorPaletteDefault"};
  Asset<LEDLightColorPalette> ColorPaletteYellow{"ColorPaletteYellow"};
  Asset<LEDLightColorPalette> ColorPalettePink{"ColorPalettePink"};
  Ref<Image> LEDLightLeft{"LEDLightLeft"};
  Ref<Image> LEDLightRight{"LEDLightRight"};

  void SwitchColorPalette(const LEDLightColorPalette& palette);
  void SetDefaultColorPalette() { Activate(QSColorPalette::Default, *ColorPaletteDefault); }
  void SetYellowColorPalette() { Activate(QSColorPalette::Yellow, *ColorPaletteYellow); }
  void SetPinkColorPalette() { Activate(QSColorPalette::Pink, *ColorPalettePink); }
  QSColorPalette ActiveColorPalette() const { return _activeColorPalette; }

 private:
  // The left light uses this material too, which is what keeps the pair alike.
  void OnCreated() override { LEDLightRight->SetMaterial(LightsMaterial()); }
  void Activate(QSColorPalette name, const LEDLightColorPalette& palette);
  const std::shared_ptr<Material>& LightsMaterial();

  // Callers find the setters by these strings, so a string must stay as it is even when its method
  // is renamed.
  Operation _setDefault{"SetDefaultColorPalette", &TopbarLEDLightFXController::SetDefaultColorPalette};
  Operation _setYellow{"SetYellowColorPalette", &TopbarLEDLightFXController::SetYellowColorPalette};
  Operation _setPink{"SetPinkColorPalette", &TopbarLEDLightFXController::SetPinkColorPalette};
  QSColorPalette _activeColorPalette = QSColorPalette::Default;
  std::shared_ptr<Material> _ledLightsMaterial;
};

}  // namespace qs::effects
