#pragma once

#include "base/container.h"
#include "engine/assets/asset_field.h"
#include "engine/scene/fields.h"

namespace qs::collectables {

class BoxTier;
class ICollectablesSeasonalAssetsDownloadManager;

// The picture of a box that the player can trade for. It bears the season's logo.
class CollectablesTradingPackItemView final : public Component {
 public:
  Ref<GameObject> SeasonLogoContainer{"_seasonLogoContainer"};

  void SetupView();

 private:
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
};

class CollectablesTradingPackItemViewProvider final : public DataAsset {
 public:
  FieldList<TemplateRef<CollectablesTradingPackItemView>> Packs{"_tradingPackItemViews"};  // by asset id

  // Logs a warning, and returns null, if the pack has no picture.
  GameObject* Create(const BoxTier& pack, GameObject& container) const;
};

}  // namespace qs::collectables
