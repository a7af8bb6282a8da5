/*
 * Returns whatever deep link a test has put into Last, and none until then.
 */
#pragma once

#include "base/object.h"
#include "client/features/marketing/tracking/attribution_service.h"

namespace qs::marketing {

struct FakeAttributionService final : Object, IAttributionService {
  const std::optional<DeepLinkInfo>& LastReceivedDeepLink() const override { return Last; }

  std::optional<DeepLinkInfo> Last;
};

}  // namespace qs::marketing
