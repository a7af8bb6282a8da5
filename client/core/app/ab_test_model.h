#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/init/forward.h"
#include "base/event.h"

namespace qs::app {

// As the init data carries them. None counts as an empty list.
using AbTests = std::optional<std::vector<std::shared_ptr<api::init::IAbTest>>>;

// The experiments in which the player takes part. Only the first of a name counts. On a soft restart they stay until
// new ones come.
class IABTestModel {
 public:
  virtual ~IABTestModel() = default;

  Event<> ABTestsRefreshed;

  virtual const AbTests& ABTests() const = 0;
  // Whether the player has any other variant than the one that switches the experiment off.
  virtual bool IsExperimentEnabled(std::string_view experimentName,
                                   std::string_view disabledVariantName = "disabled") const = 0;
};

struct AbTestExtension {
  // Empty when the player takes no part.
  static std::string GetAbTestVariantByKey(const AbTests& tests, std::string_view experimentName);
  static std::shared_ptr<api::init::IAbTest> GetAbTestDataByKey(const AbTests& tests, std::string_view experimentName);
};

}  // namespace qs::app
