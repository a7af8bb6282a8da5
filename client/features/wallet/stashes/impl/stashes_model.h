/*
 * Declares the model that owns the list of shared stashes and fills it from the API.
 */
#pragma once

#include "api/stashes/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/stashes/stashes_model.h"

namespace qs::api::stashes {
class IStashesApi;
}

namespace qs::wallet {

class StashesModel final : public Model, public IStashesModel {
 public:
  // Raises no Updated. A caller may still hold a dropped stash, but the next report creates a new
  // one.
  void Reset() override { _stashes.clear(); }

  const StashList& Stashes() const override { return _stashes; }
  Task<> GetStatus() override;

 private:
  void Update(const api::stashes::IStash& reported);

  StashList _stashes;
  api::stashes::IStashesApi& _api = Inject<api::stashes::IStashesApi>();
};

}  // namespace qs::wallet
