#pragma once

#include "client/features/payments/product_types.h"
#include "client/features/store/generic_store_model.h"

namespace qs::jackpot_tower {

// Sells diamonds to a player who lacks them for a run or another try.
class JackpotTowerStoreModel final : public store::GenericStoreModel {
 public:
  JackpotTowerStoreModel() : GenericStoreModel({payments::CatalogType::JackpotTower}) {}
};

}  // namespace qs::jackpot_tower
