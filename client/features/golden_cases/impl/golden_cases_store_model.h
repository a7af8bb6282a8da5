#pragma once

#include "client/features/payments/product_types.h"
#include "client/features/store/generic_store_model.h"

namespace qs::golden_cases {

// Sells the stages of the chase: its products grant the items that pay for them.
class GoldenCasesStoreModel final : public store::GenericStoreModel {
 public:
  GoldenCasesStoreModel() : GenericStoreModel({payments::CatalogType::RewardChase}) {}
};

}  // namespace qs::golden_cases
