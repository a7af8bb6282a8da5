/*
 * Declares the model that keeps one claimable wrapper for each kind of bonus asked for.
 */
#pragma once

#include <memory>
#include <unordered_map>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/bonuses/bonus_model.h"

namespace qs::bonuses {

class IBonusService;

class BonusModel final : public Model, public IBonusModel {
 public:
  void Reset() override { _wrappers.clear(); }  // they know the types of the bonuses that they have found

 private:
  std::shared_ptr<IClaimBonusWrapper> WrapperOf(TypeKey kind, BonusKindTest isOfKind) override;
  network::IDataRouterService& DataRouter() override { return _dataRouter; }

  // Shared with the wrappers, which can outlive a Reset in the hands of their users and still need
  // the service.
  const std::shared_ptr<IBonusService> _service = InjectShared<IBonusService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  // Filled on demand by WrapperOf.
  std::unordered_map<TypeKey, std::shared_ptr<IClaimBonusWrapper>> _wrappers;
};

}  // namespace qs::bonuses
