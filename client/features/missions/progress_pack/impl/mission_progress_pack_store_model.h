/*
 * Ties the progress pack to the generic store: the base class loads catalogs and carries out
 * purchases, and this class remembers which product is meant.
 */
#pragma once

#include "client/features/missions/progress_pack/mission_progress_pack_store_model.h"
#include "client/features/store/generic_store_model.h"

namespace qs::missions {

class MissionProgressPackStoreModel final : public store::GenericStoreModel, public IMissionProgressPackStoreModel {
 public:
  MissionProgressPackStoreModel() : GenericStoreModel({"mission_pack"}) {}

  void Initialize() override;
  void Reset() override { _product.reset(); }

  // A product without a localized price does not count as initialized either.
  bool IsProductInitialized() const override { return !ProductPrice().empty(); }
  std::string ProductPrice() const override;
  Task<> ReloadCatalog() override { return LoadCatalogs(); }
  void LoadProductFromCatalog() override;
  void PurchaseProduct(std::function<void(std::shared_ptr<const store::TransactionResult>)> onSuccess,
                       std::function<void(const errors::Error&)> onFailed, std::function<void()> onCancelled) override;

 private:
  using GenericStoreModel::PurchaseProduct;

  // Null before the first catalog load, after Reset, and when the catalog has no product.
  std::shared_ptr<payments::StoreProduct> _product;
};

}  // namespace qs::missions
