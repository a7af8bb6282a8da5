/*
 * Puts a pack's picture, looked up by asset id, and its amount or name into the widgets of an orb
 * template. The optional texts are tested before use, so a template without them still shows the
 * orb; the icon and its source are used unchecked and must be there.
 */
#include "client/features/rewards/packs/reward_pack_view.h"

#include "base/format.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPackView>;
template class qs::KnownComponent<qs::rewards::RewardPackViewWithQuantity>;
template class qs::KnownData<qs::rewards::RewardPackIconSource>;

namespace qs::rewards {

void RewardPackView::SetReward(const std::string& assetId, int amount) {
  Icon->SetSprite(Icons->GetAsset(assetId));
  // "N0" groups the digits: 1500 becomes "1,500". SetBaseReward writes its amount plain, so 1200
  // stays "1200".
  if (Amount) Amount->SetText(Format("{0:N0}", amount));
}

void RewardPackView::SetBaseReward(std::int64_t amount) {
  if (!BaseAmount) return;
  if (BaseAmountContainer) BaseAmountContainer->SetActive(true);
  BaseAmount->SetText(Format("{0}", amount));
}

void RewardPackView::SetTextActive(bool isActive) {
  if (Amount) Amount->Owner().SetActive(isActive);
}

void RewardPackViewWithQuantity::SetReward(const std::string& assetId, const std::string& format, int amount,
                                           const std::string& name) {
  Icon->SetSprite(Icons->GetAsset(assetId));
  if (Quantity) Quantity->SetText(Format(format, amount));
  if (PackName) PackName->SetText(name);
}

}  // namespace qs::rewards
