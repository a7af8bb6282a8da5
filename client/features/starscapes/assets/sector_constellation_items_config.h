/*
 * Groups the art of a sector's map: materials for clouds and fog, a template for each of four
 * constellation states, a selection indicator and templates for three line states. It holds data
 * and no logic. Because every field is optional, a sector can supply a few of them and leave the
 * others unset.
 */
#pragma once

#include "client/features/starscapes/sector/constellation_item.h"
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
  // From here on the quoted names differ from the member names by more than the underscore: they
  // end in "Template".
  TemplateRef<ConstellationItem> HiddenConstellationItem{"_hiddenConstellationItemTemplate", Presence::Optional};
  TemplateRef<ConstellationItem> LockedConstellationItem{"_lockedConstellationItemTemplate", Presence::Optional};
  TemplateRef<ConstellationItem> UnlockedConstellationItem{"_unlockedConstellationItemTemplate", Presence::Optional};
  TemplateRef<ConstellationItem> CompletedConstellationItem{"_completedConstellationItemTemplate", Presence::Optional};
  TemplateRef<ConstellationSelectionIndicator> SelectionIndicator{"_selectionIndicatorTemplate", Presence::Optional};
  TemplateRef<ConstellationLineItem> LineCompleted{"_lineCompletedTemplate", Presence::Optional};
  TemplateRef<ConstellationLineItem> LineInProgress{"_lineInProgressTemplate", Presence::Optional};
  TemplateRef<ConstellationLineItem> LineHidden{"_lineHiddenTemplate", Presence::Optional};
};

}  // namespace qs::starscapes
