/*
 * Recognises unreadable bundles by searching a log message for known fragments, ignoring case.
 */
#include "client/core/assets/asset_bundle_read_error_filter.h"

#include <algorithm>
#include <string_view>

#include "base/text.h"

namespace qs::assets {
namespace {

// Must be lower case, because only the message is converted before the search; a fragment with a
// capital letter would never match.
constexpr std::string_view kMessages[] = {
    "failed to decompress data for the assetbundle",
    "failed to read data for the assetbundle",
    "file may be corrupted or was serialized with a newer version of",
    "can't be loaded because it was not built with the right version or build target",
};

}  // namespace

bool AssetBundleReadErrorFilter::Matches(const std::string& condition, const std::string&) const {
  const std::string message = ToLower(condition);
  return std::ranges::any_of(kMessages, [&](std::string_view each) { return message.find(each) != message.npos; });
}

}  // namespace qs::assets
