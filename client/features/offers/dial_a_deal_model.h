#pragma once

namespace qs::offers {

// The offer whose size the player picks on a dial.
class IDialADealModel {
 public:
  virtual ~IDialADealModel() = default;
  virtual bool IsFeatureEnabled() const = 0;
  // True if the feature is on and its bundle is on the device.
  virtual bool CanOpenFromBanner() const = 0;
};

}  // namespace qs::offers
