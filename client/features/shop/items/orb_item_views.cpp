/*
 * Shows the icon of an orb pack with its count, where a count of one or less gets neither a number
 * nor a shadow.
 */
#include "client/features/shop/items/orb_item_views.h"

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

std::string CountOf(int count) { return Format("×{0}", count); }

}  // namespace

// At most one of the two shadows is on. Three orbs of the only kind get ×3 in the single style
// with the centre shadow; next to another kind they get the multiple style and the right shadow.
void ShopListRewardPackBundleItemView::Setup(const std::string& assetId, int count, bool hasMultiple) {
  Icon->SetSprite(Icons->GetAsset(assetId));
  const bool showCount = count > 1;
  CountText->Owner().SetActive(showCount);
  CentreShadow->Owner().SetActive(showCount && !hasMultiple);
  RightShadow->Owner().SetActive(showCount && hasMultiple);
  // The hidden text keeps its former style and number.
  if (!showCount) return;

  const auto& style = hasMultiple ? *MultipleCountTextProperties : *SingleCountTextProperties;
  CountText->FontSize = *style.FontSize;
  CountText->TextAlignment = *style.TextAlignment;
  CountText->SetText(CountOf(count));
}

// The shadow depends on the count alone, not on the coins icon.
void ShopListOrbPackWithCoinsBundleItemView::Setup(const std::string& assetId, int count, bool showCoinsIcon) {
  CoinsIconParent->SetActive(showCoinsIcon);
  Icon->SetSprite(Icons->GetAsset(assetId));
  CountText->Owner().SetActive(count > 1);
  RightShadow->SetActive(count > 1);
  if (count > 1) CountText->SetText(CountOf(count));
}

}  // namespace qs::shop
