#pragma once

#include <memory>
#include <string>

namespace qs::payments {

enum class AppStoreReceiptProvider { Unknown, AppStore, GooglePlay, Amazon, Other };
enum class AppStoreTransactionStatus { Unknown, Purchased, Pending };

// Identifies a purchase. What the receipt verifier returns derives from it.
struct AppStoreBaseTransaction {
  std::string TransactionId;
  std::string ProductId;  // the platform store's, or the backend's for a resumed purchase

  virtual ~AppStoreBaseTransaction() = default;
};

// A purchase as the platform's store reports it. The receipt, its signature and the JSON are secrets: log only ids.
struct AppStoreTransaction : AppStoreBaseTransaction {
  std::string Receipt;
  std::string ReceiptSignature;
  AppStoreReceiptProvider ReceiptProvider{};
  std::string OriginalJson;
  AppStoreTransactionStatus TransactionStatus{};
  std::shared_ptr<const AppStoreTransaction> OriginalTransaction;  // may be null
};

}  // namespace qs::payments
