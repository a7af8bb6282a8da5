#pragma once

#include "client/features/slots/reels/reel_symbols.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/graphics/sprite.h"

namespace qs::app {

// The symbols of a small slot machine inside the client's own screens.
class SlotMachineTemplateConfiguration final : public DataAsset {
 public:
  Asset<const Sprite> BonusSprite{"BonusSprite", Presence::Optional};
  FieldList<TemplateRef<slots::SymbolViewDataProvider>> ReelDataProviders{"ReelDataProviders"};  // one per reel
  TemplateRef<slots::SlotMachineSymbolProperties> SpinningSymbolTemplate{"SpinningSymbolTemplate"};
};

}  // namespace qs::app
