#pragma once

namespace qs::golden_cases {

// The pick-a-case game.
class IGoldenCasesModel {
 public:
  virtual ~IGoldenCasesModel() = default;
  virtual bool IsFeatureEnabled() const = 0;
  // True if the feature is on and its bundle is on the device.
  virtual bool CanOpenFromBanner() const = 0;
};

}  // namespace qs::golden_cases
