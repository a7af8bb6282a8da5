/*
 * Describes a banner with a big poster and an optional small one, each showing a piggy bank with
 * its price, balance and stamps. PiggyBankProperties gathers the posters, while PiggyBankBanner
 * fills them from a PiggyBankPanelConfig and turns their buttons into events of its own. The owner
 * chooses the form with SetCurrentBannerState and makes it visible with Show. Hide switches off
 * both panels but forgets neither the form nor the contents.
 */
#pragma once

#include <vector>

#include "api/piggy_banks/forward.h"
#include "base/event.h"
#include "base/time.h"
#include "client/features/piggybank/piggy_bank_icon_source.h"
#include "client/features/piggybank/piggy_bank_shop_popup_stamps_rewards_view.h"
#include "client/features/shop/items/shop_banner.h"
#include "client/features/shop/piggy_bank_panel_config.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::shop {

// The panel is seen only while the stamps card is ready to be collected.
struct PiggyBankShopStampsInformationDisplayProperties {
  Ref<GameObject> Panel{"PanelSceneObject"};
  Ref<piggybank::PiggyBankShopPopupStampsRewardsView> RewardsView{"RewardsView"};
};

// A poster of one piggy bank.
class PiggyBankShopDisplayProperties final : public Component {
 public:
  Ref<GameObject> Panel{"PanelSceneObject"};
  Ref<Image> DisplayImage{"DisplayImage"};
  Ref<GameObject> FullMarker{"PanelPigletFull"};
  Ref<Text> BalanceLabel{"BalanceLabel"};
  Ref<Text> StorePriceLabel{"StorePriceLabel"};
  Asset<piggybank::PiggyBankIconSource> Icons{"PiggyBankIconSource"};
  RefList<Button> PurchaseButtons{"PurchaseButtons"};
  Ref<Button> OddsInfoButton{"OddsInfoButton"};
  // The key to this poster's values in the maps of the config, and the argument of
  // PurchasePiggyBank when one of its buttons is clicked.
  Setting<api::piggy_banks::ContributionType> ContributionType{"ContributionType"};
  Record<PiggyBankShopStampsInformationDisplayProperties> Stamps{"StampsInformationDisplayProperties"};
};

class PiggyBankProperties final : public Component {
 public:
  Ref<PiggyBankShopDisplayProperties> BigPiggyPoster{"BigPiggyPoster"};
  Ref<PiggyBankShopDisplayProperties> SmallPiggyPoster{"SmallPiggyPoster", Presence::Optional};

  std::vector<PiggyBankShopDisplayProperties*> Posters() const;  // the big one first
};

// Offers the player's piggy bank of the tab's currency.
class PiggyBankBanner final : public Component, public IShopBanner {
 public:
  // Counted back from the SeasonEndTime of the config.
  static constexpr double InteractableUntilMinutesRemaining = 2;

  Event<> OddsInfoButtonClicked;
  Event<api::piggy_banks::ContributionType> PurchasePiggyBank;

  Ref<PiggyBankProperties> Properties{"_piggyBankProperties"};

  bool IsAvailable() const override { return _isAvailable; }
  // Independent of IsAvailable in the config: Setup reads that one and leaves this flag alone, so
  // it has to be set as well.
  void SetIsAvailable(bool isAvailable) { _isAvailable = isAvailable; }
  void SetCurrentBannerState(bool isBig) override { _isBig = isBig; }
  void Show() override;
  void Hide() override;

  void Setup(const PiggyBankPanelConfig& config, bool showInformationIcon);
  // A bank that expires cannot be bought in the last minutes of the season.
  void UpdateTime(const PiggyBankPanelConfig& config, DateTime now);

 private:
  void OnCreated() override;

  bool _isAvailable = false;
  // Without a call of SetCurrentBannerState, Show brings up the small poster.
  bool _isBig = false;
};

}  // namespace qs::shop
