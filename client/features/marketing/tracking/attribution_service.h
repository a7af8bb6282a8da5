#pragma once

#include <optional>

#include "base/event.h"
#include "client/features/marketing/deep_link_info.h"

namespace qs::marketing {

// Knows which link has led the player here, and tells the attribution about him.
class IAttributionService {
 public:
  virtual ~IAttributionService() = default;

  // The player has followed a link.
  Event<const DeepLinkInfo&> DeepLinkReceived;
  // The player has followed a link before he installed the client. Brings what is known about the installation.
  Event<const DeepLinkInfo&> DeferredDeepLinkReceived;

  // Either kind of link.
  virtual const std::optional<DeepLinkInfo>& LastReceivedDeepLink() const = 0;
};

}  // namespace qs::marketing
