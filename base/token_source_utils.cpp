/*
 * Ends an optional cancellation source, and empties or replaces it only after that.
 */
#include "base/token_source_utils.h"

#include "base/exception.h"

namespace qs {

void TokenSourceUtils::CancelAndDispose(const Source& source) {
  if (!source) return;
  CancellationSource held = *source;  // a cancellation callback may replace the caller's source
  try {
    held.Cancel();
    held.Dispose();
  } catch (const ObjectDisposedException&) {
  }
}

void TokenSourceUtils::Destroy(Source& source) {
  CancelAndDispose(source);
  // Not reached when a callback's exception passes through CancelAndDispose, so the source then
  // stays in place.
  source.reset();
}

CancellationToken TokenSourceUtils::Renew(Source& source, const std::vector<CancellationToken>& tokensToLink) {
  CancelAndDispose(source);
  source.emplace(tokensToLink);
  return source->Token();
}

}  // namespace qs
