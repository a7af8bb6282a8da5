#pragma once

#include <string>

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

// What templates and assets of the map can hold besides what the screens read.
namespace qs::starscapes {

// How one kind of sector looks, selected or not.
class StarscapesNonLinearSectorProperties final : public DataAsset {
 public:
  Setting<std::string> SectorName{"Name"};
  Asset<Material> HighlightMaterial{"HighlightMaterial", Presence::Optional};
  Setting<Color> HighlightImageTint{"HighlightImageTint"};
  Asset<Material> BaseMaterial{"BaseMaterial", Presence::Optional};
  Setting<Color> BaseImageTint{"BaseImageTint"};
  Setting<Color> HighlightColor{"HighlightColor"};
  Setting<Color> BaseColor{"BaseColor"};
};

class StarscapesNonLinearSectorProvider final : public DataAsset {
 public:
  FieldList<Asset<StarscapesNonLinearSectorProperties>> SectorTypes{"_sectorTypes"};
};

class PastConstellationsTimerProperties final : public Component {
 public:
  Ref<Text> TimerValue{"_timerValue"};
  Setting<Color> NormalColor{"_normalColor"};
  Setting<Color> ExpirationColor{"_expirationColor", {1, 0, 0, 1}};
};

}  // namespace qs::starscapes
