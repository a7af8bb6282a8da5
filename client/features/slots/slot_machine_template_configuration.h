#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::app {

// The symbols of a small slot machine inside the client's own screens.
class SlotMachineTemplateConfiguration final : public DataAsset {
 public:
  Asset<const Sprite> BonusSprite{"BonusSprite", Presence::Optional};
  FieldList<TemplateRef<GameObject>> ReelDataProviders{"ReelDataProviders"};  // one per reel
  TemplateRef<GameObject> SpinningSymbolTemplate{"SpinningSymbolTemplate", Presence::Optional};
};

}  // namespace qs::app
