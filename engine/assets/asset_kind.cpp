/*
 * Keeps one list of asset kinds, which Register extends and both lookups search from the front, so
 * the kind registered first wins.
 */
#include "engine/assets/asset_kind.h"

#include <algorithm>
#include <deque>

#include "base/text.h"

namespace qs {
namespace {

// Made on first use, because other files register their kinds during static initialization. A
// deque leaves its elements in place as it grows, so pointers from Find and ForFile stay valid.
std::deque<AssetKind>& Kinds() {
  static std::deque<AssetKind> kinds;
  return kinds;
}

}  // namespace

bool AssetKind::Register(AssetKind kind) {
  Kinds().push_back(std::move(kind));
  return true;
}

const AssetKind* AssetKind::Find(std::string_view name) {
  const auto found =
      std::find_if(Kinds().begin(), Kinds().end(), [&](const AssetKind& each) { return each.Name == name; });
  return found == Kinds().end() ? nullptr : &*found;
}

const AssetKind* AssetKind::ForFile(std::string_view path) {
  const std::string lower = ToLower(path);
  for (const AssetKind& kind : Kinds()) {
    for (const std::string& extension : kind.Extensions) {
      // Only the path is lowered, so extensions must be registered in lower case: "Coin.PNG"
      // matches ".png".
      if (lower.ends_with(extension)) return &kind;
    }
  }
  return nullptr;
}

}  // namespace qs
