#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"

namespace qs::marketing {

// Keeps the links that opened the client until the feature that they are for takes them.
class IDeepLinkProvider {
 public:
  using Parameters = OrderedMap<std::string, std::string>;
  // The parameter that names the screen or game to which a link leads.
  static constexpr const char* kTargetParameter = "deep_link_value";

  virtual ~IDeepLinkProvider() = default;

  Event<> DeepLinkReceived;

  // The link for that feature; empty if there is none.
  virtual Parameters GetDeepLink(const std::string& feature) const = 0;
  virtual void ConsumeFeature(const std::string& feature) = 0;
  // What came without a feature, from all links together.
  virtual const Parameters& GetDeepLink() const = 0;
  virtual void ConsumeKeys(const std::vector<std::string>& keys) = 0;
  virtual void AddDeepLink(const Parameters& parameters) = 0;
  // Forgets all links.
  virtual void Clear() = 0;
};

}  // namespace qs::marketing
