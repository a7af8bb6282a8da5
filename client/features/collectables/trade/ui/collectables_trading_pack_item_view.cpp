/*
 * Creates the picture of a pack inside a given container and puts the season logo on it. Create
 * picks the template by the pack's asset id and then calls SetupView; a lacking template or logo
 * leads to a warning and the trade screen goes on without it.
 */
#include "client/features/collectables/trade/ui/collectables_trading_pack_item_view.h"

#include "base/log/log.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/box_tier.h"

namespace qs::collectables {

void CollectablesTradingPackItemView::SetupView() {
  if (const auto logo = _assets.GetAssetItem("CollectablesSeasonLogo", CollectablesAssetType::Default)) {
    Instantiate(*logo, SeasonLogoContainer.Get());
  } else {
    Log::Warn(this, "No season logo template was provided");
  }
}

GameObject* CollectablesTradingPackItemViewProvider::Create(const BoxTier& pack, GameObject& container) const {
  const int id = pack.AssetId();
  // The range is tested first, because the last test indexes the list. The size is taken as a
  // signed number to match id.
  if (id < 0 || id >= std::ssize(Packs) || !Packs[id]) {
    Log::Warn(this, "There is no trading pack with the asset id {0}", id);
    return nullptr;
  }
  auto& view = Packs[id].Create(&container);
  view.SetupView();
  return &view.Owner();
}

}  // namespace qs::collectables
