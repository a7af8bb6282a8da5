#pragma once

namespace qs::zarnel {

// The second form of the Zarnel tier ladder.
class IExtraTiersV2Model {
 public:
  virtual ~IExtraTiersV2Model() = default;
  virtual bool IsFeatureEnabled() const = 0;
};

}  // namespace qs::zarnel
