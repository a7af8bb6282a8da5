#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/init/forward.h"
#include "base/event.h"

namespace qs::app {

// The list from the init data. Nullopt counts as an empty list.
using AbTests = std::optional<std::vector<std::shared_ptr<api::init::IAbTest>>>;

// The experiments that the player is in. If a name repeats, the first entry is used. A soft restart keeps them until
// new ones arrive.
class IABTestModel {
 public:
  virtual ~IABTestModel() = default;

  Event<> ABTestsRefreshed;

  virtual const AbTests& ABTests() const = 0;
  // True if the player is in the experiment with any variant except the disabled one.
  virtual bool IsExperimentEnabled(std::string_view experimentName,
                                   std::string_view disabledVariantName = "disabled") const = 0;
};

struct AbTestExtension {
  // Empty when the player is not in the experiment.
  static std::string GetAbTestVariantByKey(const AbTests& tests, std::string_view experimentName);
  static std::shared_ptr<api::init::IAbTest> GetAbTestDataByKey(const AbTests& tests, std::string_view experimentName);
};

}  // namespace qs::app
