#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"
#include "client/core/localisation/localizable_key.h"
#include "client/features/payments/receipts/ui/currency_total_footer_item_provider.h"
#include "client/features/rewards/item_views/reward_increase_list_item.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/widgets/localizable.h"
#include "engine/assets/asset_field.h"

namespace qs::payments {

// One receipt: the price and the time of the purchase, what was bought, and the bonuses in it.
class PaymentReceiptSubview : public Component {
 public:
  static constexpr widgets::LocalizableKey ReceiptHeaderTextKey{"POPUP:APPCHARGE_RECIEPT_TIMESTAMP"};
  static constexpr const char* DateFormat = "dd MMM yyyy HH:mm:ss";
  static constexpr const char* DefaultTotalBonusText = "0%";

  Ref<widgets::Localizable> HeaderText{"_headerText"};
  Ref<Text> TotalBonusText{"_totalBonusText"};
  Ref<GameObject> TotalBonusContainer{"_totalBonusContainer"};
  Ref<GameObject> ReceiptListContainer{"_receiptListContainer"};  // for the main currency, or the main reward
  Ref<GameObject> TotalCurrencyContainer{"_toltalCurrencyContainer"};
  // Everything else is in two rows.
  Ref<GameObject> AdditionalRewardsContainer{"_additionalRewardsContainer"};
  Ref<GameObject> SecondaryAdditionalRewardsContainer{"_secondaryAdditionalRewardsContainer"};
  Setting<int> MaxAdditionalRewardsAmountInLine{"_maxAdditionalRewardsAmountInLine"};  // in the first row

  Asset<rewards::RewardsIncreaseListItemProvider> ReceiptItems{"_rewardsIncreaseListItemProvider"};

  // Replaces the receipt that was shown before.
  virtual void Configure(const api::payments::IPaymentTransaction& payment, const std::string& languageCode);

 protected:
  std::vector<Handle<rewards::RewardIncreaseListItem>> ReceiptListItems;  // of the main currency

 private:
  using Reward = std::shared_ptr<rewards::IReward>;

  void Clear();
  void ShowPayment(const api::payments::IPaymentTransaction& payment, const std::string& languageCode);
  void ShowMainAward(const std::shared_ptr<api::shared::IAward>& award, const std::string& currency);
  void ShowMainReward(const rewards::RewardSeq& rewards);
  void ShowAdditionalRewards(const rewards::RewardSeq& rewards);
  // Returns null for a kind of reward that has no view.
  rewards::IRewardView* AddAdditionalReward(const Reward& reward);
  void Adopt(rewards::IRewardView& view);

  Asset<CurrencyTotalFooterItemProvider> _currencyTotalFooterItemProvider{"_currencyTotalFooterItemProvider"};
  Asset<rewards::RewardViewProvider> _mainRewardsViewProvider{"_mainRewardsViewProvider"};
  Asset<rewards::RewardViewProvider> _additionalRewardsViewProvider{"_additionalRewardsViewProvider"};

  std::vector<Handle<GameObject>> _created;  // for the receipt that is shown
  int _additionalRewardsAmount = 0;
};

// Has one plus icon for a long list, in place of one at each item.
class PaymentReceiptPortraitSubview final : public PaymentReceiptSubview {
 public:
  static constexpr int MaxListItemCount = 4;

  Ref<GameObject> CenterPlusIcon{"_centerPlusIcon"};

  void Configure(const api::payments::IPaymentTransaction& payment, const std::string& languageCode) override;
};

}  // namespace qs::payments
