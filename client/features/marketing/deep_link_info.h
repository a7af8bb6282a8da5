#pragma once

#include "client/features/marketing/deep_link_provider.h"

namespace qs::marketing {

// A link that opened the client. The deep-link provider also takes the ones that are published on the data router.
struct DeepLinkInfo {
  IDeepLinkProvider::Parameters DeepLinks;
};

}  // namespace qs::marketing
