#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"

namespace qs::payments {

class UpsaleOffer;

// What a purchase has brought.
struct PaymentResult {
  std::string ProductId;
  std::optional<std::string> OfferId;
  std::vector<std::shared_ptr<api::shared::IAward>> Awards;
  std::vector<std::shared_ptr<api::shared::IAward>> BonusAwards;
  std::vector<std::shared_ptr<api::shared::IReward>> SpecialRewards;
  // Present for an upsale, even if it brought nothing.
  std::optional<std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>> UpsaleAwards;
  std::vector<std::shared_ptr<UpsaleOffer>> UpsaleOffers;
  std::vector<api::payments::BundleItemType> BundleItems;
  std::optional<std::string> MultiplierId;
  int PathId = 0;
};

struct ResumeResult {
  std::vector<std::shared_ptr<api::payments::ITransaction>> DeliveredReceipts;
  int NumberOfClosedUndeliveredReceipts = 0;
  bool ArePurchasesPending = false;
};

// Published on the data router after each purchase.
struct PurchasedProductMessage {
  PaymentResult Result;
};

// Published for each product that a resume has delivered.
struct PurchaseRecoveredMessage {
  std::string ProductId;
};

}  // namespace qs::payments
