#pragma once

#include <exception>
#include <optional>

#include "base/container.h"
#include "client/core/errors/error.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IFeatureFlagsModel;
}

namespace qs::slots {

// Recognises a known loading error of one game, which a reload cures. A feature flag enables it and has its message.
class PetMetaErrorHandler final : public Model {
 public:
  void Initialize() override;

  // Always has a value if IsPetMetaReloadException returns true.
  const std::optional<errors::Error>& PetMetaReloadError() const { return _reloadError; }
  bool IsPetMetaReloadException(const std::exception_ptr& failure) const;

 private:
  void OnFlagsAvailabilityChanged(bool areAvailable);

  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  std::optional<errors::Error> _reloadError;
  bool _hasCorrectFeatureFlag = false;
};

}  // namespace qs::slots
