#pragma once

namespace qs::shop {

class IOpenShopCommands {
 public:
  virtual ~IOpenShopCommands() = default;
  // On its first tab.
  virtual void OpenDefault() = 0;
};

}  // namespace qs::shop
