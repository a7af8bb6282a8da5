#pragma once

#include <optional>
#include <vector>

#include "base/cancellation.h"

namespace qs {

// For an object that keeps the cancellation source of its running operation, if there is one:
//
//   Spawn(Refresh(TokenSourceUtils::Renew(_refresh)));   // cancels the previous refresh
//   TokenSourceUtils::Destroy(_refresh);
class TokenSourceUtils {
 public:
  using Source = std::optional<CancellationSource>;

  // Safe for a source that is already disposed. An exception from a cancellation callback propagates to the caller, and
  // the source is then not disposed.
  static void CancelAndDispose(const Source& source);

  static void Destroy(Source& source);

  // Cancels the source and replaces it with a new one that is linked to the given tokens.
  static CancellationToken Renew(Source& source, const std::vector<CancellationToken>& tokensToLink = {});
};

}  // namespace qs
