/*
 * Declares the model that keeps the current A/B tests, fed by the data router once Initialize has
 * subscribed it.
 */
#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class ABTestModel final : public Model, public IABTestModel {
 public:
  // Returns a reference to the live list, whose content changes with the next init data or
  // account; copy it to keep a fixed state.
  const AbTests& ABTests() const override { return _abTests; }
  bool IsExperimentEnabled(std::string_view experimentName, std::string_view disabledVariantName) const override;

  void Initialize() override;

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  // Kept during a restart, because some tests decide how its first request is repeated.
  AbTests _abTests{std::in_place};
  // Compared with each incoming player to notice a change of account.
  account::GameAccountWatch _accounts;
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
};

}  // namespace qs::app
