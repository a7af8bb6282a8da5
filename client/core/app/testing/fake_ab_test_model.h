#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "api/init/records.h"
#include "base/object.h"
#include "client/core/app/ab_test_model.h"

namespace qs::app {

// The test decides which experiments the player is in.
class FakeABTestModel final : public Object, public IABTestModel {
 public:
  // Changes the variant if the player is in the experiment already.
  void Join(std::string experiment, std::string variant = "enabled") {
    std::erase_if(*_tests, [&](const auto& each) { return each->ExperimentName == experiment; });
    auto test = std::make_shared<api::init::AbTest>();
    test->ExperimentName = std::move(experiment);
    test->Value = std::move(variant);
    _tests->push_back(std::move(test));
  }
  void LeaveAll() { _tests->clear(); }

  const AbTests& ABTests() const override { return _tests; }
  bool IsExperimentEnabled(std::string_view name, std::string_view disabledVariant) const override {
    const std::string variant = AbTestExtension::GetAbTestVariantByKey(_tests, name);
    return !variant.empty() && variant != disabledVariant;
  }

 private:
  AbTests _tests{std::in_place};
};

}  // namespace qs::app
