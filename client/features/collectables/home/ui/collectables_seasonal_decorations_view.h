/*
 * Declares the seasonal decorations and the places that show them, matched by AssetId.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;

// One decoration, and the id of the place it is meant for.
struct CollectablesSeasonalContent {
  Setting<std::string> AssetId{"AssetId"};
  TemplateRef<GameObject> Template{"Template"};
};

// The decorations of a season, in the season's bundle.
class CollectablesSeasonalContentProvider final : public DataAsset {
 public:
  RecordList<CollectablesSeasonalContent> SeasonalContents{"SeasonalContents"};
};

// A place that each season decorates.
class CollectablesSeasonalDecorationsView final : public Component {
 public:
  // Has to equal the AssetId of an entry in the provider.
  Setting<std::string> AssetId{"_assetId"};
  Ref<GameObject> ContentContainer{"_contentContainer"};

  void SetupView();

 private:
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  // The decoration now shown, kept so that the next SetupView can replace it.
  Handle<GameObject> _decoration;
};

}  // namespace qs::collectables
