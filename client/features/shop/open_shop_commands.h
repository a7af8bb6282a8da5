#pragma once

namespace qs::shop {

class IOpenShopCommands {
 public:
  virtual ~IOpenShopCommands() = default;
  // Opens the shop on its first tab.
  virtual void OpenDefault() = 0;
};

}  // namespace qs::shop
