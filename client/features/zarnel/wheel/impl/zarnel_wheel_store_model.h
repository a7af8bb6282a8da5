#pragma once

#include <string>
#include <vector>

#include "client/features/store/generic_store_model.h"

namespace qs::zarnel {

// Sells the items that pay for a spin.
class ZarnelWheelStoreModel final : public store::GenericStoreModel {
 public:
  ZarnelWheelStoreModel();

  // Without tags, the backend chooses the catalog.
  Task<> ReloadCatalog(std::vector<std::string> tags, CancellationToken token);
};

}  // namespace qs::zarnel
