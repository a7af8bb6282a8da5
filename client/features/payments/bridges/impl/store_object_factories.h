/*
 * Parsers that turn the JSON answers of three stores into the products, transactions and errors of
 * the payment kit. They share the IAppStoreObjectFactory interface, so the code that receives an
 * answer need not know which store sent it. The classes declare no data members, and one factory
 * can read any number of answers.
 */
#pragma once

#include <string>

#include "client/features/payments/kit/purchasing_client.h"

namespace qs::payments {

class GoogleStoreObjectFactory final : public IAppStoreObjectFactory {
 public:
  // A blank answer or {} gives an empty list.
  AppStoreProducts CreateProducts(const std::string& json) const override;
  std::shared_ptr<const AppStoreTransaction> CreateTransaction(const std::string& json) const override;
  AppStoreErrorPtr CreateError(const std::string& json) const override;
  // Reads an object of errors keyed by transaction id; an id whose value is {} maps to null.
  AppStoreErrors CreateBatchError(const std::string& json) const override;
};

class AmazonStoreObjectFactory final : public IAppStoreObjectFactory {
 public:
  AppStoreProducts CreateProducts(const std::string& json) const override;
  std::shared_ptr<const AppStoreTransaction> CreateTransaction(const std::string& json) const override;
  AppStoreErrorPtr CreateError(const std::string& json) const override;
  // Throws NotImplementedException: this store finishes one transaction at a time.
  AppStoreErrors CreateBatchError(const std::string& json) const override;
};

// Reads what the store of an iPhone answers.
class IosStoreObjectFactory final : public IAppStoreObjectFactory {
 public:
  AppStoreProducts CreateProducts(const std::string& json) const override;
  std::shared_ptr<const AppStoreTransaction> CreateTransaction(const std::string& json) const override;
  AppStoreErrorPtr CreateError(const std::string& json) const override;
  AppStoreErrors CreateBatchError(const std::string& json) const override;
};

}  // namespace qs::payments
