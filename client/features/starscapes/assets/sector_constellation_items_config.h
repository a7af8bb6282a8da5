#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/scene/fields.h"

namespace qs::starscapes {

// The templates and materials that draw a sector's map. What a sector leaves out comes from the default ones.
class SectorConstellationItemsConfig final : public DataAsset {
 public:
  Asset<Material> CloudMaterialHighlight{"_cloudMaterialHighlight", Presence::Optional};
  Asset<Material> CloudMaterialLowtone{"_cloudMaterialLowtone", Presence::Optional};
  Asset<Material> FogMaterial{"_fogMaterial", Presence::Optional};
  TemplateRef<GameObject> HiddenConstellationItem{"_hiddenConstellationItemTemplate", Presence::Optional};
  TemplateRef<GameObject> LockedConstellationItem{"_lockedConstellationItemTemplate", Presence::Optional};
  TemplateRef<GameObject> UnlockedConstellationItem{"_unlockedConstellationItemTemplate", Presence::Optional};
  TemplateRef<GameObject> CompletedConstellationItem{"_completedConstellationItemTemplate", Presence::Optional};
  TemplateRef<GameObject> SelectionIndicator{"_selectionIndicatorTemplate", Presence::Optional};
  TemplateRef<GameObject> LineCompleted{"_lineCompletedTemplate", Presence::Optional};
  TemplateRef<GameObject> LineInProgress{"_lineInProgressTemplate", Presence::Optional};
  TemplateRef<GameObject> LineHidden{"_lineHiddenTemplate", Presence::Optional};
};

}  // namespace qs::starscapes
