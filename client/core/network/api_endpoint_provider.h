#pragma once

#include <string>

#include "base/bindings/bindable_property.h"

namespace qs::network {

// Reports when the URLs of the other backends are known. Once known, they stay known.
class IApiEndpointProvider {
 public:
  virtual ~IApiEndpointProvider() = default;
  virtual bindings::IBindableProperty<bool>& ApiGatewayConfigured() const = 0;
  virtual bindings::IBindableProperty<bool>& LiveOpsConfigured() const = 0;
  virtual std::string LiveOpsUrl() const = 0;
};

}  // namespace qs::network
