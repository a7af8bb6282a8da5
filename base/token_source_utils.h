#pragma once

#include <optional>
#include <vector>

#include "base/cancellation.h"

namespace qs {

// For an object that keeps the cancellation source of its running operation, if there is one:
//
//   Spawn(Refresh(TokenSourceUtils::Renew(_refresh)));   // cancels the refresh before
//   TokenSourceUtils::Destroy(_refresh);
class TokenSourceUtils {
 public:
  using Source = std::optional<CancellationSource>;

  // Harmless for one that is disposed already. What a cancellation callback throws reaches the caller, and the source
  // is then not disposed.
  static void CancelAndDispose(const Source& source);

  static void Destroy(Source& source);

  // Replaces the source by a new one, which any of the tokens cancels too.
  static CancellationToken Renew(Source& source, const std::vector<CancellationToken>& tokensToLink = {});
};

}  // namespace qs
