#pragma once

#include <memory>
#include <utility>

#include "api/init/forward.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/meridial_error.h"

namespace qs::network {

// The backend no longer supports this version of the client. Includes where the player can get a newer one.
class VersionRequiredException : public ExceptionOf<VersionRequiredException, ApiException> {
 public:
  explicit VersionRequiredException(std::shared_ptr<api::init::IVersionControl> versioning)
      : ExceptionOf(MeridialError::VersionIsInvalidOrNotSpecified, "Version is invalid"),
        Versioning(std::move(versioning)) {}

  const std::shared_ptr<api::init::IVersionControl> Versioning;
};

}  // namespace qs::network
