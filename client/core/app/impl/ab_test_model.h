#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class ABTestModel final : public Model, public IABTestModel {
 public:
  const AbTests& ABTests() const override { return _abTests; }
  bool IsExperimentEnabled(std::string_view experimentName, std::string_view disabledVariantName) const override;

  void Initialize() override;
  void Reset() override { _abTests.emplace(); }
  void Dispose() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  AbTests _abTests{std::in_place};
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
};

}  // namespace qs::app
