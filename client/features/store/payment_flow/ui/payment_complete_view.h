/*
 * Lets one presenter drive two popups through a single interface: the regular one shows a balance
 * before and after the purchase, the other ignores both numbers.
 */
#pragma once

#include <cstdint>

#include "client/gui/views/closable_view.h"
#include "engine/ui/text.h"

namespace qs::store {

// The base is virtual so that a view that reaches it by another virtual path still holds a single
// copy.
class IPaymentCompleteView : public virtual views::IBaseClosableView {
 public:
  virtual void Configure(std::int64_t coinBalance, std::int64_t coinBalanceAfterPurchase) = 0;
};

class PaymentCompleteRegularView final : public views::BaseClosableView, public virtual IPaymentCompleteView {
 public:
  Ref<Text> CoinsPurchased{"coinsPurchased"};  // shows the balance before the purchase
  Ref<Text> NewCoinBalance{"newCoinBalance"};

  void Configure(std::int64_t coinBalance, std::int64_t coinBalanceAfterPurchase) override;
};

// Its texts are fixed.
class ResumedPaymentAlreadyCompleteView final : public views::BaseClosableView, public virtual IPaymentCompleteView {
 public:
  void Configure(std::int64_t, std::int64_t) override {}
};

}  // namespace qs::store
