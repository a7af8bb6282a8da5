#pragma once

#include <memory>
#include <string>

namespace qs::slots {

class ISlotMetaCounter;

// Keeps one counter for each key, until the next soft restart.
class ISlotMetaProvider {
 public:
  virtual ~ISlotMetaProvider() = default;

  // Returns the counter and begins to refresh it. A counter keeps the feature name that it was first requested with.
  virtual std::shared_ptr<ISlotMetaCounter> GetCounter(const std::string& featureName, const std::string& key) = 0;
  // Begins to refresh every counter.
  virtual void RefreshCounters() = 0;
};

}  // namespace qs::slots
