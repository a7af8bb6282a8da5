#include "client/features/shop/items/shop_perk_banner.h"

#include <algorithm>

#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

// The label's own translation takes the value as its argument. A label without one shows the value alone.
void ShowValue(const Ref<widgets::Localizable>& label, const std::string& value) { label->Translate(value, {value}); }

}  // namespace

void ShopPerkBanner::Show() { Owner().SetActive(true); }

void ShopPerkBanner::Hide() { Owner().SetActive(false); }

void ShopPerkBanner::UpdateBanner(const ShopPerk& perk) {
  _state = perk.State;
  ShowTier(perk.CurrentTierIndex);
  if (!_tierBanner) return;

  ShowValue(_tierBanner->CurrentTierNameText, perk.CurrentTierName);
  ShowValue(_tierBanner->NextTierNameText, perk.NextPerkTierName);
  ShowValue(_tierBanner->PerkChargesText, std::to_string(perk.CurrentUses) + "/" + std::to_string(perk.MaxUses));
  ShowValue(_tierBanner->PerkValueText, "+" + std::to_string(perk.PerkValue));

  _tierBanner->ChargesPanel->SetActive(perk.State == ShopPerkState::Active);
  _tierBanner->ActivePanel->SetActive(perk.State == ShopPerkState::Active);
  _tierBanner->NextSeasonPanel->SetActive(perk.State == ShopPerkState::NextSeason);
  _tierBanner->ReachTierPanel->SetActive(perk.State == ShopPerkState::ReachTier);
}

// A tier without a banner of its own has that of the last one.
void ShopPerkBanner::ShowTier(int tier) {
  if (_tierBanner && _shownTier == tier) return;
  if (_tierBanner) DestroyNow(_tierBanner->Owner());
  _shownTier = tier;
  const auto& banners = BannerProvider->Banners;
  if (banners.empty()) return;
  _tierBanner = &banners[std::clamp<int>(tier, 0, static_cast<int>(banners.size()) - 1)].Create(TierBannerParent.Get());
}

}  // namespace qs::shop
