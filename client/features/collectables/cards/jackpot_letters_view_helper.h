#pragma once

#include <memory>

#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"
#include "engine/ui/image.h"

namespace qs::collectables {

// The season's pictures of the letters that make up the jackpot set.
class CollectablesJackpotViewConfiguration final : public DataAsset {
 public:
  FieldList<Asset<Sprite>> JackpotLetters{"JackpotLetters"};
};

// What the season's bundle lacks is logged and left out.
struct JackpotLettersViewHelper {
  // Shows one letter in each image.
  static void SetupJackpotLetters(ICollectablesSeasonalAssetsDownloadManager& assets, const RefList<Image>& images);
  static std::shared_ptr<Sprite> GetJackpotLetterSpriteByIndex(ICollectablesSeasonalAssetsDownloadManager& assets,
                                                               int index);
};

}  // namespace qs::collectables
