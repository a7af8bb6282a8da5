#pragma once

#include "client/features/shop/items/shop_banner.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/gui/widgets/localizable.h"
#include "engine/assets/asset_field.h"

namespace qs::shop {

// How the perk of one reward tier looks.
class ShopPerkTierBanner final : public Component {
 public:
  Ref<widgets::Localizable> CurrentTierNameText{"CurrentTierNameText"};
  Ref<widgets::Localizable> NextTierNameText{"NextTierNameText"};
  Ref<widgets::Localizable> PerkChargesText{"PerkChargesText"};
  Ref<widgets::Localizable> PerkValueText{"PerkValueText"};
  Ref<GameObject> ChargesPanel{"ChargesPanel"};
  Ref<GameObject> ActivePanel{"ActivePanel"};
  Ref<GameObject> ReachTierPanel{"ReachTierPanel"};
  Ref<GameObject> NextSeasonPanel{"NextSeasonPanel"};
};

class ShopPerkTierBannerProvider final : public DataAsset {
 public:
  FieldList<TemplateRef<ShopPerkTierBanner>> Banners{"_banners"};  // by the index of the tier
};

// Tells of the bonus that the player's reward tier brings.
class ShopPerkBanner final : public Component, public IShopBanner {
 public:
  Ref<GameObject> TierBannerParent{"_tierBannerParent"};
  Asset<ShopPerkTierBannerProvider> BannerProvider{"_bannerProvider"};

  bool IsAvailable() const override { return _state != ShopPerkState::Hidden; }
  void SetCurrentBannerState(bool) override {}  // has one form only
  void Show() override;
  void Hide() override;

  void UpdateBanner(const ShopPerk& perk);

 private:
  void ShowTier(int tier);

  ShopPerkState _state = ShopPerkState::Hidden;
  Handle<ShopPerkTierBanner> _tierBanner;
  int _shownTier = 0;
};

}  // namespace qs::shop
